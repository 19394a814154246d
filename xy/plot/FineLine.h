#pragma once

#include "platform/numbers.h"

#include <span>
#include <vector>

/// Adds a line to another with as few corners as it needs to look the same; they stand between whole canvas
/// units. Long level and upright parts move to whole ones, where they are crisp.
void addFineLine(std::span<PointF> line, std::vector<PointF>& to);
