/*
 * Gives the text export its choice between slice values and percentages, and formats the one cell
 * asked for.
 */
#include "kinds/pie/PieChart.h"
#include "platform/app.h"
#include "resources/Texts.h"

namespace {

// Same order as the names in TextExportTypes, so the position in that list serves as the type.
enum DataType { Values, Percentages };

} // namespace

std::vector<std::string> PieChart::TextExportTypes() const
{
    return {LoadString(Text::ExportedSliceValues), LoadString(Text::ExportedSlicePercentages)};
}

std::vector<std::string> PieChart::TextExportValues(
    const TextExportRequest& request, int subset, int point) const
{
    const auto formatted = [&](double value) {
        if (request.maxPrecision)
            return allDigits(*this, value, false);
        std::string text = FormatNumber(szValueFormat, value);
        ApplyDecimalSeparator(text);
        return text;
    };
    const double value = faXData.GetAtSafe(cellOf(subset, point));
    if (request.dataType == Values)
        return {formatted(value)};
    // Shares are those of the whole pie, whatever part of it is exported.
    double total = 0;
    for (int p = 0; p < nPoints; ++p)
        total += faXData.GetAtSafe(cellOf(subset, p));
    // With a total of 0 there is no share to tell and a bare percent sign remains. A value of 1 in
    // a total of 4 gives 25.
    return {(total != 0 ? formatted(value / total * 100) : "") + "%"};
}
