#pragma once

#include "platform/numbers.h"

#include <array>
#include <optional>
#include <vector>

class RBaseEnt;

/// A text that looks for its place beside a point.
struct PointText {
    SIZE size;
    POINT at;
    /// Room between them
    SIZE distance;
};

/// Where the text stands, seen from its point.
enum class Corner { AboveRight, AboveLeft, BelowLeft, BelowRight };

/// The places that symbols, lines and labels have taken in this picture, so that later labels keep off them.
class LabelSpace {
public:
    explicit LabelSpace(const RBaseEnt& chart) : m_chart(chart) {}

    /// Takes that place, or answers false because something stands there.
    bool TakeIfFree(const RECT& rect);
    /// Takes the wanted corner, without a wish the first free one. None when it is taken, or all are.
    std::optional<RECT> TakeFreeCorner(const PointText& text, std::optional<Corner> corner = {});
    /// The same for texts that must appear: the last corner when all are taken.
    RECT TakeCorner(const PointText& text);
    /// Takes the first of the angles that the host prefers, or tries them all for a free place, further and
    /// further away.
    RECT TakeAngle(const PointText& text, bool onlyIfFree);
    /// Forgets all places and closes everything outside the plotting area.
    void SetOutsideClipRects();
    void Add(const RECT& rect);
    /// A disc through the corners of a square, by half its side.
    void AddDisc(POINT center, int halfSquare);
    /// Moves a text that stands on discs to a corner that is free, if there is one. Answers where it stands.
    RECT KeepOffDiscs(const PointText& text, const RECT& place);
    void RemoveAll();

private:
    /// Places are looked up by the part of the canvas that they touch: a line or area takes thousands.
    static constexpr int PARTS = 32;
    using Part = std::vector<RECT>;
    struct Disc {
        POINT center;
        int halfSquare;
    };
    /// False as soon as `each` answers false for a part that the rectangle touches.
    template <class Each>
    bool inParts(const RECT& rect, Each each) const;
    bool isTaken(const RECT& rect) const;
    bool isOnDisc(const RECT& rect) const;

    const RBaseEnt& m_chart;
    std::array<Part, PARTS * PARTS> m_parts;
    /// The same parts, as soon as there are discs
    std::vector<std::vector<Disc>> m_discs;
    int m_partWidth = 1;
    int m_partHeight = 1;
};
