#pragma once

#include "platform/print.h"

#include <QPageLayout>
#include <QPageSize>

#include <optional>
#include <string>
#include <vector>

namespace dvp {

/// A printer as jobs need it. Those of the print system and those that write PDF files differ only in where
/// the finished pages go.
struct Printer {
    PrinterInfo info;
    std::string file; ///< empty: the print system takes the pages
    std::vector<QPageSize> papers;
    QPageLayout layout; ///< the printer's own paper, orientation and margins
    int density = 600;

    QPageLayout layoutFor(const PrinterSettings& settings) const;
};

/// The host's PDF printers, those of the settings file, then those of the print system.
std::vector<Printer> KnownPrinters();
std::optional<Printer> FindPrinter(const std::string& name);

} // namespace dvp
