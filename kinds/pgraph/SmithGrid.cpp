/*
 * Prepares the texts of a Smith chart's grid and draws the grid. resistanceLabels and
 * reactanceLabels make the texts, which drawSmithGrid takes back once the circle has its size.
 * Texts and lines both get their values from faZData through gridValues, and the resistance texts
 * match their circles by position, so that list must not change in between. The lines are computed
 * in the plane of the reflection, (z - 1) / (z + 1), where the rim is the unit circle.
 */
#include "base/Angles.h"
#include "kinds/pgraph/PolarGrid.h"
#include "xy/core/AxisChoices.h"
#include "xy/decor/AxisPainter.h"

#include <algorithm>
#include <numeric>

namespace {

/// Of resistances
bool hasCircles(const BaseGrph& chart)
{
    return GridLines::hasY(chart.m_nCurGridLineControl);
}
/// Of reactances
bool hasArcs(const BaseGrph& chart)
{
    return GridLines::hasRings(chart.m_nCurGridLineControl);
}

/// The host's list ends with its first 0.
std::vector<double> gridValues(const BaseGrph& chart)
{
    std::vector<double> values;
    // Negative and infinite entries are passed over without ending the list: 1, -2, 0.5, 0, 3
    // gives 1 and 0.5.
    for (const float value : chart.faZData) {
        if (value == 0)
            break;
        if (value > 0 && std::isfinite(value))
            values.push_back(static_cast<double>(value));
    }
    return values;
}

std::string textOf(const BaseGrph& chart, double value)
{
    constexpr int DIGITS = 7; // as many as a float has
    std::string text = FormatGeneral(value, DIGITS);
    chart.ApplyDecimalSeparator(text);
    return text;
}

/// Arcs of the smallest reactances are too flat to be drawn, and have no label either.
bool hasArc(const BaseGrph& chart, double reactance)
{
    constexpr double NEARLY_STRAIGHT = 15000;
    // Labels take their room before the circle has its size. In finer pictures arcs are no flatter.
    constexpr double WHOLE_CANVAS = 5000;
    const double fineness =
        std::max({1.0, chart.nCanvasWidth / WHOLE_CANVAS, chart.nCanvasHeight / WHOLE_CANVAS});
    // The arc's radius is that of the circle divided by the reactance. On a canvas of 1000 by 800
    // a reactance of 0.05 gives 400 / 0.05 = 8000 and is drawn; 0.02 gives 20000 and is not.
    const double largest = std::min(chart.nCanvasWidth, chart.nCanvasHeight) / 2.0 / fineness;
    return largest / reactance <= NEARLY_STRAIGHT;
}

/// Where an arc of a reactance ends: the small ones would crowd at the tangent point.
double lastResistance(const BaseGrph& chart, double reactance)
{
    constexpr double NEARLY_ALL = 10000;
    if (!chart.nSmithArcsShortened)
        return NEARLY_ALL;
    // A reactance of 0.5 stops at a resistance of 3, one of 1 at 5, one of 2 at 10; from 5 on the
    // arc runs almost to the tangent point.
    return reactance < 1 ? 3 : reactance < 2 ? 5 : reactance < 5 ? 10 : NEARLY_ALL;
}

class SmithGrid {
public:
    SmithGrid(const BaseGrph& chart, Canvas& canvas)
        : m_chart(chart),
          m_canvas(canvas),
          m_dc(canvas.target(Layer::Data)),
          m_circle(chart.m_rcPolarArea),
          m_mapping(chart, chart.yAxis[FIRST_POSITION])
    {
        SetBkMode(m_dc, TRANSPARENT);
    }

    void drawLines() const
    {
        drawRim(m_chart, m_canvas, m_dc);
        // After the rim, so that the lines below are drawn with the grid pen whatever drawRim
        // selected.
        selectGridPen(m_chart, m_canvas, m_dc, true, true);
        m_canvas.gdi.SelectCachedBrush(m_dc, -1);
        const std::vector<double> values = gridValues(m_chart);
        if (hasArcs(m_chart)) {
            if (m_chart.nSmithDiameters > 0)
                drawLine(m_mapping.atReflection(-1), m_mapping.atReflection(1));
            if (m_chart.nSmithDiameters > 1)
                drawLine(m_mapping.atReflection({0, -1}), m_mapping.atReflection({0, 1}));
            for (const double value : values) {
                if (!hasArc(m_chart, value))
                    continue;
                drawArc(value);
                drawArc(-value);
            }
        }
        if (hasCircles(m_chart))
            for (const double value : values)
                drawCircle(m_dc, m_mapping.atReflection(value / (value + 1)), m_circle.radius / (value + 1));
    }

    /// On the diameter, where the circles cross it. There lines would strike through texts that have no
    /// ground of their own: on bitmaps and gradients they stand in the corner above.
    void drawResistances(const std::vector<std::string>& texts) const
    {
        const SIZE cell = polarLabelCell(m_chart);
        const TextWriter writer(m_chart, m_canvas, m_dc, cell);
        const COLORREF own = m_chart.nXLabelColor;
        const OpaqueTexts opaque(m_chart, m_dc);
        std::vector<RECT> taken;
        const std::vector<double> values = gridValues(m_chart);
        // texts[i] belongs to values[i]. The list of texts is empty when labels are off, and then
        // nothing is drawn.
        std::vector<std::size_t> order(std::min(values.size(), texts.size()));
        std::iota(order.begin(), order.end(), 0);
        // The middle of the chart is told before its neighbors take the room.
        std::ranges::stable_partition(order, [&](std::size_t i) { return values[i] == 1; });
        for (const std::size_t i : order) {
            const double value = values[i];
            const SIZE size = writer.sizeOf(texts[i]);
            const ExactPlace at = m_mapping.at(value, 0);
            const bool inCorner = m_chart.nBitmapsAndGradients != 0;
            const double gap = inCorner ? cell.cx / 4.0 : 0;
            const double share = inCorner ? 1 : 0.5;
            // With a cell 8 wide, a text 30 wide starts 32 left of the crossing in the corner, and
            // 15 left of it when centered.
            const int left = ScaleMapping::nearest(at.x - gap - size.cx * share);
            const int top = ScaleMapping::nearest(at.y - size.cy * share);
            const RECT box = {left - cell.cx / 2, top, left + size.cx + cell.cx / 2, top + size.cy};
            // A text too close to the rim for its width, or upon one already written, is left out;
            // half a cell on either side keeps neighbors apart.
            if (std::abs(at.x - m_circle.center.x) + size.cx > m_circle.radius ||
                std::any_of(taken.begin(), taken.end(),
                    [&](const RECT& other) { return IntersectRect(nullptr, other, box); }))
                continue;
            taken.push_back(box);
            writer.write(texts[i], {left, top}, own == DEFAULT_COLOR ? m_chart.dwCurGraphForeColor : own);
        }
    }

private:
    static POINT rounded(ExactPlace place)
    {
        return {ScaleMapping::nearest(place.x), ScaleMapping::nearest(place.y)};
    }

    void drawLine(ExactPlace from, ExactPlace to) const
    {
        const POINT start = rounded(from);
        const POINT end = rounded(to);
        MoveTo(m_dc, start.x, start.y);
        LineTo(m_dc, end.x, end.y);
    }

    /// As a line with many corners: a zoomed view shows a piece of a circle that lies far outside the canvas.
    void drawArc(double reactance) const
    {
        // A reactance of 2 has its arc around (1, 0.5) with a radius of 0.5. It starts on the rim,
        // where the resistance is 0, at (0.6, 0.8).
        const std::complex center{1.0, 1 / reactance};
        const auto directionOf = [&](double resistance) {
            const std::complex impedance{resistance, reactance};
            return std::arg((impedance - 1.0) / (impedance + 1.0) - center);
        };
        const double size = 1 / std::abs(reactance);
        const double start = directionOf(0);
        const double end = directionOf(lastResistance(m_chart, std::abs(reactance)));
        // The angles from arg jump at half a turn. The arc within the rim is shorter than that, so
        // the remainder yields the right way round.
        const double turn = std::remainder(end - start, 2 * std::numbers::pi);
        constexpr double MOST_DEVIATION = 0.05;
        // A chord over the angle s leaves its arc by about r * s * s / 8. For a radius of 400
        // pixels that makes steps of 0.032, or 50 for a quarter turn.
        const double step = std::sqrt(8 * MOST_DEVIATION / (size * m_circle.radius));
        const int count = std::max(1, ToInt(std::ceil(std::abs(turn) / step)));
        std::vector<PointF> line;
        for (int i = 0; i <= count; ++i) {
            const ExactPlace place =
                m_mapping.atReflection(center + std::polar(size, start + turn * i / count));
            line.push_back({place.x, place.y});
        }
        Polyline(m_dc, line);
    }

    const BaseGrph& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    const PolarCircle m_circle;
    const PolarMapping m_mapping;
};

} // namespace

std::vector<std::string> resistanceLabels(const BaseGrph& chart, Canvas& host)
{
    std::vector<std::string> labels;
    if (!hasCircles(chart) || !chart.m_bCurGridInFront)
        return labels;
    for (const double value : gridValues(chart)) {
        labels.push_back(textOf(chart, value));
        if (chart.axes[FIRST_AXIS].nYLabelsOffered)
            host.OfferLabel(0, 0, value, labels.back());
    }
    return labels;
}

std::vector<RimLabel> reactanceLabels(const BaseGrph& chart, Canvas& host)
{
    std::vector<RimLabel> labels;
    const bool mirrored = chart.nPolarMode == MIRRORED_SMITH_CHART;
    const double turn = mirrored ? 180 : 0;
    // Those above the diameter come first.
    for (const int sign : {mirrored ? -1 : 1, mirrored ? 1 : -1})
        for (const double value : gridValues(chart)) {
            if (!hasArc(chart, value))
                continue;
            std::string text = textOf(chart, sign * value);
            if (chart.nXLabelsOffered)
                host.OfferLabel(2, 0, value, text);
            // The rim point of a reactance x lies at 2 * atan2(1, x): 1 gives 90 degrees and -1
            // gives 270. A mirrored chart adds 180, so there the negative ones lie above; a
            // direction may pass 360.
            const double direction = inDegrees(2 * std::atan2(1, sign * value));
            labels.push_back({direction + turn, std::move(text)});
        }
    return labels;
}

void drawSmithGrid(const BaseGrph& chart, Canvas& canvas, const std::vector<std::string>& resistances,
    const RimLabels& reactances)
{
    const GdiStep step(canvas.gdi);
    const SmithGrid grid(chart, canvas);
    grid.drawLines();
    grid.drawResistances(resistances);

    const HDC dc = canvas.target(Layer::Data);
    // RimLabels::draw chooses no color, so it is set here, after drawResistances has used its own.
    const COLORREF own = chart.axes[FIRST_AXIS].nYLabelColor;
    canvas.SetTextColorTracked(dc, own == DEFAULT_COLOR ? chart.dwCurGraphForeColor : own);
    reactances.draw(chart.m_rcPolarArea, canvas, dc);
}
