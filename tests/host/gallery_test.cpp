/*
 * These tests draw the charts of the example gallery in several shapes and look at the texts they
 * write: whether they fit on the picture, keep apart, follow the region's decimal sign and stay
 * readable when zoomed. Most of them go through the list of gallery charts, so a chart added there
 * is tested without further work. The region test runs in a second process with settings of its
 * own. The last test takes the quiet look instead of the gallery and counts its texts.
 */
#include "ShownChart.h"
#include "WrittenTexts.h"
#include "examples/gallery/charts.h"
#include "examples/quiet_look.h"
#include "platform/SecondProcess.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <map>
#include <ranges>
#include <regex>

namespace {

/// Each text of every chart, on a broad and on a high picture
void forEachText(void (*prepare)(DVH chart), void (*check)(const WrittenText& text, DVSIZE canvas))
{
    for (const GalleryChart& entry : galleryCharts())
        for (const DVSIZE size : {DVSIZE{20000, 5000}, DVSIZE{5000, 15000}}) {
            SCOPED_TRACE(testing::Message() << entry.name << ' ' << size.width << " x " << size.height);
            const HostChart chart(entry.kind);
            entry.setUp(chart);
            // The preparation comes after the chart's own setup, so that its settings win.
            prepare(chart);
            const WrittenPicture picture(chart, size);
            // Without any texts the check would not run at all, and the chart would pass unseen.
            EXPECT_FALSE(picture.texts.empty());
            for (const WrittenText& text : picture.texts)
                check(text, picture.size);
        }
}

} // namespace

TEST(Gallery, CutsOffNoText)
{
    const auto asItIs = [](DVH) {};
    forEachText(asItIs, [](const WrittenText& text, DVSIZE canvas) {
        // Letters leave some of their line free above and below.
        const int free = text.height / 6;
        // A text 60 high may reach 10 beyond each edge, as its letters still lie within the
        // picture.
        const DVRECT& box = text.box;
        EXPECT_TRUE(box.left >= -free && box.top >= -free && box.right <= canvas.width + free &&
                    box.bottom <= canvas.height + free)
            << text.text << ": " << box.left << ' ' << box.top << ' ' << box.right << ' ' << box.bottom;
    });
}

TEST(Gallery, WritesNumbersAsTheRegionDoes)
{
    // The first process just writes the settings and starts the test again with their path in its
    // environment. The second one finds itself here again, skips this part and does the checks.
    if (!isSecondProcess()) {
        const std::string settings = testing::TempDir() + "region.ini";
        std::ofstream(settings) << "[intl]\nsDecimal=,\nsThousand=\n";
        return runAgain("DVPLATFORM_INI=" + settings);
    }
    // Asks for two decimals and for texts in as many places as possible. On the polar chart,
    // labels every 22.5 degrees bring fractions to the angles too.
    const auto withFractionsEverywhere = [](DVH chart) {
        DVnset(chart, DVP_nDATAPRECISION, 2);
        DVnset(chart, DVP_nGRAPHANDTABLE, 2);
        DVnset(chart, DVP_nDATALABELSSHOWN, 1);
        DVnset(chart, DVP_nDATALABELCONTENT, 1);
        DVnset(chart, DVP_nSLICELABELTYPE, 1);
        if (DVnget(chart, DVP_nOBJECTTYPE) == DVOT_PGRAPH) {
            constexpr double degrees = 22.5;
            DVnset(chart, DVP_nXMANUALSTEPS, 1);
            DVvset(chart, DVP_dXMANUALLABELSTEP, &degrees, 1);
        }
    };
    forEachText(withFractionsEverywhere, [](const WrittenText& text, DVSIZE) {
        static const std::regex point("[0-9]\\.[0-9]");
        EXPECT_FALSE(std::regex_search(text.text, point)) << text.text;
    });
}

namespace {

/// Whether two texts touch, or stand so close in one line that they read as one. Slanted texts have no boxes
/// of their own, and don't count.
bool readAsOne(const WrittenText& a, const WrittenText& b)
{
    // A level text has a box as high as its line, an upright one a box as wide. A level text 50
    // high loses 10 above and below, where letters leave room, and gains 5 at each end, so that
    // two words without a gap count as touching.
    const auto lettersOf = [](const WrittenText& text) -> DVRECT {
        const int free = text.height / 5;
        const DVRECT& box = text.box;
        if (box.bottom - box.top == text.height)
            return {box.left - free / 2, box.top + free, box.right + free / 2, box.bottom - free};
        if (box.right - box.left == text.height)
            return {box.left + free, box.top, box.right - free, box.bottom};
        // The right edge lies left of the left one, so this overlaps no box that starts at 0 or
        // beyond.
        return {0, 0, -1, -1};
    };
    const DVRECT one = lettersOf(a), other = lettersOf(b);
    return one.left < other.right && other.left < one.right && one.top < other.bottom &&
           other.top < one.bottom;
}

} // namespace

TEST(Gallery, WritesNoTextOverAnother)
{
    // The last picture has labels 1.6 times as large, which leaves them less room.
    constexpr struct {
        DVSIZE size;
        float labels;
    } pictures[] = {{{4000, 3000}, 1}, {{20000, 5000}, 1}, {{5000, 15000}, 1}, {{8000, 5000}, 1.6F}};
    for (const GalleryChart& entry : galleryCharts())
        for (const auto& [size, labels] : pictures) {
            const HostChart chart(entry.kind);
            entry.setUp(chart);
            DVvset(chart, DVP_fLABELTEXTSCALE, &labels, 1);
            const std::vector<WrittenText> texts = writtenTexts(chart, size);
            for (std::size_t i = 0; i < texts.size(); ++i)
                for (std::size_t before = 0; before < i; ++before) {
                    // A power of ten is written as two texts, the 10 and right after it the
                    // exponent, which belong close together. This pair alone may touch.
                    const bool isExponent = before + 1 == i && texts[before].text == "10";
                    EXPECT_FALSE(!isExponent && readAsOne(texts[i], texts[before]))
                        << entry.name << ' ' << size.width << " x " << size.height << ": "
                        << texts[before].text << " and " << texts[i].text;
                }
        }
}

TEST(Gallery, HasLabelsAndCanBeMovedWhereItIsZoomed)
{
    int zoomed = 0;
    for (const GalleryChart& entry : galleryCharts()) {
        const ShownChart chart(entry.kind);
        entry.setUp(chart);
        chart.show();
        chart.drag({300, 200}, {340, 300});
        // Charts that don't zoom when dragged over are skipped. The count at the end makes sure
        // that more than ten did, so the test can't pass by skipping.
        if (!DVnget(chart, DVP_nZOOMED))
            continue;
        ++zoomed;
        const DVPOINT middle = {320, 240};
        const auto before = chart.valueAt(middle);
        // One notch back and two forward leave the view moved by one, so the value under the
        // middle has to change in x or y. The message has the turn in its upper half, and the
        // place as y above x.
        for (const int turn : {-120, 120, 120})
            dvhost_send(chart, WM_MOUSEWHEEL, static_cast<uint32_t>(turn) << 16, 240 << 16 | 320);
        const auto after = chart.valueAt(middle);
        EXPECT_TRUE(before.x != after.x || before.y != after.y) << entry.name;
        // Texts with the same lower edge stand in one line. Three or more in some line mean that
        // an axis still has labels after zooming and moving.
        std::map<int, int> textsInLine;
        for (const WrittenText& text : writtenTexts(chart, {10000, 8000}))
            ++textsInLine[text.box.bottom];
        EXPECT_GE(std::ranges::max(textsInLine | std::views::values), 3) << entry.name;
    }
    EXPECT_GT(zoomed, 10);
}

TEST(QuietLook, NamesFewPointsOfMany)
{
    // The number of texts has to stay below 30 whether there are a hundred points or a million, so
    // labels can't be given to every point.
    for (const int points : {100, 4000, 100000, 1000000}) {
        const HostChart chart;
        quiet_look(chart, "", "");
        DVnset(chart, DVP_nPOINTS, points);
        DVvset(chart, DVP_faYDATA, std::vector<float>(static_cast<std::size_t>(points), 1).data(), points);
        const std::string texts = joined(writtenTexts(chart, {20000, 10000}));
        EXPECT_LT(std::ranges::count(texts, '|'), 30) << points << " points: " << texts.substr(0, 200);
    }
}
