/*
 * Builds 3D charts from height functions and checks their axes, contour levels, hot spots and
 * pixels. Tests get a chart from solidChart, set its fields, and call Reinitialize where numbers
 * are enough or drawn where a picture is needed. Places in the cube, which goes from -10 to 10 in
 * each direction, become pixels by the view of the chart, so these are looked up after the drawing
 * that sets it. Data lie in rows, one for each subset: the index is the subset times the number of
 * points, plus the point. A SurfaceGrid made from the chart shows which of them a surface uses.
 */
#include "SolidChart.h"
#include "dvmethods.h"
#include "kinds/graph3d/BodyFaces.h"
#include "kinds/graph3d/ContourLevels.h"
#include "kinds/graph3d/SpaceLines.h"
#include "kinds/graph3d/SurfaceGrid.h"

#include <algorithm>
#include <cmath>
#include <gtest/gtest.h>
#include <limits>
#include <map>
#include <optional>
#include <set>

namespace {

constexpr COLORREF PAPER = RGB(255, 255, 255);
constexpr COLORREF RED = RGB(255, 0, 0);
constexpr COLORREF BLUE = RGB(0, 0, 255);

} // namespace

// Tries the cube in steps of 15 degrees around and 25 up and down, at several distances, zero
// among them. Fit has to come before at, as it scales the view to the area.
TEST(SolidView, KeepsTheCubeInItsAreaWhicheverWayItIsTurned)
{
    const RECT area = {40, 30, 700, 500};
    for (const double distance : {-25.0, -5.0, -1000.0, 0.0})
        for (int elevation = -50; elevation <= 50; elevation += 25)
            for (int azimuth = 0; azimuth < 360; azimuth += 15) {
                View view(azimuth, elevation, distance);
                view.Fit(area);
                // The three bits of the number choose the signs of x, y and z: corner 5 is (10,
                // -10, 10). One pixel beyond the area is allowed for rounding.
                for (int corner = 0; corner < 8; ++corner) {
                    const POINT p = view.at(
                        {corner & 1 ? 10.0 : -10.0, corner & 2 ? 10.0 : -10.0, corner & 4 ? 10.0 : -10.0});
                    EXPECT_TRUE(p.x >= 39 && p.x <= 701 && p.y >= 29 && p.y <= 501)
                        << azimuth << " " << elevation << " " << distance;
                }
            }
}

TEST(SolidAxes, CoverTheDataAndWhatTheHostFixes)
{
    const double nan = std::numeric_limits<double>::quiet_NaN();
    // The margin is 5 percent of the range: 500 to 1400 spans 900, so 45 is added at both ends. It
    // stops at zero, so 1 to 101 begins at 0 rather than -4. Equal values of 3 get the ends that
    // 2.7 to 3.3 would have with a margin of 0.03. Limits are bits, 1 for the lower end and 2 for
    // the upper one, so the 200 in the case with 1 has no effect.
    const struct {
        const char* what;
        std::vector<double> heights;
        int limits;
        double low, high;
        double expectedLow, expectedHigh;
        int exponent;
    } cases[] = {
        {"a margin on both sides", {500, 600, 1400, 900}, 0, 0, 0, 455, 1445, 0},
        {"zero stays the end", {0, 10, 20, 100}, 0, 0, 0, 0, 105, 0},
        {"margins don't cross zero", {1, 10, 20, 101}, 0, 0, 0, 0, 106, 0},
        {"all values are equal", {3, 3, 3, 3}, 0, 0, 0, 2.67, 3.33, 0},
        {"values that are no numbers", {nan, 10, 20, 10}, 0, 0, 0, 9.5, 20.5, 0},
        {"fixed lower end", {500, 600, 1400, 900}, 1, 100, 200, 100, 1445, 0},
        {"fixed ends in the wrong order", {500, 600, 1400, 900}, 3, 2000, 100, 100, 2000, 0},
        {"large numbers get a letter", {0, 1, 2, 250000}, 0, 0, 0, 0, 262500, 3},
    };
    for (const auto& c : cases) {
        const auto chart =
            solidChart(2, 2, [&](int s, int p) { return c.heights[static_cast<std::size_t>(2 * s + p)]; });
        chart->nYManualLimits = c.limits;
        chart->dYManualMin = c.low;
        chart->dYManualMax = c.high;
        // The second round must give the same ends: results of the first may not be taken for data
        // or limits of the host.
        for (int again = 0; again < 2; ++again) {
            ASSERT_EQ(chart->Reinitialize(), 1) << c.what;
            const SpaceAxis& axis = chart->spaceAxes[SpaceDirection::Y];
            EXPECT_NEAR(axis.dMin, c.expectedLow, 1e-3) << c.what;
            EXPECT_NEAR(axis.dMax, c.expectedHigh, 1e-3) << c.what;
            EXPECT_EQ(chart->nYExponent, c.exponent) << c.what;
        }
    }
}

// Eleven points span 10, and 5 percent of that is the 0.5 by which the x axis begins before zero.
// The other two axes keep zero as their end.
TEST(SolidAxes, OnlyXAxesGoBeyondDataThatBeginAtZero)
{
    const auto chart = solidChart(11, 11, [](int s, int p) { return s + p; });
    chart->Reinitialize();
    EXPECT_DOUBLE_EQ(chart->spaceAxes[SpaceDirection::X].dMin, -0.5);
    EXPECT_EQ(chart->spaceAxes[SpaceDirection::Y].dMin, 0);
    EXPECT_EQ(chart->spaceAxes[SpaceDirection::Z].dMin, 0);
}

TEST(SolidAxes, HaveTwoToSixSteps)
{
    // Steps of 3 percent take the span through more than a whole power of ten, so each change from
    // one round label step to the next is passed. Without a margin the axis is as long as the
    // span, which makes the division below exact but for rounding.
    for (double span = 1; span < 20; span *= 1.03) {
        const auto chart = solidChart(2, 2, [&](int s, int p) { return s + p ? span : 0; });
        chart->nRangeMarginPercent = 0;
        chart->Reinitialize();
        const double steps = span / chart->spaceAxes[SpaceDirection::Y].dLabelStep;
        EXPECT_TRUE(steps >= 2 && steps <= 6.0001) << span << " " << steps;
    }
}

// The largest value is 500000, so the data are divided by 1000 and the last one becomes 500. Doing
// it again at the next Reinitialize would leave 0.5, hence the three rounds.
TEST(SolidAxes, RescaleDataOnceAndTellThePower)
{
    const auto chart = solidChart(2, 2, [](int s, int p) { return 250000.0 * (s + p); });
    chart->nExponentsRescaleData = 1;
    for (int again = 0; again < 3; ++again) {
        chart->Reinitialize();
        EXPECT_EQ(chart->nYExponent, 3);
        EXPECT_EQ(chart->faYData[3], 500);
    }
    // Thousands stay as labels have them, and millions are whole in exports without decimals.
    for (const auto& [unit, text] : {std::pair(1e5, "250"), std::pair(1e6, "2500000")}) {
        // The exported value is the one where s + p is 1. In thousands, 250000 reads 250. For
        // 2500000 the unit would be a million, and 2.5 without decimals would lose its half, so
        // the whole number is written.
        const auto divided = solidChart(2, 2, [&](int s, int p) { return 2.5 * unit * (s + p); });
        divided->nExponentsRescaleData = 1;
        divided->nDataPrecision = 0;
        divided->Reinitialize();
        EXPECT_EQ(divided->TextExportValues({}, 0, 1).back(), text);
    }
}

// Checks the first level, their number and the text of the second one. Without nStepsFromMinimum
// the levels are multiples of the interval: -10 to 7 in steps of 5 gives -15, -10, -5, 0 and 5.
// With it they count from the lowest value: 0.5, 1.5, 2.5. An interval of 1e-9 over 1000 would ask
// for 1e12 levels, so their number has a limit.
TEST(SolidContour, StartsAtRoundLevelsAndAlwaysEnds)
{
    const struct {
        double low, high, interval;
        int fromMinimum;
        double first;
        int count;
        const char* text;
    } cases[] = {
        {2, 7, 5, 0, 0, 2, "5"},
        {-10, 7, 5, 0, -15, 5, "-10"},
        {2, 7, 5, 1, 2, 2, "7"},
        {0.5, 3, 1, 1, 0.5, 3, "1.5"},
        {-0.3, 0.3, 0.3, 1, -0.3f, 3, "0.0"},
        {0, 1000, 1e-9, 0, 0, 1026, "0.000000001"},
    };
    for (const auto& c : cases) {
        // Just the first value is low, and the other three are high, so both ends of the range are
        // known.
        const auto chart = solidChart(2, 2, [&](int s, int p) { return s + p ? c.high : c.low; });
        chart->dContourInterval = c.interval;
        chart->nStepsFromMinimum = c.fromMinimum;
        chart->Reinitialize();
        const ContourLevels levels(*chart);
        EXPECT_EQ(levels[0], c.first);
        EXPECT_EQ(levels.count(), c.count);
        EXPECT_EQ(levels.text(1), c.text);
    }
}

TEST(SolidContour, GoesAsFarAsTheHostWants)
{
    // The values 0 to 3 go into nContourManualLimits as they are: 1 fixes the lower end, 2 the
    // upper one and 3 both. The numbers 20 and 60 are set in every case, so an end that isn't
    // fixed must ignore its number.
    enum Fixed { Neither, Minimum, Maximum, Both };
    const struct {
        Fixed fixed;
        double first, last;
    } cases[] = {{Neither, 0, 100}, {Minimum, 20, 100}, {Maximum, 0, 60}, {Both, 20, 60}};
    for (const auto& c : cases) {
        const auto chart = solidChart(2, 2, [](int s, int p) { return 100 * s * p; });
        chart->dContourInterval = 10;
        chart->nContourManualLimits = c.fixed;
        chart->dContourManualMin = 20;
        chart->dContourManualMax = 60;
        chart->Reinitialize();
        const ContourLevels levels(*chart);
        EXPECT_EQ(levels[0], c.first) << c.fixed;
        EXPECT_EQ(levels[levels.count() - 1], c.last) << c.fixed;
    }
}

TEST(SolidPicture, NearerBarsHideFartherOnes)
{
    // Two rows of bars, the red one in front when seen from one side, the blue one from the other.
    for (const int azimuth : {0, 180}) {
        // Two subsets of one point each, so each row is a single bar. At azimuth 0 the viewer is
        // on the side of high z, where the second, blue one stands; half a turn brings the red one
        // to the front.
        const auto chart = solidChart(2, 1, [](int, int) { return 10; });
        chart->nPolyMode = static_cast<int>(PolyMode::Bars);
        chart->nPlottingMethod = DVGPM_SURFACE;
        chart->dwaSubsetColors = {RED, BLUE};
        chart->nYManualLimits = 3;
        chart->dYManualMin = 0;
        chart->dYManualMax = 11;
        chart->nDegreeOfRotation = azimuth;
        const Pixels pixels = drawn(*chart, 400, 300);
        // Halfway between floor and center, well below the top of a bar: 10 on an axis up to 11
        // reaches 8.2 in the cube.
        const POINT middle = chart->view.at({0, -5, azimuth == 0 ? 8.0 : -8.0});
        EXPECT_EQ(pixels.at(middle.x, middle.y), azimuth == 0 ? BLUE : RED) << azimuth;
    }
}

using CellCorners = std::array<Place, 4>;

/// How near a cell is where it covers a place of the picture
std::optional<double> nearnessAt(const View& view, const CellCorners& cell, POINT at)
{
    // Counts the edges of the projected cell that lie to the right of the place; an odd number
    // means it is inside. An edge is taken only if its ends are on different sides of the row, so
    // the division is never by zero.
    bool isInside = false;
    for (std::size_t i = 0; i < cell.size(); ++i) {
        const PicturePoint from = view(cell[i]), to = view(cell[(i + 1) % 4]);
        if ((from.y > at.y) != (to.y > at.y) &&
            at.x < from.x + (at.y - from.y) / (to.y - from.y) * (to.x - from.x))
            isInside = !isInside;
    }
    if (!isInside)
        return {};
    // Nearness can't be read from a pixel, so the cell is sampled in steps of a tenth, and the
    // sample whose projection comes closest to the place counts. The result is thus approximate,
    // and whoever compares two of them has to leave some room.
    double least = 1e9, nearness = 0;
    for (double u = 0; u <= 1; u += 0.1)
        for (double v = 0; v <= 1; v += 0.1) {
            // Goes along two opposite edges by u and then across between them by v. This needs the
            // corners in their order around the cell, with 0 to 1 and 3 to 2 running the same way.
            const Place place = between(between(cell[0], cell[1], u), between(cell[3], cell[2], u), v);
            const PicturePoint p = view(place);
            if (const double distance = std::hypot(p.x - at.x, p.y - at.y); distance < least) {
                least = distance;
                nearness = view.nearness(place);
            }
        }
    return nearness;
}

// Draws the same heights over grids of several shapes, as a surface and as polygons of the host,
// and asks at the middle of each cell whether a nearer one should have been seen instead. The cell
// that was drawn is known by its color.
TEST(SolidPicture, NearerCellsHideFartherOnesOnAnyGrid)
{
    constexpr int side = 13;
    // Twelve steps make a full turn, so on the round grid the last point of a ring meets the first
    // one.
    constexpr double turn = 2 * 3.14159265358979 / (side - 1);
    const struct {
        const char* what;
        std::function<Place(int s, int p)> at;
    } cases[] = {
        {"even",
            [](int s, int p) {
                return Place{p * 1.0, 0, s * 1.0};
            }},
        {"one place off",
            [](int s, int p) {
                // A shift too small to see, but enough that the places no longer have even
                // distances.
                return Place{p + (s == 3 && p == 4 ? 0.001 : 0), 0, s * 1.0};
            }},
        {"sheared",
            [](int s, int p) {
                return Place{p + 0.8 * s, 0, s + 0.1 * p};
            }},
        {"measured",
            [](int s, int p) {
                // The remainders give offsets of up to 0.32 and 0.3 that look irregular but are
                // the same in each run.
                return Place{p + s * 7 % 5 * 0.08, 0, s + p * 3 % 7 * 0.05};
            }},
        {"backward",
            [](int s, int p) {
                return Place{-p * 1.0, 0, s * 1.0};
            }},
        {"round",
            [](int s, int p) {
                return Place{(s + 2) * std::cos(p * turn), 0, (s + 2) * std::sin(p * turn)};
            }},
    };
    for (const auto& c : cases)
        for (const bool byHost : {false, true})
            for (int azimuth = 10; azimuth < 360; azimuth += 120) {
                const auto chart = solidChart(
                    side, side, [](int s, int p) { return 3 * std::sin(s * 0.9) * std::cos(p * 0.8); });
                chart->nPlottingMethod = DVGPM_SURFACE;
                chart->nElevation = 15;
                chart->nDegreeOfRotation = azimuth;
                for (int s = 0; s < side; ++s)
                    for (int p = 0; p < side; ++p) {
                        chart->faXData[s * side + p] = static_cast<float>(c.at(s, p).x);
                        chart->faZData[s * side + p] = static_cast<float>(c.at(s, p).z);
                        // Each value gets a color of its own. The largest part is 12 * 16 = 192,
                        // so none overflows, and a pixel leads back to its cell.
                        chart->dwaCellColors.Add(RGB(255, s * 16, p * 16));
                    }
                chart->Reinitialize();
                // Filled after Reinitialize, as placeOf needs the axes that it computes.
                std::map<COLORREF, CellCorners> cells;
                for (int s = 0; s + 1 < side; ++s)
                    for (int p = 0; p + 1 < side; ++p) {
                        const auto at = [&](int row, int column) {
                            return chart->placeOf(chart->cellOf(row, column));
                        };
                        cells[RGB(255, s * 16, p * 16)] = {
                            at(s, p), at(s + 1, p), at(s + 1, p + 1), at(s, p + 1)};
                    }
                if (byHost) {
                    chart->nPolyMode = static_cast<int>(PolyMode::HostPolygons);
                    // The map hands the polygons over by color, which says nothing about their
                    // depth. The picture can be right only if the chart finds the order itself.
                    for (const auto& [color, cell] : cells) {
                        DVPOLYGON polygon{{}, 4, static_cast<std::uint32_t>(color), 1, 0};
                        for (std::size_t i = 0; i < 4; ++i)
                            for (std::size_t k = 0; k < 3; ++k)
                                polygon.v[i][k] = static_cast<float>(k == 0   ? cell[i].x
                                                                     : k == 1 ? cell[i].y
                                                                              : cell[i].z);
                        chart->MeshList.polygons.push_back(polygon);
                    }
                }
                const Pixels pixels = drawn(*chart, 800, 600);
                int wrong = 0;
                for (const auto& [unused, cell] : cells) {
                    const POINT at = chart->view.at(between(cell[0], cell[2], 0.5));
                    const auto shown = cells.find(pixels.at(at));
                    if (shown == cells.end())
                        continue; // an edge
                    const std::optional<double> nearness = nearnessAt(chart->view, shown->second, at);
                    // Another cell over the same place is wrongly hidden if it is nearer by more
                    // than 1; that room covers the coarse samples of nearnessAt. Where the shown
                    // cell does not contain the place by its projection, nothing is counted.
                    for (const auto& [color, other] : cells)
                        if (const auto there = nearnessAt(chart->view, other, at); there && nearness)
                            wrong += *there > *nearness + 1;
                }
                EXPECT_EQ(wrong, 0) << c.what << " " << byHost << " " << azimuth;
            }
}

// A smooth surface must cover the paper wherever its cells are, from several sides, shaded as well
// as in contour bands.
TEST(SolidPicture, SurfacesStandUprightAndHaveNoHoles)
{
    const auto chart = solidChart(
        41, 41, [](int s, int p) { return 0.2 * std::sin(s * 0.3) * std::cos(p * 0.2) + s * 0.1; });
    chart->nShadingStyle = 1;
    chart->dwaSubsetColors = {RGB(0, 90, 180)};
    for (const int method : {DVGPM_SURFACESHADING, DVGPM_SURFACECONTOUR})
        for (const int azimuth : {20, 135, 250}) {
            chart->nPlottingMethod = method;
            chart->nContourEdgesHidden = 1;
            chart->nElevation = 40;
            chart->nDegreeOfRotation = azimuth;
            // No grid lines: one behind a hole would be taken for the surface, as the check below
            // counts just paper.
            chart->nGridLineControl = 3;
            const Pixels pixels = drawn(*chart, 500, 400);
            // Every place well inside the surface is covered.
            int open = 0;
            // Two lines at the border are left out. In each other cell, eight places along the
            // diagonal are tested, so a gap between neighbors is found too.
            for (int s = 2; s < 38; ++s)
                for (int p = 2; p < 38; ++p) {
                    const POINT from = chart->view.at(chart->placeOf(chart->cellOf(s, p)));
                    const POINT to = chart->view.at(chart->placeOf(chart->cellOf(s + 1, p + 1)));
                    for (int i = 0; i < 8; ++i)
                        open += pixels.at(from.x + (to.x - from.x) * i / 8,
                                    from.y + (to.y - from.y) * i / 8) == PAPER;
                }
            EXPECT_EQ(open, 0) << method << " " << azimuth;
            // Pixels count downward, so the top of the cube must have the smaller y.
            EXPECT_LT(chart->view.at({0, 10, 0}).y, chart->view.at({0, -10, 0}).y);
        }
}

// Turns the chart in three sizes of window and takes the boxes of the labels from their hot spots.
// They have to be inside the picture and may not overlap.
TEST(SolidPicture, LabelsNeverCoverEachOtherNorLeaveThePicture)
{
    const auto chart = solidChart(12, 30, [](int s, int p) { return 1000.0 * s * p; });
    chart->nXLabelHotSpots = chart->nYLabelHotSpots = chart->nZLabelHotSpots = 1;
    const SIZE sizes[] = {{400, 300}, {1600, 1000}, {250, 600}};
    for (const SIZE size : sizes)
        for (const int elevation : {-30, 0, 10, 35, 50})
            for (int azimuth = 0; azimuth < 360; azimuth += 23) {
                // Steps of 23 degrees also reach odd angles, where labels of two axes come close
                // to each other.
                chart->nDegreeOfRotation = azimuth;
                chart->nElevation = elevation;
                chart->Reinitialize();
                chart->ResetImage(size.cx, size.cy);
                int perAxis[3] = {};
                for (const HotSpot& spot : chart->canvas.hsData) {
                    // Sorts hot spots by axis. Kind 19 belongs to the upright axis, which has
                    // labels in all these views.
                    ++perAxis[spot.kind == 21 ? 0 : spot.kind == 19 ? 1 : 2];
                    const RECT box = {spot.left, spot.top, spot.right, spot.bottom};
                    EXPECT_TRUE(
                        box.left >= 0 && box.right <= size.cx && box.top >= 0 && box.bottom <= size.cy)
                        << size.cx << " " << azimuth << " " << elevation;
                    for (const HotSpot& other : chart->canvas.hsData)
                        EXPECT_TRUE(
                            &spot == &other ||
                            !IntersectRect(nullptr, box, {other.left, other.top, other.right, other.bottom}))
                            << size.cx << " " << azimuth << " " << elevation;
                }
                // Of the elevations here just -30 is below -10. There the two axes on the floor
                // have no labels at all.
                const bool hasFloor = elevation >= -10;
                EXPECT_TRUE((perAxis[0] > 0) == hasFloor && perAxis[1] > 1 && (perAxis[2] > 0) == hasFloor)
                    << size.cx << " " << azimuth << " " << elevation;
            }
}

// Point 2 has the null value, so the line must stop at point 1 and go on at point 3. All heights
// are equal: a line drawn across the gap would pass right through the middle between these two.
TEST(SolidPicture, MissingPointsBreakLines)
{
    const auto chart = solidChart(1, 5, [](int, int p) { return p == 2 ? -7 : 5; });
    chart->nPolyMode = static_cast<int>(PolyMode::Points);
    chart->nPlottingMethod = 1;
    // Far from all data, so that only the height can make a point count as missing.
    chart->dXNullValue = chart->dZNullValue = -1e9;
    chart->dYNullValue = -7;
    chart->nDataHotSpots = 1;
    chart->dwaSubsetColors = {RED};
    chart->nGridLineControl = 3;
    const Pixels pixels = drawn(*chart, 400, 300);
    const auto between = [&](int from, int to) {
        const POINT a = chart->view.at(chart->placeOf(from));
        const POINT b = chart->view.at(chart->placeOf(to));
        const int x = (a.x + b.x) / 2, y = (a.y + b.y) / 2;
        // The box of what differs from the paper, within five by five pixels; it is empty if no
        // line passes.
        const RECT ink = pixels.ink({x - 2, y - 2, x + 3, y + 3}, PAPER);
        return ink.right > ink.left;
    };
    EXPECT_TRUE(between(0, 1));
    EXPECT_FALSE(between(1, 3));
    // Four of five: the missing point has no hot spot either.
    EXPECT_EQ(chart->canvas.hsData.GetSize(), 4);
}

// The value 12 lies beyond the end of the axis at 10. A line from 6 to 12 gets to 9 halfway, so
// 2.5 and 3.5 are still drawn. At 2.8 it would be at 10.8, which has to be cut off.
TEST(SolidPicture, CutsLinesAndAreasAtTheEndOfTheirAxis)
{
    constexpr double heights[] = {2, 4, 6, 12, 6, 4, 2};
    enum { LINES = 1, AREAS = 3 };
    for (const int method : {LINES, AREAS}) {
        const auto chart = solidChart(1, 7, [&](int, int p) { return heights[p]; });
        chart->nPolyMode = static_cast<int>(PolyMode::Points);
        chart->nPlottingMethod = method;
        // None of the heights is -1, so no point is taken for missing.
        chart->dXNullValue = chart->dYNullValue = chart->dZNullValue = -1;
        chart->dwaSubsetColors = {RED};
        chart->nGridLineControl = 3;
        chart->nYManualLimits = 3;
        chart->dYManualMin = 0;
        chart->dYManualMax = 10;
        chart->nDegreeOfRotation = 20;
        const Pixels pixels = drawn(*chart, 600, 450);
        // Turns numbers of the axes into a place in the cube and then into a pixel. Two pixels to
        // either side are tried, and a clear surplus of red is enough, since smoothed lines mix
        // with the paper.
        const auto isRedAt = [&](double point, double height) {
            const Place place = {chart->spaceAxes[SpaceDirection::X].at(point),
                chart->spaceAxes[SpaceDirection::Y].at(height), chart->spaceAxes[SpaceDirection::Z].at(0)};
            const POINT at = chart->view.at(place);
            for (int x = at.x - 2; x <= at.x + 2; ++x)
                if (GetRValue(pixels.at(x, at.y)) > GetGValue(pixels.at(x, at.y)) + 100)
                    return true;
            return false;
        };
        EXPECT_TRUE(isRedAt(2.5, 9) && isRedAt(3.5, 9)) << method;
        EXPECT_FALSE(isRedAt(2.8, 10.8) || isRedAt(3.2, 10.8)) << method;
        // Below the peak there is red just when the area down to the floor is filled, which tells
        // the two methods apart.
        EXPECT_EQ(isRedAt(3, 9), method == AREAS);
    }
}

TEST(SolidPicture, AreasStandOneBehindTheOther)
{
    // A tall one behind a low one
    for (const int azimuth : {0, 75, 95, 180, 270}) {
        // The middle subset is the tall blue one, and lower red ones stand on both sides of it. At
        // 75 and 95 degrees the areas are seen almost from their edge, where their order is
        // hardest to tell.
        const auto chart = solidChart(3, 4, [&](int s, int) { return s == 1 ? 10 : 4; });
        chart->nPolyMode = static_cast<int>(PolyMode::Points);
        chart->nPlottingMethod = 3;
        chart->dXNullValue = chart->dYNullValue = chart->dZNullValue = -1;
        chart->dwaSubsetColors = {RED, BLUE, RED};
        chart->nYManualLimits = 1;
        chart->dYManualMin = 0;
        chart->nDegreeOfRotation = azimuth;
        const Pixels pixels = drawn(*chart, 600, 450);
        // Which red area is in front depends on the side of the viewer. Close to the floor all
        // three have ink, so blue there would mean that the tall one was painted over a nearer
        // one.
        const double z = chart->view.eye().z > 0 ? 2 : 0;
        const Place middle = {0, -9, chart->spaceAxes[SpaceDirection::Z].at(z)};
        EXPECT_EQ(pixels.at(chart->view.at(middle)), RED) << azimuth;
    }
}

TEST(SolidPicture, EndsWhereTheHostEndsItsAxes)
{
    // Low at the first point, which the fixed x axis leaves out: no wall stands there.
    const auto chart = solidChart(4, 4, [](int, int p) { return p ? 1500 : 0; });
    // The x axis goes from 1 to 2 and so leaves out point 0, the only low one. What remains is
    // flat and near the top of the cube.
    chart->dwaSubsetColors = {RED, RED};
    chart->nGridLineControl = 3;
    chart->nXManualLimits = 3;
    chart->dXManualMin = 1;
    chart->dXManualMax = 2;
    for (const int method : {DVGPM_WIREFRAME, DVGPM_SURFACE}) {
        chart->nPlottingMethod = method;
        const Pixels pixels = drawn(*chart, 400, 300);
        const POINT wall = chart->view.at({-HALF_CUBE, -5, 0});
        const POINT edge = chart->view.at({-HALF_CUBE, 0, 0});
        int inside = 0;
        for (int y = chart->rcGraphArea.top; y < chart->rcGraphArea.bottom; ++y)
            for (int x = chart->rcGraphArea.left; x < chart->rcGraphArea.right; ++x) {
                if (pixels.at(x, y) != RED)
                    continue;
                ++inside;
                // Anything red at or below this height would be the slope down to point 0,
                // standing like a wall at the end of the axis.
                EXPECT_LT(y, wall.y) << method;
            }
        EXPECT_GT(inside, edge.x > 0 ? 50 : 0) << method;
    }
}

// The axis ends between points, at 0.5 and 2.5, so the surface is cut through its cells. With
// nSkirts the cut side is closed by a wall down from the surface; without it one looks past the
// edge.
TEST(SolidPicture, ClosesSolidSurfacesWhereTheyAreCut)
{
    const auto chart = solidChart(4, 4, [](int, int) { return 1500; });
    chart->dwaSubsetColors = {RED, RED};
    chart->nPlottingMethod = DVGPM_SURFACE;
    chart->nXManualLimits = 3;
    chart->dXManualMin = 0.5;
    chart->dXManualMax = 2.5;
    chart->nDegreeOfRotation = 60;
    for (const int skirts : {0, 1}) {
        chart->nSkirts = skirts;
        const Pixels pixels = drawn(*chart, 400, 300);
        // A place on the cut side, halfway down: red if a wall stands there.
        EXPECT_EQ(pixels.at(chart->view.at({-HALF_CUBE, -5, 0.7})) == RED, skirts == 1);
    }
}

// The infinite value is at an inner point, where four cells meet, so exactly these four must not
// exist.
TEST(SolidPicture, LeavesOutWhatIsNoNumber)
{
    const auto chart = solidChart(4, 4,
        [](int s, int p) { return s == 1 && p == 1 ? std::numeric_limits<double>::infinity() : 1000.0 * s; });
    chart->Reinitialize();
    int missing = 0;
    const SurfaceGrid grid(*chart);
    SurfaceGrid::forEachCell(grid.whole(), [&](SurfaceGrid::Cell cell) { missing += !grid.exists(cell); });
    EXPECT_EQ(missing, 4);
    for (const int method : {DVGPM_WIREFRAME, DVGPM_SURFACESHADING, DVGPM_PIXELS, DVGPM_SURFACECONTOUR}) {
        chart->nPlottingMethod = method;
        // No pixels are checked here. Each method just has to get through infinite numbers and
        // return.
        drawn(*chart, 300, 200);
    }
}

// A surface of 250000 values in a picture of 300 by 200 is drawn from fewer lines. Lone peaks,
// pits and colors must still be among those chosen.
TEST(SolidPicture, KeepsWhatStandsOutAmongMoreValuesThanPixels)
{
    constexpr int SIDE = 500;
    const auto chart = solidChart(SIDE, SIDE, [](int s, int p) {
        // The first values fix the range at -10 to 10, so the peaks set later don't change the
        // axis.
        return s + p == 0 ? -10 : s + p == 1 ? 10 : 0;
    });
    chart->dwaCellColors.SetSize(SIDE * SIDE);
    drawn(*chart, 300, 200);
    // Builds a new grid from the present data and tells whether each of these values is one of its
    // nodes. The grid must have less than half of the rows, or keeping them would prove nothing.
    const auto keeps = [&](std::initializer_list<int> cells) {
        const SurfaceGrid grid(*chart);
        EXPECT_LT(grid.rows(), SIDE / 2);
        return std::ranges::all_of(cells, [&](int cell) {
            for (int row = 0; row < grid.rows(); ++row)
                for (int column = 0; column < grid.columns(); ++column)
                    if (grid.node(row, column).cell == cell)
                        return true;
            return false;
        });
    };
    for (const int row : {100, 233, 301, 302, 407}) {
        // A peak, a lower one in the next row but far to the side, and a pit right beside the
        // first: all three compete for the few rows around them.
        const int one = row * SIDE + 250, other = (row + 1) * SIDE + 90, beside = one + 1;
        chart->faYData[one] = 8;
        chart->faYData[other] = 5;
        chart->faYData[beside] = -8;
        EXPECT_TRUE(keeps({one, other, beside})) << row;
        // Heights are level again before the color is tried, so that alone has to make the value
        // stand out.
        chart->faYData[one] = chart->faYData[other] = chart->faYData[beside] = 0;
        chart->dwaCellColors[one] = RED;
        EXPECT_TRUE(keeps({one})) << row;
        chart->dwaCellColors[one] = 0;
    }
}

// A wall about one value thick crosses the surface at several slopes. Thinning must not tear it,
// with level ground or with small noise around it. Even the steepest one ends at row 494 of 500,
// so it passes through all points.
TEST(SolidPicture, KeepsThinWallsClosedInAnyDirection)
{
    constexpr int SIDE = 500;
    for (const double slope : {0.1, 0.35, 0.6, 0.95})
        for (const double noise : {0.0, 0.5}) {
            const auto chart = solidChart(SIDE, SIDE, [&](int s, int p) {
                return std::abs(s - slope * p - 20) <= 0.5 ? 8 + noise * (p % 7) / 7
                                                           : noise * ((s * 31 + p * 17) % 101) / 101;
            });
            drawn(*chart, 300, 200);
            const SurfaceGrid grid(*chart);
            for (int column = 3; column < grid.columns() - 2; ++column) {
                bool isClosed = false;
                for (int row = 0; row < grid.rows(); ++row)
                    isClosed |= grid.node(row, column - 1).height > 4 && grid.node(row, column).height > 4;
                ASSERT_TRUE(isClosed) << slope << ", " << noise << ": " << column;
            }
        }
}

// With three of ten values missing, the thinned surface should look nearly whole, since a present
// value nearby can stand in. With eight of ten missing, it must show that.
TEST(SolidPicture, HasGapsWhereMostValuesAreMissing)
{
    constexpr int SIDE = 500;
    for (const int missing : {3, 8}) {
        const auto chart = solidChart(SIDE, SIDE, [](int s, int p) {
            return s + p == 0 ? -10 : s + p == 1 ? 10 : 0;
        });
        // Begins at 2 to keep the first two values, which hold the range at -10 to 10.
        for (int cell = 2; cell < SIDE * SIDE; ++cell)
            if (cell * 7919LL % 1009 % 10 < missing)
                chart->faYData[cell] = NAN;
        drawn(*chart, 300, 200);
        const SurfaceGrid grid(*chart);
        // Tenths of the cells in this column that don't exist. A cell needs four corners: with 7
        // of 10 values present and nothing done about it, just 0.7 to the fourth, a quarter, would
        // exist.
        const auto gapsIn = [&](int column) {
            int gaps = 0;
            for (int row = 0; row + 1 < grid.rows(); ++row)
                gaps += !grid.exists({row, column});
            return 10 * gaps / grid.rows();
        };
        for (const int column : {0, grid.columns() / 2, grid.columns() - 2})
            EXPECT_TRUE(missing < 5 ? gapsIn(column) < missing : gapsIn(column) >= missing)
                << missing << ": " << column << ", " << gapsIn(column);
    }
}

// One point has neither x nor z in any subset. The grid is too small to be thinned and keeps that
// line, so the cells on both sides of it, 4 and 5, have to be open.
TEST(SolidPicture, IsOpenWhereALineLacksItsPlaces)
{
    constexpr int SIDE = 12, LOST = 5;
    const auto chart = solidChart(SIDE, SIDE, [](int s, int p) { return s + p; });
    for (int row = 0; row < SIDE; ++row)
        chart->faXData[row * SIDE + LOST] = chart->faZData[row * SIDE + LOST] = NAN;
    drawn(*chart, 300, 200);
    const SurfaceGrid grid(*chart);
    ASSERT_EQ(grid.columns(), SIDE);
    for (int column = 0; column + 1 < SIDE; ++column)
        EXPECT_EQ(grid.exists({3, column}), column != LOST - 1 && column != LOST) << column;
}

/// Others would move with them, and a live surface shake.
TEST(SolidPicture, KeepsItsLinesWhenValuesOfOneStandOut)
{
    constexpr int SIDE = 500;
    const auto chart = solidChart(SIDE, SIDE, [](int s, int p) {
        return s + p == 0 ? -10 : s + p == 1 ? 10 : 0;
    });
    drawn(*chart, 300, 200);
    // The last row is far from the values changed below, so its cells show which columns the grid
    // has chosen.
    const auto cellsInLastRow = [&] {
        const SurfaceGrid grid(*chart);
        std::vector<int> cells;
        for (int column = 0; column < grid.columns(); ++column)
            cells.push_back(grid.node(grid.rows() - 1, column).cell);
        return cells;
    };
    const std::vector<int> before = cellsInLastRow();
    // Six values of one column now stand out. The grid may bend there, but the last row must keep
    // the same cells.
    for (int row = 100; row < 106; ++row)
        chart->faYData[row * SIDE + 250] = 8;
    EXPECT_EQ(cellsInLastRow(), before);
}

// All rows have the same x and z and differ just in height, so they form an upright tube. Seen
// from above they coincide, yet none may be dropped as too close to its neighbor. The 90 points
// reach an angle of 6.23, almost a full circle.
TEST(SolidPicture, KeepsRowsThatStandAboveEachOther)
{
    const auto chart = solidChart(39, 90, [](int s, int) { return s; });
    for (int cell = 0; cell < 39 * 90; ++cell) {
        const double angle = cell % 90 * 0.07;
        chart->faXData[cell] = static_cast<float>(std::cos(angle));
        chart->faZData[cell] = static_cast<float>(std::sin(angle));
    }
    // Row and point are both in the color, so a pixel tells which cell it shows.
    const auto color = [](int cell) { return RGB(100 + cell / 90, cell % 90, 200); };
    for (int cell = 0; cell < 39 * 90; ++cell)
        chart->dwaCellColors.Add(color(cell));
    chart->nPlottingMethod = DVGPM_SURFACE;
    const Pixels pixels = drawn(*chart, 1600, 1000);
    const SurfaceGrid grid(*chart);
    EXPECT_EQ(grid.rows(), 39);
    EXPECT_EQ(grid.columns(), 90);
    int shown = 0;
    SurfaceGrid::forEachCell(grid.whole(), [&](SurfaceGrid::Cell cell) {
        const Place middle = between(grid.corner(cell, 0).place, grid.corner(cell, 2).place, 0.5);
        // A cell is painted in the color of its first corner. The tube hides part of itself, so
        // just 1000 of the 38 * 89 = 3382 cells need to be seen.
        shown += pixels.at(chart->view.at(middle)) == color(grid.corner(cell, 0).cell);
    });
    EXPECT_GT(shown, 1000);
}

// The x axis begins at 3.995, so the cut needs point 3 and nothing before it. A peak at point 1
// must leave the picture as it was, pixel for pixel. Both ends of the y axis are fixed, so the
// peak can't change the scale either.
TEST(SolidPicture, SurfacesAreCutFromTheNextLineOutsideOfTheCube)
{
    const auto chart = solidChart(9, 9, [](int s, int p) { return s + p; });
    chart->nPlottingMethod = DVGPM_SURFACESHADING;
    chart->nXManualLimits = chart->nYManualLimits = 3;
    chart->dXManualMin = 3.995;
    chart->dXManualMax = 8;
    chart->dYManualMax = 100;
    const Pixels calm = drawn(*chart, 400, 300);
    chart->faYData[4 * 9 + 1] = 90;
    EXPECT_TRUE(drawn(*chart, 400, 300) == calm);
}

// Two subsets make a single row of three cells, with no neighbor on either side to compare depth
// with. The fourth color belongs to the last point, where no cell begins.
TEST(SolidPicture, ColorsCellsThatHaveNoneBehindOrBeforeThem)
{
    const auto chart = solidChart(2, 4, [](int, int) { return 5; });
    chart->nPlottingMethod = DVGPM_SURFACE;
    chart->nDegreeOfRotation = 0;
    chart->nElevation = 50;
    const COLORREF colors[] = {RGB(255, 0, 0), RGB(0, 255, 0), RGB(0, 0, 255), 0};
    for (int cell = 0; cell < 8; ++cell)
        chart->dwaCellColors.Add(colors[cell % 4]);
    const Pixels pixels = drawn(*chart, 500, 400);
    for (int point = 0; point < 3; ++point) {
        // The middle of the diagonal is the middle of the cell, away from its outline.
        const POINT one = chart->view.at(chart->placeOf(chart->cellOf(0, point)));
        const POINT other = chart->view.at(chart->placeOf(chart->cellOf(1, point + 1)));
        EXPECT_EQ(pixels.at((one.x + other.x) / 2, (one.y + other.y) / 2), colors[point]) << point;
    }
}

TEST(SolidPicture, ColorsHeightsByTheirLevels)
{
    constexpr COLORREF bands[] = {RED, BLUE, RGB(0, 200, 0), RGB(200, 0, 200)};
    constexpr COLORREF floor = RGB(200, 200, 120);
    // Bands are counted from the first level. At 0.5 with steps of 0.1, a height of 0.7 is exactly
    // the third level and must get the third color despite rounding. An axis from 12 to 14 cuts
    // the surface but not the colors on the floor. Heights of 0 to 4 are below a first level of
    // 100 and get the floor color.
    const struct {
        const char* what;
        std::function<double(int, int)> height;
        double interval, first;
        double low, high; ///< of the axis
        std::vector<COLORREF> expected;
    } cases[] = {
        {"exactly a level", [](int s, int) { return s < 2 ? 0.0 : 0.7; }, 0.1, 0.5, 0, 0, {bands[2]}},
        {"beyond the ends of the axis", [](int s, int) { return s * 10.0; }, 10, 0, 12, 14,
            {bands[0], bands[1], bands[2], bands[3]}},
        {"below the first level", [](int s, int) { return s * 1.0; }, 10, 100, 0, 0, {floor}},
    };
    for (const auto& c : cases) {
        const auto chart = solidChart(5, 5, c.height);
        chart->dwaSubsetColors = {bands[0], bands[1], bands[2], bands[3]};
        chart->nFloorColor = floor;
        chart->dContourInterval = c.interval;
        chart->nContourManualLimits = 1;
        chart->dContourManualMin = c.first;
        chart->nYManualLimits = c.high > 0 ? 3 : 0;
        chart->dYManualMin = c.low;
        chart->dYManualMax = c.high;
        chart->nShowContour = 4;
        chart->nElevation = 40;
        chart->nGridLineControl = 3;
        chart->nPlottingMethod = DVGPM_PIXELS;
        const Pixels pixels = drawn(*chart, 400, 300);
        for (const COLORREF color : c.expected) {
            int found = 0;
            // Walks over the floor from back to front in 39 steps and wants at least three hits,
            // so that a single mixed pixel is not enough.
            for (double z = -9.5; z < 10; z += 0.5)
                found += pixels.at(chart->view.at({1.3, -HALF_CUBE, z})) == color;
            EXPECT_GT(found, 2) << c.what << " " << color;
        }
    }
}

// All bands are red, so whatever isn't red at a data point must be an edge. Most of the 49 inner
// points have to show one, also when the view runs straight along the rows.
TEST(SolidPicture, ContoursHaveEdgesInEveryView)
{
    const auto chart = solidChart(9, 9, [](int s, int p) { return s * p; });
    chart->nPlottingMethod = DVGPM_SURFACECONTOUR;
    chart->dwaSubsetColors = {RED, RED, RED, RED, RED, RED, RED, RED, RED};
    for (const int azimuth : {0, 45, 90}) {
        chart->nDegreeOfRotation = azimuth;
        const Pixels pixels = drawn(*chart, 400, 300);
        int edges = 0;
        for (int s = 1; s < 8; ++s)
            for (int p = 1; p < 8; ++p)
                edges += pixels.at(chart->view.at(chart->placeOf(chart->cellOf(s, p)))) != RED;
        EXPECT_GT(edges, 30) << azimuth;
    }
}

TEST(SolidPicture, LightComesLevelOverTheRightShoulder)
{
    // The front keeps nearly its own color, (0, 100, 200), while the top gets about 0.6 of it, as
    // the light comes from the side of the viewer and not from above. Style 0 mixes the shade with
    // white. The top is met at 9, just below the 9.05 that a height of 10 reaches on an axis up to
    // 10.5.
    const struct {
        const char* what;
        int style, elevation;
        Place place;
        COLORREF color;
    } cases[] = {
        {"the front", 1, 0, {0, -5, 6.6}, RGB(0, 101, 202)},
        {"the front, toward white", 0, 0, {0, -5, 6.6}, RGB(180, 210, 239)},
        {"the top", 1, 50, {0, 9, 0}, RGB(0, 61, 123)},
    };
    for (const auto& c : cases) {
        const auto chart = solidChart(1, 1, [](int, int) { return 10; });
        chart->nPolyMode = static_cast<int>(PolyMode::Bars);
        chart->nPlottingMethod = DVGPM_SURFACESHADING;
        chart->dwaSubsetColors = {RGB(0, 100, 200)};
        chart->nShadingStyle = c.style;
        chart->nElevation = c.elevation;
        chart->nYManualLimits = 3;
        chart->dYManualMin = 0;
        chart->dYManualMax = 10.5;
        EXPECT_EQ(drawn(*chart, 400, 300).at(chart->view.at(c.place)), c.color) << c.what;
    }
}

TEST(SolidPicture, FillsWideWindowsAndShrinksWithDistance)
{
    const auto chart = solidChart(4, 4, [](int s, int p) { return s + p; });
    // Width of the cube in pixels. In this view low x is on the right, so the difference is
    // positive in this order.
    const auto width = [&](int windowWidth, float distance) {
        chart->fViewDistance = distance;
        drawn(*chart, windowWidth, 300);
        return chart->view.at({-HALF_CUBE, 0, 0}).x - chart->view.at({HALF_CUBE, 0, 0}).x;
    };
    // Just the width of the window grows, by 2.5, so the cube must not be held back by the height,
    // which stays at 300. Twice the distance makes it about half as wide.
    EXPECT_GT(width(1000, -25), 1.5 * width(400, -25));
    EXPECT_LT(width(400, -50), 0.6 * width(400, -25));
}

// Bars and their outlines are all red, so a red pixel in the box of a label means that it stands
// on a bar.
TEST(SolidPicture, LabelsStandBesideBars)
{
    const auto chart = solidChart(4, 6, [](int s, int p) { return 5 + s + p; });
    chart->nPolyMode = static_cast<int>(PolyMode::Bars);
    chart->nPlottingMethod = DVGPM_SURFACE;
    chart->nOutlineColor = RED;
    chart->dwaSubsetColors = {RED, RED, RED, RED};
    chart->nPointLabelHotSpots = chart->nSubsetLabelHotSpots = 1;
    for (const int elevation : {-10, 0, 30})
        for (int azimuth = 0; azimuth < 360; azimuth += 15) {
            chart->nDegreeOfRotation = azimuth;
            chart->nElevation = elevation;
            const Pixels pixels = drawn(*chart, 500, 350);
            // Makes sure that there are labels to look at, or the loop below would pass without
            // checking anything.
            EXPECT_GT(chart->canvas.hsData.GetSize(), 2) << azimuth << " " << elevation;
            for (const HotSpot& spot : chart->canvas.hsData)
                for (int y = spot.top; y < spot.bottom; ++y)
                    for (int x = spot.left; x < spot.right; ++x)
                        ASSERT_NE(pixels.at(x, y), RED) << azimuth << " " << elevation;
        }
}

// Whatever way the data are drawn, hot spots must carry a subset and a point within the 3 by 3
// values, and the first value must have one.
TEST(SolidHotSpots, NameTheDataInEveryMode)
{
    for (const PolyMode mode : {PolyMode::Surface, PolyMode::Bars, PolyMode::HostPolygons, PolyMode::Points})
        for (const int method :
            {DVGPM_WIREFRAME, DVGPM_SURFACE, DVGPM_SURFACESHADING, DVGPM_PIXELS, DVGPM_SURFACECONTOUR}) {
            // Points are tried with the methods up to 2 only.
            if (mode == PolyMode::Points && method > 2)
                continue;
            const auto chart = solidChart(3, 3, [](int s, int p) { return 1 + s + p; });
            chart->dXNullValue = chart->dZNullValue = -1;
            chart->nPlottingMethod = method;
            chart->nDataHotSpots = 1;
            chart->Reinitialize();
            // Done after Reinitialize and before the drawing: one polygon with four corners stands
            // for the data of the host.
            if (mode == PolyMode::HostPolygons)
                chart->MeshList.polygons = {{{{0, 0, 0}, {5, 0, 0}, {5, 5, 0}, {0, 5, 0}}, 4, 0, 1, 0}};
            chart->nPolyMode = static_cast<int>(mode);
            drawn(*chart, 400, 300);
            bool hasFirst = false;
            for (const HotSpot& spot : chart->canvas.hsData) {
                EXPECT_TRUE(spot.value1 >= 0 && spot.value1 < 3 && spot.value2 >= 0 && spot.value2 < 3);
                hasFirst |= spot.value1 == 0 && spot.value2 == 0;
            }
            EXPECT_TRUE(hasFirst) << static_cast<int>(mode) << " " << method;
        }
}

// The first two annotations are the corners between which the rectangle and the ellipse are drawn.
// Of all five, just the symbol gets a hot spot, and its value is 4, its index in the arrays.
TEST(SolidHotSpots, LeaveOutRectanglesAndEllipses)
{
    constexpr int firstCorner = 46, secondCorner = 47, rectangle = 48, ellipse = 64, symbol = 5;
    const auto chart = solidChart(3, 3, [](int s, int p) { return s + p; });
    chart->nGraphAnnotationHotSpots = chart->nShowAnnotations = 1;
    chart->daGraphAnnotationX = {0.5, 1.5, 1, 1, 1};
    chart->daGraphAnnotationY = chart->daGraphAnnotationZ = chart->daGraphAnnotationX;
    chart->naGraphAnnotationTypes = {firstCorner, secondCorner, rectangle, ellipse, symbol};
    drawn(*chart, 400, 300);
    ASSERT_EQ(chart->canvas.hsData.GetSize(), 1);
    EXPECT_EQ(chart->canvas.hsData.begin()->value1, 4);
}

// One of six bars has the null value and must have no faces.
TEST(SolidBars, LeaveOutMissingOnes)
{
    const auto chart = solidChart(2, 3, [](int s, int p) { return s + p ? 5 : -1; });
    chart->nPolyMode = static_cast<int>(PolyMode::Bars);
    chart->dYNullValue = -1;
    chart->Reinitialize();
    // A bar has several faces; the set counts them as one.
    std::set<std::pair<int, int>> shown;
    for (const BodyFace& face : barFaces(*chart))
        shown.insert({face.subset, face.point});
    EXPECT_EQ(shown.size(), 5U);
    EXPECT_FALSE(shown.contains({0, 0}));
    // The x axis of bars is written back as point numbers, 1 to 3, and still counts the point
    // whose bar is missing in one subset.
    EXPECT_EQ(chart->dXManualMin, 1);
    EXPECT_EQ(chart->dXManualMax, 3);
}

// Negated axes run the other way, so the bars must change sides with them: the first one has the
// lower x and z normally and the higher ones if negated.
TEST(SolidBars, StandWhereTheirAxesCount)
{
    const auto chart = solidChart(2, 3, [](int, int) { return 5; });
    chart->nPolyMode = static_cast<int>(PolyMode::Bars);
    for (const bool isNegated : {false, true}) {
        chart->nXAxisNegated = chart->nZAxisNegated = isNegated;
        chart->Reinitialize();
        chart->ResetImage(400, 300);
        const std::optional<SolidBar> first = barOf(*chart, 0, 0), last = barOf(*chart, 1, 2);
        ASSERT_TRUE(first && last);
        EXPECT_EQ(first->from.x > last->from.x, isNegated);
        EXPECT_EQ(first->from.z > last->from.z, isNegated);
    }
}

// Without margins the ends are exact. Values of -10 and -2 give an axis from -10 to 0, so the
// first bar hangs from the top, 10, down to -10. If the axis is fixed to end at -1, zero is beyond
// it and the bar is cut at the same place. For 4 and 2 the axis starts at zero and the first bar
// fills it. The lower end comes first in all cases.
TEST(SolidBars, HangFromZeroWhereverItIs)
{
    const struct {
        std::vector<float> values;
        int limits; ///< 3: the axis goes from -10 to -1
        double from, to;
    } cases[] = {
        {{-10, -2}, 0, -10, 10}, {{-10, -2}, 3, -10, 10}, {{-10, 10}, 3, -10, 10}, {{4, 2}, 0, -10, 10}};
    for (const auto& c : cases) {
        const auto chart = solidChart(
            1, 2, [&](int, int p) { return static_cast<double>(c.values[static_cast<std::size_t>(p)]); });
        chart->nPolyMode = static_cast<int>(PolyMode::Bars);
        chart->nZeroBaseline = 1;
        chart->nYManualLimits = c.limits;
        chart->dYManualMin = -10;
        chart->dYManualMax = -1;
        chart->nRangeMarginPercent = 0;
        chart->Reinitialize();
        const SolidBar bar = barOf(*chart, 0, 0).value();
        EXPECT_NEAR(bar.from.y, c.from, 1e-6) << &c - cases;
        EXPECT_NEAR(bar.to.y, c.to, 1e-6) << &c - cases;
    }
}

// Line types from 0 to 13 are drawn. The next number and a negative one draw nothing, rather than
// fall back to a plain line.
TEST(SolidPicture, DrawsNoLineOfUnknownTypes)
{
    const struct {
        int type;
        bool drawn;
    } cases[] = {{0, true}, {7, true}, {13, true}, {14, false}, {-1, false}};
    for (const auto& c : cases) {
        const auto chart = solidChart(1, 3, [](int, int p) { return 5 + p; });
        chart->nPolyMode = static_cast<int>(PolyMode::Points);
        chart->nPlottingMethod = 1;
        chart->dXNullValue = chart->dZNullValue = -1;
        chart->dwaSubsetColors = {RED};
        chart->naSubsetLineTypes = {c.type};
        const Pixels pixels = drawn(*chart, 400, 300);
        int found = 0;
        for (int y = chart->rcGraphArea.top; y < chart->rcGraphArea.bottom; ++y)
            for (int x = chart->rcGraphArea.left; x < chart->rcGraphArea.right; ++x)
                found += GetRValue(pixels.at(x, y)) > GetGValue(pixels.at(x, y)) + 60;
        EXPECT_EQ(found > 10, c.drawn) << c.type;
    }
}

// Draws the same chart without and with labels and counts the pixels that differ. Labels have to
// appear for each size of point, zero included, even in a picture of 300 by 200.
TEST(SolidPicture, SmallChartsLabelTheirPoints)
{
    for (const int size : {0, 1, 2, 3}) {
        const auto chart = solidChart(1, 3, [](int, int p) { return 5 + p; });
        chart->nPolyMode = static_cast<int>(PolyMode::Points);
        chart->dXNullValue = chart->dZNullValue = -1;
        chart->nPointSize = size;
        chart->nDataLabelContent = 2;
        const Pixels without = drawn(*chart, 300, 200);
        chart->nDataLabelsShown = 1;
        const Pixels with = drawn(*chart, 300, 200);
        int changed = 0;
        for (int y = 0; y < 200; ++y)
            for (int x = 0; x < 300; ++x)
                changed += without.at(x, y) != with.at(x, y);
        EXPECT_GT(changed, 16) << size;
    }
}

/// Its place is sought in ever smaller letters.
TEST(SolidPicture, EndsWhereLabelsLeaveNoRoomForAnEmptyTitle)
{
    const auto chart = solidChart(5, 5, [](int s, int p) { return (5 * s + p) * 7 % 11; });
    chart->szXAxisTitle = chart->szYAxisTitle = chart->szZAxisTitle = "";
    // Fixed fonts and large scales fill a picture of 117 by 138 with labels, so the search for a
    // title finds no place at any size.
    chart->nFixedFonts = 1;
    chart->fLabelTextScale = 5.5f;
    chart->fAxisTitleTextScale = 2.8f;
    chart->nDegreeOfRotation = 0;
    chart->nElevation = 21;
    // Nothing is compared: the test passes if the drawing returns.
    drawn(*chart, 117, 138);
}

// A large title and long names compete for 75 pixels of width at a dozen heights. As above, the
// drawing just has to end.
TEST(SolidPicture, EndsWhereTitlesLeaveNoRoomForNames)
{
    const auto chart = solidChart(4, 1, [](int s, int) { return s; });
    chart->nPolyMode = static_cast<int>(PolyMode::Bars);
    chart->szMainTitle = "Title";
    chart->fTitleTextScale = 4;
    chart->nFixedFonts = 1;
    chart->fLabelTextScale = 0.2f;
    chart->nDegreeOfRotation = 133;
    chart->nElevation = 2;
    for (int bar = 0; bar < 4; ++bar)
        chart->szaSubsetLabels.Add("a very long name that nobody could read here");
    for (int height = 80; height < 200; height += 10)
        drawn(*chart, 75, height);
}

// The axis goes up to about a million and may be shown in a smaller unit. The values stored for
// the labels stay in the unit of the host all the same: 400000 must be there once, whether or not
// the data were rescaled.
TEST(SolidAxes, LabelsKeepTheHostsValues)
{
    for (const int rescaled : {0, 1}) {
        const auto chart = solidChart(2, 2, [](int s, int p) { return 500000.0 * (s + p); });
        chart->nExponentsRescaleData = rescaled;
        chart->nYLabelHotSpots = 1;
        drawn(*chart, 400, 300);
        EXPECT_EQ(std::ranges::count(chart->canvas.dGridLabelValues, 400000), 1) << rescaled;
    }
}

// Checks both legend styles at four locations: four subsets give four entries, and no two of their
// boxes overlap.
TEST(SolidLegend, EntriesStandApart)
{
    const auto chart = solidChart(4, 4, [](int s, int p) { return s + p; });
    chart->nPolyMode = static_cast<int>(PolyMode::Points);
    chart->nSubsetLabelHotSpots = 1;
    for (const int style : {0, 1})
        for (const int place : {0, 1, 2, 3}) {
            chart->nLegendStyle = style;
            chart->nLegendLocation = place;
            drawn(*chart, 600, 400);
            EXPECT_EQ(chart->canvas.hsLegend.GetSize(), 4) << style << place;
            for (const HotSpot& a : chart->canvas.hsLegend)
                for (const HotSpot& b : chart->canvas.hsLegend)
                    EXPECT_TRUE(&a == &b || !IntersectRect(nullptr, {a.left, a.top, a.right, a.bottom},
                                                {b.left, b.top, b.right, b.bottom}))
                        << style << place;
        }
}

TEST(SolidLegend, NamesBandsUpToTheStepAboveAllHeights)
{
    // Heights start at 0 and bands are 1 high. Counted from round levels, the legend goes one band
    // beyond the one that holds the highest value: 2.5 gives four, up to 3 to 4, and 3 gives five.
    // Counted from the minimum, it ends with the band that holds 2.5.
    const struct {
        double highest;
        int fromMinimum, style;
        std::size_t bands;
        const char* last;
    } cases[] = {
        {2.5, 0, LegendStyle::TextsBelow, 4, "3 to 4"},
        {3, 0, LegendStyle::TextsBelow, 5, "4 to 5"},
        {2.5, 1, LegendStyle::TextsBelow, 3, "2 to 3"},
        // Packed rows have one less, but all colors.
        {2.5, 0, LegendStyle::TextsBeside, 3, "2 to 3"},
        {2.5, 1, LegendStyle::TextsBeside, 3, "2 to 3"},
    };
    for (const auto& c : cases) {
        const auto chart = solidChart(2, 2, [&](int s, int p) { return s * p * c.highest; });
        chart->nPlottingMethod = DVGPM_SURFACECONTOUR;
        chart->dContourInterval = 1;
        chart->nStepsFromMinimum = c.fromMinimum;
        chart->nLegendStyle = c.style;
        drawn(*chart, 600, 400);
        // Stops here if the number is wrong, as last of an empty legend can't be asked for.
        ASSERT_EQ(chart->pLegendItems.size(), c.bands) << &c - cases;
        EXPECT_EQ(chart->pLegendItems.back().szText, c.last);
    }
}

TEST(SolidLines, FollowTheGridAsFarAsTheyShould)
{
    // By the grid: of both axes, of y, of x, and none. Those across the floor go without the one of y.
    const struct {
        // Type 0 is always a whole line and 7 never. Type 8 follows the grid across its axis, and
        // 14 and 15 are tried with extended ticks. The four flags stand for the values 0 to 3 of
        // nGridLineControl.
        int type, extended;
        bool onY[4], onFloor[4];
    } cases[] = {
        {0, 0, {true, true, true, true}, {true, true, true, true}},
        {7, 0, {false, false, false, false}, {false, false, false, false}},
        {8, 0, {true, true, false, false}, {true, false, false, false}},
        {14, 1, {true, false, true, false}, {true, false, true, false}},
        {15, 1, {true, true, true, false}, {true, false, true, false}},
    };
    const auto chart = solidChart(2, 2, [](int s, int p) { return s + p; });
    for (const SpaceDirection direction : SPACE_DIRECTIONS)
        for (const auto& c : cases)
            for (int grid = 0; grid < 4; ++grid) {
                const SpaceAxisFields& fields = fieldsOf(direction);
                // The fields are pointers to members, so the same steps serve all three axes.
                chart.get()->*fields.linesAlwaysShown = 1;
                chart.get()->*fields.lineValues = {1};
                chart.get()->*fields.lineTypes = {c.type};
                chart.get()->*fields.ticksExtended = c.extended;
                chart->nGridLineControl = grid;
                chart->Reinitialize();
                const bool isWhole = (direction == SpaceDirection::Y ? c.onY : c.onFloor)[grid];
                // A mark is either a tick or a whole line, so the two must differ. By at, a
                // missing mark ends the test with an exception.
                EXPECT_NE(lineMarksOf(*chart, direction).at(0).isTick, isWhole)
                    << "type " << c.type << ", grid " << grid;
            }
}

// A whole line of type 0 keeps its text at any detail. The other types keep theirs only at detail
// 2.
TEST(SolidLines, KeepTheirTextsWhileTheViewTurns)
{
    const auto chart = solidChart(3, 3, [](int s, int p) { return s + p; });
    chart->nHorizontalLinesAlwaysShown = 1;
    chart->daHorizontalLineValues = {2};
    for (const int type : {0, 7, 8, 14})
        for (const int detail : {0, 1, 2}) {
            const bool stays = type == 0 || detail == 2;
            chart->naHorizontalLineTypes = {type};
            chart->nRotationDetail = detail;
            // Draws as if the chart were being turned. Both pictures are taken this way, so the
            // text is the only thing that can make them differ.
            const auto turning = [&](const char* text) {
                chart->szaHorizontalLineTexts.SetFromText(text, 1);
                chart->InMotion = 1;
                return drawn(*chart, 300, 200);
            };
            EXPECT_EQ(turning("") == turning("Limit"), !stays) << type << ", detail " << detail;
        }
}

// Outlines and foreground are set to red in color and in mono. Red may then appear in style 0
// only, for surfaces, bars and curtains alike.
TEST(SolidMono, DrawsEdgesInBlackWhateverTheHostWants)
{
    constexpr std::pair<PolyMode, int> kinds[] = {{PolyMode::Surface, DVGPM_SURFACE},
        {PolyMode::Bars, DVGPM_SURFACE}, {PolyMode::Points, SGraph3D::CURTAINS}};
    for (const auto& [mode, method] : kinds) {
        const auto chart = solidChart(3, 3, [](int s, int p) { return s + p + 1; });
        chart->nPolyMode = static_cast<int>(mode);
        chart->nPlottingMethod = method;
        chart->nOutlineColor = chart->dwGraphForeColor = chart->dwMonoGraphForeColor = RED;
        for (const SpaceDirection direction : SPACE_DIRECTIONS)
            chart.get()->*fieldsOf(direction).displayMode = 5; // without lines of their own
        // Legend and border are left out, so that red pixels in style 0 come from the chart
        // itself.
        chart->nLegendShown = 0;
        chart->nBorderStyle = BORDER_NONE;
        for (const int style : {0, 1, 2}) {
            chart->nViewingStyle = style;
            const Pixels pixels = drawn(*chart, 300, 200);
            int red = 0;
            for (int y = 0; y < 200; ++y)
                for (int x = 0; x < 300; ++x)
                    red += pixels.at(x, y) == RED;
            EXPECT_EQ(red > 0, style == 0) << static_cast<int>(mode) << ' ' << style;
        }
    }
}

// Two of the mono colors are white, which can't be seen on white paper, so the chart has to choose
// others. If each subset has a symbol of its own, these tell them apart and one color is enough:
// black for points on white paper and white on black. With too few or repeated symbols, light and
// dark gray take turns.
TEST(SolidMono, TellsSubsetsApart)
{
    constexpr COLORREF white = PAPER, black = 0, light = RGB(192, 192, 192), gray = RGB(128, 128, 128);
    const auto chart = solidChart(4, 3, [](int s, int p) { return s + p + 1; });
    chart->nPolyMode = static_cast<int>(PolyMode::Points);
    chart->nViewingStyle = 1;
    chart->dwaMonoSubsetColors = {white, light, white, gray};
    // Three symbols for four subsets, or the same one three times, are not enough to tell them
    // apart.
    const NCUIntArray each = {3, 9, 5, 11}, few = {3, 9, 5}, last = {0, 0, 0, 3};
    const struct {
        const NCUIntArray& symbols;
        int method;
        COLORREF paper, walls;
        std::vector<COLORREF> colors;
    } cases[] = {
        {few, SGraph3D::LINES, white, 1, {light, gray, light, gray}},
        {few, SGraph3D::CURTAINS, white, 1, {light, gray, light, gray}},
        {last, SGraph3D::POINTS, white, 1, {light, gray, light, gray}},
        {each, SGraph3D::POINTS, white, 1, {black, black, black, black}},
        {each, SGraph3D::POINTS, black, 1, {white, white, white, white}},
        {each, SGraph3D::CURTAINS, white, 1, {light, light, light, light}},
        // Filled walls are white.
        {few, SGraph3D::LINES, gray, RED, {light, light, light, light}},
    };
    for (const auto& c : cases) {
        chart->naSubsetPointTypes = c.symbols;
        chart->dwMonoGraphBackColor = c.paper;
        chart->nFloorColor = chart->nBackWallColor = c.walls;
        // Symbols, paper and walls have changed, so the chart is set up again before its colors
        // are asked for.
        chart->Reinitialize();
        EXPECT_EQ(chart->subsetColors(c.method), c.colors) << &c - cases;
    }
}
