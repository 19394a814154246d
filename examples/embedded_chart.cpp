// A chart inside a host's own Qt window, which reacts to the chart's notifications.
#include <QApplication>
#include <QLabel>
#include <QVBoxLayout>
#include <QWidget>

#include <dvhost.h>
#include <dvmsg.h>
#include <talvordl.h>

namespace {

DVH createChart(DVHWND parent, int width, int height)
{
    static const float shares[] = {38, 27, 18, 11, 6};
    const DVRECT place = {0, 0, width, height};
    const DVH chart = DVcreate(DVOT_PIECHART, WS_CHILD | WS_VISIBLE, &place, parent, 100);
    DVnset(chart, DVP_nPOINTS, 5);
    DVvset(chart, DVP_faXDATA, shares, 5);
    DVszset(chart, DVP_szMAINTITLE, "Where the energy comes from");
    DVszset(chart, DVP_szSUBTITLE, "");
    DVszset(chart, DVP_szaPOINTLABELS, "Wind\tSun\tWater\tBiomass\tOther");
    DVreinitialize(chart);
    DVresetimage(chart, 0, 0);
    return chart;
}

/// Says below the chart what the user does with it.
std::int64_t onMessage(
    std::int32_t, std::uint32_t message, std::uint64_t wparam, std::int64_t lparam, void* user)
{
    if (message != WM_COMMAND || wparam >> 16 != DVN_MOUSEMOVE)
        return 0;
    DVHOTSPOT spot = {};
    const auto chart = static_cast<DVH>(lparam);
    DVvget(chart, DVP_stPROP2610, &spot);
    static_cast<QLabel*>(user)->setText(
        spot.kind == 5 ? QString("Slice %1").arg(spot.value2 + 1) : QString("Point at a slice"));
    return 0;
}

} // namespace

int main(int argc, char** argv)
{
    QApplication app(argc, argv);
    QWidget window;
    window.setWindowTitle("Embedded chart");
    window.resize(640, 480);
    auto* status = new QLabel("Point at a slice");
    auto* place = new QWidget;
    auto* column = new QVBoxLayout(&window);
    column->addWidget(place, 1);
    column->addWidget(status);

    const DVHWND parent = dvhost_wrap(place, onMessage, status);
    const DVH chart = createChart(parent, 600, 400);
    auto* fill = new QVBoxLayout(place);
    fill->setContentsMargins(0, 0, 0, 0);
    fill->addWidget(static_cast<QWidget*>(dvhost_widget(chart)));
    window.show();
    if (app.arguments().contains("--once"))
        return DVdestroy(chart) == 1 ? 0 : 1;
    return app.exec();
}
