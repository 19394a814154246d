#include "entity/RBaseEnt.h"

LRESULT RBaseEnt::WindowProc(std::uint32_t message, WPARAM wParam, LPARAM lParam)
{
    const std::shared_ptr<RBaseEnt> alive = weak_from_this().lock();
    try {
        return CWnd::WindowProc(message, wParam, lParam);
    } catch (const std::exception&) {
        // Nobody above a window could handle it. The picture is incomplete and says so itself.
        return 0;
    }
}
