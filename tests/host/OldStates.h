/*
 * Turns a state as the library stores it today into the bytes that an earlier version would have
 * written, with tables that describe the layout item by item. asStoredBy picks the tables of the
 * chart type and lets a Copier walk along the state, which appends to its result what it passes.
 * Items have lengths that stand in the state itself, so even those that the old version did not
 * know have to be walked through; they are cut off the result afterwards. The tables must
 * therefore follow the order of the bytes without a gap.
 */
#pragma once

#include "talvordl.h"

#include <cstdint>
#include <cstring>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>

/// What states begin with, item by item, and how older versions of the library stored it. That never changes.
namespace states {

/// What stands in a state, by the version that brought it: i int, d double, f float, s text, u, F and D
/// arrays of them, l texts, w colors, x, r and b records of 120, 32 and 18 bytes. W[] is in whole states
/// only, P[] in partial ones.
struct Group {
    // The first version that has these items; 0 is for those that stay in whatever version is
    // asked for.
    std::uint32_t since;
    const char* items;
};

constexpr Group kCommon = {0, "W[3F] 29i 2s W[2l] 2w 3i 6(s3i) 2s 48i W[wulluuDDwll] 10i 2f 2i"};

// The groups stand in the order of the bytes. Asked for 3001, asStoredBy keeps the groups of 0,
// 2000, 3000 and 3001 and drops those from 3002 on.
constexpr Group kGraph[] = {
    {0, "i 2u 2i 2u 8i 6(6isi2d4i2ds3i2di2d2i4d8i) 4i s i 2d 2s i 2d 2s u 11i 2d i W[5l] W[2u] W[4D] W[7w] "
        "W[4u] W[F] W[u] W[F] W[u] W[2D] 6i 2d 2i d 5i d 2i 3u 2i 2d 12i 2d i 16i d 7i 2d s i 2d i 2d 8i 2f "
        "5i 4s i"},
    {2000, "u 8i d"},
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
// The first group is that of flat graphs, so a change to it there changes polar states too.
constexpr Group kPolar[] = {
    kGraph[0],
    {0, "5i 3f u 8i"},
    {3000, "2i u 3i s 12i u 2f 15i 16(2i)"},
    {3001, "u"},
    {3002, "5i"},
    {3004, "i"},
    {3009, "i 3d"},
    {3013, "2i"},
    {3016, "5f"},
    {3017, "i"},
    {3018, "13i u s l u l w 2u"},
    {3019, "4i"},
    {3020, "2i"},
    {3021, "i"},
    {3023, "i 3u 2i"},
    {3024, "19(13iuslulw2u)"},
    {3026, "4i"},
    {3027, "40i"},
    {3029, "14i 2s"},
    {3030, "2i"},
    {3032, "i"},
    {3034, "i b 2s"},
    {3035, "d"},
    {4003, "u i"},
    {4004, "u i"},
    {4005, "2i s i 2s"},
    {4006, "i"},
    {4011, "10i"},
};
constexpr Group kPie[] = {
    {0, "5i 2u 6i"},
    {3000, "2i s 15i 16(2i)"},
    {3004, "i"},
    {3007, "i u"},
    {3013, "i"},
    {3016, "3f"},
    {3017, "i"},
    {3018, "13i u s l u l w 2u"},
    {3019, "3i"},
    {3020, "2i"},
    {3022, "3i"},
    {3024, "19(13iuslulw2u) i"},
    {3026, "4i"},
    {3027, "28i f i"},
    {3029, "14i 2s"},
    {3030, "2i"},
    {3032, "i"},
    {4005, "2i s i 2s"},
    {4009, "i"},
    {4011, "6i"},
};
constexpr Group kSurface[] = {
    {0, "23i 3s 6(i2d) 4i f 3d 5i D u w l i w i D u w l i D u w l D 10i l 10i s 7i 2u W[3D] 13i u 2f 6i 3d i "
        "f "
        "15i 16(2i)"},
    {3002, "i"},
    {3003, "i l"},
    {3004, "i"},
    {3007, "2i"},
    {3009, "i"},
    {3013, "2i"},
    {3016, "5f"},
    {3017, "i"},
    {3018, "13i u s l u l w 2u"},
    {3019, "3i"},
    {3020, "2i"},
    {3023, "3u"},
    {3024, "20(13iuslulw2u)"},
    {3026, "4i"},
    {3027, "37i"},
    {3029, "14i 2s"},
    {3030, "2i"},
    {3031, "3i"},
    {3032, "i"},
    {3035, "d"},
    {4003, "u i"},
    {4004, "u i"},
    {4005, "2i s i 2s"},
    {4006, "i"},
    {4007, "3i"},
    {4011, "12i"},
};

// Types without a table of their own, DVOT_GRAPH and DVOT_SGRAPH among them, share that of flat
// graphs. The span stays valid, as the tables are constants of the namespace.
constexpr std::span<const Group> groupsOf(int chartType)
{
    switch (chartType) {
    case DVOT_PIECHART:
        return kPie;
    case DVOT_PGRAPH:
        return kPolar;
    case DVOT_SGRAPH3D:
        return kSurface;
    default:
        return kGraph;
    }
}

/// Copies items of a state of today as that version wrote them; 4011 is the last.
class Copier {
public:
    // The state is not copied and has to outlive the copier.
    Copier(std::string_view state, std::uint32_t version, bool isPartial)
        : m_state(state), m_version(version), m_isPartial(isPartial)
    {}
    std::string old;

    void seek(std::size_t position) { m_at = position; }
    void copy(std::string_view items)
    {
        // The number read so far. Without digits it stays 0, which counts as once, so "3i" copies
        // twelve bytes and "i" four.
        int times = 0;
        for (std::size_t i = 0; i < items.size(); ++i) {
            const char item = items[i];
            if (item >= '0' && item <= '9') {
                times = times * 10 + item - '0';
                continue;
            }
            if (item == '(' || item == '[') {
                // The first closing bracket ends the group, so brackets of the same kind must not
                // be nested.
                const std::size_t end = items.find(item == '(' ? ')' : ']', i);
                // The letter before a square bracket decides: W[ is passed over in partial states
                // and P[ in whole ones. The letter itself came through copyOne before, which
                // copies nothing for it.
                const bool isThere = item == '(' || (items[i - 1] == 'P') == m_isPartial;
                for (int n = isThere ? std::max(times, 1) : 0; n > 0; --n)
                    copy(items.substr(i + 1, end - i - 1));
                i = end;
            } else {
                for (int n = std::max(times, 1); n > 0; --n)
                    copyOne(item);
            }
            times = 0;
        }
    }

private:
    void bytes(std::size_t count)
    {
        // Compares with what is left instead of adding to the position, so that a huge count
        // cannot overflow.
        if (count > m_state.size() - m_at)
            throw std::out_of_range("the state ends within an item");
        old += m_state.substr(m_at, count);
        m_at += count;
    }
    // Copies a count like other bytes and then reads it back from the end of the result, so the
    // position is behind it when the caller goes on to the values.
    template <class Count>
    std::size_t count()
    {
        Count value = 0;
        bytes(sizeof value);
        std::memcpy(&value, old.data() + old.size() - sizeof value, sizeof value);
        return value;
    }
    void text()
    {
        std::size_t length = count<std::uint8_t>();
        // A length byte of 255 announces a longer text: 300 characters are stored as FF 2C 01 and
        // then the text.
        if (length == 0xFF)
            length = count<std::uint16_t>();
        bytes(length);
    }
    /// Once there was room for fewer values.
    void values(std::size_t size)
    {
        const std::size_t cells = count<std::uint32_t>();
        // Before 3000 the count had two bytes. Its upper half, just appended, goes away again: 04
        // 00 00 00 becomes 04 00. The cells are still counted with the full value.
        if (m_version < 3000)
            old.resize(old.size() - 2);
        bytes(cells * size);
    }
    void texts()
    {
        for (std::size_t left = count<std::uint16_t>(); left > 0; --left)
            text();
        // Behind the texts come four more bytes and one further text, even when the list is empty.
        bytes(4);
        text();
    }
    // Blanks and the letters before square brackets end in the default case and copy nothing.
    void copyOne(char item)
    {
        switch (item) {
        case 'i':
        case 'f':
            return bytes(4);
        case 'd':
            return bytes(8);
        case 's':
            return text();
        case 'u':
            return bytes(4 * count<std::uint32_t>());
        case 'F':
            return values(4);
        case 'D':
            return values(8);
        case 'w':
            return bytes(4 * count<std::uint16_t>());
        case 'l':
            return texts();
        case 'x':
            return bytes(120);
        case 'r':
            return bytes(32);
        case 'b':
            return bytes(18);
        default:
            return;
        }
    }

    std::string_view m_state;
    std::uint32_t m_version;
    bool m_isPartial;
    // The next byte to copy; it moves on for dropped items as well.
    std::size_t m_at = 0;
};

/// The state as a chart of that version would have stored it. The oldest ones have no header.
inline std::string asStoredBy(
    std::uint32_t version, std::string_view state, int chartType, bool isPartial = false)
{
    constexpr std::size_t header = 20;
    Copier copier(state, version, isPartial);
    copier.seek(header);
    // The common part is older than any version asked for and needs no check.
    copier.copy(kCommon.items);
    // The oldest states of polar graphs begin with the same part twice.
    if (version == 0 && chartType == DVOT_PGRAPH)
        copier.old += std::string(copier.old);
    for (const Group& group : groupsOf(chartType)) {
        const std::size_t kept = copier.old.size();
        copier.copy(group.items);
        // Copied first and cut off then, since the copier has to get past these items to reach
        // older ones behind them.
        if (group.since > version)
            copier.old.resize(kept);
    }
    if (version == 0)
        return copier.old;
    std::string old = std::string(state.substr(0, header)) + copier.old;
    constexpr std::size_t place = 16;
    // The version goes into the last four bytes of the header, lowest byte first: 4011 is stored
    // as AB 0F 00 00.
    for (std::size_t i = 0; i < sizeof version; ++i)
        old.at(place + i) = static_cast<char>(version >> 8 * i);
    return old;
}

} // namespace states
