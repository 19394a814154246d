/*
 * Finds the level edges of a letter and builds from them a map of heights that puts strokes and
 * ends on whole pixels. FlatEdgesOf() does the part that doesn't depend on size; a Fitting is then
 * made for each scale. Its constructor pins edges near the typeface's lines first and strokes in
 * between afterwards, each as an anchor from a master height to a pixel. place() interpolates
 * between the anchors, which add() keeps in rising order on both sides.
 */
#include "platform/src/Hinting.h"

#include <algorithm>
#include <cmath>

namespace dvp {

namespace {

// In master pixels, a thousand to the em.
constexpr double kSameHeight = 20; ///< round letters reach that much beyond flat ones
constexpr double kShortestEdge = 35;
constexpr double kThickestStroke = 230;
constexpr double kFlat = 0.15; ///< rise over run

// The sign of the run keeps the direction, which later tells tops from bottoms.
struct Piece {
    double height, run;
};

void collect(PointF from, PointF to, std::vector<Piece>& pieces)
{
    const double run = to.x - from.x;
    if (run != 0 && std::abs(to.y - from.y) <= kFlat * std::abs(run))
        pieces.push_back({-(from.y + to.y) / 2, run});
}

// Signed, so that summed round closed contours the sign tells which way they run.
double areaUnder(PointF from, PointF to)
{
    return (to.x - from.x) * (from.y + to.y) / 2;
}

/// Joins what lies at one height; pieces run one way.
void join(std::vector<Piece>& pieces, bool isTop, std::vector<FlatEdge>& edges)
{
    std::ranges::sort(pieces, {}, &Piece::height);
    for (std::size_t i = 0; i < pieces.size();) {
        double run = 0, sum = 0;
        // Measured from the lowest piece, not from the one before, so a slow climb isn't joined
        // into one edge: of 500, 515 and 530 the last starts anew. The height is weighted by
        // length: 100 at 500 and 50 at 512 give 504.
        const double lowest = pieces[i].height;
        for (; i < pieces.size() && pieces[i].height <= lowest + kSameHeight; ++i) {
            run += std::abs(pieces[i].run);
            sum += std::abs(pieces[i].run) * pieces[i].height;
        }
        if (run >= kShortestEdge)
            edges.push_back({sum / run, isTop});
    }
}

} // namespace

// Each contour has to repeat its first point at the end, as only neighbours in the list are
// joined.
std::vector<FlatEdge> FlatEdgesOf(std::span<const std::vector<PointF>> contours)
{
    std::vector<Piece> pieces;
    double area = 0;
    for (const std::vector<PointF>& contour : contours)
        for (std::size_t i = 0; i + 1 < contour.size(); ++i) {
            collect(contour[i], contour[i + 1], pieces);
            area += areaUnder(contour[i], contour[i + 1]);
        }
    // The way round tells on which side of an edge the ink lies.
    std::vector<Piece> tops, bottoms;
    // A box drawn rightwards along its top at -500 and back along the base line has area below 0
    // and a top with a positive run. Holes run the other way, so their upper border counts as the
    // bottom of the ink above it.
    for (const Piece& piece : pieces)
        ((piece.run > 0) == (area < 0) ? tops : bottoms).push_back(piece);
    std::vector<FlatEdge> edges;
    join(tops, true, edges);
    join(bottoms, false, edges);
    std::ranges::sort(edges, {}, &FlatEdge::height);
    return edges;
}

Fitting::Fitting(std::span<const FlatEdge> edges, const Heights& heights, double scale) : m_scale(scale)
{
    const auto whole = [&](double height) { return std::floor(height * scale + 0.5); };
    const double small = whole(heights.small);
    m_lines = {{{0, 0}, {heights.small, small}, {heights.capital, whole(heights.capital)},
        // Dots need a pixel, and one below them.
        {heights.ascender, std::max(whole(heights.ascender), small + 2)},
        {heights.descender, whole(heights.descender)}}};

    struct Stroke {
        double bottom, top;
    };
    std::vector<Stroke> between;
    // Edges come from the lowest up, so a bottom followed at once by a near top is a stroke, and
    // both are used up together. A lone edge counts only at a line.
    for (std::size_t i = 0; i < edges.size(); ++i) {
        const FlatEdge& edge = edges[i];
        const std::optional<double> line = lineAt(edge);
        const bool isStroke = !edge.isTop && i + 1 < edges.size() && edges[i + 1].isTop &&
                              edges[i + 1].height - edge.height <= kThickestStroke;
        if (!isStroke) {
            if (line)
                add(edge.height, *line);
            continue;
        }
        const double top = edges[++i].height;
        // Thickness is rounded by itself, so equal strokes come out equal wherever they lie; 75 at
        // a scale of 0.012 is 0.9 and gives 1.
        const double thickness = std::max(whole(top - edge.height), 1.0);
        if (line) {
            add(edge.height, *line);
            add(top, *line + thickness);
        } else if (const std::optional<double> upper = lineAt(edges[i])) {
            add(edge.height, *upper - thickness);
            add(top, *upper);
        } else {
            // Put off until all ends are anchored, because place() needs them to tell where the
            // middle is.
            between.push_back({edge.height, top});
        }
    }
    // Strokes within the letter go where its ends leave them room.
    for (const Stroke& stroke : between) {
        const double thickness = std::max(whole(stroke.top - stroke.bottom), 1.0);
        // Centres the rounded stroke on its place: from 3.1 to 4.0 with thickness 1 it goes to 3
        // and 4.
        const double bottom = std::floor((place(stroke.bottom) + place(stroke.top) - thickness) / 2 + 0.5);
        add(stroke.bottom, bottom);
        add(stroke.top, bottom + thickness);
    }
}

// The first line that fits wins: with capitals at 700 and ascenders at 715, a top at 710 goes to
// the capitals' line.
std::optional<double> Fitting::lineAt(const FlatEdge& edge) const
{
    // Letters end at the lines: ink above the upper ones' tops or below the lower ones is a stroke within.
    for (const Anchor& line : m_lines)
        if (edge.isTop == (line.from > 0) && std::abs(edge.height - line.from) <= kSameHeight)
            return line.to;
    return std::nullopt;
}

// Keeps anchors sorted by master height, which the searches need, and limits the target to those
// of its neighbours: between 5 and 6, a wish for 7 becomes 6.
void Fitting::add(double from, double to)
{
    const auto after = std::ranges::upper_bound(m_anchors, from, {}, &Anchor::from);
    // Never upside down, however small the letter.
    if (after != m_anchors.begin())
        to = std::max(to, std::prev(after)->to);
    if (after != m_anchors.end())
        to = std::min(to, after->to);
    m_anchors.insert(after, {from, to});
}

double Fitting::place(double height) const
{
    if (m_anchors.empty())
        return height * m_scale;
    const auto after = std::ranges::upper_bound(m_anchors, height, {}, &Anchor::from);
    // Beyond the outermost anchors, heights move along with the nearest one at the plain scale.
    if (after == m_anchors.begin())
        return after->to + (height - after->from) * m_scale;
    const Anchor& below = *std::prev(after);
    if (after == m_anchors.end())
        return below.to + (height - below.from) * m_scale;
    // The search makes the upper anchor strictly higher than the lower one, so this doesn't divide
    // by zero. Between 0 at 0 and 500 at 6, a height of 250 goes to 3.
    return below.to + (height - below.from) * (after->to - below.to) / (after->from - below.from);
}

double Fitting::operator()(double height) const
{
    // Back to master pixels, so that the matrix applied later brings the height to the chosen
    // pixel. The scale must not be 0.
    return place(height) / m_scale;
}

} // namespace dvp
