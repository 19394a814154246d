/*
 * Passes the input to LoadBitmapFile as a file and reads the result back with GetDIBits.
 */
#include "platform/bitmap.h"
#include "platform/gdi.h"

#include <string>
#include <sys/mman.h>
#include <unistd.h>

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    static const int descriptor = ::memfd_create("bitmap", 0);
    static const std::string path = "/proc/self/fd/" + std::to_string(descriptor);
    // All runs share one memory file: without emptying it, a shorter input would keep the previous
    // one's tail.
    if (::ftruncate(descriptor, 0) != 0 || ::pwrite(descriptor, data, size, 0) != static_cast<ssize_t>(size))
        return 0;
    const HBITMAP bitmap = LoadBitmapFile(path.c_str());
    Dib dib;
    if (GetDIBits(bitmap, dib))
        DeleteObject(bitmap);
    return 0;
}
