/*
 * Lists the settings shared by the kinds that have axes, one row for each property id. A row joins
 * the id to a function that finds the field in a given chart, followed by whatever departs from
 * the usual handling: a longest text, cell limits, the data it belongs to, or a rule to run. The
 * look-up tables keep pointers to these rows, and the exported getters and setters act on what
 * they find there. The append ids lead to the same fields as the ids for the whole arrays, daXData
 * and daYData, and differ by Use::Append.
 */
#include "interface/properties/Fields.h"
#include "interface/properties/Rules.h"
#include "interface/properties/Tables.h"
#include "talvordl.h"

// What a host can set on all kinds that have axes.

namespace properties {
namespace {

using S = AxesSettings;

// clang-format off
constexpr Property kProperties[] = {
    {DVP_szXAXISTITLE,                 at<&S::szXAxisTitle>, cutTo(100)},
    {DVP_daXDATA,                      at<&S::daXData>, DataOf::X, cells(perCell, perCell), Grid::PointsAlone},
    {DVP_daYDATA,                      at<&S::daYData>, DataOf::Y, cells(perCell, perCell)},
    {DVP_nXDATADOUBLE,                 at<&S::nXDataDouble>, changePrecision<DataOf::X>},
    {DVP_nYDATADOUBLE,                 at<&S::nYDataDouble>, changePrecision<DataOf::Y>},
    {DVP_blkAPPENDEDYDATADOUBLE,       at<&S::daYData>, DataOf::Y, Use::Append, redrawAppended, Picture::Kept},
    {DVP_nXDISPLAYMODE,                at<&S::nXDisplayMode>},
    {DVP_nGRIDLINESTYLE,               at<&S::nGridLineStyle>},
    {DVP_nXLABELCOLOR,                 at<&S::nXLabelColor>},
    {DVP_nAUTOEXPONENTS,               at<&S::nAutoExponents>},
    {DVP_nRANGEMARGINPERCENT,          at<&S::nRangeMarginPercent>},
    {DVP_nXTICKSEXTENDED,              at<&S::nXTicksExtended>},
    {DVP_nPOINTMARKSIZE,               at<&S::nPointMarkSize>},
    {DVP_nSTEPSFROMMINIMUM,            at<&S::nStepsFromMinimum>},
    {DVP_nGRIDLINECONTROL,             at<&S::nGridLineControl>},
    {DVP_nPOINTTHINNING,               at<&S::nPointThinning>},
    {DVP_nUSERGRIDLINECONTROL,         at<&S::nUserGridLineControl>},
    {DVP_nOUTLINECOLOR,                at<&S::nOutlineColor>},
    {DVP_nYLABELHOTSPOTS,              at<&S::nYLabelHotSpots>},
    {DVP_nXLABELSOFFERED,              at<&S::nXLabelsOffered>},
    {DVP_daHORIZONTALLINEVALUES,       at<&S::daHorizontalLineValues>, cells(300000)},
    {DVP_szaHORIZONTALLINETEXTS,       at<&S::szaHorizontalLineTexts>, cells(300000), cutTo(127)},
    {DVP_naHORIZONTALLINETYPES,        at<&S::naHorizontalLineTypes>, cells(300000)},
    {DVP_dwaHORIZONTALLINECOLORS,      at<&S::dwaHorizontalLineColors>, cells(300000)},
    {DVP_daVERTICALLINEVALUES,         at<&S::daVerticalLineValues>, cells(300000)},
    {DVP_szaVERTICALLINETEXTS,         at<&S::szaVerticalLineTexts>, cells(300000), cutTo(64)},
    {DVP_naVERTICALLINETYPES,          at<&S::naVerticalLineTypes>, cells(300000)},
    {DVP_dwaVERTICALLINECOLORS,        at<&S::dwaVerticalLineColors>, cells(300000)},
    {DVP_nHORIZONTALLINESALWAYSSHOWN,  at<&S::nHorizontalLinesAlwaysShown>},
    {DVP_nVERTICALLINESALWAYSSHOWN,    at<&S::nVerticalLinesAlwaysShown>},
    {DVP_nLINEANNOTATIONTEXTSIZE,      at<&S::nLineAnnotationTextSize>},
    {DVP_nPLOTTINGMETHODSCHANGEABLE,   at<&S::nPlottingMethodsChangeable>},
    {DVP_dYNULLVALUE,                  at<&S::dYNullValue>, useAsYFillValue},
    {DVP_nPOINTSIZE,                   at<&S::nPointSize>},
    {DVP_nLINEITEM,                    at<&S::nLineItem>},
    {DVP_nPOINTSITEM,                  at<&S::nPointsItem>},
    {DVP_nPOINTSPLUSLINEITEM,          at<&S::nPointsPlusLineItem>},
    {DVP_nLINESYMBOLDENSITY,           at<&S::nLineSymbolDensity>},
    {DVP_nAPPENDATEND,                 at<&S::nAppendAtEnd>},
    {DVP_nXEXPONENTPRESET,             at<&S::nXExponentPreset>},
    {DVP_nXEXPONENT,                   at<&S::nXExponent>, writeExponent},
    {DVP_nXMANUALLIMITS,               at<&S::nXManualLimits>},
    {DVP_dXMANUALMIN,                  at<&S::dXManualMin>},
    {DVP_dXMANUALMAX,                  at<&S::dXManualMax>},
    {DVP_nDATALABELSSHOWN,             at<&S::nDataLabelsShown>},
    {DVP_nUSERDATALABELSSHOWN,         at<&S::nUserDataLabelsShown>},
    {DVP_nDATALABELCONTENT,            at<&S::nDataLabelContent>},
    {DVP_szaDATALABELS,                at<&S::szaDataLabels>, cells(perCell, perCell), cutTo(64)},
    {DVP_nXMANUALSTEPS,                at<&S::nXManualSteps>},
    {DVP_dXMANUALTICKSTEP,             at<&S::dXManualTickStep>},
    {DVP_dXMANUALLABELSTEP,            at<&S::dXManualLabelStep>},
    {DVP_dXNULLVALUE,                  at<&S::dXNullValue>, useAsXFillValue},
    {DVP_blkAPPENDEDXDATADOUBLE,       at<&S::daXData>, DataOf::X, Use::Append, Picture::Kept},
    {DVP_nXAXISNEGATED,                at<&S::nXAxisNegated>},
    {DVP_dZMANUALMIN,                  at<&S::dZManualMin>},
    {DVP_dZMANUALMAX,                  at<&S::dZManualMax>},
    {DVP_nZMANUALLIMITS,               at<&S::nZManualLimits>},
    {DVP_dZMANUALLABELSTEP,            at<&S::dZManualLabelStep>},
    {DVP_nXLABELHOTSPOTS,              at<&S::nXLabelHotSpots>},
};
// clang-format on

} // namespace

// Hand this table only to kinds with axes. Its rows reach the field through axesSettings, which
// casts every chart that is not a DVOT_SGRAPH3D to BaseGrph without a check, so a pie would be
// read as the wrong class. The order of rows has no effect as long as the ids differ, because the
// look-up files them by id; of two rows with one id the later wins. A new id must lie within the
// span from kFirstId to kLastId, since the look-up does not check it when filing.
std::span<const Property> axesProperties()
{
    // The array lasts as long as the program, which the look-up needs because it stores the
    // addresses of the rows. Limits in the rows are resolved at the time of a call: perCell means
    // 36 cells for a chart of 3 subsets and 12 points, whereas 300000 is taken as it stands.
    return kProperties;
}

} // namespace properties
