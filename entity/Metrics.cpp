/*
 * Works out the size of a character cell from the chosen font size and the canvas, and scales
 * lengths, shadows and margins for the other parts of the picture. baseTextCell picks a row of the
 * table and passes it to fixedCell or proportionalCell, then limits the result. fixedCell itself
 * turns to proportionalCell on large canvases without a device.
 */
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
/// On larger targets fixed fonts would be too small to read.
constexpr int LARGE_FOR_FONTS = 3000;

// Within this namespace the name hides the global cellOfHeight, so the two functions below use
// this one. Here a small height may round to a width of 0.
SIZE cellOfHeight(double height)
{
    return {ToInt(CELL_ASPECT * ToInt(height)), ToInt(height)};
}

SIZE proportionalCell(const RBaseEnt& chart, const FontClass& font)
{
    // The mean of both sides: 800 by 600 gives 700, and a share of 0.02 makes texts 14 high before
    // scaling.
    const int side = std::min(chart.nCanvasWidth, chart.nCanvasHeight) +
                     std::abs(chart.nCanvasWidth - chart.nCanvasHeight) / 2;
    return cellOfHeight(ToInt(side * font.share) * static_cast<double>(chart.fBaseTextScale));
}

SIZE fixedCell(const RBaseEnt& chart, const FontClass& font)
{
    // These checks must come before cellOnPaper, which divides by nPlaceWidth and
    // nDeviceLogPixelsX.
    if (chart.nPlaceWidth == 0)
        return chart.nCanvasWidth < LARGE_FOR_FONTS
                   ? cellOfWidth(font.pixels * static_cast<double>(chart.fBaseTextScale))
                   : proportionalCell(chart, font);
    if (chart.nDeviceLogPixelsX == 0 || chart.nDeviceLogPixelsY == 0)
        return cellOfHeight(chart.nCanvasWidth * font.shareOfUnknown);
    return cellOnPaper(chart, font.charsPerInch);
}

} // namespace

SIZE baseTextCell(const RBaseEnt& chart)
{
    const int last = static_cast<int>(std::size(kFontClasses)) - 1;
    const int wanted = chart.nActiveFontSize;
    // Sizes outside the table, negative ones too, get its last and smallest row.
    const FontClass& font = kFontClasses[wanted >= 0 && wanted < last ? wanted : last];
    const SIZE cell = chart.nActiveFixedFonts ? fixedCell(chart, font) : proportionalCell(chart, font);
    // Labels that cannot be measured would be drawn over each other.
    return {std::clamp(cell.cx, 0, MAX_TEXT_SIZE), std::clamp(cell.cy, 0, MAX_TEXT_SIZE)};
}

SIZE cellOfHeight(double height)
{
    const int whole = ToInt(height);
    // Either an empty cell or one at least 1 wide, so that a text with a height has a width too.
    return whole < 1 ? SIZE{} : SIZE{std::max(1, ToInt(whole * CELL_ASPECT)), whole};
}

SIZE cellOfWidth(double width)
{
    return {ToInt(width), ToInt(ToInt(width) / CELL_ASPECT)};
}

SIZE cellOnPaper(const RBaseEnt& chart, double charsPerInch)
{
    const double unitsPerPixel = static_cast<double>(chart.nCanvasWidth) / chart.nPlaceWidth;
    // A canvas of 2000 units on 1000 pixels, at 300 pixels and 25 characters per inch, gives 2 *
    // 300 / 25 = 24 units. The density then stretches the height where a device is finer
    // vertically.
    const int width = ToInt(unitsPerPixel * chart.nDeviceLogPixelsX / charsPerInch);
    const double density = static_cast<double>(chart.nDeviceLogPixelsY) / chart.nDeviceLogPixelsX;
    return {width, ToInt(density * width / CELL_ASPECT)};
}

int scaledLength(const RBaseEnt& chart, int length, double factor)
{
    // Negative products become 0, and none exceeds the longer side of the canvas.
    return std::clamp(ToInt(length * factor), 0, std::max(chart.nCanvasWidth, chart.nCanvasHeight));
}

SIZE scaledTextCell(const RBaseEnt& chart, double factor)
{
    return {scaledLength(chart, chart.nTextWidth, factor), scaledLength(chart, chart.nTextHeight, factor)};
}

int shadowDepth(const RBaseEnt& chart, int borderStyle)
{
    return borderStyle == BORDER_SHADOW ? ToInt(chart.nCanvasWidth * 0.035 / 7) : 0;
}

int usableMargin(int setting)
{
    constexpr int MOST = 10000;
    // A setting out of range counts as 0 and is not cut to the limit: 10001 gives 0.
    return setting >= -MOST && setting <= MOST ? setting : 0;
}
