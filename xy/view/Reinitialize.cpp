#include "base/Debug.h"
#include "xy/core/DataMatrix.h"
#include "xy/plot/PlottingMethods.h"
#include "xy/scaling/DataScaling.h"
#include "xy/view/ComputedSubsets.h"
#include "xy/view/GeneratedData.h"
#include "xy/view/Repairs.h"

#include <algorithm>
#include <cstdint>
#include <utility>

namespace {

/// Gives the array that is in use one cell for each value.
void fit(bool doubles, NCDoubleArray& doubleArray, NCFloatArray& floatArray, int cells)
{
    const int given = doubles ? doubleArray.GetSize() : floatArray.GetSize();
    if (given > 0 && given < cells)
        debugMessage(DebugMessage::TooFewValues);
    if (doubles && doubleArray.GetSize() != cells)
        doubleArray.SetSize(cells);
    if (!doubles && floatArray.GetSize() != cells)
        floatArray.SetSize(cells);
}

/// Hosts find the cells that they have not filled in their arrays.
bool fitData(GraphSettings& graph, EntitySettings& common)
{
    const std::int64_t cells = std::int64_t{common.nSubsets} * common.nPoints;
    if (cells > static_cast<std::int64_t>(MAX_ARRAY_BYTES / sizeof(double))) {
        debugMessage(DebugMessage::InvalidData);
        return false;
    }
    fit(graph.nYDataDouble != 0, graph.daYData, common.faYData, static_cast<int>(cells));
    // Without x values a category graph counts its points; the others have an x for each y.
    if (common.nObjectType != DVOT_GRAPH)
        fit(graph.nXDataDouble != 0, graph.daXData, common.faXData, static_cast<int>(cells));
    return true;
}

void groupAxes(const BaseGrph& chart, SubsetGroups& groups)
{
    int axis = 0;
    for (int b = 0; b < MAX_AXES; ++b) {
        const int end = std::clamp(chart.naAxesPerBand.GetAtSafe(b), 0, MAX_AXES - axis) + axis;
        NCUIntArray& axes = groups.m_naAxesOfBand[static_cast<std::size_t>(b)];
        for (axes.RemoveAll(); axis < end; ++axis)
            axes.Add(axis);
    }
}

template <class Value>
bool isConstant(const DataRow<Value>& values, const DataMatrix& data)
{
    int p = 0;
    while (p < values.count && (values[p] == values[0] || data.isMissingY(values[p])))
        ++p;
    return p == values.count;
}

void findConstantSubsets(const BaseGrph& chart, SubsetGroups& groups)
{
    groups.constantSubsets = {};
    if (!chart.m_bPointXAxis || chart.nConstantSubsetsIgnored)
        return;
    const DataMatrix data(chart);
    NCUIntArray constant;
    for (int s = 0; s < chart.nSubsets; ++s)
        if (groups.roleOf(s) != SubsetRole::Plain &&
            data.storedY.withRow(s, [&](const auto& values) { return isConstant(values, data); }))
            constant.Add(s);
    groups.constantSubsets = {constant, chart.nSubsets};
}

/// What is compared with a stack is no part of it, also where users want to see it as a normal subset: then
/// it is shown on the right side only.
void placeBeside(const BaseGrph& chart, SubsetPlace& place)
{
    const bool hasStack = place.axis == chart.m_nCurrentAxis &&
                          plottingMethod(chart, chart.m_nAxisMethod[place.axis]).isStacked();
    place.isCompared = !chart.m_bComparisonAsNormal || hasStack;
    const bool isHidden = place.rightY ? chart.m_bHistogram != 0 : hasStack && chart.m_bComparisonAsNormal;
    place.standing = isHidden ? Standing::Hidden : Standing::Beside;
}

} // namespace

SubsetPlace BaseGrph::placeOf(int subset) const
{
    SubsetPlace place;
    for (int a = 0; a < MAX_AXES; ++a)
        if (subsetRuns[AxisNumber{a}].holds(subset))
            place.axis = AxisNumber{a};
    const SubsetRole role = roleOf(subset);
    place.rightY = role == SubsetRole::RightY;
    place.topX = nTopXSubsets > 0 && subset >= nSubsets - nTopXSubsets;
    if (naSubsetPlottingMethods.IsEmpty()) {
        if (role != SubsetRole::Plain)
            placeBeside(*this, place);
        return place;
    }
    const int code = naSubsetPlottingMethods.GetAtSafe(subset);
    const int side = std::clamp(code / 1000, 0, 3);
    place.method = methodOf(code);
    place.rightY = place.rightY || side == 1 || side == 2;
    place.topX = place.topX || side >= 2;
    // Most charts have them locked, and need not look the method up for each subset.
    if (nStackedMethodsLocked || !plottingMethod(*this, place.method).isStacked())
        place.standing = Standing::Beside;
    return place;
}

namespace {

/// What was in view last says nothing about new data; the next picture finds out.
void forgetXExtents(XYScales& scales)
{
    forEachAxis(true, [&](DataAxis axis) {
        AxisExtents& extents = extentsOf(scales, axis);
        extents.bFound = extents.bRepeated = false;
    });
}

} // namespace

int BaseGrph::Reinitialize()
{
    m_bCountsAsZData = 0;
    // Everything below is sized by the counts, and files may bring any.
    nSubsets = std::max(nSubsets, 1);
    nPoints = std::max(nPoints, 1);
    repairSettings(graphSettings(), settings(), axes);
    const auto prepare = [this] {
        forgetStatistics(*this, graphSettings(), settings(), axes[FIRST_AXIS], groups());
        if (!fitData(graphSettings(), settings()))
            return false;
        if (faXData.IsEmpty() && daXData.IsEmpty())
            m_bPointXAxis = 1;
        repairGroups(*this, graphSettings(), settings(), axes);
        groupSubsets(*this, groups());
        restoreOutdatedData(*this, HostData(*this));
        if (std::exchange(statistics.areProvisional, false))
            renewStatistics(*this, graphSettings(), settings());
        if (!naAutoStatSubsets.IsEmpty()) {
            appendStatistics(*this, graphSettings(), settings(), axes[FIRST_AXIS], groups());
            groupSubsets(*this, groups());
        }
        groupAxes(*this, groups());
        RBaseEnt::Reinitialize();
        findConstantSubsets(*this, groups());
        if (!nRangesFromView)
            return FindExtents();
        forgetXExtents(scales());
        return true;
    };
    try {
        if (TakeMemory(prepare))
            return ReinitializeCustoms();
    } catch (const CException&) {
        // Not drawable either; the next reinitialisation starts afresh.
    }
    readyToDraw = 0;
    return 0;
}
