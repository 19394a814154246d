/*
 * Records each layer in a metafile of its own between open and close, which then plays them in the
 * order of LAYERS into a single one. That order, not the order of drawing, decides what lies on
 * top.
 */
#include "entity/PictureLayers.h"

namespace {

HDC recordingOf(SIZE canvas)
{
    const HDC dc = CreateMetaFile();
    SetWindowOrg(dc, 0, 0);
    SetWindowExt(dc, canvas.cx, canvas.cy);
    return dc;
}

void replace(HMETAFILE& metafile, HMETAFILE by)
{
    DeleteMetaFile(std::exchange(metafile, by));
}

void discard(HDC& dc)
{
    DeleteDC(std::exchange(dc, 0));
}

} // namespace

void PictureLayers::open(bool forExport)
{
    m_isExport = forExport;
    for (const Layer layer : LAYERS) {
        // Drops a recording that was opened but never closed.
        discard(m_open[layer]);
        m_open[layer] = CreateMetaFile();
    }
}

void PictureLayers::close(SIZE canvas)
{
    const HDC picture = recordingOf(canvas);
    for (const Layer layer : LAYERS) {
        const HMETAFILE recorded = CloseMetaFile(std::exchange(m_open[layer], 0));
        PlayMetaFile(picture, recorded);
        DeleteMetaFile(recorded);
    }
    // Resets the export mark in the same step; an export leaves the screen's picture in place.
    replace(std::exchange(m_isExport, false) ? m_exported : m_picture, CloseMetaFile(picture));
}

void PictureLayers::release()
{
    m_isExport = false;
    replace(m_picture, 0);
    replace(m_exported, 0);
    for (const Layer layer : LAYERS)
        discard(m_open[layer]);
}
