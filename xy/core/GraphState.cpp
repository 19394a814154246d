/*
 * Saves and restores the settings and data of an x/y chart through one archive, using the same
 * ordered field lists for both directions, so the order of the lists is the file format. A state
 * consists of the base part, the first fields and the later fields, each later field carrying the
 * version that introduced it. Loading first drops what the chart had derived from its former
 * content, then reads the parts in the order they were stored, fills in values that old versions
 * lack, and finally derives exponents and dates from the result. The flag `partial` runs through
 * all of it: a partial state brings settings for a chart that keeps its own data, a whole state
 * brings the data too.
 */
#include "xy/core/GraphState.h"

#include "entity/KindState.h"
#include "xy/core/BaseGrph.h"
#include "xy/scaling/DataScaling.h"
#include "xy/view/GeneratedData.h"

namespace {

using A = AxisSettings;
using G = BaseGrph;
// Marks fields that a partial state leaves out, such as the data arrays, the annotations and the
// cell colors. A partial load therefore leaves the chart's own lists as they are.
constexpr auto WHOLE = StatePart::WholeOnly;
// Marks fields at the place they have in partial states only. The subsets per axis, for example,
// stand among the first fields of a whole state, but among the later ones of a partial state, and
// there only from version 3000 on. An older partial state has none, and the chart keeps its own.
constexpr auto PARTIAL = StatePart::PartialOnly;

// What a state holds for each axis, one axis after the other.
constexpr StateField<A> kAxisFields[] = {{&A::nPlottingMethod}, {&A::nUserPlottingMethod},
    {&A::nComparisonPlottingMethod}, {&A::nUserComparisonPlottingMethod}, {&A::nYScaleType}, {&A::nYExponent},
    {&A::szYAxisTitle}, {&A::nYManualLimits}, {&A::dYManualMin}, {&A::dYManualMax}, {&A::nRightYSubsets},
    {&A::nRightYScaleType}, {&A::nRightYExponent}, {&A::nRightYManualLimits}, {&A::dRightYManualMin},
    {&A::dRightYManualMax}, {&A::szRightYAxisTitle}, {&A::nHighLowVariant}, {&A::nZeroBaseline},
    {&A::nYManualSteps}, {&A::dYManualTickStep}, {&A::dYManualLabelStep}, {&A::nRightYManualSteps},
    {&A::dRightYManualTickStep}, {&A::dRightYManualLabelStep}, {&A::nRightYAxisAlwaysShown},
    {&A::nComparisonSubsets}, {&A::dYZoomMin}, {&A::dYZoomMax}, {&A::dRightYZoomMin}, {&A::dRightYZoomMax},
    {&A::nYDisplayMode}, {&A::nRightYDisplayMode}, {&A::nYAxisNegated}, {&A::nRightYAxisNegated},
    {&A::nYLabelColor}, {&A::nRightYLabelColor}, {&A::nYTicksExtended}, {&A::nRightYTicksExtended}};
// Goes through all entries of `chart.axes`, used or not, so the block has the same number of axes
// in each state. All fields of one axis come before the first field of the next; changing the
// number of axes or the field list would shift everything behind it.
void exchangeAxes(CArchive& ar, G& chart)
{
    for (A& axis : chart.axes)
        exchangeFields<kAxisFields>(ar, axis);
}

// Lets one entry of a field list stand for settings that each axis has. With several fields the
// values of one axis stay together: two fields a and b give a0, b0, a1, b1, not a0, a1, b0, b1.
// Joining two entries into one, or splitting one, therefore changes the format.
template <auto... fields>
void ofAxes(CArchive& ar, G& chart)
{
    for (A& axis : chart.axes)
        (exchange(ar, axis.*fields), ...);
}

/// Records that states hold as they lie in memory.
template <class Record>
void exchangeRecord(CArchive& ar, Record& record)
{
    // The bytes go out with the padding and the member order of the type, so any change to the
    // layout of such a record makes stored states unreadable. It suits only plain records without
    // pointers or objects such as CString.
    if (ar.IsStoring())
        ar.Write(&record, sizeof record);
    else
        ar.Read(&record, sizeof record);
}

// The additional x axes are kept in the first EXTRA_X_AXES entries of the y axes' settings, a
// bottom and a top one in each. The state holds them in pairs: bottom 0, top 0, bottom 1, top 1
// and so on.
void exchangeExtraAxes(CArchive& ar, G& chart)
{
    for (int i = 0; i < EXTRA_X_AXES; ++i) {
        A& axis = chart.axes[AxisNumber{i}];
        for (DVEXTRAAXIS* record : {&axis.stExtraXAxis, &axis.stExtraTopXAxis}) {
            exchangeRecord(ar, *record);
            // The record came in as raw bytes, so nothing in the archive guarantees that its texts
            // end. Setting the last character to 0 keeps later string functions inside the two
            // buffers; a text that fills its buffer loses its last character.
            record->title[sizeof record->title - 1] = 0;
            record->mask[sizeof record->mask - 1] = 0;
        }
    }
}

// Start and end are raw DVDATE records, start first. They share one entry in the list because
// records in this form cannot be exchanged as ordinary members.
void exchangeDaylightSaving(CArchive& ar, G& chart)
{
    exchangeRecord(ar, chart.stDaylightSavingStart);
    exchangeRecord(ar, chart.stDaylightSavingEnd);
}

// One place in the state serves two settings, and the kind of chart decides which. The object type
// must already be settled when this runs, and a state read into a chart of another kind would put
// the number into the other setting.
void exchangeKindSetting(CArchive& ar, G& chart)
{
    exchange(ar, chart.nObjectType == DVOT_GRAPH ? chart.nHorizontalBarStackedItem : chart.nXStationLabels);
}

// A shared place like the one in exchangeKindSetting, but split differently: polar graphs keep
// their start angle here, all other kinds the line between their axis bands.
void exchangeSeparator(CArchive& ar, G& chart)
{
    exchange(ar, chart.nObjectType == DVOT_PGRAPH ? chart.nStartAngle : chart.nBandSeparator);
}

void exchangeAreaBackgrounds(CArchive& ar, G& chart)
{
    for (A& axis : chart.axes) {
        // The order of this list is the order in the file. The bitmap's file name is not among
        // these values; it follows later in the list of fields, for all axes together.
        for (int* setting : {&axis.nGraphGradientStartColor, &axis.nGraphGradientEndColor,
                 &axis.nGraphGradientDirection, &axis.nGraphBitmapPlacement})
            exchange(ar, *setting);
        // A fifth entry of each axis that carries no setting. Without it the values of the second
        // axis would be read from the wrong place.
        exchangeNothing(ar);
    }
}

/// All that the oldest states hold, and those of polar graphs. The colors of the line annotations stand there
/// twice.
constexpr StateField<G> kFirstFields[] = {{&G::nFirstPointShown}, {&G::naRandomSubsetsToGraph},
    {&G::naUserRandomSubsetsToGraph}, {&G::nTableWhat}, {&G::nUserTableWhat}, {&G::naRandomPointsToGraph},
    {&G::naUserRandomPointsToGraph}, {&G::nGraphAndTable}, {&G::nUserGraphAndTable}, {&G::m_bPointXAxis},
    {&G::nPointsToGraph}, {&G::nUserPointsToGraph}, {&G::nPointScrollStartsAtEnd},
    {&G::nPointLabelOrientation}, {&G::nUserPointLabelOrientation}, {exchangeAxes},

    {&G::nGridLineControl}, {&G::nUserGridLineControl}, {&G::nXScaleType}, {&G::nXExponent},
    {&G::szXAxisTitle}, {&G::nLimitZones}, {&G::dUpperLimit}, {&G::dLowerLimit}, {&G::szUpperLimitCaption},
    {&G::szLowerLimitCaption}, {&G::m_nXLimitMode}, {&G::m_dXLimitA}, {&G::m_dXLimitB}, {&G::m_szLeftCaption},
    {&G::m_szRightCaption}, {&G::m_naVisibleSubsets}, {&G::nComparisonAsNormal},
    {&G::nUserComparisonAsNormal}, {&G::nPointsToGraphMode}, {&G::nUserPointsToGraphMode},
    {&G::nStackedMethodsLocked}, {&G::nScrollingSubsetsLocked}, {&G::nDataLabelsShown},
    {&G::nUserDataLabelsShown}, {&G::nGridInFront}, {&G::nUserGridInFront}, {&G::nXManualLimits},
    {&G::dXManualMin}, {&G::dXManualMax}, {&G::nXZoomScrollBarShown},

    {&G::szaDataLabels, 0, WHOLE}, {&G::szaXAxisAnnotationTexts, 0, WHOLE},
    {&G::szaYAxisAnnotationTexts, 0, WHOLE}, {&G::szaHorizontalLineTexts, 0, WHOLE},
    {&G::szaVerticalLineTexts, 0, WHOLE}, {&G::naHorizontalLineTypes, 0, WHOLE},
    {&G::naVerticalLineTypes, 0, WHOLE}, {&G::daXAxisAnnotationValues, 0, WHOLE},
    {&G::daYAxisAnnotationValues, 0, WHOLE}, {&G::daHorizontalLineValues, 0, WHOLE},
    {&G::daVerticalLineValues, 0, WHOLE}, {&G::dwaHorizontalLineColors, 0, WHOLE},
    {&G::dwaVerticalLineColors, 0, WHOLE}, {&G::dwaXAxisAnnotationColors, 0, WHOLE},
    {&G::dwaYAxisAnnotationColors, 0, WHOLE}, {&G::dwaHorizontalLineColors, 0, WHOLE},
    {&G::dwaVerticalLineColors, 0, WHOLE}, {&G::dwaCellColors, 0, WHOLE}, {&G::naSubsetsPerAxis, 0, WHOLE},
    {&G::naGraphAnnotationAxes, 0, WHOLE}, {&G::naHorizontalLineAxes, 0, WHOLE},
    {&G::naReserved3004, 0, WHOLE}, {&G::faAxisHeights, 0, WHOLE}, {&G::m_naViewAxes, 0, WHOLE},
    {&G::m_faViewAxisShares, 0, WHOLE}, {&G::naLegendLineAxes, 0, WHOLE}, {&G::daXData, 0, WHOLE},
    {&G::daYData, 0, WHOLE},

    {&G::nPlottingMethodsChangeable}, {&G::nHistogramItem}, {&G::nBubbleItem}, {&G::nBubbleSize},
    {&G::nDataLabelContent}, {&G::nXManualSteps}, {&G::dXManualTickStep}, {&G::dXManualLabelStep},
    {&G::nWantedPointLabels}, {&G::nAllPointsLabeledBelow}, {&G::dYNullValue}, {&G::nPointSize},
    {&G::nPointsPlusBestFitCurveItem}, {&G::nFitDegreeMinusTwo}, {&G::nSplineItem}, {&G::nCurveDensity},
    {&G::dStackedManualMax}, {&G::nReserved3407}, {&G::nShortPointLists}, {&G::naPointLabelSteps},
    {&G::naSubsetPointTypes}, {&G::naSubsetLineTypes},

    {&G::nZoomDirections}, {&G::nZoomed}, {&G::dXZoomMin}, {&G::dXZoomMax}, {&G::nLineItem}, {&G::nBarItem},
    {&G::nPointsItem}, {&G::nPointsPlusBestFitLineItem}, {&G::nAreaItem}, {&G::nStickItem},
    {&G::nLineSymbolDensity}, {&G::nPointsPlusBestFitLine2Item}, {&G::nPointsPlusBestFitCurve2Item},
    {&G::nPointsPlusSplineItem}, {&G::nPointsPlusLineItem}, {&G::nHotSpotCellLimit}, {&G::dMaxLineGap},
    {&G::dXNullValue},

    {exchangeKindSetting}, {&G::nXAxisAnnotationsAlwaysShown}, {&G::nYAxisAnnotationsAlwaysShown},
    {&G::nHorizontalLinesAlwaysShown}, {&G::nVerticalLinesAlwaysShown}, {&G::nXAxisAnnotationHotSpots},
    {&G::nYAxisAnnotationHotSpots}, {&G::nHorizontalLineHotSpots}, {&G::nVerticalLineHotSpots},
    {&G::nAxisAnnotationTextSize}, {&G::nLineAnnotationTextSize}, {&G::nHorizontalBarItem},
    {&G::nZoomReportMode}, {&G::nWaitCursorCellLimit}, {&G::nDrawingComparisonSubsets}, {&G::nXLabelsUpward},
    {&G::nLogLabelsAsPowers},

    {&G::dBarWidth}, {&G::nXDataDouble}, {&G::nYDataDouble}, {&G::nXDateMode}, {&G::nTopXSubsets},
    {&G::nTopXScaleType}, {&G::nTopXExponent}, {&G::nTopXManualLimits}, {&G::dTopXManualMin},
    {&G::dTopXManualMax}, {&G::szTopXAxisTitle}, {&G::nTopXManualSteps}, {&G::dTopXManualTickStep},
    {&G::dTopXManualLabelStep}, {&G::nTopXAxisAlwaysShown}, {&G::dTopXZoomMin}, {&G::dTopXZoomMax},

    {&G::nXAxesSwapped}, {&G::nYAxesSwapped}, {&G::nPointLabelOffset}, {&G::nXDisplayMode},
    {&G::nTopXDisplayMode}, {&G::nGridLineStyle}, {&G::nXLabelColor}, {&G::nTopXLabelColor},
    {&G::fReserved3041}, {&G::fLegendTextScale}, {&G::nXAxisNegated}, {&G::nTopXAxisNegated},
    {&G::nXTicksExtended}, {&G::nTopXTicksExtended}, {exchangeSeparator}, {&G::szLeftMarginSample},
    {&G::szTopMarginSample}, {&G::szRightMarginSample}, {&G::szBottomMarginSample}, {&G::nAutoExponents}};

/// What came later, in the order of the file.
constexpr StateField<G> kLaterFields[] = {{&G::naAxesPerBand}, {&G::nAreaOutlinesHidden},
    {&G::nCachedBitmapKept}, {shared<exchangeCursors, G>}, {&G::nRangeMarginPercent},
    {&G::nHighLowSubsetColors}, {&G::dStackedManualMin},

    {&G::nLinesBrokenAtNulls, 3000}, {&G::nStepItem, 3000}, {&G::naFitDegrees, 3000},
    {&G::nYZoomScrollBarShown, 3000}, {&G::nCustomizePrimary, 3000}, {&G::nHelpHidden, 3000},
    {&G::szHelpFile, 3000}, {&G::naSubsetsPerAxis, 3000, PARTIAL}, {&G::faAxisHeights, 3000, PARTIAL},
    {&G::m_naViewAxes, 3000, PARTIAL}, {&G::m_faViewAxisShares, 3000, PARTIAL},

    {ofAxes<&A::szYLabelMask>, 3000}, {ofAxes<&A::szRightYLabelMask>, 3000}, {&G::szXLabelMask, 3000},
    {&G::szTopXLabelMask, 3000}, {&G::nMax3DPoints, 3000}, {&G::nTitleHotSpots, 3000},
    {&G::nTopLineHotSpots, 3000}, {&G::nBottomLineHotSpots, 3000}, {&G::nAxisHotSpots, 3000},
    {&G::nAxisTitleHotSpots, 3000}, {&G::nAppendWithoutRedraw, 3000}, {&G::nPointMarkSize, 3000},
    {&G::nLegendLocation, 3000}, {&G::nFitXFromMinimum, 3000}, {&G::nConstantSubsetsIgnored, 3000},
    {&G::nCharacterSet, 3000}, {&G::nReserved2928, 3000}, {&G::nDataTableUsesLabelMasks, 3000},
    {&G::nReserved3088, 3000}, {&G::nZManualLimits, 3000}, {&G::dZManualMin, 3000}, {&G::dZManualMax, 3000},
    {&G::dZManualLabelStep, 3000}, {&G::nContourLinesItem, 3000}, {&G::nContourColorsItem, 3000},
    {&G::nContourLabelDensity, 3000}, {&G::nRibbonItem, 3000}, {&G::nStepsFromMinimum, 3000},
    {ofAxes<&A::nYFractionLabels>, 3000}, {ofAxes<&A::nRightYFractionLabels>, 3000},
    {&G::nXDateInterval, 3000}, {&G::nXDateValuesPerDay, 3000},

    {&G::dXStartTime, 3000}, {&G::dXEndTime, 3000}, {&G::nXTradingHoursOnly, 3000},
    {&G::nLogMinorTickDecades, 3000}, {&G::naGraphAnnotationHotSpotFlags, 3000},
    {shared<exchangeClipMargin, G>, 3000}, {&G::nXDateWeekendsSkipped, 3000},
    {shared<exchangePageSwitches, G>, 3000}, {&G::nAnyTableItem, 3000}, {&G::nMaxDataPrecision, 3000},
    {&G::nMinPointSize, 3000}, {shared<exchangeSwatches, G>, 3000},

    {&G::naSubsetPlottingMethods, 3001}, {&G::nPointThinning, 3002}, {&G::nBottomEdgeTicks, 3002},
    {&G::nTopEdgeTicks, 3002}, {&G::m_nStateReserved, 3002}, {&G::nStacksFloating, 3002},
    {ofAxes<&A::nLeftEdgeTicks, &A::nRightEdgeTicks>, 3002}, {&G::nBarWidthPixels, 3002},

    {&G::nContourColorBarShown, 3003}, {&G::szaContourColorBarLabels, 3003}, {&G::nFixedFonts, 3004},
    {&G::nBandSeparatorsDraggable, 3004}, {&G::nDaylightSavingApplied, 3005}, {&G::nYLabelsVertical, 3006},
    {&G::nOutlineColor, 3007}, {&G::nHatchBackColor, 3007}, {&G::naSubsetHatches, 3007},
    {&G::naCellHatches, 3007},

    {&G::nExponentsRescaleData, 3009}, {&G::dPlotAreaLeftInset, 3009}, {&G::dPlotAreaRightInset, 3009},
    {&G::dYLabelRoom, 3009}, {&G::nRotatedTitleSizeKept, 3010}, {&G::nYLabelHotSpots, 3010},
    {&G::nXLabelHotSpots, 3010}, {&G::fPlotAreaAspectRatio, 3011}, {&G::nSymbolTipsOnPoint, 3011},

    {exchangeExtraAxes, 3012}, {exchangeDaylightSaving, 3012}, {&G::nSecondsShown, 3012},

    {&G::nBorderStyle, 3013}, {&G::nPlotUnclipped, 3013}, {&G::nXDateLabelLayout, 3014},
    {&G::nXHourLabelForm, 3014}, {&G::nXWeekdayLabelForm, 3014}, {&G::nXMonthLabelForm, 3014},
    {&G::fAxisTitleTextScale, 3016}, {&G::fLabelTextScale, 3016}, {&G::fPromptTextScale, 3016},
    {&G::fTopLineTextScale, 3016}, {&G::fBottomLineTextScale, 3016},

    {ofAxes<&A::nYZoomPercent, &A::nYScrollPercent, &A::nRightYZoomPercent, &A::nRightYScrollPercent>, 3017},
    {&G::nTextSeparator, 3017},

    {exchangeTables<0, 1, G>, 3018}, {&G::nSymbolPositionsKept, 3019}, {&G::nSubsetOrderKept, 3019},
    {&G::nLineSamplesAsLines, 3019}, {&G::nSymbolSamplesUnboxed, 3019}, {&G::nBarsFloating, 3019},
    {&G::nLegendStyle, 3020}, {&G::nReserved2976, 3020}, {&G::nPlotClipMargin, 3020},
    {&G::nAxesSeparated, 3020},

    {ofAxes<&A::szaReserved3150>, 3020}, {&G::nPromptAtRight, 3021}, {&G::nAxisGapPercent, 3021},
    {&G::nZoomBoxFilled, 3023}, {&G::naCellColorSubsets, 3023}, {&G::nBarWidthFixed, 3023},
    {&G::naCellPointTypeSubsets, 3023}, {&G::naCellPointTypes, 3023}, {&G::nTickLineStyle, 3023},
    {&G::nTickColor, 3023},

    {exchangeTables<1, MAX_TABLES, G>, 3024}, {&G::fPointsEndMargin, 3025}, {&G::fAreasEndMargin, 3025},
    {&G::fBarsEndMargin, 3025}, {&G::nLeftMargin, 3026}, {&G::nRightMargin, 3026}, {&G::nTopMargin, 3026},
    {&G::nBottomMargin, 3026},

    {&G::nPieShadowOffsetX, 3027}, {&G::nPieShadowOffsetY, 3027}, {&G::nPieShadowLayers, 3027},
    {&G::nPieShadowWidth, 3027}, {&G::nGraphAnnotationPlacement, 3027}, {&G::nShowTableAnnotations, 3027},
    {&G::nLegendShown, 3027}, {&G::nActiveQuickStyle, 3027}, {&G::nQuickStylesItem, 3027},
    {&G::nViewingStyleItem, 3027}, {&G::nFontSizeItem, 3027}, {&G::nDataPrecisionItem, 3027},
    {&G::nDataShadowsItem, 3027}, {&G::nSeparatorItem, 3027}, {&G::nMaximizeItem, 3027},
    {&G::nCustomizeItem, 3027}, {&G::nExportItem, 3027}, {&G::nHelpItem, 3027}, {&G::nGridOptionsItem, 3027},
    {&G::nPlottingMethodItem, 3027}, {&G::nGridInFrontItem, 3027}, {&G::nComparisonAsNormalItem, 3027},
    {&G::nMarkDataPointsItem, 3027}, {&G::nShowAnnotationsItem, 3027}, {&G::nUndoZoomItem, 3027},
    {&G::nGraphAndTableItem, 3027}, {&G::nPointLabelOrientationItem, 3027}, {&G::nTableWhatItem, 3027},
    {&G::nDataLabelsShownItem, 3027}, {&G::nBorderStyleItem, 3027}, {&G::nLegendShownItem, 3027},
    {&G::nLegendStyleItem, 3027}, {&G::nShowTableAnnotationsItem, 3027}, {&G::nAxesSeparatedItem, 3027},
    {&G::nFixedFontsItem, 3027}, {&G::nYTicksExtendedItem, 3027}, {&G::nXTicksExtendedItem, 3027},
    {&G::nModalDialogs, 3027}, {&G::nTopmostDialogs, 3027}, {&G::nCloseOnDeactivate, 3027},

    {&G::nDeskGradientStartColor, 3029}, {&G::nDeskGradientEndColor, 3029},
    {&G::nDeskGradientDirection, 3029}, {&G::nDeskBitmapPlacement, 3029}, {skipHandle<G>, 3029},
    {exchangeAreaBackgrounds, 3029}, {&G::nTableGradientStartColor, 3029}, {&G::nTableGradientEndColor, 3029},
    {&G::nTableGradientDirection, 3029}, {&G::nTableBitmapPlacement, 3029}, {skipHandle<G>, 3029},
    {&G::nPngTransparent, 3029}, {&G::nPngTransparentColor, 3029}, {&G::nPngInterlaced, 3029},
    {&G::nJpegQuality, 3029}, {&G::szDeskBitmap, 3029}, {ofAxes<&A::szGraphBitmap>, 3029},
    {&G::szTableBitmap, 3029},

    {&G::nBitmapsAndGradientsItem, 3030}, {&G::nBitmapsAndGradients, 3030}, {&G::nPrintStyleGroup, 3032},
    {&G::szDataTableSample, 3033}, {&G::szPointLabelSample, 3033}, {&G::nPartialScrollRepaint, 3034},
    {shared<exchangeSuffixes, G>, 3034}, {&G::dYLabelDistance, 3035}, {&G::dXLabelRoom, 3035},
    {&G::dXLabelDistance, 3035}, {&G::dGraphAnnotationSymbolScale, 3035}, {&G::nRangesFromView, 3035},

    {&G::naLabelAngles, 4003}, {&G::nLabelWideningPasses, 4003}, {&G::naLabelsAvoidSubset, 4004},
    {&G::nGraphAnnotationsDraggable, 4004},

    {&G::nExportFormat, 4005}, {&G::nExportDestination, 4005}, {&G::szExportFileName, 4005},
    {&G::nExportSizeUnit, 4005}, {&G::szExportWidth, 4005}, {&G::szExportHeight, 4005},
    {&G::nGraphAnnotationBackColor, 4006},

    {&G::dXZoomBoxMin, 4008}, {&G::dXZoomBoxMax, 4008}, {&G::dYZoomBoxMin, 4008}, {&G::dYZoomBoxMax, 4008},
    {&G::dRightYZoomBoxMin, 4008}, {&G::dRightYZoomBoxMax, 4008}, {&G::dTopXZoomBoxMin, 4008},
    {&G::dTopXZoomBoxMax, 4008}, {&G::nDataTableMinTextSize, 4009}, {&G::fDataTableTextScale, 4010},

    {&G::nMouseWheelMode, 4011}, {&G::nStateReserved2, 4011}, {&G::nXMaxIntervals, 4011},
    {&G::nTopXMaxIntervals, 4011}, {&G::nStateReserved3, 4011},
    {ofAxes<&A::nYMaxIntervals, &A::nRightYMaxIntervals, &A::nYWholeSteps, &A::nRightYWholeSteps>, 4011},
    {&G::nXWholeSteps, 4011}, {&G::nTopXWholeSteps, 4011}, {&G::nZWholeSteps, 4011}, {&G::nLineShadows, 4011},
    {&G::nMinShadedBarWidth, 4011}, {&G::nTextEffect, 4011}, {&G::nDarkTextEmbossed, 4011},
    {&G::nPointLabelLines, 4011}, {&G::fDataTableTextScale, 4011}};

// Hands each axis the exponent found in the loaded settings. It has to run after all fields are
// in, since it works from the chart and not from the archive.
void loadExponents(G& chart, bool partial)
{
    // The powers of the subsets belong to the data. A whole state replaces the data, so they go; a
    // partial one leaves the data in place, and the powers with them.
    if (!partial) {
        chart.xSubsetPowers.clear();
        chart.ySubsetPowers.clear();
    }
    // The first pass visits the bottom and top x axis, the second the left and right side of each
    // of the MAX_AXES y axes, which makes 2 + 2 * MAX_AXES calls of `load`.
    for (const bool x : {true, false})
        forEachAxis(x, [&](DataAxis axis) {
            labelExponentOf(HostData(chart), axis).load(exponentPartsFound(chart, axis), !partial);
        });
}

/// States of polar graphs leave these settings alone where they don't hold them.
void setLookOfOldGraphs(G& chart, std::uint32_t version)
{
    // The state held no such colors yet, so without this the chart would keep those it had before
    // loading. The same reason holds for the legend style below.
    if (version < 3007)
        chart.nOutlineColor = chart.nHatchBackColor = -1;
    if (version < 3020)
        chart.nLegendStyle = LegendStyle::TextsBelow;
    // Unlike the tests above, this one also corrects what a newer state brought: a gap of 0 or 300
    // percent stays, -1 or 301 becomes 100.
    if (version < 3021 || chart.nAxisGapPercent < 0 || chart.nAxisGapPercent > 300)
        chart.nAxisGapPercent = 100;
}

// Counterpart of `load`: the three parts must be written in the order in which they are read
// there.
void store(CArchive& ar, G& chart, bool partial)
{
    // The call names the base class on purpose. Without the qualifier it would reach
    // BaseGrph::SerializeFixedPart, which calls this function again, without end.
    chart.RBaseEnt::SerializeFixedPart(ar, partial);
    exchangeFields<kFirstFields>(ar, chart, partial);
    chart.SerializeLater(ar, partial);
}

/// What a chart knows of its settings and data says nothing about those of a state.
void forgetPast(G& chart, bool partial)
{
    // These first four are reset for partial states as well, because new settings alone are enough
    // to make them stale.
    chart.m_bCountsAsZData = 0;
    chart.m_zoomedShares.reset();
    chart.unzoomedPoints.reset();
    chart.bMouseValuesShown = 0; // until the mouse moves over what comes in
    // Notes what the chart's own data are before the lines below wipe the sources. A note that
    // already exists wins; otherwise the present subset count and statistic codes make one. Moving
    // this below the resets would record an empty list of codes.
    const auto ownData =
        chart.statistics.ownData.value_or(AppendedStatistics::OwnData{chart.nSubsets, chart.statisticCodes});
    chart.statistics = {};
    // After a partial load the old data are still there, so the note about them stays valid. With
    // a whole state it would describe data that are being replaced.
    if (partial)
        chart.statistics.ownData = ownData;
    chart.statisticCodes.RemoveAll();
    // The record of generated data goes only when the data themselves are replaced.
    if (!partial)
        chart.generatedBy.reset();
}

// Reads in the order of `store`, with derived values last. The chart is changed as the reading
// goes on; nothing here restores the former settings if the archive ends early or throws.
void load(CArchive& ar, G& chart, bool partial)
{
    // Has to come before the first read, while the subset count and the statistic codes are still
    // those of the chart's present data.
    forgetPast(chart, partial);
    chart.RBaseEnt::SerializeFixedPart(ar, partial);
    // The oldest states of polar graphs begin with the same part twice.
    if (ar.version == 0 && chart.nObjectType == DVOT_PGRAPH)
        chart.RBaseEnt::SerializeFixedPart(ar, partial);
    // States of this version end for us after the base part. The x/y settings stay as they were,
    // and neither exponents nor dates are derived, but forgetPast has already taken effect.
    if (ar.version == FORGOTTEN_VERSION)
        return;
    // Where a list appears twice, as the colors of the line annotations do, both copies are read
    // and the second one remains.
    exchangeFields<kFirstFields>(ar, chart, partial);
    chart.SerializeLater(ar, partial);
    // Follows SerializeLater because that call can still change settings that concern exponents,
    // such as nExponentsRescaleData for states before 3009. It also runs for version 0, which has
    // no later fields.
    loadExponents(chart, partial);
    // X values arrive with whole states only, so after a partial load there is nothing new to look
    // through.
    if (!partial)
        recognizeDates(chart, chart.xValues());
}

} // namespace

// Gives settings that a state is too old to hold a fixed value, so that the result does not depend
// on what the chart showed before. It must run after the fields are read, since it looks at the
// loaded exponents. A state of version 3016, for instance, passes the first test untouched, but
// gets the text separator, the widening passes and the background color.
void setDefaultsOfOldStates(G& chart, std::uint32_t version)
{
    // True when the state is older than the version that brought a setting: for 3009 a state of
    // 3007 lacks it, one of 3009 has it.
    const auto missing = [version](std::uint32_t since) { return version < since; };
    if (missing(3009)) {
        // The field itself exists from version 3000 on, so for states from 3000 up to 3009 this
        // replaces the value that was just read.
        chart.nCustomizePrimary = 1;
        // A single exponent other than 0 on any axis is enough. If only the second y axis has one,
        // say 3, the x test gives false and the loop turns it to true at that axis.
        bool rescaled = chart.nXExponent || chart.nTopXExponent;
        for (const A& axis : chart.axes)
            rescaled = rescaled || axis.nYExponent || axis.nRightYExponent;
        // The flag is only ever switched on here. When all exponents are 0, it keeps the value the
        // chart had before loading.
        if (rescaled)
            chart.nExponentsRescaleData = 1;
    }
    if (missing(3017))
        chart.nTextSeparator = '|';
    // Tables came in two steps, one group with version 3018 and the other with 3024. A state from
    // between holds only the first group, which is why the version is passed on instead of a yes
    // or no.
    resetMissingTables(chart, version);
    if (missing(4003))
        chart.nLabelWideningPasses = 35;
    if (missing(4006))
        chart.nGraphAnnotationBackColor = DEFAULT_COLOR;
}

// None of these switches is in the field lists, so a load would otherwise leave them as the chart
// had them. A host that wants to replace labels has to ask for it again after loading.
void offerNoLabels(G& chart)
{
    for (A& axis : chart.axes)
        axis.nYLabelsOffered = axis.nRightYLabelsOffered = 0;
    chart.nXLabelsOffered = chart.nTopXLabelsOffered = 0;
}

// Exchanges the later fields and, when loading, finishes the settings that depend on the version.
// Both `store` and `load` call it directly after the first fields.
void BaseGrph::SerializeLater(CArchive& ar, bool partial)
{
    // Version 0 ends with the first fields. Returning here also skips the defaults below, so
    // settings that came later keep the values the chart has.
    if (ar.IsLoading() && ar.version == 0)
        return;
    // A state holds a field from the version beside it onward. The text scale of the data table is
    // listed for 4010 and again for 4011: a state of 4010 has it once, one of 4011 twice, and the
    // last value read counts.
    exchangeFields<kLaterFields>(ar, *this, partial);
    // What follows repairs loaded settings; saving must not change the chart.
    if (ar.IsStoring())
        return;
    // Comes after the exchange because some defaults override values that were read, and the test
    // for exponents needs the loaded ones.
    setDefaultsOfOldStates(*this, ar.version);
    setLookOfOldGraphs(*this, ar.version);
    offerNoLabels(*this);
}

void BaseGrph::SerializeFixedPart(CArchive& ar, bool partial)
{
    if (ar.IsLoading())
        return load(ar, *this, partial);
    store(ar, *this, partial);
}

// Measures the counts against the longest of the four x and y arrays, since a chart may fill the
// float or the double ones, and x can be shorter than y. A category graph with 4 subsets of 100
// points in floats has 100 x values and 400 y values, so 400 is passed on. Empty arrays count as
// 0, and z values are not considered.
bool BaseGrph::HasCredibleCounts() const
{
    // The braces select the overload of std::max for a list, which needs all four sizes to have
    // the same type.
    return CountsFit(
        std::max({faXData.GetSize(), faYData.GetSize(), daXData.GetSize(), daYData.GetSize()}), 10'000'000);
}
