/*
 * Works out where texts in the label font stand and writes them, level or turned. TextPlace gives
 * the ground that a turned text covers, while SpaceText measures a text and writes it around a
 * middle. Picture coordinates grow downward but angles run counterclockwise, so the sine changes
 * its sign on the way. A SpaceText holds one font, made for its cell and angle, from construction
 * to destruction.
 */
#include "kinds/graph3d/SpaceText.h"

#include "base/Angles.h"
#include "base/Scope.h"
#include "kinds/graph3d/SGraph3D.h"

#include <algorithm>
#include <cmath>

PicturePoint TextPlace::ahead() const
{
    return {std::cos(inRadians(angle)), -std::sin(inRadians(angle))};
}

std::vector<RECT> TextPlace::boxes() const
{
    const auto around = [](const PicturePoint& center, SIZE box) {
        // Lines of the host may stand anywhere.
        const PointF corner = PicturePoint{center.x - box.cx / 2.0, center.y - box.cy / 2.0}.fine();
        const int left = ToInt(corner.x), top = ToInt(corner.y);
        return RECT{left, top, left + box.cx, top + box.cy};
    };
    if (angle == 0)
        return {around(middle, size)};
    std::vector<RECT> letters;
    // Squares as high as the text, half their side apart, follow the slanted line. For 40 by 10
    // the step is 5, and eight squares stand from -17.5 to 17.5. At least 1 keeps the loop moving
    // when the text has no height.
    const double step = std::max(size.cy / 2.0, 1.0);
    for (double at = (step - size.cx) / 2; at < size.cx / 2.0; at += step)
        letters.push_back(around({middle.x + ahead().x * at, middle.y + ahead().y * at}, {size.cy, size.cy}));
    return letters;
}

std::array<POINT, 4> TextPlace::corners() const
{
    const auto corner = [&](double along, double down) {
        return PicturePoint{
            middle.x + ahead().x * along - ahead().y * down, middle.y + ahead().y * along + ahead().x * down}
            .whole();
    };
    const double x = size.cx / 2.0, y = size.cy / 2.0;
    return {corner(-x, -y), corner(x, -y), corner(x, y), corner(-x, y)};
}

// The font gets its angle in tenths of a degree, while write calculates in radians.
SpaceText::SpaceText(const SGraph3D& chart, SIZE cell, double angle)
    : m_chart(chart),
      m_cell(cell),
      m_angle(inRadians(angle)),
      m_font(chart.LabelFontOf(cell.cy, ToInt(std::round(angle * 10))))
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
    // At 90 degrees a text of 40 by 10 starts 5 left of its middle and 20 below it.
    const double along = size.cx / 2.0;
    const double up = size.cy / 2.0;
    // The font turns around the upper left corner of the first letter.
    const PicturePoint corner = {middle.x - std::cos(m_angle) * along - std::sin(m_angle) * up,
        middle.y + std::sin(m_angle) * along - std::cos(m_angle) * up};
    const Borrowed font(dc, m_font);
    const POINT at = corner.whole();
    canvas.SetTextColorTracked(dc, color);
    SetTextAlign(dc, TA_LEFT | TA_TOP);
    if (areLabelsShadowed(m_chart))
        canvas.TextOutShadowed(dc, at.x, at.y, text);
    TextOut(dc, at.x, at.y, text);
}
