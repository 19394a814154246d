/*
 * Plays the mouse of a user on a chart, and checks what that leaves behind. The functions that
 * fill a Trial put the settings that make a gesture possible into recipe.steps, and the messages
 * themselves into the history. Hot spots are looked up when a step runs, while the places of drags
 * and zoom boxes are drawn when it is built, from recipe.size, which has to be settled by then.
 * The two checks at the end make a chart from the recipe, run the history on it and compare:
 * thereAndBack() with the picture from before, which suits histories that undo themselves, and
 * clicksAndAnswers() with what the chart says about its spots.
 */
#include "Gestures.h"

#include <QTimer>

namespace {

/// Something that the mouse takes hold of: a kind of hot spot, in one of their lists
struct Handle {
    unsigned kinds;
    const char* name;
    // The two numbers that at() searches by: the list to ask for, and the kind to find in it.
    int list, kind;
    Steps needs;
    bool movesAtOnce = false; ///< and stays there, also when the mouse comes back
};
// Rows may share list and kind: band border and axis are both 4, 18, and data point and data
// cursor are both 2, 5. There it is the needs that make the difference, so a new row has to bring
// all settings that its spot depends on.
const Handle kHandles[] = {
    {XY, "callout", 2, 6,
        {SET(nSHOWANNOTATIONS, 1), SET(nGRAPHANNOTATIONHOTSPOTS, 1), SET(nGRAPHANNOTATIONSDRAGGABLE, 1)},
        true},
    {XY, "band border", 4, 18,
        {SET(nBANDSEPARATORSDRAGGABLE, 1), SET(naSUBSETSPERAXIS, std::vector{1, 1, 1})}},
    {XY, "axis", 4, 18, {SET(nAXISHOTSPOTS, 1)}},
    {All, "subset name", 0, 1, {SET(nSUBSETLABELHOTSPOTS, 1)}},
    {All, "point name", 1, 2, {SET(nPOINTLABELHOTSPOTS, 1)}},
    {Axes | D3, "data point", 2, 5, {SET(nDATAHOTSPOTS, 1)}},
    {Axes, "data cursor", 2, 5, {SET(nDATAHOTSPOTS, 1), SET(nCURSORMODE, 2), SET(nMOUSEMOVESCURSOR, 1)},
        true},
    {Axes, "plotting area", 2, 3, {SET(nPLOTAREAHOTSPOTS, 1), SET(nZOOMDIRECTIONS, 3)}},
    {Axes, "lines at the mouse", 2, 3,
        {SET(nPLOTAREAHOTSPOTS, 1), SET(nCURSORMODE, 5), SET(nMOUSEMOVESCURSOR, 1)}, true},
    {All, "title", 3, 11, {SET(nTITLEHOTSPOTS, 1)}},
};

// The place starts as pixel 150, 100 and becomes graph coordinates when the step runs, so it
// doesn't depend on the ranges of the data. The image is made anew at once, because the next step
// already searches for the hot spot. otherData() removes this step by its name, so both must use
// the same word.
const Step kCallout =
    STEP("callout", int32_t axis = 0; int32_t across = 150; int32_t down = 100; double x = 0; double y = 0;
         DVconvpixeltograph(chart, &axis, &across, &down, &x, &y, 0, 0, 0);
         DVvset(chart, DVP_daGRAPHANNOTATIONX, &x, 1); DVvset(chart, DVP_daGRAPHANNOTATIONY, &y, 1);
         const int type = 37; DVvset(chart, DVP_naGRAPHANNOTATIONTYPES, &type, 1);
         DVvset(chart, DVP_szaGRAPHANNOTATIONTEXTS, "Road works", 1); DVreinitialize(chart);
         DVresetimage(chart, 0, 0); dvhost_invalidate(chart, 0);
         dvhost_invalidate(DVnget(chart, DVP_hDRAWWINDOW), 0););

/// Turns of the wheel, and thumbs of scroll bars that are dragged
const struct {
    unsigned kinds;
    // For the wheel the upper half of wParam is a signed turn: 0xFF88 is -120, one notch down, and
    // 0x0078 is 120, one notch up. For scroll bars it is the place of the thumb, with the code in
    // the lower half. 21000 still fits into a signed half, which ends at 32767.
    Step step;
} kScrolling[] = {
    {All, STEP("wheel down", dvhost_send(chart, WM_MOUSEWHEEL, 0xFF880000, 0);)},
    {All, STEP("wheel down with Shift", dvhost_send(chart, WM_MOUSEWHEEL, 0xFF880000 | MK_SHIFT, 0);)},
    {All, STEP("wheel up", dvhost_send(chart, WM_MOUSEWHEEL, 0x00780000, 0);)},
    {All, STEP("vertical thumb", dvhost_send(chart, WM_VSCROLL, 3 << 16 | SB_THUMBTRACK, 0);
               dvhost_send(chart, WM_VSCROLL, 2 << 16 | SB_THUMBPOSITION, 0);
               dvhost_send(chart, WM_VSCROLL, SB_ENDSCROLL, 0);)},
    {All, STEP("horizontal thumb", dvhost_send(chart, WM_HSCROLL, 2 << 16 | SB_THUMBTRACK, 0);
               dvhost_send(chart, WM_HSCROLL, 3 << 16 | SB_THUMBPOSITION, 0);
               dvhost_send(chart, WM_HSCROLL, SB_ENDSCROLL, 0);)},
    {Axes, STEP("far down", dvhost_send(chart, WM_VSCROLL, 21000 << 16 | SB_THUMBPOSITION, 0);)},
    {Axes, STEP("far right", dvhost_send(chart, WM_HSCROLL, 21000 << 16 | SB_THUMBPOSITION, 0);)},
};

/// A message of the mouse at the middle of such a spot
Step at(const Handle& handle, const char* messageName, uint32_t number, uint64_t flags)
{
    const int list = handle.list, kind = handle.kind;
    const std::string of = "DVgethotspotdata(chart, " + std::to_string(list) + ", ";
    // This text has to do the same as the lambda after it, and messageName has to be the name of
    // number: a step is run by the one and written out by the other.
    return {"{ DVHOTSPOT s = {0}; for (int i = " + of + "-1, 0); i-- > 0 && s.kind != " +
                std::to_string(kind) + ";) " + of + "i, &s); dvhost_send(chart, " + messageName + ", " +
                std::to_string(flags) + ", (s.top + s.bottom) / 2 << 16 | (s.left + s.right) / 2); }",
        [=](DVH chart) {
            DVHOTSPOT s = {};
            // Index -1 gives the number of spots, and the search runs down from there, so the last
            // one of the kind wins. If none fits, s keeps what was read last, at index 0; an empty
            // list leaves it zeroed, and the message goes to 0, 0.
            for (int i = DVgethotspotdata(chart, list, -1, nullptr); i-- > 0 && s.kind != kind;)
                DVgethotspotdata(chart, list, i, &s);
            // The row goes into the upper half, the column into the lower: a spot from 40 to 60
            // across and from 10 to 30 down gives 20 << 16 | 50.
            dvhost_send(chart, number, flags, (s.top + s.bottom) / 2 << 16 | (s.left + s.right) / 2);
        },
        std::string(messageName) + ' ' + handle.name};
}

void closeMenu(DVH chart)
{
    QTimer closing; // tries again: hosts may let messages through before the menu is open
    QObject::connect(&closing, &QTimer::timeout, [] { dvhost_menu_choose(0); });
    // Has to start before the button is pressed: the timer ends with this function, so it can fire
    // only while the send below is handling messages.
    closing.start(0);
    dvhost_send(chart, WM_RBUTTONDOWN, MK_RBUTTON, 100 << 16 | 100);
}

/// What ends a drag
struct Ending {
    unsigned kinds;
    Step step;
};
const Ending kInterruptions[] = {
    {All, STEP("mouse taken away", dvhost_send(chart, WM_CAPTURECHANGED, 0, 0);)},
    // Elsewhere a menu may take symbols back that it doesn't offer.
    {XY, {"dvhost_send(chart, WM_RBUTTONDOWN, MK_RBUTTON, 100 << 16 | 100); /* and the menu closed */",
             closeMenu, "menu"}},
};

/// Somewhere in the window, or shortly outside
int anyPlace(const Recipe& recipe, Random& random)
{
    // Reaches up to a tenth of a side beyond each edge. The mask below keeps the sign of a
    // negative column out of the upper half: -20 down and -30 across become 0xFFECFFE2, two signed
    // halves.
    const auto along = [&](int side) { return static_cast<int>(random.between(-0.1, 1.1) * side); };
    return along(recipe.size.height) * 65536 | (along(recipe.size.width) & 0xFFFF);
}

/// There and back again
const struct {
    unsigned kinds;
    // The way out and the way back are one step, so that neither stays in a history alone. Some
    // rows end at a fixed place, not where they began: SB_TOP at the first subset, the thumb at
    // position 1. These undo themselves only if the chart was there before.
    Step step;
} kReturns[] = {
    {Axes | Pie, STEP("next and previous subset", dvhost_send(chart, WM_VSCROLL, SB_LINEDOWN, 0);
                      dvhost_send(chart, WM_VSCROLL, SB_LINEUP, 0);)},
    {Axes | Pie, STEP("last and first subset", dvhost_send(chart, WM_VSCROLL, SB_BOTTOM, 0);
                      dvhost_send(chart, WM_VSCROLL, SB_TOP, 0);)},
    {Axes, STEP("next and previous point", dvhost_send(chart, WM_HSCROLL, SB_LINEDOWN, 0);
                dvhost_send(chart, WM_HSCROLL, SB_LINEUP, 0);)},
    {Axes, STEP("next and previous points", dvhost_send(chart, WM_HSCROLL, SB_PAGEDOWN, 0);
                dvhost_send(chart, WM_HSCROLL, SB_PAGEUP, 0);)},
    {Axes, STEP("thumb there and back", dvhost_send(chart, WM_HSCROLL, 3 << 16 | SB_THUMBPOSITION, 0);
                dvhost_send(chart, WM_HSCROLL, 1 << 16 | SB_THUMBPOSITION, 0);)},
    {Axes | Pie, STEP("wheel down and up", dvhost_send(chart, WM_MOUSEWHEEL, 0xFF880000, 0);
                      dvhost_send(chart, WM_MOUSEWHEEL, 0x00780000, 0);)},
    {D3, STEP("up and down", dvhost_send(chart, WM_VSCROLL, SB_PAGEUP, 0);
              dvhost_send(chart, WM_VSCROLL, SB_PAGEDOWN, 0);)},
    {D3, STEP("around and back", dvhost_send(chart, WM_HSCROLL, SB_PAGEDOWN, 0);
              dvhost_send(chart, WM_HSCROLL, SB_PAGEUP, 0);)},
    {D3, STEP("wheel there and back", dvhost_send(chart, WM_MOUSEWHEEL, 0xFF880000, 0);
              dvhost_send(chart, WM_MOUSEWHEEL, 0x00780000, 0);)},
};

} // namespace

void addZoomSettings(Trial& trial, Random& random)
{
    trial.recipe.steps.push_back(SET(nZOOMDIRECTIONS, 1 + random.below(3)));
    trial.recipe.steps.push_back(SET(nYZOOMSCROLLBARSHOWN, random.below(2)));
    trial.recipe.steps.push_back(SET(nXZOOMSCROLLBARSHOWN, random.below(2)));
}

void addZoomBox(const Recipe& recipe, Random& random, Steps& steps)
{
    const auto place = [&](double from, double to) {
        return static_cast<int>(random.between(from, to) * recipe.size.height) << 16 |
               static_cast<int>(random.between(from, to) * recipe.size.width);
    };
    // The ranges meet at 0.5, so the drag leads right and down. In a chart of 600 by 400 it starts
    // between 120, 80 and 300, 200, and ends between there and 480, 320. A later resize doesn't
    // change these numbers.
    const int from = place(0.2, 0.5), to = place(0.5, 0.8);
    steps.push_back(message("point", "WM_MOUSEMOVE", WM_MOUSEMOVE, 0, from));
    steps.push_back(message("press", "WM_LBUTTONDOWN", WM_LBUTTONDOWN, MK_LBUTTON | MK_SHIFT, from));
    steps.push_back(message("drag", "WM_MOUSEMOVE", WM_MOUSEMOVE, MK_LBUTTON, to));
    steps.push_back(message("release", "WM_LBUTTONUP", WM_LBUTTONUP, 0, to));
}

void addGesture(Trial& trial, Random& random)
{
    const Handle& handle = rowFor(kHandles, *trial.recipe.kind, random);
    trial.recipe.steps.insert(trial.recipe.steps.end(), handle.needs.begin(), handle.needs.end());
    if (handle.kind == 6)
        trial.history.push_back(kCallout);
    trial.history.push_back(at(handle, "WM_MOUSEMOVE", WM_MOUSEMOVE, 0));
    trial.history.push_back(at(handle, "WM_LBUTTONDOWN", WM_LBUTTONDOWN, MK_LBUTTON | MK_SHIFT));
    // Up to two moves with the button held, each followed by up to two scrolls, so the chart may
    // scroll under a drag that is still going on.
    for (int count = random.below(3); count > 0; --count) {
        trial.history.push_back(message(std::string("drag ") + handle.name, "WM_MOUSEMOVE", WM_MOUSEMOVE,
            MK_LBUTTON, anyPlace(trial.recipe, random)));
        addScrolling(trial, random);
    }
    // A release comes at 0, 0 and not at the last place of the drag. A drag that is interrupted
    // gets no WM_LBUTTONUP at all.
    if (random.chance(60))
        trial.history.push_back(message("release", "WM_LBUTTONUP", WM_LBUTTONUP, 0, 0));
    else
        trial.history.push_back(rowFor(kInterruptions, *trial.recipe.kind, random).step);
    trial.recipe.steps.push_back(SET(nFOCUSFRAMESHOWN, 0)); // a menu may have taken the focus away
}

/// Back to where the mouse came from, or it is taken away meanwhile.
void addVainGesture(Trial& trial, Random& random)
{
    const Handle* handle = nullptr;
    // Comes to an end for each kind of chart because the rows for All, such as the title, don't
    // move at once.
    do
        handle = &rowFor(kHandles, *trial.recipe.kind, random);
    while (handle->movesAtOnce);
    trial.recipe.steps.insert(trial.recipe.steps.end(), handle->needs.begin(), handle->needs.end());
    Steps steps = {at(*handle, "WM_MOUSEMOVE", WM_MOUSEMOVE, 0),
        at(*handle, "WM_LBUTTONDOWN", WM_LBUTTONDOWN, MK_LBUTTON | MK_SHIFT)};
    if (random.chance(80))
        steps.push_back(
            message("drag", "WM_MOUSEMOVE", WM_MOUSEMOVE, MK_LBUTTON, anyPlace(trial.recipe, random)));
    // After an interruption the way back below comes when the hold is already lost, and must
    // change just as little.
    if (random.chance(50))
        steps.push_back(rowFor(kInterruptions, *trial.recipe.kind, random).step);
    // at() searches again here, so this leads to where the spot is by now, not to the pixel of the
    // press.
    steps.push_back(at(*handle, "WM_MOUSEMOVE", WM_MOUSEMOVE, MK_LBUTTON));
    steps.push_back(at(*handle, "WM_LBUTTONUP", WM_LBUTTONUP, 0));
    // One step, because a history that kept the drag but lost the way back would no longer be in
    // vain.
    trial.history.push_back(joined(std::string("vain drag of ") + handle->name, steps));
}

void addScrolling(Trial& trial, Random& random)
{
    // The mode goes into the recipe and so isn't switched between the scrolls, even when
    // addGesture() comes here for each of its drags.
    if (random.chance(50))
        trial.recipe.steps.push_back(SET(nMOUSEWHEELMODE, random.below(2)));
    for (int count = random.below(3); count > 0; --count)
        trial.history.push_back(rowFor(kScrolling, *trial.recipe.kind, random).step);
}

void undoneThings(Trial& trial, Random& random)
{
    trial.recipe.steps.push_back(SET(nFOCUSFRAMESHOWN, 0));
    trial.recipe.steps.push_back(SET(nPROMPTSHOWN, 0)); // the mouse stays elsewhere
    if (trial.recipe.kind->set == G)
        trial.recipe.steps.push_back(SET(nPOINTSCROLLSTARTSATEND, 0)); // there is no next one there
    const auto thereAndBack = [&] { return rowFor(kReturns, *trial.recipe.kind, random).step; };
    for (int count = random.below(3); count > 0; --count)
        trial.history.push_back(thereAndBack());
    // Kinds outside Axes get no zoom box, so for them it is a vain drag each time.
    if (random.chance(50) || !(trial.recipe.kind->set & Axes))
        return addVainGesture(trial, random);
    addZoomSettings(trial, random);
    Steps steps;
    addZoomBox(trial.recipe, random, steps);
    if (random.chance(50))
        steps.push_back(thereAndBack());
    // The second box is drawn in a view that is zoomed already. The single undo at the end has to
    // take back both.
    if (random.chance(50))
        addZoomBox(trial.recipe, random, steps);
    if (random.chance(30))
        steps.push_back(STEP("resize", dvhost_move(chart, 0, 0, 350, 230); dvhost_pump(0);));
    steps.push_back(message("undo zoom", "WM_COMMAND", WM_COMMAND, 53053, 0));
    trial.history.push_back(joined("undone zoom", steps));
}

std::optional<Difference> thereAndBack(const Trial& trial)
{
    const SeenChart chart(trial.recipe);
    chart.make();
    Sight before = chart.sight();
    run(trial.history, chart);
    // A resize to 350 by 230 may be in the history with nothing to take it back, and pictures of
    // two sizes could not be equal.
    dvhost_move(chart, 0, 0, trial.recipe.size.width, trial.recipe.size.height);
    Sight after = chart.sight();
    before.settings = after.settings = {}; // the menu keeps its own
    return compareSights(after, before);
}

std::optional<Difference> clicksAndAnswers(const Trial& trial)
{
    const SeenChart chart(trial.recipe);
    chart.make();
    run(trial.history, chart);
    // Ends a drag that the history may have left open, so that the first click below isn't taken
    // for a part of it.
    dvhost_send(chart, WM_CAPTURECHANGED, 0, 0);
    const auto [width, height] = chart.size();
    constexpr int parts = 12;
    for (int part = 0; part < parts * parts; ++part) {
        // Goes through a grid of 12 by 12, row by row. In a chart of 600 by 400 part 29 is column
        // 5 in row 2, at 250, 66. Column and row end at 11, short of the right and lower edges.
        const DVPOINT at = {width * (part % parts) / parts, height * (part / parts) / parts};
        const DVHOTSPOT answer = spotAt(chart, at);
        DVHOTSPOT clicked = {};
        dvhost_send(chart, WM_MOUSEMOVE, 0, at.y << 16 | at.x);
        dvhost_send(chart, WM_LBUTTONDOWN, MK_LBUTTON, at.y << 16 | at.x);
        // Read between press and release, while the click is still going on.
        DVvget(chart, DVP_stCURRENTHOTSPOT, &clicked);
        dvhost_send(chart, WM_LBUTTONUP, 0, at.y << 16 | at.x);
        // Where the answer is kind 0 the values don't count, but the click must have found kind 0
        // as well.
        if (answer.kind != clicked.kind ||
            (answer.kind && (answer.value1 != clicked.value1 || answer.value2 != clicked.value2)))
            return marked("clicked: " + std::to_string(clicked.kind) + " <> " + std::to_string(answer.kind),
                chart.picture(), {{at.x - 2, at.y - 2, at.x + 2, at.y + 2}});
    }
    // The clicks have to leave nothing behind, either: the picture as it is now must equal the one
    // after renew().
    const Sight left = chart.sight();
    chart.renew();
    return compareSights(left, chart.sight());
}
