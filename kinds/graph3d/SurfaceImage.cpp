/*
 * Lays out and paints the picture of the chart. Compose matches the animation timer, takes the
 * fonts, places frame and legend and then shrinks the room of the cube until the texts at its
 * floor fit. Draw works with the rectangle and the view that this leaves, and paints the scene
 * from back to front, while a silhouette shared by the painters tells the axis texts what is
 * covered. Points that are added later can go straight onto the kept picture.
 */
#include "base/Scope.h"
#include "entity/FontChoice.h"
#include "entity/FrameLayout.h"
#include "entity/LegendArrangement.h"
#include "entity/PendingWork.h"
#include "kinds/graph3d/AxisRoom.h"
#include "kinds/graph3d/AxisTexts.h"
#include "kinds/graph3d/BodyPainter.h"
#include "kinds/graph3d/ContourMap.h"
#include "kinds/graph3d/CubePainter.h"
#include "kinds/graph3d/PointsPainter.h"
#include "kinds/graph3d/SGraph3D.h"
#include "kinds/graph3d/SpaceAnnotations.h"
#include "kinds/graph3d/SpaceText.h"
#include "kinds/graph3d/SurfaceLegend.h"
#include "kinds/graph3d/SurfacePainter.h"
#include "platform/bitmap.h"

#include <algorithm>
#include <optional>

namespace {

/// For the time of a scope nothing is drawn beyond the plotting area.
class AreaClip {
public:
    AreaClip(const SGraph3D& chart, HDC dc) : m_dc(dc)
    {
        if (chart.metafileExport || chart.nPlotUnclipped)
            return;
        const RECT& area = chart.rcGraphArea;
        // A region leaves out its right and lower edge, so one more pixel keeps the last column
        // and row of the area.
        m_region = CreateRectRgn({area.left, area.top, area.right + 1, area.bottom + 1});
        SelectClipRgn(m_dc, m_region);
    }
    ~AreaClip()
    {
        if (!m_region)
            return;
        // This lifts clipping altogether; a region set before the scope does not come back.
        SelectClipRgn(m_dc, 0);
        DeleteObject(m_region);
    }
    AreaClip(const AreaClip&) = delete;
    AreaClip& operator=(const AreaClip&) = delete;

private:
    HDC m_dc;
    HRGN m_region = 0;
};

void drawAzimuth(const SGraph3D& chart, Canvas& canvas, HDC dc)
{
    const auto [text, place] = azimuthOf(chart);
    SetBkMode(dc, TRANSPARENT);
    SpaceText(chart, spaceTextCell(chart, chart.fLabelTextScale))
        .write(canvas, dc, text, place.middle, spaceTextColor(chart));
}

} // namespace

void SGraph3D::SettleSettings()
{
    // Values out of range go back to 0, not to the nearest end: an elevation of 60 becomes 0, and
    // so does a rotation of 360.
    if (nElevation < -50 || nElevation > 50)
        nElevation = 0;
    if (nDegreeOfRotation < 0 || nDegreeOfRotation >= 360)
        nDegreeOfRotation = 0;
    RBaseEnt::SettleSettings();
}

bool SGraph3D::Compose()
{
    matchAnimation();
    takeWantedFonts(settings(), inForce());
    layoutAround();
    return true;
}

void SGraph3D::Draw(Canvas& onto) const
{
    onto.labels.SetOutsideClipRects();

    const HDC dc = onto.target(Layer::Data);
    const bool painted = onto.backgrounds.AddGraphArea(FIRST_AXIS, rcGraphArea, true);
    onto.DrawPanel({.type = 0, .rect = rcGraphArea, .outline = !painted, .frame = true}, dc);
    drawScene(onto, dc);
    onto.FillDeskAroundGraph(rcGraphArea, nullptr);
    drawLegend(*this, onto);
    DrawTitles(onto);
    DrawTableAnnotations(TableGroup::Outside, onto);
    onto.DrawPanel({.type = 4, .rect = rcGraphArea, .outline = !painted, .frame = true}, dc);
}

void SGraph3D::layoutAround()
{
    // Each step takes from what the one before has left: frame, shadow, then legend. The cube
    // comes last because it is fitted into the final rcGraphArea.
    layOutFrame(*this, picture(), tables);
    rcGraphArea.right -= nShadowOffsetX;
    rcGraphArea.bottom -= nShadowOffsetY;
    layOutLegend(*this, legend());
    if (m_nLegendRows[0] > 0 || m_nLegendColumns > 0)
        makeRoomForLegend(*this, picture());
    view = View(nDegreeOfRotation, nElevation, static_cast<double>(fViewDistance));
    fitView();
}

/// The cube gets what the texts around it leave, whichever way it is turned.
void SGraph3D::fitView()
{
    RECT room = roomAroundCube(*this, canvas);
    for (int tries = 0; tries < 10; ++tries) {
        const RECT area = {rcGraphArea.left + room.left, rcGraphArea.top + room.top,
            rcGraphArea.right - room.right, rcGraphArea.bottom - room.bottom};
        view.Fit(area);
        const RECT reach = reachOfFloorTexts(*this);
        // What hangs over becomes margin for the next try: texts that reach 12 below the area
        // raise the bottom margin by 12. A smaller cube moves its texts again, hence several
        // tries.
        const int below = std::min(reach.bottom - rcGraphArea.bottom, area.height());
        const int aside = std::max(rcGraphArea.left - reach.left, reach.right - rcGraphArea.right);
        // Below half the height or width that margin grows no more, so long texts can't squeeze
        // the cube away; they may then reach beyond the area.
        const bool isLow = area.height() < rcGraphArea.height() / 2;
        const bool isNarrow = area.width() < rcGraphArea.width() / 2;
        if ((below <= 0 || isLow) && (aside <= 0 || isNarrow))
            return;
        room.bottom += isLow ? 0 : std::max(below, 0);
        // Both sides grow by the larger overhang, which keeps the cube from drifting to one side.
        room.left += isNarrow ? 0 : std::max(aside, 0);
        room.right += isNarrow ? 0 : std::max(aside, 0);
    }
}

void SGraph3D::drawScene(Canvas& onto, HDC dc) const
{
    const AreaClip clip(*this, dc);
    const GdiStep step(onto.gdi);
    if (nAzimuthShown)
        drawAzimuth(*this, onto, dc);
    CubePainter cube(*this, onto, dc);
    const bool framed = !isTurning() || nRotationDetail == 2;
    if (framed)
        cube.drawWalls();
    cube.drawLineMarks();
    const bool edges = nShowBoundingBox == 1 || (nShowBoundingBox == 0 && isTurning());
    if (edges)
        cube.drawEdges(false);
    const bool annotated = nActiveShowAnnotations && !daGraphAnnotationZ.IsEmpty();
    const bool hasMap = nShowContour >= 1 && nShowContour <= 4 && polyMode() == PolyMode::Surface;
    const bool mapOnTop = nShowContour == 1 || nShowContour == 3;
    // Seen from above, a map at the top lies between the eye and the surface and is painted after
    // it. A map on the floor comes after the surface only when the floor can't be seen.
    const bool mapInFront = mapOnTop ? view.isTopSeen() : !view.isFloorSeen();
    Silhouette covered(nCanvasWidth);
    std::optional<SurfaceGrid> surface;
    if (polyMode() == PolyMode::Surface)
        surface.emplace(*this);
    if (hasMap && !mapInFront)
        drawContourMap(*surface, *this, onto, dc, mapOnTop);
    const auto drawTexts = [&] {
        AxisTexts texts(*this, onto, dc, covered);
        framed ? texts.draw() : texts.drawLineTexts();
    };
    // The texts of points keep off those of the axes.
    const bool labelsData = polyMode() == PolyMode::Points;
    if (labelsData) {
        // The silhouette has to be filled before the texts use it. Points are painted after the
        // axis texts and therefore measured ahead; the painters of surfaces and bodies get it
        // before the texts are drawn.
        for (const bool comparison : {false, true})
            if (framed)
                PointsPainter(*this, onto, dc, comparison).measure(covered);
        drawTexts();
    }
    if (annotated && !nAnnotationsInFront)
        drawSpaceAnnotations(*this, onto, dc);
    if (polyMode() == PolyMode::Points)
        drawSubsets(onto, dc, 0, nPoints);
    else if (surface)
        SurfacePainter(*surface, *this, onto, dc, covered).draw();
    else
        drawBodies(*this, onto, dc, covered);
    if (edges)
        cube.drawEdges(true);
    if (hasMap && mapInFront)
        drawContourMap(*surface, *this, onto, dc, mapOnTop);
    // Surfaces and bars may hang over the edge of the floor.
    if (!labelsData)
        drawTexts();
    if (annotated && nAnnotationsInFront)
        drawSpaceAnnotations(*this, onto, dc);
}

void SGraph3D::drawSubsets(Canvas& onto, HDC dc, int first, int count) const
{
    const auto draw = [&](bool comparison, int method) {
        PointsPainter painter(*this, onto, dc, comparison);
        // A line comes from the point before.
        const int before = method != 0 && first > 0 ? 1 : 0;
        // Five new points from 100 on are drawn as six from 99 on, so that the line joins the old
        // ones. The very first point has nothing before it.
        painter.restrictTo(first - before, count + before);
        painter.draw(method);
    };
    if (ActivePlottingMethod >= 0 && ActivePlottingMethod <= 3)
        draw(false, ActivePlottingMethod);
    if (!comparisonSubsets.IsEmpty() && ActiveComparisonMethod >= 0 && ActiveComparisonMethod <= 2)
        draw(true, ActiveComparisonMethod);
}

int SGraph3D::PartialResetImage(int first, int count)
{
    // Surfaces and bodies can hide what was drawn before, so new data ask for a whole new picture.
    // Points are simply drawn on top of the old one.
    if (polyMode() != PolyMode::Points) {
        imageResetPending = RESET_PICTURE;
        return 1;
    }
    if (!CanDrawOntoPicture())
        return 1;
    BITMAPINFO shown;
    GetBitmapInfo(nCachedBitmap, shown);
    const Borrowed bitmap(nCachedBitmapDC, nCachedBitmap);
    MapCanvas(nCachedBitmapDC, {shown.width, shown.height});
    drawSubsets(canvas, nCachedBitmapDC, first, count);
    nPlottingStopped = 0;
    // Only this flag is cleared; other pending changes stay.
    reinitPending &= ~DATA_CHANGED;
    // The recorded picture lacks these points. It is made anew when somebody asks for it.
    imageResetPending = RESET_RECORDING;
    return 1;
}
