/* A host as small as can be: one chart without a window becomes a PNG picture in memory. */
#include <dvhost.h>
#include <dvmsg.h>
#include <talvordl.h>

#include <stdio.h>
#include <string.h>

static int isPng(int32_t block)
{
    static const unsigned char signature[8] = {0x89, 'P', 'N', 'G', 0x0D, 0x0A, 0x1A, 0x0A};
    const void* bytes = dvhost_lock(block);
    const int sound = bytes && dvhost_size(block) > 100 && memcmp(bytes, signature, sizeof signature) == 0;
    dvhost_unlock(block);
    return sound;
}

int main(void)
{
    const DVRECT place = {0, 0, 400, 300};
    const DVSIZE size = {400, 300};
    DVHGLOBAL picture = 0;
    const DVH chart = DVcreate(DVOT_GRAPH, 0, &place, 0, 1);
    int sound = chart != 0 && DVreinitialize(chart) && DVresetimage(chart, 400, 300) &&
                DVcopypngtohglobal(chart, &size, &picture) > 0 && isPng(picture);
    dvhost_free(picture);
    sound = DVdestroy(chart) && sound;
    puts(sound ? "chart drawn" : "no chart");
    return sound ? 0 : 1;
}
