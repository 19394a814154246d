// A chart inside a host's own Qt window, which reacts to the chart's notifications: click on a slice. With
// --once it clicks and prints by itself, and succeeds when both worked.
#include "quiet_look.h"

#include <QApplication>
#include <QLabel>
#include <QPainter>
#include <QPrintDialog>
#include <QPrinter>
#include <QPushButton>
#include <QVBoxLayout>
#include <QWidget>

#include <cstdio>
#include <dvhost.h>
#include <dvmsg.h>
#include <talvordl.h>

namespace {

struct Source {
    const char* name;
    float share;
};
constexpr Source kSources[] = {{"Wind", 38}, {"Sun", 27}, {"Water", 18}, {"Biomass", 11}, {"Other", 6}};

DVH createChart(DVHWND parent)
{
    const DVRECT place = {0, 0, 600, 400};
    const DVH chart = DVcreate(DVOT_PIECHART, WS_CHILD | WS_VISIBLE, &place, parent, 100);
    quiet_look(chart, "Where the Energy Comes From", "");
    DVnset(chart, DVP_nPOINTS, std::size(kSources));
    for (int i = 0; const Source& source : kSources) {
        DVvsetcell(chart, DVP_faXDATA, i, &source.share);
        DVvsetcell(chart, DVP_szaPOINTLABELS, i++, source.name);
    }
    DVnset(chart, DVP_nDATAHOTSPOTS, 1);    // slices can be hit
    DVnset(chart, DVP_nFIXEDFONTS, 1);      // texts keep their size when the window gets another
    DVnset(chart, DVP_nINTERACTIONMODE, 2); // the mouse alone: keys such as Space stay the host's
    DVreinitialize(chart);
    DVresetimage(chart, 0, 0);
    return chart;
}

/// What the chart reports: the low word of wparam is its id, lparam the chart itself.
std::int64_t onMessage(
    std::int32_t, std::uint32_t message, std::uint64_t wparam, std::int64_t lparam, void* user)
{
    if (message != WM_COMMAND || wparam >> 16 != DVN_LBUTTONDOWN)
        return 0;
    constexpr int kSlice = 5;
    DVHOTSPOT hit = {};
    DVvget(static_cast<DVH>(lparam), DVP_stCURRENTHOTSPOT, &hit);
    const QString text =
        hit.kind == kSlice
            ? QString("%1: %2 %").arg(kSources[hit.value1].name).arg(kSources[hit.value1].share)
            : QString("Nothing there");
    static_cast<QLabel*>(user)->setText(text);
    return 0;
}

/// On a page of the host's own, with whatever else it prints there.
bool print(DVH chart, QPrinter& printer)
{
    QPainter page(&printer);
    const DVHDC context = dvhost_painter_dc(&page);
    const bool printed = DVprintgraph(chart, context, 0, 0, 0) != 0;
    dvhost_delete(context);
    return printed;
}

} // namespace

int main(int argc, char** argv)
{
    const QApplication app(argc, argv);
    QWidget window;
    window.setWindowTitle("Embedded chart");
    window.resize(640, 480);
    auto* place = new QWidget;
    auto* status = new QLabel("Click on a slice");
    auto* button = new QPushButton("Print...");
    auto* column = new QVBoxLayout(&window);
    column->addWidget(place, 1);
    column->addWidget(status);
    column->addWidget(button);

    const DVH chart = createChart(dvhost_wrap(place, onMessage, status));
    auto* fill = new QVBoxLayout(place);
    fill->setContentsMargins(0, 0, 0, 0);
    fill->addWidget(static_cast<QWidget*>(dvhost_widget(chart)));
    QObject::connect(button, &QPushButton::clicked, [&] {
        QPrinter printer(QPrinter::HighResolution);
        if (QPrintDialog(&printer, &window).exec() == QDialog::Accepted)
            print(chart, printer);
    });
    window.show();

    int result = 0;
    if (QApplication::arguments().contains("--once")) {
        dvhost_rect area;
        dvhost_client_rect(chart, &area);
        dvhost_send(chart, WM_LBUTTONDOWN, MK_LBUTTON, (area.bottom / 2) << 16 | (area.right / 2 + 40));
        std::puts(qPrintable(status->text()));
        QPrinter file(QPrinter::HighResolution);
        file.setOutputFileName("energy.pdf");
        result = status->text().endsWith('%') && print(chart, file) ? 0 : 1;
    } else {
        result = QApplication::exec();
    }
    DVdestroy(chart);
    return result;
}
