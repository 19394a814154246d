#pragma once

#include "platform/handles.h"
#include "platform/numbers.h"
#include "platform/src/Pixels.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace dvp {

/// The pixels that a context draws on: a memory bitmap's or a window's. Contexts and windows share it.
class Surface {
public:
    enum class Kind {
        Picture, ///< opaque, black at first
        Overlay, ///< clear at first; inverting marks pixels instead of changing them
    };
    /// Sides as hosts know them; with a density above 1 there are more pixels than that.
    Surface(int width, int height, Kind kind = Kind::Picture, double density = 1);
    Surface(const Surface&) = delete;
    Surface& operator=(const Surface&) = delete;

    int width() const { return m_width; }
    int height() const { return m_height; }
    RECT bounds() const { return {0, 0, m_width, m_height}; }
    /// Pixels in one of the host's, along each side.
    double density() const { return m_density; }
    SIZE hostSize() const { return m_hostSize; }
    /// Keeps what fits; new pixels are as at first. Images taken before must be gone.
    void resize(int width, int height, double density = 1);
    /// All pixels as at first.
    void clear();

    std::uint32_t* row(int y) { return m_pixels.data() + std::size_t(y) * std::size_t(m_width); }
    const std::uint32_t* row(int y) const { return m_pixels.data() + std::size_t(y) * std::size_t(m_width); }
    /// One byte a pixel, 255 where what lies beneath an overlay shows inverted; null for a picture.
    std::uint8_t* inversionRow(int y)
    {
        return m_inversion.empty() ? nullptr : m_inversion.data() + std::size_t(y) * std::size_t(m_width);
    }

    /// What is drawn, without copying; valid until the surface is resized or gone.
    Pixels pixels() const;
    /// The same in the host's own pixels; a copy only where those are others.
    Pixels hostPixels() const;

    /// Called when drawing touches a surface that was clean, so that its owner can ask for a repaint.
    std::function<void()> onDirty;
    /// What was drawn on since the last call.
    RECT takeDirty();
    void touch(const RECT& area);

private:
    Kind m_kind;
    int m_width = 0;
    int m_height = 0;
    double m_density = 1;
    SIZE m_hostSize;
    std::vector<std::uint32_t> m_pixels;
    std::vector<std::uint8_t> m_inversion;
    RECT m_dirty;
};

/// A context that draws on the surface, for as long as either lives. Ends with DeleteDC.
HDC CreateSurfaceDC(std::shared_ptr<Surface> surface);

/// The surface behind a window, or null. Set by the windows; GetDC asks it.
extern std::shared_ptr<Surface> (*SurfaceOfWindow)(HWND window);

} // namespace dvp
