#pragma once

/// A cell of a grid lies between its node and those of the next row and column.
struct GridCell {
    int row;
    int column;

    /// Going around it from its own node over that of the next row: edge i leads from corner i to the next
    /// one.
    static constexpr int CORNERS = 4;
    /// Row and column of the node there
    constexpr GridCell corner(int i) const
    {
        const int place = i % CORNERS;
        return {row + (place == 1 || place == 2), column + (place >= 2)};
    }
    constexpr GridCell across(int edge) const
    {
        return {row + (edge == 1) - (edge == 3), column + (edge == 2) - (edge == 0)};
    }
};

/// Rows and columns of cells, ends excluded
struct GridWindow {
    int top, left, bottom, right;

    int rows() const { return bottom - top; }
    int columns() const { return right - left; }
    bool holds(GridCell cell) const
    {
        return cell.row >= top && cell.row < bottom && cell.column >= left && cell.column < right;
    }
};
