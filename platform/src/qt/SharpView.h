#pragma once

#include "platform/src/Surface.h"

#include <QTimer>

#include <cstdint>
#include <memory>

class QPainter;

namespace dvp {

class SurfaceWidget;

/// Shows a window where a pixel of its screen is more than one: on paper, in large pictures, and in views
/// that zoom. The window draws itself anew for that, as sharp as what is around it; whatever else lies on its
/// own pixels comes over it.
class SharpView {
public:
    SharpView();
    /// False where the window's own pixels are as good, or all that there is.
    bool show(QPainter& painter, SurfaceWidget& window);
    /// The window has just painted the picture with that number.
    void renew(std::int64_t picture);

private:
    void forget() { m_sharp = m_plain = nullptr; }

    std::int64_t m_painted = 0; ///< which picture the window shows
    // For views, which show the same again and again, until they have shown something else for a while
    std::shared_ptr<Surface> m_sharp;
    std::shared_ptr<Surface> m_plain; ///< as sharp as the window
    bool m_isCurrent = false;
    QTimer m_unused;
};

} // namespace dvp
