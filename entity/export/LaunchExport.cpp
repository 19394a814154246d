#include "entity/RBaseEnt.h"
#include "entity/Scope.h"
#include "entity/export/ExportRequest.h"

#include <algorithm>

namespace {

constexpr float UNITS_PER_MILLIMETER = 100;
constexpr float UNITS_PER_INCH = 2540;
constexpr float UNITS_PER_POINT = 35.27777f;

bool isPixelFormat(ExportFormat format)
{
    return format == ExportFormat::Bmp || format == ExportFormat::Jpeg || format == ExportFormat::Png;
}

/// Metafiles cannot carry gradients and bitmaps. Without them white texts would stand on white.
void exportMetafile(RBaseEnt& chart, const ExportRequest& request, SIZE size)
{
    const auto replaced = [&chart](COLORREF color, COLORREF from, COLORREF to) {
        return chart.nBitmapsAndGradients && color == from ? to : color;
    };
    constexpr COLORREF BLACK = RGB(0, 0, 0);
    constexpr COLORREF WHITE = RGB(255, 255, 255);
    constexpr COLORREF PAINTED = 1;
    const COLORREF inColor = chart.nActiveViewingStyle == 0 ? BLACK : WHITE;

    const Substituted deskFore{chart.dwCurDeskForeColor, replaced(chart.dwCurDeskForeColor, WHITE, inColor)};
    const Substituted graphFore{
        chart.dwCurGraphForeColor, replaced(chart.dwCurGraphForeColor, WHITE, inColor)};
    const Substituted tableFore{chart.dwCurTableForeColor, replaced(chart.dwCurTableForeColor, WHITE, BLACK)};
    const Substituted deskBack{chart.dwCurDeskBackColor, replaced(chart.dwCurDeskBackColor, PAINTED, WHITE)};
    const Substituted graphBack{
        chart.dwCurGraphBackColor, replaced(chart.dwCurGraphBackColor, PAINTED, WHITE)};
    const Substituted tableBack{
        chart.dwCurTableBackColor, replaced(chart.dwCurTableBackColor, PAINTED, WHITE)};
    if (request.destination == ExportDestination::File)
        chart.CopyMetaToFile(size.cx, size.cy, request.file.c_str());
    else
        chart.CopyMetaToClipboard(size.cx, size.cy);
}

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
    float factor = 1;
    while (!isPixelFormat(format) && width > 0 && height > 0 && std::min(width, height) * factor < 1000)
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
    return nDialogResult != -1;
}

void RBaseEnt::Export(const ExportRequest& request)
{
    const SIZE size = request.size();
    const bool toClipboard = request.destination == ExportDestination::Clipboard;
    const char* file = request.file.c_str();
    switch (request.format) {
    case ExportFormat::Metafile:
        if (request.destination == ExportDestination::Printer) {
            LaunchPrintDialog(size.cx, size.cy, request.unit == ExportSizeUnit::None);
            return;
        }
        exportMetafile(*this, request, size);
        ResetImage(0, 0, 0);
        InvalidateRect(m_hWnd, nullptr);
        return;
    case ExportFormat::Bmp:
        toClipboard ? CopyBitmapToClipboard(size.cx, size.cy) : CopyBitmapToFile(size.cx, size.cy, file);
        return;
    case ExportFormat::Jpeg:
        toClipboard ? CopyBitmapToClipboard(size.cx, size.cy) : CopyJpegToFile(size.cx, size.cy, file);
        break;
    case ExportFormat::Png:
        toClipboard ? CopyPngToClipboard(size.cx, size.cy) : CopyPngToFile(size.cx, size.cy, file);
        break;
    case ExportFormat::EmbeddedObject:
        CopyOleObjectToClipboard(size.cx, size.cy);
        return;
    case ExportFormat::Text:
        LaunchTextExport(request.destination == ExportDestination::File, file);
        return;
    }
    if (nBitmapsAndGradients)
        InvalidateRect(DrawWindow(), nullptr);
}
