/*
 * Records, plays, copies and exports pictures held as metafile records, and can spell dashed lines
 * out as short solid ones. CreateMetaFile registers a recording device, and CloseMetaFile trades
 * its handle for that of the finished picture. CopyWithVisibleLines plays a picture into a
 * DashRecorder, whose overrides send outlines through draw and drawDashes, then widens thin pens
 * in the recorded words.
 */
#include "platform/metafile.h"

#include "platform/src/Recorder.h"
#include "platform/src/Shapes.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <vector>

namespace dvp {

namespace {

/// Pixels of a screen in a picture of usual size.
double pixelOf(const Mapping& mapping)
{
    // Whole units: an extent of 15000 gives 15 to a pixel, and one below 2000 gives 1, so that
    // callers can divide by it.
    return std::max(std::abs(mapping.windowExt.cx) / 1000, 1);
}

/// Writes dashes as lines of their own: other programs draw dashed pens solid, or not at all.
class DashRecorder final : public Recorder {
public:
    void polyline(std::span<const POINT> points) override { draw(points); }
    void polyline(std::span<const PointF> points) override { draw(points); }
    void polygon(std::span<const POINT> points) override
    {
        // The area comes first and the dashes on top. With an undashed pen the area brings its own
        // outline, and drawAround does nothing.
        fill([&] { Recorder::polygon(points); });
        drawAround(points);
    }
    void polyPolygon(std::span<const PointF> points, std::span<const int> counts) override
    {
        fill([&] { Recorder::polyPolygon(points, counts); });
        for (const int count : counts) {
            drawAround(points.first(std::size_t(count)));
            points = points.subspan(std::size_t(count));
        }
    }
    void rectangle(const RECT& box) override
    {
        fill([&] { Recorder::rectangle(box); });
        // The right and bottom edges lie one pixel inside the box: from 0 to 300 with 15 units to
        // a pixel, the right line runs at 285.
        const double pixel = pixelOf(state.mapping), right = box.right - pixel, bottom = box.bottom - pixel;
        const double left = box.left, top = box.top;
        drawAround(std::span<const PointF>(
            std::array<PointF, 4>{{{left, top}, {right, top}, {right, bottom}, {left, bottom}}}));
    }
    void roundRect(const RECT& box, SIZE corner) override
    {
        fill([&] { Recorder::roundRect(box, corner); });
        // The curve is built in pixels and the corner is a whole width, so 60 units at 15 to a
        // pixel make a radius of 2.
        drawCurve(box, [&](const Oval& around, double pixel, std::vector<PointF>& curve) {
            AppendRoundRect(around, corner.cx / pixel / 2, corner.cy / pixel / 2, curve);
        });
    }
    void ellipse(const RECT& box) override
    {
        fill([&] { Recorder::ellipse(box); });
        drawCurve(box, [](const Oval& oval, double, std::vector<PointF>& curve) {
            AppendCurve(oval, 0, kWholeTurn, curve);
        });
    }
    void arc(const RECT& box, POINT start, POINT end) override
    {
        const auto part = [&](const Oval& oval, double, std::vector<PointF>& curve) {
            const auto [from, sweep] = SweepOf(box, start, end);
            AppendCurve(oval, from, sweep, curve);
        };
        // An arc has no area, so with an undashed pen it is recorded as it came.
        if (!drawCurve(box, part))
            Recorder::arc(box, start, end);
    }
    void lineTo(POINT to) override
    {
        // Recorder::lineTo is bypassed, so the current position has to be moved here.
        draw(std::span<const POINT>(std::array{state.current, to}));
        state.current = to;
    }
    bool copy(MetaFunction function, std::span<const char16_t> words,
        std::span<const std::uint8_t> fractions) override
    {
        return !IsDashed(*state.pen) && Recorder::copy(function, words, fractions);
    }

private:
    /// An area with all that other programs can draw: one with dashes around it comes without a pen.
    template <class Area>
    void fill(Area&& area)
    {
        const std::shared_ptr<const Pen> pen = state.pen;
        if (IsDashed(*pen))
            state.pen = Stock<Pen>(StockObject::NullPen);
        // A hollow area without a pen would show nothing, so it is left out.
        if (state.brush->kind != Brush::Kind::Hollow || !IsDashed(*pen))
            area();
        state.pen = pen;
    }

    template <class Point>
    void drawAround(std::span<const Point> corners)
    {
        if (!IsDashed(*state.pen) || corners.empty())
            return;
        std::vector<Point> closed(corners.begin(), corners.end());
        closed.push_back(corners.front());
        draw(std::span<const Point>(closed));
    }

    /// What append(oval in the box, pixel, curve) adds, in pixels. False when the pen isn't dashed.
    template <class Append>
    bool drawCurve(const RECT& box, Append&& append)
    {
        if (!IsDashed(*state.pen))
            return false;
        const double pixel = pixelOf(state.mapping);
        std::vector<PointF> curve;
        append(OvalIn({1 / pixel, 1 / pixel, 0, 0}, box), pixel, curve);
        // Back from pixels to units: 20 becomes 300 at 15 units to a pixel.
        for (PointF& point : curve)
            point = {point.x * pixel, point.y * pixel};
        draw(std::span<const PointF>(curve));
        return true;
    }

    // Undashed pens and single points go straight to the recorder. Otherwise state.pen is swapped
    // for solid pens of width 1 while the pieces are recorded, and put back at the end. The calls
    // name Recorder::polyline, since the override would come back here.
    template <class Point>
    void draw(std::span<const Point> points)
    {
        if (!IsDashed(*state.pen) || points.size() < 2)
            return Recorder::polyline(points);
        const std::shared_ptr<const Pen> dashed = state.pen;
        // On an opaque background the gaps show its colour, so a solid line in that colour goes
        // underneath.
        if (state.backMode == OPAQUE) {
            state.pen = std::make_shared<Pen>(PS_SOLID, 1, state.backColor);
            Recorder::polyline(points);
        }
        state.pen = std::make_shared<Pen>(PS_SOLID, 1, dashed->color);
        drawDashes(points, DashesOf(dashed->style));
        state.pen = dashed;
    }

    // Even parts of the pattern are dashes and odd ones gaps. Dashes lose a pixel and gaps gain
    // one: a dash of 18 and a gap of 6 at 15 units to a pixel become 255 and 105, and their sum
    // stays 360. What is left of a part carries on round corners.
    template <class Point>
    void drawDashes(std::span<const Point> points, std::span<const int> pattern)
    {
        // Their ends are round, and reach half a pixel into the gaps.
        const auto lengthOf = [&, pixel = pixelOf(state.mapping)](
                                  std::size_t part) { return (pattern[part] + (part & 1 ? 1 : -1)) * pixel; };
        const auto distance = [](const Point& a, const Point& b) {
            return std::hypot(double(b.x) - a.x, double(b.y) - a.y);
        };
        constexpr double kMostDashes = 20000;
        double whole = 0;
        for (std::size_t i = 1; i < points.size(); ++i)
            whole += distance(points[i - 1], points[i]);
        // Keeps a very long line from filling the picture with records.
        if (whole > kMostDashes * (lengthOf(0) + lengthOf(1)))
            return Recorder::polyline(points); // looks solid anyway

        std::size_t part = 0;
        double left = lengthOf(part);
        std::vector<PointF> dash = {{double(points[0].x), double(points[0].y)}};
        // Gaps gather points as dashes do, and are dropped here.
        const auto finish = [&] {
            if (part % 2 == 0)
                Recorder::polyline(std::span<const PointF>(dash));
        };
        for (std::size_t i = 1; i < points.size(); ++i) {
            const PointF from{double(points[i - 1].x), double(points[i - 1].y)};
            const PointF to{double(points[i].x), double(points[i].y)};
            const double length = distance(points[i - 1], points[i]);
            double way = 0;
            // With a dash of 40 and a gap of 20, a first line of 90 is cut at 40 and 60; its last
            // 30 start a dash that has 10 left for the next line. The step reads the length of the
            // new part, as the body has moved on by then. While left is not negative, a line of no
            // length stays out of the loop and its division.
            for (; length - way > left; left = lengthOf(part)) {
                way += left;
                const double share = way / length;
                dash.push_back({from.x + (to.x - from.x) * share, from.y + (to.y - from.y) * share});
                finish();
                dash = {dash.back()};
                part = (part + 1) % pattern.size();
            }
            left -= length - way;
            dash.push_back(to);
        }
        finish();
    }
};

} // namespace

HDC CreateMetaFile()
{
    return Register(std::make_shared<Recorder>());
}

HMETAFILE CloseMetaFile(HDC dc)
{
    const std::shared_ptr<Device> device = Find<Device>(dc);
    auto* recorder = dynamic_cast<Recorder*>(device.get());
    if (!recorder)
        return 0;
    // The shared pointer above keeps the recorder alive until close is done.
    Remove<Device>(dc);
    return Register(recorder->close());
}

bool PlayMetaFile(HDC dc, HMETAFILE metafile)
{
    // Both are kept: what is asked while a picture plays may delete them.
    const std::shared_ptr<Device> device = Find<Device>(dc);
    const std::shared_ptr<Metafile> picture = Find<Metafile>(metafile);
    return device && picture && Play(*picture, *device);
}

HMETAFILE CopyMetaFile(HMETAFILE metafile)
{
    const Metafile* picture = Look<Metafile>(metafile);
    return picture ? Register(std::make_shared<Metafile>(picture->words)) : 0;
}

HMETAFILE CopyWithVisibleLines(HMETAFILE metafile)
{
    const std::shared_ptr<Metafile> picture = Find<Metafile>(metafile);
    if (!picture)
        return 0;
    DashRecorder recorder;
    Play(*picture, recorder, true);
    const std::shared_ptr<Metafile> copy = recorder.close();
    MetaWords words = copy->words;
    std::span<const char16_t> rest = copy->records();
    int thinnest = 1;
    // Walks the records of copy while the widths change in words, so a position in one serves for
    // the other. A pen follows the last extent before it: 15000 makes 15 the least width, so 1
    // becomes 15 and 20 stays.
    for (Metafile::Record record; Metafile::next(rest, record);) {
        if (record.function == MetaFunction::WindowExt)
            thinnest = std::abs(std::int16_t(record.words[1])) / 1000;
        if (record.function != MetaFunction::Pen || thinnest <= 1)
            continue;
        char16_t& width = words[std::size_t(&record.words[1] - copy->words.data())];
        if (record.words[0] != PS_NULL)
            width = std::max(width, char16_t(thinnest));
    }
    return Register(std::make_shared<Metafile>(std::move(words)));
}

std::size_t GetMetaFileBitsEx(HMETAFILE metafile, std::size_t size, void* buffer)
{
    const Metafile* picture = Look<Metafile>(metafile);
    if (!picture)
        return 0;
    // Sizes are in bytes, two to a word. A null buffer asks for the size; a short one gets the
    // beginning.
    const MetaWords words = picture->forOthers();
    const std::size_t all = words.size() * 2;
    if (!buffer)
        return all;
    const std::size_t copied = std::min(size, all);
    std::memcpy(buffer, words.data(), copied);
    return copied;
}

HMETAFILE SetMetaFileBits(std::span<const std::byte> bits)
{
    return Register(Metafile::fromBits(bits));
}

void DeleteMetaFile(HMETAFILE metafile)
{
    Remove<Metafile>(metafile);
}

} // namespace dvp
