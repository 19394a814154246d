#pragma once

#include "entity/RBaseEnt.h"

#include <memory>
#include <unordered_map>

/// The charts of this process by the handles that hosts know them by: a window, or a small number.
class ChartRegistry {
public:
    /// Null for a handle that names no chart.
    std::shared_ptr<RBaseEnt> find(DVH handle) const;
    void add(DVH handle, std::shared_ptr<RBaseEnt> chart);
    /// Takes the handle away and hands the chart out; null when there was none.
    std::shared_ptr<RBaseEnt> remove(DVH handle);
    std::shared_ptr<RBaseEnt> removeAny();
    bool isEmpty() const { return m_charts.empty(); }

    /// The smallest number for a chart without a window; 0 when all are taken.
    DVH freeNumber();

private:
    std::unordered_map<DVH, std::shared_ptr<RBaseEnt>> m_charts;
    /// Every number below it is taken.
    DVH m_lowestFree = 1;
};
