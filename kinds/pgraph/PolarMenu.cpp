/*
 * Describes the menu of polar graphs as tables that all charts of this kind share. A line joins a
 * command, its text, the setting that the command reads and changes, and a predicate that is asked
 * about the chart at hand. In the grid submenu, pairs of lines have the same command but opposite
 * predicates, so a Smith chart gets its own wording for the same choice.
 */
#include "kinds/pgraph/PGraph.h"
#include "resources/Texts.h"
#include "xy/interact/GraphMenu.h"
#include "xy/scaling/PolarMapping.h"

namespace {

using C = BaseGrph;
using S = EntitySettings;

bool showsAngles(const RBaseEnt& chart)
{
    // The cast is unchecked: these tests may only be asked about a chart that derives from
    // BaseGrph.
    return !isSmithChart(static_cast<const C&>(chart));
}
bool showsImpedances(const RBaseEnt& chart)
{
    return !showsAngles(chart);
}
/// Bars around a hub know no other method and no marks.
bool showsPoints(const RBaseEnt& chart)
{
    return !isStackedPolarChart(static_cast<const C&>(chart));
}
bool hasMethods(const RBaseEnt& chart)
{
    // Asks isOffered itself, because when() replaces whatever predicate the submenu line brought
    // along.
    return showsPoints(chart) && PlottingMethodMenu::isOffered(chart);
}
bool hasDataLabels(const RBaseEnt& chart)
{
    return showsPoints(chart) && isSet<&C::nDataLabelContent, C>(chart);
}

constexpr MenuSetting kRadiusLabels = switchOf<&C::m_bCurGridInFront, C>(Command::PolarLabels);
constexpr MenuSetting kAngleTicksExtended = switchOf<&C::nXTicksExtended, C>(Command::DegreeTicksExtended);
// The setter ignores the value passed and flips the flag, so a nonzero state becomes 0 and 0
// becomes 1. The getter reports just 0 or 1; added to the base, which is one below the command, a
// 1 gives the command itself.
constexpr MenuSetting kRadiusTicksExtended = {Command::RadiusTicksExtended - 1,
    [](const RBaseEnt& chart) -> int { return chart.axes[FIRST_AXIS].nYTicksExtended != 0; },
    [](RBaseEnt& chart, int) {
        int& extended = chart.axes[FIRST_AXIS].nYTicksExtended;
        extended = !extended;
        return true;
    }};
constexpr MenuSetting kGridLines = choiceOf<&C::m_nCurGridLineControl, C>(Command::GridOfBothAxes);
constexpr MenuSetting kGridLineStyle = choiceOf<&C::nGridLineStyle, C>(Command::ThinGridLines);

constexpr MenuItem SEPARATOR;
constexpr MenuItem kGridOptions[] = {
    {Command::PolarLabels, Text::RadiusLineLabels, &S::nGridInFrontItem, &kRadiusLabels, showsAngles},
    {Command::PolarLabels, Text::RRingLabels, &S::nGridInFrontItem, &kRadiusLabels, showsImpedances},
    {Command::RadiusTicksExtended, Text::RadiusTicksExtended, &S::nYTicksExtendedItem, &kRadiusTicksExtended},
    {Command::DegreeTicksExtended, Text::DegreeTicksExtended, &S::nXTicksExtendedItem, &kAngleTicksExtended},
    SEPARATOR,
    {Command::GridOfBothAxes, Text::PolarGrid, {}, &kGridLines, showsAngles},
    {Command::GridOfBothAxes, Text::SmithGrid, {}, &kGridLines, showsImpedances},
    {Command::GridOfYAxis, Text::DegreeLines, {}, &kGridLines, showsAngles},
    {Command::GridOfYAxis, Text::RRings, {}, &kGridLines, showsImpedances},
    {Command::GridOfXAxis, Text::RadiusLines, {}, &kGridLines, showsAngles},
    {Command::GridOfXAxis, Text::XRings, {}, &kGridLines, showsImpedances},
    {Command::NoGrid, Text::NoGrid, {}, &kGridLines},
    SEPARATOR,
    {Command::ThinGridLines, Text::ThinGridLines, {}, &kGridLineStyle},
    {Command::ThickGridLines, Text::ThickGridLines, {}, &kGridLineStyle},
    {Command::DottedGridLines, Text::DottedGridLines, {}, &kGridLineStyle},
    {Command::DashedGridLines, Text::DashedGridLines, {}, &kGridLineStyle},
    {Command::OnePixelGridLines, Text::OnePixelGridLines, {}, &kGridLineStyle},
};

constexpr MenuSetting kDataLabels = switchOf<&C::m_nDataLabelsActive, C>(Command::DataLabels);

// Takes the item by value, so the shared MenuLine constants keep their own predicate.
MenuItem when(bool (*offered)(const RBaseEnt&), MenuItem item)
{
    item.offered = offered;
    return item;
}

} // namespace

std::span<const MenuItem> PGraph::MenuItems() const
{
    // Allocated once and never deleted, so the submenu's lines stay valid even while statics are
    // destroyed at exit.
    static const auto& methods = *new auto(PlottingMethodMenu::lines(PlacedBy::Angle));
    // Built at the first call and reused for each chart: what depends on a chart belongs in a
    // predicate or a setting, not in the table.
    static const MenuItem items[] = {
        MenuLine::viewingStyle,
        MenuLine::borderStyle,
        MenuLine::fontSize,
        MenuLine::legendPlace,
        MenuLine::legendShown,
        MenuLine::dataPrecision,
        when(hasMethods, PlottingMethodMenu::submenu(methods)),
        when(showsPoints, MenuLine::dataShadows),
        {Command::DataLabels, Text::DataLabels, &S::nDataLabelsShownItem, &kDataLabels, hasDataLabels},
        when(showsPoints, GraphMenuLine::markDataPoints),
        {{}, Text::GridOptions, &S::nGridOptionsItem, {}, {}, kGridOptions},
        GraphMenuLine::comparisonAsNormal,
        MenuLine::tableAnnotations,
        MenuLine::annotations,
        GraphMenuLine::undoZoom,
    };
    return items;
}
