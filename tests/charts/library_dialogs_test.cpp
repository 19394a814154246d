/*
 * Operates the export, print, text export and maximize dialogs as a user would and checks what
 * they leave behind. A dialog is launched on a chart, picked up through OpenDialog and worked by
 * control number; the outcome is then read from files, the clipboard, the chart's settings or the
 * questions the library asked. Those questions go to a callback that answers them and keeps their
 * text. Closing and destroying partly finish in the event loop, so tests pump it before checking
 * that a dialog has gone.
 */
#include "OpenDialog.h"
#include "dvmsg.h"
#include "platform/window.h"

#include <QClipboard>
#include <QComboBox>
#include <QImage>
#include <QKeyEvent>
#include <QListView>
#include <QSpinBox>
#include <QTemporaryDir>

#include <gtest/gtest.h>
#include <string>
#include <vector>

namespace {

// Holds one chart in a host window and answers the library's questions. A file question gets the
// path in file, any question gets OK, and the texts pile up in said until take() empties it. Tests
// steer the answers by changing file or endsChart before they click.
class LibraryDialogs : public testing::Test {
protected:
    LibraryDialogs()
    {
        create(DVOT_GRAPH);
        dvhost_on_prompt([](dvhost_prompt* prompt,
                             void* self) { return static_cast<LibraryDialogs*>(self)->answer(*prompt); },
            this);
    }
    // The chart goes before the window it lies in. The callback holds a pointer to this fixture
    // and has to be removed before the fixture ends. The last pump lets pending work finish here
    // and not in the next test.
    ~LibraryDialogs() override
    {
        DVdestroy(chart);
        dvhost_destroy(host);
        dvhost_on_prompt(nullptr, nullptr);
        dvhost_pump(0);
    }

    // Replaces the current chart, if there is one. The constructor calls this while chart is still
    // 0, and so does a test whose chart was destroyed during a question.
    void create(int type)
    {
        DVdestroy(chart);
        constexpr DVRECT place = {0, 0, 400, 300};
        chart = DVcreate(type, WS_CHILD | WS_VISIBLE, &place, host, 9);
        DVszset(chart, DVP_szMAINTITLE, "Öl und Gas");
        DVresetimage(chart, 0, 0);
    }
    int answer(dvhost_prompt& prompt)
    {
        if (prompt.kind == DVHOST_PROMPT_FILE)
            std::snprintf(prompt.path, prompt.path_size, "%s", file.c_str());
        said += prompt.kind == DVHOST_PROMPT_HELP ? std::to_string(prompt.context) : prompt.text;
        // The member is 0 before the destruction starts, so neither a nested question nor the
        // fixture's destructor destroys the same chart again.
        if (endsChart)
            DVdestroy(std::exchange(chart, 0));
        return DVHOST_ANSWER_OK;
    }
    std::string take() { return std::exchange(said, {}); }

    const int32_t host = dvhost_window(0, 400, 300, 1, nullptr, nullptr);
    DVH chart = 0;
    QTemporaryDir folder;
    // Has to be declared after folder, which its initializer uses.
    std::string file = folder.filePath("chart").toStdString();
    std::string said;
    bool endsChart = false; ///< while a question is open
};

TEST_F(LibraryDialogs, ExportOffersWhatCanBeDone)
{
    // states() returns one character for each number in these lists, in the same order: clicking
    // 1503, the fourth format, puts the X in fourth place.
    const std::initializer_list<int> formats = {1500, 1501, 1502, 1503, 1504, 1505};
    const std::initializer_list<int> destinations = {1024, 1025, 1026, 1030};
    const std::initializer_list<int> units = {1055, 1056, 1057, 1058};
    const struct {
        int format, destination, unit; ///< that the host sets
        std::vector<int> clicks;
        std::string formats, destinations, units, plain, width;
    } cases[] = {
        {0, 0, 0, {}, "Xooo-o", "Xoog", "Xooo", "No Specific Size", "1000"},
        {0, 0, 0, {1026, 1503}, "oooX-o", "oXgo", "Xggg", "Pixels", "1000"},
        {0, 0, 0, {1026}, "Xooo-o", "ooXg", "Xooo", "Full Page", "1000"},
        {0, 0, 0, {1505}, "oooo-X", "Xogg", "hhhh", "No Specific Size", "1000"},
        {1, 2, 3, {}, "oXoo-o", "oXgo", "Xggg", "Pixels", "1000"},
        {0, 0, 2, {}, "Xooo-o", "Xoog", "ooXo", "No Specific Size", "4.166667"},
        {0, 0, 0, {1058}, "Xooo-o", "Xoog", "oooX", "No Specific Size", "300"},
        {0, 0, 1, {1501}, "oXoo-o", "Xogg", "Xggg", "Pixels", "1000"},
    };
    // Choices depend on one another. In the fifth case the host asks for unit 3, but a bitmap is
    // measured in pixels, so the first unit is chosen and the others cannot be. The width is
    // converted with the unit: 1000 is also 4.166667 inches, or 300 at 72 to the inch.
    for (const auto& c : cases) {
        DVnset(chart, DVP_nEXPORTFORMAT, c.format);
        DVnset(chart, DVP_nEXPORTDESTINATION, c.destination);
        DVnset(chart, DVP_nEXPORTSIZEUNIT, c.unit);
        ASSERT_EQ(DVlaunchexport(chart), 1);
        const OpenDialog dialog;
        ASSERT_TRUE(dialog);
        EXPECT_EQ(dialog.window()->windowTitle().toStdString(), "Exporting Öl und Gas");
        for (const int id : c.clicks)
            dialog.click(id);
        EXPECT_EQ(dialog.states(formats), c.formats);
        EXPECT_EQ(dialog.states(destinations), c.destinations) << c.formats;
        EXPECT_EQ(dialog.states(units), c.units) << c.formats;
        EXPECT_EQ(dialog.text(1055), c.plain) << c.formats;
        EXPECT_EQ(dialog.text(1037), c.width) << c.formats;
        // Help is answered through the callback, which records the context number and not a text.
        dialog.click(9);
        EXPECT_EQ(take(), "300");
        dialog.click(2);
        EXPECT_FALSE(OpenDialog());
    }
}

TEST_F(LibraryDialogs, ExportOffersNoTextOfShapesThatTheHostMade)
{
    create(DVOT_SGRAPH3D);
    // In mode 3 the text format is missing altogether, while in mode 1 it can be chosen.
    for (const auto& [mode, text] : {std::pair{1, "o"}, std::pair{3, "-"}}) {
        DVnset(chart, DVP_nPOLYMODE, mode);
        DVlaunchexport(chart);
        EXPECT_EQ(OpenDialog().states({1505}), text) << mode;
        OpenDialog().click(2);
    }
}

TEST_F(LibraryDialogs, HostsMayEndTheChartWhileAQuestionIsOpen)
{
    // Both buttons lead to a question: browsing asks for a file, and OK complains about the width
    // of 0. The chart is destroyed from inside that question, so the dialog has to get through the
    // rest of its click handler without it.
    constexpr int TO_FILE = 1025, BROWSE = 1030, WIDTH = 1037;
    for (const bool chooses : {false, true}) {
        create(DVOT_GRAPH);
        // The round before left this set, which would end the new chart at the first question
        // asked.
        endsChart = false;
        DVlaunchexport(chart);
        const OpenDialog dialog;
        dialog.click(TO_FILE);
        dialog.type(WIDTH, "0");
        endsChart = true;
        dialog.click(chooses ? BROWSE : 1);
        EXPECT_NE(take(), "");
        EXPECT_EQ(chart, 0);
        dvhost_pump(0);
        EXPECT_FALSE(OpenDialog());
    }
}

TEST_F(LibraryDialogs, ExportRefusesSizesThatGiveNoPicture)
{
    DVlaunchexport(chart);
    const OpenDialog dialog;
    // 2000 by 150 is a ratio of about 13.3 and 10 by 101 about 0.099, one too wide and the other
    // too tall. Text that is no number is refused with the message about the range. Messages are
    // compared by their beginnings, so only that part has to stay as it is.
    const struct {
        int format, unit;
        const char *width, *height;
        std::string message;
    } cases[] = {
        {1503, 1055, "31", "100", "Bitmap width"},
        {1503, 1055, "2000", "150", "The current width to height ratio is greater"},
        {1500, 1055, "0", "100", "Image width and height dimensions must be between 1 and 10000"},
        {1500, 1057, "18", "5", "Image width and height dimensions must be between 1 and 17 inches"},
        {1500, 1056, "24,5", "50", "Image width and height dimensions must be between 25"},
        {1500, 1058, "nonsense", "100", "Image width and height dimensions must be between 72"},
        {1500, 1055, "10", "101", "The current width to height ratio is less"},
    };
    // A refusal leaves the dialog open, so one dialog goes through all the cases.
    for (const auto& c : cases) {
        dialog.click(c.format);
        dialog.click(c.unit);
        dialog.type(1037, c.width);
        dialog.type(1038, c.height);
        dialog.click(1);
        EXPECT_EQ(take().substr(0, c.message.size()), c.message);
        ASSERT_TRUE(OpenDialog());
    }
    // The size refused last is still in the fields. Texts have no size, so the missing file name
    // has to be the only complaint.
    dialog.click(1505);
    dialog.click(1025);
    dialog.click(1);
    EXPECT_EQ(take(), "A filename is required.") << "the size does not matter to texts";
}

TEST_F(LibraryDialogs, ExportWritesWhatWasChosen)
{
    // Used by both kinds of launch. It reads file when it runs, so changing the name between the
    // launches sends the second picture elsewhere.
    const auto fill = [this](const OpenDialog& dialog) {
        dialog.click(1503);
        dialog.click(1025);
        dialog.click(1030);
        EXPECT_EQ(take(), "PNG (*.png)|*.png|All Files (*.*)|*.*|");
        EXPECT_EQ(dialog.text(1027), file);
        dialog.type(1037, "320");
        dialog.type(1038, "200");
        dialog.click(1);
    };
    EXPECT_EQ(runModal(chart, DVlaunchexport, fill), 1);
    EXPECT_EQ(DVnget(chart, DVP_nDIALOGRESULT), DVDR_OK);
    EXPECT_EQ(QImage(file.c_str()).size(), QSize(320, 200));

    // A new name keeps the first picture from passing for the second.
    file += "2";
    // Without modal dialogs the launch returns while the dialog is open, and fill can work on it
    // directly.
    DVnset(chart, DVP_nMODALDIALOGS, 0);
    DVlaunchexport(chart);
    fill(OpenDialog());
    EXPECT_EQ(QImage(file.c_str()).size(), QSize(320, 200));
    EXPECT_FALSE(OpenDialog());
}

TEST_F(LibraryDialogs, ExportSendsEachFormatWhereItWasToGo)
{
    // Counted from the control numbers. TEXT needs its own value because counting on from PNG
    // would give 1504.
    enum : int { METAFILE = 1500, BMP, JPG, PNG, TEXT = 1505, CLIPBOARD = 1024, TO_FILE, PRINTER };
    // This format is registered by name, so its number is known only at run time.
    const int png = dvhost_clipboard_format("PNG");
    const struct {
        int format, destination;
        const char* starts;    ///< the file
        std::vector<int> held; ///< the clipboard
        const char* next;      ///< dialog
    } cases[] = {
        {METAFILE, TO_FILE, "\xD7\xCD\xC6\x9A", {}, ""},
        {BMP, TO_FILE, "BM", {}, ""},
        {JPG, TO_FILE, "\xFF\xD8", {}, ""},
        {PNG, TO_FILE, "\x89PNG", {}, ""},
        {METAFILE, CLIPBOARD, "", {3}, ""},
        {BMP, CLIPBOARD, "", {2}, ""},
        {JPG, CLIPBOARD, "", {2}, ""},
        {PNG, CLIPBOARD, "", {png}, ""},
        {TEXT, CLIPBOARD, "", {}, "Export... Öl und Gas"},
        {METAFILE, PRINTER, "", {}, "打印Öl und Gas"},
    };
    DVnset(chart, DVP_nMODALDIALOGS, 0);
    for (const auto& c : cases) {
        SCOPED_TRACE(std::to_string(c.format) + " to " + std::to_string(c.destination));
        // Both places are reset, so a picture from an earlier case cannot satisfy this one. The
        // text put here is not among the formats counted below, as the empty lists expected for
        // exports to a file show.
        QApplication::clipboard()->setText("before");
        QFile::remove(file.c_str());
        DVlaunchexport(chart);
        const OpenDialog dialog;
        dialog.click(c.format);
        dialog.click(c.destination);
        if (c.destination == TO_FILE)
            dialog.click(1030);
        dialog.click(1);
        dvhost_pump(0);
        QFile written(file.c_str());
        EXPECT_EQ(written.open(QIODevice::ReadOnly), c.destination == TO_FILE);
        EXPECT_TRUE(written.isOpen() ? written.readAll().startsWith(c.starts) : true);
        // Room for 9 formats, cut down to the number that the call reports.
        std::vector<int> held(9);
        held.resize(static_cast<std::size_t>(dvhost_clipboard_formats(held.data(), 9)));
        EXPECT_EQ(held, c.held);
        // Text to the clipboard and pictures to the printer are not finished by OK: each opens a
        // second dialog, which is closed here before the next case.
        const OpenDialog next;
        EXPECT_EQ(next ? next.window()->windowTitle().toStdString() : "", c.next);
        if (next)
            next.click(2);
    }
}

TEST_F(LibraryDialogs, ExportTellsWhenItCannotWrite)
{
    // The folder does not exist, so the file cannot be created whatever the format.
    file = folder.filePath("missing/chart").toStdString();
    for (const int format : {1500, 1501, 1502, 1503}) {
        SCOPED_TRACE(format);
        DVlaunchexport(chart);
        const OpenDialog dialog;
        dialog.click(format);
        dialog.click(1025);
        dialog.click(1030);
        // Drops the filter list recorded by the file question, leaving the next take() with what
        // OK reports.
        take();
        dialog.click(1);
        EXPECT_NE(take().find("Error attempting to open file."), std::string::npos);
    }
}

TEST_F(LibraryDialogs, OneOfAKindThatEndsWithItsChart)
{
    DVlaunchexport(chart);
    // A second launch has to bring back this same window and not open another beside it.
    const QWidget* first = OpenDialog().window();
    DVlaunchexport(chart);
    EXPECT_EQ(OpenDialog().window(), first);
    DVdestroy(chart);
    dvhost_pump(0);
    EXPECT_FALSE(OpenDialog());

    create(DVOT_PIECHART);
    // The chart is destroyed while the launch is still waiting for its dialog. The call has to
    // return all the same, with the dialog gone.
    EXPECT_EQ(runModal(chart, DVlaunchexport, [this](const OpenDialog&) { DVdestroy(chart); }), 1);
    EXPECT_FALSE(OpenDialog());
}

TEST_F(LibraryDialogs, CloseWhenTheUserTurnsAwayButNotFromTheirOwnBoxes)
{
    QEvent turnAway(QEvent::WindowDeactivate);
    DVnset(chart, DVP_nCLOSEONDEACTIVATE, 1);
    // With no callback the library shows a message box of its own, which this test needs.
    dvhost_on_prompt(nullptr, nullptr);
    DVlaunchexport(chart);
    const OpenDialog dialog;
    // Queued before the click on OK, because that click does not return until the box is closed.
    // While the box is open, losing activation must leave the dialog alone; afterwards, a switch
    // to another window has to close it.
    QTimer::singleShot(20, qApp, [&] {
        QWidget* box = QApplication::activeModalWidget();
        ASSERT_NE(box, nullptr);
        QCoreApplication::sendEvent(dialog.window(), &turnAway);
        dvhost_pump(0);
        EXPECT_TRUE(dialog.window()->isVisible());
        box->close();
    });
    dialog.type(1037, "0");
    dialog.click(1);
    ASSERT_TRUE(OpenDialog());

    dialog.window()->activateWindow();
    dvhost_pump(20);
    QWidget other;
    other.show();
    other.activateWindow();
    dvhost_pump(20);
    EXPECT_FALSE(OpenDialog());
}

TEST_F(LibraryDialogs, AllCanReadTheHostsCharacterSet)
{
    // The same two characters in the chart's character set, 4 bytes, and in UTF-8, 6 bytes. The
    // title repeats them 30 times; the export dialog shows the first 24 and the print dialog the
    // first 15, both cut between characters.
    const std::string inGbk = "\xCF\xFA\xCA\xDB", inUtf8 = "销售";
    std::string longTitle, shownTitle;
    for (int i = 0; i < 30; ++i) {
        longTitle += inGbk;
        shownTitle += i < 24 ? inUtf8 : "";
    }
    dvhost_add_pdf_printer("Office, upstairs", file.c_str(), 2100, 2970, 300);
    DVnset(chart, DVP_nCHARACTERSET, 134);
    DVszset(chart, DVP_szMAINTITLE, longTitle.c_str());
    DVszset(chart, DVP_szaSUBSETLABELS, inGbk.c_str());
    DVszset(chart, DVP_szaPOINTLABELS, (inGbk + "\tB\tC\tD").c_str());
    DVnset(chart, DVP_nDATAPRECISION, 0);
    DVreinitialize(chart);

    DVlaunchexport(chart);
    EXPECT_EQ(OpenDialog().window()->windowTitle().toStdString(), "Exporting " + shownTitle);
    OpenDialog().click(2);
    DVlaunchprintdialog(chart, 1, nullptr);
    EXPECT_EQ(OpenDialog().window()->windowTitle().toStdString(),
        "打印" + shownTitle.substr(0, 15 * inUtf8.size()));
    OpenDialog().click(2);

    const auto exportText = [&](const char* target) {
        // The second argument is 1 when there is a file to write to and 0 for the clipboard.
        runModal(
            chart, [target](DVH from) { return DVlaunchtextexport(from, target != nullptr, target); },
            [&](const OpenDialog& dialog) {
                for (const int list : {1506, 1507})
                    EXPECT_EQ(
                        dialog.item<QListView>(list)->model()->index(0, 0).data().toString().toStdString(),
                        inUtf8);
                dialog.click(1);
            });
    };
    exportText(nullptr);
    // The two labels take 6 bytes each, two tabs and the first two digits of the value make 16. In
    // the file the labels keep the chart's own 4 bytes each, which makes 12.
    EXPECT_EQ(QApplication::clipboard()->text().toStdString().substr(0, 16), inUtf8 + "\t" + inUtf8 + "\t10");
    exportText(file.c_str());
    QFile written(file.c_str());
    ASSERT_TRUE(written.open(QIODevice::ReadOnly));
    EXPECT_EQ(written.read(12).toStdString(), inGbk + "\t" + inGbk + "\t10") << "its own bytes";
}

TEST_F(LibraryDialogs, TextsAreExportedAsChosen)
{
    DVnset(chart, DVP_nDATAPRECISION, 0);
    DVreinitialize(chart);
    const struct {
        std::vector<int> clicks;
        std::vector<int> points;
        const char* text;
    } cases[] = {
        {{1510}, {}, "100\r\n150\r\n75\r\n175\r\n"},
        {{1509, 1559}, {1, 3}, "Subset 1,2,150\r\nSubset 1,4,175\r\n"},
        {{1516, 1510}, {}, "100\t150\t75\t175\r\n"},
        {{1516, 1520, 1509}, {2}, " \tSubset 1\r\n3\t75\r\n"},
        {{1509, 1508, 1510}, {0}, "100\r\n150\r\n75\r\n175\r\n"},
    };
    for (const auto& c : cases) {
        runModal(
            chart, [](DVH target) { return DVlaunchtextexport(target, 0, nullptr); },
            [&](const OpenDialog& dialog) {
                for (const int id : c.clicks)
                    dialog.click(id);
                auto* points = dialog.item<QListView>(1507);
                for (const int line : c.points)
                    points->selectionModel()->select(
                        points->model()->index(line, 0), QItemSelectionModel::Select);
                dialog.click(1);
            });
        EXPECT_EQ(QApplication::clipboard()->text().toStdString(), c.text);
    }
}

TEST_F(LibraryDialogs, PrintShowsTheStyleUntilItIsPrinted)
{
    constexpr int MONOCHROME = 1716;
    dvhost_add_pdf_printer("Office, upstairs", file.c_str(), 2100, 2970, 300);
    // The entry reads name, driver, port. This name has a comma of its own, so it cannot be taken
    // to end at the first one.
    dvhost_set_profile("windows", "device", "Office, upstairs,PDF,x");
    const auto print = [](DVH target) { return DVlaunchprintdialog(target, 1, nullptr); };
    const auto style = [this] { return DVnget(chart, DVP_nVIEWINGSTYLE); };

    EXPECT_EQ(runModal(chart, print,
                  [&](const OpenDialog& dialog) {
                      EXPECT_EQ(dialog.text(1080), "A4");
                      // The chart itself takes on the style while the dialog is open, and gets its
                      // old one back after printing.
                      dialog.click(MONOCHROME);
                      EXPECT_EQ(style(), 1);
                      dialog.click(1);
                  }),
        1);
    EXPECT_TRUE(QFile::exists(file.c_str()));
    EXPECT_EQ(style(), 0);

    // Here the launch alone changes the style, and cancelling has to undo that as well.
    DVnset(chart, DVP_nPRINTSTYLEGROUP, 2); // starts with monochrome
    DVnset(chart, DVP_nMODALDIALOGS, 0);
    print(chart);
    EXPECT_EQ(style(), 1);
    OpenDialog().click(2);
    EXPECT_EQ(style(), 0);

    print(chart);
    // Has to be queued first: the click on OK below runs the job and shows the box in which this
    // one cancels it.
    QTimer::singleShot(0, qApp, [] { OpenDialog().click(2); }); // in the box beside the running job
    // The first job's file would otherwise still be there and look like the output of the
    // cancelled one.
    QFile::remove(file.c_str());
    OpenDialog().click(1);
    EXPECT_FALSE(QFile::exists(file.c_str())) << "cancelled";
    EXPECT_EQ(style(), 0);
    dvhost_set_profile("windows", "device", nullptr);
}

TEST_F(LibraryDialogs, PrintOffersOtherPrintersWhenTheUsualOneIsGone)
{
    dvhost_add_pdf_printer("Office, upstairs", file.c_str(), 2100, 2970, 300);
    // Names a printer that is not installed. OK stays disabled until another one is chosen from
    // the list.
    dvhost_set_profile("windows", "device", "Sold,PDF,x");
    runModal(
        chart, [](DVH target) { return DVlaunchprintdialog(target, 1, nullptr); },
        [&](const OpenDialog& dialog) {
            EXPECT_FALSE(dialog.item(1)->isEnabled()) << "no printer";
            auto* printers = dialog.item<QComboBox>(1067);
            ASSERT_TRUE(printers->isEnabled());
            printers->setCurrentIndex(printers->findText("Office, upstairs", Qt::MatchStartsWith));
            // setCurrentIndex does not send this signal, which Qt keeps for choices made by the
            // user, so it is sent by hand.
            Q_EMIT printers->activated(printers->currentIndex());
            EXPECT_EQ(dialog.text(1080), "A4");
            dialog.click(1);
        });
    EXPECT_TRUE(QFile::exists(file.c_str()));
    dvhost_set_profile("windows", "device", nullptr);
}

TEST_F(LibraryDialogs, PrintGivesThePagesThatWereChosen)
{
    enum : int { THIS_ONE = 1531, ALL = 1532, COUNT = 1537, PRINT = 1 };
    // With 4 subsets, scrolling by 1 gives 4 pages and scrolling by 2 gives 2. Scrolling by 3 also
    // needs 2, the second being filled with subsets already shown. The number of further pages
    // does not include the first, so 2 makes 3 pages.
    const struct {
        int orientation, scrolling, choice, furtherPages, pages;
        bool landscape;
    } cases[] = {
        {0, 0, 0, 0, 1, false}, // as the printer is set
        {1, 0, 0, 0, 1, true}, {2, 0, 0, 0, 1, false}, {1, 1, THIS_ONE, 0, 1, true},
        {0, 1, ALL, 0, 4, false}, // all that follow
        {0, 1, ALL, 2, 3, false}, {0, 2, ALL, 0, 2, false},
        {0, 3, ALL, 0, 2, false}, // the last one shows subsets again
    };
    dvhost_add_pdf_printer("Office, upstairs", file.c_str(), 2100, 2970, 300);
    DVnset(chart, DVP_nSUBSETS, 4);
    for (const auto& c : cases) {
        DVnset(chart, DVP_nPRINTORIENTATION, c.orientation);
        DVnset(chart, DVP_nSCROLLINGSUBSETS, c.scrolling);
        DVreinitialize(chart);
        DVresetimage(chart, 0, 0);
        runModal(
            chart, [](DVH target) { return DVlaunchprintdialog(target, 1, nullptr); },
            [&](const OpenDialog& dialog) {
                // The choice between this page and all of them exists only where the chart
                // scrolls; elsewhere the case must not click it.
                EXPECT_EQ(dialog.item(ALL) != nullptr, c.scrolling != 0);
                if (c.choice)
                    dialog.click(c.choice);
                if (c.furtherPages)
                    dialog.item<QSpinBox>(COUNT)->setValue(c.furtherPages);
                dialog.click(PRINT);
            });
        QFile written(file.c_str());
        ASSERT_TRUE(written.open(QIODevice::ReadOnly));
        const QByteArray pdf = written.readAll();
        // The line break in the pattern keeps the "/Type /Pages" entry of the page tree from being
        // counted.
        EXPECT_EQ(pdf.count("/Type /Page\n"), c.pages) << c.scrolling << ' ' << c.furtherPages;
        // A4 in points
        EXPECT_EQ(pdf.count(c.landscape ? "/MediaBox [0 0 842.0" : "/MediaBox [0 0 595.0"), c.pages)
            << c.orientation;
        // Removed so that a job that writes nothing cannot pass with the file of the case before.
        written.remove();
    }
}

TEST_F(LibraryDialogs, HostsPrintUprightOrAcross)
{
    dvhost_add_pdf_printer("Office, upstairs", file.c_str(), 2100, 2970, 300);
    // The values 0, 1 and 2 are passed on as they are and mean the same as the orientations in the
    // table above. The printer was added with a page taller than wide, so 0 prints upright.
    enum : int { AS_THE_PRINTER, LANDSCAPE, PORTRAIT };
    for (const int orientation : {AS_THE_PRINTER, LANDSCAPE, PORTRAIT}) {
        EXPECT_EQ(DVprintgraph(chart, 0, 0, 0, orientation), 1);
        QFile written(file.c_str());
        ASSERT_TRUE(written.open(QIODevice::ReadOnly));
        EXPECT_TRUE(written.readAll().contains(
            orientation == LANDSCAPE ? "/MediaBox [0 0 842.0" : "/MediaBox [0 0 595.0"))
            << orientation;
        written.remove();
    }
}

TEST_F(LibraryDialogs, MaximizedViewHoldsACopyOfTheChart)
{
    constexpr int hidden = 3;
    for (const int type : {DVOT_GRAPH, DVOT_PIECHART, DVOT_SGRAPH3D}) {
        create(type);
        // Set on the original before the launch, so the comparison with the focused window below
        // shows that the settings went into the copy.
        DVnset(chart, DVP_nGRIDLINECONTROL, hidden);
        for (const bool byKey : {true, false}) {
            ASSERT_EQ(DVlaunchmaximize(chart), 1);
            dvhost_pump(0);
            const OpenDialog view;
            ASSERT_TRUE(view);
            EXPECT_EQ(view.window()->size(), view.window()->screen()->size());
            QWidget* copy = view.window()->focusWidget();
            ASSERT_NE(copy, nullptr);
            EXPECT_EQ(copy->width(), view.window()->width());
            EXPECT_EQ(DVnget(GetFocus(), DVP_nGRIDLINECONTROL), DVnget(chart, DVP_nGRIDLINECONTROL));
            // Escape goes to the copy, which holds the focus, and not to the window around it; it
            // has to close the view just as the button does.
            QKeyEvent escape(QEvent::KeyPress, Qt::Key_Escape, {});
            if (byKey)
                QCoreApplication::sendEvent(copy, &escape);
            else
                view.click(2);
            dvhost_pump(0);
            EXPECT_FALSE(OpenDialog());
        }
        // Whatever the view sets up for its copy, the original must still allow another launch.
        EXPECT_EQ(DVnget(chart, DVP_nMAXIMIZEALLOWED), 1);
    }
}

} // namespace
