#include "xy/plot/Plotters.h"

int plotStackedAreas(BaseGrph&, const PlotCall&)
{
    return 1;
}

int plotPercentAreas(BaseGrph&, const PlotCall&)
{
    return 1;
}
