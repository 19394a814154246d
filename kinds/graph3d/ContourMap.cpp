/*
 * Lays a surface flat on the floor or the top of the cube and paints its heights there, as contour
 * lines or as filled bands. Cells that have a single color are filled first, joined into larger
 * areas layer by layer. The others are then clipped to the walls and cut at the levels one by one.
 * Both steps use the same FacePaint, so levels and corners agree.
 */
#include "kinds/graph3d/ContourMap.h"

#include "kinds/graph3d/CellAreas.h"
#include "kinds/graph3d/FacePaint.h"
#include "kinds/graph3d/SpaceLabels.h"
#include "kinds/graph3d/Walls.h"

#include <algorithm>
#include <array>
#include <utility>
#include <vector>

namespace {

void drawLines(HDC dc, const FacePaint& paint, ContourArea area)
{
    const ContourLevels& levels = paint.levels();
    for (ContourCorner& corner : area)
        corner.height = levels.snapped(corner.height);
    const auto [low, high] = std::ranges::minmax(area, {}, &ContourCorner::height);
    // A level equal to the lowest height is left out, since all corners are at or above it. With
    // corners in bands 2 to 4, levels 3 and 4 are drawn.
    for (int band = levels.bandOf(low.height) + 1; band <= levels.bandOf(high.height); ++band) {
        // A closed outline changes sides an even number of times, so the crossings can be joined
        // in pairs.
        std::vector<PointF> crossings;
        for (std::size_t i = 0; i < area.size(); ++i) {
            const ContourArea edge = {area[i], area[(i + 1) % area.size()]};
            const bool isFirstAbove = edge[0].height >= levels[band];
            if (isFirstAbove != (edge[1].height >= levels[band]))
                crossings.push_back(
                    paint.cornerAt(areaAbove(edge, levels[band])[isFirstAbove ? 1 : 0].place));
        }
        // There and back: lines lack their last pixel, and these meet at their ends.
        for (std::size_t i = 0; i + 1 < crossings.size(); i += 2)
            Polyline(dc, std::array{crossings[i], crossings[i + 1], crossings[i]});
    }
}

} // namespace

void drawContourMap(const SurfaceGrid& surface, const SGraph3D& chart, Canvas& canvas, HDC dc, bool onTop)
{
    const GdiStep step(canvas.gdi);
    const SurfaceGrid grid = surface.flattened(onTop ? HALF_CUBE : -HALF_CUBE);
    Silhouette covered(0);
    FacePaint paint(chart, canvas, dc, covered);
    const bool colored = chart.nShowContour >= 3 && !chart.isSketched();
    const COLORREF lines =
        spaceLineColor(chart, onTop ? chart.GroundOfData() : wallGround(chart, SpaceDirection::X));
    canvas.gdi.SelectCachedPen(dc, colored ? LinePen::none() : LinePen::solid(), lines);
    // Seen from above, everything shows the same side.
    CellAreas areas(grid, colorsOfHeights(grid, paint.levels()), std::vector<signed char>(grid.size(), 1));
    if (colored)
        areas.forEachLayer([&](const CellAreas::Layer& layer) {
            for (const CellAreas::Area& area : areas.areasOf(layer))
                paint.fill(area.points, area.counts, area.color);
        });
    SurfaceGrid::forEachCell(grid.whole(), [&](SurfaceGrid::Cell cell) {
        // NONE marks the cells that must be cut at the levels; with colors on, the layers above
        // have filled the others.
        if (chart.nPlottingStopped || !grid.exists(cell) || areas.colorOf(cell) != CellAreas::NONE)
            return;
        ContourArea area = areaBetweenWalls(grid.areaOf(cell));
        if (area.empty())
            return;
        if (colored)
            paint.fillBands(std::move(area));
        else
            drawLines(dc, paint, std::move(area));
    });
}
