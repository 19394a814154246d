/*
 * Reads and writes parts of a saved state, with the same functions for both directions: the
 * archive decides whether a value goes out or comes in. The sequence of exchanges is the format,
 * so an item without meaning for this chart still takes its place. Where the stored form differs
 * from the chart's, a local value is exchanged and brought back into the chart on loading.
 */
#include "entity/KindState.h"

#include <algorithm>
#include <array>
#include <cstring>

namespace {

// The rows are in the order of the archive; moving, adding or removing one makes older states
// unreadable from there on.
constexpr StateField<TableAnnotation> kTableFields[] = {{&TableAnnotation::nTableLocation},
    {&TableAnnotation::nTableShown}, {&TableAnnotation::nTableRows}, {&TableAnnotation::nTableColumns},
    {&TableAnnotation::nTableHeaderRows}, {&TableAnnotation::nTableHeaderColumn},
    {&TableAnnotation::nTableHeaderOrientation}, {&TableAnnotation::nTableBorderStyle},
    {&TableAnnotation::nTableTextSize}, {&TableAnnotation::nTablePlacement},
    {&TableAnnotation::nReserved2967}, {&TableAnnotation::nTableSampleBackColor},
    {&TableAnnotation::nTableTextColor}, {&TableAnnotation::naTableCellAlignments},
    {&TableAnnotation::szTableFontFace}, {&TableAnnotation::szaTableCellFontFaces},
    {&TableAnnotation::naTableCellTypes}, {&TableAnnotation::szaTableText},
    {&TableAnnotation::dwaTableColors}, {&TableAnnotation::naTableCellHotSpotFlags},
    {&TableAnnotation::naTableMinColumnWidths}};

} // namespace

void exchangePageSwitches(CArchive& ar, RBaseEnt& chart)
{
    // A chart has one General page and one second page; states keep one for each family of kinds.
    const bool isPie = chart.nObjectType == DVOT_PIECHART;
    const bool is3D = chart.nObjectType == DVOT_SGRAPH3D;
    // For another family a 1 is written, and what is read is dropped. A pie chart thus stores 1
    // and 1, later its own two switches, then 1 and 1 again, and on loading only its own pair
    // reaches the chart.
    const auto ofFamily = [&](int& shown, bool isOurs) {
        int stored = isOurs ? shown : 1;
        exchange(ar, stored);
        if (isOurs)
            shown = stored;
    };
    ofFamily(chart.nShowGeneralPage, !isPie && !is3D);
    ofFamily(chart.nShowPlotPage, !isPie && !is3D);
    for (int* shown :
        {&chart.nShowSubsetsPage, &chart.nShowPointsPage, &chart.nShowFontPage, &chart.nShowColorPage})
        exchange(ar, *shown);
    ofFamily(chart.nShowGeneralPage, isPie);
    ofFamily(chart.nShowPlotPage, isPie);
    ofFamily(chart.nShowGeneralPage, is3D);
    ofFamily(chart.nShowPlotPage, is3D);
    for (int* shown : {&chart.nShowStylePage, &chart.nShowAxisPage})
        exchange(ar, *shown);
}

// A margin of 30 is stored as -20 and 5020, and loading gets it back from the upper limit alone:
// 5020 - 4990 = 30. The lower one is read to keep the place. An upper limit below 4990 gives 0.
void exchangeClipMargin(CArchive& ar, RBaseEnt& chart)
{
    constexpr float NEAREST = 10;
    constexpr float FARTHEST = 4990;
    const auto margin = static_cast<float>(chart.nPlotClipMargin);
    float low = NEAREST - margin;
    float high = margin + FARTHEST;
    exchange(ar, low);
    exchange(ar, high);
    if (ar.IsLoading())
        chart.nPlotClipMargin = std::max(ToInt(static_cast<double>(high - FARTHEST)), 0);
}

void exchangeSwatches(CArchive& ar, RBaseEnt& chart)
{
    auto& [attributes, subsets] = chart.dwSwatchColors;
    // The two lists alternate color by color, and the first one's length counts for both.
    for (std::size_t i = 0; i < attributes.size(); ++i) {
        exchange(ar, attributes[i]);
        exchange(ar, subsets[i]);
    }
}

void exchangeSuffixes(CArchive& ar, RBaseEnt& chart)
{
    // 16 characters in a place for 18
    constexpr std::size_t LENGTH = 16;
    // Starts as zeros, and at most 16 characters are copied in, so the last two bytes are written
    // as 0.
    std::array<char, 18> text{};
    chart.szScaleSuffixes.copy(text.data(), LENGTH);
    if (ar.IsStoring())
        ar.Write(text.data(), text.size());
    else
        ar.Read(text.data(), text.size());
    // Ends at the first zero or after 16 characters, so a text that fills its place needs no
    // terminator.
    chart.szScaleSuffixes.assign(text.data(), strnlen(text.data(), LENGTH));
}

void exchangeTable(CArchive& ar, TableAnnotation& table)
{
    exchangeFields<kTableFields>(ar, table);
}

void resetTableLook(TableAnnotation& table)
{
    table.nTableSampleBackColor = DEFAULT_COLOR;
    table.nTableTextColor = DEFAULT_COLOR;
    table.nTableTextSize = 100;
}

void resetMissingTables(RBaseEnt& chart, std::uint32_t version)
{
    // States before 3018 hold no table, those up to 3023 only the first. Version 3020 therefore
    // resets the tables from index 1 on.
    const std::size_t held = version < 3018 ? 0 : version < 3024 ? 1 : MAX_TABLES;
    for (std::size_t t = held; t < chart.tables.size(); ++t)
        resetTableLook(chart.tables[t]);
}

void exchangeCursors(CArchive& ar, RBaseEnt& chart)
{
    exchange(ar, chart.nDefaultMouseCursor);
    const struct {
        std::int32_t& setting;
        std::int32_t own;
    } cursors[] = {
        {chart.nZoomMouseCursor, chart.hCursor1581},
        {chart.nZoomTooSmallMouseCursor, chart.hCursor1582},
        {chart.nHotSpotMouseCursor, chart.hCursor1580},
    };
    for (const auto& cursor : cursors) {
        // An own cursor goes out as 0. On loading the stored value is taken as it is, so the
        // setting is then 0, not a handle.
        std::int32_t stored = cursor.setting == cursor.own ? 0 : cursor.setting;
        exchange(ar, stored);
        if (ar.IsLoading())
            cursor.setting = stored;
    }
}

void exchangeNothing(CArchive& ar)
{
    // Writes a 0, or reads a value and drops it, so that the items after it stay in place.
    std::int32_t unused = 0;
    exchange(ar, unused);
}
