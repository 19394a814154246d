#pragma once

#include "platform/numbers.h"
#include "xy/scales/HiddenTime.h"

#include <algorithm>
#include <cmath>

/// Where the values of one axis stand along the canvas, and back.
struct ScaleMapping {
    double dOrigin = 0; ///< of the lower end of the axis
    double dUnits = 1;  ///< canvas units for each data unit, or decade; negative where values grow upward
    double dMin = 0;
    double dMax = 1;
    bool bLog = false;
    HiddenTime hidden{};

    /// No canvas is longer
    static constexpr int FAR = 32767;

    bool hasPlaceFor(double value) const { return !bLog || value > 0; }
    /// As the axis counts: decades on a logarithmic one.
    double onScale(double value) const { return bLog ? std::log10(value) : hidden.leftOut(value); }
    /// The place of a value; not finite where a logarithmic axis has none for it.
    double operator()(double value) const { return fromScale(onScale(value)); }
    double fromScale(double value) const { return dOrigin + (value - dMin) * dUnits; }
    double valueAt(double place) const
    {
        const double value = dMin + (place - dOrigin) / dUnits;
        return bLog ? std::pow(10.0, value) : hidden.putBack(value);
    }
    /// Both ends count.
    bool shows(double value) const { return onScale(value) >= dMin && onScale(value) <= dMax; }
    /// Nearest canvas unit. Far places are held near the canvas, where what is drawn is the same.
    int place(double value) const { return nearest((*this)(value)); }
    /// Where the zero line stands, on a logarithmic axis that of 1, or the end of the axis that is next to
    /// it.
    int zeroPlace() const { return nearest(fromScale(std::clamp(0.0, dMin, dMax))); }
    int lowerEnd() const { return nearest(dOrigin); }
    static double nearCanvas(double place) { return std::clamp<double>(place, -FAR, FAR); }
    static int nearest(double place)
    {
        // Millions of values come through here: no calls, and no negative numbers to round down.
        return place > -FAR ? place < FAR ? static_cast<int>(place + (FAR + 0.5)) - FAR : FAR : -FAR;
    }
};
