#include "platform/src/Stamp.h"

namespace dvp {

Stamp::Stamp(const RECT& area)
    : area(area),
      // Behind the last column there is room for those that are put at once.
      stride(std::size_t(area.width()) + 16),
      solid(std::size_t(area.height())),
      touched(solid.size()),
      m_open(stride * solid.size(), 256)
{}

void Stamp::set(int x, int y, std::uint8_t covered)
{
    const auto row = std::size_t(y);
    m_open[row * stride + std::size_t(x)] = std::uint16_t(256 - covered);
    if (x >= SolidPixels::kWord)
        return;
    solid[row] |= std::uint64_t(covered == 255) << x;
    touched[row] |= std::uint64_t(covered > 0) << x;
}

SolidPixels::SolidPixels(const Stamp& shape, int width, int height)
    : m_shape(shape),
      m_stride(std::size_t(width + kWord - 1) / kWord + 2),
      m_rows(std::size_t(height + shape.area.height())),
      m_words(m_stride * (m_rows + shape.solid.size()))
{}

/// Calls each(index, bits) for the words that the rows lie in.
template <class Each>
void SolidPixels::eachWord(POINT corner, std::span<const std::uint64_t> rows, Each&& each) const
{
    const auto x = std::size_t(corner.x + kWord), y = std::size_t(corner.y + m_shape.area.height());
    const std::size_t stride = m_stride, shift = x % kWord;
    if (x / kWord + 1 >= stride || y >= m_rows)
        return;
    std::size_t word = y * stride + x / kWord;
    for (const std::uint64_t row : rows) {
        each(word, row << shift);
        word += stride;
    }
    if (shift + std::size_t(m_shape.area.width()) <= kWord)
        return;
    word = y * stride + x / kWord + 1;
    for (const std::uint64_t row : rows) {
        each(word, row >> (kWord - shift));
        word += stride;
    }
}

void SolidPixels::add(POINT corner)
{
    std::uint64_t* const words = m_words.data();
    eachWord(corner, m_shape.solid, [=](std::size_t word, std::uint64_t bits) { words[word] |= bits; });
}

bool SolidPixels::hide(POINT corner) const
{
    std::uint64_t shown = 0;
    const std::uint64_t* const words = m_words.data();
    eachWord(corner, m_shape.touched,
        [&shown, words](std::size_t word, std::uint64_t bits) { shown |= bits & ~words[word]; });
    return shown == 0;
}

} // namespace dvp
