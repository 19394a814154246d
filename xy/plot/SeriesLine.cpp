#include "xy/plot/SeriesLine.h"

#include "xy/core/Extremes.h"

#include <climits>
#include <cmath>
#include <cstdlib>

namespace {

/// From here on a line reaches over any distance.
constexpr double NO_LIMIT = 1e30;
/// With fewer points in a pixel column it takes longer to look for the outermost first.
constexpr int MANY_IN_A_COLUMN = 4;

/// Lines up places and leaves out those that no pixel column shows.
class Columns {
public:
    Columns(std::vector<POINT>& places, const BaseGrph& chart, bool horizontal)
        : m_places(places), m_horizontal(horizontal), m_nearness(std::max(chart.nPointThinning / 10, 0))
    {}

    void add(int along, int up)
    {
        if (m_count > 0 && std::abs(along - m_along) <= m_nearness && std::abs(up - m_last) <= m_nearness)
            return;
        if (m_count == 0 || along != m_along) {
            finishColumn();
            m_along = along;
            m_first = up;
        } else if ((m_last > m_beforeLast) == (m_last > up) && m_count > 1) {
            turn(m_last, m_last);
        }
        m_beforeLast = m_last;
        m_last = up;
        ++m_count;
    }
    /// The lowest and the highest place where the line turns within the column that was begun.
    void turn(int low, int high)
    {
        m_low = std::min(m_low, low);
        m_high = std::max(m_high, high);
    }
    /// The next place begins another line.
    void finish()
    {
        finishColumn();
        m_start = m_places.size();
    }
    bool hasAny() const { return m_count > 0; }
    bool isThinned() const { return m_nearness > 0; }

private:
    void finishColumn()
    {
        if (m_count == 0)
            return;
        put(m_first);
        // Broad pens reach further at places where a line turns: so it has to turn at both ends, but not on
        // its way.
        if (m_low <= m_high) {
            put(m_high);
            put(m_low);
            put(m_high);
        }
        put(m_last);
        m_count = 0;
        m_low = INT_MAX;
        m_high = INT_MIN;
    }
    void put(int up)
    {
        const POINT place = m_horizontal ? POINT{up, m_along} : POINT{m_along, up};
        if (m_places.size() == m_start || m_places.back() != place)
            m_places.push_back(place);
    }

    std::vector<POINT>& m_places;
    const bool m_horizontal;
    /// Places no further than this from the last one are skipped, as the host wishes.
    const int m_nearness;
    std::size_t m_start = 0;
    int m_count = 0;
    int m_along = 0;
    int m_first = 0, m_beforeLast = 0, m_last = 0;
    int m_low = INT_MAX, m_high = INT_MIN;
};

class Tracer {
public:
    Tracer(const SeriesPoints& points, Columns& columns) : m_points(points), m_columns(columns) {}

    void add(const PlottedPoint& point)
    {
        if (m_points.mapping.horizontal)
            m_columns.add(point.at.y, point.at.x);
        else
            m_columns.add(point.at.x, point.at.y);
    }

    /// Whole pixel columns at once: only few of their values are turned into places.
    void skim(int subset)
    {
        m_points.data.storedY.withRow(subset, [&](const auto& row) {
            const int shift = m_points.points[m_points.points.first] - m_points.points.first;
            for (int first = m_points.points.first; first < m_points.points.end;) {
                const int end = columnEnd(first);
                skimColumn(row, first, end, shift);
                first = end;
            }
        });
    }

private:
    /// Behind the last point that stands in the same pixel column.
    int columnEnd(int first) const
    {
        const ScaleMapping& x = m_points.mapping.x;
        const int column = x.place(first + 1.0);
        const double guess = (column + 0.5 - x.dOrigin) / x.dUnits + x.dMin - 1;
        int end = std::clamp(ToInt(std::ceil(guess)), first + 1, m_points.points.end);
        while (end < m_points.points.end && x.place(end + 1.0) == column)
            ++end;
        while (end > first + 1 && x.place(static_cast<double>(end)) != column)
            --end;
        return end;
    }

    template <class Row>
    void skimColumn(const Row& row, int first, int end, int shift)
    {
        const DataMatrix& data = m_points.data;
        const ScaleMapping& y = m_points.mapping.y;
        while (first < end && data.isMissingY(row[first + shift]))
            ++first;
        while (end > first && data.isMissingY(row[end - 1 + shift]))
            --end;
        if (end - first < 3)
            return walkColumn(row, first, end, shift);
        const Extremes between = extremesOf(row, first + 1 + shift, end - 1 + shift, data.yNull);
        const double firstValue = row[first + shift];
        const double lastValue = row[end - 1 + shift];
        if (!between.any() || !y.hasPlaceFor(std::min({between.min, firstValue, lastValue})))
            return walkColumn(row, first, end, shift);
        const int column = m_points.mapping.x.place(first + 1.0);
        const int start = y.place(firstValue);
        const int last = y.place(lastValue);
        const auto [low, high] = std::minmax({y.place(between.min), y.place(between.max)});
        // Elsewhere the line may turn, or only come by.
        if (low >= std::min(start, last) || high <= std::max(start, last))
            return walkColumn(row, first, end, shift);
        m_columns.add(column, start);
        m_columns.turn(low, high);
        m_columns.add(column, last);
    }

    template <class Row>
    void walkColumn(const Row& row, int first, int end, int shift)
    {
        const ScaleMapping& y = m_points.mapping.y;
        const int column = m_points.mapping.x.place(first + 1.0);
        for (int place = first; place < end; ++place)
            if (const double value = row[place + shift];
                !m_points.data.isMissingY(value) && y.hasPlaceFor(value))
                m_columns.add(column, y.place(value));
    }

    const SeriesPoints& m_points;
    Columns& m_columns;
};

bool standsInDenseColumns(const SeriesPoints& points)
{
    return points.data.pointNumbers && points.points.followEachOther && !points.mapping.x.bLog &&
           std::abs(points.mapping.x.dUnits) * MANY_IN_A_COLUMN < 1;
}

} // namespace

LineGaps::LineGaps(const BaseGrph& chart, int subset)
    : m_chart(chart),
      m_subset(subset),
      m_widest(chart.dMaxLineGap),
      m_atMissing(chart.nLinesBrokenAtNulls != 0),
      m_atDistances(chart.dMaxLineGap < NO_LIMIT)
{}

bool LineGaps::isConfirmed(const PlottedPoint& last, const PlottedPoint& next) const
{
    constexpr int PLACES_TO_LOOK_AT = 20;
    if (!m_chart.nXStationLabels || m_chart.nSubsets < 2)
        return true;
    const DataMatrix data(m_chart);
    const int other = m_subset == 0 ? 1 : 0;
    double x = next.x;
    for (int place = next.place - 1; place >= std::max(next.place - PLACES_TO_LOOK_AT, 0); --place) {
        const int point = (*m_chart.m_pVisiblePoints)[place];
        if (data.isMissing(other, point))
            continue;
        const double otherX = data.pointNumbers ? place + 1.0 : data.storedX(other, point);
        if (x - std::max(otherX, last.x) > m_widest)
            return true;
        if (otherX <= last.x)
            return false;
        x = otherX;
    }
    return false;
}

SeriesLine::SeriesLine(const BaseGrph& chart, const PlotCall& call, const Series& series)
{
    const SeriesPoints points(chart, call, series);
    Columns columns(m_places, chart, points.mapping.horizontal);
    Tracer tracer(points, columns);
    if (!columns.isThinned() && standsInDenseColumns(points))
        tracer.skim(series.subset);
    else
        points.each([&](const PlottedPoint& point) { tracer.add(point); });
    columns.finish();
    endPiece();
}

SeriesLine::SeriesLine(
    const BaseGrph& chart, const PlotCall& call, const Series& series, const LineGaps& gaps)
{
    if (!gaps.exist()) {
        *this = SeriesLine(chart, call, series);
        return;
    }
    const SeriesPoints points(chart, call, series);
    Columns columns(m_places, chart, points.mapping.horizontal);
    Tracer tracer(points, columns);
    PlottedPoint last{};
    points.each([&](const PlottedPoint& point) {
        if (columns.hasAny() && gaps.isBetween(last, point)) {
            columns.finish();
            endPiece();
        }
        tracer.add(point);
        last = point;
    });
    columns.finish();
    endPiece();
}

void SeriesLine::endPiece()
{
    if (m_places.size() > (m_ends.empty() ? 0 : m_ends.back()))
        m_ends.push_back(m_places.size());
}

void SeriesLine::makeSteps(bool horizontal)
{
    std::vector<POINT> steps;
    steps.reserve(2 * m_places.size());
    std::size_t i = 0;
    for (std::size_t& end : m_ends) {
        for (const std::size_t first = i; i < end; ++i) {
            const POINT place = m_places[i];
            if (i > first) {
                const POINT last = steps.back();
                const POINT corner = horizontal ? POINT{last.x, place.y} : POINT{place.x, last.y};
                if (corner != last && corner != place)
                    steps.push_back(corner);
            }
            steps.push_back(place);
        }
        end = steps.size();
    }
    m_places = std::move(steps);
}

std::vector<POINT> thinned(const BaseGrph& chart, std::span<const POINT> line)
{
    std::vector<POINT> places;
    const bool horizontal = chart.bHorizontalBars != 0;
    Columns columns(places, chart, horizontal);
    for (const POINT place : line)
        columns.add(horizontal ? place.y : place.x, horizontal ? place.x : place.y);
    columns.finish();
    return places;
}

std::vector<POINT> moved(std::span<const POINT> line, int dx, int dy)
{
    std::vector<POINT> result(line.begin(), line.end());
    for (POINT& place : result) {
        place.x += dx;
        place.y += dy;
    }
    return result;
}
