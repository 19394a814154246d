/*
 * Launches a chart's dialogs, either modal and gone when they return, or open beside the host and
 * kept in m_open, one for each kind. A null dialog, as Make gives without a factory function,
 * counts as one that could not come up.
 */
#include "entity/DialogSet.h"

#include "base/Scope.h"
#include "entity/RBaseEnt.h"

DialogFactory& dialogFactory()
{
    static DialogFactory factory;
    return factory;
}

HWND DialogSet::owner() const
{
    // Only our own windows can own one; a host's does not know how to be disabled meanwhile.
    const HWND parent = GetParent(m_chart.DrawWindow());
    return CWnd::FromHandle(parent) ? parent : m_chart.GetSafeHwnd();
}

int DialogSet::RunModal(DialogFactory::Dialog dialog)
{
    if (!dialog)
        return -1;
    int result = -1;
    {
        const Raised open{m_chart.nDialogOpen};
        result = dialog->RunModal();
    }
    SetFocus(m_chart.DrawWindow());
    return result;
}

bool DialogSet::BringForward(Kind kind)
{
    return m_open[kind] && m_open[kind]->BringForward();
}

bool DialogSet::Open(Kind kind, DialogFactory::Dialog dialog)
{
    if (!dialog || !dialog->Open(m_chart.nTopmostDialogs != 0))
        return false;
    // Only a dialog that did open replaces, and so destroys, the previous one of its kind.
    m_open[kind] = std::move(dialog);
    return true;
}

void DialogSet::CloseAll()
{
    for (auto& dialog : m_open)
        dialog.reset();
}
