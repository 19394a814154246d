/*
 * Makes up random data for a kind of chart as steps of a recipe, and reads the cells of a finished
 * chart back to state the same data again in another form. makeData draws the sizes and values,
 * chooses the properties by kind and puts the data ahead of settings such as dates or a scale.
 * hasDoubles and valueOf read a live chart through kDirections, the table that pairs each
 * direction with its float and double properties. sameDataOtherwise and sameData build on them and
 * return steps that replace a chart's data.
 */
#include "Recipe.h"

#include <algorithm>
#include <cmath>

namespace {

/// Values as they come: a curve for each subset, or chance.
struct Shape {
    // A mask: values passes over a shape that shares no bit with the kind at hand.
    unsigned kinds;
    double (*at)(Random&, int subset, int point);
};
// Negative values and gaps are confined to the kinds in the narrower masks. A gap never falls on
// point 0, so each subset keeps at least one real value, which the search for the lowest value in
// makeData can build on.
const Shape kShapes[] = {
    {All, [](Random& random, int subset, int) { return std::round(random.between(5, 100) + 20 * subset); }},
    {All, [](Random&, int subset, int point) { return 50 + 30 * std::sin(point * 0.4 + subset); }},
    {All, [](Random&, int, int point) { return point % 5 + 1.0; }},
    {All, [](Random& random, int, int) { return std::pow(10, random.between(0, 6)); }},
    {All, [](Random& random, int, int) { return random.between(0, 1e-4); }},
    {All, [](Random& random, int, int) { return random.between(1e7, 9e7); }},
    {Axes | D3, [](Random& random, int, int) { return random.between(-50, 50); }},
    {Axes | D3, [](Random& random, int, int) { return random.between(-900, -100); }},
    {Axes | D3, [](Random& random, int, int) { return 1000 + random.between(0, 0.5); }},
    {Axes, [](Random& random, int,
               int point) { return point > 0 && random.chance(25) ? NONE : random.between(0, 30); }},
    {Axes | D3, [](Random&, int subset, int) { return 7.0 + subset; }},
};

// 12 stands here twice and so fills two of the ten places that a pick can hit.
constexpr int kPoints[] = {1, 2, 4, 6, 12, 12, 24, 31, 60, 150};

std::vector<double> values(const Kind& kind, Random& random, int subsets, int points)
{
    // Picks again until a shape fits, so the loop ends only if the table has at least one entry
    // for the kind. The shapes marked All see to that.
    const Shape* shape = nullptr;
    do
        shape = &random.pick(kShapes);
    while (!(shape->kinds & kind.set));
    std::vector<double> all;
    // Each value passes through text with six decimals, so 0.0000123 becomes 0.000012 and no value
    // carries finer digits than that.
    for (int subset = 0; subset < subsets; ++subset)
        for (int point = 0; point < points; ++point)
            all.push_back(std::stod(std::to_string(shape->at(random, subset, point))));
    return all;
}

std::vector<float> floats(const std::vector<double>& values)
{
    return {values.begin(), values.end()};
}

/// The x values of all cells, in the order of the points.
template <class Place>
std::vector<double> across(int subsets, int points, Place&& place)
{
    std::vector<double> all;
    // Goes subset by subset: with 3 points, cell 4 is point 1 of subset 1. It calls `place` once
    // for each cell in this order, so one that draws from a Random gives repeatable values.
    for (int subset = 0; subset < subsets; ++subset)
        for (int point = 0; point < points; ++point)
            all.push_back(place(subset, point));
    return all;
}

/// Whole days, or eight hours of each
Steps dates(Random& random)
{
    const int interval = random.pick(std::vector{1, 10, 60, 720, -1, -2, -3});
    // The chance comes first in the condition, so it is drawn whatever the interval is. Days of
    // eight hours need an interval of 1 to 60 minutes; 720 and the negative ones always get whole
    // days.
    const bool isByDay = random.chance(50) && interval > 0 && interval <= 60;
    // 480 minutes are eight hours and 1440 are a day: an interval of 60 gives 8 or 24 values per
    // day, 720 gives 2, and a negative one gives 1. Adding 0.375 of a day starts the short days at
    // 9 o'clock.
    return {SET(nXDATEMODE, 1), SET(nXDATEINTERVAL, interval),
        SET(nXDATEVALUESPERDAY, interval > 0 ? (isByDay ? 480 : 1440) / interval : 1),
        SET(dXSTARTTIME, 46023 + random.below(400) + (isByDay ? 0.375 : 0))};
}

/// X values of a scientific graph: even, scattered, over decades, or dates. Adds what they need to
/// `settings`.
std::vector<double> placesAcross(Random& random, int subsets, int points, Steps& settings)
{
    const double unit = random.pick(std::vector{1.0, 0.001, 250.0, 1e6});
    switch (random.below(5)) {
    case 0:
        return across(subsets, points, [&](int, int point) { return point * unit; });
    case 1:
        return across(subsets, points, [&](int, int) { return std::round(random.between(-10, 90)) * unit; });
    case 2:
        settings.push_back(SET(nXSCALETYPE, 2));
        // Climbs from 1 to below 10000 whatever the number of points: 4 points lie at 1, 10, 100
        // and 1000. No value is zero or negative.
        return across(subsets, points,
            [&](int, int point) { return std::round(1000 * std::pow(10, point * 4.0 / points)) / 1000; });
    case 3: {
        // A place of trade that opens from 9 to 17 o'clock on weekdays
        for (const Step& step : {SET(nXDATEMODE, 1), SET(nXTRADINGHOURSONLY, 1), SET(dXSTARTTIME, 9.0 / 24),
                 SET(dXENDTIME, 17.0 / 24)})
            settings.push_back(step);
        constexpr int monday = 46027, valuesPerDay = 9;
        return across(subsets, points, [=](int, int point) {
            // Nine values, at 9 to 17 o'clock, fill a day, and every five days two more are
            // skipped for the weekend. Point 47 is in day 5, so it falls on 46027 + 5 + 2 = 46034,
            // the next Monday, at 9 + 2 = 11 o'clock.
            const int day = point / valuesPerDay;
            return monday + day + 2 * (day / 5) + (9 + point % valuesPerDay) / 24.0;
        });
    }
    default:
        settings.push_back(SET(nXDATEMODE, 1));
        // The cap keeps dates within reach: the last of 150 points is at most at 46023 + 149 * 250
        // = 83273, where a unit of 1e6 would lead millions of days ahead.
        return across(subsets, points, [&](int, int point) { return 46023 + point * std::min(unit, 250.0); });
    }
}

} // namespace

Recipe operator+(Recipe recipe, const Steps& steps)
{
    recipe.steps.insert(recipe.steps.end(), steps.begin(), steps.end());
    return recipe;
}

Data makeData(const Kind& kind, Random& random)
{
    // Four times in five the limit is 4 subsets, otherwise 12.
    const int subsets = 1 + random.below(random.chance(80) ? 4 : 12);
    const int points = kind.set == Pie ? 1 + random.below(12) : random.pick(kPoints);
    const std::vector<double> y = values(kind, random, subsets, points);
    // Both bounds start at the highest value. The lower one then sinks with each value that is
    // present, so a gap cannot become the lowest.
    Data made{subsets, points, std::ranges::max(y), std::ranges::max(y), {}};
    for (const double value : y)
        if (value != NONE)
            made.low = std::min(made.low, value);
    Steps data = {SET(nSUBSETS, subsets), SET(nPOINTS, points)};
    Steps settings;
    const auto floatsOf = [&](Property property, auto&& place) {
        data.push_back(set(property, floats(across(subsets, points, place))));
    };
    switch (kind.set) {
    case Pie:
        // A pie has its values in x, while y is 1 for the slice that is pulled out and 0 for
        // others. The number drawn may lie beyond the last point, and then no slice is marked.
        data.push_back(SET(faXDATA, floats(y)));
        floatsOf(
            PROPERTY(faYDATA), [pulledOut = random.below(6)](int, int point) { return point == pulledOut; });
        made.steps = {joined("data", data)};
        return made;
    case P:
        // The angles stop short of the full turn, so the last point does not fall on the first: 4
        // points lie at 0, 90, 180 and 270.
        floatsOf(PROPERTY(faXDATA), [&](int, int point) { return point * 360.0 / points; });
        data.push_back(SET(dXNULLVALUE, NONE));
        break;
    case D3:
        floatsOf(PROPERTY(faXDATA), [](int, int point) { return point; });
        floatsOf(PROPERTY(faZDATA), [](int subset, int) { return subset; });
        data.push_back(SET(dXNULLVALUE, NONE));
        data.push_back(SET(dZNULLVALUE, NONE));
        break;
    case S:
        data.push_back(SET(nXDATADOUBLE, 1));
        data.push_back(SET(daXDATA, placesAcross(random, subsets, points, settings)));
        data.push_back(SET(dXNULLVALUE, NONE));
        // Stays between 5 and 15: subset 2 and point 4 give 26 % 11 = 4, and so 9.
        floatsOf(PROPERTY(faZDATA), [](int subset, int point) { return 5 + (subset * 7 + point * 3) % 11; });
        break;
    default:
        if (random.chance(25))
            settings = dates(random);
        break;
    }
    const bool isDouble = kind.set & XY && random.chance(50);
    data.push_back(SET(nYDATADOUBLE, isDouble));
    data.push_back(isDouble ? SET(daYDATA, y) : SET(faYDATA, floats(y)));
    data.push_back(SET(dYNULLVALUE, NONE));
    made.steps = {joined("data", data)};
    made.steps.insert(made.steps.end(), settings.begin(), settings.end());
    return made;
}

namespace {

/// Values that all cells have: the kinds that can have them as doubles, too, and both places that they are in
constexpr struct {
    unsigned kinds, doubleKinds;
    Property isDouble, doubles, floats;
} kDirections[] = {
    {S | P | Pie | D3, S | P | D3, PROPERTY(nXDATADOUBLE), PROPERTY(daXDATA), PROPERTY(faXDATA)},
    {Axes | D3, Axes | D3, PROPERTY(nYDATADOUBLE), PROPERTY(daYDATA), PROPERTY(faYDATA)},
    {S | D3, D3, PROPERTY(nZDATADOUBLE), PROPERTY(daZDATA), PROPERTY(faZDATA)},
};

bool isFloat(double value)
{
    // 0.5 survives the way to float and back, 0.1 does not. NONE counts as a float, so gaps do not
    // force doubles.
    return value == NONE || static_cast<double>(static_cast<float>(value)) == value;
}

} // namespace

bool hasDoubles(DVH chart, Direction direction)
{
    return DVnget(chart, kDirections[direction].isDouble.id);
}

double valueOf(DVH chart, Direction direction, int subset, int point)
{
    double value = 0;
    float shorter = 0;
    if (hasDoubles(chart, direction))
        DVvgetcellEx(chart, kDirections[direction].doubles.id, subset, point, &value);
    else
        DVvgetcellEx(chart, kDirections[direction].floats.id, subset, point, &shorter);
    // Only one of the two was filled and the other is still 0, so the sum is the value itself.
    return value + static_cast<double>(shorter);
}

Steps sameDataOtherwise(const Kind& kind, DVH chart)
{
    const int subsets = DVnget(chart, DVP_nSUBSETS), points = DVnget(chart, DVP_nPOINTS);
    Steps steps = {SET(nSUBSETMAJOR, 0)};
    for (const Direction direction : {X, Y, Z}) {
        const auto& [kinds, doubleKinds, isDouble, doubles, floats] = kDirections[direction];
        const bool mayBeDouble = doubleKinds & kind.set;
        if (!(kinds & kind.set))
            continue;
        std::vector<double> values;
        for (int cell = 0; cell < subsets * points; ++cell) {
            // Lays the cells out point by point, to match nSUBSETMAJOR 0: with 3 subsets, cell 4
            // is subset 1 of point 1.
            const double value = valueOf(chart, direction, cell % subsets, cell / subsets);
            values.push_back(isMissing(value) ? NONE : value);
        }
        // How close to the bound of a bin a value counts as on it goes by its precision.
        const bool isCounted = DVnget(chart, DVP_nPLOTTINGMETHOD) == DVGPM_HISTOGRAM;
        // Switches between float and double where nothing is lost. Doubles stay if a histogram
        // counts them or if one of them does not fit a float; floats become doubles if the kind
        // can have them and nothing is counted.
        const bool becomeDoubles = hasDoubles(chart, direction)
                                       ? isCounted || !std::ranges::all_of(values, isFloat)
                                       : mayBeDouble && !isCounted;
        if (mayBeDouble)
            steps.push_back(set(isDouble, becomeDoubles));
        steps.push_back(becomeDoubles ? set(doubles, values) : set(floats, ::floats(values)));
    }
    return steps;
}

// Keeps the type of each direction and lays the cells out subset by subset. With `more` above 0,
// `valueAt` is also asked for points after the chart's last one and must have an answer for them.
Steps sameData(
    const Kind& kind, DVH chart, int more, const std::function<double(Direction, int, int)>& valueAt)
{
    const int subsets = DVnget(chart, DVP_nSUBSETS), points = DVnget(chart, DVP_nPOINTS) + more;
    Steps steps = {
        SET(nPOINTS, points), SET(nSUBSETMAJOR, 1), SET(dXNULLVALUE, NONE), SET(dYNULLVALUE, NONE)};
    for (const Direction direction : {X, Y, Z}) {
        const auto& [kinds, doubleKinds, isDouble, doubles, floats] = kDirections[direction];
        if (!(kinds & kind.set))
            continue;
        const auto values =
            across(subsets, points, [&](int subset, int point) { return valueAt(direction, subset, point); });
        steps.push_back(hasDoubles(chart, direction) ? set(doubles, values) : set(floats, ::floats(values)));
    }
    return steps;
}
