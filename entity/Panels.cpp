/*
 * Draws the shadow, bevel, interior and frame of panels, and fills the desk around the graphs.
 * Canvas::DrawPanel and Canvas::DrawTablePanel both go through drawPanel, where a PanelPainter
 * first settles colors and place in a PanelLook. PAINTED_AREA is a marker and not a color: such an
 * area stays unfilled so that the gradient or bitmap below the picture can be seen. For the same
 * reason a shadow over painted ground can go to the Backgrounds instead of the picture.
 */
#include "base/Scope.h"
#include "entity/RBaseEnt.h"

#include <array>

namespace {

constexpr COLORREF WHITE = RGB(255, 255, 255);
constexpr COLORREF BEVEL_DARK = RGB(80, 80, 80);
constexpr COLORREF BEVEL_LIGHT = RGB(225, 225, 225);

/// The desk's color while no gradient or bitmap is painted: a chart must not stay open there.
COLORREF plainDeskColor(const RBaseEnt& chart)
{
    return chart.dwCurDeskBackColor == PAINTED_AREA ? WHITE : chart.dwCurDeskBackColor;
}

// The marker alone is not enough: without a gradient or bitmap there is nothing that a shadow
// would have to let through.
bool isDeskPainted(const RBaseEnt& chart)
{
    return chart.dwCurDeskBackColor == PAINTED_AREA &&
           (chart.nDeskGradientDirection != 0 || chart.nDeskBitmapPlacement != 0);
}

bool isTablePainted(const RBaseEnt& chart)
{
    return chart.dwCurTableBackColor == PAINTED_AREA &&
           (chart.nTableGradientDirection != 0 || chart.nTableBitmapPlacement != 0);
}

/// Colors, border and place of a panel, its own or those of the table annotation that it frames.
struct PanelLook {
    COLORREF foreground;
    COLORREF background;
    int border;
    int shadow;
    RECT rect;
    /// A gradient or bitmap lies below the shadow, which then has to let it through
    bool overPainted;
};

PanelLook lookOfArea(const RBaseEnt& chart, const Panel& panel)
{
    // Types 1 and 5 take the table's colors, all others those of the graph.
    const bool table = panel.type == 1 || panel.type == 5;
    COLORREF background = table ? chart.dwCurTableBackColor : chart.dwCurGraphBackColor;
    // With bitmaps and gradients switched off the marker must not reach drawInterior, which would
    // leave the panel open. The desk's plain color takes its place, or white if the desk is marked
    // too.
    if (background == PAINTED_AREA && !chart.nBitmapsAndGradients)
        background = plainDeskColor(chart);
    return {table ? chart.dwCurTableForeColor : chart.dwCurGraphForeColor, background, chart.nBorderStyle,
        chart.nShadowOffsetX, panel.rect, isDeskPainted(chart)};
}

// Needs panel.table to be a valid index; the constructor of PanelPainter comes here only when it
// is not negative.
PanelLook lookOfTable(const RBaseEnt& chart, const Panel& panel)
{
    const TableAnnotation& table = chart.tables[static_cast<std::size_t>(panel.table)];
    PanelLook look{table.foreColor(chart), table.backColor(chart), table.nTableBorderStyle,
        table.nTableShadowOffsetX, panel.rect, false};
    // The ground below the shadow depends on where the table stands: the data table's area, the
    // graph or the desk.
    look.overPainted = table.isDataTable() ? isTablePainted(chart)
                       : table.isOnGraph() ? chart.dwCurGraphBackColor == PAINTED_AREA
                                           : isDeskPainted(chart);
    // Headers stand outside the frame.
    look.rect.top += table.headerHeight();
    look.rect.left += table.headerWidth();
    return look;
}

// Keeps references to the chart and the panel, so it must not outlive the call that made it.
class PanelPainter {
public:
    PanelPainter(const RBaseEnt& chart, const Panel& panel, HDC dc)
        : m_chart(chart),
          m_panel(panel),
          m_dc(dc),
          m_look(panel.table >= 0 ? lookOfTable(chart, panel) : lookOfArea(chart, panel))
    {}

    /// Into the areas below the picture when there is one to be seen through the shadow.
    void drawShadow(Backgrounds* backgrounds) const;
    void drawBevel() const;
    void drawInterior() const;

private:
    bool isFilled() const { return m_panel.type == 0 || m_panel.type == 1; }
    void polygon(std::span<const POINT> points, COLORREF color) const;

    const RBaseEnt& m_chart;
    const Panel& m_panel;
    HDC m_dc;
    PanelLook m_look;
};

void PanelPainter::drawShadow(Backgrounds* backgrounds) const
{
    if (m_panel.type == 6 || m_look.border != BORDER_SHADOW || m_look.shadow < 1)
        return;
    // An offset of 6 gives a depth of 8. For a panel from (100, 100) to (300, 200) the strip below
    // runs from (108, 200) to (308, 208) and the one beside from (300, 108) to (308, 200), so they
    // meet without overlapping.
    const int depth = m_look.shadow + SHADOW_BEYOND;
    const RECT& rect = m_look.rect;
    const RECT below{rect.left + depth, rect.bottom, rect.right + depth, rect.bottom + depth};
    const RECT beside{rect.right, rect.top + depth, rect.right + depth, rect.bottom};
    // Without backgrounds, as from DrawTablePanel, the shadow is drawn in its solid color even
    // over painted ground.
    if (m_look.overPainted && backgrounds) {
        if (!isFilled())
            return;
        // These rectangles name their last pixel, while FillRect stops before right and bottom;
        // hence the minus 1.
        for (const RECT& strip : {below, beside})
            backgrounds->Add({.kind = BackgroundArea::Kind::Shadow,
                .rect = {strip.left, strip.top, strip.right - 1, strip.bottom - 1},
                .overAreas = m_panel.table >= 0});
        return;
    }
    const HBRUSH brush = CreateSolidBrush(m_chart.dwCurShadowColor);
    for (const RECT& strip : {below, beside})
        FillRect(m_dc, strip, brush);
    DeleteObject(brush);
}

void PanelPainter::polygon(std::span<const POINT> points, COLORREF color) const
{
    // The pen has the color of the brush, so the outline does not stand out from the surface.
    const Selected pen(m_dc, CreatePen(PS_SOLID, 1, color));
    const Selected brush(m_dc, CreateSolidBrush(color));
    Polygon(m_dc, points);
}

void PanelPainter::drawBevel() const
{
    if (m_look.border != BORDER_INSET)
        return;
    const int width = m_chart.nBevelWidth;
    // The bevel lies outside the panel: with a width of 10, a panel from 100 to 200 gets an outer
    // edge from 90 to 210. Dark covers the top and left, light the bottom and right, which makes
    // the panel look sunk; the two meet on the diagonals of the other corners.
    const RECT& in = m_look.rect;
    const RECT out{in.left - width, in.top - width, in.right + width, in.bottom + width};
    polygon(std::array<POINT, 6>{{{in.left, in.top}, {in.right, in.top}, {out.right, out.top},
                {out.left, out.top}, {out.left, out.bottom}, {in.left, in.bottom}}},
        BEVEL_DARK);
    polygon(std::array<POINT, 6>{{{in.right, in.bottom}, {in.right, in.top}, {out.right, out.top},
                {out.right, out.bottom}, {out.left, out.bottom}, {in.left, in.bottom}}},
        BEVEL_LIGHT);
}

void PanelPainter::drawInterior() const
{
    const bool painted = m_look.background == PAINTED_AREA;
    // A filled panel over painted ground goes on only for its line, and needs both outline and
    // frame for that. An unfilled one always needs frame, and over painted ground outline as well.
    if (isFilled() ? painted && !(m_panel.outline && m_panel.frame)
                   : !m_panel.frame || (painted && !m_panel.outline))
        return;
    const RECT& rect = m_look.rect;
    if (isFilled() && !painted) {
        // As the desk around it is filled: on a scaled screen their edges meet.
        const HBRUSH ground = CreateSolidBrush(m_look.background);
        FillRect(m_dc, rect, ground);
        DeleteObject(ground);
    }
    // An inset panel already has its bevel as a border, so a line is left for the plain and the
    // shadowed border.
    if (m_look.border == BORDER_NONE || m_look.border == BORDER_INSET)
        return;
    const Selected pen(m_dc, CreatePen(PS_SOLID, m_chart.nLineWidth, m_look.foreground));
    // Polygon also fills; the null brush keeps the ground that was just laid.
    const Borrowed hollow(m_dc, GetStockObject(StockObject::NullBrush));
    Polygon(m_dc, std::array<POINT, 4>{{{rect.left, rect.top}, {rect.right, rect.top},
                      {rect.right, rect.bottom}, {rect.left, rect.bottom}}});
}

void drawPanel(const RBaseEnt& chart, const Panel& panel, HDC dc, Backgrounds* backgrounds)
{
    // The shadow has to come first, because the frame's line is meant to cover a part of it.
    const PanelPainter painter(chart, panel, dc);
    painter.drawShadow(backgrounds);
    painter.drawBevel();
    painter.drawInterior();
}

} // namespace

void Canvas::DrawPanel(const Panel& panel, HDC dc)
{
    if (dc)
        drawPanel(m_chart, panel, dc, &backgrounds);
}

// Passes no backgrounds, so it can stay const and leaves the list of areas below the picture
// unchanged.
void Canvas::DrawTablePanel(const Panel& panel, HDC dc) const
{
    if (dc)
        drawPanel(m_chart, panel, dc, nullptr);
}

bool isDeskBelowPicture(const RBaseEnt& chart)
{
    return chart.dwCurDeskBackColor == PAINTED_AREA && chart.nBitmapsAndGradients;
}

void Canvas::FillDeskAroundGraph(const RECT& rect, const RECT* second)
{
    // A fill would hide the desk that is painted below the picture.
    if (isDeskBelowPicture(m_chart))
        return;
    const HDC dc = target(Layer::Data);
    const HBRUSH brush = CreateSolidBrush(plainDeskColor(m_chart));
    // The bottom of what is filled so far, so the areas have to come from top to bottom. On a
    // canvas 1000 high with graphs at 100 to 400 and 600 to 900, the full-width bands are 0 to
    // 100, 400 to 600 and 900 to 1000; the sides are filled graph by graph.
    int done = 0;
    for (const RECT* area : {&rect, second}) {
        if (!area)
            continue;
        FillRect(dc, {0, done, m_chart.nCanvasWidth, area->top}, brush);
        FillRect(dc, {0, area->top, area->left, area->bottom}, brush);
        FillRect(dc, {area->right, area->top, m_chart.nCanvasWidth, area->bottom}, brush);
        done = area->bottom;
    }
    FillRect(dc, {0, done, m_chart.nCanvasWidth, m_chart.nCanvasHeight}, brush);
    DeleteObject(brush);
}
