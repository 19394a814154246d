#include "base/Scope.h"
#include "entity/RBaseEnt.h"

#include <algorithm>
#include <cstring>
#include <string>

namespace {

constexpr int MAX_SHRINKS = 20;

bool isMeasured(int size)
{
    return size >= 1 && size <= MAX_TEXT_SIZE;
}

struct Widest {
    int index = 0;
    int width = 0;
    void take(int candidate, int candidateWidth)
    {
        if (candidateWidth > width)
            *this = {candidate, candidateWidth};
    }
};

/// The widest line of a label whose lines are parted by the separator.
std::string_view widestLine(const Ruler& ruler, std::string_view label, char separator, int& width)
{
    std::string_view widest;
    width = 0;
    for (std::size_t start = 0; start <= label.size();) {
        const std::size_t end = std::min(label.find(separator, start), label.size());
        const std::string_view line = label.substr(start, end - start);
        if (const int w = ruler.widthOf(std::string(line) + ' '); w > width) {
            widest = line;
            width = w;
        }
        start = end + 1;
    }
    return widest;
}

/// 1, 10, 100 ...: the lowest number with as many digits.
int firstOfItsLength(int number)
{
    int first = 1;
    while (number / first >= 10)
        first *= 10;
    return first;
}

} // namespace

int RBaseEnt::MeasureText(const MeasureRequest& request) const
{
    if (!isMeasured(request.height) || !isMeasured(request.width))
        return 0;
    return MeasureTitle({.height = request.height,
                            .width = request.width,
                            .weight = request.bold ? 800 : 400,
                            .italic = request.italic != 0,
                            .underline = request.underline != 0,
                            .charset = nCharacterSet,
                            .face = std::string(request.face)},
        request.text, request.extra);
}

int RBaseEnt::MeasureTitle(FontRequest font, std::string_view text, int extra) const
{
    const Selected selected(ruler.dc(), CreateImageFont(std::move(font)));
    return ruler.widthOf(std::string(text).append(static_cast<std::size_t>(std::max(extra, 0)), 'X'));
}

FontRequest RBaseEnt::FontInForce(FontSet fontSet) const
{
    FontRequest font;
    font.charset = nCharacterSet;
    switch (fontSet) {
    case FontSet::MainTitle: {
        // A character set of its own may follow the face.
        const std::size_t separator = szActiveMainTitleFont.find(textSeparator());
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

HFONT RBaseEnt::CreateLabelFont(int height, int width, int escapement) const
{
    FontRequest font = FontInForce(FontSet::Label);
    font.height = height;
    font.width = width;
    font.escapement = escapement;
    return CreateImageFont(std::move(font));
}

void RBaseEnt::FitFontToWidth(
    int& height, int& width, int maximum, std::string_view text, int extra, FontSet fontSet) const
{
    FontRequest font = FontInForce(fontSet);
    const auto measured = [&] {
        font.height = height;
        font.width = width;
        return MeasureTitle(font, text, extra);
    };
    const auto shrink = [&](double factor) {
        height = ToInt(height * factor);
        width = ToInt(width * factor);
    };

    int needed = measured();
    if (needed <= maximum)
        return;
    shrink(static_cast<double>(std::max(maximum, 0)) / needed);
    for (int i = 0; i < MAX_SHRINKS && measured() > maximum; ++i)
        shrink(SHRINK);
}

int RBaseEnt::FindWidestSubsetLabel(SIZE cell, bool wantIndex) const
{
    if (cell.cy == 0)
        return 0;
    const Selected font(ruler.dc(), CreateLabelFont(cell.cy, cell.cx));
    Widest widest;
    for (int subset = 0; subset < nSubsets; ++subset)
        widest.take(subset, ruler.widthOf(szaSubsetLabels.GetLabel(subset)));
    return wantIndex ? widest.index : widest.width;
}

int RBaseEnt::FindWidestPointLabel(bool wantIndex)
{
    if (nPointLabelHeight == 0)
        return 0;
    const Selected font(ruler.dc(), CreateLabelFont(nPointLabelHeight, nPointLabelWidth));
    const bool inLines =
        nPointLabelLines != 0 && !bHorizontalBars && !bPointLabelsVertical && !bPointLabelsSlanted;
    const auto widthOf = [&](const std::string& label) {
        if (!inLines)
            return ruler.widthOf(label + ' ');
        int width = 0;
        szWidestPointPiece = widestLine(ruler, label, textSeparator(), width);
        return width;
    };

    int& known = nWidestPointLabel[inLines ? 1 : 0];
    if (!szPointLabelSample.empty())
        return wantIndex ? std::max(known, 0) : ruler.widthOf(szPointLabelSample + ' ');
    if (known < 0) {
        Widest widest;
        const auto measure = [&](int point) { widest.take(point, widthOf(szaPointLabels.GetLabel(point))); };
        const int given = std::min(szaPointLabels.GetSize(), nPoints);
        for (int point = 0; point < given; ++point)
            measure(point);
        // The others are numbers. Digits are equally wide, so the first of the longest stands for all.
        if (given < nPoints)
            measure(std::max(given, firstOfItsLength(nPoints) - 1));
        known = widest.index;
    }
    const int width = widthOf(szaPointLabels.GetLabel(known));
    return wantIndex ? known : width;
}

void RBaseEnt::ApplyDecimalSeparator(std::string& text) const
{
    if (const std::size_t point = text.find('.'); point != std::string::npos)
        text.replace(point, 1, objectIntl.sDecimal);
}
