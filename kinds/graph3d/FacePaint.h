#pragma once

#include "kinds/graph3d/ContourArea.h"
#include "kinds/graph3d/ContourLevels.h"
#include "kinds/graph3d/SGraph3D.h"
#include "kinds/graph3d/Silhouette.h"
#include "kinds/graph3d/View.h"

#include <array>
#include <optional>
#include <vector>

constexpr int SHADES = 32;

std::vector<POINT> wholeUnits(const std::vector<PointF>& line);

/// How the plotting method in force paints surfaces and bodies.
class FacePaint {
public:
    /// Remembers what gets covered.
    FacePaint(const SGraph3D& chart, Canvas& canvas, HDC dc, Silhouette& covered);

    /// Nothing is filled: in a wire frame, or while the view turns.
    bool drawsLines() const;
    /// Of surfaces in one color
    COLORREF surfaceColor() const;
    void selectLinePen();
    /// The pen for the edges of filled areas
    void selectEdgePen();
    bool hasEdges() const { return m_hasEdges; }
    bool isSmooth() const { return m_isSmooth; }

    PointF cornerAt(const Place& place) const;
    std::vector<PointF> outlineOf(const ContourArea& area) const;
    /// Of an area with a color of its own, and what View::frontOf tells of it
    COLORREF colorOf(COLORREF own, const std::optional<Place>& front);
    /// Cells may have any number of colors. The cache keeps few, and takes the nearest when it is full.
    void makeRoomFor(COLORREF color);
    void cover(const std::vector<PointF>& outline) { m_covered.addArea(wholeUnits(outline)); }
    /// Several outlines, which follow each other with so many corners each
    void fill(const std::vector<PointF>& outlines, const std::vector<int>& counts, COLORREF color);
    /// In the color, or in those of its heights. Of a thin area at least a line is seen.
    void fill(
        const ContourArea& area, const std::vector<PointF>& outline, COLORREF color, bool isThin = false);
    /// In the colors of its heights
    void fillBands(ContourArea area, bool isThin = false);
    /// Filled areas end at whole pixels. Where shaded ones end, a thin line in their color smooths the edge.
    template <class IsOuter>
    void smoothEdges(const std::vector<PointF>& outline, COLORREF color, IsOuter isOuter)
    {
        if (!m_isSmooth)
            return;
        bool hasOuter = false;
        for (std::size_t edge = 0; edge < outline.size(); ++edge)
            if (isOuter(edge)) {
                smoothEdge(outline[edge], outline[(edge + 1) % outline.size()], color);
                hasOuter = true;
            }
        if (hasOuter)
            selectEdgePen();
    }
    /// An area that has no neighbors
    void fillAlone(const ContourArea& area, COLORREF color);
    void drawLine(const std::vector<PointF>& line);
    void drawOutline(std::vector<PointF> outline);
    void drawPixel(const PointF& place);

    bool hasSpots() const { return m_chart.nDataHotSpots && !m_chart.isTurning(); }
    void addPointSpot(const PointF& place, int subset, int point);
    void addAreaSpot(const std::vector<PointF>& outline, int subset, int point);

    const ContourLevels& levels() const { return m_levels; }

private:
    void smoothEdge(const PointF& from, const PointF& to, COLORREF color);
    void fillOne(const std::vector<PointF>& outline, COLORREF color, bool isThin);
    struct Shades {
        COLORREF own;
        std::array<COLORREF, SHADES> colors; ///< from dark to light
    };
    Shades shadesOf(COLORREF own) const;

    const SGraph3D& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    Silhouette& m_covered;
    const ContourLevels m_levels;
    const COLORREF m_lineColor;
    const bool m_hasEdges;
    const bool m_isSmooth;
    COLORREF m_ownColor = -1;
    int m_colorChanges = 0;
    /// Of the color that was wanted last
    std::optional<Shades> m_shades;
};
