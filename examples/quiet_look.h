/* The look of the gallery, for charts of any kind and hosts in C and C++: quiet grids, clear colors, few
 * decimals. Copy this file and change it. Call the function first, then make the chart's own settings. */
#ifndef QUIET_LOOK_H
#define QUIET_LOOK_H

#include <talvordl.h>

static inline void quiet_look(DVH chart, const char* title, const char* subtitle)
{
    /* 0xBBGGRR: blue, orange, green, red, violet, brown, pink, gray, then the same light and dark */
    static const uint32_t colors[24] = {0xB4771F, 0x2B8EF2, 0x4FA159, 0x4145D6, 0xBD6794, 0x4B568C, 0xB478D6,
        0x787878, 0xE7C290, 0x8CC8FA, 0x96D2A0, 0x9196F0, 0xDEB0C8, 0x96A0C8, 0xDCB9F0, 0xB4B4B4, 0x6E460F,
        0x0F5AAA, 0x285F2D, 0x1E1E8C, 0x783255, 0x2A3255, 0x783C96, 0x3C3C3C};
    static const int32_t lines[24] = {9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9, 9},
                         label_steps[] = {1, 2, 5, 10, 20, 50, 100, 200, 500, 1000, 2000, 5000, 10000, 20000,
                             50000, 100000, 200000, 500000};
    static const double missing = -1e30; /* zeros are values, too */
    const int32_t type = DVnget(chart, DVP_nOBJECTTYPE);

    DVszset(chart, DVP_szMAINTITLE, title);
    DVszset(chart, DVP_szSUBTITLE, subtitle);
    DVnset(chart, DVP_nDATAPRECISION, 0);
    DVvset(chart, DVP_dwaSUBSETCOLORS, colors, 24);
    DVnset(chart, DVP_dwDESKFORECOLOR, 0x404040);
    DVnset(chart, DVP_nDATASHADOWS, 0);
    DVnset(chart, DVP_nLEGENDSTYLE, 1); /* names stand beside their samples */
    DVnset(chart, DVP_nBORDERSTYLE, type == DVOT_GRAPH || type == DVOT_SGRAPH ? 1 : 2);
    if (type == DVOT_PIECHART)
        return;
    DVszset(chart, DVP_szXAXISTITLE, "");
    DVszset(chart, DVP_szYAXISTITLE, "");
    /* The grid; in polar and 3-D graphs also the texts at their axes. */
    DVnset(chart, DVP_dwGRAPHFORECOLOR, type == DVOT_GRAPH || type == DVOT_SGRAPH ? 0xBEBEBE : 0x707070);
    DVnset(chart, DVP_nGRIDLINESTYLE, 4);
    DVvset(chart, DVP_naSUBSETLINETYPES, lines, 24);
    DVvset(chart, DVP_dYNULLVALUE, &missing, 1);
    if (type == DVOT_GRAPH)
        DVvset(chart, DVP_naPOINTLABELSTEPS, label_steps, 18);
    else
        DVvset(chart, DVP_dXNULLVALUE, &missing, 1);
    if (type != DVOT_SGRAPH3D) {
        DVnset(chart, DVP_nZOOMDIRECTIONS, 3);      /* a box drawn with the mouse zooms, */
        DVnset(chart, DVP_nYZOOMSCROLLBARSHOWN, 1); /* and bars and wheel move what it shows */
        if (type == DVOT_SGRAPH)
            DVnset(chart, DVP_nXZOOMSCROLLBARSHOWN, 1);
        return;
    }
    DVszset(chart, DVP_szZAXISTITLE, "");
    DVvset(chart, DVP_dZNULLVALUE, &missing, 1);
    DVnset(chart, DVP_nDEGREEOFROTATION, 215); /* seen from a corner */
    DVnset(chart, DVP_nELEVATION, 14);
    DVnset(chart, DVP_nAZIMUTHSHOWN, 0);
}

#endif
