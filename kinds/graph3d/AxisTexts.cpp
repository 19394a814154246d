#include "kinds/graph3d/AxisTexts.h"
#include "entity/TextCell.h"

#include "base/Angles.h"
#include "kinds/graph3d/SpaceLines.h"
#include "kinds/graph3d/SpaceText.h"
#include "xy/scales/AxisSteps.h"
#include "xy/scaling/LabelText.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr std::size_t MOST_VALUE_SPOTS = 200;

/// Half the length of a box in a direction
double reach(SIZE size, const PicturePoint& direction)
{
    return (std::abs(direction.x) * size.cx + std::abs(direction.y) * size.cy) / 2;
}

} // namespace

AxisParts::AxisParts(const SGraph3D& chart, SpaceDirection direction)
{
    // From below the floor would hide the data.
    constexpr int lowestAboveFloor = -10;
    const int mode = chart.*fieldsOf(direction).displayMode;
    any = mode != 5 && (direction == SpaceDirection::Y || chart.nElevation >= lowestAboveFloor);
    ticks = any && mode < 4;
    labels = any && (mode == 0 || mode == 2);
    title = any && mode != 2 && mode != 3;
}

int spaceTickLength(const SGraph3D& chart)
{
    return std::max(chart.nTextHeight / 4, 2);
}

COLORREF spaceLineColor(const SGraph3D& chart)
{
    return chart.dwCurGraphForeColor == 1 ? chart.dwCurDeskForeColor : chart.dwCurGraphForeColor;
}

SIZE spaceTextCell(const SGraph3D& chart, float scale)
{
    return scaledTextCell(chart, static_cast<double>(scale));
}

std::string spaceLabel(const SGraph3D& chart, SpaceDirection direction, double value, double step)
{
    const SpaceAxis& axis = chart.spaceAxes[direction];
    const int exponent = chart.*fieldsOf(direction).exponent;
    LabelStyle style;
    style.dFactor = chart.nExponentsRescaleData ? 1 : std::pow(10.0, -exponent);
    style.nExponent = exponent;
    const double largest = std::max(std::abs(axis.dMin), std::abs(axis.dMax));
    style.szFormat = LabelFormat(step * style.dFactor, largest * style.dFactor, 0, false).format;
    style.szDecimal = chart.objectIntl.sDecimal;
    style.szExponentLetters = chart.szScaleSuffixes;
    style.nCharacterSet = chart.nCharacterSet;
    return LabelText(std::move(style)).at(value);
}

RECT AxisTexts::Label::box() const
{
    const int left = ToInt(middle.x - size.cx / 2.0);
    const int top = ToInt(middle.y - size.cy / 2.0);
    return {left, top, left + size.cx, top + size.cy};
}

AxisTexts::AxisTexts(const SGraph3D& chart, Canvas& canvas, HDC dc, const Silhouette& covered)
    : m_chart(chart),
      m_canvas(canvas),
      m_dc(dc),
      m_covered(covered),
      m_view(chart.view),
      m_walls(chart.view),
      m_labelCell(spaceTextCell(chart, chart.fLabelTextScale)),
      m_titleCell(spaceTextCell(chart, chart.fAxisTitleTextScale)),
      m_gap(spaceTickLength(chart) * 3 / 2)
{}

void AxisTexts::draw()
{
    SetBkMode(m_dc, TRANSPARENT);
    for (const SpaceDirection direction : SPACE_DIRECTIONS)
        drawLineTexts(direction);
    PerDirection<double> distances;
    for (const SpaceDirection direction : {SpaceDirection::Y, SpaceDirection::X, SpaceDirection::Z})
        distances[direction] =
            AxisParts(m_chart, direction).labels ? drawLabels(m_walls.edgeOf(direction)) : m_gap;
    for (const SpaceDirection direction : {SpaceDirection::Y, SpaceDirection::X, SpaceDirection::Z})
        if (AxisParts(m_chart, direction).title)
            drawTitle(m_walls.edgeOf(direction), distances[direction]);
    for (const RECT& taken : m_taken)
        m_canvas.labels.Add(taken);
}

std::string AxisTexts::textOf(SpaceDirection direction, double value)
{
    if (m_chart.spaceAxes[direction].bCounts) {
        const int cell = ToInt(value) - 1;
        return direction == SpaceDirection::X ? m_chart.szaPointLabels.GetLabel(cell)
                                              : m_chart.szaSubsetLabels.GetLabel(cell);
    }
    std::string text = spaceLabel(m_chart, direction, value, m_chart.spaceAxes[direction].dLabelStep);
    const SpaceAxisFields& fields = fieldsOf(direction);
    if (m_chart.*fields.labelsOffered)
        m_canvas.OfferLabel(static_cast<int>(direction), 0, trueValue(direction, value), text);
    return text;
}

double AxisTexts::trueValue(SpaceDirection direction, double value) const
{
    return m_chart.nExponentsRescaleData ? value * std::pow(10.0, m_chart.*fieldsOf(direction).exponent)
                                         : value;
}

void AxisTexts::moveAway(Label& label, const AxisEdge& edge) const
{
    const double distance = m_gap + reach(label.size, edge.away);
    label.middle.x += edge.away.x * distance;
    label.middle.y += edge.away.y * distance;
}

bool AxisTexts::isFree(const RECT& box) const
{
    const RECT& area = m_chart.rcGraphArea;
    return box.left >= area.left && box.right <= area.right && box.top >= area.top &&
           box.bottom <= area.bottom && !m_covered.meets(box);
}

bool AxisTexts::moveClear(Label& label, const AxisEdge& edge) const
{
    const double place = m_chart.spaceAxes[edge.direction].at(label.value);
    const PicturePoint end = m_view(edge.at(place));
    const PicturePoint inside = m_view(edge.inward(place));
    const double length = std::hypot(end.x - inside.x, end.y - inside.y);
    if (isFree(label.box()) || length < 1)
        return isFree(label.box());
    const double step = std::max(m_labelCell.cy / 4.0, 1.0);
    const double most = m_view.sideLength() / 3;
    for (double moved = 0; moved < most; moved += step) {
        label.middle.x += (end.x - inside.x) / length * step;
        label.middle.y += (end.y - inside.y) / length * step;
        if (isFree(label.box()))
            return true;
    }
    return false;
}

std::vector<AxisTexts::Label> AxisTexts::labelsOf(const AxisEdge& edge)
{
    const SpaceText text(m_chart, m_labelCell);
    const SpaceAxis& axis = m_chart.spaceAxes[edge.direction];
    std::vector<Label> labels;
    axis.forEachStep(axis.dLabelStep, [&](double value, int number) {
        Label label{textOf(edge.direction, value), m_view(edge.at(axis.at(value))), {}, value, number};
        label.size = text.sizeOf(label.text);
        moveAway(label, edge);
        if (moveClear(label, edge))
            labels.push_back(std::move(label));
    });
    return labels;
}

RECT AxisTexts::roomFor(const Label& label) const
{
    RECT box = label.box();
    box.right += m_labelCell.cx;
    return box;
}

void AxisTexts::thinOut(std::vector<Label>& labels)
{
    const auto collide = [&](const std::vector<Label>& kept) {
        for (std::size_t i = 1; i < kept.size(); ++i)
            if (IntersectRect(nullptr, roomFor(kept[i - 1]), roomFor(kept[i])))
                return true;
        return false;
    };
    const std::vector<Label> all = labels;
    for (int decade = 1; decade <= MOST_SPACE_STEPS && collide(labels); decade *= 10)
        for (const int digit : {2, 5, 10})
            if (collide(labels)) {
                labels = all;
                std::erase_if(labels, [&](const Label& l) { return l.number % (digit * decade) != 0; });
            }
    std::erase_if(labels, [&](const Label& label) {
        // Where two axes meet, their numbers must not read as one: a blank has to part them.
        RECT room = roomFor(label);
        room.left -= m_labelCell.cx * 2 / 3;
        return std::ranges::any_of(
            m_taken, [&](const RECT& taken) { return IntersectRect(nullptr, taken, room); });
    });
}

double AxisTexts::drawLabels(const AxisEdge& edge)
{
    std::vector<Label> labels = labelsOf(edge);
    thinOut(labels);
    const SpaceText text(m_chart, m_labelCell);
    // The title of the heights is upright although the edge may lean.
    const bool isUpright = edge.direction == SpaceDirection::Y;
    const PicturePoint middle = m_view(edge.at(0));
    double distance = m_gap;
    for (const Label& label : labels) {
        text.write(m_canvas, m_dc, label.text, label.middle, textColor(edge.direction));
        m_taken.push_back(label.box());
        distance = std::max(distance, isUpright ? std::abs(label.middle.x - middle.x) + label.size.cx / 2.0
                                                : m_gap + 2 * reach(label.size, edge.away));
        addHotSpot(edge.direction, label);
    }
    return distance;
}

void AxisTexts::drawTitle(const AxisEdge& edge, double distance)
{
    const std::string& title = m_chart.*fieldsOf(edge.direction).title;
    if (m_titleCell.cy < 1)
        return; // smaller than any letter
    const PicturePoint from = m_view(edge.at(-HALF_CUBE));
    const PicturePoint to = m_view(edge.at(HALF_CUBE));
    PicturePoint middle = {(from.x + to.x) / 2, (from.y + to.y) / 2};
    PicturePoint away = edge.away;
    double angle = 90;
    if (edge.direction == SpaceDirection::Y) {
        middle = m_view(edge.at(0));
        away = {edge.away.x < 0 ? -1.0 : 1.0, 0};
    } else if (std::abs(to.x - from.x) > 0.5) {
        angle = inDegrees(std::atan((from.y - to.y) / (to.x - from.x)));
        // Steep titles read upward, as that of the heights does.
        if (angle < -75)
            angle += 180;
    }
    const SpaceText text(m_chart, m_titleCell, angle);
    const double half = text.sizeOf(title).cx / 2.0;
    const PicturePoint ahead = {std::cos(inRadians(angle)), -std::sin(inRadians(angle))};
    // Turned texts are told apart by the boxes of their letters.
    const auto boxes = [&](const PicturePoint& center) {
        const double letter = m_titleCell.cy / 2.0;
        std::vector<RECT> result;
        for (double at = -half + letter; at < half; at += letter)
            result.push_back(Label{
                "", {center.x + ahead.x * at, center.y + ahead.y * at}, {m_titleCell.cy, m_titleCell.cy}}
                                 .box());
        return result;
    };
    const auto meets = [&](const RECT& box) {
        return !isFree(box) || std::ranges::any_of(m_taken,
                                   [&](const RECT& taken) { return IntersectRect(nullptr, taken, box); });
    };
    // Labels of heights end side by side, right before their title.
    const double gap = edge.direction == SpaceDirection::Y ? m_gap : m_gap / 2.0;
    const double beyond = distance + gap + m_titleCell.cy / 2.0;
    const double step = std::max(m_titleCell.cy / 4.0, 1.0);
    // Beyond the middle of the axis, or else beyond another part of it.
    for (const double aside : {0.0, 0.5, -0.5, 1.0, -1.0, 2.0, -2.0})
        for (double moved = 0; moved < m_view.sideLength() / 3; moved += step) {
            const PicturePoint center = {middle.x + away.x * (beyond + moved) + ahead.x * aside * half,
                middle.y + away.y * (beyond + moved) + ahead.y * aside * half};
            const std::vector<RECT> letters = boxes(center);
            if (std::ranges::any_of(letters, meets))
                continue;
            text.write(m_canvas, m_dc, title, center, textColor(edge.direction));
            m_taken.insert(m_taken.end(), letters.begin(), letters.end());
            return;
        }
}

void AxisTexts::drawLineTexts(SpaceDirection direction)
{
    const SIZE cell = spaceTextCell(m_chart, static_cast<float>(m_chart.nLineAnnotationTextSize) / 100);
    const SpaceText writer(m_chart, cell);
    const AxisEdge edge =
        direction == SpaceDirection::Y ? m_walls.oppositeHeightEdge() : m_walls.edgeOf(direction);
    for (const SpaceLineMark& mark : lineMarksOf(m_chart, direction)) {
        // Texts of lines at heights may have several lines of their own.
        Label label{"", m_view(edge.at(mark.place)), {}};
        for (std::size_t start = 0; start < mark.text.size();) {
            const std::size_t end = std::min(mark.text.find('\n', start), mark.text.size());
            label.text = mark.text.substr(start, end - start);
            start = end + 1;
            if (label.text.empty())
                continue;
            Label line = label;
            line.size = writer.sizeOf(line.text);
            moveAway(line, edge);
            // Long texts stay inside.
            const double most = m_chart.rcGraphArea.right - line.size.cx / 2.0 - 2;
            const double least = m_chart.rcGraphArea.left + line.size.cx / 2.0 + 2;
            line.middle.x = std::max(std::min(line.middle.x, most), least);
            writer.write(m_canvas, m_dc, line.text, line.middle, mark.textColor);
            m_taken.push_back(line.box());
            label.middle.y += cell.cy;
        }
    }
}

void AxisTexts::addHotSpot(SpaceDirection direction, const Label& label)
{
    const RECT box = label.box();
    const auto add = [&](int kind, int first, int second) {
        m_canvas.hsData.Add({box.left, box.top, box.right, box.bottom, kind, first, second});
    };
    const bool ofPoints = direction == SpaceDirection::X;
    if (m_chart.spaceAxes[direction].bCounts) {
        if (ofPoints ? m_chart.nPointLabelHotSpots : m_chart.nSubsetLabelHotSpots)
            add(ofPoints ? SpotKind::PointLabel : SpotKind::SubsetLabel, label.number - 1, 0);
        return;
    }
    if (!(m_chart.*fieldsOf(direction).labelHotSpots) || m_chart.isTurning() ||
        m_canvas.dGridLabelValues.size() >= MOST_VALUE_SPOTS)
        return;
    constexpr int kinds[] = {SpotKind::BottomLabel, SpotKind::LeftLabel, SpotKind::DepthLabel};
    add(kinds[static_cast<std::size_t>(direction)], 0, static_cast<int>(m_canvas.dGridLabelValues.size()));
    m_canvas.dGridLabelValues.push_back(trueValue(direction, label.value));
}

COLORREF AxisTexts::textColor(SpaceDirection direction) const
{
    const COLORREF own = m_chart.*fieldsOf(direction).labelColor;
    return own == 1 ? spaceLineColor(m_chart) : own;
}

int endOfTextsBelow(const SGraph3D& chart)
{
    const int gap = 2 * spaceTickLength(chart);
    double end = 0;
    for (const SpaceDirection direction : {SpaceDirection::X, SpaceDirection::Z}) {
        const AxisParts parts(chart, direction);
        const int labels = parts.labels ? spaceTextCell(chart, chart.fLabelTextScale).cy : 0;
        const int title = parts.title ? spaceTextCell(chart, chart.fAxisTitleTextScale).cy + gap / 2 : 0;
        for (int azimuth = 0; azimuth < 360; azimuth += 15) {
            const View view = chart.view.turnedTo(azimuth);
            const AxisEdge edge = Walls(view).edgeOf(direction);
            end = std::max(end, view(edge.middle).y + edge.away.y * (labels + title + gap));
        }
    }
    return ToInt(end);
}

RECT roomAroundCube(const SGraph3D& chart)
{
    const SIZE labelCell = spaceTextCell(chart, chart.fLabelTextScale);
    const SIZE titleCell = spaceTextCell(chart, chart.fAxisTitleTextScale);
    const int tick = 2 * spaceTickLength(chart);
    int aside = titleCell.cy + 2 * tick;
    if (AxisParts(chart, SpaceDirection::Y).labels) {
        const SpaceText text(chart, labelCell);
        const SpaceAxis& axis = chart.spaceAxes[SpaceDirection::Y];
        aside += std::max(text.sizeOf(spaceLabel(chart, SpaceDirection::Y, axis.dMin, axis.dLabelStep)).cx,
            text.sizeOf(spaceLabel(chart, SpaceDirection::Y, axis.dMax, axis.dLabelStep)).cx);
    }
    // The side of the labels
    const bool hasFloorTexts =
        AxisParts(chart, SpaceDirection::X).any || AxisParts(chart, SpaceDirection::Z).any;
    return {aside, tick, aside, hasFloorTexts ? 2 * labelCell.cy : tick};
}
