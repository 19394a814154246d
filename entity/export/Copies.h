#pragma once

#include "platform/files.h"

class RBaseEnt;

// Copies of the chart's picture. Sizes are those of the flat interface: pixels, or hundredths of a millimeter
// for metafiles. All answer 0 when there is no copy, and tell the debugger why.

/// Hosts may paste it over the chart's own backgrounds.
int copyMetaToClipboard(RBaseEnt& chart, int width, int height);
/// All texts are dark enough.
int copyMetaForPaper(RBaseEnt& chart, int width, int height);
int copyMetaToFile(RBaseEnt& chart, int width, int height, const char* file);
int copyBitmapToClipboard(RBaseEnt& chart, int width, int height);
int copyBitmapToFile(RBaseEnt& chart, int width, int height, const char* file);
int copyJpegToFile(RBaseEnt& chart, int width, int height, const char* file);
int renderToJpegFile(RBaseEnt& chart, int width, int height, CFile& file);
int copyPngToClipboard(RBaseEnt& chart, int width, int height);
int copyPngToFile(RBaseEnt& chart, int width, int height, const char* file);
int renderToPngFile(RBaseEnt& chart, int width, int height, CFile& file);
/// They ask the user where the others give up.
int writeJpegForUser(RBaseEnt& chart, int width, int height, const char* file);
int writePngForUser(RBaseEnt& chart, int width, int height, const char* file);
/// The picture with the state behind it, for programs that embed charts.
int copyObjectToClipboard(RBaseEnt& chart, int width, int height);
/// The chart's numbers; a dialog asks how. They have no size.
int copyTextToClipboard(RBaseEnt& chart, int width, int height);
int copyTextToFile(RBaseEnt& chart, int width, int height, const char* file);
