#pragma once

#include "dialogs/ControlTexts.h"
#include "dialogs/DialogRows.h"
#include "entity/DialogSet.h"
#include "entity/RBaseEnt.h"

#include <memory>
#include <string>

/// What the dialogs of charts have in common: they run before all other windows or open beside them, offer
/// help, and close when the user turns to another window, where the host wants that.
class StandardDialog : public ChartDialog, public CDialog {
public:
    int RunModal() override;
    bool Open(bool topmost) override { return ShowModeless(topmost); }
    bool BringForward() override { return CDialog::BringForward(); }

    LRESULT WindowProc(std::uint32_t message, WPARAM wParam, LPARAM lParam) override;

protected:
    StandardDialog(RBaseEnt& chart, int helpContext) : m_chart(chart), m_helpContext(helpContext) {}

    bool Create(HWND owner, const std::string& caption, std::span<const DialogItem> items);
    /// Cancel and help; the others are the dialog's own.
    void OnItem(int id) override;
    /// Ends it. Beside the other windows nobody waits for the result: the work is then done here, and it may
    /// be the end of the chart and of this dialog.
    template <class Work>
    void Finish(Work work, int result = DVDR_OK)
    {
        const bool modal = m_modal;
        const std::shared_ptr<RBaseEnt> chart = m_chart.shared_from_this();
        EndDialog(result);
        if (!modal)
            work(*chart);
    }

    RBaseEnt& m_chart;

private:
    int m_helpContext;
    int m_helpButton = 0;
    bool m_modal = false;
};

/// The chart's title as captions show it.
std::string shortTitle(const RBaseEnt& chart);

/// A dialog whose controls are rows of a table.
template <class Choices>
class FormDialog : public StandardDialog {
protected:
    using Rows = std::span<const DialogRow<Choices>>;

    FormDialog(RBaseEnt& chart, int number, int helpContext, Rows rows, Choices choices)
        : StandardDialog(chart, helpContext), m_choices(std::move(choices)), m_number(number), m_rows(rows)
    {}

    bool Create(HWND owner, const std::string& caption)
    {
        const std::vector<DialogItem> items = translated(m_number, offeredItems(m_rows, m_choices));
        const bool made = StandardDialog::Create(owner, caption, items);
        ShowChoices();
        return made;
    }
    void ShowChoices() { showChoices(m_rows, *this, m_choices); }
    void OnItem(int id) override
    {
        if (id == IDCANCEL)
            return StandardDialog::OnItem(id);
        const Choices before = m_choices;
        readChoices(m_rows, *this, m_choices);
        OnChange(before);
        ShowChoices();
        StandardDialog::OnItem(id);
    }
    /// What follows from a change of the user's.
    virtual void OnChange(const Choices&) {}

    Choices m_choices;

private:
    int m_number; ///< by which files of texts know it
    Rows m_rows;
};
