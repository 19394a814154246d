#include "xy/interact/ExportedValue.h"

#include "xy/scaling/ValueText.h"

namespace {

/// The shortest text that reads back as the same value.
std::string wholeNumber(double value, bool isDouble)
{
    const int most = isDouble ? 17 : 9;
    for (int digits = 6; digits < most; ++digits) {
        std::string text = FormatGeneral(value, digits);
        const double read = ParseNumber(text);
        if (isDouble ? read == value : static_cast<float>(read) == static_cast<float>(value))
            return text;
    }
    return FormatGeneral(value, most);
}

} // namespace

std::string exportedValue(
    const BaseGrph& chart, const TextExportRequest& request, double value, bool isDouble)
{
    if (!request.maxPrecision)
        return plainValueText(chart, value);
    std::string text = wholeNumber(value, isDouble);
    chart.ApplyDecimalSeparator(text);
    return text;
}
