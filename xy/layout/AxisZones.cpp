/*
 * Works out how many pixels ticks, labels and titles of the axes keep free on each side of the
 * plotting area. makeRoom() fills the zones, which are references into the layout: first for the x
 * axes, then for the value axes, and last for the texts of lines. fitPointLabels() calls it again
 * after each change of the point labels, until the data have their share of the canvas or no
 * labels are left. Zones go by the axis they serve, so with swapped axes they stand at the
 * opposite edge.
 */
#include "xy/layout/AxisZones.h"

#include "base/Places.h"
#include "entity/TextCell.h"
#include "xy/core/AxisChoices.h"
#include "xy/layout/ContourBands.h"
#include "xy/layout/LabelFont.h"
#include "xy/layout/PointLabelFont.h"
#include "xy/layout/PointLabels.h"
#include "xy/layout/Surroundings.h"
#include "xy/layout/WidestLabels.h"

#include <algorithm>

namespace {

/// Lower texts cannot be read, in pixels or, where the canvas is finer than those, as a share of its height.
int leastText(const BaseGrph& chart)
{
    return std::max(5, chart.nCanvasHeight / 200);
}
/// More lines fit into no picture.
constexpr int MOST_LABEL_LINES = 100;

const AxisScale& yScale(const BaseGrph& chart, AxisPosition position, AxisSide side)
{
    return (side == AxisSide::First ? chart.yAxis : chart.rightYAxis)[position];
}

int yMode(const BaseGrph& chart, AxisPosition position, AxisSide side)
{
    const AxisSettings& axis = chart.axes[chart.numberAt(position)];
    return side == AxisSide::First ? axis.nYDisplayMode : axis.nRightYDisplayMode;
}

bool hasYAxes(const BaseGrph& chart, AxisSide side)
{
    for (int k = 0; k < chart.graphedAxisCount(); ++k)
        if (yScale(chart, AxisPosition{k}, side).bUsed)
            return true;
    return false;
}

} // namespace

AxisZones::AxisZones(
    const BaseGrph& chart, const NeededRoom& needed, PictureLayout& picture, XYLayoutState& layout)
    : m_chart(chart),
      m_needed(needed),
      m_picture(picture),
      m_layout(layout),
      m_left{layout.m_nLeftTickRoom, layout.m_nLeftLabelWidth, layout.m_nLeftTitleRoom},
      m_right{layout.m_nRightTickRoom, layout.m_nRightLabelWidth, layout.m_nRightTitleRoom},
      m_top{layout.m_nTopTickRoom, layout.m_nTopLabelHeight, layout.m_nTopTitleRoom},
      m_bottom{layout.m_nBottomTickRoom, layout.m_nBottomLabelHeight, layout.m_nBottomTitleRoom}
{
    // The list holds copies of the four structs, but their references still lead to the layout, so
    // the zeros arrive there.
    for (const Zones& zones : {m_left, m_right, m_top, m_bottom})
        zones.ticks = zones.labels = zones.title = 0;
    m_layout.m_nYAxisOffset.fill(0);
    m_layout.m_nRightYAxisOffset.fill(0);
}

void AxisZones::makeRoom()
{
    m_layout.m_nExtraXLabelHeight = m_needed.extraXLabels();
    makeRoomForXAxes();
    makeRoomForValueAxes();
    // Has to come last: it adds to label zones that the steps before it assign, and they would
    // overwrite its share.
    makeRoomForLineTexts();
}

int AxisZones::titleHeight() const
{
    return scaledCell(m_chart, m_chart.fAxisTitleTextScale).cy;
}

void AxisZones::makeRoomForXAxes()
{
    if (m_chart.bHorizontalBars) {
        // The points run along the left edge.
        m_left.ticks = m_picture.nTextWidth;
        m_left.labels = AxisDisplay::hasLabels(m_chart.nXDisplayMode)
                            ? findWidestPointLabel(m_chart, m_picture).width + m_picture.nPointLabelWidth
                            : 0;
        m_left.labels += legendColumnWidth();
        m_left.title = AxisDisplay::hasTitle(m_chart.nXDisplayMode) ? titleHeight() : 0;
        return;
    }
    // Where the axes meet, the labels of one stand beyond the upright ones of the other.
    const bool startsInCorner = !hasPointLabels(m_chart) || firstPointLabelStart() < 0;
    const bool hasTextInCorner = m_chart.m_nCurGraphAndTable == DisplayMode::Both || hasDateContext(m_chart);
    const auto ticks = [&](int beyondBands) {
        // With a text height of 12 and labels that reach 8 beyond the bands, the ticks get 16 if a
        // label starts in the corner, but 12 if only other text stands there.
        return std::max(m_picture.nTextHeight, startsInCorner    ? 2 * beyondBands
                                               : hasTextInCorner ? beyondBands
                                                                 : 0);
    };
    const auto& [below, above] = m_needed.beyondBands();
    if (m_chart.xAxis.bUsed) {
        m_bottom.ticks = ticks(m_chart.nXAxesSwapped ? above : below);
        m_bottom.labels = hasPointLabels(m_chart) ? pointLabelHeight() : m_needed.xLabels(AxisSide::First);
        m_bottom.title = AxisDisplay::hasTitle(m_chart.nXDisplayMode) ? titleHeight()
                         : hasDateContext(m_chart)                    ? labelCell(m_chart).cy
                                                                      : 0;
    }
    if (m_chart.topXAxis.bUsed) {
        m_top.ticks = ticks(m_chart.nXAxesSwapped ? below : above);
        m_top.labels = m_needed.xLabels(AxisSide::Second);
        m_top.title = AxisDisplay::hasTitle(m_chart.nTopXDisplayMode) ? topTitleHeight() : 0;
    }
}

/// From the left end of the axis
int AxisZones::firstPointLabelStart() const
{
    constexpr int DATE = 10; // letters
    const int length = m_picture.bPointLabelsVertical ? m_picture.nPointLabelHeight
                       : hasDates(m_chart)            ? DATE * labelCell(m_chart).cx
                                                      : findWidestPointLabel(m_chart, m_picture).width;
    // The first point lies at 1 on the axis. With dMin 0.5 and 40 pixels per unit its centre is at
    // 20, so a label 50 long starts at -5 and reaches into the corner.
    return ToPlace((1 - m_chart.xAxis.dMin) * m_chart.xAxis.dPixelsPerUnit) - length / 2;
}

int AxisZones::pointLabelHeight()
{
    // The title stands beside them where there is a data table.
    if (!AxisDisplay::hasLabels(m_chart.nXDisplayMode))
        return m_chart.m_nCurGraphAndTable == DisplayMode::GraphOnly ? 0 : labelCell(m_chart).cy;
    if (m_picture.bPointLabelsVertical)
        return uprightLabelLength() + xLabelSpacing(m_chart);
    const int lines = std::clamp(m_chart.nPointLabelLines, 1, MOST_LABEL_LINES);
    const int title = m_hasTitleBelowLabels ? std::max(labelCell(m_chart).cy, m_picture.nTextHeight) : 0;
    // Letters 10 high on two lines and in two rows need 40, and title and spacing are added to
    // that.
    return labelCell(m_chart).cy * lines * (m_picture.bPointLabelsTwoRows ? 2 : 1) + title +
           xLabelSpacing(m_chart);
}

int AxisZones::uprightLabelLength()
{
    if (hasDates(m_chart))
        return m_needed.xLabels(AxisSide::First);
    const int widest =
        m_chart.m_bHistogram ? histogramLabelLength(m_chart) : findWidestPointLabel(m_chart, m_picture).width;
    // Slanted labels count three quarters of their length, but no less than four letters: with
    // letters 6 wide, a label of 80 gets 60 and one of 20 gets 24.
    return m_picture.bPointLabelsSlanted ? std::max(ToInt(widest * 0.75), 4 * m_picture.nPointLabelWidth)
                                         : widest;
}

void AxisZones::makeRoomForValueAxes()
{
    // A table alone has no scales beside it.
    if (m_chart.m_nCurGraphAndTable == DisplayMode::TableOnly)
        return;
    for (const AxisSide side : {AxisSide::First, AxisSide::Second}) {
        if (!m_chart.bHorizontalBars) {
            makeRoomForYAxes(side);
        } else if (hasYAxes(m_chart, side)) {
            // The value axes run along the top and the bottom edge.
            const Zones& zones = side == AxisSide::First ? m_top : m_bottom;
            // The value axes of one side share an edge here, so the mode of the first position
            // decides for them.
            const int mode = yMode(m_chart, FIRST_POSITION, side);
            zones.ticks = ToInt(0.6 * m_picture.nTextHeight);
            zones.labels =
                AxisDisplay::hasLabels(mode) ? std::max(m_picture.nTextHeight, labelCell(m_chart).cy) : 0;
            zones.title = !AxisDisplay::hasYTitle(mode) ? 0
                          : side == AxisSide::First     ? topTitleHeight()
                                                        : titleHeight();
        }
    }
}

/// Of a legend that stands beside the bands, outside their labels.
int AxisZones::legendColumnWidth() const
{
    const bool isShown = std::ranges::any_of(m_chart.m_nLegendRows, [](int rows) { return rows > 0; });
    return isShown && drawnLegendStyle(m_chart) == LegendStyle::LeftOfAxes
               ? m_chart.nLegendItemMaxWidth + m_picture.nTextWidth
               : 0;
}

/// Axes of one band stand side by side, each with its ticks, labels and title.
void AxisZones::makeRoomForYAxes(AxisSide side)
{
    const bool isLeft = side == AxisSide::First;
    const Zones& zones = isLeft ? m_left : m_right;
    auto& offsets = isLeft ? m_layout.m_nYAxisOffset : m_layout.m_nRightYAxisOffset;
    const int distance = 2 * labelCell(m_chart).cx + m_picture.nTextWidth;

    // One offset for each band: axes that share a band move outward one after the other, while
    // those of another band start at the edge again.
    std::array<int, MAX_AXES> next{};
    int needed = 0;
    zones.ticks = hasYAxes(m_chart, side) ? m_picture.nTextWidth : 0;
    zones.title = 0;
    for (int k = 0; k < m_chart.graphedAxisCount(); ++k) {
        const AxisPosition position{k};
        const int mode = yMode(m_chart, position, side);
        if (!yScale(m_chart, position, side).bUsed || mode == AxisDisplay::Nothing)
            continue;
        int& offset = next[static_cast<std::size_t>(std::max(m_chart.bandOf(m_chart.numberAt(position)), 0))];
        offsets[position] = offset;
        const int labels = m_needed.yLabels(position, side);
        const int title = AxisDisplay::hasYTitle(mode) ? titleHeight() : 0;
        zones.title = std::max(zones.title, title);
        needed = std::max(needed, offset + labels + title);
        // With titles of 14 and a distance of 18, a first axis with labels of 30 needs 44 and
        // sends the next to 62. If that one has labels of 20, needed becomes 96.
        offset += labels + title + distance;
    }
    // The legend stands at the left edge, and that is where the right zones lie if the y axes are
    // swapped.
    if (isLeft != isSwapped())
        needed += legendColumnWidth();
    // Labels take all but the widest title, so that both zones together make up what is needed: 96
    // with a title of 14 leaves 82.
    zones.labels = std::max(0, needed - zones.title);
}

void AxisZones::makeRoomForLineTexts()
{
    leftEdge().labels += m_needed.headerBesideLabels();
    // Texts of line annotations may lie over the labels, so the larger of both counts.
    const auto widen = [](const Zones& zones, int needed) { zones.labels = std::max(zones.labels, needed); };
    const int across = m_chart.nHorizontalLinesAlwaysShown;
    const int upright = m_chart.nVerticalLinesAlwaysShown;
    widen(leftEdge(), std::max(marginText(m_chart.szLeftMarginSample, across), m_needed.headerColumn()));
    widen(rightEdge(), marginText(m_chart.szRightMarginSample, across));
    // With swapped x axes m_bottom stands at the top edge and has to hold the texts there.
    widen(m_chart.nXAxesSwapped ? m_bottom : m_top, marginText(m_chart.szTopMarginSample, upright));
    widen(m_chart.nXAxesSwapped ? m_top : m_bottom, marginText(m_chart.szBottomMarginSample, upright));
}

int AxisZones::marginText(const CString& text, int alwaysShown) const
{
    if (text.empty() || (!m_chart.nActiveShowAnnotations && !alwaysShown))
        return 0;
    return measureLabel(m_chart, scaledCell(m_chart, m_chart.nLineAnnotationTextSize / 100.0), text) +
           m_picture.nTextWidth;
}

// Above zero, the result is what the data lack; otherwise they have room enough. On a canvas 1000
// wide with horizontal bars they claim 200, so a place of 900 with 750 for labels and titles lacks
// 50.
int AxisZones::missingRoomForData(SIZE place, TableRows table) const
{
    if (m_chart.bHorizontalBars)
        return m_chart.nCanvasWidth / 5 -
               (place.cx - m_left.labels - m_left.title - m_right.labels - m_right.title);
    const int data = m_chart.nCanvasHeight / 5;
    const int room = place.cy - roomAbove(m_chart);
    if (m_chart.m_nCurGraphAndTable == DisplayMode::GraphOnly)
        return data + roomBelow(m_chart) - room;
    // A pixel of the names is worth several of a row.
    const int letters = std::min(table.height, ToInt(m_picture.nPointLabelHeight * 0.9));
    // Multiplied as double, because letters times a large row count could overflow an int. The
    // limit of one half keeps a long table from pushing out the names by itself.
    const int rows = ToInt(std::min<double>(static_cast<double>(letters) * table.count, halfForTable(place)));
    const bool isAlone = m_chart.m_nCurGraphAndTable == DisplayMode::TableOnly;
    // A table alone stands where the data would, so the larger claim counts; together the two add
    // up.
    return roomAboveTable(m_chart) + (isAlone ? std::max(rows, data) : rows + data) - room;
}

/// Of what the data leave to names and table
int AxisZones::halfForTable(SIZE place) const
{
    const bool isAlone = m_chart.m_nCurGraphAndTable == DisplayMode::TableOnly;
    // On a canvas 500 high, a place of 460 with 60 above the bands gives 150, or 200 for a table
    // alone. In a small place the result may be negative.
    return (place.cy - roomAbove(m_chart) - (isAlone ? 0 : m_chart.nCanvasHeight / 5)) / 2;
}

void AxisZones::fitPointLabels(SIZE place, TableRows table)
{
    const bool standAcross =
        m_chart.bHorizontalBars || (m_picture.bPointLabelsVertical && !hasDates(m_chart));
    if (!standAcross || !AxisDisplay::hasLabels(m_chart.nXDisplayMode))
        return;
    const SIZE full = labelCell(m_chart);
    // After limitPointLabels() the letters start no higher than that limit, even if a later pass
    // has more room.
    const SIZE wanted = m_mostLabelHeight < full.cy ? cellOfHeight(m_mostLabelHeight) : full;
    // Where needs may only grow, the labels go on from the size they have and are not set back to
    // the wanted one.
    if (!m_needed.onlyGrows()) {
        // What had no room in the last pass may have some now.
        setPointLabelCell(m_picture, wanted);
        m_picture.nLongestPointLabel = PictureLayout::NO_LIMIT;
        makeRoom();
    }
    // Comes to an end: each turn has lower letters, fewer labels, or none.
    while (m_picture.nPointLabelHeight > 0 && missingRoomForData(place, table) > 0) {
        const SIZE smaller = cellOfHeight(m_picture.nPointLabelHeight * double{0.95f});
        if (smaller.cy >= leastText(m_chart))
            setPointLabelCell(m_picture, smaller);
        else if (table.count > std::max(halfForTable(place) / leastText(m_chart), 0)) {
            // So many rows cannot be read anyway.
            table = {};
            // Without the rows there is more room, so the letters try their wanted size again.
            // With half of 150 and a least text of 5, more than 30 rows are given up. The
            // parameter is a copy, so the caller keeps its count.
            setPointLabelCell(m_picture, wanted);
        } else if (leaveOutLongPointLabels(m_chart, missingRoomForData(place, table), m_picture))
            setPointLabelCell(m_picture, wanted);
        else
            setPointLabelCell(m_picture, {});
        // missingRoomForData() reads the zones, so they have to be filled for the changed letters
        // before the next test.
        makeRoom();
    }
}
