#pragma once

#include "platform/src/Device.h"
#include "platform/src/Hinting.h"
#include "platform/src/Objects.h"
#include "platform/src/Outline.h"

#include <cstdint>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace dvp {

/// Pixels of a master font's em. All measures of a typeface are taken at this size, without hinting or
/// kerning, and scaled: so a text takes the same share of the picture at every size and on every machine.
constexpr int kMasterSize = 1000;

/// A face in one style, with the letters that other faces lend it. Texts are UTF-16.
class Typeface {
public:
    /// Null when the host's application has no graphics.
    static const Typeface* of(std::string_view face, bool bold, bool italic);
    virtual ~Typeface() = default;

    struct Glyph {
        int id = 0; ///< counts from 0 within the typeface
        int source = 0;
        std::uint32_t index = 0; ///< in its source
        Outline outline;
        std::vector<FlatEdge> edges;
    };
    struct Placed {
        const Glyph* glyph;
        double x, y; ///< on the base line, from where the text starts
    };
    struct Line {
        std::vector<Placed> glyphs;
        double width = 0;
    };
    /// The text's glyphs from left to right.
    void layOut(std::u16string_view text, Line& line) const;
    /// From the left edge of the text, whichever way it reads.
    struct Room {
        double left = 0, right = 0;
    };
    std::vector<Room> rooms(std::u16string_view text) const;

    double ascent() const { return m_measures.ascent; }
    double cell() const { return m_measures.cell; }
    double average() const { return m_measures.average; }
    const Heights& heights() const { return m_measures.heights; }
    double underlineTop() const { return m_measures.underlineTop; }
    double strikeOutTop() const { return m_measures.strikeOutTop; }
    double barHeight() const { return m_measures.barHeight; }

protected:
    struct Letter {
        const Glyph* glyph = nullptr;
        double advance = 0;
    };
    struct Measures {
        double ascent = 0, cell = 1, average = 1;
        double underlineTop = 0, strikeOutTop = 0, barHeight = 0;
        Heights heights;
    };
    Typeface() : m_latin(128) {}
    const Letter& letter(char16_t code) const;
    double averageWidth() const;

    Measures m_measures;

private:
    /// For letters that join, turn around or stack, and for each letter once. Fills what isn't null.
    virtual void shape(std::u16string_view text, Line* line, std::vector<Room>* rooms) const = 0;

    mutable std::unordered_map<char16_t, Letter> m_letters;
    mutable std::vector<Letter> m_latin;
};

/// Where a text lies on the device. The mapping comes first, then the turn, then the font's own scale: turned
/// text stretches with the picture, too.
class TextPlace {
public:
    TextPlace(const Font& font, double width, POINT at, int align, const Scale& scale);
    const GlyphMatrix& matrix() const { return m_matrix; }
    /// From master pixels, right of the start and below the base line.
    PointF toDevice(double x, double y) const
    {
        return {m_start.x + m_matrix.xx * x + m_matrix.xy * y, m_start.y + m_matrix.yx * x + m_matrix.yy * y};
    }
    bool isLevel() const { return m_matrix.yx == 0; }
    bool isUpright() const { return m_matrix.xx == 0; }

private:
    GlyphMatrix m_matrix;
    PointF m_start;
};

} // namespace dvp
