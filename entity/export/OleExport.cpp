#include "base/Debug.h"
#include "entity/export/ClipboardSession.h"
#include "entity/export/Copies.h"
#include "entity/export/ExportPass.h"
#include "entity/export/PictureBlock.h"

#include <array>

namespace {

/// The state behind its picture, so that a host can make a chart of it again.
HGLOBAL nativeBlock(RBaseEnt& chart, int width, int height)
{
    constexpr std::uint16_t TAG = 0xDEDE;
    constexpr std::uint16_t VERSION = 1;
    CMemFile memory(4096);
    CArchive ar(memory, CArchive::Mode::Storing);
    for (const int word : {int{TAG}, int{VERSION}, chart.nObjectType, width, height})
        ar << static_cast<std::uint16_t>(word);
    chart.Serialize(ar, false);
    return blockOf(memory.bytes());
}

/// Class, document and item name of the embedded object.
HGLOBAL ownerBlock()
{
    constexpr std::array<char, 40> names = {"Test"};
    return blockOf(std::as_bytes(std::span(names)));
}

} // namespace

int copyObjectToClipboard(RBaseEnt& chart, int width, int height)
{
    if (width == 0 || height == 0) {
        debugMessage(DebugMessage::IllegalExportDimension);
        return 0;
    }
    if (!hasExportProportions(width, height))
        return 0;
    ClipboardSession clipboard(chart.GetSafeHwnd());
    const int nativeFormat = RegisterClipboardFormat("Native");
    const int ownerFormat = RegisterClipboardFormat("OwnerLink");
    if (!clipboard || !nativeFormat || !ownerFormat)
        return 0;
    HGLOBAL picture = 0;
    {
        const ExportPass pass(chart, width, height, ExportPass::Purpose::Object);
        picture = pass.picture() ? pictureBlock(pass.picture(), width, height) : 0;
    }
    if (!picture)
        return 0;
    const struct {
        int format;
        HGLOBAL block;
    } contents[] = {{CF_METAFILEPICT, picture}, {nativeFormat, nativeBlock(chart, width, height)},
        {ownerFormat, ownerBlock()}};
    // The clipboard keeps what it has until the whole object is ready.
    clipboard.Empty();
    for (const auto& part : contents)
        if (!clipboard.Give(part.format, part.block)) {
            clipboard.Empty();
            return 0;
        }
    return 1;
}
