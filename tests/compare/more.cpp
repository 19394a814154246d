/*
 * Makes the same chart in two ways and expects the same result: with missing points added at the
 * end, with points appended to a finished chart, and with a page of points shown alone. Each
 * comparison first makes a source chart and reads the values back from it, so that the second
 * recipe holds what the chart really has. Charts for which the two ways can't agree are given up
 * with an empty answer, as if they were equal.
 */
#include "Comparison.h"
#include "Facts.h"

#include <algorithm>
#include <ranges>

namespace {

/// What each cell has of its own goes by their order.
Recipe withoutCells(Recipe recipe)
{
    // With 5 points, entry 5 belongs to the first point of the second subset; with 7 points it
    // would belong to the sixth point of the first.
    for (const Property byCell :
        {PROPERTY(dwaCELLCOLORS), PROPERTY(naCELLPOINTTYPES), PROPERTY(naCELLHATCHES)})
        recipe.steps.push_back(set(byCell, std::vector<int>()));
    recipe.steps.push_back(SET(nDATALABELSSHOWN, 0));                   // may be numbers of cells
    recipe.steps.push_back(SET(naAUTOSTATSUBSETS, std::vector<int>())); // become data once and for all
    return recipe;
}

} // namespace

std::optional<Difference> paddedAndShort(const Trial& trial)
{
    Recipe recipe = withoutCells(trial.recipe);
    recipe.steps.push_back(SET(nMAX3DPOINTS, 100000)); // limits count points, not values
    // The padding below is made of NONE, which therefore has to count as missing in both charts.
    recipe.steps.push_back(SET(dXNULLVALUE, NONE));
    recipe.steps.push_back(SET(dYNULLVALUE, NONE));
    const SeenChart source(recipe);
    source.make();
    if (DVnget(source, DVP_nPOLARMODE) == 2)
        return {}; // their bars are as wide as the number of points allows
    const int points = DVnget(source, DVP_nPOINTS);
    // One to five points more than the source has, all of them missing.
    const Recipe padded =
        recipe +
        sameData(*recipe.kind, source, 1 + trial.seed % 5, [&](Direction direction, int subset, int point) {
            return point < points ? valueOf(source, direction, subset, point) : NONE;
        });
    const SeenChart longer(padded);
    longer.make();
    return compareImages(longer.picture(), source.picture());
}

std::optional<Difference> appendedAndGiven(const Trial& trial)
{
    const Recipe recipe = withoutCells(trial.recipe);
    const SeenChart live(recipe), source(recipe);
    live.make();
    source.make();
    const int subsets = DVnget(live, DVP_nSUBSETS), points = DVnget(live, DVP_nPOINTS);
    // Never more than there are, since the values to append are taken from the end of the chart's
    // own.
    const int count = std::min(1 + trial.seed % 3, points);
    std::vector<double> last;
    for (int subset = 0; subset < subsets; ++subset)
        for (int point = 0; point < count; ++point)
            last.push_back(valueOf(source, Y, subset, points - 1 - point));
    // What appending should leave: all points move forward by count, and the new ones fill the
    // end. With 5 points and a count of 2, last holds v4, v3, and each subset becomes v2, v3, v4,
    // v4, v3.
    const Recipe given = recipe + sameData(*recipe.kind, source, 0, [&](Direction, int subset, int point) {
        return point + count < points
                   ? valueOf(source, Y, subset, point + count)
                   : last[static_cast<std::size_t>(subset * count + point + count - points)];
    });
    const SeenChart other(given);
    other.make();
    // last is filled subset after subset, and the chart has to read the block in that order.
    DVnset(live, DVP_nSUBSETMAJOR, 1);
    const std::vector<float> shorter(last.begin(), last.end());
    // The block goes in with the type that the chart's own values have.
    if (hasDoubles(live, Y))
        DVvset(live, DVP_blkAPPENDEDYDATADOUBLE, last.data(), count);
    else
        DVvset(live, DVP_blkAPPENDEDYDATA, shorter.data(), count);
    const auto hasValue = [&](int subset) {
        return std::ranges::any_of(std::views::iota(0, points),
            [&](int point) { return !isMissing(valueOf(live, Y, subset, point)); });
    };
    if (!std::ranges::all_of(std::views::iota(0, subsets), hasValue))
        return {}; // an axis without data stays as it was
    DVreinitialize(live);
    live.renew();
    return compareImages(live.picture(), other.picture());
}

std::optional<Difference> pagedAndAlone(const Trial& trial)
{
    Recipe recipe = withoutCells(trial.recipe);
    for (const Property all : {PROPERTY(nXDATEMODE), PROPERTY(nSHOWANNOTATIONS), PROPERTY(nPOINTSTOGRAPH)})
        recipe.steps.push_back(set(all, 0));
    recipe.steps.push_back(SET(nXDISPLAYMODE, 3));         // points may have other names there
    recipe.steps.push_back(SET(nSTACKEDMETHODSLOCKED, 1)); // stacks have one range for all points
    // Ranges taken from all points would give the page other axes than the chart that has only its
    // points.
    recipe.steps.push_back(SET(nRANGESFROMVIEW, 1));
    recipe.steps.push_back(SET(nDATAHOTSPOTS, 1));
    const SeenChart source(recipe);
    source.make();
    const int points = DVnget(source, DVP_nPOINTS);
    if (points < 3)
        return {}; // a single one is no page
    // Pages have 2 to all points, and start where they still fit. With 10 points, seed 50 gives 2
    // + 50 % 9 = 7 points and starts at 7 % 4 = 3, so the last is point 9. Fewer than two points
    // would divide by zero here.
    const int page = 2 + trial.seed % (points - 1), first = trial.seed / 7 % (points - page + 1);
    const Recipe paged = recipe + Steps{SET(nPOINTSTOGRAPH, page), SET(nPOINTSCROLLSTARTSATEND, 0),
                                      SET(nFIRSTPOINTSHOWN, first + 1)};
    // A negative number takes points away: only those of the page remain, counted from 0.
    const Recipe alone =
        recipe + sameData(*recipe.kind, source, page - points, [&](Direction, int subset, int point) {
            return valueOf(source, Y, subset, first + point);
        });
    const SeenChart one(paged), other(alone);
    one.make();
    other.make();
    const std::vector<DVHOTSPOT> spots = spotsIn(one, 2), others = spotsIn(other, 2);
    // Hot spots are compared, not pixels. Point numbers on the page run on from first, and edges
    // may be a pixel off. Both lists must also have the same length and order.
    const auto isSame = [&](const DVHOTSPOT& a, const DVHOTSPOT& b) {
        return a.value1 == b.value1 && a.value2 == b.value2 + first && std::abs(a.left - b.left) <= 1 &&
               std::abs(a.top - b.top) <= 1 && std::abs(a.right - b.right) <= 1 &&
               std::abs(a.bottom - b.bottom) <= 1;
    };
    if (std::ranges::equal(spots, others, isSame))
        return {};
    return Difference{"data point", one.picture(), other.picture()};
}
