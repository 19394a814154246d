/*
 * Builds the chart's picture at an export's size as a metafile, and leaves the chart with its own
 * picture afterwards. ExportPass substitutes some of the chart's settings for one BuildImage call
 * and takes the finished metafile from the layers; DrawOn can then play it over the backgrounds
 * into a bitmap. OwnPicture is a member of the pass: it notes the chart's sizes before the build
 * and puts them back after the metafile is deleted.
 */
#include "entity/export/ExportPass.h"

#include "base/Debug.h"
#include "base/Scope.h"
#include "entity/Contrast.h"
#include "platform/metafile.h"

#include <optional>

namespace {

/// Metafiles cannot carry gradients and bitmaps. Without them light texts would stand on white.
class PaperColors {
public:
    explicit PaperColors(RBaseEnt& chart)
        : m_paints(chart.nBitmapsAndGradients != 0),
          m_deskText(chart.dwCurDeskForeColor, text(chart.dwCurDeskForeColor, chart.dwCurDeskBackColor)),
          m_graphText(chart.dwCurGraphForeColor, text(chart.dwCurGraphForeColor, chart.dwCurGraphBackColor)),
          m_tableText(chart.dwCurTableForeColor, text(chart.dwCurTableForeColor, chart.dwCurTableBackColor)),
          m_desk(chart.dwCurDeskBackColor, ground(chart.dwCurDeskBackColor)),
          m_graph(chart.dwCurGraphBackColor, ground(chart.dwCurGraphBackColor)),
          m_table(chart.dwCurTableBackColor, ground(chart.dwCurTableBackColor))
    {}

private:
    COLORREF ground(COLORREF color) const { return m_paints && color == PAINTED_AREA ? WHITE : color; }
    COLORREF text(COLORREF color, COLORREF behind) const
    {
        // Only a text whose painted ground is turned white can become black, and only if it is
        // hard to read there. Light text on a plain dark color stays, since that ground is
        // exported as it is.
        return ground(behind) != behind && contrast(color, WHITE) < READABLE ? BLACK : color;
    }

    static constexpr COLORREF BLACK = RGB(0, 0, 0);
    static constexpr COLORREF WHITE = RGB(255, 255, 255);
    const bool m_paints;
    // The order counts: texts are judged against the chart's real backgrounds, so the three
    // grounds must be replaced after them.
    const Substituted<COLORREF> m_deskText, m_graphText, m_tableText, m_desk, m_graph, m_table;
};

} // namespace

OwnPicture::OwnPicture(RBaseEnt& chart, Afterwards afterwards)
    : m_chart(chart),
      m_mayWait(afterwards == Afterwards::MayWait && !chart.DrawWindow()),
      m_exists(chart.canvas.layers.picture() != 0),
      m_asked(chart.szAsked),
      m_size(chart.szOwnCanvas.cx ? chart.szOwnCanvas : SIZE{chart.nCanvasWidth, chart.nCanvasHeight})
{}

OwnPicture::~OwnPicture()
{
    if (m_exists) {
        m_chart.szAsked = m_asked;
        m_chart.szOwnCanvas = m_size;
        // A picture that may wait has its sizes put back all the same; only the return to it is
        // left out.
        if (!m_mayWait)
            m_chart.ReturnToOwnPicture();
    } else if (m_chart.GetSafeHwnd()) {
        // There was no picture to return to, so a chart with a window is only told to build one.
        m_chart.imageResetPending = RESET_PICTURE;
    }
}

ExportPass::ExportPass(RBaseEnt& chart, int width, int height, Purpose purpose)
    : m_chart(chart),
      m_own(chart,
          purpose == Purpose::Pixels ? OwnPicture::Afterwards::MayWait : OwnPicture::Afterwards::Returns),
      m_width(width),
      m_height(height)
{
    const bool isMetafile = purpose == Purpose::Metafile || purpose == Purpose::PaperMetafile;
    // An Object counts as no metafile here and keeps the chart's own clipping and fonts, though
    // its fPixel below is that of metafiles.
    const Substituted unclipped{chart.metafileExport, isMetafile ? 1 : chart.metafileExport};
    // Fonts of a fixed size would be tiny on a large canvas.
    const Substituted fonts{chart.nFixedFonts, isMetafile ? 0 : chart.nFixedFonts};
    constexpr float HUNDREDTHS_PER_INCH = 2540;
    const Substituted pixel{
        chart.fPixel, purpose == Purpose::Pixels ? 1 : HUNDREDTHS_PER_INCH / PIXELS_PER_INCH};
    std::optional<PaperColors> colors;
    if (purpose == Purpose::PaperMetafile && !chart.m_imageBusy) {
        // The pass would do what is pending, and choose its colors anew.
        chart.SettleSettings();
        colors.emplace(chart);
    }
    // The substitutes last until the end of this constructor, so they must all be in place before
    // this call.
    chart.BuildImage(PictureFor::Export, {width, height});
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
    // Fine lines keep their share of a large picture, as on paper.
    SetThinnestLine(dc, THINNEST_LINE * m_chart.nLineWidth);
    // Stretches the metafile over the whole bitmap. The mode goes back to MM_TEXT afterwards, so
    // that the caller finds pixels again.
    SetMapMode(dc, MM_ANISOTROPIC);
    SetViewportExt(dc, m_width, m_height);
    PlayMetaFile(dc, m_picture);
    SetMapMode(dc, MM_TEXT);
    SetThinnestLine(dc, 1);
}

bool hasExportProportions(int width, int height)
{
    // 1000 x 100 gives 10 and passes, 1100 x 100 gives 11 and does not. A height of 0 gives
    // infinity or no number, which fails the comparison too.
    const float aspect = static_cast<float>(width) / static_cast<float>(height);
    if (aspect >= 0.1f && aspect <= 10)
        return true;
    debugMessage(DebugMessage::IllegalExportAspect);
    return false;
}
