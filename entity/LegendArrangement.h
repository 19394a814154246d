#pragma once

#include "entity/Legend.h"
#include "entity/PictureLayout.h"

#include <span>

// How the entries of a legend are broken into lines. The layout that the steps write may be the chart's own.

/// No entries, and texts of their full size.
void clearLegend(const RBaseEnt& chart, LegendLayout& legend);
/// Lines of that length which so many entries of one size fill
int linesFor(int entries, int entrySize, int length);
/// Deals the entries out to so many lines at most, which are equally long, but for the last one; answers the
/// lines used.
int fillLegendLines(int entries, int lines, std::span<int> counts);
/// Smaller texts, until the widest entry fits
void narrowLegendItems(const RBaseEnt& chart, int room, LegendLayout& legend);
/// Columns in a room of that height, each as wide as its widest entry and at least as wide as so many
/// characters. Texts get smaller when the columns would be too high or take half of the picture.
void packLegendColumns(
    const RBaseEnt& chart, int entries, int room, int leastCharacters, LegendLayout& legend);
/// Rows in which each entry takes what it needs: the rows of that band, as wide as the room at most
void packLegendRows(std::span<const LegendItem> items, int room, std::size_t band, LegendLayout& legend);

// For a plotting area that is alone in the picture, with the legend above, below or beside it.

/// Measures the entries and breaks them into rows or columns that fit around the plotting area.
void arrangeLegend(const RBaseEnt& chart, LegendLayout& legend);
/// Takes the legend's room off the plotting area.
void makeRoomForLegend(const RBaseEnt& chart, PictureLayout& picture);
/// Where the last row of a legend above or below ends
int legendBaseline(const RBaseEnt& chart);
