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
