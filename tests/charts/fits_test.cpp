/*
 * Checks the two kinds of curve through data points, first as plain mathematics and then in a
 * drawn chart. The polynomial tests fit points whose polynomial is known and compare values and
 * coefficients; the smooth curve tests look at the pieces between neighbouring points and at how
 * they join. The last test draws charts with best fit methods and reads the coefficients that
 * drawing leaves in the canvas.
 */
#include "dvmethods.h"
#include "tests/charts/PlottedChart.h"
#include "xy/scales/PolynomialFit.h"
#include "xy/scales/SmoothCurve.h"

#include <gtest/gtest.h>

#include <cmath>
#include <vector>

namespace {

/// A polynomial of that degree with all its turns from -1 to 1.
double wave(int degree, double t)
{
    // This is the Chebyshev polynomial of that degree: for degree 2 and t = 0 it gives cos(pi) =
    // -1, as 2t² - 1 does. Clamping keeps acos from returning NaN when rounding pushes t just past
    // an end.
    return std::cos(degree * std::acos(std::clamp(t, -1.0, 1.0)));
}

TEST(PolynomialFit, FindsThePolynomialThatThePointsLieOn)
{
    const struct {
        const char* what;
        double start, width, height;
    } cases[] = {
        {"point numbers", 1, 40, 100},
        {"dates", 45000, 30, 1},
        {"seconds of a date", 45000, 1e-4, 1e-12},
        {"tiny numbers", -1e-12, 1e-12, 1e12},
        {"huge numbers", 1e12, 1e12, 1e-12},
    };
    for (const auto& c : cases)
        for (int degree = 1; degree <= PolynomialFit::HIGHEST_DEGREE; ++degree) {
            std::vector<DataPlace> points;
            // While x runs over the width of the case, t runs from -1 to 1 in steps of 1/20, so
            // the 41 points cover all turns. Dividing by the height below makes one tolerance fit
            // numbers of any size.
            for (int i = 0; i <= 40; ++i)
                points.push_back({c.start + c.width * i / 40, c.height * wave(degree, i / 20.0 - 1)});
            const auto fit = PolynomialFit::through(points, degree);
            ASSERT_TRUE(fit) << c.what << ' ' << degree;
            for (const DataPlace& point : points)
                EXPECT_NEAR((*fit)(point.x) / c.height, point.y / c.height, 1e-5) << c.what << ' ' << degree;
        }
}

TEST(PolynomialFit, RunsBetweenPointsThatLieOnNone)
{
    // The mean of the points is (2.5, 2.5) and the slope is 3 / 5 = 0.6, so the line has 2.5 - 0.9
    // = 1.6 at x = 1 and 3.4 at x = 4.
    const auto line = PolynomialFit::through({{{1, 1}, {2, 4}, {3, 1}, {4, 4}}}, 1);
    ASSERT_TRUE(line);
    EXPECT_NEAR((*line)(1), 1.6, 1e-12);
    EXPECT_NEAR((*line)(4), 3.4, 1e-12);
}

TEST(PolynomialFit, TellsItsCoefficients)
{
    const auto line = PolynomialFit::through({{{1, 2}, {2, 4}, {3, 6}}}, 1);
    ASSERT_TRUE(line);
    EXPECT_EQ(line->coefficients(0), (PolynomialFit::Coefficients{0, 2}));
    // The argument is the x from which the powers count: y = 2x is 2 + 2(x - 1) when counted from
    // 1.
    EXPECT_EQ(line->coefficients(1), (PolynomialFit::Coefficients{2, 2}));

    std::vector<DataPlace> squares;
    for (int x = 1; x <= 12; ++x)
        squares.push_back({static_cast<double>(x), static_cast<double>(x * x)});
    // A degree far above that of the data must not bring in other powers: of the ten coefficients,
    // just the one of x² is 1.
    const auto curve = PolynomialFit::through(squares, 9);
    ASSERT_TRUE(curve);
    for (std::size_t power = 0; power < 10; ++power)
        EXPECT_NEAR(curve->coefficients(0)[power], power == 2 ? 1 : 0, 1e-6) << power;
}

TEST(PolynomialFit, NeedsMorePlacesThanItsDegree)
{
    // Five points, but three different x: 5, 7 and 45000.25. That is enough for degree 2 and one
    // too few for degree 3. The first two points share x = 5, so not even a line goes through
    // them.
    const std::vector<DataPlace> points = {{5, 1}, {5, 2}, {45000.25, 3}, {45000.25, 4}, {7, 5}};
    EXPECT_TRUE(PolynomialFit::through(points, 2));
    EXPECT_FALSE(PolynomialFit::through(points, 3));
    EXPECT_FALSE(PolynomialFit::through(std::span(points).first(2), 1));
    EXPECT_FALSE(PolynomialFit::through({}, 1));
}

double valueAt(const SmoothCurve& curve, double x)
{
    const auto points = curve.points();
    std::size_t i = 0;
    // Stops at the last piece, so an x past the end is read from that one. An x that is itself a
    // point takes the piece that ends there: among 1, 2, 3, 4 the value at 3 comes from the piece
    // from 2 to 3.
    while (i + 2 < points.size() && points[i + 1].x < x)
        ++i;
    return curve.from(i)(x);
}

TEST(SmoothCurve, RunsThroughAllPointsWithoutCorners)
{
    for (const double start : {0.0, 45000.0, 1e12})
        for (const int count : {3, 4, 6, 7, 30}) {
            std::vector<DataPlace> points;
            for (int i = 0; i < count; ++i)
                points.push_back({start + i, std::sin(i)});
            const SmoothCurve curve(points);
            for (std::size_t i = 0; i + 1 < points.size(); ++i) {
                EXPECT_NEAR(curve.from(i)(points[i].x), points[i].y, 1e-9);
                EXPECT_NEAR(curve.from(i)(points[i + 1].x), points[i + 1].y, 1e-9);
                if (i == 0)
                    continue;
                // A power of two, which can be added to and taken from 1e12 without rounding; a
                // step such as 0.01 would spoil the slopes there.
                const double step = 1.0 / 64;
                // The slopes just before and just after a point are compared, each from the piece
                // on its own side. A corner would make them differ by more than the curvature does
                // over such short steps.
                const double before = (points[i].y - curve.from(i - 1)(points[i].x - step)) / step;
                const double after = (curve.from(i)(points[i].x + step) - points[i].y) / step;
                EXPECT_NEAR(before, after, 0.1) << count << " points, at " << i;
            }
        }
}

TEST(SmoothCurve, TakesPointsInAnyOrderAndEachPlaceOnce)
{
    // Of the two points at x = 3 the first one, with 6, has to win; with 100 the curve would leave
    // the line y = 2x on which the others lie.
    const SmoothCurve curve({{4, 8}, {1, 2}, {3, 6}, {3, 100}, {2, 4}, {4, 8}});
    ASSERT_EQ(curve.points().size(), 4u);
    for (const double x : {1.0, 1.5, 2.75, 3.0, 3.9})
        EXPECT_NEAR(valueAt(curve, x), 2 * x, 1e-12);
}

/// The values of a polynomial at the numbers of the points.
std::vector<float> values(int count, double constant, double linear, double square = 0)
{
    std::vector<float> result;
    for (int x = 1; x <= count; ++x)
        result.push_back(static_cast<float>(constant + linear * x + square * x * x));
    return result;
}

TEST(BestFit, OffersItsCoefficients)
{
    // Some expectations need a calculation. Counted from an axis that starts at 0.5, 10 + 2x
    // becomes 11 + 2(x - 0.5). On the logarithmic axis the values 0.1 to 100 count as -1 to 2,
    // which is -2 + x. The 0 among the missing points is left out, but the points after it keep
    // their numbers, so 18 still belongs to x = 4.
    const struct {
        const char* what;
        int method;
        std::vector<float> values;
        std::function<void(PlottedChart&)> change;
        std::array<double, 3> coefficients;
    } cases[] = {
        {"a line", DVGPM_POINTSPLUSBFL, values(6, 10, 2), [](auto&) {}, {10, 2}},
        {"a curve", DVGPM_POINTSPLUSBFC, values(6, 10, 2, 3), [](auto&) {}, {10, 2, 3}},
        {"a subset's own degree", DVGPM_POINTSPLUSBFL, values(6, 10, 2, 3),
            [](auto& chart) { chart.naFitDegrees.Add(2); }, {10, 2, 3}},
        {"one that is out of range", DVGPM_POINTSPLUSBFC, values(6, 10, 2),
            [](auto& chart) { chart.naFitDegrees.Add(-7); }, {10, 2}},
        {"missing points", DVGPM_POINTSPLUSBFL, {12, 14, 0, 18, 20}, [](auto&) {}, {10, 2}},
        {"points out of view", DVGPM_POINTSPLUSBFC, {2, 8, 18, 32, 50, 72},
            [](auto& chart) { chart.nPointsToGraph = 3; }, {0, 0, 2}},
        {"only points in view", DVGPM_POINTSPLUSBFL2, {12, 14, 16, 70, 20, 90},
            [](auto& chart) { chart.nPointsToGraph = 3; }, {10, 2}},
        {"x from the start of the axis", DVGPM_POINTSPLUSBFL, values(6, 10, 2),
            [](auto& chart) { chart.nFitXFromMinimum = 1; }, {11, 2}},
        {"a logarithmic axis", DVGPM_POINTSPLUSBFL, {0.1f, 1, 10, 100},
            [](auto& chart) { chart.axes[FIRST_AXIS].nYScaleType = 2; }, {-2, 1}},
    };
    for (const auto& c : cases) {
        PlottedChart chart({c.values});
        chart.axes[FIRST_AXIS].nPlottingMethod = c.method;
        // Runs after the method is set and before drawing, since drawing is what calculates the
        // fit.
        c.change(chart);
        chart.draw(400, 300);
        // Cases that name two coefficients have 0 for the third, so a square term that should not
        // be there fails as well.
        for (std::size_t power = 0; power < 3; ++power)
            EXPECT_NEAR(chart.canvas.fitCoefficients[power], c.coefficients[power], 1e-4)
                << c.what << ' ' << power;
    }
}

} // namespace
