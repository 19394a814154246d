/*
 * Brings values that a host has just written to the size in which the chart keeps its data, and
 * keeps an x/y graph's statistics in step with them. The functions called after a write first note
 * the change, then either drop the powers of the data, when all values are new, or divide just the
 * new cells by the power of their subset. StoredData hides where those powers lie: with the data
 * of an x/y graph, or in the exponent of a 3-D graph's axis. The two integer rules at the end work
 * differently: they run in place of the plain store and set the field themselves.
 */
#include "interface/properties/NewData.h"

#include "interface/properties/Fields.h"
#include "interface/properties/Rules.h"
#include "xy/scaling/DataScaling.h"
#include "xy/view/ComputedSubsets.h"
#include "xy/view/GeneratedData.h"

namespace properties {

namespace {

/// The values of one coordinate as a chart keeps them; nothing but x/y and 3-D graphs divides them.
class StoredData {
public:
    StoredData(RBaseEnt& chart, DataOf data) : m_chart(chart), m_data(data) {}

    // Has to hold before the powers are asked for: whatever is not a 3-D graph gets cast to
    // BaseGrph, and Z on an x/y graph would be taken for Y.
    bool canBeDivided() const
    {
        return m_data != DataOf::Nothing &&
               (isSolid() || (isXYKind(m_chart.nObjectType) && m_data != DataOf::Z));
    }
    bool usesDoubles() const
    {
        if (isSolid())
            return solid().*fieldsOf(direction()).useDoubles != 0;
        return (isX() ? graph().nXDataDouble : graph().nYDataDouble) != 0;
    }
    double nullValue() const
    {
        const double value = isSolid() ? solid().*fieldsOf(direction()).nullValue
                             : isX()   ? graph().dXNullValue
                                       : graph().dYNullValue;
        // Put into the precision in use, since cells are compared with it for equality.
        return asStored(value, usesDoubles());
    }
    bool isDivided() const
    {
        return isSolid() ? solid().spaceAxes[direction()].exponent.nData != 0 : hasDataPowers(graph(), isX());
    }
    int powerOf(int subset) const
    {
        // A 3-D graph has one power for the whole axis, so the subset counts on x/y graphs alone.
        return isSolid() ? solid().spaceAxes[direction()].exponent.nData
                         : dataPowerOf(graph(), isX(), subset);
    }
    void forgetPowers() const
    {
        if (!isSolid())
            return forgetDataPowers(graph(), isX(), HostData(graph()));
        const LabelExponent exponent = labelExponentOf(solid(), direction());
        // The negative of the present power takes the whole share out of the data: a power of 3
        // passes -3.
        exponent.moveIntoData(-exponent.parts.nData);
    }
    void restore() const
    {
        if (isSolid())
            restoreSpaceData(solid(), direction());
        else
            restoreData(graph(), isX(), HostData(graph()));
    }

private:
    bool isSolid() const { return m_chart.nObjectType == DVOT_SGRAPH3D; }
    bool isX() const { return m_data == DataOf::X; }
    SGraph3D& solid() const { return static_cast<SGraph3D&>(m_chart); }
    BaseGrph& graph() const { return static_cast<BaseGrph&>(m_chart); }
    SpaceDirection direction() const
    {
        return isX() ? SpaceDirection::X : m_data == DataOf::Y ? SpaceDirection::Y : SpaceDirection::Z;
    }

    RBaseEnt& m_chart;
    DataOf m_data;
};

/// The array is in use, and its values are not what hosts have written.
bool isDivided(const StoredData& data, const Property& property, RBaseEnt& chart)
{
    // The order matters, as isDivided() casts the chart. The last test leaves out the array of the
    // other precision, which a host may fill while the chart does not draw on it.
    return data.canBeDivided() && data.isDivided() &&
           std::holds_alternative<NCDoubleArray*>(property.field(chart)) == data.usesDoubles();
}

/// Brings new cells to the size of the others. `newCell` answers the index of each, counted from 0.
template <class NewCell>
void divideCells(RBaseEnt& chart, const Property& property, std::int64_t count, NewCell newCell)
{
    const StoredData data(chart, property.data);
    if (!isDivided(data, property, chart))
        return;
    const Field field = property.field(chart);
    // Records of settings may come with counts of 0.
    const int subsets = std::max(chart.nSubsets, 1);
    std::vector<int> powers;
    for (int s = 0; s < subsets; ++s)
        powers.push_back(data.powerOf(s));
    const auto divide = [&](auto& values) {
        for (std::int64_t i = 0; i < count; ++i) {
            const int cell = newCell(i);
            // With 10 points, cell 23 of a subset-major chart belongs to subset 2; with 4 subsets
            // side by side it belongs to 23 % 4 = 3. The maximum avoids a division by zero.
            const int subset = chart.nSubsetMajor ? cell / std::max(chart.nPoints, 1) : cell % subsets;
            const auto value = static_cast<double>(values.GetAtSafe(cell));
            // Null values stay as they are, or they would no longer be recognised as missing.
            // Cells beyond the last subset have no entry in `powers`.
            if (value != data.nullValue() && subset < subsets)
                values.SetAtSafe(cell, static_cast<std::remove_cvref_t<decltype(values[0])>>(
                                           dividedByPower(value, powers[static_cast<std::size_t>(subset)])));
        }
    };
    if (auto* const* floats = std::get_if<NCFloatArray*>(&field))
        divide(**floats);
    else if (auto* const* doubles = std::get_if<NCDoubleArray*>(&field))
        divide(**doubles);
}

/// The host has handed in so many y values of an x/y graph.
void noteNewValues(RBaseEnt& chart, const Property& property, std::int64_t count)
{
    if (property.data != DataOf::Y || !isXYKind(chart.nObjectType))
        return;
    const std::int64_t all = std::int64_t{subsetsOfHost(chart)} * chart.nPoints;
    AppendedStatistics& statistics = static_cast<BaseGrph&>(chart).statistics;
    statistics.hasNewCells = true;
    // With 4 subsets of 100 points, 400 values count as new data, while 399 leave the flag as it
    // was. Once set, it is not cleared here.
    statistics.hasNewData = statistics.hasNewData || count >= all;
    forgetOutdatedStatistics(chart);
}

/// Some x values are the host's now.
void keepDates(RBaseEnt& chart, const Property& property)
{
    if (property.data == DataOf::X && isXYKind(chart.nObjectType))
        static_cast<BaseGrph&>(chart).areKept = true;
}

} // namespace

int subsetsOfHost(RBaseEnt& chart)
{
    // Comes before the count is read, so that statistics which no longer hold are not counted.
    // Subset-major x/y graphs then leave out the remaining ones by their codes.
    forgetOutdatedStatistics(chart);
    if (!isXYKind(chart.nObjectType))
        return chart.nSubsets;
    const auto& graph = static_cast<BaseGrph&>(chart);
    return graph.nSubsetMajor ? hostSubsets(graph.statisticCodes, graph.nSubsets) : graph.nSubsets;
}

void takeNewData(RBaseEnt& chart, const Property& property)
{
    // With all x values replaced, the rule that generated them no longer describes them.
    if (property.data == DataOf::X && isXYKind(chart.nObjectType))
        static_cast<BaseGrph&>(chart).generatedBy.reset();
    // The largest count marks the data as entirely new, whatever the size of the chart.
    noteNewValues(chart, property, INT64_MAX);
    const StoredData data(chart, property.data);
    // No cell is divided here: the array holds the host's own sizes throughout, so it is enough
    // that the powers go.
    if (isDivided(data, property, chart))
        data.forgetPowers();
}

void takeNewCells(RBaseEnt& chart, const Property& property, int first, int count)
{
    keepDates(chart, property);
    noteNewValues(chart, property, count);
    divideCells(chart, property, count, [first](std::int64_t i) { return static_cast<int>(first + i); });
}

void takeNewPoints(RBaseEnt& chart, const Property& property, int count, bool atEnd)
{
    // Leaves before anything is marked, and keeps the divisions by `count` below away from zero.
    if (count < 1 || count > chart.nPoints)
        return;
    keepDates(chart, property);
    // A count of 0 marks new cells without claiming that the data are new as a whole, unless the
    // chart has no cells.
    noteNewValues(chart, property, 0);
    const int first = atEnd ? chart.nPoints - count : 0;
    const int subsets = subsetsOfHost(chart);
    divideCells(chart, property, std::int64_t{count} * subsets, [&](std::int64_t i) {
        // Runs through the new points of one subset after the other. With 5 points appended to
        // make 100, i = 7 is subset 1 and point 95 + 2 = 97: cell 197 if subset-major, or 97 * 4 +
        // 1 = 389 with 4 subsets side by side.
        const std::int64_t subset = i / count;
        const std::int64_t point = first + i % count;
        return static_cast<int>(
            chart.nSubsetMajor ? subset * chart.nPoints + point : point * chart.nSubsets + subset);
    });
    if (property.data == DataOf::Y && isXYKind(chart.nObjectType)) {
        auto& graph = static_cast<BaseGrph&>(chart);
        // Follows the division, so that the statistics are worked out from values in the chart's
        // own size.
        renewStatistics(graph, graph.graphSettings(), graph.settings());
        graph.statistics.areProvisional = graph.reinitPending != 0;
    }
}

template <DataOf Data>
bool changePrecision(RBaseEnt& chart, int& field, int value)
{
    const StoredData data(chart, Data);
    // Going from 1 to 2 is no change of precision. The data are restored while the field still
    // tells the old precision, so the store has to come last.
    if (data.canBeDivided() && (field != 0) != (value != 0))
        data.restore();
    field = value;
    return true;
}
template bool changePrecision<DataOf::X>(RBaseEnt&, int&, int);
template bool changePrecision<DataOf::Y>(RBaseEnt&, int&, int);
template bool changePrecision<DataOf::Z>(RBaseEnt&, int&, int);

bool writeExponent(RBaseEnt& chart, int& field, int value)
{
    const auto write = [&](const LabelExponent& exponent) {
        // The axis is recognised by the address of its field, not by an id, so a caller must pass
        // the chart's own field and not a copy.
        if (&exponent.inForce == &field)
            exponent.write(value);
    };
    if (chart.nObjectType == DVOT_SGRAPH3D) {
        for (const SpaceDirection direction : SPACE_DIRECTIONS)
            write(labelExponentOf(static_cast<SGraph3D&>(chart), direction));
    } else if (isXYKind(chart.nObjectType)) {
        for (const bool x : {true, false})
            forEachAxis(x, [&](DataAxis axis) {
                write(labelExponentOf(HostData(static_cast<BaseGrph&>(chart)), axis));
            });
    }
    // Also reached when no axis matched; the value is then simply stored.
    field = value;
    return true;
}

} // namespace properties
