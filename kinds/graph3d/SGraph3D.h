#pragma once

#include "entity/CellIndex.h"
#include "entity/RBaseEnt.h"
#include "kinds/graph3d/PolygonList.h"
#include "kinds/graph3d/SpaceAxis.h"
#include "kinds/graph3d/SurfaceSettings.h"
#include "kinds/graph3d/View.h"

/// What the data are drawn as.
enum class PolyMode { New = 0, Surface = 1, Bars = 2, HostPolygons = 3, Points = 4 };

/// The 3-D graph: surfaces, bars and points in a cube that the user can turn.
class SGraph3D : public RBaseEnt, public SurfaceSettings {
public:
    SGraph3D();
    ~SGraph3D() override;
    const CRuntimeClass* GetRuntimeClass() const override;
    static const CRuntimeClass classSGraph3D;
    void StartUserCustoms() override;

    void SettleSettings() override;
    bool Compose() override;
    void Draw(Canvas& onto) const override;
    int InitDefaults() override;
    int Reinitialize() override;
    int ReinitializeCustoms() override;
    void SerializeFixedPart(CArchive& ar, bool partial) override;
    bool HasCredibleCounts() const override;
    std::vector<std::string> TextExportTypes() const override;
    std::vector<std::string> TextExportValues(
        const TextExportRequest& request, int subset, int point) const override;
    std::span<const MenuItem> MenuItems() const override;
    int OnPopupMenuCommand(Command command) override;
    /// A modal dialog would stand before a turning view.
    bool CanCustomize() const override { return !(nModalDialogs && AnimationRunning); }
    void ApplyQuickStyle(int style) override;
    int PartialResetImage(int first, int count) override;
    int HitTest(int x, int y) override;
    const MessageMap* GetMessageMap() const override;

    void OnHScroll(WPARAM wParam, LPARAM);
    void OnVScroll(WPARAM wParam, LPARAM);
    LRESULT OnMouseWheel(WPARAM wParam, LPARAM);
    void OnTimer(WPARAM id, LPARAM);
    void OnLButtonDblClk(int flags, POINT point);
    void OnMouseMove(int flags, POINT point);

    PolyMode polyMode() const { return static_cast<PolyMode>(nPolyMode); }
    /// Index of a data cell
    int cellOf(int subset, int point) const { return cellIndex(*this, subset, point); }
    SpaceValues valuesOf(SpaceDirection direction) const;
    double valueAt(SpaceDirection direction, int cell) const { return valuesOf(direction)[cell]; }
    /// Some of its coordinates are missing. Surfaces have no holes: there every number counts.
    bool isMissing(int cell) const;
    /// Surfaces are open where a value is no number.
    bool isFinite(int cell) const;
    /// Where a data cell lies, also outside the cube.
    Place placeOf(int cell) const;
    /// Half the size of marks and hot spots of data points
    int markSize() const;
    /// How points are drawn. Curtains are areas that hang down to the floor.
    enum PointsMethod { POINTS, LINES, POINTS_AND_LINES, CURTAINS };
    /// What that draws each subset with
    std::vector<COLORREF> subsetColors(int method) const;
    /// Its walls, where they are filled, and the plotting area beside them
    std::vector<COLORREF> GroundOfData() const override;
    /// The view turns at this moment, and this picture need not be perfect.
    bool isTurning() const { return (AnimationRunning || InMotion) && !canvas.isExport(); }
    /// While the view turns, outlines may do.
    bool isSketched() const { return isTurning() && nRotationDetail == 0; }

    // Cells 32000 to 32002 of the subset colors; -1 is the first subset color.
    COLORREF dw3DColorA = -1; ///< lines and pixels
    COLORREF dw3DColorB = -1; ///< filled surfaces
    COLORREF dw3DColorC = -1;

    /// What the mode for polygons of the host shows: what the host has brought since surface or bars came
    /// into view, or else those
    PolygonList MeshList;
    /// New charts and loaded ones have none yet.
    PolyMode settledMode = PolyMode::New;
    /// Surface or bars, whichever came last
    PolyMode builtMode = PolyMode::Surface;

    PerDirection<SpaceAxis> spaceAxes;
    View view;

    // In force
    int ActivePlottingMethod = 0;
    int ActiveComparisonMethod = 0;
    int ActiveDataLabels = 0;
    int ActiveGridLineControl = 0;

    int AnimationRunning = 0;
    int InMotion = 0;

    /// Subsets with the comparison method
    NCUIntArray comparisonSubsets;

private:
    struct ViewBar;
    static const ViewBar azimuthBar;
    static const ViewBar elevationBar;
    void setUpScrollBars();
    /// Tells the host of a move and lets it change or cancel it; false when cancelled.
    bool askHostToScroll(const ViewBar& bar, int& code, int& position);
    void scroll(const ViewBar& bar, WPARAM wParam);
    void scrollTo(const ViewBar& bar, int code, int position);
    void turnWheel(int code);
    void moveView();
    void showView();
    void endMotion();
    /// Starts or stops the timer that turns the view.
    void matchAnimation();

    void layoutAround();
    void fitView();

    void drawScene(Canvas& onto, HDC dc) const;
    /// Those points of points and lines
    void drawSubsets(Canvas& onto, HDC dc, int first, int count) const;
};
