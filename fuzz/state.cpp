/*
 * Takes one chart from creation to destruction for each input of at least 10 bytes. The chart has
 * sample data before the state arrives, and is drawn whether or not loading succeeded. A state
 * that did load must also pass through DVstore into a second chart, or the process traps. Only
 * then do the eight action bytes become mouse, key and scroll messages. The parent window and the
 * memory file serve all runs; charts and blocks end within theirs.
 */
#include "dvhost.h"
#include "dvmsg.h"
#include "talvordl.h"

#include <algorithm>
#include <cstring>
#include <iterator>
#include <span>
#include <string>
#include <sys/mman.h>
#include <unistd.h>

// Loads a saved state as hosts do, then uses the chart as users do. The first byte chooses the kind of chart,
// the second the way in which the state comes, the next ones what the user does; the state follows.

namespace {

using Bytes = std::span<const std::uint8_t>;

constexpr int kKinds[] = {DVOT_GRAPH, DVOT_PIECHART, DVOT_SGRAPH, DVOT_PGRAPH, DVOT_SGRAPH3D};
constexpr std::size_t kActions = 8;
constexpr DVSIZE kSize = {200, 150};
constexpr DVRECT kPlace = {0, 0, kSize.width, kSize.height};

// WAYS is the count by which the second byte is reduced, so new ways belong before it.
enum Way : std::uint8_t { WHOLE, PARTIAL, FROM_FILE, WAYS };

/// A file with the header that such files begin with.
const char* stateFile(Bytes state, std::int32_t kind)
{
    static const int descriptor = ::memfd_create("state", 0);
    static const std::string path = "/proc/self/fd/" + std::to_string(descriptor);
    const auto size = static_cast<std::uint32_t>(state.size());
    // Byte 0 is 3, the kind stands at 4, the length of the state at 8, and the other bytes are 0.
    // The state follows at 44.
    std::uint8_t header[44] = {3};
    std::memcpy(header + 4, &kind, sizeof kind);
    std::memcpy(header + 8, &size, sizeof size);
    const auto write = [](const void* data, std::size_t length, off_t at) {
        return ::pwrite(descriptor, data, length, at) == static_cast<ssize_t>(length);
    };
    const bool written = ::ftruncate(descriptor, 0) == 0 && write(header, sizeof header, 0) &&
                         write(state.data(), state.size(), sizeof header);
    // The path is static, so the pointer stays valid after the return, but the next call replaces
    // the content.
    return written ? path.c_str() : nullptr;
}

/// Partial states come to charts that have data.
void furnish(DVH chart)
{
    // Twelve values fill 3 subsets of 4 points and serve as x and y alike.
    const float values[] = {1, 4, 2, 8, 5, 7, 3, 6, 9, 2, 4, 1};
    DVnset(chart, DVP_nSUBSETS, 3);
    DVnset(chart, DVP_nPOINTS, 4);
    for (const uint32_t data : {DVP_faXDATA, DVP_faYDATA})
        DVvset(chart, data, values, std::size(values));
    DVszset(chart, DVP_szaPOINTLABELS, "one\ttwo");
}

bool load(DVH chart, Bytes state, int32_t (*call)(DVH, const DVHGLOBAL*))
{
    const DVHGLOBAL block = dvhost_alloc(state.size());
    // memcpy needs valid pointers even for 0 bytes, so an empty state is not copied.
    if (!state.empty())
        std::memcpy(dvhost_lock(block), state.data(), state.size());
    const bool loaded = call(chart, &block) != 0;
    dvhost_free(block);
    return loaded;
}

bool load(DVH chart, Bytes state, int kind, int way)
{
    if (way == FROM_FILE)
        return DVloadfromfile(chart, stateFile(state, kind)) != 0;
    // With three arguments this is the overload above, not a recursion.
    return load(chart, state, way == PARTIAL ? DVloadpartial : DVload);
}

void draw(DVH chart)
{
    if (!DVreinitialize(chart))
        return;
    DVresetimage(chart, kSize.width, kSize.height);
    DVgethotspot(chart, 100, 75);
    // Stays 0 when no picture is made, and dvhost_free does nothing with 0.
    DVHGLOBAL picture = 0;
    DVcopypngtohglobal(chart, &kSize, &picture);
    dvhost_free(picture);
}

/// What was loaded can be stored, and loaded again.
void storeAndLoadAgain(DVH chart, int kind)
{
    DVHGLOBAL block = 0;
    uint32_t size = 0;
    if (!DVstore(chart, &block, &size))
        __builtin_trap();
    // The copy has no parent, so a state stored by a chart with a window is loaded by one without.
    const DVH copy = DVcreate(kind, 0, &kPlace, 0, 1);
    if (!DVload(copy, &block))
        __builtin_trap();
    // Freed before drawing: the copy may no longer depend on the block.
    dvhost_free(block);
    draw(copy);
    DVdestroy(copy);
}

void act(DVH chart, std::uint8_t action)
{
    constexpr int keys[] = {0x21, 0x22, 0x23, 0x24, 0x25, 0x26, 0x27, 0x28, VK_TAB, VK_RETURN, 0x1B, 0x2E};
    // The factors scatter actions over the picture: action 9 gives x = 333 % 200 = 133 and y = 207
    // % 150 = 57. Its drag ends at the point mirrored through the center, 67, 93.
    const int x = action * 37 % kSize.width, y = action * 23 % kSize.height;
    const std::int64_t place = x | y << 16;
    switch (action % 8) {
    case 0:
    case 1: // a drag
        dvhost_send(chart, WM_LBUTTONDOWN, MK_LBUTTON, place);
        dvhost_send(chart, WM_MOUSEMOVE, MK_LBUTTON, (kSize.width - x) | (kSize.height - y) << 16);
        dvhost_send(chart, WM_LBUTTONUP, 0, (kSize.width - x) | (kSize.height - y) << 16);
        break;
    case 2:
        dvhost_send(chart, WM_MOUSEMOVE, 0, place);
        break;
    case 3:
        dvhost_send(chart, WM_LBUTTONDBLCLK, MK_LBUTTON, place);
        dvhost_send(chart, WM_LBUTTONUP, 0, place);
        break;
    case 4:
    case 5:
        // The upper five bits choose the key, wrapping after 12: action 76 has remainder 4 and
        // index 9, VK_RETURN.
        dvhost_send(chart, WM_KEYDOWN, static_cast<std::uint64_t>(keys[action / 8 % std::size(keys)]), 1);
        dvhost_send(chart, WM_KEYUP, static_cast<std::uint64_t>(keys[action / 8 % std::size(keys)]), 1);
        break;
    default:
        // Remainder 6 scrolls vertically, 7 horizontally; the upper bits run through the codes
        // SB_LINEUP to SB_ENDSCROLL.
        dvhost_send(chart, action % 2 ? WM_HSCROLL : WM_VSCROLL, action / 8 % 9, 0);
        break;
    }
}

} // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size)
{
    static const std::int32_t window = dvhost_window(0, kSize.width, kSize.height, 1, nullptr, nullptr);
    if (size < 2 + kActions)
        return 0;
    const int kind = kKinds[data[0] % std::size(kKinds)];
    const Bytes actions(data + 2, kActions);
    const DVH chart = DVcreate(kind, WS_CHILD | WS_VISIBLE, &kPlace, window, 2);
    furnish(chart);
    const bool loaded = load(chart, Bytes(data, size).subspan(2 + kActions), kind, data[1] % WAYS);
    draw(chart);
    if (loaded)
        storeAndLoadAgain(chart, kind);
    for (const std::uint8_t action : actions)
        act(chart, action);
    dvhost_update(chart);
    DVdestroy(chart);
    // Delivers what still waits, so that it does not run into the next input.
    dvhost_pump(0);
    return 0;
}
