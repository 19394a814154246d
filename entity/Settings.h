/*
 * Declares the settings of a chart as plain data with their defaults, and small tests on the codes
 * that some of them hold. What a host sets is split by scope: EntitySettings for the whole chart,
 * AxisSettings for a y axis, TableSettings for a table annotation. Many looks exist twice, once
 * for the host and once with User in the name, and both copies start equal. ReinitializeCustoms
 * picks one of the two for SettingsInForce, from which drawing reads, so a change to a host or
 * user copy shows after that choice has been made again. The field table in State.cpp saves many
 * members of EntitySettings and names none of the other three structures.
 */
#pragma once

#include "base/AxisIndex.h"
#include "containers/DataArray.h"
#include "containers/HotSpotArray.h"
#include "containers/LabelArray.h"
#include "dvtypes.h"
#include "platform/classes.h"
#include "platform/numbers.h"

#include <array>
#include <vector>

// A field here is a property: its row in interface/properties/ says how hosts reach it.

/// Settings of this color ask for the one that is usual at their place.
constexpr COLORREF DEFAULT_COLOR = 1;
/// As the background in force it marks an area that a gradient or bitmap paints.
constexpr COLORREF PAINTED_AREA = 1;

// Border styles of the chart and its tables
constexpr int BORDER_SHADOW = 0;
constexpr int BORDER_LINE = 1;
constexpr int BORDER_NONE = 2;
constexpr int BORDER_INSET = 3;

/// What a chart shows: nGraphAndTable.
namespace DisplayMode {
// A plain enum over int, so that the values compare directly with int settings, which may also
// hold numbers that stand for none of these modes.
enum : int { GraphOnly, TableOnly, Both };
} // namespace DisplayMode

/// How the legend stands: nLegendStyle. From InBands on each axis has its own.
namespace LegendStyle {
// The order carries meaning: isPerAxis splits the list at InBands, so a new style for the whole
// chart has to go before InBands, which would renumber the styles after it.
enum : int { TextsBelow, TextsBeside, InBands, AboveBands, OverData, LeftOfAxes };
// InBands is 2, so TextsBeside (1) gives false and OverData (4) gives true. There is no upper
// bound: an unknown style such as 9 counts as standing on each axis.
constexpr bool isPerAxis(int style)
{
    return style >= InBands;
}
} // namespace LegendStyle

/// At which side of the chart it stands when there is one for all axes: nLegendLocation.
namespace LegendSide {
enum : int { Top, Bottom, Left, Right };
// Left is 2 and Right is 3, so the two horizontal sides, 0 and 1, give false. A number above 3
// counts as upright too.
constexpr bool isUpright(int side)
{
    return side >= Left;
}
} // namespace LegendSide

/// What the data cursor shows: nCursorMode.
namespace CursorMode {
// The three tests below work on ranges of these numbers, PointLine being 1 and MouseY 7. A mode
// put in the middle changes the answers for its neighbours.
enum : int { None, PointLine, Crosshair, Box, PointAndMouse, MouseCross, MouseX, MouseY };
/// It stands at one value of one subset.
constexpr bool isAtCell(int mode)
{
    return mode >= PointLine && mode <= Box;
}
// True for 1 to 4. PointAndMouse (4) belongs here and to followsMouse as well, so the two tests do
// not exclude each other.
constexpr bool isAtPoint(int mode)
{
    return isAtCell(mode) || mode == PointAndMouse;
}
// True for 4 to 7. A mode outside the list, such as 8 or -1, gives false here and in both tests
// above, just as None does.
constexpr bool followsMouse(int mode)
{
    return mode >= PointAndMouse && mode <= MouseY;
}
} // namespace CursorMode

// talvordl.h says what each setting means, at the property of the same name. Here stands only what hosts need
// not know.

/// What a host can set on every chart. Stored as given; Reinitialize repairs what cannot be drawn.
struct EntitySettings {
    int nObjectType = 0;
    CString szMainTitle = "Main Title";
    int nNotifyValue1 = 0;
    int nNotifyValue2 = 0;
    int nExportFormat = 0;
    int nExportDestination = 0;
    CString szSubTitle = "Sub Title";
    CString szExportFileName;
    int nExportSizeUnit = 0;
    CString szExportWidth;
    CString szExportHeight;
    // The defaults fit together: one subset of four points makes 1 * 4 = 4 cells, the number of
    // values in faYData. Whoever changes one of the three has to look at the others.
    int nSubsets = 1;
    int nDataTableMinTextSize = 0;
    // Windows handles have 32 significant bits in 64-bit processes too, so a handle survives in
    // this width. Turning it back into a pointer-sized handle takes a sign-extending cast.
    std::int32_t nDeskBitmapHandle = 0;
    std::int32_t nTableBitmapHandle = 0;
    int nPoints = 4;
    float fDataTableTextScale = 1.0f;
    int nTextEffect = 0;
    int nDarkTextEmbossed = 0;
    std::vector<RECT> rcaSliceOutlinePoints;
    // Its nLabelCount may differ from nSubsets. After loading, loadState cuts it to the largest of
    // the labels held, nSubsets and 10000.
    CLabelArray szaSubsetLabels;
    std::vector<RECT> rcaReserved2126;
    int nMouseWheelMode = 0;
    CLabelArray szaPointLabels;
    NCFloatArray faXData;
    NCFloatArray faYData = {100, 150, 75, 175};
    int nMonoWithSymbols = 0;
    int nPrintOrientation = 1;
    int nCachedBitmapUsed = 0;
    int nReserved2160 = 1;
    int nCustomizeAllowed = 1;
    int nExportAllowed = 1;
    int nMaximizeAllowed = 1;
    int nPopupMenuAllowed = 1;
    int nInteractionMode = 1;
    // Unlike the data and labels, the color lists are not marked WholeOnly in State.cpp, so a
    // partial state replaces them as well.
    DWordArrayMember dwaSubsetColors;
    DWordArrayMember dwaMonoSubsetColors;
    int nPageWidth = 800;
    int nPageHeight = 620;
    // In the order left, top, right, bottom: 785 - 5 = 780 wide and 605 - 5 = 600 high.
    RECT rcPagePosition = {5, 5, 785, 605};
    int nCustomsChanged = 0;
    int nDialogOpen = 0;
    int nUserSetActive = 0;
    // The codes are those explained at nActiveViewingStyle. As this copy and the user's begin with
    // the same value, a fresh chart looks the same whichever of them is chosen; a new pair of
    // settings needs equal defaults to keep that.
    int nViewingStyle = 0;
    int nUserViewingStyle = 0;
    int nDataShadows = 1;
    int nUserDataShadows = 1;
    // A COLORREF holds red in its lowest byte, as 0x00BBGGRR. White, black and the gray 0x808080
    // read the same either way round, but a pure red default would be 0x0000FF.
    COLORREF dwMonoDeskBackColor = 0xFFFFFF;
    COLORREF dwMonoDeskForeColor = 0;
    COLORREF dwMonoShadowColor = 0x808080;
    COLORREF dwMonoGraphForeColor = 0;
    COLORREF dwMonoGraphBackColor = 0xFFFFFF;
    COLORREF dwMonoTableForeColor = 0;
    COLORREF dwMonoTableBackColor = 0xFFFFFF;
    COLORREF dwUserMonoDeskBackColor = 0xFFFFFF;
    COLORREF dwUserMonoDeskForeColor = 0;
    COLORREF dwUserMonoShadowColor = 0x808080;
    COLORREF dwUserMonoGraphForeColor = 0;
    COLORREF dwUserMonoGraphBackColor = 0xFFFFFF;
    COLORREF dwUserMonoTableForeColor = 0;
    COLORREF dwUserMonoTableBackColor = 0xFFFFFF;
    // The other six colors of this set follow only after the label settings below. Unlike the
    // monochrome set, it does not lie in one piece and cannot be walked like an array.
    COLORREF dwDeskBackColor = 0xFFFFFF;
    NCUIntArray naLabelAngles = {315, 270, 275, 355, 0, 180, 175, 225, 185, 265, 45, 85, 5, 135, 95};
    int nLabelWideningPasses = 35;
    NCUIntArray naLabelsAvoidSubset;
    int nGraphAnnotationsDraggable = 0;
    COLORREF dwDeskForeColor = 0;
    COLORREF dwShadowColor = 0x808080;
    COLORREF dwGraphForeColor = 0;
    COLORREF dwGraphBackColor = 0xFFFFFF;
    COLORREF dwTableForeColor = 0;
    COLORREF dwTableBackColor = 0xFFFFFF;
    COLORREF dwUserDeskBackColor = 0xFFFFFF;
    COLORREF dwUserDeskForeColor = 0;
    COLORREF dwUserShadowColor = 0x808080;
    COLORREF dwUserGraphForeColor = 0;
    COLORREF dwUserGraphBackColor = 0xFFFFFF;
    COLORREF dwUserTableForeColor = 0;
    COLORREF dwUserTableBackColor = 0xFFFFFF;
    int nDataPrecision = 3;
    int nUserDataPrecision = 3;
    int nMaxDataPrecision = 3;
    int nFontSize = 1;
    int nUserFontSize = 1;
    CString szMainTitleFont = "Times New Roman";
    int nMainTitleBold = 0;
    int nMainTitleItalic = 0;
    int nMainTitleUnderline = 0;
    CString szUserMainTitleFont = "Times New Roman";
    int nUserMainTitleBold = 0;
    int nUserMainTitleItalic = 0;
    int nUserMainTitleUnderline = 0;
    CString szSubTitleFont = "Times New Roman";
    int nSubTitleBold = 0;
    int nSubTitleItalic = 0;
    int nSubTitleUnderline = 0;
    CString szUserSubTitleFont = "Times New Roman";
    int nUserSubTitleBold = 0;
    int nUserSubTitleItalic = 0;
    int nUserSubTitleUnderline = 0;
    CString szLabelFont = "Arial";
    int nLabelBold = 0;
    int nLabelItalic = 0;
    int nLabelUnderline = 0;
    CString szUserLabelFont = "Arial";
    int nUserLabelBold = 0;
    int nUserLabelItalic = 0;
    int nUserLabelUnderline = 0;
    CString szTableFont = "Arial";
    CString szUserTableFont = "Arial";
    int nCachedBitmapKept = 1;
    std::int32_t nCachedBitmap = 0;
    std::int32_t nCachedBitmapDC = 0;
    int nSubsetLabelHotSpots = 0;
    int nPointLabelHotSpots = 0;
    // findSpot writes it when it returns true and leaves it alone otherwise. After a miss it still
    // holds the spot found before, so the result of the search has to be asked first.
    HotSpot stCurrentHotSpot{};
    int nAutomaticUpdate = 1;
    int nReserved2616 = 0;
    // Takes the values of CursorMode. The tests there, rather than comparisons with single
    // numbers, tell whether a mode stands at a data value or follows the mouse.
    int nCursorMode = 0;
    int nCursorSubset = 0;
    int nCursorPoint = 0;
    int nPromptContent = 2;
    int nPromptShown = 0;
    int nMouseMovesCursor = 0;
    int nAnnotationsPresent = 0;
    // This list and the next five, down to szaBottomLines, are marked WholeOnly in State.cpp:
    // loading a partial state leaves them as the chart has them.
    NCUIntArray naLegendSubsets;
    NCUIntArray naLegendLineTypes;
    CLabelArray szaLegendLineTexts;
    DWordArrayMember dwaLegendLineColors;
    CLabelArray szaTopLines;
    CLabelArray szaBottomLines;
    int nFocusFrameShown = 0;
    float fBaseTextScale = 1.0f;
    float fTitleTextScale = 1.0f;
    int nSubsetMajor = 1;
    int nReserved2638 = 0;
    int nViewingStyleItem = 1;
    int nFontSizeItem = 1;
    int nDataPrecisionItem = 1;
    int nDataShadowsItem = 1;
    int nSeparatorItem = 1;
    int nMaximizeItem = 1;
    int nCustomizeItem = 1;
    int nExportItem = 1;
    int nHelpItem = 1;
    int nBorderStyleItem = 1;
    int nLegendShownItem = 1;
    int nLegendStyleItem = 0;
    int nShowTableAnnotationsItem = 0;
    int nAxesSeparatedItem = 0;
    int nFixedFontsItem = 0;
    int nShowTableAnnotations = 1;
    int nLegendShown = 1;
    /// Menu items of the host: 0 enabled, 1 grayed, 2 hidden
    NCUIntArray naHostItemEnableStates;
    /// Menu items of the host: 1 checked, else not
    NCUIntArray naHostItemCheckStates;
    // Loading a state empties this list together with the texts, enable states and check states of
    // the host's items in SerializeFixedPart. A new list that describes these items has to be
    // emptied there too, or it would go on describing items that are gone.
    NCUIntArray naHostItemLocations;
    CLabelArray szaHostItemTexts;
    int nQuickStylesItem = 1;
    int nYTicksExtendedItem = 1;
    int nXTicksExtendedItem = 0;
    int nHostItemChosen = 0;
    int nHostSubItemChosen = 0;
    int nPlottingStopped = 0;
    int nGraphAnnotationPlacement = 0;
    int nPieShadowOffsetX = 50;
    int nPieShadowOffsetY = 50;
    int nPieShadowLayers = 1;
    int nPieShadowWidth = 200;
    int nPngTransparent = 0;
    COLORREF nPngTransparentColor = 0xFFFFFF;
    int nPngInterlaced = 1;
    int nJpegQuality = 100;
    COLORREF nDeskGradientStartColor = 0;
    COLORREF nDeskGradientEndColor = 0;
    int nDeskGradientDirection = 0;
    CString szDeskBitmap;
    int nDeskBitmapPlacement = 0;
    COLORREF nTableGradientStartColor = 0;
    COLORREF nTableGradientEndColor = 0;
    int nTableGradientDirection = 0;
    CString szTableBitmap;
    int nTableBitmapPlacement = 0;
    int nBitmapsAndGradientsItem = 1;
    int nBitmapsAndGradients = 0;
    int nMaximizedCopy = 0;
    int nPrintStyleGroup = 1;
    /// Z values, one for each data cell; counts of a histogram; grid values of a Smith chart
    NCFloatArray faZData;
    // SerializeFixedPart sets it to 1 before it reads the fields of a state, so it is set even
    // when reading breaks off halfway.
    int nCachedBitmapOutdated = 0;
    int nClearKeyAllowed = 0;
    std::int32_t hDrawWindow = 0;
    int nPaintUnderWay = 0;
    int nDefaultMouseCursor = 1;
    int nZoomMouseCursor = 0;
    int nHotSpotMouseCursor = 0;
    int nZoomTooSmallMouseCursor = 0;
    int nCustomizePrimary = 1;
    int nHelpHidden = 0;
    CString szHelpFile = "talvorin.hlp";
    int nTitleHotSpots = 0;
    int nTopLineHotSpots = 0;
    int nBottomLineHotSpots = 0;
    int nCharacterSet = 0;
    int nReserved2928 = 1;
    int nShowGeneralPage = 1;
    int nShowPlotPage = 1;
    int nShowSubsetsPage = 1;
    int nShowPointsPage = 1;
    int nShowFontPage = 1;
    int nShowColorPage = 1;
    int nShowStylePage = 1;
    int nShowAxisPage = 1;
    int nFixedFonts = 0;
    int nDragMouseCursor = 11;
    NCUIntArray naSubsetHatches;
    // COLORREF is unsigned, so this becomes 0xFFFFFFFF. RGB leaves the top byte zero and can never
    // yield that value, which keeps it apart from real colors and from DEFAULT_COLOR. Compare with
    // COLORREF(-1), as a test for less than zero is never true.
    COLORREF nHatchBackColor = -1;
    int nExponentsRescaleData = 0;
    int nBorderStyle = 0;
    int nPlotUnclipped = 0;
    float fTopLineTextScale = 1.0f;
    float fBottomLineTextScale = 1.0f;
    float fLabelTextScale = 1.0f;
    float fPromptTextScale = 1.0f;
    float fAxisTitleTextScale = 1.0f;
    int nTextSeparator = 124;
    int nSymbolPositionsKept = 0;
    int nLineSamplesAsLines = 0;
    int nSymbolSamplesUnboxed = 0;
    int nLegendStyle = 0;
    int nReserved2976 = 0;
    int nWorkingTable = 0;
    int nModalDialogs = 0;
    int nTopmostDialogs = 0;
    int nCloseOnDeactivate = 0;
    int nDialogResult = 0;
    int nLeftMargin = 0;
    int nRightMargin = 0;
    int nTopMargin = 0;
    int nBottomMargin = 0;
    CString szScaleSuffixes = "p n u m K M B T";
    float fLegendTextScale = 1.0f;
    int nPlotClipMargin = 10010;
    int nScrollingSubsets = 0;
    int nUserScrollingSubsets = 0;
    int nLegendLocation = 0;
    NCUIntArray naGraphAnnotationHotSpotFlags;
    int nBandSeparatorsDraggable = 0;
    NCUIntArray naHorizontalLineHotSpotFlags;
    NCUIntArray naVerticalLineHotSpotFlags;
    int nScreenPensThin = 0;
    int nBarWidthFixed = 0;
    float fReserved3142 = 1.0f;
    NCUIntArray naCellColorSubsets;
    NCUIntArray naCellPointTypes;
    NCUIntArray naCellPointTypeSubsets;
    int nTickLineStyle = 0;
    // DEFAULT_COLOR is 1, the same number as RGB(1, 0, 0), so a host cannot ask for exactly that
    // nearly black red.
    COLORREF nTickColor = DEFAULT_COLOR;
    DVLABEL stLabelExchange{};
    int nGridOptionsItem = 1;
    int nPlottingMethodItem = 1;
    int nGridInFrontItem = 1;
    int nComparisonAsNormalItem = 0;
    int nMarkDataPointsItem = 1;
    int nShowAnnotationsItem = 1;
    int nUndoZoomItem = 1;
    double dGraphAnnotationSymbolScale = 1.0;
    COLORREF nGraphAnnotationBackColor = DEFAULT_COLOR;
    int nLineShadows = 0;
    // Read by Draw3DBar, which measures a bar across its length. 0 turns shading off. With 20, a
    // bar 20 wide is shaded and one 19 wide becomes a plain Rectangle in the pen and brush of the
    // device context. A bar 1 wide stays plain at any setting, since its half is 0 and leaves no
    // strips to shade.
    int nMinShadedBarWidth = 0;
    int nXWholeSteps = 0;
    int nTopXWholeSteps = 0;
    int nXMaxIntervals = 0;
    int nTopXMaxIntervals = 0;
    int nDoubleClickShowsValues = 0;
    int nUserShowAnnotations = 0;
    int nReserved3203 = 0;
    int nUserReserved3203 = 0;
    int nPlotAreaHotSpots = 0;
    int nAnnotationsInFront = 1;
    int nDataHotSpots = 0;
    int nCursorPageStep = 20;
    int nMarkDataPoints = 0;
    int nUserMarkDataPoints = 0;
    int nGraphAnnotationsAlwaysShown = 0;
    int nGraphAnnotationHotSpots = 0;
    // Colors, types, positions and texts of the graph annotations are marked WholeOnly in
    // State.cpp, whereas their text size and hot spot switch are not. A partial state can thus
    // change how annotations look without bringing any.
    DWordArrayMember dwaGraphAnnotationColors;
    int nGraphAnnotationTextSize = 75;
    NCUIntArray naGraphAnnotationTypes;
    DWordArrayMember dwaCellColors;
    NCUIntArray naSubsetPointTypes;
    NCUIntArray naSubsetLineTypes;
    int nShowAnnotations = 0;
    NCDoubleArray daGraphAnnotationX;
    NCDoubleArray daGraphAnnotationY;
    CLabelArray szaGraphAnnotationTexts;
    int nMaxAxisAnnotationRows = 20;
    int nDataTableHotSpots = 0;
    CString szPointLabelSample;
    CString szDataTableSample;
    int nAnyTableItem = 1;
    int nGraphAndTableItem = 1;
    int nPointLabelOrientationItem = 1;
    int nTableWhatItem = 0;
    int nPointLabelLines = 0;
    int nContourColorBarShown = 0;
    CLabelArray szaContourColorBarLabels;
    int nDataLabelsShownItem = 1;
    int nSliceLabelTypeItem = 1;
    int nGroupPercentageItem = 1;
    int nShowBoundingBoxItem = 1;
    int nRotationItem = 1;
    int nShowContourItem = 1;
    int nZWholeSteps = 0;
};

/// What a host sets for one of the six y axes, chosen by nWorkingAxis.
struct AxisSettings {
    std::int32_t nGraphBitmapHandle = 0;
    COLORREF nGraphGradientStartColor = 0;
    COLORREF nGraphGradientEndColor = 0;
    int nGraphGradientDirection = 0;
    CString szGraphBitmap;
    int nGraphBitmapPlacement = 0;
    CString szYAxisTitle;
    int nComparisonPlottingMethod = 0;
    int nUserComparisonPlottingMethod = 0;
    int nHighLowVariant = 0;
    int nYDisplayMode = 0;
    int nRightYDisplayMode = 0;
    int nYAxisNegated = 0;
    int nRightYAxisNegated = 0;
    int nYExponentPreset = 0;
    COLORREF nYLabelColor = DEFAULT_COLOR;
    COLORREF nRightYLabelColor = DEFAULT_COLOR;
    int nYExponent = 0;
    int nYTicksExtended = 0;
    int nRightYTicksExtended = 0;
    int nYScaleType = 1;
    int nYManualLimits = 0;
    double dYManualMin = 0;
    double dYManualMax = 100.0;
    CString szYLabelMask;
    CString szRightYLabelMask;
    double dRightYZoomMin = 0;
    double dRightYZoomMax = 100.0;
    int nPlottingMethod = 0;
    int nYFractionLabels = 0;
    int nRightYFractionLabels = 0;
    int nUserPlottingMethod = 0;
    int nLeftEdgeTicks = 0;
    int nRightEdgeTicks = 0;
    int nComparisonSubsets = 0;
    int nYZoomPercent = 0;
    int nYScrollPercent = 0;
    int nRightYZoomPercent = 0;
    int nRightYScrollPercent = 0;
    CLabelArray szaReserved3150;
    int nYLabelsOffered = 0;
    int nRightYLabelsOffered = 0;
    int nYWholeSteps = 0;
    int nRightYWholeSteps = 0;
    int nYMaxIntervals = 0;
    int nRightYMaxIntervals = 0;
    int nRightYSubsets = 0;
    int nRightYScaleType = 1;
    int nRightYExponentPreset = 0;
    int nRightYManualLimits = 0;
    double dRightYManualMin = 0;
    double dRightYManualMax = 100.0;
    CString szRightYAxisTitle;
    int nRightYExponent = 0;
    int nZeroBaseline = 1;
    int nYManualSteps = 0;
    double dYManualTickStep = 1.0;
    double dYManualLabelStep = 1.0;
    int nRightYManualSteps = 0;
    double dRightYManualTickStep = 1.0;
    double dRightYManualLabelStep = 1.0;
    double dYZoomMin = 0;
    double dYZoomMax = 100.0;
    int nRightYAxisAlwaysShown = 0;
    // The values go to the members of DVEXTRAAXIS by position, so a member inserted in that
    // structure shifts the ones after it. This axis and the next differ in their title alone.
    DVEXTRAAXIS stExtraXAxis = {120, 1.0f, 100.0f, "Extra X Axis", 0.0f, 0.0f, "", 5, 0, 0, 0, 1};
    DVEXTRAAXIS stExtraTopXAxis = {120, 1.0f, 100.0f, "Extra Top X Axis", 0.0f, 0.0f, "", 5, 0, 0, 0, 1};
};

/// What a host sets for one of the twenty table annotations, chosen by nWorkingTable.
struct TableSettings {
    int nTableRows = 0;
    int nTableColumns = 0;
    NCUIntArray naTableCellTypes;
    CLabelArray szaTableText;
    DWordArrayMember dwaTableColors;
    NCUIntArray naTableCellHotSpotFlags;
    int nTableHeaderRows = 0;
    int nTableHeaderColumn = 0;
    NCUIntArray naTableMinColumnWidths;
    int nTableHeaderOrientation = 0;
    int nTableLocation = 0;
    int nTableBorderStyle = 0;
    COLORREF nTableSampleBackColor = DEFAULT_COLOR;
    COLORREF nTableTextColor = DEFAULT_COLOR;
    int nTableTextSize = 100;
    int nTablePlacement = 0;
    int nReserved2967 = 0;
    int nTableShown = 0;
    NCUIntArray naTableCellAlignments;
    CString szTableFontFace = "Arial";
    CLabelArray szaTableCellFontFaces;
};

// nWorkingTable starts at 0 and is stored as a host gives it, so it has to be held against this
// limit before it serves as an index.
constexpr int MAX_TABLES = 20;

/// What drawing reads: the host's or the user's copy of each customisable setting, chosen by
/// ReinitializeCustoms.
struct SettingsInForce {
    /// 0 color, 1 monochrome, 2 monochrome with symbols
    int nActiveViewingStyle = 0;
    int nActiveFontSize = 1;
    // Goes with szValueFormat below: 3 here and %.3f there, which prints 12.5 as 12.500. The two
    // have to change together, or texts show another precision than the one in force.
    int nActiveDataPrecision = 3;
    /// Format of data values with that precision
    CString szValueFormat = "%.3f";
    /// 0 off, 1 shadow, 2 3-D
    int nActiveDataShadows = 1;
    int nActiveMarkDataPoints = 0;
    int nActiveShowAnnotations = 0;
    int nActiveOption3203 = 0;
    int nActiveFixedFonts = 0;
    /// Quick style applied last
    int nActiveQuickStyle = 0;
    /// 0 graph, 1 table, 2 both
    int m_nCurGraphAndTable = 0;
    // Makes Draw3DBar take the height of a bar as its width and lay the strips from top to bottom
    // instead of from left to right.
    int bHorizontalBars = 0;

    // The font names in this structure have no default, unlike the sizes and weights, so the
    // choice between the host's and the user's copy has to be made before text is drawn.
    CString szActiveMainTitleFont;
    int nActiveMainTitleBold = 0;
    int nActiveMainTitleItalic = 0;
    int nActiveMainTitleUnderline = 0;
    // On the Windows scale, where 400 is FW_NORMAL and 700 is FW_BOLD. It matches the bold flag of
    // 0 above; flag and weight have to change together.
    int nMainTitleWeight = 400;
    CString szActiveSubTitleFont;
    int nActiveSubTitleBold = 0;
    int nActiveSubTitleItalic = 0;
    int nActiveSubTitleUnderline = 0;
    int nSubTitleWeight = 400;
    CString szActiveLabelFont;
    int nActiveLabelBold = 0;
    int nActiveLabelItalic = 0;
    int nActiveLabelUnderline = 0;
    int nLabelWeight = 400;
    CString szActiveTableFont;

    /// The chosen copy of both color sets, each in the order of the colors below
    std::array<COLORREF, 7> dwActiveMonoSet{};
    // Index 0 is the desk background, 1 the desk foreground, 2 the shadow, 3 and 4 the graph's
    // foreground and background, 5 and 6 the table's. State.cpp saves the colors in another order,
    // beginning with the graph's, so that table is no guide to these indices. Until filled, all
    // seven are 0, which is black.
    std::array<COLORREF, 7> dwActiveColorSet{};
    // The colors being drawn with; 1 in a background marks an area that a gradient or bitmap paints.
    COLORREF dwCurDeskBackColor = 0xFFFFFF;
    COLORREF dwCurDeskForeColor = 0;
    COLORREF dwCurShadowColor = 0x808080;
    COLORREF dwCurGraphForeColor = 0;
    COLORREF dwCurGraphBackColor = 0xFFFFFF;
    COLORREF dwCurTableForeColor = 0;
    COLORREF dwCurTableBackColor = 0xFFFFFF;
};
