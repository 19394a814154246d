#pragma once

#include "platform/api.h"
#include "platform/handles.h"

#include <cstdint>
#include <string>
#include <vector>

namespace dvp {

struct PrinterInfo {
    std::string name, driver, port;
};
DVPLATFORM_API std::vector<PrinterInfo> EnumPrinters();
DVPLATFORM_API std::string GetDefaultPrinter();

/// Paper, source and orientation of a job; 0 leaves the printer's own setting.
struct PrinterSettings {
    int paper = 0;
    int source = 0;
    int orientation = 0; ///< 1 portrait, 2 landscape
};
struct PrinterChoice {
    int id = 0;
    std::string name;
};
DVPLATFORM_API std::vector<PrinterChoice> PrinterPapers(const std::string& printer);
DVPLATFORM_API std::vector<PrinterChoice> PrinterSources(const std::string& printer);
/// What the printer itself is set to; all 0 when there is no such printer.
DVPLATFORM_API PrinterSettings GetPrinterSettings(const std::string& printer);
DVPLATFORM_API bool HasPrinterDialog(const std::string& printer);
/// What the printer's own settings dialog says.
struct PrinterDialogTexts {
    std::string paper, orientation, portrait, landscape;
};
/// The printer's own settings dialog; false when cancelled or when there is none.
DVPLATFORM_API bool EditPrinterSettings(
    HWND owner, const std::string& printer, const PrinterDialogTexts& texts, PrinterSettings& settings);

/// A printer context; 0 when there is no such printer.
DVPLATFORM_API HDC CreatePrinterDC(const PrinterInfo& printer, const PrinterSettings& settings);

/// Called before each page and while a picture plays; 0 stops the job.
using AbortProc = int (*)(void* user);
DVPLATFORM_API void SetAbortProc(HDC dc, AbortProc proc, void* user);
// 0 or below is failure. A file printer leaves no file behind unless EndDoc succeeds.
constexpr int SP_ERROR = -1;
constexpr int SP_APPABORT = -2; ///< the abort procedure or AbortDoc stopped the job
DVPLATFORM_API int StartDoc(HDC dc, const char* name);
DVPLATFORM_API int StartPage(HDC dc);
/// Whether a page is begun and what is drawn comes on it.
DVPLATFORM_API bool IsOnPage(HDC dc);
DVPLATFORM_API int EndPage(HDC dc);
DVPLATFORM_API int EndDoc(HDC dc);
DVPLATFORM_API int AbortDoc(HDC dc);

/// Asks a window to draw its last picture on the context in wParam: its form is being printed, or looked at
/// in another size. It changes nothing and tells nobody, since the host is painting. The answer is a number
/// of that picture, which no other has, or 0 when it cannot be drawn; context 0 only asks for it. Windows
/// that know this message answer WM_PAINT with that number, too.
constexpr std::uint32_t WM_PRINTCLIENT = 0x0318;

/// A printer that writes PDF files. Paper in tenths of a millimetre, density in pixels per inch.
DVPLATFORM_API void AddPdfPrinter(
    const char* name, const char* file, int paperWidth, int paperHeight, int density);

} // namespace dvp

using namespace dvp;
