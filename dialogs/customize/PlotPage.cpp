/*
 * Offers the plotting methods of a chart for its normal and its comparison data, by axis or, if
 * the chart has an array of subset methods, by subset. Load copies the methods into members of the
 * page, choices by the user change these copies, and Store writes them back. showMethods rebuilds
 * both lists for the axis or subset in view, and reading a choice relies on the lists as last
 * shown. The 3D look, the marks and the comparison box need none of this and go through the table
 * of rows.
 */
#include "dialogs/StandardDialog.h"
#include "dialogs/customize/Pages.h"
#include "dvmethods.h"
#include "kinds/graph/Graph.h"
#include "platform/app.h"
#include "resources/Texts.h"
#include "xy/plot/PlottingMethods.h"
#include "xy/scaling/StackedSums.h"

#include <algorithm>
#include <array>

namespace {

using enum ItemKind;
using S = EntitySettings;
using G = BaseGrph;

/// High/low items have one method for all their variants; the host has chosen what its data are.
void addHighLow(ValueList& list, const G& graph, int variant)
{
    // Variants have entries of their own in the table of methods, numbered from HIGH_LOW_VARIANTS
    // on. One without a text for the list is passed over.
    const auto add = [&](int v) {
        const PlottingMethod& method = plottingMethod(graph, HIGH_LOW_VARIANTS + v);
        if (method.listText != Text::None)
            list.Add(method.number, methodName(method.listText));
    };
    if (variant == 4 || variant == 5) {
        add(4); // the same four subsets, drawn in two ways
        add(5);
    } else if (variant > 0) {
        // Variants 1 to 3 each add just their own entry, and 0 adds nothing.
        add(std::min(variant, 3));
    }
}

// Controls

enum : int { FIRST_AXIS_BUTTON = 1601, SUBSETS = 1638, AXES = 1607, METHODS = 1089, COMPARISON = 1090 };

// An array with entries switches the whole page from axes to subsets. The axis buttons and the
// comparison group have the opposite rule, so they never appear beside the list of subsets.
bool hasSubsetMethods(const PageView& page)
{
    return !static_cast<const G&>(page.chart).naSubsetPlottingMethods.IsEmpty();
}
bool hasAxisMethods(const PageView& page)
{
    return !hasSubsetMethods(page);
}
template <int axis>
bool isAxisUsed(const PageView& page)
{
    // The first axis is offered even without subsets, so that there is a button to check; the
    // others need at least one.
    return hasAxisMethods(page) &&
           (axis == 0 || static_cast<const G&>(page.chart).naSubsetsPerAxis.GetAtSafe(axis) != 0);
}
template <int axis>
std::string axisName(const PageView& page)
{
    // Converted before it is cut, so that the search for the separator and the limit below work on
    // UTF-8.
    const std::string title =
        ToUtf8(page.chart.axes[AxisNumber{axis}].szYAxisTitle, page.chart.nCharacterSet);
    constexpr std::size_t LONGEST = 40;
    // Takes the part before the separator, or the whole title if there is none, and limits it to
    // LONGEST.
    const std::string name =
        ToUtf8(title.substr(0, title.find(page.chart.textSeparator().sign())), 0, LONGEST);
    // Axes count from 0 in the code and from 1 for the user: without a title, axis 2 is called
    // "Axis 3".
    return name.empty() ? "Axis " + std::to_string(axis + 1) : name;
}
template <int axis>
constexpr Rule<PageView> kAxis = {.text = axisName<axis>, .offered = isAxisUsed<axis>};

bool isChangeable(const PageView& page)
{
    return static_cast<const G&>(page.chart).nPlottingMethodsChangeable != 0;
}
// Looks at the first axis only. Either comparison subsets or subsets on the right y axis will do,
// unless the menu item is 2.
bool hasComparison(const PageView& page)
{
    const AxisSettings& first = page.chart.axes[FIRST_AXIS];
    return (first.nComparisonSubsets > 0 || first.nRightYSubsets > 0) &&
           page.chart.nComparisonAsNormalItem != 2;
}

using Shadows = Customs<&S::nDataShadows, &S::nUserDataShadows>;
using MarkedPoints = Customs<&S::nMarkDataPoints, &S::nUserMarkDataPoints>;
using ComparisonAsNormal = Customs<&G::nComparisonAsNormal, &G::nUserComparisonAsNormal, G>;

// clang-format off
constexpr PageRow kRows[] = {
    {Panel, 0, "", {}, {}, IN_ONE_ROW},
        {Group, AXES, "A&xes", {}, {.enabled = isChangeable}},
            {Radio, 1601, "", {}, kAxis<0>},
            {Radio, 1602, "", {}, kAxis<1>},
            {Radio, 1603, "", {}, kAxis<2>},
            {Radio, 1604, "", {}, kAxis<3>},
            {Radio, 1605, "", {}, kAxis<4>},
            {Radio, 1606, "", {}, kAxis<5>},
            {Pick, SUBSETS, "", {}, {.offered = hasSubsetMethods}, 8},
        {End},
        {Group, 1738, "&Plot Style", {}, {.enabled = isChangeable}},
            {Pick, METHODS, "", {}, {}, 10},
        {End},
        {Group, 1739, "&Comparison Plot Style", {}, {.enabled = isChangeable, .offered = hasAxisMethods}},
            {Pick, COMPARISON, "", {}, {}, 10},
        {End},
    {End},
    {Panel, 0, "", {}, {}, 2},
        {Group, 1693, "3D", {}, likeMenu<&S::nDataShadowsItem>, IN_ONE_ROW},
            {Radio, 1685, "Off", radio<Shadows, 1685>},
            {Radio, 1686, "Shadow", radio<Shadows, 1685>},
            {Radio, 1687, "3D", radio<Shadows, 1685>},
        {End},
        {Panel},
            {Check, 1615, "&Mark Data Points", check<MarkedPoints>, likeMenu<&S::nMarkDataPointsItem>},
            {Check, 1549, "Comparisons as &Normal", check<ComparisonAsNormal>, {.enabled = hasComparison, .offered = isOffered<&S::nComparisonAsNormalItem>}},
        {End},
    {End},
};
// clang-format on

/// The methods of each axis, or of each subset in charts where every subset has its own.
class PlotPage final : public CustomizePage {
public:
    explicit PlotPage(RBaseEnt& chart) : CustomizePage(chart, kRows) {}

    void Load() override
    {
        CustomizePage::Load();
        const auto& graph = chart<G>();
        // Decides for all axes whether the user's methods or the primary ones are shown.
        const bool user = graph.nUserSetActive != 0;
        for (int i = 0; i < MAX_AXES; ++i) {
            const AxisSettings& axis = graph.axes[AxisNumber{i}];
            m_axes[AxisNumber{i}] = {user ? axis.nUserPlottingMethod : axis.nPlottingMethod,
                user ? axis.nUserComparisonPlottingMethod : axis.nComparisonPlottingMethod,
                axis.nHighLowVariant};
        }
        m_subsetMethods = {graph.naSubsetPlottingMethods.begin(), graph.naSubsetPlottingMethods.end()};
        // Fits the copy to the number of subsets: two methods and five subsets give three more
        // entries of 0. An empty array must stay empty, because that is the sign that the axes
        // have the methods.
        m_subsetMethods.resize(
            m_subsetMethods.empty() ? 0 : static_cast<std::size_t>(std::max(graph.nSubsets, 1)));
        if (m_subsetMethods.empty()) {
            // On the first loading no button is checked, which counts as axis 0; later this checks
            // the same button again.
            Check(FIRST_AXIS_BUTTON + static_cast<int>(axisNumberInView()), true);
        } else {
            // Read before the lines are replaced, so that loading again keeps the subset in view.
            // Without a selection the first line is taken.
            const std::vector<int> before = Selection(SUBSETS);
            SetText(AXES, LoadString(Text::AllSubsets));
            SetLines(SUBSETS, labelTexts(graph, graph.szaSubsetLabels, graph.nSubsets));
            Select(SUBSETS, before.empty() ? std::vector{0} : before);
        }
        // Comes last, as it depends on the copies and on the axis or subset selected above.
        showMethods();
    }

    void Store() override
    {
        CustomizePage::Store();
        auto& graph = chart<G>();
        // The set to write goes by nCustomizePrimary, while the set that was shown went by
        // nUserSetActive.
        const bool user = !graph.nCustomizePrimary;
        for (int i = 0; i < MAX_AXES; ++i) {
            AxisSettings& axis = graph.axes[AxisNumber{i}];
            const AxisChoice& choice = m_axes[AxisNumber{i}];
            (user ? axis.nUserPlottingMethod : axis.nPlottingMethod) = choice.method;
            (user ? axis.nUserComparisonPlottingMethod : axis.nComparisonPlottingMethod) = choice.comparison;
            // There is one variant for both sets, so it is written in either case.
            axis.nHighLowVariant = choice.variant;
        }
        // Leaves the chart's array empty when the axes have the methods; entries in it would turn
        // the page to subsets at the next loading.
        if (!m_subsetMethods.empty())
            replace(graph.naSubsetPlottingMethods, m_subsetMethods);
    }

private:
    // The choices for one axis. A high/low method is split: method holds the general DVGPM_HIGHLOW
    // and variant tells which one.
    struct AxisChoice {
        int method = 0;
        int comparison = 0;
        int variant = 0;
    };

    void OnItem(int id) override
    {
        // A choice is taken into the copies first, so that they are up to date when the base class
        // hears of the change.
        if (id == METHODS)
            takeMethod();
        else if (id == COMPARISON)
            axisInView().comparison = m_comparisonList.Read(*this, COMPARISON, axisInView().comparison);
        else if (id == SUBSETS || (id >= FIRST_AXIS_BUTTON && id < FIRST_AXIS_BUTTON + MAX_AXES))
            return showMethods(); // nothing has changed yet
        CustomizePage::OnItem(id);
    }

    AxisNumber axisNumberInView() const
    {
        int axis = 0;
        // Ends at MAX_AXES if no button is checked, as in charts with subset methods; that counts
        // as the first axis.
        while (axis < MAX_AXES && !IsChecked(FIRST_AXIS_BUTTON + axis))
            ++axis;
        return AxisNumber{axis < MAX_AXES ? axis : 0};
    }
    AxisChoice& axisInView() { return m_axes[axisNumberInView()]; }
    // Points into m_subsetMethods, or is null if no subset is selected or the axes have the
    // methods. The pointer holds until the vector changes its size, so it isn't kept.
    int* subsetInView()
    {
        const std::vector<int> line = Selection(SUBSETS);
        // No selection becomes an index just past the end, which the test below turns into null.
        const std::size_t subset =
            line.empty() ? m_subsetMethods.size() : static_cast<std::size_t>(line.front());
        return subset < m_subsetMethods.size() ? &m_subsetMethods[subset] : nullptr;
    }

    // Fills both lists with the methods that suit the data in view and selects the present ones.
    // It changes no choice, so it may run whenever the view changes.
    void showMethods()
    {
        const auto& graph = chart<G>();
        const AxisNumber axis = axisNumberInView();
        const AxisChoice& choice = m_axes[axis];
        const int* subset = subsetInView();
        // Receives the axis that has stacks, if there is one. Stacked methods are then withheld
        // from the other axes, while a subset is exempt from this.
        AxisNumber stacked = FIRST_AXIS;
        // Only one axis has stacks.
        const bool stacks = subset || !findStackedAxis(graph, stacked) || stacked == axis;
        // The distance from the start of the vector is the subset's number; -1 stands for a whole
        // axis.
        const int number = subset ? static_cast<int>(subset - m_subsetMethods.data()) : -1;
        // For a subset, its own axis is examined and not the one of the buttons, which aren't
        // offered then.
        const bool negative = hasNegativeInStacks(graph, subset ? graph.placeOf(number).axis : axis, number);
        m_methodList.Clear();
        m_comparisonList.Clear();
        for (const PlottingMethod& method : methodsFor(pointsOf(graph))) {
            // High/low variants are left out here because addHighLow enters the ones that fit.
            // Methods for positive values only are dropped if the stacks contain negative ones.
            if (method.listText == Text::None || isHighLowVariant(method.number) || !method.offered(graph) ||
                (!stacks && method.isStacked()) || (negative && method.isPositiveOnly()))
                continue;
            m_methodList.Add(method.number, methodName(method.listText));
            // The comparison list is a selection from the normal one, so a method refused above
            // can't appear there either.
            if (method.forComparison)
                m_comparisonList.Add(method.number, methodName(method.listText));
        }
        // Before the sorting, so that these entries find their place among the others.
        addHighLow(m_methodList, graph, choice.variant);
        m_methodList.Sort();
        m_comparisonList.Sort();
        // The lists know high/low methods by the number of their variant, so the general number is
        // translated: variant 2 is sought as HIGH_LOW_VARIANTS + 2. For a subset, the remainder is
        // the method: 2005 means method 5.
        const int method = subset                           ? *subset % 1000
                           : choice.method == DVGPM_HIGHLOW ? HIGH_LOW_VARIANTS + choice.variant
                                                            : choice.method;
        m_methodList.Show(*this, METHODS, method);
        m_comparisonList.Show(*this, COMPARISON, choice.comparison);
        const AxisSettings& settings = graph.axes[axis];
        // Enabled anew for each axis, as one may have comparison or right-hand subsets and the
        // next none.
        Enable(COMPARISON, settings.nComparisonSubsets > 0 || settings.nRightYSubsets > 0);
    }

    void takeMethod()
    {
        // The -1 can't be mistaken for a method and shows that nothing was read; the copies then
        // stay as they are.
        const int method = m_methodList.Read(*this, METHODS, -1);
        if (method < 0)
            return;
        if (int* subset = subsetInView()) {
            *subset += method - *subset % 1000; // the thousands tell its axes
            return;
        }
        AxisChoice& choice = axisInView();
        // Undoes the translation of showMethods, so that the chart gets the general high/low
        // number.
        choice.method = method > HIGH_LOW_VARIANTS ? DVGPM_HIGHLOW : method;
        // Variants 4 and 5 are the only ones offered side by side, so only there does the choice
        // change the variant. Picking the other one turns 4 into 5; variants 1 to 3 stay what the
        // host has set.
        if (method > HIGH_LOW_VARIANTS && choice.variant > 3)
            choice.variant = method - HIGH_LOW_VARIANTS;
    }

    PerAxis<AxisChoice> m_axes;
    std::vector<int> m_subsetMethods; ///< empty while the axes have the methods
    // Filled by showMethods and read in takeMethod; it must match the lines that the control has
    // at that moment.
    ValueList m_methodList;
    ValueList m_comparisonList;
};

} // namespace

std::unique_ptr<CustomizePage> makePlotPage(RBaseEnt& chart)
{
    // PlotPage casts the chart to BaseGrph without a test, so the caller has to pass an x/y kind.
    return std::make_unique<PlotPage>(chart);
}
