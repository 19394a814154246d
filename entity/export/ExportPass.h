#pragma once

#include "entity/RBaseEnt.h"
#include "platform/bitmap.h"

/// While pictures are made for others: in the end the chart has its own again, with all that hosts read of
/// it.
class OwnPicture {
public:
    /// Servers write a picture to a file and ask where its parts are: a chart that nobody sees leaves the
    /// places of one in pixels for them, until its own picture is wanted again.
    enum class Afterwards { Returns, MayWait };
    explicit OwnPicture(RBaseEnt& chart, Afterwards afterwards = Afterwards::Returns);
    ~OwnPicture();
    OwnPicture(const OwnPicture&) = delete;
    OwnPicture& operator=(const OwnPicture&) = delete;

private:
    RBaseEnt& m_chart;
    bool m_mayWait;
    bool m_exists;
    SIZE m_asked;
    SIZE m_size;
};

/// Builds the chart's picture for an export.
class ExportPass {
public:
    /// Hosts put their own ground below a metafile; one for paper can be read without any. Objects are
    /// measured like paper and drawn like pixels.
    enum class Purpose { Metafile, PaperMetafile, Object, Pixels };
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
