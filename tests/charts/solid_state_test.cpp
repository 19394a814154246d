/*
 * Checks how a solid chart keeps its polygons through saving, loading, drawing and changes of
 * polygon mode, and which coordinates its text export gives. store and load run Serialize over a
 * memory archive, so whole states can be compared as byte strings. The tests set nPolyMode first,
 * then call Reinitialize or draw, and look at MeshList afterwards. That order matters, because the
 * HostPolygons mode takes over whatever an earlier mode or the host has left in the mesh.
 */
#include "SolidChart.h"
#include "dvmethods.h"

#include <gtest/gtest.h>

#include <cstring>
#include <string>

namespace {

// The string is made from a pointer and a size, so zero bytes inside the state survive. It is a
// copy and outlives the memory file.
std::string store(SGraph3D& chart, bool partial = false)
{
    CMemFile memory;
    CArchive ar(memory, CArchive::Mode::Storing);
    chart.Serialize(ar, partial);
    const auto bytes = memory.bytes();
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

// A state has to be used up exactly; bytes left over mean that loading reads less than storing
// wrote. partial has to be the value the state was stored with.
void load(SGraph3D& chart, const std::string& state, bool partial = false)
{
    CMemFile memory(std::as_bytes(std::span(state)));
    CArchive ar(memory, CArchive::Mode::Loading);
    chart.Serialize(ar, partial);
    EXPECT_EQ(ar.BytesLeft(), 0u) << "not read to its end";
}

// A 2 by 2 chart with three equal polygons of four corners: corner 1 is moved to 5 on the first
// axis, corner 2 to 5 on the second, and the others stay at zero. Nothing is reinitialized here,
// so the caller's next step is the first to meet the mode and the polygons together.
std::shared_ptr<SGraph3D> withHostPolygons()
{
    auto chart = solidChart(2, 2, [](int s, int p) { return s + p; });
    DVPOLYGON polygon{};
    polygon.vertices = 4;
    polygon.v[1][0] = 5;
    polygon.v[2][1] = 5;
    chart->MeshList.polygons = {polygon, polygon, polygon};
    chart->nPolyMode = static_cast<int>(PolyMode::HostPolygons);
    return chart;
}

} // namespace

TEST(SolidState, LoadsBackAsItWas)
{
    const auto chart = withHostPolygons();
    chart->nDegreeOfRotation = 120;
    chart->szZAxisTitle = "Depth";
    chart->daZLineValues = {1, 2};
    chart->daZData = {1, 2, 3, 4};
    chart->dw3DColorC = 77;
    chart->axes[FIRST_AXIS].nYWholeSteps = 1;
    chart->nPlotClipMargin = 4321;
    // A field forgotten in both directions would still pass the byte comparison, so polygons and
    // clip margin are checked by themselves. Partial states leave the polygons out but carry the
    // margin.
    for (const bool partial : {false, true}) {
        const std::string state = store(*chart, partial);
        SGraph3D copy;
        load(copy, state, partial);
        EXPECT_EQ(store(copy, partial), state);
        EXPECT_EQ(copy.MeshList.polygons.size(), partial ? 0u : 3u);
        EXPECT_EQ(copy.nPlotClipMargin, 4321);
    }
}

TEST(SolidState, ShowsWhatWasThereUntilTheHostBringsPolygons)
{
    // Sets the mode and lets Reinitialize act on it; the result is the number of polygons held
    // afterwards.
    const auto inMode = [](SGraph3D& chart, PolyMode mode) {
        chart.nPolyMode = static_cast<int>(mode);
        chart.Reinitialize();
        return chart.MeshList.polygons.size();
    };
    const auto chart = solidChart(3, 4, [](int s, int p) { return s + p + 1; });
    EXPECT_EQ(inMode(*chart, PolyMode::HostPolygons), 0U) << "nothing was there";
    inMode(*chart, PolyMode::Surface);
    chart->nSkirts = 1;
    // A surface of 3 subsets and 4 points has 2 * 3 = 6 cells, and skirts add one polygon for each
    // edge of its border, 2 * (2 + 3) = 10. The skirts were switched on after the last Surface
    // pass, yet the switch to HostPolygons includes them.
    EXPECT_EQ(inMode(*chart, PolyMode::HostPolygons), 2U * 3 + 10);
    // Once HostPolygons is in force, changed data must not lead to new polygons. The mesh from
    // before is copied and compared byte by byte after another pass.
    chart->faYData[0] = 99;
    const auto before = chart->MeshList.polygons;
    inMode(*chart, PolyMode::HostPolygons);
    EXPECT_EQ(
        std::memcmp(before.data(), chart->MeshList.polygons.data(), before.size() * sizeof before[0]), 0);

    // Hosts may bring polygons before they ask for them, but not before they ask for something else.
    chart->MeshList = {};
    inMode(*chart, PolyMode::Surface);
    // One polygon brought while Surface is in force outlasts a further Surface pass, and
    // HostPolygons then holds just that one.
    chart->MeshList = {{DVPOLYGON{}}};
    inMode(*chart, PolyMode::Surface);
    EXPECT_EQ(inMode(*chart, PolyMode::HostPolygons), 1U);
    // Returning from HostPolygons to Surface gives the host's polygon up, so the next switch holds
    // the 16 built ones again.
    inMode(*chart, PolyMode::Surface);
    EXPECT_EQ(inMode(*chart, PolyMode::HostPolygons), 2U * 3 + 10);

    // What the host has emptied is empty, also in a file, until something else is built.
    chart->MeshList = {};
    EXPECT_EQ(inMode(*chart, PolyMode::HostPolygons), 0U);
    SGraph3D copy;
    // The copy has a surface behind it before it loads. The emptied mesh of the file has to win
    // over that, or polygons would appear here.
    inMode(copy, PolyMode::Surface);
    load(copy, store(*chart));
    EXPECT_EQ(inMode(copy, PolyMode::HostPolygons), 0U);
    // Bars count as something else being built: six sides for each of 3 * 4 values, 72 in all.
    inMode(copy, PolyMode::Bars);
    EXPECT_EQ(inMode(copy, PolyMode::HostPolygons), 3U * 4 * 6);
}

TEST(SolidState, EndsWithAnEmptyRecordForEachSideOfAMissingBar)
{
    const auto chart = solidChart(1, 3, [](int, int p) { return p ? 5 : -1; });
    chart->dYNullValue = -1;
    // The first pass builds the bars, the second takes them over; the records are checked after
    // both.
    for (const PolyMode mode : {PolyMode::Bars, PolyMode::HostPolygons}) {
        chart->nPolyMode = static_cast<int>(mode);
        chart->Reinitialize();
    }
    const std::vector<DVPOLYGON>& polygons = chart->MeshList.polygons;
    ASSERT_EQ(polygons.size(), 18U);
    // Point 0 is the missing bar, as its -1 equals the null value. The two bars present fill
    // records 0 to 11 with four corners each, and the six empty records follow at the end, not at
    // the place of the point.
    for (std::size_t i = 0; i < polygons.size(); ++i)
        EXPECT_EQ(polygons[i].vertices, i < 12 ? 4 : 0) << i;
}

TEST(SolidState, KeepsThePictureOfWhatWasThere)
{
    for (const PolyMode before : {PolyMode::Surface, PolyMode::Bars}) {
        const auto chart = solidChart(3, 4, [](int s, int p) { return s + p + 1; });
        // The three subsets share one red, so a plain count of red pixels measures the whole
        // solid.
        chart->dwaSubsetColors = {RGB(255, 0, 0), RGB(255, 0, 0), RGB(255, 0, 0)};
        chart->nPlottingMethod = DVGPM_SURFACE;
        chart->nPolyMode = static_cast<int>(before);
        const Pixels built = drawn(*chart, 300, 200);
        chart->nPolyMode = static_cast<int>(PolyMode::HostPolygons);
        const auto count = [&](const Pixels& pixels) {
            int found = 0;
            for (int y = 0; y < 200; ++y)
                for (int x = 0; x < 300; ++x)
                    found += pixels.at(x, y) == RGB(255, 0, 0);
            return found;
        };
        const int shown = count(drawn(*chart, 300, 200));
        // The taken-over polygons need not give the same pixels as the built chart, just more than
        // half as many red ones. The loaded copy, however, has to match their count exactly.
        EXPECT_GT(shown, count(built) / 2);
        SGraph3D copy;
        load(copy, store(*chart));
        EXPECT_EQ(copy.MeshList.polygons.size(), before == PolyMode::Bars ? 3u * 4 * 6 : 2u * 3);
        EXPECT_EQ(count(drawn(copy, 300, 200)), shown);
    }
}

TEST(SolidState, HoldsNoPolygonsForCountsWithoutMeasure)
{
    SGraph3D chart;
    chart.Reinitialize();
    chart.nPolyMode = static_cast<int>(PolyMode::HostPolygons);
    // The counts change after the last Reinitialize, and store follows at once. 40,000 * 40,000 is
    // 1.6 billion cells, which still fits an int, but six sides for each would not. The small
    // state shows that no polygons were made for them.
    chart.nSubsets = chart.nPoints = 40'000;
    EXPECT_LT(store(chart).size(), 100'000u);
}

TEST(SolidState, RefusesMorePolygonsThanTheFileHolds)
{
    const auto chart = withHostPolygons();
    std::string state = store(*chart);
    // The count stands before the first polygon.
    const std::string polygon(
        reinterpret_cast<const char*>(chart->MeshList.polygons.data()), sizeof(DVPOLYGON));
    // If the polygon isn't found, npos - 4 is still a huge number, so the assertion below stops
    // the test before anything is overwritten.
    const std::size_t place = state.find(polygon) - 4;
    ASSERT_LT(place, state.size());
    // A negative count, the largest int, and one that is plausible but far beyond the bytes
    // present. Each has to end in an exception that leaves the mesh empty.
    for (const std::int32_t count : {-1, 0x7fffffff, 1000000}) {
        std::memcpy(state.data() + place, &count, sizeof count);
        SGraph3D copy;
        CMemFile memory(std::as_bytes(std::span(state)));
        CArchive ar(memory, CArchive::Mode::Loading);
        EXPECT_THROW(copy.Serialize(ar, false), CException) << count;
        EXPECT_TRUE(copy.MeshList.polygons.empty());
    }
}

TEST(SolidState, PolygonsOfTheHostMayBeAnything)
{
    const auto chart = withHostPolygons();
    chart->nDataHotSpots = 1;
    // Corner counts below zero, too few for an area, and beyond the four that the other polygons
    // have. Together with a coordinate of 1e30 they have to pass through five plotting methods and
    // leave the chart ready to draw.
    for (const int count : {-1, 0, 2, 5, 1000000})
        chart->MeshList.polygons.push_back({{}, count, 0, 0xFFFFFFFF, 0});
    chart->MeshList.polygons[0].v[0][0] = 1e30f;
    for (const int method : {0, 1, 2, 3, 4}) {
        chart->nPlottingMethod = method;
        drawn(*chart, 300, 200);
    }
    EXPECT_EQ(chart->readyToDraw, 1);
}

TEST(SolidState, HostsMayBeAmidTheirChangesWhenThePictureIsDrawn)
{
    const auto chart = withHostPolygons();
    chart->nPlottingMethod = DVGPM_SURFACESHADING;
    chart->nDataHotSpots = 1;
    chart->Reinitialize();
    // The mesh grows from 3 to 5000 polygons without another Reinitialize. resize may be given an
    // element of its own vector, as the standard makes it work although the storage moves.
    chart->MeshList.polygons.resize(5000, chart->MeshList.polygons[0]);
    chart->ResetImage(300, 200);
    EXPECT_GT(chart->canvas.hsData.GetSize(), 3);
    chart->nPolyMode = static_cast<int>(PolyMode::Surface);
    // The data was made for 2 points. Counts beyond it and a count of zero both have to draw
    // without failing.
    for (const int points : {300, 3, 0}) {
        chart->nPoints = points;
        EXPECT_EQ(chart->ResetImage(300, 200), 1) << points;
    }
}

TEST(SolidTextExport, GivesAllCoordinates)
{
    const auto chart = solidChart(2, 3, [](int s, int p) { return 1234560 + 10 * s + p + 0.5; });
    chart->Reinitialize();
    TextExportRequest request;
    request.maxPrecision = true;
    // The order is x, z, y: point 2, subset 1, then 1234560 + 10 + 2 + 0.5. Bars give the value
    // alone.
    EXPECT_EQ(chart->TextExportValues(request, 1, 2), (std::vector<std::string>{"2", "1", "1234572.5"}));
    chart->nPolyMode = static_cast<int>(PolyMode::Bars);
    EXPECT_EQ(chart->TextExportValues(request, 1, 2), (std::vector<std::string>{"1234572.5"}));
}

TEST(SolidTextExport, GivesAllDigitsOfDoubles)
{
    const auto chart = solidChart(2, 2, [](int s, int p) { return s + p; });
    // Fills the four cells of a 2 by 2 chart. The tested value comes last, which is subset 1,
    // point 1 whether cells run by subset or by point. As floats, 1234567890.5 and 0.12345678901
    // would lose digits.
    const auto setDoubles = [&](NCDoubleArray& values, int& areDoubles, double value) {
        areDoubles = 1;
        for (const double cell : {1.0, 2.0, 3.0, value})
            values.Add(cell);
    };
    setDoubles(chart->daXData, chart->nXDataDouble, 1234567.125);
    setDoubles(chart->daYData, chart->nYDataDouble, 0.12345678901);
    setDoubles(chart->daZData, chart->nZDataDouble, 1234567890.5);
    chart->Reinitialize();
    EXPECT_EQ(chart->TextExportValues({.maxPrecision = true}, 1, 1),
        (std::vector<std::string>{"1234567.125", "1234567890.5", "0.12345678901"}));
}
