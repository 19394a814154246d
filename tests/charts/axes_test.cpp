/*
 * Checks the layout around the plot: axis labels, annotations, grid lines, ticks, band separators
 * and tables. Most tests fill a Charted, change settings, call draw, and then read what drawing
 * left behind: hot spots in the canvas, rectangles of the chart, or pixels. Hot spots tell where
 * labels and lines were put, and PlotMapping tells where they belong. Settings must be complete
 * before drawing, and places can be read only after it. Tests of lines and ticks walk along one
 * row or column and count the ink they cross.
 */
#include "DrawnChart.h"
#include "dvmethods.h"
#include "kinds/graph/Graph.h"
#include "kinds/sgraph/SGraph.h"
#include "xy/layout/Surroundings.h"
#include "xy/scaling/PlotMapping.h"

#include <gtest/gtest.h>

#include <cmath>
#include <functional>
#include <string>
#include <vector>

namespace {

// Kinds of hot spots
constexpr int POINT_LABEL = 2;
constexpr int LEVEL_LINE = 9;
constexpr int UPRIGHT_LINE = 10;
constexpr int LEFT_LABEL = 19;
constexpr int RIGHT_LABEL = 20;

/// Two subsets that rise from 10 to about 100.
class Charted : public Graph {
public:
    // Both subsets get the same twelve values, 10, 18 and so on up to 98, since the cell number is
    // taken modulo 12.
    Charted()
    {
        InitDefaults();
        nSubsets = 2;
        nPoints = 12;
        faYData.RemoveAll();
        for (int cell = 0; cell < 24; ++cell)
            faYData.Add(static_cast<float>(10 + cell % 12 * 8));
        // The tests find labels and lines through their hot spots, so these must be switched on
        // before drawing.
        nPointLabelHotSpots = nYLabelHotSpots = 1;
        nHorizontalLineHotSpots = nVerticalLineHotSpots = 1;
        nShowAnnotations = 1;
    }

    // The two Reinitialize calls come before the image is made, as the tests change settings and
    // data directly in the fields. A failing ASSERT_EQ leaves only this method; the calling test
    // goes on.
    void draw(int width, int height)
    {
        Reinitialize();
        ReinitializeCustoms();
        ASSERT_EQ(ResetImage(width, height), 1);
    }
};

// Returns copies in the order of the array. Region spots are left out, so the tests can treat the
// four sides of the others as a rectangle.
std::vector<HotSpot> spotsOf(const CHotSpotArray& spots, int kind)
{
    std::vector<HotSpot> found;
    for (const HotSpot& spot : spots)
        if (spot.kind == kind && !isRegionSpot(spot))
            found.push_back(spot);
    return found;
}

RECT rectOf(const HotSpot& spot)
{
    return {spot.left, spot.top, spot.right, spot.bottom};
}

} // namespace

TEST(Axes, LabelsKeepApartAndInsideThePicture)
{
    // Each case is drawn at three sizes with a new chart, so no setting carries over from one run
    // to the next.
    const struct {
        const char* name;
        std::function<void(Charted&)> set;
    } cases[] = {
        {"one axis", [](Charted&) {}},
        {"right axis", [](Charted& c) { c.axes[FIRST_AXIS].nRightYSubsets = 1; }},
        {"two axes",
            [](Charted& c) {
                c.naSubsetsPerAxis = {1, 1};
            }},
        {"logarithmic", [](Charted& c) { c.axes[FIRST_AXIS].nYScaleType = 2; }},
        {"large numbers",
            [](Charted& c) {
                for (int i = 0; i < 24; ++i)
                    c.faYData[i] *= 1e5f;
            }},
        {"horizontal bars", [](Charted& c) { c.axes[FIRST_AXIS].nPlottingMethod = DVGPM_HORZBAR; }},
        {"upright labels", [](Charted& c) { c.nPointLabelOrientation = 1; }},
        {"long texts",
            [](Charted& c) {
                for (int i = 0; i < 12; ++i)
                    c.szaPointLabels.Add("A month in the year " + std::to_string(i));
            }},
        {"upright y labels", [](Charted& c) { c.nYLabelsVertical = 1; }},
        {"with a data table", [](Charted& c) { c.nGraphAndTable = 2; }},
        {"many bars",
            [](Charted& c) {
                c.axes[FIRST_AXIS].nPlottingMethod = DVGPM_HORZBAR;
                // Two subsets of 60 points need 120 values, and 24 are there already, so the loop
                // adds the missing 96.
                c.nPoints = 60;
                for (int i = 24; i < 120; ++i)
                    c.faYData.Add(50);
            }},
    };
    for (const auto& [name, set] : cases)
        for (const auto& [width, height] : {std::pair{300, 200}, {400, 300}, {1600, 1000}}) {
            SCOPED_TRACE(std::string(name) + " " + std::to_string(width));
            Charted chart;
            set(chart);
            chart.draw(width, height);
            // Point labels are kept among the shapes and the labels of the y axes among the
            // titles, so both arrays are searched.
            std::vector<HotSpot> labels = spotsOf(chart.canvas.hsShapes, POINT_LABEL);
            // Without the minimum counts, a chart with no labels would pass all the checks below.
            EXPECT_GE(labels.size(), 2U);
            for (const int kind : {LEFT_LABEL, RIGHT_LABEL})
                for (const HotSpot& spot : spotsOf(chart.canvas.hsTitles, kind))
                    labels.push_back(spot);
            EXPECT_GE(labels.size(), 4U);
            for (std::size_t i = 0; i < labels.size(); ++i) {
                const RECT rect = rectOf(labels[i]);
                // The right and bottom sides may lie one pixel past the size of the canvas.
                EXPECT_TRUE(rect.left >= 0 && rect.top >= 0 && rect.right <= chart.nCanvasWidth + 1 &&
                            rect.bottom <= chart.nCanvasHeight + 1)
                    << labels[i].kind << ": " << rect.left << " " << rect.top << " " << rect.right << " "
                    << rect.bottom;
                // Cells of a font are higher than its digits.
                const int air = chart.nTextHeight / 3;
                // Starting below i compares each pair once and no label with itself.
                for (std::size_t j = 0; j < i; ++j) {
                    RECT other = rectOf(labels[j]);
                    // Only one of the two rectangles is trimmed, so two labels may overlap in
                    // height by up to a third of the text height. With a height of 15 that is 5
                    // pixels.
                    other.top += air;
                    other.bottom -= air;
                    EXPECT_FALSE(IntersectRect(nullptr, rect, other)) << i << " meets " << j;
                }
            }
        }
}

/// Exported metafiles are this large.
TEST(Axes, LeaveRoomForHugeLabels)
{
    Charted chart;
    // Doubled label text in a very large picture needs a wide margin. A margin that does not grow
    // with the text would push the labels past the left side, below 0.
    chart.fLabelTextScale = 2;
    chart.draw(25000, 20000);
    const std::vector<HotSpot> labels = spotsOf(chart.canvas.hsTitles, LEFT_LABEL);
    EXPECT_GE(labels.size(), 2U);
    for (const HotSpot& spot : labels) {
        EXPECT_GT(spot.bottom - spot.top, 1000);
        EXPECT_GE(spot.left, 0);
    }
}

TEST(Axes, LabelsStandAtTheirValues)
{
    Charted chart;
    // Moves one subset to the right axis, so that both sides have labels to compare with their own
    // mapping.
    chart.axes[FIRST_AXIS].nRightYSubsets = 1;
    chart.draw(800, 500);
    for (const auto& [kind, side] :
        {std::pair{LEFT_LABEL, AxisSide::First}, {RIGHT_LABEL, AxisSide::Second}}) {
        const PlotMapping mapping(chart, FIRST_POSITION, side);
        const std::vector<HotSpot> labels = spotsOf(chart.canvas.hsTitles, kind);
        ASSERT_GE(labels.size(), 4U);
        for (const HotSpot& label : labels) {
            // The spot carries an index into the values of the grid labels. With at(), a wrong
            // index throws instead of reading beyond the array.
            const double value = chart.canvas.dGridLabelValues.at(static_cast<std::size_t>(label.value2));
            // The middle of the label is compared with the place of its value, with two pixels
            // allowed for rounding and font cells.
            EXPECT_NEAR((label.top + label.bottom) / 2, mapping.y.place(value), 2) << value;
            // Labels must be at round values, here whole multiples of five.
            EXPECT_EQ(std::fmod(value, 5), 0);
        }
    }
}

TEST(Axes, PointsBeyondTheAxisHaveNoLabels)
{
    // The x values run from first to first + 7, eight different ones for 1000 points. Labels may
    // stand only where the axis reaches, so at most nine are accepted, whether the values start
    // near 1 or at 5000.
    for (const float first : {1.0f, 5000.0f}) {
        Charted chart;
        chart.nPoints = 1000;
        chart.m_bPointXAxis = 0; // as saved states can have it
        // Lies above the number of points, so this limit does not keep the count of labels small.
        chart.nAllPointsLabeledBelow = 2000;
        for (int cell = 0; cell < 2 * chart.nPoints; ++cell) {
            chart.faXData.Add(first + static_cast<float>(cell % 8));
            chart.faYData.Add(static_cast<float>(cell % 50));
        }
        chart.draw(800, 500);
        EXPECT_LE(spotsOf(chart.canvas.hsShapes, POINT_LABEL).size(), 9U) << first;
    }
}

TEST(Annotations, LinesStandAtTheirValues)
{
    Charted chart;
    // The data reach from 10 to 98 and the points from 1 to 12, so 50 and 3 are inside while 1000
    // and -4 are outside. Exactly one line of each kind may remain.
    chart.daHorizontalLineValues = {50, 1000};
    chart.daVerticalLineValues = {3, -4};
    chart.draw(800, 500);
    const PlotMapping mapping(chart, FIRST_POSITION, AxisSide::First);
    // Those outside the scale are not there.
    const std::vector<HotSpot> level = spotsOf(chart.canvas.hsData, LEVEL_LINE);
    const std::vector<HotSpot> upright = spotsOf(chart.canvas.hsData, UPRIGHT_LINE);
    // Fatal checks, because the first elements are read below.
    ASSERT_EQ(level.size(), 1U);
    ASSERT_EQ(upright.size(), 1U);
    // A line may be drawn with some thickness, so the middle of its spot is compared, within one
    // pixel.
    EXPECT_NEAR((level[0].top + level[0].bottom) / 2, mapping.y.place(50), 1);
    EXPECT_NEAR((upright[0].left + upright[0].right) / 2, mapping.x.place(3), 1);
}

TEST(Annotations, TextsStandBesideTheirSymbols)
{
    // Red is given to the annotation alone, so that red pixels can be taken for its symbol or
    // text.
    constexpr COLORREF red = RGB(255, 0, 0);
    constexpr int disc = 4;
    constexpr int pointer = 37;
    for (const int code : {disc, pointer})
        for (int placement = 0; placement <= 5; ++placement) {
            Charted chart;
            chart.daGraphAnnotationX = {6};
            chart.daGraphAnnotationY = {80};
            chart.naGraphAnnotationTypes = {code};
            chart.dwaGraphAnnotationColors = {red};
            chart.szaGraphAnnotationTexts.Add("HHHHHHHH");
            chart.nGraphAnnotationPlacement = placement;
            chart.draw(800, 500);
            const POINT at = PlotMapping(chart, FIRST_POSITION, AxisSide::First).at(6, 80);
            const Pixels pixels(chart);
            int beside = 0;
            // Searches 80 pixels to each side and 40 up and down, and skips everything within 8
            // pixels of the annotated place in both directions. What is left is the text, so a
            // symbol alone does not pass.
            for (int y = at.y - 40; y < at.y + 40; ++y)
                for (int x = at.x - 80; x < at.x + 80; ++x)
                    beside += pixels.at(x, y) == red && std::max(std::abs(x - at.x), std::abs(y - at.y)) > 8;
            EXPECT_GT(beside, 50) << code << " placed by " << placement;
        }
}

TEST(Annotations, OfAnAxisStayInsideHoweverMany)
{
    Charted chart;
    // The notes go from 1 to 10.95 along x and from 20 to 79.7 along y, inside the ranges of the
    // data. All 200 of each kind must therefore have a spot, however closely they are packed.
    for (int i = 0; i < 200; ++i) {
        chart.daXAxisAnnotationValues.Add(1 + i * 0.05);
        chart.szaXAxisAnnotationTexts.Add("note");
        chart.daYAxisAnnotationValues.Add(20 + i * 0.3);
        chart.szaYAxisAnnotationTexts.Add("note");
    }
    chart.nXAxisAnnotationHotSpots = chart.nYAxisAnnotationHotSpots = 1;
    chart.draw(800, 500);
    for (const int kind : {7, 8}) {
        const std::vector<HotSpot> notes = spotsOf(chart.canvas.hsData, kind);
        EXPECT_EQ(notes.size(), 200U);
        for (const HotSpot& note : notes) {
            EXPECT_GE(note.left, chart.rcGraphArea.left);
            EXPECT_LE(note.right, chart.rcGraphArea.right);
            EXPECT_LE(note.bottom, chart.rcGraphArea.bottom);
        }
    }
}

TEST(Axes, DrawGridLinesOfOnePixelInLargePictures)
{
    // One count for each style; style / 4 turns 0 and 4 into the indexes 0 and 1.
    int lines[2] = {};
    for (const int style : {0, 4}) {
        Charted chart;
        chart.nGridLineStyle = style;
        chart.draw(3000, 2000);
        const Pixels pixels(chart);
        // Above the data, where only upright lines are
        const int y = chart.rcGraphArea.top + 8;
        // Counts columns whose pixel is black or differs from the one 20 rows higher, which is
        // above the graph area. Columns are counted, not lines, so twelve lines of two pixels
        // would give 24. Exactly 12 means one pixel for each.
        for (int x = chart.rcGraphArea.left + 20; x < chart.rcGraphArea.right - 20; ++x)
            lines[style / 4] += pixels.at(x, y) != pixels.at(x, y - 20) || pixels.at(x, y) == 0;
    }
    EXPECT_EQ(lines[1], 12) << "one for each point";
    EXPECT_GE(lines[0], 24);
}

TEST(Axes, SeparateBandsWithTicks)
{
    // One count for each separator style; style - 3 turns 3 and 4 into the indexes 0 and 1.
    int ink[2] = {};
    for (const int style : {3, 4}) {
        Charted chart;
        chart.naSubsetsPerAxis = {1, 1};
        chart.nBandSeparator = style;
        chart.nGridLineControl = 3;
        chart.draw(800, 500);
        const Pixels pixels(chart);
        // This row is five pixels below the first band, so ticks that reach that far from the
        // separator add black pixels to it. The two styles are compared because other black ink
        // may be there in both.
        const int y = chart.m_rcAxisBandFull[FIRST_POSITION].bottom + 5;
        for (int x = chart.rcGraphArea.left + 10; x < chart.rcGraphArea.right - 10; ++x)
            ink[style - 3] += pixels.at(x, y) == 0;
    }
    EXPECT_GE(ink[1], ink[0] + 10);
}

TEST(Axes, HaveTheirTicksWhereverTheyStand)
{
    // A chart with x values of its own: twelve from 45300 to 45410 in steps of 10, the same for
    // both subsets. They are large enough to be read as days when a case switches on dates.
    class Scientific : public SGraph {
    public:
        Scientific()
        {
            InitDefaults();
            nSubsets = 2;
            nPoints = 12;
            nGridLineControl = 3;
            nXDataDouble = 1;
            faYData.RemoveAll();
            for (int cell = 0; cell < 24; ++cell) {
                faYData.Add(static_cast<float>(10 + cell % 12 * 8));
                daXData.Add(45300 + cell % 12 * 10);
            }
        }
    };
    using Settings = std::function<void(Scientific&)>;
    const Settings extraAxis = [](Scientific& c) {
        DVEXTRAAXIS& axis = c.axes[FIRST_AXIS].stExtraXAxis;
        axis.location = 0;
        axis.max = 50;
    };
    // Puts both axes into one band, the second with the given display mode. The returned function
    // keeps its own copy of mode, since it is called after shared has returned.
    const auto shared = [](int mode) -> Settings {
        return [mode](Scientific& c) {
            c.naSubsetsPerAxis = {1, 1};
            c.naAxesPerBand = {2};
            c.axes[AxisNumber{1}].nYDisplayMode = mode;
        };
    };
    const Settings inside = [](Scientific& c) { c.axes[FIRST_AXIS].nYDisplayMode = 6; };
    const Settings dates = [](Scientific& c) { c.nXDateMode = 1; };
    const Settings powers = [](Scientific& c) { c.nXScaleType = 2; };
    const Settings extended = [](Scientific& c) {
        c.nGridLineControl = 0;
        c.nXTicksExtended = c.axes[FIRST_AXIS].nYTicksExtended = 1;
    };
    // Strokes of a style that cross a line beside the axis, there at the bottom or the left
    const struct {
        const char* what;
        Settings set;
        int style;
        bool atBottom;
        // Pixels from the axis line, counted downward at the bottom and to the left at the left.
        // Negative numbers thus probe inside the area and positive ones outside it.
        int outward;
        // Bounds for the number of strokes, both included. With 0 and 0 there must be none at all.
        int least, most;
    } cases[] = {
        {"extra axis", extraAxis, 0, true, -2, 30, 100},
        {"extra axis without minor ticks", extraAxis, 2, true, -2, 5, 14},
        {"second axis of a band", shared(0), 0, false, -2, 30, 200},
        {"the same without labels", shared(3), 0, false, 0, 0, 0},
        {"labels inside", inside, 1, false, 2, 30, 200},
        {"labels inside, inward ticks", inside, 0, false, 2, 0, 0},
        {"dates", dates, 0, true, -3, 4, 40},
        {"dates without ticks", dates, 2, true, -3, 0, 0},
        {"powers without ticks", powers, 2, true, -3, 0, 0},
        {"extended ticks", extended, 0, true, -3, 30, 100},
        {"extended ticks that are switched off", extended, 2, true, -3, 5, 14},
        {"the same at the left", extended, 2, false, -3, 5, 14},
    };
    for (const auto& c : cases) {
        Scientific chart;
        c.set(chart);
        // The y axes have their tick style in the settings of each axis, the x axis has it in the
        // chart, so both are set.
        for (AxisSettings& axis : chart.axes)
            axis.nLeftEdgeTicks = c.style;
        chart.nBottomEdgeTicks = c.style;
        chart.Reinitialize();
        chart.ReinitializeCustoms();
        ASSERT_EQ(chart.ResetImage(900, 600), 1);
        const Pixels pixels(chart);
        const RECT& area = chart.rcGraphArea;
        // Gives 0 when there is no extra axis; the bottom of the graph area is then the line to
        // measure from.
        const int extra =
            chart.axes[FIRST_AXIS].stExtraXAxis.location == 0 ? extraXAxes(chart, false)[0].line : 0;
        // At the left the offset of the second axis position is taken off, so in the cases with a
        // shared band the probe runs beside the second axis and not the first.
        const int line = c.atBottom ? (extra ? extra : area.bottom) + c.outward
                                    : area.left - chart.m_nYAxisOffset[AxisPosition{1}] - c.outward;
        int strokes = 0;
        const int first = c.atBottom ? area.left : area.top;
        const int last = c.atBottom ? area.right : area.bottom;
        // Three pixels at each end are left out, which keeps the corners of the area from counting
        // as strokes.
        for (int along = first + 3; along < last - 3; ++along) {
            const auto isInk = [&](int at) {
                return (c.atBottom ? pixels.at(at, line) : pixels.at(line, at)) == 0;
            };
            // Counts only where ink begins, so a tick three pixels wide is one stroke.
            strokes += isInk(along) && !isInk(along - 1);
        }
        EXPECT_GE(strokes, c.least) << c.what;
        EXPECT_LE(strokes, c.most) << c.what;
    }
}

TEST(Tables, AppearAtTheirAxis)
{
    // The only red in the picture comes from the text of the table. The whole picture is searched,
    // as only the presence of the text matters, not its place.
    constexpr COLORREF red = RGB(255, 0, 0);
    for (const int location : {100, 200, 400})
        for (const int separated : {0, 1}) {
            Charted chart;
            chart.nAxesSeparated = separated;
            TableAnnotation& table = chart.tables[0];
            table.nTableShown = 1;
            table.nTableLocation = location;
            table.nTableRows = table.nTableColumns = 1;
            table.nTableTextColor = red;
            table.szaTableText.Add("HHHHHHHH");
            chart.draw(800, 500);
            const Pixels pixels(chart);
            int found = 0;
            for (int y = 0; y < 500; ++y)
                for (int x = 0; x < 800; ++x)
                    found += pixels.at(x, y) == red;
            EXPECT_GT(found, 50) << location << " " << separated;
        }
}

TEST(Tables, LeaveTheirNeighborsAlone)
{
    constexpr COLORREF red = RGB(255, 0, 0);
    for (const int location : {100, 200, 400}) {
        Charted chart;
        // The number serves both as the index of the table and as its placement, so two tables
        // share one location at different places.
        for (const int place : {1, 3}) {
            TableAnnotation& table = chart.tables[static_cast<std::size_t>(place)];
            table.nTableShown = table.nTableHeaderColumn = 1;
            table.nTableLocation = location;
            table.nTablePlacement = place;
            table.nTableRows = 1;
            table.nTableColumns = 2;
            table.nTableTextColor = red;
            table.szaTableText.Add("HHHH");
            table.szaTableText.Add("HHHH");
        }
        chart.draw(800, 500);
        const Pixels pixels(chart);
        for (const int place : {1, 3}) {
            // Drawing fills in this rectangle. Red is counted inside each table's own rectangle,
            // so a table whose text is covered by its neighbor fails even when the other is
            // complete.
            const RECT& rect = chart.tables[static_cast<std::size_t>(place)].rcTable;
            int found = 0;
            for (int y = rect.top; y < rect.bottom; ++y)
                for (int x = rect.left; x < rect.right; ++x)
                    found += pixels.at(x, y) == red;
            EXPECT_GT(found, 100) << location << " " << place;
        }
    }
}

TEST(Tables, KeepTheNamesOfTheirRowsOffTheBorder)
{
    Charted chart;
    chart.nGraphAndTable = 2;
    chart.nBorderStyle = BORDER_INSET;
    chart.nSubsetLabelHotSpots = 1;
    chart.nLegendShown = 0;
    chart.draw(800, 500);
    // One name for each of the two subsets; with none, the loop below would check nothing.
    ASSERT_EQ(chart.canvas.hsLegend.GetSize(), 2);
    for (const HotSpot& name : chart.canvas.hsLegend)
        EXPECT_LT(name.right, chart.m_rcDataTable.left - chart.nBevelWidth);
}

TEST(Tables, TakeTheWholeWidthWithoutGraph)
{
    // Two axes share a band and are swapped, yet the right side of the table must come within 20
    // pixels of the picture's edge. Room kept for an axis at the right would show as a smaller
    // value.
    Charted chart;
    chart.nGraphAndTable = 1;
    chart.naSubsetsPerAxis = {1, 1};
    chart.naAxesPerBand = {2};
    chart.nYAxesSwapped = 1;
    chart.draw(800, 500);
    EXPECT_GT(chart.m_rcDataTable.right, 780);
}

TEST(Axes, AreDrawnWhateverTheSettings)
{
    // Extreme text scales, huge dates and a value that is not a number. The only demand is that
    // drawing finishes and reports success, which draw asserts.
    const std::function<void(Charted&)> settings[] = {
        [](auto& c) {
            c.axes[FIRST_AXIS].nPlottingMethod = DVGPM_HORZBAR;
            c.fAxisTitleTextScale = -1e30f;
        },
        [](auto& c) { c.fAxisTitleTextScale = 1e30f; },
        [](auto& c) {
            c.nXDateMode = c.nXDataDouble = 1;
            // Four x values for twelve points, so values that are too few are covered as well.
            c.daXData = {-1e300, 1, 1e300, std::nan("")};
        },
    };
    for (const auto& set : settings) {
        Charted chart;
        set(chart);
        chart.draw(400, 300);
    }
}
