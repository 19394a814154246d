/*
 * Checks that drawings recorded as metafiles look the same when played, and that their bytes make
 * sense to other programs. Most tests draw into a recording context, close it to a picture, and
 * then either play that on a Canvas and compare pixels, or take its bytes and walk through the
 * records. composed() supplies a picture with many kinds of records, built from drawBack() and
 * drawFront(). The walkers share the layout of the format: a header of nine words, then records
 * that begin with their length in words. Pictures belong to the test, which deletes them.
 */
#include "Canvas.h"
#include "platform/metafile.h"

#include <array>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>
#include <set>
#include <string>
#include <unistd.h>

namespace {

// Side of the logical square in which both layers are drawn.
constexpr int kUnits = 1000;

/// Everything that lies below: lines, areas, a clipped corner.
void drawBack(HDC dc)
{
    SetBkColor(dc, RGB(250, 240, 200));
    use(dc, CreateSolidBrush(RGB(230, 240, 250)));
    Rectangle(dc, 20, 20, 980, 980);
    // Each style has its own colour and height: style 3 is drawn in (0, 120, 90) and starts at y =
    // 100.
    for (int style = PS_SOLID; style <= PS_DASHDOTDOT; ++style) {
        use(dc, CreatePen(style, 1, RGB(0, 40 * style, 90)));
        MoveTo(dc, 40, 40 + 20 * style);
        LineTo(dc, 400, 50 + 20 * style);
    }
    use(dc, CreatePen(PS_SOLID, 12, RGB(160, 30, 30)));
    const POINT line[] = {{50, 900}, {200, 700}, {300, 880}, {420, 640}, {600, 640}};
    Polyline(dc, line);
    use(dc, CreatePen(PS_SOLID, 1, RGB(0, 0, 0)));
    // The fractions have to survive the recording: at 1337 pixels for 1000 units, a quarter of a
    // unit is a third of a pixel.
    const PointF between[] = {{600.5, 700.25}, {640, 720.0625}, {700, 720.0625}, {720.75, 690}};
    Polyline(dc, between);
    const PointF ring[] = {
        {850.5, 600}, {950, 700.25}, {850.5, 800}, {750, 700.25}, {850, 650}, {900, 700}, {850, 750}};
    // How many corners of the ring belong to each outline: four outside, then three inside.
    // Together they must make up the seven given.
    const int outlines[] = {4, 3};
    PolyPolygon(dc, ring, outlines);
    Polygon(dc, std::span(ring).first(3));
    for (int hatch = HS_HORIZONTAL; hatch <= HS_DIAGCROSS; ++hatch) {
        // Odd hatches let the ground show between their lines, even ones fill it with the
        // background colour. Hatch 2 is opaque and reaches from x = 220 to 300.
        SetBkMode(dc, hatch & 1 ? TRANSPARENT : OPAQUE);
        use(dc, CreateHatchBrush(hatch, RGB(20, 120, 60)));
        Rectangle(dc, 40 + 90 * hatch, 200, 120 + 90 * hatch, 280);
    }
    const HRGN region = CreateEllipticRgn({700, 100, 900, 300});
    SelectClipRgn(dc, region);
    use(dc, CreateSolidBrush(RGB(240, 180, 60)));
    Rectangle(dc, 600, 150, 1000, 400);
    DeleteObject(region);
    const POINT corners[] = {{700, 400}, {900, 400}, {800, 560}};
    const HRGN triangle = CreatePolygonRgn(corners);
    SelectClipRgn(dc, triangle);
    Rectangle(dc, 600, 350, 1000, 600);
    DeleteObject(triangle);
    // Without this the front layer would be cut to the triangle when both are drawn straight onto
    // one context.
    SelectClipRgn(dc, 0);
}

void drawFront(HDC dc)
{
    use(dc, CreatePen(PS_SOLID, 3, RGB(40, 40, 40)));
    // A tile with a black diagonal. The canvas has to live at least until the brush is made from
    // its bitmap.
    const Canvas chequered(8, 8);
    for (int i = 0; i < 8; ++i)
        SetPixel(chequered.dc(), i, i, RGB(0, 0, 0));
    SetBkColor(dc, RGB(255, 255, 255));
    SetTextColor(dc, RGB(200, 0, 120));
    use(dc, CreatePatternBrush(chequered.bitmap()));
    RoundRect(dc, 60, 320, 240, 420, 40, 60);
    use(dc, CreateSolidBrush(RGB(120, 200, 120)));
    Ellipse(dc, 260, 320, 400, 420);
    Arc(dc, 420, 320, 560, 420, {560, 320}, {430, 330});
    Pie(dc, 420, 440, 560, 580, {560, 440}, {400, 520});
    const POINT star[] = {{200, 450}, {260, 600}, {110, 500}, {290, 500}, {140, 600}};
    // The same star twice, the second 200 units further right: ALTERNATE leaves its middle open,
    // WINDING fills it.
    SetPolyFillMode(dc, ALTERNATE);
    Polygon(dc, star);
    SetPolyFillMode(dc, WINDING);
    const POINT moved[] = {{400, 450}, {460, 600}, {310, 500}, {490, 500}, {340, 600}};
    Polygon(dc, moved);
    SetPixel(dc, 500, 700, RGB(255, 0, 0));
    // Selected once before RestoreDC and once after it. Restoring brings the earlier pen and brush
    // back, so the second selection has to be recorded again, or the rectangle at 60 would get the
    // wrong colours.
    const std::array kept = {CreatePen(PS_SOLID, 3, RGB(200, 0, 0)), CreateSolidBrush(RGB(0, 0, 200))};
    SaveDC(dc);
    for (const int left : {30, 60}) {
        for (const HGDIOBJ object : kept)
            SelectObject(dc, object);
        Rectangle(dc, left, 920, left + 20, 940);
        if (left == 30)
            RestoreDC(dc);
    }
    SetBkMode(dc, TRANSPARENT);
    SetTextColor(dc, RGB(0, 0, 160));
    use(dc, CreateFont({.height = 60, .weight = 700, .underline = true, .face = "Arial"}));
    SetTextAlign(dc, TA_CENTER);
    TextOut(dc, 700, 700, "Größe 12");
    // The escapement counts tenths of a degree, so this text rises by 30 degrees. Its alignment to
    // the right and bottom has to turn with it.
    use(dc, CreateFont(
                {.height = 50, .width = 30, .escapement = 300, .italic = true, .face = "Times New Roman"}));
    SetTextAlign(dc, TA_RIGHT | TA_BOTTOM);
    TextOut(dc, 900, 800, "turned");
    // Inverts what lies below, so the pixels also show whether the back layer was played first.
    SetROP2(dc, R2_NOT);
    Rectangle(dc, 500, 600, 700, 900);
    SetROP2(dc, R2_COPYPEN);
}

// Stretches the logical square over the canvas: at a width of 400, x = 500 lands on pixel 200. The
// mode is set first, because GDI ignores extents in its fixed mapping modes.
void map(HDC dc, int width, int height)
{
    SetMapMode(dc, MM_ANISOTROPIC);
    SetWindowExt(dc, kUnits, kUnits);
    SetViewportExt(dc, width, height);
}

// Closing the recording context turns it into the picture that is returned, and the caller has to
// delete that.
HMETAFILE recorded(void (*draw)(HDC))
{
    const HDC dc = CreateMetaFile();
    draw(dc);
    return CloseMetaFile(dc);
}

/// Both layers in one picture that sets its window, as charts keep them.
HMETAFILE composed()
{
    const HMETAFILE back = recorded(drawBack), front = recorded(drawFront);
    const HDC dc = CreateMetaFile();
    SetWindowOrg(dc, 0, 0);
    SetWindowExt(dc, kUnits, kUnits);
    EXPECT_TRUE(PlayMetaFile(dc, back));
    EXPECT_TRUE(PlayMetaFile(dc, front));
    // Both layers can go before the recording is closed, because playing them has already put
    // their drawing into it.
    DeleteMetaFile(back);
    DeleteMetaFile(front);
    return CloseMetaFile(dc);
}

// The first call, with no buffer, only asks for the size; the second fills a buffer of just that
// size.
std::vector<std::byte> bitsOf(HMETAFILE picture)
{
    std::vector<std::byte> bits(GetMetaFileBitsEx(picture, 0, nullptr));
    EXPECT_EQ(GetMetaFileBitsEx(picture, bits.size(), bits.data()), bits.size());
    return bits;
}

// Words are 16 bits with the low byte first: the bytes FB 02 read as 0x02FB. The index counts
// words from the start of the bits, not bytes.
std::uint32_t wordAt(const std::vector<std::byte>& bits, std::size_t word)
{
    return std::to_integer<std::uint32_t>(bits[2 * word]) | std::to_integer<std::uint32_t>(bits[2 * word + 1])
                                                                << 8;
}

// Collects the function number of each record. A record has its length in its first two words, low
// half first, and the function in the third. The length includes these three, so adding it leads
// to the next record; a length of 0 would keep the loop in place forever.
std::set<std::uint32_t> functionsIn(const std::vector<std::byte>& bits)
{
    std::set<std::uint32_t> functions;
    for (std::size_t at = 9; at + 3 <= bits.size() / 2; at += wordAt(bits, at) | wordAt(bits, at + 1) << 16)
        functions.insert(wordAt(bits, at + 2));
    return functions;
}

TEST(Metafile, PlaysAsFirstDrawnAtEverySize)
{
    const HMETAFILE picture = composed();
    const std::vector<std::byte> bits = bitsOf(picture);
    // Makes sure that the picture really has these kinds of records, so that equal pixels below
    // say something about them all. Others may occur as well.
    EXPECT_THAT(functionsIn(bits),
        testing::IsSupersetOf({0x0000, 0x0102, 0x0104, 0x0106, 0x012C, 0x012D, 0x012E, 0x0142, 0x0201, 0x0209,
            0x020B, 0x020C, 0x0213, 0x0214, 0x02FA, 0x02FB, 0x02FC, 0x0324, 0x0325, 0x0416, 0x0418, 0x041B,
            0x041F, 0x0538, 0x061C, 0x0626, 0x0817, 0x081A, 0x0A32}));
    // Read back from the bytes, so what is played below has been through the stored form.
    const HMETAFILE again = SetMetaFileBits(bits);
    for (const SIZE size : {SIZE{1000, 1000}, SIZE{400, 300}, SIZE{1337, 901}}) {
        const Canvas drawn(size.cx, size.cy), played(size.cx, size.cy);
        map(drawn.dc(), size.cx, size.cy);
        drawBack(drawn.dc());
        SaveDC(drawn.dc());
        drawFront(drawn.dc());
        RestoreDC(drawn.dc());
        map(played.dc(), size.cx, size.cy);
        // The window isn't set here for the picture's sake alone: map() gives the viewport, and
        // the picture sets the same window again.
        EXPECT_TRUE(PlayMetaFile(played.dc(), again));
        EXPECT_EQ(drawn.pixels(), played.pixels()) << size.cx << " x " << size.cy;
    }
    DeleteMetaFile(again);
    DeleteMetaFile(picture);
}

TEST(Metafile, LeavesTheTargetsObjectsAndClipButKeepsItsWindow)
{
    const HMETAFILE picture = composed();
    const Canvas canvas(100, 100);
    const HBRUSH brush = CreateSolidBrush(RGB(1, 2, 3));
    SelectObject(canvas.dc(), brush);
    const HRGN region = CreateRectRgn({10, 10, 50, 50});
    SelectClipRgn(canvas.dc(), region);
    PlayMetaFile(canvas.dc(), picture);
    // The picture set this window itself, and it stays on the target after playing.
    EXPECT_EQ(GetWindowExt(canvas.dc()), (SIZE{kUnits, kUnits}));
    // SelectObject returns what was selected before, so this shows that the brush is back. It also
    // releases the brush for deleting.
    EXPECT_EQ(SelectObject(canvas.dc(), GetStockObject(StockObject::BlackBrush)), brush);
    // What is unclipped in the picture stays within the clip it was played in.
    Rectangle(canvas.dc(), 0, 0, 100, 100);
    EXPECT_EQ(canvas.ink(), (RECT{10, 10, 50, 50}));
    for (const HGDIOBJ object : {brush, region})
        DeleteObject(object);
    DeleteMetaFile(picture);
}

TEST(Metafile, SplitsLongLinesWithoutAGap)
{
    std::vector<POINT> points;
    // A zigzag with a hundred equal points at each corner: points 100 to 199 all lie at (1, 30),
    // the next hundred at (2, 20). A record counts its points in 16 bits with a sign, at most
    // 32767, so 70000 need three records.
    for (int i = 0; i < 70000; ++i)
        points.push_back({i / 100, 20 + (i / 100 % 2) * 10});
    const HDC recording = CreateMetaFile();
    Polyline(recording, points);
    const HMETAFILE picture = CloseMetaFile(recording);
    const Canvas drawn(720, 50), played(720, 50);
    Polyline(drawn.dc(), points);
    PlayMetaFile(played.dc(), picture);
    const std::vector<std::uint32_t> one = drawn.pixels(), other = played.pixels();
    int different = 0;
    for (std::size_t i = 0; i < one.size(); ++i)
        different += one[i] != other[i];
    // The smooth pixels around the two joints are mixed twice.
    EXPECT_LE(different, 20);
    DeleteMetaFile(picture);
}

TEST(Metafile, KeepsTheOutermostCornersOfAreas)
{
    std::vector<POINT> points;
    // Too many corners for one record, and an area can't be split like a line without changing its
    // shape, so corners have to be left out. All lie in a square from 100 to 149 except the two
    // set below, which must not be among those dropped.
    for (int i = 0; i < 100'000; ++i)
        points.push_back({100 + i % 50, 100 + i / 50 % 50});
    points[33'333] = {7, 120};
    points[55'555] = {120, 190};
    const HDC recording = CreateMetaFile();
    Polygon(recording, points);
    const HMETAFILE picture = CloseMetaFile(recording);
    const Canvas played(200, 200);
    PlayMetaFile(played.dc(), picture);
    EXPECT_EQ(played.ink().left, 7);
    // The lower edge of the ink is exclusive: a lowest corner at y = 190 gives 191.
    EXPECT_EQ(played.ink().bottom, 191);
    DeleteMetaFile(picture);
}

/// Each text as other programs read it: its letters, and the character set of its font.
std::vector<std::pair<int, std::string>> textsIn(const std::vector<std::byte>& bits)
{
    std::vector<std::pair<int, std::string>> texts;
    // Records refer to objects by the order in which they were created. This list only grows, so
    // it fits recordings in which no freed number is given out again.
    std::vector<int> slots; // character sets of fonts, -1 for other objects
    int charset = 0;
    for (std::size_t at = 9; at + 3 <= bits.size() / 2; at += wordAt(bits, at) | wordAt(bits, at + 1) << 16) {
        const int function = wordAt(bits, at + 2);
        // The charset is the high byte of this word in a font record.
        if (function == 0x02FB || function == 0x02FA || function == 0x02FC)
            slots.push_back(function == 0x02FB ? wordAt(bits, at + 9) >> 8 : -1);
        // Pens and brushes are selected by the same function; their -1 leaves the charset of the
        // last font in force.
        if (function == 0x012D && slots.at(wordAt(bits, at + 3)) >= 0)
            charset = slots.at(wordAt(bits, at + 3));
        // Word 5 holds the length in bytes and the letters start at word 7. That is right for text
        // records without a rectangle, which would stand between the two.
        if (function == 0x0A32)
            texts.emplace_back(charset,
                std::string(reinterpret_cast<const char*>(bits.data()) + 2 * (at + 7), wordAt(bits, at + 5)));
    }
    return texts;
}

TEST(Metafile, WritesLettersInCodePagesThatHaveThem)
{
    // The text is split where its code page lacks a letter. In "Größe «Ω»" the Ω needs charset
    // 161, and the closing » stays with it, as that page has it too. A letter that is in none of
    // them, such as the emoji, becomes a question mark of its own.
    const struct {
        int charset;
        const char* text;
        std::vector<std::pair<int, std::string>> pieces;
    } cases[] = {
        {0, "Größe",
            {{0, "Gr\xF6\xDF"
                 "e"}}},
        {0, "Größe «Ω»",
            {{0, "Gr\xF6\xDF"
                 "e \xAB"},
                {161, "\xD9\xBB"}}},
        {0, "Киев 5", {{204, "\xCA\xE8\xE5\xE2 5"}}},
        {161, "Ω", {{161, "\xD9"}}},
        {0, "Caf\xE9", {{0, "Caf\xE9"}}},
        {0,
            "a😀"
            "b",
            {{0, "a"}, {0, "?"}, {0, "b"}}},
        // A byte order mark alone, and the first half of a letter, are none.
        {0, "\uFEFF", {}},
        {128, "\xE9", {}},
    };
    for (const auto& c : cases) {
        // Turned by 20 degrees and centred, so a text written in several pieces only matches if
        // each piece starts at the right place on the slanted line.
        const auto draw = [&](HDC dc, int align) {
            use(dc, CreateFont({.height = 30, .escapement = 200, .charset = c.charset, .face = "Arial"}));
            SetTextAlign(dc, align);
            TextOut(dc, 150, 100, c.text);
        };
        const HDC recording = CreateMetaFile();
        draw(recording, TA_CENTER | TA_BOTTOM);
        const HMETAFILE picture = CloseMetaFile(recording);
        EXPECT_EQ(textsIn(bitsOf(picture)), c.pieces) << c.text;
        // We show the text as it was, also when it is recorded again.
        const HDC second = CreateMetaFile();
        PlayMetaFile(second, picture);
        const HMETAFILE again = CloseMetaFile(second);
        const Canvas drawn(300, 200), played(300, 200);
        draw(drawn.dc(), TA_CENTER | TA_BOTTOM);
        PlayMetaFile(played.dc(), again);
        EXPECT_EQ(drawn.pixels(), played.pixels()) << c.text;
        DeleteMetaFile(again);
        DeleteMetaFile(picture);
    }
}

TEST(Metafile, GivesEachLetterItsRoomWhicheverWayItReads)
{
    // Letters, not bytes of UTF-8: the first text has 4 + 1 + 4 + 1 + 4 = 14, though each Hebrew
    // letter takes two bytes there.
    const struct {
        const char* text;
        std::size_t letters;
    } cases[] = {{"שלום 2024 עולם", 14}, {"Sales שלום (24)", 15}, {"مبيعات 2024", 11}, {"plain", 5}};
    for (const auto& c : cases) {
        const HDC recording = CreateMetaFile();
        use(recording, CreateFont({.height = 100, .face = "Arial"}));
        const int whole = GetTextExtent(recording, c.text).cx;
        TextOut(recording, 0, 0, c.text);
        const HMETAFILE picture = CloseMetaFile(recording);
        const std::vector<std::byte> bits = bitsOf(picture);
        std::size_t at = 9;
        // Goes to the first text record, which must hold the whole text. The low half of the
        // length is enough for records as short as these.
        while (wordAt(bits, at + 2) != 0x0A32)
            at += wordAt(bits, at);
        ASSERT_EQ(wordAt(bits, at + 5), c.letters);
        int sum = 0;
        for (std::size_t i = 0; i < c.letters; ++i) {
            // The widths follow the letters, which are padded to whole words: 14 letters take 7
            // words and 15 take 8, so the first width is at word 14 or 15 of the record.
            const auto width = int(wordAt(bits, at + 7 + (c.letters + 1) / 2 + i));
            // With a height of 100, a width outside these bounds would mean that a letter got no
            // room or that of its neighbours.
            EXPECT_TRUE(width > 15 && width < 95) << c.text << ' ' << i << ": " << width;
            sum += width;
        }
        // The widths are whole numbers, so rounding may leave the sum one off.
        EXPECT_NEAR(sum, whole, 1) << c.text;
        DeleteMetaFile(picture);
    }
}

TEST(Metafile, ShowsEachMarkInOtherPrograms)
{
    std::vector<POINT> places;
    // Spreads the marks from -5 to 284 across and -5 to 184 down, so some reach over the edge and
    // have negative corners. For i = 10 the place is (75, 135).
    for (int i = 0; i < 500; ++i)
        places.push_back({i * 37 % 290 - 5, i * 71 % 190 - 5});
    const HDC recording = CreateMetaFile();
    use(recording, CreatePen(PS_SOLID, 1, RGB(200, 0, 0)));
    use(recording, CreateSolidBrush(RGB(200, 0, 0)));
    DrawAtEach(
        recording, places, [](HDC dc, POINT at) { Ellipse(dc, at.x - 4, at.y - 4, at.x + 5, at.y + 5); });
    const HMETAFILE picture = CloseMetaFile(recording);
    const std::vector<std::byte> bits = bitsOf(picture);
    std::vector<POINT> corners;
    std::size_t at = 9, longest = 0;
    for (std::uint32_t size = 0; at < bits.size() / 2; at += size) {
        size = wordAt(bits, at) | wordAt(bits, at + 1) << 16;
        longest = std::max<std::size_t>(longest, size);
        // An ellipse is stored with its corners in reverse, so left is word 6 and top word 5. The
        // words are signed: a mark at -5 starts at -9, stored as 65527, and adding 4 gives its
        // place again.
        if (wordAt(bits, at + 2) == 0x0418)
            corners.push_back(
                {std::int16_t(wordAt(bits, at + 6)) + 4, std::int16_t(wordAt(bits, at + 5)) + 4});
    }
    EXPECT_EQ(corners, places);
    // The header states the length of the whole picture and of its longest record, both in words.
    // Only the low halves are compared, which is enough below 65536.
    EXPECT_EQ(wordAt(bits, 3), bits.size() / 2);
    EXPECT_EQ(wordAt(bits, 6), longest);
    const HMETAFILE again = SetMetaFileBits(bits);
    const Canvas first(300, 200), second(300, 200);
    PlayMetaFile(first.dc(), picture);
    PlayMetaFile(second.dc(), again);
    EXPECT_EQ(first.pixels(), second.pixels());
    DeleteMetaFile(again);
    DeleteMetaFile(picture);
}

TEST(Metafile, ShowsThinLinesInOtherPrograms)
{
    const struct {
        // In a window 20000 wide a line of 1 would be lost, so the copy gets 20, a thousandth of
        // that. A line of 50 is wide enough already, and a pen that draws nothing stays as it is.
        int canvas, style, width, written;
    } cases[] = {{800, PS_SOLID, 1, 1}, {20000, PS_SOLID, 1, 20}, {20000, PS_SOLID, 50, 50},
        {20000, PS_DASH, 1, 20}, {20000, PS_NULL, 1, 1}};
    for (const auto& c : cases) {
        const HDC recording = CreateMetaFile();
        SetWindowExt(recording, c.canvas, 1000);
        use(recording, CreatePen(c.style, c.width, RGB(1, 2, 3)));
        Rectangle(recording, 0, 0, 100, 100);
        const HMETAFILE picture = CloseMetaFile(recording), copy = CopyWithVisibleLines(picture);
        const std::vector<std::byte> bits = bitsOf(copy);
        EXPECT_EQ(wordAt(bits, 11), 0x020CU) << "whoever plays it has its window afterwards";
        std::size_t at = 9;
        // Looks for the pen that draws the outline: its style is in word 3 and its width in word
        // 4. Pens without a line are passed over unless the case itself uses one.
        while (wordAt(bits, at + 2) != 0x02FA ||
               (wordAt(bits, at + 3) == PS_NULL && c.style != PS_NULL)) // the area has no pen
            at += wordAt(bits, at);
        EXPECT_EQ(wordAt(bits, at + 4), std::uint32_t(c.written)) << c.canvas << ' ' << c.style;
        DeleteMetaFile(copy);
        DeleteMetaFile(picture);
    }
}

/// Other programs draw dashed pens as they like: the copy for them has lines and gaps instead.
TEST(Metafile, HasLinesForDashesAroundAllShapes)
{
    static constexpr POINT kCorners[] = {{200, 300}, {2800, 500}, {1500, 1800}};
    // Plain function pointers, so the lambdas can't capture anything; kCorners is static for that
    // reason.
    void (*const shapes[])(HDC) = {
        [](HDC dc) { Polyline(dc, kCorners); },
        [](HDC dc) { Polygon(dc, kCorners); },
        [](HDC dc) { Rectangle(dc, 200, 200, 2800, 1800); },
        [](HDC dc) { RoundRect(dc, 200, 200, 2800, 1800, 300, 300); },
        [](HDC dc) { Ellipse(dc, 200, 200, 2800, 1800); },
        [](HDC dc) {
            Arc(dc, 200, 200, 2800, 1800, {2800, 1000}, {200, 1000});
        },
    };
    for (std::size_t i = 0; i < std::size(shapes); ++i)
        for (const StockObject brush : {StockObject::GrayBrush, StockObject::NullBrush}) {
            SCOPED_TRACE(i);
            const HDC recording = CreateMetaFile();
            SetWindowExt(recording, 3000, 2000);
            use(recording, CreatePen(PS_DASH, 1, RGB(0, 0, 0)));
            SelectObject(recording, GetStockObject(brush));
            SetBkMode(recording, TRANSPARENT);
            shapes[i](recording);
            const HMETAFILE picture = CloseMetaFile(recording), copy = CopyWithVisibleLines(picture);
            const std::vector<std::byte> bits = bitsOf(copy);
            // No pen with dashes may be left in the copy, whatever the shape.
            for (std::size_t at = 9; at < bits.size() / 2; at += wordAt(bits, at))
                EXPECT_FALSE(wordAt(bits, at + 2) == 0x02FA && wordAt(bits, at + 3) == PS_DASH);
            // Counts the dark pixels at a fifth of the recorded size; the window comes from the
            // picture. The limit of 100 keeps the grey of the filled shapes, 128, out of the
            // count, so only the lines matter.
            const auto black = [](HMETAFILE metafile) {
                const Canvas canvas(600, 400);
                SetMapMode(canvas.dc(), MM_ANISOTROPIC);
                SetViewportExt(canvas.dc(), 600, 400);
                PlayMetaFile(canvas.dc(), metafile);
                return double(std::ranges::count_if(
                    canvas.pixels(), [](std::uint32_t pixel) { return (pixel & 0xFF) < 100; }));
            };
            // Dashes made of separate lines needn't fall on the same pixels, so only the amount of
            // black is compared, to within a quarter.
            EXPECT_NEAR(black(copy) / black(picture), 1, 0.25);
            DeleteMetaFile(copy);
            DeleteMetaFile(picture);
        }
}

TEST(Metafile, RefusesDamagedBits)
{
    const HMETAFILE picture = composed();
    const std::vector<std::byte> sound = bitsOf(picture);
    DeleteMetaFile(picture);
    // Tries each length below 40 and then wider steps, 11 bytes at 400, to keep the number of
    // attempts small. The full length is left out, as it would be accepted.
    for (std::size_t size = 0; size < sound.size(); size += 1 + size / 40)
        EXPECT_EQ(SetMetaFileBits(std::span(sound).first(size)), 0) << "cut to " << size;

    // Whatever still passes must play without harm.
    const Canvas canvas(100, 100);
    // A fixed start, so each run damages the same bytes and a failure can be repeated.
    unsigned random = 1;
    for (int i = 0; i < 3000; ++i) {
        std::vector<std::byte> damaged = sound;
        for (int k = 0; k < 3; ++k) {
            random = random * 1103515245 + 12345;
            // Takes the upper 16 bits, and multiplies them to reach places beyond 65535. The
            // product stays below 2 to the 32nd.
            damaged[random / 65536 * 7919 % damaged.size()] = std::byte(random >> 8);
        }
        // This may be 0 for bits that were refused; playing and deleting are then tried with that
        // too.
        const HMETAFILE odd = SetMetaFileBits(damaged);
        PlayMetaFile(canvas.dc(), odd);
        DeleteMetaFile(odd);
    }
}

TEST(Metafile, OpensInOtherPrograms)
{
    if (std::system("command -v wmf2svg > /dev/null") != 0)
        GTEST_SKIP() << "wmf2svg is not installed";
    const HMETAFILE picture = composed();
    const std::vector<std::byte> bits = bitsOf(picture);
    DeleteMetaFile(picture);
    const std::filesystem::path folder = std::filesystem::temp_directory_path();
    // The process number keeps test runs at the same time from sharing files.
    const std::string name = (folder / ("drawing" + std::to_string(::getpid()))).string();
    // The bits alone state no size, so programs expect this header of 22 bytes in front of them: a
    // mark in two words, the box from 0 to kUnits, and the units per inch. The last word is filled
    // in below.
    std::uint16_t header[11] = {0xCDD7, 0x9AC6, 0, 0, 0, kUnits, kUnits, 1000};
    // The checksum joins the ten words before it by exclusive or, and starts from the 0 that the
    // initializer left.
    for (int i = 0; i < 10; ++i)
        header[10] ^= header[i];
    std::ofstream file(name + ".wmf", std::ios::binary);
    file.write(reinterpret_cast<const char*>(header), sizeof header);
    file.write(reinterpret_cast<const char*>(bits.data()), std::streamsize(bits.size()));
    // Closed before the program starts, so that it finds all bytes in the file.
    file.close();
    EXPECT_EQ(std::system(("wmf2svg -o " + name + ".svg " + name + ".wmf > /dev/null 2>&1").c_str()), 0);
    std::ifstream svg(name + ".svg");
    const std::string text{std::istreambuf_iterator<char>(svg), {}};
    // Success alone could mean an empty picture, so a font and a line are looked for as well.
    EXPECT_THAT(text, testing::HasSubstr("font-family:Times"));
    EXPECT_THAT(text, testing::HasSubstr("polyline"));
    std::filesystem::remove(name + ".wmf");
    std::filesystem::remove(name + ".svg");
}

} // namespace
