/*
 * Describes the second page of settings for 3-D graphs: rotation, contour, shading and the
 * plotting methods for the graph and its comparison subsets. Much depends on nPolyMode, which
 * separates graphs of points from surfaces and so decides which groups and methods are offered.
 * The lists of methods are built from one table whenever a control is filled or read, and nothing
 * is kept between the two. All rules and settings here read the chart as an SGraph3D, so the page
 * may be made for that kind only.
 */
#include "dialogs/customize/Pages.h"
#include "dialogs/customize/SpacePage.h"
#include "dvmethods.h"
#include "kinds/graph3d/SGraph3D.h"
#include "platform/app.h"
#include "resources/Texts.h"

namespace {

using enum ItemKind;
using S = EntitySettings;
using G3 = SGraph3D;

// The cast isn't checked; the caller of makeMorePage answers for the kind of the chart.
const G3& graphOf(const PageView& page)
{
    return static_cast<const G3&>(page.chart);
}

constexpr int POINTS_IN_SPACE = 4;
// Exactly one of this and hasSurface holds, so each row of the method table belongs to one sort of
// graph.
bool hasPoints(const PageView& page)
{
    return graphOf(page).nPolyMode == POINTS_IN_SPACE;
}
bool hasSurface(const PageView& page)
{
    return !hasPoints(page);
}
// Besides the permission of the chart, nPolyMode must be below 2; graphs of points, with 4, never
// get the group.
bool canHaveContour(const PageView& page)
{
    return graphOf(page).nContourAllowed && graphOf(page).nPolyMode < 2;
}
bool canChangeMethod(const PageView& page)
{
    return graphOf(page).nPlottingMethodsChangeable != 0;
}
// The second list of methods needs a graph of points that has comparison subsets, on top of the
// permission to change methods at all.
bool canChangeComparison(const PageView& page)
{
    return canChangeMethod(page) && hasPoints(page) && graphOf(page).nComparisonSubsets;
}

// Plotting methods

constexpr struct {
    Text text;
    // The value that goes into the chart's setting; the position in the table has no meaning for
    // it.
    int method;
    // Points to the chart's own flag for the method; a flag of 0 removes the method from the list.
    int SurfaceSettings::*offered;
    // Has to equal hasPoints for the row to be used.
    bool forPoints;
    bool needsSurface = false; ///< and no bars
} kMethods[] = {
    {Text::ListPoints, 0, &G3::nPointsItem, true},
    {Text::ListLine, 1, &G3::nLineItem, true},
    {Text::ListPointsAndLine, 2, &G3::nPointsPlusLineItem, true},
    {Text::ListWireFrame, DVGPM_WIREFRAME, &G3::nWireFrameItem, false},
    {Text::ListSurface, DVGPM_SURFACE, &G3::nSurfaceItem, false},
    {Text::ListSurfaceWithShading, DVGPM_SURFACESHADING, &G3::nSurfaceShadingItem, false},
    {Text::ListSurfaceWithContour, DVGPM_SURFACECONTOUR, &G3::nSurfaceContourItem, false, true},
    {Text::ListPixels, DVGPM_PIXELS, &G3::nPixelsItem, false, true},
};

// With nPolyMode 4 the first three rows can appear. With 1 it is the other five, and with 2 the
// two that need a surface drop out, leaving wire frame, surface and shading. In each case the
// chart's flag must be set as well.
ValueList methodsFor(const PageView& page)
{
    ValueList list;
    for (const auto& row : kMethods)
        if (row.forPoints == hasPoints(page) && graphOf(page).*row.offered &&
            (!row.needsSurface || graphOf(page).nPolyMode == 1))
            list.Add(row.method, methodName(row.text));
    return list;
}

template <class Field>
constexpr Setting<PageView> method = {
    [](Controls& c, int id, const PageView& page) { methodsFor(page).Show(c, id, Field::shown(page.chart)); },
    [](const Controls& c, int id, PageView& page) {
        // The list is built anew with the same rules as for showing, since a picked line has a
        // meaning only together with the rows around it.
        Field::changed(page.chart) = methodsFor(page).Read(c, id, Field::shown(page.chart));
    }};

using PlottingMethod = Customs<&G3::nPlottingMethod, &G3::nUserPlottingMethod, G3>;
using ComparisonMethod = Customs<&G3::nComparisonPlottingMethod, &G3::nUserComparisonPlottingMethod, G3>;
using Detail = Plain<&G3::nRotationDetail, G3>;
using Shading = Plain<&G3::nShadingStyle, G3>;
using Contour = Plain<&G3::nShowContour, G3>;

// Number of strings that follow one another from Turn15Degrees on; it must agree with the
// resources.
constexpr int INCREMENTS = 10;
constexpr Setting<PageView> kIncrement = {[](Controls& c, int id, const PageView& page) {
                                              std::vector<std::string> steps;
                                              // The strings are addressed by counting up from the
                                              // first, so their order in the resources is the
                                              // order of the lines.
                                              for (int i = 0; i < INCREMENTS; ++i)
                                                  steps.push_back(LoadString(Text::Turn15Degrees + i));
                                              c.SetLines(id, steps);
                                              // The chart stores the index of the line, from 0 to
                                              // 9, and not an angle.
                                              c.Select(id, {graphOf(page).nRotationIncrement});
                                          },
    [](const Controls& c, int id, PageView& page) {
        // Without a selected line the old increment stays.
        if (const std::vector<int> step = c.Selection(id); !step.empty())
            static_cast<G3&>(page.chart).nRotationIncrement = step.front();
    }};

// clang-format off
constexpr PageRow kRows[] = {
    {Panel, 0, "", {}, {}, 3},
        {Group, 1697, "Rotation &Detail", {}, likeMenu<&S::nRotationItem>},
            {Radio, 1621, "Wireframe", radio<Detail, 1621>, {.offered = hasSurface}},
            {Radio, 1622, "Plotting Method", radio<Detail, 1621>},
            {Radio, 1623, "Full", radio<Detail, 1621>},
            {Label, 1698, "Rotation &Increment"},
            {DropDown, 1620, "", kIncrement},
        {End},
        {Group, 1635, "&2D Contour", {}, likeMenu<&S::nShowContourItem, canHaveContour>},
            {Radio, 1627, "Off", radio<Contour, 1627>},
            {Radio, 1628, "Lines on top", radio<Contour, 1627>},
            {Radio, 1629, "Lines on bottom", radio<Contour, 1627>},
            {Radio, 1630, "Colors on top", radio<Contour, 1627>},
            {Radio, 1631, "Colors on bottom", radio<Contour, 1627>},
        {End},
        {Group, 1637, "&Shading Style", {}, likeMenu<&S::nPlottingMethodItem, hasSurface>},
            {Radio, 1625, "White", radio<Shading, 1625>},
            {Radio, 1626, "Color", radio<Shading, 1625>},
        {End},
    {End},
    {Panel, 0, "", {}, {}, IN_ONE_ROW},
        {Group, 1636, "&Plotting Method", {}, likeMenu<&S::nPlottingMethodItem, canChangeMethod>},
            {Pick, 1632, "", method<PlottingMethod>, {}, 5},
        {End},
        {Group, 1634, "&Comparison Plotting Method", {}, likeMenu<&S::nPlottingMethodItem, canChangeComparison>},
            {Pick, 1633, "", method<ComparisonMethod>, {}, 5},
        {End},
    {End},
};
// clang-format on

} // namespace

std::unique_ptr<CustomizePage> makeMorePage(RBaseEnt& chart)
{
    // The rows are a constant of this file and outlive the page.
    return std::make_unique<SpacePage>(chart, kRows, SpacePage::Methods::Kept);
}
