/* Handles, records, kinds of charts and what they report. Hosts include talvordl.h, which brings it along. */
#ifndef DVTYPES_H
#define DVTYPES_H

#include <stdint.h>

/* A chart: its window's handle, or 1 to 32000 when it has no window; 0 is none. */
typedef int32_t DVH;
/* Window, drawing context, metafile and memory block; 0 is none. */
typedef int32_t DVHWND;
typedef int32_t DVHDC;
typedef int32_t DVHMETA;
typedef int32_t DVHGLOBAL;

typedef struct {
    int32_t left, top, right, bottom;
} DVRECT;
typedef struct {
    int32_t x, y;
} DVPOINT;
typedef struct {
    int32_t width, height;
} DVSIZE;

/* A place that the mouse can point at, in pixels of the picture. With top, right and bottom of 1, 2, 3 left
   holds a region handle: the place is no rectangle. */
typedef struct {
    int32_t left, top, right, bottom, kind, value1, value2;
} DVHOTSPOT;
/* Calendar fields: year since 1900, weekday 0 for Sunday. As a daylight-saving rule: month, day = week (5
 * last), hour, weekday. */
typedef struct {
    int32_t month, day, year, hour, minute, second, weekday, yearday;
} DVDATE;
typedef struct {
    int32_t hwnd;
    uint32_t message;
    uint64_t wparam;
    int64_t lparam;
    uint32_t time;
    int32_t x, y;
} DVMSG;
/* An axis label offered to the host: kind 0 left y, 1 right y, 2 bottom x, 3 top x; in a 3-D graph 0 x, 1 y,
   2 z. */
typedef struct {
    int32_t kind, axis;
    double value;
    char text[48];
} DVLABEL;
typedef struct {
    int32_t key, repeat, flags;
} DVKEY;
/* The last conversion of a pixel into data values. */
typedef struct {
    int32_t axis, reserved;
    double x, y;
} DVHIT;
typedef struct {
    float v[4][3];
    int32_t vertices;
    uint32_t color, flags;
    float depth;
} DVPOLYGON;
/* An extra x axis of a scientific graph; size is 120, location 5 hides it. With log the range is in decades:
   0 to 3 is 1 to 1000. */
typedef struct {
    int32_t size;
    float min, max;
    char title[64];
    float labelstep, tickstep;
    char mask[16];
    int32_t location, unused, labeloption, log, color;
} DVEXTRAAXIS;

typedef struct {
    char face[48];
    int32_t bold, italic, underline;
} DVFONT;
/* The settings that all kinds share, in one record. Colors: desk back, desk fore, shadow, graph fore, graph
   back, table fore, table back. */
typedef struct {
    int32_t type;
    char maintitle[48], subtitle[48];
    int32_t subsets, points;
    int32_t monowithsymbols, printorientation, cachedbitmapused, reserved2160, datashadows;
    int32_t customizeallowed, exportallowed, maximizeallowed, popupmenuallowed, interactionmode;
    int32_t pagewidth, pageheight;
    DVRECT page;
    int32_t usersetactive, viewingstyle, userviewingstyle;
    uint32_t mono[7], usermono[7], color[7], usercolor[7];
    int32_t precision, userprecision, fontsize, userfontsize;
    DVFONT maintitlefont, usermaintitlefont, subtitlefont, usersubtitlefont, labelfont, userlabelfont;
    char tablefont[48], usertablefont[48];
    int32_t subsetlabelhotspots, pointlabelhotspots;
} DVGLOBAL;

/* Kinds of charts */
#define DVOT_GRAPH 300
#define DVOT_PIECHART 302
#define DVOT_SGRAPH 304
#define DVOT_PGRAPH 308
#define DVOT_SGRAPH3D 312

/* How the customization dialog ended */
#define DVDR_OK 1
#define DVDR_CANCEL 2
#define DVDR_APPLY 59904
#define DVDR_ORIGINAL 1109
#define DVDR_EXPORT 1015
#define DVDR_MAXIMIZE 1016

/* High word of the WM_COMMAND notifications; the low word is the chart's control id, lParam its handle. */
#define DVN_CURSORCELL 0xF71
#define DVN_LBUTTONDOWN 0xF72
#define DVN_LBUTTONDBLCLK 0xF73
#define DVN_SETFOCUS 0xF74
#define DVN_KILLFOCUS 0xF75
#define DVN_CUSTOMSAPPLIED 0xF79
#define DVN_ZOOMIN 0xF7E
#define DVN_ZOOMOUT 0xF7F
#define DVN_RBUTTONDOWN 0xF80
#define DVN_MOUSEMOVE 0xF81
#define DVN_RBUTTONDBLCLK 0xF82
#define DVN_LBUTTONUP 0xF83
#define DVN_RBUTTONUP 0xF84
#define DVN_CURSORMOVE 0xF85
#define DVN_CUSTOMIZEDONE 0xF86
#define DVN_POPUPMENU 0xF87
#define DVN_KEYDOWN 0xF88
#define DVN_SEPARATORMOVED 0xF89
#define DVN_PROPORTIONSMOVED 0xF8A
#define DVN_CUSTOMLABEL 0xF8B
#define DVN_HOSTMENUITEM 0xF8C
#define DVN_HORZSCROLL 0xF8D
#define DVN_VERTSCROLL 0xF8E

/* Sent to a chart: take the place of rcPagePosition on the parent window. */
#define DVM_LAYOUTTOPAGE 0xF76
/* Sent to the window in hDrawWindow: show the chart again; lParam is the address of a DVRECT in canvas units,
   or 0 for all of it. */
#define DVM_REPAINT 0xF7A

#endif
