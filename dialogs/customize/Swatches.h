#pragma once

#include "dialogs/customize/CustomizePage.h"

#include <array>

/// The sixteen colors that a page offers.
namespace Swatches {

constexpr int FIRST = 403;
constexpr int COUNT = 16;
constexpr bool Has(int id)
{
    return id >= FIRST && id < FIRST + COUNT;
}

constexpr auto rows()
{
    std::array<PageRow, COUNT + 2> all;
    all.front() = {ItemKind::Group, FIRST - 1, "Colors", {}, {}, COUNT / 2};
    for (int i = 0; i < COUNT; ++i)
        all[static_cast<std::size_t>(i + 1)] = {ItemKind::Swatch, FIRST + i};
    all.back() = {ItemKind::End};
    return all;
}

using Colors = std::array<COLORREF, COUNT>;
void Show(Controls& controls, const Colors& colors);
Colors Read(const Controls& controls);
/// Marks the swatch of that color. Without one the mark stays where it was.
void Select(Controls& controls, COLORREF color);
/// Arrow keys lead from a swatch to its neighbors, and at the ends to the buttons that follow, if there are
/// any.
void GoOn(Controls& controls, int id, int columns, int rows);

} // namespace Swatches
