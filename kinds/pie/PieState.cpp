/*
 * Carries the settings of a pie to and from an archive. SerializeFixedPart lets the base class go
 * first, then walks one table of fields, and after loading puts in what older versions imply. The
 * version of the archive decides how much of this applies. While the table is exchanged, a guard
 * object on the stack keeps the leader color in step with the quick style, which may change on the
 * way.
 */
#include "entity/KindState.h"
#include "entity/QuickStyles.h"
#include "kinds/pie/PieChart.h"

namespace {

using P = PieChart;

// The mode passes through a plain int, so one function serves both storing and loading. A number
// other than 1 and 2, such as 7 from a damaged state, turns into Default, so that no value outside
// the enumeration reaches the chart.
void exchangeSliceMode(CArchive& ar, P& chart)
{
    int mode = static_cast<int>(chart.nUserSliceMode);
    exchange(ar, mode);
    chart.nUserSliceMode = mode == 1 || mode == 2 ? static_cast<SliceMode>(mode) : SliceMode::Default;
}

// Rows follow the order of the stored state, with version numbers that rise towards the end. A new
// setting therefore goes last with a newer number; a row put in between would shift what existing
// states hold behind it. That is also why the tables take two rows: the first one belongs to 3018,
// the others to 3024.
constexpr StateField<P> kFields[] = {
    {&P::nGroupPercentage},
    {&P::nUserGroupPercentage},
    {&P::nSliceLabelType},
    {&P::nUserSliceLabelType},
    {exchangeSliceMode},
    {&P::SlicesToChart},
    {&P::SlicesToExplode},
    {&P::nDoubleClickExplodes},
    {&P::nCachedBitmapKept},
    {shared<exchangeCursors, P>},
    {&P::nCustomizePrimary, 3000},
    {&P::nHelpHidden, 3000},
    {&P::szHelpFile, 3000},
    {&P::nCharacterSet, 3000},
    {&P::nReserved2928, 3000},
    {shared<exchangePageSwitches, P>, 3000},
    {&P::nMaxDataPrecision, 3000},
    {shared<exchangeSwatches, P>, 3000},
    {&P::nFixedFonts, 3004},
    {&P::nHatchBackColor, 3007},
    {&P::naSubsetHatches, 3007},
    {&P::nBorderStyle, 3013},
    {&P::fLabelTextScale, 3016},
    {&P::fTopLineTextScale, 3016},
    {&P::fBottomLineTextScale, 3016},
    {&P::nTextSeparator, 3017},
    {exchangeTables<0, 1, P>, 3018},
    {&P::nSymbolPositionsKept, 3019},
    {&P::nLineSamplesAsLines, 3019},
    {&P::nSymbolSamplesUnboxed, 3019},
    {&P::nLegendStyle, 3020},
    {&P::nReserved2976, 3020},
    {&P::nHatchesInColor, 3022},
    {&P::nSliceLabelContent, 3022},
    {&P::nPieLegendShown, 3022},
    {exchangeTables<1, MAX_TABLES, P>, 3024},
    {&P::nFirstSliceAngle, 3024},
    {&P::nLeftMargin, 3026},
    {&P::nRightMargin, 3026},
    {&P::nTopMargin, 3026},
    {&P::nBottomMargin, 3026},
    {&P::nLegendLocation, 3027},
    {&P::nModalDialogs, 3027},
    {&P::nTopmostDialogs, 3027},
    {&P::nCloseOnDeactivate, 3027},
    {&P::nPieShadowOffsetX, 3027},
    {&P::nPieShadowOffsetY, 3027},
    {&P::nPieShadowLayers, 3027},
    {&P::nPieShadowWidth, 3027},
    {&P::nShowTableAnnotations, 3027},
    {&P::nLegendShown, 3027},
    {&P::nActiveQuickStyle, 3027},
    {&P::nQuickStylesItem, 3027},
    {&P::nViewingStyleItem, 3027},
    {&P::nFontSizeItem, 3027},
    {&P::nDataPrecisionItem, 3027},
    {&P::nDataShadowsItem, 3027},
    {&P::nSeparatorItem, 3027},
    {&P::nMaximizeItem, 3027},
    {&P::nCustomizeItem, 3027},
    {&P::nExportItem, 3027},
    {&P::nHelpItem, 3027},
    {&P::nSliceLabelTypeItem, 3027},
    {&P::nGroupPercentageItem, 3027},
    {&P::nBorderStyleItem, 3027},
    {&P::nLegendShownItem, 3027},
    {&P::nLegendStyleItem, 3027},
    {&P::nShowTableAnnotationsItem, 3027},
    {&P::nFixedFontsItem, 3027},
    {&P::fLegendTextScale, 3027},
    {&P::nNoShadowIn3D, 3027},
    {&P::nDeskGradientStartColor, 3029},
    {&P::nDeskGradientEndColor, 3029},
    {&P::nDeskGradientDirection, 3029},
    {&P::nDeskBitmapPlacement, 3029},
    {skipHandle<P>, 3029},
    {ofFirstAxis<&AxisSettings::nGraphGradientStartColor, P>, 3029},
    {ofFirstAxis<&AxisSettings::nGraphGradientEndColor, P>, 3029},
    {ofFirstAxis<&AxisSettings::nGraphGradientDirection, P>, 3029},
    {ofFirstAxis<&AxisSettings::nGraphBitmapPlacement, P>, 3029},
    {skipHandle<P>, 3029},
    {&P::nPngTransparent, 3029},
    {&P::nPngTransparentColor, 3029},
    {&P::nPngInterlaced, 3029},
    {&P::nJpegQuality, 3029},
    {&P::szDeskBitmap, 3029},
    {ofFirstAxis<&AxisSettings::szGraphBitmap, P>, 3029},
    {&P::nBitmapsAndGradientsItem, 3030},
    {&P::nBitmapsAndGradients, 3030},
    {&P::nPrintStyleGroup, 3032},
    {&P::nExportFormat, 4005},
    {&P::nExportDestination, 4005},
    {&P::szExportFileName, 4005},
    {&P::nExportSizeUnit, 4005},
    {&P::szExportWidth, 4005},
    {&P::szExportHeight, 4005},
    {&P::nSliceLabelRoom, 4009},
    {&P::nMouseWheelMode, 4011},
    {&P::nStateReserved2, 4011},
    {&P::nLineShadows, 4011},
    {&P::nMinShadedBarWidth, 4011},
    {&P::nTextEffect, 4011},
    {&P::nDarkTextEmbossed, 4011},
};

/// The states of pies hold a quick style, but not its color for leader lines. Those that have it follow the
/// style, also where a damaged state ends behind it.
class LeadersOfStyle {
public:
    // The comparison has to come before the exchange: once another quick style is loaded, nobody
    // can tell whether the old color was that of the old style or one chosen by hand.
    explicit LeadersOfStyle(P& pie) : m_pie(pie), m_haveItsColor(pie.nTickColor == quickStyleTickColor(pie))
    {}
    // A destructor does this because it also runs when an exception leaves the exchange halfway.
    ~LeadersOfStyle()
    {
        // A color that differed from the style's stays as it is. When storing, the style has not
        // changed, so the same color is set again.
        if (m_haveItsColor)
            m_pie.nTickColor = quickStyleTickColor(m_pie);
    }
    // A copy would set the color a second time when it goes.
    LeadersOfStyle(const LeadersOfStyle&) = delete;
    LeadersOfStyle& operator=(const LeadersOfStyle&) = delete;

private:
    P& m_pie;
    bool m_haveItsColor;
};

/// What older states mean by not holding a setting.
void setDefaultsOfOldStates(P& chart, std::uint32_t version)
{
    // The table holds this field from 3007 on, so an older state says nothing about it and the
    // chart would keep its value from before loading.
    if (version < 3007)
        chart.nHatchBackColor = -1;
    // Here the table has the field from 3000 on, so for versions 3000 to 3008 this replaces a
    // value that was just read.
    if (version < 3009)
        chart.nCustomizePrimary = 1;
    if (version < 3017)
        chart.nTextSeparator = '|';
    resetMissingTables(chart, version);
}

} // namespace

void PieChart::SerializeFixedPart(CArchive& ar, bool partial)
{
    RBaseEnt::SerializeFixedPart(ar, partial);
    // A state of version 1 has nothing beyond the base part, so neither the table nor the defaults
    // are applied.
    if (ar.version == 1)
        return;
    // Must stand before the exchange, to see the old style, and lives to the end of the function,
    // to see the new one.
    const LeadersOfStyle leaders(*this);
    exchangeFields<kFields>(ar, *this);
    // Defaults are for loading; while storing they would change the chart that is being saved.
    if (!ar.IsStoring())
        setDefaultsOfOldStates(*this, ar.version);
}
