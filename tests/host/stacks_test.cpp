/*
 * Draws stacked bars and areas, and bars side by side, and measures how much of them can be seen.
 * Some tests count hot spots, which name the subset and point they belong to; these are read after
 * switching on DVP_nDATAHOTSPOTS and calling DVreinitialize and DVresetimage. Others look for
 * exact colors in a picture or compare whole pictures. Some properties belong to the axis chosen
 * by DVP_nWORKINGAXIS, so their order matters. Each table row gets a new chart, so that no setting
 * reaches the next row.
 */
#include "HostChart.h"
#include "SeenPicture.h"

#include <functional>
#include <gtest/gtest.h>
#include <set>
#include <vector>

namespace {

/// Subsets of which every point can be pointed at
std::set<int> subsetsInSight(DVH chart)
{
    // One counter for each subset, all starting at 0.
    std::vector<int> points(static_cast<std::size_t>(DVnget(chart, DVP_nSUBSETS)));
    // Index -1 asks for the number of hot spots instead of one of them.
    for (int i = DVgethotspotdata(chart, 2, -1, nullptr) - 1; i >= 0; --i) {
        DVHOTSPOT spot;
        DVgethotspotdata(chart, 2, i, &spot);
        ++points[static_cast<std::size_t>(spot.value1)];
    }
    std::set<int> whole;
    // With two points for each subset, one hot spot is not enough: a subset that is partly out of
    // sight is left out like one that is wholly so.
    for (std::size_t subset = 0; subset < points.size(); ++subset)
        if (points[subset] == DVnget(chart, DVP_nPOINTS))
            whole.insert(static_cast<int>(subset));
    return whole;
}

// The first method is for subset 0, the next for subset 1, and so on. Adding 1000 to a method
// moves its subset to the right axis.
void setMethods(DVH chart, const std::vector<int>& methods)
{
    DVvset(chart, DVP_naSUBSETPLOTTINGMETHODS, methods.data(), static_cast<int>(methods.size()));
}

void setLimits(DVH chart, double min, double max)
{
    // Both limits are given below, and 3 makes both of them count.
    DVnset(chart, DVP_nYMANUALLIMITS, 3);
    DVvset(chart, DVP_dYMANUALMIN, &min, 1);
    DVvset(chart, DVP_dYMANUALMAX, &max, 1);
}

/// Bars of the same height in a scientific graph, and nothing else that has their colors.
class ScientificBars : public HostChart {
public:
    ScientificBars(const std::vector<float>& x, int subsets) : HostChart(DVOT_SGRAPH)
    {
        const int points = static_cast<int>(x.size());
        // Equal heights let widths() measure all bars along a single row of pixels.
        const std::vector<float> y(static_cast<std::size_t>(subsets * points), 50);
        std::vector<float> all;
        for (int subset = 0; subset < subsets; ++subset) {
            // X values are stored for each subset separately, so the same ones are repeated.
            all.insert(all.end(), x.begin(), x.end());
            // Colors differ only in the lowest byte, which has room for 64 subsets from 0xC0 on.
            // The 20 used at most end at 0x4040D3.
            m_colors.push_back(0x4040C0 + subset);
        }
        DVnset(*this, DVP_nSUBSETS, subsets);
        DVnset(*this, DVP_nPOINTS, points);
        DVvset(*this, DVP_faXDATA, all.data(), subsets * points);
        DVvset(*this, DVP_faYDATA, y.data(), subsets * points);
        DVvset(*this, DVP_dwaSUBSETCOLORS, m_colors.data(), subsets);
        // A legend, shadows or grid lines could add pixels of a subset's color or cover some of
        // its bars, which would spoil the count.
        DVnset(*this, DVP_nLEGENDSHOWN, 0);
        DVnset(*this, DVP_nDATASHADOWS, 0);
        DVnset(*this, DVP_nGRIDLINECONTROL, 3);
        DVnset(*this, DVP_nPLOTTINGMETHOD, DVGPM_BAR);
    }

    /// How many pixels wide the bars of each subset are together, and the space from the first to the last
    struct Width {
        int bars, space;
    };
    // Counts along the middle row of each color's box. If the box goes from column 10 to 29 and 12
    // columns have the color, bars is 12 and space is 20; they are equal only if nothing
    // interrupts the color.
    std::vector<Width> widths(DVSIZE size) const
    {
        const SeenPicture picture(*this, size);
        std::vector<Width> widths;
        for (const int color : m_colors) {
            const DVRECT box = picture.boxOf(color);
            // Both edges belong to the box, hence the 1.
            Width width = {0, box.right - box.left + 1};
            for (int x = box.left; x <= box.right; ++x)
                width.bars += picture.colorAt(x, (box.top + box.bottom) / 2) == color;
            widths.push_back(width);
        }
        return widths;
    }

private:
    std::vector<int> m_colors;
};

} // namespace

/// Axes show the sums, and what stands beside them, wherever hosts have put it.
TEST(Stacks, TakeNothingOutOfSight)
{
    constexpr int stacked = DVGPM_BARSTACKED, right = 1000;
    const struct {
        const char* name;
        float first, second, third;
        std::function<void(DVH)> set;
    } cases[] = {
        {"negative line", 40, 40, -30,
            [](DVH c) {
                setMethods(c, {stacked, stacked, DVGPM_LINE});
            }},
        {"negative comparison", 40, 40, -30,
            [](DVH c) {
                DVnset(c, DVP_nPLOTTINGMETHOD, stacked);
                DVnset(c, DVP_nCOMPARISONSUBSETS, 1);
            }},
        {"all at the right", 40, 40, 40,
            [](DVH c) {
                setMethods(c, {stacked + right, stacked + right, stacked + right});
            }},
        {"on both sides", 40, 40, 40,
            [](DVH c) {
                setMethods(c, {stacked + right, stacked + right, stacked});
            }},
        {"areas on both sides", 40, 40, 40,
            [](DVH c) {
                setMethods(c, {DVGPM_AREASTACKED, DVGPM_AREASTACKED, DVGPM_AREASTACKED + right});
            }},
        {"counted at the right", -40, -40, -40,
            [](DVH c) {
                setMethods(c, {stacked, stacked, stacked});
                DVnset(c, DVP_nRIGHTYSUBSETS, 3);
            }},
        {"logarithmic", 100, 150, 5000,
            [](DVH c) {
                setMethods(c, {stacked, stacked, DVGPM_LINE});
                DVnset(c, DVP_nYSCALETYPE, 2);
            }},
        {"fixed limits", 40, 40, 150,
            [](DVH c) {
                setMethods(c, {stacked, stacked, DVGPM_LINE});
                setLimits(c, 0, 200);
            }},
        {"comparisons as normal", 40, 40, 1,
            [](DVH c) {
                DVnset(c, DVP_nPLOTTINGMETHOD, stacked);
                DVnset(c, DVP_nRIGHTYSUBSETS, 1);
                DVnset(c, DVP_nCOMPARISONASNORMAL, 1);
            }},
        {"nothing to scroll", 40, 40, 1,
            [](DVH c) {
                DVnset(c, DVP_nRIGHTYSUBSETS, 3);
                DVnset(c, DVP_nSCROLLINGSUBSETS, 1);
            }},
    };
    for (const auto& c : cases) {
        const HostChart chart;
        // The second point has half the value of the first, so the sums differ from point to
        // point.
        const float values[] = {c.first, c.first / 2, c.second, c.second / 2, c.third, c.third / 2};
        DVnset(chart, DVP_nSUBSETS, 3);
        DVnset(chart, DVP_nPOINTS, 2);
        DVvset(chart, DVP_faYDATA, values, 6);
        DVnset(chart, DVP_nSTACKEDMETHODSLOCKED, 0);
        DVnset(chart, DVP_nDATAHOTSPOTS, 1);
        // Without a margin the axis ends at the range the chart has worked out, so a range that is
        // too small cannot go unnoticed.
        DVnset(chart, DVP_nRANGEMARGINPERCENT, 0);
        c.set(chart);
        // Hot spots belong to a drawn image, so the chart is updated and drawn before they are
        // counted.
        DVreinitialize(chart);
        DVresetimage(chart, 600, 400);
        EXPECT_EQ(subsetsInSight(chart), (std::set{0, 1, 2})) << c.name;
    }
}

/// Only the first axis that asks for sums has room for them.
TEST(Stacks, AreDrawnSideBySideOnAnotherAxis)
{
    const auto pictureWith = [](int first, int second) {
        const HostChart chart;
        const float values[] = {30, 50, 20, 30, 40, 50, 10, 60};
        // Subsets 0 and 1 go to the first axis, 2 and 3 to the second.
        const int subsets[] = {2, 2};
        DVnset(chart, DVP_nSUBSETS, 4);
        DVnset(chart, DVP_nPOINTS, 2);
        DVvset(chart, DVP_faYDATA, values, 8);
        DVvset(chart, DVP_naSUBSETSPERAXIS, subsets, 2);
        DVnset(chart, DVP_nSTACKEDMETHODSLOCKED, 0);
        for (const int axis : {0, 1}) {
            // The plotting method goes to the working axis, so the axis has to be chosen first.
            DVnset(chart, DVP_nWORKINGAXIS, axis);
            DVnset(chart, DVP_nPLOTTINGMETHOD, axis == 0 ? first : second);
        }
        return SeenPicture(chart, {600, 400});
    };
    for (const int method : {DVGPM_BARSTACKED, DVGPM_BARSTACKEDPCT})
        EXPECT_TRUE(pictureWith(method, method) == pictureWith(method, DVGPM_BAR)) << method;
}

/// Their comparison subsets alone would leave them empty, those of another axis are a choice like any other.
TEST(Stacks, ShowTheChosenSubsetsOfAnotherAxis)
{
    const struct {
        std::vector<int> chosen;
        std::set<int> seen;
    } cases[] = {{{1}, {0, 1, 2, 3, 4}}, {{3}, {3}}, {{4}, {4}}, {{3, 4}, {3, 4}}};
    for (const auto& c : cases) {
        const HostChart chart;
        const float values[] = {30, 50, 20, 30, 40, 50, 10, 60, 20, 70};
        const int subsets[] = {2, 3};
        DVnset(chart, DVP_nSUBSETS, 5);
        DVnset(chart, DVP_nPOINTS, 2);
        DVvset(chart, DVP_faYDATA, values, 10);
        DVvset(chart, DVP_naSUBSETSPERAXIS, subsets, 2);
        DVnset(chart, DVP_nSTACKEDMETHODSLOCKED, 0);
        DVnset(chart, DVP_nDATAHOTSPOTS, 1);
        // These two still go to axis 0; what follows the change of DVP_nWORKINGAXIS goes to axis
        // 1.
        DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_BARSTACKED);
        DVnset(chart, DVP_nCOMPARISONSUBSETS, 1);
        DVnset(chart, DVP_nWORKINGAXIS, 1);
        DVnset(chart, DVP_nCOMPARISONSUBSETS, 1);
        DVnset(chart, DVP_nRIGHTYSUBSETS, 1);
        DVvset(chart, DVP_naRANDOMSUBSETSTOGRAPH, c.chosen.data(), static_cast<int>(c.chosen.size()));
        DVreinitialize(chart);
        DVresetimage(chart, 600, 400);
        EXPECT_EQ(subsetsInSight(chart), c.seen) << c.chosen.front() << ' ' << c.chosen.size();
    }
}

/// Each fills its pixel column: the last one must not hide one that stands out.
TEST(Stacks, OfSharesShowWhatStandsOutAmongMorePointsThanPixels)
{
    constexpr int POINTS = 600;
    constexpr DVSIZE size = {200, 150};
    for (const int method : {DVGPM_AREASTACKEDPCT, DVGPM_BARSTACKEDPCT, DVGPM_HORZBARSTACKEDPCT}) {
        const HostChart chart;
        // Others like it don't hide it, be they seen themselves.
        std::vector<float> calm(2 * POINTS, 50);
        // Indexes below 600 belong to subset 0, so these are three of its points near those tested
        // below.
        for (const int other : {270, 285, 330})
            calm[static_cast<std::size_t>(other)] = 200;
        DVnset(chart, DVP_nSUBSETS, 2);
        DVnset(chart, DVP_nPOINTS, POINTS);
        DVvset(chart, DVP_faYDATA, calm.data(), 2 * POINTS);
        DVnset(chart, DVP_nSTACKEDMETHODSLOCKED, 0);
        DVnset(chart, DVP_nPLOTTINGMETHOD, method);
        const SeenPicture before(chart, size);
        // Six points in a row take every place in a column of three, be it first, middle or last.
        // Even points raise subset 0, whose share goes from 50 to 200 / 250 = 80 percent; odd ones
        // raise subset 1, which lowers it to 20.
        for (int point = 300; point < 306; ++point) {
            const float high = 200;
            DVvsetcellEx(chart, DVP_faYDATA, point % 2, point, &high);
            EXPECT_FALSE(SeenPicture(chart, size) == before) << method << ": " << point;
            // Puts back 50, the first value of calm, so that the next point is tested alone.
            DVvsetcellEx(chart, DVP_faYDATA, point % 2, point, calm.data());
        }
    }
}

/// Weekends are not like other days, whichever day the pixels begin with.
TEST(Stacks, OfSharesShowWhatManyPointsHaveOnTheirPartOfTheWidth)
{
    constexpr DVSIZE size = {400, 300};
    constexpr int red = 0x0000FF;
    const int colors[] = {red, 0xC00000};
    // Makes -1 the mark for missing data, so that the zeros below count as real values.
    const double missing = -1;
    for (const int method : {DVGPM_AREASTACKEDPCT, DVGPM_BARSTACKEDPCT})
        for (const auto& [rhythm, days] : {std::pair{7, 5}, {4, 1}, {50, 49}})
            for (const int points : {900, 2100, 20'000}) {
                const HostChart chart;
                std::vector<float> values(2 * static_cast<std::size_t>(points), 50);
                for (int i = 0; i < points; ++i)
                    if (i % rhythm >= days)
                        values[static_cast<std::size_t>(i)] = 0;
                DVnset(chart, DVP_nSUBSETS, 2);
                DVnset(chart, DVP_nPOINTS, points);
                DVvset(chart, DVP_faYDATA, values.data(), 2 * points);
                DVvset(chart, DVP_dYNULLVALUE, &missing, 1);
                DVvset(chart, DVP_dwaSUBSETCOLORS, colors, 2);
                DVnset(chart, DVP_nDATASHADOWS, 0);
                DVnset(chart, DVP_nGRIDLINECONTROL, 3);
                DVnset(chart, DVP_nLEGENDSHOWN, 0);
                DVnset(chart, DVP_nSTACKEDMETHODSLOCKED, 0);
                DVnset(chart, DVP_nPLOTTINGMETHOD, method);
                const SeenPicture picture(chart, size);
                const DVRECT half = picture.boxOf(red);
                int seen = 0, all = 0;
                for (int x = half.left; x <= half.right; ++x)
                    for (int y = half.top; y <= half.bottom; ++y, ++all)
                        seen += picture.colorAt(x, y) == red;
                const double share = static_cast<double>(days) / rhythm;
                EXPECT_NEAR(static_cast<double>(seen) / all, share, 0.2) << method << ": " << points;
            }
}

// Bars cut off at the edge of the plotting area would make the outer subsets narrower in total
// than the first one.
TEST(Bars, OfManySubsetsStayInThePlottingAreaOfScientificGraphs)
{
    for (const int points : {3, 31, 38}) {
        std::vector<float> x;
        for (int i = 0; i < points; ++i)
            x.push_back(static_cast<float>(100 + i));
        const auto widths = ScientificBars(x, 20).widths({900, 400});
        for (const auto& width : widths)
            EXPECT_EQ(width.bars, widths.front().bars) << points;
    }
}

TEST(Bars, OfEachSubsetAreSeenWhereTheFirstPointsAreClose)
{
    for (const int close : {3, 100}) {
        std::vector<float> x = {1000};
        // Fills in from the back: for 3 the result is 100, 101, 102, 1000.
        for (int i = close; i-- > 0;)
            x.insert(x.begin(), static_cast<float>(100 + i));
        // The close points are 1 apart in a range of 900, which is less than a pixel in a picture
        // 800 wide. The subsets thus compete for the same columns, and none may get more than
        // twice as many as another.
        for (const int subsets : {2, 4, 13}) {
            const auto widths = ScientificBars(x, subsets).widths({800, 400});
            const auto [least, most] = std::ranges::minmax(widths, {}, &ScientificBars::Width::bars);
            EXPECT_GT(least.bars, 0) << subsets << " with " << close;
            EXPECT_LE(most.bars, 2 * least.bars) << subsets << " with " << close;
        }
    }
}

TEST(Bars, TakeTurnsWhereAPartOfLongDataIsDense)
{
    // The first gap is 0.5 and the others are 1, so the data are not quite even.
    std::vector<float> x = {0.5f};
    for (int i = 1; i < 100'000; ++i)
        x.push_back(static_cast<float>(i));
    const ScientificBars chart(x, 4);
    // About 2000 points with four bars each fall on fewer than 800 columns, ten bars or more to a
    // column. No subset may take most of them.
    const double from = 50'000, to = 52'000;
    DVnset(chart, DVP_nXMANUALLIMITS, 3);
    DVvset(chart, DVP_dXMANUALMIN, &from, 1);
    DVvset(chart, DVP_dXMANUALMAX, &to, 1);
    const auto widths = chart.widths({800, 400});
    const auto [least, most] = std::ranges::minmax(widths, {}, &ScientificBars::Width::bars);
    EXPECT_LE(most.bars, 2 * least.bars);
}

TEST(Bars, OfOneSubsetLeaveNoLinesWhereTheyTouch)
{
    std::vector<float> even;
    for (int i = 0; i < 30; ++i)
        even.push_back(100 + 1.5f * static_cast<float>(i));
    const std::vector<float> monthsFromFebruary = {132, 160, 191, 221, 252, 282, 313, 344, 374, 405, 435};
    // The bars are as wide as the even gaps of 1.5, or as the longest month. The gaps between
    // months go from 28 to 31, so there is never room between two bars.
    for (const auto& [x, width] : {std::pair{even, 1.5}, {monthsFromFebruary, 31.0}}) {
        const ScientificBars chart(x, 1);
        DVvset(chart, DVP_dBARWIDTH, &width, 1);
        // Different sizes round the edges of the bars differently, and a gap may show at only some
        // of them.
        for (int size = 400; size < 1000; size += 70) {
            // Copies the numbers out, since the vector they come from is gone after this line.
            const auto [bars, space] = chart.widths({size, 300}).front();
            EXPECT_EQ(bars, space) << width << " in " << size;
        }
    }
}

/// Where there is room for it, as in a chart of one subset.
TEST(Bars, OfScientificGraphsHaveTheirWidthTogether)
{
    const auto set = [](DVH chart, int id, double value) { DVvset(chart, id, &value, 1); };
    const auto zoomTo = [set](double first, double last) {
        // Captures by value, because the function returned is called after these parameters are
        // gone.
        return [=](DVH chart) {
            DVnset(chart, DVP_nZOOMED, 1);
            set(chart, DVP_dXZOOMMIN, first);
            set(chart, DVP_dXZOOMMAX, last);
            set(chart, DVP_dYZOOMMAX, 60);
        };
    };
    const auto chooseWidth = [set](double width) {
        return [=](DVH chart) { set(chart, DVP_dBARWIDTH, width); };
    };
    const std::vector<float> weeks = {100, 107, 114, 121, 128, 135, 142, 149, 156};
    const struct {
        const char* name;
        std::vector<float> x;
        std::function<void(DVH)> setUp;
        int subsets = 7;
    } cases[] = {
        {"zoomed, with a little left at the ends", weeks, zoomTo(99, 157)},
        {"two days, then months", {100, 102, 130, 161, 191, 222, 252, 283}, chooseWidth(20)},
        {"one point", {100}, chooseWidth(20)},
        {"touching each other", weeks, chooseWidth(7), 12},
    };
    for (const auto& [name, x, setUp, subsets] : cases) {
        // Measures from the leftmost to the rightmost hot spot at the middle point, over all
        // subsets.
        const auto widthOf = [&](int count) {
            const ScientificBars chart(x, count);
            DVnset(chart, DVP_nDATAHOTSPOTS, 1);
            // Zoom and bar width have to be set before the chart is updated and drawn.
            setUp(chart);
            DVreinitialize(chart);
            DVresetimage(chart, 800, 400);
            // Starts with the edges swapped, so that the first matching hot spot replaces both.
            int from = 800, to = 0;
            for (int i = DVgethotspotdata(chart, 2, -1, nullptr) - 1; i >= 0; --i) {
                DVHOTSPOT spot;
                DVgethotspotdata(chart, 2, i, &spot);
                // For nine weeks the middle is index 4, x = 128; for a single point it is index 0.
                if (spot.value2 != static_cast<int>(x.size() / 2))
                    continue;
                from = std::min(from, spot.left);
                to = std::max(to, spot.right);
            }
            return to - from;
        };
        // Leaves a few pixels for rounding when the width is divided among 7 or 12 bars.
        EXPECT_NEAR(widthOf(subsets), widthOf(1), 4) << name;
    }
}
