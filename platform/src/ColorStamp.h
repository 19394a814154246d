#pragma once

#include "platform/src/Stamp.h"
#include "platform/src/Surface.h"

#include <cstddef>
#include <cstdint>
#include <span>
#include <vector>

namespace dvp {

/// A small shape in colours of its own, ready to be put many times: the last one lies on top.
class ColorStamp {
public:
    /// What the shape covers, and a picture of it on black whose middle is its place.
    ColorStamp(const Stamp& shape, const Surface& picture);

    /// Puts it at each place, as far as it lies within the limits, and answers where. A unit of the places is
    /// so many pixels wide.
    RECT putOn(
        Surface& surface, const RECT& limits, std::span<const POINT> places, POINT origin, int unit) const;

private:
    static constexpr int kAtOnce = 4; ///< pixels
    using Words __attribute__((vector_size(8 * kAtOnce))) = std::uint16_t;
    /// For each channel: what of the pixel below is left, in 256 parts, and what comes to it, times 256.
    struct Pixels {
        Words left, own;
        void putOn(std::uint32_t* below) const;
    };
    void putOn(Surface& surface, const RECT& limits, POINT corner) const;

    const RECT m_area;
    const std::size_t m_columns;
    std::vector<Pixels> m_pixels;
};

} // namespace dvp
