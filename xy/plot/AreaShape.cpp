/*
 * Thins a run of pixel places into a closed outline against a base line and paints it flat, over a
 * shadow or with depth. Places go through add in order, then close, which has to run before the
 * edge is asked for or the shape is painted. Faces or shadow are drawn before the area that covers
 * them. Signs wait in copies of the edges until the areas are done.
 */
#include "xy/plot/AreaShape.h"

#include "xy/plot/SeriesLine.h"
#include "xy/plot/SeriesMarks.h"

#include <algorithm>
#include <climits>
#include <cstdlib>
#include <ranges>

namespace {

constexpr COLORREF BLACK = 0;

bool isHatched(const BaseGrph& chart)
{
    return !chart.naSubsetHatches.IsEmpty();
}

/// Towards the end of the points and up in value: there the faces of solid areas can be seen.
POINT farSide(const BaseGrph& chart, int depth)
{
    const int distance = shadowDistance(chart) * depth;
    return {distance, chart.bHorizontalBars ? distance : -distance};
}

} // namespace

void AreaShape::add(POINT place)
{
    const int along = m_horizontal ? place.y : place.x;
    // In pixels, so with upright values the low end of a column is the one highest on the screen.
    const int up = m_horizontal ? place.x : place.y;
    const bool isFirst = m_outline.empty();
    if (!isFirst && along == m_column.along) {
        m_column.last = up;
        m_column.low = std::min(m_column.low, up);
        m_column.high = std::max(m_column.high, up);
        return;
    }
    // Only touching columns can do without their exact ends; across a gap, as from 10 to 12, the
    // connecting line needs them for its slope.
    const bool isNext = !isFirst && std::abs(along - m_column.along) == 1;
    if (isFirst)
        m_outline.push_back(at(along, m_base));
    else
        finishColumn(isNext);
    m_column = {along, up, up, up, up, isNext};
}

void AreaShape::close()
{
    if (m_outline.empty())
        return;
    finishColumn(false);
    m_outline.push_back(at(m_column.along, m_base));
}

void AreaShape::finishColumn(bool anotherFollows)
{
    if (!m_column.followsAnother)
        put(m_column.first);
    // With the base at 100, places 40, 20 and 60 in the first column leave 40 and 20 if the next
    // column touches it: 60 lies inside the area.
    if (m_column.low < m_base)
        put(m_column.low);
    if (m_column.high > m_base)
        put(m_column.high);
    // A column wholly on the base line passes neither test above and could else leave no place.
    // Elsewhere put drops the repetition.
    if (m_column.low == m_column.high)
        put(m_column.low);
    if (!anotherFollows)
        put(m_column.last);
}

bool AreaShape::hangs() const
{
    return std::ranges::any_of(
        m_outline, [this](POINT place) { return m_horizontal ? place.x < m_base : place.y > m_base; });
}

void AreaShape::put(int up)
{
    const POINT place = at(m_column.along, up);
    // The first data place stays even where it equals the start on the base line, since edge cuts
    // one place off each end.
    if (m_outline.size() == 1 || m_outline.back() != place)
        m_outline.push_back(place);
}

std::vector<POINT> AreaShape::shadow(POINT offset) const
{
    std::vector<POINT> result = moved(m_outline, offset.x, offset.y);
    // Tested on the unmoved outline: with base 100 and offset (3, -3), (10, 100) goes to (13,
    // 100), but (20, 40) to (23, 37).
    for (std::size_t i = 0; i < result.size(); ++i)
        if (m_horizontal && m_outline[i].x == m_base)
            result[i].x = m_base;
        else if (!m_horizontal && m_outline[i].y == m_base)
            result[i].y = m_base;
    return result;
}

// WINDING also fills where an outline overlaps itself in the same direction; it stays set until
// the destructor restores the former mode. Depth 0 still gives an offset of one shadow distance,
// for flat shadows.
AreaPainter::AreaPainter(const BaseGrph& chart, int depth, Canvas& canvas)
    : m_chart(chart),
      m_canvas(canvas),
      m_dc(canvas.target(Layer::Data)),
      m_fill(chart, canvas),
      m_solid(depth > 0),
      m_offset(farSide(chart, std::max(depth, 1))),
      m_fillModeBefore(SetPolyFillMode(m_dc, WINDING))
{}

void AreaPainter::draw(const AreaShape& shape, const Series& series, bool insideStack)
{
    if (shape.isEmpty())
        return;
    const std::span<const POINT> outline = shape.outline();
    if (m_solid) {
        m_canvas.gdi.SelectCachedPen(m_dc, LinePen::solid(), BLACK);
        m_canvas.gdi.SelectCachedBrush(m_dc, darkened(series.color, 0.75));
        // The face on the base line shows where an area hangs down from it, and would else cover its
        // neighbors.
        if (!insideStack || shape.hangs())
            drawFace(m_dc, outline.front(), outline.back(), m_offset);
        for (std::size_t i = insideStack ? outline.size() - 1 : 1; i < outline.size(); ++i)
            drawFace(m_dc, outline[i - 1], outline[i], m_offset);
    } else if (m_chart.nActiveDataShadows && !insideStack &&
               !(isHatched(m_chart) && m_canvas.gdi.hasOpenHatches())) {
        m_canvas.gdi.SelectCachedPen(m_dc, LinePen::solid(), BLACK);
        m_canvas.gdi.SelectCachedBrush(m_dc, BLACK);
        Polygon(m_dc, shape.shadow(m_offset));
    }
    // Selected only now, because faces and shadow need a pen and brush of their own.
    m_canvas.gdi.SelectCachedPen(m_dc, LinePen::solid(), edgeColor(series));
    m_fill.select(series);
    // Data that return to their start enclose an area by themselves.
    const std::span<const POINT> edge = shape.edge();
    // A single place equals itself, hence the check of the size.
    Polygon(m_dc, edge.size() > 2 && edge.front() == edge.back() ? edge : outline);
}

COLORREF AreaPainter::edgeColor(const Series& series) const
{
    if (m_solid)
        return BLACK;
    if (m_chart.nActiveViewingStyle <= 0)
        return series.color;
    return isHatched(m_chart) ? BLACK : m_chart.dwCurGraphBackColor;
}

AreaEdge AreaPainter::edgeOf(const AreaShape& shape, const Series& series) const
{
    const std::span<const POINT> edge = shape.edge();
    const COLORREF symbolColor = isHatched(m_chart) ? BLACK : contrastTo(series.color);
    return {series, {edge.begin(), edge.end()}, shape.base(), symbolColor};
}

void drawFace(HDC dc, POINT from, POINT to, POINT offset)
{
    const POINT face[] = {
        from, {from.x + offset.x, from.y + offset.y}, {to.x + offset.x, to.y + offset.y}, to};
    Polygon(dc, face);
}

void drawEdgeSigns(const BaseGrph& chart, const std::vector<AreaEdge>& edges, Canvas& canvas)
{
    SetBkMode(canvas.target(Layer::Data), TRANSPARENT);
    LineSymbols symbols(chart, canvas);
    LabelBarrier barrier(chart, canvas);
    // Backwards, so that the first edge gets its signs last, over those of the others.
    for (const AreaEdge& edge : edges | std::views::reverse) {
        if (chart.nPlottingStopped)
            return;
        if (barrier.isWanted(edge.series.subset))
            barrier.add(edge.places);
        symbols.drawInside(edge.places, edge.base, edge.series, edge.symbolColor);
    }
}
