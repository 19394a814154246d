/*
 * Draws a single table annotation through RBaseEnt, provided that tables are shown, the index is
 * valid and its place is in view.
 */
#include "xy/layout/BandTables.h"

void BaseGrph::DrawTable(int index, HDC dc, Canvas& onto) const
{
    if (!nShowTableAnnotations || index < 0 || index >= MAX_TABLES)
        return;
    if (isPlaceInView(*this, tables[static_cast<std::size_t>(index)]))
        RBaseEnt::DrawTable(index, dc, onto);
}
