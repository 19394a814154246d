#pragma once

#include "kinds/pie/PieGeometry.h"
#include "kinds/pie/SliceLabels.h"
#include "platform/gdi.h"

#include <memory>
#include <vector>

class Canvas;
class PieChart;

/// One drawing of the pie in view: fits it between its labels, then draws shadow, slices, labels and
/// footnote.
class PiePicture {
public:
    /// The chart's slices and rcGraphArea must be settled.
    PiePicture(const PieChart& chart, HDC dc, Canvas& canvas);

    /// False when the room is too small for a pie; Draw then still does its best.
    bool Fit();
    /// Whether a pie beside a legend has room enough, with whole labels of that height
    bool HasItsShare(int labelHeight);
    /// The same as Fit with labels of that height: smaller ones only where they find no room.
    bool FitBesideLegend(int labelHeight, bool isCrowded);
    void Draw();
    /// For hosts without a window: x, y, subset and point of the corners of the slices. A 3-D pie has none,
    /// there each slice has several outlines.
    std::vector<RECT> Outlines() const;

private:
    /// How labels and pie share the area: the size of the label font, the part of the shorter side that the
    /// pie must get, and whether names may lose their ends for that.
    struct LabelRoom {
        double scale, leastPie;
        bool cutsNames = false;
    };
    /// The share is that of the picture's shorter side.
    LabelRoom roomBesideLegend(double labelHeight, double share, bool cutsNames) const;
    /// Where another attempt follows in any case, one ends early: when the pie is too small for anything, or
    /// as soon as something finds no room.
    enum class Ends { AtLast, WhenTooSmall, WithoutRoom };
    /// False when the pie or some labels found no room
    bool findRoom(const LabelRoom& room, Ends ends);
    /// The same, with pie and labels where they look best
    bool fitWithLabels(const LabelRoom& room, Ends ends);
    /// Those of the last attempt tell, so that the next one needs no texts for it.
    bool areLabelsTooMany(const LabelRoom& room) const;
    /// Width up to which labels decide on the size of the pie
    int widestLabel(const LabelRoom& room) const;
    void setPlace(const RECT& rect);
    int shorterSide() const;
    bool isTooSmall() const;
    std::vector<PointF> exactRimOf(
        const PieSlice& slice, double from, double to, PieGeometry::Point move) const;
    std::vector<POINT> rimOf(const PieSlice& slice, double from, double to, PieGeometry::Point move) const;

    void drawTitle();
    void drawShadow();
    void drawShadowLayer(COLORREF color, int width, POINT offset);
    bool drawsCurvesAsLines() const;
    /// A point that ends an arc of the pie at that angle
    POINT onRay(PieGeometry::Point center, double angle) const;
    void drawWedge(const PieSlice& slice, POINT move);
    std::vector<POINT> outlineOf(const PieSlice& slice) const;
    void drawSlice(const PieSlice& slice);
    void draw3D();
    void drawFace(const PieSlice& slice, const std::vector<PointF>& outline);
    void selectSliceBrush(const PieSlice& slice);
    void addHotSpot(const PieSlice& slice, const std::vector<POINT>& outline);

    const PieChart& m_chart;
    HDC m_dc;
    Canvas& m_canvas;
    /// What titles, legend and the title of the subset leave
    RECT m_area;
    RECT m_labelArea;
    bool m_is3D;
    PieGeometry m_pie;
    std::unique_ptr<SliceLabels> m_labels;
};
