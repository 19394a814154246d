#pragma once

#include "kinds/graph3d/CellAreas.h"
#include "kinds/graph3d/FacePaint.h"
#include "kinds/graph3d/SurfaceGrid.h"

#include <cstdint>
#include <optional>
#include <vector>

/// Draws the surface over a grid, the farthest cells first.
class SurfacePainter {
public:
    SurfacePainter(
        const SurfaceGrid& grid, const SGraph3D& chart, Canvas& canvas, HDC dc, Silhouette& covered);

    void draw();

private:
    using Cell = SurfaceGrid::Cell;
    using Node = SurfaceGrid::Node;

    void drawLines();
    void drawLine(const std::vector<const Node*>& nodes);
    void drawPixels();
    void addPointSpots();

    void drawFilled();
    void readCells();
    void findOutline(const std::vector<signed char>& turns);
    bool isPlain(Cell cell) const;
    void findLost();
    bool isThin(Cell cell) const;
    bool hasOutstandingColor(Cell cell) const;
    void drawLayer(const CellAreas::Layer& layer);
    void drawCell(Cell cell);
    /// What comes after filling it
    void finishCell(Cell cell, const std::vector<PointF>& outline, COLORREF color);
    /// The outer sides of a solid surface, down to the floor: those behind the cell, or those before it
    std::vector<ContourArea> skirtsOf(Cell cell, bool areBehind) const;
    void drawSkirts(Cell cell, bool areBehind);
    /// Where the ends of the axes cut a solid surface, it is closed again toward the camera.
    void drawCuts(const ContourArea& piece);
    /// The surface ends there, or turns away.
    bool isOuter(Cell cell, int edge) const;
    COLORREF ownColor(Cell cell) const;
    std::optional<Place> frontOf(Cell cell) const;
    ContourCorner onFloor(const Place& place) const;

    const SurfaceGrid& m_grid;
    const SGraph3D& m_chart;
    Canvas& m_canvas;
    FacePaint m_paint;
    std::optional<CellAreas> m_areas;
    // Of each cell
    std::vector<std::uint8_t> m_showsFront;
    std::vector<std::uint8_t> m_isAtOutline; ///< or may be
    std::vector<std::uint8_t> m_isLost;      ///< although they stand out, unless they are drawn as lines
};
