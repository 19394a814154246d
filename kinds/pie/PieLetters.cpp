/*
 * Works out how small the texts of a pie may get and the steps that lead there.
 */
#include "kinds/pie/PieLetters.h"

#include "kinds/pie/PieChart.h"

#include <algorithm>

// A canvas of 1000 x 600 gives 800 * 0.014, so 11 pixels; one of 400 x 300 would give 4 or 5 and
// is raised to 9.
int leastLetters(const PieChart& chart)
{
    const double size = (chart.nCanvasWidth + chart.nCanvasHeight) / 2.0;
    return std::max(ToInt(SMALLEST_TEXT_SHARE * size), LEAST_TEXT_HEIGHT);
}

std::vector<PieLetters> everSmallerLetters(const PieChart& chart)
{
    constexpr double LEAST_LABEL_SHARE = 0.7;
    const double least = leastLetters(chart);
    double others = chart.nTextHeight;
    double labels = std::max(chart.nPointLabelHeight, LEAST_TEXT_HEIGHT);
    const auto leastLabels = [&] { return std::max(least, LEAST_LABEL_SHARE * others); };

    std::vector<PieLetters> letters;
    const auto add = [&] { letters.push_back({ToInt(labels), ToInt(others)}); };
    // The max lands exactly on the limit, so the loop ends.
    for (add(); labels > leastLabels(); add())
        labels = std::max(SMALLER_LETTERS * labels, leastLabels());
    for (; others > least; add()) {
        others = std::max(SMALLER_LETTERS * others, least);
        labels = std::min(labels, leastLabels());
    }
    return letters;
}
