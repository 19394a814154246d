/*
 * Puts the values under the mouse into words and keeps them up to date on the window. On a mouse
 * move showPrompt has drawMouseValues get the text from GetMousePrompt and draw it, and
 * bMouseValuesShown remembers the outcome, so that a readout is erased once there is nothing more
 * to show. The text for a data point comes from its subset and point, that for other places from
 * reading the axes.
 */
#include "xy/core/DataMatrix.h"
#include "xy/interact/Gestures.h"
#include "xy/interact/PlotReading.h"
#include "xy/interact/Readout.h"
#include "xy/plot/PlottingMethods.h"
#include "xy/scaling/ValueText.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

std::string polarText(const BaseGrph& chart, POINT canvas)
{
    const PolarValue value = readPolar(chart, canvas);
    // The second value in a Smith chart is a reactance and does not belong to the y axis, so it
    // gets no axis format.
    return chosenValueText(chart, plainValueText(chart, value.first),
        isSmithChart(chart) ? plainValueText(chart, value.second)
                            : yValueText(chart, FIRST_AXIS, value.ySide, value.second));
}

/// The value of the contour cell whose corner comes next.
std::string contourText(const BaseGrph& chart, const PlotReading& place)
{
    const DataMatrix data(chart);
    int subset = 0;
    // Both searches stop at the first value not below the place, so y and x have to rise. With x
    // at 10, 20 and 30, a place at 14 takes the cell of 20.
    while (subset < data.subsets && data.y(subset, 0) < place.y)
        ++subset;
    // Past the last subset the first one is taken, which keeps the index valid for the search
    // along x.
    subset = subset < data.subsets ? subset : 0;
    int point = 0;
    while (point < data.points && data.x(subset, point) < place.x)
        ++point;
    return plainValueText(chart, data.z(subset, point < data.points ? point : 0));
}

std::string xText(const BaseGrph& chart, const PlotReading& place)
{
    if (!chart.xDateMode() || place.xSide == AxisSide::Second)
        return xValueText(chart, place.xSide, place.x);
    if (!chart.m_bPointXAxis)
        return dateTimeText(chart, place.x);
    // Points stand at 1, 2, 3 on the axis: 3.4 rounds to 3 and gives index 2. The limits catch the
    // half steps before the first and after the last point.
    return pointText(chart, std::clamp(ToInt(std::round(place.x)) - 1, 0, std::max(chart.nPoints - 1, 0)));
}

std::string placeText(const BaseGrph& chart, POINT canvas)
{
    const PlotReading place = readPlot(chart, canvas);
    const std::string text = chosenValueText(
        chart, xText(chart, place), yValueText(chart, chart.numberAt(place.position), place.ySide, place.y));
    const bool isContour = plottingMethod(chart, chart.m_nAxisMethod[FIRST_AXIS]).sample == Sample::Bands;
    // An empty text stays empty, so that callers still see that there is nothing to show.
    return isContour && !text.empty() ? text + chart.objectIntl.sList + contourText(chart, place) : text;
}

/// Between bands that stand apart there are no values.
bool isOverBand(const BaseGrph& chart, POINT canvas)
{
    if (chart.nAxesSeparated != 1)
        return true;
    for (int i = 0; i < chart.graphedAxisCount(); ++i)
        if (const RECT& band = chart.m_rcAxisBand[AxisPosition{i}];
            band.top <= canvas.y && canvas.y <= band.bottom)
            return true;
    return false;
}

} // namespace

int BaseGrph::GetMousePrompt(POINT pixel, std::string& text)
{
    text.clear();
    // Also fills stCurrentHotSpot, from which the subset and point of a data point are taken
    // below.
    const int kind = spotKindAt(*this, pixel);
    const POINT canvas = CanvasPoint(pixel);
    const bool onAnnotation = kind >= SpotKind::GraphAnnotation && kind <= SpotKind::YAxisAnnotation;
    if (onAnnotation || !PtInRect(rcGraphArea, canvas))
        return 0;
    text = kind == SpotKind::DataPoint
               ? cellValueText(*this, stCurrentHotSpot.value1, stCurrentHotSpot.value2, Units::OfLabels)
           : nObjectType == DVOT_PGRAPH ? polarText(*this, canvas)
                                        : placeText(*this, canvas);
    // The text can be empty even so, hence the second test in the callers.
    return 1;
}

bool drawMouseValues(BaseGrph& chart, HDC dc)
{
    std::string text;
    const bool shown = chart.nPromptShown && chart.m_nCurGraphAndTable != DisplayMode::TableOnly &&
                       isOverBand(chart, chart.CanvasPoint(chart.ptMouse)) &&
                       chart.GetMousePrompt(chart.ptMouse, text) && !text.empty();
    if (shown)
        drawReadout(chart, dc, text, chart.nPromptAtRight == 1);
    return shown;
}

void BaseGrph::showPrompt()
{
    // Values that stand there go when the host wants them no longer.
    if (!nPromptShown && !bMouseValuesShown)
        return;
    const HWND window = DrawWindow();
    const HDC dc = GetDC(window);
    // Draws first, then stores the new state and hands back the old one. Only the step from shown
    // to not shown has to erase.
    const bool before = std::exchange(bMouseValuesShown, drawMouseValues(*this, dc)) != 0;
    ReleaseDC(window, dc);
    if (before && !bMouseValuesShown)
        eraseReadout(*this, nPromptAtRight == 1);
}
