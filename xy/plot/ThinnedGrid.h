#pragma once

#include "xy/core/DataMatrix.h"
#include "xy/plot/GridCells.h"
#include "xy/plot/GridStrip.h"

#include <cstddef>
#include <functional>
#include <span>
#include <vector>

/// How the picture shows the nodes of a grid, in canvas units. What has no place or no value is no number.
struct SeenGrid {
    int rows;
    int columns;
    /// Nothing is seen outside of it.
    RECT area;
    /// All rows have the same x places, and each row has one y place.
    bool isUpright;
    /// Fills in the places of the first nodes in a row.
    std::function<void(int row, std::span<float> x, std::span<float> y)> readPlaces;
    ReadGridRow readHeights;
    /// Lines can stand above one another, too; heights are in canvas units then.
    bool isInSpace;
    /// Lines show the same that are no farther apart than that,
    float close;
    /// and of those closer together than that a part is left.
    float least = 0;
};
bool areUpright(const DataCells& x, const DataCells& y, int rows, int columns);

/// A grid without the lines that nobody can tell apart from those beside them. Nodes between the lines that
/// are left share their places, and one of them is seen there. The rule of all that is dense: what stands out
/// can be seen, and the rest has its share of the picture.
///
/// So a place shows the same of its nodes each time, whatever its value is; that gives each height its share.
/// Where another one stands out from its surroundings it takes the place, unless so many do that they would
/// hide the rest. Gaps follow the same rule: maps ask `emptyPlaces` for them.
class ThinnedGrid {
public:
    /// Keeps all lines.
    ThinnedGrid(int rows, int columns);
    explicit ThinnedGrid(const SeenGrid& grid);

    /// The lines that are left, as the data count them
    const std::vector<int>& rows() const { return m_rows; }
    const std::vector<int>& columns() const { return m_columns; }
    /// How close any two lines of the data are
    float closest() const { return m_closest; }

    struct Node {
        int row;
        int column;
    };
    struct Outlier {
        Node node; ///< as the data count it
        Node at;   ///< among the lines that are left: it takes the place of the node there
    };
    const std::vector<Outlier>& outliers() const { return m_outliers; }
    /// Nodes with values that take the places of those without. Outliers go before them.
    const std::vector<Outlier>& standIns() const { return m_standIns; }
    /// Places where most values are missing: there is nothing between the node and those of the lines before.
    const std::vector<Node>& gaps() const { return m_gaps; }
    bool hasGaps() const { return m_hasGaps; }
    /// The nodes that share the place of one that is left, as the data count them
    GridWindow blockOf(Node at) const;
    /// Finds nodes whose values are clearly higher or lower than those around them, by more than that. Those
    /// that were found before keep their places.
    void keepOutliers(const ReadGridRow& readRow, float least) { keepOutliers(readRow, least, false); }

private:
    struct Found {
        Outlier outlier;
        float most;    ///< how far it is from the outermost around
        bool isSingle; ///< It is no part of a line.
        bool isInWall;
    };
    /// With walls that stand on the grid, in any direction
    void keepOutliers(const ReadGridRow& readRow, float least, bool hasWalls);
    void findGaps(int row, const GridStrip& strip);
    void keepMost(std::vector<Found>& crowd);
    void put(const Outlier& outlier);
    void placeAside();
    void closeWalls();
    std::size_t indexOf(Node at) const
    {
        return static_cast<std::size_t>(at.row) * m_columns.size() + static_cast<std::size_t>(at.column);
    }

    std::vector<int> m_rows;
    std::vector<int> m_columns;
    float m_closest = 0;
    std::vector<Outlier> m_outliers;
    std::vector<Outlier> m_aside; ///< that share their place with a greater one
    std::vector<Outlier> m_standIns;
    std::vector<Node> m_gaps;
    bool m_hasGaps = false;
    std::vector<bool> m_isTaken;
    std::vector<Outlier> m_walls;
};
