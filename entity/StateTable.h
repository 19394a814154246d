#pragma once

#include "entity/Settings.h"
#include "platform/files.h"

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <span>
#include <variant>

class RBaseEnt;

// Other programs read and write states, too: the tables of the kinds say what is in them, and stay as they
// are.
constexpr std::uint32_t STATE_VERSION = 4011;

/// What only this library saves is one table for all kinds, in kinds/SavedFields.cpp. Fields that the archive
/// ends before are 0 or empty.
void exchangeSavedFields(CArchive& ar, RBaseEnt& chart, bool partial);

/// Fields of 0 and empty ones
inline bool saysNothing(std::span<const std::byte> fields)
{
    return std::ranges::all_of(fields, [](std::byte byte) { return byte == std::byte{}; });
}

/// The archive's version for states that hold nothing that is still read.
constexpr std::uint32_t FORGOTTEN_VERSION = 1;

/// Partial states leave out a chart's data, labels and annotations.
enum class StatePart { Always, WholeOnly, PartialOnly };
constexpr bool isIn(StatePart part, bool partial)
{
    return part != (partial ? StatePart::WholeOnly : StatePart::PartialOnly);
}

/// One item of a saved state. Tables of them stand in file order. An item that came later names the version
/// that brought it: older states do not hold it, and the field keeps its value.
template <class Owner>
struct StateField {
    /// The function is for what is more than one field: loops, items that are read past.
    std::variant<std::int32_t Owner::*, float Owner::*, double Owner::*, CString Owner::*, RECT Owner::*,
        NCFloatArray Owner::*, NCDoubleArray Owner::*, NCUIntArray Owner::*, DWordArrayMember Owner::*,
        CLabelArray Owner::*, void (*)(CArchive&, Owner&)>
        item;
    std::uint32_t since = 0;
    StatePart part = StatePart::Always;
};

/// Writes the value, or reads it.
template <class Value>
void exchange(CArchive& ar, Value& value)
{
    if constexpr (requires { value.Serialize(ar); })
        value.Serialize(ar);
    else if (ar.IsStoring())
        ar << value;
    else
        ar >> value;
}
inline void exchange(CArchive& ar, RECT& rect)
{
    for (std::int32_t* edge : {&rect.left, &rect.top, &rect.right, &rect.bottom})
        exchange(ar, *edge);
}

/// Writes or reads the items of the table in their order. Everything is written; `partial` chooses the parts.
template <const auto& table, class Owner>
void exchangeFields(CArchive& ar, Owner& owner, bool partial = false)
{
    static_assert(std::ranges::all_of(table, [](const auto& field) { return field.since <= STATE_VERSION; }),
        "new fields stand in kinds/SavedFields.cpp");
    for (const auto& field : table) {
        if (!isIn(field.part, partial) || (ar.IsLoading() && ar.version < field.since))
            continue;
        std::visit(
            [&](auto item) {
                if constexpr (std::is_member_pointer_v<decltype(item)>)
                    exchange(ar, owner.*item);
                else
                    item(ar, owner);
            },
            field.item);
    }
}
