#include "entity/RBaseEnt.h"
#include "entity/export/Copies.h"
#include "entity/export/ExportRequest.h"
#include "entity/export/UserFile.h"

#include <algorithm>

namespace {

constexpr float UNITS_PER_MILLIMETER = 100;
constexpr float UNITS_PER_INCH = 2540;
constexpr float UNITS_PER_POINT = 35.27777f;

bool isPixelFormat(ExportFormat format)
{
    return format == ExportFormat::Bmp || format == ExportFormat::Jpeg || format == ExportFormat::Png;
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
    // Programs learn from the result that a file was not written; users have to be told.
    const auto writeForUser = [&](int (*render)(RBaseEnt&, int, int, CFile&)) {
        return writeUserFile(
            m_hWnd, file, [&](CFile& target) { return render(*this, size.cx, size.cy, target) != 0; });
    };
    switch (request.format) {
    case ExportFormat::Metafile:
        if (request.destination == ExportDestination::Printer) {
            LaunchPrintDialog(size.cx, size.cy, request.unit == ExportSizeUnit::None);
            return;
        }
        toClipboard ? copyMetaToClipboard(*this, size.cx, size.cy, true)
                    : copyMetaToFile(*this, size.cx, size.cy, file);
        InvalidateRect(m_hWnd, nullptr);
        return;
    case ExportFormat::Bmp:
        toClipboard ? copyBitmapToClipboard(*this, size.cx, size.cy)
                    : copyBitmapToFile(*this, size.cx, size.cy, file);
        return;
    case ExportFormat::Jpeg:
        toClipboard ? copyBitmapToClipboard(*this, size.cx, size.cy) : writeForUser(renderToJpegFile);
        break;
    case ExportFormat::Png:
        toClipboard ? copyPngToClipboard(*this, size.cx, size.cy) : writeForUser(renderToPngFile);
        break;
    case ExportFormat::EmbeddedObject:
        copyObjectToClipboard(*this, size.cx, size.cy);
        return;
    case ExportFormat::Text:
        LaunchTextExport(request.destination == ExportDestination::File, file);
        return;
    }
    if (nBitmapsAndGradients)
        InvalidateRect(DrawWindow(), nullptr);
}
