#include "interface/properties/Fields.h"
#include "interface/properties/Rules.h"
#include "interface/properties/Tables.h"

// What a host can set for one table annotation, the working table.

namespace properties {
namespace {

using S = TableSettings;

// clang-format off
constexpr Property kProperties[] = {
    {DVP_nTABLEROWS,       at<&S::nTableRows>},
    {DVP_nTABLECOLUMNS,    at<&S::nTableColumns>},
    {DVP_naTABLECELLTYPES, at<&S::naTableCellTypes>, cells(5000), Grid::TableRows},
    {DVP_szaTABLETEXT,     at<&S::szaTableText>, cells(5001), cutTo(255), Grid::TableRows},
    {DVP_dwaTABLECOLORS,   at<&S::dwaTableColors>, cells(5001), Grid::TableRows},
    {DVP_naPROP2956,       at<&S::naTableCellHotSpotFlags>, cells(5000), Grid::TableRows},
    {DVP_nPROP2957,        at<&S::nTableHeaderRows>},
    {DVP_nPROP2958,        at<&S::nTableHeaderColumn>},
    {DVP_naPROP2959,       at<&S::naTableMinColumnWidths>, cells(5000)},
    {DVP_nPROP2960,        at<&S::nTableHeaderOrientation>},
    {DVP_nPROP2961,        at<&S::nTableLocation>},
    {DVP_nPROP2962,        at<&S::nTableBorderStyle>},
    {DVP_nPROP2963,        at<&S::nTableSampleBackColor>},
    {DVP_nPROP2964,        at<&S::nTableTextColor>},
    {DVP_nPROP2965,        at<&S::nTableTextSize>},
    {DVP_nPROP2966,        at<&S::nTablePlacement>},
    {DVP_nPROP2967,        at<&S::nReserved2967>},
    {DVP_nPROP2968,        at<&S::nTableShown>},
    {DVP_naPROP2969,       at<&S::naTableCellAlignments>, cells(5000), Grid::TableRows},
    {DVP_szPROP2970,       at<&S::szTableFontFace>, cutTo(48)},
    {DVP_szaPROP2971,      at<&S::szaTableCellFontFaces>, cells(5001), cutTo(255), Grid::TableRows},
};
// clang-format on

} // namespace

std::span<const Property> tableProperties()
{
    return kProperties;
}

} // namespace properties
