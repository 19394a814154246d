/*
 * Loads and stores the state of a 3-D chart through one ordered table of fields, which serves both
 * directions. SGraph3D::SerializeFixedPart lets the base class go first, then runs through
 * kFields, where an entry is a member or a function for what needs more than a plain exchange.
 * After loading it fills in what older versions did not hold, clears what depends on the running
 * host, and derives the exponents only if the counts of the data are credible. Polygons of the
 * host travel inside the table as a count followed by their raw bytes.
 */
#include "entity/KindState.h"
#include "kinds/graph3d/BuiltPolygons.h"
#include "kinds/graph3d/SGraph3D.h"

#include <algorithm>

namespace {

using S = SGraph3D;
// Marks the polygons and the three arrays of data, which grow with the chart's contents, apart
// from the settings around them. SerializeFixedPart hands on whether the exchange is partial.
constexpr auto WHOLE = StatePart::WholeOnly;

/// Surfaces and bars are built anew from the data, but not in the mode for polygons of the host.
void exchangePolygons(CArchive& ar, S& chart)
{
    // The mode decides whether the stream holds polygons at all, so storing and loading must come
    // to the same answer here. For that reason nPolyMode has to stand before this entry in
    // kFields: it is already read when this runs.
    if (chart.polyMode() != PolyMode::HostPolygons)
        return;
    // Loading fills the chart's own list, while storing goes through a separate one below.
    if (ar.IsLoading())
        return exchange(ar, chart.MeshList);
    // What is stored is the list as polygonsInView gives it, put into a local list so that storing
    // leaves MeshList as it is.
    PolygonList shown{polygonsInView(chart)};
    exchange(ar, shown);
}

// The order of the entries is the order in the stream, so an entry that is moved or dropped shifts
// whatever follows it in states already stored. The number is the first version that holds the
// field; entries without one belong to the oldest states too. A state of version 3008, for
// example, has nOutlineColor (3007) but not nExponentsRescaleData (3009). The numbers rise toward
// the end, so new fields go last with a new version. nPointMarkSize stands twice, and both places
// must stay; on loading the second value remains.
constexpr StateField<S> kFields[] = {
    {&S::nDegreeOfRotation},
    {&S::nRotationIncrement},
    {&S::nAllowDblClkAnimation},
    {&S::nRotationAnimation},
    {&S::nShowBoundingBox},
    {&S::nRotationDetail},
    {&S::nElevation},
    {&S::nContourEdgesHidden},
    {&S::nShowVertScrollBar},
    {&S::nShowHorzScrollBar},
    {&S::nCharacterSet},
    {&S::nReserved2928},
    {&S::nSkirts},
    {&S::nPolyMode},
    {&S::nPlottingMethod},
    {&S::nUserPlottingMethod},
    {&S::nComparisonPlottingMethod},
    {&S::nUserComparisonPlottingMethod},
    {&S::nFloorColor},
    {&S::nBackWallColor},
    {&S::nXLabelColor},
    {&S::nYLabelColor},
    {&S::nZLabelColor},
    {&S::szXAxisTitle},
    {&S::szYAxisTitle},
    {&S::szZAxisTitle},
    {exchangePolygons, 0, WHOLE},
    {&S::nXManualLimits},
    {&S::dXManualMin},
    {&S::dXManualMax},
    {&S::nYManualLimits},
    {&S::dYManualMin},
    {&S::dYManualMax},
    {&S::nZManualLimits},
    {&S::dZManualMin},
    {&S::dZManualMax},
    {&S::nXManualSteps},
    {&S::dXManualTickStep},
    {&S::dXManualLabelStep},
    {&S::nYManualSteps},
    {&S::dYManualTickStep},
    {&S::dYManualLabelStep},
    {&S::nZManualSteps},
    {&S::dZManualTickStep},
    {&S::dZManualLabelStep},
    {&S::nShowContour},
    {&S::nContourAllowed},
    {&S::nLegendLocation},
    {&S::nContourLegendShown},
    {&S::fLegendTextScale},
    {&S::dContourInterval},
    {&S::dContourManualMin},
    {&S::dContourManualMax},
    {&S::nContourManualLimits},
    {&S::nShadingStyle},
    {&S::nCacheRenewedPerFrame},
    {&S::nLineAnnotationTextSize},
    {&S::nHorizontalLinesAlwaysShown},
    {&S::daHorizontalLineValues},
    {&S::naHorizontalLineTypes},
    {&S::dwaHorizontalLineColors},
    {&S::szaHorizontalLineTexts},
    {&S::nPointMarkSize},
    {&S::dwaCellColors},
    {&S::nVerticalLinesAlwaysShown},
    {&S::daVerticalLineValues},
    {&S::naVerticalLineTypes},
    {&S::dwaVerticalLineColors},
    {&S::szaVerticalLineTexts},
    {&S::nZLinesAlwaysShown},
    {&S::daZLineValues},
    {&S::naZLineTypes},
    {&S::dwaZLineColors},
    {&S::szaZLineTexts},
    {&S::daGraphAnnotationZ},
    {&S::nAnnotationsOnSurfaces},
    {&S::nAppendAtEnd},
    {&S::nLineItem},
    {&S::nPointsItem},
    {&S::nPointsPlusLineItem},
    {&S::nWireFrameItem},
    {&S::nSurfaceItem},
    {&S::nSurfaceShadingItem},
    {&S::nSurfaceContourItem},
    {&S::nPixelsItem},
    {&S::szaDataLabels},
    {&S::nLineSymbolDensity},
    {&S::nAutoExponents},
    {&S::nCachedBitmapKept},
    {shared<exchangeCursors, S>},
    {&S::nRangeMarginPercent},
    {&S::nCustomizePrimary},
    {&S::nHelpHidden},
    {&S::szHelpFile},
    {&S::nTitleHotSpots},
    {&S::nTopLineHotSpots},
    {&S::nBottomLineHotSpots},
    {&S::nPointMarkSize},
    {&S::nStepsFromMinimum},
    {&S::nZeroBaseline},
    {&S::nPointSize},
    {&S::naSubsetPointTypes},
    {&S::naSubsetLineTypes},
    {&S::daXData, 0, WHOLE},
    {&S::daYData, 0, WHOLE},
    {&S::daZData, 0, WHOLE},
    {&S::nXDataDouble},
    {&S::nYDataDouble},
    {&S::nZDataDouble},
    {&S::nXAxisNegated},
    {&S::nXDisplayMode},
    {&S::nXTicksExtended},
    {&S::nYAxisNegated},
    {&S::nYDisplayMode},
    {&S::nYTicksExtended},
    {&S::nZAxisNegated},
    {&S::nZDisplayMode},
    {&S::nZTicksExtended},
    {&S::nGridLineStyle},
    {&S::naGraphAnnotationHotSpotFlags},
    {shared<exchangeClipMargin, S>},
    {&S::nXExponent},
    {&S::nYExponent},
    {&S::nZExponent},
    {&S::nDataLabelsShown},
    {&S::nUserDataLabelsShown},
    {&S::nDataLabelContent},
    {&S::dYNullValue},
    {&S::dXNullValue},
    {&S::dZNullValue},
    {&S::nAnimationInterval},
    {&S::fViewDistance},
    {&S::nComparisonSubsets},
    {&S::nAzimuthShown},
    {shared<exchangePageSwitches, S>},
    {&S::nMaxDataPrecision},
    {shared<exchangeSwatches, S>},
    {&S::nPointThinning, 3002},
    {&S::nContourColorBarShown, 3003},
    {&S::szaContourColorBarLabels, 3003},
    {&S::nFixedFonts, 3004},
    {&S::nOutlineColor, 3007},
    {&S::nShadingEdgesShown, 3007},
    {&S::nExponentsRescaleData, 3009},
    {&S::nBorderStyle, 3013},
    {&S::nPlotUnclipped, 3013},
    {&S::fAxisTitleTextScale, 3016},
    {&S::fLabelTextScale, 3016},
    {&S::fPromptTextScale, 3016},
    {&S::fTopLineTextScale, 3016},
    {&S::fBottomLineTextScale, 3016},
    {&S::nTextSeparator, 3017},
    {exchangeTables<0, 1, S>, 3018},
    {&S::nSymbolPositionsKept, 3019},
    {&S::nLineSamplesAsLines, 3019},
    {&S::nSymbolSamplesUnboxed, 3019},
    {&S::nLegendStyle, 3020},
    {&S::nReserved2976, 3020},
    {&S::naCellColorSubsets, 3023},
    {&S::naCellPointTypeSubsets, 3023},
    {&S::naCellPointTypes, 3023},
    // The first table stands there twice.
    {exchangeTables<0, MAX_TABLES, S>, 3024},
    {&S::nLeftMargin, 3026},
    {&S::nRightMargin, 3026},
    {&S::nTopMargin, 3026},
    {&S::nBottomMargin, 3026},
    {&S::nPieShadowOffsetX, 3027},
    {&S::nPieShadowOffsetY, 3027},
    {&S::nPieShadowLayers, 3027},
    {&S::nPieShadowWidth, 3027},
    {&S::nGraphAnnotationPlacement, 3027},
    {&S::nShowTableAnnotations, 3027},
    {&S::nLegendShown, 3027},
    {&S::nActiveQuickStyle, 3027},
    {&S::nQuickStylesItem, 3027},
    {&S::nViewingStyleItem, 3027},
    {&S::nFontSizeItem, 3027},
    {&S::nDataPrecisionItem, 3027},
    {&S::nDataShadowsItem, 3027},
    {&S::nSeparatorItem, 3027},
    {&S::nMaximizeItem, 3027},
    {&S::nCustomizeItem, 3027},
    {&S::nExportItem, 3027},
    {&S::nHelpItem, 3027},
    {&S::nGridOptionsItem, 3027},
    {&S::nPlottingMethodItem, 3027},
    {&S::nGridInFrontItem, 3027},
    {&S::nMarkDataPointsItem, 3027},
    {&S::nShowAnnotationsItem, 3027},
    {&S::nDataLabelsShownItem, 3027},
    {&S::nBorderStyleItem, 3027},
    {&S::nLegendShownItem, 3027},
    {&S::nLegendStyleItem, 3027},
    {&S::nShowTableAnnotationsItem, 3027},
    {&S::nFixedFontsItem, 3027},
    {&S::nYTicksExtendedItem, 3027},
    {&S::nXTicksExtendedItem, 3027},
    {&S::nModalDialogs, 3027},
    {&S::nTopmostDialogs, 3027},
    {&S::nCloseOnDeactivate, 3027},
    {&S::nShowBoundingBoxItem, 3027},
    {&S::nRotationItem, 3027},
    {&S::nShowContourItem, 3027},
    {&S::nDeskGradientStartColor, 3029},
    {&S::nDeskGradientEndColor, 3029},
    {&S::nDeskGradientDirection, 3029},
    {&S::nDeskBitmapPlacement, 3029},
    {skipHandle<S>, 3029},
    {ofFirstAxis<&AxisSettings::nGraphGradientStartColor, S>, 3029},
    {ofFirstAxis<&AxisSettings::nGraphGradientEndColor, S>, 3029},
    {ofFirstAxis<&AxisSettings::nGraphGradientDirection, S>, 3029},
    {ofFirstAxis<&AxisSettings::nGraphBitmapPlacement, S>, 3029},
    {skipHandle<S>, 3029},
    {&S::nPngTransparent, 3029},
    {&S::nPngTransparentColor, 3029},
    {&S::nPngInterlaced, 3029},
    {&S::nJpegQuality, 3029},
    {&S::szDeskBitmap, 3029},
    {ofFirstAxis<&AxisSettings::szGraphBitmap, S>, 3029},
    {&S::nBitmapsAndGradientsItem, 3030},
    {&S::nBitmapsAndGradients, 3030},
    {&S::dw3DColorA, 3031},
    {&S::dw3DColorB, 3031},
    {&S::dw3DColorC, 3031},
    {&S::nPrintStyleGroup, 3032},
    {&S::dGraphAnnotationSymbolScale, 3035},
    {&S::naLabelAngles, 4003},
    {&S::nLabelWideningPasses, 4003},
    {&S::naLabelsAvoidSubset, 4004},
    {&S::nGraphAnnotationsDraggable, 4004},
    {&S::nExportFormat, 4005},
    {&S::nExportDestination, 4005},
    {&S::szExportFileName, 4005},
    {&S::nExportSizeUnit, 4005},
    {&S::szExportWidth, 4005},
    {&S::szExportHeight, 4005},
    {&S::nGraphAnnotationBackColor, 4006},
    {&S::nXLabelHotSpots, 4007},
    {&S::nYLabelHotSpots, 4007},
    {&S::nZLabelHotSpots, 4007},
    {&S::nMouseWheelMode, 4011},
    {&S::nStateReserved2, 4011},
    {&S::nXMaxIntervals, 4011},
    {&S::nStateReserved3, 4011},
    {ofFirstAxis<&AxisSettings::nYMaxIntervals, S>, 4011},
    {ofFirstAxis<&AxisSettings::nYWholeSteps, S>, 4011},
    {&S::nXWholeSteps, 4011},
    {&S::nZWholeSteps, 4011},
    {&S::nLineShadows, 4011},
    {&S::nMinShadedBarWidth, 4011},
    {&S::nTextEffect, 4011},
    {&S::nDarkTextEmbossed, 4011},
};

/// What older states mean by not holding a setting.
void setDefaultsOfOldStates(S& chart, std::uint32_t version)
{
    // The limits here match the versions in kFields and must change together with them. A state of
    // version 3016 keeps the outline color it was stored with, but gets the separator, the
    // widening passes and the back color from below.
    if (version < 3007)
        chart.nOutlineColor = -1;
    // Older states have no switch for rescaling, so it is inferred: one exponent other than 0
    // turns it on. With nYExponent at 3 and the others at 0 it becomes 1; with all three at 0 it
    // is left alone. This needs the exponents already loaded.
    if (version < 3009) {
        if (chart.nXExponent || chart.nYExponent || chart.nZExponent)
            chart.nExponentsRescaleData = 1;
        // Unlike the other settings here, this one is in the table without a version, so older
        // states do hold it. The value just read is deliberately replaced.
        chart.nCustomizePrimary = 1;
    }
    if (version < 3017)
        chart.nTextSeparator = '|';
    // Tables joined the state in two steps, at 3018 and at 3024, so the version has to be passed
    // on to tell which are missing.
    resetMissingTables(chart, version);
    if (version < 4003)
        chart.nLabelWideningPasses = 35;
    if (version < 4006)
        chart.nGraphAnnotationBackColor = DEFAULT_COLOR;
}

} // namespace

// Writes or reads the number of polygons as 32 bits, then the polygons as they lie in memory. The
// layout of DVPOLYGON is therefore part of the stored format, and changing it makes stored lists
// unreadable.
void PolygonList::Serialize(CArchive& ar)
{
    // When loading, this first value is only a placeholder that the exchange overwrites.
    auto count = static_cast<std::int32_t>(polygons.size());
    exchange(ar, count);
    if (ar.IsLoading()) {
        isDue = false;
        // The count comes from the stream and is checked before memory is taken for it. Dividing
        // the bytes left, rather than multiplying the count, cannot overflow. If three and a half
        // polygons are left, the quotient is 3: a count of 3 passes, a count of 4 throws.
        if (count < 0 || static_cast<std::uint64_t>(count) > ar.BytesLeft() / sizeof(DVPOLYGON))
            throw CArchiveException(CArchiveException::Cause::BadData);
        // Replaces the length of the former list; a count of 0 empties it, and the read below then
        // takes no bytes.
        polygons.resize(static_cast<std::size_t>(count));
        ar.Read(polygons.data(), polygons.size() * sizeof(DVPOLYGON));
    } else {
        ar.Write(polygons.data(), polygons.size() * sizeof(DVPOLYGON));
    }
}

void SGraph3D::SerializeFixedPart(CArchive& ar, bool partial)
{
    // The part of the base class stands first in the stream, so it has to be exchanged before
    // anything of this class.
    RBaseEnt::SerializeFixedPart(ar, partial);
    // For this version nothing more is exchanged, and the steps after loading are left out as
    // well.
    if (ar.version == FORGOTTEN_VERSION)
        return;
    exchangeFields<kFields>(ar, *this, partial);
    // The rest mends a chart that was just loaded. Storing must end here, or it would change the
    // chart it saves.
    if (ar.IsStoring())
        return;
    // The mode that was settled for the former state does not outlast loading.
    settledMode = PolyMode::New;
    // Has to follow the exchange, since it looks at loaded exponents and replaces a loaded value,
    // and comes before the exponents are derived from the settings.
    setDefaultsOfOldStates(*this, ar.version);
    // Whether labels are offered depends on the host that runs, not on the one that stored the chart.
    nXLabelsOffered = nYLabelsOffered = nZLabelsOffered = 0;
    // Counts beyond measure are refused, but only after all has been read: nobody goes through such data.
    if (HasCredibleCounts())
        loadSpaceExponents(*this, !partial);
}

bool SGraph3D::HasCredibleCounts() const
{
    // The longest of the four arrays is measured, whether or not nXDataDouble and nYDataDouble
    // choose it, so a single oversized one is enough to be refused.
    return CountsFit(
        std::max({faXData.GetSize(), faYData.GetSize(), daXData.GetSize(), daYData.GetSize()}), 1'000'000);
}
