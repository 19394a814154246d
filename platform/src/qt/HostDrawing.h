#pragma once

#include "platform/src/Surface.h"

#include <memory>

namespace dvp {

/// A surface for one context on a host's widget: charts draw zoom boxes and data cursors there between its
/// paint events, mostly inverting. The drawing goes over the pixels that are on the screen as soon as the
/// last share of it is gone, and the host's next repaint covers it. The host's own painting never runs for
/// it.
std::shared_ptr<Surface> OpenHostDrawing(HWND window);

} // namespace dvp
