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

bool isDrawable(SIZE asked, bool isExport)
{
    if (asked.cx < 1 || asked.cy < 1)
        return false;
    const double aspect = static_cast<double>(asked.cx) / asked.cy;
    return aspect >= (isExport ? 0.0999 : 0.33) && aspect <= 10;
}

/// The size of the window that shows the chart; the last one for a chart without a window.
SIZE shownSize(const RBaseEnt& chart)
{
    if (IsWindow(chart.hDrawWindow)) {
        const RECT client = GetClientRect(chart.hDrawWindow);
        return {client.width(), client.height()};
    }
    if (!chart.GetSafeHwnd())
        return {chart.nTargetWidth, chart.nTargetHeight};
    const RECT client = GetClientRect(chart.GetSafeHwnd());
    // A window that is still being opened has no size to go by.
    if (client.width() < MIN_CANVAS || client.height() < MIN_CANVAS)
        return {500, 500};
    return {client.width(), client.height()};
}

SIZE canvasSize(const RBaseEnt& chart, SIZE asked, bool isExport)
{
    SIZE size = isDrawable(asked, isExport)
                    ? SIZE{std::max(asked.cx, MIN_ASKED), std::max(asked.cy, MIN_ASKED)}
                    : shownSize(chart);
    if (size.cx < 1 || size.cy < 1)
        size = {SCALED_CANVAS, SCALED_CANVAS};
    if (const int longest = std::max(size.cx, size.cy); longest > MAX_CANVAS) {
        const double scale = static_cast<double>(MAX_CANVAS) / longest;
        size = {ToInt(size.cx * scale), ToInt(size.cy * scale)};
    }
    return {std::max(size.cx, MIN_CANVAS), std::max(size.cy, MIN_CANVAS)};
}

} // namespace

int RBaseEnt::ResetImage(int level, int width, int height)
{
    // A host may ask for a picture from inside a notification of this one.
    if (m_imageBusy)
        return 0;
    const Raised busy{m_imageBusy};
    SettleSettings();
    imageResetPending = 0;
    if (!readyToDraw) {
        nCachedBitmapOutdated = 1;
        ReleaseImages();
        return 0;
    }
    std::optional<WaitCursor> wait;
    if (IsSlowToDraw())
        wait.emplace();
    try {
        level = BeginImage(LevelToDraw(level), {width, height});
        if (Compose(level))
            Draw(level, canvas);
        EndImage();
        return 1;
    } catch (const CException&) {
        ReleaseImages();
        return 0;
    }
}

void RBaseEnt::SettleSettings()
{
    if (!reinitPending)
        return;
    debugMessage(DebugMessage::ForcingReinitializePieChart);
    Reinitialize();
}

int RBaseEnt::BeginImage(int level, SIZE asked)
{
    if (!HasFonts())
        debugMessage(DebugMessage::NoFonts);
    const bool isExport = level == EXPORT_LEVEL;
    if (!isExport)
        nCachedBitmapOutdated = 1;
    // Only painting through the cached bitmap puts the backgrounds below the picture.
    if (nBitmapsAndGradients)
        nCachedBitmapUsed = 1;

    const SIZE size = canvasSize(*this, asked, isExport);
    const bool isResized = size != SIZE{nCanvasWidth, nCanvasHeight};
    nTargetWidth = nCanvasWidth = size.cx;
    nTargetHeight = nCanvasHeight = size.cy;
    // Layers of another size don't combine with new ones.
    return canvas.Begin(isExport || !isResized ? level : 0);
}

void RBaseEnt::EndImage()
{
    canvas.layers.close({nCanvasWidth, nCanvasHeight});
    nPlottingStopped = 0;
}

void RBaseEnt::ReleaseImages()
{
    canvas.layers.release();
    readyToDraw = 0;
}
