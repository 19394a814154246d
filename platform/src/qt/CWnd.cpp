/*
 * Routes window messages to the handlers of CWnd objects, which are tied to their windows by
 * handle. WindowProc notes a message in a Dispatch on the stack, offers commands to OnCommand,
 * then searches the object's message map and its bases. A handler that calls Default needs no
 * arguments, as the message is taken from that note. A class name must go through RegisterClass
 * before Create accepts it.
 */
#include "platform/src/qt/WindowObject.h"

#include <algorithm>
#include <map>
#include <string>
#include <utility>

namespace dvp {

namespace {

/// The messages that are being handled, innermost first. Kept apart from the objects: a handler may delete
/// its own.
class Dispatch {
public:
    Dispatch(const CWnd& window, std::uint32_t message, WPARAM wParam, LPARAM lParam)
        : m_outer(std::exchange(s_innermost, this)),
          m_window(&window),
          m_message(message),
          m_wParam(wParam),
          m_lParam(lParam)
    {}
    ~Dispatch() { s_innermost = m_outer; }
    Dispatch(const Dispatch&) = delete;
    Dispatch& operator=(const Dispatch&) = delete;

    // Finds the innermost message of this very window, since one for another window may be running
    // inside it. Gives 0 when none is being handled or the window is gone.
    static LRESULT applyDefault(const CWnd& window)
    {
        const Dispatch* running = s_innermost;
        while (running && running->m_window != &window)
            running = running->m_outer;
        const auto target = Find<WindowObject>(window.m_hWnd);
        return running && target
                   ? target->applyDefault(running->m_message, running->m_wParam, running->m_lParam)
                   : 0;
    }

private:
    static const Dispatch* s_innermost;
    const Dispatch* m_outer;
    const CWnd* m_window;
    std::uint32_t m_message;
    WPARAM m_wParam;
    LPARAM m_lParam;
};
const Dispatch* Dispatch::s_innermost = nullptr;

bool matches(const MessageMapEntry& entry, std::uint32_t message, WPARAM wParam)
{
    if (entry.message != message)
        return false;
    const int id = LOWORD(wParam);
    // Other messages match by number alone. A command of 0x00010005 has id 5, which must lie in
    // the entry's range, and notification 1.
    return message != WM_COMMAND ||
           (entry.notification == HIWORD(wParam) && id >= entry.firstId && id <= entry.lastId);
}

// The first match wins, so an entry in a derived map hides one in its base.
const MessageMapEntry* findEntry(const MessageMap* map, std::uint32_t message, WPARAM wParam)
{
    for (; map; map = map->base)
        for (const MessageMapEntry& entry : map->entries)
            if (matches(entry, message, wParam))
                return &entry;
    return nullptr;
}

constexpr std::uint32_t kDoubleClicks = 8;

std::map<std::string, std::uint32_t>& classStyles()
{
    // Not destroyed at exit, so that static objects can still use it while they are torn down.
    static auto& all = *new std::map<std::string, std::uint32_t>;
    return all;
}

} // namespace

const CRuntimeClass CWnd::classCWnd{"CWnd", 0, nullptr, &CObject::classCObject};

CWnd::~CWnd()
{
    // Derived parts are gone by now: messages sent from here meet CWnd's own virtual methods.
    DestroyWindow();
    // Within its own WM_DESTROY the window goes on without the object.
    if (WindowObject* window = Look<WindowObject>(m_hWnd))
        window->object = nullptr;
}

const CRuntimeClass* CWnd::GetRuntimeClass() const
{
    return &classCWnd;
}

bool CWnd::Create(const char* className, std::uint32_t style, const RECT& rect, HWND parent, std::uint32_t id)
{
    const auto found = className ? classStyles().find(className) : classStyles().end();
    if (found == classStyles().end() || m_hWnd)
        return false;
    WindowRequest request;
    request.style = style;
    request.place = rect;
    request.parent = parent;
    request.id = static_cast<int>(id);
    request.doubleClicks = (found->second & kDoubleClicks) != 0;
    return OpenWindow(request, this, {}) != 0;
}

bool CWnd::DestroyWindow()
{
    return dvp::DestroyWindow(m_hWnd);
}

CWnd* CWnd::FromHandle(HWND window)
{
    const WindowObject* found = Look<WindowObject>(window);
    return found ? found->object : nullptr;
}

LRESULT CWnd::WindowProc(std::uint32_t message, WPARAM wParam, LPARAM lParam)
{
    const Dispatch dispatch(*this, message, wParam, lParam);
    const HWND window = m_hWnd;
    if (message == WM_COMMAND) {
        const int done = OnCommand(wParam, lParam);
        // The handler may have deleted this object. The saved handle then no longer leads to it,
        // and the call returns without touching a member.
        if (done || (window && FromHandle(window) != this))
            return done;
    }
    const MessageMapEntry* entry = findEntry(GetMessageMap(), message, wParam);
    return entry ? entry->handler(*this, wParam, lParam) : Default();
}

// A result other than 0 counts as handled and keeps WindowProc from the message map.
int CWnd::OnCommand(WPARAM, LPARAM)
{
    return 0;
}

const MessageMap* CWnd::GetMessageMap() const
{
    return nullptr;
}

LRESULT CWnd::Default()
{
    return Dispatch::applyDefault(*this);
}

bool RegisterClass(const char* name, std::uint32_t style)
{
    // A name already taken keeps its first style, and the answer is false.
    return name && *name && classStyles().emplace(name, style).second;
}

void UnregisterClass(const char* name)
{
    // Later calls of Create with this name fail until it is registered again.
    if (name)
        classStyles().erase(name);
}

} // namespace dvp
