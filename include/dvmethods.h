/* Plotting methods. Hosts include talvordl.h, which brings them along. */
#ifndef DVMETHODS_H
#define DVMETHODS_H

/* Plotting methods: which kind has them (G Graph, S SGraph, P PGraph) and what they need. On the others they
   draw nothing, and a debug message says so. In DVP_naSUBSETPLOTTINGMETHODS 1000 more puts a subset on the
   right y axis, 3000 more on the top x axis, 2000 more on both. */
/* clang-format off */
#define DVGPM_LINE                 0 /* G S P */
#define DVGPM_BAR                  1 /* G S P  begins at the end of the axis, at zero with DVP_nYMANUALLIMITS 1 and DVP_dYMANUALMIN 0; on a PGraph sticks */
#define DVGPM_POINTS               2 /* G S P */
#define DVGPM_AREA                 3 /* G S    the largest subset first: the others lie in front of it */
#define DVGPM_AREASTACKED          4 /* G      stacked: DVP_nSTACKEDMETHODSLOCKED 0, before the method is set */
#define DVGPM_STICK                4 /*   S */
#define DVGPM_AREASTACKEDPCT       5 /* G      stacked */
#define DVGPM_BARSTACKED           6 /* G      stacked */
#define DVGPM_BARSTACKEDPCT        7 /* G      stacked */
#define DVGPM_POINTSPLUSBFL        8 /* G S    a straight line that fits */
#define DVGPM_POINTSPLUSBFL2       9 /* G      the same for the points in view only */
#define DVGPM_HISTOGRAM           10 /* G      one subset; its values are counted. DVP_szYAXISTITLE, which names them, stands below */
#define DVGPM_HIGHLOW             11 /* G S    2 to 4 subsets, in this order: high, low; high, low, close; high, low, open, close (DVP_nHIGHLOWVARIANT) */
#define DVGPM_BUBBLE              12 /*   S    DVP_nBUBBLEITEM 1, and DVP_faZDATA for the sizes */
#define DVGPM_POINTSPLUSBFC       13 /* G S    a curve that fits, of the degree DVP_nFITDEGREEMINUSTWO + 2 */
#define DVGPM_POINTSPLUSBFC2      14 /* G      the same for the points in view only */
#define DVGPM_POINTSPLUSSPLINE    15 /* G S */
#define DVGPM_SPLINE              16 /* G S */
#define DVGPM_POINTSPLUSLINE      17 /* G S P */
#define DVGPM_HORZBAR             18 /* G      the best place for long names of points */
#define DVGPM_HORZBARSTACKED      19 /* G      stacked */
#define DVGPM_HORZBARSTACKEDPCT   20 /* G      stacked */
#define DVGPM_STEP                21 /* G S */
#define DVGPM_RIBBON              22 /* G S */
#define DVGPM_CONTOURLINES        23 /*   S    a grid: subsets are its rows, with x, y and z for each cell; lines in DVP_nOUTLINECOLOR */
#define DVGPM_CONTOURCOLORS       24 /*   S    the same; DVP_dwaSUBSETCOLORS colors the levels */
/*      high/low items     25 to 29    G S    in DVP_naSUBSETPLOTTINGMETHODS of 2 to 4 such subsets: the DVP_nHIGHLOWVARIANT 1 to 5 beside others */
#define DVGPM_HIDDEN             999 /* G S P  in DVP_naSUBSETPLOTTINGMETHODS: the subset is not drawn */
/* and of the 3-D graph, with DVP_nPOLYMODE 4 points, lines, both, curtains and nothing. x and z span the floor,
   y is the height. DVP_nDEGREEOFROTATION 215 and DVP_nELEVATION 14 look from a corner. */
#define DVGPM_WIREFRAME            0
#define DVGPM_SURFACE              1
#define DVGPM_SURFACESHADING       2
#define DVGPM_PIXELS               3
#define DVGPM_SURFACECONTOUR       4
/* clang-format on */

#endif
