#pragma once

#include "entity/RBaseEnt.h"
#include "entity/StateTable.h"

// Pieces of a saved state that the blocks of several kinds hold alike.

/// Which pages the customization dialog has; those of other kinds are written as shown.
void exchangePageSwitches(CArchive& ar, RBaseEnt& chart);
/// The colors that the choosers of the dialogs offer.
void exchangeSwatches(CArchive& ar, RBaseEnt& chart);
/// The letters that stand for powers of a thousand.
void exchangeSuffixes(CArchive& ar, RBaseEnt& chart);
void exchangeTable(CArchive& ar, TableAnnotation& table);
/// Tables that an older state does not hold look as new ones do.
void resetTableLook(TableAnnotation& table);
void resetMissingTables(RBaseEnt& chart, std::uint32_t version);
/// Two limits around the canvas stand for the one margin.
void exchangeClipMargin(CArchive& ar, RBaseEnt& chart);
/// Handles of this process say nothing to another one: 0 stands for the chart's own cursors.
void exchangeCursors(CArchive& ar, RBaseEnt& chart);
/// An item that nothing reads any more.
void exchangeNothing(CArchive& ar);

// The same as items of a kind's table.
template <void (*piece)(CArchive&, RBaseEnt&), class Owner>
void shared(CArchive& ar, Owner& chart)
{
    piece(ar, chart);
}
template <std::size_t first, std::size_t end, class Owner>
void exchangeTables(CArchive& ar, Owner& chart)
{
    for (std::size_t t = first; t < end; ++t)
        exchangeTable(ar, chart.tables[t]);
}
template <auto field, class Owner>
void ofFirstAxis(CArchive& ar, Owner& chart)
{
    exchange(ar, chart.axes[FIRST_AXIS].*field);
}
template <class Owner>
void skipHandle(CArchive& ar, Owner&)
{
    exchangeNothing(ar);
}
