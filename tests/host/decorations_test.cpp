/*
 * Checks whether and where charts draw annotations, lines, limit zones, tables, labels, titles and
 * grids, on flat, polar and spatial charts. It looks in two ways: SeenPicture gives pixels, mostly
 * compared with and without a decoration, and WrittenPicture gives the texts of a metafile with
 * their boxes. Decorated supplies a chart that is empty but for its points and has known axes, so
 * that placeOf can tell the pixel where something should be. Settings stay in a chart once made,
 * so most cases start with a new one, and those that reuse one depend on the order of their steps.
 */
#include "HostChart.h"
#include "SeenPicture.h"
#include "WrittenTexts.h"

#include <functional>
#include <gmock/gmock.h>
#include <ostream>
#include <vector>

namespace {

// In pixels. Pictures and placeOf must both use it, or their places could not be compared. The
// sizes given to writtenTexts are hundredths of a millimeter instead.
constexpr DVSIZE kSize = {800, 600};

/// A bare plotting area with 0 to 10 on its x axis, 0 to 100 on its left and 0 to 1000 on its right y axis.
class Decorated : public HostChart {
public:
    Decorated() : HostChart(DVOT_SGRAPH)
    {
        // Two subsets of two points, one subset after the other; the second one belongs to the
        // right axis.
        const float x[] = {0, 10, 0, 10};
        const float y[] = {1, 100, 1, 1000};
        // Display mode 5 keeps an axis from writing anything and grid control 3 draws no grid
        // lines. Together with the empty titles and the hidden legend this leaves no text, so
        // tests can count exactly those that they add.
        for (const auto& [id, value] :
            std::initializer_list<std::pair<std::uint32_t, int>>{{DVP_nSUBSETS, 2}, {DVP_nPOINTS, 2},
                {DVP_nRIGHTYSUBSETS, 1}, {DVP_nPLOTTINGMETHOD, DVGPM_POINTS}, {DVP_nXMANUALLIMITS, 3},
                {DVP_nYMANUALLIMITS, 3}, {DVP_nRIGHTYMANUALLIMITS, 3}, {DVP_nLEGENDSHOWN, 0},
                {DVP_nSHOWANNOTATIONS, 1}, {DVP_nGRIDLINECONTROL, 3}, {DVP_nLEFTEDGETICKS, 2},
                {DVP_nRIGHTEDGETICKS, 2}, {DVP_nBOTTOMEDGETICKS, 2}, {DVP_nTOPEDGETICKS, 2},
                {DVP_nXDISPLAYMODE, 5}, {DVP_nYDISPLAYMODE, 5}, {DVP_nRIGHTYDISPLAYMODE, 5}})
            DVnset(*this, id, value);
        DVvset(*this, DVP_faXDATA, x, 4);
        DVvset(*this, DVP_faYDATA, y, 4);
        for (const int title : {DVP_szMAINTITLE, DVP_szSUBTITLE, DVP_szXAXISTITLE, DVP_szYAXISTITLE,
                 DVP_szRIGHTYAXISTITLE, DVP_szUPPERLIMITCAPTION, DVP_szLOWERLIMITCAPTION})
            DVszset(*this, static_cast<std::uint32_t>(title), "");
        set(DVP_dXMANUALMIN, 0);
        set(DVP_dXMANUALMAX, 10);
        set(DVP_dYMANUALMIN, 0);
        set(DVP_dYMANUALMAX, 100);
        set(DVP_dRIGHTYMANUALMIN, 0);
        set(DVP_dRIGHTYMANUALMAX, 1000);
    }
    // An int given here becomes a double, so this is for properties that hold doubles. Whole
    // numbers go through DVnset or the vector of int.
    void set(std::uint32_t id, double value) const { DVvset(*this, id, &value, 1); }
    void set(std::uint32_t id, const std::vector<int>& values) const
    {
        DVvset(*this, id, values.data(), static_cast<int>(values.size()));
    }
    void set(std::uint32_t id, const std::vector<double>& values) const
    {
        DVvset(*this, id, values.data(), static_cast<int>(values.size()));
    }

    /// Where a value stands in the picture
    DVPOINT placeOf(double x, double y) const
    {
        int axis = 0;
        DVPOINT at = {};
        // The chart has to be laid out at the size of the picture first, since the conversion
        // below answers for the current image. The axis stays 0, so y is a value of the left axis.
        DVresetimage(*this, kSize.width, kSize.height);
        EXPECT_EQ(DVconvpixeltograph(*this, &axis, &at.x, &at.y, &x, &y, 0, 0, 1), 1);
        return at;
    }
    SeenPicture picture() const { return {*this, kSize}; }
};

/// What the decoration adds to the picture
DVRECT drawnBy(const Decorated& chart, const std::function<void(const Decorated&)>& decorate)
{
    // The plain picture must be taken before the decoration, which stays in the chart afterwards.
    // If it draws nothing, the box is 800 600 -1 -1, which no place expected here matches.
    const SeenPicture plain = chart.picture();
    decorate(chart);
    return chart.picture().differencesTo(plain);
}

} // namespace

// Outside the unnamed namespace, as DVRECT is a global type and gtest finds the operator by the
// namespace of that type.
std::ostream& operator<<(std::ostream& out, const DVRECT& box)
{
    return out << box.left << ' ' << box.top << ' ' << box.right << ' ' << box.bottom;
}

TEST(Decorations, StandWhereTheirValuesAre)
{
    using Chart = const Decorated&;
    // Entry i of the codes belongs to entry i of both places, so the three lists have the same
    // length.
    const auto marks = [](const std::vector<int>& codes, const std::vector<double>& x,
                           const std::vector<double>& y) {
        // Captures copies, for the lists given are gone by the time the function runs.
        return [=](Chart chart) {
            chart.set(DVP_naGRAPHANNOTATIONTYPES, codes);
            chart.set(DVP_daGRAPHANNOTATIONX, x);
            chart.set(DVP_daGRAPHANNOTATIONY, y);
        };
    };
    const auto line = [](bool isHorizontal, double value, int type) {
        return [=](Chart chart) {
            chart.set(isHorizontal ? DVP_daHORIZONTALLINEVALUES : DVP_daVERTICALLINEVALUES, value);
            // The type goes in as a vector because a single number would be stored as a double.
            chart.set(isHorizontal ? DVP_naHORIZONTALLINETYPES : DVP_naVERTICALLINETYPES, std::vector{type});
        };
    };
    const auto zones = [](int which) {
        return [=](Chart chart) {
            DVnset(chart, DVP_nLIMITZONES, which);
            chart.set(DVP_dUPPERLIMIT, 80);
            chart.set(DVP_dLOWERLIMIT, 30);
        };
    };
    // Codes from 1000 on use the right axis: 1004 at 400 of 1000 stands as high as 4 at 40 of 100.
    // Rectangles and ellipses take two entries for opposite corners and a third for the shape,
    // whose own place 0, 0 adds nothing to the box.
    const struct {
        const char* what;
        std::function<void(Chart)> decorate;
        double left, top, right, bottom; ///< on the left y axis
        // A circle reaches beyond its center by the same amount everywhere, whatever the scale of
        // the axes: 8 pixels for the medium one and 16 at double size. Lines and areas end at
        // their values.
        int around = 0;                  ///< pixels on all sides
    } cases[] = {
        {"medium circle", marks({4}, {5}, {40}), 5, 40, 5, 40, 8},
        {"small circle", marks({16}, {5}, {40}), 5, 40, 5, 40, 4},
        {"large circle", marks({28}, {5}, {40}), 5, 40, 5, 40, 12},
        {"circle of double size",
            [&](Chart chart) {
                marks({4}, {5}, {40})(chart);
                chart.set(DVP_dGRAPHANNOTATIONSYMBOLSCALE, 2);
            },
            5, 40, 5, 40, 16},
        {"circle on the right axis", marks({1004}, {5}, {400}), 5, 40, 5, 40, 8},
        {"line", marks({38, 45}, {2, 6}, {20, 60}), 2, 60, 6, 20},
        {"rectangle", marks({46, 47, 48}, {2, 6, 0}, {60, 20, 0}), 2, 60, 6, 20},
        {"filled rectangle", marks({46, 47, 55}, {2, 6, 0}, {60, 20, 0}), 2, 60, 6, 20},
        {"rounded rectangle", marks({46, 47, 56}, {2, 6, 0}, {60, 20, 0}), 2, 60, 6, 20},
        {"ellipse", marks({46, 47, 64}, {2, 6, 0}, {60, 20, 0}), 2, 60, 6, 20},
        {"polygon", marks({74, 75, 76}, {2, 4, 6}, {30, 60, 20}), 2, 60, 6, 20},
        {"polyline", marks({74, 75, 77}, {2, 4, 6}, {30, 60, 20}), 2, 60, 6, 20},
        {"horizontal line", line(true, 37, 0), 0, 37, 10, 37},
        {"horizontal line on the right axis", line(true, 370, 1000), 0, 37, 10, 37},
        {"vertical line", line(false, 7.3, 0), 7.3, 100, 7.3, 0},
        {"upper zone", zones(1), 0, 100, 10, 80},
        {"lower zone", zones(2), 0, 30, 10, 0},
        {"both zones", zones(3), 0, 100, 10, 0},
    };
    for (const auto& c : cases) {
        const Decorated chart;
        const DVRECT drawn = drawnBy(chart, c.decorate);
        // The place of top comes first because larger values lie higher and so have smaller y in
        // pixels.
        const DVPOINT start = chart.placeOf(c.left, c.top), end = chart.placeOf(c.right, c.bottom);
        const DVRECT expected = {start.x - c.around, start.y - c.around, end.x + c.around, end.y + c.around};
        // Leaves room for the width of the pens and for rounding.
        constexpr int near = 3;
        EXPECT_TRUE(std::abs(drawn.left - expected.left) <= near &&
                    std::abs(drawn.top - expected.top) <= near &&
                    std::abs(drawn.right - expected.right) <= near &&
                    std::abs(drawn.bottom - expected.bottom) <= near)
            << c.what << ": " << drawn << " instead of " << expected;
    }
}

TEST(Decorations, LimitZonesStandBesideEachOtherWhereBarsAreHorizontal)
{
    const HostChart chart;
    const float values[] = {50, 60};
    // Values run from left to right here, though the settings are still those of the y axis. The
    // upper zone reaches from 80 to 100 with its middle at 90, the lower one from 0 to 40 with its
    // middle at 20.
    const double low = 0, high = 100, upper = 80, lower = 40;
    for (const auto& [id, value] : {std::pair{DVP_nSUBSETS, 1}, {DVP_nPOINTS, 2}, {DVP_nYMANUALLIMITS, 3},
             {DVP_nPLOTTINGMETHOD, DVGPM_HORZBAR}, {DVP_nLIMITZONES, 3}})
        DVnset(chart, static_cast<std::uint32_t>(id), value);
    DVvset(chart, DVP_faYDATA, values, 2);
    DVvset(chart, DVP_dYMANUALMIN, &low, 1);
    DVvset(chart, DVP_dYMANUALMAX, &high, 1);
    DVvset(chart, DVP_dUPPERLIMIT, &upper, 1);
    DVvset(chart, DVP_dLOWERLIMIT, &lower, 1);
    const std::vector<WrittenText> texts = writtenTexts(chart, {8000, 6000});
    const auto middleOf = [&](const char* text) {
        const auto found = std::ranges::find(texts, text, &WrittenText::text);
        // The box is in units of the metafile, so both sides of a comparison must come from the
        // same texts.
        return found == texts.end() ? -1 : (found->box.left + found->box.right) / 2;
    };
    // Their captions stand in their middle, as these labels of the axis do.
    EXPECT_NEAR(middleOf("Upper"), middleOf("90"), 20);
    EXPECT_NEAR(middleOf("Lower"), middleOf("20"), 20);
}

TEST(Decorations, StandAtTheirDatesWhereNightsAreLeftOut)
{
    // At this size a float steps by 1/256 of a day, so the noons below are still exact.
    constexpr double monday = 45355; // 4 March 2024
    const Decorated chart;
    const float x[] = {monday + 0.5F, monday + 4.5F, monday + 0.5F, monday + 4.5F};
    DVvset(chart, DVP_faXDATA, x, 4);
    for (const int id : {DVP_nXDATEMODE, DVP_nXTRADINGHOURSONLY})
        DVnset(chart, static_cast<std::uint32_t>(id), 1);
    // The manual limits of 0 to 10 would leave no date in the area; now the limits come from the
    // data.
    DVnset(chart, DVP_nXMANUALLIMITS, 0);
    // Times are parts of a day: 9:30 is 9.5 / 24. The hours between 16:00 and 9:30 take no room on
    // the axis, so a place can't be found by simple proportion.
    chart.set(DVP_dXSTARTTIME, 9.5 / 24);
    chart.set(DVP_dXENDTIME, 16.0 / 24);
    // Tuesday at 10:00, Wednesday at noon and Thursday at 15:30, all within the hours shown.
    for (const double date : {monday + 1 + 10.0 / 24, monday + 2.5, monday + 3 + 15.5 / 24}) {
        const DVRECT line = drawnBy(chart, [date](const Decorated& target) {
            target.set(DVP_daVERTICALLINEVALUES, date);
            target.set(DVP_naVERTICALLINETYPES, std::vector{0});
        });
        // Takes the line away again, or it would be in the plain picture of the next date.
        chart.set(DVP_daVERTICALLINEVALUES, std::vector<double>{});
        DVPOINT place = chart.placeOf(date, 50);
        EXPECT_NEAR(place.x, line.left, 1);
        int axis = 0;
        double found = 0, y = 0;
        // The way back from the pixel has to jump over the nights too. The tolerance below is
        // about a quarter of an hour.
        EXPECT_EQ(DVconvpixeltograph(chart, &axis, &place.x, &place.y, &found, &y, 0, 0, 0), 1);
        EXPECT_NEAR(found, date, 0.01);
    }
}

namespace {

/// Where an extent lies: before, at or behind the place
char sideOf(int start, int end, int place, const char* names)
{
    // With the place at 100, an extent of 40 to 101 is before it, 99 to 160 behind it and 80 to
    // 120 at it. The two pixels forgive edges of letters that just touch the place.
    constexpr int near = 2;
    return end <= place + near ? names[0] : start >= place - near ? names[2] : names[1];
}

} // namespace

TEST(Decorations, HaveTheirTextsWhereTheirCodesSay)
{
    enum Kind { Horizontal, Vertical, Mark, Placed };
    // The first sign of sides is for left and right, the second for above and below: "<^" means
    // that the text ends at the place and stands above it.
    const struct {
        Kind kind;
        const char* code;
        double x, y;       ///< a place in the chart,
        const char* sides; ///< and how the text lies to it: < = > and ^ = v
        bool isUpright = false;
    } cases[] = {
        // Beside, on and in the area, whose corners are 0 0 and 10 100
        {Horizontal, "|L", 0, 30, "<="},
        {Horizontal, "|R", 10, 30, ">="},
        {Horizontal, "|c", 5, 30, "=^"},
        {Horizontal, "|r", 10, 30, "<^"},
        {Horizontal, "", 0, 30, ">^"},
        {Vertical, "|T", 7, 100, "=^", true},
        {Vertical, "|B", 7, 0, "=v", true},
        {Vertical, "|H", 7, 100, "=^"},
        {Vertical, "|h", 7, 0, "=v"},
        {Vertical, "|t", 7, 100, ">v"},
        {Vertical, "|c", 7, 50, ">="},
        {Vertical, "", 7, 0, ">^"},
        {Mark, "|r", 5, 40, "<^"},
        {Mark, "|l", 5, 40, ">^"},
        {Mark, "|R", 5, 40, "<v"},
        {Mark, "|L", 5, 40, ">v"},
        {Mark, "|C", 5, 40, "=v"},
        {Mark, "|s", 5, 40, "<v", true},
        {Mark, "|m", 5, 40, ">v", true},
        {Mark, "|S", 5, 40, ">^", true},
        {Mark, "|M", 5, 40, "<^", true},
        {Mark, "|d", 5, 40, "<=", true},
        {Mark, "|D", 5, 40, ">=", true},
        {Mark, "|e", 5, 40, "=^", true},
        {Mark, "|E", 5, 40, "=v", true},
        {Mark, "|?", 5, 40, "=^"},
        {Placed, "2", 5, 40, ">^"},
        {Placed, "3", 5, 40, "<^"},
        {Placed, "4", 5, 40, "<v"},
        {Placed, "5", 5, 40, ">v"},
    };
    for (const auto& c : cases) {
        const Decorated chart;
        // Wide margins, so that texts beside the area find room there and are not moved or left
        // out.
        for (const int margin : {DVP_nLEFTMARGIN, DVP_nRIGHTMARGIN, DVP_nTOPMARGIN, DVP_nBOTTOMMARGIN})
            DVnset(chart, static_cast<std::uint32_t>(margin), 1000);
        for (const int size : {DVP_nLINEANNOTATIONTEXTSIZE, DVP_nGRAPHANNOTATIONTEXTSIZE})
            DVnset(chart, static_cast<std::uint32_t>(size), 200);
        const DVRECT drawn = drawnBy(chart, [&c](const Decorated& target) {
            // A line of this type is not drawn, so the box of differences is that of the text
            // alone.
            constexpr int noLine = 16;
            // For placed marks the code is the number of the placement, not a beginning of the
            // text.
            const std::string text = (c.kind == Placed ? "" : c.code) + std::string("Text");
            if (c.kind == Horizontal || c.kind == Vertical) {
                const bool isHorizontal = c.kind == Horizontal;
                target.set(isHorizontal ? DVP_daHORIZONTALLINEVALUES : DVP_daVERTICALLINEVALUES,
                    isHorizontal ? c.y : c.x);
                target.set(
                    isHorizontal ? DVP_naHORIZONTALLINETYPES : DVP_naVERTICALLINETYPES, std::vector{noLine});
                DVvsetcell(target, isHorizontal ? DVP_szaHORIZONTALLINETEXTS : DVP_szaVERTICALLINETEXTS, 0,
                    text.c_str());
            } else {
                target.set(DVP_daGRAPHANNOTATIONX, c.x);
                target.set(DVP_daGRAPHANNOTATIONY, c.y);
                DVvsetcell(target, DVP_szaGRAPHANNOTATIONTEXTS, 0, text.c_str());
                // Set to 0 for marks with a code in their text, so that the code alone decides.
                DVnset(target, DVP_nGRAPHANNOTATIONPLACEMENT, c.kind == Placed ? std::atoi(c.code) : 0);
            }
        });
        const DVPOINT place = chart.placeOf(c.x, c.y);
        const std::string sides = {
            sideOf(drawn.left, drawn.right, place.x, "<=>"), sideOf(drawn.top, drawn.bottom, place.y, "^=v")};
        EXPECT_EQ(sides, c.sides) << c.kind << ' ' << c.code << ": " << drawn << " at " << place.x << ' '
                                  << place.y;
        // The widest gap between the place and the box on any side; it is negative when the place
        // lies inside. The signs alone would accept a text at the far end of the picture.
        const int away = std::max(
            {drawn.left - place.x, place.x - drawn.right, drawn.top - place.y, place.y - drawn.bottom});
        EXPECT_LT(away, 40) << c.kind << ' ' << c.code;
        // A text that is turned is higher than wide.
        EXPECT_EQ(drawn.bottom - drawn.top > drawn.right - drawn.left, c.isUpright)
            << c.kind << ' ' << c.code;
    }
}

namespace {

// Looks at each pair once. The comparisons are strict, so boxes that share an edge count as apart.
void expectApart(const std::vector<WrittenText>& texts)
{
    for (std::size_t i = 0; i < texts.size(); ++i)
        for (std::size_t k = 0; k < i; ++k) {
            const DVRECT &a = texts[i].box, &b = texts[k].box;
            EXPECT_FALSE(a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom)
                << texts[i].text << " covers " << texts[k].text;
        }
}

} // namespace

TEST(Decorations, LeaveOutTextsOfLinesThatHaveNoPlace)
{
    const Decorated chart;
    constexpr int lines = 20;
    std::vector<double> values;
    for (int line = 0; line < lines; ++line) {
        // Twenty lines from 50 to 59.5. On a picture 60 millimeters high, two neighbors are at
        // most 0.3 millimeters apart, far too close for a text on each.
        values.push_back(50 + 0.5 * line);
        DVvsetcell(chart, DVP_szaHORIZONTALLINETEXTS, line, "A text");
    }
    chart.set(DVP_daHORIZONTALLINEVALUES, values);
    chart.set(DVP_naHORIZONTALLINETYPES, std::vector<int>(lines, 0));
    const std::vector<WrittenText> texts = writtenTexts(chart, {8000, 6000});
    // Without this, a chart that leaves out nearly everything would pass.
    EXPECT_GT(texts.size(), 1U);
    expectApart(texts);
}

TEST(Decorations, TextsAboveTheAreaKeepOffTheLegendInIt)
{
    constexpr int insideTheArea = 2;
    for (const char* const code : {"|H", "|T"}) {
        const Decorated chart;
        DVnset(chart, DVP_nLEGENDSHOWN, 1);
        DVnset(chart, DVP_nLEGENDSTYLE, insideTheArea);
        DVnset(chart, DVP_nTOPMARGIN, 1000);
        // Close to the left edge of the area, where the text could meet a legend.
        chart.set(DVP_daVERTICALLINEVALUES, 1);
        DVvsetcell(chart, DVP_szaVERTICALLINETEXTS, 0, (code + std::string("Text")).c_str());
        DVvset(chart, DVP_szaSUBSETLABELS, "Ash\tElm", 2);
        const std::vector<WrittenText> texts = writtenTexts(chart, {8000, 6000});
        const auto text = std::ranges::find(texts, "Text", &WrittenText::text);
        const auto name = std::ranges::find(texts, "Ash", &WrittenText::text);
        ASSERT_TRUE(text != texts.end() && name != texts.end());
        // Heights grow downwards, so the text has to end before the first name of the legend
        // begins.
        EXPECT_LE(text->box.bottom, name->box.top) << code;
    }
}

TEST(Decorations, HeadersOfTablesStandInsideThePicture)
{
    for (const int orientation : {0, 1, 2})
        for (const int border : {0, 1, 2, 3}) {
            const Decorated chart;
            for (const auto& [id, value] : {std::pair{DVP_nTABLEROWS, 2}, {DVP_nTABLECOLUMNS, 1},
                     {DVP_nTABLESHOWN, 1}, {DVP_nTABLELOCATION, 0}, {DVP_nTABLEHEADERROWS, 1},
                     {DVP_nTABLEBORDERSTYLE, border}, {DVP_nTABLEHEADERORIENTATION, orientation}})
                DVnset(chart, static_cast<std::uint32_t>(id), value);
            DVvset(chart, DVP_szaTABLETEXT, "A header\t1", 2);
            const std::vector<WrittenText> texts = writtenTexts(chart, {8000, 6000});
            // The header and the one cell below it. Decorated writes nothing else, so a third text
            // or a lost one is an error.
            ASSERT_EQ(texts.size(), 2U);
            for (const WrittenText& text : texts)
                EXPECT_GE(text.box.top, 0) << text.text << ' ' << orientation << ' ' << border;
        }
}

TEST(Decorations, KeepTheCellsOfTablesApart)
{
    // The nine pairs of alignments. The hardest is a first cell aligned to the right beside a
    // second one aligned to the left, whose texts face each other across the border.
    for (int first = 0; first < 3; ++first)
        for (int second = 0; second < 3; ++second) {
            const Decorated chart;
            for (const auto& [id, value] : {std::pair{DVP_nTABLEROWS, 1}, {DVP_nTABLECOLUMNS, 2},
                     {DVP_nTABLESHOWN, 1}, {DVP_nTABLELOCATION, 8}})
                DVnset(chart, static_cast<std::uint32_t>(id), value);
            DVvsetcell(chart, DVP_szaTABLETEXT, 0, "3400");
            DVvsetcell(chart, DVP_szaTABLETEXT, 1, "4100");
            chart.set(DVP_naTABLECELLALIGNMENTS, std::vector{first, second});
            const std::vector<WrittenText> texts = writtenTexts(chart, {8000, 6000});
            ASSERT_EQ(texts.size(), 2U);
            // Not to overlap is not enough: with less than a quarter of the height between them,
            // the two numbers would read as one.
            EXPECT_GT(texts[1].box.left - texts[0].box.right, texts[0].height / 4) << first << second;
        }
}

TEST(Decorations, AlignTheCellsOfTables)
{
    const Decorated chart;
    for (const auto& [id, value] :
        {std::pair{DVP_nTABLEROWS, 4}, {DVP_nTABLECOLUMNS, 1}, {DVP_nTABLESHOWN, 1}, {DVP_nTABLELOCATION, 8}})
        DVnset(chart, static_cast<std::uint32_t>(id), value);
    // The first cell sets the width of the column, and the short ones show where they go within
    // it.
    DVvset(chart, DVP_szaTABLETEXT, "The widest\ta\tb\tc", 4);
    enum { Left, Centered, Right };
    chart.set(DVP_naTABLECELLALIGNMENTS, std::vector<int>{Left, Left, Centered, Right});
    const std::vector<WrittenText> texts = writtenTexts(chart, {8000, 6000});
    ASSERT_EQ(texts.size(), 4U);
    const DVRECT& column = texts[0].box;
    EXPECT_NEAR(texts[1].box.left, column.left, 3);
    // Compares the sums of both edges instead of the middles, so the 3 allows one and a half
    // units.
    EXPECT_NEAR(texts[2].box.left + texts[2].box.right, column.left + column.right, 3);
    EXPECT_NEAR(texts[3].box.right, column.right, 3);
}

TEST(Decorations, TablesAndLegendStandApart)
{
    // More rows than fit easily, so that the table competes with the legend for room at each of
    // the places.
    constexpr int around = 8, rows = 24;
    for (int legend = 0; legend < 4; ++legend)
        for (int table = 0; table < around; ++table) {
            SCOPED_TRACE(testing::Message() << "legend " << legend << ", table " << table);
            const Decorated chart;
            for (const auto& [id, value] :
                {std::pair{DVP_nLEGENDSHOWN, 1}, {DVP_nLEGENDLOCATION, legend}, {DVP_nTABLEROWS, rows},
                    {DVP_nTABLECOLUMNS, 1}, {DVP_nTABLESHOWN, 1}, {DVP_nTABLELOCATION, table}})
                DVnset(chart, static_cast<std::uint32_t>(id), value);
            for (int row = 0; row < rows; ++row)
                DVvsetcell(chart, DVP_szaTABLETEXT, row, "A cell");
            const std::vector<WrittenText> texts = writtenTexts(chart, {8000, 6000});
            // The cells and the names of the two subsets in the legend. Counting them makes sure
            // that nothing was kept apart by being left out.
            EXPECT_EQ(texts.size(), rows + 2);
            expectApart(texts);
        }
}

TEST(Decorations, NameEachDirectionOfAPolarGraph)
{
    enum { Plain, Stacked = 2 };
    const struct {
        int directions, mode;
        DVSIZE size;
        int fixedFonts = 0;
    } cases[] = {{8, Plain, {600, 600}}, {5, Plain, {300, 500}}, {36, Plain, {600, 400}},
        {3, Stacked, {640, 480}}, {24, Stacked, {640, 480}}, {24, Stacked, {600, 800}},
        {36, Plain, {400, 300}, 1}};
    for (const auto& c : cases) {
        SCOPED_TRACE(testing::Message() << c.directions << " at " << c.size.width << ", mode " << c.mode);
        const HostChart chart(DVOT_PGRAPH);
        DVnset(chart, DVP_nPOLARMODE, c.mode);
        DVnset(chart, DVP_nFIXEDFONTS, c.fixedFonts);
        DVnset(chart, DVP_nPOINTS, c.directions);
        // One label for each direction: 36 of them need steps of 10 degrees. Otherwise the chart
        // would choose the steps itself.
        const double step = 360.0 / c.directions;
        DVnset(chart, DVP_nXMANUALSTEPS, 1);
        for (const std::uint32_t id : {DVP_dXMANUALLABELSTEP, DVP_dXMANUALTICKSTEP})
            DVvset(chart, id, &step, 1);
        const auto nameOf = [](int direction) {
            // Starting at 100 keeps the numbers at three digits, so the names differ but have the
            // same length.
            return std::to_string(100 + direction) + " is a name that goes on and on and has no end in sight";
        };
        for (int i = 0; i < c.directions; ++i)
            DVvsetcell(chart, DVP_szaPOINTLABELS, i, nameOf(i).c_str());
        DVreinitialize(chart);
        // This test looks at the picture on the screen, so the size is in pixels and DVgetmeta
        // must come after it.
        DVresetimage(chart, c.size.width, c.size.height);
        const std::vector<WrittenText> texts = WrittenPicture(DVgetmeta(chart)).texts;
        expectApart(texts);
        for (int i = 0; i < c.directions; ++i) {
            // Long names are expected to be cut after 20 characters, here "100 is a name that g".
            // The search compares whole texts, so a name cut elsewhere is not found.
            constexpr std::size_t letters = 20;
            const std::string name = nameOf(i).substr(0, letters);
            const auto found = std::ranges::find(texts, name, &WrittenText::text);
            ASSERT_TRUE(found != texts.end()) << name;
            EXPECT_TRUE(found->box.left >= 0 && found->box.right <= c.size.width) << name;
        }
    }
}

/// A smaller circle would leave less room between their directions.
TEST(Decorations, CrowdedNamesOfDirectionsKeepTheirLettersWhereTheyHaveRoom)
{
    const auto heightOf = [](const std::string& name) {
        // A label every 15 degrees, in large letters on a picture that is wide but low: there is
        // plenty of room at the sides and little between the names.
        constexpr int directions = 24;
        constexpr double step = 360.0 / directions;
        const HostChart chart(DVOT_PGRAPH);
        DVnset(chart, DVP_nFONTSIZE, 0); // large
        DVnset(chart, DVP_nSUBSETS, 3);
        DVnset(chart, DVP_nPOINTS, directions);
        DVnset(chart, DVP_nXMANUALSTEPS, 1);
        for (const std::uint32_t id : {DVP_dXMANUALLABELSTEP, DVP_dXMANUALTICKSTEP})
            DVvset(chart, id, &step, 1);
        for (int i = 0; i < directions; ++i)
            DVvsetcell(chart, DVP_szaPOINTLABELS, i, name.c_str());
        const std::vector<WrittenText> texts = writtenTexts(chart, {1000, 400});
        // The height means nothing if some of the names had been dropped to make room.
        EXPECT_EQ(std::ranges::count(texts, name, &WrittenText::text), directions);
        return std::ranges::find(texts, name, &WrittenText::text)->height;
    };
    // Four letters instead of one must not lead to a smaller font as long as they fit.
    EXPECT_EQ(heightOf("Name"), heightOf("N"));
}

TEST(Decorations, NameEachCellAtItsPoint)
{
    // Content 1 writes the values, 2 the name of the point and 3 the label of the cell. Cells are
    // counted subset by subset, so names of points repeat in the second subset while labels of
    // cells run on.
    const struct {
        int content;
        const char* texts[4];
    } cases[] = {
        {1, {"2.000, 30.000", "7.000, 80.000", "3.000, 60.000", "8.000, 20.000"}},
        {2, {"first", "second", "first", "second"}},
        {3, {"north", "east", "south", "west"}},
    };
    for (const auto& c : cases) {
        const Decorated chart;
        const float x[] = {2, 7, 3, 8}, y[] = {30, 80, 60, 20};
        // Puts the second subset on the left axis as well; otherwise 60 and 20 would be measured
        // on the scale to 1000, and placeOf would not find them.
        DVnset(chart, DVP_nRIGHTYSUBSETS, 0);
        DVvset(chart, DVP_faXDATA, x, 4);
        DVvset(chart, DVP_faYDATA, y, 4);
        DVszset(chart, DVP_szaPOINTLABELS, "first\tsecond");
        DVszset(chart, DVP_szaDATALABELS, "north\teast\tsouth\twest");
        DVnset(chart, DVP_nDATALABELSSHOWN, 1);
        DVnset(chart, DVP_nDATALABELCONTENT, c.content);
        const WrittenPicture picture(chart, {8000, 6000});
        ASSERT_EQ(picture.texts.size(), 4U);
        for (std::size_t cell = 0; cell < 4; ++cell) {
            const WrittenText& text = picture.texts[cell];
            const DVPOINT place = chart.placeOf(static_cast<double>(x[cell]), static_cast<double>(y[cell]));
            EXPECT_EQ(text.text, c.texts[cell]);
            // Right above it
            EXPECT_NEAR(text.box.left * kSize.width / picture.size.width, place.x, 15) << text.text;
            // The box is in units of the metafile and the place in pixels of an 800 by 600 image,
            // so the box is scaled first. The 15 pixels leave room for the symbol and the gap.
            EXPECT_NEAR(text.box.bottom * kSize.height / picture.size.height, place.y, 15) << text.text;
        }
    }
}

TEST(Decorations, ChosenPointsKeepTheirNames)
{
    for (const int kind : {DVOT_GRAPH, DVOT_PGRAPH}) {
        const HostChart chart(kind);
        const float values[] = {10, 20, 30};
        // The index of the third point, as counting starts at 0.
        const int last = 2, noAngles = 1;
        for (const auto& [id, value] : {std::pair{DVP_nSUBSETS, 1}, {DVP_nPOINTS, 3},
                 {DVP_nPOINTSTOGRAPHMODE, 1}, {DVP_nDATALABELSSHOWN, 1}, {DVP_nDATALABELCONTENT, 2},
                 {DVP_nXDISPLAYMODE, kind == DVOT_PGRAPH ? noAngles : 0}})
            DVnset(chart, id, value);
        DVvset(chart, DVP_faXDATA, values, 3);
        DVvset(chart, DVP_faYDATA, values, 3);
        // Shows the last point alone. It then is the first one drawn, and a chart that counts
        // drawn points instead of its own would call it "first".
        DVvset(chart, DVP_naRANDOMPOINTSTOGRAPH, &last, 1);
        DVszset(chart, DVP_szaPOINTLABELS, "first\tsecond\tlast");
        const std::string texts = joined(writtenTexts(chart, {8000, 6000}));
        EXPECT_THAT(texts, testing::HasSubstr("last")) << kind;
        EXPECT_THAT(texts, testing::Not(testing::HasSubstr("first"))) << kind;
    }
}

TEST(Decorations, OnlyNamesWithoutRoomAreLeftOut)
{
    // Longer than any picture here, whatever the orientation, while its neighbors are short.
    const std::string endless(2000, 'm');
    constexpr int automatic = 0, upright = 1, slanted = 3;
    for (const auto& [method, orientation] :
        {std::pair{DVGPM_BAR, automatic}, {DVGPM_BAR, upright}, {DVGPM_BAR, slanted}, {DVGPM_HORZBAR, 0}}) {
        const HostChart chart;
        DVnset(chart, DVP_nPOINTS, 3);
        DVnset(chart, DVP_nPLOTTINGMETHOD, method);
        DVnset(chart, DVP_nPOINTLABELORIENTATION, orientation);
        DVszset(chart, DVP_szaPOINTLABELS, ("North\t" + endless + "\tSouth").c_str());
        std::vector<std::string> names;
        for (const WrittenText& text : WrittenPicture(chart, {16000, 12000}).texts)
            if (text.text == "North" || text.text == "South" || text.text.find("mmm") != std::string::npos)
                names.push_back(text.text);
        // In any order, because horizontal bars may be labeled from the other end.
        EXPECT_THAT(names, testing::UnorderedElementsAre("North", "South")) << method << ' ' << orientation;
    }
}

TEST(Decorations, PointsInSpaceAreNamedAsFlatOnesAre)
{
    const HostChart chart(DVOT_SGRAPH3D);
    const float x[] = {2, 7}, y[] = {30, 80}, z[] = {1, 2};
    for (const auto& [id, value] :
        {std::pair{DVP_nSUBSETS, 1}, {DVP_nPOINTS, 2}, {DVP_nPOLYMODE, 4}, {DVP_nDATALABELSSHOWN, 1}})
        DVnset(chart, id, value);
    DVvset(chart, DVP_faXDATA, x, 2);
    DVvset(chart, DVP_faYDATA, y, 2);
    DVvset(chart, DVP_faZDATA, z, 2);
    DVszset(chart, DVP_szaPOINTLABELS, "first\tsecond");
    DVszset(chart, DVP_szaDATALABELS, "north\teast");
    // The bars around the texts demand that they are complete and follow each other directly.
    // Content 1 leaves out z, as on a flat chart.
    for (const auto& [content, texts] :
        {std::pair{1, "|2.000, 30.000|7.000, 80.000|"}, {2, "|first|second|"}, {3, "|north|east|"}}) {
        DVnset(chart, DVP_nDATALABELCONTENT, content);
        EXPECT_THAT(joined(writtenTexts(chart, {8000, 6000})), testing::HasSubstr(texts));
    }
}

TEST(Decorations, PointsInSpaceHaveColorsOfTheirOwnInSubsetsThatTheHostNames)
{
    const HostChart chart(DVOT_SGRAPH3D);
    constexpr int blue = 0xFF0000, green = 0x00C000, red = 0x0000FF;
    const float values[] = {1, 2, 3, 4};
    // Each cell gets red, but the list of subsets holds just the index 1. The first subset must
    // therefore keep its blue, while the green of the second gives way to red.
    const int ofSubsets[] = {blue, green}, ofCells[] = {red, red, red, red}, last = 1;
    for (const auto& [id, value] :
        {std::pair{DVP_nSUBSETS, 2}, {DVP_nPOINTS, 2}, {DVP_nPOLYMODE, 4}, {DVP_nLEGENDSHOWN, 0}})
        DVnset(chart, id, value);
    for (const std::uint32_t data : {DVP_faXDATA, DVP_faYDATA, DVP_faZDATA})
        DVvset(chart, data, values, 4);
    DVvset(chart, DVP_dwaSUBSETCOLORS, ofSubsets, 2);
    DVvset(chart, DVP_dwaCELLCOLORS, ofCells, 4);
    DVvset(chart, DVP_naCELLCOLORSUBSETS, &last, 1);
    const SeenPicture picture(chart, kSize);
    // A color that does not occur has a box with its right edge at -1.
    for (const auto& [color, isSeen] : {std::pair{blue, true}, {green, false}, {red, true}})
        EXPECT_EQ(picture.boxOf(color).right > 0, isSeen) << color;
}

TEST(Decorations, CubesHaveTheirTitlesAsLongAsTheFloorIsThere)
{
    const HostChart chart(DVOT_SGRAPH3D);
    for (const int elevation : {-30, -10, -7, -5, -3, -1, 0, 25})
        for (int azimuth = 0; azimuth < 360; azimuth += 34) {
            DVnset(chart, DVP_nELEVATION, elevation);
            DVnset(chart, DVP_nDEGREEOFROTATION, azimuth);
            const std::string texts = joined(writtenTexts(chart, {8000, 6000}));
            // Below -10 degrees the floor is no longer drawn, and with it go the titles along it.
            // The title of the y axis, which stands upright, has to be there at each elevation.
            for (const char* const title : {"X Axis", "Y Axis", "Z Axis"})
                EXPECT_EQ(texts.find(title) != std::string::npos, elevation >= -10 || *title == 'Y')
                    << title << " " << elevation << " " << azimuth;
        }
}

TEST(Decorations, GridLinesInSpaceStandOnTheWallsOrLieOnTheFloor)
{
    const HostChart chart(DVOT_SGRAPH3D);
    enum { Heights = 1, Floor, None };
    const auto picture = [&](int grid) {
        DVnset(chart, DVP_nGRIDLINECONTROL, grid);
        return SeenPicture(chart, kSize);
    };
    // The grid setting stays in the chart, so this picture without lines serves both comparisons.
    const SeenPicture plain = picture(None);
    const DVRECT heights = picture(Heights).differencesTo(plain), floor = picture(Floor).differencesTo(plain);
    // Lines on the walls reach far up, those on the floor do not. Tops are compared because the
    // two boxes may overlap further down.
    EXPECT_LT(heights.top, floor.top - 200);
}

TEST(Decorations, SurfacesHaveColorsOfTheirOwnForLinesAndAreas)
{
    const HostChart chart(DVOT_SGRAPH3D);
    // Colors are stored by index, and these two lie far behind those of subsets: 32000 for lines
    // and 32001 for areas.
    constexpr int lineColor = 0x0000FF, areaColor = 0xFF0000, firstOwnColor = 32000;
    DVvsetcell(chart, DVP_dwaSUBSETCOLORS, firstOwnColor, &lineColor);
    DVvsetcell(chart, DVP_dwaSUBSETCOLORS, firstOwnColor + 1, &areaColor);
    for (const int method : {DVGPM_WIREFRAME, DVGPM_SURFACE}) {
        DVnset(chart, DVP_nPLOTTINGMETHOD, method);
        const SeenPicture picture(chart, kSize);
        // Each color must be seen with its own method and be missing with the other, so mixing up
        // the two indexes fails as well.
        EXPECT_EQ(picture.boxOf(lineColor).right > 0, method == DVGPM_WIREFRAME);
        EXPECT_EQ(picture.boxOf(areaColor).right > 0, method == DVGPM_SURFACE);
    }
}

TEST(Decorations, WireFramesTakeAnotherToneOnlyWhereTheirOwnCannotBeSeen)
{
    constexpr int green = 0x008000, white = 0xFFFFFF, gray = 0x666666;
    // On white the lines keep exactly this green. On the gray ground they are drawn in another
    // tone, so not one pixel of it is found.
    for (const auto& [ground, isSeen] : {std::pair(white, true), std::pair(gray, false)}) {
        const HostChart chart(DVOT_SGRAPH3D);
        DVnset(chart, DVP_dwDESKBACKCOLOR, gray);
        DVnset(chart, DVP_dwGRAPHBACKCOLOR, ground);
        EXPECT_EQ(SeenPicture(chart, kSize).boxOf(green).right > 0, isSeen);
    }
}

TEST(Decorations, FlatContoursLieAboveOrBelowTheSurface)
{
    const HostChart chart(DVOT_SGRAPH3D);
    const auto picture = [&](int contour) {
        DVnset(chart, DVP_nSHOWCONTOUR, contour);
        return SeenPicture(chart, kSize);
    };
    const SeenPicture plain = picture(0);
    enum { Above = 1, Below };
    const DVRECT above = picture(Above).differencesTo(plain), below = picture(Below).differencesTo(plain);
    // The whole of one contour ends before the other begins. If a setting drew nothing, its box
    // would be 800 600 -1 -1, so a missing contour below would fail the test.
    EXPECT_LT(above.bottom, below.top);
}

TEST(Decorations, EachRowOfBarsInSpaceHasItsName)
{
    const HostChart chart(DVOT_SGRAPH3D);
    DVnset(chart, DVP_nPOLYMODE, 2);
    const auto expectAll = [&](int elevation, int azimuth, DVSIZE size) {
        DVnset(chart, DVP_nELEVATION, elevation);
        DVnset(chart, DVP_nDEGREEOFROTATION, azimuth);
        // The last text needs a bar behind it too, for the search below. With bars on both sides,
        // "Subset 1" is not found within "Subset 10".
        const std::string texts = joined(writtenTexts(chart, size)) + "|";
        // A new spatial chart has ten subsets, and none of their names may be missing.
        for (int subset = 1; subset <= 10; ++subset)
            EXPECT_THAT(texts, testing::HasSubstr("|Subset " + std::to_string(subset) + "|"))
                << elevation << " " << azimuth;
    };
    // A name may lack room at one angle or size and not at another, so eight directions are tried
    // at two sizes.
    for (const DVSIZE size : {DVSIZE{10000, 7500}, DVSIZE{30000, 20000}})
        for (int azimuth = 0; azimuth < 360; azimuth += 45)
            expectAll(25, azimuth, size);
    // The floor is seen on edge.
    for (int elevation = -10; elevation < 0; ++elevation)
        expectAll(elevation, 45, {10000, 7500});
}

TEST(Decorations, SomeRowsOfManyBarsInSpaceAreNamedWhereAllNamesWouldBeTiny)
{
    const HostChart chart(DVOT_SGRAPH3D);
    DVnset(chart, DVP_nPOLYMODE, 2);
    DVnset(chart, DVP_nSUBSETS, 2);
    // Too many rows for a readable name on each; the chart may skip some but must not shrink them
    // all.
    DVnset(chart, DVP_nPOINTS, 31);
    std::map<std::string, int> heights;
    // A text that occurs more than once keeps the height of its last place.
    for (const WrittenText& text : writtenTexts(chart, {8000, 10000}))
        heights[text.text] = text.height;
    // The name of the first row may be a little smaller than the label "500", but not below 0.85
    // of it: 17 units beside 20 are just enough.
    EXPECT_GE(heights["1"], 0.85 * heights["500"]);
    // A text that was not written has height 0 in the map, so if both were missing the line above
    // would hold.
    EXPECT_GT(heights["500"], 0);
}

TEST(Decorations, LongTextsAroundCubesAreWrittenSmaller)
{
    const HostChart chart(DVOT_SGRAPH3D);
    DVnset(chart, DVP_nPOLYMODE, 2);
    DVnset(chart, DVP_nELEVATION, 15);
    DVnset(chart, DVP_nPOINTS, 3);
    // Both are too long for letters of the usual size at some of the angles.
    const std::string name = "Internationale Zusammenarbeit",
                      title = "Average monthly precipitation in the region since 1961, in mm";
    DVszset(chart, DVP_szaPOINTLABELS, name.c_str());
    DVszset(chart, DVP_szXAXISTITLE, title.c_str());
    for (int azimuth = 0; azimuth < 360; azimuth += 45) {
        DVnset(chart, DVP_nDEGREEOFROTATION, azimuth);
        // With a bar on each side, a shortened text does not count. Having them whole at every
        // angle is possible only with smaller letters.
        EXPECT_THAT(joined(writtenTexts(chart, {16000, 10000})) + "|",
            testing::AllOf(testing::HasSubstr("|" + name + "|"), testing::HasSubstr("|" + title + "|")))
            << azimuth;
    }
}

TEST(Decorations, NamesOfBarsInSpaceAreLeftOutWhereNobodyCouldReadThem)
{
    const HostChart chart(DVOT_SGRAPH3D);
    DVnset(chart, DVP_nPOLYMODE, 2);
    // Makes the letters a thousandth of their size. The names should then be gone, not drawn as
    // specks.
    const float tiny = 0.001f;
    DVvset(chart, DVP_fLABELTEXTSCALE, &tiny, 1);
    EXPECT_THAT(joined(writtenTexts(chart, {10000, 7500})), testing::Not(testing::HasSubstr("Subset")));
}

TEST(Decorations, LabelsStandInsideTheAreaWhereTheHostWantsThem)
{
    const struct {
        std::uint32_t mode, color;
        double edge;
        bool isLeft;
    } cases[] = {{DVP_nYDISPLAYMODE, DVP_nYLABELCOLOR, 0, true},
        {DVP_nRIGHTYDISPLAYMODE, DVP_nRIGHTYLABELCOLOR, 10, false}};
    for (const auto& c : cases)
        for (const bool inside : {false, true}) {
            // A new chart each time, so that labels of the other axis or mode cannot add to the
            // red pixels.
            const Decorated chart;
            constexpr int red = 0x0000FF;
            DVnset(chart, c.color, red);
            // Mode 2 writes the labels outside the area, mode 6 inside it.
            DVnset(chart, c.mode, inside ? 6 : 2);
            const DVRECT labels = chart.picture().boxOf(red);
            const int edge = chart.placeOf(c.edge, 50).x;
            // Fails if there are no red pixels at all, as the box then has its left edge at 800
            // and its right one at -1.
            EXPECT_LT(labels.left, labels.right);
            // Labels belong to the right of the edge when they are inside at the left axis or
            // outside at the right one, and to the left of it in the two other cases.
            EXPECT_EQ(c.isLeft == inside ? labels.left > edge : labels.right < edge, true)
                << labels << " at " << edge;
        }
}

namespace {

/// With an x axis from 0 to 1 above the area
class FourAxes : public Decorated {
public:
    FourAxes()
    {
        // An axis above the area needs a subset of its own. It is hidden like the others until a
        // test shows it.
        DVnset(*this, DVP_nTOPXSUBSETS, 1);
        DVnset(*this, DVP_nTOPXMANUALLIMITS, 3);
        set(DVP_dTOPXMANUALMIN, 0);
        set(DVP_dTOPXMANUALMAX, 1);
        DVnset(*this, DVP_nTOPXDISPLAYMODE, 5);
    }
};

} // namespace

TEST(Decorations, EachAxisHasTheStepsThatAreSetForIt)
{
    const FourAxes chart;
    const struct {
        std::uint32_t mode, mostIntervals;
        const char* few;
        std::uint32_t steps, label, tick;
        double step;
        const char* labels;
    } axes[] = {
        {DVP_nYDISPLAYMODE, DVP_nYMAXINTERVALS, "0|50|100", DVP_nYMANUALSTEPS, DVP_dYMANUALLABELSTEP,
            DVP_dYMANUALTICKSTEP, 30, "0|30|60|90"},
        {DVP_nRIGHTYDISPLAYMODE, DVP_nRIGHTYMAXINTERVALS, "0|500|1000", DVP_nRIGHTYMANUALSTEPS,
            DVP_dRIGHTYMANUALLABELSTEP, DVP_dRIGHTYMANUALTICKSTEP, 400, "0|400|800"},
        {DVP_nXDISPLAYMODE, DVP_nXMAXINTERVALS, "0|5|10", DVP_nXMANUALSTEPS, DVP_dXMANUALLABELSTEP,
            DVP_dXMANUALTICKSTEP, 4, "0|4|8"},
        {DVP_nTOPXDISPLAYMODE, DVP_nTOPXMAXINTERVALS, "0.0|0.5|1.0", DVP_nTOPXMANUALSTEPS,
            DVP_dTOPXMANUALLABELSTEP, DVP_dTOPXMANUALTICKSTEP, 0.3, "0.0|0.3|0.6|0.9"},
    };
    // The first round allows two intervals at most and ignores the steps. In the second the steps
    // win: 30 gives "0|30|60|90", three intervals in spite of the limit that is still set.
    for (const bool ownSteps : {false, true}) {
        for (const auto& axis : axes) {
            // All axes are set before one is looked at, so a value that lands on the wrong axis
            // shows up in its labels.
            DVnset(chart, axis.mostIntervals, 2);
            DVnset(chart, axis.steps, ownSteps);
            chart.set(axis.label, axis.step);
            chart.set(axis.tick, axis.step);
        }
        for (const auto& axis : axes) {
            DVnset(chart, axis.mode, 2);
            EXPECT_EQ(joined(writtenTexts(chart, {8000, 6000})), ownSteps ? axis.labels : axis.few);
            // Hidden again, so that the next picture holds the labels of one axis alone.
            DVnset(chart, axis.mode, 5);
        }
    }
}

TEST(Decorations, EachAxisHasItsTitleInItsColor)
{
    const struct {
        std::uint32_t mode, title, labelColor;
        // A color for each axis tells the four titles apart in one picture, and shows that none
        // takes that of its neighbor.
        int color;
        double x, y; ///< the middle of an edge
        const char* sides;
    } axes[] = {
        {DVP_nYDISPLAYMODE, DVP_szYAXISTITLE, DVP_nYLABELCOLOR, 0x0000C0, 0, 50, "<="},
        {DVP_nRIGHTYDISPLAYMODE, DVP_szRIGHTYAXISTITLE, DVP_nRIGHTYLABELCOLOR, 0x00C000, 10, 50, ">="},
        {DVP_nXDISPLAYMODE, DVP_szXAXISTITLE, DVP_nXLABELCOLOR, 0xC00000, 5, 0, "=v"},
        {DVP_nTOPXDISPLAYMODE, DVP_szTOPXAXISTITLE, DVP_nTOPXLABELCOLOR, 0xC000C0, 5, 100, "=^"},
    };
    const FourAxes chart;
    constexpr int titleOnly = 4;
    for (const auto& axis : axes) {
        // The titles are shown without labels, which have the same color and would widen the box.
        DVnset(chart, axis.mode, titleOnly);
        DVszset(chart, axis.title, "Title");
        DVnset(chart, axis.labelColor, axis.color);
    }
    const SeenPicture picture = chart.picture();
    for (const auto& axis : axes) {
        const DVRECT title = picture.boxOf(axis.color);
        // The title has to be centered on this middle in one direction and lie outside the area in
        // the other.
        const DVPOINT edge = chart.placeOf(axis.x, axis.y);
        EXPECT_EQ((std::string{sideOf(title.left, title.right, edge.x, "<=>"),
                      sideOf(title.top, title.bottom, edge.y, "^=v")}),
            axis.sides)
            << title;
    }
}

TEST(Decorations, NoGridLineRunsRightBesideTheFrame)
{
    const Decorated chart;
    DVnset(chart, DVP_nXDISPLAYMODE, 1);
    DVnset(chart, DVP_nXMANUALSTEPS, 1);
    chart.set(DVP_dXMANUALLABELSTEP, 5);
    chart.set(DVP_dXMANUALTICKSTEP, 5);
    // With steps of 5 there would be lines at 5 and at 10. The second would run less than 3 pixels
    // from the frame at 10.03 and has to be left out, so the box of the lines shrinks to the one
    // at 5.
    chart.set(DVP_dXMANUALMAX, 10.03);
    const DVRECT lines =
        drawnBy(chart, [](const Decorated& target) { DVnset(target, DVP_nGRIDLINECONTROL, 2); });
    const int middle = chart.placeOf(5, 50).x;
    EXPECT_NEAR(lines.left, middle, 2);
    EXPECT_NEAR(lines.right, middle, 2);
}

TEST(Decorations, GridLinesLookAsTheirStyleSays)
{
    const Decorated chart;
    DVnset(chart, DVP_nYDISPLAYMODE, 1);
    // Two intervals from 0 to 100 leave a single line inside the area, at 50.
    DVnset(chart, DVP_nYMAXINTERVALS, 2);
    // Taken while the grid is still off; it is the ground for the five styles.
    const SeenPicture plain = chart.picture();
    const int middle = chart.placeOf(5, 50).y;
    DVnset(chart, DVP_nGRIDLINECONTROL, 1);
    std::vector<int> thickness, pieces;
    for (const int style : {0, 1, 2, 3, 4}) {
        DVnset(chart, DVP_nGRIDLINESTYLE, style);
        const SeenPicture picture = chart.picture();
        const auto isDrawn = [&](int x, int y) { return picture.colorAt(x, y) != plain.colorAt(x, y); };
        const DVRECT line = picture.differencesTo(plain);
        thickness.push_back(line.bottom - line.top + 1);
        pieces.push_back(0);
        for (int x = 1; x < kSize.width; ++x)
            pieces.back() += isDrawn(x, middle) && !isDrawn(x - 1, middle);
    }
    EXPECT_EQ(thickness, (std::vector{1, 3, 1, 1, 1}));
    // Styles 2 and 3 are compared with themselves, since their numbers depend on the width of the
    // area. The lines below set their bounds.
    EXPECT_EQ(pieces, (std::vector{1, 1, pieces[2], pieces[3], 1}));
    EXPECT_GT(pieces[3], 10) << "dashes";
    EXPECT_GT(pieces[2], 2 * pieces[3]) << "dots";
}
