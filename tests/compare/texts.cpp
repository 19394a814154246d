#include "Legibility.h"

#include <QPainter>

#include <algorithm>
#include <cmath>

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
        if (isBlank(*text))
            continue;
        for (const WrittenText::Corner at : lettersOf(*text))
            if (at.x < -1 || at.y < -1 || at.x > width + 1 || at.y > height + 1)
                return marked("cut off: " + text->text, chart.picture(), {text->box});
        for (auto other = written.texts.begin(); other != text; ++other)
            if (!isBlank(*other) && overlap(*text, *other))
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

std::optional<Difference> largeAndSmallFile(const Trial& trial)
{
    Trial normal = trial;
    normal.recipe.size = {800, 500};
    for (const Property property : {PROPERTY(nFIXEDFONTS), PROPERTY(nSHOWANNOTATIONS),
             PROPERTY(nDATALABELSSHOWN), PROPERTY(nTEXTEFFECT), PROPERTY(nDARKTEXTEMBOSSED)})
        normal.recipe.steps.push_back(set(property, 0));
    const Texts worse =
        whatIsWorse(legibilityOf(normal, inFile<4>), legibilityOf(normal, inFile<1>), {0.5, 0.3});
    if (worse.empty())
        return {};
    const SeenChart chart(normal.recipe);
    chart.make();
    const QImage small = inFile<1>(chart).picture;
    return Difference{worse.front(), inFile<4>(chart).picture.scaled(small.size()), small};
}
