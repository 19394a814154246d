#pragma once

#include "entity/ChartMenu.h"
#include "resources/Texts.h"
#include "xy/core/BaseGrph.h"
#include "xy/plot/PlottingMethods.h"

#include <vector>

/// The lines of the popup menu that several x/y kinds offer.
namespace GraphMenuLine {
extern const MenuItem legendPlace; ///< also inside and beside the axes
extern const MenuItem gridOptions;
extern const MenuItem axesSeparated;
extern const MenuItem comparisonAsNormal;
extern const MenuItem markDataPoints;
extern const MenuItem undoZoom;
} // namespace GraphMenuLine

namespace PlottingMethodMenu {

/// With several axes nobody could tell whose method it is.
bool isOffered(const RBaseEnt& chart);

/// The methods of such charts; each chooses that of the first axis.
std::vector<MenuItem> lines(PlacedBy points);

inline MenuItem submenu(std::span<const MenuItem> methods)
{
    return {{}, Text::PlottingMethod, &EntitySettings::nPlottingMethodItem, {}, isOffered, methods};
}

} // namespace PlottingMethodMenu
