/*
 * Gives out a rectangular part of a picture that shares its memory, or a packed copy that owns its
 * pixels.
 */
#include "platform/src/Pixels.h"

#include <vector>

namespace dvp {

Pixels Pixels::part(const RECT& box) const
{
    Pixels part = *this;
    part.first = row(box.top) + box.left;
    part.width = box.width();
    part.height = box.height();
    return part;
}

Pixels Pixels::copy() const
{
    const auto rows = std::make_shared<std::vector<std::uint32_t>>();
    rows->reserve(std::size_t(width) * std::size_t(height));
    for (int y = 0; y < height; ++y)
        rows->insert(rows->end(), row(y), row(y) + width);
    // The vector is both the memory and its owner; rows now touch.
    return {width, height, width, rows->data(), isOpaque, rows};
}

} // namespace dvp
