/*
 * Measures text and works out where its glyphs go. A typeface shapes each plain letter once and
 * keeps its glyph and advance, so that layOut() and rooms() merely add up advances; text with
 * scripts that need more goes to shape() as a whole. These figures are in the typeface's units.
 * Font turns them into the context's units by rise() and stretch(), and TextPlace joins those
 * factors with the turn, the alignment and the context's scale.
 */
#include "platform/src/Fonts.h"

#include "platform/src/CodePages.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace dvp {

namespace {

/// How often each letter from a to z, and the blank, comes in a thousand: the average width of real texts.
/// The fonts' own figure is the mean of all their glyphs, a third wider.
constexpr int kFrequency[] = {
    64, 14, 27, 35, 100, 20, 14, 42, 63, 3, 6, 35, 20, 56, 56, 17, 4, 49, 56, 71, 31, 10, 18, 3, 18, 2, 166};

/// Scripts whose letters join, turn around or stack, and characters outside the first plane.
bool needsShaping(char16_t c)
{
    // Surrogates are among these because half a pair means nothing by itself, so letter() cannot
    // look it up.
    return (c >= 0x0300 && c < 0x0370) || (c >= 0x0590 && c < 0x1100) || (c >= 0x1700 && c < 0x1E00) ||
           (c >= 0x200B && c < 0x2010) || (c >= 0xD800 && c < 0xE000) || (c >= 0xFB1D && c < 0xFF00);
}

} // namespace

double Typeface::averageWidth() const
{
    double sum = 0;
    // The frequencies add up to 1000, the divisor below; a change to one needs another to make up
    // for it. Index 26 is the blank.
    for (std::size_t i = 0; i < std::size(kFrequency); ++i)
        sum += kFrequency[i] * letter(i < 26 ? char16_t(u'a' + i) : u' ').advance;
    return std::max(sum / 1000, 1.0);
}

const Typeface::Letter& Typeface::letter(char16_t code) const
{
    Letter& letter = code < m_latin.size() ? m_latin[code] : m_letters[code];
    // A null glyph marks a letter that has not been shaped yet.
    if (letter.glyph || code < 32)
        return letter; // control characters have neither ink nor width
    Line line;
    shape({&code, 1}, &line, nullptr);
    // Letters for which shaping yields no glyph share this empty one. With null they would be
    // shaped again at every call.
    static const auto& nothing = *new Glyph;
    letter.glyph = line.glyphs.empty() ? &nothing : line.glyphs.front().glyph;
    letter.advance = line.width;
    return letter;
}

void Typeface::layOut(std::u16string_view text, Line& line) const
{
    line.glyphs.clear();
    line.width = 0;
    // One such character sends the whole text to shape(), since neighbours affect each other.
    if (std::ranges::any_of(text, needsShaping)) {
        shape(text, &line, nullptr);
        return;
    }
    // Each glyph starts where the advances before it end: with advances 5 and 7 they lie at 0 and
    // 5, and the width is 12.
    for (const char16_t c : text) {
        const Letter& next = letter(c);
        if (next.glyph)
            line.glyphs.push_back({next.glyph, line.width, 0});
        line.width += next.advance;
    }
}

std::vector<Typeface::Room> Typeface::rooms(std::u16string_view text) const
{
    std::vector<Room> rooms;
    if (std::ranges::any_of(text, needsShaping)) {
        shape(text, nullptr, &rooms);
        return rooms;
    }
    double x = 0;
    // Control characters get a room of no width, so that rooms and characters keep the same
    // numbers.
    for (const char16_t c : text) {
        const double left = x;
        x += letter(c).advance;
        rooms.push_back({left, x});
    }
    return rooms;
}

const Typeface* Font::typeface() const
{
    // Looked up on first use and then kept, so later changes to the face, weight or slant in the
    // request have no effect once one is found.
    if (!m_typeface)
        m_typeface = Typeface::of(request.face, request.weight >= 600, request.italic);
    return m_typeface;
}

double Font::rise() const
{
    const Typeface* face = typeface();
    return face ? std::abs(double(request.height)) / face->cell() : 0;
}

double Font::stretch() const
{
    const Typeface* face = typeface();
    // Without a width of its own, the font keeps the typeface's proportions by using the same
    // factor both ways.
    return face && request.width && request.height ? std::abs(double(request.width)) / face->average()
                                                   : rise();
}

SIZE Font::extent(std::string_view text) const
{
    if (!typeface() || !request.height)
        return {};
    // Kept between calls to reuse its memory; layOut() empties it first.
    static auto& line = *new Typeface::Line;
    typeface()->layOut(Decode(text, request.charset), line);
    return {ToInt(std::floor(line.width * stretch() + 0.5)), std::abs(request.height)};
}

TextPlace::TextPlace(const Font& font, double width, POINT at, int align, const Scale& scale)
{
    // Brings negative and large turns into 0 to 3599: -900 becomes 2700, which is quarter 3.
    const int tenths = ((font.request.escapement % 3600) + 3600) % 3600;
    // Quarter turns are exact, so that upright text is as crisp as level text.
    const int quarter = tenths % 900 == 0 ? tenths / 900 : -1;
    constexpr int kCos[] = {1, 0, -1, 0}, kSin[] = {0, 1, 0, -1};
    const double c = quarter >= 0 ? kCos[quarter] : std::cos(tenths * std::numbers::pi / 1800);
    const double s = quarter >= 0 ? kSin[quarter] : std::sin(tenths * std::numbers::pi / 1800);
    const double along = font.stretch(), across = font.rise();
    m_matrix = {scale.x * c * along, scale.x * s * across, -scale.y * s * along, scale.y * c * across};
    m_start = {scale.toX(at.x), scale.toY(at.y)};
    // The font must have a typeface here, unlike in extent(), which returns an empty size without
    // one.
    const Typeface& face = *font.typeface();
    // The width is in the typeface's units, as the ascent is, because the matrix already holds the
    // font's factors. Centring is tested first, since it shares a bit with TA_RIGHT.
    const double back = (align & TA_CENTER) == TA_CENTER ? width / 2 : align & TA_RIGHT ? width : 0;
    const double down = align & TA_BOTTOM ? face.ascent() - face.cell() : face.ascent();
    m_start = toDevice(-back, down);
}

} // namespace dvp
