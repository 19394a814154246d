/*
 * Sets and reads whole properties of a chart, or ranges of their elements, through untyped host
 * pointers. Each exported function gives onProperty a lambda, which turns away uses that do not
 * fit and then visits the property's field with a small functor holding the host's arguments. The
 * overload for the field's type does the copying, and the variadic one, which overload resolution
 * tries last, answers notHere. What was stored is then passed on through takeNewData,
 * takeNewPoints, takeNewCells or changed.
 */
#include "interface/exports/PropertyCall.h"
#include "interface/properties/Fields.h"
#include "interface/properties/NewData.h"

#include <algorithm>
#include <cstring>

using namespace properties;

namespace {

Handled missingData()
{
    debugMessage(DebugMessage::NullData);
    return 0;
}

/// Stores a host's value, record or array.
struct WholeSetter {
    RBaseEnt& chart;
    const Property& property;
    const void* data;
    int count;

    template <class Value>
    Handled operator()(DataArray<Value>* array) const
    {
        // The buffer must hold elements of the array's own type, as nothing here converts them. It
        // may be null: DVvset lets that through for a count of 0 and for ids that append.
        const auto* source = static_cast<const Value*>(data);
        if (property.use == Use::Append) {
            const bool atEnd = axesSettings(chart).nAppendAtEnd != 0;
            // The shift works with nPoints as it stood before the call, so takeNewPoints has to
            // come after it.
            array->ShiftIn2D(
                source, subsetsOfHost(chart), chart.nPoints, count, atEnd, chart.nSubsetMajor != 0);
            takeNewPoints(chart, property, count, atEnd);
        } else {
            array->SetFromBuffer(source, count);
            if (count >= 0)
                takeNewData(chart, property);
        }
        return changed(chart, property);
    }
    Handled operator()(CLabelArray* labels) const
    {
        const auto* text = static_cast<const char*>(data);
        if (property.use == Use::Append) {
            labels->StoreDefaults(chart.nPoints);
            labels->ShiftIn(text, count, axesSettings(chart).nAppendAtEnd != 0);
        } else {
            labels->SetFromText(listOfTexts(text ? text : ""), count);
        }
        return changed(chart, property);
    }
    Handled operator()(Record record) const
    {
        // Null with a count of 0 passes the check in DVvset, but a record has a fixed size to copy
        // whatever the count, so it is refused here.
        if (!data)
            return missingData();
        if (record.data)
            std::memcpy(record.data, data, record.size);
        return changed(chart, property);
    }
    Handled operator()(float* value) const { return (*this)(Record{value, sizeof *value}); }
    Handled operator()(double* value) const { return (*this)(Record{value, sizeof *value}); }
    Handled operator()(PolygonList* list) const
    {
        // Testing the sign first keeps a negative count from becoming a huge size in the cast.
        // Such a count then ends as an empty list through the max below.
        if (count > 0 && static_cast<std::size_t>(count) > MAX_ARRAY_BYTES / sizeof(DVPOLYGON))
            throw CMemoryException();
        const auto* source = static_cast<const DVPOLYGON*>(data);
        *list = {{source, source + std::max(count, 0)}};
        return changed(chart, property);
    }
    Handled operator()(...) const { return notHere; }
};

/// Copies out what WholeSetter stores, or answers its size when there is no destination.
struct WholeGetter {
    void* destination;

    template <class Value>
    Handled operator()(const DataArray<Value>* array) const
    {
        // The const_cast only makes the pointer fit into a Record; copy reads from it and does not
        // write.
        return copy({const_cast<Value*>(array->values().data()), array->values().size_bytes()});
    }
    Handled operator()(const CLabelArray* labels) const
    {
        if (!destination)
            return labels->GetJoinedLength();
        const std::string joined = labels->GetJoined();
        // Exactly joined.size() bytes are written, since string::copy appends no terminator of its
        // own.
        joined.copy(static_cast<char*>(destination), joined.size());
        return 0;
    }
    Handled operator()(Record record) const { return copy(record); }
    Handled operator()(Answer answer) const { return copy({answer.bytes.data(), answer.size}); }
    Handled operator()(float* value) const { return copy({value, sizeof *value}); }
    Handled operator()(double* value) const { return copy({value, sizeof *value}); }
    /// Their entries are read one by one.
    Handled operator()(const std::vector<RECT>* rects) const
    {
        // This is the number of rectangles, not their size in bytes; with a destination nothing is
        // written.
        return destination ? 0 : static_cast<std::int32_t>(rects->size());
    }
    Handled operator()(...) const { return notHere; }

private:
    Handled copy(Record source) const
    {
        // A source without bytes answers 0 with or without a destination, and memcpy is never
        // given its null pointer.
        if (!source.data)
            return 0;
        if (!destination)
            return static_cast<std::int32_t>(source.size);
        std::memcpy(destination, source.data, source.size);
        return 0;
    }
};

/// True when new points may come without values.
bool appendsPoints(std::uint32_t id)
{
    // The id alone has to decide, because DVvset asks before it has looked up the chart. One of
    // these kinds with an appending property under that id is enough.
    const int kinds[] = {DVOT_PGRAPH, DVOT_SGRAPH3D};
    return std::any_of(std::begin(kinds), std::end(kinds), [id](int type) {
        const Property* property = find(type, id);
        return property && property->use == Use::Append;
    });
}

} // namespace

int32_t DVvset(DVH handle, uint32_t id, const void* data, int32_t count)
{
    // Null with a count of 0 is allowed and leaves an array without new elements to take. Null
    // with a count of 5 is refused here, unless the id can append points.
    if (!data && count != 0 && !appendsPoints(id)) {
        debugMessage(DebugMessage::NullData);
        return 0;
    }
    return onProperty(handle, id, 0, [&](RBaseEnt& chart, const Property& property) {
        return property.use == Use::ReadOnly
                   ? notHere
                   : std::visit(WholeSetter{chart, property, data, count}, property.field(chart));
    });
}

int32_t DVvget(DVH handle, uint32_t id, void* destination)
{
    // A copy that worked answers 0, so -1 is passed along for failure instead of the 0 that the
    // setters use.
    return onProperty(handle, id, -1, [&](RBaseEnt& chart, const Property& property) {
        return property.use == Use::Append ? notHere
                                           : std::visit(WholeGetter{destination}, property.shownField(chart));
    });
}

namespace {

bool isRange(std::int32_t start, std::int32_t count)
{
    // The sum is made in 64 bits because it could overflow an int: start 2147483640 with count 7
    // just fits, with count 10 it is refused. The functors may then add start and count as plain
    // ints.
    return start >= 0 && std::int64_t{start} + count <= INT32_MAX;
}

struct RangeSetter {
    int start, count;
    const void* data;
    const void* fill;

    template <class Value>
    Handled operator()(DataArray<Value>* array) const
    {
        array->SetRange(static_cast<const Value*>(data), start, count, static_cast<const Value*>(fill));
        return 1;
    }
    Handled operator()(CLabelArray* labels) const
    {
        // Labels take no fill, and without data they stay as they are, though the answer is still
        // 1.
        if (data)
            labels->SetRangeFromText(listOfTexts(static_cast<const char*>(data)), start, count);
        return 1;
    }
    Handled operator()(...) const { return notHere; }
};

struct RangeGetter {
    int start, count;
    void* destination;

    template <class Value>
    Handled operator()(const DataArray<Value>* array) const
    {
        array->GetRange(static_cast<Value*>(destination), start, count);
        return 1;
    }
    Handled operator()(const CLabelArray* labels) const
    {
        // The size asked for with a null destination is that of the whole label array, whatever
        // range was given.
        if (!destination)
            return labels->GetSize();
        const std::string joined = labels->GetJoinedRange(start, start + count);
        joined.copy(static_cast<char*>(destination), joined.size());
        return 1;
    }
    Handled operator()(...) const { return notHere; }
};

} // namespace

int32_t DVvsetEx(DVH handle, uint32_t id, int32_t start, int32_t count, const void* data, const void* fill)
{
    return onProperty(handle, id, 0, [&](RBaseEnt& chart, const Property& property) -> Handled {
        // Stricter than DVvset and DVvget: read-only properties have no ranges either, not even
        // for reading in DVvgetEx.
        if (property.use != Use::Normal)
            return notHere;
        // Hosts follow up with DVreinitialize: a range alone leaves the picture valid.
        if (!isRange(start, count))
            return 0;
        const Handled done = std::visit(RangeSetter{start, count, data, fill}, property.field(chart));
        // Comes after the visit, so that takeNewCells finds the new values in place. A call with
        // neither data nor fill brings no values to announce.
        if (data || fill)
            takeNewCells(chart, property, start, count);
        return done;
    });
}

int32_t DVvgetEx(DVH handle, uint32_t id, int32_t start, int32_t count, void* destination)
{
    return onProperty(handle, id, 0, [&](RBaseEnt& chart, const Property& property) -> Handled {
        if (property.use != Use::Normal)
            return notHere;
        return isRange(start, count)
                   ? std::visit(RangeGetter{start, count, destination}, property.shownField(chart))
                   : Handled(0);
    });
}
