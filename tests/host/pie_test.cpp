/*
 * Checks what pies show, on a chart with known shares that the tests then vary. SeenPicture
 * answers questions about colors, while writtenTexts and WrittenPicture give the texts and their
 * places. One test runs itself again in a second process with other font settings.
 */
#include "HostChart.h"
#include "SeenPicture.h"
#include "WrittenTexts.h"
#include "platform/SecondProcess.h"

#include <fstream>
#include <gmock/gmock.h>

namespace {

/// Half of it is red.
class Trees : public HostChart {
public:
    Trees() : HostChart(DVOT_PIECHART)
    {
        // The sum is 200, so the shares are 50, 30, 18, 1 and 1 percent. Fir and Oak lie below the
        // group percentage of 5 and become "Other".
        const float values[] = {100, 60, 36, 2, 2};
        DVnset(*this, DVP_nSUBSETS, 1);
        DVnset(*this, DVP_nPOINTS, 5);
        DVnset(*this, DVP_nGROUPPERCENTAGE, 5);
        DVnset(*this, DVP_nDATASHADOWS, 0);
        DVvset(*this, DVP_faXDATA, values, 5);
        DVvset(*this, DVP_dwaSUBSETCOLORS, &RED, 1);
        DVszset(*this, DVP_szaPOINTLABELS, "Ash\tBirch\tElm\tFir\tOak");
    }
    // Red is in the lowest byte of a color.
    static constexpr int RED = 0x0000FF;
};

} // namespace

TEST(Pie, BeginsAtTheAngleOfTheHost)
{
    const auto firstHalf = [](int angle) {
        const Trees chart;
        DVnset(chart, DVP_nFIRSTSLICEANGLE, angle);
        return SeenPicture(chart, {400, 300}).boxOf(Trees::RED);
    };
    // Y grows downwards: a smaller top is higher up.
    EXPECT_LT(firstHalf(0).top, firstHalf(180).top - 50);
    EXPECT_LT(firstHalf(90).left, firstHalf(270).left - 50);
}

TEST(Pie, HasTheNumbersOfItsSlicesBesideItNotTheirNames)
{
    const Trees chart;
    const std::vector<WrittenText> texts = writtenTexts(chart, {12000, 6000});
    const auto placeOf = [&](const std::string& part) {
        const auto found = std::ranges::find_if(
            texts, [&](const WrittenText& text) { return text.text.find(part) != std::string::npos; });
        EXPECT_NE(found, texts.end()) << part;
        return found == texts.end() ? 0 : found->x;
    };
    const int ash = placeOf("Ash"), half = placeOf("50.0"), elm = placeOf("Elm"), share = placeOf("18.0");
    // A name left of its number means the left side of the pie. Exactly one of the two must be so.
    EXPECT_NE(ash < half, elm < share) << "on either side of the pie";
    EXPECT_EQ(half < share, ash < elm);
    // Numbers are nearer to the pie, hence to each other, than names.
    EXPECT_LT(std::abs(half - share), std::abs(ash - elm));
}

TEST(Pie, TellsInAFootnoteWhatOtherMeans)
{
    for (const auto& [valueLabels, footnote] :
        {std::pair{0, "* Other, Fir 1.000%, Oak 1.000%"}, {1, "* Other, Fir 2.000, Oak 2.000"}}) {
        const Trees chart;
        DVnset(chart, DVP_nSLICELABELTYPE, valueLabels);
        EXPECT_THAT(joined(writtenTexts(chart, {8000, 6000})), testing::HasSubstr(footnote));
    }
}

TEST(Pie, HasWholeNamesBesideALegendInASmallPicture)
{
    const Trees chart;
    // Without grouping all five names must appear.
    DVnset(chart, DVP_nGROUPPERCENTAGE, 0);
    DVnset(chart, DVP_nPIELEGENDSHOWN, 1);
    DVnset(chart, DVP_nLEGENDLOCATION, 3);
    DVszset(chart, DVP_szaPOINTLABELS,
        "Agriculture and fishing\tManufacturing\tConstruction\tWholesale and retail trade\tHealth");
    DVreinitialize(chart);
    DVresetimage(chart, 400, 300);
    EXPECT_THAT(joined(WrittenPicture(DVgetmeta(chart)).texts), testing::Not(testing::HasSubstr("...")));
}

TEST(Pie, HasStrokesInPlaceOfTextsWithoutFonts)
{
    if (!isSecondProcess()) {
        const std::string noFonts = testing::TempDir() + "fonts.conf";
        std::ofstream(noFonts) << "<fontconfig></fontconfig>";
        // Fontconfig reads its settings once in a process, so the empty configuration needs a new
        // one.
        return runAgain("FONTCONFIG_FILE=" + noFonts);
    }
    const Trees chart;
    DVnset(chart, DVP_nMAINTITLEBOLD, 1);
    DVszset(chart, DVP_szMAINTITLE, "Trees");
    const SeenPicture before(chart, {400, 300});
    DVszset(chart, DVP_szMAINTITLE, "Trees and shrubs");
    // A longer title must change the picture, even without fonts.
    EXPECT_FALSE(SeenPicture(chart, {400, 300}) == before);
}
