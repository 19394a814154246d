#pragma once

#include "entity/RBaseEnt.h"
#include "platform/bitmap.h"

#include <cstdint>
#include <functional>
#include <vector>

/// Pixels of a finished picture.
class Pixels {
public:
    Pixels(HMETAFILE picture, int width, int height)
    {
        const HDC dc = CreateCompatibleDC(0);
        const HBITMAP bitmap = CreateCompatibleBitmap(dc, width, height);
        SelectObject(dc, bitmap);
        SetMapMode(dc, MM_ANISOTROPIC);
        SetViewportExt(dc, width, height);
        PlayMetaFile(dc, picture);
        GetDIBits(bitmap, m_dib);
        DeleteDC(dc);
        DeleteObject(bitmap);
    }
    COLORREF at(int x, int y) const
    {
        const std::uint8_t* pixel = m_dib.rows.data() +
            static_cast<std::size_t>(m_dib.height - 1 - y) * m_dib.stride() + static_cast<std::size_t>(x) * 3;
        return RGB(pixel[2], pixel[1], pixel[0]);
    }
    /// How many pixels of the area have another color than its upper left corner's neighbour outside.
    int inked(const RECT& area, COLORREF paper) const
    {
        int count = 0;
        for (int y = std::max(area.top, 0); y < std::min(area.bottom, m_dib.height); ++y)
            for (int x = std::max(area.left, 0); x < std::min(area.right, m_dib.width); ++x)
                count += at(x, y) != paper;
        return count;
    }
    int width() const { return m_dib.width; }
    int height() const { return m_dib.height; }

private:
    Dib m_dib;
};

/// A chart without data: the decoration that all kinds share around an empty plotting area.
class DrawnChart : public RBaseEnt {
public:
    DrawnChart()
    {
        InitDefaults();
        Reinitialize();
        ReinitializeCustoms();
    }

    int ResetImage(int level, int width, int height) override
    {
        BeginImage(level, width, height);
        ComputeMetrics();
        ReserveTitleSpace();
        LayoutTableAnnotations(true, 0);
        if (onLayout)
            onLayout();
        LayoutTableAnnotations(false, 0);
        DrawPanel({.type = 0, .rect = rcGraphArea}, layer(Layer::Data));
        DrawTableAnnotations(TableGroup::Inside);
        FillDeskAroundGraph(rcGraphArea, nullptr);
        DrawPanel({.type = 4, .rect = rcGraphArea}, layer(Layer::Data));
        hsTitles.RemoveAll();
        DrawTitles();
        DrawTableAnnotations(TableGroup::Outside);
        if (onDraw)
            onDraw(target(Layer::Front));
        EndImage();
        return 1;
    }

    /// Takes room for what `onDraw` draws.
    std::function<void()> onLayout;
    std::function<void(HDC)> onDraw;
};
