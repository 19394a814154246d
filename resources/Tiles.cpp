/*
 * Paints small pictures by formula and packs them as BMP files in memory. For a number in kTiles,
 * tileFile has bmpFile ask colorAt for each pixel, which shifts the tile's ground color by what
 * its texture returns. The bytes are kept after the first request, and later calls return the same
 * vector. The zone hatch goes through bmpFile too but has its own painter and size, while
 * tileColor reads the ground without painting anything.
 */
#include "resources/Tiles.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <initializer_list>
#include <iterator>
#include <numbers>

namespace {

// Must stay a power of two, because grain wraps with kSide - 1 as a bit mask, and a multiple of
// 16, the longest period among the patterns, or the tiles would show seams.
constexpr int kSide = 64;

struct Color {
    int red, green, blue;
};

/// How much lighter (to 1) or darker (to -1) than its ground a tile is at a pixel.
using Texture = double (*)(int x, int y);

// A whole number of waves fits the side, so pixel 64 would continue at pixel 0: with 4 waves the
// pattern repeats every 16 pixels.
double wave(int at, int waves)
{
    return std::sin(2 * std::numbers::pi * waves * at / kSide);
}

/// Grain that is the same in every process: -1 to 1.
double grain(int x, int y)
{
    // The masks make column 64 equal to column 0, so averages that reach over the edge still join.
    // Adding 1 keeps the first pixel from starting at 0, which the mixing below would leave at 0.
    std::uint32_t bits = static_cast<std::uint32_t>((x & (kSide - 1)) + kSide * (y & (kSide - 1))) + 1;
    for (const std::uint32_t factor : {0x85EBCA6Bu, 0xC2B2AE35u})
        bits = (bits ^ bits >> 15) * factor;
    return static_cast<double>((bits ^ bits >> 16) & 0xFFFF) / 32767.5 - 1;
}

// Adds up the grain of a block to the right and below, so a wide, low block gives horizontal
// streaks and a narrow, high one vertical streaks. Dividing by the root of the count keeps the
// contrast from fading as blocks grow, but results can leave -1 to 1: nine pixels of 1 give 9 / 3
// = 3. colorAt clamps them.
double smoothGrain(int x, int y, int width, int height)
{
    double sum = 0;
    for (int dy = 0; dy < height; ++dy)
        for (int dx = 0; dx < width; ++dx)
            sum += grain(x + dx, y + dy);
    return sum / std::sqrt(width * height * 1.0);
}

double paper(int x, int y)
{
    return 0.4 * smoothGrain(x, y, 3, 3) + 0.2 * grain(x, y);
}

double linen(int x, int y)
{
    // Squares of 2 x 2 pixels alternate like a chessboard: the lighter ones have horizontal
    // streaks, the darker ones vertical.
    const bool over = (x / 2 + y / 2) % 2;
    return (over ? 0.35 : -0.35) + 0.35 * (over ? smoothGrain(x, y, 8, 1) : smoothGrain(x, y, 1, 8));
}

double brushed(int x, int y)
{
    return 0.6 * smoothGrain(x, y, 24, 1);
}

double pinstripe(int x, int y)
{
    // The sum of x and y is constant along a diagonal, so every eighth diagonal is a line at full
    // contrast.
    return (x + y) % 8 == 0 ? 1 : 0.15 * grain(x, y);
}

double dots(int x, int y)
{
    // Every second column of 8 x 8 cells is moved by half a cell, so the pattern repeats after 16
    // pixels. The distance test leaves the center and its four neighbours, a small plus.
    const int dx = x % 8 - 4, dy = (y + (x / 8 % 2) * 4) % 8 - 4;
    return dx * dx + dy * dy <= 1 ? 1 : 0;
}

double silk(int x, int y)
{
    return 0.4 * wave(x, 4) + 0.35 * smoothGrain(x, y, 1, 16);
}

double weave(int x, int y)
{
    const bool across = (x / 4 + y / 4) % 2;
    // Shades each thread of 4 pixels like a round one: its outer pixels get about -0.83, the two
    // inner ones about 0.25.
    return std::cos(std::numbers::pi * ((across ? y : x) % 4 - 1.5) / 4) * 2 - 1.6;
}

// The position of a row is also its index in the array of finished files in tileFile.
constexpr struct Tile {
    int id;
    Color ground;
    int contrast; ///< of the lightest and darkest pixels to the ground, in steps of 255
    Texture texture;
} kTiles[] = {
    {1700, {236, 233, 222}, 7, paper},
    {1701, {226, 238, 222}, 7, linen},
    {1702, {224, 227, 243}, 8, dots},
    {1703, {230, 231, 244}, 6, pinstripe},
    {1704, {20, 102, 108}, 6, silk},
    {1705, {48, 98, 58}, 8, linen},
    {1706, {98, 100, 106}, 7, brushed},
    {1707, {14, 46, 24}, 7, weave},
    {1708, {26, 30, 58}, 8, pinstripe},
    {1709, {246, 247, 253}, 3, dots},
    {1710, {236, 238, 249}, 5, linen},
};

Color colorAt(const Tile& tile, int x, int y)
{
    // All three channels move by the same amount. With contrast 7 a ground of 236 ranges from 229
    // to 243; the clamp below matters near the ends, where 253 + 3 would not fit into a byte.
    const int change =
        static_cast<int>(std::lround(tile.contrast * std::clamp(tile.texture(x, y), -1.0, 1.0)));
    const auto channel = [change](int value) { return std::clamp(value + change, 0, 255); };
    return {channel(tile.ground.red), channel(tile.ground.green), channel(tile.ground.blue)};
}

/// 24 bits a pixel, rows from the bottom up. The side is a multiple of 4, so rows need no padding.
template <class Painter>
std::vector<std::uint8_t> bmpFile(int side, Painter&& colorOf)
{
    constexpr int kHeaders = 54;
    const int pixels = side * side * 3;
    std::vector<std::uint8_t> file;
    // Writes each value in that many bytes, lowest byte first, as BMP requires.
    const auto put = [&file](int bytes, std::initializer_list<int> values) {
        for (const int value : values)
            for (int i = 0; i < bytes; ++i)
                file.push_back(static_cast<std::uint8_t>(value >> 8 * i));
    };
    put(1, {'B', 'M'});
    // File size, a reserved field, where the pixels begin, size of the second header, width and
    // height. A tile of 64 pixels has 54 + 12288 = 12342 bytes.
    put(4, {kHeaders + pixels, 0, kHeaders, 40, side, side});
    put(2, {1, 24});
    put(4, {0, pixels, 0, 0, 0, 0});
    for (int y = side - 1; y >= 0; --y)
        for (int x = 0; x < side; ++x) {
            const Color color = colorOf(x, y);
            put(1, {color.blue, color.green, color.red});
        }
    return file;
}

constexpr int kZoneHatch = 117;

/// As a pattern brush white takes the background colour and black the text colour: a small dot every 8
/// pixels.
Color zoneHatch(int x, int y)
{
    // Pixels 3 and 4 both ways make a dot of 2 x 2 in the middle of the 8 x 8 picture.
    const auto inside = [](int at) { return at == 3 || at == 4; };
    return inside(x) && inside(y) ? Color{0, 0, 0} : Color{255, 255, 255};
}

} // namespace

const std::vector<std::uint8_t>& tileFile(int id)
{
    // Never destroyed: charts that live until the process ends may still load one.
    static auto& files = *new std::array<std::vector<std::uint8_t>, std::size(kTiles)>;
    static const auto& hatch = *new std::vector<std::uint8_t>(bmpFile(8, zoneHatch));
    // Gives unknown numbers something to refer to, since the function returns a reference.
    static const auto& none = *new std::vector<std::uint8_t>;
    if (id == kZoneHatch)
        return hatch;
    const Tile* tile = std::ranges::find(kTiles, id, &Tile::id);
    if (tile == std::end(kTiles))
        return none;
    std::vector<std::uint8_t>& file = files[static_cast<std::size_t>(tile - kTiles)];
    // An empty entry has not been painted yet. The array never changes its size, so references
    // given out earlier stay valid.
    if (file.empty())
        file = bmpFile(kSide, [tile](int x, int y) { return colorAt(*tile, x, y); });
    return file;
}

std::optional<std::uint32_t> tileColor(int id)
{
    const Tile* tile = std::ranges::find(kTiles, id, &Tile::id);
    if (tile == std::end(kTiles))
        return {};
    // Red goes into the lowest byte: {20, 102, 108} becomes 0x6C6614.
    const auto [red, green, blue] = tile->ground;
    return static_cast<std::uint32_t>(red | green << 8 | blue << 16);
}
