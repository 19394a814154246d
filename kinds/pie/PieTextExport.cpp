#include "kinds/pie/PieChart.h"
#include "platform/app.h"

namespace {

enum DataType { Values, Percentages };

} // namespace

std::vector<std::string> PieChart::TextExportTypes() const
{
    return {LoadString(62080), LoadString(62081)};
}

std::vector<std::string> PieChart::TextExportValues(
    const TextExportRequest& request, int subset, int point) const
{
    const std::string format = request.maxPrecision ? "%f" : szValueFormat;
    const auto formatted = [&](double value) {
        std::string text = FormatNumber(format, value);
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
    return {(total != 0 ? formatted(value / total * 100) : "") + "%"};
}
