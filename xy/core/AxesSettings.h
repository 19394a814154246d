/*
 * Holds what a host chooses for axes as plain data whose numbers all have defaults, so a new
 * object is usable before anything is set. Nothing here checks a value or ties one member to
 * another, so readers must cope with whatever was stored. Several mode numbers take their meaning
 * from AxisChoices.h.
 */
#pragma once

#include "entity/Settings.h"

/// What a host can set on all kinds that have axes. Of the two x axes of an x/y chart it is the bottom one.
/// talvordl.h says what it means.
struct AxesSettings {
    CString szXAxisTitle = "X Axis";
    NCDoubleArray daXData;
    NCDoubleArray daYData;
    int nXDataDouble = 0;
    int nYDataDouble = 0;
    int nXDisplayMode = 0;
    int nGridLineStyle = 0;
    COLORREF nXLabelColor = DEFAULT_COLOR;
    int nAutoExponents = 1;
    int nRangeMarginPercent = 5;
    int nXTicksExtended = 0;
    int nPointMarkSize = 0;
    int nStepsFromMinimum = 0;
    int nGridLineControl = 0;
    int nPointThinning = 3;
    int nUserGridLineControl = 0;
    // COLORREF is unsigned, so this holds 0xFFFFFFFF. Compare it as a COLORREF, since a wider
    // signed -1 would not match.
    COLORREF nOutlineColor = -1;
    int nYLabelHotSpots = 0;
    int nXLabelsOffered = 0;
    NCDoubleArray daHorizontalLineValues;
    CLabelArray szaHorizontalLineTexts;
    NCUIntArray naHorizontalLineTypes;
    DWordArrayMember dwaHorizontalLineColors;
    NCDoubleArray daVerticalLineValues;
    CLabelArray szaVerticalLineTexts;
    NCUIntArray naVerticalLineTypes;
    DWordArrayMember dwaVerticalLineColors;
    int nHorizontalLinesAlwaysShown = 0;
    int nVerticalLinesAlwaysShown = 0;
    int nLineAnnotationTextSize = 75;
    int nPlottingMethodsChangeable = 1;
    double dYNullValue = 0;
    int nPointSize = 1;
    int nLineItem = 1;
    int nPointsItem = 1;
    int nPointsPlusLineItem = 1;
    int nLineSymbolDensity = 8;
    int nAppendAtEnd = 1;
    int nXExponentPreset = 0;
    int nXExponent = 0;
    // 0 is FixedLimits::None, so the range of 0 to 100 below fixes neither end; 1 fixes the
    // minimum, 2 the maximum, 3 both.
    int nXManualLimits = 0;
    double dXManualMin = 0;
    double dXManualMax = 100.0;
    int nDataLabelsShown = 0;
    int nUserDataLabelsShown = 0;
    int nDataLabelContent = 1;
    CLabelArray szaDataLabels;
    int nXManualSteps = 0;
    double dXManualTickStep = 1.0;
    double dXManualLabelStep = 1.0;
    double dXNullValue = 0;
    int nXAxisNegated = 0;
    double dZManualMin = 0;
    double dZManualMax = 100.0;
    int nZManualLimits = 0;
    double dZManualLabelStep = 0;
    int nXLabelHotSpots = 0;
};
