#include "base/Debug.h"
#include "base/Scope.h"
#include "entity/RBaseEnt.h"
#include "platform/app.h"

#include <algorithm>
#include <optional>
#include <utility>

namespace {

constexpr int EXPORT_LEVEL = 9;
/// Coordinates of a metafile have 16 bits.
constexpr int MAX_CANVAS = 32767;
constexpr int MIN_CANVAS = 50;
constexpr int MIN_ASKED = 75;

bool isDrawable(int width, int height, bool isExport)
{
    if (width < 1 || height < 1)
        return false;
    const double aspect = static_cast<double>(width) / height;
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

SIZE canvasSize(const RBaseEnt& chart, int width, int height)
{
    SIZE size = isDrawable(width, height, chart.bExportPass)
                    ? SIZE{std::max(width, MIN_ASKED), std::max(height, MIN_ASKED)}
                    : shownSize(chart);
    if (size.cx < 1 || size.cy < 1)
        size = {SCALED_CANVAS, SCALED_CANVAS};
    if (const int longest = std::max(size.cx, size.cy); longest > MAX_CANVAS) {
        const double scale = static_cast<double>(MAX_CANVAS) / longest;
        size = {ToInt(size.cx * scale), ToInt(size.cy * scale)};
    }
    return {std::max(size.cx, MIN_CANVAS), std::max(size.cy, MIN_CANVAS)};
}

/// The layers that a pass of that level records anew; it keeps the others.
bool isRecorded(int level, Layer layer)
{
    switch (layer) {
    case Layer::Front:
        return level <= 0;
    case Layer::Legend:
        return level <= 1;
    case Layer::Labels:
        return level <= 0 || level == 2;
    case Layer::Data:
        return level <= 2;
    }
    return false;
}

HDC recordingOf(int width, int height)
{
    const HDC dc = CreateMetaFile();
    SetWindowOrg(dc, 0, 0);
    SetWindowExt(dc, width, height);
    return dc;
}

void deleteMetaFile(HMETAFILE& metafile)
{
    DeleteMetaFile(std::exchange(metafile, 0));
}

void deleteContext(HDC& dc)
{
    DeleteDC(std::exchange(dc, 0));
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
        return GiveUpImage();
    }
    std::optional<WaitCursor> wait;
    if (IsSlowToDraw())
        wait.emplace();
    try {
        level = LevelToDraw(level);
        BeginImage(level, width, height);
        if (Compose(level))
            Draw(level, canvas);
        EndImage();
        return 1;
    } catch (const CException&) {
        return GiveUpImage();
    }
}

void RBaseEnt::SettleSettings()
{
    if (!reinitPending)
        return;
    debugMessage(DebugMessage::ForcingReinitializePieChart);
    Reinitialize();
}

int RBaseEnt::GiveUpImage()
{
    ReleaseImages();
    return 0;
}

void RBaseEnt::BeginImage(int& level, int& width, int& height)
{
    if (!HasFonts())
        debugMessage(DebugMessage::NoFonts);
    bExportPass = level == EXPORT_LEVEL;
    if (bExportPass)
        level = 0;
    else
        nCachedBitmapOutdated = 1;
    // Only painting through the cached bitmap puts the backgrounds below the picture.
    if (nBitmapsAndGradients)
        nCachedBitmapUsed = 1;

    canvas.naSubset3DBar.RemoveAll();

    const SIZE size = canvasSize(*this, width, height);
    const bool resized = size != SIZE{nCanvasWidth, nCanvasHeight};
    width = nTargetWidth = nCanvasWidth = size.cx;
    height = nTargetHeight = nCanvasHeight = size.cy;

    // Layers of another size, or those that an export gave up, don't combine with new ones.
    for (const Layer layer : LAYERS)
        if (!isRecorded(level, layer) && (resized || !hLayerMetaFile[layer]))
            level = 0;
    canvas.hsData.RemoveIf([&](const HotSpot& spot) { return isRecorded(level, canvas.layerOf(spot)); });

    deleteContext(pImageDC);
    deleteContext(pReferenceDC);
    pReferenceDC = CreateCompatibleDC(0);
    for (const Layer layer : LAYERS) {
        if (!isRecorded(level, layer))
            continue;
        canvas.backgrounds.RemoveThoseOf(layer);
        deleteContext(hLayerDC[layer]);
        deleteMetaFile(hLayerMetaFile[layer]);
        if (!bExportPass)
            hLayerDC[layer] = CreateMetaFile();
    }
    if (bExportPass) {
        deleteMetaFile(hExportMetaFile);
        pImageDC = recordingOf(nCanvasWidth, nCanvasHeight);
    }
}

void RBaseEnt::EndImage()
{
    if (bExportPass) {
        hExportMetaFile = CloseMetaFile(std::exchange(pImageDC, 0));
    } else {
        pImageDC = recordingOf(nCanvasWidth, nCanvasHeight);
        for (const Layer layer : LAYERS) {
            if (hLayerDC[layer])
                hLayerMetaFile[layer] = CloseMetaFile(std::exchange(hLayerDC[layer], 0));
            PlayMetaFile(pImageDC, hLayerMetaFile[layer]);
        }
        deleteMetaFile(hImageMetaFile);
        hImageMetaFile = CloseMetaFile(std::exchange(pImageDC, 0));
    }
    deleteContext(pReferenceDC);
    nPlottingStopped = 0;
}

void RBaseEnt::ReleaseImages()
{
    deleteMetaFile(hImageMetaFile);
    deleteMetaFile(hExportMetaFile);
    for (const Layer layer : LAYERS) {
        deleteMetaFile(hLayerMetaFile[layer]);
        deleteContext(hLayerDC[layer]);
    }
    deleteContext(pImageDC);
    deleteContext(pReferenceDC);
    readyToDraw = 0;
}
