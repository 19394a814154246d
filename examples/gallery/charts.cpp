#include "charts.h"

#include <cmath>
#include <vector>

namespace {

struct Months {
    const char* labels = "Jan\tFeb\tMar\tApr\tMay\tJun\tJul\tAug\tSep\tOct\tNov\tDec";
    int count = 12;
};

void titles(DVH chart, const char* main, const char* sub)
{
    DVszset(chart, DVP_szMAINTITLE, main);
    DVszset(chart, DVP_szSUBTITLE, sub);
}

/// Subsets one after the other, as many points in each.
void data(DVH chart, int subsets, int points, const std::vector<float>& y)
{
    DVnset(chart, DVP_nSUBSETS, subsets);
    DVnset(chart, DVP_nPOINTS, points);
    DVvset(chart, DVP_faYDATA, y.data(), static_cast<int>(y.size()));
}

/// Sales of three shops over a year, with a summer and a christmas season.
std::vector<float> sales(int subsets)
{
    std::vector<float> y;
    for (int s = 0; s < subsets; ++s)
        for (int m = 0; m < 12; ++m)
            y.push_back(
                std::round(40.0f + 18.0f * static_cast<float>(s) +
                           12.0f * std::sin(static_cast<float>(m + s) * 0.9f) + (m > 9 ? 15.0f : 0.0f)));
    return y;
}

void salesChart(DVH chart, int method, int subsets)
{
    titles(chart, "Sales by Shop", "in thousands");
    data(chart, subsets, 12, sales(subsets));
    DVszset(chart, DVP_szaSUBSETLABELS, "Harbour\tMarket Square\tStation\tAirport");
    DVszset(chart, DVP_szaPOINTLABELS, Months().labels);
    DVszset(chart, DVP_szPROP3000, "Month");
    DVszset(chart, DVP_szPROP3005, "Sales");
    DVnset(chart, DVP_nPLOTTINGMETHOD, method);
}

template <int method, int subsets = 3>
void sales(DVH chart)
{
    salesChart(chart, method, subsets);
}

void pie(DVH chart)
{
    static const float shares[] = {38, 27, 18, 11, 6};
    titles(chart, "Where the Energy Comes From", "share of the year's production");
    DVnset(chart, DVP_nPOINTS, 5);
    DVvset(chart, DVP_faXDATA, shares, 5);
    DVszset(chart, DVP_szaPOINTLABELS, "Wind\tSun\tWater\tBiomass\tOther");
}

constexpr GalleryChart kCharts[] = {
    {"Pie", DVOT_PIECHART, pie},
    {"Line", DVOT_GRAPH, sales<DVGPM_LINE>},
    {"Bar", DVOT_GRAPH, sales<DVGPM_BAR>},
};

} // namespace

std::span<const GalleryChart> galleryCharts()
{
    return kCharts;
}
