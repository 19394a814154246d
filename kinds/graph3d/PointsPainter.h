#pragma once

#include "kinds/graph3d/SGraph3D.h"
#include "kinds/graph3d/Silhouette.h"

#include <span>
#include <string>
#include <vector>

/// Draws subsets in the cube as points, as lines, as both, or as curtains that hang down to the floor.
class PointsPainter {
public:
    /// Of the comparison subsets, or of the others.
    PointsPainter(const SGraph3D& chart, Canvas& canvas, HDC dc, bool comparison);

    void draw(int method);
    /// Adds what the subsets will cover.
    void measure(Silhouette& covered) const;
    /// Only these points, over the picture as it is
    void restrictTo(int first, int count);

private:
    struct Mark {
        Place place;
        POINT at;
        double nearness;
        int subset;
        int cell;
        int point;
        /// A point before it is missing
        bool startsLine;
        bool isInCube;
        /// Close neighbors share the spot of the first of them.
        bool hasSpot;
    };
    using Marks = std::vector<Mark>;

    Marks marksOf(int subset) const;
    double distanceOf(const Marks& marks) const;
    COLORREF colorOf(const Mark& mark) const;
    int symbolOf(const Mark& mark) const;

    void drawLine(const Marks& marks);
    void drawStroke(std::span<const Mark> marks, COLORREF color);
    void drawCurtain(const Marks& marks);
    void drawLineSymbols(const Marks& marks);
    void drawSymbols(int symbolSize);
    void drawLabels();
    void addSpots(bool haveSymbols);
    /// The farthest first: points one by one where they have symbols, else subset by subset.
    Marks farthestFirst(bool haveSymbols) const;
    void keepLabelsOff(POINT from, POINT to);
    std::string labelOf(const Mark& mark) const;

    const SGraph3D& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    const int m_symbolSize;
    const int m_markSize;
    /// Of all subsets
    std::vector<COLORREF> m_colors;
    /// The farthest first, subsets as a whole
    std::vector<Marks> m_subsets;
};
