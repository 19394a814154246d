/*
 * Builds the list of printers from three sources, the host's PDF printers, the settings file and
 * the print system, and answers questions about them by name. FindPrinter gathers the whole list
 * anew and takes the first match, so a host's printer hides a later one of the same name. A paper
 * travels as a number counted from 1 in its printer's list: PrinterPapers gives it out, the dialog
 * edits it in PrinterSettings and layoutFor turns it back into a page size.
 */
#include "platform/src/qt/Printers.h"

#include "platform/app.h"
#include "platform/numbers.h"
#include "platform/src/qt/QtApplication.h"
#include "platform/src/qt/WindowObject.h"

#include <QComboBox>
#include <QDialog>
#include <QDialogButtonBox>
#include <QFormLayout>
#include <QPointer>
#include <QPrinter>
#include <QPrinterInfo>
#include <QRadioButton>
#include <QStandardPaths>

#include <algorithm>
#include <array>

namespace dvp {

namespace {

Printer pdfPrinter(const std::string& name, const std::string& file, int width, int height, int density)
{
    constexpr int kLeastSide = 100, kMostSide = 50000; // tenths of a millimetre
    // A width of 2100 gives 210 mm. Text that is no number arrives from the settings as 0: a side
    // is then raised to 100, or 10 mm, and a density to 36.
    const QSizeF side(
        std::clamp(width, kLeastSide, kMostSide) / 10.0, std::clamp(height, kLeastSide, kMostSide) / 10.0);
    const QPageSize paper(side, QPageSize::Millimeter, QString(), QPageSize::ExactMatch);
    return {{name, "PDF", file}, file, {paper}, QPageLayout(paper, QPageLayout::Portrait, {}),
        std::clamp(density, 36, 2400)};
}

Printer systemPrinter(const QPrinterInfo& info)
{
    const std::string name = info.printerName().toStdString();
    const std::string place = info.location().toStdString();
    const QPageLayout own = QPrinter(info).pageLayout();
    const QList<QPageSize> papers = info.supportedPageSizes();
    return {{name, info.makeAndModel().toStdString(), place.empty() ? name : place}, {},
        {papers.begin(), papers.end()}, QPageLayout(own.pageSize(), own.orientation(), own.minimumMargins()),
        600};
}

std::vector<Printer>& hostPrinters()
{
    // Not destroyed at exit, since handlers and static objects that run then may still ask for
    // printers.
    static auto& all = *new std::vector<Printer>;
    return all;
}

/// "name|file|width|height|density" under the keys 1, 2 and so on.
std::vector<Printer> printersFromSettings()
{
    std::vector<Printer> printers;
    for (int i = 1;; ++i) {
        const std::string line = GetProfileString("printers", FormatInt(i).c_str(), "");
        const QStringList parts = QString::fromStdString(line).split('|');
        // A missing key gives one empty part, which ends the list. So does a line with more or
        // fewer than five parts, and what follows it is not read: with keys 1, 2 and 4, two
        // printers result.
        if (parts.size() != 5)
            return printers;
        printers.push_back(pdfPrinter(parts[0].toStdString(), parts[1].toStdString(), parts[2].toInt(),
            parts[3].toInt(), parts[4].toInt()));
    }
}

/// Jobs go to the print system through its own program.
bool hasPrintSystem()
{
    return !QStandardPaths::findExecutable(QStringLiteral("lp")).isEmpty();
}

PrinterSettings settingsOf(const Printer& printer, const QPageLayout& layout)
{
    const auto& papers = printer.papers;
    const auto chosen = std::find(papers.begin(), papers.end(), layout.pageSize());
    PrinterSettings settings;
    // The third paper gives 3. A paper that the list lacks gives 0, and layoutFor then keeps the
    // printer's own.
    settings.paper = chosen == papers.end() ? 0 : static_cast<int>(chosen - papers.begin()) + 1;
    settings.source = 1;
    settings.orientation = layout.orientation() == QPageLayout::Landscape ? 2 : 1;
    return settings;
}

/// Offers what a job can pass on to the printer, and no more.
class PaperDialog final : public QDialog {
public:
    PaperDialog(QWidget* owner, const Printer& printer, const PrinterDialogTexts& texts,
        const PrinterSettings& settings)
        : QDialog(owner),
          m_papers(new QComboBox),
          m_landscape(new QRadioButton(QString::fromStdString(texts.landscape)))
    {
        setWindowTitle(QString::fromStdString(printer.info.name));
        for (const QPageSize& paper : printer.papers)
            m_papers->addItem(paper.name());
        // A paper of 0 becomes index -1, which selects nothing, and read turns that back into 0 if
        // nobody chooses.
        m_papers->setCurrentIndex(settings.paper - 1);
        auto* portrait = new QRadioButton(QString::fromStdString(texts.portrait));
        (settings.orientation == 2 ? m_landscape : portrait)->setChecked(true);
        auto* buttons = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel);
        connect(buttons, &QDialogButtonBox::accepted, this, &QDialog::accept);
        connect(buttons, &QDialogButtonBox::rejected, this, &QDialog::reject);
        auto* rows = new QFormLayout(this);
        rows->addRow(QString::fromStdString(texts.paper), m_papers);
        // Through the layout both buttons become children of the dialog, and radio buttons of one
        // parent exclude each other.
        rows->addRow(QString::fromStdString(texts.orientation), portrait);
        rows->addRow("", m_landscape);
        rows->addRow(buttons);
    }
    void read(PrinterSettings& settings) const
    {
        settings.paper = m_papers->currentIndex() + 1;
        settings.orientation = m_landscape->isChecked() ? 2 : 1;
    }

private:
    QComboBox* m_papers;
    QRadioButton* m_landscape;
};

} // namespace

QPageLayout Printer::layoutFor(const PrinterSettings& settings) const
{
    QPageLayout wanted = layout;
    // Numbers outside the list keep the printer's own paper. The margins go along as the least
    // allowed, which would be zero otherwise.
    if (settings.paper > 0 && settings.paper <= static_cast<int>(papers.size()))
        wanted.setPageSize(papers[static_cast<std::size_t>(settings.paper - 1)], layout.margins());
    const QSizeF size = wanted.fullRect().size();
    // Judged by shape, not by the layout's orientation: paper of 297 x 210 mm is wide as Portrait,
    // so a wish for landscape (2) changes nothing, and one for portrait (1) turns it. An
    // orientation of 0 leaves it alone.
    const bool isLandscape = size.width() > size.height();
    // Paper can be wide by itself.
    if (settings.orientation && isLandscape != (settings.orientation == 2))
        wanted.setOrientation(
            wanted.orientation() == QPageLayout::Portrait ? QPageLayout::Landscape : QPageLayout::Portrait);
    return wanted;
}

std::vector<Printer> KnownPrinters()
{
    std::vector<Printer> all = hostPrinters();
    for (Printer& printer : printersFromSettings())
        all.push_back(std::move(printer));
    // The application has to exist before QPrinterInfo is asked. Without lp these printers stay
    // out, since no job could reach them.
    if (EnsureQtApplication() && hasPrintSystem())
        for (const QPrinterInfo& info : QPrinterInfo::availablePrinters())
            all.push_back(systemPrinter(info));
    return all;
}

std::optional<Printer> FindPrinter(const std::string& name)
{
    for (Printer& printer : KnownPrinters())
        if (printer.info.name == name)
            return std::move(printer);
    return std::nullopt;
}

void AddPdfPrinter(const char* name, const char* file, int paperWidth, int paperHeight, int density)
{
    if (!name || !*name || !file || !*file)
        return;
    // A name added again replaces the host's earlier entry and moves to the end, which can change
    // the first printer that GetDefaultPrinter falls back on.
    std::erase_if(hostPrinters(), [=](const Printer& printer) { return printer.info.name == name; });
    hostPrinters().push_back(pdfPrinter(name, file, paperWidth, paperHeight, density));
}

std::vector<PrinterInfo> EnumPrinters()
{
    std::vector<PrinterInfo> infos;
    for (Printer& printer : KnownPrinters())
        infos.push_back(std::move(printer.info));
    return infos;
}

std::string GetDefaultPrinter()
{
    const std::string set = GetProfileString("windows", "device", "");
    // Known names are compared whole, up to a comma, so "Lab" does not match "Laboratory,PDF".
    const std::vector<PrinterInfo> printers = EnumPrinters();
    // "name,driver,port", where the name itself may hold commas.
    for (const PrinterInfo& printer : printers)
        if (set == printer.name || set.starts_with(printer.name + ','))
            return printer.name;
    // A printer that is not in the list is still named, up to the first comma or whole without
    // one; FindPrinter may then return nothing.
    if (!set.empty())
        return set.substr(0, set.find(','));
    const std::string systems = hasPrintSystem() ? QPrinterInfo::defaultPrinterName().toStdString() : "";
    return !systems.empty() || printers.empty() ? systems : printers.front().name;
}

std::vector<PrinterChoice> PrinterPapers(const std::string& name)
{
    std::vector<PrinterChoice> choices;
    if (const auto printer = FindPrinter(name))
        for (const QPageSize& paper : printer->papers)
            choices.push_back({static_cast<int>(choices.size()) + 1, paper.name().toStdString()});
    return choices;
}

std::vector<PrinterChoice> PrinterSources(const std::string& name)
{
    if (!FindPrinter(name))
        return {};
    return {{1, "Automatic"}};
}

PrinterSettings GetPrinterSettings(const std::string& name)
{
    const auto printer = FindPrinter(name);
    return printer ? settingsOf(*printer, printer->layout) : PrinterSettings{};
}

bool HasPrinterDialog(const std::string& name)
{
    const auto printer = FindPrinter(name);
    return printer && printer->file.empty();
}

bool EditPrinterSettings(
    HWND owner, const std::string& name, const PrinterDialogTexts& texts, PrinterSettings& settings)
{
    const auto known = FindPrinter(name);
    // EnsureWidgets comes before RunsUnattended, which asks the application for its platform.
    // Unattended, exec would wait for a button that nobody presses.
    if (!known || !known->file.empty() || !EnsureWidgets() || RunsUnattended())
        return false;
    const QPointer<PaperDialog> dialog = new PaperDialog(WidgetOf(owner), *known, texts, settings);
    // The owner may close meanwhile, and takes the dialog along.
    const bool accepted = dialog->exec() == QDialog::Accepted && dialog;
    if (accepted)
        dialog->read(settings);
    // The pointer is null where the owner has deleted the dialog, and deleting null does nothing.
    delete dialog;
    return accepted;
}

} // namespace dvp
