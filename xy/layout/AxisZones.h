#pragma once

#include "xy/layout/NeededRoom.h"

/// Between the plotting area and the edges of its place: what ticks, labels and titles of the axes keep free.
class AxisZones {
public:
    /// What one side keeps free, from the plotting area outward.
    struct Zones {
        int& ticks;
        int& labels;
        int& title;
    };

    /// Nothing is kept free yet.
    AxisZones(const BaseGrph& chart, const NeededRoom& needed, PictureLayout& picture, XYLayoutState& layout);

    void makeRoom();
    /// Rows of a data table and how high they would like to be
    struct TableRows {
        int count = 0;
        int height = 0;
    };
    /// Upright point labels, and those beside horizontal bars, may take what leaves a fifth of the canvas to
    /// the data in a place of this size, and letters as large as theirs to the table. Those that cannot are
    /// left out.
    void fitPointLabels(SIZE place, TableRows table);
    /// No higher than now from here on
    void limitPointLabels() { m_mostLabelHeight = m_picture.nPointLabelHeight; }
    /// The title above a table stands below the point labels, not beside them.
    void putTitleBelowLabels() { m_hasTitleBelowLabels = true; }

    /// Zones of the y axes that stand at the left or right edge, whatever side they are named for.
    const Zones& leftEdge() const { return isSwapped() ? m_right : m_left; }
    const Zones& rightEdge() const { return isSwapped() ? m_left : m_right; }
    const Zones& bottom() const { return m_bottom; }

private:
    bool isSwapped() const { return m_chart.nYAxesSwapped && !m_chart.bHorizontalBars; }
    void makeRoomForXAxes();
    int firstPointLabelStart() const;
    int pointLabelHeight();
    int uprightLabelLength();
    int missingRoomForData(SIZE place, TableRows table) const;
    int halfForTable(SIZE place) const;
    void makeRoomForValueAxes();
    void makeRoomForYAxes(AxisSide side);
    int legendColumnWidth() const;
    void makeRoomForLineTexts();
    int marginText(const CString& text, int alwaysShown) const;

    int titleHeight() const;
    /// With a distance from the legend above it.
    int topTitleHeight() const { return titleHeight() + m_chart.nTextHeight / 4; }

    const BaseGrph& m_chart;
    const NeededRoom& m_needed;
    PictureLayout& m_picture;
    XYLayoutState& m_layout;
    Zones m_left, m_right, m_top, m_bottom;
    bool m_hasTitleBelowLabels = false;
    int m_mostLabelHeight = PictureLayout::NO_LIMIT;
};
