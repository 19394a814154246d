#pragma once

#include "platform/numbers.h"

#include <array>
#include <vector>

class RBaseEnt;

/// The places that symbols, lines and labels have taken in this picture, so that later labels keep off them.
class LabelSpace {
public:
    explicit LabelSpace(const RBaseEnt& chart) : m_chart(chart) {}

    /// A text of height x width beside the point (x, y), at the distances dx and dy. Type 1 takes `rect` as
    /// it is, 2 tests it, 3 tries four corners, 4 to 7 one corner; others stay at the fourth when all are
    /// taken. False: the label is dropped.
    bool ComputeLabelRect(int height, int width, RECT& rect, POINT anchor, int dx, int dy, int type);
    /// The same, trying the angles of naLabelAngles and ever wider distances. Type 8 takes the first angle.
    bool PlaceLabelByAngle(int height, int width, RECT& rect, POINT anchor, int dx, int dy, int type);
    /// Forgets all places and closes everything outside the plotting area.
    void SetOutsideClipRects();
    void Add(const RECT& rect);
    void RemoveAll();

private:
    /// Places are looked up by the part of the canvas that they touch: a line or area takes thousands.
    static constexpr int PARTS = 32;
    using Part = std::vector<RECT>;
    /// False as soon as `each` answers false for a part that the rectangle touches.
    template <class Each>
    bool inParts(const RECT& rect, Each each) const;
    bool isTaken(const RECT& rect) const;

    const RBaseEnt& m_chart;
    std::array<Part, PARTS * PARTS> m_parts;
    int m_partWidth = 1;
    int m_partHeight = 1;
};
