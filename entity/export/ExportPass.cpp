#include "entity/export/ExportPass.h"

#include "base/Debug.h"
#include "base/Scope.h"
#include "platform/metafile.h"

OwnPicture::~OwnPicture()
{
    if (m_exists) {
        m_chart.nTargetWidth = m_size.cx;
        m_chart.nTargetHeight = m_size.cy;
        m_chart.ResetImage(0, m_asked.cx, m_asked.cy);
    } else if (m_chart.GetSafeHwnd()) {
        m_chart.imageResetPending = RESET_PICTURE;
    }
}

ExportPass::ExportPass(RBaseEnt& chart, int width, int height, Purpose purpose)
    : m_chart(chart), m_own(chart), m_width(width), m_height(height)
{
    const bool isMetafile = purpose == Purpose::Metafile;
    const Substituted unclipped{chart.metafileExport, isMetafile ? 1 : chart.metafileExport};
    // Fonts of a fixed size would be tiny on a large canvas.
    const Substituted fonts{chart.nFixedFonts, isMetafile ? 0 : chart.nFixedFonts};
    chart.ResetImage(FOR_EXPORT, width, height);
    m_picture = chart.canvas.layers.takeExport();
}

ExportPass::~ExportPass()
{
    DeleteMetaFile(m_picture);
}

void ExportPass::DrawOn(HDC dc) const
{
    FillRect(dc, {0, 0, m_width, m_height}, GetStockObject(StockObject::WhiteBrush));
    m_chart.canvas.backgrounds.DrawBackground(dc, dc, {0, 0, m_width - 1, m_height - 1});
    SetMapMode(dc, MM_ANISOTROPIC);
    SetViewportExt(dc, m_width, m_height);
    PlayMetaFile(dc, m_picture);
    SetMapMode(dc, MM_TEXT);
}

bool hasExportProportions(int width, int height)
{
    const float aspect = static_cast<float>(width) / static_cast<float>(height);
    if (aspect >= 0.1f && aspect <= 10)
        return true;
    debugMessage(DebugMessage::IllegalExportAspect);
    return false;
}
