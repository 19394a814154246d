#include "base/Debug.h"
#include "xy/core/BaseGrph.h"
#include "xy/core/DataMatrix.h"
#include "xy/core/PlottingMethods.h"
#include "xy/scaling/DataExtents.h"

#include <algorithm>
#include <cstdint>
#include <initializer_list>
#include <iterator>

namespace {

/// Powers of ten that a number can have.
void repairExponents(BaseGrph& c)
{
    const auto repair = [](std::initializer_list<int*> exponents) {
        for (int* exponent : exponents)
            *exponent = std::clamp(*exponent, -300, 300);
    };
    repair({&c.nXExponent, &c.nXExponentPreset, &c.nTopXExponent, &c.nTopXExponentPreset});
    for (AxisSettings& a : c.axes)
        repair({&a.nYExponent, &a.nYExponentPreset, &a.nRightYExponent, &a.nRightYExponentPreset});
}

void repairSettings(BaseGrph& c)
{
    repairExponents(c);
    c.nHotSpotCellLimit = 900000;
    if (c.nSavedLegendStyle == -1)
        c.nSavedLegendStyle = c.nLegendStyle;
    c.RepairLegendStyle();
    if (c.nAxisGapPercent < 0 || c.nAxisGapPercent > 300)
        c.nAxisGapPercent = 100;
    if (c.nLogMinorTickDecades < 1)
        c.nLogMinorTickDecades = 7;
    if (c.nMax3DPoints == 0)
        c.nMax3DPoints = 100;
    c.nAxisAnnotationTextSize = std::clamp(c.nAxisAnnotationTextSize, 20, 500);
    c.nLineAnnotationTextSize = std::clamp(c.nLineAnnotationTextSize, 20, 500);
    c.nPointMarkSize = std::clamp(c.nPointMarkSize, 0, 2);
    c.nLineSymbolDensity = std::clamp(c.nLineSymbolDensity, 0, 9);
    c.nContourLabelDensity = std::clamp(c.nContourLabelDensity, 0, 9);
    if (c.nBubbleSize != 0 && c.nBubbleSize != 2)
        c.nBubbleSize = 1;
    for (int* scrolling : {&c.nScrollingSubsets, &c.nUserScrollingSubsets})
        if (*scrolling >= c.nSubsets)
            *scrolling = 0;
}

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

bool fitData(BaseGrph& c)
{
    const std::int64_t cells = static_cast<std::int64_t>(c.nSubsets) * c.nPoints;
    if (cells > static_cast<std::int64_t>(MAX_ARRAY_BYTES / sizeof(double))) {
        debugMessage(DebugMessage::InvalidData);
        return false;
    }
    fit(c.nYDataDouble != 0, c.daYData, c.faYData, static_cast<int>(cells));
    // Without x values a category graph counts its points; the others have an x for each y.
    if (c.nObjectType != DVOT_GRAPH)
        fit(c.nXDataDouble != 0, c.daXData, c.faXData, static_cast<int>(cells));
    if (c.faXData.IsEmpty() && c.daXData.IsEmpty())
        c.m_bPointXAxis = 1;
    return true;
}

/// Groups of bars take a share of the room that a category has.
void repairBarWidth(BaseGrph& c)
{
    if (c.m_bPointXAxis && c.dBarWidth != 0)
        c.dBarWidth = std::clamp(c.dBarWidth, 0.25, 1.5);
}

/// Subsets that are not all given to an axis, or more than there are, go to one axis together.
void repairSubsetsPerAxis(BaseGrph& c)
{
    NCUIntArray& counts = c.naSubsetsPerAxis;
    if (counts.GetSize() > MAX_AXES)
        counts.SetSize(MAX_AXES);
    std::int64_t sum = 0;
    bool valid = !counts.IsEmpty();
    for (const int count : counts) {
        valid = valid && count >= 1 && count <= c.nSubsets;
        sum += count;
    }
    if (valid && sum == c.nSubsets)
        return;
    counts = {c.nSubsets};
    c.faAxisHeights.RemoveAll();
}

void fillRange(NCUIntArray& list, int first, int end)
{
    list.SetSize(end - first);
    for (int i = first; i < end; ++i)
        list[i - first] = i;
}

SubsetRun runOf(AxisSettings& axis, int first, int count)
{
    axis.nComparisonSubsets = std::max(axis.nComparisonSubsets, 0);
    axis.nRightYSubsets = std::max(axis.nRightYSubsets, 0);
    if (static_cast<std::int64_t>(axis.nComparisonSubsets) + axis.nRightYSubsets > count)
        axis.nComparisonSubsets = axis.nRightYSubsets = 0;
    const int end = first + count;
    const int rightY = end - axis.nRightYSubsets;
    return {first, rightY - axis.nComparisonSubsets, rightY, end};
}

void groupSubsets(BaseGrph& c)
{
    int first = 0;
    for (int i = 0; i < MAX_AXES; ++i) {
        const AxisNumber a{i};
        const int count = c.naSubsetsPerAxis.GetAtSafe(i);
        c.subsetRuns[a] = count ? runOf(c.axes[a], first, count) : SubsetRun{first, first, first, first};
        first = c.subsetRuns[a].end;
    }
    if (c.nTopXSubsets >= c.nSubsets)
        c.nTopXSubsets = 0;
}

void groupAxes(BaseGrph& c)
{
    int axis = 0;
    for (int b = 0; b < MAX_AXES; ++b) {
        const int end = std::clamp(c.naAxesPerBand.GetAtSafe(b), 0, MAX_AXES - axis) + axis;
        fillRange(c.m_naAxesOfBand[static_cast<std::size_t>(b)], axis, end);
        axis = end;
    }
}

template <class Value>
bool isConstant(const DataRow<Value>& values, const DataMatrix& data)
{
    int p = 0;
    while (p < values.count && data.isMissingY(values[p]))
        ++p;
    const double first = p < values.count ? values[p] : 0;
    while (p < values.count && (values[p] == first || data.isMissingY(values[p])))
        ++p;
    return p == values.count;
}

void findConstantSubsets(BaseGrph& c)
{
    c.constantSubsets = {};
    if (!c.m_bPointXAxis || c.nConstantSubsetsIgnored)
        return;
    const DataMatrix data(c);
    NCUIntArray constant;
    for (const SubsetRun& run : c.subsetRuns)
        for (int s = run.comparison; s < run.end; ++s)
            if (data.storedY.withRow(s, [&](const auto& values) { return isConstant(values, data); }))
                constant.Add(s);
    c.constantSubsets = {constant, c.nSubsets};
}

} // namespace

void BaseGrph::RepairLegendStyle()
{
    // There is no room between the axes unless they are separated.
    if (nLegendStyle == 3 && !nAxesSeparated)
        nLegendStyle = 2;
}

void BaseGrph::RestrictToSeveralAxes()
{
    if (!nSubsetMajor)
        naAutoStatSubsets.RemoveAll();
    if (naSubsetsPerAxis.GetSize() < 2)
        return;
    nHistogramItem = nHorizontalBarItem = nBubbleItem = 0;
    nLimitZones = 0;
    nScrollingSubsets = nUserScrollingSubsets = 0;
    nScrollingSubsetsLocked = 1;
    naAutoStatSubsets.RemoveAll();
}

SubsetPlace BaseGrph::placeOf(int subset) const
{
    SubsetPlace place;
    for (int a = 0; a < MAX_AXES; ++a)
        if (subsetRuns[AxisNumber{a}].holds(subset))
            place.axis = AxisNumber{a};
    place.rightY = subsetRuns[place.axis].isRightY(subset);
    place.topX = nTopXSubsets > 0 && subset >= nSubsets - nTopXSubsets;
    if (naSubsetPlottingMethods.IsEmpty())
        return place;
    const int code = naSubsetPlottingMethods.GetAtSafe(subset);
    const int side = std::clamp(code / 1000, 0, 3);
    place.method = methodOf(code);
    place.rightY = place.rightY || side == 1 || side == 2;
    place.topX = place.topX || side >= 2;
    return place;
}

int BaseGrph::Reinitialize()
{
    m_bCountsAsZData = 0;
    // Everything below is sized by the counts, and files may bring any.
    nSubsets = std::max(nSubsets, 1);
    nPoints = std::max(nPoints, 1);
    repairSettings(*this);
    const auto prepare = [this] {
        if (!fitData(*this))
            return false;
        repairBarWidth(*this);
        repairSubsetsPerAxis(*this);
        RestrictToSeveralAxes();
        if (naSubsetsPerAxis.GetSize() > 1 && naAxesPerBand.GetSize() != 1)
            nYZoomScrollBarShown = 0;
        groupSubsets(*this);
        if (!naAutoStatSubsets.IsEmpty()) {
            BuildAutoStatSubsets();
            groupSubsets(*this);
        }
        groupAxes(*this);
        RBaseEnt::Reinitialize();
        findConstantSubsets(*this);
        return nRangesFromView || findDataExtents(*this);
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
