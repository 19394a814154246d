/*
 * Checks where settings come from, how the one application of a process starts and ends, and how
 * debug and help messages reach the host. A global object and a global variable set up the
 * surroundings before main() runs. Tests that need another environment call runAgain() in the
 * first process and do their own checks in the second, whose exit status the first one expects to
 * be 0. A crash while the second process takes down its globals therefore fails the test too.
 */
#include "platform/SecondProcess.h"

#include "dvhost.h"
#include "platform/app.h"

#include <QApplication>
#include <QWidget>

#include <clocale>
#include <cstdlib>
#include <dlfcn.h>
#include <gtest/gtest.h>
#include <latch>
#include <string>
#include <thread>

namespace {

// Looked up while globals are constructed, so a test can't set it for itself: it has to be in the
// environment when the process starts.
constexpr const char* kHostsThread = "TALVORDL_HOSTS_THREAD";

/// A host whose user interface lives in a thread of a global object. Qt keeps what such a thread has made
/// until the object is there for longer than the object.
class InterfaceInAThread {
public:
    InterfaceInAThread()
    {
        if (!std::getenv(kHostsThread))
            return;
        // The thread refers to this latch on the constructor's stack, so the constructor may not
        // return before the count is down. By then the application exists, and run() can rely on
        // qApp.
        std::latch starts(1);
        m_thread = std::thread([&starts] {
            // QApplication keeps referring to the count and the arguments, so they are declared
            // before it and outlive it.
            int count = 1;
            char name[] = "host";
            char* arguments[] = {name, nullptr};
            const QApplication application(count, arguments);
            starts.count_down();
            QApplication::exec();
        });
        starts.wait();
    }
    ~InterfaceInAThread()
    {
        // Without the variable no thread was started, and joining one that isn't there would
        // throw.
        if (!m_thread.joinable())
            return;
        // Ends the event loop from inside its own thread. The join then waits until the
        // QApplication has been destroyed there as well.
        run([] { QApplication::exit(); });
        m_thread.join();
    }
    InterfaceInAThread(const InterfaceInAThread&) = delete;
    InterfaceInAThread& operator=(const InterfaceInAThread&) = delete;

    template <class Work>
    static void run(Work work)
    {
        // Returns when the work is done, so the work may refer to the caller's locals. Called from
        // the application's own thread it would wait for itself for good.
        QMetaObject::invokeMethod(qApp, work, Qt::BlockingQueuedConnection);
    }

private:
    std::thread m_thread;
} hosts;

// Read once, at the first question for a setting.
[[maybe_unused]] const int named = ::setenv("DVPLATFORM_INI", TEST_DATA "/settings.ini", 1);

TEST(Settings, ComeFromTheHostThenTheFileThenTheCaller)
{
    // Sections and keys match in either case. An empty value counts as found: sThousand gives ""
    // and not the fallback. A key belongs to its section, so sDecimal is unknown in "windows".
    const struct {
        const char *section, *key, *value;
    } cases[] = {
        {"intl", "sDecimal", ","},
        {"INTL", "SLIST", "; "},
        {"intl", "sTime", "."}, // the first one counts
        {"intl", "sThousand", ""},
        {"intl", "sDate", "fallback"},
        {"windows", "device", "Office, 2nd floor,PDF,FILE:"},
        {"windows", "sDecimal", "fallback"},
    };
    for (const auto& c : cases)
        EXPECT_EQ(GetProfileString(c.section, c.key, "fallback"), c.value) << c.key;
    EXPECT_EQ(GetProfileInt("intl", "iTime", 0), 1);
    EXPECT_EQ(GetProfileInt("intl", "iDate", 2), 2);

    // The host's value hides the one from the file, and null takes it away again, so the file's
    // comma comes back.
    dvhost_set_profile("intl", "sdecimal", "'");
    EXPECT_EQ(GetProfileString("intl", "sDecimal", ""), "'");
    dvhost_set_profile("intl", "sDecimal", nullptr);
    EXPECT_EQ(GetProfileString("intl", "sDecimal", ""), ",");
}

TEST(Application, StartsOnceAndStopsOnlyWhatHasStarted)
{
    struct App : CWinApp {
        explicit App(bool sound) : sound(sound) {}
        bool InitInstance() override
        {
            ++starts;
            if (!sound)
                throw std::runtime_error("no screen");
            // Asked during the start itself, this has to answer true without a second
            // InitInstance(); starts stays 1.
            return EnsureStarted(); // as calls made on the way do
        }
        int ExitInstance() override { return ++stops; }
        bool sound;
        int starts = 0, stops = 0;
    };
    // With sound, stops goes from 0 to 1 at the first StopApp() and stays there at the second.
    // Without, the failed start has already made it 1 and neither call adds to it.
    for (const bool sound : {true, false}) {
        App app(sound);
        RegisterApp(&app);
        EXPECT_EQ(EnsureStarted(), sound);
        EXPECT_EQ(EnsureStarted(), sound);
        EXPECT_EQ(app.starts, 1);
        EXPECT_EQ(app.stops, sound ? 0 : 1); // what the failed start had taken is given back at once
        StopApp();
        StopApp();
        EXPECT_EQ(app.stops, 1);
        EXPECT_FALSE(EnsureStarted());
    }
    EXPECT_FALSE(EnsureStarted()); // the object is gone
}

TEST(Application, LeavesTheLocaleToTheHost)
{
    if (!isSecondProcess())
        return runAgain("LC_ALL=C.UTF-8");
    for (const char* chosen : {"C", "C.UTF-8"}) { // for times; the rest stays "C"
        std::setlocale(LC_TIME, chosen);
        // Copied, because a later setlocale() may overwrite the string it returned. Qt's
        // application sets the locale from the environment when it is made, which would show here
        // as a change.
        const std::string before = std::setlocale(LC_ALL, nullptr);
        EXPECT_TRUE(HasFonts());
        EXPECT_EQ(std::setlocale(LC_ALL, nullptr), before);
    }
}

TEST(Application, DoesWithoutADisplayThatIsNotThere)
{
    if (!isSecondProcess()) {
        runAgain("-u DISPLAY QT_QPA_PLATFORM=xcb");
        return runAgain("DISPLAY=:9999 QT_QPA_PLATFORM=nothing");
    }
    EXPECT_TRUE(HasFonts());
    EXPECT_GT(GetSystemMetrics(SystemMetric::ScreenWidth), 0);
}

TEST(Application, EndsAfterOneThatTheHostMadeLater)
{
    if (!isSecondProcess())
        return runAgain("");
    EXPECT_TRUE(HasFonts());
    int count = 1;
    char name[] = "host";
    char* arguments[] = {name, nullptr};
    const QApplication application(count, arguments);
    EXPECT_TRUE(HasFonts());
}

TEST(Application, EndsWithAHostWhoseInterfaceLivesInAThread)
{
    if (!isSecondProcess())
        return runAgain(std::string(kHostsThread) + "=1");
    InterfaceInAThread::run([] {
        QWidget form;
        EXPECT_TRUE(dvhost_window(dvhost_wrap(&form, nullptr, nullptr), 300, 200, 0, nullptr, nullptr));
    });
}

/// The layer stays when the charts are unloaded, and must have forgotten them.
TEST(Application, DrawsForPluginsThatComeAndGo)
{
    if (!isSecondProcess())
        return runAgain("ASAN_OPTIONS=detect_leaks=0"); // can't name what has been unloaded
    const HWND window = dvhost_window(0, 300, 200, 1, nullptr, nullptr);
    for (const HWND parent : {0, window, 0, window}) {
        void* const plugin = ::dlopen(PLUGIN, RTLD_NOW);
        ASSERT_TRUE(plugin) << ::dlerror();
        const auto draw = reinterpret_cast<int (*)(std::int32_t)>(::dlsym(plugin, "draw"));
        EXPECT_EQ(draw(parent), 5);
        ::dlclose(plugin);
        // RTLD_NOLOAD finds a library only if it is still loaded, so null shows that it left
        // together with the plugin. Events handled after that must not lead into its code.
        EXPECT_FALSE(::dlopen("libtalvordl.so.1", RTLD_NOW | RTLD_NOLOAD));
        dvhost_pump(0);
    }
}

TEST(Host, HearsDebugMessagesAndCallsForHelp)
{
    std::string heard;
    const auto add = [](const char* text, void* user) { static_cast<std::string*>(user)->append(text); };
    dvhost_on_debug(add, &heard);
    OutputDebugString("one\n");
    OutputDebugString("two\n");
    dvhost_on_debug(nullptr, nullptr);
    EXPECT_EQ(heard, "one\ntwo\n");

    heard.clear();
    WinHelp(0, "charts.hlp", 340); // nobody there: nothing happens
    const auto help = [](dvhost_prompt* prompt, void* user) -> int {
        *static_cast<std::string*>(user) = prompt->text + std::to_string(prompt->context);
        return DVHOST_ANSWER_OK;
    };
    dvhost_on_prompt(help, &heard);
    WinHelp(0, "charts.hlp", 340);
    dvhost_on_prompt(nullptr, nullptr);
    EXPECT_EQ(heard, "charts.hlp340");
}

} // namespace
