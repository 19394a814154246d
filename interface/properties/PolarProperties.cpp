#include "interface/properties/Fields.h"
#include "interface/properties/Rules.h"
#include "interface/properties/Tables.h"
#include "talvordl.h"

// What a host can set on polar graphs; the other x/y kinds keep it too.

namespace properties {
namespace {

using S = PolarSettings;

// clang-format off
constexpr Property kProperties[] = {
    {DVP_nBANDSEPARATOR,          at<&S::nStartAngle>},
    {DVP_nPOLARMODE,              at<&S::nPolarMode>, smithChartOutside<0, 3>},
    {DVP_nSMITHARCSSHORTENED,     at<&S::nSmithArcsShortened>},
    {DVP_nSMITHDIAMETERS,         at<&S::nSmithDiameters>},
    {DVP_nSTARTANGLE,             at<&S::nStartAngle>},
    {DVP_dTICKSPOKESTART,         onlyOn<DVOT_PGRAPH, &S::dTickSpokeStart>},
    {DVP_dSPOKESTART,             onlyOn<DVOT_PGRAPH, &S::dSpokeStart>},
    {DVP_dTHIRTYDEGREESPOKESTART, onlyOn<DVOT_PGRAPH, &S::dThirtyDegreeSpokeStart>},
};
// clang-format on

} // namespace

std::span<const Property> polarProperties()
{
    return kProperties;
}

} // namespace properties
