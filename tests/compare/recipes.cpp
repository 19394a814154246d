#include "Recipe.h"

#include <algorithm>

namespace {

using Ints = std::vector<int>;
using Doubles = std::vector<double>;

/// Small ones take the least time.
constexpr DVSIZE kSizes[] = {{300, 200}, {300, 200}, {300, 200}, {300, 200}, {300, 200}, {320, 400},
    {320, 400}, {320, 400}, {400, 300}, {400, 300}, {400, 300}, {400, 300}, {400, 300}, {500, 260},
    {500, 260}, {500, 260}, {640, 480}, {800, 500}, {1000, 700}, {1600, 1000}};

const Texts kNames = {"North", "East", "South", "West", "Harbour", "A rather long name of a series", "X",
    "Airport", "Station", "Temperature", "Pressure of the boiler", "12"};
const Texts kMonths = {"Jan", "Feb", "Mar", "Apr", "May", "Jun", "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};

const Ints kGraphMethods = {DVGPM_LINE, DVGPM_BAR, DVGPM_POINTS, DVGPM_AREA, DVGPM_AREASTACKED,
    DVGPM_AREASTACKEDPCT, DVGPM_BARSTACKED, DVGPM_BARSTACKEDPCT, DVGPM_POINTSPLUSBFL, DVGPM_POINTSPLUSBFL2,
    DVGPM_HISTOGRAM, DVGPM_POINTSPLUSBFC, DVGPM_POINTSPLUSBFC2, DVGPM_POINTSPLUSSPLINE, DVGPM_SPLINE,
    DVGPM_POINTSPLUSLINE, DVGPM_HORZBAR, DVGPM_HORZBARSTACKED, DVGPM_HORZBARSTACKEDPCT, DVGPM_STEP,
    DVGPM_RIBBON};
const Ints kScientificMethods = {DVGPM_LINE, DVGPM_BAR, DVGPM_POINTS, DVGPM_AREA, DVGPM_STICK,
    DVGPM_POINTSPLUSBFL, DVGPM_POINTSPLUSBFC, DVGPM_POINTSPLUSSPLINE, DVGPM_SPLINE, DVGPM_POINTSPLUSLINE,
    DVGPM_STEP, DVGPM_RIBBON};
const Ints kPolarMethods = {DVGPM_LINE, DVGPM_BAR, DVGPM_POINTS, DVGPM_POINTSPLUSLINE};
const Ints kMixedMethods = {
    DVGPM_LINE, DVGPM_BAR, DVGPM_POINTS, DVGPM_AREA, DVGPM_STEP, DVGPM_SPLINE, DVGPM_POINTSPLUSLINE};

/// Which axes subsets take: their methods say it, or the axes.
Steps axes(Random& r, const Data& data)
{
    if (data.subsets < 2)
        return {};
    switch (r.below(4)) {
    case 0:
        return {SET(naSUBSETPLOTTINGMETHODS,
            Ints{r.pick(kMixedMethods), r.pick(kMixedMethods) + 1000 * r.below(2), r.pick(kMixedMethods)})};
    case 1:
        return {SET(nRIGHTYSUBSETS, 1), SET(nRIGHTYSCALETYPE, 1 + r.below(2))};
    case 2:
        return {SET(nCOMPARISONSUBSETS, 1), SET(nCOMPARISONPLOTTINGMETHOD, r.below(3))};
    default:
        break;
    }
    Ints subsets(static_cast<std::size_t>(2 + r.below(3)), 1);
    subsets.front() += r.below(2);
    Steps steps = {SET(naSUBSETSPERAXIS, subsets), SET(nRIGHTYSUBSETS, subsets.front() - 1)};
    if (r.chance(25))
        steps.push_back(SET(naAXESPERBAND, Ints{2, 1, 1}));
    for (int axis = 0; axis < static_cast<int>(subsets.size()); ++axis) {
        steps.push_back(SET(nWORKINGAXIS, axis));
        steps.push_back(SET(nPLOTTINGMETHOD, r.below(4)));
        steps.push_back(SET(szYAXISTITLE, r.pick(kNames)));
    }
    steps.push_back(SET(nWORKINGAXIS, 0));
    return steps;
}

Steps highLow(Random& r, const Data& data)
{
    if (data.subsets < 2)
        return {};
    return {SET(nHIGHLOWVARIANT, 1 + r.below(data.subsets < 4 ? 2 : 5)), SET(nPLOTTINGMETHOD, DVGPM_HIGHLOW)};
}

Steps backgrounds(Random& r, const Data&)
{
    constexpr int painted = 1;
    Steps steps = {SET(nBITMAPSANDGRADIENTS, 1), SET(dwGRAPHBACKCOLOR, painted),
        SET(nGRAPHGRADIENTSTARTCOLOR, 0xFFF0E0), SET(nGRAPHGRADIENTENDCOLOR, 0xD0E8F0),
        SET(nGRAPHGRADIENTDIRECTION, r.below(3))};
    if (r.chance(60))
        steps.push_back(SET(dwDESKBACKCOLOR, painted));
    const Steps desk =
        r.chance(50) ? Steps{SET(nDESKGRADIENTSTARTCOLOR, 0xE0C8B0), SET(nDESKGRADIENTENDCOLOR, 0xFFFFFF),
                           SET(nDESKGRADIENTDIRECTION, 1 + r.below(2))}
                     : Steps{SET(szDESKBITMAP, std::to_string(1700 + r.below(11))),
                           SET(nDESKBITMAPPLACEMENT, 1 + r.below(9))};
    steps.insert(steps.end(), desk.begin(), desk.end());
    const Steps table = {SET(dwTABLEBACKCOLOR, painted),
        SET(szTABLEBITMAP, std::to_string(1700 + r.below(11))), SET(nTABLEBITMAPPLACEMENT, 1 + r.below(9))};
    if (r.chance(50))
        steps.insert(steps.end(), table.begin(), table.end());
    return steps;
}

/// Parts of a chart that so many percent of the hosts use
const struct {
    unsigned kinds;
    int percent;
    Steps (*make)(Random&, const Data&);
} kFeatures[] = {
    {G, 90, [](Random& r, const Data&) -> Steps { return {SET(nPLOTTINGMETHOD, r.pick(kGraphMethods))}; }},
    {S, 90,
        [](Random& r, const Data&) -> Steps { return {SET(nPLOTTINGMETHOD, r.pick(kScientificMethods))}; }},
    {P, 90, [](Random& r, const Data&) -> Steps { return {SET(nPLOTTINGMETHOD, r.pick(kPolarMethods))}; }},
    {D3, 90, [](Random& r, const Data&) -> Steps { return {SET(nPLOTTINGMETHOD, r.below(5))}; }},
    {D3, 30, [](Random& r, const Data&) -> Steps { return {SET(nPOLYMODE, 2 + 2 * r.below(2))}; }},
    {P, 40, [](Random& r, const Data&) -> Steps { return {SET(nPOLARMODE, r.below(4))}; }},
    {XY, 5, highLow},
    {S, 8,
        [](Random&, const Data&) -> Steps {
            return {SET(nBUBBLEITEM, 1), SET(nPLOTTINGMETHOD, DVGPM_BUBBLE)};
        }},
    {S, 8,
        [](Random& r, const Data&) -> Steps {
            return {SET(nCONTOURLINESITEM, 1), SET(nCONTOURCOLORSITEM, 1),
                SET(nPLOTTINGMETHOD, DVGPM_CONTOURLINES + r.below(2))};
        }},
    {XY, 50, axes},
    {S, 10, [](Random&, const Data&) -> Steps { return {SET(nTOPXSUBSETS, 1)}; }},
    {Axes, 12, [](Random&, const Data&) -> Steps { return {SET(nYSCALETYPE, 2)}; }},
    {Axes | D3, 12,
        [](Random& r, const Data& data) -> Steps {
            const double low = r.pick(Doubles{0, data.low, (data.low + data.high) / 2}),
                         high = r.pick(Doubles{data.high, 1.5 * data.high, 1000});
            return {joined("y limits", {SET(dYMANUALMIN, low), SET(dYMANUALMAX, high)}),
                SET(nYMANUALLIMITS, 1 + r.below(3))};
        }},
    {XY, 8,
        [](Random& r, const Data& data) -> Steps {
            const double low = r.pick(Doubles{0, data.low}),
                         high = r.pick(Doubles{data.high, 1.5 * data.high, 1000});
            return {joined("right y limits", {SET(dRIGHTYMANUALMIN, low), SET(dRIGHTYMANUALMAX, high)}),
                SET(nRIGHTYMANUALLIMITS, 1 + r.below(3))};
        }},
    {Axes | D3, 8,
        [](Random& r, const Data& data) -> Steps {
            const double step = (data.high - data.low) / r.pick(Ints{2, 3, 8});
            return {SET(dYMANUALLABELSTEP, step), SET(dYMANUALTICKSTEP, step / 2), SET(nYMANUALSTEPS, 1)};
        }},
    {S, 5,
        [](Random& r, const Data&) -> Steps {
            const Step below =
                STEP("stEXTRAXAXIS", DVEXTRAAXIS axis = {120, 0, 50, "More", 10, 5, "", 0, 0, 0, 0, 1};
                     DVvset(chart, DVP_stEXTRAXAXIS, &axis, 1););
            const Step above =
                STEP("stEXTRATOPXAXIS", DVEXTRAAXIS axis = {120, 0, 3, "Decades", 0, 0, "", 0, 0, 0, 1, 1};
                     DVvset(chart, DVP_stEXTRATOPXAXIS, &axis, 1););
            return {r.chance(50) ? below : above};
        }},
    {Axes, 8,
        [](Random& r, const Data&) -> Steps {
            return {
                SET(naLEGENDLINETYPES, Ints{0, 2}), SET(szaLEGENDLINETEXTS, Texts{"Goal", r.pick(kNames)})};
        }},
    {Axes, 20, [](Random& r, const Data&) -> Steps { return {SET(nSCROLLINGSUBSETS, 1 + r.below(2))}; }},
    {G, 20, [](Random& r, const Data&) -> Steps { return {SET(nPOINTSTOGRAPH, 1 + r.below(8))}; }},
    {XY, 5,
        [](Random& r, const Data&) -> Steps {
            return {SET(naAUTOSTATSUBSETS, r.chance(60) ? Ints{1 + r.below(9), 51} : Ints{90 + r.below(2)})};
        }},
    {XY, 7,
        [](Random& r, const Data& data) -> Steps {
            return {SET(nLIMITZONES, 1 + r.below(3)), SET(dUPPERLIMIT, (data.low + 3 * data.high) / 4),
                SET(dLOWERLIMIT, (3 * data.low + data.high) / 4)};
        }},
    {XY | D3, 12,
        [](Random& r, const Data& data) -> Steps {
            return {SET(nSHOWANNOTATIONS, 1),
                SET(daHORIZONTALLINEVALUES, Doubles{data.low, (data.low + data.high) / 2}),
                SET(szaHORIZONTALLINETEXTS, Texts{"Goal", r.pick(kNames)}),
                SET(naHORIZONTALLINETYPES, Ints{1, r.below(9)}), SET(daVERTICALLINEVALUES, Doubles{2.5}),
                SET(szaVERTICALLINETEXTS, Texts{r.pick(kNames)})};
        }},
    {Axes | D3, 12,
        [](Random& r, const Data& data) -> Steps {
            return {SET(nSHOWANNOTATIONS, 1), SET(daGRAPHANNOTATIONX, Doubles{1, 3}),
                SET(daGRAPHANNOTATIONY, Doubles{data.low, (data.low + 2 * data.high) / 3}),
                SET(szaGRAPHANNOTATIONTEXTS, Texts{"Road works", r.pick(kNames)}),
                SET(naGRAPHANNOTATIONTYPES, Ints{r.below(30), r.below(80)})};
        }},
    {XY, 8,
        [](Random& r, const Data& data) -> Steps {
            return {SET(nSHOWANNOTATIONS, 1), SET(daXAXISANNOTATIONVALUES, Doubles{1, 2, 2.2}),
                SET(szaXAXISANNOTATIONTEXTS, Texts{"a", r.pick(kNames), "c"}),
                SET(daYAXISANNOTATIONVALUES, Doubles{data.low, data.high}),
                SET(szaYAXISANNOTATIONTEXTS, Texts{"low", "high"})};
        }},
    {All, 12,
        [](Random& r, const Data&) -> Steps {
            return {SET(nTABLESHOWN, 1), SET(nTABLEROWS, 2), SET(nTABLECOLUMNS, 2),
                SET(nTABLELOCATION, r.chance(80) ? r.below(16) : 100 + 100 * r.below(4)),
                SET(szaTABLETEXT, Texts{"Year", "2026", "GWh", "420"}), SET(nTABLEHEADERROWS, r.below(2))};
        }},
    {All, 12,
        [](Random& r, const Data&) -> Steps {
            return {SET(nBITMAPSANDGRADIENTS, 1), SET(nQUICKSTYLE, r.below(13))};
        }},
    {All, 10, backgrounds},
    {All, 40,
        [](Random&, const Data&) -> Steps {
            return {SET(nDATAHOTSPOTS, 1), SET(nSUBSETLABELHOTSPOTS, 1), SET(nPOINTLABELHOTSPOTS, 1),
                SET(nTITLEHOTSPOTS, 1), SET(nYLABELHOTSPOTS, 1)};
        }},
    {All, 10,
        [](Random& r, const Data&) -> Steps {
            return {SET(szaTOPLINES, Texts{"A line at the top", r.pick(kNames)}),
                SET(szaBOTTOMLINES, Texts{"Source: " + r.pick(kNames)})};
        }},
    {All, 10, [](Random&, const Data&) -> Steps { return {SET(szMAINTITLE, "Left|In the middle|Right")}; }},
    {Axes, 70, [](Random&, const Data&) -> Steps { return {SET(szaSUBSETLABELS, kNames)}; }},
    {G | Pie, 70,
        [](Random& r, const Data&) -> Steps {
            return {SET(szaPOINTLABELS, r.chance(70) ? kMonths : kNames)};
        }},
};

} // namespace

Recipe makeRecipe(const Kind& kind, Random& random)
{
    const Data data = makeData(kind, random);
    Recipe recipe{&kind, random.pick(kSizes), Place::Nowhere, data.steps};
    if (kind.set == G)
        recipe.steps.push_back(SET(nSTACKEDMETHODSLOCKED, 0));
    for (const auto& [kinds, percent, make] : kFeatures)
        if (kinds & kind.set && random.chance(percent)) {
            const Steps steps = make(random, data);
            recipe.steps.insert(recipe.steps.end(), steps.begin(), steps.end());
        }
    for (int count = random.below(8); count > 0; --count)
        recipe.steps.push_back(makeSetting(kind, random));
    return recipe;
}

Step makeFeature(const Kind& kind, const Data& data, Random& random)
{
    Steps steps;
    if (random.chance(70))
        steps = rowFor(kFeatures, kind, random).make(random, data);
    return steps.empty() ? makeSetting(kind, random) : joined(steps.front().name, steps);
}
