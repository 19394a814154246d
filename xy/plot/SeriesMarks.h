#pragma once

#include "xy/plot/Series.h"

#include <array>
#include <bitset>
#include <cstddef>
#include <memory>
#include <optional>
#include <span>
#include <vector>

/// Colors of single data cells, for the subsets that use them.
class CellColors {
public:
    CellColors(const BaseGrph& chart, const Series& series)
        : m_chart(chart),
          m_color(series.color),
          m_used(!chart.dwaCellColors.IsEmpty() &&
                 (chart.naCellColorSubsets.IsEmpty() || chart.naCellColorSubsets.Contains(series.subset)))
    {}

    bool areUsed() const { return m_used; }
    COLORREF of(int cell) const { return m_used ? m_chart.dwaCellColors.GetAtSafe(cell) : m_color; }

private:
    const BaseGrph& m_chart;
    const COLORREF m_color;
    const bool m_used;
};

/// The point symbols of a subset, or of its cells where they bring their own.
class CellSymbols {
public:
    CellSymbols(const BaseGrph& chart, const Series& series)
        : m_chart(chart),
          m_symbol(chart.naSubsetPointTypes.GetAtSafe(series.subset)),
          m_used(
              !chart.naCellPointTypes.IsEmpty() && (chart.naCellPointTypeSubsets.IsEmpty() ||
                                                       chart.naCellPointTypeSubsets.Contains(series.subset)))
    {}

    bool areUsed() const { return m_used; }
    int of(int cell) const { return m_used ? m_chart.naCellPointTypes.GetAtSafe(cell) : m_symbol; }

private:
    const BaseGrph& m_chart;
    const int m_symbol;
    const bool m_used;
};

/// The host can have points left out that lie so close to the last one.
inline int thinningOf(const BaseGrph& chart)
{
    return std::max(chart.nPointThinning / 10, 0);
}
inline bool areClose(POINT one, POINT other, int distance)
{
    return std::abs(one.x - other.x) <= distance && std::abs(one.y - other.y) <= distance;
}

/// Tells which places of a subset have not been drawn on yet: long subsets have thousands of points in one
/// pixel.
class FreshPlaces {
public:
    /// Places further than `reach` outside the picture count as drawn, and with a thinning those that close
    /// to the last one.
    FreshPlaces(const BaseGrph& chart, int reach, int thinning);
    /// Millions of points come through here. A copy of the place would be read before it is written.
    [[gnu::always_inline]] bool take(const POINT& place)
    {
        const int x = place.x + m_reach;
        const int y = place.y + m_reach;
        if (x < 0 || y < 0 || x >= m_width || y >= m_height || (m_thinning > 0 && isNearLast(place)))
            return false;
        // Most points come column by column.
        const std::size_t number =
            static_cast<std::size_t>(x) * static_cast<std::size_t>(m_height) + static_cast<std::size_t>(y);
        return m_taken.empty() ? takeFirst(number) : takeUnit(number);
    }

private:
    bool isNearLast(POINT place);
    bool takeFirst(std::size_t number);
    bool takeUnit(std::size_t number)
    {
        std::unique_ptr<Block>& block = m_taken[number / BLOCK_UNITS];
        if (!block)
            block = std::make_unique<Block>();
        auto unit = (*block)[number % BLOCK_UNITS];
        const bool isFresh = !unit;
        unit = true;
        return isFresh;
    }

    const int m_thinning;
    POINT m_last{-FAR, -FAR};
    static constexpr int FAR = 1'000'000;
    const int m_reach;
    const int m_width;
    const int m_height;
    /// The first ones are listed: most subsets of a chart that has many need no more.
    std::array<std::size_t, 16> m_firstTaken{};
    std::size_t m_takenCount = 0;
    /// Then a bit for each unit of the picture, in blocks that are made where points are: the canvas of an
    /// exported page has hundreds of millions.
    static constexpr std::size_t BLOCK_UNITS = 32768;
    using Block = std::bitset<BLOCK_UNITS>;
    std::vector<std::unique_ptr<Block>> m_taken;
};

/// Draws symbols on points that follow each other, at once where they look the same.
class SymbolRuns {
public:
    /// Half the size of the symbols, the width of their lines, what fills them unless it is their own color,
    /// and how far to the right and down they stand.
    SymbolRuns(const BaseGrph& chart, Canvas& canvas, int size, int lineWidth,
        std::optional<COLORREF> fill = std::nullopt, int shift = 0);

    void add(POINT at, int symbol, COLORREF color)
    {
        if (symbol != m_symbol || color != m_color) {
            finish();
            m_symbol = symbol;
            m_color = color;
        }
        m_places.push_back(at);
    }
    /// Draws those that were not drawn yet.
    void finish();

private:
    const BaseGrph& m_chart;
    Canvas& m_canvas;
    const int m_size;
    const int m_lineWidth;
    const std::optional<COLORREF> m_fill;
    const int m_shift;
    int m_symbol = -1;
    COLORREF m_color = -1;
    std::vector<POINT> m_places;
};

/// Draws the marks of a subset that can be seen. Those that look the same need only one on each place. Where
/// cells bring their own looks the later one lies in front, but of two points that follow each other on a
/// place the second has no mark.
class MarksInSight {
public:
    MarksInSight(const BaseGrph& chart, int reach, bool haveOwnLooks, SymbolRuns& runs)
        : m_chart(chart),
          m_reach(reach),
          m_haveOwnLooks(haveOwnLooks),
          m_runs(runs),
          m_fresh(chart, reach, thinningOf(chart))
    {}

    struct Mark {
        POINT at;
        int symbol;
        COLORREF color;
    };
    /// Asks for the mark only when it may be seen.
    template <class MarkOf>
    void add(const POINT& at, MarkOf&& markOf)
    {
        if (m_haveOwnLooks) {
            if (m_marks.empty() || !areClose(at, m_marks.back().at, thinningOf(m_chart)))
                m_marks.push_back(markOf());
        } else if (m_fresh.take(at)) {
            draw(markOf());
        }
    }
    /// There are no more of them.
    void finish();

private:
    void draw(const Mark& mark) { m_runs.add(mark.at, mark.symbol, mark.color); }

    const BaseGrph& m_chart;
    const int m_reach;
    const bool m_haveOwnLooks;
    SymbolRuns& m_runs;
    FreshPlaces m_fresh;
    std::vector<Mark> m_marks;
};

/// Puts small dots on the points of subsets, when the user wants it.
class PointMarker {
public:
    PointMarker(const BaseGrph& chart, Canvas& canvas);

    /// Otherwise there is no need to go through the points.
    bool isWanted() const { return m_chart.nActiveMarkDataPoints != 0; }
    /// The points that follow are of this subset.
    void begin(const Series& series);
    void add(const PlottedPoint& point);
    /// There are no more of it.
    void finish();
    void markPointsOf(const PlotCall& call, const Series& series);

private:
    struct Subset {
        int number;
        CellColors colors;
        DataMatrix data;
        MarksInSight marks;
    };

    const BaseGrph& m_chart;
    const int m_size;
    SymbolRuns m_runs;
    std::optional<Subset> m_subset;
};

/// In the style with symbols, each subset's point symbol stands along its line now and then.
class LineSymbols {
public:
    LineSymbols(const BaseGrph& chart, Canvas& canvas) : LineSymbols(chart, lineSymbolSize(chart), canvas) {}
    /// With symbols of half that size.
    LineSymbols(const BaseGrph& chart, int size, Canvas& canvas);

    bool areWanted() const { return m_wanted; }
    /// On the middles of its segments, in the color of the series.
    void drawAlong(std::span<const POINT> line, const Series& series);
    /// On the places themselves.
    void drawOn(std::span<const POINT> places, const Series& series) const;
    /// Between the edge of an area and its base line, where they do not cross.
    void drawInside(std::span<const POINT> edge, int base, const Series& series, COLORREF color);
    /// A single symbol, in any style.
    void draw(POINT at, const Series& series) const;

private:
    bool isApart(POINT place, POINT last) const;
    template <class Place>
    void drawApart(std::span<const POINT> line, const Series& series, Place place);

    const BaseGrph& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    const bool m_wanted;
    const int m_size;
    const int m_distance;
};

/// Keeps labels off the lines of the subsets that the host has chosen for it.
class LabelBarrier {
public:
    LabelBarrier(const BaseGrph& chart, Canvas& canvas)
        : m_chart(chart), m_canvas(canvas), m_size(pointMarkSize(chart))
    {}

    bool isWanted(int subset) const { return m_chart.naLabelsAvoidSubset.GetAtSafe(subset) != 0; }
    void add(std::span<const POINT> line);
    /// A point symbol, by half its size.
    void addSymbol(POINT at, int size);

private:
    void addSegment(POINT from, POINT to);
    void addPlace(POINT at);

    const BaseGrph& m_chart;
    Canvas& m_canvas;
    const int m_size;
    RECT m_last{0, 0, 1, 1};
};
