/*
 * Exports the chart as a metafile, to the clipboard or to a file that begins with a placeable
 * header. The entry points check the size, let an ExportPass build the picture, and work on a copy
 * of it, because the pass deletes its own. They answer 0 when the size is refused or there is no
 * picture to give.
 */
#include "base/Debug.h"
#include "entity/export/ClipboardSession.h"
#include "entity/export/Copies.h"
#include "entity/export/ExportPass.h"
#include "entity/export/PictureBlock.h"
#include "entity/export/UserFile.h"
#include "platform/metafile.h"

namespace {

bool hasMetafileSize(int width, int height)
{
    // Zero is caught first, for its own message and because the proportions are a division by the
    // height.
    if (width == 0 || height == 0) {
        debugMessage(DebugMessage::IllegalExportDimension);
        return false;
    }
    return hasExportProportions(width, height);
}

/// The header that makes a metafile placeable. Its box is in thousandths of an inch.
void writePlaceableHeader(CArchive& ar, int width, int height)
{
    const auto thousandths = [](int hundredthsOfMillimeter) {
        // A thousandth of an inch is 2.54 hundredths of a millimeter: 2540 becomes 1000. Sixteen
        // bits reach to 65535, about 1.66 meters.
        return static_cast<std::uint16_t>(ToInt(static_cast<float>(hundredthsOfMillimeter) / 2.54f));
    };
    constexpr std::uint16_t UNITS_PER_INCH = 1000;
    // Left and top of the box are 0, so its right and bottom are the size itself. The checksum is
    // the XOR of these ten words and has to follow them.
    const std::uint16_t words[] = {
        0xCDD7, 0x9AC6, 0, 0, 0, thousandths(width), thousandths(height), UNITS_PER_INCH, 0, 0};
    std::uint16_t checksum = 0;
    for (const std::uint16_t word : words) {
        ar << word;
        checksum ^= word;
    }
    ar << checksum;
}

int copyToClipboard(RBaseEnt& chart, int width, int height, ExportPass::Purpose purpose)
{
    if (!hasMetafileSize(width, height))
        return 0;
    // Opened before the build, so that no picture is made in vain while another program holds the
    // clipboard.
    ClipboardSession clipboard(chart.GetSafeHwnd());
    if (!clipboard)
        return 0;
    const ExportPass pass(chart, width, height, purpose);
    const HGLOBAL block = pass.picture() ? pictureBlock(pass.picture(), width, height) : 0;
    if (!block)
        return 0;
    // Emptied only now that the block exists: an export that fails earlier leaves the old contents
    // in place.
    clipboard.Empty();
    return clipboard.Give(CF_METAFILEPICT, block);
}

} // namespace

int copyMetaToClipboard(RBaseEnt& chart, int width, int height)
{
    return copyToClipboard(chart, width, height, ExportPass::Purpose::Metafile);
}

int copyMetaForPaper(RBaseEnt& chart, int width, int height)
{
    return copyToClipboard(chart, width, height, ExportPass::Purpose::PaperMetafile);
}

int copyMetaToFile(RBaseEnt& chart, int width, int height, const char* file)
{
    if (!hasMetafileSize(width, height))
        return 0;
    if (!file) {
        debugMessage(DebugMessage::NullFileName);
        return 0;
    }
    const ExportPass pass(chart, width, height, ExportPass::Purpose::PaperMetafile);
    const HMETAFILE picture = CopyWithVisibleLines(pass.picture());
    // The first call only asks for the size, the second fetches the bits. If there are none, no
    // file is begun.
    std::vector<std::byte> bits(GetMetaFileBitsEx(picture, 0, nullptr));
    GetMetaFileBitsEx(picture, bits.size(), bits.data());
    DeleteMetaFile(picture);
    if (bits.empty())
        return 0;
    return writeUserFile(chart.GetSafeHwnd(), file, [&](CFile& target) {
        try {
            CArchive ar(target, CArchive::Mode::Storing);
            writePlaceableHeader(ar, width, height);
            ar.Write(bits.data(), bits.size());
            return true;
        } catch (const CException&) {
            return false;
        }
    });
}
