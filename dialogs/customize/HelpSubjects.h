#pragma once

#include "platform/dialog.h"

class RBaseEnt;

/// The subject of the help on charts of that kind.
int helpOnChart(const RBaseEnt& chart);
/// Enters the controls of a page, which its property names.
void setHelpOnPage(const RBaseEnt& chart, int page, const Controls& controls);
