#pragma once

#include "xy/core/BaseGrph.h"
#include "xy/scaling/LabelText.h"

#include <string_view>

/// Which way a text reads, as the angle of its font.
enum class Reading { Level = 0, Upward = 900, Downward = 2700 };

/// Of a label or title of an axis: its own, or that of the other texts around the plotting area
COLORREF axisTextColor(const BaseGrph& chart, COLORREF own);

/// Writes texts of one font of the chart. A text is placed by the upper left corner of the box that it
/// covers, whichever way it reads, so that its place, its drawing and its hot spot agree.
class TextWriter {
public:
    TextWriter(const RBaseEnt& chart, Canvas& canvas, HDC dc, SIZE cell, Reading reading = Reading::Level);
    ~TextWriter();
    TextWriter(const TextWriter&) = delete;
    TextWriter& operator=(const TextWriter&) = delete;

    /// Size of the box.
    SIZE sizeOf(std::string_view text) const;
    /// With the shadow that the chart's texts have.
    void write(std::string_view text, POINT corner) const;
    void write(std::string_view text, POINT corner, COLORREF color) const;
    Reading reading() const { return m_reading; }

private:
    const RBaseEnt& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    SIZE m_cell;
    Reading m_reading;
    HFONT m_font;
};

/// Writes axis labels: a number, and the power behind it smaller and raised.
class LabelWriter {
public:
    LabelWriter(const RBaseEnt& chart, Canvas& canvas, HDC dc, SIZE cell, Reading reading);

    SIZE sizeOf(const PowerLabel& label) const;
    void write(const PowerLabel& label, POINT corner, COLORREF color) const;

private:
    /// Calls `each` with the writer and the text of each piece, in reading order.
    template <class Each>
    void forEachPiece(const PowerLabel& label, Each each) const;

    TextWriter m_number;
    TextWriter m_power;
};
