#pragma once

/// What a hot spot stands for, as hosts count it.
namespace SpotKind {
enum : int {
    None = 0,
    SubsetLabel = 1, ///< in the legend, the data table or at an axis
    PointLabel = 2,  ///< at an axis or a slice
    PlotArea = 3,
    DataTableCell = 4,
    DataPoint = 5, ///< a mark, bar, slice or cell of a surface
    GraphAnnotation = 6,
    XAxisAnnotation = 7,
    YAxisAnnotation = 8,
    HorizontalLine = 9,
    VerticalLine = 10,
    MainTitle = 11,
    SubTitle = 12,
    TopLine = 13,
    BottomLine = 14,
    YTitle = 15,
    XTitle = 16,
    YAxis = 17,
    XAxis = 18,
    BandBorder = XAxis, ///< between y axes that stand one above the other
    LeftLabel = 19,
    RightLabel = 20,
    BottomLabel = 21,
    TopLabel = 22,
    FirstTable = 23, ///< a cell of the first table annotation; the others follow
    DepthLabel = 43, ///< at the z axis of a 3-D graph
};
} // namespace SpotKind
