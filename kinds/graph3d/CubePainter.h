#pragma once

#include "kinds/graph3d/SGraph3D.h"
#include "kinds/graph3d/Walls.h"

#include <string>
#include <vector>

/// Draws what stands around the data: the walls behind them, grid lines, labels and titles of the axes.
class CubePainter {
public:
    CubePainter(SGraph3D& chart, HDC dc);

    void drawWalls();
    /// The edges of the cube: those behind the data, or those in front of them.
    void drawEdges(bool inFront);

private:
    struct Label {
        std::string text;
        PicturePoint middle;
        SIZE size;
        double value;
        /// Counts the steps from the value 0, or the bars
        int number;
        RECT box() const;
    };

    void fillWalls();
    void drawLines(SpaceDirection direction);
    void drawTick(const AxisEdge& edge, double place, bool isLabeled);
    /// Answers how far the labels reach from the edge.
    double drawLabels(const AxisEdge& edge);
    void drawTitle(const AxisEdge& edge, double distance);
    void addHotSpot(SpaceDirection direction, const Label& label);

    std::vector<Label> labelsOf(const AxisEdge& edge);
    /// Leaves out labels that would cover others, and keeps round numbers.
    void thinOut(std::vector<Label>& labels);
    std::string textOf(SpaceDirection direction, double value);
    COLORREF textColor(SpaceDirection direction) const;
    void selectLinePen();
    void line(const Place& from, const Place& to);

    SGraph3D& m_chart;
    HDC m_dc;
    const View& m_view;
    Walls m_walls;
    COLORREF m_lineColor;
    SIZE m_labelCell;
    SIZE m_titleCell;
    int m_tickLength;
    std::vector<RECT> m_taken;
};

/// What labels and titles need around the cube.
RECT roomAroundCube(SGraph3D& chart);
/// The label of a value on an axis, as the host may have replaced it.
std::string spaceLabel(SGraph3D& chart, SpaceDirection direction, double value);
