/*
 * Holds what a host can set on a 3-D graph, together with the values a new chart starts from.
 * Members that the base class already has get their own start values in the constructor, the
 * others where they are declared. The stored state follows the order of kFields in
 * SurfaceState.cpp, not the order of declaration here, so moving a member within the struct leaves
 * stored charts readable.
 */
#pragma once

#include "xy/core/AxesSettings.h"

/// What a host can set on a 3-D graph. talvordl.h says what it means.
struct SurfaceSettings : AxesSettings {
    SurfaceSettings()
    {
        // These members belong to AxesSettings, and a derived struct cannot give inherited members
        // an initializer. They are assigned here, after the base class has set its own defaults,
        // and so replace them.
        nLineAnnotationTextSize = 100;
        nDataLabelContent = 0;
        dXManualMax = 10.0;
        dZManualMax = 10.0;
        dZManualLabelStep = 1.0;
    }

    CString szYAxisTitle = "Y Axis";
    int nComparisonPlottingMethod = 0;
    int nUserComparisonPlottingMethod = 0;
    int nYDisplayMode = 0;
    int nYAxisNegated = 0;
    int nYExponentPreset = 0;
    COLORREF nYLabelColor = 1;
    int nYExponent = 0;
    int nYTicksExtended = 0;
    int nYManualLimits = 0;
    double dYManualMin = 0;
    // The same upper end that the constructor gives to X and Z.
    double dYManualMax = 10.0;
    int nPlottingMethod = 0;
    int nUserPlottingMethod = 0;
    int nComparisonSubsets = 0;
    int nYLabelsOffered = 0;
    int nZeroBaseline = 0;
    int nYManualSteps = 0;
    double dYManualTickStep = 1.0;
    double dYManualLabelStep = 1.0;
    CString szZAxisTitle = "Z Axis";
    int nDegreeOfRotation = 0;
    int nAllowDblClkAnimation = 1;
    int nRotationAnimation = 0;
    int nRotationIncrement = 2;
    int nRotationDetail = 0;
    int nShowHorzScrollBar = 1;
    int nShowVertScrollBar = 1;
    int nElevation = 0;
    int nContourEdgesHidden = 0;
    int nShowBoundingBox = 0;
    int nAnimationInterval = 200;
    int nSkirts = 0;
    int nPolyMode = 0;
    COLORREF nFloorColor = 1;
    COLORREF nBackWallColor = 1;
    COLORREF nZLabelColor = 1;
    int nZDisplayMode = 0;
    int nZManualSteps = 0;
    double dZManualTickStep = 1.0;
    int nZTicksExtended = 0;
    // Negative, as View takes it; only its magnitude counts there. At 25 the cube gets its full
    // size, at -50 it is drawn half as large.
    float fViewDistance = -25.0f;
    int nZAxisNegated = 0;
    int nShowContour = 0;
    int nContourAllowed = 1;
    int nContourLegendShown = 1;
    double dContourInterval = 0;
    double dContourManualMin = 1.0;
    double dContourManualMax = 100.0;
    int nContourManualLimits = 0;
    int nShadingStyle = 1;
    int nCacheRenewedPerFrame = 0;
    int nZLinesAlwaysShown = 0;
    NCDoubleArray daZLineValues;
    CLabelArray szaZLineTexts;
    NCUIntArray naZLineTypes;
    DWordArrayMember dwaZLineColors;
    NCDoubleArray daGraphAnnotationZ;
    int nAnnotationsOnSurfaces = 0;
    int nWireFrameItem = 1;
    int nSurfaceItem = 1;
    int nSurfaceShadingItem = 1;
    int nSurfaceContourItem = 1;
    int nPixelsItem = 1;
    int nZDataDouble = 0;
    NCDoubleArray daZData;
    double dZNullValue = 0;
    int nZExponentPreset = 0;
    int nZExponent = 0;
    int nAzimuthShown = 1;
    int nZLabelsOffered = 0;
    int nShadingEdgesShown = 0;
    int nZLabelHotSpots = 0;
};
