#pragma once

#include "platform/numbers.h"

#include <span>
#include <vector>

class RBaseEnt;

/// Texts of less contrast to their ground are hard to read.
constexpr double READABLE = 2.8;
/// What has less can hardly be told from its ground.
constexpr double VISIBLE = 2;

/// Contrast of two colors as eyes see it, 1 to 21.
double contrast(COLORREF a, COLORREF b);
/// Of the color that is hardest to tell from it; the highest when there are none.
double leastContrast(COLORREF color, std::span<const COLORREF> ground);

/// The share of a way from one color to another
COLORREF between(COLORREF from, COLORREF to, double share);

/// The wanted color, or the nearest lighter or darker one that is visible on the ground.
COLORREF visibleTone(COLORREF wanted, std::span<const COLORREF> ground);
/// The wanted color, or where it has less contrast to its ground black or white, whichever has more.
COLORREF distinctColor(COLORREF wanted, std::span<const COLORREF> ground, double least);

/// The extreme colors of the plotting area; none where the host has put a bitmap. Data may have something
/// else behind them: see RBaseEnt::GroundOfData.
std::vector<COLORREF> plottingGround(const RBaseEnt& chart);

/// The same for what stands around it.
std::vector<COLORREF> deskGround(const RBaseEnt& chart);

/// What texts on the data have where the host has given them no color: the color of the grid, unless it can
/// hardly be told from its ground.
COLORREF plottingTextColor(const RBaseEnt& chart);

/// Black or white, whichever can be seen on the color.
COLORREF contrastTo(COLORREF color);
/// The same for what lies behind the data: what monochrome styles draw them with.
COLORREF contrastToGround(const RBaseEnt& chart);
/// For the plotting area
COLORREF contrastToArea(const RBaseEnt& chart);
/// And for what stands around it.
COLORREF contrastToDesk(const RBaseEnt& chart);
