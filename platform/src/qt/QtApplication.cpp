#include "platform/src/qt/QtApplication.h"

#include "platform/app.h"

#include <QApplication>
#include <QClipboard>

#include <array>
#include <clocale>
#include <cstdlib>
#include <string>
#include <utility>

namespace dvp {

namespace {

bool processEnds = false;
/// Null where the host has one. Not deleted at exit without need: other libraries may already be gone.
QApplication* ownApplication = nullptr;

bool isSet(const char* variable)
{
    const char* value = std::getenv(variable);
    return value && *value;
}

/// Where a display is named but does not answer, Qt would end the process: let it fall back instead.
const char* platformsToTry()
{
    if (isSet("DISPLAY"))
        return "xcb;offscreen";
    return isSet("WAYLAND_DISPLAY") ? "wayland;offscreen" : "offscreen";
}

/// Qt takes the whole locale from the environment; a host's own printf must not change with it.
class KeepNumericLocale {
public:
    KeepNumericLocale() : m_name(std::setlocale(LC_NUMERIC, nullptr)) {}
    ~KeepNumericLocale() { std::setlocale(LC_NUMERIC, m_name.c_str()); }
    KeepNumericLocale(const KeepNumericLocale&) = delete;
    KeepNumericLocale& operator=(const KeepNumericLocale&) = delete;

private:
    std::string m_name;
};

void makeApplication()
{
    // Qt keeps references to both for as long as the application lives.
    static std::string program = "charts", option = "-platform", platforms = platformsToTry();
    static std::array<char*, 4> arguments{program.data(), option.data(), platforms.data(), nullptr};
    const bool chosenByHand = isSet("QT_QPA_PLATFORM");
    static int count = chosenByHand ? 1 : 3;
    if (chosenByHand)
        arguments[1] = nullptr;

    const KeepNumericLocale keep;
    ownApplication = new QApplication(count, arguments.data());
}

} // namespace

bool EnsureQtApplication()
{
    if (!QCoreApplication::instance() && !processEnds)
        makeApplication();
    return qobject_cast<QGuiApplication*>(QCoreApplication::instance()) != nullptr;
}

bool EnsureWidgets()
{
    return EnsureQtApplication() && qobject_cast<QApplication*>(QCoreApplication::instance());
}

void LeaveWindowsAtExit()
{
    std::atexit([] { processEnds = true; });
}

void HandClipboardOverAtExit()
{
    if (!ownApplication || QGuiApplication::platformName() != QLatin1String("xcb"))
        return;
    [[maybe_unused]] static const int registered = std::atexit([] {
        if (!QGuiApplication::clipboard()->ownsClipboard())
            return;
        delete std::exchange(ownApplication, nullptr); // which asks the manager to take the contents
        processEnds = true;
    });
}

bool QtLives()
{
    return !processEnds && QCoreApplication::instance();
}

bool RunsUnattended()
{
    // Tests press the buttons there themselves.
    static const bool attended = isSet("DVPLATFORM_ATTENDED");
    const QString platform = QGuiApplication::platformName();
    return !attended && (platform == QLatin1String("offscreen") || platform == QLatin1String("minimal"));
}

} // namespace dvp
