/*
 * Compresses rows of blue-first pixels, stored bottom row first, into a JPEG file. WriteJpeg
 * checks the measures, then a JpegWriter lets libjpeg fill a fixed buffer, and callbacks that find
 * their writer through client_data pass it on to the file. A library error jumps back into write,
 * which returns false; a short write is noted and reported at the end.
 */
#include "platform/bitmap.h"

#include <algorithm>
#include <array>
#include <csetjmp>
#include <cstdio>
#include <jpeglib.h>
#include <string_view>

namespace dvp {

namespace {

constexpr std::string_view kComment = "Chart picture";

/// One compression. The library reports errors by jumping, so everything that must be released lives here,
/// outside of what is jumped over.
class JpegWriter {
public:
    explicit JpegWriter(CFile& file) : m_file(file)
    {
        m_jpeg.err = jpeg_std_error(&m_errors);
        // Can be set this early: jpeg_create_compress clears the struct but keeps err and
        // client_data.
        m_jpeg.client_data = this;
        m_errors.error_exit = [](j_common_ptr jpeg) { std::longjmp(from(jpeg).m_failed, 1); };
        m_errors.emit_message = [](j_common_ptr, int) {};
        m_errors.output_message = [](j_common_ptr) {};
        m_target.init_destination = [](j_compress_ptr jpeg) { from(jpeg).startBuffer(); };
        m_target.empty_output_buffer = [](j_compress_ptr jpeg) {
            from(jpeg).flush(kBuffer);
            return TRUE;
        };
        // The last buffer is partly full: with 16000 of its 16384 bytes free, 384 go to the file.
        m_target.term_destination = [](j_compress_ptr jpeg) {
            from(jpeg).flush(kBuffer - from(jpeg).m_target.free_in_buffer);
        };
    }
    ~JpegWriter() { jpeg_destroy_compress(&m_jpeg); }
    JpegWriter(const JpegWriter&) = delete;
    JpegWriter& operator=(const JpegWriter&) = delete;

    bool write(const Dib& dib, int quality)
    {
        // Comes back here with 1 after an error, so no local that needs a destructor may live
        // below.
        if (setjmp(m_failed))
            return false;
        jpeg_create_compress(&m_jpeg);
        m_jpeg.dest = &m_target;
        m_jpeg.image_width = JDIMENSION(dib.width);
        m_jpeg.image_height = JDIMENSION(dib.height);
        m_jpeg.input_components = 3;
        m_jpeg.in_color_space = JCS_EXT_BGR;
        // Needs the colour space set above, and would undo the quality and sampling set below.
        jpeg_set_defaults(&m_jpeg);
        jpeg_set_quality(&m_jpeg, std::clamp(quality, 1, 100), TRUE);
        // Thin coloured lines and letters need their colour at full resolution.
        m_jpeg.comp_info[0].h_samp_factor = m_jpeg.comp_info[0].v_samp_factor = 1;
        jpeg_start_compress(&m_jpeg, TRUE);
        jpeg_write_marker(
            &m_jpeg, JPEG_COM, reinterpret_cast<const JOCTET*>(kComment.data()), kComment.size());
        // JPEG runs from the top, which is the last stored row. The test precedes the decrement,
        // so a height of 3 gives 2, 1, 0.
        for (std::size_t y = std::size_t(dib.height); y-- > 0;) {
            auto* row = const_cast<JSAMPLE*>(dib.rows.data() + y * dib.stride());
            jpeg_write_scanlines(&m_jpeg, &row, 1);
        }
        jpeg_finish_compress(&m_jpeg);
        return m_isComplete;
    }

private:
    static constexpr std::size_t kBuffer = 16384;

    template <class Jpeg>
    static JpegWriter& from(Jpeg* jpeg)
    {
        return *static_cast<JpegWriter*>(jpeg->client_data);
    }
    void startBuffer()
    {
        m_target.next_output_byte = m_buffer.data();
        m_target.free_in_buffer = kBuffer;
    }
    void flush(std::size_t size)
    {
        // After one short write the rest is dropped, while the library runs on to its end.
        m_isComplete = m_isComplete && m_file.Write(m_buffer.data(), size) == size;
        startBuffer();
    }

    CFile& m_file;
    bool m_isComplete = true;
    jpeg_compress_struct m_jpeg{};
    jpeg_error_mgr m_errors{};
    jpeg_destination_mgr m_target{};
    std::jmp_buf m_failed{};
    std::array<JOCTET, kBuffer> m_buffer;
};

} // namespace

bool WriteJpeg(const Dib& dib, int quality, CFile& file)
{
    // Sizes below 1 are turned away before the height becomes unsigned.
    if (dib.width < 1 || dib.height < 1 || dib.rows.size() < dib.stride() * std::size_t(dib.height))
        return false;
    return JpegWriter(file).write(dib, quality);
}

} // namespace dvp
