#pragma once

#include "kinds/pgraph/RimLabels.h"
#include "xy/core/BaseGrph.h"

#include <optional>

/// What a zoom box has shown of the circle. Kept while the chart is not zoomed.
struct PolarZoom {
    /// Upper left corner of the box from that of the circle, and as shares of the circle
    int nOriginX = 1;
    int nOriginY = 1;
    float fOriginShareX = 1;
    float fOriginShareY = 1;
    /// By how many times its size the circle grows on each side
    float fExpansion = 1;

    /// Notes the box that is to fill the plotting area.
    void ShowBox(const RECT& box, const RECT& circle, const RECT& area);
    /// The circle of which the area shows the box. The same one when a saved state holds no usable values.
    RECT Enlarged(const RECT& circle, const RECT& area) const;
};

/// The polar graph: angles and radii, stacked bars around a circle, or a Smith chart.
class PGraph : public BaseGrph {
public:
    PGraph();
    const CRuntimeClass* GetRuntimeClass() const override;
    static const CRuntimeClass classPGraph;

    int Reinitialize() override;
    void SerializeLater(CArchive& ar, bool partial) override;
    void MoveCursor(int direction) override;
    const MessageMap* GetMessageMap() const override;
    void OnLButtonDown(int flags, POINT point);
    void OnMouseMove(int flags, POINT point);
    void OnLButtonUp(int flags, POINT point);
    std::span<const MenuItem> MenuItems() const override;
    std::vector<std::string> TextExportTypes() const override;
    std::vector<std::string> TextExportValues(
        const TextExportRequest& request, int subset, int point) const override;

    PolarZoom zoom;

private:
    bool Compose() override;
    void Draw(Canvas& onto) const override;
    bool layOut();
    void drawAroundGraph(Canvas& onto) const;

    /// As the last layout has measured them
    std::optional<RimLabels> m_rimLabels;
    std::vector<std::string> m_resistanceLabels;
};
