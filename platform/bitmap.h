#pragma once

#include "platform/api.h"
#include "platform/files.h"
#include "platform/handles.h"
#include "platform/numbers.h"

#include <cstdint>
#include <span>
#include <vector>

namespace dvp {

/// 32-bit pixels that report 24; all 0 at first. Sides of 0 or above 32767 answer 0. As sharp as what the
/// context draws on: a window on a screen of high density has more pixels than its size says.
DVPLATFORM_API HBITMAP CreateCompatibleBitmap(HDC like, int width, int height);
/// Whether the bitmap is as sharp as a new one for that context.
DVPLATFORM_API bool IsCompatibleBitmap(HDC like, HBITMAP bitmap);
/// Lines of one unit get that many pixels from now on, and dashes, dots and hatches grow with them. In a
/// picture of thousands of pixels they could hardly be seen. Only a context that draws on a bitmap knows it.
DVPLATFORM_API void SetThinnestLine(HDC dc, double pixels);
struct BITMAPINFO {
    int width = 0;
    int height = 0;
    int planes = 0;
    int bitsPixel = 0;
};
DVPLATFORM_API bool GetBitmapInfo(HBITMAP bitmap, BITMAPINFO& info);
/// Outside the source the target stays as it is.
DVPLATFORM_API bool BitBlt(
    HDC target, int x, int y, int width, int height, HDC source, int sourceX, int sourceY);
/// The source rectangle is in the source context's own units.
DVPLATFORM_API bool StretchBlt(HDC target, const RECT& to, HDC source, const RECT& from);
/// Fills the rectangle with the source's whole bitmap again and again, each time in that size.
DVPLATFORM_API bool TileBlt(HDC target, const RECT& to, HDC source, SIZE tile);
/// One of the library's own bitmaps by number.
DVPLATFORM_API HBITMAP LoadBitmap(int id);
/// A BMP file; 0 for anything else.
DVPLATFORM_API HBITMAP LoadBitmapFile(const char* path);

/// A device-independent bitmap as files hold it: 24 bits, rows from the bottom up, padded to 4 bytes.
struct Dib {
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> rows;
    std::size_t stride() const { return (static_cast<std::size_t>(width) * 3 + 3) / 4 * 4; }
};
DVPLATFORM_API bool GetDIBits(HBITMAP bitmap, Dib& dib);

/// Baseline JPEG, three components. Quality 1 to 100.
DVPLATFORM_API bool WriteJpeg(const Dib& dib, int quality, CFile& file);

struct PngOptions {
    bool interlaced = false;
    bool transparent = false;
    COLORREF transparentColor = 0;
    const char* textKey = nullptr; ///< one uncompressed text chunk, when set
    const char* textValue = nullptr;
};
/// A memory context with a bitmap of its own that can be written as PNG.
class DVPLATFORM_API PngImageDC {
public:
    PngImageDC(int width, int height);
    ~PngImageDC();
    PngImageDC(const PngImageDC&) = delete;
    PngImageDC& operator=(const PngImageDC&) = delete;
    HDC dc() const { return m_dc; }
    bool Write(CFile& file, const PngOptions& options) const;

private:
    HDC m_dc = 0;
    HBITMAP m_bitmap = 0;
};

} // namespace dvp

using namespace dvp;
