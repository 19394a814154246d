/*
 * Stores the state of a chart in memory blocks or files and loads it again. A block holds the bare
 * state; a file puts a head with the chart type before it, so that a state can be matched with a
 * chart or a new chart made from it. Loading from a file also redraws the chart, while loading
 * from a block leaves that to the host. The last two functions use the chart's own serialization
 * instead.
 */
#include "entity/State.h"
#include "entity/export/PictureBlock.h"
#include "interface/HostCall.h"
#include "kinds/Kinds.h"

#include <optional>
#include <vector>

namespace {

int32_t storeToBlock(DVH handle, DVHGLOBAL* block, uint32_t* size, bool partial)
{
    // Old hosts hand in a 16-bit variable; what stands behind it then shows here.
    if (!block || !size || *size > 0xFFFF) {
        debugMessage(DebugMessage::InvalidStoreArgument);
        return 0;
    }
    return onChart(handle, 0, [&](RBaseEnt& chart) {
        *block = 0;
        CMemFile memory;
        // When this fails, the host has a zero block and its size is unchanged.
        if (!storeState(chart, partial, memory))
            return 0;
        *size = static_cast<uint32_t>(memory.GetLength());
        *block = blockOf(memory.bytes());
        return *block ? 1 : 0;
    });
}

int32_t loadFromBlock(DVH handle, const DVHGLOBAL* block, bool partial)
{
    // Both the pointer and the handle behind it must be there.
    if (!block || !*block) {
        debugMessage(DebugMessage::InvalidLoadArgument);
        return 0;
    }
    return onChart(handle, 0, [&](RBaseEnt& chart) {
        const auto* state = static_cast<const std::byte*>(GlobalLock(*block));
        // GlobalSize may be larger than what was once asked for, so loadState can get some bytes
        // after the end of the state.
        const bool loaded = state && loadState(chart, partial, {state, GlobalSize(*block)});
        // Only now, since the state was read directly from the locked memory. The block is not
        // freed here.
        GlobalUnlock(*block);
        return loaded ? 1 : 0;
    });
}

/// A state with the kind of chart that it belongs to, as files hold it.
struct StateFile {
    std::int32_t type = 0;
    std::vector<std::byte> state;
};

constexpr std::uint16_t kFileVersion = 3;
// Ends the head of a file: with two 16-bit and two 32-bit numbers before it, the state starts
// after 44 bytes. readContent takes the size of its buffer from here, so both sides stay alike.
constexpr std::byte kReserved[32] = {};

bool writeStateFile(const char* path, std::int32_t type, std::span<const std::byte> state)
{
    FileReplacement file(path);
    // The head has only 32 bits for the size, so a longer state is refused.
    if (!file.IsOpen() || state.size() > UINT32_MAX)
        return false;
    {
        // The inner braces end the archive before Commit, so that whatever it still holds goes to
        // the file first.
        CArchive archive(file.file(), CArchive::Mode::Storing);
        archive << kFileVersion << std::uint16_t{0} << type << static_cast<std::uint32_t>(state.size());
        archive.Write(kReserved, sizeof kReserved);
        archive.Write(state.data(), state.size());
    }
    return file.Commit();
}

/// Nothing when there is no such file, or when it is shorter than it says.
std::optional<StateFile> readContent(const char* path)
{
    CFile file;
    if (!path || !file.OpenForReading(path))
        return {};
    try {
        CArchive archive(file, CArchive::Mode::Loading);
        std::uint16_t version = 0, unused = 0;
        std::uint32_t size = 0;
        std::byte reserved[sizeof kReserved];
        StateFile content;
        // Must name the fields in the order in which writeStateFile stores them.
        archive >> version >> unused >> content.type >> size;
        archive.Read(reserved, sizeof reserved);
        // Checked before the memory is requested: a damaged head that claims 5000 bytes with 1200
        // left gives nothing, instead of a huge allocation.
        if (size > archive.BytesLeft())
            return {};
        content.state.resize(size);
        archive.Read(content.state.data(), size);
        return content;
    } catch (const CArchiveException&) {
        return {};
    }
}

/// Nothing but a message when the file holds no state for charts of the type, or of any kind.
std::optional<StateFile> readStateFile(const char* path, std::optional<std::int32_t> type = {})
{
    std::optional<StateFile> content = readContent(path);
    // Without a wanted type the content is compared with its own type, so any kind passes.
    if (!content || content->type != type.value_or(content->type)) {
        debugMessage(DebugMessage::NoStateFile);
        return {};
    }
    return content;
}

bool loadAndRedraw(RBaseEnt& chart, const StateFile& file)
{
    // The result is kept until the end, because the chart is rebuilt and redrawn even after a
    // failed load.
    const bool loaded = loadState(chart, false, file.state);
    chart.Reinitialize();
    chart.ResetImage();
    return loaded;
}

} // namespace

int32_t DVstore(DVH handle, DVHGLOBAL* block, uint32_t* size)
{
    return storeToBlock(handle, block, size, false);
}

int32_t DVload(DVH handle, const DVHGLOBAL* block)
{
    return loadFromBlock(handle, block, false);
}

int32_t DVstorepartial(DVH handle, DVHGLOBAL* block, uint32_t* size)
{
    return storeToBlock(handle, block, size, true);
}

int32_t DVloadpartial(DVH handle, const DVHGLOBAL* block)
{
    return loadFromBlock(handle, block, true);
}

int32_t DVsavetofile(DVH handle, const char* file)
{
    return hostCall(0, [&] {
        // Hosts save while they close down: a chart that is gone is no mistake here.
        const std::shared_ptr<RBaseEnt> chart = Library::get().charts.find(handle);
        CMemFile memory;
        // Stops at the first failure, so the file is not touched unless the state could be stored.
        const bool saved = file && chart && storeState(*chart, false, memory) &&
                           writeStateFile(file, chart->nObjectType, memory.bytes());
        return saved ? 1 : 0;
    });
}

int32_t DVloadfromfile(DVH handle, const char* file)
{
    return onChart(handle, 0, [&](RBaseEnt& chart) {
        // Passing the chart's type refuses a state of another kind before the chart is changed.
        const std::optional<StateFile> content = readStateFile(file, chart.nObjectType);
        return content && loadAndRedraw(chart, *content) ? 1 : 0;
    });
}

DVH DVcreatefromfile(const char* file, DVHWND parent, const DVRECT* rect, uint32_t id)
{
    return hostCall(0, [&]() -> DVH {
        if (!parent || !rect) {
            debugMessage(DebugMessage::InvalidCreateArguments);
            return 0;
        }
        const std::optional<StateFile> content = readStateFile(file);
        if (!content)
            return 0;
        // DVcreate also accepts the handle of an existing chart and would take that one over. A
        // number from a file must therefore be a known kind before it is passed on.
        if (!findKind(content->type)) {
            debugMessage(DebugMessage::InvalidObjectType);
            return 0;
        }
        const DVH handle = DVcreate(content->type, WS_VISIBLE, rect, parent, id);
        if (!handle)
            return 0;
        const bool loaded =
            onChart(handle, 0, [&](RBaseEnt& chart) { return loadAndRedraw(chart, *content) ? 1 : 0; }) != 0;
        // A chart that could not load its state is removed again, so the answer 0 leaves no window
        // behind.
        if (!loaded)
            DVdestroy(handle);
        return loaded ? handle : 0;
    });
}

int32_t DVserializetofile(DVH handle, const char* file)
{
    return onChart(handle, 0, [&](RBaseEnt& chart) { return file ? chart.SerializeToFile(file) : 0; });
}

int32_t DVserializetohglobal(DVH handle, DVHGLOBAL* block)
{
    // Cleared even when the chart is not found or the serialization fails.
    if (block)
        *block = 0;
    return onChart(handle, 0, [&](RBaseEnt& chart) {
        CMemFile memory;
        if (!block || !chart.SerializeToMemory(memory))
            return 0;
        *block = blockOf(memory.bytes());
        return *block ? static_cast<int32_t>(memory.GetLength()) : 0;
    });
}
