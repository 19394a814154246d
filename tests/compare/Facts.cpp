/*
 * Reads what a chart's texts say and what its data and layout are. Hot spots link the two: the
 * text whose middle lies in a spot is parsed into a value and its precision, and the subset and
 * point stored in the same spot lead to the data behind it. Finding a subset's axes changes the
 * chart's working axis on the way and leaves it at 0.
 */
#include "Facts.h"

#include <algorithm>
#include <cmath>
#include <string_view>

namespace {

/// Numbers then say what the data do, in their own size, with nothing in front of them.
constexpr Property kDisguises[] = {PROPERTY(nXAXISNEGATED), PROPERTY(nTOPXAXISNEGATED),
    PROPERTY(nYAXISNEGATED), PROPERTY(nRIGHTYAXISNEGATED), PROPERTY(nXEXPONENTPRESET),
    PROPERTY(nTOPXEXPONENTPRESET), PROPERTY(nYEXPONENTPRESET), PROPERTY(nRIGHTYEXPONENTPRESET),
    PROPERTY(nSHOWANNOTATIONS)};

} // namespace

Recipe withPlainNumbers(Recipe recipe)
{
    // Steps run in order, so these zeros come last and win over what the recipe set before.
    for (const Property disguise : kDisguises)
        recipe.steps.push_back(set(disguise, 0));
    return recipe;
}

std::optional<ShownNumber> numberIn(std::string text)
{
    constexpr std::string_view letters = "pnum KMBT";
    std::erase(text, ',');
    char* end = nullptr;
    const double number = std::strtod(text.c_str(), &end);
    // The position in letters gives the power of 1000: the blank at 4 means none, K at 5 is 1000,
    // m at 3 a thousandth. A number that ends the text counts as one with a blank; two or more
    // characters after it make the result empty.
    const std::size_t letter = *end ? letters.find(*end) : letters.find(' ');
    if (end == text.c_str() || letter == std::string_view::npos || (*end && end[1]))
        return {};
    const double unit = std::pow(1000, static_cast<int>(letter) - 4);
    // "1,234.5K" is 1234.5K by now, with the point at 4 and the last digit at 5, so lastDigit is
    // 1000 * 10^-1 = 100. Without a point the exponent is 0 and lastDigit is the unit.
    const std::size_t point = std::min(text.find('.'), static_cast<std::size_t>(end - text.c_str() - 1));
    return ShownNumber{number * unit,
        unit * std::pow(10, static_cast<double>(point) - static_cast<double>(end - text.c_str() - 1))};
}

// The result points into `texts`, so it is valid no longer than that vector's elements.
const WrittenText* textIn(const DVHOTSPOT& spot, const std::vector<WrittenText>& texts)
{
    const auto found = std::ranges::find_if(texts, [&](const WrittenText& text) {
        const int x = (text.box.left + text.box.right) / 2, y = (text.box.top + text.box.bottom) / 2;
        return x > spot.left && x < spot.right && y > spot.top && y < spot.bottom;
    });
    return found == texts.end() ? nullptr : &*found;
}

bool areAtOnePlace(const WrittenText& one, const WrittenText& other)
{
    return std::abs(one.box.left - other.box.left) <= 1 && std::abs(one.box.top - other.box.top) <= 1;
}

std::vector<DVHOTSPOT> spotsIn(DVH chart, int list)
{
    std::vector<DVHOTSPOT> all(static_cast<std::size_t>(DVgethotspotdata(chart, list, -1, nullptr)));
    for (std::size_t i = 0; i < all.size(); ++i)
        DVgethotspotdata(chart, list, static_cast<int>(i), &all[i]);
    return all;
}

double dataValue(DVH chart, const DVHOTSPOT& spot)
{
    return valueOf(chart, Y, spot.value1, spot.value2);
}

double xValue(DVH chart, const DVHOTSPOT& spot)
{
    return valueOf(chart, X, spot.value1, spot.value2);
}

namespace {

/// Charts append what they compute for comparison behind the subsets of their hosts.
bool isComputed(DVH chart, int subset)
{
    char name[256] = {};
    DVvgetcell(chart, DVP_szaSUBSETLABELS, subset, name);
    return std::string_view(name).starts_with("* ") && !std::string_view(name).ends_with("Accum %");
}

} // namespace

Home homeOf(DVH chart, int subset)
{
    Home home;
    home.end = DVnget(chart, DVP_nSUBSETS);
    // With 3 and 2 subsets per axis, subset 4 ends at axis 1 with first 3 and end 5. Without such
    // a list, axis 0 has all subsets.
    for (int next = 0; DVvgetcell(chart, DVP_naSUBSETSPERAXIS, home.axis, &next) && next > 0; ++home.axis) {
        home.end = home.first + next;
        if (subset < home.end)
            break;
        home.first = home.end;
    }
    DVnset(chart, DVP_nWORKINGAXIS, home.axis);
    int computed = 0;
    for (int other = home.first; other < home.end; ++other)
        computed += isComputed(chart, other);
    // Computed subsets are last, before them those at the right, then other comparisons. Of 10
    // with 1 computed, 2 right and 3 comparisons including the computed one, end becomes 7, so 7
    // and 8 are at the right, and then 5.
    home.end -= computed + DVnget(chart, DVP_nRIGHTYSUBSETS);
    home.isRight = subset >= home.end && !isComputed(chart, subset);
    home.end -= DVnget(chart, DVP_nCOMPARISONSUBSETS) - computed;
    home.isTop = subset >= DVnget(chart, DVP_nSUBSETS) - DVnget(chart, DVP_nTOPXSUBSETS);
    home.method = DVnget(chart, DVP_nPLOTTINGMETHOD);
    DVvget(chart, DVP_rcWORKINGAXISBAND, &home.band);
    DVnset(chart, DVP_nWORKINGAXIS, 0);
    if (DVvget(chart, DVP_naSUBSETPLOTTINGMETHODS, nullptr) <= 0)
        return home;
    constexpr int right = 1000, rightAndTop = 2000, top = 3000;
    int own = 0;
    DVvgetcell(chart, DVP_naSUBSETPLOTTINGMETHODS, subset, &own);
    // A subset's own method can add axes: 2005 is right and top with method 5, 3005 only top with
    // method 5.
    home.isRight |= own >= right && own < top;
    home.isTop |= own >= rightAndTop;
    home.method = own % 1000;
    return home;
}
