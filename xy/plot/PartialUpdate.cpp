#include "base/Scope.h"
#include "entity/PendingWork.h"
#include "platform/bitmap.h"
#include "xy/plot/PlottingMethods.h"
#include "xy/plot/Series.h"
#include "xy/scaling/PolarMapping.h"
#include "xy/scaling/StackedSums.h"

#include <algorithm>
#include <cstdint>

namespace {

/// Calls `visit` with the places in view, from a first one up to an end, where these points stand.
template <class Visitor>
void forEachPiece(const BaseGrph& chart, std::int64_t firstPoint, std::int64_t endPoint, Visitor visit)
{
    const PointsInView points(chart, {});
    if (points.count() == 0)
        return;
    if (points.followEachOther) {
        const auto placeOf = [&](std::int64_t point) {
            return static_cast<int>(std::clamp<std::int64_t>(point - points[0], 0, points.count()));
        };
        if (placeOf(firstPoint) < placeOf(endPoint))
            visit(placeOf(firstPoint), placeOf(endPoint));
        return;
    }
    const auto isGiven = [&](int place) { return points[place] >= firstPoint && points[place] < endPoint; };
    for (int place = 0; place < points.count(); ++place) {
        const int first = place;
        while (place < points.count() && isGiven(place))
            ++place;
        if (place > first)
            visit(first, place);
    }
}

} // namespace

int BaseGrph::PartialResetImage(int first, int count)
{
    // A table has no points, and stacks around a circle need all of them.
    if (m_nCurGraphAndTable == DisplayMode::TableOnly || isStackedPolarChart(*this)) {
        imageResetPending = RESET_PICTURE;
        return 1;
    }
    if (!CanDrawOntoPicture())
        return 1;
    // What new values have their share of
    if (m_nStackedPercent)
        StackedSums(*this, m_pStackedTotals);
    const std::int64_t end = std::int64_t{first} + count;
    BITMAPINFO shown;
    GetBitmapInfo(nCachedBitmap, shown);
    const Borrowed bitmap(nCachedBitmapDC, nCachedBitmap);
    MapCanvas(nCachedBitmapDC, {shown.width, shown.height});
    {
        const auto onBitmap = canvas.layers.drawOnto(nCachedBitmapDC, Layer::Data);
        forEachPiece(
            *this, first, end, [this](int from, int to) { plotPointsAgain(*this, from, to, canvas); });
    }
    nPlottingStopped = 0;
    reinitPending &= ~DATA_CHANGED;
    // The recorded picture lacks these points. It is made anew when somebody asks for it.
    imageResetPending = RESET_RECORDING;
    return 1;
}
