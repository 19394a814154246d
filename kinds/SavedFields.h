#pragma once

#include "entity/RBaseEnt.h"
#include "entity/StateTable.h"

#include <type_traits>

/// A setting as an item of a saved state, whichever part of the chart it belongs to: of axes and tables all
/// have their turn, and charts without that part hold nothing of it.
template <auto setting>
void saved(CArchive& ar, RBaseEnt& chart)
{
    [&]<class Part, class Value>(Value Part::*field) {
        if constexpr (std::is_same_v<Part, AxisSettings>) {
            for (AxisSettings& axis : chart.axes)
                exchange(ar, axis.*field);
        } else if constexpr (std::is_same_v<Part, TableSettings>) {
            for (TableSettings& table : chart.tables)
                exchange(ar, table.*field);
        } else if (Part* const part = dynamic_cast<Part*>(&chart)) {
            exchange(ar, part->*field);
        }
    }(setting);
}
