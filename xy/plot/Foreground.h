#pragma once

#include "xy/core/BaseGrph.h"

#include <vector>

/// Tells which of many rectangles can be seen at all, when it is asked from the last one drawn to the first:
/// dense data have thousands in one pixel column, and nearly all lie behind others.
class Foreground {
public:
    explicit Foreground(const BaseGrph& chart);
    /// Whether later ones leave something of it in sight. It then covers those before it.
    bool leavesInSight(const RECT& rect);

private:
    struct Span {
        int from = 0;
        int to = 0;
    };

    const bool m_horizontal;
    /// What is covered of each line across the x axis; of two pieces the longer one.
    std::vector<Span> m_covered;
};
