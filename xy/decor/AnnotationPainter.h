#pragma once

#include "xy/decor/AnnotationShapes.h"
#include "xy/decor/TextWriter.h"

#include <array>
#include <functional>
#include <optional>
#include <string>
#include <vector>

/// Annotations of this code and above are hidden.
constexpr int HIDDEN_ANNOTATION = 30000;
/// Symbols up to this code are left out where the axes don't show their point.
constexpr int LAST_POINT_SYMBOL = 37;

/// A symbol, line or text that the host has put at a point of the data.
struct Annotation {
    int index = 0;
    int code = 0;
    AnnotationShape shape{};
    AxisPosition position = FIRST_POSITION;
    AxisSide side = AxisSide::First;
    POINT at{};
    int half = 0; ///< of the symbol
    COLORREF color = 0;
    COLORREF textColor = 0;

    std::string text{};
    std::optional<RECT> textBox{};
    Reading reading = Reading::Level;

    RECT symbolBox() const { return {at.x - half, at.y - half, at.x + half, at.y + half}; }
};

/// Draws annotations of any chart that can tell where their points are.
class AnnotationPainter {
public:
    AnnotationPainter(const RBaseEnt& chart, Canvas& canvas, HDC dc);
    /// Rectangles and ellipses get no hot spots at their corners.
    void leaveCornersOut() { m_hasCornerSpots = false; }

    /// Takes symbol, color and text of the annotation from the chart's lists. Index, code and place are set.
    Annotation& add(Annotation annotation);

    /// Where an annotation's axes have a value.
    using Locator = std::function<POINT(const Annotation& annotation, double x, double y)>;
    /// Texts keep off all symbols; those that must stand at one side come before those that can give way.
    void placeTexts(const Locator& locator);
    /// Those of one axis.
    void draw(AxisPosition position);

private:
    bool isCoded(const Annotation& annotation) const
    {
        return m_chart.textSeparator().begins(annotation.text);
    }
    const TextWriter& writer(Reading reading) const
    {
        return reading == Reading::Level ? m_levelText : m_uprightText;
    }

    int textDistance(const Annotation& annotation) const;
    void reserveSymbols();
    void placeCoded(Annotation& annotation, const Locator& locator);
    void placeAtValues(Annotation& annotation, const Locator& locator);
    void placeFreely(Annotation& annotation);

    void drawShape(const Annotation& annotation);
    void drawSymbol(const Annotation& annotation);
    void drawPointer(const Annotation& annotation);
    void drawLineOn(const Annotation& annotation);
    void drawBetweenCorners(const Annotation& annotation);
    void drawList(const Annotation& annotation);
    void drawBlock(const Annotation& annotation);
    void drawText(const Annotation& annotation);
    void selectOutline(int lineType, COLORREF color);
    void addSpots(const Annotation& annotation, const Annotation* before);
    void addSpot(const Annotation& annotation, const RECT& rect);

    const RBaseEnt& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    SIZE m_cell;
    TextWriter m_levelText;
    TextWriter m_uprightText;
    std::vector<Annotation> m_annotations;

    // What one annotation leaves for the next ones.
    std::array<POINT, 2> m_corners = {POINT{0, 0}, POINT{100, 100}};
    POINT m_lineEnd{};
    int m_lineType = PS_SOLID;
    COLORREF m_lineColor = 0;
    std::vector<POINT> m_list;
    std::string m_block;
    bool m_hasCornerSpots = true;
};
