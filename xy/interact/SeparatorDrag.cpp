/*
 * Lets the user drag the line between two bands of y axes and turns its new place into their
 * shares of the height. startSeparatorDrag() keeps the position of the band above the line in
 * m_draggedSeparator, dragSeparator() moves a mark between the limits, and dropSeparator() divides
 * the two shares where the mark was left. All three work out the neighbors anew from the present
 * layout, and stop when there are none. New shares are tried in a layout first and put back when
 * it does not succeed.
 */
#include "xy/interact/Gestures.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace {

/// Neither band gets lower than this part of all of them.
constexpr double LEAST_SHARE = 0.12;

/// The two bands that meet at a line, in canvas units.
struct Neighbors {
    RECT upper;
    RECT lower;
    int share = 0; ///< index of the upper band's share of the height
    int highest = 0;
    int lowest = 0;

    static std::optional<Neighbors> At(const BaseGrph& chart, AxisPosition above)
    {
        Neighbors result;
        int bandHeights = 0;
        bool hasLower = false;
        result.upper = chart.m_rcAxisBandFull[above];
        result.share = chart.bandOf(chart.numberAt(above));
        for (const AxisPosition band : bandsInView(chart)) {
            bandHeights += chart.m_rcAxisBand[band].height();
            if (chart.bandOf(chart.numberAt(band)) != result.share + 1)
                continue;
            hasLower = true;
            result.lower = chart.m_rcAxisBandFull[band];
        }
        // Bands from 0 to 300 and 300 to 500 have 500 in all, so each keeps ToInt(500 * 0.12) = 60
        // and the line may go from 60 to 440.
        const int least = ToInt(bandHeights * LEAST_SHARE);
        result.highest = result.upper.top + least;
        result.lowest = result.lower.bottom - least;
        // Limits that meet or cross mean that there is no room to move. Refusing them here also
        // gives dragSeparator() ordered limits for std::clamp.
        if (!hasLower || result.share < 0 || result.highest >= result.lowest)
            return std::nullopt;
        return result;
    }
};

/// The band whose lower border is there. Hosts know x axes by the same kind of hot spot.
AxisPosition bandAbove(const BaseGrph& chart, POINT canvas)
{
    for (const HotSpot& spot : chart.canvas.hsAxisLabels) {
        const AxisPosition position{spot.value2};
        const int border = chart.m_rcAxisBandFull[position].bottom;
        // The border must run through the spot and lie above the bottom of the plotting area,
        // which rules out the lower end of the last band, where no other band follows.
        const bool isBorder = spot.kind == SpotKind::BandBorder && spot.top < border &&
                              border < spot.bottom && border < chart.rcGraphArea.bottom;
        if (isBorder && PtInRect({spot.left, spot.top, spot.right, spot.bottom}, canvas))
            return position;
    }
    return NO_POSITION;
}

bool areEqual(const NCFloatArray& a, const NCFloatArray& b)
{
    // Lists of different lengths are unequal too, because both ends are passed.
    return std::equal(a.begin(), a.end(), b.begin(), b.end());
}

void store(NCFloatArray& shares, int index, float upper, float lower)
{
    // A list too short for both bands stays as it is, so that one share is not changed without the
    // other.
    if (index + 1 >= shares.GetSize())
        return;
    shares[index] = upper;
    shares[index + 1] = lower;
}

} // namespace

bool startSeparatorDrag(BaseGrph& chart, POINT client)
{
    if (!chart.nBandSeparatorsDraggable || chart.m_bHistogram || chart.bHorizontalBars)
        return false;
    const AxisPosition above = bandAbove(chart, chart.CanvasPoint(client));
    if (above == NO_POSITION || !Neighbors::At(chart, above))
        return false;
    // Any other hot spot that lies over the line keeps the mouse for itself.
    const int kind = spotKindAt(chart, client);
    if (kind != 0 && kind != SpotKind::PlotArea && kind != SpotKind::BandBorder)
        return false;
    chart.m_draggedSeparator = above;
    chart.ptDragStart = chart.ptDragNow = {onWindow(chart, chart.rcGraphArea).left + 1, client.y};
    SetCapture(chart.DrawWindow());
    chart.bSeparatorDrag = 1;
    return true;
}

void dragSeparator(BaseGrph& chart, POINT client)
{
    const auto bands = Neighbors::At(chart, chart.m_draggedSeparator);
    if (!bands)
        return abandonGesture(chart);
    const RECT area = onWindow(chart, chart.rcGraphArea);
    const RECT limits = onWindow(chart, {0, bands->highest, 0, bands->lowest});
    const int y = std::clamp(client.y, limits.top, limits.bottom);
    if (chart.ptDragNow == POINT{area.right - 1, y})
        return;
    // The first call takes the mark away at its old points, so it has to come before they change.
    // The second one shows it at the new ones.
    invertDragMark(chart);
    chart.ptDragStart.y = y;
    chart.ptDragNow = {area.right - 1, y};
    invertDragMark(chart);
}

void dropSeparator(BaseGrph& chart)
{
    abandonGesture(chart);
    ReleaseCapture();
    const auto bands = Neighbors::At(chart, chart.m_draggedSeparator);
    NCFloatArray& shares = chart.faActiveAxisHeights;
    if (!bands || bands->share + 1 >= shares.GetSize())
        return;
    const int y = chart.CanvasPoint(chart.ptDragNow).y;
    // 1 is the old border. A drop less than 5 percent of the upper band's height away from it
    // changes nothing: for a height of 200, that is less than 10 units.
    const double moved = static_cast<double>(y - bands->upper.top) / std::max(bands->upper.height(), 1);
    if (moved > 0.95 && moved < 1.05)
        return;

    const float both = std::max(shares[bands->share] + shares[bands->share + 1], 0.0f);
    // The bands share the plotting area and what stands above and below it.
    const int height = chart.rcGraphArea.height() + chart.m_nTablesAbove + chart.m_nTablesBelow;
    const float more = static_cast<float>(y - bands->upper.bottom) / static_cast<float>(std::max(height, 1));
    const float upper = std::clamp(shares[bands->share] + more, 0.0f, both);
    // Compared before anything is stored, as the active shares differ afterwards. The host's list
    // and that of the zoomed view follow only if they held the same shares.
    const bool areHosts = areEqual(shares, chart.faAxisHeights);
    const bool areZoomed = areEqual(shares, chart.m_faViewAxisShares);
    const auto divide = [&](float part) {
        for (const auto& [list, isMeant] : {std::pair{&shares, true}, {&chart.faAxisHeights, areHosts},
                 {&chart.m_faViewAxisShares, areZoomed}})
            if (isMeant)
                store(*list, bands->share, part, both - part);
        chart.ResetImage();
    };
    const float before = shares[bands->share];
    // A band that has no room for its labels and legend would take the whole picture away, border and all.
    divide(upper);
    // The old upper share leaves the rest of the sum to the lower band, and divide() lays the
    // chart out again with it.
    if (!chart.isComposed)
        divide(before);
    if (chart.Notify(areHosts ? DVN_PROPORTIONSMOVED : DVN_SEPARATORMOVED))
        chart.InvalidateChart();
}
