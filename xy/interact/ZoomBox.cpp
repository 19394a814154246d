/*
 * Follows a box drawn with the mouse, then zooms the chart into it or reports its values to the
 * host, as nZoomReportMode says. startZoomBox() sets one corner, dragZoomBox() moves the other,
 * and dropZoomBox() converts both to canvas units. For a zoom, zoomInto() expresses the box as
 * shares of the plotting area and turns these into new ranges of the axes; a report stores the
 * values at the corners and leaves the ranges alone. Places are translated by the layout on the
 * screen, so this has to happen before a new layout is made.
 */
#include "base/Scope.h"
#include "xy/interact/Gestures.h"
#include "xy/plot/PlottingMethods.h"
#include "xy/scaling/PlotMapping.h"

#include <algorithm>
#include <cmath>

namespace {

// Compared as whole values: 1 or 2 limits the zoom to one direction, any other value except 0
// zooms both.
enum ZoomDirections { ZOOM_X = 1, ZOOM_Y = 2 };
// The order matters: isClick() checks the size of the box for the modes below REPORT_LINE.
enum ZoomResult { ZOOM_CHART = 0, REPORT_BOX = 1, REPORT_LINE = 2 };

/// The box spans the whole height, or width, when only the other direction is zoomed.
bool isFullHeight(const BaseGrph& chart)
{
    // Directions name axes, not sides of the screen. With horizontal bars the values run across,
    // so a zoom of y alone leaves the height whole.
    return chart.nZoomDirections == (chart.bHorizontalBars ? ZOOM_Y : ZOOM_X);
}
bool isFullWidth(const BaseGrph& chart)
{
    return chart.nZoomDirections == (chart.bHorizontalBars ? ZOOM_X : ZOOM_Y);
}

bool isOverBand(const BaseGrph& chart, POINT client)
{
    if (chart.nZoomDirections == ZOOM_X)
        return true;
    for (int i = 0; i < chart.graphedAxisCount(); ++i) {
        const RECT band = onWindow(chart, chart.m_rcAxisBandFull[AxisPosition{i}]);
        // The outermost rows of a band do not count, so no box starts right on the line between
        // two bands.
        if (PtInRect({band.left, band.top + 1, band.right, band.bottom - 1}, client))
            return true;
    }
    return false;
}

/// How far beyond the end of a band a corner still belongs to it.
int snapMargin(const BaseGrph& chart)
{
    return ToInt(chart.nCanvasHeight * 0.04);
}

/// A corner shortly above the end of a band, or behind it, means the next one.
AxisPosition upperBand(const BaseGrph& chart, int y)
{
    // Relies on bands that come from top to bottom. With bands from 0 to 200 and 200 to 400 and a
    // margin of 20, a corner at 190 is beyond 180 and already means the second one.
    AxisPosition found = FIRST_POSITION;
    for (const AxisPosition band : bandsInView(chart)) {
        const RECT& above = chart.m_rcAxisBand[found];
        if (y >= chart.m_rcAxisBand[band].top || y > above.bottom - snapMargin(chart))
            found = band;
    }
    return found;
}

AxisPosition lowerBand(const BaseGrph& chart, int y)
{
    // The counterpart of upperBand(): with the same bands, a corner at 210 is not beyond 220 and
    // still means the first one. Below all of them, the last band is taken.
    AxisPosition last = FIRST_POSITION;
    for (const AxisPosition band : bandsInView(chart)) {
        last = band;
        if (y <= chart.m_rcAxisBand[band].bottom + snapMargin(chart))
            break;
    }
    return last;
}

ZoomBox boxOf(const BaseGrph& chart)
{
    const POINT from = chart.CanvasPoint(chart.ptDragStart);
    const POINT to = chart.CanvasPoint(chart.ptDragNow);
    const auto [left, right] = std::minmax(from.x, to.x);
    const auto [top, bottom] = std::minmax(from.y, to.y);
    // Canvas y grows downward, so the highest values are at the top right. With horizontal bars x
    // grows downward instead, and the y coordinates are swapped below.
    ZoomBox box = {{right, top}, {left, bottom}};
    // A line reports where it starts and where it ends.
    if (chart.nZoomReportMode == REPORT_LINE)
        box = {from, to};
    else if (chart.bHorizontalBars)
        std::swap(box.highest.y, box.lowest.y);
    if (!chart.bHorizontalBars) {
        box.first = upperBand(chart, box.highest.y);
        box.last = lowerBand(chart, box.lowest.y);
    }
    return box;
}

bool isClick(const BaseGrph& chart, const ZoomBox& box)
{
    const int width = std::abs(chart.ptDragNow.x - chart.ptDragStart.x);
    const int height = std::abs(chart.ptDragNow.y - chart.ptDragStart.y);
    const bool isSmall = width < chart.szMinZoomBox.cx || height < chart.szMinZoomBox.cy;
    // A line may be as short or flat as it likes. The bands come in the wrong order when a low box
    // lies across a border: from 190 to 210 in the example of upperBand() and lowerBand(), it
    // starts in the second band and ends in the first.
    return (chart.nZoomReportMode < REPORT_LINE && isSmall) || box.last < box.first;
}

/// The values at both corners, no farther than the axes go.
AxisRange valuesBetween(
    const ScaleMapping& low, int lowPlace, const ScaleMapping& high, int highPlace, bool zoomed)
{
    // A logarithmic scale keeps exponents, so an end of 2 stands for 100.
    const auto endOf = [](const ScaleMapping& scale, double end) {
        return scale.bLog ? std::pow(10.0, end) : scale.hidden.putBack(end);
    };
    const double least = endOf(low, low.dMin);
    const double most = endOf(high, high.dMax);
    if (!zoomed)
        return {least, most};
    // A corner outside the axis is replaced by the end of the axis. A direction that is not zoomed
    // has returned both ends already.
    return {std::max(low.valueAt(lowPlace), least), std::min(high.valueAt(highPlace), most)};
}

void report(BaseGrph& chart, const ZoomBox& box)
{
    const bool byX = chart.nZoomDirections != ZOOM_Y;
    const bool byY = chart.nZoomDirections != ZOOM_X;
    const auto along = [&](POINT p) { return chart.bHorizontalBars ? p.y : p.x; };
    const auto up = [&](POINT p) { return chart.bHorizontalBars ? p.x : p.y; };
    const struct {
        AxisSide side;
        double GraphSettings::*xMin;
        double GraphSettings::*xMax;
        double GraphSettings::*yMin;
        double GraphSettings::*yMax;
    } reports[] = {
        {AxisSide::First, &GraphSettings::dXZoomBoxMin, &GraphSettings::dXZoomBoxMax,
            &GraphSettings::dYZoomBoxMin, &GraphSettings::dYZoomBoxMax},
        {AxisSide::Second, &GraphSettings::dTopXZoomBoxMin, &GraphSettings::dTopXZoomBoxMax,
            &GraphSettings::dRightYZoomBoxMin, &GraphSettings::dRightYZoomBoxMax},
    };
    // The scale of a scrolled DVOT_GRAPH counts from the first point shown. With nFirstPointShown
    // at 21, 20 is added and the third point in view is reported as 23.
    const int page =
        chart.nObjectType == DVOT_GRAPH && chart.bPointScrolling ? chart.nFirstPointShown - 1 : 0;
    for (const auto& r : reports) {
        // The corners may lie in different bands, so each is read by the scale of its own: the
        // least y by the lowest band's axis, the highest by the uppermost one's.
        const PlotMapping low(chart, box.last, r.side, r.side);
        const PlotMapping high(chart, box.first, r.side, r.side);
        const AxisRange x = valuesBetween(low.x, along(box.lowest), high.x, along(box.highest), byX);
        const AxisRange y = valuesBetween(low.y, up(box.lowest), high.y, up(box.highest), byY);
        chart.*r.xMin = x.dMin + page;
        chart.*r.xMax = x.dMax + page;
        chart.*r.yMin = y.dMin;
        chart.*r.yMax = y.dMax;
    }
}

/// The part of a length that lies between two places, as shares of it.
AxisRange sharesOf(int start, int length, int from, int to)
{
    // A length of 0 gives two equal shares, which partOf() then takes for the whole axis. Places
    // beyond an end count as that end.
    const auto share = [&](int place) {
        return length > 0 ? std::clamp(static_cast<double>(place - start) / length, 0.0, 1.0) : 0.0;
    };
    return {share(from), share(to)};
}

/// Closer views would show the rounding of the data, in the numbers that the labels tell.
double leastSpan(const BaseGrph& chart, const AxisScale& scale, int exponent)
{
    constexpr double IN_LABELS = 3e-5f;
    // With an exponent of 3 the limit is 3e-5 * 1000 = 0.03. Logarithmic scales, and data that are
    // already rescaled, use the plain limit.
    return scale.bLog || chart.nExponentsRescaleData ? IN_LABELS : IN_LABELS * std::pow(10.0, exponent);
}

/// The axis may be shorter than its range, where it leaves out nights.
AxisRange partOf(const AxisScale& scale, AxisRange shares, double least)
{
    // Too narrow a part brings back the whole range, not the narrowest one allowed. Otherwise a
    // minimum of 100, a span of 50 and shares of 0.2 and 0.6 give 110 to 130.
    if (scale.dSpan * (shares.dMax - shares.dMin) <= least)
        shares = {0, 1};
    return {scale.dMin + shares.dMin * scale.dSpan, scale.dMin + shares.dMax * scale.dSpan};
}

/// Axes of one band are cut alike, whatever each of them shows.
void zoomYAxes(BaseGrph& chart, const ZoomBox& box)
{
    struct View {
        int axis;
        AxisRange left, right;
    };
    // Collected first and stored after the loop, so that nothing the loop reads changes while it
    // runs.
    std::vector<View> views;
    std::vector<float> heights;
    const int firstBand = chart.bandOf(chart.numberAt(box.first));
    const int lastBand = chart.bandOf(chart.numberAt(box.last));
    int band = -1;
    for (int i = 0; i < chart.graphedAxisCount(); ++i) {
        const AxisPosition position{i};
        const int number = static_cast<int>(chart.numberAt(position));
        const int itsBand = chart.bandOf(AxisNumber{number});
        if (itsBand < firstBand || itsBand > lastBand)
            continue;
        const RECT& area = chart.m_rcAxisBand[position];
        // The box cuts only the top of its first band and the bottom of its last. Those in between
        // stay whole.
        const int top = itsBand == firstBand ? std::max(box.highest.y, area.top) : area.top;
        const int bottom = itsBand == lastBand ? std::min(box.lowest.y, area.bottom) : area.bottom;
        const AxisRange fromTop = sharesOf(area.top, area.height(), top, bottom);
        // Places count from the top, values from the bottom. A band from 100 to 300, cut at 120
        // and 200, has 0.1 to 0.5 from the top and therefore shows the shares 0.5 to 0.9 of its
        // range.
        const AxisRange shares =
            chart.bHorizontalBars
                ? sharesOf(chart.rcGraphArea.left, chart.rcGraphArea.width(), box.lowest.x, box.highest.x)
                : AxisRange{1 - fromTop.dMax, 1 - fromTop.dMin};
        const AxisSettings& settings = chart.axes[AxisNumber{number}];
        const AxisScale& left = chart.yAxis[position];
        const AxisScale& right = chart.rightYAxis[position];
        views.push_back({number, partOf(left, shares, leastSpan(chart, left, settings.nYExponent)),
            partOf(right, shares, leastSpan(chart, right, settings.nRightYExponent))});
        // One height for each band, not each axis, which requires that axes of the same band
        // follow one another. What surrounds the band is added uncut, because it needs its room at
        // any zoom.
        if (itsBand != band)
            heights.push_back(
                static_cast<float>(bottom - top + chart.m_rcAxisBandFull[position].height() - area.height()));
        band = itsBand;
    }

    chart.m_naViewAxes.RemoveAll();
    chart.m_faViewAxisShares.RemoveAll();
    for (const View& view : views) {
        // The size of m_naViewAxes is the next free position, so settings and axis numbers stay in
        // step only if the number is added after the settings were found.
        AxisSettings& zoom = chart.yZoomAt(AxisPosition{chart.m_naViewAxes.GetSize()});
        zoom.dYZoomMin = view.left.dMin;
        zoom.dYZoomMax = view.left.dMax;
        zoom.dRightYZoomMin = view.right.dMin;
        zoom.dRightYZoomMax = view.right.dMax;
        chart.m_naViewAxes.Add(view.axis);
    }
    // A band that was only touched must still be high enough to be read.
    constexpr float LEAST_SHARE = 0.1f;
    float total = 0;
    for (const float height : heights)
        total += height;
    float sum = 0;
    // Heights of 380 and 20 are shares of 0.95 and 0.05. The second is raised to 0.1, the sum
    // becomes 1.05, and the division below stores about 0.905 and 0.095, which make 1 again.
    for (float& height : heights)
        sum += height = std::max(height / std::max(total, 1.0f), LEAST_SHARE);
    for (const float height : heights)
        chart.m_faViewAxisShares.Add(height / sum);
}

void zoomXAxes(BaseGrph& chart, const ZoomBox& box)
{
    const RECT& area = chart.rcGraphArea;
    const AxisRange shares = chart.nZoomDirections == ZOOM_Y ? AxisRange{0, 1}
                             : chart.bHorizontalBars
                                 ? sharesOf(area.top, area.height(), box.lowest.y, box.highest.y)
                                 : sharesOf(area.left, area.width(), box.lowest.x, box.highest.x);
    // Dates have no least span, but a box without any width still shows the whole axis.
    const double least = chart.xDateMode() ? 0 : leastSpan(chart, chart.xAxis, chart.nXExponent);
    const AxisRange bottom = partOf(chart.xAxis, shares, least);
    const AxisRange top =
        partOf(chart.topXAxis, shares, leastSpan(chart, chart.topXAxis, chart.nTopXExponent));
    chart.dXZoomMin = bottom.dMin;
    chart.dXZoomMax = bottom.dMax;
    chart.dTopXZoomMin = top.dMin;
    chart.dTopXZoomMax = top.dMax;
}

/// False when the box covers fewer points than a picture needs.
bool zoomPoints(BaseGrph& chart, const ZoomBox& box)
{
    constexpr int LEAST_POINTS = 3;
    if (chart.nZoomDirections == ZOOM_Y)
        return true;
    const PlotMapping mapping(chart, FIRST_POSITION, AxisSide::First);
    const auto pointAt = [&](POINT p) { return mapping.x.valueAt(mapping.horizontal ? p.y : p.x); };
    const int inView = chart.visiblePoints.GetSize();
    // Only points inside the box count: from 2.3 to 6.8 these are 3 to 6, four points. From 2.3 to
    // 4.8 only 3 and 4 remain, and the zoom is refused before anything has changed.
    const int first = std::max(ToInt(std::ceil(pointAt(box.lowest))), 1);
    const int last = std::min(ToInt(std::floor(pointAt(box.highest))), inView);
    if (last - first + 1 < LEAST_POINTS)
        return false;
    // A user who customizes the zoomed chart goes on from what the host had set.
    if (!chart.nZoomed)
        chart.unzoomedPoints = {chart.nFirstPointShown, chart.nPointsToGraph,
            chart.nUserSetActive ? chart.nUserPointsToGraph : chart.nPointsToGraph};
    // The first point counts from 1 within the view, while visiblePoints begins with an offset
    // from 0: 20 and 3 make point 23.
    chart.nFirstPointShown = chart.visiblePoints.GetAtSafe(0) + first;
    chart.m_nPointScrollPos = 0;
    chart.nPointsToGraph = chart.nUserPointsToGraph = last - first + 1;
    return true;
}

} // namespace

void startZoomBox(BaseGrph& chart, int flags, POINT client)
{
    // A circle has no sides that a box could cut.
    if (!chart.nZoomDirections || chart.nObjectType == DVOT_PGRAPH || chart.m_bHistogram ||
        chart.m_nPointsToGraphModeActive || chart.m_nCurGraphAndTable == DisplayMode::TableOnly)
        return;
    const int kind = spotKindAt(chart, client);
    const RECT whole = onWindow(chart, chart.rcGraphArea);
    const RECT area = {whole.left + 1, whole.top + 1, whole.right - 1, whole.bottom - 1};
    // Over empty ground a box starts at once, but on a PlotArea spot only with Shift held. Any
    // other hot spot prevents it.
    if ((kind != 0 && !(kind == SpotKind::PlotArea && (flags & MK_SHIFT))) || !isOverBand(chart, client) ||
        !PtInRect(area, client))
        return;
    // Puts the start on one edge, and dragZoomBox() puts the other end on the opposite one, so the
    // box spans the chart wherever the mouse goes.
    if (isFullHeight(chart))
        client.y = area.top;
    if (isFullWidth(chart))
        client.x = area.left;
    chart.ptDragStart = chart.ptDragNow = client;
    SetCapture(chart.DrawWindow());
    chart.bZoomDrag = 1;
}

void dragZoomBox(BaseGrph& chart, POINT client)
{
    const RECT area = onWindow(chart, chart.rcGraphArea);
    moveDragMark(chart, {isFullWidth(chart) ? area.right : std::clamp(client.x, area.left, area.right),
                            isFullHeight(chart) ? area.bottom : std::clamp(client.y, area.top, area.bottom)});
}

bool zoomInto(BaseGrph& chart, const ZoomBox& box)
{
    // Comes first because it can refuse, and until then no setting has been touched.
    if (chart.nObjectType == DVOT_GRAPH && !zoomPoints(chart, box))
        return false;
    // A category graph shows whole points, but hosts ask for the ends of the box.
    zoomXAxes(chart, box);
    // A zoom along x shows every y axis whole.
    chart.m_zoomedShares.reset();
    if (chart.nZoomDirections != ZOOM_X) {
        zoomYAxes(chart, box);
        chart.m_zoomedShares = drawsShares(chart);
    }
    chart.nZoomed = 1;
    // Has to wait until ranges, axes and shares are all stored, since they belong to one view.
    chart.SettleSettings();
    chart.ReinitializeCustoms();
    return true;
}

void dropZoomBox(BaseGrph& chart)
{
    abandonGesture(chart);
    ReleaseCapture();
    const ZoomBox box = boxOf(chart);
    // What is too small for a box is handed on as an ordinary release of the button, and so is a
    // box that zoomInto() refuses.
    if (isClick(chart, box))
        return chart.RBaseEnt::OnLButtonUp(0, {});

    // Read before the zoom, which fills the list of axes in view anew, so that the same position
    // may stand for another axis afterwards.
    const int upperAxis = static_cast<int>(chart.numberAt(box.first));
    const int lowerAxis = static_cast<int>(chart.numberAt(box.last));
    const bool zooms = chart.nZoomReportMode == ZOOM_CHART;
    if (zooms && !zoomInto(chart, box))
        return chart.RBaseEnt::OnLButtonUp(0, {});
    chart.nZoomBoxUpperAxis = upperAxis;
    chart.nZoomBoxLowerAxis = lowerAxis;
    if (zooms) {
        chart.nCustomsChanged = 1;
        chart.ResetImage();
        chart.InvalidateChart();
        if (chart.Notify(DVN_ZOOMIN))
            chart.RBaseEnt::OnLButtonUp(0, {});
        return;
    }
    report(chart, box);
    // Sets nZoomed although the ranges stay as they are. Code that needs a real zoom must
    // therefore ask for report mode 0 too, as the scroll bars do.
    if (chart.nZoomReportMode == REPORT_BOX)
        chart.nZoomed = 1;
    chart.RBaseEnt::OnLButtonUp(0, {});
    chart.Notify(DVN_ZOOMIN);
}
