#pragma once

#include "xy/core/BaseGrph.h"

#include <vector>

// What the left button drags on an x/y chart: the text of an annotation, the line between two bands, or a
// zoom box. One gesture at a time holds the mouse. A start answers whether the press belongs to it.

bool startTextDrag(BaseGrph& chart);
void dragText(BaseGrph& chart);

bool startSeparatorDrag(BaseGrph& chart, POINT client);
void dragSeparator(BaseGrph& chart, POINT client);
void dropSeparator(BaseGrph& chart);

void startZoomBox(BaseGrph& chart, int flags, POINT client);
void dragZoomBox(BaseGrph& chart, POINT client);
void dropZoomBox(BaseGrph& chart);

/// A click on a data point brings the data cursor there.
void pickPoint(BaseGrph& chart, POINT client);
/// Something that can be pointed at among the data is under the mouse.
bool isOverData(const BaseGrph& chart);
/// Shows that, and tells the host.
void pointAtData(BaseGrph& chart);

/// The first axis of each band, from the top.
std::vector<AxisPosition> bandsInView(const BaseGrph& chart);

/// What a zoom box covers, in canvas units, from its corner with the highest values to that with the lowest.
struct ZoomBox {
    POINT highest;
    POINT lowest;
    /// The bands at the two corners
    AxisPosition first = FIRST_POSITION;
    AxisPosition last = FIRST_POSITION;
};
/// Makes the chart show what the box covers. False, and nothing has changed, when that are too few points.
bool zoomInto(BaseGrph& chart, const ZoomBox& box);

/// The gesture that is under way ends without any effect.
void abandonGesture(BaseGrph& chart);

/// Inverts the line or box between the two corners of the drag: drawn twice it is gone.
void invertDragMark(const BaseGrph& chart);
void invertDragMark(const BaseGrph& chart, HDC dc);
/// Moves the free corner of the mark that is on the window.
void moveDragMark(BaseGrph& chart, POINT client);
RECT onWindow(const BaseGrph& chart, const RECT& canvasRect);
/// The kind of hot spot under the mouse, 0 for none.
int spotKindAt(BaseGrph& chart, POINT client);
