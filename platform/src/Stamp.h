#pragma once

#include "platform/numbers.h"

#include <cstddef>
#include <cstdint>
#include <span>
#include <vector>

namespace dvp {

/// How much of each pixel around its place a small shape covers, ready to be put many times.
class Stamp {
public:
    explicit Stamp(const RECT& area);
    void set(int x, int y, std::uint8_t covered);
    /// What it leaves open, in 256 parts; goes on behind the last column.
    const std::uint16_t* row(int y) const { return m_open.data() + std::size_t(y) * stride; }

    const RECT area;
    const std::size_t stride;
    /// A bit for each of the first 64 pixels of each row: those it covers wholly, and those it touches.
    std::vector<std::uint64_t> solid, touched;

private:
    std::vector<std::uint16_t> m_open;
};

/// The pixels that a crowd of equal shapes covers wholly, a bit for each: of the others nothing shows there.
class SolidPixels {
public:
    static constexpr int kWord = 64;

    /// Shapes may be as wide as a word, and reach beyond the sides.
    SolidPixels(const Stamp& shape, int width, int height);

    /// Places are those of the corner of the shape's area.
    void add(POINT corner);
    bool hide(POINT corner) const;
    std::span<const std::uint64_t> row(int y) const
    {
        return std::span(m_words).subspan(
            std::size_t(y + m_shape.area.height()) * m_stride + 1, m_stride - 2);
    }

private:
    template <class Each>
    void eachWord(POINT corner, std::span<const std::uint64_t> rows, Each&& each) const;

    const Stamp& m_shape;
    const std::size_t m_stride; ///< with a word on either side
    const std::size_t m_rows;   ///< that a shape can begin in
    std::vector<std::uint64_t> m_words;
};

} // namespace dvp
