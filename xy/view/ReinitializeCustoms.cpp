#include "base/Debug.h"
#include "base/Scope.h"
#include "xy/core/PlottingMethods.h"
#include "xy/scaling/AxisControls.h"
#include "xy/scaling/DataExtents.h"
#include "xy/scaling/StackedSums.h"
#include "xy/view/Customs.h"

#include <algorithm>
#include <utility>

namespace {

/// A setting that host and user choose separately, and the copy that drawing reads.
struct CustomSetting {
    int BaseGrph::*inForce;
    int BaseGrph::*host;
    int BaseGrph::*user;
};
constexpr CustomSetting kSettings[] = {
    {&BaseGrph::m_nTableWhatActive, &BaseGrph::nTableWhat, &BaseGrph::nUserTableWhat},
    {&BaseGrph::m_nCurGraphAndTable, &BaseGrph::nGraphAndTable, &BaseGrph::nUserGraphAndTable},
    {&BaseGrph::m_nPointLabelOrientation, &BaseGrph::nPointLabelOrientation,
        &BaseGrph::nUserPointLabelOrientation},
    {&BaseGrph::m_nCurGridLineControl, &BaseGrph::nGridLineControl, &BaseGrph::nUserGridLineControl},
    {&BaseGrph::m_bCurGridInFront, &BaseGrph::nGridInFront, &BaseGrph::nUserGridInFront},
    {&BaseGrph::m_bComparisonAsNormal, &BaseGrph::nComparisonAsNormal, &BaseGrph::nUserComparisonAsNormal},
    {&BaseGrph::m_nDataLabelsActive, &BaseGrph::nDataLabelsShown, &BaseGrph::nUserDataLabelsShown},
};
/// In force these are cut to the data at hand, which may grow again. 0 is everything.
constexpr CustomSetting kPageSettings[] = {
    {&BaseGrph::nScrollSubsetsActive, &BaseGrph::nScrollingSubsets, &BaseGrph::nUserScrollingSubsets},
    {&BaseGrph::m_nPointsToGraphActive, &BaseGrph::nPointsToGraph, &BaseGrph::nUserPointsToGraph},
    {&BaseGrph::m_nPointsToGraphModeActive, &BaseGrph::nPointsToGraphMode, &BaseGrph::nUserPointsToGraphMode},
};

void repairManualSteps(BaseGrph& c)
{
    for (AxisSettings& axis : c.axes)
        for (double* step : {&axis.dYManualTickStep, &axis.dYManualLabelStep, &axis.dRightYManualTickStep,
                 &axis.dRightYManualLabelStep})
            if (!(*step > 0))
                *step = 1;
    for (double* step :
        {&c.dXManualTickStep, &c.dXManualLabelStep, &c.dTopXManualTickStep, &c.dTopXManualLabelStep})
        if (!(*step > 0))
            *step = 1;
}

/// Methods and counts that the data do not allow, in both copies.
void repairCustomSettings(BaseGrph& c)
{
    for (int* points : {&c.nPointsToGraph, &c.nUserPointsToGraph}) {
        *points = c.m_bPointXAxis ? std::min(*points, c.nPoints) : c.nPoints;
        if (*points < 2)
            *points = 0;
    }
    const AxisSettings& first = c.axes[FIRST_AXIS];
    if (first.nHighLowVariant && first.nPlottingMethod == DVGPM_HIGHLOW)
        c.nScrollingSubsets = 0;
    if (first.nHighLowVariant && first.nUserPlottingMethod == DVGPM_HIGHLOW)
        c.nUserScrollingSubsets = 0;
    if (!c.m_bPointXAxis)
        c.nGraphAndTable = c.nUserGraphAndTable = 0;
    if (!c.m_bPointXAxis || !c.nStackedMethodsLocked)
        return;
    for (AxisSettings& axis : c.axes)
        for (int* method : {&axis.nPlottingMethod, &axis.nUserPlottingMethod})
            if (*method >= DVGPM_AREASTACKED && *method <= DVGPM_BARSTACKEDPCT)
                *method = DVGPM_LINE;
}

void removeInvalid(NCUIntArray& list, int end, DebugMessage message)
{
    NCUIntArray valid;
    for (const int index : list)
        if (index >= 0 && index < end)
            valid.Add(index);
        else
            debugMessage(message);
    if (valid.GetSize() != list.GetSize())
        list = valid;
}

void putSettingsInForce(BaseGrph& c)
{
    const bool user = c.nUserSetActive != 0;
    const auto take = [&](const auto& settings) {
        for (const CustomSetting& setting : settings)
            c.*setting.inForce = c.*(user ? setting.user : setting.host);
    };
    take(kSettings);
    take(kPageSettings);
    for (int i = 0; i < MAX_AXES; ++i) {
        const AxisNumber a{i};
        const AxisSettings& axis = c.axes[a];
        c.m_nAxisMethod[a] = user ? axis.nUserPlottingMethod : axis.nPlottingMethod;
        c.m_nComparisonMethod[a] = user ? axis.nUserComparisonPlottingMethod : axis.nComparisonPlottingMethod;
    }
    const int method = c.m_nAxisMethod[FIRST_AXIS];
    c.bHorizontalBars = method >= DVGPM_HORZBAR && method <= DVGPM_HORZBARSTACKEDPCT;
    c.bSubsetScrolling = c.nScrollSubsetsActive > 0;
    c.bSubsetScrollBar = !(c.m_nCurGraphAndTable == DisplayMode::TableOnly && c.m_nTableWhatActive == 1);
}

/// Comparison subsets belong to no stack. One of nothing else would be empty.
bool stacksOnlyComparisons(const BaseGrph& c, const NCUIntArray& subsets)
{
    const SubsetRun& run = c.subsetRuns[FIRST_AXIS];
    return c.naSubsetPlottingMethods.IsEmpty() &&
           plottingMethod(c, c.m_nAxisMethod[c.m_nCurrentAxis]).stacking != Stacking::None &&
           std::all_of(subsets.begin(), subsets.end(), [&](int subset) { return run.isSpecial(subset); });
}

/// The lists that the picture walks.
void chooseSubsetsAndPoints(BaseGrph& c)
{
    NCUIntArray& subsets = c.nUserSetActive ? c.naUserRandomSubsetsToGraph : c.naRandomSubsetsToGraph;
    removeInvalid(subsets, c.nSubsets, DebugMessage::InvalidSubsetIndex);
    const bool allShown = subsets.IsEmpty() || stacksOnlyComparisons(c, subsets);
    c.visibleSubsets = allShown ? IndexList::Run(0, c.nSubsets) : IndexList(subsets);
    listTableSubsets(c, c);

    NCUIntArray& points = c.nUserSetActive ? c.naUserRandomPointsToGraph : c.naRandomPointsToGraph;
    if (c.m_nPointsToGraphModeActive) {
        removeInvalid(points, c.nPoints, DebugMessage::InvalidPointIndex);
        c.visiblePoints = points.IsEmpty() ? IndexList::Run(0, c.nPoints) : IndexList(points);
        c.m_nPointsToGraphActive = c.visiblePoints.GetSize();
        c.bPointScrolling = 0;
        return;
    }
    if (c.m_nPointsToGraphActive == 0)
        c.m_nPointsToGraphActive = c.nPoints;
    c.bPointScrolling = c.m_nPointsToGraphActive != c.nPoints;
    c.visiblePoints = IndexList::Run(0, c.nPoints);
}

/// Another method may need the heights of stacks that nobody has asked for until now.
void findMissingStacks(BaseGrph& c)
{
    AxisNumber axis = FIRST_AXIS;
    if (findStackedAxis(c, axis) && (c.m_pStackedTotals.empty() || axis != c.m_nCurrentAxis))
        findDataExtents(c);
}

void applyCustomSettings(BaseGrph& c)
{
    repairCustomSettings(c);
    putSettingsInForce(c);
    findMissingStacks(c);
    chooseSubsetsAndPoints(c);
    // A zoomed x axis scrolls, too, but shows all points.
    const bool scrollsPoints = c.bPointScrolling != 0;
    setUpScrolling(c);
    if (scrollsPoints)
        c.BuildVisiblePointWindow();
}

} // namespace

void storeCustomSettings(BaseGrph& c)
{
    const bool toUser = !c.nCustomizePrimary;
    const bool fromUser = c.nUserSetActive != 0;
    for (const CustomSetting& setting : kSettings)
        c.*(toUser ? setting.user : setting.host) = c.*setting.inForce;
    for (const CustomSetting& setting : kPageSettings)
        c.*(toUser ? setting.user : setting.host) = c.*(fromUser ? setting.user : setting.host);
    for (int i = 0; i < MAX_AXES; ++i) {
        const AxisNumber a{i};
        AxisSettings& axis = c.axes[a];
        (toUser ? axis.nUserPlottingMethod : axis.nPlottingMethod) = c.m_nAxisMethod[a];
        (toUser ? axis.nUserComparisonPlottingMethod : axis.nComparisonPlottingMethod) =
            c.m_nComparisonMethod[a];
    }
    if (toUser && !fromUser) {
        c.naUserRandomSubsetsToGraph = c.naRandomSubsetsToGraph;
        c.naUserRandomPointsToGraph = c.naRandomPointsToGraph;
    }
}

void BaseGrph::StartUserCustoms()
{
    RBaseEnt::StartUserCustoms();
    for (const CustomSetting& setting : kSettings)
        this->*setting.user = this->*setting.host;
    for (const CustomSetting& setting : kPageSettings)
        this->*setting.user = this->*setting.host;
    for (AxisSettings& axis : axes) {
        axis.nUserPlottingMethod = axis.nPlottingMethod;
        axis.nUserComparisonPlottingMethod = axis.nComparisonPlottingMethod;
    }
    naUserRandomSubsetsToGraph = naRandomSubsetsToGraph;
    naUserRandomPointsToGraph = naRandomPointsToGraph;
}

void BaseGrph::LeaveZoom()
{
    const bool narrowedPoints = m_bPointXAxis && (nZoomDirections == 1 || nZoomDirections == 3);
    if (std::exchange(nZoomed, 0) == 0 || !narrowedPoints)
        return;
    nFirstPointShown = m_nSavedPointScrollPos;
    nPointsToGraph = m_nSavedPointsToGraph;
    nUserPointsToGraph = m_nSavedUserPointsToGraph;
}

int BaseGrph::ReinitializeCustoms()
{
    const auto apply = [this] {
        RepairLegendStyle();
        nWorkingAxis = 0;
        canvas.nColorCycle = 0;
        generateDates(*this);
        refineDates(*this);
        repairManualSteps(*this);
        // Dates before the first day are no dates.
        if (nObjectType == DVOT_SGRAPH && nXDateMode && xExtents.dMin < 0)
            nXDateMode = 0;
        RestrictToSeveralAxes();
        const Raised working{bSizeSuspended};
        RBaseEnt::ReinitializeCustoms();
        applyCustomSettings(*this);
        // Nothing of the zoomed view is left to show.
        if (!chooseAxesInView(*this)) {
            LeaveZoom();
            Notify(DVN_ZOOMOUT);
            applyCustomSettings(*this);
            chooseAxesInView(*this);
        }
        shareHeights(*this);
        publishXRanges(*this);
    };
    try {
        TakeMemory(apply);
    } catch (const CMemoryException&) {
        readyToDraw = 0;
        return 0;
    }
    Notify(DVN_CUSTOMSAPPLIED);
    return 1;
}
