#include "dvhost.h"
#include "platform/app.h"
#include "platform/window.h"

#include <QApplication>
#include <QDialog>
#include <QKeyEvent>
#include <QMouseEvent>
#include <QPaintEvent>
#include <QProxyStyle>
#include <QScreen>
#include <QScrollBar>
#include <QStyleOptionSlider>
#include <QTimer>
#include <QVBoxLayout>
#include <QWheelEvent>

#include <algorithm>
#include <functional>
#include <gmock/gmock.h>
#include <iterator>
#include <memory>
#include <utility>
#include <vector>

namespace {

using testing::ElementsAre;

struct Heard {
    std::uint32_t message;
    WPARAM wParam;
    LPARAM lParam;
};

/// A window that notes what it hears and may act on it.
class Listener : public CWnd {
public:
    std::vector<Heard> heard;
    std::function<LRESULT(const Heard&)> act;

    std::vector<std::uint32_t> messages() const
    {
        std::vector<std::uint32_t> numbers;
        for (const Heard& h : heard)
            numbers.push_back(h.message);
        return numbers;
    }

    LRESULT WindowProc(std::uint32_t message, WPARAM wParam, LPARAM lParam) override
    {
        const Heard now{message, wParam, lParam};
        heard.push_back(now);
        const auto acting = act;
        const HWND handle = m_hWnd;
        const LRESULT answer = acting ? acting(now) : 0;
        return answer || CWnd::FromHandle(handle) != this ? answer
                                                          : CWnd::WindowProc(message, wParam, lParam);
    }
};

QApplication& application()
{
    static int count = 1;
    static char name[] = "tests";
    static char* arguments[] = {name, nullptr};
    static auto* const only = new QApplication(count, arguments);
    return *only;
}

/// Windows inside a widget of a Qt host.
class Windows : public testing::Test {
protected:
    Windows()
    {
        application();
        RegisterClass("TestWindow", 0x2008);
        host = std::make_unique<QWidget>();
        host->resize(400, 300);
        host->show();
        parent = dvhost_wrap(host.get(), nullptr, nullptr);
    }

    bool open(CWnd& window) const
    {
        return window.Create("TestWindow", WS_CHILD | WS_VISIBLE, {10, 20, 210, 120}, parent, 7);
    }

    std::unique_ptr<QWidget> host;
    HWND parent = 0;
};

QWidget& widgetOf(HWND window)
{
    return *static_cast<QWidget*>(dvhost_widget(window));
}

void mouse(QWidget& widget, QEvent::Type type, QPointF at, Qt::MouseButton button = Qt::LeftButton,
    Qt::KeyboardModifiers held = {})
{
    const bool up = type == QEvent::MouseButtonRelease;
    QMouseEvent event(type, at, widget.mapToGlobal(at), type == QEvent::MouseMove ? Qt::NoButton : button,
        up ? Qt::NoButton : button, held);
    QCoreApplication::sendEvent(&widget, &event);
}

void wheel(QWidget& widget, int turned)
{
    QWheelEvent event(
        {50, 40}, widget.mapToGlobal(QPointF(50, 40)), {}, {0, turned}, {}, {}, Qt::NoScrollPhase, false);
    QCoreApplication::sendEvent(&widget, &event);
}

void key(QWidget& widget, QEvent::Type type, Qt::Key code)
{
    QKeyEvent event(type, code, {});
    QCoreApplication::sendEvent(&widget, &event);
}

TEST_F(Windows, HearOfTheirLifeInOrder)
{
    Listener window;
    ASSERT_TRUE(open(window));
    const HWND handle = window.m_hWnd;
    EXPECT_EQ(CWnd::FromHandle(handle), &window);
    EXPECT_EQ(CWnd::FromHandle(parent), nullptr);
    EXPECT_EQ(GetParent(handle), parent);
    EXPECT_EQ(GetDlgCtrlID(handle), 7);
    EXPECT_EQ(GetClientRect(handle), (RECT{0, 0, 200, 100}));
    dvhost_pump(0);
    host.reset();
    EXPECT_THAT(window.messages(),
        ElementsAre(WM_CREATE, WM_GETMINMAXINFO, WM_SIZE, WM_PAINT, WM_DESTROY, WM_NCDESTROY));
    EXPECT_EQ(window.m_hWnd, 0);
    EXPECT_FALSE(IsWindow(handle));
    EXPECT_FALSE(IsWindow(parent));
}

TEST_F(Windows, AreNoLargerOrFartherThanScreensCanBe)
{
    Listener window;
    ASSERT_TRUE(open(window));
    EXPECT_TRUE(MoveWindow(window.m_hWnd, -2'000'000'000, 5, 11'000'000, 50, false));
    EXPECT_EQ(GetClientRect(window.m_hWnd), (RECT{0, 0, 32767, 50}));
    EXPECT_EQ(widgetOf(window.m_hWnd).x(), -32767);
}

TEST_F(Windows, TurnInputIntoMessages)
{
    Listener window;
    ASSERT_TRUE(open(window));
    dvhost_pump(0);
    QWidget& widget = widgetOf(window.m_hWnd);
    const auto at = [](int x, int y) { return MakeLong(x, y); };

    const struct {
        const char* what;
        std::function<void()> input;
        std::vector<Heard> heard;
    } cases[] = {
        {"press",
            [&] {
                mouse(widget, QEvent::MouseButtonPress, {3, 4}, Qt::LeftButton, Qt::ShiftModifier);
            },
            {{WM_LBUTTONDOWN, MK_LBUTTON | MK_SHIFT, at(3, 4)}}},
        {"drag out",
            [&] {
                mouse(widget, QEvent::MouseMove, {-5, 400});
            },
            {{WM_MOUSEMOVE, MK_LBUTTON, at(-5, 400)}}},
        {"release",
            [&] {
                mouse(widget, QEvent::MouseButtonRelease, {3, 4});
            },
            {{WM_LBUTTONUP, 0, at(3, 4)}}},
        {"double",
            [&] {
                mouse(widget, QEvent::MouseButtonDblClick, {3, 4}, Qt::RightButton);
            },
            {{WM_RBUTTONDBLCLK, MK_RBUTTON, at(3, 4)}}},
        {"fine wheel", [&] { wheel(widget, -80); }, {}},
        {"whole step", [&] { wheel(widget, -80); }, {{WM_MOUSEWHEEL, 0xFF880000, at(50, 40)}}},
        {"other way", [&] { wheel(widget, 120); }, {{WM_MOUSEWHEEL, 0x780000, at(50, 40)}}},
        {"key up", [&] { key(widget, QEvent::KeyRelease, Qt::Key_PageDown); },
            {{WM_KEYUP, VK_NEXT, static_cast<std::int32_t>(0xC0000001)}}},
        {"timer",
            [&] {
                SetTimer(window.m_hWnd, 3, 1);
                dvhost_pump(25);
                KillTimer(window.m_hWnd, 3);
            },
            {{WM_TIMER, 3, 0}}},
        {"posted",
            [&] {
                PostMessage(window.m_hWnd, WM_USER, 1, -2);
                dvhost_pump(0);
            },
            {{WM_USER, 1, -2}}},
    };
    for (const auto& c : cases) {
        window.heard.clear();
        c.input();
        ASSERT_GE(window.heard.size(), c.heard.size()) << c.what;
        for (std::size_t i = 0; i < c.heard.size(); ++i) {
            EXPECT_EQ(window.heard[i].message, c.heard[i].message) << c.what;
            EXPECT_EQ(window.heard[i].wParam, c.heard[i].wParam) << c.what;
            EXPECT_EQ(window.heard[i].lParam, c.heard[i].lParam) << c.what;
        }
    }
}

TEST_F(Windows, HearOfInputOnceAndWhereItBelongs)
{
    Listener first, second;
    ASSERT_TRUE(
        open(first) && second.Create("TestWindow", WS_CHILD | WS_VISIBLE, {220, 150, 300, 200}, parent, 8));
    dvhost_pump(0);
    QWidget& widget = widgetOf(first.m_hWnd);
    QWidget& other = widgetOf(second.m_hWnd);
    const auto turned = [](std::initializer_list<int> turns) {
        return [turns = std::vector(turns)](QWidget& on) {
            for (const int turn : turns)
                wheel(on, turn);
        };
    };
    const struct {
        const char* what;
        std::function<void(QWidget&)> input;
        std::uint32_t message;
        std::vector<int> parameters; ///< of the wheel its turns, of the mouse its x
    } cases[] = {
        {"a wheel of small turns", turned({-80, -80, -80}), WM_MOUSEWHEEL, {-120, -120}},
        {"which begins anew", turned({-50, -50, 50, 50, 50}), WM_MOUSEWHEEL, {120}},
        {"two steps at a time", turned({240}), WM_MOUSEWHEEL, {240}},
        {"a timer that is set again",
            [&](QWidget&) {
                SetTimer(first.m_hWnd, 3, 1);
                SetTimer(first.m_hWnd, 3, 100000);
                dvhost_pump(60);
                KillTimer(first.m_hWnd, 3);
            },
            WM_TIMER, {}},
        {"a captured mouse over another window",
            [&](QWidget&) {
                SetCapture(first.m_hWnd);
                mouse(other, QEvent::MouseMove, {5, 6});
                ReleaseCapture();
                mouse(other, QEvent::MouseMove, {7, 6});
            },
            WM_MOUSEMOVE, {215}},
    };
    for (const auto& c : cases) {
        wheel(widget, 120); // whatever was left of the case before
        first.heard.clear();
        second.heard.clear();
        c.input(widget);
        std::vector<int> parameters;
        for (const Heard& heard : first.heard)
            if (heard.message == c.message)
                parameters.push_back(static_cast<std::int16_t>(
                    c.message == WM_MOUSEWHEEL ? HIWORD(heard.wParam) : LOWORD(heard.lParam)));
        EXPECT_EQ(parameters, c.parameters) << c.what;
        EXPECT_EQ(std::ranges::count(second.messages(), std::uint32_t{WM_MOUSEMOVE}),
            c.message == WM_MOUSEMOVE ? 1 : 0)
            << c.what;
    }
}

TEST_F(Windows, PassTheFocusOn)
{
    Listener first, second;
    ASSERT_TRUE(open(first) && open(second));
    dvhost_pump(0);
    std::vector<std::pair<HWND, Heard>> order;
    const auto note = [&order](Listener& window, LRESULT keysWanted) {
        window.act = [&order, &window, keysWanted](const Heard& heard) -> LRESULT {
            if (heard.message == WM_SETFOCUS || heard.message == WM_KILLFOCUS)
                order.emplace_back(window.m_hWnd, heard);
            return heard.message == WM_GETDLGCODE ? keysWanted : 0;
        };
    };
    note(first, 0);
    note(second, DLGC_WANTALLKEYS);
    QWidget& widget = widgetOf(first.m_hWnd);
    QWidget& other = widgetOf(second.m_hWnd);
    widget.setFocusPolicy(Qt::TabFocus);
    other.setFocusPolicy(Qt::TabFocus);

    const auto expectMove = [&](HWND from, HWND to, const char* how) {
        ASSERT_EQ(order.size(), 2u) << how;
        EXPECT_EQ(order[0].first, from) << how;
        EXPECT_EQ(order[0].second.message, WM_KILLFOCUS) << how;
        EXPECT_EQ(order[0].second.wParam, static_cast<WPARAM>(to)) << how;
        EXPECT_EQ(order[1].first, to) << how;
        EXPECT_EQ(order[1].second.message, WM_SETFOCUS) << how;
        EXPECT_EQ(GetFocus(), to) << how;
        order.clear();
    };
    SetFocus(second.m_hWnd);
    order.clear();
    EXPECT_EQ(SetFocus(first.m_hWnd), second.m_hWnd);
    expectMove(second.m_hWnd, first.m_hWnd, "call");
    key(widget, QEvent::KeyPress, Qt::Key_Tab);
    expectMove(first.m_hWnd, second.m_hWnd, "Tab");
    key(other, QEvent::KeyPress, Qt::Key_Tab);
    EXPECT_EQ(GetFocus(), second.m_hWnd) << "it wants the key for itself";
    EXPECT_EQ(second.heard.back().message, WM_KEYDOWN);
    widget.setFocus();
    expectMove(second.m_hWnd, first.m_hWnd, "Qt");
}

// For hosts whose own message loop brings the keys of a dialog.
TEST_F(Windows, TakeTheKeysOfADialogFromTheHostsLoop)
{
    const struct {
        int key;
        LRESULT wanted; ///< by the window in the dialog
        int taken;
        bool open; ///< the dialog afterwards
    } cases[] = {
        {'A', 0, 0, true},
        {VK_ESCAPE, DLGC_WANTALLKEYS, 0, true},
        {VK_ESCAPE, 0, 1, false},
    };
    QDialog dialog;
    dialog.show();
    const HWND around = dvhost_wrap(&dialog, nullptr, nullptr);
    Listener window;
    ASSERT_TRUE(window.Create("TestWindow", WS_CHILD | WS_VISIBLE, {0, 0, 50, 50}, around, 1));
    CWinApp app;
    for (const auto& c : cases) {
        window.act = [&](const Heard& heard) { return heard.message == WM_GETDLGCODE ? c.wanted : 0; };
        MSG message;
        message.hwnd = window.m_hWnd;
        message.message = WM_KEYDOWN;
        message.wParam = static_cast<WPARAM>(c.key);
        EXPECT_EQ(app.PreTranslateMessage(message), c.taken) << c.key;
        EXPECT_EQ(dialog.isVisible(), c.open) << c.key;
    }
}

TEST_F(Windows, MoveTheirScrollBarsThemselves)
{
    host->setLayoutDirection(Qt::RightToLeft); // axes do not run the other way, nor do the bars
    Listener window;
    ASSERT_TRUE(open(window));
    const HWND handle = window.m_hWnd;
    const auto isShown = [](const QScrollBar* bar) { return bar->isVisible(); };

    window.heard.clear();
    SetScrollRange(handle, ScrollBar::Horizontal, 1, 100);
    const auto bars = widgetOf(handle).findChildren<QScrollBar*>();
    ASSERT_EQ(std::count_if(bars.begin(), bars.end(), isShown), 1);
    QScrollBar& bar = **std::find_if(bars.begin(), bars.end(), isShown);
    const int room = 100 - bar.height();
    EXPECT_EQ(GetClientRect(handle), (RECT{0, 0, 200, room}));
    EXPECT_THAT(window.messages(), ElementsAre(WM_SIZE));

    SetScrollPos(handle, ScrollBar::Horizontal, 500);
    EXPECT_EQ(GetScrollPos(handle, ScrollBar::Horizontal), 100);
    SetScrollPos(handle, ScrollBar::Horizontal, 50);

    const auto partAt = [&](QStyle::SubControl part) {
        QStyleOptionSlider option;
        option.initFrom(&bar);
        option.orientation = Qt::Horizontal;
        option.subControls = QStyle::SC_All;
        option.state |= QStyle::State_Horizontal;
        option.minimum = bar.minimum();
        option.maximum = bar.maximum();
        option.pageStep = bar.pageStep();
        option.sliderPosition = option.sliderValue = bar.value();
        return QPointF(bar.style()->subControlRect(QStyle::CC_ScrollBar, &option, part, &bar).center());
    };
    const struct {
        QStyle::SubControl part;
        int drag; ///< pixels
        std::vector<int> codes;
        int follow;   ///< the code that the window follows
        int position; ///< in the end
    } cases[] = {
        {QStyle::SC_ScrollBarAddLine, 0, {SB_LINEDOWN, SB_ENDSCROLL}, -1, 50},
        {QStyle::SC_ScrollBarSubPage, 0, {SB_PAGEUP, SB_ENDSCROLL}, SB_PAGEUP, 7},
        {QStyle::SC_ScrollBarSlider, 300, {SB_THUMBTRACK, SB_THUMBPOSITION, SB_ENDSCROLL}, -1, 7},
        {QStyle::SC_ScrollBarSlider, 300, {SB_THUMBTRACK, SB_THUMBPOSITION, SB_ENDSCROLL}, SB_THUMBPOSITION,
            100},
        {QStyle::SC_ScrollBarSlider, -300, {SB_THUMBTRACK, SB_THUMBPOSITION, SB_ENDSCROLL}, SB_THUMBTRACK, 1},
    };
    for (const auto& c : cases) {
        window.heard.clear();
        window.act = [&](const Heard& heard) -> LRESULT {
            const int code = LOWORD(heard.wParam);
            if (heard.message == WM_HSCROLL && code == c.follow)
                SetScrollPos(handle, ScrollBar::Horizontal, code == SB_PAGEUP ? 7 : HIWORD(heard.wParam));
            return 0;
        };
        const QPointF at = partAt(c.part);
        mouse(bar, QEvent::MouseButtonPress, at);
        if (c.drag)
            mouse(bar, QEvent::MouseMove, at + QPointF(c.drag, 0));
        mouse(bar, QEvent::MouseButtonRelease, at + QPointF(c.drag, 0));
        std::vector<int> codes;
        for (const Heard& heard : window.heard)
            if (heard.message == WM_HSCROLL)
                codes.push_back(LOWORD(heard.wParam));
        EXPECT_EQ(codes, c.codes) << c.part;
        EXPECT_EQ(GetScrollPos(handle, ScrollBar::Horizontal), c.position) << c.part;
        EXPECT_EQ(bar.sliderPosition(), c.position) << c.part;
    }

    SetScrollRange(handle, ScrollBar::Horizontal, 5, 5);
    EXPECT_EQ(GetClientRect(handle), (RECT{0, 0, 200, 100}));
}

/// What the screen shows there.
QRgb pixelOf(const QWidget& top, int x, int y)
{
    return top.screen()->grabWindow(top.winId()).toImage().pixel(x, y);
}

// Styles may leave open what is not the bar's own.
TEST_F(Windows, ShowNothingOldBelowTheirScrollBars)
{
    struct OpenStyle : QProxyStyle {
        void drawComplexControl(
            ComplexControl, const QStyleOptionComplex*, QPainter*, const QWidget*) const override
        {}
    } style;
    Listener window;
    ASSERT_TRUE(open(window));
    dvhost_pump(0);
    const QRgb ground = pixelOf(*host, 4, 4);
    EXPECT_NE(pixelOf(*host, 207, 50), ground);
    for (QScrollBar* bar : widgetOf(window.m_hWnd).findChildren<QScrollBar*>())
        bar->setStyle(&style);
    SetScrollRange(window.m_hWnd, ScrollBar::Vertical, 0, 9);
    dvhost_pump(0);
    EXPECT_EQ(pixelOf(*host, 207, 50), ground);
}

TEST_F(Windows, ShowWhatIsDrawnInAndBetweenPaints)
{
    QPalette green;
    green.setColor(QPalette::Window, QColor(10, 200, 30));
    host->setPalette(green);
    Listener window;
    int paints = 0;
    window.act = [&](const Heard& heard) -> LRESULT {
        if (heard.message != WM_PAINT)
            return 0;
        ++paints;
        PAINTSTRUCT paint;
        BeginPaint(window.m_hWnd, paint);
        const HBRUSH blue = CreateSolidBrush(RGB(0, 0, 255));
        FillRect(paint.hdc, GetClientRect(window.m_hWnd), blue);
        DeleteObject(blue);
        EndPaint(window.m_hWnd, paint);
        return 1;
    };
    ASSERT_TRUE(open(window));
    dvhost_pump(0);
    const QRgb ground = qRgb(10, 200, 30), blue = qRgb(0, 0, 255);
    EXPECT_EQ(pixelOf(*host, 12, 22), blue);
    EXPECT_EQ(paints, 1);

    // The window keeps what is drawn outside a paint; the host's widget shows it until the host repaints.
    const auto invertBoth = [&] {
        for (const HWND target : {window.m_hWnd, parent}) {
            const HDC dc = GetDC(target);
            InvertRect(dc, {0, 0, 5, 5});
            ReleaseDC(target, dc);
        }
        dvhost_pump(0);
    };
    const struct {
        std::function<void()> change;
        QRgb window, host;
    } steps[] = {
        {invertBoth, ~blue | 0xFF000000, ~ground | 0xFF000000},
        {invertBoth, blue, ground},
        {invertBoth, ~blue | 0xFF000000, ~ground | 0xFF000000},
        {[&] { host->update(); }, ~blue | 0xFF000000, ground},
    };
    for (const auto& step : steps) {
        step.change();
        dvhost_pump(0);
        EXPECT_EQ(pixelOf(*host, 12, 22), step.window);
        EXPECT_EQ(pixelOf(*host, 4, 4), step.host);
        EXPECT_EQ(pixelOf(*host, 5, 5), ground);
    }
    EXPECT_EQ(paints, 1);
}

// The host's answer to any message may be the end of the window and of the object behind it.
TEST_F(Windows, MayBeDestroyedByAnyHandler)
{
    const struct {
        std::uint32_t message;
        std::function<void(HWND)> cause;
    } cases[] = {
        {WM_CREATE, [](HWND) {}},
        {WM_GETMINMAXINFO, [](HWND) {}},
        {WM_SIZE, [](HWND) {}},
        {WM_PAINT, [](HWND) {}},
        {WM_PAINT, [](HWND w) { UpdateWindow(w); }},
        {WM_SIZE, [](HWND w) { widgetOf(w).resize(90, 80); }},
        {WM_SIZE, [](HWND w) { SetScrollRange(w, ScrollBar::Vertical, 0, 9); }},
        {WM_WINDOWPOSCHANGING, [](HWND w) { MoveWindow(w, 0, 0, 90, 80, true); }},
        {WM_SETFOCUS, [](HWND w) { SetFocus(w); }},
        {WM_KILLFOCUS,
            [](HWND w) {
                SetFocus(w);
                SetFocus(0);
            }},
        {WM_CAPTURECHANGED,
            [](HWND w) {
                SetCapture(w);
                ReleaseCapture();
            }},
        {WM_LBUTTONDOWN,
            [](HWND w) {
                mouse(widgetOf(w), QEvent::MouseButtonPress, {1, 1});
            }},
        {WM_LBUTTONDBLCLK,
            [](HWND w) {
                mouse(widgetOf(w), QEvent::MouseButtonDblClick, {1, 1});
            }},
        {WM_MOUSEMOVE,
            [](HWND w) {
                mouse(widgetOf(w), QEvent::MouseMove, {1, 1});
            }},
        {WM_MOUSEWHEEL, [](HWND w) { wheel(widgetOf(w), 120); }},
        {WM_GETDLGCODE, [](HWND w) { key(widgetOf(w), QEvent::KeyPress, Qt::Key_Tab); }},
        {WM_KEYDOWN, [](HWND w) { key(widgetOf(w), QEvent::KeyPress, Qt::Key_Up); }},
        {WM_KEYUP, [](HWND w) { key(widgetOf(w), QEvent::KeyRelease, Qt::Key_Up); }},
        {WM_TIMER,
            [](HWND w) {
                SetTimer(w, 1, 1);
                dvhost_pump(20);
            }},
        {WM_USER, [](HWND w) { PostMessage(w, WM_USER, 0, 0); }},
        {WM_CLOSE, [](HWND w) { widgetOf(w).close(); }},
        {WM_DESTROY, [](HWND w) { DestroyWindow(w); }},
        {WM_NCDESTROY, [](HWND w) { DestroyWindow(w); }},
        {WM_VSCROLL,
            [](HWND w) {
                SetScrollRange(w, ScrollBar::Vertical, 0, 9);
                const auto bars = widgetOf(w).findChildren<QScrollBar*>();
                for (QScrollBar* bar : bars)
                    if (bar->isVisible())
                        mouse(*bar, QEvent::MouseButtonPress, {5, 3});
            }},
    };
    for (std::size_t i = 0; i < 2 * std::size(cases); ++i) {
        const auto& c = cases[i / 2];
        auto* window = new Listener;
        window->act = [&](const Heard& heard) -> LRESULT {
            if (heard.message != c.message)
                return 0;
            delete std::exchange(window, nullptr);
            if (i % 2)
                dvhost_pump(0); // its widget may go, too
            return 0;
        };
        open(*window);
        const HWND handle = window ? window->m_hWnd : 0;
        if (handle) {
            window->heard.clear();
            c.cause(handle);
        }
        dvhost_pump(0);
        EXPECT_EQ(window, nullptr) << std::hex << c.message;
        EXPECT_FALSE(IsWindow(handle)) << std::hex << c.message;
        EXPECT_TRUE(host->findChildren<QScrollBar*>().empty()) << std::hex << c.message;
        delete window;
    }
}

/// As it happens without memory for the picture of the whole window.
TEST_F(Windows, StayWhereQtCannotPaint)
{
    Listener window;
    ASSERT_TRUE(open(window));
    QPaintEvent outOfTurn(QRect(0, 0, 10, 10));
    QCoreApplication::sendEvent(&widgetOf(window.m_hWnd), &outOfTurn);
    EXPECT_TRUE(IsWindow(window.m_hWnd));
}

/// Each refuses to close at first.
TEST_F(Windows, EndTheirHostWhenTheLastOneHasClosed)
{
    host.reset();
    const auto refuseOnce = [](HWND, std::uint32_t message, WPARAM, LPARAM, void* isBusy) -> LRESULT {
        return message == WM_CLOSE && std::exchange(*static_cast<bool*>(isBusy), false);
    };
    for (const bool quits : {false, true}) {
        bool isBusy = true;
        const HWND window = dvhost_window(0, 100, 80, 1, refuseOnce, &isBusy);
        int tries = 0;
        QTimer user;
        user.callOnTimeout([&] {
            user.start(++tries < 2 ? 10 : 10'000); // the second try is to end the loop
            if (tries > 2)
                QCoreApplication::exit(1);
            else if (quits)
                QCoreApplication::quit();
            else
                widgetOf(window).close();
        });
        user.start(10);
        EXPECT_EQ(QCoreApplication::exec(), 0) << quits;
        EXPECT_EQ(tries, 2) << quits;
        EXPECT_FALSE(IsWindow(window)) << quits;
    }
}

} // namespace
