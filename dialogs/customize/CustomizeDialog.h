#pragma once

#include "dialogs/StandardDialog.h"
#include "dialogs/customize/CustomizePage.h"

#include <memory>
#include <vector>

/// Shows the settings of a chart on pages. A page is written into the chart when the user leaves it.
class CustomizeDialog final : public StandardDialog {
public:
    static std::unique_ptr<ChartDialog> make(HWND owner, RBaseEnt& chart, int startPage);

    CustomizeDialog(HWND owner, RBaseEnt& chart, int startPage);

    LRESULT WindowProc(std::uint32_t message, WPARAM wParam, LPARAM lParam) override;

private:
    void OnItem(int id) override;
    void OnPageChange(CustomizePage::Change change);
    void TurnPage();
    /// Writes the page in view into the chart and applies it; false when the page refuses, or all is gone.
    bool StorePage();
    void LoadPage();
    /// Whether there is anything to apply.
    void SetChanged(bool isChanged);
    CustomizePage* PageInView() const;
    void ShowHelp() const;

    std::vector<std::unique_ptr<CustomizePage>> m_pages;
    std::size_t m_pageInView = 0;
    bool m_isChanged = false;
};
