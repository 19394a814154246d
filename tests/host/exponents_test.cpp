/*
 * These tests check which power of ten a chart leaves out of the numbers on an axis, and when the
 * chart divides the data by that power as well. The helper class sends data whose largest value
 * comes last, reinitializes the chart and then reads back the exponent or that last value. One
 * table of axes feeds most tests, so the same steps run for flat charts and for charts in space.
 * Settings and data become effective with a reinitialization, so the order of sending, setting and
 * reading decides what a test shows. Several tests also pass a chart through a saved state and
 * compare the copy with it.
 */
#include "HostChart.h"
#include "WrittenTexts.h"

#include <gtest/gtest.h>
#include <set>
#include <vector>

namespace {

/// An axis whose labels leave out a power of ten.
struct Axis {
    int kind;
    // These are property numbers, so one test body can write to whichever axis it was given: its
    // data, the exponent preset, the exponent itself and the manual limits.
    uint32_t data, preset, exponent, fixed, min, max;
};
// The chart in space appears twice, for its y and its z axis. The first entry is also used by its
// position, in the test about missing data.
constexpr Axis kAxes[] = {
    {DVOT_GRAPH, DVP_faYDATA, DVP_nYEXPONENTPRESET, DVP_nYEXPONENT, DVP_nYMANUALLIMITS, DVP_dYMANUALMIN,
        DVP_dYMANUALMAX},
    {DVOT_SGRAPH, DVP_faXDATA, DVP_nXEXPONENTPRESET, DVP_nXEXPONENT, DVP_nXMANUALLIMITS, DVP_dXMANUALMIN,
        DVP_dXMANUALMAX},
    {DVOT_SGRAPH3D, DVP_faYDATA, DVP_nYEXPONENTPRESET, DVP_nYEXPONENT, DVP_nYMANUALLIMITS, DVP_dYMANUALMIN,
        DVP_dYMANUALMAX},
    {DVOT_SGRAPH3D, DVP_faZDATA, DVP_nZEXPONENTPRESET, DVP_nZEXPONENT, DVP_nZMANUALLIMITS, DVP_dZMANUALMIN,
        DVP_dZMANUALMAX},
};

// This is a chart seen through one axis. The other data keep their small values from the
// constructor, so what a test reads comes from the data sent to the chosen axis.
class ExponentChart : public HostChart {
public:
    // One subset of four points is enough. DVOT_GRAPH gets y data alone, while the other kinds in
    // the table get x, y and z data, so that their points are complete whichever axis is tested.
    explicit ExponentChart(const Axis& axis) : HostChart(axis.kind), m_axis(axis)
    {
        const float all[] = {1, 2, 3, 4};
        DVnset(*this, DVP_nSUBSETS, 1);
        DVnset(*this, DVP_nPOINTS, 4);
        for (const uint32_t id : {DVP_faXDATA, DVP_faYDATA, DVP_faZDATA})
            if (axis.kind != DVOT_GRAPH || id == DVP_faYDATA)
                DVvset(*this, id, all, 4);
    }

    /// From 0 up to the value.
    void send(float largest)
    {
        // The largest value stands in the last cell because last() reads that cell. A test can
        // thus compare what it sent with what the chart keeps.
        const float values[] = {0, largest / 2, largest / 4, largest};
        DVvset(*this, m_axis.data, values, 4);
    }
    // Switches to a fixed maximum without writing a minimum. The value has to be in the units in
    // which the chart holds its data at that time, 200 instead of 200,000 where they are divided
    // by 1000.
    void fixMaximum(double value)
    {
        DVnset(*this, m_axis.fixed, 2);
        DVvset(*this, m_axis.max, &value, 1);
    }
    // Reinitializes the chart before it reads, so that data and settings sent since the last time
    // count. Some tests call it for that effect alone and ignore the result.
    int exponent()
    {
        DVreinitialize(*this);
        return DVnget(*this, m_axis.exponent);
    }
    // Shows whether the data were divided: after send(400000) it gives 400 if they were divided by
    // 10 to the power of 3, and 400000 if not. It doesn't reinitialize, so exponent() has to come
    // first where a change is still pending.
    double last()
    {
        float value = 0;
        DVvgetcell(*this, m_axis.data, 3, &value);
        return static_cast<double>(value);
    }

private:
    const Axis m_axis;
};

// One chart goes through the whole sequence for each axis. Each step starts from what the one
// before has left, so the steps can't be reordered without changing what they show.
TEST(Exponents, FollowTheDataUnlessTheHostChoseOne)
{
    for (const Axis& axis : kAxes) {
        ExponentChart chart(axis);
        // Sends the data anew for each step, so a setting made just before is tested together with
        // fresh data.
        const auto expect = [&](const char* what, float largest, int exponent) {
            chart.send(largest);
            EXPECT_EQ(chart.exponent(), exponent) << what << ", kind " << axis.kind << ' ' << axis.exponent;
        };
        // The exponents that the chart chooses here are multiples of three: 3,000,000 is 3 times
        // 10 to the power of 6, and 45 needs none.
        expect("large", 3e6f, 6);
        expect("small again", 45, 0);
        // 0.0003 is written as 300 millionths, which gives -6. With -3 the label would be 0.3.
        expect("tiny", 3e-4f, -6);
        expect("as before", 45, 0);
        chart.fixMaximum(5e6);
        // On the flat charts a maximum of 5,000,000 makes the axis long enough for an exponent of
        // 6, even though the data end at 45. In space the data alone decide, so it stays 0.
        expect("a far maximum", 45, axis.kind == DVOT_SGRAPH3D ? 0 : 6);
        DVnset(chart, axis.fixed, 0);
        expect("automatic again", 45, 0);

        // An exponent written by the host holds for 45, yields to 6 while the data reach
        // 3,000,000, and comes back with the small data. Writing 0 gives it up.
        DVnset(chart, axis.exponent, 3);
        expect("written by the host", 45, 3);
        expect("too large for it", 3e6f, 6);
        expect("the host's again", 45, 3);
        DVnset(chart, axis.exponent, 0);
        expect("given up", 45, 0);
        DVnset(chart, axis.preset, 3);
        expect("preset", 45, 3);
        DVnset(chart, axis.preset, 0);
        expect("without preset", 45, 0);

        expect("large once more", 3e6f, 6);
        // The chart has just chosen 6 by itself. Once it may no longer choose, that 6 has to go,
        // and mustn't be kept as if the host had written it.
        DVnset(chart, DVP_nAUTOEXPONENTS, 0);
        expect("left to the host", 45, 0);
        DVnset(chart, axis.preset, 3);
        expect("which chooses one", 45, 3);
        DVnset(chart, axis.preset, 0);
        expect("and takes it back", 45, 0);
    }
}

TEST(Exponents, ComeOutOfSavedStatesAsTheyWere)
{
    // Each row has the largest value sent, the exponent written by the host (0 for none), the one
    // expected after loading, and the one expected once the data end at 45. In the first row the 6
    // was the chart's own choice and disappears with its data. In the others the host's exponent
    // stays.
    const struct {
        float stored;
        int written, loaded, withNewData;
    } cases[] = {{3e6f, 0, 6, 0}, {45, 3, 3, 3}, {95000, 1, 1, 1}, {97000, 3, 3, 3}};
    for (const Axis& axis : kAxes)
        for (const auto& c : cases) {
            // The copy takes the complete state, the styled chart just the settings of the partial
            // one.
            ExponentChart chart(axis), copy(axis), styled(axis);
            DVnset(chart, axis.exponent, c.written);
            chart.send(c.stored);
            // The exponent has to be worked out before the chart is stored, or the state would
            // hold no choice of the chart's own to tell from the host's.
            chart.exponent();
            DVHGLOBAL state = 0, settings = 0;
            uint32_t size = 0;
            ASSERT_EQ(DVstore(chart, &state, &size), 1);
            ASSERT_EQ(DVstorepartial(chart, &settings, &size), 1);
            ASSERT_EQ(DVload(copy, &state), 1);
            EXPECT_EQ(copy.exponent(), c.loaded) << axis.kind << ' ' << axis.exponent;
            ASSERT_EQ(DVloadpartial(styled, &settings), 1);
            // Both get small data, on which the chart would choose 0 by itself. An exponent that
            // is still there must therefore have come along as the host's.
            for (ExponentChart* const other : {&copy, &styled}) {
                other->send(45);
                EXPECT_EQ(other->exponent(), c.withNewData) << axis.kind << ' ' << axis.exponent;
            }
            dvhost_free(state);
            dvhost_free(settings);
        }
}

/// Only the labels leave out what the host wants; the data were not divided by it.
TEST(Exponents, OfTheHostAreNotTakenForThoseOfRescaledData)
{
    for (const Axis& axis : kAxes) {
        ExponentChart chart(axis), copy(axis);
        DVnset(chart, DVP_nEXPONENTSRESCALEDATA, 1);
        // The preset takes the place of the chart's own choice, so rescaling is switched on but
        // has nothing to divide by.
        DVnset(chart, axis.preset, 3);
        chart.send(70000);
        EXPECT_EQ(chart.exponent(), 3);
        loadFrom(chart, copy);
        EXPECT_EQ(copy.exponent(), 3) << axis.kind << ' ' << axis.exponent;
        DVnset(copy, axis.preset, 3);
        EXPECT_EQ(copy.exponent(), 3) << axis.kind << ' ' << axis.exponent;
        // If the copy took the loaded 3 for the scale of divided data, switching rescaling off
        // would multiply 70,000 by 1000. The value must come back as it was sent.
        DVnset(copy, DVP_nEXPONENTSRESCALEDATA, 0);
        copy.exponent();
        EXPECT_EQ(copy.last(), 70000) << axis.kind << ' ' << axis.exponent;
    }
}

TEST(Exponents, InSpaceAreChosenForTheDataWhateverTheirAxisShows)
{
    // The fixed maximum contradicts the exponent on purpose. In the first row the data reach
    // 3,000,000 on an axis that ends at 50, and 6 is still expected. In the second the host's 3
    // stands although the data end at 45.
    const struct {
        const char* what;
        float stored;
        int written;
        double maximum;
        int loaded, withNewData;
    } cases[] = {
        {"the chart's", 3e6f, 0, 50, 6, 0},
        {"the host's", 45, 3, 2e5, 3, 3},
    };
    for (const Axis& axis : kAxes)
        for (const auto& c : cases) {
            // The flat charts choose by the limits of the axis, as the first test shows, so they
            // are left out here.
            if (axis.kind != DVOT_SGRAPH3D)
                continue;
            ExponentChart chart(axis), copy(axis);
            DVnset(chart, axis.exponent, c.written);
            chart.fixMaximum(c.maximum);
            chart.send(c.stored);
            chart.exponent();
            DVHGLOBAL state = 0;
            uint32_t size = 0;
            ASSERT_EQ(DVstore(chart, &state, &size), 1);
            ASSERT_EQ(DVload(copy, &state), 1);
            EXPECT_EQ(copy.exponent(), c.loaded) << c.what;
            copy.send(45);
            EXPECT_EQ(copy.exponent(), c.withNewData) << c.what;
            DVnset(copy, axis.preset, 3);
            EXPECT_EQ(copy.exponent(), 3) << c.what;
            // Taking the preset back ends at 0 in both rows. In the second row this means that the
            // 3 written before doesn't return either.
            DVnset(copy, axis.preset, 0);
            EXPECT_EQ(copy.exponent(), 0) << c.what << ", taken back";
            dvhost_free(state);
        }
}

TEST(Exponents, TellTheTrueSizeOfRescaledData)
{
    for (const Axis& axis : kAxes) {
        ExponentChart chart(axis);
        // The tolerance is a millionth of the expected value, 0.0004 for 400, because dividing
        // floats may not give the exact number.
        const auto expect = [&](const char* what, int exponent, double last) {
            EXPECT_EQ(chart.exponent(), exponent) << what << ", kind " << axis.kind << ' ' << axis.exponent;
            EXPECT_NEAR(chart.last(), last, 1e-6 * last)
                << what << ", kind " << axis.kind << ' ' << axis.data;
        };
        chart.send(400000);
        expect("before", 3, 400000);
        DVnset(chart, DVP_nEXPONENTSRESCALEDATA, 1);
        // The second check reinitializes the chart without new data. Data that were already
        // divided must stay at 400 then, and not become 0.4. Sending the data again starts the
        // next round from 400,000.
        for (int i = 0; i < 3; ++i) {
            expect("rescaled", 3, 400);
            expect("once only", 3, 400);
            chart.send(400000);
        }
        expect("sent again", 3, 400);

        // Single cells come in the host's units too, even while the others are already divided:
        // 200,000 has to be read back as 200.
        const float cell = 200000;
        DVvsetcell(chart, axis.data, 3, &cell);
        expect("a new cell", 3, 200);
        // These go to the points 2 and 3, so last() sees the second of them, 300,000 divided by
        // 1000.
        const float cells[] = {150000, 300000};
        DVvsetEx(chart, axis.data, 2, 2, cells, nullptr);
        expect("two new cells", 3, 300);
        DVnset(chart, DVP_nSUBSETMAJOR, 0);
        // The settings are read first and written back as a whole, so that nothing but the number
        // of subsets changes.
        DVGLOBAL settings = {};
        DVgetglobal(chart, &settings);
        settings.subsets = 0;
        DVsetglobal(chart, &settings);
        DVvsetEx(chart, axis.data, 3, 1, &cell, nullptr);
        expect("a cell while there is no subset", 3, 200);

        chart.send(45);
        expect("small data", 0, 45);
        chart.send(400000);
        expect("large ones", 3, 400);
        // No data are sent after this. The chart has to multiply the 400 that it holds by 1000 to
        // get the 400,000 back.
        DVnset(chart, DVP_nEXPONENTSRESCALEDATA, 0);
        expect("no longer rescaled", 3, 400000);
    }
}

TEST(Exponents, OfRescaledDataReachAppendedPointsAndFixedLimits)
{
    const HostChart chart;
    const float data[] = {100000, 200000, 1, 2}; // a large subset, and a small one on an axis of its own
    const int perAxis[] = {1, 1};
    DVnset(chart, DVP_nSUBSETS, 2);
    DVnset(chart, DVP_nPOINTS, 2);
    DVnset(chart, DVP_nSUBSETMAJOR, 1);
    DVnset(chart, DVP_nEXPONENTSRESCALEDATA, 1);
    DVnset(chart, DVP_nAPPENDATEND, 1);
    DVvset(chart, DVP_naSUBSETSPERAXIS, perAxis, 2);
    DVvset(chart, DVP_faYDATA, data, 4);
    DVreinitialize(chart);
    // One new point for each subset. Each has to be divided as its own axis demands: 300,000
    // becomes 300 beside the large data, while the 3 stays on the axis of the small ones.
    const float points[] = {300000, 3};
    DVvset(chart, DVP_blkAPPENDEDYDATA, points, 1);
    float kept[4] = {};
    DVvget(chart, DVP_faYDATA, kept);
    // The appended point has pushed the first one out, so 200 has moved from the second place to
    // the first.
    EXPECT_FLOAT_EQ(kept[0], 200);
    EXPECT_FLOAT_EQ(kept[1], 300);
    EXPECT_FLOAT_EQ(kept[3], 3);

    // A user fixes the axis at 0 to 250,000; then come new data.
    double limit = 250;
    // The 250 is in units of the divided data. Sending undivided data turns it back into 250,000
    // at once, without a reinitialization in between.
    DVnset(chart, DVP_nYMANUALLIMITS, 2);
    DVvset(chart, DVP_dYMANUALMAX, &limit, 1);
    DVreinitialize(chart);
    DVvset(chart, DVP_faYDATA, data, 4);
    DVvget(chart, DVP_dYMANUALMAX, &limit);
    EXPECT_DOUBLE_EQ(limit, 250000);
}

TEST(Exponents, OfRescaledDataFollowSubsetsToOtherAxes)
{
    const HostChart chart;
    const float data[] = {100000, 200000, 10, 20};
    DVnset(chart, DVP_nSUBSETS, 2);
    DVnset(chart, DVP_nPOINTS, 2);
    DVnset(chart, DVP_nSUBSETMAJOR, 1);
    DVnset(chart, DVP_nEXPONENTSRESCALEDATA, 1);
    DVvset(chart, DVP_faYDATA, data, 4);
    // No data are sent between the calls, so the chart has to convert what it holds from one
    // arrangement to the next. The second subset ends at 20 on an axis of its own, and at 0.02
    // where it shares the exponent 3 of the first.
    const auto expect = [&](const char* what, const std::vector<int>& perAxis, int rightYSubsets,
                            float small) {
        DVvset(chart, DVP_naSUBSETSPERAXIS, perAxis.data(), static_cast<int>(perAxis.size()));
        DVnset(chart, DVP_nRIGHTYSUBSETS, rightYSubsets);
        DVreinitialize(chart);
        float kept[4] = {};
        DVvget(chart, DVP_faYDATA, kept);
        EXPECT_FLOAT_EQ(kept[1], 200) << what;
        EXPECT_FLOAT_EQ(kept[3], small) << what;
    };
    expect("an axis each", {1, 1}, 0, 20);
    expect("one for both", {2}, 0, 0.02f);
    expect("one on each side", {2}, 1, 20);
    expect("an axis each again", {1, 1}, 0, 20);
    // The chart loads its own state. What each subset was divided by has to survive this, or the
    // next change would start from a wrong scale.
    loadFrom(chart, chart);
    expect("one for both after a saved state", {2}, 0, 0.02f);

    // A third subset comes cell by cell.
    DVnset(chart, DVP_nSUBSETS, 3);
    for (const int point : {0, 1}) {
        const float value = 30;
        DVvsetcellEx(chart, DVP_faYDATA, 2, point, &value);
    }
    // The third subset now shares an axis with the second, whose data are small. It must still be
    // 30 and not be scaled along with the values that were divided by 1000 before.
    const int perAxis[] = {1, 2};
    DVvset(chart, DVP_naSUBSETSPERAXIS, perAxis, 2);
    DVreinitialize(chart);
    float value = 0;
    DVvgetcellEx(chart, DVP_faYDATA, 2, 1, &value);
    EXPECT_FLOAT_EQ(value, 30);
}

TEST(Exponents, OfRescaledDataStayWhereTheyAreWithoutData)
{
    ExponentChart chart(kAxes[0]);
    DVnset(chart, DVP_nEXPONENTSRESCALEDATA, 1);
    chart.send(3e6f);
    // From the second round on, the chart has just been without data. New values of 3,000,000
    // aren't sent again, so the 6 has to last through repeated reinitializations.
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(chart.exponent(), 6);
        chart.send(0); // which is missing
        EXPECT_EQ(chart.exponent(), 6);
    }
}

TEST(Exponents, StoredBeforeTheNextPictureAreThoseThatItWouldHave)
{
    constexpr DVSIZE size = {10000, 6400};
    // Each row switches one setting from before to after. The chart is reinitialized with the
    // first value and stored right after the second, so the change is still pending in the saved
    // state.
    const struct {
        const char* what;
        uint32_t setting;
        int before, after;
    } cases[] = {
        {"data are divided", DVP_nEXPONENTSRESCALEDATA, 0, 1},
        {"no longer", DVP_nEXPONENTSRESCALEDATA, 1, 0},
        {"the host chooses", DVP_nAUTOEXPONENTS, 1, 0},
        {"the chart does", DVP_nAUTOEXPONENTS, 0, 1},
    };
    for (const Axis& axis : kAxes)
        for (const auto& c : cases)
            for (const bool hasLimit : {false, true}) {
                ExponentChart chart(axis), copy(axis);
                DVnset(chart, c.setting, c.before);
                chart.send(400000);
                chart.exponent();
                if (hasLimit) {
                    // Half the largest value as the chart holds it: 200 where the data are
                    // divided, 200,000 where they aren't. The next call lets the limit take effect
                    // before the setting changes.
                    chart.fixMaximum(chart.last() / 2);
                    chart.exponent();
                }
                DVnset(chart, c.setting, c.after);
                loadFrom(chart, copy);
                // The copy and the chart must both carry out the pending change in the same way,
                // so their written texts are compared first and their data afterwards.
                EXPECT_EQ(joined(writtenTexts(copy, size)), joined(writtenTexts(chart, size)))
                    << c.what << ' ' << axis.kind << ' ' << axis.exponent << ' ' << hasLimit;
                EXPECT_FLOAT_EQ(static_cast<float>(copy.last()), static_cast<float>(chart.last())) << c.what;
            }
}

/// Other data have their own size.
TEST(Exponents, PresetForOtherDataDoNotComeWithSettings)
{
    for (const Axis& axis : kAxes)
        for (const bool rescales : {false, true}) {
            ExponentChart source(axis), chart(axis);
            // A preset of 6 would show 4 as 0.000004. Unlike an exponent written directly, which
            // comes along with partial settings in an earlier test, a preset stays behind, and the
            // small data get 0.
            DVnset(source, axis.preset, 6);
            DVnset(source, DVP_nEXPONENTSRESCALEDATA, rescales);
            source.send(400000);
            source.exponent();
            chart.send(4);
            DVHGLOBAL state = 0;
            uint32_t size = 0;
            DVstorepartial(source, &state, &size);
            DVloadpartial(chart, &state);
            dvhost_free(state);
            EXPECT_EQ(chart.exponent(), 0) << axis.kind << ' ' << axis.exponent << ' ' << rescales;
        }
}

/// The axis on the other side repeats those that the host has preset.
TEST(Exponents, StayAsTheyAreWhenTheChartIsStored)
{
    for (const int kind : {DVOT_GRAPH, DVOT_SGRAPH, DVOT_PGRAPH}) {
        const HostChart chart(kind), copy(kind);
        DVnset(chart, DVP_nYEXPONENTPRESET, 3);
        DVnset(chart, DVP_nAUTOEXPONENTS, 0);
        DVnset(chart, DVP_nRIGHTYAXISALWAYSSHOWN, 1);
        DVreinitialize(chart);
        const int repeated = DVnget(chart, DVP_nRIGHTYEXPONENT);
        EXPECT_EQ(repeated, 3) << kind;
        loadFrom(chart, copy);
        // This looks at the chart that was stored, not at the copy: storing must not change the
        // exponent that its right axis repeats.
        EXPECT_EQ(DVnget(chart, DVP_nRIGHTYEXPONENT), repeated) << kind;
    }
}

/// Where the data say 250 instead of 250,000, so do lines, notes and texts at the axes. Limits stay the
/// host's.
TEST(Exponents, OfRescaledDataAreThoseOfAnnotations)
{
    // Returns the places of the added texts as one string. The annotations are given at 250 on
    // divided data and at 250,000 on undivided ones, which is the same point of the axis, so both
    // runs have to give the same string.
    const auto placesOf = [](const Axis& axis, int method, int atRight, int rescales) {
        ExponentChart chart(axis);
        chart.send(400000);
        DVnset(chart, DVP_nEXPONENTSRESCALEDATA, rescales);
        DVnset(chart, DVP_nSTACKEDMETHODSLOCKED, 0);
        DVnset(chart, DVP_nPLOTTINGMETHOD, method);
        DVnset(chart, DVP_nRIGHTYSUBSETS, atRight);
        DVnset(chart, DVP_nSHOWANNOTATIONS, 1);
        // With the subset on the right axis, the note and the line have to belong to that axis
        // too. Otherwise they would be measured on the wrong scale.
        const int side = atRight ? 1000 : 0;
        DVvset(chart, DVP_naGRAPHANNOTATIONTYPES, &side, 1);
        DVvset(chart, DVP_naHORIZONTALLINETYPES, &side, 1);
        // Stacked shares run in percent whatever the size of the data, so the value is 50 with and
        // without rescaling.
        const bool isShare = method == DVGPM_BARSTACKEDPCT;
        const double value = isShare ? 50 : rescales ? 250 : 250000, other = 2;
        const bool onX = axis.data == DVP_faXDATA, onZ = axis.data == DVP_faZDATA;
        DVvset(chart, DVP_daGRAPHANNOTATIONX, onX ? &value : &other, 1);
        DVvset(chart, DVP_daGRAPHANNOTATIONY, onX || onZ ? &other : &value, 1);
        DVvset(chart, DVP_daGRAPHANNOTATIONZ, onZ ? &value : &other, 1);
        DVvset(chart, DVP_szaGRAPHANNOTATIONTEXTS, "Note", 1);
        DVvset(chart,
            onX   ? DVP_daVERTICALLINEVALUES
            : onZ ? DVP_daZLINEVALUES
                  : DVP_daHORIZONTALLINEVALUES,
            &value, 1);
        DVvset(chart,
            onX   ? DVP_szaVERTICALLINETEXTS
            : onZ ? DVP_szaZLINETEXTS
                  : DVP_szaHORIZONTALLINETEXTS,
            "Target", 1);
        if (!onX && !onZ) {
            DVvset(chart, DVP_daYAXISANNOTATIONVALUES, &value, 1);
            DVvset(chart, DVP_szaYAXISANNOTATIONTEXTS, "Here", 1);
            // The limits are the same in both runs, unlike the value above, because the host gives
            // them in its own units.
            const double upper = 300000, lower = 100000;
            DVnset(chart, DVP_nLIMITZONES, isShare ? 0 : 3);
            DVvset(chart, DVP_dUPPERLIMIT, &upper, 1);
            DVvset(chart, DVP_dLOWERLIMIT, &lower, 1);
        }
        // Just these texts are compared, since the others, such as the numbers on the axes, aren't
        // what the test is about.
        const std::set<std::string> placed = {"Note", "Target", "Here", "Upper", "Lower"};
        std::string places;
        for (const WrittenText& text : writtenTexts(chart, {10000, 6400}))
            if (placed.contains(text.text))
                places += text.text + ' ' + std::to_string(text.x) + ' ' + std::to_string(text.y) + '|';
        return places;
    };
    for (const Axis& axis : kAxes)
        for (const auto& [method, atRight] :
            {std::pair{DVGPM_LINE, 0}, {DVGPM_LINE, 1}, {DVGPM_BARSTACKEDPCT, 0}}) {
            // The right axis and the stacked shares are tried on DVOT_GRAPH alone. The other kinds
            // run once, as lines on the left.
            if (method + atRight != DVGPM_LINE && axis.kind != DVOT_GRAPH)
                continue;
            const std::string places = placesOf(axis, method, atRight, 0);
            // Without these two checks, a chart that writes none of the texts would pass, since
            // two empty strings are equal.
            EXPECT_NE(places.find("Target"), std::string::npos);
            EXPECT_NE(places.find("Note"), std::string::npos);
            EXPECT_EQ(placesOf(axis, method, atRight, 1), places)
                << axis.kind << ' ' << axis.exponent << ' ' << method << ' ' << atRight;
        }
}

} // namespace
