#include "kinds/pie/SliceLabels.h"

#include "base/Scope.h"
#include "kinds/pie/PieChart.h"
#include "platform/app.h"

#include <algorithm>
#include <numeric>

namespace {

constexpr int TEXT_OTHER = 62082;
constexpr int TEXT_ZERO_DATA = 62083;
constexpr int TEXT_OTHER_LABEL = 62084;
constexpr int BOLD_WEIGHT = 850;
/// A longer list of small slices is of no use to anybody.
constexpr std::size_t LONGEST_FOOTNOTE = 200;
/// What a label of the group says it stands for
constexpr int GROUP_HOT_SPOT = 999;

constexpr int LEADER_DEFAULT = 1;
constexpr int LEADER_NONE = 2;

/// Moves the intervals of one length apart with as little way as possible, keeping their order and staying
/// between the two limits.
void spread(std::vector<double>& starts, double length, double lowest, double highest)
{
    struct Block {
        double start;
        int count;
    };
    std::vector<Block> blocks;
    const auto held = [&](Block block) {
        block.start = std::max(lowest, std::min(block.start, highest - block.count * length));
        return block;
    };
    for (const double start : starts) {
        Block block = held({start, 1});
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
    std::size_t i = 0;
    for (const Block& block : blocks)
        for (int k = 0; k < block.count; ++k)
            starts[i++] = block.start + k * length;
}

/// The widest half of the ellipse within a band of heights.
double reachWithin(const PieGeometry& pie, double margin, double top, double bottom)
{
    const double nearest = std::clamp(pie.centerY, top, bottom);
    const double height = pie.radiusY + margin;
    const double share = height > 0 ? (nearest - pie.centerY) / height : 1;
    return share * share >= 1 ? 0 : (pie.radiusX + margin) * std::sqrt(1 - share * share);
}

} // namespace

SliceLabels::SliceLabels(PieChart& chart, HDC dc, double scale, int widest)
    : m_chart(chart),
      m_dc(dc),
      m_height(ToInt(chart.nPointLabelHeight * scale)),
      m_width(ToInt(chart.nPointLabelWidth * scale)),
      m_leaderGap(std::max(m_width / 2, 2)),
      m_plainFont(chart.CreateLabelFont(m_height, m_width)),
      m_boldFont([&] {
          const Substituted weight{chart.nLabelWeight, BOLD_WEIGHT};
          return chart.CreateLabelFont(m_height, m_width);
      }())
{
    for (const PieSlice& slice : chart.slices.drawn) {
        Label label{.number = composeNumber(slice), .name = composeName(slice)};
        for (const auto* pieces : {&label.number, &label.name})
            for (const Piece& piece : *pieces)
                label.width += piece.width;
        if (!label.number.empty() && !label.name.empty())
            label.width += m_width;
        cutName(label, widest);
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
    const int width = m_chart.MeasureText({.height = m_height,
        .width = m_width,
        .bold = bold || m_chart.nActiveLabelBold,
        .italic = m_chart.nActiveLabelItalic,
        .underline = m_chart.nActiveLabelUnderline,
        .face = m_chart.szActiveLabelFont,
        .text = text});
    return {std::move(text), bold, width};
}

void SliceLabels::cutName(Label& label, int widest) const
{
    if (label.width <= widest || label.name.empty())
        return;
    Piece& last = label.name.back();
    const int others = label.width - last.width;
    const double share = static_cast<double>(std::max(widest - others, 0)) / last.width;
    std::string text =
        last.text.substr(0, static_cast<std::size_t>(static_cast<double>(last.text.size()) * share));
    const auto cut = [&] { return measured(std::string(TrimmedRight(text)) + "...", last.bold); };
    Piece shorter = cut();
    while (text.size() > 1 && others + shorter.width > widest) {
        text.pop_back();
        shorter = cut();
    }
    // What is left of a name has to say something.
    constexpr std::size_t LEAST_BEGINNING = 4;
    if (text.size() < LEAST_BEGINNING) {
        label.name.clear();
        label.width = 0;
        for (const Piece& piece : label.number)
            label.width += piece.width;
        return;
    }
    last = std::move(shorter);
    label.width = others + last.width;
}

std::vector<SliceLabels::Piece> SliceLabels::composeNumber(const PieSlice& slice) const
{
    if (m_chart.nSliceLabelContent != 0 && m_chart.nSliceLabelContent != 1)
        return {};
    const bool percentage = m_chart.DataLabelMode == 0;
    std::string text = FormatNumber(m_chart.szValueFormat, percentage ? slice.share * 100 : slice.value);
    m_chart.ApplyDecimalSeparator(text);
    return {measured(percentage ? text + "%" : text, true)};
}

std::vector<SliceLabels::Piece> SliceLabels::composeName(const PieSlice& slice) const
{
    if (m_chart.nSliceLabelContent != 0 && m_chart.nSliceLabelContent != 2)
        return {};
    if (slice.isGroup)
        return {measured(TrimmedRight(LoadString(TEXT_OTHER_LABEL)).substr(1), false)};
    const std::string text = m_chart.szaPointLabels.GetLabel(slice.point);
    // "plain|bbold|plain": the separator and a b begin a bold run, which the last separator or a blank ends.
    const char mark = m_chart.nTextSeparator ? static_cast<char>(m_chart.nTextSeparator) : '|';
    const std::size_t start = text.find(mark);
    if (start == std::string::npos || start + 1 >= text.size() || text[start + 1] != 'b')
        return text.empty() ? std::vector<Piece>{} : std::vector<Piece>{measured(text, false)};
    const std::size_t last = text.rfind(mark);
    const std::size_t end = last > start ? last : std::min(text.find(' ', start), text.size());
    std::vector<Piece> pieces;
    const auto add = [&](std::string part, bool bold) {
        if (!part.empty())
            pieces.push_back(measured(std::move(part), bold));
    };
    add(text.substr(0, start), false);
    add(text.substr(start + 2, end - start - 2) + (end < text.size() ? " " : ""), true);
    add(end < text.size() ? text.substr(end + 1) : "", false);
    return pieces;
}

bool SliceLabels::Place(const PieGeometry& pie, const RECT& area)
{
    const bool left = placeSide(pie, area, false);
    return placeSide(pie, area, true) && left;
}

bool SliceLabels::placeSide(const PieGeometry& pie, const RECT& area, bool right)
{
    const std::vector<PieSlice>& slices = m_chart.slices.drawn;
    std::vector<std::size_t> side;
    for (std::size_t i = 0; i < m_labels.size(); ++i) {
        if (m_labels[i].width == 0 || (std::cos(slices[i].middle()) >= 0) != right)
            continue;
        m_labels[i].shown = true;
        side.push_back(i);
    }
    const auto room = static_cast<std::size_t>(std::max(area.height() / std::max(m_height, 1), 0));
    const bool allFit = side.size() <= room;
    if (!allFit) {
        std::stable_sort(side.begin(), side.end(),
            [&](std::size_t a, std::size_t b) { return slices[a].share > slices[b].share; });
        for (std::size_t i = room; i < side.size(); ++i)
            m_labels[side[i]].shown = false;
        side.resize(room);
    }
    const auto bendOf = [&](std::size_t i) {
        return pie.outer(slices[i].middle()) + pie.offsetOf(slices[i]);
    };
    const auto wantedY = [&](std::size_t i) { return bendOf(i).y; };
    std::stable_sort(
        side.begin(), side.end(), [&](std::size_t a, std::size_t b) { return wantedY(a) < wantedY(b); });
    std::vector<double> tops;
    for (const std::size_t i : side)
        tops.push_back(wantedY(i) - m_height / 2.0);
    spread(tops, m_height, area.top, area.bottom);

    for (std::size_t k = 0; k < side.size(); ++k) {
        Label& label = m_labels[side[k]];
        const double beside = reachWithin(pie, pie.labelGap, tops[k], tops[k] + m_height);
        const PieGeometry::Point bend = bendOf(side[k]);
        const double distance =
            std::max(beside, std::abs(bend.x - pie.centerX)) + m_leaderGap + m_width * 0.4;
        const int top = ToInt(std::floor(tops[k]));
        const int inner = ToInt(std::round(pie.centerX + (right ? distance : -distance)));
        label.atRight = right;
        label.bend = bend.whole();
        label.rect = {
            right ? inner : inner - label.width, top, right ? inner + label.width : inner, top + m_height};
    }
    return allFit;
}

RECT SliceLabels::Overflow(const RECT& area) const
{
    RECT most;
    for (const Label& label : m_labels) {
        if (!label.shown)
            continue;
        most.left = std::max(most.left, area.left - label.rect.left);
        most.top = std::max(most.top, area.top - label.bend.y);
        most.right = std::max(most.right, label.rect.right - area.right);
        most.bottom = std::max(most.bottom, label.bend.y - area.bottom);
    }
    return most;
}

void SliceLabels::DrawLeaders(const PieGeometry& pie) const
{
    const COLORREF wanted = m_chart.nTickColor;
    if (wanted == LEADER_NONE)
        return;
    const COLORREF color = wanted == LEADER_DEFAULT ? m_chart.dwCurGraphForeColor : wanted;
    const Selected pen(m_dc, CreatePen(PS_SOLID, std::max(m_chart.nLineWidth, 1), color));
    for (std::size_t i = 0; i < m_labels.size(); ++i) {
        const Label& label = m_labels[i];
        if (!label.shown)
            continue;
        const PieSlice& slice = m_chart.slices.drawn[i];
        const int edge = label.atRight ? label.rect.left - m_leaderGap : label.rect.right + m_leaderGap;
        const POINT line[] = {(pie.leaderStart(slice.middle()) + pie.offsetOf(slice)).whole(), label.bend,
            {edge, label.rect.top + m_height / 2}};
        Polyline(m_dc, line);
    }
}

int SliceLabels::drawPieces(int x, int y, const std::vector<Piece>& pieces)
{
    const bool shadowed = m_chart.nTextEffect == 2 || (m_chart.nTextEffect == 1 && m_chart.nActiveLabelBold);
    for (const Piece& piece : pieces) {
        SelectObject(m_dc, piece.bold ? m_boldFont : m_plainFont);
        if (shadowed)
            m_chart.TextOutShadowed(m_dc, x, y, piece.text);
        TextOut(m_dc, x, y, piece.text);
        x += piece.width;
    }
    return x;
}

void SliceLabels::DrawTexts()
{
    SetTextAlign(m_dc, TA_LEFT | TA_TOP);
    for (std::size_t i = 0; i < m_labels.size(); ++i) {
        const Label& label = m_labels[i];
        if (!label.shown)
            continue;
        const int gap = label.number.empty() || label.name.empty() ? 0 : m_width;
        // The number stands beside the pie, on either side.
        const int x =
            drawPieces(label.rect.left, label.rect.top, label.atRight ? label.number : label.name) + gap;
        drawPieces(x, label.rect.top, label.atRight ? label.name : label.number);
        if (m_chart.nPointLabelHotSpots) {
            const PieSlice& slice = m_chart.slices.drawn[i];
            m_chart.hsShapes.Add({label.rect.left, label.rect.top, label.rect.right, label.rect.bottom, 2,
                slice.isGroup ? GROUP_HOT_SPOT : slice.point, m_chart.shownSubset() - 1});
        }
    }
}

void SliceLabels::DrawFootnote(const RECT& area)
{
    const PieSlices& slices = m_chart.slices;
    if (slices.folded.empty())
        return;
    std::vector<std::string> items = {LoadString(slices.hasGroup ? TEXT_OTHER : TEXT_ZERO_DATA)};
    for (const int point : slices.folded) {
        std::string item = m_chart.szaPointLabels.GetLabel(point);
        if (slices.hasGroup) {
            const bool percentage = m_chart.DataLabelMode == 0;
            const double value = m_chart.faXData.GetAtSafe(m_chart.cellOf(m_chart.shownSubset() - 1, point));
            std::string number =
                FormatNumber(m_chart.szValueFormat, percentage ? value / slices.total * 100 : value);
            m_chart.ApplyDecimalSeparator(number);
            item += " " + number + (percentage ? "%" : "");
        }
        items.back() += m_chart.objectIntl.sList;
        items.push_back(std::move(item));
    }
    const std::string whole = std::accumulate(items.begin(), items.end(), std::string());
    if (whole.size() >= LONGEST_FOOTNOTE)
        return;

    int height = m_chart.nPointLabelHeight;
    int width = m_chart.nPointLabelWidth;
    m_chart.FitFontToWidth(height, width, area.width() - 2 * width, whole, 0, FontSet::Label);
    const Selected font(m_dc, m_chart.CreateLabelFont(height, width));
    SetTextAlign(m_dc, TA_LEFT | TA_TOP);
    int x = area.left + m_chart.nPointLabelWidth;
    const int y = area.bottom - height - ToInt(m_chart.nCanvasWidth * 0.005);
    for (std::size_t i = 0; i < items.size(); ++i) {
        TextOut(m_dc, x, y, items[i]);
        const int end = x + GetTextExtent(m_dc, items[i]).cx;
        if (i > 0 && m_chart.nPointLabelHotSpots)
            m_chart.hsShapes.Add({x, y, end, y + height, 2, slices.folded[i - 1], m_chart.shownSubset() - 1});
        x = end;
    }
}
