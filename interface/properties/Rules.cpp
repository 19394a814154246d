/*
 * Does what some properties need beyond plain storing. The rules that return bool receive the
 * field and the value in place of the store: they have to write whatever should change, and false
 * refuses the value. Follow-ups such as takeSubsetCount run after the write and read the new state
 * from the chart. Many functions ask for the kind of chart before they cast it; those that do not
 * must be attached to properties of the right kind only.
 */
#include "interface/properties/Rules.h"

#include "base/Debug.h"
#include "dvmethods.h"
#include "interface/properties/Fields.h"
#include "xy/view/ComputedSubsets.h"
#include "xy/view/Scrolling.h"

#include <iterator>
#include <utility>

namespace properties {

namespace {

std::int64_t cellCount(const RBaseEnt& chart)
{
    // Widened before multiplying: 100000 subsets of 100000 points would overflow an int.
    return static_cast<std::int64_t>(chart.nSubsets) * chart.nPoints;
}

template <class Array>
void growTo(Array& array, std::int64_t size)
{
    // Arrays never shrink here, and a size that SetSize cannot take as an int is passed over.
    if (size > array.GetSize() && size <= INT_MAX)
        array.SetSize(static_cast<int>(size));
}

/// Large charts get their memory at once instead of growing cell by cell.
void presizeDataArrays(RBaseEnt& chart)
{
    constexpr std::int64_t kLarge = 1000;
    const std::int64_t cells = cellCount(chart);
    // 10 subsets of 99 points are left alone; with 100 points the arrays grow to 1000 cells.
    if (cells < kLarge)
        return;
    const auto grow = [cells](int useDoubles, NCFloatArray& floats, NCDoubleArray& doubles) {
        // Just the array of the precision in use grows; the other one would take memory for
        // nothing.
        useDoubles ? growTo(doubles, cells) : growTo(floats, cells);
    };
    if (chart.nObjectType == DVOT_SGRAPH3D) {
        auto& surface = static_cast<SGraph3D&>(chart);
        grow(surface.nYDataDouble, surface.faYData, surface.daYData);
        grow(surface.nXDataDouble, surface.faXData, surface.daXData);
        grow(surface.nZDataDouble, surface.faZData, surface.daZData);
    } else if (isXYKind(chart.nObjectType)) {
        auto& graph = static_cast<BaseGrph&>(chart);
        grow(graph.nYDataDouble, graph.faYData, graph.daYData);
        // Points without a label show their number, so that list grows only with the labels.
        if (chart.nObjectType != DVOT_GRAPH)
            grow(graph.nXDataDouble, graph.faXData, graph.daXData);
    } else {
        growTo(chart.faYData, cells);
        growTo(chart.faXData, cells);
    }
}

/// The data cursor as a host moves it: with the mouse, or from point to point.
bool followsMouse(const RBaseEnt& chart, std::initializer_list<int> modes)
{
    return std::find(modes.begin(), modes.end(), chart.nCursorMode) != modes.end();
}

/// A cell that cannot be read counts as missing.
bool isMissing(const RBaseEnt& chart, int subset, int point, const NCFloatArray& floats,
    const NCDoubleArray& doubles, int useDoubles, double nullValue)
{
    // Worked out in 64 bits, so that a wild point from a host ends up outside the range instead of
    // wrapping round into it.
    const std::int64_t cell = chart.nSubsetMajor ? std::int64_t{subset} * chart.nPoints + point
                                                 : std::int64_t{point} * chart.nSubsets + subset;
    if (cell < 0 || cell >= cellCount(chart))
        return true;
    const int index = static_cast<int>(std::min<std::int64_t>(cell, INT_MAX));
    // The null value is brought to the precision of the cells first, as a double rarely equals its
    // float.
    return (useDoubles ? doubles.GetAtSafe(index) : static_cast<double>(floats.GetAtSafe(index))) ==
           asStored(nullValue, useDoubles != 0);
}

} // namespace

bool atLeastOneThenPresize(RBaseEnt& chart, int& field, int value)
{
    // Written before the arrays grow, because their size is worked out from the counts in the
    // chart.
    field = std::max(value, 1);
    try {
        presizeDataArrays(chart);
    } catch (const CMemoryException&) {
        // The count stands; whoever needs the cells finds out whether there is room for them.
        debugMessage(DebugMessage::OutOfMemory);
    }
    return true;
}

bool atMostMaxPrecision(RBaseEnt& chart, int& field, int value)
{
    // Only the upper end is held; smaller values pass as they are.
    field = std::min(value, chart.nMaxDataPrecision);
    return true;
}

bool allPointsUnlessFewer(RBaseEnt& chart, int& field, int value)
{
    // Of 50 points, 20 is stored as 20, while 80 and -1 both become 0. The old value is kept to
    // leave early when nothing changes.
    const int before = std::exchange(field, value >= 0 && value <= chart.nPoints ? value : 0);
    if (!isXYKind(chart.nObjectType) || field == before)
        return true;
    // What the host wants now must not go when the user leaves a zoom.
    auto& graph = static_cast<BaseGrph&>(chart);
    // Two properties share this rule, and the address of the field tells which of the two
    // remembered counts belongs to it.
    if (graph.unzoomedPoints)
        (&field == &graph.nPointsToGraph ? graph.unzoomedPoints->shown : graph.unzoomedPoints->shownToUser) =
            field;
    return true;
}

bool refuseLockedStacking(RBaseEnt& chart, int& field, int value)
{
    const bool stacked = value >= DVGPM_AREASTACKED && value <= DVGPM_BARSTACKEDPCT;
    const bool locked =
        chart.nObjectType == DVOT_GRAPH && static_cast<BaseGrph&>(chart).nStackedMethodsLocked != 0;
    if (stacked && locked)
        debugMessage(DebugMessage::StackingLocked);
    // Still reported as success: the host finds lines instead of an error.
    field = stacked && locked ? DVGPM_LINE : value;
    return true;
}

bool applyQuickStyle(RBaseEnt& chart, int&, int value)
{
    // The value goes to the chart as a command; the field is not written here.
    chart.ApplyQuickStyle(value);
    return true;
}

bool restartPointScrolling(RBaseEnt& chart, int& field, int value)
{
    field = value;
    auto& graph = static_cast<BaseGrph&>(chart);
    graph.m_nPointScrollPos = 0;
    // The bar tells which page is shown, also when a window is resized before anything else.
    if (graph.nObjectType == DVOT_GRAPH && graph.bPointScrolling && graph.nPointScrollStep <= 1)
        SetScrollPos(graph.GetSafeHwnd(), pointScrollBar(graph), value);
    return true;
}

bool moveCursorToSubset(RBaseEnt& chart, int& field, int value)
{
    if (!isXYKind(chart.nObjectType)) {
        field = value;
        return true;
    }
    auto& graph = static_cast<BaseGrph&>(chart);
    // In the other modes the field stays unwritten. The cursor keeps a place among the visible
    // subsets rather than a subset number, and a subset without a place falls back to the first
    // one.
    if (followsMouse(chart, {CursorMode::PointAndMouse, CursorMode::MouseCross, CursorMode::MouseY}))
        field = graph.ptCursor.y = value;
    else
        chart.nCursorSubsetPos = std::max(graph.visibleSubsets.PlaceOf(value), 0);
    return true;
}

bool moveCursorToPoint(RBaseEnt& chart, int& field, int value)
{
    if (!isXYKind(chart.nObjectType)) {
        field = value;
        return true;
    }
    auto& graph = static_cast<BaseGrph&>(chart);
    if (followsMouse(chart, {CursorMode::MouseCross, CursorMode::MouseX})) {
        field = graph.ptCursor.x = value;
        // A host may set the property while it is being told of a cursor movement; moving again
        // from there would nest the notifications.
        if (!chart.IsTelling(DVN_CURSORMOVE))
            chart.DrawCursor(0, 1);
        return true;
    }
    // Modes that follow the mouse but were not handled above are tested against subset 0, the
    // others against the subset under the cursor.
    const int subset = CursorMode::followsMouse(chart.nCursorMode)
                           ? 0
                           : graph.visibleSubsets.GetAtSafe(chart.nCursorSubsetPos);
    if (isMissing(chart, subset, value, graph.faYData, graph.daYData, graph.nYDataDouble, graph.dYNullValue))
        return false;
    // Category graphs are let off, since their points need no x value.
    if (chart.nObjectType != DVOT_GRAPH &&
        isMissing(chart, subset, value, graph.faXData, graph.daXData, graph.nXDataDouble, graph.dXNullValue))
        return false;
    // Reached after both tests, so a refused point leaves the cursor where it was.
    chart.nCursorPointPos = value;
    if (!chart.IsTelling(DVN_CURSORMOVE))
        chart.MoveCursor(-1);
    return true;
}

void forgetSavedLegendStyles(RBaseEnt& chart)
{
    chart.nSavedLegendStyle = -1;
    chart.m_savedLegendInsideMode = -1;
}

void forgetDeskBitmap(RBaseEnt& chart)
{
    chart.canvas.backgrounds.ForgetDeskBitmap();
}

void forgetGraphBitmap(RBaseEnt& chart)
{
    chart.canvas.backgrounds.ForgetAreaBitmap(areaAxis(chart));
}

void forgetTableBitmap(RBaseEnt& chart)
{
    chart.canvas.backgrounds.ForgetTableBitmap();
}

void useAsXFillValue(RBaseEnt& chart)
{
    AxesSettings& axes = axesSettings(chart);
    // The arrays of both precisions take the value, so that new cells are filled alike whichever
    // is in use.
    chart.faXData.dFillValue = axes.daXData.dFillValue = axes.dXNullValue;
}

void useAsYFillValue(RBaseEnt& chart)
{
    AxesSettings& axes = axesSettings(chart);
    chart.faYData.dFillValue = axes.daYData.dFillValue = axes.dYNullValue;
}

void useAsZFillValue(RBaseEnt& chart)
{
    auto& surface = static_cast<SGraph3D&>(chart);
    // The cast is not checked: this follow-up is for properties of 3-D graphs.
    surface.faZData.dFillValue = surface.daZData.dFillValue = surface.dZNullValue;
}

void endTexts(RBaseEnt& chart)
{
    AxisSettings& axis = chart.axes[workingAxis(chart)];
    for (DVEXTRAAXIS* extra : {&axis.stExtraXAxis, &axis.stExtraTopXAxis}) {
        *std::rbegin(extra->title) = '\0';
        *std::rbegin(extra->mask) = '\0';
    }
}

void takeSubsetCount(RBaseEnt& chart)
{
    // The flag is set first, so that it is there when the statistics are looked at.
    if (isXYKind(chart.nObjectType))
        static_cast<BaseGrph&>(chart).statistics.hasNewCount = true;
    forgetOutdatedStatistics(chart);
}

void takeRecordedCount(RBaseEnt& chart, int before)
{
    // `before` is the count from before the record was written. Going from 4 to 6 is handled like
    // a count set by itself; 4 again is merely noted, and nothing is forgotten.
    if (chart.nSubsets != before)
        takeSubsetCount(chart);
    else if (isXYKind(chart.nObjectType))
        static_cast<BaseGrph&>(chart).statistics.hasSameCount = true;
}

void forgetOutdatedStatistics(RBaseEnt& chart)
{
    if (!isXYKind(chart.nObjectType))
        return;
    auto& graph = static_cast<BaseGrph&>(chart);
    forgetStatistics(graph, graph.graphSettings(), graph.settings(), graph.axes[FIRST_AXIS], graph.groups());
}

void askForDates(RBaseEnt& chart)
{
    static_cast<BaseGrph&>(chart).scales().m_bBeforeDates = 0;
}

void startDatesAnew(RBaseEnt& chart)
{
    auto& graph = static_cast<BaseGrph&>(chart);
    const bool isDay = graph.dXStartTime >= 1;
    // Dates stay once a host has written x values of its own, which sets areKept. A start of 0.5
    // is less than a day and changes nothing. The new rule has its start alone set; the rest of
    // the former rule goes.
    if (graph.generatedBy && !graph.areKept && isDay)
        graph.generatedBy = DateRule{.start = graph.dXStartTime};
}

void takePointLabels(RBaseEnt& chart)
{
    chart.nWidestPointLabel.fill(-1);
    keep<&AppendedStatistics::pointLabels>(chart);
}

void redrawAppended(RBaseEnt& chart)
{
    // The kind is tested first, because the cast is valid for x/y graphs only.
    if (chart.nObjectType != DVOT_GRAPH || static_cast<BaseGrph&>(chart).nAppendWithoutRedraw)
        return;
    chart.ResetImage();
    chart.InvalidatePicture();
}

int* surfaceColor(RBaseEnt& chart, int index)
{
    auto& surface = static_cast<SGraph3D&>(chart);
    int* const colors[] = {&surface.dw3DColorA, &surface.dw3DColorB, &surface.dw3DColorC};
    constexpr int FIRST = 32000;
    const bool known = index >= FIRST && index < FIRST + static_cast<int>(std::size(colors));
    // 32001 gives the second color, while 31999 and 32003 give null.
    return known ? colors[index - FIRST] : nullptr;
}

} // namespace properties
