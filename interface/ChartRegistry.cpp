/*
 * Maps handles to shared charts and finds small numbers for charts without a window, starting each
 * search at a mark that removal can lower again.
 */
#include "interface/ChartRegistry.h"

#include "kinds/Kinds.h"

#include <algorithm>
#include <utility>

std::shared_ptr<RBaseEnt> ChartRegistry::find(DVH handle) const
{
    const auto found = m_charts.find(handle);
    return found == m_charts.end() ? nullptr : found->second;
}

void ChartRegistry::add(DVH handle, std::shared_ptr<RBaseEnt> chart)
{
    m_charts.insert_or_assign(handle, std::move(chart));
}

std::shared_ptr<RBaseEnt> ChartRegistry::remove(DVH handle)
{
    const auto node = m_charts.extract(handle);
    if (!node)
        return nullptr;
    // Without this, freeNumber would never look at the number again: with the mark at 7, removing
    // chart 3 restarts the search at 3.
    m_lowestFree = std::min(m_lowestFree, handle);
    return node.mapped();
}

std::shared_ptr<RBaseEnt> ChartRegistry::removeAny()
{
    return m_charts.empty() ? nullptr : remove(m_charts.begin()->first);
}

DVH ChartRegistry::freeNumber()
{
    constexpr DVH LAST = 32000;
    // The numbers of the kinds stay free: DVcreate takes a kind or a chart.
    while (m_lowestFree <= LAST && (m_charts.contains(m_lowestFree) || findKind(m_lowestFree)))
        ++m_lowestFree;
    return m_lowestFree <= LAST ? m_lowestFree : 0;
}
