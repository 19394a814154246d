/*
 * Turns one data point into export text, x first and then y, each with its own power.
 */
#include "kinds/sgraph/SGraph.h"
#include "platform/app.h"
#include "resources/Texts.h"
#include "xy/core/DataMatrix.h"
#include "xy/interact/ExportedValue.h"
#include "xy/scaling/DataScaling.h"
#include "xy/scaling/ValueText.h"

std::vector<std::string> SGraph::TextExportTypes() const
{
    return {LoadString(Text::ExportedY)};
}

std::vector<std::string> SGraph::TextExportValues(
    const TextExportRequest& request, int subset, int point) const
{
    const DataMatrix data(*this);
    const double x = data.x(subset, point);
    const double y = data.y(subset, point);
    // A missing value gets power 0 without asking for the subset's power.
    const int xPower = data.isMissingX(x) ? 0 : dataPowerOf(*this, true, subset);
    const int yPower = data.isMissingY(y) ? 0 : dataPowerOf(*this, false, subset);
    // In date mode a present x becomes date text and its power goes unused; a missing x still
    // takes the numeric path.
    return {xDateMode() && !data.isMissingX(x) ? dateTimeText(*this, x)
                                               : exportedValue(*this, request, x, nXDataDouble != 0, xPower),
        exportedValue(*this, request, y, nYDataDouble != 0, yPower)};
}
