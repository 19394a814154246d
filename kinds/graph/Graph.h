#pragma once

#include "xy/core/BaseGrph.h"

/// The category graph: points stand side by side, each with its label.
class Graph : public BaseGrph {
public:
    Graph();
    const CRuntimeClass* GetRuntimeClass() const override;
    static const CRuntimeClass classGraph;

    int ResetImage(int level, int width, int height) override;
    std::span<const MenuItem> MenuItems() const override;
    std::vector<std::string> TextExportTypes() const override;
    std::vector<std::string> TextExportValues(
        const TextExportRequest& request, int subset, int point) const override;
    std::string TextExportPointLabel(int point) const override;
    void MoveCursor(int direction) override;
    int DrawDateTimeAxisLabels(AxisPass pass, bool measuring) override;

    // The category axis, and the value axis of horizontal bars
    void DrawXAxisTitle();
    void DrawCategoryLabels(bool aboveTable);
    void DrawVerticalCategoryAxis(AxisPass pass);
    void DrawGridNumbers(AxisPass pass, AxisSide side);
    void DrawDataTable(bool withRowLabels);

private:
    void drawImage(int level);
    bool layOut();
    void keepLabelsOffBands();
    void drawGraphArea(int level);
    void findLabelOverlap();
    void drawScales(AxisPass pass);
    void drawValueScales(AxisPass pass);
    void drawPointScale(AxisPass pass);
    void drawGridFrame(int level);
    void drawAroundGraph(int level);
    void drawTableArea(int level);
    /// Tables at the bands, by the hundreds of their locations.
    void drawBandTables(int firstLocation, bool headersOnly = false);

    int m_imageBusy = 0;
};
