#include "kinds/graph3d/SpaceText.h"

#include "base/Angles.h"
#include "base/Scope.h"
#include "kinds/graph3d/SGraph3D.h"

#include <cmath>

SpaceText::SpaceText(const SGraph3D& chart, SIZE cell, double angle)
    : m_chart(chart),
      m_cell(cell),
      m_angle(inRadians(angle)),
      m_font(chart.CreateLabelFont(cell.cy, cell.cx, ToInt(std::round(angle * 10))))
{}

SpaceText::~SpaceText()
{
    DeleteObject(m_font);
}

SIZE SpaceText::sizeOf(std::string_view text) const
{
    const Borrowed font(m_chart.ruler.dc(), m_font);
    return {m_chart.ruler.widthOf(text), m_cell.cy};
}

void SpaceText::write(
    Canvas& canvas, HDC dc, std::string_view text, const PicturePoint& middle, COLORREF color) const
{
    if (text.empty() || m_cell.cy < 1)
        return;
    const SIZE size = sizeOf(text);
    const double along = size.cx / 2.0;
    const double up = size.cy / 2.0;
    // The font turns around the upper left corner of the first letter.
    const PicturePoint corner = {middle.x - std::cos(m_angle) * along - std::sin(m_angle) * up,
        middle.y + std::sin(m_angle) * along - std::cos(m_angle) * up};
    const Borrowed font(dc, m_font);
    const POINT at = corner.whole();
    canvas.SetTextColorTracked(dc, color);
    SetTextAlign(dc, TA_LEFT | TA_TOP);
    if (m_chart.nTextEffect == 2 || (m_chart.nTextEffect == 1 && m_chart.nActiveLabelBold))
        canvas.TextOutShadowed(dc, at.x, at.y, text);
    TextOut(dc, at.x, at.y, text);
}
