/*
 * Draws the titles and the lines above and below the chart, and records hot spots for them.
 * DrawTitles runs a TitleBlock from the main title down to the top lines, with m_top moving on by
 * the height of each band, and then the bottom lines upwards from the lower edge. For each line a
 * font is chosen and shrunk to the canvas, piecesOf splits the text at its separators, and draw
 * puts the pieces side by side. The main title must come before the subtitle, which takes the
 * height of its font as a limit.
 */
#include "base/Scope.h"
#include "entity/RBaseEnt.h"

#include <algorithm>
#include <string_view>
#include <vector>

namespace {

/// A part of a title line.
struct Piece {
    // Refers to the characters of the line, which must live as long as the piece.
    std::string_view text;
    int align;
    // Measured with one more character "X", so that neighbours do not touch.
    int width;
    // Position within the line, from 0 at the left; handed on to the hot spot.
    int number;
};

/// Lines of the title block that share a font.
struct LineStyle {
    FontRequest font;
    bool bold;
    int hotSpotKind; ///< 0 for no hot spots
};

/// The lines above and below the chart, drawn from the outside inwards. A line may have a part at the left
/// edge, one in the middle and one at the right edge, parted by separators.
class TitleBlock {
public:
    TitleBlock(const RBaseEnt& chart, HDC dc, Canvas& canvas)
        : m_chart(chart), m_dc(dc), m_canvas(canvas), m_top(chart.rcDrawArea.top)
    {}

    void drawMainTitle();
    void drawSubTitle();
    void drawTopLines();
    void drawBottomLines();

private:
    FontRequest fontOf(FontSet fontSet, int height) const;
    /// Shrinks the font until the line has room.
    void fit(FontRequest& font, std::string_view line, FontSet fontSet) const;
    LineStyle styleOf(const CLabelArray& lines, float scale, int hotSpotKind) const;
    std::vector<Piece> piecesOf(std::string_view line, const FontRequest& font) const;
    /// The line stands in the middle of a band that begins at `top`.
    void draw(const LineStyle& style, std::string_view line, int top, int bandHeight, int number) const;

    const RBaseEnt& m_chart;
    HDC m_dc;
    Canvas& m_canvas;
    int m_top;                ///< of the next line above the chart
    FontRequest m_mainFont{}; ///< height 0 without a main title
};

FontRequest TitleBlock::fontOf(FontSet fontSet, int height) const
{
    FontRequest font = m_chart.FontInForce(fontSet);
    font.height = height;
    return font;
}

void TitleBlock::fit(FontRequest& font, std::string_view line, FontSet fontSet) const
{
    // The line may take 98 % of the canvas, 980 of 1000 pixels, with two characters "X" counted in
    // as a margin. It is measured whole, separators included.
    const int room = ToInt(m_chart.nCanvasWidth * 0.98);
    // Only the height matters here, so the width of the cell can stay 0.
    SIZE cell = {0, font.height};
    m_chart.FitFontToWidth(cell, room, line, 2, fontSet);
    font.height = cell.cy;
}

void TitleBlock::drawMainTitle()
{
    if (m_chart.szMainTitle.empty())
        return;
    m_mainFont = fontOf(FontSet::MainTitle, m_chart.nMainTitleHeight);
    fit(m_mainFont, m_chart.szMainTitle, FontSet::MainTitle);
    draw({m_mainFont, m_chart.nActiveMainTitleBold != 0,
             m_chart.nTitleHotSpots ? SpotKind::MainTitle : SpotKind::None},
        m_chart.szMainTitle, m_top, m_chart.nMainTitleHeight, 0);
    // Moves on by the full band, not by the height of a shrunken font, so what follows does not
    // depend on the length of the title.
    m_top += m_chart.nMainTitleHeight;
}

void TitleBlock::drawSubTitle()
{
    if (m_chart.szSubTitle.empty())
        return;
    FontRequest font = fontOf(FontSet::SubTitle, m_chart.nSubTitleHeight);
    fit(font, m_chart.szSubTitle, FontSet::SubTitle);
    // A subtitle never stands taller than its title.
    if (!m_chart.szMainTitle.empty())
        font.height = std::min(font.height, m_mainFont.height);
    draw({font, m_chart.nActiveSubTitleBold != 0,
             m_chart.nTitleHotSpots ? SpotKind::SubTitle : SpotKind::None},
        m_chart.szSubTitle, m_top, m_chart.nSubTitleHeight, 0);
    m_top += m_chart.nSubTitleHeight;
}

LineStyle TitleBlock::styleOf(const CLabelArray& lines, float scale, int hotSpotKind) const
{
    const auto scaled = [scale](int length) { return ToInt(length * static_cast<double>(scale)); };
    FontRequest font = fontOf(FontSet::SubTitle, scaled(m_chart.nTextHeight));
    // Fits one font to line after line, starting from the height that the lines before left. The
    // longest line thus decides the size for all of them.
    for (int i = 0; i < lines.GetSize(); ++i)
        fit(font, lines.GetLabelCopy(i), FontSet::SubTitle);
    return {font, m_chart.nActiveSubTitleBold != 0, hotSpotKind};
}

void TitleBlock::drawTopLines()
{
    const CLabelArray& lines = m_chart.szaTopLines;
    const LineStyle style = styleOf(
        lines, m_chart.fTopLineTextScale, m_chart.nTopLineHotSpots ? SpotKind::TopLine : SpotKind::None);
    // The bands keep the height before fitting; lines with a smaller font are centered in them by
    // draw.
    const int height = ToInt(m_chart.nTextHeight * static_cast<double>(m_chart.fTopLineTextScale));
    for (int i = 0; i < lines.GetSize(); ++i, m_top += height)
        draw(style, lines.GetLabelCopy(i), m_top, height, i);
}

void TitleBlock::drawBottomLines()
{
    const CLabelArray& lines = m_chart.szaBottomLines;
    const LineStyle style = styleOf(lines, m_chart.fBottomLineTextScale,
        m_chart.nBottomLineHotSpots ? SpotKind::BottomLine : SpotKind::None);
    const int height = ToInt(m_chart.nTextHeight * static_cast<double>(m_chart.fBottomLineTextScale));
    // The first line is the lowest.
    for (int i = 0; i < lines.GetSize(); ++i)
        draw(style, lines.GetLabelCopy(i), m_chart.rcDrawArea.bottom - (i + 1) * height, height, i);
}

// Splits a line at its first two separators. If "|" were the separator, "Left|Mid|Right" would
// have them at 4 and 8 and give three pieces, "Left|Mid" only the left one, and "Mid" a single
// centered one. Further separators stay in the right piece.
std::vector<Piece> TitleBlock::piecesOf(std::string_view line, const FontRequest& font) const
{
    const auto piece = [&](std::string_view text, int align, int number) {
        return Piece{text, align, m_chart.MeasureTitle(font, text, 1), number};
    };
    const TextSeparator separator = m_chart.textSeparator();
    const std::size_t first = separator.find(line);
    if (first == std::string_view::npos)
        return {piece(line, TA_CENTER, 0)};
    const std::size_t second = separator.find(line, first + 1);
    // What follows a single separator has no place.
    if (second == std::string_view::npos)
        return {piece(line.substr(0, first), TA_LEFT, 0)};
    return {piece(line.substr(0, first), TA_LEFT, 0),
        piece(line.substr(first + 1, second - first - 1), TA_CENTER, 1),
        piece(line.substr(second + 1), TA_RIGHT, 2)};
}

void TitleBlock::draw(
    const LineStyle& style, std::string_view line, int top, int bandHeight, int number) const
{
    // Centers the font in its band: a height of 30 in a band of 40 starts 5 below the top.
    const int y = top + (bandHeight - style.font.height) / 2;
    const int leftEdge = m_chart.rcDrawArea.left;
    const int rightEdge = m_chart.rcDrawArea.right - ToInt(m_chart.nCanvasWidth * 0.002);
    const bool shadowed = isShadowed(m_chart, style.bold);
    const Selected font(m_dc, CreateFont(style.font));

    const std::vector<Piece> pieces = piecesOf(line, style.font);
    for (const Piece& piece : pieces) {
        // An empty part is not drawn and gets no hot spot, but its width still counts when the
        // middle one is moved.
        if (piece.text.empty())
            continue;
        int left = piece.align == TA_LEFT    ? leftEdge
                   : piece.align == TA_RIGHT ? rightEdge - piece.width
                                             : (m_chart.nCanvasWidth - piece.width) / 2;
        // A long part beside it moves the middle one.
        if (piece.align == TA_CENTER && pieces.size() == 3)
            left = std::max(
                std::min(left, rightEdge - pieces[2].width - piece.width), leftEdge + pieces[0].width);
        // The text functions take x as the left end, right end or middle of the text, depending on
        // the alignment set below.
        const int x = piece.align == TA_LEFT    ? left
                      : piece.align == TA_RIGHT ? left + piece.width
                                                : left + piece.width / 2;
        SetTextAlign(m_dc, piece.align | TA_TOP);
        // The shadow goes first, so that the text covers it where they overlap.
        if (shadowed)
            m_canvas.TextOutShadowed(m_dc, x, y, piece.text);
        TextOut(m_dc, x, y, piece.text);
        if (style.hotSpotKind != 0)
            m_canvas.hsTitles.Add({left, y, left + piece.width, y + style.font.height, style.hotSpotKind,
                number, piece.number});
    }
}

} // namespace

void RBaseEnt::DrawTitles(Canvas& onto) const
{
    // Without a target for the front layer nothing is drawn, and no hot spots are added either.
    const HDC dc = onto.target(Layer::Front);
    if (!dc)
        return;
    onto.SetTextColorTracked(dc, dwCurDeskForeColor);
    SetBkMode(dc, TRANSPARENT);
    TitleBlock block(*this, dc, onto);
    // The first three calls share m_top and must keep this order; the bottom lines do not use it.
    block.drawMainTitle();
    block.drawSubTitle();
    block.drawTopLines();
    block.drawBottomLines();
}
