#include "entity/PictureLayers.h"

#include <algorithm>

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

bool PictureLayers::isRecorded(int level, Layer layer)
{
    switch (layer) {
    case Layer::Front:
        return level <= 0;
    case Layer::Legend:
        return level <= 1;
    case Layer::Labels:
        return level <= 0 || level == 2;
    case Layer::Data:
        return level <= 2;
    }
    return false;
}

bool PictureLayers::canKeep(int level) const
{
    return std::ranges::all_of(
        LAYERS, [&](Layer layer) { return isRecorded(level, layer) || m_layers[layer]; });
}

void PictureLayers::open(int level)
{
    for (const Layer layer : LAYERS) {
        if (!isRecorded(level, layer))
            continue;
        drop(layer);
        m_open[layer] = CreateMetaFile();
    }
}

void PictureLayers::openExport(SIZE canvas)
{
    for (const Layer layer : LAYERS)
        drop(layer);
    replace(m_exported, 0);
    discard(m_export);
    m_export = recordingOf(canvas);
}

void PictureLayers::close(SIZE canvas)
{
    if (m_export) {
        replace(m_exported, CloseMetaFile(std::exchange(m_export, 0)));
        return;
    }
    const HDC picture = recordingOf(canvas);
    for (const Layer layer : LAYERS) {
        if (m_open[layer])
            m_layers[layer] = CloseMetaFile(std::exchange(m_open[layer], 0));
        PlayMetaFile(picture, m_layers[layer]);
    }
    replace(m_picture, CloseMetaFile(picture));
}

void PictureLayers::release()
{
    replace(m_picture, 0);
    replace(m_exported, 0);
    discard(m_export);
    for (const Layer layer : LAYERS)
        drop(layer);
}

void PictureLayers::forget(Layer layer)
{
    replace(m_layers[layer], 0);
}

void PictureLayers::drop(Layer layer)
{
    discard(m_open[layer]);
    forget(layer);
}
