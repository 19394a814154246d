#pragma once

#include "entity/RBaseEnt.h"

#include <initializer_list>

/// Makes the hot spot under a canvas point the current one. What was drawn last lies on top.
inline bool findSpot(RBaseEnt& chart, std::initializer_list<const CHotSpotArray*> lists, POINT point)
{
    for (const CHotSpotArray* spots : lists) {
        const int found = spots->Find(point, true);
        if (found < 0)
            continue;
        chart.stCurrentHotSpot = spots->GetAt(found);
        return true;
    }
    return false;
}
