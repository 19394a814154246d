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

/// The points of a subset as the x axis counts, but for decades, and the curves through them. Nights that the
/// axis leaves out end one where the next day would begin at the same place, or nearly.
std::vector<SmoothCurve> curvesThrough(const SeriesPoints& points)
{
    std::vector<DataPlace> places;
    places.reserve(static_cast<std::size_t>(points.points.count()));
    points.each([&](const PlottedPoint& point) { places.push_back({point.x, point.y}); });
    const HiddenTime& hidden = points.mapping.x.hidden;
    std::vector<SmoothCurve> curves;
    if (hidden.isNone()) {
        curves.emplace_back(std::move(places));
        return curves;
    }
    std::ranges::stable_sort(places, {}, &DataPlace::x);
    std::vector<DataPlace> day;
    double lastTime = 0, usual = 0;
    for (const auto& [time, y] : places) {
        double shown = hidden.leftOut(time);
        if (!day.empty()) {
            const double apart = shown - day.back().x;
            if (apart < usual / 4 && time - lastTime > usual) {
                // Rounded times may even run back a little.
                shown = apart > -usual / 4 ? std::max(shown, day.back().x) : shown;
                curves.emplace_back(std::exchange(day, {}));
            } else {
                usual = apart;
            }
        }
        day.push_back({shown, y});
        lastTime = time;
    }
    curves.emplace_back(std::move(day));
    return curves;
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
        isClose = isClose && !(next - last > widest) && !(next < last);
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

    /// Goes on with the next curve.
    void trace(const SmoothCurve& curve)
    {
        // A step beyond both ends, for the width of the pen.
        const double first = m_mapping.x.dMin - m_step, last = m_mapping.x.dMax + m_step;
        const auto points = curve.points();
        for (std::size_t i = 0; i < points.size(); ++i) {
            const double at = onScale(points[i]);
            if (at >= first && at <= last)
                reach(at, points[i].y, curve.reachAt(i));
            if (i + 1 == points.size())
                break;
            const double next = onScale(points[i + 1]);
            const double start = std::max(at, first), end = std::min(next, last);
            // So close together they leave nothing to see between them.
            if (next - at > m_step && start < end)
                traceBetween(start, end, curve.from(i));
        }
    }
    SeriesLine finish(const BaseGrph& chart) { return m_line.finish(chart); }

private:
    double onScale(const DataPlace& point) const { return m_mapping.x.bLog ? std::log10(point.x) : point.x; }

    void traceBetween(double start, double end, const SmoothCurve::Part& part)
    {
        const int steps = std::max(ToInt(std::ceil((end - start) / m_step)), 1);
        for (int i = 0; i <= steps; ++i) {
            const double along = start + (end - start) * i / steps;
            add(along, part(m_mapping.x.bLog ? std::pow(10.0, along) : along));
        }
    }

    /// Passes a point and all others that stand above and below it.
    void reach(double along, double y, SmoothCurve::Reach reach)
    {
        for (const double up : {y, reach.low, reach.high, y})
            add(along, up);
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
                SplineTracer tracer(chart, points.mapping);
                std::size_t count = 0;
                for (const SmoothCurve& curve : curvesThrough(points)) {
                    tracer.trace(curve);
                    count += curve.points().size();
                }
                return count < LEAST_POINTS ? SeriesLine({}) : tracer.finish(chart);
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
