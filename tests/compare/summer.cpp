/*
 * Draws the trial's chart twice, once with dates from a June start under daylight saving and once
 * with the same dates an hour later and without it, and wants both to look alike. The texts and
 * their places are compared first, then the date that the middle pixel converts back to. Both
 * charts are made before their metafiles and dates are asked for.
 */
#include "Comparison.h"
#include "Facts.h"

#include <algorithm>
#include <cmath>

std::optional<Difference> summerAndLater(const Trial& trial)
{
    constexpr int MOST_CELLS = 12 * 150;
    const auto showing = [&](double start, int isSaving) {
        // A fresh generator from the trial's seed in each call gives both recipes the same span
        // and the same spread of dates, so only the start and the saving flag differ.
        Random random(static_cast<std::uint64_t>(trial.seed));
        const double days = random.pick(std::vector{0.04, 0.2, 0.5, 1.0});
        Recipe recipe = trial.recipe;
        for (const auto& [property, value] :
            {std::pair{PROPERTY(nXDATEMODE), 1}, {PROPERTY(nXMANUALLIMITS), 3}, {PROPERTY(nXSCALETYPE), 1},
                {PROPERTY(nTOPXSUBSETS), 0}, {PROPERTY(nXDATADOUBLE), 1}, {PROPERTY(nXTRADINGHOURSONLY), 0},
                {PROPERTY(nDAYLIGHTSAVINGAPPLIED), isSaving}})
            recipe.steps.push_back(set(property, value));
        // More than there are cells, whose number is in the recipe
        std::vector<double> dates;
        for (int i = 0; i < MOST_CELLS; ++i)
            dates.push_back(start + random.share() * days);
        recipe.steps.push_back(SET(daXDATA, dates));
        recipe.steps.push_back(SET(dXMANUALMIN, start));
        recipe.steps.push_back(SET(dXMANUALMAX, start + days));
        return recipe;
    };
    constexpr double june = 46188.0137, hour = 1.0 / 24, second = hour / 3600;
    const Recipe summer = showing(june, 1), later = showing(june + hour, 0);
    const SeenChart left(summer), right(later);
    left.make();
    right.make();
    const WrittenPicture one(DVgetmeta(left)), other(DVgetmeta(right));
    const auto isSame = [](const WrittenText& a, const WrittenText& b) {
        return a.text == b.text && areAtOnePlace(a, b);
    };
    const auto dateInside = [&](DVH chart) {
        int32_t axis = 0, across = trial.recipe.size.width / 2, down = trial.recipe.size.height / 2;
        double date = 0, y = 0;
        DVconvpixeltograph(chart, &axis, &across, &down, &date, &y, 0, 0, 0);
        return date;
    };
    if (!std::ranges::equal(one.texts, other.texts, isSame))
        return Difference{"texts", left.picture(), right.picture()};
    // An hour that is not allowed for would show as about 0.0417 days, far above the second of
    // 0.0000116 days that is forgiven as rounding.
    if (std::abs(dateInside(left) - dateInside(right)) > second)
        return Difference{"date at a pixel", left.picture(), right.picture()};
    return {};
}
