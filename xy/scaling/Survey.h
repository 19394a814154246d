#pragma once

#include "xy/core/BaseGrph.h"

// What a picture has to show, found out before its layout. The scales are the chart's own.

/// The chart counts the values of its first axis, and shows nothing else.
bool isHistogram(const BaseGrph& chart);
/// Which axes the subsets in view are drawn against.
void surveyScales(const BaseGrph& chart, XYScales& scales);
/// How far an axis of points goes on beyond the first and the last one.
void chooseEndMargin(const BaseGrph& chart, XYScales& scales);
/// Whether subsets add up or are counted, and on which y axis.
void chooseStacking(const BaseGrph& chart, XYScales& scales);
/// Shares are those of the subsets in view: a data table beside them lists no others.
void chooseTableSubsets(const XYScales& scales, SubsetGroups& groups);
