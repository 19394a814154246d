#pragma once

#include "xy/plot/Series.h"

#include <span>
#include <vector>

/// The outline of an area between its data and a base line. In pixel columns side by side only the outermost
/// place of each shows: a long subset keeps no others.
class AreaShape {
public:
    /// Horizontal charts have an upright base line.
    AreaShape(int base, bool horizontal) : m_base(base), m_horizontal(horizontal) {}

    /// The next place along the data.
    void add(POINT place);
    /// Back to the base line. Nothing may follow.
    void close();

    int base() const { return m_base; }
    bool isEmpty() const { return m_outline.empty(); }
    /// Some of it lies on the lower side of the base line, or to the left of an upright one.
    bool hangs() const;
    /// Begins and ends on the base line.
    std::span<const POINT> outline() const { return m_outline; }
    /// The outline moved by a distance, except off its base line.
    std::vector<POINT> shadow(POINT offset) const;
    /// Only what runs along the data.
    std::span<const POINT> edge() const
    {
        return isEmpty() ? outline() : outline().subspan(1, m_outline.size() - 2);
    }

private:
    /// The places side by side in one pixel column.
    struct Column {
        int along = 0;
        int first = 0, last = 0;
        int low = 0, high = 0;
        bool followsAnother = false;
    };

    void finishColumn(bool anotherFollows);
    void put(int up);
    POINT at(int along, int up) const { return m_horizontal ? POINT{up, along} : POINT{along, up}; }

    std::vector<POINT> m_outline;
    Column m_column;
    int m_base;
    bool m_horizontal;
};

/// A line with signs beside it, towards the base line.
struct AreaEdge {
    Series series;
    std::vector<POINT> places;
    int base;
    COLORREF symbolColor;
};

/// Paints areas in the look of the chart: flat, on a shadow, or solid.
class AreaPainter {
public:
    /// Solid areas are so many shadows deep; 0 for flat ones.
    AreaPainter(const BaseGrph& chart, int depth, Canvas& canvas);
    ~AreaPainter() { SetPolyFillMode(m_dc, m_fillModeBefore); }
    AreaPainter(const AreaPainter&) = delete;
    AreaPainter& operator=(const AreaPainter&) = delete;

    /// Inside a stack an area shows no shadow, and of its faces only the one at its end, and that on the base
    /// line when it hangs down.
    void draw(const AreaShape& shape, const Series& series, bool insideStack = false);

    /// What separates an area from those around it.
    COLORREF edgeColor(const Series& series) const;
    /// For signs that stand on the area.
    AreaEdge edgeOf(const AreaShape& shape, const Series& series) const;

private:
    const BaseGrph& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    SubsetFill m_fill;
    const bool m_solid;
    /// To the place of the shadow, or of the far side
    const POINT m_offset;
    const int m_fillModeBefore;
};

/// The face between an edge and the same edge further back.
void drawFace(HDC dc, POINT from, POINT to, POINT offset);
/// What stands beside the edges. Draw it after all areas, so that none covers it.
void drawEdgeSigns(const BaseGrph& chart, const std::vector<AreaEdge>& edges, Canvas& canvas);
