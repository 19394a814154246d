#pragma once

#include "kinds/graph3d/FloorName.h"
#include "kinds/graph3d/SGraph3D.h"
#include "kinds/graph3d/Silhouette.h"
#include "kinds/graph3d/SpaceLabels.h"
#include "kinds/graph3d/SpaceText.h"
#include "kinds/graph3d/Walls.h"

#include <optional>
#include <string>
#include <vector>

/// Writes labels and titles around the cube, so that none covers another.
class AxisTexts {
public:
    /// They keep off what the data cover.
    AxisTexts(const SGraph3D& chart, Canvas& canvas, HDC dc, const Silhouette& covered);

    void draw();
    /// Only those beside lines at single values, which stay while the view turns
    void drawLineTexts();

private:
    struct Number {
        SpaceLabel label;
        TextPlace place;
        RECT box() const { return place.boxes().front(); }
    };

    void drawLineTexts(SpaceDirection direction);
    void writeLevelLines(const std::string& text, double place, SIZE cell, COLORREF color);
    /// These answer how far they reach from the edge.
    double drawNumbers(const AxisEdge& edge);
    double drawNames(const AxisEdge& edge);
    void drawTitle(const AxisEdge& edge, double distance);
    /// At the edge itself, turned as its title reads
    TextPlace middleForTitle(const AxisEdge& edge) const;
    /// From the middle of an axis on, at least so far away from it
    bool findTitlePlace(TextPlace& place, const PicturePoint& away, double distance) const;
    void addHotSpot(SpaceDirection direction, const SpaceLabel& label, const TextPlace& place);

    /// Of a row of bars, along the line that goes on beyond the floor
    struct Name {
        SpaceLabel label;
        FloorName line;
    };
    std::vector<Name> namesOf(const AxisEdge& edge, SIZE& cell);
    SIZE cellOfNames(const std::vector<Name>& names, const AxisEdge& edge, SIZE cell) const;
    RECT areaOfNames(const AxisEdge& edge) const;
    double roomFor(const FloorName& name, const AxisEdge& edge) const;
    /// Free of everything else; none where there is no such place.
    std::optional<TextPlace> placeOf(const FloorName& name, SIZE size) const;

    std::vector<Number> numbersOf(const AxisEdge& edge);
    /// On along the line that a number belongs to, until it is beside the data; false when it is nowhere.
    bool moveClear(Number& number, const AxisEdge& edge) const;
    bool isFree(const RECT& box) const;
    /// Nothing else stands there, either.
    bool isFree(const TextPlace& place) const;
    void take(const TextPlace& place);
    /// Leaves out numbers that would cover others, and keeps round ones.
    void thinOut(std::vector<Number>& numbers);
    RECT roomFor(const Number& number) const;
    COLORREF textColor(SpaceDirection direction) const;

    const SGraph3D& m_chart;
    Canvas& m_canvas;
    HDC m_dc;
    const Silhouette& m_covered;
    const View& m_view;
    Walls m_walls;
    SIZE m_labelCell;
    SIZE m_titleCell;
    int m_gap;
    std::vector<RECT> m_taken;
};
