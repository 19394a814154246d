/*
 * Turns data points into text cells for export. A subset shown as shares of its stack yields
 * percentages, other subsets yield values with their data power, and point labels become date
 * texts in date mode.
 */
#include "kinds/graph/Graph.h"
#include "platform/app.h"
#include "resources/Texts.h"
#include "xy/core/DataMatrix.h"
#include "xy/interact/ExportedValue.h"
#include "xy/scaling/DataScaling.h"
#include "xy/scaling/StackedSums.h"
#include "xy/scaling/ValueText.h"

namespace {

// The order must match TextExportTypes(): index 1 there is the type that puts the point number
// first.
enum DataType { Values, PointsAndValues };

} // namespace

std::vector<std::string> Graph::TextExportTypes() const
{
    return {LoadString(Text::ExportedY), LoadString(Text::ExportedPointAndY)};
}

std::vector<std::string> Graph::TextExportValues(
    const TextExportRequest& request, int subset, int point) const
{
    const DataMatrix data(*this);
    const double value = data.y(subset, point);
    const auto exported = [&](double number, int power = 0) {
        return exportedValue(*this, request, number, nYDataDouble != 0, power);
    };
    std::vector<std::string> cells;
    if (request.dataType == PointsAndValues)
        cells.push_back(FormatInt(point + 1));
    // A missing value is passed on as it is, with power 0 or without computing a share.
    if (!showsShares(*this, subset))
        cells.push_back(exported(value, data.isMissingY(value) ? 0 : dataPowerOf(*this, false, subset)));
    else
        cells.push_back(exported(data.isMissingY(value) ? value : shareOfStack(*this, point, value)) + "%");
    return cells;
}

std::string Graph::TextExportPointLabel(int point) const
{
    // All subsets share the label taken from the x value of subset 0.
    return xDateMode() ? dateTimeText(*this, DataMatrix(*this).storedX(0, point))
                       : BaseGrph::TextExportPointLabel(point);
}
