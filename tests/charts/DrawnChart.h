/*
 * Gives tests a chart without data and a way to look at the pixels of any chart. DrawnChart builds
 * its picture from the shared parts only: frame, tables, panels and titles. A test can step in
 * twice, through onLayout once the frame is laid out and through onDraw when all else is drawn.
 * Pixels then has the chart draw itself into a bitmap and keeps the result for comparing and
 * searching.
 */
#pragma once

#include "entity/FrameLayout.h"
#include "entity/RBaseEnt.h"
#include "platform/bitmap.h"

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <functional>

/// Pixels of a picture.
class Pixels {
public:
    explicit Pixels(HBITMAP bitmap) { GetDIBits(bitmap, m_dib); }
    /// The finished picture of a chart.
    explicit Pixels(const RBaseEnt& chart) : Pixels(chart, {chart.nCanvasWidth, chart.nCanvasHeight}) {}
    /// The same in another size
    Pixels(const RBaseEnt& chart, SIZE size)
    {
        const HDC dc = CreateCompatibleDC(0);
        const HBITMAP bitmap = CreateCompatibleBitmap(dc, size.cx, size.cy);
        SelectObject(dc, bitmap);
        chart.DrawPicture(dc, size);
        GetDIBits(bitmap, m_dib);
        // The context goes first, because a bitmap cannot be deleted while it is selected into
        // one.
        DeleteDC(dc);
        DeleteObject(bitmap);
    }

    bool operator==(const Pixels& other) const { return m_dib.rows == other.m_dib.rows; }
    COLORREF at(int x, int y) const
    {
        // Rows are stored from the bottom up with blue, green and red for each pixel, so y = 0
        // reads the last row. Nothing checks the range: x and y must lie within the picture.
        const std::uint8_t* const pixel = m_dib.rows.data() +
                                          static_cast<std::size_t>(m_dib.height - 1 - y) * m_dib.stride() +
                                          static_cast<std::size_t>(x) * 3;
        return RGB(pixel[2], pixel[1], pixel[0]);
    }
    COLORREF at(POINT point) const { return at(point.x, point.y); }
    /// The smallest rectangle around all pixels in the area that are not of the paper's color.
    RECT ink(const RECT& area, COLORREF paper) const
    {
        // Starts inside out, so that the first pixel found sets all four sides; without any, left
        // stays at area.right and right at area.left. Right and bottom lie one beyond the ink: a
        // lone pixel at (5, 7) gives {5, 7, 6, 8}.
        RECT found{area.right, area.bottom, area.left, area.top};
        for (int y = std::max(area.top, 0); y < std::min(area.bottom, m_dib.height); ++y)
            for (int x = std::max(area.left, 0); x < std::min(area.right, m_dib.width); ++x)
                if (at(x, y) != paper)
                    found = {std::min(found.left, x), std::min(found.top, y), std::max(found.right, x + 1),
                        std::max(found.bottom, y + 1)};
        return found;
    }

private:
    Dib m_dib;
};

/// A chart without data: what all kinds share, around an empty plotting area.
class DrawnChart : public RBaseEnt {
public:
    DrawnChart()
    {
        InitDefaults();
        Reinitialize();
        ReinitializeCustoms();
    }

    int BuildImage(PictureFor purpose, SIZE asked) override
    {
        ++passes;
        imageResetPending = 0;
        BeginImage(purpose, asked);
        layOutFrame(*this, picture(), tables);
        // Runs after the frame has been laid out and before the shadow and the inner tables are
        // dealt with, so room that a test takes from rcGraphArea here counts for everything below.
        if (onLayout)
            onLayout();
        // Keeps room for the shadow at the right and the bottom, before the inner tables and the
        // panels use the area.
        rcGraphArea.right -= nShadowOffsetX;
        rcGraphArea.bottom -= nShadowOffsetY;
        layOutInnerTables(*this, 0, tables);
        canvas.DrawPanel({.type = 0, .rect = rcGraphArea}, canvas.target(Layer::Data));
        DrawTableAnnotations(TableGroup::Inside, canvas);
        canvas.FillDeskAroundGraph(rcGraphArea, nullptr);
        canvas.DrawPanel({.type = 4, .rect = rcGraphArea}, canvas.target(Layer::Data));
        DrawTitles(canvas);
        DrawTableAnnotations(TableGroup::Outside, canvas);
        if (onDraw)
            onDraw(canvas.target(Layer::Front));
        EndImage();
        return 1;
    }

    Pixels pixels() const { return Pixels(*this); }

    /// Takes room for what `onDraw` draws.
    std::function<void()> onLayout;
    // Gets the context of the front layer, after titles and outer tables and just before EndImage.
    // Like onLayout it may stay unset.
    std::function<void(HDC)> onDraw;
    // Grows by one with each BuildImage, so tests can tell whether a picture was built anew.
    int passes = 0;
};
