#pragma once

#include "xy/core/BaseGrph.h"

// What stands in and around the plotting area beside the data.

void drawYAxis(const BaseGrph& chart, AxisPosition position, AxisPass pass, AxisSide side, Canvas& canvas);
/// Beside the two at the plotting area there are extra x axes, and the scale can stand between bands, too.
struct XAxisPlace {
    AxisSide side = AxisSide::First;
    int line = 0;   ///< its height, unless it stands at the plotting area
    int extra = -1; ///< number of an extra axis
    bool isAtArea() const { return line == 0 && extra < 0; }
    bool isExtra() const { return extra >= 0; }
    bool isBetweenBands() const { return line != 0 && extra < 0; }
};
void drawXAxis(const BaseGrph& chart, AxisPass pass, const XAxisPlace& place, Canvas& canvas);
void drawAxisTitles(const BaseGrph& chart, Canvas& canvas);
void drawXAxisTitles(const BaseGrph& chart, Canvas& canvas);

/// Labels of different y axes meet.
bool yAxisLabelsMeet(const BaseGrph& chart);

void fillBandGaps(const BaseGrph& chart, bool frontLayer, Canvas& canvas);
/// An upright line that leaves out the gaps between the bands.
void drawBrokenLine(const BaseGrph& chart, HDC dc, int x, int y1, int y2);

void drawLimitZones(const BaseGrph& chart, Canvas& canvas);

/// The legend, wherever its style puts it.
void drawLegend(const BaseGrph& chart, Canvas& canvas);
/// The same at a side of the chart, whatever the style.
void drawSingleLegend(const BaseGrph& chart, Canvas& canvas);

void drawAxisAnnotations(const BaseGrph& chart, bool xAxis, Canvas& canvas);
void drawGraphAnnotations(const BaseGrph& chart, Canvas& canvas);
// Pass 1 is what the lines draw over the scales.
void drawLevelLines(const BaseGrph& chart, int pass, Canvas& canvas);
void drawUprightLines(const BaseGrph& chart, int pass, Canvas& canvas);
