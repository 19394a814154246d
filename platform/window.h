#pragma once

#include "dvmsg.h"
#include "platform/api.h"
#include "platform/classes.h"
#include "platform/gdi.h"
#include "platform/handles.h"
#include "platform/numbers.h"

#include <cstdint>
#include <span>

/// Windows with a picture of their own, messages and their maps. Any handler may destroy any window: look a
/// handle up again after each message you send.
namespace dvp {

/// 64 bits wide: some messages carry addresses.
using WPARAM = std::uint64_t;
using LPARAM = std::int64_t;
using LRESULT = std::int64_t;

struct MSG {
    HWND hwnd = 0;
    std::uint32_t message = 0;
    WPARAM wParam = 0;
    LPARAM lParam = 0;
    std::uint32_t time = 0;
    POINT pt;
};

constexpr int LOWORD(std::uint64_t value)
{
    return static_cast<int>(value & 0xFFFF);
}
constexpr int HIWORD(std::uint64_t value)
{
    return static_cast<int>(value >> 16 & 0xFFFF);
}
/// Client coordinates in a mouse message are signed.
constexpr POINT PointOf(LPARAM lParam)
{
    return {static_cast<std::int16_t>(lParam & 0xFFFF), static_cast<std::int16_t>(lParam >> 16 & 0xFFFF)};
}
constexpr LPARAM MakeLong(int low, int high)
{
    return static_cast<std::int32_t>(
        static_cast<std::uint32_t>(low & 0xFFFF) | static_cast<std::uint32_t>(high & 0xFFFF) << 16);
}

/// Size and place that WM_WINDOWPOSCHANGING may still change; its address travels in lParam.
struct WINDOWPOS {
    int x = 0, y = 0, cx = 0, cy = 0;
    bool noSize = false, noMove = false;
};
/// The least size that WM_GETMINMAXINFO may set; its address travels in lParam.
struct MINMAXINFO {
    POINT minTrackSize;
};

class CWnd;

/// One row of a message map.
struct MessageMapEntry {
    std::uint32_t message; ///< WM_COMMAND rows also look at code and ids
    int notification;      ///< high word of WM_COMMAND
    int firstId, lastId;
    LRESULT (*handler)(CWnd& window, WPARAM wParam, LPARAM lParam);
};
/// The most derived row wins; a handler may go on to the base's by calling CWnd::Default.
struct MessageMap {
    const MessageMap* base;
    std::span<const MessageMapEntry> entries;
};

class DVPLATFORM_API CWnd : public CObject {
public:
    CWnd() = default;
    ~CWnd() override; ///< destroys the window

    const CRuntimeClass* GetRuntimeClass() const override;
    static const CRuntimeClass classCWnd;

    /// Registered class, style, left/top/right/bottom in the parent's client pixels, parent, control id.
    /// WM_CREATE comes inside the call (an answer of -1 fails it), then WM_SIZE, then the window shows.
    bool Create(const char* className, std::uint32_t style, const RECT& rect, HWND parent, std::uint32_t id);
    bool DestroyWindow();
    /// Our object behind a window; null for a host's window.
    static CWnd* FromHandle(HWND window);
    HWND GetSafeHwnd() const { return m_hWnd; }

    /// What the window does with a message: OnCommand, the maps, then Default.
    virtual LRESULT WindowProc(std::uint32_t message, WPARAM wParam, LPARAM lParam);
    /// Sees every WM_COMMAND first; non-zero when done.
    virtual int OnCommand(WPARAM wParam, LPARAM lParam);
    virtual const MessageMap* GetMessageMap() const;
    /// The layer's own handling of the message that is being dispatched.
    LRESULT Default();

    HWND m_hWnd = 0;
};

DVPLATFORM_API bool RegisterClass(const char* name, std::uint32_t style);
DVPLATFORM_API void UnregisterClass(const char* name);

DVPLATFORM_API bool DestroyWindow(HWND window);
DVPLATFORM_API bool IsWindow(HWND window);
DVPLATFORM_API bool IsWindowVisible(HWND window);
DVPLATFORM_API HWND GetParent(HWND window);
DVPLATFORM_API int GetDlgCtrlID(HWND window);
DVPLATFORM_API RECT GetClientRect(HWND window); ///< from 0, 0, without scroll bars; all 0 for no window
DVPLATFORM_API RECT GetWindowRect(HWND window); ///< on the screen
DVPLATFORM_API POINT ClientToScreen(HWND window, POINT point);
DVPLATFORM_API POINT ScreenToClient(HWND window, POINT point);
DVPLATFORM_API bool MoveWindow(HWND window, int x, int y, int width, int height, bool repaint);
DVPLATFORM_API bool SetWindowPos(HWND window, const WINDOWPOS& place, bool topmost);
DVPLATFORM_API bool ShowWindow(HWND window, bool show);
/// Keeps keys and mouse from a window and all that is in it. It stays as it looks, with the focus.
DVPLATFORM_API void EnableWindow(HWND window, bool enable);

/// Never erases; null is the whole client area.
DVPLATFORM_API void InvalidateRect(HWND window, const RECT* rect);
/// The ring between the two rectangles.
DVPLATFORM_API void InvalidateFrame(HWND window, const RECT& outer, const RECT& inner);
DVPLATFORM_API void UpdateWindow(HWND window);
struct PAINTSTRUCT {
    HDC hdc = 0;
    RECT rcPaint;
};
DVPLATFORM_API HDC BeginPaint(HWND window, PAINTSTRUCT& paint);
DVPLATFORM_API void EndPaint(HWND window, const PAINTSTRUCT& paint);

DVPLATFORM_API LRESULT SendMessage(HWND window, std::uint32_t message, WPARAM wParam, LPARAM lParam);
DVPLATFORM_API bool PostMessage(HWND window, std::uint32_t message, WPARAM wParam, LPARAM lParam);
/// Delivers all that waits, deferred deletions included.
DVPLATFORM_API void PumpMessages();

DVPLATFORM_API HWND SetFocus(HWND window); ///< sends both focus messages itself, at once
DVPLATFORM_API HWND GetFocus();
DVPLATFORM_API HWND SetCapture(HWND window);
DVPLATFORM_API HWND GetCapture();
DVPLATFORM_API void ReleaseCapture();
DVPLATFORM_API bool GetKeyState(int key); ///< Shift or Control is down
/// The number of the key, click or move of the mouse that is being handled; 0 for none.
DVPLATFORM_API int InputUnderWay();

enum class ScrollBar { Horizontal = 0, Vertical = 1 };
/// low = high hides the bar, which changes the client size and sends WM_SIZE inside the call.
DVPLATFORM_API void SetScrollRange(HWND window, ScrollBar bar, int low, int high, bool redraw = true);
DVPLATFORM_API int SetScrollPos(HWND window, ScrollBar bar, int position, bool redraw = true);
DVPLATFORM_API int GetScrollPos(HWND window, ScrollBar bar);

DVPLATFORM_API int SetTimer(HWND window, int id, int milliseconds);
DVPLATFORM_API void KillTimer(HWND window, int id);

/// 1 to 11 are the system's shapes, other numbers the library's own cursors.
DVPLATFORM_API HCURSOR LoadCursor(int id);
DVPLATFORM_API void DestroyCursor(HCURSOR cursor);
DVPLATFORM_API HCURSOR SetCursor(HCURSOR cursor);
DVPLATFORM_API void BeginWaitCursor();
DVPLATFORM_API void EndWaitCursor();

} // namespace dvp

using namespace dvp;
