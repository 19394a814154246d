#pragma once

#include "platform/numbers.h"

/// A place in a picture, or so far beside it that distances can still be added.
constexpr std::int32_t ToPlace(double value)
{
    constexpr double FAR = 1e9;
    return ToInt(value > FAR ? FAR : value < -FAR ? -FAR : value);
}
