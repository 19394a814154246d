/*
 * Holds the pixels of a drawing area, sized by its host in units and stored at the density of the
 * screen. Drawing code reports changes through touch, which gathers them in one rectangle within
 * the bounds; takeDirty hands that over and empties it. onDirty is called only when a clean
 * surface becomes dirty, so it stays silent until the rectangle has been taken.
 */
#include "platform/src/Surface.h"

#include "platform/src/Shapes.h"

#include <algorithm>
#include <utility>

namespace dvp {

std::shared_ptr<Surface> (*SurfaceOfWindow)(HWND window) = nullptr;

Surface::Surface(int width, int height, Kind kind, double density) : m_kind(kind)
{
    resize(width, height, density);
}

void Surface::resize(int width, int height, double density)
{
    m_density = density;
    m_hostSize = {std::max(width, 0), std::max(height, 0)};
    // 101 units at a density of 1.5 make 151.5, thus 152 pixels.
    width = ToPixel(m_hostSize.cx * density);
    height = ToPixel(m_hostSize.cy * density);
    const auto resized = [&]<class Pixel>(const std::vector<Pixel>& from, Pixel fill) {
        std::vector<Pixel> to(std::size_t(width) * std::size_t(height), fill);
        const int columns = std::min(width, m_width);
        for (int y = 0; y < std::min(height, m_height); ++y)
            std::copy_n(
                from.begin() + std::ptrdiff_t(y) * m_width, columns, to.begin() + std::ptrdiff_t(y) * width);
        return to;
    };
    // Copies the top left part that old and new size share, so m_width and m_height must keep the
    // old size until both buffers are done.
    m_pixels = resized(m_pixels, m_kind == Kind::Picture ? 0xFF000000u : 0u);
    if (m_kind == Kind::Overlay)
        m_inversion = resized(m_inversion, std::uint8_t(0));
    m_width = width;
    m_height = height;
    IntersectRect(&m_dirty, m_dirty, bounds());
}

void Surface::clear()
{
    std::fill(m_pixels.begin(), m_pixels.end(), m_kind == Kind::Picture ? 0xFF000000u : 0u);
    std::fill(m_inversion.begin(), m_inversion.end(), std::uint8_t(0));
    touch(bounds());
}

Pixels Surface::pixels() const
{
    // The pointer goes stale with the next resize, which replaces the vector.
    return {m_width, m_height, m_width, m_pixels.data(), m_kind == Kind::Picture, nullptr};
}

Pixels Surface::hostPixels() const
{
    return m_density == 1 ? pixels() : Scaled(pixels(), m_hostSize);
}

RECT Surface::takeDirty()
{
    return std::exchange(m_dirty, RECT{});
}

void Surface::touch(const RECT& area)
{
    RECT touched;
    if (!IntersectRect(&touched, area, bounds()))
        return;
    const bool wasClean = m_dirty == RECT{};
    // Touching 0 to 10 and then 50 to 60 both ways leaves 0 to 60, with what lies between.
    m_dirty = wasClean
                  ? touched
                  : RECT{std::min(m_dirty.left, touched.left), std::min(m_dirty.top, touched.top),
                        std::max(m_dirty.right, touched.right), std::max(m_dirty.bottom, touched.bottom)};
    // Comes last, so that the callback already finds the new area.
    if (wasClean && onDirty)
        onDirty();
}

} // namespace dvp
