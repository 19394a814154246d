/*
 * Writes texts beside data points in two passes. First add() goes through the points of a subset,
 * builds each text, takes a corner for it in the canvas's label space and keeps both. Then draw()
 * lets that space move the kept places off discs and writes them, so it has to follow the last
 * add(). finishPoints() does this for all subsets, after adding their hot spots.
 */
#include "xy/plot/DataLabels.h"

#include "xy/plot/SeriesMarks.h"
#include "xy/scaling/ValueText.h"

#include <algorithm>
#include <utility>

namespace {

constexpr double TEXT_SIZE = 0.85;

enum Content { VALUES = 1, POINT_LABEL, CELL_TEXT };

AxisSide sideOf(bool isSecond)
{
    return isSecond ? AxisSide::Second : AxisSide::First;
}

} // namespace

int textDistance(int halfSize)
{
    return ToInt(halfSize * 0.7);
}

DataLabels::DataLabels(const BaseGrph& chart, const PlotCall& call, Canvas& canvas)
    : m_chart(chart),
      m_call(call),
      m_canvas(canvas),
      m_wanted(chart.m_nDataLabelsActive && chart.nObjectType != DVOT_GRAPH),
      m_cell{std::max(ToInt(chart.nTextWidth * TEXT_SIZE), 1),
          std::max(ToInt(chart.nTextHeight * TEXT_SIZE), 1)},
      m_writer(chart, canvas, canvas.target(Layer::Data), m_cell)
{}

void DataLabels::add(const Series& series, const SizeAt& sizeAt)
{
    if (!m_wanted)
        return;
    const SeriesPoints points(m_chart, m_call, series);
    const SubsetPlace& axes = series.place;
    // Only value labels can need it, and one axis of the two is enough, as both numbers stand in
    // the same text.
    const bool mustBeWhole =
        m_chart.nDataLabelContent == VALUES &&
        (cutsMillions(m_chart, xUnits(m_chart, sideOf(axes.topX)).leftOut(m_chart)) ||
            cutsMillions(m_chart, yUnits(m_chart, axes.axis, sideOf(axes.rightY)).leftOut(m_chart)));
    FreshPlaces fresh(m_chart, 0, thinningOf(m_chart));
    points.each([&](const PlottedPoint& point) {
        if (!fresh.take(point.at))
            return;
        std::string text = textOf(point, series, points.data.cell(series.subset, point.point));
        if (text.empty())
            return;
        const int distance = textDistance(sizeAt(point));
        // Sideways a third of a character is added: half a size of 10 gives 7 units up or down,
        // and 7 + cx / 3 across.
        const PointText room = {m_writer.sizeOf(text), point.at, {distance + m_cell.cx / 3, distance}};
        m_labels.push_back({std::move(text), room, m_canvas.labels.TakeCorner(room), mustBeWhole});
    });
}

void DataLabels::draw() const
{
    for (const Label& label : m_labels) {
        const RECT place = m_canvas.labels.KeepOffDiscs(label.room, label.place);
        // A text that ends at 510 in an area whose right side is 500 moves 10 to the left, if it
        // must be whole.
        const int cutOff = label.mustBeWhole ? std::max(place.right - m_chart.rcGraphArea.right, 0) : 0;
        m_writer.write(label.text, {place.left - cutOff, place.top}, plottingTextColor(m_chart));
    }
}

std::string DataLabels::textOf(const PlottedPoint& point, const Series& series, int cell) const
{
    switch (m_chart.nDataLabelContent) {
    case VALUES:
        return xText(point.x, series) + m_chart.objectIntl.sList +
               yValueText(m_chart, series.place.axis, sideOf(series.place.rightY), point.y);
    case POINT_LABEL:
        return m_chart.szaPointLabels.GetLabel(point.point);
    case CELL_TEXT:
        return m_chart.szaDataLabels.GetLabel(cell);
    // Other contents give no text, and add() leaves out points with none before they take any
    // room.
    default:
        return "";
    }
}

std::string DataLabels::xText(double x, const Series& series) const
{
    return m_chart.xDateMode() ? dateTimeText(m_chart, x) : xValueText(m_chart, sideOf(series.place.topX), x);
}

void finishPoints(
    const BaseGrph& chart, const PlotCall& call, const std::vector<Series>& drawn, Canvas& canvas)
{
    DataHotSpots spots(chart, call, canvas);
    for (const Series& series : drawn)
        spots.addPointsOf(call, series);
    DataLabels labels(chart, call, canvas);
    for (const Series& series : drawn)
        labels.add(series);
    labels.draw();
}
