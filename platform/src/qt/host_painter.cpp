#include "dvhost.h"

#include "platform/src/qt/PainterDevice.h"

int32_t dvhost_painter_dc(void* painter)
{
    auto* active = static_cast<QPainter*>(painter);
    if (!active || !active->isActive())
        return 0;
    const QPaintDevice* target = active->device();
    auto device = std::make_shared<PainterDevice>(
        PainterDevice::Traits{TECHNOLOGY_DISPLAY, target->width(), target->height(), target->logicalDpiX()});
    device->setPainter(active);
    return Register(std::move(device));
}
