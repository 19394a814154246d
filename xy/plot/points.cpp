/*
 * Sets up PointPainter for plain points, for points joined by straight lines and for bubbles,
 * which differ only in the PointMethod handed over.
 */
#include "dvmethods.h"
#include "xy/plot/PointPainter.h"

int plotPoints(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
{
    PointPainter(chart, call, {}, canvas).draw();
    return 1;
}

int plotPointsAndLines(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
{
    const PointMethod method{
        .line = [&](const Series& series) { return SeriesLine(chart, call, series, Way::Straight); }};
    PointPainter(chart, call, method, canvas).draw();
    return 1;
}

int plotBubbles(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
{
    // Falls back to plain points, with the method in a copied call changed to match.
    if (!chart.nBubbleItem || chart.m_bPointXAxis) {
        PlotCall points = call;
        points.method = DVGPM_POINTS;
        return plotPoints(chart, points, canvas);
    }
    PointPainter(chart, call, {.figure = PointFigure::Bubble}, canvas).draw();
    return 1;
}
