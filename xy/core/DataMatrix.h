#pragma once

#include "xy/core/BaseGrph.h"

#include <cmath>
#include <cstddef>
#include <span>

/// The values of one subset, point by point, in the precision they are stored in. Points whose cells were
/// never filled lie behind `count`; they read as 0.
template <class Value>
struct DataRow {
    const Value* first = nullptr;
    std::size_t stride = 1;
    int count = 0;

    double operator[](int point) const
    {
        return point < count ? static_cast<double>(first[static_cast<std::size_t>(point) * stride]) : 0.0;
    }
    /// All stored values at once, for loops that the compiler can vectorise; empty when they lie apart.
    std::span<const Value> together() const
    {
        return stride == 1 ? std::span<const Value>(first, static_cast<std::size_t>(count))
                           : std::span<const Value>();
    }
};

/// One array of a chart as a matrix of subsets and points.
class DataCells {
public:
    DataCells() = default;
    DataCells(std::span<const float> floats, std::span<const double> doubles, bool useDoubles, int points,
        std::size_t subsetStride, std::size_t pointStride)
        : m_floats(useDoubles ? nullptr : floats.data()),
          m_doubles(doubles.data()),
          m_size(useDoubles ? doubles.size() : floats.size()),
          m_subsetStride(subsetStride),
          m_pointStride(pointStride),
          m_points(points)
    {}

    double operator()(int subset, int point) const
    {
        const std::size_t cell = static_cast<std::size_t>(subset) * m_subsetStride +
                                 static_cast<std::size_t>(point) * m_pointStride;
        if (cell >= m_size)
            return 0;
        return m_floats ? static_cast<double>(m_floats[cell]) : m_doubles[cell];
    }

    /// Calls `visit` with the subset's DataRow<float> or DataRow<double>.
    template <class Visitor>
    decltype(auto) withRow(int subset, Visitor&& visit) const
    {
        const std::size_t first = static_cast<std::size_t>(subset) * m_subsetStride;
        const std::size_t cells = first < m_size ? m_size - first : 0;
        const std::size_t stored = m_pointStride == 1 ? cells : (cells + m_pointStride - 1) / m_pointStride;
        const int count = stored < static_cast<std::size_t>(m_points) ? static_cast<int>(stored) : m_points;
        if (m_floats)
            return visit(DataRow<float>{count ? m_floats + first : nullptr, m_pointStride, count});
        return visit(DataRow<double>{count ? m_doubles + first : nullptr, m_pointStride, count});
    }

private:
    const float* m_floats = nullptr;
    const double* m_doubles = nullptr;
    std::size_t m_size = 0;
    std::size_t m_subsetStride = 1;
    std::size_t m_pointStride = 1;
    int m_points = 0;
};

/// The data of an x/y chart as everybody reads them: cell order, precision and the rules for x of each kind
/// are settled once, a value then costs an index and a test. Make one for each job; it holds until the
/// chart's arrays or counts change.
class DataMatrix {
public:
    explicit DataMatrix(const BaseGrph& chart)
        : subsets(chart.nSubsets),
          points(chart.nPoints),
          xNull(asStored(chart.dXNullValue, chart.nXDataDouble != 0)),
          yNull(asStored(chart.dYNullValue, chart.nYDataDouble != 0)),
          zNull(asStored(chart.dYNullValue, false)),
          pointNumbers(chart.m_bPointXAxis != 0),
          m_subsetStride(chart.nSubsetMajor ? stride(points) : 1),
          m_pointStride(chart.nSubsetMajor ? 1 : stride(subsets))
    {
        // A category graph keeps one x value for each point: the dates of its labels.
        const bool category = chart.nObjectType == DVOT_GRAPH;
        const bool refined = category && !chart.nXDataDouble && !chart.m_exactDates.empty() &&
                             chart.m_exactDates.size() == chart.faXData.values().size();
        storedX = DataCells(chart.faXData.values(),
            refined ? std::span<const double>(chart.m_exactDates) : chart.daXData.values(),
            refined || chart.nXDataDouble, points, category ? 0 : m_subsetStride,
            category ? 1 : m_pointStride);
        storedY = DataCells(chart.faYData.values(), chart.daYData.values(), chart.nYDataDouble != 0, points,
            m_subsetStride, m_pointStride);
        storedZ = DataCells(chart.faZData.values(), {}, false, points, m_subsetStride, m_pointStride);
    }

    /// Where the value is drawn along the x axis: the point's number, from 1, when x only counts points.
    double x(int subset, int point) const { return pointNumbers ? point + 1.0 : storedX(subset, point); }
    double y(int subset, int point) const { return storedY(subset, point); }
    double z(int subset, int point) const { return storedZ(subset, point); }

    // Missing: the null value, and what is no finite number. Z goes by the null value of y.
    bool isMissingX(double value) const { return value == xNull || !std::isfinite(value); }
    bool isMissingY(double value) const { return value == yNull || !std::isfinite(value); }
    bool isMissingZ(double value) const { return value == zNull || !std::isfinite(value); }
    /// The point cannot be drawn: its x or its y is missing.
    bool isMissing(int subset, int point) const
    {
        return isMissingY(y(subset, point)) || (!pointNumbers && isMissingX(storedX(subset, point)));
    }

    /// Index into the lists that have an entry for each data cell.
    int cell(int subset, int point) const
    {
        return static_cast<int>(static_cast<std::size_t>(subset) * m_subsetStride +
                                static_cast<std::size_t>(point) * m_pointStride);
    }

    const int subsets;
    const int points;
    const double xNull;
    const double yNull;
    const double zNull;
    /// X positions are point numbers; storedX may still hold the dates of a category graph.
    const bool pointNumbers;
    /// The arrays themselves, for loops over whole subsets.
    DataCells storedX, storedY, storedZ;

private:
    static std::size_t stride(int count) { return count > 0 ? static_cast<std::size_t>(count) : 1; }

    std::size_t m_subsetStride;
    std::size_t m_pointStride;
};
