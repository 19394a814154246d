#pragma once

#include "base/AxisIndex.h"
#include "containers/IndexList.h"
#include "containers/IndexSet.h"
#include "entity/Settings.h"
#include "xy/core/DataAxis.h"
#include "xy/scales/AxisScale.h"
#include "xy/scales/HiddenTime.h"
#include "xy/scales/LabelExponent.h"

#include <array>
#include <cstdint>
#include <optional>
#include <vector>

constexpr int EXTRA_X_AXES = 5;

/// The subsets of one axis follow each other.
struct SubsetRun {
    int first = 0;
    int end = 0;

    bool holds(int subset) const { return subset >= first && subset < end; }
};

/// What hosts count subsets for, and what charts append theirs for.
enum class SubsetRole : std::uint8_t { Plain, Comparison, RightY };

/// Where a subset stands when its axis has stacks, as only m_nCurrentAxis may: in one, beside it or hidden.
enum class Standing : std::uint8_t { InStack, Beside, Hidden };

/// What a subset is drawn with and against. Whoever measures, draws or lists subsets asks for it.
struct SubsetPlace {
    AxisNumber axis = FIRST_AXIS;
    bool rightY = false;
    bool topX = false;
    /// Its own plotting method, -1 when the axis's holds
    int method = -1;
    /// The comparison method of its axis draws it over the others, be it on their side or on the right one.
    bool isCompared = false;
    Standing standing = Standing::InStack;
};

/// Subsets that the chart has appended to those of the host.
struct AppendedStatistics {
    int subsets = 0; ///< all together, those of the host included
    // What the host has handed in since
    bool hasNewData = false;  ///< all values
    bool hasNewCells = false; ///< some of them
    bool hasNewCount = false;
    bool hasSameCount = false; ///< in a record of settings, which it may only have read before
    /// They follow new points at once, and once more when all that had changed before is settled.
    bool areProvisional = false;

    // Settings that the chart has written over for them. None: the host has written others since.
    std::optional<CLabelArray> subsetLabels, pointLabels;
    std::optional<int> comparisonSubsets, rightYSubsets, rightYLimits;
    std::optional<double> rightYMin, rightYMax;
    std::optional<CString> rightYTitle;

    /// The subsets of the data that stay while the settings of another chart come in
    struct OwnData {
        int subsets;
        NCUIntArray codes;
    };
    std::optional<OwnData> ownData;
};

/// Who belongs to whom: axes, bands, and the subsets and points in view. Reinitialize finds the members,
/// ReinitializeCustoms and scrolling choose what is in view.
struct SubsetGroups {
    /// Axis numbers in this picture, top band first; an index here is an AxisPosition
    NCUIntArray m_naGraphedAxes;
    /// Subsets in view on the axis at each position, in drawing order
    PerPosition<NCUIntArray> m_naVisibleSubsetsOfAxis;
    IndexList visibleSubsets;
    IndexList visiblePoints;
    /// Rows of the data table
    IndexList graphedSubsets;
    /// The subsets in view while they scroll; saved states keep them
    NCUIntArray m_naVisibleSubsets;

    PerAxis<SubsetRun> subsetRuns;
    std::vector<SubsetRole> subsetRoles;
    /// Special subsets whose values never change: lines in a histogram
    IndexSet constantSubsets;

    AppendedStatistics statistics;
    /// The statistic that each subset holds; 0, or no entry: the host's own values. States keep them
    NCUIntArray statisticCodes;

    /// Axis numbers in each band as the host grouped them; the bands in view, and their graphed axes
    std::array<NCUIntArray, MAX_AXES> m_naAxesOfBand;
    NCUIntArray m_naBands;
    std::array<NCUIntArray, MAX_AXES> m_naBandAxes;

    SubsetRole roleOf(int subset) const
    {
        const auto i = static_cast<std::size_t>(subset);
        return i < subsetRoles.size() ? subsetRoles[i] : SubsetRole::Plain;
    }
    AxisNumber numberAt(AxisPosition position) const
    {
        return AxisNumber{m_naGraphedAxes.GetAtSafe(static_cast<int>(position))};
    }
    /// NO_POSITION while the axis is not in view.
    AxisPosition positionOf(AxisNumber axis) const
    {
        for (int i = 0; i < m_naGraphedAxes.GetSize() && i < MAX_AXES; ++i)
            if (m_naGraphedAxes[i] == static_cast<int>(axis))
                return AxisPosition{i};
        return NO_POSITION;
    }
    int graphedAxisCount() const
    {
        return m_naGraphedAxes.GetSize() < MAX_AXES ? m_naGraphedAxes.GetSize() : MAX_AXES;
    }
    std::int64_t cellsInView() const
    {
        return static_cast<std::int64_t>(visibleSubsets.GetSize()) * visiblePoints.GetSize();
    }
    /// Bands in view, from the top. Without groups every graphed axis has its own.
    int bandCount() const { return m_naBands.IsEmpty() ? graphedAxisCount() : m_naBands.GetSize(); }
    /// -1 while the axis is not in view.
    int bandOf(AxisNumber axis) const
    {
        if (m_naBands.IsEmpty())
            return static_cast<int>(positionOf(axis));
        for (std::size_t band = 0; band < m_naBandAxes.size(); ++band)
            if (m_naBandAxes[band].Contains(static_cast<int>(axis)))
                return static_cast<int>(band);
        return -1;
    }
};

/// The copies of the x/y settings that drawing reads.
struct XYSettingsInForce {
    PerAxis<int> m_nAxisMethod;
    PerAxis<int> m_nComparisonMethod;
    int m_bComparisonAsNormal = 0;
    /// Subsets in the data table: 0 graphed, 1 all
    int m_nTableWhatActive = 0;
    int m_nPointsToGraphActive = 0;
    /// 0 sequential, 1 listed points
    int m_nPointsToGraphModeActive = 0;
    /// 0 automatic, 1 vertical, 2 horizontal, 3 slanted
    int m_nPointLabelOrientation = 0;
    /// Grid lines: 0 both, 1 y, 2 x, 3 none
    int m_nCurGridLineControl = 0;
    int m_bCurGridInFront = 0;
    int m_nDataLabelsActive = 0;
};

/// Dates at even distances.
struct DateRule {
    double start = 0;
    int interval = 0;
    int perDay = 0;
    int mode = 0;
    int weekendsSkipped = 0;
    int count = 0;
    bool operator==(const DateRule&) const = default;
};

/// What the x values are.
struct XValues {
    /// Missing: positions along the x axis are the numbers of the points
    int m_bPointXAxis = 0;
    /// Dates of a category graph in minutes, which the floats of its x values do not hold exactly
    std::vector<double> m_exactDates;
    /// What the chart has worked them out from; none are the host's
    std::optional<DateRule> generatedBy;
    /// Some may be the host's, too: none is worked out again, and only new points get theirs
    bool areKept = false;
};

/// The page of points that a chart showed before its user zoomed.
struct UnzoomedPoints {
    int first = 1;
    int shown = 0;
    int shownToUser = 0;
};

/// What a zoomed view shows beside the ranges in the settings.
struct ZoomState {
    /// Its axes and their shares of the height
    NCUIntArray m_naViewAxes;
    NCFloatArray m_faViewAxisShares;
    /// The y ranges that a user chose are shares in percent. None while they are the host's, or whole
    std::optional<bool> m_zoomedShares;

    std::optional<UnzoomedPoints> unzoomedPoints;
};

/// The powers of ten that hosts have written, and those that the stored data were divided by.
struct DataPowers {
    PerDataAxis<ExponentParts> exponentParts;
    // Those of the data once more for each subset, which may have gone to another axis since. Empty: all
    // subsets go by their axis.
    std::vector<int> xSubsetPowers;
    std::vector<int> ySubsetPowers;
};

/// Ranges, steps and mapping of all axes.
struct XYScales {
    // What the data cover, by axis number.
    AxisExtents xExtents, topXExtents, zExtents;
    PerAxis<AxisExtents> yExtents, rightYExtents;
    /// What the left and right y axis of m_nCurrentAxis need for stacks and all that stands beside them
    std::array<AxisRange, 2> stackedRanges;
    /// Total of the stacked subsets at each point: the 100 % of the percent methods
    std::vector<double> m_pStackedTotals;

    /// Subsets in view that are not for comparison
    PerPosition<int> m_nNormalSubsetsInView;
    int m_bLeftYAxisUsed = 0;

    // What this picture shows, y axes by position.
    AxisScale xAxis, topXAxis, zAxis;
    PerPosition<AxisScale> yAxis, rightYAxis;
    std::array<AxisScale, EXTRA_X_AXES> extraXAxis, extraTopXAxis;

    /// At both ends of an axis that counts points
    float m_fPointAxisMargin = 0.5f;

    // Where stacks stand on m_nCurrentAxis: 0 nowhere, 1 on its left, 2 on its right side, 3 on both.
    int m_nStacked = 0;
    int m_nStackedPercent = 0;
    AxisNumber m_nCurrentAxis = FIRST_AXIS;
    int m_bHistogram = 0;
    int m_nHistogramBins = 0;
    double m_dHistogramBinWidth = 0;
    int m_nHistogramMaxCount = 0;
    /// One row of bins for each subset in view
    NCFloatArray m_faHistogramCounts;
    /// Hosts read the counts in place of their z values, until they write new ones
    int m_bCountsAsZData = 0;

    int m_nLongestValueChars = 0;
    double m_dLongestValue = 0;
    int m_bUpperLimitShown = 0;
    int m_bLowerLimitShown = 0;

    /// The x values begin before the first day that dates know.
    int m_bBeforeDates = 0;
    // A date axis that hides nights and weekends.
    HiddenTime hiddenTime;
    int m_nDayStartHour = 0;
    int m_nDayStartMinute = 0;
    int m_nDayEndHour = 0;

    // Limits along the x axis, which only saved states bring: where they are not positive, the axis is never
    // logarithmic.
    int m_nXLimitMode = 0;
    double m_dXLimitA = 0;
    double m_dXLimitB = 0;
    // Only kept in saved states.
    int m_nStateReserved = 1;
    CString m_szLeftCaption = "Left";
    CString m_szRightCaption = "Right";
};

/// Where the layout put everything, in canvas units. The zones around the plotting area run from the inside:
/// ticks, labels, title.
struct XYLayoutState {
    int m_nXAxisPixels = 100;
    PerPosition<int> m_nYAxisPixels;
    /// Plotting part of each band, and the band with its tables and legend
    PerPosition<RECT> m_rcAxisBand;
    PerPosition<RECT> m_rcAxisBandFull;
    RECT m_rcDataTable;
    RECT m_rcPolarArea;

    // Tick room next to the grid.
    int m_nBottomTickRoom = 0;
    int m_nTopTickRoom = 0;
    int m_nLeftTickRoom = 0;
    int m_nRightTickRoom = 0;
    // Label zones.
    int m_nBottomLabelHeight = 0;
    int m_nTopLabelHeight = 0;
    int m_nLeftLabelWidth = 0;
    int m_nRightLabelWidth = 0;
    /// Of each extra x axis
    int m_nExtraXLabelHeight = 0;
    // Room of the axis titles, outermost.
    int m_nBottomTitleRoom = 0;
    int m_nTopTitleRoom = 0;
    int m_nLeftTitleRoom = 0;
    int m_nRightTitleRoom = 0;

    PerPosition<int> m_nYLabelWidth;
    PerPosition<int> m_nRightYLabelWidth;
    /// How far outside the plotting area each y axis stands, its shadow left out: not 0 where axes share a
    /// band
    PerPosition<int> m_nYAxisOffset;
    PerPosition<int> m_nRightYAxisOffset;
    int m_nTableRows = 0;
    int m_nTableHeight = 0;
    int m_nAlignedTableHeight = 0;
    int m_bLongXTitle = 0;
    std::array<int, MAX_AXES> m_nBandLegendBottom{};
    /// Room of the tables between the x axes and what follows above and below them
    int m_nTablesAbove = 0;
    int m_nTablesBelow = 0;
    /// Where the room of a legend beside the chart begins
    int m_nLegendLeft = 0;

    /// Gaps between the bands that vertical lines leave out
    int m_nAxisBandGaps = 0;
    std::array<int, MAX_AXES> m_nBandGapTop{};
    std::array<int, MAX_AXES> m_nBandGapBottom{};

    int m_bYLabelOverlap = 0;
    /// Labelled points when not all are, else 0; offset of the first
    int m_nZoomPointCount = 0;
    int m_nFirstLabelledPoint = 0;
};

/// Data cursor and drags.
struct XYInteraction {
    /// Where a cursor that follows the mouse stands: at the mouse, or where the host has put it since
    POINT ptCursor;
    /// The data cursor on the window: client rectangles that are inverted, and back when inverted again
    std::vector<RECT> rcCursorMarks;
    /// The cell that the host knows the cursor to be at
    int nToldCursorSubset = 0;
    int nToldCursorPoint = 0;
    /// Of the values that stand in the upper left and right corner of the window
    std::array<int, 2> nReadoutWidths{};
    /// They are those under the mouse
    int bMouseValuesShown = 0;
    int ScrollRedrawBusy = 0;

    /// Graph annotation whose text the mouse drags, -1 for none
    int m_nDraggedText = -1;
    /// The band above the line that the mouse drags
    AxisPosition m_draggedSeparator = NO_POSITION;

    // The last conversion of a pixel into values.
    int HitAxis = -1;
    double HitX = 0;
    double HitY = 0;
};
