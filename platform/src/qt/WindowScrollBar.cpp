/*
 * Turns what the user does to a scroll bar into WM_HSCROLL or WM_VSCROLL for the owning window.
 * Qt's signals lead to send, and the window answers by calling setPosition, perhaps while the
 * message still runs. m_position holds what the window decided, and showPosition puts the slider
 * back there. m_sending keeps the signals that this raises from going out as messages again.
 */
#include "platform/src/qt/WindowScrollBar.h"

#include "platform/src/qt/EventQueue.h"
#include "platform/src/qt/SurfaceWidget.h"

#include <QWheelEvent>

#include <algorithm>
#include <utility>

namespace dvp {

namespace {

int codeOf(int action)
{
    switch (action) {
    case QAbstractSlider::SliderSingleStepSub:
        return SB_LINEUP;
    case QAbstractSlider::SliderSingleStepAdd:
        return SB_LINEDOWN;
    case QAbstractSlider::SliderPageStepSub:
        return SB_PAGEUP;
    case QAbstractSlider::SliderPageStepAdd:
        return SB_PAGEDOWN;
    case QAbstractSlider::SliderToMinimum:
        return SB_TOP;
    case QAbstractSlider::SliderToMaximum:
        return SB_BOTTOM;
    default:
        return -1;
    }
}

} // namespace

WindowScrollBar::WindowScrollBar(Qt::Orientation orientation, SurfaceWidget& owner)
    : QScrollBar(orientation, &owner), m_owner(owner)
{
    setTracking(false);
    setFocusPolicy(Qt::NoFocus);
    setContextMenuPolicy(Qt::PreventContextMenu);
    setCursor(Qt::ArrowCursor);
    setAutoFillBackground(true); // styles may leave its edges open, and its window paints nothing below
    setLayoutDirection(Qt::LeftToRight); // as the axes run, whatever the host's language
    setRange(0, 0);
    hide();

    connect(this, &QAbstractSlider::actionTriggered, this, [this](int action) {
        const int code = codeOf(action);
        // Drags end here, too, as they have no code of their own: sliderMoved reports them.
        if (code < 0)
            return;
        // Qt has moved the slider but not yet taken over the value, so the step can still be
        // undone. This must precede the message, whose handler may set a new position.
        showPosition();
        send(code);
    });
    connect(this, &QAbstractSlider::sliderMoved, this, [this](int to) { send(SB_THUMBTRACK, to); });
    connect(this, &QAbstractSlider::sliderReleased, this, [this] {
        send(SB_THUMBPOSITION, sliderPosition());
        showPosition();
    });
}

void WindowScrollBar::setBounds(int low, int high)
{
    // Bounds of 10 and 4 become 10 and 10, which counts as not needed.
    high = std::max(low, high);
    setRange(low, high);
    // The window decides how far a page goes; here it only gives the slider a size that can be grabbed.
    setPageStep(std::max((high - low) / 10, 1));
    // A position of 80 becomes 50 when the bounds shrink to 0 and 50; the window gets no message
    // about it.
    m_position = std::clamp(m_position, low, high);
    showPosition();
}

void WindowScrollBar::setPosition(int position, bool redraw)
{
    m_position = std::clamp(position, low(), high());
    if (redraw)
        showPosition();
}

void WindowScrollBar::showPosition()
{
    // Restores the former state instead of clearing it, since the window may call this from within
    // a message that send has not finished.
    const bool sending = std::exchange(m_sending, true);
    setValue(m_position);
    setSliderPosition(m_position);
    m_sending = sending;
}

void WindowScrollBar::send(int code, int position)
{
    if (m_sending)
        return;
    m_sending = true;
    m_sentSincePress = true;
    const std::uint32_t message = orientation() == Qt::Horizontal ? WM_HSCROLL : WM_VSCROLL;
    SendMessage(m_owner.handle(), message, static_cast<WPARAM>(MakeLong(code, position)) & 0xFFFFFFFF, 0);
    m_sending = false;
}

bool WindowScrollBar::event(QEvent* event)
{
    const EventGuard guard;
    return QScrollBar::event(event);
}

void WindowScrollBar::mouseReleaseEvent(QMouseEvent* event)
{
    // Comes first because it emits sliderReleased: SB_THUMBPOSITION has to go out before
    // SB_ENDSCROLL.
    QScrollBar::mouseReleaseEvent(event);
    if (std::exchange(m_sentSincePress, false)) {
        send(SB_ENDSCROLL);
        // send has just set this again; left so, the next release would report an end without any
        // scrolling.
        m_sentSincePress = false;
    }
}

void WindowScrollBar::wheelEvent(QWheelEvent* event)
{
    // The window scrolls by the wheel wherever the mouse is.
    event->ignore();
}

} // namespace dvp
