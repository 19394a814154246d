/* Four series that grow to the right, with the values under the mouse. A click pauses and goes on, a box
 * drawn with the mouse zooms. */
#include "quiet_look.h"

#include <dvhost.h>
#include <dvmsg.h>
#include <math.h>
#include <stdlib.h>

enum { SERIES = 4, POINTS = 200 };
static DVH chart;
static int paused, closed, steps;
static DVPOINT pressed_at;

static void add_values(void)
{
    float values[SERIES]; /* one point: a value for each series */
    for (int s = 0; s < SERIES; ++s)
        values[s] = (float)(10 * s + 4 * sin(steps * 0.05 * (s + 1)) + sin(steps * 0.9));
    ++steps;
    DVvset(chart, DVP_blkAPPENDEDYDATA, values, 1);
    DVreinitialize(chart);          /* new values, new ranges */
    DVresetimage(chart, 0, 0);      /* a new picture */
    dvhost_invalidate(chart, NULL); /* and the window shows it */
}

/* Who draws a box has moved the mouse since it was pressed. */
static int is_click(void)
{
    DVPOINT now;
    DVvget(chart, DVP_stMOUSEPOSITION, &now);
    return abs(now.x - pressed_at.x) < 4 && abs(now.y - pressed_at.y) < 4;
}

static int64_t on_message(int32_t window, uint32_t message, uint64_t wparam, int64_t lparam, void* user)
{
    (void)window, (void)user;
    if (message == WM_TIMER && !paused)
        add_values();
    else if (message == WM_COMMAND && wparam >> 16 == DVN_LBUTTONDOWN)
        DVvget(chart, DVP_stMOUSEPOSITION, &pressed_at);
    else if (message == WM_COMMAND && wparam >> 16 == DVN_LBUTTONUP && is_click())
        paused = !paused;
    else if (message == WM_SIZE)
        dvhost_move(chart, 0, 0, lparam & 0xFFFF, (int)(lparam >> 16));
    else if (message == WM_CLOSE)
        closed = 1;
    return 0;
}

int main(int argc, char** argv)
{
    const int once = argc > 1 && argv[1][0] == '-'; /* ends by itself */
    const float missing = NAN;
    const DVRECT place = {0, 0, 900, 500};
    const int32_t window = dvhost_window(0, place.right, place.bottom, 1, on_message, NULL);
    chart = DVcreate(DVOT_GRAPH, WS_CHILD | WS_VISIBLE, &place, window, 100);
    quiet_look(chart, "Four Sensors", "");
    DVnset(chart, DVP_nSUBSETS, SERIES);
    DVnset(chart, DVP_nPOINTS, POINTS);
    DVvsetEx(chart, DVP_faYDATA, 0, SERIES * POINTS, NULL, &missing);
    DVszset(chart, DVP_szaSUBSETLABELS, "North\tEast\tSouth\tWest");
    DVszset(chart, DVP_szYAXISTITLE, "mV");
    DVnset(chart, DVP_nAPPENDWITHOUTREDRAW, 1); /* add_values does it */
    DVnset(chart, DVP_nFIXEDFONTS, 1);          /* texts keep their size when the window gets another */
    DVnset(chart, DVP_nPROMPTSHOWN, 1);         /* the values under the mouse: */
    DVnset(chart, DVP_nPROMPTCONTENT, 3);       /* x and y */
    dvhost_timer(window, 1, 50);
    while (!closed && !(once && steps > 20))
        dvhost_pump(50);
    return !DVdestroy(chart);
}
