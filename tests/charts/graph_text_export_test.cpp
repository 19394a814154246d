/*
 * Checks the texts a chart exports: cells for values under different precisions, decimal signs and
 * plotting methods, then the names of points, which come from labels until dates are switched on.
 */
#include "PlottedChart.h"
#include "resources/LibraryResources.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

TEST(GraphTextExport, WritesValuesAsTheChartShowsThem)
{
    const struct {
        std::function<void(Graph&)> set;
        TextExportRequest request;
        std::vector<std::string> cells; ///< of the second subset's last point
    } cases[] = {
        {[](auto&) {}, {}, {"6.3"}},
        {[](auto&) {}, {.dataType = 1}, {"3", "6.3"}},
        {[](auto& c) { c.objectIntl.sDecimal = ","; }, {.maxPrecision = true}, {"6,3"}},
        {[](auto& c) { c.faYData[5] = 1234567; }, {.maxPrecision = true}, {"1234567"}},
        {[](auto& c) { c.faYData[5] = 1e20f; }, {}, {"100000002004087734272.0"}},
        {[](auto& c) { c.axes[FIRST_AXIS].nPlottingMethod = DVGPM_BARSTACKEDPCT; }, {}, {"70.0%"}},
    };
    for (const auto& c : cases) {
        PlottedChart chart({{1, 2, 2.7f}, {4, 5, 6.3f}});
        chart.nDataPrecision = 1;
        chart.nStackedMethodsLocked = 0;
        c.set(chart);
        chart.draw(400, 300);
        // Subset 1, point 2 with three points to a subset is faYData[5], the value some cases
        // replace. As a stacked percentage it is 6.3 / (2.7 + 6.3) = 70%.
        EXPECT_EQ(chart.TextExportValues(c.request, 1, 2), c.cells);
    }
}

TEST(GraphTextExport, NamesPointsByTheirDates)
{
    PlottedChart chart({{1, 2}});
    SetResources(&LibraryResources::instance());
    chart.szaPointLabels.Add("Label");
    EXPECT_EQ(chart.TextExportPointLabel(0), "Label");
    chart.nXDateMode = 1;
    // The fraction of a date is its time of day, so .25 reads as 6:00.
    chart.faXData = {36526.5f, 36527.25f};
    EXPECT_EQ(chart.TextExportPointLabel(1), "1/2/2000 6:00");
    EXPECT_THAT(chart.TextExportTypes(), ElementsAre("Y Axis Value", "Point Number, Y Axis Value"));
}

} // namespace
