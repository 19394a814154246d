#pragma once

#include "platform/menu.h"

namespace dvp {

// The one popup menu that is being tracked.

/// Text and state of an item as it shows; false when no menu is open or it has no such item.
bool GetOpenMenuItem(int id, MenuItemState& state);
/// Chooses like a click does, or closes the menu for 0; false for what a user could not choose either.
bool ChooseFromOpenMenu(int id);

} // namespace dvp
