/*
 * Sets and reads single cells of a chart's properties, named by a flat index or by a subset and a
 * point. The second form only works out the flat index with flatIndex and then calls the first, so
 * the checks on the property and its limits sit in DVvsetcell and DVvgetcell. These try extra
 * cells first, then compare the index with cellLimit, and last visit the field with a functor that
 * copies one value. Setting at index -1 resizes the array instead.
 */
#include "interface/exports/PropertyCall.h"
#include "interface/properties/Fields.h"
#include "interface/properties/NewData.h"

#include <algorithm>
#include <climits>
#include <cstdlib>
#include <cstring>

using namespace properties;

namespace {

template <class Value>
Value read(const void* from)
{
    // Copied bytewise because the host's pointer need not be aligned for Value.
    Value value;
    std::memcpy(&value, from, sizeof value);
    return value;
}

int sizeOf(const Field& field)
{
    // Fields are mostly pointers to containers; one with neither GetSize nor size, such as a plain
    // number, counts as 0 cells. The result feeds cellLimit.
    return std::visit(
        []<class Kept>(const Kept& kept) {
            if constexpr (requires { kept->GetSize(); })
                return kept->GetSize();
            else if constexpr (requires { kept->size(); })
                return static_cast<int>(kept->size());
            else
                return 0;
        },
        field);
}

/// Makes the array as long as the value says. Blocks of fixed size refuse it.
struct Resizer {
    const void* value;

    template <class Value>
    bool operator()(DataArray<Value>* array) const
    {
        // The new length arrives in the element type of the array, so a float array reads a float
        // here. Negative lengths become 0.
        array->SetSize(std::max(ToInt(static_cast<double>(read<Value>(value))), 0));
        return true;
    }
    bool operator()(CLabelArray* labels) const
    {
        // For labels the length arrives as text: "12" gives 12, and text without a leading number
        // gives 0. Clamping comes before the cast, as a long may exceed an int.
        const long size = std::strtol(static_cast<const char*>(value), nullptr, 10);
        labels->SetSize(static_cast<int>(std::clamp<long>(size, 0, INT_MAX)));
        return true;
    }
    bool operator()(...) const { return false; }
};

struct CellSetter {
    const RBaseEnt& chart;
    const Property& property;
    int index;
    const void* value;

    template <class Value>
    void operator()(DataArray<Value>* array) const
    {
        array->SetAtGrow(index, read<Value>(value));
    }
    void operator()(CLabelArray* labels) const
    {
        labels->SetAtGrow(index, textFrom(static_cast<const char*>(value), chart, property));
    }
    void operator()(std::vector<double>* block) const
    {
        // The index is not negative here, since DVvsetcell has checked it, so the cast keeps its
        // value. Writing cell 5 of a block of 3 makes it 6 long, with cells 3 and 4 set to 0.
        const auto cell = static_cast<std::size_t>(index);
        if (cell >= block->size())
            block->resize(cell + 1);
        (*block)[cell] = read<double>(value);
    }
    void operator()(...) const {}
};

struct CellGetter {
    int index;
    void* out;

    template <class Value>
    void operator()(const DataArray<Value>* array) const
    {
        write(array->GetAtSafe(index));
    }
    void operator()(const CLabelArray* labels) const
    {
        // The terminator is copied too, so the host's buffer needs one byte more than the text.
        const std::string& text = labels->GetLabelCopy(index);
        std::memcpy(out, text.c_str(), text.size() + 1);
    }
    template <class Value>
    void operator()(const std::vector<Value>* block) const
    {
        // With a limit of anyCell the index comes here unchecked. A negative one turns into a huge
        // cell number, fails the comparison and reads as an empty value, like one past the end.
        const auto cell = static_cast<std::size_t>(index);
        write(cell < block->size() ? (*block)[cell] : Value{});
    }
    void operator()(const std::array<double, 140>* block) const
    {
        // There is no check at this point: the limit in DVvgetcell has to keep the index within 0
        // to 139.
        write((*block)[static_cast<std::size_t>(index)]);
    }
    void operator()(...) const {}

private:
    template <class Value>
    void write(const Value& value) const
    {
        std::memcpy(out, &value, sizeof value);
    }
};

int* extraCell(RBaseEnt& chart, const Property& property, int index)
{
    return property.findExtraCell ? property.findExtraCell(chart, index) : nullptr;
}

/// Where a cell lies in its array; nothing when there cannot be such a cell.
std::optional<int> flatIndex(RBaseEnt& chart, const Property* property, int subset, int point)
{
    constexpr int HOST_ITEMS = 30;
    const std::int64_t row = subset, column = point;
    // With 10 points and 4 subsets, subset 2 and point 3 give 2 * 10 + 3 = 23 when subsets are
    // major, otherwise 3 * 4 + 2 = 14. The products are 64 bits wide, so they cannot overflow
    // before the range check below.
    std::int64_t index = chart.nSubsetMajor ? row * chart.nPoints + column : column * chart.nSubsets + row;
    // An id unknown to this kind of chart is treated as plain data; turning it away is left to the
    // call that follows.
    switch (property ? property->grid : Grid::Data) {
    case Grid::Data:
        break;
    case Grid::PointsAlone:
        // Here the subset plays no part; other kinds of chart keep the index computed above.
        if (chart.nObjectType == DVOT_GRAPH)
            index = column;
        break;
    case Grid::TableRows:
        index = row * workingTable(chart).nTableColumns + column;
        break;
    case Grid::HostMenu:
        if (std::clamp(subset, 0, HOST_ITEMS) != subset || std::clamp(point, 0, HOST_ITEMS) != point)
            return {};
        index = row * HOST_ITEMS + column;
        break;
    }
    if (index < INT32_MIN || index > INT32_MAX)
        return {};
    return static_cast<int>(index);
}

/// Answers what `onCell` does with the cell that the subset and the point name.
template <class OnCell>
int32_t onDataCell(DVH handle, uint32_t id, int32_t subset, int32_t point, OnCell onCell)
{
    return onChart(handle, 0, [&](RBaseEnt& chart) {
        const auto index = flatIndex(chart, find(chart.nObjectType, id), subset, point);
        // The callback looks the chart up again by its handle, while onChart keeps it alive around
        // both steps.
        return index ? onCell(*index) : 0;
    });
}

} // namespace

int32_t DVvsetcell(DVH handle, uint32_t id, int32_t index, const void* value)
{
    if (!value) {
        debugMessage(DebugMessage::NullData);
        return 0;
    }
    return onProperty(handle, id, 0, [&](RBaseEnt& chart, const Property& property) -> Handled {
        if (property.cells.write == noCell)
            return notHere;
        // Extra cells go before the resize and the limit, so an index that findExtraCell knows,
        // even -1, never reaches those. They are ints whatever the field's type.
        if (int* const extra = extraCell(chart, property, index)) {
            *extra = read<int>(value);
            return changed(chart, property);
        }
        const Field field = property.field(chart);
        // Fields that Resizer refuses answer 0 and no change is told.
        if (index == -1)
            return std::visit(Resizer{value}, field) ? changed(chart, property) : 0;
        if (index < 0 || index >= cellLimit(chart, property.cells.write, sizeOf(field)))
            return 0;
        std::visit(CellSetter{chart, property, index, value}, field);
        // The value has to be stored before takeNewCells is told of this one cell.
        takeNewCells(chart, property, index, 1);
        return changed(chart, property);
    });
}

int32_t DVvgetcell(DVH handle, uint32_t id, int32_t index, void* value)
{
    return onProperty(handle, id, 0, [&](RBaseEnt& chart, const Property& property) -> Handled {
        if (property.cells.read == noCell)
            return notHere;
        // Unlike the setter, this gives no debug message for null.
        if (!value)
            return 0;
        if (const int* const extra = extraCell(chart, property, index)) {
            std::memcpy(value, extra, sizeof *extra);
            return 1;
        }
        const Field field = property.shownField(chart);
        const std::int64_t limit = cellLimit(chart, property.cells.read, sizeOf(field));
        // The limit anyCell switches off the lower bound as well, which leaves odd indexes to
        // CellGetter.
        if (limit != anyCell && (index < 0 || index >= limit))
            return 0;
        std::visit(CellGetter{index, value}, field);
        return 1;
    });
}

int32_t DVvsetcellEx(DVH handle, uint32_t id, int32_t subset, int32_t point, const void* value)
{
    // Tested before the lookup, so null is reported even when the handle or the cell does not
    // exist.
    if (!value) {
        debugMessage(DebugMessage::NullData);
        return 0;
    }
    return onDataCell(
        handle, id, subset, point, [&](int32_t index) { return DVvsetcell(handle, id, index, value); });
}

int32_t DVvgetcellEx(DVH handle, uint32_t id, int32_t subset, int32_t point, void* value)
{
    return onDataCell(
        handle, id, subset, point, [&](int32_t index) { return DVvgetcell(handle, id, index, value); });
}
