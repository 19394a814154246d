#include "interface/properties/Fields.h"
#include "interface/properties/Rules.h"
#include "interface/properties/Tables.h"

// What a host can set on pie charts.

namespace properties {
namespace {

using S = PieSettings;

// clang-format off
constexpr Property kProperties[] = {
    {DVP_nPROP3900, at<&S::nGroupPercentage>},
    {DVP_nPROP3905, at<&S::nUserGroupPercentage>},
    {DVP_nPROP3910, at<&S::nSliceLabelType>},
    {DVP_nPROP3915, at<&S::nUserSliceLabelType>},
    {DVP_nPROP3920, at<&S::nDoubleClickExplodes>},
    {DVP_nPROP3921, at<&S::nSliceLabelContent>},
    {DVP_nPROP3922, at<&S::nPieLegendShown>},
    {DVP_nPROP3923, at<&S::nHatchesInColor>},
    {DVP_nPROP3924, at<&S::nFirstSliceAngle>},
    {DVP_nPROP3927, at<&S::nNoShadowIn3D>},
    {DVP_nPROP3928, at<&S::nSliceLabelRoom>},
};
// clang-format on

} // namespace

std::span<const Property> pieProperties()
{
    return kProperties;
}

} // namespace properties
