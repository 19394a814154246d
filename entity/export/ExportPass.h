#pragma once

#include "entity/RBaseEnt.h"
#include "platform/bitmap.h"

/// While pictures are made for others: in the end the chart has its own again, with all that hosts read of
/// it. A chart that never had one keeps what belongs to the last export.
class OwnPicture {
public:
    explicit OwnPicture(RBaseEnt& chart)
        : m_chart(chart),
          m_exists(chart.canvas.layers.picture() != 0),
          m_asked(chart.szAsked),
          m_size{chart.nCanvasWidth, chart.nCanvasHeight}
    {}
    ~OwnPicture();
    OwnPicture(const OwnPicture&) = delete;
    OwnPicture& operator=(const OwnPicture&) = delete;

private:
    RBaseEnt& m_chart;
    bool m_exists;
    SIZE m_asked;
    SIZE m_size;
};

/// Builds the chart's picture for an export.
class ExportPass {
public:
    /// Hosts put their own ground below a metafile; one for paper can be read without any.
    enum class Purpose { Metafile, PaperMetafile, Pixels };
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
    OwnPicture m_own;
    int m_width;
    int m_height;
    HMETAFILE m_picture = 0;
};

/// The proportions that every export but the PNG files keeps to; tells the debugger what is wrong.
bool hasExportProportions(int width, int height);
