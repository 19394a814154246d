/*
 * Compares a chart that was updated only at its newest points with one that was drawn as a whole.
 * LiveData holds a window and a chart whose last two points are missing at first; takeLastPoints
 * fills them in and updates just these, drawAnew redraws everything, and shown paints the window
 * and copies its pixels. The tests take a picture between such steps and count the pixels that
 * differ.
 */
#include "dvhost.h"
#include "dvmsg.h"
#include "talvordl.h"

#include <cstddef>
#include <cstdint>
#include <gtest/gtest.h>
#include <vector>

namespace {

constexpr int kWidth = 500, kHeight = 350;
constexpr int kSubsets = 2, kPoints = 30;
constexpr int kLast = kPoints - 2; ///< the points from here on arrive later

using Picture = std::vector<std::uint32_t>;

// Extra pixels of a longer picture are not counted; those from picture all have the same size.
int differentPixels(const Picture& a, const Picture& b)
{
    int count = 0;
    for (std::size_t i = 0; i < a.size() && i < b.size(); ++i)
        count += a[i] != b[i];
    return count;
}

Picture picture(int32_t bitmap)
{
    Picture pixels(static_cast<std::size_t>(kWidth) * kHeight);
    // Each pixel takes 4 bytes, 700000 for 500 by 350. A bitmap that delivers another amount fails
    // the test here.
    EXPECT_EQ(dvhost_pixels(bitmap, pixels.data(), pixels.size() * 4), pixels.size() * 4);
    return pixels;
}

/// A chart in a window whose last points are still missing.
class LiveData {
public:
    explicit LiveData(int method, bool hasGap = false)
    {
        DVnset(chart, DVP_nSUBSETS, kSubsets);
        DVnset(chart, DVP_nPOINTS, kPoints);
        DVnset(chart, DVP_nSTACKEDMETHODSLOCKED, 0);
        DVnset(chart, DVP_nPLOTTINGMETHOD, method);
        // New values must not move the scale.
        DVnset(chart, DVP_nYMANUALLIMITS, 3);
        // Dashes would begin anew.
        const int32_t solid[kSubsets] = {};
        DVvset(chart, DVP_naSUBSETLINETYPES, solid, kSubsets);
        const double lowest = 0, highest = 100, missing = -1;
        DVvset(chart, DVP_dYMANUALMIN, &lowest, 1);
        DVvset(chart, DVP_dYMANUALMAX, &highest, 1);
        DVvset(chart, DVP_dYNULLVALUE, &missing, 1);
        // hasGap counts as 1, so point 27 is missing too. takeLastPoints starts at 28 and never
        // fills it, so the new piece of line has to reach back to point 26.
        for (int s = 0; s < kSubsets; ++s)
            for (int p = 0; p < kPoints; ++p)
                setValue(s, p, p < kLast - hasGap ? valueAt(s, p) : -1.0f);
        drawAnew();
    }
    ~LiveData() { dvhost_destroy(window); }
    // A copy would destroy the same window a second time.
    LiveData(const LiveData&) = delete;
    LiveData& operator=(const LiveData&) = delete;

    void takeLastPoints()
    {
        for (int s = 0; s < kSubsets; ++s)
            for (int p = kLast; p < kPoints; ++p)
                setValue(s, p, valueAt(s, p));
        // The values must be stored first, as this call draws from them.
        DVpartialresetimage(chart, kLast, kPoints - kLast);
    }
    void drawAnew()
    {
        DVreinitialize(chart);
        DVresetimage(chart, 0, 0);
    }
    /// What the window shows.
    Picture shown()
    {
        // Painting is forced before the bitmap is read, so that the picture is what the window
        // shows now.
        dvhost_invalidate(chart, nullptr);
        dvhost_update(chart);
        return picture(DVnget(chart, DVP_nCACHEDBITMAP));
    }

    // Members are set up in this order, and chart needs both window and place. All three exist
    // before the constructor's body runs.
    const int32_t window = dvhost_window(0, kWidth, kHeight, 1, nullptr, nullptr);
    const DVRECT place = {0, 0, kWidth, kHeight};
    const DVH chart = DVcreate(DVOT_GRAPH, WS_CHILD | WS_VISIBLE, &place, window, 1);

private:
    static float valueAt(int subset, int point)
    {
        // Subset 0 stays within 30 to 49 and subset 1 within 60 to 79, so they never cross, fit
        // the scale and never equal the missing value -1. Point 28 gives 196 % 20 = 16, thus 46
        // and 76.
        return static_cast<float>(30 + 30 * subset + point * 7 % 20);
    }
    void setValue(int subset, int point, float value) const
    {
        DVvsetcellEx(chart, DVP_faYDATA, subset, point, &value);
    }
};

TEST(PartialUpdate, ShowsNewPointsAsAWholePictureDoes)
{
    const struct {
        const char* name;
        int method;
        /// Smooth edges are mixed twice where a line goes on, and around its last mark.
        int mixedTwice;
        bool hasGap = false;
    } cases[] = {
        {"line", DVGPM_LINE, 10},
        {"a line over a missing value", DVGPM_LINE, 10, true},
        {"steps", DVGPM_STEP, 0},
        {"bars", DVGPM_BAR, 0},
        {"bars as shares", DVGPM_BARSTACKEDPCT, 0},
        {"points", DVGPM_POINTS, 0},
        {"ribbons", DVGPM_RIBBON, 0},
        {"points and lines", DVGPM_POINTSPLUSLINE, 25},
        {"ranges", DVGPM_HIGHLOW, 0},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        LiveData live(c.method, c.hasGap);
        const Picture before = live.shown();
        live.takeLastPoints();
        const Picture updated = live.shown();
        live.drawAnew();
        // Without this check an update that draws nothing could pass for the kinds where the
        // second check is loose.
        EXPECT_GT(differentPixels(before, updated), 20);
        EXPECT_LE(differentPixels(updated, live.shown()), c.mixedTwice);
    }
}

TEST(PartialUpdate, LosesNoPointWhenThePictureIsDrawnAgain)
{
    LiveData live(DVGPM_STEP);
    live.shown();
    live.takeLastPoints();
    const Picture updated = live.shown();
    // The points that came by partial update must be part of the new picture as well.
    DVallocateindmemory(live.chart);
    EXPECT_EQ(differentPixels(updated, live.shown()), 0) << "with a new bitmap";

    live.takeLastPoints();
    const int32_t bitmap = dvhost_bitmap(kWidth, kHeight);
    const int32_t context = dvhost_memory_dc(bitmap);
    dvhost_play(context, DVgetmeta(live.chart));
    EXPECT_EQ(differentPixels(updated, picture(bitmap)), 0) << "as a metafile";
    // The context goes first, as it still refers to the bitmap.
    dvhost_delete(context);
    dvhost_delete(bitmap);
}

TEST(PartialUpdate, LeavesPointsOutsideTheChartAlone)
{
    LiveData live(DVGPM_LINE);
    const Picture before = live.shown();
    // Five ranges that hold no point: right behind the last one, wholly before the first, empty,
    // negative, and one whose end would overflow 32 bits if first and count were added. All are
    // accepted with 1 and change nothing.
    for (const auto& [first, count] :
        {std::pair{kPoints, 5}, {-10, 10}, {3, 0}, {3, -2}, {INT32_MAX, INT32_MAX}}) {
        EXPECT_EQ(DVpartialresetimage(live.chart, first, count), 1);
        EXPECT_EQ(differentPixels(before, live.shown()), 0) << first << ", " << count;
    }
}

} // namespace
