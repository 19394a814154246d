#include "HostChart.h"
#include "SeenPicture.h"

#include <gtest/gtest.h>

/// Only the first axis that asks for sums has room for them.
TEST(Stacks, AreDrawnSideBySideOnAnotherAxis)
{
    const auto pictureWith = [](int first, int second) {
        const HostChart chart;
        const float values[] = {30, 50, 20, 30, 40, 50, 10, 60};
        const int subsets[] = {2, 2};
        DVnset(chart, DVP_nSUBSETS, 4);
        DVnset(chart, DVP_nPOINTS, 2);
        DVvset(chart, DVP_faYDATA, values, 8);
        DVvset(chart, DVP_naSUBSETSPERAXIS, subsets, 2);
        DVnset(chart, DVP_nSTACKEDMETHODSLOCKED, 0);
        for (const int axis : {0, 1}) {
            DVnset(chart, DVP_nWORKINGAXIS, axis);
            DVnset(chart, DVP_nPLOTTINGMETHOD, axis == 0 ? first : second);
        }
        return SeenPicture(chart, {600, 400});
    };
    for (const int method : {DVGPM_BARSTACKED, DVGPM_BARSTACKEDPCT})
        EXPECT_TRUE(pictureWith(method, method) == pictureWith(method, DVGPM_BAR)) << method;
}

/// Each fills its pixel column: the last one must not hide one that stands out.
TEST(Stacks, OfSharesShowWhatStandsOutAmongMorePointsThanPixels)
{
    constexpr int POINTS = 600;
    constexpr DVSIZE size = {200, 150};
    for (const int method : {DVGPM_AREASTACKEDPCT, DVGPM_BARSTACKEDPCT, DVGPM_HORZBARSTACKEDPCT}) {
        const HostChart chart;
        const std::vector<float> calm(2 * POINTS, 50);
        DVnset(chart, DVP_nSUBSETS, 2);
        DVnset(chart, DVP_nPOINTS, POINTS);
        DVvset(chart, DVP_faYDATA, calm.data(), 2 * POINTS);
        DVnset(chart, DVP_nSTACKEDMETHODSLOCKED, 0);
        DVnset(chart, DVP_nPLOTTINGMETHOD, method);
        const SeenPicture before(chart, size);
        for (int point = 300; point < 306; ++point) {
            const float high = 200;
            DVvsetcellEx(chart, DVP_faYDATA, point % 2, point, &high);
            EXPECT_FALSE(SeenPicture(chart, size) == before) << method << ": " << point;
            DVvsetcellEx(chart, DVP_faYDATA, point % 2, point, calm.data());
        }
    }
}
