#pragma once

#include "Comparison.h"

// What users do with the mouse.

/// Something that the mouse drags or clicks, and the settings it needs
void addGesture(Trial&, Random&);
/// The wheel, and thumbs of scroll bars
void addScrolling(Trial&, Random&);
/// A box that zooms, for charts that let it
void addZoomSettings(Trial&, Random&);
void addZoomBox(const Recipe&, Random&, Steps&);
/// What users do and take back
void undoneThings(Trial&, Random&);
std::optional<Difference> thereAndBack(const Trial&);
/// A click reports what a host is told that asks for the place.
std::optional<Difference> clicksAndAnswers(const Trial&);

/// Whether all areas of that many pixels have nearly the same color, whatever happens at edges
bool areClose(const QImage& left, const QImage& right, int block, int close);
/// New points that are drawn over the picture look as in a whole one.
std::optional<Difference> updatedAndWhole(const Trial&);
