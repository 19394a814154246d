#include "Recipe.h"

#include <algorithm>

namespace {

/// Small ones take the least time.
constexpr DVSIZE kSizes[] = {{300, 200}, {300, 200}, {320, 400}, {400, 300}, {400, 300}, {500, 260},
    {640, 480}, {800, 500}, {1000, 700}, {1600, 1000}};

const Texts kNames = {"North", "East", "South", "West", "Harbour", "A rather long name of a series", "X",
    "Airport", "Station", "Temperature", "Pressure of the boiler", "12"};
const Texts kMonths = {"Jan", "Feb", "Mar", "Apr", "May", "Jun", "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};

Texts names(const Texts& from, int count)
{
    Texts all;
    for (int i = 0; i < count; ++i)
        all.push_back(from[static_cast<std::size_t>(i) % from.size()]);
    return all;
}

/// A part of a chart that some hosts use
struct Feature {
    unsigned kinds;
    int percent;
    void (*add)(Random&, const Data&, Steps&);
};

const std::vector<int> kMethods[] = {
    {DVGPM_LINE, DVGPM_BAR, DVGPM_POINTS, DVGPM_AREA, DVGPM_AREASTACKED, DVGPM_AREASTACKEDPCT,
        DVGPM_BARSTACKED, DVGPM_BARSTACKEDPCT, DVGPM_POINTSPLUSBFL, DVGPM_POINTSPLUSBFL2, DVGPM_HISTOGRAM,
        DVGPM_POINTSPLUSBFC, DVGPM_POINTSPLUSBFC2, DVGPM_POINTSPLUSSPLINE, DVGPM_SPLINE, DVGPM_POINTSPLUSLINE,
        DVGPM_HORZBAR, DVGPM_HORZBARSTACKED, DVGPM_HORZBARSTACKEDPCT, DVGPM_STEP, DVGPM_RIBBON},
    {DVGPM_LINE, DVGPM_BAR, DVGPM_POINTS, DVGPM_AREA, DVGPM_STICK, DVGPM_POINTSPLUSBFL, DVGPM_POINTSPLUSBFC,
        DVGPM_POINTSPLUSSPLINE, DVGPM_SPLINE, DVGPM_POINTSPLUSLINE, DVGPM_STEP, DVGPM_RIBBON},
    {DVGPM_LINE, DVGPM_BAR, DVGPM_POINTS, DVGPM_POINTSPLUSLINE},
    {},
    {DVGPM_WIREFRAME, DVGPM_SURFACE, DVGPM_SURFACESHADING, DVGPM_PIXELS, DVGPM_SURFACECONTOUR},
};

template <int kind>
void method(Random& random, const Data&, Steps& steps)
{
    steps.push_back(set(PROPERTY(nPLOTTINGMETHOD), random.pick(kMethods[kind])));
}

void highLow(Random& random, const Data& data, Steps& steps)
{
    if (data.subsets < 2)
        return;
    steps.push_back(set(PROPERTY(nHIGHLOWVARIANT), 1 + random.below(data.subsets < 4 ? 2 : 5)));
    steps.push_back(set(PROPERTY(nPLOTTINGMETHOD), DVGPM_HIGHLOW));
}

void bubbles(Random&, const Data&, Steps& steps)
{
    steps.push_back(set(PROPERTY(nBUBBLEITEM), 1));
    steps.push_back(set(PROPERTY(nPLOTTINGMETHOD), DVGPM_BUBBLE));
}

void contours(Random& random, const Data&, Steps& steps)
{
    steps.push_back(set(PROPERTY(nCONTOURLINESITEM), 1));
    steps.push_back(set(PROPERTY(nCONTOURCOLORSITEM), 1));
    steps.push_back(set(PROPERTY(nPLOTTINGMETHOD), DVGPM_CONTOURLINES + random.below(2)));
}

void mixedMethods(Random& random, const Data&, Steps& steps)
{
    std::vector<int> methods;
    for (int subset = 0; subset < 3; ++subset)
        methods.push_back(random.pick(std::vector{DVGPM_LINE, DVGPM_BAR, DVGPM_POINTS, DVGPM_AREA, DVGPM_STEP,
                              DVGPM_SPLINE, DVGPM_POINTSPLUSLINE}) +
                          (subset > 0 && random.chance(30) ? 1000 : 0));
    steps.push_back(set(PROPERTY(naSUBSETPLOTTINGMETHODS), methods));
}

bool sets(const Steps& steps, const std::string& name)
{
    return std::ranges::any_of(steps, [&](const Step& step) { return step.name == name; });
}

/// Their methods say which of their axes subsets take, too.
bool haveMethods(const Steps& steps)
{
    return sets(steps, "DVP_naSUBSETPLOTTINGMETHODS");
}

void axes(Random& random, const Data& data, Steps& steps)
{
    if (data.subsets < 2 || haveMethods(steps))
        return;
    std::vector<int> subsets(static_cast<std::size_t>(2 + random.below(3)), 1);
    if (random.chance(30)) {
        subsets.front() = 2;
        steps.push_back(set(PROPERTY(nRIGHTYSUBSETS), 1));
    }
    steps.push_back(set(PROPERTY(naSUBSETSPERAXIS), subsets));
    if (random.chance(25))
        steps.push_back(set(PROPERTY(naAXESPERBAND), std::vector{2, 1, 1}));
    for (int axis = 0; axis < static_cast<int>(subsets.size()); ++axis) {
        steps.push_back(set(PROPERTY(nWORKINGAXIS), axis));
        steps.push_back(set(PROPERTY(nPLOTTINGMETHOD), random.below(4)));
        steps.push_back(set(PROPERTY(szYAXISTITLE), random.pick(kNames)));
    }
    steps.push_back(set(PROPERTY(nWORKINGAXIS), 0));
}

void rightAxis(Random& random, const Data& data, Steps& steps)
{
    if (data.subsets < 2 || sets(steps, "DVP_naSUBSETSPERAXIS") || haveMethods(steps))
        return;
    steps.push_back(set(PROPERTY(nRIGHTYSUBSETS), 1));
    if (random.chance(30))
        steps.push_back(set(PROPERTY(nRIGHTYSCALETYPE), 2));
}

void logarithmicAxis(Random&, const Data&, Steps& steps)
{
    steps.push_back(set(PROPERTY(nYSCALETYPE), 2));
}

void topAxis(Random&, const Data&, Steps& steps)
{
    if (!haveMethods(steps))
        steps.push_back(set(PROPERTY(nTOPXSUBSETS), 1));
}

void fixedRange(Random& random, const Data& data, Steps& steps)
{
    steps.push_back(
        set(PROPERTY(dYMANUALMIN), random.pick(std::vector{0.0, data.low, (data.low + data.high) / 2})));
    steps.push_back(set(PROPERTY(dYMANUALMAX), random.pick(std::vector{data.high, 1.5 * data.high, 1000.0})));
    steps.push_back(set(PROPERTY(nYMANUALLIMITS), 1 + random.below(3)));
}

void comparisonSubsets(Random& random, const Data&, Steps& steps)
{
    steps.push_back(set(PROPERTY(nCOMPARISONSUBSETS), 1));
    steps.push_back(set(PROPERTY(nCOMPARISONPLOTTINGMETHOD), random.below(3)));
}

void scrollingSubsets(Random& random, const Data&, Steps& steps)
{
    steps.push_back(set(PROPERTY(nSCROLLINGSUBSETS), 1 + random.below(2)));
}

void scrollingPoints(Random& random, const Data&, Steps& steps)
{
    steps.push_back(set(PROPERTY(nPOINTSTOGRAPH), 1 + random.below(8)));
}

void statistics(Random& random, const Data&, Steps& steps)
{
    steps.push_back(set(PROPERTY(naAUTOSTATSUBSETS), std::vector<int>{1 + random.below(9), 51}));
}

void limitZones(Random& random, const Data& data, Steps& steps)
{
    steps.push_back(set(PROPERTY(nLIMITZONES), 1 + random.below(3)));
    steps.push_back(set(PROPERTY(dUPPERLIMIT), (data.low + 3 * data.high) / 4));
    steps.push_back(set(PROPERTY(dLOWERLIMIT), (3 * data.low + data.high) / 4));
}

void lineAnnotations(Random& random, const Data& data, Steps& steps)
{
    steps.push_back(set(PROPERTY(nSHOWANNOTATIONS), 1));
    steps.push_back(set(PROPERTY(daHORIZONTALLINEVALUES), std::vector{data.low, (data.low + data.high) / 2}));
    steps.push_back(set(PROPERTY(szaHORIZONTALLINETEXTS), Texts{"Goal", random.pick(kNames)}));
    steps.push_back(set(PROPERTY(naHORIZONTALLINETYPES), std::vector<int>{1, random.below(9)}));
    steps.push_back(set(PROPERTY(daVERTICALLINEVALUES), std::vector<double>{2.5}));
    steps.push_back(set(PROPERTY(szaVERTICALLINETEXTS), Texts{random.pick(kNames)}));
}

void graphAnnotations(Random& random, const Data& data, Steps& steps)
{
    steps.push_back(set(PROPERTY(nSHOWANNOTATIONS), 1));
    steps.push_back(set(PROPERTY(daGRAPHANNOTATIONX), std::vector<double>{1, 3}));
    steps.push_back(set(PROPERTY(daGRAPHANNOTATIONY), std::vector{data.low, (data.low + 2 * data.high) / 3}));
    steps.push_back(set(PROPERTY(szaGRAPHANNOTATIONTEXTS), Texts{"Road works", random.pick(kNames)}));
    steps.push_back(
        set(PROPERTY(naGRAPHANNOTATIONTYPES), std::vector<int>{random.below(30), random.below(80)}));
}

void axisAnnotations(Random& random, const Data& data, Steps& steps)
{
    steps.push_back(set(PROPERTY(nSHOWANNOTATIONS), 1));
    steps.push_back(set(PROPERTY(daXAXISANNOTATIONVALUES), std::vector{1.0, 2.0, 2.2}));
    steps.push_back(set(PROPERTY(szaXAXISANNOTATIONTEXTS), Texts{"a", random.pick(kNames), "c"}));
    steps.push_back(set(PROPERTY(daYAXISANNOTATIONVALUES), std::vector{data.low, data.high}));
    steps.push_back(set(PROPERTY(szaYAXISANNOTATIONTEXTS), Texts{"low", "high"}));
}

void tableAnnotation(Random& random, const Data&, Steps& steps)
{
    steps.push_back(set(PROPERTY(nTABLESHOWN), 1));
    steps.push_back(set(PROPERTY(nTABLEROWS), 2));
    steps.push_back(set(PROPERTY(nTABLECOLUMNS), 2));
    steps.push_back(set(PROPERTY(nTABLELOCATION),
        random.chance(80) ? random.below(16) : random.pick(std::vector{100, 200, 300, 400})));
    steps.push_back(set(PROPERTY(szaTABLETEXT), Texts{"Year", "2026", "GWh", "420"}));
    steps.push_back(set(PROPERTY(nTABLEHEADERROWS), random.below(2)));
}

void style(Random& random, const Data&, Steps& steps)
{
    steps.push_back(set(PROPERTY(nBITMAPSANDGRADIENTS), 1));
    steps.push_back(set(PROPERTY(nQUICKSTYLE), random.below(13)));
}

void backgrounds(Random& random, const Data&, Steps& steps)
{
    steps.push_back(set(PROPERTY(nBITMAPSANDGRADIENTS), 1));
    if (random.chance(50)) {
        steps.push_back(set(PROPERTY(nDESKGRADIENTSTARTCOLOR), 0xE0C8B0));
        steps.push_back(set(PROPERTY(nDESKGRADIENTENDCOLOR), 0xFFFFFF));
        steps.push_back(set(PROPERTY(nDESKGRADIENTDIRECTION), 1 + random.below(2)));
    } else {
        steps.push_back(set(PROPERTY(szDESKBITMAP), std::to_string(1700 + random.below(11))));
        steps.push_back(set(PROPERTY(nDESKBITMAPPLACEMENT), 1 + random.below(9)));
    }
    steps.push_back(set(PROPERTY(nGRAPHGRADIENTSTARTCOLOR), 0xFFF0E0));
    steps.push_back(set(PROPERTY(nGRAPHGRADIENTENDCOLOR), 0xD0E8F0));
    steps.push_back(set(PROPERTY(nGRAPHGRADIENTDIRECTION), random.below(3)));
}

void hotSpots(Random&, const Data&, Steps& steps)
{
    for (const Property property : {PROPERTY(nDATAHOTSPOTS), PROPERTY(nSUBSETLABELHOTSPOTS),
             PROPERTY(nPOINTLABELHOTSPOTS), PROPERTY(nTITLEHOTSPOTS), PROPERTY(nYLABELHOTSPOTS)})
        steps.push_back(set(property, 1));
}

void moreTitles(Random& random, const Data&, Steps& steps)
{
    steps.push_back(set(PROPERTY(szaTOPLINES), Texts{"A line at the top", random.pick(kNames)}));
    steps.push_back(set(PROPERTY(szaBOTTOMLINES), Texts{"Source: " + random.pick(kNames)}));
}

void titleParts(Random&, const Data&, Steps& steps)
{
    steps.push_back(set(PROPERTY(szMAINTITLE), "Left|In the middle|Right"));
}

void polarMode(Random& random, const Data&, Steps& steps)
{
    steps.push_back(set(PROPERTY(nPOLARMODE), random.below(4)));
}

void solids(Random& random, const Data&, Steps& steps)
{
    steps.push_back(set(PROPERTY(nPOLYMODE), random.chance(50) ? 2 : 4));
}

const Feature kFeatures[] = {
    {G, 90, method<0>},
    {S, 90, method<1>},
    {P, 90, method<2>},
    {D3, 90, method<4>},
    {XY, 5, highLow},
    {S, 8, bubbles},
    {S, 8, contours},
    {XY, 12, mixedMethods},
    {XY, 15, axes},
    {XY, 15, rightAxis},
    {Axes, 12, logarithmicAxis},
    {S, 15, topAxis},
    {Axes | D3, 12, fixedRange},
    {XY, 10, comparisonSubsets},
    {Axes, 20, scrollingSubsets},
    {G, 20, scrollingPoints},
    {XY, 5, statistics},
    {XY, 7, limitZones},
    {XY | D3, 12, lineAnnotations},
    {Axes | D3, 12, graphAnnotations},
    {XY, 8, axisAnnotations},
    {All, 12, tableAnnotation},
    {All, 12, style},
    {All, 10, backgrounds},
    {All, 40, hotSpots},
    {All, 10, moreTitles},
    {All, 10, titleParts},
    {P, 40, polarMode},
    {D3, 30, solids},
};

} // namespace

Recipe makeRecipe(const Kind& kind, Random& random)
{
    const Data data = makeData(kind, random);
    Recipe recipe{&kind, random.pick(kSizes), Place::Nowhere, data.steps};
    if (random.chance(70))
        recipe.steps.push_back(set(PROPERTY(szaSUBSETLABELS), names(kNames, 12)));
    if (kind.set & (G | Pie) && random.chance(70))
        recipe.steps.push_back(
            set(PROPERTY(szaPOINTLABELS), names(random.chance(70) ? kMonths : kNames, 12)));
    if (kind.set == G)
        recipe.steps.push_back(set(PROPERTY(nSTACKEDMETHODSLOCKED), 0));
    for (const Feature& feature : kFeatures)
        if (feature.kinds & kind.set && random.chance(feature.percent))
            feature.add(random, data, recipe.steps);
    for (int count = random.below(8); count > 0; --count)
        recipe.steps.push_back(makeSetting(kind, random));
    return recipe;
}
