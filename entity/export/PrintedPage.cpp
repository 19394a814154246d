/*
 * Finds the picture's place on a printer's page and draws it there. placeOnPage answers a
 * rectangle in dots. drawOnPage builds the chart for that rectangle at the printer's density,
 * takes the metafile over, and paints first the backgrounds and then the metafile. MappingKept
 * holds the context's mapping for the time of the drawing.
 */
#include "entity/export/PrintedPage.h"

#include "base/Scope.h"
#include "platform/metafile.h"

#include <algorithm>

namespace {

/// Puts the mapping of a context back, which may be a host's, and takes the clip away.
class MappingKept {
public:
    explicit MappingKept(HDC dc)
        : m_dc(dc),
          m_mode(GetMapMode(dc)),
          m_windowOrg(GetWindowOrg(dc)),
          m_viewportOrg(GetViewportOrg(dc)),
          m_windowExt(GetWindowExt(dc)),
          m_viewportExt(GetViewportExt(dc))
    {}
    ~MappingKept()
    {
        SetDeviceClip(m_dc, nullptr);
        // The mode goes first, because most modes ignore extents that are set. The window's extent
        // precedes the viewport's, as MM_ISOTROPIC needs it.
        SetMapMode(m_dc, m_mode);
        SetWindowOrg(m_dc, m_windowOrg.x, m_windowOrg.y);
        SetWindowExt(m_dc, m_windowExt.cx, m_windowExt.cy);
        SetViewportOrg(m_dc, m_viewportOrg.x, m_viewportOrg.y);
        SetViewportExt(m_dc, m_viewportExt.cx, m_viewportExt.cy);
    }
    MappingKept(const MappingKept&) = delete;
    MappingKept& operator=(const MappingKept&) = delete;

private:
    HDC m_dc;
    int m_mode;
    POINT m_windowOrg, m_viewportOrg;
    SIZE m_windowExt, m_viewportExt;
};

} // namespace

PagePlace placeOnPage(HDC printer, int width, int height)
{
    const int pageWidth = GetDeviceCaps(printer, DeviceCap::HorzRes);
    const int pageHeight = GetDeviceCaps(printer, DeviceCap::VertRes);
    if (width == 0 && height == 0) {
        // A little less than the decimal number: the margin of 4800 pixels is 95, not 96.
        constexpr double MARGIN = 0.02f;
        const int left = ToInt(pageWidth * MARGIN);
        const int top = ToInt(pageHeight * MARGIN);
        // Both margins are taken off: 4800 dots leave 4800 - 2 * 95 = 4610.
        return {left, top, pageWidth - 2 * left, pageHeight - 2 * top};
    }
    constexpr float HUNDREDTHS_PER_INCH = 2540;
    const auto pixels = [printer](int length, DeviceCap density) {
        // Four inches are 10160, at 600 dots per inch 600 * 10160 / 2540 = 2400 dots.
        return ToInt(static_cast<float>(GetDeviceCaps(printer, density)) * static_cast<float>(length) /
                     HUNDREDTHS_PER_INCH);
    };
    const int imageWidth = pixels(width, DeviceCap::LogPixelsX);
    const int imageHeight = pixels(height, DeviceCap::LogPixelsY);
    // Centered. An image larger than the page gets a negative origin and hangs over both edges
    // alike: (4800 - 5000) / 2 = -100.
    return {(pageWidth - imageWidth) / 2, (pageHeight - imageHeight) / 2, imageWidth, imageHeight};
}

bool drawOnPage(RBaseEnt& chart, HDC printer, const PagePlace& place)
{
    {
        const Substituted width{chart.nPlaceWidth, place.width};
        // Fixed text sizes are counted on this paper.
        const Substituted densityX{chart.nDeviceLogPixelsX, GetDeviceCaps(printer, DeviceCap::LogPixelsX)};
        const Substituted densityY{chart.nDeviceLogPixelsY, GetDeviceCaps(printer, DeviceCap::LogPixelsY)};
        // Reads the density just substituted, so it has to come after densityX. Coarse devices
        // still get at least 1.
        const Substituted pixel{
            chart.fPixel, std::max(static_cast<float>(chart.nDeviceLogPixelsX) / PIXELS_PER_INCH, 1.0f)};
        chart.BuildImage(PictureFor::Export, {place.width, place.height});
    }
    const HMETAFILE picture = chart.canvas.layers.takeExport();
    // Leaves before the context is touched; printPages then gives the job up.
    if (!picture)
        return false;
    const RECT area = {place.left, place.top, place.left + place.width, place.top + place.height};
    const MappingKept mapping(printer);
    // The place is in dots of the page, also where a host has mapped a part of it.
    SetMapMode(printer, MM_TEXT);
    SetWindowOrg(printer, 0, 0);
    SetViewportOrg(printer, 0, 0);
    // Drawn while the mapping is still in dots, which is what the area is measured in, and before
    // the metafile, which would otherwise be covered.
    if (chart.nBitmapsAndGradients) {
        const HDC screen = GetDC(0);
        chart.canvas.backgrounds.DrawBackground(screen, printer, area);
        ReleaseDC(0, screen);
    }
    SetMapMode(printer, MM_ANISOTROPIC);
    // The clip takes the page's dots, whatever the mapping, and keeps the metafile inside its
    // place.
    SetDeviceClip(printer, &area);
    // Origin and extent spread the metafile's own coordinates over the place.
    SetViewportOrg(printer, place.left, place.top);
    SetViewportExt(printer, place.width, place.height);
    const bool played = PlayMetaFile(printer, picture);
    // takeExport has handed the metafile over, so it is deleted here, played or not.
    DeleteMetaFile(picture);
    return played;
}
