#pragma once

#include "entity/DialogSet.h"
#include "platform/dialog.h"

#include <cstddef>
#include <span>

/// Fills the screen with a copy of a chart. Whatever the user changes there ends with the view.
class MaximizeDialog final : public ChartDialog, public CDialog {
public:
    static std::unique_ptr<ChartDialog> make(HWND owner, RBaseEnt& chart, std::vector<std::byte> state);

    MaximizeDialog(HWND owner, const RBaseEnt& shown, std::span<const std::byte> state);
    ~MaximizeDialog() override;

    int RunModal() override { return DoModal(); }
    bool Open(bool topmost) override { return ShowModeless(topmost); }
    bool BringForward() override { return CDialog::BringForward(); }

    LRESULT WindowProc(std::uint32_t message, WPARAM wParam, LPARAM lParam) override;

private:
    bool MakeCopy(const RBaseEnt& shown, std::span<const std::byte> state);
    void OnItem(int id) override;

    HWND m_copy = 0;
};
