#include "base/Scope.h"
#include "xy/plot/PlottingMethods.h"
#include "xy/scaling/AxisRanges.h"
#include "xy/scaling/StackedSums.h"
#include "xy/view/AxesInView.h"
#include "xy/view/Customs.h"
#include "xy/view/DataInView.h"
#include "xy/view/GeneratedData.h"
#include "xy/view/Repairs.h"
#include "xy/view/Scrolling.h"
#include "xy/view/ZoomedView.h"

namespace {

/// Another method may need the heights of stacks that nobody has asked for until now.
void findMissingStacks(BaseGrph& chart)
{
    AxisNumber axis = FIRST_AXIS;
    if (findStackedAxis(chart, axis) && (chart.m_pStackedTotals.empty() || axis != chart.m_nCurrentAxis))
        chart.FindExtents();
}

/// From the settings to the axes in view. False when a zoom shows none, or was chosen among shares while
/// there are values now, or the other way round.
bool chooseView(BaseGrph& c)
{
    repairCustomSettings(c, c.graphSettings(), c.settings(), c.axes);
    putInForce(c, c.inForce(), c.graphInForce());
    findMissingStacks(c);
    setUpSubsetScrolling(c, c.scrolling());
    listSubsets(c, c.scrolling(), c.groups());
    chooseZoomedAxes(c, c.zoomState(), c.axes);
    setUpScrolling(c, c.scrolling());
    listPoints(c, c.scrolling(), c.groups());
    return chooseAxesInView(c, c.groups()) && c.m_zoomedShares.value_or(drawsShares(c)) == drawsShares(c);
}

} // namespace

int BaseGrph::ReinitializeCustoms()
{
    const auto apply = [this] {
        nWorkingAxis = 0;
        generateDates(graphSettings(), settings(), xValues());
        refineDates(*this, xValues());
        const Raised working{bSizeSuspended};
        RBaseEnt::ReinitializeCustoms();
        if (!chooseView(*this)) {
            leaveZoom(graphSettings(), zoomState(), scrolling());
            Notify(DVN_ZOOMOUT);
            chooseView(*this);
        }
        shareHeights(*this, graphSettings());
        publishXRanges(*this, graphSettings(), axes);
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
