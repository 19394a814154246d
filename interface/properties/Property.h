#pragma once

#include "entity/RBaseEnt.h"
#include "kinds/graph3d/PolygonList.h"

#include <array>
#include <climits>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <span>
#include <type_traits>
#include <variant>
#include <vector>

namespace properties {

/// A structure that hosts exchange as it is.
struct Record {
    void* data = nullptr;
    std::size_t size = 0;
};

/// A structure that is made up when a host asks for it.
struct Answer {
    template <class Structure>
    explicit Answer(const Structure& value) : size(sizeof value)
    {
        static_assert(sizeof value <= sizeof bytes);
        std::memcpy(bytes.data(), &value, sizeof value);
    }
    std::array<std::byte, 24> bytes{};
    std::size_t size;
};

/// Where a chart keeps a property. The type decides which functions of the interface reach it. A null pointer
/// is a property that this kind of chart does not keep: setting it succeeds and stores nothing.
using Field = std::variant<int*, float*, double*, CString*, NCUIntArray*, NCFloatArray*, NCDoubleArray*,
    DWordArrayMember*, CLabelArray*, Record, Answer, const std::vector<RECT>*, std::vector<double>*,
    std::array<double, 140>*, PolygonList*>;

// How many cells of an array can be written and read one by one: a number, or one of these.
constexpr int stored = -1; ///< those that there are
constexpr int perSubset = -2;
constexpr int perPoint = -3;
constexpr int perCell = -4;
constexpr int anyCell = INT_MAX;
constexpr int noCell = 0;
struct Cells {
    int write, read;
};
constexpr Cells cells(int write, int read = stored)
{
    return {write, read};
}

/// Most characters of a text, or of each label that is set by itself; the rest is cut off.
struct Longest {
    int characters;
};
constexpr Longest cutTo(int characters)
{
    return {characters};
}

/// Hosts read elsewhere than they write.
struct ReadAt {
    Field (*field)(RBaseEnt& chart);
};

enum class Use : std::uint8_t {
    Normal,
    ReadOnly,
    Append, ///< setting shifts new points into the array
};
/// How the two indices of a cell count.
enum class Grid : std::uint8_t {
    Data,        ///< subset and point
    PointsAlone, ///< a category graph has one cell for each point
    TableRows,   ///< row and column of the working table annotation
    HostMenu,    ///< item and sub-item
};
/// The coordinate of the points that an array holds. Charts may keep its values in thousands or millions.
enum class DataOf : std::uint8_t { Nothing, X, Y, Z };
/// Setting leaves the chart as it is until something else asks for a new picture.
enum class Picture : std::uint8_t { Outdated, Kept };

/// Stores an integer in its own way; false refuses it.
using StoreInteger = bool (*)(RBaseEnt& chart, int& field, int value);
/// What else changes with the property.
using Afterwards = void (*)(RBaseEnt& chart);
/// Where a cell lies that belongs to the property but not to its array; null for others.
using FindExtraCell = int* (*)(RBaseEnt& chart, int index);

/// One property: its id, its field, and what there is beyond storing.
struct Property {
    template <class... Options>
    constexpr Property(std::uint32_t number, Field (*at)(RBaseEnt&), Options... options)
        : id(number), field(at), shownField(at)
    {
        (take(options), ...);
    }

    std::uint32_t id;
    Field (*field)(RBaseEnt&);
    /// What hosts read
    Field (*shownField)(RBaseEnt&);
    StoreInteger storeInteger = nullptr;
    Afterwards afterwards = nullptr;
    FindExtraCell findExtraCell = nullptr;
    Cells cells{noCell, noCell};
    int longest = INT_MAX;
    Use use = Use::Normal;
    Grid grid = Grid::Data;
    Picture picture = Picture::Outdated;
    DataOf data = DataOf::Nothing;

private:
    constexpr void take(ReadAt elsewhere) { shownField = elsewhere.field; }
    constexpr void take(StoreInteger rule) { storeInteger = rule; }
    constexpr void take(Afterwards rule) { afterwards = rule; }
    constexpr void take(FindExtraCell find) { findExtraCell = find; }
    constexpr void take(Cells reach) { cells = reach; }
    constexpr void take(Longest limit) { longest = limit.characters; }
    constexpr void take(Use how) { use = how; }
    constexpr void take(Grid how) { grid = how; }
    constexpr void take(Picture effect) { picture = effect; }
    constexpr void take(DataOf coordinate) { data = coordinate; }
};

} // namespace properties
