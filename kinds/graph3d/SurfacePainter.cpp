#include "kinds/graph3d/SurfacePainter.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace {

constexpr int DATA_SPOT = 5;
constexpr COLORREF BLACK = RGB(0, 0, 0);
constexpr COLORREF GRAY = RGB(128, 128, 128);
constexpr int BRIGHTEST = 31;

/// From the color toward white
int whitened(int channel, int shade)
{
    return channel + shade * (255 - channel) / BRIGHTEST;
}

/// From a dark tone of the color to a light one. A color that is as bright as can be stays the lightest.
int toned(int channel, int shade, bool isBright)
{
    const double dark = 0.6 * channel;
    const double light = isBright ? channel : 1.3333 * channel;
    return std::clamp(ToInt(dark + (light - 0.75 * channel) * shade / BRIGHTEST), 0, 255);
}

double distanceTo(double position, double low, double high)
{
    return position < low ? low - position : position > high ? position - high : 0;
}

} // namespace

SurfacePainter::SurfacePainter(SGraph3D& chart, HDC dc)
    : m_chart(chart), m_dc(dc), m_view(chart.view), m_polygons(chart.MeshList.polygons)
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

bool SurfacePainter::isTurnedAway(std::size_t index) const
{
    const auto corners = cornersOf(index);
    return m_chart.meshCells[index].bSolid && !m_view.facesCamera(corners[0], corners[1], corners[2]);
}

std::vector<POINT> SurfacePainter::outlineOf(std::size_t index) const
{
    const auto corners = cornersOf(index);
    std::vector<POINT> points(cornerCount(index));
    for (std::size_t i = 0; i < points.size(); ++i)
        points[i] = m_view.at(corners[i]);
    return points;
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
    const GdiStep step(m_chart.gdi);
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
    m_chart.gdi.SelectCachedPen(m_dc, PS_SOLID, 1, lineColor());
    if (hasNeighbors())
        return drawGridLines();
    for (std::size_t i = 0; i < m_polygons.size(); ++i) {
        std::vector<POINT> outline = outlineOf(i);
        if (outline.empty() || isTurnedAway(i))
            continue;
        outline.push_back(outline.front());
        Polyline(m_dc, outline);
    }
}

/// Each line once and in one go: the cells share their edges.
void SurfacePainter::drawGridLines()
{
    const auto draw = [&](int lines, int length, auto cellAt) {
        std::vector<POINT> points(static_cast<std::size_t>(length));
        for (int line = 0; line < lines; ++line) {
            for (int i = 0; i < length; ++i)
                points[static_cast<std::size_t>(i)] = m_view.at(m_chart.placeOf(cellAt(line, i)));
            Polyline(m_dc, points);
        }
    };
    draw(m_chart.nSubsets, m_chart.nPoints, [&](int line, int i) { return m_chart.cellOf(line, i); });
    draw(m_chart.nPoints, m_chart.nSubsets, [&](int line, int i) { return m_chart.cellOf(i, line); });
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
        FillRect(m_dc, {left, top, left + size, top + size}, brush);
    };
    if (hasNeighbors())
        for (int cell = 0; cell < m_chart.nSubsets * m_chart.nPoints; ++cell)
            dot(m_view.at(m_chart.placeOf(cell)));
    else
        for (std::size_t i = 0; i < m_polygons.size(); ++i)
            std::ranges::for_each(outlineOf(i), dot);
    DeleteObject(brush);
}

/// The polygons are the cells of the data alone, row by row.
bool SurfacePainter::hasNeighbors() const
{
    return m_chart.polyMode() == PolyMode::Surface && !m_chart.nSkirts;
}

/// Filled areas end at whole pixels. Where the surface ends or turns away, a thin line in its color smooths
/// its edge.
void SurfacePainter::smoothEdges(std::size_t index, const std::vector<POINT>& outline, COLORREF color)
{
    const MeshCell cell = m_chart.meshCells[index];
    const auto isFront = [&](std::size_t i) {
        const auto corners = cornersOf(i);
        return m_view.facesCamera(corners[0], corners[1], corners[2]);
    };
    // Across the edge from each corner to the next
    constexpr MeshCell steps[] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}};
    const auto isOutline = [&](std::size_t edge) {
        const int row = cell.subset + steps[edge].subset;
        const int column = cell.point + steps[edge].point;
        const int columns = m_chart.nPoints - 1;
        if (!hasNeighbors() || row < 0 || column < 0 || row >= m_chart.nSubsets - 1 || column >= columns)
            return true;
        return isFront(index) != isFront(static_cast<std::size_t>(row) * static_cast<std::size_t>(columns) +
                                         static_cast<std::size_t>(column));
    };
    for (std::size_t edge = 0; edge < outline.size(); ++edge) {
        if (!isOutline(edge))
            continue;
        m_chart.gdi.SelectCachedPen(m_dc, PS_SOLID, 1, color);
        const POINT from = outline[edge];
        Polyline(m_dc, std::array{from, outline[(edge + 1) % outline.size()], from});
    }
}

/// Nothing would be left of their colors between the edges.
bool SurfacePainter::areCellsTiny() const
{
    constexpr double least = 5;
    const auto lengthOf = [&](const Place& end) {
        const PicturePoint a = m_view({-end.x, -end.y, -end.z});
        const PicturePoint b = m_view(end);
        return std::hypot(b.x - a.x, b.y - a.y);
    };
    return hasNeighbors() && (lengthOf({HALF_CUBE, 0, 0}) < least * m_chart.nPoints ||
                                 lengthOf({0, 0, HALF_CUBE}) < least * m_chart.nSubsets);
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
    m_chart.gdi.SelectCachedPen(m_dc, hidden ? PS_NULL : PS_SOLID, 1, color);
}

COLORREF SurfacePainter::fillColor(std::size_t index) const
{
    const bool hasOwnColors = m_chart.polyMode() != PolyMode::Surface || !m_chart.dwaCellColors.IsEmpty();
    if (hasOwnColors)
        return static_cast<COLORREF>(m_polygons[index].color);
    return m_chart.nActiveViewingStyle != 0 ? m_chart.dwaMonoSubsetColors.GetAtSafe(0)
                                            : m_chart.MeshList.dwPolygonColor;
}

COLORREF SurfacePainter::shadedColor(std::size_t index) const
{
    const bool mono = m_chart.nActiveViewingStyle != 0 && m_chart.dwaCellColors.IsEmpty();
    const COLORREF color = mono ? GRAY : fillColor(index);
    const auto corners = cornersOf(index);
    // The diagonals of a cell span its middle plane.
    const double light = cornerCount(index) == 4
                             ? m_view.brightness(corners[0], corners[1], corners[2]) / 2 +
                                   m_view.brightness(corners[2], corners[3], corners[0]) / 2
                             : m_view.brightness(corners[0], corners[1], corners[2]);
    const int shade = ToInt(light * BRIGHTEST);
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
    selectEdgePen();
    for (const std::size_t index : order()) {
        if (m_chart.nPlottingStopped)
            return;
        const std::vector<POINT> outline = outlineOf(index);
        if (outline.empty() || isTurnedAway(index))
            continue;
        if (method == DVGPM_SURFACECONTOUR) {
            drawBands(contourAreaOf(index), levels);
        } else {
            const COLORREF color = method == DVGPM_SURFACESHADING ? shadedColor(index) : fillColor(index);
            m_chart.gdi.SelectCachedBrush(m_dc, color);
            Polygon(m_dc, outline);
            if (smooth) {
                smoothEdges(index, outline, color);
                selectEdgePen();
            }
        }
        addAreaSpot(index, outline);
    }
}

ContourArea SurfacePainter::contourAreaOf(std::size_t index) const
{
    const SpaceAxis& axis = m_chart.spaceAxes[SpaceDirection::Y];
    const auto corners = cornersOf(index);
    ContourArea area(cornerCount(index));
    for (std::size_t i = 0; i < area.size(); ++i)
        area[i] = {corners[i], axis.valueAt(corners[i].y)};
    return area;
}

/// The lowest color fills the whole area and each higher one what is above its level, so that nothing stays
/// open between them.
void SurfacePainter::drawBands(const ContourArea& area, const ContourLevels& levels)
{
    const auto fill = [&](const ContourArea& part, COLORREF color) {
        std::vector<POINT> outline(part.size());
        std::ranges::transform(
            part, outline.begin(), [&](const ContourCorner& corner) { return m_view.at(corner.place); });
        m_chart.gdi.SelectCachedBrush(m_dc, color);
        Polygon(m_dc, outline);
    };
    const auto [low, high] = std::ranges::minmax(area, {}, &ContourCorner::height);
    const int lowest = levels.bandOf(low.height);
    fill(area, lowest < 0 ? m_chart.dwCurGraphBackColor : levels.color(lowest));
    for (int band = lowest + 1; band <= levels.bandOf(high.height); ++band)
        if (const ContourArea part = areaAbove(area, levels[band]); part.size() >= 3)
            fill(part, levels.color(band));
}

void SurfacePainter::drawMapLines(const ContourArea& area, const ContourLevels& levels)
{
    const auto [low, high] = std::ranges::minmax(area, {}, &ContourCorner::height);
    for (int band = levels.bandOf(low.height) + 1; band <= levels.bandOf(high.height); ++band) {
        std::vector<POINT> crossings;
        for (std::size_t i = 0; i < area.size(); ++i) {
            const ContourArea edge = {area[i], area[(i + 1) % area.size()]};
            if ((edge[0].height >= levels[band]) == (edge[1].height >= levels[band]))
                continue;
            for (const ContourCorner& corner : areaAbove(edge, levels[band]))
                if (corner.height == levels[band] && crossings.size() < 4) {
                    crossings.push_back(m_view.at(corner.place));
                    break;
                }
        }
        // There and back: lines lack their last pixel, and these meet at their ends.
        for (std::size_t i = 0; i + 1 < crossings.size(); i += 2)
            Polyline(m_dc, std::array{crossings[i], crossings[i + 1], crossings[i]});
    }
}

void SurfacePainter::drawMap(bool onTop)
{
    const GdiStep step(m_chart.gdi);
    const bool colored = m_chart.nShowContour >= 3 && !m_chart.isSketched();
    const ContourLevels levels(m_chart);
    m_chart.gdi.SelectCachedPen(m_dc, colored ? PS_NULL : PS_SOLID, 1, m_chart.dwCurGraphForeColor);
    for (std::size_t i = 0; i < m_polygons.size() && !m_chart.nPlottingStopped; ++i) {
        if (m_chart.meshCells[i].subset < 0)
            continue;
        ContourArea area = contourAreaOf(i);
        for (ContourCorner& corner : area)
            corner.place.y = onTop ? HALF_CUBE : -HALF_CUBE;
        if (area.empty())
            continue;
        if (colored)
            drawBands(area, levels);
        else
            drawMapLines(area, levels);
    }
}

void SurfacePainter::addAreaSpot(std::size_t index, const std::vector<POINT>& outline)
{
    const MeshCell cell = m_chart.meshCells[index];
    if (m_chart.nDataHotSpots && !m_chart.isTurning() && cell.subset >= 0)
        m_chart.hsData.Add(regionSpot(CreatePolygonRgn(outline), DATA_SPOT, cell.subset, cell.point));
}

void SurfacePainter::addPointSpots()
{
    if (m_chart.polyMode() != PolyMode::Surface)
        return;
    const int half = m_chart.markSize();
    for (int subset = 0; subset < m_chart.nSubsets; ++subset)
        for (int point = 0; point < m_chart.nPoints; ++point) {
            const POINT at = m_view.at(m_chart.placeOf(m_chart.cellOf(subset, point)));
            RECT spot;
            if (IntersectRect(
                    &spot, {at.x - half, at.y - half, at.x + half, at.y + half}, m_chart.rcGraphArea))
                m_chart.hsData.Add({spot.left, spot.top, spot.right, spot.bottom, DATA_SPOT, subset, point});
        }
}
