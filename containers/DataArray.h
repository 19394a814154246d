#pragma once

#include "platform/classes.h"
#include "platform/files.h"
#include "platform/numbers.h"

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <initializer_list>
#include <span>
#include <type_traits>
#include <vector>

/// Largest array a chart keeps; more raises CMemoryException.
constexpr std::size_t MAX_ARRAY_BYTES = std::size_t{1} << 30;

/// A value that stands for missing data, as the cells that hold it keep it: those in single precision only
/// nearly. One too small for them stands in none, and not in those that are 0.
constexpr double asStored(double value, bool inDoubles)
{
    const double nearly = inDoubles ? value : static_cast<double>(static_cast<float>(value));
    return nearly == 0 ? value : nearly;
}

/// Growable cells of a chart's data. New cells are 0, single cells are read and written safely, and no call
/// touches memory outside the array.
template <class Value>
class DataArray {
public:
    DataArray() = default;
    DataArray(std::initializer_list<Value> values) : m_cells(values) {}

    int GetSize() const { return static_cast<int>(m_cells.size()); }
    bool IsEmpty() const { return m_cells.empty(); }
    /// 0 outside the array.
    Value GetAtSafe(int index) const { return holds(index) ? m_cells[at(index)] : Value{}; }
    void SetAtSafe(int index, Value value)
    {
        if (holds(index))
            m_cells[at(index)] = value;
    }
    /// For indices that are known to be inside.
    Value operator[](int index) const { return m_cells[at(index)]; }
    Value& operator[](int index) { return m_cells[at(index)]; }

    std::span<const Value> values() const { return m_cells; }
    std::span<Value> values() { return m_cells; }
    auto begin() const { return m_cells.begin(); }
    auto end() const { return m_cells.end(); }

    void RemoveAll() { std::vector<Value>().swap(m_cells); }
    void SetSize(int size)
    {
        if (size <= 0)
            return RemoveAll();
        if (at(size) > MAX_ARRAY_BYTES / sizeof(Value))
            throw CMemoryException();
        try {
            m_cells.resize(at(size));
        } catch (const std::bad_alloc&) {
            throw CMemoryException();
        }
    }
    int Add(Value value)
    {
        SetAtGrow(GetSize(), value);
        return GetSize() - 1;
    }
    void SetAtGrow(int index, Value value)
    {
        if (index < 0)
            return;
        if (index >= GetSize())
            growTo(static_cast<std::int64_t>(index) + 1);
        m_cells[at(index)] = value;
    }
    bool Contains(Value value) const { return std::find(begin(), end(), value) != end(); }
    void RemoveAt(int index, int count = 1)
    {
        if (!holds(index) || count < 1)
            return;
        const auto first = m_cells.begin() + index;
        m_cells.erase(first, first + std::min(count, GetSize() - index));
    }

    void CopyTo(Value* destination) const { std::copy(begin(), end(), destination); }
    /// A negative count changes nothing, 0 empties.
    void SetFromBuffer(const Value* source, int count)
    {
        if (count < 0)
            return;
        SetSize(count);
        std::copy_n(source, count, m_cells.begin());
    }
    /// Grows to the range, then fills it from the source, or else with the fill value when there is one.
    void SetRange(const Value* source, int start, int count, const Value* fill)
    {
        if (start < 0 || count < 1)
            return;
        growTo(static_cast<std::int64_t>(start) + count);
        if (source)
            std::copy_n(source, count, m_cells.begin() + start);
        else if (fill)
            std::fill_n(m_cells.begin() + start, count, *fill);
    }
    /// Cells past the end read as 0.
    void GetRange(Value* destination, int start, int count) const
    {
        for (int i = 0; destination && i < count; ++i)
            destination[i] = GetAtSafe(start + i);
    }

    /// Scrolls a matrix of rows by `count` points and brings new points into every row: at the end, or in
    /// front. Without a source they take dFillValue. Grows to the full matrix first.
    void ShiftIn2D(const Value* source, int rows, int rowLength, int count, bool atEnd, bool rowWise)
    {
        if (count < 1 || count > rowLength || rows < 1)
            return;
        growTo(static_cast<std::int64_t>(rows) * rowLength);
        const auto cell = [&](int row, int point) -> Value& {
            return m_cells[rowWise ? at(row) * at(rowLength) + at(point) : at(point) * at(rows) + at(row)];
        };
        for (int row = 0; row < rows; ++row) {
            if (atEnd)
                for (int p = count; p < rowLength; ++p)
                    cell(row, p - count) = cell(row, p);
            else
                for (int p = rowLength - count - 1; p >= 0; --p)
                    cell(row, p + count) = cell(row, p);
            for (int k = 0; k < count; ++k)
                cell(row, atEnd ? rowLength - count + k : k) =
                    source ? source[rowWise ? at(row) * at(count) + at(k) : at(k) * at(rows) + at(row)]
                           : static_cast<Value>(dFillValue);
        }
    }

    /// A 32-bit count and the cells. States from before version 3000 have a 16-bit count for floats and
    /// doubles.
    void Serialize(CArchive& ar)
    {
        if (ar.IsStoring()) {
            ar << static_cast<std::uint32_t>(m_cells.size());
            ar.Write(m_cells.data(), m_cells.size() * sizeof(Value));
            return;
        }
        std::uint32_t count = 0;
        if (std::is_floating_point_v<Value> && ar.version < 3000) {
            std::uint16_t shortCount = 0;
            ar >> shortCount;
            count = shortCount;
        } else {
            ar >> count;
        }
        readCells(ar, count);
    }

    double dFillValue = 0;

protected:
    void readCells(CArchive& ar, std::size_t count)
    {
        if (count > ar.BytesLeft() / sizeof(Value))
            throw CArchiveException(CArchiveException::Cause::BadData);
        SetSize(static_cast<int>(count));
        if (count > 0)
            ar.Read(m_cells.data(), count * sizeof(Value));
    }

private:
    static std::size_t at(int index) { return static_cast<std::size_t>(index); }
    bool holds(int index) const { return index >= 0 && index < GetSize(); }
    void growTo(std::int64_t size)
    {
        if (size > INT32_MAX)
            throw CMemoryException();
        if (size <= GetSize())
            return;
        // Appending one by one must not copy the array each time.
        if (at(static_cast<int>(size)) > m_cells.capacity() && size < INT32_MAX / 2)
            m_cells.reserve(std::min(MAX_ARRAY_BYTES / sizeof(Value),
                std::max(at(static_cast<int>(size)), m_cells.capacity() * 3 / 2)));
        SetSize(static_cast<int>(size));
    }

    std::vector<Value> m_cells;
};

using NCFloatArray = DataArray<float>;
using NCDoubleArray = DataArray<double>;
using NCUIntArray = DataArray<std::int32_t>;

/// Colours and flags whose saved count is 16 bits wide while it fits.
class DWordArrayMember : public DataArray<std::int32_t> {
public:
    using DataArray::DataArray;
    void Serialize(CArchive& ar)
    {
        if (ar.IsStoring()) {
            ar.WriteCount(static_cast<std::size_t>(GetSize()));
            ar.Write(values().data(), values().size_bytes());
        } else {
            readCells(ar, ar.ReadCount(sizeof(std::int32_t)));
        }
    }
};
