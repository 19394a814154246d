#include "xy/plot/CurveLine.h"
#include "xy/plot/PointPainter.h"
#include "xy/scales/SmoothCurve.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <utility>
#include <vector>

namespace {

/// A line has no use for a curve.
constexpr std::size_t LEAST_POINTS = 3;

SmoothCurve curveThrough(const SeriesPoints& points)
{
    std::vector<DataPlace> places;
    places.reserve(static_cast<std::size_t>(points.points.count()));
    points.each([&](const PlottedPoint& point) { places.push_back({point.x, point.y}); });
    return SmoothCurve(std::move(places));
}

/// Points in order, so close together that a curve between them can't be told from a line.
bool leavesNothingBetween(const BaseGrph& chart, const SeriesPoints& points)
{
    const ScaleMapping& x = points.mapping.x;
    if (points.points.count() < chart.nCanvasWidth)
        return false;
    const double widest = (x.dMax - x.dMin) / curveSteps(chart);
    bool isClose = true;
    double last = NAN;
    points.each([&](const PlottedPoint& point) {
        const double next = x.onScale(point.x);
        isClose = isClose && !(next - last > widest) && !(next <= last);
        last = next;
    });
    return isClose;
}

/// Draws the part of a smooth curve that the x axis shows.
class SplineTracer {
public:
    SplineTracer(const BaseGrph& chart, const PlotMapping& mapping)
        : m_mapping(mapping), m_step((mapping.x.dMax - mapping.x.dMin) / curveSteps(chart))
    {}

    SeriesLine trace(const BaseGrph& chart, const SmoothCurve& curve)
    {
        const auto points = curve.points();
        for (std::size_t i = 0; i + 1 < points.size(); ++i) {
            // A step beyond both ends, for the width of the pen.
            const double start = std::max(onScale(points[i]), m_mapping.x.dMin - m_step);
            const double end = std::min(onScale(points[i + 1]), m_mapping.x.dMax + m_step);
            if (start > end)
                continue;
            if (onScale(points[i + 1]) - onScale(points[i]) > m_step) {
                traceBetween(start, end, curve.from(i));
            } else {
                // So close together they leave nothing to see between them.
                add(onScale(points[i]), points[i].y);
                add(onScale(points[i + 1]), points[i + 1].y);
            }
        }
        return m_line.finish(chart);
    }

private:
    double onScale(const DataPlace& point) const { return m_mapping.x.onScale(point.x); }

    void traceBetween(double start, double end, const SmoothCurve::Part& part)
    {
        const int steps = std::max(ToInt(std::ceil((end - start) / m_step)), 1);
        for (int i = 0; i <= steps; ++i) {
            const double along = start + (end - start) * i / steps;
            add(along, part(m_mapping.x.bLog ? std::pow(10.0, along) : along));
        }
    }

    /// A logarithmic axis has no place for what swings below 0; there the curve runs along its lower end.
    void add(double along, double y)
    {
        const ScaleMapping& up = m_mapping.y;
        m_line.add(m_mapping.x.fromScale(along), up.hasPlaceFor(y) ? up(y) : up.dOrigin);
    }

    const PlotMapping& m_mapping;
    const double m_step;
    CurveLine m_line;
};

int plotCurves(const BaseGrph& chart, const PlotCall& call, PointFigure figure, Canvas& canvas)
{
    const PointMethod method{.figure = figure,
        .line =
            [&](const Series& series) {
                const SeriesPoints points(chart, call, series);
                if (leavesNothingBetween(chart, points))
                    return SeriesLine(chart, call, series);
                const SmoothCurve curve = curveThrough(points);
                return curve.points().size() < LEAST_POINTS
                           ? SeriesLine({})
                           : SplineTracer(chart, points.mapping).trace(chart, curve);
            },
        .way = Way::Curve,
        .signs = figure == PointFigure::None ? LineSigns::OnPoints : LineSigns::None};
    PointPainter(chart, call, method, canvas).draw();
    return 1;
}

} // namespace

int plotSplines(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
{
    return plotCurves(chart, call, PointFigure::None, canvas);
}

int plotPointsAndSplines(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
{
    return plotCurves(chart, call, PointFigure::Symbol, canvas);
}
