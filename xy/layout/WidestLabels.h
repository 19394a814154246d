#pragma once

#include "xy/core/BaseGrph.h"

#include <string>

/// The text that all labels of a kind have room for when it has.
struct WidestLabel {
    int width = 0;
    std::string text;
};

/// In the cell of the point labels, with a distance from the next one; of labels in several lines the widest
/// line. There may be a million labels, so the picture's layout remembers which one it is until the chart is
/// reinitialized.
WidestLabel findWidestPointLabel(const BaseGrph& chart, PictureLayout& picture);
/// Leaves the longest point labels out, so that the widest of the others is narrower by a length. False when
/// none could stay.
bool leaveOutLongPointLabels(const BaseGrph& chart, int tooMuch, PictureLayout& picture);
/// Of one point, as findWidestPointLabel measures them.
int pointLabelWidth(const BaseGrph& chart, const PictureLayout& picture, int point);
bool isPointLabelLeftOut(const BaseGrph& chart, int point);
WidestLabel findWidestSubsetLabel(const BaseGrph& chart, SIZE cell);
