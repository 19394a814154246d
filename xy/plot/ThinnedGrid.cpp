#include "xy/plot/ThinnedGrid.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <numeric>

namespace {

/// Rows and columns this close, in canvas units, show the same.
constexpr float CLOSE = 1.5f;

/// The first one, and then always the last that is close to the one before, but at least the next.
std::vector<int> apart(const std::vector<float>& distances)
{
    std::vector<int> kept = {0};
    float way = 0;
    for (std::size_t i = 1; i < distances.size(); ++i) {
        way += distances[i];
        if (i + 1 == distances.size() || way + distances[i + 1] > CLOSE) {
            kept.push_back(static_cast<int>(i));
            way = 0;
        }
    }
    return kept;
}

void widen(float& distance, float a, float b)
{
    const float apart = std::abs(a - b);
    distance = apart > distance ? apart : distance;
}

template <class Value>
bool areSame(const Value* a, const Value* b, std::size_t count)
{
    return std::memcmp(a, b, count * sizeof(Value)) == 0;
}

} // namespace

ThinnedGrid::ThinnedGrid(const BaseGrph& chart, AxisPosition position)
    : m_data(chart),
      m_mapping(chart, position, AxisSide::First),
      m_rows(static_cast<std::size_t>(std::max(chart.nSubsets, 0))),
      m_columns(static_cast<std::size_t>(std::max(chart.nPoints, 0))),
      m_isUpright(isUpright())
{
    std::iota(m_rows.begin(), m_rows.end(), 0);
    std::iota(m_columns.begin(), m_columns.end(), 0);
    m_places.x.resize(m_columns.size());
    m_places.y.resize(m_columns.size());
    if (m_isUpright && !m_rows.empty())
        place(m_data.storedX, m_mapping.x, 0, m_places.x);
    const RECT& area = chart.rcGraphArea;
    if (static_cast<double>(chart.nSubsets) * chart.nPoints >
        static_cast<double>(area.width()) * area.height())
        thin(area);
}

bool ThinnedGrid::isUpright() const
{
    const auto holdsFor = [&](const DataCells& cells, auto rule) {
        return cells.withRow(0, [&](const auto& first) {
            using Values = decltype(first.together());
            const Values start = first.together();
            for (std::size_t row = 0; row < m_rows.size(); ++row) {
                const bool holds = cells.withRow(static_cast<int>(row), [&](const auto& stored) {
                    if constexpr (std::is_same_v<decltype(stored.together()), Values>)
                        return stored.together().size() == m_columns.size() &&
                               rule(start.data(), stored.together().data());
                    else
                        return false;
                });
                if (!holds)
                    return false;
            }
            return true;
        });
    };
    const std::size_t columns = m_columns.size();
    return columns > 0 && !m_data.pointNumbers &&
           holdsFor(m_data.storedX,
               [&](const auto* first, const auto* row) { return areSame(first, row, columns); }) &&
           holdsFor(m_data.storedY,
               [&](const auto*, const auto* row) { return areSame(row, row + 1, columns - 1); });
}

void ThinnedGrid::thin(const RECT& area)
{
    const std::size_t columns = m_isUpright ? 1 : m_columns.size();
    std::vector<float> betweenColumns(m_columns.size());
    std::vector<float> betweenRows(m_rows.size());
    // What lies outside the plotting area is as good as on its edge.
    const auto inside = [](std::vector<float>& places, int first, int last) {
        const auto low = static_cast<float>(first - 1);
        const auto high = static_cast<float>(last + 1);
        for (float& place : places)
            place = std::min(std::max(place, low), high);
    };
    Row last;
    for (std::size_t r = 0; r < m_rows.size(); ++r) {
        Row row = placesIn(static_cast<int>(r));
        inside(row.x, area.left, area.right);
        inside(row.y, area.top, area.bottom);
        if (r == 0 || !m_isUpright)
            for (std::size_t i = 1; i < m_columns.size(); ++i) {
                widen(betweenColumns[i], row.x[i], row.x[i - 1]);
                widen(betweenColumns[i], row.y[i], row.y[i - 1]);
            }
        if (r > 0)
            for (std::size_t i = 0; i < columns; ++i) {
                widen(betweenRows[r], row.x[i], last.x[i]);
                widen(betweenRows[r], row.y[i], last.y[i]);
            }
        last = std::move(row);
    }
    m_rows = apart(betweenRows);
    m_columns = apart(betweenColumns);
}

void ThinnedGrid::place(
    const DataCells& values, const ScaleMapping& scale, int row, std::vector<float>& to) const
{
    values.withRow(row, [&](const auto& stored) {
        for (std::size_t i = 0; i < to.size(); ++i)
            to[i] = static_cast<float>(scale(stored[static_cast<int>(i)]));
    });
}

const ThinnedGrid::Row& ThinnedGrid::placesIn(int row)
{
    if (m_isUpright) {
        std::ranges::fill(m_places.y, static_cast<float>(m_mapping.y(m_data.storedY(row, 0))));
        return m_places;
    }
    place(m_data.storedX, m_mapping.x, row, m_places.x);
    place(m_data.storedY, m_mapping.y, row, m_places.y);
    if (m_data.pointNumbers)
        for (std::size_t i = 0; i < m_places.x.size(); ++i)
            m_places.x[i] = static_cast<float>(m_mapping.x(static_cast<double>(i) + 1));
    return m_places;
}
