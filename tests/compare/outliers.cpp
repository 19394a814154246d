/*
 * Makes charts with a crowd of data from which a single value or color stands out, and checks that
 * it can be seen. The recipe of a trial gets the crowd, and its history the one step that makes
 * something stand out; compareWithout then draws the chart with and without that step. Here equal
 * pictures are the finding, unlike where two ways must agree. So the functions that fill a trial
 * have to work out how far a value must lie from the others to be surely seen, and they need the
 * trial's kind, size and comparison set before.
 */
#include "Comparison.h"

#include <QPainter>

#include <algorithm>
#include <charconv>
#include <cstdint>
#include <cstring>

namespace {

/// A step that is written down just as it runs, behind the numbers that it takes
#define STEP_WITH(name, numbers, ...)                                                                        \
    Step                                                                                                     \
    {                                                                                                        \
        "{ " + (numbers) + #__VA_ARGS__ " }", [=](DVH chart) { __VA_ARGS__ }, name                           \
    }

// The shortest text that reads back as the same number. to_chars writes no zero at the end, so the
// string is made from both ends. Large numbers may get an exponent, which is fine for a double in
// C.
std::string shortly(double value)
{
    char text[40];
    return {text, std::to_chars(text, text + sizeof text, value).ptr};
}

// Declares the numbers for the program that is written down. The names must be those that the body
// of the step uses, as the running step takes them from the parameters of the same names. All are
// double, so bodies convert counts back to int.
std::string given(std::initializer_list<std::pair<const char*, double>> numbers)
{
    std::string text;
    for (const auto& [name, value] : numbers)
        text += std::string("const double ") + name + " = " + shortly(value) + "; ";
    return text;
}

// compareWithout looks for steps of this name to tell whether a chart has its crowd.
constexpr const char* kData = "data";

/// What takes seconds would take minutes with sanitizers, and they find the same in less.
#ifdef __SANITIZE_ADDRESS__
constexpr int kSlowness = 10;
#else
constexpr int kSlowness = 1;
#endif

/// What breaks the rule all over the data: each so many values one is higher, and so many of a hundred are
/// missing, but not that one, nor those around it in a grid.
struct Exceptions {
    // Zero for every or gaps means that there are none of that sort. kept counts points for
    // curves, and cells over all rows for a plain.
    double every = 0, gaps = 0, kept = 0;
    // Must stay the 6 that curves and plain add, since crowdOfCurves keeps its distance by it.
    double height() const { return every > 0 ? 6 : 0; }
};
Exceptions exceptions(int kept, Random& random)
{
    Exceptions all;
    all.every = random.chance(15) ? 7 + random.below(2) : 0;
    all.gaps = random.chance(15) ? random.pick(std::vector{1, 10, 40}) : 0;
    all.kept = kept;
    return all;
}

/// Curves that lie close together, in the lower half of an axis up to 100. Points may follow in no order of
/// x.
Step curves(double subsets, double points, double noise, double stride, double around, double sign,
    const Exceptions& exceptions = {})
{
    // Taken apart into names that the step can capture and that the written program declares.
    const auto [every, gaps, kept] = exceptions;
    // The arrays hold 200000 values, so subsets times points must not exceed that. They are static
    // because they would be large for a stack.
    return STEP_WITH(
        kData,
        given({{"subsets", subsets}, {"points", points}, {"noise", noise}, {"stride", stride},
            {"around", around}, {"sign", sign}, {"every", every}, {"gaps", gaps}, {"kept", kept}}),
        static double x[200000];
        static double y[200000]; const double missing = -1e30; const double apart[] = {4, -4, 1, -1};
        const int count = (int)points; const int all = count * (int)subsets; for (int i = 0; i < all; ++i) {
            // A stride other than 1 shuffles the points along x. Each place is taken once as long
            // as stride and count have no common factor: with 1000 points and a stride of 7919,
            // point 2 goes to 15838 % 1000 = 838.
            const int at = (long long)(i % count * stride) % count;
            // Runs from 0 to 1 three times over the width, so each curve has three arches.
            const double part = at * 3 % count / points;
            x[i] = 1 + at * around / points;
            // An arch is at most 30 / 4 = 7.5 high, which is kWave, and offsets from -4 to 4 make
            // kWidth. Without exceptions, curves stay between 30 - 4 = 26, kLowest, and 30 + 7.5 +
            // 4 + 4 = 45.5 with the most noise, just under kHighest. Those constants have to
            // follow changes here.
            y[i] =
                sign * (30 + 30 * part * (1 - part) + apart[i / count % 4] + noise * (i * 31LL % 101) / 101);
            if (every > 0 && i % (int)every == 0)
                y[i] += sign * 6;
            // Scatters the gaps without a random number, so that the written program has the same
            // ones. The remainder makes about gaps of a hundred points missing, in each subset by
            // another pattern, but keeps the point that will stand out.
            if (i * 7919LL % 1009 % 100 < gaps && i % count != (int)kept)
                y[i] = missing;
        } DVnset(chart, DVP_nSUBSETS, (int)subsets);
        DVnset(chart, DVP_nPOINTS, count); DVnset(chart, DVP_nXDATADOUBLE, 1);
        DVvset(chart, DVP_daXDATA, x, all); DVnset(chart, DVP_nYDATADOUBLE, 1);
        DVvset(chart, DVP_daYDATA, y, all); DVvset(chart, DVP_dXNULLVALUE, &missing, 1);
        DVvset(chart, DVP_dYNULLVALUE, &missing, 1););
}

/// Where rows or columns of a plain have levels of their own, they differ by as much.
constexpr double kLevels = 20;

/// A plain, more or less rough, in the lower half of an axis up to 100: contours of it, or a surface. Each
/// column may have a level of its own, or each row; what is missing is no number. Nothing but the heights
/// tells of them: neither the axis nor a legend.
Step plain(double rows, double columns, double noise, double byColumn = 0, double byRow = 0,
    const Exceptions& exceptions = {})
{
    const auto [every, gaps, kept] = exceptions;
    return STEP_WITH(
        kData,
        given({{"rows", rows}, {"columns", columns}, {"noise", noise}, {"byColumn", byColumn},
            {"byRow", byRow}, {"every", every}, {"gaps", gaps}, {"kept", kept}}),
        static float x[200000];
        static float y[200000]; static float z[200000]; const double missing = -1e30; const double low = 0;
        const double high = 100; const int count = (int)columns; const int all = count * (int)rows;
        const int isFlat = DVnget(chart, DVP_nOBJECTTYPE) == DVOT_SGRAPH; for (int i = 0; i < all; ++i) {
            // Noise and levels each stay below their full number, so a plain with noise 2 and
            // levels of 20 lies between 23 and 45, and up to 51 where exceptions raise it.
            float height = 23 + noise * (i * 31LL % 101) / 101 + byColumn * (i % count * 37 % 101) / 101 +
                           byRow * (i / count * 37 % 101) / 101;
            if (every > 0 && i % (int)every == 0)
                height += 6;
            const int across = i % count - (int)kept % count;
            const int down = i / count - (int)kept / count;
            // A squared distance of 2 is a diagonal neighbor, so the cell and the eight around it
            // keep their heights. The product overflows to minus infinity, and that times 0 is no
            // number.
            if (i * 7919LL % 1009 % 100 < gaps && across * across + down * down > 2)
                height = missing * 1e300 * 0;
            x[i] = i % count;
            // Heights are Z values in a flat chart and Y values in a surface, where Z counts the
            // rows. An outlier must go to the same property as the heights.
            y[i] = isFlat ? i / count : height;
            z[i] = isFlat ? height : i / count;
        } DVnset(chart, DVP_nSUBSETS, (int)rows);
        DVnset(chart, DVP_nPOINTS, count); DVvset(chart, DVP_faXDATA, x, all);
        DVvset(chart, DVP_faYDATA, y, all); DVvset(chart, DVP_faZDATA, z, all);
        DVvset(chart, DVP_dXNULLVALUE, &missing, 1); DVvset(chart, DVP_dYNULLVALUE, &missing, 1);
        DVvset(chart, DVP_dZNULLVALUE, &missing, 1);
        DVvset(chart, isFlat ? DVP_dZMANUALMIN : DVP_dYMANUALMIN, &low, 1);
        DVvset(chart, isFlat ? DVP_dZMANUALMAX : DVP_dYMANUALMAX, &high, 1);
        DVnset(chart, isFlat ? DVP_nZMANUALLIMITS : DVP_nYMANUALLIMITS, 3);
        DVnset(chart, DVP_nLEGENDSHOWN, 0); DVnset(chart, DVP_nCONTOURLEGENDSHOWN, 0););
}

// All slices are equal, so one of n takes 1 / n of the pie until outlier makes it larger.
Step slices(double points)
{
    return STEP_WITH(kData, given({{"points", points}}), static float x[200000];
                     const int count = (int)points; for (int i = 0; i < count; ++i) x[i] = 1;
                     DVnset(chart, DVP_nSUBSETS, 1); DVnset(chart, DVP_nPOINTS, count);
                     DVvset(chart, DVP_faXDATA, x, count););
}

/// One value is so much larger.
template <class Number>
Step outlier(Property property, int subset, int point, double more)
{
    // The same arguments serve for reading and for writing; only the beginnings of the two calls
    // differ.
    const std::string cell = std::string("cellEx(chart, ") + property.name + ", " + std::to_string(subset) +
                             ", " + std::to_string(point) + ", &v); ";
    // The text and the function below must do the same, or the written program would show
    // something else. Number has to be the type that the property holds: double for daYDATA, float
    // for faYDATA.
    return {std::string(std::is_same_v<Number, float> ? "{ float" : "{ double") + " v; DVvget" + cell +
                "v += " + shortly(more) + "; DVvset" + cell + "}",
        [=](DVH chart) {
            Number value = 0;
            // The value is read first, so more is a distance from where the point was, wherever
            // the curve or plain runs there.
            DVvgetcellEx(chart, property.id, subset, point, &value);
            value += static_cast<Number>(more);
            DVvsetcellEx(chart, property.id, subset, point, &value);
        },
        "outlier"};
}

/// The last point takes the place of another one.
Step lastPoint(double points, double place)
{
    // Both coordinates are copied, so the two marks lie exactly on each other. The curves must
    // have been set before.
    return STEP_WITH(
        kData, given({{"points", points}, {"place", place}}), double v = 0; const int last = (int)points - 1;
        DVvgetcellEx(chart, DVP_daXDATA, 0, (int)place, &v); DVvsetcellEx(chart, DVP_daXDATA, 0, last, &v);
        DVvgetcellEx(chart, DVP_daYDATA, 0, (int)place, &v); DVvsetcellEx(chart, DVP_daYDATA, 0, last, &v););
}

/// All points are gray but one.
Step cellColors(double points, double place, double own)
{
    // Given gray as its own color, it makes the crowd without an exception. Both charts then have
    // a list of cell colors, and differ in nothing but one entry.
    return STEP_WITH(
        "own color", given({{"points", points}, {"place", place}, {"own", own}}), static int v[200000];
        const int count = (int)points; for (int i = 0; i < count; ++i) v[i] = 0x808080;
        v[(int)place] = (int)own; DVvset(chart, DVP_dwaCELLCOLORS, v, count););
}

Step smallBubbles(double cells)
{
    return STEP_WITH("bubbles", given({{"cells", cells}}), static float v[200000];
                     const int count = (int)cells; for (int i = 0; i < count; ++i) v[i] = 1;
                     DVnset(chart, DVP_nBUBBLEITEM, 1); DVvset(chart, DVP_faZDATA, v, count););
}

Step cellSymbols(double points)
{
    return STEP_WITH("own symbols", given({{"points", points}}), static int v[200000];
                     const int count = (int)points; for (int i = 0; i < count; ++i) v[i] = i % 12;
                     DVvset(chart, DVP_naCELLPOINTTYPES, v, count););
}

/// The axes don't tell of the outlier.
Steps fixedAxes(int axes, double low, double high)
{
    // Counts down so that axis 0 is the working axis at the end, whichever steps follow. Left and
    // right limits are both set, because a subset may belong to the right axis.
    Steps steps;
    for (int axis = axes - 1; axis >= 0; --axis)
        for (const Step& step :
            {SET(nWORKINGAXIS, axis), SET(dYMANUALMIN, low), SET(dYMANUALMAX, high), SET(nYMANUALLIMITS, 3),
                SET(dRIGHTYMANUALMIN, low), SET(dRIGHTYMANUALMAX, high), SET(nRIGHTYMANUALLIMITS, 3)})
            steps.push_back(step);
    return steps;
}

/// How a plotting method shows a value that others surround: below them, too, when it fills nothing
struct Method {
    // The kinds of chart that a row is for, as bits. rowFor picks among the rows by them.
    unsigned kinds;
    int number;
    bool isFilled, isStacked;
};
constexpr Method kMethods[] = {
    {Axes, DVGPM_LINE, false, false},
    {XY, DVGPM_LINE, false, false},
    {Axes, DVGPM_BAR, true, false},
    {Axes, DVGPM_POINTS, false, false},
    {XY, DVGPM_AREA, true, false},
    {S, DVGPM_STICK, true, false},
    {G, DVGPM_AREASTACKED, true, true},
    {G, DVGPM_BARSTACKED, true, true},
    {XY, DVGPM_POINTSPLUSBFL, false, false},
    {XY, DVGPM_POINTSPLUSBFC, false, false},
    {G, DVGPM_POINTSPLUSBFL2, false, false},
    {XY, DVGPM_POINTSPLUSSPLINE, false, false},
    {XY, DVGPM_SPLINE, false, false},
    {Axes, DVGPM_POINTSPLUSLINE, false, false},
    {G, DVGPM_HORZBAR, true, false},
    {G, DVGPM_HORZBARSTACKED, true, true},
    {XY, DVGPM_STEP, false, false},
    {XY, DVGPM_RIBBON, false, false},
    {XY, DVGPM_HIGHLOW, false, false},
    {S, DVGPM_BUBBLE, true, false},
};
constexpr int kShares[] = {DVGPM_AREASTACKEDPCT, DVGPM_BARSTACKEDPCT, DVGPM_HORZBARSTACKEDPCT};

// None may be larger than the arrays in curves, and none a multiple of 7919: shuffled points would
// fall together, and the search in crowdOfCurves might never end. Numbers that stand here twice
// are there to come up more often.
constexpr int kPoints[] = {1000, 2000, 3000, 5000, 5000, 7000, 10'000, 10'000, 25'000, 50'000, 200'000};
/// How far all curves reach
constexpr double kWidth = 8, kWave = 7.5, kLowest = 26, kHighest = 46;

/// Some have other axes, or are there to be compared with. Answers the number of axes.
int spreadOverAxes(Steps& steps, int subsets, Random& random)
{
    // Half of the cases change nothing. With an axis for each subset, the caller must know their
    // number, because each axis gets only a part of the height.
    switch (random.below(6)) {
    case 0:
        steps.push_back(SET(naSUBSETSPERAXIS, std::vector(static_cast<std::size_t>(subsets), 1)));
        return subsets;
    case 1:
        steps.push_back(SET(nRIGHTYSUBSETS, 1));
        break;
    case 2:
        steps.push_back(SET(nCOMPARISONPLOTTINGMETHOD, 2 * random.below(2)));
        steps.push_back(SET(nCOMPARISONSUBSETS, 1));
        break;
    default:
        break;
    }
    return 1;
}

/// Half of the points, with that one among them
Step pageWith(int point, int points, Random& random)
{
    // The point comes to lie from a quarter to less than 45 hundredths of all points after the
    // first one, within the half that is shown. With 1000 points, point 600 gives a page that
    // starts between 151 and 350. At either end the page is moved to fit, and still has the point.
    const int first = std::clamp(point - points / 4 - random.below(points / 5u), 0, points - points / 2);
    return joined("page",
        {SET(nPOINTSTOGRAPH, points / 2), SET(nPOINTSCROLLSTARTSATEND, 0), SET(nFIRSTPOINTSHOWN, first + 1)});
}

/// Each subset has one that it needs no others for.
std::vector<int> mixedMethods(int subsets, const Kind& kind, Random& random)
{
    std::vector<int> methods;
    // Rows that don't suit are drawn again. Each kind needs at least one that does, or this would
    // not end.
    while (static_cast<int>(methods.size()) < subsets)
        if (const Method& method = rowFor(kMethods, kind, random);
            !method.isStacked && method.number != DVGPM_HIGHLOW && method.number != DVGPM_BUBBLE)
            methods.push_back(method.number);
    return methods;
}

/// How a chart looks, which hides nothing
const struct {
    unsigned kinds;
    Step step;
} kLooks[] = {
    {All, SET(nDATASHADOWS, 1)},
    {All, SET(nDATASHADOWS, 2)},
    {XY, joined("solid", {SET(nDATASHADOWS, 2), SET(nMAX3DPOINTS, 1'000'000)})},
    {Axes, joined("black and white", {SET(nVIEWINGSTYLE, 1), SET(nGRIDLINECONTROL, 3)})},
    {Axes, joined("black with symbols", {SET(nVIEWINGSTYLE, 2), SET(nGRIDLINECONTROL, 3)})},
    {Axes, SET(nMARKDATAPOINTS, 1)},
    {Axes, SET(naSUBSETLINETYPES, std::vector{5, 6, 11, 5})},
    {Axes, SET(nLINESBROKENATNULLS, 1)},
    {Axes, SET(nLINESHADOWS, 1)},
    {Axes, SET(nPOINTSIZE, 3)},
    {XY, SET(nAREAOUTLINESHIDDEN, 1)},
    {XY, SET(nZEROBASELINE, 1)},
    {XY, SET(nOUTLINECOLOR, 0x0000FF)},
    {XY, joined("bar width", {SET(nBARWIDTHFIXED, 1), SET(nBARWIDTHPIXELS, 9)})},
    {XY, SET(dBARWIDTH, 0.2)},
    {All, SET(nDATAHOTSPOTS, 1)},
    {All, joined("quick style", {SET(nBITMAPSANDGRADIENTS, 1), SET(nQUICKSTYLE, 5)})},
};

void crowdOfCurves(Trial& trial, Random& random)
{
    const unsigned kind = trial.recipe.kind->set;
    const Method& method = rowFor(kMethods, *trial.recipe.kind, random);
    const bool isHighLow = method.number == DVGPM_HIGHLOW;
    // High-low charts have two to four subsets, so 50'000 points are the most that fit: four times
    // that fills the arrays. More points than that are left to a single subset.
    const int points = std::min(random.pick(kPoints), isHighLow ? 50'000 : 200'000);
    const int subsets = points > 50'000 ? 1 : 1 + isHighLow + random.below(3);
    const double noise = random.pick(std::vector{0.0, 0.5, 4.0});
    const double stride = kind == S && random.chance(30) ? 7919 : 1;
    Steps& steps = trial.recipe.steps;
    const int sign = kind & XY && random.chance(20) ? -1 : 1;
    // Half the size leaves no room for those at the edges.
    const bool mayBeAtEdge = trial.comparison->compare != seenInHalfTheSize;
    // at counts places along x, not points. Mostly it stays away from both ends: with 1000 points
    // it is between 20 and 979.
    const int at = mayBeAtEdge && random.chance(15) ? random.pick(std::vector{0, 1, points - 2, points - 1})
                                                    : points / 50 + random.below(points * 24u / 25);
    // Turns the place back into the number of its point, undoing the shuffle in curves. With 1000
    // points and a stride of 7919, place 838 is point 2. Without a shuffle both are the same.
    int point = 0;
    while (point * static_cast<std::int64_t>(stride) % points != at)
        ++point;
    // Made only now, as the gaps have to spare this very point.
    const Exceptions others = exceptions(point, random);
    steps = {curves(subsets, points, noise, stride, kind == P ? 360 : points, sign, others)};
    const bool mayHaveAxes = kind & XY && subsets > 1 && !method.isStacked && !isHighLow;
    const int axes = mayHaveAxes ? spreadOverAxes(steps, subsets, random) : 1;
    // A logarithm needs values above zero. The axis then starts at 1 instead of 0, which is what
    // isLog stands for as the lower limit below.
    const bool isLog = !method.isStacked && axes == 1 && sign > 0 && random.chance(15);
    if (kind == G && random.chance(20))
        steps.push_back(pageWith(point, points, random));
    // Stacked curves add up, so the axis, and each distance below, grows with their number: three
    // subsets get an axis up to 300.
    const int total = method.isStacked ? subsets : 1;
    Steps wanted = sign > 0 ? fixedAxes(axes, isLog, 100 * total) : fixedAxes(axes, -100 * total, 0);
    wanted.push_back(SET(nZEROBASELINE, sign < 0)); // bars hang down from there
    wanted.push_back(SET(nYSCALETYPE, 1 + isLog));
    wanted.push_back(SET(nRIGHTYSCALETYPE, 1 + isLog));
    wanted.push_back(SET(nSTACKEDMETHODSLOCKED, 0));
    wanted.push_back(SET(naSUBSETLINETYPES, std::vector<int>(4, 0))); // dashes may end before it
    // Two subsets allow variants 1 and 2, three allow 1 to 3, and four allow 1 to 5.
    if (isHighLow)
        wanted.push_back(SET(nHIGHLOWVARIANT, 1 + random.below(subsets == 4 ? 5u : subsets + 0u)));
    // Each axis has a method of its own. Axis 0 comes last again and stays the working axis.
    for (int axis = axes - 1; axis >= 0; --axis) {
        wanted.push_back(SET(nWORKINGAXIS, axis));
        wanted.push_back(SET(nPLOTTINGMETHOD, method.number));
    }
    steps.push_back(joined("method " + std::to_string(method.number), wanted));
    if (method.number == DVGPM_BUBBLE)
        steps.push_back(smallBubbles(points * subsets));
    const bool isMixed = axes == 1 && !method.isStacked && !isHighLow && random.chance(15);
    if (isMixed)
        steps.push_back(SET(naSUBSETPLOTTINGMETHODS, mixedMethods(subsets, *trial.recipe.kind, random)));
    for (int count = random.below(3); count > 0; --count)
        steps.push_back(rowFor(kLooks, *trial.recipe.kind, random).step);

    // The smallest plotting areas have half the height of the picture, and some pixels are surely seen.
    const double pixel = 200.0 / trial.recipe.size.height * axes * total * (isLog ? 2.5 : 1);
    // 100 units over half the height make 200 / height units a pixel. In a picture 400 high that
    // is 0.5, so six pixels are seen = 3. apart is how far others may lie from the point already:
    // 8 for the offsets, the noise, the raised ones, and a whole arch when neighbors in the data
    // are not neighbors in x.
    const double seen = 6 * pixel * (kind == P ? 2 : 1),
                 apart = kWidth + noise + (stride > 1 ? kWave : 0) + others.height();
    // Below the others there are only 26 units, and a filled area or bar would hide a value that
    // is too small.
    const bool isLow = !method.isFilled && !isMixed && seen + apart < kLowest && random.chance(40);
    // The room that is left, with one unit to spare. For apart = 8.5 and a single axis up to 100,
    // most is 54 - 8.5 - 1 = 44.5. The distance is then at most 53, and even from 46 the point
    // gets no higher than 99.
    const double most = (isLow ? kLowest : 100 - kHighest) * total - apart - 1;
    const double distance = apart + std::min(random.between(seen, random.chance(50) ? 2 * seen : most), most);
    // In a high-low chart the first subset goes up and the second down, away from each other. For
    // negative charts the sign turns everything over.
    trial.history = {outlier<double>(PROPERTY(daYDATA), isHighLow ? isLow : random.below(subsets + 0u), point,
        sign * (isLow ? -distance : distance))};
}

/// One of another color lies in front of them.
void crowdOfMarks(Trial& trial, Random& random)
{
    // After a sixth of the points, the first of the three arches is at its top.
    const int points = random.pick(kPoints), place = points / 6; // where the curve is high
    const int method = random.pick(std::vector{DVGPM_POINTS, DVGPM_POINTSPLUSLINE});
    // The last point is gray here, too, and only its color changes in the history. lastPoint reads
    // what curves has set, so they are joined in this order.
    trial.recipe.steps = {
        joined(kData, {curves(1, points, 0.5, 1, trial.recipe.kind->set == P ? 360 : points, 1),
                          lastPoint(points, place), SET(nPLOTTINGMETHOD, method)}),
        cellColors(points, points - 1, 0x808080)};
    if (random.chance(30))
        trial.recipe.steps.push_back(cellSymbols(points));
    trial.history = {cellColors(points, points - 1, 0x0000FF)};
}

void crowdOfCells(Trial& trial, Random& random)
{
    const bool isFlat = trial.recipe.kind->set == S;
    // Rows and columns together must fit the arrays in plain; surfaces get fewer cells.
    const int rows = 30 + random.below(270), most = isFlat ? 200'000 : 40'000 / kSlowness;
    const int columns = std::min(30 + random.below(1000), most / rows);
    const int row = random.below(rows + 0u), column = random.below(columns + 0u);
    const bool isSmaller = trial.comparison->compare == seenInHalfTheSize;
    // 1 gives levels to columns, 2 to rows, and 0 and 3 leave the plain without any.
    const int levels = isSmaller ? 0 : random.below(4); // of columns or of rows: there lines leave no room
    Steps& steps = trial.recipe.steps;
    steps = {plain(rows, columns, 2, levels == 1 ? kLevels : 0, levels == 2 ? kLevels : 0,
        exceptions(row * columns + column, random))};
    if (isFlat) {
        const int method = DVGPM_CONTOURLINES + random.below(2);
        // Other methods show no heights.
        steps = {joined(kData, {steps.front(), SET(nCONTOURLINESITEM, 1), SET(nCONTOURCOLORSITEM, 1),
                                   SET(nPLOTTINGMETHOD, method)})};
        // Areas have an outline in their own color, which closes a hole as narrow as itself in half the size.
        const bool isAtEdge = row == 0 || column == 0 || row == rows - 1 || column == columns - 1;
        const bool mayBeLow = !isAtEdge && (method == DVGPM_CONTOURLINES || !isSmaller);
        // Going down, 20 units leave at least 3 above the lower limit of 0. Going up, the cell
        // reaches at least 23 + 45 = 68, while others end at 51, and at most stays under 51 + 49 =
        // 100, the upper limit.
        const double more = mayBeLow && random.chance(30) ? -20 : random.between(45, 49);
        trial.history = {outlier<float>(PROPERTY(faZDATA), row, column, more)};
        return;
    }
    // Seen from so low that it rises over the horizon
    const int method = random.below(5), shape = random.pick(std::vector{0, 2, 4});
    // Shape 4 goes with methods 0 to 3 only, the others with 0 to 4.
    Steps wanted = {SET(nPOLYMODE, shape), SET(nPLOTTINGMETHOD, shape == 4 ? method % 4 : method),
        SET(nELEVATION, random.below(4)), SET(nDEGREEOFROTATION, random.below(360))};
    if (shape == 4) // all in a color that the cube has not
        wanted.push_back(SET(dwaSUBSETCOLORS, std::vector(rows + 0u, 0x0000FF)));
    steps.push_back(joined("shape " + std::to_string(shape) + " method " + std::to_string(method), wanted));
    trial.history = {outlier<float>(PROPERTY(faYDATA), row, column, random.between(45, 49))};
}

void crowdOfSlices(Trial& trial, Random& random)
{
    const int points = (1000 + random.below(2000)) / kSlowness;
    trial.recipe.steps = {slices(points)};
    // The larger slice grows with the number of slices, as a fixed size would vanish among
    // thousands. Of 2000 slices, one gets 40 to 200 more, about 2 to 9 hundredths of the pie.
    trial.history = {
        outlier<float>(PROPERTY(faXDATA), 0, random.below(points + 0u), points * random.between(0.02, 0.1))};
}

QImage played(DVHMETA metafile, DVSIZE size)
{
    const int32_t bitmap = dvhost_bitmap(size.width, size.height), context = dvhost_memory_dc(bitmap);
    const dvhost_rect all = {0, 0, size.width, size.height};
    // Stretches the record over the whole bitmap, whatever size it was made for.
    dvhost_map(context, nullptr, &all);
    dvhost_play(context, metafile);
    QImage image(size.width, size.height, QImage::Format_RGB32);
    // Pixels must be taken before the bitmap is deleted, and the context goes before the bitmap
    // that it draws on.
    dvhost_pixels(bitmap, image.bits(), static_cast<std::size_t>(image.sizeInBytes()));
    dvhost_delete(context);
    dvhost_delete(bitmap);
    return image;
}

QImage pasted(DVH chart, DVSIZE size)
{
    constexpr int metafilePicture = 3, hundredths = 50; // of a millimetre for a pixel
    // The clipboard wants lengths instead of pixels: a width of 400 becomes 20000 hundredths, or
    // 200 millimetres. It keeps the proportions, so playing it at the given size distorts nothing.
    const DVSIZE paper = {size.width * hundredths, size.height * hundredths};
    DVcopymetatoclipboard(chart, &paper);
    const int32_t block = dvhost_clipboard_data(metafilePicture);
    int32_t content[4] = {};
    // The block starts with four numbers, of which the last is the handle of the metafile. They
    // are copied while the block is locked.
    std::memcpy(content, dvhost_lock(block), sizeof content);
    dvhost_unlock(block);
    return played(content[3], size);
}

QImage printed(DVH chart, DVSIZE size)
{
    QImage page(size.width, size.height, QImage::Format_RGB32);
    // A new QImage has undefined contents. Left so, two equal charts could differ by chance, and a
    // value that nobody sees would go unnoticed.
    page.fill(Qt::white);
    QPainter painter(&page);
    const DVHDC context = dvhost_painter_dc(&painter);
    const dvhost_rect all = {0, 0, size.width, size.height};
    dvhost_begin_document(context, "Chart");
    dvhost_begin_page(context);
    dvhost_map(context, nullptr, &all);
    DVprintgraph(chart, context, 0, 0, 0);
    dvhost_end_page(context);
    dvhost_end_document(context);
    dvhost_delete(context);
    return page;
}

// All have the same form, so that the seed can choose one and its name can say which one failed.
constexpr struct {
    const char* name;
    QImage (*picture)(DVH, DVSIZE);
} kWaysOut[] = {
    {"recorded", [](DVH chart, DVSIZE size) { return played(DVgetmeta(chart), size); }},
    {"pasted", pasted},
    {"printed", printed},
};

std::optional<Difference> compareWithout(
    const Trial& trial, const char* what, const std::function<QImage(const SeenChart&)>& pictureOf)
{
    // A trial may come here with steps left out. Without the crowd there is nothing to hide in,
    // and without history both charts are the same, which would look like a finding.
    const bool hasData =
        std::ranges::any_of(trial.recipe.steps, [](const Step& step) { return step.name == kData; });
    if (!hasData || trial.history.empty())
        return {};
    const Recipe with = trial.recipe + trial.history;
    const SeenChart calm(trial.recipe), other(with);
    calm.make();
    other.make();
    const QImage picture = pictureOf(calm);
    // Equal pictures mean that the value made no difference. One picture then stands for both.
    return picture == pictureOf(other) ? std::optional(Difference{what, picture, picture}) : std::nullopt;
}

} // namespace

void oneInACrowd(Trial& trial, Random& random)
{
    // The order of these questions matters: each draw from random shifts those after it, so
    // another order would give other charts for the same seeds.
    const unsigned kind = trial.recipe.kind->set;
    const auto crowd = kind == Pie                                      ? crowdOfSlices
                       : kind == D3 || (kind == S && random.chance(15)) ? crowdOfCells
                       : random.chance(12)                              ? crowdOfMarks
                                                                        : crowdOfCurves;
    crowd(trial, random);
}

void oneColorInACrowd(Trial& trial, Random& random)
{
    // At most 40'000 cells, so 299 rows have no more than 133 columns.
    const int rows = 30 + random.below(270), columns = std::min(30 + random.below(1000), 40'000 / rows);
    // Rows and columns at the border are left out. With 30 rows of 40, the first possible cell is
    // 1 * 40 + 1 = 41.
    const int cell = (1 + random.below(static_cast<std::size_t>(rows - 2))) * columns + 1 +
                     random.below(static_cast<std::size_t>(columns - 2));
    const int method = 1 + random.below(2);
    // On a rough plain others would hide it.
    const double noise = 0.2;
    trial.recipe.steps = {joined(kData,
        {plain(rows, columns, noise), SET(nPLOTTINGMETHOD, method), SET(nELEVATION, 25 + random.below(26)),
            SET(nDEGREEOFROTATION, random.below(360)), cellColors(rows * columns, cell, 0x808080)})};
    // The same list as in the recipe but for one entry, so the heights stay as they were.
    trial.history = {cellColors(rows * columns, cell, 0x0000FF)};
}

void oneOfTheShares(Trial& trial, Random& random)
{
    const bool isCounted = random.chance(20);
    // A histogram gets a single subset; shares need at least two, as one alone would have the
    // whole. Three subsets of 50'000 points still fit the arrays.
    const int points = std::min(random.pick(kPoints), 50'000), subsets = isCounted ? 1 : 2 + random.below(2);
    const int point = points / 50 + random.below(points * 24u / 25); // not at the edges
    trial.recipe.steps = {curves(subsets, points, 0.5, 1, points, 1, exceptions(point, random)),
        joined("shares", {SET(nSTACKEDMETHODSLOCKED, 0),
                             SET(nPLOTTINGMETHOD, isCounted ? DVGPM_HISTOGRAM : random.pick(kShares))})};
    // No axis is fixed here, so the value has to change its share clearly. Of two values around
    // 30, one that gets 50 more goes from about 50 to 73 hundredths.
    trial.history = {
        outlier<double>(PROPERTY(daYDATA), random.below(subsets + 0u), point, random.between(50, 100))};
}

std::optional<Difference> seenAndTakenAway(const Trial& trial)
{
    return compareWithout(trial, "a value that nobody sees", &SeenChart::picture);
}

std::optional<Difference> seenInHalfTheSize(const Trial& trial)
{
    // Neighboring seeds take the ways in turn: seed 7 gives 7 % 3 = 1, the pasted one.
    const auto& way = kWaysOut[static_cast<std::size_t>(trial.seed) % std::size(kWaysOut)];
    const DVSIZE half = {trial.recipe.size.width / 2, trial.recipe.size.height / 2};
    // The charts are made in full size, and only what they give out is drawn in half of it.
    return compareWithout(trial, way.name, [&](const SeenChart& chart) { return way.picture(chart, half); });
}
