/*
 * Draws how often values fall into each bin when m_bHistogram is set: draw goes through the
 * series, and each becomes bars or a line from the counts that countOf fetches bin by bin. Bin 0
 * stands at place 1 of the x mapping, bin 1 at place 2 and so on. Without the flag the call is
 * passed on to plotBars or plotLines, chosen by the same rule of one visible subset or several.
 */
#include "xy/scaling/Histogram.h"
#include "dvmethods.h"
#include "xy/plot/BarPainter.h"
#include "xy/plot/BarPlaces.h"
#include "xy/plot/FineLine.h"
#include "xy/plot/SeriesMarks.h"

#include <cmath>

namespace {

/// Shows how often the values of subsets fall into each bin: as bars, or as lines when there are several
/// subsets. Subsets of a single value, as means are, stand upright at it.
class HistogramPainter {
public:
    HistogramPainter(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
        : m_chart(chart),
          m_canvas(canvas),
          m_position(call.position),
          m_mapping(chart, call.position, AxisSide::First)
    {
        // Indexed by subset number, but holding the position among the visible subsets: with
        // subsets 2 and 5 visible, entry 2 is 0 and entry 5 is 1. histogramCount is asked by this
        // row.
        m_rows.SetSize(chart.nSubsets);
        int row = 0;
        for (const int subset : chart.visibleSubsets)
            m_rows.SetAtSafe(subset, row++);
    }

    void draw(const PlotCall& call)
    {
        const bool asBars = m_chart.visibleSubsets.GetSize() == 1;
        for (const Series& series :
            seriesOf(m_chart, call, asBars ? Distinction::Shade : Distinction::LineType)) {
            if (m_chart.nPlottingStopped)
                return;
            if (asBars)
                drawBars(series);
            else
                drawLine(series);
        }
    }

private:
    double countOf(const Series& series, int bin) const
    {
        return histogramCount(m_chart, m_rows.GetAtSafe(series.subset), bin);
    }

    void drawBars(const Series& series)
    {
        const BarSlots slots(m_chart, AxisSide::First, 1);
        const BarScale scale(m_chart, m_position, m_mapping);
        BarPainter painter(m_chart, slots.width(), m_chart.m_nHistogramBins, m_canvas);
        const BarLook look{series.color, hatchOf(m_chart, series.subset)};
        for (int bin = 0; bin < m_chart.m_nHistogramBins; ++bin) {
            const double count = countOf(series, bin);
            Bar bar;
            // An empty bin is skipped before its count is mapped, so it gets neither bar nor
            // shadow.
            if (count == 0 ||
                !scale.place(bar, slots.group(m_mapping.x(bin + 1.0)), scale.baseline(), m_mapping.y(count)))
                continue;
            painter.drawShadow(bar, look);
            painter.draw(bar.rect, look, series.subset);
        }
    }

    void drawLine(const Series& series)
    {
        std::vector<POINT> line;
        if (m_chart.constantSubsets.holds(series.subset)) {
            // Point 0 can speak for the whole subset, since its values are all the same.
            const int x = placeOfValue(DataMatrix(m_chart).y(series.subset, 0));
            line = {{x, m_chart.rcGraphArea.bottom}, {x, m_chart.rcGraphArea.top}};
        } else {
            // Bins with a count of 0 stay in the line, unlike with bars, so it comes down between
            // filled bins. Corners are rounded only after the follower has worked on the exact
            // places.
            LineFollower follower;
            for (int bin = 0; bin < m_chart.m_nHistogramBins; ++bin)
                follower.goTo(m_mapping.exactAt(bin + 1.0, countOf(series, bin)),
                    [&](PointF corner) { line.push_back(nearestUnits(corner)); });
        }
        const HDC dc = m_canvas.target(Layer::Data);
        SetBkMode(dc, TRANSPARENT);
        m_canvas.gdi.SelectCachedPen(dc, m_chart.naSubsetLineTypes.GetAtSafe(series.subset), series.color);
        Polyline(dc, line);
        LineSymbols(m_chart, m_canvas).drawAlong(line, series);
    }

    /// Between the bounds of the bins.
    int placeOfValue(double value) const
    {
        const AxisExtents& values = m_chart.yExtents[FIRST_AXIS];
        const double onScale = values.bLog ? std::log10(value) : value;
        // Bin 0 is centered on 1, so the lowest value found belongs at its left bound, 0.5. With a
        // minimum of 10 and bins 5 wide, 22 gives 2.4 + 0.5 = 2.9, inside the third bin, which
        // reaches from 2.5 to 3.5.
        return m_mapping.x.place((onScale - values.dFoundMin) / m_chart.m_dHistogramBinWidth + 0.5);
    }

    const BaseGrph& m_chart;
    Canvas& m_canvas;
    const AxisPosition m_position;
    const PlotMapping m_mapping;
    NCUIntArray m_rows; ///< of each subset's counts
};

} // namespace

int plotHistogram(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
{
    if (chart.m_bHistogram) {
        HistogramPainter(chart, call, canvas).draw(call);
        return 1;
    }
    // Only the first axis as a whole is counted. Others show their values in the same look.
    if (chart.visibleSubsets.GetSize() == 1)
        return plotBars(chart, call, canvas);
    PlotCall lines = call;
    lines.method = DVGPM_LINE;
    return plotLines(chart, lines, canvas);
}
