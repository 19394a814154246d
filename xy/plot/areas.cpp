#include "xy/plot/Plotters.h"

int plotAreas(BaseGrph&, const PlotCall&)
{
    return 1;
}

int plotRibbons(BaseGrph&, const PlotCall&)
{
    return 1;
}
