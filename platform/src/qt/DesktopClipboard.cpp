/*
 * Offers clipboard contents to other programs through Qt, which asks for a format by name when
 * somebody pastes. DesktopData settles in its constructor which formats it can serve, and render
 * makes one of them from the blocks and handles in the shared contents. OfferToDesktop gives a new
 * DesktopData to Qt and remembers it in offered. When the application ends, finishOffered renders
 * all formats unless it runs unattended, and later requests are answered from these results.
 */
#include "platform/src/ClipboardContents.h"

#include "platform/bitmap.h"
#include "platform/gdi.h"
#include "platform/metafile.h"
#include "platform/src/Objects.h"
#include "platform/src/qt/Images.h"
#include "platform/src/qt/QtApplication.h"
#include "platform/src/qt/Texts.h"

#include <QClipboard>
#include <QGuiApplication>
#include <QHash>
#include <QImage>
#include <QMimeData>
#include <QPointer>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <string_view>

namespace dvp {

namespace {

constexpr double kUnitsPerInch = 2540; // of 0.01 mm
constexpr int kImageDensity = 192;
constexpr int kLongestSide = 8192;

constexpr QLatin1String kText("text/plain");
constexpr QLatin1String kImage("application/x-qt-image");
constexpr QLatin1String kPng("image/png");
/// Office programs take a metafile by this name only.
constexpr QLatin1String kMetafile(R"(application/x-openoffice-wmf;windows_formatname="Image WMF")");

QByteArray bytesOf(HGLOBAL block)
{
    const auto* data = static_cast<const char*>(GlobalLock(block));
    // Copies the whole block, so the result outlives the unlock.
    QByteArray bytes(data, static_cast<qsizetype>(GlobalSize(block)));
    GlobalUnlock(block);
    return bytes;
}

QString textOf(HGLOBAL block)
{
    const QByteArray bytes = bytesOf(block);
    // The text ends at the first zero byte or, without one, with the block: 16 bytes that begin
    // with "Axis" and a zero give 4.
    return ToQString({bytes.constData(), ::strnlen(bytes.constData(), std::size_t(bytes.size()))});
}

struct Played {
    QImage image;
    SIZE extent; ///< of the window that the picture is drawn in
};

/// Draws the picture in its true size, on white.
Played play(const METAFILEPICT& picture)
{
    // Pixels per 0.01 mm: 192 / 2540 is about 0.0756, so a width of 2540 gets 192 pixels. When the
    // longer side passes about 108373 units, 8192 divided by that side is smaller and wins. The 1
    // keeps zero and negative extents out of the division.
    const double scale = std::min(
        kImageDensity / kUnitsPerInch, double(kLongestSide) / std::max({picture.xExt, picture.yExt, 1}));
    const int width = std::max(ToInt(std::lround(picture.xExt * scale)), 1);
    const int height = std::max(ToInt(std::lround(picture.yExt * scale)), 1);
    const auto surface = std::make_shared<Surface>(width, height);
    const HDC dc = CreateSurfaceDC(surface);
    FillRect(dc, surface->bounds(), GetStockObject(StockObject::WhiteBrush));
    SetMapMode(dc, MM_ANISOTROPIC);
    SetViewportExt(dc, width, height);
    PlayMetaFile(dc, picture.hMF);
    // The extent is read after playing, because records of the metafile may set it, and before the
    // context goes. The copy owns its pixels and so outlives the surface.
    Played played{ToImage(surface->pixels()).copy(), GetWindowExt(dc)};
    DeleteDC(dc);
    // From 0.01 mm to metres: 192 / 2540 * 100000 gives 7559.
    const int perMetre = ToInt(std::lround(scale * 100000));
    played.image.setDotsPerMeterX(perMetre);
    played.image.setDotsPerMeterY(perMetre);
    return played;
}

/// The bits behind the header that tells the true size: box, units per inch, checksum.
QByteArray metafileOf(const METAFILEPICT& picture)
{
    // Played here only to learn the window extent. When the metafile leaves no usable one, the
    // picture's size in 0.01 mm stands in.
    const SIZE recorded = play(picture).extent;
    const SIZE extent = recorded.cx > 1 && recorded.cy > 1 ? recorded : SIZE{picture.xExt, picture.yExt};
    // A window 1000 wide for a picture of 5080, two inches, gives 1000 * 2540 / 5080 = 500. With
    // the picture's own size as extent it comes to 2540.
    const double perInch = picture.xExt > 0 ? extent.cx * kUnitsPerInch / picture.xExt : kUnitsPerInch;
    std::array<std::uint16_t, 11> header{0xCDD7, 0x9AC6, 0, 0, 0, static_cast<std::uint16_t>(extent.cx),
        static_cast<std::uint16_t>(extent.cy), static_cast<std::uint16_t>(std::lround(perInch)), 0, 0, 0};
    // The checksum is the exclusive or of the ten words before it, so they must be final by now.
    for (std::size_t i = 0; i < 10; ++i)
        header[10] ^= header[i];

    QByteArray bytes(reinterpret_cast<const char*>(header.data()), sizeof header);
    // The first call only tells the size; the second writes the bits right behind the 22 bytes of
    // the header.
    const std::size_t size = GetMetaFileBitsEx(picture.hMF, 0, nullptr);
    bytes.resize(bytes.size() + static_cast<qsizetype>(size));
    GetMetaFileBitsEx(picture.hMF, size, bytes.data() + sizeof header);
    return bytes;
}

/// Qt deletes the data that ours replace; only other programs take the clipboard away.
bool replacing = false;

class DesktopData final : public QMimeData {
public:
    explicit DesktopData(std::shared_ptr<const ClipboardContents> contents) : m_contents(std::move(contents))
    {
        const bool hasImage = has(CF_BITMAP) || has(m_png) || has(CF_METAFILEPICT);
        // The best comes first: programs take the first format they know.
        if (has(CF_METAFILEPICT))
            m_formats << kMetafile;
        if (has(m_png))
            m_formats << kPng;
        if (hasImage)
            m_formats << kImage;
        if (has(CF_TEXT))
            m_formats << kText;
    }
    ~DesktopData() override
    {
        if (!replacing)
            LoseContents(*m_contents);
    }

    QStringList formats() const override { return m_formats; }
    bool hasFormat(const QString& format) const override { return m_formats.contains(format); }
    /// From then on nothing is drawn any more when somebody asks.
    void finish()
    {
        for (const QString& format : m_formats)
            m_finished[format] = render(format);
    }

protected:
    QVariant retrieveData(const QString& format, QMetaType) const override
    {
        const auto finished = m_finished.constFind(format);
        return finished != m_finished.cend() ? *finished : hasFormat(format) ? render(format) : QVariant();
    }

private:
    QVariant render(const QString& format) const
    {
        if (format == kText)
            return textOf(m_contents->find(CF_TEXT));
        if (format == kPng)
            return bytesOf(m_contents->find(m_png));
        if (format == kMetafile)
            return metafileOf(MetafilePicture(m_contents->find(CF_METAFILEPICT)));
        // Only kImage is left: callers ask for offered formats alone.
        return image();
    }
    bool has(int format) const { return m_contents->find(format) != 0; }

    QImage image() const
    {
        // A bitmap goes before PNG, and a metafile is drawn last. It needs no check, as kImage is
        // offered only when one of the three is there.
        if (const Bitmap* bitmap = Look<Bitmap>(m_contents->find(CF_BITMAP)))
            return ToImage(bitmap->surface->hostPixels()).copy();
        if (has(m_png))
            return QImage::fromData(bytesOf(m_contents->find(m_png)), "PNG");
        return play(MetafilePicture(m_contents->find(CF_METAFILEPICT))).image;
    }

    std::shared_ptr<const ClipboardContents> m_contents;
    // Set before the constructor's body runs, which already looks it up.
    int m_png = RegisterClipboardFormat("PNG");
    QStringList m_formats;
    QHash<QString, QVariant> m_finished;
};

// Becomes null by itself when Qt deletes the data.
auto& offered = *new QPointer<DesktopData>;

/// A clipboard manager fetches all while the application ends, when texts can no longer be drawn.
void finishOffered()
{
    if (offered && !RunsUnattended())
        offered->finish();
}

} // namespace

void OfferToDesktop(std::shared_ptr<const ClipboardContents> contents)
{
    if (!EnsureQtApplication())
        return;
    auto* const data = new DesktopData(std::move(contents));
    replacing = true;
    QGuiApplication::clipboard()->setMimeData(data);
    replacing = false;
    offered = data;
    // Removed first, so that it is registered once however often contents are offered.
    qRemovePostRoutine(finishOffered);
    qAddPostRoutine(finishOffered);
}

} // namespace dvp
