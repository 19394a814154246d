#pragma once

#include "platform/src/Surface.h"

#include <QImage>

class QPainter;

namespace dvp {

/// Shows the same memory, which must stay as long as the image.
QImage ToImage(const Pixels& picture);

/// Puts the picture at the painter's origin, pixel on pixel, whatever the density of the screen.
void PutPixels(QPainter& painter, const Surface& surface);

} // namespace dvp
