#include "platform/metafile.h"

#include "platform/src/Recorder.h"
#include "platform/src/Shapes.h"

#include <algorithm>
#include <cstring>

namespace dvp {

HDC CreateMetaFile()
{
    return Register(std::make_shared<Recorder>());
}

HMETAFILE CloseMetaFile(HDC dc)
{
    const std::shared_ptr<Device> device = Find<Device>(dc);
    auto* recorder = dynamic_cast<Recorder*>(device.get());
    if (!recorder)
        return 0;
    Remove<Device>(dc);
    return Register(recorder->close());
}

bool PlayMetaFile(HDC dc, HMETAFILE metafile)
{
    // Both are kept: what is asked while a picture plays may delete them.
    const std::shared_ptr<Device> device = Find<Device>(dc);
    const std::shared_ptr<Metafile> picture = Find<Metafile>(metafile);
    return device && picture && Play(*picture, *device);
}

HMETAFILE CopyMetaFile(HMETAFILE metafile)
{
    const Metafile* picture = Look<Metafile>(metafile);
    return picture ? Register(std::make_shared<Metafile>(picture->words)) : 0;
}

HMETAFILE CopyWithVisibleLines(HMETAFILE metafile)
{
    const Metafile* picture = Look<Metafile>(metafile);
    if (!picture)
        return 0;
    MetaWords words = picture->words;
    std::span<const char16_t> rest = picture->records();
    int thinnest = 1;
    for (Metafile::Record record; Metafile::next(rest, record);) {
        if (record.function == MetaFunction::WindowExt)
            thinnest = std::abs(std::int16_t(record.words[1])) / 1000;
        if (record.function != MetaFunction::Pen || thinnest <= 1)
            continue;
        const Pen pen(record.words[0], std::int16_t(record.words[1]), 0);
        char16_t& width = words[std::size_t(&record.words[1] - picture->words.data())];
        // Wider pens have no dashes, but those of width 0 are a pixel wide everywhere.
        if (IsDashed(pen))
            width = 0;
        else if (pen.style == PS_SOLID)
            width = char16_t(std::max(pen.width, thinnest));
    }
    return Register(std::make_shared<Metafile>(std::move(words)));
}

std::size_t GetMetaFileBitsEx(HMETAFILE metafile, std::size_t size, void* buffer)
{
    const Metafile* picture = Look<Metafile>(metafile);
    if (!picture)
        return 0;
    const std::size_t all = picture->words.size() * 2;
    if (!buffer)
        return all;
    const std::size_t copied = std::min(size, all);
    std::memcpy(buffer, picture->words.data(), copied);
    return copied;
}

HMETAFILE SetMetaFileBits(std::span<const std::byte> bits)
{
    return Register(Metafile::fromBits(bits));
}

void DeleteMetaFile(HMETAFILE metafile)
{
    Remove<Metafile>(metafile);
}

} // namespace dvp
