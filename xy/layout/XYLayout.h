#pragma once

#include "xy/layout/AxisZones.h"
#include "xy/layout/PointLabelFont.h"
#include "xy/layout/TableFont.h"

#include <limits>
#include <optional>

/// What an attempt of the layout came to.
enum class LayoutResult {
    Done,
    SmallerFonts, ///< there is no room for the data
    NoScale,      ///< an axis cannot be scaled
};

/// The parts of a chart that its layout writes, and whom it asks. The chart that it reads is the same one.
struct XYLayoutParts {
    explicit XYLayoutParts(BaseGrph& chart)
        : picture(chart),
          layout(chart),
          scales(chart),
          legend(chart),
          tables(chart.tables),
          canvas(chart.canvas)
    {}
    PictureLayout& picture;
    XYLayoutState& layout;
    XYScales& scales;
    LegendLayout& legend;
    ChartTables& tables;
    Canvas& canvas; ///< offers labels to the host
};

/// Finds room for everything around and in the plotting area. What a thing needs depends on what the others
/// leave: labels on the steps that fit, steps on the height, the height on the legend. Each pass makes room
/// for what the one before it has measured, until nothing changes; late passes only add room, so that they
/// come to an end.
class XYLayout {
public:
    XYLayout(const BaseGrph& chart, const XYLayoutParts& parts);
    LayoutResult run();

private:
    void clear();

    // In each pass.
    std::optional<LayoutResult> tryPass(int pass);
    /// With the rows of tables that stand in it
    int rowsInDataTable() const;
    /// The largest cell in which a data table of that height fits
    SIZE tableCellFor(int height);
    SIZE placeInsideLegend() const;
    AxisZones::TableRows wantedTableRows();
    void fitDataTable();
    /// From there down to what stands at the bottom
    int heightOfTableAlone(int top) const;
    void placeEdges();
    void placeSides();
    /// Between the place that the legend leaves and the plotting area, beside names of so wide table rows
    struct Sides {
        int left, right;
    };
    Sides sidesBeside(int rowNames) const;
    Sides withPointLabels(Sides sides) const;
    void placeDataTable();
    double frameWidth() const;
    void keepPointsOffFrame(AxisScale& scale, int length) const;
    void keepValuesOffFrame(AxisScale& scale, const AxisExtents& extents, int fixed, int length) const;
    void scaleAxes();
    bool isTooSmall() const;
    /// Above a table the title has the place at the left of the lowest point labels, unless one of them
    /// reaches into it.
    bool titleNeedsOtherPlace();
    bool isTitleReached() const;
    bool levelLabelsNeedOtherSize();
    bool uprightLabelsNeedOtherSize();
    /// The legend may need other room than it had.
    bool measureLegend();

    LayoutResult finish();

    /// A table has the width of the plotting area, also where its proportions are fixed.
    bool tableNeedsOtherWidth(int pass);
    int legendHeight(int location) const;

    const BaseGrph& m_chart;
    PictureLayout& m_picture;
    XYLayoutState& m_layout;
    XYScales& m_scales;
    LegendLayout& m_legend;
    ChartTables& m_tables;
    RECT& m_area;
    /// What titles and tables around the chart have left, and what a legend beside the chart leaves of it
    RECT m_free, m_place;
    bool m_isTitleBelowLabels = false;
    CrowdedPointLabels m_crowdedLabels;
    std::optional<TableTexts> m_tableTexts;
    int m_mostTableWidth = std::numeric_limits<int>::max();
    NeededRoom m_needed;
    AxisZones m_zones;
};
