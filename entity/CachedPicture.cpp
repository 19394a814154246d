/*
 * Keeps a drawn copy of the chart's picture in a memory bitmap whose handles are fields of the
 * chart. Refresh decides whether the copy can stay, allocates a new one when size or density no
 * longer match, and redraws it when needed. CopyTo then copies it to a window. Call CopyTo only
 * after Refresh has returned true, because it does not check the handles.
 */
#include "entity/CachedPicture.h"

#include "base/Scope.h"
#include "entity/Paint.h"
#include "entity/RBaseEnt.h"
#include "platform/bitmap.h"

#include <utility>

namespace {

/// Whether the bitmap is as sharp as the window, which may have come to another screen.
bool isSharpOn(HWND handle, HBITMAP bitmap)
{
    const HDC window = GetDC(handle);
    const bool isSharp = IsCompatibleBitmap(window, bitmap);
    ReleaseDC(handle, window);
    return isSharp;
}

} // namespace

bool CachedPicture::Allocate()
{
    // The former handles go first; otherwise they would be overwritten below and leak.
    Release();
    const RECT client = GetClientRect(m_chart.GetSafeHwnd());
    const HDC window = GetDC(m_chart.GetSafeHwnd());
    m_chart.nCachedBitmapDC = CreateCompatibleDC(window);
    m_chart.nCachedBitmap = CreateCompatibleBitmap(window, client.width(), client.height());
    ReleaseDC(m_chart.GetSafeHwnd(), window);
    m_chart.nCachedBitmapOutdated = 1;
    // Without a bitmap the context goes too, so that isInUse, which tests only the context, does
    // not report a picture that is missing.
    if (!m_chart.nCachedBitmap)
        Release();
    return m_chart.nCachedBitmap != 0;
}

void CachedPicture::Release()
{
    DeleteDC(std::exchange(m_chart.nCachedBitmapDC, 0));
    DeleteObject(std::exchange(m_chart.nCachedBitmap, 0));
}

bool CachedPicture::isInUse() const
{
    return m_chart.nCachedBitmapDC && (m_chart.nCachedBitmapKept || m_chart.nCachedBitmapUsed);
}

bool CachedPicture::Refresh()
{
    if (!m_chart.nCachedBitmapKept && !m_chart.nCachedBitmapUsed)
        return false;
    const RECT client = GetClientRect(m_chart.GetSafeHwnd());
    BITMAPINFO info;
    const bool fits = m_chart.nCachedBitmapDC && GetBitmapInfo(m_chart.nCachedBitmap, info) &&
                      info.width == client.width() && info.height == client.height() &&
                      isSharpOn(m_chart.GetSafeHwnd(), m_chart.nCachedBitmap);
    if (fits && !m_chart.nCachedBitmapOutdated)
        return true;
    // When only the content is outdated, the bitmap that fits is drawn over in place.
    if (!fits && !Allocate())
        return false;

    const HDC dc = m_chart.nCachedBitmapDC;
    const Borrowed bitmap(dc, m_chart.nCachedBitmap);
    SetMapMode(dc, MM_TEXT);
    drawWithBackground(m_chart, dc, {client.width(), client.height()});
    m_chart.nCachedBitmapOutdated = 0;
    return true;
}

void CachedPicture::CopyTo(HDC dc) const
{
    const Borrowed bitmap(m_chart.nCachedBitmapDC, m_chart.nCachedBitmap);
    const RECT client = GetClientRect(m_chart.GetSafeHwnd());
    SetMapMode(m_chart.nCachedBitmapDC, MM_TEXT);
    BitBlt(dc, 0, 0, client.width(), client.height(), m_chart.nCachedBitmapDC, 0, 0);
}
