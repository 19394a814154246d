#pragma once

#include "entity/Contrast.h"
#include "xy/core/BandClip.h"
#include "xy/core/DataMatrix.h"
#include "xy/plot/Plotters.h"
#include "xy/scaling/Extremes.h"
#include "xy/scaling/PlotMapping.h"

#include <algorithm>
#include <array>
#include <span>
#include <vector>

/// One subset as a call draws it.
struct Series {
    int subset = 0;
    SubsetPlace place;
    COLORREF color = 0;

    PlotMapping mapping(const BaseGrph& chart, const PlotCall& call) const
    {
        return {chart, call.position, place.rightY ? AxisSide::Second : AxisSide::First,
            place.topX ? AxisSide::Second : AxisSide::First};
    }
};

/// Whether the host has given every subset a sign of its own. Without them all have shades.
bool hasSigns(const BaseGrph& chart, Distinction distinction);

/// The subsets that a call draws, in the order of their axis. A subset has the same color in every call.
std::vector<Series> seriesOf(const BaseGrph& chart, const PlotCall& call);
/// The same where something else than its method tells them apart.
std::vector<Series> seriesOf(const BaseGrph& chart, const PlotCall& call, Distinction distinction);

/// The points that a call draws: places among the points in view, from 0. A category graph draws each at its
/// place + 1.
class PointsInView {
public:
    PointsInView(const BaseGrph& chart, const PlotCall& call)
        : first(std::clamp(call.firstPoint, 0, chart.visiblePoints.GetSize())),
          end(std::clamp(call.endPoint, first, chart.visiblePoints.GetSize())),
          followEachOther(chart.visiblePoints.IsRun()),
          m_points(chart.visiblePoints)
    {}

    /// The number of the point at a place.
    int operator[](int place) const { return m_points[place]; }
    int count() const { return end - first; }

    /// What a subset's points span from place to place, when their numbers follow each other. Missing values
    /// don't count.
    Extremes xExtremes(const DataMatrix& data, int subset, int from, int to) const
    {
        return data.pointNumbers ? Extremes{from + 1.0, static_cast<double>(to)}
                                 : extremes(data.storedX, data.xNull, subset, from, to);
    }
    Extremes yExtremes(const DataMatrix& data, int subset, int from, int to) const
    {
        return extremes(data.storedY, data.yNull, subset, from, to);
    }

    const int first;
    const int end;
    /// The numbers of the points rise by 1 from place to place.
    const bool followEachOther;

private:
    Extremes extremes(const DataCells& cells, double null, int subset, int from, int to) const
    {
        const int point = m_points[from];
        return extremesOf(cells, subset, point, point + to - from, null);
    }

    const IndexList& m_points;
};

/// A data point that can be drawn.
struct PlottedPoint {
    int place; ///< among the points in view, from 0
    int point;
    double x;
    double y;
    POINT at;
};

/// The points of one subset, one after the other. Missing ones, and those that a logarithmic scale has no
/// place for, are left out.
class SeriesPoints {
public:
    SeriesPoints(const BaseGrph& chart, const PlotCall& call, const Series& series)
        : data(chart), points(chart, call), mapping(series.mapping(chart, call)), m_subset(series.subset)
    {}

    template <class Each>
    void each(Each&& visit) const
    {
        each(points.first, points.end, visit);
    }
    /// Only those between two places in view.
    template <class Each>
    void each(int first, int end, Each&& visit) const
    {
        // There are many visitors, but the way to the points is compiled only once.
        std::array<PlottedPoint, 128> read;
        for (; first < end; first += static_cast<int>(read.size()))
            for (const PlottedPoint& point : readFrom(first, end, read))
                visit(point);
    }
    /// The same, for those who work out the places themselves.
    template <class Each>
    void eachValue(int first, int end, Each&& visit) const
    {
        const bool isLinear = mapping.isLinear();
        data.storedY.withRow(m_subset, [&](const auto& row) {
            for (int place = first; place < end; ++place) {
                const int point = points[place];
                const double x = data.pointNumbers ? place + 1.0 : data.storedX(m_subset, point);
                const double y = row[point];
                if (data.isMissingY(y) || (!data.pointNumbers && data.isMissingX(x)) ||
                    (!isLinear && !mapping.hasPlaceFor(x, y)))
                    continue;
                visit(place, point, x, y);
            }
        });
    }

    const DataMatrix data;
    const PointsInView points;
    const PlotMapping mapping;

private:
    /// Fills in the points from a place on that can be drawn, up to the end or to where another list goes on.
    std::span<const PlottedPoint> readFrom(int first, int end, std::span<PlottedPoint> read) const;

    const int m_subset;
};

/// Where areas and sticks of an axis begin: at the zero line, or at the edge when the host wants it.
int baseLine(const BaseGrph& chart, const PlotCall& call, const PlotMapping& mapping);
/// Half the size of the marks and hot spots of data points.
int pointMarkSize(const BaseGrph& chart);
/// Half the size of symbols, for one of the sizes that points can have: a share of the canvas, but in small
/// pictures no less than what lets a circle and a square look different, as far as there is room.
int symbolSize(const BaseGrph& chart, int pointSize, int room = INT_MAX);
/// The same for those that stand along lines, in areas and in bars.
int lineSymbolSize(const BaseGrph& chart, int room = INT_MAX);
/// Data shadows: solid things in place of flat ones
constexpr int SHADOWS_3D = 2;
/// Whether so many things may be solid. The host limits it: they take time, and crowded ones show nothing.
bool fewEnoughFor3D(const BaseGrph& chart, std::size_t count);
/// Where the shadow of areas and bars falls: to the right and up. Their depth is a multiple of it.
int shadowDistance(const BaseGrph& chart);

/// Records where data points can be pointed at, leaving out those that overlap the last one.
class DataHotSpots {
public:
    DataHotSpots(const BaseGrph& chart, const PlotCall& call, Canvas& canvas);

    bool areWanted() const { return m_wanted; }
    void add(const PlottedPoint& point, int subset);
    /// All points of a subset. The last spot wins where subsets meet, so their order matters.
    void addPointsOf(const PlotCall& call, const Series& series);
    /// The part of the rectangle that is seen, whatever it overlaps.
    void addArea(const RECT& rect, int subset, int point);

private:
    const BaseGrph& m_chart;
    Canvas& m_canvas;
    const PlotBounds m_bounds;
    const bool m_wanted;
    const int m_size;
    RECT m_last{0, 0, 1, 1};
};

/// The hatch style of a subset; none below 0.
int hatchOf(const BaseGrph& chart, int subset);

/// Fills subsets in their color, hatched where the host asks for it. For the time of its life the context's
/// background is what lies behind hatches.
class SubsetFill {
public:
    SubsetFill(const BaseGrph& chart, Canvas& canvas);
    ~SubsetFill() { SetBkMode(m_dc, TRANSPARENT); }
    SubsetFill(const SubsetFill&) = delete;
    SubsetFill& operator=(const SubsetFill&) = delete;

    void select(const Series& series);
    /// Styles 0 to 5 are hatches, others solid.
    void selectHatch(int hatch, COLORREF color);

private:
    const BaseGrph& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
};

/// Every part of the color at that share of its strength: the shaded faces of solid things.
COLORREF darkened(COLORREF color, double share);
