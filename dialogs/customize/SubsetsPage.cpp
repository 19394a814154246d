/*
 * Offers the list of subsets to graph and the number of scrolling subsets. No class of its own is
 * needed: the two Setting objects move values between controls and chart, and the conditions in
 * kRows decide when each control is enabled.
 */
#include "dialogs/customize/Pages.h"
#include "xy/core/BaseGrph.h"

namespace {

using enum ItemKind;
using G = BaseGrph;
using Subsets = Customs<&G::naRandomSubsetsToGraph, &G::naUserRandomSubsetsToGraph, G>;
using Scrolling = Customs<&G::nScrollingSubsets, &G::nUserScrollingSubsets, G>;

// The labels go in before the selection, which refers to them by index.
constexpr Setting<PageView> kSubsets = {
    [](Controls& c, int id, const PageView& page) {
        const NCUIntArray& chosen = Subsets::shown(page.chart);
        c.SetLines(id, labelTexts(page.chart, page.chart.szaSubsetLabels, page.chart.nSubsets));
        c.Select(id, {chosen.begin(), chosen.end()});
    },
    [](const Controls& c, int id, PageView& page) {
        // The selection is stored as it is, even when empty, so clearing the list clears the
        // user's choice.
        replace(Subsets::changed(page.chart), c.Selection(id));
    }};

constexpr Setting<PageView> kScrolling = {[](Controls& c, int id, const PageView& page) {
                                              // Zero is allowed, and the upper limit follows the
                                              // chart's current number of subsets.
                                              c.SetRange(id, 0, page.chart.nSubsets);
                                              c.SetValue(id, Scrolling::shown(page.chart));
                                          },
    [](const Controls& c, int id, PageView& page) { Scrolling::changed(page.chart) = c.Value(id); }};

/// A zoomed view of several axes has chosen its subsets by itself.
bool canChoose(const PageView& page)
{
    const auto& graph = static_cast<const G&>(page.chart);
    // Both conditions are needed to block the choice: a zoomed graph with one entry in
    // naSubsetsPerAxis, or none, can still be edited.
    return !graph.nZoomed || graph.naSubsetsPerAxis.GetSize() < 2;
}
bool canScroll(const PageView& page)
{
    // Scrolling needs a free choice of subsets, so whatever disables the list disables this number
    // too.
    return canChoose(page) && !static_cast<const G&>(page.chart).nScrollingSubsetsLocked;
}

// clang-format off
constexpr PageRow kRows[] = {
    {Group, 1083, "Subsets to &Graph"},
        {List, 1110, "", kSubsets, {.enabled = canChoose}, 8},
    {End},
    {Panel, 0, "", {}, {}, IN_ONE_ROW},
        {Label, 1740, "S&crolling Subsets"},
        {Number, 1113, "", kScrolling, {.enabled = canScroll}},
    {End},
};
// clang-format on

} // namespace

std::unique_ptr<CustomizePage> makeSubsetsPage(RBaseEnt& chart)
{
    return std::make_unique<CustomizePage>(chart, kRows);
}
