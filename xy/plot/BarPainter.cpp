#include "xy/plot/BarPainter.h"

#include <array>

namespace {

constexpr COLORREF BLACK = 0;
/// Narrower bars have no outline, which would leave too little of their color.
constexpr int LINES_IN_BAR = 4;
/// The same where a host has chosen the outline
constexpr int FEWEST_LINES_IN_BAR = 3;

} // namespace

BarPainter::BarPainter(const BaseGrph& chart, double barWidth, int points, Canvas& canvas)
    : m_chart(chart),
      m_canvas(canvas),
      m_dc(canvas.target(Layer::Data)),
      m_width(ToInt(barWidth)),
      m_solid(chart.nActiveDataShadows == SHADOWS_3D && points <= chart.nMax3DPoints),
      m_shadow(chart.nActiveDataShadows ? std::min(std::max(shadowDistance(chart) / 2, 1), m_width / 4) : 0),
      m_depth(std::min(std::max(2 * shadowDistance(chart), 4), std::max(m_width, 2))),
      m_fill(chart, canvas)
{}

void BarPainter::drawShadow(const Bar& bar, const BarLook& look) const
{
    // Between narrow bars more shadows than bars would be seen.
    if (m_shadow == 0 || (look.isHatched() && m_canvas.gdi.hasOpenHatches()))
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
    m_canvas.gdi.SelectCachedPen(m_dc, LinePen::solid(), BLACK);
    m_canvas.gdi.SelectCachedBrush(m_dc, BLACK);
    Rectangle(m_dc, shadow.left, shadow.top, shadow.right, shadow.bottom);
}

void BarPainter::draw(const RECT& rect, const BarLook& look, int subset)
{
    const bool isOutlined = selectPen(look);
    m_fill.selectHatch(look.hatch, look.color);
    if (!m_solid && !look.isHatched() && m_chart.nMinShadedBarWidth > 0 &&
        m_width >= m_chart.nMinShadedBarWidth) {
        if (m_canvas.Draw3DBar(m_dc, rect, look.color))
            m_canvas.naSubset3DBar.SetAtGrow(subset, 1);
        return;
    }
    // Neighbors share the line between them.
    const int line = isOutlined ? 1 : 0;
    Rectangle(m_dc, rect.left, rect.top, rect.right + line, rect.bottom + line);
    if (m_solid)
        drawDepth({rect.left, rect.top, rect.right + line - 1, rect.bottom + line - 1}, look.color);
}

bool BarPainter::selectPen(const BarLook& look)
{
    const bool hatchedInMonochrome = m_chart.nActiveViewingStyle > 0 && !m_chart.naSubsetHatches.IsEmpty();
    const bool isHosts = m_chart.nOutlineColor != -1;
    const int line = std::max(m_chart.nLineWidth, 1);
    const double thinnest = std::max(THINNEST_LINE * line, 1.0);
    const bool hasRoom = m_width >= (isHosts ? FEWEST_LINES_IN_BAR : LINES_IN_BAR) * thinnest;
    const COLORREF outline = isHosts                          ? m_chart.nOutlineColor
                             : m_solid || hatchedInMonochrome ? BLACK
                                                              : look.color;
    const COLORREF color = hasRoom ? outline : look.color;
    // A wide line in the bar's own color would only make it wider.
    const int width = color == look.color ? 1 : std::clamp(m_width / LINES_IN_BAR, 1, line);
    m_canvas.gdi.SelectCachedPen(m_dc, LinePen::solid(width), color);
    return color != look.color;
}

void BarPainter::drawDepth(const RECT& front, COLORREF color)
{
    const auto& [left, top, right, bottom] = front;
    const int level = m_chart.bHorizontalBars ? bottom : top;
    const int down = m_chart.bHorizontalBars ? m_depth : -m_depth;
    const int back = right + m_depth;
    m_canvas.gdi.SelectCachedBrush(m_dc, darkened(color, 0.75));
    Polygon(m_dc, std::array{POINT{left, level}, POINT{left + m_depth, level + down},
                      POINT{back, level + down}, POINT{right, level}});
    Polygon(m_dc, std::array{POINT{right, top}, POINT{back, top + down}, POINT{back, bottom + down},
                      POINT{right, bottom}});
}
