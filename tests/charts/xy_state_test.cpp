#include "kinds/graph/Graph.h"
#include "kinds/sgraph/SGraph.h"

#include <gtest/gtest.h>

#include <cstdint>
#include <cstring>
#include <span>
#include <string>
#include <string_view>

namespace {

constexpr std::uint32_t CURRENT = 4011;

/// What stands behind the part that all charts share, by the version that brought it: i int, d double,
/// f float, s text, u, F and D arrays of them, l texts, w colors, x, r and b records of 120, 32 and 18 bytes.
/// W[] is in whole states only, P[] in partial ones.
constexpr struct {
    std::uint32_t since;
    const char* items;
} kLayout[] = {
    {0, "i 2u 2i 2u 8i 6(6isi2d4i2ds3i2di2d2i4d8i) 4i s i 2d 2s i 2d 2s u 11i 2d i W[5l] W[2u] W[4D] W[7w] "
        "W[4u] W[F] W[u] W[F] W[u] W[2D] 6i 2d 2i d 5i d 2i 3u 2i 2d 12i 2d i 16i d 7i 2d s i 2d i 2d 8i 2f "
        "5i "
        "4s i"},
    {1, "u 8i d"},
    {3000, "2i u 3i s P[u] P[F] P[u] P[F] 14s 16i 3d 19i 2d 2i u 2f 16i 16(2i)"},
    {3001, "u"},
    {3002, "5i 6(2i) i"},
    {3003, "i l"},
    {3004, "2i"},
    {3005, "i"},
    {3006, "i"},
    {3007, "2i 2u"},
    {3009, "i 3d"},
    {3010, "3i"},
    {3011, "f i"},
    {3012, "5(2x) 2r i"},
    {3013, "2i"},
    {3014, "4i"},
    {3016, "5f"},
    {3017, "6(4i) i"},
    {3018, "13i u s l u l w 2u"},
    {3019, "5i"},
    {3020, "4i l 5l"},
    {3021, "2i"},
    {3023, "i u i 2u 2i"},
    {3024, "19(13iuslulw2u)"},
    {3025, "3f"},
    {3026, "4i"},
    {3027, "40i"},
    {3029, "5i 6(5i) 9i s 6(s) s"},
    {3030, "2i"},
    {3032, "i"},
    {3033, "2s"},
    {3034, "i b"},
    {3035, "4d i"},
    {4003, "u i"},
    {4004, "u i"},
    {4005, "2i s i 2s"},
    {4006, "i"},
    {4008, "8d"},
    {4009, "i"},
    {4010, "f"},
    {4011, "5i 6(4i) 8i f"},
};

class StateReader {
public:
    explicit StateReader(std::string_view state, bool partial)
        : m_file(std::as_bytes(std::span(state))),
          m_archive(m_file, CArchive::Mode::Loading),
          m_partial(partial)
    {
        m_archive.version = CURRENT;
    }
    void seek(std::size_t position) { m_file.Seek(position); }
    std::size_t position() const { return m_file.GetPosition(); }

    void pass(std::string_view items)
    {
        int times = 0;
        for (std::size_t i = 0; i < items.size(); ++i) {
            const char item = items[i];
            if (item >= '0' && item <= '9') {
                times = times * 10 + item - '0';
                continue;
            }
            if (item == '(' || item == '[') {
                const std::size_t end = items.find(item == '(' ? ')' : ']', i);
                const bool there = item == '(' || (items[i - 1] == 'P') == m_partial;
                for (int n = there ? std::max(times, 1) : 0; n > 0; --n)
                    pass(items.substr(i + 1, end - i - 1));
                i = end;
            } else {
                for (int n = std::max(times, 1); n > 0; --n)
                    passOne(item);
            }
            times = 0;
        }
    }

private:
    template <class Array>
    void passArray()
    {
        Array array;
        array.Serialize(m_archive);
    }
    void skip(std::size_t bytes)
    {
        std::string buffer(bytes, 0);
        m_archive.Read(buffer.data(), bytes);
    }
    void passOne(char item)
    {
        std::string text;
        switch (item) {
        case 'i':
        case 'f':
            return skip(4);
        case 'd':
            return skip(8);
        case 's':
            m_archive >> text;
            return;
        case 'u':
            return passArray<NCUIntArray>();
        case 'F':
            return passArray<NCFloatArray>();
        case 'D':
            return passArray<NCDoubleArray>();
        case 'l':
            return passArray<CLabelArray>();
        case 'w':
            return passArray<DWordArrayMember>();
        case 'x':
            return skip(120);
        case 'r':
            return skip(32);
        case 'b':
            return skip(18);
        default:
            return;
        }
    }

    CMemFile m_file;
    CArchive m_archive;
    bool m_partial;
};

template <class Store>
std::string stored(Store&& serialize)
{
    CMemFile memory;
    CArchive ar(memory, CArchive::Mode::Storing);
    serialize(ar);
    return {reinterpret_cast<const char*>(memory.bytes().data()), memory.bytes().size()};
}

std::string store(BaseGrph& chart, bool partial = false)
{
    return stored([&](CArchive& ar) { chart.Serialize(ar, partial); });
}

/// Bytes that are left.
std::uint64_t load(BaseGrph& chart, std::string_view state, bool partial = false)
{
    CMemFile memory(std::as_bytes(std::span(state)));
    CArchive ar(memory, CArchive::Mode::Loading);
    chart.Serialize(ar, partial);
    return ar.BytesLeft();
}

/// The state as a chart of that version would have stored it.
std::string asStoredBy(std::uint32_t version, BaseGrph& chart, bool partial = false)
{
    const std::string state = store(chart, partial);
    std::string old = stored([&](CArchive& ar) { chart.RBaseEnt::Serialize(ar, partial); });
    StateReader reader(state, partial);
    reader.seek(old.size());
    for (const auto& group : kLayout) {
        const std::size_t start = reader.position();
        reader.pass(group.items);
        if (group.since <= version)
            old += state.substr(start, reader.position() - start);
    }
    EXPECT_EQ(reader.position(), state.size());
    std::memcpy(old.data() + 16, &version, sizeof version);
    return old;
}

template <class Chart>
struct Furnished : Chart {
    Furnished()
    {
        this->szXAxisTitle = "Depth";
        this->dUpperLimit = 12.5;
        this->naSubsetsPerAxis = {1, 2};
        this->faAxisHeights = {0.25f, 0.75f};
        this->daYData = {1, 2, 3};
        this->szaDataLabels.Add("first");
        this->dwaHorizontalLineColors = {11, 22};
        this->axes[AxisNumber{5}].szRightYAxisTitle = "Last";
        this->axes[AxisNumber{4}].stExtraTopXAxis.max = 55;
        this->tables[19].szaTableText.Add("cell");
        this->nLegendStyle = 2;
        this->szScaleSuffixes = "0123456789abcdef";
        this->dXZoomBoxMin = 0.125;
        this->nPointLabelLines = 3;
        this->nXStationLabels = 1;
    }
};

TEST(GraphState, LoadsBackAsItWas)
{
    for (const bool partial : {false, true}) {
        Furnished<SGraph> original;
        const std::string state = store(original, partial);
        SGraph copy;
        EXPECT_EQ(load(copy, state, partial), 0u);
        EXPECT_EQ(store(copy, partial), state);
        EXPECT_EQ(copy.axes[AxisNumber{5}].szRightYAxisTitle, "Last");
        EXPECT_EQ(copy.nPointLabelLines, 3);
        EXPECT_EQ(copy.naSubsetsPerAxis.GetSize(), 2);
        EXPECT_EQ(copy.daYData.GetSize(), partial ? 0 : 3);
    }
}

TEST(GraphState, ReadsEveryOlderVersionToItsEnd)
{
    for (const bool partial : {false, true})
        for (const auto& group : kLayout) {
            if (group.since < 3000)
                continue; // counted their values in 16 bits
            Furnished<Graph> original;
            const std::string state = asStoredBy(group.since, original, partial);
            Graph copy;
            EXPECT_EQ(load(copy, state, partial), 0u) << group.since;
            EXPECT_EQ(copy.szXAxisTitle, "Depth");
        }
}

TEST(GraphState, FillsInWhatOlderVersionsMeant)
{
    Furnished<Graph> original;
    original.axes[AxisNumber{3}].nYExponent = 3;
    Graph copy;
    copy.nTextSeparator = '/';
    copy.nLegendStyle = 4;
    copy.tables[0].nTableTextSize = copy.tables[1].nTableTextSize = 50;
    copy.axes[FIRST_AXIS].nYLabelsOffered = 1;
    load(copy, asStoredBy(3001, original));
    EXPECT_EQ(copy.nTextSeparator, '|');
    EXPECT_EQ(copy.nLegendStyle, 0);
    EXPECT_EQ(copy.tables[0].nTableTextSize + copy.tables[1].nTableTextSize, 200);
    EXPECT_EQ(copy.nExponentsRescaleData, 1);
    EXPECT_EQ(copy.axes[FIRST_AXIS].nYLabelsOffered, 0);
}

TEST(GraphState, DamagedStatesEndInAnException)
{
    Furnished<SGraph> original;
    const std::string state = store(original);
    for (std::size_t length = 20; length < state.size(); length += 61) {
        SGraph copy;
        EXPECT_THROW(load(copy, std::string_view(state).substr(0, length)), CArchiveException) << length;
        std::string garbled = state;
        std::memset(garbled.data() + length, 0xFF, std::min<std::size_t>(8, state.size() - length));
        try {
            load(copy, garbled);
        } catch (const CException&) {
            continue;
        }
        copy.Reinitialize(); // whatever was read
    }
}

TEST(GraphState, HistogramCountsStayOut)
{
    Graph chart;
    chart.faZData = {7, 8};
    ASSERT_EQ(chart.Reinitialize(), 1);
    const std::string state = store(chart);
    chart.m_bHistogram = 1;
    ASSERT_TRUE(chart.SetUpRanges());
    EXPECT_EQ(store(chart), state);
}

} // namespace
