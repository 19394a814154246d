/*
 * Finds a font for a face that a chart names and turns text into glyph outlines, widths and the
 * room of each letter. Typeface::of maps the name to a family and makes one QtTypeface for each
 * family, bold and italic, which then stays for good. shape() takes a single letter straight from
 * the font file where it can and lets Qt lay out the rest; both ways end in glyph(), which caches
 * each outline by font and index. Everything is measured at kMasterSize. The caches are filled
 * from const methods and without a lock.
 */
#include "platform/src/qt/QtTypeface.h"

#include "platform/app.h"
#include "platform/src/ProcessEnd.h"
#include "platform/src/qt/FontFile.h"
#include "platform/src/qt/QtApplication.h"
#include "platform/src/qt/Texts.h"

#include <QFontDatabase>
#include <QFontInfo>
#include <QGlyphRun>
#include <QPainterPath>
#include <QTextLayout>

#include <algorithm>
#include <cmath>
#include <map>
#include <tuple>

namespace dvp {

namespace {

/// Faces that charts ask for, and those that stand in for them: letters of the same width, on every machine.
constexpr struct {
    // In lower case, since familyFor compares it with the result of lower(): an entry with a
    // capital would not be found.
    std::string_view asked;
    const char* used;
} kStandIns[] = {
    {"arial", "Liberation Sans"},
    {"helvetica", "Liberation Sans"},
    {"ms sans serif", "Liberation Sans"},
    {"ms shell dlg", "Liberation Sans"},
    {"system", "Liberation Sans"},
    {"tahoma", "Liberation Sans"},
    {"times new roman", "Liberation Serif"},
    {"times", "Liberation Serif"},
    {"ms serif", "Liberation Serif"},
    {"roman", "Liberation Serif"},
    {"courier new", "Liberation Mono"},
    {"courier", "Liberation Mono"},
    {"fixedsys", "Liberation Mono"},
    {"terminal", "Liberation Mono"},
};
constexpr const char* kLastResort = "Liberation Sans";

// Only A to Z change, whatever the locale, so the bytes of other UTF-8 letters stay as they are.
std::string lower(std::string_view text)
{
    std::string result(text);
    for (char& c : result)
        if (c >= 'A' && c <= 'Z')
            c = char(c + 32);
    return result;
}

QString familyFor(std::string_view face)
{
    // The table comes before the search, so "Arial" leads to Liberation Sans even on a machine
    // that has Arial.
    const std::string name = lower(face);
    for (const auto& standIn : kStandIns)
        if (name == standIn.asked)
            return QString::fromLatin1(standIn.used);
    const QString family = QString::fromUtf8(face.data(), qsizetype(face.size()));
    if (family.isEmpty())
        return QString::fromLatin1(kLastResort);
    const MakesLate search(MakesLate::FontSearch);
    return QFontDatabase::hasFamily(family) ? family : QString::fromLatin1(kLastResort);
}

/// Each letter reaches to the next one on its right, so that all are as wide as the text. Marks and the
/// second halves of letters have no room.
std::vector<Typeface::Room> roomsOf(const QString& text, const QTextLine& row)
{
    std::vector<Typeface::Room> rooms(std::size_t(text.size()));
    // Sorted by position and not by index, so text that runs from right to left works as well. Of
    // two letters at the same place the first one keeps it.
    std::map<double, std::size_t> starts;
    for (std::size_t i = 0; i < rooms.size(); ++i) {
        const QList<QGlyphRun> runs = row.glyphRuns(int(i), 1);
        const QChar letter = text[qsizetype(i)];
        const bool stands = !letter.isMark() && letter.category() != QChar::Other_Format && !runs.isEmpty() &&
                            !runs.first().positions().isEmpty();
        if (stands)
            starts.try_emplace(runs.first().positions().first().x(), i);
    }
    double end = row.naturalTextWidth();
    // Goes from right to left, each start being the end of the room before it. Starts at 0, 6 and
    // 10 in a text 15 wide give 10 to 15, 6 to 10 and 0 to 6.
    for (auto start = starts.rbegin(); start != starts.rend(); ++start) {
        rooms[start->second] = {start->first, end};
        end = start->first;
    }
    // What got no room stands, with no width, at the left of its predecessor: a mark after a
    // letter from 6 to 10 gets 6 to 6. Going forward hands the place on through several marks in a
    // row.
    for (std::size_t i = 1; i < rooms.size(); ++i)
        if (rooms[i].left == rooms[i].right)
            rooms[i] = {rooms[i - 1].left, rooms[i - 1].left};
    return rooms;
}

using Step = OutlinePoint::Step;

Outline toOutline(const QPainterPath& path)
{
    // In the order of Qt's element types: move, line, curve, curve data. A cubic curve is one
    // curve element and two of data, so it becomes three points with Step::Curve.
    constexpr Step kSteps[] = {Step::Start, Step::Line, Step::Curve, Step::Curve};
    Outline outline;
    for (int i = 0; i < path.elementCount(); ++i) {
        const QPainterPath::Element e = path.elementAt(i);
        outline.push_back({{e.x, e.y}, kSteps[e.type]});
    }
    return outline;
}

QPainterPath toPath(const Outline& outline)
{
    const auto at = [&](std::size_t i) { return QPointF(outline[i].at.x, outline[i].at.y); };
    QPainterPath path;
    for (std::size_t i = 0; i < outline.size(); ++i)
        switch (outline[i].step) {
        case Step::Start:
            path.moveTo(at(i));
            break;
        case Step::Line:
            path.lineTo(at(i));
            break;
        // Curve points come in threes, two controls and the end. The loop itself steps over the
        // third.
        case Step::Curve:
            path.cubicTo(at(i), at(i + 1), at(i + 2));
            i += 2;
            break;
        }
    return path;
}

std::vector<FlatEdge> flatEdgesOf(const QPainterPath& path)
{
    std::vector<std::vector<PointF>> contours;
    for (const QPolygonF& polygon : path.toSubpathPolygons())
        for (std::vector<PointF>& contour = contours.emplace_back(); const QPointF& corner : polygon)
            contour.push_back({corner.x(), corner.y()});
    return FlatEdgesOf(contours);
}

} // namespace

const Typeface* Typeface::of(std::string_view face, bool bold, bool italic)
{
    // Never destroyed: glyphs hold Qt objects, and the application may be gone before this library is.
    static auto& all = *new std::map<std::tuple<QString, bool, bool>, std::unique_ptr<QtTypeface>>;
    static auto& families = *new std::map<std::string, QString, std::less<>>;
    if (!EnsureQtApplication())
        return nullptr;

    // Files from strangers name whatever they like: only what they lead to is kept for good.
    constexpr std::size_t kNamesKept = 256;
    // The same 31 bytes make the key and go into the search, so two names that differ only after
    // them share one entry.
    const std::string name = lower(face.substr(0, 31));
    auto family = families.find(name);
    if (family == families.end()) {
        // Forgetting the names costs only a new search. Typefaces are held by family in the other
        // map, so pointers given out earlier stay valid.
        if (families.size() >= kNamesKept)
            families.clear();
        family = families.emplace(name, familyFor(face.substr(0, 31))).first;
    }
    std::unique_ptr<QtTypeface>& typeface = all[{family->second, bold, italic}];
    if (!typeface) {
        const MakesLate fonts(MakesLate::Fonts);
        typeface = std::make_unique<QtTypeface>(family->second, bold, italic);
    }
    return typeface.get();
}

QtTypeface::QtTypeface(const QString& family, bool bold, bool italic)
    : m_font(family), m_file(FontFromFile(family, bold, italic, kMasterSize))
{
    m_font.setPixelSize(kMasterSize);
    m_font.setBold(bold);
    m_font.setItalic(italic);
    m_font.setKerning(false);
    m_font.setStyleStrategy(QFont::ForceOutline);
    m_font.setHintingPreference(QFont::PreferNoHinting);
    // The settings above must be complete by here, as the raw font is made from them when there is
    // no file.
    const QRawFont raw = m_file.isValid() ? m_file : QRawFont::fromFont(m_font);
    const auto height = [&](char16_t of, bool isTop) {
        // Qt's y grows downwards from the baseline, so the signs are turned: a top at -50 is a
        // height of 50, a bottom at 20 is one of -20.
        const QRectF box = toPath(letter(of).glyph->outline).boundingRect();
        return isTop ? -box.top() : -box.bottom();
    };
    m_measures = {.ascent = raw.ascent(),
        .cell = std::max(raw.ascent() + raw.descent(), 1.0),
        .average = averageWidth(),
        .underlineTop = raw.underlinePosition(),
        .strikeOutTop = -raw.ascent() * 0.3,
        .barHeight = std::max(raw.lineThickness(), 1.0),
        .heights = {height(u'p', false), height(u'x', true), height(u'H', true), height(u'd', true)}};
}

bool QtTypeface::hasLetters() const
{
    return m_file.isValid() || !QFontInfo(m_font).family().isEmpty();
}

/// Qt finds the same file for bold and other texts where there is no bold one.
double QtTypeface::thickeningOf(const QRawFont& source) const
{
    if (!m_font.bold() || source == m_file)
        return 0;
    const QByteArray head = source.fontTable("head"); // holds sums and times: no two files have the same
    if (head.isEmpty())
        return 0; // the boxes that stand for letters without a font have not even a family
    // Asks for the same family without bold. If that leads to the same "head" table, the bold
    // request was met with the regular file and must be thickened. A font with "fvar" holds
    // several weights in one file, so there the same table proves nothing.
    QFont regular = m_font;
    regular.setFamily(source.familyName());
    regular.setBold(false);
    const bool isBold =
        QRawFont::fromFont(regular).fontTable("head") != head || !source.fontTable("fvar").isEmpty();
    return isBold ? 0 : source.lineThickness();
}

const Typeface::Glyph* QtTypeface::glyph(const QRawFont& font, quint32 index) const
{
    const auto known = std::ranges::find(m_sources, font, &Source::font);
    // Glyphs carry this position as the number of their source, so m_sources may only grow at its
    // end. It is computed before push_back, which makes the iterator invalid.
    const auto number = std::size_t(known - m_sources.begin());
    if (known == m_sources.end())
        m_sources.push_back({font, thickeningOf(font)});
    // The source is in the upper half of the key: source 2 with index 36 gives 8589934628. The
    // entry is in the map from here on, hence the size less 1 below, which numbers the first glyph
    // 0.
    auto& entry = m_glyphs[std::uint64_t(number) << 32 | index];
    if (!entry) {
        QPainterPath path = font.pathForGlyph(index);
        // Taken before the thickening, so the edges are those of the letter drawn once. With a
        // thickening of 3, an outline from 10 to 40 then reaches from 7 to 40.
        const std::vector<FlatEdge> edges = flatEdgesOf(path);
        if (const double thickening = m_sources[number].thickening)
            path.addPath(path.translated(-thickening, 0));
        entry = std::make_unique<Glyph>(
            Glyph{int(m_glyphs.size()) - 1, int(number), index, toOutline(path), edges});
    }
    return entry.get();
}

QtTypeface::Source QtTypeface::source(int number) const
{
    const Source& source = m_sources[std::size_t(number)];
    // Only the file's font may be exchanged for the one that Qt finds, and only if their "head"
    // tables agree: glyph indexes of another edition could mean other letters.
    if (source.font != m_file)
        return source;
    // Pages keep texts as such only with fonts that Qt has found. It may have found another edition.
    const MakesLate search(MakesLate::FontSearch);
    if (!m_painted)
        m_painted = QRawFont::fromFont(m_font);
    return m_painted->fontTable("head") == m_file.fontTable("head") ? Source{*m_painted} : source;
}

/// The same as a layout of the letter alone.
bool QtTypeface::placeFromFile(const QString& letter, Line& line) const
{
    // Index 0 is the glyph for missing letters. It sends the caller on to the layout, where Qt can
    // take another font.
    const quint32 index = m_file.isValid() ? m_file.glyphIndexesForString(letter).value(0) : 0;
    if (!index)
        return false;
    const double advance = m_file.advancesForGlyphIndexes({index}, QRawFont::UseDesignMetrics).value(0).x();
    // An advance of 6.4 with ink up to 7 gives an overhang of 7 - 6 = 1 and a width of 7.4.
    const double overhang = m_file.boundingRect(index).right() - std::round(advance);
    line.glyphs.push_back({glyph(m_file, index), 0, 0});
    line.width = advance + std::max(overhang, 0.0);
    return true;
}

void QtTypeface::shape(std::u16string_view letters, Line* line, std::vector<Room>* rooms) const
{
    const QString text = Borrowed(letters);
    // Rooms need a laid out row, so this short way is only for callers that want the line alone.
    if (!rooms && text.size() == 1 && line && placeFromFile(text, *line))
        return;
    const MakesLate search(MakesLate::FontSearch);
    QTextLayout layout(text, m_font);
    QTextOption option;
    option.setUseDesignMetrics(true);
    option.setWrapMode(QTextOption::NoWrap);
    layout.setTextOption(option);
    layout.beginLayout();
    const QTextLine row = layout.createLine();
    layout.endLayout();
    if (!row.isValid())
        return;
    if (line) {
        line->width = row.naturalTextWidth();
        // There may be several runs with different fonts, as Qt takes letters that the font lacks
        // from others. Positions count from the top of the row; less the ascent they count from
        // the baseline.
        for (const QGlyphRun& run : layout.glyphRuns()) {
            const QList<quint32> indexes = run.glyphIndexes();
            const QList<QPointF> positions = run.positions();
            for (qsizetype i = 0; i < indexes.size(); ++i)
                line->glyphs.push_back(
                    {glyph(run.rawFont(), indexes[i]), positions[i].x(), positions[i].y() - row.ascent()});
        }
    }
    if (rooms)
        *rooms = roomsOf(text, row);
}

std::vector<PointF> InStraightLines(const Outline& outline, const GlyphMatrix& m, PointF origin)
{
    std::vector<PointF> corners;
    // QTransform wants yx before xy. Curves are split after the transform, so large letters get
    // more corners. All contours end up in one list.
    for (const QPointF& corner :
        toPath(outline).toFillPolygon(QTransform(m.xx, m.yx, m.xy, m.yy, origin.x, origin.y)))
        corners.push_back({corner.x(), corner.y()});
    return corners;
}

bool HasFonts()
{
    // Asked once: the first answer holds until the process ends. The empty face leads to
    // kLastResort.
    static const bool has = [] {
        const Typeface* any = Typeface::of({}, false, false);
        return any && static_cast<const QtTypeface*>(any)->hasLetters();
    }();
    return has;
}

void EnumFontFamilies(const std::function<bool(const std::string& face, int charset, bool outline)>& each)
{
    if (!EnsureQtApplication())
        return;
    // Qt names a family once for each foundry, "Name [foundry]". Other machines know only the name.
    std::map<std::string, bool> isOutline;
    for (const QString& family : QFontDatabase::families()) {
        const QList<QFontDatabase::WritingSystem> systems = QFontDatabase::writingSystems(family);
        if (systems.isEmpty() || systems.contains(QFontDatabase::Symbol))
            continue;
        const QString name = family.endsWith(']') ? family.left(family.lastIndexOf(" [")) : family;
        // A new name starts as false, and one scalable foundry is enough to make it true. The map
        // also sorts the names and gives each of them once.
        isOutline[name.toStdString()] |= QFontDatabase::isSmoothlyScalable(family);
    }
    for (const auto& [face, outline] : isOutline)
        if (!each(face, 0, outline))
            return;
}

} // namespace dvp
