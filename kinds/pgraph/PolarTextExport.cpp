/*
 * Gives the text export of a polar graph its heading, by the kind of chart, and two values for a
 * point: the x value first, then the radius.
 */
#include "kinds/pgraph/PGraph.h"
#include "platform/app.h"
#include "resources/Texts.h"
#include "xy/core/DataMatrix.h"
#include "xy/interact/ExportedValue.h"
#include "xy/scaling/DataScaling.h"
#include "xy/scaling/PolarMapping.h"

std::vector<std::string> PGraph::TextExportTypes() const
{
    return {LoadString(isSmithChart(*this) ? Text::ExportedRAndX : Text::ExportedDegreesAndRadius)};
}

std::vector<std::string> PGraph::TextExportValues(
    const TextExportRequest& request, int subset, int point) const
{
    const DataMatrix data(*this);
    // The negated power undoes the scaling; a missing value is left alone so that it stays
    // recognizable as one.
    double radius = data.y(subset, point);
    // Exponents may have scaled the data.
    if (!data.isMissingY(radius))
        radius = dividedByPower(radius, -dataPowerOf(*this, false, subset));
    return {exportedValue(*this, request, data.x(subset, point), nXDataDouble != 0),
        exportedValue(*this, request, radius, nYDataDouble != 0)};
}
