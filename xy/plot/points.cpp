#include "xy/plot/Plotters.h"

int plotPoints(BaseGrph&, const PlotCall&)
{
    return 1;
}

int plotPointsAndLines(BaseGrph&, const PlotCall&)
{
    return 1;
}
