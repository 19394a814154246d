/*
 * Routes scrolling, the left button, mouse moves and lost capture to the handlers of BaseGrph,
 * with the base class's map linked in for other messages. A double click shows the values under
 * the mouse as a menu, or goes to the base class when there are none to show.
 */
#include "entity/MessageRow.h"
#include "entity/TitleMenu.h"
#include "xy/core/BaseGrph.h"

const MessageMap* BaseGrph::GetMessageMap() const
{
    static constexpr MessageMapEntry rows[] = {
        onMessage<&BaseGrph::OnVScroll>(WM_VSCROLL),
        onMessage<&BaseGrph::OnHScroll>(WM_HSCROLL),
        onMessage<&BaseGrph::OnMouseWheel>(WM_MOUSEWHEEL),
        onMessage<&BaseGrph::OnLButtonDown>(WM_LBUTTONDOWN),
        onMessage<&BaseGrph::OnLButtonUp>(WM_LBUTTONUP),
        onMessage<&BaseGrph::OnLButtonDblClk>(WM_LBUTTONDBLCLK),
        onMessage<&BaseGrph::OnMouseMove>(WM_MOUSEMOVE),
        onMessage<&BaseGrph::OnCaptureChanged>(WM_CAPTURECHANGED),
    };
    // Static like the rows, because callers keep a pointer to it after the return.
    static const MessageMap map = {RBaseEnt::GetMessageMap(), rows};
    return &map;
}

void BaseGrph::OnLButtonDblClk(int flags, POINT point)
{
    const bool takesMouse = nInteractionMode != 0 && nInteractionMode != 3;
    std::string values;
    if (takesMouse && nDoubleClickShowsValues && m_nCurGraphAndTable != DisplayMode::TableOnly &&
        GetMousePrompt(point, values) && !values.empty())
        TitleMenu(values).Track(ClientToScreen(m_hWnd, point), m_hWnd);
    else
        RBaseEnt::OnLButtonDblClk(flags, point);
}
