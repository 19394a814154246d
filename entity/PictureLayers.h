#pragma once

#include "base/Scope.h"
#include "entity/Layers.h"
#include "platform/metafile.h"

/// The recordings that a picture consists of: what is drawn first may lie above what comes later.
class PictureLayers {
public:
    PictureLayers() = default;
    PictureLayers(const PictureLayers&) = delete;
    PictureLayers& operator=(const PictureLayers&) = delete;
    ~PictureLayers() { release(); }

    // Nothing can be drawn outside the two calls.
    void open(bool forExport);
    /// Puts the layers together.
    void close(SIZE canvas);
    void release();

    HDC context(Layer layer) const { return m_open[layer]; }
    /// An export is being recorded.
    bool isExport() const { return m_isExport; }
    /// For the time of a scope, what belongs to the layer is drawn onto another context.
    [[nodiscard]] Substituted<HDC> drawOnto(HDC dc, Layer layer) { return {m_open[layer], dc}; }

    /// The last picture for the screen; 0 while there is none.
    HMETAFILE picture() const { return m_picture; }
    /// The last export, which is the caller's from then on; 0 when nothing could be drawn.
    HMETAFILE takeExport() { return std::exchange(m_exported, 0); }

private:
    PerLayer<HDC> m_open;
    HMETAFILE m_picture = 0;
    HMETAFILE m_exported = 0;
    bool m_isExport = false;
};
