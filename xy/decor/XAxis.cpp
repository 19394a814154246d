#include "xy/decor/AxisPainter.h"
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

XAxisSettings settingsOf(const BaseGrph& chart, AxisSide side, int extraIndex)
{
    const bool isBottom = side == AxisSide::First;
    if (extraIndex >= 0) {
        const AxisSettings& axis = chart.axes[AxisNumber{extraIndex}];
        const DVEXTRAAXIS& record = isBottom ? axis.stExtraXAxis : axis.stExtraTopXAxis;
        return {record.location, record.color, false, chart.nTextHeight};
    }
    const int tickRoom = isBottom ? chart.m_nBottomTitleHeight : chart.m_nTopTitleHeight;
    if (isBottom)
        return {chart.nXDisplayMode, chart.nXLabelColor, chart.nXTicksExtended != 0, tickRoom};
    return {chart.nTopXDisplayMode, chart.nTopXLabelColor, chart.nTopXTicksExtended && !chart.xAxis.bUsed,
        tickRoom};
}

} // namespace

void BaseGrph::DrawXAxis(
    AxisPass pass, AxisSide side, int separatorY, int extraY, int extraIndex, Canvas& onto) const
{
    constexpr int nothing = 4;
    const bool isBottom = side == AxisSide::First;
    const bool isExtra = extraY != 0;
    const auto extra = static_cast<std::size_t>(std::clamp(extraIndex, 0, EXTRA_X_AXES - 1));
    const AxisScale& scale =
        isExtra ? (isBottom ? extraXAxis : extraTopXAxis)[extra] : (isBottom ? xAxis : topXAxis);
    const XAxisSettings settings = settingsOf(*this, side, isExtra ? static_cast<int>(extra) : -1);
    const HDC dc = onto.target(m_bCurGridInFront ? Layer::Front : Layer::Data);
    if (dc == 0 || (!isExtra && !scale.bUsed) || settings.displayMode >= nothing)
        return;

    AxisLook look;
    // Extra axes keep their side when the main ones change theirs.
    const bool below = isBottom != (nXAxesSwapped && !isExtra);
    const int lower = rcGraphArea.bottom;
    const int upper = rcGraphArea.top;
    look.edge = below ? Edge::Bottom : Edge::Top;
    look.nLine = isExtra ? extraY : separatorY ? separatorY : below ? lower : upper;
    look.nFarEdge = below ? upper : lower;
    look.nStart = rcGraphArea.left;
    look.nEnd = rcGraphArea.right;

    const bool isMain = !isExtra && separatorY == 0;
    const bool gridShown = m_nCurGridLineControl == 0 || m_nCurGridLineControl == 2;
    look.bGridLines = gridShown && isMain && (isBottom || !xAxis.bUsed);
    look.bMinorGridLines = look.bGridLines && (settings.minorExtended || scale.bLog);
    look.nMinorTicks = below ? nBottomEdgeTicks : nTopEdgeTicks;
    if (separatorY) {
        look.nCovered = onto.gdi.penOf(LINE_DOUBLE).width / 2;
        // On both sides
        if (look.nMinorTicks == 1)
            look.nMinorTicks = 0;
    }
    look.nTickLength = isMain ? nTextWidth : ToInt(0.35 * nTextHeight);
    look.bInnerTicks = !isExtra;
    look.bOwnLine = isExtra;
    const bool labeled = settings.displayMode == 0 || settings.displayMode == 2;
    look.bOuterTicks = labeled || separatorY;
    look.bLabels = labeled && !separatorY && !m_bPointXAxis;
    look.labelColor = settings.labelColor == 1 ? dwCurDeskForeColor : settings.labelColor;
    look.nLabelDistance = settings.tickRoom / 2 + LengthInPicture(*this, nTextHeight * dXLabelDistance);
    if (m_nPointLabelOrientation)
        look.reading = nXLabelsUpward ? Reading::Upward : Reading::Downward;
    if (nAxisHotSpots && separatorY == 0)
        look.axisSpot = {SpotKind::XAxis, below ? 0 : 1, isExtra ? static_cast<int>(extra) + 1 : 0};

    const std::vector<AxisMark> marks = m_bPointXAxis ? pointMarks(*this) : marksOf(*this, scale);
    if (m_bPointXAxis)
        return AxisPainter(*this, onto, dc, look).draw(pass, marks, {});
    const LabelText texts =
        LabelText::ForXAxis(*this, side, isExtra ? static_cast<int>(extra) : -1).offerTo(onto);
    look.labelCell = ScaledCell(*this, fLabelTextScale);
    // Labels at steps that the host has fixed may be wider than the steps.
    look.bLabelsShrink = look.bEvenSteps = !scale.bLog;
    if (nXLabelHotSpots)
        look.labelSpot = {below ? SpotKind::BottomLabel : SpotKind::TopLabel};
    look.dReportedFactor = scale.bLog ? 1 : texts.reported(1);
    AxisPainter(*this, onto, dc, look).draw(pass, marks, labelsFrom(texts, scale));
}
