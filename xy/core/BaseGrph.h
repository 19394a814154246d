#pragma once

#include "entity/RBaseEnt.h"
#include "xy/core/GraphSettings.h"
#include "xy/core/XYState.h"

#include <string>

/// Which part of an axis a drawer draws: everything, or the grid behind the data and the labels after it.
enum class AxisPass { All = 0, Grid = 1, Labels = 2 };

/// Left or right y axis; bottom or top x axis.
enum class AxisSide { First = 0, Second = 1 };
/// A side among several, as scales know where stacks stand.
constexpr int bitOf(AxisSide side)
{
    return side == AxisSide::First ? 1 : 2;
}

/// The common part of the category, scientific and polar graph: data, axes, layout and series.
class BaseGrph : public RBaseEnt,
                 public GraphSettings,
                 public PolarSettings,
                 public SubsetGroups,
                 public XYSettingsInForce,
                 public XValues,
                 public ZoomState,
                 public DataPowers,
                 public XYScales,
                 public XYLayoutState,
                 public XYInteraction {
public:
    BaseGrph();
    ~BaseGrph() override;
    const CRuntimeClass* GetRuntimeClass() const override;
    static const CRuntimeClass classBaseGrph;

    // Its parts, beside those that all kinds have.
    GraphSettings& graphSettings() { return *this; }
    SubsetGroups& groups() { return *this; }
    XYSettingsInForce& graphInForce() { return *this; }
    XValues& xValues() { return *this; }
    ZoomState& zoomState() { return *this; }
    XYScales& scales() { return *this; }
    XYLayoutState& layout() { return *this; }

    void DrawCursor(HDC dc, int kind) override;
    int HitTest(int x, int y) override;
    void SettleSettings() override;
    bool IsSlowToDraw() const override;
    int PartialResetImage(int first, int count) override;
    std::vector<int> CustomizePages() const override;
    void StartUserCustoms() override;
    int InitDefaults() override;
    int Reinitialize() override;
    int ReinitializeCustoms() override;
    void SerializeFixedPart(CArchive& ar, bool partial) override;
    bool HasCredibleCounts() const override;
    /// What states hold behind the settings that the oldest ones have.
    virtual void SerializeLater(CArchive& ar, bool partial);
    void DrawTable(int table, HDC dc, Canvas& onto) const override;
    int GetMousePrompt(POINT pixel, std::string& text) override;
    void MoveCursor(int direction) override;
    int LaunchPopupMenu(int x, int y) override;
    int OnPopupMenuCommand(Command command) override;
    const MessageMap* GetMessageMap() const override;

    /// Length of the longest label of a date axis, which the host may have replaced.
    virtual int LongestDateLabel(Canvas&) const { return 0; }

    // Data in view
    /// How the bottom x axis counts days; 0 for numbers, which it shows wherever it begins before all dates.
    int xDateMode() const { return m_bBeforeDates ? 0 : nXDateMode; }
    /// The axis, sides and method of one subset, whether the host gave them in counts or in codes.
    SubsetPlace placeOf(int subset) const;

    /// Zoomed y ranges go by position, although hosts reach them through the working axis.
    AxisSettings& yZoomAt(AxisPosition position) { return axes[AxisNumber{static_cast<int>(position)}]; }
    const AxisSettings& yZoomAt(AxisPosition position) const
    {
        return axes[AxisNumber{static_cast<int>(position)}];
    }

    /// Shows hosts the cell at the data cursor, while it stands at one.
    void PublishCursorCell();
    /// Tells the host where the data cursor is now and lets it change that. False when the window is gone.
    bool ReportCursorMove();

    /// Finds what the data cover, in the powers of ten that suit them, and tells hosts. False (with the debug
    /// message) when nothing can be drawn.
    bool FindExtents();
    /// Chooses what the axes show in this picture, from new extents where these go by the view, and tells
    /// hosts. False as above.
    bool SetUpRanges();

    // Mouse and scroll bars
    void OnVScroll(WPARAM command, LPARAM);
    void OnHScroll(WPARAM command, LPARAM);
    LRESULT OnMouseWheel(WPARAM turn, LPARAM);
    void OnLButtonDown(int flags, POINT point);
    void OnLButtonUp(int flags, POINT point);
    void OnLButtonDblClk(int flags, POINT point);
    void OnMouseMove(int flags, POINT point);
    void OnCaptureChanged();
    /// Leaves the values at a canvas point in HitAxis, HitX and HitY.
    void PixelToData(POINT canvas);

protected:
    /// The values under the mouse in a corner of the window.
    void showPrompt();
    /// Does what a command of the scroll bar asks for. A chart without a window has no bars, but scrolls,
    /// too.
    void scroll(ScrollBar bar, int code, int thumb);
};
