#pragma once

#include "platform/window.h"

#include <QScrollBar>

namespace dvp {

class SurfaceWidget;

/// A scroll bar that moves only when its window says so: what the user wants goes out as a scroll message.
class WindowScrollBar final : public QScrollBar {
public:
    WindowScrollBar(Qt::Orientation orientation, SurfaceWidget& owner);

    /// Equal bounds take the bar away.
    void setBounds(int low, int high);
    int low() const { return minimum(); }
    int high() const { return maximum(); }
    bool isNeeded() const { return low() < high(); }

    void setPosition(int position, bool redraw);
    int position() const { return m_position; }

protected:
    bool event(QEvent* event) override;
    void mouseReleaseEvent(QMouseEvent* event) override;
    void wheelEvent(QWheelEvent* event) override;

private:
    void send(int code, int position = 0);
    void showPosition();

    SurfaceWidget& m_owner;
    int m_position = 0;
    bool m_sending = false;
    bool m_sentSincePress = false;
};

} // namespace dvp
