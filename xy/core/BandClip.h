#pragma once

#include "xy/core/BaseGrph.h"

/// For the time of a scope nothing is drawn beyond one band, or the circle of a polar graph. Its frame may be
/// covered. Where the host wants no clipping, only updates of a finished picture need some: no desk covers
/// them.
class BandClip {
public:
    BandClip(const BaseGrph& chart, HDC dc, AxisPosition position, bool isUpdate = false) : m_dc(dc)
    {
        constexpr int INSET_BORDER = 3;
        const bool isFree = chart.metafileExport || chart.nPlotUnclipped;
        if (isFree && (!isUpdate || isDeskBelowPicture(chart)))
            return;
        RECT area = isFree ? chart.rcGraphArea : chart.m_rcAxisBand[position];
        if (chart.nBorderStyle == INSET_BORDER) {
            --area.left;
            --area.top;
        } else {
            ++area.right;
            ++area.bottom;
        }
        // A zoomed circle reaches beyond the plotting area.
        const bool isCircle = !isFree && chart.nObjectType == DVOT_PGRAPH && !chart.nZoomed;
        m_region = isCircle ? CreateEllipticRgn(chart.m_rcPolarArea) : CreateRectRgn(area);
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
