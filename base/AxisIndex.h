#pragma once

#include <array>
#include <cstddef>

/// An axis has a number (0 to 5, as the host counts) and, while it is shown, a position among the graphed
/// axes. Settings go by number, the results of an image pass by position.
enum class AxisNumber : int {};
enum class AxisPosition : int {};

constexpr int MAX_AXES = 6;
constexpr AxisNumber FIRST_AXIS{0};
constexpr AxisPosition FIRST_POSITION{0};
constexpr AxisPosition NO_POSITION{-1};

/// Six entries that one of the two numberings opens. An index outside takes the nearest entry, so that a
/// host's or a file's number never reaches beyond the table.
template <class Index, class Value>
class SixOf {
public:
    Value& operator[](Index index) { return m_values[within(index)]; }
    const Value& operator[](Index index) const { return m_values[within(index)]; }
    auto begin() { return m_values.begin(); }
    auto end() { return m_values.end(); }
    auto begin() const { return m_values.begin(); }
    auto end() const { return m_values.end(); }
    void fill(const Value& value) { m_values.fill(value); }

private:
    static std::size_t within(Index index)
    {
        const int i = static_cast<int>(index);
        return static_cast<std::size_t>(i < 0 ? 0 : i < MAX_AXES ? i : MAX_AXES - 1);
    }
    std::array<Value, MAX_AXES> m_values{};
};

template <class Value>
using PerAxis = SixOf<AxisNumber, Value>;
template <class Value>
using PerPosition = SixOf<AxisPosition, Value>;
