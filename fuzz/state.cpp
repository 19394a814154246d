#include "dvhost.h"
#include "talvordl.h"

#include <cstring>
#include <iterator>

// Loads a saved state into a new chart and makes a picture of it; the first byte chooses the kind.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    constexpr int kinds[] = {DVOT_GRAPH, DVOT_PIECHART, DVOT_SGRAPH, DVOT_PGRAPH, DVOT_SGRAPH3D};
    if (size == 0)
        return 0;
    const DVRECT place = {0, 0, 200, 150};
    const DVSIZE pictureSize = {200, 150};
    const DVH chart = DVcreate(kinds[data[0] % std::size(kinds)], 0, &place, 0, 1);
    const DVHGLOBAL block = dvhost_alloc(size - 1);
    std::memcpy(dvhost_lock(block), data + 1, size - 1);
    DVload(chart, &block);
    dvhost_free(block);
    if (DVreinitialize(chart)) {
        DVresetimage(chart, pictureSize.width, pictureSize.height);
        DVgethotspot(chart, 100, 75);
        DVHGLOBAL picture = 0;
        DVcopypngtohglobal(chart, &pictureSize, &picture);
        dvhost_free(picture);
    }
    DVdestroy(chart);
    return 0;
}
