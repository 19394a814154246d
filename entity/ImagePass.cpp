/*
 * Makes the chart's picture. BuildImage settles pending changes, then runs BeginImage, Compose,
 * Draw and EndImage in this order, and returns 1 when it got through or 0 when there is no
 * picture. A CException on the way releases the images and clears readyToDraw. CanDrawOntoPicture
 * tells whether the last picture can still be added to, and otherwise asks for a new one through
 * imageResetPending.
 */
#include "base/Debug.h"
#include "base/Scope.h"
#include "entity/RBaseEnt.h"
#include "platform/app.h"

#include <algorithm>
#include <optional>

namespace {

/// Coordinates of a metafile have 16 bits.
constexpr int MAX_CANVAS = 32767;
constexpr int MIN_CANVAS = 50;
constexpr int MIN_ASKED = 75;

// 100 by 400 has an aspect of 0.25: too narrow for the screen, but accepted for an export.
bool isDrawable(SIZE asked, bool isExport)
{
    if (asked.cx < 1 || asked.cy < 1)
        return false;
    const double aspect = static_cast<double>(asked.cx) / asked.cy;
    return aspect >= (isExport ? 0.0999 : 0.33) && aspect <= 10;
}

SIZE shownSize(const RBaseEnt& chart)
{
    const SIZE shown = chart.ShownSize();
    // A window that is still being opened has no size to go by.
    const bool isOpening =
        chart.GetSafeHwnd() && !chart.HostWindow() && (shown.cx < MIN_CANVAS || shown.cy < MIN_CANVAS);
    return isOpening ? SIZE{500, 500} : shown;
}

SIZE canvasSize(const RBaseEnt& chart, SIZE asked, bool isExport)
{
    // A drawable wish only has its sides raised, 20 by 60 to 75 by 75. Any other wish is dropped
    // as a whole for the size shown.
    SIZE size = isDrawable(asked, isExport)
                    ? SIZE{std::max(asked.cx, MIN_ASKED), std::max(asked.cy, MIN_ASKED)}
                    : shownSize(chart);
    if (size.cx < 1 || size.cy < 1)
        size = {DEFAULT_CANVAS, DEFAULT_CANVAS};
    // Both sides shrink by one factor: 65534 by 1000 becomes 32767 by 500. The minimum comes after
    // this, so a very narrow side may end up at 50 and lose the proportion.
    if (const int longest = std::max(size.cx, size.cy); longest > MAX_CANVAS) {
        const double scale = static_cast<double>(MAX_CANVAS) / longest;
        size = {ToInt(size.cx * scale), ToInt(size.cy * scale)};
    }
    return {std::max(size.cx, MIN_CANVAS), std::max(size.cy, MIN_CANVAS)};
}

} // namespace

int RBaseEnt::BuildImage(PictureFor purpose, SIZE asked)
{
    // A host may ask for a picture from inside a notification of this one.
    if (m_imageBusy || !CanDraw())
        return 0;
    const Raised busy{m_imageBusy};
    // The chart's own size serves one picture: it is taken and cleared in one step, and set before
    // the settings are settled.
    if (const SIZE own = std::exchange(szOwnCanvas, {}); own.cx) {
        nCanvasWidth = own.cx;
        nCanvasHeight = own.cy;
    }
    SettleSettings();
    // Cleared only after settling, so that the test for RESET_RESIZED below sees just what
    // composing and drawing asked for.
    imageResetPending = 0;
    if (!readyToDraw) {
        ReleaseImages();
        return 0;
    }
    std::optional<WaitCursor> wait;
    if (IsSlowToDraw())
        wait.emplace();
    try {
        TakeMemory([&] {
            BeginImage(purpose, asked);
            isComposed = Compose();
            if (isComposed)
                Draw(canvas);
            EndImage();
        });
        if (imageResetPending == RESET_RESIZED)
            InvalidateChart();
        return 1;
    } catch (const CException&) {
        ReleaseImages();
        return 0;
    }
}

bool RBaseEnt::CanDrawOntoPicture()
{
    // Changed settings spoil the picture only when the chart updates by itself; otherwise it stays
    // usable until they are applied.
    const bool isOutdated = nAutomaticUpdate && (reinitPending & SETTINGS_CHANGED);
    if (nCachedBitmap && !nCachedBitmapOutdated && !isOutdated && isComposed)
        return true;
    imageResetPending = RESET_PICTURE;
    return false;
}

void RBaseEnt::SettleSettings()
{
    if (!reinitPending)
        return;
    debugMessage(DebugMessage::ForcingReinitializePieChart);
    Reinitialize();
}

void RBaseEnt::BeginImage(PictureFor purpose, SIZE asked)
{
    if (!HasFonts())
        debugMessage(DebugMessage::NoFonts);
    const bool isExport = purpose == PictureFor::Export;
    // An export leaves the size asked for the screen as it was.
    if (!isExport)
        szAsked = asked;
    // Only painting through the cached bitmap puts the backgrounds below the picture.
    if (nBitmapsAndGradients)
        nCachedBitmapUsed = 1;

    const SIZE size = canvasSize(*this, asked, isExport);
    nCanvasWidth = size.cx;
    nCanvasHeight = size.cy;
    subsetShades = shadesOnGround(*this);
    canvas.Begin(isExport);
}

void RBaseEnt::EndImage()
{
    // Until now the window goes on showing the picture before this one.
    if (!canvas.isExport())
        nCachedBitmapOutdated = 1;
    canvas.layers.close({nCanvasWidth, nCanvasHeight});
    nPlottingStopped = 0;
}

void RBaseEnt::ReleaseImages()
{
    canvas.layers.release();
    nCachedBitmapOutdated = 1;
    readyToDraw = 0;
}
