/*
 * Describes the page of general settings as a table of rows: titles, border, font size, grid
 * lines, precision and others that depend on the kind of chart. A row has an id, a caption, a
 * setting that carries the value between control and chart, and a rule for whether the control is
 * offered, whether it is enabled and what it says. The rules ask for the object type, so one table
 * serves x/y graphs, polar graphs, pies and 3-D graphs. The function at the end hands that table
 * to a SpacePage for 3-D graphs and to a plain CustomizePage for the others.
 */
#include "dialogs/StandardDialog.h"
#include "dialogs/customize/Pages.h"
#include "dialogs/customize/SpacePage.h"
#include "kinds/graph3d/SGraph3D.h"
#include "kinds/pie/PieChart.h"
#include "platform/app.h"
#include "resources/Texts.h"
#include "xy/core/BaseGrph.h"
#include "xy/scaling/PolarMapping.h"

namespace {

using enum ItemKind;
using S = EntitySettings;
using G = BaseGrph;
using G3 = SGraph3D;

// Settings

template <CString S::*field>
constexpr Setting<PageView> title = {[](Controls& c, int id, const PageView& page) {
                                         // The chart keeps its titles in its own character set,
                                         // the controls work with UTF-8; storing converts the
                                         // other way.
                                         c.SetText(id, ToUtf8(page.chart.*field, page.chart.nCharacterSet));
                                     },
    [](const Controls& c, int id, PageView& page) {
        // Limit for the title that goes back to the chart, applied by ToUtf8 before the conversion
        // to the chart's character set.
        constexpr std::size_t LONGEST = 119;
        // A title that the user hasn't edited is left alone. Otherwise the limit would shorten a
        // longer title that the program had set, merely because the page was stored.
        if (c.IsEdited(id))
            page.chart.*field = FromUtf8(ToUtf8(c.Text(id), 0, LONGEST), page.chart.nCharacterSet);
    }};

using Border = Plain<&S::nBorderStyle>;
using ViewingStyle = Customs<&S::nViewingStyle, &S::nUserViewingStyle>;
using FontSize = Customs<&S::nFontSize, &S::nUserFontSize>;
using Precision = Customs<&S::nDataPrecision, &S::nUserDataPrecision>;
using Shadows = Customs<&S::nDataShadows, &S::nUserDataShadows>;
using Annotations = Customs<&S::nShowAnnotations, &S::nUserShowAnnotations>;
using GridInFront = Customs<&G::nGridInFront, &G::nUserGridInFront, G>;
using Display = Customs<&G::nGraphAndTable, &G::nUserGraphAndTable, G>;
using TableWhat = Customs<&G::nTableWhat, &G::nUserTableWhat, G>;
using LabelType = Customs<&PieChart::nSliceLabelType, &PieChart::nUserSliceLabelType, PieChart>;
using Grouping = Customs<&PieChart::nGroupPercentage, &PieChart::nUserGroupPercentage, PieChart>;

/// The x/y kinds and the 3-D graph each have their own.
struct GridLines {
    using OfGraph = Customs<&G::nGridLineControl, &G::nUserGridLineControl, G>;
    using OfSpace = Customs<&G3::nGridLineControl, &G3::nUserGridLineControl, G3>;
    // The setting exists in BaseGrph and again in SGraph3D, so the object type has to decide
    // before the chart is read as one or the other.
    static int shown(const RBaseEnt& chart)
    {
        return chart.nObjectType == DVOT_SGRAPH3D ? OfSpace::shown(chart) : OfGraph::shown(chart);
    }
    // Has to choose by the same test as shown, or the group would display one class's field and
    // change the other's. The reference lets the caller assign to the field.
    static int& changed(RBaseEnt& chart)
    {
        return chart.nObjectType == DVOT_SGRAPH3D ? OfSpace::changed(chart) : OfGraph::changed(chart);
    }
};

// What the chart allows

constexpr auto isPie = isKind<DVOT_PIECHART>;
// Guards the settings that are members of SGraph3D.
constexpr auto isGraph3D = isKind<DVOT_SGRAPH3D>;
// The three kinds that this page reads as BaseGrph.
constexpr auto isXY = isKind<DVOT_GRAPH, DVOT_SGRAPH, DVOT_PGRAPH>;
// A list of kinds and not a negation: a further kind stays out until it is entered here. It is the
// x/y kinds plus the 3-D graph.
constexpr auto isNoPie = isKind<DVOT_GRAPH, DVOT_SGRAPH, DVOT_PGRAPH, DVOT_SGRAPH3D>;

// Both table groups depend on this: the chart must be a DVOT_GRAPH, and nAnyTableItem must not be
// 0.
bool hasTable(const PageView& page)
{
    return isKind<DVOT_GRAPH>(page) && page.chart.nAnyTableItem;
}
// The number of decimals is a template argument because a rule holds a plain function, which has
// no room for a value of its own.
template <int decimals>
bool allowsDecimals(const PageView& page)
{
    // With a maximum of 5, the buttons for 4 and 5 are offered and those for 6 and 7 are not. The
    // buttons for 0 to 3 have no such rule.
    return page.chart.nMaxDataPrecision >= decimals;
}
template <int decimals>
constexpr Rule<PageView> upTo = {.offered = allowsDecimals<decimals>};

// Enabling and offering are decided apart: the first looks for annotations in the chart, the
// second at the menu item and the kind.
constexpr Rule<PageView> kAnnotations = {.enabled =
                                             [](const PageView& page) {
                                                 // Both conditions are needed: a chart without
                                                 // annotations has nothing to show, and the value 2
                                                 // of the item disables the box even if there are
                                                 // some.
                                                 return page.chart.nAnnotationsPresent &&
                                                        page.chart.nShowAnnotationsItem != 2;
                                             },
    .offered = isOffered<&S::nShowAnnotationsItem, isNoPie>};
// As with the annotations, the value 2 of the menu item disables the box. The chart must allow the
// animation as well.
constexpr Rule<PageView> kAnimation = {
    .enabled =
        [](const PageView& page) {
            // The cast presupposes a 3-D graph, which is the kind that the offered rule asks for.
            return static_cast<const G3&>(page.chart).nAllowDblClkAnimation && page.chart.nRotationItem != 2;
        },
    .offered = isOffered<&S::nRotationItem, isGraph3D>};

// Polar graphs have rings and spokes in place of grid lines.

constexpr int GRID_IN_FRONT = 1557;

// The values are indices into the caption arrays below, so a new or moved value needs the same
// change in each array.
enum class Grid { Straight, Polar, Smith };
// Sorts the chart into one of three ways of naming its grid. The object type is tested before the
// cast, since nPolarMode is read from BaseGrph.
Grid gridOf(const PageView& page)
{
    if (page.chart.nObjectType != DVOT_PGRAPH)
        return Grid::Straight;
    // A mirrored Smith chart has the captions of the others.
    return static_cast<const G&>(page.chart).nPolarMode == SMITH_CHART ? Grid::Smith : Grid::Polar;
}
// Caption for the second button of the grid lines: a polar graph has index 1 and gets "D", a Smith
// chart has index 2 and gets "R".
std::string yGridText(const PageView& page)
{
    constexpr const char* texts[] = {"Y", "D", "R"};
    return texts[static_cast<int>(gridOf(page))];
}
// Caption for the third button. Straight grids and Smith charts share "X", while other polar
// graphs have "R" here, the letter that Smith charts have on the second button.
std::string xGridText(const PageView& page)
{
    constexpr const char* texts[] = {"X", "R", "X"};
    return texts[static_cast<int>(gridOf(page))];
}
// The box keeps its id and its setting in all kinds of x/y charts and changes only its caption.
// Straight grids take the text of the control itself, the two polar forms each load a string of
// their own.
std::string gridInFrontText(const PageView& page)
{
    const Grid grid = gridOf(page);
    return grid == Grid::Straight
               ? controlText(137, GRID_IN_FRONT, "Grid in front of data")
               : LoadString(grid == Grid::Polar ? Text::RadiusLabelsBox : Text::RRingLabelsBox);
}
// The row in the table has an empty caption, because the text comes from this rule.
constexpr Rule<PageView> kGridInFront = {.enabled = isEnabled<&S::nGridInFrontItem>,
    .text = gridInFrontText,
    .offered = isOffered<&S::nGridInFrontItem, isXY>};

// clang-format off
constexpr PageRow kRows[] = {
    {Panel, 0, "", {}, {}, 2},
        {Label, 1716, "&Main Title:"},
        {Edit, 1600, "", title<&S::szMainTitle>},
        {Label, 1717, "&Sub Title:"},
        {Edit, 1601, "", title<&S::szSubTitle>},
    {End},
    {Panel, 0, "", {}, {}, 3},
        {Group, 1692, "Border Style", {}, likeMenu<&S::nBorderStyleItem>, 2},
            {Radio, 1568, "Shadow", radio<Border, 1568>},
            {Radio, 1569, "Line", radio<Border, 1568>},
            {Radio, 1570, "No Border", radio<Border, 1568>},
            {Radio, 1571, "3D Inset", radio<Border, 1568>},
        {End},
        {Group, 1688, "&Viewing Style", {}, likeMenu<&S::nViewingStyleItem>},
            {Radio, 1101, "Color", radio<ViewingStyle, 1101>},
            {Radio, 1102, "Monochrome", radio<ViewingStyle, 1101>},
            {Radio, 1103, "Monochrome + Symbols", radio<ViewingStyle, 1101>, {.offered = isNoPie}},
        {End},
        {Group, 1689, "&Font Size", {}, likeMenu<&S::nFontSizeItem>},
            {Radio, 1086, "Large", radio<FontSize, 1086>},
            {Radio, 1087, "Medium", radio<FontSize, 1086>},
            {Radio, 1088, "Small", radio<FontSize, 1086>},
        {End},
        {Group, 1691, "&Grid Lines", {}, likeMenu<&S::nGridOptionsItem, isNoPie>, 2},
            {Radio, 1540, "Both", radio<GridLines, 1540>},
            {Radio, 1541, "Y", radio<GridLines, 1540>, {.text = yGridText}},
            {Radio, 1542, "X", radio<GridLines, 1540>, {.text = xGridText}},
            {Radio, 1543, "None", radio<GridLines, 1540>},
        {End},
        {Group, 1607, "&Display", {}, likeMenu<&S::nGraphAndTableItem, hasTable>},
            {Radio, 1106, "Graph", radio<Display, 1106>},
            {Radio, 1107, "Table", radio<Display, 1106>},
            {Radio, 1108, "Both", radio<Display, 1106>},
        {End},
        {Group, 1608, "Subsets to &Table", {}, likeMenu<&S::nTableWhatItem, hasTable>},
            {Radio, 1111, "Graphed", radio<TableWhat, 1111>},
            {Radio, 1112, "All Subsets", radio<TableWhat, 1111>},
        {End},
        {Group, 1694, "&Data Label Type", {}, likeMenu<&S::nSliceLabelTypeItem, isPie>},
            {Radio, 1090, "Percentage", radio<LabelType, 1090>},
            {Radio, 1091, "Value", radio<LabelType, 1090>},
        {End},
        {Group, 1695, "&Group Percentages", {}, likeMenu<&S::nGroupPercentageItem, isPie>, 3},
            {Radio, 1574, "None", radio<Grouping, 1574>},
            {Radio, 1575, "1%", radio<Grouping, 1574>},
            {Radio, 1576, "2%", radio<Grouping, 1574>},
            {Radio, 1577, "3%", radio<Grouping, 1574>},
            {Radio, 1578, "4%", radio<Grouping, 1574>},
            {Radio, 1579, "5%", radio<Grouping, 1574>},
        {End},
        {Group, 1693, "3D", {}, likeMenu<&S::nDataShadowsItem, isPie>},
            {Radio, 1685, "Off", radio<Shadows, 1685>},
            {Radio, 1686, "Shadow", radio<Shadows, 1685>},
            {Radio, 1687, "3D", radio<Shadows, 1685>},
        {End},
        {Group, 1696, "Show Bounding Box", {}, likeMenu<&S::nShowBoundingBoxItem, isGraph3D>},
            {Radio, 1617, "While Rotating", radio<Plain<&G3::nShowBoundingBox, G3>, 1617>},
            {Radio, 1618, "Always", radio<Plain<&G3::nShowBoundingBox, G3>, 1617>},
            {Radio, 1619, "Never", radio<Plain<&G3::nShowBoundingBox, G3>, 1617>},
        {End},
    {End},
    {Group, 1690, "&Numeric Precision", {}, likeMenu<&S::nDataPrecisionItem>, IN_ONE_ROW},
        {Radio, 1560, "0", radio<Precision, 1560>},
        {Radio, 1561, "1", radio<Precision, 1560>},
        {Radio, 1562, "2", radio<Precision, 1560>},
        {Radio, 1563, "3", radio<Precision, 1560>},
        {Radio, 1564, "4", radio<Precision, 1560>, upTo<4>},
        {Radio, 1565, "5", radio<Precision, 1560>, upTo<5>},
        {Radio, 1566, "6", radio<Precision, 1560>, upTo<6>},
        {Radio, 1567, "7", radio<Precision, 1560>, upTo<7>},
    {End},
    {Panel, 0, "", {}, {}, 3},
        {Check, 1610, "F&ixed Font", check<Plain<&S::nFixedFonts>>, likeMenu<&S::nFixedFontsItem>},
        {Check, 1609, "Show Annotati&ons", check<Annotations>, kAnnotations},
        {Check, 1613, "Show All Table Annotations", check<Plain<&S::nShowTableAnnotations>>, likeMenu<&S::nShowTableAnnotationsItem>},
        {Check, GRID_IN_FRONT, "", check<GridInFront>, kGridInFront},
        {Check, 1624, "Rotation Animation", check<Plain<&G3::nRotationAnimation, G3>>, kAnimation},
    {End},
};
// clang-format on

} // namespace

// Both branches use the same rows; those that don't suit the kind are held back by their rules.
// The object type decides on the class of the page alone.
std::unique_ptr<CustomizePage> makeGeneralPage(RBaseEnt& chart)
{
    // The page of further 3-D settings is a SpacePage, too, but passes Methods::Kept where this
    // one passes Methods::Left.
    if (chart.nObjectType == DVOT_SGRAPH3D)
        return std::make_unique<SpacePage>(chart, kRows, SpacePage::Methods::Left);
    // Pies and the x/y kinds need nothing beyond what the rows describe.
    return std::make_unique<CustomizePage>(chart, kRows);
}
