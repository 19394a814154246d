/* Turns numbers into a picture, without any window or display. */
#include "quiet_look.h"

#include <stdio.h>

int main(int argc, char** argv)
{
    static const float sales[] = {12, 19, 17, 24, 28, 26, 9, 11, 16, 15, 21, 25};
    const double zero = 0;
    const char* file = argc > 1 ? argv[1] : "sales.png";
    const DVRECT place = {0, 0, 800, 500};
    const DVSIZE size = {800, 500};
    const DVH chart = DVcreate(DVOT_GRAPH, 0, &place, 0, 1);

    quiet_look(chart, "Sales", "in thousands");
    DVnset(chart, DVP_nSUBSETS, 2);
    DVnset(chart, DVP_nPOINTS, 6);
    DVvset(chart, DVP_faYDATA, sales, 12);
    DVnset(chart, DVP_nPLOTTINGMETHOD, DVGPM_BAR);
    DVnset(chart, DVP_nYMANUALLIMITS, 1); /* bars begin at the lowest value otherwise */
    DVvset(chart, DVP_dYMANUALMIN, &zero, 1);
    DVszset(chart, DVP_szXAXISTITLE, "Month");  /* below the x axis */
    DVszset(chart, DVP_szYAXISTITLE, "Orders"); /* beside the y axis */
    DVszset(chart, DVP_szaSUBSETLABELS, "This year\tLast year");
    DVszset(chart, DVP_szaPOINTLABELS, "Jan\tFeb\tMar\tApr\tMay\tJun");
    DVreinitialize(chart);
    if (!DVcopypngtofile(chart, &size, file))
        return fprintf(stderr, "cannot write %s\n", file), 1;
    printf("%s\n", file);
    return !DVdestroy(chart);
}
