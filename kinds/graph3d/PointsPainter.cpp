/*
 * Turns the data cells of one group of subsets into projected marks, then draws them as symbols,
 * lines or curtains. The constructor builds the marks and sorts the subsets by distance, and the
 * later steps read that list; restrictTo can narrow it before draw. draw fetches the subset colors
 * before anything else because colorOf indexes them. Lines come first, subset by subset, then
 * symbols across the subsets, then hot spots and labels. On the way, symbols and lines enter their
 * boxes into the label space of the canvas, so labels have to come last.
 */
#include "kinds/graph3d/PointsPainter.h"

#include "base/Scope.h"
#include "entity/Contrast.h"
#include "entity/Symbols.h"
#include "kinds/graph3d/CubeLine.h"
#include "kinds/graph3d/SpaceLabels.h"
#include "kinds/graph3d/SpaceLines.h"
#include "kinds/graph3d/SpaceText.h"
#include "xy/scaling/ValueText.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <functional>
#include <iterator>
#include <ranges>

namespace {

using enum SGraph3D::PointsMethod;

constexpr int DISC = 3;

// Values of nDataLabelContent; with any other number labelOf gives an empty text and no label
// appears.
enum Content { VALUES = 1, POINT_LABEL, CELL_TEXT };

// Half the size of a symbol in pixels, as a share of the canvas width. A size outside 0 to 3
// counts as 1. Size 3 is the smallest, not the largest.
int symbolSize(const SGraph3D& chart)
{
    constexpr double sizes[] = {0.003, 0.0045, 0.007, 0.001};
    const int size = chart.nPointSize;
    const double share = size >= 0 && size < 4 ? sizes[size] : sizes[1];
    // Keeps symbols visible on small canvases: at a width of 400, size 2 comes to 2.8 pixels and
    // is raised to 4.
    const int least = size == 3 ? 1 : size == 2 ? 4 : 3;
    return std::max(ToInt(chart.nCanvasWidth * share), least);
}

/// The list names the subsets that something holds for; an empty one means all.
bool holdsFor(const NCUIntArray& subsets, int subset)
{
    return subsets.IsEmpty() || subsets.Contains(subset);
}

RECT around(POINT at, int half)
{
    return {at.x - half, at.y - half, at.x + half, at.y + half};
}

/// Only missing values break a line.
template <class Marks, class Each>
void forEachRun(const Marks& marks, Each each)
{
    // The first mark opens a run whatever its flag says, so no run is empty and the loop moves on
    // each time. Flags 1 0 0 1 0 give runs of three and two marks.
    for (std::size_t first = 0; first < marks.size();) {
        std::size_t end = first + 1;
        while (end < marks.size() && !marks[end].startsLine)
            ++end;
        each(std::span(marks).subspan(first, end - first));
        first = end;
    }
}

template <class Mark>
std::vector<Place> placesOf(std::span<const Mark> marks)
{
    std::vector<Place> places(marks.size());
    std::ranges::transform(marks, places.begin(), &Mark::place);
    return places;
}

} // namespace

// Subsets without marks are dropped, so an index into m_subsets is not a subset number; that is in
// Mark::subset. Code below relies on each list having a first mark.
PointsPainter::PointsPainter(const SGraph3D& chart, Canvas& canvas, HDC dc, bool comparison)
    : m_chart(chart),
      m_canvas(canvas),
      m_dc(dc),
      m_symbolSize(symbolSize(chart)),
      m_markSize(chart.markSize())
{
    for (int subset = 0; subset < chart.nSubsets; ++subset)
        if (chart.comparisonSubsets.Contains(subset) == comparison)
            if (Marks marks = marksOf(subset); !marks.empty())
                m_subsets.push_back(std::move(marks));
    // Nearer subsets are painted later and cover the farther ones. At equal distance the order of
    // the subsets stays.
    std::ranges::stable_sort(
        m_subsets, std::greater{}, [this](const Marks& marks) { return distanceOf(marks); });
}

/// Lines and areas stand upright on a way across the floor: how far that passes the eye tells which hides
/// which.
double PointsPainter::distanceOf(const Marks& marks) const
{
    // Only the first and the last mark count, and heights are left out: the way is taken as
    // straight from one to the other.
    const Place& eye = m_chart.view.eye();
    const Place& from = marks.front().place;
    const Place& to = marks.back().place;
    const double x = to.x - from.x, z = to.z - from.z;
    // The cross product divided by the length is the distance of the eye from the endless line
    // through both ends. From x -10 to 10 at z 5, with the eye at x 0 and z 40, it is 20 * 35 / 20
    // = 35. A single mark has no direction, and dividing by its zero length must be avoided, so
    // its own distance counts.
    const double length = std::hypot(x, z);
    return length > 0 ? std::abs(x * (eye.z - from.z) - z * (eye.x - from.x)) / length
                      : std::hypot(eye.x - from.x, eye.z - from.z);
}

// Keeps the points from first to first + count - 1. The sum itself is not formed, as it could
// overflow with a large count.
void PointsPainter::restrictTo(int first, int count)
{
    for (Marks& marks : m_subsets) {
        std::erase_if(
            marks, [&](const Mark& mark) { return mark.point < first || mark.point - first >= count; });
        if (!marks.empty())
            marks.front().startsLine = true;
    }
    // Emptied subsets must go, because drawing reads the first mark of each list without asking.
    std::erase_if(m_subsets, [](const Marks& marks) { return marks.empty(); });
}

PointsPainter::Marks PointsPainter::marksOf(int subset) const
{
    // Pixels within which neighbors merge, in whole tens of the setting: 25 gives 2. Anything
    // below 10 gives 0, which merges only points on the same pixel.
    const int apart = std::max(m_chart.nPointThinning / 10, 0);
    Marks marks;
    // Starts true so that the first mark begins a line and marks.back() is not read while the list
    // is empty. After a gap it also gets the next point past the thinning, even on the same pixel.
    bool isBroken = true;
    RECT last{0, 0, 1, 1};
    for (int point = 0; point < m_chart.nPoints; ++point) {
        const int cell = m_chart.cellOf(subset, point);
        if (m_chart.isMissing(cell)) {
            isBroken = true;
            continue;
        }
        const Place place = m_chart.placeOf(cell);
        const POINT at = m_chart.view.at(place);
        // Dense subsets have many points in one pixel.
        if (!isBroken && std::abs(at.x - marks.back().at.x) <= apart &&
            std::abs(at.y - marks.back().at.y) <= apart)
            continue;
        const RECT spot = around(at, m_markSize + 1);
        const bool hasSpot = isInCube(place) && !IntersectRect(nullptr, spot, last);
        // Marks outside the cube are kept too: lines run through them and are cut later. Symbols,
        // labels and spots go by the flag.
        marks.push_back({place, at, m_chart.view.nearness(place), subset, cell, point, isBroken,
            isInCube(place), hasSpot});
        last = hasSpot ? spot : last;
        isBroken = false;
    }
    return marks;
}

// Colors of single cells win where they exist and hold for the subset. Otherwise m_colors must
// have been filled by draw for the current method.
COLORREF PointsPainter::colorOf(const Mark& mark) const
{
    if (!m_chart.dwaCellColors.IsEmpty() && holdsFor(m_chart.naCellColorSubsets, mark.subset))
        return m_chart.dwaCellColors.GetAtSafe(mark.cell);
    return m_colors[static_cast<std::size_t>(mark.subset)];
}

int PointsPainter::symbolOf(const Mark& mark) const
{
    if (!m_chart.naCellPointTypes.IsEmpty() && holdsFor(m_chart.naCellPointTypeSubsets, mark.subset))
        return m_chart.naCellPointTypes.GetAtSafe(mark.cell);
    return m_chart.naSubsetPointTypes.GetAtSafe(mark.subset);
}

// Two opposite corners stand for the square of a symbol. Marks outside the cube get no symbol and
// so add nothing.
void PointsPainter::measure(Silhouette& covered) const
{
    for (const Marks& marks : m_subsets)
        for (const Mark& mark : marks)
            if (const RECT box = around(mark.at, m_symbolSize); mark.isInCube)
                covered.addLine(std::array{POINT{box.left, box.top}, POINT{box.right, box.bottom}});
}

void PointsPainter::draw(int method)
{
    const GdiStep step(m_canvas.gdi);
    m_colors = m_chart.subsetColors(method);
    for (const Marks& marks : m_subsets) {
        // Stopping here also skips the symbols, hot spots and labels.
        if (m_chart.nPlottingStopped)
            return;
        if (method == CURTAINS)
            drawCurtain(marks);
        else if (method != POINTS)
            drawLine(marks);
        if (method == LINES)
            drawLineSymbols(marks);
    }
    // Symbols wait until the lines of all subsets are drawn, so that no line runs over them.
    // Methods without symbols can still show marks.
    const bool haveSymbols = method == POINTS || method == POINTS_AND_LINES;
    if (haveSymbols)
        drawSymbols(m_symbolSize);
    else if (m_chart.nActiveMarkDataPoints)
        drawSymbols(m_markSize);
    // Spots and labels are left out while the view turns.
    if (m_chart.nDataHotSpots && !m_chart.isTurning())
        addSpots(haveSymbols || m_chart.nActiveMarkDataPoints);
    if (m_chart.ActiveDataLabels && method != CURTAINS && !m_chart.isTurning())
        drawLabels();
}

void PointsPainter::drawLine(const Marks& marks)
{
    const bool hasOwnColors =
        !m_chart.dwaCellColors.IsEmpty() && holdsFor(m_chart.naCellColorSubsets, marks[0].subset);
    // With one color for the subset, a run can go out as one stroke.
    if (!hasOwnColors)
        return forEachRun(marks, [&](std::span<const Mark> run) { drawStroke(run, colorOf(marks[0])); });
    // With own colors each segment is a stroke of its own in the color of the mark at its end: of
    // marks 0, 1 and 2, the segments take the colors of 1 and 2. No segment leads into a mark that
    // starts a line.
    for (std::size_t i = 1; i < marks.size(); ++i)
        if (!marks[i].startsLine)
            drawStroke(std::span(marks).subspan(i - 1, 2), colorOf(marks[i]));
}

void PointsPainter::drawStroke(std::span<const Mark> marks, COLORREF color)
{
    const int subset = marks[0].subset;
    selectLinePen(m_chart, m_canvas, m_dc, m_chart.naSubsetLineTypes.GetAtSafe(subset), color);
    // The path is cut in space before it is projected, so one run may become several polylines.
    for (const std::vector<Place>& part : partsInCube(placesOf(marks), BeyondHeights::Cut)) {
        std::vector<POINT> line(part.size());
        std::ranges::transform(
            part, line.begin(), [&](const Place& place) { return m_chart.view.at(place); });
        Polyline(m_dc, line);
        if (m_chart.naLabelsAvoidSubset.GetAtSafe(subset))
            for (std::size_t i = 1; i < line.size(); ++i)
                keepLabelsOff(line[i - 1], line[i]);
    }
}

void PointsPainter::drawCurtain(const Marks& marks)
{
    // Without colors, only their edges part areas of the same shade.
    const COLORREF edge = m_chart.nActiveViewingStyle != 0 ? RGB(0, 0, 0) : m_chart.dwCurGraphForeColor;
    m_canvas.gdi.SelectCachedPen(m_dc, LinePen::solid(), edge);
    // One brush serves the whole subset: the color of its first mark, even where cells have their
    // own.
    m_canvas.gdi.SelectCachedBrush(m_dc, colorOf(marks[0]));
    forEachRun(marks, [&](std::span<const Mark> run) {
        for (const std::vector<Place>& part : partsInCube(placesOf(run), BeyondHeights::Held)) {
            std::vector<POINT> outline;
            for (const Place& place : part)
                outline.push_back(m_chart.view.at(place));
            // Back along the floor under the same places, in reverse so that the outline does not
            // cross itself. Three places on top give six corners.
            for (const Place& place : std::views::reverse(part))
                outline.push_back(m_chart.view.at({place.x, -HALF_CUBE, place.z}));
            Polygon(m_dc, outline);
        }
    });
}

/// Without colors, each subset's symbol stands along its line now and then.
void PointsPainter::drawLineSymbols(const Marks& marks)
{
    constexpr int WITH_SYMBOLS = 2;
    if (m_chart.nActiveViewingStyle != WITH_SYMBOLS || m_chart.nSubsets < 2)
        return;
    const int density = std::clamp(m_chart.nLineSymbolDensity, 0, 9);
    // Density 0 to 9 narrows the gap from 0.21 to 0.03 of the width: on 1000 pixels, from about
    // 210 to 30.
    const int distance = ToInt((0.21 - 0.02 * density) * m_chart.nCanvasWidth);
    POINT last{0, 0};
    m_canvas.gdi.SelectCachedPen(m_dc, LinePen::solid(), colorOf(marks[0]));
    m_canvas.gdi.SelectCachedBrush(m_dc, colorOf(marks[0]));
    for (std::size_t i = 1; i < marks.size(); ++i) {
        // Symbols sit halfway between two marks, on the segment that joins them; where the second
        // starts a line there is no such segment.
        const POINT middle{(marks[i - 1].at.x + marks[i].at.x) / 2, (marks[i - 1].at.y + marks[i].at.y) / 2};
        const bool isApart = std::abs(middle.x - last.x) > distance || std::abs(middle.y - last.y) > distance;
        if (marks[i].startsLine || !isApart)
            continue;
        drawPointSymbol(
            symbolOf(marks[i]), m_dc, middle.x, middle.y, m_symbolSize, m_symbolSize, colorOf(marks[i]));
        last = middle;
    }
}

PointsPainter::Marks PointsPainter::farthestFirst(bool haveSymbols) const
{
    Marks all;
    for (const Marks& marks : m_subsets)
        std::ranges::copy_if(marks, std::back_inserter(all), &Mark::isInCube);
    // Ascending nearness puts the farthest first; equal ones stay in the order of their subsets.
    if (haveSymbols)
        std::ranges::stable_sort(all, {}, &Mark::nearness);
    return all;
}

void PointsPainter::drawSymbols(int symbolSize)
{
    const bool isMark = symbolSize != m_symbolSize;
    for (const Mark& mark : farthestFirst(true)) {
        const COLORREF color = colorOf(mark);
        // Selected anew for each mark, since neighbors in depth may belong to different subsets or
        // have colors of their own.
        m_canvas.gdi.SelectCachedPen(m_dc, LinePen::solid(), color);
        m_canvas.gdi.SelectCachedBrush(m_dc, color);
        drawPointSymbol(
            isMark ? DISC : symbolOf(mark), m_dc, mark.at.x, mark.at.y, symbolSize, symbolSize, color);
        // Takes the room of the symbol, so that drawLabels looks for places beside it.
        m_canvas.labels.Add(around(mark.at, symbolSize));
    }
}

void PointsPainter::addSpots(bool haveSymbols)
{
    // Spots are clipped to the graph area, and one that lies wholly outside is dropped.
    for (const Mark& mark : farthestFirst(haveSymbols))
        if (RECT spot;
            mark.hasSpot && IntersectRect(&spot, around(mark.at, m_markSize + 1), m_chart.rcGraphArea))
            m_canvas.hsData.Add(
                {spot.left, spot.top, spot.right, spot.bottom, SpotKind::DataPoint, mark.subset, mark.point});
}

void PointsPainter::keepLabelsOff(POINT from, POINT to)
{
    const int length = std::max(std::abs(to.x - from.x), std::abs(to.y - from.y));
    // About one box for each text width along the longer direction: 100 pixels at a text width of
    // 8 make 12 steps and 13 boxes, both ends included. At least one step is needed because the
    // loop divides by it; the upper limit bounds the work for very long lines.
    const int steps = std::clamp(length / std::max(m_chart.nTextWidth, 1), 1, 1000);
    for (int i = 0; i <= steps; ++i)
        m_canvas.labels.Add(
            around({from.x + (to.x - from.x) * i / steps, from.y + (to.y - from.y) * i / steps}, m_markSize));
}

std::string PointsPainter::labelOf(const Mark& mark) const
{
    switch (m_chart.nDataLabelContent) {
    case VALUES: {
        const auto value = [&](SpaceDirection direction) {
            const SpaceAxis& axis = m_chart.spaceAxes[direction];
            // The value is scaled by a factor from the exponents of its axis and the largest value
            // in view, before it is formatted.
            const LabelUnits units{m_chart.*fieldsOf(direction).exponent, axis.exponent,
                largestInView(axis.data, {axis.dMin, axis.dMax})};
            std::string text = FormatNumber(
                m_chart.szValueFormat, m_chart.valueAt(direction, mark.cell) * units.factor(m_chart));
            m_chart.ApplyDecimalSeparator(text);
            return text;
        };
        // X and Y only, joined by the list separator; the Z value is not shown.
        return value(SpaceDirection::X) + m_chart.objectIntl.sList + value(SpaceDirection::Y);
    }
    case POINT_LABEL:
        return m_chart.szaPointLabels.GetLabel(mark.point);
    case CELL_TEXT:
        return m_chart.szaDataLabels.GetLabel(mark.cell);
    default:
        return "";
    }
}

void PointsPainter::drawLabels()
{
    constexpr double TEXT_SIZE = 0.85;
    const SIZE cell = {std::max(ToInt(m_chart.nTextWidth * TEXT_SIZE), 1),
        std::max(ToInt(m_chart.nTextHeight * TEXT_SIZE), 1)};
    const SpaceText writer(m_chart, cell);
    // Clear of the symbol, which the label space knows too
    const int distance = m_symbolSize;
    // Without its last digits a whole number would read as another one.
    const bool mustBeWhole = m_chart.nDataLabelContent == VALUES && m_chart.nActiveDataPrecision == 0;
    for (const Marks& marks : m_subsets)
        for (const Mark& mark : marks) {
            const std::string text = mark.isInCube ? labelOf(mark) : "";
            if (text.empty())
                continue;
            const SIZE size = writer.sizeOf(text);
            // The gap to the point is a third of a character wider sideways: symbol size 4 and a
            // character width of 9 give 7 across and 4 down.
            const RECT place =
                m_canvas.labels.TakeCorner({size, mark.at, {distance + cell.cx / 3, distance}});
            // Moves such a text left by what passes the right edge: ending at 1010 on a width of
            // 1000, it shifts by 10. Other contents stay where they are.
            const int cutOff = mustBeWhole ? std::max(place.right - m_chart.nCanvasWidth, 0) : 0;
            writer.write(m_canvas, m_dc, text,
                {(place.left + place.right) / 2.0 - cutOff, (place.top + place.bottom) / 2.0},
                plottingTextColor(m_chart));
        }
}
