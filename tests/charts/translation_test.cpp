/*
 * Checks that lines of a translation take the place of the library's own texts in lookups, date
 * names, axis titles and dialogs. A line holds a number, a tab and the text; texts of dialogs have
 * the form dialog.control. The fixture installs the shared resources, read replaces the
 * translation in force, and the library's own text returns wherever no valid line is found. Charts
 * and dialogs are built after the read that they are to show.
 */
#include "OpenDialog.h"
#include "PlottedChart.h"
#include "kinds/graph/Graph.h"
#include "resources/LibraryResources.h"
#include "xy/scaling/DateTexts.h"

#include <gtest/gtest.h>

namespace {

/// The library speaks another language for the time of a test.
class Translated : public testing::Test {
protected:
    Translated() { SetResources(&m_resources); }
    // The resources are one instance for the whole process, so the translation has to be emptied,
    // or later tests would see its texts.
    ~Translated() override { m_resources.translation = {}; }
    void read(std::string_view lines) { EXPECT_TRUE(m_resources.translation.Read(lines)); }
    std::string text(int id) const { return m_resources.text(id); }

private:
    LibraryResources& m_resources = LibraryResources::instance();
};

TEST_F(Translated, KeepsItsOwnTextsWhereAFileIsDamaged)
{
    const std::string tooLong = "62003\t" + std::string(2000, 'x');
    // Spaces around a text are kept, a carriage return at the end is dropped, and a written \n
    // becomes a line break. A byte order mark is skipped; its literal is split, because the digits
    // of 62003 would otherwise be read as part of the last hex escape. The lines expected to give
    // Graph are refused: blank texts, malformed numbers, invalid UTF-8, further tabs, zero bytes
    // and too great a length.
    const struct {
        std::string line, graph;
    } cases[] = {
        {"62003\tGráfico", "Gráfico"},
        {"62003\t Graf\\nik \r", " Graf\nik "},
        {"\xEF\xBB\xBF"
         "62003\tGrafik",
            "Grafik"},
        {"62003\t", "Graph"},
        {"62003\t   ", "Graph"},
        {"62003 Grafik", "Graph"},
        {"62003.\tGrafik", "Graph"},
        {"62003.1\tGrafik", "Graph"},
        {"9999999999999\tGrafik", "Graph"},
        {"62003\tGr\xE1 fico", "Graph"},
        {"62003\tGra\tfik", "Graph"},
        {std::string("62003\tGra\0fik", 13), "Graph"},
        {tooLong, "Graph"},
    };
    for (const auto& c : cases) {
        // The good line behind the tested one has to be read in every case, so a bad line costs no
        // more than itself.
        read(c.line + "\n62004\tTabelle");
        EXPECT_EQ(text(62003), c.graph) << c.line;
        EXPECT_EQ(text(62004), "Tabelle") << c.line;
    }
    EXPECT_FALSE(LibraryResources::instance().translation.Read("no text in here"));
    // A text without a single usable line is refused, and the translation from before stays.
    EXPECT_EQ(text(62004), "Tabelle");
}

TEST_F(Translated, DatesHaveWholeNames)
{
    Graph chart;
    const DVDATE march = {3, 14, 104, 13, 5, 9, 0, 74}; // a Sunday
    const auto dates = [&] {
        std::string all;
        // Form 0 gives the short names and form 1 a single character. Unit 6 is written as the
        // month, unit 8 as the day with its weekday.
        for (const int form : {0, 1}) {
            chart.nXMonthLabelForm = chart.nXWeekdayLabelForm = form;
            all += DateTexts(chart, chart.objectIntl).at(6, march, true) + "|" +
                   DateTexts(chart, chart.objectIntl).at(8, march, true) + "|";
        }
        return all;
    };
    // Names stand in columns of equal width: 36 characters for 12 months make 3 each, 14 for 7
    // days make 2. Characters are counted, not bytes, or the ä would shift the months after it.
    read("62057\tJanFebMärAprMaiJunJulAugSepOktNovDez\n62058\tSoMoDiMiDoFrSa");
    EXPECT_EQ(dates(), "Mär|14 So|M|14 S|");
    // Short months are padded to 3 characters, and the padding is gone from the result.
    read("62057\t1月 2月 3月 4月 5月 6月 7月 8月 9月 10月11月12月\n62058\t日月火水木金土");
    chart.nCharacterSet = 128;
    EXPECT_EQ(dates(), "3月|14 日|3|14 日|");
    // 14 characters can't be split into 12 names, so the library's months are used. The weekdays
    // return too, since this read replaces the earlier lines.
    read("62057\tJanFebMarchApr\n62003\tGrafik");
    EXPECT_EQ(dates(), "Mar|14 Sun|M|14 S|");
}

TEST_F(Translated, AxesOfSharesSayWhatTheirFileSays)
{
    const auto titleLength = [] {
        Graph chart;
        chart.InitDefaults();
        chart.nStackedMethodsLocked = 0;
        chart.axes[FIRST_AXIS].nPlottingMethod = DVGPM_BARSTACKEDPCT;
        chart.Reinitialize();
        chart.ResetImage(400, 300);
        constexpr RECT besideLabels = {0, 0, 9, 300};
        // The title runs upwards in the 9 pixels at the left edge, so the height of the ink there
        // is its length.
        return Pixels(chart).ink(besideLabels, chart.dwCurDeskBackColor).height();
    };
    EXPECT_GT(titleLength(), 50);
    read("62106\t%");
    EXPECT_LT(titleLength(), 20);
}

TEST_F(Translated, DialogsSayWhatTheirFileSays)
{
    const HWND host = dvhost_window(0, 400, 300, 1, nullptr, nullptr);
    constexpr DVRECT place = {0, 0, 400, 300};
    const DVH chart = DVcreate(DVOT_GRAPH, 0x50000000, &place, host, 9);
    DVresetimage(chart, 0, 0);
    read("130.1733\tDrucker:\n134.2\tZurück\n137.0\tAllgemein\n137.1540\tBeide\n137.1557\tRaster "
         "vorn\n0.2\tAbbrechen");

    DVlaunchprintdialog(chart, 1, nullptr);
    // The launch returns with the dialog open. Each one is closed with button 2 before the next
    // opens, so that OpenDialog finds the right one.
    EXPECT_EQ(OpenDialog().text(1733), "Drucker:");
    EXPECT_EQ(OpenDialog().text(2), "取消");
    OpenDialog().click(2);
    DVlaunchmaximize(chart);
    EXPECT_EQ(OpenDialog().text(2), "Zurück");
    OpenDialog().click(2);
    DVlaunchcustomize(chart);
    EXPECT_EQ(OpenDialog().text(2), "Abbrechen");
    EXPECT_EQ(OpenDialog().text(1540), "Beide");
    EXPECT_EQ(OpenDialog().text(1557), "Raster vorn");
    OpenDialog().click(2);
    DVdestroy(chart);
    dvhost_destroy(host);
}

} // namespace
