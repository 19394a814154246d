/*
 * Runs a chart as a host would and records what can be seen of it as text lines and pictures, so
 * that two charts can be compared. Construction only creates the chart and its window; make()
 * applies the recipe, and the pictures are meaningful after that. Without a window the chart's
 * metafile is played into a bitmap, a chart in its own window is grabbed from the screen, and a
 * host that paints keeps its own picture, updated by the messages it gets. Pending messages are
 * pumped before a picture is taken, since painting depends on them.
 */
#include "SeenChart.h"

#include <QPainter>
#include <QPixmap>
#include <QScreen>
#include <QWidget>

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <functional>

namespace {

/// The timer that ends a turn of a 3-D chart
constexpr int ATREST = 101;

constexpr uint32_t HIDDEN = WS_CHILD | WS_HSCROLL | WS_VSCROLL;
constexpr uint32_t VISIBLE = HIDDEN | WS_VISIBLE;

template <class... Values>
std::string line(const char* format, Values... values)
{
    // Longer lines are cut at 299 characters.
    char text[300];
    std::snprintf(text, sizeof text, format, values...);
    return text;
}

/// Pictures made in parts may list them in another order, but those of one kind never.
void addHotSpots(DVH chart, Texts& places)
{
    for (int list = 0; list < 5; ++list) {
        // Index -1 without a buffer asks for the number of spots.
        std::vector<DVHOTSPOT> spots(static_cast<std::size_t>(DVgethotspotdata(chart, list, -1, nullptr)));
        for (std::size_t i = 0; i < spots.size(); ++i)
            DVgethotspotdata(chart, list, static_cast<int>(i), &spots[i]);
        // The sort is stable, so a changed order within one kind still shows up as a difference.
        std::ranges::stable_sort(spots, {}, &DVHOTSPOT::kind);
        for (const DVHOTSPOT& spot : spots) {
            // Spots with 1, 2, 3 in these fields have no rectangle there, so their left is written
            // as 0 and can't make two charts differ.
            const bool isShape = spot.top == 1 && spot.right == 2 && spot.bottom == 3;
            places.push_back(line("hot spot: %d %d %d %d, %d %d %d", isShape ? 0 : spot.left, spot.top,
                spot.right, spot.bottom, spot.kind, spot.value1, spot.value2));
        }
    }
}

void addConversions(DVH chart, DVSIZE size, Texts& places)
{
    // Seven points on the diagonal: in a picture of 800 by 600, part 3 is at 300, 225.
    for (int part = 1; part < 8; ++part) {
        int32_t axis = 0, across = size.width * part / 8, down = size.height * part / 8;
        double x = 0, y = 0;
        const int known = DVconvpixeltograph(chart, &axis, &across, &down, &x, &y, 0, 0, 0);
        places.push_back(line("value at %d/8: %d, axis %d, %.9g %.9g", part, known, axis, x, y));
        const DVHOTSPOT spot = spotAt(chart, {size.width * part / 8, size.height * part / 8});
        places.push_back(line("hit at %d/8: %d %d %d", part, spot.kind, spot.value1, spot.value2));
    }
}

/// What says nothing of the picture: handles, what users did last, data, of which charts read one precision,
/// labels, also of cells that aren't there, and steps, which stay while an axis has none
constexpr uint32_t kOther[] = {DVP_nMONOWITHSYMBOLS, DVP_nCACHEDBITMAPOUTDATED, DVP_nCACHEDBITMAP,
    DVP_nCACHEDBITMAPDC, DVP_hDRAWWINDOW, DVP_nZOOMMOUSECURSOR, DVP_nHOTSPOTMOUSECURSOR,
    DVP_nZOOMTOOSMALLMOUSECURSOR, DVP_nDRAGMOUSECURSOR, DVP_nCUSTOMSCHANGED, DVP_nDIALOGRESULT,
    DVP_nNOTIFYVALUE1, DVP_nNOTIFYVALUE2, DVP_nZOOMBOXLOWERAXIS, DVP_nZOOMBOXUPPERAXIS, DVP_stCURRENTHOTSPOT,
    DVP_stLASTKEY, DVP_stMOUSEPOSITION, DVP_stPIXELCONVERSION, DVP_faXDATA, DVP_faYDATA, DVP_faZDATA,
    DVP_daXDATA, DVP_daYDATA, DVP_daZDATA, DVP_szaDATALABELS, DVP_dXMANUALTICKSTEP, DVP_dXMANUALLABELSTEP,
    DVP_dTOPXMANUALTICKSTEP, DVP_dTOPXMANUALLABELSTEP, DVP_dYMANUALTICKSTEP, DVP_dYMANUALLABELSTEP,
    DVP_dRIGHTYMANUALTICKSTEP, DVP_dRIGHTYMANUALLABELSTEP};

/// A property as text: numbers as they are, of lists and records their length and what stands for their
/// content
std::string valueOf(DVH chart, uint32_t id)
{
    // The order of the attempts matters: a length of 0 or more means a list or record, then a text
    // is tried, and what is left is read as an integer.
    if (const int bytes = DVvget(chart, id, nullptr); bytes >= 0) {
        std::string content(static_cast<std::size_t>(bytes), '\0');
        DVvget(chart, id, content.data());
        // Eight bytes are taken as a double and written with nine digits, so tiny rounding
        // differences vanish.
        if (double number = 0; content.size() == sizeof number) {
            std::memcpy(&number, content.data(), sizeof number);
            return line("%.9g", number);
        }
        // std::hash need only agree within one run of the program, so these lines are not for
        // storing and comparing later.
        return line("%d bytes, %zx", bytes, std::hash<std::string>()(content));
    }
    if (char text[256] = {}; DVszget(chart, id, text))
        return text;
    return std::to_string(DVnget(chart, id));
}

Texts settingsOf(DVH chart, int type)
{
    Texts settings;
    for (uint32_t id = 2100; id < 4200; ++id)
        if (DVValidateProperty(type, id) &&
            std::find(std::begin(kOther), std::end(kOther), id) == std::end(kOther))
            settings.push_back("setting " + std::to_string(id) + ": " + valueOf(chart, id));
    return settings;
}

} // namespace

DVHOTSPOT spotAt(DVH chart, DVPOINT at)
{
    DVHOTSPOT spot = {};
    // This call makes the chart look up the place; only then does the property hold its answer.
    DVgethotspot(chart, at.x, at.y);
    DVvget(chart, DVP_stCURRENTHOTSPOT, &spot);
    return spot.kind ? spot : DVHOTSPOT{}; // the rest is that of the last hit
}

SeenChart::SeenChart(const Recipe& recipe, Reaction reaction)
    : m_recipe(recipe), m_reaction(std::move(reaction))
{
    const auto [width, height] = recipe.size;
    const DVRECT place = {0, 0, width, height};
    // The window gets `this` for its callback, so the object must stay where it is; copying is
    // deleted for that reason, too.
    if (recipe.place != Place::Nowhere)
        m_window = dvhost_window(0, width, height, 1, hear, this);
    m_chart = DVcreate(
        recipe.kind->type, recipe.place == Place::HostsWindow ? HIDDEN : VISIBLE, &place, m_window, 9);
    // The chart's own window is hidden here, and it is told to draw for the host's window instead.
    if (recipe.place == Place::HostsWindow)
        DVnset(m_chart, DVP_hDRAWWINDOW, m_window);
}

SeenChart::~SeenChart()
{
    // The chart is a child of the window, so it goes first.
    DVdestroy(m_chart);
    dvhost_destroy(m_window);
}

void SeenChart::make() const
{
    const auto [width, height] = m_recipe.size;
    // Steps run earlier may have changed the size, so it is set again before the recipe's own
    // steps.
    if (m_recipe.place != Place::Nowhere)
        dvhost_move(m_chart, 0, 0, width, height);
    run(m_recipe.steps, m_chart);
    if (m_recipe.place == Place::HostsWindow)
        DVnset(m_chart, DVP_nFOCUSFRAMESHOWN, 0); // the frame would be the host's
    DVreinitialize(m_chart);
    renew();
}

void SeenChart::renew() const
{
    const bool isAlone = m_recipe.place == Place::Nowhere;
    // Without a window the image gets its size from the recipe; otherwise 0, 0 is passed.
    DVresetimage(m_chart, isAlone ? m_recipe.size.width : 0, isAlone ? m_recipe.size.height : 0);
    dvhost_invalidate(m_recipe.place == Place::Window ? m_chart : m_window, nullptr);
    // Handles the paint messages now, so that hear() has updated the host's picture before this
    // returns.
    dvhost_pump(0);
}

DVSIZE SeenChart::size() const
{
    dvhost_rect client = {0, 0, m_recipe.size.width, m_recipe.size.height};
    if (m_recipe.place == Place::Window)
        dvhost_client_rect(m_chart, &client);
    return {client.right, client.bottom};
}

/// A host that shows the chart itself paints again what it is told to, and nothing else.
int64_t SeenChart::hear(int32_t, uint32_t message, uint64_t wparam, int64_t lparam, void* user)
{
    auto& self = *static_cast<SeenChart*>(user);
    // The notification is in the upper half of wparam, as usual for WM_COMMAND, and lparam is the
    // chart.
    if (message == WM_COMMAND && self.m_reaction)
        self.m_reaction(static_cast<DVH>(lparam), static_cast<int>(wparam >> 16));
    if (self.m_recipe.place != Place::HostsWindow || (message != WM_PAINT && message != DVM_REPAINT))
        return 0;
    const auto [width, height] = self.m_recipe.size;
    // DVM_REPAINT may bring a rectangle; without one, and for WM_PAINT, the whole picture is
    // painted.
    const auto* part = message == DVM_REPAINT ? reinterpret_cast<const DVRECT*>(lparam) : nullptr;
    const DVRECT area = part ? *part : DVRECT{0, 0, width, height};
    const QImage now = self.played();
    if (self.m_drawnByHost.isNull())
        self.m_drawnByHost = now;
    const QRect changed(area.left, area.top, area.right - area.left, area.bottom - area.top);
    // Only the changed area is copied from the new picture. The rest stays old, so a change for
    // which the chart requested no repaint is visible in shown().
    QPainter(&self.m_drawnByHost).drawImage(changed.topLeft(), now, changed);
    return 0;
}

QImage SeenChart::shown() const
{
    if (m_recipe.kind->set == D3)
        dvhost_send(m_chart, WM_TIMER, ATREST, 0); // it draws less while it turns
    dvhost_pump(0);
    if (m_recipe.place == Place::Nowhere)
        return played();
    if (m_recipe.place == Place::HostsWindow)
        return m_drawnByHost;
    const auto* widget = static_cast<QWidget*>(dvhost_widget(m_window));
    // Converted to the format that played() uses, so pictures of all places can be compared pixel
    // by pixel.
    return widget->screen()->grabWindow(widget->winId()).toImage().convertToFormat(QImage::Format_RGB32);
}

QImage SeenChart::played() const
{
    const auto [width, height] = m_recipe.size;
    const int32_t bitmap = dvhost_bitmap(width, height);
    const int32_t context = dvhost_memory_dc(bitmap);
    const DVRECT all = {0, 0, width - 1, height - 1};
    const dvhost_rect pixels = {0, 0, width, height};
    // The background goes first, as the metafile is then played over it. Its rectangle includes
    // the last pixel, hence the -1, while the mapping below takes the full size.
    DVbitmapandgradients(m_chart, context, context, &all);
    dvhost_map(context, nullptr, &pixels);
    dvhost_play(context, DVgetmeta(m_chart));
    QImage image(width, height, QImage::Format_RGB32);
    // The pixels are copied into the image, which therefore outlives the bitmap. The context is
    // deleted before the bitmap it draws into.
    dvhost_pixels(bitmap, image.bits(), static_cast<std::size_t>(image.sizeInBytes()));
    dvhost_delete(context);
    dvhost_delete(bitmap);
    return image;
}

QImage SeenChart::picture() const
{
    const DVSIZE client = size();
    return shown().copy(0, 0, client.width, client.height);
}

Sight SeenChart::sight() const
{
    dvhost_pump(0); // painting finds the cursor's place
    // Braces are evaluated from left to right, so settings are read before shown() sends a timer
    // message to a 3-D chart.
    Sight sight{settingsOf(m_chart, m_recipe.kind->type), shown(), {}};
    addHotSpots(m_chart, sight.places);
    // This comes last, as spotAt() changes the chart's current hot spot.
    addConversions(m_chart, size(), sight.places);
    return sight;
}
