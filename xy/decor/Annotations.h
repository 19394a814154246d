#pragma once

#include "entity/Contrast.h"
#include "xy/core/BaseGrph.h"

// What the annotations of all kinds share.

/// The category graph counts points from the first one in view.
inline double annotationX(const BaseGrph& chart, double x)
{
    return chart.nObjectType == DVOT_GRAPH ? x - chart.visiblePoints.GetAtSafe(0) : x;
}

/// Monochrome styles know one color, which stands out from the background.
inline COLORREF annotationColor(const RBaseEnt& chart, COLORREF color)
{
    return chart.nActiveViewingStyle ? contrastToGround(chart) : color;
}

/// Cell of annotation texts, whose size is a percentage of the base text.
inline SIZE annotationCell(const RBaseEnt& chart, int percent)
{
    const auto scaled = [percent](int length) {
        return std::clamp(ToInt(static_cast<double>(length) * percent / 100), 0, MAX_TEXT_SIZE);
    };
    return {scaled(chart.nTextWidth), scaled(chart.nTextHeight)};
}
