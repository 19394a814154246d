#pragma once

#include "entity/RBaseEnt.h"
#include "entity/StateTable.h"

// Pieces of a saved state that the blocks of several kinds hold alike.

/// Which pages the customization dialog has; those of other kinds are written as shown.
void exchangePageSwitches(CArchive& ar, RBaseEnt& chart);
/// The colors that the choosers of the dialogs offer.
void exchangeSwatches(CArchive& ar, RBaseEnt& chart);
void exchangeTable(CArchive& ar, TableAnnotation& table);
/// Tables that an older state does not hold look as new ones do.
void resetTableLook(TableAnnotation& table);
/// An item that nothing reads any more.
void exchangeNothing(CArchive& ar);
