#pragma once

#include "entity/RBaseEnt.h"
#include "platform/print.h"

#include <memory>
#include <string>

/// What is to be printed, and what the user chose in the print dialog.
struct PrintRequest {
    /// In hundredths of a millimeter; 0, 0 is the full page
    SIZE size;
    std::string jobName;
    /// Pages of subsets that follow the one in view; 0 when there is nothing to page through
    int pagesToFollow = 0;

    PrinterInfo printer;
    PrinterSettings settings;
    /// How many of them are printed too
    int furtherPages = 0;
    /// Puts back what the dialog has changed in the chart for this job, when the job and the request are over
    std::shared_ptr<void> preview = {};
};

/// Prints the chart, and the pages of subsets after it. The chart is then as it was. False when the printer
/// does not work; a user's cancelling is no failure.
bool runPrintJob(RBaseEnt& chart, const PrintRequest& request);
