/*
 * Turns one data point into text for export, as its Y value alone for bars and as X, Z and Y
 * otherwise, with the heading chosen by the same mode.
 */
#include "kinds/graph3d/SGraph3D.h"
#include "platform/app.h"
#include "resources/Texts.h"
#include "xy/scaling/ValueText.h"

std::vector<std::string> SGraph3D::TextExportTypes() const
{
    return {LoadString(polyMode() == PolyMode::Bars ? Text::ExportedYValues : Text::ExportedXYZValues)};
}

std::vector<std::string> SGraph3D::TextExportValues(
    const TextExportRequest& request, int subset, int point) const
{
    const int cell = cellOf(subset, point);
    const auto formatted = [&](SpaceDirection direction) {
        const double value = valueAt(direction, cell);
        const SpaceAxisFields& fields = fieldsOf(direction);
        const bool isDouble = this->*fields.useDoubles != 0;
        // Full precision skips the null check, the exponent and the decimal separator below.
        if (request.maxPrecision)
            return allDigits(*this, value, isDouble);
        // The null value is first brought to the precision of the data; 0.1 kept as a float would
        // not equal the double 0.1. Nulls are then exported without scaling.
        const bool isNull = value == asStored(this->*fields.nullValue, isDouble);
        const int power = isNull ? 0 : spaceAxes[direction].exponent.nData;
        std::string text = FormatNumber(szValueFormat, exportedNumber(*this, value, power));
        ApplyDecimalSeparator(text);
        return text;
    };
    if (polyMode() == PolyMode::Bars)
        return {formatted(SpaceDirection::Y)};
    return {formatted(SpaceDirection::X), formatted(SpaceDirection::Z), formatted(SpaceDirection::Y)};
}
