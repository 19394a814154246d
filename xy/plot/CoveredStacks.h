#pragma once

#include "xy/plot/Series.h"

#include <span>
#include <vector>

/// Stacks of shares all have the same height: of those in one pixel column only one is seen. Tells, place by
/// place, which of them have to make room for it. As in all that is dense, what stands out can be seen, and
/// the rest has its share of the picture: a column shows the place that is like none around it, else one by
/// turns.
class CoveredStacks {
public:
    /// `columnOf` answers the pixel column of a place in view.
    template <class ColumnOf>
    CoveredStacks(const BaseGrph& chart, const std::vector<Series>& series, ColumnOf columnOf)
        : m_chart(chart), m_series(series), m_count(chart.visiblePoints.GetSize())
    {
        for (int place = 0, last = 0; place < m_count; ++place)
            if (const int column = columnOf(place); place == 0 || column != last) {
                m_columns.push_back(place);
                last = column;
            }
        if (static_cast<int>(m_columns.size()) < m_count)
            choose();
    }

    bool operator[](int place) const
    {
        return !m_areCovered.empty() && m_areCovered[static_cast<std::size_t>(place)];
    }

private:
    /// A place whose shares are like none that are seen near it, and how far they are from the nearest
    struct Outlier {
        int place = 0;
        float distance = 0;
    };

    void choose();
    void readShares();
    int endOf(std::size_t column) const
    {
        return column + 1 < m_columns.size() ? m_columns[column + 1] : m_count;
    }
    /// One of the places in a column, each as often as any other.
    int sampleOf(std::size_t column) const;
    const float* sharesAt(int place) const
    {
        return m_shares.data() + static_cast<std::size_t>(place) * m_series.size();
    }
    float distance(int place, int other) const;
    /// From the nearest that are seen, or less than that where they are as near as `least`.
    float distanceFrom(std::span<const int> seen, int place, float least) const;
    /// In each column, when these places are seen otherwise.
    std::vector<Outlier> findOutliers(const std::vector<int>& samples) const;
    template <class IsUsual>
    Outlier outlierIn(std::size_t column, std::span<const int> seen, const IsUsual& isUsual) const;
    /// Whether the outlier of a column is to be seen, when the last one that is lies in an earlier column.
    static bool standsOut(const std::vector<Outlier>& outliers, std::size_t column, std::size_t last);

    const BaseGrph& m_chart;
    const std::vector<Series>& m_series;
    const int m_count;
    /// The first place of each
    std::vector<int> m_columns;
    /// Of all subsets, place by place, and how many of them have no value there
    std::vector<float> m_shares;
    std::vector<std::size_t> m_missing;
    std::vector<bool> m_areCovered;
};
