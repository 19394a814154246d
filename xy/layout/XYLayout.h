#pragma once

#include "xy/layout/LabelFont.h"

#include <array>
#include <optional>

/// Finds room for everything around and in the plotting area. What a thing needs depends on what the others
/// leave: labels on the steps that fit, steps on the height, the height on the legend. Each pass makes room
/// for what the one before it has measured, until nothing changes; late passes only add room, so that they
/// come to an end.
class XYLayout {
public:
    explicit XYLayout(BaseGrph& chart);
    LayoutResult run();

private:
    /// What one side keeps free, from the plotting area outward.
    struct Zones {
        int& ticks;
        int& labels;
        int& title;
    };
    /// The labels of one axis, measured for these steps.
    struct MeasuredLabels {
        double dStep = -1;
        CString szFormat;
        int room = 0;
    };
    struct Needed {
        PerPosition<MeasuredLabels> yLabels, rightYLabels;
        MeasuredLabels bottomLabels, topLabels;
        /// How far the outermost x labels reach beyond the plotting area
        int leftOverhang = 0, rightOverhang = 0;
    };
    struct LegendSize {
        std::array<int, MAX_AXES> heights{};
        int width = 0;
    };

    // Once.
    void clearZones();
    void chooseTableRows();
    void readLabelMasks();
    void choosePointLabelFont();
    void setPointLabelCell(SIZE cell);

    // In each pass.
    std::optional<LayoutResult> tryPass();
    void makeRoomForXAxes();
    int pointLabelHeight();
    int uprightLabelLength();
    void makeRoomForValueAxes();
    void makeRoomForYAxes(AxisSide side);
    int legendColumnWidth() const;
    void makeRoomForLineTexts();
    void fitUprightLabels();
    void fitDataTable();
    void placeEdges();
    void placeSides();
    void keepPointLabelsInside();
    void applyAspectRatio();
    void placeDataTable();
    void scaleAxes();
    bool isTooSmall() const;

    // What the pass has found to need other room than it had.
    bool refitPointLabels();
    bool shrinkCrowdedLabels();
    bool measureYLabels();
    bool measureXLabels();
    bool measureOverhang();
    bool measureLegend();
    bool update(int& room, int needed) const;

    LayoutResult giveUp();
    LayoutResult finish();

    int marginText(const CString& text, int alwaysShown) const;
    int headerColumnWidth() const;
    int lineHeight() const { return ScaledCell(m_chart, m_chart.fLabelTextScale).cy; }
    int titleHeight() const { return ScaledCell(m_chart, m_chart.fAxisTitleTextScale).cy; }
    /// With a distance from the legend above it.
    int topTitleHeight() const { return titleHeight() + m_chart.nTextHeight / 4; }
    int legendHeight(int location) const;
    bool isCategory() const { return m_chart.nObjectType != DVOT_SGRAPH; }
    const AxisScale& yScale(AxisPosition position, AxisSide side) const;
    int yMode(AxisPosition position, AxisSide side) const;
    bool hasYAxes(AxisSide side) const;
    /// Zones of the y axes that stand at the left or right edge, whatever side they are named for.
    const Zones& leftEdge() const
    {
        return m_chart.nYAxesSwapped && !m_chart.bHorizontalBars ? m_right : m_left;
    }
    const Zones& rightEdge() const
    {
        return m_chart.nYAxesSwapped && !m_chart.bHorizontalBars ? m_left : m_right;
    }

    BaseGrph& m_chart;
    Zones m_left, m_right, m_top, m_bottom;
    /// What titles and tables around the chart have left, and what a legend beside the chart leaves of it
    RECT m_free, m_place;
    Needed m_needed;
    LegendSize m_legend;
    int m_headerColumn = 0;
    bool m_onlyGrows = false;
};
