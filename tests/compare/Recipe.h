#pragma once

#include "Random.h"
#include "Step.h"

/// Kinds of charts, as a set
enum Kinds : unsigned { G = 1, S = 2, P = 4, Pie = 8, D3 = 16, XY = G | S, Axes = G | S | P, All = 31 };

struct Kind {
    const char* name;
    int type;
    Kinds set;
};
inline constexpr Kind kKinds[] = {
    {"graph", DVOT_GRAPH, G},
    {"sgraph", DVOT_SGRAPH, S},
    {"pgraph", DVOT_PGRAPH, P},
    {"pie", DVOT_PIECHART, Pie},
    {"3d", DVOT_SGRAPH3D, D3},
};

/// One of the rows that are for that kind
template <class Rows>
const auto& rowFor(const Rows& rows, const Kind& kind, Random& random)
{
    const auto* row = &random.pick(rows);
    while (!(row->kinds & kind.set))
        row = &random.pick(rows);
    return *row;
}

/// Where a chart is seen: in pictures only, in its window, or in one that its host paints
enum class Place { Nowhere, Window, HostsWindow };

/// How a host makes a chart.
struct Recipe {
    const Kind* kind = nullptr;
    DVSIZE size = {};
    Place place = Place::Nowhere;
    Steps steps;
};

/// The same, and then these
Recipe operator+(Recipe, const Steps&);

/// A chart as a host could want it.
Recipe makeRecipe(const Kind&, Random&);
/// One that people make, in a window of any size.
Recipe makeUsualRecipe(const Kind&, Random&);
/// Data, and what they need
struct Data {
    int subsets = 1, points = 1;
    double low = 0, high = 0;
    Steps steps;
};
Data makeData(const Kind&, Random&);
/// What stands for a missing value, in both precisions
inline constexpr double NONE = -1e30;
constexpr bool isMissing(double value)
{
    return value < NONE / 2;
}
/// The data of a chart as its host reads them
enum Direction { X, Y, Z };
double valueOf(DVH chart, Direction, int subset, int point);
bool hasDoubles(DVH chart, Direction);
/// The data of a chart as another host hands them in: point by point, and in the other precision where that
/// changes none.
Steps sameDataOtherwise(const Kind&, DVH chart);
/// As many subsets, more points, and these values
Steps sameData(
    const Kind&, DVH chart, int more, const std::function<double(Direction, int subset, int point)>&);
/// Some part of a chart with all that it takes, or a single setting
Step makeFeature(const Kind&, const Data&, Random&);
/// A setting of that kind, with some value
Step makeSetting(const Kind&, Random&);
/// A setting with a number that means nothing
Step makeOddSetting(const Kind&, Random&);
/// One that is taken back
Step makePassingSetting(const Kind&, Random&);
