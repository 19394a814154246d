/*
 * Declares the functions that make the pages; each takes the chart to customize and hands the new
 * page over to the caller, who owns it.
 */
#pragma once

#include "dialogs/customize/CustomizePage.h"

#include <memory>

// The pages of the customization dialog.

std::unique_ptr<CustomizePage> makeGeneralPage(RBaseEnt& chart);
// The page reads the chart as a BaseGrph, so it suits the x/y kinds only.
std::unique_ptr<CustomizePage> makePlotPage(RBaseEnt& chart);
std::unique_ptr<CustomizePage> makeSlicesPage(RBaseEnt& chart);
/// More settings of 3-D graphs
std::unique_ptr<CustomizePage> makeMorePage(RBaseEnt& chart);
std::unique_ptr<CustomizePage> makeSubsetsPage(RBaseEnt& chart);
std::unique_ptr<CustomizePage> makePointsPage(RBaseEnt& chart);
std::unique_ptr<CustomizePage> makeAxisPage(RBaseEnt& chart);
std::unique_ptr<CustomizePage> makeFontPage(RBaseEnt& chart);
std::unique_ptr<CustomizePage> makeColorPage(RBaseEnt& chart);
std::unique_ptr<CustomizePage> makeStylePage(RBaseEnt& chart);
