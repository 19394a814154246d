/*
 * Fits texts around the circle of a polar graph and draws them. The constructor sets their room
 * aside and measures them, and fits the size of the letters when they are names. largestCircle
 * then finds the circle, thinnedOut can drop labels evenly, and draw writes the rest. For a given
 * circle, place decides which labels get a box and where, so layout and drawing agree only when
 * they are given the same circle.
 */
#include "kinds/pgraph/RimLabels.h"

#include "base/Angles.h"
#include "base/Scope.h"
#include "entity/TextCell.h"
#include "kinds/pgraph/PolarGrid.h"
#include "xy/decor/TextWriter.h"
#include "xy/layout/PointLabelFont.h"

#include <algorithm>

namespace {

/// Where a text lies beside the point that it belongs to: it moves around that point as the direction turns,
/// and touches it with a corner at the diagonals.
struct Side {
    // At 0 degrees right is 1 and up is 0, so the text starts at the point and is centered on its
    // height. At 45 degrees both reach 1, and the lower left corner touches the point.
    explicit Side(double degrees)
        : cosine(std::cos(inRadians(degrees))),
          sine(std::sin(inRadians(degrees))),
          right(std::clamp(cosine * std::numbers::sqrt2, -1.0, 1.0)),
          up(std::clamp(sine * std::numbers::sqrt2, -1.0, 1.0))
    {}

    /// Toward the top the circle rises: long names must not reach so far over it. `distance` is that of the
    /// point from the circle.
    double rightBesideCircle(int width, double distance) const
    {
        const double free = distance * sine * sine / std::max(std::abs(cosine), 1e-6);
        // At most `free` pixels of the text may hang back over the circle. At 80 degrees with a
        // distance of 10, free is about 56; a text 200 wide would hang back 75, so it is pushed
        // outward until 56 remain.
        const double least = 1 - 2 * free / std::max(width, 1);
        return std::abs(right) < least ? std::copysign(least, cosine) : right;
    }

    double cosine, sine;
    double right, up;
};

/// How far the circle may reach when that much of the text lies beyond it.
double reach(double room, double size, double beyond, double slope)
{
    constexpr double LEVEL = 0.01;
    // Straight to the right, a room of 200 and a text 40 wide leave (200 - 20 * 2) / 1 = 160. With
    // a slope near 0 the direction hardly approaches this border and the division would blow up,
    // so the whole room is returned and the other axis decides.
    return std::abs(slope) < LEVEL ? room : (room - size / 2 * (1 + std::abs(beyond))) / std::abs(slope);
}

} // namespace

double leastRadius(const BaseGrph& chart)
{
    return 0.1 * std::min(chart.nCanvasWidth, chart.nCanvasHeight);
}

RimLabels::RimLabels(const BaseGrph& chart, std::vector<RimLabel> labels)
    : m_chart(chart),
      m_labels(std::move(labels)),
      m_areNames(!m_labels.empty() && m_labels.front().isName),
      m_area(chart.rcGraphArea),
      m_distance(std::max(polarLabelCell(chart).cy / 5.0, 2.0))
{
    const int margin = chart.nTextHeight / 4;
    m_room = {m_area.left + margin, m_area.top + margin, m_area.right - margin, m_area.bottom - margin};
    // The key takes its room from numbers as well, but hasRoom tests against its columns for names
    // only.
    if (isStackedPolarChart(chart)) {
        const StackedKey key(chart);
        m_room.right -= key.roomRight();
        m_room.bottom -= key.roomBelow();
        if (m_areNames)
            m_key = key;
    }
    measure(polarLabelCell(chart));
    if (m_areNames)
        fitNames();
}

void RimLabels::measure(SIZE cell)
{
    m_cell = cell;
    const Selected font(m_chart.ruler.dc(), m_chart.LabelFontOf(cell.cy));
    for (RimLabel& label : m_labels)
        label.size = {m_chart.ruler.widthOf(label.text), cell.cy};
}

void RimLabels::fitNames()
{
    constexpr double LARGE = 0.6;
    const int least = ToInt(std::ceil(leastLevelText(m_chart, m_cell.cy)));
    while (m_cell.cy > least) {
        // The circle depends on the sizes of the texts, so it is sought anew after each step.
        // Missing names shrink the letters by about 5 percent, a circle that is merely too small
        // by about 2 percent.
        const RECT circle = largestCircle();
        const bool haveRoom = place(circle).size() == m_labels.size();
        if (haveRoom && circle.width() >= LARGE * std::min(m_room.width(), m_room.height()))
            break;
        measure(cellOfHeight(std::max(ToInt((haveRoom ? 0.98 : 0.95) * m_cell.cy), least)));
    }
}

double RimLabels::leastBesideNames() const
{
    return std::ceil(std::max(std::min(m_room.width(), m_room.height()) / 6.0, leastRadius(m_chart)));
}

double RimLabels::radiusBeside(const RimLabel& label) const
{
    const Side side(label.direction);
    return std::min(reach(m_room.width() / 2.0, label.size.cx, side.right, side.cosine),
               reach(m_room.height() / 2.0, label.size.cy, side.up, side.sine)) -
           m_distance;
}

RECT RimLabels::circleOf(double size) const
{
    const int radius = ToInt(size);
    const POINT center = {(m_room.left + m_room.right) / 2, (m_room.top + m_room.bottom) / 2};
    return {center.x - radius, center.y - radius, center.x + radius, center.y + radius};
}

RECT RimLabels::largestCircle() const
{
    double radius = std::min(m_room.width(), m_room.height()) / 2.0;
    double least = m_areNames ? leastBesideNames() : 0;
    const double half = std::max(radius / 2, least);
    // A label that would press the circle below half is passed over here; place later leaves it
    // out if it has no room.
    for (const RimLabel& label : m_labels)
        if (const double left = radiusBeside(label); left >= half)
            radius = std::min(radius, left);
    if (!m_areNames)
        return circleOf(radius);
    // It gives way further to names that are wide or crowded.
    least = std::min(least, radius);
    // The least circle tells how many names to keep, and halving the range finds the largest that
    // keeps them. From 50 and 120 it tries 120, then 85, then 102.5 if 85 did as well, until the
    // two are within a pixel.
    const std::size_t most = place(circleOf(least)).size();
    for (double tried = radius; radius - least > 1; tried = (least + radius) / 2)
        (place(circleOf(tried)).size() >= most ? least : radius) = tried;
    return circleOf(least);
}

RECT RimLabels::boxOf(const PolarCircle& circle, const RimLabel& label) const
{
    const SIZE size = label.size;
    const Side side(label.direction);
    const ExactPlace point = circle.at(label.direction, circle.radius + m_distance);
    const auto leftAt = [&](double right) {
        return ScaleMapping::nearest(point.x + (right - 1) * size.cx / 2);
    };
    const int beside = leftAt(side.rightBesideCircle(size.cx, m_distance));
    const int edge = ToInt(m_distance);
    // Where the plotting area ends they reach over it all the same, higher than the circle there.
    const int left = side.cosine > 0
                         ? std::max(leftAt(side.right), std::min(beside, m_area.right - edge - size.cx))
                         : std::min(leftAt(side.right), std::max(beside, m_area.left + edge));
    int top = ScaleMapping::nearest(point.y - (side.up + 1) * size.cy / 2);
    // The border held the text back over the circle, so it has to clear the circle's edge there.
    // With a radius of 100 and the text's nearest point 60 from the middle, the edge is sqrt(10000
    // - 3600) = 80 high.
    if (left != beside) {
        const double across = std::clamp<double>(circle.center.x, left, left + size.cx) - circle.center.x;
        const double height =
            std::sqrt(std::max(0.0, circle.radius * circle.radius - across * across)) + m_distance;
        top = side.sine > 0 ? std::min(top, ToInt(circle.center.y - height) - size.cy)
                            : std::max(top, ToInt(circle.center.y + height));
    }
    return {left, top, left + size.cx, top + size.cy};
}

bool RimLabels::hasRoom(const RECT& circle, const RECT& box) const
{
    if (m_key && m_key->beside && IntersectRect(nullptr, m_key->columnsBeside(circle, m_area), box))
        return false;
    // In a zoomed view they leave it with their circle.
    if (!m_areNames || circle.height() > m_area.height())
        return box.left >= m_area.left && box.right <= m_area.right;
    const int edge = std::min(ToInt(m_distance), m_room.left - m_area.left) - 1;
    return box.left >= m_area.left + edge && box.right <= m_area.right - edge && box.top >= m_room.top - 1 &&
           box.bottom <= m_room.bottom + 1;
}

std::vector<RimLabels::Placed> RimLabels::place(const RECT& circle) const
{
    std::vector<const RimLabel*> order;
    for (const RimLabel& label : m_labels)
        order.push_back(&label);
    // Toward top and bottom the circle leaves less room between directions: there names give way.
    if (m_areNames)
        std::ranges::stable_sort(
            order, {}, [](const RimLabel* label) { return std::abs(std::sin(inRadians(label->direction))); });
    std::vector<Placed> placed;
    for (const RimLabel* label : order) {
        RECT box = boxOf(PolarCircle(circle), *label);
        if (label->text.find_first_not_of(' ') == std::string::npos)
            box.bottom = box.top; // in nobody's way
        const auto isInTheWay = [&](const Placed& other) {
            // Without a gap two numbers side by side would read as one.
            const int gap = ToInt(m_distance);
            return IntersectRect(nullptr, other.box, {box.left - gap, box.top, box.right + gap, box.bottom});
        };
        auto other = std::ranges::find_if(placed, isInTheWay);
        // Names slide away from the middle, just past the one in the way: above, a bottom at 100
        // against a top at 90 moves up by 10. The new place may hit another label, hence the loop.
        while (m_areNames && other != placed.end() && hasRoom(circle, box)) {
            const bool isAbove = std::sin(inRadians(label->direction)) > 0;
            const int by = isAbove ? other->box.top - box.bottom : other->box.bottom - box.top;
            box.top += by;
            box.bottom += by;
            other = std::ranges::find_if(placed, isInTheWay);
        }
        if (other == placed.end() && hasRoom(circle, box))
            placed.push_back({label, box});
    }
    // The pointers lead into m_labels, so sorting by address restores the order of the list.
    std::ranges::sort(placed, {}, &Placed::label); // as they came
    return placed;
}

RECT RimLabels::bounds(const RECT& circle) const
{
    RECT bounds = circle;
    const auto add = [&bounds](const RECT& box) {
        bounds = {std::min(bounds.left, box.left), std::min(bounds.top, box.top),
            std::max(bounds.right, box.right), std::max(bounds.bottom, box.bottom)};
    };
    // Labels count here even when place leaves them out.
    for (const RimLabel& label : m_labels)
        add(boxOf(PolarCircle(circle), label));
    for (const Placed& placed : place(circle))
        add(placed.box);
    return bounds;
}

bool RimLabels::areApart(const RECT& circle) const
{
    // Labels without room are no collision: the counts differ when one that would fit alone gets
    // no place beside the others.
    const auto withRoom = std::ranges::count_if(
        m_labels, [&](const RimLabel& label) { return hasRoom(circle, boxOf(PolarCircle(circle), label)); });
    return std::ssize(place(circle)) == withRoom;
}

RimLabels RimLabels::thinnedOut(const RECT& circle) const
{
    const std::size_t count = m_labels.size();
    const bool hasQuarters = count % 4 == 0;
    RimLabels kept = *this;
    for (std::size_t every = 2; every <= count && !kept.areApart(circle); ++every) {
        // Only divisors keep the steps even, and the quarters are kept as long as possible. Of 24
        // labels 12, 8 or 4 may remain; 6 and 3 are skipped because they would lose a quarter, and
        // 2 and 1 are the last resort.
        if (count % every != 0 || (hasQuarters && count / every % 4 != 0 && every < count / 2))
            continue;
        kept.m_labels.clear();
        for (std::size_t i = 0; i < count; i += every)
            kept.m_labels.push_back(m_labels[i]);
    }
    return kept;
}

void RimLabels::draw(const RECT& circle, Canvas& canvas, HDC dc) const
{
    const TextWriter writer(m_chart, canvas, dc, m_cell);
    for (const Placed& placed : place(circle))
        writer.write(placed.label->text, {placed.box.left, placed.box.top});
}
