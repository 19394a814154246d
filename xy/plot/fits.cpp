#include "dvmethods.h"
#include "xy/plot/CurveLine.h"
#include "xy/plot/PointPainter.h"
#include "xy/scales/PolynomialFit.h"

#include <algorithm>
#include <cstddef>
#include <vector>

namespace {

constexpr int STRAIGHT = 1;

/// Fits a polynomial to the points of each subset and draws it across the x axis. On logarithmic axes it fits
/// what they show: the logarithms.
class FittedLines {
public:
    FittedLines(const BaseGrph& chart, const PlotCall& call, int degree, Canvas& canvas)
        : m_chart(chart), m_call(call), m_degree(degree), m_canvas(canvas)
    {}

    SeriesLine lineOf(const Series& series) const
    {
        const SeriesPoints points(m_chart, m_call, series);
        const auto fit = PolynomialFit::through(placesOf(series.subset, points), degreeOf(series.subset));
        if (!fit)
            return SeriesLine({});
        publish(series.subset, *fit, points.mapping.x);

        const ScaleMapping& x = points.mapping.x;
        const int steps = curveSteps(m_chart);
        const int scrolled = pointsBefore(points);
        CurveLine line;
        for (int i = 0; i <= steps; ++i) {
            const double along = x.dMin + (x.dMax - x.dMin) * i / steps;
            line.add(x.fromScale(along), points.mapping.y.fromScale((*fit)(along + scrolled)));
        }
        return line.finish(m_chart);
    }

private:
    int degreeOf(int subset) const
    {
        const int own = m_chart.naFitDegrees.GetAtSafe(subset);
        return std::clamp(own != 0 ? own : m_degree, 1, PolynomialFit::HIGHEST_DEGREE);
    }

    /// The second form of the methods fits the points in view alone, and so does everything when the host has
    /// picked them out.
    bool fitsAll(const SeriesPoints& points) const
    {
        return points.points.followEachOther && m_call.method != DVGPM_POINTSPLUSBFL2 &&
               m_call.method != DVGPM_POINTSPLUSBFC2;
    }

    /// An axis that counts points counts those in view. Fits go by their numbers, so that scrolling changes
    /// nothing; only points that were picked out go by their places.
    static int pointsBefore(const SeriesPoints& points)
    {
        const PointsInView& inView = points.points;
        return points.data.pointNumbers && inView.followEachOther && inView.count() > 0
                   ? inView[inView.first] - inView.first
                   : 0;
    }

    std::vector<DataPlace> placesOf(int subset, const SeriesPoints& points) const
    {
        const DataMatrix& data = points.data;
        const PlotMapping& mapping = points.mapping;
        const int scrolled = pointsBefore(points);
        const int first = fitsAll(points) ? -scrolled : points.points.first;
        const int end = fitsAll(points) ? data.points - scrolled : points.points.end;
        std::vector<DataPlace> places;
        places.reserve(static_cast<std::size_t>(std::max(end - first, 0)));
        for (int place = first; place < end; ++place) {
            const int point = fitsAll(points) ? place + scrolled : points.points[place];
            const double x = data.pointNumbers ? place + scrolled + 1.0 : data.storedX(subset, point);
            const double y = data.y(subset, point);
            if (!data.isMissing(subset, point) && mapping.x.hasPlaceFor(x) && mapping.y.hasPlaceFor(y))
                places.push_back({mapping.x.onScale(x), mapping.y.onScale(y)});
        }
        return places;
    }

    /// Hosts read the coefficients of the first subsets.
    void publish(int subset, const PolynomialFit& fit, const ScaleMapping& x) const
    {
        const auto coefficients = fit.coefficients(m_chart.nFitXFromMinimum && !x.bLog ? x.dMin : 0);
        const std::size_t first = static_cast<std::size_t>(subset) * coefficients.size();
        if (first + coefficients.size() <= m_canvas.fitCoefficients.size())
            std::ranges::copy(
                coefficients, m_canvas.fitCoefficients.begin() + static_cast<std::ptrdiff_t>(first));
    }

    const BaseGrph& m_chart;
    const PlotCall& m_call;
    const int m_degree;
    Canvas& m_canvas;
};

int plotFits(const BaseGrph& chart, const PlotCall& call, int degree, Canvas& canvas)
{
    const FittedLines fits(chart, call, degree, canvas);
    const PointMethod method{.line = [&](const Series& series) { return fits.lineOf(series); },
        .way = Way::Curve,
        .signs = LineSigns::Along};
    PointPainter(chart, call, method, canvas).draw();
    return 1;
}

} // namespace

int plotBestFitLines(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
{
    return plotFits(chart, call, STRAIGHT, canvas);
}

int plotBestFitCurves(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
{
    constexpr int QUADRATIC = 2;
    return plotFits(chart, call,
        std::clamp(chart.nFitDegreeMinusTwo, 1 - QUADRATIC, PolynomialFit::HIGHEST_DEGREE) + QUADRATIC,
        canvas);
}
