#pragma once

#include "xy/core/BaseGrph.h"

/// The largest cell in which the data table fits across the canvas and, from `top` on, above its lower edge;
/// 0 when none does.
SIZE FitTableFont(const BaseGrph& chart, int top, int rows);
