/*
 * Turns letter outlines into masks of 8-bit coverage and keeps them for the next use.
 * GlyphMasks::of() finds the store for a typeface and matrix, and mask() looks a letter up there
 * by its id and its fraction of a pixel. On a miss, fitted() moves the outline's heights to whole
 * pixels where that helps, and render() walks the result twice: once to find its box, once to add
 * its edges to an AreaSum, whose running sum gives the values.
 */
#include "platform/src/Glyphs.h"

#include <algorithm>
#include <cmath>

namespace dvp {

namespace {

/// Exact coverage of an outline: each edge adds its signed area to the cells it passes, and a running sum
/// along the row then gives how much of each pixel lies inside.
class AreaSum {
public:
    // An edge at the right end of the last row still writes to the cell behind it, hence the spare
    // cells.
    AreaSum(int width, int height)
        : m_width(width), m_height(height), m_cells(std::size_t(width) * std::size_t(height) + 2)
    {}

    // Coordinates must not be negative, because int() is used to round down; render() moves the
    // outline into its box first. Edges going down count as positive, those going up as negative,
    // and level ones enclose nothing.
    void edge(double x0, double y0, double x1, double y1)
    {
        if (y0 == y1)
            return;
        const double direction = y0 < y1 ? 1 : -1;
        if (direction < 0) {
            std::swap(x0, x1);
            std::swap(y0, y1);
        }
        const double slope = (x1 - x0) / (y1 - y0);
        double x = x0;
        for (int y = int(y0); y < m_height && y < y1; ++y) {
            const double height = std::min(double(y) + 1, y1) - std::max(double(y), y0);
            const double next = x + slope * height;
            row(y, direction * height, std::min(x, next), std::max(x, next));
            x = next;
        }
    }
    std::vector<std::uint8_t> values() const
    {
        std::vector<std::uint8_t> result(std::size_t(m_width) * std::size_t(m_height));
        // The sum runs on from row to row. Closed contours go down as much as up within each row,
        // so it is back at about zero when the next one starts. The absolute value lets contours
        // run either way round, and the limit of 1 keeps overlapping ones from counting twice.
        double sum = 0;
        for (std::size_t i = 0; i < result.size(); ++i) {
            sum += m_cells[i];
            result[i] = std::uint8_t(std::min(std::abs(sum), 1.0) * 255 + 0.5);
        }
        return result;
    }

private:
    // Spreads the signed height of an edge within one row over the cells from left to right; the
    // shares add up to the area. For area 1 from 0.5 to 2.5 the cells get 0.0625, 0.4375, 0.4375
    // and 0.0625, so the running sum is 0.0625, 0.5, 0.9375 and 1.
    void row(int y, double area, double left, double right)
    {
        float* cells = m_cells.data() + std::size_t(y) * std::size_t(m_width);
        const int first = int(left), last = int(std::ceil(right));
        if (last <= first + 1) {
            const double middle = (left + right) / 2 - first;
            cells[first] += float(area * (1 - middle));
            cells[first + 1] += float(area * middle);
            return;
        }
        // Each pixel on the way takes the share that lies right of the edge within it.
        const double perPixel = 1 / (right - left);
        const double start = 1 - (left - first), end = right - last + 1;
        const double firstArea = 0.5 * perPixel * start * start, lastArea = 0.5 * perPixel * end * end;
        cells[first] += float(area * firstArea);
        if (last == first + 2) {
            cells[first + 1] += float(area * (1 - firstArea - lastArea));
        } else {
            const double second = perPixel * (1.5 - (left - first));
            cells[first + 1] += float(area * (second - firstArea));
            for (int x = first + 2; x < last - 1; ++x)
                cells[x] += float(area * perPixel);
            const double before = second + (last - first - 3) * perPixel;
            cells[last - 1] += float(area * (1 - before - lastArea));
        }
        cells[last] += float(area * lastArea);
    }

    int m_width, m_height;
    std::vector<float> m_cells;
};

// Sideways plus downward distance, which is enough for choosing a number of steps.
double distance(PointF a, PointF b)
{
    return std::abs(b.x - a.x) + std::abs(b.y - a.y);
}

/// Calls edge(from, to) along the outline, curves in short steps.
template <class Edge>
void walk(const Outline& outline, const GlyphMatrix& m, double x0, double y0, Edge&& edge)
{
    const auto at = [&](std::size_t i) {
        const PointF p = outline[i].at;
        return PointF{m.xx * p.x + m.xy * p.y + x0, m.yx * p.x + m.yy * p.y + y0};
    };
    PointF start, here;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const PointF to = at(i);
        switch (outline[i].step) {
        case OutlinePoint::Step::Start:
            // A new start closes the contour before it; the call after the loop closes the last
            // one. The area sum relies on closed contours.
            if (i > 0)
                edge(here, start);
            start = to;
            break;
        case OutlinePoint::Step::Line:
            edge(here, to);
            break;
        case OutlinePoint::Step::Curve: {
            // A curve uses three points of the outline, two controls and the end, so the index
            // skips two more below.
            const PointF from = here, control = at(i + 1), end = at(i + 2);
            const double span = distance(from, to) + distance(to, control) + distance(control, end);
            // Steps grow with the root of the length: a span of 16 pixels gives 7, one of 100
            // gives 16. The last step has t = 1 and lands exactly on the end, so no gap opens.
            const int steps = std::clamp(int(std::sqrt(span) * 1.5) + 1, 2, 64);
            PointF before = from;
            for (int k = 1; k <= steps; ++k) {
                const double t = double(k) / steps, u = 1 - t;
                const auto between = [=](double PointF::*c) {
                    return u * u * u * from.*c + 3 * u * u * t * to.*c + 3 * u * t * t * control.*c +
                           t * t * t * end.*c;
                };
                const PointF next{between(&PointF::x), between(&PointF::y)};
                edge(before, next);
                before = next;
            }
            i += 2;
            here = end;
            continue;
        }
        }
        here = to;
    }
    edge(here, start);
}

GlyphMask render(const Outline& outline, const GlyphMatrix& matrix, double x0, double y0)
{
    double left = 1e9, top = 1e9, right = -1e9, bottom = -1e9;
    // Looking at the ends of edges is enough, since in a closed contour each point is the end of
    // one.
    walk(outline, matrix, x0, y0, [&](PointF, PointF to) {
        left = std::min(left, to.x);
        right = std::max(right, to.x);
        top = std::min(top, to.y);
        bottom = std::max(bottom, to.y);
    });
    GlyphMask mask;
    if (left >= right || top >= bottom)
        return mask;
    mask.left = int(std::floor(left));
    mask.top = int(std::floor(top));
    // The extra column keeps what an edge at the right border adds within its own row. From -0.3
    // to 4.2 the mask starts at -1 and is 7 wide.
    mask.width = int(std::ceil(right)) - mask.left + 1;
    mask.height = int(std::ceil(bottom)) - mask.top;
    AreaSum sum(mask.width, mask.height);
    walk(outline, matrix, x0 - mask.left, y0 - mask.top,
        [&](PointF from, PointF to) { sum.edge(from.x, from.y, to.x, to.y); });
    mask.values = sum.values();
    return mask;
}

} // namespace

// The result stays valid until its entry is dropped, which a later call with a new size may do.
// Entries move in the vector, but the masks behind their pointers don't.
GlyphMasks& GlyphMasks::of(const Typeface& face, const GlyphMatrix& matrix)
{
    struct Entry {
        const Typeface* face;
        GlyphMatrix matrix;
        std::unique_ptr<GlyphMasks> masks;
    };
    // A picture has a handful of sizes; old ones make room.
    constexpr std::size_t kMostSizes = 64;
    static auto& known = *new std::vector<Entry>;
    const auto found =
        std::ranges::find_if(known, [&](const Entry& e) { return e.face == &face && e.matrix == matrix; });
    if (found != known.end()) {
        // Each hit moves an entry one place forward, so sizes in frequent use drift away from the
        // end, where entries are dropped. After the swap the wanted entry lies just before found.
        if (found != known.begin())
            std::iter_swap(found, found - 1);
        return *(found == known.begin() ? found : found - 1)->masks;
    }
    if (known.size() == kMostSizes)
        known.pop_back();
    known.push_back({&face, matrix, std::unique_ptr<GlyphMasks>(new GlyphMasks(face, matrix))});
    return *known.back().masks;
}

/// The outline with its level strokes where whole pixels will be, for level and upright texts of small size.
Outline GlyphMasks::fitted(const Typeface::Glyph& glyph) const
{
    constexpr double kLargest = 60.0 / kMasterSize;
    const double scale = std::hypot(m_matrix.xy, m_matrix.yy);
    const bool isTurned = m_matrix.yx != 0 && m_matrix.xx != 0;
    // A scale of 0 must not reach the fitting, which divides by it.
    if (isTurned || scale > kLargest || scale == 0)
        return glyph.outline;
    const Fitting fit(glyph.edges, m_face.heights(), scale);
    Outline outline = glyph.outline;
    // Outlines count down from the base line and the fitting counts up, hence both signs. Control
    // points move along with the rest, so curves keep joining.
    for (OutlinePoint& point : outline)
        point.at.y = -fit(-point.at.y);
    return outline;
}

const GlyphMask& GlyphMasks::mask(const Typeface::Glyph& glyph, int quartersX, int quartersY)
{
    // Quarters have to be 0 to 3, or they would run into the neighbouring bits: id 5 with 2 down
    // and 3 across gives 80 + 8 + 3 = 91.
    const auto key = std::uint32_t(glyph.id) << 4 | std::uint32_t(quartersY) << 2 | std::uint32_t(quartersX);
    const auto [entry, isNew] = m_masks.try_emplace(key);
    // Letters without ink are kept as empty masks too, so they aren't walked again. References
    // into the map stay good when others are added.
    if (isNew)
        entry->second = render(fitted(glyph), m_matrix, quartersX / 4.0, quartersY / 4.0);
    return entry->second;
}

} // namespace dvp
