#pragma once

#include "entity/ChartMenu.h"
#include "resources/Texts.h"
#include "xy/core/BaseGrph.h"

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

/// Chooses the method of the first axis.
extern const MenuSetting choice;
/// With several axes nobody could tell whose method it is.
bool isOffered(const RBaseEnt& chart);

/// An entry while that setting of the host is not 0.
template <auto Offered>
constexpr MenuItem item(int method, Text text)
{
    return {Command::PlottingMethod + method, text, {}, &choice, isSet<Offered, BaseGrph>};
}

template <int First, int Last>
bool isHighLowVariant(const RBaseEnt& chart)
{
    const int variant = chart.axes[FIRST_AXIS].nHighLowVariant;
    return variant >= First && variant <= Last;
}
/// Items of several subsets have one entry, named after the variant that the host has chosen.
template <int First, int Last = First>
constexpr MenuItem highLowItem(Text text)
{
    return {Command::PlottingMethod + DVGPM_HIGHLOW, text, {}, &choice, isHighLowVariant<First, Last>};
}

/// Where the host has chosen a variant that does not exist.
constexpr MenuItem undefinedHighLowItem = {
    Command::PlottingMethod + DVGPM_HIGHLOW, Text::UndefinedHighLow, {}, &choice, [](const RBaseEnt& chart) {
        const int variant = chart.axes[FIRST_AXIS].nHighLowVariant;
        return variant < 0 || variant > 5;
    }};

constexpr MenuItem submenu(std::span<const MenuItem> methods)
{
    return {{}, Text::PlottingMethod, &EntitySettings::nPlottingMethodItem, {}, isOffered, methods};
}

} // namespace PlottingMethodMenu
