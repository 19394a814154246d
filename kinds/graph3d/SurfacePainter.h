#pragma once

#include "kinds/graph3d/ContourLevels.h"
#include "kinds/graph3d/Mesh.h"
#include "kinds/graph3d/SGraph3D.h"
#include "kinds/graph3d/Silhouette.h"

#include <array>
#include <optional>
#include <vector>

/// Draws the polygons of the chart in its plotting method, the farthest first.
class SurfacePainter {
public:
    SurfacePainter(const SGraph3D& chart, Canvas& canvas, HDC dc);

    void draw();
    const Silhouette& covered() const { return m_covered; }
    /// The contour map on the floor or the top of the cube.
    void drawMap(bool onTop);

private:
    /// Polygons in the order in which they are drawn
    std::vector<std::size_t> order() const;
    bool standsOnGrid() const;
    std::array<Place, 4> cornersOf(std::size_t index) const;
    std::size_t cornerCount(std::size_t index) const;
    /// The far side of a solid body
    bool isTurnedAway(std::size_t index) const;
    using Face = std::array<Place, 3>;
    /// Three corners that show the front of a polygon; none when it shows its back.
    std::optional<Face> frontOf(std::size_t index) const;
    bool isMirrored() const;

    /// A polygon with the heights that color it
    ContourArea areaOf(std::size_t index) const;
    /// What is seen of a polygon: surfaces stay between the walls, and are flat at the ends of the heights.
    std::vector<ContourArea> piecesOf(std::size_t index) const;
    std::vector<ContourArea> wallsBelow(std::size_t index, const ContourArea& piece) const;
    PointF cornerAt(const Place& place) const;
    std::vector<PointF> outlineOf(const ContourArea& area) const;
    template <class Each>
    void forEachDataPoint(Each each) const;

    void drawOutlines();
    void drawGridLines();
    void drawLine(const std::vector<Place>& places);
    void drawPixels();
    void drawFilled();
    void drawBands(ContourArea area, const ContourLevels& levels);
    void drawMapLines(ContourArea area, const ContourLevels& levels);
    bool hasNeighbors() const;
    void smoothEdges(std::size_t index, const std::vector<PointF>& outline, COLORREF color);
    bool areCellsTiny() const;
    void selectEdgePen();
    COLORREF lineColor() const;
    COLORREF fillColor(std::size_t index) const;
    COLORREF shadedColor(std::size_t index, const std::optional<Face>& front) const;
    void addPointSpots();
    void addAreaSpot(std::size_t index, const std::vector<PointF>& outline);

    const SGraph3D& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    const View& m_view;
    const SurfaceMesh m_mesh;
    const std::vector<DVPOLYGON>& m_polygons;
    const bool m_isMirrored;
    Silhouette m_covered;
    /// Of each polygon, while edges are smoothed
    std::vector<bool> m_showsFront;
};
