#pragma once

#include "xy/core/BaseGrph.h"

// The size of the point labels and the way they run, which the layout changes until they have room.

/// Level labels that cannot turn shrink to so many pixels, or a share of the canvas where that is finer. In
/// small pictures all texts are that small.
double leastLevelText(const BaseGrph& chart, int full);
void setPointLabelCell(PictureLayout& picture, SIZE cell);
/// As large as all labels, and turned as the host asks.
void startPointLabels(const BaseGrph& chart, PictureLayout& picture);
/// Finds the largest cell in which level labels stand side by side in the plotting area. Where shrinking is
/// not enough they are staggered in two rows or turned upright: true, as they then need other room.
bool fitLevelPointLabels(const BaseGrph& chart, PictureLayout& picture);
/// Level labels in two rows that have no room any more, since an axis or a legend took it, are smaller before
/// any is left out. Small letters are of use only as long as they make room for more.
class CrowdedPointLabels {
public:
    /// True when their size has changed. Comes to an end: only the first time they may become larger.
    bool fit(const BaseGrph& chart, PictureLayout& picture);

private:
    int m_most = PictureLayout::NO_LIMIT;
};
/// Upright labels are no higher than their points are apart. True when they were.
bool fitUprightPointLabels(const BaseGrph& chart, PictureLayout& picture);
