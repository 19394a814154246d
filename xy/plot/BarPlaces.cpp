#include "xy/plot/BarPlaces.h"

#include "xy/plot/CoveredStacks.h"
#include "xy/plot/Turns.h"
#include "xy/scaling/AxisRanges.h"
#include "xy/scaling/DataScaling.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <ranges>

namespace {

/// Of the room that a category has, unless the host chooses a width.
constexpr double USUAL_WIDTH = 2 / 2.75;
/// From here on the bars of neighboring points touch.
constexpr double TOUCHING_WIDTH = 0.99;
/// Narrower groups stand close: uneven gaps would look like a pattern in the data.
constexpr int CLOSE_WIDTH = 6;
constexpr int DENSE_WIDTH = 4;
/// Fixed widths are meant for screens; paper has finer units.
constexpr double FIXED_WIDTH_ON_PAPER = 2.25;

SubsetPlace placeAt(const BaseGrph& chart, const PlotCall& call, int entry)
{
    return chart.placeOf(chart.m_naVisibleSubsetsOfAxis[call.position][entry]);
}

/// Only one axis of a chart has room for sums.
bool isStacked(const BaseGrph& chart, const SubsetPlace& place)
{
    return place.axis == chart.m_nCurrentAxis && place.standing == Standing::InStack;
}

/// Bars of one method belong together, stacks only against the same scales.
bool standTogether(const BaseGrph& chart, const SubsetPlace& one, const SubsetPlace& other)
{
    return one.method == other.method &&
           (!isStacked(chart, one) || (one.rightY == other.rightY && one.topX == other.topX));
}

PlotCall withNeighbors(const BaseGrph& chart, PlotCall call)
{
    if (call.entry == PlotCall::ALL_ENTRIES)
        return call;
    const int entries = chart.m_naVisibleSubsetsOfAxis[call.position].GetSize();
    const SubsetPlace first = placeAt(chart, call, call.entry);
    while (call.entry + call.entryCount < entries &&
           standTogether(chart, first, placeAt(chart, call, call.entry + call.entryCount)))
        ++call.entryCount;
    return call;
}

/// Slots that the bars of an axis need before an entry: one for each plain subset and for each stack.
int slotsBefore(const BaseGrph& chart, const PlotCall& call, int end)
{
    int slots = 0;
    for (int entry = 0; entry < end; ++entry) {
        const SubsetPlace place = placeAt(chart, call, entry);
        const bool continuesStack = isStacked(chart, place) && entry > 0 &&
                                    standTogether(chart, place, placeAt(chart, call, entry - 1));
        slots += plottingMethod(chart, place.method).draw == plotBars && !continuesStack;
    }
    return slots;
}

/// Slots that all bars of an axis need.
int slotsOn(const BaseGrph& chart, AxisPosition position)
{
    const NCUIntArray& subsets = chart.m_naVisibleSubsetsOfAxis[position];
    if (!chart.naSubsetPlottingMethods.IsEmpty())
        return slotsBefore(chart, {.position = position}, subsets.GetSize());
    const AxisNumber axis = chart.numberAt(position);
    const int method = chart.m_nAxisMethod[axis];
    if (plottingMethod(chart, method).draw != plotBars)
        return 0;
    if (stackingOn(chart, position, method) != Stacking::None)
        return 1;
    const auto isBar = [&](int subset) { return !chart.placeOf(subset).isCompared; };
    return static_cast<int>(std::count_if(subsets.begin(), subsets.end(), isBar));
}

/// The distance of points on an axis with values of its own: that of the first two, unless a host that knows
/// the others has chosen a wider group, which most of them have room for.
double stepOnAxis(const AxisExtents& extents, double width)
{
    const double step = 2 * extents.dHalfStep;
    return width > step && width <= extents.dMeanStep ? extents.dMeanStep : step;
}

/// What the bars of a point may take there: no more than lies between two points, nor than there is at the
/// ends, unless these cut the data off.
double roomOnAxis(const BaseGrph& chart, const AxisScale& scale, const AxisExtents& extents, double step)
{
    const double atEnds = std::min(extents.dFoundMin - scale.dMin, scale.dMax - extents.dFoundMax);
    return atEnds > 0 && !showsZoomBox(chart) ? std::min(2 * atEnds, step) : step;
}

/// Whether groups of so many pixels would mostly stand apart, for points whose x values rise. In a crowd they
/// hide all but the first of their bars, unless it is no wider than one group.
bool wouldStandApart(const BaseGrph& chart, AxisSide xSide, int width)
{
    const auto isOnSide = [&](int subset) {
        return chart.placeOf(subset).topX == (xSide == AxisSide::Second);
    };
    const auto subset = std::ranges::find_if(chart.visibleSubsets, isOnSide);
    if (subset == chart.visibleSubsets.end())
        return false;
    const DataMatrix data(chart);
    const ScaleMapping mapping = PlotMapping(chart, FIRST_POSITION, AxisSide::First, xSide).x;
    const double end = mapping.valueAt(mapping.fromScale(mapping.dMax) + 1);
    int apart = 0, crowded = 0;
    double next = INFINITY, last = 0; // of those that are close to each other
    // From the end on, which live charts show.
    for (int i = chart.visiblePoints.GetSize(); i-- > 0 && crowded <= chart.nCanvasWidth;) {
        const double x = data.storedX(*subset, chart.visiblePoints[i]);
        if (x > end || data.isMissingX(x) || !mapping.hasPlaceFor(x))
            continue;
        const double place = mapping(x);
        if (place < mapping.dOrigin)
            break;
        if (next - place >= width) {
            ++apart;
            last = place;
        } else if (last - place >= width) {
            ++crowded;
        }
        next = place;
    }
    return crowded <= apart;
}

/// Axes may share a band. Their bars then stand side by side, too.
struct BandSlots {
    BandSlots(const BaseGrph& chart, const PlotCall& call)
    {
        const int band = chart.bandOf(chart.numberAt(call.position));
        for (int i = 0; i < chart.graphedAxisCount(); ++i) {
            const AxisPosition position{i};
            if (chart.bandOf(chart.numberAt(position)) != band)
                continue;
            if (position == call.position)
                first =
                    count + (call.entry == PlotCall::ALL_ENTRIES ? 0 : slotsBefore(chart, call, call.entry));
            count += slotsOn(chart, position);
        }
    }

    /// Of the call
    int first = 0;
    int count = 0;
};

} // namespace

BarSlots::BarSlots(const BaseGrph& chart, AxisSide xSide, int count, int ownFirst, int ownCount)
    : m_count(std::max(count, 1)), m_ownFirst(ownFirst), m_ownEnd(ownFirst + ownCount)
{
    const bool isBottom = xSide == AxisSide::First;
    const AxisScale& scale = isBottom ? chart.xAxis : chart.topXAxis;
    const AxisExtents& extents = isBottom ? chart.xExtents : chart.topXExtents;
    const double xUnits = scale.dPixelsPerUnit;
    if (chart.nBarWidthFixed && chart.m_hWnd)
        m_width = chart.nBarWidthPixels * (chart.nPlaceWidth ? FIXED_WIDTH_ON_PAPER : 1);
    else if (chart.m_bPointXAxis)
        chooseForCategories(chart, xUnits);
    else
        m_width = xUnits * (chart.dBarWidth != 0 ? chart.dBarWidth : extents.dHalfStep);
    const double step = chart.m_bPointXAxis ? 1 : stepOnAxis(extents, m_width / xUnits);
    double room = xUnits * (chart.m_bPointXAxis ? step : roomOnAxis(chart, scale, extents, step));
    // Only of rising x values the first two count, and they may be closer than most.
    const bool startsClose = step < 0.99 * extents.dMeanStep;
    if (startsClose && room < m_count && wouldStandApart(chart, xSide, m_count))
        room = m_count;
    fitInto(room, xUnits * step);
}

void BarSlots::chooseForCategories(const BaseGrph& chart, double category)
{
    const double share = chart.dBarWidth != 0 ? std::clamp(chart.dBarWidth, 0.25, 1.5) : USUAL_WIDTH;
    m_width = share * category;
    if (share >= TOUCHING_WIDTH)
        m_gap = Gap::None;
    else if (m_count == 1 && m_width < CLOSE_WIDTH)
        m_gap = m_width < DENSE_WIDTH ? Gap::None : Gap::One;
    else if (chart.m_bHistogram && chart.dBarWidth == 0)
        m_gap = Gap::One;
    // Groups may cover a part of their neighbors, but bars that stand alone have nothing to gain from it.
    if (m_gap != Gap::Free && (m_count == 1 || share < 1))
        m_width = category;
}

void BarSlots::fitInto(double room, double step)
{
    const bool touchesNext = m_width >= TOUCHING_WIDTH * step;
    if (m_count == 1) {
        const double touching = std::fmax(m_width, step);
        if (m_gap == Gap::Free && touchesNext && ScaleMapping::nearest(m_width) < touching) {
            // With equal widths some of them would stand apart.
            m_gap = Gap::None;
            m_width = touching;
        }
        if (m_gap == Gap::Free)
            m_width = ScaleMapping::nearest(m_width);
        m_width = std::fmax(m_width, 1.0);
        return;
    }
    if (room < m_count) {
        m_gap = Gap::None;
        m_width = std::fmax(room, 1.0);
        return;
    }
    // Each has a pixel, also where the next group covers a part of this one.
    const double most = (room - 1) * m_count / (m_count - 1);
    m_width = std::clamp<double>(m_width, m_count, std::fmax(most, m_count));
    if (m_gap != Gap::Free)
        return;
    // Equal widths matter more than exact ones, but not where groups that are to touch would stand apart.
    const double nearest = m_count * std::floor(width() + 0.5);
    const double equal = nearest <= std::fmax(room, m_width) ? nearest : m_count * std::floor(width());
    if (touchesNext && equal < step) {
        m_gap = Gap::None;
        m_width = std::fmax(m_width, step);
    } else {
        m_width = equal;
    }
}

BarSpan BarSlots::group(double middle) const
{
    const int left = ScaleMapping::nearest(middle - m_width / 2);
    const int right = m_gap == Gap::Free ? left + ScaleMapping::nearest(m_width)
                                         : ScaleMapping::nearest(middle + m_width / 2) - (m_gap == Gap::One);
    return {left, std::max(right, left + 1)};
}

// Inline, since each bar asks.
inline BarSpan BarSlots::evenPart(BarSpan group, int index) const
{
    const auto [left, right] = group;
    const double width = static_cast<double>(right - left) / m_count;
    const int from = left + ToInt(width * index + 0.5);
    return {from, std::max(left + ToInt(width * (index + 1) + 0.5), from + 1)};
}

inline int BarSlots::calledBy(int column) const
{
    return static_cast<int>(m_count * goldenSection(column));
}

inline BarSlots::Turn BarSlots::turnOf(BarSpan group, int index) const
{
    const auto [left, right] = group;
    Turn turn{left, false, {left, left}};
    for (int column = left; column < right; ++column) {
        const int slot = calledBy(column);
        turn.column += slot < index;
        turn.isCalled |= slot == index;
        turn.own.from += slot < m_ownFirst;
        turn.own.to += slot < m_ownEnd;
    }
    turn.column = std::min(turn.column, right - 1);
    return turn;
}

inline int BarSlots::columnBehind(const Turn& turn) const
{
    if (turn.own.from < turn.own.to)
        return std::clamp(turn.column, turn.own.from, turn.own.to - 1);
    for (int aside = 1; aside <= FARTHEST_ASIDE; ++aside)
        for (const int column : {turn.column + aside, turn.column - aside})
            if (const int slot = calledBy(column); slot >= m_ownFirst && slot < m_ownEnd)
                return column;
    return turn.column;
}

BarSlot BarSlots::slot(BarSpan group, int index) const
{
    if (m_count == 1)
        return {group};
    if (!areCrowded())
        return {evenPart(group, index)};
    const Turn turn = turnOf(group, index);
    const int column = turn.isCalled ? turn.column : columnBehind(turn);
    return {{column, column + 1}, turn.isCalled};
}

BarScale::BarScale(const BaseGrph& chart, AxisPosition position, const PlotMapping& mapping)
    : m_y(mapping.y),
      m_horizontal(mapping.horizontal),
      m_end(m_y.dOrigin + (m_y.dMax - m_y.dMin) * m_y.dUnits)
{
    const AxisNumber axis = m_horizontal ? FIRST_AXIS : chart.numberAt(position);
    const double start = chart.axes[axis].nZeroBaseline ? std::clamp(0.0, m_y.dMin, m_y.dMax) : m_y.dMin;
    m_baseline = m_y.dOrigin + (start - m_y.dMin) * m_y.dUnits;
}

double BarScale::reached(double sum) const
{
    return m_y.hasPlaceFor(sum) ? m_y(sum) : m_y.dOrigin;
}

bool BarScale::place(Bar& bar, BarSpan across, double from, double to) const
{
    if (!std::isfinite(to))
        return false;
    const auto [low, high] = std::minmax(m_y.dOrigin, m_end);
    const int start = ScaleMapping::nearest(std::clamp(from, low, high));
    const int end = ScaleMapping::nearest(std::clamp(to, low, high));
    if (start == end && (to < low || to > high))
        return false;
    bar.hangs = m_horizontal ? to < from : to > from;
    // Small values can be seen, too.
    const int visibleEnd = start != end ? end : end + (bar.hangs == m_horizontal ? -1 : 1);
    const auto [first, last] = std::minmax(start, visibleEnd);
    bar.rect =
        m_horizontal ? RECT{first, across.from, last, across.to} : RECT{across.from, first, across.to, last};
    return true;
}

BarPlaces::BarPlaces(const BaseGrph& chart, const PlotCall& call)
    : m_chart(chart),
      m_call(withNeighbors(chart, call)),
      m_stacking(stackingOn(chart, call.position, call.method)),
      m_data(chart),
      m_points(chart, call),
      m_series(seriesOf(chart, m_call)),
      m_floating(m_stacking == Stacking::None  ? chart.nBarsFloating != 0
                 : m_stacking == Stacking::Sum ? chart.nStacksFloating != 0
                                               : false),
      m_firstSlot(BandSlots(chart, call).first)
{
    const int slots = BandSlots(chart, call).count;
    for (const AxisSide ySide : {AxisSide::First, AxisSide::Second})
        for (const AxisSide xSide : {AxisSide::First, AxisSide::Second}) {
            const PlotMapping mapping(chart, call.position, ySide, xSide);
            m_axes.push_back({mapping, BarScale(chart, call.position, mapping),
                BarSlots(chart, xSide, slots, m_firstSlot,
                    m_stacking == Stacking::None ? static_cast<int>(m_series.size()) : 1)});
        }
}

int BarPlaces::powerOf(const Series& series) const
{
    return dataPowerOf(m_chart, false, series.subset);
}

std::vector<Bar> BarPlaces::inSight(bool open)
{
    Foreground foreground(m_chart);
    std::vector<Bar> bars;
    const bool isPlain = m_stacking == Stacking::None;
    const bool isSurveyed = isPlain && !m_floating && !open && m_points.followEachOther;
    std::optional<CoveredStacks> covered;
    if (m_stacking == Stacking::Percent && !open && !m_series.empty())
        covered.emplace(m_chart, m_series, [&](int place) {
            const auto& [mapping, scale, slots] = axesOf(m_series.front());
            return slots.group(mapping.x(place + 1.0)).from;
        });
    const auto visit = [&](bool inFront) {
        const auto areHidden = [&](int first, int end) {
            return isSurveyed && this->areHidden(foreground, first, end, inFront);
        };
        foreground.visitPlaces(m_points.first, m_points.end, areHidden, [&](int place) {
            if (covered && (*covered)[place])
                return;
            if (isPlain)
                findPlain(place, inFront);
            else
                findStacked(place);
            for (const Bar& bar : m_bars | std::views::reverse)
                if (open || foreground.leavesInSight(bar.rect))
                    bars.push_back(bar);
        });
    };
    visit(true);
    const auto isCrowded = [this](const Series& series) { return axesOf(series).slots.areCrowded(); };
    if (isPlain && std::ranges::any_of(m_series, isCrowded))
        visit(false);
    std::ranges::reverse(bars);
    return bars;
}

bool BarPlaces::areHidden(const Foreground& foreground, int from, int end, bool inFront) const
{
    for (std::size_t i = 0; i < m_series.size(); ++i) {
        const auto& [mapping, scale, slots] = axesOf(m_series[i]);
        const Extremes x = m_points.xExtremes(m_data, m_series[i].subset, from, end);
        if (!x.any())
            continue;
        if (!mapping.x.hasPlaceFor(x.min))
            return false;
        const auto [low, high] = std::minmax({mapping.x(x.min), mapping.x(x.max)});
        const BarSpan first = slots.group(low), last = slots.group(high);
        const int index = m_firstSlot + static_cast<int>(i);
        if (slots.areCrowded() && first == last && slots.slot(first, index).isInFront != inFront)
            continue;
        const Extremes y = m_points.yExtremes(m_data, m_series[i].subset, from, end);
        if (!y.any())
            continue;
        if (!mapping.y.hasPlaceFor(y.min))
            return false;
        const int aside = slots.farthestAside();
        const BarSpan across = slots.areCrowded() ? BarSpan{first.from - aside, last.to + aside}
                                                  : BarSpan{slots.slot(first, index).across.from,
                                                        slots.slot(last, index).across.to};
        // Bars of values between these two reach no further than theirs.
        for (const double value : {y.min, y.max})
            if (Bar bar;
                scale.place(bar, across, scale.baseline(), mapping.y(value)) && !foreground.covers(bar.rect))
                return false;
    }
    return true;
}

void BarPlaces::findPlain(int place, bool inFront)
{
    m_bars.clear();
    const int point = m_points[place];
    for (std::size_t i = 0; i < m_series.size(); ++i) {
        const auto& [mapping, scale, slots] = axesOf(m_series[i]);
        const int subset = m_series[i].subset;
        const double x = m_data.pointNumbers ? place + 1.0 : m_data.storedX(subset, point);
        if ((!m_data.pointNumbers && m_data.isMissingX(x)) || !mapping.x.hasPlaceFor(x))
            continue;
        const BarSlot slot = slots.slot(slots.group(mapping.x(x)), m_firstSlot + static_cast<int>(i));
        const double y = m_data.y(subset, point);
        const double z = m_floating ? m_data.z(subset, point) : 0;
        const double start = m_floating ? dividedByPower(z, powerOf(m_series[i])) : 0;
        if (slot.isInFront != inFront || m_data.isMissingY(y) || !mapping.y.hasPlaceFor(y) ||
            (m_floating && (m_data.isMissingZ(z) || !mapping.y.hasPlaceFor(start))))
            continue;
        const double from = m_floating ? mapping.y(start) : scale.baseline();
        if (y == 0 && from == mapping.y(y))
            continue;
        Bar bar{.series = i, .point = point};
        if (scale.place(bar, slot.across, from, mapping.y(y)))
            m_bars.push_back(bar);
    }
}

void BarPlaces::findStacked(int place)
{
    m_bars.clear();
    const int point = m_points[place];
    double above = 0;
    if (m_floating && !m_series.empty())
        above =
            dividedByPower(static_cast<double>(m_chart.faZData.GetAtSafe(point)), powerOf(m_series.front()));
    double below = 0;
    const std::vector<double>& totals = m_chart.m_pStackedTotals;
    const auto index = static_cast<std::size_t>(point);
    const double total = index < totals.size() ? totals[index] : 0;
    for (std::size_t i = 0; i < m_series.size(); ++i) {
        const auto& [mapping, scale, slots] = axesOf(m_series[i]);
        double y = m_data.y(m_series[i].subset, point);
        if (m_data.isMissingY(y))
            continue;
        if (m_stacking == Stacking::Percent)
            y = total > 0 ? std::abs(y) / total * 100 : 0;
        if (y == 0)
            continue;
        // What starts at a value of its own goes up and down from there.
        double& sum = y < 0 && !m_floating ? below : above;
        const double from = scale.reached(sum);
        sum += y;
        Bar bar{.series = i, .point = point};
        const BarSpan across = slots.slot(slots.group(mapping.x(place + 1.0)), m_firstSlot).across;
        if (!scale.place(bar, across, from, scale.reached(sum)))
            continue;
        // From the bottom up: each covers the top of the one below it. What goes back from a value on the way
        // covers a part of what led there.
        m_bars.insert(bar.hangs && !m_floating ? m_bars.begin() : m_bars.end(), bar);
    }
}
