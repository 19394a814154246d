#pragma once

#include "entity/export/Copies.h"
#include "resources/Texts.h"

#include <algorithm>
#include <iterator>

/// A format that users can export to: dialog and export read everything about it here.
struct ExportFormat {
    enum class Size { Units, Pixels, None };
    /// What shows the picture anew after an export.
    enum class Repaint { None, Window, ShownBackgrounds };

    /// On its button in the dialog; null where only the host can choose it.
    const char* name;
    Size size;
    bool canBePrinted;
    Repaint repaint;
    int (*copy)(RBaseEnt& chart, int width, int height);
    /// Null where there are no files. Others have this extension unless the user types one.
    int (*write)(RBaseEnt& chart, int width, int height, const char* file);
    const char* extension;
    Text fileTypes;

    /// The functions aren't looked at: with sanitizers their addresses are no constants.
    constexpr bool isWhole() const { return extension ? fileTypes != Text::None : !name; }
};

// clang-format off
/// Their places are the numbers of nExportFormat, and order the buttons.
inline constexpr ExportFormat kExportFormats[] = {
    {"&MetaFile", ExportFormat::Size::Units, true, ExportFormat::Repaint::Window,
        copyMetaForPaper, copyMetaToFile, "wmf", Text::MetafileFilter},
    {"&BMP", ExportFormat::Size::Pixels, false, ExportFormat::Repaint::None,
        copyBitmapToClipboard, copyBitmapToFile, "bmp", Text::BitmapFilter},
    {"&JPG", ExportFormat::Size::Pixels, false, ExportFormat::Repaint::ShownBackgrounds,
        copyBitmapToClipboard, writeJpegForUser, "jpg", Text::JpegFilter},
    {"&PNG", ExportFormat::Size::Pixels, false, ExportFormat::Repaint::ShownBackgrounds,
        copyPngToClipboard, writePngForUser, "png", Text::PngFilter},
    {nullptr, ExportFormat::Size::Units, false, ExportFormat::Repaint::None,
        copyObjectToClipboard, nullptr, nullptr, Text::None},
    {"&Text / Data Only", ExportFormat::Size::None, false, ExportFormat::Repaint::None,
        copyTextToClipboard, copyTextToFile, "dat", Text::DataFilter},
};
// clang-format on
static_assert(std::ranges::all_of(kExportFormats, &ExportFormat::isWhole), "a piece is missing");
