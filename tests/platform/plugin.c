/* A plugin that draws: its host loads it, has it draw, and unloads it with all that it needs. */
#include <dvhost.h>
#include <dvmsg.h>
#include <talvordl.h>

/* Leaves its charts open, in a window or without one, and answers how many pictures there are. */
__attribute__((visibility("default"))) int draw(int32_t window)
{
    const int32_t kinds[] = {DVOT_GRAPH, DVOT_PIECHART, DVOT_SGRAPH, DVOT_PGRAPH, DVOT_SGRAPH3D};
    const DVRECT place = {0, 0, 300, 200};
    const DVSIZE size = {300, 200};
    int drawn = 0;
    for (int i = 0; i < 5; ++i) {
        const DVH chart = DVcreate(kinds[i], WS_VISIBLE, &place, window, 5);
        DVHGLOBAL picture = 0;
        DVreinitialize(chart);
        drawn += DVcopypngtohglobal(chart, &size, &picture) > 0;
        dvhost_free(picture);
        DVlaunchcustomize(chart);
    }
    return drawn;
}
