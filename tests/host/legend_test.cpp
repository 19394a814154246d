/*
 * Compares the legend with the plot in two ways. SeenPicture gives the pixels of a drawn chart and
 * WrittenPicture the texts with their boxes, so that samples, names and colors can be matched. For
 * the look of samples, RedChart draws one red subset, BothSides cuts the picture into legend and
 * plot, and RedPart measures the red in each. The other tests check where names, samples and hot
 * spots stand, how much room the legend takes, and how it names contour bands.
 */
#include "HostChart.h"
#include "SeenPicture.h"
#include "WrittenTexts.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <numeric>
#include <vector>

namespace {

constexpr DVSIZE kSize = {1600, 1200};

/// A chart with a red and a blue subset and its legend above the plotting area.
class RedChart : public HostChart {
public:
    RedChart(int kind, int method, std::vector<float> x) : HostChart(kind)
    {
        const int points = static_cast<int>(x.size());
        // The first subset, the red one, lies at 5 throughout and the blue one at 9, so the two
        // never cover each other.
        std::vector<float> y(x.size(), 5);
        y.resize(2 * x.size(), 9);
        x.insert(x.end(), x.begin(), x.begin() + points);
        const int colors[] = {0x0000FF, 0xFF0000};
        for (const auto& [id, value] : std::initializer_list<std::pair<std::uint32_t, int>>{{DVP_nSUBSETS, 2},
                 {DVP_nPOINTS, points}, {DVP_nPLOTTINGMETHOD, method}, {DVP_nLEGENDLOCATION, 0},
                 {DVP_nPOINTSIZE, 2}, {DVP_nSYMBOLSAMPLESUNBOXED, 1}, {DVP_nLINESAMPLESASLINES, 1},
                 {DVP_nGRIDLINECONTROL, 3}, {DVP_nBORDERSTYLE, 2}})
            DVnset(*this, id, value);
        DVvset(*this, DVP_faXDATA, x.data(), 2 * points);
        DVvset(*this, DVP_faYDATA, y.data(), 2 * points);
        DVvset(*this, DVP_dwaSUBSETCOLORS, colors, 2);
    }
};

/// What is red in a part of a picture
class RedPart {
public:
    // Finds the smallest box around the red pixels from `top` up to, but not including, `bottom`.
    // The measurements below count from this box, so neither the place nor the size of a sample
    // matters.
    RedPart(const SeenPicture& picture, int top, int bottom)
        : m_picture(picture),
          box(picture.boxWhere([&](int x, int y) { return y >= top && y < bottom && isRed(x, y); }))
    {}

    /// How much of each field is red, of nine by nine
    std::array<double, 81> fields() const
    {
        std::array<double, 81> red{}, all{};
        for (int y = box.top; y <= box.bottom; ++y)
            for (int x = box.left; x <= box.right; ++x) {
                // The box includes its last row, hence the + 1. With 18 rows, the last is 17 * 9 /
                // 18 = 8, which is still a valid field. The box needs at least nine pixels each
                // way, or some fields would stay empty and be divided by zero.
                const int row = (y - box.top) * 9 / (box.bottom - box.top + 1);
                const int column = (x - box.left) * 9 / (box.right - box.left + 1);
                const auto field = static_cast<std::size_t>(row * 9 + column);
                red[field] += isRed(x, y);
                ++all[field];
            }
        std::ranges::transform(red, all, red.begin(), std::divides());
        return red;
    }
    /// How often the neighbors of what is red are red, across, down and on both diagonals
    std::array<double, 4> directions() const
    {
        constexpr DVPOINT steps[] = {{1, 0}, {0, 1}, {1, 1}, {1, -1}};
        // Leaves out the frame of a bar, whose straight red edges would count as lines across and
        // down in any hatch.
        constexpr int outline = 6;
        std::array<double, std::size(steps)> neighbors{};
        double red = 0;
        for (int y = box.top + outline; y < box.bottom - outline; ++y)
            for (int x = box.left + outline; x < box.right - outline; ++x) {
                red += isRed(x, y);
                for (std::size_t i = 0; i < neighbors.size(); ++i)
                    neighbors[i] += isRed(x, y) && isRed(x + steps[i].x, y + steps[i].y);
            }
        // Turns counts into shares of the red pixels, so that a small sample compares with a large
        // bar. Lines across give nearly 1 in the first direction and less in the second, and a
        // solid area gives 1 in all four.
        for (double& count : neighbors)
            count /= red;
        return neighbors;
    }
    /// Lengths of dashes and gaps
    std::vector<int> dashes() const
    {
        // Runs along the middle row, red first: three red pixels, two others and one red give 3,
        // 2, 1. The row must be red at the left edge of the box, because only a change to red
        // opens the first entry.
        std::vector<int> lengths;
        bool wasRed = false;
        for (int x = box.left; x <= box.right; ++x) {
            const bool red = isRed(x, (box.top + box.bottom) / 2);
            if (red != wasRed)
                lengths.push_back(0);
            ++lengths.back();
            wasRed = red;
        }
        return lengths;
    }

private:
    bool isRed(int x, int y) const
    {
        // The lowest byte is red and the next one green. White fails because of its green, and so
        // does an edge pixel halfway between red and white, whose green is no longer below 128.
        const int color = m_picture.colorAt(x, y);
        return (color & 0xFF) > 128 && (color >> 8 & 0xFF) < 128;
    }

    // Has to be declared before `box`: members are initialized in this order, and finding the box
    // already reads the picture.
    const SeenPicture& m_picture;

public:
    const DVRECT box;
};

/// Legend and plot of a picture
struct BothSides {
    explicit BothSides(const RedChart& chart) : picture(chart, kSize) {}
    // Comes first because both parts below keep a reference to it and search it while they are
    // being made.
    SeenPicture picture;
    RedPart legend{picture, 0, 200};
    RedPart plot{picture, 200, kSize.height};
};

} // namespace

/// Samples are larger or smaller than what they stand for, but each must look more like it than like others.
template <class Look>
void expectOwnSamples(int kind, int method, std::uint32_t property, int types, Look&& look)
{
    // First draws all types, then compares, since each sample has to be held against the plots of
    // all types. The elements are whatever `look` returns, 81 shares for symbols or 4 for hatches.
    std::vector<decltype(look(std::declval<RedPart>()))> inLegend, inPlot;
    for (int type = 0; type < types; ++type) {
        const RedChart chart(kind, method, {5});
        // A count of 1 changes the first subset only, which is the red one.
        DVvset(chart, property, &type, 1);
        const BothSides sides(chart);
        inLegend.push_back(look(sides.legend));
        inPlot.push_back(look(sides.plot));
    }
    for (int type = 0; type < types; ++type) {
        const auto& sample = inLegend[static_cast<std::size_t>(type)];
        // Adds up how far the shares lie apart. The plot with the smallest sum must be that of the
        // sample's own type. Of equal sums the first wins, so two types that looked the same would
        // fail for the later one.
        const auto difference = [&](const auto& plotted) {
            return std::transform_reduce(plotted.begin(), plotted.end(), sample.begin(), 0.0, std::plus(),
                [](double a, double b) { return std::abs(a - b); });
        };
        EXPECT_EQ(std::ranges::min_element(inPlot, {}, difference) - inPlot.begin(), type);
    }
}

TEST(Legend, ShowsSymbolsAsThePlotDoes)
{
    expectOwnSamples(DVOT_SGRAPH, DVGPM_POINTS, DVP_naSUBSETPOINTTYPES, 12, std::mem_fn(&RedPart::fields));
}

TEST(Legend, ShowsHatchesAsThePlotDoes)
{
    expectOwnSamples(DVOT_GRAPH, DVGPM_BAR, DVP_naSUBSETHATCHES, 7, std::mem_fn(&RedPart::directions));
}

TEST(Legend, ShowsLinesAsThePlotDoes)
{
    for (const int type : {0, 1, 2, 3, 4, 5, 6, 9, 10, 11, 12}) {
        const RedChart chart(DVOT_SGRAPH, DVGPM_LINE, {1, 9});
        DVvset(chart, DVP_naSUBSETLINETYPES, &type, 1);
        const BothSides sides(chart);
        const auto widthOf = [](const RedPart& part) { return part.box.bottom - part.box.top + 1; };
        EXPECT_EQ(widthOf(sides.legend), widthOf(sides.plot)) << type;
        // The last dash ends with the sample.
        std::vector<int> sample = sides.legend.dashes(), line = sides.plot.dashes();
        sample.pop_back();
        // Needed before the resize, which would otherwise fill up a line that is too short with
        // zeros. After it, only the beginning of the plotted line is compared, as it runs on for
        // longer than the sample.
        ASSERT_GE(line.size(), sample.size());
        line.resize(sample.size());
        EXPECT_EQ(sample, line) << type;
        // A line without gaps is a single run, which was removed above. So types 1 to 4 must show
        // dashes, and the others must not.
        EXPECT_EQ(sample.empty(), type == 0 || type > 4) << type;
    }
}

TEST(Legend, PutsEachSampleAboveOrBeforeItsText)
{
    for (int location = 0; location < 4; ++location)
        for (const bool before : {false, true}) {
            SCOPED_TRACE(testing::Message() << location << before);
            const RedChart chart(DVOT_SGRAPH, DVGPM_LINE, {1, 9});
            DVnset(chart, DVP_nLEGENDLOCATION, location);
            DVnset(chart, DVP_nLEGENDSTYLE, before);
            DVszset(chart, DVP_szaSUBSETLABELS, "Red\tBlue");
            // The axis begins above the red line: only its sample is seen.
            const double start = 8;
            DVnset(chart, DVP_nYMANUALLIMITS, 1);
            DVvset(chart, DVP_dYMANUALMIN, &start, 1);
            const WrittenPicture written(chart, {16000, 12000});
            const auto text = std::ranges::find(written.texts, "Red", &WrittenText::text);
            ASSERT_NE(text, written.texts.end());

            const DVRECT sample = SeenPicture(chart, kSize).boxOf(0x0000FF);
            // Both pictures are four to three, so one factor serves both directions. At a width of
            // 16000 units, ten of them make one pixel.
            const auto inPixels = [&](int units) { return units * kSize.width / written.size.width; };
            const int textLeft = inPixels(text->box.left), textRight = inPixels(text->box.right);
            const int textTop = inPixels(text->box.top), textBottom = inPixels(text->box.bottom);
            const int height = textBottom - textTop;
            if (before) {
                // The sample must end within one letter height before the text. The next check
                // compares sums of two edges, so the middles may lie half a letter height apart.
                EXPECT_NEAR(sample.right, textLeft - height / 2, height / 2);
                EXPECT_NEAR(sample.top + sample.bottom, textTop + textBottom, height);
            } else {
                EXPECT_NEAR(sample.left + sample.right, textLeft + textRight, height);
                EXPECT_NEAR(sample.bottom, textTop - height / 2, height / 2);
            }
        }
}

TEST(Legend, HasHotSpotsWhereItsNamesStand)
{
    const HostChart chart;
    DVnset(chart, DVP_nSUBSETS, 9);
    DVnset(chart, DVP_nSUBSETLABELHOTSPOTS, 1);
    for (int subset = 0; subset < 9; ++subset)
        DVvsetcell(chart, DVP_szaSUBSETLABELS, subset,
            (std::to_string(subset) + " is a name that needs small letters to fit in its row").c_str());
    for (int location = 0; location < 4; ++location) {
        DVnset(chart, DVP_nLEGENDLOCATION, location);
        DVreinitialize(chart);
        DVresetimage(chart, 800, 600);
        // Read from the drawing that the chart has just made for 800 by 600. The hot spots come
        // from the same layout, so the two can be compared without converting.
        const WrittenPicture written(DVgetmeta(chart));
        ASSERT_EQ(DVgethotspotdata(chart, 0, -1, nullptr), 9);
        for (int i = 0; i < 9; ++i) {
            DVHOTSPOT spot = {};
            DVgethotspotdata(chart, 0, i, &spot);
            // Spots need not come in the order of the texts. The number in front of the name,
            // which is the subset that the spot reports, brings them together.
            const auto name = std::ranges::find_if(written.texts, [&](const WrittenText& text) {
                return text.text.starts_with(std::to_string(spot.value1) + " is");
            });
            ASSERT_NE(name, written.texts.end());
            EXPECT_NEAR(spot.left, name->box.left, name->height) << location;
            EXPECT_NEAR(spot.right, name->box.right, name->height) << location;
        }
    }
}

TEST(Legend, BeginsARowOnlyWhenTheLastOneIsFull)
{
    for (int subsets = 2; subsets < 30; ++subsets) {
        const HostChart chart(DVOT_SGRAPH);
        DVnset(chart, DVP_nSUBSETS, subsets);
        DVnset(chart, DVP_nPOINTS, 1);
        const std::vector<float> data(static_cast<std::size_t>(subsets), 5);
        DVvset(chart, DVP_faXDATA, data.data(), subsets);
        DVvset(chart, DVP_faYDATA, data.data(), subsets);
        DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_POINTS);
        DVnset(chart, DVP_nLEGENDSTYLE, 1);
        for (int subset = 0; subset < subsets; ++subset)
            DVvsetcell(chart, DVP_szaSUBSETLABELS, subset, "Name");
        const WrittenPicture picture(chart, {16000, 12000});
        std::vector<DVRECT> items;
        for (const WrittenText& text : picture.texts)
            if (text.text == "Name")
                items.push_back(text.box);
        ASSERT_EQ(items.size(), subsets);
        // The distance from one name to the next in a row. The first two names must stand side by
        // side for this to mean anything.
        const int pitch = items[1].left - items[0].left;
        for (std::size_t i = 1; i < items.size(); ++i)
            if (items[i].top != items[i - 1].top) {
                // Where a new row begins, one more name behind the last must have gone past 97
                // percent of the width. In a picture 16000 wide with names 1000 apart, a row may
                // end only once its last name reaches beyond 14520.
                EXPECT_GT(items[i - 1].right + pitch, picture.size.width * 0.97) << subsets;
            }
    }
}

TEST(Legend, TakesNoRoomOnceItIsHidden)
{
    for (int style = 0; style < 6; ++style) {
        const RedChart chart(DVOT_SGRAPH, DVGPM_LINE, {1, 9});
        DVnset(chart, DVP_nLEGENDSTYLE, style);
        DVszset(chart, DVP_szaSUBSETLABELS, "A long name for red\tBlue");
        const auto picture = [&](int legendShown) {
            DVnset(chart, DVP_nLEGENDSHOWN, legendShown);
            return SeenPicture(chart, kSize);
        };
        const SeenPicture before = picture(0);
        // Shows that this style draws a legend at all; otherwise the comparison after hiding it
        // again would prove nothing.
        EXPECT_FALSE(picture(1) == before) << style;
        EXPECT_TRUE(picture(0) == before) << style;
    }
}

TEST(Legend, TakesNoRoomWhereItHasNoNames)
{
    constexpr int most = 60;
    for (const int subsets : {1, most + 1})
        for (int style = 0; style < 6; ++style) {
            const HostChart chart;
            DVnset(chart, DVP_nSUBSETS, subsets);
            DVnset(chart, DVP_nLEGENDSTYLE, style);
            // Drawn before the legend is switched off. The subsets have no names, and whether
            // there is one of them or 61, hiding the legend must not change a pixel.
            const SeenPicture before(chart, kSize);
            DVnset(chart, DVP_nLEGENDSHOWN, 0);
            EXPECT_TRUE(SeenPicture(chart, kSize) == before) << subsets << ' ' << style;
        }
}

TEST(Legend, NamesSlicesOnlyAsTheHostDoes)
{
    const HostChart chart(DVOT_PIECHART);
    const float values[] = {3, 4, 5};
    DVnset(chart, DVP_nSUBSETS, 1);
    DVnset(chart, DVP_nPOINTS, 3);
    DVvset(chart, DVP_faXDATA, values, 3);
    DVnset(chart, DVP_nPIELEGENDSHOWN, 1);
    // The empty name in the middle is the case in question: the chart must not fill it with a name
    // of its own making.
    const char* const names[] = {"Ash", "", "Elm"};
    for (int point = 0; point < 3; ++point)
        DVvsetcell(chart, DVP_szaPOINTLABELS, point, names[point]);
    for (const WrittenText& text : WrittenPicture(chart, {16000, 12000}).texts)
        EXPECT_EQ(text.text.find("Subset"), std::string::npos);
}

TEST(Legend, HasNoMoreColumnsThanItsLettersNeed)
{
    const HostChart chart(DVOT_PIECHART);
    const std::vector<float> values(30, 1);
    std::string names;
    for (std::size_t i = 0; i < values.size(); ++i)
        names += "Region of the northern coast " + std::to_string(i) + "\t";
    for (const auto& [id, value] : std::initializer_list<std::pair<std::uint32_t, int>>{
             {DVP_nPOINTS, 30}, {DVP_nPIELEGENDSHOWN, 1}, {DVP_nLEGENDLOCATION, 2}, {DVP_nLEGENDSTYLE, 2}})
        DVnset(chart, id, value);
    DVvset(chart, DVP_faXDATA, values.data(), 30);
    DVszset(chart, DVP_szaPOINTLABELS, names.c_str());
    DVRECT plot = {};
    DVreinitialize(chart);
    DVresetimage(chart, 800, 600);
    DVvget(chart, DVP_rcPLOTAREA, &plot);
    // The legend stands to the left of the plot, so the plot's left edge tells how much room it
    // takes. Thirty long names must leave that edge below 266 pixels.
    EXPECT_LT(plot.left, 800 / 3);
}

TEST(Legend, NamesContourBandsByTheirColors)
{
    const HostChart chart(DVOT_SGRAPH);
    // A slope from 0 to 40, with levels at each ten
    std::vector<float> x, y, z;
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column <= 40; ++column) {
            x.push_back(static_cast<float>(column));
            y.push_back(static_cast<float>(row));
            z.push_back(static_cast<float>(column));
        }
    // Three rows of 41 columns, given as three subsets of 41 points. The height equals the column,
    // so a band's colors can be looked up by x alone.
    const int cells = static_cast<int>(z.size());
    const int colors[] = {0x0000FF, 0x00FF00, 0xFF0000, 0x00FFFF};
    for (const auto& [id, value] : std::initializer_list<std::pair<std::uint32_t, int>>{{DVP_nSUBSETS, 3},
             {DVP_nPOINTS, 41}, {DVP_nCONTOURCOLORSITEM, 1}, {DVP_nPLOTTINGMETHOD, DVGPM_CONTOURCOLORS},
             {DVP_nCONTOURCOLORBARSHOWN, 1}, {DVP_nZMANUALLIMITS, 3}, {DVP_nGRIDLINECONTROL, 3},
             {DVP_nLEGENDLOCATION, 0}})
        DVnset(chart, id, value);
    DVvset(chart, DVP_faXDATA, x.data(), cells);
    DVvset(chart, DVP_faYDATA, y.data(), cells);
    DVvset(chart, DVP_faZDATA, z.data(), cells);
    DVvset(chart, DVP_dwaSUBSETCOLORS, colors, 4);
    // Both x and y contain 0 here, so the values that stand for no data are moved far away from
    // any coordinate.
    const double none = -1e30, ends[] = {0, 40}, step = 10;
    for (const int id : {DVP_dXNULLVALUE, DVP_dYNULLVALUE})
        DVvset(chart, static_cast<std::uint32_t>(id), &none, 1);
    DVvset(chart, DVP_dZMANUALMIN, &ends[0], 1);
    DVvset(chart, DVP_dZMANUALMAX, &ends[1], 1);
    DVvset(chart, DVP_dZMANUALLABELSTEP, &step, 1);
    const SeenPicture picture(chart, kSize);
    const WrittenPicture written(chart, {16000, 12000});
    const auto inPixels = [&](int units) { return units * kSize.width / written.size.width; };
    for (int band = 0; band < 4; ++band) {
        // The last one of that name: the x axis has such labels, too.
        const auto label = std::ranges::find(
            written.texts.rbegin(), written.texts.rend(), std::to_string(band * 10), &WrittenText::text);
        ASSERT_NE(label, written.texts.rend());
        const DVRECT& box = label->box;
        // Looks five pixels to the right of the label and, measured from its lower edge, one
        // letter height less ten pixels further down. There the color bar must show the band that
        // begins at this label.
        const int right = inPixels(box.right) + 5, below = inPixels(2 * box.bottom - box.top) - 10;
        EXPECT_EQ(picture.colorAt(right, below), colors[band]) << band;

        int axis = 0;
        DVPOINT at = {};
        // The middle of the band, at 5, 15, 25 or 35, on the middle row. The chart is first drawn
        // at the size of `picture`, so that the pixels it converts to fit that picture.
        double east = band * 10 + 5, north = 1;
        DVresetimage(chart, kSize.width, kSize.height);
        DVconvpixeltograph(chart, &axis, &at.x, &at.y, &east, &north, 0, 0, 1);
        EXPECT_EQ(picture.colorAt(at.x, at.y), colors[band]) << band;
    }
    EXPECT_EQ(std::ranges::count(written.texts, "40", &WrittenText::text), 2) << "at axis and color bar";
    for (const int style : {2, 3, 4, 5}) {
        DVnset(chart, DVP_nLEGENDSTYLE, style);
        // Since a color bar takes the place of the legend here, the styles for names must make no
        // difference.
        EXPECT_TRUE(SeenPicture(chart, kSize) == picture) << "style " << style;
    }
}

/// Steps that go on and on are rounded there.
TEST(Legend, TellsLevelsWithoutNoise)
{
    const struct {
        double step;
        const char* band;
    } cases[] = {{2094.18715125, "10471 to 12565"}, {1234.5, "6172.5 to 7407.0"},
        {static_cast<double>(100.1F), "500.5 to 600.6"}};
    for (const auto& c : cases)
        for (const int kind : {DVOT_SGRAPH, DVOT_SGRAPH3D}) {
            const HostChart chart(kind);
            const bool isMap = kind == DVOT_SGRAPH;
            // Six steps high, so the highest band runs from five steps to six. For the first case
            // that is 10470.94 to 12565.12, told as 10471 and 12565. The third step is slightly
            // below 100.1 as a float, and this must not show either.
            const auto top = static_cast<float>(6 * c.step);
            const float columns[] = {1, 2, 3, 1, 2, 3}, rows[] = {1, 1, 1, 2, 2, 2};
            const float heights[] = {1, top, 1, 1, top, 1};
            for (const auto& [id, value] :
                std::initializer_list<std::pair<std::uint32_t, int>>{{DVP_nSUBSETS, 2}, {DVP_nPOINTS, 3},
                    {DVP_nCONTOURCOLORSITEM, 1}, {DVP_nAUTOEXPONENTS, 0},
                    {DVP_nPLOTTINGMETHOD, isMap ? DVGPM_CONTOURCOLORS : DVGPM_SURFACECONTOUR}})
                DVnset(chart, id, value);
            DVvset(chart, DVP_faXDATA, columns, 6);
            // In a map the heights are z and the rows y, while in space it is the other way round.
            // The step between levels is a different property there, too.
            DVvset(chart, isMap ? DVP_faYDATA : DVP_faZDATA, rows, 6);
            DVvset(chart, isMap ? DVP_faZDATA : DVP_faYDATA, heights, 6);
            DVvset(chart, isMap ? DVP_dZMANUALLABELSTEP : DVP_dCONTOURINTERVAL, &c.step, 1);
            EXPECT_THAT(joined(writtenTexts(chart, {30000, 20000})), testing::HasSubstr(c.band)) << kind;
        }
}
