#pragma once

/// What scrolls, how far, and where it stands. Each kind writes it when it takes settings over and when its
/// scroll bars move; keys and printing go by it.
struct ScrollState {
    /// Counted from 1
    int nFirstSubsetShown = 1;
    int bSubsetScrolling = 0;
    /// Subsets shown at a time, without those that stay in view
    int nScrollSubsetsActive = 0;
    int nFixedSubsets = 0;
    /// Last position of the bar for subsets
    int nScrollLast = 0;
    /// The subsets out of view are printed, too
    int bSubsetScrollBar = 0;
    /// Something scrolls along the x axis
    int bPointScrolling = 0;

    // Only of x/y charts.
    /// First point shown while points scroll, counted from 1
    int nFirstPointShown = 1;
    /// Highest position of the point scroll bar
    int nPointScrollMax = 0;
    /// Points moved by one position of the point scroll bar
    int nPointScrollStep = 1;
    /// Of the bar while a position stands for several points; 0 is found from the first point
    int m_nPointScrollPos = 0;
    /// The bar for subsets moves the zoomed y ranges
    int m_bYZoomScroll = 0;
};
