#pragma once

#include "xy/core/BaseGrph.h"

#include <array>

/// Divides the plotting area into one band for each y axis, or for each group of them, and gives the tables
/// and legends of the bands their places.
class AxisBands {
public:
    AxisBands(const BaseGrph& chart, const std::array<int, MAX_AXES>& legendHeights, XYLayoutState& layout,
        ChartTables& tables)
        : m_chart(chart), m_legendHeights(legendHeights), m_layout(layout), m_tables(tables)
    {}
    void place();

private:
    void placeBand(int band, RECT rect);
    void makeRoomForLegend(int band, RECT& rect, int axesAbove);
    void findGaps();

    const BaseGrph& m_chart;
    const std::array<int, MAX_AXES>& m_legendHeights;
    XYLayoutState& m_layout;
    ChartTables& m_tables;
};
