#pragma once

#include "platform/gdi.h"

/// Whom a picture is made for.
enum class PictureFor {
    Screen, ///< the window, or the host that shows the chart
    Export, ///< a file, the clipboard or paper
};

/// The sides of a picture whose size nobody has said
constexpr int DEFAULT_CANVAS = 5000;

constexpr float PIXELS_PER_INCH = 96;

/// What the current picture is made for. A unit of the canvas is one pixel of the target, as wide as high:
/// lengths need no turning from x to y, and positions no moving onto pixels.
struct PictureTarget {
    int nCanvasWidth = DEFAULT_CANVAS;
    int nCanvasHeight = DEFAULT_CANVAS;
    /// What the host asked for when it wanted the picture that it sees; 0 for the size of the window
    SIZE szAsked;
    /// Sides of that picture while places and sides are still those of an export after it, else 0
    SIZE szOwnCanvas;
    /// Draw without clip regions: metafile exports, charts without a window
    int metafileExport = 0;

    /// The size of a pixel on a screen, in canvas units: what is measured like paper has finer ones.
    float fPixel = 1;

    /// Width on the device while printing or exporting; 0 for none
    int nPlaceWidth = 0;
    /// Of the printer, while it prints; 0 otherwise
    int nDeviceLogPixelsX = 0;
    int nDeviceLogPixelsY = 0;
};
