#pragma once

#include "platform/gdi.h"

class RBaseEnt;

/// The picture as the window shows it, in a bitmap: a repaint without changes costs one copy. Hosts can read
/// the handles of the bitmap and its context, so these are properties of the chart.
class CachedPicture {
public:
    explicit CachedPicture(RBaseEnt& chart) : m_chart(chart) {}

    /// Empty, and as large as the client area
    bool Allocate();
    void Release();
    /// Draws the picture again if it changed, or if the window came to a screen of another density. False
    /// when the chart is to be painted without a cache.
    bool Refresh();
    /// What windows show comes from the bitmap.
    bool isInUse() const;
    void CopyTo(HDC dc) const;

private:
    RBaseEnt& m_chart;
};
