#include "resources/Texts.h"
#include "xy/view/GeneratedData.h"

#include "base/Debug.h"
#include "platform/app.h"
#include "xy/core/DataMatrix.h"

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
    ASCENDING = 90,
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

/// Those of each point, and of all data. Subsets for comparison and on the right axis have no part in them.
struct DataStatistics {
    explicit DataStatistics(const BaseGrph& c) : ofPoints(static_cast<std::size_t>(c.nPoints))
    {
        const DataMatrix data(c);
        for (int s = 0; s < c.nSubsets; ++s) {
            if (c.roleOf(s) != SubsetRole::Plain)
                continue;
            ++subsets;
            for (int p = 0; p < c.nPoints; ++p)
                if (const double value = data.y(s, p); !data.isMissingY(value)) {
                    ofPoints[static_cast<std::size_t>(p)].add(value);
                    ofAll.add(value);
                }
        }
    }
    std::vector<Statistics> ofPoints;
    Statistics ofAll;
    double subsets = 0;
};

/// Appends computed subsets to a chart whose cells lie subset by subset and whose x axis counts points.
class SubsetAppender {
public:
    SubsetAppender(const BaseGrph& chart, GraphSettings& graph, EntitySettings& common,
        AxisSettings& firstAxis, NCUIntArray& comparisons)
        : c(chart),
          m_graph(graph),
          m_common(common),
          m_axis(firstAxis),
          m_comparisons(comparisons),
          m_original(chart.nSubsets)
    {}

    void appendStatistic(int code, const DataStatistics& data)
    {
        const bool wholeData = code <= LAST_WHOLE;
        const int which = wholeData ? code : code - FIRST_PER_POINT;
        std::vector<double> row(
            data.ofPoints.size(), wholeData ? data.ofAll.answer(which, data.subsets * c.nPoints) : 0);
        if (!wholeData)
            std::ranges::transform(data.ofPoints, row.begin(),
                [&](const Statistics& point) { return point.answer(which, data.subsets); });
        m_comparisons.Add(c.nSubsets);
        // The names of both sorts take turns.
        append(row, LoadString(wholeData ? Text::MinOfAll + 2 * (code - FIRST_WHOLE)
                                         : Text::SumPerPoint + 2 * (code - FIRST_PER_POINT)));
        ++m_axis.nComparisonSubsets;
    }

    /// Sorts every original subset, its points with it, and appends how its total builds up.
    void appendAccumulated(bool descending)
    {
        for (int s = 0; s < m_original; ++s) {
            sortPoints(s, descending);
            const DataMatrix data(c);
            const auto valueAt = [&](int p) { return data.isMissingY(data.y(s, p)) ? 0 : data.y(s, p); };
            double total = 0;
            for (int p = 0; p < c.nPoints; ++p)
                total += valueAt(p);
            std::vector<double> row(static_cast<std::size_t>(c.nPoints));
            double sum = 0;
            for (int p = 0; p < c.nPoints; ++p) {
                sum += valueAt(p);
                row[static_cast<std::size_t>(p)] = total == 0 ? 0 : sum * 100 / total;
            }
            append(row, "* " + c.szaSubsetLabels.GetLabel(s) + LoadString(Text::AccumulatedPercent));
        }
        m_axis.nRightYSubsets += m_original;
        m_axis.szRightYAxisTitle = LoadString(Text::AccumulatedAxisTitle);
        m_axis.nRightYManualLimits = 3;
        m_axis.dRightYManualMin = 0;
        m_axis.dRightYManualMax = 103;
    }

private:
    void append(const std::vector<double>& row, const std::string& label)
    {
        const std::int64_t first = static_cast<std::int64_t>(c.nSubsets) * c.nPoints;
        if (first + c.nPoints > static_cast<std::int64_t>(MAX_ARRAY_BYTES / sizeof(double)))
            throw CMemoryException();
        const int end = static_cast<int>(first) + c.nPoints;
        c.nYDataDouble ? m_graph.daYData.SetSize(end) : m_common.faYData.SetSize(end);
        for (int p = 0; p < c.nPoints; ++p) {
            const double value = row[static_cast<std::size_t>(p)];
            store(static_cast<int>(first) + p, std::isfinite(value) ? value : c.dYNullValue);
        }
        m_common.szaSubsetLabels.SetAtGrow(c.nSubsets, label);
        ++m_common.nSubsets;
        ++m_graph.naSubsetsPerAxis[0];
    }

    void store(int cell, double value)
    {
        if (c.nYDataDouble)
            m_graph.daYData[cell] = value;
        else
            m_common.faYData[cell] = static_cast<float>(value);
    }

    void sortPoints(int subset, bool descending)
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
            m_common.szaPointLabels.SetAtGrow(p, labels[to]);
        }
    }

    const BaseGrph& c;
    GraphSettings& m_graph;
    EntitySettings& m_common;
    AxisSettings& m_axis;
    NCUIntArray& m_comparisons;
    const int m_original;
};

/// Calls `visit` with each setting that statistics change, and with the place for what it was before.
template <class Visitor>
void visitChanged(AppendedStatistics& before, EntitySettings& common, AxisSettings& firstAxis, Visitor visit)
{
    visit(before.subsetLabels, common.szaSubsetLabels);
    visit(before.pointLabels, common.szaPointLabels);
    visit(before.comparisonSubsets, firstAxis.nComparisonSubsets);
    visit(before.rightYSubsets, firstAxis.nRightYSubsets);
    visit(before.rightYLimits, firstAxis.nRightYManualLimits);
    visit(before.rightYMin, firstAxis.dRightYManualMin);
    visit(before.rightYMax, firstAxis.dRightYManualMax);
    visit(before.rightYTitle, firstAxis.szRightYAxisTitle);
}

} // namespace

void forgetStatistics(
    const BaseGrph& chart, EntitySettings& common, AxisSettings& firstAxis, SubsetGroups& groups)
{
    AppendedStatistics& appended = groups.statistics;
    const bool isOutdated =
        appended.hasNewData && (appended.hasNewCount || !chart.naAutoStatSubsets.IsEmpty());
    if (!isOutdated && chart.nSubsets >= appended.subsets)
        return;
    visitChanged(appended, common, firstAxis, [](const auto& before, auto& setting) {
        if (before)
            setting = *before;
    });
    appended = {};
    groups.appendedComparisons.RemoveAll();
}

void appendStatistics(const BaseGrph& chart, GraphSettings& graph, EntitySettings& common,
    AxisSettings& firstAxis, SubsetGroups& groups)
{
    AppendedStatistics& appended = groups.statistics;
    NCUIntArray codes;
    for (const int code : graph.naAutoStatSubsets)
        if (!isValid(code))
            debugMessage(DebugMessage::InvalidStatisticCode);
        else if (codes.GetSize() < MOST_CODES)
            codes.Add(code);
    graph.naAutoStatSubsets = codes;
    if (codes.IsEmpty() || !chart.m_bPointXAxis)
        return;

    if (appended.subsets == 0)
        visitChanged(
            appended, common, firstAxis, [](auto& before, const auto& setting) { before = setting; });

    CLabelArray& labels = common.szaSubsetLabels;
    labels.szDefaultSubsetPrefix = "Subset ";
    for (int s = labels.GetSize(); s < common.nSubsets; ++s)
        labels.Add(labels.GetLabel(s));
    labels.SetSize(common.nSubsets);

    const DataStatistics statistics(chart);
    SubsetAppender subsets(chart, graph, common, firstAxis, groups.appendedComparisons);
    for (const int code : codes) {
        if (code >= ASCENDING) {
            subsets.appendAccumulated(code == DESCENDING);
            break;
        }
        subsets.appendStatistic(code, statistics);
    }
    appended.subsets = common.nSubsets;
    appended.hasNewData = appended.hasNewCount = false;
    // The subsets are data now; the next reinitialisation must not append them again.
    graph.naAutoStatSubsets.RemoveAll();
}
