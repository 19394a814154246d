/*
 * Holds a chart on the screen against the same chart sent another way: exported, printed, or with
 * its tables drawn a second time. Each check copies the trial's recipe, adds steps that take out
 * known differences, makes the chart and takes its picture before the other way is run. Blurred
 * pictures are compared where small deviations are expected. An empty optional means that nothing
 * worth telling was found; otherwise the result carries both pictures.
 */
#include "Comparison.h"

#include "tests/charts/OpenDialog.h"

#include <QClipboard>
#include <QPainter>

#include <algorithm>

// Shrinks both pictures by the block size, so that each pixel left stands for about a block's
// average, then compares channel by channel. A 1000 by 700 picture with blocks of 20 becomes 50 by
// 35. A deviation equal to the limit still passes.
bool areClose(const QImage& left, const QImage& right, int block, int close)
{
    const auto blurred = [=](const QImage& image) {
        return image.scaled(image.size() / block, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    };
    const QImage one = blurred(left), other = blurred(right);
    for (int y = 0; y < one.height(); ++y)
        for (int x = 0; x < one.width(); ++x) {
            const QColor a = one.pixel(x, y), b = other.pixel(x, y);
            if (std::max({std::abs(a.red() - b.red()), std::abs(a.green() - b.green()),
                    std::abs(a.blue() - b.blue())}) > close)
                return false;
        }
    // Pictures of different sizes are never close, even if their blurred pixels agree. This also
    // turns down an empty picture beside a real one, as the loops then have nothing to visit.
    return left.size() == right.size();
}

namespace {

using ToFile = int32_t (*)(DVH, const DVSIZE*, const char*);
using ToMemory = int32_t (*)(DVH, const DVSIZE*, DVHGLOBAL*);
using ToClipboard = int32_t (*)(DVH, const DVSIZE*);

// The export call is a template argument, so that each instance has the plain signature which the
// table of ways needs. The file has no extension; Qt tells the format by the content.
template <ToFile write>
QImage inFile(DVH chart, DVSIZE size)
{
    write(chart, &size, "same");
    return QImage("same");
}

template <ToMemory write>
QImage inMemory(DVH chart, DVSIZE size)
{
    DVHGLOBAL block = 0;
    write(chart, &size, &block);
    // Decoding gives the image pixels of its own, so the block can be freed before the image is
    // returned.
    const QImage image =
        QImage::fromData(static_cast<const uchar*>(dvhost_lock(block)), static_cast<int>(dvhost_size(block)));
    dvhost_free(block);
    return image;
}

QImage pasted()
{
    const QImage image = QApplication::clipboard()->image();
    // Emptied so that a later way which puts nothing there cannot pass with this picture.
    QApplication::clipboard()->clear();
    return image;
}

template <ToClipboard write>
QImage onClipboard(DVH chart, DVSIZE size)
{
    write(chart, &size);
    return pasted();
}

template <int format>
QImage byDialog(DVH chart, DVSIZE size)
{
    constexpr int CLIPBOARD = 1024, WIDTH = 1037, HEIGHT = 1038, OK = 1;
    DVlaunchexport(chart);
    const OpenDialog dialog;
    dialog.click(format);
    dialog.click(CLIPBOARD);
    dialog.type(WIDTH, std::to_string(size.width).c_str());
    dialog.type(HEIGHT, std::to_string(size.height).c_str());
    dialog.click(OK);
    return pasted();
}

// The seed picks a row by its position, so adding or moving rows changes what a known seed tests.
// JPEG loses detail, hence its rows aren't exact.
constexpr struct {
    const char* name;
    QImage (*picture)(DVH, DVSIZE);
    bool isExact;
} kWaysOut[] = {
    {"PNG file", inFile<DVcopypngtofile>, true},
    {"bitmap file", inFile<DVcopybitmaptofile>, true},
    {"JPEG file", inFile<DVcopyjpegtofile>, false},
    {"PNG in memory", inMemory<DVcopypngtohglobal>, true},
    {"JPEG in memory", inMemory<DVcopyjpegtohglobal>, false},
    {"PNG on the clipboard", onClipboard<DVcopypngtoclipboard>, true},
    {"bitmap on the clipboard", onClipboard<DVcopybitmaptoclipboard>, true},
    {"JPEG on the clipboard", onClipboard<DVcopyjpegtoclipboard>, false},
    {"bitmap chosen in the dialog", byDialog<1501>, true},
    {"PNG chosen in the dialog", byDialog<1503>, true},
};

} // namespace

std::optional<Difference> exportedAndShown(const Trial& trial)
{
    // With ten rows, seed 23 takes row 3, PNG in memory.
    const auto& way = kWaysOut[static_cast<std::size_t>(trial.seed) % std::size(kWaysOut)];
    Recipe recipe = trial.recipe;
    recipe.steps.push_back(SET(nCURSORMODE, 0));     // lies over the picture
    recipe.steps.push_back(SET(nSCREENPENSTHIN, 0)); // in windows only
    const SeenChart chart(recipe);
    chart.make();
    const QImage shown = chart.picture();
    const QImage exported = way.picture(chart, chart.size()).convertToFormat(QImage::Format_RGB32);
    if (!way.isExact && areClose(exported, shown, 8, 24))
        return {};
    // Reached by exact ways at once, and by JPEG only when the blurred pictures are too far apart.
    auto difference = compareImages(exported, shown);
    if (difference)
        difference->what = std::string(way.name) + ": " + difference->what;
    return difference;
}

/// On a page of the host that is as large as the chart on the screen
std::optional<Difference> printedAndShown(const Trial& trial)
{
    Recipe recipe = trial.recipe;
    for (const Property property : {PROPERTY(nFIXEDFONTS), PROPERTY(nBARWIDTHFIXED)})
        recipe.steps.push_back(set(property, 0)); // they are counted in inches of paper
    const SeenChart chart(recipe);
    chart.make();
    const QImage shown = chart.picture();
    QImage page(shown.size(), QImage::Format_RGB32);
    page.fill(Qt::white);
    QPainter painter(&page);
    const DVHDC context = dvhost_painter_dc(&painter);
    const dvhost_rect all = {0, 0, page.width(), page.height()};
    dvhost_begin_document(context, "Chart");
    dvhost_begin_page(context);
    dvhost_map(context, nullptr, &all);
    // The result is kept until page, document, context and painter are closed, so that a failed
    // print is cleaned up as well.
    const int isPrinted = DVprintgraph(chart, context, 0, 0, 0);
    dvhost_end_page(context);
    dvhost_end_document(context);
    dvhost_delete(context);
    painter.end();
    if (!isPrinted)
        return Difference{"not printed", page, shown};
    // Letters and slanted lines are finer there; the many lines of a floor in space make patterns, and so do
    // data labels that lie on each other.
    const bool hasPatterns = trial.recipe.kind->set == D3 || DVnget(chart, DVP_nDATALABELSSHOWN);
    if (areClose(page, shown, 20, hasPatterns ? 100 : 48))
        return {};
    return Difference{"printed otherwise", page, shown};
}

std::optional<Difference> tablesDrawnAgain(const Trial& trial)
{
    Recipe recipe = trial.recipe;
    // Seeds from 0 up go through locations 0 to 7.
    recipe.steps.push_back(SET(nTABLELOCATION, trial.seed % 8)); // elsewhere data lie over them
    for (const Property above : {PROPERTY(nTABLEHEADERROWS), PROPERTY(nTABLEHEADERCOLUMN)})
        recipe.steps.push_back(set(above, 0)); // these stand on the shadow of the plotting area
    const SeenChart chart(recipe);
    chart.make();
    const QImage before = chart.picture();
    for (int table = 0; table < 20; ++table)
        DVdrawtable(chart, table, 0);
    dvhost_pump(0);
    if (areClose(chart.picture(), before, 16, 40)) // the frame beside one that can be seen through may end
        return {};
    // Failing the blurred comparison isn't yet a finding; this one decides and may still return
    // nothing.
    return compareImages(chart.picture(), before);
}
