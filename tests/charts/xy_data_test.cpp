/*
 * Checks that DataMatrix gives the same x, y and missing cells however a chart stores them: by
 * subset or by point, as floats or doubles, in full or too short. Each test sets counts, flags and
 * arrays first and then builds the matrix from the chart.
 */
#include "kinds/graph/Graph.h"
#include "kinds/sgraph/SGraph.h"
#include "xy/core/DataMatrix.h"

#include <gtest/gtest.h>

#include <cmath>
#include <vector>

namespace {

TEST(DataMatrix, ReadsEveryCellOrderAndPrecisionAlike)
{
    for (const bool subsetMajor : {true, false})
        for (const bool doubles : {true, false}) {
            SGraph chart;
            chart.nSubsets = 2;
            chart.nPoints = 3;
            chart.nSubsetMajor = subsetMajor;
            chart.nXDataDouble = chart.nYDataDouble = doubles;
            for (int s = 0; s < 2; ++s)
                for (int p = 0; p < 3; ++p) {
                    // Subset 1, point 0 is cell 1 * 3 + 0 = 3 by subset, but 0 * 2 + 1 = 1 by
                    // point.
                    const int cell = subsetMajor ? s * 3 + p : p * 2 + s;
                    // The array of the other precision gets -1 in the same cell, so a read from
                    // the wrong one can't pass.
                    chart.faXData.SetAtGrow(cell, static_cast<float>(doubles ? -1 : p + 10));
                    chart.daXData.SetAtGrow(cell, doubles ? p + 10 : -1);
                    chart.faYData.SetAtGrow(cell, static_cast<float>(doubles ? -1 : 10 * s + p));
                    chart.daYData.SetAtGrow(cell, doubles ? 10 * s + p : -1);
                }
            const DataMatrix data(chart);
            EXPECT_EQ(data.x(1, 2), 12);
            EXPECT_EQ(data.y(1, 2), 12);
            EXPECT_EQ(data.y(0, 1), 1);
            EXPECT_EQ(data.cell(1, 0), subsetMajor ? 3 : 1);
            std::vector<double> row;
            data.storedY.withRow(1, [&](const auto& values) {
                for (int p = 0; p < values.count; ++p)
                    row.push_back(values[p]);
                // The values of a subset lie side by side just in the order by subset; otherwise
                // together() is empty and they have to be read one by one.
                EXPECT_EQ(values.together().size(), subsetMajor ? 3u : 0u);
            });
            EXPECT_EQ(row, (std::vector<double>{10, 11, 12}));
        }
}

TEST(DataMatrix, ShortArraysEndInZerosAndNullsAreMissing)
{
    SGraph chart;
    chart.nSubsets = 2;
    chart.nPoints = 3;
    chart.dXNullValue = -99;
    // Given as a float, because the double 0.1 differs from the stored 0.1f and would not match.
    chart.dYNullValue = 0.1f;
    // Cell 0 is missing by its y, cell 1 by its x and cell 2 as not a number. Cells 4 and 5 lie
    // behind the end of the arrays; they read as 0 and are not missing. withRow gives just the one
    // stored value of subset 1.
    chart.faXData = {1, -99, 3, 4};
    chart.faYData = {0.1f, 7, NAN, 5};
    const DataMatrix data(chart);
    const bool missing[2][3] = {{true, true, true}, {false, false, false}};
    for (int s = 0; s < 2; ++s)
        for (int p = 0; p < 3; ++p)
            EXPECT_EQ(data.isMissing(s, p), missing[s][p]) << s << ' ' << p;
    EXPECT_EQ(data.y(1, 2), 0);
    data.storedY.withRow(1, [](const auto& values) { EXPECT_EQ(values.count, 1); });
}

TEST(DataMatrix, CategoryGraphCountsPointsAndKeepsOneRowOfDates)
{
    Graph chart;
    chart.nSubsets = 2;
    chart.nPoints = 2;
    chart.nSubsetMajor = 0;
    // One date per point serves both subsets. Read as a full matrix, subset 1, point 1 would be
    // cell 3, beyond the two dates. x itself is the number of the point, counted from 1.
    chart.faXData = {40000, 40001};
    const DataMatrix data(chart);
    EXPECT_EQ(data.x(1, 1), 2);
    EXPECT_EQ(data.storedX(1, 1), 40001);
    EXPECT_FALSE(data.isMissing(0, 0) && chart.faYData.GetAtSafe(0) != 0);
}

} // namespace
