/*
 * Connects a page's rows with the chart: the row table decides which controls are offered, shows
 * the settings, reads them back and enables rows that depend on others. A user's change runs these
 * rules again and is reported through changed, but the chart gets it only when the page is stored.
 */
#include "dialogs/customize/CustomizePage.h"

#include "dialogs/customize/Swatches.h"
#include "platform/app.h"

#include <algorithm>

std::vector<DialogItem> CustomizePage::RowsOffered()
{
    return offeredItems(m_rows, PageView{m_chart, *this});
}

void CustomizePage::Load()
{
    showChoices(m_rows, *this, PageView{m_chart, *this});
}

void CustomizePage::Store()
{
    PageView page{m_chart, *this};
    readChoices(m_rows, *this, page);
}

void CustomizePage::StartCustoms()
{
    // A user's copy that is already in force is kept as it is.
    if (!m_chart.nCustomizePrimary && !m_chart.nUserSetActive)
        m_chart.StartUserCustoms();
}

void CustomizePage::OnItem(int)
{
    ApplyRules();
    changed(Change::Pending);
}

void CustomizePage::OnChangeColor(int id)
{
    const HWND swatch = Item(id);
    const std::shared_ptr<RBaseEnt> chart = m_chart.shared_from_this();
    COLORREF color = SwatchColor(id);
    // The chart may end while the color dialog is open, and this page with it. Once the swatch's
    // window is gone, no member may be used any more.
    if (!ChooseColor(swatch, color) || !IsWindow(swatch))
        return;
    SetSwatchColor(id, color);
    OnItem(id);
}

void CustomizePage::OnArrow(int id, int columns, int rows)
{
    Swatches::GoOn(*this, id, columns, rows);
}

void CustomizePage::ApplyRules()
{
    applyRules(m_rows, *this, PageView{m_chart, *this});
}

void ValueList::Sort()
{
    std::sort(m_lines.begin(), m_lines.end());
}

void ValueList::Show(Controls& controls, int id, int selected) const
{
    std::vector<std::string> texts;
    std::vector<int> selection;
    for (const auto& [text, value] : m_lines) {
        // When several lines have the same value, the first is selected.
        if (value == selected && selection.empty())
            selection.push_back(static_cast<int>(texts.size()));
        texts.push_back(text);
    }
    controls.SetLines(id, texts);
    controls.Select(id, selection);
}

int ValueList::Read(const Controls& controls, int id, int otherwise) const
{
    const std::vector<int> selection = controls.Selection(id);
    const std::size_t line = selection.empty() ? m_lines.size() : static_cast<std::size_t>(selection.front());
    return line < m_lines.size() ? m_lines[line].second : otherwise;
}

void replace(NCUIntArray& list, const std::vector<int>& values)
{
    list.SetFromBuffer(values.data(), static_cast<int>(values.size()));
}

std::string methodName(Text text)
{
    const std::string whole = LoadString(text);
    // Without two spaces in a row, find returns npos and the whole text is the name.
    return whole.substr(0, whole.find("  "));
}
