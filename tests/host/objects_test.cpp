/*
 * Follows the handles of charts from creation to destruction: which numbers they get, what failing
 * calls return and report, and how a chart moves when DVcreate is given its handle in place of a
 * kind. A move gives a new handle and ends the old one, so callers must go on with the result.
 */
#include "HostChart.h"

#include "dvmsg.h"

#include <gtest/gtest.h>
#include <vector>

TEST(Objects, AreNumberedFromOneWithoutAWindow)
{
    const HostChart first, second(DVOT_PIECHART);
    EXPECT_EQ(first, 1);
    EXPECT_EQ(second, 2);
    {
        const HostChart third(DVOT_SGRAPH3D);
        EXPECT_EQ(third, 3);
        EXPECT_EQ(DVdestroy(first), 1);
        EXPECT_EQ(DVdestroy(first), 0);
        // The number of the destroyed chart is free again and the lowest, so the next chart gets
        // it.
        EXPECT_EQ(HostChart(DVOT_SGRAPH), 1);
    }
}

/// DVcreate takes a kind or a chart, so no chart may have the number of a kind.
TEST(Objects, NeverTakeTheNumberOfAKind)
{
    std::vector<DVH> charts(320);
    for (DVH& chart : charts)
        chart = DVcreate(DVOT_PIECHART, 0, &kPlace, 0, 1);
    for (const int kind : kKinds)
        EXPECT_EQ(DVnget(kind, DVP_nOBJECTTYPE), -1);
    // 320 charts end at 325, so five numbers on the way were left out because they stand for
    // kinds.
    EXPECT_EQ(charts.back(), 325);
    for (const DVH chart : charts)
        EXPECT_EQ(DVdestroy(chart), 1);
}

TEST(Objects, SayWhyTheyCannotBeMade)
{
    Messages messages;
    EXPECT_EQ(DVcreate(DVOT_GRAPH, 0, nullptr, 0, 1), 0);
    EXPECT_EQ(messages.take(), "Invalid arguments passed to DVcreate.");
    EXPECT_EQ(DVcreate(DVOT_GRAPH, 0, &kPlace, 0, 0), 0);
    EXPECT_EQ(messages.take(), "Invalid arguments passed to DVcreate.");
    EXPECT_EQ(DVcreate(301, 0, &kPlace, 0, 1), 0);
    EXPECT_EQ(messages.take(), "Invalid Object Id passed to DVcreate.");
    // Two complaints come from this one call, and take() returns them joined by a bar.
    EXPECT_EQ(DVreset(999), 0);
    EXPECT_EQ(messages.take(), "Invalid object handle. | Invalid Object Id passed to DVcreate.");
    EXPECT_EQ(DVlaunchcustomize(999), -1);
    EXPECT_EQ(messages.take(), "Invalid object handle.");
}

TEST(Objects, MoveIntoAWindowWithAllTheirSettings)
{
    const int32_t parent = dvhost_window(0, 600, 400, 0, nullptr, nullptr);
    const DVH bare = DVcreate(DVOT_PIECHART, 0, &kPlace, 0, 1);
    DVszset(bare, DVP_szMAINTITLE, "Kept");
    const DVH shown = DVcreate(bare, 0, &kPlace, parent, 7);
    EXPECT_GT(shown, 32000);
    EXPECT_EQ(DVnget(bare, DVP_nOBJECTTYPE), -1);
    char title[256];
    EXPECT_EQ(DVszget(shown, DVP_szMAINTITLE, title), 1);
    EXPECT_STREQ(title, "Kept");
    EXPECT_EQ(DVgethelpcontext(shown), 220);

    // Into another window, and out of it again
    const DVH moved = DVcreate(shown, 0, &kPlace, parent, 8);
    EXPECT_NE(moved, shown);
    EXPECT_EQ(DVgethelpcontext(shown), 0);
    // Without a window the chart gets the lowest free number again, which is the one that bare
    // gave up in the first move.
    EXPECT_EQ(DVcreate(moved, 0, &kPlace, 0, 8), bare);
    EXPECT_EQ(DVdestroy(bare), 1);
    dvhost_destroy(parent);
}
