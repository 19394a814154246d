#pragma once

#include "xy/layout/LabelRoom.h"

#include <array>

/// What stands around the data, and how much room each thing was found to need with the scales in force.
class NeededRoom {
public:
    NeededRoom(const BaseGrph& chart, Canvas& canvas);

    /// Measures labels, where their steps have changed, and tables; `place` is what the legend leaves. True
    /// when something needs other room than before.
    bool measure(const RECT& place);
    /// The same for the legend as it was arranged last.
    bool takeLegend();
    /// From now on nothing that has room gives it back.
    void onlyGrow() { m_onlyGrows = true; }
    bool onlyGrows() const { return m_onlyGrows; }

    int yLabels(AxisPosition position, AxisSide side) const
    {
        return (side == AxisSide::First ? m_yLabels : m_rightYLabels)[position].room;
    }
    int xLabels(AxisSide side) const { return (side == AxisSide::First ? m_bottomLabels : m_topLabels).room; }
    int extraXLabels() const { return m_extraXLabels; }
    /// How far the outermost x labels reach beyond the plotting area
    const LabelRoom::Overhang& overhang() const { return m_overhang; }
    /// How far upright y labels reach beyond the bands
    const LabelRoom::Overhang& beyondBands() const { return m_beyondBands; }
    /// Of tables in line with the data, left of the plotting area
    int headerColumn() const { return m_headerColumn; }
    /// Of those that lie over the data, where the axis has its labels
    int headerBesideLabels() const { return m_headerBesideLabels; }
    /// Of a legend beside the chart
    int legendWidth() const { return m_legendWidth; }
    /// Of the legend of each band; that of the whole chart comes first.
    const std::array<int, MAX_AXES>& legendHeights() const { return m_legendHeights; }

private:
    struct Labels {
        double dStep = -1;
        CString szFormat;
        int room = 0;
    };
    /// Notes the steps. False when they are those that the labels were measured for.
    static bool isNew(Labels& labels, const AxisScale& scale, double step);

    bool update(int& room, int needed) const;
    bool measureYLabels();
    bool measureXLabels();
    bool measureOverhang(const RECT& place);

    const BaseGrph& m_chart;
    LabelRoom m_labels;
    PerPosition<Labels> m_yLabels, m_rightYLabels;
    Labels m_bottomLabels, m_topLabels;
    int m_extraXLabels;
    LabelRoom::Overhang m_overhang, m_beyondBands;
    int m_headerColumn = 0;
    int m_headerBesideLabels = 0;
    int m_legendWidth = 0;
    std::array<int, MAX_AXES> m_legendHeights{};
    bool m_onlyGrows = false;
};
