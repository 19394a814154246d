#pragma once

#include "xy/core/AxesSettings.h"

/// What a host can set on the x/y kinds.
struct GraphSettings : AxesSettings {
    /// Number of subsets on each y axis, in axis order; several entries mean several axes
    NCUIntArray naSubsetsPerAxis;
    /// Number of the y axis that each graph annotation belongs to
    NCUIntArray naGraphAnnotationAxes;
    /// Number of the y axis that each horizontal line annotation belongs to
    NCUIntArray naHorizontalLineAxes;
    /// Stored and saved only
    NCUIntArray naReserved3004;
    /// Number of the y axis that the per-axis ids address
    int nWorkingAxis = 0;
    /// Height share of each y axis, or of each band when axes are grouped
    NCFloatArray faAxisHeights;
    /// Number of the y axis that each line annotation of the legend belongs to
    NCUIntArray naLegendLineAxes;
    /// Labels of logarithmic axes are powers of ten, a decade apart; clear: decimal numbers, automatic
    /// steps
    int nLogLabelsAsPowers = 1;
    /// Limit zones shown: 0 none, 1 upper, 2 lower, 3 both
    int nLimitZones = 0;
    /// Y value above which the upper limit zone lies
    double dUpperLimit = 0;
    /// X values are dates: 0 no, 1 days from 30 December 1899, 2 from year 1, 3 no epoch
    int nXDateMode = 0;
    /// Width of a bar group: Graph share of the category, other kinds x units; 0 automatic
    double dBarWidth = 0;
    /// Y value below which the lower limit zone lies
    double dLowerLimit = 0;
    /// Plotting method "Bar" is offered in menu and Plot page
    int nBarItem = 1;
    /// Caption of the upper limit zone
    CString szUpperLimitCaption = "Upper";
    /// Left y axes stand on the right side, right ones on the left
    int nYAxesSwapped = 0;
    /// Caption of the lower limit zone
    CString szLowerLimitCaption = "Lower";
    /// Stored and saved only
    float fReserved3041 = 1.0f;
    /// Line between axis bands: 0 none, 1 thin, 2 thick, 3 double, 4 with x axis ticks
    int nBandSeparator = 0;
    /// Number of the y axis under the lower corner of the last zoom box
    int nZoomBoxLowerAxis = 0;
    /// Number of the y axis under the upper corner of the last zoom box
    int nZoomBoxUpperAxis = 0;
    /// Text whose width stays free left of the plotting area for line annotations
    CString szLeftMarginSample;
    /// Text whose length stays free above the plotting area for line annotations
    CString szTopMarginSample;
    /// Text whose width stays free right of the plotting area for line annotations
    CString szRightMarginSample;
    /// Text whose length stays free below the plotting area for line annotations
    CString szBottomMarginSample;
    /// Number of y axes in each band, in axis order; empty: every axis has its own
    NCUIntArray naAxesPerBand;
    /// Areas and ribbons are drawn without an outline
    int nAreaOutlinesHidden = 0;
    /// High/low items take the colors of all their subsets instead of the first
    int nHighLowSubsetColors = 0;
    /// Subsets page cannot change the number of scrolling subsets
    int nScrollingSubsetsLocked = 0;
    /// Lines break at missing values instead of joining the neighbors
    int nLinesBrokenAtNulls = 0;
    /// Plotting method "Step" is offered in menu and Plot page
    int nStepItem = 0;
    /// Degree of the fitted curve of each subset; 0 or missing: the degree of the method
    NCUIntArray naFitDegrees;
    /// A zoomed y axis gets a scroll bar
    int nYZoomScrollBarShown = 0;
    /// Lower end of the last zoom box on the right y axis, as reported to the host
    double dRightYZoomBoxMin = 0;
    /// Upper end of the last zoom box on the right y axis, as reported to the host
    double dRightYZoomBoxMax = 100.0;
    /// Most points drawn with a 3-D look; above it drawn flat
    int nMax3DPoints = 0;
    /// Minor ticks of the top x axis run across the grid
    int nTopXTicksExtended = 0;
    /// Subsets to graph, primary copy; empty: all
    NCUIntArray naRandomSubsetsToGraph;
    /// Hot spots on axis titles
    int nAxisTitleHotSpots = 0;
    /// Hot spots on the axes
    int nAxisHotSpots = 0;
    /// Subsets to graph, user copy; empty: all
    NCUIntArray naUserRandomSubsetsToGraph;
    /// Appending y values does not redraw the chart
    int nAppendWithoutRedraw = 0;
    /// Fitted curves count x from the axis minimum
    int nFitXFromMinimum = 0;
    /// Stored and saved only
    int nReserved3088 = 0;
    /// Plotting method "Ribbon" is offered in menu and Plot page
    int nRibbonItem = 0;
    /// Interval of generated dates: above 0 minutes, -1 one day, -2 one week, -3 one month
    int nXDateInterval = 0;
    /// Values in each day of generated dates with an interval in minutes
    int nXDateValuesPerDay = 0;
    /// Date and time of the first generated x value; its time of day begins the shown hours
    double dXStartTime = 0;
    /// End of the hours shown of each day, as a fraction of a day
    double dXEndTime = 0;
    /// Log axes spanning fewer decades than this have ticks at every multiple
    int nLogMinorTickDecades = 0;
    /// Small point symbols in windows: 0, 1 as they are; 2: below 8 pixels they have 3; 3: below 12 they have
    /// 5
    int nMinPointSize = 0;
    /// Plotting method of each subset; empty: those of the axes; 999 hides
    NCUIntArray naSubsetPlottingMethods;
    /// Minor ticks at the bottom edge: 0 inward, 1 outward, 2 none
    int nBottomEdgeTicks = 0;
    /// Width of a bar group in target pixels, when it is fixed
    int nBarWidthPixels = 16;
    /// Grid lines in front of the data, primary copy
    int nGridInFront = 0;
    /// Dates inside the daylight-saving period are shown one hour later
    int nDaylightSavingApplied = 0;
    /// Labels of all y axes are drawn vertically
    int nYLabelsVertical = 0;
    /// Hatch style of each data cell: 0 to 5 a standard hatch, others solid
    NCUIntArray naCellHatches;
    /// Grid lines in front of the data, user copy
    int nUserGridInFront = 0;
    /// Free room at the left inside the plotting area's place, in text widths
    double dPlotAreaLeftInset = 0.75;
    /// Free room at the right inside the plotting area's place, in text widths
    double dPlotAreaRightInset = 0.75;
    /// Extra room reserved for the labels of each y axis, in text widths
    double dYLabelRoom = 0.75;
    /// Comparison subsets are drawn like the other subsets, primary copy
    int nComparisonAsNormal = 0;
    /// Rotated axis titles are never shrunk to fit their axis
    int nRotatedTitleSizeKept = 0;
    /// Height of the plotting area over its width; 0 free
    float fPlotAreaAspectRatio = 0;
    /// Comparison subsets are drawn like the other subsets, user copy
    int nUserComparisonAsNormal = 0;
    /// Triangles and arrows are shifted so that their tip lies on the point
    int nSymbolTipsOnPoint = 0;
    /// Start of daylight saving: month, week of the month (5 last), hour, weekday
    DVDATE stDaylightSavingStart = {4, 1, 0, 2, 0, 0, 0, 0};
    /// End of daylight saving: month, week of the month (5 last), hour, weekday
    DVDATE stDaylightSavingEnd = {10, 5, 0, 2, 0, 0, 0, 0};
    /// Date texts of mouse prompt, data cursor and text export show seconds
    int nSecondsShown = 0;
    /// Height shares in force of the axes, or bands, in view
    NCFloatArray faActiveAxisHeights;
    /// Date axis: 0 labels and context text, 1 labels only, 2 labels and captions at day, month, year
    /// boundaries
    int nXDateLabelLayout = 0;
    /// Hour labels: 0 regional clock, 1 twelve hours without AM/PM, 2 24 hours with minutes
    int nXHourLabelForm = 0;
    /// Weekday in day labels: 0 name, 1 one letter, 2 none, 3 one letter without day number
    int nXWeekdayLabelForm = 0;
    /// Month labels: 0 three letters, 1 one letter, 2 as 0 but no month in the context text
    int nXMonthLabelForm = 0;
    /// Year labels: 0 four digits, 1 two digits, 2 none after January or in context texts
    int nXYearLabelForm = 0;
    /// Subsets with their own plotting methods are drawn in list order, not areas first
    int nSubsetOrderKept = 0;
    /// Stacked y axes: 0 grouped together, 1 separated by gaps
    int nAxesSeparated = 0;
    /// Bars start at the z value of their cell instead of the axis
    int nBarsFloating = 0;
    /// Mouse prompt stands at the top right of the window, not at the top left
    int nPromptAtRight = 0;
    /// Gap between separated y axes in percent of the text height
    int nAxisGapPercent = 100;
    /// Zoom box is an inverted area instead of an outline
    int nZoomBoxFilled = 0;
    /// Extra distance between a y axis and its labels, in text widths
    double dYLabelDistance = 0.25;
    /// Extra room reserved for the labels of each x axis, in text heights
    double dXLabelRoom = 0;
    /// Extra distance between an x axis and its labels, in text heights
    double dXLabelDistance = 0.05f;
    /// Axis ranges are taken from the subsets and points in view only
    int nRangesFromView = 0;
    /// Texts of the y-axis annotations
    CLabelArray szaYAxisAnnotationTexts;
    /// Largest x distance of two neighboring points that a line still crosses; from 1e30 on no limit
    double dMaxLineGap = 1e37f;
    /// X-axis annotations are drawn even while annotations are switched off
    int nXAxisAnnotationsAlwaysShown = 0;
    /// Y-axis annotations are drawn even while annotations are switched off
    int nYAxisAnnotationsAlwaysShown = 0;
    /// Hot spots on x-axis annotations
    int nXAxisAnnotationHotSpots = 0;
    /// Hot spots on y-axis annotations
    int nYAxisAnnotationHotSpots = 0;
    /// Hot spots on horizontal line annotations
    int nHorizontalLineHotSpots = 0;
    /// Hot spots on vertical line annotations
    int nVerticalLineHotSpots = 0;
    /// Text color of each x-axis annotation
    DWordArrayMember dwaXAxisAnnotationColors;
    /// Text color of each y-axis annotation
    DWordArrayMember dwaYAxisAnnotationColors;
    /// Text size of x-axis and y-axis annotations in percent of the base text
    int nAxisAnnotationTextSize = 75;
    /// What a zoom box does: 0 zooms the chart, 1 reports its extents, 2 reports a line
    int nZoomReportMode = 0;
    /// Lower end of the bottom x axis in the zoomed view
    double dXZoomMin = 0;
    /// Lower end of the last zoom box on the bottom x axis, as reported to the host
    double dXZoomBoxMin = 0;
    /// Upper end of the bottom x axis in the zoomed view
    double dXZoomMax = 100.0;
    /// Upper end of the last zoom box on the bottom x axis, as reported to the host
    double dXZoomBoxMax = 100.0;
    /// Most visible cells for which data hot spots are recorded
    int nHotSpotCellLimit = 32000;
    /// Visible cells above which drawing shows the wait cursor
    int nWaitCursorCellLimit = 10000;
    /// Plotting method "Area" is offered in menu and Plot page
    int nAreaItem = 1;
    /// Vertical x labels read upward; 0 downward
    int nXLabelsUpward = 0;
    /// Plotting method "Points + Best Fit Curve" is offered in menu and Plot page
    int nPointsPlusBestFitCurveItem = 1;
    /// Degree of best-fit curves minus 2; 0 gives a quadratic
    int nFitDegreeMinusTwo = 0;
    /// Plotting method "Spline" is offered in menu and Plot page
    int nSplineItem = 1;
    /// Steps of splines and fitted curves across the x range: 0 200, 1 400, 2 800
    int nCurveDensity = 1;
    /// Plotting method "Points + Best Fit Line" is offered in menu and Plot page
    int nPointsPlusBestFitLineItem = 1;
    /// What a zoom box may zoom: 0 nothing, 1 x, 2 y, 3 both
    int nZoomDirections = 0;
    /// The chart shows a zoomed view
    int nZoomed = 0;
    /// Lower end of the last zoom box on the left y axis, as reported to the host
    double dYZoomBoxMin = 0;
    /// Upper end of the last zoom box on the left y axis, as reported to the host
    double dYZoomBoxMax = 100.0;
    /// Plotting method "Points + Spline" is offered in menu and Plot page
    int nPointsPlusSplineItem = 1;
    /// Place of each x-axis annotation in x units
    NCDoubleArray daXAxisAnnotationValues;
    /// Text of each x-axis annotation
    CLabelArray szaXAxisAnnotationTexts;
    /// Place of each y-axis annotation in units of the first y axis
    NCDoubleArray daYAxisAnnotationValues;
    /// Statistic subsets to append: codes 1..9, 51..60, 90, 91
    NCUIntArray naAutoStatSubsets;
    /// Stacked plotting methods are refused
    int nStackedMethodsLocked = 1;
    /// Scrolling points starts at the last page, not at the first
    int nPointScrollStartsAtEnd = 0;
    /// Points graphed, primary copy: 0 one after the other, 1 the chosen ones
    int nPointsToGraphMode = 0;
    /// Points graphed, user copy: 0 one after the other, 1 the chosen ones
    int nUserPointsToGraphMode = 0;
    /// Points graphed at a time, primary copy; 0 all
    int nPointsToGraph = 0;
    /// Points graphed at a time, user copy; 0 all
    int nUserPointsToGraph = 0;
    /// Nothing but saved states needs it: scrolling always draws the whole image.
    int nPartialScrollRepaint = 0;
    /// Chosen points to graph, counted from 0, primary copy
    NCUIntArray naRandomPointsToGraph;
    /// Chosen points to graph, counted from 0, user copy
    NCUIntArray naUserRandomPointsToGraph;
    /// Point labels, primary copy: 0 automatic, 1 vertical, 2 horizontal, 3 slanted
    int nPointLabelOrientation = 0;
    /// Point labels, user copy: 0 automatic, 1 vertical, 2 horizontal, 3 slanted
    int nUserPointLabelOrientation = 0;
    /// What is shown, primary copy: 0 graph, 1 data table, 2 both
    int nGraphAndTable = 0;
    /// What is shown, user copy: 0 graph, 1 data table, 2 both
    int nUserGraphAndTable = 0;
    /// Subsets in the data table, primary copy: 0 graphed ones, 1 all
    int nTableWhat = 0;
    /// Subsets in the data table, user copy: 0 graphed ones, 1 all
    int nUserTableWhat = 0;
    /// Plotting method "Histogram" is offered in menu and Plot page
    int nHistogramItem = 0;
    /// Steps that point labels may take, in points; empty: any
    NCUIntArray naPointLabelSteps;
    /// Wanted number of point labels when not every point gets one
    int nWantedPointLabels = 10;
    /// With fewer points in view than this every point is labeled
    int nAllPointsLabeledBelow = 25;
    /// Upper limit of stacked sums; 0 none
    double dStackedManualMax = 0;
    /// Stored and saved only
    int nReserved3407 = 10000;
    /// Dialogs list only the first 15 points, and points cannot be selected
    int nShortPointLists = 0;
    /// Plotting method "Points + Best Fit Line II" is offered in menu and Plot page
    int nPointsPlusBestFitLine2Item = 1;
    /// Plotting method "Points + Best Fit Curve II" is offered in menu and Plot page
    int nPointsPlusBestFitCurve2Item = 1;
    /// Plotting method "Horizontal Bar" is offered in menu and Plot page
    int nHorizontalBarItem = 0;
    /// Points by which the first labeled point is shifted
    int nPointLabelOffset = 0;
    /// Lower limit of stacked sums; 0 none
    double dStackedManualMin = 0;
    /// Plotting methods "Horz Bar Stacked" and its percent form are offered in menu and Plot page
    int nHorizontalBarStackedItem = 0;
    /// Comparison and right y subsets that never change are not looked for
    int nConstantSubsetsIgnored = 0;
    /// Data table shows its values with the masks of their axes: prefix, suffix, thousands
    int nDataTableUsesLabelMasks = 0;
    /// Generated date x values leave out Saturday and Sunday
    int nXDateWeekendsSkipped = 0;
    /// Stacks start at the z value of their point instead of 0
    int nStacksFloating = 0;
    /// Room at both ends of a point axis with lines or points, in point distances
    float fPointsEndMargin = 0.5f;
    /// Room at both ends of a point axis that carries areas only, in point distances
    float fAreasEndMargin = 0;
    /// Room at both ends of a point axis with bars, in point distances
    float fBarsEndMargin = 0.5f;
    /// Scale of the bottom x axis: 0 automatic, 1 linear, 2 logarithmic
    int nXScaleType = 1;
    /// Plotting method "Bubble" is offered in menu and Plot page
    int nBubbleItem = 0;
    /// Size of the bubbles: 0 small, 1 medium, 2 large
    int nBubbleSize = 1;
    /// Plotting method "Stick" is offered in menu and Plot page
    int nStickItem = 1;
    /// A horizontal scroll bar moves the zoomed x range
    int nXZoomScrollBarShown = 0;
    /// Vertical x labels are written as station numbers: 12+50
    int nXStationLabels = 0;
    /// Stored only
    int nDrawingComparisonSubsets = 0;
    /// So many of the last subsets are drawn against the top x axis
    int nTopXSubsets = 0;
    /// Scale of the top x axis: 0 automatic, 1 linear, 2 logarithmic
    int nTopXScaleType = 1;
    /// Power of ten that the host wants left out of the labels of the top x axis; 0 none
    int nTopXExponentPreset = 0;
    /// Limits of the top x axis that the host fixes: 0 none, 1 minimum, 2 maximum, 3 both
    int nTopXManualLimits = 0;
    /// Lower end of the top x axis, fixed by the host or found
    double dTopXManualMin = 0;
    /// Upper end of the top x axis, fixed by the host or found
    double dTopXManualMax = 100.0;
    /// Title of the top x axis
    CString szTopXAxisTitle = "Top X Axis";
    /// Power of ten left out of the labels of the top x axis, in force
    int nTopXExponent = 0;
    /// The host's steps of labels and ticks hold for the top x axis; clear: automatic steps
    int nTopXManualSteps = 0;
    /// Distance of the tick marks on the top x axis, in data units
    double dTopXManualTickStep = 1.0;
    /// Distance of the labels and grid lines on the top x axis, in data units
    double dTopXManualLabelStep = 1.0;
    /// The top x axis is shown even when no subset uses it
    int nTopXAxisAlwaysShown = 0;
    /// Bottom x axis is drawn at the top edge, top x axis at the bottom edge
    int nXAxesSwapped = 0;
    /// Labels and readouts of the top x axis show negated values
    int nTopXAxisNegated = 0;
    /// Top x axis: 0 all, 1 no labels, 2 no title, 3 neither, 4 title, 5 nothing
    int nTopXDisplayMode = 0;
    /// Color of labels and title of the top x axis; 1 the desk foreground
    COLORREF nTopXLabelColor = 1;
    /// Mask of the labels of the bottom x axis: prefix, digits, suffix, parted by the text separator
    CString szXLabelMask;
    /// Mask of the labels of the top x axis: prefix, digits, suffix, parted by the text separator
    CString szTopXLabelMask;
    /// Plotting method "Contour Lines" is offered in menu and Plot page
    int nContourLinesItem = 0;
    /// Plotting method "Contour Colors" is offered in menu and Plot page
    int nContourColorsItem = 0;
    /// How close the labels stand on contour lines: 0 sparse to 9 dense
    int nContourLabelDensity = 0;
    /// A date x axis leaves out the hours outside dXStartTime to dXEndTime of each day
    int nXTradingHoursOnly = 0;
    /// Minor ticks at the top edge: 0 inward, 1 outward, 2 none
    int nTopEdgeTicks = 0;
    /// Each label of the top x axis is offered to the host, which may replace it
    int nTopXLabelsOffered = 0;
    /// Lower end of the top x axis in the zoomed view
    double dTopXZoomMin = 1.0;
    /// Lower end of the last zoom box on the top x axis, as reported to the host
    double dTopXZoomBoxMin = 0;
    /// Upper end of the top x axis in the zoomed view
    double dTopXZoomMax = 100.0;
    /// Upper end of the last zoom box on the top x axis, as reported to the host
    double dTopXZoomBoxMax = 100.0;
};

/// What a polar graph adds; the code that all x/y kinds share reads the mode.
struct PolarSettings {
    /// Direction of angle 0 in degrees, counterclockwise from the right
    int nStartAngle = 0;
    /// 0 polar chart, 1 Smith chart, 2 stacked polar chart, 3 mirrored Smith chart
    int nPolarMode = 0;
    /// X arcs of a Smith chart end before they crowd at the tangent point
    int nSmithArcsShortened = 0;
    /// Diameters of a Smith chart: 0 none, 1 horizontal, 2 both
    int nSmithDiameters = 0;
    /// Radius at which spokes between the label steps begin; 0 the center
    double dTickSpokeStart = 0;
    /// Radius at which the other spokes begin, except multiples of 90 degrees; 0 the center
    double dSpokeStart = 0;
    /// Radius at which spokes at multiples of 30 degrees begin; 0: they count as the others
    double dThirtyDegreeSpokeStart = 0;
};
