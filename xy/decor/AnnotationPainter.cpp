/*
 * Collects annotations, settles where their texts go, then draws shapes, texts and hot spots for
 * one axis position at a time. The calls must come in the order add(), placeTexts(), draw(), since
 * drawText() and drawPointer() skip an annotation without a text box. The codes work like small
 * drawing commands read in list order: one annotation starts a line, list or block or sets a
 * corner, and later ones use what it left in the members. Reordering m_annotations therefore
 * changes the picture. Taken areas gather in m_canvas.labels, hot spots in m_canvas.hsData.
 */
#include "xy/decor/AnnotationPainter.h"
#include "entity/Symbols.h"

#include "base/Scope.h"
#include "xy/decor/Annotations.h"

#include <algorithm>
#include <cmath>

namespace {

// Bounds what ListOn can add. The annotation that ends the list still adds its own point, so up to
// 8001 points reach Polygon or Polyline.
constexpr std::size_t MOST_LIST_POINTS = 8000;

/// The letter behind the separator that begins a text: on which side of the symbol it stands, from -1 for
/// left and above to 1.
struct TextSide {
    // Compared with the second character of the text; the first is the separator.
    char code;
    Reading reading;
    int across;
    int down;
};
constexpr TextSide kSides[] = {
    {'r', Reading::Level, -1, -1},
    {'l', Reading::Level, 1, -1},
    {'R', Reading::Level, -1, 1},
    {'L', Reading::Level, 1, 1},
    {'C', Reading::Level, 0, 1},
    {'s', Reading::Upward, -1, 1},
    {'m', Reading::Upward, 1, 1},
    {'S', Reading::Upward, 1, -1},
    {'M', Reading::Upward, -1, -1},
    {'d', Reading::Upward, -1, 0},
    {'D', Reading::Upward, 1, 0},
    {'e', Reading::Upward, 0, -1},
    {'E', Reading::Upward, 0, 1},
};
// Used for a letter that is not in kSides and for a text that is the separator alone: centered
// over the symbol.
constexpr TextSide kAbove = {' ', Reading::Level, 0, -1};

} // namespace

// m_cell is declared before the two writers and so is ready when they are built from it. Both
// writers share one cell and differ in their reading direction.
AnnotationPainter::AnnotationPainter(const RBaseEnt& chart, Canvas& canvas, HDC dc)
    : m_chart(chart),
      m_canvas(canvas),
      m_dc(dc),
      m_cell(annotationCell(chart, chart.nGraphAnnotationTextSize)),
      m_levelText(chart, canvas, dc, m_cell),
      m_uprightText(chart, canvas, dc, m_cell, Reading::Upward)
{}

// The reference points into m_annotations, so the next add() may leave it dangling when the vector
// grows.
Annotation& AnnotationPainter::add(Annotation annotation)
{
    annotation.shape = shapeOf(annotation.code);
    // A pointer's head grows with the text that it belongs to: at a text size of 150 it is one and
    // a half times as large as at 100.
    const double textScale =
        annotation.shape.shape == Shape::Pointer ? m_chart.nGraphAnnotationTextSize / 100.0 : 1;
    const double scale = std::abs(m_chart.dGraphAnnotationSymbolScale) * textScale;
    // A share of 0.01 on a canvas 1000 wide gives a half of about 10; on one 100 wide the result
    // is raised to the least half of 2. The upper bound is itself at least leastHalf, because
    // std::clamp needs its bounds in order.
    annotation.half = std::clamp(ToInt(m_chart.nCanvasWidth * annotation.shape.size * scale),
        annotation.shape.leastHalf, std::max(m_chart.nCanvasWidth, annotation.shape.leastHalf));
    const auto& colors = m_chart.dwaGraphAnnotationColors;
    // One entry in the color list is enough to switch all annotations from the usual color to the
    // list. A monochrome style overrides both.
    const auto ownOr = [&](COLORREF usual) {
        return annotationColor(m_chart, colors.IsEmpty() ? usual : colors.GetAtSafe(annotation.index));
    };
    annotation.color = ownOr(m_chart.dwCurGraphForeColor);
    // Without a background of its own the text stands right on the plot and takes the plot's text
    // color as its usual one; on its own background it shares the color of the symbol.
    const bool isOnData = m_chart.nGraphAnnotationBackColor == DEFAULT_COLOR;
    annotation.textColor = isOnData ? ownOr(plottingTextColor(m_chart)) : annotation.color;
    annotation.text = m_chart.szaGraphAnnotationTexts.GetLabelCopy(annotation.index);
    return m_annotations.emplace_back(std::move(annotation));
}

void AnnotationPainter::placeTexts(const Locator& locator)
{
    // Taken areas matter to texts alone, so a chart without annotation texts skips this.
    if (!m_chart.szaGraphAnnotationTexts.IsEmpty())
        reserveSymbols();
    // The pieces of a block are gathered and written by drawBlock(), which needs no text box.
    const auto hasOwnText = [](const Annotation& a) {
        return a.shape.shape != Shape::BlockStart && a.shape.shape != Shape::BlockOn &&
               a.shape.shape != Shape::BlockEnd && !a.text.empty();
    };
    for (Annotation& annotation : m_annotations)
        if (hasOwnText(annotation) && isCoded(annotation))
            placeCoded(annotation, locator);
    // placeCoded() strips the code from a text that it places, so isCoded() no longer tells such a
    // text apart and the text box has to. A coded text that found no place keeps its code, and
    // isCoded() keeps it from being placed freely here.
    for (Annotation& annotation : m_annotations)
        if (hasOwnText(annotation) && !annotation.textBox && !isCoded(annotation))
            placeFreely(annotation);
}

/// What texts have to keep off.
void AnnotationPainter::reserveSymbols()
{
    // Follows the corners on its own, because m_corners is not set until drawing. The starting
    // values match those of m_corners.
    POINT a{0, 0};
    POINT b{100, 100};
    for (const Annotation& annotation : m_annotations) {
        switch (annotation.shape.shape) {
        case Shape::CornerA:
            a = annotation.at;
            break;
        case Shape::CornerB:
            b = annotation.at;
            break;
        case Shape::Reserved:
            // Covers the area between the corners last seen before this annotation in the list.
            m_canvas.labels.Add({a.x, a.y, b.x, b.y});
            continue;
        case Shape::None:
        case Shape::BlockEnd:
            continue;
        default:
            break;
        }
        m_canvas.labels.Add(annotation.symbolBox());
    }
}

/// From a point to the corner of its text.
int AnnotationPainter::textDistance(const Annotation& annotation) const
{
    // The line to a pointer's text is to be seen.
    if (annotation.shape.shape == Shape::Pointer)
        return std::max(ToInt(0.75 * 6 * annotation.half), 4);
    // Texts come a little closer to their symbol, except where they must not touch any.
    return m_chart.nGraphAnnotationPlacement ? annotation.half : ToInt(0.75 * annotation.half);
}

// Turns the letter into a box beside the symbol. On success the text loses its two leading
// characters; otherwise the annotation stays as it was and its text is not drawn.
void AnnotationPainter::placeCoded(Annotation& annotation, const Locator& locator)
{
    const char code = annotation.text.size() > 1 ? annotation.text[1] : ' ';
    if (code == 'H' || code == 'V')
        return placeAtValues(annotation, locator);
    const auto* found = std::find_if(
        std::begin(kSides), std::end(kSides), [code](const TextSide& side) { return side.code == code; });
    const TextSide& side = found == std::end(kSides) ? kAbove : *found;
    // The minimum keeps substr() from throwing on a text of one character.
    const std::string text = annotation.text.substr(std::min<std::size_t>(2, annotation.text.size()));
    const SIZE size = writer(side.reading).sizeOf(text);

    // Upright texts beside a symbol begin at its middle.
    const bool level = side.reading == Reading::Level;
    const int near = textDistance(annotation);
    // Level texts keep the text distance both ways. Upright ones beside the symbol keep half its
    // width across and nothing down, and centered ones clear it by its half height.
    const int dx = level ? near : annotation.half;
    const int dy = side.across == 0 ? annotation.half : level ? near : 0;
    // With the middle at 200, a distance of 8 and a length of 40, the text starts at 152 for
    // direction -1, at 208 for 1 and at 180 for 0.
    const auto start = [](int middle, int direction, int distance, int length) {
        return direction < 0   ? middle - distance - length
               : direction > 0 ? middle + distance
                               : middle - length / 2;
    };
    const int left = start(annotation.at.x, side.across, dx, size.cx);
    const int top = start(annotation.at.y, side.down, dy, size.cy);
    const RECT box = {left, top, left + size.cx, top + size.cy};
    // Placement 0 takes the wanted box even if it overlaps others. Under the other placements a
    // text whose box is not free gets no text box and is left out.
    if (m_chart.nGraphAnnotationPlacement == 0)
        m_canvas.labels.Add(box);
    else if (!m_canvas.labels.TakeIfFree(box))
        return;
    annotation.text = text;
    annotation.reading = side.reading;
    annotation.textBox = box;
}

/// The text names the point that it stands at: its x value, its y value and what to write.
void AnnotationPainter::placeAtValues(Annotation& annotation, const Locator& locator)
{
    // With | as separator, "|H2.5|40|Peak" has its next separators at 5 and 8, which gives x 2.5,
    // y 40 and the text "Peak". H and V are treated alike.
    const TextSeparator separator = m_chart.textSeparator();
    const std::string& text = annotation.text;
    const std::size_t first = separator.find(text, 2);
    const std::size_t last = first == std::string::npos ? first : separator.find(text, first + 1);
    // With a separator missing, the text keeps its code and gets no box, so it is not drawn.
    if (last == std::string::npos)
        return;
    const std::string_view values = text;
    const double x = ParseNumber(values.substr(2, first - 2));
    const double y = ParseNumber(values.substr(first + 1, last - first - 1));
    const POINT at = locator(annotation, x, y);
    // Has to be a copy of its own, since text and values still refer to the string that is
    // replaced below.
    const std::string shown = text.substr(last + 1);
    const SIZE size = m_levelText.sizeOf(shown);
    annotation.text = shown;
    // The lower left corner of the text lies on the point. No check for free space is made,
    // whatever the placement.
    annotation.textBox = RECT{at.x, at.y - size.cy, at.x + size.cx, at.y};
    if (m_chart.nGraphAnnotationPlacement == 0)
        m_canvas.labels.Add(*annotation.textBox);
}

void AnnotationPainter::placeFreely(Annotation& annotation)
{
    const int distance = textDistance(annotation);
    const PointText text = {m_levelText.sizeOf(annotation.text), annotation.at, {distance, distance}};
    // 0 lets texts move away, 1 tries all corners, and the others ask for one.
    const int placement = m_chart.nGraphAnnotationPlacement;
    LabelSpace& labels = m_canvas.labels;
    // Placements 2 to 5 become corners 0 to 3, and the range check keeps the cast within these.
    // Any other value but 0 is treated like 1.
    if (placement == 0)
        annotation.textBox = labels.TakeAngle(text, annotation.code != 0);
    else if (placement >= 2 && placement <= 5)
        annotation.textBox = labels.TakeFreeCorner(text, static_cast<Corner>(placement - 2));
    else
        annotation.textBox = labels.TakeFreeCorner(text);
}

// Walks the list in the order of adding and passes over other positions, so a line or list is
// continued by the next annotation of the same position. The members are not reset between calls.
void AnnotationPainter::draw(AxisPosition position)
{
    const Annotation* before = nullptr;
    for (const Annotation& annotation : m_annotations) {
        if (annotation.position != position)
            continue;
        drawShape(annotation);
        drawText(annotation);
        // Has to follow drawShape(), which brings m_corners up to date.
        addSpots(annotation, before);
        before = &annotation;
    }
}

void AnnotationPainter::selectOutline(int lineType, COLORREF color)
{
    // FILLED is no pen style, so the outline of a filled area is drawn solid. Only FILLED hands
    // its color to the brush.
    m_canvas.gdi.SelectCachedPen(m_dc, lineType == FILLED ? PS_SOLID : lineType, color);
    m_canvas.gdi.SelectCachedBrush(m_dc, lineType == FILLED ? color : -1);
}

void AnnotationPainter::drawShape(const Annotation& annotation)
{
    switch (annotation.shape.shape) {
    case Shape::Symbol:
        return drawSymbol(annotation);
    case Shape::Pointer:
        return drawPointer(annotation);
    case Shape::LineStart:
        // The line keeps the type and color of its start; LineOn annotations add nothing but their
        // points.
        m_lineEnd = annotation.at;
        m_lineType = annotation.shape.detail;
        m_lineColor = annotation.color;
        return;
    case Shape::LineOn:
        return drawLineOn(annotation);
    case Shape::CornerA:
        m_corners[0] = annotation.at;
        return;
    case Shape::CornerB:
        m_corners[1] = annotation.at;
        return;
    case Shape::Rectangle:
    case Shape::RoundRect:
    case Shape::Ellipse:
        return drawBetweenCorners(annotation);
    case Shape::ListStart:
        // Replaces any list that was begun but not ended.
        m_list = {annotation.at};
        return;
    case Shape::ListOn:
        // A point without a ListStart before it is ignored.
        if (!m_list.empty() && m_list.size() < MOST_LIST_POINTS)
            m_list.push_back(annotation.at);
        return;
    case Shape::Polygon:
    case Shape::Polyline:
        return drawList(annotation);
    case Shape::BlockStart:
        m_block = annotation.text;
        return;
    case Shape::BlockOn:
        // Pieces are joined with nothing between them, so line breaks must be part of the texts.
        m_block += annotation.text;
        return;
    case Shape::BlockEnd:
        return drawBlock(annotation);
    case Shape::None:
    // Reserved has done its work in reserveSymbols().
    case Shape::Reserved:
        return;
    }
}

void AnnotationPainter::drawSymbol(const Annotation& annotation)
{
    selectOutline(FILLED, annotation.color);
    drawPointSymbol(annotation.shape.detail, m_dc, annotation.at.x, annotation.at.y, annotation.half,
        annotation.half, annotation.color);
}

void AnnotationPainter::drawPointer(const Annotation& annotation)
{
    // If the text found no place, the line and the head are left out with it.
    if (!annotation.textBox)
        return;
    // From the nearest place at the edge of the text.
    const RECT& box = *annotation.textBox;
    // For a box from 100 to 160, a point at 90 gives 100, one at 200 gives 160, and one between
    // the edges gives the middle, 130.
    const auto from = [](int value, int first, int last) {
        return value < first ? first : value > last ? last : (first + last) / 2;
    };
    selectOutline(PS_SOLID, annotation.color);
    MoveTo(m_dc, from(annotation.at.x, box.left, box.right), from(annotation.at.y, box.top, box.bottom));
    LineTo(m_dc, annotation.at.x, annotation.at.y);
    drawSymbol(annotation);
}

void AnnotationPainter::drawLineOn(const Annotation& annotation)
{
    const RECT& area = m_chart.rcGraphArea;
    const POINT from = m_lineEnd;
    // The end moves on before the test below, so that a skipped piece still leaves the right start
    // for the next one.
    const POINT to = m_lineEnd = annotation.at;
    // Not every picture can be clipped.
    const bool isBeside =
        (from.x < area.left && to.x < area.left) || (from.x > area.right && to.x > area.right);
    if (isBeside)
        return;
    selectOutline(m_lineType, m_lineColor);
    MoveTo(m_dc, from.x, from.y);
    LineTo(m_dc, to.x, to.y);
}

void AnnotationPainter::drawBetweenCorners(const Annotation& annotation)
{
    const RECT rect = {m_corners[0].x, m_corners[0].y, m_corners[1].x, m_corners[1].y};
    // Shapes that don't touch the graph area are skipped whole; the others are drawn at full size.
    if (!IntersectRect(nullptr, rect, m_chart.rcGraphArea))
        return;
    selectOutline(annotation.shape.detail, annotation.color);
    const int rounding = 5 * annotation.half;
    switch (annotation.shape.shape) {
    case Shape::Rectangle:
        return Rectangle(m_dc, rect.left, rect.top, rect.right, rect.bottom);
    case Shape::RoundRect:
        return RoundRect(m_dc, rect.left, rect.top, rect.right, rect.bottom, rounding, rounding);
    default:
        return Ellipse(m_dc, rect.left, rect.top, rect.right, rect.bottom);
    }
}

void AnnotationPainter::drawList(const Annotation& annotation)
{
    // Without a ListStart there is nothing to end.
    if (m_list.empty())
        return;
    // The ending annotation is itself the last point of the shape.
    m_list.push_back(annotation.at);
    const bool filled = annotation.shape.shape == Shape::Polygon;
    selectOutline(filled ? FILLED : annotation.shape.detail, annotation.color);
    filled ? Polygon(m_dc, m_list) : Polyline(m_dc, m_list);
    // Later ListOn points are ignored until a new ListStart.
    m_list.clear();
}

void AnnotationPainter::drawBlock(const Annotation& annotation)
{
    POINT at = annotation.at;
    for (std::size_t start = 0; start < m_block.size();) {
        // The last line has no break behind it; npos is then cut down to the size, and the step
        // past it ends the loop.
        const std::size_t end = std::min(m_block.find('\n', start), m_block.size());
        // Empty lines take no height: "A\n\nB" puts B one cell below A.
        if (end > start) {
            m_levelText.write(std::string_view(m_block).substr(start, end - start), at, annotation.textColor);
            at.y += m_cell.cy;
        }
        start = end + 1;
    }
}

void AnnotationPainter::drawText(const Annotation& annotation)
{
    if (!annotation.textBox)
        return;
    const bool opaque = m_chart.nGraphAnnotationBackColor != DEFAULT_COLOR;
    SetBkMode(m_dc, opaque ? OPAQUE : TRANSPARENT);
    SetBkColor(m_dc, m_chart.nGraphAnnotationBackColor);
    writer(annotation.reading)
        .write(annotation.text, {annotation.textBox->left, annotation.textBox->top}, annotation.textColor);
    // The mode also governs the gaps of dashed lines, so an opaque one would show in the shapes
    // drawn next.
    SetBkMode(m_dc, TRANSPARENT);
}

void AnnotationPainter::addSpots(const Annotation& annotation, const Annotation* before)
{
    const NCUIntArray& flags = m_chart.naGraphAnnotationHotSpotFlags;
    // An empty flag list lets all annotations have spots; otherwise a zero flag turns one off.
    if (!m_chart.nGraphAnnotationHotSpots || (!flags.IsEmpty() && !flags.GetAtSafe(annotation.index)))
        return;
    const int half = annotation.half;
    const auto around = [&](int x, int y) { addSpot(annotation, {x - half, y - half, x + half, y + half}); };
    const auto [a, b] = m_corners;
    const Shape shape = annotation.shape.shape;
    if (!m_hasCornerSpots &&
        (shape == Shape::Rectangle || shape == Shape::RoundRect || shape == Shape::Ellipse))
        return;
    switch (shape) {
    case Shape::None:
    case Shape::Pointer:
        // These have no symbol to point at, or a small one, so the text itself is the spot.
        if (annotation.textBox)
            addSpot(annotation, *annotation.textBox);
        return;
    case Shape::Rectangle:
    case Shape::RoundRect:
        around(a.x, a.y);
        around(b.x, a.y);
        around(b.x, b.y);
        around(a.x, b.y);
        return;
    case Shape::Ellipse:
        // An ellipse doesn't reach its corners, so the spots lie at the middles of the four sides.
        around((a.x + b.x) / 2, a.y);
        around(b.x, (a.y + b.y) / 2);
        around((a.x + b.x) / 2, b.y);
        around(a.x, (a.y + b.y) / 2);
        return;
    case Shape::LineOn:
        // All of an upright or level line can be pointed at.
        if (before && (before->at.x == annotation.at.x || before->at.y == annotation.at.y)) {
            // Only the direction of the line is stretched; across it the symbol's width remains.
            // With a half of 3, a line from (50, 20) to (50, 80) gives 47 to 53 across and 20 to
            // 80 down.
            RECT rect = annotation.symbolBox();
            if (before->at.x == annotation.at.x) {
                rect.top = std::min(before->at.y, annotation.at.y);
                rect.bottom = std::max(before->at.y, annotation.at.y);
            } else {
                rect.left = std::min(before->at.x, annotation.at.x);
                rect.right = std::max(before->at.x, annotation.at.x);
            }
            return addSpot(annotation, rect);
        }
        return addSpot(annotation, annotation.symbolBox());
    case Shape::Symbol:
    case Shape::LineStart:
    case Shape::ListStart:
    case Shape::ListOn:
    case Shape::Polygon:
    case Shape::Polyline:
        return addSpot(annotation, annotation.symbolBox());
    default:
        return;
    }
}

void AnnotationPainter::addSpot(const Annotation& annotation, const RECT& rect)
{
    const RECT& area = m_chart.rcGraphArea;
    // Tests the sides alone; spots above or below the area are still added.
    if (rect.right < area.left || rect.left > area.right)
        return;
    m_canvas.hsData.Add(
        {rect.left, rect.top, rect.right, rect.bottom, SpotKind::GraphAnnotation, annotation.index, 0});
}
