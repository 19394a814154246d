#pragma once

#include "platform/numbers.h"

#include <span>
#include <vector>

/// What data cover in the picture: in each column of it, everything between the highest and the lowest line.
class Silhouette {
public:
    explicit Silhouette(int width);

    void addLine(std::span<const POINT> line);
    void addArea(std::span<const POINT> outline);
    bool meets(const RECT& box) const;

private:
    struct Column {
        double top = 1e9;
        double bottom = -1e9;
    };
    void add(POINT from, POINT to);

    std::vector<Column> m_columns;
};
