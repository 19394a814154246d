#pragma once

#include "platform/gdi.h"

#include <array>

class RBaseEnt;

/// The colors that new charts give their subsets in turn
constexpr std::array<COLORREF, 16> kSubsetColors = {RGB(0, 128, 0), RGB(0, 0, 128), RGB(128, 0, 0),
    RGB(128, 0, 128), RGB(128, 128, 0), RGB(0, 128, 128), RGB(128, 128, 128), RGB(0, 255, 0), RGB(255, 0, 0),
    RGB(255, 0, 255), RGB(255, 255, 0), RGB(0, 255, 255), RGB(0, 0, 255), RGB(192, 192, 192),
    RGB(255, 255, 255), RGB(80, 80, 80)};

/// A shade for each of them.
using SubsetShades = std::array<COLORREF, kSubsetColors.size()>;

/// The same colors, but lighter or darker where thin lines could not be told from what lies behind them, or
/// then from each other.
SubsetShades shadesOnGround(const RBaseEnt& chart);

/// What lines and marks of a subset are drawn with, unless the chart is monochrome: the host's color, or the
/// shade in the current picture where the host has left the first one.
COLORREF lineColorOf(const RBaseEnt& chart, int subset);

/// Without colors, so many subsets have shades unless each has a symbol of its own. The 13th and 14th may
/// share theirs, since there are no more.
bool haveOwnSymbols(const RBaseEnt& chart, int subsets);
