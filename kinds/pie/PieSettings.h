#pragma once

#include "entity/Settings.h"

/// What a host can set on a pie chart.
struct PieSettings {
    /// Slices up to this percentage are put together as "Other", primary copy; 0 none
    int nGroupPercentage = 0;
    /// Slices up to this percentage are put together as "Other", user copy; 0 none
    int nUserGroupPercentage = 0;
    /// Number in the slice labels, primary copy: 0 percentage, 1 value
    int nSliceLabelType = 0;
    /// Number in the slice labels, user copy: 0 percentage, 1 value
    int nUserSliceLabelType = 0;
    /// Double click on a slice label explodes it: 0 off, 1 in the first subset, 2 in the pie shown
    int nDoubleClickExplodes = 0;
    /// Slice label: 0 number and name, 1 number, 2 name
    int nSliceLabelContent = 0;
    /// The pie has a legend
    int nPieLegendShown = 0;
    /// Slices are hatched in the color view too, not only in monochrome
    int nHatchesInColor = 0;
    /// Angle in degrees at which the first slice begins, counterclockwise from 3 o'clock
    int nFirstSliceAngle = 95;
    /// No drop shadow under a 3-D pie
    int nNoShadowIn3D = 1;
    /// Room for labels left and right of the pie, in character widths; 0 as measured
    int nSliceLabelRoom = 0;
};
