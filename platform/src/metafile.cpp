#include "platform/metafile.h"

#include "platform/src/Recorder.h"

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
