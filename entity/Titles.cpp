#include "entity/RBaseEnt.h"
#include "entity/Scope.h"

#include <climits>
#include <string>
#include <utility>
#include <vector>

namespace {

constexpr int MAX_SHRINKS = 20;
constexpr int MAIN_TITLE_SPOT = 11;
constexpr int SUB_TITLE_SPOT = 12;
constexpr int TOP_LINE_SPOT = 13;
constexpr int BOTTOM_LINE_SPOT = 14;

/// A part of a title line, and the point and alignment it is written at.
struct Piece {
    std::string_view text;
    int align;
    int x;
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

    /// Shrinks the font's cell until the parts of the line stand side by side.
    void fit(FontRequest& font, std::string_view line, FontSet fontSet) const;
    /// The line stands in the middle of a band that begins at `top`.
    void draw(const LineStyle& style, std::string_view line, int top, int bandHeight, int number) const;

private:
    std::vector<Piece> piecesOf(std::string_view line) const;
    RECT placeOf(const Piece& piece, const FontRequest& font, int top) const;
    bool overlap(std::string_view line, const FontRequest& font) const;

    RBaseEnt& m_chart;
    HDC m_dc;
};

std::vector<Piece> TitleBlock::piecesOf(std::string_view line) const
{
    const char separator = m_chart.textSeparator();
    const int middle = m_chart.nCanvasWidth / 2;
    const std::size_t first = line.find(separator);
    if (first == std::string_view::npos)
        return {{line, TA_CENTER, middle, 0}};

    std::vector<Piece> pieces = {{line.substr(0, first), TA_LEFT, m_chart.rcDrawArea.left, 0}};
    // What follows a single separator has no place.
    if (const std::size_t second = line.find(separator, first + 1); second != std::string_view::npos) {
        pieces.push_back({line.substr(first + 1, second - first - 1), TA_CENTER, middle, 1});
        pieces.push_back({line.substr(second + 1), TA_RIGHT,
            m_chart.rcDrawArea.right - ToInt(m_chart.nCanvasWidth * 0.002), 2});
    }
    std::erase_if(pieces, [](const Piece& piece) { return piece.text.empty(); });
    return pieces;
}

RECT TitleBlock::placeOf(const Piece& piece, const FontRequest& font, int top) const
{
    const int width = m_chart.MeasureTitle(font, piece.text, 1);
    const int left = piece.align == TA_LEFT    ? piece.x
                     : piece.align == TA_RIGHT ? piece.x - width
                                               : piece.x - width / 2;
    return {left, top, left + width, top + font.height};
}

bool TitleBlock::overlap(std::string_view line, const FontRequest& font) const
{
    int end = INT_MIN;
    for (const Piece& piece : piecesOf(line)) {
        const RECT place = placeOf(piece, font, 0);
        if (place.left < end)
            return true;
        end = place.right;
    }
    return false;
}

void TitleBlock::fit(FontRequest& font, std::string_view line, FontSet fontSet) const
{
    m_chart.FitFontToWidth(font.height, font.width, ToInt(m_chart.nCanvasWidth * 0.98), line, 2, fontSet);
    for (int i = 0; i < MAX_SHRINKS && overlap(line, font); ++i) {
        font.height = ToInt(font.height * SHRINK);
        font.width = ToInt(font.width * SHRINK);
    }
}

void TitleBlock::draw(
    const LineStyle& style, std::string_view line, int top, int bandHeight, int number) const
{
    const int y = top + (bandHeight - style.font.height) / 2;
    const Selected font(m_dc, m_chart.CreateImageFont(style.font));
    const bool shadowed = m_chart.nTextEffect == 2 || (m_chart.nTextEffect == 1 && style.bold);
    for (const Piece& piece : piecesOf(line)) {
        SetTextAlign(m_dc, piece.align | TA_TOP);
        if (shadowed)
            m_chart.TextOutShadowed(m_dc, piece.x, y, piece.text);
        TextOut(m_dc, piece.x, y, piece.text);
        if (style.hotSpotKind == 0)
            continue;
        const RECT place = placeOf(piece, style.font, y);
        m_chart.hsTitles.Add(
            {place.left, place.top, place.right, place.bottom, style.hotSpotKind, number, piece.number});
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
