/*
 * Prints a pie chart to a PDF file through a printer registered with the host layer, then reads
 * the file back to check pages, texts and sizes. The fixture puts Watcher into the shared dialog
 * factory, so a running job reports its pages to the test and asks it about cancelling. Watcher's
 * state is static and outlives a test, which is why tests that print set cancelsAt first and why a
 * look callback that captures locals is taken out again. The factory itself is restored when the
 * fixture ends.
 */
#include "entity/export/PrintJob.h"

#include "base/Scope.h"
#include "dvhost.h"
#include "entity/export/PrintedPage.h"
#include "kinds/pie/PieChart.h"
#include "resources/LibraryResources.h"

#include <QCoreApplication>
#include <QLineEdit>
#include <QMouseEvent>

#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <functional>
#include <gtest/gtest.h>
#include <iterator>
#include <string>

namespace {

/// Somebody who cancels before the given page, or never.
class Watcher : public PrintProgress {
public:
    // Static because the job creates its own watcher through the factory and the test has no hold
    // on that object. Pages count from 1, so 0 matches no page and lets the job run to its end.
    static inline int cancelsAt = 0;
    static inline int page = 0;
    static inline std::function<void()> look = [] {};

    static std::unique_ptr<PrintProgress> make(RBaseEnt&, const std::string&)
    {
        // Each job starts counting anew; otherwise the second job of a test would begin at the
        // last page of the first.
        page = 1;
        return std::make_unique<Watcher>();
    }
    void NextPage() override
    {
        // Counted before look runs, so the callback and the next IsCancelled already see the new
        // page.
        ++page;
        look();
    }
    // With cancelsAt 1 this is true from the start; with 2 it becomes true after one NextPage. It
    // compares for equality, so it would be false again on page 3.
    bool IsCancelled() const override { return page == cancelsAt; }
};

// Members are initialised in the order of their declaration and before the constructor's body, so
// the file name, the saved factory, the host window and the chart all exist when the body uses
// them.
class PrintJob : public testing::Test {
protected:
    PrintJob()
    {
        // A file left by an earlier run would be counted by pages() as the result of this one.
        std::filesystem::remove(file);
        dvhost_add_pdf_printer("Office", file.c_str(), 2100, 2970, 300);
        dialogFactory().printProgress = Watcher::make;
        SetResources(&LibraryResources::instance());
        chart->InitDefaults();
        chart->nSubsets = 3;
        chart->faXData = {1, 2, 3, 4, 4, 3, 2, 1, 1, 1, 1, 1};
        RegisterClass("PrintedPie", 0);
        chart->Create("PrintedPie", WS_CHILD | WS_VISIBLE, {0, 0, 400, 300}, host, 1);
        // Starting away from 0 lets a test notice a job that moves the view and puts it back to
        // the beginning.
        chart->nFirstSubsetShown = 2;
        chart->Reinitialize();
        chart->ResetImage();
    }
    ~PrintJob() override
    {
        // The chart is a child window of host and has to go before its parent.
        chart->DestroyWindow();
        dvhost_destroy(host);
        dialogFactory() = before;
        std::filesystem::remove(file);
    }

    QWidget& widget() const { return *static_cast<QWidget*>(dvhost_widget(chart->GetSafeHwnd())); }
    /// Whether moves of the mouse reach the chart
    bool isEnabled() const
    {
        // A zeroed position serves as the mark: Qt withholds mouse events from disabled widgets,
        // so it stays zero unless the chart handled the move. The point sent must therefore differ
        // from (0, 0).
        chart->ptMouse = {};
        const QPointF at(30, 40);
        QMouseEvent event(QEvent::MouseMove, at, widget().mapToGlobal(at), Qt::NoButton, Qt::NoButton, {});
        QCoreApplication::sendEvent(&widget(), &event);
        return chart->ptMouse != POINT{};
    }
    /// Pages of the document; 0 when there is none.
    int pages() const
    {
        // A file that can't be opened gives an empty string, and so a count of 0.
        std::ifstream in(file, std::ios::binary);
        const std::string all{std::istreambuf_iterator<char>(in), {}};
        int count = 0;
        // The line break belongs to the pattern: without it the page tree's "/Type /Pages" would
        // count as a page too.
        for (std::size_t at = all.find("/Type /Page\n"); at != std::string::npos;
             at = all.find("/Type /Page\n", at + 1))
            ++count;
        return count;
    }

    static bool hasReader() { return std::system("command -v pdftotext > /dev/null") == 0; }
    /// What readers find on a page.
    std::string textOf(int page, const std::string& options = "") const
    {
        // The same number as first and last page limits the reader to one page. Its output goes to
        // a file beside the PDF.
        const std::string number = std::to_string(page), text = file + ".txt";
        const std::string command =
            "pdftotext " + options + " -f " + number + " -l " + number + ' ' + file + ' ' + text;
        // EXPECT rather than ASSERT, since ASSERT returns without a value and doesn't compile in a
        // function that has a result.
        EXPECT_EQ(std::system(command.c_str()), 0);
        std::ifstream in(text);
        return {std::istreambuf_iterator<char>(in), {}};
    }

    const std::string file = testing::TempDir() + "job.pdf";
    // A copy, taken before the constructor's body changes the shared factory.
    const DialogFactory before = dialogFactory();
    const HWND host = dvhost_window(0, 400, 300, 0, nullptr, nullptr);
    const std::shared_ptr<PieChart> chart = std::make_shared<PieChart>();
};

// Cancelling is no failure: runPrintJob still returns true, but no page may remain, not even the
// first one when the job stops at the second. Whatever the outcome, view, scroll bar, canvas and
// mouse input must be as before.
TEST_F(PrintJob, PrintsThePagesAskedForAndLeavesTheChartAsItWas)
{
    const struct {
        const char* what;
        int furtherPages, cancelsAt, pages;
    } cases[] = {
        {"the pie in view", 0, 0, 1},
        {"and the next one", 1, 0, 2},
        {"cancelled at once", 1, 1, 0},
        {"cancelled on the way", 1, 2, 0},
    };
    // Qt would give the focus of a disabled widget to this one.
    const auto* next = new QLineEdit(widget().parentWidget());
    SetFocus(chart->GetSafeHwnd());
    // Runs in the middle of a job, at each NextPage: the chart must be disabled by then and still
    // hold the focus.
    Watcher::look = [&] {
        EXPECT_FALSE(isEnabled());
        EXPECT_EQ(next->window()->focusWidget(), &widget());
    };
    for (const auto& c : cases) {
        // Without this, a cancelled case would count the pages printed by the case before it.
        std::filesystem::remove(file);
        Watcher::cancelsAt = c.cancelsAt;
        EXPECT_TRUE(runPrintJob(*chart, {.size = {},
                                            .jobName = "Pies",
                                            .printer = {"Office", "", ""},
                                            .settings = {},
                                            .furtherPages = c.furtherPages}))
            << c.what;
        EXPECT_EQ(pages(), c.pages) << c.what;
        EXPECT_EQ(chart->nFirstSubsetShown, 2) << c.what;
        EXPECT_EQ(GetScrollPos(chart->GetSafeHwnd(), ScrollBar::Vertical), 2) << c.what;
        EXPECT_EQ(chart->nCanvasHeight, 300) << c.what;
        EXPECT_TRUE(isEnabled()) << c.what;
    }
    // The callback refers to locals of this test and must not outlive them.
    Watcher::look = [] {};
}

TEST_F(PrintJob, NamesTheSubsetOfEachPage)
{
    if (!hasReader())
        GTEST_SKIP() << "pdftotext is not installed";
    chart->szaSubsetLabels.SetFromText("North\tEast\tSouth", 3);
    // Beginning with the first subset makes page 1 North, page 2 East and page 3 South.
    chart->nFirstSubsetShown = 0;
    chart->Reinitialize();
    Watcher::cancelsAt = 0;
    ASSERT_TRUE(runPrintJob(*chart,
        {.size = {}, .jobName = "Pies", .printer = {"Office", "", ""}, .settings = {}, .furtherPages = 2}));
    // Looks for all three names on each page: page 2 must contain East, but neither North nor
    // South.
    for (const auto& [page, name] : {std::pair(1, "North"), std::pair(2, "East"), std::pair(3, "South")})
        for (const char* other : {"North", "East", "South"})
            EXPECT_EQ(textOf(page).find(other) != std::string::npos, other == std::string(name))
                << "page " << page << ": " << textOf(page);
}

/// Points from the top to the bottom of the first text with that start.
double heightOf(const std::string& boxes, const std::string& start)
{
    // Searches backwards from the text to the start of its own word element, whose attributes hold
    // the box. A yMin of 100 and a yMax of 113.7 give 13.7.
    const std::size_t end = boxes.find(">" + start), from = boxes.rfind("<word", end);
    // Both need a check: if the text is missing, rfind starts at the end and may still find some
    // other word.
    if (end == std::string::npos || from == std::string::npos)
        return 0;
    // The name includes the opening quote, so the number starts right behind it, and atof stops at
    // the closing one.
    const auto value = [&](const char* name) {
        return std::atof(boxes.c_str() + boxes.find(name, from) + std::strlen(name));
    };
    return value("yMax=\"") - value("yMin=\"");
}

TEST_F(PrintJob, KeepsFixedTextSizesOnEveryPaper)
{
    if (!hasReader())
        GTEST_SKIP() << "pdftotext is not installed";
    chart->szMainTitle = "Harvest";
    chart->nFixedFonts = 1;
    chart->Reinitialize();
    Watcher::cancelsAt = 0;
    const struct {
        int width, height, density;
    } papers[] = {{2100, 2970, 300}, {2100, 2970, 1200}, {1480, 2100, 600}, {1480, 2100, 300}};
    for (const auto& paper : papers) {
        // Registers the same printer name again with other measures, so the job itself stays the
        // same for all papers.
        dvhost_add_pdf_printer("Office", file.c_str(), paper.width, paper.height, paper.density);
        ASSERT_TRUE(runPrintJob(
            *chart, {.size = {}, .jobName = "Pies", .printer = {"Office", "", ""}, .settings = {}}));
        // Heights from 12.9 to 14.5 points pass, whatever the paper's size or density.
        EXPECT_NEAR(heightOf(textOf(1, "-bbox"), "Harvest"), 13.7, 0.8)
            << paper.width << ' ' << paper.density;
    }
}

TEST_F(PrintJob, PaintsTheBackgroundUnderItsChart)
{
    chart->nBitmapsAndGradients = 1;
    chart->nDeskGradientDirection = 1;
    chart->nDeskGradientStartColor = RGB(0, 0, 255);
    chart->nDeskGradientEndColor = RGB(0, 255, 0);
    chart->dwDeskBackColor = chart->dwUserDeskBackColor = PAINTED_AREA;
    chart->Reinitialize();
    // Draws into the right half of a bitmap, with or without a mapping of 1000 by 1000 units onto
    // that half. The rectangle passed to drawOnPage is the same both times.
    const auto page = [&](bool isMapped) {
        const HBITMAP bitmap = dvhost_bitmap(400, 200);
        const HDC dc = dvhost_memory_dc(bitmap);
        constexpr dvhost_rect units = {0, 0, 1000, 1000}, part = {200, 0, 400, 200};
        if (isMapped)
            dvhost_map(dc, &units, &part);
        EXPECT_TRUE(drawOnPage(*chart, dc, {200, 0, 200, 200}));
        std::vector<std::uint32_t> pixels(400 * 200);
        dvhost_pixels(bitmap, pixels.data(), pixels.size() * 4);
        // The DC goes first, since GDI doesn't delete a bitmap while a DC has it selected.
        DeleteDC(dc);
        DeleteObject(bitmap);
        return pixels;
    };
    const std::vector<std::uint32_t> plain = page(false);
    // Index 210 lies in the first row, ten pixels into the drawn half. The mask drops the byte
    // that holds no color.
    EXPECT_GT(plain[210] & 0xFFFFFF, 0U);
    // A mapping already set on the DC must not move or scale the picture.
    EXPECT_EQ(plain, page(true));
}

TEST_F(PrintJob, SaysWhenThePrinterDoesNotWork)
{
    std::string said;
    // A lambda without captures converts to the plain function pointer wanted here, so the string
    // travels through user. Texts are appended, so a second prompt would spoil the comparison
    // below.
    dvhost_on_prompt(
        [](dvhost_prompt* prompt, void* user) -> int {
            *static_cast<std::string*>(user) += prompt->text;
            return DVHOST_ANSWER_OK;
        },
        &said);
    EXPECT_FALSE(
        runPrintJob(*chart, {.size = {}, .jobName = "Pies", .printer = {"Gone", "", ""}, .settings = {}}));
    // Taken out before said goes out of scope, as the handler writes through its address.
    dvhost_on_prompt(nullptr, nullptr);
    EXPECT_EQ(said, "An error occured while attempting to initialize the printer driver.");
    EXPECT_TRUE(isEnabled());
}

} // namespace
