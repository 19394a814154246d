/*
 * Shows a second chart window, loaded with the saved state of the first, in a dialog of its own.
 * The constructor creates the dialog and then the copy, and destroys the dialog at once if the
 * copy cannot be made. Escape or the button ends the view, and WM_DESTROY takes the copy down with
 * it.
 */
#include "dialogs/MaximizeDialog.h"

#include "dialogs/ControlTexts.h"
#include "entity/State.h"
#include "talvordl.h"

#include <utility>

namespace {

using enum ItemKind;

constexpr int NUMBER = 134;
constexpr DialogItem kItems[] = {
    {Push, IDCANCEL, "单击此处或按\"ESC\"键返回"},
};

// One bit for each kind, so that a row of kSwitchedOff can name several; ALL is 1 + 2 + 4 + 8 + 16
// = 31.
enum Kinds : unsigned { GRAPH = 1, SGRAPH = 2, PGRAPH = 4, PIE = 8, SURFACE = 16, ALL = 31 };

Kinds kindOf(int chartType)
{
    switch (chartType) {
    case DVOT_GRAPH:
        return GRAPH;
    case DVOT_SGRAPH:
        return SGRAPH;
    case DVOT_PGRAPH:
        return PGRAPH;
    case DVOT_PIECHART:
        return PIE;
    default:
        return SURFACE;
    }
}

/// The host does not know the copy: what would ask it, or open another copy, is off there.
constexpr struct {
    std::uint32_t property;
    unsigned kinds;
} kSwitchedOff[] = {
    {DVP_nMAXIMIZEALLOWED, ALL},
    {DVP_nSUBSETLABELHOTSPOTS, ALL},
    {DVP_nPOINTLABELHOTSPOTS, GRAPH | PIE},
    {DVP_nSCROLLINGSUBSETSLOCKED, GRAPH | SGRAPH | PGRAPH},
    {DVP_nPLOTAREAHOTSPOTS, GRAPH | SGRAPH | PGRAPH},
    {DVP_nGRAPHANNOTATIONHOTSPOTS, GRAPH | SGRAPH | PGRAPH},
    {DVP_nXAXISANNOTATIONHOTSPOTS, GRAPH | SGRAPH},
    {DVP_nYAXISANNOTATIONHOTSPOTS, GRAPH | SGRAPH},
    {DVP_nHORIZONTALLINEHOTSPOTS, GRAPH | SGRAPH},
    {DVP_nVERTICALLINEHOTSPOTS, GRAPH | SGRAPH},
    {DVP_nDATATABLEHOTSPOTS, GRAPH},
};

// A property is switched off if its mask shares a bit with the kind. For PIE (8), the point label
// mask 1 | 8 = 9 matches, while the data table mask 1 does not.
void adapt(DVH copy, Kinds kind)
{
    constexpr int SMALL_FONT = 2;
    DVnset(copy, DVP_nMAXIMIZEDCOPY, 1);
    for (const auto& [property, kinds] : kSwitchedOff)
        if (kinds & kind)
            DVnset(copy, property, 0);
    // Hot spots of the data stay where a double click shows the values.
    if ((kind & (GRAPH | SGRAPH | PGRAPH)) && !DVnget(copy, DVP_nDOUBLECLICKSHOWSVALUES))
        DVnset(copy, DVP_nDATAHOTSPOTS, 0);
    if (!DVnget(copy, DVP_nFIXEDFONTS)) {
        DVnset(copy, DVP_nFONTSIZE, SMALL_FONT);
        DVnset(copy, DVP_nUSERFONTSIZE, SMALL_FONT);
    }
}

} // namespace

std::unique_ptr<ChartDialog> MaximizeDialog::make(HWND owner, RBaseEnt& chart, std::vector<std::byte> state)
{
    return std::make_unique<MaximizeDialog>(owner, chart, state);
}

MaximizeDialog::MaximizeDialog(HWND owner, const RBaseEnt& shown, std::span<const std::byte> state)
{
    if (Create(owner, "", translated(NUMBER, kItems)) && !MakeCopy(shown, state))
        DestroyWindow();
}

// Once the base destructors run, messages no longer reach the WindowProc of this class, which
// destroys the copy.
MaximizeDialog::~MaximizeDialog()
{
    DestroyWindow(); // while this still hears of it
}

bool MaximizeDialog::MakeCopy(const RBaseEnt& shown, std::span<const std::byte> state)
{
    constexpr DVRECT place = {0, 0, 400, 400};
    constexpr int COPY = 10000;
    m_copy = DVcreate(shown.nObjectType, WS_CHILD | WS_VISIBLE, &place, GetSafeHwnd(), COPY);
    auto* chart = dynamic_cast<RBaseEnt*>(CWnd::FromHandle(m_copy));
    // The cast gives null if no chart window came into being.
    if (!chart || !loadState(*chart, false, state))
        return false;
    // Comes after loading, so that the loaded state cannot replace these values.
    adapt(m_copy, kindOf(shown.nObjectType));
    DVreinitialize(m_copy);
    DVresetimage(m_copy, 0, 0);
    FillScreenWith(m_copy);
    SetFocus(m_copy);
    return true;
}

LRESULT MaximizeDialog::WindowProc(std::uint32_t message, WPARAM wParam, LPARAM lParam)
{
    // The handle is cleared before the copy is destroyed, so a repeated WM_DESTROY finds 0 and
    // does nothing.
    if (const DVH copy = message == WM_DESTROY ? std::exchange(m_copy, 0) : 0)
        DVdestroy(copy);
    return CDialog::WindowProc(message, wParam, lParam);
}

void MaximizeDialog::OnItem(int)
{
    EndDialog(IDCANCEL);
}
