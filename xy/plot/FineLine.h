#pragma once

#include "platform/numbers.h"

#include <span>
#include <vector>

// Lines with corners between whole canvas units.

/// Long level and upright parts move to whole units, where they are crisp.
void makeCrisp(std::span<PointF> line);
/// Adds a line to another with as few corners as it needs to look the same.
void addSimplified(std::span<const PointF> line, std::vector<PointF>& to);
