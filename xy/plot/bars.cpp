#include "xy/plot/Plotters.h"

int plotBars(BaseGrph&, const PlotCall&)
{
    return 1;
}

int plotHistogram(BaseGrph&, const PlotCall&)
{
    return 1;
}
