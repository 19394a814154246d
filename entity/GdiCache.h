#pragma once

#include "platform/gdi.h"

#include <cstddef>
#include <vector>

class RBaseEnt;

/// Line types beyond the layer's own five: solid lines of other widths. A subset's line type is one of these
/// numbers or a style of the layer.
constexpr int LINE_THICK = 5;
constexpr int LINE_DOUBLE = 6;
constexpr int LINE_MEDIUM = 9;
constexpr int LINE_BROAD = 10;
constexpr int LINE_TRIPLE = 11;
constexpr int LINE_THIN = 12;
constexpr int LINE_FINE = 13;

/// Color of the brush that fills nothing
constexpr COLORREF HOLLOW = -1;

/// What a line is drawn with. Only solid ones have a width; all others come from a line type.
class LinePen {
public:
    static constexpr LinePen solid(int width = 1) { return {PS_SOLID, width}; }
    /// The layer's number for no line is a line type, too: a thick one.
    static constexpr LinePen none() { return {PS_NULL, 1}; }
    int style() const { return m_style; }
    int width() const { return m_width; }

private:
    friend class GdiCache;
    constexpr LinePen(int style, int width) : m_style(style), m_width(width) {}
    int m_style;
    int m_width;
};

/// Pens and brushes of one drawing step. Drawing selects thousands of strokes in a handful of colors: an
/// equal object is used again, and when a table is full the nearest color serves.
class GdiCache {
public:
    explicit GdiCache(const RBaseEnt& chart);
    GdiCache(const GdiCache&) = delete;
    GdiCache& operator=(const GdiCache&) = delete;
    ~GdiCache() { FreeGdiCache(); }

    /// Lines on screen take their least width when the host wants it.
    bool hasThinPens() const;
    /// The pen that draws a line type in this picture.
    LinePen penOf(int lineType) const;

    HPEN SelectCachedPen(HDC dc, LinePen pen, COLORREF color);
    HPEN SelectCachedPen(HDC dc, int lineType, COLORREF color)
    {
        return SelectCachedPen(dc, penOf(lineType), color);
    }
    HBRUSH SelectCachedBrush(HDC dc, COLORREF color);
    /// With what lies behind the lines: the host's color, or the plotting area.
    HBRUSH SelectCachedHatchBrush(HDC dc, COLORREF color, int hatch);
    void SetHatchGround(HDC dc) const;
    /// A painted plotting area shows through hatches. A shadow would, too.
    bool hasOpenHatches() const;
    void FreeGdiCache();

private:
    struct Entry {
        COLORREF color;
        int style; ///< of a pen or hatch
        int width;
        HGDIOBJ object = 0;
    };
    struct Table {
        std::size_t most;
        bool styleKept; ///< also by the entry that serves when the table is full
        HGDIOBJ (*create)(const Entry&);
        std::vector<Entry> entries{};
    };
    static HGDIOBJ select(HDC dc, Table& table, Entry wanted);

    const RBaseEnt& m_chart;
    Table m_pens;
    Table m_brushes;
    Table m_hatches;
};

/// One drawing step: the cache is emptied at its end.
class GdiStep {
public:
    explicit GdiStep(GdiCache& cache) : m_cache(cache) { m_cache.FreeGdiCache(); }
    ~GdiStep() { m_cache.FreeGdiCache(); }
    GdiStep(const GdiStep&) = delete;
    GdiStep& operator=(const GdiStep&) = delete;

private:
    GdiCache& m_cache;
};
