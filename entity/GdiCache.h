#pragma once

#include "platform/gdi.h"

#include <vector>

class RBaseEnt;

/// Pens and brushes of one drawing step. Drawing selects thousands of strokes in a handful of colors: an
/// equal object is used again, and when a table is full the nearest color serves.
class GdiCache {
public:
    explicit GdiCache(const RBaseEnt& chart) : m_chart(chart) {}
    GdiCache(const GdiCache&) = delete;
    GdiCache& operator=(const GdiCache&) = delete;
    ~GdiCache() { FreeGdiCache(); }

    /// Style 0 to 4 as the layer has them; 5, 6 and 9 to 13 are solid lines of several widths. Width 0 lets
    /// the style choose.
    HPEN SelectCachedPen(HDC dc, int style, int width, COLORREF color);
    /// Color -1 is the hollow brush.
    HBRUSH SelectCachedBrush(HDC dc, COLORREF color);
    HBRUSH SelectCachedHatchBrush(HDC dc, COLORREF color, int hatch);
    void FreeGdiCache();

private:
    struct CachedPen {
        HPEN pen;
        int style, width;
        COLORREF color;
    };
    struct CachedBrush {
        HBRUSH brush;
        COLORREF color;
        int hatch; ///< -1 for a solid brush
    };
    HBRUSH select(HDC dc, std::vector<CachedBrush>& table, std::size_t most, COLORREF color, int hatch);

    const RBaseEnt& m_chart;
    std::vector<CachedPen> m_pens;
    std::vector<CachedBrush> m_brushes;
    std::vector<CachedBrush> m_hatches;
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
