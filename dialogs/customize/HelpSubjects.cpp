/*
 * Assigns a help subject to the controls of a customization page, according to the page, the
 * control's id and the kind of chart. setHelpOnPage goes through the controls and takes the first
 * row of the table that fits; the row's subject for the kind is entered as help context. Where no
 * row fits or the row has 0 for the kind, the control gets the general subject of the chart.
 */
#include "dialogs/customize/HelpSubjects.h"

#include "entity/HelpContexts.h"
#include "entity/RBaseEnt.h"
#include "talvordl.h"

#include <algorithm>
#include <iterator>

namespace {

/// Subjects for the kinds of charts; polar graphs share those of scientific ones.
struct Subjects {
    // The rows below fill these by position, so the order must stay: a pie takes the third number.
    int graph, scientific, pie, space;

    int of(const RBaseEnt& chart) const
    {
        switch (chart.nObjectType) {
        case DVOT_PIECHART:
            return pie;
        case DVOT_SGRAPH:
        case DVOT_PGRAPH:
            return scientific;
        case DVOT_SGRAPH3D:
            return space;
        // Takes in DVOT_GRAPH and any kind not named above.
        default:
            return graph;
        }
    }
};

// The general subjects, used as the fallback for controls; none of them is 0.
constexpr Subjects kCharts = {10, 130, 220, 400};

// Upper end of the rows for a whole page. Such a row must stand after the narrower ones of its
// page, or it would hide them.
constexpr int ALL = 100000;
/// The first row that has a control holds.
constexpr struct {
    int page;
    // Both ends belong to the range. Ranges may overlap: 1610 on the general page finds its own
    // row before that of 1609 to 1613.
    int first, last;
    // A 0 means that the row has no subject for that kind.
    Subjects subjects;
} kControls[] = {
    {DVP_nSHOWGENERALPAGE, 1101, 1103, {20, 20, 230, 415}},
    {DVP_nSHOWGENERALPAGE, 1086, 1088, {30, 30, 240, 420}},
    {DVP_nSHOWGENERALPAGE, 1610, 1610, {30, 30, 240, 420}},
    {DVP_nSHOWGENERALPAGE, 1090, 1091, {0, 0, 260, 0}},
    {DVP_nSHOWGENERALPAGE, 1106, 1108, {50, 50, 0, 0}},
    {DVP_nSHOWGENERALPAGE, 1111, 1112, {60, 60, 0, 0}},
    {DVP_nSHOWGENERALPAGE, 1540, 1543, {70, 70, 0, 450}},
    {DVP_nSHOWGENERALPAGE, 1557, 1557, {125, 125, 0, 0}},
    {DVP_nSHOWGENERALPAGE, 1560, 1567, {80, 80, 260, 440}},
    {DVP_nSHOWGENERALPAGE, 1568, 1571, {128, 128, 220, 400}},
    {DVP_nSHOWGENERALPAGE, 1574, 1579, {0, 0, 270, 0}},
    {DVP_nSHOWGENERALPAGE, 1600, 1601, {15, 15, 225, 410}},
    {DVP_nSHOWGENERALPAGE, 1609, 1613, {128, 128, 220, 430}},
    {DVP_nSHOWGENERALPAGE, 1617, 1619, {0, 0, 0, 465}},
    {DVP_nSHOWGENERALPAGE, 1624, 1624, {0, 0, 0, 460}},
    {DVP_nSHOWGENERALPAGE, 1685, 1687, {0, 0, 295, 0}},
    {DVP_nSHOWPLOTPAGE, 1685, 1687, {126, 126, 0, 0}},
    {DVP_nSHOWPLOTPAGE, 1549, 1549, {100, 100, 0, 0}},
    {DVP_nSHOWPLOTPAGE, 1621, 1623, {40, 40, 0, 475}},
    {DVP_nSHOWPLOTPAGE, 1620, 1620, {40, 40, 0, 480}},
    {DVP_nSHOWPLOTPAGE, 1625, 1626, {40, 40, 0, 490}},
    {DVP_nSHOWPLOTPAGE, 1627, 1631, {40, 40, 0, 500}},
    {DVP_nSHOWPLOTPAGE, 1632, 1633, {40, 40, 0, 510}},
    {DVP_nSHOWPLOTPAGE, 0, ALL, {40, 40, 250, 400}},
    {DVP_nSHOWSUBSETSPAGE, 0, ALL, {100, 100, 0, 0}},
    {DVP_nSHOWPOINTSPAGE, 0, ALL, {90, 90, 0, 0}},
    {DVP_nSHOWFONTPAGE, 0, ALL, {110, 200, 280, 515}},
    {DVP_nSHOWCOLORPAGE, 0, ALL, {120, 210, 290, 518}},
    {DVP_nSHOWSTYLEPAGE, 0, ALL, {121, 211, 291, 520}},
    {DVP_nSHOWAXISPAGE, 0, ALL, {122, 212, 0, 0}},
};

} // namespace

int helpOnChart(const RBaseEnt& chart)
{
    return kCharts.of(chart);
}

void setHelpOnPage(const RBaseEnt& chart, int page, const Controls& controls)
{
    for (const auto& [id, window] : controls.Items()) {
        const auto row = std::ranges::find_if(
            kControls, [=](const auto& r) { return r.page == page && id >= r.first && id <= r.last; });
        // Control 1557 on the general page of a pie finds a row, but with 0 for pies, and so ends
        // up with the general subject 220.
        const int subject = row == std::end(kControls) ? 0 : row->subjects.of(chart);
        setHelpContext(window, subject ? subject : helpOnChart(chart));
    }
}
