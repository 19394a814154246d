#include "kinds/graph3d/CubePainter.h"

#include "kinds/graph3d/SpaceText.h"
#include "xy/core/AxisSteps.h"
#include "xy/core/LabelText.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int POINT_LABEL_SPOT = 2;
constexpr int SUBSET_LABEL_SPOT = 1;
constexpr std::size_t MOST_VALUE_SPOTS = 200;

/// What an axis shows, by its display mode.
struct DisplayParts {
    explicit DisplayParts(int mode)
        : any(mode != 5), ticks(mode < 4), labels(mode == 0 || mode == 2), title(mode != 2 && mode != 3)
    {}
    bool any, ticks, labels, title;
};

SIZE cellOf(const SGraph3D& chart, float scale)
{
    return {ToInt(chart.nTextWidth * static_cast<double>(scale)),
        ToInt(chart.nTextHeight * static_cast<double>(scale))};
}

/// Half the length of a box in a direction
double reach(SIZE size, const PicturePoint& direction)
{
    return (std::abs(direction.x) * size.cx + std::abs(direction.y) * size.cy) / 2;
}

RECT boxAround(const PicturePoint& middle, SIZE size)
{
    const int left = ToInt(middle.x - size.cx / 2.0);
    const int top = ToInt(middle.y - size.cy / 2.0);
    return {left, top, left + size.cx, top + size.cy};
}

} // namespace

std::string spaceLabel(SGraph3D& chart, SpaceDirection direction, double value)
{
    const SpaceAxis& axis = chart.spaceAxes[direction];
    const SpaceAxisFields& fields = fieldsOf(direction);
    const int exponent = chart.*fields.exponent;
    const bool rescaled = chart.nExponentsRescaleData != 0;
    LabelStyle style;
    style.dFactor = rescaled ? 1 : std::pow(10.0, -exponent);
    style.nExponent = exponent;
    style.szFormat = LabelFormat(axis.dLabelStep * style.dFactor,
        std::max(std::abs(axis.dMin), std::abs(axis.dMax)) * style.dFactor, 0, false)
                         .format;
    style.szDecimal = chart.objectIntl.sDecimal;
    style.szExponentLetters = chart.szScaleSuffixes;
    return LabelText(std::move(style)).at(value);
}

RECT CubePainter::Label::box() const
{
    return boxAround(middle, size);
}

CubePainter::CubePainter(SGraph3D& chart, HDC dc)
    : m_chart(chart),
      m_dc(dc),
      m_view(chart.view),
      m_walls(chart.view),
      m_lineColor(chart.dwCurGraphForeColor == 1 ? chart.dwCurDeskForeColor : chart.dwCurGraphForeColor),
      m_labelCell(cellOf(chart, chart.fLabelTextScale)),
      m_titleCell(cellOf(chart, chart.fAxisTitleTextScale)),
      m_tickLength(std::max(chart.nTextHeight / 4, 2))
{}

void CubePainter::selectLinePen()
{
    constexpr int types[] = {LINE_THIN, LINE_THICK, PS_DOT, PS_DASH};
    const int style = m_chart.nGridLineStyle;
    if (style >= 0 && style < 4)
        m_chart.gdi.SelectCachedPen(m_dc, types[style], 0, m_lineColor);
    else
        m_chart.gdi.SelectCachedPen(m_dc, PS_SOLID, 1, m_lineColor);
}

void CubePainter::line(const Place& from, const Place& to)
{
    Polyline(m_dc, std::array{m_view.at(from), m_view.at(to)});
}

void CubePainter::drawWalls()
{
    SetBkMode(m_dc, TRANSPARENT);
    fillWalls();
    for (const SpaceDirection direction : SPACE_DIRECTIONS)
        if (DisplayParts(m_chart.*fieldsOf(direction).displayMode).any)
            drawLines(direction);
    for (const SpaceDirection direction : {SpaceDirection::Y, SpaceDirection::X, SpaceDirection::Z}) {
        const DisplayParts parts(m_chart.*fieldsOf(direction).displayMode);
        const AxisEdge edge = m_walls.edgeOf(direction);
        const double distance = parts.any && parts.labels ? drawLabels(edge) : m_tickLength;
        if (parts.any && parts.title)
            drawTitle(edge, distance);
    }
}

void CubePainter::fillWalls()
{
    const auto fill = [&](const Walls::Corners& corners, COLORREF color) {
        std::array<POINT, 4> points;
        std::ranges::transform(corners, points.begin(), [&](const Place& place) { return m_view.at(place); });
        const COLORREF shown = m_chart.nActiveViewingStyle != 0 ? RGB(255, 255, 255) : color;
        m_chart.gdi.SelectCachedBrush(m_dc, color == 1 ? -1 : shown);
        Polygon(m_dc, points);
    };
    selectLinePen();
    if (DisplayParts(m_chart.nXDisplayMode).any)
        fill(m_walls.floor(), m_chart.nFloorColor);
    if (DisplayParts(m_chart.nYDisplayMode).any)
        for (const Walls::Corners& wall : m_walls.uprights())
            fill(wall, m_chart.nBackWallColor);
}

void CubePainter::drawTick(const AxisEdge& edge, double place, bool isLabeled)
{
    const double length = isLabeled ? m_tickLength : m_tickLength / 2.0;
    const PicturePoint from = m_view(edge.at(place));
    const PicturePoint to = {from.x + edge.away.x * length, from.y + edge.away.y * length};
    Polyline(m_dc, std::array{from.whole(), to.whole()});
}

void CubePainter::drawLines(SpaceDirection direction)
{
    if (!DisplayParts(m_chart.*fieldsOf(direction).displayMode).ticks)
        return;
    const SpaceAxis& axis = m_chart.spaceAxes[direction];
    const AxisEdge edge = m_walls.edgeOf(direction);
    const int grid = m_chart.ActiveGridLineControl;
    const bool hasGrid = grid == 0 || grid == (direction == SpaceDirection::Y ? 1 : 2);
    const bool extended = hasGrid && m_chart.*fieldsOf(direction).ticksExtended != 0;
    selectLinePen();
    axis.forEachStep(axis.dTickStep, [&](double value, int) {
        const double steps = value / axis.dLabelStep;
        const bool isLabeled = std::abs(steps - std::round(steps)) < 0.02;
        const double place = axis.at(value);
        drawTick(edge, place, isLabeled);
        if (isLabeled ? hasGrid : extended)
            for (const SpaceLine& mark : m_walls.linesAt(direction, place))
                line(mark[0], mark[1]);
    });
}

std::string CubePainter::textOf(SpaceDirection direction, double value)
{
    if (m_chart.spaceAxes[direction].bCounts) {
        const int cell = ToInt(value) - 1;
        return direction == SpaceDirection::X ? m_chart.szaPointLabels.GetLabel(cell)
                                              : m_chart.szaSubsetLabels.GetLabel(cell);
    }
    std::string text = spaceLabel(m_chart, direction, value);
    if (m_chart.*fieldsOf(direction).labelsOffered) {
        const double full = m_chart.nExponentsRescaleData
                                ? value * std::pow(10.0, m_chart.*fieldsOf(direction).exponent)
                                : value;
        m_chart.OfferLabel(static_cast<int>(direction), 0, full, text);
    }
    return text;
}

std::vector<CubePainter::Label> CubePainter::labelsOf(const AxisEdge& edge)
{
    const SpaceText text(m_chart, m_dc, m_labelCell);
    const SpaceAxis& axis = m_chart.spaceAxes[edge.direction];
    const double gap = m_tickLength * 1.5;
    std::vector<Label> labels;
    axis.forEachStep(axis.dLabelStep, [&](double value, int number) {
        Label label{textOf(edge.direction, value), m_view(edge.at(axis.at(value))), {}, value, number};
        label.size = text.sizeOf(label.text);
        const double distance = gap + reach(label.size, edge.away);
        label.middle.x += edge.away.x * distance;
        label.middle.y += edge.away.y * distance;
        labels.push_back(std::move(label));
    });
    return labels;
}

void CubePainter::thinOut(std::vector<Label>& labels)
{
    const auto roomy = [&](const Label& label) {
        RECT box = label.box();
        box.right += m_labelCell.cx;
        return box;
    };
    const auto keepEvery = [&](int step) {
        std::vector<Label> kept;
        std::ranges::copy_if(
            labels, std::back_inserter(kept), [&](const Label& l) { return l.number % step == 0; });
        return kept;
    };
    const auto collide = [&](const std::vector<Label>& kept) {
        for (std::size_t i = 1; i < kept.size(); ++i)
            if (IntersectRect(nullptr, roomy(kept[i - 1]), roomy(kept[i])))
                return true;
        return false;
    };
    std::vector<Label> kept = labels;
    for (int decade = 1; decade <= 1000 && collide(kept); decade *= 10)
        for (const int digit : {2, 5, 10})
            if (collide(kept))
                kept = keepEvery(digit * decade);
    std::erase_if(kept, [&](const Label& label) {
        return std::ranges::any_of(
            m_taken, [&](const RECT& taken) { return IntersectRect(nullptr, taken, roomy(label)); });
    });
    labels = std::move(kept);
}

double CubePainter::drawLabels(const AxisEdge& edge)
{
    std::vector<Label> labels = labelsOf(edge);
    thinOut(labels);
    const SpaceText text(m_chart, m_dc, m_labelCell);
    double distance = m_tickLength;
    for (const Label& label : labels) {
        text.write(label.text, label.middle, textColor(edge.direction));
        m_taken.push_back(label.box());
        distance = std::max(distance, m_tickLength * 1.5 + 2 * reach(label.size, edge.away));
        addHotSpot(edge.direction, label);
    }
    return distance;
}

void CubePainter::drawTitle(const AxisEdge& edge, double distance)
{
    const std::string& title = m_chart.*fieldsOf(edge.direction).title;
    const PicturePoint from = m_view(edge.at(-HALF_CUBE));
    const PicturePoint to = m_view(edge.at(HALF_CUBE));
    double angle = 90;
    if (edge.direction != SpaceDirection::Y && std::abs(to.x - from.x) > 0.5)
        angle = std::atan((from.y - to.y) / (to.x - from.x)) * 57.29577951308232;
    const SpaceText text(m_chart, m_dc, m_titleCell, angle);
    const double beyond = distance + m_tickLength + m_titleCell.cy / 2.0;
    const PicturePoint middle = {
        (from.x + to.x) / 2 + edge.away.x * beyond, (from.y + to.y) / 2 + edge.away.y * beyond};
    text.write(title, middle, textColor(edge.direction));
}

void CubePainter::addHotSpot(SpaceDirection direction, const Label& label)
{
    const RECT box = label.box();
    const auto add = [&](int kind, int first, int second) {
        m_chart.hsData.Add({box.left, box.top, box.right, box.bottom, kind, first, second});
    };
    const bool ofPoints = direction == SpaceDirection::X;
    if (m_chart.spaceAxes[direction].bCounts) {
        if (ofPoints ? m_chart.nPointLabelHotSpots : m_chart.nSubsetLabelHotSpots)
            add(ofPoints ? POINT_LABEL_SPOT : SUBSET_LABEL_SPOT, label.number - 1, 0);
        return;
    }
    if (!(m_chart.*fieldsOf(direction).labelHotSpots) || m_chart.isTurning() ||
        m_chart.dGridLabelValues.size() >= MOST_VALUE_SPOTS)
        return;
    constexpr int kinds[] = {21, 19, 43};
    add(kinds[static_cast<std::size_t>(direction)], 0, static_cast<int>(m_chart.dGridLabelValues.size()));
    m_chart.dGridLabelValues.push_back(label.value);
}

COLORREF CubePainter::textColor(SpaceDirection direction) const
{
    const COLORREF own = m_chart.*fieldsOf(direction).labelColor;
    return own == 1 ? m_lineColor : own;
}

void CubePainter::drawEdges(bool inFront)
{
    constexpr double h = HALF_CUBE;
    const Place& eye = m_view.eye();
    // An edge is behind the data when both faces that meet there show their inner side.
    const auto isInner = [&](double coordinate, double side) { return coordinate * side < h * h; };
    m_chart.gdi.SelectCachedPen(m_dc, PS_SOLID, 1, m_lineColor);
    for (const double a : {-h, h})
        for (const double b : {-h, h}) {
            if ((isInner(eye.y, a) && isInner(eye.z, b)) != inFront)
                line({-h, a, b}, {h, a, b});
            if ((isInner(eye.x, a) && isInner(eye.z, b)) != inFront)
                line({a, -h, b}, {a, h, b});
            if ((isInner(eye.x, a) && isInner(eye.y, b)) != inFront)
                line({a, b, -h}, {a, b, h});
        }
}

RECT roomAroundCube(SGraph3D& chart)
{
    const SIZE labelCell = cellOf(chart, chart.fLabelTextScale);
    const SIZE titleCell = cellOf(chart, chart.fAxisTitleTextScale);
    const auto widest = [&](SpaceDirection direction) {
        if (!DisplayParts(chart.*fieldsOf(direction).displayMode).labels)
            return 0;
        const SpaceText text(chart, 0, labelCell);
        const SpaceAxis& axis = chart.spaceAxes[direction];
        return std::max(text.sizeOf(spaceLabel(chart, direction, axis.dMin)).cx,
            text.sizeOf(spaceLabel(chart, direction, axis.dMax)).cx);
    };
    const int tick = chart.nTextHeight / 2;
    const int aside = widest(SpaceDirection::Y) + titleCell.cy + 2 * tick;
    return {aside, tick, aside, 2 * labelCell.cy};
}
