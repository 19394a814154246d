/*
 * Works the customization dialog of charts through its Qt widgets and compares the properties of
 * the chart before and after. A fixture keeps a host window and one chart at a time; tests set
 * properties, open the dialog on a page, click controls by number, leave the page or press a
 * button, and read the chart back. What the chart tells its host and what the dialog asks arrive
 * through two callbacks that append to shared fields. Many settings exist in a host's and a user's
 * copy, and DVP_nCUSTOMIZEPRIMARY decides which of the two the dialog writes.
 */
#include "OpenDialog.h"
#include "dvmethods.h"
#include "dvmsg.h"
#include "host/catalogue.h"
#include "interface/Library.h"

#include <QApplication>
#include <QComboBox>
#include <QDialogButtonBox>
#include <QKeyEvent>
#include <QListView>
#include <QSpinBox>
#include <QTabWidget>

#include <gtest/gtest.h>
#include <map>
#include <vector>

namespace {

// Owns the host window and the chart under test. Both callbacks get this fixture as their user
// pointer, so it must outlive the window and the prompt handler.
class Customization : public testing::Test {
protected:
    // The member initializers have already run here, so the host window exists and chart is 0 when
    // create() first passes it to DVdestroy().
    Customization()
    {
        create(DVOT_GRAPH);
        dvhost_on_prompt([](dvhost_prompt* prompt,
                             void* self) { return static_cast<Customization*>(self)->answer(*prompt); },
            this);
    }
    // The chart goes before its parent window, and the prompt handler is withdrawn while this is
    // still valid. The last pump runs before the members are destroyed, so a late message still
    // finds them alive.
    ~Customization() override
    {
        DVdestroy(chart);
        dvhost_destroy(host);
        dvhost_on_prompt(nullptr, nullptr);
        dvhost_pump(0);
    }

    // Replaces the chart, so a test can call it once per case. The 9 is the control number by
    // which hear() recognizes messages of this chart; another number would leave told empty.
    void create(int type)
    {
        DVdestroy(chart);
        constexpr DVRECT place = {0, 0, 400, 300};
        chart = DVcreate(type, WS_CHILD | WS_VISIBLE, &place, host, 9);
        draw();
    }
    // Brings the chart up to date after properties were set. The list is cleared last, so
    // notifications that come from setting up do not count in times().
    void draw()
    {
        DVreinitialize(chart);
        DVresetimage(chart, 0, 0);
        dvhost_pump(0);
        told.clear();
    }
    /// Opens the dialog beside the host on a page.
    OpenDialog open(int page = DVP_nSHOWGENERALPAGE)
    {
        // The launch returns while the dialog stays open, unlike the modal call in
        // TellsTheHostHowItEnded. The page is named by its DVP_nSHOW... property; a page that the
        // chart does not offer leads to the General page.
        DVlaunchcustomizeEx(chart, page);
        dvhost_pump(0);
        return inView();
    }
    // Needs an open dialog: inView(), turnTo() and answer() use the result without testing it.
    static QTabWidget* tabs() { return OpenDialog().window()->findChild<QTabWidget*>(); }
    static OpenDialog inView() { return OpenDialog(tabs()->currentWidget()); }
    static OpenDialog turnTo(int page)
    {
        // Leaving a page makes it store or check its input, and it may refuse. The result is
        // therefore the page that is in view afterwards, which need not be the one asked for.
        tabs()->setCurrentIndex(page);
        return inView();
    }
    // Looks for a whole line of the list, so "Bar" does not find "Bar, Stacked". In lists that
    // allow several lines the choice is added to those already selected; in the others it replaces
    // the selection.
    static void choose(const OpenDialog& page, int list, const char* text)
    {
        auto* view = page.item<QListView>(list);
        const QModelIndexList found =
            view->model()->match(view->model()->index(0, 0), Qt::DisplayRole, text, 1, Qt::MatchExactly);
        // Leaves just this function when the text is missing; the calling test runs on with the
        // failure recorded.
        ASSERT_FALSE(found.isEmpty()) << text;
        if (view->selectionMode() == QAbstractItemView::SingleSelection)
            view->setCurrentIndex(found.front());
        else
            view->selectionModel()->select(found.front(), QItemSelectionModel::Select);
    }
    // Presses a button in the box at the edge of the dialog. Despite the name the dialog may stay
    // open, as it does after Apply or Help.
    static void close(int button)
    {
        OpenDialog(OpenDialog().window()->findChild<QDialogButtonBox*>()).click(button);
    }

    /// All numbers but those that tell of the dialog itself.
    std::map<std::uint32_t, int> settings() const
    {
        // Keyed by property number, so a test can change one entry of an earlier map and compare
        // the rest with a later one.
        std::map<std::uint32_t, int> all;
        for (const std::uint32_t id : catalogue::kIntegers)
            all[id] = DVnget(chart, id);
        for (const std::uint32_t reported :
            {DVP_nCUSTOMSCHANGED, DVP_nDIALOGRESULT, DVP_nCACHEDBITMAPOUTDATED})
            all.erase(reported);
        return all;
    }

    // Stands in for the user at prompts. A message is recorded behind the title of the page in
    // view when it came up, as in "Points: At least two ...", and help as its bare context number.
    // The texts pile up in said until a test takes them out.
    int answer(dvhost_prompt& prompt)
    {
        if (prompt.kind == DVHOST_PROMPT_MESSAGE)
            said += tabs()->tabText(tabs()->currentIndex()).toStdString() + ": ";
        said += prompt.kind == DVHOST_PROMPT_HELP ? std::to_string(prompt.context) : prompt.text;
        prompt.color = 0x123456;
        return reply;
    }
    // Receives the messages of the host window. WM_COMMAND carries the control number in the low
    // 16 bits of wParam and the notification in the next 16, so (code << 16) + 9 appends code to
    // told.
    static std::int64_t hear(
        std::int32_t, std::uint32_t message, std::uint64_t wParam, std::int64_t, void* user)
    {
        auto& self = *static_cast<Customization*>(user);
        if (message != WM_COMMAND || (wParam & 0xFFFF) != 9)
            return 0;
        self.told.push_back(static_cast<int>(wParam >> 16 & 0xFFFF));
        // The member becomes 0 before DVdestroy() runs, so neither a nested message nor the
        // fixture's destructor can destroy the chart a second time. The notification is recorded
        // first and still counts.
        if (self.told.back() == self.endsAt)
            DVdestroy(std::exchange(self.chart, 0));
        return 0;
    }
    int times(int notification) const
    {
        return static_cast<int>(std::count(told.begin(), told.end(), notification));
    }

    // The notifications since the last draw(), in order of arrival. It is declared ahead of host
    // because members are initialized in that order and hear() writes to it.
    std::vector<int> told;
    int endsAt = 0; ///< the notification at which the host destroys the chart
    const int32_t host = dvhost_window(0, 400, 300, 1, hear, this);
    DVH chart = 0;
    // What answer() recorded. Tests empty it with std::exchange to see the next prompt alone.
    std::string said;
    // The answer to prompts from now on; a test may change it while the dialog is open.
    int reply = DVHOST_ANSWER_OK;
};

// The numbers of the OK and Cancel buttons, as close() takes them; the other buttons use the DVDR_
// results.
enum : int { OK = 1, CANCEL = 2 };

// The tabs depend on the kind of chart and on its state. In the second case zooming removes Axis
// and the property removes Font, so asking for the Font page ends at General. The Slices tab of a
// pie chart appears once DVP_nCUSTOMIZEPRIMARY is 0.
TEST_F(Customization, HasThePagesOfEachKind)
{
    const struct {
        int type;
        std::vector<std::pair<int, int>> settings;
        int page;
        std::string titles, inView;
    } cases[] = {
        {DVOT_GRAPH, {}, 0, "General Plot Subsets Points Axis Font Color Style", "General"},
        {DVOT_GRAPH, {{DVP_nZOOMED, 1}, {DVP_nSHOWFONTPAGE, 0}}, DVP_nSHOWFONTPAGE,
            "General Plot Subsets Points Color Style", "General"},
        {DVOT_SGRAPH, {}, DVP_nSHOWAXISPAGE, "General Plot Subsets Axis Font Color Style", "Axis"},
        {DVOT_PGRAPH, {{DVP_nPOLARMODE, 2}}, DVP_nSHOWCOLORPAGE, "General Subsets Font Color Style", "Color"},
        {DVOT_PIECHART, {}, DVP_nSHOWSTYLEPAGE, "General Font Color Style", "Style"},
        {DVOT_PIECHART, {{DVP_nCUSTOMIZEPRIMARY, 0}}, DVP_nSHOWSTYLEPAGE, "General Slices Font Color Style",
            "Style"},
        {DVOT_SGRAPH3D, {}, DVP_nSHOWPLOTPAGE, "General More Font Color Style", "More"},
    };
    for (const auto& c : cases) {
        create(c.type);
        for (const auto& [id, value] : c.settings)
            DVnset(chart, static_cast<std::uint32_t>(id), value);
        open(c.page);
        std::string titles;
        // Joins the titles with single blanks and none in front, the form of the expected strings.
        for (int i = 0; i < tabs()->count(); ++i)
            titles += (i ? " " : "") + tabs()->tabText(i).toStdString();
        EXPECT_EQ(titles, c.titles);
        EXPECT_EQ(tabs()->tabText(tabs()->currentIndex()).toStdString(), c.inView);
        close(CANCEL);
    }
}

// OK stores whatever the pages hold, so a control that fails to show its setting faithfully would
// write back another value. Visiting each tab first makes sure that all pages have been built and
// left.
TEST_F(Customization, LookingAtThePagesChangesNothing)
{
    for (const int type : {DVOT_GRAPH, DVOT_SGRAPH, DVOT_PGRAPH, DVOT_PIECHART, DVOT_SGRAPH3D}) {
        create(type);
        const auto before = settings();
        open();
        for (int page = 0; page < tabs()->count(); ++page)
            turnTo(page);
        close(OK);
        for (const auto& [id, value] : settings())
            EXPECT_EQ(value, before.at(id)) << "property " << id << " of kind " << type;
    }
}

// Compares the complete set of numbers, so a click that also disturbs a second property fails. A
// new case needs a value that differs from that of a fresh chart; otherwise it would pass even if
// the click did nothing.
TEST_F(Customization, EachControlChangesItsSettingAlone)
{
    const struct {
        int type, page, button;
        std::uint32_t setting;
        int value;
    } cases[] = {
        {DVOT_GRAPH, DVP_nSHOWGENERALPAGE, 1571, DVP_nBORDERSTYLE, 3},
        {DVOT_GRAPH, DVP_nSHOWGENERALPAGE, 1102, DVP_nVIEWINGSTYLE, 1},
        {DVOT_GRAPH, DVP_nSHOWGENERALPAGE, 1088, DVP_nFONTSIZE, 2},
        {DVOT_GRAPH, DVP_nSHOWGENERALPAGE, 1609, DVP_nSHOWANNOTATIONS, 1},
        {DVOT_GRAPH, DVP_nSHOWGENERALPAGE, 1561, DVP_nDATAPRECISION, 1},
        {DVOT_GRAPH, DVP_nSHOWGENERALPAGE, 1542, DVP_nGRIDLINECONTROL, 2},
        {DVOT_GRAPH, DVP_nSHOWGENERALPAGE, 1557, DVP_nGRIDINFRONT, 1},
        {DVOT_GRAPH, DVP_nSHOWGENERALPAGE, 1107, DVP_nGRAPHANDTABLE, 1},
        {DVOT_GRAPH, DVP_nSHOWPLOTPAGE, 1685, DVP_nDATASHADOWS, 0},
        {DVOT_GRAPH, DVP_nSHOWPLOTPAGE, 1615, DVP_nMARKDATAPOINTS, 1},
        {DVOT_GRAPH, DVP_nSHOWPOINTSPAGE, 1613, DVP_nPOINTLABELORIENTATION, 2},
        {DVOT_PIECHART, DVP_nSHOWGENERALPAGE, 1091, DVP_nSLICELABELTYPE, 1},
        {DVOT_PIECHART, DVP_nSHOWGENERALPAGE, 1576, DVP_nGROUPPERCENTAGE, 2},
        {DVOT_SGRAPH3D, DVP_nSHOWGENERALPAGE, 1541, DVP_nGRIDLINECONTROL, 1},
        {DVOT_SGRAPH3D, DVP_nSHOWPLOTPAGE, 1623, DVP_nROTATIONDETAIL, 2},
        {DVOT_SGRAPH3D, DVP_nSHOWPLOTPAGE, 1629, DVP_nSHOWCONTOUR, 2},
        {DVOT_SGRAPH3D, DVP_nSHOWPLOTPAGE, 1625, DVP_nSHADINGSTYLE, 0},
        {DVOT_GRAPH, DVP_nSHOWFONTPAGE, 1010, DVP_nMAINTITLEBOLD, 1},
        {DVOT_GRAPH, DVP_nSHOWFONTPAGE, 1011, DVP_nMAINTITLEITALIC, 1},
        {DVOT_GRAPH, DVP_nSHOWFONTPAGE, 1012, DVP_nMAINTITLEUNDERLINE, 1},
        {DVOT_GRAPH, DVP_nSHOWFONTPAGE, 1014, DVP_nSUBTITLEBOLD, 1},
        {DVOT_GRAPH, DVP_nSHOWFONTPAGE, 1015, DVP_nSUBTITLEITALIC, 1},
        {DVOT_GRAPH, DVP_nSHOWFONTPAGE, 1016, DVP_nSUBTITLEUNDERLINE, 1},
        {DVOT_GRAPH, DVP_nSHOWFONTPAGE, 1018, DVP_nLABELBOLD, 1},
        {DVOT_GRAPH, DVP_nSHOWFONTPAGE, 1019, DVP_nLABELITALIC, 1},
        {DVOT_GRAPH, DVP_nSHOWFONTPAGE, 1020, DVP_nLABELUNDERLINE, 1},
    };
    for (const auto& c : cases) {
        create(c.type);
        // Set before the snapshot, so it belongs to the expected state and not to the effect of
        // the click.
        DVnset(chart, DVP_nANNOTATIONSPRESENT, 1);
        auto expected = settings();
        expected[c.setting] = c.value;
        open(c.page).click(c.button);
        close(OK);
        for (const auto& [id, value] : settings())
            EXPECT_EQ(value, expected.at(id)) << "property " << id << " by " << c.button;
    }
}

// Starts with Arial everywhere and changes one list per round, so a list wired to the wrong text
// shows up twice: its own face stays and another one changes.
TEST_F(Customization, ListsOfFacesBelongToTheirTexts)
{
    constexpr std::uint32_t kFaces[] = {
        DVP_szMAINTITLEFONT, DVP_szSUBTITLEFONT, DVP_szLABELFONT, DVP_szTABLEFONT};
    constexpr int kLists[] = {1009, 1013, 1017, 1021};
    for (std::size_t chosen = 0; chosen < std::size(kLists); ++chosen) {
        create(DVOT_GRAPH);
        for (const std::uint32_t id : kFaces)
            DVszset(chart, id, "Arial");
        auto* list = open(DVP_nSHOWFONTPAGE).item<QComboBox>(kLists[chosen]);
        list->setCurrentText("Liberation Mono");
        // Qt emits activated() for choices by the user and not for setCurrentText(), so the signal
        // is sent by hand to let the dialog notice the choice.
        Q_EMIT list->activated(list->currentIndex());
        close(OK);
        for (std::size_t i = 0; i < std::size(kFaces); ++i) {
            char face[100] = {};
            DVszget(chart, kFaces[i], face);
            EXPECT_STREQ(face, i == chosen ? "Liberation Mono" : "Arial") << i;
        }
    }
}

// A face may carry a character set behind the separator, which is hidden from the user but must
// survive OK. In the third case the text has to be split by characters: a search by bytes would
// stop at the \x7C inside the first character and cut it in half.
TEST_F(Customization, ShowsFacesWithoutTheCharacterSetsThatFollow)
{
    const struct {
        int charset;
        char separator;
        const char *face, *shown;
    } cases[] = {
        {0, '|', "Arial|204", "Arial"}, {0, '/', "Arial/204", "Arial"},
        {128, '|', "\x83\x7C\x83\x62\x83\x76|128", "ポップ"}, // the second byte looks like the separator
    };
    for (const auto& c : cases) {
        create(DVOT_GRAPH);
        DVnset(chart, DVP_nCHARACTERSET, c.charset);
        DVnset(chart, DVP_nTEXTSEPARATOR, c.separator);
        DVszset(chart, DVP_szMAINTITLEFONT, c.face);
        EXPECT_EQ(open(DVP_nSHOWFONTPAGE).item<QComboBox>(1009)->currentText(), c.shown);
        close(OK);
        char face[100] = {};
        DVszget(chart, DVP_szMAINTITLEFONT, face);
        EXPECT_STREQ(face, c.face);
    }
}

// A title that the user leaves alone keeps its bytes, whatever its length. A typed one is
// converted to the code page of the character set and shortened if necessary, or stays in UTF-8
// where the code page lacks its characters.
TEST_F(Customization, LeavesTitlesToTheirHostUntilTheUserTypes)
{
    const auto repeated = [](int times, const std::string& text) {
        std::string all;
        for (int i = 0; i < times; ++i)
            all += text;
        return all;
    };
    // Two characters, which take four bytes in GBK and six in UTF-8.
    const std::string inGbk = "\xCF\xFA\xCA\xDB", inUtf8 = "销售", euro = "€";
    const struct {
        int charset;
        std::string before, shown, typed, after;
    } cases[] = {
        {0, repeated(200, "t"), repeated(200, "t"), "", repeated(200, "t")},
        {134, repeated(60, inGbk), repeated(60, inUtf8), "", repeated(60, inGbk)},
        {134, inGbk, inUtf8, repeated(60, inUtf8), repeated(59, inGbk) + inGbk.substr(0, 2)},
        {134, "Sales", "Sales", "ไทย", "ไทย"}, // not in its code page
        {0, "Sales", "Sales", euro, euro},
    };
    for (const auto& c : cases) {
        DVnset(chart, DVP_nCHARACTERSET, c.charset);
        DVszset(chart, DVP_szMAINTITLE, c.before.c_str());
        draw();
        const OpenDialog page = open();
        EXPECT_EQ(page.text(1600), c.shown);
        if (!c.typed.empty())
            page.type(1600, c.typed.c_str());
        // Changes a setting other than the title, so OK has something to store even in the cases
        // where nothing is typed.
        page.click(1102);
        close(OK);
        char title[1000] = {};
        DVszget(chart, DVP_szMAINTITLE, title);
        EXPECT_EQ(title, c.after) << c.shown;
    }
}

/// In hosts that are built without -fPIC no button is known as one.
TEST_F(Customization, ColorsTheFirstAreaWhereNoneIsChosen)
{
    // With no area marked, a click on a swatch falls back to the first one, whose color is the
    // desk foreground.
    const OpenDialog page = open(DVP_nSHOWCOLORPAGE);
    for (int area = 201; area <= 207; ++area) {
        // Qt refuses to uncheck the checked button of an exclusive group, so the exclusiveness has
        // to go first.
        page.item(area)->setAutoExclusive(false);
        page.item(area)->setChecked(false);
    }
    page.click(415);
    close(OK);
    EXPECT_EQ(DVnget(chart, DVP_dwDESKFORECOLOR), 0x0000FF);
}

// Follows the focus chain from the tab bar and names the region of every stop. The chain is a ring
// that contains the window itself, which ends the loop.
TEST_F(Customization, CanBeWalkedThroughWithTheTabKey)
{
    open();
    const QWidget* window = OpenDialog().window();
    const auto* buttons = window->findChild<QDialogButtonBox*>();
    std::string parts;
    for (const QWidget* next = tabs()->tabBar(); next != window; next = next->nextInFocusChain()) {
        // Widgets on the pages out of view are not visible and drop out here, as do those that the
        // Tab key passes over.
        if (!next->isVisible() || !(next->focusPolicy() & Qt::TabFocus))
            continue;
        const std::string part = next == tabs()->tabBar()                      ? "tabs "
                                 : tabs()->currentWidget()->isAncestorOf(next) ? "page "
                                 : buttons->isAncestorOf(next)                 ? "buttons "
                                                                               : "? ";
        // Neighbors in the same region count once. A chain that came back to a region later would
        // repeat its name, and "? " would betray a widget outside the three regions.
        if (!parts.ends_with(part))
            parts += part;
    }
    EXPECT_EQ(parts, "tabs page buttons ");
}

// The chart draws into a second window here, so a change that is applied must repaint that one and
// not just the chart's own.
TEST_F(Customization, ShowsInTheWindowThatTheHostDrawsIn)
{
    int painted = 0;
    const int32_t shown = dvhost_window(
        0, 400, 300, 1,
        [](int32_t, uint32_t message, uint64_t, int64_t, void* user) -> int64_t {
            *static_cast<int*>(user) += message == WM_PAINT;
            return 0;
        },
        &painted);
    DVnset(chart, DVP_hDRAWWINDOW, shown);
    open().click(1102);
    dvhost_pump(0);
    // Discards the paints from opening and clicking, so the 1 expected below belongs to Apply
    // alone.
    painted = 0;
    close(DVDR_APPLY);
    dvhost_pump(0);
    EXPECT_EQ(painted, 1);
    // The chart lives on until the fixture ends, so it is parted from the window before that is
    // destroyed. The counter on the stack must outlast the window too.
    DVnset(chart, DVP_hDRAWWINDOW, 0);
    dvhost_destroy(shown);
}

// With DVP_nCUSTOMIZEPRIMARY at 1 the click lands in the host's property and the user's set is
// off. With 0 the host's property keeps its value, the user's one takes the new value and
// DVP_nUSERSETACTIVE becomes 1. For example, button 1543 puts 3 into one of the two grid settings.
TEST_F(Customization, WritesTheCopyThatUsersCustomize)
{
    const struct {
        int type, page, button;
        std::uint32_t host, user;
        int value;
    } cases[] = {
        {DVOT_GRAPH, DVP_nSHOWGENERALPAGE, 1102, DVP_nVIEWINGSTYLE, DVP_nUSERVIEWINGSTYLE, 1},
        {DVOT_GRAPH, DVP_nSHOWGENERALPAGE, 1543, DVP_nGRIDLINECONTROL, DVP_nUSERGRIDLINECONTROL, 3},
        {DVOT_SGRAPH, DVP_nSHOWGENERALPAGE, 1560, DVP_nDATAPRECISION, DVP_nUSERDATAPRECISION, 0},
        {DVOT_PIECHART, DVP_nSHOWGENERALPAGE, 1091, DVP_nSLICELABELTYPE, DVP_nUSERSLICELABELTYPE, 1},
        {DVOT_SGRAPH3D, DVP_nSHOWGENERALPAGE, 1541, DVP_nGRIDLINECONTROL, DVP_nUSERGRIDLINECONTROL, 1},
        {DVOT_GRAPH, DVP_nSHOWPLOTPAGE, 1687, DVP_nDATASHADOWS, DVP_nUSERDATASHADOWS, 2},
        {DVOT_GRAPH, DVP_nSHOWPOINTSPAGE, 1612, DVP_nPOINTLABELORIENTATION, DVP_nUSERPOINTLABELORIENTATION,
            1},
        {DVOT_PIECHART, DVP_nSHOWFONTPAGE, 1015, DVP_nSUBTITLEITALIC, DVP_nUSERSUBTITLEITALIC, 1},
        {DVOT_PGRAPH, DVP_nSHOWCOLORPAGE, 415, DVP_dwDESKFORECOLOR, DVP_dwUSERDESKFORECOLOR, 0x0000FF},
    };
    for (const auto& c : cases)
        for (const bool primary : {true, false}) {
            create(c.type);
            DVnset(chart, DVP_nCUSTOMIZEPRIMARY, primary);
            // Left from an earlier customization
            DVnset(chart, DVP_nUSERFONTSIZE, 0);
            DVnset(chart, DVP_nUSERPLOTTINGMETHOD, DVGPM_POINTS);
            // Read before the dialog opens, since the host's value has to be the same afterwards
            // when the user's copy is written.
            const int before = DVnget(chart, c.host);
            open(c.page).click(c.button);
            close(OK);
            EXPECT_EQ(DVnget(chart, c.host), primary ? c.value : before) << c.button;
            EXPECT_EQ(DVnget(chart, DVP_nUSERSETACTIVE), !primary);
            if (!primary) {
                EXPECT_EQ(DVnget(chart, c.user), c.value) << c.button;
                // Both leftovers planted above must give way: the user's copy is filled from the
                // present look as a whole, not just in the setting that was clicked.
                EXPECT_EQ(DVnget(chart, DVP_nUSERFONTSIZE), 1) << "the rest looks as before";
                EXPECT_EQ(DVnget(chart, DVP_nUSERPLOTTINGMETHOD), DVnget(chart, DVP_nPLOTTINGMETHOD));
            }
        }
}

// A customization is part of the stored state of its chart. Loading that state brings it back,
// whereas loading the state of another chart drops it and returns the grid setting that the host
// had made. All eight combinations of way, copy and host value are tried.
TEST_F(Customization, EndsWithTheChartThatItWasFor)
{
    constexpr int none = 3, noGrid = 53045;
    // Stores one chart and loads the result into the fixture's chart, which is looked up at each
    // call and so is the one made last. The handle is freed here after loading.
    const auto load = [this](DVH from) {
        DVHGLOBAL state = 0;
        std::uint32_t size = 0;
        DVstore(from, &state, &size);
        EXPECT_EQ(DVload(chart, &state), 1);
        dvhost_free(state);
        draw();
    };
    constexpr DVRECT place = {0, 0, 400, 300};
    // Has neither the host as parent nor the number 9, so nothing it sends ends up in told. Its
    // grid is never set.
    const DVH other = DVcreate(DVOT_SGRAPH3D, 0, &place, 0, 1);
    for (const bool byMenu : {true, false})
        for (const int primary : {0, 1})
            for (const int ofHost : {0, 2}) {
                create(DVOT_SGRAPH3D);
                DVnset(chart, DVP_nCUSTOMIZEPRIMARY, primary);
                DVnset(chart, DVP_nGRIDLINECONTROL, ofHost);
                draw();
                if (byMenu) {
                    dvhost_send(chart, WM_COMMAND, noGrid, 0);
                } else {
                    open().click(1543);
                    close(OK);
                }
                // The property that holds the user's choice, by menu or by dialog alike.
                const auto chosen = primary ? DVP_nGRIDLINECONTROL : DVP_nUSERGRIDLINECONTROL;
                EXPECT_EQ(DVnget(chart, chosen), none);
                load(chart);
                EXPECT_EQ(DVnget(chart, chosen), none) << "the chart itself comes back";
                load(other);
                // With primary 1 the choice had overwritten this very property with 3; even then
                // the 0 or 2 from before the choice returns.
                EXPECT_EQ(DVnget(chart, DVP_nGRIDLINECONTROL), ofHost) << byMenu << primary;
                EXPECT_EQ(DVnget(chart, DVP_nUSERGRIDLINECONTROL), 0) << byMenu << primary;
            }
    DVdestroy(other);
}

// On the Style and Axis pages a click followed by OK leaves DVP_nUSERSETACTIVE as it was, 0 or 1,
// for either value of DVP_nCUSTOMIZEPRIMARY. Compare WritesTheCopyThatUsersCustomize, where the
// flag follows that property.
TEST_F(Customization, LeavesTheCopyInForceWhereThePageHasNone)
{
    for (const int page : {DVP_nSHOWSTYLEPAGE, DVP_nSHOWAXISPAGE})
        for (const int primary : {0, 1})
            for (const int user : {0, 1}) {
                create(DVOT_GRAPH);
                DVnset(chart, DVP_nCUSTOMIZEPRIMARY, primary);
                DVnset(chart, DVP_nUSERSETACTIVE, user);
                const OpenDialog opened = open(page);
                opened.click(page == DVP_nSHOWSTYLEPAGE ? 415 : 1648);
                close(OK);
                dvhost_pump(0);
                EXPECT_EQ(DVnget(chart, DVP_nUSERSETACTIVE), user) << page << " " << primary;
            }
}

// The user's copy is in force when the dialog opens and OK stores into the host's copy. The look
// must not jump, so the user's values move into the host's properties before the user's set is
// switched off.
TEST_F(Customization, LeavesGraphsInSpaceTheirLookWhenItStoresTheHostsCopy)
{
    for (const int page : {DVP_nSHOWGENERALPAGE, DVP_nSHOWPLOTPAGE}) {
        create(DVOT_SGRAPH3D);
        const std::pair<std::uint32_t, std::uint32_t> kept[] = {{DVP_nUSERVIEWINGSTYLE, DVP_nVIEWINGSTYLE},
            {DVP_nUSERGRIDLINECONTROL, DVP_nGRIDLINECONTROL}, {DVP_nUSERDATAPRECISION, DVP_nDATAPRECISION}};
        for (const auto& [users, hosts] : kept)
            DVnset(chart, users, 1);
        DVnset(chart, DVP_nUSERSETACTIVE, 1);
        draw();
        open(page);
        close(OK);
        EXPECT_EQ(DVnget(chart, DVP_nUSERSETACTIVE), 0);
        for (const auto& [users, hosts] : kept)
            EXPECT_EQ(DVnget(chart, hosts), 1) << page << " " << hosts;

        // The other direction: when the user's copy is written, a table color already in it has to
        // survive, as no control on these pages was touched.
        constexpr int color = 0x123456;
        create(DVOT_SGRAPH3D);
        DVnset(chart, DVP_nCUSTOMIZEPRIMARY, 0);
        DVnset(chart, DVP_dwUSERTABLEBACKCOLOR, color);
        open(page);
        close(OK);
        EXPECT_EQ(DVnget(chart, DVP_dwUSERTABLEBACKCOLOR), color) << page;
    }
}

// The chosen slices are kept when the number of points shrinks, and the list then shows those that
// still exist.
TEST_F(Customization, ShowsWhatIsLeftOfTheChosenSlices)
{
    enum : int { EXPLODE = 1528, SLICES = 1524 };
    create(DVOT_PIECHART);
    DVnset(chart, DVP_nCUSTOMIZEPRIMARY, 0);
    DVnset(chart, DVP_nPOINTS, 5);
    draw();
    const OpenDialog page = open(DVP_nSHOWPLOTPAGE);
    page.click(EXPLODE);
    for (const char* slice : {"2", "3", "4", "5"})
        choose(page, SLICES, slice);
    close(OK);
    dvhost_pump(0);
    DVnset(chart, DVP_nPOINTS, 3);
    draw();
    std::vector<int> selected;
    for (const QModelIndex& line :
        open(DVP_nSHOWPLOTPAGE).item<QListView>(SLICES)->selectionModel()->selectedRows())
        selected.push_back(line.row());
    // Rows count from 0, so these are slices 2 and 3; of the four chosen, 4 and 5 are gone with
    // three points left.
    EXPECT_EQ(selected, (std::vector{1, 2}));
}

// The subtitle does not step in for an empty main title: the caption then starts with the blank
// that would follow the title.
TEST_F(Customization, IsNamedAfterTheMainTitle)
{
    const struct {
        const char *main, *sub, *caption;
    } cases[] = {{"Sales", "2024", "Sales Customization..."}, {"", "2024", " Customization..."}};
    for (const auto& c : cases) {
        DVszset(chart, DVP_szMAINTITLE, c.main);
        DVszset(chart, DVP_szSUBTITLE, c.sub);
        open();
        EXPECT_EQ(OpenDialog().window()->windowTitle().toStdString(), c.caption);
        close(CANCEL);
        dvhost_pump(0);
    }
}

// Lists for each button the result, the number of DVN_CUSTOMIZEDONE notifications and whether the
// new border stays. Cancel and Original both undo the border, but Cancel does so without telling
// the host. The border style is read from the host's property even though DVP_nCUSTOMIZEPRIMARY is
// 0.
TEST_F(Customization, TellsTheHostHowItEnded)
{
    const struct {
        int button, result, told, borderStyle;
    } cases[] = {
        {OK, DVDR_OK, 1, 1},
        {CANCEL, DVDR_CANCEL, 0, 0},
        {DVDR_APPLY, DVDR_APPLY, 1, 1},
        {DVDR_ORIGINAL, DVDR_ORIGINAL, 1, 0},
        {DVDR_EXPORT, DVDR_EXPORT, 1, 1},
    };
    for (const auto& c : cases) {
        create(DVOT_GRAPH);
        DVnset(chart, DVP_nCUSTOMIZEPRIMARY, 0);
        // Disabled right after opening, before anything has been changed.
        EXPECT_FALSE(open().window()->window()->findChild<QAbstractButton*>("59904")->isEnabled());
        inView().click(1569);
        close(c.button);
        dvhost_pump(0);
        EXPECT_EQ(DVnget(chart, DVP_nDIALOGRESULT), c.result);
        EXPECT_EQ(times(DVN_CUSTOMIZEDONE), c.told) << c.button;
        EXPECT_EQ(DVnget(chart, DVP_nBORDERSTYLE), c.borderStyle) << c.button;

        create(DVOT_GRAPH);
        DVnset(chart, DVP_nCUSTOMIZEPRIMARY, 0);
        if (c.button == DVDR_APPLY || c.button == DVDR_EXPORT)
            continue; // the dialog goes on, or another one begins
        // The same again with the modal call, which returns the result itself. The callback has to
        // close the dialog, because the call does not return before that.
        EXPECT_EQ(runModal(chart, DVlaunchcustomize, [&](const OpenDialog&) { close(c.button); }), c.result);
        EXPECT_EQ(times(DVN_CUSTOMIZEDONE), c.told) << c.button;
    }
}

// Clicking Apply with the mouse would leave the focus on that button, and Enter would then apply
// again. The key goes to whatever has the focus after Apply, and must end the dialog with OK.
TEST_F(Customization, EndsWithTheEnterKeyAfterApply)
{
    open().click(1569);
    QWidget* window = OpenDialog().window();
    OpenDialog(window).item(DVDR_APPLY)->setFocus(); // as the mouse does
    close(DVDR_APPLY);
    QKeyEvent enter(QEvent::KeyPress, Qt::Key_Return, {});
    QCoreApplication::sendEvent(window->focusWidget(), &enter);
    EXPECT_EQ(DVnget(chart, DVP_nDIALOGRESULT), DVDR_OK);
}

// The host destroys the chart from within the notification, while the dialog is still handling the
// button. The dialog has to go too, without touching the chart again.
TEST_F(Customization, EndsWithAChartThatItsHostDestroys)
{
    // The plus turns the enumerator into an int, so both entries of the list have one type, as the
    // loop requires.
    for (const int notification : {DVN_CUSTOMSAPPLIED, DVN_CUSTOMIZEDONE})
        for (const int button : {+OK, DVDR_APPLY}) {
            create(DVOT_GRAPH);
            open().click(1569);
            endsAt = notification;
            close(button);
            dvhost_pump(0);
            // Shows that hear() really met the notification; otherwise the chart would still be
            // there.
            EXPECT_EQ(chart, 0);
            EXPECT_FALSE(OpenDialog());
            // Put back before the next create(), or a later notification would destroy the new
            // chart as well.
            endsAt = 0;
        }
    create(DVOT_GRAPH);
    open(DVP_nSHOWCOLORPAGE);
    endsAt = DVN_CUSTOMSAPPLIED;
    // Colors apply at the click, so the notification arrives without any button being pressed, and
    // the dialog is gone on return.
    inView().click(415);
    EXPECT_FALSE(OpenDialog());
}

// First two axes with a method each, then a chart where every subset has its own method. The
// buttons 1601 and 1602 switch between the axes, and the method chosen before switching must stay
// with its axis.
TEST_F(Customization, ChoosesPlottingMethodsOfAxesAndSubsets)
{
    DVnset(chart, DVP_nSUBSETS, 4);
    const int perAxis[] = {2, 2};
    DVvset(chart, DVP_naSUBSETSPERAXIS, perAxis, 2);
    DVnset(chart, DVP_nWORKINGAXIS, 1);
    // Applies to working axis 1. It starts at 4, so the 5 expected below has to come from choosing
    // "Candle Stick".
    DVnset(chart, DVP_nHIGHLOWVARIANT, 4);
    draw();
    OpenDialog plot = open(DVP_nSHOWPLOTPAGE);
    choose(plot, 1089, "Bar");
    plot.click(1602);
    choose(plot, 1089, "Candle Stick");
    plot.click(1601);
    close(OK);
    // Leaves the working axis changed, so later reads of axis properties go to the axis asked for
    // last.
    const auto ofAxis = [this](int axis, std::uint32_t id) {
        DVnset(chart, DVP_nWORKINGAXIS, axis);
        return DVnget(chart, id);
    };
    EXPECT_EQ(ofAxis(0, DVP_nPLOTTINGMETHOD), DVGPM_BAR);
    EXPECT_EQ(ofAxis(1, DVP_nPLOTTINGMETHOD), DVGPM_HIGHLOW);
    EXPECT_EQ(ofAxis(1, DVP_nHIGHLOWVARIANT), 5);

    create(DVOT_GRAPH);
    DVnset(chart, DVP_nSUBSETS, 2);
    // The second entry carries 1000 on top of its method. The dialog must change the method and
    // keep the 1000.
    const int methods[] = {DVGPM_LINE, 1000 + DVGPM_LINE};
    DVvset(chart, DVP_naSUBSETPLOTTINGMETHODS, methods, 2);
    draw();
    plot = open(DVP_nSHOWPLOTPAGE);
    EXPECT_EQ(plot.states({1601, 1602}), "--");
    choose(plot, 1638, "Subset 2");
    choose(plot, 1089, "Area");
    close(OK);
    int stored[2] = {};
    DVvget(chart, DVP_naSUBSETPLOTTINGMETHODS, stored);
    EXPECT_EQ(stored[0], DVGPM_LINE);
    EXPECT_EQ(stored[1], 1000 + DVGPM_AREA);
}

// Percentages make no sense with negative values, so the dialog offers stacked percent methods
// just when the plotted data have none. The -9 is the last point of the second subset: with two
// subsets it counts, with one it is out of the chart. Locking removes all stacked methods.
TEST_F(Customization, StacksNoSharesOfNegativeValues)
{
    create(DVOT_GRAPH);
    const float values[] = {5, 2, 7, -9};
    DVnset(chart, DVP_nSUBSETS, 2);
    DVnset(chart, DVP_nPOINTS, 2);
    DVvset(chart, DVP_faYDATA, values, 4);
    DVnset(chart, DVP_nHORIZONTALBARSTACKEDITEM, 1);
    const struct {
        int locked, subsets;
        std::string offered;
    } cases[] = {
        {1, 2, ""},
        {0, 2, "Bar, Stacked|Horz Bar Stacked|"},
        {0, 1,
            "Area, Stacked|Area, Stacked Percent|Bar, Stacked|Bar, Stacked Percent|Horz Bar Stacked|"
            "Horz Bar Stacked Percent|"},
    };
    for (const auto& c : cases) {
        DVnset(chart, DVP_nSTACKEDMETHODSLOCKED, c.locked);
        DVnset(chart, DVP_nSUBSETS, c.subsets);
        draw();
        const OpenDialog plot = open(DVP_nSHOWPLOTPAGE);
        const QAbstractItemModel* methods = plot.item<QListView>(1089)->model();
        std::string offered;
        for (int row = 0; row < methods->rowCount(); ++row)
            if (const QString text = methods->index(row, 0).data().toString(); text.contains("Stacked"))
                offered += text.toStdString() + "|";
        EXPECT_EQ(offered, c.offered) << c.locked << ' ' << c.subsets;
        close(OK);
    }
}

// A selection needs two lines before its page may be left. Points refuses with a message; slices
// leave the decision to the answer.
TEST_F(Customization, NeedsTwoPointsOrSlices)
{
    OpenDialog page = open(DVP_nSHOWPOINTSPAGE);
    page.click(1553);
    choose(page, 1554, "2");
    turnTo(0);
    // The tab in view is part of the record, so the message came while Points was still showing.
    EXPECT_EQ(std::exchange(said, {}), "Points: At least two points must be selected. ");
    EXPECT_EQ(tabs()->tabText(tabs()->currentIndex()), "Points");
    choose(page, 1554, "4");
    turnTo(0);
    EXPECT_EQ(said, "");
    EXPECT_EQ(DVnget(chart, DVP_nPOINTSTOGRAPHMODE), 1);

    create(DVOT_PIECHART);
    DVnset(chart, DVP_nCUSTOMIZEPRIMARY, 0);
    page = open(DVP_nSHOWPLOTPAGE);
    page.click(1529);
    choose(page, 1524, "3");
    // Cancel keeps the choice of selected slices, so 1529 stays marked. With OK the mark goes to
    // 1527, yet the single slice stays selected for later. A second slice makes the selection
    // valid, and the page is left without changing it.
    reply = DVHOST_ANSWER_CANCEL;
    turnTo(0);
    EXPECT_EQ(page.states({1527, 1529}), "oX");
    reply = DVHOST_ANSWER_OK;
    turnTo(0);
    turnTo(1);
    EXPECT_EQ(page.states({1527, 1529}), "Xo");
    page.click(1529);
    EXPECT_EQ(page.item<QListView>(1524)->selectionModel()->selectedRows().size(), 1) << "kept";
    choose(page, 1524, "1");
    turnTo(0);
    turnTo(1);
    EXPECT_EQ(page.states({1527, 1529}), "oX");
}

// Limits are stored on leaving the page, and a field that was not edited does not write its
// displayed text back. Thus the minimum keeps its exact -1234567.875 while the typed "2500,5"
// becomes 2500.5.
TEST_F(Customization, TakesLimitsAsTheUserTypesThem)
{
    DVnset(chart, DVP_nYMANUALLIMITS, 3);
    const auto limit = [this](std::uint32_t id) {
        double value = 0;
        DVvget(chart, id, &value);
        return value;
    };
    const double precise[] = {-1234567.875, 2000000};
    DVvset(chart, DVP_dYMANUALMIN, &precise[0], 1);
    DVvset(chart, DVP_dYMANUALMAX, &precise[1], 1);
    draw();
    OpenDialog page = open(DVP_nSHOWAXISPAGE);
    EXPECT_EQ(page.states({1645, 1653, 1654, 1655}), "oooX");
    page.type(1644, "2500,5");
    turnTo(0);
    EXPECT_EQ(limit(DVP_dYMANUALMIN), precise[0]) << "not touched";
    EXPECT_EQ(limit(DVP_dYMANUALMAX), 2500.5);
    // Axis is the fifth tab of this kind of chart, so its index is 4.
    page = turnTo(4);
    page.click(1654);
    EXPECT_FALSE(page.item<QLineEdit>(1643)->isEnabled());
    EXPECT_TRUE(page.item<QLineEdit>(1644)->isEnabled());
    close(CANCEL);

    // Users type what the labels stand for, also where the data are stored in thousands.
    create(DVOT_GRAPH);
    DVnset(chart, DVP_nEXPONENTSRESCALEDATA, 1);
    DVnset(chart, DVP_nYEXPONENTPRESET, 3);
    DVnset(chart, DVP_nYMANUALLIMITS, 2);
    draw();
    open(DVP_nSHOWAXISPAGE).type(1644, "5000");
    close(OK);
    // The typed 5000 is divided by 10 to the power of 3, the exponent set above.
    EXPECT_EQ(limit(DVP_dYMANUALMAX), 5);
}

// A typed date is not read as a number, not even by its leading digit, so the limit remains at
// 45292.
TEST_F(Customization, KeepsTheLimitOfADateAxisWhereADateIsTyped)
{
    create(DVOT_SGRAPH);
    const double dates[] = {45292, 45300, 45310};
    DVnset(chart, DVP_nPOINTS, 3);
    DVnset(chart, DVP_nXDATEMODE, 1);
    DVnset(chart, DVP_nXDATADOUBLE, 1);
    DVvset(chart, DVP_daXDATA, dates, 3);
    DVnset(chart, DVP_nXMANUALLIMITS, 1);
    DVvset(chart, DVP_dXMANUALMIN, &dates[0], 1);
    draw();
    const OpenDialog page = open(DVP_nSHOWAXISPAGE);
    page.type(1651, "1/5/2024");
    turnTo(0);
    double limit = 0;
    DVvget(chart, DVP_dXMANUALMIN, &limit);
    EXPECT_EQ(limit, dates[0]);
}

// Each field gets its own control number as the limit. A field wired to the wrong axis would
// therefore show up as another field's number, such as 1665 in the maximum of the left axis.
TEST_F(Customization, TakesTheLimitsOfEachAxisForItself)
{
    create(DVOT_SGRAPH);
    const struct {
        std::uint32_t fixed;
        int field;
        std::uint32_t limit;
    } axes[] = {{DVP_nYMANUALLIMITS, 1644, DVP_dYMANUALMAX},
        {DVP_nRIGHTYMANUALLIMITS, 1665, DVP_dRIGHTYMANUALMAX}, {DVP_nXMANUALLIMITS, 1652, DVP_dXMANUALMAX},
        {DVP_nTOPXMANUALLIMITS, 1673, DVP_dTOPXMANUALMAX}};
    // Three subsets, one of them on the right axis and one on the top axis, so all four axes are
    // in use. The 2 below fixes the maximum alone.
    for (const std::uint32_t number : {DVP_nSUBSETS, DVP_nRIGHTYSUBSETS, DVP_nTOPXSUBSETS})
        DVnset(chart, number, number == DVP_nSUBSETS ? 3 : 1);
    for (const auto& axis : axes)
        DVnset(chart, axis.fixed, 2);
    draw();
    const OpenDialog page = open(DVP_nSHOWAXISPAGE);
    for (const auto& axis : axes)
        page.type(axis.field, std::to_string(axis.field).c_str());
    turnTo(0);
    for (const auto& axis : axes) {
        double limit = 0;
        DVvget(chart, axis.limit, &limit);
        EXPECT_EQ(limit, axis.field);
    }
}

// A sign that cannot separate thousands is read as the decimal sign: "0.125" stays a fraction
// where the point groups digits, and "-2,5" becomes -2.5 where the comma does. Text that is no
// number gives 0. The field shows numbers without grouping.
TEST_F(Customization, ReadsAndWritesLimitsInTheSignsOfTheRegion)
{
    DVnset(chart, DVP_nYMANUALLIMITS, 2);
    const struct {
        const char *thousand, *decimal, *typed;
        double limit;
        const char* shown;
    } cases[] = {
        {".", ",", "1.234,5", 1234.5, "1234,5"},
        {".", ",", "1.234.567", 1234567, "1234567"},
        {".", ",", "0.125", 0.125, "0,125"},
        {",", ".", "1,234.5", 1234.5, "1234.5"},
        {",", ".", "-2,5", -2.5, "-2.5"},
        {",", ".", "12 V", 0, "0"},
    };
    for (const auto& c : cases) {
        // Changes the signs for this one chart, before the dialog opens and reads them.
        IntlSettings& region = Library::get().charts.find(chart)->objectIntl;
        region.sThousand = c.thousand;
        region.sDecimal = c.decimal;
        open(DVP_nSHOWAXISPAGE).type(1644, c.typed);
        turnTo(0);
        double limit = 0;
        DVvget(chart, DVP_dYMANUALMAX, &limit);
        EXPECT_EQ(limit, c.limit) << c.typed;
        // Leaving the page stored the number; coming back shows it written anew from the stored
        // value.
        EXPECT_EQ(turnTo(4).text(1644), c.shown) << c.typed;
        OpenDialog().click(2);
    }
}

// Colors reach the chart at the click, before OK. The properties are therefore read while the
// dialog is still open.
TEST_F(Customization, ShowsColorsAtOnce)
{
    OpenDialog page = open(DVP_nSHOWCOLORPAGE);
    page.click(424); // Medium Shadow
    EXPECT_EQ(DVnget(chart, DVP_dwGRAPHBACKCOLOR), 0x808000);
    // Area 205 stands for the graph background. Choosing it moves the mark to the swatch that
    // matches its present color.
    page.click(205);
    EXPECT_TRUE(page.item(406)->isChecked()) << "the swatch of that color";
    page.click(412);
    EXPECT_EQ(DVnget(chart, DVP_dwGRAPHBACKCOLOR), 0xFF0000);

    // The monochrome views have colors of their own.
    close(OK);
    // In this viewing style the same area writes the monochrome property and leaves the color one
    // at 0xFF0000.
    DVnset(chart, DVP_nVIEWINGSTYLE, 1);
    draw();
    page = open(DVP_nSHOWCOLORPAGE);
    page.click(205);
    page.click(415);
    EXPECT_EQ(DVnget(chart, DVP_dwMONOGRAPHBACKCOLOR), 0x0000FF);
    EXPECT_EQ(DVnget(chart, DVP_dwGRAPHBACKCOLOR), 0xFF0000);
    close(OK);
    DVnset(chart, DVP_nVIEWINGSTYLE, 0);
    draw();

    page = open(DVP_nSHOWSTYLEPAGE);
    close(CANCEL);
    // Opened a second time after Cancel, to see that the page works in a new dialog as well.
    page = open(DVP_nSHOWSTYLEPAGE);
    page.click(415);
    auto* lineType = page.item<QComboBox>(1640);
    lineType->setCurrentIndex(7);
    Q_EMIT lineType->activated(7);
    int color = 0, type = 0;
    DVvgetcell(chart, DVP_dwaSUBSETCOLORS, 0, &color);
    DVvgetcell(chart, DVP_naSUBSETLINETYPES, 0, &type);
    EXPECT_EQ(color, 0x0000FF);
    EXPECT_EQ(type, 10);
}

// The swatches run from 403 in rows of eight, so Down adds 8 and Up takes 8 away: 405 leads to
// 413, and 411 to 419 where a third row exists. Left and Right pass from row to row, and Left from
// 403 wraps to 424. A step to a missing swatch stays put.
TEST_F(Customization, LeadsFromSwatchToSwatchByArrowKeys)
{
    const struct {
        Qt::Key key;
        int from, to;
        int toWithoutStyles;
    } cases[] = {
        {Qt::Key_Right, 405, 406, 406},
        {Qt::Key_Right, 418, 419, 418},
        {Qt::Key_Left, 411, 410, 410},
        {Qt::Key_Left, 403, 424, 403},
        {Qt::Key_Down, 405, 413, 413},
        {Qt::Key_Down, 411, 419, 411},
        {Qt::Key_Down, 418, 418, 418},
        {Qt::Key_Up, 413, 405, 405},
        {Qt::Key_Up, 405, 405, 405},
    };
    for (const int shown : {DVP_nSHOWCOLORPAGE, DVP_nSHOWSTYLEPAGE}) {
        const OpenDialog page = open(shown);
        for (const auto& c : cases) {
            // The Style page ends with swatch 418, so moves into the third row do nothing there.
            const int to = shown == DVP_nSHOWCOLORPAGE ? c.to : c.toWithoutStyles;
            page.click(c.from);
            page.item(c.from)->setFocus();
            QKeyEvent press(QEvent::KeyPress, c.key, {});
            QApplication::sendEvent(page.item(c.from), &press);
            EXPECT_TRUE(page.item(to)->hasFocus()) << c.from << " to " << to;
            EXPECT_TRUE(page.item(to)->isChecked()) << c.from << " to " << to;
        }
        close(CANCEL);
    }
}

// Area 205 comes first and puts the mark on 406. Area 204 has a color that no swatch shows, so the
// mark must remain where it was.
TEST_F(Customization, KeepsTheMarkOfAColorWhereNoSwatchHasTheNextOne)
{
    DVnset(chart, DVP_dwGRAPHBACKCOLOR, 0x808000); // a swatch
    DVnset(chart, DVP_dwGRAPHFORECOLOR, 0x123456);
    draw();
    const OpenDialog page = open(DVP_nSHOWCOLORPAGE);
    for (const int attribute : {205, 204}) {
        page.click(attribute);
        EXPECT_TRUE(page.item(406)->isChecked()) << attribute;
    }
}

// The chart was never given types for its subsets, and writing one must still work. "Subset 3" is
// cell 2, as cells count from 0.
TEST_F(Customization, GivesTypesToSubsetsThatHaveNone)
{
    create(DVOT_SGRAPH3D);
    DVnset(chart, DVP_nPOLYMODE, 4);
    draw();
    const OpenDialog page = open(DVP_nSHOWSTYLEPAGE);
    choose(page, 1638, "Subset 3");
    for (const int list : {1639, 1640}) {
        page.item<QComboBox>(list)->setCurrentIndex(2);
        Q_EMIT page.item<QComboBox>(list)->activated(2);
    }
    for (const int types : {DVP_naSUBSETPOINTTYPES, DVP_naSUBSETLINETYPES}) {
        int type = 0;
        DVvgetcell(chart, types, 2, &type);
        EXPECT_EQ(type, 2) << types;
    }
}

// The help context follows the focused control. Pressing the button from code has to leave the
// focus on 1102, or another number would be recorded.
TEST_F(Customization, HelpsWithWhatHasTheFocus)
{
    const OpenDialog page = open();
    page.item(1102)->setFocus();
    close(57669);
    EXPECT_EQ(std::exchange(said, {}), "20");
}

} // namespace
