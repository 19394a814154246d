#include "xy/layout/Surroundings.h"

#include "xy/core/AxisChoices.h"
#include "xy/layout/LabelFont.h"

#include <algorithm>

namespace {

/// Numbers of the extra axes that are drawn on that side.
std::vector<int> extraAxes(const BaseGrph& chart, bool atTop)
{
    std::vector<int> shown;
    // Behind a date axis only a grid in front brings them.
    if (chart.nObjectType != DVOT_SGRAPH || (chart.xDateMode() && !chart.m_bCurGridInFront))
        return shown;
    for (int i = 0; i < EXTRA_X_AXES; ++i) {
        const AxisSettings& axis = chart.axes[AxisNumber{i}];
        if ((atTop ? axis.stExtraTopXAxis : axis.stExtraXAxis).location != AxisDisplay::Nothing)
            shown.push_back(i);
    }
    return shown;
}

int extraAxisGap(const BaseGrph& chart)
{
    return chart.nTextHeight / 2;
}

/// From the line of an extra axis to its title.
int extraLabels(const BaseGrph& chart)
{
    return chart.nTextHeight / 2 + chart.m_nExtraXLabelHeight;
}

/// With its distance from what is nearer to the plotting area.
int extraAxisRoom(const BaseGrph& chart)
{
    return extraAxisGap(chart) + extraLabels(chart) + scaledCell(chart, chart.fAxisTitleTextScale).cy;
}

/// Of the border that lies outside the frame
int bevelWidth(const BaseGrph& chart)
{
    return chart.nBorderStyle == BORDER_INSET ? chart.nBevelWidth : 0;
}

int mainAxis(const BaseGrph& chart, bool above)
{
    const bool isTopAxis = above != (chart.nXAxesSwapped != 0);
    return isTopAxis ? chart.m_nTopTickRoom / 2 + chart.m_nTopLabelHeight + chart.m_nTopTitleRoom
                     : chart.m_nBottomTickRoom / 2 + chart.m_nBottomLabelHeight + chart.m_nBottomTitleRoom;
}

} // namespace

int xLabelSpacing(const BaseGrph& chart)
{
    return lengthInPicture(chart, chart.nTextHeight * (chart.dXLabelDistance + chart.dXLabelRoom));
}

std::vector<ExtraXAxis> extraXAxes(const BaseGrph& chart, bool atTop)
{
    const int outward = atTop ? -1 : 1;
    int line = (atTop ? chart.rcGraphArea.top : chart.rcGraphArea.bottom) +
               outward * (mainAxis(chart, atTop) + extraAxisGap(chart));
    std::vector<ExtraXAxis> axes;
    for (const int index : extraAxes(chart, atTop)) {
        axes.push_back({index, line, line + outward * extraLabels(chart)});
        line += outward * extraAxisRoom(chart);
    }
    return axes;
}

int roomAbove(const BaseGrph& chart)
{
    return mainAxis(chart, true) + static_cast<int>(extraAxes(chart, true).size()) * extraAxisRoom(chart);
}

int roomAboveTable(const BaseGrph& chart)
{
    return chart.nShadowOffsetY + chart.m_nBottomTickRoom + chart.m_nBottomLabelHeight +
           (chart.m_bLongXTitle ? chart.m_nBottomTitleRoom : 0);
}

int roomBelow(const BaseGrph& chart)
{
    const int axes =
        mainAxis(chart, false) + static_cast<int>(extraAxes(chart, false).size()) * extraAxisRoom(chart);
    // The shadow of the plotting area lies there, too.
    return chart.bHorizontalBars ? axes + chart.nShadowOffsetY : std::max(axes, chart.nShadowOffsetY);
}

int labelEdgeBelow(const BaseGrph& chart)
{
    return chart.m_nCurGraphAndTable == DisplayMode::Both
               ? chart.m_rcDataTable.top - chart.m_nBottomLabelHeight - chart.m_nBottomTickRoom
               : chart.rcGraphArea.bottom;
}

int rowNameDistance(const BaseGrph& chart, SIZE cell)
{
    return cell.cx / 2 + bevelWidth(chart);
}

int legendDistance(const BaseGrph& chart)
{
    // The shadow is deeper than the room that is made for it.
    return std::max(chart.nTextHeight / 6, 1) +
           (chart.nBorderStyle == BORDER_SHADOW ? SHADOW_BEYOND : bevelWidth(chart));
}

int legendEdge(const BaseGrph& chart)
{
    const int gap = legendDistance(chart);
    if (chart.nLegendLocation == LegendSide::Top)
        return chart.rcGraphArea.top - roomAbove(chart) - chart.m_nTablesAbove - gap;
    if (chart.m_nCurGraphAndTable == DisplayMode::GraphOnly)
        return chart.rcGraphArea.bottom + roomBelow(chart) + chart.m_nTablesBelow + gap;
    return chart.m_rcDataTable.bottom + gap + chart.nShadowOffsetY +
           (chart.m_bLongXTitle ? chart.m_nBottomTitleRoom : 0);
}
