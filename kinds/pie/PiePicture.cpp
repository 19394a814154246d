/*
 * Finds the largest pie that leaves room for its labels, then draws it. The constructor sets
 * proportions and areas; Fit or FitBesideLegend tries letter sizes through fitWithLabels and
 * findRoom, which leave their result in m_pie and m_labels. Draw needs both, so one of the two
 * must have run before it. Drawing goes from back to front and records hot spots along the way,
 * while Outlines gives the same shapes as points for a chart without a window.
 */
#include "kinds/pie/PiePicture.h"

#include "base/Scope.h"
#include "kinds/pie/PieChart.h"
#include "kinds/pie/PieLetters.h"
#include "kinds/pie/PieTexts.h"

#include <algorithm>
#include <array>
#include <limits>
#include <numbers>

namespace {

constexpr int SHADOWS_3D = 2;
constexpr double TILT_3D = 0.5;
/// A pie below this many pixels tells nothing.
constexpr int LEAST_SIDE = 45;
/// Neither does one below this share of the picture's shorter side, however large that is.
constexpr double LEAST_SHARE = 0.15;
/// Beside a legend letters give way until the pie has this share, were its slices equal.
constexpr double SHARE_BESIDE_LEGEND = 1.0 / 3;
/// With the slices that it has, this is enough.
constexpr double LEAST_SHARE_BESIDE_LEGEND = 0.25;
/// Of the labels, while the values of a live pie change
constexpr double MOST_ON_ONE_SIDE = 2.0 / 3;
/// Still, a whole name of this height says more than half a name.
constexpr double SMALLEST_TEXT_HEIGHT = 7;
constexpr int MOST_SHADOW_LAYERS = 200;
/// Outlines deviate from the true curve by less than a tenth of a pixel.
constexpr double OUTLINE_STEP = 0.01;
/// A windowless host that reads the outlines gets fewer points.
constexpr double PUBLISHED_STEP = 0.02;

COLORREF shaded(COLORREF color, double factor)
{
    return RGB(
        ToInt(GetRValue(color) * factor), ToInt(GetGValue(color) * factor), ToInt(GetBValue(color) * factor));
}

// Takes at least 1 from each channel above 0, so that a factor near 1 still has an effect: 100 at
// 0.999 becomes 99.
COLORREF darkened(COLORREF color, double factor)
{
    const auto channel = [factor](int value) {
        const int darker = ToInt(value * factor);
        return std::max(darker < value ? darker : value - 1, 0);
    };
    return RGB(channel(GetRValue(color)), channel(GetGValue(color)), channel(GetBValue(color)));
}

// The second argument holds four margins, not a place.
RECT shrunk(RECT rect, const RECT& by)
{
    return {rect.left + by.left, rect.top + by.top, rect.right - by.right, rect.bottom - by.bottom};
}

std::vector<POINT> wholePoints(const std::vector<PointF>& points)
{
    std::vector<POINT> whole;
    for (const PointF& point : points)
        whole.push_back(PieGeometry::Point{point.x, point.y}.whole());
    return whole;
}

} // namespace

// Distances follow the shorter side of the canvas: at 1000 pixels a flat pie gets a label gap of
// about 57 and moves slices out by about 70, a 3-D pie by about 100.
PiePicture::PiePicture(const PieChart& chart, HDC dc, Canvas& canvas)
    : m_chart(chart),
      m_dc(dc),
      m_canvas(canvas),
      m_area(chart.rcGraphArea),
      m_is3D(chart.nActiveDataShadows == SHADOWS_3D)
{
    const int scale = shorterSide();
    m_pie.tilt = m_is3D ? TILT_3D : 1;
    m_pie.labelGap = ToInt(scale * (m_is3D ? 0.087 : 0.057));
    m_pie.explodeDistance = ToInt(scale * (m_is3D ? 0.1 : 0.07));
    m_pie.depth = m_is3D ? ToInt(chart.nCanvasHeight * 0.04) : 0;

    // The host finds the room that it really gets.
    if (chart.bSubsetScrolling)
        m_area.top += chart.nPointLabelHeight;
    m_labelArea = m_area;
    // This strip is taken from the label area only; m_area keeps it, and that is what DrawFootnote
    // gets.
    if (!chart.slices.folded.empty())
        m_labelArea.bottom -= chart.nPointLabelHeight * 3 / 2;
    const int aside = std::max(chart.nTextWidth * 3 / 2, 4);
    const int above = std::max(chart.nTextHeight / 4, 3);
    m_labelArea = shrunk(m_labelArea, {aside, above, aside, above});
}

bool PiePicture::Fit()
{
    // In a small window the labels stay readable as long as the pie has room.
    const double height = std::max(m_chart.nPointLabelHeight, 1);
    // Above 1 only for labels lower than 9 pixels: a height of 6 gives 1.5.
    const double readable = std::max(LEAST_TEXT_HEIGHT / height, 1.0);
    const double normal = std::min(m_chart.nTextHeight / height, 1.0);
    const double share = SMALLEST_TEXT_SHARE * (m_chart.nCanvasWidth + m_chart.nCanvasHeight) / 2;
    // With labels of 20, other texts of 16 and a canvas of 1000 x 1000, the shares are 0.56, 0.7
    // and 0.35, which makes 0.56.
    const double smallest =
        std::min(std::max(std::min(0.7 * normal, share / height), SMALLEST_TEXT_HEIGHT / height), 1.0);
    // The pie gives way first, then the texts get smaller, then names lose their ends. Only then the least
    // important labels are left out.
    constexpr double SMALLER = 0.85;
    // In that example the scales 1, 0.85, 0.72 and 0.61 are tried here, and 0.56 itself after the
    // loop.
    for (double scale = readable; scale > smallest; scale *= SMALLER)
        if (fitWithLabels({scale, 0.22}, Ends::WithoutRoom))
            return true;
    // The order matters, as each try replaces the layout before it. The last one always leaves a
    // layout, which is accepted even without all labels if the pie is large enough.
    return fitWithLabels({smallest, 0.22}, Ends::WithoutRoom) ||
           fitWithLabels({std::max(SMALLER * normal, smallest), 0.3, true}, Ends::WithoutRoom) ||
           fitWithLabels({smallest, 0.2, true}, Ends::AtLast) || !isTooSmall();
}

// The share is meant of the canvas, but leastPie counts from the label area: a quarter of a canvas
// side of 800 is half of an area side of 400.
PiePicture::LabelRoom PiePicture::roomBesideLegend(double labelHeight, double share, bool cutsNames) const
{
    // Labels are whole pixels high.
    const double scale = (labelHeight + 0.5) / std::max(m_chart.nPointLabelHeight, 1);
    const int side = std::max(std::min(m_labelArea.width(), m_labelArea.height()), 1);
    return {scale, share * shorterSide() / side, cutsNames};
}

// A trial only. It may leave its own pie and labels behind, or none if the first test fails, so a
// real fit has to follow before drawing.
bool PiePicture::HasItsShare(int labelHeight)
{
    // Twelve slices count as 8 labels on one side, which need 120 pixels at a height of 15.
    const double labels = static_cast<double>(m_chart.slices.drawn.size()) * MOST_ON_ONE_SIDE;
    return labels * labelHeight <= m_labelArea.height() &&
           findRoom(roomBesideLegend(labelHeight, SHARE_BESIDE_LEGEND, false), Ends::WithoutRoom);
}

bool PiePicture::FitBesideLegend(int labelHeight, bool isCrowded)
{
    // Crowded pies may go down to 7/9 of the usual limit, so from 9 pixels to 7.
    const double smaller = isCrowded ? SMALLEST_TEXT_HEIGHT / LEAST_TEXT_HEIGHT : 1;
    const double least = smaller * std::min(leastLetters(m_chart), labelHeight);
    for (double height = labelHeight; height >= least; height *= SMALLER_LETTERS)
        if (fitWithLabels(roomBesideLegend(height, LEAST_SHARE_BESIDE_LEGEND, false), Ends::WithoutRoom))
            return true;
    // A false result can still leave a usable pie that only lacks some labels. isTooSmall tells
    // this case apart, and Fit starts anew only when the pie itself is too small.
    return fitWithLabels(
               roomBesideLegend(labelHeight, LEAST_SHARE_BESIDE_LEGEND, true), Ends::WhenTooSmall) ||
           !isTooSmall() || Fit();
}

// The width that Overflow is asked to reckon with; without cutting there is no limit.
int PiePicture::widestLabel(const LabelRoom& room) const
{
    // With the host's room, names have no say.
    if (m_chart.nSliceLabelRoom)
        return 0;
    if (!room.cutsNames)
        return std::numeric_limits<int>::max();
    // An area of 400 x 300 and a least pie of 0.2 leave (400 - 60) / 2 = 170 on each side, less
    // the gap and two text widths.
    const int pie = ToInt(std::min(m_labelArea.width(), m_labelArea.height()) * room.leastPie);
    return std::max((m_labelArea.width() - pie) / 2 - m_pie.labelGap - 2 * m_chart.nTextWidth, 0);
}

// Judges by the labels of the latest try. Before the first one there are none, and the answer is
// false.
bool PiePicture::areLabelsTooMany(const LabelRoom& room) const
{
    const SIZE letter = SliceLabels::LetterOf(m_chart, room.scale);
    return m_labels && letter.cx > 0 &&
           m_labels->MostOnOneSide() > SliceLabels::RoomIn(m_labelArea, letter.cy);
}

bool PiePicture::findRoom(const LabelRoom& room, Ends ends)
{
    // Uses the labels of the previous try, which can spare building new ones. The same test
    // follows for the new ones.
    if (ends == Ends::WithoutRoom && areLabelsTooMany(room))
        return false;
    m_labels = std::make_unique<SliceLabels>(m_chart, m_dc, room.scale);
    if (ends == Ends::WithoutRoom && areLabelsTooMany(room))
        return false;
    const int widest = widestLabel(room);
    // The walls of a 3-D pie and the shadow lie below the ellipse that setPlace fits, so their
    // room is kept free here.
    const int roomBelow = m_pie.depth + (m_chart.nActiveDataShadows ? m_chart.nCanvasHeight / 100 : 0);
    // Hosts give several pies the same room for labels to make them equally large.
    const int beside = m_chart.nSliceLabelRoom * m_chart.nTextWidth;
    const int gap = m_pie.labelGap / 2;
    RECT place = shrunk(m_labelArea, {gap + beside, gap, gap + beside, gap + roomBelow});
    const auto& slices = m_chart.slices.drawn;
    if (std::any_of(slices.begin(), slices.end(), [](const PieSlice& slice) { return slice.isExploded; })) {
        // Half the distance by which slices move out, flattened like the pie: 50 aside means 25
        // down at a tilt of 0.5.
        const int aside = m_pie.explodeDistance / 2;
        const int down = ToInt(aside * m_pie.tilt);
        place = shrunk(place, {aside, down, aside, down});
    }
    const double least = std::min(m_labelArea.width(), m_labelArea.height()) * room.leastPie;
    bool allLabels = true;
    constexpr int MOST_PASSES = 12;
    // Labels move with the pie, so each pass places them anew and takes what still sticks out off
    // the pie's frame, until nothing does or the passes are used up.
    for (int pass = 0; pass < MOST_PASSES; ++pass) {
        setPlace(place);
        // It never grows again.
        if ((ends == Ends::WithoutRoom && m_pie.radiusX * 2 < least) ||
            (ends != Ends::AtLast && isTooSmall()))
            return false;
        allLabels = m_labels->Place(m_pie, m_labelArea);
        const RECT over = m_labels->Overflow(m_labelArea, widest);
        if (over == RECT{})
            break;
        place = shrunk(m_pie.frame(), over);
    }
    return allLabels && !isTooSmall() && m_pie.radiusX * 2 >= least;
}

// The three ends differ in when they give up: WithoutRoom if anything fails, WhenTooSmall only for
// a pie that is too small, AtLast not at all. The result may therefore be false although the
// layout is complete.
bool PiePicture::fitWithLabels(const LabelRoom& room, Ends ends)
{
    const bool fits = findRoom(room, ends);
    if ((ends == Ends::WithoutRoom && !fits) || (ends == Ends::WhenTooSmall && isTooSmall()))
        return false;
    const int widest = widestLabel(room);
    // A pie in the middle looks best, if its labels stay inside there.
    const PieGeometry found = m_pie;
    m_pie.centerX = (m_labelArea.left + m_labelArea.right) / 2.0;
    m_labels->Place(m_pie, m_labelArea);
    if (m_labels->Overflow(m_labelArea, widest) != RECT{}) {
        m_pie = found;
        // The labels still stand where the centered pie put them and must follow it back.
        m_labels->Place(m_pie, m_labelArea);
    }
    // Only after the final placing, since the room for a name depends on where its label stands.
    if (m_chart.nSliceLabelRoom || room.cutsNames)
        m_labels->CutNames(m_labelArea);
    return fits;
}

void PiePicture::setPlace(const RECT& rect)
{
    const double width = std::max(rect.width(), 2);
    const double height = std::max(rect.height(), 2);
    // The height is stretched by the tilt first: 300 x 200 at a tilt of 0.5 gives min(300, 400) /
    // 2 = 150 across and 75 down. The minimum of 2 above keeps the radius at 1 or more.
    m_pie.radiusX = std::min(width, height / m_pie.tilt) / 2;
    m_pie.radiusY = m_pie.radiusX * m_pie.tilt;
    m_pie.centerX = (rect.left + rect.right) / 2.0;
    m_pie.centerY = (rect.top + rect.bottom) / 2.0;
}

int PiePicture::shorterSide() const
{
    return std::min(m_chart.nCanvasWidth, m_chart.nCanvasHeight);
}

// On a canvas of 600 x 200 a pie 40 wide passes the first test, as 15 % of 200 is 30. It is below
// 45, though, and must then reach 15 % of the width, 90, so it is too small.
bool PiePicture::isTooSmall() const
{
    const double width = m_pie.radiusX * 2;
    const double height = m_pie.radiusY * 2;
    return width < LEAST_SHARE * shorterSide() ||
           ((width < LEAST_SIDE || height < LEAST_SIDE) &&
               (width < m_chart.nCanvasWidth * LEAST_SHARE || height < m_chart.nCanvasHeight * LEAST_SHARE));
}

void PiePicture::Draw()
{
    const GdiStep step(m_canvas.gdi);
    m_canvas.SetTextColorTracked(m_dc, pieTextColor(m_chart));
    SetBkMode(m_dc, TRANSPARENT);
    drawTitle();
    // Open hatches would let the shadow show through the slices, so it is left out then.
    const bool isSeenThrough = m_chart.hasHatches() && m_canvas.gdi.hasOpenHatches();
    if (m_chart.nActiveDataShadows && (!m_is3D || !m_chart.nNoShadowIn3D) && !isSeenThrough)
        drawShadow();
    // Where a slice has moved in front of its neighbor's leader, it covers that.
    m_labels->DrawLeaders(m_pie);
    if (m_is3D)
        draw3D();
    else
        for (const PieSlice& slice : m_chart.slices.drawn)
            drawSlice(slice);
    // Set again, so that the texts get no filled background whatever mode the slices have left.
    SetBkMode(m_dc, TRANSPARENT);
    m_labels->DrawTexts(m_canvas);
    m_labels->DrawFootnote(m_area, m_canvas);
}

void PiePicture::drawTitle()
{
    if (!m_chart.bSubsetScrolling)
        return;
    const int subset = m_chart.shownSubset() - 1;
    const std::string title = m_chart.szaSubsetLabels.GetLabel(subset);
    const int x = (m_area.left + m_area.right) / 2;
    // Lies in the strip that the constructor took off the top of m_area: with labels of 16, the
    // title starts 14 above the area.
    const int y = m_area.top - m_chart.nPointLabelHeight * 7 / 8;
    const Selected font(m_dc, m_chart.LabelFontOf(m_chart.nPointLabelHeight));
    SetTextAlign(m_dc, TA_CENTER | TA_TOP);
    drawPieText(m_chart, m_dc, x, y, title, m_canvas);
    SetTextAlign(m_dc, TA_LEFT | TA_TOP);
    if (!m_chart.nSubsetLabelHotSpots)
        return;
    // Measured while the title's font is still selected; the text is centered on x, so half its
    // width goes to either side.
    const int half = GetTextExtent(m_dc, title).cx / 2;
    m_canvas.hsLegend.Add(
        {x - half, y, x + half, y + m_chart.nPointLabelHeight, SpotKind::SubsetLabel, subset, 0});
}

void PiePicture::drawShadow()
{
    const int layers =
        m_chart.nBitmapsAndGradients ? 1 : std::clamp(m_chart.nPieShadowLayers, 0, MOST_SHADOW_LAYERS);
    // A single layer is plain black and moved by 1 % of the shorter side, at least 2 pixels.
    if (layers == 1) {
        const int drop = std::max(ToInt(shorterSide() * 0.01), 2);
        return drawShadowLayer(0, 1, {drop, drop});
    }
    // Ever narrower and darker outlines, from the background inwards. The settings are for a canvas of 5000.
    const double scale = m_chart.nCanvasWidth / 5000.0;
    const POINT offset = {ToInt(m_chart.nPieShadowOffsetX * scale), ToInt(m_chart.nPieShadowOffsetY * scale)};
    const int widest = ToInt(m_chart.nPieShadowWidth * scale);
    // No layers at all still means one pass of the loop below, at full width; the check avoids a
    // division by zero.
    const double fade = layers ? 40.0 / layers * 0.00032 : 0.0128;
    // The first outline takes the background's color, so that the shadow's outer edge blends into
    // it.
    COLORREF color = m_chart.dwCurGraphBackColor == PAINTED_AREA ? m_chart.dwCurDeskBackColor
                                                                 : m_chart.dwCurGraphBackColor;
    for (int k = 0; k <= layers; ++k) {
        // A width of 200 in 40 layers goes 200, 195, 190 and so on; the last would be 0 and is
        // raised to 1. The step is a whole number, so with more layers than pixels the width stays
        // the same.
        drawShadowLayer(color, std::max(layers ? widest - k * (widest / layers) : widest, 1), offset);
        color = darkened(color, 0.999 - (k + 1) * fade / 2);
    }
}

void PiePicture::drawShadowLayer(COLORREF color, int width, POINT offset)
{
    m_canvas.gdi.SelectCachedBrush(m_dc, color);
    // The pen has the brush's color, and its width is what spreads the shadow beyond the slice.
    m_canvas.gdi.SelectCachedPen(m_dc, LinePen::solid(width), color);
    for (const PieSlice& slice : m_chart.slices.drawn)
        drawWedge(slice, {offset.x, offset.y + m_pie.depth});
}

void PiePicture::drawWedge(const PieSlice& slice, POINT move)
{
    const PieGeometry::Point offset = m_pie.offsetOf(slice);
    const double x = m_pie.centerX + offset.x + move.x;
    const double y = m_pie.centerY + offset.y + move.y;
    const RECT box = m_pie.at({x, y}).box();
    // A slice alone is the whole pie and has no cut edges to draw.
    if (m_chart.slices.drawn.size() == 1)
        return Ellipse(m_dc, box.left, box.top, box.right, box.bottom);
    if (drawsCurvesAsLines()) {
        const PieGeometry::Point by = {1.0 * move.x, 1.0 * move.y};
        std::vector<POINT> outline = rimOf(slice, slice.start, slice.end, by);
        outline.push_back(PieGeometry::Point{x, y}.whole());
        return Polygon(m_dc, outline);
    }
    const POINT start = onRay({x, y}, slice.start);
    const POINT end = onRay({x, y}, slice.end);
    // Equal ends would mean a full circle.
    if (start == end)
        Polygon(m_dc, std::array{PieGeometry::Point{x, y}.whole(), start});
    else
        Pie(m_dc, box.left, box.top, box.right, box.bottom, start, end);
}

bool PiePicture::drawsCurvesAsLines() const
{
    // Programs that open metafiles disagree about the ends of arcs that are wider than high.
    return m_is3D && m_chart.metafileExport;
}

POINT PiePicture::onRay(PieGeometry::Point center, double angle) const
{
    // Only the direction counts: far away points keep slivers from closing up on a coarse canvas. Other
    // programs that open metafiles want to find them on the rim.
    const double distance = m_chart.metafileExport ? 1 : 12000 / std::max(m_pie.radiusX, 1.0);
    return PieGeometry::Point{center.x + m_pie.radiusX * std::cos(angle) * distance,
        center.y + m_pie.radiusY * std::sin(angle) * distance}
        .whole();
}

void PiePicture::selectSliceBrush(const PieSlice& slice)
{
    // Other hatch numbers get a solid brush.
    const bool hatched = m_chart.hasHatches() && slice.hatch >= HS_HORIZONTAL && slice.hatch <= HS_DIAGCROSS;
    if (!hatched) {
        m_canvas.gdi.SelectCachedBrush(m_dc, slice.color);
        return;
    }
    m_canvas.gdi.SelectCachedHatchBrush(m_dc, slice.color, slice.hatch);
}

void PiePicture::drawSlice(const PieSlice& slice)
{
    selectSliceBrush(slice);
    m_canvas.gdi.SelectCachedPen(m_dc, LinePen::solid(), 0);
    drawWedge(slice, {0, 0});
    addHotSpot(slice, outlineOf(slice));
}

std::vector<POINT> PiePicture::outlineOf(const PieSlice& slice) const
{
    std::vector<POINT> outline = rimOf(slice, slice.start, slice.end, {});
    // Starts at the slice's own center, moved out with it; a slice alone is a closed curve and
    // needs none.
    if (m_chart.slices.drawn.size() > 1)
        outline.insert(outline.begin(), (m_pie.center() + m_pie.offsetOf(slice)).whole());
    return outline;
}

std::vector<PointF> PiePicture::exactRimOf(
    const PieSlice& slice, double from, double to, PieGeometry::Point move) const
{
    const double step = m_chart.m_hWnd ? OUTLINE_STEP : PUBLISHED_STEP;
    // Angles run downwards, so from must not be less than to. A quarter, 1.571 at a step of 0.01,
    // takes 158 steps and 159 points; equal angles still give two points, which draw3D relies on
    // for its cut faces.
    const int steps = std::max(ToInt(std::ceil((from - to) / step)), 1);
    const PieGeometry::Point offset = m_pie.offsetOf(slice);
    std::vector<PointF> points;
    for (int i = 0; i <= steps; ++i) {
        const PieGeometry::Point p = m_pie.rim(from + (to - from) * i / steps) + offset + move;
        points.push_back({p.x, p.y});
    }
    return points;
}

std::vector<POINT> PiePicture::rimOf(
    const PieSlice& slice, double from, double to, PieGeometry::Point move) const
{
    return wholePoints(exactRimOf(slice, from, to, move));
}

void PiePicture::addHotSpot(const PieSlice& slice, const std::vector<POINT>& outline)
{
    if (m_chart.nDataHotSpots && m_chart.m_hWnd)
        m_canvas.hsData.Add(regionSpot(
            CreatePolygonRgn(outline), SpotKind::DataPoint, slice.point, m_chart.shownSubset() - 1));
}

// Each rectangle carries a point and its origin, not an area: {120, 80, 0, 4} is the corner (120,
// 80) of point 4 in the first subset. Charts with a window use the regions of addHotSpot instead.
std::vector<RECT> PiePicture::Outlines() const
{
    std::vector<RECT> corners;
    if (!m_chart.nDataHotSpots || m_chart.m_hWnd || m_is3D)
        return corners;
    for (const PieSlice& slice : m_chart.slices.drawn)
        for (const POINT& p : outlineOf(slice))
            corners.push_back({p.x, p.y, m_chart.shownSubset() - 1, slice.point});
    return corners;
}

void PiePicture::drawFace(const PieSlice& slice, const std::vector<PointF>& outline)
{
    m_canvas.gdi.SelectCachedBrush(m_dc, shaded(slice.color, 0.75));
    m_canvas.gdi.SelectCachedPen(m_dc, LinePen::solid(), 0);
    Polygon(m_dc, outline);
    // Belongs to the same data point as the top, so that a wall reacts like its slice.
    addHotSpot(slice, wholePoints(outline));
}

// Paints from back to front without a depth test: cut faces, then outer walls, then the tops,
// which cover the upper edges of both.
void PiePicture::draw3D()
{
    using std::numbers::pi;
    const std::vector<PieSlice>& slices = m_chart.slices.drawn;
    /// A side that can be seen, and how near it is.
    struct Face {
        const PieSlice* slice;
        std::vector<PointF> outline;
        double nearness;
    };
    std::vector<Face> cuts;
    std::vector<Face> walls;
    for (const PieSlice& slice : slices) {
        const PieGeometry::Point offset = m_pie.offsetOf(slice);
        const PieGeometry::Point center = m_pie.center() + offset;
        // Of the two cut faces, the one at the start looks to the viewer on the right half, the other on the
        // left.
        const auto addCut = [&](double angle, bool isSeen) {
            if (!isSeen || slices.size() == 1)
                return;
            // Both angles are equal here, so the first point is enough.
            const PointF rim = exactRimOf(slice, angle, angle, {}).front();
            const double depth = m_pie.depth;
            cuts.push_back(
                {&slice, {{center.x, center.y}, rim, {rim.x, rim.y + depth}, {center.x, center.y + depth}},
                    (center.y + rim.y) / 2});
        };
        addCut(slice.start, std::cos(slice.start) > 0);
        addCut(slice.end, std::cos(slice.end) < 0);

        // The outer wall shows where the rim lies below the center: from turn x 2 pi to turn x 2 pi + pi.
        for (double low = std::floor(slice.end / (2 * pi)) * 2 * pi; low < slice.start; low += 2 * pi) {
            const double from = std::min(slice.start, low + pi);
            const double to = std::max(slice.end, low);
            if (from <= to)
                continue;
            std::vector<PointF> outline = exactRimOf(slice, from, to, {});
            const std::vector<PointF> below = exactRimOf(slice, from, to, {0, 1.0 * m_pie.depth});
            const double nearness = m_pie.rim((from + to) / 2).y + offset.y;
            // The lower edge is added backwards, so that the outline runs round the wall and does
            // not cross itself.
            outline.insert(outline.end(), below.rbegin(), below.rend());
            walls.push_back({&slice, std::move(outline), nearness});
        }
    }
    // Heights grow downwards on the canvas, so a greater value is nearer to the viewer and is
    // drawn later.
    const auto isFarther = [](const Face& a, const Face& b) { return a.nearness < b.nearness; };
    std::stable_sort(cuts.begin(), cuts.end(), isFarther);
    std::stable_sort(walls.begin(), walls.end(), isFarther);
    for (const std::vector<Face>* faces : {&cuts, &walls})
        for (const Face& face : *faces)
            drawFace(*face.slice, face.outline);
    std::vector<const PieSlice*> tops;
    for (const PieSlice& slice : slices)
        tops.push_back(&slice);
    // Slices farther back come first, so that one moved out towards the viewer covers those behind
    // it.
    std::stable_sort(tops.begin(), tops.end(),
        [](const PieSlice* a, const PieSlice* b) { return std::sin(a->middle()) < std::sin(b->middle()); });
    for (const PieSlice* slice : tops)
        drawSlice(*slice);
}
