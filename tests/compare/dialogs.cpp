/*
 * Works the customization dialog of a chart as a user would and compares what comes of it.
 * Functions that take a Trial to change add settings to its recipe and steps to its history; those
 * that return a Difference make charts from the recipe, replay the history and compare sights or
 * images. Steps only hold names and numbers until they run, because the controls can be looked up
 * only once a dialog is open. An empty result means either that nothing differs or that the trial
 * does not apply.
 */
#include "Comparison.h"

#include "tests/charts/OpenDialog.h"

#include <QComboBox>
#include <QListView>
#include <QSpinBox>
#include <QTabWidget>

namespace {

constexpr int OK = 1, CANCEL = 2;

/// Finds new ranges, too, after values were appended.
void refresh(const SeenChart& chart)
{
    DVreinitialize(chart);
    chart.renew();
}

/// An open one comes forward.
OpenDialog customization(DVH chart)
{
    DVlaunchcustomize(chart);
    return OpenDialog();
}

QTabWidget& pagesOf(const OpenDialog& dialog)
{
    return *dialog.window()->findChild<QTabWidget*>();
}

/// Turns to a page, if the chart has it.
Step look(const std::string& page)
{
    // The step keeps a copy of the title, as it runs long after this function has returned. It
    // leaves the dialog open. If no tab has the title, the current page stays. The bare title is
    // also the name of the step, by which confirmedUnchanged finds it.
    return {"/* the user looks at the page " + page + " */",
        [page](DVH chart) {
            QTabWidget& pages = pagesOf(customization(chart));
            for (int i = 0; i < pages.count(); ++i)
                if (pages.tabText(i).toStdString() == page)
                    pages.setCurrentIndex(i);
        },
        page};
}

/// What they choose then leaves the settings of the host alone.
void letUsersHaveTheirOwn(Trial& trial)
{
    trial.recipe.steps.push_back(SET(nCUSTOMIZEPRIMARY, 0));
    if (trial.recipe.kind->set & Axes) // a single one that a user has chosen gets symbols, too
        trial.recipe.steps.push_back(SET(naRANDOMSUBSETSTOGRAPH, std::vector<int>()));
}

// These are the titles of tabs and also the names of the steps from look, so both searches depend
// on the exact spelling.
constexpr const char* kPages[] = {
    "General", "Plot", "Slices", "More", "Subsets", "Points", "Axis", "Font", "Color", "Style"};

/// Another line, a click, or some number
void change(QWidget& control, int choice)
{
    // Tries the types in turn and leaves a control of any other type as it is.
    if (auto* button = qobject_cast<QAbstractButton*>(&control))
        button->click();
    else if (auto* list = qobject_cast<QListView*>(&control)) {
        // At least 1 as the divisor avoids a division by zero in an empty list, where the index is
        // then invalid and selects nothing.
        const QModelIndex line = list->model()->index(choice % std::max(list->model()->rowCount(), 1), 0);
        list->selectionModel()->select(line, QItemSelectionModel::Toggle);
    } else if (auto* dropDown = qobject_cast<QComboBox*>(&control)) {
        dropDown->setCurrentIndex(choice % std::max(dropDown->count(), 1));
        // Qt sends `activated` only when a user picks an entry, not for setCurrentIndex, so it is
        // sent here by hand.
        emit dropDown->activated(dropDown->currentIndex());
    } else if (auto* number = qobject_cast<QSpinBox*>(&control))
        number->setValue(choice % 10);
    else if (auto* edit = qobject_cast<QLineEdit*>(&control)) {
        // With all text selected, the insertion replaces it instead of adding to it.
        edit->selectAll();
        edit->insert(QString::number(choice % 100));
    }
}

} // namespace

Step dialogChoice(Random& random)
{
    const std::string page = random.pick(kPages);
    // Both numbers are drawn now and not when the step runs, so a replay of the step makes the
    // same choice. Its description can name them, too.
    const int number = random.below(1000), choice = random.below(1000);
    return {"/* the user changes control " + std::to_string(number) + " of page " + page + " */",
        [=](DVH chart) {
            // Prompts that the change brings up are answered with OK, as nobody is there to do it.
            dvhost_on_prompt([](dvhost_prompt*, void*) -> int { return DVHOST_ANSWER_OK; }, nullptr);
            look(page).run(chart);
            const OpenDialog dialog = customization(chart);
            QList<QWidget*> controls = pagesOf(dialog).currentWidget()->findChildren<QWidget*>();
            // Keeps controls whose object name is a number other than 0; toInt gives 0 for any
            // other text. Disabled and hidden ones go as well, since a user could not reach them.
            controls.removeIf([](const QWidget* control) {
                return control->objectName().toInt() == 0 || !control->isEnabled() || !control->isVisible();
            });
            // How many controls there are is known only now, so the number wraps around: 437 among
            // 20 controls means the one at index 17.
            if (!controls.empty())
                change(*controls[number % controls.size()], choice);
            dialog.click(OK);
        },
        "dialog on page " + page};
}

void looksAtPages(Trial& trial, Random& random)
{
    userChoices(trial, random);
    trial.recipe.steps.push_back(SET(nFOCUSFRAMESHOWN, 0)); // the dialog takes the focus
    if (random.chance(50))
        letUsersHaveTheirOwn(trial);
    else if (trial.recipe.kind->set & Axes) // they choose subsets in their order
        trial.recipe.steps.push_back(SET(naRANDOMSUBSETSTOGRAPH, std::vector{0, 1}));
    // The looks go to the end of the history, after the user's other choices, and keep the order
    // of kPages.
    for (const char* page : kPages)
        if (random.chance(50))
            trial.history.push_back(look(page));
}

std::optional<Difference> confirmedUnchanged(const Trial& trial)
{
    const SeenChart chart(trial.recipe);
    chart.make();
    // Splits the history at the first look at a page. Steps such as "dialog on page Plot" do not
    // count, because the whole name must match. Without any look, this is the end of the history,
    // and the dialog is merely opened and confirmed.
    const auto firstPage = std::ranges::find_if(
        trial.history, [](const Step& step) { return std::ranges::count(kPages, step.name); });
    run({trial.history.begin(), firstPage}, chart);
    // Sent before the first sight, so that the effect of losing the mouse is in both sights and
    // does not count as a difference.
    dvhost_send(chart, WM_CAPTURECHANGED, 0, 0); // the dialog takes the mouse
    refresh(chart);
    Sight before = chart.sight();
    run({firstPage, trial.history.end()}, chart);
    customization(chart).click(OK);
    Sight after = chart.sight();
    before.settings = after.settings = {}; // the user has a copy now
    return compareSights(after, before);
}

namespace {

/// Controls beside each other that stand for the values of a property
struct Choice {
    // A count above 1 means controls with consecutive ids, of which the first stands for `lowest`.
    // A count of 1 means a single control that is on or off.
    unsigned kinds;
    const char* page;
    int first, count;
    Property property;
    int lowest = 0;
};
constexpr Choice kChoices[] = {
    {All, "General", 1568, 4, PROPERTY(nBORDERSTYLE)},
    {All, "General", 1101, 3, PROPERTY(nVIEWINGSTYLE)},
    {All, "General", 1086, 3, PROPERTY(nFONTSIZE)},
    {All, "General", 1560, 8, PROPERTY(nDATAPRECISION)},
    {Axes | D3, "General", 1540, 4, PROPERTY(nGRIDLINECONTROL)},
    {G, "General", 1106, 3, PROPERTY(nGRAPHANDTABLE)},
    {G, "General", 1111, 2, PROPERTY(nTABLEWHAT)},
    {Pie, "General", 1090, 2, PROPERTY(nSLICELABELTYPE)},
    {Pie, "General", 1574, 6, PROPERTY(nGROUPPERCENTAGE)},
    {Pie, "General", 1685, 3, PROPERTY(nDATASHADOWS)},
    {D3, "General", 1617, 3, PROPERTY(nSHOWBOUNDINGBOX)},
    {All, "General", 1610, 1, PROPERTY(nFIXEDFONTS)},
    {Axes | D3, "General", 1609, 1, PROPERTY(nSHOWANNOTATIONS)},
    {All, "General", 1613, 1, PROPERTY(nSHOWTABLEANNOTATIONS)},
    {Axes, "General", 1557, 1, PROPERTY(nGRIDINFRONT)},
    {Axes, "Plot", 1685, 3, PROPERTY(nDATASHADOWS)},
    {Axes, "Plot", 1615, 1, PROPERTY(nMARKDATAPOINTS)},
    {XY, "Plot", 1549, 1, PROPERTY(nCOMPARISONASNORMAL)},
    {D3, "More", 1627, 5, PROPERTY(nSHOWCONTOUR)},
    {D3, "More", 1625, 2, PROPERTY(nSHADINGSTYLE)},
    {G, "Points", 1611, 4, PROPERTY(nPOINTLABELORIENTATION)},
    {XY, "Axis", 1647, 2, PROPERTY(nYSCALETYPE), 1},
    {XY, "Axis", 1653, 3, PROPERTY(nYMANUALLIMITS), 1},
    {XY, "Axis", 1659, 2, PROPERTY(nRIGHTYSCALETYPE), 1},
    {XY, "Axis", 1661, 3, PROPERTY(nRIGHTYMANUALLIMITS)},
    {S, "Axis", 1649, 2, PROPERTY(nXSCALETYPE), 1},
    {S, "Axis", 1656, 3, PROPERTY(nXMANUALLIMITS), 1},
    {All, "Font", 1010, 1, PROPERTY(nMAINTITLEBOLD)},
    {All, "Font", 1011, 1, PROPERTY(nMAINTITLEITALIC)},
    {All, "Font", 1012, 1, PROPERTY(nMAINTITLEUNDERLINE)},
    {All, "Font", 1014, 1, PROPERTY(nSUBTITLEBOLD)},
    {All, "Font", 1015, 1, PROPERTY(nSUBTITLEITALIC)},
    {All, "Font", 1016, 1, PROPERTY(nSUBTITLEUNDERLINE)},
    {All, "Font", 1018, 1, PROPERTY(nLABELBOLD)},
    {All, "Font", 1019, 1, PROPERTY(nLABELITALIC)},
    {All, "Font", 1020, 1, PROPERTY(nLABELUNDERLINE)},
};

} // namespace

void choosesInDialog(Trial& trial, Random& random)
{
    trial.recipe.steps.push_back(SET(nFOCUSFRAMESHOWN, 0)); // the dialog belongs to one of the charts
    // A trial gets either the user's earlier choices or settings that users have for themselves,
    // not both.
    if (random.chance(50))
        return userChoices(trial, random);
    letUsersHaveTheirOwn(trial);
}

std::optional<Difference> chosenAndSet(const Trial& trial)
{
    // Seeded from the trial, so running the same trial again picks the same control and the same
    // way to close the dialog.
    Random random(static_cast<uint64_t>(trial.seed));
    const Choice& choice = rowFor(kChoices, *trial.recipe.kind, random);
    const int id = choice.first + random.below(static_cast<std::size_t>(choice.count));
    // Two charts with the same recipe and history: the user's choice goes to one through the
    // dialog, and the host sets the property on the other.
    const SeenChart users(trial.recipe), hosts(trial.recipe);
    for (const SeenChart* chart : {&users, &hosts}) {
        chart->make();
        run(trial.history, *chart);
        refresh(*chart);
    }
    look(choice.page).run(users);
    // The second one is limited to the current page, because ids are not unique in the whole
    // dialog: 1685 is on "General" and on "Plot".
    const OpenDialog dialog = customization(users), page(pagesOf(dialog).currentWidget());
    const QAbstractButton* control = page.item(id);
    if (!control || !control->isEnabled() || DVnget(hosts, DVP_nUSERSETACTIVE)) // which hides the host's own
        return {};
    page.click(id);
    // A single control has been toggled by the click, so its new state is the value. Otherwise the
    // place in the row counts: for nYSCALETYPE, id 1648 gives 1 + 1648 - 1647 = 2.
    DVnset(hosts, choice.property.id,
        choice.count == 1 ? control->isChecked() : choice.lowest + id - choice.first);
    // Half of the trials apply the choice, click another control and cancel. The applied choice
    // must last and the later click must leave no trace.
    if (random.chance(50)) {
        dialog.click(DVDR_APPLY);
        page.click(choice.first); // is taken back
        dialog.click(CANCEL);
    } else {
        dialog.click(OK);
    }
    refresh(hosts);
    Sight left = users.sight(), right = hosts.sight();
    left.settings = right.settings = {};
    auto difference = compareSights(left, right);
    // Puts the property in front, as the sights alone do not tell which control led to the
    // difference.
    if (difference)
        difference->what = std::string("by ") + choice.property.name + ", " + difference->what;
    return difference;
}

void choicesForAnySize(Trial& trial, Random& random)
{
    userChoices(trial, random);
    // Drops every step whose name has none of these beginnings. Names are the only criterion, so a
    // step that is renamed elsewhere can silently fall out of the trial.
    std::erase_if(trial.history, [](const Step& step) {
        constexpr const char* starts[] = {"command", "dialog", "next", "last", "key", "appended"};
        return std::ranges::none_of(starts, [&](const char* start) { return step.name.starts_with(start); });
    });
}

std::optional<Difference> maximizedAndLarge(const Trial& trial)
{
    Recipe recipe = trial.recipe;
    recipe.steps.push_back(SET(nFOCUSFRAMESHOWN, 0));
    recipe.steps.push_back(SET(nSLICELABELROOM, 0)); // small pies limit it
    const SeenChart chart(recipe);
    chart.make();
    run(trial.history, chart);
    if (DVnget(chart, DVP_nFIXEDFONTS))
        return {};         // sizes that small charts already have are not chosen again
    DVreinitialize(chart); // appended values change no ranges
    DVlaunchmaximize(chart);
    dvhost_pump(0);
    const OpenDialog dialog;
    QWidget* copy = nullptr;
    // The tallest direct child of the window is taken for the chart; the others are lower.
    for (QWidget* widget : dialog.window()->findChildren<QWidget*>(QString(), Qt::FindDirectChildrenOnly))
        if (!copy || widget->height() > copy->height())
            copy = widget;
    // The picture and the size must be taken before the window closes, since the widget belongs to
    // it.
    const QImage maximized = copy->grab().toImage().convertToFormat(QImage::Format_RGB32);
    recipe.size = {copy->width(), copy->height()};
    recipe.place = Place::Window;
    if (recipe.kind->set & (G | Pie))
        recipe.steps.push_back(SET(nPOINTLABELHOTSPOTS, 0)); // they underline names
    dialog.window()->close();
    dvhost_pump(0);
    // Made from the changed recipe, at the size of the maximized chart, and taken through the same
    // history, so only the way to that size differs.
    const SeenChart large(recipe);
    large.make();
    run(trial.history, large);
    for (const uint32_t size : {DVP_nFONTSIZE, DVP_nUSERFONTSIZE})
        DVnset(large, size, 2); // there is room for more
    refresh(large);
    return compareImages(maximized, large.shown());
}
