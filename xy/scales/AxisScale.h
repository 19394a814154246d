#pragma once

#include "platform/classes.h"

struct AxisRange {
    double dMin = 1;
    double dMax = 100;
};

/// What axes of the percent methods show: a little more than the whole.
constexpr AxisRange STACKED_PERCENT_RANGE = {0, 102};

/// What the data of one axis cover, before zoom and manual limits choose what is shown.
struct AxisExtents {
    double dMin = 1;
    double dMax = 100;
    /// The same before the ends were widened
    double dFoundMin = 1;
    double dFoundMax = 100;
    /// The largest value in view, whatever its sign
    double dLargest = 100;
    /// Some value was found; else the last limits hold
    bool bFound = false;
    /// The axis on the other side has nothing of its own to show
    bool bRepeated = false;
    /// The data and the host's settings ask for a logarithmic axis
    int bLog = 0;
    /// The power of ten that labels leave out
    int nExponent = 0;
    /// Half the distance of the first two points on an x axis: the width of bars
    double dHalfStep = 1;
    /// The distance of all its points on the average; infinite where one stands alone
    double dMeanStep = 1;
};

/// One axis as this picture shows it: its range, its steps and labels, and how values become canvas units.
/// On a logarithmic axis the range is in decades.
struct AxisScale {
    int bUsed = 0;
    double dMin = 1;
    double dMax = 100;
    double dSpan = 1;
    int bLog = 0;
    double dPixelsPerUnit = 1;

    /// Distances of labels and ticks in HUNDREDTHS of a data unit
    double dLabelStep = 1;
    double dTickStep = 1;
    /// The same in data units where this picture chose them; 0 where the host or dates did
    double dChosenLabelStep = 0;
    double dChosenTickStep = 0;
    /// printf format of the labels
    CString szLabelFormat;

    /// Extents of an axis that is shown zoomed by a percentage, else 0
    double dUnzoomedMin = 0;
    double dUnzoomedMax = 0;
};

/// How the label mask of an axis is to be read.
struct LabelMask {
    int nPrefixLen = 0;
    int nSuffixLen = 0;
    int nThousands = 0;
    int nMinDecimals = 0;
};
