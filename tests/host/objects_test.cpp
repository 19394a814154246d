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
        EXPECT_EQ(HostChart(DVOT_SGRAPH), 1);
    }
}

/// DVcreate takes a kind or a chart, so no chart may have the number of a kind.
TEST(Objects, NeverTakeTheNumberOfAKind)
{
    std::vector<DVH> charts;
    for (int i = 0; i < 320; ++i)
        charts.push_back(DVcreate(DVOT_PIECHART, 0, &kPlace, 0, 1));
    for (const int kind : kKinds)
        EXPECT_EQ(DVnget(kind, DVP_nOBJECTTYPE), -1);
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
    EXPECT_EQ(DVreset(999), 0);
    EXPECT_EQ(messages.take(), "Invalid object handle. | Invalid Object Id passed to DVcreate.");
    EXPECT_EQ(DVlaunchcustomize(999), -1);
    EXPECT_EQ(messages.take(), "Invalid object handle.");
}
