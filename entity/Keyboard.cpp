/*
 * Turns keys into actions of the chart. OnGetDlgCode claims from a dialog the keys that the chart
 * can use, OnKeyDown acts on them and OnKeyUp does what has to wait for the release. Both of the
 * first two look keys up in the same tables, kShortcuts and kArrows, so a new row there is claimed
 * and handled alike. A key that is no shortcut moves the data cursor if its mode allows that, and
 * otherwise becomes a scroll message to the chart's own window.
 */
#include "entity/Command.h"
#include "entity/RBaseEnt.h"

#include <algorithm>
#include <iterator>

namespace {

// UpdateWindow paints at once instead of waiting for the next paint message.
void redraw(RBaseEnt& chart)
{
    chart.ApplyChanges();
    UpdateWindow(chart.DrawWindow());
}

void toggleViewingStyle(RBaseEnt& chart)
{
    // The user's own style is switched while the user's settings are active, else the host's. Any
    // style other than 0 goes back to 0; from 0 it goes to 2 with symbols and to 1 without.
    int& style = chart.nUserSetActive ? chart.nUserViewingStyle : chart.nViewingStyle;
    style = style != 0 ? 0 : chart.nMonoWithSymbols ? 2 : 1;
    redraw(chart);
}

void toggleUserSettings(RBaseEnt& chart)
{
    if (!chart.bUserCustomized)
        return;
    chart.nUserSetActive = !chart.nUserSetActive;
    redraw(chart);
}

/// Keys that open something or change the view. Those that the host forbids are left to its dialogs.
constexpr struct Shortcut {
    int key;
    // The setting that must not be 0 for the key to work; null for keys that need no permission.
    int EntitySettings::*permission;
    void (*act)(RBaseEnt& chart);
} kShortcuts[] = {
    {VK_SPACE, &EntitySettings::nCustomizeAllowed, [](RBaseEnt& chart) { chart.LaunchCustomize(); }},
    {'C', &EntitySettings::nCustomizeAllowed, [](RBaseEnt& chart) { chart.RunCommand(Command::ColorPage); }},
    {'F', &EntitySettings::nCustomizeAllowed, [](RBaseEnt& chart) { chart.RunCommand(Command::FontPage); }},
    {'D', &EntitySettings::nExportAllowed, [](RBaseEnt& chart) { chart.LaunchTextExport(0, nullptr); }},
    {'P', &EntitySettings::nExportAllowed, [](RBaseEnt& chart) { chart.LaunchPrintDialog(0, 0, true); }},
    {'X', &EntitySettings::nExportAllowed, [](RBaseEnt& chart) { chart.LaunchExport(); }},
    {'M', &EntitySettings::nMaximizeAllowed, [](RBaseEnt& chart) { chart.ShowMaximized(); }},
    {'U', &EntitySettings::nClearKeyAllowed,
        [](RBaseEnt& chart) { chart.Tell(GetParent(chart.GetSafeHwnd()), WM_CLEAR, 0, 0); }},
    {'S', nullptr, toggleViewingStyle},
    {'T', nullptr, toggleUserSettings},
    {'Z', nullptr, [](RBaseEnt& chart) { chart.RunCommand(Command::UndoZoom); }},
    // The menu opens when the key is released, or else it would be closed by that.
    {'Q', &EntitySettings::nPopupMenuAllowed, [](RBaseEnt&) {}},
};

// A forbidden key gives null just like an unknown one, so it is neither claimed from the dialog
// nor acted on.
const Shortcut* findShortcut(const RBaseEnt& chart, int key)
{
    const auto row = std::find_if(std::begin(kShortcuts), std::end(kShortcuts),
        [key](const Shortcut& shortcut) { return shortcut.key == key; });
    return row != std::end(kShortcuts) && (!row->permission || chart.*row->permission) ? row : nullptr;
}

/// Keys that scroll, or move the data cursor instead.
constexpr struct Arrow {
    int key;
    // Directions for MoveCursor, alone and with Shift
    int direction;
    int shifted;
    int scrollCode;
    /// 0 for the vertical bar, or with Shift the horizontal one
    std::uint32_t message = 0;
} kArrows[] = {
    {VK_HOME, 0, 6, SB_TOP},
    {VK_END, 1, 7, SB_BOTTOM},
    {VK_RIGHT, 2, 2, SB_LINEDOWN, WM_HSCROLL},
    {VK_NEXT, 3, 11, SB_PAGEDOWN},
    {VK_LEFT, 4, 4, SB_LINEUP, WM_HSCROLL},
    {VK_PRIOR, 5, 9, SB_PAGEUP},
    {VK_DOWN, 8, 8, SB_LINEDOWN, WM_VSCROLL},
    {VK_UP, 10, 10, SB_LINEUP, WM_VSCROLL},
};
/// From here on directions lead to other subsets, where only a crosshair and a box can go.
constexpr int FIRST_SUBSET_DIRECTION = 8;

const Arrow* findArrow(int key)
{
    const auto row = std::find_if(
        std::begin(kArrows), std::end(kArrows), [key](const Arrow& arrow) { return arrow.key == key; });
    return row != std::end(kArrows) ? row : nullptr;
}

// Down has direction 8 and needs a crosshair or box, while Home has 0, or 6 with Shift, and works
// in the modes at a point. Page Down changes sides: 3 alone, but 11 with Shift.
bool movesCursor(const RBaseEnt& chart, int direction)
{
    const int mode = chart.nCursorMode;
    return direction < FIRST_SUBSET_DIRECTION ? CursorMode::isAtPoint(mode)
                                              : mode == CursorMode::Crosshair || mode == CursorMode::Box;
}

/// Whether the chart has a use for the key at present.
bool isArrowWanted(const RBaseEnt& chart, int key)
{
    const bool pointsMove = chart.bPointScrolling || chart.nCursorMode != 0;
    switch (key) {
    case VK_UP:
    case VK_DOWN:
        return true;
    case VK_LEFT:
    case VK_RIGHT:
        return pointsMove || (chart.bSubsetScrolling && chart.bHorizontalBars);
    default:
        return pointsMove || chart.bSubsetScrolling;
    }
}

bool takesKeys(const RBaseEnt& chart)
{
    return chart.nInteractionMode == 1 || chart.nInteractionMode == 3;
}

// WM_CHAR brings the letter as typed, but the shortcuts are listed by key, which is the capital
// letter.
int upperCase(int character)
{
    return character >= 'a' && character <= 'z' ? character - 'a' + 'A' : character;
}

} // namespace

LRESULT RBaseEnt::OnGetDlgCode(WPARAM, LPARAM tested)
{
    const LRESULT codes = Default();
    const MSG* message = reinterpret_cast<const MSG*>(tested);
    // Without a message the question is a general one, and the window's usual codes answer it.
    if (!message)
        return codes;
    const int key = static_cast<int>(message->wParam);
    switch (message->message) {
    case WM_CHAR:
        return !takesKeys(*this) || findShortcut(*this, upperCase(key)) ? codes | DLGC_WANTCHARS : codes;
    case WM_KEYDOWN:
        return takesKeys(*this) &&
                       (findArrow(key) ? isArrowWanted(*this, key) : findShortcut(*this, key) != nullptr)
                   ? codes | DLGC_WANTALLKEYS
                   : codes;
    // Horizontal bars swap the directions: points then claim the vertical scrolling and subsets
    // the horizontal one as well. Cursor mode 1 claims only horizontal scrolling.
    case WM_VSCROLL:
        return (bPointScrolling && bHorizontalBars) || bSubsetScrolling || nCursorMode > 1
                   ? codes | DLGC_WANTALLKEYS
                   : codes;
    case WM_HSCROLL:
        return (bSubsetScrolling && bHorizontalBars) || bPointScrolling || nCursorMode != 0
                   ? codes | DLGC_WANTALLKEYS
                   : codes;
    default:
        return codes;
    }
}

void RBaseEnt::OnKeyDown(WPARAM wParam, LPARAM lParam)
{
    // Stored before the tests below, so that the last key is known even when the host or the
    // interaction mode ends the handling.
    nLastKey = static_cast<int>(wParam);
    nLastKeyRepeat = LOWORD(static_cast<std::uint64_t>(lParam));
    nLastKeyFlags = HIWORD(static_cast<std::uint64_t>(lParam));
    const int key = nLastKey;
    // Posted, not sent, so that the window is not closed while this method still runs. It comes
    // before the host is notified and does not depend on its answer.
    if (nMaximizedCopy && key == VK_ESCAPE)
        PostMessage(GetParent(m_hWnd), WM_CLOSE, 0, 0);
    if (!Notify(DVN_KEYDOWN) || !takesKeys(*this) || GetKeyState(VK_CONTROL))
        return;
    if (const Shortcut* shortcut = findShortcut(*this, key))
        return shortcut->act(*this);
    const Arrow* arrow = findArrow(key);
    if (!arrow)
        return;
    const bool shift = GetKeyState(VK_SHIFT);
    const int direction = shift ? arrow->shifted : arrow->direction;
    if (movesCursor(*this, direction))
        return MoveCursor(direction);
    // Only the four arrow keys have a message of their own. With a cursor that is neither
    // crosshair nor box, Shift and Page Down give direction 11, which moves nothing, so WM_HSCROLL
    // goes out with SB_PAGEDOWN.
    const std::uint32_t message = arrow->message ? arrow->message : shift ? WM_HSCROLL : WM_VSCROLL;
    SendMessage(m_hWnd, message, static_cast<WPARAM>(arrow->scrollCode), 0);
}

void RBaseEnt::OnKeyUp(WPARAM wParam, LPARAM)
{
    const int key = static_cast<int>(wParam);
    // The end of scrolling is told as a vertical message, even for Left and Right, which scroll
    // with WM_HSCROLL.
    if (findArrow(key) && nObjectType == DVOT_SGRAPH3D)
        SendMessage(m_hWnd, WM_VSCROLL, SB_ENDSCROLL, 0);
    else if (key == 'Q' && takesKeys(*this) && nPopupMenuAllowed)
        LaunchPopupMenu(1, 1);
}
