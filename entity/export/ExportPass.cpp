#include "entity/export/ExportPass.h"

#include "base/Debug.h"
#include "base/Scope.h"
#include "platform/metafile.h"

#include <optional>
#include <utility>

namespace {

constexpr int EXPORT_LEVEL = 9;

/// Metafiles cannot carry gradients and bitmaps. Without them white texts would stand on white.
class PaperColors {
public:
    explicit PaperColors(RBaseEnt& chart)
        : m_chart(chart),
          m_deskText(
              chart.dwCurDeskForeColor, text(chart.dwCurDeskForeColor, chart.nActiveViewingStyle == 0)),
          m_graphText(
              chart.dwCurGraphForeColor, text(chart.dwCurGraphForeColor, chart.nActiveViewingStyle == 0)),
          m_tableText(chart.dwCurTableForeColor, text(chart.dwCurTableForeColor, true)),
          m_desk(chart.dwCurDeskBackColor, ground(chart.dwCurDeskBackColor)),
          m_graph(chart.dwCurGraphBackColor, ground(chart.dwCurGraphBackColor)),
          m_table(chart.dwCurTableBackColor, ground(chart.dwCurTableBackColor))
    {}

private:
    COLORREF text(COLORREF color, bool replaced) const
    {
        return m_chart.nBitmapsAndGradients && replaced && color == RGB(255, 255, 255) ? RGB(0, 0, 0) : color;
    }
    COLORREF ground(COLORREF color) const
    {
        return m_chart.nBitmapsAndGradients && color == PAINTED_AREA ? RGB(255, 255, 255) : color;
    }

    const RBaseEnt& m_chart;
    const Substituted<COLORREF> m_deskText, m_graphText, m_tableText, m_desk, m_graph, m_table;
};

} // namespace

ExportPass::ExportPass(RBaseEnt& chart, int width, int height, Purpose purpose)
    : m_chart(chart),
      m_width(width),
      m_height(height),
      m_purpose(purpose),
      m_shown{chart.nTargetWidth, chart.nTargetHeight}
{
    const bool isMetafile = purpose == Purpose::Metafile;
    const Substituted unclipped{chart.metafileExport, isMetafile ? 1 : chart.metafileExport};
    // Fonts of a fixed size would be tiny on a large canvas.
    const Substituted fonts{chart.nFixedFonts, isMetafile ? 0 : chart.nFixedFonts};
    std::optional<PaperColors> colors;
    if (isMetafile) {
        // The pass would do what is pending, and choose its colors anew.
        if (chart.reinitPending)
            chart.Reinitialize();
        colors.emplace(chart);
    }
    chart.ResetImage(EXPORT_LEVEL, width, height);
    m_picture = std::exchange(chart.hExportMetaFile, 0);
}

ExportPass::~ExportPass()
{
    DeleteMetaFile(m_picture);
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
