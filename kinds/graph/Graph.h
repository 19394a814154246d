/*
 * Declares the category graph as overrides for the base graph's drawing, menu and text export,
 * plus public drawing steps for its category axis and data table. The private overrides choose
 * among those steps: horizontal bars exchange the two axes, and dates call for a date axis in
 * place of the category labels. The drawing methods are const and put their output into the canvas
 * passed to them; view choices are made in a separate, non-const step.
 */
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
    int LongestDateLabel(Canvas& host) const override;

    // The category axis, and the value axis of horizontal bars
    void DrawXAxisTitle(Canvas& onto) const;
    void DrawCategoryLabels(bool aboveTable, Canvas& onto) const;
    void DrawDateAxis(AxisPass pass, Canvas& onto) const;
    void DrawVerticalCategoryAxis(AxisPass pass, Canvas& onto) const;
    void DrawGridNumbers(AxisPass pass, AxisSide side, Canvas& onto) const;
    void DrawDataTable(Canvas& onto) const;

private:
    int scrollPositionForCursor() const override;
    void chooseView() override;
    void drawXScales(AxisPass pass, Canvas& onto) const override;
    void drawYScale(AxisPosition position, AxisPass pass, AxisSide side, Canvas& onto) const override;
    void drawBelowAxis(Canvas& onto) const override;
    void drawTableArea(Canvas& onto) const override;
};
