#pragma once

#include "xy/core/BaseGrph.h"

#include <vector>

/// Chooses which points get a label: every point, or every so many, from the first that the host wants.
void ChoosePointLabels(const BaseGrph& chart, AxisScale& xAxis, XYLayoutState& layout);
/// Their places among the points in view, counted from 1. Labels, ticks, grid lines and the columns of tables
/// stand there.
std::vector<int> LabeledPoints(const BaseGrph& chart);

/// Labels of a date axis leave the month or the year open, which then stands in a line below them.
bool HasDateContext(const BaseGrph& chart);

/// The data table leaves out what is drawn as a single line over a histogram.
bool IsTableRow(const BaseGrph& chart, int subset);

/// Finds the largest cell in which the point labels stand side by side in the plotting area. Where shrinking
/// is not enough they are staggered in two rows or turned upright.
void FitPointLabels(const BaseGrph& chart, PictureLayout& picture);

/// The largest cell in which the data table fits across the canvas and, from `top` on, above its lower edge;
/// 0 when none does.
SIZE FitTableFont(const BaseGrph& chart, int top, int rows);
