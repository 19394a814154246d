/*
 * Checks the text export of charts: tables, lists, quoting, long cells, failing files, the
 * clipboard and the launch call. Numbers is a chart kind with predictable cell texts, so the
 * expected output can be written out by hand. exported sends a request to a temporary file, reads
 * the bytes back and removes the file. The remaining tests call ExportText or LaunchTextExport
 * themselves, because there the answer or the target is what counts.
 */
#include "LiveChart.h"
#include "entity/TextExport.h"
#include "platform/clipboard.h"

#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <iterator>

namespace {

/// Exports the numbers of subset and point, and in type 1 their product behind them.
class Numbers : public LiveChart {
public:
    Numbers()
    {
        nSubsets = 2;
        nPoints = 3;
        // Labels that aren't given are made from these prefixes and count from 1, as in S1 and P3,
        // while the indexes in requests and values count from 0.
        szaSubsetLabels.szDefaultSubsetPrefix = "S";
        szaPointLabels.szDefaultSubsetPrefix = "P";
    }
    std::vector<std::string> TextExportTypes() const override { return {"Numbers", "Numbers, Product"}; }
    std::vector<std::string> TextExportValues(
        const TextExportRequest& request, int subset, int point) const override
    {
        // Subset 1, point 2 gives 12, and in type 1 also the product 2. No two cells share a first
        // number, so a swapped row or column shows.
        std::vector<std::string> values = {std::to_string(10 * subset + point)};
        if (request.dataType == 1)
            values.push_back(std::to_string(subset * point));
        return values;
    }
};

std::string exported(Numbers& chart, TextExportRequest request)
{
    // The request is a copy, so the caller's cases stay unchanged. The file is read in binary mode
    // to see the line ends as they were written.
    request.toFile = true;
    request.file = testing::TempDir() + "text_export_test.txt";
    EXPECT_EQ(chart.ExportText(request), 1);
    std::ifstream file(request.file, std::ios::binary);
    const std::string text{std::istreambuf_iterator<char>(file), {}};
    DeleteFile(request.file.c_str());
    return text;
}

TEST(TextExport, WritesTablesAndLists)
{
    // Selected points keep the order of the request: {2, 0} gives 12 before 10. In a table, two
    // values of one cell are joined by a comma and a space; in a list they get columns of their
    // own. Subset 7 doesn't exist and is left out without an error.
    const struct {
        TextExportRequest request;
        std::string text;
    } cases[] = {
        {{}, "0\t1\t2\r\n10\t11\t12\r\n"},
        {{.withLabels = true}, " \tP1\tP2\tP3\r\nS1\t0\t1\t2\r\nS2\t10\t11\t12\r\n"},
        {{.withLabels = true, .pointsAsRows = true}, " \tS1\tS2\r\nP1\t0\t10\r\nP2\t1\t11\r\nP3\t2\t12\r\n"},
        {{.dataType = 1, .selSubsets = {1}, .selPoints = {2, 0}}, "12, 2\t10, 0\r\n"},
        {{.selSubsets = {1, 7}, .isList = true, .commas = true}, "10\r\n11\r\n12\r\n"},
        {{.dataType = 1, .selPoints = {2}, .withLabels = true, .isList = true},
            "S1\tP3\t2\t0\r\nS2\tP3\t12\t2\r\n"},
    };
    Numbers chart;
    for (const auto& c : cases)
        EXPECT_EQ(exported(chart, c.request), c.text);
}

TEST(TextExport, QuotesTextsThatHoldTheirSeparator)
{
    Numbers chart;
    // The label holds both the comma that separates the columns and quotes, so it is put in quotes
    // and its own quotes are doubled. P2 and the value stay bare.
    chart.szaSubsetLabels.Add("Oslo, \"old\"");
    EXPECT_EQ(exported(chart,
                  {.selSubsets = {0}, .selPoints = {1}, .withLabels = true, .isList = true, .commas = true}),
        "\"Oslo, \"\"old\"\"\",P2,1\r\n");
}

TEST(TextExport, TakesCellsOfAnyLengthAndNumber)
{
    Numbers chart;
    chart.szaSubsetLabels.Add(std::string(100000, 'x'));
    const std::string text = exported(chart, {.withLabels = true});
    // The long label takes the place of S1, so the plain text is measured without S1 and 100000 is
    // added.
    EXPECT_EQ(text.size(), std::string(" \tP1\tP2\tP3\r\n\t0\t1\t2\r\nS2\t10\t11\t12\r\n").size() + 100000);
}

TEST(TextExport, CanBeTriedAgainWhenTheFileFails)
{
    // Static, because the answers below are lambdas without captures, as a plain function pointer
    // requires, and one of them needs the folder.
    static const std::filesystem::path folder = testing::TempDir() + "text_export_test";
    Numbers chart;
    const TextExportRequest request = {.toFile = true, .file = folder / "numbers.txt"};
    const auto answerWith = [](int (*answer)(dvhost_prompt*, void*)) { dvhost_on_prompt(answer, nullptr); };

    answerWith([](dvhost_prompt*, void*) -> int { return DVHOST_ANSWER_CANCEL; });
    EXPECT_EQ(chart.ExportText(request), 0);
    EXPECT_EQ(chart.ExportText({.toFile = true}), 0) << "without a name it goes nowhere else";
    // The folder is missing at first, so writing fails and the host is asked. This answer creates
    // the folder before it asks for another try, which then succeeds.
    answerWith([](dvhost_prompt*, void*) -> int {
        std::filesystem::create_directory(folder);
        return DVHOST_ANSWER_RETRY;
    });
    EXPECT_EQ(chart.ExportText(request), 1);
    EXPECT_EQ(std::filesystem::file_size(request.file), 17u);
    // The answer is set for the whole process and would otherwise still be in force in later
    // tests.
    answerWith(nullptr);
    std::filesystem::remove_all(folder);
}

TEST(TextExport, FillsTheClipboard)
{
    Numbers chart;
    EXPECT_EQ(chart.ExportText({}), 1);
    const HGLOBAL block = GetClipboardData(CF_TEXT);
    EXPECT_STREQ(static_cast<const char*>(GlobalLock(block)), "0\t1\t2\r\n10\t11\t12\r\n");
    // 7 and 10 characters for the two lines, and one for the closing zero. The block belongs to
    // the clipboard, so it is unlocked here but not freed.
    EXPECT_EQ(GlobalSize(block), 18u);
    GlobalUnlock(block);
}

TEST(TextExport, NeedsANameForAFileAndADialog)
{
    Numbers chart;
    EXPECT_EQ(chart.LaunchTextExport(1, nullptr), 0);
    EXPECT_EQ(chart.LaunchTextExport(0, nullptr), 0);
    // A plain LiveChart has none of the overrides of Numbers and answers the same call with 1.
    LiveChart kindWithout;
    EXPECT_EQ(kindWithout.LaunchTextExport(0, nullptr), 1);
}

} // namespace
