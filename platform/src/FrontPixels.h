#pragma once

#include "platform/src/Lanes.h"
#include "platform/src/Surface.h"

#include <algorithm>
#include <cstdint>
#include <vector>

namespace dvp {

class Coverage;

/// Pixels of shapes that are drawn from the front to the back: each one shows where those before it let
/// something through, and what they hide need not be drawn at all. Places count from the corner of the
/// limits.
class FrontPixels {
public:
    /// Takes the place of the mask's own pixels for thin lines, for as long as it lives. The mask has these
    /// limits.
    FrontPixels(Coverage& mask, const RECT& limits);
    ~FrontPixels();
    FrontPixels(const FrontPixels&) = delete;
    FrontPixels& operator=(const FrontPixels&) = delete;

    /// Adds a thin line to the shape, without what is hidden.
    void line(PointF from, PointF to, double reach);
    /// Takes the shape, with all that the mask holds, and answers where it may show.
    RECT putBehind(std::uint32_t color);

    /// Whether nothing behind these pixels can be seen any more. There must be some.
    bool hide(const RECT& area) const;

    /// Lays them over what the surface shows.
    void putOn(Surface& surface) const;

private:
    static constexpr int kRows = 64;
    struct Color {
        Words red{}, green{}, blue{};
    };
    /// Neighbours, in one line of the processor's store
    struct alignas(64) Block {
        Bytes open = Bytes{} + std::uint8_t(255); ///< how much of what lies behind is seen
        Words red{}, green{}, blue{};             ///< the colour so far, times the rest

        /// Takes a shape over; answers whether anything behind can still be seen.
        bool putBehind(Bytes covered, const Color& color);
        void putOn(std::uint32_t* pixels, int count) const;
    };
    /// A bit for each of 64 rows of a column
    struct Rows {
        std::uint64_t closed = 0;  ///< nothing behind can be seen
        std::uint64_t covered = 0; ///< by the shape that is being drawn
    };
    /// Those of the word that lie between
    static std::uint64_t rowsBetween(int first, int end, int word)
    {
        const auto before = [word](int row) {
            row -= word * kRows;
            return row < kRows ? (std::uint64_t(1) << std::max(row, 0)) - 1 : ~std::uint64_t(0);
        };
        return before(end) & ~before(first);
    }
    Rows& rowsOf(int column, int word) { return m_rows[std::size_t(word * m_columns + column)]; }
    const Rows& rowsOf(int column, int word) const { return m_rows[std::size_t(word * m_columns + column)]; }
    std::size_t firstOf(int column) const { return std::size_t(column) * std::size_t(m_limits.height()); }
    static void raise(Bytes& covered, Bytes now) { covered = now > covered ? now : covered; }
    void takeMask();
    RECT none() const { return {m_limits.width(), m_limits.height(), 0, 0}; }
    void extend(const RECT& area)
    {
        m_shape = {std::min(m_shape.left, area.left), std::min(m_shape.top, area.top),
            std::max(m_shape.right, area.right), std::max(m_shape.bottom, area.bottom)};
    }

    Coverage& m_mask;
    const RECT m_limits;
    const int m_columns; ///< in a row
    const int m_words;   ///< of 64 rows each
    std::vector<Block> m_pixels;
    std::vector<Bytes> m_covered; ///< of the same pixels, by the shape that is being drawn
    std::vector<Rows> m_rows;
    RECT m_shape; ///< where the one that is being drawn lies
};

} // namespace dvp
