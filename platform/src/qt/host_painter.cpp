/*
 * Gives a host's active QPainter a device context handle, or 0 for a null or inactive one, with
 * the size in the painter's units: an image 800 pixels wide at ratio 2 counts as 400.
 */
#include "dvhost.h"

#include "platform/src/qt/PainterDevice.h"

int32_t dvhost_painter_dc(void* painter)
{
    auto* active = static_cast<QPainter*>(painter);
    if (!active || !active->isActive())
        return 0;
    const QPaintDevice& target = *active->device();
    // Pictures tell their size in pixels, widgets in the painter's units.
    const bool isPicture = target.devType() == QInternal::Image || target.devType() == QInternal::Pixmap;
    const double unit = isPicture ? target.devicePixelRatioF() : 1;
    auto device = std::make_shared<PainterDevice>(PainterDevice::Traits{TECHNOLOGY_DISPLAY,
        ToPixel(target.width() / unit), ToPixel(target.height() / unit), target.logicalDpiX()});
    device->setPainter(active);
    return Register(std::move(device));
}
