#pragma once

#include "xy/core/BaseGrph.h"

/// Room that the labels of an axis need, in the label font in force. Each label is measured as it will be
/// drawn; the host is asked for its own texts.
class LabelRoom {
public:
    LabelRoom(const BaseGrph& chart, Canvas& canvas);

    /// Width of the labels of a y axis, with their distance from the axis.
    int ofYAxis(AxisPosition position, AxisSide side) const;
    /// Height of the labels of an x axis.
    int ofXAxis(AxisSide side) const;
    /// Height of the highest labels of all extra x axes.
    int ofExtraXAxes() const;

    /// How far the first and the last label of the axes along the top and bottom edge reach beyond an axis of
    /// this length.
    struct Overhang {
        int start = 0;
        int end = 0;
    };
    Overhang beyondEnds(int length) const;
    /// The same for upright y labels: below the lowest band and above the uppermost.
    Overhang beyondBands() const;

private:
    int beforeFirst() const;
    int endOfUpright() const;
    int endOfSlanted() const;
    const AxisScale& extraScale(AxisSide side, int index) const;
    int linear(const class LabelText& texts, const AxisScale& scale) const;
    void extend(Overhang& overhang, const class LabelText& texts, const AxisScale& scale, int length) const;
    int logarithmic(const class LabelText& texts, const AxisScale& scale) const;
    int width(std::string_view text, double size = 1) const;
    int width(const struct PowerLabel& label) const;

    const BaseGrph& m_chart;
    /// Asks the host for its labels
    Canvas& m_canvas;
    SIZE m_cell;
};

/// Length of the longer bound of a histogram, in the cell of the point labels.
int histogramLabelLength(const BaseGrph& chart);
