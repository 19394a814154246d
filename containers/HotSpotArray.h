#pragma once

#include "base/SpotKind.h"
#include "dvtypes.h"

#include "platform/gdi.h"
#include "platform/numbers.h"

#include <vector>

/// A place that can be pointed at, in canvas units, and what it stands for.
using HotSpot = DVHOTSPOT;

/// True when the record holds a region handle in place of a rectangle.
constexpr bool isRegionSpot(const HotSpot& spot)
{
    return spot.top == 1 && spot.right == 2 && spot.bottom == 3;
}
constexpr HotSpot regionSpot(HRGN region, int kind, int value1, int value2)
{
    return {region, 1, 2, 3, kind, value1, value2};
}

/// The hot spots of one list, in drawing order. Owns the regions in its records.
class CHotSpotArray {
public:
    CHotSpotArray() = default;
    CHotSpotArray(const CHotSpotArray&) = delete;
    CHotSpotArray& operator=(const CHotSpotArray&) = delete;
    ~CHotSpotArray() { RemoveAll(); }

    int GetSize() const { return static_cast<int>(m_spots.size()); }
    /// Record 0 for an index outside; all zeros while the list is empty.
    HotSpot GetAt(int index) const
    {
        if (m_spots.empty())
            return {};
        return m_spots[index >= 0 && index < GetSize() ? static_cast<std::size_t>(index) : 0];
    }
    int Add(const HotSpot& spot)
    {
        m_spots.push_back(spot);
        return GetSize() - 1;
    }
    void RemoveAll()
    {
        RemoveIf([](const HotSpot&) { return true; });
    }
    template <class Condition>
    void RemoveIf(Condition condition)
    {
        std::erase_if(m_spots, [&](const HotSpot& spot) {
            const bool removed = condition(spot);
            if (removed && isRegionSpot(spot))
                DeleteObject(spot.left);
            return removed;
        });
    }
    auto begin() const { return m_spots.begin(); }
    auto end() const { return m_spots.end(); }
    /// Index of the record under a canvas point, -1 for none; the first one wins, or the last.
    int Find(POINT point, bool fromLast = false) const;

private:
    std::vector<HotSpot> m_spots;
};
