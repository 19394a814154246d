#pragma once

#include "xy/core/AxisChoices.h"
#include "xy/decor/TextWriter.h"

#include <functional>
#include <optional>
#include <vector>

/// The edge of the plotting area that an axis stands at, and its labels outside of.
enum class Edge { Left, Top, Right, Bottom };

/// One place on an axis: a tick, perhaps with a grid line and a label.
struct AxisMark {
    double dDistance = 0; ///< from the start of the axis, in canvas units
    double dValue = 0;
    bool bMajor = true;
    bool bLabeled = false;
    /// Of a linear axis: the label's number, counted from that at 0 or at the start. Of dates: from a month
    /// or year
    double dOrder = 0;
    /// Of a logarithmic axis
    LogTick logTick{};
    /// Where labels would touch, this one stays.
    bool bLabelFirst = false;
};

/// The marks of a linear or logarithmic axis, in ascending order.
std::vector<AxisMark> marksOf(const BaseGrph& chart, const AxisScale& scale);
/// The labeled points of an axis that counts points.
std::vector<AxisMark> pointMarks(const BaseGrph& chart);

/// Selects what the lines of the grid are drawn with, or its ticks, which are too short for a pattern.
void selectGridPen(const BaseGrph& chart, Canvas& canvas, HDC dc, bool major, bool gridLine);

/// What settings and layout ask of one axis.
struct AxisLook {
    Edge edge = Edge::Bottom;
    int nLine = 0; ///< across the axis: where its line runs
    int nStart = 0;
    int nEnd = 0;     ///< marks count from the start toward the end
    int nFarEdge = 0; ///< across the axis: where grid lines end

    bool bGridLines = false;
    bool bMinorGridLines = false;
    /// So close to the ends main marks have ticks in place of grid lines
    int nTicksNearEnds = 0;
    int nMinorTicks = MinorTicks::Inward;
    /// Inward ones reach out, too, as main ones do.
    bool bMinorTicksCross = false;
    int nTickLength = 0;
    /// What a broad line covers of them
    int nCovered = 0;
    /// Of the plotting area, which outward ticks have to pass
    int nShadow = 0;
    bool bInnerTicks = true;
    bool bOuterTicks = true;
    /// The axis stands apart from the frame of the plotting area
    bool bOwnLine = false;
    /// Strokes to both sides at the ends of that line
    int nEndMarks = 0;

    bool bLabels = true;
    bool bLabelsInside = false;
    int nLabelDistance = 0;
    COLORREF labelColor = 0;
    SIZE labelCell{};
    /// Labels that stand close side by side are written smaller. They stay readable: some may have no room.
    bool bLabelsShrink = false;
    /// Then the others are larger again. Numbers are not: they stay as crowded while a window grows, and
    /// would change their size with every few pixels.
    bool bLabelsGrow = false;
    /// They stand at equal steps. Where not all have room each second, third ... stays.
    bool bEvenSteps = false;
    Reading reading = Reading::Level;
    /// Along the axis labels reach no further, but for that share of their letters' height
    std::optional<RECT> labelBounds{};
    double dBeyondBounds = 0;
    /// Something else stands there
    std::vector<RECT> taken;

    /// Kind 0: none
    struct Spot {
        int kind = 0;
        int first = 0;
        int second = 0;
    };
    Spot axisSpot{};
    /// Its second value becomes the index of the label's value, as hosts count it.
    Spot labelSpot{};
    double dReportedFactor = 1;

    /// Minor ticks run on as grid lines on axes of powers of ten, elsewhere where they are extended and not
    /// switched off.
    void setMinorGridLines(bool isLog, bool areExtended)
    {
        bMinorGridLines = bGridLines && (isLog || (areExtended && nMinorTicks != MinorTicks::None));
    }
    bool isUpright() const { return edge == Edge::Left || edge == Edge::Right; }
    /// Direction away from the plotting area
    int outward() const { return edge == Edge::Left || edge == Edge::Top ? -1 : 1; }
    /// Along the axis
    int place(const AxisMark& mark) const;
    /// Where a label of that size stands: at its mark, but within the bounds.
    RECT labelBox(const AxisMark& mark, SIZE size) const;
    RECT boxAtMark(const AxisMark& mark, SIZE size) const;
};

using LabelSource = std::function<PowerLabel(const AxisMark&)>;
/// The labels that a scale has by itself.
LabelSource labelsFrom(const LabelText& texts, const AxisScale& scale);

/// Draws one axis of any kind at any edge: its grid lines, ticks and labels.
class AxisPainter {
public:
    AxisPainter(const BaseGrph& chart, Canvas& canvas, HDC dc, const AxisLook& look)
        : m_chart(chart), m_canvas(canvas), m_dc(dc), m_look(look)
    {}
    void draw(AxisPass pass, const std::vector<AxisMark>& marks, const LabelSource& labels);

private:
    bool isUpright() const { return m_look.isUpright(); }
    bool isAtEnd(const AxisMark& mark, int atLeast = 0) const;
    bool hasGridLine(const AxisMark& mark) const;

    void selectPen(const AxisMark& mark, bool gridLine);
    void drawGridLine(const AxisMark& mark);
    void drawOwnLine();
    void drawTick(const AxisMark& mark, AxisPass pass);
    struct Label {
        const AxisMark* mark;
        PowerLabel text;
        SIZE size;
    };
    void drawLabels(const std::vector<AxisMark>& marks, const LabelSource& labels);
    void measure(std::vector<Label>& labels, SIZE cell) const;
    SIZE cellFor(const std::vector<Label>& labels) const;
    double crowdingOf(const std::vector<Label>& labels) const;
    SIZE enlarge(std::vector<Label>& labels, SIZE cell, double crowding) const;
    void thinOut(std::vector<Label>& labels) const;
    void keepThoseWithRoom(std::vector<Label>& labels) const;
    RECT lettersIn(const RECT& box) const;
    bool runAlongAxis() const { return isUpright() == (m_look.reading != Reading::Level); }
    void stroke(int along, int from, int to);
    void addAxisSpot();
    void addLabelSpot(const AxisMark& mark, const RECT& box);

    const BaseGrph& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    const AxisLook& m_look;
};
