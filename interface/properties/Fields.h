#pragma once

#include "interface/properties/Property.h"
#include "kinds/graph3d/SGraph3D.h"
#include "kinds/pie/PieChart.h"
#include "xy/core/BaseGrph.h"

#include <algorithm>

// Where the settings of a chart lie. The look-up by id hands a chart only to rows that its kind has.

namespace properties {

constexpr bool isXYKind(int type)
{
    return type == DVOT_GRAPH || type == DVOT_SGRAPH || type == DVOT_PGRAPH;
}

inline AxisNumber workingAxis(RBaseEnt& chart)
{
    return isXYKind(chart.nObjectType) ? AxisNumber{static_cast<BaseGrph&>(chart).nWorkingAxis} : FIRST_AXIS;
}
/// The axis whose plotting area has the background that a host sets. Only some kinds have several.
inline AxisNumber areaAxis(RBaseEnt& chart)
{
    return chart.nObjectType == DVOT_PGRAPH ? FIRST_AXIS : workingAxis(chart);
}
inline TableAnnotation& workingTable(RBaseEnt& chart)
{
    return chart.tables[static_cast<std::size_t>(std::clamp(chart.nWorkingTable, 0, MAX_TABLES - 1))];
}

/// Only charts with axes have them.
inline AxesSettings& axesSettings(RBaseEnt& chart)
{
    if (chart.nObjectType == DVOT_SGRAPH3D)
        return static_cast<SGraph3D&>(chart);
    return static_cast<BaseGrph&>(chart);
}

template <class Owner>
Owner& ownerIn(RBaseEnt& chart)
{
    if constexpr (std::is_same_v<Owner, AxisSettings>)
        return chart.axes[workingAxis(chart)];
    else if constexpr (std::is_same_v<Owner, TableSettings>)
        return workingTable(chart);
    else if constexpr (std::is_same_v<Owner, AxesSettings>)
        return axesSettings(chart);
    else if constexpr (std::is_same_v<Owner, Canvas>)
        return chart.canvas;
    else if constexpr (std::is_base_of_v<Owner, RBaseEnt>)
        return chart;
    else if constexpr (std::is_base_of_v<Owner, BaseGrph>)
        return static_cast<BaseGrph&>(chart);
    else if constexpr (std::is_base_of_v<Owner, PieChart>)
        return static_cast<PieChart&>(chart);
    else
        return static_cast<SGraph3D&>(chart);
}

template <class Value>
Field fieldOf(Value* value)
{
    if constexpr (std::is_constructible_v<Field, Value*>)
        return value;
    else if constexpr (std::is_same_v<Value, std::vector<RECT>>)
        return static_cast<const std::vector<RECT>*>(value);
    else
        return Record{value, sizeof *value};
}

template <class Member>
struct MemberOf;
template <class V, class O>
struct MemberOf<V O::*> {
    using Value = V;
    using Owner = O;
};

/// The field itself; of a per-axis or per-table setting the entry of the working axis or table.
template <auto Member>
Field at(RBaseEnt& chart)
{
    return fieldOf(&(ownerIn<typename MemberOf<decltype(Member)>::Owner>(chart).*Member));
}

/// A setting of the plotting area's background.
template <auto Member>
Field atArea(RBaseEnt& chart)
{
    return fieldOf(&(chart.axes[areaAxis(chart)].*Member));
}

/// Other kinds accept the property and ignore it.
template <int Type, auto Member>
Field onlyOn(RBaseEnt& chart)
{
    if (chart.nObjectType == Type)
        return at<Member>(chart);
    return static_cast<typename MemberOf<decltype(Member)>::Value*>(nullptr);
}
template <auto Member>
Field onXYKinds(RBaseEnt& chart)
{
    if (isXYKind(chart.nObjectType))
        return at<Member>(chart);
    return static_cast<typename MemberOf<decltype(Member)>::Value*>(nullptr);
}

/// The range that is shown, or while zoom boxes are only reported the extent of the last box.
template <auto Shown, auto Box>
Field inZoomSet(RBaseEnt& chart)
{
    return static_cast<BaseGrph&>(chart).nZoomReportMode ? at<Box>(chart) : at<Shown>(chart);
}

// What lies elsewhere, or is worked out when a host asks.
Field debugSwitch(RBaseEnt& chart);
/// The host's own z values, which it reads again from then on.
Field ownZData(RBaseEnt& chart);
/// The same, or the counts of the histogram that the chart shows.
Field shownZData(RBaseEnt& chart);
/// 0 while the x values begin before the first date, whatever the host asks for.
Field dateModeInForce(RBaseEnt& chart);
Field lastKey(RBaseEnt& chart);
Field fitCoefficients(RBaseEnt& chart);
Field mousePosition(RBaseEnt& chart);
Field lastConversion(RBaseEnt& chart);
Field plotAreaInPixels(RBaseEnt& chart);
/// The circle of a polar graph, else the band of the working axis.
Field bandInPixels(RBaseEnt& chart);

} // namespace properties
