/*
 * Rebuilds the picture at a given size. It returns 1 when the picture is complete, else 0, and a
 * failed attempt releases the images so that no half-drawn one stays.
 */
#include "base/Debug.h"
#include "base/Scope.h"
#include "xy/core/BaseGrph.h"

#include <optional>

std::int64_t BaseGrph::cellsInView() const
{
    // Widened before the product is formed: 100,000 subsets of 100,000 points would overflow an
    // int of 32 bits.
    return static_cast<std::int64_t>(m_pVisibleSubsets->GetSize()) * m_pVisiblePoints->GetSize();
}

int BaseGrph::ResetImage(int level, int width, int height)
{
    // A call that arrives while a picture is being made returns at once, without touching it.
    if (m_imageBusy)
        return 0;
    const Raised busy{m_imageBusy};
    if (reinitPending && nAutomaticUpdate) {
        debugMessage(nObjectType == DVOT_GRAPH ? DebugMessage::ForcingReinitializeGraph
                                               : DebugMessage::ForcingReinitializeSGraph);
        Reinitialize();
    }
    imageResetPending = 0;
    if (!readyToDraw) {
        nCachedBitmapOutdated = 1;
        ReleaseImages();
        return 0;
    }
    std::optional<WaitCursor> wait;
    if (cellsInView() > nWaitCursorCellLimit)
        wait.emplace();
    try {
        BeginImage(level, width, height);
        DrawImage(level);
        EndImage();
        return 1;
    } catch (const CException&) {
        ReleaseImages();
        return 0;
    }
}
