#pragma once

#include "entity/Layers.h"
#include "platform/gdi.h"
#include "platform/metafile.h"

/// What the picture is recorded in.
struct PictureContexts {
    // Exist only during a pass.
    HDC pImageDC = 0;
    HDC pReferenceDC = 0;
    PerLayer<HDC> hLayerDC;
    HMETAFILE hImageMetaFile = 0;
    HMETAFILE hExportMetaFile = 0;
    PerLayer<HMETAFILE> hLayerMetaFile;
};
