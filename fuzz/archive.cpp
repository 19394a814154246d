/*
 * Feeds arbitrary bytes to a loading CArchive as a chain of strings and counted arrays, until they
 * run out or the archive throws.
 */
#include "platform/files.h"

// Reads what the bytes ask for: each first byte chooses the next value's form.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    CMemFile file(std::as_bytes(std::span(data, size)));
    CArchive archive(file, CArchive::Mode::Loading);
    try {
        for (std::uint8_t form = 0; archive.BytesLeft();) {
            archive >> form;
            if (form % 2) {
                std::string text;
                archive >> text;
            } else {
                // Two bits of an even form pick 1, 2, 4 or 8 bytes: form 6 gives 1 << 3 = 8.
                const std::size_t elementSize = std::size_t{1} << form / 2 % 4;
                std::vector<std::uint8_t> elements(archive.ReadCount(elementSize) * elementSize);
                archive.Read(elements.data(), elements.size());
            }
        }
    } catch (const CArchiveException&) {
    }
    return 0;
}
