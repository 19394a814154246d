/*
 * Converts angles between degrees and radians, also in constant expressions.
 */
#pragma once

#include <numbers>

constexpr double inRadians(double degrees)
{
    return degrees * std::numbers::pi / 180;
}
constexpr double inDegrees(double radians)
{
    return radians * 180 / std::numbers::pi;
}
