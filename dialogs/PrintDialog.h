#pragma once

#include "dialogs/StandardDialog.h"
#include "entity/export/PrintJob.h"

class StylePreview;

struct PrintChoices : PrintRequest {
    /// Line of the printer, or none
    std::vector<int> printerLine = {};
    int viewingStyle = 0;
    bool turnsPages = false;

    bool offersStyles = true;
    bool offersSymbols = true;
};

/// Lets the user choose a printer, how the chart is to look on paper, and how many pages of subsets follow.
/// The chart shows the chosen style until it is printed.
class PrintDialog final : public FormDialog<PrintChoices> {
public:
    static std::unique_ptr<ChartDialog> make(
        HWND owner, RBaseEnt& chart, std::shared_ptr<PrintRequest> request);

    PrintDialog(HWND owner, RBaseEnt& chart, std::shared_ptr<PrintRequest> request);

private:
    void OnItem(int id) override;
    void OnChange(const PrintChoices& before) override;
    void EditProperties();
    void UsePrinter();
    void ShowStyle(int style);

    std::shared_ptr<PrintRequest> m_request;
    std::vector<PrinterInfo> m_printers = EnumPrinters();
    std::shared_ptr<StylePreview> m_preview;
};
