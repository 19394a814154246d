/*
 * Composes, measures, places and draws the labels around a pie, with their leader lines and the
 * footnote on folded slices. The constructor makes one label per drawn slice, and both lists keep
 * the same order, so one index serves for label and slice. Place decides which labels are shown
 * and sets their bends and rectangles; Overflow, CutNames and the drawing of leaders and labels
 * work on these and have to follow it. Place may be repeated for another pie, but names that
 * CutNames has shortened stay short.
 */
#include "kinds/pie/SliceLabels.h"

#include "base/Scope.h"
#include "kinds/pie/PieChart.h"
#include "kinds/pie/PieTexts.h"
#include "platform/app.h"
#include "resources/Texts.h"

#include <algorithm>
#include <numeric>

namespace {

constexpr int BOLD_WEIGHT = 850;
/// A longer list of small slices is of no use to anybody.
constexpr std::size_t LONGEST_FOOTNOTE = 200;
/// What a label of the group says it stands for
constexpr int GROUP_HOT_SPOT = 999;
/// Empty slices have nothing that could be moved out.
constexpr int EMPTY_HOT_SPOT = -1;

// A mark in nTickColor that turns the leaders off.
constexpr int LEADER_NONE = 2;
/// Longer names are cut, however much room there is.
constexpr std::size_t LONGEST_NAME = 63;
constexpr std::string_view CUT_MARK = "...";

/// Moves the intervals of one length apart with as little way as possible, keeping their order and staying
/// between the two limits.
void spread(std::vector<double>& starts, double length, double lowest, double highest)
{
    // A run of intervals that touch one another and move as one.
    struct Block {
        double start;
        int count;
    };
    std::vector<Block> blocks;
    // The lower limit wins: a block longer than the whole range begins at lowest and sticks out
    // beyond highest.
    const auto held = [&](Block block) {
        block.start = std::max(lowest, std::min(block.start, highest - block.count * length));
        return block;
    };
    for (const double start : starts) {
        Block block = held({start, 1});
        // Merging can pull a block back onto the one before it, hence a loop. The new start is the
        // mean of what the members want, weighted by their number: with length 10, starts 0 and 4
        // merge to (0 + (4 - 10)) / 2 = -3, giving -3 and 7, so both move by 3. If lowest is 0,
        // they end at 0 and 10.
        while (!blocks.empty() && blocks.back().start + blocks.back().count * length > block.start) {
            const Block before = blocks.back();
            blocks.pop_back();
            const int count = before.count + block.count;
            block = held(
                {(before.start * before.count + (block.start - before.count * length) * block.count) / count,
                    count});
        }
        blocks.push_back(block);
    }
    // Blocks hold their members in the order of the input, so counting through them finds the
    // right entry again.
    std::size_t i = 0;
    for (const Block& block : blocks)
        for (int k = 0; k < block.count; ++k)
            starts[i++] = block.start + k * length;
}

} // namespace

SIZE SliceLabels::LetterOf(const PieChart& chart, double scale)
{
    // A size of 0 is allowed: such labels get no width and are not shown.
    return {std::max(ToInt(chart.nPointLabelWidth * scale), 0),
        std::max(ToInt(chart.nPointLabelHeight * scale), 0)};
}

// Font, gap and leader sizes are computed from m_height and m_width, so these two must be declared
// before them in the class.
SliceLabels::SliceLabels(const PieChart& chart, HDC dc, double scale)
    : m_chart(chart),
      m_dc(dc),
      m_height(LetterOf(chart, scale).cy),
      m_width(LetterOf(chart, scale).cx),
      m_leaderGap(std::max(m_width / 2, 2)),
      // Beyond the drop shadow, too
      m_clear(std::max(std::min(chart.nCanvasWidth, chart.nCanvasHeight) / 80, 3)),
      m_plainFont(chart.LabelFontOf(m_height)),
      m_boldFont([&] {
          FontRequest font = chart.FontInForce(FontSet::Label);
          font.height = m_height;
          font.weight = BOLD_WEIGHT;
          return CreateFont(font);
      }())
{
    for (const PieSlice& slice : chart.slices.drawn) {
        Label label{.number = composeNumber(slice), .name = composeName(slice)};
        measure(label);
        label.shown = label.width > 0;
        m_labels.push_back(std::move(label));
    }
}

SliceLabels::~SliceLabels()
{
    DeleteObject(m_plainFont);
    DeleteObject(m_boldFont);
}

SliceLabels::Piece SliceLabels::measured(std::string text, bool bold) const
{
    // Letters without a size can't be measured. A width of 0 later marks the label as one to leave
    // out.
    if (m_height < 1 || m_width < 1)
        return {std::move(text), bold, 0};
    const Borrowed font(m_chart.ruler.dc(), bold ? m_boldFont : m_plainFont);
    // Taken before the return statement, which moves the text away.
    const int width = m_chart.ruler.widthOf(text);
    return {std::move(text), bold, width};
}

void SliceLabels::measure(Label& label) const
{
    const auto widthOf = [](const std::vector<Piece>& pieces) {
        return std::accumulate(
            pieces.begin(), pieces.end(), 0, [](int sum, const Piece& piece) { return sum + piece.width; });
    };
    label.numberWidth = widthOf(label.number);
    // DrawTexts leaves the same gap between number and name; the two must agree or the text won't
    // fill its rectangle.
    const int gap = label.number.empty() || label.name.empty() ? 0 : m_width;
    label.width = label.numberWidth + gap + widthOf(label.name);
}

// Shortens the last piece of the name; the number and earlier pieces stay whole.
void SliceLabels::cutName(Label& label, int widest) const
{
    if (label.width <= widest || label.name.empty())
        return;
    // What is left of a name has to say something.
    constexpr std::size_t LEAST_BEGINNING = 4;
    // The last piece is taken off first, so that measuring tells the width of what must stay.
    Piece last = std::move(label.name.back());
    label.name.pop_back();
    measure(label);
    std::string text = last.text;
    const int others = label.width;
    // Takes one more step off the end in each round and measures again with the mark. "Northern"
    // may shrink down to "Nort..."; if that is still too wide, the text falls below four
    // characters and the piece is dropped.
    while (text.size() >= LEAST_BEGINNING && others + last.width > widest) {
        text = CutText(text, text.size() - 1, m_chart.nCharacterSet);
        last = measured(std::string(TrimmedRight(text)).append(CUT_MARK), last.bold);
    }
    if (text.size() >= LEAST_BEGINNING)
        label.name.push_back(std::move(last));
    // The width has to follow whether the piece came back or not.
    measure(label);
}

std::vector<SliceLabels::Piece> SliceLabels::composeNumber(const PieSlice& slice) const
{
    // Together with composeName: content 0 gives number and name, 1 the number, 2 the name, and
    // other values give a label without width, which is not shown.
    if (m_chart.nSliceLabelContent != 0 && m_chart.nSliceLabelContent != 1)
        return {};
    const bool percentage = m_chart.nActiveSliceLabelType == 0;
    std::string text = FormatNumber(m_chart.szValueFormat, percentage ? slice.share * 100 : slice.value);
    m_chart.ApplyDecimalSeparator(text);
    return {measured(percentage ? text + "%" : text, true)};
}

std::vector<SliceLabels::Piece> SliceLabels::composeName(const PieSlice& slice) const
{
    if (m_chart.nSliceLabelContent != 0 && m_chart.nSliceLabelContent != 2)
        return {};
    // The first character of the loaded text is left out, so that text needs at least one.
    if (slice.isGroup)
        return {measured(TrimmedRight(LoadString(Text::OtherSlicesLabel)).substr(1), false)};
    const std::string text(
        CutText(m_chart.szaPointLabels.GetLabel(slice.point), LONGEST_NAME, m_chart.nCharacterSet));
    // "plain|bbold|plain": the separator and a b begin a bold run, which the last separator or a blank ends.
    const TextSeparator mark = m_chart.textSeparator();
    const std::size_t start = mark.find(text);
    // Without a separator that is followed by a b, the whole name is plain and keeps its
    // separators.
    if (start == std::string::npos || start + 1 >= text.size() || text[start + 1] != 'b')
        return text.empty() ? std::vector<Piece>{} : std::vector<Piece>{measured(text, false)};
    const std::size_t last = mark.findLast(text);
    // With a single separator the bold run ends at the first blank, or at the end of the text,
    // since npos is larger than any size. Both "Q1|bNorth|sum" and "Q1|bNorth sum" give plain
    // "Q1", bold "North " and plain "sum".
    const std::size_t end = last > start ? last : std::min(text.find(' ', start), text.size());
    std::vector<Piece> pieces;
    const auto add = [&](std::string part, bool bold) {
        if (!part.empty())
            pieces.push_back(measured(std::move(part), bold));
    };
    add(text.substr(0, start), false);
    // The 2 skips the separator and the b. As the b stands right behind start, end is at least
    // start + 2 and the length can't be negative. A blank takes the place of the ending separator.
    add(text.substr(start + 2, end - start - 2) + (end < text.size() ? " " : ""), true);
    add(end < text.size() ? text.substr(end + 1) : "", false);
    return pieces;
}

std::vector<std::size_t> SliceLabels::labelsAt(bool right) const
{
    std::vector<std::size_t> side;
    // A slice whose middle points straight up or down counts as right if its cosine comes out as 0
    // or more. Labels without width belong to neither side.
    for (std::size_t i = 0; i < m_labels.size(); ++i)
        if (m_labels[i].width != 0 && (std::cos(m_chart.slices.drawn[i].middle()) >= 0) == right)
            side.push_back(i);
    return side;
}

std::size_t SliceLabels::MostOnOneSide() const
{
    const std::size_t right = labelsAt(true).size();
    // The left side is what remains: of 10 labels with 2 empty and 5 at the right, 3 are left, and
    // the answer is 5.
    const auto empty = std::ranges::count(m_labels, 0, &Label::width);
    return std::max(right, m_labels.size() - static_cast<std::size_t>(empty) - right);
}

std::size_t SliceLabels::RoomIn(const RECT& area, int height)
{
    // An area 100 high takes 8 labels of height 12. A height of 0 counts as 1, and an area turned
    // upside down has room for none.
    return static_cast<std::size_t>(std::max(area.height() / std::max(height, 1), 0));
}

bool SliceLabels::Place(const PieGeometry& pie, const RECT& area)
{
    const PieOutline outline(pie, m_chart.slices.drawn, m_height / 4.0);
    const bool left = placeSide(pie, outline, area, false);
    // The call stands before the && on purpose: the right side must be placed even when the left
    // one found no room.
    return placeSide(pie, outline, area, true) && left;
}

// Finds where the leader should turn to the side: the first point outwards from the rim at which
// the level stretch, as high as the label, clears the outline of the pie.
PieGeometry::Point SliceLabels::wantedBend(
    const PieGeometry& pie, const PieOutline& outline, const PieSlice& slice, bool right) const
{
    const double angle = slice.middle();
    const PieGeometry::Point nearest = pie.outer(angle) + pie.offsetOf(slice);
    // Between slices that have moved out the leader goes on until it can turn to the side.
    const double step = std::max(m_height / 4.0, 1.0);
    // The step is at least 1, because with a label height of 0 the loop would not end.
    for (double way = 0; way <= pie.explodeDistance + pie.depth; way += step) {
        const PieGeometry::Point bend =
            nearest + PieGeometry::Point{way * std::cos(angle), way * std::sin(angle) * pie.tilt};
        const double distance = std::abs(bend.x - pie.centerX);
        if (outline.reach(bend.y - m_height / 2.0, bend.y + m_height / 2.0, right) + m_clear <=
            distance + m_leaderGap)
            return bend;
    }
    // No point was clear. placeBeside still moves the bend beyond the outline at the height of the
    // label.
    return nearest;
}

bool SliceLabels::placeSide(const PieGeometry& pie, const PieOutline& outline, const RECT& area, bool right)
{
    const std::vector<PieSlice>& slices = m_chart.slices.drawn;
    std::vector<std::size_t> side = labelsAt(right);
    // Labels that an earlier placing had hidden get a new chance here.
    for (const std::size_t i : side) {
        m_labels[i].shown = true;
        m_labels[i].atRight = right;
    }
    const std::size_t room = RoomIn(area, m_height);
    const bool allFit = side.size() <= room;
    // The smallest slices lose their labels: with 7 labels and room for 5, the two with the least
    // share are hidden and the result is false. Equal shares keep the order of the slices.
    if (!allFit) {
        std::stable_sort(side.begin(), side.end(),
            [&](std::size_t a, std::size_t b) { return slices[a].share > slices[b].share; });
        for (std::size_t i = room; i < side.size(); ++i)
            m_labels[side[i]].shown = false;
        side.resize(room);
    }
    // In the order of the slices leaders don't cross.
    std::stable_sort(side.begin(), side.end(), [&](std::size_t a, std::size_t b) {
        return std::sin(slices[a].middle()) < std::sin(slices[b].middle());
    });
    std::vector<double> tops;
    // The bend is a first wish that placeBeside replaces; wantedY keeps its exact height for the
    // slope of the leader and for Overflow.
    for (const std::size_t i : side) {
        const PieGeometry::Point bend = wantedBend(pie, outline, slices[i], right);
        m_labels[i].bend = bend.whole();
        m_labels[i].wantedY = bend.y;
        tops.push_back(bend.y - m_height / 2.0);
    }
    // No more labels than the room allows are left by now, so they can be moved apart within the
    // area.
    spread(tops, m_height, area.top, area.bottom);
    for (std::size_t k = 0; k < side.size(); ++k)
        placeBeside(pie, outline, side[k], tops[k]);
    return allFit;
}

void SliceLabels::placeBeside(
    const PieGeometry& pie, const PieOutline& outline, std::size_t index, double top)
{
    Label& label = m_labels[index];
    const PieSlice& slice = m_chart.slices.drawn[index];
    // Distances from the center instead of x let the same calculation serve both sides.
    const auto outwards = [&](double x) { return label.atRight ? x - pie.centerX : pie.centerX - x; };
    // A label that had to move up or down is met where the leader reaches its height.
    const PieGeometry::Point start = pie.leaderStart(slice.middle()) + pie.offsetOf(slice);
    const double wanted = outwards(label.bend.x);
    const double y = top + m_height / 2.0;
    // The part of the way to the wanted bend at which the leader reaches the final height: from
    // 100 towards 80, a label at 90 gives 0.5. A level leader divides by 0, which yields an
    // infinite value or NaN; the range check below turns both down and the wanted distance is
    // used.
    const double share = (y - start.y) / (label.wantedY - start.y);
    const double straight =
        share > 0 && share < 100 ? outwards(start.x) + share * (wanted - outwards(start.x)) : wanted;
    const double nearest = outline.reach(y - 1, y + 1, label.atRight) + m_clear;
    // The upper limit is raised to nearest where needed, as std::clamp requires limits in order.
    const double bend = std::clamp(straight, nearest, std::max(nearest, wanted + pie.labelGap));
    // The text must clear the outline over its full height, not just at the bend, and leaves space
    // for the level end of the leader.
    const double inner =
        std::max(bend + m_width * 0.4, outline.reach(top, top + m_height, label.atRight) + m_clear) +
        m_leaderGap;

    const int sign = label.atRight ? 1 : -1;
    const int edge = ToInt(std::round(pie.centerX + sign * inner));
    const int upper = ToInt(std::floor(top));
    label.bend = {ToInt(std::round(pie.centerX + sign * bend)), upper + m_height / 2};
    // The edge towards the pie is fixed and the width grows outwards, which CutNames relies on.
    label.rect = {label.atRight ? edge : edge - label.width, upper, label.atRight ? edge + label.width : edge,
        upper + m_height};
}

// Tells for each side how far the shown labels would reach beyond the area, with names counted up
// to the given width.
RECT SliceLabels::Overflow(const RECT& area, int widest) const
{
    RECT most;
    for (const Label& label : m_labels) {
        if (!label.shown)
            continue;
        // A name may be cut but a number may not: with a width of 120 and a number of 30, a limit
        // of 80 counts as 80 and a limit of 20 as 30.
        const int width = std::min(label.width, std::max(widest, label.numberWidth));
        if (label.atRight)
            most.right = std::max(most.right, label.rect.left + width - area.right);
        else
            most.left = std::max(most.left, area.left - label.rect.right + width);
        // The wanted height is used because spreading has already moved the rectangles, so they no
        // longer show how much room is lacking.
        const int y = ToInt(label.wantedY);
        most.top = std::max(most.top, area.top - y + m_height / 2);
        most.bottom = std::max(most.bottom, y + m_height / 2 - area.bottom);
    }
    return most;
}

void SliceLabels::CutNames(const RECT& area)
{
    for (Label& label : m_labels) {
        if (!label.shown)
            continue;
        // The room runs from the edge beside the pie to the border of the area; that edge stays
        // and the outer one moves in.
        cutName(label, label.atRight ? area.right - label.rect.left : label.rect.right - area.left);
        if (label.atRight)
            label.rect.right = label.rect.left + label.width;
        else
            label.rect.left = label.rect.right - label.width;
        // A label that consisted of its name alone may have nothing left.
        label.shown = label.width > 0;
    }
}

void SliceLabels::DrawLeaders(const PieGeometry& pie) const
{
    if (m_chart.nTickColor == LEADER_NONE)
        return;
    const Selected pen(m_dc, CreatePen(PS_SOLID, std::max(m_chart.nLineWidth, 1), leaderColor(m_chart)));
    for (std::size_t i = 0; i < m_labels.size(); ++i) {
        const Label& label = m_labels[i];
        if (!label.shown)
            continue;
        const PieSlice& slice = m_chart.slices.drawn[i];
        // Starts at the point that placeBeside reckoned with and stops short of the text by the
        // leader gap.
        const int edge = label.atRight ? label.rect.left - m_leaderGap : label.rect.right + m_leaderGap;
        const POINT line[] = {(pie.leaderStart(slice.middle()) + pie.offsetOf(slice)).whole(), label.bend,
            {edge, label.bend.y}};
        Polyline(m_dc, line);
    }
}

int SliceLabels::drawPieces(int x, int y, const std::vector<Piece>& pieces, Canvas& canvas) const
{
    for (const Piece& piece : pieces) {
        SelectObject(m_dc, piece.bold ? m_boldFont : m_plainFont);
        drawPieText(m_chart, m_dc, x, y, piece.text, canvas);
        x += piece.width;
    }
    // The end of the last piece, where DrawTexts goes on after the gap.
    return x;
}

void SliceLabels::DrawTexts(Canvas& canvas) const
{
    SetTextAlign(m_dc, TA_LEFT | TA_TOP);
    for (std::size_t i = 0; i < m_labels.size(); ++i) {
        const Label& label = m_labels[i];
        if (!label.shown)
            continue;
        const int gap = label.number.empty() || label.name.empty() ? 0 : m_width;
        // The number stands beside the pie, on either side.
        const int x =
            drawPieces(label.rect.left, label.rect.top, label.atRight ? label.number : label.name, canvas) +
            gap;
        drawPieces(x, label.rect.top, label.atRight ? label.name : label.number, canvas);
    }
    // Runs from the last label to the first, and not at all when hot spots are off.
    for (std::size_t i = m_labels.size(); m_chart.nPointLabelHotSpots && i-- > 0;) {
        const RECT& rect = m_labels[i].rect;
        const PieSlice& slice = m_chart.slices.drawn[i];
        if (m_labels[i].shown)
            canvas.hsShapes.Add({rect.left, rect.top, rect.right, rect.bottom, SpotKind::PointLabel,
                slice.isGroup ? GROUP_HOT_SPOT : slice.point, m_chart.shownSubset() - 1});
    }
}

void SliceLabels::DrawFootnote(const RECT& area, Canvas& canvas) const
{
    const PieSlices& slices = m_chart.slices;
    if (slices.folded.empty())
        return;
    std::vector<std::string> items = {LoadString(slices.hasGroup ? Text::OtherSlices : Text::ZeroSlices)};
    // Folded points have no entry among the drawn slices, so their values are read from the data
    // again.
    for (const int point : slices.folded) {
        std::string item = m_chart.szaPointLabels.GetLabel(point);
        if (slices.hasGroup) {
            const bool percentage = m_chart.nActiveSliceLabelType == 0;
            const double value = m_chart.faXData.GetAtSafe(m_chart.cellOf(m_chart.shownSubset() - 1, point));
            std::string number =
                FormatNumber(m_chart.szValueFormat, percentage ? value / slices.total * 100 : value);
            m_chart.ApplyDecimalSeparator(number);
            item += " " + number + (percentage ? "%" : "");
        }
        // The separator is added to the item before, so it belongs to that item's hot spot and the
        // last item ends without one.
        items.back() += m_chart.objectIntl.sList;
        items.push_back(std::move(item));
    }
    const std::string whole = std::accumulate(items.begin(), items.end(), std::string());
    // A note that is too long is left out entirely, not shortened.
    if (whole.size() >= LONGEST_FOOTNOTE)
        return;

    SIZE cell = {m_chart.nPointLabelWidth, m_chart.nPointLabelHeight};
    m_chart.FitFontToWidth(cell, area.width() - 2 * cell.cx, whole, 0, FontSet::Label);
    // Read after the fitting, which works on cell.
    const int height = cell.cy;
    const Selected font(m_dc, m_chart.LabelFontOf(height));
    SetTextAlign(m_dc, TA_LEFT | TA_TOP);
    int x = area.left + m_chart.nPointLabelWidth;
    const int y = area.bottom - height - ToInt(m_chart.nCanvasWidth * 0.005);
    if (!m_chart.nPointLabelHotSpots)
        return drawPieText(m_chart, m_dc, x, y, whole, canvas);
    // Drawn item by item to learn where each one ends. The first item is the heading and gets no
    // hot spot, so item i belongs to folded point i - 1.
    for (std::size_t i = 0; i < items.size(); ++i) {
        drawPieText(m_chart, m_dc, x, y, items[i], canvas);
        const int end = x + GetTextExtent(m_dc, items[i]).cx;
        if (i > 0)
            canvas.hsShapes.Add({x, y, end, y + height, SpotKind::PointLabel,
                slices.hasGroup ? slices.folded[i - 1] : EMPTY_HOT_SPOT, m_chart.shownSubset() - 1});
        x = end;
    }
}
