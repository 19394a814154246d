/*
 * Ties the ids of 3-D graph settings to the fields that keep them, together with what happens
 * beyond storing. An entry without options is stored as it comes. The others name a limit, a store
 * rule or a follow-up, which the Property constructor sorts by type, so options may stand in any
 * order. Two ids lead to the same array of z values: one replaces cells, the other shifts new
 * points in. DataOf::Z on both marks the array as chart data, which the code that scales new
 * values goes by; without it a host's values would stay undivided among divided ones.
 */
#include "interface/properties/Fields.h"
#include "interface/properties/Rules.h"
#include "interface/properties/Tables.h"
#include "talvordl.h"

// What a host can set on 3-D graphs.

namespace properties {
namespace {

using S = SurfaceSettings;

// clang-format off
constexpr Property kProperties[] = {
    {DVP_dwaSUBSETCOLORS,               at<&RBaseEnt::dwaSubsetColors>, cells(5000, 5000), surfaceColor},
    {DVP_szYAXISTITLE,                  at<&S::szYAxisTitle>, cutTo(100)},
    {DVP_nCOMPARISONPLOTTINGMETHOD,     at<&S::nComparisonPlottingMethod>},
    {DVP_nUSERCOMPARISONPLOTTINGMETHOD, at<&S::nUserComparisonPlottingMethod>},
    {DVP_nYDISPLAYMODE,                 at<&S::nYDisplayMode>},
    {DVP_nYAXISNEGATED,                 at<&S::nYAxisNegated>},
    {DVP_nYEXPONENTPRESET,              at<&S::nYExponentPreset>},
    {DVP_nYLABELCOLOR,                  at<&S::nYLabelColor>},
    {DVP_nYEXPONENT,                    at<&S::nYExponent>, writeExponent},
    {DVP_nYTICKSEXTENDED,               at<&S::nYTicksExtended>},
    {DVP_nYMANUALLIMITS,                at<&S::nYManualLimits>},
    {DVP_dYMANUALMIN,                   at<&S::dYManualMin>},
    {DVP_dYMANUALMAX,                   at<&S::dYManualMax>},
    {DVP_nPLOTTINGMETHOD,               at<&S::nPlottingMethod>},
    {DVP_nUSERPLOTTINGMETHOD,           at<&S::nUserPlottingMethod>},
    {DVP_nCOMPARISONSUBSETS,            at<&S::nComparisonSubsets>},
    {DVP_nYLABELSOFFERED,               at<&S::nYLabelsOffered>},
    {DVP_nZEROBASELINE,                 at<&S::nZeroBaseline>},
    {DVP_nYMANUALSTEPS,                 at<&S::nYManualSteps>},
    {DVP_dYMANUALTICKSTEP,              at<&S::dYManualTickStep>},
    {DVP_dYMANUALLABELSTEP,             at<&S::dYManualLabelStep>},
    {DVP_szZAXISTITLE,                  at<&S::szZAxisTitle>, cutTo(100)},
    {DVP_nDEGREEOFROTATION,             at<&S::nDegreeOfRotation>},
    {DVP_nALLOWDBLCLKANIMATION,         at<&S::nAllowDblClkAnimation>},
    {DVP_nROTATIONANIMATION,            at<&S::nRotationAnimation>},
    {DVP_nROTATIONINCREMENT,            at<&S::nRotationIncrement>},
    {DVP_nROTATIONDETAIL,               at<&S::nRotationDetail>},
    {DVP_nSHOWHORZSCROLLBAR,            at<&S::nShowHorzScrollBar>},
    {DVP_nSHOWVERTSCROLLBAR,            at<&S::nShowVertScrollBar>},
    {DVP_nELEVATION,                    at<&S::nElevation>},
    {DVP_nCONTOUREDGESHIDDEN,           at<&S::nContourEdgesHidden>},
    {DVP_nSHOWBOUNDINGBOX,              at<&S::nShowBoundingBox>},
    {DVP_nANIMATIONINTERVAL,            at<&S::nAnimationInterval>},
    {DVP_nSKIRTS,                       at<&S::nSkirts>},
    {DVP_nPOLYMODE,                     at<&S::nPolyMode>},
    {DVP_staPOLYGONS,                   at<&SGraph3D::MeshList>},
    {DVP_nFLOORCOLOR,                   at<&S::nFloorColor>},
    {DVP_nBACKWALLCOLOR,                at<&S::nBackWallColor>},
    {DVP_nZLABELCOLOR,                  at<&S::nZLabelColor>},
    {DVP_nZDISPLAYMODE,                 at<&S::nZDisplayMode>},
    {DVP_nZMANUALSTEPS,                 at<&S::nZManualSteps>},
    {DVP_dZMANUALTICKSTEP,              at<&S::dZManualTickStep>},
    {DVP_nZTICKSEXTENDED,               at<&S::nZTicksExtended>},
    {DVP_fVIEWDISTANCE,                 at<&S::fViewDistance>},
    {DVP_nZAXISNEGATED,                 at<&S::nZAxisNegated>},
    {DVP_nSHOWCONTOUR,                  at<&S::nShowContour>},
    {DVP_nCONTOURALLOWED,               at<&S::nContourAllowed>},
    {DVP_nCONTOURLEGENDSHOWN,           at<&S::nContourLegendShown>},
    {DVP_dCONTOURINTERVAL,              at<&S::dContourInterval>},
    {DVP_dCONTOURMANUALMIN,             at<&S::dContourManualMin>},
    {DVP_dCONTOURMANUALMAX,             at<&S::dContourManualMax>},
    {DVP_nCONTOURMANUALLIMITS,          at<&S::nContourManualLimits>},
    {DVP_nSHADINGSTYLE,                 at<&S::nShadingStyle>},
    {DVP_nCACHERENEWEDPERFRAME,         at<&S::nCacheRenewedPerFrame>},
    {DVP_nZLINESALWAYSSHOWN,            at<&S::nZLinesAlwaysShown>},
    {DVP_daZLINEVALUES,                 at<&S::daZLineValues>, cells(300000)},
    {DVP_szaZLINETEXTS,                 at<&S::szaZLineTexts>, cells(300000), cutTo(64)},
    {DVP_naZLINETYPES,                  at<&S::naZLineTypes>, cells(300000)},
    {DVP_dwaZLINECOLORS,                at<&S::dwaZLineColors>, cells(300000)},
    {DVP_daGRAPHANNOTATIONZ,            at<&S::daGraphAnnotationZ>, cells(300000)},
    {DVP_nANNOTATIONSONSURFACES,        at<&S::nAnnotationsOnSurfaces>},
    {DVP_nWIREFRAMEITEM,                at<&S::nWireFrameItem>},
    {DVP_nSURFACEITEM,                  at<&S::nSurfaceItem>},
    {DVP_nSURFACESHADINGITEM,           at<&S::nSurfaceShadingItem>},
    {DVP_nSURFACECONTOURITEM,           at<&S::nSurfaceContourItem>},
    {DVP_nPIXELSITEM,                   at<&S::nPixelsItem>},
    {DVP_nZDATADOUBLE,                  at<&S::nZDataDouble>, changePrecision<DataOf::Z>},
    {DVP_daZDATA,                       at<&S::daZData>, DataOf::Z, cells(perCell, perCell)},
    {DVP_dZNULLVALUE,                   at<&S::dZNullValue>, useAsZFillValue},
    {DVP_nZEXPONENTPRESET,              at<&S::nZExponentPreset>},
    {DVP_nZEXPONENT,                    at<&S::nZExponent>, writeExponent},
    {DVP_blkAPPENDEDZDATADOUBLE,        at<&S::daZData>, DataOf::Z, Use::Append},
    {DVP_nAZIMUTHSHOWN,                 at<&S::nAzimuthShown>},
    {DVP_nZLABELSOFFERED,               at<&S::nZLabelsOffered>},
    {DVP_nSHADINGEDGESSHOWN,            at<&S::nShadingEdgesShown>},
    {DVP_nZLABELHOTSPOTS,               at<&S::nZLabelHotSpots>},
};
// clang-format on

} // namespace

// Some entries depend on details elsewhere. The exponents must name the very field that
// labelExponentOf gives as the one in force, since writeExponent compares addresses and otherwise
// just stores. changePrecision is instantiated for X, Y and Z in its own source file, so another
// coordinate would not link. useAsZFillValue and surfaceColor cast to SGraph3D unchecked, which
// ties them to this kind of chart. Subset colors are limited to 5000 cells, yet 32000 to 32002 can
// still be found, because surfaceColor looks them up outside the array.
std::span<const Property> surfaceProperties()
{
    // The limits in the table are numbers of cells: cells(300000) restricts writing and leaves
    // reading to the cells that there are, whereas perCell ties both to the size of the chart. The
    // entry that appends names no cells and so keeps the default of none in either direction. Axis
    // titles are cut to 100 characters and the texts of z lines to 64 each. The table is constant
    // and has static storage, so the span can be kept by the caller.
    return kProperties;
}

} // namespace properties
