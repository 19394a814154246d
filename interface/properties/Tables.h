#pragma once

#include "interface/properties/Property.h"

#include <span>

namespace properties {

// The properties by the settings they lie in, one row each. A new property is one new row.
std::span<const Property> entityProperties();
std::span<const Property> axisProperties();
std::span<const Property> tableProperties();
std::span<const Property> axesProperties();
std::span<const Property> graphProperties();
std::span<const Property> polarProperties();
std::span<const Property> pieProperties();
std::span<const Property> surfaceProperties();

} // namespace properties
