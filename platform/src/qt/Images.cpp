#include "platform/src/qt/Images.h"

#include <QPainter>

#include <algorithm>
#include <cmath>

namespace dvp {

namespace {

/// The image stays for as long as its pixels are in use.
Pixels toPixels(QImage image)
{
    if (image.isNull())
        return {};
    const auto owner = std::make_shared<const QImage>(std::move(image));
    return {owner->width(), owner->height(), owner->bytesPerLine() / 4,
        reinterpret_cast<const std::uint32_t*>(owner->constBits()), !owner->hasAlphaChannel(), owner};
}

} // namespace

QImage ToImage(const Pixels& picture)
{
    return QImage(reinterpret_cast<const uchar*>(picture.first), picture.width, picture.height,
        picture.stride * 4, picture.isOpaque ? QImage::Format_RGB32 : QImage::Format_ARGB32_Premultiplied);
}

Pixels Scaled(const Pixels& picture, SIZE size)
{
    constexpr int kLongestSide = 32767; // of bitmaps, too
    if (std::max(size.cx, size.cy) > kLongestSide)
        return {};
    return toPixels(
        ToImage(picture).scaled(size.cx, size.cy, Qt::IgnoreAspectRatio, Qt::SmoothTransformation));
}

Pixels ReadBmp(std::span<const std::uint8_t> file)
{
    return toPixels(
        QImage::fromData(file.data(), int(file.size()), "BMP").convertToFormat(QImage::Format_RGB32));
}

void PutPixels(QPainter& painter, const Surface& surface)
{
    const QImage image = ToImage(surface.pixels());
    const QTransform shown = painter.deviceTransform();
    const double density = surface.density();
    if (shown.type() > QTransform::TxScale || shown.m11() != density || shown.m22() != density) {
        // Turned views, and paper
        painter.setRenderHints(QPainter::SmoothPixmapTransform | QPainter::LosslessImageRendering);
        painter.drawImage(QRectF(0, 0, surface.hostSize().cx, surface.hostSize().cy), image);
        return;
    }
    const double left = std::round(shown.dx()), top = std::round(shown.dy());
    painter.save();
    painter.setTransform(QTransform::fromTranslate(left, top) * shown.inverted() * painter.transform());
    // Windows may begin and end within a pixel: what is left over there shows the last row and column.
    if (surface.density() != std::floor(surface.density()))
        painter.drawImage(1, 1, image);
    painter.drawImage(0, 0, image);
    painter.restore();
}

} // namespace dvp
