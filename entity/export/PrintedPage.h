#pragma once

#include "entity/RBaseEnt.h"

/// Where a picture lies on a page, in device pixels.
struct PagePlace {
    int left = 0;
    int top = 0;
    int width = 0;
    int height = 0;
};

/// In the middle of the page in the given size, in hundredths of a millimetre; for 0, 0 all over the page
/// with a small margin.
PagePlace placeOnPage(HDC printer, int width, int height);

/// Draws the chart there at the resolution of the printer. False when it has no picture. The screen's picture
/// is gone afterwards: build it again when the last page is done.
bool drawOnPage(RBaseEnt& chart, HDC printer, const PagePlace& place);
