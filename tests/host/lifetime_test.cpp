/*
 * Drives a chart library through its host interface and checks what becomes of charts, windows and
 * files when they are destroyed, reset or drawn at awkward moments, above all while the process
 * ends. The first tests act inside notifications in the test process itself. The later ones are
 * death tests: a child process builds a situation, registers exit handlers and calls std::exit,
 * and its exit code or error output carries the verdict. Exit handlers and destructors of static
 * objects run in reverse order of registration, so the order of calls in those cases is what they
 * test. Replacements for open and fdatasync can slow the disk down.
 */
#include "HostChart.h"

#include "dvmsg.h"

#include <QCoreApplication>
#include <QTimer>

#include <atomic>
#include <chrono>
#include <cstdarg>
#include <cstdio>
#include <cstdlib>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <functional>
#include <gtest/gtest.h>
#include <latch>
#include <optional>
#include <string>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace {

// Off until savedSlowly has its chart ready, so that files opened before then cost no wait.
std::atomic<bool> isDiskSlow = false;
// Counts waits that have begun, not those that are over, so a reader that sees 2 knows the writer
// has reached its second one.
std::atomic<int> waitsForDisk = 0;

void waitForDisk()
{
    if (!isDiskSlow)
        return;
    // Must come before the sleep: savedSlowly watches this number to catch the writer in the
    // middle of its wait.
    ++waitsForDisk;
    std::this_thread::sleep_for(std::chrono::milliseconds(500));
}

} // namespace

/// The library's, too
extern "C" __attribute__((visibility("default"))) int fdatasync(int file)
{
    waitForDisk();
    // Calling fdatasync here would call this very function again; fsync writes at least as much to
    // the disk.
    return ::fsync(file);
}

extern "C" __attribute__((visibility("default"))) int open(const char* path, int how, ...)
{
    va_list more;
    va_start(more, how);
    // Callers pass a third argument when they ask for creation; reading one that was not passed is
    // undefined.
    const mode_t rights = how & O_CREAT ? va_arg(more, mode_t) : 0;
    va_end(more);
    // O_EXCL goes with making a file that must not exist yet, so opening existing files stays
    // fast.
    if (how & O_EXCL)
        waitForDisk();
    // With AT_FDCWD relative paths resolve as they do for open, and the call does not come back to
    // this function.
    return ::openat(AT_FDCWD, path, how, rights);
}

namespace {

/// A host's window that answers one notification in its own way.
class HostWindow {
public:
    HostWindow(int notification, std::function<void(int32_t)> answer)
        : m_notification(notification),
          m_answer(std::move(answer)),
          m_handle(dvhost_window(0, 600, 400, 0, receive, this))
    {}
    // Members outlive the destructor's body, so receive still finds a valid answer for messages
    // sent while the window goes.
    ~HostWindow() { dvhost_destroy(m_handle); }
    HostWindow(const HostWindow&) = delete;
    HostWindow& operator=(const HostWindow&) = delete;
    int32_t handle() const { return m_handle; }
    int answered() const { return m_answered; }

private:
    static int64_t receive(int32_t handle, uint32_t message, uint64_t wparam, int64_t, void* user)
    {
        auto& window = *static_cast<HostWindow*>(user);
        // The notification's code is in bits 16 to 31 of wparam. The lower 16 bits are ignored, so
        // notifications count whichever child they come from.
        if (message == WM_COMMAND && static_cast<int>(wparam >> 16 & 0xFFFF) == window.m_notification) {
            // Counted before the answer runs, so notifications that arrive inside an answer are
            // counted too.
            ++window.m_answered;
            window.m_answer(handle);
        }
        return 0;
    }

    int m_notification;
    std::function<void(int32_t)> m_answer;
    int m_answered = 0;
    // Declared last because members are initialized in this order: the window gets this object's
    // address, and receive needs the other members as soon as a message comes.
    int32_t m_handle;
};

/// One picture of each kind; answers how many there are.
int draw(const char* title)
{
    // The number before "late" in the exit tests is this count: 5 when each kind gave a picture, 0
    // when none did.
    int drawn = 0;
    for (const int kind : kKinds) {
        const HostChart chart(kind);
        DVszset(chart, DVP_szMAINTITLE, title);
        DVreinitialize(chart);
        const DVSIZE size = {400, 300};
        // Stays 0 if no block is handed out, and goes to dvhost_free in that case as well.
        int32_t block = 0;
        drawn += DVcopypngtohglobal(chart, &size, &block) > 0;
        dvhost_free(block);
    }
    return drawn;
}

void endSoon()
{
    // Gives the thread that started this one time to get into its loop, so that the exit meets it
    // at work.
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    std::exit(0);
}

/// Fails when others hold it up.
void endAtOnce()
{
    ::alarm(4);
    // If the exit takes longer than the 4 seconds, SIGALRM kills the process, which then has no
    // exit code 0 to show.
    endSoon();
}

// Neither window nor chart is destroyed, so both are still open when the process ends.
void showChart()
{
    const int32_t parent = dvhost_window(0, 600, 400, 0, nullptr, nullptr);
    DVresetimage(DVcreate(DVOT_GRAPH, WS_VISIBLE, &kPlace, parent, 5), 0, 0);
    dvhost_pump(20);
}

int64_t closeWindow(int32_t, uint32_t message, uint64_t, int64_t, void* isOpen)
{
    // The thread that owns the window polls this flag between pumps and leaves its loop once it is
    // false.
    if (message == WM_CLOSE)
        *static_cast<std::atomic<bool>*>(isOpen) = false;
    return 0;
}

/// A host's thread that shows charts until the host ends
class ChartsInAThread {
public:
    ChartsInAThread()
        : m_thread([this] {
              showChart();
              // The timer fires only once exec handles events, so the latch opens when the loop is
              // running, not just before it.
              QTimer::singleShot(0, [this] { m_shown.count_down(); });
              QCoreApplication::exec();
          })
    {
        // Without this wait the destructor could ask the loop to exit before it has begun, and
        // such a request has no effect.
        m_shown.wait();
    }
    ~ChartsInAThread()
    {
        // The application object as context makes the lambda run in that object's thread. A timer
        // of the calling thread would need an event loop there.
        QTimer::singleShot(0, QCoreApplication::instance(), [] { QCoreApplication::exit(); });
        m_thread.join();
    }
    ChartsInAThread(const ChartsInAThread&) = delete;
    ChartsInAThread& operator=(const ChartsInAThread&) = delete;

private:
    // Must precede m_thread, whose function uses the latch as soon as the thread starts.
    std::latch m_shown{1};
    std::thread m_thread;
};

} // namespace

/// What a host does while it handles a notification must not pull the chart away under its own feet.
TEST(Lifetime, EndsInsideANotification)
{
    const struct {
        const char* what;
        std::function<void(DVH chart, int32_t parent)> answer;
    } answers[] = {
        {"destroyed", [](DVH chart, int32_t) { EXPECT_EQ(DVdestroy(chart), 1); }},
        {"moved out of its window", [](DVH chart, int32_t) { DVdestroy(DVcreate(chart, 0, &kPlace, 0, 1)); }},
        {"reset", [](DVH chart, int32_t) { DVreset(chart); }},
        {"left without a parent", [](DVH, int32_t parent) { dvhost_destroy(parent); }},
    };
    for (const int kind : {DVOT_PIECHART}) {
        for (const auto& answer : answers) {
            SCOPED_TRACE(answer.what);
            // Declared before the window because the answer refers to it; it gets its value before
            // the click is sent.
            DVH chart = 0;
            const HostWindow parent(DVN_LBUTTONDOWN, [&](int32_t window) { answer.answer(chart, window); });
            chart = DVcreate(kind, WS_VISIBLE, &kPlace, parent.handle(), 5);
            // The position holds y in the upper and x in the lower 16 bits: 50 << 16 | 50 is the
            // point (50, 50).
            dvhost_send(chart, WM_LBUTTONDOWN, MK_LBUTTON, 50 << 16 | 50);
            dvhost_pump(0);
            EXPECT_EQ(parent.answered(), 1);
            // In the first case the answer has destroyed the chart already, so this call gets a
            // stale handle; its result is not checked.
            DVdestroy(chart);
        }
    }
}

/// Hosts keep charts alike by what they hear, and need not guard themselves against their own calls.
TEST(Lifetime, TellsNothingThatTheHostIsAnswering)
{
    constexpr int32_t (*answers[])(DVH) = {DVreinitialize, DVreinitializecustoms, DVreset};
    for (const int kind : kKinds)
        for (const auto answer : answers) {
            // Zero marks charts that are not created yet: notifications during creation find such
            // entries, and the answer skips them.
            DVH charts[2] = {};
            const HostWindow parent(DVN_CUSTOMSAPPLIED, [&](int32_t) {
                for (const DVH chart : charts)
                    if (chart)
                        answer(chart);
            });
            for (DVH& chart : charts)
                chart = DVcreate(kind, WS_VISIBLE, &kPlace, parent.handle(), 5);
            // Creating the charts may have been notified already, so only the difference counts.
            const int before = parent.answered();
            DVreinitialize(charts[0]);
            // The first chart's notification makes the host call both. That chart is being
            // answered and stays silent; the second notifies once, and inside that answer both are
            // silent: 1 + 1 = 2. Without this rule the calls would nest without end.
            EXPECT_EQ(parent.answered() - before, 2) << kind << ": once for each chart";
            for (const DVH chart : charts)
                DVdestroy(chart);
        }
}

/// A picture inside a picture would draw on contexts that the outer one needs.
TEST(Lifetime, GivesNoPictureInsideItsOwn)
{
    for (const int kind : {DVOT_GRAPH, DVOT_SGRAPH, DVOT_SGRAPH3D}) {
        DVH chart = 0;
        const HostWindow parent(DVN_CUSTOMLABEL, [&](int32_t) {
            const DVSIZE size = {300, 200};
            int32_t block = 0;
            // Both ways to make a picture have to refuse with 0 here, since the label is asked for
            // while the outer picture is in progress.
            EXPECT_EQ(DVresetimage(chart, 0, 0), 0) << kind;
            EXPECT_EQ(DVcopypngtohglobal(chart, &size, &block), 0) << kind;
        });
        chart = DVcreate(kind, WS_VISIBLE, &kPlace, parent.handle(), 5);
        DVnset(chart, DVP_nYLABELSOFFERED, 1);
        DVreinitialize(chart);
        // The same call succeeds from outside, so the refusal ends with the outer picture.
        EXPECT_EQ(DVresetimage(chart, 0, 0), 1) << kind;
        // Without a notification the expectations in the answer would not have been checked at
        // all.
        EXPECT_GT(parent.answered(), 0) << kind;
        DVdestroy(chart);
    }
}

/// Closing the parent takes the window, not the chart.
TEST(Lifetime, OutlastsTheWindow)
{
    DVH chart = 0;
    {
        const HostWindow parent(0, {});
        chart = DVcreate(DVOT_PIECHART, WS_VISIBLE, &kPlace, parent.handle(), 5);
    }
    dvhost_pump(0);
    // The handle still answers after its window is gone, and the host still has to destroy the
    // chart itself.
    EXPECT_EQ(DVnget(chart, DVP_nOBJECTTYPE), DVOT_PIECHART);
    EXPECT_EQ(DVdestroy(chart), 1);
}

/// Also when it had the focus, and messages for it still wait.
TEST(Lifetime, ClosesWindowsWhoseHostDeliversMessagesWheneverItHears)
{
    // Pumping inside the notification delivers queued messages in the middle of whatever took the
    // focus away, the chart's own destruction included.
    const HostWindow parent(DVN_KILLFOCUS, [](int32_t) { dvhost_pump(0); });
    for (int i = 0; i < 10; ++i) {
        const DVH chart = DVcreate(DVOT_GRAPH, WS_VISIBLE, &kPlace, parent.handle(), 5);
        dvhost_focus(chart);
        dvhost_destroy(dvhost_window(0, 600, 400, 0, nullptr, nullptr));
        dvhost_pump(0);
        DVdestroy(chart);
    }
    EXPECT_GT(parent.answered(), 0);
}

/// Each picture is made whole or not at all while the process ends.
TEST(Lifetime, DrawsWhileTheProcessEnds)
{
    // In this style the child starts the test program anew instead of going on from a fork, so it
    // inherits no threads or library state from earlier tests.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    // Static, so that the handlers below can use it without a capture, as atexit takes plain
    // function pointers only.
    static const auto drawLate = [] { std::fprintf(stderr, "%d late", draw("Größe, Ωμέγα, 日本")); };
    const struct {
        const char* what;
        void (*prepare)();
        const char* says;
    } cases[] = {
        {"after the last object that texts need",
            [] {
                // Drawing first means that what it sets up is registered before the handler and
                // destroyed after it, so the late pictures still succeed.
                draw("First");
                std::atexit(drawLate);
            },
            "5 late"},
        {"when that is gone",
            [] {
                // Only creates a chart. The drawing comes after the handler's registration, so
                // what it sets up is destroyed before the handler runs.
                DVdestroy(DVcreate(DVOT_GRAPH, 0, &kPlace, 0, 1));
                std::atexit(drawLate);
                draw("First");
            },
            "0 late"},
        {"when that has gone for other letters",
            [] {
                draw("First");
                std::atexit(drawLate);
                // These letters need something that "First" did not. It is set up after the
                // handler was registered and is gone when the handler draws.
                draw("日本");
            },
            "0 late"},
        {"for the first time", [] { std::atexit(drawLate); }, "5 late"},
        {"in a thread that a handler waits for",
            [] {
                draw("First");
                // The exiting thread blocks in join, so the drawing thread must not need anything
                // from it.
                std::atexit([] { std::thread(drawLate).join(); });
            },
            "5 late"},
        {"in a thread that a handler asks without a pause whether it is done",
            [] {
                draw("First");
                std::atexit([] {
                    std::atomic<bool> isDone = false;
                    std::thread late([&] {
                        drawLate();
                        isDone = true;
                    });
                    // Here the exiting thread stays busy rather than blocked, and must not keep
                    // the drawing thread from finishing.
                    while (!isDone)
                        std::this_thread::yield();
                    late.join();
                });
            },
            "5 late"},
        {"in such a thread that shows windows",
            [] {
                static std::optional<ChartsInAThread> charts;
                charts.emplace();
                std::atexit([] {
                    // Queued before the exit that reset() queues in its turn, so the loop draws
                    // first and ends afterwards.
                    QTimer::singleShot(0, QCoreApplication::instance(), drawLate);
                    charts.reset();
                });
            },
            "5 late"},
        {"in such a thread whose window the user closes then",
            [] {
                // This and the next two are static because the handler has no captures and runs
                // after the frame's last use.
                static std::atomic<bool> isOpen = true;
                static int32_t window = 0;
                std::latch shown(1);
                static std::thread charts([&] {
                    window = dvhost_window(0, 600, 400, 0, closeWindow, &isOpen);
                    draw("First");
                    // Window is set before this, so the main thread can read it once wait() has
                    // returned.
                    shown.count_down();
                    while (isOpen)
                        dvhost_pump(20);
                    drawLate();
                });
                shown.wait();
                std::atexit([] {
                    ::alarm(30);
                    // Leads to closeWindow, which clears isOpen; the thread then leaves its loop
                    // and draws while the handler waits in join.
                    dvhost_post(window, WM_CLOSE, 0, 0);
                    charts.join();
                });
            },
            "5 late"},
    };
    for (const auto& c : cases) {
        const auto end = [&] {
            c.prepare();
            // Handlers leave this code untouched, so 7 shows that the exit ran through to its end.
            std::exit(7);
        };
        EXPECT_EXIT(end(), testing::ExitedWithCode(7), c.says) << c.what;
    }
}

/// They may save something then. Newer versions of Qt delete them also where the host does not ask for it.
TEST(Lifetime, LeavesObjectsThatTheHostDeletesLaterToTheEndOfTheProcess)
{
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto end = [] {
        showChart();
        auto* const settings = new QObject;
        QObject::connect(settings, &QObject::destroyed, [] { std::fputs("saved", stderr); });
        // Only queues the deletion. No event loop runs after this, so the object is still there
        // when the handler delivers the event.
        settings->deleteLater();
        std::atexit([] { QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete); });
        std::exit(7);
    };
    EXPECT_EXIT(end(), testing::ExitedWithCode(7), "saved");
}

/// It may have no more objects to answer with, nor an interpreter.
TEST(Lifetime, CallsNoHostThatHasEnded)
{
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    static std::atomic<bool> hasEnded = false;
    const auto hear = [](int32_t, uint32_t, uint64_t, int64_t, void*) -> int64_t {
        // Ends the process on the spot without further handlers, so one late call turns the
        // expected code 0 into 1.
        if (hasEnded)
            ::_exit(1);
        return 0;
    };
    const auto end = [&] {
        std::latch shown(1);
        std::thread([&] {
            // The timer keeps messages coming to the window, so that hear would soon be called if
            // delivery went on.
            dvhost_timer(dvhost_window(0, 600, 400, 0, hear, nullptr), 1, 1);
            dvhost_pump(20);
            shown.count_down();
            for (;;)
                dvhost_pump(20);
        }).detach();
        shown.wait();
        // Registered last and therefore run first: from here on the host counts as ended, and the
        // pause gives the pumping thread time for a forbidden call.
        std::atexit([] {
            hasEnded = true;
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
        });
        std::exit(0);
    };
    EXPECT_EXIT(end(), testing::ExitedWithCode(0), "");
}

/// A file in a folder of its own that another thread is replacing, on a slow disk: for the first time that
/// waits when the new file is made, for the second when it is complete.
const std::filesystem::path& savedSlowly(int waits)
{
    // Never deleted, since the writing thread and exit handlers still use it while static objects
    // are destroyed.
    static const auto& file = *new std::filesystem::path(testing::TempDir() + "saved/chart.png");
    std::filesystem::create_directory(file.parent_path());
    // Three bytes, so that the size alone tells the old content from a picture.
    std::ofstream(file) << "old";
    std::thread([] {
        const HostChart chart;
        const DVSIZE size = {400, 300};
        DVreinitialize(chart);
        // Set after the chart is prepared, so the waits counted belong to the saving.
        isDiskSlow = true;
        DVcopypngtofile(chart, &size, file.c_str());
        ::pause();
    }).detach();
    while (waitsForDisk < waits)
        std::this_thread::yield();
    // Far shorter than the wait of 500 milliseconds, so the caller goes on while the writer is
    // still held up.
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    return file;
}

TEST(Lifetime, FinishesWhatIsBeingSaved)
{
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto end = [](int waits) {
        // The handler has to be registered before the saving starts, when there is no path yet; it
        // finds it through this pointer.
        static const std::filesystem::path* file = nullptr;
        std::atexit([] { // comes last
            const bool isWhole = std::filesystem::file_size(*file) > 1000;
            // The count of 2 is the folder and one file, so a leftover temporary file fails the
            // test. A handler cannot change the code given to std::exit, hence _Exit.
            std::_Exit(isWhole && std::filesystem::remove_all(file->parent_path()) == 2 ? 0 : 1);
        });
        file = &savedSlowly(waits);
        std::exit(0);
    };
    for (const int waits : {1, 2})
        EXPECT_EXIT(end(waits), testing::ExitedWithCode(0), "") << waits;
}

/// Labels that nobody has written would be wrong.
TEST(Lifetime, KeepsFilesForWhichAnswersOfTheHostAreLacking)
{
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto end = [] {
        static const std::filesystem::path& file = *new std::filesystem::path(testing::TempDir() + "old.png");
        std::ofstream(file) << "old";
        static std::atomic<bool> hasEnded = false;
        static std::atomic<bool> isAsked = false; // again, since a busy machine may seem to wait for that
        std::atexit([] {                          // comes last
            const bool isOld = std::filesystem::file_size(file) == 3;
            // Passes if the old file is untouched, or if the host was asked again after the end
            // and so could supply its labels.
            std::_Exit(std::filesystem::remove(file) && (isOld || isAsked) ? 0 : 1);
        });
        std::latch saves(1);
        std::thread([&] {
            draw("First");
            bool isSaving = false;
            const HostWindow parent(DVN_CUSTOMLABEL, [&](int32_t) {
                // True only for a request that comes after the handler below has set hasEnded.
                isAsked = hasEnded.load();
                // Labels asked for by DVreinitialize pass without a stop; only the saving is to be
                // caught halfway.
                if (isSaving && !hasEnded) {
                    // Happens once at most, as the wait below returns only when hasEnded is true;
                    // the latch of 1 cannot be counted down twice.
                    saves.count_down();
                    hasEnded.wait(false);
                }
            });
            const DVH chart = DVcreate(DVOT_GRAPH, WS_VISIBLE, &kPlace, parent.handle(), 5);
            DVnset(chart, DVP_nYLABELSOFFERED, 1);
            DVreinitialize(chart);
            const DVSIZE size = {400, 300};
            isSaving = true;
            DVcopypngtofile(chart, &size, file.c_str());
            ::pause();
        }).detach();
        saves.wait();
        // Runs first at exit: it releases the thread stuck in its answer and leaves it time to go
        // on saving, which must not replace the file.
        std::atexit([] {
            hasEnded = true;
            hasEnded.notify_all();
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
        });
        std::exit(0);
    };
    EXPECT_EXIT(end(), testing::ExitedWithCode(0), "");
}

/// They wait for nobody who works in the original.
TEST(Lifetime, EndsCopiesOfTheProcess)
{
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto end = [] {
        std::atexit([] { std::_Exit(0); }); // comes last: what the original's threads had is no leak
        // The fork comes while the writer is in its second wait, so the copy inherits the state of
        // a save in progress but not the thread that would finish it.
        const std::filesystem::path& file = savedSlowly(2);
        if (const pid_t copy = ::fork()) {
            int status = 0;
            ::waitpid(copy, &status, 0);
            std::filesystem::remove_all(file.parent_path());
            // Passes the copy's code on. A copy that hangs is killed by its alarm, has no exit
            // code and counts as 1.
            std::_Exit(WIFEXITED(status) ? WEXITSTATUS(status) : 1);
        }
        std::latch drawn(1);
        // The copy must still be able to draw, and in a new thread, before it ends.
        std::thread([&] {
            draw("First");
            drawn.count_down();
            ::pause();
        }).detach();
        drawn.wait();
        endAtOnce();
    };
    EXPECT_EXIT(end(), testing::ExitedWithCode(0), "");
}

/// Nobody waits for a thread that draws nothing.
TEST(Lifetime, EndsAtOnce)
{
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const struct {
        const char* what;
        void (*run)();
    } cases[] = {
        {"while the host delivers messages",
            [] {
                showChart();
                // The exit comes from this second thread while the main one keeps pumping and
                // never returns.
                std::thread(endAtOnce).detach();
                for (;;)
                    dvhost_pump(0);
            }},
        {"while a notification waits for that",
            [] {
                // The main thread sits in the notification until the exiting thread is done, so an
                // exit that waited for the notification would never finish.
                const HostWindow parent(DVN_LBUTTONDOWN, [](int32_t) { std::thread(endAtOnce).join(); });
                const DVH chart = DVcreate(DVOT_PIECHART, WS_VISIBLE, &kPlace, parent.handle(), 5);
                dvhost_send(chart, WM_LBUTTONDOWN, MK_LBUTTON, 50 << 16 | 50);
            }},
        {"while an event of the host's does",
            [] {
                showChart();
                // The same deadlock threatens here, this time from inside the event loop.
                QTimer::singleShot(50, [] { std::thread(endAtOnce).join(); });
                QCoreApplication::exec();
            }},
        {"after the host's event loop",
            [] {
                showChart();
                QTimer::singleShot(50, [] { QCoreApplication::exit(); });
                QCoreApplication::exec();
                // The main thread handles no events from here on, so the exit cannot rely on it
                // for anything.
                std::thread(endAtOnce).detach();
                for (volatile bool isBusy = true; isBusy;) // compilers drop a loop that has no end
                    ;
            }},
        {"while charts begin in another thread",
            [] {
                std::thread([] {
                    for (;;)
                        draw("First");
                }).detach();
                std::this_thread::sleep_for(std::chrono::milliseconds(4));
                ::alarm(4);
                std::exit(0);
            }},
        {"when a static object waits for the thread of the charts",
            [] {
                static std::optional<ChartsInAThread> charts; // goes after what Qt makes for them
                charts.emplace();
                // The static object's destructor asks the loop in the other thread to exit and
                // joins it, so that loop must still work so late.
                endAtOnce();
            }},
    };
    for (const auto& c : cases)
        EXPECT_EXIT(c.run(), testing::ExitedWithCode(0), "") << c.what;
}

/// Hosts may end without a word to their charts, whatever is open at that time.
TEST(Lifetime, EndsWithTheProcess)
{
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const struct {
        const char* what;
        std::function<void(DVH chart)> before;
    } cases[] = {
        {"a chart in a window", [](DVH) {}},
        {"an animation",
            [](DVH chart) { dvhost_send(chart, WM_LBUTTONDBLCLK, MK_LBUTTON, 150 << 16 | 200); }},
        {"a maximized chart", [](DVH chart) { DVlaunchmaximize(chart); }},
        {"from another thread while charts are drawn",
            [](DVH chart) {
                std::thread(endSoon).detach();
                // The added true keeps the loop going whatever the call returns; only the exit
                // ends it.
                while (DVresetimage(chart, 0, 0) || true)
                    dvhost_pump(0);
            }},
        {"from another thread whose handler draws",
            [](DVH chart) {
                // Comes before atexit so that what drawing needs is still there when the handler
                // runs.
                draw("First");
                // The handler draws in the exiting thread while the main thread goes on drawing in
                // its loop.
                std::atexit([] {
                    for (int i = 0; i < 10; ++i)
                        draw("Last");
                });
                std::thread(endSoon).detach();
                while (DVreinitialize(chart) || true)
                    DVresetimage(chart, 0, 0);
            }},
        {"inside a notification",
            [](DVH chart) {
                // std::exit does not unwind the stack, so this window and its chart are still open
                // and in the middle of a call.
                const HostWindow parent(DVN_LBUTTONDOWN, [](int32_t) { std::exit(0); });
                const DVH other = DVcreate(DVOT_PIECHART, WS_VISIBLE, &kPlace, parent.handle(), 5);
                DVlaunchcustomize(chart);
                dvhost_send(other, WM_LBUTTONDOWN, MK_LBUTTON, 50 << 16 | 50);
            }},
    };
    for (const auto& c : cases) {
        const auto end = [&] {
            const int32_t parent = dvhost_window(0, 600, 400, 0, nullptr, nullptr);
            const DVH chart = DVcreate(DVOT_SGRAPH3D, WS_VISIBLE, &kPlace, parent, 5);
            c.before(chart);
            // Reached only by cases that return from before; the others end the process inside it.
            dvhost_pump(20);
            std::exit(0);
        };
        EXPECT_EXIT(end(), testing::ExitedWithCode(0), "") << c.what;
    }
}
