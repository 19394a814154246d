/*
 * Lets a host set and read single numbers and texts of a chart by property id. Each getter and
 * setter hands onProperty a piece of work, which runs only once the id is accepted for the chart's
 * kind and its row is found. The work answers notHere when the field has another type, and
 * onProperty turns that into messages and the failure value. Setters end in changed, which marks
 * the picture as outdated where the row asks for it.
 */
#include "interface/exports/PropertyCall.h"

#include <algorithm>
#include <cstring>

using namespace properties;

int32_t DVValidateProperty(int32_t type, uint32_t id)
{
    if (isAccepted(type, id))
        return 1;
    // For this one kind an id that is not accepted gives 0 without a message.
    if (type != DVOT_SGRAPH3D)
        debugMessage(DebugMessage::UnknownProperty);
    return 0;
}

int32_t DVnset(DVH handle, uint32_t id, int32_t value)
{
    return onProperty(handle, id, 0, [&](RBaseEnt& chart, const Property& property) -> Handled {
        const Field field = property.field(chart);
        int* const* integer = std::get_if<int*>(&field);
        if (!integer || property.use == Use::ReadOnly)
            return notHere;
        // A store routine that refuses the value ends the call with 0 before changed runs, so
        // nothing is marked for redrawing. Without such a routine, a null field means that the
        // kind accepts the property and ignores it, and the host still gets 1.
        if (property.storeInteger) {
            if (!property.storeInteger(chart, **integer, value))
                return 0;
        } else if (*integer) {
            **integer = value;
        }
        return changed(chart, property);
    });
}

int32_t DVnget(DVH handle, uint32_t id)
{
    return onProperty(handle, id, -1, [](RBaseEnt& chart, const Property& property) -> Handled {
        const Field field = property.shownField(chart);
        int* const* integer = std::get_if<int*>(&field);
        if (!integer)
            return notHere;
        // A property that this kind ignores reads as 0, unlike the -1 for a property that is no
        // number.
        return *integer ? **integer : 0;
    });
}

namespace {

/// Lists with a label for each subset, point or cell are also exchanged as one text. Others are arrays only.
bool isText(const CLabelArray*, const Property& property)
{
    // This relies on the numeric order of the limit constants: a new limit must be placed on the
    // proper side of stored.
    return property.use == Use::Normal && property.cells.write < stored;
}

int labelCount(const RBaseEnt& chart, const Property& property)
{
    // The product is formed in 64 bits and then capped: 70000 subsets of 70000 points make
    // 4900000000 cells, which become 2147483647. The size of 0 is not used, because isText has
    // ruled out stored.
    return static_cast<int>(std::min<std::int64_t>(cellLimit(chart, property.cells.write, 0), INT32_MAX));
}

} // namespace

int32_t DVszset(DVH handle, uint32_t id, const char* text)
{
    return onProperty(handle, id, 0, [&](RBaseEnt& chart, const Property& property) -> Handled {
        const Field field = property.field(chart);
        CString* const* single = std::get_if<CString*>(&field);
        CLabelArray* const* labels = std::get_if<CLabelArray*>(&field);
        if (!single && !(labels && isText(*labels, property)))
            return notHere;
        if (!text) {
            debugMessage(DebugMessage::NullData);
            return 0;
        }
        if (single)
            **single = textFrom(text, chart, property);
        else
            (*labels)->SetFromText(listOfTexts(text), labelCount(chart, property));
        return changed(chart, property);
    });
}

int32_t DVszget(DVH handle, uint32_t id, char* buffer)
{
    return onProperty(handle, id, 0, [&](RBaseEnt& chart, const Property& property) -> Handled {
        const Field field = property.shownField(chart);
        CString* const* single = std::get_if<CString*>(&field);
        CLabelArray* const* labels = std::get_if<CLabelArray*>(&field);
        if (!single && !(labels && isText(*labels, property)))
            return notHere;
        if (!buffer)
            return 0;
        if (single) {
            // A text from a file may be longer than what the host has room for.
            const std::string_view kept =
                CutText(**single, static_cast<std::size_t>(property.longest), chart.nCharacterSet);
            // copy returns the number of characters written, which is where the terminator
            // belongs: a text of 5 fills places 0 to 4 and ends at 5.
            buffer[kept.copy(buffer, kept.size())] = '\0';
        } else {
            const std::string joined = (*labels)->GetJoined();
            joined.copy(buffer, joined.size());
        }
        return 1;
    });
}
