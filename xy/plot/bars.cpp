#include "xy/plot/BarPainter.h"
#include "xy/plot/BarPlaces.h"
#include "xy/plot/SeriesMarks.h"

namespace {

constexpr COLORREF WHITE = 0xFFFFFF;

/// Draws the bars of one call with what belongs to them.
class BarSeriesPainter {
public:
    BarSeriesPainter(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
        : m_chart(chart),
          m_canvas(canvas),
          m_places(chart, call),
          // New points look like those that are there already.
          m_painter(chart, m_places.barWidth(), chart.visiblePoints.GetSize(), canvas),
          m_spots(chart, call, canvas),
          m_symbols(chart, canvas)
    {
        for (const Series& series : m_places.series())
            m_colors.emplace_back(chart, series);
    }

    int draw()
    {
        for (const Bar& bar : m_places.inSight(hasOpenBars())) {
            if (m_chart.nPlottingStopped)
                break;
            draw(bar);
        }
        return m_places.entryCount();
    }

private:
    /// What lies behind hatches shows between their lines.
    bool hasOpenBars() const
    {
        return m_canvas.gdi.hasOpenHatches() &&
               !(m_chart.naSubsetHatches.IsEmpty() && m_chart.naCellHatches.IsEmpty());
    }

    void draw(const Bar& bar)
    {
        const int subset = m_places.series()[bar.series].subset;
        const BarLook look = lookOf(bar);
        if (isWithinLast(bar.rect, look))
            return;
        m_painter.drawShadow(bar, look);
        m_painter.draw(bar.rect, look, subset);
        m_spots.addArea(bar.rect, subset, bar.point);
        if (!m_chart.nActiveDataShadows && m_chart.naLabelsAvoidSubset.GetAtSafe(subset))
            m_canvas.labels.Add(bar.rect);
        if (m_symbols.areWanted())
            drawSymbol(bar, look);
    }

    /// What can be seen of dense bars in one color mostly lies within the one before.
    bool isWithinLast(const RECT& rect, const BarLook& look)
    {
        RECT common;
        if (m_places.barWidth() < 2 && look == m_lastLook && IntersectRect(&common, rect, m_lastRect) &&
            common == rect)
            return true;
        m_lastRect = rect;
        m_lastLook = look;
        return false;
    }

    BarLook lookOf(const Bar& bar) const
    {
        const Series& series = m_places.series()[bar.series];
        const CellColors& colors = m_colors[bar.series];
        if (!colors.areUsed())
            return {series.color, hatchOf(m_chart, series.subset)};
        // Colors and hatches of bars are listed subset by subset, whatever the order of the data.
        const int cell = ToInt(static_cast<double>(series.subset) * m_chart.nPoints + bar.point);
        return {
            colors.of(cell), m_chart.naCellHatches.IsEmpty() ? -1 : m_chart.naCellHatches.GetAtSafe(cell)};
    }

    void drawSymbol(const Bar& bar, const BarLook& look)
    {
        const int room = std::min((bar.rect.height() - 1) / 3, (bar.rect.width() - 1) / 2);
        // Larger ones than the picture asks for leave the bar its edges.
        const int size = lineSymbolSize(m_chart, room - 1);
        if (size > room)
            return;
        const bool hatched = !m_chart.naSubsetHatches.IsEmpty() || !m_chart.naCellHatches.IsEmpty();
        Series series = m_places.series()[bar.series];
        series.color = hatched || look.color == WHITE ? 0 : WHITE;
        LineSymbols(m_chart, size, m_canvas)
            .draw({(bar.rect.left + bar.rect.right) / 2, bar.rect.bottom - 2 * size}, series);
    }

    const BaseGrph& m_chart;
    Canvas& m_canvas;
    BarPlaces m_places;
    BarPainter m_painter;
    DataHotSpots m_spots;
    LineSymbols m_symbols;
    std::vector<CellColors> m_colors;
    RECT m_lastRect;
    BarLook m_lastLook;
};

} // namespace

int plotBars(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
{
    return BarSeriesPainter(chart, call, canvas).draw();
}
