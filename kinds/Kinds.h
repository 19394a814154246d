#pragma once

#include "entity/RBaseEnt.h"

#include <memory>

/// One kind of chart that hosts can create.
struct ChartKind {
    int type;
    const char* windowClass;
    int helpContext;
    std::unique_ptr<RBaseEnt> (*create)();
};

/// Null for a number that is no kind.
const ChartKind* findKind(int type);

/// The letters for powers of a thousand that new charts have, in the language of the library.
CString usualScaleSuffixes(int characterSet);
