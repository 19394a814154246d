#include "xy/plot/CoveredStacks.h"

#include "xy/scaling/StackedSums.h"

#include <algorithm>
#include <cmath>

void CoveredStacks::readShares()
{
    const DataMatrix data(m_chart);
    m_shares.reserve(static_cast<std::size_t>(m_count) * m_series.size());
    m_missing.reserve(static_cast<std::size_t>(m_count));
    for (int place = 0; place < m_count; ++place) {
        const int point = m_chart.visiblePoints[place];
        std::size_t missing = 0;
        double sum = 0;
        for (const Series& series : m_series) {
            const double y = data.y(series.subset, point);
            const double share = data.isMissingY(y) ? 0 : shareOfStack(m_chart, point, y);
            missing += data.isMissingY(y);
            sum += std::abs(share);
            m_shares.push_back(static_cast<float>(share));
        }
        m_missing.push_back(sum > 0 ? missing : m_series.size());
    }
}

void CoveredStacks::findOutlier(int first, int end)
{
    if (m_shares.empty())
        readShares();
    // Two in a column tell nothing of each other.
    const int from = std::max(first - (end - first), 0);
    const int to = std::min(end + (end - first), m_count);
    // Where values are missing, the others have their shares.
    const std::size_t fewest = *std::min_element(m_missing.begin() + first, m_missing.begin() + end);
    const auto isWhole = [&](int place) { return m_missing[static_cast<std::size_t>(place)] <= fewest; };
    std::vector<float> distances(static_cast<std::size_t>(end - first));
    for (std::size_t i = 0; i < m_series.size(); ++i) {
        const auto shareAt = [&](int place) {
            return m_shares[static_cast<std::size_t>(place) * m_series.size() + i];
        };
        float sum = 0, count = 0;
        for (int place = from; place < to; ++place)
            if (isWhole(place)) {
                sum += shareAt(place);
                ++count;
            }
        for (int place = first; place < end; ++place)
            if (isWhole(place))
                distances[static_cast<std::size_t>(place - first)] += std::abs(shareAt(place) - sum / count);
    }
    constexpr float LEAST = 2;
    const auto [nearest, farthest] = std::ranges::minmax_element(distances);
    if (*farthest <= *nearest + LEAST)
        return;
    m_areCovered.resize(static_cast<std::size_t>(m_count));
    for (int place = first; place < end; ++place)
        m_areCovered[static_cast<std::size_t>(place)] = place - first != farthest - distances.begin();
}
