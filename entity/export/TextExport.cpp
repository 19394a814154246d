/*
 * Writes the numbers of a chart as text, to a file or to the clipboard. LaunchTextExport lets the
 * user choose in a dialog and ExportText carries the choice out. ExportedText lays the chosen
 * subsets and points out as a list or a table and hands each finished line to a sink, which may
 * stop it by returning false. For files the sink is a LineBuffer inside writeUserFile; for the
 * clipboard it is a plain string.
 */
#include "entity/TextExport.h"

#include "base/Debug.h"
#include "base/Scope.h"
#include "entity/RBaseEnt.h"
#include "entity/export/Copies.h"
#include "entity/export/PictureBlock.h"
#include "entity/export/UserFile.h"
#include "platform/clipboard.h"
#include "platform/dialog.h"

#include <algorithm>
#include <cstring>
#include <functional>
#include <numeric>
#include <string_view>

namespace {

using LineSink = std::function<bool(std::string_view line)>;

/// The chosen indices that exist, or all. The host may have changed the counts since the choice.
std::vector<int> chosen(std::vector<int> selection, int count)
{
    // With a count of 5, {0, 3, 7} becomes {0, 3}, while {7} becomes empty and so stands for 0 to
    // 4. A negative count gives an empty result instead of a huge size.
    std::erase_if(selection, [count](int index) { return index < 0 || index >= count; });
    if (selection.empty()) {
        selection.resize(static_cast<std::size_t>(std::max(count, 0)));
        std::iota(selection.begin(), selection.end(), 0);
    }
    return selection;
}

/// Other programs take what stands in quotes for one text.
void quote(std::vector<std::string>& cells, char separator)
{
    // Only cells that contain the separator change. With a comma, 5" pipe, long turns into "5""
    // pipe, long". The search moves on by two, or it would find the quote that it has just pushed
    // along and never end.
    for (std::string& cell : cells) {
        if (cell.find(separator) == std::string::npos)
            continue;
        for (std::size_t at = 0; (at = cell.find('"', at)) != std::string::npos; at += 2)
            cell.insert(at, 1, '"');
        cell = '"' + cell + '"';
    }
}

std::string join(const std::vector<std::string>& cells, std::string_view separator)
{
    std::string line;
    for (const std::string& cell : cells) {
        // Compares addresses, not texts, so a later cell that equals the first still gets its
        // separator.
        if (&cell != &cells.front())
            line += separator;
        line += cell;
    }
    return line;
}

/// Lays the data out in lines.
class ExportedText {
public:
    ExportedText(const RBaseEnt& chart, const TextExportRequest& request)
        : m_chart(chart),
          m_request(request),
          m_subsets(chosen(request.selSubsets, chart.nSubsets)),
          m_points(chosen(request.selPoints, chart.nPoints))
    {}

    /// False as soon as the sink refuses a line.
    bool WriteTo(const LineSink& sink) const { return m_request.isList ? writeList(sink) : writeTable(sink); }

private:
    bool writeList(const LineSink& sink) const;
    bool writeTable(const LineSink& sink) const;
    /// Files keep the bytes of the host; what is pasted elsewhere has to be understood there.
    std::string rowLabel(int index, bool isSubset) const
    {
        const std::string label =
            isSubset ? m_chart.szaSubsetLabels.GetLabel(index) : m_chart.TextExportPointLabel(index);
        // An empty file name stands for the clipboard, where the text is handed over as UTF-8.
        return m_request.file.empty() ? ToUtf8(label, m_chart.nCharacterSet) : label;
    }

    // Both are references: the chart and the request have to outlive this object.
    const RBaseEnt& m_chart;
    const TextExportRequest& m_request;
    std::vector<int> m_subsets;
    std::vector<int> m_points;
};

// One line for each pair of subset and point, with the points running faster. Labels go in before
// the quoting, so a comma inside a label is covered as well.
bool ExportedText::writeList(const LineSink& sink) const
{
    for (const int subset : m_subsets) {
        for (const int point : m_points) {
            std::vector<std::string> cells = m_chart.TextExportValues(m_request, subset, point);
            if (m_request.withLabels)
                cells.insert(cells.begin(), {rowLabel(subset, true), rowLabel(point, false)});
            if (m_request.commas)
                quote(cells, ',');
            if (!sink(join(cells, m_request.commas ? "," : "\t") + "\r\n"))
                return false;
        }
    }
    return true;
}

// Rows and columns are only two names for the chosen subsets and points, swapped by pointsAsRows.
// Two subsets and three points give two lines of three cells, or three lines of two.
bool ExportedText::writeTable(const LineSink& sink) const
{
    const bool subsetRows = !m_request.pointsAsRows;
    const std::vector<int>& rows = subsetRows ? m_subsets : m_points;
    const std::vector<int>& columns = subsetRows ? m_points : m_subsets;
    std::vector<std::string> cells;
    if (m_request.withLabels) {
        // Keeps the corner above the row labels filled, so the column labels stand over their own
        // columns.
        cells.emplace_back(" ");
        for (const int column : columns)
            cells.push_back(rowLabel(column, !subsetRows));
        if (!sink(join(cells, "\t") + "\r\n"))
            return false;
    }
    for (const int row : rows) {
        cells.clear();
        if (m_request.withLabels)
            cells.push_back(rowLabel(row, subsetRows));
        // A point may have several values; they share one cell, so the number of columns stays the
        // same.
        for (const int column : columns)
            cells.push_back(join(
                m_chart.TextExportValues(m_request, subsetRows ? row : column, subsetRows ? column : row),
                ", "));
        if (!sink(join(cells, "\t") + "\r\n"))
            return false;
    }
    return true;
}

/// Passes lines on in large pieces.
class LineBuffer {
public:
    explicit LineBuffer(CFile& file) : m_file(file) {}
    bool Add(std::string_view line)
    {
        m_text += line;
        // A false result means that a piece could not be written. Text below the limit stays in
        // memory, so the caller has to call Flush after the last line.
        return m_text.size() < ENOUGH || Flush();
    }
    bool Flush()
    {
        const bool written = m_file.Write(m_text.data(), m_text.size()) == m_text.size();
        m_text.clear();
        return written;
    }

private:
    static constexpr std::size_t ENOUGH = 65000;
    CFile& m_file;
    std::string m_text;
};

bool copyToClipboard(HWND owner, const std::string& text)
{
    // The size counts the terminating zero, by which readers of CF_TEXT find the end.
    const HGLOBAL block = blockOf(std::as_bytes(std::span(text.c_str(), text.size() + 1)));
    if (!block)
        return false;
    bool taken = false;
    if (OpenClipboard(owner)) {
        EmptyClipboard();
        taken = SetClipboardData(CF_TEXT, block);
        CloseClipboard();
    }
    // After a success the system owns the block, and only a refused one may be freed here.
    if (!taken)
        GlobalFree(block);
    return taken;
}

} // namespace

std::string allDigits(const RBaseEnt& chart, double value, bool isDouble)
{
    // 17 significant digits are enough to bring back any finite double, and 9 any float. The loop
    // looks for fewer: 0.1 is done with 6, while 1.23456789 as a double needs 9. NaN equals
    // nothing and runs up to the limit.
    const int most = isDouble ? 17 : 9;
    const auto readsBack = [&](const std::string& text) {
        const double read = ParseNumber(text);
        return isDouble ? read == value : static_cast<float>(read) == static_cast<float>(value);
    };
    int digits = 6;
    while (digits < most && !readsBack(FormatGeneral(value, digits)))
        ++digits;
    std::string text = FormatGeneral(value, digits);
    // Only now, since the loop has to read back the text as FormatGeneral wrote it.
    chart.ApplyDecimalSeparator(text);
    return text;
}

int RBaseEnt::LaunchTextExport(int toFile, const char* file)
{
    if (toFile && !file) {
        debugMessage(DebugMessage::NullFileName);
        return 0;
    }
    if (TextExportTypes().empty())
        return 1;
    const auto make = [this](auto request) {
        return dialogs.Make(dialogFactory().exportText, std::move(request));
    };
    // The dialog shares this request, so after OK ExportText sees what was chosen there.
    const auto request = std::make_shared<TextExportRequest>();
    request->toFile = toFile == 1;
    if (request->toFile)
        request->file = file;
    // Without modal dialogs this returns 0 at once, with the dialog still open and nothing
    // exported yet.
    if (!nModalDialogs) {
        if (!dialogs.BringForward(DialogSet::TextExport))
            dialogs.Open(DialogSet::TextExport, make(request));
        return 0;
    }
    return dialogs.RunModal(make(request)) == DVDR_OK && ExportText(*request);
}

int RBaseEnt::ExportText(const TextExportRequest& request)
{
    const ExportedText text(*this, request);
    if (request.toFile)
        return writeUserFile(m_hWnd, request.file.c_str(), [&text](CFile& file) {
            // This runs again for each retry, with a new buffer and from the first line. The wait
            // cursor lives in here so that it is gone while the user is being asked.
            const WaitCursor wait;
            LineBuffer buffer(file);
            return text.WriteTo([&buffer](std::string_view line) { return buffer.Add(line); }) &&
                   buffer.Flush();
        });
    const WaitCursor wait;
    std::string all;
    // This sink takes every line, so the result has nothing to tell.
    text.WriteTo([&all](std::string_view line) {
        all += line;
        return true;
    });
    return copyToClipboard(m_hWnd, all);
}

int copyTextToClipboard(RBaseEnt& chart, int, int)
{
    return chart.LaunchTextExport(0, nullptr);
}

int copyTextToFile(RBaseEnt& chart, int, int, const char* file)
{
    return chart.LaunchTextExport(1, file);
}
