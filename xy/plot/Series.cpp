/*
 * Turns a plot call into the subsets it draws, each with its place and color, and reads their
 * points in portions with their pixel positions. seriesOf() comes first; its series are then
 * handed to SeriesPoints, DataHotSpots or SubsetFill. The rest works out sizes and distances,
 * mostly as shares of the canvas width with a lower limit in pixels, so that things stay visible
 * in small pictures.
 */
#include "xy/plot/Series.h"

#include "dvmethods.h"
#include "entity/SubsetShades.h"
#include "xy/plot/PlottingMethods.h"
#include "xy/view/ComputedSubsets.h"

#include <cmath>

namespace {

struct SymbolSize {
    double share;
    int least;
};
// The row is the point size setting, so the order matters: the last one, 3, is the smallest.
constexpr SymbolSize kSymbolSizes[] = {{0.003, 1}, {0.0045, 2}, {0.007, 3}, {0.001, 1}};

// A call for all entries takes either the comparison subsets or the others. A call that names its
// entries gets them whichever they are, but hidden ones are left out in both cases.
bool isDrawn(const PlotCall& call, const SubsetPlace& place)
{
    // A histogram counts all of them.
    const bool drawsAll = call.method == DVGPM_HISTOGRAM || call.entry != PlotCall::ALL_ENTRIES;
    return place.standing != Standing::Hidden && (drawsAll || place.isCompared == call.comparison);
}

/// Shades go by turn, also over subsets that other calls draw.
int shadeInTurn(const BaseGrph& chart, int firstEntry)
{
    int shade = 0;
    const auto& shades = chart.dwaMonoSubsetColors;
    // Shades equal to the background would be invisible and don't count as a turn.
    const auto inTurn =
        std::ranges::count_if(shades, [&](COLORREF shade) { return shade != chart.dwCurGraphBackColor; });
    // The turns repeat, so the remainder is enough: with 3 usable shades, entry 7 needs 7 % 3 = 1
    // step. Where no shade is usable, the first condition ends the loop before a division by zero.
    for (int passed = 0; inTurn > 0 && passed < firstEntry % inTurn; ++passed)
        nextSubsetColor(chart, shade);
    return shade;
}

} // namespace

bool hasSigns(const BaseGrph& chart, Distinction distinction)
{
    switch (distinction) {
    case Distinction::Shade:
        return false;
    case Distinction::LineType:
        // A shorter list would leave some subsets without a line type, so then none counts as
        // having signs.
        return chart.naSubsetLineTypes.GetSize() >= chart.nSubsets;
    case Distinction::PointType:
        return haveOwnSymbols(chart, hostSubsets(chart.statisticCodes, chart.nSubsets));
    }
    return false;
}

std::vector<Series> seriesOf(const BaseGrph& chart, const PlotCall& call)
{
    return seriesOf(chart, call, plottingMethod(chart, call.method).distinction);
}

std::vector<Series> seriesOf(const BaseGrph& chart, const PlotCall& call, Distinction distinction)
{
    const bool inColor = chart.nActiveViewingStyle <= 0;
    const bool bySigns = hasSigns(chart, distinction);
    const PlottingMethod& method = plottingMethod(chart, call.method);
    const COLORREF contrast = contrastToGround(chart);
    const NCUIntArray& subsets = chart.m_naVisibleSubsetsOfAxis[call.position];
    const bool all = call.entry == PlotCall::ALL_ENTRIES;
    const int first = all ? 0 : call.entry;
    // The end is cut to the list: entry 4 with a count of 5 in a list of 6 gives entries 4 and 5.
    // An entry past the list gives none.
    const int end = all ? subsets.GetSize() : std::min(first + call.entryCount, subsets.GetSize());
    int shade = shadeInTurn(chart, first);
    std::vector<Series> drawn;
    for (int entry = first; entry < end; ++entry) {
        const int subset = subsets[entry];
        // The shade is taken before isDrawn() is asked, so subsets that are left out use up their
        // turn too. Otherwise the same subset would change its shade from call to call.
        const COLORREF color = inColor   ? method.colorOf(chart, subset)
                               : bySigns ? contrast
                                         : nextSubsetColor(chart, shade);
        const SubsetPlace place = chart.placeOf(subset);
        if (isDrawn(call, place))
            drawn.push_back({subset, place, color});
    }
    return drawn;
}

std::span<const PlottedPoint> SeriesPoints::readFrom(int first, int end, std::span<PlottedPoint> read) const
{
    std::size_t count = 0;
    const auto readAll = [&](auto placeOf) {
        // No more places are visited than the buffer holds, so count cannot run over it. From 128
        // to 200 with a buffer of 128, 72 places are visited; missing points only make the result
        // shorter. The caller moves on by the buffer's size, not by this count.
        eachValue(first, std::min(end, first + static_cast<int>(read.size())),
            [&](int place, int point, double x, double y) {
                read[count++] = {place, point, x, y, placeOf(x, y)};
            });
    };
    // Asked once per portion instead of at every point. On other scales eachValue() has already
    // dropped values without a place, so at() gets only those that have one.
    if (mapping.isLinear())
        readAll([&](double x, double y) { return mapping.linearAt(x, y); });
    else
        readAll([&](double x, double y) { return mapping.at(x, y); });
    return read.first(count);
}

int baseLine(const BaseGrph& chart, const PlotCall& call, const PlotMapping& mapping)
{
    // The setting belongs to the axis number, while the call knows only the position, so it is
    // translated first.
    const bool fromZero = chart.axes[chart.numberAt(call.position)].nZeroBaseline != 0;
    return fromZero ? mapping.y.zeroPlace() : mapping.y.lowerEnd();
}

int pointMarkSize(const BaseGrph& chart)
{
    const int size = std::clamp(chart.nPointMarkSize, 0, 2);
    const int smallest = size == 2 ? 3 : 2;
    // For sizes 0, 1 and 2 the factor is 1, 1.125 and 1.25. A canvas 2000 wide gives 6 for size 0;
    // one 500 wide falls back to 3 for size 2.
    return std::max(ToInt(chart.nCanvasWidth * (1 + 0.125 * size) * 0.003), smallest);
}

int symbolSize(const BaseGrph& chart, int pointSize, int room)
{
    const auto [share, least] = kSymbolSizes[pointSize >= 0 && pointSize < 4 ? pointSize : 1];
    // The room limits only the least size, not the share. With size 2 on a canvas 100 wide the
    // share is below 1 and the least is 3, but room for 2 makes it 2. On a canvas 1000 wide it is
    // about 7 whatever the room.
    return std::max({ToInt(chart.nCanvasWidth * share), std::min(least, room), 1});
}

int lineSymbolSize(const BaseGrph& chart, int room)
{
    constexpr int SMALLEST = 3, MEDIUM = 1;
    // In other styles they are dots where lines have a single point.
    const bool tellSubsetsApart = chart.nActiveViewingStyle == 2;
    // The smallest points would make signs on lines hard to tell apart, so they get the medium
    // share. A room of 1 takes away the least size, and the share alone decides.
    return symbolSize(
        chart, chart.nPointSize == SMALLEST ? MEDIUM : chart.nPointSize, tellSubsetsApart ? room : 1);
}

bool fewEnoughFor3D(const BaseGrph& chart, std::size_t count)
{
    // A negative limit counts as 0; cast as it is, it would become a huge number and allow
    // everything.
    return count <= static_cast<std::size_t>(std::max(chart.nMax3DPoints, 0));
}

int shadowDistance(const BaseGrph& chart)
{
    return std::max(ToInt(chart.nCanvasWidth * 0.004), 1);
}

// Above the cell limit there are no hot spots at all, rather than some of them.
DataHotSpots::DataHotSpots(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
    : m_chart(chart),
      m_canvas(canvas),
      m_bounds(chart, call.position),
      m_wanted(chart.nDataHotSpots && chart.cellsInView() <= chart.nHotSpotCellLimit),
      m_size(m_wanted ? pointMarkSize(chart) : 0)
{}

void DataHotSpots::add(const PlottedPoint& point, int subset)
{
    // At a mark that is there by half the data cursor would stand outside.
    if (!m_wanted || !m_bounds.contains(point.at))
        return;
    const RECT rect{point.at.x - m_size, point.at.y - m_size, point.at.x + m_size, point.at.y + m_size};
    // Compared only with the last spot, also across subsets. With a size of 3, points at x = 10
    // and 14 on one height overlap and the second is skipped; one at 16 only touches the edge and
    // is added.
    if (!IntersectRect(nullptr, rect, m_last))
        addArea(rect, subset, point.point);
}

void DataHotSpots::addPointsOf(const PlotCall& call, const Series& series)
{
    if (m_wanted)
        SeriesPoints(m_chart, call, series).each([&](const PlottedPoint& point) {
            add(point, series.subset);
        });
}

void DataHotSpots::addArea(const RECT& rect, int subset, int point)
{
    RECT visible;
    // Nothing is recorded for a rectangle wholly outside the plot, and m_last keeps its value.
    if (!m_wanted || !IntersectRect(&visible, rect, m_bounds.area))
        return;
    m_canvas.hsData.Add(
        {visible.left, visible.top, visible.right, visible.bottom, SpotKind::DataPoint, subset, point});
    // Areas are remembered too, so a point added next is left out if it overlaps this one.
    m_last = visible;
}

int hatchOf(const BaseGrph& chart, int subset)
{
    // Without a list the result is -1, which selectHatch() fills solid.
    return chart.naSubsetHatches.IsEmpty() ? -1 : chart.naSubsetHatches.GetAtSafe(subset);
}

SubsetFill::SubsetFill(const BaseGrph& chart, Canvas& canvas)
    : m_chart(chart), m_canvas(canvas), m_dc(canvas.target(Layer::Data))
{
    SetBkMode(m_dc, TRANSPARENT);
}

void SubsetFill::select(const Series& series)
{
    selectHatch(hatchOf(m_chart, series.subset), series.color);
}

void SubsetFill::selectHatch(int hatch, COLORREF color)
{
    if (hatch >= HS_HORIZONTAL && hatch <= HS_DIAGCROSS)
        m_canvas.gdi.SelectCachedHatchBrush(m_dc, color, hatch);
    else
        m_canvas.gdi.SelectCachedBrush(m_dc, color);
}

// With a share of 0.5, RGB(200, 100, 40) becomes RGB(100, 50, 20). The share should lie between 0
// and 1, since each part has to fit into a byte.
COLORREF darkened(COLORREF color, double share)
{
    const auto part = [share](int value) { return ToInt(value * share); };
    return RGB(part(GetRValue(color)), part(GetGValue(color)), part(GetBValue(color)));
}
