#include "xy/layout/Surroundings.h"

#include "xy/layout/LabelFont.h"

#include <algorithm>

namespace {

constexpr int HIDDEN_EXTRA_AXIS = 5;

int extraAxes(const BaseGrph& chart, bool atTop)
{
    if (chart.nObjectType != DVOT_SGRAPH)
        return 0;
    int count = 0;
    for (int i = 0; i < EXTRA_X_AXES; ++i) {
        const AxisSettings& axis = chart.axes[AxisNumber{i}];
        count += (atTop ? axis.stExtraTopXAxis : axis.stExtraXAxis).location != HIDDEN_EXTRA_AXIS;
    }
    return count * ExtraXAxisRoom(chart, atTop);
}

int mainAxis(const BaseGrph& chart, bool above)
{
    const bool isTopAxis = above != (chart.nXAxesSwapped != 0);
    return isTopAxis ? chart.m_nTopTitleHeight / 2 + chart.m_nTopLabelHeight + chart.m_nTopTickSpace
                     : chart.m_nBottomTitleHeight / 2 + chart.m_nBottomLabelHeight + chart.m_nBottomTickSpace;
}

} // namespace

int XLabelSpacing(const BaseGrph& chart)
{
    return LengthInPicture(chart, chart.nTextHeight * (chart.dXLabelDistance + chart.dXLabelRoom));
}

int ExtraXAxisRoom(const BaseGrph& chart, bool atTop)
{
    return 2 * chart.nTextHeight + (atTop ? chart.m_nTopTitleHeight : chart.m_nBottomTitleHeight) +
           XLabelSpacing(chart);
}

int RoomAbove(const BaseGrph& chart)
{
    return mainAxis(chart, true) + extraAxes(chart, true);
}

int RoomBelow(const BaseGrph& chart)
{
    const int axes = mainAxis(chart, false) + extraAxes(chart, false);
    // The shadow of the plotting area lies there, too.
    return chart.bHorizontalBars ? axes + chart.nShadowOffsetY : std::max(axes, chart.nShadowOffsetY);
}

int LegendEdge(const BaseGrph& chart)
{
    const int gap = chart.nTextHeight / 6;
    if (chart.nLegendLocation == 0)
        return chart.rcGraphArea.top - std::max(RoomAbove(chart), gap);
    if (chart.m_nCurGraphAndTable == 0)
        return chart.rcGraphArea.bottom + RoomBelow(chart) + chart.m_nTablesBelow;
    return chart.m_rcDataTable.bottom + gap + chart.nShadowOffsetY +
           (chart.m_bLongXTitle ? chart.m_nBottomTickSpace : 0);
}
