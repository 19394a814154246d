#pragma once

#include "containers/DataArray.h"

#include <algorithm>
#include <cstddef>
#include <iterator>
#include <utility>

/// Subsets or points in a chosen order. A run of successive ones takes no memory, however long it is.
class IndexList {
public:
    IndexList() = default;
    IndexList(NCUIntArray listed) : m_listed(std::move(listed)), m_size(m_listed.GetSize()) {}
    static IndexList Run(int first, int count)
    {
        IndexList run;
        run.m_first = first;
        run.m_size = count > 0 ? count : 0;
        return run;
    }

    int GetSize() const { return m_size; }
    bool IsEmpty() const { return m_size == 0; }
    /// Each is the one before plus 1, whatever the data are.
    bool IsRun() const { return m_listed.IsEmpty(); }
    /// For places that are known to be inside.
    int operator[](int place) const { return IsRun() ? m_first + place : m_listed[place]; }
    /// 0 outside the list.
    int GetAtSafe(int place) const { return place >= 0 && place < m_size ? (*this)[place] : 0; }
    /// Where an index stands first; -1 when it is not in the list.
    int PlaceOf(int index) const
    {
        const int place = IsRun() ? index - m_first
                                  : static_cast<int>(std::ranges::find(m_listed, index) - m_listed.begin());
        return place >= 0 && place < m_size ? place : -1;
    }
    bool Contains(int index) const { return PlaceOf(index) >= 0; }

    class Iterator {
    public:
        using value_type = int;
        using difference_type = std::ptrdiff_t;
        using iterator_category = std::input_iterator_tag;
        using pointer = const int*;
        using reference = int;

        Iterator() = default;
        Iterator(const IndexList& list, int place) : m_list(&list), m_place(place) {}
        int operator*() const { return (*m_list)[m_place]; }
        Iterator& operator++()
        {
            ++m_place;
            return *this;
        }
        Iterator operator++(int) { return {*m_list, m_place++}; }
        bool operator==(const Iterator& other) const { return m_place == other.m_place; }

    private:
        const IndexList* m_list = nullptr;
        int m_place = 0;
    };
    Iterator begin() const { return {*this, 0}; }
    Iterator end() const { return {*this, m_size}; }

private:
    NCUIntArray m_listed;
    int m_first = 0;
    int m_size = 0;
};
