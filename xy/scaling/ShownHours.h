#pragma once

#include "xy/core/GraphSettings.h"

#include <cmath>

/// What a date axis shows of each day when it leaves out the nights: fractions of the day.
struct ShownHours {
    explicit ShownHours(const GraphSettings& settings)
        : start(timeOf(settings.dXStartTime)), end(timeOf(settings.dXEndTime))
    {
        if (end == 0)
            end = 1;
        // Hours that end before they begin leave nothing out.
        if (start >= end) {
            start = 0;
            end = 1;
        }
    }

    double start;
    double end;

private:
    /// Hosts may give the day, too.
    static double timeOf(double serial) { return std::isfinite(serial) ? serial - std::floor(serial) : 0; }
};
