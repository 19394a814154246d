#include "base/Debug.h"
#include "xy/core/BaseGrph.h"

std::int64_t BaseGrph::cellsInView() const
{
    return static_cast<std::int64_t>(visibleSubsets.GetSize()) * visiblePoints.GetSize();
}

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
