#pragma once

#include "xy/core/BaseGrph.h"

/// For the time of a scope nothing is drawn beyond one band, or the circle of a polar graph. Its frame may be
/// covered. In a whole picture hosts may do without: the desk covers what is too much.
class BandClip {
public:
    BandClip(const BaseGrph& chart, HDC dc, AxisPosition position, bool isWhole = true) : m_dc(dc)
    {
        constexpr int INSET_BORDER = 3;
        if (isWhole && (chart.metafileExport || chart.nPlotUnclipped))
            return;
        RECT band = chart.nPlotUnclipped ? chart.rcGraphArea : chart.m_rcAxisBand[position];
        if (chart.nBorderStyle == INSET_BORDER) {
            --band.left;
            --band.top;
        } else {
            ++band.right;
            ++band.bottom;
        }
        // A zoomed circle reaches beyond the plotting area.
        const bool isCircle = chart.nObjectType == DVOT_PGRAPH && !chart.nZoomed;
        m_region = isCircle ? CreateEllipticRgn(chart.m_rcPolarArea) : CreateRectRgn(band);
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
