/*
 * Keeps two tables of ready-made looks, one with plain colors and one with gradients and bitmaps,
 * and copies a chosen row into the settings of a chart. ApplyQuickStyle remembers the number, and
 * nBitmapsAndGradients decides which table it is looked up in. Numbers count from 1, and the same
 * number means the matching row in both tables. quickStyleTickColor finds the row again from the
 * remembered number, without changing the chart.
 */
#include "entity/QuickStyles.h"

#include <cstddef>
#include <string_view>

namespace {

constexpr COLORREF BLACK = RGB(0, 0, 0);
constexpr COLORREF GRAY = RGB(128, 128, 128);
constexpr COLORREF WHITE = RGB(255, 255, 255);
/// Marks an area that a gradient or bitmap paints.
constexpr COLORREF PAINTED = 1;

// The position of a name is the number that ends up in nBorderStyle, from 0 for SHADOW to 3 for
// INSET, so reordering the names would change the borders of the styles.
enum Border { SHADOW, LINE, NO_BORDER, INSET };

struct Colors {
    // The rows below fill these by position. All seven have the same type, so two swapped colors
    // would still compile.
    COLORREF deskBack, deskFore, shadow, graphFore, graphBack, tableFore, tableBack;
};

/// A bitmap by its number, or a gradient from top to bottom, or neither.
struct Background {
    // Only a view: the text has to live as long as the tables, as the literals in them do.
    std::string_view bitmap;
    COLORREF from = 0, to = 0;
};

constexpr Background bitmap(std::string_view number)
{
    return {number};
}
// Two equal colors would count as no gradient in setBackground.
constexpr Background gradient(COLORREF from, COLORREF to)
{
    return {{}, from, to};
}

struct PlainStyle {
    COLORREF ticks;
    Border border;
    Colors colors;
};

// Has no background or shadow colors: setStyle marks all three areas as painted and uses gray for
// every shadow.
struct PaintedStyle {
    Background desk, graph, table;
    COLORREF ticks;
    Border border;
    COLORREF deskFore, graphFore, tableFore;
    /// On a pie the labels of the slices stand on the desk.
    bool whitePieLabels = false;
    // Rows may leave out the flags at the end, which are then false.
    bool embossedTexts = false;
};

// Row 0 is style 1. The borders repeat in the order INSET, SHADOW, LINE, NO_BORDER here and in
// kPaintedStyles, so a style keeps its border when the other table is used. A new row belongs at
// the same place in both.
constexpr PlainStyle kPlainStyles[] = {
    {RGB(225, 225, 225), INSET, {RGB(192, 192, 192), BLACK, GRAY, GRAY, WHITE, BLACK, WHITE}},
    {RGB(245, 245, 245), SHADOW,
        {RGB(192, 192, 192), BLACK, RGB(160, 160, 160), GRAY, RGB(225, 225, 225), BLACK, WHITE}},
    {RGB(192, 192, 192), LINE,
        {RGB(192, 192, 192), BLACK, RGB(160, 160, 160), BLACK, RGB(255, 255, 200), BLACK, WHITE}},
    {RGB(225, 225, 225), NO_BORDER,
        {RGB(192, 192, 192), RGB(0, 0, 128), RGB(160, 160, 160), RGB(0, 128, 128), RGB(192, 192, 192),
            RGB(0, 128, 128), RGB(192, 192, 192)}},
    {RGB(85, 85, 85), INSET,
        {RGB(192, 192, 192), BLACK, RGB(160, 160, 160), RGB(192, 192, 192), GRAY, WHITE, GRAY}},
    {RGB(0, 160, 160), SHADOW,
        {RGB(192, 192, 192), BLACK, RGB(160, 160, 160), WHITE, RGB(0, 128, 128), BLACK, WHITE}},
    {RGB(90, 90, 0), LINE,
        {RGB(110, 110, 40), BLACK, BLACK, BLACK, RGB(128, 128, 0), BLACK, RGB(128, 128, 0)}},
    {RGB(90, 90, 90), NO_BORDER,
        {RGB(118, 118, 118), WHITE, BLACK, RGB(192, 192, 192), RGB(118, 118, 118), WHITE,
            RGB(118, 118, 118)}},
    {RGB(50, 50, 50), INSET, {RGB(140, 140, 140), WHITE, RGB(60, 60, 60), GRAY, BLACK, WHITE, BLACK}},
    {RGB(60, 30, 120), SHADOW,
        {RGB(0, 0, 80), RGB(255, 255, 0), BLACK, GRAY, RGB(47, 16, 82), WHITE, RGB(47, 16, 82)}},
    {RGB(80, 80, 80), LINE,
        {BLACK, RGB(0, 255, 0), RGB(60, 60, 60), RGB(192, 192, 192), RGB(60, 60, 60), RGB(0, 255, 0), BLACK}},
    {RGB(50, 50, 50), NO_BORDER, {BLACK, WHITE, RGB(60, 60, 60), GRAY, BLACK, WHITE, BLACK}},
};

// An empty {} gives an area neither bitmap nor gradient, as for graph and table of style 4;
// setStyle marks the area as painted all the same.
constexpr PaintedStyle kPaintedStyles[] = {
    {bitmap("1700"), gradient(RGB(220, 220, 180), RGB(130, 130, 150)),
        gradient(RGB(220, 220, 180), RGB(130, 130, 150)), RGB(235, 235, 160), INSET, BLACK, BLACK, BLACK,
        false, true},
    {bitmap("1701"), gradient(RGB(215, 240, 215), RGB(50, 150, 50)),
        gradient(RGB(215, 240, 215), RGB(50, 150, 50)), RGB(205, 245, 205), SHADOW, BLACK, BLACK, BLACK},
    {bitmap("1702"), bitmap("1709"), bitmap("1710"), RGB(205, 205, 235), LINE, BLACK, BLACK, BLACK},
    {bitmap("1703"), {}, {}, RGB(200, 200, 230), NO_BORDER, BLACK, BLACK, BLACK},
    {bitmap("1704"), gradient(RGB(0, 200, 200), RGB(0, 120, 120)),
        gradient(RGB(0, 200, 200), RGB(0, 120, 120)), RGB(0, 105, 105), INSET, WHITE, BLACK, BLACK, true},
    {bitmap("1705"), gradient(RGB(205, 220, 205), RGB(20, 80, 20)),
        gradient(RGB(205, 230, 205), RGB(40, 120, 40)), RGB(70, 140, 70), SHADOW, WHITE, BLACK, BLACK, true},
    {gradient(RGB(110, 20, 70), RGB(110, 110, 40)), gradient(RGB(100, 100, 20), RGB(160, 160, 20)),
        gradient(BLACK, RGB(40, 40, 130)), RGB(85, 85, 85), LINE, WHITE, BLACK, WHITE, true},
    {bitmap("1706"), {}, {}, RGB(125, 125, 125), NO_BORDER, WHITE, RGB(232, 232, 232), WHITE},
    {gradient(RGB(110, 50, 40), RGB(60, 20, 70)), gradient(BLACK, RGB(90, 0, 90)),
        gradient(BLACK, RGB(40, 40, 130)), RGB(45, 45, 45), INSET, WHITE, RGB(170, 170, 170), WHITE},
    {bitmap("1707"), gradient(RGB(0, 70, 0), RGB(0, 20, 0)), gradient(RGB(0, 70, 0), RGB(0, 20, 0)),
        RGB(0, 90, 0), SHADOW, WHITE, RGB(160, 160, 160), RGB(255, 255, 0)},
    {bitmap("1708"), gradient(RGB(60, 60, 110), RGB(10, 20, 50)), gradient(RGB(60, 60, 110), RGB(10, 20, 50)),
        RGB(0, 0, 40), LINE, RGB(192, 192, 192), RGB(160, 160, 160), WHITE},
    {gradient(RGB(40, 40, 70), BLACK), {}, {}, RGB(50, 50, 50), NO_BORDER, WHITE, RGB(138, 138, 138), WHITE},
};

// The range checks use the length of kPlainStyles alone, yet the same index also reads
// kPaintedStyles.
static_assert(std::size(kPlainStyles) == std::size(kPaintedStyles));

/// The five settings of one background.
struct BackgroundSettings {
    // References into the chart, so that setBackground serves the desk, the table and every axis
    // alike.
    COLORREF& from;
    COLORREF& to;
    int& direction;
    CString& bitmap;
    int& placement;
};

void setBackground(const Background& background, const BackgroundSettings& settings)
{
    const bool isBitmap = !background.bitmap.empty();
    const bool isGradient = background.from != background.to;
    // A bitmap gives placement 2 and direction 0, a gradient placement 0 and direction 1, and an
    // empty background 0 for both. What is not used is switched off, but its old name or colors
    // stay in the settings.
    settings.placement = isBitmap ? 2 : 0;
    settings.direction = isGradient;
    if (isBitmap)
        settings.bitmap = background.bitmap;
    if (isGradient) {
        settings.from = background.from;
        settings.to = background.to;
    }
}

void setColors(const Colors& colors, EntitySettings& chart)
{
    chart.dwDeskBackColor = colors.deskBack;
    chart.dwDeskForeColor = colors.deskFore;
    chart.dwShadowColor = colors.shadow;
    chart.dwGraphForeColor = colors.graphFore;
    chart.dwGraphBackColor = colors.graphBack;
    chart.dwTableForeColor = colors.tableFore;
    chart.dwTableBackColor = colors.tableBack;
}

// Leaves the settings of gradients and bitmaps alone; only colors, ticks and border change.
void setStyle(const PlainStyle& style, RBaseEnt& chart)
{
    chart.nTickColor = style.ticks;
    chart.nBorderStyle = style.border;
    setColors(style.colors, chart.settings());
}

void setStyle(const PaintedStyle& style, RBaseEnt& chart)
{
    setBackground(
        style.desk, {chart.nDeskGradientStartColor, chart.nDeskGradientEndColor, chart.nDeskGradientDirection,
                        chart.szDeskBitmap, chart.nDeskBitmapPlacement});
    setBackground(
        style.table, {chart.nTableGradientStartColor, chart.nTableGradientEndColor,
                         chart.nTableGradientDirection, chart.szTableBitmap, chart.nTableBitmapPlacement});
    // Each axis has a graph background of its own, and all of them get the same one.
    for (AxisSettings& axis : chart.axes)
        setBackground(
            style.graph, {axis.nGraphGradientStartColor, axis.nGraphGradientEndColor,
                             axis.nGraphGradientDirection, axis.szGraphBitmap, axis.nGraphBitmapPlacement});
    // The bitmaps that were there before are loaded anew by their names.
    chart.canvas.backgrounds.ForgetBitmaps();

    chart.nTickColor = style.ticks;
    chart.nBorderStyle = style.border;
    chart.nDarkTextEmbossed = style.embossedTexts;
    // Style 5, for example, gives a pie white labels, while other kinds of chart get the black of
    // its graphFore.
    const bool whiteLabels = style.whitePieLabels && chart.nObjectType == DVOT_PIECHART;
    setColors({PAINTED, style.deskFore, GRAY, whiteLabels ? WHITE : style.graphFore, PAINTED, style.tableFore,
                  PAINTED},
        chart.settings());
}

} // namespace

void RBaseEnt::ApplyQuickStyle(int style)
{
    // Valid numbers are 0 to 12; any other leaves even the active style as it was.
    if (style < 0 || style > static_cast<int>(std::size(kPlainStyles)))
        return;
    // Stored before the test for 0, so that 0 ends the active style and its tick color while the
    // colors set earlier remain.
    nActiveQuickStyle = style;
    if (style == 0)
        return;
    const auto index = static_cast<std::size_t>(style - 1);
    // Only painted styles write this setting; without the reset, a plain style chosen after style
    // 1 would keep its embossed texts.
    nDarkTextEmbossed = 0;
    if (nBitmapsAndGradients)
        setStyle(kPaintedStyles[index], *this);
    else
        setStyle(kPlainStyles[index], *this);
}

COLORREF quickStyleTickColor(const RBaseEnt& chart)
{
    // Tells the caller that no quick style is active; it is an answer of its own and not taken
    // from the tables.
    constexpr COLORREF USUAL = 1;
    // Style 0 is a valid state of the chart but has no row, and would give an index far outside
    // the tables.
    if (chart.nActiveQuickStyle < 1 || chart.nActiveQuickStyle > static_cast<int>(std::size(kPlainStyles)))
        return USUAL;
    const auto index = static_cast<std::size_t>(chart.nActiveQuickStyle - 1);
    return chart.nBitmapsAndGradients ? kPaintedStyles[index].ticks : kPlainStyles[index].ticks;
}
