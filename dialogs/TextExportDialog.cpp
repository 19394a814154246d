/*
 * Lets the user choose which subsets and points to export as text, and in what form. The
 * constructor fills the two lists from the chart's labels, and the rows of kRows keep the controls
 * and m_choices in step. On OK the choices go into the shared request, and Finish passes that to
 * the chart's ExportText when the dialog is not modal. After a modal run the caller finds the
 * choices in the request it gave.
 */
#include "dialogs/TextExportDialog.h"

#include "dialogs/LabelTexts.h"
#include "platform/app.h"
#include "resources/Texts.h"
#include "xy/core/BaseGrph.h"

#include <algorithm>

namespace {

using enum ItemKind;
using Choices = TextExportChoices;

enum : int { SUBSETS = 1506, POINTS = 1507 };

bool selects(const Choices& c)
{
    return c.onlySelected;
}
// The point list needs both: the user wants selected data, and the chart lets points be selected.
bool selectsPoints(const Choices& c)
{
    return c.onlySelected && c.selectsPoints;
}
// Enables the delimiter group, which matters for lists only; isTable does the same for the order
// of rows and columns.
bool isList(const Choices& c)
{
    return c.isList;
}
bool isTable(const Choices& c)
{
    return !c.isList;
}

// Ties a radio button to one entry of the chart's export types and hides it if there is no such
// entry. With two types, buttons 0 and 1 are offered and button 2 is not, as 2 > 2 is false.
template <std::size_t type>
constexpr Rule<Choices> kOfType = {
    .text = [](const Choices& c) { return c.types[type]; },
    .offered = [](const Choices& c) { return c.types.size() > type; },
};

// clang-format off
constexpr DialogRow<Choices> kRows[] = {
    {Group, 1723, "&Select Subsets and Points", {}, {}, 2},
        {Radio, 1508, "All Data", choice<&Choices::onlySelected, false>},
        {Radio, 1509, "Selected Data", choice<&Choices::onlySelected, true>},
        {Panel},
            {Label, 1724, "Subsets to Export:", {}, {.enabled = selects}},
            {List, SUBSETS, "", selection<&Choices::selSubsets>, {.enabled = selects}, 5},
        {End},
        {Panel},
            {Label, 1725, "Points to Export:", {}, {.enabled = selectsPoints}},
            {List, POINTS, "", selection<&Choices::selPoints>, {.enabled = selectsPoints}, 5},
        {End},
    {End},
    {Panel, 0, "", {}, {}, 3},
        {Group, 1726, "Export &What"},
            {Radio, 1510, "Data", choice<&Choices::withLabels, false>},
            {Radio, 1511, "Data and Labels", choice<&Choices::withLabels, true>},
        {End},
        {Group, 1727, "&Data to Export"},
            {Radio, 1526, "", choice<&Choices::dataType, 0>, kOfType<0>},
            {Radio, 1527, "", choice<&Choices::dataType, 1>, kOfType<1>},
            {Radio, 1528, "", choice<&Choices::dataType, 2>, kOfType<2>},
        {End},
        {Group, 1730, "&Numeric Precision"},
            {Radio, 1521, "Current Precision", choice<&Choices::maxPrecision, false>},
            {Radio, 1522, "Maximum Precision", choice<&Choices::maxPrecision, true>},
        {End},
        {Group, 1728, "Export S&tyle"},
            {Radio, 1517, "List", choice<&Choices::isList, true>},
            {Radio, 1516, "Table", choice<&Choices::isList, false>},
        {End},
        {Group, 1729, "De&limited", {}, {.enabled = isList}},
            {Radio, 1558, "Tab", choice<&Choices::commas, false>},
            {Radio, 1559, "Comma", choice<&Choices::commas, true>},
        {End},
        {Group, 1525, "&Row vs Column", {}, {.enabled = isTable}},
            {Radio, 1519, "Subsets/Points", choice<&Choices::pointsAsRows, false>},
            {Radio, 1520, "Points/Subsets", choice<&Choices::pointsAsRows, true>},
        {End},
    {End},
    {Buttons},
        {DefaultPush, IDOK, "Export"},
        {Push, IDCANCEL, "Cancel"},
        {HelpPush, 1518, "&Help"},
    {End},
};
// clang-format on

Choices firstChoices(const RBaseEnt& chart, const TextExportRequest& request)
{
    const auto* graph = dynamic_cast<const BaseGrph*>(&chart);
    // Labels and list style are set on top of the request, so the dialog opens with them whatever
    // the request says.
    Choices c{request};
    c.withLabels = true;
    c.isList = true;
    c.types = chart.TextExportTypes();
    // Charts that are not a BaseGrph give a null pointer here and let points be selected.
    c.selectsPoints = !graph || !graph->nShortPointLists;
    return c;
}

} // namespace

std::unique_ptr<ChartDialog> TextExportDialog::make(
    HWND owner, RBaseEnt& chart, std::shared_ptr<TextExportRequest> request)
{
    return std::make_unique<TextExportDialog>(owner, chart, std::move(request));
}

// The base reads the request before m_request takes it over, as bases are initialised first.
TextExportDialog::TextExportDialog(HWND owner, RBaseEnt& chart, std::shared_ptr<TextExportRequest> request)
    : FormDialog(chart, 131, 320, kRows, firstChoices(chart, *request)), m_request(std::move(request))
{
    constexpr int SHORT_LIST = 15;
    if (!Create(owner, LoadString(Text::TextExportCaption) + shortTitle(chart)))
        return;
    SetLines(SUBSETS, labelTexts(chart, chart.szaSubsetLabels, chart.nSubsets));
    // When points cannot be selected, the list is only a disabled sample: 1000 points give 15
    // lines, 10 points give 10.
    SetLines(POINTS,
        labelTexts(chart, m_choices.selectsPoints ? chart.nPoints : std::min(chart.nPoints, SHORT_LIST),
            [&](int i) { return chart.TextExportPointLabel(i); }));
}

void TextExportDialog::OnItem(int id)
{
    // Reads the controls into m_choices, so it has to run before they are copied to the request.
    FormDialog::OnItem(id);
    if (id != IDOK)
        return;
    *m_request = m_choices;
    // The lists keep their selected lines while they are disabled. For all data both selections
    // are therefore emptied, but only in the request.
    if (!m_choices.onlySelected)
        m_request->selSubsets = m_request->selPoints = {};
    // The work holds its own share of the request, which stays valid even if the export brings the
    // end of this dialog.
    Finish([request = m_request](RBaseEnt& chart) { chart.ExportText(*request); });
}
