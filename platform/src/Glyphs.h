#pragma once

#include "platform/src/Fonts.h"

#include <array>
#include <cstdint>
#include <vector>

namespace dvp {

/// A letter's coverage, placed about its origin.
struct GlyphMask {
    int left = 0, top = 0, width = 0, height = 0;
    std::vector<std::uint8_t> values;
};

/// The masks of one typeface under one matrix, made when first drawn with.
class GlyphMasks {
public:
    static GlyphMasks& of(const Typeface& face, const GlyphMatrix& matrix);
    /// The letter with its origin at this fraction of a pixel, in quarters.
    const GlyphMask& mask(const Typeface::Glyph& glyph, int quartersX, int quartersY);

private:
    GlyphMasks(const Typeface& face, const GlyphMatrix& matrix) : m_face(face), m_matrix(matrix) {}
    Outline fitted(const Typeface::Glyph& glyph) const;
    const Typeface& m_face;
    GlyphMatrix m_matrix;
    std::unordered_map<std::uint32_t, GlyphMask> m_masks;
};

} // namespace dvp
