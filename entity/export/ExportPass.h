#pragma once

#include "entity/RBaseEnt.h"
#include "platform/bitmap.h"

/// Builds the chart's picture for an export. When this ends, the screen has its own picture again.
class ExportPass {
public:
    enum class Purpose { Metafile, Pixels };
    ExportPass(RBaseEnt& chart, int width, int height, Purpose purpose);
    ~ExportPass();
    ExportPass(const ExportPass&) = delete;
    ExportPass& operator=(const ExportPass&) = delete;

    /// 0 when the chart has nothing that could be drawn.
    HMETAFILE picture() const { return m_picture; }
    /// Draws backgrounds and picture all over a bitmap of the export's size.
    void DrawOn(HDC dc) const;

private:
    RBaseEnt& m_chart;
    int m_width;
    int m_height;
    Purpose m_purpose;
    SIZE m_shown;
    SIZE m_canvas;
    std::vector<BackgroundArea> m_areas; ///< of the picture that the chart has
    HMETAFILE m_picture = 0;
};

/// The proportions that every export but the PNG files keeps to; tells the debugger what is wrong.
bool hasExportProportions(int width, int height);
