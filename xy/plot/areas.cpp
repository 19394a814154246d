/*
 * Draws series as filled areas or as ribbons with depth. For areas, each series becomes one closed
 * shape that is painted at once and leaves its edge behind; for ribbons, each line segment becomes
 * a slanted face and each unbroken piece leaves an edge. Signs, point marks and the rest wait
 * until the fills of all series are done, since a later fill would paint over them.
 */
#include "xy/plot/AreaShape.h"
#include "xy/plot/DataLabels.h"
#include "xy/plot/SeriesLine.h"
#include "xy/plot/SeriesMarks.h"

#include <climits>
#include <cmath>
#include <ranges>

namespace {

/// How many shadows deep solid areas and ribbons are.
constexpr int DEPTH = 2;

bool fewEnoughFor3D(const BaseGrph& chart, const PlotCall& call)
{
    const int subsets = chart.m_naVisibleSubsetsOfAxis[call.position].GetSize();
    // The product is formed in size_t because two int counts can overflow: 50000 subsets of 50000
    // points make 2500000000, more than an int holds.
    return fewEnoughFor3D(
        chart, static_cast<std::size_t>(subsets) * static_cast<std::size_t>(chart.visiblePoints.GetSize()));
}

AreaShape shapeOf(const BaseGrph& chart, const PlotCall& call, const Series& series)
{
    const PlotMapping mapping = series.mapping(chart, call);
    AreaShape shape(baseLine(chart, call, mapping), mapping.horizontal);
    const SeriesLine line(chart, call, series);
    for (int i = 0; i < line.pieceCount(); ++i)
        for (const POINT place : line.piece(i))
            shape.add(place);
    // All pieces of the line go into this one shape, so it is closed once, after the last place.
    shape.close();
    return shape;
}

/// Areas that others cover show through as dashed lines.
void drawOutlines(const AreaPainter& painter, const std::vector<AreaEdge>& edges, Canvas& canvas)
{
    const HDC dc = canvas.target(Layer::Data);
    // In opaque mode GDI would fill the gaps between the dashes with the background color.
    SetBkMode(dc, TRANSPARENT);
    // Going backwards leaves the outline of the first series on top where several cross.
    for (const AreaEdge& edge : edges | std::views::reverse) {
        canvas.gdi.SelectCachedPen(dc, PS_DASH, painter.edgeColor(edge.series));
        Polyline(dc, edge.places);
    }
}

/// What stands on areas, and must not be covered by one.
void finishAreas(const BaseGrph& chart, const PlotCall& call, const std::vector<Series>& drawn,
    const std::vector<AreaEdge>& edges, Canvas& canvas)
{
    drawEdgeSigns(chart, edges, canvas);
    PointMarker marker(chart, canvas);
    for (const Series& series : drawn | std::views::reverse)
        marker.markPointsOf(call, series);
    finishPoints(chart, call, drawn, canvas);
}

/// What rises in the direction of its depth turns its edge to us: a black outline would hide all its color.
bool showsItsFace(POINT from, POINT to, POINT depth)
{
    constexpr double LEAST_THICKNESS = 3;
    const double dx = to.x - from.x;
    const double dy = to.y - from.y;
    // The cross product divided by the segment's length is the face's thickness across the
    // segment. With a depth of (4, -4), a segment of (10, 0) gives 40 against 30 and is outlined;
    // (10, -10) runs along the depth, gives 0 and is not. Comparing products avoids dividing by
    // the length 0 of equal points.
    return std::abs(dx * depth.y - dy * depth.x) >= LEAST_THICKNESS * std::hypot(dx, dy);
}

} // namespace

int plotAreas(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
{
    const bool solid = chart.nActiveDataShadows == SHADOWS_3D && fewEnoughFor3D(chart, call);
    AreaPainter painter(chart, solid ? DEPTH : 0, canvas);
    const std::vector<Series> drawn = seriesOf(chart, call);
    std::vector<AreaEdge> edges;
    for (const Series& series : drawn) {
        // Stopping here also skips the outlines and marks, while plotRibbons still finishes what
        // it has drawn.
        if (chart.nPlottingStopped)
            return 1;
        const AreaShape shape = shapeOf(chart, call, series);
        painter.draw(shape, series);
        edges.push_back(painter.edgeOf(shape, series));
    }
    if (!solid && !chart.nAreaOutlinesHidden && chart.naSubsetPlottingMethods.IsEmpty())
        drawOutlines(painter, edges, canvas);
    finishAreas(chart, call, drawn, edges, canvas);
    return 1;
}

int plotRibbons(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
{
    if (!fewEnoughFor3D(chart, call))
        return plotLines(chart, call, canvas);
    const HDC dc = canvas.target(Layer::Data);
    const POINT depth{DEPTH * shadowDistance(chart), -DEPTH * shadowDistance(chart)};
    // Symbols stand on the background, away from the far side.
    const int nearSide = chart.bHorizontalBars ? INT_MIN : INT_MAX;
    const COLORREF symbolColor = contrastToGround(chart);
    const std::vector<Series> drawn = seriesOf(chart, call);
    std::vector<AreaEdge> edges;
    for (const Series& series : drawn) {
        const SeriesLine line(chart, call, series);
        canvas.gdi.SelectCachedBrush(dc, series.color);
        for (int i = 0; i < line.pieceCount() && !chart.nPlottingStopped; ++i) {
            const std::span<const POINT> piece = line.piece(i);
            for (std::size_t k = 1; k < piece.size(); ++k) {
                const bool outlined = showsItsFace(piece[k - 1], piece[k], depth);
                canvas.gdi.SelectCachedPen(dc, LinePen::solid(), outlined ? 0 : series.color);
                drawFace(dc, piece[k - 1], piece[k], depth);
            }
            // Each piece is an edge of its own, so gaps in the data are not bridged. A piece of a
            // single point has no face but still gets its edge.
            edges.push_back({series, {piece.begin(), piece.end()}, nearSide, symbolColor});
        }
    }
    finishAreas(chart, call, drawn, edges, canvas);
    return 1;
}
