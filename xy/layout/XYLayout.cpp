#include "xy/layout/XYLayout.h"

#include "base/Debug.h"
#include "entity/FrameLayout.h"
#include "xy/layout/AxisBands.h"
#include "xy/layout/BandTables.h"
#include "xy/layout/LabelRoom.h"
#include "xy/layout/LegendRoom.h"
#include "xy/layout/PointLabels.h"
#include "xy/layout/Surroundings.h"
#include "xy/layout/WidestLabels.h"
#include "xy/scaling/AxisScaling.h"
#include "xy/scaling/LabelText.h"

#include <algorithm>
#include <cstring>

namespace {

constexpr int MOST_PASSES = 33;
/// From this pass on nothing that has room gives it back.
constexpr int FIRST_GROWING_PASS = 3;
/// Bands lower than this cannot be drawn: the caller tries smaller fonts.
constexpr int LEAST_BAND = 10;
constexpr std::size_t LONG_TITLE = 18;
constexpr int LABELS_INSIDE = 6;
/// Lower texts cannot be read.
constexpr int LEAST_TEXT = 5;
/// More lines fit into no picture.
constexpr int MOST_LABEL_LINES = 100;

bool showsLabels(int mode)
{
    return mode == 0 || mode == 2;
}
bool showsTitle(int mode)
{
    return mode == 0 || mode == 1 || mode == 4;
}
bool showsYTitle(int mode)
{
    return showsTitle(mode) || mode == LABELS_INSIDE;
}

/// A text in a field that hosts fill.
template <std::size_t Size>
std::string_view TextOf(const char (&field)[Size])
{
    return {field, strnlen(field, Size)};
}

} // namespace

XYLayout::XYLayout(BaseGrph& chart)
    : m_chart(chart),
      m_left{chart.m_nLeftTitleWidth, chart.m_nLeftLabelWidth, chart.m_nLeftTickSpace},
      m_right{chart.m_nRightTitleWidth, chart.m_nRightLabelWidth, chart.m_nRightTickSpace},
      m_top{chart.m_nTopTitleHeight, chart.m_nTopLabelHeight, chart.m_nTopTickSpace},
      m_bottom{chart.m_nBottomTitleHeight, chart.m_nBottomLabelHeight, chart.m_nBottomTickSpace},
      m_free(chart.rcGraphArea),
      m_place(chart.rcGraphArea)
{}

LayoutResult XYLayout::run()
{
    clearZones();
    chooseTableRows();
    readLabelMasks();
    ChoosePointLabels(m_chart, m_chart.xAxis, m_chart);
    choosePointLabelFont();
    m_chart.m_nXAxisPixels = m_free.width();
    measureLegend();

    for (int pass = 0; pass < MOST_PASSES; ++pass) {
        m_onlyGrows = pass >= FIRST_GROWING_PASS;
        if (const auto result = tryPass())
            return *result;
    }
    return finish();
}

std::optional<LayoutResult> XYLayout::tryPass()
{
    m_chart.rcGraphArea = m_free;
    makeRoomForXAxes();
    makeRoomForValueAxes();
    makeRoomForLineTexts();
    fitUprightLabels();
    fitDataTable();
    placeEdges();
    placeSides();
    applyAspectRatio();
    if (isTooSmall())
        return giveUp();
    placeDataTable();
    m_chart.m_nXAxisPixels = m_chart.rcGraphArea.width();
    layOutInnerTables(m_chart, m_chart.m_nXAxisPixels, m_chart.tables);
    if (m_chart.m_nCurGraphAndTable != DisplayMode::GraphOnly)
        BandTables(m_chart, m_chart.tables).placeWithDataTable();
    AxisBands(m_chart, m_legend.heights, m_chart, m_chart.tables).place();
    if (isTooSmall())
        return giveUp();
    scaleAxes();

    // Each of them is to be measured, not only the first that changes.
    const bool changes[] = {refitPointLabels(), shrinkCrowdedLabels(), measureYLabels(), measureXLabels(),
        measureOverhang(), measureLegend(), update(m_headerColumn, headerColumnWidth())};
    if (std::find(std::begin(changes), std::end(changes), true) != std::end(changes))
        return std::nullopt;
    return finish();
}

void XYLayout::clearZones()
{
    for (const Zones& zones : {m_left, m_right, m_top, m_bottom})
        zones.ticks = zones.labels = zones.title = 0;
    m_chart.m_nExtraXLabelHeight = lineHeight() + XLabelSpacing(m_chart);
    m_chart.m_nTableHeight = m_chart.m_nAlignedTableHeight = 0;
    m_chart.m_rcDataTable = {};
    m_chart.m_nYAxisOffset.fill(0);
    m_chart.m_nRightYAxisOffset.fill(0);
    // Positions without an axis must not look like bands that are too low.
    m_chart.m_nYAxisPixels.fill(100);
    const CString& title =
        m_chart.m_bHistogram ? m_chart.axes[FIRST_AXIS].szYAxisTitle : m_chart.szXAxisTitle;
    m_chart.m_bLongXTitle = !m_chart.bHorizontalBars && title.size() >= LONG_TITLE;
}

void XYLayout::chooseTableRows()
{
    m_chart.m_nTableRows = 0;
    if (!m_chart.bHorizontalBars)
        for (const int subset : m_chart.graphedSubsets)
            m_chart.m_nTableRows += IsTableRow(m_chart, subset);
    if (m_chart.m_nTableRows == 0)
        m_chart.m_nCurGraphAndTable = 0;
}

void XYLayout::readLabelMasks()
{
    const int separator = m_chart.nTextSeparator;
    m_chart.xMask = ReadLabelMask(m_chart.szXLabelMask, separator);
    m_chart.topXMask = ReadLabelMask(m_chart.szTopXLabelMask, separator);
    for (int a = 0; a < MAX_AXES; ++a) {
        const AxisNumber number{a};
        const AxisSettings& axis = m_chart.axes[number];
        m_chart.yMask[number] = ReadLabelMask(axis.szYLabelMask, separator);
        m_chart.rightYMask[number] = ReadLabelMask(axis.szRightYLabelMask, separator);
        if (a < EXTRA_X_AXES) {
            const auto extra = static_cast<std::size_t>(a);
            m_chart.extraXMask[extra] = ReadLabelMask(TextOf(axis.stExtraXAxis.mask), separator);
            m_chart.extraTopXMask[extra] = ReadLabelMask(TextOf(axis.stExtraTopXAxis.mask), separator);
        }
    }
}

void XYLayout::choosePointLabelFont()
{
    if (m_chart.ScrollRedrawBusy)
        return;
    setPointLabelCell(ScaledCell(m_chart, m_chart.fLabelTextScale));
    const bool canTurn = m_chart.m_bPointXAxis && !m_chart.bHorizontalBars;
    m_chart.bPointLabelsSlanted = canTurn && m_chart.m_nPointLabelOrientation == 3;
    m_chart.bPointLabelsVertical =
        canTurn && (m_chart.m_nPointLabelOrientation == 1 || m_chart.bPointLabelsSlanted);
    m_chart.bPointLabelsTwoRows = 0;
}

void XYLayout::setPointLabelCell(SIZE cell)
{
    m_chart.nPointLabelWidth = cell.cx;
    m_chart.nPointLabelHeight = cell.cy;
}

void XYLayout::makeRoomForXAxes()
{
    if (m_chart.bHorizontalBars) {
        // The points run along the left edge.
        m_left.ticks = m_chart.nTextWidth;
        m_left.labels = showsLabels(m_chart.nXDisplayMode)
                            ? FindWidestPointLabel(m_chart, m_chart).width + m_chart.nPointLabelWidth
                            : 0;
        m_left.labels += legendColumnWidth();
        m_left.title = showsTitle(m_chart.nXDisplayMode) ? titleHeight() : 0;
        return;
    }
    if (m_chart.xAxis.bUsed) {
        m_bottom.ticks = m_chart.nTextHeight;
        m_bottom.labels = isCategory() ? pointLabelHeight() : m_needed.bottomLabels.room;
        m_bottom.title = showsTitle(m_chart.nXDisplayMode) ? titleHeight()
                         : HasDateContext(m_chart)         ? lineHeight()
                                                           : 0;
    }
    if (m_chart.topXAxis.bUsed) {
        m_top.ticks = m_chart.nTextHeight;
        m_top.labels = m_needed.topLabels.room;
        m_top.title = showsTitle(m_chart.nTopXDisplayMode) ? topTitleHeight() : 0;
    }
}

int XYLayout::pointLabelHeight()
{
    if (!showsLabels(m_chart.nXDisplayMode))
        return 0;
    if (m_chart.bPointLabelsVertical)
        return uprightLabelLength() + XLabelSpacing(m_chart);
    const int lines = std::clamp(m_chart.nPointLabelLines, 1, MOST_LABEL_LINES);
    return lineHeight() * lines * (m_chart.bPointLabelsTwoRows ? 2 : 1) + XLabelSpacing(m_chart);
}

int XYLayout::uprightLabelLength()
{
    if (m_chart.nXDateMode)
        return m_needed.bottomLabels.room;
    const int widest = m_chart.m_bHistogram ? LabelRoom(m_chart, m_chart.canvas).ofHistogram()
                                            : FindWidestPointLabel(m_chart, m_chart).width;
    return m_chart.bPointLabelsSlanted ? std::max(ToInt(widest * 0.75), 4 * m_chart.nPointLabelWidth)
                                       : widest;
}

void XYLayout::makeRoomForValueAxes()
{
    // A table alone has no scales beside it.
    if (m_chart.m_nCurGraphAndTable == DisplayMode::TableOnly)
        return;
    for (const AxisSide side : {AxisSide::First, AxisSide::Second}) {
        if (!m_chart.bHorizontalBars) {
            makeRoomForYAxes(side);
        } else if (hasYAxes(side)) {
            // The value axes run along the top and the bottom edge.
            const Zones& zones = side == AxisSide::First ? m_top : m_bottom;
            const int mode = yMode(FIRST_POSITION, side);
            zones.ticks = ToInt(0.6 * m_chart.nTextHeight);
            zones.labels = showsLabels(mode) ? m_chart.nTextHeight : 0;
            zones.title = !showsYTitle(mode) ? 0 : side == AxisSide::First ? topTitleHeight() : titleHeight();
        }
    }
}

/// Of a legend that stands beside the bands, outside their labels.
int XYLayout::legendColumnWidth() const
{
    return m_chart.nLegendStyle == 5 ? m_chart.nLegendItemMaxWidth + m_chart.nTextWidth : 0;
}

/// Axes of one band stand side by side, each with its ticks, labels and title.
void XYLayout::makeRoomForYAxes(AxisSide side)
{
    const bool isLeft = side == AxisSide::First;
    const Zones& zones = isLeft ? m_left : m_right;
    auto& offsets = isLeft ? m_chart.m_nYAxisOffset : m_chart.m_nRightYAxisOffset;
    const auto& labels = isLeft ? m_needed.yLabels : m_needed.rightYLabels;
    const int distance = 2 * ScaledCell(m_chart, m_chart.fLabelTextScale).cx + m_chart.nTextWidth;

    std::array<int, MAX_AXES> next{};
    int needed = 0;
    zones.ticks = hasYAxes(side) ? m_chart.nTextWidth : 0;
    zones.title = 0;
    for (int k = 0; k < m_chart.graphedAxisCount(); ++k) {
        const AxisPosition position{k};
        const int mode = yMode(position, side);
        if (!yScale(position, side).bUsed || mode == 5)
            continue;
        int& offset = next[static_cast<std::size_t>(std::max(m_chart.bandOf(m_chart.numberAt(position)), 0))];
        offsets[position] = offset;
        const int title = showsYTitle(mode) ? titleHeight() : 0;
        zones.title = std::max(zones.title, title);
        needed = std::max(needed, offset + labels[position].room + title);
        offset += labels[position].room + title + distance;
    }
    if (&zones.labels == &leftEdge().labels)
        needed += legendColumnWidth();
    zones.labels = std::max(0, needed - zones.title);
}

void XYLayout::makeRoomForLineTexts()
{
    // Texts of line annotations may lie over the labels, so the larger of both counts.
    const auto widen = [](const Zones& zones, int needed) { zones.labels = std::max(zones.labels, needed); };
    const int across = m_chart.nHorizontalLinesAlwaysShown;
    const int upright = m_chart.nVerticalLinesAlwaysShown;
    widen(leftEdge(), std::max(marginText(m_chart.szLeftMarginSample, across), m_headerColumn));
    widen(rightEdge(), marginText(m_chart.szRightMarginSample, across));
    widen(m_chart.nXAxesSwapped ? m_bottom : m_top, marginText(m_chart.szTopMarginSample, upright));
    widen(m_chart.nXAxesSwapped ? m_top : m_bottom, marginText(m_chart.szBottomMarginSample, upright));
}

int XYLayout::marginText(const CString& text, int alwaysShown) const
{
    if (text.empty() || (!m_chart.nActiveShowAnnotations && !alwaysShown))
        return 0;
    return MeasureLabel(m_chart, ScaledCell(m_chart, m_chart.nLineAnnotationTextSize / 100.0), text) +
           m_chart.nTextWidth;
}

/// Header columns of tables in line with the data stand left of the plotting area.
int XYLayout::headerColumnWidth() const
{
    int widest = 0;
    for (const TableAnnotation& table : m_chart.tables) {
        const bool isPlaced = table.isDataTable() ? m_chart.m_nCurGraphAndTable != DisplayMode::GraphOnly
                                                  : m_chart.m_nCurGraphAndTable != DisplayMode::TableOnly;
        if (isPlaced && table.isPointAligned() && table.isShown(m_chart) && table.nTableHeaderColumn &&
            !table.naColumnWidths.empty())
            widest = std::max(widest, table.naColumnWidths[0]);
    }
    return widest;
}

/// Upright labels may take what leaves a fifth of the height to the data. Those that cannot are left out.
void XYLayout::fitUprightLabels()
{
    if (!m_chart.bPointLabelsVertical || m_chart.nXDateMode || !showsLabels(m_chart.nXDisplayMode))
        return;
    const int others =
        RoomAbove(m_chart) + RoomBelow(m_chart) - m_bottom.labels + legendHeight(0) + legendHeight(1);
    const int room = m_free.height() - others - m_chart.nCanvasHeight / 5;
    while (m_bottom.labels > room && m_chart.nPointLabelHeight > LEAST_TEXT) {
        setPointLabelCell(CellOfHeight(m_chart.nPointLabelHeight * double{0.95f}));
        m_bottom.labels = pointLabelHeight();
    }
    if (m_bottom.labels > room) {
        setPointLabelCell({});
        m_bottom.labels = 0;
    }
}

void XYLayout::fitDataTable()
{
    const int mode = m_chart.m_nCurGraphAndTable;
    if (mode == DisplayMode::GraphOnly && !hasPointAlignedTables(m_chart))
        return;
    int top = m_free.top + m_chart.nShadowOffsetY + (m_chart.m_bLongXTitle ? m_bottom.title : 0);
    top += m_bottom.labels;
    if (mode != DisplayMode::TableOnly)
        top += m_chart.nCanvasHeight / 5 + m_chart.nShadowOffsetY + m_legend.heights[0];

    int rows = m_chart.m_nTableRows;
    int rowsAbove = 0;
    for (const TableAnnotation& table : m_chart.tables) {
        if (!table.isDataTable() || !table.isShown(m_chart))
            continue;
        const int added = table.rows();
        rows += added;
        rowsAbove += table.nTablePlacement % 100 == 8 ? added : 0;
    }
    const SIZE cell = FitTableFont(m_chart, top, rows);
    m_chart.nAxisLabelWidth = cell.cx;
    m_chart.nAxisLabelHeight = cell.cy;
    m_chart.m_nTableHeight = mode == 0 ? 0 : rows * m_chart.nAxisLabelHeight;
    m_chart.m_nAlignedTableHeight = rowsAbove * m_chart.nAxisLabelHeight;
}

int XYLayout::legendHeight(int location) const
{
    // A table alone has no legend.
    if (m_chart.m_nCurGraphAndTable == DisplayMode::TableOnly || m_chart.nLegendStyle > 1 ||
        m_chart.nLegendLocation != location || m_legend.heights[0] == 0)
        return 0;
    return m_legend.heights[0] + LegendDistance(m_chart);
}

void XYLayout::placeEdges()
{
    RECT& area = m_chart.rcGraphArea;
    area.top += legendHeight(0);
    area.bottom -= legendHeight(1);
    switch (m_chart.m_nCurGraphAndTable) {
    case DisplayMode::GraphOnly:
        area.top += RoomAbove(m_chart);
        area.bottom -= RoomBelow(m_chart);
        break;
    case DisplayMode::TableOnly:
        break;
    default:
        area.top += RoomAbove(m_chart);
        area.bottom -= m_chart.nShadowOffsetY + m_chart.m_nTableHeight + m_bottom.ticks + m_bottom.labels +
                       m_chart.nAxisLabelHeight / 2 + (m_chart.m_bLongXTitle ? m_bottom.title : 0);
    }
    // Half of the first and last label at the sides stands beyond the plotting area, unless bars keep it away
    // from there.
    const int inside = m_chart.bHorizontalBars && m_chart.xAxis.dSpan > 0
                           ? ToInt(area.height() / m_chart.xAxis.dSpan / 2)
                           : 0;
    const int beyond = std::max(0, lineHeight() / 2 - inside);
    area.top = std::max(area.top, m_free.top + beyond);
    // A frame in the last row would look cut off.
    area.bottom = std::min(area.bottom, m_free.bottom - std::max(beyond, m_chart.nTextHeight / 4));
}

void XYLayout::placeSides()
{
    RECT& area = m_chart.rcGraphArea;
    m_chart.m_nLegendLeft = area.left;
    if (m_chart.nLegendLocation == 2)
        area.left += m_legend.width;
    if (m_chart.nLegendLocation == 3)
        m_chart.m_nLegendLeft = area.right -= m_legend.width;
    m_place = area;

    const Zones& left = leftEdge();
    const Zones& right = rightEdge();
    const int rowHeaders =
        m_chart.m_nCurGraphAndTable
            ? FindWidestSubsetLabel(m_chart, {m_chart.nAxisLabelWidth, m_chart.nAxisLabelHeight}).width +
                  m_chart.nAxisLabelWidth / 2 + RowNameDistance(m_chart)
            : 0;
    area.left += std::max(left.labels + left.title, rowHeaders);
    area.right -= right.labels + right.title + m_chart.nShadowOffsetX;

    // An edge without labels keeps some room, so that the plotting area does not lie at one side.
    const bool isDateGraph = isCategory() && m_chart.nXDateMode;
    if (!m_chart.bHorizontalBars && !m_chart.bPointLabelsVertical && !isDateGraph && rowHeaders == 0) {
        if (left.ticks == 0 && left.labels == 0)
            area.left += 3 * right.ticks;
        if (right.ticks == 0 && right.labels == 0 && !isCategory())
            area.right -= 3 * left.ticks;
    }
    area.left += LengthInPicture(m_chart, m_chart.nTextWidth * m_chart.dPlotAreaLeftInset);
    area.right -= LengthInPicture(m_chart, m_chart.nTextWidth * m_chart.dPlotAreaRightInset);
    area.left = std::max(area.left, m_place.left + m_needed.leftOverhang);
    area.right = std::min(area.right, m_place.right - m_needed.rightOverhang);
    keepPointLabelsInside();
}

/// The first and the last point label reach beyond the plotting area when the points stand close to its
/// edges.
void XYLayout::keepPointLabelsInside()
{
    if (!isCategory() || m_chart.bHorizontalBars || m_chart.nXDateMode || !(m_chart.xAxis.dSpan > 0) ||
        !showsLabels(m_chart.nXDisplayMode) || (m_chart.bPointLabelsVertical && !m_chart.bPointLabelsSlanted))
        return;
    RECT& area = m_chart.rcGraphArea;
    const int widest = FindWidestPointLabel(m_chart, m_chart).width;
    const int reach = m_chart.bPointLabelsSlanted ? ToInt(widest * 0.82) : widest / 2;
    const double margin = std::min(0.5, m_chart.m_fPointAxisMargin / m_chart.xAxis.dSpan);
    const double fromRight = m_place.right - area.right + margin * area.width();
    if (fromRight < reach)
        area.right -= ToInt((reach - fromRight) / (1 - margin));
    const double fromLeft = area.left - m_place.left + margin * area.width();
    if (fromLeft < reach && !m_chart.bPointLabelsSlanted)
        area.left += ToInt((reach - fromLeft) / (1 - margin));
}

void XYLayout::applyAspectRatio()
{
    RECT& area = m_chart.rcGraphArea;
    const double wanted = m_chart.fPlotAreaAspectRatio;
    if (!(wanted > 0) || area.width() < 1 || area.height() < 1)
        return;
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
}

void XYLayout::placeDataTable()
{
    RECT& area = m_chart.rcGraphArea;
    if (m_chart.m_nCurGraphAndTable == DisplayMode::GraphOnly)
        return;
    RECT& table = m_chart.m_rcDataTable;
    table = area;
    table.top = m_chart.m_nCurGraphAndTable == DisplayMode::TableOnly
                    ? area.top + m_bottom.labels
                    : area.bottom + m_bottom.labels + m_bottom.ticks;
    table.bottom = table.top + m_chart.m_nTableHeight + ToInt(m_chart.nAxisLabelHeight / 2.5);
    // Areas begin on the first point: its cells need half a column more.
    if (m_chart.m_bPointXAxis && m_chart.m_fPointAxisMargin < 0.5f && m_chart.xAxis.dSpan > 0) {
        const int half = ToInt(m_chart.xAxis.dLabelStep / 200 * area.width() / m_chart.xAxis.dSpan);
        area.left += half;
        area.right -= half;
    }
}

bool XYLayout::isTooSmall() const
{
    if (m_chart.rcGraphArea.width() < LEAST_BAND || m_chart.rcGraphArea.height() < LEAST_BAND)
        return true;
    return std::any_of(m_chart.m_nYAxisPixels.begin(), m_chart.m_nYAxisPixels.end(),
        [](int height) { return height < LEAST_BAND; });
}

void XYLayout::scaleAxes()
{
    const auto scaleTo = [](AxisScale& scale, int length) {
        if (scale.dSpan > 0)
            scale.dPixelsPerUnit = length / scale.dSpan;
    };
    const int width = m_chart.m_nXAxisPixels;
    if (m_chart.bHorizontalBars) {
        scaleTo(m_chart.xAxis, m_chart.m_nYAxisPixels[FIRST_POSITION]);
        scaleTo(m_chart.yAxis[FIRST_POSITION], width);
        scaleTo(m_chart.rightYAxis[FIRST_POSITION], width);
    } else {
        for (AxisScale* axis : {&m_chart.xAxis, &m_chart.topXAxis})
            scaleTo(*axis, width);
        for (auto* extras : {&m_chart.extraXAxis, &m_chart.extraTopXAxis})
            for (AxisScale& axis : *extras)
                scaleTo(axis, width);
        for (int k = 0; k < m_chart.graphedAxisCount(); ++k) {
            const AxisPosition position{k};
            scaleTo(m_chart.yAxis[position], m_chart.m_nYAxisPixels[position]);
            scaleTo(m_chart.rightYAxis[position], m_chart.m_nYAxisPixels[position]);
        }
    }
    chooseSteps(m_chart, m_chart);
}

bool XYLayout::update(int& room, int needed) const
{
    if (needed == room || (m_onlyGrows && needed < room))
        return false;
    room = needed;
    return true;
}

bool XYLayout::refitPointLabels()
{
    if (!isCategory() || m_chart.bHorizontalBars || m_chart.bPointLabelsVertical ||
        m_chart.bPointLabelsTwoRows || m_chart.ScrollRedrawBusy || !showsLabels(m_chart.nXDisplayMode))
        return false;
    FitPointLabels(m_chart, m_chart);
    return m_chart.bPointLabelsVertical || m_chart.bPointLabelsTwoRows;
}

/// Upright labels are no higher than their points are apart.
bool XYLayout::shrinkCrowdedLabels()
{
    if (!m_chart.bPointLabelsVertical || m_chart.xAxis.bLog)
        return false;
    const int room = ToInt(m_chart.xAxis.dLabelStep / 100 * m_chart.xAxis.dPixelsPerUnit * 1.428);
    if (room >= m_chart.nPointLabelHeight)
        return false;
    setPointLabelCell(CellOfHeight(room));
    return true;
}

bool XYLayout::measureYLabels()
{
    if (m_chart.bHorizontalBars)
        return false;
    bool changed = false;
    const LabelRoom labels(m_chart, m_chart.canvas);
    for (const AxisSide side : {AxisSide::First, AxisSide::Second})
        for (int k = 0; k < m_chart.graphedAxisCount(); ++k) {
            const AxisPosition position{k};
            const AxisScale& scale = yScale(position, side);
            MeasuredLabels& known =
                (side == AxisSide::First ? m_needed.yLabels : m_needed.rightYLabels)[position];
            const double step = scale.bLog ? 0 : scale.dLabelStep;
            if (known.dStep == step && known.szFormat == scale.szLabelFormat)
                continue;
            known.dStep = step;
            known.szFormat = scale.szLabelFormat;
            changed |= update(known.room, labels.ofYAxis(position, side));
        }
    return changed;
}

bool XYLayout::measureXLabels()
{
    bool changed = false;
    const LabelRoom labels(m_chart, m_chart.canvas);
    for (const AxisSide side : {AxisSide::First, AxisSide::Second}) {
        const AxisScale& scale = side == AxisSide::First ? m_chart.xAxis : m_chart.topXAxis;
        MeasuredLabels& known = side == AxisSide::First ? m_needed.bottomLabels : m_needed.topLabels;
        const double step = scale.bLog ? 0 : m_chart.nXDateMode ? scale.dPixelsPerUnit : scale.dLabelStep;
        if (!scale.bUsed || (known.dStep == step && known.szFormat == scale.szLabelFormat))
            continue;
        known.dStep = step;
        known.szFormat = scale.szLabelFormat;
        changed |= update(known.room, labels.ofXAxis(side));
    }
    const bool extraChanged = update(m_chart.m_nExtraXLabelHeight, labels.ofExtraXAxes());
    return extraChanged ||
           (changed && (!isCategory() || (m_chart.nXDateMode && m_chart.bPointLabelsVertical)));
}

bool XYLayout::measureOverhang()
{
    const LabelRoom labels(m_chart, m_chart.canvas);
    const RECT& area = m_chart.rcGraphArea;
    const LabelRoom::Overhang overhang = labels.beyondEnds(area.width());
    // Room that is there for other reasons serves as well.
    const bool left =
        overhang.start > area.left - m_place.left && update(m_needed.leftOverhang, overhang.start);
    const bool right =
        overhang.end > m_place.right - area.right && update(m_needed.rightOverhang, overhang.end);
    return left || right;
}

bool XYLayout::measureLegend()
{
    LayOutLegend(m_chart, m_chart.m_nXAxisPixels, m_chart);
    bool changed = update(m_legend.width, m_chart.m_nLegendWidth);
    for (std::size_t band = 0; band < m_legend.heights.size(); ++band)
        changed |= update(m_legend.heights[band], m_chart.m_nLegendHeight[band]);
    return changed;
}

/// The caller lays the chart out again: with fonts that follow its size, or else with smaller ones.
LayoutResult XYLayout::giveUp()
{
    m_chart.m_nYAxisPixels.fill(100);
    if (m_chart.nActiveFixedFonts)
        m_chart.nActiveFixedFonts = 0;
    else
        m_chart.m_nYAxisPixels[FIRST_POSITION] = 0;
    return LayoutResult::SmallerFonts;
}

LayoutResult XYLayout::finish()
{
    for (int k = 0; k < m_chart.graphedAxisCount(); ++k) {
        const AxisPosition position{k};
        m_chart.m_nYLabelWidth[position] = m_needed.yLabels[position].room;
        m_chart.m_nRightYLabelWidth[position] = m_needed.rightYLabels[position].room;
    }
    BandTables(m_chart, m_chart.tables).alignColumns();
    // The x axis stands at the last frame; tables may follow below its labels and title.
    const int bottom = m_chart.m_rcAxisBandFull[AxisPosition{m_chart.graphedAxisCount() - 1}].bottom;
    m_chart.m_nTablesBelow = std::max(0, m_chart.rcGraphArea.bottom - bottom);
    m_chart.rcGraphArea.bottom = bottom;

    const auto isDrawable = [](const AxisScale& scale) { return !scale.bUsed || scale.dPixelsPerUnit > 0; };
    bool drawable = isDrawable(m_chart.xAxis) && isDrawable(m_chart.topXAxis);
    for (int k = 0; k < m_chart.graphedAxisCount(); ++k)
        drawable = drawable && isDrawable(m_chart.yAxis[AxisPosition{k}]) &&
                   isDrawable(m_chart.rightYAxis[AxisPosition{k}]);
    if (drawable)
        return LayoutResult::Done;
    debugMessage(DebugMessage::InvalidData);
    return LayoutResult::NoScale;
}

const AxisScale& XYLayout::yScale(AxisPosition position, AxisSide side) const
{
    return (side == AxisSide::First ? m_chart.yAxis : m_chart.rightYAxis)[position];
}

int XYLayout::yMode(AxisPosition position, AxisSide side) const
{
    const AxisSettings& axis = m_chart.axes[m_chart.numberAt(position)];
    return side == AxisSide::First ? axis.nYDisplayMode : axis.nRightYDisplayMode;
}

bool XYLayout::hasYAxes(AxisSide side) const
{
    for (int k = 0; k < m_chart.graphedAxisCount(); ++k)
        if (yScale(AxisPosition{k}, side).bUsed)
            return true;
    return false;
}

LayoutResult BaseGrph::CalcLayout()
{
    return XYLayout(*this).run();
}
