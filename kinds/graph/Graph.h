#pragma once

#include "xy/image/XYGraph.h"

/// The category graph: points stand side by side, each with its label.
class Graph : public XYGraph {
public:
    Graph();
    const CRuntimeClass* GetRuntimeClass() const override;
    static const CRuntimeClass classGraph;

    std::span<const MenuItem> MenuItems() const override;
    std::vector<std::string> TextExportTypes() const override;
    std::vector<std::string> TextExportValues(
        const TextExportRequest& request, int subset, int point) const override;
    std::string TextExportPointLabel(int point) const override;
    int DrawDateTimeAxisLabels(AxisPass pass, bool measuring) override;

    // The category axis, and the value axis of horizontal bars
    void DrawXAxisTitle();
    void DrawCategoryLabels(bool aboveTable);
    void DrawVerticalCategoryAxis(AxisPass pass);
    void DrawGridNumbers(AxisPass pass, AxisSide side);
    void DrawDataTable(bool withRowLabels);

private:
    int scrollPositionForCursor() const override;
    void chooseView(int level) override;
    void drawXScales(AxisPass pass) override;
    void drawYScale(AxisPosition position, AxisPass pass, AxisSide side) override;
    void drawBelowAxis(int level) override;
    void drawTableArea(int level) override;
};
