#pragma once

#include "dialogs/StandardDialog.h"
#include "entity/TextExport.h"

struct TextExportChoices : TextExportRequest {
    bool onlySelected = false;
    /// Captions of the data types
    std::vector<std::string> types = {};
    bool selectsPoints = true;
};

/// Sends the chart's data as text to the clipboard or a file.
class TextExportDialog final : public FormDialog<TextExportChoices> {
public:
    static std::unique_ptr<ChartDialog> make(
        HWND owner, RBaseEnt& chart, std::shared_ptr<TextExportRequest> request);

    TextExportDialog(HWND owner, RBaseEnt& chart, std::shared_ptr<TextExportRequest> request);

private:
    void OnItem(int id) override;

    std::shared_ptr<TextExportRequest> m_request;
};
