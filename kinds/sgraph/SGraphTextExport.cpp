#include "kinds/sgraph/SGraph.h"
#include "platform/app.h"
#include "resources/Texts.h"
#include "xy/core/DataMatrix.h"
#include "xy/interact/ExportedValue.h"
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
    return {xDateMode() && !data.isMissingX(x) ? dateTimeText(*this, x)
                                               : exportedValue(*this, request, x, nXDataDouble != 0),
        exportedValue(*this, request, data.y(subset, point), nYDataDouble != 0)};
}
