/*
 * Moves an annotation's text with the mouse by rewriting the place that the text itself names.
 * startTextDrag() accepts the text under the mouse and keeps its index in m_nDraggedText.
 * dragText() turns the mouse position into axis values, puts them into the text and applies the
 * change, so the chart itself is redrawn on each move instead of a mark.
 */
#include "xy/interact/Gestures.h"
#include "xy/scaling/PlotMapping.h"

#include <algorithm>

namespace {

constexpr int CALLOUT = 37;

/// A text that names the place it stands at: bar, H or V, x, bar, y, bar and what is shown.
struct PlacedText {
    char direction = 'H';
    std::string shown;

    // With | as the bar, "|V12|3|Peak" gives the direction V and the text "Peak". A text that does
    // not begin with the bar is shown whole and gets H; one with too few bars shows nothing.
    static PlacedText Read(const std::string& text, TextSeparator bar)
    {
        if (!bar.begins(text))
            return {.shown = text};
        const std::size_t first = bar.find(text, 1);
        const std::size_t second = first == std::string::npos ? first : bar.find(text, first + 1);
        return {text.size() > 1 && text[1] == 'V' ? 'V' : 'H',
            second == std::string::npos ? "" : text.substr(second + 1)};
    }
    std::string at(double x, double y, TextSeparator bar) const
    {
        // The same form that Read() takes apart, so the next move replaces the place and keeps
        // direction and text.
        return bar.sign() + (direction + FormatFixed(x, 6)) + bar.sign() + FormatFixed(y, 6) + bar.sign() +
               shown;
    }
};

/// Other codes place the text at a side of its symbol.
bool isDraggable(const std::string& text, TextSeparator bar)
{
    return !bar.begins(text) || (text.size() > 1 && (text[1] == 'H' || text[1] == 'V'));
}

AxisPosition positionOf(const BaseGrph& chart, int annotation)
{
    // An annotation whose axis has no position in the view is placed by the first axis.
    const AxisPosition position =
        chart.positionOf(AxisNumber{chart.naGraphAnnotationAxes.GetAtSafe(annotation)});
    return position == NO_POSITION ? FIRST_POSITION : position;
}

} // namespace

bool startTextDrag(BaseGrph& chart)
{
    if (!chart.nGraphAnnotationsDraggable || spotKindAt(chart, chart.ptMouse) != SpotKind::GraphAnnotation)
        return false;
    const int annotation = chart.stCurrentHotSpot.value1;
    if (chart.naGraphAnnotationTypes.GetAtSafe(annotation) != CALLOUT ||
        !isDraggable(chart.szaGraphAnnotationTexts.GetLabel(annotation), chart.textSeparator()))
        return false;
    chart.m_nDraggedText = annotation;
    SetCapture(chart.DrawWindow());
    return true;
}

void dragText(BaseGrph& chart)
{
    const int annotation = chart.m_nDraggedText;
    const AxisPosition position = positionOf(chart, annotation);
    const RECT& band = chart.m_rcAxisBand[position];
    const int left = band.left + chart.nTextWidth;
    const int top = band.top + chart.nTextHeight;
    const POINT mouse = chart.CanvasPoint(chart.ptMouse);
    // The upper limits are raised to the lower ones, since std::clamp needs them in order. In a
    // band from 0 to 50 with a text width of 20, the left limit is 20 and the right one would be
    // 50 - 40 = 10, so x stays at 20.
    const POINT at = {std::clamp(mouse.x, left, std::max(band.right - 2 * chart.nTextWidth, left)),
        std::clamp(mouse.y, top, std::max(band.bottom - chart.nTextHeight / 8, top))};

    const PlotMapping mapping(chart, position, AxisSide::First);
    // With horizontal bars the x axis runs along the height, so the two coordinates change places.
    double x = mapping.x.valueAt(mapping.horizontal ? at.y : at.x);
    if (chart.nObjectType == DVOT_GRAPH)
        x += chart.visiblePoints.GetAtSafe(0);
    // The x above counts from the first point in view for a DVOT_GRAPH, hence the added offset: 3
    // becomes 13 when visiblePoints begins with 10. The y value needs none.
    const double y = mapping.y.valueAt(mapping.horizontal ? at.x : at.y);
    const TextSeparator bar = chart.textSeparator();
    const std::string text = chart.szaGraphAnnotationTexts.GetLabel(annotation);
    if (annotation < chart.szaGraphAnnotationTexts.GetSize())
        chart.szaGraphAnnotationTexts.SetAtGrow(annotation, PlacedText::Read(text, bar).at(x, y, bar));
    chart.ApplyChanges();
    UpdateWindow(chart.DrawWindow());
}
