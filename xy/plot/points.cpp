#include "xy/plot/PointPainter.h"

int plotPoints(BaseGrph& chart, const PlotCall& call)
{
    PointPainter(chart, call, {}).draw();
    return 1;
}

int plotPointsAndLines(BaseGrph& chart, const PlotCall& call)
{
    const PointMethod method{.line = [&](const Series& series) {
        return SeriesLine(chart, call, series, LineGaps(chart, series.subset));
    }};
    PointPainter(chart, call, method).draw();
    return 1;
}

int plotBubbles(BaseGrph& chart, const PlotCall& call)
{
    if (!chart.nBubbleItem || chart.m_bPointXAxis)
        return plotPoints(chart, call);
    PointPainter(chart, call, {.figure = PointFigure::Bubble}).draw();
    return 1;
}
