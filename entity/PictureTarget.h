#pragma once

#include "platform/gdi.h"

/// What a picture is made for: the window and the host that shows the chart, or a file, the clipboard or
/// paper.
constexpr int FOR_SCREEN = 0;
constexpr int FOR_EXPORT = 9;

/// A canvas of this width is made to be scaled; fonts on it bring their own width.
constexpr int SCALED_CANVAS = 5000;

/// What the current picture is made for. A unit of the canvas is one pixel of the target, as wide as high:
/// lengths need no turning from x to y, and positions no moving onto pixels.
struct PictureTarget {
    int nCanvasWidth = SCALED_CANVAS;
    int nCanvasHeight = SCALED_CANVAS;
    int nTargetWidth = SCALED_CANVAS;
    int nTargetHeight = SCALED_CANVAS;
    /// What the host asked for when it wanted the picture that it sees; 0 for the size of the window
    SIZE szAsked;
    /// Draw without clip regions: metafile exports, charts without a window
    int metafileExport = 0;

    /// Width on the device while printing or exporting; 0 for none
    int nPlaceWidth = 0;
    /// Of the printer, while it prints; 0 otherwise
    int nDeviceLogPixelsX = 0;
    int nDeviceLogPixelsY = 0;
};
