#include "Comparison.h"

#include <algorithm>
#include <cstdlib>

namespace {

std::optional<Difference> compareImages(const QImage& left, const QImage& right)
{
    if (left.size() != right.size())
        return Difference{"size", left, right};
    for (int y = 0; y < left.height(); ++y)
        for (int x = 0; x < left.width(); ++x)
            if ((left.pixel(x, y) ^ right.pixel(x, y)) & 0xFFFFFF)
                return Difference{"picture, at " + std::to_string(x) + ", " + std::to_string(y), left, right};
    return {};
}

std::optional<Difference> compareSights(const Sight& left, const Sight& right)
{
    if (auto difference = compareImages(left.picture, right.picture))
        return difference;
    for (std::size_t i = 0; i < std::max(left.facts.size(), right.facts.size()); ++i) {
        const std::string one = i < left.facts.size() ? left.facts[i] : "";
        const std::string other = i < right.facts.size() ? right.facts[i] : "";
        if (one != other)
            return Difference{one + " <> " + other, left.picture, right.picture};
    }
    return {};
}

Steps none(const Recipe&, Random&)
{
    return {};
}

/// What the recipe doesn't set again would stay.
Steps passing(const Trial& trial)
{
    Steps steps = trial.history;
    std::erase_if(steps, [&](const Step& step) {
        return step.name.starts_with("DVP_") &&
               std::none_of(trial.recipe.steps.begin(), trial.recipe.steps.end(),
                   [&](const Step& own) { return own.name == step.name; });
    });
    return steps;
}

std::optional<Difference> withHistoryAndFresh(const Trial& trial)
{
    Sight left;
    {
        const SeenChart old(trial.recipe);
        old.make();
        run(passing(trial), old);
        old.make();
        left = old.sight();
    }
    const SeenChart fresh(trial.recipe);
    fresh.make();
    return compareSights(left, fresh.sight());
}

std::optional<Difference> inPartsAndWhole(const Trial& trial)
{
    const SeenChart chart(trial.recipe);
    chart.make();
    run(trial.history, chart);
    const Sight left = chart.sight();
    DVresetimage(chart, 0, 0);
    return compareSights(left, chart.sight());
}

/// What the states of a kind have no room for; hosts set it again.
constexpr struct {
    unsigned kinds;
    uint32_t property;
} kNotStored[] = {
    {P | Pie | D3, DVP_nTABLEGRADIENTSTARTCOLOR},
    {P | Pie | D3, DVP_nTABLEGRADIENTENDCOLOR},
    {P | Pie | D3, DVP_nTABLEGRADIENTDIRECTION},
    {P | Pie | D3, DVP_nTABLEBITMAPPLACEMENT},
    {P, DVP_nYLABELHOTSPOTS},
    {P, DVP_nSTEPSFROMMINIMUM},
    {P, DVP_nRANGESFROMVIEW},
    {P, DVP_nOUTLINECOLOR},
};

std::optional<Difference> loadedAndSource(const Trial& trial)
{
    const SeenChart source(trial.recipe);
    source.make();
    DVHGLOBAL block = 0;
    uint32_t size = 0;
    DVstore(source, &block, &size);
    Recipe empty = trial.recipe;
    empty.steps.clear();
    const SeenChart loaded(empty);
    const int isLoaded = DVload(loaded, &block);
    dvhost_free(block);
    if (!isLoaded)
        return Difference{"not loaded", {}, {}};
    for (const auto& [kinds, property] : kNotStored)
        if (kinds & trial.recipe.kind->set)
            DVnset(loaded, property, DVnget(source, property));
    loaded.show();
    return compareSights(loaded.sight(), source.sight());
}

std::optional<Difference> exportedAndShown(const Trial& trial)
{
    const SeenChart chart(trial.recipe);
    chart.make();
    const QImage shown = chart.picture();
    const DVSIZE size = chart.size();
    DVcopypngtofile(chart, &size, "same.png");
    return compareImages(QImage("same.png").convertToFormat(QImage::Format_RGB32), shown);
}

const Comparison kComparisons[] = {
    {"history", All, false, P | Pie | D3, passingHistory, withHistoryAndFresh,
        "make(chart); /* now as a new one */"},
    {"scrolled", All, true, P | Pie | D3, scrolling, inPartsAndWhole, "/* DVresetimage changes it */"},
    {"loaded", All, false, G | S | P, none, loadedAndSource, "/* stored, and loaded into a new one */"},
    {"exported", All, false, 0, none, exportedAndShown, "/* as PNG file of the same size */"},
};

} // namespace

std::span<const Comparison> comparisons()
{
    return kComparisons;
}

std::string codeOf(const Trial& trial, const Comparison& comparison)
{
    const auto lines = [](const Steps& steps) {
        std::string all;
        for (const Step& step : steps)
            all += "    " + step.code + '\n';
        return all;
    };
    const std::string size =
        std::to_string(trial.recipe.size.width) + ", " + std::to_string(trial.recipe.size.height);
    const bool hasWindow = trial.recipe.hasWindow;
    return "static void make(DVH chart)\n{\n" +
           (hasWindow ? "    dvhost_move(chart, 0, 0, " + size + ");\n" : "") + lines(trial.recipe.steps) +
           "    DVreinitialize(chart);\n    DVresetimage(chart, " + (hasWindow ? "0, 0" : size) +
           ");\n    dvhost_pump(0);\n}\n\nint main(void)\n{\n    const DVRECT place = {0, 0, " + size +
           "};\n    const DVHWND window = " + (hasWindow ? "dvhost_window(0, " + size + ", 1, 0, 0)" : "0") +
           ";\n    const DVH chart = DVcreate(" + std::to_string(trial.recipe.kind->type) +
           ", WS_CHILD | WS_VISIBLE | WS_HSCROLL | WS_VSCROLL, &place, window, 9);\n    make(chart);\n" +
           lines(trial.history) + "    " + comparison.ending + "\n}\n";
}
