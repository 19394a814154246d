/*
 * Builds a polar graph from lists of points and finds the pixels where a test expects them. The
 * constructor replaces the default data and sets the look, draw makes a picture of the wanted
 * size, and at turns a direction and a share of the radius into a position for colorAt. Both at
 * and radius read m_rcPolarArea as it stands, so they belong after draw.
 */
#pragma once

#include "DrawnChart.h"
#include "dvmethods.h"
#include "kinds/pgraph/PGraph.h"
#include "resources/LibraryResources.h"

#include <cmath>
#include <functional>
#include <numbers>
#include <vector>

/// A polar graph of one subset that is drawn as red points, or of several.
class PolarPicture : public PGraph {
public:
    struct Point {
        float x, y;
    };
    static constexpr COLORREF RED = RGB(255, 0, 0);

    explicit PolarPicture(const std::vector<std::vector<Point>>& subsets)
    {
        SetResources(&LibraryResources::instance());
        InitDefaults();
        nSubsets = static_cast<int>(subsets.size());
        // The first subset sets the number of points for all of them. There must be at least one
        // subset, and all need the same length, as the values are stored one after another without
        // marks between them.
        nPoints = static_cast<int>(subsets.front().size());
        faXData.RemoveAll();
        faYData.RemoveAll();
        for (const auto& subset : subsets)
            for (const Point& point : subset) {
                faXData.Add(point.x);
                faYData.Add(point.y);
            }
        // Zeros are values here.
        dXNullValue = dYNullValue = -1e30;
        dwaSubsetColors = {RED, RGB(0, 160, 0), RGB(0, 0, 255)};
        axes[FIRST_AXIS].nPlottingMethod = DVGPM_POINTS;
        nBorderStyle = BORDER_NONE;
    }

    Pixels draw(int width, int height)
    {
        Reinitialize();
        ResetImage(width, height);
        return Pixels(*this);
    }

    double radius() const { return m_rcPolarArea.width() / 2.0; }
    /// That share of the radius away from the center, in a direction that counts counterclockwise.
    POINT at(double degrees, double share) const
    {
        const double direction = degrees * std::numbers::pi / 180;
        const double x = (m_rcPolarArea.left + m_rcPolarArea.right) / 2.0;
        const double y = (m_rcPolarArea.top + m_rcPolarArea.bottom) / 2.0;
        // The sine is subtracted because pixels count downwards. In an area from 0 to 200 both
        // ways, 90 degrees and a share of 0.5 give (100, 50), above the center.
        return {ToInt(std::round(x + std::cos(direction) * share * radius())),
            ToInt(std::round(y - std::sin(direction) * share * radius()))};
    }
};

inline COLORREF colorAt(const Pixels& pixels, POINT place)
{
    return pixels.at(place.x, place.y);
}
