/*
 * Describes the popup menu of the 3D chart in constant tables and carries the chosen values back
 * into the chart's properties. An entry joins a command and a text with a setting bound to a
 * member of the chart, and with a predicate that decides whether it suits what is drawn. Submenus
 * are tables of their own that hang on entries of the main list. After a choice,
 * OnPopupMenuCommand copies the Active values to the primary or the user's properties before the
 * base class gets the command.
 */
#include "entity/ChartMenu.h"
#include "entity/State.h"
#include "kinds/graph3d/SGraph3D.h"
#include "resources/Texts.h"

namespace {

using S = EntitySettings;
using C = SGraph3D;

// The cast is not checked: the predicates below may only be used in menus of an SGraph3D. They
// take the base type because that is the signature a MenuItem holds.
const C& asSpace(const RBaseEnt& chart)
{
    return static_cast<const C&>(chart);
}

bool showsPoints(const RBaseEnt& chart)
{
    return asSpace(chart).polyMode() == PolyMode::Points;
}
// Whatever is not drawn as points counts as a body, bars included.
bool showsBodies(const RBaseEnt& chart)
{
    return !showsPoints(chart);
}
// Compares the raw number and thus relies on the order of PolyMode: every value up to Surface
// counts as a surface. A new mode placed before Surface would be offered contours too.
bool showsSurface(const RBaseEnt& chart)
{
    return asSpace(chart).nPolyMode <= static_cast<int>(PolyMode::Surface);
}
bool offersDataLabels(const RBaseEnt& chart)
{
    return asSpace(chart).nDataLabelContent != 0;
}
// The host's permission is not enough: contours also need a surface to lie on.
bool offersContour(const RBaseEnt& chart)
{
    return asSpace(chart).nContourAllowed && showsSurface(chart);
}
/// An item of the host's that only makes sense for some of what is drawn
template <auto Item, bool (*Shown)(const RBaseEnt&)>
bool offers(const RBaseEnt& chart)
{
    // Both the flag and the predicate are template arguments, so each pair becomes a plain
    // function whose address fits into a constant table.
    return asSpace(chart).*Item != 0 && Shown(chart);
}
// Neither points nor bars can be plotted as pixels.
bool hasPixels(const RBaseEnt& chart)
{
    return showsBodies(chart) && asSpace(chart).polyMode() != PolyMode::Bars;
}

constexpr MenuSetting kDataLabels = switchOf<&C::ActiveDataLabels, C>(Command::DataLabels);

// The group shares one setting, which is given the first command of the group. Its entries are
// alternatives for a single member, as in the other choices below.
constexpr MenuSetting kGrid = choiceOf<&C::ActiveGridLineControl, C>(Command::GridOfBothAxes);
constexpr MenuItem kGrids[] = {
    {Command::GridOfBothAxes, Text::GridOfBothAxes, {}, &kGrid},
    {Command::GridOfYAxis, Text::GridOfYAxis, {}, &kGrid},
    {Command::GridOfXAxis, Text::GridOfXAxis, {}, &kGrid},
    {Command::NoGrid, Text::NoGrid, {}, &kGrid},
};

constexpr MenuSetting kBox = choiceOf<&C::nShowBoundingBox, C>(Command::BoxWhileRotating);
constexpr MenuItem kBoxes[] = {
    {Command::BoxWhileRotating, Text::BoxWhileRotating, {}, &kBox},
    {Command::BoxAlways, Text::BoxAlways, {}, &kBox},
    {Command::BoxNever, Text::BoxNever, {}, &kBox},
};

constexpr MenuSetting kAnimation = switchOf<&C::nRotationAnimation, C>(Command::RotationAnimation);
// Ten entries for one member: five steps forward from large to small, then five back from small to
// large.
constexpr MenuSetting kIncrement = choiceOf<&C::nRotationIncrement, C>(Command::Turn15Degrees);
constexpr MenuItem kIncrements[] = {
    {Command::Turn15Degrees, Text::Turn15Degrees, {}, &kIncrement},
    {Command::Turn10Degrees, Text::Turn10Degrees, {}, &kIncrement},
    {Command::Turn5Degrees, Text::Turn5Degrees, {}, &kIncrement},
    {Command::Turn2Degrees, Text::Turn2Degrees, {}, &kIncrement},
    {Command::Turn1Degree, Text::Turn1Degree, {}, &kIncrement},
    {Command::TurnBack1Degree, Text::TurnBack1Degree, {}, &kIncrement},
    {Command::TurnBack2Degrees, Text::TurnBack2Degrees, {}, &kIncrement},
    {Command::TurnBack5Degrees, Text::TurnBack5Degrees, {}, &kIncrement},
    {Command::TurnBack10Degrees, Text::TurnBack10Degrees, {}, &kIncrement},
    {Command::TurnBack15Degrees, Text::TurnBack15Degrees, {}, &kIncrement},
};
constexpr MenuSetting kDetail = choiceOf<&C::nRotationDetail, C>(Command::RotatingWireFrame);
// Charts of points lose the wire frame entry and keep the other two.
constexpr MenuItem kDetails[] = {
    {Command::RotatingWireFrame, Text::RotatingWireFrame, {}, &kDetail, showsBodies},
    {Command::RotatingPlottingStyle, Text::RotatingPlottingStyle, {}, &kDetail},
    {Command::RotatingFullDetail, Text::RotatingFullDetail, {}, &kDetail},
};

constexpr MenuSetting kMethod = choiceOf<&C::ActivePlottingMethod, C>(Command::PlottingMethod);
// Points and bodies use the same commands for different methods: PlottingMethod + 1 is a line for
// points and a surface for bodies. Their predicates exclude each other, so at most one of two such
// entries is offered. The number in the command counts, not the place in the list: + 4 stands
// before + 3.
constexpr MenuItem kMethods[] = {
    {Command::PlottingMethod, Text::Points, {}, &kMethod, offers<&C::nPointsItem, showsPoints>},
    {Command::PlottingMethod + 1, Text::Line, {}, &kMethod, offers<&C::nLineItem, showsPoints>},
    {Command::PlottingMethod + 2, Text::PointsAndLine, {}, &kMethod,
        offers<&C::nPointsPlusLineItem, showsPoints>},
    {Command::PlottingMethod, Text::WireFrame, {}, &kMethod, offers<&C::nWireFrameItem, showsBodies>},
    {Command::PlottingMethod + 1, Text::Surface, {}, &kMethod, offers<&C::nSurfaceItem, showsBodies>},
    {Command::PlottingMethod + 2, Text::SurfaceWithShading, {}, &kMethod,
        offers<&C::nSurfaceShadingItem, showsBodies>},
    {Command::PlottingMethod + 4, Text::SurfaceWithContour, {}, &kMethod,
        offers<&C::nSurfaceContourItem, showsSurface>},
    {Command::PlottingMethod + 3, Text::Pixels, {}, &kMethod, offers<&C::nPixelsItem, hasPixels>},
};
constexpr MenuSetting kShading = choiceOf<&C::nShadingStyle, C>(Command::WhiteShading);
constexpr MenuItem kShadings[] = {
    {Command::WhiteShading, Text::WhiteShading, {}, &kShading},
    {Command::ColorShading, Text::ColorShading, {}, &kShading},
};

constexpr MenuSetting kContour = choiceOf<&C::nShowContour, C>(Command::NoContour);
constexpr MenuItem kContours[] = {
    {Command::NoContour, Text::NoContour, {}, &kContour},
    {Command::ContourLinesOnTop, Text::ContourLinesOnTop, {}, &kContour},
    {Command::ContourLinesOnBottom, Text::ContourLinesOnBottom, {}, &kContour},
    {Command::ContourColorsOnTop, Text::ContourColorsOnTop, {}, &kContour},
    {Command::ContourColorsOnBottom, Text::ContourColorsOnBottom, {}, &kContour},
};

// For items that depend on one flag alone, whatever is drawn; offers adds the second condition.
template <auto Allowed>
bool allows(const RBaseEnt& chart)
{
    return asSpace(chart).*Allowed != 0;
}

} // namespace

std::span<const MenuItem> SGraph3D::MenuItems() const
{
    // Static, because the returned span only points to the items and must outlive the call. One
    // list serves all charts: what differs between them is left to the predicates, which get the
    // chart passed in. The three rotation entries share one item setting and also need
    // nAllowDblClkAnimation.
    static const MenuItem items[] = {
        MenuLine::viewingStyle,
        MenuLine::borderStyle,
        MenuLine::fontSize,
        MenuLine::legendPlace,
        MenuLine::legendShown,
        MenuLine::dataPrecision,
        {Command::DataLabels, Text::DataLabels, &S::nDataLabelsShownItem, &kDataLabels, offersDataLabels},
        {{}, Text::GridOptions, &S::nGridOptionsItem, {}, {}, kGrids},
        {{}, Text::BoundingBox, &S::nShowBoundingBoxItem, {}, {}, kBoxes},
        MenuLine::tableAnnotations,
        MenuLine::annotations,
        {Command::RotationAnimation, Text::RotationAnimation, &S::nRotationItem, &kAnimation,
            allows<&C::nAllowDblClkAnimation>},
        {{}, Text::RotationIncrement, &S::nRotationItem, {}, allows<&C::nAllowDblClkAnimation>, kIncrements},
        {{}, Text::RotationDetail, &S::nRotationItem, {}, allows<&C::nAllowDblClkAnimation>, kDetails},
        {{}, Text::PlottingMethod, &S::nPlottingMethodItem, {}, allows<&C::nPlottingMethodsChangeable>,
            kMethods},
        {{}, Text::ShadingStyle, &S::nPlottingMethodItem, {},
            offers<&C::nPlottingMethodsChangeable, showsBodies>, kShadings},
        {{}, Text::Contour, &S::nShowContourItem, {}, offersContour, kContours},
    };
    return items;
}

// All four Active values are stored, whichever command came in. With nCustomizePrimary they become
// the chart's own properties, otherwise those kept for the user, and the other set stays as it
// was.
int SGraph3D::OnPopupMenuCommand(Command command)
{
    const bool primary = nCustomizePrimary != 0;
    (primary ? nPlottingMethod : nUserPlottingMethod) = ActivePlottingMethod;
    (primary ? nComparisonPlottingMethod : nUserComparisonPlottingMethod) = ActiveComparisonMethod;
    (primary ? nDataLabelsShown : nUserDataLabelsShown) = ActiveDataLabels;
    // The grid goes through changeForUser, unlike the three plain assignments above.
    changeForUser(
        *this, [&] { (primary ? nGridLineControl : nUserGridLineControl) = ActiveGridLineControl; });
    // Comes last, so that the base class finds the properties already stored.
    return RBaseEnt::OnPopupMenuCommand(command);
}
