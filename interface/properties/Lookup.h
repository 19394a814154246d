#pragma once

#include "interface/properties/Property.h"

namespace properties {

/// True when charts of that kind take the id, whether or not there is a property behind it.
bool isAccepted(int type, std::uint32_t id);
/// Null when the kind has no such property.
const Property* find(int type, std::uint32_t id);

} // namespace properties
