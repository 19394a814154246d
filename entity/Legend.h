#pragma once

#include "platform/gdi.h"

#include <array>
#include <string>
#include <vector>

class Canvas;
class RBaseEnt;

constexpr int MAX_LEGEND_ITEMS = 299;
/// Ids from here on are the line annotations of the legend.
constexpr int FIRST_LEGEND_LINE = 10000;
/// Sample code of an item that keeps its place but is not drawn
constexpr int HIDDEN_LEGEND_ITEM = 900;

/// One entry of the legend and the sample beside it.
struct LegendItem {
    int nSubset = 0; ///< or FIRST_LEGEND_LINE + index of a line annotation
    int nSymbol = 0; ///< sample code
    COLORREF crSymbol = 0;
    int bMonoSymbols = 0;
    int nPointType = 0;
    int bHatched = 0;
    int nHatch = 0;
    COLORREF crOutline = 0;
    int nSymbolWidth = 0;
    int nTextWidth = 0;
    int nAxis = 0;
    std::string szText;
};

/// A band of heights: the texts of both ends, and its color.
struct ContourBand {
    std::string szLow;
    std::string szHigh;
    COLORREF crBand = 0;
    std::string text() const { return szLow + " to " + szHigh; }
};

/// What the legend lists and how the kind's layout arranged it.
struct LegendLayout {
    std::vector<LegendItem> pLegendItems;
    /// What the legend of contour colors lists, lowest first
    std::vector<ContourBand> contourBands;
    // Text cell of the entries.
    int nLegendTextHeight = 0;
    int nLegendTextWidth = 0;
    /// Items in each row, for each band; the whole legend is band 0
    std::array<std::array<int, 180>, 6> m_nLegendRowItems{};
    std::array<int, 6> m_nLegendRows{};
    std::array<int, 30> m_nLegendColumnItems{};
    std::array<int, 30> m_nLegendColumnWidths{};
    int m_nLegendColumns = 0;
    /// In rows of equal entries, and of the texts of a color bar
    int m_nLegendEntryWidth = 0;
    std::array<int, 6> m_nLegendHeight{};
    int m_nLegendWidth = 0;
    int nLegendItemMaxWidth = 0;
    /// Names that may scroll into view and have their room already, and the width of the widest
    std::vector<std::string> scrolledNames;
    int nScrolledNameWidth = 0;
};

/// An entry for each band, lowest first
std::vector<LegendItem> bandItems(const RBaseEnt& chart, const std::vector<ContourBand>& bands);
/// Measures the entries in the legend's text cell.
void measureLegendItems(const RBaseEnt& chart, LegendLayout& legend);
/// Draws the rows or columns of a legend at a side of the chart. Its last row stands on the baseline.
void drawSideLegend(const RBaseEnt& chart, int baseline, Canvas& canvas);
/// One entry: its sample and its text.
void drawLegendItem(
    const RBaseEnt& chart, const LegendItem& item, HDC dc, POINT at, bool atLeftEdge, Canvas& canvas);
