/*
 * Lets the user set the scale type and the fixed limits of up to four axes. A table ties each axis
 * to its control ids and to a function that returns references to the chart's fields, so the same
 * loops load and store all of them, and the rows are built from that table too. Load keeps each
 * limit together with the text it was shown as, and Store compares the controls with these, so
 * Load has to run first. Apply then reinitializes the chart.
 */
#include "dialogs/customize/Pages.h"
#include "xy/core/AxisChoices.h"
#include "xy/core/BaseGrph.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <optional>

namespace {

using enum ItemKind;

/// What users choose for one axis, whichever it is.
struct ScaleSettings {
    // References into the chart: assigning to them in Store changes the chart itself, even through
    // a const ScaleSettings. The exponent and the flags are copies, only read here.
    int& type;
    int& fixedLimits;
    double& min;
    double& max;
    int exponent;
    int isLogarithmic;
    bool hasDates = false;
};

ScaleSettings leftY(BaseGrph& c)
{
    AxisSettings& a = c.axes[FIRST_AXIS];
    return {a.nYScaleType, a.nYManualLimits, a.dYManualMin, a.dYManualMax, a.nYExponent,
        c.yExtents[FIRST_AXIS].bLog};
}
ScaleSettings rightY(BaseGrph& c)
{
    AxisSettings& a = c.axes[FIRST_AXIS];
    return {a.nRightYScaleType, a.nRightYManualLimits, a.dRightYManualMin, a.dRightYManualMax,
        a.nRightYExponent, c.rightYExtents[FIRST_AXIS].bLog};
}
ScaleSettings bottomX(BaseGrph& c)
{
    return {c.nXScaleType, c.nXManualLimits, c.dXManualMin, c.dXManualMax, c.nXExponent, c.xExtents.bLog,
        c.xDateMode() != 0};
}
ScaleSettings topX(BaseGrph& c)
{
    return {c.nTopXScaleType, c.nTopXManualLimits, c.dTopXManualMin, c.dTopXManualMax, c.nTopXExponent,
        c.topXExtents.bLog};
}

const BaseGrph& graphOf(const PageView& page)
{
    return static_cast<const BaseGrph&>(page.chart);
}
bool hasRightY(const PageView& page)
{
    return page.chart.axes[FIRST_AXIS].nRightYSubsets > 0;
}
bool hasX(const PageView& page)
{
    return page.chart.nObjectType == DVOT_SGRAPH;
}
bool hasTopX(const PageView& page)
{
    // With 3 of 4 subsets on the top axis its group is offered; with all 4 there, or none, it is
    // not.
    const int subsets = graphOf(page).nTopXSubsets;
    return hasX(page) && subsets > 0 && subsets < page.chart.nSubsets;
}

/// A number in the signs of the region, or with either sign for its decimals.
std::optional<double> readNumber(std::string text, const IntlSettings& region)
{
    const std::string& thousand = region.sThousand;
    const std::size_t group = thousand.size() + 3;
    // A 0 ahead of any other digit marks a fraction. Where the comma groups thousands, "0,125"
    // thus keeps its comma and becomes 0.125, while "1,234" is read as 1234.
    const bool isFraction = text.find_first_of("123456789") > text.find('0');
    // Goes left from the decimal sign, or from the end, by three digits and one sign at a time:
    // "1,234,567.5" loses the comma at 5, then the one at 1. It stops at the first place without a
    // sign, so "1,23" keeps its comma and is read as 1.23.
    for (std::size_t end = std::min(text.find(region.sDecimal), text.size());
         !thousand.empty() && !isFraction && end > group &&
         text.compare(end - group, thousand.size(), thousand) == 0;
         end -= group)
        text.erase(end - group, thousand.size());
    if (const std::size_t decimal = text.find(region.sDecimal); decimal != std::string::npos)
        text.replace(decimal, region.sDecimal.size(), 1, '.');
    std::ranges::replace(text, ',', '.');
    bool isNumber = false;
    const double value = ParseNumber(text, &isNumber);
    return isNumber ? std::optional(value) : std::nullopt;
}

struct AxisControls {
    int group;
    const char* title;
    int linear, logarithmic;
    std::array<int, 4> limits; ///< in the order of their values
    int min, max;
    ScaleSettings (*settings)(BaseGrph& chart);
    bool (*offered)(const PageView& page) = nullptr;
};
constexpr AxisControls kAxes[] = {
    {1734, "&Y Axis", 1647, 1648, {1645, 1653, 1654, 1655}, 1643, 1644, leftY},
    {1677, "&Right Y Axis", 1659, 1660, {1661, 1662, 1663, 1666}, 1664, 1665, rightY, hasRightY},
    {1675, "&X Axis", 1649, 1650, {1646, 1656, 1657, 1658}, 1651, 1652, bottomX, hasX},
    {1676, "&Top X Axis", 1667, 1668, {1669, 1670, 1671, 1674}, 1672, 1673, topX, hasTopX},
};

// The rule of a row receives only the page, so axis and limit are template arguments. The field
// for the minimum is enabled under Min and under Min/Max.
template <std::size_t axis, int one>
bool isFixed(const PageView& page)
{
    const auto& limits = kAxes[axis].limits;
    return page.controls.IsChecked(limits[one]) || page.controls.IsChecked(limits[FixedLimits::Both]);
}

template <std::size_t axis>
constexpr auto rowsOf()
{
    constexpr AxisControls a = kAxes[axis];
    return std::to_array<PageRow>({
        {Group, a.group, a.title, {}, {.offered = a.offered}},
        {Radios, 0, "", {}, {}, IN_ONE_ROW},
        {Radio, a.linear, "Linear"},
        {Radio, a.logarithmic, "Log"},
        {End},
        {Radios, 0, "", {}, {}, IN_ONE_ROW},
        {Radio, a.limits[FixedLimits::None], "Auto"},
        {Radio, a.limits[FixedLimits::Minimum], "Min"},
        {Radio, a.limits[FixedLimits::Maximum], "Max"},
        {Radio, a.limits[FixedLimits::Both], "Min/Max"},
        {End},
        {Panel, 0, "", {}, {}, IN_ONE_ROW},
        {Label, 1735, "Min:"},
        {Edit, a.min, "", {}, {.enabled = isFixed<axis, FixedLimits::Minimum>}, 10},
        {Label, 1736, "Max:"},
        {Edit, a.max, "", {}, {.enabled = isFixed<axis, FixedLimits::Maximum>}, 10},
        {End},
        {End},
    });
}

constexpr auto kRows = joined(std::to_array<PageRow>({{Panel, 0, "", {}, {}, 2}}), rowsOf<0>(), rowsOf<1>(),
    rowsOf<2>(), rowsOf<3>(), std::to_array<PageRow>({{End}}));
// kRows names the axes one by one, so a fifth entry in the table would otherwise compile without
// getting rows.
static_assert(std::size(kAxes) == 4);

/// Scales and limits of the axes. They exist once, whoever changes them.
class AxisPage final : public CustomizePage {
public:
    explicit AxisPage(RBaseEnt& chart) : CustomizePage(chart, kRows) {}

    void Load() override
    {
        for (std::size_t i = 0; i < std::size(kAxes); ++i) {
            const AxisControls& axis = kAxes[i];
            const ScaleSettings settings = axis.settings(chart<BaseGrph>());
            // An automatic type has no button of its own. It shows as linear or logarithmic,
            // whichever the extents' bLog tells.
            const bool logarithmic = settings.type == ScaleType::Logarithmic ||
                                     (settings.type == ScaleType::Automatic && settings.isLogarithmic);
            Check(logarithmic ? axis.logarithmic : axis.linear, true);
            for (std::size_t value = 0; value < axis.limits.size(); ++value)
                Check(axis.limits[value], settings.fixedLimits == static_cast<int>(value));
            m_shown[i] = {show(axis.min, settings.min * unitOf(settings)),
                show(axis.max, settings.max * unitOf(settings))};
        }
        ApplyRules();
    }

    void Store() override
    {
        for (std::size_t i = 0; i < std::size(kAxes); ++i) {
            const AxisControls& axis = kAxes[i];
            // An axis that was not offered has no controls to read, so its settings stay.
            if (!Item(axis.group))
                continue;
            const ScaleSettings settings = axis.settings(chart<BaseGrph>());
            // Writes one of two explicit types: a type that Load found automatic becomes the one
            // whose button is checked.
            settings.type = IsChecked(axis.logarithmic) ? ScaleType::Logarithmic : ScaleType::Linear;
            const auto checked = std::ranges::find_if(axis.limits, [this](int id) { return IsChecked(id); });
            if (checked != axis.limits.end())
                settings.fixedLimits = static_cast<int>(checked - axis.limits.begin());
            // Automatic limits are found anew.
            if (settings.fixedLimits == FixedLimits::None)
                continue;
            // Undoes the factor that Load applied. With rescaled data and an exponent of 3, a
            // stored 2 shows as 2000, and an entered 5000 is stored as 5.
            settings.min = read(axis.min, m_shown[i].min, settings.hasDates) / unitOf(settings);
            settings.max = read(axis.max, m_shown[i].max, settings.hasDates) / unitOf(settings);
        }
    }

    bool HasCustoms() const override { return false; }

    void Apply() override
    {
        m_chart.Reinitialize();
        m_chart.ResetImage();
        m_chart.InvalidateChart();
    }

private:
    struct Limit {
        std::string text;
        double value = 0;
    };
    struct ShownLimits {
        Limit min, max;
    };

    /// Where exponents rescale the data, the limits are those of the rescaled ones.
    double unitOf(const ScaleSettings& settings) const
    {
        return m_chart.nExponentsRescaleData ? std::pow(10.0, settings.exponent) : 1.0;
    }
    Limit show(int id, double value)
    {
        constexpr int DIGITS = 7;
        std::string text = FormatGeneral(value, DIGITS);
        m_chart.ApplyDecimalSeparator(text);
        SetText(id, text);
        // Takes the text back from the control, since read() compares with what the control
        // returns. The value goes with it because the text has only DIGITS digits.
        return {Text(id), value};
    }
    /// What nobody has touched keeps all its digits. No number counts as 0, which is far from all dates.
    double read(int id, const Limit& shown, bool isDate) const
    {
        const std::string text = Text(id);
        return text == shown.text ? shown.value
                                  : readNumber(text, m_chart.objectIntl).value_or(isDate ? shown.value : 0);
    }

    // Filled by Load in the units shown, thus before the division by unitOf().
    std::array<ShownLimits, std::size(kAxes)> m_shown;
};

} // namespace

std::unique_ptr<CustomizePage> makeAxisPage(RBaseEnt& chart)
{
    return std::make_unique<AxisPage>(chart);
}
