#pragma once

#include "base/Scope.h"
#include "entity/Layers.h"
#include "platform/metafile.h"

/// The level of an export or print; those of pictures for the screen are 0 to 2.
constexpr int EXPORT_LEVEL = 9;

/// The recordings that a picture consists of. Each layer is one of its own, so that a pass can keep those
/// that have not changed; an export is recorded in one piece.
class PictureLayers {
public:
    PictureLayers() = default;
    PictureLayers(const PictureLayers&) = delete;
    PictureLayers& operator=(const PictureLayers&) = delete;
    ~PictureLayers() { release(); }

    /// A pass of that level records the layer anew. 0 is everything; 1 and 2 keep some.
    static bool isRecorded(int level, Layer layer);
    /// What a pass of that level keeps is there.
    bool canKeep(int level) const;

    // Nothing can be drawn outside the two calls.
    void open(int level);
    void openExport(SIZE canvas);
    /// Puts the layers together.
    void close(SIZE canvas);
    void release();

    HDC context(Layer layer) const { return m_open[layer]; }
    /// 0 unless an export is recorded
    HDC exportContext() const { return m_export; }
    /// For the time of a scope, what belongs to the layer is drawn onto another context.
    [[nodiscard]] Substituted<HDC> drawOnto(HDC dc, Layer layer) { return {m_open[layer], dc}; }
    /// The next picture has to record it.
    void forget(Layer layer);

    /// The last picture for the screen; 0 while there is none.
    HMETAFILE picture() const { return m_picture; }
    /// The last export, which is the caller's from then on; 0 when nothing could be drawn.
    HMETAFILE takeExport() { return std::exchange(m_exported, 0); }

private:
    void drop(Layer layer);

    PerLayer<HDC> m_open;
    PerLayer<HMETAFILE> m_layers;
    HMETAFILE m_picture = 0;
    HDC m_export = 0;
    HMETAFILE m_exported = 0;
};
