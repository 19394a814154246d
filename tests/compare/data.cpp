#include "Recipe.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double NONE = -1e30;

/// Values as they come: a curve for each subset, or chance.
struct Shape {
    unsigned kinds;
    double (*at)(Random&, int subset, int point);
};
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
    {Axes | D3, [](Random& random, int, int) { return random.chance(25) ? NONE : random.between(0, 30); }},
    {Axes | D3, [](Random&, int subset, int) { return 7.0 + subset; }},
};

constexpr int kPoints[] = {1, 2, 4, 6, 12, 12, 24, 31, 60, 150};

std::vector<double> values(const Kind& kind, Random& random, int subsets, int points)
{
    const Shape* shape = nullptr;
    do
        shape = &random.pick(kShapes);
    while (!(shape->kinds & kind.set));
    std::vector<double> all;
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
    for (int subset = 0; subset < subsets; ++subset)
        for (int point = 0; point < points; ++point)
            all.push_back(place(subset, point));
    return all;
}

Steps dates(Random& random)
{
    const double start = 46023 + random.below(400) + (random.chance(50) ? 0.375 : 0);
    const int interval = random.pick(std::vector{1, 10, 60, 720, -1, -2, -3});
    return {set(PROPERTY(nXDATEMODE), 1), set(PROPERTY(nXDATEINTERVAL), interval),
        set(PROPERTY(nXDATEVALUESPERDAY), interval > 0 ? 1440 / interval : 1),
        set(PROPERTY(dXSTARTTIME), interval > 0 ? start : std::floor(start))};
}

Steps scientific(Random& random, int subsets, int points)
{
    const double unit = random.pick(std::vector{1.0, 0.001, 250.0, 1e6});
    const int sort = random.below(4);
    const auto place = [&](int, int point) {
        return sort == 0   ? point * unit
               : sort == 1 ? std::round(random.between(-10, 90)) * unit
               : sort == 2 ? std::round(1000 * std::pow(10, point * 4.0 / points)) / 1000
                           : 46023 + point * unit;
    };
    Steps steps = {set(PROPERTY(nXDATADOUBLE), 1), set(PROPERTY(daXDATA), across(subsets, points, place))};
    if (sort == 2)
        steps.push_back(set(PROPERTY(nXSCALETYPE), 2));
    if (sort == 3)
        steps.push_back(set(PROPERTY(nXDATEMODE), 1));
    return steps;
}

void append(Steps& steps, const Steps& more)
{
    steps.insert(steps.end(), more.begin(), more.end());
}

} // namespace

Steps makeData(const Kind& kind, Random& random)
{
    const int subsets = 1 + random.below(random.chance(80) ? 4 : 12);
    const int points = kind.set == Pie ? 1 + random.below(12) : random.pick(kPoints);
    const std::vector<double> y = values(kind, random, subsets, points);
    Steps steps = {set(PROPERTY(nSUBSETS), subsets), set(PROPERTY(nPOINTS), points)};
    switch (kind.set) {
    case Pie:
        steps.push_back(set(PROPERTY(faXDATA), floats(y)));
        if (random.chance(30))
            steps.push_back(set(PROPERTY(faYDATA),
                floats(across(subsets, points, [](int, int point) { return point == 1 ? 1 : 0; }))));
        return steps;
    case P:
        steps.push_back(set(PROPERTY(faXDATA),
            floats(across(subsets, points, [&](int, int point) { return point * 360.0 / points; }))));
        break;
    case D3:
        steps.push_back(
            set(PROPERTY(faXDATA), floats(across(subsets, points, [](int, int point) { return point; }))));
        steps.push_back(
            set(PROPERTY(faZDATA), floats(across(subsets, points, [](int subset, int) { return subset; }))));
        break;
    case S:
        append(steps, scientific(random, subsets, points));
        break;
    default:
        if (random.chance(25))
            append(steps, dates(random));
        break;
    }
    if (kind.set & XY && random.chance(50)) {
        steps.push_back(set(PROPERTY(nYDATADOUBLE), 1));
        steps.push_back(set(PROPERTY(daYDATA), y));
    } else {
        steps.push_back(set(PROPERTY(faYDATA), floats(y)));
    }
    steps.push_back(set(PROPERTY(dYNULLVALUE), NONE));
    return steps;
}
