#pragma once

#include "kinds/pgraph/RimLabels.h"

/// The angles that spokes, ticks and labels stand at.
struct AngleSteps {
    explicit AngleSteps(const BaseGrph& chart);
    double tick = 5;
    double label = 45;
};

/// The labels of the angles around the circle, as the host may have replaced them.
std::vector<RimLabel> angleLabels(const BaseGrph& chart, Canvas& host);

/// The same for the circles and arcs of a Smith chart. Hosts expect the resistances first.
std::vector<std::string> resistanceLabels(const BaseGrph& chart, Canvas& host);
std::vector<RimLabel> reactanceLabels(const BaseGrph& chart, Canvas& host);

// Draw the circle with the lines and labels of its grid.
void drawPolarGrid(const BaseGrph& chart, Canvas& canvas, const RimLabels& angles);
void drawSmithGrid(const BaseGrph& chart, Canvas& canvas, const std::vector<std::string>& resistances,
    const RimLabels& reactances);

/// Cell of the labels in and around the circle.
SIZE polarLabelCell(const BaseGrph& chart);

/// The circle that the grid lies in, filled.
void drawRim(const BaseGrph& chart, Canvas& canvas, HDC dc);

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
