/*
 * Draws a square of one color and reports what the user does with it through two callbacks. A
 * double click calls the first, and arrow keys call the second with a step in columns and rows.
 * Neither handler changes the color or the choice itself: that is left to the callbacks, which are
 * called untested and so must not be empty.
 */
#include "platform/src/qt/SwatchButton.h"

#include <QKeyEvent>
#include <QPainter>

#include <algorithm>
#include <utility>

namespace dvp {

SwatchButton::SwatchButton(
    QWidget& parent, std::function<void()> changeColor, std::function<void(int, int)> moveOn)
    : QAbstractButton(&parent), m_changeColor(std::move(changeColor)), m_moveOn(std::move(moveOn))
{
    setCheckable(true);
    // Qt applies this among the buttons of one parent, so the parent widget is what forms a group.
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
    // A font 16 pixels high gives 24; one of 12 would give 18 and is raised to 20.
    const int side = std::max(fontMetrics().height() * 3 / 2, 20);
    return {side, side};
}

void SwatchButton::paintEvent(QPaintEvent*)
{
    constexpr int kBand = 4;
    constexpr int kFocusFrame = 3;
    const QColor color(GetRValue(m_color), GetGValue(m_color), GetBValue(m_color));
    QPainter painter(this);
    painter.setOpacity(isEnabled() ? 1 : 0.4);
    // The inverse of a middle gray would not show.
    const QColor inverse = std::abs(qGray(color.rgb()) - 128) < 40
                               ? Qt::white
                               : QColor(255 - color.red(), 255 - color.green(), 255 - color.blue());
    // Areas have all their sides on every screen, lines between pixels lose some.
    const auto box = [&](int inset, const QColor& frame, int width, const QColor& inside) {
        const QRect whole = rect().adjusted(inset, inset, -inset, -inset);
        painter.fillRect(whole, frame);
        painter.fillRect(whole.adjusted(width, width, -width, -width), inside);
    };
    if (hasFocus())
        box(0, palette().color(QPalette::Highlight), kFocusFrame, isChecked() ? inverse : color);
    else
        box(0, Qt::black, 1, isChecked() ? inverse : color);
    // Covers all but a rim of the inverse. kBand must stay above kFocusFrame: 4 against 3 leaves
    // one pixel of the rim beside the focus frame.
    if (isChecked())
        box(kBand, Qt::black, 1, color);
}

void SwatchButton::mouseDoubleClickEvent(QMouseEvent*)
{
    m_changeColor();
}

void SwatchButton::keyPressEvent(QKeyEvent* event)
{
    switch (event->key()) {
    case Qt::Key_Left:
        return m_moveOn(-1, 0);
    case Qt::Key_Right:
        return m_moveOn(1, 0);
    case Qt::Key_Up:
        return m_moveOn(0, -1);
    case Qt::Key_Down:
        return m_moveOn(0, 1);
    default:
        QAbstractButton::keyPressEvent(event);
    }
}

} // namespace dvp
