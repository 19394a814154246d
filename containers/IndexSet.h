#pragma once

#include "containers/DataArray.h"

#include <cstddef>
#include <vector>

/// Which of the indexes 0 to size - 1 a list names, so that long lists are searched only once.
class IndexSet {
public:
    IndexSet() = default;
    template <class Indexes>
    IndexSet(const Indexes& list, int size) : m_named(static_cast<std::size_t>(size))
    {
        for (const int index : list)
            if (index >= 0 && index < size && !holds(index)) {
                m_named[static_cast<std::size_t>(index)] = true;
                ++m_count;
            }
    }
    bool holds(int index) const
    {
        return index >= 0 && static_cast<std::size_t>(index) < m_named.size() &&
               m_named[static_cast<std::size_t>(index)];
    }
    /// True when it was there.
    bool remove(int index)
    {
        if (!holds(index))
            return false;
        m_named[static_cast<std::size_t>(index)] = false;
        --m_count;
        return true;
    }
    /// Each index counts once, however often the list names it.
    int count() const { return m_count; }

private:
    std::vector<bool> m_named;
    int m_count = 0;
};
