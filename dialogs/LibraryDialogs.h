#pragma once

#include "entity/DialogSet.h"

/// The dialogs that the library brings.
DialogFactory libraryDialogs();
