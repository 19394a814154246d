/*
 * Finds the one label that needs the most room, so that the layout can measure a single text
 * instead of all. For point labels the search runs in a large cell and the index is remembered in
 * the picture; later calls measure just that label in the current cell. When long labels have to
 * go, a limit in units of the large cell is set and the remembered index of those that stay is
 * cleared, which makes the next call search again. Subset labels are few enough to be measured
 * directly.
 */
#include "xy/layout/WidestLabels.h"

#include "base/Scope.h"
#include "xy/scaling/ValueText.h"

#include <algorithm>
#include <utility>

namespace {

// Of equally wide candidates the first one stays. A candidate without width is not taken, so the
// index can remain -1.
struct Widest {
    int index = -1;
    int width = 0;
    void take(int candidate, int candidateWidth)
    {
        if (candidateWidth > width)
            *this = {candidate, candidateWidth};
    }
};

/// 1, 10, 100 ...: the lowest number with as many digits.
int firstOfItsLength(int number)
{
    // 345 gives 100. Dividing the number instead of multiplying first ahead of the test keeps
    // first from growing beyond the number.
    int first = 1;
    while (number / first >= 10)
        first *= 10;
    return first;
}

bool areRowsDated(const BaseGrph& chart)
{
    return chart.bHorizontalBars && chart.xDateMode();
}

/// Measures point labels in a text cell.
class PointLabelWidths {
public:
    // The font is selected for as long as this object lives, and the measuring methods depend on
    // it.
    PointLabelWidths(const BaseGrph& chart, bool inLines, SIZE cell)
        : m_chart(chart), m_inLines(inLines), m_font(chart.ruler.dc(), chart.LabelFontOf(cell.cy))
    {}

    // The space at the end is the distance from the next label: it counts in the width but is not
    // part of the text returned.
    WidestLabel measure(std::string text) const
    {
        text.push_back(' ');
        const int width = m_chart.ruler.widthOf(text);
        text.pop_back();
        return {width, std::move(text)};
    }
    WidestLabel measurePoint(int point) const
    {
        std::string label = m_chart.bHorizontalBars ? rowName(m_chart, point)
                                                    : std::string(m_chart.szaPointLabels.GetLabel(point));
        return m_inLines ? widestLine(label) : measure(std::move(label));
    }
    /// Of those up to a width; -1 when there are none.
    int findWidest(int limit = PictureLayout::NO_LIMIT) const
    {
        Widest widest;
        const auto take = [&](int point) {
            // A label wider than the limit is passed over, so the result is the widest of those
            // that stay.
            if (const int width = measurePoint(point).width; width <= limit)
                widest.take(point, width);
        };
        // Dates repeat their lengths.
        constexpr int MANY_DATES = 1000;
        const int labels = m_chart.szaPointLabels.GetSize();
        // With 5 labels and 300 undated points, indexes 0 to 4 are measured and then index 99,
        // which is number 100, the first with three digits. With 150 labels the extra one is index
        // 150, since 99 has been measured already.
        const int given =
            std::min(areRowsDated(m_chart) ? std::max(labels, MANY_DATES) : labels, m_chart.nPoints);
        for (int point = 0; point < given; ++point)
            take(point);
        // The others are numbers. Digits are equally wide, so the first of the longest stands for all.
        if (given < m_chart.nPoints)
            take(std::max(given, firstOfItsLength(m_chart.nPoints) - 1));
        return widest.index;
    }

private:
    // The text returned is the widest line alone, not the whole label.
    WidestLabel widestLine(const std::string& label) const
    {
        WidestLabel widest;
        for (const std::string_view text : m_chart.textSeparator().split(label))
            if (WidestLabel line = measure(std::string(text)); line.width > widest.width)
                widest = std::move(line);
        return widest;
    }

    const BaseGrph& m_chart;
    bool m_inLines;
    Selected m_font;
};

/// Pictures of all sizes agree on the widest one of these: small texts are rounded.
constexpr SIZE LARGE = {0, 100};

bool areInLines(const BaseGrph& chart, const PictureLayout& picture)
{
    return chart.nPointLabelLines != 0 && !chart.bHorizontalBars && !picture.bPointLabelsVertical &&
           !picture.bPointLabelsSlanted;
}

} // namespace

WidestLabel findWidestPointLabel(const BaseGrph& chart, PictureLayout& picture)
{
    if (picture.nPointLabelHeight == 0)
        return {};
    const bool inLines = areInLines(chart, picture);
    const SIZE cell = {picture.nPointLabelWidth, picture.nPointLabelHeight};
    const PointLabelWidths widths(chart, inLines, cell);
    if (!chart.szPointLabelSample.empty())
        return widths.measure(chart.szPointLabelSample);
    const int limit = picture.nLongestPointLabel;
    // Dated rows, labels in lines and plain labels each have their own place, because a different
    // one may be widest in each. A limit has a place of its own, too.
    int& known = limit != PictureLayout::NO_LIMIT ? picture.nWidestThatStays
                                                  : picture.nWidestPointLabel[areRowsDated(chart) ? 2
                                                                              : inLines           ? 1
                                                                                                  : 0];
    // A negative index asks for a search, and is also what a search without a result leaves
    // behind. The searching object ends with this statement, before the label is measured in the
    // font of the actual cell.
    if (known < 0)
        known = PointLabelWidths(chart, inLines, LARGE).findWidest(limit);
    return known < 0 ? WidestLabel{} : widths.measurePoint(known);
}

// A sample stands for all labels, so none is left out then.
bool leaveOutLongPointLabels(const BaseGrph& chart, int tooMuch, PictureLayout& picture)
{
    const WidestLabel widest = findWidestPointLabel(chart, picture);
    if (!chart.szPointLabelSample.empty() || tooMuch >= widest.width)
        return false;
    const int width = PointLabelWidths(chart, areInLines(chart, picture), LARGE).measure(widest.text).width;
    // The limit is scaled to the large cell: if the widest label takes 80 and 20 are too much, a
    // large width of 400 gives 300. Staying at least 1 below the large width makes sure that the
    // widest label itself goes, whatever rounding does.
    picture.nLongestPointLabel =
        std::min(ToInt(static_cast<double>(width) * (widest.width - tooMuch) / widest.width), width - 1);
    // The label remembered before may exceed the new limit.
    picture.nWidestThatStays = -1;
    return true;
}

// Selects the font anew at each call, which suits a few points better than a search through all.
int pointLabelWidth(const BaseGrph& chart, const PictureLayout& picture, int point)
{
    const SIZE cell = {picture.nPointLabelWidth, picture.nPointLabelHeight};
    return PointLabelWidths(chart, areInLines(chart, picture), cell).measurePoint(point).width;
}

// The chart serves as its own picture here. The label is measured in the large cell because the
// limit is given in its units; without a limit nothing is measured.
bool isPointLabelLeftOut(const BaseGrph& chart, int point)
{
    return chart.nLongestPointLabel != PictureLayout::NO_LIMIT &&
           PointLabelWidths(chart, areInLines(chart, chart), LARGE).measurePoint(point).width >
               chart.nLongestPointLabel;
}

WidestLabel findWidestSubsetLabel(const BaseGrph& chart, SIZE cell)
{
    if (cell.cy == 0)
        return {};
    const Selected font(chart.ruler.dc(), chart.LabelFontOf(cell.cy));
    Widest widest;
    for (int subset = 0; subset < chart.nSubsets; ++subset)
        widest.take(subset, chart.ruler.widthOf(chart.szaSubsetLabels.GetLabel(subset)));
    // Where no label has a width, the first one is returned with width 0.
    return {widest.width, chart.szaSubsetLabels.GetLabel(std::max(widest.index, 0))};
}
