#pragma once

#include "platform/src/Surface.h"

#include <algorithm>
#include <cstdint>
#include <span>
#include <vector>

namespace dvp {

class Coverage;

/// Pixels of shapes that are drawn from the front to the back: each one shows where those before it let
/// something through, and what they hide need not be drawn at all. Places count from the corner of the
/// limits.
class FrontPixels {
public:
    /// Shapes come from the mask, which has these limits and leaves out what is hidden.
    FrontPixels(Coverage& mask, const RECT& limits);
    ~FrontPixels();
    FrontPixels(const FrontPixels&) = delete;
    FrontPixels& operator=(const FrontPixels&) = delete;

    /// Takes the shape in the mask, and answers where it may show.
    RECT putBehind(std::uint32_t color);

    /// Whether nothing behind these pixels can be seen any more. There must be some.
    bool hide(int left, int top, int right, int bottom) const;

    /// Lays them over what the surface shows.
    void putOn(Surface& surface) const;

private:
    static constexpr int kEight = 8;
    static constexpr int kRows = 64;
    using Words __attribute__((vector_size(2 * kEight))) = std::uint16_t;
    /// Neighbours: how much of what lies behind each is seen, from 0 to 255, and its colour times the rest.
    struct alignas(64) Eight {
        Words open = Words{} + std::uint16_t(255);
        Words red{}, green{}, blue{};
    };

    Coverage& m_mask;
    const RECT m_limits;
    const int m_eights; ///< in a row
    const int m_words;  ///< of 64 rows each
    std::vector<Eight> m_pixels;
    /// A bit for each row of each column of eights: nothing is seen through it.
    std::vector<std::uint64_t> m_closed;
};

} // namespace dvp
