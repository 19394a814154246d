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
