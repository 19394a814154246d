#pragma once

#include "base/AxisIndex.h"
#include "interface/containers/DataArray.h"
#include "interface/containers/HotSpotArray.h"
#include "interface/containers/LabelArray.h"
#include "platform/classes.h"
#include "platform/numbers.h"
#include "talvordl.h"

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
enum : int { GraphOnly, TableOnly, Both };
} // namespace DisplayMode

/// What the data cursor shows: nCursorMode.
namespace CursorMode {
enum : int { None, PointLine, Crosshair, Box, PointAndMouse, MouseCross, MouseX, MouseY };
/// It stands at one value of one subset.
constexpr bool isAtCell(int mode)
{
    return mode >= PointLine && mode <= Box;
}
constexpr bool isAtPoint(int mode)
{
    return isAtCell(mode) || mode == PointAndMouse;
}
constexpr bool followsMouse(int mode)
{
    return mode >= PointAndMouse && mode <= MouseY;
}
} // namespace CursorMode

/// What a host can set on every chart. Stored as given; Reinitialize repairs what cannot be drawn.
struct EntitySettings {
    /// Kind of the chart: 300 Graph, 302 PieChart, 304 SGraph, 308 PGraph, 312 SGraph3D
    int nObjectType = 0;
    /// Main title; the text separator splits it into left, center and right part
    CString szMainTitle = "Main Title";
    /// Scroll code or wheel step while the host handles notification 0xF8D or 0xF8E; -1 cancels
    int nNotifyValue1 = 0;
    /// Scroll position while the host handles notification 0xF8D or 0xF8E
    int nNotifyValue2 = 0;
    /// Format the export dialog starts with: 0 metafile, 1 BMP, 2 JPG, 3 PNG, 4 embedded object, 5 text
    int nExportFormat = 0;
    /// Destination the export dialog starts with: 0 clipboard, 1 file, 2 printer
    int nExportDestination = 0;
    /// Subtitle below the main title; split like it
    CString szSubTitle = "Sub Title";
    /// File name the export dialog starts with
    CString szExportFileName;
    /// Size unit the export dialog starts with: 0 none, 1 millimeters, 2 inches, 3 points
    int nExportSizeUnit = 0;
    /// Width the export dialog starts with, as text; empty: 1000
    CString szExportWidth;
    /// Height the export dialog starts with, as text; empty: in proportion to the chart
    CString szExportHeight;
    /// Number of subsets, the rows of the data
    int nSubsets = 1;
    /// Smallest text of the data table: 0 no limit, 1 to 7 ever smaller, others smallest
    int nDataTableMinTextSize = 0;
    /// Bitmap handle from the host for the desk, used instead of szDeskBitmap
    std::int32_t nDeskBitmapHandle = 0;
    /// Bitmap handle from the host for the data table's area, used instead of szTableBitmap
    std::int32_t nTableBitmapHandle = 0;
    /// Number of points in each subset, the columns of the data
    int nPoints = 4;
    /// Text size of the data table, as a factor of the base text
    float fDataTableTextScale = 1.0f;
    /// Shadow behind texts: 0 none, 1 bold texts only, 2 all texts
    int nTextEffect = 0;
    /// Dark texts get the text effect too, embossed in white and gray
    int nDarkTextEmbossed = 0;
    /// Outlines of the slices of a windowless pie; each entry: x, y, subset index, point index
    std::vector<RECT> rcaSliceOutlinePoints;
    /// Names of the subsets
    CLabelArray szaSubsetLabels;
    /// Second list beside the outline points; the pie empties it, nothing fills it
    std::vector<RECT> rcaReserved2126;
    /// Mouse wheel scrolls 0 subsets or value axes, 1 points or the x axis, 2 nothing
    int nMouseWheelMode = 0;
    /// Names of the points; names of the slices of a pie
    CLabelArray szaPointLabels;
    /// X values, in a Graph one for each point; in a pie the values of the slices
    NCFloatArray faXData;
    /// Y values, one for each data cell; in a pie 1 marks an exploded slice
    NCFloatArray faYData = {100, 150, 75, 175};
    /// Key S and the print preset choose monochrome with symbols, not plain monochrome
    int nMonoWithSymbols = 0;
    /// Page orientation the print dialog asks for: 0 the printer's, 2 portrait, others landscape
    int nPrintOrientation = 1;
    /// The window is painted through the cached bitmap, over the backgrounds
    int nCachedBitmapUsed = 0;
    /// Stored only; the launchers hand it to dialogs that do not use it
    int nReserved2160 = 1;
    /// The customization dialog may be opened, by key, double click or menu
    int nCustomizeAllowed = 1;
    /// Exporting, text export and printing may be started by the user
    int nExportAllowed = 1;
    /// The maximized view may be opened
    int nMaximizeAllowed = 1;
    /// The popup menu is built and may be opened
    int nPopupMenuAllowed = 1;
    /// What the user may operate: 0 nothing, 1 mouse and keys, 2 mouse only, 3 keys only
    int nInteractionMode = 1;
    /// Color of each subset, of each slice in a pie, in the color view
    DWordArrayMember dwaSubsetColors;
    /// Colors that subsets take in turn in the monochrome views
    DWordArrayMember dwaMonoSubsetColors;
    /// Width of the page on which rcPagePosition places the chart, in page units
    int nPageWidth = 800;
    /// Height of the page on which rcPagePosition places the chart, in page units
    int nPageHeight = 620;
    /// Place of the chart on the page, in page units; applied by message 0xF76
    RECT rcPagePosition = {5, 5, 785, 605};
    /// The user changed something: dialog, menu, scrolling, zoom or rotation
    int nCustomsChanged = 0;
    /// A modal dialog of the chart is open
    int nDialogOpen = 0;
    /// The user copies of the customizable settings are in force, not the primary ones
    int nUserSetActive = 0;
    /// Viewing style, primary copy: 0 color, 1 monochrome, 2 monochrome with symbols
    int nViewingStyle = 0;
    /// Viewing style, user copy: 0 color, 1 monochrome, 2 monochrome with symbols
    int nUserViewingStyle = 0;
    /// Shadows of the data, primary copy: 0 off, 1 shadow, 2 3-D
    int nDataShadows = 1;
    /// Shadows of the data, user copy: 0 off, 1 shadow, 2 3-D
    int nUserDataShadows = 1;
    /// Color of the desk background; monochrome set, primary copy
    COLORREF dwMonoDeskBackColor = 0xFFFFFF;
    /// Color of the desk foreground: titles and labels; monochrome set, primary copy
    COLORREF dwMonoDeskForeColor = 0;
    /// Color of the shadows; monochrome set, primary copy
    COLORREF dwMonoShadowColor = 0x808080;
    /// Color of the plotting area foreground: axes and frames; monochrome set, primary copy
    COLORREF dwMonoGraphForeColor = 0;
    /// Color of the plotting area background; monochrome set, primary copy
    COLORREF dwMonoGraphBackColor = 0xFFFFFF;
    /// Color of the data table foreground; monochrome set, primary copy
    COLORREF dwMonoTableForeColor = 0;
    /// Color of the data table background; monochrome set, primary copy
    COLORREF dwMonoTableBackColor = 0xFFFFFF;
    /// Color of the desk background; monochrome set, user copy
    COLORREF dwUserMonoDeskBackColor = 0xFFFFFF;
    /// Color of the desk foreground: titles and labels; monochrome set, user copy
    COLORREF dwUserMonoDeskForeColor = 0;
    /// Color of the shadows; monochrome set, user copy
    COLORREF dwUserMonoShadowColor = 0x808080;
    /// Color of the plotting area foreground: axes and frames; monochrome set, user copy
    COLORREF dwUserMonoGraphForeColor = 0;
    /// Color of the plotting area background; monochrome set, user copy
    COLORREF dwUserMonoGraphBackColor = 0xFFFFFF;
    /// Color of the data table foreground; monochrome set, user copy
    COLORREF dwUserMonoTableForeColor = 0;
    /// Color of the data table background; monochrome set, user copy
    COLORREF dwUserMonoTableBackColor = 0xFFFFFF;
    /// Color of the desk background; color set, primary copy
    COLORREF dwDeskBackColor = 0xFFFFFF;
    /// Angles in degrees that the placement of a label tries, in this order
    NCUIntArray naLabelAngles = {315, 270, 275, 355, 0, 180, 175, 225, 185, 265, 45, 85, 5, 135, 95};
    /// How often the placement of a label may go through all angles at larger distances
    int nLabelWideningPasses = 35;
    /// Per subset: labels keep clear of its lines, areas and bars when not 0
    NCUIntArray naLabelsAvoidSubset;
    /// The text of a callout annotation can be dragged with the mouse
    int nGraphAnnotationsDraggable = 0;
    /// Color of the desk foreground: titles and labels; color set, primary copy
    COLORREF dwDeskForeColor = 0;
    /// Color of the shadows; color set, primary copy
    COLORREF dwShadowColor = 0x808080;
    /// Color of the plotting area foreground: axes and frames; color set, primary copy
    COLORREF dwGraphForeColor = 0;
    /// Color of the plotting area background; color set, primary copy
    COLORREF dwGraphBackColor = 0xFFFFFF;
    /// Color of the data table foreground; color set, primary copy
    COLORREF dwTableForeColor = 0;
    /// Color of the data table background; color set, primary copy
    COLORREF dwTableBackColor = 0xFFFFFF;
    /// Color of the desk background; color set, user copy
    COLORREF dwUserDeskBackColor = 0xFFFFFF;
    /// Color of the desk foreground: titles and labels; color set, user copy
    COLORREF dwUserDeskForeColor = 0;
    /// Color of the shadows; color set, user copy
    COLORREF dwUserShadowColor = 0x808080;
    /// Color of the plotting area foreground: axes and frames; color set, user copy
    COLORREF dwUserGraphForeColor = 0;
    /// Color of the plotting area background; color set, user copy
    COLORREF dwUserGraphBackColor = 0xFFFFFF;
    /// Color of the data table foreground; color set, user copy
    COLORREF dwUserTableForeColor = 0;
    /// Color of the data table background; color set, user copy
    COLORREF dwUserTableBackColor = 0xFFFFFF;
    /// Decimals of data values, primary copy
    int nDataPrecision = 3;
    /// Decimals of data values, user copy
    int nUserDataPrecision = 3;
    /// Most decimals that host and user may choose
    int nMaxDataPrecision = 3;
    /// Text size, primary copy: 0 large, 1 medium, 2 small
    int nFontSize = 1;
    /// Text size, user copy: 0 large, 1 medium, 2 small
    int nUserFontSize = 1;
    /// Font of the main title, primary copy; separator and character set may follow the name
    CString szMainTitleFont = "Times New Roman";
    /// Main title bold, primary copy
    int nMainTitleBold = 0;
    /// Main title italic, primary copy
    int nMainTitleItalic = 0;
    /// Main title underlined, primary copy
    int nMainTitleUnderline = 0;
    /// Font of the main title, user copy
    CString szUserMainTitleFont = "Times New Roman";
    /// Main title bold, user copy
    int nUserMainTitleBold = 0;
    /// Main title italic, user copy
    int nUserMainTitleItalic = 0;
    /// Main title underlined, user copy
    int nUserMainTitleUnderline = 0;
    /// Font of the subtitle and of the top and bottom lines, primary copy
    CString szSubTitleFont = "Times New Roman";
    /// Subtitle bold, primary copy
    int nSubTitleBold = 0;
    /// Subtitle italic, primary copy
    int nSubTitleItalic = 0;
    /// Subtitle underlined, primary copy
    int nSubTitleUnderline = 0;
    /// Font of the subtitle and of the top and bottom lines, user copy
    CString szUserSubTitleFont = "Times New Roman";
    /// Subtitle bold, user copy
    int nUserSubTitleBold = 0;
    /// Subtitle italic, user copy
    int nUserSubTitleItalic = 0;
    /// Subtitle underlined, user copy
    int nUserSubTitleUnderline = 0;
    /// Font of axis, point, subset and legend labels, primary copy
    CString szLabelFont = "Arial";
    /// Labels bold, primary copy
    int nLabelBold = 0;
    /// Labels italic, primary copy
    int nLabelItalic = 0;
    /// Labels underlined, primary copy
    int nLabelUnderline = 0;
    /// Font of axis, point, subset and legend labels, user copy
    CString szUserLabelFont = "Arial";
    /// Labels bold, user copy
    int nUserLabelBold = 0;
    /// Labels italic, user copy
    int nUserLabelItalic = 0;
    /// Labels underlined, user copy
    int nUserLabelUnderline = 0;
    /// Font of the numbers in the data table, primary copy
    CString szTableFont = "Arial";
    /// Font of the numbers in the data table, user copy
    CString szUserTableFont = "Arial";
    /// The cached bitmap is kept between paints, not made anew for each
    int nCachedBitmapKept = 1;
    /// Handle of the cached bitmap
    std::int32_t nCachedBitmap = 0;
    /// Handle of the memory device context that holds the cached bitmap
    std::int32_t nCachedBitmapDC = 0;
    /// Hot spots on subset labels: legend entries, rows of the data table, title of the pie
    int nSubsetLabelHotSpots = 0;
    /// Hot spots on point labels: category and date labels, labels of the slices
    int nPointLabelHotSpots = 0;
    /// Hot spot hit last: rectangle, kind, two values; kind 0 means none
    HotSpot stCurrentHotSpot{};
    /// Painting, image builds and DVgetmeta carry out pending reinitialization and redrawing first
    int nAutomaticUpdate = 1;
    /// Stored only; no use anywhere
    int nReserved2616 = 0;
    /// Data cursor: 0 none, 1 vertical line, 2 crosshair, 3 box, 4 to 7 lines that follow the mouse
    int nCursorMode = 0;
    /// Subset at the data cursor; in modes 4, 5 and 7 a window y
    int nCursorSubset = 0;
    /// Point at the data cursor; in modes 5 and 6 a window x
    int nCursorPoint = 0;
    /// Values that mouse prompt, data cursor and point popup show: 0 none, 1 x, 2 y, 3 both
    int nPromptContent = 2;
    /// Values under the mouse are shown while it moves over the chart
    int nPromptShown = 0;
    /// The mouse moves the data cursor: clicks in modes 1 to 3, movements in 4 to 7
    int nMouseMovesCursor = 0;
    /// The chart has annotations that the user can switch on and off
    int nAnnotationsPresent = 0;
    /// Subsets that the legend lists, in this order; empty: all, first entry -1: none
    NCUIntArray naLegendSubsets;
    /// Extra lines of the legend: type of each; 1000 and above belong to the right y axis
    NCUIntArray naLegendLineTypes;
    /// Extra lines of the legend: text of each
    CLabelArray szaLegendLineTexts;
    /// Extra lines of the legend: color of each
    DWordArrayMember dwaLegendLineColors;
    /// Extra lines at the top, below the subtitle
    CLabelArray szaTopLines;
    /// Extra lines at the bottom edge, the first one lowest
    CLabelArray szaBottomLines;
    /// A frame along the window's edge shows that the chart has the focus
    int nFocusFrameShown = 0;
    /// Factor of the base text size, which all other text sizes follow
    float fBaseTextScale = 1.0f;
    /// Text size of main title and subtitle, as a factor of the base text
    float fTitleTextScale = 1.0f;
    /// Data cells lie subset by subset (subset x points + point); clear: point by point
    int nSubsetMajor = 1;
    /// Stored only; no use anywhere
    int nReserved2638 = 0;
    /// Viewing style in menu and dialog: 0 absent, 1 shown, 2 grayed
    int nViewingStyleItem = 1;
    /// Font size in menu and dialog: 0 absent, 1 shown, 2 grayed
    int nFontSizeItem = 1;
    /// Numeric precision in menu and dialog: 0 absent, 1 shown, 2 grayed
    int nDataPrecisionItem = 1;
    /// Data shadows in menu and dialog: 0 absent, 1 shown, 2 grayed
    int nDataShadowsItem = 1;
    /// A separator stands in the menu before the dialog items
    int nSeparatorItem = 1;
    /// Menu item "Maximize": 0 absent, 1 shown, 2 grayed
    int nMaximizeItem = 1;
    /// Menu item "Customization Dialog": 0 absent, 1 shown, 2 grayed
    int nCustomizeItem = 1;
    /// Menu item "Export Dialog": 0 absent, 1 shown, 2 grayed
    int nExportItem = 1;
    /// Menu item "Help": 0 absent, 1 shown, 2 grayed
    int nHelpItem = 1;
    /// Border style in menu and dialog: 0 absent, 1 shown, 2 grayed
    int nBorderStyleItem = 1;
    /// Menu item that shows or hides the legend: 0 absent, 1 shown, 2 grayed
    int nLegendShownItem = 1;
    /// Legend submenu: 0 absent, 1 shown, 2 grayed
    int nLegendStyleItem = 0;
    /// Table annotations in menu and dialog: 0 absent, 1 shown, 2 grayed
    int nShowTableAnnotationsItem = 0;
    /// Submenu for grouped or separated axes: 0 absent, 1 shown, 2 grayed
    int nAxesSeparatedItem = 0;
    /// Fixed font size in menu and dialog: 0 absent, 1 shown, 2 grayed
    int nFixedFontsItem = 0;
    /// Table annotations are shown, each one with nTableShown
    int nShowTableAnnotations = 1;
    /// The legend is shown
    int nLegendShown = 1;
    /// Menu items of the host: 0 enabled, 1 grayed, 2 hidden
    NCUIntArray naHostItemEnableStates;
    /// Menu items of the host: 1 checked, else not
    NCUIntArray naHostItemCheckStates;
    /// Menu items of the host: place of each, 0 top, 1 and 2 around the separator, 3 end
    NCUIntArray naHostItemLocations;
    /// Menu items of the host: text of each; the text separator makes a submenu
    CLabelArray szaHostItemTexts;
    /// Quick styles in menu and Color page: 0 absent, 1 shown, 2 grayed
    int nQuickStylesItem = 1;
    /// Menu item that extends the ticks of the y axis: 0 absent, 1 shown, 2 grayed
    int nYTicksExtendedItem = 1;
    /// Menu item that extends the ticks of the x axis: 0 absent, 1 shown, 2 grayed
    int nXTicksExtendedItem = 0;
    /// Menu item of the host that was chosen last
    int nHostItemChosen = 0;
    /// Sub-item of the host's menu item that was chosen last; 0 the item itself
    int nHostSubItemChosen = 0;
    /// Stops the plotting of the data at the next step; what is drawn stays
    int nPlottingStopped = 0;
    /// Place of annotation texts: 0 by angles, 1 first free corner, 2 to 5 one corner or none
    int nGraphAnnotationPlacement = 0;
    /// Pie: how far a layered drop shadow lies to the right, on a canvas of 5000 units
    int nPieShadowOffsetX = 50;
    /// Pie: how far a layered drop shadow lies below, on a canvas of 5000 units
    int nPieShadowOffsetY = 50;
    /// Pie: layers of the drop shadow: 1 plain black, more give a soft edge
    int nPieShadowLayers = 1;
    /// Pie: width of the soft edge of a layered drop shadow, on a canvas of 5000 units
    int nPieShadowWidth = 200;
    /// PNG export: pixels of nPngTransparentColor are transparent
    int nPngTransparent = 0;
    /// PNG export: the color that becomes transparent
    COLORREF nPngTransparentColor = 0xFFFFFF;
    /// PNG export: the file is interlaced
    int nPngInterlaced = 1;
    /// JPEG export: quality, 0 to 100
    int nJpegQuality = 100;
    /// Desk background: first color of the gradient
    COLORREF nDeskGradientStartColor = 0;
    /// Desk background: last color of the gradient
    COLORREF nDeskGradientEndColor = 0;
    /// Desk background: 0 no gradient, 1 top to bottom, others left to right
    int nDeskGradientDirection = 0;
    /// Desk background: bitmap file, or 1700 to 1710 for a built-in one
    CString szDeskBitmap;
    /// Desk background: 0 no bitmap, 2 tiled, 3 to 9 at an edge or the center, others stretched
    int nDeskBitmapPlacement = 0;
    /// Background of the data table: first color of the gradient
    COLORREF nTableGradientStartColor = 0;
    /// Background of the data table: last color of the gradient
    COLORREF nTableGradientEndColor = 0;
    /// Background of the data table: 0 no gradient, 1 top to bottom, others left to right
    int nTableGradientDirection = 0;
    /// Background of the data table: bitmap file, or 1700 to 1710 for a built-in one
    CString szTableBitmap;
    /// Background of the data table: 0 no bitmap, 2 tiled, 3 to 9 placed, others stretched
    int nTableBitmapPlacement = 0;
    /// Bitmap and gradient styles in menu and Color page: 0 absent, 1 shown, 2 grayed
    int nBitmapsAndGradientsItem = 1;
    /// Backgrounds whose color is 1 are painted with bitmaps and gradients, and quick styles bring theirs
    int nBitmapsAndGradients = 0;
    /// This chart is the copy in the maximized view; Escape closes it
    int nMaximizedCopy = 0;
    /// Viewing styles in the print dialog: 0 absent, 1 shown, 2 shown with monochrome chosen
    int nPrintStyleGroup = 1;
    /// Z values, one for each data cell; counts of a histogram; grid values of a Smith chart
    NCFloatArray faZData;
    /// The cached bitmap must be redrawn at the next paint
    int nCachedBitmapOutdated = 0;
    /// Key U asks the parent window to clear the chart (WM_CLEAR)
    int nClearKeyAllowed = 0;
    /// Window of the host that shows the chart and gets its repaint requests, focus and notifications
    std::int32_t hDrawWindow = 0;
    /// The chart is being painted; a nested paint does nothing
    int nPaintUnderWay = 0;
    /// Mouse cursor over the chart: 1 to 11 a system cursor, else a cursor handle
    int nDefaultMouseCursor = 1;
    /// Mouse cursor while a zoom box is large enough; codes as nDefaultMouseCursor
    int nZoomMouseCursor = 0;
    /// Mouse cursor over a hot spot; codes as nDefaultMouseCursor
    int nHotSpotMouseCursor = 0;
    /// Mouse cursor while a zoom box is too small; codes as nDefaultMouseCursor
    int nZoomTooSmallMouseCursor = 0;
    /// Menu and customization dialog write the primary copies; clear: the user copies
    int nCustomizePrimary = 1;
    /// Neither menu nor dialogs offer help
    int nHelpHidden = 0;
    /// Name of the help file
    CString szHelpFile = "talvorin.hlp";
    /// Hot spots on main title and subtitle
    int nTitleHotSpots = 0;
    /// Hot spots on the extra lines at the top
    int nTopLineHotSpots = 0;
    /// Hot spots on the extra lines at the bottom
    int nBottomLineHotSpots = 0;
    /// Character set of all fonts; 128 also means double-byte month and day names
    int nCharacterSet = 0;
    /// Stored only; no use anywhere
    int nReserved2928 = 1;
    /// The customization dialog has its General page
    int nShowGeneralPage = 1;
    /// The customization dialog has its second page: Plot, in a pie Slices, in 3-D More
    int nShowPlotPage = 1;
    /// The customization dialog has its Subsets page
    int nShowSubsetsPage = 1;
    /// The customization dialog has its Points page
    int nShowPointsPage = 1;
    /// The customization dialog has its Font page
    int nShowFontPage = 1;
    /// The customization dialog has its Color page
    int nShowColorPage = 1;
    /// The customization dialog has its Style page: colors, point types, line types
    int nShowStylePage = 1;
    /// The customization dialog has its Axis page
    int nShowAxisPage = 1;
    /// Texts keep their size instead of following the size of the image
    int nFixedFonts = 0;
    /// Mouse cursor while an axis separator is dragged or can be; codes as nDefaultMouseCursor
    int nDragMouseCursor = 11;
    /// Hatch style of each subset, of each slice in a pie: 0 to 5, others solid
    NCUIntArray naSubsetHatches;
    /// Color behind hatches; -1 the background of the plotting area
    COLORREF nHatchBackColor = -1;
    /// Label exponents rescale the data themselves; clear: only the labels are divided
    int nExponentsRescaleData = 0;
    /// Border of the plotting area: 0 shadow, 1 thin line, 2 none, 3 inset
    int nBorderStyle = 0;
    /// Data and annotations may be drawn beyond the plotting area
    int nPlotUnclipped = 0;
    /// Text size of the extra lines at the top, as a factor of the base text
    float fTopLineTextScale = 1.0f;
    /// Text size of the extra lines at the bottom, as a factor of the base text
    float fBottomLineTextScale = 1.0f;
    /// Text size of axis, point and data labels, as a factor of the base text
    float fLabelTextScale = 1.0f;
    /// Text size of mouse prompt and data cursor readout, as a factor
    float fPromptTextScale = 1.0f;
    /// Text size of axis titles, as a factor of the base text; ticks grow with it
    float fAxisTitleTextScale = 1.0f;
    /// Character that splits titles, point labels, label masks and menu texts; marks annotation texts
    int nTextSeparator = 124;
    /// Symbols are never moved to pixel boundaries
    int nSymbolPositionsKept = 0;
    /// Line samples in legend and tables are real lines; clear: filled bars
    int nLineSamplesAsLines = 0;
    /// Symbol samples in legend and tables have no box and need less width
    int nSymbolSamplesUnboxed = 0;
    /// Legend: 0 text below the samples, 1 beside them; one per axis: 2, 4, 5 inside, 3 outside
    int nLegendStyle = 0;
    /// Stored only; no use anywhere
    int nReserved2976 = 0;
    /// Table annotation that the table properties address, 0 to 19
    int nWorkingTable = 0;
    /// Dialogs of the chart run modal; clear: beside the host
    int nModalDialogs = 0;
    /// New modeless dialogs stay above all windows
    int nTopmostDialogs = 0;
    /// Modeless dialogs close when another window becomes active
    int nCloseOnDeactivate = 0;
    /// Last dialog result: 1 OK, 2 Cancel, 59904 Apply, 1109 Original, 1015 Export, 1016 Maximize, -1
    /// failed
    int nDialogResult = 0;
    /// Left margin in hundredths of a character's height; moves a left legend too
    int nLeftMargin = 0;
    /// Right margin in hundredths of a character's height; moves a right legend too
    int nRightMargin = 0;
    /// Top margin in hundredths of a character's height
    int nTopMargin = 0;
    /// Bottom margin in hundredths of a character's height
    int nBottomMargin = 0;
    /// Letters behind labels scaled by powers of 1000, at every second character
    CString szScaleSuffixes = "p n u m K M B T";
    /// Size of the legend text, as a factor of the base text
    float fLegendTextScale = 1.0f;
    /// How far plotted coordinates might leave the canvas, in canvas units. Nothing but saved states needs
    /// it.
    int nPlotClipMargin = 10010;
    /// Subsets shown at a time while subsets scroll, primary copy; 0 no scrolling
    int nScrollingSubsets = 0;
    /// Subsets shown at a time while subsets scroll, user copy
    int nUserScrollingSubsets = 0;
    /// Legend location: 0 top, 1 bottom, 2 left, 3 right
    int nLegendLocation = 0;
    /// Per graph annotation: it is a hot spot when not 0; empty: all are
    NCUIntArray naGraphAnnotationHotSpotFlags;
    /// Lines between stacked y axes can be dragged, which changes the heights of the axes
    int nBandSeparatorsDraggable = 0;
    /// Per horizontal line annotation: it is a hot spot when not 0; empty: all are
    NCUIntArray naHorizontalLineHotSpotFlags;
    /// Per vertical line annotation: it is a hot spot when not 0; empty: all are
    NCUIntArray naVerticalLineHotSpotFlags;
    /// Lines on screen take their least width in pixels
    int nScreenPensThin = 0;
    /// Bars and high/low marks have the fixed width nBarWidthPixels
    int nBarWidthFixed = 0;
    /// Float factor that nothing reads
    float fReserved3142 = 1.0f;
    /// Subsets that use the colors per data cell; empty: all
    NCUIntArray naCellColorSubsets;
    /// Point type of each data cell
    NCUIntArray naCellPointTypes;
    /// Subsets that use the point types per data cell; empty: all
    NCUIntArray naCellPointTypeSubsets;
    /// Minor ticks and grid lines: 0 as the grid, 1 thick, 2 dotted, 3 dashed, 4 one pixel, 5 thin
    int nTickLineStyle = 0;
    /// Color of minor ticks and grid lines; 1 the graph foreground
    COLORREF nTickColor = 1;
    /// Axis label offered to the host: kind, axis, value, text
    DVLABEL stLabelExchange{};
    /// Menu "Grid Options" and the grid buttons of the dialog: 0 absent, 1 shown, 2 grayed
    int nGridOptionsItem = 1;
    /// Menu "Plotting Method" and its dialog lists: 0 absent, 1 shown, 2 grayed
    int nPlottingMethodItem = 1;
    /// Menu item "Grid in Front" and its check box: 0 absent, 1 shown, 2 grayed
    int nGridInFrontItem = 1;
    /// Menu item "Comparison Subsets as Normal" and its check box: 0 absent, 1 shown, 2 grayed
    int nComparisonAsNormalItem = 0;
    /// Menu item "Mark Data Points" and its check box: 0 absent, 1 shown, 2 grayed
    int nMarkDataPointsItem = 1;
    /// Menu item "Show Annotations" and its check box: 0 absent, 1 shown, 2 grayed
    int nShowAnnotationsItem = 1;
    /// Menu item "Undo Zoom": 0 absent, 1 shown, 2 grayed
    int nUndoZoomItem = 1;
    /// Size factor of the symbols of graph annotations
    double dGraphAnnotationSymbolScale = 1.0;
    /// Background color of the texts of graph annotations; 1 transparent
    COLORREF nGraphAnnotationBackColor = 1;
    /// Lines and points of a series get drop shadows too
    int nLineShadows = 0;
    /// Least width of a bar that is drawn shaded, in canvas units; 0 none is
    int nMinShadedBarWidth = 0;
    /// Automatic label steps of the bottom x axis are never below one unit
    int nXWholeSteps = 0;
    /// Automatic label steps of the top x axis are never below one unit
    int nTopXWholeSteps = 0;
    /// Most label intervals on the bottom x axis; 0 means 14
    int nXMaxIntervals = 0;
    /// Most label intervals on the top x axis; 0 means 14
    int nTopXMaxIntervals = 0;
    /// Double click in the plotting area shows the values there in a popup
    int nDoubleClickShowsValues = 0;
    /// Annotations are shown, user copy
    int nUserShowAnnotations = 0;
    /// Primary copy of a setting that nothing reads
    int nReserved3203 = 0;
    /// User copy of a setting that nothing reads
    int nUserReserved3203 = 0;
    /// Hot spot on the whole plotting area
    int nPlotAreaHotSpots = 0;
    /// Annotations of every kind are drawn over the data, not behind it
    int nAnnotationsInFront = 1;
    /// Hot spots on data points, bars and pie slices
    int nDataHotSpots = 0;
    /// Points that a page key moves the data cursor
    int nCursorPageStep = 20;
    /// Data points of lines and areas are marked, primary copy
    int nMarkDataPoints = 0;
    /// Data points of lines and areas are marked, user copy
    int nUserMarkDataPoints = 0;
    /// Graph annotations are drawn even while annotations are switched off
    int nGraphAnnotationsAlwaysShown = 0;
    /// Hot spots on graph annotations
    int nGraphAnnotationHotSpots = 0;
    /// Color of each graph annotation
    DWordArrayMember dwaGraphAnnotationColors;
    /// Text size of graph annotations in percent of the base text
    int nGraphAnnotationTextSize = 75;
    /// Type code of each graph annotation; plus 1000: against the right y axis
    NCUIntArray naGraphAnnotationTypes;
    /// Color of each data cell; empty: subset colors
    DWordArrayMember dwaCellColors;
    /// Point symbol of each subset, 0 to 11
    NCUIntArray naSubsetPointTypes;
    /// Line type of each subset (pen codes of the line pens)
    NCUIntArray naSubsetLineTypes;
    /// Annotations are shown, primary copy
    int nShowAnnotations = 0;
    /// X value of each graph annotation; their count is the number of annotations
    NCDoubleArray daGraphAnnotationX;
    /// Y value of each graph annotation
    NCDoubleArray daGraphAnnotationY;
    /// Text of each graph annotation
    CLabelArray szaGraphAnnotationTexts;
    /// Most rows in which close axis annotations are stacked
    int nMaxAxisAnnotationRows = 20;
    /// Hot spots on the cells of the data table
    int nDataTableHotSpots = 0;
    /// Point label that is measured for fitting in place of the widest one
    CString szPointLabelSample;
    /// Value that is measured for fitting the data table in place of the longest
    CString szDataTableSample;
    /// Master switch of both table submenus and of both table groups on the General page
    int nAnyTableItem = 1;
    /// Graph, table or both in menu and dialog: 0 absent, 1 shown, 2 grayed
    int nGraphAndTableItem = 1;
    /// Orientation of the point labels in the menu: 0 absent, 1 shown, 2 grayed
    int nPointLabelOrientationItem = 1;
    /// Graphed or all subsets in the table in menu and dialog: 0 absent, 1 shown, 2 grayed
    int nTableWhatItem = 0;
    /// Lines that a point label may take; 0 one line, separators then stay in the text
    int nPointLabelLines = 0;
    /// Contour colors get a color bar as legend instead of entries
    int nContourColorBarShown = 0;
    /// Texts at the bands of the contour color bar; empty: their values
    CLabelArray szaContourColorBarLabels;
    /// Data labels in the menu: 0 absent, 1 shown, 2 grayed
    int nDataLabelsShownItem = 1;
    /// Percentage or value in the slice labels in menu and dialog: 0 absent, 1 shown, 2 grayed
    int nSliceLabelTypeItem = 1;
    /// Group percentages of the pie in menu and dialog: 0 absent, 1 shown, 2 grayed
    int nGroupPercentageItem = 1;
    /// Bounding box of the 3-D graph in menu and dialog: 0 absent, 1 shown, 2 grayed
    int nShowBoundingBoxItem = 1;
    /// Animation, increment and detail of the rotation in menu and dialog: 0 absent, 1 shown, 2 grayed
    int nRotationItem = 1;
    /// Flat contour of the 3-D graph in menu and dialog: 0 absent, 1 shown, 2 grayed
    int nShowContourItem = 1;
    /// Automatic label steps of the z axis are never below one unit
    int nZWholeSteps = 0;
};

/// What a host sets for one of the six y axes, chosen by nWorkingAxis.
struct AxisSettings {
    /// Bitmap handle from the host for the plotting area, used instead of szGraphBitmap
    std::int32_t nGraphBitmapHandle = 0;
    /// Background of the plotting area: first color of the gradient
    COLORREF nGraphGradientStartColor = 0;
    /// Background of the plotting area: last color of the gradient
    COLORREF nGraphGradientEndColor = 0;
    /// Background of the plotting area: 0 no gradient, 1 top to bottom, others left to right
    int nGraphGradientDirection = 0;
    /// Background of the plotting area: bitmap file, or 1700 to 1710 for a built-in one
    CString szGraphBitmap;
    /// Background of the plotting area: 0 no bitmap, 2 tiled, 3 to 9 placed, others stretched
    int nGraphBitmapPlacement = 0;
    /// Title of the left y axis
    CString szYAxisTitle;
    /// Plotting method of the comparison subsets, primary copy
    int nComparisonPlottingMethod = 0;
    /// Plotting method of the comparison subsets, user copy
    int nUserComparisonPlottingMethod = 0;
    /// High/low method: 0 not offered, 1 and 2 high/low, 3 with close, 4 with open too, 5 candlestick
    int nHighLowVariant = 0;
    /// Left y axis: 0 all, 1 no labels, 2 no title, 3 neither, 4 title, 5 nothing, 6 labels inside
    int nYDisplayMode = 0;
    /// Right y axis: 0 all, 1 no labels, 2 no title, 3 neither, 4 title, 5 nothing, 6 labels inside
    int nRightYDisplayMode = 0;
    /// Labels and readouts of the left y axis show negated values
    int nYAxisNegated = 0;
    /// Labels and readouts of the right y axis show negated values
    int nRightYAxisNegated = 0;
    /// Power of ten that the host wants left out of the labels of the left y axis; 0 none
    int nYExponentPreset = 0;
    /// Color of labels and title of the left y axis; 1 the desk foreground
    COLORREF nYLabelColor = 1;
    /// Color of labels and title of the right y axis; 1 the desk foreground
    COLORREF nRightYLabelColor = 1;
    /// Power of ten left out of the labels of the left y axis, in force
    int nYExponent = 0;
    /// Minor ticks of the left y axis run across the grid
    int nYTicksExtended = 0;
    /// Minor ticks of the right y axis run across the grid
    int nRightYTicksExtended = 0;
    /// Scale of the left y axis: 0 automatic, 1 linear, 2 logarithmic
    int nYScaleType = 1;
    /// Limits of the left y axis that the host fixes: 0 none, 1 minimum, 2 maximum, 3 both
    int nYManualLimits = 0;
    /// Lower end of the left y axis, fixed by the host or found
    double dYManualMin = 0;
    /// Upper end of the left y axis, fixed by the host or found
    double dYManualMax = 100.0;
    /// Mask of the labels of the left y axis: prefix, digits, suffix, parted by the text separator
    CString szYLabelMask;
    /// Mask of the labels of the right y axis: prefix, digits, suffix, parted by the text separator
    CString szRightYLabelMask;
    /// Lower end of the right y axis in the zoomed view
    double dRightYZoomMin = 0;
    /// Upper end of the right y axis in the zoomed view
    double dRightYZoomMax = 100.0;
    /// Plotting method, primary copy: 0 line, 1 bar, 2 points, 3 area, further DVGPM numbers
    int nPlottingMethod = 0;
    /// Labels of the left y axis show fractions such as 2 3/4
    int nYFractionLabels = 0;
    /// Labels of the right y axis show fractions such as 2 3/4
    int nRightYFractionLabels = 0;
    /// Plotting method, user copy
    int nUserPlottingMethod = 0;
    /// Minor ticks at the left edge: 0 inward, 1 outward, 2 none
    int nLeftEdgeTicks = 0;
    /// Minor ticks at the right edge: 0 inward, 1 outward, 2 none
    int nRightEdgeTicks = 0;
    /// How many of the axis's last subsets, before the right y ones, are comparison subsets
    int nComparisonSubsets = 0;
    /// Zoom of the left y axis in percent; 200 shows half of its range, 0 not zoomed
    int nYZoomPercent = 0;
    /// Shift of the zoomed left y axis in percent of the range shown; positive is downwards
    int nYScrollPercent = 0;
    /// Zoom of the right y axis in percent; 200 shows half of its range, 0 not zoomed
    int nRightYZoomPercent = 0;
    /// Shift of the zoomed right y axis in percent of the range shown; positive is downwards
    int nRightYScrollPercent = 0;
    /// Up to ten texts per axis that nothing reads
    CLabelArray szaReserved3150;
    /// Each label of the left y axis is offered to the host, which may replace it
    int nYLabelsOffered = 0;
    /// Each label of the right y axis is offered to the host, which may replace it
    int nRightYLabelsOffered = 0;
    /// Automatic label steps of the left y axis are never below one unit
    int nYWholeSteps = 0;
    /// Automatic label steps of the right y axis are never below one unit
    int nRightYWholeSteps = 0;
    /// Most label intervals on the left y axis; 0 means 14
    int nYMaxIntervals = 0;
    /// Most label intervals on the right y axis; 0 means 14
    int nRightYMaxIntervals = 0;
    /// How many of the axis's last subsets belong to its right y axis
    int nRightYSubsets = 0;
    /// Scale of the right y axis: 0 automatic, 1 linear, 2 logarithmic
    int nRightYScaleType = 1;
    /// Power of ten that the host wants left out of the labels of the right y axis; 0 none
    int nRightYExponentPreset = 0;
    /// Limits of the right y axis that the host fixes: 0 none, 1 minimum, 2 maximum, 3 both
    int nRightYManualLimits = 0;
    /// Lower end of the right y axis, fixed by the host or found
    double dRightYManualMin = 0;
    /// Upper end of the right y axis, fixed by the host or found
    double dRightYManualMax = 100.0;
    /// Title of the right y axis
    CString szRightYAxisTitle;
    /// Power of ten left out of the labels of the right y axis, in force
    int nRightYExponent = 0;
    /// Areas, bars and sticks start at the zero line; 0 at the edge
    int nZeroBaseline = 1;
    /// The host's steps of labels and ticks hold for the left y axis; clear: automatic steps
    int nYManualSteps = 0;
    /// Distance of the tick marks on the left y axis, in data units
    double dYManualTickStep = 1.0;
    /// Distance of the labels and grid lines on the left y axis, in data units
    double dYManualLabelStep = 1.0;
    /// The host's steps of labels and ticks hold for the right y axis; clear: automatic steps
    int nRightYManualSteps = 0;
    /// Distance of the tick marks on the right y axis, in data units
    double dRightYManualTickStep = 1.0;
    /// Distance of the labels and grid lines on the right y axis, in data units
    double dRightYManualLabelStep = 1.0;
    /// Lower end of the left y axis in the zoomed view
    double dYZoomMin = 0;
    /// Upper end of the left y axis in the zoomed view
    double dYZoomMax = 100.0;
    /// The right y axis is shown even when no subset uses it
    int nRightYAxisAlwaysShown = 0;
    /// Extra bottom x axis: range, title, steps, mask, location (5 hidden), log, color
    DVEXTRAAXIS stExtraXAxis = {120, 1.0f, 100.0f, "Extra X Axis", 0.0f, 0.0f, "", 5, 0, 0, 0, 1};
    /// Extra top x axis: range, title, steps, mask, location (5 hidden), log, color
    DVEXTRAAXIS stExtraTopXAxis = {120, 1.0f, 100.0f, "Extra Top X Axis", 0.0f, 0.0f, "", 5, 0, 0, 0, 1};
};

/// What a host sets for one of the twenty table annotations, chosen by nWorkingTable.
struct TableSettings {
    /// Number of rows
    int nTableRows = 0;
    /// Number of columns
    int nTableColumns = 0;
    /// Content of each cell: 0 text, others a sample of a symbol, line or box
    NCUIntArray naTableCellTypes;
    /// Text of each cell; in a line sample its first character is the symbol
    CLabelArray szaTableText;
    /// Color of each cell's text or sample; 1 the default text color
    DWordArrayMember dwaTableColors;
    /// Per cell: it is a hot spot when not 0
    NCUIntArray naTableCellHotSpotFlags;
    /// Number of header rows at the top
    int nTableHeaderRows = 0;
    /// The first column is a header
    int nTableHeaderColumn = 0;
    /// Least width of each column, in characters
    NCUIntArray naTableMinColumnWidths;
    /// A single header row reads 0 across, 1 upward, 2 downward
    int nTableHeaderOrientation = 0;
    /// Place: 0 to 7 around the chart, 8 to 15 inside, 100, 200, 400 + axis, 300 data table
    int nTableLocation = 0;
    /// Border: 0 shadow, 1 thin line, 2 none, 3 inset
    int nTableBorderStyle = 0;
    /// Background of sample cells; 1 the default by location, then transparent
    COLORREF nTableSampleBackColor = 1;
    /// Color of the texts; 1 the default by location
    COLORREF nTableTextColor = 1;
    /// Text size in percent of the base text
    int nTableTextSize = 100;
    /// Tables at axes: 0 to 7 alignment, 8 and 9 columns under the points; hundreds order the rows
    int nTablePlacement = 0;
    /// Stored only; no use anywhere
    int nReserved2967 = 0;
    /// This table is shown
    int nTableShown = 0;
    /// Alignment of each cell: 1 center, 2 right, others left
    NCUIntArray naTableCellAlignments;
    /// Font of the table
    CString szTableFontFace = "Arial";
    /// Font of each cell; empty: the table's
    CLabelArray szaTableCellFontFaces;
};

constexpr int MAX_TABLES = 20;

/// What drawing reads: the host's or the user's copy of each customisable setting, chosen by
/// ReinitializeCustoms.
struct SettingsInForce {
    /// 0 color, 1 monochrome, 2 monochrome with symbols
    int nActiveViewingStyle = 0;
    int nActiveFontSize = 1;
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
    int bHorizontalBars = 0;

    CString szActiveMainTitleFont;
    int nActiveMainTitleBold = 0;
    int nActiveMainTitleItalic = 0;
    int nActiveMainTitleUnderline = 0;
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
