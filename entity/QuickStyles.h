#pragma once

#include "entity/RBaseEnt.h"

/// The color that the chart's quick style brings for minor ticks and the leader lines of pies; without a
/// style the usual one.
COLORREF quickStyleTickColor(const RBaseEnt& chart);
