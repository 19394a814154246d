/*
 * Decides what the legend lists and which sample and color stand beside each text. listLegend
 * takes either the contour bands or the items that LegendBuilder collects axis by axis, subsets
 * before lines, and then has them measured. For each item LegendSample picks the symbol from the
 * plotting method and the color from the viewing style. A color cycle, restarted for each axis and
 * shared by reference, keeps the shades in step with the plotted series, so entries that are left
 * out must still take their turn.
 */
#include "dvmethods.h"
#include "entity/Contrast.h"
#include "xy/layout/ContourBands.h"
#include "xy/layout/LegendRoom.h"
#include "xy/plot/PlottingMethods.h"
#include "xy/plot/Series.h"
#include "xy/scaling/PolarMapping.h"

#include <algorithm>

namespace {

/// Codes of the samples, as the entity draws them.
constexpr int BOX_SAMPLE = 0;
constexpr int FIRST_LINE_SAMPLE = 38;
constexpr int FIRST_SPECIAL_LINE_SAMPLE = 78;

/// Subsets of a high/low axis that its one item stands for
int subsetsOfHighLow(int variant)
{
    // Variants 1 and 2 cover two subsets, 3 covers three, 4 and 5 cover four. Zero for other
    // values means that addSubsets skips nothing.
    return variant < 1 || variant > 5 ? 0 : variant < 3 ? 2 : variant == 3 ? 3 : 4;
}

/// Hosts may set any number as a type; there are no samples for such.
constexpr int MOST_TYPES = 1000;

int lineSample(int lineType)
{
    // Clamped before the addition, which could overflow with an extreme number. Type 3 becomes 3 +
    // 38 = 41, and type 7 becomes 7 + 78 = 85.
    lineType = std::clamp(lineType, -MOST_TYPES, MOST_TYPES);
    return lineType + (lineType > 6 ? FIRST_SPECIAL_LINE_SAMPLE : FIRST_LINE_SAMPLE);
}

int pointSample(int pointType, int size)
{
    pointType = std::clamp(pointType, -MOST_TYPES, MOST_TYPES);
    // These types have the same code at each size. For others the size picks the offset: type 3
    // gives 16 at size 0, 28 at size 2 and 4 otherwise.
    const bool hasOneSize = pointType == 72 || pointType == 73 || (pointType >= 92 && pointType <= 99);
    return pointType + (hasOneSize ? 1 : size == 0 ? 13 : size == 2 ? 25 : 1);
}

/// The sample beside one item.
class LegendSample {
public:
    // The item is changed in place and must have its subset and axis set before choose is called.
    LegendSample(const BaseGrph& chart, LegendItem& item, int& colorCycle)
        : m_chart(chart), m_item(item), m_colorCycle(colorCycle)
    {}

    void choose()
    {
        // Set first, because chooseSubset replaces it for lines without color.
        m_item.crOutline = m_chart.dwCurGraphForeColor;
        if (m_item.nSubset >= FIRST_LEGEND_LINE)
            chooseLine();
        else
            chooseSubset();
    }

private:
    void chooseLine()
    {
        const int line = m_item.nSubset - FIRST_LEGEND_LINE;
        // The thousands only tell that the line belongs to the right axis: 1003 is drawn as 3.
        m_item.nSymbol = m_chart.naLegendLineTypes.GetAtSafe(line) % 1000;
        m_item.crSymbol = inColor() ? m_chart.dwaLegendLineColors.GetAtSafe(line) : contrast(false);
    }

    void chooseSubset()
    {
        const int subset = m_item.nSubset;
        // Bars around a hub begin with one that is a line, whichever method the host has set.
        const bool hasHub = isStackedPolarChart(m_chart);
        const PlottingMethod& method =
            hasHub ? plottingMethod(m_chart, DVGPM_LINE) : drawnMethod(methodOfSubset(subset));
        const Sample shown = hasHub ? Sample::Box : method.sample;
        const bool hasLine = shown == Sample::Line;
        const bool hasPoint = shown == Sample::Symbol || shown == Sample::Disc;
        m_item.nSymbol = hasLine    ? lineSample(m_chart.naSubsetLineTypes.GetAtSafe(subset))
                         : hasPoint ? pointSample(pointTypeOf(subset, shown), m_chart.nPointSize)
                                    : BOX_SAMPLE;
        m_item.bHatched = isHatched(shown);
        // In color the subset's own color is final, and the cycle is not needed.
        if (inColor()) {
            m_item.crSymbol = method.colorOf(m_chart, subset);
            return;
        }
        // The turn is taken before it is known whether the shade will be used. Subsets told apart
        // by signs get a contrast color instead, but the next one must still find the cycle
        // advanced.
        m_item.crSymbol = nextSubsetColor(m_chart, m_colorCycle);
        if (!hasSigns(m_chart, hasHub ? Distinction::Shade : method.distinction))
            return;
        m_item.crSymbol = contrast(!hasLine);
        if (hasLine)
            m_item.crOutline = m_item.crSymbol;
    }

    /// Samples of points stand in boxes that look like the plotting area.
    COLORREF contrast(bool isPoint) const
    {
        const bool isBoxed = isPoint && !m_chart.nSymbolSamplesUnboxed &&
                             !(m_chart.dwCurGraphBackColor == PAINTED_AREA && m_chart.nBitmapsAndGradients);
        const bool isInside =
            m_chart.nLegendStyle == LegendStyle::InBands || m_chart.nLegendStyle == LegendStyle::OverData;
        // A sample contrasts with the plotting area when it stands in a box or the legend lies
        // inside that area, and with the surroundings otherwise.
        return isBoxed || isInside ? contrastToGround(m_chart) : contrastToDesk(m_chart);
    }
    bool inColor() const { return m_chart.nActiveViewingStyle <= 0; }
    bool hasOwnMethods() const { return !m_chart.naSubsetPlottingMethods.IsEmpty(); }
    AxisNumber axis() const { return AxisNumber{m_item.nAxis}; }

    int methodOfSubset(int subset) const
    {
        // Methods set per subset win over those of the axis, which has one for its normal and one
        // for its compared subsets.
        if (hasOwnMethods())
            return methodOf(m_chart.naSubsetPlottingMethods.GetAtSafe(subset));
        const bool isCompared = m_chart.placeOf(subset).isCompared;
        return isCompared ? m_chart.m_nComparisonMethod[axis()] : m_chart.m_nAxisMethod[axis()];
    }

    /// Bubbles that the host has not switched on are drawn as points, and histograms of several subsets as
    /// lines.
    const PlottingMethod& drawnMethod(int code) const
    {
        const PlottingMethod& method = plottingMethod(m_chart, code);
        if (method.sample == Sample::Disc && !m_chart.nBubbleItem)
            return plottingMethod(m_chart, DVGPM_POINTS);
        if (method.sample == Sample::Outline && !hasOwnMethods() && m_chart.visibleSubsets.GetSize() != 1)
            return plottingMethod(m_chart, DVGPM_LINE);
        return method;
    }

    int pointTypeOf(int subset, Sample sample) const
    {
        constexpr int DISC = 3;
        return sample == Sample::Disc ? DISC : m_chart.naSubsetPointTypes.GetAtSafe(subset);
    }

    bool isHatched(Sample shown) const
    {
        // Without methods per subset the main method of the axis decides, for compared subsets as
        // well.
        const Sample drawn = hasOwnMethods() ? shown : drawnMethod(m_chart.m_nAxisMethod[axis()]).sample;
        return !m_chart.naSubsetHatches.IsEmpty() && drawn == Sample::Hatches;
    }

    const BaseGrph& m_chart;
    LegendItem& m_item;
    int& m_colorCycle;
};

/// Collects the items of one picture.
class LegendBuilder {
public:
    explicit LegendBuilder(const BaseGrph& chart) : m_chart(chart) {}

    std::vector<LegendItem> items()
    {
        for (int k = 0; k < m_chart.graphedAxisCount(); ++k) {
            // Position and axis are state that the adding methods read, so they are set before
            // these are called.
            m_position = AxisPosition{k};
            m_axis = m_chart.numberAt(m_position);
            // The series take their colors in the same turn, hidden ones too.
            m_colorCycle = 0;
            addSubsets();
            addLines();
        }
        sortAsListed();
        // The items are moved out, so a builder serves for one call.
        return std::move(m_items);
    }

private:
    void addSubsets()
    {
        const NCUIntArray& visible = m_chart.m_naVisibleSubsetsOfAxis[m_position];
        int first = 0;
        if (m_chart.naSubsetPlottingMethods.IsEmpty() && m_chart.m_nNormalSubsetsInView[m_position] != 0 &&
            m_chart.m_nAxisMethod[m_axis] == DVGPM_HIGHLOW)
            first = subsetsOfHighLow(m_chart.axes[m_axis].nHighLowVariant);
        // The subsets of the high/low group take one turn together, and the loop starts behind
        // them. With variant 3, the fourth visible subset is the first to be looked at.
        if (first > 0)
            nextSubsetColor(m_chart, m_colorCycle);
        for (int i = first; i < visible.GetSize() && !isFull(); ++i) {
            if (isListed(visible[i]))
                addSubset(visible[i]);
            else
                nextSubsetColor(m_chart, m_colorCycle);
        }
    }

    bool isListed(int subset) const
    {
        if (methodOf(m_chart.naSubsetPlottingMethods.GetAtSafe(subset)) == DVGPM_HIDDEN)
            return false;
        // An empty list of legend subsets admits all of them; otherwise a subset must be named in
        // it.
        if (!m_chart.naLegendSubsets.IsEmpty() && !m_chart.naLegendSubsets.Contains(subset))
            return false;
        const SubsetPlace place = m_chart.placeOf(subset);
        // The axis of shares has no units for what is drawn over them.
        const bool isOverShares = m_chart.m_nStackedPercent && m_axis == m_chart.m_nCurrentAxis &&
                                  place.isCompared && !place.rightY;
        return place.standing != Standing::Hidden && !isOverShares;
    }

    void addLines()
    {
        if (!m_chart.nActiveShowAnnotations)
            return;
        for (int line = 0; line < m_chart.naLegendLineTypes.GetSize(); ++line) {
            // A type of 1000 or more marks a line of the right axis. It is listed only if that
            // axis is in use, just as the others depend on the left one.
            const bool isRight = m_chart.naLegendLineTypes[line] >= 1000;
            if (AxisNumber{m_chart.naLegendLineAxes.GetAtSafe(line)} == m_axis &&
                (isRight ? m_chart.rightYAxis : m_chart.yAxis)[m_position].bUsed) {
                LegendItem item;
                item.nSubset = FIRST_LEGEND_LINE + line;
                item.szText = m_chart.szaLegendLineTexts.GetLabelCopy(line);
                add(std::move(item));
            }
        }
    }

    void addSubset(int subset)
    {
        LegendItem item;
        item.nSubset = subset;
        item.bMonoSymbols = m_chart.nActiveViewingStyle == 2;
        item.nPointType = m_chart.naSubsetPointTypes.GetAtSafe(subset);
        item.nHatch = m_chart.naSubsetHatches.GetAtSafe(subset);
        item.szText = m_chart.szaSubsetLabels.GetLabel(subset);
        add(std::move(item));
    }

    void add(LegendItem item)
    {
        if (isFull())
            return;
        // The axis goes in before choose, which looks up the method by it. The item is stored only
        // after its sample is complete.
        item.nAxis = static_cast<int>(m_axis);
        LegendSample(m_chart, item, m_colorCycle).choose();
        m_items.push_back(std::move(item));
    }

    // The limit holds for all axes together, so later ones may find no room left.
    bool isFull() const { return m_items.size() >= MAX_LEGEND_ITEMS; }

    void sortAsListed()
    {
        // place marks the end of the part already in order. With the items 0, 2, 5 and a line, the
        // list 5, 0, 2 first moves 5 to the front, then finds 0 and 2 in place, and the line stays
        // last. A subset named twice is not found again, since the search starts at place.
        auto place = m_items.begin();
        for (const int subset : m_chart.naLegendSubsets) {
            const auto found = std::find_if(
                place, m_items.end(), [subset](const LegendItem& item) { return item.nSubset == subset; });
            if (found != m_items.end())
                std::rotate(place++, found, found + 1);
        }
    }

    const BaseGrph& m_chart;
    std::vector<LegendItem> m_items;
    /// Shades go by turn
    int m_colorCycle = 0;
    AxisPosition m_position = FIRST_POSITION;
    AxisNumber m_axis = FIRST_AXIS;
};

/// Columns begin with the highest band.
std::vector<LegendItem> contourItems(const BaseGrph& chart, const std::vector<ContourBand>& bands)
{
    std::vector<LegendItem> items = bandItems(chart, bands);
    if (LegendStyle::isPerAxis(chart.nLegendStyle) && LegendSide::isUpright(chart.nLegendLocation))
        std::ranges::reverse(items);
    // Cut after reversing, so too long a list loses what stands last: the lowest bands in upright
    // columns, the highest elsewhere.
    items.resize(std::min<std::size_t>(items.size(), MAX_LEGEND_ITEMS));
    return items;
}

} // namespace

void listLegend(const BaseGrph& chart, LegendLayout& legend)
{
    // Cleared before the early return, so a legend that is not shown leaves no old items behind.
    legend.pLegendItems.clear();
    legend.contourBands.clear();
    legend.scrolledNames.clear();
    // The rows of a grid have nothing to tell apart.
    const bool hasLinesOnly =
        chart.naSubsetPlottingMethods.IsEmpty() && chart.m_nAxisMethod[FIRST_AXIS] == DVGPM_CONTOURLINES;
    if (!chart.nLegendShown || hasLinesOnly)
        return;
    if (showsContourBands(chart)) {
        legend.contourBands = findContourBands(chart);
        legend.pLegendItems = contourItems(chart, legend.contourBands);
    } else {
        legend.pLegendItems = LegendBuilder(chart).items();
        // With scrolling, names are gathered from all subsets the legend may list, not just those
        // now in view.
        for (int subset = 0; chart.bSubsetScrolling && subset < chart.nSubsets; ++subset)
            if (chart.naLegendSubsets.IsEmpty() || chart.naLegendSubsets.Contains(subset))
                legend.scrolledNames.push_back(chart.szaSubsetLabels.GetLabel(subset));
    }
    // Comes last, as it works on the finished lists.
    measureLegendItems(chart, legend);
}
