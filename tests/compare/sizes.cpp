#include "Comparison.h"
#include "Facts.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace {

/// Pixels along the axis of the values, as its labels tell
struct ValueScale {
    double zero = 0, perUnit = 0, error = 0;

    double at(double value) const { return zero + value * perUnit; }
};

constexpr int kDataPoint = 5, kLeft = 19, kBottom = 21;

std::optional<ValueScale> scaleOfLabels(DVH chart, bool isAcross)
{
    struct Label {
        double value, at, error;
    };
    std::vector<Label> labels;
    const WrittenPicture written(DVgetmeta(chart));
    for (const DVHOTSPOT& spot : spotsIn(chart, 3)) {
        const WrittenText* text = textIn(spot, written.texts);
        const auto number = text ? numberIn(text->text) : std::nullopt;
        const int side = spot.kind - (isAcross ? kBottom : kLeft);
        if (number && (side == 0 || side == 1))
            labels.push_back({number->value,
                (isAcross ? spot.left + spot.right : spot.top + spot.bottom) / 2.0, number->lastDigit / 2});
    }
    if (labels.size() < 2)
        return {};
    const auto [low, high] = std::ranges::minmax_element(labels, {}, &Label::value);
    const double span = high->value - low->value;
    if (!(span > 0))
        return {};
    const double perUnit = (high->at - low->at) / span;
    return ValueScale{low->at - low->value * perUnit, perUnit, low->error * std::abs(perUnit)};
}

/// Of all values of a stack
double totalAt(DVH chart, int point)
{
    double total = 0;
    for (int subset = 0; subset < DVnget(chart, DVP_nSUBSETS); ++subset) {
        const double value = dataValue(chart, {0, 0, 0, 0, 0, subset, point});
        total += isMissing(value) ? 0 : std::abs(value);
    }
    return total;
}

constexpr int kBars[] = {
    DVGPM_BARSTACKED, DVGPM_BARSTACKEDPCT, DVGPM_HORZBAR, DVGPM_HORZBARSTACKED, DVGPM_HORZBARSTACKEDPCT};

std::optional<Difference> barsOfOtherLength(const SeenChart& chart)
{
    const int method = DVnget(chart, DVP_nPLOTTINGMETHOD);
    const bool isAcross = method >= DVGPM_HORZBAR, isStacked = method != DVGPM_HORZBAR,
               isPercent = method == DVGPM_BARSTACKEDPCT || method == DVGPM_HORZBARSTACKEDPCT;
    const auto scale = scaleOfLabels(chart, isAcross);
    DVRECT band = {};
    DVvget(chart, DVP_rcWORKINGAXISBAND, &band);
    for (const DVHOTSPOT& bar : spotsIn(chart, 2)) {
        if (!scale || bar.kind != kDataPoint)
            continue;
        const auto [from, to] = isAcross ? std::pair{bar.left, bar.right} : std::pair{bar.top, bar.bottom};
        const auto [first, last] =
            isAcross ? std::pair{band.left, band.right} : std::pair{band.top, band.bottom};
        constexpr int close = 3;
        const bool isCutOff = from <= first + close || to >= last - close;
        const double value = dataValue(chart, bar) * (isPercent ? 100 / totalAt(chart, bar.value2) : 1);
        const double error = close + 2 * scale->error;
        const double length = std::abs(value * scale->perUnit);
        const bool isRight =
            isStacked ? std::abs(to - from - length) <= error
                      : std::min(std::abs(from - scale->at(value)), std::abs(to - scale->at(value))) <= error;
        if (!isRight && !(isCutOff && (!isStacked || to - from < length)))
            return marked("bar of " + std::to_string(to - from) + " pixels for " + std::to_string(value),
                chart.picture(), {{bar.left, bar.top, bar.right, bar.bottom}});
    }
    return {};
}

std::optional<Difference> slicesOfOtherSize(const SeenChart& chart)
{
    std::vector<DVRECT> corners(static_cast<std::size_t>(DVvget(chart, DVP_rcaSLICEOUTLINEPOINTS, nullptr)));
    for (std::size_t i = 0; i < corners.size(); ++i)
        DVvgetcell(chart, DVP_rcaSLICEOUTLINEPOINTS, static_cast<int>(i), &corners[i]);
    struct Slice {
        double area = 0, value = 0;
        DVRECT place = {};
    };
    std::map<int, Slice> slices;
    double area = 0, total = 0;
    for (std::size_t i = 0; i < corners.size(); ++i) {
        const auto [x, y, subset, point] = corners[i];
        // Outlines begin in the middle.
        const bool isNew = i == 0 || corners[i - 1].bottom != point;
        Slice& slice = slices[point];
        if (isNew) {
            slice = {0, std::abs(xValue(chart, {0, 0, 0, 0, 0, subset, point})), {x, y, x, y}};
            total += slice.value;
            continue;
        }
        const DVRECT& last = corners[i - 1];
        const double piece = std::abs((last.left - slice.place.left) * (y - slice.place.top) -
                                      (x - slice.place.left) * (last.top - slice.place.top)) /
                             2.0;
        slice.area += piece;
        area += piece;
    }
    for (const auto& [point, slice] : slices) {
        constexpr double close = 0.02;
        if (std::abs(slice.area / area - slice.value / total) > close)
            return marked("slice " + std::to_string(point) + ": " + std::to_string(slice.area / area) +
                              " of the pie for " + std::to_string(slice.value / total),
                chart.picture(), {slice.place});
    }
    return {};
}

} // namespace

std::optional<Difference> sizesOfValues(const Trial& trial)
{
    Recipe recipe = withPlainNumbers(trial.recipe);
    const auto set = [&](int value, std::initializer_list<Property> properties) {
        for (const Property property : properties)
            recipe.steps.push_back(::set(property, value));
    };
    const bool isPie = recipe.kind->set == Pie;
    set(1, {PROPERTY(nDATAHOTSPOTS)});
    if (isPie) {
        set(0, {PROPERTY(nDATASHADOWS), PROPERTY(nGROUPPERCENTAGE)});
    } else {
        set(1, {PROPERTY(nYLABELHOTSPOTS), PROPERTY(nXLABELHOTSPOTS), PROPERTY(nYSCALETYPE)});
        set(0, {PROPERTY(nRIGHTYSUBSETS), PROPERTY(nCOMPARISONSUBSETS), PROPERTY(nRIGHTYAXISALWAYSSHOWN),
                   PROPERTY(nSTACKEDMETHODSLOCKED), PROPERTY(nYDISPLAYMODE)});
        for (const Property list :
            {PROPERTY(naSUBSETPLOTTINGMETHODS), PROPERTY(naSUBSETSPERAXIS), PROPERTY(naAUTOSTATSUBSETS)})
            recipe.steps.push_back(::set(list, std::vector<int>()));
        set(kBars[trial.seed % std::size(kBars)], {PROPERTY(nPLOTTINGMETHOD)});
    }
    const SeenChart chart(recipe);
    chart.make();
    return isPie ? slicesOfOtherSize(chart) : barsOfOtherLength(chart);
}
