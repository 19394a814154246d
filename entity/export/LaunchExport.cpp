/*
 * Opens the export dialog and carries out what was chosen in it. LaunchExport passes a modal
 * dialog's request on to Export; a modeless dialog keeps the shared request after the function has
 * returned. Export has the size converted, then calls the functions in the format's row of
 * kExportFormats or opens the print dialog.
 */
#include "entity/RBaseEnt.h"
#include "entity/export/ExportFormats.h"
#include "entity/export/ExportRequest.h"

#include <algorithm>

namespace {

constexpr float UNITS_PER_MILLIMETER = 100;
constexpr float UNITS_PER_INCH = 2540;
// 2540 / 72, the points of an inch.
constexpr float UNITS_PER_POINT = 35.27777f;

} // namespace

SIZE ExportRequest::size() const
{
    const auto scaled = [](float w, float h, float factor) {
        return SIZE{ToInt(w * factor), ToInt(h * factor)};
    };
    switch (unit) {
    case ExportSizeUnit::Millimeters:
        return scaled(width, height, UNITS_PER_MILLIMETER);
    case ExportSizeUnit::Inches:
        return scaled(width, height, UNITS_PER_INCH);
    case ExportSizeUnit::Points:
        return scaled(width, height, UNITS_PER_POINT);
    case ExportSizeUnit::None:
        break;
    }
    // Without a unit only the proportions count: the picture gets at least a centimeter.
    const bool isInPixels = kExportFormats[format].size == ExportFormat::Size::Pixels;
    float factor = 1;
    // 4 x 3 gets the factor 1000 and becomes 4000 x 3000. Sides of zero or less skip the loop, as
    // no factor could lift them to 1000.
    while (!isInPixels && width > 0 && height > 0 && std::min(width, height) * factor < 1000)
        factor *= 10;
    return scaled(width, height, factor);
}

int RBaseEnt::LaunchExport()
{
    const auto make = [this](auto request) {
        return dialogs.Make(dialogFactory().exportPicture, std::move(request));
    };
    const auto request = std::make_shared<ExportRequest>();
    if (!nModalDialogs)
        return dialogs.BringForward(DialogSet::Export) || dialogs.Open(DialogSet::Export, make(request));
    nDialogResult = dialogs.RunModal(make(request));
    if (nDialogResult == DVDR_OK)
        Export(*request);
    // Cancelling is no failure: only -1 answers 0.
    return nDialogResult != -1;
}

void RBaseEnt::Export(const ExportRequest& request)
{
    const ExportFormat& format = kExportFormats[request.format];
    const SIZE size = request.size();
    switch (request.destination) {
    case ExportDestination::Clipboard:
        format.copy(*this, size.cx, size.cy);
        break;
    case ExportDestination::File:
        // The object format has a null here, so a request for it must not name a file.
        format.write(*this, size.cx, size.cy, request.file.c_str());
        break;
    case ExportDestination::Printer:
        LaunchPrintDialog(size.cx, size.cy, request.unit == ExportSizeUnit::None);
        // Without a unit the full page is printed and the size ignored. Nothing is repainted on
        // this way.
        return;
    }
    if (format.repaint == ExportFormat::Repaint::Window)
        InvalidateRect(m_hWnd, nullptr);
    else if (format.repaint == ExportFormat::Repaint::ShownBackgrounds && nBitmapsAndGradients)
        InvalidateRect(DrawWindow(), nullptr);
}
