#pragma once

#include "resources/Texts.h"

/// The text under this number, or null. All that users read is here; "&" marks access keys in menus.
const char* findText(int id);
inline const char* findText(Text text)
{
    return findText(static_cast<int>(text));
}
