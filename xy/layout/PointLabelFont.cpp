#include "xy/layout/PointLabelFont.h"

#include "entity/TextCell.h"
#include "xy/layout/LabelFont.h"
#include "xy/layout/PointLabels.h"
#include "xy/layout/Surroundings.h"
#include "xy/layout/WidestLabels.h"
#include "xy/scaling/Histogram.h"

#include <utility>

namespace {

/// How point labels stand along the axis.
struct PointLabelFit {
    SIZE cell;
    bool twoRows = false;
    bool upright = false;
};

/// Steps a cell down until its texts fit. A cell that would vanish becomes 0.
class PointLabelFitter {
public:
    PointLabelFitter(const BaseGrph& chart, std::string sample) : m_chart(chart), m_sample(std::move(sample))
    {}

    PointLabelFit fit(SIZE full) const
    {
        const int room = m_chart.rcGraphArea.width();
        std::int64_t needed = neededWidth(full);
        bool twoRows = false;
        if (room < needed && !m_chart.bPointLabelsSlanted) {
            twoRows = staysHorizontal();
            if (room > needed / 2)
                return {full, true};
        }
        SIZE cell = full;
        for (; room < needed / (twoRows ? 2 : 1); needed = neededWidth(cell)) {
            // Labels that must not turn stay readable, and those without room are left out.
            if (cell.cy != full.cy && !hasDates(m_chart) && isTooSmall(cell))
                return staysHorizontal() ? PointLabelFit{cell, twoRows} : PointLabelFit{full, twoRows, true};
            cell = cellOfHeight(cell.cy * double{0.98f});
            if (cell.cy <= 1)
                return {{}, twoRows};
        }
        return {cell, twoRows};
    }

private:
    bool staysHorizontal() const { return m_chart.m_nPointLabelOrientation == 2; }

    std::int64_t neededWidth(SIZE cell) const
    {
        return std::int64_t{countLabelSlots(m_chart)} * measureLabel(m_chart, cell, m_sample, 1);
    }

    bool isTooSmall(SIZE cell) const
    {
        const double least = m_chart.nFixedFonts || staysHorizontal() ? 0.8 : 0.65;
        return cell.cy < m_chart.nCanvasWidth * 0.013 || cell.cy < m_chart.nTextHeight * least;
    }

    const BaseGrph& m_chart;
    std::string m_sample;
};

} // namespace

void setPointLabelCell(PictureLayout& picture, SIZE cell)
{
    picture.nPointLabelWidth = cell.cx;
    picture.nPointLabelHeight = cell.cy;
}

void startPointLabels(const BaseGrph& chart, PictureLayout& picture)
{
    setPointLabelCell(picture, labelCell(chart));
    picture.nLongestPointLabel = PictureLayout::NO_LIMIT;
    const bool canTurn = chart.m_bPointXAxis && !chart.bHorizontalBars;
    picture.bPointLabelsSlanted = canTurn && chart.m_nPointLabelOrientation == 3;
    picture.bPointLabelsVertical =
        canTurn && (chart.m_nPointLabelOrientation == 1 || picture.bPointLabelsSlanted);
    picture.bPointLabelsTwoRows = 0;
}

bool fitLevelPointLabels(const BaseGrph& chart, PictureLayout& picture)
{
    if (!hasPointLabels(chart) || chart.bHorizontalBars || picture.bPointLabelsVertical ||
        picture.bPointLabelsTwoRows || !showsLabels(chart.nXDisplayMode))
        return false;
    const SIZE full = labelCell(chart);
    setPointLabelCell(picture, full);
    const std::string sample =
        chart.m_bHistogram ? longestHistogramBound(chart) : findWidestPointLabel(chart, picture).text;
    const PointLabelFit found = PointLabelFitter(chart, sample).fit(full);
    picture.bPointLabelsVertical = found.upright;
    picture.bPointLabelsTwoRows = found.twoRows;
    setPointLabelCell(picture, found.cell);
    return found.upright || found.twoRows;
}

bool fitUprightPointLabels(const BaseGrph& chart, PictureLayout& picture)
{
    if (!picture.bPointLabelsVertical || chart.xAxis.bLog)
        return false;
    // Slanted ones are closer to each other than their points.
    const double share = picture.bPointLabelsSlanted ? 0.82 : 1.428;
    const int room = ToInt(chart.xAxis.dLabelStep / 100 * chart.xAxis.dPixelsPerUnit * share);
    if (room >= picture.nPointLabelHeight)
        return false;
    setPointLabelCell(picture, cellOfHeight(room));
    return true;
}
