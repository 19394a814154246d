/*
 * Turns the points of one subset into lines on the canvas: places on whole units in m_places and
 * finer corners in m_fine, each cut into pieces by a list of ends. A crowded line without gaps or
 * thinning whose x values rise goes to Skimmer, which handles one pixel column at a time. Other
 * lines are collected point by point, and a piece is closed at each gap that LineGaps reports.
 * Whole units pass through Columns, which writes a column late, so it has to finish before
 * endPiece reads the size. Steps are made last, from the finished places.
 */
#include "xy/plot/SeriesLine.h"

#include "xy/plot/FineLine.h"
#include "xy/scaling/Extremes.h"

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
    // A thinning of 25 gives a nearness of 2. Below 10 it is 0, and then only a place equal to the
    // last one is skipped.
    Columns(std::vector<POINT>& places, const BaseGrph& chart, bool horizontal)
        : m_places(places), m_horizontal(horizontal), m_nearness(std::max(chart.nPointThinning / 10, 0))
    {}

    void add(POINT place)
    {
        if (m_horizontal)
            add(place.y, place.x);
        else
            add(place.x, place.y);
    }
    // All places with the same "along" form one column; on horizontal charts that is y. Only turns
    // are noted on the way: 5, 9, 2 and 7 in one column give m_low 2 and m_high 9, and
    // finishColumn writes 5, 9, 2, 9, 7.
    void add(int along, int up)
    {
        if (m_count > 0 && std::abs(along - m_along) <= m_nearness && std::abs(up - m_last) <= m_nearness)
            return;
        if (m_count == 0 || along != m_along) {
            // The old column is written with the old m_along and m_first, so this comes before
            // both are replaced.
            finishColumn();
            m_along = along;
            m_first = up;
        } else if ((m_last > m_beforeLast) == (m_last > up) && m_count > 1) {
            // The last place is a turn when both its neighbours lie on the same side of it. With a
            // single place so far, m_beforeLast does not belong to this column, which is why the
            // count is tested.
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
        // The last column has no successor that would write it. Moving m_start then lets put keep
        // the first place of the next line even where it equals the last place of this one.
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
        // Low above high stands for a column without a turn.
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

/// Looks at whole pixel columns at once: only few of their values are turned into places.
class Skimmer {
public:
    // Needs what standsColumnByColumn checks: points stored one behind another, and columns that
    // never go back. One Skimmer serves one line, since skim moves its result out.
    Skimmer(const SeriesPoints& points, int subset, Way way, Columns& columns)
        : m_points(points), m_subset(subset), m_way(way), m_columns(columns)
    {}

    /// Answers the exact first and last place of each column of a smooth line, and none for others.
    std::vector<PointF> skim()
    {
        m_points.data.storedY.withRow(m_subset, [&](const auto& row) {
            // Added to a place in view, this gives the index in the stored row. One number does
            // for all places because the points follow each other.
            const int shift = m_points.points[m_points.points.first] - m_points.points.first;
            for (int first = m_points.points.first; first < m_points.points.end;) {
                const int end = columnEnd(first);
                skimColumn(row, first, end, shift);
                first = end;
            }
        });
        if (!m_isSmooth)
            return {};
        m_exact.push_back(nearCanvas(m_last));
        return std::move(m_exact);
    }

private:
    // With point numbers, x is counted from 1: place 0 stands at x = 1.
    int columnOf(int place) const
    {
        const DataMatrix& data = m_points.data;
        return m_points.mapping.x.place(
            data.pointNumbers ? place + 1.0 : data.storedX(m_subset, m_points.points[place]));
    }

    /// Behind the last point that stands in the same pixel column.
    int columnEnd(int first) const
    {
        // Doubles the step until it leaves the column, then halves the range between a place
        // inside and one outside. With six points in the column from place 0 on, steps 1, 2 and 4
        // stay inside and 8 does not; the halving tries 6, then 5, and answers 6. The answer is at
        // least first + 1, so skim always moves on.
        const int column = columnOf(first);
        int step = 1;
        while (first + step < m_points.points.end && columnOf(first + step) == column)
            step *= 2;
        int inside = first + step / 2;
        int outside = std::min(first + step, m_points.points.end);
        while (outside - inside > 1) {
            const int middle = inside + (outside - inside) / 2;
            (columnOf(middle) == column ? inside : outside) = middle;
        }
        return outside;
    }

    template <class Row>
    PointF exactAt(const Row& row, int place, int shift) const
    {
        const DataMatrix& data = m_points.data;
        const double x = data.pointNumbers ? place + 1.0 : data.storedX(m_subset, place + shift);
        return m_points.mapping.exactAt(x, row[place + shift]);
    }

    // Settles a column by its first and last drawn point and the extremes between them, and goes
    // through its points one by one only where these do not tell how the line runs.
    template <class Row>
    void skimColumn(const Row& row, int first, int end, int shift)
    {
        const DataMatrix& data = m_points.data;
        const ScaleMapping& y = m_points.mapping.y;
        const auto isDrawn = [&](int place) {
            return !data.isMissingY(row[place + shift]) && y.hasPlaceFor(row[place + shift]);
        };
        while (first < end && !isDrawn(first))
            ++first;
        while (end > first && !isDrawn(end - 1))
            --end;
        if (first == end)
            return;
        // enterColumn still needs m_last of the column before, which the next line replaces.
        enterColumn(exactAt(row, first, shift));
        m_last = exactAt(row, end - 1, shift);
        if (end - first < 3)
            return walkColumn(row, first, end, shift);
        const Extremes between = extremesOf(row, first + 1 + shift, end - 1 + shift, data.yNull);
        const double firstValue = row[first + shift];
        const double lastValue = row[end - 1 + shift];
        // The smallest value speaks for the larger ones: if it has a place, so have they.
        // Otherwise walkColumn has to leave out single values.
        if (!between.any() || !y.hasPlaceFor(std::min({between.min, firstValue, lastValue}))) {
            m_isSmooth = false;
            return walkColumn(row, first, end, shift);
        }
        const int column = columnOf(first);
        const int start = y.place(firstValue);
        const int last = y.place(lastValue);
        const auto [low, high] = std::minmax({y.place(between.min), y.place(between.max)});
        // Noise is better off on whole units.
        constexpr double NOISE = 0.5;
        const auto [top, bottom] = std::minmax({y(firstValue), y(lastValue)});
        const auto [highest, lowest] = std::minmax({y(between.min), y(between.max)});
        // Values between may go less than half a unit beyond those at the ends. With ends at 100
        // and 103, a range from 99.6 to 103.4 passes, but 99.4 does not. One column that fails
        // makes skim answer nothing for the whole line.
        m_isSmooth = m_isSmooth && highest > top - NOISE && lowest < bottom + NOISE;
        // Elsewhere the line may turn, or only come by.
        if (low >= std::min(start, last) || high <= std::max(start, last))
            return walkColumn(row, first, end, shift);
        // Here both extremes lie beyond both ends, so the line surely turns at each. With start
        // 100, last 105, low 90 and high 120, Columns writes 100, 120, 90, 120, 105. The turn has
        // to follow the first add, because beginning a column resets the range.
        m_columns.add(column, start);
        m_columns.turn(low, high);
        m_columns.add(column, last);
    }

    // The last point of a column enters m_exact only when another column follows, and skim adds
    // the final one. A column thus gives two corners, with those of Bends before them where an end
    // is far.
    void enterColumn(PointF place)
    {
        if (!m_exact.empty())
            m_exact.push_back(nearCanvas(m_last));
        // Steps go along the axes, as far places are held.
        if (!m_exact.empty() && m_way != Way::Steps && (isFar(m_last) || isFar(place)))
            for (const PointF& corner : Bends(m_last, place)) {
                m_columns.add(nearestUnits(corner));
                m_exact.push_back(corner);
            }
        m_exact.push_back(nearCanvas(place));
    }

    // All these places share one column, so only y is worked out for each, and Columns picks out
    // the turns.
    template <class Row>
    void walkColumn(const Row& row, int first, int end, int shift)
    {
        const ScaleMapping& y = m_points.mapping.y;
        const int column = columnOf(first);
        for (int place = first; place < end; ++place)
            if (const double value = row[place + shift];
                !m_points.data.isMissingY(value) && y.hasPlaceFor(value))
                m_columns.add(column, y.place(value));
    }

    const SeriesPoints& m_points;
    const int m_subset;
    const Way m_way;
    Columns& m_columns;
    bool m_isSmooth = true;
    std::vector<PointF> m_exact; ///< of the first and the last point in each column
    PointF m_last;               ///< of the last point in the last column
};

/// Whether each x has a place, and none lies before the last one.
bool xValuesRise(const SeriesPoints& points, int subset)
{
    // Reads the first point without asking whether there is one; a crowded line has some.
    const PointsInView& view = points.points;
    const double null = points.data.xNull;
    return points.data.storedX.withRow(subset, [&](const auto& row) {
        const int shift = view[view.first] - view.first;
        double last = row[view.first + shift];
        if (!points.mapping.x.hasPlaceFor(last) || !std::isfinite(last))
            return false;
        for (int place = view.first; place < view.end; ++place) {
            const double x = row[place + shift];
            // The negated comparison also turns away NaN, which "x < last" would let through.
            if (!(x >= last) || x == null)
                return false;
            last = x;
        }
        // Infinity passes as a rising value and then stays the last one, so a single test at the
        // end finds it.
        return std::isfinite(last);
    });
}

bool standsColumnByColumn(const SeriesPoints& points, int subset)
{
    // xValuesRise goes through the points until one fails, so it comes last, after the tests that
    // cost nothing.
    return points.points.followEachOther && !points.mapping.polar &&
           (points.data.pointNumbers || xValuesRise(points, subset));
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
    // Walks back from the next point through the other subset, looking for a stretch as wide
    // there. With a widest gap of 5, last.x 10, next.x 30 and other points at 28, 24 and 12, the
    // distances are 2, 4 and 12, and the third confirms the gap. If the walk gets back to last.x,
    // or finds nothing within twenty places, the line goes on.
    double x = next.x;
    for (int place = next.place - 1; place >= std::max(next.place - PLACES_TO_LOOK_AT, 0); --place) {
        const int point = m_chart.visiblePoints[place];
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
    trace(chart, call, series, nullptr, Way::Straight, LineUse::StrokeAndPlaces);
}

SeriesLine::SeriesLine(
    const BaseGrph& chart, const PlotCall& call, const Series& series, Way way, LineUse use)
{
    // trace reads m_mayHaveGaps, so it is set first. makeSteps needs the finished pieces and comes
    // last.
    const LineGaps gaps(chart, series.subset);
    m_mayHaveGaps = gaps.exist();
    trace(chart, call, series, m_mayHaveGaps ? &gaps : nullptr, way, use);
    if (way == Way::Steps)
        makeSteps(chart.bHorizontalBars != 0);
}

void SeriesLine::trace(const BaseGrph& chart, const PlotCall& call, const Series& series,
    const LineGaps* gaps, Way way, LineUse use)
{
    const SeriesPoints points(chart, call, series);
    Columns columns(m_places, chart, points.mapping.horizontal);
    // On a canvas 500 wide, 2004 points are crowded and 2003 are not, as the division drops the
    // remainder.
    const bool isCrowded = points.points.count() / MANY_IN_A_COLUMN > chart.nCanvasWidth;
    if (isCrowded && !gaps && !columns.isThinned() && standsColumnByColumn(points, series.subset)) {
        std::vector<PointF> exact = Skimmer(points, series.subset, way, columns).skim();
        columns.finish();
        endPiece();
        endFinePiece(exact);
        return;
    }
    const bool isFine = !isCrowded && !columns.isThinned() && way != Way::Steps;
    std::vector<PointF> exact;
    exact.reserve(static_cast<std::size_t>(points.points.count()));
    const auto finish = [&] {
        if (way == Way::Steps)
            std::ranges::transform(exact, exact.begin(), nearCanvas);
        else
            holdNearCanvas(exact);
        // What stands alone between two gaps has nothing to stroke.
        if (!isFine || use == LineUse::StrokeAndPlaces || m_mayHaveGaps)
            for (const PointF& corner : exact)
                columns.add(nearestUnits(corner));
        columns.finish();
        endPiece();
        if (isFine)
            endFinePiece(exact);
        exact.clear();
    };
    const PlotMapping& mapping = points.mapping;
    const int first = points.points.first, end = points.points.end;
    if (gaps) {
        PlottedPoint last{};
        points.eachValue(first, end, [&](int place, int point, double x, double y) {
            const PlottedPoint next{place, point, x, y, {}};
            // Until exact holds a point, last means nothing. The piece is finished before the new
            // point is added, so that point begins the next piece.
            if (!exact.empty() && gaps->isBetween(last, next)) {
                finish();
                m_behindGaps.push_back(place);
            }
            last = next;
            exact.push_back(mapping.exactAt(x, y));
        });
    } else if (mapping.isLinear() && !mapping.horizontal) {
        // Most lines, and long ones among them, need nothing but arithmetic.
        points.eachValue(first, end, [&](int, int, double x, double y) {
            exact.push_back({mapping.x.fromScale(x), mapping.y.fromScale(y)});
        });
    } else {
        points.eachValue(
            first, end, [&](int, int, double x, double y) { exact.push_back(mapping.exactAt(x, y)); });
    }
    finish();
}

SeriesLine::SeriesLine(std::vector<PointF> curve)
{
    // The whole places come from the simplified corners, so both forms of the piece follow the
    // same line. An empty curve leaves both lists of ends empty, and pieceCount is 0.
    holdNearCanvas(curve);
    makeCrisp(curve);
    addSimplified(curve, m_fine);
    for (const PointF& corner : m_fine)
        m_places.push_back(nearestUnits(corner));
    if (!m_fine.empty())
        m_fineEnds.push_back(m_fine.size());
    endPiece();
}

void SeriesLine::endFinePiece(std::vector<PointF>& exact)
{
    if (exact.empty())
        return;
    makeCrisp(exact);
    // Corners that stand apart all stay: then parts that are drawn anew look like the whole.
    constexpr double APART = 2;
    const double length =
        std::max(std::abs(exact.back().x - exact.front().x), std::abs(exact.back().y - exact.front().y));
    // With ends 300 units apart, 100 corners all stay, since 200 is not more than 300, while 200
    // corners are simplified.
    if (static_cast<double>(exact.size()) * APART <= length)
        m_fine.insert(m_fine.end(), exact.begin(), exact.end());
    else
        addSimplified(exact, m_fine);
    m_fineEnds.push_back(m_fine.size());
}

void SeriesLine::endPiece()
{
    // A piece that added no places gets no entry, so two ends are never equal.
    if (m_places.size() > (m_ends.empty() ? 0 : m_ends.back()))
        m_ends.push_back(m_places.size());
}

void SeriesLine::makeSteps(bool horizontal)
{
    // The finer corners lie on the straight way between the points and would contradict the steps.
    m_fine.clear();
    m_fineEnds.clear();
    std::vector<POINT> steps;
    steps.reserve(2 * m_places.size());
    std::size_t i = 0;
    for (std::size_t& end : m_ends) {
        // i runs on through all pieces. Each end holds its old position until the loop is done and
        // then gets the one in steps. The first place of a piece gets no corner, so pieces stay
        // apart.
        for (const std::size_t first = i; i < end; ++i) {
            const POINT place = m_places[i];
            if (i > first) {
                const POINT last = steps.back();
                // From (10, 50) to (30, 20) the corner is (30, 50), or (10, 20) on horizontal
                // charts. Where both places share a column or a row, it equals one of them and is
                // left out.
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

namespace {

template <class Place>
std::vector<Place> movedBy(std::span<const Place> line, int dx, int dy)
{
    // Changes a copy, so the line passed in stays where it is.
    std::vector<Place> result(line.begin(), line.end());
    for (Place& place : result) {
        place.x += dx;
        place.y += dy;
    }
    return result;
}

} // namespace

std::vector<POINT> moved(std::span<const POINT> line, int dx, int dy)
{
    return movedBy(line, dx, dy);
}

std::vector<PointF> moved(std::span<const PointF> line, int dx, int dy)
{
    return movedBy(line, dx, dy);
}
