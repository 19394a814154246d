#pragma once

#include "platform/src/Objects.h"

#include "platform/src/Device.h"
#include "platform/src/Hinting.h"
#include "platform/src/qt/CodePages.h"

#include <QPainterPath>
#include <QRawFont>
#include <QString>

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace dvp {

/// Pixels of a master font's em. All measures of a typeface are taken at this size, without hinting or
/// kerning, and scaled: so a text takes the same share of the picture at every size and on every machine.
constexpr int kMasterSize = 1000;

/// A face in one style, with the letters that other faces lend it.
class Typeface {
public:
    /// Null when the host's application has no graphics.
    static const Typeface* of(std::string_view face, bool bold, bool italic);

    struct Glyph {
        int id = 0; ///< counts from 0 within the typeface
        int source = 0;
        quint32 index = 0; ///< in its source
        QPainterPath outline;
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
    void layOut(const QString& text, Line& line) const;
    /// From the left edge of the text, whichever way it reads.
    struct Room {
        double left = 0, right = 0;
    };
    std::vector<Room> rooms(const QString& text) const;

    double ascent() const { return m_ascent; }
    double cell() const { return m_cell; }
    double average() const { return m_average; }
    const Heights& heights() const { return m_heights; }
    double underlineTop() const { return m_underline; }
    double strikeOutTop() const { return m_strikeOut; }
    double barHeight() const { return m_barHeight; }
    const QRawFont& source(int number) const { return m_sources[std::size_t(number)]; }

private:
    struct Letter {
        const Glyph* glyph = nullptr;
        double advance = 0;
    };
    Typeface(const QString& family, bool bold, bool italic);
    const Letter& letter(char32_t code) const;
    const Glyph* glyph(const QRawFont& source, quint32 index) const;
    void shape(const QString& text, Line* line, std::vector<Room>* rooms) const;

    QFont m_font;
    double m_ascent = 0, m_cell = 1, m_average = 1;
    Heights m_heights{};
    double m_underline = 0, m_strikeOut = 0, m_barHeight = 0;
    mutable std::vector<QRawFont> m_sources;
    mutable std::unordered_map<std::uint64_t, std::unique_ptr<Glyph>> m_glyphs;
    mutable std::unordered_map<char32_t, Letter> m_letters;
    mutable std::vector<Letter> m_latin;
};

/// From a typeface's master pixels to device pixels: x right, y down.
struct GlyphMatrix {
    double xx, xy, yx, yy; ///< x' = xx x + xy y, y' = yx x + yy y
    friend bool operator==(const GlyphMatrix&, const GlyphMatrix&) = default;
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
