#pragma once

#include "dialogs/StandardDialog.h"
#include "entity/export/ExportRequest.h"

/// Width and height
struct ExportMeasures {
    float width = 0;
    float height = 0;
};

struct ExportChoices : ExportRequest {
    std::string widthText = {};
    std::string heightText = {};
    /// As they were last without a unit, and on the page
    ExportMeasures plain = {};
    ExportMeasures inches = {};
    bool hasNumbers = true; ///< that can be exported as text
};

/// Sends the chart's picture to the clipboard, to a file or on to the print dialog.
class ExportDialog final : public FormDialog<ExportChoices> {
public:
    static std::unique_ptr<ChartDialog> make(
        HWND owner, RBaseEnt& chart, std::shared_ptr<ExportRequest> request);

    ExportDialog(HWND owner, RBaseEnt& chart, std::shared_ptr<ExportRequest> request);

private:
    void OnItem(int id) override;
    void OnChange(const ExportChoices& before) override;
    void Browse();
    void Accept();

    std::shared_ptr<ExportRequest> m_request;
};
