/*
 * Checks that a chart puts its values where they belong and names them correctly.
 * valuesAtTheirPlaces, readValues and labeledPoints append settings to a copy of the trial's
 * recipe, make the chart and return the first fault as a marked picture, or nothing. Expected
 * places come from the chart's own conversion of values to pixels and are compared with hot spots,
 * with texts read back from a recorded picture, or with a cursor drawn on a bitmap.
 */
#include "Comparison.h"
#include "Facts.h"

#include <algorithm>
#include <cmath>

namespace {

DVPOINT pixelOf(DVH chart, const Home& home, double x, double y)
{
    DVPOINT at = {};
    // The conversion takes the axis by pointer and may change it, so it gets a copy. The final 1
    // asks for value to pixel; lostPixel passes 0 for the way back.
    int32_t axis = home.axis;
    DVconvpixeltograph(chart, &axis, &at.x, &at.y, &x, &y, home.isRight, home.isTop, 1);
    return at;
}

/// What an axis label says, when that belongs elsewhere
std::optional<std::string> misplacedLabel(
    DVH chart, const DVHOTSPOT& spot, const std::vector<WrittenText>& texts)
{
    // The order of the kinds counts: from bottom on they are x axes, and kinds outside 19 to 22
    // are no axis labels.
    constexpr int left = 19, right = 20, bottom = 21, top = 22, close = 3;
    const DVPOINT middle = {(spot.left + spot.right) / 2, (spot.top + spot.bottom) / 2};
    const WrittenText* text = textIn(spot, texts);
    const auto number = text ? numberIn(text->text) : std::nullopt;
    const bool isX = spot.kind >= bottom;
    if (spot.kind < left || spot.kind > top || !number || (isX && DVnget(chart, DVP_nXDATEMODE)))
        return {};
    const bool isSwapped = DVnget(chart, isX ? DVP_nXAXESSWAPPED : DVP_nYAXESSWAPPED);
    // A label at the right or top belongs to the second axis unless the axes are swapped: kind 20
    // on swapped y axes gives true != true, so the first axis.
    const bool isSecond = (spot.kind == (isX ? top : right)) != isSwapped;
    const auto placeOf = [&](double value) {
        const DVPOINT at = pixelOf(chart, {spot.value1, isSecond, isSecond}, value, value);
        return isX ? at.x : at.y;
    };
    // A rounded label stands for a range: with a lastDigit of 0.1, the label 1.5 covers 1.45 to
    // 1.55 and may stand between the pixels of both ends.
    const double rounding = number->lastDigit / 2;
    const auto [first, last] =
        std::minmax({placeOf(number->value - rounding), placeOf(number->value + rounding)});
    const int at = isX ? middle.x : middle.y;
    // Between stacked axes labels make room for each other.
    const int room = close + (isX ? 0 : (spot.bottom - spot.top) / 2);
    // A y label 12 pixels high may be off by 3 + 6 = 9 pixels, an x label by 3.
    if (at >= first - room && at <= last + room)
        return {};
    return "label: " + text->text + " stands at " + std::to_string(at) + ", not " +
           std::to_string(placeOf(number->value));
}

/// Values that are stacked, counted or joined have no place of their own.
bool hasPlaces(DVH chart, int method)
{
    constexpr int without[] = {DVGPM_AREASTACKED, DVGPM_AREASTACKEDPCT, DVGPM_BARSTACKED, DVGPM_BARSTACKEDPCT,
        DVGPM_HISTOGRAM, DVGPM_HIGHLOW, DVGPM_CONTOURLINES, DVGPM_CONTOURCOLORS};
    return std::ranges::find(without, method) == std::end(without) && DVnget(chart, DVP_nPOLARMODE) < 2;
}

/// Where the value of a data point belongs; nothing for values out of view
std::optional<DVPOINT> placeOf(DVH chart, const DVHOTSPOT& spot)
{
    const Home home = homeOf(chart, spot.value1);
    // Graphs place their points at 1, 2, 3 and so on, while value2 counts from 0; for other
    // objects xValue tells the place.
    const double x = DVnget(chart, DVP_nOBJECTTYPE) == DVOT_GRAPH ? spot.value2 + 1 : xValue(chart, spot);
    const DVPOINT at = pixelOf(chart, home, x, dataValue(chart, spot));
    // Values exactly on an edge of the band count as out of view, too. Callers take an empty
    // result as nothing to check, not as a fault.
    if (!hasPlaces(chart, home.method) || at.y <= home.band.top || at.y >= home.band.bottom)
        return {};
    return at;
}

/// A pixel that isn't the one of its own value
std::optional<std::string> lostPixel(DVH chart, const Home& home, DVPOINT at)
{
    int32_t axis = home.axis;
    double x = 0, y = 0;
    DVPOINT from = at;
    DVconvpixeltograph(chart, &axis, &from.x, &from.y, &x, &y, home.isRight, home.isTop, 0);
    const DVPOINT back = pixelOf(chart, home, x, y);
    // Another axis in the answer means that the pixel belongs elsewhere, so nothing is compared.
    // Otherwise one pixel of rounding is allowed each way.
    if (axis != home.axis || (std::abs(back.x - at.x) <= 1 && std::abs(back.y - at.y) <= 1))
        return {};
    return "pixel: from " + std::to_string(at.x) + ", " + std::to_string(at.y) + " back to " +
           std::to_string(back.x) + ", " + std::to_string(back.y);
}

/// Which mark of a data point lies elsewhere
std::optional<std::string> misplacedMark(DVH chart, const DVHOTSPOT& spot)
{
    const auto place = placeOf(chart, spot);
    if (!place)
        return {};
    const auto [across, down] = *place;
    constexpr int close = 3;
    const Home home = homeOf(chart, spot.value1);
    // Bars pass at any x, since those of several subsets can stand side by side around one value.
    const bool isAcross =
        home.method == DVGPM_BAR || (across >= spot.left - close && across <= spot.right + close);
    const bool isDown = down >= spot.top - close && down <= spot.bottom + close;
    if (isAcross && isDown)
        return lostPixel(chart, home, {(spot.left + spot.right) / 2, (spot.top + spot.bottom) / 2});
    return "mark: its value lies at " + std::to_string(across) + ", " + std::to_string(down);
}

/// What a cell of the data table says of another value
std::optional<std::string> wrongCell(DVH chart, const DVHOTSPOT& spot, const std::vector<WrittenText>& texts)
{
    const WrittenText* text = textIn(spot, texts);
    const auto number = text ? numberIn(text->text) : std::nullopt;
    const double value = dataValue(chart, spot);
    // Slightly more than half a digit lets a tie round either way: with a lastDigit of 0.01, 2.345
    // passes as 2.34 or 2.35. The term with 1e-6 allows for limited precision.
    constexpr double rounding = 0.51;
    // Cells leave out the power of ten that labels show as a letter.
    const bool isDivided =
        DVnget(chart, homeOf(chart, spot.value1).isRight ? DVP_nRIGHTYEXPONENT : DVP_nYEXPONENT) != 0;
    if (!number || isDivided ||
        std::abs(number->value - value) <= rounding * number->lastDigit + std::abs(value) * 1e-6)
        return {};
    return "cell: " + text->text + " for " + std::to_string(value);
}

/// Horizontal bars and histograms swap their axes, of which conversions know nothing.
bool hasOtherAxes(DVH chart)
{
    const int method = DVnget(chart, DVP_nPLOTTINGMETHOD);
    return method == DVGPM_HISTOGRAM || (method >= DVGPM_HORZBAR && method <= DVGPM_HORZBARSTACKEDPCT);
}

std::optional<std::string> wrongAt(DVH chart, const DVHOTSPOT& spot, const std::vector<WrittenText>& texts)
{
    constexpr int tableCell = 4, dataPoint = 5;
    if (spot.kind == tableCell)
        return wrongCell(chart, spot, texts);
    // Table cells are dealt with before this test because they are compared by value and need no
    // conversion.
    if (hasOtherAxes(chart))
        return {};
    return spot.kind == dataPoint ? misplacedMark(chart, spot) : misplacedLabel(chart, spot, texts);
}

} // namespace

std::optional<Difference> valuesAtTheirPlaces(const Trial& trial)
{
    Recipe recipe = withPlainNumbers(trial.recipe);
    // These steps come after the trial's own, so that they have the last word on the same
    // properties.
    for (const Property spots : {PROPERTY(nDATAHOTSPOTS), PROPERTY(nYLABELHOTSPOTS),
             PROPERTY(nXLABELHOTSPOTS), PROPERTY(nDATATABLEHOTSPOTS)})
        recipe.steps.push_back(set(spots, 1));
    recipe.steps.push_back(SET(nLOGLABELSASPOWERS, 0));
    // Extra axes have nothing to do with the data.
    recipe.steps.push_back(
        STEP("extra axes", DVEXTRAAXIS none{}; none.size = 120; none.location = 5;
             DVvset(chart, DVP_stEXTRAXAXIS, &none, 1); DVvset(chart, DVP_stEXTRATOPXAXIS, &none, 1);));
    const SeenChart chart(recipe);
    chart.make();
    const WrittenPicture written(DVgetmeta(chart));
    for (int list = 0; list < 5; ++list)
        for (const DVHOTSPOT& spot : spotsIn(chart, list))
            if (const auto what = wrongAt(chart, spot, written.texts))
                return marked(*what, chart.picture(), {{spot.left, spot.top, spot.right, spot.bottom}});
    return {};
}

namespace {

/// What stands over the picture: the value under the mouse, or at the data cursor
std::string readout(DVH chart)
{
    const DVHDC record = dvhost_record_dc(1000, 1000);
    DVdrawcursor(chart, record, 0);
    const DVHMETA metafile = dvhost_close_record(record);
    const WrittenPicture written(metafile);
    dvhost_delete(metafile);
    return joined(written.texts);
}

/// Whether the data cursor, as a box, covers that place
bool isCursorAt(DVH chart, DVSIZE size, DVPOINT at)
{
    // The cursor is drawn alone on a bitmap as large as the chart, so that pixels of both match
    // and whatever isn't black counts as cursor.
    const int32_t bitmap = dvhost_bitmap(size.width, size.height), black = dvhost_memory_dc(bitmap);
    DVdrawcursor(chart, black, 0);
    QImage image(size.width, size.height, QImage::Format_RGB32);
    dvhost_pixels(bitmap, image.bits(), static_cast<std::size_t>(image.sizeInBytes()));
    dvhost_delete(black);
    dvhost_delete(bitmap);
    const auto isInverted = [&](DVPOINT by) {
        return image.valid(at.x + by.x, at.y + by.y) && qGray(image.pixel(at.x + by.x, at.y + by.y)) != 0;
    };
    // The value at the cursor may cover the middle.
    constexpr DVPOINT parts[] = {{0, 0}, {-4, -4}, {4, -4}, {-4, 4}, {4, 4}};
    // A place outside the picture can't be tested and counts as covered. Otherwise one changed
    // pixel among the middle and four corners around it is enough.
    return !image.valid(at.x, at.y) || std::ranges::any_of(parts, isInverted);
}

/// What the axis labels of a subset count in
double unitOf(DVH chart, int subset)
{
    const Home home = homeOf(chart, subset);
    // The exponent is read for the working axis, which goes back to 0 afterwards so that later
    // calls don't go on with the axis of this subset.
    DVnset(chart, DVP_nWORKINGAXIS, home.axis);
    const int exponent = DVnget(chart, home.isRight ? DVP_nRIGHTYEXPONENT : DVP_nYEXPONENT);
    DVnset(chart, DVP_nWORKINGAXIS, 0);
    // An exponent of 3 gives 1000, so 4500 may read as 4.5.
    return std::pow(10, exponent);
}

bool says(const std::string& text, double value)
{
    // A text without a number says no value. With a lastDigit of 0.1, 12.3 stands for about 12.249
    // to 12.351.
    const auto number = numberIn(text);
    constexpr double rounding = 0.51;
    return number && std::abs(number->value - value) <= rounding * number->lastDigit + std::abs(value) * 1e-6;
}

} // namespace

std::optional<Difference> readValues(const Trial& trial)
{
    Recipe recipe = withPlainNumbers(trial.recipe);
    for (const auto& [property, value] : {std::pair{PROPERTY(nDATAHOTSPOTS), 1},
             {PROPERTY(nPROMPTCONTENT), 2}, {PROPERTY(nMOUSEMOVESCURSOR), 1}})
        recipe.steps.push_back(set(property, value));
    const SeenChart chart(recipe);
    chart.make();
    const auto textAt = [&](int cursor, DVPOINT at) {
        // Mouse messages carry y in the upper and x in the lower 16 bits: x 5 and y 3 give 3 *
        // 65536 + 5 = 196613.
        const int64_t packed = at.y << 16 | at.x;
        DVnset(chart, DVP_nCURSORMODE, cursor);
        // Mode 0 shows the prompt and other modes turn it off, so that it can't mix with the text
        // at the cursor. Both settings stay until the next call.
        DVnset(chart, DVP_nPROMPTSHOWN, !cursor);
        dvhost_send(chart, WM_MOUSEMOVE, 0, packed);
        dvhost_send(chart, WM_LBUTTONDOWN, MK_LBUTTON, packed);
        dvhost_send(chart, WM_LBUTTONUP, 0, packed);
        return readout(chart);
    };
    const std::vector<DVHOTSPOT> spots = spotsIn(chart, 2);
    // At most four spots are tried, spread over the list: 10 spots give steps of 3 and so 0, 3, 6
    // and 9. The added 1 keeps the step above zero for short lists.
    for (std::size_t i = 0; i < spots.size(); i += spots.size() / 4 + 1) {
        const DVRECT place = {spots[i].left, spots[i].top, spots[i].right, spots[i].bottom};
        const DVPOINT at = {(place.left + place.right) / 2, (place.top + place.bottom) / 2};
        constexpr int dataPoint = 5, upright = 1, box = 3;
        DVHOTSPOT hit = {};
        // Marks can overlap, so the chart is asked what it finds at the middle. The expected value
        // comes from this hit, not from the spot in the list.
        DVgethotspot(chart, at.x, at.y);
        DVvget(chart, DVP_stCURRENTHOTSPOT, &hit);
        // High-low items take subsets that follow each other, also those that the host has not chosen.
        const bool mayBeOutOfView = DVnget(chart, DVP_nPLOTTINGMETHOD) == DVGPM_HIGHLOW &&
                                    DVvget(chart, DVP_naRANDOMSUBSETSTOGRAPH, nullptr) > 0;
        if (hit.kind != dataPoint || mayBeOutOfView)
            continue;
        const double value = dataValue(chart, hit);
        const std::string underMouse = textAt(0, at), atCursor = textAt(upright, at);
        // Logarithmic axes and those in percent count in ones.
        if (!says(underMouse, value) && !says(underMouse, value / unitOf(chart, hit.value1)))
            return marked(
                "under the mouse: " + underMouse + " for " + std::to_string(value), chart.picture(), {place});
        if (!says(atCursor, value))
            return marked(
                "at the cursor: " + atCursor + " for " + std::to_string(value), chart.picture(), {place});
        // The place is worked out before the cursor moves. The next call is made for its effect
        // alone: it leaves a box cursor at the spot, which isCursorAt then draws.
        const auto valuesPlace = hasOtherAxes(chart) ? std::nullopt : placeOf(chart, hit);
        textAt(box, at);
        if (valuesPlace && !isCursorAt(chart, chart.size(), *valuesPlace))
            return marked("the cursor stands elsewhere", chart.picture(), {place});
    }
    return {};
}

namespace {

/// Data points that have such a label
std::vector<DVHOTSPOT> pointsSaying(DVH chart, const std::string& x, const std::string& y)
{
    // Rounded labels can fit several points, so all of them are returned and the caller accepts
    // any that lies near.
    std::vector<DVHOTSPOT> found;
    for (int subset = 0; subset < DVnget(chart, DVP_nSUBSETS); ++subset)
        for (int point = 0; point < DVnget(chart, DVP_nPOINTS); ++point) {
            const DVHOTSPOT spot = {0, 0, 0, 0, 0, subset, point};
            if (says(x, xValue(chart, spot)) && says(y, dataValue(chart, spot)))
                found.push_back(spot);
        }
    return found;
}

bool isBeside(const DVRECT& text, DVPOINT at, int close)
{
    return at.x > text.left - close && at.x < text.right + close && at.y > text.top - close &&
           at.y < text.bottom + close;
}

} // namespace

std::optional<Difference> labeledPoints(const Trial& trial)
{
    Recipe recipe = withPlainNumbers(trial.recipe);
    // pointsSaying compares labels with the values themselves, so dates and automatic exponents
    // are turned off.
    for (const auto& [property, value] :
        {std::pair{PROPERTY(nDATAHOTSPOTS), 1}, {PROPERTY(nDATALABELSSHOWN), 1},
            {PROPERTY(nDATALABELCONTENT), 1}, {PROPERTY(nXDATEMODE), 0}, {PROPERTY(nAUTOEXPONENTS), 0}})
        recipe.steps.push_back(set(property, value));
    const SeenChart chart(recipe);
    chart.make();
    const WrittenPicture written(DVgetmeta(chart));
    const bool areBubbles = DVnget(chart, DVP_nPLOTTINGMETHOD) == DVGPM_BUBBLE;
    // Bubbles get more room: for a chart 480 high the limit grows from 20 to 80 pixels.
    const int close = 20 + (areBubbles ? trial.recipe.size.height / 8 : 0);
    for (const WrittenText& text : written.texts) {
        const std::size_t comma = text.text.find(", ");
        if (comma == std::string::npos || !numberIn(text.text.substr(0, comma)))
            continue;
        const std::vector<DVHOTSPOT> points =
            pointsSaying(chart, text.text.substr(0, comma), text.text.substr(comma + 2));
        if (points.empty())
            return marked("label of no point: " + text.text, chart.picture(), {text.box});
        // One fitting point is enough, and a point without a known place counts as near, since
        // nothing can be said against it.
        const bool isThere = std::ranges::any_of(points, [&](const DVHOTSPOT& point) {
            const auto place = placeOf(chart, point);
            return !place || isBeside(text.box, *place, close);
        });
        // Kinds of the set D3 aren't judged by place, but their labels must still fit some point,
        // as tested above.
        if (trial.recipe.kind->set != D3 && !isThere)
            return marked("label elsewhere: " + text.text, chart.picture(), {text.box});
    }
    return {};
}
