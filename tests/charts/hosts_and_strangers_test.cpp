/*
 * Uses charts through the functions a host calls and looks at what the host gets: texts in its
 * buffers, pictures, wheel events, painted forms, menus and dialogs. FormWithChart puts a chart
 * into a parent window and removes both again, while other tests wrap a Qt widget of their own.
 * Properties are set first and DVreinitialize is called before the result is looked at. The last
 * test runs in a second process, because it needs an application object of another kind.
 */
#include "base/Debug.h"
#include "dvhost.h"
#include "dvmsg.h"
#include "interface/Library.h"
#include "talvordl.h"
#include "tests/platform/SecondProcess.h"

#include <QApplication>
#include <QGraphicsScene>
#include <QImage>
#include <QPainter>
#include <QTimer>
#include <QWheelEvent>
#include <QWidget>

#include <array>

namespace {

constexpr DVRECT kPlace = {0, 0, 400, 300};

// States may hold longer texts than hosts can set and have room for.
TEST(Texts, FitTheBufferOfTheHostWhereverTheyCameFrom)
{
    const DVH chart = DVcreate(DVOT_GRAPH, 0, &kPlace, 0, 1);
    // Written straight into the chart object, since setting it as a host does would not let a text
    // of this length through.
    Library::get().charts.find(chart)->szMainTitle.assign(4000, 'x');
    std::array<char, 300> buffer;
    buffer.fill('-');
    EXPECT_EQ(DVszget(chart, DVP_szMAINTITLE, buffer.data()), 1);
    EXPECT_EQ(std::string(buffer.data()), std::string(255, 'x'));
    // 255 letters fill places 0 to 254 and the terminator takes 255, so 256 is the first that has
    // to be untouched.
    EXPECT_EQ(buffer[256], '-');
    DVdestroy(chart);
}

// Sanitizers see what overflows.
TEST(Texts, OfAnySizeLeaveAPicture)
{
    constexpr uint32_t scales[] = {DVP_fBASETEXTSCALE, DVP_fTITLETEXTSCALE, DVP_fTOPLINETEXTSCALE,
        DVP_fBOTTOMLINETEXTSCALE, DVP_fLABELTEXTSCALE, DVP_fAXISTITLETEXTSCALE, DVP_fLEGENDTEXTSCALE,
        DVP_fDATATABLETEXTSCALE};
    constexpr DVSIZE size = {400, 300};
    for (const int kind : {DVOT_GRAPH, DVOT_PIECHART, DVOT_SGRAPH, DVOT_PGRAPH, DVOT_SGRAPH3D})
        for (const uint32_t scale : scales)
            for (const float value : {1e30f, -1e30f}) {
                const DVH chart = DVcreate(kind, 0, &kPlace, 0, 1);
                DVvset(chart, scale, &value, 1);
                DVreinitialize(chart);
                // The call fills in this handle, and the memory belongs to the caller, who frees
                // it below.
                DVHGLOBAL picture = 0;
                EXPECT_GT(DVcopypngtohglobal(chart, &size, &picture), 0) << kind << ' ' << scale;
                dvhost_free(picture);
                DVdestroy(chart);
            }
}

/// A chart in a host's form.
class FormWithChart {
public:
    explicit FormWithChart(int kind)
        : m_parent(dvhost_window(0, 400, 300, 1, nullptr, nullptr)),
          chart(DVcreate(kind, WS_VISIBLE, &kPlace, m_parent, 2))
    {
        dvhost_pump(0);
    }
    // The chart goes first, while the window it lies in still exists.
    ~FormWithChart()
    {
        DVdestroy(chart);
        dvhost_destroy(m_parent);
    }
    // A copy would destroy the same two windows a second time.
    FormWithChart(const FormWithChart&) = delete;
    FormWithChart& operator=(const FormWithChart&) = delete;
    QWidget& form() const { return *static_cast<QWidget*>(dvhost_widget(m_parent)); }

private:
    // Has to stay declared above the chart: members are initialized in the order of their
    // declaration, and creating the chart needs its parent.
    int32_t m_parent;

public:
    const DVH chart;
};

TEST(Wheel, ScrollsThePageWhereTheChartHasNoUseForIt)
{
    constexpr int NOTHING = 2;
    const struct {
        int kind, mode, scrollingSubsets;
        bool used;
    } cases[] = {
        {DVOT_GRAPH, 0, 0, false},
        {DVOT_GRAPH, 0, 1, true},
        {DVOT_GRAPH, 1, 1, false},
        {DVOT_SGRAPH, NOTHING, 1, false},
        {DVOT_PIECHART, 0, 0, true},
        {DVOT_PIECHART, 1, 0, false},
        {DVOT_SGRAPH3D, 1, 0, true},
        {DVOT_SGRAPH3D, NOTHING, 0, false},
    };
    for (const auto& c : cases) {
        const FormWithChart host(c.kind);
        DVnset(host.chart, DVP_nSUBSETS, 3);
        DVnset(host.chart, DVP_nMOUSEWHEELMODE, c.mode);
        DVnset(host.chart, DVP_nSCROLLINGSUBSETS, c.scrollingSubsets);
        DVreinitialize(host.chart);
        // A whole turn, and a small one of a touch pad
        for (const int turned : {-120, -15}) {
            // Qt counts 120 for one notch of a wheel, so -15 is an eighth of one. Small turns have
            // to be accepted or left just like whole ones, or the page would move along with the
            // chart.
            QWheelEvent event({50, 40}, {50, 40}, {}, {0, turned}, {}, {}, Qt::NoScrollPhase, false);
            QCoreApplication::sendEvent(static_cast<QWidget*>(dvhost_widget(host.chart)), &event);
            // Qt offers an ignored wheel event to the parent widgets, which is how the page gets
            // to scroll. Accepting it keeps it with the chart.
            EXPECT_EQ(event.isAccepted(), c.used) << c.kind << ' ' << c.mode << ' ' << turned;
        }
    }
}

/// Printed forms and views that zoom or turn
TEST(Painters, ShowChartsAsLargeAndTurnedAsTheirForms)
{
    const FormWithChart host(DVOT_PIECHART);
    for (const uint32_t color : {DVP_dwDESKBACKCOLOR, DVP_dwGRAPHBACKCOLOR})
        DVnset(host.chart, color, 0x00FF00);
    DVnset(host.chart, DVP_nBORDERSTYLE, 2); // none
    DVreinitialize(host.chart);
    DVresetimage(host.chart, 0, 0);
    dvhost_invalidate(host.chart, nullptr);
    dvhost_update(host.chart);
    // Turned by 90 degrees, the form would lie left of the paper; moving it by 300, its height,
    // brings it back to 0 to 300 across and 0 to 400 down.
    const QTransform views[] = {QTransform::fromScale(2, 2), QTransform::fromScale(0.5, 0.5),
        QTransform().translate(300, 0).rotate(90), QTransform::fromTranslate(30, 40)};
    for (const QTransform& view : views) {
        QImage paper(900, 700, QImage::Format_RGB32);
        paper.fill(Qt::red);
        QPainter painter(&paper);
        painter.setTransform(view);
        host.form().render(&painter);
        painter.end();
        // Four pixels inside the edges, so that rounding and smoothing at the border do not
        // matter.
        const QRect chart = view.mapRect(QRect(0, 0, 400, 300)).adjusted(4, 4, -4, -4);
        for (const QPoint corner :
            {chart.topLeft(), chart.topRight(), chart.bottomLeft(), chart.bottomRight()})
            EXPECT_EQ(paper.pixelColor(corner), QColor(Qt::green)) << corner.x() << ' ' << corner.y();
        // Nine pixels on from the inset corner is five past the edge of the chart, where the paper
        // has to be still red.
        EXPECT_EQ(paper.pixelColor(chart.bottomRight() + QPoint(9, 9)), QColor(Qt::red));
    }
}

// The form paints itself through a scaled painter. Stretching a finished picture instead would
// hide whether the chart can draw at the larger size.
QImage enlarged(QWidget& form, int times)
{
    QImage paper(form.size() * times, QImage::Format_RGB32);
    QPainter painter(&paper);
    painter.scale(times, times);
    form.render(&painter);
    return paper;
}

/// Neighbors as different as in no picture that was enlarged afterwards.
int sharpEdges(const QImage& picture)
{
    // Grays run from 0 to 255, so a difference above 200 is nearly black beside white. Smooth
    // enlargement spreads such a step over several pixels: across three, each would differ by only
    // about 85.
    int edges = 0;
    for (int y = 0; y < picture.height(); ++y)
        for (int x = 1; x < picture.width(); ++x)
            edges += std::abs(qGray(picture.pixel(x - 1, y)) - qGray(picture.pixel(x, y))) > 200;
    return edges;
}

TEST(Painters, ShowChartsAsSharpAsTheirForms)
{
    const FormWithChart host(DVOT_GRAPH);
    // Kept to show that painting enlarged leaves the picture on the screen as it was.
    const QImage screen = host.form().grab().toImage();
    for (const int times : {3, 6})
        EXPECT_GT(sharpEdges(enlarged(host.form(), times)), 1000) << times;
    EXPECT_EQ(host.form().grab().toImage(), screen);

    // What was drawn over the picture is there, too, until there is another one.
    const HDC dc = GetDC(host.chart);
    const HBRUSH red = CreateSolidBrush(RGB(255, 0, 0));
    // Three times as large, this square covers 300 to 329 across and 150 to 179 down, so the two
    // places read below are its first and last pixels.
    FillRect(dc, {100, 50, 110, 60}, red);
    DeleteObject(red);
    ReleaseDC(host.chart, dc);
    QImage paper = enlarged(host.form(), 3);
    EXPECT_EQ(paper.pixelColor(300, 150), QColor(Qt::red));
    EXPECT_EQ(paper.pixelColor(329, 179), QColor(Qt::red));
    EXPECT_GT(sharpEdges(paper), 1000);
    // This makes a new picture, and what was drawn by hand must be gone with the old one.
    DVresetimage(host.chart, 0, 0);
    paper = enlarged(host.form(), 3);
    EXPECT_NE(paper.pixelColor(300, 150), QColor(Qt::red));
    EXPECT_GT(sharpEdges(paper), 1000);
}

TEST(Painters, ShowChartsOfFormsThatWereNeverOpened)
{
    dvhost_destroy(dvhost_window(0, 400, 300, 1, nullptr, nullptr)); // there is an application now
    QWidget form;
    form.resize(400, 300);
    // The form is never shown, so the chart has to paint without having been on the screen before.
    const DVH chart = DVcreate(DVOT_GRAPH, WS_VISIBLE, &kPlace, dvhost_wrap(&form, nullptr, nullptr), 2);
    for (const int times : {1, 2})
        EXPECT_EQ(enlarged(form, times).pixelColor(5, 5), QColor(Qt::white)) << times;
    DVdestroy(chart);
}

/// As parts of the scene they could lie out of view, and the host would wait for an answer that nobody gives.
TEST(GraphicsViews, LeaveDialogsAndMenusOfTheirChartsOnTheDesktop)
{
    dvhost_destroy(dvhost_window(0, 400, 300, 1, nullptr, nullptr)); // there is an application now
    QGraphicsScene scene;
    // Not a local object, because the scene takes ownership of the widget and deletes it.
    auto* const form = new QWidget;
    scene.addWidget(form);
    const DVH chart = DVcreate(DVOT_GRAPH, WS_VISIBLE, &kPlace, dvhost_wrap(form, nullptr, nullptr), 2);
    int seen = 0;
    // Counts the visible windows besides the form, so the totals below also notice when a menu or
    // dialog did not appear at all.
    const auto look = [&] {
        for (const QWidget* window : QApplication::topLevelWidgets())
            if (window->isVisible() && window != form) {
                ++seen;
                EXPECT_EQ(window->graphicsProxyWidget(), nullptr) << window->metaObject()->className();
            }
    };
    // The popup menu call returns only once the menu is closed, so looking at it and closing it
    // has to happen from a timer set beforehand.
    QTimer::singleShot(10, [&] {
        look();
        dvhost_menu_choose(0);
    });
    const DVPOINT corner = {};
    DVlaunchpopupmenu(chart, &corner);
    EXPECT_EQ(seen, 1);
    // Without modal dialogs the next call returns while its dialog is still open, so it can be
    // looked at directly.
    DVnset(chart, DVP_nMODALDIALOGS, 0);
    DVlaunchcustomize(chart);
    look();
    EXPECT_EQ(seen, 2);
    DVdestroy(chart);
}

// Without letters a chart is worth nothing, and a host without them would not notice.
TEST(Creation, FailsWhereTheHostsApplicationCannotDraw)
{
    // A process can have only one application object, and other tests here need a QApplication.
    // The first process just starts this test again and returns its outcome.
    if (!isSecondProcess())
        return runAgain("");
    // Qt keeps a reference to the count, so it has to live as long as the application does.
    static int count = 0;
    const QCoreApplication application(count, nullptr);
    std::string said;
    dvhost_on_debug([](const char* text, void* to) { *static_cast<std::string*>(to) += text; }, &said);
    debugOutput = 1;
    EXPECT_EQ(DVcreate(DVOT_GRAPH, 0, &kPlace, 0, 1), 0);
    EXPECT_NE(said.find("QGuiApplication"), std::string::npos);
    // The callback holds the address of a local string that is destroyed before the application,
    // so it must be removed here.
    dvhost_on_debug(nullptr, nullptr);
}

} // namespace
