#include "kinds/graph3d/SGraph3D.h"

std::vector<std::string> SGraph3D::TextExportTypes() const
{
    return {polyMode() == PolyMode::Bars ? "Y values" : "X, Z, and Y values"};
}

std::vector<std::string> SGraph3D::TextExportValues(
    const TextExportRequest& request, int subset, int point) const
{
    const int cell = cellOf(subset, point);
    const auto formatted = [&](SpaceDirection direction) {
        const std::string format = request.maxPrecision ? "%g" : szValueFormat;
        std::string text = FormatNumber(format, valueAt(direction, cell));
        ApplyDecimalSeparator(text);
        return text;
    };
    if (polyMode() == PolyMode::Bars)
        return {formatted(SpaceDirection::Y)};
    return {formatted(SpaceDirection::X), formatted(SpaceDirection::Z), formatted(SpaceDirection::Y)};
}
