/* The charting library's flat interface. Include dvhost.h as well for windows, contexts and memory blocks.
   All calls, those for other charts too, come from the thread that created the first chart. */
#ifndef TALVORDL_H
#define TALVORDL_H

#include "dvmethods.h"
#include "dvtypes.h"

#ifdef TALVORDL_BUILD
#define DVAPI __attribute__((visibility("default")))
#else
#define DVAPI
#endif

#ifdef __cplusplus
extern "C" {
#endif

/* Every function answers 0 for failure unless it says otherwise, and takes the chart first. */

/* Life. `type_or_handle` is one of the kinds, or a chart that moves into the new window. The rectangle is in
   the parent's client pixels; it and the id are needed even without a parent. */
DVAPI DVH DVcreate(int32_t type_or_handle, uint32_t style, const DVRECT* rect, DVHWND parent, uint32_t id);
DVAPI int32_t DVdestroy(DVH chart);
DVAPI int32_t DVreset(DVH chart);
/* Needs a parent window, and a file of DVsavetofile. */
DVAPI DVH DVcreatefromfile(const char* file, DVHWND parent, const DVRECT* rect, uint32_t id);

/* Properties, by the ids below. They take effect with DVreinitialize and DVresetimage. */
DVAPI int32_t DVValidateProperty(int32_t type, uint32_t id);
DVAPI int32_t DVnset(DVH chart, uint32_t id, int32_t value);
/* The value; -1 for an unknown chart or an id that is no integer, 0 for an id that the kind does not have. */
DVAPI int32_t DVnget(DVH chart, uint32_t id);
DVAPI int32_t DVszset(DVH chart, uint32_t id, const char* text);
/* The buffer holds the property's limit (255 at most) and a zero. Lists of texts are longer: TAB-separated,
   each with a TAB behind it, all of them, and no zero. DVvget without a destination answers how many bytes
   they take. */
DVAPI int32_t DVszget(DVH chart, uint32_t id, char* buffer);
DVAPI int32_t DVvset(DVH chart, uint32_t id, const void* data, int32_t count);
/* Without a destination the size in bytes; after a copy 0, as for an id that the kind does not have; -1 for
   what it cannot read. */
DVAPI int32_t DVvget(DVH chart, uint32_t id, void* destination);
DVAPI int32_t DVvsetEx(
    DVH chart, uint32_t id, int32_t start, int32_t count, const void* data, const void* fill);
DVAPI int32_t DVvgetEx(DVH chart, uint32_t id, int32_t start, int32_t count, void* destination);
/* Index -1 resizes the array to the value. A text comes whole, with a zero. DVvsetcell keeps 64 characters of
   a name, 127 of an annotation, 255 of a line or table cell, 1023 of a menu item; DVszset any number of a
   name. */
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

/* Image. A width and height of 0 are the window's size. The metafile stays the chart's: copy or play it.
   DVreinitialize takes new settings and data over, DVresetimage makes the picture. The window goes on showing
   the old one until it is painted: dvhost_invalidate(chart, 0). A host that paints it itself plays the
   metafile over DVbitmapandgradients, whose rectangle holds its right and bottom edge. */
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

/* Dialogs and menu. `page` is an id such as DVP_nSHOWAXISPAGE. The customization dialog answers how it ended,
   0 when modeless; it and the color and font pages answer -1 for failure. */
DVAPI int32_t DVlaunchcustomize(DVH chart);
DVAPI int32_t DVlaunchcustomizeEx(DVH chart, int32_t page);
DVAPI int32_t DVlaunchexport(DVH chart);
DVAPI int32_t DVlaunchprintdialog(DVH chart, int32_t full_page, const DVSIZE* size);
DVAPI int32_t DVlaunchmaximize(DVH chart);
DVAPI int32_t DVlaunchtextexport(DVH chart, int32_t to_file, const char* file);
DVAPI int32_t DVlaunchcolordialog(DVH chart);
DVAPI int32_t DVlaunchfontdialog(DVH chart);
DVAPI int32_t DVlaunchpopupmenu(DVH chart, const DVPOINT* client);

/* Export and print. Sizes are in pixels for bitmap, JPEG and PNG, in hundredths of a millimetre for metafile,
   OLE and print. Bitmap and JPEG take sides from 32 to 2000. One side is at most ten times the other, but for
   PNG. Memory blocks belong to the host, and their functions answer the size in bytes. */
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
   portrait, others landscape. The context is one of dvhost_printer_dc, or of dvhost_painter_dc with a painter
   on the host's own page. On a page that the host has begun (dvhost_begin_page) 0, 0 is the part that it has
   mapped. */
DVAPI int32_t DVprintgraph(DVH chart, DVHDC printer, int32_t width, int32_t height, int32_t orientation);

/* Saved state. Set *size to 0 before DVstore. After DVload call DVreinitialize and DVresetimage.
   DVloadfromfile and DVcreatefromfile read what DVsavetofile writes; the form of DVserialize... is for other
   programs. */
DVAPI int32_t DVstore(DVH chart, DVHGLOBAL* block, uint32_t* size);
DVAPI int32_t DVload(DVH chart, const DVHGLOBAL* block);
DVAPI int32_t DVstorepartial(DVH chart, DVHGLOBAL* block, uint32_t* size);
DVAPI int32_t DVloadpartial(DVH chart, const DVHGLOBAL* block);
DVAPI int32_t DVsavetofile(DVH chart, const char* file);
DVAPI int32_t DVloadfromfile(DVH chart, const char* file);
DVAPI int32_t DVserializetofile(DVH chart, const char* file);
DVAPI int32_t DVserializetohglobal(DVH chart, DVHGLOBAL* block);

/* Hot spots, coordinates and dates. DVgethotspot takes pixels of the chart's window and leaves the hit in
   DVP_stCURRENTHOTSPOT, kind 0 for none. DVgethotspotdata also works without a window. Its lists: 0 names of
   subsets, 1 names of points, 2 data, annotations and tables, 3 titles and labels (in 3-D
   graphs labels are in 2), 4 axes. Index -1 answers how many a list has. */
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

/* Words and numbers that several properties take */
/* clang-format off */
/* Lists of texts: parted by TABs, by DVvset with their number; names of subsets and points also by DVszset, once
   DVP_nSUBSETS or DVP_nPOINTS is set: it takes no more names than that. Empty ones are skipped, and the later names
   move up: " " keeps a place.

   DVP_nTEXTSEPARATOR, a bar at first, has a meaning of its own: it parts titles at the top ("left|center|right";
   what follows a single bar is not shown), ends axis titles (a number behind it draws a point symbol before them,
   1 for the first), and begins the letters below. For texts that hold bars, such as "|S11| in dB", take another
   one: 126 is "~".

   Titles that charts write themselves: how many values a histogram has counted, "Percent of 100" where stacks are
   shown in percent. Their words are texts 62107 and 62106 of the language file; DVP_nYDISPLAYMODE 2 hides them.

   Point symbols: DVP_naSUBSETPOINTTYPES, DVP_naCELLPOINTTYPES

     0 plus, 1 cross, then hollow and filled: 2 3 circle, 4 5 square, 6 7 diamond, 8 9 triangle, 10 11 the same
     pointing down

   Line types: of subsets and of line annotations

     solid, from thin to thick   13  0  9  5  10  6  11
     one pixel wide              1 dashes, 2 dots, 3 dash dot, 4 dash dot dot
     at line annotations         7 a tick at the axis, 8 tick and line, as the grid looks; 14 and 15 the same with
                                 the text in the line's color
     in lists of line types      1000 more: the value counts on the right y axis

   Samples: in extra lines of the legend, DVP_naLEGENDLINETYPES, and in cells of tables, DVP_naTABLECELLTYPES

     0                           a box; in a table the text of the cell
     1 to 12                     the point symbols 0 to 11; 13 to 24 small, 25 to 36 large
     38 to 42                    lines: solid, dashes, dots, dash dot, dash dot dot
     91 90 87 43 88 44 89        solid ones from thin to thick
     93 to 100                   arrows: up, then clockwise

   Texts of line annotations: a text begins with DVP_nTEXTSEPARATOR, a bar at first, and a letter: "|rTarget"

     lines at y values           inside: b or none left, t left, c middle, r right
                                 outside: L T H left, R B h right
     lines at x values           inside: b or none bottom, t top, c middle
                                 outside: T top, B bottom, both downward; H top, h bottom, both level
     Outside there is room once DVP_szLEFTMARGINSAMPLE, ...RIGHT..., ...TOP... or ...BOTTOM... holds the longest
     such text; where the axis has labels, they stand on them. What finds no free place inside is left out.

   Annotations of all sorts, and extra lines of the legend, need DVP_nSHOWANNOTATIONS 1. Axes don't grow for them.

   Graph annotations: DVP_naGRAPHANNOTATIONTYPES. Each is a place (DVP_daGRAPHANNOTATIONX, ...Y), a number, a text
   (" " for none) and a color. A Graph counts its points from 1, a PGraph takes angle and radius, a 3-D graph also
   DVP_daGRAPHANNOTATIONZ, and DVP_nANNOTATIONSONSURFACES. What has several places takes the next entries for them.

     0                           only the text
     1 to 12                     the point symbols 0 to 11; 13 to 24 small, 25 to 36 large
     37                          a dot and a line from the text to it. With DVP_nGRAPHANNOTATIONSDRAGGABLE and
                                 DVP_nGRAPHANNOTATIONHOTSPOTS users of a Graph or SGraph can drag the text
     92 to 99                    arrows: up, then clockwise; with DVP_nSYMBOLTIPSONPOINT tips lie on the place
     72, 73                      dash, pixel
     38 45 45...                 a line from place to place. 38 solid, 39 dashes, 40 dots, 41 dash dot, 42 dash dot
                                 dot, 43 thick, 44 thicker, 87 to 89 other widths
     46 47 48                    a box: 46 is its top left corner, 47 the bottom right one, 48 draws it and has
                                 its text. 48 to 54 as lines 38 to 44, 55 filled; so 56 to 63 with round corners,
                                 64 to 71 ellipses
     74 75 75... 76              a filled area with these corners; 77 instead of 76 only its line, 78 to 83 thick,
                                 thicker, dashes, dots, dash dot, dash dot dot
     84 85 85... 86              a text of several lines: a line break begins the texts of 85, 86 is its place
     1000 more                   the value counts on the right y axis

     An error bar is a line from one end to the other (38 45) with a dash (72) at each.

   Their texts find a free place themselves (DVP_nGRAPHANNOTATIONPLACEMENT). A separator and a letter fix it:

     level                       above c, l to the right, r to the left; below C, L to the right, R to the left
     upwards                     above e, below E; left d, above M, below s; right D, above S, below m
     "|H3|40|Peak"               at x 3, y 40

   Hot spots: DVP_stCURRENTHOTSPOT, DVgethotspotdata. There are none at first: DVP_nDATAHOTSPOTS and the other
   ...HOTSPOTS switch them on, DVP_naTABLECELLHOTSPOTFLAGS those of tables. A pie without a window has
   the outlines of its slices in DVP_rcaSLICEOUTLINEPOINTS instead. Kind, what it is, value1, value2; all count
   from 0.

     1 name of a subset          subset; in legends of pies and contour colors the place in the legend
     2 name of a point           point; in a pie 999 for "Other", and the subset
     3 plotting area
     4 cell of the data table    subset, point
     5 data point, bar, slice    subset, point; in a pie point, subset ("Other" has the point of the slice before)
     6 graph annotation          its number; so 7 and 8 those at the x and y axis, 9 and 10 those of lines at y and
                                 x values
     11 title, 12 subtitle       0, part; 13 and 14 lines at the top and bottom: line, part
     15 y title                  axis, 1 right
     16 x title                  1 top, 0 or which extra axis, from 1
     17 y axis                   axis, 1 right
     18 x axis                   as 16; lines between y axes that can be dragged: 0, band above
     19 to 22 axis label         left, right, bottom, top: axis, index in DVP_daGRIDLABELVALUES; in a 3-D graph
                                 19 y, 21 x, 43 z
     23 to 42 cell of a table    row, column; 23 is the first table

   Label masks: what stands before, digits, what stands behind, parted by bars. 1200 becomes

     "$||"  $1200      "||%"  1200%      "|,|"  1,200      "|00|"  1200.00      "$|,0| each"  $1,200.0 each

   Keys that users can press while DVP_nINTERACTIONMODE is 1 or 3, with what allows them

     Space, C, F                 customization dialog, its Color and Font page     DVP_nCUSTOMIZEALLOWED
     X, D, P                     export dialog, data as text, print dialog         DVP_nEXPORTALLOWED
     M, Q                        maximized view, menu                              DVP_nMAXIMIZEALLOWED, ...POPUPMENU...
     U                           asks the parent to clear the chart                DVP_nCLEARKEYALLOWED
     S, T, Z                     monochrome and back, the user's settings and the host's, undo zoom
     arrows, Page, Home, End     scroll, turn a 3-D graph, or move the data cursor  DVP_nCURSORMODE */

/* Property ids. The letters after DVP_ name the functions: n and h DVnset and DVnget, dw the same for colors; sz
   DVszset and DVszget; d, f, st, rc one value and a last a array with DVvset and DVvget, cell by cell DVvsetcell;
   blk DVvset. All kinds have those below 3000. Of others the first column says who has them: G Graph, S SGraph,
   P PGraph, 3 SGraph3D, pie. Setting the rest answers 0, and so does setting what charts find themselves. */
#define DVP_nOBJECTTYPE                     2100 /* Kind of the chart: 300 Graph, 302 PieChart, 304 SGraph, 308 PGraph, 312 SGraph3D */
#define DVP_szMAINTITLE                     2105 /* Main title; the text separator splits it into left, center and right part */
#define DVP_nNOTIFYVALUE1                   2106 /* Scroll code or wheel step while the host handles notification 0xF8D or 0xF8E; -1 cancels */
#define DVP_nNOTIFYVALUE2                   2107 /* Scroll position while the host handles notification 0xF8D or 0xF8E */
#define DVP_nEXPORTFORMAT                   2108 /* Format the export dialog starts with: 0 metafile, 1 BMP, 2 JPG, 3 PNG, 4 embedded object, 5 text */
#define DVP_nEXPORTDESTINATION              2109 /* Destination the export dialog starts with: 0 clipboard, 1 file, 2 printer */
#define DVP_szSUBTITLE                      2110 /* Subtitle below the main title; split like it */
#define DVP_szEXPORTFILENAME                2111 /* File name the export dialog starts with */
#define DVP_nEXPORTSIZEUNIT                 2112 /* Size unit the export dialog starts with: 0 none, 1 millimeters, 2 inches, 3 points */
#define DVP_szEXPORTWIDTH                   2113 /* Width the export dialog starts with, as text; empty: 1000 */
#define DVP_szEXPORTHEIGHT                  2114 /* Height the export dialog starts with, as text; empty: in proportion to the chart */
#define DVP_nSUBSETS                        2115 /* Number of subsets, the rows of the data */
#define DVP_nDATATABLEMINTEXTSIZE           2116 /* Smallest text of the data table: 0 no limit, 1 to 7 ever smaller, others smallest */
#define DVP_nDESKBITMAPHANDLE               2117 /* Bitmap handle from the host for the desk, used instead of DVP_szDESKBITMAP */
#define DVP_nGRAPHBITMAPHANDLE              2118 /* Bitmap handle from the host for the plotting area, used instead of DVP_szGRAPHBITMAP */
#define DVP_nTABLEBITMAPHANDLE              2119 /* Bitmap handle from the host for the data table's area, used instead of DVP_szTABLEBITMAP */
#define DVP_nPOINTS                         2120 /* Number of points in each subset, the columns of the data */
#define DVP_fDATATABLETEXTSCALE             2121 /* Text size of the data table, as a factor of the base text */
#define DVP_nTEXTEFFECT                     2122 /* Shadow behind texts: 0 none, 1 bold texts only, 2 all texts */
#define DVP_nDARKTEXTEMBOSSED               2123 /* Dark texts get the text effect too, embossed in white and gray */
#define DVP_rcaSLICEOUTLINEPOINTS           2124 /* Outlines of the slices of a windowless pie while DVP_nDATAHOTSPOTS is set, by DVvgetcell; each entry: x, y, subset index, point index. DVvget without a destination answers their number */
#define DVP_szaSUBSETLABELS                 2125 /* Names of the subsets */
#define DVP_rcaRESERVED2126                 2126 /* Second list beside the outline points; the pie empties it, nothing fills it */
#define DVP_nMOUSEWHEELMODE                 2127 /* Mouse wheel scrolls 0 subsets or value axes, 1 points or the x axis, 2 nothing; at first 1, in pies and PGraphs 0 */
#define DVP_szaPOINTLABELS                  2130 /* Names of the points; names of the slices of a pie; in a PGraph of its spokes, counterclockwise from angle 0 even where angles run clockwise (DVP_nXAXISNEGATED): one for each 45 degrees, or with DVP_nXMANUALSTEPS 1 for each DVP_dXMANUALLABELSTEP and ...TICKSTEP, 360/n for n names */
#define DVP_faXDATA                         2135 /* X values, in a Graph one for each point, which stand at equal distances all the same, in other kinds one for each data cell, also when subsets share them; in a pie the values of the slices */
#define DVP_faYDATA                         2140 /* Y values, one for each data cell; in a pie 1 marks an exploded slice */
#define DVP_nMONOWITHSYMBOLS                2145 /* Key S and the print preset choose monochrome with symbols, not plain monochrome */
#define DVP_nPRINTORIENTATION               2150 /* Page orientation the print dialog asks for: 0 the printer's, 2 portrait, others landscape */
#define DVP_nCACHEDBITMAPUSED               2155 /* The window is painted through the cached bitmap, over the backgrounds */
#define DVP_nRESERVED2160                   2160 /* Stored only; the launchers hand it to dialogs that do not use it */
#define DVP_nCUSTOMIZEALLOWED               2165 /* The customization dialog may be opened, by key, double click or menu */
#define DVP_nEXPORTALLOWED                  2170 /* Exporting, text export and printing may be started by the user */
#define DVP_nMAXIMIZEALLOWED                2175 /* The maximized view may be opened */
#define DVP_nPOPUPMENUALLOWED               2180 /* The popup menu is built and may be opened */
#define DVP_nINTERACTIONMODE                2185 /* What the user may operate: 0 nothing, 1 mouse and keys, 2 mouse only, 3 keys only */
#define DVP_dwaSUBSETCOLORS                 2190 /* Color of each subset, of each slice in a pie, in the color view; those without one are black */
#define DVP_dwaMONOSUBSETCOLORS             2195 /* Colors that subsets take in turn in the monochrome views */
#define DVP_nPAGEWIDTH                      2200 /* Width of the page on which DVP_rcPAGEPOSITION places the chart, in page units */
#define DVP_nPAGEHEIGHT                     2205 /* Height of the page on which DVP_rcPAGEPOSITION places the chart, in page units */
#define DVP_rcPAGEPOSITION                  2210 /* Place of the chart on the page, in page units; applied by message 0xF76 */
#define DVP_nCUSTOMSCHANGED                 2215 /* The user changed something: dialog, menu, scrolling, zoom or rotation */
#define DVP_nDIALOGOPEN                     2220 /* A modal dialog of the chart is open */
#define DVP_nUSERSETACTIVE                  2225 /* The user copies of the customizable settings are in force, not the primary ones */
#define DVP_nVIEWINGSTYLE                   2230 /* Viewing style, primary copy: 0 color, 1 monochrome, 2 monochrome with symbols */
#define DVP_nUSERVIEWINGSTYLE               2235 /* Viewing style, user copy: 0 color, 1 monochrome, 2 monochrome with symbols */
#define DVP_nDATASHADOWS                    2240 /* Shadows of the data, primary copy: 0 off, 1 shadow, 2 3-D */
#define DVP_nUSERDATASHADOWS                2245 /* Shadows of the data, user copy: 0 off, 1 shadow, 2 3-D */
#define DVP_dwMONODESKBACKCOLOR             2250 /* Color of the desk background; monochrome set, primary copy */
#define DVP_dwMONODESKFORECOLOR             2255 /* Color of the desk foreground: titles and labels; monochrome set, primary copy */
#define DVP_dwMONOSHADOWCOLOR               2260 /* Color of the shadows; monochrome set, primary copy */
#define DVP_dwMONOGRAPHFORECOLOR            2265 /* Color of the plotting area foreground: axes and frames; monochrome set, primary copy */
#define DVP_dwMONOGRAPHBACKCOLOR            2270 /* Color of the plotting area background; monochrome set, primary copy */
#define DVP_dwMONOTABLEFORECOLOR            2275 /* Color of the data table foreground; monochrome set, primary copy */
#define DVP_dwMONOTABLEBACKCOLOR            2280 /* Color of the data table background; monochrome set, primary copy */
#define DVP_dwUSERMONODESKBACKCOLOR         2285 /* Color of the desk background; monochrome set, user copy */
#define DVP_dwUSERMONODESKFORECOLOR         2290 /* Color of the desk foreground: titles and labels; monochrome set, user copy */
#define DVP_dwUSERMONOSHADOWCOLOR           2295 /* Color of the shadows; monochrome set, user copy */
#define DVP_dwUSERMONOGRAPHFORECOLOR        2300 /* Color of the plotting area foreground: axes and frames; monochrome set, user copy */
#define DVP_dwUSERMONOGRAPHBACKCOLOR        2305 /* Color of the plotting area background; monochrome set, user copy */
#define DVP_dwUSERMONOTABLEFORECOLOR        2310 /* Color of the data table foreground; monochrome set, user copy */
#define DVP_dwUSERMONOTABLEBACKCOLOR        2315 /* Color of the data table background; monochrome set, user copy */
#define DVP_dwDESKBACKCOLOR                 2320 /* Color of the desk background; color set, primary copy */
#define DVP_naLABELANGLES                   2321 /* Angles in degrees that the placement of a label tries, in this order */
#define DVP_nLABELWIDENINGPASSES            2322 /* How often the placement of a label may go through all angles at larger distances */
#define DVP_naLABELSAVOIDSUBSET             2323 /* Per subset: labels, also those of lines inside, keep clear of its lines, areas and bars when not 0, data labels also of its bubbles */
#define DVP_nGRAPHANNOTATIONSDRAGGABLE      2324 /* The text of a callout annotation can be dragged with the mouse */
#define DVP_dwDESKFORECOLOR                 2325 /* Color of the desk foreground: titles and labels; color set, primary copy */
#define DVP_dwSHADOWCOLOR                   2330 /* Color of the shadows; color set, primary copy */
#define DVP_dwGRAPHFORECOLOR                2335 /* Color of the plotting area foreground: axes and frames, in pies, polar and 3-D graphs also the texts there; color set, primary copy */
#define DVP_dwGRAPHBACKCOLOR                2340 /* Color of the plotting area background; color set, primary copy */
#define DVP_dwTABLEFORECOLOR                2345 /* Color of the data table foreground; color set, primary copy */
#define DVP_dwTABLEBACKCOLOR                2350 /* Color of the data table background; color set, primary copy */
#define DVP_dwUSERDESKBACKCOLOR             2355 /* Color of the desk background; color set, user copy */
#define DVP_dwUSERDESKFORECOLOR             2360 /* Color of the desk foreground: titles and labels; color set, user copy */
#define DVP_dwUSERSHADOWCOLOR               2365 /* Color of the shadows; color set, user copy */
#define DVP_dwUSERGRAPHFORECOLOR            2370 /* Color of the plotting area foreground: axes and frames; color set, user copy */
#define DVP_dwUSERGRAPHBACKCOLOR            2375 /* Color of the plotting area background; color set, user copy */
#define DVP_dwUSERTABLEFORECOLOR            2380 /* Color of the data table foreground; color set, user copy */
#define DVP_dwUSERTABLEBACKCOLOR            2385 /* Color of the data table background; color set, user copy */
#define DVP_dwCURDESKBACKCOLOR              2390 /* Color of the desk background; in force */
#define DVP_dwCURDESKFORECOLOR              2395 /* Color of the desk foreground: titles and labels; in force */
#define DVP_dwCURSHADOWCOLOR                2400 /* Color of the shadows; in force */
#define DVP_dwCURGRAPHFORECOLOR             2405 /* Color of the plotting area foreground: axes and frames; in force */
#define DVP_dwCURGRAPHBACKCOLOR             2410 /* Color of the plotting area background; in force */
#define DVP_dwCURTABLEFORECOLOR             2415 /* Color of the data table foreground; in force */
#define DVP_dwCURTABLEBACKCOLOR             2420 /* Color of the data table background; in force */
#define DVP_nDATAPRECISION                  2425 /* Decimals of data values, primary copy */
#define DVP_nUSERDATAPRECISION              2430 /* Decimals of data values, user copy */
#define DVP_nMAXDATAPRECISION               2431 /* Most decimals that host and user may choose */
#define DVP_nFONTSIZE                       2435 /* Text size, primary copy: 0 large, 1 medium, 2 small */
#define DVP_nUSERFONTSIZE                   2440 /* Text size, user copy: 0 large, 1 medium, 2 small */
#define DVP_szMAINTITLEFONT                 2445 /* Font of the main title, primary copy; separator and character set may follow the name */
#define DVP_nMAINTITLEBOLD                  2450 /* Main title bold, primary copy */
#define DVP_nMAINTITLEITALIC                2455 /* Main title italic, primary copy */
#define DVP_nMAINTITLEUNDERLINE             2460 /* Main title underlined, primary copy */
#define DVP_szUSERMAINTITLEFONT             2465 /* Font of the main title, user copy */
#define DVP_nUSERMAINTITLEBOLD              2470 /* Main title bold, user copy */
#define DVP_nUSERMAINTITLEITALIC            2475 /* Main title italic, user copy */
#define DVP_nUSERMAINTITLEUNDERLINE         2480 /* Main title underlined, user copy */
#define DVP_szSUBTITLEFONT                  2485 /* Font of the subtitle and of the top and bottom lines, primary copy */
#define DVP_nSUBTITLEBOLD                   2490 /* Subtitle bold, primary copy */
#define DVP_nSUBTITLEITALIC                 2495 /* Subtitle italic, primary copy */
#define DVP_nSUBTITLEUNDERLINE              2500 /* Subtitle underlined, primary copy */
#define DVP_szUSERSUBTITLEFONT              2505 /* Font of the subtitle and of the top and bottom lines, user copy */
#define DVP_nUSERSUBTITLEBOLD               2510 /* Subtitle bold, user copy */
#define DVP_nUSERSUBTITLEITALIC             2515 /* Subtitle italic, user copy */
#define DVP_nUSERSUBTITLEUNDERLINE          2520 /* Subtitle underlined, user copy */
#define DVP_szLABELFONT                     2525 /* Font of axis, point, subset and legend labels, primary copy */
#define DVP_nLABELBOLD                      2530 /* Labels bold, primary copy */
#define DVP_nLABELITALIC                    2535 /* Labels italic, primary copy */
#define DVP_nLABELUNDERLINE                 2540 /* Labels underlined, primary copy */
#define DVP_szUSERLABELFONT                 2545 /* Font of axis, point, subset and legend labels, user copy */
#define DVP_nUSERLABELBOLD                  2550 /* Labels bold, user copy */
#define DVP_nUSERLABELITALIC                2555 /* Labels italic, user copy */
#define DVP_nUSERLABELUNDERLINE             2560 /* Labels underlined, user copy */
#define DVP_szTABLEFONT                     2565 /* Font of the numbers in the data table, primary copy */
#define DVP_szUSERTABLEFONT                 2570 /* Font of the numbers in the data table, user copy */
#define DVP_nCACHEDBITMAPKEPT               2574 /* The cached bitmap is kept between paints, not made anew for each */
#define DVP_nCACHEDBITMAP                   2575 /* Handle of the cached bitmap */
#define DVP_nCACHEDBITMAPDC                 2580 /* Handle of the memory device context that holds the cached bitmap */
#define DVP_nSUBSETLABELHOTSPOTS            2600 /* Hot spots on subset labels: legend entries, rows of the data table, title of the pie */
#define DVP_nPOINTLABELHOTSPOTS             2605 /* Hot spots on point labels: category and date labels, labels of the slices */
#define DVP_stCURRENTHOTSPOT                2610 /* Hot spot hit last: rectangle, kind, two values; kind 0 means none */
#define DVP_stLASTKEY                       2612 /* Last key pressed in the chart: key code, repeat count, flags */
#define DVP_nAUTOMATICUPDATE                2615 /* Painting, image builds and DVgetmeta carry out pending reinitialization and redrawing first */
#define DVP_nRESERVED2616                   2616 /* Stored only; no use anywhere */
#define DVP_nCURSORMODE                     2617 /* Data cursor: 0 none, 1 vertical line, 2 crosshair, 3 box; Graph and SGraph also 4 to 7 lines that follow the mouse */
#define DVP_nCURSORSUBSET                   2618 /* Subset at the data cursor; in modes 4, 5 and 7 a window y */
#define DVP_nCURSORPOINT                    2619 /* Point at the data cursor; in modes 5 and 6 a window x */
#define DVP_nPROMPTCONTENT                  2620 /* Values that mouse prompt, data cursor and point popup show: 0 none, 1 x, 2 y, 3 both */
#define DVP_nPROMPTSHOWN                    2621 /* Values under the mouse are shown while it moves over the chart */
#define DVP_nMOUSEMOVESCURSOR               2622 /* The mouse moves the data cursor: clicks in modes 1 to 3, movements in 4 to 7 */
#define DVP_nANNOTATIONSPRESENT             2623 /* The chart has annotations that the user can switch on and off */
#define DVP_naLEGENDSUBSETS                 2624 /* Subsets that the legend lists, in this order; empty: all, first entry -1: none */
#define DVP_naLEGENDLINETYPES               2625 /* Extra lines of the legend: sample of each; 1000 more: the right y axis */
#define DVP_szaLEGENDLINETEXTS              2626 /* Extra lines of the legend: text of each */
#define DVP_dwaLEGENDLINECOLORS             2627 /* Extra lines of the legend: color of each */
#define DVP_nFIRSTSUBSETSHOWN               2628 /* Position of the subset scroll bar, from 1; in a pie that has a window the subset shown */
#define DVP_nDEBUGOUTPUTON                  2629 /* Debug messages are written */
#define DVP_szaTOPLINES                     2630 /* Extra lines at the top, below the subtitle */
#define DVP_szaBOTTOMLINES                  2631 /* Extra lines at the bottom edge, the first one lowest */
#define DVP_nFOCUSFRAMESHOWN                2632 /* A frame along the window's edge shows that the chart has the focus */
#define DVP_fBASETEXTSCALE                  2634 /* Factor of the base text size, which all other text sizes follow */
#define DVP_fTITLETEXTSCALE                 2635 /* Text size of main title and subtitle, as a factor of the base text */
#define DVP_nSUBSETMAJOR                    2636 /* Data cells lie subset by subset (subset x points + point); clear: point by point */
#define DVP_stMOUSEPOSITION                 2637 /* Last mouse position over the chart: x and y in client pixels */
#define DVP_nRESERVED2638                   2638 /* Stored only; no use anywhere */
#define DVP_nVIEWINGSTYLEITEM               2640 /* Viewing style in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nFONTSIZEITEM                   2641 /* Font size in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nDATAPRECISIONITEM              2642 /* Numeric precision in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nDATASHADOWSITEM                2643 /* Data shadows in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nSEPARATORITEM                  2654 /* A separator stands in the menu before the dialog items */
#define DVP_nMAXIMIZEITEM                   2655 /* Menu item "Maximize": 0 absent, 1 shown, 2 grayed */
#define DVP_nCUSTOMIZEITEM                  2656 /* Menu item "Customization Dialog": 0 absent, 1 shown, 2 grayed */
#define DVP_nEXPORTITEM                     2657 /* Menu item "Export Dialog": 0 absent, 1 shown, 2 grayed */
#define DVP_nHELPITEM                       2658 /* Menu item "Help": 0 absent, 1 shown, 2 grayed */
#define DVP_nBORDERSTYLEITEM                2659 /* Border style in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nLEGENDSHOWNITEM                2660 /* Menu item that shows or hides the legend: 0 absent, 1 shown, 2 grayed */
#define DVP_nLEGENDSTYLEITEM                2661 /* Legend submenu: 0 absent, 1 shown, 2 grayed */
#define DVP_nSHOWTABLEANNOTATIONSITEM       2662 /* Table annotations in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nAXESSEPARATEDITEM              2663 /* Submenu for grouped or separated axes: 0 absent, 1 shown, 2 grayed */
#define DVP_nFIXEDFONTSITEM                 2664 /* Fixed font size in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nSHOWTABLEANNOTATIONS           2665 /* Table annotations are shown, each one with DVP_nTABLESHOWN */
#define DVP_nLEGENDSHOWN                    2666 /* The legend is shown */
#define DVP_naTABLE30A                      2667 /* Menu items of the host: 0 enabled, 1 grayed, 2 hidden */
#define DVP_naTABLE30B                      2668 /* Menu items of the host: 1 checked, else not */
#define DVP_naHOSTITEMLOCATIONS             2669 /* Menu items of the host: place of each, 0 top, 1 and 2 around the separator, 3 end */
#define DVP_szaHOSTITEMTEXTS                2670 /* Menu items of the host: text of each; the text separator makes a submenu */
#define DVP_nQUICKSTYLESITEM                2671 /* Quick styles in menu and Color page: 0 absent, 1 shown, 2 grayed */
#define DVP_nQUICKSTYLE                     2672 /* Quick style 0 to 12: setting applies it, reading gives the one applied last */
#define DVP_nYTICKSEXTENDEDITEM             2673 /* Menu item that extends the ticks of the y axis: 0 absent, 1 shown, 2 grayed */
#define DVP_nXTICKSEXTENDEDITEM             2674 /* Menu item that extends the ticks of the x axis: 0 absent, 1 shown, 2 grayed */
#define DVP_nHOSTITEMCHOSEN                 2675 /* Menu item of the host that was chosen last */
#define DVP_nHOSTSUBITEMCHOSEN              2676 /* Sub-item of the host's menu item that was chosen last; 0 the item itself */
#define DVP_nPLOTTINGSTOPPED                2677 /* Stops the plotting of the data at the next step; what is drawn stays */
#define DVP_nGRAPHANNOTATIONPLACEMENT       2678 /* Place of annotation texts: 0 by angles, 1 first free corner, 2 to 5 one corner or none */
#define DVP_nPIESHADOWOFFSETX               2679 /* Pie: how far a layered drop shadow lies to the right, on a canvas of 5000 units */
#define DVP_nPIESHADOWOFFSETY               2680 /* Pie: how far a layered drop shadow lies below, on a canvas of 5000 units */
#define DVP_nPIESHADOWLAYERS                2681 /* Pie: layers of the drop shadow: 1 plain black, more give a soft edge */
#define DVP_nPIESHADOWWIDTH                 2682 /* Pie: width of the soft edge of a layered drop shadow, on a canvas of 5000 units */
#define DVP_nPNGTRANSPARENT                 2683 /* PNG export: pixels of DVP_nPNGTRANSPARENTCOLOR are transparent */
#define DVP_nPNGTRANSPARENTCOLOR            2684 /* PNG export: the color that becomes transparent */
#define DVP_nPNGINTERLACED                  2685 /* PNG export: the file is interlaced */
#define DVP_nJPEGQUALITY                    2686 /* JPEG export: quality, 0 to 100 */
#define DVP_nDESKGRADIENTSTARTCOLOR         2687 /* Desk background: first color of the gradient */
#define DVP_nDESKGRADIENTENDCOLOR           2688 /* Desk background: last color of the gradient */
#define DVP_nDESKGRADIENTDIRECTION          2689 /* Desk background: 0 no gradient, 1 top to bottom, others left to right */
#define DVP_szDESKBITMAP                    2690 /* Desk background: bitmap file, or 1700 to 1710 for a built-in one */
#define DVP_nDESKBITMAPPLACEMENT            2691 /* Desk background: 0 no bitmap, 2 tiled, 3 to 9 at an edge or the center, others stretched */
#define DVP_nGRAPHGRADIENTSTARTCOLOR        2692 /* Background of the plotting area: first color of the gradient */
#define DVP_nGRAPHGRADIENTENDCOLOR          2693 /* Background of the plotting area: last color of the gradient */
#define DVP_nGRAPHGRADIENTDIRECTION         2694 /* Background of the plotting area: 0 no gradient, 1 top to bottom, others left to right */
#define DVP_szGRAPHBITMAP                   2695 /* Background of the plotting area: bitmap file, or 1700 to 1710 for a built-in one */
#define DVP_nGRAPHBITMAPPLACEMENT           2696 /* Background of the plotting area: 0 no bitmap, 2 tiled, 3 to 9 placed, others stretched */
#define DVP_nTABLEGRADIENTSTARTCOLOR        2697 /* Background of the data table: first color of the gradient */
#define DVP_nTABLEGRADIENTENDCOLOR          2698 /* Background of the data table: last color of the gradient */
#define DVP_nTABLEGRADIENTDIRECTION         2699 /* Background of the data table: 0 no gradient, 1 top to bottom, others left to right */
#define DVP_szTABLEBITMAP                   2700 /* Background of the data table: bitmap file, or 1700 to 1710 for a built-in one */
#define DVP_nTABLEBITMAPPLACEMENT           2701 /* Background of the data table: 0 no bitmap, 2 tiled, 3 to 9 placed, others stretched */
#define DVP_nBITMAPSANDGRADIENTSITEM        2702 /* Bitmap and gradient styles in menu and Color page: 0 absent, 1 shown, 2 grayed */
#define DVP_nBITMAPSANDGRADIENTS            2703 /* Backgrounds whose color is 1 are painted with bitmaps and gradients, and quick styles bring theirs */
#define DVP_nMAXIMIZEDCOPY                  2704 /* This chart is the copy in the maximized view; Escape closes it */
#define DVP_nPRINTSTYLEGROUP                2705 /* Viewing styles in the print dialog: 0 absent, 1 shown, 2 shown with monochrome chosen */
#define DVP_faZDATA                         2900 /* Z values, one for each data cell; counts of a histogram; grid values of a Smith chart */
#define DVP_nCACHEDBITMAPOUTDATED           2905 /* The cached bitmap must be redrawn at the next paint */
#define DVP_nCLEARKEYALLOWED                2910 /* Key U asks the parent window to clear the chart (WM_CLEAR) */
#define DVP_hDRAWWINDOW                     2915 /* Window of the host that shows the chart and gets its repaint requests, focus and notifications */
#define DVP_nPAINTUNDERWAY                  2916 /* The chart is being painted; a nested paint does nothing */
#define DVP_nDEFAULTMOUSECURSOR             2917 /* Mouse cursor over the chart: 1 to 11 a system cursor, else a cursor handle */
#define DVP_nZOOMMOUSECURSOR                2918 /* Mouse cursor while a zoom box is large enough; codes as DVP_nDEFAULTMOUSECURSOR */
#define DVP_nHOTSPOTMOUSECURSOR             2919 /* Mouse cursor over a hot spot; codes as DVP_nDEFAULTMOUSECURSOR */
#define DVP_nZOOMTOOSMALLMOUSECURSOR        2920 /* Mouse cursor while a zoom box is too small; codes as DVP_nDEFAULTMOUSECURSOR */
#define DVP_nCUSTOMIZEPRIMARY               2921 /* Menu and customization dialog write the primary copies; clear: the user copies */
#define DVP_nHELPHIDDEN                     2922 /* Neither menu nor dialogs offer help */
#define DVP_szHELPFILE                      2923 /* Name of the help file */
#define DVP_nTITLEHOTSPOTS                  2924 /* Hot spots on main title and subtitle */
#define DVP_nTOPLINEHOTSPOTS                2925 /* Hot spots on the extra lines at the top */
#define DVP_nBOTTOMLINEHOTSPOTS             2926 /* Hot spots on the extra lines at the bottom */
#define DVP_nCHARACTERSET                   2927 /* Character set of all fonts; 128 also means double-byte month and day names */
#define DVP_nRESERVED2928                   2928 /* Stored only; no use anywhere */
#define DVP_nSHOWGENERALPAGE                2930 /* The customization dialog has its General page */
#define DVP_nSHOWPLOTPAGE                   2931 /* The customization dialog has its second page: Plot, in a pie Slices, in 3-D More */
#define DVP_nSHOWSUBSETSPAGE                2932 /* The customization dialog has its Subsets page */
#define DVP_nSHOWPOINTSPAGE                 2933 /* The customization dialog has its Points page */
#define DVP_nSHOWFONTPAGE                   2934 /* The customization dialog has its Font page */
#define DVP_nSHOWCOLORPAGE                  2935 /* The customization dialog has its Color page */
#define DVP_nSHOWSTYLEPAGE                  2936 /* The customization dialog has its Style page: colors, point types, line types */
#define DVP_nSHOWAXISPAGE                   2937 /* The customization dialog has its Axis page */
#define DVP_nFIXEDFONTS                     2938 /* Texts keep their size instead of following the size of the image */
#define DVP_nDRAGMOUSECURSOR                2939 /* Mouse cursor while an axis separator is dragged or can be; codes as DVP_nDEFAULTMOUSECURSOR */
#define DVP_naSUBSETHATCHES                 2940 /* Hatch style of each subset, of each slice in a pie: 0 to 5, others solid */
#define DVP_nHATCHBACKCOLOR                 2941 /* Color behind hatches; -1 the background of the plotting area */
#define DVP_nEXPONENTSRESCALEDATA           2942 /* Label exponents rescale the data themselves, and lines, notes and texts at axes count in the rescaled units; clear: only the labels are divided */
#define DVP_nBORDERSTYLE                    2943 /* Border of the plotting area: 0 shadow, 1 thin line, 2 none, 3 inset */
#define DVP_nPLOTUNCLIPPED                  2944 /* Data and annotations may be drawn beyond the plotting area */
#define DVP_fTOPLINETEXTSCALE               2945 /* Text size of the extra lines at the top, as a factor of the base text */
#define DVP_fBOTTOMLINETEXTSCALE            2946 /* Text size of the extra lines at the bottom, as a factor of the base text */
#define DVP_fLABELTEXTSCALE                 2947 /* Text size of axis, point and data labels, as a factor of the base text */
#define DVP_fPROMPTTEXTSCALE                2948 /* Text size of mouse prompt and data cursor readout, as a factor */
#define DVP_fAXISTITLETEXTSCALE             2949 /* Text size of axis titles, as a factor of the base text; ticks grow with it */
#define DVP_nTEXTSEPARATOR                  2950 /* Character that splits titles, point labels, label masks and menu texts; marks annotation texts */
#define DVP_nTABLEROWS                      2951 /* Number of rows */
#define DVP_nTABLECOLUMNS                   2952 /* Number of columns */
#define DVP_naTABLECELLTYPES                2953 /* Content of each cell: 0 text, others a sample */
#define DVP_szaTABLETEXT                    2954 /* Text of each cell; in a line sample its first character is the symbol */
#define DVP_dwaTABLECOLORS                  2955 /* Color of each cell's text or sample; 1 the default text color */
#define DVP_naTABLECELLHOTSPOTFLAGS         2956 /* Per cell: it is a hot spot when not 0 */
#define DVP_nTABLEHEADERROWS                2957 /* Number of header rows at the top */
#define DVP_nTABLEHEADERCOLUMN              2958 /* The first column is a header */
#define DVP_naTABLEMINCOLUMNWIDTHS          2959 /* Least width of each column, in characters */
#define DVP_nTABLEHEADERORIENTATION         2960 /* A single header row reads 0 across, 1 upward, 2 downward */
#define DVP_nTABLELOCATION                  2961 /* Place: 0 to 7 around the chart, counterclockwise from the top center; Graph and SGraph also 8 to 15 inside, and at an axis 100 + its number beside the data, 200 beyond the frame, 400 over the data; Graph 300 below the data table */
#define DVP_nTABLEBORDERSTYLE               2962 /* Border: 0 shadow, 1 thin line, 2 none, 3 inset */
#define DVP_nTABLESAMPLEBACKCOLOR           2963 /* Background of sample cells; 1 the default by location, then transparent */
#define DVP_nTABLETEXTCOLOR                 2964 /* Color of the texts; 1 the default by location */
#define DVP_nTABLETEXTSIZE                  2965 /* Text size in percent of the base text */
#define DVP_nTABLEPLACEMENT                 2966 /* Tables at axes: 0 to 7 alignment, 8 and 9 columns under the points; hundreds order the rows */
#define DVP_nRESERVED2967                   2967 /* Stored only; no use anywhere */
#define DVP_nTABLESHOWN                     2968 /* This table is shown */
#define DVP_naTABLECELLALIGNMENTS           2969 /* Alignment of each cell: 1 center, 2 right, others left */
#define DVP_szTABLEFONTFACE                 2970 /* Font of the table */
#define DVP_szaTABLECELLFONTFACES           2971 /* Font of each cell; empty: the table's */
#define DVP_nSYMBOLPOSITIONSKEPT            2972 /* Kept for hosts that set it and in saved states; symbols always stand at their values */
#define DVP_nLINESAMPLESASLINES             2973 /* Line samples in legend and tables are real lines; clear: filled bars */
#define DVP_nSYMBOLSAMPLESUNBOXED           2974 /* Symbol samples in legend and tables have no box and need less width */
#define DVP_nLEGENDSTYLE                    2975 /* Legend: 0 text below the samples, 1 beside them; one per axis: 2, 4 inside, 3 outside, 5 left of the axis */
#define DVP_nRESERVED2976                   2976 /* Stored only; no use anywhere */
#define DVP_nWORKINGTABLE                   2977 /* Table annotation that the table properties address, 0 to 19 */
#define DVP_nMODALDIALOGS                   2978 /* Dialogs of the chart run modal; clear: beside the host */
#define DVP_nTOPMOSTDIALOGS                 2979 /* New modeless dialogs stay above all windows */
#define DVP_nCLOSEONDEACTIVATE              2980 /* Modeless dialogs close when another window becomes active */
#define DVP_nDIALOGRESULT                   2981 /* Last dialog result: 1 OK, 2 Cancel, 59904 Apply, 1109 Original, 1015 Export, 1016 Maximize, -1 failed */
#define DVP_nLEFTMARGIN                     2982 /* Left margin in hundredths of a character's height; moves a left legend too */
#define DVP_nRIGHTMARGIN                    2983 /* Right margin in hundredths of a character's height; moves a right legend too */
#define DVP_nTOPMARGIN                      2984 /* Top margin in hundredths of a character's height */
#define DVP_nBOTTOMMARGIN                   2985 /* Bottom margin in hundredths of a character's height */
#define DVP_szSCALESUFFIXES                 2986 /* Letters behind labels scaled by powers of 1000, at every second character and from 10^-12 on: "p n u m K M B T" */
#define DVP_szXAXISTITLE                    3000 /* G S P 3      Title of the bottom x axis */
#define DVP_naSUBSETSPERAXIS                3001 /* G S P        Number of subsets on each y axis, in axis order; several entries mean several axes */
#define DVP_naGRAPHANNOTATIONAXES           3002 /* G S P        Number of the y axis that each graph annotation belongs to */
#define DVP_naHORIZONTALLINEAXES            3003 /* G S P        Number of the y axis that each horizontal line annotation belongs to */
#define DVP_naRESERVED3004                  3004 /* G S P        Stored and saved only */
#define DVP_szYAXISTITLE                    3005 /* G S P 3      Title of the left y axis */
#define DVP_nWORKINGAXIS                    3006 /* G S P        Number of the y axis that the per-axis ids address */
#define DVP_faAXISHEIGHTS                   3007 /* G S P        Share of the height that each y axis has, or each band when axes are grouped: 0.05 to 0.95, together 1, or all are equal */
#define DVP_naLEGENDLINEAXES                3008 /* G S P        Number of the y axis that each line annotation of the legend belongs to */
#define DVP_nLOGLABELSASPOWERS              3009 /* G S P        Labels of logarithmic axes are powers of ten, a decade apart; clear: decimal numbers, automatic steps */
#define DVP_nLIMITZONES                     3010 /* G S P        Limit zones shown: 0 none, 1 upper, 2 lower, 3 both */
#define DVP_nCOMPARISONPLOTTINGMETHOD       3011 /* G S P 3      Plotting method of the comparison subsets, primary copy */
#define DVP_nUSERCOMPARISONPLOTTINGMETHOD   3012 /* G S P 3      Plotting method of the comparison subsets, user copy */
#define DVP_daXDATA                         3013 /* G S P 3      X values in double precision, used while DVP_nXDATADOUBLE is set */
#define DVP_daYDATA                         3014 /* G S P 3      Y values in double precision, used while DVP_nYDATADOUBLE is set */
#define DVP_dUPPERLIMIT                     3015 /* G S P        Y value above which the upper limit zone lies */
#define DVP_nXDATADOUBLE                    3016 /* G S P 3      X values come from DVP_daXDATA instead of DVP_faXDATA */
#define DVP_nYDATADOUBLE                    3017 /* G S P 3      Y values come from DVP_daYDATA instead of DVP_faYDATA */
#define DVP_nXDATEMODE                      3018 /* G S P        X values are dates: 0 no, 1 days from 30 December 1899, 2 from year 1 (for dates before 1900), 3 no epoch. Reads 0 while a scientific graph has x values below 0 */
#define DVP_dBARWIDTH                       3019 /* G S P        Width of a bar group: Graph share of the category, other kinds x units; 0 automatic */
#define DVP_dLOWERLIMIT                     3020 /* G S P        Y value below which the lower limit zone lies */
#define DVP_nHIGHLOWVARIANT                 3021 /* G S P        High/low method: 0 not offered, 1 and 2 high/low, 3 with close, 4 with open too, 5 candlestick */
#define DVP_nBARITEM                        3022 /* G S P        Plotting method "Bar" is offered in menu and Plot page */
#define DVP_stPIXELCONVERSION               3023 /* G S P        Axis number, x and y value of the last pixel-to-data conversion */
#define DVP_blkAPPENDEDYDATADOUBLE          3024 /* G S P 3      Appends new y values in double precision, as DVP_blkAPPENDEDYDATA */
#define DVP_szUPPERLIMITCAPTION             3025 /* G S P        Caption of the upper limit zone */
#define DVP_nYAXESSWAPPED                   3026 /* G S P        Left y axes stand on the right side, right ones on the left */
#define DVP_nYDISPLAYMODE                   3027 /* G S P 3      Left y axis: 0 all, 1 no labels, 2 no title, 3 neither, 4 title, 5 nothing, 6 labels inside */
#define DVP_nRIGHTYDISPLAYMODE              3028 /* G S P        Right y axis: 0 all, 1 no labels, 2 no title, 3 neither, 4 title, 5 nothing, 6 labels inside */
#define DVP_nXDISPLAYMODE                   3029 /* G S P 3      Bottom x axis: 0 all, 1 no labels, 2 no title, 3 neither, 4 title, 5 nothing */
#define DVP_szLOWERLIMITCAPTION             3030 /* G S P        Caption of the lower limit zone */
#define DVP_nGRIDLINESTYLE                  3032 /* G S P 3      Grid lines: 0 thin, 1 thick, 2 dotted, 3 dashed, 4 one pixel */
#define DVP_nYAXISNEGATED                   3033 /* G S P 3      Labels and readouts of the left y axis show negated values; in a 3-D graph the axis runs the other way */
#define DVP_nRIGHTYAXISNEGATED              3034 /* G S P        Labels and readouts of the right y axis show negated values */
#define DVP_nYEXPONENTPRESET                3035 /* G S P 3      Power of ten that the host wants left out of the labels of the left y axis; 0 none */
#define DVP_nYLABELCOLOR                    3036 /* G S P 3      Color of labels and title of the left y axis; 1 the desk foreground, in polar and 3-D graphs the graph foreground */
#define DVP_nRIGHTYLABELCOLOR               3037 /* G S P        Color of labels and title of the right y axis; 1 the desk foreground */
#define DVP_nXLABELCOLOR                    3038 /* G S P 3      Color of labels and title of the bottom x axis; 1 the desk foreground, in polar and 3-D graphs the graph foreground */
#define DVP_nYEXPONENT                      3040 /* G S P 3      Power of ten left out of the labels of the left y axis, in force */
#define DVP_fRESERVED3041                   3041 /* G S P        Stored and saved only */
#define DVP_fLEGENDTEXTSCALE                3042 /* G S P 3 pie  Size of the legend text, as a factor of the base text */
#define DVP_nYTICKSEXTENDED                 3043 /* G S P 3      Minor ticks of the left y axis run across the grid */
#define DVP_nRIGHTYTICKSEXTENDED            3044 /* G S P        Minor ticks of the right y axis run across the grid */
#define DVP_nYSCALETYPE                     3045 /* G S P        Scale of the left y axis: 0 automatic, 1 linear, 2 logarithmic, but linear while a value or limit is 0 or less */
#define DVP_nBANDSEPARATOR                  3046 /* G S P        Line between axis bands: 0 none, 1 thin, 2 thick, 3 double, 4 with x axis ticks */
#define DVP_nZOOMBOXLOWERAXIS               3047 /* G S P        Number of the y axis under the lower corner of the last zoom box */
#define DVP_nZOOMBOXUPPERAXIS               3048 /* G S P        Number of the y axis under the upper corner of the last zoom box */
#define DVP_rcPLOTAREA                      3049 /* G S P   pie  Plotting area in client pixels */
#define DVP_nYMANUALLIMITS                  3050 /* G S P 3      Limits of the left y axis that the host fixes: 0 none, 1 minimum, 2 maximum, 3 both; the ends are DVP_dYMANUALMIN and DVP_dYMANUALMAX. Stacks end at their sums, or at DVP_dSTACKEDMANUALMIN and ...MAX, which hold where these fix an end; beside lines and comparison subsets these add room */
#define DVP_rcWORKINGAXISBAND               3051 /* G S P        Band of the working axis, on a polar graph the circle, in client pixels */
#define DVP_szLEFTMARGINSAMPLE              3052 /* G S P        Text whose width stays free left of the plotting area for line annotations */
#define DVP_szTOPMARGINSAMPLE               3053 /* G S P        Text whose length stays free above the plotting area for line annotations */
#define DVP_szRIGHTMARGINSAMPLE             3054 /* G S P        Text whose width stays free right of the plotting area for line annotations */
#define DVP_dYMANUALMIN                     3055 /* G S P 3      Lower end of the left y axis, fixed by the host or found */
#define DVP_szBOTTOMMARGINSAMPLE            3056 /* G S P        Text whose length stays free below the plotting area for line annotations */
#define DVP_nAUTOEXPONENTS                  3057 /* G S P 3      Exponents for labels of very large or small values are chosen automatically; 0 writes plain numbers */
#define DVP_daFITCOEFFICIENTS               3058 /* G S P        Coefficients of the fitted curves, ten for each subset, by DVvgetcell */
#define DVP_naAXESPERBAND                   3059 /* G S P        Number of y axes in each band, in axis order; empty: every axis has its own */
#define DVP_dYMANUALMAX                     3060 /* G S P 3      Upper end of the left y axis, fixed by the host or found */
#define DVP_nAREAOUTLINESHIDDEN             3061 /* G S P        Areas and ribbons are drawn without an outline */
#define DVP_nHIGHLOWSUBSETCOLORS            3062 /* G S P        High/low items take the colors of all their subsets instead of the first */
#define DVP_nRANGEMARGINPERCENT             3063 /* G S P 3      Margin beyond the data at automatic axis ends, in percent of the span */
#define DVP_nPLOTCLIPMARGIN                 3064 /* G S P        Kept for hosts that set it and in saved states; charts clip what they draw without it */
#define DVP_nSCROLLINGSUBSETSLOCKED         3065 /* G S P        Subsets page cannot change the number of scrolling subsets */
#define DVP_nLINESBROKENATNULLS             3066 /* G S P        Lines break at missing values instead of joining the neighbors */
#define DVP_nSTEPITEM                       3067 /* G S P        Plotting method "Step" is offered in menu and Plot page */
#define DVP_naFITDEGREES                    3068 /* G S P        Degree of the fitted curve of each subset; 0 or missing: the degree of the method */
#define DVP_nYZOOMSCROLLBARSHOWN            3069 /* G S P        A zoomed y axis gets a scroll bar */
#define DVP_nSCROLLINGSUBSETS               3070 /* G S P        Subsets shown at a time while subsets scroll, primary copy; 0 no scrolling */
#define DVP_szYLABELMASK                    3071 /* G S P        Mask of the labels of the left y axis (see above) */
#define DVP_szRIGHTYLABELMASK               3072 /* G S P        Mask of the labels of the right y axis (see above) */
#define DVP_dRIGHTYZOOMMIN                  3073 /* G S P        Lower end of the right y axis in the zoomed view */
#define DVP_dRIGHTYZOOMMAX                  3074 /* G S P        Upper end of the right y axis in the zoomed view */
#define DVP_nUSERSCROLLINGSUBSETS           3075 /* G S P        Subsets shown at a time while subsets scroll, user copy */
#define DVP_nMAX3DPOINTS                    3076 /* G S P        Most points drawn with a 3-D look; above it drawn flat */
#define DVP_nXTICKSEXTENDED                 3078 /* G S P 3      Minor ticks of the bottom x axis run across the grid */
#define DVP_nTOPXTICKSEXTENDED              3079 /* G S P        Minor ticks of the top x axis run across the grid */
#define DVP_naRANDOMSUBSETSTOGRAPH          3080 /* G S P        Subsets to graph, primary copy; empty: all */
#define DVP_nPOINTMARKSIZE                  3081 /* G S P 3      Size of marks and hot spots of data points: 0 small, 1 medium, 2 large */
#define DVP_nLEGENDLOCATION                 3082 /* G S P 3 pie  Legend location: 0 top, 1 bottom, 2 left, 3 right */
#define DVP_nAXISTITLEHOTSPOTS              3083 /* G S P        Hot spots on axis titles */
#define DVP_nAXISHOTSPOTS                   3084 /* G S P        Hot spots on the axes */
#define DVP_naUSERRANDOMSUBSETSTOGRAPH      3085 /* G S P        Subsets to graph, user copy; empty: all */
#define DVP_nAPPENDWITHOUTREDRAW            3086 /* G S P        Appending y values does not redraw the chart */
#define DVP_nFITXFROMMINIMUM                3087 /* G S P        Fitted curves count x from the axis minimum */
#define DVP_nRESERVED3088                   3088 /* G S P        Stored and saved only */
#define DVP_naGRAPHANNOTATIONHOTSPOTFLAGS   3089 /* G S P 3      Per graph annotation: it is a hot spot when not 0; empty: all are */
#define DVP_nPLOTTINGMETHOD                 3090 /* G S P 3      Plotting method, primary copy: 0 line, 1 bar, 2 points, 3 area, further DVGPM numbers; 3-D graphs have others */
#define DVP_nRIBBONITEM                     3091 /* G S P        Plotting method "Ribbon" is offered in menu and Plot page */
#define DVP_nSTEPSFROMMINIMUM               3092 /* G S P 3      Ticks, labels and contour bands start at the minimum instead of a round value */
#define DVP_nYFRACTIONLABELS                3093 /* G S P        Labels of the left y axis show fractions such as 2 3/4 */
#define DVP_nRIGHTYFRACTIONLABELS           3094 /* G S P        Labels of the right y axis show fractions such as 2 3/4 */
#define DVP_nUSERPLOTTINGMETHOD             3095 /* G S P 3      Plotting method, user copy */
#define DVP_nXDATEINTERVAL                  3096 /* G S P        Interval of generated dates: above 0 minutes, -1 one day, -2 one week, -3 one month (from day 1 to 28: later days skip months) */
#define DVP_nXDATEVALUESPERDAY              3097 /* G S P        Values in each day of generated dates with an interval in minutes */
#define DVP_dXSTARTTIME                     3098 /* G S P        Date and time of the first generated x value; its time of day begins the shown hours */
#define DVP_dXENDTIME                       3099 /* G S P        End of the hours shown of each day, as a fraction of a day */
#define DVP_nGRIDLINECONTROL                3100 /* G S P 3      Grid lines, primary copy: 0 all, 1 y, 2 x and z, 3 none; in a PGraph 1 x, 2 y */
#define DVP_nLOGMINORTICKDECADES            3101 /* G S P        Log axes spanning fewer decades than this have ticks at every multiple */
#define DVP_nMINPOINTSIZE                   3102 /* G S P        Small point symbols in windows: 0, 1 as they are; 2: below 8 pixels they have 3; 3: below 12 they have 5 */
#define DVP_naSUBSETPLOTTINGMETHODS         3103 /* G S P        Plotting method of each subset; empty: those of the axes; 999 hides */
#define DVP_nPOINTTHINNING                  3104 /* G S P        Points nearer to the last drawn one are skipped, in tenths of a canvas unit */
#define DVP_nUSERGRIDLINECONTROL            3105 /* G S P 3      Grid lines, user copy */
#define DVP_nLEFTEDGETICKS                  3106 /* G S P        Minor ticks at the left edge: 0 inward, 1 outward, 2 none */
#define DVP_nRIGHTEDGETICKS                 3107 /* G S P        Minor ticks at the right edge: 0 inward, 1 outward, 2 none */
#define DVP_nBOTTOMEDGETICKS                3108 /* G S P        Minor ticks at the bottom edge: 0 inward, 1 outward, 2 none */
#define DVP_nBARWIDTHPIXELS                 3109 /* G S P        Width of a bar group in target pixels, when it is fixed */
#define DVP_nGRIDINFRONT                    3110 /* G S P        Grid lines in front of the data, primary copy */
#define DVP_nBANDSEPARATORSDRAGGABLE        3111 /* G S P        Lines between stacked y axes can be dragged, which changes the heights of the axes */
#define DVP_nDAYLIGHTSAVINGAPPLIED          3112 /* G S P        Dates inside the daylight-saving period are shown one hour later */
#define DVP_nYLABELSVERTICAL                3113 /* G S P        Labels of all y axes are drawn vertically */
#define DVP_naCELLHATCHES                   3114 /* G S P        Hatch style of each data cell: 0 to 5 a standard hatch, others solid */
#define DVP_nUSERGRIDINFRONT                3115 /* G S P        Grid lines in front of the data, user copy */
#define DVP_nOUTLINECOLOR                   3116 /* G S P 3      Color of the outlines of bars, contours and 3-D surfaces; -1 automatic */
#define DVP_dPLOTAREALEFTINSET              3117 /* G S P        Free room at the left inside the plotting area's place, in text widths */
#define DVP_dPLOTAREARIGHTINSET             3118 /* G S P        Free room at the right inside the plotting area's place, in text widths */
#define DVP_dYLABELROOM                     3119 /* G S P        Extra room reserved for the labels of each y axis, in text widths */
#define DVP_nCOMPARISONASNORMAL             3120 /* G S P        Comparison subsets are drawn like the other subsets, primary copy */
#define DVP_nROTATEDTITLESIZEKEPT           3121 /* G S P        Rotated axis titles are never shrunk to fit their axis */
#define DVP_nYLABELHOTSPOTS                 3122 /* G S P 3      Hot spots on the labels of all y axes */
#define DVP_daGRIDLABELVALUES               3123 /* G S P 3      Values of the axis labels drawn last, in the order of their hot spots, by DVvgetcell */
#define DVP_fPLOTAREAASPECTRATIO            3124 /* G S P        Height of the plotting area over its width; 0 free */
#define DVP_nUSERCOMPARISONASNORMAL         3125 /* G S P        Comparison subsets are drawn like the other subsets, user copy */
#define DVP_nSYMBOLTIPSONPOINT              3126 /* G S P        Triangles and arrows are shifted so that their tip lies on the point */
#define DVP_stDAYLIGHTSAVINGSTART           3127 /* G S P        Start of daylight saving: month, week of the month (5 last), hour, weekday */
#define DVP_stDAYLIGHTSAVINGEND             3128 /* G S P        End of daylight saving: month, week of the month (5 last), hour, weekday */
#define DVP_nSECONDSSHOWN                   3129 /* G S P        Date texts of mouse prompt, data cursor and text export show seconds */
#define DVP_nCOMPARISONSUBSETS              3130 /* G S P 3      How many of the axis's last subsets, before the right y ones, are comparison subsets */
#define DVP_faACTIVEAXISHEIGHTS             3131 /* G S P        Height shares in force of the axes, or bands, in view */
#define DVP_blkAPPENDEDCELLCOLORS           3132 /* G S P        Appends colors for new data cells */
#define DVP_nXDATELABELLAYOUT               3133 /* G S P        Date axis: 0 labels and context text, 1 labels only, 2 labels and captions at day, month, year boundaries */
#define DVP_nXHOURLABELFORM                 3134 /* G S P        Hour labels: 0 regional clock, 1 twelve hours without AM/PM, 2 24 hours with minutes */
#define DVP_nXWEEKDAYLABELFORM              3135 /* G S P        Weekday in day labels: 0 name, 1 one letter, 2 none, 3 one letter without day number */
#define DVP_nXMONTHLABELFORM                3136 /* G S P        Month labels: 0 three letters, 1 one letter, 2 as 0 but no month in the context text */
#define DVP_nXYEARLABELFORM                 3137 /* G S P        Year labels: 0 four digits, 1 two digits, 2 none after January or in context texts */
#define DVP_naHORIZONTALLINEHOTSPOTFLAGS    3138 /* G S P 3      Per horizontal line annotation: it is a hot spot when not 0; empty: all are */
#define DVP_naVERTICALLINEHOTSPOTFLAGS      3139 /* G S P 3      Per vertical line annotation: it is a hot spot when not 0; empty: all are */
#define DVP_nSCREENPENSTHIN                 3140 /* G S P 3      Lines on screen take their least width in pixels */
#define DVP_nBARWIDTHFIXED                  3141 /* G S P 3      Bars and high/low marks have the fixed width DVP_nBARWIDTHPIXELS */
#define DVP_fRESERVED3142                   3142 /* G S P 3      Float factor that nothing reads */
#define DVP_nYZOOMPERCENT                   3143 /* G S P        Zoom of the left y axis in percent; 200 shows half of its range, 0 not zoomed */
#define DVP_nYSCROLLPERCENT                 3144 /* G S P        Shift of the zoomed left y axis in percent of the range shown; positive is downwards */
#define DVP_nRIGHTYZOOMPERCENT              3145 /* G S P        Zoom of the right y axis in percent; 200 shows half of its range, 0 not zoomed */
#define DVP_nRIGHTYSCROLLPERCENT            3146 /* G S P        Shift of the zoomed right y axis in percent of the range shown; positive is downwards */
#define DVP_nSUBSETORDERKEPT                3147 /* G S P        Subsets with their own plotting methods are drawn in list order, not areas first */
#define DVP_nAXESSEPARATED                  3149 /* G S P        Stacked y axes: 0 grouped together, 1 separated by gaps */
#define DVP_szaRESERVED3150                 3150 /* G S P        Up to ten texts per axis that nothing reads */
#define DVP_nBARSFLOATING                   3151 /* G S P        Bars start at the z value of their cell instead of the axis */
#define DVP_nPROMPTATRIGHT                  3152 /* G S P        Mouse prompt stands at the top right of the window, not at the top left */
#define DVP_nAXISGAPPERCENT                 3153 /* G S P        Gap between separated y axes in percent of the text height */
#define DVP_nZOOMBOXFILLED                  3154 /* G S P        Zoom box is an inverted area instead of an outline */
#define DVP_naCELLCOLORSUBSETS              3155 /* G S P 3      Subsets that use the colors per data cell; empty: all */
#define DVP_naCELLPOINTTYPES                3156 /* G S P 3      Point type of each data cell */
#define DVP_naCELLPOINTTYPESUBSETS          3157 /* G S P 3      Subsets that use the point types per data cell; empty: all */
#define DVP_nTICKLINESTYLE                  3158 /* G S P        Minor ticks and grid lines: 0 as the grid, 1 thick, 2 dotted, 3 dashed, 4 one pixel, 5 thin */
#define DVP_nTICKCOLOR                      3159 /* G S P   pie  Color of minor ticks and grid lines; 1 the graph foreground */
#define DVP_nYLABELSOFFERED                 3160 /* G S P 3      Each label of the left y axis is offered to the host, which may replace it */
#define DVP_nRIGHTYLABELSOFFERED            3161 /* G S P        Each label of the right y axis is offered to the host, which may replace it */
#define DVP_stLABELEXCHANGE                 3162 /* G S P 3      Axis label offered to the host: kind, axis, value, text */
#define DVP_nXLABELSOFFERED                 3163 /* G S P 3      Each label of the bottom x axis is offered to the host, which may replace it */
#define DVP_nGRIDOPTIONSITEM                3164 /* G S P        Menu "Grid Options" and the grid buttons of the dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nPLOTTINGMETHODITEM             3165 /* G S P        Menu "Plotting Method" and its dialog lists: 0 absent, 1 shown, 2 grayed */
#define DVP_nGRIDINFRONTITEM                3166 /* G S P        Menu item "Grid in Front" and its check box: 0 absent, 1 shown, 2 grayed */
#define DVP_nCOMPARISONASNORMALITEM         3167 /* G S P        Menu item "Comparison Subsets as Normal" and its check box: 0 absent, 1 shown, 2 grayed */
#define DVP_nMARKDATAPOINTSITEM             3168 /* G S P        Menu item "Mark Data Points" and its check box: 0 absent, 1 shown, 2 grayed */
#define DVP_nSHOWANNOTATIONSITEM            3169 /* G S P        Menu item "Show Annotations" and its check box: 0 absent, 1 shown, 2 grayed */
#define DVP_nUNDOZOOMITEM                   3170 /* G S P        Menu item "Undo Zoom": 0 absent, 1 shown, 2 grayed */
#define DVP_dYLABELDISTANCE                 3171 /* G S P        Extra distance between a y axis and its labels, in text widths */
#define DVP_dXLABELROOM                     3172 /* G S P        Extra room reserved for the labels of each x axis, in text heights */
#define DVP_dXLABELDISTANCE                 3173 /* G S P        Extra distance between an x axis and its labels, in text heights */
#define DVP_dGRAPHANNOTATIONSYMBOLSCALE     3174 /* G S P        Size factor of the symbols of graph annotations */
#define DVP_nRANGESFROMVIEW                 3175 /* G S P        Axis ranges are taken from the subsets and points in view only */
#define DVP_nGRAPHANNOTATIONBACKCOLOR       3176 /* G S P        Background color of the texts of graph annotations; 1 transparent */
#define DVP_nLINESHADOWS                    3177 /* G S P        Lines and points of a series get drop shadows too */
#define DVP_nMINSHADEDBARWIDTH              3178 /* G S P        Least width of a bar that is drawn shaded, in canvas units; 0 none is */
#define DVP_nYWHOLESTEPS                    3179 /* G S P        Automatic label steps of the left y axis are never below one unit */
#define DVP_nRIGHTYWHOLESTEPS               3180 /* G S P        Automatic label steps of the right y axis are never below one unit */
#define DVP_nXWHOLESTEPS                    3181 /* G S P        Automatic label steps of the bottom x axis are never below one unit */
#define DVP_nTOPXWHOLESTEPS                 3182 /* G S P        Automatic label steps of the top x axis are never below one unit */
#define DVP_nYMAXINTERVALS                  3183 /* G S P        Most label intervals on the left y axis; 0 means 14 */
#define DVP_nRIGHTYMAXINTERVALS             3184 /* G S P        Most label intervals on the right y axis; 0 means 14 */
#define DVP_nXMAXINTERVALS                  3185 /* G S P        Most label intervals on the bottom x axis; 0 means 14 */
#define DVP_nTOPXMAXINTERVALS               3186 /* G S P        Most label intervals on the top x axis; 0 means 14 */
#define DVP_nDOUBLECLICKSHOWSVALUES         3200 /* G S P        Double click in the plotting area shows the values there in a popup */
#define DVP_szaYAXISANNOTATIONTEXTS         3201 /* G S P        Texts of the y-axis annotations */
#define DVP_nUSERSHOWANNOTATIONS            3202 /* G S P 3      Annotations are shown, user copy */
#define DVP_nRESERVED3203                   3203 /* G S P        Primary copy of a setting that nothing reads */
#define DVP_nUSERRESERVED3203               3204 /* G S P        User copy of a setting that nothing reads */
#define DVP_nPLOTAREAHOTSPOTS               3205 /* G S P        Hot spot on the whole plotting area */
#define DVP_nANNOTATIONSINFRONT             3208 /* G S P 3      Annotations of every kind are drawn over the data, not behind it */
#define DVP_nDATAHOTSPOTS                   3210 /* G S P 3 pie  Hot spots on data points, bars and pie slices */
#define DVP_nCURSORPAGESTEP                 3211 /* G S P 3      Points that a page key moves the data cursor; a Graph with a page of points moves by that page */
#define DVP_dMAXLINEGAP                     3212 /* G S P        Largest x distance of two neighboring points that a line still crosses; from 1e30 on no limit */
#define DVP_daHORIZONTALLINEVALUES          3213 /* G S P 3      Y values of the horizontal line annotations; their count is the number of lines */
#define DVP_szaHORIZONTALLINETEXTS          3214 /* G S P 3      Texts of the horizontal line annotations, by DVvset; their first letters place them (see above) */
#define DVP_nMARKDATAPOINTS                 3215 /* G S P        Data points of lines and areas are marked, primary copy */
#define DVP_naHORIZONTALLINETYPES           3216 /* G S P 3      Line type of each horizontal line annotation; 1000 more: on the right y axis */
#define DVP_dwaHORIZONTALLINECOLORS         3217 /* G S P 3      Color of each horizontal line annotation; 1 the graph foreground */
#define DVP_daVERTICALLINEVALUES            3218 /* G S P 3      X values of the vertical line annotations; their count is the number of lines */
#define DVP_szaVERTICALLINETEXTS            3219 /* G S P 3      Texts of the vertical line annotations, by DVvset; their first letters place them (see above) */
#define DVP_nUSERMARKDATAPOINTS             3220 /* G S P        Data points of lines and areas are marked, user copy */
#define DVP_naVERTICALLINETYPES             3221 /* G S P 3      Line type of each vertical line annotation */
#define DVP_dwaVERTICALLINECOLORS           3222 /* G S P 3      Color of each vertical line annotation; 1 the graph foreground */
#define DVP_nGRAPHANNOTATIONSALWAYSSHOWN    3223 /* G S P 3      Graph annotations are drawn even while annotations are switched off */
#define DVP_nXAXISANNOTATIONSALWAYSSHOWN    3224 /* G S P        X-axis annotations are drawn even while annotations are switched off */
#define DVP_nRIGHTYSUBSETS                  3225 /* G S P        How many of the axis's last subsets belong to its right y axis */
#define DVP_nYAXISANNOTATIONSALWAYSSHOWN    3226 /* G S P        Y-axis annotations are drawn even while annotations are switched off */
#define DVP_nHORIZONTALLINESALWAYSSHOWN     3227 /* G S P 3      Horizontal line annotations are drawn even while annotations are switched off */
#define DVP_nVERTICALLINESALWAYSSHOWN       3228 /* G S P 3      Vertical line annotations are drawn even while annotations are switched off */
#define DVP_nGRAPHANNOTATIONHOTSPOTS        3229 /* G S P 3      Hot spots on graph annotations */
#define DVP_nRIGHTYSCALETYPE                3230 /* G S P        Scale of the right y axis: 0 automatic, 1 linear, 2 logarithmic, but linear while a value or limit is 0 or less */
#define DVP_nXAXISANNOTATIONHOTSPOTS        3231 /* G S P        Hot spots on x-axis annotations */
#define DVP_nYAXISANNOTATIONHOTSPOTS        3232 /* G S P        Hot spots on y-axis annotations */
#define DVP_nHORIZONTALLINEHOTSPOTS         3233 /* G S P        Hot spots on horizontal line annotations */
#define DVP_nVERTICALLINEHOTSPOTS           3234 /* G S P        Hot spots on vertical line annotations */
#define DVP_nRIGHTYEXPONENTPRESET           3235 /* G S P        Power of ten that the host wants left out of the labels of the right y axis; 0 none */
#define DVP_dwaGRAPHANNOTATIONCOLORS        3236 /* G S P 3      Color of each graph annotation */
#define DVP_dwaXAXISANNOTATIONCOLORS        3237 /* G S P        Text color of each x-axis annotation */
#define DVP_dwaYAXISANNOTATIONCOLORS        3238 /* G S P        Text color of each y-axis annotation */
#define DVP_nRIGHTYMANUALLIMITS             3240 /* G S P        Limits of the right y axis that the host fixes: 0 none, 1 minimum, 2 maximum, 3 both */
#define DVP_nGRAPHANNOTATIONTEXTSIZE        3242 /* G S P 3      Text size of graph annotations in percent of the base text */
#define DVP_nAXISANNOTATIONTEXTSIZE         3243 /* G S P        Text size of x-axis and y-axis annotations in percent of the base text */
#define DVP_nLINEANNOTATIONTEXTSIZE         3244 /* G S P 3      Text size of horizontal and vertical line annotations in percent of the base text */
#define DVP_dRIGHTYMANUALMIN                3245 /* G S P        Lower end of the right y axis, fixed by the host or found */
#define DVP_naGRAPHANNOTATIONTYPES          3246 /* G S P 3      Type code of each graph annotation; plus 1000: against the right y axis */
#define DVP_nZOOMREPORTMODE                 3247 /* G S P        What a zoom box does: 0 zooms the chart, 1 reports its extents, 2 reports a line */
#define DVP_dXZOOMMIN                       3248 /* G S P        Lower end of the bottom x axis in the zoomed view */
#define DVP_dXZOOMMAX                       3249 /* G S P        Upper end of the bottom x axis in the zoomed view */
#define DVP_dRIGHTYMANUALMAX                3250 /* G S P        Upper end of the right y axis, fixed by the host or found */
#define DVP_nHOTSPOTCELLLIMIT               3251 /* G S P        Most visible cells for which data hot spots are recorded */
#define DVP_nWAITCURSORCELLLIMIT            3252 /* G S P        Visible cells above which drawing shows the wait cursor */
#define DVP_nFIRSTPOINTSHOWN                3253 /* G S P        First point shown while points scroll, counted from 1 */
#define DVP_nAREAITEM                       3254 /* G S P        Plotting method "Area" is offered in menu and Plot page */
#define DVP_szRIGHTYAXISTITLE               3255 /* G S P        Title of the right y axis */
#define DVP_nRIGHTYEXPONENT                 3256 /* G S P        Power of ten left out of the labels of the right y axis, in force */
#define DVP_nXLABELSUPWARD                  3257 /* G S P        Vertical x labels read upward; 0 downward */
#define DVP_dwaCELLCOLORS                   3258 /* G S P 3      Color of each data cell; empty: subset colors */
#define DVP_nPLOTTINGMETHODSCHANGEABLE      3260 /* G S P 3      Users may change plotting methods in menu and Plot page */
#define DVP_nZEROBASELINE                   3261 /* G S P 3      Areas, bars and sticks start at the zero line; 0 at the edge */
#define DVP_nYMANUALSTEPS                   3262 /* G S P 3      The host's steps of labels and ticks hold for the left y axis; clear: automatic steps */
#define DVP_dYMANUALTICKSTEP                3263 /* G S P 3      Distance of the tick marks on the left y axis, in data units */
#define DVP_dYMANUALLABELSTEP               3264 /* G S P 3      Distance of the labels and grid lines on the left y axis, in data units */
#define DVP_nRIGHTYMANUALSTEPS              3265 /* G S P        The host's steps of labels and ticks hold for the right y axis; clear: automatic steps */
#define DVP_dRIGHTYMANUALTICKSTEP           3266 /* G S P        Distance of the tick marks on the right y axis, in data units */
#define DVP_dRIGHTYMANUALLABELSTEP          3267 /* G S P        Distance of the labels and grid lines on the right y axis, in data units */
#define DVP_dYNULLVALUE                     3268 /* G S P 3      Y value that means missing data; 0 at first, so zeros are not drawn until it is something else, such as -1e30. NaN is always missing; surfaces know no other */
#define DVP_nPOINTSIZE                      3269 /* G S P 3      Size of point symbols: 0 small, 1 medium, 2 large, 3 tiny */
#define DVP_naSUBSETPOINTTYPES              3270 /* G S P 3      Point symbol of each subset, 0 to 11 */
#define DVP_naSUBSETLINETYPES               3271 /* G S P 3      Line type of each subset (see above) */
#define DVP_nPOINTSPLUSBESTFITCURVEITEM     3272 /* G S P        Plotting method "Points + Best Fit Curve" is offered in menu and Plot page */
#define DVP_nFITDEGREEMINUSTWO              3273 /* G S P        Degree of best-fit curves minus 2; 0 gives a quadratic */
#define DVP_nSPLINEITEM                     3274 /* G S P        Plotting method "Spline" is offered in menu and Plot page */
#define DVP_nCURVEDENSITY                   3275 /* G S P        Steps of splines and fitted curves across the x range: 0 200, 1 400, 2 800; at least one for each unit of the picture's width, so that from 800 on all are alike */
#define DVP_blkAPPENDEDYDATA                3276 /* G S P 3      Appends new y values: DVvset counts points, and takes so many values of the first subset, then of the second and so on (point by point with DVP_nSUBSETMAJOR 0); as many old points drop out. Statistics need no values: they are computed anew */
#define DVP_blkAPPENDEDPOINTLABELS          3277 /* G S P 3      Appends new point labels */
#define DVP_nLINEITEM                       3279 /* G S P 3      Plotting method "Line" is offered in menu and Plot page */
#define DVP_nPOINTSITEM                     3280 /* G S P 3      Plotting method "Point" is offered in menu and Plot page */
#define DVP_nPOINTSPLUSBESTFITLINEITEM      3281 /* G S P        Plotting method "Points + Best Fit Line" is offered in menu and Plot page */
#define DVP_nZOOMDIRECTIONS                 3282 /* G S P        What a zoom box may zoom: 0 nothing, 1 x, 2 y, 3 both */
#define DVP_nZOOMED                         3283 /* G S P        The chart shows a zoomed view */
#define DVP_dYZOOMMIN                       3284 /* G S P        Lower end of the left y axis in the zoomed view */
#define DVP_dYZOOMMAX                       3285 /* G S P        Upper end of the left y axis in the zoomed view */
#define DVP_nRIGHTYAXISALWAYSSHOWN          3286 /* G S P        The right y axis is shown even when no subset uses it */
#define DVP_nPOINTSPLUSLINEITEM             3287 /* G S P 3      Plotting method "Points + Line" is offered in menu and Plot page */
#define DVP_nPOINTSPLUSSPLINEITEM           3288 /* G S P        Plotting method "Points + Spline" is offered in menu and Plot page */
#define DVP_nLINESYMBOLDENSITY              3289 /* G S P 3      How close symbols follow along lines in the symbol style: 0 far, 9 close */
#define DVP_nSHOWANNOTATIONS                3290 /* G S P 3      Annotations are shown, primary copy */
#define DVP_daGRAPHANNOTATIONX              3291 /* G S P 3      X value of each graph annotation; their count is the number of annotations */
#define DVP_daGRAPHANNOTATIONY              3292 /* G S P 3      Y value of each graph annotation */
#define DVP_szaGRAPHANNOTATIONTEXTS         3293 /* G S P 3      Text of each graph annotation */
#define DVP_nMAXAXISANNOTATIONROWS          3296 /* G S P        Most rows in which close axis annotations are stacked */
#define DVP_daXAXISANNOTATIONVALUES         3297 /* G S P        Place of each x-axis annotation in x units */
#define DVP_szaXAXISANNOTATIONTEXTS         3298 /* G S P        Text of each x-axis annotation */
#define DVP_daYAXISANNOTATIONVALUES         3299 /* G S P        Place of each y-axis annotation in units of the first y axis */
#define DVP_naAUTOSTATSUBSETS               3300 /* G   P        Statistic subsets to append: 1 minimum, 2 maximum, 3 average of all data, 4 to 6 it plus, 7 to 9 minus 1 to 3 deviations; 51 sum at each point, 52 to 60 the rest there; 90, 91 sort the points, rising or falling, and append accumulated shares. Averages divide by all cells, missing ones too */
#define DVP_nSTACKEDMETHODSLOCKED           3305 /* G   P        Stacked plotting methods are refused; 1 at first: set it to 0 before the method */
#define DVP_nPOINTSCROLLSTARTSATEND         3310 /* G   P        Scrolling points starts at the last page, not at the first */
#define DVP_nPOINTSTOGRAPHMODE              3315 /* G   P        Points graphed, primary copy: 0 one after the other, 1 the chosen ones */
#define DVP_nUSERPOINTSTOGRAPHMODE          3320 /* G   P        Points graphed, user copy: 0 one after the other, 1 the chosen ones */
#define DVP_nPOINTSTOGRAPH                  3325 /* G   P        Points graphed at a time, primary copy; 0 all */
#define DVP_nUSERPOINTSTOGRAPH              3330 /* G   P        Points graphed at a time, user copy; 0 all */
#define DVP_nPARTIALSCROLLREPAINT           3331 /* G   P        Kept for hosts that set it and in saved states; scrolling always draws the whole image */
#define DVP_naRANDOMPOINTSTOGRAPH           3335 /* G   P        Chosen points to graph, counted from 0, primary copy */
#define DVP_naUSERRANDOMPOINTSTOGRAPH       3340 /* G   P        Chosen points to graph, counted from 0, user copy */
#define DVP_nPOINTLABELORIENTATION          3345 /* G   P        Point labels, primary copy: 0 automatic, 1 vertical, 2 horizontal, 3 slanted */
#define DVP_nUSERPOINTLABELORIENTATION      3350 /* G   P        Point labels, user copy: 0 automatic, 1 vertical, 2 horizontal, 3 slanted */
#define DVP_nGRAPHANDTABLE                  3355 /* G   P        What is shown, primary copy: 0 graph, 1 data table, 2 both */
#define DVP_nUSERGRAPHANDTABLE              3360 /* G   P        What is shown, user copy: 0 graph, 1 data table, 2 both */
#define DVP_nTABLEWHAT                      3365 /* G   P        Subsets in the data table, primary copy: 0 graphed ones, 1 all */
#define DVP_nUSERTABLEWHAT                  3370 /* G   P        Subsets in the data table, user copy: 0 graphed ones, 1 all */
#define DVP_nDATATABLEHOTSPOTS              3400 /* G   P        Hot spots on the cells of the data table */
#define DVP_nHISTOGRAMITEM                  3401 /* G   P        Plotting method "Histogram" is offered in menu and Plot page */
#define DVP_naPOINTLABELSTEPS               3403 /* G   P        Steps that point labels may take, in points; empty: any */
#define DVP_nWANTEDPOINTLABELS              3404 /* G   P        Wanted number of point labels when not every point gets one */
#define DVP_nALLPOINTSLABELEDBELOW          3405 /* G   P        With fewer points in view than this every point is labeled */
#define DVP_dSTACKEDMANUALMAX               3406 /* G   P        Upper limit of stacked sums; 0 none */
#define DVP_nRESERVED3407                   3407 /* G   P        Stored and saved only */
#define DVP_nSHORTPOINTLISTS                3408 /* G   P        Dialogs list only the first 15 points, and points cannot be selected */
#define DVP_szPOINTLABELSAMPLE              3409 /* G   P        Point label that is measured for fitting in place of the widest one */
#define DVP_szDATATABLESAMPLE               3410 /* G   P        Value that is measured for fitting the data table in place of the longest */
#define DVP_nPOINTSPLUSBESTFITLINE2ITEM     3413 /* G   P        Plotting method "Points + Best Fit Line II" is offered in menu and Plot page */
#define DVP_nPOINTSPLUSBESTFITCURVE2ITEM    3414 /* G   P        Plotting method "Points + Best Fit Curve II" is offered in menu and Plot page */
#define DVP_nAPPENDATEND                    3415 /* G   P 3      Appended points enter at the end and the first drop out; 0 the reverse */
#define DVP_nHORIZONTALBARITEM              3416 /* G   P        Plotting method "Horizontal Bar" is offered in menu and Plot page */
#define DVP_nPOINTLABELOFFSET               3417 /* G   P        Points by which the first labeled point is shifted */
#define DVP_dSTACKEDMANUALMIN               3418 /* G   P        Lower limit of stacked sums; 0 none */
#define DVP_nHORIZONTALBARSTACKEDITEM       3419 /* G   P        Plotting methods "Horz Bar Stacked" and its percent form are offered in menu and Plot page */
#define DVP_nCONSTANTSUBSETSIGNORED         3420 /* G   P        Comparison and right y subsets that never change are not looked for */
#define DVP_nDATATABLEUSESLABELMASKS        3421 /* G   P        Data table shows its values with the masks of their axes: prefix, suffix, thousands */
#define DVP_nANYTABLEITEM                   3422 /* G   P        Master switch of both table submenus and of both table groups on the General page */
#define DVP_nXDATEWEEKENDSSKIPPED           3423 /* G   P        Generated date x values leave out Saturday and Sunday */
#define DVP_nSTACKSFLOATING                 3424 /* G   P        Stacks start at the z value of their point instead of 0 */
#define DVP_nPOINTSCROLLMAX                 3425 /* G   P        Highest position of the point scroll bar */
#define DVP_nPOINTSCROLLSTEP                3426 /* G   P        Points moved by one position of the point scroll bar */
#define DVP_fPOINTSENDMARGIN                3427 /* G   P        Room at both ends of a point axis with lines or points, in point distances */
#define DVP_fAREASENDMARGIN                 3428 /* G   P        Room at both ends of a point axis that carries areas only, in point distances */
#define DVP_fBARSENDMARGIN                  3429 /* G   P        Room at both ends of a point axis with bars, in point distances */
#define DVP_nGRAPHANDTABLEITEM              3430 /* G   P        Graph, table or both in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nPOINTLABELORIENTATIONITEM      3431 /* G   P        Orientation of the point labels in the menu: 0 absent, 1 shown, 2 grayed */
#define DVP_nTABLEWHATITEM                  3432 /* G   P        Graphed or all subsets in the table in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nPOINTLABELLINES                3433 /* G   P        Lines that a point label may take; 0 one line, separators then stay in the text */
#define DVP_nXEXPONENTPRESET                3600 /*   S P 3      Power of ten that the host wants left out of the labels of the bottom x axis; 0 none */
#define DVP_nXEXPONENT                      3605 /*   S P 3      Power of ten left out of the labels of the bottom x axis, in force */
#define DVP_nXSCALETYPE                     3610 /*   S P        Scale of the bottom x axis: 0 automatic, 1 linear, 2 logarithmic, but linear while a value or limit is 0 or less */
#define DVP_nXMANUALLIMITS                  3615 /*   S P 3      Limits of the bottom x axis that the host fixes: 0 none, 1 minimum, 2 maximum, 3 both */
#define DVP_dXMANUALMIN                     3620 /*   S P 3      Lower end of the bottom x axis, fixed by the host or found */
#define DVP_dXMANUALMAX                     3625 /*   S P 3      Upper end of the bottom x axis, fixed by the host or found */
#define DVP_nDATALABELSSHOWN                3630 /*   S P 3      Data points are labeled, primary copy */
#define DVP_nUSERDATALABELSSHOWN            3635 /*   S P 3      Data points are labeled, user copy */
#define DVP_nBUBBLEITEM                     3640 /*   S P        Plotting method "Bubble" is offered in menu and Plot page; bubbles have the sizes of their z values only then */
#define DVP_nBUBBLESIZE                     3641 /*   S P        Size of the bubbles: 0 small, 1 medium, 2 large */
#define DVP_nDATALABELCONTENT               3642 /*   S P 3      Data label: 1 x and y value, 2 point label, 3 cell text; 0 takes the menu item away */
#define DVP_szaDATALABELS                   3643 /*   S P 3      Text of each data cell, shown as data label when DVP_nDATALABELCONTENT is 3 */
#define DVP_nXMANUALSTEPS                   3644 /*   S P 3      The host's steps of labels and ticks hold for the bottom x axis; clear: automatic steps */
#define DVP_dXMANUALTICKSTEP                3645 /*   S P 3      Distance of the tick marks on the bottom x axis, in data units */
#define DVP_dXMANUALLABELSTEP               3646 /*   S P 3      Distance of the labels and grid lines on the bottom x axis, in data units */
#define DVP_nSTICKITEM                      3648 /*   S P        Plotting method "Stick" is offered in menu and Plot page */
#define DVP_nXZOOMSCROLLBARSHOWN            3652 /*   S P        A horizontal scroll bar moves the zoomed x range */
#define DVP_nSGRAPHSHORTPOINTLISTS          3653 /*   S P        Dialogs list only the first 15 points, and points cannot be selected */
#define DVP_nSGRAPHPOINTLABELORIENTATION    3654 /*   S P        X labels, primary copy: 0 level, others upright */
#define DVP_nXSTATIONLABELS                 3655 /*   S P        Vertical x labels are written as station numbers: 12+50 */
#define DVP_dXNULLVALUE                     3656 /*   S P 3      X value that means missing data; 0 at first, as DVP_dYNULLVALUE */
#define DVP_nDRAWINGCOMPARISONSUBSETS       3657 /*   S P        Stored only */
#define DVP_blkAPPENDEDXDATA                3658 /*   S P 3      Appends new x values, as DVP_blkAPPENDEDYDATA */
#define DVP_blkAPPENDEDXDATADOUBLE          3659 /*   S P 3      Appends new x values in double precision, as DVP_blkAPPENDEDYDATA */
#define DVP_nTOPXSUBSETS                    3661 /*   S P        So many of the last subsets are drawn against the top x axis */
#define DVP_nTOPXSCALETYPE                  3662 /*   S P        Scale of the top x axis: 0 automatic, 1 linear, 2 logarithmic, but linear while a value or limit is 0 or less */
#define DVP_nTOPXEXPONENTPRESET             3663 /*   S P        Power of ten that the host wants left out of the labels of the top x axis; 0 none */
#define DVP_nTOPXMANUALLIMITS               3664 /*   S P        Limits of the top x axis that the host fixes: 0 none, 1 minimum, 2 maximum, 3 both */
#define DVP_dTOPXMANUALMIN                  3665 /*   S P        Lower end of the top x axis, fixed by the host or found */
#define DVP_dTOPXMANUALMAX                  3666 /*   S P        Upper end of the top x axis, fixed by the host or found */
#define DVP_szTOPXAXISTITLE                 3667 /*   S P        Title of the top x axis */
#define DVP_nTOPXEXPONENT                   3668 /*   S P        Power of ten left out of the labels of the top x axis, in force */
#define DVP_nTOPXMANUALSTEPS                3669 /*   S P        The host's steps of labels and ticks hold for the top x axis; clear: automatic steps */
#define DVP_dTOPXMANUALTICKSTEP             3670 /*   S P        Distance of the tick marks on the top x axis, in data units */
#define DVP_dTOPXMANUALLABELSTEP            3671 /*   S P        Distance of the labels and grid lines on the top x axis, in data units */
#define DVP_nTOPXAXISALWAYSSHOWN            3672 /*   S P        The top x axis is shown even when no subset uses it */
#define DVP_nXAXESSWAPPED                   3673 /*   S P        Bottom x axis is drawn at the top edge, top x axis at the bottom edge */
#define DVP_nXAXISNEGATED                   3674 /*   S P 3      Labels and readouts of the bottom x axis show negated values; in a polar chart angles run clockwise, in a 3-D graph the axis runs the other way */
#define DVP_nTOPXAXISNEGATED                3675 /*   S P        Labels and readouts of the top x axis show negated values */
#define DVP_nTOPXDISPLAYMODE                3676 /*   S P        Top x axis: 0 all, 1 no labels, 2 no title, 3 neither, 4 title, 5 nothing */
#define DVP_nTOPXLABELCOLOR                 3677 /*   S P        Color of labels and title of the top x axis; 1 the desk foreground */
#define DVP_szXLABELMASK                    3678 /*   S P        Mask of the labels of the bottom x axis (see above) */
#define DVP_szTOPXLABELMASK                 3679 /*   S P        Mask of the labels of the top x axis (see above) */
#define DVP_nCONTOURLINESITEM               3680 /*   S P        Plotting method "Contour Lines" is offered in menu and Plot page; hosts can always set it */
#define DVP_nCONTOURCOLORSITEM              3681 /*   S P        Plotting method "Contour Colors" is offered in menu and Plot page; hosts can always set it */
#define DVP_dZMANUALMIN                     3682 /*   S P 3      Lower end of the z values, used when fixed; contour colors begin there, at a multiple of the step (for -60 and steps of 10 at -70), and leave out what lies below; in a 3-D graph also what it found */
#define DVP_dZMANUALMAX                     3683 /*   S P 3      Upper end of the z values, used when fixed; in a 3-D graph also what it found; contour colors begin one more band at it, for what lies above: one step less avoids it */
#define DVP_nZMANUALLIMITS                  3684 /*   S P 3      Limits of the z values that the host fixes: 0 none, 1 minimum, 2 maximum, 3 both */
#define DVP_dZMANUALLABELSTEP               3685 /*   S P 3      Distance of the contour levels, 0 automatic; in a 3-D graph of the labels on the z axis */
#define DVP_nCONTOURLABELDENSITY            3686 /*   S P        How close the labels stand on contour lines, with DVP_nDATALABELSSHOWN 1: 0 sparse to 9 dense */
#define DVP_nXTRADINGHOURSONLY              3687 /*   S P        A date x axis leaves out the hours outside DVP_dXSTARTTIME to DVP_dXENDTIME, and weekends without values */
#define DVP_nTOPEDGETICKS                   3689 /*   S P        Minor ticks at the top edge: 0 inward, 1 outward, 2 none */
#define DVP_nCONTOURCOLORBARSHOWN           3690 /*   S P 3      Contour colors get a color bar as legend instead of entries */
#define DVP_szaCONTOURCOLORBARLABELS        3691 /*   S P 3      Texts at the bands of the contour color bar; empty: their values */
#define DVP_nXLABELHOTSPOTS                 3692 /*   S P 3      Hot spots on the labels of the x axes */
#define DVP_stEXTRAXAXIS                    3693 /*   S P        Extra bottom x axis: range, title, steps, mask, location (5 hidden), log, color */
#define DVP_stEXTRATOPXAXIS                 3694 /*   S P        Extra top x axis: range, title, steps, mask, location (5 hidden), log, color */
#define DVP_nTOPXLABELSOFFERED              3695 /*   S P        Each label of the top x axis is offered to the host, which may replace it */
#define DVP_nDATALABELSSHOWNITEM            3696 /*   S P        Data labels in the menu: 0 absent, 1 shown, 2 grayed */
#define DVP_dTOPXZOOMMIN                    3697 /*   S P        Lower end of the top x axis in the zoomed view */
#define DVP_dTOPXZOOMMAX                    3698 /*   S P        Upper end of the top x axis in the zoomed view */
#define DVP_nPOLARMODE                      3800 /*   S P        0 polar chart (negative radii lie opposite; where they reach further than the others, as levels in dB, the smallest is in the middle; DVP_nYMANUALLIMITS 1 fixes what is there), 1 Smith chart (x and y are resistance and reactance as shares of the line's: (1+g)/(1-g) of a reflection g), 2 stacked polar chart (the first subset is drawn as lines: begin with one of zeros for bars only), 3 mirrored Smith chart */
#define DVP_nSMITHARCSSHORTENED             3801 /*   S P        X arcs of a Smith chart end before they crowd at the tangent point */
#define DVP_nSMITHDIAMETERS                 3802 /*   S P        Diameters of a Smith chart: 0 none, 1 horizontal, 2 both */
#define DVP_nSTARTANGLE                     3803 /*   S P        Polar chart: direction of angle 0 in degrees, counterclockwise from the right; a compass has 90, and DVP_nXAXISNEGATED 1 */
#define DVP_dTICKSPOKESTART                 3804 /*   S P        Radius at which spokes between the label steps begin; 0 the center */
#define DVP_dSPOKESTART                     3805 /*   S P        Radius at which the other spokes begin, except multiples of 90 degrees; 0 the center */
#define DVP_dTHIRTYDEGREESPOKESTART         3806 /*   S P        Radius at which spokes at multiples of 30 degrees begin; 0: they count as the others */
#define DVP_nGROUPPERCENTAGE                3900 /*         pie  Slices up to this percentage are put together as "Other", primary copy; 0 none */
#define DVP_nUSERGROUPPERCENTAGE            3905 /*         pie  Slices up to this percentage are put together as "Other", user copy; 0 none */
#define DVP_nSLICELABELTYPE                 3910 /*         pie  Number in the slice labels, primary copy: 0 percentage, 1 value */
#define DVP_nUSERSLICELABELTYPE             3915 /*         pie  Number in the slice labels, user copy: 0 percentage, 1 value */
#define DVP_nDOUBLECLICKEXPLODES            3920 /*         pie  Double click on a slice label explodes it: 0 off, 1 in the first subset, 2 in the pie shown */
#define DVP_nSLICELABELCONTENT              3921 /*         pie  Slice label: 0 number and name, 1 number, 2 name */
#define DVP_nPIELEGENDSHOWN                 3922 /*         pie  The pie has a legend */
#define DVP_nHATCHESINCOLOR                 3923 /*         pie  Slices are hatched in the color view too, not only in monochrome */
#define DVP_nFIRSTSLICEANGLE                3924 /*         pie  Angle in degrees at which the first slice begins, counterclockwise from 3 o'clock */
#define DVP_nSLICELABELTYPEITEM             3925 /*         pie  Percentage or value in the slice labels in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nGROUPPERCENTAGEITEM            3926 /*         pie  Group percentages of the pie in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nNOSHADOWIN3D                   3927 /*         pie  No drop shadow under a 3-D pie */
#define DVP_nSLICELABELROOM                 3928 /*         pie  Room for labels left and right of the pie, in character widths; 0 as measured */
#define DVP_szZAXISTITLE                    4000 /*       3      Title of the z axis */
#define DVP_nDEGREEOFROTATION               4001 /*       3      Azimuth of the view in degrees, 0..359 */
#define DVP_nALLOWDBLCLKANIMATION           4002 /*       3      Double click starts and stops the rotation; the menu items of the rotation need it */
#define DVP_nROTATIONANIMATION              4003 /*       3      The view turns by itself */
#define DVP_nROTATIONINCREMENT              4004 /*       3      Step of the animation: 0..9 for 15, 10, 5, 2, 1, -1, -2, -5, -10, -15 degrees */
#define DVP_nROTATIONDETAIL                 4005 /*       3      Drawing while the view turns: 0 wire frame, 1 plotting method, 2 full detail */
#define DVP_nSHOWHORZSCROLLBAR              4006 /*       3      Horizontal scroll bar for the azimuth */
#define DVP_nSHOWVERTSCROLLBAR              4007 /*       3      Vertical scroll bar for the elevation */
#define DVP_nELEVATION                      4008 /*       3      Height from which the view looks, -50..50 */
#define DVP_nCONTOUREDGESHIDDEN             4009 /*       3      Surface with contouring: bands are filled without edges */
#define DVP_nSHOWBOUNDINGBOX                4010 /*       3      Edges of the cube: 0 while the view turns, 1 always, 2 never */
#define DVP_nANIMATIONINTERVAL              4011 /*       3      Milliseconds between two steps of the animation */
#define DVP_nSKIRTS                         4012 /*       3      Surface has walls down to the floor along its edges */
#define DVP_nPOLYMODE                       4013 /*       3      0 and 1 surface, 2 bars, 3 polygons of the host, 4 points and lines */
#define DVP_staPOLYGONS                     4014 /*       3      Polygons of the host, drawn in polygon mode 3, by DVvset alone. Set the mode first: a surface or bars that are built take their place */
#define DVP_nFLOORCOLOR                     4015 /*       3      Color of the floor of the cube; 1 not filled */
#define DVP_nBACKWALLCOLOR                  4016 /*       3      Color of the two back walls of the cube; 1 not filled */
#define DVP_nZLABELCOLOR                    4017 /*       3      Color of labels and title of the z axis; 1 the color of the axis */
#define DVP_nZDISPLAYMODE                   4018 /*       3      Z axis: 0 all, 1 no labels, 2 no title, 3 neither, 5 nothing, others title only */
#define DVP_nZMANUALSTEPS                   4019 /*       3      The host's steps of labels and ticks hold for the z axis; clear: automatic steps */
#define DVP_dZMANUALTICKSTEP                4020 /*       3      Distance of the tick marks on the z axis, in data units */
#define DVP_nZTICKSEXTENDED                 4021 /*       3      Minor ticks of the z axis run on as full lines */
#define DVP_fVIEWDISTANCE                   4022 /*       3      Distance of the camera, added to the depth of every point */
#define DVP_nZAXISNEGATED                   4023 /*       3      The z axis runs the other way */
#define DVP_nSHOWCONTOUR                    4024 /*       3      Flat contour: 0 off, 1 lines on top, 2 lines below, 3 colors on top, 4 colors below */
#define DVP_nCONTOURALLOWED                 4025 /*       3      Flat contours can be chosen: menu and More page offer them only then */
#define DVP_nCONTOURLEGENDSHOWN             4026 /*       3      Contour colors have a legend */
#define DVP_dCONTOURINTERVAL                4027 /*       3      Distance of the contour levels in data units; 0 the label step of the y axis */
#define DVP_dCONTOURMANUALMIN               4028 /*       3      First contour level, used when DVP_nCONTOURMANUALLIMITS is 1 or 3 */
#define DVP_dCONTOURMANUALMAX               4029 /*       3      Last contour level, used when DVP_nCONTOURMANUALLIMITS is 2 or 3 */
#define DVP_nCONTOURMANUALLIMITS            4030 /*       3      Contour levels limited by the host: 0 no, 1 first, 2 last, 3 both */
#define DVP_nSHADINGSTYLE                   4031 /*       3      Shading of the surface: 0 towards white, 1 within the color */
#define DVP_nCACHERENEWEDPERFRAME           4032 /*       3      Kept for hosts that set it and in saved states */
#define DVP_nZLINESALWAYSSHOWN              4035 /*       3      Lines at z values are drawn even when annotations are switched off */
#define DVP_daZLINEVALUES                   4036 /*       3      Lines at z values: the values; their number decides */
#define DVP_szaZLINETEXTS                   4037 /*       3      Lines at z values: the texts */
#define DVP_naZLINETYPES                    4038 /*       3      Lines at z values: line types 0..15; 7 and 8 follow the grid */
#define DVP_dwaZLINECOLORS                  4039 /*       3      Lines at z values: the colors; 1 the graph foreground */
#define DVP_daGRAPHANNOTATIONZ              4040 /*       3      Z values of the graph annotations */
#define DVP_nANNOTATIONSONSURFACES          4041 /*       3      Graph annotations are drawn with filled surfaces too, not only on wire frames and points */
#define DVP_nWIREFRAMEITEM                  4042 /*       3      Plotting method "Wire Frame" is offered in menu and More page */
#define DVP_nSURFACEITEM                    4043 /*       3      Plotting method "Surface" is offered in menu and More page */
#define DVP_nSURFACESHADINGITEM             4044 /*       3      Plotting method "Surface with Shading" is offered in menu and More page */
#define DVP_nSURFACECONTOURITEM             4045 /*       3      Plotting method "Surface with Contouring" is offered in menu and More page */
#define DVP_nPIXELSITEM                     4046 /*       3      Plotting method "Pixels" is offered in menu and More page */
#define DVP_nZDATADOUBLE                    4047 /*       3      Z values come from DVP_daZDATA instead of DVP_faZDATA */
#define DVP_daZDATA                         4048 /*       3      Z values in double precision, used while DVP_nZDATADOUBLE is set */
#define DVP_blkAPPENDEDZDATA                4049 /*       3      Appends new z values, as DVP_blkAPPENDEDYDATA */
#define DVP_dZNULLVALUE                     4050 /*       3      Z value that means missing data; 0 at first, as DVP_dYNULLVALUE */
#define DVP_nZEXPONENTPRESET                4051 /*       3      Power of ten that the host wants left out of the labels of the z axis; 0 none */
#define DVP_nZEXPONENT                      4052 /*       3      Power of ten left out of the labels of the z axis, in force */
#define DVP_blkAPPENDEDZDATADOUBLE          4053 /*       3      Appends new z values in double precision, as DVP_blkAPPENDEDYDATA */
#define DVP_nAZIMUTHSHOWN                   4054 /*       3      Azimuth is written in the corner of the plotting area */
#define DVP_nZLABELSOFFERED                 4055 /*       3      Each label of the z axis is offered to the host, which may replace it */
#define DVP_nSHADINGEDGESSHOWN              4056 /*       3      Surface with shading: polygons are drawn with their edges */
#define DVP_nZLABELHOTSPOTS                 4057 /*       3      Hot spots on the labels of the z axis */
#define DVP_nSHOWBOUNDINGBOXITEM            4058 /*       3      Bounding box of the 3-D graph in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nROTATIONITEM                   4059 /*       3      Animation, increment and detail of the rotation in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nSHOWCONTOURITEM                4060 /*       3      Flat contour of the 3-D graph in menu and dialog: 0 absent, 1 shown, 2 grayed */
#define DVP_nZWHOLESTEPS                    4061 /*       3      Automatic label steps of the z axis are never below one unit */

/* The same ids by their numbers. */
#define DVP_nPROP2108        DVP_nEXPORTFORMAT
#define DVP_nPROP2109        DVP_nEXPORTDESTINATION
#define DVP_szPROP2111       DVP_szEXPORTFILENAME
#define DVP_nPROP2112        DVP_nEXPORTSIZEUNIT
#define DVP_szPROP2113       DVP_szEXPORTWIDTH
#define DVP_szPROP2114       DVP_szEXPORTHEIGHT
#define DVP_nPROP2116        DVP_nDATATABLEMINTEXTSIZE
#define DVP_nPROP2117        DVP_nDESKBITMAPHANDLE
#define DVP_nPROP2118        DVP_nGRAPHBITMAPHANDLE
#define DVP_nPROP2119        DVP_nTABLEBITMAPHANDLE
#define DVP_fPROP2121        DVP_fDATATABLETEXTSCALE
#define DVP_nPROP2122        DVP_nTEXTEFFECT
#define DVP_nPROP2123        DVP_nDARKTEXTEMBOSSED
#define DVP_rcaPROP2124      DVP_rcaSLICEOUTLINEPOINTS
#define DVP_rcaPROP2126      DVP_rcaRESERVED2126
#define DVP_nPROP2127        DVP_nMOUSEWHEELMODE
#define DVP_nPROP2145        DVP_nMONOWITHSYMBOLS
#define DVP_nPROP2150        DVP_nPRINTORIENTATION
#define DVP_nPROP2155        DVP_nCACHEDBITMAPUSED
#define DVP_nPROP2160        DVP_nRESERVED2160
#define DVP_nPROP2165        DVP_nCUSTOMIZEALLOWED
#define DVP_nPROP2170        DVP_nEXPORTALLOWED
#define DVP_nPROP2175        DVP_nMAXIMIZEALLOWED
#define DVP_nPROP2180        DVP_nPOPUPMENUALLOWED
#define DVP_nPROP2185        DVP_nINTERACTIONMODE
#define DVP_dwaPROP2190      DVP_dwaSUBSETCOLORS
#define DVP_dwaPROP2195      DVP_dwaMONOSUBSETCOLORS
#define DVP_nPROP2220        DVP_nDIALOGOPEN
#define DVP_nPROP2240        DVP_nDATASHADOWS
#define DVP_nPROP2245        DVP_nUSERDATASHADOWS
#define DVP_naPROP2321       DVP_naLABELANGLES
#define DVP_nPROP2322        DVP_nLABELWIDENINGPASSES
#define DVP_naPROP2323       DVP_naLABELSAVOIDSUBSET
#define DVP_nPROP2324        DVP_nGRAPHANNOTATIONSDRAGGABLE
#define DVP_nPROP2574        DVP_nCACHEDBITMAPKEPT
#define DVP_nPROP2575        DVP_nCACHEDBITMAP
#define DVP_nPROP2580        DVP_nCACHEDBITMAPDC
#define DVP_nPROP2600        DVP_nSUBSETLABELHOTSPOTS
#define DVP_nPROP2605        DVP_nPOINTLABELHOTSPOTS
#define DVP_stPROP2610       DVP_stCURRENTHOTSPOT
#define DVP_stPROP2612       DVP_stLASTKEY
#define DVP_nPROP2615        DVP_nAUTOMATICUPDATE
#define DVP_nPROP2616        DVP_nRESERVED2616
#define DVP_nPROP2620        DVP_nPROMPTCONTENT
#define DVP_nPROP2621        DVP_nPROMPTSHOWN
#define DVP_nPROP2622        DVP_nMOUSEMOVESCURSOR
#define DVP_nPROP2623        DVP_nANNOTATIONSPRESENT
#define DVP_naPROP2624       DVP_naLEGENDSUBSETS
#define DVP_naPROP2625       DVP_naLEGENDLINETYPES
#define DVP_szaPROP2626      DVP_szaLEGENDLINETEXTS
#define DVP_dwaPROP2627      DVP_dwaLEGENDLINECOLORS
#define DVP_nPROP2628        DVP_nFIRSTSUBSETSHOWN
#define DVP_nPROP2629        DVP_nDEBUGOUTPUTON
#define DVP_szaPROP2630      DVP_szaTOPLINES
#define DVP_szaPROP2631      DVP_szaBOTTOMLINES
#define DVP_nPROP2632        DVP_nFOCUSFRAMESHOWN
#define DVP_fPROP2634        DVP_fBASETEXTSCALE
#define DVP_fPROP2635        DVP_fTITLETEXTSCALE
#define DVP_stPROP2637       DVP_stMOUSEPOSITION
#define DVP_nPROP2638        DVP_nRESERVED2638
#define DVP_nPROP2640        DVP_nVIEWINGSTYLEITEM
#define DVP_nPROP2641        DVP_nFONTSIZEITEM
#define DVP_nPROP2642        DVP_nDATAPRECISIONITEM
#define DVP_nPROP2643        DVP_nDATASHADOWSITEM
#define DVP_nPROP2654        DVP_nSEPARATORITEM
#define DVP_nPROP2655        DVP_nMAXIMIZEITEM
#define DVP_nPROP2656        DVP_nCUSTOMIZEITEM
#define DVP_nPROP2657        DVP_nEXPORTITEM
#define DVP_nPROP2658        DVP_nHELPITEM
#define DVP_nPROP2659        DVP_nBORDERSTYLEITEM
#define DVP_nPROP2660        DVP_nLEGENDSHOWNITEM
#define DVP_nPROP2661        DVP_nLEGENDSTYLEITEM
#define DVP_nPROP2662        DVP_nSHOWTABLEANNOTATIONSITEM
#define DVP_nPROP2663        DVP_nAXESSEPARATEDITEM
#define DVP_nPROP2664        DVP_nFIXEDFONTSITEM
#define DVP_nPROP2666        DVP_nLEGENDSHOWN
#define DVP_naPROP2669       DVP_naHOSTITEMLOCATIONS
#define DVP_szaPROP2670      DVP_szaHOSTITEMTEXTS
#define DVP_nPROP2671        DVP_nQUICKSTYLESITEM
#define DVP_nPROP2672        DVP_nQUICKSTYLE
#define DVP_nPROP2673        DVP_nYTICKSEXTENDEDITEM
#define DVP_nPROP2674        DVP_nXTICKSEXTENDEDITEM
#define DVP_nPROP2675        DVP_nHOSTITEMCHOSEN
#define DVP_nPROP2676        DVP_nHOSTSUBITEMCHOSEN
#define DVP_nPROP2677        DVP_nPLOTTINGSTOPPED
#define DVP_nPROP2678        DVP_nGRAPHANNOTATIONPLACEMENT
#define DVP_nPROP2679        DVP_nPIESHADOWOFFSETX
#define DVP_nPROP2680        DVP_nPIESHADOWOFFSETY
#define DVP_nPROP2681        DVP_nPIESHADOWLAYERS
#define DVP_nPROP2682        DVP_nPIESHADOWWIDTH
#define DVP_nPROP2683        DVP_nPNGTRANSPARENT
#define DVP_nPROP2684        DVP_nPNGTRANSPARENTCOLOR
#define DVP_nPROP2685        DVP_nPNGINTERLACED
#define DVP_nPROP2686        DVP_nJPEGQUALITY
#define DVP_nPROP2687        DVP_nDESKGRADIENTSTARTCOLOR
#define DVP_nPROP2688        DVP_nDESKGRADIENTENDCOLOR
#define DVP_nPROP2689        DVP_nDESKGRADIENTDIRECTION
#define DVP_szPROP2690       DVP_szDESKBITMAP
#define DVP_nPROP2691        DVP_nDESKBITMAPPLACEMENT
#define DVP_nPROP2692        DVP_nGRAPHGRADIENTSTARTCOLOR
#define DVP_nPROP2693        DVP_nGRAPHGRADIENTENDCOLOR
#define DVP_nPROP2694        DVP_nGRAPHGRADIENTDIRECTION
#define DVP_szPROP2695       DVP_szGRAPHBITMAP
#define DVP_nPROP2696        DVP_nGRAPHBITMAPPLACEMENT
#define DVP_nPROP2697        DVP_nTABLEGRADIENTSTARTCOLOR
#define DVP_nPROP2698        DVP_nTABLEGRADIENTENDCOLOR
#define DVP_nPROP2699        DVP_nTABLEGRADIENTDIRECTION
#define DVP_szPROP2700       DVP_szTABLEBITMAP
#define DVP_nPROP2701        DVP_nTABLEBITMAPPLACEMENT
#define DVP_nPROP2702        DVP_nBITMAPSANDGRADIENTSITEM
#define DVP_nPROP2703        DVP_nBITMAPSANDGRADIENTS
#define DVP_nPROP2704        DVP_nMAXIMIZEDCOPY
#define DVP_nPROP2705        DVP_nPRINTSTYLEGROUP
#define DVP_nPROP2905        DVP_nCACHEDBITMAPOUTDATED
#define DVP_nPROP2910        DVP_nCLEARKEYALLOWED
#define DVP_nPROP2916        DVP_nPAINTUNDERWAY
#define DVP_nPROP2917        DVP_nDEFAULTMOUSECURSOR
#define DVP_nPROP2918        DVP_nZOOMMOUSECURSOR
#define DVP_nPROP2919        DVP_nHOTSPOTMOUSECURSOR
#define DVP_nPROP2920        DVP_nZOOMTOOSMALLMOUSECURSOR
#define DVP_nPROP2922        DVP_nHELPHIDDEN
#define DVP_szPROP2923       DVP_szHELPFILE
#define DVP_nPROP2924        DVP_nTITLEHOTSPOTS
#define DVP_nPROP2925        DVP_nTOPLINEHOTSPOTS
#define DVP_nPROP2926        DVP_nBOTTOMLINEHOTSPOTS
#define DVP_nPROP2927        DVP_nCHARACTERSET
#define DVP_nPROP2928        DVP_nRESERVED2928
#define DVP_nPROP2939        DVP_nDRAGMOUSECURSOR
#define DVP_naPROP2940       DVP_naSUBSETHATCHES
#define DVP_nPROP2941        DVP_nHATCHBACKCOLOR
#define DVP_nPROP2942        DVP_nEXPONENTSRESCALEDATA
#define DVP_nPROP2944        DVP_nPLOTUNCLIPPED
#define DVP_fPROP2945        DVP_fTOPLINETEXTSCALE
#define DVP_fPROP2946        DVP_fBOTTOMLINETEXTSCALE
#define DVP_fPROP2947        DVP_fLABELTEXTSCALE
#define DVP_fPROP2948        DVP_fPROMPTTEXTSCALE
#define DVP_fPROP2949        DVP_fAXISTITLETEXTSCALE
#define DVP_nPROP2950        DVP_nTEXTSEPARATOR
#define DVP_naPROP2956       DVP_naTABLECELLHOTSPOTFLAGS
#define DVP_nPROP2957        DVP_nTABLEHEADERROWS
#define DVP_nPROP2958        DVP_nTABLEHEADERCOLUMN
#define DVP_naPROP2959       DVP_naTABLEMINCOLUMNWIDTHS
#define DVP_nPROP2960        DVP_nTABLEHEADERORIENTATION
#define DVP_nPROP2961        DVP_nTABLELOCATION
#define DVP_nPROP2962        DVP_nTABLEBORDERSTYLE
#define DVP_nPROP2963        DVP_nTABLESAMPLEBACKCOLOR
#define DVP_nPROP2964        DVP_nTABLETEXTCOLOR
#define DVP_nPROP2965        DVP_nTABLETEXTSIZE
#define DVP_nPROP2966        DVP_nTABLEPLACEMENT
#define DVP_nPROP2967        DVP_nRESERVED2967
#define DVP_nPROP2968        DVP_nTABLESHOWN
#define DVP_naPROP2969       DVP_naTABLECELLALIGNMENTS
#define DVP_szPROP2970       DVP_szTABLEFONTFACE
#define DVP_szaPROP2971      DVP_szaTABLECELLFONTFACES
#define DVP_nPROP2972        DVP_nSYMBOLPOSITIONSKEPT
#define DVP_nPROP2973        DVP_nLINESAMPLESASLINES
#define DVP_nPROP2974        DVP_nSYMBOLSAMPLESUNBOXED
#define DVP_nPROP2975        DVP_nLEGENDSTYLE
#define DVP_nPROP2976        DVP_nRESERVED2976
#define DVP_nPROP2979        DVP_nTOPMOSTDIALOGS
#define DVP_nPROP2982        DVP_nLEFTMARGIN
#define DVP_nPROP2983        DVP_nRIGHTMARGIN
#define DVP_nPROP2984        DVP_nTOPMARGIN
#define DVP_nPROP2985        DVP_nBOTTOMMARGIN
#define DVP_szPROP2986       DVP_szSCALESUFFIXES
#define DVP_szPROP3000       DVP_szXAXISTITLE
#define DVP_naPROP3001       DVP_naSUBSETSPERAXIS
#define DVP_naPROP3002       DVP_naGRAPHANNOTATIONAXES
#define DVP_naPROP3003       DVP_naHORIZONTALLINEAXES
#define DVP_naPROP3004       DVP_naRESERVED3004
#define DVP_szPROP3005       DVP_szYAXISTITLE
#define DVP_faPROP3007       DVP_faAXISHEIGHTS
#define DVP_naPROP3008       DVP_naLEGENDLINEAXES
#define DVP_nPROP3009        DVP_nLOGLABELSASPOWERS
#define DVP_nPROP3010        DVP_nLIMITZONES
#define DVP_dPROP3015        DVP_dUPPERLIMIT
#define DVP_nPROP3018        DVP_nXDATEMODE
#define DVP_dPROP3019        DVP_dBARWIDTH
#define DVP_dPROP3020        DVP_dLOWERLIMIT
#define DVP_nPROP3021        DVP_nHIGHLOWVARIANT
#define DVP_nPROP3022        DVP_nBARITEM
#define DVP_stPROP3023       DVP_stPIXELCONVERSION
#define DVP_blkPROP3024      DVP_blkAPPENDEDYDATADOUBLE
#define DVP_szPROP3025       DVP_szUPPERLIMITCAPTION
#define DVP_nPROP3026        DVP_nYAXESSWAPPED
#define DVP_nPROP3027        DVP_nYDISPLAYMODE
#define DVP_nPROP3028        DVP_nRIGHTYDISPLAYMODE
#define DVP_nPROP3029        DVP_nXDISPLAYMODE
#define DVP_szPROP3030       DVP_szLOWERLIMITCAPTION
#define DVP_nPROP3032        DVP_nGRIDLINESTYLE
#define DVP_nPROP3033        DVP_nYAXISNEGATED
#define DVP_nPROP3034        DVP_nRIGHTYAXISNEGATED
#define DVP_nPROP3035        DVP_nYEXPONENTPRESET
#define DVP_nPROP3036        DVP_nYLABELCOLOR
#define DVP_nPROP3037        DVP_nRIGHTYLABELCOLOR
#define DVP_nPROP3038        DVP_nXLABELCOLOR
#define DVP_nPROP3040        DVP_nYEXPONENT
#define DVP_fPROP3041        DVP_fRESERVED3041
#define DVP_fPROP3042        DVP_fLEGENDTEXTSCALE
#define DVP_nPROP3043        DVP_nYTICKSEXTENDED
#define DVP_nPROP3044        DVP_nRIGHTYTICKSEXTENDED
#define DVP_nPROP3045        DVP_nYSCALETYPE
#define DVP_nPROP3046        DVP_nBANDSEPARATOR
#define DVP_nPROP3047        DVP_nZOOMBOXLOWERAXIS
#define DVP_nPROP3048        DVP_nZOOMBOXUPPERAXIS
#define DVP_rcPROP3049       DVP_rcPLOTAREA
#define DVP_nPROP3050        DVP_nYMANUALLIMITS
#define DVP_rcPROP3051       DVP_rcWORKINGAXISBAND
#define DVP_szPROP3052       DVP_szLEFTMARGINSAMPLE
#define DVP_szPROP3053       DVP_szTOPMARGINSAMPLE
#define DVP_szPROP3054       DVP_szRIGHTMARGINSAMPLE
#define DVP_dPROP3055        DVP_dYMANUALMIN
#define DVP_szPROP3056       DVP_szBOTTOMMARGINSAMPLE
#define DVP_nPROP3057        DVP_nAUTOEXPONENTS
#define DVP_daPROP3058       DVP_daFITCOEFFICIENTS
#define DVP_naPROP3059       DVP_naAXESPERBAND
#define DVP_dPROP3060        DVP_dYMANUALMAX
#define DVP_nPROP3061        DVP_nAREAOUTLINESHIDDEN
#define DVP_nPROP3062        DVP_nHIGHLOWSUBSETCOLORS
#define DVP_nPROP3063        DVP_nRANGEMARGINPERCENT
#define DVP_nPROP3064        DVP_nPLOTCLIPMARGIN
#define DVP_nPROP3065        DVP_nSCROLLINGSUBSETSLOCKED
#define DVP_nPROP3066        DVP_nLINESBROKENATNULLS
#define DVP_nPROP3067        DVP_nSTEPITEM
#define DVP_naPROP3068       DVP_naFITDEGREES
#define DVP_nPROP3069        DVP_nYZOOMSCROLLBARSHOWN
#define DVP_szPROP3071       DVP_szYLABELMASK
#define DVP_szPROP3072       DVP_szRIGHTYLABELMASK
#define DVP_dPROP3073        DVP_dRIGHTYZOOMMIN
#define DVP_dPROP3074        DVP_dRIGHTYZOOMMAX
#define DVP_nPROP3076        DVP_nMAX3DPOINTS
#define DVP_nPROP3078        DVP_nXTICKSEXTENDED
#define DVP_nPROP3079        DVP_nTOPXTICKSEXTENDED
#define DVP_nPROP3081        DVP_nPOINTMARKSIZE
#define DVP_nPROP3082        DVP_nLEGENDLOCATION
#define DVP_nPROP3083        DVP_nAXISTITLEHOTSPOTS
#define DVP_nPROP3084        DVP_nAXISHOTSPOTS
#define DVP_nPROP3086        DVP_nAPPENDWITHOUTREDRAW
#define DVP_nPROP3087        DVP_nFITXFROMMINIMUM
#define DVP_nPROP3088        DVP_nRESERVED3088
#define DVP_naPROP3089       DVP_naGRAPHANNOTATIONHOTSPOTFLAGS
#define DVP_nPROP3091        DVP_nRIBBONITEM
#define DVP_nPROP3092        DVP_nSTEPSFROMMINIMUM
#define DVP_nPROP3093        DVP_nYFRACTIONLABELS
#define DVP_nPROP3094        DVP_nRIGHTYFRACTIONLABELS
#define DVP_nPROP3096        DVP_nXDATEINTERVAL
#define DVP_nPROP3097        DVP_nXDATEVALUESPERDAY
#define DVP_dPROP3098        DVP_dXSTARTTIME
#define DVP_dPROP3099        DVP_dXENDTIME
#define DVP_nPROP3101        DVP_nLOGMINORTICKDECADES
#define DVP_nPROP3102        DVP_nMINPOINTSIZE
#define DVP_naPROP3103       DVP_naSUBSETPLOTTINGMETHODS
#define DVP_nPROP3104        DVP_nPOINTTHINNING
#define DVP_nPROP3106        DVP_nLEFTEDGETICKS
#define DVP_nPROP3107        DVP_nRIGHTEDGETICKS
#define DVP_nPROP3108        DVP_nBOTTOMEDGETICKS
#define DVP_nPROP3109        DVP_nBARWIDTHPIXELS
#define DVP_nPROP3111        DVP_nBANDSEPARATORSDRAGGABLE
#define DVP_nPROP3112        DVP_nDAYLIGHTSAVINGAPPLIED
#define DVP_nPROP3113        DVP_nYLABELSVERTICAL
#define DVP_naPROP3114       DVP_naCELLHATCHES
#define DVP_nPROP3116        DVP_nOUTLINECOLOR
#define DVP_dPROP3117        DVP_dPLOTAREALEFTINSET
#define DVP_dPROP3118        DVP_dPLOTAREARIGHTINSET
#define DVP_dPROP3119        DVP_dYLABELROOM
#define DVP_nPROP3120        DVP_nCOMPARISONASNORMAL
#define DVP_nPROP3121        DVP_nROTATEDTITLESIZEKEPT
#define DVP_nPROP3122        DVP_nYLABELHOTSPOTS
#define DVP_daPROP3123       DVP_daGRIDLABELVALUES
#define DVP_fPROP3124        DVP_fPLOTAREAASPECTRATIO
#define DVP_nPROP3125        DVP_nUSERCOMPARISONASNORMAL
#define DVP_nPROP3126        DVP_nSYMBOLTIPSONPOINT
#define DVP_stPROP3127       DVP_stDAYLIGHTSAVINGSTART
#define DVP_stPROP3128       DVP_stDAYLIGHTSAVINGEND
#define DVP_nPROP3129        DVP_nSECONDSSHOWN
#define DVP_faPROP3131       DVP_faACTIVEAXISHEIGHTS
#define DVP_blkPROP3132      DVP_blkAPPENDEDCELLCOLORS
#define DVP_nPROP3133        DVP_nXDATELABELLAYOUT
#define DVP_nPROP3134        DVP_nXHOURLABELFORM
#define DVP_nPROP3135        DVP_nXWEEKDAYLABELFORM
#define DVP_nPROP3136        DVP_nXMONTHLABELFORM
#define DVP_nPROP3137        DVP_nXYEARLABELFORM
#define DVP_naPROP3138       DVP_naHORIZONTALLINEHOTSPOTFLAGS
#define DVP_naPROP3139       DVP_naVERTICALLINEHOTSPOTFLAGS
#define DVP_nPROP3140        DVP_nSCREENPENSTHIN
#define DVP_nPROP3141        DVP_nBARWIDTHFIXED
#define DVP_fPROP3142        DVP_fRESERVED3142
#define DVP_nPROP3143        DVP_nYZOOMPERCENT
#define DVP_nPROP3144        DVP_nYSCROLLPERCENT
#define DVP_nPROP3145        DVP_nRIGHTYZOOMPERCENT
#define DVP_nPROP3146        DVP_nRIGHTYSCROLLPERCENT
#define DVP_nPROP3147        DVP_nSUBSETORDERKEPT
#define DVP_nPROP3149        DVP_nAXESSEPARATED
#define DVP_szaPROP3150      DVP_szaRESERVED3150
#define DVP_nPROP3151        DVP_nBARSFLOATING
#define DVP_nPROP3152        DVP_nPROMPTATRIGHT
#define DVP_nPROP3153        DVP_nAXISGAPPERCENT
#define DVP_nPROP3154        DVP_nZOOMBOXFILLED
#define DVP_naPROP3155       DVP_naCELLCOLORSUBSETS
#define DVP_naPROP3156       DVP_naCELLPOINTTYPES
#define DVP_naPROP3157       DVP_naCELLPOINTTYPESUBSETS
#define DVP_nPROP3158        DVP_nTICKLINESTYLE
#define DVP_nPROP3159        DVP_nTICKCOLOR
#define DVP_nPROP3160        DVP_nYLABELSOFFERED
#define DVP_nPROP3161        DVP_nRIGHTYLABELSOFFERED
#define DVP_stPROP3162       DVP_stLABELEXCHANGE
#define DVP_nPROP3163        DVP_nXLABELSOFFERED
#define DVP_nPROP3164        DVP_nGRIDOPTIONSITEM
#define DVP_nPROP3165        DVP_nPLOTTINGMETHODITEM
#define DVP_nPROP3166        DVP_nGRIDINFRONTITEM
#define DVP_nPROP3167        DVP_nCOMPARISONASNORMALITEM
#define DVP_nPROP3168        DVP_nMARKDATAPOINTSITEM
#define DVP_nPROP3169        DVP_nSHOWANNOTATIONSITEM
#define DVP_nPROP3170        DVP_nUNDOZOOMITEM
#define DVP_dPROP3171        DVP_dYLABELDISTANCE
#define DVP_dPROP3172        DVP_dXLABELROOM
#define DVP_dPROP3173        DVP_dXLABELDISTANCE
#define DVP_dPROP3174        DVP_dGRAPHANNOTATIONSYMBOLSCALE
#define DVP_nPROP3175        DVP_nRANGESFROMVIEW
#define DVP_nPROP3176        DVP_nGRAPHANNOTATIONBACKCOLOR
#define DVP_nPROP3177        DVP_nLINESHADOWS
#define DVP_nPROP3178        DVP_nMINSHADEDBARWIDTH
#define DVP_nPROP3179        DVP_nYWHOLESTEPS
#define DVP_nPROP3180        DVP_nRIGHTYWHOLESTEPS
#define DVP_nPROP3181        DVP_nXWHOLESTEPS
#define DVP_nPROP3182        DVP_nTOPXWHOLESTEPS
#define DVP_nPROP3183        DVP_nYMAXINTERVALS
#define DVP_nPROP3184        DVP_nRIGHTYMAXINTERVALS
#define DVP_nPROP3185        DVP_nXMAXINTERVALS
#define DVP_nPROP3186        DVP_nTOPXMAXINTERVALS
#define DVP_nPROP3200        DVP_nDOUBLECLICKSHOWSVALUES
#define DVP_szaPROP3201      DVP_szaYAXISANNOTATIONTEXTS
#define DVP_nPROP3203        DVP_nRESERVED3203
#define DVP_nPROP3204        DVP_nUSERRESERVED3203
#define DVP_nPROP3205        DVP_nPLOTAREAHOTSPOTS
#define DVP_nPROP3208        DVP_nANNOTATIONSINFRONT
#define DVP_nPROP3210        DVP_nDATAHOTSPOTS
#define DVP_nPROP3211        DVP_nCURSORPAGESTEP
#define DVP_dPROP3212        DVP_dMAXLINEGAP
#define DVP_daPROP3213       DVP_daHORIZONTALLINEVALUES
#define DVP_szaPROP3214      DVP_szaHORIZONTALLINETEXTS
#define DVP_nPROP3215        DVP_nMARKDATAPOINTS
#define DVP_naPROP3216       DVP_naHORIZONTALLINETYPES
#define DVP_dwaPROP3217      DVP_dwaHORIZONTALLINECOLORS
#define DVP_daPROP3218       DVP_daVERTICALLINEVALUES
#define DVP_szaPROP3219      DVP_szaVERTICALLINETEXTS
#define DVP_nPROP3220        DVP_nUSERMARKDATAPOINTS
#define DVP_naPROP3221       DVP_naVERTICALLINETYPES
#define DVP_dwaPROP3222      DVP_dwaVERTICALLINECOLORS
#define DVP_nPROP3223        DVP_nGRAPHANNOTATIONSALWAYSSHOWN
#define DVP_nPROP3224        DVP_nXAXISANNOTATIONSALWAYSSHOWN
#define DVP_nPROP3225        DVP_nRIGHTYSUBSETS
#define DVP_nPROP3226        DVP_nYAXISANNOTATIONSALWAYSSHOWN
#define DVP_nPROP3227        DVP_nHORIZONTALLINESALWAYSSHOWN
#define DVP_nPROP3228        DVP_nVERTICALLINESALWAYSSHOWN
#define DVP_nPROP3229        DVP_nGRAPHANNOTATIONHOTSPOTS
#define DVP_nPROP3230        DVP_nRIGHTYSCALETYPE
#define DVP_nPROP3231        DVP_nXAXISANNOTATIONHOTSPOTS
#define DVP_nPROP3232        DVP_nYAXISANNOTATIONHOTSPOTS
#define DVP_nPROP3233        DVP_nHORIZONTALLINEHOTSPOTS
#define DVP_nPROP3234        DVP_nVERTICALLINEHOTSPOTS
#define DVP_nPROP3235        DVP_nRIGHTYEXPONENTPRESET
#define DVP_dwaPROP3236      DVP_dwaGRAPHANNOTATIONCOLORS
#define DVP_dwaPROP3237      DVP_dwaXAXISANNOTATIONCOLORS
#define DVP_dwaPROP3238      DVP_dwaYAXISANNOTATIONCOLORS
#define DVP_nPROP3240        DVP_nRIGHTYMANUALLIMITS
#define DVP_nPROP3242        DVP_nGRAPHANNOTATIONTEXTSIZE
#define DVP_nPROP3243        DVP_nAXISANNOTATIONTEXTSIZE
#define DVP_nPROP3244        DVP_nLINEANNOTATIONTEXTSIZE
#define DVP_dPROP3245        DVP_dRIGHTYMANUALMIN
#define DVP_naPROP3246       DVP_naGRAPHANNOTATIONTYPES
#define DVP_nPROP3247        DVP_nZOOMREPORTMODE
#define DVP_dPROP3248        DVP_dXZOOMMIN
#define DVP_dPROP3249        DVP_dXZOOMMAX
#define DVP_dPROP3250        DVP_dRIGHTYMANUALMAX
#define DVP_nPROP3251        DVP_nHOTSPOTCELLLIMIT
#define DVP_nPROP3252        DVP_nWAITCURSORCELLLIMIT
#define DVP_nPROP3253        DVP_nFIRSTPOINTSHOWN
#define DVP_nPROP3254        DVP_nAREAITEM
#define DVP_szPROP3255       DVP_szRIGHTYAXISTITLE
#define DVP_nPROP3256        DVP_nRIGHTYEXPONENT
#define DVP_nPROP3257        DVP_nXLABELSUPWARD
#define DVP_dwaPROP3258      DVP_dwaCELLCOLORS
#define DVP_nPROP3260        DVP_nPLOTTINGMETHODSCHANGEABLE
#define DVP_nPROP3261        DVP_nZEROBASELINE
#define DVP_nPROP3262        DVP_nYMANUALSTEPS
#define DVP_dPROP3263        DVP_dYMANUALTICKSTEP
#define DVP_dPROP3264        DVP_dYMANUALLABELSTEP
#define DVP_nPROP3265        DVP_nRIGHTYMANUALSTEPS
#define DVP_dPROP3266        DVP_dRIGHTYMANUALTICKSTEP
#define DVP_dPROP3267        DVP_dRIGHTYMANUALLABELSTEP
#define DVP_dPROP3268        DVP_dYNULLVALUE
#define DVP_nPROP3269        DVP_nPOINTSIZE
#define DVP_naPROP3270       DVP_naSUBSETPOINTTYPES
#define DVP_naPROP3271       DVP_naSUBSETLINETYPES
#define DVP_nPROP3272        DVP_nPOINTSPLUSBESTFITCURVEITEM
#define DVP_nPROP3273        DVP_nFITDEGREEMINUSTWO
#define DVP_nPROP3274        DVP_nSPLINEITEM
#define DVP_nPROP3275        DVP_nCURVEDENSITY
#define DVP_blkPROP3276      DVP_blkAPPENDEDYDATA
#define DVP_blkPROP3277      DVP_blkAPPENDEDPOINTLABELS
#define DVP_nPROP3279        DVP_nLINEITEM
#define DVP_nPROP3280        DVP_nPOINTSITEM
#define DVP_nPROP3281        DVP_nPOINTSPLUSBESTFITLINEITEM
#define DVP_nPROP3282        DVP_nZOOMDIRECTIONS
#define DVP_nPROP3283        DVP_nZOOMED
#define DVP_dPROP3284        DVP_dYZOOMMIN
#define DVP_dPROP3285        DVP_dYZOOMMAX
#define DVP_nPROP3286        DVP_nRIGHTYAXISALWAYSSHOWN
#define DVP_nPROP3287        DVP_nPOINTSPLUSLINEITEM
#define DVP_nPROP3288        DVP_nPOINTSPLUSSPLINEITEM
#define DVP_nPROP3289        DVP_nLINESYMBOLDENSITY
#define DVP_daPROP3291       DVP_daGRAPHANNOTATIONX
#define DVP_daPROP3292       DVP_daGRAPHANNOTATIONY
#define DVP_szaPROP3293      DVP_szaGRAPHANNOTATIONTEXTS
#define DVP_nPROP3296        DVP_nMAXAXISANNOTATIONROWS
#define DVP_daPROP3297       DVP_daXAXISANNOTATIONVALUES
#define DVP_szaPROP3298      DVP_szaXAXISANNOTATIONTEXTS
#define DVP_daPROP3299       DVP_daYAXISANNOTATIONVALUES
#define DVP_nPROP3305        DVP_nSTACKEDMETHODSLOCKED
#define DVP_nPROP3310        DVP_nPOINTSCROLLSTARTSATEND
#define DVP_nPROP3331        DVP_nPARTIALSCROLLREPAINT
#define DVP_nPROP3400        DVP_nDATATABLEHOTSPOTS
#define DVP_nPROP3401        DVP_nHISTOGRAMITEM
#define DVP_naPROP3403       DVP_naPOINTLABELSTEPS
#define DVP_nPROP3404        DVP_nWANTEDPOINTLABELS
#define DVP_nPROP3405        DVP_nALLPOINTSLABELEDBELOW
#define DVP_dPROP3406        DVP_dSTACKEDMANUALMAX
#define DVP_nPROP3407        DVP_nRESERVED3407
#define DVP_nPROP3408        DVP_nSHORTPOINTLISTS
#define DVP_szPROP3409       DVP_szPOINTLABELSAMPLE
#define DVP_szPROP3410       DVP_szDATATABLESAMPLE
#define DVP_nPROP3413        DVP_nPOINTSPLUSBESTFITLINE2ITEM
#define DVP_nPROP3414        DVP_nPOINTSPLUSBESTFITCURVE2ITEM
#define DVP_nPROP3415        DVP_nAPPENDATEND
#define DVP_nPROP3416        DVP_nHORIZONTALBARITEM
#define DVP_nPROP3417        DVP_nPOINTLABELOFFSET
#define DVP_dPROP3418        DVP_dSTACKEDMANUALMIN
#define DVP_nPROP3419        DVP_nHORIZONTALBARSTACKEDITEM
#define DVP_nPROP3420        DVP_nCONSTANTSUBSETSIGNORED
#define DVP_nPROP3421        DVP_nDATATABLEUSESLABELMASKS
#define DVP_nPROP3422        DVP_nANYTABLEITEM
#define DVP_nPROP3423        DVP_nXDATEWEEKENDSSKIPPED
#define DVP_nPROP3424        DVP_nSTACKSFLOATING
#define DVP_nPROP3425        DVP_nPOINTSCROLLMAX
#define DVP_nPROP3426        DVP_nPOINTSCROLLSTEP
#define DVP_fPROP3427        DVP_fPOINTSENDMARGIN
#define DVP_fPROP3428        DVP_fAREASENDMARGIN
#define DVP_fPROP3429        DVP_fBARSENDMARGIN
#define DVP_nPROP3430        DVP_nGRAPHANDTABLEITEM
#define DVP_nPROP3431        DVP_nPOINTLABELORIENTATIONITEM
#define DVP_nPROP3432        DVP_nTABLEWHATITEM
#define DVP_nPROP3433        DVP_nPOINTLABELLINES
#define DVP_nPROP3600        DVP_nXEXPONENTPRESET
#define DVP_nPROP3605        DVP_nXEXPONENT
#define DVP_nPROP3610        DVP_nXSCALETYPE
#define DVP_nPROP3615        DVP_nXMANUALLIMITS
#define DVP_dPROP3620        DVP_dXMANUALMIN
#define DVP_dPROP3625        DVP_dXMANUALMAX
#define DVP_nPROP3630        DVP_nDATALABELSSHOWN
#define DVP_nPROP3635        DVP_nUSERDATALABELSSHOWN
#define DVP_nPROP3640        DVP_nBUBBLEITEM
#define DVP_nPROP3641        DVP_nBUBBLESIZE
#define DVP_nPROP3642        DVP_nDATALABELCONTENT
#define DVP_szaPROP3643      DVP_szaDATALABELS
#define DVP_nPROP3644        DVP_nXMANUALSTEPS
#define DVP_dPROP3645        DVP_dXMANUALTICKSTEP
#define DVP_dPROP3646        DVP_dXMANUALLABELSTEP
#define DVP_nPROP3648        DVP_nSTICKITEM
#define DVP_nPROP3652        DVP_nXZOOMSCROLLBARSHOWN
#define DVP_nPROP3653        DVP_nSGRAPHSHORTPOINTLISTS
#define DVP_nPROP3654        DVP_nSGRAPHPOINTLABELORIENTATION
#define DVP_nPROP3655        DVP_nXSTATIONLABELS
#define DVP_dPROP3656        DVP_dXNULLVALUE
#define DVP_nPROP3657        DVP_nDRAWINGCOMPARISONSUBSETS
#define DVP_blkPROP3658      DVP_blkAPPENDEDXDATA
#define DVP_blkPROP3659      DVP_blkAPPENDEDXDATADOUBLE
#define DVP_nPROP3661        DVP_nTOPXSUBSETS
#define DVP_nPROP3662        DVP_nTOPXSCALETYPE
#define DVP_nPROP3663        DVP_nTOPXEXPONENTPRESET
#define DVP_nPROP3664        DVP_nTOPXMANUALLIMITS
#define DVP_dPROP3665        DVP_dTOPXMANUALMIN
#define DVP_dPROP3666        DVP_dTOPXMANUALMAX
#define DVP_szPROP3667       DVP_szTOPXAXISTITLE
#define DVP_nPROP3668        DVP_nTOPXEXPONENT
#define DVP_nPROP3669        DVP_nTOPXMANUALSTEPS
#define DVP_dPROP3670        DVP_dTOPXMANUALTICKSTEP
#define DVP_dPROP3671        DVP_dTOPXMANUALLABELSTEP
#define DVP_nPROP3672        DVP_nTOPXAXISALWAYSSHOWN
#define DVP_nPROP3673        DVP_nXAXESSWAPPED
#define DVP_nPROP3674        DVP_nXAXISNEGATED
#define DVP_nPROP3675        DVP_nTOPXAXISNEGATED
#define DVP_nPROP3676        DVP_nTOPXDISPLAYMODE
#define DVP_nPROP3677        DVP_nTOPXLABELCOLOR
#define DVP_szPROP3678       DVP_szXLABELMASK
#define DVP_szPROP3679       DVP_szTOPXLABELMASK
#define DVP_nPROP3680        DVP_nCONTOURLINESITEM
#define DVP_nPROP3681        DVP_nCONTOURCOLORSITEM
#define DVP_dPROP3682        DVP_dZMANUALMIN
#define DVP_dPROP3683        DVP_dZMANUALMAX
#define DVP_nPROP3684        DVP_nZMANUALLIMITS
#define DVP_dPROP3685        DVP_dZMANUALLABELSTEP
#define DVP_nPROP3686        DVP_nCONTOURLABELDENSITY
#define DVP_nPROP3687        DVP_nXTRADINGHOURSONLY
#define DVP_nPROP3689        DVP_nTOPEDGETICKS
#define DVP_nPROP3690        DVP_nCONTOURCOLORBARSHOWN
#define DVP_szaPROP3691      DVP_szaCONTOURCOLORBARLABELS
#define DVP_nPROP3692        DVP_nXLABELHOTSPOTS
#define DVP_stPROP3693       DVP_stEXTRAXAXIS
#define DVP_stPROP3694       DVP_stEXTRATOPXAXIS
#define DVP_nPROP3695        DVP_nTOPXLABELSOFFERED
#define DVP_nPROP3696        DVP_nDATALABELSSHOWNITEM
#define DVP_dPROP3697        DVP_dTOPXZOOMMIN
#define DVP_dPROP3698        DVP_dTOPXZOOMMAX
#define DVP_nPROP3800        DVP_nPOLARMODE
#define DVP_nPROP3801        DVP_nSMITHARCSSHORTENED
#define DVP_nPROP3802        DVP_nSMITHDIAMETERS
#define DVP_nPROP3803        DVP_nSTARTANGLE
#define DVP_dPROP3804        DVP_dTICKSPOKESTART
#define DVP_dPROP3805        DVP_dSPOKESTART
#define DVP_dPROP3806        DVP_dTHIRTYDEGREESPOKESTART
#define DVP_nPROP3900        DVP_nGROUPPERCENTAGE
#define DVP_nPROP3905        DVP_nUSERGROUPPERCENTAGE
#define DVP_nPROP3910        DVP_nSLICELABELTYPE
#define DVP_nPROP3915        DVP_nUSERSLICELABELTYPE
#define DVP_nPROP3920        DVP_nDOUBLECLICKEXPLODES
#define DVP_nPROP3921        DVP_nSLICELABELCONTENT
#define DVP_nPROP3922        DVP_nPIELEGENDSHOWN
#define DVP_nPROP3923        DVP_nHATCHESINCOLOR
#define DVP_nPROP3924        DVP_nFIRSTSLICEANGLE
#define DVP_nPROP3925        DVP_nSLICELABELTYPEITEM
#define DVP_nPROP3926        DVP_nGROUPPERCENTAGEITEM
#define DVP_nPROP3927        DVP_nNOSHADOWIN3D
#define DVP_nPROP3928        DVP_nSLICELABELROOM
#define DVP_szPROP4000       DVP_szZAXISTITLE
#define DVP_nPROP4006        DVP_nSHOWHORZSCROLLBAR
#define DVP_nPROP4009        DVP_nCONTOUREDGESHIDDEN
#define DVP_staPROP4014      DVP_staPOLYGONS
#define DVP_nPROP4015        DVP_nFLOORCOLOR
#define DVP_nPROP4016        DVP_nBACKWALLCOLOR
#define DVP_nPROP4017        DVP_nZLABELCOLOR
#define DVP_nPROP4018        DVP_nZDISPLAYMODE
#define DVP_nPROP4019        DVP_nZMANUALSTEPS
#define DVP_dPROP4020        DVP_dZMANUALTICKSTEP
#define DVP_nPROP4021        DVP_nZTICKSEXTENDED
#define DVP_fPROP4022        DVP_fVIEWDISTANCE
#define DVP_nPROP4023        DVP_nZAXISNEGATED
#define DVP_nPROP4025        DVP_nCONTOURALLOWED
#define DVP_nPROP4026        DVP_nCONTOURLEGENDSHOWN
#define DVP_dPROP4027        DVP_dCONTOURINTERVAL
#define DVP_dPROP4028        DVP_dCONTOURMANUALMIN
#define DVP_dPROP4029        DVP_dCONTOURMANUALMAX
#define DVP_nPROP4030        DVP_nCONTOURMANUALLIMITS
#define DVP_nPROP4032        DVP_nCACHERENEWEDPERFRAME
#define DVP_nPROP4035        DVP_nZLINESALWAYSSHOWN
#define DVP_daPROP4036       DVP_daZLINEVALUES
#define DVP_szaPROP4037      DVP_szaZLINETEXTS
#define DVP_naPROP4038       DVP_naZLINETYPES
#define DVP_dwaPROP4039      DVP_dwaZLINECOLORS
#define DVP_daPROP4040       DVP_daGRAPHANNOTATIONZ
#define DVP_nPROP4041        DVP_nANNOTATIONSONSURFACES
#define DVP_nPROP4042        DVP_nWIREFRAMEITEM
#define DVP_nPROP4043        DVP_nSURFACEITEM
#define DVP_nPROP4044        DVP_nSURFACESHADINGITEM
#define DVP_nPROP4045        DVP_nSURFACECONTOURITEM
#define DVP_nPROP4046        DVP_nPIXELSITEM
#define DVP_blkPROP4049      DVP_blkAPPENDEDZDATA
#define DVP_dPROP4050        DVP_dZNULLVALUE
#define DVP_nPROP4051        DVP_nZEXPONENTPRESET
#define DVP_nPROP4052        DVP_nZEXPONENT
#define DVP_blkPROP4053      DVP_blkAPPENDEDZDATADOUBLE
#define DVP_nPROP4054        DVP_nAZIMUTHSHOWN
#define DVP_nPROP4055        DVP_nZLABELSOFFERED
#define DVP_nPROP4056        DVP_nSHADINGEDGESSHOWN
#define DVP_nPROP4057        DVP_nZLABELHOTSPOTS
#define DVP_nPROP4058        DVP_nSHOWBOUNDINGBOXITEM
#define DVP_nPROP4059        DVP_nROTATIONITEM
#define DVP_nPROP4060        DVP_nSHOWCONTOURITEM
#define DVP_nPROP4061        DVP_nZWHOLESTEPS
/* clang-format on */

#ifdef __cplusplus
}
#endif

#endif
