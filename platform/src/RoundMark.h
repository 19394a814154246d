#pragma once

#include "platform/src/Glyphs.h"
#include "platform/src/Shapes.h"

namespace dvp {

/// A small ellipse, ready to be put like a letter: scatter charts draw thousands of one size.
struct RoundMark {
    GlyphMask area;
    GlyphMask outline; ///< empty without a pen

    /// The mark whose middle lies in the first pixel; null for ellipses too large to be kept. Stays valid
    /// until the next call.
    static const RoundMark* of(const Oval& oval, int penWidth);
};

} // namespace dvp
