/*
 * Decides which axis, label and table parts a category graph draws, and leaves the drawing itself
 * to other methods and helpers. The display mode, the orientation of the bars and the presence of
 * dates steer each choice. Category labels have two callers, one below the axis and one in the
 * table area for a table without a graph, and both leave them out when the graph has dates.
 */
#include "kinds/graph/Graph.h"
#include "xy/core/AxisChoices.h"
#include "xy/decor/Decor.h"
#include "xy/layout/PointLabels.h"
#include "xy/scaling/Survey.h"
#include "xy/view/DataInView.h"
#include "xy/view/GeneratedData.h"

namespace {

/// Location of the table annotations at the data table
constexpr int AT_DATA_TABLE = 300;

} // namespace

void Graph::chooseView()
{
    chooseEndMargin(*this, scales());
    refineDates(*this, xValues());
    if (bPointScrolling)
        listPoints(*this, scrolling(), groups());
}

void Graph::drawXScales(AxisPass pass, Canvas& onto) const
{
    if (bHorizontalBars) {
        DrawVerticalCategoryAxis(pass, onto);
    } else if (hasDates(*this)) {
        // Without a line in the display mode nothing is drawn for dates; there is no fallback to
        // the plain axis.
        if (AxisDisplay::hasLine(nXDisplayMode))
            DrawDateAxis(pass, onto);
    } else {
        drawXAxis(*this, pass, {AxisSide::First}, onto);
    }
}

void Graph::drawYScale(AxisPosition position, AxisPass pass, AxisSide side, Canvas& onto) const
{
    if (bHorizontalBars)
        DrawGridNumbers(pass, side, onto);
    else
        drawYAxis(*this, position, pass, side, onto);
}

void Graph::drawBelowAxis(Canvas& onto) const
{
    // Labels without a height or width are left out, so no text is drawn at size zero.
    const bool hasLabels = nPointLabelHeight > 0 && nPointLabelWidth > 0;
    if (hasLabels && !bHorizontalBars && !hasDates(*this))
        DrawCategoryLabels(m_nCurGraphAndTable != DisplayMode::GraphOnly, onto);
}

void Graph::drawTableArea(Canvas& onto) const
{
    // A gradient or bitmap is queued with its own outline, so both panels drop theirs when either
    // is set.
    const bool painted = nTableGradientDirection || nTableBitmapPlacement;
    const HDC dc = onto.target(Layer::Data);
    onto.DrawPanel({.type = 1, .rect = m_rcDataTable, .outline = !painted}, dc);
    if (nTableGradientDirection)
        onto.backgrounds.Add({.kind = BackgroundArea::Kind::Gradient,
            .rect = m_rcDataTable,
            .startColor = nTableGradientStartColor,
            .endColor = nTableGradientEndColor,
            .direction = nTableGradientDirection,
            .outline = true});
    if (nTableBitmapPlacement)
        onto.backgrounds.Add({.kind = BackgroundArea::Kind::Bitmap,
            .rect = m_rcDataTable,
            .bitmap = onto.backgrounds.tableBitmap(),
            .placement = nTableBitmapPlacement,
            .outline = true});

    const bool tableOnly = m_nCurGraphAndTable == DisplayMode::TableOnly;
    const bool hasTexts = nTableTextHeight > 0 && nTableTextWidth > 0;
    if (m_bLongXTitle && tableOnly && hasTexts)
        drawXAxisTitles(*this, onto);
    // The short title is drawn whenever a graph is shown too, even if the table text has no size.
    // A table alone needs that text size, as it does for the long title above.
    if (!m_bLongXTitle && (hasTexts || !tableOnly))
        DrawXAxisTitle(onto);
    if (nPointLabelHeight > 0 && tableOnly && !hasDates(*this))
        DrawCategoryLabels(true, onto);
    if (hasTexts)
        DrawDataTable(onto);
    // This second panel follows the texts and must keep the same outline choice as the first.
    onto.DrawPanel({.type = 5, .rect = m_rcDataTable, .outline = !painted}, dc);
    for (int t = 0; t < MAX_TABLES; ++t)
        if (tables[static_cast<std::size_t>(t)].nTableShown &&
            tables[static_cast<std::size_t>(t)].nTableLocation == AT_DATA_TABLE)
            DrawTableAnnotations(TableGroup::One, onto, t);
}
