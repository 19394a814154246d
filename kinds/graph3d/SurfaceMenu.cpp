#include "entity/ChartMenu.h"
#include "kinds/graph3d/SGraph3D.h"

namespace {

using S = EntitySettings;
using C = SGraph3D;

const C& asSpace(const RBaseEnt& chart)
{
    return static_cast<const C&>(chart);
}

bool showsPoints(const RBaseEnt& chart)
{
    return asSpace(chart).polyMode() == PolyMode::Points;
}
bool showsBodies(const RBaseEnt& chart)
{
    return !showsPoints(chart);
}
bool showsSurface(const RBaseEnt& chart)
{
    return asSpace(chart).nPolyMode <= static_cast<int>(PolyMode::Surface);
}
bool offersDataLabels(const RBaseEnt& chart)
{
    return asSpace(chart).nDataLabelContent != 0;
}
bool offersContour(const RBaseEnt& chart)
{
    return asSpace(chart).nContourAllowed && showsSurface(chart);
}
/// An item of the host's that only makes sense for some of what is drawn
template <auto Item, bool (*Shown)(const RBaseEnt&)>
bool offers(const RBaseEnt& chart)
{
    return asSpace(chart).*Item != 0 && Shown(chart);
}
bool hasPixels(const RBaseEnt& chart)
{
    return showsBodies(chart) && asSpace(chart).polyMode() != PolyMode::Bars;
}

constexpr MenuSetting kDataLabels = switchOf<&C::ActiveDataLabels, C>(53063);

constexpr MenuSetting kGrid = choiceOf<&C::ActiveGridLineControl, C>(53042);
constexpr MenuItem kGrids[] = {
    {53042, 61999, {}, &kGrid},
    {53043, 62000, {}, &kGrid},
    {53044, 62001, {}, &kGrid},
    {53045, 62002, {}, &kGrid},
};

constexpr MenuSetting kBox = choiceOf<&C::nShowBoundingBox, C>(53082);
constexpr MenuItem kBoxes[] = {
    {53082, 62169, {}, &kBox},
    {53083, 62170, {}, &kBox},
    {53084, 62171, {}, &kBox},
};

constexpr MenuSetting kAnimation = switchOf<&C::nRotationAnimation, C>(53081);
constexpr MenuSetting kIncrement = choiceOf<&C::nRotationIncrement, C>(53071);
constexpr MenuItem kIncrements[] = {
    {53071, 62174, {}, &kIncrement},
    {53072, 62175, {}, &kIncrement},
    {53073, 62176, {}, &kIncrement},
    {53074, 62177, {}, &kIncrement},
    {53075, 62178, {}, &kIncrement},
    {53076, 62179, {}, &kIncrement},
    {53077, 62180, {}, &kIncrement},
    {53078, 62181, {}, &kIncrement},
    {53079, 62182, {}, &kIncrement},
    {53080, 62183, {}, &kIncrement},
};
constexpr MenuSetting kDetail = choiceOf<&C::nRotationDetail, C>(53085);
constexpr MenuItem kDetails[] = {
    {53085, 62185, {}, &kDetail, showsBodies},
    {53086, 62186, {}, &kDetail},
    {53087, 62187, {}, &kDetail},
};

constexpr MenuSetting kMethod = choiceOf<&C::ActivePlottingMethod, C>(53010);
constexpr MenuItem kMethods[] = {
    {53010, 62017, {}, &kMethod, offers<&C::nPointsItem, showsPoints>},
    {53011, 62014, {}, &kMethod, offers<&C::nLineItem, showsPoints>},
    {53012, 62027, {}, &kMethod, offers<&C::nPointsPlusLineItem, showsPoints>},
    {53010, 62148, {}, &kMethod, offers<&C::nWireFrameItem, showsBodies>},
    {53011, 62149, {}, &kMethod, offers<&C::nSurfaceItem, showsBodies>},
    {53012, 62150, {}, &kMethod, offers<&C::nSurfaceShadingItem, showsBodies>},
    {53014, 62151, {}, &kMethod, offers<&C::nSurfaceContourItem, showsSurface>},
    {53013, 62152, {}, &kMethod, offers<&C::nPixelsItem, hasPixels>},
};
constexpr MenuSetting kShading = choiceOf<&C::nShadingStyle, C>(53093);
constexpr MenuItem kShadings[] = {
    {53093, 62189, {}, &kShading},
    {53094, 62190, {}, &kShading},
};

constexpr MenuSetting kContour = choiceOf<&C::nShowContour, C>(53088);
constexpr MenuItem kContours[] = {
    {53088, 62192, {}, &kContour},
    {53089, 62193, {}, &kContour},
    {53090, 62194, {}, &kContour},
    {53091, 62195, {}, &kContour},
    {53092, 62196, {}, &kContour},
};

template <auto Allowed>
bool allows(const RBaseEnt& chart)
{
    return asSpace(chart).*Allowed != 0;
}

} // namespace

std::span<const MenuItem> SGraph3D::MenuItems() const
{
    static const MenuItem items[] = {
        MenuLine::viewingStyle,
        MenuLine::borderStyle,
        MenuLine::fontSize,
        MenuLine::legendPlace,
        MenuLine::legendShown,
        MenuLine::dataPrecision,
        {53063, 62055, &S::nDataLabelsShownItem, &kDataLabels, offersDataLabels},
        {0, 62038, &S::nGridOptionsItem, {}, {}, kGrids},
        {0, 62172, &S::nShowBoundingBoxItem, {}, {}, kBoxes},
        MenuLine::tableAnnotations,
        MenuLine::annotations,
        {53081, 62173, &S::nRotationItem, &kAnimation, allows<&C::nAllowDblClkAnimation>},
        {0, 62184, &S::nRotationItem, {}, allows<&C::nAllowDblClkAnimation>, kIncrements},
        {0, 62188, &S::nRotationItem, {}, allows<&C::nAllowDblClkAnimation>, kDetails},
        {0, 62036, &S::nPlottingMethodItem, {}, allows<&C::nPlottingMethodsChangeable>, kMethods},
        {0, 62191, &S::nPlottingMethodItem, {}, offers<&C::nPlottingMethodsChangeable, showsBodies>,
            kShadings},
        {0, 62197, &S::nShowContourItem, {}, offersContour, kContours},
    };
    return items;
}

int SGraph3D::OnPopupMenuCommand(int command)
{
    const bool primary = nCustomizePrimary != 0;
    (primary ? nPlottingMethod : nUserPlottingMethod) = ActivePlottingMethod;
    (primary ? nComparisonPlottingMethod : nUserComparisonPlottingMethod) = ActiveComparisonMethod;
    (primary ? nDataLabelsShown : nUserDataLabelsShown) = ActiveDataLabels;
    (primary ? nGridLineControl : nUserGridLineControl) = ActiveGridLineControl;
    return RBaseEnt::OnPopupMenuCommand(command);
}
