#include "interface/properties/Fields.h"
#include "interface/properties/Rules.h"
#include "interface/properties/Tables.h"

// What a host can set on polar graphs; the other x/y kinds keep it too.

namespace properties {
namespace {

using S = PolarSettings;

// clang-format off
constexpr Property kProperties[] = {
    {DVP_nPROP3046, at<&S::nStartAngle>},
    {DVP_nPROP3800, at<&S::nPolarMode>, smithChartOutside<0, 3>},
    {DVP_nPROP3801, at<&S::nSmithArcsShortened>},
    {DVP_nPROP3802, at<&S::nSmithDiameters>},
    {DVP_nPROP3803, at<&S::nStartAngle>},
    {DVP_dPROP3804, onlyOn<DVOT_PGRAPH, &S::dTickSpokeStart>},
    {DVP_dPROP3805, onlyOn<DVOT_PGRAPH, &S::dSpokeStart>},
    {DVP_dPROP3806, onlyOn<DVOT_PGRAPH, &S::dThirtyDegreeSpokeStart>},
};
// clang-format on

} // namespace

std::span<const Property> polarProperties()
{
    return kProperties;
}

} // namespace properties
