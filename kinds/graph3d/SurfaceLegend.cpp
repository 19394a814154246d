/*
 * Collects what the legend has to explain, gives it room and later draws it. layOutLegend empties
 * the layout, fills in the contour bands and then the entries, and finally makes room for either a
 * color bar or the arranged entries. The bands have to come first, because legendItems puts the
 * entries made from them ahead of subsets and lines. drawLegend asks showsColorBar again instead
 * of storing the decision, so the chart's settings must not change between layout and drawing.
 */
#include "kinds/graph3d/SurfaceLegend.h"

#include "dvmethods.h"
#include "entity/ColorBar.h"
#include "entity/LegendArrangement.h"
#include "kinds/graph3d/ContourLevels.h"
#include "kinds/graph3d/SGraph3D.h"
#include "kinds/graph3d/SpaceLabels.h"

#include <algorithm>

namespace {

/// A legend with more entries gets no room.
constexpr std::size_t MOST_ENTRIES = 60;
/// Sample code of a box; others stand for symbols and lines.
constexpr int BOX = 0;
/// Line annotations of the legend may name their axis in the thousands, which says nothing here.
constexpr int OTHER_AXES = 1000;

/// The legend explains the colors of heights.
bool showsContours(const SGraph3D& chart)
{
    // From 3 on the contour setting counts as colored; 1 and 2 alone bring no contour legend.
    const bool colored = chart.nShowContour >= 3 || chart.ActivePlottingMethod == DVGPM_SURFACECONTOUR;
    return chart.polyMode() != PolyMode::Points && chart.nContourLegendShown && colored;
}

std::vector<ContourBand> contourBands(const SGraph3D& chart)
{
    const ContourLevels levels(chart);
    // Rows that are packed do without the last one, unless its color is seen.
    const bool isPacked =
        chart.nLegendStyle == LegendStyle::TextsBeside && !LegendSide::isUpright(chart.nLegendLocation);
    // The last named band is dropped only if count() does not reach it: 6 named with count() 5
    // give 5 rows, 6 named with count() 6 keep all 6.
    const int count = isPacked ? std::max(levels.namedCount() - 1, levels.count()) : levels.namedCount();
    std::vector<ContourBand> bands;
    // A band lies between two neighboring levels, so 5 bands read the texts 0 to 5, one more than
    // there are bands.
    for (int band = 0; band < count; ++band)
        bands.push_back({levels.text(band), levels.text(band + 1), levels.color(band)});
    return bands;
}

/// Hosts may set any number: those beyond this are no type either.
constexpr int BEYOND_TYPES = 1000;

// The size picks where the samples start, the type counts on from there: size 2 and type 3 give
// 28. The type is capped before the addition, so a huge number cannot overflow.
int pointSample(const SGraph3D& chart, int subset)
{
    const int first = chart.nPointSize == 0 ? 13 : chart.nPointSize == 2 ? 25 : 1;
    return first + std::min(chart.naSubsetPointTypes.GetAtSafe(subset), BEYOND_TYPES);
}

// The samples of lines lie in two ranges: types up to 6 start at 38, later ones at 78. Type 6
// gives 44, type 7 gives 85.
int lineSample(const SGraph3D& chart, int subset)
{
    const int type = std::min(chart.naSubsetLineTypes.GetAtSafe(subset), BEYOND_TYPES);
    return type + (type < 7 ? 38 : 78);
}

/// The entries of subsets look like what is plotted.
class SubsetItems {
public:
    // Both color lists are fetched once here, not again for each entry.
    explicit SubsetItems(const SGraph3D& chart)
        : m_chart(chart),
          m_colors(chart.subsetColors(chart.ActivePlottingMethod)),
          m_comparisonColors(chart.subsetColors(chart.ActiveComparisonMethod))
    {}
    LegendItem operator()(int subset) const;

private:
    const SGraph3D& m_chart;
    const std::vector<COLORREF> m_colors, m_comparisonColors;
};

LegendItem SubsetItems::operator()(int subset) const
{
    const SGraph3D& chart = m_chart;
    const bool compared = chart.comparisonSubsets.Contains(subset);
    const int method = compared ? chart.ActiveComparisonMethod : chart.ActivePlottingMethod;
    LegendItem item;
    item.nSubset = subset;
    // Method 2 plots points and a line, but its entry shows the point symbol alone.
    item.nSymbol = method == 0 || method == 2 ? pointSample(chart, subset)
                   : method == 1              ? lineSample(chart, subset)
                                              : BOX;
    // The index is not checked here: legendItems passes only subsets from 0 to nSubsets - 1.
    item.crSymbol = (compared ? m_comparisonColors : m_colors)[static_cast<std::size_t>(subset)];
    item.crOutline = chart.dwCurGraphForeColor;
    item.bMonoSymbols = method == 1 && chart.nActiveViewingStyle == 2;
    item.nPointType = chart.naSubsetPointTypes.GetAtSafe(subset);
    item.szText = chart.szaSubsetLabels.GetLabel(subset);
    return item;
}

LegendItem lineItem(const SGraph3D& chart, int line)
{
    LegendItem item;
    // Lines are numbered from FIRST_LEGEND_LINE on, which tells their entries from those of
    // subsets.
    item.nSubset = FIRST_LEGEND_LINE + line;
    // Type 2003 becomes 3.
    item.nSymbol = chart.naLegendLineTypes[line] % OTHER_AXES;
    item.crSymbol = chart.nActiveViewingStyle <= 0 ? chart.dwaLegendLineColors.GetAtSafe(line) : 0;
    item.crOutline = chart.dwCurGraphForeColor;
    item.szText = chart.szaLegendLineTexts.GetLabelCopy(line);
    return item;
}

std::vector<LegendItem> legendItems(const SGraph3D& chart, const std::vector<ContourBand>& bands)
{
    std::vector<LegendItem> items = bandItems(chart, bands);
    // The smaller of both sizes makes this a cut, never a filling up with empty entries. If space
    // runs out, bands win over subsets and subsets over lines.
    items.resize(std::min<std::size_t>(items.size(), MAX_LEGEND_ITEMS));
    const auto add = [&](LegendItem item) {
        if (items.size() < MAX_LEGEND_ITEMS)
            items.push_back(std::move(item));
    };
    if (chart.polyMode() == PolyMode::Points) {
        const SubsetItems subsetItem(chart);
        // Without a list every subset gets an entry in its own order. A list sets the order
        // itself: repeated numbers stay, those out of range are skipped.
        if (chart.naLegendSubsets.IsEmpty())
            for (int subset = 0; subset < std::min(chart.nSubsets, MAX_LEGEND_ITEMS); ++subset)
                add(subsetItem(subset));
        else
            for (const int subset : chart.naLegendSubsets)
                if (subset >= 0 && subset < chart.nSubsets)
                    add(subsetItem(subset));
    }
    for (int line = 0; chart.nActiveShowAnnotations && line < chart.naLegendLineTypes.GetSize(); ++line)
        add(lineItem(chart, line));
    return items;
}

bool showsColorBar(const SGraph3D& chart)
{
    return showsContours(chart) && chart.nContourColorBarShown;
}

} // namespace

void layOutLegend(const SGraph3D& chart, LegendLayout& legend)
{
    // Clearing comes before the early return, so a legend that was switched off does not keep its
    // old entries.
    clearLegend(chart, legend);
    if (!chart.nLegendShown)
        return;
    if (showsContours(chart))
        legend.contourBands = contourBands(chart);
    legend.pLegendItems = legendItems(chart, legend.contourBands);
    // The limit on entries does not hold for the color bar. Beyond it the entries stay in the
    // layout but are not arranged.
    if (showsColorBar(chart))
        makeRoomForColorBar(chart, legend);
    else if (legend.pLegendItems.size() <= MOST_ENTRIES)
        arrangeLegend(chart, legend);
}

void drawLegend(const SGraph3D& chart, Canvas& canvas)
{
    if (!showsColorBar(chart))
        return drawSideLegend(chart, legendBaseline(chart), canvas);
    const RECT& area = chart.rcGraphArea;
    const int gap = chart.nTextHeight / 6;
    // Any place but Left puts the bar to the right, any but Top puts it at the bottom. Right and
    // bottom also step past the shadow; a text height of 18 gives a gap of 3.
    drawColorBar(chart,
        {chart.nLegendLocation == LegendSide::Left ? area.left - chart.m_nLegendWidth
                                                   : area.right + chart.nShadowOffsetX,
            chart.nLegendLocation == LegendSide::Top ? area.top - gap
                                                     : area.bottom + gap + chart.nShadowOffsetY},
        canvas);
}
