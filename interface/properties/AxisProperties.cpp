#include "interface/properties/Fields.h"
#include "interface/properties/Rules.h"
#include "interface/properties/Tables.h"

// What a host can set for one of the six y axes, the working axis.

namespace properties {
namespace {

using S = AxisSettings;

// clang-format off
constexpr Property kProperties[] = {
    {DVP_nPROP2118,                     atArea<&S::nGraphBitmapHandle>},
    {DVP_nPROP2692,                     atArea<&S::nGraphGradientStartColor>},
    {DVP_nPROP2693,                     atArea<&S::nGraphGradientEndColor>},
    {DVP_nPROP2694,                     atArea<&S::nGraphGradientDirection>},
    {DVP_szPROP2695,                    atArea<&S::szGraphBitmap>, cutTo(100), forgetGraphBitmap},
    {DVP_nPROP2696,                     atArea<&S::nGraphBitmapPlacement>},
    {DVP_szPROP3005,                    at<&S::szYAxisTitle>, cutTo(64)},
    {DVP_nCOMPARISONPLOTTINGMETHOD,     at<&S::nComparisonPlottingMethod>},
    {DVP_nUSERCOMPARISONPLOTTINGMETHOD, at<&S::nUserComparisonPlottingMethod>},
    {DVP_nPROP3021,                     at<&S::nHighLowVariant>},
    {DVP_nPROP3027,                     at<&S::nYDisplayMode>},
    {DVP_nPROP3028,                     at<&S::nRightYDisplayMode>},
    {DVP_nPROP3033,                     at<&S::nYAxisNegated>},
    {DVP_nPROP3034,                     at<&S::nRightYAxisNegated>},
    {DVP_nPROP3035,                     at<&S::nYExponentPreset>},
    {DVP_nPROP3036,                     at<&S::nYLabelColor>},
    {DVP_nPROP3037,                     at<&S::nRightYLabelColor>},
    {DVP_nPROP3040,                     at<&S::nYExponent>},
    {DVP_nPROP3043,                     at<&S::nYTicksExtended>},
    {DVP_nPROP3044,                     at<&S::nRightYTicksExtended>},
    {DVP_nPROP3045,                     at<&S::nYScaleType>},
    {DVP_nPROP3050,                     at<&S::nYManualLimits>},
    {DVP_dPROP3055,                     at<&S::dYManualMin>},
    {DVP_dPROP3060,                     at<&S::dYManualMax>},
    {DVP_szPROP3071,                    at<&S::szYLabelMask>, cutTo(48)},
    {DVP_szPROP3072,                    at<&S::szRightYLabelMask>, cutTo(48)},
    {DVP_nPLOTTINGMETHOD,               at<&S::nPlottingMethod>, refuseLockedStacking},
    {DVP_nPROP3093,                     at<&S::nYFractionLabels>},
    {DVP_nPROP3094,                     at<&S::nRightYFractionLabels>},
    {DVP_nUSERPLOTTINGMETHOD,           at<&S::nUserPlottingMethod>, refuseLockedStacking},
    {DVP_nPROP3106,                     at<&S::nLeftEdgeTicks>},
    {DVP_nPROP3107,                     at<&S::nRightEdgeTicks>},
    {DVP_nCOMPARISONSUBSETS,            at<&S::nComparisonSubsets>},
    {DVP_nPROP3143,                     at<&S::nYZoomPercent>},
    {DVP_nPROP3144,                     at<&S::nYScrollPercent>},
    {DVP_nPROP3145,                     at<&S::nRightYZoomPercent>},
    {DVP_nPROP3146,                     at<&S::nRightYScrollPercent>},
    {DVP_szaPROP3150,                   at<&S::szaReserved3150>, cells(10), cutTo(255)},
    {DVP_nPROP3160,                     at<&S::nYLabelsOffered>},
    {DVP_nPROP3161,                     at<&S::nRightYLabelsOffered>},
    {DVP_nPROP3179,                     atArea<&S::nYWholeSteps>},
    {DVP_nPROP3180,                     atArea<&S::nRightYWholeSteps>},
    {DVP_nPROP3183,                     atArea<&S::nYMaxIntervals>},
    {DVP_nPROP3184,                     atArea<&S::nRightYMaxIntervals>},
    {DVP_nPROP3225,                     at<&S::nRightYSubsets>},
    {DVP_nPROP3230,                     at<&S::nRightYScaleType>},
    {DVP_nPROP3235,                     at<&S::nRightYExponentPreset>},
    {DVP_nPROP3240,                     at<&S::nRightYManualLimits>},
    {DVP_dPROP3245,                     at<&S::dRightYManualMin>},
    {DVP_dPROP3250,                     at<&S::dRightYManualMax>},
    {DVP_szPROP3255,                    at<&S::szRightYAxisTitle>, cutTo(64)},
    {DVP_nPROP3256,                     at<&S::nRightYExponent>},
    {DVP_nPROP3261,                     at<&S::nZeroBaseline>},
    {DVP_nPROP3262,                     at<&S::nYManualSteps>},
    {DVP_dPROP3263,                     at<&S::dYManualTickStep>},
    {DVP_dPROP3264,                     at<&S::dYManualLabelStep>},
    {DVP_nPROP3265,                     at<&S::nRightYManualSteps>},
    {DVP_dPROP3266,                     at<&S::dRightYManualTickStep>},
    {DVP_dPROP3267,                     at<&S::dRightYManualLabelStep>},
    {DVP_nPROP3286,                     at<&S::nRightYAxisAlwaysShown>},
    {DVP_stPROP3693,                    at<&S::stExtraXAxis>, endTexts},
    {DVP_stPROP3694,                    at<&S::stExtraTopXAxis>, endTexts},
};
// clang-format on

} // namespace

std::span<const Property> axisProperties()
{
    return kProperties;
}

} // namespace properties
