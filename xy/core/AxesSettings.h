#pragma once

#include "entity/Settings.h"

/// What a host can set on all kinds that have axes. Of the two x axes of an x/y chart it is the bottom one.
struct AxesSettings {
    /// Title of the x axis
    CString szXAxisTitle = "X Axis";
    /// X values in double precision, used while nXDataDouble is set
    NCDoubleArray daXData;
    /// Y values in double precision, used while nYDataDouble is set
    NCDoubleArray daYData;
    /// X values come from daXData instead of faXData
    int nXDataDouble = 0;
    /// Y values come from daYData instead of faYData
    int nYDataDouble = 0;
    /// X axis: 0 all, 1 no labels, 2 no title, 3 neither, 4 title (and wall), 5 nothing
    int nXDisplayMode = 0;
    /// Grid lines: 0 thin, 1 thick, 2 dotted, 3 dashed, 4 one pixel
    int nGridLineStyle = 0;
    /// Color of labels and title of the x axis; 1 the color that is usual there
    COLORREF nXLabelColor = 1;
    /// Exponents for labels of very large or small values are chosen automatically
    int nAutoExponents = 1;
    /// Margin beyond the data at automatic axis ends, in percent of the span
    int nRangeMarginPercent = 5;
    /// Minor ticks of the x axis run across the grid
    int nXTicksExtended = 0;
    /// Size of marks and hot spots of data points: 0 small, 1 medium, 2 large
    int nPointMarkSize = 0;
    /// Ticks, labels and contour bands start at the minimum instead of a round value
    int nStepsFromMinimum = 0;
    /// Grid lines, primary copy: 0 all, 1 y, 2 x (and z), 3 none
    int nGridLineControl = 0;
    /// Points nearer to the last drawn one are skipped, in tenths of a canvas unit
    int nPointThinning = 3;
    /// Grid lines, user copy
    int nUserGridLineControl = 0;
    /// Color of the outlines of bars, contours and filled polygons; -1 automatic
    COLORREF nOutlineColor = -1;
    /// Hot spots on the labels of all y axes
    int nYLabelHotSpots = 0;
    /// Each label of the x axis is offered to the host, which may replace it
    int nXLabelsOffered = 0;
    /// Y values of the horizontal line annotations; their count is the number of lines
    NCDoubleArray daHorizontalLineValues;
    /// Texts of the horizontal line annotations; a bar and a letter in front place the text
    CLabelArray szaHorizontalLineTexts;
    /// Line type of each horizontal line annotation; 1000 more: on the right y axis
    NCUIntArray naHorizontalLineTypes;
    /// Color of each horizontal line annotation; 1 the graph foreground
    DWordArrayMember dwaHorizontalLineColors;
    /// X values of the vertical line annotations; their count is the number of lines
    NCDoubleArray daVerticalLineValues;
    /// Texts of the vertical line annotations; a bar and a letter in front place the text
    CLabelArray szaVerticalLineTexts;
    /// Line type of each vertical line annotation
    NCUIntArray naVerticalLineTypes;
    /// Color of each vertical line annotation; 1 the graph foreground
    DWordArrayMember dwaVerticalLineColors;
    /// Horizontal line annotations are drawn even while annotations are switched off
    int nHorizontalLinesAlwaysShown = 0;
    /// Vertical line annotations are drawn even while annotations are switched off
    int nVerticalLinesAlwaysShown = 0;
    /// Text size of line annotations in percent of the base text
    int nLineAnnotationTextSize = 75;
    /// Users may change plotting methods in menu and dialog
    int nPlottingMethodsChangeable = 1;
    /// Y value that means missing data
    double dYNullValue = 0;
    /// Size of point symbols: 0 small, 1 medium, 2 large, 3 tiny
    int nPointSize = 1;
    /// Plotting method "Line" is offered in menu and dialog
    int nLineItem = 1;
    /// Plotting method "Point" is offered in menu and dialog
    int nPointsItem = 1;
    /// Plotting method "Points + Line" is offered in menu and dialog
    int nPointsPlusLineItem = 1;
    /// How close symbols follow along lines in the symbol style: 0 far, 9 close
    int nLineSymbolDensity = 8;
    /// Appended points enter at the end and the first drop out; 0 the reverse
    int nAppendAtEnd = 1;
    /// Power of ten that the host wants left out of the labels of the x axis; 0 none
    int nXExponentPreset = 0;
    /// Power of ten left out of the labels of the x axis, in force
    int nXExponent = 0;
    /// Limits of the x axis that the host fixes: 0 none, 1 minimum, 2 maximum, 3 both
    int nXManualLimits = 0;
    /// Lower end of the x axis, fixed by the host or found
    double dXManualMin = 0;
    /// Upper end of the x axis, fixed by the host or found
    double dXManualMax = 100.0;
    /// Data points are labeled, primary copy
    int nDataLabelsShown = 0;
    /// Data points are labeled, user copy
    int nUserDataLabelsShown = 0;
    /// Data label: 1 x and y value, 2 point label, 3 cell text; 0 takes the menu item away
    int nDataLabelContent = 1;
    /// Text of each data cell, shown as data label when nDataLabelContent is 3
    CLabelArray szaDataLabels;
    /// The host's steps of labels and ticks hold for the x axis; clear: automatic steps
    int nXManualSteps = 0;
    /// Distance of the tick marks on the x axis, in data units
    double dXManualTickStep = 1.0;
    /// Distance of the labels and grid lines on the x axis, in data units
    double dXManualLabelStep = 1.0;
    /// X value that means missing data
    double dXNullValue = 0;
    /// The 3-D x axis runs the other way; x/y kinds only show negated values
    int nXAxisNegated = 0;
    /// Lower end of the z axis or of the contours, fixed by the host or found
    double dZManualMin = 0;
    /// Upper end of the z axis or of the contours, fixed by the host or found
    double dZManualMax = 100.0;
    /// Limits of the z values that the host fixes: 0 none, 1 minimum, 2 maximum, 3 both
    int nZManualLimits = 0;
    /// Distance of the labels on the z axis, or of the contour levels; 0 automatic
    double dZManualLabelStep = 0;
    /// Hot spots on the labels of the x axes
    int nXLabelHotSpots = 0;
};
