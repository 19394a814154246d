/*
 * Checks the subsets that a chart computes from its own data, such as averages, limits, sums and
 * accumulated percentages, and the counts that a histogram shows. Small helpers hand in data and a
 * statistic's code, let the chart work them out with DVreinitialize, and read cells, names and Z
 * values back. Later tests pass charts through stores, loads and settings, and replace or append
 * data in between, to see that computed subsets are neither doubled nor taken for the host's own.
 * Expected numbers are worked out by hand from a few values, so a change of data means new
 * expectations.
 */
#include "HostChart.h"

#include <cmath>
#include <gtest/gtest.h>
#include <tuple>
#include <vector>

namespace {

// Values come subset after subset, so six values with two points make three subsets with the
// indexes 0 to 2, and the first computed one is found at index 3. The length must be a multiple of
// a nonzero number of points. Settings that a statistic depends on have to be made before this
// call, as it ends with DVreinitialize.
void appendStatistic(DVH chart, const std::vector<float>& values, int points, int code)
{
    const int cells = static_cast<int>(values.size());
    DVnset(chart, DVP_nSUBSETS, cells / points);
    DVnset(chart, DVP_nPOINTS, points);
    DVvset(chart, DVP_faYDATA, values.data(), cells);
    DVvset(chart, DVP_naAUTOSTATSUBSETS, &code, 1);
    DVreinitialize(chart);
}

float valueOf(DVH chart, int subset, int point)
{
    // Starting from NAN makes a read that writes nothing fail its comparison, since NAN is equal
    // or near to no number.
    float value = NAN;
    DVvgetcellEx(chart, DVP_faYDATA, subset, point, &value);
    return value;
}

std::vector<float> zValuesOf(DVH chart)
{
    // A first call without a buffer tells the size in bytes, hence the division; the second call
    // fills the values.
    std::vector<float> values(static_cast<std::size_t>(DVvget(chart, DVP_faZDATA, nullptr)) / sizeof(float));
    DVvget(chart, DVP_faZDATA, values.data());
    return values;
}

std::string nameOf(DVH chart, int subset)
{
    char name[256] = {};
    DVvgetcell(chart, DVP_szaSUBSETLABELS, subset, name);
    return name;
}

} // namespace

TEST(ComputedSubsets, HoldWhatTheirCodeAndNameSay)
{
    // Three subsets of two points with averages 9 and 20, and standard deviations 7 and 14.
    const std::vector<float> values = {12, 4, 1, 26, 14, 30};
    // The six values add up to 87, and 87 / 6 is 14.5. Their squared distances from it add up to
    // 671.5, and dividing by 5, one less than their number, gives the variance of 134.3.
    const float average = 14.5f;
    const float deviation = std::sqrt(134.3f);
    const struct {
        int code;
        const char* name;
        float first, second;
    } cases[] = {
        {1, "* Min all pts", 1, 1},
        {2, "* Max all pts", 30, 30},
        {3, "* Avg all pts", average, average},
        {4, "* u+1s all pts", average + deviation, average + deviation},
        {5, "* u+2s all pts", average + 2 * deviation, average + 2 * deviation},
        {6, "* u+3s all pts", average + 3 * deviation, average + 3 * deviation},
        {7, "* u-1s all pts", average - deviation, average - deviation},
        {8, "* u-2s all pts", average - 2 * deviation, average - 2 * deviation},
        {9, "* u-3s all pts", average - 3 * deviation, average - 3 * deviation},
        {51, "* Sum per pt", 27, 60},
        {52, "* Min per pt", 1, 4},
        {53, "* Max per pt", 14, 30},
        {54, "* Avg per pt", 9, 20},
        {55, "* u+1s per pt", 16, 34},
        {56, "* u+2s per pt", 23, 48},
        {57, "* u+3s per pt", 30, 62},
        {58, "* u-1s per pt", 2, 6},
        {59, "* u-2s per pt", -5, -8},
        {60, "* u-3s per pt", -12, -22},
    };
    // Each code gets a new chart, so that no earlier statistic can shift the index 3 or the count
    // of four, three own subsets and one computed.
    for (const auto& c : cases) {
        const HostChart chart;
        appendStatistic(chart, values, 2, c.code);
        EXPECT_EQ(DVnget(chart, DVP_nSUBSETS), 4) << c.code;
        EXPECT_EQ(nameOf(chart, 3), c.name);
        EXPECT_NEAR(valueOf(chart, 3, 0), c.first, 1e-4) << c.name;
        EXPECT_NEAR(valueOf(chart, 3, 1), c.second, 1e-4) << c.name;
    }
}

// One subset set apart takes the last of the three, {14, 30}, out of the sum. What stays is 12 + 1
// = 13 and 4 + 26 = 30, where all three would give 27 and 60.
TEST(ComputedSubsets, HaveNoPartOfTheRightAxisNorOfComparisons)
{
    for (const std::uint32_t apart : {DVP_nCOMPARISONSUBSETS, DVP_nRIGHTYSUBSETS}) {
        const HostChart chart;
        constexpr int sumPerPoint = 51;
        DVnset(chart, apart, 1);
        appendStatistic(chart, {12, 4, 1, 26, 14, 30}, 2, sumPerPoint);
        EXPECT_EQ(valueOf(chart, 3, 0), 13) << apart;
        EXPECT_EQ(valueOf(chart, 3, 1), 30) << apart;
    }
}

/// They belong to the data that they were computed from.
TEST(ComputedSubsets, LeaveTheRightAxisToTheSubsetsThere)
{
    const HostChart chart, loaded;
    constexpr int average = 3;
    DVnset(chart, DVP_nRIGHTYSUBSETS, 1);
    // The subset {1, 3} is on the right axis and the others reach from 90 to 130. Were the average
    // to take the right axis instead, {1, 3} would pull the left minimum below 80 and the right
    // maximum would rise above 4.
    appendStatistic(chart, {90, 130, 110, 120, 1, 3}, 2, average);
    DVHGLOBAL state = 0;
    uint32_t size = 0;
    DVstore(chart, &state, &size);
    DVload(loaded, &state);
    // The state is freed once it is loaded and before the loaded chart is reinitialized, so that
    // chart has to manage without it.
    dvhost_free(state);
    DVreinitialize(loaded);
    for (const DVH shown : {DVH{chart}, DVH{loaded}}) {
        double left = 0, right = 0;
        DVvget(shown, DVP_dYMANUALMIN, &left);
        DVvget(shown, DVP_dRIGHTYMANUALMAX, &right);
        EXPECT_GT(left, 80);
        EXPECT_LT(right, 4);
    }
}

namespace {

constexpr int kAverage = 3;
// With two own subsets, kOwn is also the index of the first computed one.
constexpr int kOwn = 2, kPoints = 2;

void handInWhole(DVH chart, const std::vector<float>& values)
{
    DVvset(chart, DVP_faYDATA, values.data(), static_cast<int>(values.size()));
}

void handInRange(DVH chart, const std::vector<float>& values)
{
    DVvsetEx(chart, DVP_faYDATA, 0, static_cast<int>(values.size()), values.data(), nullptr);
}

void handInCells(DVH chart, const std::vector<float>& values)
{
    for (int cell = 0; cell < static_cast<int>(values.size()); ++cell)
        DVvsetcell(chart, DVP_faYDATA, cell, &values[static_cast<std::size_t>(cell)]);
}

void append(DVH chart, const std::vector<float>& values)
{
    DVnset(chart, DVP_nAPPENDATEND, 1);
    // The count is in points per own subset, not in values: {21, 24} is one new point for each of
    // the two.
    DVvset(chart, DVP_blkAPPENDEDYDATA, values.data(), static_cast<int>(values.size()) / kOwn);
}

// Has the same order of parameters as loadFrom, source first, so that tables and loops can use
// either. The state belongs to this function, which frees it after loading.
void takeSettings(DVH source, DVH chart)
{
    DVHGLOBAL state = 0;
    std::uint32_t size = 0;
    DVstorepartial(source, &state, &size);
    DVloadpartial(chart, &state);
    dvhost_free(state);
}

} // namespace

/// Dashboards ask for them with each update, in a chart that they keep, have stored or make from a template.
TEST(ComputedSubsets, AreThereOnceHoweverOftenNewDataCome)
{
    // Without takeOver the same chart is used again in each round. With setsCount the host states
    // its two subsets anew; otherwise the chart itself must know that its count includes computed
    // ones.
    const struct {
        const char* what;
        void (*handIn)(DVH, const std::vector<float>&);
        void (*takeOver)(DVH, DVH) = nullptr;
        bool setsCount = false;
    } cases[] = {
        {"whole", handInWhole},
        {"range", handInRange},
        {"cells", handInCells},
        {"appended", append},
        {"loaded", handInWhole, loadFrom},
        {"loaded, counted", handInWhole, loadFrom, true},
        {"template", handInWhole, takeSettings},
        {"template, counted", handInWhole, takeSettings, true},
    };
    // The average of 20, 10, 30 and 35 is 95 / 4 = 23.75, in one subset. Code 90 makes one subset
    // for each own one: {20, 10} sorted is {10, 20}, and 10 of 30 is 100 / 3 percent at the first
    // point.
    const struct {
        int code, subsets;
        float value;
    } statistics[] = {{kAverage, 1, 23.75f}, {90, kOwn, 100 / 3.0f}};
    for (const auto& [code, subsets, value] : statistics)
        for (const auto& c : cases) {
            const HostChart first;
            appendStatistic(first, {1, 2, 3, 4}, kPoints, code);
            // One round would not show subsets piling up. The second and third start from a chart
            // that already holds computed ones, which the host's new data must replace.
            for (int i = 0; i < 3; ++i) {
                const HostChart other;
                if (c.takeOver)
                    c.takeOver(first, other);
                const DVH chart = c.takeOver ? other : first;
                if (c.setsCount)
                    DVnset(chart, DVP_nSUBSETS, kOwn);
                c.handIn(chart, {20, 10, 30, 35});
                DVvset(chart, DVP_naAUTOSTATSUBSETS, &code, 1);
                DVreinitialize(chart);
                // An average counts as a comparison subset and an accumulated one as a subset of
                // the right axis, so the sum of both counts must match the computed subsets,
                // whichever the code makes.
                const int beside = DVnget(chart, DVP_nCOMPARISONSUBSETS) + DVnget(chart, DVP_nRIGHTYSUBSETS);
                EXPECT_EQ(DVnget(chart, DVP_nSUBSETS), kOwn + subsets) << c.what << i;
                EXPECT_EQ(beside, subsets) << c.what << i;
                EXPECT_FLOAT_EQ(valueOf(chart, kOwn, 0), value) << c.what << i;
                // Hands the result back, so that the next round's new chart inherits from one that
                // has been through a load already.
                if (c.takeOver)
                    c.takeOver(chart, first);
            }
        }
}

/// Hosts hand in points of their own subsets alone.
TEST(ComputedSubsets, FollowAppendedPoints)
{
    const struct {
        int code;
        // Appending drops the oldest point: {7, 2} and {8, 4} become {2, 21} and {4, 24}, with the
        // average 51 / 4 and the sums 6 and 45. Code 90 has sorted them to {2, 7} and {4, 8}
        // before, so {7, 21} and {8, 24} remain, and 7 of 28 as well as 8 of 32 are 25 percent.
        std::vector<float> computed;
    } cases[] = {{kAverage, {12.75f, 12.75f}}, {51, {6, 45}}, {90, {25, 100, 25, 100}}};
    for (const auto& c : cases)
        for (const bool isLoaded : {false, true}) {
            const HostChart made, loaded;
            DVnset(made, DVP_nAPPENDATEND, 1);
            appendStatistic(made, {7, 2, 8, 4}, kPoints, c.code);
            loadFrom(made, loaded);
            const DVH chart = isLoaded ? loaded : made;
            const std::vector<float> values = {21, 24};
            DVvset(chart, DVP_blkAPPENDEDYDATA, values.data(), 1);
            for (std::size_t i = 0; i < c.computed.size(); ++i) {
                float value = 0;
                // Cells are counted through all subsets, so the first computed one begins at cell
                // 4. There is no DVreinitialize before this read: appending alone must bring the
                // computed values up to date.
                DVvgetcell(chart, DVP_faYDATA, kOwn * kPoints + static_cast<int>(i), &value);
                EXPECT_FLOAT_EQ(value, c.computed[i]) << c.code << (isLoaded ? " loaded" : "");
            }
        }
}

/// New data alone have no place for them yet.
TEST(ComputedSubsets, FollowPointsThatComeAfterNewData)
{
    const HostChart chart;
    appendStatistic(chart, {7, 2, 8, 4}, kPoints, kAverage);
    handInWhole(chart, {1, 2, 3, 4});
    // Of the new data, 2 and 4 stay beside 21 and 24, which makes 51 / 4 = 12.75.
    append(chart, {21, 24});
    DVreinitialize(chart);
    EXPECT_FLOAT_EQ(valueOf(chart, kOwn, 0), 12.75f);
}

/// Whether a picture is made in between or not
TEST(ComputedSubsets, StayWhenACellIsSetAfterNewPoints)
{
    for (const bool isShown : {false, true}) {
        const HostChart chart;
        appendStatistic(chart, {7, 2, 8, 4}, kPoints, kAverage);
        append(chart, {21, 24});
        // Appending has computed 12.75 here. Had the changed cell been counted, 100, 21, 4 and 24
        // would give 37.25, so the check tells a kept value from a new computation.
        const float before = valueOf(chart, kOwn, 0), cell = 100;
        if (isShown)
            DVreinitialize(chart);
        DVvsetcell(chart, DVP_faYDATA, 0, &cell);
        DVreinitialize(chart);
        EXPECT_EQ(valueOf(chart, kOwn, 0), before) << isShown;
    }
}

/// A state says nothing of what the next picture would find out.
TEST(ComputedSubsets, AreThereOnceWhenAStateComesAfterNewData)
{
    for (const auto takeOver : {loadFrom, takeSettings})
        for (const auto& [code, subsets, value] : {std::tuple{kAverage, 1, 23.75f}, {90, kOwn, 100 / 3.0f}}) {
            const HostChart source, chart;
            // Both charts are left between new data and the next picture: each has had a computed
            // subset, and neither has been reinitialized since its data were replaced.
            for (const DVH each : {DVH{source}, DVH{chart}}) {
                appendStatistic(each, {1, 2, 3, 4}, kPoints, code);
                handInWhole(each, {20, 10, 30, 35});
            }
            takeOver(source, chart);
            DVvset(chart, DVP_naAUTOSTATSUBSETS, &code, 1);
            DVreinitialize(chart);
            EXPECT_EQ(DVnget(chart, DVP_nSUBSETS), kOwn + subsets) << code;
            EXPECT_FLOAT_EQ(valueOf(chart, kOwn, 0), value) << code;
        }
}

/// Before any picture, and in a chart that is stored again
TEST(ComputedSubsets, LeaveOutOthersWhenALoadedChartGetsPoints)
{
    for (const std::uint32_t apart : {DVP_nCOMPARISONSUBSETS, DVP_nRIGHTYSUBSETS}) {
        const HostChart source, chart, again;
        DVnset(source, apart, 1);
        DVnset(source, DVP_nAPPENDATEND, 1);
        appendStatistic(source, {7, 2, 8, 4}, kPoints, kAverage);
        loadFrom(source, chart);
        const std::vector<float> values = {21, 24};
        DVvset(chart, DVP_blkAPPENDEDYDATA, values.data(), 1);
        // Stored before chart is reinitialized, so the state holds the appended points without a
        // picture having been made of them.
        loadFrom(chart, again);
        for (const DVH each : {DVH{chart}, DVH{again}}) {
            DVreinitialize(each);
            // The second own subset is set apart, which leaves {2, 21} and 23 / 2 = 11.5. Counting
            // {4, 24} too would give 12.75.
            EXPECT_FLOAT_EQ(valueOf(each, kOwn, 0), 11.5f) << apart;
        }
    }
}

TEST(ComputedSubsets, StayWhenTheirChartGetsItsSettingsBack)
{
    const HostChart chart;
    appendStatistic(chart, {10, 20, 30, 35}, kPoints, kAverage);
    // Source and target are the same chart, whose settings already count the computed subset.
    // Taking them back must not turn it into an own one, or the point appended below would be
    // shared out wrongly: {20, 100} and {35, 200} make 355 / 4 = 88.75.
    takeSettings(chart, chart);
    DVreinitialize(chart);
    EXPECT_EQ(DVnget(chart, DVP_nSUBSETS), kOwn + 1);
    EXPECT_EQ(DVnget(chart, DVP_nCOMPARISONSUBSETS), 1);
    const std::vector<float> values = {100, 200};
    DVvset(chart, DVP_blkAPPENDEDYDATA, values.data(), 1);
    EXPECT_FLOAT_EQ(valueOf(chart, kOwn, 0), 88.75f);
}

/// What was computed from other data says nothing about the subsets that came in their place.
TEST(ComputedSubsets, TakeTheirRoleWithThem)
{
    // Three subsets and their average are as many as the four that replace them, so the count
    // alone cannot tell that the average is gone. A chart that still took the last subset for
    // computed would put {1, 3} in the wrong place.
    const std::vector<float> first = {90, 130, 110, 120, 1, 3}, others = {90, 130, 110, 120, 100, 110, 1, 3};
    const auto handIn = [&](DVH chart) {
        DVnset(chart, DVP_nRIGHTYSUBSETS, 1);
        DVnset(chart, DVP_nSUBSETS, 4);
        handInWhole(chart, others);
    };
    const HostChart source, stored, withData, withRecord;
    DVnset(source, DVP_nRIGHTYSUBSETS, 1);
    appendStatistic(source, first, 2, kAverage);
    appendStatistic(withRecord, {1, 2, 3, 4}, 2, kAverage);
    DVGLOBAL settings = {};
    DVgetglobal(source, &settings);
    // The record brings over settings from a chart with a computed average, while withRecord has
    // one of its own from other data.
    DVsetglobal(withRecord, &settings);
    DVnset(withRecord, DVP_nRIGHTYSUBSETS, 1);
    handInWhole(withRecord, others);
    DVnset(withData, DVP_nPOINTS, 2);
    handIn(withData);
    // Has to come before source gets its new data, as the settings must still be those of a chart
    // with a computed average.
    takeSettings(source, withData);
    handIn(source);
    loadFrom(source, stored);
    for (const DVH chart : {DVH{source}, DVH{stored}, DVH{withData}, DVH{withRecord}}) {
        DVreinitialize(chart);
        EXPECT_EQ(DVnget(chart, DVP_nSUBSETS), 4);
        EXPECT_EQ(DVnget(chart, DVP_nCOMPARISONSUBSETS), 0);
        double left = 0, right = 0;
        DVvget(chart, DVP_dYMANUALMIN, &left);
        DVvget(chart, DVP_dRIGHTYMANUALMAX, &right);
        EXPECT_GT(left, 80);
        EXPECT_LT(right, 4);
    }
}

TEST(ComputedSubsets, TellLimitsOfValuesFarFromZero)
{
    const HostChart chart;
    // The values lie 0.0008 apart, so the deviation is 0.0008 and three of them above the average
    // make 101325.4024. Floats of this size are about 0.008 apart and could not hold them. Even in
    // doubles, squares near 1e10 are rounded by more than the variance of 6.4e-7, so it has to
    // come from differences to the average.
    const double values[] = {101325.3992, 101325.4, 101325.4008};
    const int code = 6;
    DVnset(chart, DVP_nSUBSETS, 1);
    DVnset(chart, DVP_nPOINTS, 3);
    DVnset(chart, DVP_nYDATADOUBLE, 1);
    DVvset(chart, DVP_daYDATA, values, 3);
    DVvset(chart, DVP_naAUTOSTATSUBSETS, &code, 1);
    DVreinitialize(chart);
    double limit = 0;
    DVvgetcellEx(chart, DVP_daYDATA, 1, 0, &limit);
    EXPECT_NEAR(limit, 101325.4024, 1e-7);
}

TEST(ComputedSubsets, AccumulateSortedValuesOnAPercentAxis)
{
    const struct {
        int code;
        std::vector<float> sorted, percent;
    } cases[] = {{90, {1, 6, 13}, {5, 35, 100}}, {91, {13, 6, 1}, {65, 95, 100}}};
    for (const auto& c : cases) {
        const HostChart chart;
        appendStatistic(chart, {6, 13, 1}, 3, c.code);
        EXPECT_EQ(nameOf(chart, 1), "* Subset 1 Accum %");
        for (int point = 0; point < 3; ++point) {
            const auto i = static_cast<std::size_t>(point);
            EXPECT_EQ(valueOf(chart, 0, point), c.sorted[i]) << c.code;
            EXPECT_NEAR(valueOf(chart, 1, point), c.percent[i], 1e-4) << c.code;
        }
        char title[256] = {};
        DVszget(chart, DVP_szRIGHTYAXISTITLE, title);
        EXPECT_STREQ(title, "Percentage");
        EXPECT_EQ(DVnget(chart, DVP_nRIGHTYSUBSETS), 1);
    }
}

TEST(Histogram, ShowsItsCountsInPlaceOfTheZValues)
{
    const HostChart chart;
    const float values[] = {1, 1, 1, 1, 2, 7, 7, 8};
    DVnset(chart, DVP_nSUBSETS, 1);
    DVnset(chart, DVP_nPOINTS, 8);
    DVvset(chart, DVP_faYDATA, values, 8);
    const auto shown = [&](int method) {
        DVnset(chart, DVP_nPLOTTINGMETHOD, method);
        DVreinitialize(chart);
        DVresetimage(chart, 400, 300);
        return zValuesOf(chart);
    };
    // Seven bins of width 1 reach from 1 to 8. The value 2 lies on a bound and counts in the bin
    // below, with the four ones; likewise both sevens are in the sixth bin.
    const std::vector<float> counts = {5, 0, 0, 0, 0, 2, 1};
    for (const float own : {7.0f, 8.0f}) {
        const std::vector<float> written = {own, 9};
        DVvset(chart, DVP_faZDATA, written.data(), 2);
        EXPECT_EQ(zValuesOf(chart), written);
        EXPECT_EQ(shown(DVGPM_HISTOGRAM), counts);
        EXPECT_EQ(shown(DVGPM_LINE), written);
        // Leaves the histogram on, so that the second round writes Z values while counts are in
        // their place. The new 8 instead of 7 would reveal old values being brought back.
        shown(DVGPM_HISTOGRAM);
    }
}

TEST(Histogram, CountsValuesOnABoundBelowIt)
{
    const HostChart chart;
    // Bins of width 0.1 from 0.1 to 0.8 have nearly each value on a bound, and these floats are
    // not exact tenths, so rounding must not move a value into the next bin. The first bin gets
    // 0.1 and 0.2, the others one each.
    const float values[] = {0.1f, 0.2f, 0.3f, 0.4f, 0.5f, 0.6f, 0.7f, 0.8f, 9, 9, 9, 9, 9, 9, 9, 9};
    // Puts the nines on a second axis; counted with the rest, they would stretch the range and
    // change the bins.
    const int subsets[] = {1, 1};
    DVnset(chart, DVP_nSUBSETS, 2);
    DVnset(chart, DVP_nPOINTS, 8);
    DVvset(chart, DVP_faYDATA, values, 16);
    DVvset(chart, DVP_naSUBSETSPERAXIS, subsets, 2);
    DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_HISTOGRAM);
    DVreinitialize(chart);
    DVresetimage(chart, 400, 300);
    // Those of the first axis alone
    EXPECT_EQ(zValuesOf(chart), (std::vector<float>{2, 1, 1, 1, 1, 1, 1}));
}
