/*
 * Keeps a small shape as what it leaves open, and a bit map of the pixels that copies of it cover
 * wholly. SolidPixels prepares the shape once for each of the eight columns of a square it can
 * begin in, so that add and hide merely combine 64 bits at a time. Both walk the map through
 * eachSquare, and hide answers for what was added before.
 */
#include "platform/src/Stamp.h"

#include <bit>
#include <cstring>

namespace dvp {

Stamp::Stamp(const RECT& area)
    : area(area),
      // Behind the last column there is room for those that are put at once.
      stride(std::size_t(area.width()) + 16),
      m_open(stride * std::size_t(area.height()), 256)
{}

// A shape 5 wide that begins in column 7 ends in column 11, so it takes (5 + 14) / 8 = 2 squares
// across. Downwards no such room is needed.
SolidPixels::SolidPixels(const Stamp& shape, SIZE picture)
    : m_across((shape.area.width() + 2 * kSide - 2) / kSide),
      m_down((shape.area.height() + kSide - 1) / kSide),
      m_rows(picture.cy + 2 * m_down * kSide),
      m_solid(std::size_t(kSide * m_across * m_down)),
      m_touched(m_solid.size()),
      m_pixels(std::size_t(picture.cx / kSide + 1 + 2 * m_across) * std::size_t(m_rows))
{
    for (int y = 0; y < shape.area.height(); ++y)
        for (int x = 0; x < shape.area.width(); ++x)
            for (int first = 0; first < kSide; ++first) {
                // Coverage ends at 255, which leaves 1 open: that is solid, and anything below 256
                // is touched.
                const int column = first + x, open = shape.row(y)[x];
                // Squares below one another come first, the order in which eachSquare reads them.
                const auto square = std::size_t((first * m_across + column / kSide) * m_down + y / kSide);
                const auto row = std::size_t(y % kSide);
                m_solid[square][row] |= std::uint8_t((open == 1) << column % kSide);
                m_touched[square][row] |= std::uint8_t((open < 256) << column % kSide);
            }
}

/// Calls each(index, pixels) for the squares that the shape touches there.
template <class Each>
void SolidPixels::eachSquare(POINT corner, const std::vector<Square>& shape, Each&& each) const
{
    const int x = corner.x + m_across * kSide, y = corner.y + m_down * kSide;
    const std::size_t down = std::size_t(m_down), rows = std::size_t(m_rows);
    std::size_t index = std::size_t(x / kSide) * rows + std::size_t(y);
    // The margins are as large as the shape, so what is skipped lies wholly outside the picture;
    // add then changes nothing and hide is true.
    if (x < 0 || y < 0 || y + m_down * kSide > m_rows ||
        index + std::size_t(m_across) * rows > m_pixels.size())
        return;
    const Square* pixels = shape.data() + std::size_t(x % kSide * m_across * m_down);
    for (int i = m_across; i > 0; --i, index += rows)
        for (std::size_t k = 0; k < down; ++k)
            each(index + k * kSide, std::bit_cast<std::uint64_t>(*pixels++));
}

void SolidPixels::add(POINT corner)
{
    std::uint8_t* const all = m_pixels.data();
    eachSquare(corner, m_solid, [all](std::size_t index, std::uint64_t pixels) {
        std::uint64_t there;
        // Squares may begin at any byte, so the 64 bits are copied rather than read through a cast
        // pointer.
        std::memcpy(&there, all + index, sizeof there);
        there |= pixels;
        std::memcpy(all + index, &there, sizeof there);
    });
}

bool SolidPixels::hide(POINT corner) const
{
    const std::uint8_t* const all = m_pixels.data();
    std::uint64_t shown = 0;
    eachSquare(corner, m_touched, [all, &shown](std::size_t index, std::uint64_t pixels) {
        std::uint64_t there;
        std::memcpy(&there, all + index, sizeof there);
        shown |= pixels & ~there;
    });
    return shown == 0;
}

SolidPixels::Square SolidPixels::square(int left, int top) const
{
    // Dividing drops the rest of left, so it must be a multiple of 8.
    Square square;
    std::memcpy(&square,
        &m_pixels[std::size_t(left / kSide + m_across) * std::size_t(m_rows) +
                  std::size_t(top + m_down * kSide)],
        sizeof square);
    return square;
}

} // namespace dvp
