#pragma once

#include <vector>

class PieChart;

/// Heights of the labels and of all other texts
struct PieLetters {
    int labels = 0;
    int others = 0;
};

/// Texts of fewer pixels are hard to read.
constexpr int LEAST_TEXT_HEIGHT = 9;
/// The same for large pictures, as a share of their size
constexpr double SMALLEST_TEXT_SHARE = 0.014;
/// The next smaller letters
constexpr double SMALLER_LETTERS = 0.95;

/// Below it no letters give way, in pictures of any size.
int leastLetters(const PieChart& chart);
/// Ever smaller letters, from those of the chart's layout on: the labels give way first, then all texts.
std::vector<PieLetters> everSmallerLetters(const PieChart& chart);
