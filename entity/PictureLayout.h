#pragma once

#include "entity/SubsetShades.h"
#include "platform/gdi.h"

#include <array>
#include <climits>

/// How much deeper than its offset a shadow is: the frame's line covers a part of it.
constexpr int SHADOW_BEYOND = 2;
/// What exported pictures draw at least, in usual lines
constexpr double THINNEST_LINE = 0.6;

/// Text cells and areas of the current picture, in canvas units. The layout of a kind writes them; drawing
/// and gestures read them until the next picture.
struct PictureLayout {
    int nTextHeight = 0;
    int nTextWidth = 0;
    int nLineWidth = 1;
    int nHeavyLineWidth = 1;
    int nShadowOffsetX = 0;
    int nShadowOffsetY = 0;
    /// Width of an inset border
    int nBevelWidth = 0;
    /// The picture inside the margins
    RECT rcDrawArea;
    /// What titles, legend and axes leave for the plotting area
    RECT rcGraphArea;
    int nMainTitleHeight = 0;
    int nSubTitleHeight = 0;
    int nPointLabelHeight = 0;
    int nPointLabelWidth = 0;
    int bPointLabelsVertical = 0;
    int bPointLabelsSlanted = 0;
    int bPointLabelsTwoRows = 0;
    /// Text cell of the data table
    int nTableTextHeight = 0;
    int nTableTextWidth = 0;

    /// Of the subsets that the host has given no colors
    SubsetShades subsetShades = kSubsetColors;

    /// Numbers of the widest point label in one line and in several, and where dates stand for missing ones;
    /// -1 until they are measured
    std::array<int, 3> nWidestPointLabel = {-1, -1, -1};
    /// Wider point labels, measured in large letters, are left out of the picture: the others would have no
    /// room beside them.
    int nLongestPointLabel = NO_LIMIT;
    /// Number of the widest one that stays; -1 until they are measured
    int nWidestThatStays = -1;

    static constexpr int NO_LIMIT = INT_MAX;
};
