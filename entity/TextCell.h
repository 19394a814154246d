#pragma once

#include "platform/gdi.h"

class RBaseEnt;

/// Width over height of a text cell
constexpr double CELL_ASPECT = 0.425532;

SIZE cellOfWidth(double width);
/// Of a fixed font on paper. The density of the device must be known.
SIZE cellOnPaper(const RBaseEnt& chart, double charsPerInch);
