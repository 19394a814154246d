/*
 * Turns the stacked values of a polar chart into bars around a hub, with a key and a scale outside
 * the circle. stackedRadii gives the value range of the radii, which reaches below 0 so that the
 * stacks start away from the center. StackedKey settles its shape from the plotting area and the
 * names; the room it asks for adds up the same distances that the drawing uses, so both must
 * change together. drawStackedBars draws subset by subset, while a running total for each point
 * passes from one subset to the next, and then shows the same breadths in the key.
 */
#include "kinds/pgraph/StackedPolar.h"

#include "base/Scope.h"
#include "dvmethods.h"
#include "entity/TextCell.h"
#include "kinds/pgraph/PolarGrid.h"
#include "xy/decor/AxisPainter.h"
#include "xy/layout/LabelFont.h"
#include "xy/layout/WidestLabels.h"
#include "xy/plot/Series.h"

#include <algorithm>
#include <array>
#include <limits>

namespace {

constexpr COLORREF WHITE = RGB(255, 255, 255);

/// Zeros have a place in a stack, although they mean missing data elsewhere.
bool isLeftOut(const DataMatrix& data, double value)
{
    // The comparison with 0 comes first, so 0 is stacked even where isMissingY would reject it.
    return value != 0 && data.isMissingY(value);
}

/// Half the width of the last subset's bars.
double mostBreadth(const BaseGrph& chart, double radius)
{
    // An empty view counts as one point, which avoids a division by 0.
    const int points = std::max(chart.visiblePoints.GetSize(), 1);
    // Neighbors would cover each other where they are many.
    return std::max(1.0, std::min(0.02 * chart.nCanvasWidth, 0.4 * std::numbers::pi * radius / points));
}

/// One subset as bars and key show it.
struct StackedSeries : Series {
    double breadth; ///< half the width of its bars
};

/// The first subset is a line, whichever others are shown.
std::vector<StackedSeries> stackedSeries(const BaseGrph& chart, double mostBreadth)
{
    const NCUIntArray& subsets = chart.m_naVisibleSubsetsOfAxis[FIRST_POSITION];
    std::vector<StackedSeries> stacked;
    int place = 0;
    for (const Series& series : seriesOf(chart, {.method = DVGPM_LINE}, Distinction::Shade)) {
        // The place counts visible subsets, so one without a series still takes up its place. The
        // search only moves forward and has no bounds check: it relies on series that occur in
        // this list and come in its order.
        while (subsets[place] != series.subset)
            ++place;
        // With 4 subsets and a largest breadth of 6, places 0 to 3 get 0, 2, 4 and 6. The divisor
        // counts the chart's subsets, not those in view; a single subset gets 0, since its divisor
        // would be 0.
        stacked.push_back({series, chart.nSubsets < 2 ? 0 : mostBreadth * place / (chart.nSubsets - 1)});
    }
    return stacked;
}

// Made for one drawing pass: the constructor settles series and breadths, so that bars and key
// agree on them.
class StackedBars {
public:
    StackedBars(const BaseGrph& chart, Canvas& canvas)
        : m_chart(chart),
          m_canvas(canvas),
          m_dc(canvas.target(Layer::Data)),
          m_circle(chart.m_rcPolarArea),
          m_mapping(chart, chart.yAxis[FIRST_POSITION]),
          m_breadth(mostBreadth(chart, m_circle.radius)),
          m_series(stackedSeries(chart, m_breadth))
    {
        // Otherwise GDI fills the box behind the letters of the key with the background color.
        SetBkMode(m_dc, TRANSPARENT);
    }

    void draw()
    {
        const DataMatrix data(m_chart);
        const IndexList& points = m_chart.visiblePoints;
        // One running total for each position in visiblePoints, starting at 0. The subsets share
        // them, so the order of m_series is the order of the stack.
        std::vector<double> totals(static_cast<std::size_t>(points.GetSize()));
        for (const StackedSeries& series : m_series) {
            select(series);
            // Points that have no data yet lie upon each other, and there may be millions of them.
            std::array<double, 3> drawn;
            // NaN equals nothing, so the first piece of a subset is drawn in any case.
            drawn.fill(std::numeric_limits<double>::quiet_NaN());
            for (int i = 0; i < points.GetSize() && !m_chart.nPlottingStopped; ++i) {
                const double x = data.storedX(series.subset, points[i]);
                const double y = data.y(series.subset, points[i]);
                // A piece that is left out does not move the total: after 3, missing and 2 the
                // pieces are 0 to 3 and 3 to 5.
                if (isLeftOut(data, y) || !std::isfinite(x))
                    continue;
                double& total = totals[static_cast<std::size_t>(i)];
                const std::array piece = {x, total, total + y};
                // Must happen before the comparison can skip the piece, because the next subset
                // starts from this total even if nothing was drawn here.
                total += y;
                // Only neighbors in the point order are compared; equal pieces further apart are
                // drawn again.
                if (piece == drawn)
                    continue;
                drawPiece(m_mapping.directionOf(x), piece[1], piece[2], series.breadth);
                drawn = piece;
            }
        }
    }

    /// `labels` surrounds the circle with its labels.
    void drawKey(const RECT& labels)
    {
        const StackedKey key(m_chart);
        const TextWriter writer(m_chart, m_canvas, m_dc, key.cell);
        if (key.inRow)
            drawRow(key, writer, labels);
        else
            drawColumns(key, writer, key.columnsBeside(m_chart.m_rcPolarArea, labels));
    }

private:
    void select(const Series& series) const
    {
        // A white fill keeps its color but gets a black edge in viewing styles above 0.
        const bool unseen = m_chart.nActiveViewingStyle > 0 && series.color == WHITE;
        m_canvas.gdi.SelectCachedPen(m_dc, LINE_THIN, unseen ? 0 : series.color);
        m_canvas.gdi.SelectCachedBrush(m_dc, series.color);
    }

    std::string nameOf(const Series& series) const { return m_chart.szaSubsetLabels.GetLabel(series.subset); }

    void drawColumns(const StackedKey& key, const TextWriter& writer, const RECT& box) const
    {
        // The box can be taller than the text needs, so the line height comes from the box and not
        // from the cell.
        const int length = box.height() / key.lines();
        int place = 0;
        for (const StackedSeries& series : m_series) {
            select(series);
            const int half = ToInt(series.breadth);
            const int middle = box.left + place / key.lines() * key.columnWidth() + key.breadth;
            const int y = box.top + place % key.lines() * length;
            drawBlock({middle - half, y, middle + half, y + length});
            // Measured from the broadest sample, not from this one, so that the names of a column
            // line up.
            writer.write(nameOf(series), {middle + key.breadth + key.cell.cx, y + (length - key.cell.cy) / 2},
                m_chart.dwCurGraphForeColor);
            ++place;
        }
    }

    /// Below the scale
    void drawRow(const StackedKey& key, const TextWriter& writer, const RECT& labels) const
    {
        const RECT& circle = m_chart.m_rcPolarArea;
        // As wide as the circle, or as the names need that stand above and below in turn.
        const int length = std::max(circle.width() / key.names, (key.widest + key.cell.cx) / 2);
        // Leaves 4 lines for the scale and its distance and one for the names above. With the
        // names below, the row ends after 6 lines and two breadths, as roomBelow reckons.
        const int middle = key.belowCircle(circle, labels) + 5 * key.cell.cy + key.breadth;
        const bool alternating = key.widest > length;
        bool above = alternating;
        int x = (circle.left + circle.right - length * key.names) / 2;
        for (const StackedSeries& series : m_series) {
            select(series);
            const int half = ToInt(series.breadth);
            drawBlock({x, middle - half, x + length, middle + half});
            const std::string name = nameOf(series);
            const int width = writer.sizeOf(name).cx;
            const int first = m_chart.rcGraphArea.left + key.cell.cx;
            // Names near the ends are pushed back into the graph area. The upper limit is kept
            // from falling below the lower one, which std::clamp requires; a name wider than the
            // area starts at its left margin.
            const int left = std::clamp(x + (length - width) / 2, first,
                std::max(m_chart.rcGraphArea.right - key.cell.cx - width, first));
            writer.write(name, {left, above ? middle - key.breadth - key.cell.cy : middle + key.breadth},
                m_chart.dwCurGraphForeColor);
            above = alternating && !above;
            x += length;
        }
    }

    // Draws the part of a bar between two totals with parallel sides, so that it is as broad at
    // the hub as at the rim.
    void drawPiece(double direction, double from, double to, double breadth) const
    {
        const double start = m_mapping.distanceOf(from);
        const double end = m_mapping.distanceOf(to);
        // Both ends in the center leave no direction to draw in.
        if (start == 0 && end == 0)
            return;
        const ExactPlace inner = m_circle.at(direction, start);
        const ExactPlace outer = m_circle.at(direction, end);
        // A step of the breadth at a right angle to the bar; less the center, it is the offset
        // from the bar's middle line to its side. The corners are rounded only after it is added.
        const ExactPlace side = m_circle.at(direction + 90, breadth);
        const double dx = side.x - m_circle.center.x;
        const double dy = side.y - m_circle.center.y;
        const auto corner = [](double x, double y) {
            return POINT{ScaleMapping::nearest(x), ScaleMapping::nearest(y)};
        };
        if (breadth < 1)
            return Polyline(m_dc, std::array{corner(inner.x, inner.y), corner(outer.x, outer.y)});
        // The corners go around the piece. Swapping the last two would cross its sides.
        Polygon(m_dc, std::array{corner(outer.x - dx, outer.y - dy), corner(outer.x + dx, outer.y + dy),
                          corner(inner.x + dx, inner.y + dy), corner(inner.x - dx, inner.y - dy)});
    }

    void drawBlock(const RECT& block) const
    {
        // GDI draws nothing for a rectangle without width or height, so the sample of a subset
        // with breadth 0 becomes a line along its block.
        if (block.width() > 1 && block.height() > 1)
            return Rectangle(m_dc, block.left, block.top, block.right, block.bottom);
        Polyline(m_dc, std::array{POINT{block.left, block.top}, POINT{block.right, block.bottom}});
    }

    const BaseGrph& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    // Members are initialized in this order, which matters: the breadth needs the circle's radius,
    // and the series need the breadth.
    const PolarCircle m_circle;
    const PolarMapping m_mapping;
    const double m_breadth;
    const std::vector<StackedSeries> m_series;
};

} // namespace

// Finds the highest total that a stack reaches on its way, leaving out compared subsets.
AxisRange stackedRadii(const BaseGrph& chart)
{
    const DataMatrix data(chart);
    double most = 0;
    // Without this setting hidden points and subsets count too, so scrolling does not change the
    // radii.
    const bool fromView = chart.nRangesFromView != 0;
    std::vector<int> subsets;
    for (const int subset : fromView ? chart.visibleSubsets : IndexList::Run(0, data.subsets))
        if (!chart.placeOf(subset).isCompared)
            subsets.push_back(subset);
    for (const int point : fromView ? chart.visiblePoints : IndexList::Run(0, data.points)) {
        double total = 0;
        for (const int subset : subsets) {
            const double value = data.y(subset, point);
            if (isLeftOut(data, value))
                continue;
            total += value;
            // Checked after each piece, because a negative value can lower the total again: 5 and
            // then -2 end at 3, but the bar reached 5.
            most = std::max(most, total);
        }
    }
    // A highest total of 100 with a margin of 10 percent gives 110, and so a range from -11 to
    // 110. Without positive totals both ends are 0.
    most *= 1 + chart.nRangeMarginPercent * 0.01;
    return {-0.1 * most, most};
}

StackedKey::StackedKey(const BaseGrph& chart)
    : area(chart.rcGraphArea),
      beside(chart.nCanvasWidth >= chart.nCanvasHeight),
      names(std::max(chart.m_naVisibleSubsetsOfAxis[FIRST_POSITION].GetSize(), 1)),
      fullCell(polarLabelCell(chart)),
      cell(fullCell),
      widest(findWidestSubsetLabel(chart, cell).width)
{
    // The room for the key is needed to place the circle, so its radius is taken as the largest
    // that fits the area. Rounded up, no sample can then be broader than the key allows for.
    breadth = ToInt(std::ceil(mostBreadth(chart, std::min(area.width(), area.height()) / 2.0)));
    const double across = (beside ? 0.5 : 0.8) * area.width();
    const double down = (beside ? 0.8 : 0.3) * area.height();
    // In a row they stand above and below it in turn.
    inRow = !beside && widest * names < 1.5 * across;
    if (inRow)
        return;
    // Each further column saves lines. It ends when the lines fit or no other column does; 10
    // names at 16 pixels in a height of 90 take 2 columns with 5 lines, 80 high.
    while (height() > down && width() + columnWidth() <= across)
        ++columns;
    const double size = std::min(across / width(), down / std::max(height(), 1));
    if (size >= 1)
        return;
    // Only the letters shrink; samples and number of columns stay. The names are measured again,
    // as their width need not follow the height exactly.
    cell = cellOfHeight(std::max(1.0, size * cell.cy));
    widest = findWidestSubsetLabel(chart, cell).width;
}

int StackedKey::roomBelow() const
{
    const int scale = 2 * fullCell.cy;
    if (beside)
        return scale;
    // The terms repeat the distances in drawRow and columnsBeside: 4 lines down to the key, then
    // the row with names on both sides or the columns.
    return scale + 2 * fullCell.cy + (inRow ? 2 * breadth + 2 * fullCell.cy : height());
}

int StackedKey::belowCircle(const RECT& circle, const RECT& labels) const
{
    // One label line with its gap below the circle is taken for granted and moves nothing. With a
    // cell 15 high this is 19: for a circle ending at 400, labels down to 419 give 400, and labels
    // down to 434 give 415.
    const int oneLabel = fullCell.cy + std::max(2, fullCell.cy / 5 + 1);
    return std::max(circle.bottom, labels.bottom - oneLabel);
}

RECT StackedKey::columnsBeside(const RECT& circle, const RECT& labels) const
{
    if (!beside) {
        const int left = (circle.left + circle.right) / 2 - width() / 2;
        const int top = belowCircle(circle, labels) + 4 * fullCell.cy;
        return {left, top, left + width(), top + height()};
    }
    // Where room is short the columns move over the labels rather than out of the area.
    const int left = std::min(labels.right + 2 * fullCell.cx, area.right - width());
    const int top =
        std::max(area.top + fullCell.cy, std::min(circle.top, area.bottom - height() - fullCell.cy));
    // Spreads the lines along the circle, between one and three cells each: 5 lines of 16 beside
    // 300 pixels would get 60 and are held at 48.
    const int line = std::clamp((circle.bottom - top) / lines(), cell.cy, 3 * cell.cy);
    return {left, top, left + width(), top + lines() * line};
}

void drawHub(const BaseGrph& chart, Canvas& canvas)
{
    const HDC dc = canvas.target(Layer::Data);
    const PolarCircle circle(chart.m_rcPolarArea);
    // The radius at which 0 lies, so the bars grow out of the hub's edge.
    const double radius = PolarMapping(chart, chart.yAxis[FIRST_POSITION]).radii(0);
    selectGridPen(chart, canvas, dc, true, false);
    canvas.gdi.SelectCachedBrush(
        dc, chart.dwCurGraphBackColor == PAINTED_AREA ? -1 : chart.dwCurGraphBackColor);
    drawCircle(dc, circle.center, radius);

    const std::string caption = chart.szDataTableSample;
    const std::size_t split = chart.textSeparator().find(caption);
    std::vector<std::string> lines = {caption.substr(0, split)};
    // The caption is split once; further separators stay in the second line.
    if (split != std::string::npos)
        lines.push_back(caption.substr(split + 1));
    SIZE cell = polarLabelCell(chart);
    for (const std::string& line : lines)
        chart.FitFontToWidth(cell, ToInt(1.7 * radius), line, 0, FontSet::Label);
    const TextWriter writer(chart, canvas, dc, cell);
    const int height = static_cast<int>(lines.size()) * cell.cy;
    int y = ScaleMapping::nearest(circle.center.y) - height / 2;
    for (const std::string& line : lines) {
        writer.write(line, {ScaleMapping::nearest(circle.center.x) - writer.sizeOf(line).cx / 2, y},
            chart.dwCurGraphForeColor);
        y += cell.cy;
    }
}

void drawOuterScale(const BaseGrph& chart, Canvas& canvas, const RECT& labels)
{
    const AxisScale& scale = chart.yAxis[FIRST_POSITION];
    const PolarCircle circle(chart.m_rcPolarArea);
    const double hub = PolarMapping(chart, scale).radii(0);
    const SIZE cell = polarLabelCell(chart);
    const COLORREF own = chart.axes[FIRST_AXIS].nYLabelColor;

    AxisLook look;
    look.edge = Edge::Bottom;
    look.nLine = StackedKey(chart).belowCircle(chart.m_rcPolarArea, labels) + ToInt(1.4 * cell.cy);
    // The scale lies under the right half of the circle, from the hub's edge to the rim.
    look.nStart = ScaleMapping::nearest(circle.center.x + hub);
    look.nEnd = chart.m_rcPolarArea.right;
    look.nTickLength = std::max(2, cell.cy / 4);
    look.bOwnLine = true;
    look.nLabelDistance = look.nTickLength;
    look.bLabels = chart.m_bCurGridInFront != 0;
    look.labelColor = own == DEFAULT_COLOR ? chart.dwCurGraphForeColor : own;
    look.labelCell = cell;

    std::vector<AxisMark> marks = marksOf(chart, scale);
    // Values below 0 fall inside the hub and get no mark. The half pixel keeps the mark at 0
    // despite rounding. This must precede the shift, as it compares distances from the center.
    std::erase_if(marks, [hub](const AxisMark& mark) { return mark.dDistance < hub - 0.5; });
    for (AxisMark& mark : marks)
        mark.dDistance -= hub;
    const LabelText texts = LabelText::ForYAxis(chart, FIRST_POSITION, AxisSide::First).offerTo(canvas);
    AxisPainter(chart, canvas, canvas.target(Layer::Data), look)
        .draw(AxisPass::Labels, marks, labelsFrom(texts, scale));
}

void drawStackedBars(const BaseGrph& chart, Canvas& canvas, const RECT& labels)
{
    const GdiStep step(canvas.gdi);
    StackedBars bars(chart, canvas);
    bars.draw();
    bars.drawKey(labels);
}
