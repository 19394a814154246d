/*
 * Measures and draws chart texts that read level, upward or downward. A TextWriter keeps one font
 * for its whole life, and a LabelWriter pairs two writers, the second with a smaller cell, to set
 * a number and its power as one label. LabelWriter measures the whole label before it draws,
 * because turned pieces are placed from the far side of the box.
 */
#include "xy/decor/TextWriter.h"

#include "base/Scope.h"

#include <algorithm>

namespace {

constexpr double POWER_SIZE = 0.8;

// A cell of 10 by 20 gives 8 by 16. The floor of 1 matters because TextWriter::write draws nothing
// below a height of 1.
SIZE smaller(SIZE cell)
{
    return {std::max(1, ToInt(cell.cx * POWER_SIZE)), std::max(1, ToInt(cell.cy * POWER_SIZE))};
}

} // namespace

COLORREF axisTextColor(const BaseGrph& chart, COLORREF own)
{
    return own == DEFAULT_COLOR ? chart.dwCurDeskForeColor : own;
}

TextWriter::TextWriter(const RBaseEnt& chart, Canvas& canvas, HDC dc, SIZE cell, Reading reading)
    : m_chart(chart),
      m_canvas(canvas),
      m_dc(dc),
      m_cell(cell),
      m_reading(reading),
      m_font(chart.LabelFontOf(cell.cy, static_cast<int>(reading)))
{}

TextWriter::~TextWriter()
{
    // The writer owns its font, and a copy would delete the same handle a second time.
    DeleteObject(m_font);
}

SIZE TextWriter::sizeOf(std::string_view text) const
{
    const Borrowed font(m_chart.ruler.dc(), m_font);
    const int length = m_chart.ruler.widthOf(text);
    return m_reading == Reading::Level ? SIZE{length, m_cell.cy} : SIZE{m_cell.cy, length};
}

void TextWriter::write(std::string_view text, POINT corner, COLORREF color) const
{
    m_canvas.SetTextColorTracked(m_dc, color);
    write(text, corner);
}

// With the corner at (100, 50) and a box 12 wide and 40 high, an upward text starts at (100, 90)
// and a downward one at (112, 50).
void TextWriter::write(std::string_view text, POINT corner) const
{
    if (text.empty() || m_cell.cy < 1)
        return;
    // The font turns around the first letter's upper left corner.
    if (m_reading == Reading::Upward)
        corner.y += sizeOf(text).cy;
    else if (m_reading == Reading::Downward)
        corner.x += m_cell.cy;
    const Borrowed font(m_dc, m_font);
    // The shifts above count on this alignment, whatever the DC had before.
    SetTextAlign(m_dc, TA_LEFT | TA_TOP);
    if (areLabelsShadowed(m_chart))
        m_canvas.TextOutShadowed(m_dc, corner.x, corner.y, text);
    TextOut(m_dc, corner.x, corner.y, text);
}

LabelWriter::LabelWriter(const RBaseEnt& chart, Canvas& canvas, HDC dc, SIZE cell, Reading reading)
    : m_number(chart, canvas, dc, cell, reading), m_power(chart, canvas, dc, smaller(cell), reading)
{}

template <class Each>
void LabelWriter::forEachPiece(const PowerLabel& label, Each each) const
{
    const auto piece = [&each](const TextWriter& writer, const std::string& text) {
        if (!text.empty())
            each(writer, text);
    };
    piece(m_number, label.szPrefix + label.szNumber);
    piece(m_power, label.szPower);
    piece(m_number, label.szSuffix);
}

SIZE LabelWriter::sizeOf(const PowerLabel& label) const
{
    SIZE box;
    forEachPiece(label, [&](const TextWriter& writer, const std::string& text) {
        const SIZE size = writer.sizeOf(text);
        if (writer.reading() == Reading::Level)
            box = {box.cx + size.cx, std::max(box.cy, size.cy)};
        else
            box = {std::max(box.cx, size.cx), box.cy + size.cy};
    });
    return box;
}

void LabelWriter::write(const PowerLabel& label, POINT corner, COLORREF color) const
{
    const SIZE box = sizeOf(label);
    int written = 0;
    forEachPiece(label, [&](const TextWriter& writer, const std::string& text) {
        const SIZE size = writer.sizeOf(text);
        POINT place = corner;
        switch (writer.reading()) {
        case Reading::Level:
            place.x += written;
            written += size.cx;
            break;
        case Reading::Upward:
            // Upward texts start at the bottom, so the advance comes before the placing: in a box
            // 38 high a number 30 long lands 8 below the corner and a power 8 long at the corner.
            written += size.cy;
            place.y += box.cy - written;
            break;
        case Reading::Downward:
            // Letter tops point right here, so lining up the right edges raises the power: 16 wide
            // in a box of 20, it stands 4 right of the corner.
            place = {corner.x + box.cx - size.cx, corner.y + written};
            written += size.cy;
            break;
        }
        writer.write(text, place, color);
    });
}
