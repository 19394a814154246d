#pragma once

#include "platform/src/Metafile.h"

#include <algorithm>
#include <iterator>

namespace dvp {

/// A sort of record that holds one shape, whose coordinates all come in pairs: it can stand anywhere.
struct MovableShape {
    MetaFunction function;
    std::size_t firstPair;
    bool xFirst;

    /// Null for records of other sorts.
    static const MovableShape* of(const Metafile::Record& record);

    /// The first corner stands for the whole shape.
    POINT place(std::span<const char16_t> words) const { return pairAt(words, firstPair); }
    /// Whether two records differ in their place only.
    bool isSame(std::span<const char16_t> one, std::span<const char16_t> other) const
    {
        if (one.size() != other.size() ||
            !std::equal(one.begin(), one.begin() + std::ptrdiff_t(firstPair), other.begin()))
            return false;
        const auto wayAt = [&](std::size_t i) { return char16_t(other[i] - one[i]); };
        for (std::size_t i = firstPair + 2; i < one.size(); ++i)
            if (wayAt(i) != wayAt(i - 2))
                return false;
        return true;
    }
    void moveTo(std::span<char16_t> words, POINT to) const
    {
        const POINT from = place(words);
        const int x = to.x - from.x, y = to.y - from.y;
        const auto add = [](char16_t& word, int by) {
            word = char16_t(std::clamp(std::int16_t(word) + by, -32768, 32767));
        };
        for (std::size_t i = firstPair; i + 1 < words.size(); i += 2) {
            add(words[i], xFirst ? x : y);
            add(words[i + 1], xFirst ? y : x);
        }
    }

private:
    POINT pairAt(std::span<const char16_t> words, std::size_t i) const
    {
        const int first = std::int16_t(words[i]), second = std::int16_t(words[i + 1]);
        return xFirst ? POINT{first, second} : POINT{second, first};
    }
};

constexpr MovableShape kMovableShapes[] = {
    {MetaFunction::Ellipse, 0, false},
    {MetaFunction::Rectangle, 0, false},
    {MetaFunction::Arc, 0, false},
    {MetaFunction::Polygon, 1, true},
    {MetaFunction::Polyline, 1, true},
};
inline const MovableShape* MovableShape::of(const Metafile::Record& record)
{
    const auto* shape = std::ranges::find(kMovableShapes, record.function, &MovableShape::function);
    return shape == std::end(kMovableShapes) || record.words.size() < shape->firstPair + 2 ? nullptr : shape;
}

/// A record of many shapes that differ in their place only: one of them whole, and the place of each.
class RepeatedShape {
public:
    explicit RepeatedShape(std::span<const char16_t> words) : m_places(words)
    {
        Metafile::next(m_places, shape);
    }

    std::size_t count() const { return m_places.size() / 2; }
    POINT place(std::size_t i) const
    {
        return {std::int16_t(m_places[2 * i]), std::int16_t(m_places[2 * i + 1])};
    }

    Metafile::Record shape;

private:
    std::span<const char16_t> m_places;
};

} // namespace dvp
