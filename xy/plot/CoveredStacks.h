#pragma once

#include "xy/plot/Series.h"

#include <vector>

/// Stacks of shares all have the same height: of those in one pixel column only one is seen. Tells, place by
/// place, which of them have to make room for one whose shares stand out from those around it. Empty where
/// none do.
class CoveredStacks {
public:
    /// `columnOf` answers the pixel column of a place in view.
    template <class ColumnOf>
    CoveredStacks(const BaseGrph& chart, const std::vector<Series>& series, ColumnOf columnOf)
        : m_chart(chart), m_series(series), m_count(chart.visiblePoints.GetSize())
    {
        for (int first = 0, end; first < m_count; first = end) {
            const int column = columnOf(first);
            end = first + 1;
            while (end < m_count && columnOf(end) == column)
                ++end;
            if (end - first > 1)
                findOutlier(first, end);
        }
    }

    bool operator[](int place) const
    {
        return !m_areCovered.empty() && m_areCovered[static_cast<std::size_t>(place)];
    }

private:
    void findOutlier(int first, int end);
    void readShares();

    const BaseGrph& m_chart;
    const std::vector<Series>& m_series;
    const int m_count;
    /// Of all subsets, place by place, and how many of them have no value there
    std::vector<float> m_shares;
    std::vector<std::size_t> m_missing;
    std::vector<bool> m_areCovered;
};
