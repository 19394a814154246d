/*
 * Puts the wanted font size and fixed fonts in force, then gives them up step by step while a
 * layout asks for less.
 */
#include "entity/FontChoice.h"

#include <cstdint>
#include <utility>

void takeWantedFonts(const EntitySettings& settings, SettingsInForce& inForce)
{
    inForce.nActiveFixedFonts = settings.nFixedFonts;
    inForce.nActiveFontSize = settings.nUserSetActive ? settings.nUserFontSize : settings.nFontSize;
}

bool letFontsFollowCanvas(SettingsInForce& inForce)
{
    // Clearing the flag makes the next call answer false.
    return std::exchange(inForce.nActiveFixedFonts, 0) != 0;
}

bool shrinkFonts(SettingsInForce& inForce)
{
    // Sizes that don't exist have the smallest texts already.
    if (inForce.nActiveFontSize < 0 || inForce.nActiveFontSize == INT32_MAX)
        return false;
    // Higher numbers are smaller sizes: 0 becomes 1.
    ++inForce.nActiveFontSize;
    return true;
}
