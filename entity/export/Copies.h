#pragma once

#include "platform/files.h"

class RBaseEnt;

// Copies of the chart's picture. Sizes are those of the flat interface: pixels, or hundredths of a millimeter
// for metafiles. All answer 0 when there is no copy, and tell the debugger why.

/// Hosts may paste it over the chart's own backgrounds; for paper all texts are dark enough.
int copyMetaToClipboard(RBaseEnt& chart, int width, int height, bool forPaper);
int copyMetaToFile(RBaseEnt& chart, int width, int height, const char* file);
int copyBitmapToClipboard(RBaseEnt& chart, int width, int height);
int copyBitmapToFile(RBaseEnt& chart, int width, int height, const char* file);
int copyJpegToFile(RBaseEnt& chart, int width, int height, const char* file);
int renderToJpegFile(RBaseEnt& chart, int width, int height, CFile& file);
int copyPngToClipboard(RBaseEnt& chart, int width, int height);
int copyPngToFile(RBaseEnt& chart, int width, int height, const char* file);
int renderToPngFile(RBaseEnt& chart, int width, int height, CFile& file);
/// The picture with the state behind it, for programs that embed charts.
int copyObjectToClipboard(RBaseEnt& chart, int width, int height);
