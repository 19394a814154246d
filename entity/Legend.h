#pragma once

#include "platform/numbers.h"

#include <array>
#include <string>
#include <vector>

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
    int nMethod = 0;
    int bHatched = 0;
    int nHatch = 0;
    COLORREF crOutline = 0;
    int nSymbolWidth = 0;
    int nTextWidth = 0;
    int nAxis = 0;
    /// Band of a contour chart; empty: the label of the subset or line
    std::string szText;
};

/// The texts of both ends of a contour band.
struct ContourBand {
    std::string szLow;
    std::string szHigh;
    std::string text() const { return szLow + " to " + szHigh; }
};

/// Items of the legend and how the kind's layout arranged them.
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
    int m_nLegendColumns = 0;
    int m_nLegendEntryWidth = 0;
    std::array<int, 6> m_nLegendHeight{};
    int m_nLegendWidth = 0;
    int nLegendItemMaxWidth = 0;
};
