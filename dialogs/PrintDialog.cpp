/*
 * Lets the user choose printer, style and page count, and hands the result to runPrintJob. The
 * rows of kRows show and read m_choices; OnChange then fetches the settings of a newly chosen
 * printer or previews a newly chosen style. A StylePreview changes the chart while it lives and
 * restores the old style when its last holder lets go. Cancel drops it at once, whereas OK passes
 * it on with the shared request, so the chosen style lasts into the print job.
 */
#include "dialogs/PrintDialog.h"

#include "platform/app.h"
#include "resources/Texts.h"

#include <algorithm>
#include <utility>

/// Shows the chart in the style that is to be printed, and at its end as it was.
class StylePreview {
public:
    explicit StylePreview(RBaseEnt& chart)
        : m_chart(chart.weak_from_this()), m_before(chart.nActiveViewingStyle)
    {}
    // The weak pointer does not keep the chart alive; if the chart is gone by now, there is
    // nothing to restore.
    ~StylePreview()
    {
        if (const auto chart = m_chart.lock())
            show(*chart, m_before);
    }
    StylePreview(const StylePreview&) = delete;
    StylePreview& operator=(const StylePreview&) = delete;

    // Writes to whichever of the two style properties nUserSetActive selects. Nothing is applied
    // if the style is already active.
    static void show(RBaseEnt& chart, int style)
    {
        if (chart.nActiveViewingStyle == style)
            return;
        (chart.nUserSetActive ? chart.nUserViewingStyle : chart.nViewingStyle) = style;
        chart.ApplyChanges();
    }

private:
    std::weak_ptr<RBaseEnt> m_chart;
    int m_before;
};

namespace {

using enum ItemKind;
using Choices = PrintChoices;

enum : int { PRINTER = 1067, PROPERTIES = 1071, PAGE_COUNT = 1537 };
enum ViewingStyle { Color, Monochrome, MonochromeWithSymbols };

bool hasPrinter(const Choices& c)
{
    return !c.printer.name.empty();
}
bool hasProperties(const Choices& c)
{
    return HasPrinterDialog(c.printer.name);
}
bool offersStyles(const Choices& c)
{
    return c.offersStyles;
}
bool offersSymbols(const Choices& c)
{
    return c.offersSymbols;
}
bool offersPages(const Choices& c)
{
    return c.pagesToFollow > 0;
}
bool turnsPages(const Choices& c)
{
    return c.turnsPages;
}

// An id that the printer does not list gets the same fallback text for papers and sources.
std::string nameOf(const std::vector<PrinterChoice>& choices, int id)
{
    const auto found =
        std::find_if(choices.begin(), choices.end(), [id](const PrinterChoice& c) { return c.id == id; });
    return found == choices.end() ? LoadString(Text::UnknownPaper) : found->name;
}
std::string paperName(const Choices& c)
{
    return nameOf(PrinterPapers(c.printer.name), c.settings.paper);
}
std::string sourceName(const Choices& c)
{
    return nameOf(PrinterSources(c.printer.name), c.settings.source);
}

// clang-format off
constexpr DialogRow<Choices> kRows[] = {
    {Panel, 0, "", {}, {}, IN_ONE_ROW},
        {Label, 1733, "打印机:"},
        {DropDown, PRINTER, "", selection<&Choices::printerLine>},
        {Push, PROPERTIES, "属性", {}, {.enabled = hasProperties}},
    {End},
    {Group, 1573, "纸张:", {}, {}, 2},
        {Label, 1571, "纸张大小:"},
        {Label, 1080, "", {}, {.text = paperName}},
        {Label, 1572, "纸张源:"},
        {Label, 1081, "", {}, {.text = sourceName}},
    {End},
    {Group, 1714, "打印样式", {}, {.offered = offersStyles}, IN_ONE_ROW},
        {Radio, 1715, "彩色", choice<&Choices::viewingStyle, Color>},
        {Radio, 1716, "单色", choice<&Choices::viewingStyle, Monochrome>},
        {Radio, 1717, "单色加字符", choice<&Choices::viewingStyle, MonochromeWithSymbols>, {.offered = offersSymbols}},
    {End},
    {Group, 1530, "Scrolling Subsets Print Options", {}, {.offered = offersPages}},
        {Radio, 1531, "Print current graph.", choice<&Choices::turnsPages, false>},
        {Panel, 0, "", {}, {}, IN_ONE_ROW},
            {Radio, 1532, "Print from current graph and revolve ", choice<&Choices::turnsPages, true>},
            {Number, PAGE_COUNT, "", count<&Choices::furtherPages>, {.enabled = turnsPages}},
            {Label, 1536, "graphs."},
        {End},
    {End},
    {Buttons},
        {DefaultPush, IDOK, "打印", {}, {.enabled = hasPrinter}},
        {Push, IDCANCEL, "取消"},
    {End},
};
// clang-format on

Choices firstChoices(const RBaseEnt& chart, const PrintRequest& request)
{
    // The request gives the start values, the chart those for the style. With 4 pages to follow
    // the count starts at 4, but its field stays disabled until the user chooses to turn pages.
    Choices c{request};
    c.viewingStyle = chart.nActiveViewingStyle;
    c.furtherPages = c.pagesToFollow;
    c.offersStyles = chart.nPrintStyleGroup != 0;
    c.offersSymbols = chart.nObjectType != DVOT_PIECHART && chart.nObjectType != DVOT_SGRAPH3D;
    return c;
}

// The lines keep the order of the printers, because UsePrinter takes the selected line as an index
// into m_printers. A printer named like its port is shown by that name alone.
std::vector<std::string> printerTexts(const std::vector<PrinterInfo>& printers)
{
    std::vector<std::string> texts;
    for (const PrinterInfo& printer : printers)
        texts.push_back(printer.name == printer.port
                            ? printer.name
                            : printer.name + LoadString(Text::PrinterOnPort) + printer.port);
    return texts;
}

} // namespace

std::unique_ptr<ChartDialog> PrintDialog::make(
    HWND owner, RBaseEnt& chart, std::shared_ptr<PrintRequest> request)
{
    return std::make_unique<PrintDialog>(owner, chart, std::move(request));
}

// The base is initialised before m_request, so firstChoices reads the request before it is moved
// from.
PrintDialog::PrintDialog(HWND owner, RBaseEnt& chart, std::shared_ptr<PrintRequest> request)
    : FormDialog(chart, 130, 340, kRows, firstChoices(chart, *request)), m_request(std::move(request))
{
    constexpr int MONOCHROME_CHOSEN = 2; // of nPrintStyleGroup
    if (!Create(owner, LoadString(Text::PrintCaption) + m_choices.jobName))
        return;
    SetLines(PRINTER, printerTexts(m_printers));
    const std::string preferred = GetDefaultPrinter();
    // If no printer has the default's name, no line is selected and UsePrinter leaves the choices
    // as they are.
    for (std::size_t i = 0; i < m_printers.size(); ++i)
        if (m_printers[i].name == preferred)
            m_choices.printerLine = {static_cast<int>(i)};
    Select(PRINTER, m_choices.printerLine);
    // The upper end is at least 1, so that the range stays valid when no pages follow: 0 gives 1
    // to 1.
    SetRange(PAGE_COUNT, 1, std::max(m_choices.pagesToFollow, 1));
    // Called directly, as OnChange runs only after an item of the dialog was used.
    UsePrinter();

    // Only a chart now shown in colour is switched; one that is already monochrome keeps its
    // style.
    if (chart.nPrintStyleGroup == MONOCHROME_CHOSEN && m_choices.viewingStyle == Color)
        ShowStyle(chart.nMonoWithSymbols && m_choices.offersSymbols ? MonochromeWithSymbols : Monochrome);
    // Create has shown the choices once, but printer, settings and style were filled in after
    // that.
    ShowChoices();
}

// The settings are edited in place. Showing the choices again brings the paper and source labels
// up to date, since their texts are worked out from the settings.
void PrintDialog::EditProperties()
{
    const PrinterDialogTexts texts = {LoadString(Text::Paper), LoadString(Text::Orientation),
        LoadString(Text::Portrait), LoadString(Text::Landscape)};
    if (EditPrinterSettings(GetSafeHwnd(), m_choices.printer.name, texts, m_choices.settings))
        ShowChoices();
}

void PrintDialog::OnItem(int id)
{
    // Must come first: it reads the controls into m_choices, which the code below hands on.
    FormDialog::OnItem(id);
    if (id == PROPERTIES)
        EditProperties();
    // Brings the old style back now and not only when the dialog object is destroyed.
    if (id == IDCANCEL)
        m_preview.reset();
    if (id != IDOK)
        return;
    // The disabled field keeps its number, so a count of 4 has to become 0 here when only the
    // current graph is wanted.
    if (!m_choices.turnsPages)
        m_choices.furtherPages = 0;
    *m_request = m_choices;
    // Set after the assignment above, which would otherwise overwrite it with the preview member
    // of m_choices.
    m_request->preview = std::move(m_preview);
    // The dialog gives up its share of the request, so that it does not prolong the preview
    // inside. Finish runs the work only beside other windows; after a modal run the choices are in
    // the request that the caller passed in.
    Finish([request = std::exchange(m_request, nullptr)](RBaseEnt& chart) { runPrintJob(chart, *request); });
}

void PrintDialog::OnChange(const PrintChoices& before)
{
    if (m_choices.printerLine != before.printerLine)
        UsePrinter();
    if (m_choices.viewingStyle != before.viewingStyle)
        ShowStyle(m_choices.viewingStyle);
}

// Replaces the settings as a whole, so edits made for the printer chosen before are lost. An
// orientation set in the chart wins over the printer's: 2 becomes 1 (portrait), any other value
// but 0 becomes 2 (landscape).
void PrintDialog::UsePrinter()
{
    constexpr int PRINTERS_OWN = 0, PORTRAIT = 2; // of nPrintOrientation
    // Without a selected line, front() below would have no element to read.
    if (m_choices.printerLine.empty())
        return;
    m_choices.printer = m_printers[static_cast<std::size_t>(m_choices.printerLine.front())];
    m_choices.settings = GetPrinterSettings(m_choices.printer.name);
    if (m_chart.nPrintOrientation != PRINTERS_OWN)
        m_choices.settings.orientation = m_chart.nPrintOrientation == PORTRAIT ? 1 : 2;
}

void PrintDialog::ShowStyle(int style)
{
    // Made at the first change and before it, so that it remembers the style the chart had when
    // the dialog opened.
    if (!m_preview)
        m_preview = std::make_shared<StylePreview>(m_chart);
    // Keeps the radio buttons in step when the constructor, and not the user, picks the style.
    m_choices.viewingStyle = style;
    StylePreview::show(m_chart, style);
}
