#include "xy/plot/Plotters.h"

int plotHighLow(BaseGrph&, const PlotCall&)
{
    return 1;
}
