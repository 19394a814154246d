#pragma once

#include "platform/numbers.h"

#include <string>
#include <vector>

class SGraph3D;

/// The heights at which the colors of a contour change. There is one at least, and 1026 at most.
class ContourLevels {
public:
    explicit ContourLevels(const SGraph3D& chart);

    int count() const { return m_count; }
    /// Those that the legend names: where they stand at whole steps, it goes on to the one above all heights.
    int namedCount() const { return m_namedCount; }
    double operator[](int band) const { return m_first + band * m_step; }
    /// Of the heights from that level on; the last ones of many may be black.
    COLORREF color(int band) const;
    /// The level as the axis would write it
    std::string text(int band) const;
    /// The highest level that is not above; -1 below the first one.
    int bandOf(double height) const;
    /// The level itself for heights that miss it by rounding.
    double snapped(double height) const;

private:
    /// The part of a step by which the height is farther from 0 than a whole one.
    double beyondStep(double height) const;

    const SGraph3D& m_chart;
    double m_first = 0;
    double m_step = 1;
    int m_count = 1;
    int m_namedCount = 1;
};
