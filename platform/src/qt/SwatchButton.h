#pragma once

#include "platform/numbers.h"

#include <QAbstractButton>

#include <functional>

namespace dvp {

/// A button that shows a color. Of those in one group one is chosen.
class SwatchButton final : public QAbstractButton {
public:
    /// `moveOn` hears of arrow keys, by how many columns and rows they go on.
    SwatchButton(QWidget& parent, std::function<void()> changeColor, std::function<void(int, int)> moveOn);

    COLORREF color() const { return m_color; }
    void setColor(COLORREF color);

    QSize sizeHint() const override;

protected:
    void paintEvent(QPaintEvent* event) override;
    void mouseDoubleClickEvent(QMouseEvent* event) override;
    void keyPressEvent(QKeyEvent* event) override;

private:
    COLORREF m_color = RGB(255, 255, 255);
    std::function<void()> m_changeColor;
    std::function<void(int, int)> m_moveOn;
};

} // namespace dvp
