/*
 * Holds the table of comparisons, many of the functions that it names, and what turns a seed into
 * a trial and a trial into C code. makeTrial draws a recipe, picks one of the comparison's places
 * and lets the comparison prepare the rest. The comparing function then builds charts from that
 * trial, often two that should look alike, and answers with the first difference in settings,
 * picture or places. Comparisons that load or reset a state use two lists of properties to even
 * out what such a state doesn't carry.
 */
#include "Gestures.h"

#include <algorithm>

namespace {

std::optional<Difference> compareTexts(const Texts& left, const Texts& right)
{
    for (std::size_t i = 0; i < std::max(left.size(), right.size()); ++i) {
        // The shorter list is filled up: {"a"} against {"a", "b"} gives "nothing <> b". The
        // pictures stay empty here; compareSights puts them in.
        const std::string one = i < left.size() ? left[i] : "nothing";
        const std::string other = i < right.size() ? right[i] : "nothing";
        if (one != other)
            return Difference{one + " <> " + other, {}, {}};
    }
    return {};
}

} // namespace

std::optional<Difference> compareImages(const QImage& left, const QImage& right)
{
    if (left == right)
        return {};
    if (left.size() != right.size())
        return Difference{"size", left, right};
    // Goes row by row, so the place named is the leftmost difference in the topmost row that has
    // one.
    for (int y = 0; y < left.height(); ++y)
        for (int x = 0; x < left.width(); ++x)
            if (left.pixel(x, y) != right.pixel(x, y))
                return Difference{"picture, at " + std::to_string(x) + ", " + std::to_string(y), left, right};
    // Reached when the images are unequal but show the same pixels, which counts as no difference.
    return {};
}

std::optional<Difference> compareSights(const Sight& left, const Sight& right)
{
    auto difference = compareTexts(left.settings, right.settings);
    if (!difference)
        difference = compareImages(left.picture, right.picture);
    if (!difference)
        difference = compareTexts(left.places, right.places);
    // Only the first of settings, picture and places that differs is reported. Whichever it was,
    // both pictures go along, since differences in texts come without any.
    if (difference) {
        difference->left = left.picture;
        difference->right = right.picture;
    }
    return difference;
}

namespace {

void nothing(Trial&, Random&) {}

/// What the recipe doesn't set again would stay.
Steps passing(const Trial& trial)
{
    Steps steps = trial.history;
    // Gestures such as a zoom stay, and so do steps that set what the recipe sets again. A
    // property or data step without a namesake in the recipe is dropped, because making the chart
    // again wouldn't put it right.
    std::erase_if(steps, [&](const Step& step) {
        return (step.name.starts_with("DVP_") || step.name == "data") &&
               std::none_of(trial.recipe.steps.begin(), trial.recipe.steps.end(),
                   [&](const Step& own) { return own.name == step.name; });
    });
    return steps;
}

std::optional<Difference> withHistoryAndFresh(const Trial& trial)
{
    constexpr int undoZoom = 53053;
    const bool isZoomed =
        std::ranges::any_of(trial.history, [](const Step& step) { return step.name == "zoom"; });
    // Declared outside the block, so that the old chart is gone before the fresh one is made and
    // only its sight remains.
    Sight left;
    {
        const SeenChart old(trial.recipe);
        old.make();
        run(passing(trial), old);
        dvhost_send(old, WM_MOUSEMOVE, 0, 0);
        DVnset(old, DVP_nFIRSTPOINTSHOWN, 1); // the page stays when the data change
        old.make();
        if (isZoomed) { // and so does a zoom, which brings the page back that was there before it
            dvhost_send(old, WM_COMMAND, undoZoom, 0);
            DVnset(old, DVP_nFIRSTPOINTSHOWN, 1);
            old.renew();
        }
        left = old.sight();
    }
    const SeenChart fresh(trial.recipe);
    fresh.make();
    Sight right = fresh.sight();
    // Two empty lists are equal, so after a zoom only pictures and places are compared.
    if (isZoomed) // the menu keeps its own
        left.settings = right.settings = {};
    return compareSights(left, right);
}

// A property with the kinds of charts it concerns, as bits that are joined with |.
struct OfKinds {
    unsigned kinds;
    uint32_t property;
};

/// What the states of a kind have no room for; hosts set it again.
constexpr OfKinds kNotStored[] = {
    {P | Pie | D3, DVP_nTABLEGRADIENTSTARTCOLOR},
    {P | Pie | D3, DVP_nTABLEGRADIENTENDCOLOR},
    {P | Pie | D3, DVP_nTABLEGRADIENTDIRECTION},
    {P | Pie | D3, DVP_szTABLEBITMAP},
    {P | Pie | D3, DVP_nTABLEBITMAPPLACEMENT},
    {Pie, DVP_nTITLEHOTSPOTS},
    {P | D3, DVP_naSUBSETHATCHES},
    {P, DVP_nYLABELHOTSPOTS},
    {P, DVP_nOUTLINECOLOR},
    {P, DVP_dYLABELDISTANCE},
    {P | D3, DVP_nHATCHBACKCOLOR},
    {Axes | D3, DVP_nYEXPONENTPRESET},
    {XY, DVP_nRIGHTYEXPONENTPRESET},
    {S, DVP_nXEXPONENTPRESET},
    {S, DVP_nTOPXEXPONENTPRESET},
    {D3, DVP_nZEXPONENTPRESET},
};

/// What states say nothing of where it is as usual: what the host had set stays then.
constexpr OfKinds kStoredWhereChosen[] = {
    {D3, DVP_nGRIDLINECONTROL},
    {D3, DVP_szSCALESUFFIXES},
    {P, DVP_szYLABELMASK},
    {P, DVP_szRIGHTYLABELMASK},
    {P, DVP_nSTEPSFROMMINIMUM},
    {P, DVP_nYLABELSVERTICAL},
    {P, DVP_nSYMBOLTIPSONPOINT},
    {P, DVP_nBARSFLOATING},
    {P, DVP_nRANGESFROMVIEW},
    {P, DVP_nLOGMINORTICKDECADES},
    {XY, DVP_nXYEARLABELFORM},
    {All, DVP_nSCREENPENSTHIN},
};

void copy(std::span<const OfKinds> properties, DVH from, DVH to, const Recipe& recipe)
{
    // One kind in common is enough for a row to apply, so a single row can serve several kinds.
    for (const auto& [kinds, property] : properties)
        if (kinds & recipe.kind->set)
            copyProperties(*recipe.kind, from, to, property, property);
}

} // namespace

// Its place is after a load or reset and before the next make. `from` has to be a chart that was
// given these properties by its recipe.
void copyNotStored(DVH from, DVH to, const Recipe& recipe)
{
    copy(kNotStored, from, to, recipe);
}

// A chart of the same recipe without its steps still has the usual values, and these overwrite the
// choices. It has to happen before a load or reset: afterwards it would wipe out what the state
// did say. The temporary chart lives until copy returns.
void takeChoicesBack(DVH chart, const Recipe& recipe)
{
    Recipe empty = recipe;
    empty.steps.clear();
    copy(kStoredWhereChosen, SeenChart(empty), chart, recipe);
}

namespace {

// The old chart goes through the history and is reset; the fresh one, of the same recipe, shows
// what should come out. Both are made only after the properties have been evened out.
std::optional<Difference> resetAndFresh(const Trial& trial)
{
    const SeenChart old(trial.recipe);
    old.make();
    run(trial.history, old);
    dvhost_send(old, WM_MOUSEMOVE, 0, 0); // takes the values under it away
    const SeenChart fresh(trial.recipe);
    takeChoicesBack(old, trial.recipe);
    DVreset(old);
    copyNotStored(fresh, old, trial.recipe);
    fresh.make();
    old.make();
    return compareSights(old.sight(), fresh.sight());
}

std::optional<Difference> inPartsAndWhole(const Trial& trial)
{
    const SeenChart chart(trial.recipe);
    chart.make();
    for (const Step& step : trial.history) {
        step.run(chart);
        dvhost_pump(0);
    }
    // Taken before renew, which draws the same chart as a whole; afterwards the picture that came
    // about in parts is gone.
    const Sight left = chart.sight();
    chart.renew();
    return compareSights(left, chart.sight());
}

/// Scroll bars take room that a host's window doesn't lose.
std::optional<Difference> hostsAndOwnWindow(const Trial& trial)
{
    Recipe hosts = trial.recipe;
    for (const Property over : {PROPERTY(nCURSORMODE), PROPERTY(nFOCUSFRAMESHOWN), PROPERTY(nPROMPTSHOWN)})
        hosts.steps.push_back(set(over, 0)); // what lies over the picture the host adds itself
    // Copied after the additions, so the two recipes differ in nothing but the place.
    Recipe own = hosts;
    own.place = Place::Window;
    const SeenChart inOwn(own), inHosts(hosts);
    for (const SeenChart* chart : {&inOwn, &inHosts})
        chart->make();
    // Both charts have the same size in their recipes, so different sizes here mean that bars have
    // come. The pictures can't match then, and the comparison ends without a finding. This is
    // asked before each step and once more after the last.
    const auto hasBars = [&] {
        return inOwn.size().width != inHosts.size().width || inOwn.size().height != inHosts.size().height;
    };
    for (const Step& step : trial.history) {
        if (hasBars())
            return {};
        step.run(inOwn);
    }
    run(trial.history, inHosts);
    return hasBars() ? std::nullopt : compareImages(inOwn.picture(), inHosts.picture());
}

/// A saved state: how hosts store and load it, and what they hand in beside it
struct StateForm {
    // store hands out a block that loadedAndSource frees. leavesOut is true for the steps that the
    // state doesn't carry, so that the host has to take them again.
    int32_t (*store)(DVH, DVHGLOBAL*, uint32_t*);
    int32_t (*load)(DVH, const DVHGLOBAL*);
    bool (*leavesOut)(const Step&);
};

std::optional<Difference> loadedAndSource(const Trial& trial, Recipe recipe, const StateForm& form)
{
    recipe.steps.push_back(SET(nFOCUSFRAMESHOWN, 0)); // only one of them was clicked
    const SeenChart source(recipe);
    source.make();
    DVHGLOBAL block = 0;
    uint32_t size = 0;
    form.store(source, &block, &size);
    Recipe rest = recipe;
    // The loaded chart gets only the steps that the state leaves out; all others have to come from
    // the block, or the sights differ.
    std::erase_if(rest.steps, [&](const Step& step) { return !form.leavesOut(step); });
    const SeenChart loaded(rest);
    // Gives the chart a past that loading has to replace.
    run(trial.history, loaded);
    takeChoicesBack(loaded, trial.recipe);
    const int isLoaded = form.load(loaded, &block);
    // Freed before isLoaded is looked at, so both ways out release it.
    dvhost_free(block);
    if (!isLoaded)
        return Difference{"not loaded", {}, {}};
    copyNotStored(source, loaded, trial.recipe);
    loaded.make();
    return compareSights(loaded.sight(), source.sight());
}

std::optional<Difference> loadedWhole(const Trial& trial)
{
    // Here nothing counts as left out, so the chart that takes the state starts without any step
    // of the recipe.
    return loadedAndSource(trial, trial.recipe, {DVstore, DVload, [](const Step&) { return false; }});
}

/// Data, dates, labels and annotations. Other lists can be set twice.
bool areLeftOutOfSettings(const Step& step)
{
    // These are beginnings of names: "DVP_da" takes in DVP_daYDATA, for instance. A property whose
    // name starts like one of them is handed in beside the state.
    constexpr const char* starts[] = {
        "data", "DVP_dXSTARTTIME", "DVP_sza", "DVP_da", "DVP_dwa", "DVP_na", "DVP_fa"};
    return std::ranges::any_of(starts, [&](const char* start) { return step.name.starts_with(start); });
}

std::optional<Difference> loadedSettings(const Trial& trial)
{
    Recipe recipe = trial.recipe;
    // Subsets that the chart has appended are counted among the settings.
    recipe.steps.push_back(SET(naAUTOSTATSUBSETS, std::vector<int>()));
    return loadedAndSource(trial, recipe, {DVstorepartial, DVloadpartial, areLeftOutOfSettings});
}

std::optional<Difference> givenOtherwise(const Trial& trial)
{
    Recipe recipe = trial.recipe;
    for (const Property byCell : {PROPERTY(dwaCELLCOLORS), PROPERTY(naCELLPOINTTYPES)})
        recipe.steps.push_back(set(byCell, std::vector<int>()));        // these follow the order of the cells
    recipe.steps.push_back(SET(naAUTOSTATSUBSETS, std::vector<int>())); // and statistics need whole subsets
    recipe.steps.push_back(SET(nDATALABELSSHOWN, 0));                   // may be numbers of cells
    const SeenChart source(recipe);
    source.make();
    // The added steps come after those of the recipe and so have the last word. Only pictures are
    // compared in the end, as the data are meant to be given differently.
    const Recipe otherwise = recipe + sameDataOtherwise(*recipe.kind, source);
    const SeenChart other(otherwise);
    other.make();
    return compareImages(other.picture(), source.picture());
}

// Both lists have to stand before kComparisons: such objects are initialized in the order of their
// definition, and the table is built from them.
const std::vector<Place> kAnywhere = {Place::Nowhere, Place::Window};
const std::vector<Place> kWindows = {Place::Window, Place::HostsWindow};

// A row has a name, the kinds it is for, the places that makeTrial picks from, what prepares the
// trial, what compares, and the ending that codeOf writes last. Rows may share the comparing
// function and differ in the preparation, as "parts" and "menu" do. Each needs at least one place,
// because shortened takes the first. The ending goes into a C program, so it has to be a
// statement, a comment or both.
const Comparison kComparisons[] = {
    {"history", All, kAnywhere, All, passingHistory, withHistoryAndFresh,
        "make(chart); /* now as a new one */"},
    {"reset", All, kAnywhere, All, formerChart, resetAndFresh,
        "DVreset(chart); make(chart); /* now as a new one */"},
    {"parts", All, kWindows, All, partialPictures, inPartsAndWhole, "/* DVresetimage changes it */"},
    {"menu", All, kWindows, All, userChoices, inPartsAndWhole, "/* DVresetimage changes it */"},
    {"undone", All, kWindows, All, undoneThings, thereAndBack, "/* back at its size it isn't what it was */"},
    {"clicked", All, kWindows, All, userChoices, clicksAndAnswers, "/* a click reports something else */"},
    {"updated", XY, {Place::Window}, XY, nothing, updatedAndWhole,
        "/* DVpartialresetimage shows new points otherwise */"},
    {"hosted", All, {Place::HostsWindow}, All, userChoices, hostsAndOwnWindow,
        "/* a chart in its own window shows more */"},
    {"loaded", All, kAnywhere, All, formerChart, loadedWhole,
        "/* then the state of a chart is loaded that nothing but make has seen */"},
    {"settings", All, kAnywhere, All, otherData, loadedSettings,
        "/* then the settings of a chart are loaded that nothing but make has seen */"},
    {"kept", All, kAnywhere, All, choicesToCome, storedAndLeftAlone,
        "/* then its state is stored, which changes the chart */"},
    {"stored", All, kAnywhere, All, formerChart, storedAgain,
        "/* then a state is loaded, and stored again */"},
    {"old", All, kAnywhere, All, formerChart, oldState, "/* then a state of an older version is loaded */"},
    {"given", All, {Place::Nowhere}, All, nothing, givenOtherwise,
        "/* the same data point by point, in the other precision */"},
    {"padded", S | P, {Place::Nowhere}, S | P, nothing, paddedAndShort,
        "/* and some points without values */"},
    {"appended", G, {Place::Nowhere}, G, nothing, appendedAndGiven,
        "/* the last values once more, appended or given */"},
    {"paged", G, {Place::Nowhere}, G, nothing, pagedAndAlone, "/* some points in view, or these alone */"},
    {"ordered", All, kAnywhere, All, nothing, inAnyOrder,
        "/* the same in another order, with pictures in between */"},
    {"summer", S, {Place::Nowhere}, S, nothing, summerAndLater, "/* some hours in June, or the next ones */"},
    {"units", XY, {Place::Nowhere}, XY, nothing, sameInOtherUnits, "/* the same in thousands */"},
    {"calendar", XY, {Place::Nowhere}, XY, nothing, sameCalendar, "/* 28 years later */"},
    {"neighbors", All, kWindows, All, nothing, besideAnother, "/* while another chart is made */"},
    {"heeded", All, kWindows, All, nothing, heededAndAsked, "/* for a host that has a say */"},
    {"answered", All, kWindows, All, userChoices, answeredAndSilent, "/* for a host that answers */"},
    {"copied", All, kAnywhere, All, userChoices, copiedAndSource,
        "/* then each property is read, and set in a new chart */"},
    {"exported", All, {Place::Window}, All, nothing, exportedAndShown, "/* as picture of the same size */"},
    {"redrawn", All, {Place::Window}, All, nothing, tablesDrawnAgain,
        "DVdrawtable(chart, 0, 0); /* changes it */"},
    {"printed", All, {Place::Nowhere}, All, nothing, printedAndShown, "/* on a page of the same size */"},
    {"recorded", All, {Place::Nowhere}, All, nothing, sameLayout, "/* as metafile of another size */"},
    {"enlarged", Axes | Pie, {Place::Nowhere}, Pie, nothing, largeAndSmallFile,
        "/* in large files less can be read */"},
    {"texts", All, {Place::Nowhere}, All, nothing, readableTexts, "/* texts that nobody can read */"},
    {"places", Axes, {Place::Nowhere}, Axes, nothing, valuesAtTheirPlaces, "/* values that are elsewhere */"},
    {"drawn", All, {Place::Nowhere}, All, nothing, drawnData, "/* data that nobody sees */"},
    {"outliers", All, {Place::Nowhere}, All, oneInACrowd, seenAndTakenAway,
        "/* this value leaves no trace in the picture */"},
    {"colored cells", D3, {Place::Nowhere}, D3, oneColorInACrowd, seenAndTakenAway,
        "/* this color leaves no trace in the picture */"},
    {"shares", G, {Place::Nowhere}, G, oneOfTheShares, seenAndTakenAway,
        "/* this part of the whole leaves no trace in the picture */"},
    {"smaller", All, {Place::Nowhere}, All, oneInACrowd, seenInHalfTheSize,
        "/* this value leaves no trace in half the size */"},
    {"legend", Axes, {Place::Nowhere}, Axes, nothing, legendOfSubsets, "/* samples beside other names */"},
    {"labels", S | P | D3, {Place::Nowhere}, S | P | D3, nothing, labeledPoints,
        "/* labels of other points */"},
    {"sizes", G | Pie, {Place::Nowhere}, G | Pie, nothing, sizesOfValues,
        "/* sizes that are not those of the values */"},
    {"pairs", All, {Place::Nowhere}, All, twoFeatures, togetherAndAlone,
        "/* together they take away what is there with each alone */"},
    {"readouts", Axes, {Place::Window}, Axes, nothing, readValues, "/* values that are others */"},
    {"confirmed", All, {Place::Window}, All, looksAtPages, confirmedUnchanged,
        "DVlaunchcustomize(chart); /* and OK */"},
    {"chosen", All, {Place::Window}, All, choosesInDialog, chosenAndSet,
        "DVlaunchcustomize(chart); /* to choose what the host could set */"},
    {"maximized", All, {Place::Window}, All, choicesForAnySize, maximizedAndLarge,
        "DVlaunchmaximize(chart); /* as a chart of that size */"},
    {"data", All, kAnywhere, All, textChoices, exportedData,
        "DVlaunchtextexport(chart, 1, \"data.txt\"); /* where other data stand */"},
};

} // namespace

std::span<const Comparison> comparisons()
{
    // Trials keep a pointer to their comparison, so the span leads to the table itself, which
    // lasts as long as the program.
    return kComparisons;
}

Trial makeTrial(const Comparison& comparison, const Kind& kind, int seed)
{
    // One Random serves the recipe, the place and the preparation, in this order. An additional
    // draw, or another order, turns a seed into another trial.
    Random random(static_cast<std::uint64_t>(seed));
    // The history starts empty. prepare may fill it, or leave it so, as `nothing` does.
    Trial trial{&comparison, seed, makeRecipe(kind, random), {}};
    trial.recipe.place = random.pick(comparison.places);
    comparison.prepare(trial, random);
    return trial;
}

std::string codeOf(const Trial& trial)
{
    const auto lines = [](const Steps& steps) {
        std::string all;
        for (const Step& step : steps)
            all += "    " + step.code + '\n';
        return all;
    };
    const std::string size =
        std::to_string(trial.recipe.size.width) + ", " + std::to_string(trial.recipe.size.height);
    const Place place = trial.recipe.place;
    // Without a window the size goes to DVresetimage, as in DVresetimage(chart, 400, 300). With
    // one, dvhost_move sets the size and DVresetimage gets 0, 0.
    const bool isAlone = place == Place::Nowhere;
    // The recipe becomes a function of its own, so that an ending can call make(chart) again, as
    // that of "history" does. main creates the chart, makes it, goes through the history and
    // closes with the ending.
    return "static void make(DVH chart)\n{\n" +
           (isAlone ? "" : "    dvhost_move(chart, 0, 0, " + size + ");\n") + lines(trial.recipe.steps) +
           "    DVreinitialize(chart);\n    DVresetimage(chart, " + (isAlone ? size : "0, 0") +
           ");\n    dvhost_pump(0);\n}\n\nint main(void)\n{\n    const DVRECT place = {0, 0, " + size +
           "};\n    const DVHWND window = " + (isAlone ? "0" : "dvhost_window(0, " + size + ", 1, 0, 0)") +
           ";\n    const DVH chart = DVcreate(" + std::to_string(trial.recipe.kind->type) +
           ", WS_CHILD | WS_VISIBLE | WS_HSCROLL | WS_VSCROLL, &place, window, 9);\n" +
           (place == Place::HostsWindow
                   ? "    DVnset(chart, DVP_hDRAWWINDOW, window); /* which paints what DVM_REPAINT says */\n"
                   : "") +
           "    make(chart);\n" + lines(trial.history) + "    " + trial.comparison->ending + "\n}\n";
}
