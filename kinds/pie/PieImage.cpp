/*
 * Lays out the pie chart and draws it. Compose arranges titles, legend and pie, repeating this
 * with smaller fonts until the pie has enough room or no step is left, and keeps the resulting
 * picture. Draw only paints that picture, so a change of data or size shows after the next
 * Compose.
 */
#include "entity/FontChoice.h"
#include "entity/FrameLayout.h"
#include "entity/LegendArrangement.h"
#include "entity/TextCell.h"
#include "kinds/pie/PieChart.h"
#include "kinds/pie/PieLegend.h"
#include "kinds/pie/PieLetters.h"
#include "kinds/pie/PiePicture.h"
#include "kinds/pie/PieTexts.h"
#include "platform/app.h"

#include "base/Scope.h"
#include "resources/Texts.h"

#include <algorithm>
#include <memory>

namespace {

// Higher classes have smaller letters, with 0 the largest.
constexpr int SMALLEST_FONT_CLASS = 3;

/// Fonts that follow the canvas begin with the largest.
bool stepFontsDown(SettingsInForce& inForce)
{
    // False ends the loop in Compose, which then keeps the last layout.
    if (inForce.nActiveFontSize < 0 || inForce.nActiveFontSize >= SMALLEST_FONT_CLASS)
        return false;
    if (!letFontsFollowCanvas(inForce))
        return shrinkFonts(inForce);
    inForce.nActiveFontSize = 0;
    return true;
}

void drawNoData(const PieChart& chart, HDC dc, Canvas& canvas)
{
    const Selected font(dc, chart.LabelFontOf(chart.nTextHeight));
    canvas.SetTextColorTracked(dc, pieTextColor(chart));
    SetBkMode(dc, TRANSPARENT);
    SetTextAlign(dc, TA_CENTER | TA_TOP);
    const int x = (chart.rcGraphArea.left + chart.rcGraphArea.right) / 2;
    const int y = (chart.rcGraphArea.top + chart.rcGraphArea.bottom - chart.nTextHeight) / 2;
    drawPieText(chart, dc, x, y, LoadString(Text::NoData), canvas);
}

// The order matters: the surroundings are filled after the pie, and titles and tables come later
// so that the filling does not cover them.
void drawPie(const PieChart& chart, PiePicture* picture, Canvas& canvas)
{
    const HDC dc = canvas.target(Layer::Data);
    const RECT& area = chart.rcGraphArea;
    const bool painted = canvas.backgrounds.AddGraphArea(FIRST_AXIS, area, true);
    canvas.DrawPanel({.type = 0, .rect = area, .outline = !painted, .frame = true}, dc);
    if (picture)
        picture->Draw();
    else
        drawNoData(chart, dc, canvas);
    canvas.FillDeskAroundGraph(area, nullptr);
    chart.DrawTitles(canvas);
    chart.DrawTableAnnotations(TableGroup::Outside, canvas);
    canvas.DrawPanel({.type = 4, .rect = area, .outline = !painted, .frame = true}, dc);
    if (picture && chart.nPieLegendShown)
        drawSideLegend(chart, legendBaseline(chart), canvas);
}

} // namespace

bool PieChart::Compose()
{
    // Starts again from the wanted fonts, so steps down from an earlier composition do not last.
    takeWantedFonts(settings(), inForce());
    // At most 1.6 percent of the width: 16 pixels on a canvas of 1000.
    const int labelRoom = std::clamp(nSliceLabelRoom, 0, ToInt(nCanvasWidth * 0.016));
    // A small file must not take room from the picture that is shown.
    if (!canvas.isExport())
        nSliceLabelRoom = labelRoom;
    // An export works with the limited room too, but the setting returns to its former value at
    // the end.
    const Substituted room{nSliceLabelRoom, labelRoom};
    // composePie makes no picture without values, so an old one would remain.
    m_picture = nullptr;
    do
        layoutAround();
    while (!composePie() && stepFontsDown(inForce()));
    rcaSliceOutlinePoints = m_picture ? m_picture->Outlines() : std::vector<RECT>();
    return true;
}

void PieChart::Draw(Canvas& onto) const
{
    drawPie(*this, m_picture.get(), onto);
}

std::unique_ptr<PiePicture> PieChart::newPicture()
{
    return std::make_unique<PiePicture>(*this, canvas.target(Layer::Data), canvas);
}

bool PieChart::composePie()
{
    // Also catches NaN. Without values, smaller fonts are tried only if the area has no height
    // left.
    if (!(slices.total > 0))
        return rcGraphArea.top <= rcGraphArea.bottom;
    if (nPieLegendShown && nLegendShown)
        return composeBesideLegend();
    m_picture = newPicture();
    return m_picture->Fit();
}

bool PieChart::composeBesideLegend()
{
    // A layout already at this text height is not repeated.
    const auto layOutWith = [this](const PieLetters& letters) {
        if (letters.others != nTextHeight)
            layoutAround(letters.others);
    };
    // Letters that went by the values would jump between sizes in live charts.
    const auto fitsEvenly = [this](auto fits) {
        // Holds only for this test. Laying out computes the slices anew, so it must be done before
        // the even ones are put in.
        const Substituted even{slices, slices.SpreadEvenly(nFirstSliceAngle)};
        return fits(*newPicture());
    };
    const auto isTight = [&](const PieLetters& letters) {
        layOutWith(letters);
        return !fitsEvenly([&](PiePicture& pie) { return pie.HasItsShare(letters.labels); });
    };
    const std::vector<PieLetters> letters = everSmallerLetters(*this);
    // The binary search needs sizes that fall steadily, tight ones first. If the largest fits,
    // there is no search.
    const auto found = isTight(letters.front())
                           ? std::partition_point(letters.begin() + 1, letters.end(), isTight)
                           : letters.begin();
    const bool isCrowded = found == letters.end();
    const PieLetters chosen = isCrowded ? letters.back() : *found;
    // The search may have tried another size last, so the frame must be brought back to the chosen
    // one.
    layOutWith(chosen);
    m_picture = newPicture();
    m_picture->FitBesideLegend(chosen.labels, isCrowded);
    // Crowded pies are judged by even slices too; false lets Compose try smaller fonts, and this
    // picture stays if there are none.
    return !isCrowded ||
           fitsEvenly([&](PiePicture& pie) { return pie.FitBesideLegend(chosen.labels, true); });
}

void PieChart::layoutAround(int highestText)
{
    layOutFrame(*this, picture(), tables, highestText);
    const SIZE cell = scaledTextCell(*this, static_cast<double>(fLabelTextScale));
    nPointLabelHeight = cell.cy;
    nPointLabelWidth = cell.cx;
    const int margin = ToInt(nTextWidth / CELL_ASPECT * 0.2);
    rcGraphArea.left += margin;
    // The shadow falls to the right and below and needs room inside the area.
    rcGraphArea.right -= margin + nShadowOffsetX;
    rcGraphArea.bottom -= nShadowOffsetY;
    // Follows the frame and precedes the legend, which takes its room from rcGraphArea last.
    slices.Compute(*this);
    layOutLegend(*this, legend());
    if (nPieLegendShown)
        makeRoomForLegend(*this, picture());
}
