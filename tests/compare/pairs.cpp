#include "Comparison.h"
#include "Facts.h"

#include <algorithm>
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
    const char* what;
    bool byFirst = false, bySecond = false;
};
const std::map<int, Named> kParts = {{1, {"name of subset", true}}, {2, {"names of points"}},
    {5, {"subset", true}}, {11, {"title", false, true}}, {12, {"subtitle", false, true}},
    {13, {"top line", true, true}}, {14, {"bottom line", true, true}}, {15, {"y title", true, true}},
    {16, {"x title", true, true}}, {17, {"y axis", true, true}}, {18, {"x axis", true, true}},
    {19, {"left labels", true}}, {20, {"right labels", true}}, {21, {"bottom labels", true}},
    {22, {"top labels", true}}};

std::set<std::string> partsOf(DVH chart)
{
    std::set<std::string> parts;
    for (int list = 0; list < 5; ++list)
        for (const DVHOTSPOT& spot : spotsIn(chart, list))
            if (const auto part = kParts.find(spot.kind); part != kParts.end())
                parts.insert(part->second.what +
                             (part->second.byFirst ? " " + std::to_string(spot.value1) : "") +
                             (part->second.bySecond ? " " + std::to_string(spot.value2) : ""));
    return parts;
}

std::set<std::string> namesOf(const Step& step)
{
    std::set<std::string> names = {step.name};
    for (const Step& part : step.parts)
        names.insert(part.name);
    return names;
}

} // namespace

void twoFeatures(Trial& trial, Random& random)
{
    const Kind& kind = *trial.recipe.kind;
    const Data data = makeData(kind, random);
    trial.recipe.size = {1000, 700}; // with room for all that they bring
    trial.recipe.steps = data.steps;
    if (kind.set == G)
        trial.recipe.steps.push_back(SET(nSTACKEDMETHODSLOCKED, 0));
    trial.history = {makeFeature(kind, data, random), makeFeature(kind, data, random)};
}

std::optional<Difference> togetherAndAlone(const Trial& trial)
{
    if (trial.history.size() != 2)
        return {};
    const Step &one = trial.history[0], &other = trial.history[1];
    std::set<std::string> shared;
    std::ranges::set_intersection(namesOf(one), namesOf(other), std::inserter(shared, shared.end()));
    if (!shared.empty())
        return {};
    Recipe recipe = trial.recipe;
    for (const Property spots : kHotSpots)
        recipe.steps.push_back(set(spots, 1));
    const Recipe withOne = recipe + Steps{one}, withOther = recipe + Steps{other},
                 withBoth = recipe + trial.history;
    const SeenChart first(withOne), second(withOther), both(withBoth);
    for (const SeenChart* chart : {&first, &second, &both})
        chart->make();
    const std::set<std::string> inFirst = partsOf(first), inSecond = partsOf(second), inBoth = partsOf(both);
    for (const std::string& part : inFirst)
        if (inSecond.contains(part) && !inBoth.contains(part))
            return Difference{"no " + part, both.picture(), first.picture()};
    return {};
}
