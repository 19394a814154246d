/*
 * Reads a Windows metafile's 16-bit words and replays its records on a Device.
 * Metafile::fromBits() checks incoming bits once, so that Player::draw() can index parameters
 * without looking at their number again. Play() runs a Player over the records: next() cuts them
 * off the front, while drawPile() and drawRepeated() may take whole runs and draw them together.
 * Comments of our own carry state for the records behind them, such as fractions of corners or
 * texts to leave out, so records must be played in order. Metafile::forOthers() writes repeated
 * shapes out as plain records.
 */
#include "platform/src/MovableShape.h"

#include <algorithm>
#include <chrono>
#include <cstring>
#include <numeric>
#include <variant>
#include <vector>

namespace dvp {

namespace {

constexpr std::size_t kHeaderWords = 9;

/// Parameters without which a record means nothing.
constexpr struct {
    MetaFunction function;
    // Counts parameters only, without the size and function in front of them.
    std::size_t words;
} kLeastWords[] = {
    {MetaFunction::BackMode, 1},
    {MetaFunction::DrawingMode, 1},
    {MetaFunction::FillMode, 1},
    {MetaFunction::Select, 1},
    {MetaFunction::TextAlign, 1},
    {MetaFunction::PatternBrush, 42},
    {MetaFunction::Delete, 1},
    {MetaFunction::BackColor, 2},
    {MetaFunction::TextColor, 2},
    {MetaFunction::WindowOrg, 2},
    {MetaFunction::WindowExt, 2},
    {MetaFunction::LineTo, 2},
    {MetaFunction::MoveTo, 2},
    {MetaFunction::Pen, 5},
    {MetaFunction::Font, 9},
    {MetaFunction::Brush, 4},
    {MetaFunction::Polygon, 1},
    {MetaFunction::Polyline, 1},
    {MetaFunction::ClipBox, 4},
    {MetaFunction::Ellipse, 4},
    {MetaFunction::Rectangle, 4},
    {MetaFunction::Pixel, 4},
    {MetaFunction::RoundRect, 6},
    {MetaFunction::PolyPolygon, 1},
    {MetaFunction::Comment, 2},
    {MetaFunction::Arc, 8},
    {MetaFunction::Pie, 8},
    {MetaFunction::Text, 4},
};

/// Words before the bytes of a text: an optional rectangle follows the flags.
std::size_t textStart(std::span<const char16_t> words)
{
    // Position, length and flags take four words, the rectangle another four.
    return words[3] & 6 ? 8 : 4;
}

// Whatever draw() reads at a fixed index or by a count in the record has to be covered here or in
// the table above. Functions that are in neither pass.
bool isSound(const Metafile::Record& record)
{
    const std::span<const char16_t> words = record.words;
    const auto* known = std::ranges::find(
        kLeastWords, record.function, &std::remove_cvref_t<decltype(kLeastWords[0])>::function);
    if (known != std::end(kLeastWords) && words.size() < known->words)
        return false;
    switch (record.function) {
    case MetaFunction::Polygon:
    case MetaFunction::Polyline:
        // A count from 0x8000 up would be negative as a signed word. Each corner takes two words,
        // so 3 corners need 1 + 6 = 7.
        return words[0] < 0x8000 && words.size() >= 1 + 2 * std::size_t(words[0]);
    case MetaFunction::PolyPolygon: {
        const std::size_t outlines = words[0];
        if (words.size() < 1 + outlines)
            return false;
        // The corner counts of the outlines come first, then the corners of them all: outlines of
        // 3 and 4 corners need 1 + 2 + 14 = 17 words.
        std::size_t points = 0;
        for (const char16_t count : words.subspan(1, outlines))
            points += count;
        return words.size() >= 1 + outlines + 2 * points;
    }
    case MetaFunction::Text:
        // The length is in bytes and rounds up to whole words: 5 bytes without a rectangle need 4
        // + 3 = 7 words.
        return words[2] < 0x8000 && words.size() >= textStart(words) + (std::size_t(words[2]) + 1) / 2;
    case MetaFunction::Comment:
        // Word 1 holds the number of bytes that follow it. The table has already made sure of two
        // words, so the subtraction can't wrap.
        return 2 * (words.size() - 2) >= words[1];
    case MetaFunction::Repeated:
        // Refused in incoming bits, since drawPlaces() and forOthers() rely on the inner record
        // being a movable shape.
        return false;
    default:
        return true;
    }
}

// Words are unsigned but coordinates are not: 0xFFFF is -1.
int number(char16_t word)
{
    return std::int16_t(word);
}
// For records that store y before x. The corners of polygons and polylines come the other way
// round and are not read with this.
POINT pointAt(std::span<const char16_t> words, std::size_t i)
{
    return {number(words[i + 1]), number(words[i])};
}
RECT boxAt(std::span<const char16_t> words, std::size_t i)
{
    // The end corner is stored ahead of the start corner.
    const POINT end = pointAt(words, i), start = pointAt(words, i + 2);
    return Ordered(start.x, start.y, end.x, end.y);
}
COLORREF colorAt(std::span<const char16_t> words, std::size_t i)
{
    // The low word holds two of the color's bytes, the next word the third; its upper byte is
    // dropped. 0x2211 and 0x0033 give 0x332211.
    return words[i] | (words[i + 1] & 0xFF) << 16;
}

bool isOurs(std::span<const char16_t> comment, std::span<const char16_t> tag)
{
    // The tag sits behind the comment's function and byte count. At least one word has to follow
    // it, so a bare tag doesn't count.
    return comment.size() > 2 + tag.size() && std::ranges::equal(comment.subspan(2, tag.size()), tag);
}

/// Lines, where their corners lie between whole units, and what chooses their pens.
bool isPartOfLines(const Metafile::Record& record)
{
    switch (record.function) {
    case MetaFunction::Polyline:
    case MetaFunction::Pen:
    case MetaFunction::Select:
    case MetaFunction::Delete:
        return true;
    case MetaFunction::Comment:
        return isOurs(record.words, kFractionsTag);
    default:
        return false;
    }
}

/// Across and up together. None for lines of level and upright parts, which are drawn at once anyway.
double slantedLength(std::span<const char16_t> corners)
{
    std::int64_t length = 0;
    bool isSlanted = false;
    for (std::size_t i = 2; i + 1 < corners.size(); i += 2) {
        const int across = number(corners[i]) - number(corners[i - 2]);
        const int up = number(corners[i + 1]) - number(corners[i - 1]);
        // Corners (0,0), (3,4), (3,10) add 7 and 6, which makes 13. Without the slanted first part
        // the result would be 0, whatever the length.
        length += std::abs(across) + std::abs(up);
        isSlanted = isSlanted || (across != 0 && up != 0);
    }
    return isSlanted ? double(length) : 0;
}

// Holds what later records refer back to: created objects by slot, pending fractions, and the
// number of saved states. Meant for one picture, as none of this is reset between pictures.
class Player {
public:
    // The clip found here is the outermost one for the picture: a NoClip record goes back to it
    // instead of to no clip at all.
    explicit Player(Device& target) : m_target(target), m_base(target.state.clip) {}

    // False when the device asks to stop. A record with an impossible size ends the picture just
    // as its end record does.
    bool play(std::span<const char16_t> records)
    {
        using Clock = std::chrono::steady_clock;
        constexpr auto kPause = std::chrono::milliseconds(50);
        Clock::time_point next = Clock::now() + kPause;
        Metafile::Record record;
        // drawPile() has to run before next(), because it may take records off the front itself.
        for (unsigned count = 1; drawPile(records), Metafile::next(records, record); ++count) {
            if (!drawRepeated(record, records))
                draw(record);
            // The clock is read once in 64 records only, and the device is asked once the pause is
            // over.
            if (count % 64 != 0 || Clock::now() < next)
                continue;
            if (!m_target.goOn())
                return false;
            // Counted from after goOn(), so that the time spent in there doesn't use up the next
            // pause.
            next = Clock::now() + kPause;
        }
        // Undoes the saves that the picture left open, so that the caller finds its own level
        // again.
        while (m_saved > 0 && m_target.restore())
            --m_saved;
        return true;
    }

private:
    using Object = std::variant<std::monostate, std::shared_ptr<const Pen>, std::shared_ptr<const Brush>,
        std::shared_ptr<const Font>>;

    void draw(const Metafile::Record& record);
    bool drawRepeated(const Metafile::Record& record, std::span<const char16_t>& next);
    void drawPlaces(const Metafile::Record& shape);
    void drawPile(std::span<const char16_t>& next);
    void create(Object object);
    void select(std::size_t slot);
    void remove(std::size_t slot);
    std::shared_ptr<const Brush> brush(std::span<const char16_t> words) const;
    std::shared_ptr<const Font> font(std::span<const char16_t> words) const;
    std::span<const POINT> points(std::span<const char16_t> words);
    std::span<const PointF> finePoints(std::span<const char16_t> words);
    bool isCopied(const Metafile::Record& record);
    void drawLine(std::span<const char16_t> words);
    void drawArea(std::span<const char16_t> words);
    void drawAreas(std::span<const char16_t> words);
    void comment(std::span<const char16_t> words);
    void shapeClip(std::span<const char16_t> words);
    void wholeText(std::span<const char16_t> words);
    void fractions(std::span<const char16_t> words, std::size_t bytes);

    Device& m_target;
    std::shared_ptr<const Clip> m_base;
    // Select and Delete records name objects by their index here, so objects never move; an empty
    // variant is a free slot.
    std::vector<Object> m_slots;
    // No slot below this one is free, though this one may be taken; create() searches on from
    // here.
    std::size_t m_lowestFree = 0;
    std::vector<POINT> m_points;
    std::vector<PointF> m_finePoints;
    std::vector<std::uint8_t> m_fractions;  ///< of the corners that come next
    std::vector<POINT> m_places;            ///< of shapes that are the same
    const char16_t* m_endOfLines = nullptr; ///< that were looked through for a pile
    // Saves of this picture that are not restored yet.
    int m_saved = 0;
    // Text records still to be left out, because wholeText() has drawn their text already.
    int m_skippedTexts = 0;
    RECT m_clipBox; ///< of the last clip record
};

// A metafile doesn't store the slot of a new object: it is the lowest free one. With slots 0 to 2
// taken and 1 deleted, the next object goes to 1 and the one after it to 3. Another choice would
// make later Select records pick the wrong objects.
void Player::create(Object object)
{
    while (m_lowestFree < m_slots.size() && m_slots[m_lowestFree].index() != 0)
        ++m_lowestFree;
    if (m_lowestFree == m_slots.size())
        m_slots.emplace_back();
    m_slots[m_lowestFree] = std::move(object);
}

// An object that is still selected lives on, since the state shares its ownership. Slots that
// don't exist are ignored.
void Player::remove(std::size_t slot)
{
    if (slot >= m_slots.size())
        return;
    m_slots[slot] = {};
    m_lowestFree = std::min(m_lowestFree, slot);
}

// The kind of object in the slot decides what it replaces. A free or unknown slot leaves the
// selection as it is.
void Player::select(std::size_t slot)
{
    if (slot >= m_slots.size())
        return;
    DrawState& state = m_target.state;
    if (const auto* pen = std::get_if<std::shared_ptr<const Pen>>(&m_slots[slot]))
        state.pen = *pen;
    else if (const auto* brush = std::get_if<std::shared_ptr<const Brush>>(&m_slots[slot]))
        state.brush = *brush;
    else if (const auto* font = std::get_if<std::shared_ptr<const Font>>(&m_slots[slot]))
        state.font = *font;
}

std::shared_ptr<const Brush> Player::brush(std::span<const char16_t> words) const
{
    const COLORREF color = colorAt(words, 1);
    switch (words[0]) {
    case 1:
        // A color below zero is what makes Brush::solid() return a hollow brush.
        return Brush::solid(-1);
    case 2:
        // Hatches outside 0 to 5 become the nearest of these: 9 turns into 5.
        return std::make_shared<Brush>(
            Brush::Kind::Hatch, color, std::clamp(number(words[3]), 0, 5), Brush::Rows{});
    default:
        // Other styles fall back to the plain color.
        return Brush::solid(color);
    }
}

std::shared_ptr<const Font> Player::font(std::span<const char16_t> words) const
{
    FontRequest request;
    request.height = number(words[0]);
    request.width = number(words[1]);
    request.escapement = number(words[2]);
    request.weight = number(words[4]);
    // From here on two one-byte fields share a word, the first of them in the low byte.
    request.italic = words[5] & 0xFF;
    request.underline = words[5] >> 8;
    request.strikeOut = words[6] & 0xFF;
    request.charset = words[6] >> 8;
    // The name fills the rest of the record, low byte first. It ends at a zero byte, after 31
    // characters or with the record, so it needs no terminator.
    for (const char16_t word : words.subspan(9))
        for (const int byte : {word & 0xFF, word >> 8}) {
            if (byte == 0 || request.face.size() == 31)
                return std::make_shared<Font>(std::move(request));
            request.face += char(byte);
        }
    return std::make_shared<Font>(std::move(request));
}

// The result views m_points and holds until the next call. The caller makes sure that there are
// two words for each corner counted in words[0].
std::span<const POINT> Player::points(std::span<const char16_t> words)
{
    m_points.resize(words[0]);
    for (std::size_t i = 0; i < m_points.size(); ++i)
        m_points[i] = {number(words[1 + 2 * i]), number(words[2 + 2 * i])};
    return m_points;
}

/// As many as there are words for, with the fractions that came before them.
std::span<const PointF> Player::finePoints(std::span<const char16_t> words)
{
    const std::size_t count = words.size() / 2;
    // Also drops fractions beyond the last corner; corners without one get the neutral value.
    m_fractions.resize(count, kNoFraction);
    m_finePoints.resize(count);
    // The low four bits shift x and the high four y, in sixteenths from -8 to 7. Byte 0xC4 moves
    // (10, 20) by -4/16 and 4/16, to (9.75, 20.25).
    for (std::size_t i = 0; i < count; ++i)
        m_finePoints[i] = {number(words[2 * i]) + ((m_fractions[i] & 15) - 8) / 16.0,
            number(words[2 * i + 1]) + ((m_fractions[i] >> 4) - 8) / 16.0};
    // They belong to this record alone and must not shift the corners of the next.
    m_fractions.clear();
    return m_finePoints;
}

/// Another recording need not read what this one holds.
bool Player::isCopied(const Metafile::Record& record)
{
    // When the device doesn't take the record, the fractions have to stay, as the caller draws
    // with them next.
    if (!m_target.copy(record.function, record.words, m_fractions))
        return false;
    m_fractions.clear();
    return true;
}

void Player::drawLine(std::span<const char16_t> words)
{
    // Whole corners keep to the integer call. Otherwise the span is cut to the counted corners,
    // since finePoints() would turn trailing words into corners too.
    if (m_fractions.empty())
        m_target.polyline(points(words));
    else
        m_target.polyline(finePoints(words.subspan(1, 2 * std::size_t(words[0]))));
}

void Player::drawArea(std::span<const char16_t> words)
{
    // The fine call takes several outlines, so this is a list of one.
    const int count = words[0];
    if (m_fractions.empty())
        m_target.polygon(points(words));
    else
        m_target.polyPolygon(finePoints(words.subspan(1, 2 * std::size_t(words[0]))), {&count, 1});
}

// Outlines go through finePoints() even without fractions. For counts 3 and 4 the corners start at
// word 3 and take 14 words.
void Player::drawAreas(std::span<const char16_t> words)
{
    const std::span<const char16_t> outlines = words.subspan(1, words[0]);
    const std::vector<int> counts(outlines.begin(), outlines.end());
    const std::size_t points = std::accumulate(counts.begin(), counts.end(), std::size_t(0));
    m_target.polyPolygon(finePoints(words.subspan(1 + counts.size(), 2 * points)), counts);
}

void Player::comment(std::span<const char16_t> words)
{
    // Skips the function, the byte count and a tag of two words; a shorter comment leaves this
    // empty. Comments with other tags are ignored.
    const std::span<const char16_t> content = words.subspan(std::min<std::size_t>(words.size(), 4));
    if (isOurs(words, kClipShapeTag))
        shapeClip(content);
    else if (isOurs(words, kWholeTextTag))
        wholeText(content);
    else if (isOurs(words, kFractionsTag))
        fractions(content, std::max<std::size_t>(words[1], 4) - 4);
}

void Player::fractions(std::span<const char16_t> words, std::size_t bytes)
{
    // Two fractions a word, low byte first; the byte count tells whether the last high byte is
    // one. They are added to those already waiting, so a long line can spread its fractions over
    // several comments.
    for (std::size_t i = 0; i < std::min(2 * words.size(), bytes); ++i)
        m_fractions.push_back(std::uint8_t(words[i / 2] >> (i & 1 ? 8 : 0)));
}

void Player::wholeText(std::span<const char16_t> words)
{
    constexpr std::size_t kFront = 5;
    // Needs five words in front and all the bytes it announces: 7 words leave room for 4 bytes.
    // When this fails, nothing is skipped and the separate text records are drawn as usual.
    if (words.size() < kFront || words[4] > 2 * (words.size() - kFront))
        return;
    // The text records behind this comment hold the same text in pieces; draw() passes over this
    // many.
    m_skippedTexts = words[0];
    m_target.text(pointAt(words, 1), words[3],
        {reinterpret_cast<const char*>(words.data() + kFront), std::size_t(words[4])});
}

/// Our comment behind a clip box makes it the ellipse or polygon that it holds.
void Player::shapeClip(std::span<const char16_t> words)
{
    const std::shared_ptr<const Clip> box = m_target.state.clip;
    // Without a clip box of this picture there is nothing to reshape, and the caller's clip must
    // stay.
    if (!box || box == m_base)
        return;
    std::vector<POINT> corners;
    // Word 0 is the kind; corners follow with x first.
    for (std::size_t i = 1; i + 1 < words.size(); i += 2)
        corners.push_back({number(words[i]), number(words[i + 1])});
    const bool isPolygon = words[0] == char16_t(Region::Kind::Polygon);
    // Handing over the clip around the box, not the box itself, lets the shape take the box's
    // place.
    m_target.selectClip(
        Region(isPolygon ? Region::Kind::Polygon : Region::Kind::Ellipse, m_clipBox, std::move(corners)),
        box->within);
}

/// Draws the marks of a scatter chart at once: shapes that follow one another and differ in their place only.
/// Takes the others off the front of what comes next; false when there are none.
bool Player::drawRepeated(const Metafile::Record& record, std::span<const char16_t>& next)
{
    const MovableShape* const shape = MovableShape::of(record);
    // Waiting fractions are meant for this record only, so it can't stand for the others.
    if (!shape || !m_fractions.empty() || !m_target.copiesShapes())
        return false;
    m_places.assign(1, shape->place(record.words));
    std::span<const char16_t> rest = next;
    // next moves on only after a match, so the first record that differs stays at the front for
    // play().
    for (Metafile::Record other; Metafile::next(rest, other) && other.function == record.function &&
                                 shape->isSame(record.words, other.words);
         next = rest)
        m_places.push_back(shape->place(other.words));
    // Nothing was taken off in this case, and the caller draws the single shape as usual.
    if (m_places.size() == 1)
        return false;
    drawPlaces(record);
    return true;
}

/// Draws the shape wherever its first corner is to be.
void Player::drawPlaces(const Metafile::Record& shape)
{
    // Callers pass movable shapes only, so this is never null.
    const MovableShape& movable = *MovableShape::of(shape);
    MetaWords moved;
    m_target.repeat(m_places, [&](Device& target, POINT at) {
        // Starts from the original each time. moveTo() clamps to 16 bits: a corner 10 to the right
        // of the first one ends only 7 away when that goes to 32760, and moving the result on
        // would keep the shape bent.
        moved.assign(shape.words.begin(), shape.words.end());
        movable.moveTo(moved, at);
        // A player of its own draws on the device that repeat() hands over, and leaves this one's
        // places alone while they are being gone through.
        Player(target).draw({shape.function, moved});
    });
}

/// Draws the lines that come next at once, where most of them lie under later ones, and takes them off the
/// front.
void Player::drawPile(std::span<const char16_t>& next)
{
    // This run was looked through before and not piled. Without this, each of its records would
    // have the rest of the run scanned again.
    if (next.data() < m_endOfLines)
        return;
    std::span<const char16_t> rest = next;
    double length = 0;
    for (Metafile::Record record; Metafile::next(rest, record) && isPartOfLines(record);) {
        if (record.function == MetaFunction::Polyline)
            length += slantedLength(record.words.subspan(1, 2 * std::size_t(record.words[0])));
        // Fractions may belong to an area.
        if (record.function != MetaFunction::Comment)
            m_endOfLines = rest.data();
    }
    // The device decides by the slanted length. When it declines, nothing has been taken off yet
    // and play() draws the run record by record.
    if (!m_target.pilesLines(length))
        return;

    struct Line {
        std::shared_ptr<const Pen> pen;
        std::span<const char16_t> records; ///< the fractions of its corners, and itself
    };
    std::vector<Line> lines;
    std::span<const char16_t> fractions;
    // Pens are created, selected and deleted right away here, while lines are only noted along
    // with the pen that is current at their place.
    while (next.data() < m_endOfLines) {
        const std::span<const char16_t> from = next;
        Metafile::Record record;
        Metafile::next(next, record);
        if (record.function == MetaFunction::Comment) {
            // Fractions may come in several comments in a row; the first marks where the line's
            // records start.
            if (fractions.empty())
                fractions = from;
        } else if (record.function == MetaFunction::Polyline) {
            // Reaches up to where next stands now: with 100 words left at the start and 60 behind
            // the line, it takes 40.
            const std::span<const char16_t> start = fractions.empty() ? from : fractions;
            lines.push_back({m_target.state.pen, start.first(start.size() - next.size())});
            fractions = {};
        } else {
            draw(record);
        }
    }
    // The pen after the whole run, which the records behind it expect to find selected.
    const std::shared_ptr<const Pen> pen = m_target.state.pen;
    m_target.pile(lines.size(), [&](std::size_t number) {
        // Lines are asked for by number, so each brings its own pen instead of relying on the one
        // before.
        m_target.state.pen = lines[number].pen;
        std::span<const char16_t> records = lines[number].records;
        for (Metafile::Record record; Metafile::next(records, record);)
            draw(record);
    });
    m_target.state.pen = pen;
}

// Carries out one record without checking its size. Records that change the state or the slots
// work on those that follow, while shapes and texts go to the device at once.
void Player::draw(const Metafile::Record& record)
{
    DrawState& state = m_target.state;
    const std::span<const char16_t> words = record.words;
    switch (record.function) {
    case MetaFunction::End:
        break;
    case MetaFunction::SaveDC:
        m_target.save();
        ++m_saved;
        break;
    case MetaFunction::RestoreDC:
        // Never beyond what this picture saved itself.
        if (m_saved > 0 && m_target.restore())
            --m_saved;
        break;
    case MetaFunction::BackMode:
        state.backMode = words[0];
        break;
    case MetaFunction::DrawingMode:
        state.rop = words[0];
        break;
    case MetaFunction::FillMode:
        state.fillMode = words[0];
        break;
    case MetaFunction::TextAlign:
        state.textAlign = words[0];
        break;
    case MetaFunction::BackColor:
        state.backColor = colorAt(words, 0);
        break;
    case MetaFunction::TextColor:
        state.textColor = colorAt(words, 0);
        break;
    case MetaFunction::WindowOrg:
        m_target.setWindowOrg(pointAt(words, 0));
        break;
    case MetaFunction::WindowExt:
        m_target.setWindowExt({number(words[1]), number(words[0])});
        break;
    case MetaFunction::NoClip:
        // Back to the clip from before the picture, so it can't draw outside what its caller
        // allows.
        state.clip = m_base;
        break;
    case MetaFunction::ClipBox:
        // Kept for a comment that may follow and turn this box into an ellipse or polygon.
        m_clipBox = boxAt(words, 0);
        m_target.selectClip(Region(Region::Kind::Rectangle, m_clipBox), state.clip);
        break;
    case MetaFunction::Comment:
        comment(words);
        break;
    case MetaFunction::Pen:
        // The width is stored as a point, whose second word is not used; hence the color starts at
        // word 3.
        create(std::make_shared<Pen>(words[0], number(words[1]), colorAt(words, 3)));
        break;
    case MetaFunction::Brush:
        create(brush(words));
        break;
    case MetaFunction::PatternBrush: {
        Brush::Rows rows;
        for (std::size_t y = 0; y < 8; ++y)
            rows[7 - y] = std::uint8_t(words[26 + 2 * y]);
        create(std::make_shared<Brush>(Brush::Kind::Pattern, 0, 0, rows));
        break;
    }
    case MetaFunction::Font:
        create(font(words));
        break;
    case MetaFunction::Select:
        select(words[0]);
        break;
    case MetaFunction::Delete:
        remove(words[0]);
        break;
    case MetaFunction::MoveTo:
        state.current = pointAt(words, 0);
        break;
    case MetaFunction::LineTo:
        m_target.lineTo(pointAt(words, 0));
        break;
    case MetaFunction::Polyline:
        if (!isCopied(record))
            drawLine(words);
        break;
    case MetaFunction::Polygon:
        if (!isCopied(record))
            drawArea(words);
        break;
    case MetaFunction::PolyPolygon:
        if (!isCopied(record))
            drawAreas(words);
        break;
    case MetaFunction::Rectangle:
        m_target.rectangle(boxAt(words, 0));
        break;
    case MetaFunction::Ellipse:
        m_target.ellipse(boxAt(words, 0));
        break;
    case MetaFunction::RoundRect:
        // The size of the corners comes before the box, height first.
        m_target.roundRect(boxAt(words, 2), {number(words[1]), number(words[0])});
        break;
    case MetaFunction::Arc:
        // Parameters run backwards: the end point, the start point, then the box.
        m_target.arc(boxAt(words, 4), pointAt(words, 2), pointAt(words, 0));
        break;
    case MetaFunction::Pie:
        m_target.pie(boxAt(words, 4), pointAt(words, 2), pointAt(words, 0));
        break;
    case MetaFunction::Pixel:
        m_target.pixel(pointAt(words, 2), colorAt(words, 0));
        break;
    case MetaFunction::Repeated: {
        // The words hold one whole record and then an x and y for each place, which drawPlaces()
        // reads from m_places.
        const RepeatedShape repeated(words);
        m_places.resize(repeated.count());
        for (std::size_t i = 0; i < m_places.size(); ++i)
            m_places[i] = repeated.place(i);
        drawPlaces(repeated.shape);
        break;
    }
    case MetaFunction::Text:
        // Already drawn as part of a whole text.
        if (m_skippedTexts > 0) {
            --m_skippedTexts;
            break;
        }
        m_target.textOut(pointAt(words, 0),
            {reinterpret_cast<const char*>(words.data() + textStart(words)), std::size_t(words[2])});
        break;
    }
}

/// Puts pen, brush, font and clip back.
class KeepSelection {
public:
    // Shares ownership, so the objects outlive whatever the picture selects. Colors, modes and the
    // window are not covered.
    explicit KeepSelection(DrawState& state)
        : m_state(state), m_pen(state.pen), m_brush(state.brush), m_font(state.font), m_clip(state.clip)
    {}
    ~KeepSelection()
    {
        m_state.pen = std::move(m_pen);
        m_state.brush = std::move(m_brush);
        m_state.font = std::move(m_font);
        m_state.clip = std::move(m_clip);
    }
    KeepSelection(const KeepSelection&) = delete;
    KeepSelection& operator=(const KeepSelection&) = delete;

private:
    DrawState& m_state;
    std::shared_ptr<const Pen> m_pen;
    std::shared_ptr<const Brush> m_brush;
    std::shared_ptr<const Font> m_font;
    std::shared_ptr<const Clip> m_clip;
};

} // namespace

// Stops at the first record that sets a window origin or extent; Play() uses the answer to decide
// whether to save the device's state.
Metafile::Metafile(MetaWords content) : words(std::move(content))
{
    std::span<const char16_t> rest = records();
    for (Record record; !hasMapping && next(rest, record);)
        hasMapping = record.function == MetaFunction::WindowOrg || record.function == MetaFunction::WindowExt;
}

std::span<const char16_t> Metafile::records() const
{
    // Content shorter than the header gives no records instead of an invalid span.
    return std::span(words).subspan(std::min(kHeaderWords, words.size()));
}

// Writes each repeated shape out as one ordinary record per place and corrects the sizes in the
// header. Without such shapes the words are returned unchanged.
MetaWords Metafile::forOthers() const
{
    MetaWords plain = words.substr(0, kHeaderWords);
    std::size_t longest = 0;
    const auto add = [&](const Record& record) {
        plain += std::u16string_view(record.whole().data(), record.whole().size());
        longest = std::max(longest, record.whole().size());
    };
    bool isPlain = true;
    std::span<const char16_t> rest = records();
    Record record;
    while (next(rest, record)) {
        if (record.function != MetaFunction::Repeated) {
            add(record);
            continue;
        }
        isPlain = false;
        const RepeatedShape repeated(record.words);
        const MovableShape& shape = *MovableShape::of(repeated.shape);
        for (std::size_t i = 0; i < repeated.count(); ++i) {
            add(repeated.shape);
            // Moves the parameters of the record just appended. The span is made anew each time
            // because appending may move the string's memory.
            shape.moveTo(std::span(plain).last(repeated.shape.words.size()), repeated.place(i));
        }
    }
    if (isPlain)
        return words;
    add(record); // the end
    const auto put = [&](std::size_t at, std::size_t size) {
        // Sizes are 32 bits with the low word first: 70000 becomes 0x1170 and 1.
        plain[at] = char16_t(size & 0xFFFF);
        plain[at + 1] = char16_t(size >> 16);
    };
    // The total and the longest record have changed. The header's number of objects still holds,
    // since the added records create none.
    put(3, plain.size());
    put(6, longest);
    return plain;
}

// Cuts one record off the front; it views the same words and copies nothing. The size counts the
// front words too, so a smaller one is refused, which also keeps a size of 0 from looping forever.
// At the end record the result is false but the record is filled in, and callers use that to tell
// a proper end from a broken size.
bool Metafile::next(std::span<const char16_t>& rest, Record& record)
{
    if (rest.size() < kFrontWords)
        return false;
    const std::size_t size = rest[0] | std::size_t(rest[1]) << 16;
    if (size < kFrontWords || size > rest.size())
        return false;
    record = {MetaFunction(rest[2]), rest.subspan(kFrontWords, size - kFrontWords)};
    rest = rest.subspan(size);
    return record.function != MetaFunction::End;
}

std::shared_ptr<Metafile> Metafile::fromBits(std::span<const std::byte> bits)
{
    // An odd last byte is dropped. Copying also spares the bits from having to be aligned for
    // 16-bit words.
    MetaWords words(bits.size() / 2, u'\0');
    std::memcpy(words.data(), bits.data(), words.size() * 2);
    if (words.size() < kHeaderWords + kFrontWords || (words[0] != 1 && words[0] != 2) ||
        words[1] != kHeaderWords)
        return nullptr;
    const std::size_t size = words[3] | std::size_t(words[4]) << 16;
    // Words beyond the announced size are accepted.
    if (size > words.size())
        return nullptr;
    std::span<const char16_t> rest = std::span(words).subspan(kHeaderWords);
    Record record;
    while (next(rest, record))
        if (!isSound(record))
            return nullptr;
    // The loop also stops at a broken size, and then the last good record is still in here.
    if (record.function != MetaFunction::End)
        return nullptr;
    return std::make_shared<Metafile>(std::move(words));
}

// Returns whether the picture was played to its end; false also when the device isn't ready.
bool Play(const Metafile& picture, Device& target, bool isCopy)
{
    if (!target.isReady())
        return false;
    // A recording keeps its own window; pixels keep the picture's, because later partial pictures rely on it.
    const bool isolate = !isCopy && picture.hasMapping && target.keepsUnits();
    if (isolate)
        target.save();
    bool done = false;
    {
        // This scope ends before restore(), so that the selection is put back on the same level it
        // was read from.
        const KeepSelection keep(target.state);
        done = Player(target).play(picture.records());
    }
    if (isolate)
        target.restore();
    return done;
}

} // namespace dvp
