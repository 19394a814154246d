#include "kinds/graph3d/SurfacePainter.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

namespace {

constexpr COLORREF BLACK = RGB(0, 0, 0);
constexpr COLORREF GRAY = RGB(128, 128, 128);
constexpr int BRIGHTEST = 31;
/// What the back of a surface gets, too
constexpr int AMBIENT = 1;

/// From the color toward white
int whitened(int channel, int shade)
{
    return channel + shade * (255 - channel) / BRIGHTEST;
}

/// From a dark tone of the color to a light one. A color that is as bright as can be stays the lightest.
int toned(int channel, int shade, bool isBright)
{
    const int dark = ToInt(0.6 * channel);
    const int light = isBright ? channel : ToInt(1.3333 * channel);
    const int middle = ToInt(0.75 * channel);
    if (middle == 0)
        return 0;
    return std::clamp(ToInt(static_cast<double>(light - middle) / BRIGHTEST * shade + dark), 0, 255);
}

/// The heights of surfaces are held at the ends of their axis.
Place held(const Place& place)
{
    return {place.x, std::clamp(place.y, -HALF_CUBE, HALF_CUBE), place.z};
}

constexpr double ROUNDING = 1e-6;

bool isBetweenWalls(const Place& place)
{
    return std::max(std::abs(place.x), std::abs(place.z)) <= HALF_CUBE + ROUNDING;
}

bool isInCube(const Place& place)
{
    return isBetweenWalls(place) && std::abs(place.y) <= HALF_CUBE + ROUNDING;
}

/// Surfaces are cut off at the ends of the x and z axes.
ContourArea betweenWalls(ContourArea area)
{
    for (double Place::*const axis : {&Place::x, &Place::z})
        for (const int sense : {-1, 1})
            if (std::ranges::any_of(area, [&](const ContourCorner& corner) {
                    return sense * (corner.place.*axis) > HALF_CUBE + ROUNDING;
                }))
                area = areaBeside(area, axis, sense * HALF_CUBE, -sense);
    return area;
}

double distanceTo(double position, double low, double high)
{
    return position < low ? low - position : position > high ? position - high : 0;
}

std::vector<POINT> wholeUnits(const std::vector<PointF>& line)
{
    std::vector<POINT> whole(line.size());
    std::ranges::transform(line, whole.begin(), [](const PointF& place) {
        return PicturePoint{place.x, place.y}.whole();
    });
    return whole;
}

} // namespace

SurfacePainter::SurfacePainter(const SGraph3D& chart, Canvas& canvas, HDC dc)
    : m_chart(chart),
      m_canvas(canvas),
      m_dc(dc),
      m_view(chart.view),
      m_mesh(meshOf(chart)),
      m_polygons(m_mesh.polygons),
      m_isMirrored(isMirrored()),
      m_covered(chart.nCanvasWidth)
{}

std::size_t SurfacePainter::cornerCount(std::size_t index) const
{
    // Hosts and files may bring anything.
    const int count = m_polygons[index].vertices;
    return count == 3 || count == 4 ? static_cast<std::size_t>(count) : 0;
}

std::array<Place, 4> SurfacePainter::cornersOf(std::size_t index) const
{
    std::array<Place, 4> corners;
    for (std::size_t i = 0; i < corners.size(); ++i) {
        const float* const v = m_polygons[index].v[i];
        corners[i] = {v[0], v[1], v[2]};
    }
    return corners;
}

/// Data that run backward turn the whole surface over; its upper side stays the front.
bool SurfacePainter::isMirrored() const
{
    if (m_chart.polyMode() != PolyMode::Surface)
        return false;
    const Place first = m_chart.placeOf(m_chart.cellOf(0, 0));
    const Place row = m_chart.placeOf(m_chart.cellOf(m_chart.nSubsets - 1, 0));
    const Place column = m_chart.placeOf(m_chart.cellOf(0, m_chart.nPoints - 1));
    return (row.z - first.z) * (column.x - first.x) < (row.x - first.x) * (column.z - first.z);
}

std::optional<SurfacePainter::Face> SurfacePainter::frontOf(std::size_t index) const
{
    auto corners = cornersOf(index);
    if (cornerCount(index) == 3)
        return Face{corners[0], corners[1], corners[2]};
    if (m_isMirrored)
        std::swap(corners[1], corners[3]);
    // Cells are bent: one corner that shows its front is enough.
    for (std::size_t i = 0; i < 3; ++i)
        if (const Face face = {corners[i], corners[i + 1], corners[(i + 2) % 4]};
            m_view.facesCamera(face[0], face[1], face[2]))
            return face;
    return {};
}

bool SurfacePainter::isTurnedAway(std::size_t index) const
{
    return m_mesh.cells[index].bSolid && !frontOf(index);
}

/// Surfaces would look shaky on whole units, the straight edges of bars blurred between them.
PointF SurfacePainter::cornerAt(const Place& place) const
{
    const PicturePoint exact = m_view(place);
    const POINT whole = exact.whole();
    const bool isFine = m_chart.polyMode() == PolyMode::Surface && std::abs(exact.x - whole.x) < 1 &&
                        std::abs(exact.y - whole.y) < 1;
    return isFine ? PointF{exact.x, exact.y}
                  : PointF{static_cast<double>(whole.x), static_cast<double>(whole.y)};
}

std::vector<PointF> SurfacePainter::outlineOf(const ContourArea& area) const
{
    std::vector<PointF> points(area.size());
    std::ranges::transform(
        area, points.begin(), [&](const ContourCorner& corner) { return cornerAt(corner.place); });
    return points;
}

ContourArea SurfacePainter::areaOf(std::size_t index) const
{
    const SpaceAxis& axis = m_chart.spaceAxes[SpaceDirection::Y];
    const auto corners = cornersOf(index);
    ContourArea area(cornerCount(index));
    for (std::size_t i = 0; i < area.size(); ++i)
        area[i] = {corners[i], axis.valueAt(corners[i].y)};
    const MeshCell cell = m_mesh.cells[index];
    if (m_chart.polyMode() != PolyMode::Surface || cell.subset < 0 || area.size() != 4)
        return area;
    // The mesh is not precise enough to tell on which side of a level a height lies.
    constexpr std::array<MeshCell, 4> steps = {MeshCell{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    for (std::size_t i = 0; i < area.size(); ++i)
        area[i].height = m_chart.valueAt(
            SpaceDirection::Y, m_chart.cellOf(cell.subset + steps[i].subset, cell.point + steps[i].point));
    return area;
}

std::vector<ContourArea> SurfacePainter::piecesOf(std::size_t index) const
{
    ContourArea area = areaOf(index);
    if (area.empty())
        return {};
    const auto isInside = [](const ContourCorner& corner) { return isInCube(corner.place); };
    if (m_chart.polyMode() != PolyMode::Surface || std::ranges::all_of(area, isInside))
        return {std::move(area)};
    area = betweenWalls(std::move(area));
    std::vector<ContourArea> pieces;
    const auto add = [&](ContourArea piece) {
        for (ContourCorner& corner : piece)
            corner.place = held(corner.place);
        if (piece.size() >= 3)
            pieces.push_back(std::move(piece));
    };
    add(areaBeside(area, &Place::y, -HALF_CUBE, -1));
    add(areaBeside(areaBeside(area, &Place::y, -HALF_CUBE, 1), &Place::y, HALF_CUBE, -1));
    add(areaBeside(area, &Place::y, HALF_CUBE, 1));
    return pieces;
}

bool SurfacePainter::standsOnGrid() const
{
    if (m_chart.polyMode() == PolyMode::Bars)
        return true;
    if (m_chart.polyMode() != PolyMode::Surface)
        return false;
    const auto isStraight = [&](SpaceDirection direction, int rows, int columns, auto cellAt) {
        double before = 0;
        int sense = 0;
        for (int column = 0; column < columns; ++column) {
            const double value = m_chart.valueAt(direction, cellAt(0, column));
            for (int row = 1; row < rows; ++row)
                if (m_chart.valueAt(direction, cellAt(row, column)) != value)
                    return false;
            const int step = value > before ? 1 : -1;
            if (column > 0 && (value == before || (sense != 0 && step != sense)))
                return false;
            if (column > 0)
                sense = step;
            before = value;
        }
        return true;
    };
    return isStraight(SpaceDirection::X, m_chart.nSubsets, m_chart.nPoints, [&](int row, int column) {
        return m_chart.cellOf(row, column);
    }) && isStraight(SpaceDirection::Z, m_chart.nPoints, m_chart.nSubsets, [&](int row, int column) {
        return m_chart.cellOf(column, row);
    });
}

std::vector<std::size_t> SurfacePainter::order() const
{
    struct Key {
        double first, second;
    };
    const bool onGrid = standsOnGrid();
    const Place& eye = m_view.eye();
    std::vector<Key> keys(m_polygons.size());
    for (std::size_t i = 0; i < keys.size(); ++i) {
        const auto corners = cornersOf(i);
        const std::size_t count = std::max<std::size_t>(cornerCount(i), 1);
        if (onGrid) {
            // Rows and columns apart from each other: what is nearer in both can hide, and is never hidden.
            const auto [x1, x2] = std::ranges::minmax(corners, {}, &Place::x);
            const auto [z1, z2] = std::ranges::minmax(corners, {}, &Place::z);
            keys[i] = {distanceTo(eye.z, z1.z, z2.z), distanceTo(eye.x, x1.x, x2.x)};
            continue;
        }
        Place sum;
        for (std::size_t k = 0; k < count; ++k)
            sum = {sum.x + corners[k].x, sum.y + corners[k].y, sum.z + corners[k].z};
        const auto n = static_cast<double>(count);
        keys[i] = {std::hypot(eye.x - sum.x / n, eye.y - sum.y / n, eye.z - sum.z / n), 0};
    }
    std::vector<std::size_t> result(keys.size());
    std::iota(result.begin(), result.end(), std::size_t{0});
    std::ranges::stable_sort(result, [&](std::size_t a, std::size_t b) {
        return keys[a].first != keys[b].first ? keys[a].first > keys[b].first
                                              : keys[a].second > keys[b].second;
    });
    return result;
}

COLORREF SurfacePainter::lineColor() const
{
    if (m_chart.nActiveViewingStyle != 0)
        return BLACK;
    return m_chart.dw3DColorA == -1 ? m_chart.dwaSubsetColors.GetAtSafe(0) : m_chart.dw3DColorA;
}

void SurfacePainter::draw()
{
    const GdiStep step(m_canvas.gdi);
    const int method = m_chart.ActivePlottingMethod;
    if (method <= DVGPM_WIREFRAME || (m_chart.isSketched() && method != DVGPM_PIXELS))
        drawOutlines();
    else if (method == DVGPM_PIXELS)
        drawPixels();
    else
        drawFilled();
    if (m_chart.nDataHotSpots && !m_chart.isTurning() &&
        (method <= DVGPM_WIREFRAME || method == DVGPM_PIXELS))
        addPointSpots();
}

void SurfacePainter::drawOutlines()
{
    m_canvas.gdi.SelectCachedPen(m_dc, PS_SOLID, 1, lineColor());
    if (hasNeighbors())
        return drawGridLines();
    for (std::size_t i = 0; i < m_polygons.size(); ++i) {
        if (m_chart.polyMode() == PolyMode::Bars && isTurnedAway(i))
            continue;
        for (const ContourArea& piece : piecesOf(i)) {
            std::vector<PointF> outline = outlineOf(piece);
            outline.push_back(outline.front());
            m_covered.addLine(wholeUnits(outline));
            Polyline(m_dc, outline);
        }
    }
}

/// Each line once and in one go: the cells share their edges.
void SurfacePainter::drawGridLines()
{
    const auto draw = [&](int lines, int length, auto cellAt) {
        std::vector<Place> places;
        for (int line = 0; line < lines; ++line) {
            for (int i = 0; i < length; ++i) {
                const int cell = cellAt(line, i);
                if (m_chart.isFinite(cell)) {
                    places.push_back(m_chart.placeOf(cell));
                    continue;
                }
                drawLine(places);
                places.clear();
            }
            drawLine(places);
            places.clear();
        }
    };
    draw(m_chart.nSubsets, m_chart.nPoints, [&](int line, int i) { return m_chart.cellOf(line, i); });
    draw(m_chart.nPoints, m_chart.nSubsets, [&](int line, int i) { return m_chart.cellOf(i, line); });
}

/// What of a line lies between the walls
void SurfacePainter::drawLine(const std::vector<Place>& places)
{
    std::vector<PointF> line;
    line.reserve(places.size());
    const auto finish = [&] {
        m_covered.addLine(wholeUnits(line));
        if (line.size() > 1)
            Polyline(m_dc, line);
        line.clear();
    };
    for (std::size_t i = 1; i < places.size(); ++i) {
        const Place& from = places[i - 1];
        const Place& to = places[i];
        if (isInCube(from) && isInCube(to)) {
            if (line.empty())
                line.push_back(cornerAt(held(from)));
            line.push_back(cornerAt(held(to)));
            continue;
        }
        std::vector<double> cuts = {0, 1};
        for (double Place::*const axis : {&Place::x, &Place::y, &Place::z})
            for (const double side : {-HALF_CUBE, HALF_CUBE})
                if (const double cut = (side - from.*axis) / (to.*axis - from.*axis); cut > 0 && cut < 1)
                    cuts.push_back(cut);
        std::ranges::sort(cuts);
        for (std::size_t k = 1; k < cuts.size(); ++k) {
            if (!isBetweenWalls(between(from, to, (cuts[k - 1] + cuts[k]) / 2))) {
                finish();
                continue;
            }
            if (line.empty())
                line.push_back(cornerAt(held(between(from, to, cuts[k - 1]))));
            line.push_back(cornerAt(held(between(from, to, cuts[k]))));
        }
    }
    finish();
}

void SurfacePainter::drawPixels()
{
    // Single pixels of today's screens can hardly be seen.
    const int size = std::max(m_chart.nCanvasWidth / 300, 2);
    const HBRUSH brush = CreateSolidBrush(lineColor());
    const RECT canvas = {-size, -size, m_chart.nCanvasWidth + size, m_chart.nCanvasHeight + size};
    const auto dot = [&](POINT at) {
        if (!PtInRect(canvas, at))
            return;
        const int left = at.x - size / 2;
        const int top = at.y - size / 2;
        m_covered.addLine(std::array{at});
        FillRect(m_dc, {left, top, left + size, top + size}, brush);
    };
    if (hasNeighbors())
        forEachDataPoint([&](const Place& place, int, int) { dot(m_view.at(place)); });
    else
        for (std::size_t i = 0; i < m_polygons.size(); ++i)
            for (const ContourArea& piece : piecesOf(i))
                std::ranges::for_each(wholeUnits(outlineOf(piece)), dot);
    DeleteObject(brush);
}

/// Those that the surface shows
template <class Each>
void SurfacePainter::forEachDataPoint(Each each) const
{
    for (int subset = 0; subset < m_chart.nSubsets; ++subset)
        for (int point = 0; point < m_chart.nPoints; ++point) {
            const int cell = m_chart.cellOf(subset, point);
            if (const Place place = m_chart.placeOf(cell); m_chart.isFinite(cell) && isBetweenWalls(place))
                each(held(place), subset, point);
        }
}

/// The polygons are the cells of the data alone, row by row.
bool SurfacePainter::hasNeighbors() const
{
    return m_chart.polyMode() == PolyMode::Surface && !m_chart.nSkirts;
}

/// Filled areas end at whole pixels. Where the surface ends or turns away, a thin line in its color smooths
/// its edge.
void SurfacePainter::smoothEdges(std::size_t index, const std::vector<PointF>& outline, COLORREF color)
{
    const MeshCell cell = m_mesh.cells[index];
    const bool isWhole = std::ranges::all_of(cornersOf(index), isInCube);
    // Across the edge from each corner to the next
    constexpr MeshCell steps[] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}};
    const auto isOutline = [&](std::size_t edge) {
        const int row = cell.subset + steps[edge].subset;
        const int column = cell.point + steps[edge].point;
        const int columns = m_chart.nPoints - 1;
        if (!isWhole || !hasNeighbors() || row < 0 || column < 0 || row >= m_chart.nSubsets - 1 ||
            column >= columns)
            return true;
        return m_showsFront[index] !=
               m_showsFront[static_cast<std::size_t>(row) * static_cast<std::size_t>(columns) +
                            static_cast<std::size_t>(column)];
    };
    for (std::size_t edge = 0; edge < outline.size(); ++edge) {
        if (!isOutline(edge))
            continue;
        m_canvas.gdi.SelectCachedPen(m_dc, PS_SOLID, 1, color);
        const PointF from = outline[edge];
        Polyline(m_dc, std::array{from, outline[(edge + 1) % outline.size()], from});
    }
}

/// Nothing would be left of their colors between the edges, however they are turned.
bool SurfacePainter::areCellsTiny() const
{
    constexpr double least = 5;
    return hasNeighbors() && m_view.sideLength() < least * std::max(m_chart.nPoints, m_chart.nSubsets);
}

void SurfacePainter::selectEdgePen()
{
    const int method = m_chart.ActivePlottingMethod;
    const bool hidden = (method == DVGPM_SURFACESHADING && !m_chart.nShadingEdgesShown) ||
                        (method == DVGPM_SURFACECONTOUR && (m_chart.nContourEdgesHidden || areCellsTiny()));
    const COLORREF automatic = method == DVGPM_SURFACECONTOUR     ? m_chart.dwCurGraphForeColor
                               : method == DVGPM_SURFACESHADING   ? BLACK
                               : m_chart.nActiveViewingStyle != 0 ? BLACK
                                                                  : m_chart.dwaSubsetColors.GetAtSafe(1);
    const COLORREF color = m_chart.nOutlineColor == -1 ? automatic : m_chart.nOutlineColor;
    m_canvas.gdi.SelectCachedPen(m_dc, hidden ? PS_NULL : PS_SOLID, 1, color);
}

COLORREF SurfacePainter::fillColor(std::size_t index) const
{
    const bool hasOwnColors = m_chart.polyMode() != PolyMode::Surface || !m_chart.dwaCellColors.IsEmpty();
    if (hasOwnColors)
        return static_cast<COLORREF>(m_polygons[index].color);
    return m_chart.nActiveViewingStyle != 0 ? m_chart.dwaMonoSubsetColors.GetAtSafe(0)
                                            : m_chart.surfaceColor();
}

COLORREF SurfacePainter::shadedColor(std::size_t index, const std::optional<Face>& front) const
{
    const bool mono = m_chart.nActiveViewingStyle != 0 && m_chart.dwaCellColors.IsEmpty();
    const COLORREF color = mono ? GRAY : fillColor(index);
    const double light = front ? m_view.lightOn((*front)[0], (*front)[1], (*front)[2]) : 0;
    const int shade = std::min(ToInt(light * BRIGHTEST + AMBIENT), BRIGHTEST);
    const int channels[] = {GetRValue(color), GetGValue(color), GetBValue(color)};
    const bool isBright = std::ranges::max(channels) == 255;
    const auto channel = [&](int value) {
        return m_chart.nShadingStyle == 0 ? whitened(value, shade) : toned(value, shade, isBright);
    };
    return RGB(channel(channels[0]), channel(channels[1]), channel(channels[2]));
}

void SurfacePainter::drawFilled()
{
    const int method = m_chart.ActivePlottingMethod;
    const bool smooth = method == DVGPM_SURFACESHADING && !m_chart.nShadingEdgesShown && !m_chart.isTurning();
    const ContourLevels levels(m_chart);
    if (smooth)
        for (std::size_t i = 0; i < m_polygons.size(); ++i)
            m_showsFront.push_back(frontOf(i).has_value());
    selectEdgePen();
    for (const std::size_t index : order()) {
        if (m_chart.nPlottingStopped)
            return;
        if (isTurnedAway(index))
            continue;
        const auto colorOf = [&](const std::optional<Face>& front) {
            return method == DVGPM_SURFACESHADING ? shadedColor(index, front) : fillColor(index);
        };
        const auto fill = [&](const ContourArea& area, const std::vector<PointF>& outline, COLORREF color) {
            m_covered.addArea(wholeUnits(outline));
            if (method == DVGPM_SURFACECONTOUR)
                return drawBands(area, levels);
            m_canvas.gdi.SelectCachedBrush(m_dc, color);
            Polygon(m_dc, outline);
        };
        const COLORREF color = colorOf(frontOf(index));
        for (const ContourArea& piece : piecesOf(index)) {
            const std::vector<PointF> outline = outlineOf(piece);
            fill(piece, outline, color);
            if (smooth) {
                smoothEdges(index, outline, color);
                selectEdgePen();
            }
            addAreaSpot(index, outline);
            for (const ContourArea& wall : wallsBelow(index, piece))
                fill(wall, outlineOf(wall), colorOf(Face{wall[0].place, wall[1].place, wall[2].place}));
        }
    }
}

/// Where the ends of the axes cut a surface with skirts, it is closed again toward the camera.
std::vector<ContourArea> SurfacePainter::wallsBelow(std::size_t index, const ContourArea& piece) const
{
    std::vector<ContourArea> walls;
    if (!m_chart.nSkirts || m_chart.polyMode() != PolyMode::Surface || m_mesh.cells[index].subset < 0 ||
        std::ranges::all_of(cornersOf(index), isBetweenWalls))
        return walls;
    const auto below = [&](const ContourCorner& corner) {
        return ContourCorner{{corner.place.x, -HALF_CUBE, corner.place.z},
            m_chart.spaceAxes[SpaceDirection::Y].valueAt(-HALF_CUBE)};
    };
    for (std::size_t i = 0; i < piece.size(); ++i) {
        ContourCorner from = piece[i];
        ContourCorner to = piece[(i + 1) % piece.size()];
        const auto runsAlong = [&](double Place::*axis) {
            return std::abs(std::abs(from.place.*axis) - HALF_CUBE) < ROUNDING &&
                   std::abs(from.place.*axis - to.place.*axis) < ROUNDING;
        };
        const bool isX = runsAlong(&Place::x);
        if (!isX && !runsAlong(&Place::z))
            continue;
        const double side = isX ? from.place.x : from.place.z;
        const double eye = isX ? m_view.eye().x : m_view.eye().z;
        if (eye * side < HALF_CUBE * HALF_CUBE)
            continue;
        if (!m_view.facesCamera(from.place, to.place, below(to).place))
            std::swap(from, to);
        walls.push_back({from, to, below(to), below(from)});
    }
    return walls;
}

/// Each color fills what is above its level, so that nothing stays open between them. All are cut at the same
/// corners, which neighbors share, and what is below the first level stays open.
void SurfacePainter::drawBands(ContourArea area, const ContourLevels& levels)
{
    /// So many in one cell can't be told apart.
    constexpr int most = 50;
    const auto fill = [&](const ContourArea& part, COLORREF color) {
        if (part.size() < 3)
            return;
        m_canvas.gdi.SelectCachedBrush(m_dc, color);
        Polygon(m_dc, outlineOf(part));
    };
    for (ContourCorner& corner : area)
        corner.height = levels.snapped(corner.height);
    const auto [low, high] = std::ranges::minmax(area, {}, &ContourCorner::height);
    const int lowest = levels.bandOf(low.height);
    const int highest = levels.bandOf(high.height);
    if (highest > lowest && highest - lowest <= most)
        area = withLevels(area, levels);
    if (lowest >= 0)
        fill(area, levels.color(lowest));
    for (int band = lowest + 1; band <= highest; ++band)
        fill(areaAbove(area, levels[band]), levels.color(band));
}

void SurfacePainter::drawMapLines(ContourArea area, const ContourLevels& levels)
{
    for (ContourCorner& corner : area)
        corner.height = levels.snapped(corner.height);
    const auto [low, high] = std::ranges::minmax(area, {}, &ContourCorner::height);
    for (int band = levels.bandOf(low.height) + 1; band <= levels.bandOf(high.height); ++band) {
        std::vector<PointF> crossings;
        for (std::size_t i = 0; i < area.size(); ++i) {
            const ContourArea edge = {area[i], area[(i + 1) % area.size()]};
            const bool isFirstAbove = edge[0].height >= levels[band];
            if (isFirstAbove != (edge[1].height >= levels[band]))
                crossings.push_back(cornerAt(areaAbove(edge, levels[band])[isFirstAbove ? 1 : 0].place));
        }
        // There and back: lines lack their last pixel, and these meet at their ends.
        for (std::size_t i = 0; i + 1 < crossings.size(); i += 2)
            Polyline(m_dc, std::array{crossings[i], crossings[i + 1], crossings[i]});
    }
}

void SurfacePainter::drawMap(bool onTop)
{
    const GdiStep step(m_canvas.gdi);
    const bool colored = m_chart.nShowContour >= 3 && !m_chart.isSketched();
    const ContourLevels levels(m_chart);
    m_canvas.gdi.SelectCachedPen(m_dc, colored ? PS_NULL : PS_SOLID, 1, m_chart.dwCurGraphForeColor);
    for (std::size_t i = 0; i < m_polygons.size() && !m_chart.nPlottingStopped; ++i) {
        if (m_mesh.cells[i].subset < 0)
            continue;
        ContourArea area = betweenWalls(areaOf(i));
        for (ContourCorner& corner : area)
            corner.place.y = onTop ? HALF_CUBE : -HALF_CUBE;
        if (area.empty())
            continue;
        if (colored)
            drawBands(std::move(area), levels);
        else
            drawMapLines(std::move(area), levels);
    }
}

void SurfacePainter::addAreaSpot(std::size_t index, const std::vector<PointF>& outline)
{
    const MeshCell cell = m_mesh.cells[index];
    if (m_chart.nDataHotSpots && !m_chart.isTurning() && cell.subset >= 0)
        m_canvas.hsData.Add(
            regionSpot(CreatePolygonRgn(wholeUnits(outline)), SpotKind::DataPoint, cell.subset, cell.point));
}

void SurfacePainter::addPointSpots()
{
    const int half = m_chart.markSize();
    const auto add = [&](const Place& place, int subset, int point) {
        const POINT at = m_view.at(place);
        RECT spot;
        if (IntersectRect(&spot, {at.x - half, at.y - half, at.x + half, at.y + half}, m_chart.rcGraphArea))
            m_canvas.hsData.Add(
                {spot.left, spot.top, spot.right, spot.bottom, SpotKind::DataPoint, subset, point});
    };
    if (m_chart.polyMode() == PolyMode::Surface)
        return forEachDataPoint(add);
    for (std::size_t i = 0; i < m_polygons.size(); ++i) {
        const auto [subset, point, isSolid] = m_mesh.cells[i];
        if (subset < 0 || cornerCount(i) == 0 || isTurnedAway(i))
            continue;
        const auto corners = cornersOf(i);
        add(corners[0], subset, point);
        // The last cells of a surface have the points at their far edges, too.
        const bool isLastRow = !isSolid && subset == m_chart.nSubsets - 2;
        const bool isLastColumn = !isSolid && point == m_chart.nPoints - 2 && cornerCount(i) == 4;
        if (isLastRow)
            add(corners[1], subset + 1, point);
        if (isLastColumn)
            add(corners[3], subset, point + 1);
        if (isLastRow && isLastColumn)
            add(corners[2], subset + 1, point + 1);
    }
}
