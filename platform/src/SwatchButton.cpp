/*
 * A square button that shows one colour and can be the checked one among its siblings. setColor
 * stores the colour and asks for a repaint, paintEvent draws from it, and a double click runs the
 * callback given at construction.
 */
#include "platform/src/SwatchButton.h"

#include <QPainter>

#include <algorithm>
#include <utility>

namespace dvp {

SwatchButton::SwatchButton(QWidget& parent, std::function<void()> changeColor)
    : QAbstractButton(&parent), m_changeColor(std::move(changeColor))
{
    setCheckable(true);
    // Qt then unchecks the other exclusive buttons of the same parent.
    setAutoExclusive(true);
    setFocusPolicy(Qt::StrongFocus);
    setSizePolicy(QSizePolicy::Fixed, QSizePolicy::Fixed);
}

void SwatchButton::setColor(COLORREF color)
{
    m_color = color;
    update();
}

QSize SwatchButton::sizeHint() const
{
    const int side = std::max(fontMetrics().height() * 3 / 2, 20);
    return {side, side};
}

void SwatchButton::paintEvent(QPaintEvent*)
{
    constexpr int kBand = 4;
    const QColor color(GetRValue(m_color), GetGValue(m_color), GetBValue(m_color));
    QPainter painter(this);
    painter.setOpacity(isEnabled() ? 1 : 0.4);
    painter.setPen(Qt::black);
    // The pen adds a pixel at the right and bottom, so a side of 20 needs a rectangle of 19.
    const QRect whole = rect().adjusted(0, 0, -1, -1);
    // The inverse of a middle gray would not show.
    const QColor inverse = std::abs(qGray(color.rgb()) - 128) < 40
                               ? Qt::white
                               : QColor(255 - color.red(), 255 - color.green(), 255 - color.blue());
    painter.setBrush(isChecked() ? inverse : color);
    painter.drawRect(whole);
    // When checked, the inverse stays visible as a frame around the smaller rectangle.
    if (!isChecked())
        return;
    painter.setBrush(color);
    painter.drawRect(whole.adjusted(kBand, kBand, -kBand, -kBand));
}

void SwatchButton::mouseDoubleClickEvent(QMouseEvent*)
{
    m_changeColor();
}

} // namespace dvp
