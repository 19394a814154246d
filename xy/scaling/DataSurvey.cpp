/*
 * Finds the smallest and largest x, y and z values for each axis in one walk over the chart's
 * data. The constructor first settles which subsets and points count and on which axis each subset
 * stands, then lets a Surveyor read them. Whole rows are read directly in pieces, while a
 * restricted view goes through its list of points. With a zoomed x window two passes are needed,
 * because the window may depend on the x extremes of all subsets. Start values of floating bars
 * and the x range of a point axis are added at the end.
 */
#include "xy/scaling/DataSurvey.h"

#include "xy/scaling/AxisControls.h"
#include "xy/scaling/StackedSums.h"

#include <algorithm>

namespace {

/// Cells of several subsets that lie mixed are read in pieces that stay in the processor's cache.
constexpr int POINTS_AT_ONCE = 4096;

/// Only points whose x lies between the two count for the y axes of a zoomed view.
struct XWindow {
    double min = -INFINITY;
    double max = INFINITY;
};

bool hasXWindow(const BaseGrph& c)
{
    return c.nRangesFromView && c.nZoomed && c.nObjectType == DVOT_SGRAPH;
}

/// The ends of a zoomed view are decades where these data make the axis logarithmic.
XWindow xWindow(const BaseGrph& c, bool topX, const Extremes& data)
{
    // The data decide whether the axis is logarithmic, so they must be complete. A zoom end of 2
    // then stands for the value 100.
    const AxisControls controls = controlsOf(c, {topX ? ScaledData::TopX : ScaledData::X});
    const bool log = (topX || mayXBeLogarithmic(c)) && controls.makeLogarithmic(controls.rangeOf(data));
    const auto value = [log](double end) { return log ? std::pow(10, end) : end; };
    return topX ? XWindow{value(c.dTopXZoomMin), value(c.dTopXZoomMax)}
                : XWindow{value(c.dXZoomMin), value(c.dXZoomMax)};
}

class Surveyor {
public:
    Surveyor(const BaseGrph& chart, DataSurvey& survey)
        : c(chart),
          m_data(chart),
          m_survey(survey),
          m_hasStacks(findStackedAxis(chart, m_stackedAxis)),
          m_hasContours(hasHeights(chart)),
          m_hasXWindow(hasXWindow(chart) && !m_data.pointNumbers),
          m_needsZ(!chart.faZData.IsEmpty() &&
                   (chart.nBarsFloating || chart.nStacksFloating || chart.nBubbleItem || m_hasContours)),
          m_xNull(nullValue(m_data.xNull)),
          m_yNull(nullValue(m_data.yNull)),
          m_zNull(nullValue(m_data.zNull))
    {}

    // Reads the points from first up to, but not including, end. The results are merged into the
    // survey, so a row may be read in several pieces.
    void readAll(int subset, const SubsetPlace& place, int first, int end)
    {
        const auto read = [&](const DataCells& cells, double null) {
            return cells.withRow(subset, [&](const auto& row) { return extremesOf(row, first, end, null); });
        };
        takeY(place, read(m_data.storedY, m_yNull));
        if (!m_data.pointNumbers)
            xOf(place).take(read(m_data.storedX, m_xNull));
        if (m_needsZ)
            m_survey.z[place.axis].take(read(m_data.storedZ, m_zNull));
    }

    // Has to run for all subsets before readListed, which derives the window from these extremes.
    void readListedX(int subset, const SubsetPlace& place, const IndexList& points)
    {
        if (m_data.pointNumbers)
            return;
        for (const int p : points)
            if (const double x = m_data.storedX(subset, p); isValue(x, m_xNull))
                xOf(place).take(x);
    }

    /// With the x values of all subsets known.
    void readListed(int subset, const SubsetPlace& place, const IndexList& points)
    {
        const XWindow window = m_hasXWindow ? xWindow(c, place.topX, xOf(place)) : XWindow{};
        const auto isInWindow = [&](int p) {
            const double x = m_data.storedX(subset, p);
            // A point without x cannot be outside the window, so its y still counts. Points
            // exactly on an edge of the window do not.
            return !isValue(x, m_xNull) || (x > window.min && x < window.max);
        };
        Extremes shown;
        for (const int p : points) {
            const double y = m_data.y(subset, p);
            if (isValue(y, m_yNull) && (!m_hasXWindow || isInWindow(p)))
                shown.take(y);
            if (m_needsZ && isValue(m_data.z(subset, p), m_zNull))
                m_survey.z[place.axis].take(m_data.z(subset, p));
        }
        takeY(place, shown);
    }

private:
    /// Contours have a value at every point of their grid: 0 means missing only where a host says so.
    double nullValue(double null) const { return m_hasContours && null == 0 ? NAN : null; }
    // If the null value is NaN, the first test is true for any number, and the second one rejects
    // NaN and infinities.
    static bool isValue(double value, double null) { return value != null && std::isfinite(value); }
    void takeY(const SubsetPlace& place, const Extremes& values)
    {
        (place.rightY ? m_survey.rightY : m_survey.y)[place.axis].take(values);
        // Values beside the stacks are kept apart as well, since the range for stacked sums must
        // cover them without mixing them with single layers.
        if (m_hasStacks && place.axis == m_stackedAxis && place.standing != Standing::InStack)
            m_survey.besideStacks[place.rightY].take(values);
    }
    Extremes& xOf(const SubsetPlace& place) { return place.topX ? m_survey.topX : m_survey.x; }

    const BaseGrph& c;
    const DataMatrix m_data;
    DataSurvey& m_survey;
    // Must stay declared before m_hasStacks: members are initialized in this order, and
    // findStackedAxis writes the axis here while m_hasStacks is being set. Declared later, the
    // default would overwrite it.
    AxisNumber m_stackedAxis = FIRST_AXIS;
    const bool m_hasStacks;
    const bool m_hasContours;
    const bool m_hasXWindow;
    const bool m_needsZ;
    const double m_xNull;
    const double m_yNull;
    const double m_zNull;
};

} // namespace

DataSurvey::DataSurvey(const BaseGrph& c)
{
    const IndexList subsets =
        c.nRangesFromView && !c.visibleSubsets.IsEmpty() ? c.visibleSubsets : IndexList::Run(0, c.nSubsets);
    // A list that is simply all points in order restricts nothing, so the faster reading of whole
    // rows is used unless an x window applies.
    const bool inView = c.nRangesFromView && !c.visiblePoints.IsEmpty() &&
                        (!c.visiblePoints.IsRun() || c.visiblePoints.GetSize() != c.nPoints || hasXWindow(c));
    // Holds the places in the order of the subsets; the loops below step through both together.
    std::vector<SubsetPlace> places;
    for (const int subset : subsets) {
        const SubsetPlace place = c.placeOf(subset);
        usesRightY[place.axis] = usesRightY[place.axis] || place.rightY;
        usesTopX = usesTopX || place.topX;
        places.push_back(place);
    }
    Surveyor surveyor(c, *this);
    for (std::size_t i = 0; inView && i < places.size(); ++i)
        surveyor.readListedX(subsets[static_cast<int>(i)], places[i], c.visiblePoints);
    // In view the piece is the whole length, so the loop below runs once and the list is not read
    // repeatedly. Mixed cells of 10000 points are read as 0 to 4096, 4096 to 8192 and 8192 to
    // 10000.
    const int piece = c.nSubsetMajor || inView ? c.nPoints : POINTS_AT_ONCE;
    for (int first = 0; first < c.nPoints; first += piece) {
        auto place = places.begin();
        for (const int subset : subsets)
            if (inView)
                surveyor.readListed(subset, *place++, c.visiblePoints);
            else
                surveyor.readAll(subset, *place++, first, std::min(c.nPoints - first, piece) + first);
    }
    for (int i = 0; i < MAX_AXES; ++i) {
        const AxisNumber a{i};
        // Start values come from z, which is not divided along with y. With a power of 3, a start
        // of 2000 becomes 2 and fits the stored y values.
        const int power = c.exponentParts[{ScaledData::Y, a}].nData;
        starts[a] = {dividedByPower(z[a].min, power), dividedByPower(z[a].max, power)};
        if (c.nBarsFloating)
            y[a].take(starts[a]);
    }
    // Points are numbered from 1, and this replaces whatever x values were read.
    if (c.m_bPointXAxis)
        x = {1, static_cast<double>(c.nPoints)};
}
