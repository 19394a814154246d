#pragma once

#include "xy/core/BaseGrph.h"

// Stacked polar charts: each point is a bar that the subsets lengthen one after the other, from the hub
// outward. Later subsets are broader, and a key beside or below the circle shows how broad each one is.

/// The radii from the center to the rim; empty without values. The hub, where 0 lies, takes a tenth.
AxisRange stackedRadii(const BaseGrph& chart);

/// The key and the room that it and the scale below the circle need: columns beside the circle, in tall
/// pictures below it, there in a row where the names are short enough.
struct StackedKey {
    explicit StackedKey(const BaseGrph& chart);
    int lines() const { return (names + columns - 1) / columns; }
    int height() const { return lines() * cell.cy; }
    int columnWidth() const { return 2 * breadth + widest + 2 * cell.cx; }
    int width() const { return columns * columnWidth(); }
    int roomRight() const { return beside ? width() + 2 * fullCell.cx : 0; }
    int roomBelow() const;
    /// Where the columns lie. `labels` surrounds the circle with its labels.
    RECT columnsBeside(const RECT& circle, const RECT& labels) const;
    /// Where the scale and what follows it begin: at the circle, or lower where its labels reach further
    /// down.
    int belowCircle(const RECT& circle, const RECT& labels) const;

    RECT area; ///< for plotting
    bool beside;
    bool inRow = false;
    int names;
    int columns = 1;
    SIZE fullCell; ///< that of all labels
    SIZE cell;
    int widest;  ///< of all names, also of those that scroll into view
    int breadth; ///< half that of the broadest sample
};

/// The hub with its caption, and the scale below the circle.
void drawHub(const BaseGrph& chart, Canvas& canvas);
void drawOuterScale(const BaseGrph& chart, Canvas& canvas, const RECT& labels);
/// With their key
void drawStackedBars(const BaseGrph& chart, Canvas& canvas, const RECT& labels);
