/*
 * Remembers how much room the labels, tables and legend around the data need, and reports when
 * that changes. Both measure and takeLegend pass what they find through update, which stores it
 * but refuses smaller values once onlyGrow has been called. The main axes' labels are measured
 * again only when their step or format differs from the one noted last, so a change in anything
 * else does not reach them.
 */
#include "xy/layout/NeededRoom.h"

#include "xy/layout/BandTables.h"
#include "xy/layout/LabelFont.h"
#include "xy/layout/PointLabels.h"
#include "xy/layout/Surroundings.h"

#include <algorithm>

namespace {

int widestHeaderColumn(const BaseGrph& chart, bool overData)
{
    int widest = 0;
    for (const TableAnnotation& table : chart.tables)
        if (table.isPointAligned() && table.isOverData() == overData && table.isShown(chart) &&
            isPlaceInView(chart, table))
            widest = std::max(widest, table.headerColumn());
    return widest;
}

} // namespace

NeededRoom::NeededRoom(const BaseGrph& chart, Canvas& canvas)
    : m_chart(chart), m_labels(chart, canvas), m_extraXLabels(labelCell(chart).cy + xLabelSpacing(chart))
{}

// With 40 stored and only growth allowed, 35 leaves the 40 and returns false, while 45 is stored
// and returns true.
bool NeededRoom::update(int& room, int needed) const
{
    if (needed == room || (m_onlyGrows && needed < room))
        return false;
    room = needed;
    return true;
}

bool NeededRoom::measure(const RECT& place)
{
    // The parts are joined with |= and not ||, so that all of them are measured even after the
    // first change.
    bool changed = measureYLabels();
    changed |= measureXLabels();
    changed |= measureOverhang(place);
    const LabelRoom::Overhang beyond = m_labels.beyondBands();
    changed |= update(m_beyondBands.start, beyond.start);
    changed |= update(m_beyondBands.end, beyond.end);
    changed |= update(m_headerColumn, widestHeaderColumn(m_chart, false));
    changed |= update(m_headerBesideLabels, widestHeaderColumn(m_chart, true));
    return changed;
}

bool NeededRoom::isNew(Labels& labels, const AxisScale& scale, double step)
{
    // On a logarithmic axis the step has no say, so after the first time only a new format asks
    // for another measurement.
    if (scale.bLog)
        step = 0;
    if (labels.dStep == step && labels.szFormat == scale.szLabelFormat)
        return false;
    labels.dStep = step;
    labels.szFormat = scale.szLabelFormat;
    return true;
}

bool NeededRoom::measureYLabels()
{
    if (m_chart.bHorizontalBars)
        return false;
    bool changed = false;
    for (const AxisSide side : {AxisSide::First, AxisSide::Second})
        for (int k = 0; k < m_chart.graphedAxisCount(); ++k) {
            const AxisPosition position{k};
            const bool isFirst = side == AxisSide::First;
            const AxisScale& scale = (isFirst ? m_chart.yAxis : m_chart.rightYAxis)[position];
            Labels& labels = (isFirst ? m_yLabels : m_rightYLabels)[position];
            if (isNew(labels, scale, scale.dLabelStep))
                changed |= update(labels.room, m_labels.ofYAxis(position, side));
        }
    return changed;
}

bool NeededRoom::measureXLabels()
{
    bool changed = false;
    for (const AxisSide side : {AxisSide::First, AxisSide::Second}) {
        const AxisScale& scale = side == AxisSide::First ? m_chart.xAxis : m_chart.topXAxis;
        Labels& labels = side == AxisSide::First ? m_bottomLabels : m_topLabels;
        // Date labels go by the pixels per unit, so a plotting area of another width has them
        // measured again.
        if (scale.bUsed && isNew(labels, scale, hasDates(m_chart) ? scale.dPixelsPerUnit : scale.dLabelStep))
            changed |= update(labels.room, m_labels.ofXAxis(side));
    }
    const bool extraChanged = update(m_extraXLabels, m_labels.ofExtraXAxes());
    // With point labels a changed room is stored but not reported, unless they are upright dates.
    return extraChanged ||
           (changed && (!hasPointLabels(m_chart) || (hasDates(m_chart) && m_chart.bPointLabelsVertical)));
}

bool NeededRoom::measureOverhang(const RECT& place)
{
    const RECT& area = m_chart.rcGraphArea;
    const LabelRoom::Overhang overhang = m_labels.beyondEnds(area.width());
    // Room that is there for other reasons serves as well.
    const bool left = overhang.start > area.left - place.left && update(m_overhang.start, overhang.start);
    // Both ends are worked out before the return, so a change on the left does not keep the right
    // from being stored. With 10 pixels already there, an overhang of 8 asks for nothing and one
    // of 12 goes to update.
    const bool right = overhang.end > place.right - area.right && update(m_overhang.end, overhang.end);
    return left || right;
}

bool NeededRoom::takeLegend()
{
    bool changed = update(m_legendWidth, m_chart.m_nLegendWidth);
    for (std::size_t band = 0; band < m_legendHeights.size(); ++band)
        changed |= update(m_legendHeights[band], m_chart.m_nLegendHeight[band]);
    return changed;
}
