/*
 * Settles the settings of a 3-D chart and answers what its painters ask about cells, places and
 * colors. Reinitialize derives the comparison subsets, the state of the polygon list and the axis
 * scales from the raw settings, then ends in ReinitializeCustoms, which puts the settings of
 * either the host or the user in force. Cells are addressed by one index for all three directions,
 * and placeOf depends on the axes scaled before. The color methods pick subset colors that stand
 * out from the ground.
 */
#include "kinds/graph3d/SGraph3D.h"

#include "base/Debug.h"
#include "base/Scope.h"
#include "entity/Contrast.h"
#include "entity/State.h"
#include "entity/SubsetShades.h"
#include "kinds/graph3d/BuiltPolygons.h"
#include "kinds/graph3d/Walls.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <new>
#include <utility>

const CRuntimeClass SGraph3D::classSGraph3D = {
    "SGraph3D", 1, []() -> CObject* { return new SGraph3D; }, &classRBaseEnt};

SGraph3D::SGraph3D()
{
    nObjectType = DVOT_SGRAPH3D;
    nMouseWheelMode = 1;
    fLegendTextScale = 0.8f;
    // All arrow keys turn the cube.
    bPointScrolling = 1;
}

SGraph3D::~SGraph3D() = default;

const CRuntimeClass* SGraph3D::GetRuntimeClass() const
{
    return &classSGraph3D;
}

void SGraph3D::StartUserCustoms()
{
    RBaseEnt::StartUserCustoms();
    changeForUser(*this, [&] { nUserGridLineControl = nGridLineControl; });
    // The user starts from the settings of the host. ReinitializeCustoms reads these copies
    // instead of the originals while nUserSetActive is set.
    nUserPlottingMethod = nPlottingMethod;
    nUserComparisonPlottingMethod = nComparisonPlottingMethod;
    nUserDataLabelsShown = nDataLabelsShown;
}

int SGraph3D::InitDefaults()
{
    if (!RBaseEnt::InitDefaults())
        return 0;
    nSubsets = nPoints = 10;
    // Emptied first, since the loop appends: a second call would otherwise leave more than the 100
    // values that 10 subsets of 10 points need.
    faXData.RemoveAll();
    faYData.RemoveAll();
    faZData.RemoveAll();
    // Sample data, subset by subset: X runs from 500 to 1400, Z from 500 to 545, and Y adds a wave
    // along the points to one along the subsets, staying within -1000 and 1000.
    for (int subset = 0; subset < nSubsets; ++subset)
        for (int point = 0; point < nPoints; ++point) {
            faXData.Add(static_cast<float>(point * 100 + 500));
            faYData.Add(static_cast<float>(500 * std::cos(0.94 * point) + 500 * std::sin(0.8 * subset)));
            faZData.Add(static_cast<float>(5 * subset + 500));
        }
    return 1;
}

int SGraph3D::Reinitialize()
{
    // The contour is switched off for modes beyond the surface, before the base class settles its
    // part.
    if (nPolyMode > static_cast<int>(PolyMode::Surface))
        nShowContour = 0;
    if (!RBaseEnt::Reinitialize())
        return 0;
    try {
        if (const int cells = nSubsets * nPoints; faXData.GetSize() != cells)
            faXData.SetSize(cells);
        // The last subsets are the ones compared: 3 of 10 gives 7, 8 and 9. A count of zero or
        // less, or above the number of subsets, gives none.
        comparisonSubsets.RemoveAll();
        if (nComparisonSubsets > 0 && nComparisonSubsets <= nSubsets)
            for (int subset = nSubsets - nComparisonSubsets; subset < nSubsets; ++subset)
                comparisonSubsets.Add(subset);
        bMonoSymbolsOffered = polyMode() == PolyMode::Points;
        // Must come before the comparison below, so that a new chart settles as a surface and not
        // as New.
        if (polyMode() == PolyMode::New)
            nPolyMode = static_cast<int>(PolyMode::Surface);
        // Stores the present mode and compares the one before it. As settledMode begins as New,
        // the first pass counts as a change.
        const bool isNewMode = std::exchange(settledMode, polyMode()) != polyMode();
        // Entering surface or bars discards the polygons so far and marks the list as due.
        // Changing to points or host polygons leaves it alone.
        if (isNewMode && (polyMode() == PolyMode::Surface || polyMode() == PolyMode::Bars)) {
            builtMode = polyMode();
            MeshList = {.polygons = {}, .isDue = true};
        }
        scaleSpaceAxes(*this);
        // Built only now that they are needed, from the mode kept in builtMode. The assignment
        // also clears isDue, so later passes keep the list.
        if (polyMode() == PolyMode::HostPolygons && MeshList.isDue)
            MeshList = {polygonsInView(*this)};
    } catch (const std::exception&) { // memory that does not suffice
        readyToDraw = 0;
    }
    // Checked after the try block and not in the handler, so that a flag cleared elsewhere on the
    // way ends here too.
    if (!readyToDraw) {
        debugMessage(DebugMessage::InvalidData);
        return 0;
    }
    // Outlines of points would show nothing.
    if (polyMode() == PolyMode::Points && nRotationDetail == 0)
        nRotationDetail = 1;
    return ReinitializeCustoms();
}

int SGraph3D::ReinitializeCustoms()
{
    {
        // Raised only within this block, so it is lowered again before the host is notified.
        const Raised busy{bSizeSuspended};
        RBaseEnt::ReinitializeCustoms();
        const bool user = nUserSetActive != 0;
        ActivePlottingMethod = user ? nUserPlottingMethod : nPlottingMethod;
        ActiveComparisonMethod = user ? nUserComparisonPlottingMethod : nComparisonPlottingMethod;
        ActiveDataLabels = user ? nUserDataLabelsShown : nDataLabelsShown;
        ActiveGridLineControl = user ? nUserGridLineControl : nGridLineControl;
        setUpScrollBars();
    }
    // Comes last: a host that reads the settings in its handler finds those in force.
    Notify(DVN_CUSTOMSAPPLIED);
    return 1;
}

// The arrays are reached through member pointers for the direction, so one method serves all three
// axes and both number types.
SpaceValues SGraph3D::valuesOf(SpaceDirection direction) const
{
    const SpaceAxisFields& fields = fieldsOf(direction);
    if (this->*fields.useDoubles)
        return {.doubles = (this->*fields.doubles).values()};
    return {.floats = (this->*fields.floats).values()};
}

bool SGraph3D::isMissing(int cell) const
{
    const auto missing = [&](SpaceDirection direction) {
        const SpaceAxisFields& fields = fieldsOf(direction);
        // The null value is first brought to the type of the data: 0.1 stored as a float no longer
        // equals 0.1 as a double.
        return valueAt(direction, cell) == asStored(this->*fields.nullValue, this->*fields.useDoubles != 0);
    };
    // Bars look at Y alone. Points need all three coordinates, and the test for finite numbers
    // comes on top because NaN equals nothing, not even a null value that is NaN. In the other
    // modes no cell is missing.
    if (polyMode() == PolyMode::Bars)
        return missing(SpaceDirection::Y);
    return polyMode() == PolyMode::Points &&
           (!isFinite(cell) || std::ranges::any_of(SPACE_DIRECTIONS, missing));
}

bool SGraph3D::isFinite(int cell) const
{
    return std::ranges::all_of(
        SPACE_DIRECTIONS, [&](SpaceDirection direction) { return std::isfinite(valueAt(direction, cell)); });
}

// Needs axes that scaleSpaceAxes has set; before that the places mean nothing.
Place SGraph3D::placeOf(int cell) const
{
    const auto place = [&](SpaceDirection direction) {
        return spaceAxes[direction].placeOf(valueAt(direction, cell));
    };
    return {place(SpaceDirection::X), place(SpaceDirection::Y), place(SpaceDirection::Z)};
}

int SGraph3D::markSize() const
{
    // Each step adds an eighth: at a width of 4000 the sizes are 12, 13.5 and 15 before conversion
    // to whole pixels. On small canvases at least 2, 2 and 3 remain.
    const int size = std::clamp(nPointMarkSize, 0, 2);
    return std::max(ToInt(nCanvasWidth * 0.003 * (1 + size * 0.125)), 2 + size / 2);
}

std::vector<COLORREF> SGraph3D::GroundOfData() const
{
    // Turned, some of the data stand before no wall. They keep their colors all the same.
    std::vector<COLORREF> ground = plottingGround(*this);
    // A wall that is not filled yields no color and adds nothing.
    for (const SpaceDirection direction : {SpaceDirection::X, SpaceDirection::Y})
        if (const std::optional<COLORREF> color = wallColor(*this, direction))
            ground.push_back(*color);
    return ground;
}

std::vector<COLORREF> SGraph3D::subsetColors(int method) const
{
    std::vector<COLORREF> colors(static_cast<std::size_t>(std::max(nSubsets, 0)));
    if (nActiveViewingStyle <= 0) {
        for (int subset = 0; COLORREF & color : colors)
            color = lineColorOf(*this, subset++);
        return colors;
    }
    // Symbols already tell the subsets apart, so one color does for all; curtains get a light gray
    // instead of the contrast color.
    if (haveOwnSymbols(*this, nSubsets)) {
        constexpr COLORREF LIGHT = RGB(192, 192, 192);
        std::ranges::fill(colors, method == CURTAINS ? LIGHT : contrastToGround(*this));
        return colors;
    }
    // A shade of the ground would hide its subset.
    const std::vector<COLORREF> ground = GroundOfData();
    std::vector<COLORREF> shades;
    std::ranges::copy_if(dwaMonoSubsetColors.values(), std::back_inserter(shades),
        [&](COLORREF shade) { return std::ranges::find(ground, shade) == ground.end(); });
    // Every shade may have matched the ground. The contrast color steps in, which also keeps the
    // modulo below from dividing by zero.
    if (shades.empty())
        shades = {contrastToGround(*this)};
    // Shades repeat when there are fewer than subsets: three shades for five subsets give 0, 1, 2,
    // 0, 1.
    for (std::size_t i = 0; COLORREF & color : colors)
        color = shades[i++ % shades.size()];
    return colors;
}

void SGraph3D::ApplyQuickStyle(int style)
{
    constexpr COLORREF NONE = 1;
    // One row for each style, style 1 first, so the order of the rows matters. A background of -1
    // leaves the graph colors alone; a row that sets it must set the foreground as well, because
    // both are assigned together.
    constexpr struct {
        COLORREF floor, walls;
        COLORREF background = -1, foreground = -1; ///< of the graph, where it has its own
    } looks[] = {
        {RGB(255, 255, 255), RGB(235, 235, 235)},
        {RGB(255, 255, 255), RGB(255, 255, 255)},
        {RGB(192, 192, 192), RGB(160, 160, 160)},
        {RGB(192, 192, 192), RGB(192, 192, 192)},
        {RGB(210, 210, 210), RGB(160, 160, 160)},
        {RGB(0, 130, 130), RGB(0, 150, 150)},
        {NONE, RGB(85, 85, 0)},
        {NONE, NONE},
        {0, 0, RGB(90, 90, 90), RGB(128, 128, 128)},
        {RGB(47, 16, 82), RGB(77, 46, 112), RGB(120, 120, 120), 0},
        {RGB(70, 70, 70), RGB(95, 95, 95), RGB(40, 40, 40), RGB(128, 128, 128)},
        {NONE, NONE},
    };
    // Goes first, so that the colors set below have the last word.
    RBaseEnt::ApplyQuickStyle(style);
    // Outside 1 to 12, the number of rows, only the base class applies the style.
    if (style < 1 || style > static_cast<int>(std::size(looks)))
        return;
    const auto& look = looks[style - 1];
    nFloorColor = nBitmapsAndGradients ? NONE : look.floor;
    nBackWallColor = nBitmapsAndGradients ? NONE : look.walls;
    if (nBitmapsAndGradients || look.background == -1)
        return;
    dwGraphBackColor = look.background;
    dwGraphForeColor = look.foreground;
}
