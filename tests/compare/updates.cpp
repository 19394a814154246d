/*
 * Blanks the last points of a chart, puts their values back with a partial update, and compares
 * that picture with one drawn anew from the same data. Axis limits are fixed beforehand, since the
 * two can only match if the scales do not depend on the blanked values. The order matters: read
 * the cells, blank them, reinitialize, restore them, reset the partial image, and take the picture
 * before the next reinitialization.
 */
#include "Gestures.h"

#include <algorithm>

namespace {

struct Cell {
    int subset, point;
    double y;
};

// Writes one y value into whichever array the chart uses, doubles or floats. The pointer must fit
// the property, so the value is at hand in both forms.
void setY(DVH chart, const Cell& cell, double y)
{
    const auto shorter = static_cast<float>(y);
    if (hasDoubles(chart, Y))
        DVvsetcellEx(chart, DVP_daYDATA, cell.subset, cell.point, &y);
    else
        DVvsetcellEx(chart, DVP_faYDATA, cell.subset, cell.point, &shorter);
}

/// The values of the last points
std::vector<Cell> lastCells(DVH chart, int first)
{
    std::vector<Cell> cells;
    for (int subset = 0; subset < DVnget(chart, DVP_nSUBSETS); ++subset)
        for (int point = first; point < DVnget(chart, DVP_nPOINTS); ++point)
            cells.push_back({subset, point, valueOf(chart, Y, subset, point)});
    return cells;
}

/// New values must not move an axis.
void keepScales(DVH chart, const Kind& kind, int method)
{
    // Indexed by Direction, so X and Y have to be 0 and 1. Missing values are passed over, or they
    // would stretch the limits.
    double low[] = {1e30, 1e30}, high[] = {NONE, NONE};
    for (const Cell& cell : lastCells(chart, 0))
        for (const Direction direction : {X, Y}) {
            const double value = valueOf(chart, direction, cell.subset, cell.point);
            if (!isMissing(value)) {
                low[direction] = std::min(low[direction], value);
                high[direction] = std::max(high[direction], value);
            }
        }
    // Limits and method are set for the working axis, so each of the six gets them in turn, and
    // axis 0 is chosen again afterwards.
    for (int axis = 0; axis < 6; ++axis) {
        DVnset(chart, DVP_nWORKINGAXIS, axis);
        DVnset(chart, DVP_nPLOTTINGMETHOD, method);
        for (const auto& [limits, least, most] :
            {std::tuple{DVP_nYMANUALLIMITS, DVP_dYMANUALMIN, DVP_dYMANUALMAX},
                {DVP_nRIGHTYMANUALLIMITS, DVP_dRIGHTYMANUALMIN, DVP_dRIGHTYMANUALMAX}}) {
            DVvset(chart, least, &low[Y], 1);
            DVvset(chart, most, &high[Y], 1);
            DVnset(chart, limits, 3);
        }
    }
    DVnset(chart, DVP_nWORKINGAXIS, 0);
    if (kind.set != S)
        return;
    DVvset(chart, DVP_dXMANUALMIN, &low[X], 1);
    DVvset(chart, DVP_dXMANUALMAX, &high[X], 1);
    DVnset(chart, DVP_nXMANUALLIMITS, 3);
}

} // namespace

std::optional<Difference> updatedAndWhole(const Trial& trial)
{
    constexpr int methods[] = {
        DVGPM_LINE, DVGPM_BAR, DVGPM_POINTS, DVGPM_POINTSPLUSLINE, DVGPM_STEP, DVGPM_BARSTACKEDPCT};
    Recipe recipe = trial.recipe;
    // What lies over the data stays as it was.
    for (const Property over : {PROPERTY(nSHOWANNOTATIONS), PROPERTY(nLEGENDSHOWN),
             PROPERTY(nDATALABELSSHOWN), PROPERTY(nTABLESHOWN), PROPERTY(nVIEWINGSTYLE),
             PROPERTY(nGRIDINFRONT), PROPERTY(nLINESBROKENATNULLS)})
        recipe.steps.push_back(set(over, 0));
    for (const Property list : {PROPERTY(naSUBSETPLOTTINGMETHODS), PROPERTY(naAUTOSTATSUBSETS)})
        recipe.steps.push_back(set(list, std::vector<int>()));
    recipe.steps.push_back(SET(naSUBSETLINETYPES, std::vector<int>(12, 0))); // dashes begin anew
    recipe.steps.push_back(SET(dYNULLVALUE, NONE));
    recipe.steps.push_back(SET(nSTACKEDMETHODSLOCKED, 0));
    int method = methods[static_cast<std::size_t>(trial.seed) % std::size(methods)];
    if (method == DVGPM_BAR && recipe.kind->set == S) // they stand on each other where points are close
        method = DVGPM_STEP;
    if (method == DVGPM_BARSTACKEDPCT && recipe.kind->set != G)
        method = DVGPM_LINE;
    if (method != DVGPM_BAR && method != DVGPM_BARSTACKEDPCT) // others would lie below
        recipe.steps.push_back(SET(nSCROLLINGSUBSETS, 1));
    const SeenChart chart(recipe);
    chart.make();
    keepScales(chart, *recipe.kind, method);
    if (DVnget(chart, DVP_nGRAPHANDTABLE) == 2)
        DVnset(chart, DVP_nGRAPHANDTABLE, 0); // the numbers below stay, too
    // At most two points are updated and the first one always stays: of 10 points the cells start
    // at 8, of 2 at point 1. A lone point gives first = 1, so there are no cells and the partial
    // update covers zero points.
    const int points = DVnget(chart, DVP_nPOINTS), first = points - std::min(points - 1, 2);
    const std::vector<Cell> cells = lastCells(chart, first);
    for (const Cell& cell : cells)
        setY(chart, cell, NONE);
    // The chart starts afresh with gaps at its end, which the partial update then has to fill.
    DVreinitialize(chart);
    chart.renew();
    for (const Cell& cell : cells)
        setY(chart, cell, cell.y);
    DVpartialresetimage(chart, first, points - first);
    dvhost_invalidate(chart, nullptr);
    const QImage updated = chart.picture();
    // The same data once more, now drawn from the beginning as the yardstick.
    DVreinitialize(chart);
    chart.renew();
    const QImage whole = chart.picture();
    if (areClose(updated, whole, 16, 60)) // new points may cover frames and older ones
        return {};
    return compareImages(updated, whole);
}
