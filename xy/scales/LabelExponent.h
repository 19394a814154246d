#pragma once

#include "xy/scales/AxisScale.h"

/// What the exponent in force of one axis consists of, beside the host's preset.
struct ExponentParts {
    /// Written by the host into the exponent in force
    int nWritten = 0;
    /// The stored data were divided by ten to this power
    int nData = 0;
};

/// The exponent that hosts want, whatever the data ask for.
int exponentAsSet(int preset, const ExponentParts& parts);

/// The power of ten that the labels of one axis leave out. Each picture finds it anew: what the data ask for,
/// else what the host wants; a power that was taken out of the data themselves comes on top.
struct LabelExponent {
    int& inForce;
    int preset;
    ExponentParts& parts;

    /// Takes back what the last data asked for.
    void renew() const { inForce = exponentAsSet(preset, parts); }
    /// The stored data were divided by ten to the power once more.
    void moveIntoData(int power) const
    {
        parts.nData += power;
        inForce += power;
    }
    /// A host writes the exponent in force.
    void write(int exponent) const;
    /// What the exponent in force of a saved state seems to consist of. `asked` is what the chart would have
    /// chosen: 0 when it left that to the host.
    ExponentParts partsFound(int asked, bool rescales) const;
    /// The state brought the data, too, or only settings for those that are there.
    void load(const ExponentParts& stored, bool withData) const;
};

/// A value in units of ten to the power.
double dividedByPower(double value, int power);
/// The power, a multiple of three, that values of such a size ask for: none from `small` up to 99,000.
int exponentForSize(double size, double small);
/// The largest value of the data between the ends of an axis, whatever its sign. Without data an end.
double largestInView(const AxisRange& data, const AxisRange& ends);
/// Where the data of an axis end: ends that the chart chose itself lie a margin beyond them, but never across
/// 0.
AxisRange dataWithin(const AxisRange& ends, bool fixesMin, bool fixesMax, int marginPercent);
