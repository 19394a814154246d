// The library at its main job: a window with one chart of each sort to play with. Without a display, or with
// --png FOLDER [WIDTH HEIGHT], it writes the same pictures as files and names them.
#include "charts.h"

#include <QApplication>
#include <QDir>
#include <QHBoxLayout>
#include <QListWidget>
#include <QResizeEvent>
#include <QWidget>

#include <cstdio>
#include <dvhost.h>
#include <dvmsg.h>

namespace {

DVH createChart(const GalleryChart& entry, DVHWND parent, const DVRECT& place)
{
    const DVH chart = DVcreate(entry.kind, parent ? WS_CHILD | WS_VISIBLE : 0, &place, parent, 100);
    if (chart) {
        entry.setUp(chart);
        DVreinitialize(chart);
        DVresetimage(chart, 0, 0);
    }
    return chart;
}

int writePictures(const QString& folder, const DVSIZE& size)
{
    if (!QDir().mkpath(folder))
        return std::fprintf(stderr, "cannot make %s\n", qPrintable(folder)), 1;
    int failures = 0;
    for (const GalleryChart& entry : galleryCharts()) {
        const DVH chart = createChart(entry, 0, {0, 0, size.width, size.height});
        const QString file = QDir(folder).filePath(QString(entry.name).toLower().replace(' ', '-') + ".png");
        const bool written = chart && DVcopypngtofile(chart, &size, QFile::encodeName(file).constData()) == 1;
        std::printf(written ? "%s\n" : "%s: failed\n", qPrintable(file));
        failures += written ? 0 : 1;
        DVdestroy(chart);
    }
    return failures;
}

/// Shows the chart that is chosen in the list, as large as the place allows.
class ChartPlace : public QWidget {
public:
    ChartPlace() : m_handle(dvhost_wrap(this, nullptr, nullptr)) { setMinimumSize(320, 240); }
    ~ChartPlace() override { DVdestroy(m_chart); }

    void showChart(const GalleryChart& entry)
    {
        DVdestroy(m_chart);
        m_chart = createChart(entry, m_handle, {0, 0, width(), height()});
    }

protected:
    void resizeEvent(QResizeEvent* event) override
    {
        dvhost_move(m_chart, 0, 0, event->size().width(), event->size().height());
    }

private:
    DVHWND m_handle;
    DVH m_chart = 0;
};

int showWindow()
{
    // Charts can be printed without a printer, too: A4 paper, 600 pixels per inch.
    const QByteArray file = QFile::encodeName(QDir::home().filePath("chart.pdf"));
    dvhost_add_pdf_printer("PDF file", file.constData(), 2100, 2970, 600);
    QWidget window;
    window.setWindowTitle("Chart gallery");
    window.resize(1100, 700);
    auto* list = new QListWidget;
    auto* place = new ChartPlace;
    for (const GalleryChart& entry : galleryCharts())
        list->addItem(entry.name);
    list->setFixedWidth(200);
    auto* row = new QHBoxLayout(&window);
    row->addWidget(list);
    row->addWidget(place, 1);
    window.show();
    QObject::connect(list, &QListWidget::currentRowChanged, place,
        [place](int index) { place->showChart(galleryCharts()[static_cast<std::size_t>(index)]); });
    list->setCurrentRow(0);
    return QApplication::exec();
}

/// A display may be named and yet not answer: then the pictures are written, too.
void choosePlatform()
{
    if (qEnvironmentVariableIsSet("QT_QPA_PLATFORM"))
        return;
    const bool x11 = qEnvironmentVariableIsSet("DISPLAY");
    const bool wayland = qEnvironmentVariableIsSet("WAYLAND_DISPLAY");
    qputenv("QT_QPA_PLATFORM", x11 ? "xcb;offscreen" : wayland ? "wayland;offscreen" : "offscreen");
}

} // namespace

int main(int argc, char** argv)
{
    choosePlatform();
    const QApplication app(argc, argv);
    const QStringList arguments = QApplication::arguments();
    const qsizetype png = arguments.indexOf("--png");
    if (png > 0 || QGuiApplication::platformName() == "offscreen") {
        const int width = png > 0 ? arguments.value(png + 2).toInt() : 0;
        const int height = png > 0 ? arguments.value(png + 3).toInt() : 0;
        return writePictures(png > 0 ? arguments.value(png + 1, "gallery") : "gallery",
            width > 0 && height > 0 ? DVSIZE{width, height} : DVSIZE{1000, 640});
    }
    return showWindow();
}
