/*
 * Turns a chart into a bitmap, a JPEG or a PNG and delivers it to the clipboard, to a path given
 * by a program, or to a file that the user asked for. Bitmap and JPEG files draw on a DrawnBitmap
 * and read its pixels back as a Dib; PNG draws straight on an image of its own. The two render
 * functions write to a CFile that is already open, so the same code serves several targets. File
 * targets are committed only after the writing has succeeded, and 0 reports a failure.
 */
#include "base/Debug.h"
#include "entity/export/ClipboardSession.h"
#include "entity/export/Copies.h"
#include "entity/export/ExportPass.h"
#include "entity/export/PictureBlock.h"
#include "entity/export/UserFile.h"

namespace {

constexpr int LEAST_SIDE = 32;
constexpr int MOST_SIDE = 2000;

// Both sides have to lie between 32 and 2000, limits included. A size of 2000 by 32 passes this
// range, and its proportions then decide.
bool hasPixelSize(int width, int height)
{
    const auto isSide = [](int side) { return side >= LEAST_SIDE && side <= MOST_SIDE; };
    if (!isSide(width) || !isSide(height)) {
        debugMessage(DebugMessage::InvalidBitmapDimensions);
        return false;
    }
    return hasExportProportions(width, height);
}

bool hasFileName(const char* file)
{
    if (!file)
        debugMessage(DebugMessage::NullFileName);
    return file;
}

/// The chart drawn on a bitmap.
class DrawnBitmap {
public:
    DrawnBitmap(RBaseEnt& chart, int width, int height)
    {
        const ExportPass pass(chart, width, height, ExportPass::Purpose::Pixels);
        // Without a picture the handle stays 0, and copyBitmapToClipboard tests for that.
        if (!pass.picture())
            return;
        const HDC dc = CreateCompatibleDC(0);
        m_bitmap = CreateCompatibleBitmap(dc, width, height);
        const HGDIOBJ before = SelectObject(dc, m_bitmap);
        pass.DrawOn(dc);
        // The bitmap has to leave the DC before it can be given to the clipboard or deleted.
        SelectObject(dc, before);
        DeleteDC(dc);
    }
    ~DrawnBitmap() { DeleteObject(m_bitmap); }
    DrawnBitmap(const DrawnBitmap&) = delete;
    DrawnBitmap& operator=(const DrawnBitmap&) = delete;

    HBITMAP handle() const { return m_bitmap; }
    HBITMAP release() { return std::exchange(m_bitmap, 0); }

private:
    HBITMAP m_bitmap = 0;
};

/// A BMP file: 14 bytes about the file, 40 about the picture, then the rows.
void writeBmp(CFile& file, const Dib& dib)
{
    constexpr std::uint32_t FILE_HEADER = 14;
    constexpr std::uint32_t PICTURE_HEADER = 40;
    // For 100 by 50 pixels of 24 bits the rows take 15000 bytes: the file is then 15054 bytes
    // long, and its pixels begin at byte 54.
    const auto size = static_cast<std::uint32_t>(dib.rows.size());
    CArchive ar(file, CArchive::Mode::Storing);
    ar << std::uint16_t{0x4D42} << FILE_HEADER + PICTURE_HEADER + size << std::uint32_t{0}
       << FILE_HEADER + PICTURE_HEADER;
    ar << PICTURE_HEADER << dib.width << dib.height << std::uint16_t{1} << std::uint16_t{24}
       << std::uint32_t{0} << size;
    for (int unused = 0; unused < 4; ++unused)
        ar << std::uint32_t{0};
    ar.Write(dib.rows.data(), dib.rows.size());
}

/// Pictures for programs replace their file without asking anybody.
bool replaceFile(const char* path, const std::function<bool(CFile&)>& write)
{
    FileReplacement target(path);
    // A failed write skips Commit, and the result is false.
    return target.IsOpen() && write(target.file()) && target.Commit();
}

} // namespace

int copyBitmapToClipboard(RBaseEnt& chart, int width, int height)
{
    if (!hasPixelSize(width, height))
        return 0;
    DrawnBitmap bitmap(chart, width, height);
    ClipboardSession clipboard(chart.GetSafeHwnd());
    // Tested before the clipboard is emptied, so a failed drawing leaves its old content there.
    if (!bitmap.handle() || !clipboard)
        return 0;
    clipboard.Empty();
    if (!clipboard.Give(CF_BITMAP, bitmap.handle()))
        return 0;
    // The clipboard owns the bitmap from here on; without the release the destructor would delete
    // it too.
    bitmap.release();
    return 1;
}

int copyBitmapToFile(RBaseEnt& chart, int width, int height, const char* file)
{
    if (!hasPixelSize(width, height) || !hasFileName(file))
        return 0;
    Dib dib;
    if (!GetDIBits(DrawnBitmap(chart, width, height).handle(), dib))
        return 0;
    // The pixels are read once, before the file is opened. Another try after a failure only writes
    // them again, whereas the JPEG and PNG functions draw anew. An exception counts as a failed
    // write, so it leads to the same question.
    return writeUserFile(chart.GetSafeHwnd(), file, [&](CFile& target) {
        try {
            writeBmp(target, dib);
            return true;
        } catch (const CException&) {
            return false;
        }
    });
}

int renderToJpegFile(RBaseEnt& chart, int width, int height, CFile& file)
{
    if (!hasPixelSize(width, height))
        return 0;
    Dib dib;
    // The temporary bitmap lives until the end of the whole expression, long enough for its pixels
    // to be copied into the Dib.
    return GetDIBits(DrawnBitmap(chart, width, height).handle(), dib) &&
           WriteJpeg(dib, chart.nJpegQuality, file);
}

int writeJpegForUser(RBaseEnt& chart, int width, int height, const char* file)
{
    return writeUserFile(chart.GetSafeHwnd(), file,
        [&](CFile& target) { return renderToJpegFile(chart, width, height, target) != 0; });
}

int copyJpegToFile(RBaseEnt& chart, int width, int height, const char* file)
{
    // The name is tested first, because the replacement is created from it.
    return hasFileName(file) && replaceFile(file, [&](CFile& target) {
        return renderToJpegFile(chart, width, height, target) != 0;
    });
}

int renderToPngFile(RBaseEnt& chart, int width, int height, CFile& file)
{
    const PngImageDC image(width, height);
    if (!image.dc())
        return 0;
    {
        // The braces end the pass as soon as the drawing is done, before the image is encoded.
        const ExportPass pass(chart, width, height, ExportPass::Purpose::Pixels);
        if (!pass.picture())
            return 0;
        pass.DrawOn(image.dc());
    }
    return image.Write(file, {.interlaced = chart.nPngInterlaced != 0,
                                 .transparent = chart.nPngTransparent != 0,
                                 .transparentColor = chart.nPngTransparentColor,
                                 .textKey = "Software",
                                 .textValue = "talvordl"});
}

int writePngForUser(RBaseEnt& chart, int width, int height, const char* file)
{
    return writeUserFile(chart.GetSafeHwnd(), file,
        [&](CFile& target) { return renderToPngFile(chart, width, height, target) != 0; });
}

int copyPngToFile(RBaseEnt& chart, int width, int height, const char* file)
{
    return hasFileName(file) && replaceFile(file, [&](CFile& target) {
        return renderToPngFile(chart, width, height, target) != 0;
    });
}

int copyPngToClipboard(RBaseEnt& chart, int width, int height)
{
    if (!hasPixelSize(width, height))
        return 0;
    CMemFile memory;
    if (!renderToPngFile(chart, width, height, memory))
        return 0;
    const HGLOBAL block = blockOf(memory.bytes());
    ClipboardSession clipboard(chart.GetSafeHwnd());
    const int format = RegisterClipboardFormat("PNG");
    // Until the clipboard has taken the block it belongs to this function, which has to free it on
    // the way out.
    if (!clipboard || !block || !format) {
        GlobalFree(block);
        return 0;
    }
    clipboard.Empty();
    return clipboard.Give(format, block);
}
