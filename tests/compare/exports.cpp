/*
 * Exports the data of a chart as text through its dialog and checks the file cell by cell. Choices
 * reads back what the dialog is set to, ExpectedCells derives from it and from the chart which
 * cells should follow each other, and cellsIn splits the file in the same manner, with line ends
 * as cells of their own. says then decides whether a text fits the expected cell, with as much
 * tolerance as its digits call for. The choices must be read while the dialog is still open, and
 * before the export is confirmed.
 */
#include "Comparison.h"
#include "Facts.h"

#include "tests/charts/OpenDialog.h"

#include <QListView>

#include <cmath>
#include <fstream>
#include <iterator>
#include <numeric>

namespace {

constexpr const char* kFile = "data.txt";

enum : int {
    SUBSETS = 1506,
    POINTS = 1507,
    SELECTED = 1509,
    LABELS = 1511,
    TABLE = 1516,
    POINTS_AS_ROWS = 1520,
    ALL_DIGITS = 1522,
    SECOND_TYPE = 1527,
    COMMAS = 1559,
};
// textChoices may add a step for each row, in this order, and uses the words as its name.
constexpr struct {
    int id;
    const char* words;
} kChoices[] = {{SELECTED, "every second subset and point"}, {LABELS, "Data and Labels"}, {TABLE, "Table"},
    {POINTS_AS_ROWS, "Points/Subsets"}, {ALL_DIGITS, "Maximum Precision"},
    {SECOND_TYPE, "the second sort of data"}, {COMMAS, "Comma"}};

OpenDialog exportDialog(DVH chart)
{
    DVlaunchtextexport(chart, 1, kFile); // brings an open one forward
    return OpenDialog();
}

void choose(const OpenDialog& dialog, int id)
{
    // Not every chart offers every control, and a choice that is not there is passed over.
    if (dialog.item(id))
        dialog.click(id);
    if (id != SELECTED)
        return;
    for (const int list : {SUBSETS, POINTS}) {
        QItemSelectionModel& selection = *dialog.item<QListView>(list)->selectionModel();
        for (int line = 0; line < selection.model()->rowCount(); line += 2)
            selection.select(selection.model()->index(line, 0), QItemSelectionModel::Select);
    }
}

/// What the user wants, as the dialog says
struct Choices {
    Choices(DVH chart, const OpenDialog& dialog)
        : subsets(selected(dialog, SUBSETS, DVnget(chart, DVP_nSUBSETS))),
          points(selected(dialog, POINTS, DVnget(chart, DVP_nPOINTS)))
    {
        // A control that the dialog does not have counts as switched off.
        const auto has = [&](int id) { return dialog.item(id) && dialog.item(id)->isChecked(); };
        withLabels = has(LABELS);
        isTable = has(TABLE);
        arePointsRows = has(POINTS_AS_ROWS);
        hasAllDigits = has(ALL_DIGITS);
        isSecondType = has(SECOND_TYPE);
        hasCommas = has(COMMAS);
    }
    static std::vector<int> selected(const OpenDialog& dialog, int list, int count)
    {
        std::vector<int> all;
        for (const QModelIndex& line : dialog.item<QListView>(list)->selectionModel()->selectedRows())
            all.push_back(line.row());
        // Qt returns the selected rows in no particular order, while the expected cells go by
        // ascending index.
        std::ranges::sort(all);
        // Without a selection, or with the choice for it switched off, everything is exported: a
        // count of 3 gives 0, 1, 2, and any rows found before are overwritten.
        if (all.empty() || !dialog.item(SELECTED)->isChecked()) {
            all.resize(static_cast<std::size_t>(count));
            std::iota(all.begin(), all.end(), 0);
        }
        return all;
    }

    std::vector<int> subsets, points;
    bool withLabels, isTable, arePointsRows, hasAllDigits, isSecondType, hasCommas;
};

/// The labels of a list, also those that the host has not given
Texts labelsOf(DVH chart, uint32_t property)
{
    // The first call, without a buffer, only asks for the length. One more character leaves room
    // for the final zero.
    std::string all(static_cast<std::size_t>(DVvget(chart, property, nullptr)) + 1, '\0');
    DVvget(chart, property, all.data());
    Texts labels;
    // A tab ends each label instead of separating two, so "A\tB\t" gives A and B, and whatever
    // follows the last tab is ignored.
    for (std::size_t at = 0, end = 0; (end = all.find('\t', at)) != std::string::npos; at = end + 1)
        labels.push_back(all.substr(at, end - at));
    return labels;
}

/// What should stand in a cell: a text, or a number
struct Cell {
    std::string text;
    double value = 0;
    enum { Text, Number, Float, Share, Date } sort = Text;
    // Filled in for bars and slices only. It stays 0 elsewhere, and says then expects 0 for a text
    // in percent.
    double whole = 0; ///< which may stand there in percent of this
};
const std::string kLineEnd = "\r\n";

/// All cells in their order, and where lines end
class ExpectedCells {
public:
    ExpectedCells(const Kind& kind, DVH chart, const Choices& choices)
        : m_kind(kind),
          m_chart(chart),
          m_labels{labelsOf(chart, DVP_szaPOINTLABELS), labelsOf(chart, DVP_szaSUBSETLABELS)}
    {
        // A list always goes through the points of one subset after the other. Only a table can
        // have points as its rows.
        const bool isTable = choices.isTable, areSubsets = !isTable || !choices.arePointsRows;
        const auto& rows = areSubsets ? choices.subsets : choices.points;
        const auto& columns = areSubsets ? choices.points : choices.subsets;
        // The heading of a table begins with a cell over the row labels, which holds one space.
        if (isTable && choices.withLabels) {
            all.push_back({" "});
            for (const int column : columns)
                addLabel(column, !areSubsets);
            all.push_back({kLineEnd});
        }
        for (const int row : rows) {
            if (isTable && choices.withLabels)
                addLabel(row, areSubsets);
            for (const int column : columns) {
                // In a list each line stands for one cell of the chart, so it names both the
                // subset and the point.
                if (!isTable && choices.withLabels) {
                    addLabel(row, true);
                    addLabel(column, false);
                }
                addValues(areSubsets ? row : column, areSubsets ? column : row, choices.isSecondType);
                if (!isTable)
                    all.push_back({kLineEnd});
            }
            if (isTable)
                all.push_back({kLineEnd});
        }
    }
    std::vector<Cell> all;

private:
    void addLabel(int index, bool isSubset)
    {
        // With dates a graph has no point labels in the file but the date itself, which is read
        // from subset 0 for all subsets.
        if (!isSubset && m_kind.set == G && DVnget(m_chart, DVP_nXDATEMODE))
            add(X, 0, index);
        else
            all.push_back({m_labels[isSubset].at(static_cast<std::size_t>(index))});
    }
    void addValues(int subset, int point, bool isSecondType)
    {
        const bool areBars = m_kind.set == D3 && DVnget(m_chart, DVP_nPOLYMODE) == 2;
        // The second sort of data puts the number of the point, counted from 1, ahead of the
        // value.
        if (m_kind.set == G && isSecondType)
            all.push_back({std::to_string(point + 1)});
        // The order is x, z, y. Graphs and three-dimensional bars leave out the places and pies
        // leave out y, so each of them has a single value.
        if (m_kind.set != G && !areBars)
            add(X, subset, point);
        if (m_kind.set == D3 && !areBars)
            add(Z, subset, point);
        if (m_kind.set != Pie)
            add(Y, subset, point);
        // Must come after the calls of add, because it belongs to the value that was added last.
        if (m_kind.set & (G | Pie))
            all.back().whole = wholeOf(subset, point);
    }
    void add(Direction direction, int subset, int point)
    {
        const bool isDate = direction == X && m_kind.set & XY && DVnget(m_chart, DVP_nXDATEMODE);
        all.push_back({"", valueOf(m_chart, direction, subset, point),
            isDate                           ? Cell::Date
            : hasDoubles(m_chart, direction) ? Cell::Number
                                             : Cell::Float});
    }
    /// Of a slice: the whole pie. Of a bar: what it is stacked with.
    double wholeOf(int subset, int point) const
    {
        double whole = 0;
        if (m_kind.set == Pie)
            for (int other = 0; other < DVnget(m_chart, DVP_nPOINTS); ++other)
                whole += valueOf(m_chart, X, subset, other);
        else
            for (int other = homeOf(m_chart, subset).first; other < homeOf(m_chart, subset).end; ++other)
                if (const double value = valueOf(m_chart, Y, other, point);
                    !isMissing(value) && isStacked(other))
                    whole += std::abs(value);
        return whole;
    }

    /// Of subsets that have methods of their own only some may be.
    bool isStacked(int subset) const
    {
        constexpr int methods[] = {DVGPM_AREASTACKED, DVGPM_AREASTACKEDPCT, DVGPM_BARSTACKED,
            DVGPM_BARSTACKEDPCT, DVGPM_HORZBARSTACKED, DVGPM_HORZBARSTACKEDPCT};
        // Without methods for single subsets all of them count.
        return DVvget(m_chart, DVP_naSUBSETPLOTTINGMETHODS, nullptr) <= 0 ||
               std::ranges::count(methods, homeOf(m_chart, subset).method);
    }

    const Kind& m_kind;
    DVH m_chart;
    Texts m_labels[2];
};

/// The days since the first one of a date and time
double daysOf(const std::string& text)
{
    DVDATE date = {};
    // The seconds may be missing, so five numbers are enough. With fewer the result is 0, which is
    // far from any date in a chart.
    if (std::sscanf(text.c_str(), "%d/%d/%d %d:%d %d", &date.month, &date.day, &date.year, &date.hour,
            &date.minute, &date.second) < 5)
        return 0;
    // A year with four digits is counted from 1900, so 2026 becomes 126; one with two digits stays
    // as it is.
    date.year -= date.year < 100 ? 0 : 1900;
    double serial = 0;
    DVcreateserialdate(&serial, &date, 1);
    return serial;
}

bool says(const std::string& text, Cell cell, bool hasAllDigits)
{
    if (cell.sort == Cell::Text)
        return text == cell.text;
    // A hundredth of a day is 14.4 minutes, so seconds that the text leaves out do not matter.
    if (cell.sort == Cell::Date)
        return std::abs(daysOf(text) - cell.value) < 0.01;
    char* end = nullptr;
    const double number = std::strtod(text.c_str(), &end);
    // Turns the expected value into a percentage: 30 of a whole of 120 becomes 25. As a Share it
    // then skips the exact comparisons below and is judged by its decimals. This changes only the
    // copy of the cell.
    if (*end == '%' && !isMissing(cell.value)) {
        cell.value *= cell.whole == 0 ? 0 : 100 / cell.whole;
        cell.sort = Cell::Share;
    }
    if (hasAllDigits && cell.sort == Cell::Number)
        return number == cell.value;
    // Compared as floats, because the digits of a float read as a double need not give the same
    // double.
    if (hasAllDigits && cell.sort == Cell::Float)
        return static_cast<float>(number) == static_cast<float>(cell.value);
    const std::size_t point = text.find('.');
    // Counts the digits after the point: "12.35" has 2, so the value may be off by half of 0.01.
    // The bit above one half lets ties round either way, and the last term allows for the limits
    // of doubles with large values.
    const auto decimals = point == std::string::npos ? 0 : end - text.c_str() - static_cast<int>(point) - 1;
    constexpr double rounding = 0.500001;
    return std::abs(number - cell.value) <=
           rounding * std::pow(10, -static_cast<int>(decimals)) + std::abs(cell.value) * 1e-15;
}

Texts cellsIn(const std::string& text, const Choices& choices)
{
    Texts cells = {""};
    for (std::size_t at = 0; at < text.size();) {
        // A line end becomes a cell and opens a new one, so "a\tb\r\n" gives a, b, the line end
        // and an empty cell.
        if (text.compare(at, 2, kLineEnd) == 0) {
            cells.insert(cells.end(), {kLineEnd, ""});
            at += 2;
        } else if (choices.isTable && text.compare(at, 2, ", ") == 0) {
            // Values that share a place in a table are parted by a comma and a space, which counts
            // there whatever separator was chosen. A comma alone stays part of the text in a
            // table.
            cells.emplace_back();
            at += 2;
        } else if (text[at] == (choices.hasCommas && !choices.isTable ? ',' : '\t')) {
            cells.emplace_back();
            ++at;
        } else {
            cells.back() += text[at++];
        }
    }
    return cells;
}

} // namespace

void textChoices(Trial& trial, Random& random)
{
    userChoices(trial, random);
    for (const auto& [id, words] : kChoices)
        if (random.chance(40))
            trial.history.push_back({std::string("/* the user wants ") + words + " */",
                [id = id](DVH chart) { choose(exportDialog(chart), id); }, words});
}

std::optional<Difference> exportedData(const Trial& trial)
{
    Recipe recipe = trial.recipe;
    recipe.steps.push_back(SET(nDAYLIGHTSAVINGAPPLIED, 0)); // shows dates an hour later
    const SeenChart chart(recipe);
    chart.make();
    run(trial.history, chart);
    const OpenDialog dialog = exportDialog(chart);
    if (!dialog)
        return marked("no dialog", chart.picture(), {});
    const Choices choices(chart, dialog);
    // Removes the file of an earlier trial, which would otherwise be read if this export wrote
    // nothing.
    std::remove(kFile);
    dialog.click(1);
    // Binary, so that no platform turns "\r\n" into "\n", which cellsIn would not take for a line
    // end.
    std::ifstream file(kFile, std::ios::binary);
    const Texts cells = cellsIn({std::istreambuf_iterator<char>(file), {}}, choices);
    std::vector<Cell> expected = ExpectedCells(*trial.recipe.kind, chart, choices).all;
    // Matches the empty cell that cellsIn leaves after the last line end.
    expected.emplace_back();
    // Looks at the common part first, as a wrong cell says more than a wrong count. The count is
    // reported only if all of these fit.
    for (std::size_t i = 0; i < std::min(cells.size(), expected.size()); ++i)
        if (!says(cells[i], expected[i], choices.hasAllDigits))
            return marked("cell " + cells[i] + " for " + expected[i].text + std::to_string(expected[i].value),
                chart.picture(), {});
    if (cells.size() != expected.size())
        return marked("cells: " + std::to_string(cells.size()), chart.picture(), {});
    return {};
}
