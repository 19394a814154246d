/*
 * Times the drawing layer without any chart: recording calls into a metafile, playing it on a
 * bitmap, measuring a text and writing a PNG. The draw... functions share one signature, a context
 * and a count, so that play and record can take any of them. play records once and times only the
 * playing, while record times the recording itself.
 */
#include "platform/bitmap.h"
#include "platform/gdi.h"
#include "platform/metafile.h"

#include <benchmark/benchmark.h>

#include <array>
#include <cmath>
#include <string>
#include <vector>

/// Recording a picture, and playing it on a bitmap of 1000 x 700 pixels.
namespace {

constexpr int kWidth = 1000, kHeight = 700;

void usePen(HDC dc, int width, COLORREF color)
{
    const HPEN pen = CreatePen(PS_SOLID, width, color);
    SelectObject(dc, pen);
    DeleteObject(pen);
}

void useBrush(HDC dc, COLORREF color)
{
    const HBRUSH brush = CreateSolidBrush(color);
    SelectObject(dc, brush);
    DeleteObject(brush);
}

std::vector<POINT> wave(int count, int phase)
{
    // x runs from 60 to just under 960 however many points there are, and y stays within 240 of
    // 350. More points only crowd the same width.
    std::vector<POINT> points;
    for (int i = 0; i < count; ++i)
        points.push_back({60 + int(900.0 * i / count),
            350 + int(200 * std::sin(i * 12.0 / count + phase) + 40 * std::cos(i * 0.37))});
    return points;
}

void drawGrid(HDC dc, int count)
{
    usePen(dc, 1, RGB(200, 200, 200));
    for (int i = 0; i < count; ++i) {
        // Positions wrap within 50 to 649. Odd lines stand and even ones lie: i = 1 gives a
        // vertical line at x = 57, i = 2 a horizontal one at y = 64.
        const int at = 50 + i * 7 % 600;
        MoveTo(dc, i & 1 ? at : 60, i & 1 ? 50 : at);
        LineTo(dc, i & 1 ? at : 960, i & 1 ? 650 : at);
    }
}

void drawBars(HDC dc, int count)
{
    usePen(dc, 1, RGB(0, 0, 0));
    for (int i = 0; i < count; ++i) {
        // A new brush for each bar, so that changing brushes is part of the cost. Bars are 12 wide
        // but start 4 apart, so they overlap.
        useBrush(dc, RGB(40 * (i % 4), 120, 200));
        const int left = 60 + i * 4 % 900;
        Rectangle(dc, left, 650 - i * 13 % 500, left + 12, 650);
    }
}

void drawTexts(HDC dc, int count)
{
    const HFONT font = CreateFont({.height = 13, .face = "Arial"});
    SelectObject(dc, font);
    DeleteObject(font);
    SetBkMode(dc, TRANSPARENT);
    // Each label has a text of its own, from "1000 kg" in steps of 250, so no text is simply
    // repeated.
    for (int i = 0; i < count; ++i)
        TextOut(dc, 10 + i * 17 % 900, 10 + i * 29 % 680, std::to_string(1000 + i * 250) + " kg");
}

void drawMarkers(HDC dc, int count)
{
    usePen(dc, 1, RGB(0, 0, 0));
    useBrush(dc, RGB(200, 40, 40));
    for (int i = 0; i < count; ++i) {
        // The steps share no factor with 900 and 580, so places repeat only after 26,100 marks,
        // and the 1000 that are asked for all differ.
        const int x = 60 + i * 37 % 900, y = 60 + i * 53 % 580;
        Ellipse(dc, x - 4, y - 4, x + 4, y + 4);
    }
}

void drawSlanted(HDC dc, int count)
{
    usePen(dc, 1, RGB(0, 0, 160));
    for (int i = 0; i < count; ++i) {
        const int x = 60 + i * 37 % 900, y = 60 + i * 53 % 580;
        MoveTo(dc, x, y);
        LineTo(dc, x + 10, y + 7);
    }
}

/// A surface of so many rows as thin lines.
void drawMesh(HDC dc, int count)
{
    usePen(dc, 1, RGB(0, 0, 160));
    const auto at = [&](int row, int column) {
        // Both run from 0 to just under 10, so a higher count makes the mesh finer, not larger.
        const double x = 10.0 * column / count, z = 10.0 * row / count;
        return PointF{100 + 50 * x + 30 * z, 600 - 30 * z + 12 * x - 80 * std::sin(x) * std::cos(z)};
    };
    std::vector<PointF> line(std::size_t(count), PointF{});
    // Once along the rows and once across them: a count of 50 gives 100 lines of 50 points, 200
    // gives 400 lines of 200.
    for (const bool along : {true, false})
        for (int i = 0; i < count; ++i) {
            for (int k = 0; k < count; ++k)
                line[std::size_t(k)] = along ? at(i, k) : at(k, i);
            Polyline(dc, line);
        }
}

void drawLine(HDC dc, int count)
{
    usePen(dc, 3, RGB(160, 0, 0));
    Polyline(dc, wave(count, 0));
}

/// Each point far from the one before, as in measured noise.
void drawNoise(HDC dc, int count)
{
    usePen(dc, 2, RGB(160, 0, 0));
    std::vector<POINT> points;
    unsigned seed = 1;
    // The shift leaves 16 bits, so the cast can't turn negative and y stays within 100 to 599: the
    // first value is 16838, which gives 100 + 338 = 438.
    for (int i = 0; i < count; ++i)
        points.push_back(
            {60 + int(900.0 * i / count), 100 + int((seed = seed * 1103515245 + 12345) >> 16) % 500});
    Polyline(dc, points);
}

// The count is there only to fit the common signature; the picture is the same for any value.
void drawChart(HDC dc, int)
{
    // The background comes first, as it would cover whatever was drawn before it.
    FillRect(dc, {0, 0, kWidth, kHeight}, GetStockObject(StockObject::WhiteBrush));
    drawGrid(dc, 200);
    drawBars(dc, 200);
    for (int i = 0; i < 4; ++i) {
        usePen(dc, 2, RGB(60 * i, 100, 200 - 50 * i));
        Polyline(dc, wave(1000, i));
    }
    drawTexts(dc, 60);
}

// The caller owns the metafile and has to delete it.
HMETAFILE recorded(void (*draw)(HDC, int), int count)
{
    const HDC dc = CreateMetaFile();
    draw(dc, count);
    return CloseMetaFile(dc);
}

void play(benchmark::State& state, void (*draw)(HDC, int))
{
    const HMETAFILE picture = recorded(draw, int(state.range(0)));
    const PngImageDC target(kWidth, kHeight);
    for (auto _ : state)
        PlayMetaFile(target.dc(), picture);
    // Makes the rate one of items per second, so runs with different counts can be compared. For
    // the mesh an item is a row.
    state.SetItemsProcessed(state.iterations() * state.range(0));
    DeleteMetaFile(picture);
}

void record(benchmark::State& state, void (*draw)(HDC, int))
{
    // Deleting is timed too, so that pictures don't pile up over the rounds.
    for (auto _ : state)
        DeleteMetaFile(recorded(draw, int(state.range(0))));
    state.SetItemsProcessed(state.iterations() * state.range(0));
}

void measure(benchmark::State& state)
{
    const HDC dc = CreateCompatibleDC(0);
    for (auto _ : state)
        benchmark::DoNotOptimize(GetTextExtent(dc, "Quarterly Revenue"));
    DeleteDC(dc);
}

void writePng(benchmark::State& state)
{
    const PngImageDC target(kWidth, kHeight);
    drawChart(target.dc(), 1);
    for (auto _ : state) {
        // A new file for each round, or the pictures would be appended to each other and the size
        // would grow.
        CMemFile file(65536);
        target.Write(file, {});
        state.counters["bytes"] = double(file.GetLength());
    }
}

} // namespace

// With an argument of 1, an item is a whole chart.
BENCHMARK_CAPTURE(play, chart, drawChart)->Arg(1)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(record, chart, drawChart)->Arg(1)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(play, grid, drawGrid)->Arg(1000)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(play, bars, drawBars)->Arg(1000)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(play, texts, drawTexts)->Arg(1000)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(play, markers, drawMarkers)->Arg(1000)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(play, slanted_lines, drawSlanted)->Arg(1000)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(play, mesh, drawMesh)->Arg(50)->Arg(200)->Unit(benchmark::kMicrosecond);
// 100,000 points on 900 pixels put about 111 into each column.
BENCHMARK_CAPTURE(play, polyline, drawLine)->Arg(1000)->Arg(100000)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(play, noise, drawNoise)->Arg(1000)->Arg(100000)->Unit(benchmark::kMicrosecond);
BENCHMARK(measure);
BENCHMARK(writePng)->Unit(benchmark::kMicrosecond);
