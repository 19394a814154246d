#pragma once

#include "xy/core/BaseGrph.h"

#include <vector>

/// Slanted labels read downward by 35 degrees.
constexpr double SLANT_COS = 0.819152;
constexpr double SLANT_SIN = 0.573576;

/// Chooses which points get a label: every point, or every so many, from the first that the host wants.
void choosePointLabels(const BaseGrph& chart, AxisScale& xAxis, XYLayoutState& layout);
/// Their places among the points in view, counted from 1. Labels, ticks, grid lines and the columns of tables
/// stand there.
std::vector<int> labeledPoints(const BaseGrph& chart);
/// Where the label of one of them has its middle. The bounds of a histogram stand between two.
int pointLabelPlace(const BaseGrph& chart, double number);

/// The x axis shows points, which have labels of their own, and not values.
bool hasPointLabels(const BaseGrph& chart);
/// The points in view that share the width of the plotting area with their labels or columns
int countLabelSlots(const BaseGrph& chart);

/// The x axis shows dates. The bins of a histogram have none, whatever the dates of its points.
bool hasDates(const BaseGrph& chart);
/// Labels of a date axis leave the month or the year open, which then stands in a line below them.
bool hasDateContext(const BaseGrph& chart);

/// The data table leaves out what is drawn as a single line over a histogram.
bool isTableRow(const BaseGrph& chart, int subset);
/// Rows that the graph shows stand out among those that it does not, and fixed ones among scrolling ones.
bool emphasizesRows(const BaseGrph& chart);
/// `listIndex` is the subset's place among the graphed ones.
bool isRowEmphasized(const BaseGrph& chart, int subset, int listIndex);
/// 0 when the chart has no data table.
int countTableRows(const BaseGrph& chart);
