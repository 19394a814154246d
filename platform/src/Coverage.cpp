/*
 * Gathers how much of each pixel inside the limits is covered, from 0 to 255, in a mask of bytes.
 * Coverage::begin sets the limits and needs an empty mask; boxes, capsules, stamps and steps then
 * add to it in mask coordinates, noting the rows and the parts of rows they touch. Lines and boxes
 * keep the larger value where they overlap, while stamps cover a share of what is still open.
 * PolygonFill works apart from the mask: collect hangs edges on the rows where they start, and
 * cross turns them into marks row by row.
 */
#include "platform/src/Coverage.h"

#include "platform/src/ThinLine.h"

#include <cmath>
#include <cstdlib>
#include <cstring>

namespace dvp {

namespace {

/// Neighbouring pixels that are covered at once by shapes that are put as a whole
constexpr int kStampBlock = 16;

int ceilToInt(double value, int least, int most)
{
    // Written so that a value that is not a number gives the least. Both ends are checked before
    // the cast, which then cannot overflow. 2.3 gives 3.
    if (!(value > least))
        return least;
    if (value >= most)
        return most;
    const int whole = int(value);
    return whole + (whole < value);
}

/// How much of each pixel in a block lies within reach of a line.
class AcrossLine {
public:
    /// From pixel to pixel the distance to the line grows by `perPixel`.
    AcrossLine(double perPixel, double reach)
        : m_steps(kNumbers * std::int16_t(inParts(perPixel))), m_reach(inParts(reach))
    {}

    /// The distance is that of the first pixel.
    Lanes covered(double distance) const
    {
        // From one side, and from the other
        const int parts = inParts(distance);
        // Cover is the reach less the distance, seen from either side of the line. With reach 1.5
        // and distance 1 that is 1536 - 1024 = 512, and without the two fine bits 128, about half.
        const Lanes fromOne = Lanes{} + limited(m_reach - parts) - m_steps;
        const Lanes fromOther = Lanes{} + limited(m_reach + parts) + m_steps;
        const Lanes none{}, most = none + std::int16_t(255);
        Lanes inside = fromOne < fromOther ? fromOne : fromOther;
        inside = (inside > none ? inside : none) >> kFinePart;
        return inside < most ? inside : most;
    }
    static Lanes onlyFirst(Lanes covered, int count)
    {
        // The comparison gives all ones in the lanes that are kept. The count is cut to a block
        // first, since a long rest of a row might not fit in 16 bits.
        return covered & (kNumbers < Lanes{} + std::int16_t(std::min(count, kBlock)));
    }

private:
    /// Distances are whole numbers: so many bits finer than coverage.
    static constexpr int kFinePart = 2;
    static int inParts(double distance)
    {
        // Adding a large number before the cast makes it round down for negative distances too, so
        // both sides of a line round alike: -1.024 becomes -1. It holds for distances up to about
        // a million pixels.
        constexpr int kFar = 1 << 30;
        return int(distance * (256 << kFinePart) + (kFar + 0.5)) - kFar;
    }
    static std::int16_t limited(int parts)
    {
        // Far enough inside is far enough.
        constexpr int kEnough = 24 * (256 << kFinePart);
        // The limit is 24576, and the steps across a block add at most 7 * 1024 for a direction of
        // length 1, so the sum stays within 16 bits. What is cut off here is still far more than
        // full cover.
        return std::int16_t(std::clamp(parts, -kEnough, kEnough));
    }

    Lanes m_steps;
    int m_reach;
};

/// What is covered twice counts once.
void raise(std::uint8_t* values, Bytes covered)
{
    Bytes before;
    // Copied, as a place in a row need not be aligned for a vector. A whole block is read and
    // written, which the spare room at the end of each row allows for.
    std::memcpy(&before, values, sizeof before);
    before = covered > before ? covered : before;
    std::memcpy(values, &before, sizeof before);
}
void raise(std::uint8_t* values, Lanes covered)
{
    // Narrowing keeps the low byte only: the lanes must be within 0 to 255 already.
    raise(values, __builtin_convertvector(covered, Bytes));
}

/// What one shape leaves open, the other one covers in part.
void cover(std::uint8_t* values, const std::uint16_t* open)
{
    using Many __attribute__((vector_size(kStampBlock))) = std::uint8_t;
    using Parts __attribute__((vector_size(2 * kStampBlock))) = std::uint16_t;
    Many covered;
    Parts left;
    std::memcpy(&covered, values, sizeof covered);
    std::memcpy(&left, open, sizeof left);
    // 256 open parts change nothing. With 100 covered and 128 open, 155 * 128 / 256 gives 77 left,
    // and so 178 covered.
    left = __builtin_convertvector(~covered, Parts) * left >> 8;
    covered = ~__builtin_convertvector(left, Many);
    std::memcpy(values, &covered, sizeof covered);
}

} // namespace

// Cuts the line to the box widened by the margin; false when it misses, and then both ends are
// untouched. Each side moves the share of the line at which it enters or leaves. From x = -10 to
// 30 with a left side at 0 and no margin, it enters at 0.25.
bool CutLine(const RECT& box, double margin, PointF& from, PointF& to)
{
    double enter = 0, leave = 1;
    const double dx = to.x - from.x, dy = to.y - from.y;
    const auto against = [&](double towards, double room) {
        // A line along this side never crosses it: it is inside all the way or not at all.
        if (towards == 0)
            return room >= 0;
        const double at = room / towards;
        if (towards < 0)
            enter = std::max(enter, at);
        else
            leave = std::min(leave, at);
        return enter <= leave;
    };
    if (!against(-dx, from.x - box.left + margin) || !against(dx, box.right + margin - from.x) ||
        !against(-dy, from.y - box.top + margin) || !against(dy, box.bottom + margin - from.y))
        return false;
    // Both new ends are reckoned from the old start. An end that needs no cutting is left exactly
    // as it was, without rounding.
    const PointF start = from;
    if (leave < 1)
        to = {start.x + dx * leave, start.y + dy * leave};
    if (enter > 0)
        from = {start.x + dx * enter, start.y + dy * enter};
    return true;
}

void Coverage::begin(const RECT& limits)
{
    // No thick line has radius 0, so the next one draws the disc at its start.
    m_lastRadius = 0;
    if (limits == m_limits)
        return;
    m_limits = limits;
    m_width = std::max(limits.width(), 0);
    m_height = std::max(limits.height(), 0);
    // The mask is empty, so that its memory serves any shape of limits.
    // Blocks may reach beyond the last pixel.
    m_stride = std::size_t(m_width) + kStampBlock;
    m_values.resize(std::max(m_values.size(), m_stride * std::size_t(m_height)));
    m_parts.resize(std::max(m_parts.size(), std::size_t(m_height)));
    // Each row notes its touched columns in 64 bits, so a part is wide enough for 64 of them to
    // span the row, and at least 8 pixels. A width of 1000 gives a shift of 4: parts of 16 pixels,
    // the last of them number 62.
    m_partShift = std::max(int(std::bit_width(unsigned(std::max(m_width - 1, 0)))) - 6, 3);
    // Inside out: no row is touched yet.
    m_top = m_height;
    m_bottom = 0;
}

void Coverage::box(int left, int top, int right, int bottom)
{
    // Into mask coordinates, with right and bottom outside. A left of 5 with limits from 10
    // becomes 0.
    left = std::max(left, m_limits.left) - m_limits.left;
    top = std::max(top, m_limits.top) - m_limits.top;
    right = std::min(right, m_limits.right) - m_limits.left;
    bottom = std::min(bottom, m_limits.bottom) - m_limits.top;
    if (left >= right || top >= bottom || isHidden(left, top, right, bottom))
        return;
    extendRows(top, bottom);
    // With a width of 1 or 2 the first and the last pixel are the whole row. 255 is the most there
    // is, so it may be written without comparing.
    const int last = right - left - 1;
    for (int y = top; y < bottom; ++y) {
        std::uint8_t* const first = line(y) + left;
        // Upright lines are mostly this thin, and a call for each row would take longer than the row.
        if (last < 2)
            first[0] = first[last] = 255;
        else
            std::fill(first, first + last + 1, std::uint8_t(255));
        extend(y, left, right);
    }
}

void Coverage::capsule(PointF from, PointF to, double radius)
{
    // A pixel is covered by as much as its centre lies within the outline, over the width of one pixel.
    const double reach = radius + 0.5;
    // Half a pixel less, so that whole numbers are the centres of pixels.
    const auto inMask = [&](const PointF& point) {
        return PointF{point.x - m_limits.left - 0.5, point.y - m_limits.top - 0.5};
    };
    constexpr double kThin = 2.5;
    if (reach <= kThin) {
        if (!ClipLine(m_limits, reach + 1, from, to))
            return;
        // Where there is an m_front, thin lines go to it and not into this mask.
        if (m_front)
            m_front->line(inMask(from), inMask(to), reach);
        else
            thin(inMask(from), inMask(to), reach);
        return;
    }
    // A line that starts where the last one ended, equally thick, finds its round start drawn
    // already. This compares the ends as given, because cut ones would no longer match.
    const bool goesOn = from == m_lastEnd && radius == m_lastRadius;
    m_lastEnd = to;
    m_lastRadius = radius;
    // With this margin a disc at a cut end does not reach the limits, so cutting leaves no trace.
    if (!ClipLine(m_limits, reach + 1, from, to))
        return;
    from = inMask(from);
    to = inMask(to);
    if (!goesOn)
        disc(from, reach);
    if (from == to)
        return;
    disc(to, reach);
    strip(from, to, reach);
}

/// Up to four pixels wide, with its round ends
void Coverage::thin(PointF from, PointF to, double reach)
{
    const RECT area = AreaAround(from, to, reach, {m_width, m_height});
    if (area.left >= area.right || area.top >= area.bottom)
        return;
    extendRows(area.top, area.bottom);
    const ThinLine thin(from, to, reach);
    const auto cover = [&](int x, int y, int end) {
        if (x >= area.right || y >= end)
            return;
        // The block may reach past the last pixel, but the parts it notes may not.
        const std::uint64_t parts =
            partsOf(x >> m_partShift, (std::min(x + kBlock, m_width) - 1) >> m_partShift);
        std::uint64_t* rowParts = m_parts.data() + y;
        std::uint8_t* values = line(y) + x;
        thin.cover(x, y, end - y, [&](Lanes covered) {
            *rowParts++ |= parts;
            raise(values, covered);
            values += m_stride;
        });
    };
    constexpr int kFewRows = 12;
    const auto [ux, uy] = thin.direction();
    // A short line fits in one block of columns and needs no splitting.
    if (area.right - area.left <= kBlock && area.bottom - area.top <= kFewRows) {
        cover(area.left, area.top, area.bottom);
    } else if (std::abs(uy) > std::abs(ux)) {
        // So many rows at once that the line stays within the block
        const double perRow = ux / uy, halfWidth = reach / std::abs(uy);
        // A steep line moves sideways by less than a pixel per row. Upright with reach 1.5 it is 3
        // wide, so 1 + 5 = 6 rows go at once; near the diagonal it can come down to a single row.
        const int rows = 1 + int(kBlock - 2 * halfWidth);
        // A line that leans to the left is leftmost in the last row of the group.
        const double leftmost = from.x - halfWidth + (perRow < 0 ? (rows - 1) * perRow : 0);
        for (int y = area.top; y < area.bottom; y += rows)
            cover(std::max(ceilNearby(leftmost + (y - from.y) * perRow), area.left), y,
                std::min(y + rows, area.bottom));
    } else {
        // A flat line is taken in blocks of columns instead, each with just the rows that the line
        // meets there.
        const LineRows rows(from, thin.direction(), reach);
        for (int x = area.left; x < area.right; x += kBlock) {
            const auto [first, end] = rows.at(x, area);
            cover(x, first, end);
        }
    }
}

void Coverage::disc(PointF middle, double reach)
{
    const int top = ceilToInt(middle.y - reach, 0, m_height);
    const int bottom = ceilToInt(middle.y + reach, 0, m_height);
    const int left = ceilToInt(middle.x - reach, 0, m_width);
    const int right = ceilToInt(middle.x + reach, 0, m_width);
    if (top >= bottom || left >= right || isHidden(left, top, right, bottom))
        return;
    extendRows(top, bottom);
    constexpr int kAtOnce = 4;
    const float edge = float(reach);
    for (int y = top; y < bottom; ++y) {
        extend(y, left, right);
        const float ey = float(y - middle.y);
        for (int x = left; x < right; x += kAtOnce) {
            // Beyond the right end nothing is covered, so that whole blocks do no harm.
            std::uint8_t* values = line(y) + x;
            const float offX = float(x - middle.x);
            float covered[kAtOnce];
            for (int i = 0; i < kAtOnce; ++i) {
                const float ex = offX + float(i);
                // With reach 3.5 a pixel at distance 3 is half inside, and gets 128.
                const float inside = edge - std::sqrt(ex * ex + ey * ey);
                covered[i] = std::min(std::max(inside, 0.0f), 1.0f) * 255.0f + 0.5f;
            }
            std::int32_t whole[kAtOnce];
            for (int i = 0; i < kAtOnce; ++i)
                whole[i] = std::int32_t(covered[i]);
            for (int i = 0; i < kAtOnce; ++i)
                values[i] = std::max(values[i], std::uint8_t(whole[i]));
        }
    }
}

/// What lies beside the line, without its round ends.
void Coverage::strip(PointF from, PointF to, double reach)
{
    const double dx = to.x - from.x, dy = to.y - from.y;
    const double length = std::sqrt(dx * dx + dy * dy);
    // Two places that are closer than numbers can tell have no direction.
    if (!(length > 0))
        return;
    const double ux = dx / length, uy = dy / length;
    const int top = ceilToInt(std::min(from.y, to.y) - reach, 0, m_height);
    const int bottom = ceilToInt(std::max(from.y, to.y) + reach, 0, m_height);
    if (top >= bottom)
        return;
    extendRows(top, bottom);

    // Each row meets the sides of the strip and its ends at places that move on evenly from row to row.
    constexpr double kLevel = 0.001;
    // A nearly level line has sides that hardly cross a row, and a nearly upright one has such
    // ends. Dividing there would give enormous numbers, so that bound is left out.
    const bool hasSides = std::abs(uy) > kLevel, hasEnds = std::abs(ux) > kLevel;
    const double sidePerRow = hasSides ? ux / uy : 0, halfWidth = hasSides ? reach / std::abs(uy) : 0;
    const double endPerRow = hasEnds ? -uy / ux : 0, between = hasEnds ? length / std::abs(ux) : 0;
    const double leftmost = std::min(from.x, to.x) - reach, rightmost = std::max(from.x, to.x) + reach;
    const AcrossLine across(uy, reach);
    for (int y = top; y < bottom; ++y) {
        const double down = y - from.y;
        double first = leftmost, last = rightmost;
        if (hasSides) {
            const double middle = from.x + down * sidePerRow;
            first = std::max(first, middle - halfWidth);
            last = std::min(last, middle + halfWidth);
        }
        // The ends are square to the line. From 10, 10 to 20, 10 they cut each row to x from 10 up
        // to, not including, 20. For a nearly upright line the row as a whole is tested instead,
        // by how far along the line it lies.
        if (hasEnds) {
            const double end = from.x + down * endPerRow;
            first = std::max(first, ux > 0 ? end : end - between);
            last = std::min(last, ux > 0 ? end + between : end);
        } else if (down * uy < 0 || down * uy > length) {
            continue;
        }
        const int left = std::max(ceilNearby(first), 0), right = std::min(ceilNearby(last), m_width);
        if (left >= right || isHidden(left, y, right, y + 1))
            continue;
        extend(y, left, right);
        // The signed distance to the line is (x - from.x) * uy - down * ux. Only the first term
        // changes within a row, by uy per pixel, which is what `across` was given.
        const double offset = down * ux;
        for (int x = left; x < right; x += kBlock) {
            const Lanes covered = across.covered((x - from.x) * uy - offset);
            // Pixels past the right bound would still count as close to the line, so their lanes
            // are cleared.
            raise(line(y) + x, AcrossLine::onlyFirst(covered, right - x));
        }
    }
}

void Coverage::stamp(const Stamp& shape, std::span<const POINT> places, POINT origin, int unit)
{
    const int left = origin.x + shape.area.left - m_limits.left;
    const int top = origin.y + shape.area.top - m_limits.top;
    const auto eachCorner = [&](auto&& visit) {
        for (const POINT place : places)
            visit(POINT{left + place.x * unit, top + place.y * unit});
    };
    // So often they cover the pixels that it pays to look for hidden ones.
    constexpr double kOften = 3;
    const double area = double(shape.area.width()) * shape.area.height();
    // On a mask of 100 by 100, shapes of 9 by 9 are simply put one by one up to 370 places.
    if (double(places.size()) * area < kOften * m_width * m_height)
        return eachCorner([&](POINT corner) { stamp(shape, corner); });
    SolidPixels solid(shape, {m_width, m_height});
    // All places are added before the first is asked about, since a shape can be hidden by a later
    // one as well. Those that are hidden are not stamped; fill() then brings in the solid pixels.
    eachCorner([&](POINT corner) { solid.add(corner); });
    eachCorner([&](POINT corner) {
        if (!solid.hide(corner))
            stamp(shape, corner);
    });
    fill(solid);
}

void Coverage::fill(const SolidPixels& solid)
{
    constexpr Bytes kBits = {1, 2, 4, 8, 16, 32, 64, 128};
    static_assert(SolidPixels::kSide == kBlock);
    for (int top = 0; top < m_height; top += kBlock)
        for (int left = 0; left < m_width; left += kBlock) {
            const SolidPixels::Square square = solid.square(left, top);
            // Skipped before anything is noted, so that empty rows do not count as touched.
            if (square == SolidPixels::Square{})
                continue;
            const int right = std::min(left + kBlock, m_width), bottom = std::min(top + kBlock, m_height);
            extendRows(top, bottom);
            for (int y = top; y < bottom; ++y) {
                extend(y, left, right);
                // Each bit of the row's byte becomes a whole pixel: 5 has bits 1 and 4, so pixels
                // 0 and 2 get 255 and the others 0.
                raise(line(y) + left, Bytes(((Bytes{} + square[std::size_t(y - top)]) & kBits) == kBits));
            }
        }
}

void Coverage::stamp(const Stamp& shape, POINT corner)
{
    const auto [left, top] = corner;
    // Counted within the shape: at a left of -3 its first three columns are skipped.
    const int first = std::max(-left, 0), last = std::min(m_width - left, shape.area.width());
    const int start = std::max(-top, 0), end = std::min(m_height - top, shape.area.height());
    if (first >= last || start >= end)
        return;
    extendRows(top + start, top + end);
    const std::uint64_t parts = partsOf((left + first) >> m_partShift, (left + last - 1) >> m_partShift);
    for (int row = start; row < end; ++row)
        m_parts[std::size_t(top + row)] |= parts;
    // Goes down one block of columns after the other, with mask and shape moving on by their own
    // strides. The last block may go past the last column, into spare room.
    for (int column = first; column < last; column += kStampBlock) {
        std::uint8_t* values = line(top + start) + left + column;
        const std::uint16_t* open = shape.row(start) + column;
        for (int row = start; row < end; ++row, values += m_stride, open += shape.stride)
            cover(values, open);
    }
}

// Draws a line of single pixels without its end point, so that joined lines do not draw the joint
// twice. From 0, 0 to 4, 2 it takes 0, 0 then 1, 1 then 2, 1 then 3, 2.
void Coverage::steps(POINT from, POINT to)
{
    // In 64 bits, as the difference of two coordinates may not fit in 32.
    const std::int64_t dx = std::int64_t(to.x) - from.x, dy = std::int64_t(to.y) - from.y;
    const std::int64_t count = std::max(std::abs(dx), std::abs(dy));
    if (count == 0)
        return;
    // Only the steps inside the limits are taken: ends may lie anywhere.
    const bool level = std::abs(dx) >= std::abs(dy);
    const std::int64_t start = level ? from.x : from.y;
    const std::int64_t low = level ? m_limits.left : m_limits.top,
                       high = level ? m_limits.right : m_limits.bottom;
    const bool forward = (level ? dx : dy) > 0;
    // Backward from 150 with limits from 0 to 100, the first step taken is 51, which lies at 99.
    const std::int64_t first = std::max<std::int64_t>(forward ? low - start : start - high + 1, 0);
    const std::int64_t last = std::min(forward ? high - start : start - low + 1, count);
    for (std::int64_t i = first; i < last; ++i) {
        const auto along = [&](std::int64_t at, std::int64_t delta) {
            // Rounds halves the same way for rising and falling lines.
            return int(at + std::int64_t(std::floor(double(delta) * double(i) / double(count) + 0.5)));
        };
        const int x = along(from.x, dx), y = along(from.y, dy);
        box(x, y, x + 1, y + 1);
    }
}

void PolygonFill::begin(const RECT& limits)
{
    m_edges.clear();
    m_top = limits.bottom;
    m_bottom = limits.top;
    // One more than the width, because an edge beyond the right limit is marked at the limit
    // itself.
    const auto width = std::size_t(std::max(limits.width(), 0)) + 1;
    if (m_turns.size() < width) {
        m_turns.resize(width);
        m_marks.resize(width / 64 + 1);
    }
    // The head of a list of edges for each row, -1 when empty. Old lists are not cleared here:
    // cross() empties them, so the rows from m_top to m_bottom must all have been crossed.
    m_first.resize(std::max(m_first.size(), std::size_t(std::max(limits.height(), 0))), -1);
}

void PolygonFill::collect(std::span<const PointF> points, bool winding, const RECT& limits)
{
    for (std::size_t i = 0; i < points.size(); ++i) {
        PointF from = points[i], to = points[i + 1 < points.size() ? i + 1 : 0];
        const bool isUpward = to.y < from.y;
        // Always from the top, so that an edge crosses a row at the same place in both polygons it bounds.
        if (isUpward)
            std::swap(from, to);
        // An edge belongs to the rows from its top up to, not including, its bottom: from 2.5 to 5
        // these are 3 and 4. Edges that share a corner so never both count in one row, and level
        // edges drop out before the division below.
        const int top = ceilToInt(from.y, limits.top, limits.bottom);
        const int bottom = ceilToInt(to.y, limits.top, limits.bottom);
        if (top >= bottom)
            continue;
        m_top = std::min(m_top, top);
        m_bottom = std::max(m_bottom, bottom);
        // The new edge becomes the head of its row's list and points to the former one. Without
        // winding each edge counts 1, whichever way it runs.
        int& first = m_first[std::size_t(top - limits.top)];
        m_edges.push_back({from.x, from.y, (to.x - from.x) / (to.y - from.y), bottom,
            winding && isUpward ? -1 : 1, std::exchange(first, int(m_edges.size()))});
    }
}

/// Marks the row where edges cross it, and hands them on to the next one. Answers the first and the last of
/// the marks that may be set.
std::pair<std::size_t, std::size_t> PolygonFill::cross(int y, const RECT& limits)
{
    // Rows must be crossed in rising order, since an edge is only ever handed to the next one.
    int* const row = &m_first[std::size_t(y - limits.top)];
    int leftmost = limits.width(), rightmost = 0;
    for (int i = std::exchange(*row, -1); i >= 0;) {
        Edge& edge = m_edges[std::size_t(i)];
        // Reckoned from the top of the edge each time, so that errors do not add up over many
        // rows.
        const int x = ceilToInt(edge.x + (y - edge.y) * edge.slope, limits.left, limits.right) - limits.left;
        leftmost = std::min(leftmost, x);
        rightmost = std::max(rightmost, x);
        m_marks[std::size_t(x) / 64] |= std::uint64_t(1) << (x & 63);
        // Several edges may cross at one place: they share a mark and their directions add up.
        // Marks and turns are only added to here, so they must be cleared before the next row.
        m_turns[std::size_t(x)] += edge.direction;
        // Kept before the edge is hung into the next row's list, which overwrites it.
        const int next = edge.next;
        if (y + 1 < edge.bottom)
            edge.next = std::exchange(row[1], i);
        i = next;
    }
    // These are words of 64 marks: crossings from 70 to 200 give 1 and 3.
    return {std::size_t(leftmost) / 64, std::size_t(rightmost) / 64};
}

} // namespace dvp
