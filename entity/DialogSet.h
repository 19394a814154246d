#pragma once

#include "platform/handles.h"

#include <array>
#include <cstddef>
#include <memory>
#include <string>
#include <utility>
#include <vector>

class RBaseEnt;
struct ExportRequest;
struct PrintRequest;
struct TextExportRequest;

/// A dialog as the chart that launches it sees it.
class ChartDialog {
public:
    virtual ~ChartDialog() = default;
    /// Answers how it ended, one of the DVDR numbers, or -1 when it could not come up.
    virtual int RunModal() = 0;
    /// Opens it beside the host's windows, or above all of them; false when it could not come up.
    virtual bool Open(bool topmost) = 0;
    /// Shows it again and gives it the focus; false once it has been closed.
    virtual bool BringForward() = 0;
};

/// Shows how far a print job is.
class PrintProgress {
public:
    virtual ~PrintProgress() = default;
    virtual void NextPage() = 0;
    virtual bool IsCancelled() const = 0;
};

/// Makes the dialogs. What is missing cannot come up. A dialog that runs modal leaves its choices in the
/// request and its launcher acts on them; one that is open beside the host acts by itself.
struct DialogFactory {
    using Dialog = std::unique_ptr<ChartDialog>;

    Dialog (*customize)(HWND owner, RBaseEnt& chart, int startPage) = nullptr;
    Dialog (*exportPicture)(HWND owner, RBaseEnt& chart, std::shared_ptr<ExportRequest> request) = nullptr;
    Dialog (*print)(HWND owner, RBaseEnt& chart, std::shared_ptr<PrintRequest> request) = nullptr;
    /// Stands beside a running print job.
    std::unique_ptr<PrintProgress> (*printProgress)(RBaseEnt& chart, const std::string& job) = nullptr;
    Dialog (*exportText)(HWND owner, RBaseEnt& chart, std::shared_ptr<TextExportRequest> request) = nullptr;
    /// Shows a copy of the chart, made from its saved state.
    Dialog (*maximize)(HWND owner, RBaseEnt& chart, std::vector<std::byte> state) = nullptr;
};
DialogFactory& dialogFactory();

/// The dialogs of one chart. It has at most one of each open; they end with it.
class DialogSet {
public:
    enum Kind : std::size_t { Customize, Export, Maximize, Print, TextExport, KindCount };

    explicit DialogSet(RBaseEnt& chart) : m_chart(chart) {}

    /// The window that owns the chart's dialogs.
    HWND owner() const;
    /// Makes a dialog of this chart, or null where the factory has none.
    template <class... Parameters, class... Arguments>
    DialogFactory::Dialog Make(
        DialogFactory::Dialog (*make)(HWND, RBaseEnt&, Parameters...), Arguments&&... arguments) const
    {
        return make ? make(owner(), m_chart, std::forward<Arguments>(arguments)...) : nullptr;
    }
    /// Runs it and gives the focus back to the chart; -1 when it could not come up.
    int RunModal(DialogFactory::Dialog dialog);
    /// False when no dialog of that kind is open.
    bool BringForward(Kind kind);
    /// False when it could not come up.
    bool Open(Kind kind, DialogFactory::Dialog dialog);
    void CloseAll();

private:
    RBaseEnt& m_chart;
    std::array<DialogFactory::Dialog, KindCount> m_open;
};
