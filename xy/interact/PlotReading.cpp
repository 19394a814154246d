/*
 * Turns a place on the canvas back into values of the axes. For x/y charts the height picks the
 * band, the sides in use pick the scales, and PlotMapping does the arithmetic. For polar charts
 * the distance from the center of m_rcPolarArea gives angle and radius, or an impedance in the
 * Smith modes.
 */
#include "xy/interact/PlotReading.h"

#include "base/Angles.h"
#include "xy/scaling/PlotMapping.h"

#include <cmath>

namespace {

/// Stands for infinite: the resistance where all circles touch
constexpr double OPEN_CIRCUIT = 1e9;

AxisPosition bandAt(const BaseGrph& chart, int y)
{
    for (int i = 0; i < chart.graphedAxisCount(); ++i)
        if (const RECT& band = chart.m_rcAxisBand[AxisPosition{i}]; band.top <= y && y <= band.bottom)
            return AxisPosition{i};
    return FIRST_POSITION;
}

/// The impedance that belongs to a reflection coefficient.
PolarValue impedance(double u, double v)
{
    // This is (1 + r) / (1 - r) for r = u + iv: the center gives 1 and 0, u = 0.5 with v = 0 gives
    // 3. The divisor is zero only at u = 1, v = 0.
    const double divisor = (1 - u) * (1 - u) + v * v;
    if (divisor == 0)
        return {OPEN_CIRCUIT, 0};
    return {(1 - u * u - v * v) / divisor, 2 * v / divisor};
}

} // namespace

PlotReading readPlot(const BaseGrph& chart, POINT canvas)
{
    PlotReading reading;
    reading.position = bandAt(chart, canvas.y);
    reading.xSide = chart.xAxis.bUsed ? AxisSide::First : AxisSide::Second;
    reading.ySide = chart.yAxis[reading.position].bUsed ? AxisSide::First : AxisSide::Second;
    const PlotMapping mapping(chart, reading.position, reading.ySide, reading.xSide);
    // In a horizontal chart the x axis runs down the canvas, so the coordinates change places.
    reading.x = mapping.x.valueAt(mapping.horizontal ? canvas.y : canvas.x);
    reading.y = mapping.y.valueAt(mapping.horizontal ? canvas.x : canvas.y);
    // The scale counts from the first point in view: 3 on a page that starts at 20 becomes 23.
    if (chart.nObjectType == DVOT_GRAPH)
        reading.x += chart.visiblePoints.GetAtSafe(0);
    return reading;
}

PolarValue readPolar(
    const BaseGrph& chart, POINT canvas, const AxisScale& radius, const AxisScale& height, int mode)
{
    const RECT& circle = chart.m_rcPolarArea;
    const double dx = canvas.x - (circle.left + circle.right) / 2.0;
    // Canvas y grows downward; this makes up positive.
    const double dy = (circle.top + circle.bottom) / 2.0 - canvas.y;
    const float u = static_cast<float>(dx / radius.dPixelsPerUnit);
    const float v = static_cast<float>(dy / height.dPixelsPerUnit);
    if (mode == SMITH_CHART)
        return impedance(u, v);
    if (mode == MIRRORED_SMITH_CHART)
        return impedance(-u, -v);

    const bool clockwise = chart.nXAxisNegated != 0;
    // Width and height even out an ellipse: in an area 200 wide and 100 high, 50 across and 25 up
    // read as 45 degrees.
    double angle = inDegrees(std::atan2((clockwise ? -dy : dy) * circle.width(), dx * circle.height()));
    angle += clockwise ? chart.nStartAngle : -chart.nStartAngle;
    // Brings the angle into one turn: 30 less a start angle of 90 is -60 and becomes 300.
    angle -= std::floor(angle / 360) * 360;
    const double distance = std::hypot(u, v) + radius.dMin;
    // Rounding can turn a tiny negative angle into exactly 360, which counts as 0. On a
    // logarithmic scale the distance is an exponent, so 2 reads as 100.
    return {angle < 360 ? angle : 0, radius.bLog ? std::pow(10.0, distance) : distance};
}

PolarValue readPolar(const BaseGrph& chart, POINT canvas)
{
    const bool right = !chart.yAxis[FIRST_POSITION].bUsed && chart.rightYAxis[FIRST_POSITION].bUsed;
    const AxisScale& radius = (right ? chart.rightYAxis : chart.yAxis)[FIRST_POSITION];
    PolarValue value =
        readPolar(chart, canvas, radius, right ? chart.topXAxis : chart.xAxis, chart.nPolarMode);
    value.ySide = right ? AxisSide::Second : AxisSide::First;
    return value;
}
