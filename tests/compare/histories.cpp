/*
 * Fills a trial with what may happen to a chart before it is looked at: files written, dialogs
 * cancelled, keys, scroll bars, choices of the menu. Steps are drawn from tables by the kind of
 * chart; messages go into the history, and the settings they need into the recipe. userChoices()
 * builds on partialPictures(), and formerChart() and otherData() build on userChoices() and then
 * put an earlier picture in front. The draws come from one Random in turn, so a draw that is
 * added, dropped or moved changes what a seed gives from there on.
 */
#include "Gestures.h"

#include <QApplication>
#include <QDialog>

namespace {

/// What a host or its user does
struct Action {
    unsigned kinds;
    // addSome() leaves such a row out when the chart is at Place::Nowhere.
    bool needsWindow;
    Step step;
};

// The function to launch is a template argument, so that each instance is a plain function of a
// chart, as a Step can hold. It has to return while its dialog is still open, for only then is
// there something to reject. All dialogs among the top-level windows are rejected, not just the
// new one.
template <int32_t (*launch)(DVH)>
void cancelDialog(DVH chart)
{
    launch(chart);
    for (QWidget* window : QApplication::topLevelWidgets())
        if (auto* dialog = qobject_cast<QDialog*>(window))
            dialog->reject();
    dvhost_pump(0);
}

/// Leaves no trace in the picture, or sets what the recipe sets again
const Action kPassing[] = {
    {All, false, STEP("bitmap", const DVSIZE size = {300, 200}; DVcopybitmaptofile(chart, &size, "a.bmp");)},
    {All, false, STEP("png", const DVSIZE size = {1200, 500}; DVcopypngtofile(chart, &size, "a.png");)},
    {All, false, STEP("jpeg", const DVSIZE size = {500, 900}; DVcopyjpegtofile(chart, &size, "a.jpg");)},
    {All, false,
        STEP("metafile", const DVSIZE size = {16000, 9000}; DVcopymetatofile(chart, &size, "a.wmf");)},
    {All, false, STEP("clipboard", const DVSIZE size = {9000, 9000}; DVcopymetatoclipboard(chart, &size);)},
    {All, false,
        STEP("print", dvhost_add_pdf_printer("Paper", "a.pdf", 2100, 2970, 300);
             const DVHDC printer = dvhost_printer_dc("Paper"); DVprintgraph(chart, printer, 0, 0, 0);
             dvhost_delete(printer);)},
    {All, false,
        STEP("store", DVHGLOBAL block = 0; uint32_t size = 0; DVstore(chart, &block, &size);
             dvhost_free(block);)},
    {All, false, STEP("reinitialize", DVreinitialize(chart);)},
    {All, false, STEP("smaller image", DVresetimage(chart, 300, 200);)},
    {All, true, STEP("resize", dvhost_move(chart, 0, 0, 350, 230); dvhost_pump(0);)},
    {All, true, {"DVlaunchcustomize(chart); /* and cancelled */", cancelDialog<DVlaunchcustomize>, "dialog"}},
    {All, true, {"DVlaunchexport(chart); /* and cancelled */", cancelDialog<DVlaunchexport>, "export"}},
    {All, true,
        {"DVlaunchmaximize(chart); /* and closed */", cancelDialog<DVlaunchmaximize>, "maximized view"}},
    {All, false,
        STEP("settings record", DVGLOBAL settings; DVgetglobal(chart, &settings);
             DVsetglobal(chart, &settings);)},
    {All, false, STEP("customs", DVreinitializecustoms(chart);)},
    {All, true,
        STEP("mouse", dvhost_send(chart, WM_MOUSEMOVE, 0, 120 << 16 | 150);
             dvhost_send(chart, WM_MOUSEMOVE, 0, 2 << 16 | 2);)},
};

/// Repaints parts of the picture
const Action kPartial[] = {
    {All, true, STEP("next subset", dvhost_send(chart, WM_VSCROLL, SB_LINEDOWN, 0);)},
    {All, true, STEP("next subsets", dvhost_send(chart, WM_VSCROLL, SB_PAGEDOWN, 0);)},
    {All, true, STEP("first subset", dvhost_send(chart, WM_VSCROLL, SB_TOP, 0);)},
    {All, true, STEP("last subset", dvhost_send(chart, WM_VSCROLL, SB_BOTTOM, 0);)},
    {All, true, STEP("next point", dvhost_send(chart, WM_HSCROLL, SB_LINEDOWN, 0);)},
    {All, true, STEP("next points", dvhost_send(chart, WM_HSCROLL, SB_PAGEDOWN, 0);)},
    {All, true, STEP("last point", dvhost_send(chart, WM_HSCROLL, SB_BOTTOM, 0);)},
    {All, true, STEP("previous point", dvhost_send(chart, WM_HSCROLL, SB_LINEUP, 0);)},
    {G, true,
        STEP("appended value", static const float y[] = {37, 41, 12, 55, 23, 30, 44, 18, 9, 61, 52, 28};
             DVvset(chart, DVP_blkAPPENDEDYDATA, y, 1);)},
    {G, true,
        STEP("new subtitle, appended value", DVszset(chart, DVP_szSUBTITLE, "Now");
             static const float y[] = {37, 41, 12, 55, 23, 30, 44, 18, 9, 61, 52, 28};
             DVvset(chart, DVP_blkAPPENDEDYDATA, y, 1);)},
    {Axes, true, STEP("undo zoom", dvhost_send(chart, WM_COMMAND, 53053, 0);)},
    {All, true, STEP("key S", dvhost_send(chart, WM_KEYDOWN, 'S', 0);)},
    {All, true, STEP("key T", dvhost_send(chart, WM_KEYDOWN, 'T', 0);)},
    {XY, true, STEP("key right", dvhost_send(chart, WM_KEYDOWN, VK_RIGHT, 0);)},
    {XY, true, STEP("key down", dvhost_send(chart, WM_KEYDOWN, VK_DOWN, 0);)},
    {XY, true, STEP("key page", dvhost_send(chart, WM_KEYDOWN, VK_NEXT, 0);)},
};

/// Choices of the menu, from first to last
constexpr struct {
    unsigned kinds;
    // Both ends are included.
    int first, last;
} kCommands[] = {
    {All, 53000, 53004},       // viewing styles, text sizes
    {Axes | D3, 53010, 53035}, // plotting methods
    {Axes | D3, 53042, 53046}, // grid
    {G, 53047, 53051},         // table
    {All, 53063, 53065},       // data labels, marks, annotations
    {G, 53066, 53069},         // point labels
    {D3, 53082, 53092},        // box, contours
    {All, 53095, 53101},       // shadows, decimals
    {All, 53106, 53112},       // legend
    {Axes, 53114, 53118},      // grid lines
    {All, 53119, 53122},       // border
    {All, 53127, 53127},       // text size fixed
    {All, 53129, 53140},       // quick styles
};

Step menuChoice(const Recipe& recipe, Random& random)
{
    const auto& commands = rowFor(kCommands, *recipe.kind, random);
    // The + 1 brings the last command in: for 53010 to 53035 there are 26 numbers, so 0 to 25 is
    // added to the first. A row of one command, such as 53127, adds 0.
    const int command =
        commands.first + random.below(static_cast<std::size_t>(commands.last - commands.first + 1));
    return message("command " + std::to_string(command), "WM_COMMAND", WM_COMMAND, command, 0);
}

template <class Actions>
void addSome(const Actions& actions, Trial& trial, Random& random)
{
    // One to four draws, but a row that needs a window isn't replaced by another if there is none,
    // so fewer steps may come out. All rows of kPartial need one: without a window they add
    // nothing.
    for (int count = 1 + random.below(4); count > 0; --count) {
        const Action& action = rowFor(actions, *trial.recipe.kind, random);
        if (trial.recipe.place != Place::Nowhere || !action.needsWindow)
            trial.history.push_back(action.step);
    }
}

/// The history begins with a picture of these.
void showBefore(Steps steps, Trial& trial)
{
    // Without this step the earlier settings would be overwritten before any picture was made of
    // them, and nothing of them could be left over.
    steps.push_back(STEP("shown", DVreinitialize(chart); DVresetimage(chart, 0, 0);));
    trial.history.insert(trial.history.begin(), steps.begin(), steps.end());
}

} // namespace

void passingHistory(Trial& trial, Random& random)
{
    addSome(kPassing, trial, random);
    for (int count = random.below(3); count > 0; --count)
        trial.history.push_back(makePassingSetting(*trial.recipe.kind, random));
    // The box is made of mouse messages, so it needs a window as well as axes.
    if (trial.recipe.kind->set & Axes && trial.recipe.place != Place::Nowhere && random.chance(40)) {
        addZoomSettings(trial, random);
        trial.recipe.steps.push_back(SET(nFOCUSFRAMESHOWN, 0)); // presses take the focus
        Steps box;
        addZoomBox(trial.recipe, random, box);
        // Joined, so that the press never stays in the history without its release. userChoices()
        // adds its boxes as single steps instead.
        trial.history.push_back(joined("zoom", box));
    }
    // Takes only the first step of the data, so the earlier picture shows an incomplete chart.
    // makeData() must return at least one step.
    if (random.chance(50))
        showBefore({makeData(*trial.recipe.kind, random).steps.front()}, trial);
}

void formerChart(Trial& trial, Random& random)
{
    userChoices(trial, random);
    // Only the steps of the other recipe are used; place and size remain those of the trial. As
    // they go to the front, the choices drawn above are made after that picture.
    showBefore(makeRecipe(*trial.recipe.kind, random).steps, trial);
}

void otherData(Trial& trial, Random& random)
{
    userChoices(trial, random);
    // Only the step that creates the callout goes. Those that reach for it stay, and at() then
    // falls back on the last spot it has read, or on 0, 0. Has to come after userChoices(), which
    // may add the callout through addGesture().
    std::erase_if(trial.history, [](const Step& step) { return step.name == "callout"; }); // would stay
    showBefore(makeData(*trial.recipe.kind, random).steps, trial);
}

void partialPictures(Trial& trial, Random& random)
{
    // One or two, and below one to eight points for G. Both go into the recipe, so they aren't
    // changed between the steps of the history.
    if (trial.recipe.kind->set & Axes && random.chance(70))
        trial.recipe.steps.push_back(SET(nSCROLLINGSUBSETS, 1 + random.below(2)));
    if (trial.recipe.kind->set == G && random.chance(50))
        trial.recipe.steps.push_back(SET(nPOINTSTOGRAPH, 1 + random.below(8)));
    addSome(kPartial, trial, random);
}

void userChoices(Trial& trial, Random& random)
{
    partialPictures(trial, random);
    if (trial.recipe.kind->set & Axes && random.chance(40)) {
        addZoomSettings(trial, random);
        // A second box lands in the view that the first one and the steps after it have left, so
        // zooms may be nested, scrolled or undone in between.
        for (int count = 1 + random.below(2); count > 0; --count) {
            addZoomBox(trial.recipe, random, trial.history);
            addSome(kPartial, trial, random);
        }
    }
    // Up to three commands, whatever the place of the chart; the gestures, scrolls and dialogs
    // below are for charts in a window only.
    for (int count = random.below(4); count > 0; --count)
        trial.history.push_back(menuChoice(trial.recipe, random));
    // Comes after the menu, so the mouse meets a chart whose method or legend may have changed.
    // The hot spots are still found, since at() searches only when its step runs.
    if (trial.recipe.place != Place::Nowhere && random.chance(50))
        addGesture(trial, random);
    if (trial.recipe.place != Place::Nowhere)
        addScrolling(trial, random);
    if (trial.recipe.place != Place::Nowhere && random.chance(20)) {
        trial.recipe.steps.push_back(SET(nFOCUSFRAMESHOWN, 0)); // a dialog takes the focus away
        trial.history.push_back(dialogChoice(random));
    }
}
