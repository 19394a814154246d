/*
 * Draws one axis of a chart from a list of marks: grid lines first, then a line of its own, ticks
 * and labels. Free functions turn a linear scale, a logarithmic scale or point numbers into marks,
 * and a label source supplies their texts while drawing. The pass decides what is drawn, so that
 * grid and labels can be put on the canvas at different times. Labels take the longest path: a
 * letter size is chosen, the texts are measured, some are dropped for lack of room, the rest may
 * grow again, and what is left is written and reported as hot spots. Sizes stored with the labels
 * belong to one letter cell and have to be measured again when it changes.
 */
#include "xy/decor/AxisPainter.h"

#include "entity/TextCell.h"
#include "xy/core/AxisChoices.h"
#include "xy/decor/Decor.h"
#include "xy/layout/LabelFont.h"
#include "xy/layout/PointLabels.h"
#include "xy/scales/AxisTicks.h"

#include <algorithm>
#include <cmath>
#include <set>
#include <utility>

namespace {

/// Letters leave that much of the height of their cells free, above and below.
constexpr double FREE_IN_CELL = 0.15;
/// Label values that hot spots refer to
constexpr std::size_t MOST_LABEL_SPOTS = 200;

int lineTypeOf(int style)
{
    switch (style) {
    case GridStyle::Thick:
        return LINE_THICK;
    case GridStyle::Dotted:
        return PS_DOT;
    case GridStyle::Dashed:
        return PS_DASH;
    case GridStyle::OnePixel:
        return PS_SOLID;
    default:
        return LINE_THIN;
    }
}

/// Ticks are too short for a pattern.
int tickTypeOf(int style)
{
    // The range test takes in whatever lies from Dotted through OnePixel, so it depends on the
    // order of the GridStyle values. Styles outside it keep the type of their grid lines.
    return style >= GridStyle::Dotted && style <= GridStyle::OnePixel ? PS_SOLID : lineTypeOf(style);
}

/// The marks whose grid lines leave the data between them visible, main marks first.
std::vector<AxisMark> apartFromEachOther(const std::vector<AxisMark>& marks)
{
    std::vector<AxisMark> chosen;
    // Sorted, so that one search finds the nearest place already in use.
    std::set<double> places;
    // Main marks claim their places in a first round. In a single round along the axis a minor
    // mark could push out the main mark behind it.
    for (const bool major : {true, false})
        for (const AxisMark& mark : marks) {
            const double least = major ? 3 : 1.5;
            // The first place beyond the lower limit is the only one to look at: if it is not
            // below the upper limit, none is. With a main mark at 10, one at 12.5 searches from
            // 9.5, finds 10 and is dropped; one at 13 searches beyond 10 and stays.
            const auto next = places.upper_bound(mark.dDistance - least);
            if (mark.bMajor != major || (next != places.end() && *next < mark.dDistance + least))
                continue;
            places.insert(mark.dDistance);
            chosen.push_back(mark);
        }
    return chosen;
}

} // namespace

void selectGridPen(const BaseGrph& chart, Canvas& canvas, HDC dc, bool major, bool gridLine)
{
    // Style and color fall back separately: a minor line without a style of its own takes that of
    // the main lines, and may still have its own color.
    const int style = major || !chart.nTickLineStyle ? chart.nGridLineStyle : chart.nTickLineStyle;
    const COLORREF color =
        major || chart.nTickColor == DEFAULT_COLOR ? chart.dwCurGraphForeColor : chart.nTickColor;
    const int type = gridLine ? lineTypeOf(style) : tickTypeOf(style);
    // The solid type stands for a single pixel here, however large the picture is.
    canvas.gdi.SelectCachedPen(dc, type == PS_SOLID ? LinePen::solid() : canvas.gdi.penOf(type), color);
}

std::vector<AxisMark> marksOf(const BaseGrph& chart, const AxisScale& scale)
{
    std::vector<AxisMark> marks;
    if (!scale.bLog) {
        // Orders count from here. The mark at this value gets order 0, which is divisible by any
        // step, so thinOut keeps it whatever step it arrives at.
        const double start = chart.nStepsFromMinimum ? scale.dMin : 0;
        // On a linear axis a tick is a main mark exactly if it has a label.
        for (const AxisTick& tick : AxisTicks(scale, chart.nStepsFromMinimum != 0))
            marks.push_back({tick.dDistance, tick.dValue, tick.bLabeled, tick.bLabeled,
                std::round((tick.dValue - start) * 100 / scale.dLabelStep)});
        return marks;
    }
    const LogTicks ticks(scale);
    // An axis that spans fewer decades than the setting shows its ticks in full. From that number
    // on just powers of ten and labeled ticks become marks.
    const bool allShown = ticks.decades() < chart.nLogMinorTickDecades;
    // Positions and dMin are both in the units of the scale, so their difference times the pixels
    // per unit is the distance. The tick itself goes along because labelsFrom looks up its text by
    // it. The order stays 0.
    for (const LogTick& tick : ticks)
        if (allShown || tick.bPowerOfTen || tick.bLabeled)
            marks.push_back({(tick.dPosition - scale.dMin) * scale.dPixelsPerUnit, tick.value(), tick.bMajor,
                tick.bLabeled, 0, tick});
    return marks;
}

std::vector<AxisMark> pointMarks(const BaseGrph& chart)
{
    std::vector<AxisMark> marks;
    // Point numbers serve as positions and as values. These marks are main ones with labels
    // throughout.
    for (const int number : labeledPoints(chart))
        marks.push_back({(number - chart.xAxis.dMin) * chart.xAxis.dPixelsPerUnit,
            static_cast<double>(number), true, true});
    return marks;
}

LabelSource labelsFrom(const LabelText& texts, const AxisScale& scale)
{
    // Both functions hold a reference to the texts, which therefore have to outlive the source.
    // The scale is read here and not kept.
    if (scale.bLog)
        return [&texts](const AxisMark& mark) { return texts.at(mark.logTick); };
    return [&texts](const AxisMark& mark) { return PowerLabel{"", texts.at(mark.dValue), "", ""}; };
}

void AxisPainter::draw(AxisPass pass, const std::vector<AxisMark>& marks, const LabelSource& labels)
{
    // Each part is left out in just one pass: grid lines and inner ticks in Labels, the axis's own
    // line, outer ticks and labels in Grid. A pass that is neither draws everything. Lines go
    // first so that labels lie over them.
    const GdiStep step(m_canvas.gdi);
    SetBkMode(m_dc, TRANSPARENT);
    if (pass != AxisPass::Labels) {
        addAxisSpot();
        // Just the grid lines are thinned out by distance. The loop over the ticks below takes the
        // full list of marks.
        for (const AxisMark& mark : apartFromEachOther(marks))
            drawGridLine(mark);
    }
    if (m_look.bOwnLine && pass != AxisPass::Grid)
        drawOwnLine();
    for (const AxisMark& mark : marks)
        drawTick(mark, pass);
    // Labels of no size would all have room.
    if (m_look.bLabels && m_look.labelCell.cy > 0 && pass != AxisPass::Grid)
        drawLabels(marks, labels);
}

int AxisLook::place(const AxisMark& mark) const
{
    // Farther away there is no canvas, whatever steps a host sets.
    constexpr double FAR = 1e6;
    // Adding a half and rounding down treats both signs alike: 2.5 becomes 3 and -2.5 becomes -2,
    // so neighboring marks keep their spacing across the start. The limits apply before the
    // conversion, as a larger value might not fit an int.
    const int distance = ToInt(std::clamp(std::floor(mark.dDistance + 0.5), -FAR, FAR));
    // Marks count toward the end, which on an upright axis often has the smaller coordinate: with
    // start 300 and end 50, a distance of 20 is at 280.
    return nStart < nEnd ? nStart + distance : nStart - distance;
}

bool AxisPainter::hasGridLine(const AxisMark& mark) const
{
    // Main marks close to an end can be denied their grid line here, and drawTick then gives them
    // an inner tick instead. The two methods have to agree on this answer, or a mark would get
    // both.
    return mark.bMajor ? m_look.bGridLines && !isAtEnd(mark, m_look.nTicksNearEnds) : m_look.bMinorGridLines;
}

/// The frame of the plotting area runs there, or so near that two lines would look like a mistake.
bool AxisPainter::isAtEnd(const AxisMark& mark, int atLeast) const
{
    // At least 2 units, and more on wide canvases: at a width of 1000 it is 4. With the area
    // starting at 50, places up to 53 then count as the end, 54 does not.
    const int near = std::max({atLeast, 2, ToInt(m_chart.nCanvasWidth * 0.004)});
    const int along = m_look.place(mark);
    const RECT& area = m_chart.rcGraphArea;
    const int first = isUpright() ? area.top : area.left;
    const int last = isUpright() ? area.bottom : area.right;
    return along < first + near || along > last - near;
}

void AxisPainter::selectPen(const AxisMark& mark, bool gridLine)
{
    selectGridPen(m_chart, m_canvas, m_dc, mark.bMajor, gridLine);
}

void AxisPainter::stroke(int along, int from, int to)
{
    // The line runs across the axis: level for an upright axis, otherwise upright and through
    // drawBrokenLine.
    if (isUpright()) {
        MoveTo(m_dc, from, along);
        LineTo(m_dc, to, along);
    } else {
        drawBrokenLine(m_chart, m_dc, along, from, to);
    }
}

void AxisPainter::drawOwnLine()
{
    // An empty mark is a main one, so this line gets the pen of main ticks.
    selectPen({}, false);
    if (isUpright()) {
        MoveTo(m_dc, m_look.nLine, m_look.nStart);
        LineTo(m_dc, m_look.nLine, m_look.nEnd);
    } else {
        MoveTo(m_dc, m_look.nStart, m_look.nLine);
        LineTo(m_dc, m_look.nEnd, m_look.nLine);
    }
    if (m_look.nEndMarks > 0)
        for (const int end : {m_look.nStart, m_look.nEnd})
            stroke(end, m_look.nLine - m_look.nEndMarks, m_look.nLine + m_look.nEndMarks);
}

void AxisPainter::drawGridLine(const AxisMark& mark)
{
    // At the frame the line is left out even though hasGridLine says yes, and drawTick draws no
    // inner tick there either.
    if (!hasGridLine(mark) || isAtEnd(mark))
        return;
    selectPen(mark, true);
    stroke(m_look.place(mark), m_look.nLine, m_look.nFarEdge);
}

void AxisPainter::drawTick(const AxisMark& mark, AxisPass pass)
{
    // Of an axis whose labels stand inside there are none at these.
    if (mark.bMajor ? m_look.bLabelsInside : m_look.nMinorTicks == MinorTicks::None)
        return;
    selectPen(mark, false);
    const int along = m_look.place(mark);
    // Minor ticks have half the length, rounded up: 3 for 5. What a broad line covers is added to
    // both kinds, or short ticks would vanish beneath it.
    const int length = m_look.nCovered + (mark.bMajor ? m_look.nTickLength : (m_look.nTickLength + 1) / 2);
    // On an axis with a line of its own the ends do not fall on the frame, so their inner ticks
    // stay.
    const bool isOnFrame = !m_look.bOwnLine && isAtEnd(mark);
    const bool areOutward = m_look.nMinorTicks == MinorTicks::Outward;
    // Inner ticks stand in for grid lines that are not there. With the line at 200 on the bottom
    // edge, length 6 and a shadow of 3, the inner tick runs to 194 and the outer one below to 209.
    if (pass != AxisPass::Labels && m_look.bInnerTicks && !areOutward && !hasGridLine(mark) && !isOnFrame)
        stroke(along, m_look.nLine, m_look.nLine - m_look.outward() * length);
    // Main ticks reach out by themselves, minor ones if they are set to point outward or to cross
    // the line.
    const bool reachesOut = mark.bMajor || areOutward || m_look.bMinorTicksCross;
    if (pass != AxisPass::Grid && m_look.bOuterTicks && reachesOut)
        stroke(along, m_look.nLine, m_look.nLine + m_look.outward() * (length + m_look.nShadow));
}

RECT AxisLook::boxAtMark(const AxisMark& mark, SIZE size) const
{
    const int along = place(mark);
    const int line = nLine;
    const int distance = nLabelDistance;
    // True if the box lies on the side of smaller coordinates: outside at left and top edges,
    // inside at right and bottom ones.
    const bool before = (outward() < 0) != bLabelsInside;
    POINT corner;
    if (isUpright())
        corner = {before ? line - distance - size.cx : line + distance, along - size.cy / 2};
    else
        corner = {along - size.cx / 2, before ? line - distance - size.cy : line + distance};
    return {corner.x, corner.y, corner.x + size.cx, corner.y + size.cy};
}

RECT AxisLook::labelBox(const AxisMark& mark, SIZE size) const
{
    const RECT box = boxAtMark(mark, size);
    if (!labelBounds)
        return box;
    const RECT& bounds = *labelBounds;
    POINT corner = {box.left, box.top};
    // A reference into the corner, so that the limits below change the coordinate along the axis
    // and leave the other one alone.
    int& place = isUpright() ? corner.y : corner.x;
    // The height of the letters is the height of the box for level text, and its width for turned
    // text.
    const int beyond = ToInt(dBeyondBounds * (reading == Reading::Level ? size.cy : size.cx));
    const int first = isUpright() ? bounds.top : bounds.left;
    const int end = isUpright() ? bounds.bottom - size.cy : bounds.right - size.cx;
    // The lower limit is applied last and wins if the label is longer than the bounds. With bounds
    // from 0 to 200, a width of 40 and 5 allowed beyond, a label at 180 moves back to 165.
    place = std::max(std::min(place, end + beyond), first - beyond);
    return {corner.x, corner.y, corner.x + size.cx, corner.y + size.cy};
}

void AxisPainter::drawLabels(const std::vector<AxisMark>& marks, const LabelSource& labels)
{
    std::vector<Label> all;
    // Labels point at the caller's marks, which must not move while this runs. The sizes are
    // filled in by measure.
    for (const AxisMark& mark : marks)
        if (mark.bLabeled)
            all.push_back({&mark, labels(mark), {}});
    SIZE cell = m_look.bLabelsShrink ? cellFor(all) : m_look.labelCell;
    measure(all, cell);
    const std::size_t count = all.size();
    // Crowding has to be taken while the labels are complete, since thinning removes the very
    // neighbors it measures. It matters only if the letters really did shrink.
    const double crowding = m_look.bLabelsGrow && cell.cy < m_look.labelCell.cy ? crowdingOf(all) : 0;
    if (m_look.bEvenSteps)
        thinOut(all);
    keepThoseWithRoom(all);
    // Dropped labels leave room for the others. A changed cell comes back with labels already
    // measured in it, so the writer below has to be created afterwards.
    if (all.size() < count && crowding > 1)
        cell = enlarge(all, cell, crowding);
    const LabelWriter writer(m_chart, m_canvas, m_dc, cell, m_look.reading);
    SetBkColor(m_dc, m_chart.dwCurDeskBackColor);
    for (const Label& label : all) {
        // The same bounded box that keepThoseWithRoom tested, so what was found free is what gets
        // written on.
        const RECT box = m_look.labelBox(*label.mark, label.size);
        writer.write(label.text, {box.left, box.top}, m_look.labelColor);
        addLabelSpot(*label.mark, box);
    }
}

void AxisPainter::measure(std::vector<Label>& labels, SIZE cell) const
{
    const LabelWriter writer(m_chart, m_canvas, m_dc, cell, m_look.reading);
    for (Label& label : labels)
        label.size = writer.sizeOf(label.text);
}

/// How many times as long as the distance between two marks their level labels are, where that is most: above
/// 1 they meet.
double AxisPainter::crowdingOf(const std::vector<Label>& labels) const
{
    const auto length = [&](const Label& label) {
        return lettersIn(m_look.boxAtMark(*label.mark, label.size)).width();
    };
    double most = 0;
    for (std::size_t i = 1; i < labels.size(); ++i) {
        const double distance = std::abs(labels[i].mark->dDistance - labels[i - 1].mark->dDistance);
        // Half the sum of both lengths is what two centered labels need between their marks: 60
        // and 40 at a distance of 25 give 50 / 25 = 2. The lower limit of 1 avoids a division by 0
        // for marks at one place.
        most = std::max(most, (length(labels[i]) + length(labels[i - 1])) / 2.0 / std::max(distance, 1.0));
    }
    return most;
}

/// Where some labels had to go the others need no small letters any more. They grow with the crowding: at
/// once they would jump to and fro in a window that is dragged past the size at which all have room.
SIZE AxisPainter::enlarge(std::vector<Label>& labels, SIZE cell, double crowding) const
{
    // The start is the size at which the remaining labels fit, but no more than the square of the
    // crowding allows: 1.1 lets a height of 10 grow to 12.1 at most.
    SIZE larger = cellOfHeight(std::min<double>(cellFor(labels).cy, cell.cy * crowding * crowding));
    for (; larger.cy > cell.cy; larger = cellOfHeight(0.95 * larger.cy)) {
        // Each size is tried on a copy, so a failed attempt leaves the labels with the measures of
        // the old cell.
        std::vector<Label> tried = labels;
        measure(tried, larger);
        keepThoseWithRoom(tried);
        if (tried.size() == labels.size()) {
            labels = std::move(tried);
            return larger;
        }
    }
    return cell;
}

SIZE AxisPainter::cellFor(const std::vector<Label>& labels) const
{
    constexpr double SMALLEST = 0.7;
    const SIZE cell = m_look.labelCell;
    // Works from the full label cell and not from stored sizes, as drawLabels calls this before
    // anything is measured. Text that runs along the axis counts with its length and one letter's
    // width, other text with the height of its letters.
    const auto length = [&](const Label& label) {
        return runAlongAxis() ? measureLabel(m_chart, cell, label.text.szNumber) + cell.cx
                              : cell.cy * (1 - 2 * FREE_IN_CELL);
    };
    double size = 1;
    for (std::size_t i = 1; i < labels.size(); ++i) {
        const double distance = std::abs(labels[i].mark->dDistance - labels[i - 1].mark->dDistance);
        // Marks 30 apart with lengths 50 and 30 give 60 / 80, so letters of 0.75 times the size
        // fit. The tightest pair decides for them all.
        size = std::min(size, distance * 2 / std::max(length(labels[i]) + length(labels[i - 1]), 1.0));
    }
    // Below the smallest size the letters stop shrinking, and keepThoseWithRoom has to drop labels
    // instead.
    return size < 1 ? cellOfHeight(cell.cy * std::max(SMALLEST, size)) : cell;
}

/// What the letters of a label in that box cover, with a distance to the next ones.
RECT AxisPainter::lettersIn(const RECT& box) const
{
    const int height = m_look.reading == Reading::Level ? box.height() : box.width();
    // Letters overlap less readily than their cells: a level box 20 high loses 3 above and 3
    // below, while its ends gain the gap. Both neighbors bring a gap, so twice that much has to
    // lie between their texts.
    const int free = ToInt(height * FREE_IN_CELL);
    const int gap = std::max(m_look.labelCell.cy / 8, 1);
    return m_look.reading == Reading::Level
               ? RECT{box.left - gap, box.top + free, box.right + gap, box.bottom - free}
               : RECT{box.left + free, box.top - gap, box.right - free, box.bottom + gap};
}

void AxisPainter::thinOut(std::vector<Label>& labels) const
{
    const auto isKept = [](const Label& label, std::size_t each) {
        // A label stays if its order is divisible by the step: order 6 stays at steps 2 and 3 and
        // goes at 4.
        return std::fmod(label.mark->dOrder, static_cast<double>(each)) == 0;
    };
    // One that moves away from its mark, or that has to stay, takes only its neighbors with it.
    const auto letters = [&](const Label& label) {
        return lettersIn(m_look.boxAtMark(*label.mark, label.size));
    };
    const auto meet = [&](std::size_t each) {
        const Label* last = nullptr;
        return std::any_of(labels.begin(), labels.end(), [&](const Label& label) {
            if (!isKept(label, each))
                return false;
            // Compares with the last label that stays, not with the direct neighbor. A contact in
            // which either side has precedence does not call for a larger step; the one with
            // precedence becomes or remains the last.
            const bool touches = last && IntersectRect(nullptr, letters(label), letters(*last));
            if (touches && last->mark->bLabelFirst)
                return false;
            last = &label;
            return touches && !label.mark->bLabelFirst;
        });
    };
    std::size_t each = 1;
    // The step grows until the labels that stay are clear of each other. The limit ends the search
    // where no step helps, as with labels of order 0 that stay at any step.
    while (each <= labels.size() && meet(each))
        ++each;
    const auto goes = [&](const Label& label) { return !isKept(label, each); };
    // A step that no order is divisible by would clear the axis: orders 1 and 3 both go at step 2.
    // Then nothing is removed here and keepThoseWithRoom decides.
    if (!std::all_of(labels.begin(), labels.end(), goes))
        std::erase_if(labels, goes);
}

/// The labels of main marks come first, and the two at the ends before those between them.
void AxisPainter::keepThoseWithRoom(std::vector<Label>& labels) const
{
    std::vector<RECT> taken = m_look.taken;
    std::set<const AxisMark*> kept;
    // First come, first served: a label that finds room blocks its place for those after it, so
    // the order of the calls below sets the priority.
    const auto keep = [&](const Label& label) {
        const RECT letters = lettersIn(m_look.labelBox(*label.mark, label.size));
        if (std::any_of(taken.begin(), taken.end(),
                [&](const RECT& other) { return IntersectRect(nullptr, other, letters); }))
            return;
        taken.push_back(letters);
        kept.insert(label.mark);
    };
    for (const bool major : {true, false}) {
        std::vector<const Label*> order;
        for (const Label& label : labels)
            if (label.mark->bMajor == major)
                order.push_back(&label);
        // Moves the last label to second place: A B C D becomes A D B C.
        if (m_look.bEvenSteps && order.size() > 2)
            std::rotate(order.begin() + 1, order.end() - 1, order.end());
        // Stable, so that the order just made holds within both groups.
        std::ranges::stable_partition(order, [](const Label* label) { return label->mark->bLabelFirst; });
        for (const Label* const label : order)
            keep(*label);
    }
    // Removing by mark keeps the labels in their order along the axis, which crowdingOf and
    // cellFor need for comparing neighbors.
    std::erase_if(labels, [&](const Label& label) { return !kept.contains(label.mark); });
}

void AxisPainter::addAxisSpot()
{
    const AxisLook::Spot& spot = m_look.axisSpot;
    if (spot.kind == 0)
        return;
    // The start may have the larger coordinate, and the rectangle needs them in order.
    const int first = std::min(m_look.nStart, m_look.nEnd);
    const int last = std::max(m_look.nStart, m_look.nEnd);
    const int half = isUpright() ? m_chart.nTextWidth : m_chart.nTextHeight / 2;
    const int line = m_look.nLine;
    const RECT rect = isUpright() ? RECT{line - half, first, line + half, last}
                                  : RECT{first, line - half, last, line + half};
    m_canvas.hsAxisLabels.Add(
        {rect.left, rect.top, rect.right, rect.bottom, spot.kind, spot.first, spot.second});
}

void AxisPainter::addLabelSpot(const AxisMark& mark, const RECT& box)
{
    std::vector<double>& values = m_canvas.dGridLabelValues;
    // Labels beyond the limit are still written but get no hot spot. The list belongs to the
    // canvas, so axes drawn one after another share the limit.
    if (m_look.labelSpot.kind == 0 || values.size() >= MOST_LABEL_SPOTS)
        return;
    // The size before the value is added is its index, so the spot has to come first: the first
    // label on an empty list reports 0.
    m_canvas.hsTitles.Add({box.left, box.top, box.right, box.bottom, m_look.labelSpot.kind,
        m_look.labelSpot.first, static_cast<int>(values.size())});
    values.push_back(mark.dValue * m_look.dReportedFactor);
}
