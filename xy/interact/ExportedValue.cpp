#include "xy/interact/ExportedValue.h"

#include "entity/TextExport.h"
#include "xy/scaling/ValueText.h"

std::string exportedValue(
    const BaseGrph& chart, const TextExportRequest& request, double value, bool isDouble)
{
    return request.maxPrecision ? allDigits(chart, value, isDouble) : plainValueText(chart, value);
}
