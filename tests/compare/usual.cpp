/*
 * Puts together a random recipe for one kind of chart: made-up data with fitting labels first,
 * then a few options, each taken by chance. There is one builder for each sort of data, and
 * makeUsualRecipe picks the builder, draws the size and adds the options that all kinds share.
 * Steps are only appended, so options come after the data they belong to. One Random runs through
 * everything, so adding, dropping or moving a draw changes whatever is drawn after it from the
 * same seed.
 */
#include "Recipe.h"

#include <algorithm>
#include <cmath>

// Charts that people make: of their sales, their weather and their measurements.

namespace {

using Ints = std::vector<int>;
using Doubles = std::vector<double>;

// Has to stay at twelve: charts by month have 12 points, and pies that use these names have no
// more than that.
const Texts kMonths = {"January", "February", "March", "April", "May", "June", "July", "August", "September",
    "October", "November", "December"};
// The number of points in a chart of cities is drawn from the size of this list, so names can be
// added freely. At least three must remain, as the size less two is the range of that draw.
const Texts kCities = {"Amsterdam", "Athens", "Barcelona", "Berlin", "Bucharest", "Budapest", "Copenhagen",
    "Dublin", "Frankfurt am Main", "Hamburg", "Helsinki", "Lisbon", "Ljubljana", "London", "Madrid", "Oslo",
    "Paris", "Prague", "Rome", "Saint Petersburg", "Stockholm", "Vienna", "Warsaw", "Zurich"};
const Texts kQualities = {"Speed", "Ease of use", "Price", "Quality of the documentation",
    "Availability of spare parts", "Help by telephone and mail", "Look", "Time until the first answer"};
const Texts kSeries = {"Revenue", "Costs", "Orders", "North", "South", "Online", "Forecast", "Last year"};
const Texts kTitles = {"Sales by month", "Temperature", "Passengers of all airports", "Output", ""};

/// Values as they come: a level, a season and some chance
struct Habit {
    // The level is scaled anew for each series, the season is the height of a sine wave, and
    // chance scales a random part that is added on top.
    double level, season, chance;
    // Decimals that are kept: with 1, a value of 12.34 becomes 12.3.
    int digits;
};
constexpr Habit kHabits[] = {{100, 20, 15, 0}, {12, 11, 3, 1}, {48000, 9000, 6000, 0}, {0.4, 0.1, 0.1, 2},
    {3.2e6, 4e5, 3e5, 0}, {55, 0, 45, 1}, {0, 5, 8, 1}, {2500, 900, 300, 2}};

/// Series of one sort of values, and the last one often of another, which then has its own axis
Doubles series(Random& random, int subsets, int points, const Habit& others, const Habit& last, int gaps)
{
    // Values run subset by subset and point by point within each, subsets * points in all, which
    // is the order cells() passes on.
    Doubles all;
    for (int subset = 0; subset < subsets; ++subset) {
        // A lone subset counts as the last one, so it follows that habit and not the one of the
        // others.
        const auto& [level, season, chance, digits] = subset == subsets - 1 ? last : others;
        // Drawn once for a whole subset, the share keeps series of one habit apart: a level of 100
        // ends up between 60 and 120. The sine below moves on by 0.52 a point and so comes round
        // after about 12 points, a year if they are months.
        const double unit = std::pow(10, digits), share = random.between(0.6, 1.2);
        for (int point = 0; point < points; ++point) {
            const double value = share * level + season * std::sin(point * 0.52) + random.share() * chance;
            all.push_back(
                point > 0 && random.chance(gaps) ? NONE : std::round(value * unit) / unit); // one is there
        }
    }
    return all;
}

/// What hosts choose of one thing, some of them nothing
const Step* chosen(const Steps& steps, int percent, Random& random)
{
    // The result points into the given list, which must therefore live until the step is copied.
    // Null means that nothing was chosen, and then no second draw is made.
    return random.chance(percent) ? &random.pick(steps) : nullptr;
}

// Accepts the null of a choice not made, so callers can pass on what chosen() returns without a
// test. The step is copied.
void add(Steps& all, const Step* step)
{
    if (step)
        all.push_back(*step);
}

// Each entry is joined into one step, so that a single pick brings the mode, the interval and the
// start together. Starts are day numbers, and 45292 is a Monday. Days, weeks and months have the
// negative intervals -1, -2 and -3; hours have 60, with 24 values per day.
const Steps kDates = {
    joined("days", {SET(nXDATEMODE, 1), SET(nXDATEINTERVAL, -1), SET(dXSTARTTIME, 45292.0)}),
    joined("days of work", {SET(nXDATEMODE, 1), SET(nXDATEINTERVAL, -1), SET(dXSTARTTIME, 45292.0),
                               SET(nXDATEWEEKENDSSKIPPED, 1)}),
    joined("weeks", {SET(nXDATEMODE, 1), SET(nXDATEINTERVAL, -2), SET(dXSTARTTIME, 45297.0)}),
    joined("months", {SET(nXDATEMODE, 1), SET(nXDATEINTERVAL, -3), SET(dXSTARTTIME, 44927.0)}),
    joined("hours", {SET(nXDATEMODE, 1), SET(nXDATEINTERVAL, 60), SET(nXDATEVALUESPERDAY, 24),
                        SET(dXSTARTTIME, 45292.0)}),
};

// Bars are listed twice to come up twice as often as any other method.
const Steps kCategoryMethods = {SET(nPLOTTINGMETHOD, DVGPM_LINE), SET(nPLOTTINGMETHOD, DVGPM_BAR),
    SET(nPLOTTINGMETHOD, DVGPM_BAR), SET(nPLOTTINGMETHOD, DVGPM_AREA), SET(nPLOTTINGMETHOD, DVGPM_BARSTACKED),
    SET(nPLOTTINGMETHOD, DVGPM_BARSTACKEDPCT), SET(nPLOTTINGMETHOD, DVGPM_AREASTACKED),
    SET(nPLOTTINGMETHOD, DVGPM_AREASTACKEDPCT), SET(nPLOTTINGMETHOD, DVGPM_HORZBAR),
    SET(nPLOTTINGMETHOD, DVGPM_HORZBARSTACKED), SET(nPLOTTINGMETHOD, DVGPM_POINTSPLUSLINE),
    SET(nPLOTTINGMETHOD, DVGPM_SPLINE), SET(nPLOTTINGMETHOD, DVGPM_STEP),
    SET(nPLOTTINGMETHOD, DVGPM_HISTOGRAM)};
const Steps kMeasuredMethods = {SET(nPLOTTINGMETHOD, DVGPM_LINE), SET(nPLOTTINGMETHOD, DVGPM_POINTS),
    SET(nPLOTTINGMETHOD, DVGPM_POINTSPLUSLINE), SET(nPLOTTINGMETHOD, DVGPM_BAR),
    SET(nPLOTTINGMETHOD, DVGPM_AREA), SET(nPLOTTINGMETHOD, DVGPM_SPLINE),
    SET(nPLOTTINGMETHOD, DVGPM_POINTSPLUSBFL), SET(nPLOTTINGMETHOD, DVGPM_STICK)};

/// A series of its own: at the right, or in front of the others
const Steps kLastSeries = {
    joined("right axis", {SET(nRIGHTYSUBSETS, 1), SET(nCOMPARISONPLOTTINGMETHOD, 0)}),
    joined("right points", {SET(nRIGHTYSUBSETS, 1), SET(nCOMPARISONPLOTTINGMETHOD, 2)}),
    SET(nCOMPARISONSUBSETS, 1),
    SET(naSUBSETSPERAXIS, Ints{1, 9}),
};

/// What hosts of all charts with axes choose beside their data
const std::vector<Steps> kChoices = {
    {SET(nVIEWINGSTYLE, 1), SET(nVIEWINGSTYLE, 2)},
    {SET(nLEGENDLOCATION, 0), SET(nLEGENDLOCATION, 1), SET(nLEGENDLOCATION, 2), SET(nLEGENDSHOWN, 0)},
    {SET(nDATASHADOWS, 0), SET(nDATASHADOWS, 2)},
    {SET(nGRIDLINECONTROL, 1), SET(nGRIDLINECONTROL, 3), SET(nGRIDLINESTYLE, 4)},
    {SET(nFONTSIZE, 0), SET(nFONTSIZE, 2)},
    {SET(nDATALABELSSHOWN, 1)},
    {SET(nDATAPRECISION, 0), SET(nDATAPRECISION, 2)},
    {joined("quick style", {SET(nBITMAPSANDGRADIENTS, 1), SET(nQUICKSTYLE, 3)}),
        joined("quick style", {SET(nBITMAPSANDGRADIENTS, 1), SET(nQUICKSTYLE, 9)})},
};

/// The same for categories: names, tables and pages
const std::vector<Steps> kCategoryChoices = {
    {SET(nPOINTLABELORIENTATION, 1), SET(nPOINTLABELORIENTATION, 2), SET(nPOINTLABELORIENTATION, 2),
        SET(nPOINTLABELORIENTATION, 3)},
    {SET(nGRAPHANDTABLE, 2), SET(nGRAPHANDTABLE, 2), SET(nGRAPHANDTABLE, 1)},
    {SET(nPOINTSTOGRAPH, 6), SET(nPOINTSTOGRAPH, 12)},
    {SET(nSCROLLINGSUBSETS, 1), SET(naRANDOMSUBSETSTOGRAPH, Ints{0}),
        SET(naRANDOMSUBSETSTOGRAPH, Ints{0, 2})},
    {SET(naAUTOSTATSUBSETS, Ints{3}), SET(naAUTOSTATSUBSETS, Ints{1, 2}), SET(naAUTOSTATSUBSETS, Ints{90})},
};

// Each inner list is one question that gets one answer at most, so settings that exclude each
// other belong in the same list. The percentage applies to each question separately.
void choose(const std::vector<Steps>& choices, int percent, Random& random, Steps& all)
{
    for (const Steps& steps : choices)
        add(all, chosen(steps, percent, random));
}

/// Limits, lines and notes where the values are
void addScale(Random& random, const Doubles& values, Steps& all)
{
    // The top is a round number at or above the highest value. For 48 the power of ten is 10, and
    // 4.8 or 5.8 rounded up gives 50 or 60. The bound of 1e-6 keeps the logarithm defined when no
    // value is above zero.
    const double high = std::ranges::max(values);
    const double round = std::pow(10, std::floor(std::log10(std::max(high, 1e-6))));
    const double top = std::ceil(high / round + random.below(2)) * round;
    // All that follows is measured from the top, to lie where the data are. With 50, labels stand
    // every 12.5 and ticks every 6.25, the goal is at 40, the note at 30, and the zones begin at
    // 45 and 10.
    if (random.chance(10))
        all.push_back(
            joined("limits", {SET(dYMANUALMIN, 0.0), SET(dYMANUALMAX, top), SET(nYMANUALLIMITS, 3)}));
    if (random.chance(6))
        all.push_back(joined("steps",
            {SET(dYMANUALLABELSTEP, top / 4), SET(dYMANUALTICKSTEP, top / 8), SET(nYMANUALSTEPS, 1)}));
    if (random.chance(12))
        all.push_back(joined(
            "goal", {SET(nSHOWANNOTATIONS, 1), SET(daHORIZONTALLINEVALUES, Doubles{0.8 * top}),
                        SET(szaHORIZONTALLINETEXTS, Texts{"Goal"}), SET(naHORIZONTALLINETYPES, Ints{1})}));
    if (random.chance(6))
        all.push_back(joined("note",
            {SET(nSHOWANNOTATIONS, 1), SET(daGRAPHANNOTATIONX, Doubles{2}),
                SET(daGRAPHANNOTATIONY, Doubles{0.6 * top}),
                SET(szaGRAPHANNOTATIONTEXTS, Texts{"Road works"}), SET(naGRAPHANNOTATIONTYPES, Ints{37})}));
    if (random.chance(6))
        all.push_back(
            joined("zones", {SET(nLIMITZONES, 3), SET(dUPPERLIMIT, 0.9 * top), SET(dLOWERLIMIT, 0.2 * top)}));
    if (random.chance(5))
        all.push_back(SET(nYSCALETYPE, 2));
}

// Declares NONE as the null value along with the data, so that the gaps from series() count as
// missing. The vector must hold subsets * points values.
Step cells(int subsets, int points, const Doubles& y)
{
    return joined("data", {SET(nSUBSETS, subsets), SET(nPOINTS, points), SET(dYNULLVALUE, NONE),
                              SET(nYDATADOUBLE, 1), SET(daYDATA, y)});
}

void addTitles(Random& random, Steps& all)
{
    all.push_back(SET(szaSUBSETLABELS, kSeries));
    all.push_back(SET(szMAINTITLE, random.pick(kTitles)));
    all.push_back(SET(szSUBTITLE, ""));
    if (random.chance(50))
        all.push_back(joined("axis titles", {SET(szXAXISTITLE, ""), SET(szYAXISTITLE, "")}));
}

Steps categories(Random& random)
{
    const int subsets = 1 + random.below(5);
    const int sort = random.below(3); // months, cities, dates
    // Cities give 3 to 24 points, never more than there are names. Dates go up to 700, where an
    // axis has no room for a label at each point.
    const int points = sort == 0   ? 12
                       : sort == 1 ? 3 + random.below(kCities.size() - 2)
                                   : random.pick(Ints{5, 7, 10, 14, 16, 31, 52, 90, 250, 700});
    const Habit& habit = random.pick(kHabits);
    // In 40 of 100 charts the last series may get a habit of its own, though the draw can also hit
    // the same one again. Gaps are rare: 15 of 100 charts have them, at a fifth of their points.
    const Doubles y = series(random, subsets, points, habit, random.chance(40) ? random.pick(kHabits) : habit,
        random.chance(15) ? 20 : 0);
    Steps all = {cells(subsets, points, y)};
    all.push_back(sort == 0   ? SET(szaPOINTLABELS, kMonths)
                  : sort == 1 ? SET(szaPOINTLABELS, kCities)
                              : random.pick(kDates));
    all.push_back(SET(nSTACKEDMETHODSLOCKED, 0));
    addTitles(random, all);
    add(all, chosen(kCategoryMethods, 90, random));
    // A single series cannot be set apart, as none would be left for the main axis.
    add(all, subsets > 1 ? chosen(kLastSeries, 45, random) : nullptr);
    choose(kCategoryChoices, 15, random, all);
    addScale(random, y, all);
    return all;
}

/// Where the points of a measurement stand: at even steps, as they came, or at dates
Doubles places(Random& random, int points, Steps& all)
{
    Doubles x;
    const int sort = random.below(4);
    const double step = random.pick(Doubles{1, 0.25, 10, 60});
    constexpr int monday = 45292;
    // Plain numbers begin at zero, dates on a Monday, which the count of working days below relies
    // on.
    double at = sort < 2 ? 0 : monday;
    for (int point = 0; point < points; ++point) {
        x.push_back(at);
        const int day = static_cast<int>(at) - monday;
        // Every branch adds something positive, so x keeps rising. With a step of 10 and a draw of
        // 6, the second sort moves on by 15. In the third, day 4 is a Friday and adds 3, which
        // leads to day 7, the next Monday.
        at += sort == 0   ? step
              : sort == 1 ? step * std::round(random.between(1, 9)) / 4
              : sort == 2 ? 1 + (day % 7 == 4) * 2 // days of work
                          : std::round(random.between(20, 40));
    }
    if (sort >= 2)
        all.push_back(SET(nXDATEMODE, 1));
    // Only for the days of work, whose dates have no weekends that could be left out.
    if (sort == 2 && random.chance(50))
        all.push_back(SET(nXTRADINGHOURSONLY, 1));
    if (sort >= 2 && random.chance(25))
        all.push_back(SET(nXDATELABELLAYOUT, 1 + random.below(2)));
    return x;
}

Steps measurements(Random& random)
{
    const int subsets = 1 + random.below(4);
    const int points = random.pick(Ints{1, 5, 9, 12, 20, 40, 100, 300, 1000, 4000});
    const Habit& habit = random.pick(kHabits);
    const Doubles y = series(random, subsets, points, habit, random.chance(30) ? random.pick(kHabits) : habit,
        random.chance(15) ? 10 : 0);
    Steps all = {cells(subsets, points, y)};
    // May also append steps for a date axis, so it needs the list and not just the generator.
    const Doubles row = places(random, points, all);
    Doubles x;
    // The chart takes an x for each cell, so the one row of places is repeated for every subset to
    // match the size of y.
    for (int subset = 0; subset < subsets; ++subset)
        x.insert(x.end(), row.begin(), row.end());
    all.push_back(
        joined("data across", {SET(nXDATADOUBLE, 1), SET(dXNULLVALUE, NONE), SET(daXDATA, std::move(x))}));
    addTitles(random, all);
    add(all, chosen(kMeasuredMethods, 90, random));
    add(all, subsets > 1 ? chosen(kLastSeries, 35, random) : nullptr);
    addScale(random, y, all);
    return all;
}

/// Hills over a grid, as a map or a surface: with rows, spots and single values that nobody has measured
Steps hills(Random& random, bool isMap)
{
    const int rows = random.pick(Ints{10, 25, 60, 150, 250}),
              columns = random.pick(Ints{10, 30, 80, 200, 300});
    // Picks how values go missing: 0 not at all, 1 scattered at the given percentage, 2 a whole
    // row, 3 small spots. As 0 can also be drawn, five of eight grids are complete.
    const int gaps = random.chance(50) ? random.below(4) : 0, share = 1 + random.below(40);
    std::vector<float> x, y, z;
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            // With 60 rows the missing row is 20. The integer divisions make spots of two by two
            // cells: rows 8 and 9 of every 40, at columns 14 and 15 of every 50.
            const bool isMissing = (gaps == 1 && random.chance(share)) || (gaps == 2 && row == rows / 3) ||
                                   (gaps == 3 && row % 40 / 2 == 4 && column % 50 / 2 == 7);
            // Stays between 15 and 85: a broad wave of 30 around 50, with ripples of 5 along the
            // columns.
            const double height = 50 + 30 * std::sin(6.0 * row / rows) * std::cos(5.0 * column / columns) +
                                  5 * std::sin(40.0 * column / columns);
            x.push_back(static_cast<float>(column));
            z.push_back(static_cast<float>(row));
            y.push_back(static_cast<float>(isMissing ? NONE : std::round(height * 10) / 10));
        }
    // A surface has its heights in y, a map has them in z with the rows in y. The gaps move along,
    // which is why null values are set for all three directions below.
    if (isMap)
        std::swap(y, z);
    const Steps methods =
        isMap
            ? Steps{joined("colors", {SET(nCONTOURCOLORSITEM, 1), SET(nPLOTTINGMETHOD, DVGPM_CONTOURCOLORS)}),
                  joined("lines", {SET(nCONTOURLINESITEM, 1), SET(nPLOTTINGMETHOD, DVGPM_CONTOURLINES)})}
            : Steps{SET(nPLOTTINGMETHOD, 0), SET(nPLOTTINGMETHOD, 1), SET(nPLOTTINGMETHOD, 2),
                  SET(nPLOTTINGMETHOD, 3)};
    Steps all = {joined("data", {SET(nSUBSETS, rows), SET(nPOINTS, columns), SET(dXNULLVALUE, NONE),
                                    SET(dYNULLVALUE, NONE), SET(dZNULLVALUE, NONE), SET(faXDATA, x),
                                    SET(faYDATA, y), SET(faZDATA, z)}),
        random.pick(methods)};
    // These turn or dress a surface and are not offered for a map.
    if (!isMap)
        choose({{SET(nSHOWCONTOUR, 1), SET(nSHOWCONTOUR, 2)}, {SET(nDEGREEOFROTATION, 45)},
                   {SET(nELEVATION, 40)}, {SET(nSHOWBOUNDINGBOX, 1)}},
            30, random, all);
    all.push_back(SET(szMAINTITLE, "Heights"));
    return all;
}

Steps directions(Random& random)
{
    const int subsets = 1 + random.below(3), points = random.pick(Ints{8, 16, 36, 72});
    // This habit has no season, and its level is at least 0.6 * 55 = 33, so the radius does not
    // fall below zero.
    const Doubles y = series(random, subsets, points, kHabits[5], kHabits[5], 0);
    std::vector<float> x;
    // Angles go once around for each subset: 8 points stand at 0, 45, 90 and so on to 315, and the
    // next subset begins at 0 again.
    for (int cell = 0; cell < subsets * points; ++cell)
        x.push_back(static_cast<float>(cell % points * 360.0 / points));
    Steps all = {cells(subsets, points, y), SET(faXDATA, x)};
    addTitles(random, all);
    choose({{SET(nPLOTTINGMETHOD, DVGPM_LINE), SET(nPLOTTINGMETHOD, DVGPM_BAR),
                SET(nPLOTTINGMETHOD, DVGPM_POINTSPLUSLINE)},
               {SET(nPOLARMODE, 1), SET(nPOLARMODE, 2), SET(nPOLARMODE, 3)},
               {SET(szaPOINTLABELS, kCities), SET(szaPOINTLABELS, kQualities)}},
        70, random, all);
    return all;
}

Steps shares(Random& random)
{
    // From 2 to 12 slices, so that even the months have a name for each.
    const int points = 2 + random.below(11);
    std::vector<float> x;
    for (int point = 0; point < points; ++point)
        x.push_back(static_cast<float>(std::round(random.between(2, 90))));
    Steps all = {joined("data", {SET(nSUBSETS, 1), SET(nPOINTS, points), SET(faXDATA, x)}),
        SET(szaPOINTLABELS, random.chance(50) ? kCities : kMonths), SET(szMAINTITLE, random.pick(kTitles))};
    choose({{SET(nPIELEGENDSHOWN, 1)}, {SET(nGROUPPERCENTAGE, 5)},
               {SET(nSLICELABELCONTENT, 1), SET(nSLICELABELCONTENT, 2)}},
        25, random, all);
    return all;
}

} // namespace

// The recipe keeps a pointer to the kind, which must outlive it.
Recipe makeUsualRecipe(const Kind& kind, Random& random)
{
    const int width = 250 + random.below(1351);
    // The height follows from the width, so shapes stay usual: 1000 pixels across give 450 to 800
    // down.
    const DVSIZE size = {width, static_cast<int>(width * random.between(0.45, 0.8))};
    // Only the kind S can become a map, and only for it is this chance drawn. D3 reaches hills()
    // as well, but with isMap false, and so gets a surface.
    const bool isMap = kind.set == S && random.chance(25);
    Recipe recipe{&kind, size, Place::Nowhere,
        kind.set == G             ? categories(random)
        : kind.set == P           ? directions(random)
        : kind.set == Pie         ? shares(random)
        : isMap || kind.set == D3 ? hills(random, isMap)
                                  : measurements(random)};
    // Added last and for every kind, so these settings come after those of the builder.
    choose(kChoices, 12, random, recipe.steps);
    return recipe;
}
