/*
 * Lists, for each DVP_ number of a table annotation, the TableSettings member that holds its value
 * and the limits that go with it. Arrays carry a bound through cells: 5001 for texts, colors and
 * font faces, 5000 for the other ones. Texts carry a cut length too, 255 for those in arrays and
 * 48 for the single font face. Grid::TableRows marks the arrays with a value per cell, so the
 * minimum column widths go without it.
 */
#include "interface/properties/Fields.h"
#include "interface/properties/Rules.h"
#include "interface/properties/Tables.h"
#include "talvordl.h"

// What a host can set for one table annotation, the working table.

namespace properties {
namespace {

using S = TableSettings;

// clang-format off
constexpr Property kProperties[] = {
    {DVP_nTABLEROWS,              at<&S::nTableRows>},
    {DVP_nTABLECOLUMNS,           at<&S::nTableColumns>},
    {DVP_naTABLECELLTYPES,        at<&S::naTableCellTypes>, cells(5000), Grid::TableRows},
    {DVP_szaTABLETEXT,            at<&S::szaTableText>, cells(5001), cutTo(255), Grid::TableRows},
    {DVP_dwaTABLECOLORS,          at<&S::dwaTableColors>, cells(5001), Grid::TableRows},
    {DVP_naTABLECELLHOTSPOTFLAGS, at<&S::naTableCellHotSpotFlags>, cells(5000), Grid::TableRows},
    {DVP_nTABLEHEADERROWS,        at<&S::nTableHeaderRows>},
    {DVP_nTABLEHEADERCOLUMN,      at<&S::nTableHeaderColumn>},
    {DVP_naTABLEMINCOLUMNWIDTHS,  at<&S::naTableMinColumnWidths>, cells(5000)},
    {DVP_nTABLEHEADERORIENTATION, at<&S::nTableHeaderOrientation>},
    {DVP_nTABLELOCATION,          at<&S::nTableLocation>},
    {DVP_nTABLEBORDERSTYLE,       at<&S::nTableBorderStyle>},
    {DVP_nTABLESAMPLEBACKCOLOR,   at<&S::nTableSampleBackColor>},
    {DVP_nTABLETEXTCOLOR,         at<&S::nTableTextColor>},
    {DVP_nTABLETEXTSIZE,          at<&S::nTableTextSize>},
    {DVP_nTABLEPLACEMENT,         at<&S::nTablePlacement>},
    {DVP_nRESERVED2967,           at<&S::nReserved2967>},
    {DVP_nTABLESHOWN,             at<&S::nTableShown>},
    {DVP_naTABLECELLALIGNMENTS,   at<&S::naTableCellAlignments>, cells(5000), Grid::TableRows},
    {DVP_szTABLEFONTFACE,         at<&S::szTableFontFace>, cutTo(48)},
    {DVP_szaTABLECELLFONTFACES,   at<&S::szaTableCellFontFaces>, cells(5001), cutTo(255), Grid::TableRows},
};
// clang-format on

} // namespace

// The span points into a constexpr array that lives as long as the program, so callers may keep
// it. Its length follows the array.
std::span<const Property> tableProperties()
{
    return kProperties;
}

} // namespace properties
