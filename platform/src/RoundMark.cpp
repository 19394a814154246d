/*
 * Draws small ellipses as coverage masks and hands the same masks out again for equal requests.
 * RoundMark::of looks for an equal oval and pen width among those kept, and only on a miss has the
 * area drawn and then, with a pen, the outline, both in one box around the origin. The list grows
 * to 32 entries and is then overwritten in place.
 */
#include "platform/src/RoundMark.h"

#include "platform/src/Coverage.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace dvp {

namespace {

constexpr double kLargestRadius = 24;
constexpr int kWidestPen = 8;
constexpr std::size_t kMostKept = 32;

struct Kept {
    Oval oval;
    int penWidth;
    RoundMark mark;
};

GlyphMask taken(Coverage& coverage, const RECT& box)
{
    GlyphMask mask{box.left, box.top, box.width(), box.height(), {}};
    mask.values.resize(std::size_t(mask.width) * std::size_t(mask.height));
    coverage.take([&](int y, int left, std::span<const std::uint8_t> values) {
        std::ranges::copy(
            values, mask.values.begin() + std::ptrdiff_t(y - box.top) * mask.width + left - box.left);
    });
    return mask;
}

RoundMark drawn(const Oval& oval, int penWidth)
{
    std::vector<PointF> points;
    AppendCurve(oval, 0, kWholeTurn, points);
    // Radius 5.5 with a pen of 1 reaches 8, so the box runs from -8 to 10, the end excluded.
    const int reachX = int(oval.radiusX) + penWidth + 2, reachY = int(oval.radiusY) + penWidth + 2;
    const RECT box{-reachX, -reachY, reachX + 2, reachY + 2};
    Coverage coverage;
    coverage.begin(box);
    PolygonFill().fill(
        points, false, box, [&](int y, int left, int right) { coverage.box(left, y, right, y + 1); });
    RoundMark mark{taken(coverage, box), {}};
    if (penWidth > 0) {
        coverage.polyline(points, penWidth);
        mark.outline = taken(coverage, box);
    }
    return mark;
}

} // namespace

const RoundMark* RoundMark::of(const Oval& oval, int penWidth)
{
    if (std::max(oval.radiusX, oval.radiusY) > kLargestRadius || penWidth > kWidestPen)
        return nullptr;
    static auto& kept = *new std::vector<Kept>;
    static std::size_t oldest = 0;
    const auto found =
        std::ranges::find_if(kept, [&](const Kept& k) { return k.oval == oval && k.penWidth == penWidth; });
    if (found != kept.end())
        return &found->mark;
    // Growing may move the marks already kept, so a pointer from an earlier call must not be used
    // any more.
    if (kept.size() < kMostKept)
        return &kept.emplace_back(Kept{oval, penWidth, drawn(oval, penWidth)}).mark;
    // Slots are overwritten in turn; a hit does not spare an entry.
    oldest = (oldest + 1) % kMostKept;
    kept[oldest] = {oval, penWidth, drawn(oval, penWidth)};
    return &kept[oldest].mark;
}

} // namespace dvp
