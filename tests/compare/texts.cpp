#include "Comparison.h"

#include "tests/host/WrittenTexts.h"

#include <QPainter>

#include <algorithm>
#include <cmath>

namespace {

/// A text without the room around its letters, as it is turned
using Shape = std::array<WrittenText::Corner, 4>;

Shape lettersOf(const WrittenText& text)
{
    const auto& [first, below, end, last] = text.corners;
    const auto between = [](double share, WrittenText::Corner from, WrittenText::Corner to) {
        return WrittenText::Corner{from.x + share * (to.x - from.x), from.y + share * (to.y - from.y)};
    };
    constexpr double top = 0.3, bottom = 0.7;
    return {between(top, first, below), between(bottom, first, below), between(top, end, last),
        between(bottom, end, last)};
}

/// Whether a line along an edge of `one` keeps them apart
bool isApart(const Shape& one, const Shape& other)
{
    for (const auto& [from, to] : {std::pair{one[0], one[1]}, {one[0], one[2]}}) {
        const auto reach = [&](const Shape& shape) {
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

bool overlap(const WrittenText& one, const WrittenText& other)
{
    // The shadow of a header, or a table with a column of headers, which is drawn again over the data
    constexpr int close = 3;
    if (one.text == other.text && std::abs(one.box.left - other.box.left) <= close &&
        std::abs(one.box.top - other.box.top) <= close)
        return false;
    const Shape a = lettersOf(one), b = lettersOf(other);
    return !isApart(a, b) && !isApart(b, a);
}

} // namespace

Difference marked(const std::string& what, const QImage& picture, const std::vector<DVRECT>& places)
{
    QImage with = picture;
    QPainter painter(&with);
    painter.setPen(Qt::red);
    for (const DVRECT& place : places)
        painter.drawRect(place.left, place.top, place.right - place.left, place.bottom - place.top);
    painter.end();
    return {what, with, picture};
}

std::optional<Difference> readableTexts(const Trial& trial)
{
    Recipe recipe = trial.recipe;
    // Texts at data may lie close together, and titles that keep their size; effects write a text twice.
    for (const Property property : {PROPERTY(nSHOWANNOTATIONS), PROPERTY(nDATALABELSSHOWN),
             PROPERTY(nROTATEDTITLESIZEKEPT), PROPERTY(nTEXTEFFECT), PROPERTY(nDARKTEXTEMBOSSED)})
        recipe.steps.push_back(set(property, 0));
    for (const Property sample : {PROPERTY(szPOINTLABELSAMPLE), PROPERTY(szDATATABLESAMPLE)})
        recipe.steps.push_back(set(sample, std::string())); // makes as little room as the host likes
    if (recipe.size.height < 300)                           // no room for texts of a fixed size
        recipe.steps.push_back(SET(nFIXEDFONTS, 0));
    const SeenChart chart(recipe);
    chart.make();
    // A host that wants a table and the legend inside has put one on the other.
    if (DVnget(chart, DVP_nTABLELOCATION) >= 8 && DVnget(chart, DVP_nLEGENDSTYLE) >= 2)
        return {};
    const WrittenPicture written(DVgetmeta(chart));
    const auto [width, height] = trial.recipe.size;
    for (auto text = written.texts.begin(); text != written.texts.end(); ++text) {
        if (text->text.find_first_not_of(' ') == std::string::npos)
            continue;
        for (const WrittenText::Corner at : lettersOf(*text))
            if (at.x < -1 || at.y < -1 || at.x > width + 1 || at.y > height + 1)
                return marked("cut off: " + text->text, chart.picture(), {text->box});
        for (auto other = written.texts.begin(); other != text; ++other)
            if (other->text.find_first_not_of(' ') != std::string::npos && overlap(*text, *other))
                return marked("on each other: " + other->text + ", " + text->text, chart.picture(),
                    {text->box, other->box});
    }
    return {};
}

std::optional<Difference> sameLayout(const Trial& trial)
{
    Recipe recipe = trial.recipe;
    recipe.size = {640, 480};
    // These look for a free place, or are as many as there is room for.
    for (const Property property :
        {PROPERTY(nSHOWANNOTATIONS), PROPERTY(nLEGENDSHOWN), PROPERTY(nXDATEMODE), PROPERTY(nLIMITZONES)})
        recipe.steps.push_back(set(property, 0));
    recipe.steps.push_back(SET(nGROUPPERCENTAGE, 0));      // its name may just fit, or be cut
    recipe.steps.push_back(SET(nROTATEDTITLESIZEKEPT, 1)); // too small ones are left out
    recipe.steps.push_back(SET(szZAXISTITLE, ""));         // keeps off the labels
    // Point labels that just fit in one row at one size may need two at another: low ones.
    recipe.steps.push_back(SET(nPOINTLABELLINES, 0));
    for (const Property names : {PROPERTY(szaSUBSETLABELS), PROPERTY(szaPOINTLABELS)})
        recipe.steps.push_back(set(names, Texts(12, "1")));
    const SeenChart chart(recipe);
    chart.make();
    const auto [width, height] = recipe.size;
    const WrittenPicture shown(DVgetmeta(chart)), printed(chart, {30 * width, 30 * height});
    const auto middle = [](const DVRECT& box, DVSIZE size) {
        return std::pair{
            (box.left + box.right) / 2.0 / size.width, (box.top + box.bottom) / 2.0 / size.height};
    };
    // Labels of slices may just miss a slice that stands out, or just not.
    const double close = recipe.kind->set == Pie ? 0.15 : 0.08;
    for (const WrittenText& text : shown.texts) {
        const auto [x, y] = middle(text.box, recipe.size);
        const bool isThere = std::ranges::any_of(printed.texts, [&](const WrittenText& other) {
            const auto [otherX, otherY] = middle(other.box, printed.size);
            return other.text == text.text && std::abs(x - otherX) < close && std::abs(y - otherY) < close;
        });
        // Units stand behind the numbers of labels, which depend on the room.
        const bool isUnit = text.text.starts_with(' ');
        if (!isThere && !isUnit && text.text.find_first_of("0123456789") == std::string::npos)
            return marked("not there in print: " + text.text, chart.picture(), {text.box});
    }
    return {};
}
