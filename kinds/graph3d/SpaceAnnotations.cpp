/*
 * Turns the annotations of the host, given in data values, into points of the picture and hands
 * them to an AnnotationPainter. They are collected first, then their texts are placed, then all
 * are drawn. Charts with filled surfaces return early unless nAnnotationsOnSurfaces is set.
 */
#include "kinds/graph3d/SpaceAnnotations.h"

#include "base/Scope.h"
#include "dvmethods.h"
#include "xy/decor/AnnotationPainter.h"

#include <cmath>

void drawSpaceAnnotations(const SGraph3D& chart, Canvas& canvas, HDC dc)
{
    const bool isOpen = chart.polyMode() == PolyMode::Points ||
                        chart.ActivePlottingMethod <= DVGPM_WIREFRAME || chart.isSketched();
    if (!isOpen && !chart.nAnnotationsOnSurfaces)
        return;
    const auto at = [&](double x, double y, double z) {
        return chart.view.at({chart.spaceAxes[SpaceDirection::X].at(x),
            chart.spaceAxes[SpaceDirection::Y].at(y), chart.spaceAxes[SpaceDirection::Z].at(z)});
    };
    const auto isInside = [&](SpaceDirection direction, double value) {
        const SpaceAxis& axis = chart.spaceAxes[direction];
        return value > axis.dMin && value < axis.dMax;
    };
    SetBkMode(dc, TRANSPARENT);
    AnnotationPainter painter(chart, canvas, dc);
    painter.leaveCornersOut();
    for (int i = 0; i < chart.daGraphAnnotationX.GetSize(); ++i) {
        const double x = chart.daGraphAnnotationX[i];
        const double y = chart.daGraphAnnotationY.GetAtSafe(i);
        const double z = chart.daGraphAnnotationZ.GetAtSafe(i);
        Annotation annotation;
        annotation.index = i;
        annotation.code = chart.naGraphAnnotationTypes.GetAtSafe(i);
        // Only symbols are dropped for lying on or beyond the x and y limits; other codes pass,
        // and z is not compared with its limits at all. A NaN in one coordinate makes the sum NaN.
        const bool isSymbol = annotation.code <= LAST_POINT_SYMBOL;
        const bool isSeen = isInside(SpaceDirection::X, x) && isInside(SpaceDirection::Y, y);
        if (annotation.code >= HIDDEN_ANNOTATION || (isSymbol && !isSeen) || std::isnan(x + y + z))
            continue;
        annotation.at = at(x, y, z);
        painter.add(std::move(annotation));
    }
    // The painter passes only x and y, so z is looked up again by the index stored above.
    painter.placeTexts([&](const Annotation& annotation, double x, double y) {
        return at(x, y, chart.daGraphAnnotationZ.GetAtSafe(annotation.index));
    });
    const GdiStep step(canvas.gdi);
    painter.draw(FIRST_POSITION);
}
