#pragma once

#include "entity/Settings.h"

// A picture is laid out with texts as large as its settings ask for. While they leave no room it tries
// smaller ones; each kind takes these steps in an order of its own.

void takeWantedFonts(const EntitySettings& settings, SettingsInForce& inForce);
/// Fonts of a fixed size give way to those that follow the canvas. False when they do already.
bool letFontsFollowCanvas(SettingsInForce& inForce);
/// The next smaller size. False when there is none.
bool shrinkFonts(SettingsInForce& inForce);
