#pragma once

#include "platform/numbers.h"

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>

namespace dvp {

/// A picture to read: rows of 0xAARRGGBB, whose colors are multiplied by their opacity. Copies of this show
/// the same memory.
struct Pixels {
    int width = 0, height = 0;
    std::ptrdiff_t stride = 0; ///< from one row to the next
    const std::uint32_t* first = nullptr;
    bool isOpaque = true;
    std::shared_ptr<const void> owner; ///< null when the memory belongs to whoever hands this out

    const std::uint32_t* row(int y) const { return first + y * stride; }
    /// The box must lie within the picture.
    Pixels part(const RECT& box) const;
    /// With memory of its own.
    Pixels copy() const;
};

/// Smooth; empty when that is too large.
Pixels Scaled(const Pixels& picture, SIZE size);
/// The picture in a BMP file; empty when there is none.
Pixels ReadBmp(std::span<const std::uint8_t> file);

} // namespace dvp
