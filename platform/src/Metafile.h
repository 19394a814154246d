#pragma once

#include "platform/src/Device.h"

#include <cstdint>
#include <memory>
#include <span>
#include <string>

namespace dvp {

/// Functions of 16-bit metafile records.
enum class MetaFunction : std::uint16_t {
    End = 0x0000,
    SaveDC = 0x001E,
    BackMode = 0x0102,
    DrawingMode = 0x0104,
    FillMode = 0x0106,
    RestoreDC = 0x0127,
    NoClip = 0x012C,
    Select = 0x012D,
    TextAlign = 0x012E,
    PatternBrush = 0x0142,
    Delete = 0x01F0,
    BackColor = 0x0201,
    TextColor = 0x0209,
    WindowOrg = 0x020B,
    WindowExt = 0x020C,
    LineTo = 0x0213,
    MoveTo = 0x0214,
    Pen = 0x02FA,
    Font = 0x02FB,
    Brush = 0x02FC,
    Polygon = 0x0324,
    Polyline = 0x0325,
    ClipBox = 0x0416,
    Ellipse = 0x0418,
    Rectangle = 0x041B,
    Pixel = 0x041F,
    PolyPolygon = 0x0538,
    RoundRect = 0x061C,
    Comment = 0x0626,
    Arc = 0x0817,
    Pie = 0x081A,
    Text = 0x0A32,
    /// Ours, and only while the picture stays here: a small record, and the places of its first corner.
    Repeated = 0xFF00,
};

/// Words of a metafile: a string, because its records also serve as keys.
using MetaWords = std::u16string;

constexpr std::size_t kFrontWords = 3; ///< size and function of each record

/// A finished recording. Every length in it has been checked, so that it can be played without looking again.
struct Metafile : Handled<Metafile, HandleKind::Metafile> {
    explicit Metafile(MetaWords words);
    /// Null when the bits are no sound metafile.
    static std::shared_ptr<Metafile> fromBits(std::span<const std::byte> bits);

    struct Record {
        MetaFunction function = MetaFunction::Comment;
        std::span<const char16_t> words;
        /// With its front.
        std::span<const char16_t> whole() const
        {
            return {words.data() - kFrontWords, words.size() + kFrontWords};
        }
    };
    /// Takes the next record off the front; false at the end.
    static bool next(std::span<const char16_t>& rest, Record& record);
    std::span<const char16_t> records() const;
    /// As other programs read it: each shape has a record.
    MetaWords forOthers() const;

    const MetaWords words;
    /// It sets a window of its own.
    bool hasMapping = false;
};

/// Marks our comment behind a clip box: the clip is not the box, but an ellipse or polygon within it.
constexpr char16_t kClipShapeTag[] = {0x5644, 0x4C43}; // "DVCL"

/// Marks our comment before a line or an area: where its corners lie between whole units. A byte for each,
/// x and y in sixteenths, 8 for none.
constexpr char16_t kFractionsTag[] = {0x5644, 0x5246}; // "DVFR"
constexpr std::uint8_t kNoFraction = 0x88;

/// Marks our comment before texts that other programs read piece by piece: it holds their number, then
/// place, alignment, count of bytes and bytes of the whole text, which is what we show.
constexpr char16_t kWholeTextTag[] = {0x5644, 0x5854}; // "DVTX"

/// Plays into anything that draws; false when it was stopped. Pen, brush, font and clip of the target are
/// back afterwards, and what a picture calls unclipped stays within that clip. A recording keeps its own
/// window, unless it is to be a copy.
bool Play(const Metafile& picture, Device& target, bool isCopy = false);

} // namespace dvp
