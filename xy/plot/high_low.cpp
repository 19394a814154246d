#include "xy/plot/BarPlaces.h"
#include "xy/plot/Foreground.h"
#include "xy/plot/SeriesMarks.h"

#include <algorithm>
#include <array>
#include <iterator>
#include <optional>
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
    const std::int64_t index =
        call.entry == PlotCall::ALL_ENTRIES
            ? std::int64_t{chart.axes[chart.numberAt(call.position)].nHighLowVariant} - 1
            : std::int64_t{call.method} - FIRST_CODE;
    return index >= 0 && index < std::ssize(kVariants) ? kVariants[index] : HighLowVariant{ItemForm::Line, 2};
}

/// To the right and down.
RECT moved(const RECT& rect, int distance)
{
    return {rect.left + distance, rect.top + distance, rect.right + distance, rect.bottom + distance};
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
          m_line(strokeWidth(isFineCandle() ? 1 : 2 * (m_half / 4))),
          m_tick(strokeWidth(m_half / 4)),
          m_shadow(chart.nActiveDataShadows ? std::max(shadowDistance(chart) / 2, 1) : 0),
          m_spots(chart, call, canvas),
          m_spotSize(pointMarkSize(chart))
    {}

    void draw()
    {
        SetBkMode(m_dc, TRANSPARENT);
        findInSight();
        for (const ItemShape& shape : m_seenShapes | std::views::reverse) {
            if (m_chart.nPlottingStopped)
                return;
            paint(shape);
        }
        const bool keepsLabelsOff = m_shadow == 0 && m_chart.naLabelsAvoidSubset.GetAtSafe(m_subset);
        if (!keepsLabelsOff && !m_spots.areWanted())
            return;
        for (const int place : m_seenPlaces | std::views::reverse) {
            read(place);
            addHotSpots();
            if (!keepsLabelsOff)
                continue;
            compose();
            for (const ItemShape& shape : m_shapes)
                m_canvas.labels.Add(shape.rect);
        }
    }

private:
    /// Finds what others drawn later do not cover, from the last item to the first.
    void findInSight()
    {
        Foreground foreground(m_chart);
        const auto areHidden = [&](int first, int end) {
            return m_points.followEachOther && this->areHidden(foreground, first, end);
        };
        foreground.visitPlaces(m_points.first, m_points.end, areHidden, [&](int place) {
            if (!read(place) || isHidden(foreground))
                return;
            compose();
            const std::size_t before = m_seenShapes.size();
            for (const ItemShape& shape : m_shapes | std::views::reverse)
                if (const std::optional<ItemShape> seen = partInSight(foreground, shape))
                    m_seenShapes.push_back(*seen);
            if (m_seenShapes.size() > before)
                m_seenPlaces.push_back(place);
        });
    }

    static std::optional<ItemShape> partInSight(Foreground& foreground, ItemShape shape)
    {
        if (shape.fill == HOLLOW)
            return foreground.covers(shape.drawnArea()) ? std::nullopt : std::optional(shape);
        const RECT seen = foreground.partInSight(shape.drawnArea());
        if (seen == RECT{})
            return std::nullopt;
        // Outlines are drawn as a whole.
        if (shape.fill == shape.outline)
            shape.rect = seen;
        return shape;
    }

    /// What the places of some values take of the canvas, the last one included.
    struct Span {
        int from, to;
    };
    using Spans = std::array<Span, MOST_VALUES>;
    static Span spanOf(const ScaleMapping& mapping, const Extremes& values)
    {
        const auto [from, to] = std::minmax({mapping.place(values.min), mapping.place(values.max)});
        return {from, to};
    }

    /// Whether later items cover all from the place `first` up to `end`.
    bool areHidden(const Foreground& foreground, int first, int end) const
    {
        const Extremes x = m_points.xExtremes(m_data, m_subset, first, end);
        if (x.any() && !m_mapping.x.hasPlaceFor(x.min))
            return false;
        const Span middle = spanOf(m_mapping.x, x);
        Spans at{};
        for (std::size_t i = 0; i < static_cast<std::size_t>(m_variant.values); ++i) {
            const int subset = m_subset + static_cast<int>(i);
            const Extremes y =
                subset < m_data.subsets ? m_points.yExtremes(m_data, subset, first, end) : Extremes{0, 0};
            if (!x.any() || !y.any())
                return true;
            if (!m_mapping.y.hasPlaceFor(y.min))
                return false;
            at[i] = spanOf(m_mapping.y, y);
            if (i == LOW && !isLineCovered(foreground, middle, at))
                return false;
        }
        return areSidesCovered(foreground, middle, at);
    }

    /// The same for the item in work, which may then still have nothing in sight.
    bool isHidden(const Foreground& foreground) const
    {
        const Span middle{m_middle, m_middle};
        Spans at;
        std::ranges::transform(m_at, at.begin(), [](int place) { return Span{place, place}; });
        return isLineCovered(foreground, middle, at) && areSidesCovered(foreground, middle, at);
    }

    /// Whether later items cover the lines of all whose middles and values have these places.
    bool isLineCovered(const Foreground& foreground, Span middle, const Spans& at) const
    {
        const bool isBar = m_variant.form == ItemForm::Bar;
        const int left = isBar ? -m_half : -(m_line / 2);
        const int right = isBar ? m_half + 1 : left + m_line;
        return isCovered(foreground, {middle.from + left, middle.to + right}, between(at[HIGH], at[LOW]));
    }
    /// The same for what stands out from the lines.
    bool areSidesCovered(const Foreground& foreground, Span middle, const Spans& at) const
    {
        const Span across{middle.from - m_half, middle.to + m_half + 1};
        if (m_variant.form == ItemForm::Candle)
            return isCovered(foreground, across, between(at[THIRD], at[FOURTH]), m_chart.nLineWidth);
        return std::all_of(at.begin() + LOW + 1, at.begin() + m_variant.values, [&](Span tick) {
            // It stays within the line of its item.
            const int from = std::min(tick.from - m_tick / 2, std::max(at[HIGH].from, at[LOW].from) - m_tick);
            const int to = std::max(tick.to - m_tick / 2, std::min(at[HIGH].to, at[LOW].to));
            return isCovered(foreground, across, {from, to + m_tick});
        });
    }
    /// With its shadow, if it may have one.
    bool isCovered(const Foreground& foreground, Span across, Span along, int lineWidth = 1) const
    {
        const auto covers = [&](int shift) {
            const RECT rect = m_mapping.horizontal ? RECT{along.from, across.from, along.to, across.to}
                                                   : RECT{across.from, along.from, across.to, along.to};
            return foreground.covers(ItemShape{moved(rect, shift), 0, 0, lineWidth}.drawnArea());
        };
        return covers(0) && (m_shadow == 0 || across.to - across.from <= 2 * m_shadow || covers(m_shadow));
    }

    /// The room of shapes from one value to another. They are never empty.
    static Span between(Span a, Span b)
    {
        const bool mayMeet = a.from <= b.to && b.from <= a.to;
        return {std::min(a.from, b.from), std::max(a.to, b.to) + mayMeet};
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

    int lineType() const { return m_chart.naSubsetLineTypes.GetAtSafe(m_subset); }
    int penWidth() const { return m_canvas.gdi.penOf(lineType()).width(); }

    /// Candles have a pen's line until a quarter of their half is as wide.
    bool isFineCandle() const { return m_variant.form == ItemForm::Candle && m_half / 4 < penWidth(); }

    int strokeWidth(int share) const
    {
        // Counted in pixels, broad lines of items are broader than those of subsets.
        if (m_canvas.gdi.hasThinPens())
            return lineType() == LINE_MEDIUM ? 4 : lineType() == LINE_BROAD ? 5 : penWidth();
        // Items stand on grid lines: where there is room, their lines are wider than those.
        return std::max({penWidth(), share, m_half > 4 ? m_chart.nLineWidth + 2 : 1});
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
        const int start = std::clamp(m_at[value] - m_tick / 2, low, std::max(high - m_tick, low));
        return rect(from, to, start, start + m_tick);
    }

    void add(const RECT& rect, Value value)
    {
        const COLORREF color = m_colors.of(value, m_point);
        m_shapes.push_back({rect, color, color});
    }

    /// Finds the shapes of the item in the order of drawing.
    void compose()
    {
        m_shapes.clear();
        addShapes();
        if (m_shadow > 0)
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
        else if (m_line > m_tick)
            // It is seen as a whole.
            std::rotate(m_shapes.begin(), m_shapes.begin() + 1, m_shapes.end());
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
        const std::size_t count = m_shapes.size();
        for (std::size_t i = 0; i < count; ++i) {
            const ItemShape shape = m_shapes[i];
            // Beside a fine line its shadow would be all there is to see.
            if (shape.fill != HOLLOW && std::min(shape.rect.width(), shape.rect.height()) > 2 * m_shadow)
                m_shapes.push_back({moved(shape.rect, m_shadow), BLACK, BLACK});
        }
        std::rotate(m_shapes.begin(), m_shapes.begin() + static_cast<std::ptrdiff_t>(count), m_shapes.end());
    }

    void paint(const ItemShape& shape)
    {
        const auto& [rect, fill, outline, lineWidth] = shape;
        m_canvas.gdi.SelectCachedPen(m_dc, LinePen::solid(lineWidth), outline);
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
        // Open and close have a mark on either side of the line.
        const bool areApart = m_variant.form == ItemForm::OpenClose;
        const auto spotOf = [&](std::size_t value) {
            return rect(areApart && value == FOURTH ? 0 : -m_half,
                areApart && value == THIRD ? 0 : m_half + 1, m_at[value] - m_spotSize,
                m_at[value] + m_spotSize);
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
    const int m_line; ///< width of the line from high to low
    const int m_tick; ///< and of those that stand out from it
    /// To the right and down, or 0 without one
    const int m_shadow;
    DataHotSpots m_spots;
    const int m_spotSize;
    RECT m_lastSpot;

    // From the last one to the first
    std::vector<ItemShape> m_seenShapes;
    std::vector<int> m_seenPlaces;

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
    const std::vector<Series> series = seriesOf(chart, group);
    if (!series.empty())
        HighLowPainter(chart, group, series, variant, canvas).draw();
    return variant.values;
}
