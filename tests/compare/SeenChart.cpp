#include "SeenChart.h"

#include <QPixmap>
#include <QScreen>
#include <QWidget>

#include <algorithm>
#include <cstdio>

namespace {

constexpr uint32_t STYLE = WS_CHILD | WS_VISIBLE | WS_HSCROLL | WS_VSCROLL;

QImage imageOf(int32_t bitmap, DVSIZE size)
{
    QImage image(size.width, size.height, QImage::Format_RGB32);
    dvhost_pixels(bitmap, image.bits(), static_cast<std::size_t>(image.sizeInBytes()));
    return image;
}

template <class... Values>
std::string line(const char* format, Values... values)
{
    char text[300];
    std::snprintf(text, sizeof text, format, values...);
    return text;
}

void addHotSpots(DVH chart, Texts& facts)
{
    for (int list = 0; list < 5; ++list) {
        for (int i = 0; i < DVgethotspotdata(chart, list, -1, nullptr); ++i) {
            DVHOTSPOT spot = {};
            DVgethotspotdata(chart, list, i, &spot);
            const bool isShape = spot.top == 1 && spot.right == 2 && spot.bottom == 3;
            facts.push_back(line("hot spot %d/%d: %d %d %d %d, %d %d %d", list, i, isShape ? 0 : spot.left,
                spot.top, spot.right, spot.bottom, spot.kind, spot.value1, spot.value2));
        }
    }
}

void addConversions(DVH chart, DVSIZE size, Texts& facts)
{
    for (int part = 1; part < 8; ++part) {
        int32_t axis = 0, across = size.width * part / 8, down = size.height * part / 8;
        double x = 0, y = 0;
        const int known = DVconvpixeltograph(chart, &axis, &across, &down, &x, &y, 0, 0, 0);
        facts.push_back(line("value at %d/8: %d, axis %d, %.9g %.9g", part, known, axis, x, y));
    }
}

/// Numbers that say nothing of the picture: handles, and what users did last.
constexpr uint32_t kOther[] = {DVP_nCACHEDBITMAPOUTDATED, DVP_nCACHEDBITMAP, DVP_nCACHEDBITMAPDC,
    DVP_hDRAWWINDOW, DVP_nZOOMMOUSECURSOR, DVP_nHOTSPOTMOUSECURSOR, DVP_nZOOMTOOSMALLMOUSECURSOR,
    DVP_nDRAGMOUSECURSOR, DVP_nCUSTOMSCHANGED};

void addSettings(DVH chart, int type, Texts& facts)
{
    for (uint32_t id = 2100; id < 4200; ++id)
        if (DVValidateProperty(type, id) &&
            std::find(std::begin(kOther), std::end(kOther), id) == std::end(kOther))
            facts.push_back(line("setting %u: %d", id, DVnget(chart, id)));
}

} // namespace

SeenChart::SeenChart(const Recipe& recipe)
    : m_recipe(recipe),
      m_window(
          recipe.hasWindow ? dvhost_window(0, recipe.size.width, recipe.size.height, 1, nullptr, nullptr) : 0)
{
    const DVRECT place = {0, 0, recipe.size.width, recipe.size.height};
    m_chart = DVcreate(recipe.kind->type, STYLE, &place, m_window, 9);
}

SeenChart::~SeenChart()
{
    DVdestroy(m_chart);
    dvhost_destroy(m_window);
}

void SeenChart::make() const
{
    if (m_recipe.hasWindow)
        dvhost_move(m_chart, 0, 0, m_recipe.size.width, m_recipe.size.height);
    run(m_recipe.steps, m_chart);
    show();
}

void SeenChart::show() const
{
    DVreinitialize(m_chart);
    if (m_recipe.hasWindow)
        DVresetimage(m_chart, 0, 0);
    else
        DVresetimage(m_chart, m_recipe.size.width, m_recipe.size.height);
}

DVSIZE SeenChart::size() const
{
    dvhost_rect client = {0, 0, m_recipe.size.width, m_recipe.size.height};
    if (m_recipe.hasWindow)
        dvhost_client_rect(m_chart, &client);
    return {client.right, client.bottom};
}

/// The screen itself, with all that wasn't painted again.
QImage SeenChart::windowed() const
{
    dvhost_pump(0);
    const auto* widget = static_cast<QWidget*>(dvhost_widget(m_window));
    return widget->screen()->grabWindow(widget->winId()).toImage().convertToFormat(QImage::Format_RGB32);
}

QImage SeenChart::played() const
{
    const DVSIZE size = m_recipe.size;
    const int32_t bitmap = dvhost_bitmap(size.width, size.height);
    const int32_t context = dvhost_memory_dc(bitmap);
    const DVRECT all = {0, 0, size.width, size.height};
    const dvhost_rect pixels = {0, 0, size.width, size.height};
    DVbitmapandgradients(m_chart, context, context, &all);
    dvhost_map(context, nullptr, &pixels);
    dvhost_play(context, DVgetmeta(m_chart));
    QImage image = imageOf(bitmap, size);
    dvhost_delete(context);
    dvhost_delete(bitmap);
    return image;
}

QImage SeenChart::picture() const
{
    const DVSIZE client = size();
    return m_recipe.hasWindow ? windowed().copy(0, 0, client.width, client.height) : played();
}

Sight SeenChart::sight() const
{
    Sight sight{m_recipe.hasWindow ? windowed() : played(), {}};
    addHotSpots(m_chart, sight.facts);
    addConversions(m_chart, size(), sight.facts);
    addSettings(m_chart, m_recipe.kind->type, sight.facts);
    return sight;
}
