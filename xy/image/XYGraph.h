#pragma once

#include "xy/core/BaseGrph.h"

/// What category and scientific graphs show alike: bands with y axes, and the data between them. The kinds
/// draw their x axes, and add what only they have.
class XYGraph : public BaseGrph {
public:
    void MoveCursor(int direction) override;

protected:
    /// Of the scroll bar along the x axis, to bring the cursor's point into view at the nearer end; 0 when
    /// it is there.
    virtual int scrollPositionForCursor() const = 0;

    bool Compose() override;
    void Draw(Canvas& onto) const override;

    /// Chooses what is in view, before the layout.
    virtual void chooseView() {}
    virtual void drawXScales(AxisPass pass, Canvas& onto) const = 0;
    virtual void drawYScale(AxisPosition position, AxisPass pass, AxisSide side, Canvas& onto) const;
    /// Axes that stand apart from the plotting area.
    virtual void drawDetachedScales(Canvas&) const {}
    /// What stands between the x axis and the legend.
    virtual void drawBelowAxis(Canvas&) const {}
    virtual void drawTableArea(Canvas&) const {}

    /// Tables at the bands, by the hundreds of their locations.
    void drawBandTables(int firstLocation, Canvas& onto, bool headersOnly = false) const;

private:
    bool layOut();
    void keepLabelsOffBands(Canvas& onto) const;
    void drawGraphArea(Canvas& onto) const;
    void drawScales(AxisPass pass, Canvas& onto) const;
    void drawYScales(AxisPass pass, Canvas& onto) const;
    void drawGridFrame(Canvas& onto) const;
    void drawAroundGraph(Canvas& onto) const;
    void drawFrontScales(Canvas& onto) const;
};
