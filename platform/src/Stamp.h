#pragma once

#include "platform/numbers.h"

#include <array>
#include <cstddef>
#include <cstdint>
#include <vector>

namespace dvp {

/// How much of each pixel around its place a small shape covers, ready to be put many times.
class Stamp {
public:
    explicit Stamp(const RECT& area);
    void set(int x, int y, std::uint8_t covered)
    {
        m_open[std::size_t(y) * stride + std::size_t(x)] = std::uint16_t(256 - covered);
    }
    /// What it leaves open, in 256 parts; goes on behind the last column.
    const std::uint16_t* row(int y) const { return m_open.data() + std::size_t(y) * stride; }

    const RECT area;
    const std::size_t stride;

private:
    std::vector<std::uint16_t> m_open;
};

/// The pixels that a crowd of equal shapes covers wholly: of the others nothing shows there.
class SolidPixels {
public:
    SolidPixels(const Stamp& shape, SIZE picture);

    /// Places are those of the corner of the shape's area, which may reach beyond the sides.
    void add(POINT corner);
    bool hide(POINT corner) const;

    /// A bit for each pixel, the leftmost in the lowest one, and a byte for each row.
    static constexpr int kSide = 8;
    using Square = std::array<std::uint8_t, kSide>;
    /// Corners are multiples of its side.
    Square square(int left, int top) const;

private:
    template <class Each>
    void eachSquare(POINT corner, const std::vector<Square>& shape, Each&& each) const;

    const int m_across, m_down; ///< squares that the shape may touch
    const int m_rows;           ///< of the picture, with room for shapes on both sides
    /// The shape as it lies when it begins in the first column of a square, in the second, and so on.
    std::vector<Square> m_solid, m_touched;
    /// Bytes below one another are neighbours, so that squares may begin in any row.
    std::vector<std::uint8_t> m_pixels;
};

} // namespace dvp
