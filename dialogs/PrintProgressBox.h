#pragma once

#include "entity/DialogSet.h"
#include "platform/dialog.h"

/// Names the print job, counts its pages and lets the user cancel it.
class PrintProgressBox final : public PrintProgress, public CDialog {
public:
    static std::unique_ptr<PrintProgress> make(RBaseEnt& chart, const std::string& job);

    PrintProgressBox(HWND owner, const std::string& job);

    void NextPage() override;
    bool IsCancelled() const override { return m_cancelled; }

private:
    void OnItem(int id) override;

    int m_page = 1;
    bool m_cancelled = false;
};
