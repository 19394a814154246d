/*
 * Picks colors that can be told from what lies behind them. plottingGround and deskGround reduce a
 * chart's background to its extreme colors, and the contrast functions measure a wanted color
 * against these or choose black or white. An empty ground means that the background is unknown:
 * wanted colors then stay as they are, and contrastToAll settles for black. The chart is only
 * read.
 */
#include "entity/Contrast.h"

#include "entity/Backgrounds.h"
#include "entity/BitmapPlacement.h"
#include "entity/RBaseEnt.h"
#include "resources/Tiles.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr COLORREF BLACK = RGB(0, 0, 0);
constexpr COLORREF WHITE = RGB(255, 255, 255);

/// 0 to 2550
int brightness(COLORREF color)
{
    return 3 * GetRValue(color) + 6 * GetGValue(color) + GetBValue(color);
}

COLORREF contrastToBrightness(int brightness)
{
    // The threshold is 1020 of 2550, below the middle: pure red, at 765, gets white and pure
    // green, at 1530, gets black.
    return brightness < 10 * 255 * 2 / 5 ? WHITE : BLACK;
}

COLORREF contrastToAll(const std::vector<COLORREF>& ground)
{
    // minmax must not be given an empty range.
    if (ground.empty())
        return BLACK;
    const auto [darkest, brightest] = std::ranges::minmax(ground, {}, brightness);
    return contrastToBrightness((brightness(darkest) + brightness(brightest)) / 2);
}

/// Those placed at an edge or in the middle leave most of it to what lies behind them.
bool coversArea(int placement)
{
    return placement != 0 && (placement < FIRST_PLACED || placement > LAST_PLACED);
}

/// Of the library's own bitmaps; nobody knows those of hosts.
std::vector<COLORREF> groundOf(HBITMAP given, const CString& name)
{
    const auto color = given ? std::nullopt : tileColor(ownBitmap(name));
    return color ? std::vector{static_cast<COLORREF>(*color)} : std::vector<COLORREF>{};
}

} // namespace

double contrast(COLORREF a, COLORREF b)
{
    const auto luminance = [](COLORREF color) {
        const auto square = [](int channel) { return channel / 255.0 * channel / 255.0; };
        // Squaring stands in for the gamma curve of screens. The 0.05 keeps black from dividing by
        // zero and makes 1.05 / 0.05 = 21 the highest contrast.
        return 0.2126 * square(GetRValue(color)) + 0.7152 * square(GetGValue(color)) +
               0.0722 * square(GetBValue(color)) + 0.05;
    };
    const double ratio = luminance(a) / luminance(b);
    return std::max(ratio, 1 / ratio);
}

double leastContrast(COLORREF color, std::span<const COLORREF> ground)
{
    double least = 21;
    for (const COLORREF behind : ground)
        least = std::min(least, contrast(color, behind));
    return least;
}

COLORREF between(COLORREF from, COLORREF to, double share)
{
    const auto channel = [share](int a, int b) { return static_cast<int>(std::lround(a + (b - a) * share)); };
    return RGB(channel(GetRValue(from), GetRValue(to)), channel(GetGValue(from), GetGValue(to)),
        channel(GetBValue(from), GetBValue(to)));
}

COLORREF visibleTone(COLORREF wanted, std::span<const COLORREF> ground)
{
    constexpr int STEPS = 32;
    for (int step = 0; step < STEPS; ++step)
        for (const COLORREF end : {BLACK, WHITE}) {
            // Step 0 tries the wanted color itself. After that each step goes another 1/32 of the
            // way, to black before white, so the darker tone wins where both would do.
            const COLORREF tone = between(wanted, end, static_cast<double>(step) / STEPS);
            if (leastContrast(tone, ground) >= VISIBLE)
                return tone;
        }
    // The loop ends at 31/32 of the way, so pure black and white are left to this call.
    return distinctColor(wanted, ground, VISIBLE);
}

COLORREF distinctColor(COLORREF wanted, std::span<const COLORREF> ground, double least)
{
    if (leastContrast(wanted, ground) >= least)
        return wanted;
    // Where both do equally badly, as on a ground of black and white, white is taken.
    return leastContrast(BLACK, ground) > leastContrast(WHITE, ground) ? BLACK : WHITE;
}

std::vector<COLORREF> plottingGround(const RBaseEnt& chart)
{
    // PAINTED_AREA is no color to measure but sends the search on: to a covering bitmap, then a
    // gradient, then the desk.
    if (chart.dwCurGraphBackColor != PAINTED_AREA)
        return {chart.dwCurGraphBackColor};
    const AxisSettings& area = chart.axes[FIRST_AXIS];
    if (coversArea(area.nGraphBitmapPlacement))
        return groundOf(area.nGraphBitmapHandle, area.szGraphBitmap);
    if (area.nGraphGradientDirection)
        return {area.nGraphGradientStartColor, area.nGraphGradientEndColor};
    return deskGround(chart);
}

std::vector<COLORREF> deskGround(const RBaseEnt& chart)
{
    if (chart.dwCurDeskBackColor != PAINTED_AREA)
        return {chart.dwCurDeskBackColor};
    if (coversArea(chart.nDeskBitmapPlacement))
        return groundOf(chart.nDeskBitmapHandle, chart.szDeskBitmap);
    if (!chart.nDeskGradientDirection)
        return {};
    return {chart.nDeskGradientStartColor, chart.nDeskGradientEndColor};
}

COLORREF plottingTextColor(const RBaseEnt& chart)
{
    const std::vector<COLORREF> ground = chart.GroundOfData();
    // The desk's text color steps in for the grid color, and gives way to black or white where it
    // fails too.
    return leastContrast(chart.dwCurGraphForeColor, ground) >= VISIBLE
               ? chart.dwCurGraphForeColor
               : distinctColor(chart.dwCurDeskForeColor, ground, VISIBLE);
}

COLORREF contrastTo(COLORREF color)
{
    return contrastToBrightness(brightness(color));
}

std::vector<COLORREF> RBaseEnt::GroundOfData() const
{
    return plottingGround(*this);
}

COLORREF contrastToGround(const RBaseEnt& chart)
{
    return contrastToAll(chart.GroundOfData());
}

COLORREF contrastToArea(const RBaseEnt& chart)
{
    return contrastToAll(plottingGround(chart));
}

COLORREF contrastToDesk(const RBaseEnt& chart)
{
    return contrastToAll(deskGround(chart));
}
