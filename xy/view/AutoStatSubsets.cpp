#include "resources/Texts.h"
#include "xy/core/AxisChoices.h"
#include "xy/view/GeneratedData.h"

#include "base/Debug.h"
#include "platform/app.h"
#include "xy/core/DataMatrix.h"
#include "xy/scaling/DataScaling.h"
#include "xy/view/ComputedSubsets.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numeric>
#include <string>
#include <vector>

namespace {

enum Code {
    FIRST_WHOLE = 1,
    LAST_WHOLE = 9,
    FIRST_PER_POINT = 51,
    LAST_PER_POINT = 60,
    ASCENDING = FIRST_ACCUMULATED,
    DESCENDING
};

/// One subset for each of them is all that a chart can have use for.
constexpr int MOST_CODES = 21;

bool isValid(int code)
{
    return (code >= FIRST_WHOLE && code <= LAST_WHOLE) ||
           (code >= FIRST_PER_POINT && code <= LAST_PER_POINT) || code == ASCENDING || code == DESCENDING;
}

/// Gathers values and answers their statistics in the order of the codes: sum, minimum, maximum, average,
/// then average plus and minus one to three standard deviations.
class Statistics {
public:
    void add(double value)
    {
        // Squares of values far from zero would not leave any digits for what they differ by.
        const double difference = value - m_mean;
        m_mean += difference / ++m_count;
        m_squares += difference * (value - m_mean);
        m_sum += value;
        m_min = std::min(m_min, value);
        m_max = std::max(m_max, value);
    }
    /// `cells` also counts those without a value, as if it were 0. NaN: there is nothing to tell.
    double answer(int which, double cells) const
    {
        if (which == 0)
            return m_sum;
        if (cells < 1 || m_min > m_max)
            return NAN;
        const double average = m_sum / cells;
        const double missing = cells - m_count;
        const double squares = m_squares + m_mean * m_mean * m_count * missing / cells;
        const double deviation = cells < 2 ? 0 : std::sqrt(squares / (cells - 1));
        switch (which) {
        case 1:
            return m_min;
        case 2:
            return m_max;
        default:
            return average + deviation * (which <= 6 ? which - 3 : 6 - which);
        }
    }

private:
    double m_count = 0;
    double m_mean = 0;
    /// Of the distances from the mean
    double m_squares = 0;
    double m_sum = 0;
    double m_min = INFINITY;
    double m_max = -INFINITY;
};

/// The values of a subset in the size that hosts give them.
class HostValues {
public:
    HostValues(const BaseGrph& chart, int subset)
        : m_data(chart), m_subset(subset), m_power(dataPowerOf(chart, false, subset))
    {}
    /// Nothing where the value is missing.
    std::optional<double> operator[](int point) const
    {
        const double value = m_data.y(m_subset, point);
        if (m_data.isMissingY(value))
            return std::nullopt;
        return dividedByPower(value, -m_power);
    }

private:
    const DataMatrix m_data;
    const int m_subset;
    const int m_power;
};

/// Those of each point, and of all data. Subsets for comparison and on the right axis have no part in them.
struct DataStatistics {
    explicit DataStatistics(const BaseGrph& c) : ofPoints(static_cast<std::size_t>(c.nPoints))
    {
        // What the chart shows may be older than its settings and data.
        SubsetGroups groups;
        groups.statisticCodes = c.statisticCodes;
        groupSubsets(c, groups);
        for (int s = 0; s < c.nSubsets; ++s) {
            if (groups.roleOf(s) != SubsetRole::Plain || isComputed(c, s))
                continue;
            ++subsets;
            const HostValues values(c, s);
            for (int p = 0; p < c.nPoints; ++p)
                if (const auto value = values[p]) {
                    ofPoints[static_cast<std::size_t>(p)].add(*value);
                    ofAll.add(*value);
                }
        }
    }
    /// The statistic of a code at each point
    std::vector<double> rowOf(int code) const
    {
        const double points = static_cast<double>(ofPoints.size());
        if (code <= LAST_WHOLE)
            return std::vector<double>(ofPoints.size(), ofAll.answer(code, subsets * points));
        std::vector<double> row;
        for (const Statistics& point : ofPoints)
            row.push_back(point.answer(code - FIRST_PER_POINT, subsets));
        return row;
    }

    std::vector<Statistics> ofPoints;
    Statistics ofAll;
    double subsets = 0;
};

/// How the total of a subset builds up, in percent of it.
std::vector<double> accumulated(const BaseGrph& c, int subset)
{
    const HostValues values(c, subset);
    std::vector<double> row;
    double sum = 0;
    for (int p = 0; p < c.nPoints; ++p)
        row.push_back(sum += values[p].value_or(0));
    for (double& share : row)
        share = sum == 0 ? 0 : share * 100 / sum;
    return row;
}

/// Where the host's y values are.
struct YData {
    const BaseGrph& c;
    GraphSettings& graph;
    EntitySettings& common;

    void store(int cell, double value) const
    {
        if (c.nYDataDouble)
            graph.daYData.SetAtSafe(cell, value);
        else
            common.faYData.SetAtSafe(cell, static_cast<float>(value));
    }
    void storeRow(int subset, const std::vector<double>& row) const
    {
        const DataMatrix data(c);
        const int power = dataPowerOf(c, false, subset);
        for (int p = 0; p < c.nPoints; ++p) {
            const double value = row[static_cast<std::size_t>(p)];
            store(data.cell(subset, p), std::isfinite(value) ? dividedByPower(value, power) : c.dYNullValue);
        }
    }
    /// By their values in that subset, with their names
    void sortPoints(int subset, bool descending) const
    {
        const DataMatrix data(c);
        std::vector<double> values(static_cast<std::size_t>(c.nPoints));
        for (int p = 0; p < c.nPoints; ++p)
            values[static_cast<std::size_t>(p)] = data.y(subset, p);
        std::vector<std::size_t> order(values.size());
        std::iota(order.begin(), order.end(), std::size_t{0});
        // What is no number has no place of its own: it goes below all others.
        const auto less = [&](std::size_t a, std::size_t b) {
            return std::isnan(values[a]) ? !std::isnan(values[b]) : values[a] < values[b];
        };
        std::stable_sort(order.begin(), order.end(),
            [&](std::size_t a, std::size_t b) { return descending ? less(b, a) : less(a, b); });

        std::vector<std::string> labels;
        for (const std::size_t from : order)
            labels.push_back(c.szaPointLabels.GetLabel(static_cast<int>(from)));
        for (int p = 0; p < c.nPoints; ++p) {
            const auto to = static_cast<std::size_t>(p);
            store(subset * c.nPoints + p, values[order[to]]);
            common.szaPointLabels.SetAtGrow(p, labels[to]);
        }
    }
};

/// Appends computed subsets to a chart whose cells lie subset by subset and whose x axis counts points.
class SubsetAppender {
public:
    SubsetAppender(const BaseGrph& chart, GraphSettings& graph, EntitySettings& common,
        AxisSettings& firstAxis, NCUIntArray& codes)
        : c(chart),
          m_graph(graph),
          m_common(common),
          m_axis(firstAxis),
          m_codes(codes),
          m_original(chart.nSubsets)
    {}

    void appendStatistic(int code, const DataStatistics& data)
    {
        // The names of both sorts take turns.
        append(code, data.rowOf(code),
            LoadString(code <= LAST_WHOLE ? Text::MinOfAll + 2 * (code - FIRST_WHOLE)
                                          : Text::SumPerPoint + 2 * (code - FIRST_PER_POINT)));
        ++m_axis.nComparisonSubsets;
    }

    /// Sorts every original subset, its points with it, and appends how its total builds up.
    void appendAccumulated(int code)
    {
        for (int s = 0; s < m_original; ++s) {
            YData{c, m_graph, m_common}.sortPoints(s, code == DESCENDING);
            append(code, accumulated(c, s),
                "* " + c.szaSubsetLabels.GetLabel(s) + LoadString(Text::AccumulatedPercent));
        }
        m_axis.nRightYSubsets += m_original;
        m_axis.szRightYAxisTitle = LoadString(Text::AccumulatedAxisTitle);
        m_axis.nRightYManualLimits = FixedLimits::Both;
        m_axis.dRightYManualMin = 0;
        m_axis.dRightYManualMax = 103;
    }

private:
    void append(int code, const std::vector<double>& row, const std::string& label)
    {
        const std::int64_t first = static_cast<std::int64_t>(c.nSubsets) * c.nPoints;
        if (first + c.nPoints > static_cast<std::int64_t>(MAX_ARRAY_BYTES / sizeof(double)))
            throw CMemoryException();
        const int end = static_cast<int>(first) + c.nPoints;
        c.nYDataDouble ? m_graph.daYData.SetSize(end) : m_common.faYData.SetSize(end);
        YData{c, m_graph, m_common}.storeRow(c.nSubsets, row);
        m_codes.SetAtGrow(c.nSubsets, code);
        m_common.szaSubsetLabels.SetAtGrow(c.nSubsets, label);
        ++m_common.nSubsets;
        ++m_graph.naSubsetsPerAxis[0];
    }

    const BaseGrph& c;
    GraphSettings& m_graph;
    EntitySettings& m_common;
    AxisSettings& m_axis;
    NCUIntArray& m_codes;
    const int m_original;
};

} // namespace

void renewStatistics(const BaseGrph& chart, GraphSettings& graph, EntitySettings& common)
{
    if (chart.statisticCodes.IsEmpty())
        return;
    const DataStatistics statistics(chart);
    int accumulatedBefore = 0;
    for (int s = 0; s < chart.nSubsets; ++s)
        if (const int code = chart.statisticCodes.GetAtSafe(s); code != 0)
            YData{chart, graph, common}.storeRow(
                s, code < ASCENDING ? statistics.rowOf(code) : accumulated(chart, accumulatedBefore++));
}

void appendStatistics(const BaseGrph& chart, GraphSettings& graph, EntitySettings& common,
    AxisSettings& firstAxis, SubsetGroups& groups)
{
    AppendedStatistics& appended = groups.statistics;
    const NCUIntArray& present = groups.statisticCodes;
    const auto isThere = [&](int code) {
        return appended.hasNewCells &&
               (code < ASCENDING ? present.Contains(code)
                                 : present.Contains(ASCENDING) || present.Contains(DESCENDING));
    };
    // Those that are there already hold for the new values, too.
    for (const int code : graph.naAutoStatSubsets)
        if ((code == ASCENDING || code == DESCENDING) && isThere(code) && chart.m_bPointXAxis)
            for (int s = 0; s < hostSubsets(present, chart.nSubsets); ++s)
                YData{chart, graph, common}.sortPoints(s, code == DESCENDING);
    if (appended.hasNewCells)
        renewStatistics(chart, graph, common);
    NCUIntArray codes;
    for (const int code : graph.naAutoStatSubsets)
        if (!isValid(code))
            debugMessage(DebugMessage::InvalidStatisticCode);
        else if (codes.GetSize() < MOST_CODES && !isThere(code))
            codes.Add(code);
    graph.naAutoStatSubsets = codes;
    if (codes.IsEmpty() || !chart.m_bPointXAxis)
        return;

    if (appended.subsets == 0)
        keepSettings(appended, common, firstAxis);

    CLabelArray& labels = common.szaSubsetLabels;
    labels.szDefaultSubsetPrefix = "Subset ";
    for (int s = labels.GetSize(); s < common.nSubsets; ++s)
        labels.Add(labels.GetLabel(s));
    labels.SetSize(common.nSubsets);

    const DataStatistics statistics(chart);
    SubsetAppender subsets(chart, graph, common, firstAxis, groups.statisticCodes);
    for (const int code : codes) {
        if (code >= ASCENDING) {
            subsets.appendAccumulated(code);
            break;
        }
        subsets.appendStatistic(code, statistics);
    }
    appended.subsets = common.nSubsets;
    appended.hasNewData = appended.hasNewCells = appended.hasNewCount = appended.hasSameCount = false;
    // The subsets are data now; the next reinitialisation must not append them again.
    graph.naAutoStatSubsets.RemoveAll();
}
