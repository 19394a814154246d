/*
 * Draws the grid of a polar graph: the filled circle, ticks at the rim, spokes, rings or ticks for
 * the radii with their labels, and at last the labels of the angles. drawPolarGrid sets the order,
 * in which later parts lie over earlier ones, and PolarGrid holds the mapping and steps that they
 * share. The texts of the angles come from angleLabels, which the layout calls before anything is
 * drawn, since the circle has to leave room for them. The first radius axis goes before the
 * second, because labels already written decide which others still fit.
 */
#include "kinds/pgraph/PolarGrid.h"

#include "kinds/pgraph/StackedPolar.h"
#include "xy/core/AxisChoices.h"
#include "xy/decor/AxisPainter.h"
#include "xy/layout/LabelFont.h"

#include <algorithm>

namespace {

bool hasSpokes(const BaseGrph& chart)
{
    return GridLines::hasY(chart.m_nCurGridLineControl);
}
bool hasRings(const BaseGrph& chart)
{
    return GridLines::hasRings(chart.m_nCurGridLineControl);
}

bool isMultiple(double value, double step)
{
    // The tolerance absorbs the rounding that builds up when angles are summed step by step. 90 /
    // 45 gives 2 and counts, 50 / 45 gives 1.11 and does not. The step must not be 0, which
    // AngleSteps ensures for its own.
    const double quotient = value / step;
    return std::abs(quotient - std::round(quotient)) < 1e-6;
}

class PolarGrid {
public:
    PolarGrid(const BaseGrph& chart, Canvas& canvas)
        : m_chart(chart),
          m_canvas(canvas),
          m_dc(canvas.target(Layer::Data)),
          m_circle(chart.m_rcPolarArea),
          m_angles(chart, chart.yAxis[FIRST_POSITION]),
          m_steps(chart)
    {
        // In opaque mode GDI would fill the gaps of dashed pens with the background color.
        SetBkMode(m_dc, TRANSPARENT);
    }

    void drawRimTicks() const
    {
        // Extended ticks are spokes that reach the rim themselves, so short ticks there would only
        // repeat their ends.
        const bool spokesInstead = m_chart.nXTicksExtended && hasSpokes(m_chart);
        if (spokesInstead || !AxisDisplay::hasLine(m_chart.nXDisplayMode) ||
            m_chart.nBottomEdgeTicks == MinorTicks::None)
            return;
        constexpr double LENGTH = 0.02;
        for (double angle = 0; angle < 360; angle += m_steps.tick) {
            selectGridPen(m_chart, m_canvas, m_dc, isMultiple(angle, m_steps.label), false);
            // The tick covers the outer 2 percent of the radius: from 196 to 200 pixels where the
            // radius is 200.
            stroke(angle, m_circle.radius * (1 - LENGTH));
        }
    }

    void drawSpokes() const
    {
        if (!hasSpokes(m_chart) || !AxisDisplay::hasLine(m_chart.nXDisplayMode))
            return;
        // With the default steps this makes 72 spokes for extended ticks and 8 without them.
        const double step = m_chart.nXTicksExtended ? m_steps.tick : m_steps.label;
        for (double angle = 0; angle < 360; angle += step) {
            const bool major = isMultiple(angle, m_steps.label);
            selectGridPen(m_chart, m_canvas, m_dc, major, true);
            stroke(angle, startOfSpoke(angle, major));
        }
    }

    /// The scale of the first axis runs to the right, that of the second one down.
    void drawRadii(AxisSide side)
    {
        const bool left = side == AxisSide::First;
        const AxisScale& scale = (left ? m_chart.yAxis : m_chart.rightYAxis)[FIRST_POSITION];
        const AxisSettings& settings = m_chart.axes[FIRST_AXIS];
        if (!scale.bUsed ||
            !AxisDisplay::hasLine(left ? settings.nYDisplayMode : settings.nRightYDisplayMode))
            return;
        // Without minor ticks the minor marks are skipped altogether, also where they would have
        // been rings.
        const bool minorTicks =
            (left ? settings.nLeftEdgeTicks : settings.nRightEdgeTicks) != MinorTicks::None;
        // Rings of both axes would mix, so the second one has them only where the first is unused.
        const bool ownsRings = left || !m_chart.yAxis[FIRST_POSITION].bUsed;
        m_canvas.gdi.SelectCachedBrush(m_dc, -1);
        const std::vector<AxisMark> marks = visibleMarks(scale);
        for (const AxisMark& mark : marks) {
            if (!mark.bMajor && !minorTicks)
                continue;
            // Minor marks become rings only on the first axis and with extended ticks; otherwise
            // they are short ticks across the axis.
            const bool ring =
                ownsRings && hasRings(m_chart) && (mark.bMajor || (left && settings.nYTicksExtended));
            selectGridPen(m_chart, m_canvas, m_dc, mark.bMajor, ring);
            if (ring)
                drawCircle(m_dc, m_circle.center, mark.dDistance);
            else
                drawTick(side, mark);
        }
        // Stacked bars would cover them; there the outer scale has the labels.
        if (m_chart.m_bCurGridInFront && !isStackedPolarChart(m_chart))
            drawRadiusLabels(side, marks);
    }

private:
    /// From there to the rim.
    void stroke(double angle, double distance) const
    {
        const double direction = m_angles.directionOf(angle);
        const ExactPlace from = m_circle.at(direction, distance);
        const ExactPlace to = m_circle.at(direction, m_circle.radius);
        MoveTo(m_dc, ScaleMapping::nearest(from.x), ScaleMapping::nearest(from.y));
        LineTo(m_dc, ScaleMapping::nearest(to.x), ScaleMapping::nearest(to.y));
    }

    /// Hosts can keep the middle free, where many spokes would run together.
    double startOfSpoke(double angle, bool major) const
    {
        // The spokes at 0, 90, 180 and 270 degrees reach the center whatever the settings say.
        if (isMultiple(angle, 90))
            return 0;
        // A start of 0 counts as not set, here and for minor spokes, and leaves the choice to
        // dSpokeStart.
        const bool third = m_chart.dThirtyDegreeSpokeStart != 0 && isMultiple(angle, 30);
        const bool minor = m_chart.nXTicksExtended && !major && !third && m_chart.dTickSpokeStart != 0;
        const double start = minor   ? m_chart.dTickSpokeStart
                             : third ? m_chart.dThirtyDegreeSpokeStart
                                     : m_chart.dSpokeStart;
        const AxisSettings& axis = m_chart.axes[FIRST_AXIS];
        // The start is a length in units of the axis, taken as a share of its manual range. A
        // start of 2 with limits of 0 and 10 gives 0.2, or 40 pixels of a radius of 200. Equal
        // limits give a share that is not finite, and the spoke then begins at the center.
        const double share = start / (axis.dYManualMax - axis.dYManualMin);
        return std::isfinite(share) ? std::clamp(share, 0.0, 1.0) * m_circle.radius : 0;
    }

    /// Those at the center and the rim would only thicken them.
    std::vector<AxisMark> visibleMarks(const AxisScale& scale) const
    {
        constexpr double NEAR = 4;
        std::vector<AxisMark> marks = marksOf(m_chart, scale);
        // A stacked chart has a hub there, up to the value 0.
        const double first = isStackedPolarChart(m_chart) ? m_angles.radii(0) + 1 : 1;
        // Marks remain from 1 pixel outside the center or the hub up to 4 pixels before the rim,
        // so up to 196 where the radius is 200.
        std::erase_if(marks, [&](const AxisMark& mark) {
            return mark.dDistance < first || mark.dDistance > m_circle.radius - NEAR;
        });
        return marks;
    }

    void drawTick(AxisSide side, const AxisMark& mark) const
    {
        // A text height of 20 gives major ticks 4 pixels to each side and minor ones 2; tiny fonts
        // still give 1.
        const int half = std::max(1, m_chart.nTextHeight / (mark.bMajor ? 5 : 8));
        const int x = ScaleMapping::nearest(m_circle.center.x);
        const int y = ScaleMapping::nearest(m_circle.center.y);
        if (side == AxisSide::First) {
            const int at = ScaleMapping::nearest(m_circle.center.x + mark.dDistance);
            MoveTo(m_dc, at, y - half);
            // LineTo leaves out its end point, so one more pixel makes both halves equal.
            LineTo(m_dc, at, y + half + 1);
        } else {
            const int at = ScaleMapping::nearest(m_circle.center.y + mark.dDistance);
            MoveTo(m_dc, x - half, at);
            LineTo(m_dc, x + half + 1, at);
        }
    }

    /// Where there is no room for all, powers of ten come first, and the scale that was drawn first.
    void drawRadiusLabels(AxisSide side, std::vector<AxisMark> marks)
    {
        const bool left = side == AxisSide::First;
        const LabelText texts = LabelText::ForYAxis(m_chart, FIRST_POSITION, side).offerTo(m_canvas);
        const LabelSource labels =
            labelsFrom(texts, (left ? m_chart.yAxis : m_chart.rightYAxis)[FIRST_POSITION]);
        const SIZE cell = polarLabelCell(m_chart);
        const LabelWriter writer(m_chart, m_canvas, m_dc, cell, Reading::Level);
        const COLORREF own = m_chart.axes[FIRST_AXIS].nYLabelColor;
        const COLORREF color = own == DEFAULT_COLOR ? m_chart.dwCurGraphForeColor : own;
        // It must live until the last label is written; its destructor then restores the
        // transparent mode for the lines that follow.
        const OpaqueTexts opaque(m_chart, m_dc);
        const int gap = std::max(2, cell.cy / 6);
        // The marks were passed by value, so removing and sorting them here does not affect the
        // caller.
        std::erase_if(marks, [](const AxisMark& mark) { return !mark.bLabeled; });
        std::ranges::stable_partition(marks, &AxisMark::bMajor);
        for (const AxisMark& mark : marks) {
            const PowerLabel label = labels(mark);
            const SIZE size = writer.sizeOf(label);
            // That of the outermost ring keeps off the labels around the circle.
            const int length = left ? size.cx : size.cy;
            // The label is centered on its mark unless it would come too close to the rim. With a
            // radius of 200, a gap of 2 and a length of 30, a mark at 195 would start its label at
            // 180, but the limit moves it to 168.
            const double start = std::min(mark.dDistance - length / 2.0, m_circle.radius - gap - length);
            const POINT corner = left ? POINT{ScaleMapping::nearest(m_circle.center.x + start),
                                            ScaleMapping::nearest(m_circle.center.y) + gap}
                                      : POINT{ScaleMapping::nearest(m_circle.center.x) + 2 * gap,
                                            ScaleMapping::nearest(m_circle.center.y + start)};
            const RECT box = {corner.x, corner.y, corner.x + size.cx, corner.y + size.cy};
            // The first test catches circles so small that the limit at the rim pushes a label
            // back past the center. The box is widened sideways only, so labels need a gap beside
            // them but not above or below.
            if (start < -length / 2.0 || !isFree({box.left - gap, box.top, box.right + gap, box.bottom}))
                continue;
            // Only labels that are written take up room, and their boxes stay for the call that
            // draws the second axis.
            m_taken.push_back(box);
            writer.write(label, corner, color);
        }
    }

    bool isFree(const RECT& box) const
    {
        return std::ranges::none_of(
            m_taken, [&](const RECT& other) { return IntersectRect(nullptr, other, box); });
    }

    const BaseGrph& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    const PolarCircle m_circle;
    const PolarMapping m_angles;
    const AngleSteps m_steps;
    /// By labels of radii
    std::vector<RECT> m_taken;
};

} // namespace

AngleSteps::AngleSteps(const BaseGrph& chart)
{
    // Without manual steps the defaults of the header stay, 5 and 45 degrees.
    if (!chart.nXManualSteps)
        return;
    // Steps that are negative, 0 or not finite become 1, and tiny ones 0.1. That lets the loops
    // around the circle end after about 3600 rounds at most.
    const auto usable = [](double step) { return std::isfinite(step) && step > 0 ? std::max(step, 0.1) : 1; };
    tick = usable(chart.dXManualTickStep);
    label = usable(chart.dXManualLabelStep);
}

SIZE polarLabelCell(const BaseGrph& chart)
{
    return scaledCell(chart, static_cast<double>(chart.fLabelTextScale) * 0.85);
}

void drawRim(const BaseGrph& chart, Canvas& canvas, HDC dc)
{
    const PolarCircle circle(chart.m_rcPolarArea);
    selectGridPen(chart, canvas, dc, true, false);
    canvas.gdi.SelectCachedBrush(
        dc, chart.dwCurGraphBackColor == PAINTED_AREA ? -1 : chart.dwCurGraphBackColor);
    drawCircle(dc, circle.center, circle.radius);
}

OpaqueTexts::OpaqueTexts(const BaseGrph& chart, HDC dc) : m_dc(dc)
{
    SetBkColor(dc, chart.dwCurGraphBackColor);
    // A painted area has no single color that a text box could match, so texts stay transparent
    // there.
    SetBkMode(dc, chart.dwCurGraphBackColor == PAINTED_AREA ? TRANSPARENT : OPAQUE);
}

std::vector<RimLabel> angleLabels(const BaseGrph& chart, Canvas& host)
{
    std::vector<RimLabel> labels;
    if (!AxisDisplay::hasLabels(chart.nXDisplayMode))
        return labels;
    const PolarMapping angles(chart, chart.yAxis[FIRST_POSITION]);
    const double step = AngleSteps(chart).label;
    // In single precision the last step may end just before the full circle.
    constexpr double ROUNDING = 1e-6;
    // A step of 50 gives 7.2 and thus 8 labels. A step slightly below 45 gives a little more than
    // 8, and without the factor a ninth label would land on the first.
    const int count = ToInt(std::ceil(360 / step * (1 - ROUNDING)));
    // Labels follow each other counterclockwise whichever way the angles run.
    for (int i = 0; i < count; ++i) {
        // Names stand at the start angle plus whole steps, without the angle mapping, and are not
        // offered to the host.
        if (!chart.szaPointLabels.IsEmpty()) {
            // Longer ones would leave no room for the circle.
            constexpr std::size_t LONGEST_NAME = 20;
            const int charset = chart.nCharacterSet;
            const std::string name = ToUtf8(chart.szaPointLabels.GetLabel(i), charset, LONGEST_NAME);
            // More are thinned out, as numbers are.
            constexpr int MOST_NAMES = 72;
            labels.push_back({chart.nStartAngle + i * step, FromUtf8(name, charset), count <= MOST_NAMES});
            continue;
        }
        // On a negated axis the numbers run backward after 0 to keep that order: a step of 45
        // gives 0, 315, 270 and so on.
        const double angle = (chart.nXAxisNegated && i > 0 ? count - i : i) * step;
        std::string text = FormatGeneral(angle, 6);
        chart.ApplyDecimalSeparator(text);
        // The offer has to come before the text is moved into the list, so that a replacement by
        // the host is measured and drawn.
        if (chart.nXLabelsOffered)
            host.OfferLabel(2, 0, angle, text);
        labels.push_back({angles.directionOf(angle), std::move(text)});
    }
    return labels;
}

void drawPolarGrid(const BaseGrph& chart, Canvas& canvas, const RimLabels& angles)
{
    const GdiStep step(canvas.gdi);
    // The rim goes first because its fill would cover the lines of the grid.
    drawRim(chart, canvas, canvas.target(Layer::Data));
    PolarGrid grid(chart, canvas);
    grid.drawRimTicks();
    grid.drawSpokes();
    for (const AxisSide side : {AxisSide::First, AxisSide::Second})
        grid.drawRadii(side);
    // The hub follows the spokes and rings, so it lies over their inner parts. The outer scale
    // gets the bounds of the angle labels, which surround the circle too.
    if (isStackedPolarChart(chart)) {
        drawHub(chart, canvas);
        drawOuterScale(chart, canvas, angles.bounds(chart.m_rcPolarArea));
    }

    const HDC dc = canvas.target(Layer::Data);
    canvas.SetTextColorTracked(
        dc, chart.nXLabelColor == DEFAULT_COLOR ? chart.dwCurGraphForeColor : chart.nXLabelColor);
    // Labels are thinned for the circle as it is drawn now, which a zoom may have made larger than
    // the one that the layout measured.
    angles.thinnedOut(chart.m_rcPolarArea).draw(chart.m_rcPolarArea, canvas, dc);
}
