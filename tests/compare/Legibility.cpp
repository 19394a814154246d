/*
 * Measures how well a chart can be read and lists where one chart does worse than another. The
 * chart is made several times with signal colors, and the share of pixels that change between two
 * pictures tells how large the plot and one series are. Texts come from the first of these
 * pictures, where they are counted, measured and tested for overlap. The comparison then holds two
 * such results against each other with the tolerances it is given.
 */
#include "Legibility.h"

#include <algorithm>
#include <cmath>

// Cuts 30 % off the top and the bottom along the text's own sides, so it works for turned texts,
// too: an upright text from 0 to 10 keeps 3 to 7. The result is ordered start top, start bottom,
// end top, end bottom, which isApart relies on.
LetterShape lettersOf(const WrittenText& text)
{
    const auto& [first, below, end, last] = text.corners;
    const auto between = [](double share, WrittenText::Corner from, WrittenText::Corner to) {
        return WrittenText::Corner{from.x + share * (to.x - from.x), from.y + share * (to.y - from.y)};
    };
    constexpr double top = 0.3, bottom = 0.7;
    return {between(top, first, below), between(bottom, first, below), between(top, end, last),
        between(bottom, end, last)};
}

namespace {

/// Whether a line along an edge of `one` keeps them apart
bool isApart(const LetterShape& one, const LetterShape& other)
{
    // The edges from corner 0 to 1 and from 0 to 2 serve as directions. Both shapes are projected
    // onto each, and a gap between the projections proves that they are apart. Lengths needn't be
    // normalized, since both are scaled alike; shapes that just touch count as apart.
    for (const auto& [from, to] : {std::pair{one[0], one[1]}, {one[0], one[2]}}) {
        const auto reach = [&](const LetterShape& shape) {
            std::array<double, 4> along;
            std::ranges::transform(shape, along.begin(),
                [&](WrittenText::Corner at) { return at.x * (to.x - from.x) + at.y * (to.y - from.y); });
            return std::ranges::minmax(along);
        };
        const auto a = reach(one), b = reach(other);
        if (a.max <= b.min || b.max <= a.min)
            return true;
    }
    return false;
}

} // namespace

bool overlap(const WrittenText& one, const WrittenText& other)
{
    // The shadow of a header, or a table with a column of headers, which is drawn again over the data
    constexpr int close = 3;
    if (one.text == other.text && std::abs(one.box.left - other.box.left) <= close &&
        std::abs(one.box.top - other.box.top) <= close)
        return false;
    const LetterShape a = lettersOf(one), b = lettersOf(other);
    // isApart tries only the directions of its first shape, so texts turned differently need both
    // calls.
    return !isApart(a, b) && !isApart(b, a);
}

bool isBlank(const WrittenText& text)
{
    // An empty text is blank as well.
    return text.text.find_first_not_of(' ') == std::string::npos;
}

Readable onScreen(const SeenChart& chart)
{
    return {chart.picture(), WrittenPicture(DVgetmeta(chart))};
}

namespace {

// Only the area common to both is compared, but the share is of the first picture, so the order of
// arguments matters when sizes differ.
double shareThatDiffers(const QImage& one, const QImage& other)
{
    std::ptrdiff_t pixels = 0;
    for (int y = 0; y < std::min(one.height(), other.height()); ++y)
        for (int x = 0; x < std::min(one.width(), other.width()); ++x)
            pixels += one.pixel(x, y) != other.pixel(x, y);
    return static_cast<double>(pixels) / one.width() / one.height();
}

} // namespace

Legibility legibilityOf(const Trial& trial, ReadableForm form)
{
    const auto seenWith = [&](const Steps& steps) {
        const Recipe recipe = trial.recipe + steps;
        // The chart keeps a reference to the recipe, which therefore has to be a variable that
        // outlives it.
        const SeenChart chart(recipe);
        chart.make();
        run(trial.history, chart);
        return form(chart);
    };
    constexpr int pink = 0xFF00FF, green = 0x00FF00, count = 24;
    std::vector<int> colors(count, green);
    const Step allGreen = SET(dwaSUBSETCOLORS, colors);
    // The seed picks one of the first four subsets, so the same trial measures the same one each
    // time.
    colors[static_cast<std::size_t>(trial.seed % 4)] = pink;
    const Step onePink = SET(dwaSUBSETCOLORS, colors);
    // With axes, a pink background shows the plotting area. Pies and solids have none to color, so
    // there all data turn from green to pink.
    const Step ground = trial.recipe.kind->set & Axes ? SET(dwGRAPHBACKCOLOR, pink)
                                                      : SET(dwaSUBSETCOLORS, std::vector<int>(count, pink));

    const auto [picture, written] = seenWith({allGreen});
    Legibility legibility{0, 0, {}, shareThatDiffers(seenWith({allGreen, ground}).picture, picture),
        shareThatDiffers(seenWith({onePink}).picture, picture)};
    for (auto text = written.texts.begin(); text != written.texts.end(); ++text) {
        if (isBlank(*text))
            continue;
        ++legibility.texts;
        const double height = 1.0 * text->height / written.size.height;
        // A text that occurs several times keeps its smallest height, as a share of the picture's,
        // so pictures of different sizes can be compared.
        double& smallest = legibility.letters.try_emplace(text->text, height).first->second;
        smallest = std::min(smallest, height);
        // Only earlier texts are looked at, so a pair counts once, and three texts upon each other
        // count as two covered.
        legibility.covered += std::any_of(written.texts.begin(), text,
            [&](const WrittenText& other) { return !isBlank(other) && overlap(*text, other); });
    }
    return legibility;
}

Texts whatIsWorse(const Legibility& own, const Legibility& other, EnoughOf enough)
{
    Texts worse;
    const auto add = [&](const std::string& what, double now, double before) {
        worse.push_back(what + ": " + std::to_string(now) + " instead of " + std::to_string(before));
    };
    if (own.covered > other.covered)
        add("texts upon texts", own.covered, other.covered);
    if (own.texts < enough.texts * other.texts)
        add("fewer texts", own.texts, other.texts);
    // Only texts found in both are compared, and just the first smaller one is reported; those
    // that are gone show in the count above.
    const auto smaller = std::ranges::find_if(own.letters, [&](const auto& text) {
        const auto same = other.letters.find(text.first);
        return same != other.letters.end() && text.second < enough.sizes * same->second;
    });
    if (smaller != own.letters.end())
        add("smaller letters: " + smaller->first, smaller->second, other.letters.at(smaller->first));
    if (own.plot < enough.sizes * other.plot)
        add("smaller plot", own.plot, other.plot);
    // A series may shrink three times as far as the rest: with sizes at 0.9, less than 0.3 of the
    // other's share is reported.
    if (own.series < enough.sizes / 3 * other.series)
        add("a series that is hardly seen", own.series, other.series);
    return worse;
}
