#include "interface/State.h"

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

} // namespace

bool storeState(RBaseEnt& chart, bool partial, CMemFile& memory)
{
    return serialize(chart, partial, memory, CArchive::Mode::Storing);
}

bool loadState(RBaseEnt& chart, bool partial, std::span<const std::byte> state)
{
    CMemFile memory(state);
    return serialize(chart, partial, memory, CArchive::Mode::Loading);
}
