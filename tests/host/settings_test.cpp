/*
 * Checks that a setting has the same effect whether the host sets its property or a user picks it
 * in the popup menu, and that the host can gray menu items or take them out. Pictures are compared
 * as PNG bytes. The menu is read and operated by a window callback while it is open, though two
 * tests send WM_COMMAND straight to the chart instead. Where a test looks at the picture or the
 * menu after setting a property, DVreinitialize comes in between, either directly or through
 * picture().
 */
#include "ShownChart.h"

#include <fstream>
#include <gtest/gtest.h>
#include <iterator>
#include <string>

namespace {

/// A chart whose picture tells every setting below from its neighbours.
class Customized {
public:
    explicit Customized(int kind, bool primary) : m_chart(kind)
    {
        // With primary true a menu choice lands in the host's property, with false in the separate
        // user property; the first test relies on both. The other values give the commands
        // something to change: the table starts at 2, for example, so that command 53048, which
        // stands for 1, is unchecked at first.
        m_chart.set({{DVP_nCUSTOMIZEPRIMARY, primary}, {DVP_nGRAPHANDTABLE, 2}, {DVP_nLEGENDSTYLEITEM, 1},
            {DVP_nSUBSETS, 2}, {DVP_nANNOTATIONSPRESENT, 1}});
        const double line = 120;
        DVvset(m_chart, DVP_daHORIZONTALLINEVALUES, &line, 1);
        m_chart.show();
    }
    // Lets even a const Customized go straight to the DV functions, since they change the chart
    // behind the handle and not this object.
    operator DVH() const { return m_chart; }

    /// "-" for a command that the menu does not have, else "*" for a checked one.
    std::string inMenu(int command) { return visit(command, false).state; }
    /// False for what users cannot choose.
    bool choose(int command) { return visit(command, true).chosen; }
    // Renders at a fixed size, so that equal charts give equal strings. All charts write to the
    // same file name, so the bytes have to be read back before the next call.
    std::string picture() const
    {
        const std::string file = testing::TempDir() + "customized.png";
        constexpr DVSIZE size = {640, 480};
        DVreinitialize(m_chart);
        // Not ASSERT_GT, because fatal assertions work only in functions that return void.
        EXPECT_GT(DVcopypngtofile(m_chart, &size, file.c_str()), 0);
        std::ifstream in(file, std::ios::binary);
        return {std::istreambuf_iterator<char>(in), {}};
    }

private:
    // Carries the request into act() and the answer back. The defaults remain if the menu lacks
    // the command.
    struct Visit {
        int command;
        bool choose;
        std::string state = "-";
        bool chosen = false;
    };
    // Opens the real menu and has act() operate it. The timer message must be posted before the
    // launch: it waits in the queue until the menu is open, and the launch returns only once act()
    // has closed the menu.
    Visit visit(int command, bool choose)
    {
        Visit visit = {command, choose};
        // The window keeps the address of a local variable, so it must be destroyed before this
        // function returns.
        const int32_t user = dvhost_window(0, 1, 1, 0, act, &visit);
        dvhost_post(user, WM_TIMER, 0, 0);
        constexpr DVPOINT at = {10, 10};
        DVlaunchpopupmenu(m_chart, &at);
        dvhost_destroy(user);
        // Handles what is still queued before callers look at the chart.
        dvhost_pump(0);
        return visit;
    }
    static std::int64_t act(int32_t, uint32_t message, uint64_t, int64_t, void* user)
    {
        // The window gets other messages too, and at those times there may be no menu to ask.
        if (message != WM_TIMER)
            return 0;
        auto& visit = *static_cast<Visit*>(user);
        int state = 0;
        if (dvhost_menu_item(visit.command, nullptr, 0, &state))
            visit.state = state & DVHOST_MENU_CHECKED ? "*" : "";
        visit.chosen = visit.choose && dvhost_menu_choose(visit.command);
        // Command 0 closes the menu without a choice. It is needed after a mere look and also
        // after a refused choice, as of a gray item, or the menu would stay open.
        if (!visit.chosen)
            dvhost_menu_choose(0);
        return 0;
    }

    ShownChart m_chart;
};

// Three charts get the same value in three ways and must then look the same. In the first row,
// command 53000 stands for viewing style 1: byMenu ends with 1 in DVP_nVIEWINGSTYLE, byUser with 1
// in DVP_nUSERVIEWINGSTYLE while its DVP_nVIEWINGSTYLE stays as it was.
TEST(Settings, AreTheSameFromEverySide)
{
    // A new row needs a command that is in the menu and unchecked at first, and a value that
    // changes the picture of a Customized chart.
    const struct {
        int kind, command;
        std::uint32_t host, user;
        int value;
        std::uint32_t item; ///< by which the host takes it out of the menu, if any
    } cases[] = {
        {DVOT_GRAPH, 53000, DVP_nVIEWINGSTYLE, DVP_nUSERVIEWINGSTYLE, 1, DVP_nVIEWINGSTYLEITEM},
        {DVOT_GRAPH, 53002, DVP_nFONTSIZE, DVP_nUSERFONTSIZE, 0, DVP_nFONTSIZEITEM},
        {DVOT_GRAPH, 53099, DVP_nDATAPRECISION, DVP_nUSERDATAPRECISION, 1, DVP_nDATAPRECISIONITEM},
        {DVOT_PIECHART, 53097, DVP_nDATASHADOWS, DVP_nUSERDATASHADOWS, 2, DVP_nDATASHADOWSITEM},
        {DVOT_GRAPH, 53011, DVP_nPLOTTINGMETHOD, DVP_nUSERPLOTTINGMETHOD, DVGPM_BAR, DVP_nPLOTTINGMETHODITEM},
        {DVOT_GRAPH, 53044, DVP_nGRIDLINECONTROL, DVP_nUSERGRIDLINECONTROL, 2, DVP_nGRIDOPTIONSITEM},
        {DVOT_GRAPH, 53046, DVP_nGRIDINFRONT, DVP_nUSERGRIDINFRONT, 1, DVP_nGRIDINFRONTITEM},
        {DVOT_GRAPH, 53048, DVP_nGRAPHANDTABLE, DVP_nUSERGRAPHANDTABLE, 1, DVP_nGRAPHANDTABLEITEM},
        {DVOT_GRAPH, 53064, DVP_nMARKDATAPOINTS, DVP_nUSERMARKDATAPOINTS, 1, DVP_nMARKDATAPOINTSITEM},
        {DVOT_GRAPH, 53067, DVP_nPOINTLABELORIENTATION, DVP_nUSERPOINTLABELORIENTATION, 1,
            DVP_nPOINTLABELORIENTATIONITEM},
        {DVOT_SGRAPH, 53065, DVP_nSHOWANNOTATIONS, DVP_nUSERSHOWANNOTATIONS, 1, DVP_nSHOWANNOTATIONSITEM},
        {DVOT_PGRAPH, 53001, DVP_nVIEWINGSTYLE, DVP_nUSERVIEWINGSTYLE, 2, DVP_nVIEWINGSTYLEITEM},
        {DVOT_PIECHART, 53055, DVP_nSLICELABELTYPE, DVP_nUSERSLICELABELTYPE, 1, DVP_nSLICELABELTYPEITEM},
        {DVOT_SGRAPH3D, 53043, DVP_nGRIDLINECONTROL, DVP_nUSERGRIDLINECONTROL, 1, 0},
        {DVOT_SGRAPH3D, 53011, DVP_nPLOTTINGMETHOD, DVP_nUSERPLOTTINGMETHOD, DVGPM_SURFACE, 0},
        // These exist once.
        {DVOT_SGRAPH3D, 53083, DVP_nSHOWBOUNDINGBOX, DVP_nSHOWBOUNDINGBOX, 1, DVP_nSHOWBOUNDINGBOXITEM},
        {DVOT_GRAPH, 53122, DVP_nBORDERSTYLE, DVP_nBORDERSTYLE, 3, DVP_nBORDERSTYLEITEM},
        {DVOT_GRAPH, 53109, DVP_nLEGENDLOCATION, DVP_nLEGENDLOCATION, 2, DVP_nLEGENDSTYLEITEM},
        {DVOT_GRAPH, 53115, DVP_nGRIDLINESTYLE, DVP_nGRIDLINESTYLE, 1, DVP_nGRIDOPTIONSITEM},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(std::to_string(c.kind) + ": " + std::to_string(c.command));
        Customized byHost(c.kind, true), byMenu(c.kind, true), byUser(c.kind, false);
        const std::string before = byHost.picture();
        EXPECT_EQ(byHost.inMenu(c.command), "");
        const int hostsValue = DVnget(byUser, c.host);

        DVnset(byHost, c.host, c.value);
        EXPECT_TRUE(byMenu.choose(c.command));
        EXPECT_TRUE(byUser.choose(c.command));
        EXPECT_EQ(DVnget(byMenu, c.host), c.value);
        EXPECT_EQ(DVnget(byUser, c.user), c.value);
        EXPECT_EQ(DVnget(byUser, c.host), c.host == c.user ? c.value : hostsValue);

        const std::string picture = byHost.picture();
        // EXPECT_TRUE keeps the PNG bytes out of the message, where EXPECT_EQ would print them.
        EXPECT_TRUE(picture != before) << "it shows";
        EXPECT_TRUE(byMenu.picture() == picture);
        EXPECT_TRUE(byUser.picture() == picture);
        EXPECT_EQ(byHost.inMenu(c.command), "*");
        EXPECT_EQ(byUser.inMenu(c.command), "*");

        if (!c.item)
            continue;
        // An item property of 2 leaves the command visible but not to be chosen, 0 removes it.
        DVnset(byHost, c.item, 2);
        // Called only for its DVreinitialize; the bytes are not needed.
        byHost.picture();
        EXPECT_FALSE(byHost.choose(c.command)) << "gray";
        DVnset(byHost, c.item, 0);
        byHost.picture();
        EXPECT_EQ(byHost.inMenu(c.command), "-");
    }
}

// The chooser first brings the chart into a state in which the setting matters, such as shading
// for its edges. Then 0 and 1 must give different bytes, which even tells apart two colors as
// close as 0 and 1.
TEST(Settings, WithoutAMenuItemAreSeen)
{
    const struct {
        int kind;
        std::uint32_t chooser;
        int chosen;
        std::uint32_t setting;
    } cases[] = {
        {DVOT_SGRAPH3D, DVP_nPLOTTINGMETHOD, DVGPM_SURFACESHADING, DVP_nSHADINGEDGESSHOWN},
        {DVOT_SGRAPH3D, DVP_nPLOTTINGMETHOD, DVGPM_SURFACECONTOUR, DVP_nCONTOUREDGESHIDDEN},
        {DVOT_SGRAPH3D, DVP_nPLOTTINGMETHOD, DVGPM_SURFACECONTOUR, DVP_nOUTLINECOLOR},
        {DVOT_PIECHART, DVP_nDATASHADOWS, 0, DVP_nHATCHESINCOLOR},
    };
    for (const auto& c : cases) {
        const Customized chart(c.kind, true);
        const int hatch = 3;
        DVvset(chart, DVP_naSUBSETHATCHES, &hatch, 1);
        DVnset(chart, c.chooser, c.chosen);
        // Set explicitly, so that the comparison does not depend on the default.
        DVnset(chart, c.setting, 0);
        const std::string before = chart.picture();
        DVnset(chart, c.setting, 1);
        EXPECT_FALSE(chart.picture() == before) << c.setting;
    }
}

// Several legend styles share one menu command, and choosing it again must bring back the host's
// latest one. All rows use the same chart on purpose: after the first row the menu has seen style
// 1 for "above", yet the second must return to 0. Styles 2 and 4 do the same for "inside".
TEST(Settings, OfTheHostReplaceWhatTheMenuRemembers)
{
    constexpr int above = 53107, inside = 53111;
    const struct {
        int style, away, back;
    } cases[] = {{1, inside, above}, {0, inside, above}, {2, above, inside}, {4, above, inside}};
    const ShownChart chart(DVOT_GRAPH);
    for (const auto& c : cases) {
        DVnset(chart, DVP_nLEGENDSTYLE, c.style);
        for (const int command : {c.away, c.back})
            dvhost_send(chart, WM_COMMAND, static_cast<std::uint64_t>(command), 0);
        EXPECT_EQ(DVnget(chart, DVP_nLEGENDSTYLE), c.style);
    }
}

TEST(Settings, OfTheDataTableOutlastShares)
{
    constexpr int ALL_SUBSETS = 53051, SHARES = 53010 + DVGPM_BARSTACKEDPCT, GRID_IN_FRONT = 53046;
    const ShownChart chart(DVOT_GRAPH);
    chart.set({{DVP_nSTACKEDMETHODSLOCKED, 0}, {DVP_nGRAPHANDTABLE, 2}, {DVP_nCUSTOMIZEPRIMARY, 0}});
    chart.show();
    // The last command has nothing to do with the table. It makes the chart handle one more choice
    // after the change to shares, and the table setting must survive that as well.
    for (const int command : {ALL_SUBSETS, SHARES, GRID_IN_FRONT})
        dvhost_send(chart, WM_COMMAND, static_cast<std::uint64_t>(command), 0);
    // Read from the user property because DVP_nCUSTOMIZEPRIMARY is 0.
    EXPECT_EQ(DVnget(chart, DVP_nUSERTABLEWHAT), 1);
}

TEST(Settings, WhatTheHostForbidsIsGoneFromTheMenu)
{
    constexpr int METHODS = 53010; // and their number
    const struct {
        int kind, command;
        std::uint32_t property;
        // The value with which the item is present. It is 0 for DVP_nHELPHIDDEN, which works the
        // other way round.
        int allowed = 1;
    } cases[] = {
        {DVOT_PIECHART, 52994, DVP_nMAXIMIZEALLOWED},
        {DVOT_PIECHART, 52998, DVP_nCUSTOMIZEALLOWED},
        {DVOT_PIECHART, 52995, DVP_nEXPORTALLOWED},
        {DVOT_PIECHART, 53056, DVP_nHELPHIDDEN, 0},
        {DVOT_GRAPH, METHODS + DVGPM_LINE, DVP_nLINEITEM},
        {DVOT_GRAPH, METHODS + DVGPM_BAR, DVP_nBARITEM},
        {DVOT_GRAPH, METHODS + DVGPM_STEP, DVP_nSTEPITEM},
        {DVOT_GRAPH, METHODS + DVGPM_AREA, DVP_nAREAITEM},
        {DVOT_GRAPH, METHODS + DVGPM_POINTS, DVP_nPOINTSITEM},
        {DVOT_GRAPH, METHODS + DVGPM_SPLINE, DVP_nSPLINEITEM},
        {DVOT_GRAPH, METHODS + DVGPM_RIBBON, DVP_nRIBBONITEM},
        {DVOT_GRAPH, METHODS + DVGPM_HISTOGRAM, DVP_nHISTOGRAMITEM},
        {DVOT_GRAPH, METHODS + DVGPM_HORZBAR, DVP_nHORIZONTALBARITEM},
        {DVOT_GRAPH, METHODS + DVGPM_POINTSPLUSLINE, DVP_nPOINTSPLUSLINEITEM},
        {DVOT_GRAPH, METHODS + DVGPM_POINTSPLUSSPLINE, DVP_nPOINTSPLUSSPLINEITEM},
        {DVOT_GRAPH, METHODS + DVGPM_POINTSPLUSBFL, DVP_nPOINTSPLUSBESTFITLINEITEM},
        {DVOT_GRAPH, METHODS + DVGPM_POINTSPLUSBFL2, DVP_nPOINTSPLUSBESTFITLINE2ITEM},
        {DVOT_GRAPH, METHODS + DVGPM_POINTSPLUSBFC, DVP_nPOINTSPLUSBESTFITCURVEITEM},
        {DVOT_GRAPH, METHODS + DVGPM_POINTSPLUSBFC2, DVP_nPOINTSPLUSBESTFITCURVE2ITEM},
        {DVOT_SGRAPH, METHODS + DVGPM_CONTOURCOLORS, DVP_nCONTOURCOLORSITEM},
        {DVOT_SGRAPH3D, METHODS + 1, DVP_nSURFACEITEM},
        {DVOT_SGRAPH3D, METHODS + 4, DVP_nSURFACECONTOURITEM},
    };
    for (const auto& c : cases) {
        Customized chart(c.kind, true);
        // The allowed value comes first, which proves that the command exists at all; a wrong
        // number would otherwise look like a removed item. For DVP_nHELPHIDDEN the values are 0
        // and then 1.
        for (const int value : {c.allowed, 1 - c.allowed}) {
            DVnset(chart, c.property, value);
            DVreinitialize(chart);
            EXPECT_EQ(chart.inMenu(c.command) != "-", value == c.allowed) << c.kind << ": " << c.command;
        }
    }
}

} // namespace
