/*
 * Lists the settings of pie charts that hosts reach by id. No entry carries a rule, a limit or a
 * follow-up, so values are stored as they come and ranges are not checked here.
 */
#include "interface/properties/Fields.h"
#include "interface/properties/Rules.h"
#include "interface/properties/Tables.h"
#include "talvordl.h"

// What a host can set on pie charts.

namespace properties {
namespace {

using S = PieSettings;

// clang-format off
constexpr Property kProperties[] = {
    {DVP_nGROUPPERCENTAGE,     at<&S::nGroupPercentage>},
    {DVP_nUSERGROUPPERCENTAGE, at<&S::nUserGroupPercentage>},
    {DVP_nSLICELABELTYPE,      at<&S::nSliceLabelType>},
    {DVP_nUSERSLICELABELTYPE,  at<&S::nUserSliceLabelType>},
    {DVP_nDOUBLECLICKEXPLODES, at<&S::nDoubleClickExplodes>},
    {DVP_nSLICELABELCONTENT,   at<&S::nSliceLabelContent>},
    {DVP_nPIELEGENDSHOWN,      at<&S::nPieLegendShown>},
    {DVP_nHATCHESINCOLOR,      at<&S::nHatchesInColor>},
    {DVP_nFIRSTSLICEANGLE,     at<&S::nFirstSliceAngle>},
    {DVP_nNOSHADOWIN3D,        at<&S::nNoShadowIn3D>},
    {DVP_nSLICELABELROOM,      at<&S::nSliceLabelRoom>},
};
// clang-format on

} // namespace

std::span<const Property> pieProperties()
{
    // The table has static storage, so the span stays valid after the call.
    return kProperties;
}

} // namespace properties
