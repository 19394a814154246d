#pragma once

#include "xy/core/BaseGrph.h"

#include <cstddef>
#include <vector>

/// Tells which of many rectangles can be seen at all, when it is asked from the last one drawn to the first:
/// dense data have thousands in one pixel column, and nearly all lie behind others.
class Foreground {
public:
    explicit Foreground(const BaseGrph& chart);
    /// What later ones leave in sight of it, cut along the y axis; empty for nothing. It then covers those
    /// before it.
    RECT partInSight(const RECT& rect);
    bool leavesInSight(const RECT& rect) { return partInSight(rect) != RECT{}; }
    /// Whether later ones cover all of it.
    bool covers(const RECT& rect) const;

    /// Visits the places of points from the last to the first. Crowded ones are left out by the hundred where
    /// `areHidden(first, end)` knows that nothing can be seen of them.
    template <class AreHidden, class Visit>
    void visitPlaces(int first, int end, const AreHidden& areHidden, const Visit& visit) const
    {
        constexpr int MANY = 256;
        if (end - first < static_cast<int>(m_covered.size()))
            return visitEach(first, end, visit);
        for (; end - first > MANY; end -= MANY)
            visitSeen(end - MANY, end, areHidden, visit);
        visitSeen(first, end, areHidden, visit);
    }

private:
    template <class Visit>
    static void visitEach(int first, int end, const Visit& visit)
    {
        while (end-- > first)
            visit(end);
    }
    template <class AreHidden, class Visit>
    static void visitSeen(int first, int end, const AreHidden& areHidden, const Visit& visit)
    {
        constexpr int FEW = 4;
        if (end - first <= FEW)
            return visitEach(first, end, visit);
        if (areHidden(first, end))
            return;
        const int middle = first + (end - first) / 2;
        visitSeen(middle, end, areHidden, visit);
        visitSeen(first, middle, areHidden, visit);
    }

    struct Span {
        int from = 0;
        int to = 0;

        bool holds(const Span& other) const { return other.from >= from && other.to <= to; }
    };

    /// The lines across the x axis that a rectangle lies on, and what it takes of each.
    struct Lines {
        std::size_t first, end;
        Span taken;
    };
    Lines linesOf(const RECT& rect) const;

    const bool m_horizontal;
    /// What is covered of each line across the x axis; of two pieces the longer one.
    std::vector<Span> m_covered;
};
