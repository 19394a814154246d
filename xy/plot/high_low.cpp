#include "xy/plot/BarPlaces.h"
#include "xy/plot/Foreground.h"
#include "xy/plot/SeriesMarks.h"

#include <algorithm>
#include <array>
#include <iterator>
#include <ranges>

namespace {

constexpr COLORREF BLACK = 0;
constexpr int FIRST_CODE = 25;

// The values of an item come from subsets that follow each other.
enum Value : std::size_t { HIGH, LOW, THIRD, FOURTH, MOST_VALUES };

enum class ItemForm { Bar, Line, Close, OpenClose, Candle };

struct HighLowVariant {
    ItemForm form;
    int values;
};

/// By the axis setting, from 1; codes of single subsets count from FIRST_CODE.
constexpr HighLowVariant kVariants[] = {
    {ItemForm::Bar, 2},
    {ItemForm::Line, 2},
    {ItemForm::Close, 3},
    {ItemForm::OpenClose, 4},
    {ItemForm::Candle, 4},
};

HighLowVariant variantOf(const BaseGrph& chart, const PlotCall& call)
{
    const int index = call.entry == PlotCall::ALL_ENTRIES
                          ? chart.axes[chart.numberAt(call.position)].nHighLowVariant - 1
                          : call.method - FIRST_CODE;
    return index >= 0 && index < std::ssize(kVariants) ? kVariants[index] : HighLowVariant{ItemForm::Line, 2};
}

/// A part of an item, or its shadow.
struct ItemShape {
    RECT rect;
    COLORREF fill = 0;
    COLORREF outline = 0;
    int lineWidth = 1;

    RECT drawnArea() const
    {
        const int before = lineWidth / 2;
        const int behind = (lineWidth - 1) / 2;
        return {rect.left - before, rect.top - before, rect.right + behind, rect.bottom + behind};
    }
};

/// The colors of the values of one item: those of their subsets or cells.
class ItemColors {
public:
    ItemColors(const BaseGrph& chart, const DataMatrix& data, const std::vector<Series>& group, int values)
        : bySubset(chart.nViewingStyle == 0 && chart.nHighLowSubsetColors),
          m_data(data),
          m_first(group.front()),
          m_cells(chart, group.front())
    {
        for (std::size_t i = 0; i < MOST_VALUES; ++i)
            m_colors[i] =
                i < static_cast<std::size_t>(values) && i < group.size() ? group[i].color : m_first.color;
    }

    COLORREF of(Value value, int point) const
    {
        const Value shown = bySubset ? value : HIGH;
        return m_cells.areUsed() ? ofCell(shown, point) : m_colors[shown];
    }
    /// Of what is filled from open to close: the cells of the closing value color it in any case.
    COLORREF ofBody(int point) const { return m_cells.areUsed() ? ofCell(FOURTH, point) : of(FOURTH, point); }

    const bool bySubset;

private:
    COLORREF ofCell(Value value, int point) const
    {
        return m_cells.of(m_data.cell(m_first.subset + static_cast<int>(value), point));
    }

    const DataMatrix& m_data;
    const Series m_first;
    const CellColors m_cells;
    std::array<COLORREF, MOST_VALUES> m_colors{};
};

/// Draws a group of subsets as one item for each point.
class HighLowPainter {
public:
    HighLowPainter(const BaseGrph& chart, const PlotCall& call, const std::vector<Series>& group,
        const HighLowVariant& variant, Canvas& canvas)
        : m_chart(chart),
          m_canvas(canvas),
          m_dc(canvas.target(Layer::Data)),
          m_variant(variant),
          m_subset(group.front().subset),
          m_data(chart),
          m_points(chart, call),
          m_mapping(group.front().mapping(chart, call)),
          m_colors(chart, m_data, group, variant.values),
          m_half(halfWidth(group.front().place.topX ? AxisSide::Second : AxisSide::First)),
          m_line(lineWidth()),
          m_spots(chart, canvas),
          m_spotSize(pointMarkSize(chart))
    {}

    void draw()
    {
        SetBkMode(m_dc, TRANSPARENT);
        for (const int place : placesInSight()) {
            if (m_chart.nPlottingStopped)
                return;
            compose(place);
            paint();
            addHotSpots();
        }
    }

private:
    /// Of the items that those drawn later do not cover
    std::vector<int> placesInSight()
    {
        Foreground foreground(m_chart);
        std::vector<int> places;
        for (int place = m_points.end; place-- > m_points.first;) {
            compose(place);
            bool isSeen = false;
            for (const ItemShape& shape : m_shapes | std::views::reverse)
                isSeen |= shape.fill == HOLLOW || foreground.leavesInSight(shape.drawnArea());
            if (isSeen)
                places.push_back(place);
        }
        std::ranges::reverse(places);
        return places;
    }

    int halfWidth(AxisSide xSide) const
    {
        const int half = std::max(ToInt((BarSlots(m_chart, xSide, 1).width() - 1) / 2), 1);
        if (m_chart.nBarWidthFixed)
            return half;
        // Where points are crowded, items keep a least width: they say more than bars do.
        constexpr double WHOLE_CANVAS = 5000;
        constexpr double MOST = 0.004;
        return std::max(
            half, ToInt(m_chart.nCanvasWidth * std::min(m_chart.nBarWidthPixels / WHOLE_CANVAS, MOST)));
    }

    int lineWidth() const
    {
        // Items stand on grid lines: where there is room, their lines are wider than those.
        const int type = m_chart.naSubsetLineTypes.GetAtSafe(m_subset);
        const int usual = m_canvas.gdi.penOf(type).width;
        // Counted in pixels, broad lines of items are broader than those of subsets.
        if (m_canvas.gdi.hasThinPens())
            return type == LINE_MEDIUM ? 4 : type == LINE_BROAD ? 5 : usual;
        return std::max({usual, m_half / 4, m_half > 4 ? m_chart.nLineWidth + 2 : 1});
    }

    /// False when a value is missing.
    bool read(int place)
    {
        m_point = m_points[place];
        const double x = m_data.pointNumbers ? place + 1.0 : m_data.storedX(m_subset, m_point);
        if ((!m_data.pointNumbers && m_data.isMissingX(x)) || !m_mapping.x.hasPlaceFor(x))
            return false;
        m_middle = m_mapping.x.place(x);
        for (int i = 0; i < m_variant.values; ++i) {
            // Where subsets are wanting, their values are 0, in whatever order the cells lie.
            const double y = m_subset + i < m_data.subsets ? m_data.y(m_subset + i, m_point) : 0;
            if (m_data.isMissingY(y) || !m_mapping.y.hasPlaceFor(y))
                return false;
            m_at[static_cast<std::size_t>(i)] = m_mapping.y.place(y);
        }
        return true;
    }

    /// `along` is the distance from the middle, to the right or down.
    RECT rect(int from, int to, int start, int end) const
    {
        const auto [low, high] = std::minmax(start, end);
        return m_mapping.horizontal ? RECT{low, m_middle + from, std::max(high, low + 1), m_middle + to}
                                    : RECT{m_middle + from, low, m_middle + to, std::max(high, low + 1)};
    }

    RECT tick(int from, int to, Value value) const
    {
        // At the ends of the line it stays within it.
        const auto [low, high] = std::minmax(m_at[HIGH], m_at[LOW]);
        const int start = std::clamp(m_at[value] - m_line / 2, low, std::max(high - m_line, low));
        return rect(from, to, start, start + m_line);
    }

    void add(const RECT& rect, Value value)
    {
        const COLORREF color = m_colors.of(value, m_point);
        m_shapes.push_back({rect, color, color});
    }

    /// Finds the shapes of an item in the order of drawing; none when a value is missing.
    void compose(int place)
    {
        m_shapes.clear();
        if (!read(place))
            return;
        addShapes();
        if (m_chart.nActiveDataShadows)
            addShadows();
    }

    void addShapes()
    {
        if (m_variant.form == ItemForm::Bar)
            return add(rect(-m_half, m_half + 1, m_at[HIGH], m_at[LOW]), HIGH);
        const int left = -(m_line / 2);
        const auto line = [&](int from, int to) { add(rect(left, left + m_line, from, to), HIGH); };
        if (m_variant.form == ItemForm::Candle && fell() && fallenFill() == HOLLOW) {
            line(m_at[HIGH], m_at[THIRD]);
            line(m_at[FOURTH], m_at[LOW]);
        } else {
            line(m_at[HIGH], m_at[LOW]);
        }
        if (m_variant.form == ItemForm::Close)
            add(tick(0, m_half + 1, THIRD), THIRD);
        if (m_variant.form == ItemForm::OpenClose) {
            add(tick(-m_half, 1, THIRD), THIRD);
            add(tick(0, m_half + 1, FOURTH), FOURTH);
        }
        if (m_variant.form == ItemForm::Candle)
            addBody();
    }

    bool fell() const
    {
        const bool rises = (m_at[FOURTH] < m_at[THIRD]) != m_mapping.horizontal;
        return m_at[FOURTH] != m_at[THIRD] && !rises;
    }

    COLORREF fallenFill() const
    {
        if (m_colors.bySubset)
            return m_colors.of(THIRD, m_point);
        return m_chart.dwCurGraphBackColor == PAINTED_AREA ? HOLLOW : m_chart.dwCurGraphBackColor;
    }

    /// From open to close: hollow when the value fell, unless the subsets' colors tell it.
    void addBody()
    {
        const COLORREF outline = m_colors.of(HIGH, m_point);
        const COLORREF fill = fell() ? fallenFill() : m_colors.ofBody(m_point);
        m_shapes.push_back({rect(-m_half, m_half + 1, m_at[THIRD], m_at[FOURTH]), fill, outline,
            fill == outline ? 1 : m_chart.nLineWidth});
    }

    /// Below the shapes
    void addShadows()
    {
        const int distance = std::max(shadowDistance(m_chart) / 2, 1);
        const std::size_t count = m_shapes.size();
        for (std::size_t i = 0; i < count; ++i) {
            const ItemShape shape = m_shapes[i];
            const auto& [left, top, right, bottom] = shape.rect;
            // Beside a fine line its shadow would be all there is to see.
            if (shape.fill != HOLLOW && std::min(right - left, bottom - top) > 2 * distance)
                m_shapes.push_back(
                    {{left + distance, top + distance, right + distance, bottom + distance}, BLACK, BLACK});
        }
        std::rotate(m_shapes.begin(), m_shapes.begin() + static_cast<std::ptrdiff_t>(count), m_shapes.end());
    }

    void paint()
    {
        const bool keepsLabelsOff =
            !m_chart.nActiveDataShadows && m_chart.naLabelsAvoidSubset.GetAtSafe(m_subset);
        for (const ItemShape& shape : m_shapes) {
            paint(shape);
            if (keepsLabelsOff)
                m_canvas.labels.Add(shape.rect);
        }
    }

    void paint(const ItemShape& shape)
    {
        const auto& [rect, fill, outline, lineWidth] = shape;
        m_canvas.gdi.SelectCachedPen(m_dc, PS_SOLID, lineWidth, outline);
        m_canvas.gdi.SelectCachedBrush(m_dc, fill);
        if (fill == outline && fill != BLACK)
            m_canvas.Draw3DBar(m_dc, rect, fill);
        else
            Rectangle(m_dc, rect.left, rect.top, rect.right, rect.bottom);
    }

    void addHotSpots()
    {
        if (!m_spots.areWanted())
            return;
        const auto spotOf = [this](std::size_t value) {
            return rect(-m_half, m_half + 1, m_at[value] - m_spotSize, m_at[value] + m_spotSize);
        };
        const RECT high = spotOf(HIGH);
        if (IntersectRect(nullptr, high, m_lastSpot))
            return;
        m_lastSpot = high;
        for (int i = 0; i < m_variant.values; ++i)
            m_spots.addArea(spotOf(static_cast<std::size_t>(i)), m_subset + i, m_point);
    }

    const BaseGrph& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    const HighLowVariant m_variant;
    /// Of the first value
    const int m_subset;
    const DataMatrix m_data;
    const PointsInView m_points;
    const PlotMapping m_mapping;
    const ItemColors m_colors;
    /// What an item reaches to either side of its middle
    const int m_half;
    const int m_line;
    DataHotSpots m_spots;
    const int m_spotSize;
    RECT m_lastSpot;

    // The item in work.
    int m_point = 0;
    int m_middle = 0;
    std::array<int, MOST_VALUES> m_at{};
    std::vector<ItemShape> m_shapes;
};

} // namespace

int plotHighLow(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
{
    const HighLowVariant variant = variantOf(chart, call);
    PlotCall group = call;
    if (call.entry != PlotCall::ALL_ENTRIES)
        group.entryCount = variant.values;
    const std::vector<Series> series = seriesOf(chart, group, Distinction::Shade);
    if (!series.empty())
        HighLowPainter(chart, group, series, variant, canvas).draw();
    return variant.values;
}
