#include "interface/State.h"

#include "interface/properties/Fields.h"

#include <algorithm>
#include <cstdint>
#include <exception>

namespace {

bool serialize(RBaseEnt& chart, bool partial, CFile& file, CArchive::Mode mode)
{
    try {
        CArchive archive(file, mode);
        chart.Serialize(archive, partial);
        return true;
    } catch (const std::exception&) {
        return false;
    }
}

/// Everything that is drawn is sized by the counts. They may exceed the data, but not without measure.
bool hasCredibleCounts(RBaseEnt& chart)
{
    constexpr std::int64_t CELLS_WITHOUT_DATA = 1'000'000;
    std::int64_t cells = std::max(chart.faXData.GetSize(), chart.faYData.GetSize());
    const auto countDoubles = [&cells](const auto& graph) {
        cells = std::max<std::int64_t>({cells, graph.daXData.GetSize(), graph.daYData.GetSize()});
    };
    if (properties::isXYKind(chart.nObjectType))
        countDoubles(static_cast<BaseGrph&>(chart));
    else if (chart.nObjectType == DVOT_SGRAPH3D)
        countDoubles(static_cast<SGraph3D&>(chart));
    return std::int64_t{std::max(chart.nSubsets, 1)} * std::max(chart.nPoints, 1) <=
           std::max(cells, CELLS_WITHOUT_DATA);
}

} // namespace

bool storeState(RBaseEnt& chart, bool partial, CMemFile& memory)
{
    return serialize(chart, partial, memory, CArchive::Mode::Storing);
}

bool loadState(RBaseEnt& chart, bool partial, std::span<const std::byte> state)
{
    CMemFile memory(state);
    const bool loaded = serialize(chart, partial, memory, CArchive::Mode::Loading);
    // The data of a partial state are the host's, and may be still to come.
    if (partial || hasCredibleCounts(chart))
        return loaded;
    chart.nSubsets = chart.nPoints = 1;
    return false;
}
