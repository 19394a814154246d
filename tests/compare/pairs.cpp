#include "Comparison.h"
#include "Facts.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <map>
#include <set>

namespace {

/// All that can be told apart by what users point at
constexpr Property kHotSpots[] = {PROPERTY(nDATAHOTSPOTS), PROPERTY(nSUBSETLABELHOTSPOTS),
    PROPERTY(nPOINTLABELHOTSPOTS), PROPERTY(nTITLEHOTSPOTS), PROPERTY(nTOPLINEHOTSPOTS),
    PROPERTY(nBOTTOMLINEHOTSPOTS), PROPERTY(nAXISTITLEHOTSPOTS), PROPERTY(nAXISHOTSPOTS),
    PROPERTY(nXLABELHOTSPOTS), PROPERTY(nYLABELHOTSPOTS)};

/// How a hot spot names the part of the chart that it lies on.
struct Named {
    std::string what;
    bool byFirst = false, bySecond = false;
};
const std::map<int, Named> kParts = {{1, {"name of subset", true}}, {2, {"names of points"}},
    {5, {"subset", true, true}}, {11, {"title", false, true}}, {12, {"subtitle", false, true}},
    {13, {"top line", true, true}}, {14, {"bottom line", true, true}}, {15, {"y title", true, true}},
    {16, {"x title", true, true}}, {17, {"y axis", true, true}}, {18, {"x axis", true, true}},
    {19, {"left labels", true}}, {20, {"right labels", true}}, {21, {"bottom labels", true}},
    {22, {"top labels", true}}};

std::set<std::string> partsOf(DVH chart, const Kind& kind)
{
    constexpr int dataPoint = 5;
    // Marks that lie on each other have one hot spot.
    const int points = DVnget(chart, DVP_nPOINTS);
    const bool haveOwnPlaces = kind.set != P && points > 1 && points < 40;
    std::set<std::string> parts;
    for (int list = 0; list < 5; ++list)
        for (const DVHOTSPOT& spot : spotsIn(chart, list)) {
            const auto part = kParts.find(spot.kind);
            if (part == kParts.end() || (spot.kind == dataPoint && !haveOwnPlaces))
                continue;
            const auto& [what, byFirst, bySecond] = part->second;
            parts.insert(what + (byFirst ? " " + std::to_string(spot.value1) : "") +
                         (bySecond ? " " + std::to_string(spot.value2) : ""));
        }
    return parts;
}

std::set<std::string> namesOf(const Steps& steps)
{
    std::set<std::string> names;
    for (const Step& step : steps) {
        names.insert(step.name);
        names.merge(namesOf(step.parts));
    }
    return names;
}

/// What is set twice isn't there twice.
bool shareNames(const Steps& some, const Steps& others)
{
    const std::set<std::string> names = namesOf(others);
    return std::ranges::any_of(namesOf(some), [&](const std::string& name) { return names.contains(name); });
}

/// Hosts ask for a part of the data with these. Two of them may leave nothing.
bool showsLess(const Step& step)
{
    constexpr const char* names[] = {"DVP_nPOINTSTOGRAPH", "DVP_naRANDOMPOINTSTOGRAPH",
        "DVP_naRANDOMSUBSETSTOGRAPH", "DVP_nSCROLLINGSUBSETS", "y limits", "right y limits",
        "DVP_dYMANUALLABELSTEP", "DVP_nYSCALETYPE", "DVP_nRIGHTYSCALETYPE"};
    return std::ranges::any_of(
        names, [own = namesOf({step})](const char* name) { return own.contains(name); });
}

/// What such a view shows goes by all that is there.
bool showsOther(const Step& step)
{
    return step.name == "DVP_nYZOOMPERCENT" || step.name == "DVP_nRIGHTYZOOMPERCENT";
}

/// Fixed limits leave out what lies beyond them. In large stacks small values cannot be seen, and some
/// statistics have none.
bool hasNoPlace(DVH chart, int subset, int point)
{
    const bool isRight = homeOf(chart, subset).isRight;
    const int fixed = DVnget(chart, isRight ? DVP_nRIGHTYMANUALLIMITS : DVP_nYMANUALLIMITS);
    double min = 0, max = 0;
    DVvget(chart, isRight ? DVP_dRIGHTYMANUALMIN : DVP_dYMANUALMIN, &min);
    DVvget(chart, isRight ? DVP_dRIGHTYMANUALMAX : DVP_dYMANUALMAX, &max);
    double highest = fixed >= 2 ? std::abs(max) : 0;
    for (int at = 0; at < DVnget(chart, DVP_nPOINTS); ++at) {
        double sum = 0;
        for (int other = 0; other < DVnget(chart, DVP_nSUBSETS); ++other)
            if (const double value = valueOf(chart, Y, other, at); !isMissing(value))
                sum += std::abs(value);
        highest = std::max(highest, sum);
    }
    const double value = valueOf(chart, Y, subset, point);
    return isMissing(value) || std::abs(value) < 0.005 * highest || (fixed % 2 && value < min) ||
           (fixed >= 2 && value > max);
}

/// Some methods show several subsets as one, or not all; and while some scroll, others are not there.
bool mayLackSubsets(DVH chart)
{
    if (const Home first = homeOf(chart, 0); DVnget(chart, DVP_nSCROLLINGSUBSETS) > 0 && first.end > 0)
        return true;
    constexpr int nothing = 4;
    const int method = DVnget(chart, DVP_nPLOTTINGMETHOD);
    return method == DVGPM_HIGHLOW || method == DVGPM_HISTOGRAM ||
           (method == nothing && DVnget(chart, DVP_nPOLYMODE) == nothing);
}

/// What is compared with percentages has no name beside theirs, and what users want to see as a normal part
/// of a stack is not there.
bool isComparedWithStacks(DVH chart, int subset)
{
    const Home home = homeOf(chart, subset);
    constexpr int shares[] = {DVGPM_AREASTACKEDPCT, DVGPM_BARSTACKEDPCT, DVGPM_HORZBARSTACKEDPCT};
    constexpr int sums[] = {DVGPM_AREASTACKED, DVGPM_BARSTACKED, DVGPM_HORZBARSTACKED};
    return !home.isRight && subset >= home.end &&
           (std::ranges::count(shares, home.method) > 0 ||
               (DVnget(chart, DVP_nCOMPARISONASNORMAL) && std::ranges::count(sums, home.method) > 0));
}

/// A side of a y axis is there for the subsets in sight.
bool isEmptySide(DVH chart, int axis, bool isRight)
{
    constexpr int dataPoint = 5;
    return std::ranges::none_of(spotsIn(chart, 2), [&](const DVHOTSPOT& spot) {
        const Home home = spot.kind == dataPoint ? homeOf(chart, spot.value1) : Home{-1};
        return home.axis == axis && home.isRight == isRight;
    });
}

/// The charts with one part each may lack other things.
bool isMeantToLack(DVH chart, const std::string& part)
{
    const char* numbers = part.c_str() + std::min(part.find_first_of("0123456789"), part.size());
    char* second = nullptr;
    const int number = static_cast<int>(std::strtol(numbers, &second, 10));
    const bool isAxis = part.starts_with("left") || part.starts_with("right") || part.starts_with("y ");
    if (isAxis && (DVnget(chart, DVP_nYMANUALSTEPS) || DVnget(chart, DVP_nYAXESSWAPPED) ||
                      DVnget(chart, DVP_nYFRACTIONLABELS) || DVnget(chart, DVP_nYWHOLESTEPS)))
        return true;
    if (isAxis)
        return isEmptySide(chart, number, part.starts_with("right") || part.ends_with(" 1"));
    if (part.starts_with("subset") && hasNoPlace(chart, number, std::atoi(second)))
        return true;
    return part.find("subset") != std::string::npos &&
           (mayLackSubsets(chart) || isComparedWithStacks(chart, number));
}

/// Who is on which axis, stacked, compared or computed
Step placeOfSubsets(int subsets, Random& random)
{
    constexpr int methods[] = {DVGPM_LINE, DVGPM_BAR, DVGPM_POINTS, DVGPM_BARSTACKED, DVGPM_AREASTACKED};
    constexpr int statistics[] = {1, 3, 6, 9, 51, 54, 60};
    const auto some = static_cast<std::size_t>(subsets) + 1;
    std::vector<int> own;
    const int side = random.below(3);
    for (int subset = 0; subset < subsets; ++subset)
        own.push_back(random.pick(methods) + 1000 * (side < 2 ? side : random.below(2)));
    const Step steps[] = {SET(nPLOTTINGMETHOD, random.pick(methods)), SET(naSUBSETPLOTTINGMETHODS, own),
        SET(nRIGHTYSUBSETS, random.below(some)), SET(nCOMPARISONSUBSETS, random.below(some)),
        SET(nCOMPARISONASNORMAL, 1), SET(naAUTOSTATSUBSETS, std::vector{random.pick(statistics)}),
        SET(nSCROLLINGSUBSETS, 1), SET(nYSCALETYPE, 2)};
    return random.pick(steps);
}

} // namespace

void twoFeatures(Trial& trial, Random& random)
{
    const Kind& kind = *trial.recipe.kind;
    const Data data = makeData(kind, random);
    const auto part = [&] {
        return kind.set == G && random.chance(70) ? placeOfSubsets(data.subsets, random)
                                                  : makeFeature(kind, data, random);
    };
    trial.recipe.size = {1000, 700}; // with room for all that they bring
    trial.recipe.steps = data.steps;
    if (kind.set == G)
        trial.recipe.steps.push_back(SET(nSTACKEDMETHODSLOCKED, 0));
    trial.recipe.steps.push_back(part());
    trial.history = {part(), part()};
}

std::optional<Difference> togetherAndAlone(const Trial& trial)
{
    if (trial.history.size() != 2)
        return {};
    const Step &one = trial.history[0], &other = trial.history[1];
    if (shareNames({one}, {other}) || shareNames(trial.history, trial.recipe.steps) ||
        (showsLess(one) && showsLess(other)) || showsOther(one) || showsOther(other))
        return {};
    Recipe recipe = trial.recipe;
    for (const Property spots : kHotSpots)
        recipe.steps.push_back(set(spots, 1));
    const Step asLines = SET(nCOMPARISONPLOTTINGMETHOD, DVGPM_LINE); // not all methods are for comparison
    const Recipe withOne = recipe + Steps{one, asLines}, withOther = recipe + Steps{other, asLines},
                 withBoth = recipe + Steps{one, other, asLines};
    const SeenChart first(withOne), second(withOther), both(withBoth);
    for (const SeenChart* chart : {&first, &second, &both})
        chart->make();
    // More subsets than there are stand apart nowhere.
    const auto countApart = [](DVH chart) {
        return DVnget(chart, DVP_nRIGHTYSUBSETS) + DVnget(chart, DVP_nCOMPARISONSUBSETS);
    };
    if (countApart(both) < std::max(countApart(first), countApart(second)))
        return {};
    const Kind& kind = *trial.recipe.kind;
    const std::set<std::string> inFirst = partsOf(first, kind), inSecond = partsOf(second, kind),
                                inBoth = partsOf(both, kind);
    for (const std::string& part : inFirst)
        if (inSecond.contains(part) && !inBoth.contains(part) && !isMeantToLack(both, part))
            return Difference{"no " + part, both.picture(), first.picture()};
    return {};
}
