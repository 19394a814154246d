#include "xy/plot/CoveredStacks.h"

#include "xy/plot/Turns.h"
#include "xy/scaling/StackedSums.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <ranges>

namespace {

// `compare --only shares` counts values that nobody sees. It and the tests named here notice other numbers.

/// Pixel columns on each side that an outlier is compared with. Among fewer, chance has common values miss or
/// rare ones there (shares); more take time.
constexpr std::size_t AROUND = 32;
/// So many columns side by side are compared with the same ones, to save time. With more, those at the ends
/// have only strangers around them (shares).
constexpr std::size_t TOGETHER = 8;
/// So many outliers among them are all seen; fewer, and they would hide each other
/// (Stacks.OfSharesShowWhatStandsOutAmongMorePointsThanPixels). Of more only the greatest among its neighbors
/// is: they have a share of the width already, or are no more than noise, which would take all of it
/// (Stacks.OfSharesShowWhatManyPointsHaveOnTheirPartOfTheWidth).
constexpr int FEW = 4;
/// So many like it make a place common. One may be seen by chance, and tells nothing of the next
/// (Stacks.OfSharesShowWhatStandsOutAmongMorePointsThanPixels); with more, common ones pass for outliers and
/// hide the true ones (shares).
constexpr std::size_t SOME = 3;
/// In percents of the stack, added up over the subsets: what is less moves an edge by a hundredth of the
/// height. It only saves the trouble.
constexpr float LEAST_DISTANCE = 2;
/// In percents, too. Sums close to 0 have shares without end, which must still be counted; all of these lie
/// outside of the picture.
constexpr double MOST_SHARE = 1e6;

/// The shares that one subset has in some of the places that are seen, by and large.
class UsualShares {
public:
    template <class ShareAt>
    UsualShares(std::span<const int> seen, ShareAt shareAt)
    {
        const auto [low, high] = std::ranges::minmax(seen | std::views::transform(shareAt));
        m_low = low;
        m_steps = STEPS / std::max(high - low, LEAST_SPAN);
        std::array<unsigned, STEPS + 3> counts{};
        for (const int place : seen)
            ++counts[stepOf(shareAt(place)) + 1];
        for (std::size_t step = 0; step <= STEPS; ++step)
            m_are[step] = counts[step] + counts[step + 1] + counts[step + 2] >= SOME;
    }

    bool hold(float share) const
    {
        const float step = (share - m_low) * m_steps;
        return step >= 0 && step <= STEPS && m_are[static_cast<std::size_t>(step)];
    }

private:
    /// Coarser ones would lump outliers together with others (shares).
    static constexpr std::size_t STEPS = 32;
    /// Finer ones would part what looks the same.
    static constexpr float LEAST_SPAN = STEPS * LEAST_DISTANCE / 4;

    std::size_t stepOf(float share) const { return static_cast<std::size_t>((share - m_low) * m_steps); }

    float m_low;
    float m_steps;
    std::array<bool, STEPS + 1> m_are;
};

/// The part of a list that lies around one of its entries.
template <class T>
std::span<const T> around(const std::vector<T>& list, std::size_t middle, std::size_t distance)
{
    const std::size_t first = std::min(middle - std::min(middle, distance), list.size());
    return std::span(list).subspan(first, std::min(middle + distance + 1, list.size()) - first);
}

} // namespace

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
            // Sums of either sign can be close to 0, or no numbers.
            m_shares.push_back(static_cast<float>(std::abs(share) < MOST_SHARE ? share : MOST_SHARE));
        }
        m_missing.push_back(sum > 0 ? missing : m_series.size());
    }
}

float CoveredStacks::distance(int place, int other) const
{
    const float* shares = sharesAt(place);
    const float* others = sharesAt(other);
    float sum = 0;
    for (std::size_t i = 0; i < m_series.size(); ++i)
        sum += std::abs(shares[i] - others[i]);
    return sum;
}

int CoveredStacks::sampleOf(std::size_t column) const
{
    const int first = m_columns[column];
    const int count = endOf(column) - first;
    // Even steps could fall into the rhythm of weeks.
    const int start = static_cast<int>(count * goldenSection(static_cast<int>(column * column)));
    // Where there is nothing, the next one is seen.
    for (int i = 0; i < count; ++i)
        if (const int place = first + (start + i) % count;
            m_missing[static_cast<std::size_t>(place)] < m_series.size())
            return place;
    return first;
}

float CoveredStacks::distanceFrom(std::span<const int> seen, int place, float least) const
{
    std::array<float, SOME> nearest;
    nearest.fill(INFINITY);
    for (std::size_t i = 0; i < seen.size() && nearest.back() > least; ++i)
        if (const float next = distance(place, seen[i]); next < nearest.back()) {
            nearest.back() = next;
            std::ranges::sort(nearest);
        }
    return nearest.back();
}

template <class IsUsual>
CoveredStacks::Outlier CoveredStacks::outlierIn(
    std::size_t column, std::span<const int> seen, const IsUsual& isUsual) const
{
    const int first = m_columns[column];
    const int end = endOf(column);
    if (end - first == 1)
        return {};
    // Where values are missing, the others have their shares.
    const std::size_t fewest = *std::min_element(m_missing.begin() + first, m_missing.begin() + end);
    Outlier found{first, LEAST_DISTANCE};
    for (int place = first; place < end; ++place)
        if (m_missing[static_cast<std::size_t>(place)] <= fewest && !isUsual(place))
            if (const float distance = distanceFrom(seen, place, found.distance); distance > found.distance)
                found = {place, distance};
    return found.distance > LEAST_DISTANCE ? found : Outlier{};
}

std::vector<CoveredStacks::Outlier> CoveredStacks::findOutliers(const std::vector<int>& samples) const
{
    std::vector<Outlier> outliers;
    for (std::size_t column = 0; column < m_columns.size();) {
        const std::span<const int> seen = around(samples, column + TOGETHER / 2, AROUND);
        std::vector<UsualShares> usual;
        for (std::size_t i = 0; i < m_series.size(); ++i)
            usual.emplace_back(seen, [&](int place) { return sharesAt(place)[i]; });
        const auto isUsual = [&](int place) {
            const float* shares = sharesAt(place);
            return std::ranges::all_of(usual, [&](const UsualShares& of) { return of.hold(*shares++); });
        };
        for (const std::size_t end = std::min(column + TOGETHER, m_columns.size()); column < end; ++column)
            outliers.push_back(outlierIn(column, seen, isUsual));
    }
    return outliers;
}

void CoveredStacks::choose()
{
    readShares();
    std::vector<int> samples;
    for (std::size_t column = 0; column < m_columns.size(); ++column)
        samples.push_back(sampleOf(column));
    const std::vector<Outlier> outliers = findOutliers(samples);
    m_areCovered.assign(static_cast<std::size_t>(m_count), true);
    std::size_t last = 0; // that was chosen for its outlier
    for (std::size_t column = 0; column < m_columns.size(); ++column) {
        const bool isOutlier = standsOut(outliers, column, last);
        const int seen = isOutlier ? outliers[column].place : samples[column];
        m_areCovered[static_cast<std::size_t>(seen)] = false;
        last = isOutlier ? column : last;
    }
}

bool CoveredStacks::standsOut(const std::vector<Outlier>& outliers, std::size_t column, std::size_t last)
{
    const float distance = outliers[column].distance;
    if (distance == 0)
        return false;
    // Lesser ones take nothing from it.
    const auto isLike = [=](const Outlier& other) { return other.distance >= distance / 2; };
    if (std::ranges::count_if(around(outliers, column, AROUND), isLike) <= FEW)
        return true;
    const auto isGreater = [=](const Outlier& other) { return other.distance > distance; };
    const bool isFirst = column - last > AROUND || outliers[last].distance < distance;
    return isFirst && std::ranges::none_of(around(outliers, column, AROUND), isGreater);
}
