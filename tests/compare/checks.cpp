/*
 * Judges a chart by rules: texts lie within the picture and off each other, a large print has its
 * texts where the screen has them, and axis labels, marks and table cells agree with the data.
 * Each check adds steps to a copy of the recipe, makes a chart of it and reads the texts written
 * into its picture; the check of values also walks over the hotspots. The first finding is
 * returned with a marked picture. An empty answer means that nothing was found, or that the chart
 * is of a sort that isn't judged.
 */
#include "Comparison.h"

#include "tests/host/WrittenTexts.h"

#include <QPainter>

#include <algorithm>
#include <cmath>

namespace {

/// A text without the room around its letters, as it is turned
using Shape = std::array<DVPOINT, 4>;

// Keeps the middle 40 % of the height: corners 20 pixels apart give points at 6 and 14. isApart
// relies on the order of the four: 0 to 1 runs across the line of text, 0 to 2 along it.
Shape lettersOf(const WrittenText& text)
{
    const auto& [first, below, end, last] = text.corners;
    const auto between = [](double share, DVPOINT from, DVPOINT to) {
        return DVPOINT{static_cast<int>(std::lround(from.x + share * (to.x - from.x))),
            static_cast<int>(std::lround(from.y + share * (to.y - from.y)))};
    };
    constexpr double top = 0.3, bottom = 0.7;
    return {between(top, first, below), between(bottom, first, below), between(top, end, last),
        between(bottom, end, last)};
}

/// Whether a line along an edge of `one` keeps them apart
bool isApart(const Shape& one, const Shape& other)
{
    // Projects both shapes on two edges of `one`; if the reaches keep apart on one of these, a
    // line fits between the shapes. An edge without length gives 0 everywhere and counts as apart,
    // so such a text overlaps nothing.
    for (const auto& [from, to] : {std::pair{one[0], one[1]}, {one[0], one[2]}}) {
        const auto reach = [&](const Shape& shape) {
            std::array<double, 4> along;
            std::ranges::transform(shape, along.begin(), [&](DVPOINT at) {
                return static_cast<double>(at.x) * (to.x - from.x) +
                       static_cast<double>(at.y) * (to.y - from.y);
            });
            return std::ranges::minmax(along);
        };
        const auto a = reach(one), b = reach(other);
        // Places are whole pixels.
        const double pixel = std::hypot(to.x - from.x, to.y - from.y);
        // Reaches are scaled by the length of the edge, so one pixel is worth that length. With an
        // edge 8 long, an end at 14 and a start at 13 give 112 and 104, and 112 <= 104 + 8 still
        // counts as apart.
        if (a.max <= b.min + pixel || b.max <= a.min + pixel)
            return true;
    }
    return false;
}

bool overlap(const WrittenText& one, const WrittenText& other)
{
    const Shape a = lettersOf(one), b = lettersOf(other);
    // Turned texts may be kept apart by an edge of only one of them, so both have to be asked.
    return !isApart(a, b) && !isApart(b, a);
}

Difference marked(const std::string& what, const QImage& picture, const std::vector<DVRECT>& places)
{
    QImage with = picture;
    QPainter painter(&with);
    painter.setPen(Qt::red);
    for (const DVRECT& place : places)
        painter.drawRect(place.left, place.top, place.right - place.left, place.bottom - place.top);
    painter.end();
    return {what, with, picture};
}

} // namespace

std::optional<Difference> readableTexts(const Trial& trial)
{
    Recipe recipe = trial.recipe;
    // Texts at data may lie close together, and those of a fixed size have no room in small charts.
    for (const Property property : {PROPERTY(nSHOWANNOTATIONS), PROPERTY(nDATALABELSSHOWN),
             PROPERTY(nFIXEDFONTS), PROPERTY(nTEXTEFFECT), PROPERTY(nYDISPLAYMODE)})
        recipe.steps.push_back(set(property, 0));
    const SeenChart chart(recipe);
    chart.make();
    // A host that wants a table and the legend inside has put one on the other.
    if (DVnget(chart, DVP_nTABLELOCATION) >= 8 && DVnget(chart, DVP_nLEGENDSTYLE) >= 2)
        return {};
    const WrittenPicture written(DVgetmeta(chart));
    const auto [width, height] = trial.recipe.size;
    for (auto text = written.texts.begin(); text != written.texts.end(); ++text) {
        if (text->text.find_first_not_of(' ') == std::string::npos)
            continue;
        // Judges the letters and not the box, whose empty rim may stick out of the picture.
        for (const DVPOINT at : lettersOf(*text))
            if (at.x < -1 || at.y < -1 || at.x > width + 1 || at.y > height + 1)
                return marked("cut off: " + text->text, chart.picture(), {text->box});
        // Only texts before this one are asked, so each pair is compared once: four texts make at
        // most six pairs.
        for (auto other = written.texts.begin(); other != text; ++other)
            if (other->text.find_first_not_of(' ') != std::string::npos && overlap(*text, *other))
                return marked("on each other: " + other->text + ", " + text->text, chart.picture(),
                    {text->box, other->box});
    }
    return {};
}

std::optional<Difference> sameLayout(const Trial& trial)
{
    Recipe recipe = trial.recipe;
    recipe.size = {640, 480};
    // Annotations, legends, names and dates look for places, or are as many as there is room for.
    for (const Property property :
        {PROPERTY(nFIXEDFONTS), PROPERTY(nSHOWANNOTATIONS), PROPERTY(nLEGENDSHOWN), PROPERTY(nPIELEGENDSHOWN),
            PROPERTY(nGROUPPERCENTAGE), PROPERTY(nXDATEMODE), PROPERTY(nPOLARMODE)})
        recipe.steps.push_back(set(property, 0));
    recipe.steps.push_back(SET(nROTATEDTITLESIZEKEPT, 1)); // too small ones are left out
    recipe.steps.push_back(SET(szZAXISTITLE, ""));         // keeps off the labels
    for (const Property names : {PROPERTY(szaSUBSETLABELS), PROPERTY(szaPOINTLABELS)})
        recipe.steps.push_back(set(names, Texts(12, "1")));
    const SeenChart chart(recipe);
    chart.make();
    const auto [width, height] = recipe.size;
    // Both pictures have the same proportions, 640 x 480 and 19200 x 14400, and places are
    // compared as shares of width and height.
    const WrittenPicture shown(DVgetmeta(chart)), printed(chart, {30 * width, 30 * height});
    const auto middle = [](const DVRECT& box, DVSIZE size) {
        return std::pair{
            (box.left + box.right) / 2.0 / size.width, (box.top + box.bottom) / 2.0 / size.height};
    };
    // Looks only from the shown texts to the printed ones; what the print has in addition passes.
    for (const WrittenText& text : shown.texts) {
        const auto [x, y] = middle(text.box, recipe.size);
        const bool isThere = std::ranges::any_of(printed.texts, [&](const WrittenText& other) {
            const auto [otherX, otherY] = middle(other.box, printed.size);
            constexpr double close = 0.08;
            return other.text == text.text && std::abs(x - otherX) < close && std::abs(y - otherY) < close;
        });
        // Texts with a digit are let off, which also takes in the names that were set to "1"
        // above.
        if (!isThere && text.text.find_first_of("0123456789") == std::string::npos)
            return marked("not there in print: " + text.text, chart.picture(), {text.box});
    }
    return {};
}

namespace {

/// The axes that a subset is drawn against, and how
struct Home {
    int axis = 0;
    bool isRight = false, isTop = false;
    int method = 0;
    DVRECT band = {}; ///< where its values lie
};

// Counts through the subsets per axis: with 2 and 3 of them, subset 3 isn't below 0 + 2 but is
// below 2 + 3, so it belongs to axis 1. Without such a list, axis 0 has all subsets.
Home homeOf(DVH chart, int subset)
{
    Home home;
    int first = 0, count = DVnget(chart, DVP_nSUBSETS);
    for (int next = 0; DVvgetcell(chart, DVP_naSUBSETSPERAXIS, home.axis, &next) && next > 0; ++home.axis) {
        count = next;
        if (subset < first + count)
            break;
        first += count;
    }
    // The right subsets, the method and the band are read for the working axis, so it is chosen
    // first, and set back to 0 before either return.
    DVnset(chart, DVP_nWORKINGAXIS, home.axis);
    home.isRight = subset >= first + count - DVnget(chart, DVP_nRIGHTYSUBSETS);
    home.isTop = subset >= DVnget(chart, DVP_nSUBSETS) - DVnget(chart, DVP_nTOPXSUBSETS);
    home.method = DVnget(chart, DVP_nPLOTTINGMETHOD);
    DVvget(chart, DVP_rcWORKINGAXISBAND, &home.band);
    DVnset(chart, DVP_nWORKINGAXIS, 0);
    if (DVvget(chart, DVP_naSUBSETPLOTTINGMETHODS, nullptr) <= 0)
        return home;
    constexpr int right = 1000, rightAndTop = 2000, top = 3000;
    int own = 0;
    DVvgetcell(chart, DVP_naSUBSETPLOTTINGMETHODS, subset, &own);
    // The thousands of a subset's own method name its sides and the rest is the method: 2005 would
    // be right and top with method 5. Sides found by the counts above stay, because of |=.
    home.isRight |= own >= right && own < top;
    home.isTop |= own >= rightAndTop;
    home.method = own % 1000;
    return home;
}

double valueIn(DVH chart, uint32_t isDouble, uint32_t doubles, uint32_t floats, int subset, int point)
{
    double value = 0;
    float shorter = 0;
    if (DVnget(chart, isDouble))
        DVvgetcellEx(chart, doubles, subset, point, &value);
    else
        DVvgetcellEx(chart, floats, subset, point, &shorter);
    // Only one of the two has been filled and the other is still 0, so the sum is the value in
    // either precision.
    return value + shorter;
}

DVPOINT pixelOf(DVH chart, const Home& home, double x, double y)
{
    DVPOINT at = {};
    int32_t axis = home.axis;
    // With 1 as the last argument the conversion runs from values to pixels: x and y go in, `at`
    // comes out.
    DVconvpixeltograph(chart, &axis, &at.x, &at.y, &x, &y, home.isRight, home.isTop, 1);
    return at;
}

std::vector<DVHOTSPOT> spotsIn(DVH chart, int list)
{
    // With -1 and nowhere to write to, the call answers how many spots there are.
    std::vector<DVHOTSPOT> all(static_cast<std::size_t>(DVgethotspotdata(chart, list, -1, nullptr)));
    for (std::size_t i = 0; i < all.size(); ++i)
        DVgethotspotdata(chart, list, static_cast<int>(i), &all[i]);
    return all;
}

/// A number and what its last digit stands for, in the units of the data
struct ShownNumber {
    double value, lastDigit;
};

// In "1.25K" strtod stops at K, index 5 of the letters, so the unit is 1000^(5 - 4) and the value
// 1250; the last digit is worth 1000 * 10^(1 - 3) = 10. Without a letter the space at index 4
// gives unit 1. Texts that don't start with a number, have another letter or go on after it give
// nothing.
std::optional<ShownNumber> numberIn(std::string text)
{
    constexpr std::string_view letters = "pnum KMBT";
    std::erase(text, ',');
    char* end = nullptr;
    const double number = std::strtod(text.c_str(), &end);
    const std::size_t letter = *end ? letters.find(*end) : letters.find(' ');
    if (end == text.c_str() || letter == std::string_view::npos || (*end && end[1]))
        return {};
    const double unit = std::pow(1000, static_cast<int>(letter) - 4);
    const std::size_t point = std::min(text.find('.'), static_cast<std::size_t>(end - text.c_str() - 1));
    return ShownNumber{number * unit,
        unit * std::pow(10, static_cast<double>(point) - static_cast<double>(end - text.c_str() - 1))};
}

// A text belongs to a spot when its middle lies inside, so its box may be larger than the spot.
// The answer points into `texts`, which has to outlive it.
const WrittenText* textIn(const DVHOTSPOT& spot, const std::vector<WrittenText>& texts)
{
    const auto found = std::ranges::find_if(texts, [&](const WrittenText& text) {
        const int x = (text.box.left + text.box.right) / 2, y = (text.box.top + text.box.bottom) / 2;
        return x > spot.left && x < spot.right && y > spot.top && y < spot.bottom;
    });
    return found == texts.end() ? nullptr : &*found;
}

/// What an axis label says, when that belongs elsewhere
std::optional<std::string> misplacedLabel(
    DVH chart, const DVHOTSPOT& spot, const std::vector<WrittenText>& texts)
{
    constexpr int left = 19, right = 20, bottom = 21, top = 22, close = 3;
    const DVPOINT middle = {(spot.left + spot.right) / 2, (spot.top + spot.bottom) / 2};
    const WrittenText* text = textIn(spot, texts);
    const auto number = text ? numberIn(text->text) : std::nullopt;
    const bool isX = spot.kind >= bottom;
    if (spot.kind < left || spot.kind > top || !number || (isX && DVnget(chart, DVP_nXDATEMODE)))
        return {};
    const bool isSwapped = DVnget(chart, isX ? DVP_nXAXESSWAPPED : DVP_nYAXESSWAPPED);
    // The kind names the side where the label stands. Where the axes are swapped, a label on the
    // right belongs to the first one: true != true is false.
    const bool isSecond = (spot.kind == (isX ? top : right)) != isSwapped;
    const auto placeOf = [&](double value) {
        const DVPOINT at = pixelOf(chart, {spot.value1, isSecond, isSecond}, value, value);
        return isX ? at.x : at.y;
    };
    // "1.2K" can stand for anything from 1150 to 1250, so the label may be anywhere between the
    // places of these two. Pixels grow downwards, which is why minmax has to order them.
    const double rounding = number->lastDigit / 2;
    const auto [first, last] =
        std::minmax({placeOf(number->value - rounding), placeOf(number->value + rounding)});
    const int at = isX ? middle.x : middle.y;
    // Between stacked axes labels make room for each other.
    const int room = close + (isX ? 0 : (spot.bottom - spot.top) / 2);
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

/// What the host has given for a data point
double dataValue(DVH chart, const DVHOTSPOT& spot)
{
    return valueIn(chart, DVP_nYDATADOUBLE, DVP_daYDATA, DVP_faYDATA, spot.value1, spot.value2);
}

/// Which mark of a data point lies elsewhere
std::optional<std::string> misplacedMark(DVH chart, const DVHOTSPOT& spot)
{
    const Home home = homeOf(chart, spot.value1);
    if (!hasPlaces(chart, home.method))
        return {};
    // For graphs x is the number of the point, counted from 1, so point 0 lies at x = 1.
    const double x =
        DVnget(chart, DVP_nOBJECTTYPE) == DVOT_GRAPH
            ? spot.value2 + 1
            : valueIn(chart, DVP_nXDATADOUBLE, DVP_daXDATA, DVP_faXDATA, spot.value1, spot.value2);
    const auto [across, down] = pixelOf(chart, home, x, dataValue(chart, spot));
    constexpr int close = 3;
    // Bars are judged by their height alone. Values above or below the band of their axis aren't
    // judged at all.
    const bool isAcross =
        home.method == DVGPM_BAR || (across >= spot.left - close && across <= spot.right + close);
    const bool isDown = down >= spot.top - close && down <= spot.bottom + close;
    if (down < home.band.top || down > home.band.bottom || (isAcross && isDown))
        return {};
    return "mark: its value lies at " + std::to_string(across) + ", " + std::to_string(down);
}

/// What a cell of the data table says of another value
std::optional<std::string> wrongCell(DVH chart, const DVHOTSPOT& spot, const std::vector<WrittenText>& texts)
{
    const WrittenText* text = textIn(spot, texts);
    const auto number = text ? numberIn(text->text) : std::nullopt;
    const double value = dataValue(chart, spot);
    constexpr double rounding = 0.51;
    // Cells leave out the power of ten that labels show as a letter.
    const bool isDivided = DVnget(chart, DVP_nYEXPONENT) != 0;
    // "3.7" passes for values up to 0.051 away: a little over half a digit lets a tie round either
    // way. The additional millionth of the value allows for data kept as floats.
    if (!number || isDivided ||
        std::abs(number->value - value) <= rounding * number->lastDigit + std::abs(value) * 1e-6)
        return {};
    return "cell: " + text->text + " for " + std::to_string(value);
}

/// Horizontal bars and histograms swap their axes, of which conversions know nothing.
bool hasOtherAxes(DVH chart)
{
    const int method = DVnget(chart, DVP_nPLOTTINGMETHOD);
    // Relies on the horizontal methods being numbered in a row, from DVGPM_HORZBAR to
    // DVGPM_HORZBARSTACKEDPCT.
    return method == DVGPM_HISTOGRAM || (method >= DVGPM_HORZBAR && method <= DVGPM_HORZBARSTACKEDPCT);
}

std::optional<std::string> wrongAt(DVH chart, const DVHOTSPOT& spot, const std::vector<WrittenText>& texts)
{
    constexpr int tableCell = 4, dataPoint = 5;
    if (spot.kind == tableCell)
        return wrongCell(chart, spot, texts);
    // Table cells are done by now, as they need no conversion. Below, spots that are neither data
    // points nor axis labels get through misplacedLabel without a finding.
    if (hasOtherAxes(chart))
        return {};
    return spot.kind == dataPoint ? misplacedMark(chart, spot) : misplacedLabel(chart, spot, texts);
}

} // namespace

std::optional<Difference> valuesAtTheirPlaces(const Trial& trial)
{
    Recipe recipe = trial.recipe;
    for (const Property spots : {PROPERTY(nDATAHOTSPOTS), PROPERTY(nYLABELHOTSPOTS),
             PROPERTY(nXLABELHOTSPOTS), PROPERTY(nDATATABLEHOTSPOTS)})
        recipe.steps.push_back(set(spots, 1));
    // Labels that show the values themselves, with nothing in front of them
    for (const Property property : {PROPERTY(nLOGLABELSASPOWERS), PROPERTY(nSHOWANNOTATIONS),
             PROPERTY(nXAXISNEGATED), PROPERTY(nYAXISNEGATED)})
        recipe.steps.push_back(set(property, 0));
    const SeenChart chart(recipe);
    chart.make();
    const WrittenPicture written(DVgetmeta(chart));
    for (int list = 0; list < 5; ++list)
        for (const DVHOTSPOT& spot : spotsIn(chart, list))
            if (const auto what = wrongAt(chart, spot, written.texts))
                return marked(*what, chart.picture(), {{spot.left, spot.top, spot.right, spot.bottom}});
    return {};
}
