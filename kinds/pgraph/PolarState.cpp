/*
 * Reads and writes the part of a polar chart's saved state that is listed in kFields. One table
 * serves both directions: exchangeFields takes the archive through it, and its entries are members
 * of the chart, members of its first axis, or functions for compound values. After a read, and
 * only then, SerializeLater adjusts the loaded chart, partly by the version of the archive.
 */
#include "entity/KindState.h"
#include "kinds/pgraph/PGraph.h"
#include "xy/core/GraphState.h"

namespace {

using A = AxisSettings;
using P = PGraph;

// Five values make up one entry of the table. PolarZoom::Enlarged works from the two shares and
// the expansion and falls back to the plain circle when one of them is out of its range, so such a
// value read here leaves the circle at its plain size.
void exchangeZoom(CArchive& ar, P& chart)
{
    exchange(ar, chart.zoom.nOriginX);
    exchange(ar, chart.zoom.nOriginY);
    // Shares of the circle's size, so they still fit when the chart is loaded at another size.
    exchange(ar, chart.zoom.fOriginShareX);
    exchange(ar, chart.zoom.fOriginShareY);
    exchange(ar, chart.zoom.fExpansion);
}

// The order is the format: the values follow one another without names, so an entry that is moved,
// removed or changed in size shifts all that come after it. The number is the archive version from
// which the field is present; an entry without one has no such condition. These numbers do not
// fall from one entry to the next, so a new field goes at the end with a higher version.
// skipHandle and the reserved members hold their places in the sequence. The first table came with
// 3018 and the others with 3024, hence two entries of exchangeTables.
constexpr StateField<P> kFields[] = {{&P::nPolarMode}, {&P::nSmithArcsShortened}, {&P::nSmithDiameters},
    {exchangeZoom}, {&P::naAxesPerBand}, {&P::nAreaOutlinesHidden}, {&P::nCachedBitmapKept},
    {shared<exchangeCursors, P>}, {&P::nRangeMarginPercent}, {&P::nHighLowSubsetColors},
    {&P::nLinesBrokenAtNulls, 3000}, {&P::nStepItem, 3000}, {&P::naFitDegrees, 3000},
    {&P::nYZoomScrollBarShown, 3000}, {&P::nCustomizePrimary, 3000}, {&P::nHelpHidden, 3000},
    {&P::szHelpFile, 3000}, {&P::nTitleHotSpots, 3000}, {&P::nTopLineHotSpots, 3000},
    {&P::nBottomLineHotSpots, 3000}, {&P::nAxisHotSpots, 3000}, {&P::nAxisTitleHotSpots, 3000},
    {&P::nAppendWithoutRedraw, 3000}, {&P::nPointMarkSize, 3000}, {&P::nLegendLocation, 3000},
    {&P::nFitXFromMinimum, 3000}, {&P::nConstantSubsetsIgnored, 3000}, {&P::nCharacterSet, 3000},
    {&P::nReserved2928, 3000}, {&P::naGraphAnnotationHotSpotFlags, 3000},
    {shared<exchangeClipMargin, P>, 3000}, {shared<exchangePageSwitches, P>, 3000}, {&P::nAnyTableItem, 3000},
    {&P::nMaxDataPrecision, 3000}, {&P::nMinPointSize, 3000}, {shared<exchangeSwatches, P>, 3000},
    {&P::naSubsetPlottingMethods, 3001}, {&P::nPointThinning, 3002}, {&P::nBottomEdgeTicks, 3002},
    {ofFirstAxis<&A::nLeftEdgeTicks, P>, 3002}, {ofFirstAxis<&A::nRightEdgeTicks, P>, 3002},
    {&P::m_nStateReserved, 3002}, {&P::nFixedFonts, 3004}, {&P::nExponentsRescaleData, 3009},
    {&P::dTickSpokeStart, 3009}, {&P::dSpokeStart, 3009}, {&P::dThirtyDegreeSpokeStart, 3009},
    {&P::nBorderStyle, 3013}, {&P::nPlotUnclipped, 3013}, {&P::fAxisTitleTextScale, 3016},
    {&P::fLabelTextScale, 3016}, {&P::fPromptTextScale, 3016}, {&P::fTopLineTextScale, 3016},
    {&P::fBottomLineTextScale, 3016}, {&P::nTextSeparator, 3017}, {exchangeTables<0, 1, P>, 3018},
    {&P::nSymbolPositionsKept, 3019}, {&P::nSubsetOrderKept, 3019}, {&P::nLineSamplesAsLines, 3019},
    {&P::nSymbolSamplesUnboxed, 3019}, {&P::nLegendStyle, 3020}, {&P::nReserved2976, 3020},
    {&P::nPromptAtRight, 3021}, {&P::nZoomBoxFilled, 3023}, {&P::naCellColorSubsets, 3023},
    {&P::naCellPointTypeSubsets, 3023}, {&P::naCellPointTypes, 3023}, {&P::nTickLineStyle, 3023},
    {&P::nTickColor, 3023}, {exchangeTables<1, MAX_TABLES, P>, 3024}, {&P::nLeftMargin, 3026},
    {&P::nRightMargin, 3026}, {&P::nTopMargin, 3026}, {&P::nBottomMargin, 3026},
    {&P::nPieShadowOffsetX, 3027}, {&P::nPieShadowOffsetY, 3027}, {&P::nPieShadowLayers, 3027},
    {&P::nPieShadowWidth, 3027}, {&P::nGraphAnnotationPlacement, 3027}, {&P::nShowTableAnnotations, 3027},
    {&P::nLegendShown, 3027}, {&P::nActiveQuickStyle, 3027}, {&P::nQuickStylesItem, 3027},
    {&P::nViewingStyleItem, 3027}, {&P::nFontSizeItem, 3027}, {&P::nDataPrecisionItem, 3027},
    {&P::nDataShadowsItem, 3027}, {&P::nSeparatorItem, 3027}, {&P::nMaximizeItem, 3027},
    {&P::nCustomizeItem, 3027}, {&P::nExportItem, 3027}, {&P::nHelpItem, 3027}, {&P::nGridOptionsItem, 3027},
    {&P::nPlottingMethodItem, 3027}, {&P::nGridInFrontItem, 3027}, {&P::nComparisonAsNormalItem, 3027},
    {&P::nMarkDataPointsItem, 3027}, {&P::nShowAnnotationsItem, 3027}, {&P::nUndoZoomItem, 3027},
    {&P::nGraphAndTableItem, 3027}, {&P::nPointLabelOrientationItem, 3027}, {&P::nTableWhatItem, 3027},
    {&P::nDataLabelsShownItem, 3027}, {&P::nBorderStyleItem, 3027}, {&P::nLegendShownItem, 3027},
    {&P::nLegendStyleItem, 3027}, {&P::nShowTableAnnotationsItem, 3027}, {&P::nAxesSeparatedItem, 3027},
    {&P::nFixedFontsItem, 3027}, {&P::nYTicksExtendedItem, 3027}, {&P::nXTicksExtendedItem, 3027},
    {&P::nModalDialogs, 3027}, {&P::nTopmostDialogs, 3027}, {&P::nCloseOnDeactivate, 3027},
    {&P::nDeskGradientStartColor, 3029}, {&P::nDeskGradientEndColor, 3029},
    {&P::nDeskGradientDirection, 3029}, {&P::nDeskBitmapPlacement, 3029}, {skipHandle<P>, 3029},
    {ofFirstAxis<&A::nGraphGradientStartColor, P>, 3029}, {ofFirstAxis<&A::nGraphGradientEndColor, P>, 3029},
    {ofFirstAxis<&A::nGraphGradientDirection, P>, 3029}, {ofFirstAxis<&A::nGraphBitmapPlacement, P>, 3029},
    {skipHandle<P>, 3029}, {&P::nPngTransparent, 3029}, {&P::nPngTransparentColor, 3029},
    {&P::nPngInterlaced, 3029}, {&P::nJpegQuality, 3029}, {&P::szDeskBitmap, 3029},
    {ofFirstAxis<&A::szGraphBitmap, P>, 3029}, {&P::nBitmapsAndGradientsItem, 3030},
    {&P::nBitmapsAndGradients, 3030}, {&P::nPrintStyleGroup, 3032}, {&P::nPartialScrollRepaint, 3034},
    {shared<exchangeSuffixes, P>, 3034}, {&P::szDataTableSample, 3034}, {&P::szPointLabelSample, 3034},
    {&P::dGraphAnnotationSymbolScale, 3035}, {&P::naLabelAngles, 4003}, {&P::nLabelWideningPasses, 4003},
    {&P::naLabelsAvoidSubset, 4004}, {&P::nGraphAnnotationsDraggable, 4004}, {&P::nExportFormat, 4005},
    {&P::nExportDestination, 4005}, {&P::szExportFileName, 4005}, {&P::nExportSizeUnit, 4005},
    {&P::szExportWidth, 4005}, {&P::szExportHeight, 4005}, {&P::nGraphAnnotationBackColor, 4006},
    {&P::nMouseWheelMode, 4011}, {&P::nStateReserved2, 4011}, {ofFirstAxis<&A::nYMaxIntervals, P>, 4011},
    {ofFirstAxis<&A::nRightYMaxIntervals, P>, 4011}, {ofFirstAxis<&A::nYWholeSteps, P>, 4011},
    {ofFirstAxis<&A::nRightYWholeSteps, P>, 4011}, {&P::nLineShadows, 4011}, {&P::nMinShadedBarWidth, 4011},
    {&P::nTextEffect, 4011}, {&P::nDarkTextEmbossed, 4011}};

} // namespace

void PGraph::SerializeLater(CArchive& ar, bool)
{
    exchangeFields<kFields>(ar, *this);
    // What follows changes the chart, and saving must leave it as it is.
    if (ar.IsStoring())
        return;
    // Runs after the fields are read, so that a value set here for an older version is not
    // overwritten by the archive.
    setDefaultsOfOldStates(*this, ar.version);
    offerNoLabels(*this);
}
