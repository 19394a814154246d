#pragma once

#include "containers/IndexList.h"
#include "entity/CellIndex.h"
#include "entity/RBaseEnt.h"
#include "kinds/pie/PieSettings.h"
#include "kinds/pie/PieSlices.h"

#include <memory>

class PiePicture;

/// Which slices the user chose on the Slices page, and for what.
enum class SliceMode { Default = 0, Explode = 1, Chart = 2 };

/// The pie chart: one pie for each subset, one slice for each point. The values are in faXData, the marks of
/// exploded slices in faYData.
class PieChart : public RBaseEnt, public PieSettings {
public:
    PieChart();
    ~PieChart() override;
    const CRuntimeClass* GetRuntimeClass() const override;
    static const CRuntimeClass classPieChart;

    int HitTest(int x, int y) override;
    bool Compose() override;
    void Draw(Canvas& onto) const override;
    int InitDefaults() override;
    int Reinitialize() override;
    int ReinitializeCustoms() override;
    void StartUserCustoms() override;
    void SerializeFixedPart(CArchive& ar, bool partial) override;
    std::vector<std::string> TextExportTypes() const override;
    std::vector<std::string> TextExportValues(
        const TextExportRequest& request, int subset, int point) const override;
    std::span<const MenuItem> MenuItems() const override;
    int OnPopupMenuCommand(Command command) override;
    const MessageMap* GetMessageMap() const override;

    void OnVScroll(WPARAM wParam, LPARAM lParam);
    LRESULT OnMouseWheel(WPARAM wParam, LPARAM);
    void OnMouseMove(int flags, POINT point);
    void OnLButtonDblClk(int flags, POINT point);

    /// Number of the pie in view, from 1.
    int shownSubset() const;
    /// Index of a data cell; the subset counts from 0.
    int cellOf(int subset, int point) const { return cellIndex(*this, subset, point); }
    /// Points that become slices, in their order.
    IndexList chartedSlices() const
    {
        return nActiveSliceMode == SliceMode::Chart ? IndexList(SlicesToChart) : IndexList::Run(0, nPoints);
    }
    bool isExploded(int point) const;
    bool hasHatches() const
    {
        return !naSubsetHatches.IsEmpty() && (nActiveViewingStyle != 0 || nHatchesInColor != 0);
    }

    // In force, and the user's copy of the slice mode.
    int nActiveGroupPercentage = 0;
    int nActiveSliceLabelType = 0;
    SliceMode nActiveSliceMode = SliceMode::Default;
    SliceMode nUserSliceMode = SliceMode::Default;
    NCUIntArray SlicesToChart;
    NCUIntArray SlicesToExplode;

    /// The slices of the pie in view, as the last image pass drew them
    PieSlices slices;

private:
    void putCustomsInForce();
    /// Titles, tables and legend; what they leave is rcGraphArea.
    void layoutAround(int highestText = PictureLayout::NO_LIMIT);
    /// False when smaller fonts should give the pie more room.
    bool composePie();
    /// The same with letters that leave the pie its share
    bool composeBesideLegend();
    std::unique_ptr<PiePicture> newPicture();
    void showSubset(int subset);
    /// Tells the host of a move and lets it change or cancel it; false when cancelled.
    bool askHostToScroll(int& code, int& position);
    void turnWheel(int code);
    /// Moves the bar, shows that pie and passes the message on to the host.
    void scrollTo(int code, int position);
    void forwardScroll(int code);
    void toggleExploded(int point);

    int ScrollRedrawBusy = 0;
    /// Composed for the picture that is drawn next; none without values
    std::unique_ptr<PiePicture> m_picture;
};
