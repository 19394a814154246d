#include "Comparison.h"
#include "Facts.h"
#include "Gestures.h"

#include <cmath>

namespace {

/// The y values in a smaller or larger unit, with nothing that counts in the old one
Recipe inUnit(Recipe recipe, DVH source, double unit)
{
    recipe.steps.push_back(SET(nCOMPARISONSUBSETS, 0));                 // lie over percentages as they are
    recipe.steps.push_back(SET(naAUTOSTATSUBSETS, std::vector<int>())); // so do these
    recipe.steps.push_back(SET(nBARSFLOATING, 0));                      // goes by the z values, too
    recipe.steps.push_back(SET(nDATALABELSSHOWN, 0));
    recipe.steps.push_back(SET(nGRAPHANDTABLE, 0));
    for (int axis = 0; axis < 6; ++axis) {
        recipe.steps.push_back(SET(nWORKINGAXIS, axis));
        for (const Property own :
            {PROPERTY(nYMANUALLIMITS), PROPERTY(nRIGHTYMANUALLIMITS), PROPERTY(nYMANUALSTEPS),
                PROPERTY(nRIGHTYMANUALSTEPS), PROPERTY(nYWHOLESTEPS), PROPERTY(nRIGHTYWHOLESTEPS),
                PROPERTY(nYFRACTIONLABELS), PROPERTY(nRIGHTYFRACTIONLABELS), PROPERTY(nLIMITZONES)})
            recipe.steps.push_back(set(own, 0));
        for (const Property scale : {PROPERTY(nYSCALETYPE), PROPERTY(nRIGHTYSCALETYPE)})
            recipe.steps.push_back(set(scale, 1)); // logarithmic ones begin at one where they can
        for (const Property display : {PROPERTY(nYDISPLAYMODE), PROPERTY(nRIGHTYDISPLAYMODE)})
            recipe.steps.push_back(set(display, 3)); // labels are as wide as their numbers
    }
    recipe.steps.push_back(SET(nWORKINGAXIS, 0));
    std::vector<double> values;
    for (int subset = 0; subset < DVnget(source, DVP_nSUBSETS); ++subset)
        for (int point = 0; point < DVnget(source, DVP_nPOINTS); ++point) {
            const double value = valueOf(source, Y, subset, point);
            values.push_back(isMissing(value) ? NONE : value * unit);
        }
    recipe.steps.push_back(SET(nSUBSETMAJOR, 1));
    recipe.steps.push_back(SET(nYDATADOUBLE, 1));
    recipe.steps.push_back(SET(daYDATA, values));
    recipe.steps.push_back(SET(dYNULLVALUE, NONE));
    return recipe;
}

} // namespace

std::optional<Difference> sameInOtherUnits(const Trial& trial)
{
    const Recipe plain = withPlainNumbers(trial.recipe);
    const SeenChart source(plain);
    source.make();
    const int method = DVnget(source, DVP_nPLOTTINGMETHOD);
    if (method == DVGPM_HISTOGRAM || method == DVGPM_CONTOURLINES || method == DVGPM_CONTOURCOLORS)
        return {}; // where values are the x labels, or places beside others
    constexpr double units[] = {1e-9, 1e-3, 1e3, 1e6, 1e12};
    const Recipe before = inUnit(plain, source, 1),
                 after =
                     inUnit(plain, source, units[static_cast<std::size_t>(trial.seed) % std::size(units)]);
    const SeenChart one(before), other(after);
    one.make();
    other.make();
    const QImage picture = one.picture(), otherPicture = other.picture();
    if (areClose(picture, otherPicture, 8, 60)) // by a pixel
        return {};
    return compareImages(picture, otherPicture);
}
