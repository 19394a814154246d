/*
 * Brings pending settings into force and turns the data into axis ranges. FindExtents surveys the
 * data, then chooses and publishes their extents. SetUpRanges runs it first if nRangesFromView is
 * set, then chooses and publishes the ranges. Both return false when the data give nothing to
 * draw.
 */
#include "base/Debug.h"
#include "xy/core/AxisChoices.h"
#include "xy/core/BaseGrph.h"
#include "xy/scaling/AxisRanges.h"
#include "xy/scaling/DataExtents.h"
#include "xy/scaling/DataScaling.h"

void BaseGrph::SettleSettings()
{
    if (!reinitPending || !nAutomaticUpdate)
        return;
    debugMessage(nObjectType == DVOT_GRAPH ? DebugMessage::ForcingReinitializeGraph
                                           : DebugMessage::ForcingReinitializeSGraph);
    Reinitialize();
}

bool BaseGrph::IsSlowToDraw() const
{
    return cellsInView() > nWaitCursorCellLimit;
}

namespace {

/// Who asks for decades wonders why there are none.
void explainLinearAxes(const BaseGrph& chart)
{
    bool isAsked = false;
    const auto look = [&](DataAxis axis) {
        const AxisExtents& extents = extentsOf(chart, axis);
        // An x axis qualifies only in a scientific graph without dates, a y axis only if its
        // number lies within naSubsetsPerAxis. Axes that cannot have decades thus cause no
        // message.
        const bool canBe = isX(axis.values) ? chart.nObjectType == DVOT_SGRAPH && !chart.xDateMode()
                                            : axis.number < AxisNumber{chart.naSubsetsPerAxis.GetSize()};
        isAsked = isAsked || (canBe && extents.bFound && !extents.bRepeated && !extents.bLog &&
                                 controlsOf(chart, axis).scaleType == ScaleType::Logarithmic);
    };
    forEachAxis(true, look);
    forEachAxis(false, look);
    if (isAsked)
        debugMessage(DebugMessage::NoLogarithms);
}

} // namespace

bool BaseGrph::FindExtents()
{
    scales().m_bBeforeDates = 0;
    DataSurvey survey(*this);
    // A true result means that the first survey no longer fits, so the data are surveyed again
    // before extents are chosen.
    if (divideData(*this, survey, HostData(*this)))
        survey = DataSurvey(*this);
    if (!chooseExtents(*this, survey, scales())) {
        debugMessage(DebugMessage::InvalidData);
        return false;
    }
    // Reached only after success: invalid data leave the extents published before as they were.
    publishExtents(*this, graphSettings(), axes);
    if (debugOutput)
        explainLinearAxes(*this);
    return true;
}

bool BaseGrph::SetUpRanges()
{
    if (nRangesFromView && !FindExtents()) {
        // With readyToDraw at 0, ResetImage releases the images instead of drawing.
        readyToDraw = 0;
        return false;
    }
    keepZoomWide(*this, graphSettings(), axes);
    const bool drawable = chooseRanges(*this, scales());
    // The ranges are published even if they turn out not to be drawable.
    publishXRanges(*this, graphSettings(), axes);
    if (!drawable)
        debugMessage(DebugMessage::InvalidData);
    return drawable;
}
