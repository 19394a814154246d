/*
 * Draws the annotations that stand at points of the data. For each axis it first collects those
 * that belong to it and can be placed, then has the painter arrange the texts, and last draws axis
 * by axis, clipped to the band of each. The painter carries the annotations from step to step, so
 * collecting has to be complete before texts are placed and drawn.
 */
#include "xy/core/BandClip.h"
#include "xy/core/SymbolTip.h"
#include "xy/decor/AnnotationPainter.h"
#include "xy/decor/Annotations.h"
#include "xy/decor/Decor.h"
#include "xy/scaling/PlotMapping.h"

#include <cmath>

namespace {

constexpr int RIGHT_AXIS = 1000;

/// The annotation with its place, if it belongs to that axis and is to be seen.
std::optional<Annotation> locate(const BaseGrph& chart, int index, AxisPosition position)
{
    // The caller tries each annotation with each axis position, and this test lets it through
    // where the axis numbers match.
    if (AxisNumber{chart.naGraphAnnotationAxes.GetAtSafe(index)} != chart.numberAt(position))
        return std::nullopt;
    Annotation annotation;
    annotation.index = index;
    annotation.position = position;
    annotation.code = chart.naGraphAnnotationTypes.GetAtSafe(index);
    if (annotation.code >= HIDDEN_ANNOTATION)
        return std::nullopt;
    // A type of 1003 becomes code 3 at the right axis.
    if (annotation.code >= RIGHT_AXIS) {
        annotation.code -= RIGHT_AXIS;
        annotation.side = AxisSide::Second;
    }
    const bool isLeft = annotation.side == AxisSide::First;
    if (!(isLeft ? chart.yAxis : chart.rightYAxis)[position].bUsed)
        return std::nullopt;

    const PlotMapping mapping(chart, position, annotation.side);
    const double x = annotationX(chart, chart.daGraphAnnotationX[index]);
    const double y = chart.daGraphAnnotationY.GetAtSafe(index);
    const auto isInside = [](const ScaleMapping& scale, double value) {
        return scale.onScale(value) > scale.dMin && scale.onScale(value) < scale.dMax;
    };
    // Unless the scales are polar, point symbols have to lie within both of them; other types may
    // lie outside as long as their place can be computed.
    const bool isSymbol = annotation.code <= LAST_POINT_SYMBOL;
    if (isSymbol && !mapping.polar && !(isInside(mapping.x, x) && isInside(mapping.y, y)))
        return std::nullopt;
    if (mapping.polar ? !mapping.hasPlaceFor(x, y) : std::isnan(mapping.x(x)) || std::isnan(mapping.y(y)))
        return std::nullopt;
    annotation.at = mapping.at(x, y);
    return annotation;
}

// The shape and half are not filled in by locate, so this has to wait until the painter has taken
// the annotation.
void putTipOnPoint(Annotation& annotation)
{
    if (annotation.shape.shape != Shape::Symbol)
        return;
    const POINT shift = symbolTipShift(annotation.shape.detail);
    annotation.at.x += shift.x * annotation.half;
    annotation.at.y += shift.y * annotation.half;
}

} // namespace

void drawGraphAnnotations(const BaseGrph& chart, Canvas& canvas)
{
    const HDC dc = canvas.target(Layer::Data);
    if (dc == 0)
        return;
    SetBkMode(dc, TRANSPARENT);
    AnnotationPainter painter(chart, canvas, dc);
    for (int k = 0; k < chart.graphedAxisCount(); ++k)
        for (int i = 0; i < chart.daGraphAnnotationX.GetSize(); ++i)
            if (const auto found = locate(chart, i, AxisPosition{k})) {
                // The reference leads into the painter, so the text and the place changed below
                // are the ones it draws.
                Annotation& annotation = painter.add(*found);
                // Beyond the end of the list stands their number, as on the axes.
                if (!chart.szaGraphAnnotationTexts.IsEmpty() && annotation.shape.shape != Shape::BlockOn)
                    annotation.text = chart.szaGraphAnnotationTexts.GetLabel(i);
                if (chart.nSymbolTipsOnPoint)
                    putTipOnPoint(annotation);
            }
    // Turns values into points the same way as locate does, with the axis and side of the
    // annotation.
    painter.placeTexts([&](const Annotation& annotation, double x, double y) {
        return PlotMapping(chart, annotation.position, annotation.side).at(annotationX(chart, x), y);
    });
    const GdiStep step(canvas.gdi);
    for (int k = 0; k < chart.graphedAxisCount(); ++k) {
        const BandClip clip(chart, dc, AxisPosition{k});
        painter.draw(AxisPosition{k});
    }
}
