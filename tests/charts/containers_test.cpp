/*
 * Pins down how numeric arrays scroll in place and how label arrays are filled from and joined
 * into tab-separated text.
 */
#include "containers/DataArray.h"
#include "containers/LabelArray.h"

#include <gtest/gtest.h>

TEST(DataArray, ScrollsAMatrixInBothCellOrders)
{
    const float fresh[] = {10, 20};
    NCFloatArray rowWise = {1, 2, 3, 4, 5, 6};
    rowWise.ShiftIn2D(fresh, 2, 3, 1, true, true);
    EXPECT_EQ(std::vector<float>(rowWise.begin(), rowWise.end()), (std::vector<float>{2, 3, 10, 5, 6, 20}));
    // The same matrix stored column by column: with both flags off the new values enter in front,
    // and 3 and 6 drop out.
    NCFloatArray pointWise = {1, 4, 2, 5, 3, 6};
    pointWise.ShiftIn2D(fresh, 2, 3, 1, false, false);
    EXPECT_EQ(
        std::vector<float>(pointWise.begin(), pointWise.end()), (std::vector<float>{10, 20, 1, 4, 2, 5}));
}

TEST(LabelArray, ExchangesTabSeparatedTexts)
{
    CLabelArray labels;
    labels.SetFromText("\tA\t\tB", 2);
    labels.nLabelCount = 4;
    labels.szDefaultSubsetPrefix = "Subset ";
    EXPECT_EQ(labels.GetJoined(), "A\tB\tSubset 3\tSubset 4\t");
    // 2 + 2 + 9 + 9 characters, the trailing tab included.
    EXPECT_EQ(labels.GetJoinedLength(), 22);
    labels.SetSize(10);
    labels.SetRangeFromText("p\tq", 2, 3);
    EXPECT_EQ(labels.GetSize(), 4);
    EXPECT_EQ(labels.GetLabelCopy(3), "q");
}
