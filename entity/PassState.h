#pragma once

#include "base/AxisIndex.h"
#include "entity/Settings.h"
#include "platform/gdi.h"
#include "platform/metafile.h"

#include <array>
#include <cstddef>

/// How much deeper than its offset a shadow is: the frame's line covers a part of it.
constexpr int SHADOW_BEYOND = 2;

/// Layers of the picture.
enum class Layer : std::size_t { Front, Legend, Labels, Data };
/// From the lowest to the highest
constexpr std::array LAYERS = {Layer::Data, Layer::Front, Layer::Legend, Layer::Labels};

template <class Handle>
class PerLayer {
public:
    Handle& operator[](Layer layer) { return m_handles[static_cast<std::size_t>(layer)]; }
    Handle operator[](Layer layer) const { return m_handles[static_cast<std::size_t>(layer)]; }
    auto begin() const { return m_handles.begin(); }
    auto end() const { return m_handles.end(); }

private:
    std::array<Handle, LAYERS.size()> m_handles{};
};

/// A canvas of this width is made to be scaled; fonts on it bring their own width.
constexpr int SCALED_CANVAS = 5000;

/// Canvas, text cells and areas of the current image pass, in canvas units. They stay readable afterwards.
/// A unit is one pixel of the target, as wide as high: lengths need no turning from x to y, and positions no
/// moving onto pixels.
struct PassState {
    int nCanvasWidth = SCALED_CANVAS;
    int nCanvasHeight = SCALED_CANVAS;
    int nTargetWidth = SCALED_CANVAS;
    int nTargetHeight = SCALED_CANVAS;
    /// An export or print pass: everything is drawn into pImageDC
    int bExportPass = 0;
    /// Draw without clip regions: metafile exports, charts without a window
    int metafileExport = 0;
    /// A setting changed since the last Reinitialize
    int reinitPending = 0;
    int imageResetPending = 0;
    /// The last Reinitialize found the chart drawable
    int readyToDraw = 0;

    // Exist only during a pass.
    HDC pImageDC = 0;
    HDC pReferenceDC = 0;
    PerLayer<HDC> hLayerDC;
    HMETAFILE hImageMetaFile = 0;
    HMETAFILE hExportMetaFile = 0;
    PerLayer<HMETAFILE> hLayerMetaFile;

    /// Width on the device while printing or exporting; 0 for none
    int nPlaceWidth = 0;

    int nTextHeight = 0;
    int nTextWidth = 0;
    int nLineWidth = 1;
    int nHeavyLineWidth = 1;
    int nShadowOffsetX = 0;
    int nShadowOffsetY = 0;
    /// Width of an inset border
    int nBevelWidth = 0;
    /// The picture inside the margins
    RECT rcDrawArea;
    /// What titles, legend and axes leave for the plotting area
    RECT rcGraphArea;
    int nMainTitleHeight = 0;
    int nMainTitleWidth = 0;
    int nSubTitleHeight = 0;
    int nSubTitleWidth = 0;
    int nPointLabelHeight = 0;
    int nPointLabelWidth = 0;
    /// Text cell of the data table
    int nAxisLabelHeight = 0;
    int nAxisLabelWidth = 0;
    int nLegendTextHeight = 0;
    int nLegendTextWidth = 0;

    /// Of the printer, while it prints; 0 otherwise
    int nDeviceLogPixelsX = 0;
    int nDeviceLogPixelsY = 0;
    // The window's size in inches.
    float fBaseInchesX = 0;
    float fBaseInchesY = 0;

    // The remembered widest labels; -1 until they are measured.
    std::array<int, 2> nWidestPointLabel = {-1, -1};
    CString szWidestPointPiece;
    /// Longest value text: its length and its cell
    int ValueTextWidestLength = 0;
    int ValueTextWidestIndex = 0;
};
