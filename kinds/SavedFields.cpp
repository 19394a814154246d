#include "kinds/SavedFields.h"

#include "kinds/graph3d/SGraph3D.h"
#include "xy/core/BaseGrph.h"
#include "xy/scaling/DataScaling.h"
#include "xy/view/ComputedSubsets.h"

#include <algorithm>
#include <initializer_list>

namespace {

struct SavedField {
    void (*exchange)(CArchive& ar, RBaseEnt& chart);
    StatePart part = StatePart::Always;
};

void exchangeStatistics(CArchive& ar, RBaseEnt& chart)
{
    auto* const graph = dynamic_cast<BaseGrph*>(&chart);
    if (!graph)
        return;
    NCUIntArray codes = graph->statisticCodes;
    exchange(ar, codes);
    if (ar.IsLoading())
        adoptStatistics(codes, graph->settings(), graph->axes[FIRST_AXIS], graph->groups());
}

/// The exponent in force is the sum of what the host wants and what the stored data were divided by.
void exchangeExponent(CArchive& ar, const LabelExponent& exponent)
{
    constexpr int MOST = 300;
    int ofData = exponent.parts.nData;
    int wanted = std::clamp(exponentAsSet(exponent.preset, {exponent.parts.nWritten, 0}), -MOST, MOST);
    exchange(ar, wanted);
    exchange(ar, ofData);
    if (!ar.IsStoring())
        exponent.parts = {std::clamp(wanted, -MOST, MOST), std::clamp(ofData, -MOST, MOST)};
}

void exchangeExponents(CArchive& ar, RBaseEnt& chart)
{
    if (auto* const graph = dynamic_cast<BaseGrph*>(&chart))
        for (const bool x : {true, false})
            forEachAxis(
                x, [&](DataAxis axis) { exchangeExponent(ar, labelExponentOf(HostData(*graph), axis)); });
    if (auto* const solid = dynamic_cast<SGraph3D*>(&chart))
        for (const SpaceDirection direction : SPACE_DIRECTIONS)
            exchangeExponent(ar, labelExponentOf(*solid, direction));
}

/// All that charts save beyond what states began with. New rows go to the end: each is a version of its own,
/// and older states hold the rows before it. A row is {saved<&PieSettings::nFirstSliceAngle>}, with
/// StatePart::WholeOnly for data, labels and annotations.
constexpr std::initializer_list<SavedField> kFields = {
    {exchangeStatistics},
    {exchangeExponents, StatePart::WholeOnly},
};

} // namespace

constinit const std::uint32_t STATE_VERSION = LAST_FIXED_VERSION + kFields.size();

void exchangeSavedFields(CArchive& ar, RBaseEnt& chart, bool partial)
{
    std::uint32_t since = LAST_FIXED_VERSION;
    for (const SavedField& field : kFields) {
        const bool isHeld = ar.IsStoring() || ar.version >= ++since;
        if (isHeld && isIn(field.part, partial))
            field.exchange(ar, chart);
    }
}
