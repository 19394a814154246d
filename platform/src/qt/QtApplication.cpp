#include "platform/src/qt/QtApplication.h"

#include "platform/app.h"
#include "platform/src/ProcessEnd.h"
#include "platform/work.h"

#include <QApplication>
#include <QClipboard>
#include <QThread>

#include <array>
#include <clocale>
#include <cstdlib>
#include <string>
#include <unistd.h>
#include <utility>

namespace dvp {

namespace {

bool isSet(const char* variable)
{
    const char* value = std::getenv(variable);
    return value && *value;
}

/// Where a display is named but does not answer, Qt would end the process: let it fall back instead.
std::string platformsToTry()
{
    const std::string any = isSet("DISPLAY")           ? "xcb;offscreen"
                            : isSet("WAYLAND_DISPLAY") ? "wayland;offscreen"
                                                       : "offscreen";
    return isSet("QT_QPA_PLATFORM") ? std::getenv("QT_QPA_PLATFORM") + (';' + any) : any;
}

/// Qt takes the whole locale from the environment; what a host writes and reads must not change with it.
class KeepLocale {
public:
    KeepLocale() : m_names(std::setlocale(LC_ALL, nullptr)) {}
    ~KeepLocale() { std::setlocale(LC_ALL, m_names.c_str()); }
    KeepLocale(const KeepLocale&) = delete;
    KeepLocale& operator=(const KeepLocale&) = delete;

private:
    std::string m_names;
};

/// Qt keeps references to them for as long as the application lives.
struct Arguments {
    std::string program = "charts", option = "-platform", platforms = platformsToTry();
    std::array<char*, 4> texts{program.data(), option.data(), platforms.data(), nullptr};
    int count = 3;
};

class OwnApplication final : Arguments, public QApplication {
public:
    OwnApplication() : QApplication(count, texts.data()) {}
};

/// Null where the host has one. Not deleted at exit without need: other libraries may already be gone.
OwnApplication* ownApplication = nullptr;
/// A copy of the process that has forked shares the connection to the display, and must leave it alone.
pid_t process = 0;

void makeApplication()
{
    const KeepLocale keep;
    const MakesLate application(MakesLate::Application);
    ownApplication = new OwnApplication;
    process = ::getpid();
    EndCopiesEarly();
}

} // namespace

bool OwnsApplication()
{
    return ownApplication && QCoreApplication::instance() == ownApplication;
}

bool OffersClipboard()
{
    return OwnsApplication() && ownApplication->thread() == QThread::currentThread() &&
           process == ::getpid() && QGuiApplication::platformName() == QLatin1String("xcb") &&
           QGuiApplication::clipboard()->ownsClipboard();
}

bool HandOverClipboard()
{
    if (!OffersClipboard())
        return false;
    delete std::exchange(ownApplication, nullptr);
    return true;
}

bool EnsureQtApplication()
{
    if (!FontsLive())
        return false;
    if (!QCoreApplication::instance())
        makeApplication();
    NoteThread();
    return qobject_cast<QGuiApplication*>(QCoreApplication::instance()) != nullptr;
}

bool EnsureWidgets()
{
    return !ProcessEnds() && EnsureQtApplication() &&
           qobject_cast<QApplication*>(QCoreApplication::instance());
}

bool CanDraw()
{
    return FontsLive() && (!QCoreApplication::instance() || EnsureQtApplication());
}

bool QtLives()
{
    return !ProcessEnds() && QCoreApplication::instance();
}

bool RunsUnattended()
{
    // Tests press the buttons there themselves.
    static const bool attended = isSet("DVPLATFORM_ATTENDED");
    const QString platform = QGuiApplication::platformName();
    return !attended && (platform == QLatin1String("offscreen") || platform == QLatin1String("minimal"));
}

} // namespace dvp
