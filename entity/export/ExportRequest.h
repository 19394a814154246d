#pragma once

#include "platform/numbers.h"

#include <string>

// The numbers are those of nExportDestination and nExportSizeUnit.
enum class ExportDestination { Clipboard, File, Printer };
enum class ExportSizeUnit { None, Millimeters, Inches, Points };

/// What the user chose in the export dialog.
struct ExportRequest {
    /// A place in the table of formats
    int format = 0;
    ExportDestination destination = ExportDestination::Clipboard;
    /// Pixel formats have none.
    ExportSizeUnit unit = ExportSizeUnit::None;
    float width = 1000;
    float height = 1000;
    std::string file = {};

    /// Pixels, or hundredths of a millimeter
    SIZE size() const;
};
