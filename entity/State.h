#pragma once

#include "entity/RBaseEnt.h"

#include <cstddef>
#include <functional>
#include <span>

// The saved state of a chart as plain bytes. Partial states leave out data, labels and annotation lists.

/// False when the chart could not write itself.
bool storeState(RBaseEnt& chart, bool partial, CMemFile& memory);
/// False when the bytes are no sound state. What was read before the fault keeps its new values.
bool loadState(RBaseEnt& chart, bool partial, std::span<const std::byte> state);
/// Makes a change that a user has chosen: it ends with the chart that it was chosen for. The host's settings
/// outlast states that say nothing of them.
void changeForUser(RBaseEnt& chart, const std::function<void()>& change);
