/*
 * Turns drawing calls into the records of a metafile, one run of 16-bit words that close()
 * completes with a header. A drawing call first writes the state it depends on, but only where
 * that differs from m_written, the state the records so far lead to; its own record follows. Only
 * one record can be open at a time, so state must be written before begin(). Pens, brushes and
 * fonts live in numbered slots that slotFor() finds by content. What plain records cannot hold,
 * such as fractions of points, goes into comment records.
 */
#include "platform/src/Recorder.h"

#include "platform/src/CodePages.h"
#include "platform/src/Fonts.h"
#include "platform/src/MovableShape.h"
#include "platform/src/Shapes.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <utility>

namespace dvp {

namespace {

// Room that the constructor leaves at the front and close() fills in.
constexpr std::size_t kHeaderWords = 9;
/// Counts of points are signed 16-bit numbers in other programs.
constexpr std::size_t kMostPoints = 32000;
/// Slots that stay occupied before the oldest one is used again.
constexpr std::size_t kMostSlots = 256;
constexpr int kTechnologyMetafile = 5;
/// Option of a text, for programs that turn Hebrew and Arabic around themselves.
constexpr int kReadsLeftward = 0x80;

/// As many corners as a record takes: those of each part that reach furthest to a side
std::vector<POINT> outermost(std::span<const POINT> points)
{
    // A part gives at most four corners, and its size keeps the number of parts within 8000, so
    // the sum stays within kMostPoints. For 40000 points a part has 160000 / 32000 + 1 = 6 points;
    // 6667 parts give at most 26668 corners.
    constexpr std::size_t kSides = 4;
    const std::size_t part = points.size() * kSides / kMostPoints + 1;
    std::vector<POINT> corners;
    for (; !points.empty(); points = points.subspan(std::min(part, points.size()))) {
        const std::span<const POINT> some = points.first(std::min(part, points.size()));
        const auto [left, right] = std::ranges::minmax_element(some, {}, &POINT::x);
        const auto [top, bottom] = std::ranges::minmax_element(some, {}, &POINT::y);
        // Sorted by position, the corners follow each other as in the outline, whichever side they
        // were found for.
        std::array outer = {left, right, top, bottom};
        std::ranges::sort(outer);
        // One point may be outermost on several sides; after sorting, its copies are neighbours
        // and only the first is taken. The end of the part is no corner, so the first one always
        // passes.
        for (auto last = some.end(); const auto corner : outer)
            if (corner != std::exchange(last, corner))
                corners.push_back(*corner);
    }
    return corners;
}

/// As records hold numbers; those out of reach become the nearest.
char16_t word(int value)
{
    // Clamped first, so that a large number does not wrap round to the other sign; negative ones
    // are stored in two's complement, -1 as 0xFFFF.
    return char16_t(std::uint16_t(std::clamp(value, -32768, 32767)));
}

/// The nearest whole unit, halves up.
int nearest(int fine)
{
    // Takes sixteenths: 24, which is 1.5, becomes 32 >> 4 = 2, and -8, which is -0.5, becomes 0.
    return (fine + 8) >> 4;
}

/// Bytes that the letter takes in a code page.
std::size_t bytesOf(char16_t letter, int charset)
{
    // At least 1 even for a letter that the code page lacks, so that putText() moves on by a byte
    // for each letter.
    return letter < 0x80 ? 1 : std::max<std::size_t>(ToCodePage({&letter, 1}, charset).size(), 1);
}

/// Letters that one code page has.
struct Piece {
    // Index into the whole text, and so into its rooms too.
    std::size_t from;
    // A view of the text passed to piecesOf(), which must outlive the piece, or of the literal
    // "?".
    std::u16string_view letters;
    int charset;
};

/// Each time the code page that goes furthest, the font's own first; "?" for what none has.
std::vector<Piece> piecesOf(std::u16string_view text, int ownCharset)
{
    std::vector<Piece> pieces;
    for (std::size_t from = 0; from < text.size();) {
        // The end of the run, starting at `from`, that the code page has without a gap; `from`
        // itself if it lacks the first letter.
        const auto reach = [&](int charset) {
            std::size_t end = from;
            while (end < text.size() && HasLetter(charset, text[end]))
                ++end;
            return end;
        };
        Piece piece{from, {}, ownCharset};
        std::size_t furthest = reach(ownCharset);
        // Only a longer run wins, so on a tie the font's own character set stays, then the one
        // listed earlier.
        for (const int charset : Charsets())
            if (const std::size_t end = reach(charset); end > furthest) {
                furthest = end;
                piece.charset = charset;
            }
        piece.letters = furthest > from ? text.substr(from, furthest - from) : u"?";
        // A letter of two halves is passed as a whole, so that a single "?" stands for both.
        // Otherwise the step is the length of the piece, which is 1 for a "?" too.
        from += IsFirstHalf(text[from]) ? 2 : piece.letters.size();
        pieces.push_back(piece);
    }
    return pieces;
}

} // namespace

Recorder::Recorder() : m_words(kHeaderWords, u'\0') {}

// Ends the recording: the words are moved into the metafile, so nothing can be recorded
// afterwards.
std::shared_ptr<Metafile> Recorder::close()
{
    put(MetaFunction::End, {});
    // Counted after the End record, which belongs to the total. Sizes are in words and split into
    // a low and a high half: 70000 becomes 0x1170 and 1.
    const auto total = std::uint32_t(m_words.size());
    const auto longest = std::uint32_t(m_longest);
    const char16_t header[kHeaderWords] = {1, kHeaderWords, 0x300, char16_t(total & 0xFFFF),
        char16_t(total >> 16), char16_t(m_records.size()), char16_t(longest & 0xFFFF),
        char16_t(longest >> 16), 0};
    std::ranges::copy(header, m_words.begin());
    m_words.shrink_to_fit();
    return std::make_shared<Metafile>(std::move(m_words));
}

int Recorder::capability(DeviceCap cap) const
{
    return cap == DeviceCap::Technology ? kTechnologyMetafile : Device::capability(cap);
}

// Records

void Recorder::begin(MetaFunction function)
{
    // Remembers where the record starts and leaves two words for its length, which end() fills in.
    // put() uses m_start as well, so it must not be called before end().
    m_start = m_words.size();
    m_words.append(2, u'\0');
    m_words.push_back(char16_t(function));
}

void Recorder::add(int value)
{
    m_words.push_back(word(value));
}

// Does not go through add(), whose clamping would spoil a colour. The low word has red and green,
// the next one blue; the top byte is dropped.
void Recorder::addColor(COLORREF color)
{
    m_words.push_back(char16_t(color & 0xFFFF));
    m_words.push_back(char16_t(color >> 16 & 0xFF));
}

// Single points are stored y first, unlike the lists in addPoints() and readCorners(), which have
// x first.
void Recorder::addPoint(POINT point)
{
    add(point.y);
    add(point.x);
}

void Recorder::end()
{
    // The length covers the whole record, with its own two words and the function. The longest one
    // is kept for the header.
    const std::size_t size = m_words.size() - m_start;
    m_words[m_start] = char16_t(size & 0xFFFF);
    m_words[m_start + 1] = char16_t(size >> 16);
    m_longest = std::max(m_longest, size);
}

// Writes a whole record at once. The values go in as they are listed, so callers name the last
// parameter first, as in bottom, right, top, left.
void Recorder::put(MetaFunction function, std::initializer_list<int> values)
{
    m_start = m_words.size();
    m_words.resize(m_start + kFrontWords + values.size());
    m_words[m_start + 2] = char16_t(function);
    std::ranges::transform(values, m_words.begin() + std::ptrdiff_t(m_start + kFrontWords), word);
    end();
}

void Recorder::set(MetaFunction function, std::optional<int>& written, int value)
{
    // While `written` is empty it equals no value, so the first one is written in any case.
    if (written == value)
        return;
    put(function, {value});
    written = value;
}

void Recorder::setColor(MetaFunction function, std::optional<COLORREF>& written, COLORREF color)
{
    if (written == color)
        return;
    begin(function);
    addColor(color);
    end();
    written = color;
}

// State

void Recorder::setWindowOrg(POINT origin)
{
    // The base class keeps the state that drawing goes by, so it is told even if no record is
    // needed.
    Device::setWindowOrg(origin);
    if (m_written.windowOrg == origin)
        return;
    put(MetaFunction::WindowOrg, {origin.y, origin.x});
    m_written.windowOrg = origin;
}

void Recorder::setWindowExt(SIZE extent)
{
    Device::setWindowExt(extent);
    if (m_written.windowExt == extent)
        return;
    put(MetaFunction::WindowExt, {extent.cy, extent.cx});
    m_written.windowExt = extent;
}

void Recorder::save()
{
    Device::save();
    put(MetaFunction::SaveDC, {});
    // When the metafile is played, RestoreDC brings this state back, so restore() has to know what
    // had been written by then.
    m_savedWritten.push_back(m_written);
}

bool Recorder::restore()
{
    if (!Device::restore() || m_savedWritten.empty())
        return false;
    // -1 stands for the state saved last.
    put(MetaFunction::RestoreDC, {-1});
    m_written = std::move(m_savedWritten.back());
    m_savedWritten.pop_back();
    // These remember the objects used last and spare a search for the slot. They may not fit the
    // slots just restored, so the next use has to look again; select() still writes nothing if the
    // slot is the same.
    m_pen = nullptr;
    m_brush = nullptr;
    m_font = nullptr;
    return true;
}

void Recorder::useClip()
{
    if (m_written.clip == state.clip)
        return;
    // Clip boxes can only narrow what is there, so the old clip is lifted first. Without a new
    // clip this record is all that is written.
    put(MetaFunction::NoClip, {0});
    // Links lead from the innermost clip outwards; the records are written the other way round,
    // from the outermost in.
    std::vector<const Clip*> chain;
    for (const Clip* clip = state.clip.get(); clip; clip = clip->within.get())
        chain.push_back(clip);
    for (auto clip = chain.rbegin(); clip != chain.rend(); ++clip) {
        const Clip& shape = **clip;
        // The box is written for other shapes too, so that a program that skips the comment still
        // clips to their bounds.
        put(MetaFunction::ClipBox,
            {ToInt(shape.bottom), ToInt(shape.right), ToInt(shape.top), ToInt(shape.left)});
        if (shape.kind == Region::Kind::Rectangle)
            continue;
        begin(MetaFunction::Comment);
        // A point takes two words, so with half of kMostPoints the length in bytes, about 64000,
        // still fits 16 bits.
        const std::size_t count = std::min(shape.points.size(), kMostPoints / 2);
        add(15);
        // Bytes of the tag, the kind and the points. Pushed directly, since add() would clamp a
        // length above 32767.
        m_words.push_back(char16_t(2 * (std::size(kClipShapeTag) + 1 + 2 * count)));
        m_words.append(kClipShapeTag, std::size(kClipShapeTag));
        add(int(shape.kind));
        for (const PointF& point : std::span(shape.points).first(count)) {
            add(ToInt(point.x));
            add(ToInt(point.y));
        }
        end();
    }
    m_written.clip = state.clip;
}

bool Recorder::isSelected(int slot) const
{
    // Saved states count too: a restore selects their objects again, so their slots must not be
    // given to others.
    const auto uses = [slot](const Written& w) { return w.pen == slot || w.brush == slot || w.font == slot; };
    return uses(m_written) || std::ranges::any_of(m_savedWritten, uses);
}

int Recorder::slotFor(const MetaWords& record)
{
    // The words of the record are the key, so equal pens, brushes or fonts share a slot, and
    // nothing is written for a known one.
    if (const auto known = m_slots.find(record); known != m_slots.end())
        return known->second;
    std::size_t slot = m_records.size();
    if (slot >= kMostSlots) {
        // Goes round the slots from where the last search stopped and passes those in use.
        do
            m_oldest = (m_oldest + 1) % m_records.size();
        while (isSelected(int(m_oldest)));
        slot = m_oldest;
        // A player puts a new object into the lowest free slot. With all of them occupied, the one
        // deleted here is the only free one, so the record below lands in it.
        put(MetaFunction::Delete, {int(slot)});
        m_slots.erase(m_slots.find(*m_records[slot]));
    } else {
        m_records.push_back(nullptr);
    }
    // Points at the key inside m_slots, by which the entry is found again when the slot is reused.
    m_records[slot] = &m_slots.emplace(record, int(slot)).first->first;
    // The record comes with its length filled in, so begin() and end() are not needed, but
    // m_longest has to be updated here.
    m_words += record;
    m_longest = std::max(m_longest, record.size());
    return int(slot);
}

void Recorder::select(int& selected, int slot)
{
    if (selected == slot)
        return;
    put(MetaFunction::Select, {slot});
    selected = slot;
}

void Recorder::usePen()
{
    const Pen& pen = *state.pen;
    if (m_pen == state.pen)
        return;
    // The width is a signed number in the record, so it stays within 0 and 32767.
    const auto width = char16_t(std::clamp(pen.width, 0, 32767));
    // Starts with its own length of 8 words, as slotFor() expects of a record.
    const MetaWords record = {8, 0, char16_t(MetaFunction::Pen), char16_t(pen.style), width, 0,
        char16_t(pen.color & 0xFFFF), char16_t(pen.color >> 16 & 0xFF)};
    select(m_written.pen, slotFor(record));
    m_pen = state.pen;
}

void Recorder::useBrush()
{
    const Brush& brush = *state.brush;
    if (m_brush == state.brush)
        return;
    MetaWords record;
    if (brush.kind == Brush::Kind::Pattern) {
        // An 8 x 8 picture of one bit, its rows from the bottom up and four bytes long.
        record = {45, 0, char16_t(MetaFunction::PatternBrush), 3, 0, 40, 0, 8, 0, 8, 0, 1, 1, 0, 0, 32, 0, 0,
            0, 0, 0, 2, 0, 0, 0, 0, 0, 0xFFFF, 0x00FF};
        // Two words for a row, of which the first holds the 8 bits: 29 words above and 16 here
        // make the 45 of the length.
        for (int y = 7; y >= 0; --y)
            record += {char16_t(brush.rows[std::size_t(y)]), 0};
    } else {
        const int style = brush.kind == Brush::Kind::Hollow ? 1 : brush.kind == Brush::Kind::Hatch ? 2 : 0;
        // A hollow brush shows no colour; with 0 in its place, brushes that differ only in that
        // share a slot.
        const COLORREF color = style == 1 ? 0 : brush.color;
        record = {7, 0, char16_t(MetaFunction::Brush), char16_t(style), char16_t(color & 0xFFFF),
            char16_t(color >> 16 & 0xFF), char16_t(brush.hatch)};
    }
    select(m_written.brush, slotFor(record));
    m_brush = state.brush;
}

void Recorder::useFont()
{
    if (m_font == state.font)
        return;
    useFont(state.font->request);
    m_font = state.font;
}

void Recorder::useFont(const FontRequest& font)
{
    // Packs two byte-sized fields into a word, the first one in the low half.
    const auto bytes = [](int low, int high) { return char16_t((low & 255) | (high & 255) << 8); };
    MetaWords record = {0, 0, char16_t(MetaFunction::Font), word(font.height), word(font.width),
        word(font.escapement), word(font.escapement), word(font.weight), bytes(font.italic, font.underline),
        bytes(font.strikeOut, font.charset), 0, 0};
    std::string face = font.face.substr(0, 31);
    // Adds one or two zeros, so that the name is terminated and fills whole words: 5 letters
    // become 6 bytes, 6 become 8, and 31 become 32.
    face.resize(face.size() + 2 - face.size() % 2);
    for (std::size_t i = 0; i < face.size(); i += 2)
        record += bytes(face[i], face[i + 1]);
    // The length depends on the name, so it is set last, but before slotFor() takes the record as
    // a key.
    record[0] = char16_t(record.size());
    select(m_written.font, slotFor(record));
}

void Recorder::useGround(bool isNeeded)
{
    // Background mode and colour are left out where the drawing would not show them; a later call
    // that needs them writes them then.
    if (!isNeeded)
        return;
    set(MetaFunction::BackMode, m_written.backMode, state.backMode);
    setColor(MetaFunction::BackColor, m_written.backColor, state.backColor);
}

void Recorder::useShape()
{
    useClip();
    set(MetaFunction::DrawingMode, m_written.rop, state.rop);
    usePen();
    useBrush();
    const bool isPattern = state.brush->kind == Brush::Kind::Pattern;
    // The gaps of patterns, hatches and dashed lines show the background, and a pattern takes its
    // other colour from the text.
    useGround(isPattern || state.brush->kind == Brush::Kind::Hatch || IsDashed(*state.pen));
    if (isPattern)
        setColor(MetaFunction::TextColor, m_written.textColor, state.textColor);
}

// Drawing

void Recorder::addPoints(MetaFunction function, std::span<const POINT> points)
{
    // Callers keep the number of points within kMostPoints; add() would clamp a larger count, and
    // it would no longer match the list.
    begin(function);
    add(int(points.size()));
    std::size_t i = m_words.size();
    m_words.resize(i + 2 * points.size());
    for (const POINT& point : points) {
        m_words[i++] = word(point.x);
        m_words[i++] = word(point.y);
    }
    end();
}

// Splits each coordinate into the nearest whole unit for m_corners and the rest for m_fractions, x
// in the low four bits and y in the high ones. 2.25 is 36 sixteenths; with a half added it is 44,
// which gives unit 2 and rest 12. A whole number leaves 8.
void Recorder::readCorners(std::span<const PointF> points)
{
    m_corners.resize(2 * points.size());
    m_fractions.resize(points.size());
    for (std::size_t i = 0; i < points.size(); ++i) {
        const int x = ToFineParts(points[i].x) + kFineParts / 2,
                  y = ToFineParts(points[i].y) + kFineParts / 2;
        m_corners[2 * i] = word(x >> 4);
        m_corners[2 * i + 1] = word(y >> 4);
        m_fractions[i] = std::uint8_t((x & 15) | (y & 15) << 4);
    }
    // If all points lie on whole units the list is emptied, and putFractions() then writes no
    // comment.
    if (std::ranges::all_of(m_fractions, [](std::uint8_t fraction) { return fraction == kNoFraction; }))
        m_fractions.clear();
}

void Recorder::putFractions(std::span<const std::uint8_t> fractions)
{
    // Parts are cut after an even number of bytes, so only the last one can end in half a word.
    for (; !fractions.empty(); fractions = fractions.subspan(std::min(fractions.size(), kMostPoints))) {
        const std::span<const std::uint8_t> part = fractions.first(std::min(fractions.size(), kMostPoints));
        begin(MetaFunction::Comment);
        add(15);
        m_words.push_back(char16_t(2 * std::size(kFractionsTag) + part.size()));
        m_words.append(kFractionsTag, std::size(kFractionsTag));
        for (std::size_t i = 0; i < part.size(); i += 2)
            m_words.push_back(char16_t(part[i] | (i + 1 < part.size() ? part[i + 1] << 8 : 0)));
        end();
    }
}

bool Recorder::copy(
    MetaFunction function, std::span<const char16_t> words, std::span<const std::uint8_t> fractions)
{
    if (function == MetaFunction::Polyline)
        useLine();
    else
        useArea();
    // Directly before the shape, since the comment belongs to the record that follows it; state
    // records in between would part them.
    putFractions(fractions);
    begin(function);
    m_words.append(words.data(), words.size());
    end();
    return true;
}

void Recorder::useLine()
{
    useClip();
    set(MetaFunction::DrawingMode, m_written.rop, state.rop);
    usePen();
    useGround(IsDashed(*state.pen));
}

void Recorder::useArea()
{
    useShape();
    set(MetaFunction::FillMode, m_written.fillMode, state.fillMode);
}

void Recorder::polyline(std::span<const PointF> points)
{
    if (points.size() < 2)
        return;
    useLine();
    // Parts share a point, so that the line stays whole.
    for (;;) {
        const std::span<const PointF> part = points.first(std::min(points.size(), kMostPoints));
        readCorners(part);
        putFractions(m_fractions);
        begin(MetaFunction::Polyline);
        add(int(part.size()));
        m_words += m_corners;
        end();
        if (part.size() == points.size())
            return;
        // One less than was written, so the last point is also the first of the next part: 40000
        // points become 32000 and 8001.
        points = points.subspan(kMostPoints - 1);
    }
}

void Recorder::polyline(std::span<const POINT> points)
{
    if (points.size() < 2)
        return;
    useLine();
    // Parts share a point, so that the line stays whole.
    while (points.size() > kMostPoints) {
        addPoints(MetaFunction::Polyline, points.first(kMostPoints));
        // More than kMostPoints were left, so at least two remain here, enough for the record
        // after the loop.
        points = points.subspan(kMostPoints - 1);
    }
    addPoints(MetaFunction::Polyline, points);
}

void Recorder::polygon(std::span<const POINT> points)
{
    if (points.size() < 3)
        return;
    useArea();
    if (points.size() <= kMostPoints) {
        addPoints(MetaFunction::Polygon, points);
        return;
    }
    // An outline cannot be cut into parts like a line, as each would be closed on its own; it is
    // thinned instead.
    addPoints(MetaFunction::Polygon, outermost(points));
}

void Recorder::polyPolygon(std::span<const PointF> points, std::span<const int> counts)
{
    // Counts are signed in other programs.
    const bool fits = counts.size() <= kMostPoints &&
                      std::ranges::all_of(counts, [](int count) { return count <= int(kMostPoints); });
    if (!fits || points.size() < 3) {
        // Writes each outline as a polygon of its own, rounded to whole units and thinned if it is
        // too long. The ones with fewer than three points are dropped there.
        for (const int count : counts) {
            std::vector<POINT> outline;
            for (const PointF& point : points.first(std::size_t(count)))
                outline.push_back({nearest(ToFineParts(point.x)), nearest(ToFineParts(point.y))});
            polygon(outline);
            points = points.subspan(std::size_t(count));
        }
        return;
    }
    useArea();
    readCorners(points);
    putFractions(m_fractions);
    // A single outline needs no number of outlines: its count and points are just what a Polygon
    // record holds.
    begin(counts.size() == 1 ? MetaFunction::Polygon : MetaFunction::PolyPolygon);
    if (counts.size() > 1)
        add(int(counts.size()));
    for (const int count : counts)
        add(count);
    m_words += m_corners;
    end();
}

void Recorder::lineTo(POINT to)
{
    useLine();
    // In a chain of lines each one starts where the last ended, so only the first needs a MoveTo.
    if (m_written.current != state.current)
        put(MetaFunction::MoveTo, {state.current.y, state.current.x});
    put(MetaFunction::LineTo, {to.y, to.x});
    m_written.current = state.current = to;
}

void Recorder::rectangle(const RECT& box)
{
    useShape();
    put(MetaFunction::Rectangle, {box.bottom, box.right, box.top, box.left});
}

void Recorder::roundRect(const RECT& box, SIZE corner)
{
    useShape();
    put(MetaFunction::RoundRect, {corner.cy, corner.cx, box.bottom, box.right, box.top, box.left});
}

void Recorder::ellipse(const RECT& box)
{
    useShape();
    put(MetaFunction::Ellipse, {box.bottom, box.right, box.top, box.left});
}

void Recorder::arc(const RECT& box, POINT start, POINT end)
{
    useShape();
    put(MetaFunction::Arc, {end.y, end.x, start.y, start.x, box.bottom, box.right, box.top, box.left});
}

void Recorder::pie(const RECT& box, POINT start, POINT end)
{
    useShape();
    put(MetaFunction::Pie, {end.y, end.x, start.y, start.x, box.bottom, box.right, box.top, box.left});
}

void Recorder::pixel(POINT at, COLORREF color)
{
    useClip();
    begin(MetaFunction::Pixel);
    // The colour comes before the point. Neither pen nor drawing mode is written for a pixel, only
    // the clip.
    addColor(color);
    addPoint(at);
    end();
}

void Recorder::repeat(std::span<const POINT> places, const DrawAt& draw)
{
    constexpr std::size_t kFew = 2;
    // For so few places the shapes are simply drawn one by one.
    if (places.size() <= kFew)
        return Device::repeat(places, draw);
    const std::size_t start = m_words.size();
    // Draws at the first place for real, to see from the records what the callback writes.
    draw(*this, places.front());
    // Pens and brushes come first, then nothing but shapes. Comments belong to a single one.
    std::span<const char16_t> rest = std::span(m_words).subspan(start), shapes = rest;
    Metafile::Record record;
    // Skips the state records in front: `shapes` lags one record behind `rest`, so it starts with
    // the one that ended the loop. A comment ends it too and leads to the plain way below.
    while (
        Metafile::next(rest, record) && !MovableShape::of(record) && record.function != MetaFunction::Comment)
        shapes = rest;
    // A copy, because m_words is cut and grown below and views into it would be lost.
    const MetaWords drawn(shapes.begin(), shapes.end());
    for (rest = drawn; Metafile::next(rest, record);)
        if (!MovableShape::of(record))
            return Device::repeat(places.subspan(1), draw);
    // The shapes are the last words written and are taken back; pens and brushes before them stay,
    // as the repeated records need them.
    m_words.resize(m_words.size() - drawn.size());
    for (rest = drawn; Metafile::next(rest, record);)
        putRepeated(record, places);
}

void Recorder::putRepeated(const Metafile::Record& shape, std::span<const POINT> places)
{
    // The distance from the first place to the shape's corner holds for the others too. With the
    // first place at (10, 10) and the corner at (7, 8), a place at (50, 40) puts the corner at
    // (47, 38).
    const POINT corner = MovableShape::of(shape)->place(shape.words);
    const int x = corner.x - places.front().x, y = corner.y - places.front().y;
    begin(MetaFunction::Repeated);
    // The record goes in whole, with its length and function, and the corners for all places
    // follow it.
    m_words.append(shape.whole().data(), shape.whole().size());
    std::size_t i = m_words.size();
    m_words.resize(i + 2 * places.size());
    for (const POINT place : places) {
        m_words[i++] = word(place.x + x);
        m_words[i++] = word(place.y + y);
    }
    end();
}

void Recorder::text(POINT at, int align, std::string_view text)
{
    const Font& font = *state.font;
    const Typeface* face = font.typeface();
    if (!face || !font.request.height)
        return;
    // A byte order mark is no letter, nor is half of one.
    const std::u16string letters = Decode(text, font.request.charset);
    if (letters.empty())
        return;
    useClip();
    useFont();
    useGround(true);
    setColor(MetaFunction::TextColor, m_written.textColor, state.textColor);
    set(MetaFunction::TextAlign, m_written.align, align);

    const std::vector<Typeface::Room> rooms = face->rooms(letters);
    // Stays empty when the font's code page cannot hold the text, which is then written in pieces.
    const std::string encoded = Encode(letters, font.request.charset);
    if (!encoded.empty())
        putText(at, letters, encoded, font.request.charset, rooms);
    else
        putPieces(at, align, text.substr(0, kMostPoints), letters, rooms);
}

void Recorder::addBytes(std::string_view bytes)
{
    // Two bytes to a word, the first one low; an odd last byte gets a zero beside it. The casts
    // keep bytes from 0x80 up from turning negative and filling the other half.
    for (std::size_t i = 0; i < bytes.size(); i += 2)
        m_words.push_back(
            char16_t(std::uint8_t(bytes[i]) | (i + 1 < bytes.size() ? std::uint8_t(bytes[i + 1]) << 8 : 0)));
}

void Recorder::putText(POINT at, std::u16string_view letters, std::string_view bytes, int charset,
    std::span<const Typeface::Room> rooms)
{
    bytes = bytes.substr(0, kMostPoints);
    begin(MetaFunction::Text);
    addPoint(at);
    add(int(bytes.size()));
    add(ReadsLeftward(letters) ? kReadsLeftward : 0);
    addBytes(bytes);
    // With the widths, other programs place the letters as measured here.
    std::vector<int> widths(bytes.size(), 0);
    const double stretch = state.font->stretch();
    // Rounds edges, not widths, so that errors do not add up: edges at 0, 10.4 and 20.8 give
    // widths of 10 and 11, while two rounded widths would come to 20.
    const auto units = [&](double edge) { return int(std::lround(edge * stretch)); };
    for (std::size_t i = 0, byte = 0; i < rooms.size() && byte < widths.size(); ++i) {
        // There is a width for each byte, not each letter: the first byte of a letter takes it all
        // and the others keep 0.
        widths[byte] += units(rooms[i].right) - units(rooms[i].left);
        byte += bytesOf(letters[i], charset);
    }
    for (const int width : widths)
        add(width);
    end();
}

/// Other programs know code pages, but not always UTF-8: letters that the font's own lacks are written in
/// fonts of other character sets. We play the whole text instead.
void Recorder::putPieces(POINT at, int align, std::string_view text, std::u16string_view letters,
    std::span<const Typeface::Room> rooms)
{
    const Font& font = *state.font;
    const std::vector<Piece> pieces = piecesOf(letters, font.request.charset);
    begin(MetaFunction::Comment);
    add(15);
    // Five words follow the tag: the number of pieces, y, x, the alignment and the length of the
    // text. An odd text is rounded up to a whole word.
    m_words.push_back(char16_t(2 * (std::size(kWholeTextTag) + 5 + (text.size() + 1) / 2)));
    m_words.append(kWholeTextTag, std::size(kWholeTextTag));
    add(int(pieces.size()));
    addPoint(at);
    add(align);
    m_words.push_back(char16_t(text.size()));
    addBytes(text);
    end();

    // TA_CENTER includes the bit of TA_RIGHT, so all its bits have to be compared, and before
    // TA_RIGHT is tested.
    const bool isCentred = (align & TA_CENTER) == TA_CENTER;
    const double end = std::ranges::max(rooms, {}, &Typeface::Room::right).right;
    // Where in the text `at` lies: its middle, its right end or its left. The pieces are then
    // placed from there and written without the centre and right bits.
    const double start = isCentred ? end / 2 : align & TA_RIGHT ? end : 0;
    // Escapement is in tenths of a degree: 900 becomes a quarter turn.
    const double turn = font.request.escapement * std::numbers::pi / 1800;
    set(MetaFunction::TextAlign, m_written.align, align & ~TA_CENTER);
    for (const Piece& piece : pieces) {
        FontRequest request = font.request;
        request.charset = piece.charset;
        useFont(request);
        const auto own = rooms.subspan(piece.from, piece.letters.size());
        // The leftmost edge, not that of the first letter, which stands on the right in text that
        // runs leftward.
        const double left = std::ranges::min(own, {}, &Typeface::Room::left).left;
        const double way = (left - start) * font.stretch();
        // Moves along the turned baseline. As y grows downwards, the sine is taken off: at a
        // quarter turn a way of 30 leads 30 units up.
        putText(
            {at.x + int(std::lround(way * std::cos(turn))), at.y - int(std::lround(way * std::sin(turn)))},
            piece.letters, ToCodePage(piece.letters, piece.charset), piece.charset, own);
    }
    // The font of the last piece is still selected, so the next text has to look up its own again.
    m_font = nullptr;
}

} // namespace dvp
