/*
 * Searches the spots from either end and returns the first hit's own index.
 */
#include "containers/HotSpotArray.h"

namespace {

bool isHit(const HotSpot& spot, POINT point)
{
    // A region record keeps its handle in left, so its four numbers are no rectangle.
    if (isRegionSpot(spot))
        return PtInRegion(spot.left, point.x, point.y);
    return PtInRect({spot.left, spot.top, spot.right, spot.bottom}, point);
}

} // namespace

int CHotSpotArray::Find(POINT point, bool fromLast) const
{
    const int count = GetSize();
    for (int i = 0; i < count; ++i) {
        const int index = fromLast ? count - 1 - i : i;
        if (isHit(m_spots[static_cast<std::size_t>(index)], point))
            return index;
    }
    return -1;
}
