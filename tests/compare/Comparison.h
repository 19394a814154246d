#pragma once

#include "SeenChart.h"

#include <optional>
#include <span>

/// A chart, and what happens to it.
struct Trial {
    Recipe recipe;
    Steps history;
};

struct Difference {
    std::string what; ///< the first fact that differs, or where the pictures do
    QImage left, right;
};

/// Two ways to a picture that lead to the same one.
struct Comparison {
    const char* name;
    unsigned kinds;
    bool needsWindow;
    unsigned tested; ///< kinds without differences: CTest watches that they stay so
    Steps (*history)(const Recipe&, Random&);
    std::optional<Difference> (*compare)(const Trial&);
    const char* ending; ///< what it does after the history, as C code
};
std::span<const Comparison> comparisons();

/// What users and hosts do that leaves no trace, or that the recipe sets right again.
Steps passingHistory(const Recipe&, Random&);
/// Scrolling, which repaints only parts
Steps scrolling(const Recipe&, Random&);

/// The trial as a program
std::string codeOf(const Trial&, const Comparison&);
