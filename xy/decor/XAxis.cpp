/*
 * Draws one x axis, main or extra, along the plotting area, on a line of its own or between two
 * bands. drawXAxis looks up settings and scale for the place, gathers them in an AxisLook and
 * hands that to AxisPainter with the marks and label texts. It returns early where the axis has no
 * line to show or the canvas gives no DC. An axis of points leaves sooner than the others, with
 * marks but no label texts.
 */
#include "xy/core/AxisChoices.h"
#include "xy/decor/AxisPainter.h"
#include "xy/decor/Decor.h"
#include "xy/layout/LabelFont.h"

#include <algorithm>
#include <cmath>

namespace {

/// Settings of the bottom or the top x axis.
struct XAxisSettings {
    int displayMode;
    int labelColor;
    bool minorExtended;
    int tickRoom;
};

XAxisSettings settingsOf(const BaseGrph& chart, const XAxisPlace& place)
{
    const bool isBottom = place.side == AxisSide::First;
    if (place.isExtra()) {
        const AxisSettings& axis = chart.axes[AxisNumber{place.extra}];
        const DVEXTRAAXIS& record = isBottom ? axis.stExtraXAxis : axis.stExtraTopXAxis;
        return {record.location, record.color, false, chart.nTextHeight};
    }
    const int tickRoom = isBottom ? chart.m_nBottomTickRoom : chart.m_nTopTickRoom;
    if (isBottom)
        return {chart.nXDisplayMode, chart.nXLabelColor, chart.nXTicksExtended != 0, tickRoom};
    // The minor ticks of the top axis are extended only where the bottom one is unused, so that
    // the two main axes never both extend theirs.
    return {chart.nTopXDisplayMode, chart.nTopXLabelColor, chart.nTopXTicksExtended && !chart.xAxis.bUsed,
        tickRoom};
}

const AxisScale& scaleOf(const BaseGrph& chart, const XAxisPlace& place)
{
    const bool isBottom = place.side == AxisSide::First;
    if (place.isExtra())
        return (isBottom ? chart.extraXAxis : chart.extraTopXAxis)[static_cast<std::size_t>(place.extra)];
    return isBottom ? chart.xAxis : chart.topXAxis;
}

} // namespace

void drawXAxis(const BaseGrph& chart, AxisPass pass, const XAxisPlace& place, Canvas& canvas)
{
    const bool isBottom = place.side == AxisSide::First;
    const AxisScale& scale = scaleOf(chart, place);
    const XAxisSettings settings = settingsOf(chart, place);
    const HDC dc = canvas.target(chart.m_bCurGridInFront ? Layer::Front : Layer::Data);
    // Extra axes are drawn without asking whether their scale is in use. A mode without a line
    // ends here, labels or not.
    if (dc == 0 || (!place.isExtra() && !scale.bUsed) || !AxisDisplay::hasLine(settings.displayMode))
        return;

    AxisLook look;
    // Extra axes keep their side when the main ones change theirs.
    const bool below = isBottom != (chart.nXAxesSwapped && !place.isExtra());
    const int lower = chart.rcGraphArea.bottom;
    const int upper = chart.rcGraphArea.top;
    look.edge = below ? Edge::Bottom : Edge::Top;
    // Once the axes are swapped, the main bottom axis has `below` false and so takes the upper
    // edge.
    look.nLine = !place.isAtArea() ? place.line : below ? lower : upper;
    look.nFarEdge = below ? upper : lower;
    look.nStart = chart.rcGraphArea.left;
    look.nEnd = chart.rcGraphArea.right;

    const bool gridShown = GridLines::hasX(chart.m_nCurGridLineControl);
    // The top axis has grid lines only where the bottom one is unused, which keeps two different
    // grids from mixing.
    look.bGridLines = gridShown && place.isAtArea() && (isBottom || !chart.xAxis.bUsed);
    // Ticks belong to the edge and not to the axis, so swapped axes take those of the side they
    // move to.
    look.nMinorTicks = below ? chart.nBottomEdgeTicks : chart.nTopEdgeTicks;
    look.setMinorGridLines(scale.bLog, settings.minorExtended);
    // Away from the plotting area main ticks cross the line.
    if (!place.isAtArea() && look.nMinorTicks == MinorTicks::Outward)
        look.nMinorTicks = MinorTicks::Inward;
    if (place.isBetweenBands())
        look.nCovered = canvas.gdi.penOf(LINE_DOUBLE).width() / 2;
    look.nTickLength = place.isAtArea() ? chart.nTextWidth : ToInt(0.35 * chart.nTextHeight);
    look.bInnerTicks = !scale.bLog || look.nMinorTicks != MinorTicks::None;
    look.bOwnLine = place.isExtra();
    // The tick room of an extra axis is the text height, so a height of 12 gives end marks of 4.
    look.nEndMarks = place.isExtra() ? settings.tickRoom / 3 : 0;
    const bool labeled = AxisDisplay::hasLabels(settings.displayMode);
    // Between bands the ticks stay although the labels are left out.
    look.bOuterTicks = labeled || place.isBetweenBands();
    look.bLabels = labeled && !place.isBetweenBands() && !chart.m_bPointXAxis;
    look.labelColor = axisTextColor(chart, settings.labelColor);
    // With a tick room of 12 the labels keep 6 from the line, plus the set distance in text
    // heights.
    look.nLabelDistance =
        settings.tickRoom / 2 + lengthInPicture(chart, chart.nTextHeight * chart.dXLabelDistance);
    if (chart.m_nPointLabelOrientation != LabelTurn::Automatic)
        look.reading = chart.nXLabelsUpward ? Reading::Upward : Reading::Downward;
    // Extra axes count from 1 in the hot spot: the one with index 0 is entered as 1.
    if (chart.nAxisHotSpots && !place.isBetweenBands())
        look.axisSpot = {SpotKind::XAxis, below ? 0 : 1, place.extra + 1};

    const std::vector<AxisMark> marks = chart.m_bPointXAxis ? pointMarks(chart) : marksOf(chart, scale);
    if (chart.m_bPointXAxis)
        return AxisPainter(chart, canvas, dc, look).draw(pass, marks, {});
    const LabelText texts = LabelText::ForXAxis(chart, place.side, place.extra).offerTo(canvas);
    look.labelCell = labelCell(chart);
    // The host may have written more than there is room for.
    look.labelBounds = RECT{0, 0, chart.nCanvasWidth, chart.nCanvasHeight};
    // Labels at steps that the host has fixed may be wider than the steps.
    look.bLabelsShrink = look.bEvenSteps = !scale.bLog;
    if (chart.nXLabelHotSpots)
        look.labelSpot = {below ? SpotKind::BottomLabel : SpotKind::TopLabel};
    // Logarithmic scales have the factor 1, others what the texts report for a value of 1.
    look.dReportedFactor = scale.bLog ? 1 : texts.reported(1);
    AxisPainter(chart, canvas, dc, look).draw(pass, marks, labelsFrom(texts, scale));
}
