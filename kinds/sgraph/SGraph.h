/*
 * Adds x-axis drawing, menu and text export to XYGraph; drawXScales hands over to DrawDateAxis in
 * a date mode.
 */
#pragma once

#include "xy/image/XYGraph.h"

/// The scientific graph: numeric x values on linear, logarithmic or date axes.
class SGraph : public XYGraph {
public:
    SGraph();
    const CRuntimeClass* GetRuntimeClass() const override;
    static const CRuntimeClass classSGraph;

    std::span<const MenuItem> MenuItems() const override;
    std::vector<std::string> TextExportTypes() const override;
    std::vector<std::string> TextExportValues(
        const TextExportRequest& request, int subset, int point) const override;
    // Only measures, yet may offer the label texts to `host`.
    int LongestDateLabel(Canvas& host) const override;
    void DrawDateAxis(AxisPass pass, Canvas& onto) const;

private:
    // 0 if the view can stay, otherwise 1 to 30000.
    int scrollPositionForCursor() const override;
    void drawXScales(AxisPass pass, Canvas& onto) const override;
    void drawDetachedScales(Canvas& onto) const override;
};
