#pragma once

#include "xy/core/AxesSettings.h"

/// What a host can set on a 3-D graph.
struct SurfaceSettings : AxesSettings {
    SurfaceSettings()
    {
        nLineAnnotationTextSize = 100;
        nDataLabelContent = 0;
        dXManualMax = 10.0;
        dZManualMax = 10.0;
        dZManualLabelStep = 1.0;
    }

    /// Title of the y axis
    CString szYAxisTitle = "Y Axis";
    /// 3-D plotting method of the comparison subsets, primary copy
    int nComparisonPlottingMethod = 0;
    /// 3-D plotting method of the comparison subsets, user copy
    int nUserComparisonPlottingMethod = 0;
    /// Y axis: 0 all, 1 no labels, 2 no title, 3 neither, 4 wall and title, 5 nothing
    int nYDisplayMode = 0;
    /// The y axis runs the other way
    int nYAxisNegated = 0;
    /// Power of ten that the host wants left out of the labels of the y axis; 0 none
    int nYExponentPreset = 0;
    /// Color of labels and title of the y axis; 1 the color of the axis
    COLORREF nYLabelColor = 1;
    /// Power of ten left out of the labels of the y axis, in force
    int nYExponent = 0;
    /// Minor ticks of the y axis run on as full lines
    int nYTicksExtended = 0;
    /// Limits of the y axis that the host fixes: 0 none, 1 minimum, 2 maximum, 3 both
    int nYManualLimits = 0;
    /// Lower end of the y axis, fixed by the host or found
    double dYManualMin = 0;
    /// Upper end of the y axis, fixed by the host or found
    double dYManualMax = 10.0;
    /// 3-D plotting method, primary copy: 0 wire frame, 1 surface, 2 shading, 3 pixels, 4 contour
    int nPlottingMethod = 0;
    /// 3-D plotting method, user copy
    int nUserPlottingMethod = 0;
    /// How many of the last subsets are drawn with the comparison method
    int nComparisonSubsets = 0;
    /// Each label of the y axis is offered to the host, which may replace it
    int nYLabelsOffered = 0;
    /// Bars stand on the zero level when the y range starts below 0
    int nZeroBaseline = 0;
    /// The host's steps of labels and ticks hold for the y axis; clear: automatic steps
    int nYManualSteps = 0;
    /// Distance of the tick marks on the y axis, in data units
    double dYManualTickStep = 1.0;
    /// Distance of the labels and grid lines on the y axis, in data units
    double dYManualLabelStep = 1.0;
    /// Title of the z axis
    CString szZAxisTitle = "Z Axis";
    /// Azimuth of the view in degrees, 0..359
    int nDegreeOfRotation = 0;
    /// Double click starts and stops the rotation; the menu items of the rotation need it
    int nAllowDblClkAnimation = 1;
    /// The view turns by itself
    int nRotationAnimation = 0;
    /// Step of the animation: 0..9 for 15, 10, 5, 2, 1, -1, -2, -5, -10, -15 degrees
    int nRotationIncrement = 2;
    /// Drawing while the view turns: 0 wire frame, 1 plotting method, 2 full detail
    int nRotationDetail = 0;
    /// Horizontal scroll bar for the azimuth
    int nShowHorzScrollBar = 1;
    /// Vertical scroll bar for the elevation
    int nShowVertScrollBar = 1;
    /// Height from which the view looks, -50..50
    int nElevation = 0;
    /// Surface with contouring: bands are filled without edges
    int nContourEdgesHidden = 0;
    /// Edges of the cube: 0 while the view turns, 1 always, 2 never
    int nShowBoundingBox = 0;
    /// Milliseconds between two steps of the animation
    int nAnimationInterval = 200;
    /// Surface has walls down to the floor along its edges
    int nSkirts = 0;
    /// 0 and 1 surface, 2 bars, 3 polygons of the host, 4 points and lines
    int nPolyMode = 0;
    /// Color of the floor of the cube; 1 not filled
    COLORREF nFloorColor = 1;
    /// Color of the two back walls of the cube; 1 not filled
    COLORREF nBackWallColor = 1;
    /// Color of labels and title of the z axis; 1 the color of the axis
    COLORREF nZLabelColor = 1;
    /// Z axis: 0 all, 1 no labels, 2 no title, 3 neither, 5 nothing, others title only
    int nZDisplayMode = 0;
    /// The host's steps of labels and ticks hold for the z axis; clear: automatic steps
    int nZManualSteps = 0;
    /// Distance of the tick marks on the z axis, in data units
    double dZManualTickStep = 1.0;
    /// Minor ticks of the z axis run on as full lines
    int nZTicksExtended = 0;
    /// Distance of the camera, added to the depth of every point
    float fViewDistance = -25.0f;
    /// The z axis runs the other way
    int nZAxisNegated = 0;
    /// Flat contour: 0 off, 1 lines on top, 2 lines below, 3 colors on top, 4 colors below
    int nShowContour = 0;
    /// Flat contours can be chosen: menu and More page offer them only then
    int nContourAllowed = 1;
    /// Contour colors have a legend
    int nContourLegendShown = 1;
    /// Distance of the contour levels in data units; 0 the label step of the y axis
    double dContourInterval = 0;
    /// First contour level, used when nContourManualLimits is 1 or 3
    double dContourManualMin = 1.0;
    /// Last contour level, used when nContourManualLimits is 2 or 3
    double dContourManualMax = 100.0;
    /// Contour levels limited by the host: 0 no, 1 first, 2 last, 3 both
    int nContourManualLimits = 0;
    /// Shading of the surface: 0 towards white, 1 within the color
    int nShadingStyle = 1;
    /// Pens and brushes are made anew for every frame of the animation
    int nCacheRenewedPerFrame = 0;
    /// Lines at z values are drawn even when annotations are switched off
    int nZLinesAlwaysShown = 0;
    /// Lines at z values: the values; their number decides
    NCDoubleArray daZLineValues;
    /// Lines at z values: the texts
    CLabelArray szaZLineTexts;
    /// Lines at z values: line types 0..15; 7 and 8 follow the grid
    NCUIntArray naZLineTypes;
    /// Lines at z values: the colors; 1 the graph foreground
    DWordArrayMember dwaZLineColors;
    /// Z values of the graph annotations
    NCDoubleArray daGraphAnnotationZ;
    /// Graph annotations are drawn with filled surfaces too, not only on wire frames and points
    int nAnnotationsOnSurfaces = 0;
    /// Plotting method "Wire Frame" is offered in menu and More page
    int nWireFrameItem = 1;
    /// Plotting method "Surface" is offered in menu and More page
    int nSurfaceItem = 1;
    /// Plotting method "Surface with Shading" is offered in menu and More page
    int nSurfaceShadingItem = 1;
    /// Plotting method "Surface with Contouring" is offered in menu and More page
    int nSurfaceContourItem = 1;
    /// Plotting method "Pixels" is offered in menu and More page
    int nPixelsItem = 1;
    /// Z values come from daZData instead of faZData
    int nZDataDouble = 0;
    /// Z values in double precision, used while nZDataDouble is set
    NCDoubleArray daZData;
    /// Z value that means missing data
    double dZNullValue = 0;
    /// Power of ten that the host wants left out of the labels of the z axis; 0 none
    int nZExponentPreset = 0;
    /// Power of ten left out of the labels of the z axis, in force
    int nZExponent = 0;
    /// Azimuth is written in the corner of the plotting area
    int nAzimuthShown = 1;
    /// Each label of the z axis is offered to the host, which may replace it
    int nZLabelsOffered = 0;
    /// Surface with shading: polygons are drawn with their edges
    int nShadingEdgesShown = 0;
    /// Hot spots on the labels of the z axis
    int nZLabelHotSpots = 0;
};
