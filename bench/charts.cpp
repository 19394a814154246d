#include "dvhost.h"
#include "dvmsg.h"
#include "talvordl.h"

#include <benchmark/benchmark.h>

#include <cmath>
#include <cstddef>
#include <cstdlib>
#include <string>
#include <vector>

/// What users wait for: new data, and the chart of 1000 x 700 pixels that shows them.
namespace {

constexpr int kWidth = 1000, kHeight = 700;

struct Case {
    int subsets;
    int points;
    int method;

    int cells() const { return subsets * points; }
};

float waveAt(int subset, int point)
{
    return static_cast<float>(
        100 * std::sin(point * 0.001 * (subset + 1)) + 10 * std::cos(point * 0.37) + 150 * subset);
}

/// A chart without a window, and the bitmap that its host wants it on.
class HostedChart {
public:
    explicit HostedChart(const Case& shown) : m_case(shown)
    {
        for (int s = 0; s < shown.subsets; ++s)
            for (int p = 0; p < shown.points; ++p)
                m_values.push_back(waveAt(s, p));
        DVnset(m_chart, DVP_nSUBSETS, shown.subsets);
        DVnset(m_chart, DVP_nPOINTS, shown.points);
        DVnset(m_chart, DVP_nPLOTTINGMETHOD, shown.method);
        DVszset(m_chart, DVP_szMAINTITLE, "Main Title");
        const std::vector<int32_t> twoPixels(static_cast<std::size_t>(shown.subsets), 9);
        DVvset(m_chart, DVP_naSUBSETLINETYPES, twoPixels.data(), shown.subsets);
    }
    ~HostedChart()
    {
        dvhost_delete(m_context);
        dvhost_delete(m_bitmap);
        DVdestroy(m_chart);
    }
    HostedChart(const HostedChart&) = delete;
    HostedChart& operator=(const HostedChart&) = delete;

    void handInData()
    {
        m_values.front() += 0.01f;
        DVvset(m_chart, DVP_faYDATA, m_values.data(), m_case.cells());
        DVreinitialize(m_chart);
    }
    void buildPicture() { DVresetimage(m_chart, kWidth, kHeight); }
    void drawPixels() { dvhost_play(m_context, DVgetmeta(m_chart)); }

private:
    const Case m_case;
    const DVRECT m_place = {0, 0, kWidth, kHeight};
    const DVH m_chart = DVcreate(DVOT_GRAPH, 0, &m_place, 0, 1);
    const int32_t m_bitmap = dvhost_bitmap(kWidth, kHeight);
    const int32_t m_context = dvhost_memory_dc(m_bitmap);
    std::vector<float> m_values;
};

void pixels(benchmark::State& state, Case shown)
{
    HostedChart chart(shown);
    for ([[maybe_unused]] auto _ : state) {
        chart.handInData();
        chart.buildPicture();
        chart.drawPixels();
    }
}

/// The picture alone, before anybody has drawn it.
void picture(benchmark::State& state, Case shown)
{
    HostedChart chart(shown);
    chart.handInData();
    for ([[maybe_unused]] auto _ : state)
        chart.buildPicture();
}

/// A chart in a window that new values come in for, one point at a time.
template <class Show>
void followLiveData(benchmark::State& state, const Case& shown, Show show)
{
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
    DVreinitialize(chart);
    DVresetimage(chart, 0, 0);
    dvhost_update(chart);
    float change = 0;
    for ([[maybe_unused]] auto _ : state) {
        const float value = waveAt(0, last) + (change = 1 - change);
        DVvsetcellEx(chart, DVP_faYDATA, 0, last, &value);
        show(chart, last);
        dvhost_invalidate(chart, nullptr);
        dvhost_update(chart);
    }
    dvhost_destroy(window);
}

void livePoint(benchmark::State& state, Case shown)
{
    followLiveData(state, shown, [](DVH chart, int point) { DVpartialresetimage(chart, point, 1); });
}

void liveWhole(benchmark::State& state, Case shown)
{
    followLiveData(state, shown, [](DVH chart, int) {
        DVreinitialize(chart);
        DVresetimage(chart, 0, 0);
    });
}

constexpr Case kFewPoints = {4, 100, DVGPM_LINE};

} // namespace

#define CHART_BENCHMARK(part, name, ...)                                                                     \
    BENCHMARK_CAPTURE(part, name, __VA_ARGS__)->Name(name)->Unit(benchmark::kMillisecond)

CHART_BENCHMARK(pixels, "line-4x100", kFewPoints);
CHART_BENCHMARK(pixels, "line-4x1000", Case{4, 1000, DVGPM_LINE});
CHART_BENCHMARK(pixels, "line-1x100k", Case{1, 100'000, DVGPM_LINE});
CHART_BENCHMARK(pixels, "line-1x1M", Case{1, 1'000'000, DVGPM_LINE});
CHART_BENCHMARK(pixels, "bars-4x50", Case{4, 50, DVGPM_BAR});
CHART_BENCHMARK(picture, "picture-4x100", kFewPoints);
CHART_BENCHMARK(livePoint, "live-point-4x1000", Case{4, 1000, DVGPM_LINE});
CHART_BENCHMARK(liveWhole, "live-whole-4x1000", Case{4, 1000, DVGPM_LINE});
