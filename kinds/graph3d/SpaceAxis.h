#pragma once

#include "entity/RBaseEnt.h"
#include "kinds/graph3d/SurfaceSettings.h"
#include "xy/scales/AxisScale.h"
#include "xy/scales/LabelExponent.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstddef>
#include <span>

class SGraph3D;

/// The axes of the cube; y goes up.
enum class SpaceDirection : std::size_t { X, Y, Z };
constexpr std::array SPACE_DIRECTIONS = {SpaceDirection::X, SpaceDirection::Y, SpaceDirection::Z};

template <class Value>
class PerDirection {
public:
    Value& operator[](SpaceDirection d) { return m_values[static_cast<std::size_t>(d)]; }
    const Value& operator[](SpaceDirection d) const { return m_values[static_cast<std::size_t>(d)]; }

private:
    std::array<Value, SPACE_DIRECTIONS.size()> m_values{};
};

/// What a host can set on one axis: the same settings for all three.
struct SpaceAxisFields {
    using S = SurfaceSettings;
    using E = EntitySettings;
    NCFloatArray E::*floats;
    NCDoubleArray S::*doubles;
    int S::*useDoubles;
    double S::*nullValue;
    int S::*manualLimits;
    double S::*manualMin;
    double S::*manualMax;
    int S::*manualSteps;
    double S::*manualTickStep;
    double S::*manualLabelStep;
    int (*wholeSteps)(const RBaseEnt& chart);
    int S::*exponentPreset;
    int S::*exponent;
    int S::*negated;
    int S::*displayMode;
    int S::*ticksExtended;
    COLORREF S::*labelColor;
    int S::*labelsOffered;
    int S::*labelHotSpots;
    CString S::*title;

    // Lines at values of the axis
    int S::*linesAlwaysShown;
    NCDoubleArray S::*lineValues;
    NCUIntArray S::*lineTypes;
    DWordArrayMember S::*lineColors;
    CLabelArray S::*lineTexts;
};
const SpaceAxisFields& fieldsOf(SpaceDirection direction);

/// The data of one axis as they are stored. Those that were never set count as 0.
struct SpaceValues {
    std::span<const float> floats{};
    std::span<const double> doubles{};

    double operator[](int cell) const
    {
        const auto at = static_cast<std::size_t>(cell);
        return at < floats.size() ? static_cast<double>(floats[at]) : at < doubles.size() ? doubles[at] : 0;
    }
};

/// More ticks than that nobody can tell apart.
constexpr int MOST_SPACE_STEPS = 1000;

/// One axis as this picture shows it: how values lie in the cube, and where its labels and ticks are.
struct SpaceAxis {
    /// What the data cover, without margins
    AxisRange data;
    double dMin = 0;
    double dMax = 10;
    double dLabelStep = 1;
    /// The same with as many digits as labels have
    double dWrittenStep = 1;
    double dTickStep = 1;
    bool bNegated = false;
    /// The axis counts points or subsets: a label stands below the middle of each bar.
    bool bCounts = false;
    ExponentParts exponent;

    double at(double value) const
    {
        const double place = (value - dMin) / (dMax - dMin) * 20 - 10;
        return bNegated ? -place : place;
    }
    /// Where something stands: far outside nobody sees the difference, and what is no number has no place.
    double placeOf(double value) const
    {
        constexpr double FARTHEST = 1e6;
        const double place = at(value);
        return std::isfinite(place) ? std::clamp(place, -FARTHEST, FARTHEST) : 0;
    }
    double valueAt(double place) const
    {
        return ((bNegated ? -place : place) + 10) / 20 * (dMax - dMin) + dMin;
    }
    /// Calls `each` with the multiples of a step inside the range, and which multiples they are.
    template <class Each>
    void forEachStep(double step, Each each) const
    {
        const double slack = (dMax - dMin) * 1e-6;
        const double first = std::ceil((dMin - slack) / step);
        const double last = std::floor((dMax + slack) / step);
        for (double number = first; number <= last && number - first < MOST_SPACE_STEPS; ++number)
            each(number * step, ToInt(number));
    }
};

LabelExponent labelExponentOf(SGraph3D& chart, SpaceDirection direction);
/// A saved state brought the exponents in force, with the data that belong to them or for those that are
/// there.
void loadSpaceExponents(SGraph3D& chart, bool withData);
/// What the exponent in force consists of, as far as such a state tells.
ExponentParts exponentPartsFound(SGraph3D& chart, SpaceDirection direction, bool withData);
/// The stored values of an axis take their own size again, after they were divided by a power of ten.
void restoreSpaceData(SGraph3D& chart, SpaceDirection direction);

/// Finds ranges and steps of all axes from the data and the host's limits. Axes whose numbers are very long
/// get a power of ten for their labels.
void scaleSpaceAxes(SGraph3D& chart);
