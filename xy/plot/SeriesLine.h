#pragma once

#include "xy/plot/Series.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <span>
#include <utility>
#include <vector>

/// Where the line of a subset ends before its next point: the host may let lines stop at missing values and
/// at wide distances.
class LineGaps {
public:
    LineGaps(const BaseGrph& chart, int subset);
    /// Whether there can be any
    bool exist() const { return m_atMissing || m_atDistances; }
    bool isBetween(const PlottedPoint& last, const PlottedPoint& next) const
    {
        return (m_atMissing && next.place > last.place + 1) ||
               (m_atDistances && std::abs(next.x - last.x) > m_widest && isConfirmed(last, next));
    }

private:
    /// A distance between stations counts when another subset has no points there either.
    bool isConfirmed(const PlottedPoint& last, const PlottedPoint& next) const;

    const BaseGrph& m_chart;
    const int m_subset;
    const double m_widest;
    const bool m_atMissing;
    const bool m_atDistances;
};

/// How a line gets from point to point: in steps it runs along x to the next one and only there up or down to
/// it.
enum class Way { Straight, Steps, Curve };

/// Those who only draw a line need no places on whole units where it has finer ones.
enum class LineUse { Stroke, StrokeAndPlaces };

/// The line through the points of a subset, on the canvas. A long one keeps only what can be seen: of the
/// points in one pixel column the first, the outermost and the last.
class SeriesLine {
public:
    /// In one piece.
    SeriesLine(const BaseGrph& chart, const PlotCall& call, const Series& series);
    /// With the gaps that the host wants.
    SeriesLine(const BaseGrph& chart, const PlotCall& call, const Series& series, Way way,
        LineUse use = LineUse::StrokeAndPlaces);
    /// A curve in one piece, or none when there are no places.
    explicit SeriesLine(std::vector<PointF> curve);

    int pieceCount() const { return static_cast<int>(std::max(m_ends.size(), m_fineEnds.size())); }
    /// Never empty where places were asked for; a single one is a point that stands alone.
    std::span<const POINT> piece(int i) const { return pieceOf(m_places, m_ends, i); }
    /// The same piece with corners between whole units, to be drawn. None when the line is so dense, or goes
    /// in steps, that whole ones serve it better.
    std::span<const PointF> finePiece(int i) const { return pieceOf(m_fine, m_fineEnds, i); }

    bool mayHaveGaps() const { return m_mayHaveGaps; }
    /// The points behind its gaps: places in view, in their order.
    std::span<const int> behindGaps() const { return m_behindGaps; }

private:
    template <class Place>
    static std::span<const Place> pieceOf(
        const std::vector<Place>& places, const std::vector<std::size_t>& ends, int i)
    {
        if (ends.empty())
            return {};
        const std::size_t first = i > 0 ? ends[static_cast<std::size_t>(i) - 1] : 0;
        return std::span(places).subspan(first, ends[static_cast<std::size_t>(i)] - first);
    }
    void trace(const BaseGrph& chart, const PlotCall& call, const Series& series, const LineGaps* gaps,
        Way way, LineUse use);
    void makeSteps(bool horizontal);
    void endPiece();
    void endFinePiece(std::vector<PointF>& exact);

    std::vector<POINT> m_places;
    /// Behind the last place of each piece
    std::vector<std::size_t> m_ends;
    std::vector<PointF> m_fine;
    std::vector<std::size_t> m_fineEnds;
    bool m_mayHaveGaps = false;
    std::vector<int> m_behindGaps;
};

/// The same line at another place, as shadows and the far edge of solid things are.
std::vector<POINT> moved(std::span<const POINT> line, int dx, int dy);
std::vector<PointF> moved(std::span<const PointF> line, int dx, int dy);
