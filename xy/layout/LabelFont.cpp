/*
 * Turns text scales and requested lengths into pixel sizes that stay within bounds, however
 * extreme the settings are.
 */
#include "xy/layout/LabelFont.h"

#include "entity/TextCell.h"

#include <algorithm>

namespace {

/// Longer texts fit nowhere, whatever their length.
constexpr int MOST_WIDTH = 1'000'000;

} // namespace

int lengthInPicture(const BaseGrph& chart, double units)
{
    // Negative lengths keep their sign: in a picture of 800 by 600, 5000 becomes 800 and -5000
    // becomes -800. scaledCell therefore cuts at zero itself.
    const double most = std::max(chart.nCanvasWidth, chart.nCanvasHeight);
    return ToInt(std::clamp(units, -most, most));
}

SIZE scaledCell(const BaseGrph& chart, double scale)
{
    return {std::max(0, lengthInPicture(chart, chart.nTextWidth * scale)),
        std::max(0, lengthInPicture(chart, chart.nTextHeight * scale))};
}

SIZE labelCell(const BaseGrph& chart)
{
    return scaledCell(chart, chart.fLabelTextScale);
}

int measureLabel(const BaseGrph& chart, SIZE cell, std::string_view text, int extra)
{
    return std::min(labelLength(chart, cell, text, extra), MOST_WIDTH);
}
