#include "xy/core/BaseGrph.h"

namespace {

/// The axis, or the band where axes are grouped, that the table stands at is in view.
bool showsAnchor(const BaseGrph& chart, const TableAnnotation& table)
{
    const int anchor = table.nTableLocation % 100;
    return chart.m_naBands.IsEmpty() ? chart.positionOf(AxisNumber{anchor}) != NO_POSITION
                                     : chart.m_naBands.Contains(anchor);
}

} // namespace

void BaseGrph::DrawTable(int index, HDC dc, Canvas& onto) const
{
    if (!nShowTableAnnotations || index < 0 || index >= MAX_TABLES)
        return;
    const TableAnnotation& table = tables[static_cast<std::size_t>(index)];
    if (!table.isAnchored() || table.isDataTable() || showsAnchor(*this, table))
        RBaseEnt::DrawTable(index, dc, onto);
}
