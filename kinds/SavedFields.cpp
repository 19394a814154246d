#include "kinds/SavedFields.h"

#include "xy/core/XYState.h"

#include <initializer_list>

namespace {

struct SavedField {
    void (*exchange)(CArchive& ar, RBaseEnt& chart);
    StatePart part = StatePart::Always;
};

/// All that charts save beyond what states began with. New rows go to the end: each is a version of its own,
/// and older states hold the rows before it. A row is {saved<&PieSettings::nFirstSliceAngle>}, with
/// StatePart::WholeOnly for data, labels and annotations.
constexpr std::initializer_list<SavedField> kFields = {{saved<&SubsetGroups::appendedComparisons>}};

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
