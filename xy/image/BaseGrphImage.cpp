#include "base/Debug.h"
#include "xy/core/BaseGrph.h"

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
