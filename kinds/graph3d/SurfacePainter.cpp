/*
 * Paints the surface as pixels, as lines or as filled cells. Filling starts with readCells, which
 * notes for each cell its color, its turn, whether its front shows and whether it is too thin; the
 * drawing methods read these notes by grid index, so they cannot run before it. Cells are then
 * painted in layers or, if the grid cannot be halved, one by one from the farthest to the nearest,
 * so that near ones cover far ones. What reaches out of the cube is cut into pieces first, and
 * skirts close the surface down to the floor.
 */
#include "kinds/graph3d/SurfacePainter.h"

#include "dvmethods.h"
#include "kinds/graph3d/CubeLine.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <utility>

namespace {

// Tolerance in the units of the cube for a corner that was cut to lie on a wall.
constexpr double ROUNDING = 1e-6;

// The two neighbors may come in either order, and the slack widens the range at both ends: between
// 10 and 8 with slack 2, 12 still passes and 13 does not.
bool isBetween(double before, double here, double after, double slack)
{
    return std::min(before, after) - slack <= here && here <= std::max(before, after) + slack;
}

} // namespace

SurfacePainter::SurfacePainter(
    const SurfaceGrid& grid, const SGraph3D& chart, Canvas& canvas, HDC dc, Silhouette& covered)
    : m_grid(grid), m_chart(chart), m_canvas(canvas), m_paint(chart, canvas, dc, covered)
{}

// Filled cells leave early because finishCell gives them spots with an area. Pixels and lines have
// none, so their nodes get point spots afterwards.
void SurfacePainter::draw()
{
    const GdiStep step(m_canvas.gdi);
    const bool arePixels = m_chart.ActivePlottingMethod == DVGPM_PIXELS;
    if (arePixels)
        drawPixels();
    else if (m_paint.drawsLines())
        drawLines();
    else
        return drawFilled();
    if (m_paint.hasSpots())
        addPointSpots();
}

/// Each line once and in one go: the cells share their edges.
void SurfacePainter::drawLines()
{
    m_paint.selectLinePen();
    std::vector<const Node*> line;
    // A missing node ends the line and the next one starts afresh: with the third of five missing,
    // nodes 1 and 2 make one line, 4 and 5 another. Gaps at an end or side by side hand on an
    // empty line.
    const auto draw = [&](int lines, int length, auto nodeAt) {
        for (int i = 0; i < lines; ++i) {
            for (int k = 0; k < length; ++k) {
                const Node& node = nodeAt(i, k);
                if (node.isThere) {
                    line.push_back(&node);
                    continue;
                }
                drawLine(line);
                line.clear();
            }
            drawLine(line);
            line.clear();
        }
    };
    draw(m_grid.rows(), m_grid.columns(), [&](int i, int k) -> const Node& { return m_grid.node(i, k); });
    // The same walk with the indices swapped draws the columns.
    draw(m_grid.columns(), m_grid.rows(), [&](int i, int k) -> const Node& { return m_grid.node(k, i); });
    // The grid lines do not include the edges of skirts, so these are outlined here.
    SurfaceGrid::forEachCell(m_grid.whole(), [&](Cell cell) {
        for (const bool areBehind : {true, false})
            for (const ContourArea& skirt : skirtsOf(cell, areBehind))
                for (const ContourArea& piece : areasInCube(skirt))
                    m_paint.drawOutline(m_paint.outlineOf(piece));
    });
}

void SurfacePainter::drawLine(const std::vector<const Node*>& nodes)
{
    std::vector<PointF> line;
    // If no node leaves the cube, the canvas points they already hold will do. Otherwise the line
    // is cut in space first and only then projected, and it may fall into several parts.
    if (std::ranges::all_of(nodes, &Node::isInCube)) {
        std::ranges::transform(nodes, std::back_inserter(line), &Node::at);
        return m_paint.drawLine(line);
    }
    std::vector<Place> places;
    std::ranges::transform(nodes, std::back_inserter(places), &Node::place);
    for (const std::vector<Place>& part : partsInCube(places, BeyondHeights::Held)) {
        line.clear();
        for (const Place& place : part)
            line.push_back(m_paint.cornerAt(place));
        m_paint.drawLine(line);
    }
}

void SurfacePainter::drawPixels()
{
    for (int row = 0; row < m_grid.rows(); ++row)
        for (int column = 0; column < m_grid.columns(); ++column)
            if (const Node& node = m_grid.node(row, column); node.isThere && isBetweenWalls(node.place))
                m_paint.drawPixel(m_paint.cornerAt(heldInCube(node.place)));
}

// Spots are added from the farthest point to the nearest, in the same order as painting. The sort
// looks at the nearness alone and is stable, so equally near points keep the order of the grid.
void SurfacePainter::addPointSpots()
{
    std::vector<std::pair<double, Cell>> points;
    for (int row = 0; row < m_grid.rows(); ++row)
        for (int column = 0; column < m_grid.columns(); ++column)
            if (const Node& node = m_grid.node(row, column); node.isThere && isBetweenWalls(node.place))
                points.push_back({m_chart.view.nearness(node.place), {row, column}});
    std::ranges::stable_sort(points, {}, &std::pair<double, Cell>::first);
    for (const auto& [nearness, at] : points)
        m_paint.addPointSpot(m_paint.cornerAt(heldInCube(m_grid.node(at.row, at.column).place)),
            m_grid.subsetOf(at), m_grid.pointOf(at));
}

void SurfacePainter::drawFilled()
{
    readCells();
    m_paint.selectEdgePen();
    // Layers let cells of one color be filled together; without them each cell is painted on its
    // own.
    if (m_grid.canBeHalved())
        return m_areas->forEachLayer([&](const CellAreas::Layer& layer) { drawLayer(layer); });
    for (const Cell cell : m_grid.farthestFirst())
        drawCell(cell);
}

void SurfacePainter::readCells()
{
    const bool byHeight = m_chart.ActivePlottingMethod == DVGPM_SURFACECONTOUR;
    // Unless heights give the colors, cells that are cut or lost keep NONE, by which drawLayer
    // knows that it must draw them singly.
    std::vector<COLORREF> colors(m_grid.size(), CellAreas::NONE);
    if (byHeight)
        colors = colorsOfHeights(m_grid, m_paint.levels());
    // Of those that nothing cuts
    std::vector<signed char> turns(m_grid.size());
    m_showsFront.resize(m_grid.size());
    // Has to come before the loop, which gives lost cells no turn.
    findLost();
    SurfaceGrid::forEachCell(m_grid.whole(), [&](Cell cell) {
        const std::size_t at = m_grid.indexOf(cell);
        const std::optional<Place> front = frontOf(cell);
        m_showsFront[at] = front.has_value();
        if (isPlain(cell) && !m_isLost[at])
            turns[at] = static_cast<signed char>(m_grid.turnOf(cell));
        if (!byHeight && turns[at] != 0)
            colors[at] = m_paint.colorOf(ownColor(cell), front);
    });
    // Compares neighbors, so it needs the notes of all cells, and it must read the turns before
    // they are moved away below.
    findOutline(turns);
    m_areas.emplace(m_grid, std::move(colors), std::move(turns));
}

// A cell is at the outline if it lies at the border of the grid or differs from a neighbor in the
// side it shows or in its turn.
void SurfacePainter::findOutline(const std::vector<signed char>& turns)
{
    const SurfaceGrid::Window whole = m_grid.whole();
    m_isAtOutline.resize(m_grid.size());
    for (int row = whole.top; row < whole.bottom; ++row)
        for (int column = whole.left; column < whole.right; ++column) {
            const std::size_t at = m_grid.indexOf({row, column});
            if (row == whole.top || column == whole.left || row + 1 == whole.bottom ||
                column + 1 == whole.right)
                m_isAtOutline[at] = true;
            // Looking only at the next column and the next row still compares each pair of
            // neighbors once, since both cells of a pair are marked.
            for (const std::size_t beside : {at + 1, at + static_cast<std::size_t>(m_grid.columns())})
                if (m_showsFront[beside] != m_showsFront[at] || turns[beside] != turns[at])
                    m_isAtOutline[beside] = m_isAtOutline[at] = true;
        }
}

/// Nothing cuts it, and it ends without a line.
bool SurfacePainter::isPlain(Cell cell) const
{
    if (m_paint.hasEdges() || !m_grid.exists(cell) || !m_grid.isInCube(cell))
        return false;
    const SurfaceGrid::Window& whole = m_grid.whole();
    // With skirts the cells at the border are not plain: of the rows 0 to 4 only 1 to 3 are.
    return !m_chart.nSkirts || (cell.row > whole.top && cell.row + 1 < whole.bottom &&
                                   cell.column > whole.left && cell.column + 1 < whole.right);
}

/// Peaks are a node wide. Cells without width leave no trace of them, nor of their own colors.
void SurfacePainter::findLost()
{
    constexpr double LEAST = 4; // canvas units
    // From canvas units to heights in the cube, which is 2 * HALF_CUBE high: with a side of 400
    // units, 4 of them are a hundredth of that.
    const double least = LEAST / m_chart.view.sideLength() * 2 * HALF_CUBE;
    m_isLost.assign(m_grid.size(), false);
    const auto heightAt = [&](int row, int column) { return m_grid.node(row, column).place.y; };
    for (int row = 1; row + 1 < m_grid.rows() && !m_paint.hasEdges(); ++row)
        for (int column = 1; column + 1 < m_grid.columns(); ++column) {
            const double height = heightAt(row, column);
            // A node must stand out along its row and along its column, so a ridge that runs along
            // either is no peak. Pits count as well. The four cells that share the node are then
            // marked if they are thin; a cell met again at another peak gets the same answer.
            if (!isBetween(heightAt(row, column - 1), height, heightAt(row, column + 1), least) &&
                !isBetween(heightAt(row - 1, column), height, heightAt(row + 1, column), least))
                for (const Cell cell :
                    {Cell{row, column}, {row - 1, column}, {row, column - 1}, {row - 1, column - 1}})
                    m_isLost[m_grid.indexOf(cell)] = isThin(cell);
        }
    // Only ever sets marks, so those left by the peaks stay.
    if (!m_chart.dwaCellColors.IsEmpty())
        SurfaceGrid::forEachCell(m_grid.whole(), [&](Cell cell) {
            if (hasOutstandingColor(cell) && isThin(cell))
                m_isLost[m_grid.indexOf(cell)] = true;
        });
}

/// Nothing of it is seen, or nothing between its edges.
bool SurfacePainter::isThin(Cell cell) const
{
    const auto at = [&](int corner) -> const PointF& { return m_grid.corner(cell, corner).at; };
    const PointF one{at(2).x - at(0).x, at(2).y - at(0).y}, other{at(3).x - at(1).x, at(3).y - at(1).y};
    // Half the cross product of the diagonals is the area of the cell.
    const double area = std::abs(one.x * other.y - one.y * other.x) / 2;
    const double least = m_paint.hasEdges() ? 2.5 : 1;
    // Area against the longest extent is roughly a test of width: 100 by 0.5 has area 50, less
    // than 100, and is thin. 100 by 2 has area 200, which is thin only with edges, where the limit
    // is 250. A cell shrunk to a point is not, as 0 is not less than 0.
    return area < least * std::max({std::abs(one.x), std::abs(one.y), std::abs(other.x), std::abs(other.y)});
}

bool SurfacePainter::hasOutstandingColor(Cell cell) const
{
    constexpr int LEAST = 32;
    // At the border the neighbor on the opposite side stands in, so such a cell is compared with
    // the same color twice.
    const auto colorBeside = [&](int edge) {
        for (const int side : {edge, (edge + 2) % GridCell::CORNERS})
            if (const Cell beside = cell.across(side); m_grid.holds(beside))
                return ownColor(beside);
        return ownColor(cell); // the grid is one cell wide
    };
    const COLORREF own = ownColor(cell);
    // Edges 0 and 1 with their opposites give the two directions. One color channel in one
    // direction is enough, unlike for peaks: between 100 and 120 a value of 152 still blends in,
    // 153 stands out.
    for (const int edge : {0, 1}) {
        const COLORREF before = colorBeside(edge), after = colorBeside(edge + 2);
        for (const int shift : {0, 8, 16})
            if (!isBetween(before >> shift & 0xFF, own >> shift & 0xFF, after >> shift & 0xFF, LEAST))
                return true;
    }
    return false;
}

void SurfacePainter::drawLayer(const CellAreas::Layer& layer)
{
    // Asked once per layer, so a stop takes effect between layers, not within one.
    if (m_chart.nPlottingStopped)
        return;
    if (layer.isEven)
        for (const CellAreas::Area& area : m_areas->areasOf(layer)) {
            m_paint.makeRoomFor(area.color);
            m_paint.fill(area.points, area.counts, area.color);
        }
    for (const Cell cell : layer.cells) {
        const bool isAtOutline = m_isAtOutline[m_grid.indexOf(cell)];
        // In an even layer the cells with a color were filled with the areas above; the others
        // still have to be drawn whole.
        if (!layer.isEven || m_areas->colorOf(cell) == CellAreas::NONE) {
            // Here drawCell also brings the skirts and the cutting at the cube, which the areas
            // know nothing of.
            drawCell(cell);
        } else if (m_paint.hasSpots() || isAtOutline) {
            // The fill is done, so the outline is needed just for spots and for edges that show.
            // Cells inside an area without spots cost nothing more.
            const std::vector<PointF> outline =
                m_grid.outlineOf({cell.row, cell.column, cell.row + 1, cell.column + 1});
            if (isAtOutline)
                m_paint.cover(outline);
            finishCell(cell, outline, m_areas->colorOf(cell));
        }
    }
}

COLORREF SurfacePainter::ownColor(Cell cell) const
{
    // A cell takes its color from the node at its own row and column. An empty list means one
    // color for the whole surface.
    return m_chart.dwaCellColors.IsEmpty()
               ? m_paint.surfaceColor()
               : m_chart.dwaCellColors.GetAtSafe(m_grid.node(cell.row, cell.column).cell);
}

// A mirrored grid turns the corners the other way round, so they are passed in reverse to keep the
// same side as the front.
std::optional<Place> SurfacePainter::frontOf(Cell cell) const
{
    const auto at = [&](int corner) -> const Place& { return m_grid.corner(cell, corner).place; };
    return m_grid.isMirrored() ? m_chart.view.frontOf(at(0), at(3), at(2), at(1))
                               : m_chart.view.frontOf(at(0), at(1), at(2), at(3));
}

void SurfacePainter::drawCell(Cell cell)
{
    if (!m_grid.exists(cell))
        return;
    // Taken from the uncut cell, so that all its pieces get the same shade.
    const COLORREF color = m_paint.colorOf(ownColor(cell), frontOf(cell));
    // Skirts behind the cell are painted before it and those in front after it, so each covers
    // what lies farther away.
    drawSkirts(cell, true);
    for (const ContourArea& piece : areasInCube(m_grid.areaOf(cell))) {
        const std::vector<PointF> outline = m_paint.outlineOf(piece);
        m_paint.fill(piece, outline, color, m_isLost[m_grid.indexOf(cell)]);
        finishCell(cell, outline, color);
        // Where the cube cuts through the surface, a wall below the cut closes the gap down to the
        // floor.
        if (m_chart.nSkirts && !m_grid.isInCube(cell))
            drawCuts(piece);
    }
    drawSkirts(cell, false);
}

void SurfacePainter::finishCell(Cell cell, const std::vector<PointF>& outline, COLORREF color)
{
    const bool isWhole = m_grid.isInCube(cell);
    // Edge numbers match the sides of the cell only while it is whole. Once it may have been cut,
    // every edge is treated as an outer one.
    m_paint.smoothEdges(
        outline, color, [&](std::size_t edge) { return !isWhole || isOuter(cell, static_cast<int>(edge)); });
    if (m_paint.hasSpots())
        m_paint.addAreaSpot(outline, m_grid.subsetOf(cell), m_grid.pointOf(cell));
}

bool SurfacePainter::isOuter(Cell cell, int edge) const
{
    const Cell beside = cell.across(edge);
    // The grid is asked first, as a cell outside it has no index to look up.
    return !m_grid.holds(beside) ||
           m_showsFront[m_grid.indexOf(cell)] != m_showsFront[m_grid.indexOf(beside)];
}

// The point straight below, with the value that the Y axis has at the bottom of the cube.
ContourCorner SurfacePainter::onFloor(const Place& place) const
{
    return {{place.x, -HALF_CUBE, place.z}, m_chart.spaceAxes[SpaceDirection::Y].valueAt(-HALF_CUBE)};
}

std::vector<ContourArea> SurfacePainter::skirtsOf(Cell cell, bool areBehind) const
{
    std::vector<ContourArea> skirts;
    if (!m_chart.nSkirts || !m_grid.exists(cell))
        return skirts;
    const ContourArea area = m_grid.areaOf(cell);
    for (int edge = 0; edge < GridCell::CORNERS; ++edge) {
        // Only edges without a neighbor in the grid get a skirt, so a corner cell can have two.
        if (m_grid.holds(cell.across(edge)) || m_grid.isBehind(cell, edge) != areBehind)
            continue;
        const ContourCorner& from = area[static_cast<std::size_t>(edge)];
        const ContourCorner& to = area[static_cast<std::size_t>((edge + 1) % GridCell::CORNERS)];
        // The first two corners lie on the surface, the last two on the floor. Their direction is
        // swapped for mirrored grids, so that the front found from them stays the same.
        if (m_grid.isMirrored())
            skirts.push_back({from, to, onFloor(to.place), onFloor(from.place)});
        else
            skirts.push_back({to, from, onFloor(from.place), onFloor(to.place)});
    }
    return skirts;
}

void SurfacePainter::drawSkirts(Cell cell, bool areBehind)
{
    for (const ContourArea& skirt : skirtsOf(cell, areBehind)) {
        // Shaded by the uncut skirt, so its pieces match.
        const COLORREF color = m_paint.colorOf(m_paint.surfaceColor(),
            m_chart.view.frontOf(skirt[0].place, skirt[1].place, skirt[2].place, skirt[3].place));
        for (const ContourArea& piece : areasInCube(skirt))
            m_paint.fillAlone(piece, color);
    }
}

void SurfacePainter::drawCuts(const ContourArea& piece)
{
    for (std::size_t i = 0; i < piece.size(); ++i) {
        ContourCorner from = piece[i];
        ContourCorner to = piece[(i + 1) % piece.size()];
        // True if both ends lie on the same wall: the first is HALF_CUBE away from the middle on
        // either side, and the second has the same coordinate.
        const auto runsAlong = [&](double Place::*axis) {
            return std::abs(std::abs(from.place.*axis) - HALF_CUBE) < ROUNDING &&
                   std::abs(from.place.*axis - to.place.*axis) < ROUNDING;
        };
        const bool isX = runsAlong(&Place::x);
        if (!isX && !runsAlong(&Place::z))
            continue;
        const double side = isX ? from.place.x : from.place.z;
        const double eye = isX ? m_chart.view.eye().x : m_chart.view.eye().z;
        // Passes only if the eye is beyond this very wall. With side at -HALF_CUBE, an eye at
        // three times that gives a product of 3 * HALF_CUBE squared and the wall is drawn; an eye
        // on the opposite side gives a negative one.
        if (eye * side < HALF_CUBE * HALF_CUBE)
            continue;
        // The ends are swapped where needed, because the normal that shades the wall follows from
        // the order of its corners.
        if (!m_chart.view.facesCamera(from.place, to.place, onFloor(to.place).place))
            std::swap(from, to);
        const ContourArea wall = {from, to, onFloor(to.place), onFloor(from.place)};
        m_paint.fillAlone(wall,
            m_paint.colorOf(m_paint.surfaceColor(), normalOf(wall[0].place, wall[1].place, wall[2].place)));
    }
}
