#pragma once

#include "xy/core/BaseGrph.h"

#include <array>

/// Divides the plotting area into one band for each y axis, or for each group of them, and gives the tables
/// and legends of the bands their places.
class AxisBands {
public:
    AxisBands(BaseGrph& chart, const std::array<int, MAX_AXES>& legendHeights)
        : m_chart(chart), m_legendHeights(legendHeights)
    {}
    void place();

private:
    void placeBand(int band, RECT rect);
    void makeRoomForLegend(int band, RECT& rect);

    BaseGrph& m_chart;
    const std::array<int, MAX_AXES>& m_legendHeights;
};
