/*
 * Finds by color where a chart draws its data. A chart is made twice with nothing changed but
 * subset colors, and the pixels that differ between the two pictures are the ink. drawnData holds
 * that ink against the hot spots of the points and against the plotting area, while
 * legendOfSubsets recolors one subset and looks for its sample next to the hot spot of its name.
 * Both append their steps behind those of the trial, so that theirs have the last word, and answer
 * nothing when the chart passes.
 */
#include "Comparison.h"
#include "Facts.h"

#include <algorithm>

namespace {

/// The chart whose data all have one color
Recipe colored(Recipe recipe, int color)
{
    recipe.steps.push_back(SET(dwaSUBSETCOLORS, std::vector<int>(24, color)));
    return recipe;
}

/// Pixels that take the color of the data
class Ink {
public:
    // Keeps references only, so both pictures must outlive it.
    Ink(const QImage& one, const QImage& other) : m_one(one), m_other(other) {}

    // Places beyond the border have no ink, so isIn may be asked about a rectangle that sticks
    // out. Only the first picture is checked for its size: the other must be at least as large.
    bool isAt(int x, int y) const { return m_one.valid(x, y) && m_one.pixel(x, y) != m_other.pixel(x, y); }
    bool isIn(const DVRECT& place) const
    {
        for (int y = place.top; y < place.bottom; ++y)
            for (int x = place.left; x < place.right; ++x)
                if (isAt(x, y))
                    return true;
        return false;
    }
    /// What surrounds it outside an area; nothing when there is none
    std::optional<DVRECT> outside(const DVRECT& area) const
    {
        // Starts inside out. The first pixel found makes right at least 1, so a negative right
        // means that there was none. A single pixel at 7, 3 gives {7, 3, 8, 4}: right and bottom
        // are not part of it.
        DVRECT all = {m_one.width(), m_one.height(), -1, -1};
        for (int y = 0; y < m_one.height(); ++y)
            for (int x = 0; x < m_one.width(); ++x)
                if ((y < area.top || y >= area.bottom || x < area.left || x >= area.right) && isAt(x, y))
                    all = {std::min(all.left, x), std::min(all.top, y), std::max(all.right, x + 1),
                        std::max(all.bottom, y + 1)};
        return all.right < 0 ? std::nullopt : std::optional(all);
    }

private:
    const QImage &m_one, &m_other;
};

} // namespace

std::optional<Difference> drawnData(const Trial& trial)
{
    Recipe recipe = withPlainNumbers(trial.recipe);
    for (const Property hiding : {PROPERTY(nLEGENDSHOWN), PROPERTY(nVIEWINGSTYLE), PROPERTY(nDATALABELSSHOWN),
             PROPERTY(nPOINTTHINNING), PROPERTY(nPLOTUNCLIPPED), PROPERTY(nTABLESHOWN),
             PROPERTY(nGRIDINFRONT)})
        recipe.steps.push_back(set(hiding, 0));
    // Cells with colors of their own would look the same in both charts and show no ink.
    for (const Property own :
        {PROPERTY(dwaCELLCOLORS), PROPERTY(naSUBSETHATCHES), PROPERTY(naCELLPOINTTYPES)})
        recipe.steps.push_back(set(own, std::vector<int>()));
    // Lines may end with the gap of a dash, or have no length. Hollow marks have nothing where the point is.
    recipe.steps.push_back(SET(nMARKDATAPOINTS, 1));
    recipe.steps.push_back(SET(naSUBSETPOINTTYPES, std::vector<int>(24, 1)));
    recipe.steps.push_back(SET(nOUTLINECOLOR, -1));
    recipe.steps.push_back(SET(nDATAHOTSPOTS, 1));
    // The two colors differ in each of their three bytes, so that pixels which take only a part of
    // the color still tend to differ.
    const Recipe inPink = colored(recipe, 0xFF00FF), inGreen = colored(recipe, 0x00FF00);
    const SeenChart chart(inPink), other(inGreen);
    chart.make();
    other.make();
    const QImage picture = chart.picture(), otherPicture = other.picture();
    const Ink ink(picture, otherPicture);
    DVRECT area = {};
    DVvget(chart, DVP_rcPLOTAREA, &area);
    constexpr int close = 2, dataPoint = 5;
    const bool haveOwnPlaces = DVnget(chart, DVP_nPLOTTINGMETHOD) != DVGPM_HIGHLOW;
    for (const DVHOTSPOT& spot : spotsIn(chart, 2)) {
        // One pixel more on each side, for ink that rounding puts beside the spot.
        const DVRECT place = {spot.left - 1, spot.top - 1, spot.right + 1, spot.bottom + 1};
        const bool isOutline = spot.top == 1 && spot.right == 2 && spot.bottom == 3;
        // Small values make bars of no length.
        const bool isAtEdge = spot.top <= area.top + close || spot.bottom >= area.bottom - close ||
                              spot.left <= area.left + close || spot.right >= area.right - close;
        if (spot.kind == dataPoint && !isOutline && !isAtEdge && haveOwnPlaces && !ink.isIn(place))
            return marked(
                "nothing drawn for " + std::to_string(spot.value1) + ", " + std::to_string(spot.value2),
                picture, {place});
    }
    // Marks on the border may reach over it by two pixels. The checks above needed the area as the
    // chart gave it, so it grows only now.
    area = {area.left - close, area.top - close, area.right + close, area.bottom + close};
    const bool hasArea = trial.recipe.kind->set & Axes;
    if (const auto at = hasArea ? ink.outside(area) : std::nullopt)
        return marked("outside", picture, {*at});
    return {};
}

std::optional<Difference> legendOfSubsets(const Trial& trial)
{
    Recipe recipe = trial.recipe;
    // The seed is taken apart so that neighboring seeds differ in style, then location, then
    // subset. With four subsets, seed 29 gives 1 for the style, 14 % 4 = 2 for the location and
    // subset 3.
    const bool isBeside = trial.seed % 2;
    recipe.steps.push_back(SET(nLEGENDSTYLE, isBeside));
    recipe.steps.push_back(SET(nLEGENDLOCATION, trial.seed / 2 % 4));
    for (const Property other : {PROPERTY(nVIEWINGSTYLE), PROPERTY(nGRAPHANDTABLE), PROPERTY(nTABLESHOWN),
             PROPERTY(nLINESAMPLESASLINES), PROPERTY(nPLOTUNCLIPPED), PROPERTY(nCONTOURCOLORBARSHOWN)})
        recipe.steps.push_back(set(other, 0));
    recipe.steps.push_back(SET(naSUBSETHATCHES, std::vector<int>())); // small samples lie between their lines
    recipe.steps.push_back(SET(nSUBSETLABELHOTSPOTS, 1));
    std::vector<int> colors(24, 0x00A000);
    recipe.steps.push_back(SET(dwaSUBSETCOLORS, colors));
    Recipe otherwise = recipe;
    const SeenChart chart(recipe), other(otherwise);
    chart.make();
    // The number of subsets is known only once the first chart is made, so the other recipe gets
    // its colors after that, but before other.make(). At least 1, or the remainder would divide by
    // zero.
    const int subset = trial.seed / 8 % std::max(DVnget(chart, DVP_nSUBSETS), 1);
    colors[static_cast<std::size_t>(subset % 24)] = 0xFF00FF;
    otherwise.steps.push_back(SET(dwaSUBSETCOLORS, colors));
    other.make();
    const QImage picture = chart.picture(), otherPicture = other.picture();
    DVRECT area = {};
    DVvget(chart, DVP_rcPLOTAREA, &area);
    // With the plotting area left out, the ink that remains is taken for the sample in the legend.
    const auto sample =
        Ink(picture, otherPicture).outside({area.left - 1, area.top - 1, area.right + 1, area.bottom + 1});
    constexpr int subsetName = 1, close = 4;
    for (const DVHOTSPOT& name : spotsIn(chart, 0)) {
        if (name.kind != subsetName || name.value1 != subset)
            continue;
        const DVRECT place = {name.left, name.top, name.right, name.bottom};
        if (!sample)
            return marked("no sample for " + std::to_string(subset), picture, {place});
        // Those of a single column begin together.
        const int across = (sample->left + sample->right) / 2, down = (sample->top + sample->bottom) / 2;
        const bool isAbove = (across >= name.left - close && across <= name.right + close) ||
                             std::abs(sample->left - name.left) <= close;
        // Beside its name, the middle of the sample may be 4 pixels off. Both sides are doubled to
        // avoid halves: a name from 10 to 21 and a sample around 15 give |30 - 31| = 1, and 8 are
        // allowed.
        if (isBeside ? std::abs(2 * down - name.top - name.bottom) > 2 * close : !isAbove)
            return marked("sample elsewhere", otherPicture, {place, *sample});
        return {};
    }
    // Reached when no hot spot names the subset. That is fine as long as its color isn't seen
    // either.
    return sample ? std::optional(marked("sample without a name", otherPicture, {*sample})) : std::nullopt;
}
