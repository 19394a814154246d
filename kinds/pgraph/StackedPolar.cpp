#include "kinds/pgraph/StackedPolar.h"

#include "base/Scope.h"
#include "kinds/pgraph/PolarGrid.h"
#include "xy/decor/AxisPainter.h"
#include "xy/plot/Series.h"

#include <algorithm>
#include <array>

namespace {

constexpr COLORREF WHITE = RGB(255, 255, 255);

/// Zeros have a place in a stack, although they mean missing data elsewhere.
bool isLeftOut(const DataMatrix& data, double value)
{
    return value != 0 && data.isMissingY(value);
}

bool isCompared(const BaseGrph& chart, int subset)
{
    return !chart.m_bComparisonAsNormal && chart.subsetRuns[FIRST_AXIS].isSpecial(subset);
}

/// The key stands where the picture has more room.
bool keyStandsBeside(const BaseGrph& chart)
{
    return chart.nCanvasWidth >= chart.nCanvasHeight;
}

/// Half the width of the last subset's bars.
double mostBreadth(const BaseGrph& chart, double radius)
{
    const int points = std::max(chart.visiblePoints.GetSize(), 1);
    return std::max(1.0, std::min(0.07 * radius, 0.4 * std::numbers::pi * radius / points));
}

/// The subsets as bars and key show them.
class StackedBars {
public:
    StackedBars(const BaseGrph& chart, Canvas& canvas)
        : m_chart(chart),
          m_canvas(canvas),
          m_dc(canvas.target(Layer::Data)),
          m_circle(chart.m_rcPolarArea),
          m_mapping(chart, chart.yAxis[FIRST_POSITION]),
          m_breadth(mostBreadth(chart, m_circle.radius)),
          m_series(seriesOf(chart, {}, Distinction::Shade))
    {
        SetBkMode(m_dc, TRANSPARENT);
    }

    void draw()
    {
        const DataMatrix data(m_chart);
        const IndexList& points = m_chart.visiblePoints;
        std::vector<double> totals(static_cast<std::size_t>(points.GetSize()));
        for (const Series& series : m_series) {
            select(series);
            for (int i = 0; i < points.GetSize() && !m_chart.nPlottingStopped; ++i) {
                const double x = data.storedX(series.subset, points[i]);
                const double y = data.y(series.subset, points[i]);
                if (isLeftOut(data, y) || !std::isfinite(x))
                    continue;
                double& total = totals[static_cast<std::size_t>(i)];
                drawPiece(m_mapping.directionOf(x), total, total + y, breadthOf(series));
                total += y;
            }
        }
    }

    void drawKey()
    {
        const SIZE cell = polarLabelCell(m_chart);
        const TextWriter writer(m_chart, m_canvas, m_dc, cell);
        const bool beside = keyStandsBeside(m_chart);
        const RECT& circle = m_chart.m_rcPolarArea;
        const int count = std::max(static_cast<int>(m_series.size()), 1);
        const int length = beside ? std::min(circle.height() / count, 3 * cell.cy) : circle.width() / count;
        const int breadth = ToInt(m_breadth);
        int at = beside ? circle.top : circle.left;
        // Behind the labels of the angles, or the scale
        const int across = breadth + (beside ? circle.right + 5 * cell.cx : circle.bottom + 5 * cell.cy);
        bool above = !beside && isCrowded(writer, length);
        const bool alternating = above;
        for (const Series& series : m_series) {
            select(series);
            const int half = ToInt(breadthOf(series));
            const std::string text = m_chart.szaSubsetLabels.GetLabel(series.subset);
            if (beside) {
                drawBlock({across - half, at, across + half, at + length});
                writer.write(text, {across + breadth + cell.cx, at + (length - cell.cy) / 2},
                    m_chart.dwCurGraphForeColor);
            } else {
                drawBlock({at, across - half, at + length, across + half});
                const int y = above ? across - breadth - cell.cy : across + breadth;
                writer.write(
                    text, {at + (length - writer.sizeOf(text).cx) / 2, y}, m_chart.dwCurGraphForeColor);
                above = alternating && !above;
            }
            at += length;
        }
    }

private:
    void select(const Series& series) const
    {
        const bool unseen = m_chart.nActiveViewingStyle > 0 && series.color == WHITE;
        m_canvas.gdi.SelectCachedPen(m_dc, LINE_THIN, 0, unseen ? 0 : series.color);
        m_canvas.gdi.SelectCachedBrush(m_dc, series.color);
    }

    bool isCrowded(const TextWriter& writer, int length) const
    {
        return std::any_of(m_series.begin(), m_series.end(), [&](const Series& series) {
            return writer.sizeOf(m_chart.szaSubsetLabels.GetLabel(series.subset)).cx > length;
        });
    }

    /// The first subset is a line, whichever others are shown.
    double breadthOf(const Series& series) const
    {
        const NCUIntArray& subsets = m_chart.m_naVisibleSubsetsOfAxis[FIRST_POSITION];
        const auto place = std::find(subsets.begin(), subsets.end(), series.subset) - subsets.begin();
        return m_chart.nSubsets < 2 ? 0 : m_breadth * static_cast<double>(place) / (m_chart.nSubsets - 1);
    }

    void drawPiece(double direction, double from, double to, double breadth) const
    {
        const ExactPlace inner = m_circle.at(direction, m_mapping.distanceOf(from));
        const ExactPlace outer = m_circle.at(direction, m_mapping.distanceOf(to));
        const ExactPlace side = m_circle.at(direction + 90, breadth);
        const double dx = side.x - m_circle.center.x;
        const double dy = side.y - m_circle.center.y;
        const auto corner = [](double x, double y) {
            return POINT{ScaleMapping::nearest(x), ScaleMapping::nearest(y)};
        };
        if (breadth < 1)
            return Polyline(m_dc, std::array{corner(inner.x, inner.y), corner(outer.x, outer.y)});
        Polygon(m_dc, std::array{corner(outer.x - dx, outer.y - dy), corner(outer.x + dx, outer.y + dy),
                          corner(inner.x + dx, inner.y + dy), corner(inner.x - dx, inner.y - dy)});
    }

    void drawBlock(const RECT& block) const
    {
        if (block.width() > 1 && block.height() > 1)
            return Rectangle(m_dc, block.left, block.top, block.right, block.bottom);
        Polyline(m_dc, std::array{POINT{block.left, block.top}, POINT{block.right, block.bottom}});
    }

    const BaseGrph& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    const PolarCircle m_circle;
    const PolarMapping m_mapping;
    const double m_breadth;
    const std::vector<Series> m_series;
};

} // namespace

AxisRange stackedRadii(const BaseGrph& chart)
{
    const DataMatrix data(chart);
    double most = 0;
    const bool fromView = chart.nRangesFromView != 0;
    const IndexList subsets = fromView ? chart.visibleSubsets : IndexList::Run(0, data.subsets);
    for (const int point : fromView ? chart.visiblePoints : IndexList::Run(0, data.points)) {
        double total = 0;
        for (const int subset : subsets) {
            const double value = data.y(subset, point);
            if (isCompared(chart, subset) || isLeftOut(data, value))
                continue;
            total += value;
            most = std::max(most, total);
        }
    }
    most *= 1 + chart.nRangeMarginPercent * 0.01;
    return {-0.1 * most, most};
}

StackedRoom::StackedRoom(const BaseGrph& chart, Canvas& canvas)
{
    const SIZE cell = polarLabelCell(chart);
    below = 2 * cell.cy;
    const double radius = std::min(chart.rcGraphArea.width(), chart.rcGraphArea.height()) / 2.0;
    const int breadth = 2 * ToInt(mostBreadth(chart, radius));
    if (!keyStandsBeside(chart)) {
        below += breadth + 4 * cell.cy;
        return;
    }
    const TextWriter writer(chart, canvas, chart.ruler.dc(), cell);
    int widest = 0;
    for (const int subset : chart.m_naVisibleSubsetsOfAxis[FIRST_POSITION])
        widest = std::max(widest, writer.sizeOf(chart.szaSubsetLabels.GetLabel(subset)).cx);
    right = breadth + widest + 4 * cell.cx;
}

void drawHub(const BaseGrph& chart, Canvas& canvas)
{
    const HDC dc = canvas.target(Layer::Data);
    const PolarCircle circle(chart.m_rcPolarArea);
    const double radius = PolarMapping(chart, chart.yAxis[FIRST_POSITION]).radii(0);
    selectGridPen(chart, canvas, dc, true, false);
    canvas.gdi.SelectCachedBrush(
        dc, chart.dwCurGraphBackColor == PAINTED_AREA ? -1 : chart.dwCurGraphBackColor);
    drawCircle(dc, circle.center, radius);

    const std::string caption = chart.szDataTableSample;
    const std::size_t split = caption.find(chart.textSeparator());
    std::vector<std::string> lines = {caption.substr(0, split)};
    if (split != std::string::npos)
        lines.push_back(caption.substr(split + 1));
    SIZE cell = polarLabelCell(chart);
    for (const std::string& line : lines)
        chart.FitFontToWidth(cell.cy, cell.cx, ToInt(1.7 * radius), line, 0, FontSet::Label);
    const TextWriter writer(chart, canvas, dc, cell);
    const int height = static_cast<int>(lines.size()) * cell.cy;
    int y = ScaleMapping::nearest(circle.center.y) - height / 2;
    for (const std::string& line : lines) {
        writer.write(line, {ScaleMapping::nearest(circle.center.x) - writer.sizeOf(line).cx / 2, y},
            chart.dwCurGraphForeColor);
        y += cell.cy;
    }
}

void drawOuterScale(const BaseGrph& chart, Canvas& canvas)
{
    const AxisScale& scale = chart.yAxis[FIRST_POSITION];
    const PolarCircle circle(chart.m_rcPolarArea);
    const double hub = PolarMapping(chart, scale).radii(0);
    const SIZE cell = polarLabelCell(chart);
    const COLORREF own = chart.axes[FIRST_AXIS].nYLabelColor;

    AxisLook look;
    look.edge = Edge::Bottom;
    look.nLine = chart.m_rcPolarArea.bottom + ToInt(1.4 * cell.cy);
    look.nStart = ScaleMapping::nearest(circle.center.x + hub);
    look.nEnd = chart.m_rcPolarArea.right;
    look.nTickLength = std::max(2, cell.cy / 4);
    look.bOwnLine = true;
    look.nLabelDistance = look.nTickLength;
    look.bLabels = chart.m_bCurGridInFront != 0;
    look.labelColor = own == 1 ? chart.dwCurGraphForeColor : own;
    look.labelCell = cell;

    std::vector<AxisMark> marks = marksOf(chart, scale);
    std::erase_if(marks, [hub](const AxisMark& mark) { return mark.dDistance < hub - 0.5; });
    for (AxisMark& mark : marks)
        mark.dDistance -= hub;
    const LabelText texts = LabelText::ForYAxis(chart, FIRST_POSITION, AxisSide::First).offerTo(canvas);
    AxisPainter(chart, canvas, canvas.target(Layer::Data), look)
        .draw(AxisPass::Labels, marks, labelsFrom(texts, scale));
}

void drawStackedBars(const BaseGrph& chart, Canvas& canvas)
{
    const GdiStep step(canvas.gdi);
    StackedBars bars(chart, canvas);
    bars.draw();
    bars.drawKey();
}
