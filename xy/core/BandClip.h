#pragma once

#include "xy/core/BaseGrph.h"

/// For the time of a scope nothing is drawn beyond one band. Its frame may be covered.
class BandClip {
public:
    BandClip(const BaseGrph& chart, HDC dc, AxisPosition position) : m_dc(dc)
    {
        constexpr int insetBorder = 3;
        if (chart.metafileExport || chart.nPlotUnclipped)
            return;
        RECT band = chart.m_rcAxisBand[position];
        if (chart.nBorderStyle == insetBorder) {
            --band.left;
            --band.top;
        } else {
            ++band.right;
            ++band.bottom;
        }
        m_region = CreateRectRgn(band);
        SelectClipRgn(m_dc, m_region);
    }
    ~BandClip()
    {
        if (!m_region)
            return;
        SelectClipRgn(m_dc, 0);
        DeleteObject(m_region);
    }
    BandClip(const BandClip&) = delete;
    BandClip& operator=(const BandClip&) = delete;

private:
    HDC m_dc;
    HRGN m_region = 0;
};
