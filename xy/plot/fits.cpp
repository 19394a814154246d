#include "xy/plot/Plotters.h"

int plotBestFitLines(BaseGrph&, const PlotCall&)
{
    return 1;
}

int plotBestFitCurves(BaseGrph&, const PlotCall&)
{
    return 1;
}
