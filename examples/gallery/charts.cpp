/*
 * Fills the charts of a gallery with invented data, one function for each kind of chart. Such a
 * function usually computes its numbers, gives the chart its title and common look through
 * quiet_look, hands over counts and data, and then sets labels and plotting method. Small helpers
 * shared by many of them pass arrays on with the right counts. The numbers come from fixed
 * formulas and fixed seeds, so each run shows the same pictures. The table at the end ties a name
 * and an object type to each function, and galleryCharts hands it out.
 */
#include "charts.h"

#include "../quiet_look.h"

#include <algorithm>
#include <cmath>
#include <initializer_list>
#include <vector>

namespace {

// Tabs separate the texts of an array property. The twelve names fit the charts with twelve points
// in each subset.
constexpr const char* MONTHS = "Jan\tFeb\tMar\tApr\tMay\tJun\tJul\tAug\tSep\tOct\tNov\tDec";

// Red sits in the lowest byte: rgb(31, 119, 180) is 0xB4771F. The parts are not masked, so each
// has to stay within 0 to 255.
constexpr int rgb(int red, int green, int blue)
{
    return red | green << 8 | blue << 16;
}

constexpr int BLUE = rgb(31, 119, 180);
constexpr int ORANGE = rgb(242, 142, 43);
constexpr int GREEN = rgb(89, 161, 79);
constexpr int RED = rgb(214, 69, 65);

// The count is taken from the list, so it cannot differ from the number of values. The property
// has to be one of integers or colors, because DVvset sees only a pointer.
void ints(DVH chart, int id, std::initializer_list<int> values)
{
    DVvset(chart, id, values.begin(), static_cast<int>(values.size()));
}

// The same for properties that hold doubles, single ones included: a list of one value serves as a
// scalar.
void doubles(DVH chart, int id, std::initializer_list<double> values)
{
    DVvset(chart, id, values.begin(), static_cast<int>(values.size()));
}

/// The left y axis begins there, not at the smallest value.
void startAt(DVH chart, double minimum)
{
    // Only the lower limit is set by hand; no maximum is given here.
    DVnset(chart, DVP_nYMANUALLIMITS, 1);
    DVvset(chart, DVP_dYMANUALMIN, &minimum, 1);
}

/// Subsets one after the other, as many points in each.
void values(DVH chart, int subsets, const std::vector<float>& y)
{
    // The length has to be a multiple of the subsets: 36 values in 3 subsets make 12 points each,
    // the first 12 belonging to the first subset. Zero subsets would divide by zero.
    const int count = static_cast<int>(y.size());
    DVnset(chart, DVP_nSUBSETS, subsets);
    DVnset(chart, DVP_nPOINTS, count / subsets);
    DVvset(chart, DVP_faYDATA, y.data(), count);
}

/// Sales of some shops over a year, with a summer and a winter season.
void sales(DVH chart, int method, int subsets)
{
    std::vector<float> y;
    for (int shop = 0; shop < subsets; ++shop)
        for (int month = 0; month < 12; ++month) {
            // Each shop lies 18 above the one before and runs one month ahead in its season.
            // November and December get 15 more. Shop 0 starts at 40 in January, and shop 1 at 58
            // + 12 * 0.78, rounded to 67.
            const float season = std::sin(static_cast<float>(month + shop) * 0.9f);
            y.push_back(
                std::round(40 + 18 * static_cast<float>(shop) + 12 * season + (month > 9 ? 15.0f : 0.0f)));
        }
    quiet_look(chart, "Sales by Shop", "in thousands");
    values(chart, subsets, y);
    // Four names are given for any number of shops, so callers may ask for up to four subsets
    // without touching the labels.
    DVszset(chart, DVP_szaSUBSETLABELS, "Harbour\tMarket Square\tStation\tAirport");
    DVszset(chart, DVP_szaPOINTLABELS, MONTHS);
    DVszset(chart, DVP_szXAXISTITLE, "Month");
    DVszset(chart, DVP_szYAXISTITLE, "Sales");
    DVnset(chart, DVP_nSTACKEDMETHODSLOCKED, 0);
    DVnset(chart, DVP_nPLOTTINGMETHOD, method);
}

// Method and subsets are template arguments, so that each combination is a plain function of one
// chart and fits into the table below.
template <int method, int subsets = 3>
void lines(DVH chart)
{
    sales(chart, method, subsets);
}

/// What is filled down to the axis tells its size only when the axis starts at zero.
template <int method, int subsets = 3>
void fills(DVH chart)
{
    sales(chart, method, subsets);
    startAt(chart, 0);
}

/// The last subset lies in front, so the largest comes first.
void areas(DVH chart)
{
    quiet_look(chart, "Visitors of the Museum", "a day, by age");
    // Twelve values for all visitors, then twelve for the children among them. In each month the
    // second number is smaller than the first, so the area in front leaves a part of the other one
    // visible.
    values(chart, 2,
        {310, 290, 340, 420, 510, 560, 640, 690, 520, 450, 380, 400, //
            120, 110, 130, 210, 240, 230, 390, 420, 210, 180, 150, 190});
    DVszset(chart, DVP_szaSUBSETLABELS, "All\tChildren");
    DVszset(chart, DVP_szaPOINTLABELS, MONTHS);
    DVszset(chart, DVP_szXAXISTITLE, "Month");
    DVszset(chart, DVP_szYAXISTITLE, "Visitors");
    DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_AREA);
    startAt(chart, 0);
}

// The data of the plain bars; only the setting for the shadows differs, the same one that solidPie
// uses.
void solidBars(DVH chart)
{
    fills<DVGPM_BAR>(chart);
    DVnset(chart, DVP_nDATASHADOWS, 2);
}

/// Lines with texts at values, and notes at single points.
void annotations(DVH chart)
{
    sales(chart, DVGPM_LINE, 2);
    DVnset(chart, DVP_nSHOWANNOTATIONS, 1);
    // The arrays of a line belong together by index: value, text, type and color at the same place
    // describe one line. A further line needs an entry in each of them.
    doubles(chart, DVP_daHORIZONTALLINEVALUES, {65});
    DVvset(chart, DVP_szaHORIZONTALLINETEXTS, "Goal", 1);
    ints(chart, DVP_naHORIZONTALLINETYPES, {1});
    ints(chart, DVP_dwaHORIZONTALLINECOLORS, {RED});
    // Points count from 1, so 10.5 lies between October and November, just where sales adds its
    // 15.
    doubles(chart, DVP_daVERTICALLINEVALUES, {10.5});
    DVvset(chart, DVP_szaVERTICALLINETEXTS, "New opening hours", 1);
    ints(chart, DVP_naVERTICALLINETYPES, {1});
    ints(chart, DVP_dwaVERTICALLINECOLORS, {GREEN});
    ints(chart, DVP_naLABELSAVOIDSUBSET, {1, 1});
    // The notes stand on points of the first shop. June is point 6 with 40 - 12 * 0.98, rounded to
    // 28. November is point 11 with 40 + 5 + 15 = 60, the highest value of that shop.
    doubles(chart, DVP_daGRAPHANNOTATIONX, {6, 11});
    doubles(chart, DVP_daGRAPHANNOTATIONY, {28, 60});
    DVvset(chart, DVP_szaGRAPHANNOTATIONTEXTS, "Road works\tBest month", 2);
    ints(chart, DVP_naGRAPHANNOTATIONTYPES, {4, 10});
    ints(chart, DVP_dwaGRAPHANNOTATIONCOLORS, {BLUE, BLUE});
}

/// A year of days, labeled as dates.
void dates(DVH chart)
{
    std::vector<float> y;
    for (int day = 0; day < 365; ++day) {
        const auto d = static_cast<float>(day);
        // 0.0172 is about 2 pi / 365, so the cosine makes one turn in the year: about 1 degree on
        // the first day and 19 in the middle of the year. The two faster waves add up to 3 degrees
        // of weather.
        y.push_back(10 - 9 * std::cos(d * 0.0172f) + 2 * std::sin(d * 0.9f) + std::sin(d * 2.3f));
    }
    quiet_look(chart, "Outside Temperature", "daily average in degrees Celsius");
    values(chart, 1, y);
    DVszset(chart, DVP_szaSUBSETLABELS, "Temperature");
    DVszset(chart, DVP_szYAXISTITLE, "Temperature");
    DVnset(chart, DVP_nXDATEMODE, 1);
    DVnset(chart, DVP_nXDATEINTERVAL, -1);
    // Dates are counted in days, with 0 on 30 December 1899. One point a day then runs through to
    // 31 December.
    const double firstOfJanuary2026 = 46023;
    DVvset(chart, DVP_dXSTARTTIME, &firstOfJanuary2026, 1);
}

/// A day in steps of ten minutes: the axis names the hours.
void hours(DVH chart)
{
    std::vector<float> y;
    for (int step = 0; step < 144; ++step) {
        // Six steps make an hour, so 144 steps make the day.
        const auto hour = static_cast<float>(step) / 6;
        // 0.2618 is about pi / 12: the sine rises from 0 at six o'clock to 1 at noon and is back
        // at 0 at eighteen. At night it would be negative, which the maximum cuts off.
        const float sun = std::max(0.0f, std::sin((hour - 6) * 0.2618f));
        // Stays between 0.7 and 1, so clouds take away at most 30 percent.
        const float clouds = 0.85f + 0.15f * std::sin(hour * 1.9f) * std::sin(hour * 0.7f);
        y.push_back(9.5f * sun * clouds);
    }
    quiet_look(chart, "Power from the Roof", "a day in June, in kilowatts");
    values(chart, 1, y);
    DVszset(chart, DVP_szaSUBSETLABELS, "Power");
    DVszset(chart, DVP_szYAXISTITLE, "kW");
    DVnset(chart, DVP_nXDATEMODE, 1);
    DVnset(chart, DVP_nXDATEINTERVAL, 10);
    // Has to match the number of steps in the loop above, or the hours on the axis would no longer
    // fit the data.
    DVnset(chart, DVP_nXDATEVALUESPERDAY, 144);
    const double secondOfJune2026 = 46175;
    DVvset(chart, DVP_dXSTARTTIME, &secondOfJune2026, 1);
    ints(chart, DVP_dwaSUBSETCOLORS, {ORANGE});
    DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_AREA);
    startAt(chart, 0);
}

/// Bright lines before the night.
void darkGradient(DVH chart)
{
    constexpr int HOURS = 24;
    std::vector<float> y;
    for (int tower = 0; tower < 3; ++tower)
        for (int hour = 0; hour < HOURS; ++hour) {
            const auto at = static_cast<float>(hour);
            // The towers swing around 52, 40 and 28 megawatts, each with a phase of its own. The
            // waves reach 19 at most, so even the lowest tower stays at 9 or more.
            y.push_back(std::round(52 - 12 * static_cast<float>(tower) +
                                   14 * std::sin(at * 0.31f + static_cast<float>(tower) * 0.8f) +
                                   5 * std::sin(at * 0.83f - static_cast<float>(tower))));
        }
    quiet_look(chart, "Wind Park at Night", "megawatts by the hour");
    values(chart, 3, y);
    DVszset(chart, DVP_szaSUBSETLABELS, "North\tEast\tSouth");
    DVszset(chart, DVP_szXAXISTITLE, "Hour");
    DVszset(chart, DVP_szYAXISTITLE, "MW");
    DVnset(chart, DVP_nBITMAPSANDGRADIENTS, 1);
    DVnset(chart, DVP_nQUICKSTYLE, 12);
    ints(chart, DVP_dwaSUBSETCOLORS, {rgb(90, 200, 250), rgb(255, 179, 71), rgb(130, 224, 130)});
    DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_SPLINE);
}

/// Where a value becomes too high or too low.
void limitZones(DVH chart)
{
    std::vector<float> y;
    for (int minute = 0; minute < 120; ++minute) {
        const auto at = static_cast<float>(minute);
        // Made to cross both limits set below: the pressure falls to about 4.2 near minute 39,
        // under 4.4, and climbs to about 6.6 near minute 84, over 6.2. Whoever changes the formula
        // or the limits should keep that, or a zone stays empty.
        y.push_back(5.1f + 0.9f * std::sin(at * 0.07f + 2) + 0.35f * std::sin(at * 0.31f) + at * 0.004f);
    }
    quiet_look(chart, "Pressure of a Boiler", "in bar");
    values(chart, 1, y);
    DVszset(chart, DVP_szaSUBSETLABELS, "Pressure");
    DVszset(chart, DVP_szXAXISTITLE, "Minute");
    DVszset(chart, DVP_szYAXISTITLE, "bar");
    DVnset(chart, DVP_nDATAPRECISION, 1);
    DVnset(chart, DVP_dwGRAPHFORECOLOR, rgb(130, 130, 130));
    DVnset(chart, DVP_nLIMITZONES, 3);
    doubles(chart, DVP_dUPPERLIMIT, {6.2});
    doubles(chart, DVP_dLOWERLIMIT, {4.4});
    DVszset(chart, DVP_szUPPERLIMITCAPTION, "Too high");
    DVszset(chart, DVP_szLOWERLIMITCAPTION, "Too low");
}

/// A long recording, under lines that follow the mouse.
void millionPoints(DVH chart)
{
    std::vector<float> y(1'000'000);
    unsigned random = 1;
    float level = 0;
    for (float& value : y) {
        // Unsigned numbers wrap around on overflow, and this generator relies on it. The fixed
        // seed gives the same signal in each run.
        random = random * 1664525 + 1013904223;
        // Takes the upper 16 bits, as the lower ones repeat soon in such a generator. They become
        // a step from -0.5 to just below 0.5; the first is about -0.26. The factor pulls the level
        // slowly back to zero, so the sum of a million steps does not wander off.
        level = level * 0.99999f + static_cast<float>(random >> 16) / 65536 - 0.5f;
        value = level;
    }
    quiet_look(chart, "A Million Measurements", "");
    values(chart, 1, y);
    DVszset(chart, DVP_szaSUBSETLABELS, "Signal");
    DVszset(chart, DVP_szXAXISTITLE, "Sample");
    DVszset(chart, DVP_szYAXISTITLE, "Signal");
    DVnset(chart, DVP_nPROMPTSHOWN, 1);
    DVnset(chart, DVP_nPROMPTCONTENT, 3);
    DVnset(chart, DVP_nCURSORMODE, 5);
    DVnset(chart, DVP_nMOUSEMOVESCURSOR, 1);
}

/// Growth over several powers of ten.
void logarithmic(DVH chart)
{
    std::vector<float> y;
    // Growth that saturates. It starts at about 120 and gains a factor of 2 to the power of 0.9
    // each hour. At hour 16 the divisor is 2, which gives about 1.3 million, half of the ceiling
    // near 2.6 million. The values stay above zero, as a logarithmic axis requires.
    for (int hour = 0; hour < 24; ++hour)
        y.push_back(120 * std::exp2(static_cast<float>(hour) * 0.9f) /
                    (1 + std::exp2(0.9f * static_cast<float>(hour - 16))));
    quiet_look(chart, "Growth of a Culture", "cells in a millilitre");
    values(chart, 1, y);
    DVszset(chart, DVP_szaSUBSETLABELS, "Cells");
    DVszset(chart, DVP_szXAXISTITLE, "Hour");
    DVszset(chart, DVP_szYAXISTITLE, "Cells");
    DVnset(chart, DVP_nYSCALETYPE, 2);
    DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_POINTSPLUSLINE);
}

/// One subset with a trend, some noise, and the curve or line that fits it.
template <int method>
void measurements(DVH chart)
{
    // A fixed list instead of random numbers. Its length also sets the number of points, 24 here,
    // so adding an entry adds an hour.
    static const std::vector<float> noise = {1.2f, -0.8f, 2.1f, -1.5f, 0.4f, 1.9f, -2.2f, 0.7f, -0.6f, 1.4f,
        -1.1f, 0.3f, 2.4f, -1.8f, 0.9f, -0.2f, 1.1f, -2.5f, 1.6f, 0.1f, -1.3f, 2.0f, -0.9f, 0.6f};
    std::vector<float> y;
    for (std::size_t p = 0; p < noise.size(); ++p) {
        const auto hour = static_cast<float>(p);
        // Without the noise this is a parabola from 18 at hour 0 to its top of 26.1 at hour 18.
        // The first point is 18 + 1.2 = 19.2.
        y.push_back(18 + 0.9f * hour - 0.025f * hour * hour + noise[p]);
    }
    quiet_look(chart, "Warm-up of a Test Bench", "degrees Celsius");
    values(chart, 1, y);
    DVszset(chart, DVP_szaSUBSETLABELS, "Housing");
    DVszset(chart, DVP_szXAXISTITLE, "Hour");
    DVszset(chart, DVP_szYAXISTITLE, "Temperature");
    DVnset(chart, DVP_nPLOTTINGMETHOD, method);
}

/// How often which length occurred among some hundred parts. The shortest and the longest make the edges of
/// the fifteen bars round numbers.
void histogram(DVH chart)
{
    // These two span exactly 3 mm, which makes each of the fifteen bars 0.2 mm wide. They count
    // among the 400, so the loop adds 398.
    std::vector<float> lengths = {48.5f, 51.5f};
    while (lengths.size() < 400) {
        const auto part = static_cast<int>(lengths.size());
        // Six numbers below 1 are added like dice, so that middle lengths become frequent and
        // extreme ones rare.
        float sum = 0;
        for (int die = 1; die <= 6; ++die)
            sum += static_cast<float>((part * 7919 * die + die * 104729) % 1000) / 1000;
        // A middling sum of 3 gives 48.45 + 1.545, close to 50 mm. The clamp keeps outer sums
        // inside the edges: a sum of 0 would give 48.45, and one near 6 about 51.54.
        lengths.push_back(std::clamp(48.45f + sum / 2 * 1.03f, 48.5f, 51.5f));
    }
    quiet_look(chart, "Lengths of 400 Parts", "in millimetres");
    values(chart, 1, lengths);
    DVszset(chart, DVP_szXAXISTITLE, "Part");
    DVszset(chart, DVP_szYAXISTITLE, "Length"); // histograms have their values along the x axis
    DVszset(chart, DVP_szaSUBSETLABELS, "Parts");
    DVnset(chart, DVP_nDATAPRECISION, 1);
    DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_HISTOGRAM);
}

/// Three weeks of a share: its highest, lowest, opening and closing price.
template <int variant>
void prices(DVH chart)
{
    // Variants 1 and 2 need highest and lowest price, 3 the closing price as well, and the others
    // all four.
    constexpr int subsets = variant <= 2 ? 2 : variant == 3 ? 3 : 4;
    constexpr int days = 15;
    std::vector<float> high, low, close, open;
    float last = 52;
    for (int day = 0; day < days; ++day) {
        const float move = 1.6f * std::sin(static_cast<float>(day) * 1.3f) + 0.35f;
        // Each day opens at the closing price of the day before. The first one opens at 52, closes
        // at 52.35 and gets 52.95 as its highest and 51.5 as its lowest price.
        open.push_back(last);
        last += move;
        close.push_back(last);
        // Added to the larger and taken from the smaller of the two prices, so opening and closing
        // price lie inside the span of the day.
        high.push_back(std::max(open.back(), last) + 0.6f + 0.3f * static_cast<float>(day % 3));
        low.push_back(std::min(open.back(), last) - 0.5f - 0.2f * static_cast<float>(day % 4));
    }
    std::vector<float> y = high;
    // Appends rows until there are enough subsets, in the order of the labels below. Variant 1
    // stops after the lowest prices with 30 values. Variant 3 takes the closing price in the place
    // of the opening one and stops at 45, so the last row is not added twice.
    for (const auto* row : {&low, variant == 3 ? &close : &open, &close})
        if (static_cast<int>(y.size()) < subsets * days)
            y.insert(y.end(), row->begin(), row->end());
    quiet_look(chart, "Northern Ferries", "share price of three weeks");
    values(chart, subsets, y);
    DVszset(chart, DVP_szaSUBSETLABELS, variant == 3 ? "High\tLow\tClose" : "High\tLow\tOpen\tClose");
    // Fifteen names for the fifteen days, without the weekends. The two literals join to "18 Mar"
    // where the line breaks.
    DVszset(chart, DVP_szaPOINTLABELS,
        "2 Mar\t3 Mar\t4 Mar\t5 Mar\t6 Mar\t9 Mar\t10 Mar\t11 Mar\t12 Mar\t13 Mar\t16 Mar\t17 Mar\t18 "
        "Mar\t19 Mar\t20 Mar");
    DVszset(chart, DVP_szXAXISTITLE, "Day");
    DVszset(chart, DVP_szYAXISTITLE, "Price");
    DVnset(chart, DVP_nHIGHLOWVARIANT, variant);
    DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_HIGHLOW);
}

/// Bars with a line on an axis of its own.
void mixedMethods(DVH chart)
{
    quiet_look(chart, "Rain and Temperature", "average of the last ten years");
    // Twelve months of rain in millimetres, then twelve of temperature. The order matters, because
    // the second subset is the one for the right axis.
    values(chart, 2,
        {55, 42, 48, 39, 60, 74, 82, 79, 61, 58, 66, 63, //
            1, 2, 6, 10, 15, 18, 20, 19, 15, 10, 5, 2});
    DVszset(chart, DVP_szaSUBSETLABELS, "Rain\tTemperature");
    DVszset(chart, DVP_szaPOINTLABELS, MONTHS);
    DVszset(chart, DVP_szXAXISTITLE, "Month");
    DVszset(chart, DVP_szYAXISTITLE, "mm");
    DVszset(chart, DVP_szRIGHTYAXISTITLE, "degrees Celsius");
    DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_BAR);
    // Moves one subset, the temperature, to the right axis, where the comparison method draws it
    // as a line. The bars keep the left axis, which startAt lets begin at zero.
    DVnset(chart, DVP_nRIGHTYSUBSETS, 1);
    DVnset(chart, DVP_nCOMPARISONPLOTTINGMETHOD, DVGPM_POINTSPLUSLINE);
    startAt(chart, 0);
}

/// Three quantities over the same time, each with a scale of its own.
void stackedAxes(DVH chart)
{
    // The three quantities follow each other with 200 values each, as values expects them.
    std::vector<float> y;
    for (int p = 0; p < 200; ++p)
        y.push_back(230 + 4 * std::sin(static_cast<float>(p) * 0.11f));
    // Thirty seconds at 12 amperes, then thirty between 4 and 5.2, over and over. Second 30 has 4
    // + 2 * 0.2 = 4.4. The sudden change is why this axis gets the step method below.
    for (int p = 0; p < 200; ++p)
        y.push_back(p % 60 < 30 ? 12.0f : 4.0f + static_cast<float>(p % 7) * 0.2f);
    for (int p = 0; p < 200; ++p)
        y.push_back(20 + 0.1f * static_cast<float>(p) + std::sin(static_cast<float>(p) * 0.4f));
    quiet_look(chart, "A Motor in Its First Minutes", "");
    values(chart, 3, y);
    DVszset(chart, DVP_szaSUBSETLABELS, "Voltage\tCurrent\tTemperature");
    DVszset(chart, DVP_szXAXISTITLE, "Second");
    // One subset for each of three axes; the sum has to be the number of subsets.
    ints(chart, DVP_naSUBSETSPERAXIS, {1, 1, 1});
    static const char* const units[] = {"V", "A", "degrees Celsius"};
    for (int axis = 0; axis < 3; ++axis) {
        // What follows in the loop applies to the axis chosen here, so this has to come first in
        // each round.
        DVnset(chart, DVP_nWORKINGAXIS, axis);
        DVszset(chart, DVP_szYAXISTITLE, units[axis]);
        DVnset(chart, DVP_nYMAXINTERVALS, 5);
        DVnset(chart, DVP_nPLOTTINGMETHOD, axis == 1 ? DVGPM_STEP : DVGPM_LINE);
    }
    // Back to the first axis, or later settings would reach the last one.
    DVnset(chart, DVP_nWORKINGAXIS, 0);
}

void withTable(DVH chart)
{
    fills<DVGPM_BAR>(chart);
    DVnset(chart, DVP_nGRAPHANDTABLE, 2);
}

void pie(DVH chart)
{
    // The shares add up to 100, so they can be read as percent. A pie takes its slices from the x
    // data; the y data tell which slices are pulled out, as in solidPie.
    static const float shares[] = {38, 27, 18, 11, 6};
    quiet_look(chart, "Where the Energy Comes From", "share of the year's production");
    DVnset(chart, DVP_nPOINTS, 5);
    DVvset(chart, DVP_faXDATA, shares, 5);
    DVszset(chart, DVP_szaPOINTLABELS, "Wind\tSun\tWater\tBiomass\tOther");
}

void solidPie(DVH chart)
{
    // One entry for each slice in the order of the shares: the second, Sun, is pulled out. The
    // number of entries has to follow the points set in pie.
    static const float pulledOut[] = {0, 1, 0, 0, 0};
    pie(chart);
    DVvset(chart, DVP_faYDATA, pulledOut, 5);
    DVnset(chart, DVP_nDATASHADOWS, 2);
}

/// How often the wind blows from where, and how strongly: the parts of each bar follow each other from the
/// center.
void windRose(DVH chart)
{
    constexpr int DIRECTIONS = 16;
    std::vector<float> angles, shares;
    for (int strength = 0; strength < 3; ++strength)
        for (int direction = 0; direction < DIRECTIONS; ++direction) {
            const auto angle = static_cast<float>(direction) * 22.5f;
            // 0.01745 turns degrees into radians. The result is 1 for wind from 250 degrees and 0
            // from the opposite side at 70. Squared below, it makes the peak narrower.
            const float west = (1 + std::cos((angle - 250) * 0.01745f)) / 2;
            angles.push_back(angle);
            // A breeze from 250 degrees would have a share of 6.2, and one from 70 only 1.2.
            // Stronger winds get a half and a third of that.
            shares.push_back((1.2f + 5 * west * west) / static_cast<float>(strength + 1));
        }
    quiet_look(chart, "Wind on the Ridge", "share of the year in percent");
    DVnset(chart, DVP_nPOLARMODE, 2);
    // A compass: 0 is north and at the top, 90 is east and at the right.
    DVnset(chart, DVP_nSTARTANGLE, 90);
    DVnset(chart, DVP_nXAXISNEGATED, 1);
    values(chart, 3, shares);
    // Eight names go around the circle for sixteen directions, so they do not belong to the points
    // one by one.
    DVszset(chart, DVP_szaPOINTLABELS, "N\tNW\tW\tSW\tS\tSE\tE\tNE"); // always counterclockwise
    // The angles repeat for each strength, since each point of each subset has its own x. They
    // stand in the same order as the shares.
    DVvset(chart, DVP_faXDATA, angles.data(), static_cast<int>(angles.size()));
    DVszset(chart, DVP_szaSUBSETLABELS, "Breeze\tWind\tGale");
    ints(chart, DVP_naLEGENDSUBSETS, {-1}); // the chart has its own
}

/// Two antennas: how strongly they send in each direction.
void polar(DVH chart)
{
    // Steps of two degrees from 0 to 360 with both ends included, which closes the curve: 360 / 2
    // + 1 = 181.
    constexpr int POINTS = 181;
    std::vector<float> angles;
    std::vector<float> strengths;
    for (int antenna = 0; antenna < 2; ++antenna)
        for (int p = 0; p < POINTS; ++p) {
            // The cosine needs radians, while the chart gets degrees: p = 45 is pi / 2 here and 90
            // in the x data.
            const float angle = static_cast<float>(p) * 3.14159265f / 90;
            angles.push_back(static_cast<float>(2 * p));
            // The first antenna sends 100 straight ahead and nothing backwards. The second has
            // four equal lobes of 82 with gaps of 2 between them.
            strengths.push_back(
                antenna == 0 ? 50 * (1 + std::cos(angle)) : 80 * std::abs(std::cos(2 * angle)) + 2);
        }
    quiet_look(chart, "Two Antennas", "field strength by direction");
    values(chart, 2, strengths);
    DVvset(chart, DVP_faXDATA, angles.data(), static_cast<int>(angles.size()));
    DVszset(chart, DVP_szaSUBSETLABELS, "Dipole with reflector\tCrossed dipoles");
    DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_LINE);
}

/// The impedance of an antenna from 100 to 200 MHz, in shares of its cable's.
void smith(DVH chart)
{
    constexpr int POINTS = 21;
    std::vector<float> resistances;
    std::vector<float> reactances;
    for (int p = 0; p < POINTS; ++p) {
        // Runs from -1 at 100 MHz through 0 at 150 MHz to 1 at 200 MHz.
        const float detuning = static_cast<float>(p - 10) / 10;
        // In the middle the resistance is 0.8 and the reactance 0.3; at 200 MHz they are 1.5 and
        // 2.1. The resistance stays positive over the whole range.
        resistances.push_back(0.8f + 0.5f * detuning * detuning + 0.2f * detuning);
        reactances.push_back(1.8f * detuning + 0.3f);
    }
    quiet_look(chart, "An Antenna's Impedance", "100 to 200 MHz");
    DVnset(chart, DVP_nPOLARMODE, 1);
    // The reactances are the y data and the resistances the x data. The helper comes first because
    // it sets the counts that both arrays follow.
    values(chart, 1, reactances);
    DVvset(chart, DVP_faXDATA, resistances.data(), POINTS);
    DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_POINTSPLUSLINE);
}

/// The same number of points in each subset, every one with its own x.
void pairs(DVH chart, int subsets, const std::vector<double>& x, const std::vector<double>& y)
{
    // Both vectors need the same length, a multiple of the subsets. The count is taken from x and
    // used for y as well, so a shorter y would be read past its end.
    const int count = static_cast<int>(x.size());
    DVnset(chart, DVP_nSUBSETS, subsets);
    DVnset(chart, DVP_nPOINTS, count / subsets);
    // The two switches belong to the double arrays below. Dates and frequencies come through here
    // too.
    DVnset(chart, DVP_nXDATADOUBLE, 1);
    DVnset(chart, DVP_nYDATADOUBLE, 1);
    DVvset(chart, DVP_daXDATA, x.data(), count);
    DVvset(chart, DVP_daYDATA, y.data(), count);
}

/// Two sorts of plants, measured one by one.
void scatter(DVH chart)
{
    std::vector<double> x, y;
    for (int sort = 0; sort < 2; ++sort)
        for (int plant = 0; plant < 60; ++plant) {
            // The fractions of steady multiples spread evenly and need no random generator. Two of
            // them add up to a number from 0 to below 2, with the middle most frequent; the next
            // line shifts the same idea to between -1 and 1.
            const double size = std::fmod(plant * 0.618, 1) + std::fmod(plant * 0.755, 1);
            const double other = std::fmod(plant * 0.57, 1) + std::fmod(plant * 0.891, 1) - 1;
            // The size enters length and width, so long leaves are also wide and the cloud slants
            // upwards. The second sort lies 2.2 further right and 1.3 higher. Plant 0 of the first
            // sort is at 2.4 and 0.6.
            x.push_back(2.4 + 2.2 * sort + 1.4 * size);
            y.push_back(1.1 + 1.3 * sort + 0.8 * size + 0.5 * other);
        }
    quiet_look(chart, "Leaves of Two Sorts", "one point for each plant");
    pairs(chart, 2, x, y);
    DVszset(chart, DVP_szaSUBSETLABELS, "Early\tLate");
    DVszset(chart, DVP_szXAXISTITLE, "Length in cm");
    DVszset(chart, DVP_szYAXISTITLE, "Width in cm");
    DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_POINTS);
}

/// Three numbers for each place: across, up, and as the size.
void bubbles(DVH chart)
{
    constexpr int PLACES = 16;
    unsigned random = 5;
    const auto next = [&random] {
        random = random * 1664525 + 1013904223;
        // 24 bits remain, divided by 2 to the power of 24: a number from 0 to below 1.
        return static_cast<double>(random >> 8) / (1 << 24);
    };
    std::vector<double> x, y;
    std::vector<float> guests;
    for (int place = 0; place < 2 * PLACES; ++place) {
        // A division of integers on purpose: places 0 to 15 give town 0, and 16 to 31 give town 1.
        const double town = place / PLACES;
        // Kept in a variable because both coordinates use it: dearer houses tend to have better
        // marks. Each further call of next moves the sequence on, so another call in this loop
        // changes all places that follow.
        const double price = next();
        x.push_back(2.2 + 2.4 * price + 0.5 * town);
        y.push_back(2.7 + 1.3 * price + 0.9 * next() - 0.3 * town);
        // The third power makes small houses frequent. A draw of 0.5 gives 60 + 50 = 110 guests,
        // and the largest stay below 460.
        guests.push_back(static_cast<float>(60 + 400 * std::pow(next(), 3)));
    }
    quiet_look(chart, "Coffee Houses of Two Towns", "as large as the number of their guests");
    pairs(chart, 2, x, y);
    DVvset(chart, DVP_faZDATA, guests.data(), 2 * PLACES);
    DVszset(chart, DVP_szaSUBSETLABELS, "Upper town\tHarbour");
    DVszset(chart, DVP_szXAXISTITLE, "Price of a cup");
    DVszset(chart, DVP_szYAXISTITLE, "Marks of the guests");
    DVnset(chart, DVP_nDATAPRECISION, 1);
    DVnset(chart, DVP_nRANGEMARGINPERCENT, 10);
    DVnset(chart, DVP_nBUBBLEITEM, 1);
    DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_BUBBLE);
}

/// What a filter lets through, over four powers of ten.
void frequencies(DVH chart)
{
    std::vector<double> x, y;
    for (const double edge : {800.0, 6000.0})
        for (int step = 0; step <= 80; ++step) {
            // Twenty steps for each power of ten, from 10 Hz at step 0 to 100 kHz at step 80. Even
            // steps in the exponent lie evenly on the logarithmic x axis.
            const double frequency = std::pow(10, 1 + step / 20.0);
            x.push_back(frequency);
            const double ratio = std::pow(frequency / edge, 2);
            // Far below the edge the ratio is nearly 0 and so is the gain. At the edge itself the
            // ratio is 1 and the gain -10 * log10(0.4), about 4 dB. Far above it the gain falls by
            // 40 dB for each power of ten. The logarithm gets a positive number throughout.
            y.push_back(-10 * std::log10(std::pow(1 - ratio, 2) + 0.4 * ratio));
        }
    quiet_look(chart, "Two Low-Pass Filters", "gain by frequency");
    pairs(chart, 2, x, y);
    DVszset(chart, DVP_szaSUBSETLABELS, "800 Hz\t6 kHz");
    DVszset(chart, DVP_szXAXISTITLE, "Frequency in Hz");
    DVszset(chart, DVP_szYAXISTITLE, "Gain in dB");
    DVnset(chart, DVP_nXSCALETYPE, 2);
    DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_LINE);
}

/// A level that is read whenever somebody passes by.
void reservoir(DVH chart)
{
    constexpr double FIRST_OF_MARCH = 45352; // 2024
    std::vector<double> x, y;
    // The readings follow each other after 1.5 to 4.5 days. The first ones are at day 0, 1.5 and
    // about 5.8. How many there are is known only after the loop, and pairs takes it from the
    // vectors.
    for (double day = 0; day < 240; day += 1.5 + 3 * std::fmod(day * 0.618, 1)) {
        x.push_back(FIRST_OF_MARCH + day);
        // A flood of 40 metres peaks on day 70, the tenth of May, above a level of 212 that sways
        // by 9.
        y.push_back(212 + 40 * std::exp(-std::pow((day - 70) / 25, 2)) + 9 * std::sin(day / 9));
    }
    quiet_look(chart, "Level of the Reservoir", "read by hand");
    pairs(chart, 1, x, y);
    DVszset(chart, DVP_szaSUBSETLABELS, "Level");
    DVszset(chart, DVP_szXAXISTITLE, "Date");
    DVszset(chart, DVP_szYAXISTITLE, "Metres above the sea");
    DVnset(chart, DVP_nXDATEMODE, 1);
    DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_POINTSPLUSLINE);
}

/// Lines of an element, as sticks of their strength.
void spectrum(DVH chart)
{
    quiet_look(chart, "Lines of Neon", "relative strength");
    // 21 wavelengths, then 21 strengths in the same order. A line that is added needs an entry in
    // both lists.
    pairs(chart, 1,
        {585.2, 588.2, 594.5, 597.6, 603.0, 607.4, 609.6, 614.3, 616.4, 621.7, 626.6, 633.4, 638.3, 640.2,
            650.7, 653.3, 659.9, 667.8, 671.7, 692.9, 703.2},
        {20, 10, 5, 5.5, 10, 1, 3, 10, 10, 3, 10, 1, 10, 20, 15, 10, 1, 5, 7, 10, 8});
    DVszset(chart, DVP_szaSUBSETLABELS, "Neon");
    DVszset(chart, DVP_szXAXISTITLE, "Wavelength in nm");
    DVszset(chart, DVP_szYAXISTITLE, "Strength");
    startAt(chart, 0);
    DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_STICK);
}

/// Two hills, east and north in kilometres.
float heightAt(double east, double north)
{
    // The higher hill peaks at 2 km east and 2.6 km north with about 564 m, the other at 4.4 and
    // 1.2 with about 473 m. Beneath them the ground starts at 120 m and rises by 12 m for each
    // kilometre to the east. The maps and the surfaces share this land.
    const double hills = 420 * std::exp(-std::pow(east - 2, 2) - std::pow((north - 2.6) / 0.8, 2)) +
                         300 * std::exp(-std::pow((east - 4.4) / 0.9, 2) - std::pow(north - 1.2, 2));
    return static_cast<float>(120 + hills + 12 * east);
}

/// From the valleys to the peaks
void landColors(DVH chart)
{
    ints(chart, DVP_dwaSUBSETCOLORS,
        {rgb(68, 116, 78), rgb(96, 143, 84), rgb(133, 168, 92), rgb(178, 191, 108), rgb(214, 204, 124),
            rgb(217, 182, 110), rgb(200, 148, 92), rgb(176, 116, 80), rgb(150, 92, 72), rgb(214, 200, 190),
            rgb(240, 236, 232)});
}

/// Heights over a map: subsets are its rows.
template <int method>
void hills(DVH chart)
{
    // A point every 100 metres, 6 km to the east and 4 km to the north, with both edges included.
    constexpr int rows = 41;
    constexpr int columns = 61;
    std::vector<double> x, y;
    std::vector<float> z;
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            // Divides by 10.0, since a division of integers would put ten columns on the same
            // spot.
            const double east = column / 10.0;
            const double north = row / 10.0;
            x.push_back(east);
            y.push_back(north);
            z.push_back(heightAt(east, north));
        }
    quiet_look(chart, "Two Hills", "height in metres");
    // Each row of the map is a subset with 61 points. The heights below have to follow the same
    // order, row by row.
    pairs(chart, rows, x, y);
    DVvset(chart, DVP_faZDATA, z.data(), rows * columns);
    DVnset(chart, DVP_nCONTOURLINESITEM, 1);
    DVnset(chart, DVP_nCONTOURCOLORSITEM, 1);
    DVnset(chart, DVP_nCONTOURCOLORBARSHOWN, 1);
    DVnset(chart, DVP_nDATALABELSSHOWN, 1);
    DVnset(chart, DVP_dwGRAPHFORECOLOR, rgb(90, 90, 90));
    DVnset(chart, DVP_nOUTLINECOLOR, BLUE);
    DVnset(chart, DVP_nGRIDLINECONTROL, 3);
    DVszset(chart, DVP_szXAXISTITLE, "East in km");
    DVszset(chart, DVP_szYAXISTITLE, "North in km");
    landColors(chart);
    DVnset(chart, DVP_nPLOTTINGMETHOD, method);
}

/// Data in space: a point for each cell.
void space(DVH chart, const std::vector<float>& x, const std::vector<float>& y, const std::vector<float>& z)
{
    // The three arrays need the same length, the product of subsets and points, which the caller
    // sets beforehand. The y axis points upwards in space, and z is the depth.
    const int count = static_cast<int>(y.size());
    DVvset(chart, DVP_faXDATA, x.data(), count);
    DVvset(chart, DVP_faYDATA, y.data(), count);
    DVvset(chart, DVP_faZDATA, z.data(), count);
}

template <int method>
void surface(DVH chart)
{
    constexpr int rows = 41;
    constexpr int columns = 61;
    std::vector<float> x, y, z;
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            x.push_back(static_cast<float>(column) / 10);
            // Unlike on the flat map, the height is y here and the way north is z.
            y.push_back(heightAt(column / 10.0, row / 10.0));
            z.push_back(static_cast<float>(row) / 10);
        }
    quiet_look(chart, "Two Hills", "height in metres");
    DVnset(chart, DVP_nSUBSETS, rows);
    DVnset(chart, DVP_nPOINTS, columns);
    space(chart, x, y, z);
    DVnset(chart, DVP_nRANGEMARGINPERCENT, 0);
    DVszset(chart, DVP_szXAXISTITLE, "East in km");
    DVszset(chart, DVP_szYAXISTITLE, "Height in m");
    DVszset(chart, DVP_szZAXISTITLE, "North in km");
    DVnset(chart, DVP_nPLOTTINGMETHOD, method);
    // The other methods are finished here; the colors, the interval and the color bar serve only
    // the surface with contours.
    if (method != DVGPM_SURFACECONTOUR)
        return;
    landColors(chart);
    // The land reaches from 120 to about 564 m. Steps of 50 between 100 and 600 make ten bands,
    // for which the eleven land colors are enough.
    const double interval = 50;
    DVvset(chart, DVP_dCONTOURINTERVAL, &interval, 1);
    DVnset(chart, DVP_nCONTOURCOLORBARSHOWN, 1);
    DVnset(chart, DVP_nLEGENDLOCATION, 3);
}

/// Waves around a drop, above a map of their heights.
void surfaceAboveContours(DVH chart)
{
    constexpr int side = 61;
    std::vector<float> x, y, z;
    for (int row = 0; row < side; ++row)
        for (int column = 0; column < side; ++column) {
            // The drop falls at index 30, the middle of 61, so the coordinates run from -6 to 6 cm
            // in steps of 0.2. An even side would have no point at the center.
            const float east = static_cast<float>(column - side / 2) / 5;
            const float north = static_cast<float>(row - side / 2) / 5;
            const float distance = std::hypot(east, north);
            x.push_back(east);
            // 2 mm high at the center and weaker with the distance, down to 37 percent after 4 cm.
            // The first trough, nearly 2 cm out, is the deepest with about -1.3 mm.
            y.push_back(2 * std::cos(distance * 1.7f) * std::exp(-distance / 4));
            z.push_back(north);
        }
    quiet_look(chart, "A Drop Falls into Water", "height of the waves in millimetres");
    DVnset(chart, DVP_nSUBSETS, side);
    DVnset(chart, DVP_nPOINTS, side);
    space(chart, x, y, z);
    DVnset(chart, DVP_nRANGEMARGINPERCENT, 0);
    DVnset(chart, DVP_nELEVATION, 22);
    DVszset(chart, DVP_szXAXISTITLE, "cm");
    DVszset(chart, DVP_szYAXISTITLE, "mm");
    DVszset(chart, DVP_szZAXISTITLE, "cm");
    // Far below the deepest trough, which leaves room under the surface for the map.
    startAt(chart, -4);
    DVnset(chart, DVP_nSHOWCONTOUR, 4); // colors below
    DVnset(chart, DVP_nCONTOURLEGENDSHOWN, 0);
    DVnset(chart, DVP_nCONTOURMANUALLIMITS, 3);
    // From -1.2 to 2 in steps of 0.4 makes eight levels. When one of the three numbers changes,
    // the list of colors has to keep up.
    doubles(chart, DVP_dCONTOURMANUALMIN, {-1.2});
    doubles(chart, DVP_dCONTOURMANUALMAX, {2});
    doubles(chart, DVP_dCONTOURINTERVAL, {0.4});
    ints(chart, DVP_dwaSUBSETCOLORS,
        {BLUE, rgb(20, 60, 110), rgb(25, 85, 145), rgb(31, 119, 180), rgb(90, 160, 205), rgb(150, 200, 225),
            rgb(200, 228, 240), rgb(240, 248, 252), rgb(255, 255, 255)});
    DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_SURFACESHADING);
}

void spaceBars(DVH chart)
{
    // Four shops here, one for each name that sales sets. The same method draws a surface
    // elsewhere; the mode in the next line turns it into bars.
    sales(chart, DVGPM_SURFACESHADING, 4);
    DVnset(chart, DVP_nPOLYMODE, 2);
    DVnset(chart, DVP_nDEGREEOFROTATION, 205);
    startAt(chart, 0);
}

/// Measured points around three centers.
void spacePoints(DVH chart)
{
    constexpr int points = 60;
    std::vector<float> x, y, z;
    for (int group = 0; group < 3; ++group)
        for (int point = 0; point < points; ++point) {
            // Gives a number from -1 to below 1 out of two fractions. It depends on the point but
            // not on the group, so the three clouds have the same shape and differ only by their
            // centers.
            const auto spread = [&](double step) {
                return static_cast<float>(
                    std::fmod(point * step, 1) + std::fmod(point * step * 1.7 + 0.3, 1) - 1);
            };
            const auto shift = static_cast<float>(group);
            x.push_back(4 + 1.6f * shift + spread(0.618));
            // The centers lie at 4, 5.6 and 7.2 in length and at 20, 38 and 38 in weight. In width
            // they are 6, 7.2 and 6, so the middle group stands apart in depth.
            y.push_back(20 + 9 * shift * (3 - shift) + 7 * spread(0.755));
            z.push_back(6 + 1.2f * shift * (2 - shift) + spread(0.57));
        }
    quiet_look(chart, "Grains of Three Fields", "one point for each sample");
    DVnset(chart, DVP_nSUBSETS, 3);
    DVnset(chart, DVP_nPOINTS, points);
    space(chart, x, y, z);
    DVnset(chart, DVP_nPOLYMODE, 4);
    // One entry for each group; a further group needs another one, and another name below.
    ints(chart, DVP_naSUBSETPOINTTYPES, {3, 3, 3});
    DVszset(chart, DVP_szaSUBSETLABELS, "Riverside\tHill\tForest edge");
    DVszset(chart, DVP_szXAXISTITLE, "Length in mm");
    DVszset(chart, DVP_szYAXISTITLE, "Weight in mg");
    DVszset(chart, DVP_szZAXISTITLE, "Width in mm");
}

// The entries keep this order when they are handed out. The object type has to fit the function:
// the pie functions put their slices into the x data, and those that fill z data for a depth need
// the type for space. One function may serve several entries with different template arguments.
constexpr GalleryChart kCharts[] = {
    {"Pie", DVOT_PIECHART, pie},
    {"3-D pie", DVOT_PIECHART, solidPie},
    {"Line", DVOT_GRAPH, lines<DVGPM_LINE>},
    {"Step", DVOT_GRAPH, lines<DVGPM_STEP, 2>},
    {"Spline", DVOT_GRAPH, lines<DVGPM_SPLINE>},
    {"Ribbon", DVOT_GRAPH, lines<DVGPM_RIBBON>},
    {"Points", DVOT_GRAPH, lines<DVGPM_POINTS>},
    {"Points and line", DVOT_GRAPH, lines<DVGPM_POINTSPLUSLINE>},
    {"Points and spline", DVOT_GRAPH, lines<DVGPM_POINTSPLUSSPLINE>},
    {"Points and best fit line", DVOT_GRAPH, measurements<DVGPM_POINTSPLUSBFL>},
    {"Points and best fit curve", DVOT_GRAPH, measurements<DVGPM_POINTSPLUSBFC>},
    {"Area", DVOT_GRAPH, areas},
    {"Area stacked", DVOT_GRAPH, fills<DVGPM_AREASTACKED>},
    {"Area in percent", DVOT_GRAPH, fills<DVGPM_AREASTACKEDPCT>},
    {"Bar", DVOT_GRAPH, fills<DVGPM_BAR>},
    {"Bar stacked", DVOT_GRAPH, fills<DVGPM_BARSTACKED>},
    {"Bar in percent", DVOT_GRAPH, fills<DVGPM_BARSTACKEDPCT>},
    {"Horizontal bar", DVOT_GRAPH, fills<DVGPM_HORZBAR, 2>},
    {"Horizontal bar stacked", DVOT_GRAPH, fills<DVGPM_HORZBARSTACKED>},
    {"Horizontal bar in percent", DVOT_GRAPH, fills<DVGPM_HORZBARSTACKEDPCT>},
    {"Histogram", DVOT_GRAPH, histogram},
    {"High low", DVOT_GRAPH, prices<1>},
    {"High low close", DVOT_GRAPH, prices<3>},
    {"Open high low close", DVOT_GRAPH, prices<4>},
    {"Candlestick", DVOT_GRAPH, prices<5>},
    {"Bars and line", DVOT_GRAPH, mixedMethods},
    {"Stacked axes", DVOT_GRAPH, stackedAxes},
    {"Graph and table", DVOT_GRAPH, withTable},
    {"Solid bars", DVOT_GRAPH, solidBars},
    {"Annotations", DVOT_GRAPH, annotations},
    {"Logarithmic axis", DVOT_GRAPH, logarithmic},
    {"Limit zones", DVOT_GRAPH, limitZones},
    {"Dark gradient", DVOT_GRAPH, darkGradient},
    {"Dates", DVOT_GRAPH, dates},
    {"Hours", DVOT_GRAPH, hours},
    {"A million points", DVOT_GRAPH, millionPoints},
    {"Polar", DVOT_PGRAPH, polar},
    {"Wind rose", DVOT_PGRAPH, windRose},
    {"Smith chart", DVOT_PGRAPH, smith},
    {"Scatter", DVOT_SGRAPH, scatter},
    {"Bubbles", DVOT_SGRAPH, bubbles},
    {"Frequencies", DVOT_SGRAPH, frequencies},
    {"Dated readings", DVOT_SGRAPH, reservoir},
    {"Sticks", DVOT_SGRAPH, spectrum},
    {"Contour lines", DVOT_SGRAPH, hills<DVGPM_CONTOURLINES>},
    {"Contour colors", DVOT_SGRAPH, hills<DVGPM_CONTOURCOLORS>},
    {"Surface", DVOT_SGRAPH3D, surface<DVGPM_SURFACESHADING>},
    {"Surface with contours", DVOT_SGRAPH3D, surface<DVGPM_SURFACECONTOUR>},
    {"Surface above contours", DVOT_SGRAPH3D, surfaceAboveContours},
    {"Wire frame", DVOT_SGRAPH3D, surface<DVGPM_WIREFRAME>},
    {"Bars in space", DVOT_SGRAPH3D, spaceBars},
    {"Points in space", DVOT_SGRAPH3D, spacePoints},
};

} // namespace

std::span<const GalleryChart> galleryCharts()
{
    // The table exists as long as the program, so the span stays valid for the caller.
    return kCharts;
}
