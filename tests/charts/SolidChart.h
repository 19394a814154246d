/*
 * Makes a 3-D graph from a height function and draws it at a given size. The caller can change
 * properties of the chart between solidChart and drawn, which prepares it anew each time.
 */
#pragma once

#include "DrawnChart.h"
#include "kinds/graph3d/SGraph3D.h"

#include <functional>
#include <memory>

/// A 3-D graph whose heights are a function of the subset and the point, each from 0.
inline std::shared_ptr<SGraph3D> solidChart(
    int subsets, int points, const std::function<double(int subset, int point)>& height)
{
    auto chart = std::make_shared<SGraph3D>();
    chart->InitDefaults();
    chart->szMainTitle = chart->szSubTitle = "";
    chart->nAzimuthShown = 0;
    chart->nSubsets = subsets;
    chart->nPoints = points;
    // The arrays are emptied first, so that the values are not added behind others.
    for (NCFloatArray* data : {&chart->faXData, &chart->faYData, &chart->faZData})
        data->RemoveAll();
    // Runs subset by subset: two subsets of three points give x = 0 1 2 0 1 2 and z = 0 0 0 1 1 1,
    // with the heights as y.
    for (int subset = 0; subset < subsets; ++subset)
        for (int point = 0; point < points; ++point) {
            chart->faXData.Add(static_cast<float>(point));
            chart->faYData.Add(static_cast<float>(height(subset, point)));
            chart->faZData.Add(static_cast<float>(subset));
        }
    return chart;
}

inline Pixels drawn(SGraph3D& chart, int width, int height)
{
    chart.Reinitialize();
    chart.ResetImage(width, height);
    return Pixels(chart);
}
