#pragma once

#include "entity/RBaseEnt.h"

#include <string>
#include <vector>

/// A band of heights and its color.
struct ColorBarBand {
    std::string low;
    std::string high;
    COLORREF color = 0;
};

/// A legend of contour colors as one strip along the plotting area, with the bounds at the edges of its
/// boxes.
class ColorBar {
public:
    ColorBar(const RBaseEnt& chart, std::vector<ColorBarBand> bands);

    /// Fills in the layout of the legend.
    void makeRoom(LegendLayout& layout) const;
    /// Beside the plotting area from x on, or above or below it, ending at y on the side of the chart.
    void draw(HDC dc, POINT start, Canvas& canvas);

private:
    int widestText() const;
    void drawAcross();
    void drawUpward();
    int spread(int length, int band) const;
    int labelStep(int textSize, int length) const;
    bool isLabeled(int band, int step) const;
    void drawBox(int band, const RECT& rect);
    void drawText(int x, int y, int band);

    const RBaseEnt& m_chart;
    Canvas* m_canvas = nullptr;
    std::vector<ColorBarBand> m_bands;
    int m_count;
    HDC m_dc = 0;
    POINT m_start;
};
