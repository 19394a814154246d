#pragma once

#include "platform/api.h"
#include "platform/handles.h"

#include <cstddef>
#include <cstdint>
#include <cstdlib>
#include <functional>
#include <span>
#include <string>

namespace dvp {

struct MSG;

/// The library's application object: what runs once before the first chart and once at unload.
class DVPLATFORM_API CWinApp {
public:
    virtual ~CWinApp();
    virtual bool InitInstance() { return true; }
    virtual int ExitInstance() { return 0; }
    /// Keys of a dialog that a host's own message loop brings; non-zero when taken.
    virtual int PreTranslateMessage(MSG& message);
    virtual int OnIdle(int count) { return count == 0; }
};

DVPLATFORM_API void RegisterApp(CWinApp* app);
/// Runs ExitInstance once, when InitInstance has run.
DVPLATFORM_API void StopApp();
/// Has nothing drawn any more once the process has ended so far that what was made after this call is gone.
DVPLATFORM_API void StopDrawingAtExit();
/// Registers the one application object; its ExitInstance runs when the library of the caller is unloaded.
/// Call it when the object is complete, not from its constructor: what is made first ends last.
inline void SetApp(CWinApp* app)
{
    RegisterApp(app);
    std::atexit(StopApp); // inline, because the handler belongs to the library that this is compiled into
    StopDrawingAtExit();  // what is registered last runs first
}
/// Runs InitInstance at the first call and keeps its answer.
DVPLATFORM_API bool EnsureStarted();

/// False where the host has made an application object that can't draw (it must be a QGuiApplication at
/// least), and while the process ends as soon as parts of what drawing needs are gone.
DVPLATFORM_API bool CanDraw();
/// Without any font texts are strokes.
DVPLATFORM_API bool HasFonts();

/// Resources by number. The library brings its own tables.
class DVPLATFORM_API Resources {
public:
    virtual ~Resources();
    virtual const char* text(int id) const = 0;
    /// A complete BMP file, or empty.
    virtual std::span<const std::uint8_t> bitmap(int id) const = 0;
    /// A 32 x 32 cursor as text rows: '#' black, '.' white, ' ' clear; the hot spot follows.
    struct Cursor {
        const char* const* rows;
        int hotX, hotY;
    };
    virtual const Cursor* cursor(int id) const = 0;
};
DVPLATFORM_API void SetResources(const Resources* resources);
DVPLATFORM_API const Resources* GetResources();
/// Empty when there is no such text.
DVPLATFORM_API std::string LoadString(int id);

/// Section "intl" or "windows" of the optional settings file (DVPLATFORM_INI) or of what the host set.
DVPLATFORM_API std::string GetProfileString(const char* section, const char* key, const char* fallback);
DVPLATFORM_API int GetProfileInt(const char* section, const char* key, int fallback);
DVPLATFORM_API void SetProfile(const char* section, const char* key, const char* value);

enum class SystemMetric { ScreenWidth, ScreenHeight, CaptionHeight, MenuHeight, BorderWidth };
DVPLATFORM_API int GetSystemMetrics(SystemMetric metric);

/// The text as it is, in order, to the host's sink or to standard error.
DVPLATFORM_API void OutputDebugString(const char* text);
DVPLATFORM_API void SetDebugSink(std::function<void(const char*)> sink);

/// Help goes to the host's answer function; without one nothing happens.
DVPLATFORM_API void WinHelp(HWND owner, const char* file, int context);

} // namespace dvp

using namespace dvp;
