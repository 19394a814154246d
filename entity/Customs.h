#pragma once

#include "entity/Settings.h"

/// Settings that users can change exist three times: the host's copy, the user's copy, and the one in force
/// that drawing reads.
enum class CustomsCopy { Primary, User };

/// Puts one of the stored copies in force.
void putInForce(const EntitySettings& settings, CustomsCopy from, SettingsInForce& inForce);
void putColorsInForce(const EntitySettings& settings, CustomsCopy from, SettingsInForce& inForce);
/// Stores what is in force: in the primary copy only what the popup menu changes, in the user copy
/// everything.
void storeInForce(const SettingsInForce& inForce, EntitySettings& settings, CustomsCopy to);

/// One of the colors of the color view or of the monochrome ones, in the order of the colors in force.
constexpr std::size_t COLOR_COUNT = 7;
COLORREF& storedColor(EntitySettings& settings, std::size_t color, bool mono, CustomsCopy copy);
