/*
 * Lists the settings that each y axis holds for itself, one row for each property id. Rows built
 * with at lead to the entry of the working axis, so what a host reads or writes depends on
 * nWorkingAxis at the time of the call. Rows built with atArea go through areaAxis instead, which
 * stays on the first axis for a polar graph. Some rows add a rule, such as keepOnFirstAxis with
 * the member of AppendedStatistics that it concerns. As in the other tables, the rows only
 * describe, and the work is done by the exported functions that look them up.
 */
#include "interface/properties/Fields.h"
#include "interface/properties/Rules.h"
#include "interface/properties/Tables.h"
#include "talvordl.h"

// What a host can set for one of the six y axes, the working axis.

namespace properties {
namespace {

using S = AxisSettings;
using Before = AppendedStatistics;

// clang-format off
constexpr Property kProperties[] = {
    {DVP_nGRAPHBITMAPHANDLE,            atArea<&S::nGraphBitmapHandle>},
    {DVP_nGRAPHGRADIENTSTARTCOLOR,      atArea<&S::nGraphGradientStartColor>},
    {DVP_nGRAPHGRADIENTENDCOLOR,        atArea<&S::nGraphGradientEndColor>},
    {DVP_nGRAPHGRADIENTDIRECTION,       atArea<&S::nGraphGradientDirection>},
    {DVP_szGRAPHBITMAP,                 atArea<&S::szGraphBitmap>, cutTo(100), forgetGraphBitmap},
    {DVP_nGRAPHBITMAPPLACEMENT,         atArea<&S::nGraphBitmapPlacement>},
    {DVP_szYAXISTITLE,                  at<&S::szYAxisTitle>, cutTo(64)},
    {DVP_nCOMPARISONPLOTTINGMETHOD,     at<&S::nComparisonPlottingMethod>},
    {DVP_nUSERCOMPARISONPLOTTINGMETHOD, at<&S::nUserComparisonPlottingMethod>},
    {DVP_nHIGHLOWVARIANT,               at<&S::nHighLowVariant>},
    {DVP_nYDISPLAYMODE,                 at<&S::nYDisplayMode>},
    {DVP_nRIGHTYDISPLAYMODE,            at<&S::nRightYDisplayMode>},
    {DVP_nYAXISNEGATED,                 at<&S::nYAxisNegated>},
    {DVP_nRIGHTYAXISNEGATED,            at<&S::nRightYAxisNegated>},
    {DVP_nYEXPONENTPRESET,              at<&S::nYExponentPreset>},
    {DVP_nYLABELCOLOR,                  at<&S::nYLabelColor>},
    {DVP_nRIGHTYLABELCOLOR,             at<&S::nRightYLabelColor>},
    {DVP_nYEXPONENT,                    at<&S::nYExponent>, writeExponent},
    {DVP_nYTICKSEXTENDED,               at<&S::nYTicksExtended>},
    {DVP_nRIGHTYTICKSEXTENDED,          at<&S::nRightYTicksExtended>},
    {DVP_nYSCALETYPE,                   at<&S::nYScaleType>},
    {DVP_nYMANUALLIMITS,                at<&S::nYManualLimits>},
    {DVP_dYMANUALMIN,                   at<&S::dYManualMin>},
    {DVP_dYMANUALMAX,                   at<&S::dYManualMax>},
    {DVP_szYLABELMASK,                  at<&S::szYLabelMask>, cutTo(48)},
    {DVP_szRIGHTYLABELMASK,             at<&S::szRightYLabelMask>, cutTo(48)},
    {DVP_nPLOTTINGMETHOD,               at<&S::nPlottingMethod>, refuseLockedStacking},
    {DVP_nYFRACTIONLABELS,              at<&S::nYFractionLabels>},
    {DVP_nRIGHTYFRACTIONLABELS,         at<&S::nRightYFractionLabels>},
    {DVP_nUSERPLOTTINGMETHOD,           at<&S::nUserPlottingMethod>, refuseLockedStacking},
    {DVP_nLEFTEDGETICKS,                at<&S::nLeftEdgeTicks>},
    {DVP_nRIGHTEDGETICKS,               at<&S::nRightEdgeTicks>},
    {DVP_nCOMPARISONSUBSETS,            at<&S::nComparisonSubsets>, keepOnFirstAxis<&Before::comparisonSubsets>},
    {DVP_nYZOOMPERCENT,                 at<&S::nYZoomPercent>},
    {DVP_nYSCROLLPERCENT,               at<&S::nYScrollPercent>},
    {DVP_nRIGHTYZOOMPERCENT,            at<&S::nRightYZoomPercent>},
    {DVP_nRIGHTYSCROLLPERCENT,          at<&S::nRightYScrollPercent>},
    {DVP_szaRESERVED3150,               at<&S::szaReserved3150>, cells(10), cutTo(255)},
    {DVP_nYLABELSOFFERED,               at<&S::nYLabelsOffered>},
    {DVP_nRIGHTYLABELSOFFERED,          at<&S::nRightYLabelsOffered>},
    {DVP_nYWHOLESTEPS,                  atArea<&S::nYWholeSteps>},
    {DVP_nRIGHTYWHOLESTEPS,             atArea<&S::nRightYWholeSteps>},
    {DVP_nYMAXINTERVALS,                atArea<&S::nYMaxIntervals>},
    {DVP_nRIGHTYMAXINTERVALS,           atArea<&S::nRightYMaxIntervals>},
    {DVP_nRIGHTYSUBSETS,                at<&S::nRightYSubsets>, keepOnFirstAxis<&Before::rightYSubsets>},
    {DVP_nRIGHTYSCALETYPE,              at<&S::nRightYScaleType>},
    {DVP_nRIGHTYEXPONENTPRESET,         at<&S::nRightYExponentPreset>},
    {DVP_nRIGHTYMANUALLIMITS,           at<&S::nRightYManualLimits>, keepOnFirstAxis<&Before::rightYLimits>},
    {DVP_dRIGHTYMANUALMIN,              at<&S::dRightYManualMin>, keepOnFirstAxis<&Before::rightYMin>},
    {DVP_dRIGHTYMANUALMAX,              at<&S::dRightYManualMax>, keepOnFirstAxis<&Before::rightYMax>},
    {DVP_szRIGHTYAXISTITLE,             at<&S::szRightYAxisTitle>, cutTo(64), keepOnFirstAxis<&Before::rightYTitle>},
    {DVP_nRIGHTYEXPONENT,               at<&S::nRightYExponent>, writeExponent},
    {DVP_nZEROBASELINE,                 at<&S::nZeroBaseline>},
    {DVP_nYMANUALSTEPS,                 at<&S::nYManualSteps>},
    {DVP_dYMANUALTICKSTEP,              at<&S::dYManualTickStep>},
    {DVP_dYMANUALLABELSTEP,             at<&S::dYManualLabelStep>},
    {DVP_nRIGHTYMANUALSTEPS,            at<&S::nRightYManualSteps>},
    {DVP_dRIGHTYMANUALTICKSTEP,         at<&S::dRightYManualTickStep>},
    {DVP_dRIGHTYMANUALLABELSTEP,        at<&S::dRightYManualLabelStep>},
    {DVP_nRIGHTYAXISALWAYSSHOWN,        at<&S::nRightYAxisAlwaysShown>},
    {DVP_stEXTRAXAXIS,                  at<&S::stExtraXAxis>, endTexts},
    {DVP_stEXTRATOPXAXIS,               at<&S::stExtraTopXAxis>, endTexts},
};
// clang-format on

} // namespace

// This table goes to every kind, even those without several axes: for charts that are not of an XY
// kind both at and atArea settle on FIRST_AXIS. A row here does not make its id available, because
// each kind also has its own list of accepted ids, and a row whose id is missing there is not
// found. Pick at or atArea with care for a new row. With the third axis as the working axis of a
// polar graph, a new y axis title lands on the third axis, but a new gradient colour on the first.
std::span<const Property> axisProperties()
{
    // The rows are shared by all charts and hold no chart's values; the field is worked out anew
    // from the chart on each call. Text limits leave the terminator out: for a y axis title of 80
    // characters, textFrom looks at no more than 65 bytes and has CutText bring them down to 64.
    return kProperties;
}

} // namespace properties
