/*
 * Draws lines, shapes, text and pictures into the pixels of a surface. A drawing starts with
 * prepare(), which brings the clip up to date and begins the coverage mask; what follows relies on
 * the m_limits it leaves. Coordinates then pass through the mapping into device pixels. Solid
 * fills go straight to the rows, while smooth outlines gather in m_coverage until putMask() mixes
 * them in with one colour. Inverting drawings put both area and outline into that mask, and
 * flipMask() flips each pixel once at the end. What has changed is reported to the surface as a
 * rectangle.
 */
#include "platform/src/Raster.h"

#include "platform/src/CodePages.h"
#include "platform/src/ColorStamp.h"
#include "platform/src/Lanes.h"
#include "platform/src/RoundMark.h"
#include "platform/src/Shapes.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <cwchar>
#include <numeric>

namespace dvp {

namespace {

// A COLORREF has red in its lowest byte, a pixel has blue there and full alpha on top: RGB(1, 2,
// 3) is 0x030201 and becomes 0xFF010203.
std::uint32_t toPixel(COLORREF color)
{
    return 0xFF000000u | std::uint32_t(GetRValue(color)) << 16 | std::uint32_t(GetGValue(color)) << 8 |
           std::uint32_t(GetBValue(color));
}

/// Some of Qt's fills leave the upper halves of wide registers in use. Until those are released, all that we
/// do takes up to twice as long. Code that is compiled for them has no such trouble, and may need what they
/// hold.
void releaseWideRegisters()
{
#if defined(__x86_64__) && !defined(__AVX__)
    // This code is built without AVX, so the processor is asked while running: one that lacks it
    // doesn't know the instruction.
    if (__builtin_cpu_supports("avx"))
        asm volatile("vzeroupper");
#endif
}

void fillPixels(std::uint32_t* first, int count, std::uint32_t color)
{
    // The library's function knows the widest registers of the machine, but a call takes longer than few
    // pixels.
    constexpr int kFew = 32;
    // Where wchar_t had two bytes, wmemset would fill half of the span with half of the colour.
    static_assert(sizeof(wchar_t) == sizeof color);
    if (count < kFew)
        std::fill_n(first, count, color);
    else
        std::wmemset(reinterpret_cast<wchar_t*>(first), wchar_t(color), std::size_t(count));
}

/// Mixes all four channels at once, two by two.
std::uint32_t mix(std::uint32_t under, std::uint32_t over, std::uint32_t coverage)
{
    // 0 to 255 becomes 0 to 256, so that full coverage is the colour itself.
    const std::uint32_t part = coverage + (coverage >> 7), rest = 256 - part;
    // Red and blue have eight free bits above each. As part and rest add up to 256, a sum is at
    // most 255 * 256 = 65280 and doesn't run into its neighbour. Coverage 128 gives part 129, so
    // white over black becomes 255 * 129 >> 8 = 128.
    const std::uint32_t even = ((under & 0xFF00FF) * rest + (over & 0xFF00FF) * part) >> 8 & 0xFF00FF;
    // Alpha and green are moved down before they are multiplied; their results then lie in the
    // right bytes already, so masking replaces the shift.
    const std::uint32_t odd = ((under >> 8 & 0xFF00FF) * rest + (over >> 8 & 0xFF00FF) * part) & 0xFF00FF00;
    return even | odd;
}

/// The same for eight neighbours at once; those that are not covered stay.
void mixEight(std::uint32_t* under, std::uint32_t over, const std::uint8_t* coverage)
{
    using Pixels __attribute__((vector_size(16))) = std::uint32_t;
    Bytes covered;
    // Copying by memcpy asks for no alignment: spans may start at any pixel.
    std::memcpy(&covered, coverage, sizeof covered);
    Words parts = __builtin_convertvector(covered, Words);
    // The same step from 255 to 256 as in mix(), so both give the same pixels.
    parts += parts >> 7;
    // Two of the four channels lie in each half of a pixel: the lower ones, then the upper ones.
    const auto above = Words(Pixels{} + over);
    const auto mixFour = [&](std::uint32_t* pixels, Words part) {
        Words below;
        std::memcpy(&below, pixels, sizeof below);
        const Words rest = 256 - part;
        // Sums reach at most 65280, which still fits into 16 bits.
        const Words even = ((below & 255) * rest + (above & 255) * part) >> 8;
        const Words odd = ((below >> 8) * rest + (above >> 8) * part) & 0xFF00;
        below = even | odd;
        std::memcpy(pixels, &below, sizeof below);
    };
    // A pixel fills two words, so each coverage is needed twice, side by side.
    mixFour(under, __builtin_shufflevector(parts, parts, 0, 0, 1, 1, 2, 2, 3, 3));
    mixFour(under + 4, __builtin_shufflevector(parts, parts, 4, 4, 5, 5, 6, 6, 7, 7));
}

/// The same for as many as come in whole eights. Answers their number.
std::size_t mixEights(std::uint32_t* under, std::uint32_t over, std::span<const std::uint8_t> coverage)
{
    std::size_t i = 0;
    for (std::uint64_t some; i + sizeof some <= coverage.size(); i += sizeof some) {
        std::memcpy(&some, &coverage[i], sizeof some);
        // Eight coverages are looked at as one number. Inside of broad lines they are all 255 and
        // the colour is set without mixing; where all are 0 the pixels aren't even read. Up to
        // seven at the end are left to the caller.
        if (some == ~std::uint64_t(0))
            std::fill_n(under + i, sizeof some, over);
        else if (some != 0)
            mixEight(under + i, over, &coverage[i]);
    }
    return i;
}

// The range is tested first, because turning a double that doesn't fit into an int is undefined.
// NaN fails that test too and counts as not whole.
bool isWhole(double place)
{
    return std::abs(place) < 1e9 && place == int(place);
}
// Lets the templates below ask the same of POINT as of PointF.
constexpr bool isWhole(std::int32_t)
{
    return true;
}

/// Smooth lines may have level parts between pixels.
bool isStraight(PointF a, PointF b)
{
    // Two points at x = 10.5 are not straight in this sense: a box of whole pixels can't show
    // them, so they take the way through the mask.
    return (a.x == b.x && isWhole(a.x)) || (a.y == b.y && isWhole(a.y));
}

/// Long series go up and down many times within a pixel column: of points in one column or row only the
/// first, the outermost and the last can be seen. Broad lines reach beyond places where they turn, but not
/// beyond those on their way.
template <class Point>
void withoutHidden(std::span<const Point> points, std::vector<Point>& kept)
{
    // The caller keeps this vector between calls, so its memory is used again.
    kept.clear();
    for (std::size_t i = 0; i < points.size();) {
        // Looks from point i for a run that shares one coordinate, named by the member pointer.
        // When it is long enough, its visible points are kept, i moves behind it and the answer is
        // true.
        const auto run = [&](auto Point::*same, auto Point::*other) {
            std::size_t end = i + 1;
            while (end < points.size() && points[end].*same == points[i].*same)
                ++end;
            // Up to four points are kept of a run, so shorter ones have nothing to gain.
            if (end - i < 5)
                return false;
            std::size_t low = i, high = i;
            for (std::size_t k = i + 1; k + 1 < end; ++k) {
                const auto before = points[k - 1].*other, at = points[k].*other, next = points[k + 1].*other;
                // A point between its two neighbours is merely passed. Where the direction turns,
                // or stands still, it may be an outermost one.
                if ((before < at && at < next) || (before > at && at > next))
                    continue;
                // The first turning point is taken even when it lies within the span of the run's
                // ends, as a broad line shows there. In one column, y = 0, 5, 2, 9, 3, 4 leaves 0,
                // 2, 9, 4.
                if (low == i || at < points[low].*other)
                    low = k;
                if (high == i || at > points[high].*other)
                    high = k;
            }
            kept.push_back(points[i]);
            // The smaller index comes first, so the line is still passed in its own order. When
            // both are the same point, it is added once.
            if (low != i)
                kept.push_back(points[std::min(low, high)]);
            if (low != high)
                kept.push_back(points[std::max(low, high)]);
            kept.push_back(points[end - 1]);
            i = end;
            return true;
        };
        if (run(&Point::x, &Point::y) || run(&Point::y, &Point::x))
            continue;
        kept.push_back(points[i++]);
    }
}

/// The part of a black area that holds what isn't.
RECT litPart(const Surface& picture, const RECT& area)
{
    // Starts inside out, so that the first lit pixel sets all four sides. With none, left stays at
    // or beyond right, which callers take for empty.
    RECT lit{area.right, area.bottom, area.left, area.top};
    for (int y = area.top; y < area.bottom; ++y)
        for (int x = area.left; x < area.right; ++x)
            if ((picture.row(y)[x] & 0xFFFFFF) != 0)
                lit = {std::min(lit.left, x), std::min(lit.top, y), std::max(lit.right, x + 1), y + 1};
    return lit;
}

} // namespace

Raster::Raster(std::shared_ptr<Surface> surface) : m_surface(std::move(surface))
{
    // The parameter has been moved from by now, so the member is asked. There must be a surface.
    state.mapping.density = m_surface->density();
}

// Answers the handle that was selected before, as callers need it to put it back.
HBITMAP Raster::select(const std::shared_ptr<Bitmap>& bitmap)
{
    m_surface = bitmap->surface;
    state.mapping.density = m_surface->density();
    // The limits come from the surface's bounds, and the device clip from a density, so they can't
    // be kept for another bitmap.
    m_clipIsCurrent = false;
    return std::exchange(m_bitmap, bitmap->handle());
}

void Raster::setDeviceClip(const RECT* rect)
{
    // The rectangle is scaled by the density alone, without the origins and scales of the mapping.
    // Null takes the clip away.
    m_hasDeviceClip = rect != nullptr;
    m_deviceClip = rect ? ToPixels({density(), density()}, *rect) : RECT{};
    m_clipIsCurrent = false;
}

// Clip

bool Raster::prepare()
{
    // Comes first, so that whatever the last drawing left in the registers doesn't slow this one.
    releaseWideRegisters();
    const SIZE size{m_surface->width(), m_surface->height()};
    // The clip is compared by its pointer, so a change within the same object would go unnoticed:
    // a new clip needs a new object. As m_clip holds on to the old one, no other can appear at its
    // address meanwhile.
    if (!m_clipIsCurrent || m_clip != state.clip || m_clippedSize != size) {
        m_clip = state.clip;
        m_clippedSize = size;
        m_clipIsCurrent = true;
        buildClip();
    }
    // False tells the callers that nothing can be seen, and they return without drawing.
    if (m_limits.left >= m_limits.right || m_limits.top >= m_limits.bottom)
        return false;
    // Must come before anything is added to the mask, and after buildClip(), which sets the
    // limits.
    m_coverage.begin(m_limits);
    return true;
}

// Works in two rounds: the boxes of all nested clips narrow m_limits, then those that aren't
// rectangles are cut out of a mask of just that size. An empty mask means that everything within
// the limits is free, which the fast ways of drawing test for.
void Raster::buildClip()
{
    m_limits = m_surface->bounds();
    m_clipMask.clear();
    if (m_hasDeviceClip)
        IntersectRect(&m_limits, m_limits, m_deviceClip);
    bool isBox = true;
    for (const Clip* clip = m_clip.get(); clip; clip = clip->within.get()) {
        // Clips are in device pixels already and need rounding, but no mapping.
        const RECT box{ToPixel(clip->left), ToPixel(clip->top), ToPixel(clip->right), ToPixel(clip->bottom)};
        IntersectRect(&m_limits, m_limits, box);
        isBox = isBox && clip->kind == Region::Kind::Rectangle;
    }
    // With boxes alone the limits say everything. With empty limits there is nothing to make a
    // mask for.
    if (isBox || m_limits == RECT{})
        return;
    // One byte for each pixel within the limits, row by row; 1 lets drawing through.
    m_clipMask.assign(std::size_t(m_limits.width()) * std::size_t(m_limits.height()), 1);
    for (const Clip* clip = m_clip.get(); clip; clip = clip->within.get())
        if (clip->kind != Region::Kind::Rectangle)
            cutBy(*clip);
}

void Raster::cutBy(const Clip& clip)
{
    std::vector<PointF> points;
    if (clip.kind == Region::Kind::Polygon) {
        points = clip.points;
    } else {
        // An ellipse becomes a polygon with a corner at each half degree. Whole numbers are the
        // middles of pixels, hence the -1: a box from 0 to 10 has its middle at 4.5 and reaches
        // from -0.5 to 9.5, the outer edges of pixels 0 to 9.
        constexpr int kSteps = 720;
        for (int i = 0; i < kSteps; ++i) {
            const double angle = kWholeTurn * i / kSteps;
            points.push_back(
                {(clip.left + clip.right - 1) / 2 + (clip.right - clip.left) / 2 * std::cos(angle),
                    (clip.top + clip.bottom - 1) / 2 + (clip.bottom - clip.top) / 2 * std::sin(angle)});
        }
    }
    // The polygon reports what lies inside, but the mask must lose what lies outside. So the
    // inside is marked apart and then combined, which also lets nested clips add up in any order.
    std::vector<std::uint8_t> inside(m_clipMask.size(), 0);
    m_polygon.fill(points, false, m_limits, [&](int y, int left, int right) {
        // The offset at which x itself can be added as the column. It may be negative when the
        // limits start far to the right, so it is signed.
        const std::ptrdiff_t row = std::ptrdiff_t(y - m_limits.top) * m_limits.width() - m_limits.left;
        std::fill(inside.begin() + row + left, inside.begin() + row + right, std::uint8_t(1));
    });
    std::ranges::transform(m_clipMask, inside, m_clipMask.begin(), std::bit_and<std::uint8_t>());
}

// Pixels

void Raster::touch(int left, int top, int right, int bottom)
{
    m_surface->touch({left, top, right, bottom});
}

// Writes without checking the ends: the row and both sides must lie within m_limits. fillBox()
// cuts boxes before, and the polygon gets the limits to fill within. The caller also reports the
// change.
void Raster::fillSpan(int y, int left, int right, const Ink& ink)
{
    std::uint32_t* row = m_surface->row(y);
    std::uint8_t* inversion = m_surface->inversionRow(y);
    if (!ink.pattern && m_clipMask.empty()) {
        fillPixels(row + left, right - left, ink.color);
        // The new colour replaces what was there, so an inversion noted for the old pixel must go
        // with it.
        if (inversion)
            std::fill(inversion + left, inversion + right, std::uint8_t(0));
        return;
    }
    // Moved back by the left limit, so that it is read with the same x as the row.
    const std::uint8_t* free =
        m_clipMask.empty()
            ? nullptr
            : m_clipMask.data() + std::ptrdiff_t(y - m_limits.top) * m_limits.width() - m_limits.left;
    // Patterns stay regular: whole pixels for each of theirs.
    const int cell = std::max(ToPixel(thinnest()), 1);
    // Eight rows repeat, counted from the top of the surface rather than from the shape, so that
    // neighbouring fills join without a seam. With cells of 2 pixels, y = 5 falls into cell 2 and
    // takes the third row. Solid ink has all bits set.
    const unsigned bits = ink.pattern ? (*ink.pattern)[std::size_t(y / cell & 7)] : 0xFFu;
    for (int x = left; x < right; ++x) {
        // The highest bit is the leftmost pixel. The usual cell of 1 is spared a division for each
        // pixel.
        const bool isSet = bits >> (7 - ((cell == 1 ? x : x / cell) & 7)) & 1;
        // Open ink leaves what lies below its gaps, as hatches do on a transparent background.
        if ((free && !free[x]) || (!isSet && ink.open))
            continue;
        row[x] = isSet ? ink.color : ink.ground;
        if (inversion)
            inversion[x] = 0;
    }
}

void Raster::fillBox(int left, int top, int right, int bottom, const Ink& ink)
{
    // Any box may be passed, even an empty one or one that lies outside: it is cut here.
    left = std::max(left, m_limits.left);
    top = std::max(top, m_limits.top);
    right = std::min(right, m_limits.right);
    bottom = std::min(bottom, m_limits.bottom);
    if (left >= right || top >= bottom)
        return;
    // The answer for the top row stands for the whole surface: it either has inversion rows or
    // not.
    if (!ink.pattern && m_clipMask.empty() && !m_surface->inversionRow(top)) {
        const int stride = m_surface->width();
        // The rows follow each other without gaps, so one width leads to the next row.
        std::uint32_t* first = m_surface->row(top) + left;
        for (int y = top; y < bottom; ++y, first += stride)
            fillPixels(first, right - left, ink.color);
    } else {
        for (int y = top; y < bottom; ++y)
            fillSpan(y, left, right, ink);
    }
    touch(left, top, right, bottom);
}

// The first coverage belongs to the pixel at left, and the whole span must lie within m_limits.
// Changes are not reported here, since callers know the larger area.
void Raster::blendRow(int y, int left, std::span<const std::uint8_t> coverage, std::uint32_t color)
{
    std::uint32_t* row = m_surface->row(y) + left;
    std::uint8_t* inversion = m_surface->inversionRow(y);
    // Unlike in fillSpan() this is moved to the span's start, and is read with the same index as
    // the coverage.
    const std::uint8_t* free = m_clipMask.empty()
                                   ? nullptr
                                   : m_clipMask.data() + std::ptrdiff_t(y - m_limits.top) * m_limits.width() +
                                         (left - m_limits.left);
    // Whole eights know nothing of clip masks or inversions; with either of them each pixel is
    // looked at alone. Otherwise the loop below gets the last seven at most.
    std::size_t i = free || inversion ? 0 : mixEights(row, color, coverage);
    for (; i < coverage.size(); ++i) {
        const std::uint32_t part = coverage[i];
        if (part == 0 || (free && !free[i]))
            continue;
        row[i] = part == 255 ? color : mix(row[i], color, part);
        if (inversion)
            inversion[std::size_t(left) + i] = 0;
    }
}

void Raster::putMask(std::uint32_t color)
{
    // While lines are piled, what comes later lies behind what is there, so the mask goes to the
    // front pixels instead of the surface.
    if (FrontPixels* const front = m_coverage.front())
        return m_surface->touch(front->putBehind(color));
    RECT touched{m_limits.right, m_limits.bottom, m_limits.left, m_limits.top};
    const bool isPlain = hasPlainPixels();
    m_coverage.take([&](int y, int left, std::span<const std::uint8_t> coverage) {
        // Of 21 pixels, 16 are mixed here and the other 5 by blendRow(). Without plain pixels
        // blendRow() gets the whole span.
        const std::size_t done = isPlain ? mixEights(m_surface->row(y) + left, color, coverage) : 0;
        if (done < coverage.size())
            blendRow(y, left + int(done), coverage.subspan(done), color);
        touched = {std::min(touched.left, left), std::min(touched.top, y),
            std::max(touched.right, left + int(coverage.size())), y + 1};
    });
    m_surface->touch(touched);
}

// Flipping the same mask a second time brings the old picture back. That is why nothing is mixed
// here: a pixel is flipped from half coverage on, or not at all.
void Raster::flipMask()
{
    m_coverage.take([&](int y, int left, std::span<const std::uint8_t> coverage) {
        std::uint32_t* row = m_surface->row(y) + left;
        std::uint8_t* inversion = m_surface->inversionRow(y);
        const std::uint8_t* free =
            m_clipMask.empty() ? nullptr
                               : m_clipMask.data() + std::ptrdiff_t(y - m_limits.top) * m_limits.width() +
                                     (left - m_limits.left);
        for (std::size_t i = 0; i < coverage.size(); ++i) {
            if (coverage[i] < 128 || (free && !free[i]))
                continue;
            // Where the surface keeps inversions apart, the note is toggled and the colour stays.
            // Otherwise the colour bits are flipped, without the alpha.
            if (inversion)
                inversion[std::size_t(left) + i] ^= 255;
            else
                row[i] ^= 0xFFFFFF;
        }
        touch(left, y, left + int(coverage.size()), y + 1);
    });
}

// The ink points to the rows of the brush, so it must not outlive the one selected. Callers ask
// hasBrush() before, as a missing brush would come out as a solid one here.
Raster::Ink Raster::brushInk() const
{
    const Brush& brush = *state.brush;
    switch (brush.kind) {
    case Brush::Kind::Hatch:
        return {toPixel(brush.color), &HatchRows(brush.hatch), toPixel(state.backColor),
            state.backMode == TRANSPARENT};
    case Brush::Kind::Pattern:
        // As GDI does it, ones in a pattern show the background colour and zeros the text colour.
        // The background mode has no say, so no gap is open.
        return {toPixel(state.backColor), &brush.rows, toPixel(state.textColor), false};
    default:
        return {toPixel(brush.color)};
    }
}

// Lines

int Raster::penWidth() const
{
    // The horizontal scale decides for both directions. Widths from 0 up to the thinnest become a
    // hairline, and very broad ones end at 4096 pixels.
    const double width = std::min(state.pen->width * std::abs(state.mapping.scale().x), 4096.0);
    return width <= thinnest() ? hairline() : ToPixel(width);
}

int Raster::hairline() const
{
    return HairlineOf(thinnest());
}

bool Raster::isOutlineFilled() const
{
    // True when the outline would paint the colour of the area onto pixels that the area has
    // painted already. Broader pens reach beyond the area and must be drawn.
    return !inverts() && state.brush->kind == Brush::Kind::Solid && state.brush->color == state.pen->color &&
           !IsDashed(*state.pen) && penWidth() == hairline();
}

// How far lines move so that they lie over the same host pixels as at density 1. At density 3 a
// line of 3 pixels is 1 host pixel wide: 1.5 - 0.5 = 1. straightBox() then begins at 1 - 3 / 2 = 0
// and covers pixels 0 to 2, which is just host pixel 0.
double Raster::middle() const
{
    if (density() == 1)
        return 0;
    const int width = penWidth();
    const int hostWidth = std::max(ToPixel(width / density()), 1);
    return (hostWidth & 1 ? density() / 2 : 0) - (width & 1 ? 0.5 : 0);
}

// Leaves the points in m_points as device pixels, moved by middle(). A closed outline gets its
// first point again at the end, so that each segment is a pair of neighbours.
template <class Point>
void Raster::toDevice(std::span<const Point> points, bool closed)
{
    // Few points are drawn sooner than they are sifted.
    if (points.size() > 100) {
        auto& visible = std::get<std::vector<Point>>(m_visible);
        withoutHidden(points, visible);
        points = visible;
    }
    Scale scale = state.mapping.scale();
    const double middle = this->middle();
    scale.dx += middle;
    scale.dy += middle;
    m_points.clear();
    m_points.reserve(points.size() + 1);
    for (const Point& point : points)
        m_points.push_back({scale.toX(point.x), scale.toY(point.y)});
    // Scaling can put level and upright segments between pixels, where they would look blurred and
    // miss the fast way for straight lines. Both ends get the same whole place. At scale 1 there
    // is nothing to move.
    if (scale.x != 1 || scale.y != 1) {
        for (std::size_t i = 0; i < points.size(); ++i) {
            const std::size_t next = i + 1 < points.size() ? i + 1 : 0;
            // The last point of an open line has no segment that leads on.
            if (next == 0 && !closed)
                break;
            if (points[i].x == points[next].x && isWhole(points[i].x))
                m_points[i].x = m_points[next].x = ToPixel(m_points[i].x);
            if (points[i].y == points[next].y && isWhole(points[i].y))
                m_points[i].y = m_points[next].y = ToPixel(m_points[i].y);
        }
    }
    // Comes after the rounding, so that the outline ends exactly where it starts.
    if (closed && !m_points.empty())
        m_points.push_back(m_points.front());
}

/// Draws the outline, or adds it to the mask when it inverts.
void Raster::drawOutline(std::span<const PointF> points, Path path)
{
    if (!hasPen() || points.size() < 2)
        return;
    const std::uint32_t color = toPixel(state.pen->color);
    const int width = penWidth();
    // Nothing is flipped yet: the caller does that once area and outline are both in the mask.
    // Flipping them one by one would undo pixels that both cover.
    if (inverts()) {
        if (width == 1)
            strokeSteps(points);
        else
            strokeSolid(points, width, path);
        return;
    }
    // On an opaque background the gaps between dashes show the background colour, as a line of its
    // own beneath them.
    const bool isDashed = IsDashed(*state.pen), hasGround = isDashed && state.backMode == OPAQUE;
    const bool isFrontFirst = m_coverage.front() != nullptr;
    const auto drawGround = [&] {
        strokeSolid(points, hairline(), path);
        putMask(toPixel(state.backColor));
    };
    // Where a long line comes by again and again, its parts hide each other.
    constexpr std::size_t kPart = 500;
    // Parts share one point, so 501 points make 500 segments and no gap stays between parts. It
    // ends when 1000 points or fewer are left: of 1200, one part goes ahead and 700 points are
    // drawn below.
    if (isFrontFirst && !isDashed && path == Path::Open)
        for (; points.size() > 2 * kPart; points = points.subspan(kPart)) {
            strokeSolid(points.first(kPart + 1), width, path);
            putMask(color);
        }
    // What is drawn later covers what is there, so the ground comes before the dashes. With front
    // pixels later means behind, and it comes after them.
    if (hasGround && !isFrontFirst)
        drawGround();
    // Straight lines are filled at once and leave no mask to put. That is not possible with front
    // pixels, as the boxes would go to the surface before everything in front of them.
    if (isDashed)
        strokeDashed(points);
    else if (!isFrontFirst && strokeStraight(points, width, path, color))
        return;
    else
        strokeSolid(points, width, path);
    putMask(color);
    if (hasGround && isFrontFirst)
        drawGround();
}

/// The pixels of a level or upright segment. Wide ones reach half their width beyond a corner with another
/// such segment, and beyond a free end; slanted neighbours bring a round joint of their own.
RECT Raster::straightBox(std::span<const PointF> points, std::size_t i, int width, Path path) const
{
    const PointF from = points[i], to = points[i + 1];
    const bool level = from.y == to.y;
    // The middle of an even width lies on the edge between two pixels, that of an odd one within a
    // pixel: a width of 3 at 10 covers 9 to 11, a width of 2 covers 9 and 10.
    const int across = ToPixel(level ? from.y : from.x) - width / 2;
    const int start = ToPixel(level ? from.x : from.y), end = ToPixel(level ? to.x : to.y);
    int low = std::min(start, end), high = std::max(start, end) + (width & 1);
    const std::size_t last = points.size() - 2;
    // As in GDI an open hairline doesn't paint its last point. With width 1 from 2 to 8 it covers
    // 2 to 7; from 8 to 2 the lower end gives way, and it covers 3 to 8.
    if (width == hairline()) {
        low -= width / 2;
        high += width / 2;
        if (i == last && path == Path::Open)
            (end >= start ? high : low) += end >= start ? -width : width;
    } else {
        // Tells whether an end is lengthened by half the width. Free ends are; those beside a
        // slanted neighbour aren't. Beside a straight neighbour it depends on the direction.
        const auto square = [&](bool atStart) {
            // The outline of a closed path wraps around: the segment before the first is the last.
            const std::size_t beside = atStart ? (i > 0 ? i - 1 : last) : (i < last ? i + 1 : 0);
            const bool isFree = path != Path::Closed && (atStart ? i == 0 : i == last);
            if (isFree || !isStraight(points[beside], points[beside + 1]))
                return isFree;
            // The product is positive when the neighbour goes on in the same direction; its own
            // box then continues this one. At a right angle it is 0, and without the longer end
            // the outer corner would be missing.
            const PointF way{to.x - from.x, to.y - from.y};
            const bool goesOn = way.x * (points[beside + 1].x - points[beside].x) +
                                    way.y * (points[beside + 1].y - points[beside].y) >
                                0;
            return !goesOn;
        };
        // The lower end is the start of the segment or its end, depending on the direction. With
        // width 5 from 10 to 20 and both ends square, the box is 8 to 23, so two pixels beyond
        // pixels 10 and 20.
        if (square(start <= end))
            low -= width / 2;
        if (square(start > end))
            high += width / 2;
    }
    return level ? RECT{low, across, high, across + width} : RECT{across, low, across + width, high};
}

/// Straight lines alone need no mask. False when there are others.
bool Raster::strokeStraight(std::span<const PointF> points, int width, Path path, std::uint32_t color)
{
    if (path == Path::Curve)
        return false;
    // All segments are tested before one is filled, so nothing has been drawn when the answer is
    // false.
    for (std::size_t i = 0; i + 1 < points.size(); ++i)
        if (!isStraight(points[i], points[i + 1]))
            return false;
    for (std::size_t i = 0; i + 1 < points.size(); ++i) {
        const RECT box = straightBox(points, i, width, path);
        fillBox(box.left, box.top, box.right, box.bottom, {color});
    }
    return true;
}

// Adds to the mask and leaves the pixels alone until putMask() or flipMask().
void Raster::strokeSolid(std::span<const PointF> points, int width, Path path)
{
    if (path == Path::Curve) {
        m_coverage.polyline(points, width);
        return;
    }
    // The way back covers the same.
    const std::size_t end = path == Path::Closed && points.size() == 3 ? 1 : points.size() - 1;
    for (std::size_t i = 0; i < end; ++i) {
        PointF from = points[i], to = points[i + 1];
        if (isStraight(from, to)) {
            const RECT box = straightBox(points, i, width, path);
            m_coverage.box(box.left, box.top, box.right, box.bottom);
            continue;
        }
        // The slanted counterpart of the last point that hairlines leave out: the line ends one
        // pixel earlier along its longer direction. From (0, 0) to (10, 5) it keeps 9 / 10 and
        // ends at (9, 4.5). One of a single pixel or less shrinks to its start.
        if (width == 1 && path == Path::Open && i + 2 == points.size()) {
            const double longer = std::max(std::abs(to.x - from.x), std::abs(to.y - from.y));
            const double kept = longer > 1 ? (longer - 1) / longer : 0;
            to = {from.x + (to.x - from.x) * kept, from.y + (to.y - from.y) * kept};
        }
        m_coverage.line(from, to, width);
    }
}

void Raster::strokeDashed(std::span<const PointF> points)
{
    // Dashes are as wide as a hairline, and their lengths are measured in the thinnest width, so
    // that the pattern grows with the density.
    const int width = hairline();
    std::vector<double> dashes;
    for (const int length : DashesOf(state.pen->style))
        dashes.push_back(length * thinnest());
    const double cycle = std::accumulate(dashes.begin(), dashes.end(), 0.0);
    double phase = 0; // where in the cycle the segment starts
    for (std::size_t i = 0; i + 1 < points.size(); ++i) {
        const PointF from = points[i], to = points[i + 1];
        const double length = std::hypot(to.x - from.x, to.y - from.y);
        PointF first = from, last = to;
        // What can't be seen is cut off with one pixel to spare, so a long line far beyond the
        // picture doesn't cost thousands of dashes. Segments without length are skipped, as at()
        // divides by it.
        if (length > 0 && ClipLine(m_limits, 1, first, last)) {
            const double start = std::hypot(first.x - from.x, first.y - from.y);
            const double end = std::hypot(last.x - from.x, last.y - from.y);
            const auto at = [&](double way) {
                return PointF{
                    from.x + (to.x - from.x) * way / length, from.y + (to.y - from.y) * way / length};
            };
            // Starts with the cycle that holds the first visible place. With a cycle of 24, a
            // phase of 10 and a visible start at 100 that is 4 * 24 - 10 = 86. It may be negative
            // on the first cycle, so dashes are cut at 0 below. The inner loop moves on.
            for (double way = std::floor((start + phase) / cycle) * cycle - phase; way < end;) {
                for (std::size_t k = 0; k < dashes.size(); way += dashes[k++]) {
                    const double low = std::max(way, 0.0), high = std::min(way + dashes[k], length);
                    // Lengths alternate between dash and gap: those with an odd index are gaps.
                    if (k & 1 || high <= low)
                        continue;
                    // The ends of broad slanted lines are round, and reach beyond.
                    const double inset =
                        width > 1 && !isStraight(from, to) ? std::min(width / 2.0, (high - low) / 2) : 0;
                    const PointF dash[] = {at(low + inset), at(high - inset)};
                    strokeSolid(dash, width, Path::Open);
                }
            }
        }
        // Goes on even for segments that can't be seen, so the dashes run around corners and don't
        // jump when the picture scrolls. A phase of 10 and a length of 30 in a cycle of 24 lead to
        // 16.
        phase = std::fmod(phase + length, cycle);
    }
}

void Raster::strokeSteps(std::span<const PointF> points)
{
    // Whole pixels without smoothing, since flipMask() knows no halves.
    for (std::size_t i = 0; i + 1 < points.size(); ++i)
        m_coverage.steps({ToPixel(points[i].x), ToPixel(points[i].y)},
            {ToPixel(points[i + 1].x), ToPixel(points[i + 1].y)});
}

void Raster::polyline(std::span<const POINT> points)
{
    drawLine(points);
}

void Raster::polyline(std::span<const PointF> points)
{
    drawLine(inFineParts(points));
}

// Rounds to the fine parts, which can make places equal that differ by a trace; later steps
// compare coordinates exactly. The result lies in m_fine and holds until the next call.
std::span<const PointF> Raster::inFineParts(std::span<const PointF> points)
{
    m_fine.resize(points.size());
    std::ranges::transform(points, m_fine.begin(), [](const PointF& point) {
        return PointF{double(ToFineParts(point.x)) / kFineParts, double(ToFineParts(point.y)) / kFineParts};
    });
    return m_fine;
}

template <class Point>
void Raster::drawLine(std::span<const Point> points)
{
    // prepare() is asked last, as it may have to build the clip.
    if (points.size() < 2 || !hasPen() || !prepare())
        return;
    toDevice(points, false);
    // A line that comes back to its start gets a proper corner there, and no pixel is left out at
    // its end.
    drawOutline(m_points, m_points.front() == m_points.back() ? Path::Closed : Path::Open);
    if (inverts())
        flipMask();
}

// Shapes

void Raster::fillShape(std::span<const PointF> points, std::span<const int> counts)
{
    if (!hasBrush())
        return;
    const bool winding = state.fillMode == WINDING;
    // Goes into the mask, where the outline joins it before both are flipped.
    if (inverts()) {
        m_polygon.fill(points, counts, winding, m_limits,
            [&](int y, int left, int right) { m_coverage.box(left, y, right, y + 1); });
        return;
    }
    const Ink ink = brushInk();
    RECT touched{m_limits.right, m_limits.bottom, m_limits.left, m_limits.top};
    // The rows come already cut to the limits, so they can be filled without another check.
    m_polygon.fill(points, counts, winding, m_limits, [&](int y, int left, int right) {
        fillSpan(y, left, right, ink);
        touched = {
            std::min(touched.left, left), std::min(touched.top, y), std::max(touched.right, right), y + 1};
    });
    m_surface->touch(touched);
}

// The order matters: the outline lies over the edge of the area. prepare() must have been called.
void Raster::drawShape(std::span<const PointF> points, Path path)
{
    fillShape(points);
    drawOutline(points, path);
    if (inverts())
        flipMask();
}

void Raster::polygon(std::span<const POINT> points)
{
    if (points.size() < 3 || !prepare())
        return;
    const Scale scale = state.mapping.scale();
    toDevice(points, true);
    // Nothing was rounded at this scale, so the outline's points serve for the area too.
    if (scale.x == 1 && scale.y == 1) {
        drawShape(m_points, Path::Closed);
        return;
    }
    // Unlike lines, fills keep their exact corners: neighbours that share an edge must agree about it.
    m_outline.clear();
    for (const POINT& point : points)
        m_outline.push_back({scale.toX(point.x), scale.toY(point.y)});
    fillShape(m_outline);
    // The outline uses the points that toDevice() has rounded and moved, not those of the area.
    drawOutline(m_points, Path::Closed);
    if (inverts())
        flipMask();
}

void Raster::polyPolygon(std::span<const PointF> points, std::span<const int> counts)
{
    // The counts must add up to the number of points, as they are cut off one after the other
    // below.
    if (points.size() < 3 || !prepare())
        return;
    const Scale scale = state.mapping.scale();
    points = inFineParts(points);
    m_outline.clear();
    for (const PointF& point : points)
        m_outline.push_back({scale.toX(point.x), scale.toY(point.y)});
    // All rings are filled together, so that one can be a hole in another. The outlines follow
    // ring by ring.
    fillShape(m_outline, counts);
    for (const int count : counts) {
        if (!hasPen())
            break;
        // Writes m_points anew for each ring; the rings in their own coordinates stay in m_fine.
        toDevice(points.first(std::size_t(count)), true);
        drawOutline(m_points, Path::Closed);
        points = points.subspan(std::size_t(count));
    }
    if (inverts())
        flipMask();
}

void Raster::rectangle(const RECT& box)
{
    if (!prepare())
        return;
    // As in GDI a rectangle without a pen is one unit smaller at the right and at the bottom: from
    // 0 to 10 it covers 0 to 8 instead of 0 to 9.
    const int less = hasPen() ? 0 : 1;
    const RECT r =
        SeenPixels(state.mapping.scale(), {box.left, box.top, box.right - less, box.bottom - less});
    if (r.left >= r.right || r.top >= r.bottom)
        return;
    if (hasBrush()) {
        if (inverts())
            m_coverage.box(r.left, r.top, r.right, r.bottom);
        else
            fillBox(r.left, r.top, r.right, r.bottom, brushInk());
    }
    if (isOutlineFilled())
        return;
    // The outline runs within the box, through its outermost host pixels. At density 1 a right
    // side of 10 puts the line at 9. At density 2, with a pen 2 pixels wide, a right side of 20
    // gives 20 - 2 + 1 = 19, which covers 18 and 19.
    const double left = r.left + middle(), top = r.top + middle();
    const double right = r.right - density() + middle(), bottom = r.bottom - density() + middle();
    const PointF corners[] = {{left, top}, {right, top}, {right, bottom}, {left, bottom}, {left, top}};
    drawOutline(corners, Path::Closed);
    if (inverts())
        flipMask();
}

void Raster::roundRect(const RECT& box, SIZE corner)
{
    if (!prepare())
        return;
    const Scale scale = state.mapping.scale();
    const RECT r = SeenPixels(scale, box);
    if (r.left >= r.right || r.top >= r.bottom)
        return;
    m_outline.clear();
    // The corner is given as the whole width and height of its ellipse, and radii are half of
    // that.
    AppendRoundRect(OvalIn({}, r), corner.cx * scale.x / 2, corner.cy * scale.y / 2, m_outline);
    drawShape(m_outline, Path::Curve);
}

void Raster::ellipse(const RECT& box)
{
    if (!prepare())
        return;
    const Oval oval = OvalIn(state.mapping.scale(), box);
    if (drawMark(oval))
        return;
    m_outline.clear();
    AppendCurve(oval, 0, kWholeTurn, m_outline);
    drawShape(m_outline, Path::Curve);
}

/// Puts a small ellipse from store; false when it must be drawn.
bool Raster::drawMark(const Oval& oval)
{
    const bool isPlain = state.brush->kind == Brush::Kind::Solid || !hasBrush();
    if (inverts() || !isPlain || IsDashed(*state.pen))
        return false;
    // The whole part of the place is taken out, so that a stored mark serves wherever the rest is
    // the same: a middle at 12.5 asks for one at 0.5 and puts it 12 further.
    const double x = std::floor(oval.middle.x), y = std::floor(oval.middle.y);
    const RoundMark* mark = RoundMark::of(
        {{oval.middle.x - x, oval.middle.y - y}, oval.radiusX, oval.radiusY}, hasPen() ? penWidth() : 0);
    if (!mark)
        return false;
    const auto put = [&](const GlyphMask& mask, COLORREF color) {
        putGlyph(mask, ToPixel(x) + mask.left, ToPixel(y) + mask.top, toPixel(color));
    };
    // The area comes first, so that the outline covers its edge.
    if (hasBrush())
        put(mark->area, state.brush->color);
    if (hasPen())
        put(mark->outline, state.pen->color);
    return true;
}

void Raster::arc(const RECT& box, POINT start, POINT end)
{
    // An arc has no area, so without a pen there is nothing to do.
    if (!hasPen() || !prepare())
        return;
    const auto [from, sweep] = SweepOf(box, start, end);
    m_outline.clear();
    AppendCurve(OvalIn(state.mapping.scale(), box), from, sweep, m_outline);
    drawOutline(m_outline, Path::Curve);
    if (inverts())
        flipMask();
}

void Raster::pie(const RECT& box, POINT start, POINT end)
{
    if (!prepare())
        return;
    const auto [from, sweep] = SweepOf(box, start, end);
    const Oval oval = OvalIn(state.mapping.scale(), box);
    m_outline.clear();
    // A full turn has no straight sides. Otherwise the outline starts and ends in the middle,
    // which draws both sides and closes the area.
    const bool isWhole = sweep == kWholeTurn;
    if (!isWhole)
        m_outline.push_back(oval.middle);
    AppendCurve(oval, from, sweep, m_outline);
    if (!isWhole)
        m_outline.push_back(oval.middle);
    drawShape(m_outline, Path::Curve);
}

void Raster::pixel(POINT at, COLORREF color)
{
    if (!prepare())
        return;
    const Scale scale = state.mapping.scale();
    const int x = ToPixel(scale.toX(at.x)), y = ToPixel(scale.toY(at.y));
    // A pixel of the program is a small square at higher densities; fillBox() cuts it to the clip.
    const int size = HairlineOf(density());
    fillBox(x, y, x + size, y + size, {toPixel(color)});
}

// Shapes in many places

/// No patterns, and nothing that depends on what lies below.
bool Raster::hasPlainInks() const
{
    return !inverts() && !IsDashed(*state.pen) && (!hasBrush() || state.brush->kind == Brush::Kind::Solid);
}

/// Shapes on black, on a surface that reaches so far around their place.
std::shared_ptr<Surface> Raster::tileOf(
    int reach, POINT at, const DrawAt& draw, COLORREF pen, COLORREF brush) const
{
    const auto tile = std::make_shared<Raster>(
        std::make_shared<Surface>(2 * reach, 2 * reach, Surface::Kind::Picture, density()));
    // Puts the place into the middle of the tile. With a reach of 16, the place (100, 50) gets the
    // origin (84, 34) and so lies at (16, 16) of 32 x 32.
    tile->state.mapping.windowOrg = {at.x - reach, at.y - reach};
    tile->state.fillMode = state.fillMode;
    tile->m_thinnest = m_thinnest;
    tile->state.pen = std::make_shared<Pen>(state.pen->style, state.pen->width, pen);
    // A missing brush stays missing, so that the tile shows the same parts as the real drawing.
    tile->state.brush = hasBrush() ? Brush::solid(brush) : state.brush;
    // The drawing function may look the device up by its handle, so it is known for as long as
    // that runs. Afterwards the surface alone is kept.
    Register(tile);
    draw(*tile, at);
    Remove<Device>(tile->handle());
    return tile->surface();
}

/// What the shapes cover, found by drawing them in white. Nothing for those that reach further.
std::optional<Stamp> Raster::stampOf(int reach, POINT at, const DrawAt& draw) const
{
    constexpr COLORREF kWhite = RGB(255, 255, 255);
    const std::shared_ptr<Surface> tile = tileOf(reach, at, draw, kWhite, kWhite);
    Surface& drawn = *tile;
    const RECT touched = drawn.takeDirty();
    // What touches the border may have been cut off by it. The caller can try again with a larger
    // reach.
    if (touched.left <= 0 || touched.top <= 0 || touched.right >= drawn.width() ||
        touched.bottom >= drawn.height())
        return std::nullopt;
    const RECT area = litPart(drawn, touched);
    if (area.left >= area.right)
        return std::nullopt;
    const int middle = drawn.width() / 2;
    // Counted from the middle of the tile, which is the place of the shape.
    Stamp stamp({area.left - middle, area.top - middle, area.right - middle, area.bottom - middle});
    for (int y = area.top; y < area.bottom; ++y)
        for (int x = area.left; x < area.right; ++x) {
            // Mixing with black has rounded down.
            const std::uint32_t light = drawn.row(y)[x] & 255;
            // In white on black the brightness is the coverage, so one channel will do. Coverage
            // 64 was mixed to 255 * 64 >> 8 = 63 and gets its 1 back; from 128 on mix() has added
            // 1 itself, and the value is right.
            stamp.set(x - area.left, y - area.top, std::uint8_t(light + (light > 0 && light < 128)));
        }
    return stamp;
}

/// False when the shapes must be drawn.
bool Raster::putCopies(int reach, std::span<const POINT> places, const DrawAt& draw)
{
    const std::optional<Stamp> stamp = stampOf(reach, places.front(), draw);
    if (!stamp)
        return false;
    // True though nothing was drawn: nothing can be seen, so drawing the shapes one by one would
    // be wasted.
    if (!prepare())
        return true;
    const Scale scale = state.mapping.scale();
    const POINT origin{ToPixel(scale.dx), ToPixel(scale.dy)};
    const int unit = int(density());
    const COLORREF pen = state.pen->color, brush = state.brush->color;
    // In one colour all copies go into a single mask, which needs no second tile and respects the
    // clip in putMask().
    if (!hasPen() || !hasBrush() || pen == brush) {
        m_coverage.stamp(*stamp, places, origin, unit);
        putMask(toPixel(hasPen() ? pen : brush));
        return true;
    }
    if (!hasPlainPixels())
        return false;
    // The second tile has the real colours; the stamp from the first tells how much each pixel is
    // covered.
    const ColorStamp colored(*stamp, *tileOf(reach, places.front(), draw, pen, brush));
    m_surface->touch(colored.putOn(*m_surface, m_limits, places, origin, unit));
    return true;
}

void Raster::repeat(std::span<const POINT> places, const DrawAt& draw)
{
    constexpr std::size_t kMany = 32;
    const Scale scale = state.mapping.scale();
    // Copies match when one unit is a whole number of pixels: each place then falls alike on the
    // grid. At other scales the shapes would differ from place to place.
    const bool isExact = scale.x == density() && scale.y == density() && isWhole(density());
    if (places.size() >= kMany && isExact && hasPlainInks())
        // Most are small, which a small surface shows sooner.
        for (const int reach : {16, 64})
            if (putCopies(reach, places, draw))
                return;
    Device::repeat(places, draw);
}

bool Raster::pilesLines(double length) const
{
    // So many times they cover the pixels
    constexpr double kOften = 5;
    // Length times width estimates the painted pixels. On a surface of 1000 x 1000 a line of width
    // 1 must be longer than 5 million pixels before piling is worth it.
    const double area = double(m_surface->width()) * m_surface->height();
    return !inverts() && length * std::abs(state.mapping.scale().x) * penWidth() > kOften * area;
}

void Raster::pile(std::size_t count, const DrawNumber& draw)
{
    if (!prepare() || !hasPlainPixels())
        return Device::pile(count, draw);
    // From here on m_coverage has a front, which changes how drawOutline() and putMask() work. It
    // needs the limits that prepare() has just set.
    FrontPixels front(m_coverage, m_limits);
    // Counts backwards: what would be drawn last lies on top and comes first, so later pieces add
    // just what still shows.
    while (count > 0)
        draw(--count);
    front.putOn(*m_surface);
}

// Text

void Raster::text(POINT at, int align, std::string_view text)
{
    const Font& font = *state.font;
    const Typeface* face = font.typeface();
    if (!face || !font.request.height || text.empty() || !prepare())
        return;
    face->layOut(Decode(text, font.request.charset), m_line);
    const TextPlace place(font, m_line.width, at, align, state.mapping.scale());

    // Comes before the letters, which would be covered otherwise. The strip reaches from the
    // ascent above the base line over the whole cell.
    if (state.backMode == OPAQUE)
        fillStrip(place, -face->ascent(), face->cell(), toPixel(state.backColor));
    const std::uint32_t color = toPixel(state.textColor);
    const GlyphMatrix& matrix = place.matrix();
    constexpr double kLargest = 300; // pixels of the em; larger letters are seldom drawn twice
    // The longer of both directions decides, as text may be stretched. Larger letters are drawn
    // directly instead of being kept as masks.
    if (std::max(std::hypot(matrix.xx, matrix.yx), std::hypot(matrix.xy, matrix.yy)) * kMasterSize >
        kLargest) {
        drawLargeLetters(place, color);
    } else {
        drawLetters(GlyphMasks::of(*face, matrix), place, color);
    }
    if (font.request.underline)
        // Small letters keep a gap above the line.
        fillStrip(place, std::max(face->underlineTop(), 1 / std::hypot(matrix.xy, matrix.yy)),
            face->barHeight(), color);
    if (font.request.strikeOut)
        fillStrip(place, face->strikeOutTop(), face->barHeight(), color);
}

void Raster::drawLetters(GlyphMasks& masks, const TextPlace& place, std::uint32_t color)
{
    for (const Typeface::Placed& placed : m_line.glyphs) {
        const PointF origin = place.toDevice(placed.x, placed.y);
        // The base line falls on whole pixels, letters along it on quarters.
        const int x = ToPixel(place.isUpright() ? std::floor(origin.x + 0.5) * 4 : origin.x * 4);
        const int y = ToPixel(place.isLevel() ? std::floor(origin.y + 0.5) * 4 : origin.y * 4);
        // Places are counted in quarters of a pixel: the lowest two bits choose the mask, the rest
        // is the pixel. 10.3 becomes 41, which is pixel 10 and mask 1. This holds left of 0 too:
        // -3 is pixel -1 and mask 1.
        const GlyphMask& mask = masks.mask(*placed.glyph, x & 3, y & 3);
        putGlyph(mask, (x >> 2) + mask.left, (y >> 2) + mask.top, color);
    }
}

void Raster::drawLargeLetters(const TextPlace& place, std::uint32_t color)
{
    // Each pixel has 4 x 4 parts. QPainter would fill shapes of this size with threads of its own, which
    // forked processes don't have.
    constexpr int kParts = 4;
    const RECT fine = {
        m_limits.left * kParts, m_limits.top * kParts, m_limits.right * kParts, m_limits.bottom * kParts};
    // Counts the covered parts of each pixel for the whole line of text. Letters that overlap add
    // up in one count, so their common edge isn't mixed twice.
    std::vector<std::uint16_t> parts(std::size_t(m_limits.width()) * std::size_t(m_limits.height()));
    const GlyphMatrix& m = place.matrix();
    const GlyphMatrix toParts{m.xx * kParts, m.xy * kParts, m.yx * kParts, m.yy * kParts};
    for (const Typeface::Placed& placed : m_line.glyphs) {
        const PointF origin = place.toDevice(placed.x, placed.y);
        // The outline moves by half a part, because the polygon takes whole numbers for the
        // middles of parts.
        const std::vector<PointF> outline = InStraightLines(
            placed.glyph->outline, toParts, {origin.x * kParts - 0.5, origin.y * kParts - 0.5});
        m_polygon.fill(outline, true, fine, [&](int y, int left, int right) {
            std::uint16_t* const row =
                parts.data() + std::size_t(y / kParts - m_limits.top) * std::size_t(m_limits.width());
            for (int x = left; x < right; ++x)
                ++row[x / kParts - m_limits.left];
        });
    }
    std::vector<std::uint8_t> coverage(std::size_t(m_limits.width()));
    for (int y = m_limits.top; y < m_limits.bottom; ++y) {
        const auto* row = parts.data() + std::size_t(y - m_limits.top) * coverage.size();
        // 8 of 16 parts give 127. Overlapping letters can count more than 16 and are held at 255.
        std::transform(row, row + coverage.size(), coverage.begin(),
            [](int count) { return std::uint8_t(std::min(count * 255 / (kParts * kParts), 255)); });
        blendRow(y, m_limits.left, coverage, color);
    }
    m_surface->touch(m_limits);
}

/// Fills a strip along the whole text, at least one pixel high.
void Raster::fillStrip(const TextPlace& place, double top, double height, std::uint32_t color)
{
    const PointF a = place.toDevice(0, top), b = place.toDevice(m_line.width, top + height);
    if (place.isLevel() || place.isUpright()) {
        // A strip that rounds to no height gets one pixel across the text, so that thin underlines
        // don't vanish: from 20 to 20 it becomes 20 to 21.
        RECT box = Ordered(ToPixel(a.x), ToPixel(a.y), ToPixel(b.x), ToPixel(b.y));
        (place.isLevel() ? box.bottom : box.right) += box.height() == 0 || box.width() == 0;
        fillBox(box.left, box.top, box.right, box.bottom, {color});
        return;
    }
    const PointF corners[] = {a, place.toDevice(m_line.width, top), b, place.toDevice(0, top + height)};
    // A thin slanted strip would show steps. It is drawn as a smooth line instead, between the
    // middles of its two short sides.
    if (std::hypot(corners[3].x - a.x, corners[3].y - a.y) < 4) {
        const auto middle = [](PointF p, PointF q) { return PointF{(p.x + q.x) / 2, (p.y + q.y) / 2}; };
        m_coverage.capsule(middle(a, corners[3]), middle(corners[1], b), 0.5);
        putMask(color);
        return;
    }
    m_polygon.fill(corners, false, m_limits,
        [&](int y, int left, int right) { fillBox(left, y, right, y + 1, {color}); });
}

void Raster::putGlyph(const GlyphMask& mask, int left, int top, std::uint32_t color)
{
    // Cuts the mask to the limits, counted in its own columns: one that starts 3 pixels left of
    // them begins with column 3. blendRow() relies on it.
    const int first = std::max(m_limits.left - left, 0), last = std::min(m_limits.right - left, mask.width);
    const int start = std::max(m_limits.top - top, 0), end = std::min(m_limits.bottom - top, mask.height);
    if (first >= last || start >= end)
        return;
    for (int y = start; y < end; ++y)
        blendRow(top + y, left + first,
            std::span(mask.values).subspan(std::size_t(y * mask.width + first), std::size_t(last - first)),
            color);
    touch(left + first, top + start, left + last, top + end);
}

// Pictures

bool Raster::image(const RECT& to, const Pixels& image, const RECT& from, double opacity)
{
    // False means that the clip leaves nothing to see. Later returns answer true even when no
    // pixel is copied.
    if (!prepare())
        return false;
    const RECT target = ToPixels(state.mapping.scale(), to);
    RECT visible;
    // Must come before the divisions below: a target that meets the limits has a width and a
    // height. Sources without size, or turned around, are left out.
    if (!IntersectRect(&visible, target, m_limits) || from.width() <= 0 || from.height() <= 0)
        return true;
    const bool isPlain = target.width() == from.width() && target.height() == from.height();
    const double perX = double(from.width()) / target.width(), perY = double(from.height()) / target.height();
    // Only what lies inside the source is copied, whatever was asked.
    RECT inside;
    if (!IntersectRect(&inside, from, {0, 0, image.width, image.height}))
        return true;
    // Maps edges of the source to the target, so that a cut source keeps its scale. If 10 columns
    // go to 20 pixels and the image has just 6, these fill the first 12.
    const auto toX = [&](int x) { return target.left + ToPixel((double(x) - from.left) / perX); };
    const auto toY = [&](int y) { return target.top + ToPixel((double(y) - from.top) / perY); };
    const RECT part{toX(inside.left), toY(inside.top), toX(inside.right), toY(inside.bottom)};
    Pixels pixels = image.part(inside);
    // A picture copied onto itself would read pixels that it has already overwritten.
    if (image.first == m_surface->pixels().first)
        pixels = pixels.copy(); // rows may lie over each other
    if (!isPlain)
        pixels = Scaled(pixels, {part.width(), part.height()});
    // The cut part may lie outside the limits even when the whole target didn't, and scaling may
    // give no pixels.
    if (!pixels.first || !IntersectRect(&visible, part, m_limits))
        return true;
    // One coverage for the whole picture: an opacity of 0.5 gives 128.
    const std::vector<std::uint8_t> coverage(std::size_t(visible.width()), std::uint8_t(opacity * 255 + 0.5));
    for (int y = visible.top; y < visible.bottom; ++y) {
        const std::uint32_t* row = pixels.row(y - part.top);
        // Windows copy their whole picture at each paint.
        if (opacity == 1 && m_clipMask.empty()) {
            std::copy(row + (visible.left - part.left), row + (visible.right - part.left),
                m_surface->row(y) + visible.left);
            // Copied pixels are new, so no old inversion may show through.
            if (std::uint8_t* const inversion = m_surface->inversionRow(y))
                std::fill(inversion + visible.left, inversion + visible.right, std::uint8_t(0));
            continue;
        }
        // Each pixel has its own colour, so blendRow() gets them one by one; it also sees to the
        // clip mask and the inversions.
        for (int x = visible.left; x < visible.right; ++x)
            blendRow(y, x, std::span(coverage).first(1), row[x - part.left]);
    }
    touch(visible.left, visible.top, visible.right, visible.bottom);
    return true;
}

} // namespace dvp
