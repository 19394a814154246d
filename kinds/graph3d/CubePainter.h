#pragma once

#include "kinds/graph3d/SGraph3D.h"
#include "kinds/graph3d/Walls.h"

/// Draws what stands behind the data: the walls with their grid lines, and the lines of the host.
class CubePainter {
public:
    CubePainter(const SGraph3D& chart, Canvas& canvas, HDC dc);

    void drawWalls();
    void drawLineMarks();
    /// The edges of the cube: those behind the data, or those in front of them.
    void drawEdges(bool inFront);

private:
    void fillWalls();
    void drawGrid(SpaceDirection direction);
    void drawTick(const AxisEdge& edge, double place, double length);
    void line(const Place& from, const Place& to);

    const SGraph3D& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    const View& m_view;
    Walls m_walls;
    COLORREF m_lineColor;
    int m_tickLength;
};
