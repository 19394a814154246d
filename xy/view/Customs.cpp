/*
 * Moves display settings between three sets: the host's, the user's and those in force. putInForce
 * fills the last from the set that nUserSetActive selects, storeInForce writes what a command
 * changed in force back to one of the stored sets, and StartUserCustoms begins the user's set as a
 * copy of the host's. All three run over the same tables of member pointers, while plotting
 * methods are kept per axis and have loops of their own.
 */
#include "xy/view/Customs.h"

#include "xy/plot/PlottingMethods.h"

namespace {

template <class InForce>
struct CustomSetting {
    // Pointers to members belong to no object, so one entry serves both to read from the chart and
    // to write to other settings.
    int GraphSettings::*host;
    int GraphSettings::*user;
    int InForce::*inForce;
    /// Stored with every command of the menu
    bool isAlwaysStored = false;

    int GraphSettings::*stored(bool byUser) const { return byUser ? user : host; }
};

using G = GraphSettings;
using F = XYSettingsInForce;

// Apart from the table below because its value in force lies in SettingsInForce, not in
// XYSettingsInForce.
constexpr CustomSetting<SettingsInForce> kDisplayMode = {
    &G::nGraphAndTable, &G::nUserGraphAndTable, &SettingsInForce::m_nCurGraphAndTable};
constexpr CustomSetting<F> kSettings[] = {
    {&G::nTableWhat, &G::nUserTableWhat, &F::m_nTableWhatActive},
    {&G::nPointLabelOrientation, &G::nUserPointLabelOrientation, &F::m_nPointLabelOrientation, true},
    {&G::nGridLineControl, &G::nUserGridLineControl, &F::m_nCurGridLineControl, true},
    {&G::nGridInFront, &G::nUserGridInFront, &F::m_bCurGridInFront, true},
    {&G::nComparisonAsNormal, &G::nUserComparisonAsNormal, &F::m_bComparisonAsNormal},
    {&G::nDataLabelsShown, &G::nUserDataLabelsShown, &F::m_nDataLabelsActive},
};
/// In force these are cut to the data at hand, which may grow again.
constexpr CustomSetting<F> kPointSettings[] = {
    {&G::nPointsToGraph, &G::nUserPointsToGraph, &F::m_nPointsToGraphActive},
    {&G::nPointsToGraphMode, &G::nUserPointsToGraphMode, &F::m_nPointsToGraphModeActive},
};

} // namespace

const NCUIntArray& chosenSubsets(const BaseGrph& chart)
{
    return chart.nUserSetActive ? chart.naUserRandomSubsetsToGraph : chart.naRandomSubsetsToGraph;
}

const NCUIntArray& chosenPoints(const BaseGrph& chart)
{
    return chart.nUserSetActive ? chart.naUserRandomPointsToGraph : chart.naRandomPointsToGraph;
}

void putInForce(const BaseGrph& chart, SettingsInForce& common, XYSettingsInForce& inForce)
{
    const bool user = chart.nUserSetActive != 0;
    common.*kDisplayMode.inForce = chart.*kDisplayMode.stored(user);
    for (const auto& setting : kSettings)
        inForce.*setting.inForce = chart.*setting.stored(user);
    for (const auto& setting : kPointSettings)
        inForce.*setting.inForce = chart.*setting.stored(user);
    for (int i = 0; i < MAX_AXES; ++i) {
        const AxisNumber a{i};
        const AxisSettings& axis = chart.axes[a];
        inForce.m_nAxisMethod[a] = user ? axis.nUserPlottingMethod : axis.nPlottingMethod;
        inForce.m_nComparisonMethod[a] =
            user ? axis.nUserComparisonPlottingMethod : axis.nComparisonPlottingMethod;
    }
    // Reads the method that the loop above has just put in force, so it cannot move before it. The
    // first axis alone decides.
    const PlottingMethod& method = plottingMethod(chart, inForce.m_nAxisMethod[FIRST_AXIS]);
    // Only one scale of values has room across the plotting area. Bars of several axes stand upright.
    common.bHorizontalBars = chart.naSubsetsPerAxis.GetSize() < 2 && method.values == Direction::Aside;
    // With a mode set, the length of the list replaces the stored number: 4 chosen points give 4.
    // An empty list gives 0, which the next step turns into all points, just like a stored 0.
    if (inForce.m_nPointsToGraphModeActive)
        inForce.m_nPointsToGraphActive = chosenPoints(chart).GetSize();
    if (inForce.m_nPointsToGraphActive == 0)
        inForce.m_nPointsToGraphActive = chart.nPoints;
}

void storeInForce(
    const BaseGrph& chart, GraphSettings& graph, EntitySettings& common, PerAxis<AxisSettings>& axes)
{
    // The set written to and the set read from are chosen separately, so a command can start from
    // the host's settings and end in the user's.
    const bool toUser = !common.nCustomizePrimary;
    const bool fromUser = common.nUserSetActive != 0;
    // Only category graphs give their hosts all that a user has chosen, others what the command was about.
    const bool all = toUser || common.nObjectType == DVOT_GRAPH;
    // What counts as changed is a value in force that differs from the set it was taken from,
    // which need not be the set that is written.
    const auto store = [&](int& stored, int inForce, int before) {
        if (all || inForce != before)
            stored = inForce;
    };
    // A table that has no rows now, as beside horizontal bars, is wanted all the same.
    const int wanted = chart.*kDisplayMode.stored(fromUser);
    const int shown = chart.*kDisplayMode.inForce;
    // With no table rows, the wanted mode is passed as the new value and as the one before, so a
    // host that gets only changes keeps its setting.
    store(graph.*kDisplayMode.stored(toUser),
        shown == DisplayMode::GraphOnly && chart.m_nTableRows == 0 ? wanted : shown, wanted);
    for (const auto& setting : kSettings)
        if (setting.isAlwaysStored)
            graph.*setting.stored(toUser) = chart.*setting.inForce;
        else
            store(graph.*setting.stored(toUser), chart.*setting.inForce, chart.*setting.stored(fromUser));
    for (int i = 0; i < MAX_AXES; ++i) {
        const AxisNumber a{i};
        AxisSettings& axis = axes[a];
        // Value and comparison methods are checked one by one, so changing the method of one axis
        // leaves the stored methods of others alone unless all are stored.
        store(toUser ? axis.nUserPlottingMethod : axis.nPlottingMethod, chart.m_nAxisMethod[a],
            fromUser ? axis.nUserPlottingMethod : axis.nPlottingMethod);
        store(toUser ? axis.nUserComparisonPlottingMethod : axis.nComparisonPlottingMethod,
            chart.m_nComparisonMethod[a],
            fromUser ? axis.nUserComparisonPlottingMethod : axis.nComparisonPlottingMethod);
    }
    // What follows is copied from set to set, not changed by comparison, and so belongs only to a
    // full store.
    if (!all)
        return;
    // Taken from the stored set, since in force a 0 for all points has become a number: stored as
    // 12, it would hide the rest once the data grow to 20.
    for (const auto& setting : kPointSettings)
        graph.*setting.stored(toUser) = chart.*setting.stored(fromUser);
    (toUser ? common.nUserScrollingSubsets : common.nScrollingSubsets) =
        fromUser ? common.nUserScrollingSubsets : common.nScrollingSubsets;
    // When the user's set is also the source, its lists are in place already.
    if (toUser && !fromUser) {
        graph.naUserRandomSubsetsToGraph = graph.naRandomSubsetsToGraph;
        graph.naUserRandomPointsToGraph = graph.naRandomPointsToGraph;
    }
}

void BaseGrph::StartUserCustoms()
{
    RBaseEnt::StartUserCustoms();
    // With every pair equal, putInForce gives the same result from either set until one of them
    // changes.
    this->*kDisplayMode.user = this->*kDisplayMode.host;
    for (const auto& setting : kSettings)
        this->*setting.user = this->*setting.host;
    for (const auto& setting : kPointSettings)
        this->*setting.user = this->*setting.host;
    for (AxisSettings& axis : axes) {
        axis.nUserPlottingMethod = axis.nPlottingMethod;
        axis.nUserComparisonPlottingMethod = axis.nComparisonPlottingMethod;
    }
    naUserRandomSubsetsToGraph = naRandomSubsetsToGraph;
    naUserRandomPointsToGraph = naRandomPointsToGraph;
}
