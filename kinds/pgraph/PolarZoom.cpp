/*
 * Stores a zoom box as shares of the circle and later enlarges the circle so that the box's top
 * left corner falls on that of the plotting area.
 */
#include "kinds/pgraph/PGraph.h"

#include <cmath>

void PolarZoom::ShowBox(const RECT& box, const RECT& circle, const RECT& area)
{
    nOriginX = box.left - circle.left;
    nOriginY = box.top - circle.top;
    fOriginShareX = static_cast<float>(nOriginX) / static_cast<float>(circle.width());
    fOriginShareY = static_cast<float>(nOriginY) / static_cast<float>(circle.height());
    // An area 400 wide and a box 100 wide give 1.5, which Enlarged turns back into 1 + 2 * 1.5 = 4
    // times the size.
    fExpansion = (static_cast<float>(area.width()) / static_cast<float>(box.width()) - 1) / 2;
}

RECT PolarZoom::Enlarged(const RECT& circle, const RECT& area) const
{
    // Closer views would leave the range of coordinates.
    constexpr float MOST = 20;
    const bool usable = fExpansion >= 0 && fExpansion <= MOST && std::abs(fOriginShareX) <= MOST &&
                        std::abs(fOriginShareY) <= MOST;
    if (!usable)
        return circle;
    const double size = circle.width() * (1 + 2.0 * fExpansion);
    const int left = area.left - ToInt(size * fOriginShareX);
    const int top = area.top - ToInt(size * fOriginShareY);
    return {left, top, left + ToInt(size), top + ToInt(size)};
}
