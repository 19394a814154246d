#include "dialogs/customize/CustomizeDialog.h"

#include "dialogs/ControlTexts.h"
#include "dialogs/customize/HelpSubjects.h"
#include "dialogs/customize/Pages.h"
#include "entity/HelpContexts.h"
#include "entity/State.h"
#include "platform/app.h"
#include "resources/Texts.h"
#include "talvordl.h"

#include <algorithm>

namespace {

using enum ItemKind;

constexpr int SHEET = 0; // what holds the pages has no number
constexpr int HELP = 57669;
constexpr int HELP_ON_ENDING = 310;
constexpr int PAGES = 1200;

/// Pages by the property that switches them on. Some kinds have another page in the place of one.
constexpr struct {
    int property;
    int kind;   ///< 0 any
    int number; ///< by which files of texts know it
    const char* title;
    std::unique_ptr<CustomizePage> (*make)(RBaseEnt& chart);
} kPages[] = {
    {DVP_nSHOWGENERALPAGE, DVOT_PIECHART, 143, "General", makeGeneralPage},
    {DVP_nSHOWGENERALPAGE, DVOT_SGRAPH3D, 146, "General", makeGeneralPage},
    {DVP_nSHOWGENERALPAGE, 0, 137, "General", makeGeneralPage},
    {DVP_nSHOWPLOTPAGE, DVOT_PIECHART, 144, "Slices", makeSlicesPage},
    {DVP_nSHOWPLOTPAGE, DVOT_SGRAPH3D, 147, "More", makeMorePage},
    {DVP_nSHOWPLOTPAGE, 0, 138, "Plot", makePlotPage},
    {DVP_nSHOWSUBSETSPAGE, 0, 139, "Subsets", makeSubsetsPage},
    {DVP_nSHOWPOINTSPAGE, 0, 140, "Points", makePointsPage},
    {DVP_nSHOWAXISPAGE, 0, 150, "Axis", makeAxisPage},
    {DVP_nSHOWFONTPAGE, 0, 141, "Font", makeFontPage},
    {DVP_nSHOWCOLORPAGE, 0, 142, "Color", makeColorPage},
    {DVP_nSHOWSTYLEPAGE, 0, 149, "Style", makeStylePage},
};

/// The buttons that end the dialog, or apply it, and when they are there.
constexpr struct {
    int result;
    Text text;
    int help;
    bool (*offered)(const RBaseEnt& chart);
} kButtons[] = {
    {DVDR_ORIGINAL, Text::OriginalButton, HELP_ON_ENDING,
        [](const RBaseEnt& chart) { return !chart.nCustomizePrimary; }},
    {DVDR_EXPORT, Text::ExportMoreButton, 300,
        [](const RBaseEnt& chart) { return chart.nExportAllowed != 0; }},
    {DVDR_MAXIMIZE, Text::MaximizeButton, 350,
        [](const RBaseEnt& chart) { return chart.nMaximizeAllowed != 0; }},
};

std::string captionOf(const RBaseEnt& chart)
{
    // Titles in other character sets may not be shown in the title bar.
    const bool hasTitle = !chart.nCharacterSet && !chart.szMainTitle.empty();
    return (hasTitle ? shortTitle(chart) : "") + LoadString(Text::CustomizeCaption);
}

} // namespace

std::unique_ptr<ChartDialog> CustomizeDialog::make(HWND owner, RBaseEnt& chart, int startPage)
{
    return std::make_unique<CustomizeDialog>(owner, chart, startPage);
}

CustomizeDialog::CustomizeDialog(HWND owner, RBaseEnt& chart, int startPage)
    : StandardDialog(chart, helpOnChart(chart))
{
    std::vector<DialogItem> items = {{Tabs, PAGES}, {ItemKind::Buttons}, {DefaultPush, IDOK, "OK"},
        {Push, IDCANCEL, "Cancel"}, {Push, DVDR_APPLY, "&Apply"}};
    std::vector<std::string> texts;
    for (const auto& button : kButtons)
        texts.push_back(LoadString(button.text));
    for (std::size_t i = 0; i < texts.size(); ++i)
        if (kButtons[i].offered(chart))
            items.push_back({Push, kButtons[i].result, texts[i].c_str()});
    items.insert(items.end(), {{HelpPush, HELP, "&Help"}, {End}});
    if (!Create(owner, captionOf(chart), translated(SHEET, items)))
        return;

    for (const int id : {IDOK, IDCANCEL})
        setHelpContext(Item(id), HELP_ON_ENDING);
    for (const auto& button : kButtons)
        setHelpContext(Item(button.result), button.help);

    for (const int property : chart.CustomizePages()) {
        const auto row = std::ranges::find_if(kPages, [&](const auto& page) {
            return page.property == property && (!page.kind || page.kind == chart.nObjectType);
        });
        if (row == std::end(kPages))
            continue;
        std::unique_ptr<CustomizePage> page = row->make(chart);
        page->changed = [this](CustomizePage::Change change) { OnPageChange(change); };
        AddPage(PAGES, controlText(row->number, 0, row->title), *page,
            translated(row->number, page->RowsOffered()));
        setHelpOnPage(chart, property, *page);
        // Every page asks for the room that its texts need.
        page->Load();
        m_pages.push_back(std::move(page));
    }
    m_pageInView = static_cast<std::size_t>(std::max(startPage, 0));
    SetValue(PAGES, startPage);
    LoadPage();
}

CustomizePage* CustomizeDialog::PageInView() const
{
    return m_pageInView < m_pages.size() ? m_pages[m_pageInView].get() : nullptr;
}

void CustomizeDialog::LoadPage()
{
    if (CustomizePage* page = PageInView())
        page->Load();
    SetChanged(false);
}

void CustomizeDialog::SetChanged(bool isChanged)
{
    // A button that is switched off hands the focus on, and the next button would be the one that Enter
    // presses.
    if (!isChanged && GetFocus() == Item(DVDR_APPLY))
        SetFocus(Item(IDOK));
    m_isChanged = isChanged;
    Enable(DVDR_APPLY, isChanged);
}

LRESULT CustomizeDialog::WindowProc(std::uint32_t message, WPARAM wParam, LPARAM lParam)
{
    // The host may have changed the chart meanwhile. What the user has begun stays.
    if (message == WM_ACTIVATE && wParam && !m_isChanged)
        LoadPage();
    return StandardDialog::WindowProc(message, wParam, lParam);
}

void CustomizeDialog::OnPageChange(CustomizePage::Change change)
{
    if (change == CustomizePage::Change::AtOnce) {
        StorePage();
        return;
    }
    SetChanged(true);
}

bool CustomizeDialog::StorePage()
{
    CustomizePage* const page = PageInView();
    if (!page)
        return true;
    // Hosts hear of the change, and may end the chart, which ends this dialog.
    const std::shared_ptr<RBaseEnt> chart = m_chart.shared_from_this();
    if (!page->Confirm() || !IsWindow(GetSafeHwnd()))
        return false;
    changeForUser(*chart, [&] {
        if (page->HasCustoms())
            page->StartCustoms();
        page->Store();
    });
    if (page->HasCustoms()) {
        chart->nUserSetActive = !chart->nCustomizePrimary;
        if (chart->nUserSetActive)
            chart->bUserCustomized = 1;
    }
    chart->nCustomsChanged = 1;
    page->Apply();
    if (!IsWindow(GetSafeHwnd()))
        return false;
    SetChanged(false);
    return true;
}

void CustomizeDialog::TurnPage()
{
    const auto wanted = static_cast<std::size_t>(std::max(Value(PAGES), 0));
    if (wanted == m_pageInView)
        return;
    // A page that refuses tells why, and must be in view then.
    SetValue(PAGES, static_cast<int>(m_pageInView));
    if (!StorePage())
        return;
    SetValue(PAGES, static_cast<int>(wanted));
    m_pageInView = wanted;
    LoadPage();
}

void CustomizeDialog::ShowHelp() const
{
    const int subject = getHelpContext(GetFocus());
    WinHelp(GetParent(GetSafeHwnd()), m_chart.szHelpFile.c_str(), subject ? subject : helpOnChart(m_chart));
}

void CustomizeDialog::OnItem(int id)
{
    // Whatever happens meanwhile, chart and dialog live until this is over.
    const std::shared_ptr<RBaseEnt> chart = m_chart.shared_from_this();
    if (id == PAGES)
        return TurnPage();
    if (id == HELP)
        return ShowHelp();
    if (id != IDCANCEL && id != DVDR_ORIGINAL)
        StorePage();
    if (!IsWindow(GetSafeHwnd()))
        return;
    if (id != DVDR_APPLY)
        Finish([id](RBaseEnt& target) { target.OnCustomized(id); }, id);
    else if (!chart->nModalDialogs)
        chart->OnCustomized(DVDR_APPLY);
}
