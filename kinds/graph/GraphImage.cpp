#include "kinds/graph/Graph.h"

#include "entity/Scope.h"
#include "interface/Debug.h"
#include "xy/image/BandAreas.h"
#include "xy/image/Survey.h"
#include "xy/plot/PlottingMethods.h"

#include <algorithm>
#include <optional>

namespace {

constexpr int TABLE_ONLY = 1;
constexpr int GRAPH_AND_TABLE = 2;
constexpr int SMALLEST_FIXED_FONT = 3;
constexpr int LOWEST_BAND = 10;

// Locations of table annotations: the axis number is added to the first three.
constexpr int BEHIND_BAND = 100;
constexpr int OVER_BAND = 200;
constexpr int BELOW_BAND = 400;
constexpr int AT_DATA_TABLE = 300;

std::int64_t cellsInView(const BaseGrph& chart)
{
    return static_cast<std::int64_t>(chart.m_pVisibleSubsets->GetSize()) * chart.m_pVisiblePoints->GetSize();
}

} // namespace

int Graph::ResetImage(int level, int width, int height)
{
    if (m_imageBusy)
        return 0;
    const Raised busy{m_imageBusy};
    if (reinitPending && nAutomaticUpdate) {
        debugMessage(DebugMessage::ForcingReinitializeGraph);
        Reinitialize();
    }
    imageResetPending = 0;
    if (!readyToDraw) {
        nCachedBitmapOutdated = 1;
        ReleaseImages();
        return 0;
    }
    std::optional<WaitCursor> wait;
    if (cellsInView(*this) > nWaitCursorCellLimit)
        wait.emplace();
    try {
        BeginImage(level, width, height);
        const Substituted unclipped{metafileExport, m_hWnd ? metafileExport : 1};
        drawImage(level);
        EndImage();
        return 1;
    } catch (const CException&) {
        ReleaseImages();
        return 0;
    }
}

void Graph::drawImage(int level)
{
    if (level < 2 && bSubsetScrolling)
        BuildVisibleSubsetLists();
    if (level == 0) {
        hsTitles.RemoveAll();
        dGridLabelValues.clear();
    }
    if (level == 0 || !m_bCurGridInFront)
        hsAxisLabels.RemoveAll();
    m_pointHotSpotsOn = cellsInView(*this) <= nHotSpotCellLimit;
    if (m_pointHotSpotsOn)
        hsData.RemoveAll();

    surveyScales(*this);
    chooseEndMargin(*this);
    if ((level == 0 || level == 2) && (bPointScrolling || m_nPointsToGraphModeActive > 0))
        BuildVisiblePointWindow();
    nActiveFixedFonts = nFixedFonts;
    nActiveFontSize = nUserSetActive ? nUserFontSize : nFontSize;
    if (level != 0)
        BuildLegendItems();
    else if (!layOut())
        return;

    const bool hasGraph = m_nCurGraphAndTable != TABLE_ONLY;
    if (nPlotAreaHotSpots && hasGraph && !m_bHistogram)
        hsData.Add({rcGraphArea.left, rcGraphArea.top, rcGraphArea.right, rcGraphArea.bottom, 3, 0, 0});
    labels.SetOutsideClipRects();
    keepLabelsOffBands();
    nColorCycle = 0;

    if (hasGraph) {
        CalcAxisBands();
        if (level < 3)
            drawGraphArea(level);
    }
    if (nAnnotationsInFront && !m_bHistogram)
        drawAnnotations(*this);
    const RECT& table = m_rcDataTable;
    FillDeskAroundGraph(
        hasGraph ? rcGraphArea : table, m_nCurGraphAndTable == GRAPH_AND_TABLE ? &table : nullptr);
    if (hasGraph)
        drawGridFrame(level);
    if (level == 0) {
        DrawTitles();
        DrawTableAnnotations(TableGroup::Outside);
    }
    if (hasGraph)
        drawAroundGraph(level);
    if (m_nCurGraphAndTable != 0)
        drawTableArea(level);
}

bool Graph::layOut()
{
    constexpr int MOST_ATTEMPTS = 4;
    for (int attempt = 0; attempt < MOST_ATTEMPTS; ++attempt) {
        ComputeMetrics();
        ReserveTitleSpace();
        LayoutTableAnnotations(true, 0);
        chooseStacking(*this);
        if (!SetupAxisRanges())
            return false;
        LayoutResult result = CalcLayout();
        if (result == LayoutResult::NoScale)
            return false;
        if (std::any_of(m_nYAxisPixels.begin(), m_nYAxisPixels.end(),
                [](int height) { return height < LOWEST_BAND; })) {
            result = LayoutResult::SmallerFonts;
            ++nActiveFontSize;
        }
        if (result == LayoutResult::Done || (result == LayoutResult::NoFit && nActiveFixedFonts))
            return true;
        if (nActiveFontSize >= SMALLEST_FIXED_FONT)
            nActiveFixedFonts = 0;
    }
    return false;
}

void Graph::keepLabelsOffBands()
{
    for (int i = 0; i < graphedAxisCount(); ++i) {
        const RECT& band = m_rcAxisBand[AxisPosition{i}];
        const RECT& whole = m_rcAxisBandFull[AxisPosition{i}];
        const int above = whole.top == band.top ? band.top - nTextHeight : whole.top;
        const int below = whole.bottom == band.bottom ? band.bottom + nTextHeight : whole.bottom;
        labels.Add({band.left, above, band.right, band.top});
        labels.Add({band.left, band.bottom, band.right, below});
    }
}

void Graph::drawGraphArea(int)
{
    BandAreas(*this).DrawBackgrounds();
    const bool isStacked = plottingMethod(m_nAxisMethod[m_nCurrentAxis]).stacking != Stacking::None;
    if (!m_bHistogram && (nLimitZones > 0 || m_nXLimitMode > 0) && !isStacked)
        DrawLimitZones();
    findLabelOverlap();
    if (!m_bCurGridInFront)
        drawScales(AxisPass::Grid);
    DrawTableAnnotations(TableGroup::Inside);
    drawBandTables(BEHIND_BAND);
    drawBandTables(BELOW_BAND);
    if (!nAnnotationsInFront && !m_bHistogram)
        drawAnnotations(*this);
    plotSubsets(*this);
}

void Graph::findLabelOverlap()
{
    m_bYLabelOverlap = 0;
    m_aYLabelRects.clear();
    if (nAxesSeparated || nYLabelsVertical)
        return;
    for (int i = 0; i < graphedAxisCount() && !m_bYLabelOverlap; ++i)
        for (const AxisSide side : {AxisSide::First, AxisSide::Second}) {
            if ((side == AxisSide::First ? yAxis : rightYAxis)[AxisPosition{i}].bUsed)
                CheckYAxisLabelOverlap(AxisPosition{i}, side);
        }
}

void Graph::drawScales(AxisPass pass)
{
    drawValueScales(pass);
    drawPointScale(pass);
}

void Graph::drawValueScales(AxisPass pass)
{
    for (int i = 0; i < graphedAxisCount(); ++i)
        for (const AxisSide side : {AxisSide::First, AxisSide::Second}) {
            if (!(side == AxisSide::First ? yAxis : rightYAxis)[AxisPosition{i}].bUsed)
                continue;
            if (bHorizontalBars)
                DrawGridNumbers(pass, side);
            else
                DrawYAxis(AxisPosition{i}, pass, side);
        }
}

void Graph::drawPointScale(AxisPass pass)
{
    constexpr int LABELS_HIDDEN = 4;
    if (bHorizontalBars) {
        DrawVerticalCategoryAxis(pass);
    } else if (nXDateMode) {
        if (nXDisplayMode < LABELS_HIDDEN)
            DrawDateTimeAxisLabels(pass, false);
    } else {
        DrawXAxis(pass, AxisSide::First, 0, 0, 0);
    }
}

void Graph::drawGridFrame(int)
{
    if (!m_bCurGridInFront) {
        if (nAxesSeparated) {
            FillAxisBandGaps(false);
            drawBandTables(OVER_BAND);
        }
        BandAreas(*this).DrawFrames(target(Layer::Data));
        drawScales(AxisPass::Labels);
    }
    if (!m_bHistogram)
        drawLineAnnotations(*this, 1);
}

void Graph::drawAroundGraph(int level)
{
    if (level == 0) {
        m_nRotatedTitleHeight = ToInt(nTextHeight * static_cast<double>(fAxisTitleTextScale));
        m_nRotatedTitleWidth = ToInt(nTextWidth * static_cast<double>(fAxisTitleTextScale));
        DrawAxisTitles(3);
        DrawAxisTitles(0);
        if (m_bCurGridInFront) {
            drawPointScale(nAxesSeparated ? AxisPass::Grid : AxisPass::All);
            if (nAxesSeparated) {
                FillAxisBandGaps(true);
                drawBandTables(OVER_BAND);
            }
            BandAreas(*this).DrawFrames(target(Layer::Front));
            if (nAxesSeparated)
                drawPointScale(AxisPass::Labels);
            drawValueScales(AxisPass::All);
        }
        if (!m_bLongXTitle && m_nCurGraphAndTable == GRAPH_AND_TABLE)
            DrawXAxisTitle();
    }
    const bool hasLabels = nPointLabelHeight > 0 && nPointLabelWidth > 0;
    if ((level == 0 || level == 2) && hasLabels && !bHorizontalBars && !nXDateMode)
        DrawCategoryLabels(m_nCurGraphAndTable != 0);
    if (level == 0)
        for (const int location : {OVER_BAND, BEHIND_BAND, BELOW_BAND})
            drawBandTables(location, true);
    if (level < 2) {
        const GdiStep step(gdi);
        if (nLegendStyle >= 2 || (nLegendStyle == 1 && nLegendLocation < 2))
            DrawLegendStyled(0);
        else
            DrawLegend(0);
    }
    if (level < 3)
        BandAreas(*this).DrawOutlines(target(m_bCurGridInFront ? Layer::Front : Layer::Data));
}

void Graph::drawBandTables(int firstLocation, bool headersOnly)
{
    for (int t = 0; t < MAX_TABLES; ++t) {
        const TableAnnotation& table = tables[static_cast<std::size_t>(t)];
        const int band = table.nTableLocation - firstLocation;
        if (!table.nTableShown || band < 0 || band >= MAX_AXES || (headersOnly && !table.nTableHeaderColumn))
            continue;
        if (bandOf(AxisNumber{band}) >= 0)
            DrawTableAnnotations(TableGroup::One, t);
    }
}

void Graph::drawTableArea(int level)
{
    const bool painted = nTableGradientDirection || nTableBitmapPlacement;
    const HDC dc = target(Layer::Data);
    DrawPanel({.type = 1, .rect = m_rcDataTable, .outline = !painted}, dc);
    if (nTableGradientDirection)
        backgrounds.Add({.kind = BackgroundArea::Kind::Gradient,
            .rect = m_rcDataTable,
            .startColor = nTableGradientStartColor,
            .endColor = nTableGradientEndColor,
            .direction = nTableGradientDirection,
            .outline = true});
    if (nTableBitmapPlacement)
        backgrounds.Add({.kind = BackgroundArea::Kind::Bitmap,
            .rect = m_rcDataTable,
            .bitmap = backgrounds.tableBitmap(),
            .placement = nTableBitmapPlacement,
            .outline = true});

    const bool tableOnly = m_nCurGraphAndTable == TABLE_ONLY;
    const bool hasTexts = nAxisLabelHeight > 0 && nAxisLabelWidth > 0;
    if (level == 0 && hasTexts) {
        if (tableOnly && m_bLongXTitle)
            DrawAxisTitles(1);
        if (!m_bLongXTitle)
            DrawXAxisTitle();
    }
    if ((level == 0 || level == 2) && nPointLabelHeight > 0 && tableOnly && !nXDateMode)
        DrawCategoryLabels(true);
    if (level < 3 && hasTexts)
        DrawDataTable(level == 0);
    DrawPanel({.type = 5, .rect = m_rcDataTable, .outline = !painted}, dc);
    for (int t = 0; level == 0 && t < MAX_TABLES; ++t)
        if (tables[static_cast<std::size_t>(t)].nTableShown &&
            tables[static_cast<std::size_t>(t)].nTableLocation == AT_DATA_TABLE)
            DrawTableAnnotations(TableGroup::One, t);
}
