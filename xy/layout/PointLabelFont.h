#pragma once

#include "xy/core/BaseGrph.h"

#include <cstddef>

// The size of the point labels and the way they run, which the layout changes until they have room.

void setPointLabelCell(PictureLayout& picture, SIZE cell);
/// As large as all labels, and turned as the host asks.
void startPointLabels(const BaseGrph& chart, PictureLayout& picture);
/// Finds the largest cell in which level labels stand side by side in the plotting area. Where shrinking is
/// not enough they are staggered in two rows or turned upright: true, as they then need other room.
bool fitLevelPointLabels(const BaseGrph& chart, PictureLayout& picture);
/// Where not all level labels have room in two rows, small letters are of use only as long as they make room
/// for more.
class CrowdedPointLabels {
public:
    /// True when their size has changed. Comes to an end after two changes.
    bool fit(const BaseGrph& chart, PictureLayout& picture);

private:
    SIZE m_small{};
    std::ptrdiff_t m_leftOut = 0;
    bool m_isDone = false;
};
/// Upright labels are no higher than their points are apart. True when they were.
bool fitUprightPointLabels(const BaseGrph& chart, PictureLayout& picture);
