#include "kinds/graph3d/SurfaceLines.h"

#include "kinds/graph3d/SGraph3D.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstddef>
#include <numeric>

namespace {

/// In canvas units: lines this close show the same, and a peak that high is seen.
constexpr float CLOSE = 1.5f;
constexpr float PEAK = 4;

/// What is known of the lines in one direction, in canvas units
struct Distances {
    explicit Distances(int count) : fromLast(static_cast<std::size_t>(count)), peaks(fromLast.size()) {}
    std::vector<float> fromLast;
    /// How far the highest peak of each stands out from the lines beside it
    std::vector<float> peaks;
};

void widen(float& most, float value)
{
    most = value > most ? value : most;
}

/// A row or a column of data in canvas units. Beyond the cube nothing is seen.
struct Row {
    std::vector<float> x, y, z;

    template <class CellAt>
    void read(const SGraph3D& chart, int count, CellAt cellAt)
    {
        const auto length = static_cast<float>(chart.view.sideLength());
        const auto readOne = [&](SpaceDirection direction, std::vector<float>& to) {
            const SpaceValues values = chart.valuesOf(direction);
            const SpaceAxis& axis = chart.spaceAxes[direction];
            const double factor = chart.view.sideLength() / (axis.dMax - axis.dMin);
            to.resize(static_cast<std::size_t>(count));
            for (int i = 0; i < count; ++i) {
                const auto place = static_cast<float>((values[cellAt(i)] - axis.dMin) * factor);
                to[static_cast<std::size_t>(i)] = std::min(std::max(place, 0.0f), length);
            }
        };
        readOne(SpaceDirection::X, x);
        readOne(SpaceDirection::Y, y);
        readOne(SpaceDirection::Z, z);
    }
};

/// Lines that stand apart where they cross this one need no closer look.
bool crossesApart(const Row& row)
{
    for (std::size_t i = 1; i < row.x.size(); ++i)
        if (!(std::abs(row.x[i] - row.x[i - 1]) > CLOSE || std::abs(row.z[i] - row.z[i - 1]) > CLOSE))
            return false;
    return true;
}

void compareColumns(const Row& row, Distances& columns)
{
    for (std::size_t i = 1; i < row.x.size(); ++i) {
        widen(columns.fromLast[i], std::abs(row.x[i] - row.x[i - 1]));
        widen(columns.fromLast[i], std::abs(row.z[i] - row.z[i - 1]));
    }
    for (std::size_t i = 2; i < row.y.size(); ++i)
        widen(columns.peaks[i - 1], std::abs(row.y[i - 1] - (row.y[i - 2] + row.y[i]) / 2));
}

float distance(const Row& a, const Row& b)
{
    float most = 0;
    for (std::size_t i = 0; i < a.x.size(); ++i) {
        widen(most, std::abs(a.x[i] - b.x[i]));
        widen(most, std::abs(a.z[i] - b.z[i]));
    }
    return most;
}

float peakOf(const Row& row, const Row& before, const Row& after)
{
    float most = 0;
    for (std::size_t i = 0; i < row.y.size(); ++i)
        widen(most, std::abs(row.y[i] - (before.y[i] + after.y[i]) / 2));
    return most;
}

/// The first and the last line, and one of each group between them that lies close together.
std::vector<int> keptOf(const Distances& lines)
{
    const std::size_t count = lines.fromLast.size();
    std::vector<int> kept;
    if (count > 0)
        kept.push_back(0);
    float way = 0;
    std::size_t highest = 1;
    for (std::size_t i = 1; i + 1 < count; ++i) {
        way += lines.fromLast[i];
        if (lines.peaks[i] > lines.peaks[highest])
            highest = i;
        if (i + 2 < count && way + lines.fromLast[i + 1] <= CLOSE)
            continue;
        kept.push_back(static_cast<int>(lines.peaks[highest] > PEAK ? highest : i));
        way = 0;
        highest = i + 1;
    }
    if (count > 1)
        kept.push_back(static_cast<int>(count - 1));
    return kept;
}

} // namespace

SurfaceLines::SurfaceLines(const SGraph3D& chart)
{
    const int rowCount = std::max(chart.nSubsets, 0), columnCount = std::max(chart.nPoints, 0);
    std::array<Row, 3> last;
    last[0].read(chart, columnCount, [&](int column) { return chart.cellOf(0, column); });
    last[1].read(chart, rowCount, [&](int row) { return chart.cellOf(row, 0); });
    if (crossesApart(last[0]) && crossesApart(last[1])) {
        rows.resize(static_cast<std::size_t>(rowCount));
        columns.resize(static_cast<std::size_t>(columnCount));
        std::iota(rows.begin(), rows.end(), 0);
        std::iota(columns.begin(), columns.end(), 0);
        return;
    }
    Distances ofRows(rowCount);
    Distances ofColumns(columnCount);
    for (std::size_t row = 0; row < ofRows.fromLast.size(); ++row) {
        Row& here = last[row % 3];
        here.read(
            chart, columnCount, [&](int column) { return chart.cellOf(static_cast<int>(row), column); });
        compareColumns(here, ofColumns);
        if (row > 0)
            ofRows.fromLast[row] = distance(last[(row + 2) % 3], here);
        if (row > 1)
            ofRows.peaks[row - 1] = peakOf(last[(row + 2) % 3], last[(row + 1) % 3], here);
    }
    rows = keptOf(ofRows);
    columns = keptOf(ofColumns);
}
