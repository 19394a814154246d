/*
 * Places and writes the numbers, names and titles of the three axes around the cube. The central
 * state is the list of taken boxes: each text looks for a place inside the plotting area, off the
 * data and off these boxes, and then adds its own. Whatever is written first therefore wins, and
 * the order is line texts, then labels, then titles. Drawing the labels of an axis yields the
 * distance they reach from the edge, and its title starts beyond that. Texts without a place
 * shrink, lose their ends or are left out.
 */
#include "kinds/graph3d/AxisTexts.h"

#include "base/Angles.h"
#include "entity/TextCell.h"
#include "kinds/graph3d/SpaceLines.h"
#include "platform/texts.h"

#include <algorithm>
#include <cmath>

namespace {

// Caps dGridLabelValues, and with it the hot spots at numbers of all axes together.
constexpr std::size_t MOST_VALUE_SPOTS = 200;

/// Half the length of a box in a direction
double reach(SIZE size, const PicturePoint& direction)
{
    // A box of 40 by 10 along (0.6, 0.8) gives (24 + 8) / 2 = 16. The direction needs length 1 for
    // the result to be in pixels.
    return (std::abs(direction.x) * size.cx + std::abs(direction.y) * size.cy) / 2;
}

/// Beyond an edge, at that distance from its line
PicturePoint beyond(const PicturePoint& place, SIZE size, const AxisEdge& edge, double distance)
{
    // The distance is meant for the near side of the box, so half its depth is added to reach the
    // middle.
    distance += reach(size, edge.away);
    return {place.x + edge.away.x * distance, place.y + edge.away.y * distance};
}

/// The beginning of a name that is too long
std::string cutTo(int width, const std::string& name, const SpaceText& writer, int characterSet)
{
    std::string text = name;
    // Each round cuts the full name again, so the dots are never cut themselves. A name that fits
    // stays unchanged; at length 0 the loop ends even if the dots alone are too wide.
    for (std::size_t length = name.size(); length > 0 && writer.sizeOf(text).cx > width;)
        text = std::string(CutText(name, --length, characterSet)) + "...";
    return text;
}

} // namespace

// The chart, its view, the canvas and the silhouette are held by reference and must outlive this
// object. The gap is in whole pixels: a tick length of 5 gives 15 / 2 = 7.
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

void AxisTexts::drawLineTexts()
{
    // The mode stays set in the device context for the labels and titles that draw() writes next.
    // An opaque background would paint over what lies behind the letters.
    SetBkMode(m_dc, TRANSPARENT);
    for (const SpaceDirection direction : SPACE_DIRECTIONS)
        drawLineTexts(direction);
}

void AxisTexts::draw()
{
    // The place of the azimuth is reserved before anything is written, so all texts that search
    // for a place avoid it.
    if (m_chart.nAzimuthShown)
        take(azimuthOf(m_chart).place);
    // What would cover these is left out.
    drawLineTexts();
    // Heights come first, so where axes meet it is the floor labels that give way.
    constexpr SpaceDirection order[] = {SpaceDirection::Y, SpaceDirection::X, SpaceDirection::Z};
    PerDirection<double> distances;
    for (const SpaceDirection direction : order) {
        const AxisEdge edge = m_walls.edgeOf(direction);
        const bool hasLabels = AxisParts(m_chart, direction).labels && m_labelCell.cy >= 1;
        distances[direction] = !hasLabels                             ? m_gap
                               : m_chart.spaceAxes[direction].bCounts ? drawNames(edge)
                                                                      : drawNumbers(edge);
    }
    // Titles wait until the labels of all axes are placed: they need the distances, and must not
    // occupy room that a label of another axis needs.
    for (const SpaceDirection direction : order)
        if (AxisParts(m_chart, direction).title)
            drawTitle(m_walls.edgeOf(direction), distances[direction]);
    for (const RECT& taken : m_taken)
        m_canvas.labels.Add(taken);
}

// Tests the area and the data only, not the texts already placed. Touching the border of the area
// is allowed.
bool AxisTexts::isFree(const RECT& box) const
{
    const RECT& area = m_chart.rcGraphArea;
    return box.left >= area.left && box.right <= area.right && box.top >= area.top &&
           box.bottom <= area.bottom && !m_covered.meets(box);
}

bool AxisTexts::isFree(const TextPlace& place) const
{
    // Turned letters begin at whole pixels, too.
    constexpr int blank = 1;
    return std::ranges::all_of(place.boxes(), [&](const RECT& box) {
        // The blank counts only against other texts; the box itself may still touch the border of
        // the area.
        const RECT room = {box.left - blank, box.top, box.right + blank, box.bottom};
        return isFree(box) && std::ranges::none_of(m_taken,
                                  [&](const RECT& taken) { return IntersectRect(nullptr, taken, room); });
    });
}

void AxisTexts::take(const TextPlace& place)
{
    const std::vector<RECT> boxes = place.boxes();
    m_taken.insert(m_taken.end(), boxes.begin(), boxes.end());
}

// Pushes a number outward in the picture, along the line from the inner point to the edge. Other
// texts are ignored here, as thinOut() deals with them. On failure the number keeps its last tried
// place, so the caller must drop it.
bool AxisTexts::moveClear(Number& number, const AxisEdge& edge) const
{
    const double place = m_chart.spaceAxes[edge.direction].at(number.label.value);
    const PicturePoint end = m_view(edge.at(place));
    const PicturePoint inside = m_view(edge.inward(place));
    const double length = std::hypot(end.x - inside.x, end.y - inside.y);
    // A line seen end-on has no usable direction, and dividing by its length would fail. Then only
    // the first place counts.
    if (isFree(number.box()) || length < 1)
        return isFree(number.box());
    const double step = std::max(m_labelCell.cy / 4.0, 1.0);
    const double most = m_view.sideLength() / 3;
    // With letters 16 high and a side of 300 pixels, the step is 4 and the limit 100, which makes
    // at most 25 tries.
    for (double moved = 0; moved < most; moved += step) {
        number.place.middle.x += (end.x - inside.x) / length * step;
        number.place.middle.y += (end.y - inside.y) / length * step;
        if (isFree(number.box()))
            return true;
    }
    return false;
}

std::vector<AxisTexts::Number> AxisTexts::numbersOf(const AxisEdge& edge)
{
    const SpaceText writer(m_chart, m_labelCell);
    std::vector<Number> numbers;
    for (const SpaceLabel& label : spaceLabels(m_chart, m_canvas, edge.direction)) {
        const SIZE size = writer.sizeOf(label.text);
        const PicturePoint end = m_view(edge.at(m_chart.spaceAxes[edge.direction].at(label.value)));
        Number number{label, {beyond(end, size, edge, m_gap), size}};
        // Numbers that find no place beside the data are dropped here, before the rest are
        // compared with each other.
        if (moveClear(number, edge))
            numbers.push_back(std::move(number));
    }
    return numbers;
}

RECT AxisTexts::roomFor(const Number& number) const
{
    RECT box = number.box();
    // One letter width to the right keeps neighbours in a row from reading as one number.
    box.right += m_labelCell.cx;
    return box;
}

void AxisTexts::thinOut(std::vector<Number>& numbers)
{
    // Only neighbours in the list are compared, so the numbers must come in their order along the
    // axis.
    const auto collide = [&](const std::vector<Number>& kept) {
        for (std::size_t i = 1; i < kept.size(); ++i)
            if (IntersectRect(nullptr, roomFor(kept[i - 1]), roomFor(kept[i])))
                return true;
        return false;
    };
    // Each try starts from the full list again, because multiples of 5 can't be picked from the
    // multiples of 2 that an earlier try left.
    const std::vector<Number> all = numbers;
    // The divisors grow as 2, 5, 10, 20, 50, 100 and so on, until no neighbours collide. With
    // numbers 0 to 12 and divisor 5, the labels 0, 5 and 10 remain.
    for (int decade = 1; decade <= MOST_SPACE_STEPS && collide(numbers); decade *= 10)
        for (const int digit : {2, 5, 10})
            if (collide(numbers)) {
                numbers = all;
                std::erase_if(
                    numbers, [&](const Number& n) { return n.label.number % (digit * decade) != 0; });
            }
    std::erase_if(numbers, [&](const Number& number) {
        // Where two axes meet, their numbers must not read as one: a blank has to part them.
        RECT room = roomFor(number);
        room.left -= m_labelCell.cx * 2 / 3;
        return std::ranges::any_of(
            m_taken, [&](const RECT& taken) { return IntersectRect(nullptr, taken, room); });
    });
}

double AxisTexts::drawNumbers(const AxisEdge& edge)
{
    std::vector<Number> numbers = numbersOf(edge);
    thinOut(numbers);
    const SpaceText writer(m_chart, m_labelCell);
    // The title of the heights is upright although the edge may lean.
    const bool isUpright = edge.direction == SpaceDirection::Y;
    const PicturePoint middle = m_view(edge.at(0));
    double distance = m_gap;
    for (const auto& [label, place] : numbers) {
        writer.write(m_canvas, m_dc, label.text, place.middle, textColor(edge.direction));
        take(place);
        // For heights this is measured sideways from the middle of the edge: a number centred 30
        // pixels away and 24 wide reaches 42. For the floor it is the gap plus the full depth of
        // the box.
        distance = std::max(distance, isUpright ? std::abs(place.middle.x - middle.x) + place.size.cx / 2.0
                                                : m_gap + 2 * reach(place.size, edge.away));
        addHotSpot(edge.direction, label, place);
    }
    return distance;
}

/// The plotting area without the title beyond the names
RECT AxisTexts::areaOfNames(const AxisEdge& edge) const
{
    const bool hasTitle = AxisParts(m_chart, edge.direction).title;
    const double title = hasTitle ? m_titleCell.cy + m_gap : 0;
    // The title takes room by the direction of the edge. With away (0.6, 0.8), a title height of
    // 20, a gap of 5 and labels 16 high, aside is 8 + 15 = 23 and below is 8 + 20 = 28.
    const int aside = ToInt(m_labelCell.cy / 2.0 + std::abs(edge.away.x) * title);
    const int below = ToInt(m_labelCell.cy / 2.0 + std::abs(edge.away.y) * title);
    const RECT& area = m_chart.rcGraphArea;
    return {area.left + aside, area.top, area.right - aside, area.bottom - below};
}

double AxisTexts::roomFor(const FloorName& name, const AxisEdge& edge) const
{
    // Never less than the usual width, even where the area has less to offer; drawNames() relies
    // on this bound to end its search.
    return std::max<double>(usualNameWidth(m_chart), name.roomWithin(areaOfNames(edge), m_gap));
}

/// Names at an edge in letters of that size, or smaller ones so that the longest finds room
SIZE AxisTexts::cellOfNames(const std::vector<Name>& names, const AxisEdge& edge, SIZE cell) const
{
    const SpaceText writer(m_chart, cell);
    // Starting at 1 means that names can shrink but never grow. The value stays exactly 1 when all
    // fit, which makes the comparison below sound.
    double tooLong = 1;
    for (const Name& name : names)
        tooLong = std::max(tooLong, writer.sizeOf(name.label.text).cx / roomFor(name.line, edge));
    if (tooLong == 1)
        return cell;
    // Turned letters may be a little wider than level ones.
    constexpr double NARROWER = 0.97;
    const double least = std::min<double>(leastNameHeight(m_chart), cell.cy);
    // A name 150 wide with room for 100 gives 1.5, so letters 20 high become 0.97 * 20 / 1.5 =
    // 12.9, unless the least height is larger.
    return cellOfHeight(std::max(NARROWER * cell.cy / tooLong, least));
}

/// Those with room for them, each at its row of bars. They get smaller before some have to go.
std::vector<AxisTexts::Name> AxisTexts::namesOf(const AxisEdge& edge, SIZE& cell)
{
    const std::optional<PicturePoint> way = commonWayOfNames(m_chart, m_view, edge);
    std::vector<Name> names;
    // Starts at the label height, so wide rows don't enlarge the letters.
    double apart = m_labelCell.cy;
    for (SpaceLabel& label : spaceLabels(m_chart, m_canvas, edge.direction)) {
        const double place = m_chart.spaceAxes[edge.direction].at(label.value);
        names.push_back({std::move(label), {m_view, edge, place, way}});
        if (names.size() > 1)
            apart = std::min(apart, names.back().line.distanceTo(names[names.size() - 2].line));
    }
    const bool allFit = apart > SMALLEST_CLOSE_NAME * m_labelCell.cy;
    // Letters shrink to the distance between the closest rows. If that would make them too small,
    // they keep full size and rows are skipped instead.
    cell = allFit ? cellOfHeight(apart) : m_labelCell;
    if (allFit)
        return names;
    // Letters 20 high on rows 7 apart give 24 / 7 = 3.4, so every 4th name stays. The lower bound
    // of 0.1 prevents a division by zero when rows coincide in the picture.
    const int every = ToInt(std::ceil(1.2 * cell.cy / std::max(apart, 0.1)));
    // Counting from the first label ensures that the first row keeps its name.
    const int first = names.front().label.number;
    std::erase_if(names, [&](const Name& name) { return (name.label.number - first) % every != 0; });
    return names;
}

// Slides the name outward along its own line in steps of a quarter of its height, up to a third of
// the cube's side. Unlike moveClear(), this also keeps off texts already taken.
std::optional<TextPlace> AxisTexts::placeOf(const FloorName& name, SIZE size) const
{
    const double step = std::max(size.cy / 4.0, 1.0);
    TextPlace place = name.at(size, m_gap);
    for (double moved = step; !isFree(place) && moved < m_view.sideLength() / 3; moved += step)
        place = name.at(size, m_gap + moved);
    return isFree(place) ? std::optional(place) : std::nullopt;
}

double AxisTexts::drawNames(const AxisEdge& edge)
{
    constexpr double SHORTER = 0.8;
    const double usual = usualNameWidth(m_chart);
    SIZE cell;
    const std::vector<Name> names = namesOf(edge, cell);
    cell = cellOfNames(names, edge, cell);
    double distance = m_gap;
    // They are as far apart as their height: the boxes of turned letters would not know.
    std::vector<TextPlace> written;
    for (const auto& [label, line] : names) {
        const SpaceText writer(m_chart, cell, line.at({}, 0).angle);
        std::string text;
        std::optional<TextPlace> place;
        // What is in the way may leave room for a part of it.
        for (double room = roomFor(line, edge);; room = std::max(room * SHORTER, usual)) {
            text = cutTo(ToInt(room), label.text, writer, m_chart.nCharacterSet);
            place = placeOf(line, writer.sizeOf(text));
            if (place || room <= usual)
                break;
        }
        // A name without a place gets neither text nor hot spot, and doesn't push the title
        // outward.
        if (!place)
            continue;
        writer.write(m_canvas, m_dc, text, place->middle, textColor(edge.direction));
        written.push_back(*place);
        distance = std::max(distance, line.reach(*place));
        addHotSpot(edge.direction, label, *place);
    }
    // From here on, the labels of later axes and all titles keep off these names.
    for (const TextPlace& place : written)
        take(place);
    return distance;
}

// The size is left empty, and drawTitle() fills it in for each letter size it tries.
TextPlace AxisTexts::middleForTitle(const AxisEdge& edge) const
{
    constexpr double UPWARD = 90, STEEP = 75;
    if (edge.direction == SpaceDirection::Y)
        return {m_view(edge.at(0)), {}, UPWARD};
    const PicturePoint from = m_view(edge.at(-HALF_CUBE));
    const PicturePoint to = m_view(edge.at(HALF_CUBE));
    const PicturePoint middle = {(from.x + to.x) / 2, (from.y + to.y) / 2};
    // An edge that is almost vertical in the picture would divide by nearly zero below.
    if (std::abs(to.x - from.x) <= 0.5)
        return {middle, {}, UPWARD};
    // Picture y grows downward, so the difference is reversed: from (0, 100) to (100, 0) gives 45
    // degrees.
    const double angle = inDegrees(std::atan((from.y - to.y) / (to.x - from.x)));
    // Steep titles read upward, as that of the heights does.
    return {middle, {}, angle < -STEEP ? angle + 180 : angle};
}

void AxisTexts::drawTitle(const AxisEdge& edge, double distance)
{
    const std::string& title = m_chart.*fieldsOf(edge.direction).title;
    if (title.empty() || m_titleCell.cy < 1)
        return; // nothing, or smaller than any letter
    const bool isOfHeights = edge.direction == SpaceDirection::Y;
    // Only the side is taken from the edge, so the title of the heights moves level even if the
    // edge leans.
    const PicturePoint away = isOfHeights ? PicturePoint{edge.away.x < 0 ? -1.0 : 1.0, 0} : edge.away;
    TextPlace place = middleForTitle(edge);
    // Labels of heights end side by side, right before their title.
    const double gap = isOfHeights ? m_gap : m_gap / 2.0;
    const int least = leastNameHeight(m_chart);
    constexpr double SMALLER = 0.85;
    constexpr std::size_t LEAST_BEGINNING = 8;
    std::string text = title;
    std::size_t letters = title.size();
    // Long titles get smaller before they lose their ends.
    for (SIZE cell = m_titleCell; letters >= std::min(title.size(), LEAST_BEGINNING);) {
        const SpaceText writer(m_chart, cell, place.angle);
        place.size = writer.sizeOf(text);
        // The second try starts right at the edge, where gaps between the labels may still have
        // room.
        if (findTitlePlace(place, away, distance + gap) || findTitlePlace(place, away, gap)) {
            writer.write(m_canvas, m_dc, text, place.middle, textColor(edge.direction));
            return take(place);
        }
        if (cell.cy > least) {
            cell = cellOfHeight(std::max<double>(cell.cy * SMALLER, least));
            continue;
        }
        letters = letters * 3 / 4;
        text = std::string(CutText(title, letters, m_chart.nCharacterSet)) + "...";
    }
}

// The size and angle of the place must be set before the call. All distances are tried for one
// sideways shift before the next shift is used.
bool AxisTexts::findTitlePlace(TextPlace& place, const PicturePoint& away, double distance) const
{
    const PicturePoint middle = place.middle;
    const PicturePoint ahead = place.ahead();
    // The distance is meant for the near side of the title, so half its height is added.
    const double start = distance + place.size.cy / 2.0;
    const double step = std::max(place.size.cy / 4.0, 1.0);
    // Beyond the middle of the axis, or else beyond another part of it.
    for (const double aside : {0.0, 0.25, -0.25, 0.5, -0.5, 1.0, -1.0, 1.5, -1.5, 2.0, -2.0})
        for (double moved = start; moved < start + m_view.sideLength() / 3; moved += step) {
            // Shifts are fractions of the title's width in its reading direction: 0.25 of 120
            // pixels is 30.
            const double along = aside * place.size.cx;
            place.middle = {
                middle.x + away.x * moved + ahead.x * along, middle.y + away.y * moved + ahead.y * along};
            if (isFree(place))
                return true;
        }
    // The next try, with another distance or size, must start from the middle of the axis again.
    place.middle = middle;
    return false;
}

void AxisTexts::drawLineTexts(SpaceDirection direction)
{
    // The setting is in percent, so 100 gives a scale of 1.
    const SIZE cell = spaceTextCell(m_chart, static_cast<float>(m_chart.nLineAnnotationTextSize) / 100);
    for (const SpaceLineMark& mark : lineMarksOf(m_chart, direction)) {
        if (mark.text.empty())
            continue;
        if (direction == SpaceDirection::Y) {
            writeLevelLines(mark.text, mark.place, cell, mark.textColor);
            continue;
        }
        const FloorName name(m_view, m_walls.edgeOf(direction), mark.place);
        const SpaceText writer(m_chart, cell, name.at({}, 0).angle);
        // These texts are written without a search for a free place; the labels and titles that
        // come later make way for them.
        const TextPlace place = name.at(writer.sizeOf(mark.text), m_gap);
        writer.write(m_canvas, m_dc, mark.text, place.middle, mark.textColor);
        take(place);
    }
}

/// Texts of lines at heights may have several lines of their own.
void AxisTexts::writeLevelLines(const std::string& text, double place, SIZE cell, COLORREF color)
{
    const SpaceText writer(m_chart, cell);
    const AxisEdge edge = m_walls.oppositeHeightEdge();
    PicturePoint end = m_view(edge.at(place));
    for (std::size_t start = 0; start < text.size(); end.y += cell.cy) {
        // Without a further line break the rest of the text is one line, and start then passes the
        // end and stops the loop. For "a\nb" the stops are 1 and 3.
        const std::size_t stop = std::min(text.find('\n', start), text.size());
        const std::string line = text.substr(start, stop - start);
        start = stop + 1;
        const SIZE size = writer.sizeOf(line);
        TextPlace at{beyond(end, size, edge, m_gap), size};
        // Long texts stay inside.
        const double most = m_chart.rcGraphArea.right - size.cx / 2.0 - 2;
        const double least = m_chart.rcGraphArea.left + size.cx / 2.0 + 2;
        // The left limit is applied last, so a text wider than the area keeps its beginning in
        // view.
        at.middle.x = std::max(std::min(at.middle.x, most), least);
        writer.write(m_canvas, m_dc, line, at.middle, color);
        // An empty line still moves the next one down, but reserves no box.
        if (!line.empty())
            take(at);
    }
}

void AxisTexts::addHotSpot(SpaceDirection direction, const SpaceLabel& label, const TextPlace& place)
{
    const bool ofPoints = direction == SpaceDirection::X;
    if (m_chart.spaceAxes[direction].bCounts) {
        // Names get a region that follows their turned corners. Label numbers count from 1 and hot
        // spots from 0, hence the subtraction.
        if (ofPoints ? m_chart.nPointLabelHotSpots : m_chart.nSubsetLabelHotSpots)
            m_canvas.hsData.Add(regionSpot(CreatePolygonRgn(place.corners()),
                ofPoints ? SpotKind::PointLabel : SpotKind::SubsetLabel, label.number - 1, 0));
        return;
    }
    // Numbers get no hot spots while the view turns or once the list of values is full.
    if (!(m_chart.*fieldsOf(direction).labelHotSpots) || m_chart.isTurning() ||
        m_canvas.dGridLabelValues.size() >= MOST_VALUE_SPOTS)
        return;
    // Indexed by the direction, so the order must follow the values of SpaceDirection.
    constexpr int kinds[] = {SpotKind::BottomLabel, SpotKind::LeftLabel, SpotKind::DepthLabel};
    const RECT box = place.boxes().front();
    // The last field is the index that the value is about to get, so the spot must be added before
    // the value. With 3 values stored, the spot holds 3 and the value lands at index 3.
    m_canvas.hsData.Add({box.left, box.top, box.right, box.bottom, kinds[static_cast<std::size_t>(direction)],
        0, static_cast<int>(m_canvas.dGridLabelValues.size())});
    m_canvas.dGridLabelValues.push_back(trueValue(m_chart, direction, label.value));
}

COLORREF AxisTexts::textColor(SpaceDirection direction) const
{
    // A colour set for the axis wins; the default stands for the general text colour of the chart.
    const COLORREF own = m_chart.*fieldsOf(direction).labelColor;
    return own == DEFAULT_COLOR ? spaceTextColor(m_chart) : own;
}
