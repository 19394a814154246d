#pragma once

#include "xy/core/BaseGrph.h"

#include <cmath>

/// The frame belongs to an area on every side.
inline bool isInFrame(const RECT& area, POINT canvas)
{
    return PtInRect({area.left, area.top, area.right + 1, area.bottom + 1}, canvas);
}

/// Where the data of an axis are seen: in its band, or in the circle of a polar graph; all over the plotting
/// area when the host wants no clipping.
struct PlotBounds {
    PlotBounds(const BaseGrph& chart, AxisPosition position)
        : isFree(chart.metafileExport || chart.nPlotUnclipped),
          // A zoomed circle reaches beyond the plotting area.
          isCircle(!isFree && chart.nObjectType == DVOT_PGRAPH && !chart.nZoomed),
          area(isCircle ? chart.m_rcPolarArea
               : isFree ? chart.rcGraphArea
                        : chart.m_rcAxisBand[position])
    {}

    bool contains(POINT canvas) const
    {
        if (!isCircle)
            return isInFrame(area, canvas);
        const double radius = area.width() / 2.0 + 1;
        return std::hypot(canvas.x - (area.left + area.right) / 2.0,
                   canvas.y - (area.top + area.bottom) / 2.0) <= radius;
    }

    bool isFree;
    bool isCircle;
    RECT area;
};

/// For the time of a scope nothing is drawn beyond these bounds. Their frame may be covered. Where there is
/// no clipping, only updates of a finished picture need some: no desk covers them.
class BandClip {
public:
    BandClip(const BaseGrph& chart, HDC dc, AxisPosition position, bool isUpdate = false) : m_dc(dc)
    {
        constexpr int INSET_BORDER = 3;
        const PlotBounds bounds(chart, position);
        if (bounds.isFree && (!isUpdate || isDeskBelowPicture(chart)))
            return;
        RECT area = bounds.area;
        if (chart.nBorderStyle == INSET_BORDER) {
            --area.left;
            --area.top;
        } else {
            ++area.right;
            ++area.bottom;
        }
        m_region = bounds.isCircle ? CreateEllipticRgn(bounds.area) : CreateRectRgn(area);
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
