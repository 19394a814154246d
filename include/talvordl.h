/* The charting library's flat interface. Include dvhost.h as well for windows, contexts and memory blocks. */
#ifndef TALVORDL_H
#define TALVORDL_H

#include <stdint.h>

#ifdef TALVORDL_BUILD
#define DVAPI __attribute__((visibility("default")))
#else
#define DVAPI
#endif

#ifdef __cplusplus
extern "C" {
#endif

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

/* A place under the mouse, in canvas units. With top, right and bottom of 1, 2, 3 left holds a region handle.
 */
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
/* An axis label offered to the host: kind 0 left y, 1 right y, 2 bottom x, 3 top x. */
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
/* An extra x axis of a scientific graph; size is 120, location 5 hides it. */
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

/* Plotting methods of the x/y kinds */
#define DVGPM_LINE 0
#define DVGPM_BAR 1
#define DVGPM_POINTS 2
#define DVGPM_AREA 3
#define DVGPM_AREASTACKED 4
#define DVGPM_AREASTACKEDPCT 5
#define DVGPM_BARSTACKED 6
#define DVGPM_BARSTACKEDPCT 7
#define DVGPM_POINTSPLUSBFL 8
#define DVGPM_POINTSPLUSBFL2 9
#define DVGPM_HISTOGRAM 10
#define DVGPM_HIGHLOW 11
#define DVGPM_POINTSPLUSBFC 13
#define DVGPM_POINTSPLUSBFC2 14
#define DVGPM_POINTSPLUSSPLINE 15
#define DVGPM_SPLINE 16
#define DVGPM_POINTSPLUSLINE 17
#define DVGPM_HORZBAR 18
#define DVGPM_HORZBARSTACKED 19
#define DVGPM_HORZBARSTACKEDPCT 20
#define DVGPM_STEP 21
#define DVGPM_RIBBON 22
#define DVGPM_CONTOURCOLORS 24
/* and of the 3-D graph */
#define DVGPM_WIREFRAME 0
#define DVGPM_SURFACE 1
#define DVGPM_SURFACESHADING 2
#define DVGPM_PIXELS 3
#define DVGPM_SURFACECONTOUR 4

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

/* Every function answers 0 for failure unless it says otherwise, and takes the chart first. */

/* Life. `type_or_handle` is one of the kinds, or a chart that moves into the new window. The rectangle is in
   the parent's client pixels; it and the id are needed even without a parent. */
DVAPI DVH DVcreate(int32_t type_or_handle, uint32_t style, const DVRECT* rect, DVHWND parent, uint32_t id);
DVAPI int32_t DVdestroy(DVH chart);
DVAPI int32_t DVreset(DVH chart);
DVAPI DVH DVcreatefromfile(const char* file, DVHWND parent, const DVRECT* rect, uint32_t id);

/* Properties, by the ids below. They take effect with DVreinitialize and DVresetimage. */
DVAPI int32_t DVValidateProperty(int32_t type, uint32_t id);
DVAPI int32_t DVnset(DVH chart, uint32_t id, int32_t value);
/* The value; -1 for an unknown chart or an id that is no integer, 0 for an id that the kind does not have. */
DVAPI int32_t DVnget(DVH chart, uint32_t id);
DVAPI int32_t DVszset(DVH chart, uint32_t id, const char* text);
/* The buffer holds the property's limit and a zero. Lists of labels come TAB-separated and without a zero. */
DVAPI int32_t DVszget(DVH chart, uint32_t id, char* buffer);
DVAPI int32_t DVvset(DVH chart, uint32_t id, const void* data, int32_t count);
/* Without a destination the size in bytes; after a copy 0. */
DVAPI int32_t DVvget(DVH chart, uint32_t id, void* destination);
DVAPI int32_t DVvsetEx(
    DVH chart, uint32_t id, int32_t start, int32_t count, const void* data, const void* fill);
DVAPI int32_t DVvgetEx(DVH chart, uint32_t id, int32_t start, int32_t count, void* destination);
/* Index -1 resizes the array to the value. */
DVAPI int32_t DVvsetcell(DVH chart, uint32_t id, int32_t index, const void* value);
DVAPI int32_t DVvgetcell(DVH chart, uint32_t id, int32_t index, void* value);
DVAPI int32_t DVvsetcellEx(DVH chart, uint32_t id, int32_t subset, int32_t point, const void* value);
DVAPI int32_t DVvgetcellEx(DVH chart, uint32_t id, int32_t subset, int32_t point, void* value);
DVAPI int32_t DVsetglobal(DVH chart, const DVGLOBAL* settings);
DVAPI int32_t DVgetglobal(DVH chart, DVGLOBAL* settings);
/* Kept for old hosts: they answer 1 and do nothing. */
DVAPI int32_t DVsetgraph(DVH chart, const void* settings);
DVAPI int32_t DVgetgraph(DVH chart, void* settings);
DVAPI int32_t DVsetsgraph(DVH chart, const void* settings);
DVAPI int32_t DVgetsgraph(DVH chart, void* settings);
DVAPI int32_t DVsetpiechart(DVH chart, const void* settings);
DVAPI int32_t DVgetpiechart(DVH chart, void* settings);

/* Image. A width and height of 0 are the window's size. The metafile stays the chart's: copy or play it. */
DVAPI int32_t DVreinitialize(DVH chart);
DVAPI int32_t DVreinitializecustoms(DVH chart);
DVAPI int32_t DVresetimage(DVH chart, int32_t width, int32_t height);
DVAPI int32_t DVresetimageEx(DVH chart, int32_t width, int32_t height, int32_t left, int32_t top);
DVAPI int32_t DVpartialresetimage(DVH chart, int32_t first_point, int32_t count);
DVAPI DVHMETA DVgetmeta(DVH chart);
DVAPI int32_t DVdrawcursor(DVH chart, DVHDC context, int32_t kind);
DVAPI int32_t DVdrawtable(DVH chart, int32_t table, DVHDC context);
DVAPI int32_t DVbitmapandgradients(DVH chart, DVHDC reference, DVHDC target, const DVRECT* rect);
DVAPI int32_t DVallocateindmemory(DVH chart);

/* Dialogs and menu. The customization dialog answers how it ended, 0 when modeless; it and the color and font
   pages answer -1 for failure. */
DVAPI int32_t DVlaunchcustomize(DVH chart);
DVAPI int32_t DVlaunchcustomizeEx(DVH chart, int32_t page);
DVAPI int32_t DVlaunchexport(DVH chart);
DVAPI int32_t DVlaunchprintdialog(DVH chart, int32_t full_page, const DVSIZE* size);
DVAPI int32_t DVlaunchmaximize(DVH chart);
DVAPI int32_t DVlaunchtextexport(DVH chart, int32_t to_file, const char* file);
DVAPI int32_t DVlaunchcolordialog(DVH chart);
DVAPI int32_t DVlaunchfontdialog(DVH chart);
DVAPI int32_t DVlaunchpopupmenu(DVH chart, const DVPOINT* client);

/* Export and print. Metafile, OLE and print sizes are in hundredths of a millimetre, raster sizes in pixels.
   Memory blocks belong to the host, and their functions answer the size in bytes. */
DVAPI int32_t DVcopymetatoclipboard(DVH chart, const DVSIZE* size);
DVAPI int32_t DVcopymetatofile(DVH chart, const DVSIZE* size, const char* file);
DVAPI int32_t DVcopybitmaptoclipboard(DVH chart, const DVSIZE* size);
DVAPI int32_t DVcopybitmaptofile(DVH chart, const DVSIZE* size, const char* file);
DVAPI int32_t DVcopyjpegtoclipboard(DVH chart, const DVSIZE* size);
DVAPI int32_t DVcopyjpegtofile(DVH chart, const DVSIZE* size, const char* file);
DVAPI int32_t DVcopypngtoclipboard(DVH chart, const DVSIZE* size);
DVAPI int32_t DVcopypngtofile(DVH chart, const DVSIZE* size, const char* file);
DVAPI int32_t DVcopyoletoclipboard(DVH chart, const DVSIZE* size);
DVAPI int32_t DVcopyjpegtohglobal(DVH chart, const DVSIZE* size, DVHGLOBAL* block);
DVAPI int32_t DVcopypngtohglobal(DVH chart, const DVSIZE* size, DVHGLOBAL* block);
/* Without a printer context the default printer; 0, 0 is the full page; orientation 0 as the printer, 2
   portrait, others landscape. */
DVAPI int32_t DVprintgraph(DVH chart, DVHDC printer, int32_t width, int32_t height, int32_t orientation);

/* Saved state. Set *size to 0 before DVstore. After loading call DVreinitialize and DVresetimage. */
DVAPI int32_t DVstore(DVH chart, DVHGLOBAL* block, uint32_t* size);
DVAPI int32_t DVload(DVH chart, const DVHGLOBAL* block);
DVAPI int32_t DVstorepartial(DVH chart, DVHGLOBAL* block, uint32_t* size);
DVAPI int32_t DVloadpartial(DVH chart, const DVHGLOBAL* block);
DVAPI int32_t DVsavetofile(DVH chart, const char* file);
DVAPI int32_t DVloadfromfile(DVH chart, const char* file);
DVAPI int32_t DVserializetofile(DVH chart, const char* file);
DVAPI int32_t DVserializetohglobal(DVH chart, DVHGLOBAL* block);

/* Hot spots, coordinates and dates. DVgethotspot leaves the hit in DVP_stPROP2610, kind 0 for none. */
DVAPI int32_t DVgethotspot(DVH chart, int32_t x, int32_t y);
DVAPI int32_t DVgethotspotdata(DVH chart, int32_t list, int32_t index, DVHOTSPOT* spot);
DVAPI int32_t DVconvpixeltograph(DVH chart, int32_t* axis, int32_t* xpixel, int32_t* ypixel, double* x,
    double* y, int32_t right_axis, int32_t top_axis, int32_t to_pixel);
DVAPI void DVcreateserialdate(double* serial, const DVDATE* date, int32_t mode);
DVAPI void DVdecipherserialdate(const double* serial, DVDATE* date, int32_t mode);

/* Host integration */
DVAPI int32_t DVfilterdllmsg(DVMSG* message);
DVAPI int32_t DVprocessdllidle(void);
DVAPI int32_t DVgethelpcontext(DVHWND window);
DVAPI void DVDebugOutput(int32_t text_id);

/* Property ids */
/* clang-format off */
#define DVP_nOBJECTTYPE                    2100 /* Kind of the chart: 300 Graph, 302 PieChart, 304 SGraph, 308 PGraph, 312 SGraph3D */
#define DVP_szMAINTITLE                    2105 /* Main title; the text separator splits it into left, center and right part */
#define DVP_nNOTIFYVALUE1                  2106 /* Scroll code or wheel step while the host handles notification 0xF8D or 0xF8E; -1 cancels */
#define DVP_nNOTIFYVALUE2                  2107 /* Scroll position while the host handles notification 0xF8D or 0xF8E */
#define DVP_nPROP2108                      2108 /* Format the export dialog starts with: 0 metafile, 1 BMP, 2 JPG, 3 PNG, 4 embedded object, 5 text */
#define DVP_nPROP2109                      2109 /* Destination the export dialog starts with: 0 clipboard, 1 file, 2 printer */
#define DVP_szSUBTITLE                     2110 /* Subtitle below the main title; split like it */
#define DVP_szPROP2111                     2111 /* File name the export dialog starts with */
#define DVP_nPROP2112                      2112 /* Size unit the export dialog starts with: 0 none, 1 millimeters, 2 inches, 3 points */
#define DVP_szPROP2113                     2113 /* Width the export dialog starts with, as text; empty: 1000 */
#define DVP_szPROP2114                     2114 /* Height the export dialog starts with, as text; empty: in proportion to the chart */
#define DVP_nSUBSETS                       2115 /* Number of subsets, the rows of the data */
#define DVP_nPROP2116                      2116 /* Smallest text of the data table: 0 no limit, 1 to 7 ever smaller, others smallest */
#define DVP_nPROP2117                      2117 /* Bitmap handle from the host for the desk, used instead of szDeskBitmap */
#define DVP_nPROP2118                      2118 /* Bitmap handle from the host for the plotting area, used instead of szGraphBitmap */
#define DVP_nPROP2119                      2119 /* Bitmap handle from the host for the data table's area, used instead of szTableBitmap */
#define DVP_nPOINTS                        2120 /* Number of points in each subset, the columns of the data */
#define DVP_fPROP2121                      2121 /* Text size of the data table, as a factor of the base text */
#define DVP_nPROP2122                      2122 /* Shadow behind texts: 0 none, 1 bold texts only, 2 all texts */
#define DVP_nPROP2123                      2123 /* Dark texts get the text effect too, embossed in white and gray */
#define DVP_rcaPROP2124                    2124 /* Outlines of the slices of a windowless pie; each entry: x, y, subset index, point index */
#define DVP_szaSUBSETLABELS                2125 /* Names of the subsets */
#define DVP_rcaPROP2126                    2126 /* Second list beside the outline points; the pie empties it, nothing fills it */
#define DVP_nPROP2127                      2127 /* Mouse wheel scrolls 0 subsets or value axes, 1 points or the x axis, 2 nothing */
#define DVP_szaPOINTLABELS                 2130 /* Names of the points; names of the slices of a pie */
#define DVP_faXDATA                        2135 /* X values, in a Graph one for each point; in a pie the values of the slices */
#define DVP_faYDATA                        2140 /* Y values, one for each data cell; in a pie 1 marks an exploded slice */
#define DVP_nPROP2145                      2145 /* Key S and the print preset choose monochrome with symbols, not plain monochrome */
#define DVP_nPROP2150                      2150 /* Page orientation the print dialog asks for: 0 the printer's, 2 portrait, others landscape */
#define DVP_nPROP2155                      2155 /* The window is painted through the cached bitmap, over the backgrounds */
#define DVP_nPROP2160                      2160 /* Stored only; the launchers hand it to dialogs that do not use it */
#define DVP_nPROP2165                      2165 /* The customization dialog may be opened, by key, double click or menu */
#define DVP_nPROP2170                      2170 /* Exporting, text export and printing may be started by the user */
#define DVP_nPROP2175                      2175 /* The maximized view may be opened */
#define DVP_nPROP2180                      2180 /* The popup menu is built and may be opened */
#define DVP_nPROP2185                      2185 /* What the user may operate: 0 nothing, 1 mouse and keys, 2 mouse only, 3 keys only */
#define DVP_dwaPROP2190                    2190 /* Color of each subset, of each slice in a pie, in the color view */
#define DVP_dwaPROP2195                    2195 /* Colors that subsets take in turn in the monochrome views */
#define DVP_nPAGEWIDTH                     2200 /* Width of the page on which rcPagePosition places the chart, in page units */
#define DVP_nPAGEHEIGHT                    2205 /* Height of the page on which rcPagePosition places the chart, in page units */
#define DVP_rcPAGEPOSITION                 2210 /* Place of the chart on the page, in page units; applied by message 0xF76 */
#define DVP_nCUSTOMSCHANGED                2215 /* The user changed something: dialog, menu, scrolling, zoom or rotation */
#define DVP_nPROP2220                      2220 /* A modal dialog of the chart is open */
#define DVP_nUSERSETACTIVE                 2225 /* The user copies of the customizable settings are in force, not the primary ones */
#define DVP_nVIEWINGSTYLE                  2230 /* Viewing style, primary copy: 0 color, 1 monochrome, 2 monochrome with symbols */
#define DVP_nUSERVIEWINGSTYLE              2235 /* Viewing style, user copy: 0 color, 1 monochrome, 2 monochrome with symbols */
#define DVP_nPROP2240                      2240 /* Shadows of the data, primary copy: 0 off, 1 shadow, 2 3-D */
#define DVP_nPROP2245                      2245 /* Shadows of the data, user copy: 0 off, 1 shadow, 2 3-D */
#define DVP_dwMONODESKBACKCOLOR            2250 /* Color of the desk background; monochrome set, primary copy */
#define DVP_dwMONODESKFORECOLOR            2255 /* Color of the desk foreground: titles and labels; monochrome set, primary copy */
#define DVP_dwMONOSHADOWCOLOR              2260 /* Color of the shadows; monochrome set, primary copy */
#define DVP_dwMONOGRAPHFORECOLOR           2265 /* Color of the plotting area foreground: axes and frames; monochrome set, primary copy */
#define DVP_dwMONOGRAPHBACKCOLOR           2270 /* Color of the plotting area background; monochrome set, primary copy */
#define DVP_dwMONOTABLEFORECOLOR           2275 /* Color of the data table foreground; monochrome set, primary copy */
#define DVP_dwMONOTABLEBACKCOLOR           2280 /* Color of the data table background; monochrome set, primary copy */
#define DVP_dwUSERMONODESKBACKCOLOR        2285 /* Color of the desk background; monochrome set, user copy */
#define DVP_dwUSERMONODESKFORECOLOR        2290 /* Color of the desk foreground: titles and labels; monochrome set, user copy */
#define DVP_dwUSERMONOSHADOWCOLOR          2295 /* Color of the shadows; monochrome set, user copy */
#define DVP_dwUSERMONOGRAPHFORECOLOR       2300 /* Color of the plotting area foreground: axes and frames; monochrome set, user copy */
#define DVP_dwUSERMONOGRAPHBACKCOLOR       2305 /* Color of the plotting area background; monochrome set, user copy */
#define DVP_dwUSERMONOTABLEFORECOLOR       2310 /* Color of the data table foreground; monochrome set, user copy */
#define DVP_dwUSERMONOTABLEBACKCOLOR       2315 /* Color of the data table background; monochrome set, user copy */
#define DVP_dwDESKBACKCOLOR                2320 /* Color of the desk background; color set, primary copy */
#define DVP_naPROP2321                     2321 /* Angles in degrees that the placement of a label tries, in this order */
#define DVP_nPROP2322                      2322 /* How often the placement of a label may go through all angles at larger distances */
#define DVP_naPROP2323                     2323 /* Per subset: labels keep clear of its lines, areas and bars when not 0 */
#define DVP_nPROP2324                      2324 /* The text of a callout annotation can be dragged with the mouse */
#define DVP_dwDESKFORECOLOR                2325 /* Color of the desk foreground: titles and labels; color set, primary copy */
#define DVP_dwSHADOWCOLOR                  2330 /* Color of the shadows; color set, primary copy */
#define DVP_dwGRAPHFORECOLOR               2335 /* Color of the plotting area foreground: axes and frames; color set, primary copy */
#define DVP_dwGRAPHBACKCOLOR               2340 /* Color of the plotting area background; color set, primary copy */
#define DVP_dwTABLEFORECOLOR               2345 /* Color of the data table foreground; color set, primary copy */
#define DVP_dwTABLEBACKCOLOR               2350 /* Color of the data table background; color set, primary copy */
#define DVP_dwUSERDESKBACKCOLOR            2355 /* Color of the desk background; color set, user copy */
#define DVP_dwUSERDESKFORECOLOR            2360 /* Color of the desk foreground: titles and labels; color set, user copy */
#define DVP_dwUSERSHADOWCOLOR              2365 /* Color of the shadows; color set, user copy */
#define DVP_dwUSERGRAPHFORECOLOR           2370 /* Color of the plotting area foreground: axes and frames; color set, user copy */
#define DVP_dwUSERGRAPHBACKCOLOR           2375 /* Color of the plotting area background; color set, user copy */
#define DVP_dwUSERTABLEFORECOLOR           2380 /* Color of the data table foreground; color set, user copy */
#define DVP_dwUSERTABLEBACKCOLOR           2385 /* Color of the data table background; color set, user copy */
#define DVP_dwCURDESKBACKCOLOR             2390 /* Color of the desk background; in force */
#define DVP_dwCURDESKFORECOLOR             2395 /* Color of the desk foreground: titles and labels; in force */
#define DVP_dwCURSHADOWCOLOR               2400 /* Color of the shadows; in force */
#define DVP_dwCURGRAPHFORECOLOR            2405 /* Color of the plotting area foreground: axes and frames; in force */
#define DVP_dwCURGRAPHBACKCOLOR            2410 /* Color of the plotting area background; in force */
#define DVP_dwCURTABLEFORECOLOR            2415 /* Color of the data table foreground; in force */
#define DVP_dwCURTABLEBACKCOLOR            2420 /* Color of the data table background; in force */
#define DVP_nDATAPRECISION                 2425 /* Decimals of data values, primary copy */
#define DVP_nUSERDATAPRECISION             2430 /* Decimals of data values, user copy */
#define DVP_nMAXDATAPRECISION              2431 /* Most decimals that host and user may choose */
#define DVP_nFONTSIZE                      2435 /* Text size, primary copy: 0 large, 1 medium, 2 small */
#define DVP_nUSERFONTSIZE                  2440 /* Text size, user copy: 0 large, 1 medium, 2 small */
#define DVP_szMAINTITLEFONT                2445 /* Font of the main title, primary copy; separator and character set may follow the name */
#define DVP_nMAINTITLEBOLD                 2450 /* Main title bold, primary copy */
#define DVP_nMAINTITLEITALIC               2455 /* Main title italic, primary copy */
#define DVP_nMAINTITLEUNDERLINE            2460 /* Main title underlined, primary copy */
#define DVP_szUSERMAINTITLEFONT            2465 /* Font of the main title, user copy */
#define DVP_nUSERMAINTITLEBOLD             2470 /* Main title bold, user copy */
#define DVP_nUSERMAINTITLEITALIC           2475 /* Main title italic, user copy */
#define DVP_nUSERMAINTITLEUNDERLINE        2480 /* Main title underlined, user copy */
#define DVP_szSUBTITLEFONT                 2485 /* Font of the subtitle and of the top and bottom lines, primary copy */
#define DVP_nSUBTITLEBOLD                  2490 /* Subtitle bold, primary copy */
#define DVP_nSUBTITLEITALIC                2495 /* Subtitle italic, primary copy */
#define DVP_nSUBTITLEUNDERLINE             2500 /* Subtitle underlined, primary copy */
#define DVP_szUSERSUBTITLEFONT             2505 /* Font of the subtitle and of the top and bottom lines, user copy */
#define DVP_nUSERSUBTITLEBOLD              2510 /* Subtitle bold, user copy */
#define DVP_nUSERSUBTITLEITALIC            2515 /* Subtitle italic, user copy */
#define DVP_nUSERSUBTITLEUNDERLINE         2520 /* Subtitle underlined, user copy */
#define DVP_szLABELFONT                    2525 /* Font of axis, point, subset and legend labels, primary copy */
#define DVP_nLABELBOLD                     2530 /* Labels bold, primary copy */
#define DVP_nLABELITALIC                   2535 /* Labels italic, primary copy */
#define DVP_nLABELUNDERLINE                2540 /* Labels underlined, primary copy */
#define DVP_szUSERLABELFONT                2545 /* Font of axis, point, subset and legend labels, user copy */
#define DVP_nUSERLABELBOLD                 2550 /* Labels bold, user copy */
#define DVP_nUSERLABELITALIC               2555 /* Labels italic, user copy */
#define DVP_nUSERLABELUNDERLINE            2560 /* Labels underlined, user copy */
#define DVP_szTABLEFONT                    2565 /* Font of the numbers in the data table, primary copy */
#define DVP_szUSERTABLEFONT                2570 /* Font of the numbers in the data table, user copy */
#define DVP_nPROP2574                      2574 /* The cached bitmap is kept between paints, not made anew for each */
#define DVP_nPROP2575                      2575 /* Handle of the cached bitmap */
#define DVP_nPROP2580                      2580 /* Handle of the memory device context that holds the cached bitmap */
#define DVP_nPROP2600                      2600 /* Hot spots on subset labels: legend entries, rows of the data table, title of the pie */
#define DVP_nPROP2605                      2605 /* Hot spots on point labels: category and date labels, labels of the slices */
#define DVP_stPROP2610                     2610 /* Hot spot hit last: rectangle, kind, two values; kind 0 means none */
#define DVP_stPROP2612                     2612 /* Last key pressed in the chart: key code, repeat count, flags */
#define DVP_nPROP2615                      2615 /* Painting, image builds and DVgetmeta carry out pending reinitialization and redrawing first */
#define DVP_nPROP2616                      2616 /* Stored only; no use anywhere */
#define DVP_nCURSORMODE                    2617 /* Data cursor: 0 none, 1 vertical line, 2 crosshair, 3 box, 4 to 7 lines that follow the mouse */
#define DVP_nCURSORSUBSET                  2618 /* Subset at the data cursor; in modes 4, 5 and 7 a window y */
#define DVP_nCURSORPOINT                   2619 /* Point at the data cursor; in modes 5 and 6 a window x */
#define DVP_nPROP2620                      2620 /* Values that mouse prompt, data cursor and point popup show: 0 none, 1 x, 2 y, 3 both */
#define DVP_nPROP2621                      2621 /* Values under the mouse are shown while it moves over the chart */
#define DVP_nPROP2622                      2622 /* The mouse moves the data cursor: clicks in modes 1 to 3, movements in 4 to 7 */
#define DVP_nPROP2623                      2623 /* The chart has annotations that the user can switch on and off */
#define DVP_naPROP2624                     2624 /* Subsets that the legend lists, in this order; empty: all, first entry -1: none */
#define DVP_naPROP2625                     2625 /* Extra lines of the legend: type of each; 1000 and above belong to the right y axis */
#define DVP_szaPROP2626                    2626 /* Extra lines of the legend: text of each */
#define DVP_dwaPROP2627                    2627 /* Extra lines of the legend: color of each */
#define DVP_nPROP2628                      2628 /* Position of the subset scroll bar, from 1; in a pie the subset shown */
#define DVP_nPROP2629                      2629 /* Debug messages are written */
#define DVP_szaPROP2630                    2630 /* Extra lines at the top, below the subtitle */
#define DVP_szaPROP2631                    2631 /* Extra lines at the bottom edge, the first one lowest */
#define DVP_nPROP2632                      2632 /* A frame along the window's edge shows that the chart has the focus */
#define DVP_fPROP2634                      2634 /* Factor of the base text size, which all other text sizes follow */
#define DVP_fPROP2635                      2635 /* Text size of main title and subtitle, as a factor of the base text */
#define DVP_nSUBSETMAJOR                   2636 /* Data cells lie subset by subset (subset x points + point); clear: point by point */
#define DVP_stPROP2637                     2637 /* Last mouse position over the chart: x and y in client pixels */
#define DVP_nPROP2638                      2638 /* Stored only; no use anywhere */
#define DVP_nPROP2640                      2640 /* Viewing style in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP2641                      2641 /* Font size in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP2642                      2642 /* Numeric precision in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP2643                      2643 /* Data shadows in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP2654                      2654 /* A separator stands in the menu before the dialog items */
#define DVP_nPROP2655                      2655 /* Menu item "Maximize": 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP2656                      2656 /* Menu item "Customization Dialog": 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP2657                      2657 /* Menu item "Export Dialog": 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP2658                      2658 /* Menu item "Help": 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP2659                      2659 /* Border style in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP2660                      2660 /* Menu item that shows or hides the legend: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP2661                      2661 /* Legend submenu: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP2662                      2662 /* Table annotations in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP2663                      2663 /* Submenu for grouped or separated axes: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP2664                      2664 /* Fixed font size in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nSHOWTABLEANNOTATIONS          2665 /* Table annotations are shown, each one with nTableShown */
#define DVP_nPROP2666                      2666 /* The legend is shown */
#define DVP_naTABLE30A                     2667 /* Menu items of the host: 0 enabled, 1 grayed, 2 hidden */
#define DVP_naTABLE30B                     2668 /* Menu items of the host: 1 checked, else not */
#define DVP_naPROP2669                     2669 /* Menu items of the host: place of each, 0 top, 1 and 2 around the separator, 3 end */
#define DVP_szaPROP2670                    2670 /* Menu items of the host: text of each; the text separator makes a submenu */
#define DVP_nPROP2671                      2671 /* Quick styles in menu and Color page: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP2672                      2672 /* Quick style 0 to 12: setting applies it, reading gives the one applied last */
#define DVP_nPROP2673                      2673 /* Menu item that extends the ticks of the y axis: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP2674                      2674 /* Menu item that extends the ticks of the x axis: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP2675                      2675 /* Menu item of the host that was chosen last */
#define DVP_nPROP2676                      2676 /* Sub-item of the host's menu item that was chosen last; 0 the item itself */
#define DVP_nPROP2677                      2677 /* Stops the plotting of the data at the next step; what is drawn stays */
#define DVP_nPROP2678                      2678 /* Place of annotation texts: 0 by angles, 1 first free corner, 2 to 5 one corner or none */
#define DVP_nPROP2679                      2679 /* Pie: how far a layered drop shadow lies to the right, on a canvas of 5000 units */
#define DVP_nPROP2680                      2680 /* Pie: how far a layered drop shadow lies below, on a canvas of 5000 units */
#define DVP_nPROP2681                      2681 /* Pie: layers of the drop shadow: 1 plain black, more give a soft edge */
#define DVP_nPROP2682                      2682 /* Pie: width of the soft edge of a layered drop shadow, on a canvas of 5000 units */
#define DVP_nPROP2683                      2683 /* PNG export: pixels of nPngTransparentColor are transparent */
#define DVP_nPROP2684                      2684 /* PNG export: the color that becomes transparent */
#define DVP_nPROP2685                      2685 /* PNG export: the file is interlaced */
#define DVP_nPROP2686                      2686 /* JPEG export: quality, 0 to 100 */
#define DVP_nPROP2687                      2687 /* Desk background: first color of the gradient */
#define DVP_nPROP2688                      2688 /* Desk background: last color of the gradient */
#define DVP_nPROP2689                      2689 /* Desk background: 0 no gradient, 1 top to bottom, others left to right */
#define DVP_szPROP2690                     2690 /* Desk background: bitmap file, or 1700 to 1710 for a built-in one */
#define DVP_nPROP2691                      2691 /* Desk background: 0 no bitmap, 2 tiled, 3 to 9 at an edge or the center, others stretched */
#define DVP_nPROP2692                      2692 /* Background of the plotting area: first color of the gradient */
#define DVP_nPROP2693                      2693 /* Background of the plotting area: last color of the gradient */
#define DVP_nPROP2694                      2694 /* Background of the plotting area: 0 no gradient, 1 top to bottom, others left to right */
#define DVP_szPROP2695                     2695 /* Background of the plotting area: bitmap file, or 1700 to 1710 for a built-in one */
#define DVP_nPROP2696                      2696 /* Background of the plotting area: 0 no bitmap, 2 tiled, 3 to 9 placed, others stretched */
#define DVP_nPROP2697                      2697 /* Background of the data table: first color of the gradient */
#define DVP_nPROP2698                      2698 /* Background of the data table: last color of the gradient */
#define DVP_nPROP2699                      2699 /* Background of the data table: 0 no gradient, 1 top to bottom, others left to right */
#define DVP_szPROP2700                     2700 /* Background of the data table: bitmap file, or 1700 to 1710 for a built-in one */
#define DVP_nPROP2701                      2701 /* Background of the data table: 0 no bitmap, 2 tiled, 3 to 9 placed, others stretched */
#define DVP_nPROP2702                      2702 /* Bitmap and gradient styles in menu and Color page: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP2703                      2703 /* Backgrounds are painted with bitmaps and gradients, and quick styles bring theirs */
#define DVP_nPROP2704                      2704 /* This chart is the copy in the maximized view; Escape closes it */
#define DVP_nPROP2705                      2705 /* Viewing styles in the print dialog: 0 absent, 1 shown, 2 shown with monochrome chosen */
#define DVP_faZDATA                        2900 /* Z values, one for each data cell; counts of a histogram; grid values of a Smith chart */
#define DVP_nPROP2905                      2905 /* The cached bitmap must be redrawn at the next paint */
#define DVP_nPROP2910                      2910 /* Key U asks the parent window to clear the chart (WM_CLEAR) */
#define DVP_hDRAWWINDOW                    2915 /* Window of the host that shows the chart and gets its repaint requests, focus and notifications */
#define DVP_nPROP2916                      2916 /* The chart is being painted; a nested paint does nothing */
#define DVP_nPROP2917                      2917 /* Mouse cursor over the chart: 1 to 11 a system cursor, else a cursor handle */
#define DVP_nPROP2918                      2918 /* Mouse cursor while a zoom box is large enough; codes as nDefaultMouseCursor */
#define DVP_nPROP2919                      2919 /* Mouse cursor over a hot spot; codes as nDefaultMouseCursor */
#define DVP_nPROP2920                      2920 /* Mouse cursor while a zoom box is too small; codes as nDefaultMouseCursor */
#define DVP_nCUSTOMIZEPRIMARY              2921 /* Menu and customization dialog write the primary copies; clear: the user copies */
#define DVP_nPROP2922                      2922 /* Neither menu nor dialogs offer help */
#define DVP_szPROP2923                     2923 /* Name of the help file */
#define DVP_nPROP2924                      2924 /* Hot spots on main title and subtitle */
#define DVP_nPROP2925                      2925 /* Hot spots on the extra lines at the top */
#define DVP_nPROP2926                      2926 /* Hot spots on the extra lines at the bottom */
#define DVP_nPROP2927                      2927 /* Character set of all fonts; 128 also means double-byte month and day names */
#define DVP_nPROP2928                      2928 /* Stored only; no use anywhere */
#define DVP_nSHOWGENERALPAGE               2930 /* The customization dialog has its General page */
#define DVP_nSHOWPLOTPAGE                  2931 /* The customization dialog has its second page: Plot, in a pie Slices, in 3-D More */
#define DVP_nSHOWSUBSETSPAGE               2932 /* The customization dialog has its Subsets page */
#define DVP_nSHOWPOINTSPAGE                2933 /* The customization dialog has its Points page */
#define DVP_nSHOWFONTPAGE                  2934 /* The customization dialog has its Font page */
#define DVP_nSHOWCOLORPAGE                 2935 /* The customization dialog has its Color page */
#define DVP_nSHOWSTYLEPAGE                 2936 /* The customization dialog has its Style page: colors, point types, line types */
#define DVP_nSHOWAXISPAGE                  2937 /* The customization dialog has its Axis page */
#define DVP_nFIXEDFONTS                    2938 /* Texts keep their size instead of following the size of the image */
#define DVP_nPROP2939                      2939 /* Mouse cursor while an axis separator is dragged or can be; codes as nDefaultMouseCursor */
#define DVP_naPROP2940                     2940 /* Hatch style of each subset, of each slice in a pie: 0 to 5, others solid */
#define DVP_nPROP2941                      2941 /* Color behind hatches; -1 the background of the plotting area */
#define DVP_nPROP2942                      2942 /* Label exponents rescale the data themselves; clear: only the labels are divided */
#define DVP_nBORDERSTYLE                   2943 /* Border of the plotting area: 0 shadow, 1 thin line, 2 none, 3 inset */
#define DVP_nPROP2944                      2944 /* Data and annotations may be drawn beyond the plotting area */
#define DVP_fPROP2945                      2945 /* Text size of the extra lines at the top, as a factor of the base text */
#define DVP_fPROP2946                      2946 /* Text size of the extra lines at the bottom, as a factor of the base text */
#define DVP_fPROP2947                      2947 /* Text size of axis, point and data labels, as a factor of the base text */
#define DVP_fPROP2948                      2948 /* Text size of mouse prompt and data cursor readout, as a factor */
#define DVP_fPROP2949                      2949 /* Text size of axis titles, as a factor of the base text; ticks grow with it */
#define DVP_nPROP2950                      2950 /* Character that splits titles, point labels, label masks and menu texts; marks annotation texts */
#define DVP_nTABLEROWS                     2951 /* Number of rows */
#define DVP_nTABLECOLUMNS                  2952 /* Number of columns */
#define DVP_naTABLECELLTYPES               2953 /* Content of each cell: 0 text, others a sample of a symbol, line or box */
#define DVP_szaTABLETEXT                   2954 /* Text of each cell; in a line sample its first character is the symbol */
#define DVP_dwaTABLECOLORS                 2955 /* Color of each cell's text or sample; 1 the default text color */
#define DVP_naPROP2956                     2956 /* Per cell: it is a hot spot when not 0 */
#define DVP_nPROP2957                      2957 /* Number of header rows at the top */
#define DVP_nPROP2958                      2958 /* The first column is a header */
#define DVP_naPROP2959                     2959 /* Least width of each column, in characters */
#define DVP_nPROP2960                      2960 /* A single header row reads 0 across, 1 upward, 2 downward */
#define DVP_nPROP2961                      2961 /* Place: 0 to 7 around the chart, 8 to 15 inside, 100, 200, 400 + axis, 300 data table */
#define DVP_nPROP2962                      2962 /* Border: 0 shadow, 1 thin line, 2 none, 3 inset */
#define DVP_nPROP2963                      2963 /* Background of sample cells; 1 the default by location, then transparent */
#define DVP_nPROP2964                      2964 /* Color of the texts; 1 the default by location */
#define DVP_nPROP2965                      2965 /* Text size in percent of the base text */
#define DVP_nPROP2966                      2966 /* Tables at axes: 0 to 7 alignment, 8 and 9 columns under the points; hundreds order the rows */
#define DVP_nPROP2967                      2967 /* Stored only; no use anywhere */
#define DVP_nPROP2968                      2968 /* This table is shown */
#define DVP_naPROP2969                     2969 /* Alignment of each cell: 1 center, 2 right, others left */
#define DVP_szPROP2970                     2970 /* Font of the table */
#define DVP_szaPROP2971                    2971 /* Font of each cell; empty: the table's */
#define DVP_nPROP2972                      2972 /* Symbols are never moved to pixel boundaries */
#define DVP_nPROP2973                      2973 /* Line samples in legend and tables are real lines; clear: filled bars */
#define DVP_nPROP2974                      2974 /* Symbol samples in legend and tables have no box and need less width */
#define DVP_nPROP2975                      2975 /* Legend: 0 text below the samples, 1 beside them; one per axis: 2, 4, 5 inside, 3 outside */
#define DVP_nPROP2976                      2976 /* Stored only; no use anywhere */
#define DVP_nWORKINGTABLE                  2977 /* Table annotation that the table properties address, 0 to 19 */
#define DVP_nMODALDIALOGS                  2978 /* Dialogs of the chart run modal; clear: beside the host */
#define DVP_nPROP2979                      2979 /* New modeless dialogs stay above all windows */
#define DVP_nCLOSEONDEACTIVATE             2980 /* Modeless dialogs close when another window becomes active */
#define DVP_nDIALOGRESULT                  2981 /* Last dialog result: 1 OK, 2 Cancel, 59904 Apply, 1109 Original, 1015 Export, 1016 Maximize, -1 failed */
#define DVP_nPROP2982                      2982 /* Left margin in hundredths of a character's height; moves a left legend too */
#define DVP_nPROP2983                      2983 /* Right margin in hundredths of a character's height; moves a right legend too */
#define DVP_nPROP2984                      2984 /* Top margin in hundredths of a character's height */
#define DVP_nPROP2985                      2985 /* Bottom margin in hundredths of a character's height */
#define DVP_szPROP2986                     2986 /* Letters behind labels scaled by powers of 1000, at every second character */
#define DVP_szPROP3000                     3000 /* Title of the bottom x axis */
#define DVP_naPROP3001                     3001 /* Number of subsets on each y axis, in axis order; several entries mean several axes */
#define DVP_naPROP3002                     3002 /* Number of the y axis that each graph annotation belongs to */
#define DVP_naPROP3003                     3003 /* Number of the y axis that each horizontal line annotation belongs to */
#define DVP_naPROP3004                     3004 /* Stored and saved only */
#define DVP_szPROP3005                     3005 /* Title of the left y axis */
#define DVP_nWORKINGAXIS                   3006 /* Number of the y axis that the per-axis ids address */
#define DVP_faPROP3007                     3007 /* Height share of each y axis, or of each band when axes are grouped */
#define DVP_naPROP3008                     3008 /* Number of the y axis that each line annotation of the legend belongs to */
#define DVP_nPROP3009                      3009 /* Labels of logarithmic axes are powers of ten, a decade apart; clear: decimal numbers, automatic steps */
#define DVP_nPROP3010                      3010 /* Limit zones shown: 0 none, 1 upper, 2 lower, 3 both */
#define DVP_nCOMPARISONPLOTTINGMETHOD      3011 /* Plotting method of the comparison subsets, primary copy */
#define DVP_nUSERCOMPARISONPLOTTINGMETHOD  3012 /* Plotting method of the comparison subsets, user copy */
#define DVP_daXDATA                        3013 /* X values in double precision, used while nXDataDouble is set */
#define DVP_daYDATA                        3014 /* Y values in double precision, used while nYDataDouble is set */
#define DVP_dPROP3015                      3015 /* Y value above which the upper limit zone lies */
#define DVP_nXDATADOUBLE                   3016 /* X values come from daXData instead of faXData */
#define DVP_nYDATADOUBLE                   3017 /* Y values come from daYData instead of faYData */
#define DVP_nPROP3018                      3018 /* X values are dates: 0 no, 1 days from 30 December 1899, 2 from year 1, 3 no epoch */
#define DVP_dPROP3019                      3019 /* Width of a bar group: Graph share of the category, other kinds x units; 0 automatic */
#define DVP_dPROP3020                      3020 /* Y value below which the lower limit zone lies */
#define DVP_nPROP3021                      3021 /* High/low method: 0 not offered, 1 and 2 high/low, 3 with close, 4 with open too, 5 candlestick */
#define DVP_nPROP3022                      3022 /* Plotting method "Bar" is offered in menu and Plot page */
#define DVP_stPROP3023                     3023 /* Axis number, x and y value of the last pixel-to-data conversion */
#define DVP_blkPROP3024                    3024 /* Appends new y values in double precision */
#define DVP_szPROP3025                     3025 /* Caption of the upper limit zone */
#define DVP_nPROP3026                      3026 /* Left y axes stand on the right side, right ones on the left */
#define DVP_nPROP3027                      3027 /* Left y axis: 0 all, 1 no labels, 2 no title, 3 neither, 4 title, 5 nothing, 6 labels inside */
#define DVP_nPROP3028                      3028 /* Right y axis: 0 all, 1 no labels, 2 no title, 3 neither, 4 title, 5 nothing, 6 labels inside */
#define DVP_nPROP3029                      3029 /* Bottom x axis: 0 all, 1 no labels, 2 no title, 3 neither, 4 title, 5 nothing */
#define DVP_szPROP3030                     3030 /* Caption of the lower limit zone */
#define DVP_nPROP3032                      3032 /* Grid lines: 0 thin, 1 thick, 2 dotted, 3 dashed, 4 one pixel */
#define DVP_nPROP3033                      3033 /* Labels and readouts of the left y axis show negated values */
#define DVP_nPROP3034                      3034 /* Labels and readouts of the right y axis show negated values */
#define DVP_nPROP3035                      3035 /* Power of ten that the host wants left out of the labels of the left y axis; 0 none */
#define DVP_nPROP3036                      3036 /* Color of labels and title of the left y axis; 1 the desk foreground */
#define DVP_nPROP3037                      3037 /* Color of labels and title of the right y axis; 1 the desk foreground */
#define DVP_nPROP3038                      3038 /* Color of labels and title of the bottom x axis; 1 the desk foreground */
#define DVP_nPROP3040                      3040 /* Power of ten left out of the labels of the left y axis, in force */
#define DVP_fPROP3041                      3041 /* Stored and saved only */
#define DVP_fPROP3042                      3042 /* Size of the legend text, as a factor of the base text */
#define DVP_nPROP3043                      3043 /* Minor ticks of the left y axis run across the grid */
#define DVP_nPROP3044                      3044 /* Minor ticks of the right y axis run across the grid */
#define DVP_nPROP3045                      3045 /* Scale of the left y axis: 0 automatic, 1 linear, 2 logarithmic */
#define DVP_nPROP3046                      3046 /* Line between axis bands: 0 none, 1 thin, 2 thick, 3 double, 4 with x axis ticks */
#define DVP_nPROP3047                      3047 /* Number of the y axis under the lower corner of the last zoom box */
#define DVP_nPROP3048                      3048 /* Number of the y axis under the upper corner of the last zoom box */
#define DVP_rcPROP3049                     3049 /* Plotting area in client pixels */
#define DVP_nPROP3050                      3050 /* Limits of the left y axis that the host fixes: 0 none, 1 minimum, 2 maximum, 3 both */
#define DVP_rcPROP3051                     3051 /* Band of the working axis, on a polar graph the circle, in client pixels */
#define DVP_szPROP3052                     3052 /* Text whose width stays free left of the plotting area for line annotations */
#define DVP_szPROP3053                     3053 /* Text whose length stays free above the plotting area for line annotations */
#define DVP_szPROP3054                     3054 /* Text whose width stays free right of the plotting area for line annotations */
#define DVP_dPROP3055                      3055 /* Lower end of the left y axis, fixed by the host or found */
#define DVP_szPROP3056                     3056 /* Text whose length stays free below the plotting area for line annotations */
#define DVP_nPROP3057                      3057 /* Exponents for labels of very large or small values are chosen automatically */
#define DVP_daPROP3058                     3058 /* Coefficients of the fitted curves, ten for each subset */
#define DVP_naPROP3059                     3059 /* Number of y axes in each band, in axis order; empty: every axis has its own */
#define DVP_dPROP3060                      3060 /* Upper end of the left y axis, fixed by the host or found */
#define DVP_nPROP3061                      3061 /* Areas and ribbons are drawn without an outline */
#define DVP_nPROP3062                      3062 /* High/low items take the colors of all their subsets instead of the first */
#define DVP_nPROP3063                      3063 /* Margin beyond the data at automatic axis ends, in percent of the span */
#define DVP_nPROP3064                      3064 /* How far plotted coordinates may leave the canvas, in canvas units */
#define DVP_nPROP3065                      3065 /* Subsets page cannot change the number of scrolling subsets */
#define DVP_nPROP3066                      3066 /* Lines break at missing values instead of joining the neighbors */
#define DVP_nPROP3067                      3067 /* Plotting method "Step" is offered in menu and Plot page */
#define DVP_naPROP3068                     3068 /* Degree of the fitted curve of each subset; 0 or missing: the degree of the method */
#define DVP_nPROP3069                      3069 /* A zoomed y axis gets a scroll bar */
#define DVP_nSCROLLINGSUBSETS              3070 /* Subsets shown at a time while subsets scroll, primary copy; 0 no scrolling */
#define DVP_szPROP3071                     3071 /* Mask of the labels of the left y axis: prefix, digits, suffix, parted by the text separator */
#define DVP_szPROP3072                     3072 /* Mask of the labels of the right y axis: prefix, digits, suffix, parted by the text separator */
#define DVP_dPROP3073                      3073 /* Lower end of the right y axis in the zoomed view */
#define DVP_dPROP3074                      3074 /* Upper end of the right y axis in the zoomed view */
#define DVP_nUSERSCROLLINGSUBSETS          3075 /* Subsets shown at a time while subsets scroll, user copy */
#define DVP_nPROP3076                      3076 /* Most points drawn with a 3-D look; above it drawn flat */
#define DVP_nPROP3078                      3078 /* Minor ticks of the bottom x axis run across the grid */
#define DVP_nPROP3079                      3079 /* Minor ticks of the top x axis run across the grid */
#define DVP_naRANDOMSUBSETSTOGRAPH         3080 /* Subsets to graph, primary copy; empty: all */
#define DVP_nPROP3081                      3081 /* Size of marks and hot spots of data points: 0 small, 1 medium, 2 large */
#define DVP_nPROP3082                      3082 /* Legend location: 0 top, 1 bottom, 2 left, 3 right */
#define DVP_nPROP3083                      3083 /* Hot spots on axis titles */
#define DVP_nPROP3084                      3084 /* Hot spots on the axes */
#define DVP_naUSERRANDOMSUBSETSTOGRAPH     3085 /* Subsets to graph, user copy; empty: all */
#define DVP_nPROP3086                      3086 /* Appending y values does not redraw the chart */
#define DVP_nPROP3087                      3087 /* Fitted curves count x from the axis minimum */
#define DVP_nPROP3088                      3088 /* Stored and saved only */
#define DVP_naPROP3089                     3089 /* Per graph annotation: it is a hot spot when not 0; empty: all are */
#define DVP_nPLOTTINGMETHOD                3090 /* Plotting method, primary copy: 0 line, 1 bar, 2 points, 3 area, further DVGPM numbers */
#define DVP_nPROP3091                      3091 /* Plotting method "Ribbon" is offered in menu and Plot page */
#define DVP_nPROP3092                      3092 /* Ticks, labels and contour bands start at the minimum instead of a round value */
#define DVP_nPROP3093                      3093 /* Labels of the left y axis show fractions such as 2 3/4 */
#define DVP_nPROP3094                      3094 /* Labels of the right y axis show fractions such as 2 3/4 */
#define DVP_nUSERPLOTTINGMETHOD            3095 /* Plotting method, user copy */
#define DVP_nPROP3096                      3096 /* Interval of generated dates: above 0 minutes, -1 one day, -2 one week, -3 one month */
#define DVP_nPROP3097                      3097 /* Values in each day of generated dates with an interval in minutes */
#define DVP_dPROP3098                      3098 /* Date and time of the first generated x value; its time of day begins the shown hours */
#define DVP_dPROP3099                      3099 /* End of the hours shown of each day, as a fraction of a day */
#define DVP_nGRIDLINECONTROL               3100 /* Grid lines, primary copy: 0 both, 1 y, 2 x, 3 none */
#define DVP_nPROP3101                      3101 /* Log axes spanning fewer decades than this have ticks at every multiple */
#define DVP_nPROP3102                      3102 /* Least size of point symbols: 0 free, 1, 2, 3 for 1, 3, 5 pixels */
#define DVP_naPROP3103                     3103 /* Plotting method of each subset; empty: those of the axes; 999 hides */
#define DVP_nPROP3104                      3104 /* Points nearer to the last drawn one are skipped, in tenths of a canvas unit */
#define DVP_nUSERGRIDLINECONTROL           3105 /* Grid lines, user copy */
#define DVP_nPROP3106                      3106 /* Minor ticks at the left edge: 0 inward, 1 outward, 2 none */
#define DVP_nPROP3107                      3107 /* Minor ticks at the right edge: 0 inward, 1 outward, 2 none */
#define DVP_nPROP3108                      3108 /* Minor ticks at the bottom edge: 0 inward, 1 outward, 2 none */
#define DVP_nPROP3109                      3109 /* Width of a bar group in target pixels, when it is fixed */
#define DVP_nGRIDINFRONT                   3110 /* Grid lines in front of the data, primary copy */
#define DVP_nPROP3111                      3111 /* Lines between stacked y axes can be dragged, which changes the heights of the axes */
#define DVP_nPROP3112                      3112 /* Dates inside the daylight-saving period are shown one hour later */
#define DVP_nPROP3113                      3113 /* Labels of all y axes are drawn vertically */
#define DVP_naPROP3114                     3114 /* Hatch style of each data cell: 0 to 5 a standard hatch, others solid */
#define DVP_nUSERGRIDINFRONT               3115 /* Grid lines in front of the data, user copy */
#define DVP_nPROP3116                      3116 /* Color of bar outlines and contour lines; -1 automatic */
#define DVP_dPROP3117                      3117 /* Free room at the left inside the plotting area's place, in text widths */
#define DVP_dPROP3118                      3118 /* Free room at the right inside the plotting area's place, in text widths */
#define DVP_dPROP3119                      3119 /* Extra room reserved for the labels of each y axis, in text widths */
#define DVP_nPROP3120                      3120 /* Comparison subsets are drawn like the other subsets, primary copy */
#define DVP_nPROP3121                      3121 /* Rotated axis titles are never shrunk to fit their axis */
#define DVP_nPROP3122                      3122 /* Hot spots on the labels of all y axes */
#define DVP_daPROP3123                     3123 /* Values of the axis labels drawn last, in the order of their hot spots */
#define DVP_fPROP3124                      3124 /* Height of the plotting area over its width; 0 free */
#define DVP_nPROP3125                      3125 /* Comparison subsets are drawn like the other subsets, user copy */
#define DVP_nPROP3126                      3126 /* Triangles and arrows are shifted so that their tip lies on the point */
#define DVP_stPROP3127                     3127 /* Start of daylight saving: month, week of the month (5 last), hour, weekday */
#define DVP_stPROP3128                     3128 /* End of daylight saving: month, week of the month (5 last), hour, weekday */
#define DVP_nPROP3129                      3129 /* Date texts of mouse prompt, data cursor and text export show seconds */
#define DVP_nCOMPARISONSUBSETS             3130 /* How many of the axis's last subsets, before the right y ones, are comparison subsets */
#define DVP_faPROP3131                     3131 /* Height shares in force of the axes, or bands, in view */
#define DVP_blkPROP3132                    3132 /* Appends colors for new data cells */
#define DVP_nPROP3133                      3133 /* Date axis: 0 labels and context text, 1 labels only, 2 labels and captions at day, month, year boundaries */
#define DVP_nPROP3134                      3134 /* Hour labels: 0 regional clock, 1 twelve hours without AM/PM, 2 24 hours with minutes */
#define DVP_nPROP3135                      3135 /* Weekday in day labels: 0 name, 1 one letter, 2 none, 3 one letter without day number */
#define DVP_nPROP3136                      3136 /* Month labels: 0 three letters, 1 one letter, 2 as 0 but no month in the context text */
#define DVP_nPROP3137                      3137 /* Year labels: 0 four digits, 1 two digits, 2 none after January or in context texts */
#define DVP_naPROP3138                     3138 /* Per horizontal line annotation: it is a hot spot when not 0; empty: all are */
#define DVP_naPROP3139                     3139 /* Per vertical line annotation: it is a hot spot when not 0; empty: all are */
#define DVP_nPROP3140                      3140 /* Lines on screen take their least width in pixels */
#define DVP_nPROP3141                      3141 /* Bars and high/low marks have the fixed width nBarWidthPixels */
#define DVP_fPROP3142                      3142 /* Float factor that nothing reads */
#define DVP_nPROP3143                      3143 /* Zoom of the left y axis in percent; 200 shows half of its range, 0 not zoomed */
#define DVP_nPROP3144                      3144 /* Shift of the zoomed left y axis in percent of the range shown; positive is downwards */
#define DVP_nPROP3145                      3145 /* Zoom of the right y axis in percent; 200 shows half of its range, 0 not zoomed */
#define DVP_nPROP3146                      3146 /* Shift of the zoomed right y axis in percent of the range shown; positive is downwards */
#define DVP_nPROP3147                      3147 /* Subsets with their own plotting methods are drawn in list order, not areas first */
#define DVP_nPROP3149                      3149 /* Stacked y axes: 0 grouped together, 1 separated by gaps */
#define DVP_szaPROP3150                    3150 /* Up to ten texts per axis that nothing reads */
#define DVP_nPROP3151                      3151 /* Bars start at the z value of their cell instead of the axis */
#define DVP_nPROP3152                      3152 /* Mouse prompt stands at the top right of the window, not at the top left */
#define DVP_nPROP3153                      3153 /* Gap between separated y axes in percent of the text height */
#define DVP_nPROP3154                      3154 /* Zoom box is an inverted area instead of an outline */
#define DVP_naPROP3155                     3155 /* Subsets that use the colors per data cell; empty: all */
#define DVP_naPROP3156                     3156 /* Point type of each data cell */
#define DVP_naPROP3157                     3157 /* Subsets that use the point types per data cell; empty: all */
#define DVP_nPROP3158                      3158 /* Minor ticks and grid lines: 0 as the grid, 1 thick, 2 dotted, 3 dashed, 4 one pixel, 5 thin */
#define DVP_nPROP3159                      3159 /* Color of minor ticks and grid lines; 1 the graph foreground */
#define DVP_nPROP3160                      3160 /* Each label of the left y axis is offered to the host, which may replace it */
#define DVP_nPROP3161                      3161 /* Each label of the right y axis is offered to the host, which may replace it */
#define DVP_stPROP3162                     3162 /* Axis label offered to the host: kind, axis, value, text */
#define DVP_nPROP3163                      3163 /* Each label of the bottom x axis is offered to the host, which may replace it */
#define DVP_nPROP3164                      3164 /* Menu "Grid Options" and the grid buttons of the dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP3165                      3165 /* Menu "Plotting Method" and its dialog lists: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP3166                      3166 /* Menu item "Grid in Front" and its check box: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP3167                      3167 /* Menu item "Comparison Subsets as Normal" and its check box: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP3168                      3168 /* Menu item "Mark Data Points" and its check box: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP3169                      3169 /* Menu item "Show Annotations" and its check box: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP3170                      3170 /* Menu item "Undo Zoom": 0 absent, 1 shown, 2 grayed */
#define DVP_dPROP3171                      3171 /* Extra distance between a y axis and its labels, in text widths */
#define DVP_dPROP3172                      3172 /* Extra room reserved for the labels of each x axis, in text heights */
#define DVP_dPROP3173                      3173 /* Extra distance between an x axis and its labels, in text heights */
#define DVP_dPROP3174                      3174 /* Size factor of the symbols of graph annotations */
#define DVP_nPROP3175                      3175 /* Axis ranges are taken from the subsets and points in view only */
#define DVP_nPROP3176                      3176 /* Background color of the texts of graph annotations; 1 transparent */
#define DVP_nPROP3177                      3177 /* Lines and points of a series get drop shadows too */
#define DVP_nPROP3178                      3178 /* Least width of a bar that is drawn shaded, in canvas units; 0 none is */
#define DVP_nPROP3179                      3179 /* Automatic label steps of the left y axis are never below one unit */
#define DVP_nPROP3180                      3180 /* Automatic label steps of the right y axis are never below one unit */
#define DVP_nPROP3181                      3181 /* Automatic label steps of the bottom x axis are never below one unit */
#define DVP_nPROP3182                      3182 /* Automatic label steps of the top x axis are never below one unit */
#define DVP_nPROP3183                      3183 /* Most label intervals on the left y axis; 0 means 14 */
#define DVP_nPROP3184                      3184 /* Most label intervals on the right y axis; 0 means 14 */
#define DVP_nPROP3185                      3185 /* Most label intervals on the bottom x axis; 0 means 14 */
#define DVP_nPROP3186                      3186 /* Most label intervals on the top x axis; 0 means 14 */
#define DVP_nPROP3200                      3200 /* Double click in the plotting area shows the values there in a popup */
#define DVP_szaPROP3201                    3201 /* Texts of the y-axis annotations */
#define DVP_nUSERSHOWANNOTATIONS           3202 /* Annotations are shown, user copy */
#define DVP_nPROP3203                      3203 /* Primary copy of a setting that nothing reads */
#define DVP_nPROP3204                      3204 /* User copy of a setting that nothing reads */
#define DVP_nPROP3205                      3205 /* Hot spot on the whole plotting area */
#define DVP_nPROP3208                      3208 /* Annotations of every kind are drawn over the data, not behind it */
#define DVP_nPROP3210                      3210 /* Hot spots on data points, bars and pie slices */
#define DVP_nPROP3211                      3211 /* Points that a page key moves the data cursor */
#define DVP_dPROP3212                      3212 /* Largest x distance of two neighboring points that a line still crosses; from 1e30 on no limit */
#define DVP_daPROP3213                     3213 /* Y values of the horizontal line annotations; their count is the number of lines */
#define DVP_szaPROP3214                    3214 /* Texts of the horizontal line annotations; a bar and a letter in front place the text */
#define DVP_nPROP3215                      3215 /* Data points of lines and areas are marked, primary copy */
#define DVP_naPROP3216                     3216 /* Line type of each horizontal line annotation; 1000 more: on the right y axis */
#define DVP_dwaPROP3217                    3217 /* Color of each horizontal line annotation; 1 the graph foreground */
#define DVP_daPROP3218                     3218 /* X values of the vertical line annotations; their count is the number of lines */
#define DVP_szaPROP3219                    3219 /* Texts of the vertical line annotations; a bar and a letter in front place the text */
#define DVP_nPROP3220                      3220 /* Data points of lines and areas are marked, user copy */
#define DVP_naPROP3221                     3221 /* Line type of each vertical line annotation */
#define DVP_dwaPROP3222                    3222 /* Color of each vertical line annotation; 1 the graph foreground */
#define DVP_nPROP3223                      3223 /* Graph annotations are drawn even while annotations are switched off */
#define DVP_nPROP3224                      3224 /* X-axis annotations are drawn even while annotations are switched off */
#define DVP_nPROP3225                      3225 /* How many of the axis's last subsets belong to its right y axis */
#define DVP_nPROP3226                      3226 /* Y-axis annotations are drawn even while annotations are switched off */
#define DVP_nPROP3227                      3227 /* Horizontal line annotations are drawn even while annotations are switched off */
#define DVP_nPROP3228                      3228 /* Vertical line annotations are drawn even while annotations are switched off */
#define DVP_nPROP3229                      3229 /* Hot spots on graph annotations */
#define DVP_nPROP3230                      3230 /* Scale of the right y axis: 0 automatic, 1 linear, 2 logarithmic */
#define DVP_nPROP3231                      3231 /* Hot spots on x-axis annotations */
#define DVP_nPROP3232                      3232 /* Hot spots on y-axis annotations */
#define DVP_nPROP3233                      3233 /* Hot spots on horizontal line annotations */
#define DVP_nPROP3234                      3234 /* Hot spots on vertical line annotations */
#define DVP_nPROP3235                      3235 /* Power of ten that the host wants left out of the labels of the right y axis; 0 none */
#define DVP_dwaPROP3236                    3236 /* Color of each graph annotation */
#define DVP_dwaPROP3237                    3237 /* Text color of each x-axis annotation */
#define DVP_dwaPROP3238                    3238 /* Text color of each y-axis annotation */
#define DVP_nPROP3240                      3240 /* Limits of the right y axis that the host fixes: 0 none, 1 minimum, 2 maximum, 3 both */
#define DVP_nPROP3242                      3242 /* Text size of graph annotations in percent of the base text */
#define DVP_nPROP3243                      3243 /* Text size of x-axis and y-axis annotations in percent of the base text */
#define DVP_nPROP3244                      3244 /* Text size of horizontal and vertical line annotations in percent of the base text */
#define DVP_dPROP3245                      3245 /* Lower end of the right y axis, fixed by the host or found */
#define DVP_naPROP3246                     3246 /* Type code of each graph annotation; plus 1000: against the right y axis */
#define DVP_nPROP3247                      3247 /* What a zoom box does: 0 zooms the chart, 1 reports its extents, 2 reports a line */
#define DVP_dPROP3248                      3248 /* Lower end of the bottom x axis in the zoomed view */
#define DVP_dPROP3249                      3249 /* Upper end of the bottom x axis in the zoomed view */
#define DVP_dPROP3250                      3250 /* Upper end of the right y axis, fixed by the host or found */
#define DVP_nPROP3251                      3251 /* Most visible cells for which data hot spots are recorded */
#define DVP_nPROP3252                      3252 /* Visible cells above which drawing shows the wait cursor */
#define DVP_nPROP3253                      3253 /* First point shown while points scroll, counted from 1 */
#define DVP_nPROP3254                      3254 /* Plotting method "Area" is offered in menu and Plot page */
#define DVP_szPROP3255                     3255 /* Title of the right y axis */
#define DVP_nPROP3256                      3256 /* Power of ten left out of the labels of the right y axis, in force */
#define DVP_nPROP3257                      3257 /* Vertical x labels read upward; 0 downward */
#define DVP_dwaPROP3258                    3258 /* Color of each data cell; empty: subset colors */
#define DVP_nPROP3260                      3260 /* Users may change plotting methods in menu and Plot page */
#define DVP_nPROP3261                      3261 /* Areas, bars and sticks start at the zero line; 0 at the edge */
#define DVP_nPROP3262                      3262 /* The host's steps of labels and ticks hold for the left y axis; clear: automatic steps */
#define DVP_dPROP3263                      3263 /* Distance of the tick marks on the left y axis, in data units */
#define DVP_dPROP3264                      3264 /* Distance of the labels and grid lines on the left y axis, in data units */
#define DVP_nPROP3265                      3265 /* The host's steps of labels and ticks hold for the right y axis; clear: automatic steps */
#define DVP_dPROP3266                      3266 /* Distance of the tick marks on the right y axis, in data units */
#define DVP_dPROP3267                      3267 /* Distance of the labels and grid lines on the right y axis, in data units */
#define DVP_dPROP3268                      3268 /* Y or z value that means missing data */
#define DVP_nPROP3269                      3269 /* Size of point symbols: 0 small, 1 medium, 2 large, 3 tiny */
#define DVP_naPROP3270                     3270 /* Point symbol of each subset, 0 to 11 */
#define DVP_naPROP3271                     3271 /* Line type of each subset (pen codes of the line pens) */
#define DVP_nPROP3272                      3272 /* Plotting method "Points + Best Fit Curve" is offered in menu and Plot page */
#define DVP_nPROP3273                      3273 /* Degree of best-fit curves minus 2; 0 gives a quadratic */
#define DVP_nPROP3274                      3274 /* Plotting method "Spline" is offered in menu and Plot page */
#define DVP_nPROP3275                      3275 /* Steps of splines and fitted curves across the x range: 0 200, 1 400, 2 800 */
#define DVP_blkPROP3276                    3276 /* Appends new y values */
#define DVP_blkPROP3277                    3277 /* Appends new point labels */
#define DVP_nPROP3279                      3279 /* Plotting method "Line" is offered in menu and Plot page */
#define DVP_nPROP3280                      3280 /* Plotting method "Point" is offered in menu and Plot page */
#define DVP_nPROP3281                      3281 /* Plotting method "Points + Best Fit Line" is offered in menu and Plot page */
#define DVP_nPROP3282                      3282 /* What a zoom box may zoom: 0 nothing, 1 x, 2 y, 3 both */
#define DVP_nPROP3283                      3283 /* The chart shows a zoomed view */
#define DVP_dPROP3284                      3284 /* Lower end of the left y axis in the zoomed view */
#define DVP_dPROP3285                      3285 /* Upper end of the left y axis in the zoomed view */
#define DVP_nPROP3286                      3286 /* The right y axis is shown even when no subset uses it */
#define DVP_nPROP3287                      3287 /* Plotting method "Points + Line" is offered in menu and Plot page */
#define DVP_nPROP3288                      3288 /* Plotting method "Points + Spline" is offered in menu and Plot page */
#define DVP_nPROP3289                      3289 /* How close symbols follow along lines in the symbol style: 0 far, 9 close */
#define DVP_nSHOWANNOTATIONS               3290 /* Annotations are shown, primary copy */
#define DVP_daPROP3291                     3291 /* X value of each graph annotation; their count is the number of annotations */
#define DVP_daPROP3292                     3292 /* Y value of each graph annotation */
#define DVP_szaPROP3293                    3293 /* Text of each graph annotation */
#define DVP_nPROP3296                      3296 /* Most rows in which close axis annotations are stacked */
#define DVP_daPROP3297                     3297 /* Place of each x-axis annotation in x units */
#define DVP_szaPROP3298                    3298 /* Text of each x-axis annotation */
#define DVP_daPROP3299                     3299 /* Place of each y-axis annotation in units of the first y axis */
#define DVP_naAUTOSTATSUBSETS              3300 /* Statistic subsets to append: codes 1..9, 51..60, 90, 91 */
#define DVP_nPROP3305                      3305 /* Stacked plotting methods are refused */
#define DVP_nPROP3310                      3310 /* Scrolling points starts at the last page, not at the first */
#define DVP_nPOINTSTOGRAPHMODE             3315 /* Points graphed, primary copy: 0 one after the other, 1 the chosen ones */
#define DVP_nUSERPOINTSTOGRAPHMODE         3320 /* Points graphed, user copy: 0 one after the other, 1 the chosen ones */
#define DVP_nPOINTSTOGRAPH                 3325 /* Points graphed at a time, primary copy; 0 all */
#define DVP_nUSERPOINTSTOGRAPH             3330 /* Points graphed at a time, user copy; 0 all */
#define DVP_nPROP3331                      3331 /* Scrolling points repaints only graph and table; 0 the whole image */
#define DVP_naRANDOMPOINTSTOGRAPH          3335 /* Chosen points to graph, counted from 0, primary copy */
#define DVP_naUSERRANDOMPOINTSTOGRAPH      3340 /* Chosen points to graph, counted from 0, user copy */
#define DVP_nPOINTLABELORIENTATION         3345 /* Point labels, primary copy: 0 automatic, 1 vertical, 2 horizontal, 3 slanted */
#define DVP_nUSERPOINTLABELORIENTATION     3350 /* Point labels, user copy: 0 automatic, 1 vertical, 2 horizontal, 3 slanted */
#define DVP_nGRAPHANDTABLE                 3355 /* What is shown, primary copy: 0 graph, 1 data table, 2 both */
#define DVP_nUSERGRAPHANDTABLE             3360 /* What is shown, user copy: 0 graph, 1 data table, 2 both */
#define DVP_nTABLEWHAT                     3365 /* Subsets in the data table, primary copy: 0 graphed ones, 1 all */
#define DVP_nUSERTABLEWHAT                 3370 /* Subsets in the data table, user copy: 0 graphed ones, 1 all */
#define DVP_nPROP3400                      3400 /* Hot spots on the cells of the data table */
#define DVP_nPROP3401                      3401 /* Plotting method "Histogram" is offered in menu and Plot page */
#define DVP_naPROP3403                     3403 /* Steps that point labels may take, in points; empty: any */
#define DVP_nPROP3404                      3404 /* Wanted number of point labels when not every point gets one */
#define DVP_nPROP3405                      3405 /* With fewer points in view than this every point is labeled */
#define DVP_dPROP3406                      3406 /* Upper limit of stacked sums; 0 none */
#define DVP_nPROP3407                      3407 /* Stored and saved only */
#define DVP_nPROP3408                      3408 /* Dialogs list only the first 15 points, and points cannot be selected */
#define DVP_szPROP3409                     3409 /* Point label that is measured for fitting in place of the widest one */
#define DVP_szPROP3410                     3410 /* Value that is measured for fitting the data table in place of the longest */
#define DVP_nPROP3413                      3413 /* Plotting method "Points + Best Fit Line II" is offered in menu and Plot page */
#define DVP_nPROP3414                      3414 /* Plotting method "Points + Best Fit Curve II" is offered in menu and Plot page */
#define DVP_nPROP3415                      3415 /* Appended points enter at the end and the first drop out; 0 the reverse */
#define DVP_nPROP3416                      3416 /* Plotting method "Horizontal Bar" is offered in menu and Plot page */
#define DVP_nPROP3417                      3417 /* Points by which the first labeled point is shifted */
#define DVP_dPROP3418                      3418 /* Lower limit of stacked sums; 0 none */
#define DVP_nPROP3419                      3419 /* Plotting methods "Horz Bar Stacked" and its percent form are offered in menu and Plot page */
#define DVP_nPROP3420                      3420 /* Comparison and right y subsets that never change are not looked for */
#define DVP_nPROP3421                      3421 /* Data table shows its values with the masks of their axes: prefix, suffix, thousands */
#define DVP_nPROP3422                      3422 /* Master switch of both table submenus and of both table groups on the General page */
#define DVP_nPROP3423                      3423 /* Generated date x values leave out Saturday and Sunday */
#define DVP_nPROP3424                      3424 /* Stacks start at the z value of their point instead of 0 */
#define DVP_nPROP3425                      3425 /* Highest position of the point scroll bar */
#define DVP_nPROP3426                      3426 /* Points moved by one position of the point scroll bar */
#define DVP_fPROP3427                      3427 /* Room at both ends of a point axis with lines or points, in point distances */
#define DVP_fPROP3428                      3428 /* Room at both ends of a point axis that carries areas only, in point distances */
#define DVP_fPROP3429                      3429 /* Room at both ends of a point axis with bars, in point distances */
#define DVP_nPROP3430                      3430 /* Graph, table or both in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP3431                      3431 /* Orientation of the point labels in the menu: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP3432                      3432 /* Graphed or all subsets in the table in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP3433                      3433 /* Lines that a point label may take; 0 one line, separators then stay in the text */
#define DVP_nPROP3600                      3600 /* Power of ten that the host wants left out of the labels of the bottom x axis; 0 none */
#define DVP_nPROP3605                      3605 /* Power of ten left out of the labels of the bottom x axis, in force */
#define DVP_nPROP3610                      3610 /* Scale of the bottom x axis: 0 automatic, 1 linear, 2 logarithmic */
#define DVP_nPROP3615                      3615 /* Limits of the bottom x axis that the host fixes: 0 none, 1 minimum, 2 maximum, 3 both */
#define DVP_dPROP3620                      3620 /* Lower end of the bottom x axis, fixed by the host or found */
#define DVP_dPROP3625                      3625 /* Upper end of the bottom x axis, fixed by the host or found */
#define DVP_nPROP3630                      3630 /* Data points are labeled, primary copy */
#define DVP_nPROP3635                      3635 /* Data points are labeled, user copy */
#define DVP_nPROP3640                      3640 /* Plotting method "Bubble" is offered in menu and Plot page */
#define DVP_nPROP3641                      3641 /* Size of the bubbles: 0 small, 1 medium, 2 large */
#define DVP_nPROP3642                      3642 /* Data label: 1 x and y value, 2 point label, 3 cell text; 0 takes the menu item away */
#define DVP_szaPROP3643                    3643 /* Text of each data cell, shown as data label when nDataLabelContent is 3 */
#define DVP_nPROP3644                      3644 /* The host's steps of labels and ticks hold for the bottom x axis; clear: automatic steps */
#define DVP_dPROP3645                      3645 /* Distance of the tick marks on the bottom x axis, in data units */
#define DVP_dPROP3646                      3646 /* Distance of the labels and grid lines on the bottom x axis, in data units */
#define DVP_nPROP3648                      3648 /* Plotting method "Stick" is offered in menu and Plot page */
#define DVP_nPROP3652                      3652 /* A horizontal scroll bar moves the zoomed x range */
#define DVP_nPROP3653                      3653 /* Dialogs list only the first 15 points, and points cannot be selected */
#define DVP_nPROP3654                      3654 /* Point labels, primary copy: 0 automatic, 1 vertical, 2 horizontal, 3 slanted */
#define DVP_nPROP3655                      3655 /* Vertical x labels are written as station numbers: 12+50 */
#define DVP_dPROP3656                      3656 /* X value that means missing data */
#define DVP_nPROP3657                      3657 /* The comparison subsets are being plotted: plotters take these subsets only */
#define DVP_blkPROP3658                    3658 /* Appends new x values */
#define DVP_blkPROP3659                    3659 /* Appends new x values in double precision */
#define DVP_nPROP3661                      3661 /* So many of the last subsets are drawn against the top x axis */
#define DVP_nPROP3662                      3662 /* Scale of the top x axis: 0 automatic, 1 linear, 2 logarithmic */
#define DVP_nPROP3663                      3663 /* Power of ten that the host wants left out of the labels of the top x axis; 0 none */
#define DVP_nPROP3664                      3664 /* Limits of the top x axis that the host fixes: 0 none, 1 minimum, 2 maximum, 3 both */
#define DVP_dPROP3665                      3665 /* Lower end of the top x axis, fixed by the host or found */
#define DVP_dPROP3666                      3666 /* Upper end of the top x axis, fixed by the host or found */
#define DVP_szPROP3667                     3667 /* Title of the top x axis */
#define DVP_nPROP3668                      3668 /* Power of ten left out of the labels of the top x axis, in force */
#define DVP_nPROP3669                      3669 /* The host's steps of labels and ticks hold for the top x axis; clear: automatic steps */
#define DVP_dPROP3670                      3670 /* Distance of the tick marks on the top x axis, in data units */
#define DVP_dPROP3671                      3671 /* Distance of the labels and grid lines on the top x axis, in data units */
#define DVP_nPROP3672                      3672 /* The top x axis is shown even when no subset uses it */
#define DVP_nPROP3673                      3673 /* Bottom x axis is drawn at the top edge, top x axis at the bottom edge */
#define DVP_nPROP3674                      3674 /* Labels and readouts of the bottom x axis show negated values */
#define DVP_nPROP3675                      3675 /* Labels and readouts of the top x axis show negated values */
#define DVP_nPROP3676                      3676 /* Top x axis: 0 all, 1 no labels, 2 no title, 3 neither, 4 title, 5 nothing */
#define DVP_nPROP3677                      3677 /* Color of labels and title of the top x axis; 1 the desk foreground */
#define DVP_szPROP3678                     3678 /* Mask of the labels of the bottom x axis: prefix, digits, suffix, parted by the text separator */
#define DVP_szPROP3679                     3679 /* Mask of the labels of the top x axis: prefix, digits, suffix, parted by the text separator */
#define DVP_nPROP3680                      3680 /* Plotting method "Contour Lines" is offered in menu and Plot page */
#define DVP_nPROP3681                      3681 /* Plotting method "Contour Colors" is offered in menu and Plot page */
#define DVP_dPROP3682                      3682 /* Lower end of the z values, used when fixed */
#define DVP_dPROP3683                      3683 /* Upper end of the z values, used when fixed */
#define DVP_nPROP3684                      3684 /* Limits of the z values that the host fixes: 0 none, 1 minimum, 2 maximum, 3 both */
#define DVP_dPROP3685                      3685 /* Distance of the contour levels; 0 automatic */
#define DVP_nPROP3686                      3686 /* How close the labels stand on contour lines: 0 sparse to 9 dense */
#define DVP_nPROP3687                      3687 /* A date x axis leaves out the hours outside dXStartTime to dXEndTime of each day */
#define DVP_nPROP3689                      3689 /* Minor ticks at the top edge: 0 inward, 1 outward, 2 none */
#define DVP_nPROP3690                      3690 /* Contour colors get a color bar as legend instead of entries */
#define DVP_szaPROP3691                    3691 /* Texts at the bands of the contour color bar; empty: their values */
#define DVP_nPROP3692                      3692 /* Hot spots on the labels of the x axes */
#define DVP_stPROP3693                     3693 /* Extra bottom x axis: range, title, steps, mask, location (5 hidden), log, color */
#define DVP_stPROP3694                     3694 /* Extra top x axis: range, title, steps, mask, location (5 hidden), log, color */
#define DVP_nPROP3695                      3695 /* Each label of the top x axis is offered to the host, which may replace it */
#define DVP_nPROP3696                      3696 /* Data labels in the menu: 0 absent, 1 shown, 2 grayed */
#define DVP_dPROP3697                      3697 /* Lower end of the top x axis in the zoomed view */
#define DVP_dPROP3698                      3698 /* Upper end of the top x axis in the zoomed view */
#define DVP_nPROP3800                      3800 /* 0 polar chart, 1 Smith chart, 2 stacked polar chart, 3 mirrored Smith chart */
#define DVP_nPROP3801                      3801 /* X arcs of a Smith chart end before they crowd at the tangent point */
#define DVP_nPROP3802                      3802 /* Diameters of a Smith chart: 0 none, 1 horizontal, 2 both */
#define DVP_nPROP3803                      3803 /* Line between axis bands: 0 none, 1 thin, 2 thick, 3 double, 4 with x axis ticks */
#define DVP_dPROP3804                      3804 /* Radius at which spokes between the label steps begin; 0 the center */
#define DVP_dPROP3805                      3805 /* Radius at which the other spokes begin, except multiples of 90 degrees; 0 the center */
#define DVP_dPROP3806                      3806 /* Radius at which spokes at multiples of 30 degrees begin; 0: they count as the others */
#define DVP_nPROP3900                      3900 /* Slices up to this percentage are put together as "Other", primary copy; 0 none */
#define DVP_nPROP3905                      3905 /* Slices up to this percentage are put together as "Other", user copy; 0 none */
#define DVP_nPROP3910                      3910 /* Number in the slice labels, primary copy: 0 percentage, 1 value */
#define DVP_nPROP3915                      3915 /* Number in the slice labels, user copy: 0 percentage, 1 value */
#define DVP_nPROP3920                      3920 /* Double click on a slice label explodes it: 0 off, 1 in the first subset, 2 in the pie shown */
#define DVP_nPROP3921                      3921 /* Slice label: 0 number and name, 1 number, 2 name */
#define DVP_nPROP3922                      3922 /* The pie has a legend */
#define DVP_nPROP3923                      3923 /* Slices are hatched in the color view too, not only in monochrome */
#define DVP_nPROP3924                      3924 /* Angle in degrees at which the first slice begins, counterclockwise from 3 o'clock */
#define DVP_nPROP3925                      3925 /* Percentage or value in the slice labels in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP3926                      3926 /* Group percentages of the pie in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP3927                      3927 /* No drop shadow under a 3-D pie */
#define DVP_nPROP3928                      3928 /* Room for labels left and right of the pie, in character widths; 0 as measured */
#define DVP_szPROP4000                     4000 /* Title of the z axis */
#define DVP_nDEGREEOFROTATION              4001 /* Azimuth of the view in degrees, 0..359 */
#define DVP_nALLOWDBLCLKANIMATION          4002 /* Double click starts and stops the rotation; the menu items of the rotation need it */
#define DVP_nROTATIONANIMATION             4003 /* The view turns by itself */
#define DVP_nROTATIONINCREMENT             4004 /* Step of the animation: 0..9 for 15, 10, 5, 2, 1, -1, -2, -5, -10, -15 degrees */
#define DVP_nROTATIONDETAIL                4005 /* Drawing while the view turns: 0 wire frame, 1 plotting method, 2 full detail */
#define DVP_nPROP4006                      4006 /* Horizontal scroll bar for the azimuth */
#define DVP_nSHOWVERTSCROLLBAR             4007 /* Vertical scroll bar for the elevation */
#define DVP_nELEVATION                     4008 /* Height from which the view looks, -50..50 */
#define DVP_nPROP4009                      4009 /* Surface with contouring: bands are filled without edges */
#define DVP_nSHOWBOUNDINGBOX               4010 /* Edges of the cube: 0 while the view turns, 1 always, 2 never */
#define DVP_nANIMATIONINTERVAL             4011 /* Milliseconds between two steps of the animation */
#define DVP_nSKIRTS                        4012 /* Surface has walls down to the floor along its edges */
#define DVP_nPOLYMODE                      4013 /* 0 and 1 surface, 2 bars, 3 polygons of the host, 4 points and lines */
#define DVP_staPROP4014                    4014 /* Polygons of the host, drawn in polygon mode 3 */
#define DVP_nPROP4015                      4015 /* Color of the floor of the cube; 1 not filled */
#define DVP_nPROP4016                      4016 /* Color of the two back walls of the cube; 1 not filled */
#define DVP_nPROP4017                      4017 /* Color of labels and title of the z axis; 1 the color of the axis */
#define DVP_nPROP4018                      4018 /* Z axis: 0 all, 1 no labels, 2 no title, 3 neither, 5 nothing, others title only */
#define DVP_nPROP4019                      4019 /* The host's steps of labels and ticks hold for the z axis; clear: automatic steps */
#define DVP_dPROP4020                      4020 /* Distance of the tick marks on the z axis, in data units */
#define DVP_nPROP4021                      4021 /* Minor ticks of the z axis run on as full lines */
#define DVP_fPROP4022                      4022 /* Distance of the camera, added to the depth of every point */
#define DVP_nPROP4023                      4023 /* The z axis runs the other way */
#define DVP_nSHOWCONTOUR                   4024 /* Flat contour: 0 off, 1 lines on top, 2 lines below, 3 colors on top, 4 colors below */
#define DVP_nPROP4025                      4025 /* Flat contours can be chosen: menu and More page offer them only then */
#define DVP_nPROP4026                      4026 /* Contour colors have a legend */
#define DVP_dPROP4027                      4027 /* Distance of the contour levels in data units; 0 the label step of the y axis */
#define DVP_dPROP4028                      4028 /* First contour level, used when nContourManualLimits is 1 or 3 */
#define DVP_dPROP4029                      4029 /* Last contour level, used when nContourManualLimits is 2 or 3 */
#define DVP_nPROP4030                      4030 /* Contour levels limited by the host: 0 no, 1 first, 2 last, 3 both */
#define DVP_nSHADINGSTYLE                  4031 /* Shading of the surface: 0 towards white, 1 within the color */
#define DVP_nPROP4032                      4032 /* Pens and brushes are made anew for every frame of the animation */
#define DVP_nPROP4035                      4035 /* Lines at z values are drawn even when annotations are switched off */
#define DVP_daPROP4036                     4036 /* Lines at z values: the values; their number decides */
#define DVP_szaPROP4037                    4037 /* Lines at z values: the texts */
#define DVP_naPROP4038                     4038 /* Lines at z values: line types 0..15; 7 and 8 follow the grid */
#define DVP_dwaPROP4039                    4039 /* Lines at z values: the colors; 1 the graph foreground */
#define DVP_daPROP4040                     4040 /* Z values of the graph annotations */
#define DVP_nPROP4041                      4041 /* Graph annotations are drawn with filled surfaces too, not only on wire frames and points */
#define DVP_nPROP4042                      4042 /* Plotting method "Wire Frame" is offered in menu and More page */
#define DVP_nPROP4043                      4043 /* Plotting method "Surface" is offered in menu and More page */
#define DVP_nPROP4044                      4044 /* Plotting method "Surface with Shading" is offered in menu and More page */
#define DVP_nPROP4045                      4045 /* Plotting method "Surface with Contouring" is offered in menu and More page */
#define DVP_nPROP4046                      4046 /* Plotting method "Pixels" is offered in menu and More page */
#define DVP_nZDATADOUBLE                   4047 /* Z values come from daZData instead of faZData */
#define DVP_daZDATA                        4048 /* Z values in double precision, used while nZDataDouble is set */
#define DVP_blkPROP4049                    4049 /* Appends new z values */
#define DVP_dPROP4050                      4050 /* Z value that means missing data */
#define DVP_nPROP4051                      4051 /* Power of ten that the host wants left out of the labels of the z axis; 0 none */
#define DVP_nPROP4052                      4052 /* Power of ten left out of the labels of the z axis, in force */
#define DVP_blkPROP4053                    4053 /* Appends new z values in double precision */
#define DVP_nPROP4054                      4054 /* Azimuth is written in the corner of the plotting area */
#define DVP_nPROP4055                      4055 /* Each label of the z axis is offered to the host, which may replace it */
#define DVP_nPROP4056                      4056 /* Surface with shading: polygons are drawn with their edges */
#define DVP_nPROP4057                      4057 /* Hot spots on the labels of the z axis */
#define DVP_nPROP4058                      4058 /* Bounding box of the 3-D graph in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP4059                      4059 /* Animation, increment and detail of the rotation in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP4060                      4060 /* Flat contour of the 3-D graph in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nPROP4061                      4061 /* Automatic label steps of the z axis are never below one unit */
/* clang-format on */

#ifdef __cplusplus
}
#endif

#endif
