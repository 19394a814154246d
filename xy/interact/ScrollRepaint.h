#pragma once

#include "xy/core/BaseGrph.h"

// Show the picture that belongs to a position of a scroll bar. Only what changes is repainted.
void scrollSubsetsTo(BaseGrph& chart, int position);
void scrollPointsTo(BaseGrph& chart, int position);
