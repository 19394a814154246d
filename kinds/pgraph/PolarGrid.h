#pragma once

#include "kinds/pgraph/RimLabels.h"

/// The angles that spokes, ticks and labels stand at.
struct AngleSteps {
    explicit AngleSteps(const BaseGrph& chart);
    double tick = 5;
    double label = 45;
};

/// The labels of the angles around the circle, as the host may have replaced them.
std::vector<RimLabel> angleLabels(BaseGrph& chart);

/// The same for the circles and arcs of a Smith chart. Hosts expect the resistances first.
std::vector<std::string> resistanceLabels(BaseGrph& chart);
std::vector<RimLabel> reactanceLabels(BaseGrph& chart);

// Draw the circle with the lines and labels of its grid.
void drawPolarGrid(BaseGrph& chart, const std::vector<RimLabel>& rimLabels);
void drawSmithGrid(
    BaseGrph& chart, const std::vector<std::string>& resistances, const std::vector<RimLabel>& reactances);

/// Cell of the labels in and around the circle.
SIZE polarLabelCell(const BaseGrph& chart);

/// The circle that the grid lies in, filled.
void drawRim(BaseGrph& chart, HDC dc);

/// Texts written in its life interrupt the lines that they stand on.
class OpaqueTexts {
public:
    OpaqueTexts(const BaseGrph& chart, HDC dc);
    ~OpaqueTexts() { SetBkMode(m_dc, TRANSPARENT); }
    OpaqueTexts(const OpaqueTexts&) = delete;
    OpaqueTexts& operator=(const OpaqueTexts&) = delete;

private:
    HDC m_dc;
};
