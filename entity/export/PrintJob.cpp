/*
 * Prints the chart, from the print dialog to the last page. LaunchPrintDialog checks the size and
 * fills a PrintRequest; after a modal dialog it calls runPrintJob itself. That opens the printer,
 * and printPages draws page after page while letMessagesThrough keeps the program answering. Guard
 * objects undo the changes in reverse order: the windows are enabled, then the chart gets its own
 * picture back, and the printer's context goes last.
 */
#include "entity/export/PrintJob.h"

#include "base/Debug.h"
#include "base/Scope.h"
#include "entity/export/ExportPass.h"
#include "entity/export/PrintedPage.h"
#include "platform/app.h"
#include "platform/dialog.h"
#include "resources/Texts.h"

#include <algorithm>

namespace {

constexpr std::size_t LONGEST_JOB_NAME = 30;

/// While a job runs the chart must not change under it.
class WindowsDisabled {
public:
    explicit WindowsDisabled(const RBaseEnt& chart) : m_windows{chart.hDrawWindow, chart.GetSafeHwnd()}
    {
        for (const HWND window : m_windows)
            EnableWindow(window, false);
    }
    ~WindowsDisabled()
    {
        for (const HWND window : m_windows)
            EnableWindow(window, true);
    }
    WindowsDisabled(const WindowsDisabled&) = delete;
    WindowsDisabled& operator=(const WindowsDisabled&) = delete;

private:
    std::array<HWND, 2> m_windows;
};

/// Moves on through the subsets and comes back at the end.
class SubsetPages {
public:
    explicit SubsetPages(RBaseEnt& chart) : m_chart(chart), m_first(chart.nFirstSubsetShown) {}
    ~SubsetPages()
    {
        // The scroll bar is redrawn only here; while pages are printed it keeps its look.
        if (m_chart.bSubsetScrolling)
            show(m_first, true);
    }
    SubsetPages(const SubsetPages&) = delete;
    SubsetPages& operator=(const SubsetPages&) = delete;

    void Next()
    {
        // With 5 subsets in view and 12 as the last position, the pages start at 0, 5, 10 and 12.
        // The last page is thus full and repeats some subsets. The step is at least 1, even when
        // no subsets scroll.
        const int next = m_chart.nFirstSubsetShown + std::max(m_chart.nScrollSubsetsActive, 1);
        show(std::min(next, m_chart.nScrollLast), false);
    }

private:
    void show(int first, bool redraw)
    {
        m_chart.nFirstSubsetShown = first;
        const ScrollBar bar = m_chart.bHorizontalBars ? ScrollBar::Horizontal : ScrollBar::Vertical;
        SetScrollPos(m_chart.GetSafeHwnd(), bar, first, redraw);
    }

    RBaseEnt& m_chart;
    int m_first;
};

// The abort procedure that GDI calls during the job; 0 ends it. Without a progress dialog nobody
// can cancel, and the answer is always 1.
int letMessagesThrough(void* progress)
{
    PumpMessages();
    return !progress || !static_cast<PrintProgress*>(progress)->IsCancelled();
}

// Answers false so that callers can return it directly.
bool fail(const RBaseEnt& chart, Text message)
{
    MessageBox(chart.DrawWindow(), LoadString(message), "Error", Buttons::Ok, Icon::Error);
    SetFocus(chart.DrawWindow());
    return false;
}

/// The device context of a job; whatever has not ended properly is aborted.
class Document {
public:
    explicit Document(const PrintRequest& request) : m_dc(CreatePrinterDC(request.printer, request.settings))
    {}
    ~Document()
    {
        if (m_started)
            AbortDoc(m_dc);
        DeleteDC(m_dc);
    }
    Document(const Document&) = delete;
    Document& operator=(const Document&) = delete;

    HDC dc() const { return m_dc; }
    bool Start(const std::string& name) { return m_started = StartDoc(m_dc, name.c_str()) > 0; }
    bool End()
    {
        // Cleared before EndDoc, so that the destructor does not abort a document that was already
        // ended, whether or not that worked.
        m_started = false;
        return EndDoc(m_dc) > 0;
    }

private:
    HDC m_dc;
    bool m_started = false;
};

bool printPages(RBaseEnt& chart, HDC dc, const PrintRequest& request, PrintProgress* progress)
{
    const PagePlace place = placeOnPage(dc, request.size.cx, request.size.cy);
    SubsetPages pages(chart);
    for (int page = 0;; ++page) {
        // A step that fails skips the rest and leaves the document started, so Document's
        // destructor aborts the job.
        if (StartPage(dc) <= 0 || !drawOnPage(chart, dc, place) || EndPage(dc) <= 0)
            return false;
        // Asked after printing: the page in view always comes first, and 3 further pages make 4.
        if (page >= request.furtherPages)
            return true;
        pages.Next();
        if (progress)
            progress->NextPage();
    }
}

/// Pages of subsets after the one in view.
int pagesToFollow(const RBaseEnt& chart)
{
    // When the scrolled and the fixed subsets together are all there are, everything is in view
    // already. The test for more than 0 also protects the division below.
    const bool pages = chart.bSubsetScrolling && chart.bSubsetScrollBar && chart.nScrollSubsetsActive > 0 &&
                       chart.nScrollSubsetsActive + chart.nFixedSubsets != chart.nSubsets;
    const int left = chart.nScrollLast - chart.nFirstSubsetShown;
    // Rounded up, to match the steps of SubsetPages: 12 left with 5 in view gives 16 / 5 = 3
    // pages.
    return pages && left > 0 ? (left + chart.nScrollSubsetsActive - 1) / chart.nScrollSubsetsActive : 0;
}

} // namespace

bool runPrintJob(RBaseEnt& chart, const PrintRequest& request)
{
    Document document(request);
    if (!document.dc())
        return fail(chart, Text::CannotOpenPrinter);
    const int technology = GetDeviceCaps(document.dc(), DeviceCap::Technology);
    if (technology != TECHNOLOGY_DISPLAY && technology != TECHNOLOGY_PRINTER)
        return fail(chart, Text::PrinterHasNoRaster);

    const auto makeProgress = dialogFactory().printProgress;
    // A null factory entry means that the job runs without a progress dialog.
    const auto progress = makeProgress ? makeProgress(chart, request.jobName) : nullptr;
    bool cancelled = false;
    bool printed = false;
    {
        // This block has to end before the focus is set below, because a disabled window cannot
        // take it.
        const OwnPicture own(chart);
        const WindowsDisabled disabled(chart);
        // Has to be set before the document is started.
        SetAbortProc(document.dc(), letMessagesThrough, progress.get());
        if (!document.Start(request.jobName))
            return fail(chart, Text::CannotStartPrinting);
        printed = printPages(chart, document.dc(), request, progress.get());
        cancelled = progress && progress->IsCancelled();
        // A cancelled job never reaches End, so the destructor of the document aborts it.
        printed = printed && !cancelled && document.End();
    }
    chart.InvalidateChart();
    SetFocus(chart.DrawWindow());
    return printed || cancelled;
}

int RBaseEnt::LaunchPrintDialog(int width, int height, bool fullPage)
{
    if (!nExportAllowed)
        return 0;
    // A full page needs no size, so neither check applies; the request then carries 0, 0.
    if (!fullPage && (width == 0 || height == 0)) {
        debugMessage(DebugMessage::IllegalExportDimension);
        return 0;
    }
    if (!fullPage && !hasExportProportions(width, height))
        return 0;
    const auto request = std::make_shared<PrintRequest>();
    request->size = fullPage ? SIZE{} : SIZE{width, height};
    request->jobName =
        ToUtf8(szMainTitle.empty() ? szSubTitle : szMainTitle, nCharacterSet, LONGEST_JOB_NAME);
    request->pagesToFollow = pagesToFollow(*this);
    const auto make = [&] { return dialogs.Make(dialogFactory().print, request); };
    // A modeless dialog only opens here. It shares the request, and the answer says nothing about
    // printing.
    if (!nModalDialogs)
        return dialogs.BringForward(DialogSet::Print) || dialogs.Open(DialogSet::Print, make());
    // Unlike in LaunchExport, cancelling the dialog answers 0.
    return dialogs.RunModal(make()) == DVDR_OK && runPrintJob(*this, *request);
}
