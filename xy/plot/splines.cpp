#include "xy/plot/Plotters.h"

int plotSplines(BaseGrph&, const PlotCall&)
{
    return 1;
}

int plotPointsAndSplines(BaseGrph&, const PlotCall&)
{
    return 1;
}
