#include "entity/RBaseEnt.h"
#include "entity/Scope.h"

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

namespace {

constexpr int MAIN_TITLE_SPOT = 11;
constexpr int SUB_TITLE_SPOT = 12;
constexpr int TOP_LINE_SPOT = 13;
constexpr int BOTTOM_LINE_SPOT = 14;

/// A part of a title line.
struct Piece {
    std::string_view text;
    int align;
    int width;
    int number;
};

/// Lines of the title block that share a font.
struct LineStyle {
    FontRequest font;
    bool bold;
    int hotSpotKind; ///< 0 for no hot spots
};

/// Writes the lines around the chart. A line may have a part at the left edge, one in the middle and one at
/// the right edge, parted by separators.
class TitleBlock {
public:
    TitleBlock(RBaseEnt& chart, HDC dc) : m_chart(chart), m_dc(dc) {}

    /// Shrinks the font's cell until the line has room.
    void fit(FontRequest& font, std::string_view line, FontSet fontSet) const;
    /// The line stands in the middle of a band that begins at `top`.
    void draw(const LineStyle& style, std::string_view line, int top, int bandHeight, int number) const;

private:
    std::vector<Piece> piecesOf(std::string_view line, const FontRequest& font) const;

    RBaseEnt& m_chart;
    HDC m_dc;
};

std::vector<Piece> TitleBlock::piecesOf(std::string_view line, const FontRequest& font) const
{
    const auto piece = [&](std::string_view text, int align, int number) {
        return Piece{text, align, m_chart.MeasureTitle(font, text, 1), number};
    };
    const char separator = m_chart.textSeparator();
    const std::size_t first = line.find(separator);
    if (first == std::string_view::npos)
        return {piece(line, TA_CENTER, 0)};
    const std::size_t second = line.find(separator, first + 1);
    // What follows a single separator has no place.
    if (second == std::string_view::npos)
        return {piece(line.substr(0, first), TA_LEFT, 0)};
    return {piece(line.substr(0, first), TA_LEFT, 0),
        piece(line.substr(first + 1, second - first - 1), TA_CENTER, 1),
        piece(line.substr(second + 1), TA_RIGHT, 2)};
}

void TitleBlock::fit(FontRequest& font, std::string_view line, FontSet fontSet) const
{
    m_chart.FitFontToWidth(font.height, font.width, ToInt(m_chart.nCanvasWidth * 0.98), line, 2, fontSet);
}

void TitleBlock::draw(
    const LineStyle& style, std::string_view line, int top, int bandHeight, int number) const
{
    const int y = top + (bandHeight - style.font.height) / 2;
    const int leftEdge = m_chart.rcDrawArea.left;
    const int rightEdge = m_chart.rcDrawArea.right - ToInt(m_chart.nCanvasWidth * 0.002);
    const bool shadowed = m_chart.nTextEffect == 2 || (m_chart.nTextEffect == 1 && style.bold);
    const Selected font(m_dc, m_chart.CreateImageFont(style.font));

    const std::vector<Piece> pieces = piecesOf(line, style.font);
    for (const Piece& piece : pieces) {
        if (piece.text.empty())
            continue;
        int x = piece.align == TA_LEFT    ? leftEdge
                : piece.align == TA_RIGHT ? rightEdge
                                          : m_chart.nCanvasWidth / 2;
        // A long part beside it moves the middle one.
        if (piece.align == TA_CENTER && pieces.size() == 3)
            x = std::max(std::min(x, rightEdge - pieces[2].width - piece.width / 2),
                leftEdge + pieces[0].width + piece.width / 2);
        SetTextAlign(m_dc, piece.align | TA_TOP);
        if (shadowed)
            m_chart.TextOutShadowed(m_dc, x, y, piece.text);
        TextOut(m_dc, x, y, piece.text);
        if (style.hotSpotKind == 0)
            continue;
        const int left = piece.align == TA_LEFT    ? x
                         : piece.align == TA_RIGHT ? x - piece.width
                                                   : x - piece.width / 2;
        m_chart.hsTitles.Add(
            {left, y, left + piece.width, y + style.font.height, style.hotSpotKind, number, piece.number});
    }
}

} // namespace

void RBaseEnt::DrawTitles()
{
    const HDC dc = target(Layer::Front);
    if (!dc)
        return;
    SetTextColorTracked(dc, dwCurDeskForeColor);
    SetBkMode(dc, TRANSPARENT);
    const TitleBlock block(*this, dc);
    const auto fontOf = [this](FontSet fontSet, int height, int width) {
        FontRequest font = FontInForce(fontSet);
        font.height = height;
        font.width = width;
        return font;
    };
    int y = rcDrawArea.top;

    FontRequest mainFont = fontOf(FontSet::MainTitle, nMainTitleHeight, nMainTitleWidth);
    if (!szMainTitle.empty()) {
        block.fit(mainFont, szMainTitle, FontSet::MainTitle);
        block.draw({mainFont, nActiveMainTitleBold != 0, nTitleHotSpots ? MAIN_TITLE_SPOT : 0}, szMainTitle,
            y, nMainTitleHeight, 0);
        y += nMainTitleHeight;
    }
    if (!szSubTitle.empty()) {
        FontRequest font = fontOf(FontSet::SubTitle, nSubTitleHeight, nSubTitleWidth);
        block.fit(font, szSubTitle, FontSet::SubTitle);
        // A subtitle never stands taller than its title.
        if (!szMainTitle.empty() && font.height > mainFont.height) {
            font.height = mainFont.height;
            font.width = mainFont.width;
        }
        block.draw({font, nActiveSubTitleBold != 0, nTitleHotSpots ? SUB_TITLE_SPOT : 0}, szSubTitle, y,
            nSubTitleHeight, 0);
        y += nSubTitleHeight;
    }

    const auto drawLines = [&](const CLabelArray& lines, float scale, int first, int direction,
                               int hotSpotKind) {
        const int height = ToInt(nTextHeight * static_cast<double>(scale));
        FontRequest font = fontOf(FontSet::SubTitle, height, ToInt(nTextWidth * static_cast<double>(scale)));
        for (int i = 0; i < lines.GetSize(); ++i)
            block.fit(font, lines.GetLabelCopy(i), FontSet::SubTitle);
        const LineStyle style{font, nActiveSubTitleBold != 0, hotSpotKind};
        int top = direction > 0 ? first : first - height;
        for (int i = 0; i < lines.GetSize(); ++i, top += direction * height)
            block.draw(style, lines.GetLabelCopy(i), top, height, i);
    };
    drawLines(szaTopLines, fTopLineTextScale, y, 1, nTopLineHotSpots ? TOP_LINE_SPOT : 0);
    // The first of the bottom lines is the lowest.
    drawLines(szaBottomLines, fBottomLineTextScale, rcDrawArea.bottom, -1,
        nBottomLineHotSpots ? BOTTOM_LINE_SPOT : 0);
}
