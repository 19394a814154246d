#include "Comparison.h"
#include "Facts.h"
#include "Gestures.h"

#include <algorithm>
#include <cmath>

namespace {

/// The y values in a smaller or larger unit, with nothing that counts in the old one
Recipe inUnit(Recipe recipe, DVH source, double unit)
{
    recipe.steps.push_back(SET(nCOMPARISONSUBSETS, 0));                 // lie over percentages as they are
    recipe.steps.push_back(SET(naAUTOSTATSUBSETS, std::vector<int>())); // so do these
    recipe.steps.push_back(SET(nBARSFLOATING, 0));                      // goes by the z values, too
    recipe.steps.push_back(SET(nDATALABELSSHOWN, 0));
    recipe.steps.push_back(SET(nGRAPHANDTABLE, 0));
    for (int axis = 0; axis < 6; ++axis) {
        recipe.steps.push_back(SET(nWORKINGAXIS, axis));
        for (const Property own : {PROPERTY(nYMANUALLIMITS), PROPERTY(nRIGHTYMANUALLIMITS),
                 PROPERTY(nYMANUALSTEPS), PROPERTY(nRIGHTYMANUALSTEPS), PROPERTY(nYWHOLESTEPS),
                 PROPERTY(nRIGHTYWHOLESTEPS), PROPERTY(nYFRACTIONLABELS), PROPERTY(nRIGHTYFRACTIONLABELS),
                 PROPERTY(nLIMITZONES), PROPERTY(nYLABELSVERTICAL)})
            recipe.steps.push_back(set(own, 0));
        for (const Property scale : {PROPERTY(nYSCALETYPE), PROPERTY(nRIGHTYSCALETYPE)})
            recipe.steps.push_back(set(scale, 1)); // logarithmic ones begin at one where they can
        for (const Property display : {PROPERTY(nYDISPLAYMODE), PROPERTY(nRIGHTYDISPLAYMODE)})
            recipe.steps.push_back(set(display, 3)); // labels are as wide as their numbers
    }
    recipe.steps.push_back(SET(nWORKINGAXIS, 0));
    return recipe + sameData(*recipe.kind, source, 0, [&](Direction direction, int subset, int point) {
        const double value = valueOf(source, direction, subset, point);
        return direction != Y || isMissing(value) ? value : value * unit;
    });
}

} // namespace

std::optional<Difference> sameInOtherUnits(const Trial& trial)
{
    const Recipe plain = withPlainNumbers(trial.recipe);
    const SeenChart source(plain);
    source.make();
    const int method = DVnget(source, DVP_nPLOTTINGMETHOD);
    constexpr int others[] = {DVGPM_HISTOGRAM, DVGPM_CONTOURLINES, DVGPM_CONTOURCOLORS, DVGPM_HORZBAR,
        DVGPM_HORZBARSTACKED, DVGPM_HORZBARSTACKEDPCT};
    if (std::ranges::count(others, method))
        return {}; // where values are the x labels, or places beside others, or have labels side by side
    constexpr double units[] = {1e-9, 1e-3, 1e3, 1e6, 1e12};
    const Recipe before = inUnit(plain, source, 1),
                 after =
                     inUnit(plain, source, units[static_cast<std::size_t>(trial.seed) % std::size(units)]);
    const SeenChart one(before), other(after);
    one.make();
    other.make();
    const QImage picture = one.picture(), otherPicture = other.picture();
    if (areClose(picture, otherPicture, 8, 60)) // by a pixel
        return {};
    return compareImages(picture, otherPicture);
}

namespace {

/// After so many years all dates fall on the same days of the week again.
constexpr int YEARS = 28, DAYS = 10227;

std::string yearsLater(std::string text)
{
    for (std::size_t at = 0; at + 4 <= text.size(); ++at)
        if (const std::string year = text.substr(at, 4); std::ranges::all_of(year, [](char c) {
                return c >= '0' && c <= '9';
            }) && year > "1990" && year < "2250") {
            text.replace(at, 4, std::to_string(std::stoi(year) + YEARS));
            at += 3;
        }
    return text;
}

} // namespace

std::optional<Difference> sameCalendar(const Trial& trial)
{
    Recipe recipe = withPlainNumbers(trial.recipe);
    for (const auto& [property, value] :
        {std::pair{PROPERTY(nXDATEMODE), 1}, {PROPERTY(nXMANUALLIMITS), 0}, {PROPERTY(nXYEARLABELFORM), 0},
            {PROPERTY(nDAYLIGHTSAVINGAPPLIED), 0}, {PROPERTY(nXSCALETYPE), 1}, {PROPERTY(nTOPXSUBSETS), 0},
            {PROPERTY(nDATALABELSSHOWN), 0}, {PROPERTY(nXMANUALSTEPS), 0}})
        recipe.steps.push_back(set(property, value));
    const double start = 46023.375 + trial.seed % 400;
    if (recipe.kind->set == G)
        recipe.steps.push_back(SET(dXSTARTTIME, start));
    const SeenChart now(recipe);
    now.make();
    // 1900 was a leap year for spreadsheets, and over many years labels stand at every fifth or tenth.
    constexpr double earliest = 46000, latest = 48000;
    double first = latest, last = earliest;
    for (int subset = 0; subset < DVnget(now, DVP_nSUBSETS); ++subset)
        for (int point = 0; point < DVnget(now, DVP_nPOINTS); ++point) {
            const double date = valueOf(now, X, subset, point);
            first = std::min(first, date);
            last = std::max(last, date);
        }
    // A lone date has years around it.
    if (recipe.kind->set == S && (first < earliest || last > latest || first == last))
        return {};
    const Recipe later =
        recipe + (recipe.kind->set == G
                         ? Steps{SET(dXSTARTTIME, start + DAYS)}
                         : sameData(*recipe.kind, now, 0, [&](Direction direction, int subset, int point) {
                               return valueOf(now, direction, subset, point) + (direction == X ? DAYS : 0);
                           }));
    const SeenChart then(later);
    then.make();
    const WrittenPicture one(DVgetmeta(now)), other(DVgetmeta(then));
    const auto isLater = [](const WrittenText& a, const WrittenText& b) {
        return (a.text == b.text || yearsLater(a.text) == b.text) && areAtOnePlace(a, b);
    };
    if (std::ranges::equal(one.texts, other.texts, isLater))
        return {};
    const auto [text, after] = std::ranges::mismatch(one.texts, other.texts, isLater);
    return Difference{"date: " + (text == one.texts.end() ? "nothing" : text->text) + " becomes " +
                          (after == other.texts.end() ? "nothing" : after->text),
        now.picture(), then.picture()};
}
