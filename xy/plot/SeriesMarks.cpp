#include "xy/plot/SeriesMarks.h"

#include <cmath>
#include <cstdlib>

namespace {

constexpr int DISC = 3;

bool showsSeveralSubsets(const BaseGrph& chart)
{
    return chart.m_pGraphedSubsets->GetSize() > 1 ||
           chart.m_pGraphedSubsets == &chart.naUserRandomSubsetsToGraph;
}

} // namespace

FreshPlaces::FreshPlaces(const BaseGrph& chart, int reach)
    : m_reach(reach),
      m_width(chart.nCanvasWidth + 2 * reach),
      m_height(chart.nCanvasHeight + 2 * reach),
      m_taken(static_cast<std::size_t>(m_width) * static_cast<std::size_t>(m_height))
{}

bool FreshPlaces::take(POINT place)
{
    const int x = place.x + m_reach;
    const int y = place.y + m_reach;
    if (x < 0 || y < 0 || x >= m_width || y >= m_height)
        return false;
    auto taken = m_taken[static_cast<std::size_t>(y) * static_cast<std::size_t>(m_width) +
                         static_cast<std::size_t>(x)];
    const bool isFresh = !taken;
    taken = true;
    return isFresh;
}

void DataMarks::draw(POINT at, COLORREF color) const
{
    m_chart.gdi.SelectCachedPen(m_dc, PS_SOLID, 1, color);
    m_chart.gdi.SelectCachedBrush(m_dc, 0);
    m_chart.DrawPointSymbol(DISC, m_dc, at.x, at.y, m_size, m_size);
}

LineSymbols::LineSymbols(BaseGrph& chart, HDC dc)
    : m_chart(chart),
      m_dc(dc),
      m_wanted(chart.nActiveViewingStyle == 2 && showsSeveralSubsets(chart)),
      m_size(lineSymbolSize(chart)),
      m_distance(ToInt((0.21 - 0.02 * std::clamp(chart.nLineSymbolDensity, 0, 9)) * chart.nCanvasWidth))
{
    chart.nLineSymbolDensity = std::clamp(chart.nLineSymbolDensity, 0, 9);
}

void LineSymbols::draw(POINT at, const Series& series) const
{
    m_chart.gdi.SelectCachedPen(m_dc, PS_SOLID, m_chart.nLineWidth, series.color);
    m_chart.gdi.SelectCachedBrush(m_dc, series.color);
    m_chart.DrawPointSymbol(
        m_chart.naSubsetPointTypes.GetAtSafe(series.subset), m_dc, at.x, at.y, m_size, m_size, series.color);
}

template <class Place>
void LineSymbols::drawApart(std::span<const POINT> line, const Series& series, Place place)
{
    if (!m_wanted)
        return;
    POINT last{0, 0};
    for (std::size_t i = 1; i < line.size(); ++i) {
        const POINT middle{(line[i - 1].x + line[i].x) / 2, (line[i - 1].y + line[i].y) / 2};
        if (std::abs(middle.x - last.x) <= m_distance && std::abs(middle.y - last.y) <= m_distance)
            continue;
        last = place(middle, line[i - 1], line[i]);
        draw(last, series);
    }
}

void LineSymbols::drawAlong(std::span<const POINT> line, const Series& series)
{
    drawApart(line, series, [](POINT middle, POINT, POINT) { return middle; });
}

void LineSymbols::drawInside(std::span<const POINT> edge, const Series& series, COLORREF color)
{
    drawApart(edge, {series.subset, series.place, color}, [this](POINT middle, POINT from, POINT to) {
        // Beside a steep edge there is no room right below it.
        const int rise = to.y - from.y;
        const int run = to.x - from.x;
        const bool isSteep = run != 0 && std::abs(rise) > std::abs(run);
        const int aside = !isSteep ? 0 : (rise < 0) == (run > 0) ? m_chart.nTextWidth : -m_chart.nTextWidth;
        return POINT{middle.x + aside, middle.y + 2 * m_size};
    });
}

void LabelBarrier::add(std::span<const POINT> line)
{
    for (std::size_t i = 1; i < line.size(); ++i)
        addSegment(line[i - 1], line[i]);
}

void LabelBarrier::addSegment(POINT from, POINT to)
{
    const int dx = to.x - from.x;
    const int dy = to.y - from.y;
    const bool isUpright = std::abs(dy) >= std::abs(dx);
    const int length = isUpright ? std::abs(dy) : std::abs(dx);
    const int step = std::max(isUpright ? m_chart.nTextHeight / 2 : m_chart.nTextWidth, 1);
    for (int along = 0; along <= length; along += step) {
        const double share = length > 0 ? static_cast<double>(along) / length : 0;
        addPlace({from.x + ToInt(dx * share), from.y + ToInt(dy * share)});
    }
}

void LabelBarrier::addPlace(POINT at)
{
    const RECT rect{at.x - m_size, at.y - m_size, at.x + m_size, at.y + m_size};
    RECT visible;
    if (IntersectRect(nullptr, rect, m_last) || !IntersectRect(&visible, rect, m_chart.rcGraphArea))
        return;
    m_chart.labels.Add(visible);
    m_last = visible;
}
