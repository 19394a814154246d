#pragma once

#include "xy/core/AxisChoices.h"
#include "xy/core/BaseGrph.h"

#include <map>

/// Rows of level point labels, which come from left to right. One that would run into the last one of its
/// row, or out of the picture, has no room.
class LabelRows {
public:
    /// Labels that may turn were given enough room. Others are kept apart.
    LabelRows(const BaseGrph& chart, SIZE cell)
        : m_pictureWidth(chart.nCanvasWidth),
          m_distance(
              chart.m_nPointLabelOrientation == LabelTurn::Level && !chart.m_bHistogram ? cell.cx / 2 : 0)
    {}

    bool take(int row, int center, int width)
    {
        const int left = center - width / 2;
        const int right = left + width;
        int& next = m_next[row];
        if (left < next || right > m_pictureWidth)
            return false;
        next = right + m_distance;
        return true;
    }

private:
    int m_pictureWidth;
    int m_distance;
    std::map<int, int> m_next;
};
