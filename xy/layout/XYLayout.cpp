#include "xy/layout/XYLayout.h"

#include "base/Debug.h"
#include "entity/FrameLayout.h"
#include "xy/core/AxisChoices.h"
#include "xy/layout/AxisBands.h"
#include "xy/layout/BandTables.h"
#include "xy/layout/ContourBands.h"
#include "xy/layout/LabelFont.h"
#include "xy/layout/LegendRoom.h"
#include "xy/layout/PointLabelFont.h"
#include "xy/layout/PointLabels.h"
#include "xy/layout/Surroundings.h"
#include "xy/layout/WidestLabels.h"
#include "xy/scaling/AxisScaling.h"

#include <algorithm>

namespace {

constexpr int MOST_PASSES = 33;
/// From this pass on nothing that has room gives it back.
constexpr int FIRST_GROWING_PASS = 3;
/// Bands lower than this cannot be drawn.
constexpr int LEAST_BAND = 10;
constexpr std::size_t LONG_TITLE = 18;
/// What a data table has above and below its rows, as a part of one
constexpr double TABLE_FRAME = 0.4;

/// The largest part of the area, in its middle, whose height is so many times its width.
RECT withAspectRatio(RECT area, double wanted)
{
    if (!(wanted > 0) || area.width() < 1 || area.height() < 1)
        return area;
    const double ratio = static_cast<double>(area.height()) / area.width();
    if (wanted < ratio) {
        const int inset = ToInt((area.height() - wanted * area.width()) / 2);
        area.top += inset;
        area.bottom -= inset;
    } else {
        const int inset = ToInt((area.width() - area.height() / wanted) / 2);
        area.left += inset;
        area.right -= inset;
    }
    return area;
}

} // namespace

XYLayout::XYLayout(const BaseGrph& chart, const XYLayoutParts& parts)
    : m_chart(chart),
      m_picture(parts.picture),
      m_layout(parts.layout),
      m_scales(parts.scales),
      m_legend(parts.legend),
      m_tables(parts.tables),
      m_area(parts.picture.rcGraphArea),
      m_free(m_area),
      m_place(m_area),
      m_needed(chart, parts.canvas),
      m_zones(chart, m_needed, parts.picture, parts.layout)
{}

LayoutResult XYLayout::run()
{
    clear();
    choosePointLabels(m_chart, m_scales.xAxis, m_layout);
    startPointLabels(m_chart, m_picture);
    m_layout.m_nXAxisPixels = m_free.width();
    measureLegend();

    for (int pass = 0; pass < MOST_PASSES; ++pass) {
        if (pass == FIRST_GROWING_PASS)
            m_needed.onlyGrow();
        if (const auto result = tryPass(pass))
            return *result;
    }
    return finish();
}

std::optional<LayoutResult> XYLayout::tryPass(int pass)
{
    m_area = m_free;
    m_zones.makeRoom();
    m_zones.fitPointLabels(placeInsideLegend(), wantedTableRows());
    fitDataTable();
    placeEdges();
    placeSides();
    m_area = withAspectRatio(m_area, m_chart.fPlotAreaAspectRatio);
    if (isTooSmall())
        return LayoutResult::SmallerFonts;
    placeDataTable();
    m_layout.m_nXAxisPixels = m_area.width();
    layOutInnerTables(m_chart, m_area.width(), m_tables);
    if (m_chart.m_nCurGraphAndTable != DisplayMode::GraphOnly)
        BandTables(m_chart, m_tables).placeWithDataTable();
    AxisBands(m_chart, m_needed.legendHeights(), m_layout, m_tables).place();
    if (isTooSmall())
        return LayoutResult::SmallerFonts;
    scaleAxes();

    // Each of them is to be measured, not only the first that changes.
    const bool changes[] = {tableNeedsOtherWidth(pass), levelLabelsNeedOtherSize(),
        uprightLabelsNeedOtherSize(), titleNeedsOtherPlace(), m_needed.measure(m_place), measureLegend()};
    if (std::find(std::begin(changes), std::end(changes), true) != std::end(changes))
        return std::nullopt;
    return finish();
}

void XYLayout::clear()
{
    m_layout.m_nTableHeight = m_layout.m_nAlignedTableHeight = 0;
    m_layout.m_rcDataTable = {};
    // Positions without an axis must not look like bands that are too low.
    m_layout.m_nYAxisPixels.fill(100);
    const CString& title =
        m_scales.m_bHistogram ? m_chart.axes[FIRST_AXIS].szYAxisTitle : m_chart.szXAxisTitle;
    m_layout.m_bLongXTitle = !m_chart.bHorizontalBars && title.size() >= LONG_TITLE;
}

bool XYLayout::levelLabelsNeedOtherSize()
{
    return fitLevelPointLabels(m_chart, m_picture) || m_crowdedLabels.fit(m_chart, m_picture);
}

bool XYLayout::uprightLabelsNeedOtherSize()
{
    if (!fitUprightPointLabels(m_chart, m_picture))
        return false;
    m_zones.limitPointLabels();
    return true;
}

int XYLayout::rowsInDataTable() const
{
    int rows = m_layout.m_nTableRows;
    for (const TableAnnotation& table : m_chart.tables)
        rows += table.isDataTable() && table.isShown(m_chart) ? table.rows() : 0;
    return rows;
}

SIZE XYLayout::tableCellFor(int height)
{
    if (!m_tableTexts)
        m_tableTexts = widestTableTexts(m_chart);
    const auto widthBeside = [this](int rowNames) {
        const Sides sides = sidesBeside(rowNames);
        return std::min(m_mostTableWidth, m_free.width() - m_needed.legendWidth() - sides.left - sides.right);
    };
    return fitTableFont(m_chart, *m_tableTexts, {height, rowsInDataTable(), widthBeside});
}

SIZE XYLayout::placeInsideLegend() const
{
    return {m_free.width() - m_needed.legendWidth(),
        m_free.height() - legendHeight(LegendSide::Top) - legendHeight(LegendSide::Bottom)};
}

AxisZones::TableRows XYLayout::wantedTableRows()
{
    if (m_chart.m_nCurGraphAndTable == DisplayMode::GraphOnly || !m_picture.bPointLabelsVertical)
        return {};
    return {rowsInDataTable() + 1, tableCellFor(std::numeric_limits<int>::max()).cy};
}

void XYLayout::fitDataTable()
{
    const int mode = m_chart.m_nCurGraphAndTable;
    if (mode == DisplayMode::GraphOnly && !hasPointAlignedTables(m_chart))
        return;
    const AxisZones::Zones& bottom = m_zones.bottom();
    int top = m_free.top + m_picture.nShadowOffsetY + (m_layout.m_bLongXTitle ? bottom.title : 0);
    top += bottom.labels;
    if (mode != DisplayMode::TableOnly)
        top += m_chart.nCanvasHeight / 5 + m_picture.nShadowOffsetY + m_needed.legendHeights()[0];

    int height = m_chart.nCanvasHeight - top;
    // Names that have become smaller did so for the data, too.
    if (mode == DisplayMode::Both && m_picture.bPointLabelsVertical)
        height = std::min(height, placeInsideLegend().cy - m_chart.nCanvasHeight / 5 - roomAbove(m_chart) -
                                      roomAboveTable(m_chart));
    SIZE cell = tableCellFor(height);
    // Where what stands at the bottom leaves no room at all, the rows are seen below it.
    if (mode == DisplayMode::TableOnly)
        if (const SIZE smaller = tableCellFor(std::min(height, heightOfTableAlone(top))); smaller.cy > 0)
            cell = smaller;
    m_picture.nTableTextWidth = cell.cx;
    m_picture.nTableTextHeight = cell.cy;
    m_layout.m_nTableHeight = m_layout.m_nAlignedTableHeight = 0;
    if (mode == DisplayMode::GraphOnly)
        return;
    // Turned headers make some tables higher than their rows.
    layOutInnerTables(m_chart, m_layout.m_nXAxisPixels, m_tables);
    m_layout.m_nTableHeight = m_layout.m_nTableRows * cell.cy;
    for (const TableAnnotation& table : m_chart.tables) {
        if (!table.isDataTable() || !table.isShown(m_chart))
            continue;
        m_layout.m_nTableHeight += table.nHeight;
        m_layout.m_nAlignedTableHeight += table.nTablePlacement % 100 == 8 ? table.nHeight : 0;
    }
}

int XYLayout::heightOfTableAlone(int top) const
{
    // Texts at the bottom stand clear of its shadow.
    const int room = m_free.bottom + m_picture.nShadowOffsetY - top - labelCell(m_chart).cy / 2;
    // Letters are chosen as if the frame took a whole row.
    const int rows = rowsInDataTable();
    return ToInt(room * (rows + 1) / (rows + TABLE_FRAME));
}

bool XYLayout::tableNeedsOtherWidth(int pass)
{
    const int width = m_area.width();
    if (!(m_chart.fPlotAreaAspectRatio > 0) || width == m_mostTableWidth ||
        (pass >= FIRST_GROWING_PASS && width > m_mostTableWidth))
        return false;
    m_mostTableWidth = width;
    return true;
}

bool XYLayout::titleNeedsOtherPlace()
{
    if (m_isTitleBelowLabels || !isTitleReached())
        return false;
    m_isTitleBelowLabels = true;
    m_zones.putTitleBelowLabels();
    return true;
}

bool XYLayout::isTitleReached() const
{
    if (m_chart.m_nCurGraphAndTable == DisplayMode::GraphOnly || m_layout.m_bLongXTitle ||
        m_scales.m_bHistogram || m_chart.xDateMode() || m_picture.bPointLabelsVertical ||
        m_chart.szXAxisTitle.empty() || !AxisDisplay::hasLabels(m_chart.nXDisplayMode))
        return false;
    const int titleEnd = m_layout.m_rcDataTable.left -
                         rowNameDistance(m_chart, {m_picture.nTableTextWidth, m_picture.nTableTextHeight});
    const int widest = findWidestPointLabel(m_chart, m_picture).width;
    const std::vector<int> labeled = labeledPoints(m_chart);
    const std::size_t rows = m_picture.bPointLabelsTwoRows ? 2 : 1;
    for (std::size_t i = rows - 1; i < labeled.size(); i += rows) {
        const int place =
            m_area.left + ToInt((labeled[i] - m_scales.xAxis.dMin) * m_scales.xAxis.dPixelsPerUnit);
        if (place - widest / 2 >= titleEnd)
            return false;
        const int point = m_chart.visiblePoints.GetAtSafe(labeled[i] - 1);
        if (place - pointLabelWidth(m_chart, m_picture, point) / 2 < titleEnd)
            return true;
    }
    return false;
}

int XYLayout::legendHeight(int location) const
{
    // A table alone has no legend.
    if (m_chart.m_nCurGraphAndTable == DisplayMode::TableOnly ||
        LegendStyle::isPerAxis(drawnLegendStyle(m_chart)) || m_chart.nLegendLocation != location ||
        m_needed.legendHeights()[0] == 0)
        return 0;
    return m_needed.legendHeights()[0] + legendDistance(m_chart);
}

void XYLayout::placeEdges()
{
    m_area.top += legendHeight(LegendSide::Top);
    m_area.bottom -= legendHeight(LegendSide::Bottom);
    switch (m_chart.m_nCurGraphAndTable) {
    case DisplayMode::GraphOnly:
        m_area.top += roomAbove(m_chart);
        m_area.bottom -= roomBelow(m_chart);
        break;
    case DisplayMode::TableOnly:
        break;
    default:
        m_area.top += roomAbove(m_chart);
        m_area.bottom -= roomAboveTable(m_chart) + m_layout.m_nTableHeight + m_picture.nTableTextHeight / 2;
    }
    // Half of the first and last label at the sides stands beyond the plotting area, unless rows keep it away
    // from there.
    const int inside =
        m_chart.bHorizontalBars && m_scales.xAxis.dSpan > 0
            ? ToInt(m_area.height() / m_scales.xAxis.dSpan * static_cast<double>(m_scales.m_fPointAxisMargin))
            : 0;
    const int beyond = std::max(0, labelCell(m_chart).cy / 2 - inside);
    m_area.top = std::max(m_area.top, m_free.top + std::max(beyond, m_needed.beyondBands().end));
    // A frame in the last row would look cut off.
    m_area.bottom = std::min(m_area.bottom,
        m_free.bottom - std::max({beyond, m_needed.beyondBands().start, m_picture.nTextHeight / 4}));
}

void XYLayout::placeSides()
{
    m_layout.m_nLegendLeft = m_area.left;
    if (m_chart.nLegendLocation == LegendSide::Left)
        m_area.left += m_needed.legendWidth();
    if (m_chart.nLegendLocation == LegendSide::Right)
        m_layout.m_nLegendLeft = m_area.right -= m_needed.legendWidth();
    m_place = m_area;

    int rowNames = 0;
    if (m_chart.m_nCurGraphAndTable != DisplayMode::GraphOnly) {
        const SIZE cell = {m_picture.nTableTextWidth, m_picture.nTableTextHeight};
        rowNames = rowNameRoom(m_chart, cell, findWidestSubsetLabel(m_chart, cell));
    }
    const Sides sides = sidesBeside(rowNames);
    m_area.left += sides.left;
    m_area.right -= sides.right;
}

XYLayout::Sides XYLayout::sidesBeside(int rowNames) const
{
    const AxisZones::Zones& left = m_zones.leftEdge();
    const AxisZones::Zones& right = m_zones.rightEdge();
    Sides sides = {
        std::max(left.labels + left.title, rowNames), right.labels + right.title + m_picture.nShadowOffsetX};

    // An edge without labels keeps some room, so that the plotting area does not lie at one side.
    const bool isDateGraph = hasPointLabels(m_chart) && hasDates(m_chart);
    if (!m_chart.bHorizontalBars && !m_picture.bPointLabelsVertical && !isDateGraph && rowNames == 0) {
        if (left.ticks == 0 && left.labels == 0)
            sides.left += 3 * right.ticks;
        if (right.ticks == 0 && right.labels == 0 && !hasPointLabels(m_chart))
            sides.right += 3 * left.ticks;
    }
    sides.left += lengthInPicture(m_chart, m_picture.nTextWidth * m_chart.dPlotAreaLeftInset);
    sides.right += lengthInPicture(m_chart, m_picture.nTextWidth * m_chart.dPlotAreaRightInset);
    return withPointLabels(
        {std::max(sides.left, m_needed.overhang().start), std::max(sides.right, m_needed.overhang().end)});
}

/// The first and the last point label reach beyond the plotting area when the points stand close to its
/// edges.
XYLayout::Sides XYLayout::withPointLabels(Sides sides) const
{
    if (!hasPointLabels(m_chart) || m_chart.bHorizontalBars || hasDates(m_chart) ||
        !(m_scales.xAxis.dSpan > 0) || !AxisDisplay::hasLabels(m_chart.nXDisplayMode) ||
        m_picture.bPointLabelsVertical)
        return sides;
    // The bounds of a histogram stand at the edges of its bars, and were measured with a distance.
    const int widest = m_scales.m_bHistogram ? histogramLabelLength(m_chart) - 2 * m_picture.nPointLabelWidth
                                             : findWidestPointLabel(m_chart, m_picture).width;
    const int width = m_free.width() - m_needed.legendWidth();
    // Longer ones shrink, turn or go instead of taking the room of the data.
    const int reach = std::min(widest / 2, width / 4);
    const double beyond = m_scales.m_bHistogram ? 0.5 : m_scales.m_fPointAxisMargin;
    const double margin = std::min(0.5, beyond / m_scales.xAxis.dSpan);
    const auto widen = [&](int& side) {
        const double room = side + margin * (width - sides.left - sides.right);
        side += std::max(0, ToInt((reach - room) / (1 - margin)));
    };
    widen(sides.right);
    widen(sides.left);
    return sides;
}

void XYLayout::placeDataTable()
{
    if (m_chart.m_nCurGraphAndTable == DisplayMode::GraphOnly)
        return;
    const AxisZones::Zones& bottom = m_zones.bottom();
    RECT& table = m_layout.m_rcDataTable;
    table = m_area;
    table.top = m_chart.m_nCurGraphAndTable == DisplayMode::TableOnly
                    ? m_area.top + bottom.labels
                    : m_area.bottom + bottom.labels + bottom.ticks;
    table.bottom = table.top + m_layout.m_nTableHeight + ToInt(m_picture.nTableTextHeight * TABLE_FRAME);
    // Areas begin on the first point: its cells reach half a column further.
    const double missing = 0.5 - m_scales.m_fPointAxisMargin;
    if (m_chart.m_bPointXAxis && missing > 0 && m_scales.xAxis.dSpan > 0) {
        const int beyond = ToInt(missing * m_area.width() / (m_scales.xAxis.dSpan + 2 * missing));
        m_area.left += beyond;
        m_area.right -= beyond;
    }
}

bool XYLayout::isTooSmall() const
{
    if (m_area.width() < LEAST_BAND || m_area.height() < LEAST_BAND)
        return true;
    return std::any_of(m_layout.m_nYAxisPixels.begin(), m_layout.m_nYAxisPixels.end(),
        [](int height) { return height < LEAST_BAND; });
}

/// How far inside the plotting area a point can be seen
double XYLayout::frameWidth() const
{
    constexpr double ROUNDING = 0.01;
    return m_picture.nLineWidth / 2 + 1 + ROUNDING;
}

/// Where points stand so close together that the frame is wider than their own margin, the first and last
/// ones would lie below it.
void XYLayout::keepPointsOffFrame(AxisScale& scale, int length) const
{
    constexpr int CLOSE = 4;
    const double frame = frameWidth();
    if (!m_chart.m_bPointXAxis || m_scales.m_bHistogram || length <= 2 * frame)
        return;
    const double points = scale.dMin + scale.dMax - 1;
    const double distances = points - 1;
    double margin = m_scales.m_fPointAxisMargin;
    if (distances * CLOSE * frame > length)
        margin = std::max(margin, frame * distances / (length - 2 * frame));
    scale.dMin = 1 - margin;
    scale.dMax = points + margin;
    scale.dSpan = scale.dMax - scale.dMin;
}

/// An automatic axis ends at zero where the data come close to it, be it by less than the frame is wide.
void XYLayout::keepValuesOffFrame(AxisScale& scale, const AxisExtents& extents, int fixed, int length) const
{
    const double part = frameWidth() / std::max(length, 1);
    const bool isZoomed = m_chart.nZoomed && m_chart.nZoomReportMode == 0;
    const bool isAutomatic = fixed == FixedLimits::None && m_chart.nRangeMarginPercent > 0 && extents.bFound;
    // Labels that are counted from the end would move with it.
    if (!isAutomatic || isZoomed || m_chart.m_bPointXAxis || m_chart.xDateMode() || scale.bLog ||
        m_chart.nStepsFromMinimum || part >= 0.5)
        return;
    if (extents.dMin == 0)
        scale.dMin = std::min(scale.dMin, (extents.dFoundMin - part * scale.dMax) / (1 - part));
    if (extents.dMax == 0)
        scale.dMax = std::max(scale.dMax, (extents.dFoundMax - part * scale.dMin) / (1 - part));
    scale.dSpan = scale.dMax - scale.dMin;
}

void XYLayout::scaleAxes()
{
    const auto scaleTo = [](AxisScale& scale, int length) {
        if (scale.dSpan > 0)
            scale.dPixelsPerUnit = length / scale.dSpan;
    };
    const int width = m_area.width();
    const auto& heights = m_layout.m_nYAxisPixels;
    // Hosts have read the ends that the data ask for. These are the picture's alone, and move in each pass:
    // labels need room where they end.
    for (AxisScale* axis : {&m_scales.xAxis, &m_scales.topXAxis})
        keepPointsOffFrame(*axis, m_chart.bHorizontalBars ? heights[FIRST_POSITION] : width);
    keepValuesOffFrame(m_scales.xAxis, m_scales.xExtents, m_chart.nXManualLimits, width);
    keepValuesOffFrame(m_scales.topXAxis, m_scales.topXExtents, m_chart.nTopXManualLimits, width);
    if (m_chart.bHorizontalBars) {
        scaleTo(m_scales.xAxis, heights[FIRST_POSITION]);
        scaleTo(m_scales.yAxis[FIRST_POSITION], width);
        scaleTo(m_scales.rightYAxis[FIRST_POSITION], width);
    } else {
        for (AxisScale* axis : {&m_scales.xAxis, &m_scales.topXAxis})
            scaleTo(*axis, width);
        for (auto* extras : {&m_scales.extraXAxis, &m_scales.extraTopXAxis})
            for (AxisScale& axis : *extras)
                scaleTo(axis, width);
        for (int k = 0; k < m_chart.graphedAxisCount(); ++k) {
            const AxisPosition position{k};
            scaleTo(m_scales.yAxis[position], heights[position]);
            scaleTo(m_scales.rightYAxis[position], heights[position]);
        }
    }
    chooseSteps(m_chart, m_scales);
}

bool XYLayout::measureLegend()
{
    layOutLegend(m_chart, m_layout.m_nXAxisPixels, m_legend);
    return m_needed.takeLegend();
}

LayoutResult XYLayout::finish()
{
    for (int k = 0; k < m_chart.graphedAxisCount(); ++k) {
        const AxisPosition position{k};
        m_layout.m_nYLabelWidth[position] = m_needed.yLabels(position, AxisSide::First);
        m_layout.m_nRightYLabelWidth[position] = m_needed.yLabels(position, AxisSide::Second);
    }
    m_layout.m_nExtraXLabelHeight = m_needed.extraXLabels();
    BandTables(m_chart, m_tables).alignColumns();
    // The x axes stand at the outer frames; tables may follow beyond their labels and titles.
    const int top = m_layout.m_rcAxisBandFull[FIRST_POSITION].top;
    m_layout.m_nTablesAbove = std::max(0, top - m_area.top);
    m_area.top = top;
    const int bottom = m_layout.m_rcAxisBandFull[AxisPosition{m_chart.graphedAxisCount() - 1}].bottom;
    m_layout.m_nTablesBelow = std::max(0, m_area.bottom - bottom);
    m_area.bottom = bottom;

    const auto isDrawable = [](const AxisScale& scale) { return !scale.bUsed || scale.dPixelsPerUnit > 0; };
    bool drawable = isDrawable(m_scales.xAxis) && isDrawable(m_scales.topXAxis);
    for (int k = 0; k < m_chart.graphedAxisCount(); ++k)
        drawable = drawable && isDrawable(m_scales.yAxis[AxisPosition{k}]) &&
                   isDrawable(m_scales.rightYAxis[AxisPosition{k}]);
    if (drawable)
        return LayoutResult::Done;
    debugMessage(DebugMessage::InvalidData);
    return LayoutResult::NoScale;
}
