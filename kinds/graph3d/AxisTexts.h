#pragma once

#include "kinds/graph3d/SGraph3D.h"
#include "kinds/graph3d/Silhouette.h"
#include "kinds/graph3d/Walls.h"

#include <string>
#include <vector>

/// What an axis shows, by its display mode.
struct AxisParts {
    AxisParts(const SGraph3D& chart, SpaceDirection direction);
    bool any, ticks, labels, title;
};

/// Writes labels and titles around the cube, so that none covers another.
class AxisTexts {
public:
    /// They keep off what the data cover.
    AxisTexts(const SGraph3D& chart, Canvas& canvas, HDC dc, const Silhouette& covered);

    void draw();

private:
    struct Label {
        std::string text;
        PicturePoint middle;
        SIZE size;
        double value = 0;
        /// Counts the steps from the value 0, or the bars
        int number = 0;
        RECT box() const;
    };

    /// Beside lines at single values. They come first: what would cover them is left out.
    void drawLineTexts(SpaceDirection direction);
    /// Answers how far the labels reach from the edge.
    double drawLabels(const AxisEdge& edge);
    void drawTitle(const AxisEdge& edge, double distance);
    void addHotSpot(SpaceDirection direction, const Label& label);

    std::vector<Label> labelsOf(const AxisEdge& edge);
    /// Beyond the edge, at that distance from its line
    void moveAway(Label& label, const AxisEdge& edge) const;
    /// On along the line that the label belongs to, until it is beside the data; false when it is nowhere.
    bool moveClear(Label& label, const AxisEdge& edge) const;
    bool isFree(const RECT& box) const;
    /// Leaves out labels that would cover others, and keeps round numbers.
    void thinOut(std::vector<Label>& labels);
    RECT roomFor(const Label& label) const;
    std::string textOf(SpaceDirection direction, double value);
    /// What the host knows as the value of a label, also while its data are rescaled
    double trueValue(SpaceDirection direction, double value) const;
    COLORREF textColor(SpaceDirection direction) const;

    const SGraph3D& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    const Silhouette& m_covered;
    const View& m_view;
    Walls m_walls;
    SIZE m_labelCell;
    SIZE m_titleCell;
    int m_gap;
    std::vector<RECT> m_taken;
};

/// What labels and titles need around the cube.
RECT roomAroundCube(const SGraph3D& chart);
/// How far down they reach below its floor, whichever way it is turned.
int endOfTextsBelow(const SGraph3D& chart);
/// The label of a value on an axis whose labels stand `step` apart.
std::string spaceLabel(const SGraph3D& chart, SpaceDirection direction, double value, double step);
/// Length of the ticks outside the cube
int spaceTickLength(const SGraph3D& chart);
/// The color of the lines around the cube, and of texts without one of their own
COLORREF spaceLineColor(const SGraph3D& chart);
/// The font cell of texts of that scale
SIZE spaceTextCell(const SGraph3D& chart, float scale);
