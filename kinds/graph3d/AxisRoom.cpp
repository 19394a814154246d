/*
 * Estimates how much of the picture the axis texts need, from measured text sizes and without
 * drawing them. One function answers with margins around the cube, the other with the box that the
 * floor texts would reach over a full turn of the view. Long bar names are assumed to shrink, so
 * that a single name can't claim most of the plotting area.
 */
#include "kinds/graph3d/AxisRoom.h"

#include "kinds/graph3d/FloorName.h"
#include "kinds/graph3d/SpaceLabels.h"

#include <algorithm>

namespace {

/// What the longest name at the bars needs. Very long ones get smaller before the cube does.
SIZE nameSize(const SGraph3D& chart, SpaceDirection direction)
{
    const SpaceText writer(chart, spaceTextCell(chart, chart.fLabelTextScale));
    // The empty text supplies the letter height, even when there are no names.
    SIZE size = writer.sizeOf("");
    const bool ofPoints = direction == SpaceDirection::X;
    for (int i = 0; i < (ofPoints ? chart.nPoints : chart.nSubsets); ++i)
        size.cx = std::max(size.cx, writer.sizeOf(barName(chart, direction, i)).cx);
    const int usual = usualNameWidth(chart);
    if (size.cx <= usual)
        return size;
    constexpr double MOST_SHARE = 0.4;
    const int most = ToInt(MOST_SHARE * std::min(chart.rcGraphArea.width(), chart.rcGraphArea.height()));
    // The width at the least letter height: 300 wide and 20 high with a least height of 10 gives
    // 150. With a usual width of 80 and an area of 500 by 400, the limit is 160, so 150 stands.
    // The inner max keeps the upper bound of clamp from falling below the lower one.
    const double smallest = 1.0 * size.cx * leastNameHeight(chart) / std::max(size.cy, 1);
    return {std::clamp(ToInt(smallest), usual, std::max(usual, most)), size.cy};
}

} // namespace

RECT roomAroundCube(const SGraph3D& chart, Canvas& canvas)
{
    const SIZE labelCell = spaceTextCell(chart, chart.fLabelTextScale);
    const int tick = 2 * spaceTickLength(chart);
    int widest = 0;
    if (AxisParts(chart, SpaceDirection::Y).labels) {
        const SpaceText writer(chart, labelCell);
        for (const SpaceLabel& label : spaceLabels(chart, canvas, SpaceDirection::Y))
            widest = std::max(widest, writer.sizeOf(label.text).cx);
    }
    const int aside = spaceTextCell(chart, chart.fAxisTitleTextScale).cy + 2 * tick + widest;
    const bool hasFloorTexts =
        AxisParts(chart, SpaceDirection::X).any || AxisParts(chart, SpaceDirection::Z).any;
    // These are four margins, not the corners of a box.
    return {aside, tick, aside, hasFloorTexts ? 2 * labelCell.cy : tick};
}

RECT reachOfFloorTexts(const SGraph3D& chart)
{
    RECT reach = chart.rcGraphArea;
    const auto widen = [&](const PicturePoint& place) {
        const POINT at = place.whole();
        // The top stays as it is, since only the sides and the bottom may grow.
        reach = {
            std::min(reach.left, at.x), reach.top, std::max(reach.right, at.x), std::max(reach.bottom, at.y)};
    };
    const int gap = 2 * spaceTickLength(chart);
    for (const SpaceDirection direction : {SpaceDirection::X, SpaceDirection::Z}) {
        const AxisParts parts(chart, direction);
        const bool hasNames = parts.labels && chart.spaceAxes[direction].bCounts;
        const SIZE name = hasNames ? nameSize(chart, direction) : SIZE{};
        const int number = parts.labels ? spaceTextCell(chart, chart.fLabelTextScale).cy : 0;
        const int title = parts.title ? spaceTextCell(chart, chart.fAxisTitleTextScale).cy + gap / 2 : 0;
        // Samples 24 views, 15 degrees apart.
        for (int azimuth = 0; azimuth < 360; azimuth += 15) {
            const View view = chart.view.turnedTo(azimuth);
            const AxisEdge edge = Walls(view).edgeOf(direction);
            const PicturePoint middle = view(edge.middle);
            const auto widenBeyond = [&](double distance) {
                widen({middle.x, middle.y + edge.away.y * distance});
            };
            if (!hasNames) {
                widenBeyond(number + title + gap);
                continue;
            }
            const std::optional<PicturePoint> way = commonWayOfNames(chart, view, edge);
            const FloorName atMiddle(view, edge, 0, way);
            widenBeyond(atMiddle.reach(atMiddle.at(name, gap)) + title + gap / 2.0);
            // Names near both ends of the edge reach farthest sideways, while the middle above
            // only settles the depth.
            for (const double end : {-0.9 * HALF_CUBE, 0.9 * HALF_CUBE}) {
                const FloorName atEnd(view, edge, end, way);
                widen(atEnd.endOf(atEnd.at(name, gap)));
            }
        }
    }
    return reach;
}
