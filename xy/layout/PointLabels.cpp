/*
 * Decides which points of the x axis get labels, and answers what other layout steps ask about
 * dates and table rows. choosePointLabels stores the step, as 100 per point, together with the
 * first label and the count. labeledPoints and countLabelSlots read these back from the chart, so
 * they depend on the choice having been made. Points are numbered from 1 within the view, whereas
 * the list of visible points is indexed from 0.
 */
#include "xy/layout/PointLabels.h"

#include "xy/core/AxisChoices.h"
#include "xy/layout/Surroundings.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int ALL_WANTED_BY_DEFAULT = 10;

/// Labels that fit when every step-th point has one: the last keeps off the end of the axis.
int labelCount(int points, int step)
{
    const int whole = points / step;
    // 12 points with step 4 leave no rest, so a third label would stand at the very end and only 2
    // are counted. 10 points leave 2, more than a quarter step, and both whole steps count. Fewer
    // points than a quarter step give -1.
    return points - whole * step >= 0.25 * step ? whole : whole - 1;
}

int stepFromList(const NCUIntArray& steps, int points, int wanted)
{
    int best = 1;
    int leastDifference = 30000;
    for (const int step : steps) {
        // A step of 0 would make labelCount divide by zero.
        if (step < 1)
            continue;
        const int difference = std::abs(labelCount(points, step) - wanted);
        // Of equally good steps the first in the list wins.
        if (difference < leastDifference) {
            leastDifference = difference;
            best = step;
        }
    }
    return best;
}

int chooseStep(const BaseGrph& chart, int points)
{
    if (chart.m_bHistogram || points < chart.nAllPointsLabeledBelow)
        return 1;
    const int wanted = chart.nWantedPointLabels < 0 ? ALL_WANTED_BY_DEFAULT : chart.nWantedPointLabels;
    if (!chart.naPointLabelSteps.IsEmpty())
        return stepFromList(chart.naPointLabelSteps, points, wanted);
    const double step = points / (wanted + 1.0);
    // 60 points with 10 labels wanted give 60 / 11 = 5.45, so 5. An exact half goes down, 2.5 to
    // 2.
    const bool roundsUp = std::ceil(step) - step < step - std::floor(step);
    return std::max(1, ToInt(roundsUp ? std::ceil(step) : std::floor(step)));
}

/// Number of the first labeled point: labels stay with their points while the points scroll.
int firstLabel(const BaseGrph& chart, int step)
{
    if (chart.nPointLabelOffset >= step)
        return 0;
    const int first = chart.visiblePoints.GetAtSafe(0);
    // With offset 1 and step 5, a view that begins at 7 gives (1 - 2) % 5 = -1 and so 4. Scrolled
    // on to 8 it gives 3, which is the same point if they are consecutive. The result lies between
    // 1 and step, as 0 stands for no shift.
    const int place = (chart.nPointLabelOffset % step - first % step) % step;
    return place <= 0 ? place + step : place;
}

} // namespace

void choosePointLabels(const BaseGrph& chart, AxisScale& scale, XYLayoutState& layout)
{
    // Where the early returns leave 0, countLabelSlots takes all visible points and labeledPoints
    // works out the count itself.
    layout.m_nZoomPointCount = 0;
    layout.m_nFirstLabelledPoint = 0;
    if (!chart.m_bPointXAxis)
        return;
    const int points = chart.visiblePoints.GetSize();
    const int step = chooseStep(chart, points);
    scale.dLabelStep = scale.dTickStep = 100.0 * step;
    if (step == 1)
        return;
    if (chart.m_nCurGraphAndTable != DisplayMode::GraphOnly || hasPointAlignedTables(chart)) {
        layout.m_nZoomPointCount = std::max(1, labelCount(points, step));
        return;
    }
    const int first = firstLabel(chart, step);
    layout.m_nFirstLabelledPoint = first;
    // 23 points, first 4 and step 5 give 19 / 5 + 1 = 4 labels, at 4, 9, 14 and 19.
    layout.m_nZoomPointCount = first == 0 ? points / step : first > points ? 0 : (points - first) / step + 1;
}

std::vector<int> labeledPoints(const BaseGrph& chart)
{
    const int inView = chart.m_bHistogram ? chart.m_nHistogramBins : chart.visiblePoints.GetSize();
    // Where the x values are the host's own, the axis may show only a few of a million numbers.
    const int points = std::min(inView, ToInt(chart.xAxis.dMax));
    // A step of 0 would keep the loop below from moving on.
    const int step = std::max(1, ToInt(chart.xAxis.dLabelStep / 100));
    const bool isShifted =
        chart.m_nCurGraphAndTable == DisplayMode::GraphOnly && chart.m_nFirstLabelledPoint > 0;
    const int count = chart.m_nZoomPointCount ? chart.m_nZoomPointCount : points / step;
    std::vector<int> numbers;
    for (int number = isShifted ? chart.m_nFirstLabelledPoint : step; number <= points; number += step) {
        if (static_cast<int>(numbers.size()) == count)
            break;
        // Numbers before the start of the axis are skipped without using up the count.
        if (number >= chart.xAxis.dMin)
            numbers.push_back(number);
    }
    return numbers;
}

int pointLabelPlace(const BaseGrph& chart, double number)
{
    return chart.rcGraphArea.left + ToInt((number - chart.xAxis.dMin) * chart.xAxis.dPixelsPerUnit + 0.5);
}

bool hasPointLabels(const BaseGrph& chart)
{
    return chart.nObjectType != DVOT_SGRAPH;
}

int countLabelSlots(const BaseGrph& chart)
{
    if (chart.m_bHistogram)
        return chart.m_nHistogramBins;
    // Once labels are thinned out, only the labeled points share the width, so each slot is wider
    // when their font is fitted.
    return chart.m_nZoomPointCount != 0 ? chart.m_nZoomPointCount : chart.visiblePoints.GetSize();
}

bool hasDates(const BaseGrph& chart)
{
    return chart.xDateMode() && !chart.m_bHistogram;
}

bool hasDateContext(const BaseGrph& chart)
{
    // Only category graphs have captions that tell it, too.
    const bool isWanted = chart.nObjectType == DVOT_GRAPH ? chart.nXDateLabelLayout == DateLabels::WithContext
                                                          : chart.nXDateLabelLayout != DateLabels::Alone;
    return hasDates(chart) && isWanted && chart.nXDisplayMode == AxisDisplay::All && !chart.bHorizontalBars &&
           chart.m_nCurGraphAndTable == DisplayMode::GraphOnly;
}

namespace {

bool listsAllSubsets(const BaseGrph& chart)
{
    return chart.m_nTableWhatActive == 1 && !chart.m_nStackedPercent;
}

} // namespace

bool emphasizesRows(const BaseGrph& chart)
{
    const int rows = chart.graphedSubsets.GetSize();
    if (listsAllSubsets(chart))
        return !chart.m_bHistogram && chart.visibleSubsets.GetSize() != rows;
    return chart.bSubsetScrolling && rows > chart.nScrollSubsetsActive;
}

bool isRowEmphasized(const BaseGrph& chart, int subset, int listIndex)
{
    // When 4 of 6 graphed subsets scroll, the list places 4 and 5 stand out.
    return emphasizesRows(chart) && (listsAllSubsets(chart) ? chart.visibleSubsets.Contains(subset)
                                                            : listIndex >= chart.nScrollSubsetsActive);
}

bool isTableRow(const BaseGrph& chart, int subset)
{
    return !chart.constantSubsets.holds(subset) && !(chart.m_bHistogram && chart.placeOf(subset).rightY);
}

int countTableRows(const BaseGrph& chart)
{
    if (chart.bHorizontalBars)
        return 0;
    return static_cast<int>(std::count_if(chart.graphedSubsets.begin(), chart.graphedSubsets.end(),
        [&](int subset) { return isTableRow(chart, subset); }));
}
