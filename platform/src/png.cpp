/*
 * Holds a bitmap with a device context to draw on, and compresses it into a PNG file. PngImageDC
 * owns both; its Write looks up the bitmap's surface and hands it to a PngWriter, whose callback
 * sends the bytes from libpng to the file. Library errors and short writes alike jump back into
 * PngWriter::write, which returns false, and the destructor frees the library's structs.
 */
#include "platform/bitmap.h"

#include "platform/gdi.h"
#include "platform/src/Objects.h"

#include <csetjmp>
#include <png.h>

namespace dvp {

namespace {

/// One compression. The library reports errors by jumping, so everything that must be released lives here,
/// outside of what is jumped over.
class PngWriter {
public:
    explicit PngWriter(CFile& file) : m_file(file) {}
    ~PngWriter() { png_destroy_write_struct(&m_png, &m_info); }
    PngWriter(const PngWriter&) = delete;
    PngWriter& operator=(const PngWriter&) = delete;

    bool write(const Surface& surface, const PngOptions& options)
    {
        m_png = png_create_write_struct(
            PNG_LIBPNG_VER_STRING, nullptr, [](png_structp png, png_const_charp) { png_longjmp(png, 1); },
            [](png_structp, png_const_charp) {});
        m_info = m_png ? png_create_info_struct(m_png) : nullptr;
        // The jump target must stand before the calls below, as they can fail by jumping; the two
        // creating calls above report failure with null.
        if (!m_info || setjmp(png_jmpbuf(m_png)))
            return false;
        png_set_write_fn(
            m_png, this,
            [](png_structp png, png_bytep data, std::size_t size) {
                auto& self = *static_cast<PngWriter*>(png_get_io_ptr(png));
                // png_error does not return: it jumps to the setjmp in write.
                if (self.m_file.Write(data, size) != size)
                    png_error(png, "short write");
            },
            [](png_structp) {});
        png_set_IHDR(m_png, m_info, png_uint_32(surface.width()), png_uint_32(surface.height()), 8,
            PNG_COLOR_TYPE_RGB, options.interlaced ? PNG_INTERLACE_ADAM7 : PNG_INTERLACE_NONE,
            PNG_COMPRESSION_TYPE_BASE, PNG_FILTER_TYPE_BASE);
        // Charts repeat the row above nearly everywhere: as small as with a choice of filters, and four times
        // as fast.
        png_set_filter(m_png, PNG_FILTER_TYPE_BASE, PNG_FILTER_UP);
        png_set_compression_level(m_png, 3);
        png_set_compression_buffer_size(m_png, 65536);
        // Has to come before png_write_info, which writes these chunks ahead of the pixels.
        setExtras(options);
        png_write_info(m_png, m_info);
        // The pixels are four bytes long, blue first.
        png_set_filler(m_png, 0, PNG_FILLER_AFTER);
        png_set_bgr(m_png);
        // Seven passes when interlaced, otherwise one; libpng wants all rows in each and picks the
        // pixels it needs.
        for (int pass = png_set_interlace_handling(m_png); pass > 0; --pass)
            for (int y = 0; y < surface.height(); ++y)
                png_write_row(m_png, reinterpret_cast<png_const_bytep>(surface.row(y)));
        png_write_end(m_png, m_info);
        return true;
    }

private:
    void setExtras(const PngOptions& options)
    {
        if (options.transparent) {
            png_color_16 color{};
            color.red = png_uint_16(GetRValue(options.transparentColor));
            color.green = png_uint_16(GetGValue(options.transparentColor));
            color.blue = png_uint_16(GetBValue(options.transparentColor));
            // An RGB picture has no list of alphas, just one colour whose pixels become
            // transparent.
            png_set_tRNS(m_png, m_info, nullptr, 0, &color);
        }
        if (options.textKey && options.textValue) {
            png_text text{};
            text.compression = PNG_TEXT_COMPRESSION_NONE;
            text.key = const_cast<png_charp>(options.textKey);
            text.text = const_cast<png_charp>(options.textValue);
            // libpng copies the strings, so text may go out of scope.
            png_set_text(m_png, m_info, &text, 1);
        }
    }

    CFile& m_file;
    png_structp m_png = nullptr;
    png_infop m_info = nullptr;
};

} // namespace

PngImageDC::PngImageDC(int width, int height) : m_bitmap(CreateCompatibleBitmap(0, width, height))
{
    if (!m_bitmap)
        return;
    m_dc = CreateCompatibleDC(0);
    SelectObject(m_dc, m_bitmap);
}

PngImageDC::~PngImageDC()
{
    // The context goes first, as the bitmap is selected into it.
    DeleteDC(m_dc);
    DeleteObject(m_bitmap);
}

bool PngImageDC::Write(CFile& file, const PngOptions& options) const
{
    const Bitmap* bitmap = Look<Bitmap>(m_bitmap);
    return bitmap && PngWriter(file).write(*bitmap->surface, options);
}

} // namespace dvp
