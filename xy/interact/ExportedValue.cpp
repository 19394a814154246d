/*
 * Full precision takes the value as stored and ignores the power; otherwise both go through
 * exportedNumber first.
 */
#include "xy/interact/ExportedValue.h"

#include "entity/TextExport.h"
#include "xy/scaling/ValueText.h"

std::string exportedValue(
    const BaseGrph& chart, const TextExportRequest& request, double value, bool isDouble, int power)
{
    if (request.maxPrecision)
        return allDigits(chart, value, isDouble);
    return plainValueText(chart, exportedNumber(chart, value, power));
}
