#include "entity/export/ExportPass.h"

#include "base/Debug.h"
#include "base/Scope.h"
#include "platform/metafile.h"

ExportPass::ExportPass(RBaseEnt& chart, int width, int height, Purpose purpose)
    : m_chart(chart),
      m_width(width),
      m_height(height),
      m_purpose(purpose),
      m_shown{chart.nTargetWidth, chart.nTargetHeight},
      m_canvas{chart.nCanvasWidth, chart.nCanvasHeight},
      m_areas(chart.canvas.backgrounds.areas())
{
    const bool isMetafile = purpose == Purpose::Metafile;
    const Substituted unclipped{chart.metafileExport, isMetafile ? 1 : chart.metafileExport};
    // Fonts of a fixed size would be tiny on a large canvas.
    const Substituted fonts{chart.nFixedFonts, isMetafile ? 0 : chart.nFixedFonts};
    chart.ResetImage(EXPORT_LEVEL, width, height);
    m_picture = chart.canvas.layers.takeExport();
}

ExportPass::~ExportPass()
{
    DeleteMetaFile(m_picture);
    // Hosts may still show the chart's own picture, over its own backgrounds.
    if (m_chart.canvas.layers.picture())
        m_chart.canvas.backgrounds.Restore(std::move(m_areas), m_canvas);
    if (IsWindowVisible(m_chart.DrawWindow()))
        m_chart.ResetImage(0, 0, 0);
    else if (m_purpose == Purpose::Metafile)
        m_chart.ResetImage(0, m_shown.cx, m_shown.cy);
    else if (m_chart.GetSafeHwnd())
        m_chart.imageResetPending = 1; // as soon as somebody sees it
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
