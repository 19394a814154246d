#pragma once

#include "Recipe.h"

#include "tests/host/WrittenTexts.h"

#include <optional>

/// The same chart, whose numbers say what the data do, in their own size, with nothing in front of them
Recipe withPlainNumbers(Recipe);

/// A number and what its last digit stands for, in the units of the data
struct ShownNumber {
    double value, lastDigit;
};

std::optional<ShownNumber> numberIn(std::string text);

/// What the host has given for a data point
double dataValue(DVH chart, const DVHOTSPOT& point);
double xValue(DVH chart, const DVHOTSPOT& point);

std::vector<DVHOTSPOT> spotsIn(DVH chart, int list);
/// The text that stands in a hot spot
const WrittenText* textIn(const DVHOTSPOT& spot, const std::vector<WrittenText>& texts);

/// Texts of two pictures, by a pixel
bool areAtOnePlace(const WrittenText&, const WrittenText&);

/// The axes that a subset is drawn against, and how
struct Home {
    int axis = 0;
    bool isRight = false, isTop = false;
    int method = 0;
    DVRECT band = {};       ///< where its values lie
    int first = 0, end = 0; ///< of the subsets on its axis that are no comparisons and not at the right
};
Home homeOf(DVH chart, int subset);
