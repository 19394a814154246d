/*
 * Turns faces of surfaces and bodies into filled polygons, lines or pixels in the colors that the
 * plotting method asks for, and registers their hot spots. A caller selects a pen, gets corners
 * from cornerAt or outlineOf and a color from colorOf, and then fills or draws. Filling a single
 * area, drawLine and drawPixel also note in the caller's Silhouette what they cover. Pens and
 * brushes come from a cache of the canvas, which has to be emptied now and then when cells bring
 * many colors.
 */
#include "kinds/graph3d/FacePaint.h"

#include "dvmethods.h"
#include "entity/Contrast.h"
#include "entity/SubsetShades.h"

#include <algorithm>

namespace {

constexpr COLORREF BLACK = RGB(0, 0, 0);
constexpr COLORREF GRAY = RGB(128, 128, 128);
constexpr int BRIGHTEST = SHADES - 1;
/// What the back of a surface gets, too
constexpr int AMBIENT = 1;

/// From the color toward white
int whitened(int channel, int shade)
{
    // Shade 0 gives the channel itself and the brightest gives 255. Channel 100 at shade 15
    // becomes 100 + 15 * 155 / 31 = 175.
    return channel + shade * (255 - channel) / BRIGHTEST;
}

/// From a dark tone of the color to a light one. A color that is as bright as can be stays the lightest.
int toned(int channel, int shade, bool isBright)
{
    const int dark = ToInt(0.6 * channel);
    const int light = isBright ? channel : ToInt(1.3333 * channel);
    const int middle = ToInt(0.75 * channel);
    if (middle == 0)
        return 0;
    // Channel 100 runs from 60 to about 133 - 75 + 60 = 118. Channel 254 would get to about 300,
    // hence the clamp.
    return std::clamp(ToInt(static_cast<double>(light - middle) / BRIGHTEST * shade + dark), 0, 255);
}

bool showsEdges(const SGraph3D& chart)
{
    constexpr double LEAST = 5;
    // With 100 points, cells count as tiny at a side length below 500.
    const bool areCellsTiny = chart.polyMode() == PolyMode::Surface &&
                              chart.view.sideLength() < LEAST * std::max(chart.nPoints, chart.nSubsets);
    switch (chart.ActivePlottingMethod) {
    case DVGPM_SURFACESHADING:
        return chart.nShadingEdgesShown != 0;
    case DVGPM_SURFACECONTOUR:
        // Nothing would be left of the colors between the edges, however they are turned.
        return !chart.nContourEdgesHidden && !areCellsTiny;
    default:
        return true;
    }
}

/// Of wire frames, which have no sample in a legend: it is enough that they are seen themselves.
COLORREF wireColor(const SGraph3D& chart)
{
    if (chart.nActiveViewingStyle != 0)
        return contrastToGround(chart);
    if (chart.dw3DColorA != -1)
        return chart.dw3DColorA;
    // Without a chosen color, that of the first subset serves as long as it stands out enough from
    // the ground.
    const COLORREF color = chart.dwaSubsetColors.GetAtSafe(0);
    return leastContrast(color, chart.GroundOfData()) >= VISIBLE ? color : lineColorOf(chart, 0);
}

} // namespace

std::vector<POINT> wholeUnits(const std::vector<PointF>& line)
{
    std::vector<POINT> whole(line.size());
    std::ranges::transform(line, whole.begin(), [](const PointF& place) {
        return PicturePoint{place.x, place.y}.whole();
    });
    return whole;
}

// The value of m_isSmooth depends on m_hasEdges, which must therefore stay declared before it in
// the class. There is no smoothing where edges are shown or while the view turns.
FacePaint::FacePaint(const SGraph3D& chart, Canvas& canvas, HDC dc, Silhouette& covered)
    : m_chart(chart),
      m_canvas(canvas),
      m_dc(dc),
      m_covered(covered),
      m_levels(chart),
      m_lineColor(wireColor(chart)),
      m_hasEdges(showsEdges(chart)),
      m_isSmooth(chart.ActivePlottingMethod == DVGPM_SURFACESHADING && !m_hasEdges && !chart.isTurning())
{}

bool FacePaint::drawsLines() const
{
    const int method = m_chart.ActivePlottingMethod;
    // Relies on the order of the method constants: those up to the wire frame draw lines. A sketch
    // does so too, except with pixels.
    return method <= DVGPM_WIREFRAME || (m_chart.isSketched() && method != DVGPM_PIXELS);
}

COLORREF FacePaint::surfaceColor() const
{
    if (m_chart.nActiveViewingStyle != 0)
        return m_chart.dwaMonoSubsetColors.GetAtSafe(0);
    return m_chart.dw3DColorB == -1 ? m_chart.dwaSubsetColors.GetAtSafe(0) : m_chart.dw3DColorB;
}

void FacePaint::selectLinePen()
{
    m_canvas.gdi.SelectCachedPen(m_dc, LinePen::solid(), m_lineColor);
}

void FacePaint::selectEdgePen()
{
    const int method = m_chart.ActivePlottingMethod;
    const bool isPlain = method != DVGPM_SURFACECONTOUR && method != DVGPM_SURFACESHADING;
    const COLORREF automatic = method == DVGPM_SURFACECONTOUR   ? m_chart.dwCurGraphForeColor
                               : method == DVGPM_SURFACESHADING ? BLACK
                                                                : m_chart.dwaSubsetColors.GetAtSafe(1);
    // In a monochrome style the plain methods get black edges even if an outline color is set.
    // Otherwise the set color wins, and -1 stands for the automatic one.
    const COLORREF color = isPlain && m_chart.nActiveViewingStyle != 0 ? BLACK
                           : m_chart.nOutlineColor == -1               ? automatic
                                                                       : m_chart.nOutlineColor;
    // Polygons are outlined with whatever pen is selected, so hiding the edges takes an empty pen.
    m_canvas.gdi.SelectCachedPen(m_dc, hasEdges() ? LinePen::solid() : LinePen::none(), color);
}

/// Surfaces would look shaky on whole units, the straight edges of bodies blurred between them.
PointF FacePaint::cornerAt(const Place& place) const
{
    const PicturePoint exact = m_chart.view(place);
    if (m_chart.polyMode() == PolyMode::Surface)
        return exact.fine();
    const POINT whole = exact.whole();
    return {static_cast<double>(whole.x), static_cast<double>(whole.y)};
}

std::vector<PointF> FacePaint::outlineOf(const ContourArea& area) const
{
    std::vector<PointF> points(area.size());
    std::ranges::transform(
        area, points.begin(), [&](const ContourCorner& corner) { return cornerAt(corner.place); });
    return points;
}

// Only shading changes the color. The shades are worked out once and kept until another color is
// asked for, so faces of one color in a row share them.
COLORREF FacePaint::colorOf(COLORREF own, const std::optional<Place>& front)
{
    if (m_chart.ActivePlottingMethod != DVGPM_SURFACESHADING)
        return own;
    if (!m_shades || m_shades->own != own)
        m_shades = shadesOf(own);
    // Without a front there is no light, which leaves shade 1, the ambient part. Light 1 gives 31
    // + 1 = 32 and is held at 31, the last index.
    const double light = front ? m_chart.view.lightOn(*front) : 0;
    const int shade = std::min(ToInt(light * BRIGHTEST + AMBIENT), BRIGHTEST);
    return m_shades->colors[static_cast<std::size_t>(shade)];
}

FacePaint::Shades FacePaint::shadesOf(COLORREF own) const
{
    const COLORREF color = m_chart.nActiveViewingStyle != 0 && m_chart.dwaCellColors.IsEmpty() ? GRAY : own;
    const int channels[] = {GetRValue(color), GetGValue(color), GetBValue(color)};
    const bool isBright = std::ranges::max(channels) == 255;
    // Keeps the color that was asked for even if gray replaces it: colorOf compares with it, and
    // would otherwise work out the shades again for each face.
    Shades shades{own, {}};
    for (int shade = 0; shade <= BRIGHTEST; ++shade) {
        const auto channel = [&](int value) {
            return m_chart.nShadingStyle == 0 ? whitened(value, shade) : toned(value, shade, isBright);
        };
        shades.colors[static_cast<std::size_t>(shade)] =
            RGB(channel(channels[0]), channel(channels[1]), channel(channels[2]));
    }
    return shades;
}

// Must run before the brush for the new color is selected, as it may empty the cache. It counts
// changes and not different colors, so two colors in turn reach the limit as well.
void FacePaint::makeRoomFor(COLORREF color)
{
    constexpr int MOST = 150;
    if (m_chart.dwaCellColors.IsEmpty() || color == m_ownColor)
        return;
    m_ownColor = color;
    if (++m_colorChanges < MOST)
        return;
    m_colorChanges = 0;
    m_canvas.gdi.FreeGdiCache();
    // The selected pen came from the cache that was just emptied.
    selectEdgePen();
}

void FacePaint::fill(const std::vector<PointF>& outlines, const std::vector<int>& counts, COLORREF color)
{
    m_canvas.gdi.SelectCachedBrush(m_dc, color);
    PolyPolygon(m_dc, outlines, counts);
}

void FacePaint::fill(const ContourArea& area, const std::vector<PointF>& outline, COLORREF color, bool isThin)
{
    cover(outline);
    makeRoomFor(color);
    if (m_chart.ActivePlottingMethod == DVGPM_SURFACECONTOUR)
        fillBands(area, isThin);
    else
        fillOne(outline, color, isThin);
    // For thin areas fillOne selects a pen in the fill color, so that a face that shrinks to a
    // line still shows. The next face needs the edge pen again.
    if (isThin)
        selectEdgePen();
}

void FacePaint::fillOne(const std::vector<PointF>& outline, COLORREF color, bool isThin)
{
    m_canvas.gdi.SelectCachedBrush(m_dc, color);
    if (isThin)
        m_canvas.gdi.SelectCachedPen(m_dc, LinePen::solid(), color);
    Polygon(m_dc, outline);
}

/// Each color fills what is above its level, so that nothing stays open between them. All are cut at the same
/// corners, which neighbors share, and what is below the first level stays open.
void FacePaint::fillBands(ContourArea area, bool isThin)
{
    /// So many in one cell can't be told apart.
    constexpr int MOST = 50;
    const auto fillPart = [&](const ContourArea& part, COLORREF color) {
        if (part.size() >= 3)
            fillOne(outlineOf(part), color, isThin);
    };
    for (ContourCorner& corner : area)
        corner.height = m_levels.snapped(corner.height);
    const auto [low, high] = std::ranges::minmax(area, {}, &ContourCorner::height);
    const int lowest = m_levels.bandOf(low.height);
    const int highest = m_levels.bandOf(high.height);
    // Beyond that many levels the shared corners are not added, but the bands are still painted.
    if (highest > lowest && highest - lowest <= MOST)
        area = withLevels(area, m_levels);
    if (lowest >= 0)
        fillPart(area, m_levels.color(lowest));
    // Must go upward, because each band paints over the part of the one before that lies above its
    // level. If the lowest height is below the first level, lowest is -1 and this starts at level
    // 0.
    for (int band = lowest + 1; band <= highest; ++band)
        fillPart(areaAbove(area, m_levels[band]), m_levels.color(band));
}

void FacePaint::fillAlone(const ContourArea& area, COLORREF color)
{
    const std::vector<PointF> outline = outlineOf(area);
    fill(area, outline, color);
    // Without neighbors, each edge is an outer one.
    smoothEdges(outline, color, [](std::size_t) { return true; });
}

void FacePaint::smoothEdge(const PointF& from, const PointF& to, COLORREF color)
{
    m_canvas.gdi.SelectCachedPen(m_dc, LinePen::solid(), color);
    Polyline(m_dc, std::array{from, to, from});
}

void FacePaint::drawLine(const std::vector<PointF>& line)
{
    // A single point is noted as covered, though it makes no line.
    m_covered.addLine(wholeUnits(line));
    if (line.size() > 1)
        Polyline(m_dc, line);
}

void FacePaint::drawOutline(std::vector<PointF> outline)
{
    // Closes the line at its first corner, so the outline must not be empty.
    outline.push_back(outline.front());
    drawLine(outline);
}

void FacePaint::drawPixel(const PointF& place)
{
    const POINT at = PicturePoint{place.x, place.y}.whole();
    // The right and bottom borders count as outside, so the last pixels are at width - 1 and
    // height - 1. Places outside are neither noted nor painted.
    if (!PtInRect({0, 0, m_chart.nCanvasWidth, m_chart.nCanvasHeight}, at))
        return;
    m_covered.addLine(std::array{at});
    SetPixel(m_dc, at.x, at.y, m_lineColor);
}

void FacePaint::addPointSpot(const PointF& place, int subset, int point)
{
    const int half = m_chart.markSize();
    const POINT at = PicturePoint{place.x, place.y}.whole();
    RECT spot;
    // The spot is cut to the graph area; a mark that lies wholly outside gets none.
    if (IntersectRect(&spot, {at.x - half, at.y - half, at.x + half, at.y + half}, m_chart.rcGraphArea))
        m_canvas.hsData.Add(
            {spot.left, spot.top, spot.right, spot.bottom, SpotKind::DataPoint, subset, point});
}

void FacePaint::addAreaSpot(const std::vector<PointF>& outline, int subset, int point)
{
    // A region makes the face itself react, not the rectangle around it.
    m_canvas.hsData.Add(
        regionSpot(CreatePolygonRgn(wholeUnits(outline)), SpotKind::DataPoint, subset, point));
}
