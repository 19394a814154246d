#pragma once

#include "xy/plot/Foreground.h"
#include "xy/plot/PlottingMethods.h"
#include "xy/plot/Series.h"

#include <cstddef>
#include <span>
#include <vector>

/// What a bar takes along the axis of the points: from its first canvas unit to the one behind its last.
struct BarSpan {
    int from = 0;
    int to = 0;

    friend bool operator==(const BarSpan&, const BarSpan&) = default;
};

struct BarSlot {
    BarSpan across;
    /// Of several that have to share a pixel, it is the one to be seen.
    bool isInFront = true;
};

/// The width that the bars of one point share, and its division into equal slots. The groups of a chart look
/// alike, however their points fall on the canvas. Where there are fewer pixels than slots, these take turns.
class BarSlots {
public:
    /// The slots from `ownFirst` on are filled by the call that asks.
    BarSlots(const BaseGrph& chart, AxisSide xSide, int count, int ownFirst = 0, int ownCount = 1);

    /// All slots of the point at a place on the canvas
    BarSpan group(double middle) const;
    /// One of them, counted from 0
    BarSlot slot(BarSpan group, int index) const;
    /// The width of one slot
    double width() const { return m_width / m_count; }
    bool areCrowded() const { return m_width < m_count; }
    /// How far from its place a bar may stand to leave that to another call
    int farthestAside() const { return m_ownEnd - m_ownFirst < m_count ? FARTHEST_ASIDE : 0; }

private:
    /// Between the bars of neighboring points
    enum class Gap { Free, One, None };
    static constexpr int FARTHEST_ASIDE = 4;

    void chooseForCategories(const BaseGrph& chart, double category);
    /// What a point has for itself, and how far the next one is
    void fitInto(double room, double step);

    /// The place of a slot where each pixel column calls one, and those that are called stand in their usual
    /// order.
    struct Turn {
        int column;
        bool isCalled;
        BarSpan own; ///< columns that call slots of the call that asks
    };

    /// One of equal parts
    BarSpan evenPart(BarSpan group, int index) const;
    int calledBy(int column) const;
    Turn turnOf(BarSpan group, int index) const;
    /// Where a slot that isn't called is seen if others leave it room: behind one of its own call, if one is
    /// near, so that the bars of other calls keep their share.
    int columnBehind(const Turn& turn) const;

    const int m_count;
    const int m_ownFirst;
    const int m_ownEnd;
    Gap m_gap = Gap::Free;
    double m_width = 1;
};

/// One bar of a subset.
struct Bar {
    /// Among the series of the call
    std::size_t series = 0;
    int point = 0;
    RECT rect = {};
    /// It reaches from its start down or to the left.
    bool hangs = false;
};

/// The axis that bars grow along.
class BarScale {
public:
    BarScale(const BaseGrph& chart, AxisPosition position, const PlotMapping& mapping);

    /// Bars start at the zero line or, when that is out of view or not wanted, at the nearest end.
    double baseline() const { return m_baseline; }
    /// Where a stack has reached, held within the axis
    double reached(double sum) const;
    /// A bar between two places, false when nothing of it is in view.
    bool place(Bar& bar, BarSpan across, double from, double to) const;

private:
    const ScaleMapping m_y;
    const bool m_horizontal;
    double m_end;
    double m_baseline;
};

/// Where the bars of one call stand: in groups side by side, or on top of each other.
class BarPlaces {
public:
    BarPlaces(const BaseGrph& chart, const PlotCall& call);

    const std::vector<Series>& series() const { return m_series; }
    const PointsInView& points() const { return m_points; }
    double barWidth() const { return m_series.empty() ? 1 : axesOf(m_series.front()).slots.width(); }
    /// How many entries of the axis's list the call draws: neighbors with the same method stand together.
    int entryCount() const { return m_call.entryCount; }
    /// The bars that later ones do not cover; open ones cover nothing. Solid ones that are drawn in this
    /// order cover each other as they should.
    std::vector<Bar> inSight(bool open);

private:
    /// What the subsets against the same axes have in common.
    struct Axes {
        PlotMapping mapping;
        BarScale scale;
        BarSlots slots;
    };
    const Axes& axesOf(const Series& series) const
    {
        return m_axes[(series.place.rightY ? 2U : 0U) + (series.place.topX ? 1U : 0U)];
    }
    /// That the y values of a subset were divided by; z values have their own size.
    int powerOf(const Series& series) const;

    /// Whether later bars cover all plain ones of the places from `from` up to `end` that are, or are not,
    /// in front.
    bool areHidden(const Foreground& foreground, int from, int end, bool inFront) const;

    // Replace m_bars by those of the point at a place in view.
    void findPlain(int place, bool inFront);
    void findStacked(int place);

    const BaseGrph& m_chart;
    const PlotCall m_call;
    const Stacking m_stacking;
    const DataMatrix m_data;
    const PointsInView m_points;
    const std::vector<Series> m_series;
    /// Bars or stacks start at the z values.
    const bool m_floating;
    std::vector<Axes> m_axes;
    const int m_firstSlot;
    std::vector<Bar> m_bars;
};
