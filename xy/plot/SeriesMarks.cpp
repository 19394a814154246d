/*
 * Draws symbols on points and along lines, and tells the label list where lines and symbols lie.
 * Marks of a subset go from PointMarker to MarksInSight, which drops those hidden by later ones,
 * and SymbolRuns draws collected places with one pen and brush. So begin, add and finish have to
 * come in this order, and what is still collected reaches the canvas only at finish. LineSymbols
 * draws at once and keeps its symbols apart, while LabelBarrier only adds rectangles.
 */
#include "xy/plot/SeriesMarks.h"
#include "entity/Symbols.h"
#include "xy/core/SymbolTip.h"

#include <cmath>
#include <cstdlib>
#include <map>
#include <ranges>

namespace {

constexpr int DISC = 3;
constexpr COLORREF BLACK = 0;

/// A subset that the user chose counts as one of several.
bool showsSeveralSubsets(const BaseGrph& chart)
{
    return chart.graphedSubsets.GetSize() > 1 ||
           (chart.nUserSetActive && !chart.bSubsetScrolling && !chart.graphedSubsets.IsRun());
}

} // namespace

// The margin on each side takes in marks whose centre is outside but which still reach into the
// canvas: a reach of 8 makes 516 units of 500.
FreshPlaces::FreshPlaces(const BaseGrph& chart, int reach, int thinning)
    : m_thinning(thinning),
      m_reach(reach),
      m_width(chart.nCanvasWidth + 2 * reach),
      m_height(chart.nCanvasHeight + 2 * reach)
{}

// Answers whether the number is new. A short list serves the first ones, and memory for the whole
// canvas is set up only when that list is full. The listed numbers then move over, or they would
// count as new again.
bool FreshPlaces::takeFirst(std::size_t number)
{
    const auto listed = m_firstTaken.begin() + m_takenCount;
    if (std::find(m_firstTaken.begin(), listed, number) != listed)
        return false;
    if (m_takenCount < m_firstTaken.size()) {
        m_firstTaken[m_takenCount++] = number;
        return true;
    }
    const std::size_t units = static_cast<std::size_t>(m_width) * static_cast<std::size_t>(m_height);
    m_taken.resize(units / BLOCK_UNITS + 1);
    for (const std::size_t first : m_firstTaken)
        takeUnit(first);
    return takeUnit(number);
}

/// If not, it is the last one from now on.
bool FreshPlaces::isNearLast(POINT place)
{
    // Compares with the last place that was kept, not the last one asked about, so a slow drift
    // gets through once it has gone far enough.
    if (areClose(place, m_last, m_thinning))
        return true;
    m_last = place;
    return false;
}

SymbolRuns::SymbolRuns(
    const BaseGrph& chart, Canvas& canvas, int size, int lineWidth, std::optional<COLORREF> fill, int shift)
    : m_chart(chart), m_canvas(canvas), m_size(size), m_lineWidth(lineWidth), m_fill(fill), m_shift(shift)
{}

void SymbolRuns::finish()
{
    if (m_places.empty())
        return;
    const HDC target = m_canvas.target(Layer::Data);
    m_canvas.gdi.SelectCachedPen(target, LinePen::solid(m_lineWidth), m_color);
    m_canvas.gdi.SelectCachedBrush(target, m_fill.value_or(m_color));
    // The tip counts in symbol sizes: (0, 1) at size 6 moves the symbol 6 units down.
    const POINT tip = m_chart.nSymbolTipsOnPoint ? symbolTipShift(m_symbol) : POINT{};
    DrawAtEach(target, m_places, [&](HDC dc, POINT at) {
        drawPointSymbol(m_symbol, dc, at.x + tip.x * m_size + m_shift, at.y + tip.y * m_size + m_shift,
            m_size, m_size, m_color);
    });
    m_places.clear();
}

void MarksInSight::finish()
{
    // From the last one to the first: each lies over what was on its place before.
    std::map<int, FreshPlaces> bySymbol;
    std::vector<const Mark*> seen;
    // Only a mark with the same symbol hides an earlier one. If A and C of the marks A, B and C
    // share place and symbol, seen gets C and B, and B is drawn before C.
    for (const Mark& mark : m_marks | std::views::reverse)
        if (bySymbol.try_emplace(mark.symbol, m_chart, m_reach, 0).first->second.take(mark.at))
            seen.push_back(&mark);
    for (const Mark* mark : seen | std::views::reverse)
        draw(*mark);
    // seen points into m_marks, so they have to stay until all are drawn.
    m_marks.clear();
    m_runs.finish();
}

PointMarker::PointMarker(const BaseGrph& chart, Canvas& canvas)
    : m_chart(chart), m_size(pointMarkSize(chart)), m_runs(chart, canvas, m_size, 1, BLACK)
{}

// Replaces what was kept for the subset before, so that one has to be finished first.
void PointMarker::begin(const Series& series)
{
    const CellColors colors(m_chart, series);
    m_subset.emplace(series.subset, colors, DataMatrix(m_chart),
        MarksInSight(m_chart, 2 * m_size, colors.areUsed(), m_runs));
}

// Needs begin before it, as m_subset is used without a test. The colour is looked up inside the
// function passed on, so only when that is called.
void PointMarker::add(const PlottedPoint& point)
{
    auto& [subset, colors, data, marks] = *m_subset;
    marks.add(point.at, [&] {
        return MarksInSight::Mark{point.at, DISC, colors.of(data.cell(subset, point.point))};
    });
}

void PointMarker::finish()
{
    if (m_subset)
        m_subset->marks.finish();
}

void PointMarker::markPointsOf(const PlotCall& call, const Series& series)
{
    if (!isWanted())
        return;
    begin(series);
    SeriesPoints(m_chart, call, series).each([this](const PlottedPoint& point) { add(point); });
    finish();
}

// The distance shrinks from 21 percent of the canvas width at density 0 to 3 percent at 9; density
// 3 on a width of 1000 gives about 150.
LineSymbols::LineSymbols(const BaseGrph& chart, int size, Canvas& canvas)
    : m_chart(chart),
      m_canvas(canvas),
      m_dc(canvas.target(Layer::Data)),
      m_wanted(chart.nActiveViewingStyle == 2 && showsSeveralSubsets(chart)),
      m_size(size),
      m_distance(ToInt((0.21 - 0.02 * std::clamp(chart.nLineSymbolDensity, 0, 9)) * chart.nCanvasWidth))
{}

void LineSymbols::draw(POINT at, const Series& series) const
{
    m_canvas.gdi.SelectCachedPen(m_dc, LinePen::solid(m_chart.nLineWidth), series.color);
    m_canvas.gdi.SelectCachedBrush(m_dc, series.color);
    drawPointSymbol(
        m_chart.naSubsetPointTypes.GetAtSafe(series.subset), m_dc, at.x, at.y, m_size, m_size, series.color);
}

bool LineSymbols::isApart(POINT place, POINT last) const
{
    return std::abs(place.x - last.x) > m_distance || std::abs(place.y - last.y) > m_distance;
}

void LineSymbols::drawOn(std::span<const POINT> places, const Series& series) const
{
    if (!m_wanted)
        return;
    POINT last{0, 0};
    for (const POINT place : places)
        if (isApart(place, last)) {
            draw(place, series);
            // Only a drawn symbol moves this. With a distance of 150 and a symbol at x = 200, the
            // next one at the same height needs x above 350.
            last = place;
        }
}

template <class Place>
void LineSymbols::drawApart(std::span<const POINT> line, const Series& series, Place place)
{
    if (!m_wanted)
        return;
    POINT last{0, 0};
    for (std::size_t i = 1; i < line.size(); ++i) {
        const POINT middle{(line[i - 1].x + line[i].x) / 2, (line[i - 1].y + line[i].y) / 2};
        if (!isApart(middle, last))
            continue;
        // If place answers nothing, last stays and the next segment gets its chance. Otherwise the
        // distance counts from where the symbol went, which may be beside the middle.
        if (const std::optional<POINT> at = place(middle, line[i - 1], line[i])) {
            last = *at;
            draw(last, series);
        }
    }
}

void LineSymbols::drawAlong(std::span<const POINT> line, const Series& series)
{
    drawApart(line, series, [](POINT middle, POINT, POINT) { return std::optional(middle); });
}

void LineSymbols::drawInside(std::span<const POINT> edge, int base, const Series& series, COLORREF color)
{
    // Along the points of the subset, and up or down to their values.
    const auto turned = [this](POINT at) { return m_chart.bHorizontalBars ? POINT{at.y, at.x} : at; };
    // turned undoes itself, so it leads into upright coordinates and back. A segment that crosses
    // the base has no clear inner side and gets no symbol.
    const auto place = [&](POINT at, POINT first, POINT last) -> std::optional<POINT> {
        const POINT middle = turned(at);
        const POINT from = turned(first);
        const POINT to = turned(last);
        if ((from.y <= base) != (to.y <= base))
            return std::nullopt;
        const int inside = middle.y <= base ? 1 : -1;
        // Beside a steep edge there is no room right below it.
        const int rise = to.y - from.y;
        const int run = to.x - from.x;
        const bool isSteep = run != 0 && std::abs(rise) > std::abs(run);
        // Steps sideways to the inner side of the edge. With base 400, a segment from (100, 300)
        // to (110, 200), text width 8 and size 5, the middle (105, 250) moves to (113, 260). Below
        // the base both shifts change sign.
        const int aside = !isSteep ? 0 : (rise < 0) == (run > 0) ? m_chart.nTextWidth : -m_chart.nTextWidth;
        return turned({middle.x + inside * aside, middle.y + inside * 2 * m_size});
    };
    drawApart(edge, {series.subset, series.place, color}, place);
}

void LabelBarrier::add(std::span<const POINT> line)
{
    for (std::size_t i = 1; i < line.size(); ++i)
        addSegment(line[i - 1], line[i]);
}

void LabelBarrier::addSymbol(POINT at, int size)
{
    RECT visible;
    if (IntersectRect(&visible, {at.x - size, at.y - size, at.x + size, at.y + size}, m_chart.rcGraphArea))
        m_canvas.labels.Add(visible);
}

void LabelBarrier::addSegment(POINT from, POINT to)
{
    const int dx = to.x - from.x;
    const int dy = to.y - from.y;
    const bool isUpright = std::abs(dy) >= std::abs(dx);
    const int length = isUpright ? std::abs(dy) : std::abs(dx);
    // At least 1, or the loop would not end when the text size is 0.
    const int step = std::max(isUpright ? m_chart.nTextHeight / 2 : m_chart.nTextWidth, 1);
    // From (0, 0) to (100, 40) with steps of 25, places lie at (25, 10), (50, 20) and so on. A
    // segment without length gives one place.
    for (int along = 0; along <= length; along += step) {
        const double share = length > 0 ? static_cast<double>(along) / length : 0;
        addPlace({from.x + ToInt(dx * share), from.y + ToInt(dy * share)});
    }
}

void LabelBarrier::addPlace(POINT at)
{
    const RECT rect{at.x - m_size, at.y - m_size, at.x + m_size, at.y + m_size};
    RECT visible;
    // Places that overlap the last rectangle added are skipped, which keeps the label list short
    // on dense lines.
    if (IntersectRect(nullptr, rect, m_last) || !IntersectRect(&visible, rect, m_chart.rcGraphArea))
        return;
    m_canvas.labels.Add(visible);
    m_last = visible;
}
