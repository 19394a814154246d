#pragma once

#include "xy/core/BaseGrph.h"

#include <vector>

/// The areas behind the axes: one for each band when the bands stand apart, else the plotting area as a
/// whole.
class BandAreas {
public:
    explicit BandAreas(const BaseGrph& chart);

    /// Fills them with their colors, gradients or bitmaps.
    void DrawBackgrounds(Canvas& canvas) const;
    void DrawFrames(Canvas& canvas, HDC dc) const { drawPanels(FRAME, canvas, dc); }
    /// The frames once more, without their shadows.
    void DrawOutlines(Canvas& canvas, HDC dc) const { drawPanels(OUTLINE, canvas, dc); }

private:
    static constexpr int FILLED = 0;
    static constexpr int FRAME = 4;
    static constexpr int OUTLINE = 6;

    struct Area {
        RECT rect;
        AxisNumber settings; ///< whose background it has
    };
    bool isPainted(const Area& area) const;
    void drawPanels(int type, Canvas& canvas, HDC dc) const;

    const BaseGrph& m_chart;
    std::vector<Area> m_bands;
};

/// Texts on the data can cover what lies behind them: it is of one color, which can be painted again.
bool hasPlainBackground(const BaseGrph& chart, AxisPosition position);

/// Annotations along the x or the y axis are to be seen.
bool showsAxisAnnotations(const BaseGrph& chart, bool xAxis);

// Annotations, as far as they are switched on.
void drawAnnotations(const BaseGrph& chart, Canvas& canvas);
/// Pass 1 is what the lines draw over the scales.
void drawLineAnnotations(const BaseGrph& chart, int pass, Canvas& canvas);
