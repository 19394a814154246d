/*
 * Times single calls of the chart's interface, without building or drawing a picture. Each
 * benchmark makes its own Chart outside the loop, so only the call counts; createConfigureDestroy
 * alone puts the chart's whole life inside.
 */
#include "talvordl.h"

#include <benchmark/benchmark.h>
#include <vector>

namespace {

constexpr DVRECT kPlace = {0, 0, 400, 300};

// Owns the handle, so a chart is destroyed at the end of its scope.
struct Chart {
    DVH handle = DVcreate(DVOT_SGRAPH, 0, &kPlace, 0, 1);
    ~Chart() { DVdestroy(handle); }
};

void setInteger(benchmark::State& state)
{
    const Chart chart;
    // Counts up, so that each call brings a value other than the one before.
    int value = 0;
    for ([[maybe_unused]] auto _ : state)
        DVnset(chart.handle, DVP_nBORDERSTYLE, ++value);
}
BENCHMARK(setInteger);

void readInteger(benchmark::State& state)
{
    const Chart chart;
    for ([[maybe_unused]] auto _ : state)
        benchmark::DoNotOptimize(DVnget(chart.handle, DVP_nPLOTTINGMETHOD));
}
BENCHMARK(readInteger);

void setText(benchmark::State& state)
{
    const Chart chart;
    for ([[maybe_unused]] auto _ : state)
        DVszset(chart.handle, DVP_szMAINTITLE, "Turnover of the last twelve months");
}
BENCHMARK(setText);

void setCell(benchmark::State& state)
{
    const Chart chart;
    const float value = 7;
    for ([[maybe_unused]] auto _ : state)
        DVvsetcellEx(chart.handle, DVP_faYDATA, 0, 3, &value);
}
BENCHMARK(setCell);

/// Handing in an array costs its copy.
void setArray(benchmark::State& state)
{
    const Chart chart;
    const std::vector<float> values(static_cast<std::size_t>(state.range(0)), 1.5f);
    for ([[maybe_unused]] auto _ : state)
        DVvset(chart.handle, DVP_faYDATA, values.data(), static_cast<int>(values.size()));
    // A float has 4 bytes: 1000 values count as 4000 bytes a round.
    state.SetBytesProcessed(state.iterations() * state.range(0) * static_cast<int>(sizeof(float)));
}
BENCHMARK(setArray)->Arg(1000)->Arg(1'000'000);

void createConfigureDestroy(benchmark::State& state)
{
    const std::vector<float> values(400, 1.5f);
    for ([[maybe_unused]] auto _ : state) {
        // Inside the loop, so its destructor runs, and is timed, at the end of each round.
        const Chart chart;
        for (const uint32_t id : {DVP_nBORDERSTYLE, DVP_nGRIDINFRONT, DVP_nPLOTTINGMETHOD, DVP_nFONTSIZE})
            DVnset(chart.handle, id, 1);
        // 4 subsets of 100 points take exactly the 400 values.
        DVnset(chart.handle, DVP_nSUBSETS, 4);
        DVnset(chart.handle, DVP_nPOINTS, 100);
        DVszset(chart.handle, DVP_szMAINTITLE, "Turnover");
        DVvset(chart.handle, DVP_faYDATA, values.data(), static_cast<int>(values.size()));
    }
}
BENCHMARK(createConfigureDestroy);

} // namespace
