#include "base/Scope.h"
#include "xy/plot/BarPlaces.h"
#include "xy/plot/SeriesMarks.h"

#include <array>
#include <cmath>

namespace {

constexpr COLORREF BLACK = 0;
constexpr COLORREF WHITE = 0xFFFFFF;
/// Outlines of narrower solid bars would leave nothing of their color.
constexpr int OUTLINED_WIDTH = 4;

/// How a bar is filled.
struct BarLook {
    COLORREF color = 0;
    int hatch = -1;

    friend bool operator==(const BarLook&, const BarLook&) = default;
    bool isHatched() const { return hatch >= HS_HORIZONTAL && hatch <= HS_DIAGCROSS; }
};

/// Draws bars flat, shaded or as solid ones.
class BarPainter {
public:
    BarPainter(BaseGrph& chart, HDC dc, double barWidth, int points)
        : m_chart(chart),
          m_dc(dc),
          m_width(ToInt(barWidth)),
          m_solid(chart.nActiveDataShadows == SHADOWS_3D && points <= chart.nMax3DPoints),
          m_shadow(
              chart.nActiveDataShadows ? std::min(std::max(shadowDistance(chart) / 2, 1), m_width / 4) : 0),
          m_depth(std::min(std::max(2 * shadowDistance(chart), 4), std::max(m_width, 2))),
          m_fill(chart, dc)
    {}

    void drawShadow(const Bar& bar) const
    {
        // Between narrow bars more shadows than bars would be seen.
        if (m_shadow == 0)
            return;
        // Solid bars have it behind their far side, whose outline would hide a fine one.
        const int reach = m_shadow + (m_solid ? 1 : 0);
        // What stands on a line has its shadow stand there, too.
        const int lifted = bar.hangs ? reach : 0;
        const int aside = m_solid ? m_depth : 0;
        const int down = m_chart.bHorizontalBars ? aside : -aside;
        const auto [left, top, right, bottom] =
            RECT{bar.rect.left + aside, bar.rect.top + down, bar.rect.right + aside, bar.rect.bottom + down};
        const RECT shadow = m_chart.bHorizontalBars
                                ? RECT{left + lifted, top + reach, right + reach, bottom + reach}
                                : RECT{left + reach, top - reach, right + reach, bottom - lifted};
        m_chart.canvas.gdi.SelectCachedPen(m_dc, PS_SOLID, 1, BLACK);
        m_chart.canvas.gdi.SelectCachedBrush(m_dc, BLACK);
        Rectangle(m_dc, shadow.left, shadow.top, shadow.right, shadow.bottom);
    }

    /// True when it was shaded.
    bool draw(const RECT& rect, const BarLook& look)
    {
        const bool isOutlined = selectPen(look);
        m_fill.selectHatch(look.hatch, look.color);
        if (!m_solid && !look.isHatched() && m_chart.nMinShadedBarWidth > 0 &&
            m_width >= m_chart.nMinShadedBarWidth)
            return m_chart.canvas.Draw3DBar(m_dc, rect, look.color);
        // Neighbors share the line between them.
        const int line = isOutlined ? 1 : 0;
        Rectangle(m_dc, rect.left, rect.top, rect.right + line, rect.bottom + line);
        if (m_solid)
            drawDepth({rect.left, rect.top, rect.right + line - 1, rect.bottom + line - 1}, look.color);
        return false;
    }

private:
    /// True when the outline has a color of its own.
    bool selectPen(const BarLook& look)
    {
        const bool hatchedInMonochrome =
            m_chart.nActiveViewingStyle > 0 && !m_chart.naSubsetHatches.IsEmpty();
        const bool hasBlackLine = m_width >= OUTLINED_WIDTH && (m_solid || hatchedInMonochrome);
        const COLORREF automatic = hasBlackLine ? BLACK : look.color;
        const COLORREF color = m_chart.nOutlineColor == -1 ? automatic : m_chart.nOutlineColor;
        // A wide line in the bar's own color would only make it wider.
        m_chart.canvas.gdi.SelectCachedPen(
            m_dc, PS_SOLID, color == look.color ? 1 : m_chart.nLineWidth, color);
        return color != look.color;
    }

    /// The faces behind the front: the upper or lower one, and the one on the right.
    void drawDepth(const RECT& front, COLORREF color)
    {
        const auto& [left, top, right, bottom] = front;
        const int level = m_chart.bHorizontalBars ? bottom : top;
        const int down = m_chart.bHorizontalBars ? m_depth : -m_depth;
        const int back = right + m_depth;
        m_chart.canvas.gdi.SelectCachedBrush(m_dc, darkened(color, 0.75));
        Polygon(m_dc, std::array{POINT{left, level}, POINT{left + m_depth, level + down},
                          POINT{back, level + down}, POINT{right, level}});
        Polygon(m_dc, std::array{POINT{right, top}, POINT{back, top + down}, POINT{back, bottom + down},
                          POINT{right, bottom}});
    }

    BaseGrph& m_chart;
    HDC m_dc;
    const int m_width;
    const bool m_solid;
    const int m_shadow;
    const int m_depth;
    SubsetFill m_fill;
};

/// Draws the bars of one call with what belongs to them.
class BarSeriesPainter {
public:
    BarSeriesPainter(BaseGrph& chart, const PlotCall& call)
        : m_chart(chart),
          m_dc(chart.canvas.target(Layer::Data)),
          m_places(chart, call),
          m_painter(chart, m_dc, m_places.barWidth(), m_places.points().count()),
          m_spots(chart),
          m_symbols(chart, m_dc)
    {
        for (const Series& series : m_places.series())
            m_colors.emplace_back(chart, series);
    }

    int draw()
    {
        const PointsInView& points = m_places.points();
        for (int place = points.first; place < points.end && !m_chart.nPlottingStopped; ++place) {
            for (const Bar& bar : m_places.at(place))
                draw(bar);
        }
        return m_places.entryCount();
    }

private:
    void draw(const Bar& bar)
    {
        const int subset = m_places.series()[bar.series].subset;
        const BarLook look = lookOf(bar);
        if (isCovered(bar.rect, look))
            return;
        m_painter.drawShadow(bar);
        if (m_painter.draw(bar.rect, look))
            m_chart.canvas.naSubset3DBar.SetAtGrow(subset, 1);
        m_spots.addArea(bar.rect, subset, bar.point);
        if (!m_chart.nActiveDataShadows && m_chart.naLabelsAvoidSubset.GetAtSafe(subset))
            m_chart.canvas.labels.Add(bar.rect);
        if (m_symbols.areWanted())
            drawSymbol(bar, look);
    }

    /// Long subsets have thousands of bars in one pixel column, and most lie within one already drawn.
    bool isCovered(const RECT& rect, const BarLook& look)
    {
        if (m_places.series().size() > 1 || m_places.barWidth() >= 2)
            return false;
        RECT common;
        if (look == m_lastLook && IntersectRect(&common, rect, m_lastRect) && common == rect)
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
        const int size = lineSymbolSize(m_chart);
        if (bar.rect.height() <= 3 * size || bar.rect.width() <= 2 * size)
            return;
        const bool hatched = !m_chart.naSubsetHatches.IsEmpty() || !m_chart.naCellHatches.IsEmpty();
        Series series = m_places.series()[bar.series];
        series.color = hatched || look.color == WHITE ? BLACK : WHITE;
        m_symbols.draw({(bar.rect.left + bar.rect.right) / 2, bar.rect.bottom - 2 * size}, series);
    }

    BaseGrph& m_chart;
    HDC m_dc;
    BarPlaces m_places;
    BarPainter m_painter;
    DataHotSpots m_spots;
    LineSymbols m_symbols;
    std::vector<CellColors> m_colors;
    RECT m_lastRect;
    BarLook m_lastLook;
};

/// Shows how often the values of subsets fall into each bin: as bars, or as lines when there are several
/// subsets. Subsets of a single value, as means are, stand upright at it.
class HistogramPainter {
public:
    HistogramPainter(BaseGrph& chart, const PlotCall& call)
        : m_chart(chart),
          m_dc(chart.canvas.target(Layer::Data)),
          m_position(call.position),
          m_mapping(chart, call.position, AxisSide::First)
    {}

    void draw(const PlotCall& call)
    {
        const bool asBars = m_chart.m_pVisibleSubsets->GetSize() == 1;
        const Substituted together{m_chart.m_bComparisonAsNormal, 1};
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
        const NCUIntArray& subsets = *m_chart.m_pVisibleSubsets;
        const auto row = std::find(subsets.begin(), subsets.end(), series.subset) - subsets.begin();
        return static_cast<double>(
            m_chart.faZData.GetAtSafe(static_cast<int>(row) * m_chart.m_nHistogramBins + bin));
    }

    void drawBars(const Series& series)
    {
        const BarSlots slots(m_chart, m_mapping.x.dUnits, 1);
        const BarScale scale(m_chart, m_position, m_mapping);
        BarPainter painter(m_chart, m_dc, slots.width(), m_chart.m_nHistogramBins);
        const BarLook look{series.color, hatchOf(m_chart, series.subset)};
        for (int bin = 0; bin < m_chart.m_nHistogramBins; ++bin) {
            const double count = countOf(series, bin);
            Bar bar;
            if (count == 0 || !scale.place(bar, slots.slot(m_mapping.x(bin + 1.0), 0), scale.baseline(),
                                  m_mapping.y(count)))
                continue;
            painter.drawShadow(bar);
            if (painter.draw(bar.rect, look))
                m_chart.canvas.naSubset3DBar.SetAtGrow(series.subset, 1);
        }
    }

    void drawLine(const Series& series)
    {
        std::vector<POINT> line;
        if (m_chart.m_naConstantSubsets.Contains(series.subset)) {
            const int x = placeOfValue(DataMatrix(m_chart).y(series.subset, 0));
            line = {{x, m_chart.rcGraphArea.bottom}, {x, m_chart.rcGraphArea.top}};
        } else {
            for (int bin = 0; bin < m_chart.m_nHistogramBins; ++bin)
                line.push_back(m_mapping.at(bin + 1.0, countOf(series, bin)));
        }
        SetBkMode(m_dc, TRANSPARENT);
        m_chart.canvas.gdi.SelectCachedPen(
            m_dc, m_chart.naSubsetLineTypes.GetAtSafe(series.subset), 0, series.color);
        Polyline(m_dc, line);
        LineSymbols(m_chart, m_dc).drawAlong(line, series);
    }

    /// Between the bounds of the bins.
    int placeOfValue(double value) const
    {
        const AxisExtents& values = m_chart.yExtents[FIRST_AXIS];
        const double onScale = values.bLog ? std::log10(value) : value;
        return m_mapping.x.place((onScale - values.dFoundMin) / m_chart.m_dHistogramBinWidth + 0.5);
    }

    BaseGrph& m_chart;
    HDC m_dc;
    const AxisPosition m_position;
    const PlotMapping m_mapping;
};

} // namespace

int plotBars(BaseGrph& chart, const PlotCall& call)
{
    return BarSeriesPainter(chart, call).draw();
}

int plotHistogram(BaseGrph& chart, const PlotCall& call)
{
    // Only whole axes are counted.
    if (chart.m_bHistogram)
        HistogramPainter(chart, call).draw(call);
    return 1;
}
