#include "entity/RBaseEnt.h"
#include "entity/TextCell.h"

#include <algorithm>
#include <cstdlib>
#include <iterator>

namespace {

/// Text sizes from large to tiny.
struct FontClass {
    double share;          ///< of the canvas
    double charsPerInch;   ///< fixed fonts on a device
    double pixels;         ///< fixed fonts on a screen: width of a character
    double shareOfUnknown; ///< fixed fonts on a device that does not tell its density
};
constexpr FontClass kFontClasses[] = {
    {0.039, 14, 8, 0.039581},
    {0.028, 18, 7, 0.027988},
    {0.02, 25, 6, 0.0197906},
    {0.014, 30, 5, 0.013994},
    {0.009, 35, 4, 0.0088506},
    {0.006, 40, 3, 0.0062583},
    {0.006, 45, 2, 0.0062583},
    {0.006, 50, 1, 0.0062583},
    {0.006, 60, 0.1, 0.0062583},
};
/// On larger targets fixed fonts would be too small to read, and thin lines too.
constexpr int LARGE_FOR_FONTS = 3000;
constexpr int LARGE_FOR_LINES = 2000;

SIZE cellOfHeight(double height)
{
    return {ToInt(CELL_ASPECT * ToInt(height)), ToInt(height)};
}

SIZE proportionalCell(const RBaseEnt& chart, const FontClass& font)
{
    const int side = std::min(chart.nCanvasWidth, chart.nCanvasHeight) +
                     std::abs(chart.nCanvasWidth - chart.nCanvasHeight) / 2;
    return cellOfHeight(ToInt(side * font.share) * static_cast<double>(chart.fBaseTextScale));
}

SIZE fixedCell(const RBaseEnt& chart, const FontClass& font)
{
    if (chart.nPlaceWidth == 0)
        return chart.nTargetWidth < LARGE_FOR_FONTS
                   ? cellOfWidth(font.pixels * static_cast<double>(chart.fBaseTextScale))
                   : proportionalCell(chart, font);
    if (chart.nDeviceLogPixelsX == 0 || chart.nDeviceLogPixelsY == 0)
        return cellOfHeight(chart.nCanvasWidth * font.shareOfUnknown);
    return cellOnPaper(chart, font.charsPerInch);
}

SIZE textCell(const RBaseEnt& chart)
{
    const int last = static_cast<int>(std::size(kFontClasses)) - 1;
    const int wanted = chart.nActiveFontSize;
    const FontClass& font = kFontClasses[wanted >= 0 && wanted < last ? wanted : last];
    const SIZE cell = chart.nActiveFixedFonts ? fixedCell(chart, font) : proportionalCell(chart, font);
    // Labels that cannot be measured would be drawn over each other.
    return {std::clamp(cell.cx, 0, MAX_TEXT_SIZE), std::clamp(cell.cy, 0, MAX_TEXT_SIZE)};
}

int shadowDepth(const RBaseEnt& chart, int borderStyle)
{
    return borderStyle == BORDER_SHADOW ? ToInt(chart.nCanvasWidth * 0.035 / 7) : 0;
}

void repairMargin(int& setting)
{
    if (setting < -10000 || setting > 10000)
        setting = 0;
}

/// The area without what its frame needs outside it. Kinds take off the shadow's offset themselves.
RECT insideFrame(const RBaseEnt& chart, RECT area)
{
    const int bevel = chart.nBorderStyle == BORDER_INSET ? chart.nBevelWidth : 0;
    const int line = chart.nBorderStyle == BORDER_SHADOW ? SHADOW_BEYOND
                     : chart.nBorderStyle == BORDER_NONE ? 0
                                                         : chart.nLineWidth;
    return {area.left + bevel, area.top + bevel, area.right - bevel - line, area.bottom - bevel - line};
}

float ratio(int a, int b)
{
    return b != 0 ? static_cast<float>(static_cast<double>(a) / b) : 1.0f;
}

} // namespace

SIZE cellOfWidth(double width)
{
    return {ToInt(width), ToInt(ToInt(width) / CELL_ASPECT)};
}

SIZE cellOnPaper(const RBaseEnt& chart, double charsPerInch)
{
    const double unitsPerPixel = static_cast<double>(chart.nCanvasWidth) / chart.nPlaceWidth;
    const int width = ToInt(unitsPerPixel * chart.nDeviceLogPixelsX / charsPerInch);
    const double density = static_cast<double>(chart.nDeviceLogPixelsY) / chart.nDeviceLogPixelsX;
    return {width, ToInt(density * width / CELL_ASPECT)};
}

void RBaseEnt::ComputeMetrics()
{
    const SIZE cell = textCell(*this);
    nTextWidth = cell.cx;
    nTextHeight = cell.cy;

    nShadowOffsetX = nShadowOffsetY = shadowDepth(*this, nBorderStyle);
    for (TableAnnotation& table : tables)
        table.nTableShadowOffsetX = table.nTableShadowOffsetY = shadowDepth(*this, table.nTableBorderStyle);

    const double line = nCanvasWidth * 0.0276759;
    const bool large = nTargetWidth >= LARGE_FOR_LINES || nTargetHeight >= LARGE_FOR_LINES;
    nLineWidth = large ? ToInt(line * 0.06) : 1;
    nHeavyLineWidth = ToInt(line * 0.11);
    nBevelWidth = std::max(ToInt(nCanvasWidth * (GetSafeHwnd() ? 0.002 : 0.0014434)), 2);

    for (int* const setting : {&nLeftMargin, &nTopMargin, &nRightMargin, &nBottomMargin})
        repairMargin(*setting);
    const auto across = [this](int setting) { return ToInt(nTextWidth / CELL_ASPECT * setting / 100); };
    const auto down = [this](
                          int setting) { return ToInt(ToInt(nTextWidth * setting / 100.0) / CELL_ASPECT); };
    rcDrawArea = {across(nLeftMargin), down(nTopMargin), nCanvasWidth - across(nRightMargin),
        nCanvasHeight - down(nBottomMargin)};
    rcGraphArea = insideFrame(*this, rcDrawArea);
}

int scaledLength(const RBaseEnt& chart, int length, double factor)
{
    return std::clamp(ToInt(length * factor), 0, std::max(chart.nCanvasWidth, chart.nCanvasHeight));
}

SIZE scaledTextCell(const RBaseEnt& chart, double factor)
{
    return {scaledLength(chart, chart.nTextWidth, factor), scaledLength(chart, chart.nTextHeight, factor)};
}

void RBaseEnt::ReserveTitleSpace()
{
    const auto scaled = [this](int length, double factor) { return scaledLength(*this, length, factor); };
    nMainTitleHeight = scaled(nTextHeight, fTitleTextScale * 1.5);
    nMainTitleWidth = scaled(nTextWidth, fTitleTextScale * 1.5);
    nSubTitleHeight = scaled(nTextHeight, fTitleTextScale);
    nSubTitleWidth = scaled(nTextWidth, fTitleTextScale);

    const auto linesHeight = [&](const CLabelArray& lines, float scale) {
        return scaled(nTextHeight, static_cast<double>(scale) * lines.GetSize());
    };
    const int above = (szMainTitle.empty() ? 0 : nMainTitleHeight) +
                      (szSubTitle.empty() ? 0 : nSubTitleHeight) +
                      linesHeight(szaTopLines, fTopLineTextScale);
    const int below = linesHeight(szaBottomLines, fBottomLineTextScale);
    rcGraphArea.top += above + (above + below > 0 ? nSubTitleHeight / 4 : 0);
    rcGraphArea.bottom -= below;
}

void RBaseEnt::ComputeDeviceScale(HDC dc)
{
    const RECT client = GetClientRect(GetSafeHwnd());
    const bool shown = client.width() > 0 && client.height() > 0;
    if (const int density = GetDeviceCaps(dc, DeviceCap::LogPixelsX))
        fBaseInchesX = ratio(shown ? client.width() : nTargetWidth, density);
    if (const int density = GetDeviceCaps(dc, DeviceCap::LogPixelsY))
        fBaseInchesY = ratio(shown ? client.height() : nTargetHeight, density);
}
