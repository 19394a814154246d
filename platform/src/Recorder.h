#pragma once

#include "platform/src/Fonts.h"
#include "platform/src/Metafile.h"

#include <optional>
#include <unordered_map>
#include <vector>

namespace dvp {

/// Records what is drawn. State goes into the picture when something is drawn with it, and only when it
/// differs from what the picture has; equal objects share a slot.
class Recorder : public Device {
public:
    Recorder();
    /// The picture so far; the recorder is done with it.
    std::shared_ptr<Metafile> close();

    int capability(DeviceCap cap) const override;
    void polyline(std::span<const POINT> points) override;
    void polyline(std::span<const PointF> points) override;
    void polygon(std::span<const POINT> points) override;
    void polyPolygon(std::span<const PointF> points, std::span<const int> counts) override;
    void rectangle(const RECT& box) override;
    void roundRect(const RECT& box, SIZE corner) override;
    void ellipse(const RECT& box) override;
    void arc(const RECT& box, POINT start, POINT end) override;
    void pie(const RECT& box, POINT start, POINT end) override;
    void pixel(POINT at, COLORREF color) override;
    void text(POINT at, int align, std::string_view text) override;
    void repeat(std::span<const POINT> places, const DrawAt& draw) override;
    bool copiesShapes() const override { return true; }
    bool copy(MetaFunction function, std::span<const char16_t> words,
        std::span<const std::uint8_t> fractions) override;
    void lineTo(POINT to) override;
    void setWindowOrg(POINT origin) override;
    void setWindowExt(SIZE extent) override;
    void save() override;
    bool restore() override;
    bool keepsUnits() const override { return true; }

private:
    /// What whoever plays the picture has in force at this place.
    struct Written {
        std::optional<int> backMode, rop, fillMode, align;
        std::optional<COLORREF> backColor, textColor;
        std::optional<POINT> current, windowOrg;
        std::optional<SIZE> windowExt;
        std::shared_ptr<const Clip> clip;
        int pen = -1, brush = -1, font = -1; ///< slots
    };

    void begin(MetaFunction function);
    void add(int value); ///< saturates at 16 bits
    void addColor(COLORREF color);
    void addPoint(POINT point); ///< y, x
    void end();
    void put(MetaFunction function, std::initializer_list<int> values);
    void addPoints(MetaFunction function, std::span<const POINT> points);
    /// The shape stands at the first place.
    void putRepeated(const Metafile::Record& shape, std::span<const POINT> places);
    void readCorners(std::span<const PointF> points);
    void putFractions(std::span<const std::uint8_t> fractions);
    void useLine();
    void useArea();
    void addBytes(std::string_view bytes);
    void putText(POINT at, std::u16string_view letters, std::string_view bytes, int charset,
        std::span<const Typeface::Room> rooms);
    void putPieces(POINT at, int align, std::string_view text, std::u16string_view letters,
        std::span<const Typeface::Room> rooms);
    void set(MetaFunction function, std::optional<int>& written, int value);
    void setColor(MetaFunction function, std::optional<COLORREF>& written, COLORREF color);

    void useClip();
    void usePen();
    void useBrush();
    void useFont();
    void useFont(const FontRequest& font);
    void useGround(bool isNeeded);
    void useShape();
    int slotFor(const MetaWords& record);
    void select(int& selected, int slot);
    bool isSelected(int slot) const;

    MetaWords m_words;
    std::size_t m_start = 0;
    std::size_t m_longest = 0;
    // Corners between whole units: the nearest ones, and how far they are from them.
    MetaWords m_corners;
    std::vector<std::uint8_t> m_fractions;
    Written m_written;
    std::vector<Written> m_savedWritten;
    std::unordered_map<MetaWords, int> m_slots;
    std::vector<const MetaWords*> m_records; ///< of each slot
    std::size_t m_oldest = 0;
    // The objects that the slots in force were made for.
    std::shared_ptr<const Pen> m_pen;
    std::shared_ptr<const Brush> m_brush;
    std::shared_ptr<const Font> m_font;
};

} // namespace dvp
