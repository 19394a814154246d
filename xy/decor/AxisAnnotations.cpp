/*
 * Writes the texts that mark values on the x axis or the first y axis and joins each to its value
 * by a line. Visible values are gathered with their places, arrange() groups crowded texts into
 * rows, keepInside() moves the rows back onto the axis, and the last loop writes them. All of this
 * works along one direction in strips as wide as the text is high, so both axes share the code and
 * differ only in how a strip becomes a point on the canvas.
 */
#include "base/Scope.h"
#include "xy/decor/Annotations.h"
#include "xy/decor/Decor.h"
#include "xy/decor/TextWriter.h"
#include "xy/scaling/PlotMapping.h"

#include <algorithm>
#include <vector>

namespace {

struct Annotation {
    // Place in the chart's lists, kept because filtering and sorting lose it and colors and hot
    // spots need it.
    int index;
    int place; ///< of its value, along the axis
    std::string text;
};

/// Texts that stand side by side because their values lie close together.
struct Row {
    // Fractional, so that repeated averaging doesn't add up rounding errors.
    double center = 0;
    std::vector<Annotation> members;

    // Three members with a pitch of 10 around 50 reach from 35 to 65.
    double start(int pitch) const { return center - pitch * static_cast<double>(members.size()) / 2; }
    double end(int pitch) const { return center + pitch * static_cast<double>(members.size()) / 2; }
};

/// Every text gets its own strip of the axis, as near to its value as the others allow.
std::vector<Row> arrange(std::vector<Annotation> annotations, int pitch, std::size_t mostMembers)
{
    // Stable, so texts at the same place keep the order of the chart's list.
    std::stable_sort(annotations.begin(), annotations.end(),
        [](const Annotation& a, const Annotation& b) { return a.place < b.place; });
    std::vector<Row> rows;
    for (Annotation& annotation : annotations) {
        Row row{static_cast<double>(annotation.place), {std::move(annotation)}};
        // With a pitch of 10, texts at 50 and 54 would cover 45 to 55 and 49 to 59, so they merge
        // into a row around 52 from 42 to 62. The wider row may now reach the one before it, hence
        // the loop. Rows that just touch stay apart.
        while (!rows.empty() && rows.back().end(pitch) > row.start(pitch)) {
            Row& before = rows.back();
            if (before.members.size() + row.members.size() > mostMembers) {
                // A merged row would be too long, so this one moves to right behind the other:
                // after a row ending at 62, one from 51 to 61 moves by 11.
                row.center += before.end(pitch) - row.start(pitch);
                break;
            }
            const double weight = static_cast<double>(before.members.size());
            const double added = static_cast<double>(row.members.size());
            // Weighted by members, so that a lone text doesn't pull a long row far from its
            // values.
            row.center = (before.center * weight + row.center * added) / (weight + added);
            // The earlier members go in front, which keeps the texts in the order of their values.
            row.members.insert(row.members.begin(), std::make_move_iterator(before.members.begin()),
                std::make_move_iterator(before.members.end()));
            rows.pop_back();
        }
        rows.push_back(std::move(row));
    }
    return rows;
}

/// Moves what reaches beyond the ends of the axis back, and what is in its way with it.
void keepInside(std::vector<Row>& rows, int pitch, int first, int last)
{
    // Goes from the last row to the first: with the end at 100, a row from 85 to 105 moves back by
    // 5, and the row before it must then end by 80.
    double limit = last;
    for (auto row = rows.rbegin(); row != rows.rend(); ++row) {
        row->center -= std::max(0.0, row->end(pitch) - limit);
        limit = row->start(pitch);
    }
    // Runs second, so the start of the axis wins: rows that don't all fit run over at the far end.
    limit = first;
    for (Row& row : rows) {
        row.center += std::max(0.0, limit - row.start(pitch));
        limit = row.end(pitch);
    }
}

} // namespace

void drawAxisAnnotations(const BaseGrph& chart, bool xAxisWanted, Canvas& canvas)
{
    const HDC dc = canvas.target(Layer::Data);
    const SIZE cell = annotationCell(chart, chart.nAxisAnnotationTextSize);
    // The cell height is also the pitch of the strips, so it must not be 0.
    if (dc == 0 || cell.cy < 1 || (!xAxisWanted && !chart.m_bLeftYAxisUsed))
        return;

    const NCDoubleArray& values = xAxisWanted ? chart.daXAxisAnnotationValues : chart.daYAxisAnnotationValues;
    const CLabelArray& texts = xAxisWanted ? chart.szaXAxisAnnotationTexts : chart.szaYAxisAnnotationTexts;
    const DWordArrayMember& colors =
        xAxisWanted ? chart.dwaXAxisAnnotationColors : chart.dwaYAxisAnnotationColors;
    const PlotMapping mapping(chart, FIRST_POSITION, AxisSide::First);
    const ScaleMapping& scale = xAxisWanted ? mapping.x : mapping.y;
    std::vector<Annotation> shown;
    for (int i = 0; i < values.GetSize(); ++i) {
        const double value = xAxisWanted ? annotationX(chart, values[i]) : values[i];
        std::string text = texts.GetLabel(i);
        // Filtered before arranging, so that hidden values and empty texts take up no strip.
        if (scale.shows(value) && !text.empty())
            shown.push_back({i, scale.place(value), std::move(text)});
    }

    const RECT& band = chart.m_rcAxisBand[FIRST_POSITION];
    // Texts on the x axis are written upright, so there too a strip is one text height wide.
    std::vector<Row> rows =
        arrange(std::move(shown), cell.cy, static_cast<std::size_t>(chart.nMaxAxisAnnotationRows));
    const int end = xAxisWanted ? chart.rcGraphArea.right : band.bottom;
    keepInside(rows, cell.cy, xAxisWanted ? chart.rcGraphArea.left : band.top, end);

    const GdiStep step(canvas.gdi);
    const TextWriter writer(chart, canvas, dc, cell, xAxisWanted ? Reading::Upward : Reading::Level);
    SetBkMode(dc, TRANSPARENT);
    canvas.gdi.SelectCachedPen(dc, LinePen::solid(), chart.dwCurGraphForeColor);
    const bool hasSpots = xAxisWanted ? chart.nXAxisAnnotationHotSpots : chart.nYAxisAnnotationHotSpots;
    for (const Row& row : rows) {
        int next = ToInt(row.start(cell.cy));
        for (const Annotation& annotation : row.members) {
            // What the axis has no room for is held at its end.
            const int along = std::min(next, end - cell.cy);
            // Counts on even when the text was held at the end, so all later ones in the row share
            // that last strip.
            next += cell.cy;
            const SIZE size = writer.sizeOf(annotation.text);
            // Leaves a gap between text and axis for the joining line: one cell height above the
            // lower edge, or two cell widths beyond the room for ticks.
            const POINT corner =
                xAxisWanted ? POINT{along, chart.rcGraphArea.bottom - cell.cy - size.cy}
                            : POINT{chart.rcGraphArea.left + chart.m_nLeftTickRoom + 2 * cell.cx, along};
            const COLORREF own =
                colors.IsEmpty() ? plottingTextColor(chart) : colors.GetAtSafe(annotation.index);
            writer.write(annotation.text, corner, annotationColor(chart, own));
            if (hasSpots)
                canvas.hsData.Add({corner.x, corner.y, corner.x + size.cx, corner.y + size.cy,
                    xAxisWanted ? SpotKind::XAxisAnnotation : SpotKind::YAxisAnnotation, annotation.index,
                    0});
            // The line starts at the middle of the strip and ends at the true place of the value,
            // so it slants where the text had to move.
            const int middle = along + cell.cy / 2;
            if (xAxisWanted) {
                MoveTo(dc, middle, corner.y + size.cy);
                LineTo(dc, annotation.place, chart.rcGraphArea.bottom);
            } else {
                MoveTo(dc, corner.x - cell.cx / 2, middle);
                LineTo(dc, chart.rcGraphArea.left, annotation.place);
            }
        }
    }
}
