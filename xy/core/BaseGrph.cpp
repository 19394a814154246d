/*
 * Gives a chart its starting state and picks the pages of its customization dialog. InitDefaults
 * chooses sample data by nObjectType, so the type must be set before the call. CustomizePages
 * works from the current settings and changes nothing.
 */
#include "xy/core/BaseGrph.h"

#include "talvordl.h"

#include <string>

const CRuntimeClass BaseGrph::classBaseGrph = {
    "BaseGrph", 1, []() -> CObject* { return new BaseGrph; }, &classRBaseEnt};

BaseGrph::BaseGrph()
{
    xAxis.bUsed = 1;
    // Positions without an axis must not look like bands that are too low to draw.
    m_nYAxisPixels.fill(100);
}

BaseGrph::~BaseGrph() = default;

const CRuntimeClass* BaseGrph::GetRuntimeClass() const
{
    return &classBaseGrph;
}

int BaseGrph::InitDefaults()
{
    // When the base class fails, titles, samples and subset types stay untouched.
    if (!RBaseEnt::InitDefaults())
        return 0;
    for (int a = 0; a < MAX_AXES; ++a) {
        const std::string number = std::to_string(a + 1);
        axes[AxisNumber{a}].szYAxisTitle = "Y Axis #" + number;
        axes[AxisNumber{a}].szRightYAxisTitle = "Right Y Axis #" + number;
    }
    // Sample values, so that a new chart shows something.
    if (nObjectType == DVOT_SGRAPH) {
        for (const float x : {10.0f, 25.0f, 75.0f, 125.0f})
            faXData.Add(x);
    } else if (nObjectType == DVOT_PGRAPH) {
        for (const float x : {0.0f, 0.1f, 1.0f, 10.0f}) {
            // The size of faXData is the index of the point about to be added, so y must be stored
            // before x grows; the other way round, each y would land one place too far.
            faYData.SetAtGrow(faXData.GetSize(), x);
            faXData.Add(x);
        }
        faZData = {0.2f, 0.4f, 0.6f, 0.8f, 1.0f, 1.5f, 2.0f, 3.0f, 4.0f, 5.0f, 10.0f, 20.0f, 50.0f, 0.0f};
    }
    // Both lists have 14 entries that pair up by index. Line types repeat after seven and point
    // types after twelve, yet no pair recurs: entries 0 and 12 share point type 3 but have line
    // types 0 and 5.
    naSubsetPointTypes = {3, 9, 5, 11, 1, 0, 2, 4, 8, 10, 7, 6, 3, 9};
    naSubsetLineTypes = {0, 1, 2, 3, 4, 5, 6, 0, 1, 2, 3, 4, 5, 6};
    return 1;
}

std::vector<int> BaseGrph::CustomizePages() const
{
    const bool category = nObjectType == DVOT_GRAPH;
    const bool stackedPolar = nObjectType == DVOT_PGRAPH && nPolarMode == 2;
    // Also true while the array is empty.
    const bool oneAxis = naSubsetsPerAxis.GetSize() < 2;
    const struct {
        int id;
        bool shown;
    } pages[] = {
        {DVP_nSHOWGENERALPAGE, nShowGeneralPage != 0},
        {DVP_nSHOWPLOTPAGE, nShowPlotPage && !stackedPolar},
        {DVP_nSHOWSUBSETSPAGE, nShowSubsetsPage != 0},
        // The list of points in the dialog takes no more.
        {DVP_nSHOWPOINTSPAGE, nShowPointsPage && category && nPoints < 65001},
        {DVP_nSHOWAXISPAGE, nShowAxisPage && (category || nObjectType == DVOT_SGRAPH) && oneAxis && !nZoomed},
        {DVP_nSHOWFONTPAGE, nShowFontPage != 0},
        {DVP_nSHOWCOLORPAGE, nShowColorPage != 0},
        {DVP_nSHOWSTYLEPAGE, nShowStylePage != 0},
    };
    std::vector<int> shown;
    for (const auto& page : pages)
        if (page.shown)
            shown.push_back(page.id);
    return shown;
}
