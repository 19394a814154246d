#include "entity/LegendArrangement.h"
#include "kinds/pie/PieChart.h"
#include "kinds/pie/PiePicture.h"
#include "kinds/pie/PieTexts.h"

#include "base/Debug.h"
#include "base/Scope.h"

#include <optional>

namespace {

constexpr int SMALLEST_FONT_CLASS = 3;
constexpr const char* NO_DATA = "No Data!";

/// Fonts of a fixed size first give way to those that follow the canvas, then these get smaller.
bool stepFontsDown(RBaseEnt& chart)
{
    // Classes that don't exist have the smallest texts already.
    if (chart.nActiveFontSize < 0 || chart.nActiveFontSize >= SMALLEST_FONT_CLASS)
        return false;
    if (chart.nActiveFixedFonts) {
        chart.nActiveFixedFonts = 0;
        chart.nActiveFontSize = 0;
    } else {
        ++chart.nActiveFontSize;
    }
    return true;
}

void drawNoData(PieChart& chart, HDC dc)
{
    const Selected font(dc, chart.CreateLabelFont(chart.nTextHeight, chart.nTextWidth));
    chart.canvas.SetTextColorTracked(dc, pieTextColor(chart));
    SetBkMode(dc, TRANSPARENT);
    SetTextAlign(dc, TA_CENTER | TA_TOP);
    const int x = (chart.rcGraphArea.left + chart.rcGraphArea.right) / 2;
    const int y = (chart.rcGraphArea.top + chart.rcGraphArea.bottom - chart.nTextHeight) / 2;
    drawPieText(chart, dc, x, y, NO_DATA);
}

} // namespace

int PieChart::ResetImage(int level, int width, int height)
{
    if (reinitPending) {
        debugMessage(DebugMessage::ForcingReinitializePieChart);
        Reinitialize();
    }
    imageResetPending = 0;
    if (!readyToDraw) {
        nCachedBitmapOutdated = 1;
        ReleaseImages();
        return 0;
    }
    try {
        BeginImage(level, width, height);
        drawImage(level);
        EndImage();
        return 1;
    } catch (const CException&) {
        ReleaseImages();
        return 0;
    }
}

void PieChart::drawImage(int level)
{
    if (level == 0) {
        canvas.hsTitles.RemoveAll();
        nActiveFixedFonts = nFixedFonts;
        nActiveFontSize = nUserSetActive ? nUserFontSize : nFontSize;
    }
    canvas.hsLegend.RemoveAll();
    canvas.hsShapes.RemoveAll();
    rcaSliceOutlinePoints.clear();

    const HDC dc = canvas.target(Layer::Data);
    std::optional<PiePicture> picture;
    do {
        layoutAround(level);
        picture.emplace(*this, dc);
    } while (slices.total > 0 && !picture->Fit() && stepFontsDown(*this));

    const bool painted = canvas.backgrounds.AddGraphArea(FIRST_AXIS, rcGraphArea, true);
    canvas.DrawPanel({.type = 0, .rect = rcGraphArea, .outline = !painted, .frame = true}, dc);
    if (slices.total > 0)
        picture->Draw();
    else
        drawNoData(*this, dc);
    canvas.FillDeskAroundGraph(rcGraphArea, nullptr);
    if (level == 0) {
        DrawTitles(canvas);
        DrawTableAnnotations(TableGroup::Outside, canvas);
    }
    canvas.DrawPanel({.type = 4, .rect = rcGraphArea, .outline = !painted, .frame = true}, dc);
    if (slices.total > 0 && nPieLegendShown && level < 2) {
        if (nLegendStyle == 1 && nLegendLocation < 2)
            DrawLegendStyled(0, canvas);
        else
            DrawLegend(0, canvas);
    }
}

void PieChart::layoutAround(int level)
{
    // Scrolling from pie to pie keeps titles and tables, and so the room for the pie.
    if (level != 0) {
        slices.Compute(*this);
        return layoutLegend();
    }
    do {
        ComputeMetrics();
        ReserveTitleSpace();
        nPointLabelHeight = ToInt(nTextHeight * static_cast<double>(fLabelTextScale));
        nPointLabelWidth = ToInt(nTextWidth * static_cast<double>(fLabelTextScale));
        LayoutTableAnnotations(true, 0);
        const int margin = ToInt(nTextWidth / 0.425532 * 0.2);
        rcGraphArea.left += margin;
        rcGraphArea.right -= margin + nShadowOffsetX;
        rcGraphArea.bottom -= nShadowOffsetY;
        slices.Compute(*this);
        layoutLegend();
        if (nPieLegendShown)
            makeRoomForLegend(*this);
    } while (rcGraphArea.top > rcGraphArea.bottom && stepFontsDown(*this));
}
