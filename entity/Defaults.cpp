#include "entity/RBaseEnt.h"
#include "entity/SubsetShades.h"

#include <span>

namespace {

constexpr COLORREF kMonoSubsetColors[] = {
    RGB(255, 255, 255), RGB(192, 192, 192), RGB(128, 128, 128), RGB(85, 85, 85)};

/// So many subsets have a color of their own; hosts change single entries of the table.
constexpr int COLOR_TABLE_SIZE = 160;

void repeat(std::span<const COLORREF> cycle, DWordArrayMember& table)
{
    table.SetSize(COLOR_TABLE_SIZE);
    for (std::size_t i = 0; COLORREF & color : table.values())
        color = cycle[i++ % cycle.size()];
}

} // namespace

int RBaseEnt::InitDefaults()
{
    for (float* scale : {&fAxisTitleTextScale, &fPromptTextScale, &fLabelTextScale, &fTopLineTextScale,
             &fBottomLineTextScale})
        if (*scale == 0 || *scale > 5)
            *scale = 1;
    repeat(kSubsetColors, dwaSubsetColors);
    repeat(kMonoSubsetColors, dwaMonoSubsetColors);
    return 1;
}
