/*
 * Measures text in the fonts of the chart and shrinks fonts to a given width. FontInForce turns
 * the settings into a FontRequest without a size, callers add the height, and MeasureTitle selects
 * that font into the ruler's device context to get the width. The other measuring methods all end
 * there.
 */
#include "base/Scope.h"
#include "entity/RBaseEnt.h"
#include "entity/TextCell.h"

#include <algorithm>
#include <cstring>
#include <string>

namespace {

constexpr int MAX_SHRINKS = 20;

bool isMeasured(int size)
{
    return size >= 1 && size <= MAX_TEXT_SIZE;
}

} // namespace

int RBaseEnt::MeasureText(const MeasureRequest& request) const
{
    // A size out of range gives a width of 0 without creating a font.
    if (!isMeasured(request.height) || !isMeasured(request.width))
        return 0;
    return MeasureTitle({.height = request.height,
                            .weight = request.bold ? 800 : 400,
                            .italic = request.italic != 0,
                            .underline = request.underline != 0,
                            .charset = nCharacterSet,
                            .face = std::string(request.face)},
        request.text, request.extra);
}

int RBaseEnt::MeasureTitle(const FontRequest& font, std::string_view text, int extra) const
{
    const Selected selected(ruler.dc(), CreateFont(font));
    // Extra characters are measured as part of the same string, as a reserve of room. A negative
    // count adds none.
    return ruler.widthOf(std::string(text).append(static_cast<std::size_t>(std::max(extra, 0)), 'X'));
}

FontRequest RBaseEnt::FontInForce(FontSet fontSet) const
{
    // The height and escapement stay at their defaults; whoever asks must set the height before
    // measuring or drawing.
    FontRequest font;
    font.charset = nCharacterSet;
    switch (fontSet) {
    case FontSet::MainTitle: {
        // A character set of its own may follow the face.
        const std::size_t separator = textSeparator().find(szActiveMainTitleFont);
        // Without a separator the position is npos, so substr keeps the whole string as the face
        // and the character set stays that of the chart.
        font.face = szActiveMainTitleFont.substr(0, separator);
        if (separator != std::string::npos)
            font.charset = ToInt(ParseNumber(std::string_view(szActiveMainTitleFont).substr(separator + 1)));
        font.weight = nMainTitleWeight;
        font.italic = nActiveMainTitleItalic != 0;
        font.underline = nActiveMainTitleUnderline != 0;
        break;
    }
    case FontSet::SubTitle:
        font.face = szActiveSubTitleFont;
        font.weight = nSubTitleWeight;
        font.italic = nActiveSubTitleItalic != 0;
        font.underline = nActiveSubTitleUnderline != 0;
        break;
    case FontSet::Label:
        font.face = szActiveLabelFont;
        font.weight = nLabelWeight;
        font.italic = nActiveLabelItalic != 0;
        font.underline = nActiveLabelUnderline != 0;
        break;
    }
    return font;
}

HFONT RBaseEnt::LabelFontOf(int height, int escapement) const
{
    FontRequest font = FontInForce(FontSet::Label);
    font.height = height;
    font.escapement = escapement;
    return CreateFont(font);
}

int labelLength(const RBaseEnt& chart, SIZE cell, std::string_view text, int extra)
{
    if (cell.cx < 1 || cell.cy < 1)
        return 0;
    FontRequest font = chart.FontInForce(FontSet::Label);
    font.height = cell.cy;
    return chart.MeasureTitle(font, text, extra);
}

// Leaves the cell alone if the text already fits. Otherwise both sides shrink by the same factors,
// though only the height takes part in measuring.
void RBaseEnt::FitFontToWidth(
    SIZE& cell, int maximum, std::string_view text, int extra, FontSet fontSet) const
{
    FontRequest font = FontInForce(fontSet);
    const auto measured = [&] {
        font.height = cell.cy;
        return MeasureTitle(font, text, extra);
    };
    const auto shrink = [&](double factor) { cell = {ToInt(cell.cx * factor), ToInt(cell.cy * factor)}; };

    int needed = measured();
    if (needed <= maximum)
        return;
    // One jump gets close: a text of 300 in a room of 200 turns a height of 30 into 20. Text
    // widths do not follow the height exactly, so the loop below takes off the rest, in at most
    // MAX_SHRINKS steps.
    shrink(static_cast<double>(std::max(maximum, 0)) / needed);
    for (int i = 0; i < MAX_SHRINKS && measured() > maximum; ++i)
        shrink(SHRINK);
}

void RBaseEnt::ApplyDecimalSeparator(std::string& text) const
{
    // Only the first point is replaced, and a text without one stays as it is.
    if (const std::size_t point = text.find('.'); point != std::string::npos)
        text.replace(point, 1, objectIntl.sDecimal);
}
