#pragma once

#include "entity/Settings.h"

/// What a host can set on a pie chart. talvordl.h says what it means.
struct PieSettings {
    int nGroupPercentage = 0;
    int nUserGroupPercentage = 0;
    int nSliceLabelType = 0;
    int nUserSliceLabelType = 0;
    int nDoubleClickExplodes = 0;
    int nSliceLabelContent = 0;
    int nPieLegendShown = 0;
    int nHatchesInColor = 0;
    int nFirstSliceAngle = 95;
    int nNoShadowIn3D = 1;
    int nSliceLabelRoom = 0;
};
