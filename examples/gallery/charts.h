#pragma once

#include <talvordl.h>

#include <span>

/// One chart of the gallery: what it is called and how it is set up after it was created.
struct GalleryChart {
    const char* name;
    int kind;
    void (*setUp)(DVH chart);
};

std::span<const GalleryChart> galleryCharts();
