/*
 * Composes and draws what graphs with y bands have in common. Compose chooses the view and repeats
 * the layout with smaller fonts until it fits; it leaves its results in members, which the const
 * Draw relies on. Draw works from back to front: backgrounds, grid and data, then frames and
 * scales, titles, legend and table. When m_bCurGridInFront is set, the grid and scales wait until
 * after the data. Derived classes supply the x axes through virtual methods.
 */
#include "xy/image/XYGraph.h"

#include "base/Scope.h"
#include "entity/FontChoice.h"
#include "entity/FrameLayout.h"
#include "xy/core/AxisChoices.h"
#include "xy/decor/Decor.h"
#include "xy/image/BandAreas.h"
#include "xy/layout/BandTables.h"
#include "xy/layout/LabelFont.h"
#include "xy/layout/LegendRoom.h"
#include "xy/layout/PointLabels.h"
#include "xy/layout/XYLayout.h"
#include "xy/plot/PlottingMethods.h"
#include "xy/scaling/AxisScaling.h"
#include "xy/scaling/StackedSums.h"
#include "xy/scaling/Survey.h"
#include "xy/view/DataInView.h"
#include "xy/view/Scrolling.h"

#include <algorithm>

namespace {

constexpr int LEAST_ANNOTATION_ROWS = 5;
constexpr int MOST_ANNOTATION_ROWS = 200;

// Locations of table annotations: the axis number is added to them.
constexpr int BEHIND_BAND = 100;
constexpr int OVER_BAND = 200;
constexpr int BELOW_BAND = 400;

} // namespace

bool XYGraph::Compose()
{
    if (bSubsetScrolling)
        listSubsets(*this, scrolling(), groups());
    surveyScales(*this, scales());
    chooseView();
    // Each composition starts again from the wanted fonts, because the layout may have shrunk
    // those in force the last time.
    takeWantedFonts(settings(), inForce());
    if (!layOut())
        return false;
    // The limit is corrected in the member itself, and only if axis annotations show: 3 becomes 5,
    // and 500 becomes 200.
    if (showsAxisAnnotations(*this, true) || showsAxisAnnotations(*this, false))
        nMaxAxisAnnotationRows =
            std::clamp(nMaxAxisAnnotationRows, LEAST_ANNOTATION_ROWS, MOST_ANNOTATION_ROWS);
    // Separated axes never count as overlapping. With a table alone the flag keeps its former
    // value.
    if (m_nCurGraphAndTable != DisplayMode::TableOnly)
        m_bYLabelOverlap = !nAxesSeparated && (nYLabelsVertical || yAxisLabelsMeet(*this));
    return true;
}

void XYGraph::Draw(Canvas& onto) const
{
    const bool hasGraph = m_nCurGraphAndTable != DisplayMode::TableOnly;
    if (nPlotAreaHotSpots && hasGraph && !m_bHistogram)
        onto.hsData.Add({rcGraphArea.left, rcGraphArea.top, rcGraphArea.right, rcGraphArea.bottom,
            SpotKind::PlotArea, 0, 0});
    // These strips are reserved before anything is plotted, so that labels placed later find them
    // taken.
    onto.labels.SetOutsideClipRects();
    keepLabelsOffBands(onto);

    if (hasGraph)
        drawGraphArea(onto);
    // Here the annotations follow the data. Without nAnnotationsInFront, drawGraphArea has already
    // drawn them beneath, so they are drawn once either way.
    if (nAnnotationsInFront && !m_bHistogram)
        drawAnnotations(*this, onto);
    const RECT& table = m_rcDataTable;
    // The desk is filled after plotting but before the titles and scales, which stand on it and
    // would otherwise be covered.
    onto.FillDeskAroundGraph(
        hasGraph ? rcGraphArea : table, m_nCurGraphAndTable == DisplayMode::Both ? &table : nullptr);
    if (hasGraph)
        drawGridFrame(onto);
    DrawTitles(onto);
    DrawTableAnnotations(TableGroup::Outside, onto);
    if (hasGraph)
        drawAroundGraph(onto);
    if (m_nCurGraphAndTable != DisplayMode::GraphOnly)
        drawTableArea(onto);
}

bool XYGraph::layOut()
{
    constexpr int MOST_ATTEMPTS = 4;
    // A further attempt follows only when the layout asks for smaller fonts and they could be
    // changed. After the fourth the composition fails.
    for (int attempt = 0; attempt < MOST_ATTEMPTS; ++attempt) {
        layOutFrame(*this, picture(), tables);
        chooseStacking(*this, scales());
        // Points may have been appended since the data were last looked at.
        if (m_nStackedPercent)
            StackedSums(*this, m_pStackedTotals);
        chooseTableSubsets(scales(), groups());
        m_nTableRows = countTableRows(*this);
        // Without rows even a display of the table alone turns into one of the graph.
        if (m_nTableRows == 0)
            m_nCurGraphAndTable = DisplayMode::GraphOnly;
        if (!SetUpRanges())
            return false;
        const LayoutResult result = XYLayout(*this, XYLayoutParts(*this)).run();
        if (result == LayoutResult::Done)
            publishSteps(*this, graphSettings(), axes);
        if (result != LayoutResult::SmallerFonts)
            return result == LayoutResult::Done;
        // shrinkFonts is tried only if letFontsFollowCanvas returns false. If neither has an
        // effect, another attempt would end the same way.
        if (!letFontsFollowCanvas(inForce()) && !shrinkFonts(inForce()))
            return false;
    }
    return false;
}

void XYGraph::keepLabelsOffBands(Canvas& onto) const
{
    for (int i = 0; i < graphedAxisCount(); ++i) {
        const RECT& band = m_rcAxisBand[AxisPosition{i}];
        const RECT& whole = m_rcAxisBandFull[AxisPosition{i}];
        // Where the band reaches the edge of its full area, the strip is one text line outside it;
        // otherwise it fills the space between the two. With a band top of 40 and a text height of
        // 12, a full top of 40 gives a strip from 28 to 40, and a full top of 30 gives one from 30
        // to 40.
        const int above = whole.top == band.top ? band.top - nTextHeight : whole.top;
        const int below = whole.bottom == band.bottom ? band.bottom + nTextHeight : whole.bottom;
        onto.labels.Add({band.left, above, band.right, band.top});
        onto.labels.Add({band.left, band.bottom, band.right, below});
    }
}

void XYGraph::drawGraphArea(Canvas& onto) const
{
    BandAreas(*this).DrawBackgrounds(onto);
    if (!m_bHistogram && nLimitZones > LimitZones::None && m_nStacked == 0)
        drawLimitZones(*this, onto);
    if (!m_bCurGridInFront)
        drawScales(AxisPass::Grid, onto);
    DrawTableAnnotations(TableGroup::Inside, onto);
    drawBandTables(BEHIND_BAND, onto);
    drawBandTables(BELOW_BAND, onto);
    if (!nAnnotationsInFront && !m_bHistogram)
        drawAnnotations(*this, onto);
    // The subsets come last, over the grid, tables and annotations drawn in this step.
    plotSubsets(*this, onto);
}

void XYGraph::drawScales(AxisPass pass, Canvas& onto) const
{
    drawYScales(pass, onto);
    drawXScales(pass, onto);
}

void XYGraph::drawYScales(AxisPass pass, Canvas& onto) const
{
    for (int i = 0; i < graphedAxisCount(); ++i)
        for (const AxisSide side : {AxisSide::First, AxisSide::Second})
            if ((side == AxisSide::First ? yAxis : rightYAxis)[AxisPosition{i}].bUsed)
                drawYScale(AxisPosition{i}, pass, side, onto);
}

void XYGraph::drawYScale(AxisPosition position, AxisPass pass, AxisSide side, Canvas& onto) const
{
    drawYAxis(*this, position, pass, side, onto);
}

void XYGraph::drawGridFrame(Canvas& onto) const
{
    // With the grid in front all of this is left to drawFrontScales. The gaps are filled before
    // frames and labels are drawn, so that these stay visible.
    if (!m_bCurGridInFront) {
        fillBandGaps(*this, false, onto);
        drawBandTables(OVER_BAND, onto);
        BandAreas(*this).DrawFrames(onto, onto.target(Layer::Data));
        drawScales(AxisPass::Labels, onto);
        drawDetachedScales(onto);
    }
    if (!m_bHistogram)
        drawLineAnnotations(*this, 1, onto);
}

void XYGraph::drawAroundGraph(Canvas& onto) const
{
    drawAxisTitles(*this, onto);
    if (m_bCurGridInFront)
        drawFrontScales(onto);
    drawBelowAxis(onto);
    // A second round, only for tables with a header column; the full round has been made by
    // drawGraphArea and the frame step.
    for (const int location : {OVER_BAND, BEHIND_BAND, BELOW_BAND})
        drawBandTables(location, onto, true);
    drawLegend(*this, onto);
    // The outlines go to the same layer as the frames, or they would not lie over them.
    BandAreas(*this).DrawOutlines(onto, onto.target(m_bCurGridInFront ? Layer::Front : Layer::Data));
}

void XYGraph::drawFrontScales(Canvas& onto) const
{
    // With separated axes the x scales are split: grid lines come before the gaps are filled,
    // labels after the frames. Otherwise one pass draws both.
    drawXScales(nAxesSeparated ? AxisPass::Grid : AxisPass::All, onto);
    fillBandGaps(*this, true, onto);
    drawBandTables(OVER_BAND, onto);
    BandAreas(*this).DrawFrames(onto, onto.target(Layer::Front));
    if (nAxesSeparated)
        drawXScales(AxisPass::Labels, onto);
    drawDetachedScales(onto);
    drawYScales(AxisPass::All, onto);
}

void XYGraph::drawBandTables(int firstLocation, Canvas& onto, bool headersOnly) const
{
    for (int t = 0; t < MAX_TABLES; ++t) {
        const TableAnnotation& table = tables[static_cast<std::size_t>(t)];
        // The range is half open: a first location of 200 takes 200 up to, but not including, 200
        // + MAX_AXES. This keeps the three groups of locations apart.
        if (!table.nTableShown || table.nTableLocation < firstLocation ||
            table.nTableLocation >= firstLocation + MAX_AXES || (headersOnly && !table.nTableHeaderColumn))
            continue;
        if (isPlaceInView(*this, table))
            DrawTableAnnotations(TableGroup::One, onto, t);
    }
}

void XYGraph::MoveCursor(int direction)
{
    if (nCursorMode == CursorMode::None)
        return;
    BaseGrph::MoveCursor(direction);
    // A false result ends the move before anything is scrolled or drawn.
    if (!ReportCursorMove())
        return;
    const int position = CursorMode::isAtPoint(nCursorMode) ? scrollPositionForCursor() : 0;
    if (position != 0)
        scroll(pointScrollBar(*this), SB_THUMBPOSITION, position);
    // Without a context the cursor is drawn on the window's own. The 1 stands for a move, the
    // occasion on which the host can be told of a new cell.
    DrawCursor(0, 1);
}
