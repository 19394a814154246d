/*
 * Paints the bodies of a chart face by face, so that nearer ones come over farther ones. Bars come
 * from barFaces and other modes from hostFaces, both sorted by distance, and a single FacePaint
 * draws each face as an outline, as pixels at its corners or as a filled area. Where spots are
 * wanted, the face then registers the data it shows: single points for lines and pixels, the whole
 * area for fills.
 */
#include "kinds/graph3d/BodyPainter.h"

#include "dvmethods.h"
#include "kinds/graph3d/BodyFaces.h"

#include <algorithm>

namespace {

/// With the heights that color it
ContourArea areaOf(const SGraph3D& chart, const BodyFace& face)
{
    // The corners are places in the cube, so the height axis has to turn y back into a value.
    ContourArea area(face.isTriangle ? 3 : 4);
    for (std::size_t i = 0; i < area.size(); ++i)
        area[i] = {face.corners[i], chart.spaceAxes[SpaceDirection::Y].valueAt(face.corners[i].y)};
    return area;
}

std::optional<Place> frontOf(const SGraph3D& chart, const BodyFace& face)
{
    // Three corners always lie in one plane and have one normal; four may be bent, which is left
    // to the view.
    const auto& [a, b, c, d] = face.corners;
    return face.isTriangle ? normalOf(a, b, c) : chart.view.frontOf(a, b, c, d);
}

void addPointSpots(
    FacePaint& paint, const SGraph3D& chart, const BodyFace& face, const std::vector<PointF>& outline)
{
    const auto [subset, point] = std::pair{face.subset, face.point};
    paint.addPointSpot(outline[0], subset, point);
    if (chart.polyMode() == PolyMode::Bars)
        return;
    // The last cells of a surface have the points at their far edges, too.
    const bool isLastRow = subset == chart.nSubsets - 2;
    // With 5 points the last cells have point 3, and their corner 3 shows point 4. Triangles have
    // no such corner.
    const bool isLastColumn = point == chart.nPoints - 2 && outline.size() == 4;
    if (isLastRow)
        paint.addPointSpot(outline[1], subset + 1, point);
    if (isLastColumn)
        paint.addPointSpot(outline[3], subset, point + 1);
    if (isLastRow && isLastColumn)
        paint.addPointSpot(outline[2], subset + 1, point + 1);
}

} // namespace

void drawBodies(const SGraph3D& chart, Canvas& canvas, HDC dc, Silhouette& covered)
{
    const GdiStep step(canvas.gdi);
    FacePaint paint(chart, canvas, dc, covered);
    const bool arePixels = chart.ActivePlottingMethod == DVGPM_PIXELS;
    const bool areLines = paint.drawsLines();
    if (areLines)
        paint.selectLinePen();
    else
        paint.selectEdgePen();
    for (const BodyFace& face : chart.polyMode() == PolyMode::Bars ? barFaces(chart) : hostFaces(chart)) {
        if (chart.nPlottingStopped)
            return;
        const ContourArea area = areaOf(chart, face);
        const std::vector<PointF> outline = paint.outlineOf(area);
        if (areLines)
            paint.drawOutline(outline);
        else if (arePixels)
            std::ranges::for_each(outline, [&](const PointF& corner) { paint.drawPixel(corner); });
        else
            paint.fillAlone(area, paint.colorOf(face.color, frontOf(chart, face)));
        // Polygons without a cell, such as skirts, keep subset -1 and get no spot.
        if (!paint.hasSpots() || face.subset < 0)
            continue;
        if (areLines || arePixels)
            addPointSpots(paint, chart, face, outline);
        else
            paint.addAreaSpot(outline, face.subset, face.point);
    }
}
