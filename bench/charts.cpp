/*
 * Times charts from new data to finished pixels. HostedChart holds a chart without a window, its
 * values and a bitmap; the functions below shape it as noise, prices or a map and mostly leave the
 * rounds to redraw, which hands in data, rebuilds the picture and plays it, in that order, because
 * each step uses the result of the one before. followLiveData works on a chart in a window
 * instead: it changes one cell a round, and a callable decides how the chart takes that in. The
 * table at the end picks sizes and plotting methods.
 */
#include "dvhost.h"
#include "dvmsg.h"
#include "talvordl.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <cstdint>
#include <cstdlib>
#include <random>
#include <string>
#include <vector>

/// What users wait for: new data, and the chart of 1000 x 700 pixels that shows them.
namespace {

constexpr int kWidth = 1000, kHeight = 700;
// A plotting method given by number; it goes to DVP_nPLOTTINGMETHOD just as the DVGPM_ names do.
constexpr int kContourLines = 23;
constexpr int kCandles = 5;

struct Case {
    int subsets;
    int points;
    int method;

    int cells() const { return subsets * points; }
};

// A slow wave with a ripple, within 110 of the subset's own level. Levels lie 150 apart, so
// neighbours can cross: point 0 is at 10 in subset 0 and at 310 in subset 2.
float waveAt(int subset, int point)
{
    return static_cast<float>(
        100 * std::sin(point * 0.001 * (subset + 1)) + 10 * std::cos(point * 0.37) + 150 * subset);
}

/// A chart without a window, and the bitmap that its host wants it on.
class HostedChart {
public:
    explicit HostedChart(const Case& shown, int kind = DVOT_GRAPH)
        : m_case(shown), m_chart(DVcreate(kind, 0, &m_place, 0, 1))
    {
        // Subset after subset, so cell (s, p) has the index s * points + p: with 1000 points,
        // point 5 of subset 2 is cell 2005. becomePrices counts on this order.
        for (int s = 0; s < shown.subsets; ++s)
            for (int p = 0; p < shown.points; ++p)
                m_values.push_back(waveAt(s, p));
        // Only the shape is set here. The values wait for handInData, so that a become... method
        // can still replace them.
        DVnset(m_chart, DVP_nSUBSETS, shown.subsets);
        DVnset(m_chart, DVP_nPOINTS, shown.points);
        DVnset(m_chart, DVP_nPLOTTINGMETHOD, shown.method);
        DVszset(m_chart, DVP_szMAINTITLE, "Main Title");
        // The call below reads one entry for each subset, so the array has to be as long as the
        // count it is given.
        const std::vector<int32_t> solid(static_cast<std::size_t>(shown.subsets), 0);
        DVvset(m_chart, DVP_naSUBSETLINETYPES, solid.data(), shown.subsets);
    }
    ~HostedChart()
    {
        // The context goes before the bitmap it was made from, in reverse order of their creation.
        dvhost_delete(m_context);
        dvhost_delete(m_bitmap);
        DVdestroy(m_chart);
    }
    // A copy would delete the same chart, context and bitmap a second time.
    HostedChart(const HostedChart&) = delete;
    HostedChart& operator=(const HostedChart&) = delete;

    /// The values become heights over an even grid, in a 3-D graph or seen from above.
    void becomeMap(bool inSpace)
    {
        std::vector<float> x, y;
        // Rows take the place of subsets, and x, y and heights grow together: entry i of all three
        // describes the same spot, which is why each is handed in with cells() entries.
        m_values.clear();
        for (int row = 0; row < m_case.subsets; ++row)
            for (int column = 0; column < m_case.points; ++column) {
                // Stops just short of 10: the last of 500 columns stands at 10 * 499 / 500 = 9.98.
                const float east = 10.0f * static_cast<float>(column) / static_cast<float>(m_case.points);
                const float north = 10.0f * static_cast<float>(row) / static_cast<float>(m_case.subsets);
                x.push_back(east);
                y.push_back(north);
                m_values.push_back(50 + 40 * std::sin(east) * std::cos(north) + east);
            }
        DVvset(m_chart, DVP_faXDATA, x.data(), m_case.cells());
        DVvset(m_chart, inSpace ? DVP_faZDATA : DVP_faYDATA, y.data(), m_case.cells());
        DVnset(m_chart, DVP_nCONTOURLINESITEM, 1);
        DVnset(m_chart, DVP_nCONTOURCOLORSITEM, 1);
        // Heights go to y in space and to z seen from above; the other of the two took the rows'
        // places. handInData has to know which, or it would overwrite those places with heights.
        m_data = inSpace ? DVP_faYDATA : DVP_faZDATA;
    }
    void turn()
    {
        // The angle is read back from the chart, so each call goes one degree further, and 359 is
        // followed by 0.
        DVnset(m_chart, DVP_nDEGREEOFROTATION, (DVnget(m_chart, DVP_nDEGREEOFROTATION) + 1) % 360);
        DVnset(m_chart, DVP_nELEVATION, 25);
    }
    /// Values about 100 in no order.
    void becomeNoise()
    {
        // The fixed seed gives the same values in each run, so that timings can be compared.
        std::mt19937 generator(1);
        std::normal_distribution<float> value(100, 20);
        std::ranges::generate(m_values, [&] { return value(generator); });
    }
    /// Subsets of highs, lows, opening and closing prices.
    void becomePrices()
    {
        // Noise comes first, as it overwrites all values. Then subset 0 moves up to about 200 and
        // subset 1 down to about 0, while the opening and closing prices stay around 100 between
        // them. Fewer than two subsets would put the second index past the end.
        becomeNoise();
        const auto points = static_cast<std::size_t>(m_case.points);
        for (std::size_t i = 0; i < points; ++i) {
            m_values[i] += 100;
            m_values[points + i] -= 100;
        }
        DVnset(m_chart, DVP_nHIGHLOWVARIANT, kCandles);
    }
    void scatter()
    {
        std::vector<float> x;
        // Unsigned arithmetic wraps by definition, which this generator lives on. Dropping the low
        // 8 bits leaves 24, as many as a float holds exactly: the first value is 1015568748 >> 8 =
        // 3967065.
        std::uint32_t random = 1;
        for (int i = 0; i < m_case.cells(); ++i)
            x.push_back(static_cast<float>((random = random * 1664525 + 1013904223) >> 8));
        DVvset(m_chart, DVP_faXDATA, x.data(), m_case.cells());
    }

    void markPoints() { DVnset(m_chart, DVP_nMARKDATAPOINTS, 1); }

    void handInData()
    {
        // Each round hands in data that differ from the last, so the chart can't answer with what
        // it worked out for equal values. There has to be at least one value.
        m_values.front() += 0.01f;
        DVvset(m_chart, m_data, m_values.data(), m_case.cells());
        DVreinitialize(m_chart);
    }
    // The size is passed because no window could tell it.
    void buildPicture() { DVresetimage(m_chart, kWidth, kHeight); }
    void drawPixels() { dvhost_play(m_context, DVgetmeta(m_chart)); }

private:
    const Case m_case;
    // Members are built in the order of their declaration: the place has to stand before the chart
    // that is created with it, and the bitmap before its context.
    const DVRECT m_place = {0, 0, kWidth, kHeight};
    const DVH m_chart;
    const int32_t m_bitmap = dvhost_bitmap(kWidth, kHeight);
    const int32_t m_context = dvhost_memory_dc(m_bitmap);
    std::vector<float> m_values;
    int m_data = DVP_faYDATA;
};

void redraw(benchmark::State& state, HostedChart& chart)
{
    // The chart is finished before the loop starts, so creating and filling it isn't timed.
    for ([[maybe_unused]] auto _ : state) {
        chart.handInData();
        chart.buildPicture();
        chart.drawPixels();
    }
}

void pixels(benchmark::State& state, Case shown)
{
    HostedChart chart(shown);
    redraw(state, chart);
}

/// Where every pixel column shows many points that have nothing to do with each other.
void noise(benchmark::State& state, Case shown)
{
    HostedChart chart(shown);
    chart.becomeNoise();
    redraw(state, chart);
}

/// A line whose points are marked.
void marked(benchmark::State& state, Case shown)
{
    HostedChart chart(shown);
    chart.becomeNoise();
    chart.markPoints();
    redraw(state, chart);
}

void candles(benchmark::State& state, int points)
{
    // becomePrices needs this order of four subsets: high, low, open, close.
    HostedChart chart({4, points, DVGPM_HIGHLOW});
    chart.becomePrices();
    redraw(state, chart);
}

/// Heights over a map of `side` rows and columns.
void contours(benchmark::State& state, int side, int method)
{
    HostedChart chart({side, side, method}, DVOT_SGRAPH);
    chart.becomeMap(false);
    redraw(state, chart);
}

/// New heights of a surface that somebody turns.
void surface(benchmark::State& state, int side, int method)
{
    HostedChart chart({side, side, method}, DVOT_SGRAPH3D);
    chart.becomeMap(true);
    // A loop of its own, since redraw has no room for the turn, which has to come before the
    // picture is built.
    for ([[maybe_unused]] auto _ : state) {
        chart.turn();
        chart.handInData();
        chart.buildPicture();
        chart.drawPixels();
    }
}

/// Points that stand in no order along the x axis.
void unsorted(benchmark::State& state, Case shown)
{
    HostedChart chart(shown, DVOT_SGRAPH);
    chart.scatter();
    redraw(state, chart);
}

/// The picture alone, before anybody has drawn it.
void picture(benchmark::State& state, Case shown)
{
    HostedChart chart(shown);
    // Handed in once and outside the loop, so that the rounds time DVresetimage alone.
    chart.handInData();
    for ([[maybe_unused]] auto _ : state)
        chart.buildPicture();
}

/// A chart in a window that new values come in for, one point at a time.
template <class Show>
void followLiveData(benchmark::State& state, const Case& shown, Show show)
{
    // The last 0 keeps a platform that the environment already names. Otherwise Qt works without a
    // display.
    setenv("QT_QPA_PLATFORM", "offscreen", 0);
    const DVRECT place = {0, 0, kWidth, kHeight};
    const int32_t window = dvhost_window(0, kWidth, kHeight, 1, nullptr, nullptr);
    const DVH chart = DVcreate(DVOT_GRAPH, WS_CHILD | WS_VISIBLE, &place, window, 1);
    const int last = shown.points - 1;
    DVnset(chart, DVP_nSUBSETS, shown.subsets);
    DVnset(chart, DVP_nPOINTS, shown.points);
    for (int s = 0; s < shown.subsets; ++s)
        for (int p = 0; p <= last; ++p) {
            const float value = waveAt(s, p);
            DVvsetcellEx(chart, DVP_faYDATA, s, p, &value);
        }
    // The first full drawing happens before the timing, so that the rounds measure only what
    // follows a change.
    DVreinitialize(chart);
    DVresetimage(chart, 0, 0);
    dvhost_update(chart);
    float change = 0;
    for ([[maybe_unused]] auto _ : state) {
        // The change alternates between 1 and 0, so the last point of subset 0 moves in each round
        // and yet never drifts away from its wave.
        const float value = waveAt(0, last) + (change = 1 - change);
        DVvsetcellEx(chart, DVP_faYDATA, 0, last, &value);
        show(chart, last);
        // Marks the whole chart as stale and has it painted at once; without the update the
        // painting could fall outside the timed round.
        dvhost_invalidate(chart, nullptr);
        dvhost_update(chart);
    }
    dvhost_destroy(window);
}

void livePoint(benchmark::State& state, Case shown)
{
    // Redoes a single point, the one that has just changed; liveWhole does all of the work for the
    // same change.
    followLiveData(state, shown, [](DVH chart, int point) { DVpartialresetimage(chart, point, 1); });
}

void liveWhole(benchmark::State& state, Case shown)
{
    followLiveData(state, shown, [](DVH chart, int) {
        DVreinitialize(chart);
        DVresetimage(chart, 0, 0);
    });
}

/// One new value for each subset, shifted in at the end.
void appendPoint(benchmark::State& state, Case shown)
{
    followLiveData(state, shown, [&](DVH chart, int) {
        // The array holds one value for each subset while the count passed is 1, since it counts
        // points.
        const std::vector<float> values(static_cast<std::size_t>(shown.subsets), 50);
        DVvset(chart, DVP_blkAPPENDEDYDATA, values.data(), 1);
    });
}

/// Pages of 1,000 points, as a user turns them.
void scrollPoints(benchmark::State& state, Case shown)
{
    // Lives outside the callable, which turns it round after each call: one page down, one page
    // up, so the view never runs into the end of the data.
    int code = SB_PAGEDOWN;
    followLiveData(state, shown, [&](DVH chart, int) {
        // followLiveData offers no place for settings, so the page size is set from within the
        // rounds. Once the chart reports 1000, this step is skipped.
        if (DVnget(chart, DVP_nPOINTSTOGRAPH) != 1000) {
            DVnset(chart, DVP_nPOINTSTOGRAPH, 1000);
            DVreinitialize(chart);
        }
        dvhost_send(chart, WM_HSCROLL, code, 0);
        code = code == SB_PAGEDOWN ? SB_PAGEUP : SB_PAGEDOWN;
    });
}

// Shared by pixels and picture, so that their difference is the cost of new data and of drawing.
constexpr Case kFewPoints = {4, 100, DVGPM_LINE};

} // namespace

// The variadic part puts arguments such as Case{4, 100, DVGPM_LINE} together again, whose commas
// the preprocessor takes for separators. Name replaces the default name, in which the quotes of
// the literal would show.
#define CHART_BENCHMARK(part, name, ...)                                                                     \
    BENCHMARK_CAPTURE(part, name, __VA_ARGS__)->Name(name)->Unit(benchmark::kMillisecond)

CHART_BENCHMARK(pixels, "line-4x100", kFewPoints);
CHART_BENCHMARK(pixels, "line-4x1000", Case{4, 1000, DVGPM_LINE});
CHART_BENCHMARK(pixels, "line-1x100k", Case{1, 100'000, DVGPM_LINE});
CHART_BENCHMARK(pixels, "line-1x1M", Case{1, 1'000'000, DVGPM_LINE});
CHART_BENCHMARK(pixels, "bars-4x50", Case{4, 50, DVGPM_BAR});
// A million cells like line-1x1M, but spread over 1000 lines: the two tell the cost of a subset
// from that of a point.
CHART_BENCHMARK(pixels, "line-1000x1000", Case{1000, 1000, DVGPM_LINE});
CHART_BENCHMARK(noise, "noise-1000x100", Case{1000, 100, DVGPM_LINE});
CHART_BENCHMARK(noise, "noise-1000x1000", Case{1000, 1000, DVGPM_LINE});
CHART_BENCHMARK(noise, "scatter-1x10k", Case{1, 10'000, DVGPM_POINTS});
CHART_BENCHMARK(noise, "scatter-1x100k", Case{1, 100'000, DVGPM_POINTS});
CHART_BENCHMARK(noise, "scatter-1x1M", Case{1, 1'000'000, DVGPM_POINTS});
CHART_BENCHMARK(noise, "bars-1x100k", Case{1, 100'000, DVGPM_BAR});
CHART_BENCHMARK(noise, "bars-1x1M", Case{1, 1'000'000, DVGPM_BAR});
CHART_BENCHMARK(noise, "bars-2x100k", Case{2, 100'000, DVGPM_BAR});
CHART_BENCHMARK(noise, "bars-2x1M", Case{2, 1'000'000, DVGPM_BAR});
CHART_BENCHMARK(marked, "marks-1x100k", Case{1, 100'000, DVGPM_LINE});
CHART_BENCHMARK(marked, "marks-1x1M", Case{1, 1'000'000, DVGPM_LINE});
CHART_BENCHMARK(candles, "candles-100k", 100'000);
CHART_BENCHMARK(candles, "candles-1M", 1'000'000);
CHART_BENCHMARK(pixels, "spline-1x1M", Case{1, 1'000'000, DVGPM_SPLINE});
CHART_BENCHMARK(unsorted, "line-unsorted-100k", Case{1, 100'000, DVGPM_LINE});
// The number is the side of the map: 500 gives 250,000 cells and 1000 gives a million.
CHART_BENCHMARK(contours, "contour-colors-500x500", 500, DVGPM_CONTOURCOLORS);
CHART_BENCHMARK(contours, "contour-colors-1000x1000", 1000, DVGPM_CONTOURCOLORS);
CHART_BENCHMARK(contours, "contour-lines-500x500", 500, kContourLines);
CHART_BENCHMARK(contours, "contour-lines-1000x1000", 1000, kContourLines);
CHART_BENCHMARK(surface, "surface-shaded-300x300", 300, DVGPM_SURFACESHADING);
CHART_BENCHMARK(surface, "surface-shaded-1000x1000", 1000, DVGPM_SURFACESHADING);
CHART_BENCHMARK(surface, "surface-contours-300x300", 300, DVGPM_SURFACECONTOUR);
CHART_BENCHMARK(picture, "picture-4x100", kFewPoints);
// The same chart and the same change as in live-whole, so the two can be set against each other.
CHART_BENCHMARK(livePoint, "live-point-4x1000", Case{4, 1000, DVGPM_LINE});
CHART_BENCHMARK(liveWhole, "live-whole-4x1000", Case{4, 1000, DVGPM_LINE});
CHART_BENCHMARK(appendPoint, "append-point-4x1000", Case{4, 1000, DVGPM_LINE});
CHART_BENCHMARK(scrollPoints, "scroll-1x100k", Case{1, 100'000, DVGPM_LINE});
