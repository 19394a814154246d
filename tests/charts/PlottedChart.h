#pragma once

#include "DrawnChart.h"
#include "dvmethods.h"
#include "kinds/graph/Graph.h"
#include "xy/image/BandAreas.h"
#include "xy/layout/XYLayout.h"
#include "xy/plot/PlottingMethods.h"
#include "xy/scaling/PlotMapping.h"
#include "xy/scaling/Survey.h"
#include "xy/view/DataInView.h"

#include <functional>
#include <vector>

/// A category graph whose pictures show nothing but the plotting area and the data in it.
class PlottedChart : public Graph {
public:
    /// A row of values for each subset.
    explicit PlottedChart(const std::vector<std::vector<float>>& rows)
    {
        InitDefaults();
        nSubsets = static_cast<int>(rows.size());
        nPoints = static_cast<int>(rows.front().size());
        faYData.RemoveAll();
        for (const auto& row : rows)
            for (const float value : row)
                faYData.Add(value);
    }

    int BuildImage(PictureFor purpose, SIZE asked) override
    {
        BeginImage(purpose, asked);
        surveyScales(*this, scales());
        chooseEndMargin(*this, scales());
        listPoints(*this, scrolling(), groups());
        layOutFrame(*this, picture(), tables);
        chooseStacking(*this, scales());
        if (!SetUpRanges())
            return 0;
        XYLayout(*this, XYLayoutParts(*this)).run();
        canvas.labels.SetOutsideClipRects();
        m_rcAxisBand[FIRST_POSITION] = rcGraphArea;
        BandAreas(*this).DrawBackgrounds(canvas);
        plotSubsets(*this, canvas);
        EndImage();
        return 1;
    }

    Pixels draw(int width, int height)
    {
        Reinitialize();
        ResetImage(width, height);
        return Pixels(*this);
    }

    /// The color that the last picture has at a point, counted from 1, and a value of the first axis.
    COLORREF colorAt(const Pixels& pixels, double x, double y) const
    {
        const POINT at = PlotMapping(*this, FIRST_POSITION, AxisSide::First).at(x, y);
        return pixels.at(at.x, at.y);
    }
};
