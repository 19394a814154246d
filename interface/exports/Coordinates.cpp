/*
 * Converts between pixels of the shown chart and data values of an x/y chart, in both directions,
 * through one exported call. All arithmetic of the converter works on canvas pixels, so host
 * pixels are scaled from the shown size to the canvas first, and results for the host are scaled
 * back at the end. Towards pixels the path runs through the offsets from the axis start to a
 * place; towards values it reads x, looks for the band under the point and then reads y on that
 * band's axis. Polar charts take their own pair of methods both ways.
 */
#include "base/Places.h"
#include "interface/HostCall.h"
#include "interface/properties/Fields.h"
#include "xy/interact/PlotReading.h"
#include "xy/scaling/DateTexts.h"
#include "xy/scaling/PlotMapping.h"

#include <cmath>

namespace {

// Holds data values, offsets from the start of the axes, or direction and distance on a polar
// chart, depending on the method that fills it.
struct Value {
    double x = 0;
    double y = 0;
};

/// Turns places in the last picture of an x/y chart into data values and back. The values belong to the
/// chosen pair of axes.
class Converter {
public:
    // The members are set in the order of their declaration, and m_polarX reads m_x, so m_x must
    // stay declared before it. The chart and its axes are held by reference and must outlive the
    // converter.
    Converter(const BaseGrph& chart, bool rightAxis, bool topAxis)
        : m_chart(chart),
          m_x(topAxis ? chart.topXAxis : chart.xAxis),
          m_y(rightAxis ? chart.rightYAxis : chart.yAxis),
          m_polarX(rightAxis ? chart.topXAxis : m_x),
          m_along(PlotMapping(
              chart, FIRST_POSITION, AxisSide::First, topAxis ? AxisSide::Second : AxisSide::First)
                      .x),
          m_top(topAxis)
    {}

    double valueX(POINT canvas) const;
    double valueY(POINT canvas, AxisPosition position) const;
    Value polarValue(POINT canvas) const;

    /// Relative to the start of the axes; on logarithmic ones in decades.
    Value relative(Value value, AxisPosition position) const;
    POINT place(Value relative, AxisPosition position) const;
    POINT polarPlace(Value value) const;

private:
    static double fromStart(const AxisScale& axis, double units)
    {
        // On a logarithmic axis dMin is an exponent: with dMin 1, two units from the start give 10
        // to the power of 3, which is 1000.
        const double value = axis.dMin + units;
        return axis.bLog ? std::pow(10, value) : value;
    }
    static double relativeTo(const AxisScale& axis, double value)
    {
        // Reverses fromStart: 1000 on a logarithmic axis with dMin 1 gives 2. Such an axis needs
        // values above zero, since log10 has no finite result for others.
        return (axis.bLog ? std::log10(value) : value) - axis.dMin;
    }
    /// A category graph counts its points from the first one in view.
    int firstPoint() const
    {
        // valueX adds this number and relative takes it off again, so both directions must use the
        // same one.
        return m_chart.nObjectType == DVOT_GRAPH ? m_chart.visiblePoints.GetAtSafe(0) : 0;
    }
    /// A mirrored one is read as angles and radii.
    bool isSmithChart() const { return m_chart.nPolarMode == SMITH_CHART; }

    const BaseGrph& m_chart;
    const AxisScale& m_x;
    const PerPosition<AxisScale>& m_y;
    /// A polar graph is measured across with the x axis that belongs to its radius.
    const AxisScale& m_polarX;
    /// Knows what a date axis leaves out.
    ScaleMapping m_along;
    bool m_top;
};

double Converter::valueX(POINT canvas) const
{
    // With horizontal bars the x axis runs down from the top of the graph area; the top axis is
    // measured from the left even then.
    const bool downward = m_chart.bHorizontalBars && !m_top;
    const int distance = downward ? canvas.y - m_chart.rcGraphArea.top : canvas.x - m_chart.rcGraphArea.left;
    const double value = m_along.valueAt(m_along.dOrigin + distance);
    // A value on the top axis goes back as it is, without the corrections for daylight time and
    // the first point.
    if (m_top)
        return value;
    // A fraction of a day, about a millisecond more than 1/24.
    constexpr double HOUR = 0.04166667824107;
    // Stays all zero on an axis without dates; the month of 0 then keeps daylightTime from being
    // asked.
    DVDATE date{};
    if (m_chart.xDateMode())
        DVdecipherserialdate(&value, &date, m_chart.xDateMode());
    const bool summer = date.month && daylightTime(m_chart, date);
    return value + (summer ? HOUR : 0) + firstPoint();
}

double Converter::valueY(POINT canvas, AxisPosition position) const
{
    // With horizontal bars y values run to the right from the left edge. Otherwise they rise from
    // the bottom of the band while canvas y grows downward: a bottom of 300, y of 250 and 10
    // pixels per unit make 5 units.
    const double units =
        m_chart.bHorizontalBars
            ? (canvas.x - m_chart.rcGraphArea.left) / m_y[FIRST_POSITION].dPixelsPerUnit
            : (m_chart.m_rcAxisBand[position].bottom - canvas.y) / m_y[position].dPixelsPerUnit;
    return fromStart(m_y[position], units);
}

Value Converter::polarValue(POINT canvas) const
{
    // Every mode except the Smith chart is read as an ordinary polar one.
    const int mode = isSmithChart() ? SMITH_CHART : POLAR_CHART;
    const PolarValue value = readPolar(m_chart, canvas, m_y[FIRST_POSITION], m_polarX, mode);
    return {value.first, value.second};
}

Value Converter::relative(Value value, AxisPosition position) const
{
    const bool polar = m_chart.nObjectType == DVOT_PGRAPH;
    // Polar charts keep x unchanged. On a category graph where onScale leaves 7 as it is, a dMin
    // of 1 and a first visible point of 2 give 4.
    return {polar ? value.x : m_along.onScale(value.x) - m_x.dMin - firstPoint(),
        relativeTo(m_y[position], value.y)};
}

POINT Converter::place(Value relative, AxisPosition position) const
{
    // Expects the offsets from relative, not data values. Horizontal bars swap the two directions,
    // so x then moves the place down and y moves it to the right.
    const double along = relative.x * m_x.dPixelsPerUnit;
    const double up = relative.y * m_y[position].dPixelsPerUnit;
    const RECT& area = m_chart.rcGraphArea;
    if (m_chart.bHorizontalBars)
        return {ToInt(area.left + up), ToInt(area.top + along)};
    return {ToInt(area.left + along), ToInt(m_chart.m_rcAxisBand[position].bottom - up)};
}

POINT Converter::polarPlace(Value value) const
{
    // Works on the data values themselves, unlike place. A Smith chart maps the pair in one step,
    // the others turn x into a direction and y into a distance on the circle.
    const PolarMapping mapping(m_chart, m_y[FIRST_POSITION]);
    const PolarCircle circle(m_chart.m_rcPolarArea);
    const ExactPlace place = isSmithChart()
                                 ? mapping.at(value.x, value.y)
                                 : circle.at(mapping.directionOf(value.x), mapping.distanceOf(value.y));
    return {ToInt(place.x), ToInt(place.y)};
}

float scaled(int value, int to, int from)
{
    // Multiplies as float, so large pixel numbers cannot overflow an integer. The divisor must not
    // be zero; 100 of 400 pixels become 200 of 800.
    return static_cast<float>(value) * static_cast<float>(to) / static_cast<float>(from);
}

/// The band under a canvas point; NO_POSITION beside all bands.
AxisPosition bandAt(const BaseGrph& chart, int y)
{
    // Both edges belong to the band, so on an edge that two bands share the one with the lower
    // position wins.
    for (int i = 0; i < chart.graphedAxisCount(); ++i)
        if (const RECT& band = chart.m_rcAxisBand[AxisPosition{i}]; band.top <= y && y <= band.bottom)
            return AxisPosition{i};
    return NO_POSITION;
}

AxisPosition positionOrFirst(const BaseGrph& chart, int axis)
{
    const AxisPosition position = chart.positionOf(AxisNumber{axis});
    return position == NO_POSITION ? FIRST_POSITION : position;
}

} // namespace

int32_t DVconvpixeltograph(DVH handle, int32_t* axis, int32_t* xpixel, int32_t* ypixel, double* x, double* y,
    int32_t right_axis, int32_t top_axis, int32_t to_pixel)
{
    return onChart(handle, 0, [&](RBaseEnt& entity) {
        if (!properties::isXYKind(entity.nObjectType))
            return entity.nObjectType == DVOT_SGRAPH3D ? 1 : 0;
        const auto& chart = static_cast<const BaseGrph&>(entity);
        const SIZE size = chart.ShownSize();
        // Each of these sizes is a divisor in one of the two directions, so none may be zero.
        if (!axis || !xpixel || !ypixel || !x || !y || size.cx <= 0 || size.cy <= 0 ||
            chart.nCanvasWidth <= 0 || chart.nCanvasHeight <= 0)
            return 0;
        const Converter convert(chart, right_axis != 0, top_axis != 0);
        const bool polar = chart.nObjectType == DVOT_PGRAPH;

        if (to_pixel) {
            if (*axis < 0 || *axis >= MAX_AXES)
                return 0;
            const AxisPosition position = positionOrFirst(chart, *axis);
            // Kept as a copy, because x and y are overwritten below with the offsets that the host
            // gets back.
            const Value value = {*x, *y};
            const Value relative = convert.relative(value, position);
            // Polar places need the data values, all others the offsets.
            const POINT place = polar ? convert.polarPlace(value) : convert.place(relative, position);
            *x = relative.x;
            *y = relative.y;
            *xpixel = ToInt(scaled(place.x, size.cx, chart.nCanvasWidth));
            *ypixel = ToInt(scaled(place.y, size.cy, chart.nCanvasHeight));
            return 1;
        }

        const POINT canvas = {ToPlace(scaled(*xpixel, chart.nCanvasWidth, size.cx)),
            ToPlace(scaled(*ypixel, chart.nCanvasHeight, size.cy))};
        *xpixel = canvas.x;
        *ypixel = canvas.y;
        if (polar) {
            const Value value = convert.polarValue(canvas);
            *x = value.x;
            *y = value.y;
            return 1;
        }
        *x = convert.valueX(canvas);
        // By now x is already set: beside all bands the host still gets it, together with axis -1
        // and the answer 0, while y stays untouched.
        AxisPosition position = bandAt(chart, canvas.y);
        if (position == NO_POSITION) {
            *axis = -1;
            return 0;
        }
        // Axes that share a band lie on top of each other: only the host knows which one it means.
        if (chart.naAxesPerBand.IsEmpty())
            *axis = static_cast<int32_t>(chart.numberAt(position));
        else
            position = positionOrFirst(chart, *axis);
        *y = convert.valueY(canvas, position);
        return 1;
    });
}
