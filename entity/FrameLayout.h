#pragma once

#include "entity/PictureLayout.h"
#include "entity/TableAnnotation.h"

// Where a picture of any kind begins: with its text sizes, and with what stands around the chart itself. The
// parts that the steps write are the chart's own.

/// Sizes texts and lines, then makes room for margins, titles and the tables around the chart. What they
/// leave is rcGraphArea. Texts may have to be smaller than their fonts ask for.
void layOutFrame(const RBaseEnt& chart, PictureLayout& picture, ChartTables& tables,
    int highestText = PictureLayout::NO_LIMIT);
/// Places the tables on the plotting area and sizes those at its axes, which are so long.
void layOutInnerTables(const RBaseEnt& chart, int axisLength, ChartTables& tables);

/// A step of layOutFrame.
void layOutOuterTables(const RBaseEnt& chart, PictureLayout& picture, ChartTables& tables);
