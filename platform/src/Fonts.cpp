#include "platform/src/Fonts.h"

#include "platform/src/qt/QtApplication.h"

#include <QFontDatabase>
#include <QGlyphRun>
#include <QTextLayout>

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <numbers>
#include <tuple>

namespace dvp {

namespace {

/// Faces that charts ask for, and those that stand in for them: letters of the same width, on every machine.
constexpr struct {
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

/// How often each letter from a to z, and the blank, comes in a thousand: the average width of real texts.
/// The fonts' own figure is the mean of all their glyphs, a third wider.
constexpr int kFrequency[] = {
    64, 14, 27, 35, 100, 20, 14, 42, 63, 3, 6, 35, 20, 56, 56, 17, 4, 49, 56, 71, 31, 10, 18, 3, 18, 2, 166};

/// Scripts whose letters join, turn around or stack, and characters outside the first plane.
bool needsShaping(char16_t c)
{
    return (c >= 0x0300 && c < 0x0370) || (c >= 0x0590 && c < 0x1100) || (c >= 0x1700 && c < 0x1E00) ||
           (c >= 0x200B && c < 0x2010) || (c >= 0xD800 && c < 0xE000) || (c >= 0xFB1D && c < 0xFF00);
}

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
    const std::string name = lower(face);
    for (const auto& standIn : kStandIns)
        if (name == standIn.asked)
            return QString::fromLatin1(standIn.used);
    const QString family = QString::fromUtf8(face.data(), qsizetype(face.size()));
    return !family.isEmpty() && QFontDatabase::hasFamily(family) ? family : QString::fromLatin1(kLastResort);
}

/// Each letter reaches to the next one on its right, so that all are as wide as the text. Marks and the
/// second halves of letters have no room.
std::vector<Typeface::Room> roomsOf(const QString& text, const QTextLine& row)
{
    std::vector<Typeface::Room> rooms(std::size_t(text.size()));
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
    for (auto start = starts.rbegin(); start != starts.rend(); ++start) {
        rooms[start->second] = {start->first, end};
        end = start->first;
    }
    for (std::size_t i = 1; i < rooms.size(); ++i)
        if (rooms[i].left == rooms[i].right)
            rooms[i] = {rooms[i - 1].left, rooms[i - 1].left};
    return rooms;
}

} // namespace

const Typeface* Typeface::of(std::string_view face, bool bold, bool italic)
{
    // Never destroyed: glyphs hold Qt objects, and the application may be gone before this library is.
    static auto& all = *new std::map<std::tuple<QString, bool, bool>, std::unique_ptr<Typeface>>;
    static auto& families = *new std::map<std::string, QString, std::less<>>;
    if (!EnsureQtApplication())
        return nullptr;

    // Files from strangers name whatever they like: only what they lead to is kept for good.
    constexpr std::size_t kNamesKept = 256;
    const std::string name = lower(face.substr(0, 31));
    auto family = families.find(name);
    if (family == families.end()) {
        if (families.size() >= kNamesKept)
            families.clear();
        family = families.emplace(name, familyFor(face.substr(0, 31))).first;
    }
    std::unique_ptr<Typeface>& typeface = all[{family->second, bold, italic}];
    if (!typeface)
        typeface.reset(new Typeface(family->second, bold, italic));
    return typeface.get();
}

Typeface::Typeface(const QString& family, bool bold, bool italic) : m_font(family), m_latin(128)
{
    m_font.setPixelSize(kMasterSize);
    m_font.setBold(bold);
    m_font.setItalic(italic);
    m_font.setKerning(false);
    m_font.setHintingPreference(QFont::PreferNoHinting);
    const QRawFont raw = QRawFont::fromFont(m_font);
    m_sources.push_back(raw);
    m_ascent = raw.ascent();
    m_cell = std::max(raw.ascent() + raw.descent(), 1.0);
    m_barHeight = std::max(raw.lineThickness(), 1.0);
    m_underline = raw.underlinePosition();
    m_strikeOut = -raw.ascent() * 0.3;

    double sum = 0;
    for (std::size_t i = 0; i < std::size(kFrequency); ++i)
        sum += kFrequency[i] * letter(i < 26 ? U'a' + char32_t(i) : U' ').advance;
    m_average = std::max(sum / 1000, 1.0);

    const auto height = [&](char32_t of, bool isTop) {
        const QRectF box = letter(of).glyph->outline.boundingRect();
        return isTop ? -box.top() : -box.bottom();
    };
    m_heights = {height(U'p', false), height(U'x', true), height(U'H', true), height(U'd', true)};
}

const Typeface::Glyph* Typeface::glyph(const QRawFont& source, quint32 index) const
{
    const auto known = std::ranges::find(m_sources, source);
    const auto number = std::size_t(known - m_sources.begin());
    if (known == m_sources.end())
        m_sources.push_back(source);
    auto& entry = m_glyphs[std::uint64_t(number) << 32 | index];
    if (!entry) {
        const QPainterPath outline = source.pathForGlyph(index);
        entry = std::make_unique<Glyph>(
            Glyph{int(m_glyphs.size()) - 1, int(number), index, outline, FlatEdgesOf(outline)});
    }
    return entry.get();
}

void Typeface::shape(const QString& text, Line* line, std::vector<Room>* rooms) const
{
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

const Typeface::Letter& Typeface::letter(char32_t code) const
{
    Letter& letter = code < m_latin.size() ? m_latin[code] : m_letters[code];
    if (letter.glyph || code < 32)
        return letter; // control characters have neither ink nor width
    Line line;
    shape(QString(QChar(char16_t(code))), &line, nullptr);
    static const Glyph nothing;
    letter.glyph = line.glyphs.empty() ? &nothing : line.glyphs.front().glyph;
    letter.advance = line.width;
    return letter;
}

void Typeface::layOut(const QString& text, Line& line) const
{
    line.glyphs.clear();
    line.width = 0;
    if (std::any_of(text.begin(), text.end(), [](QChar c) { return needsShaping(c.unicode()); })) {
        shape(text, &line, nullptr);
        return;
    }
    for (const QChar c : text) {
        const Letter& next = letter(c.unicode());
        if (next.glyph)
            line.glyphs.push_back({next.glyph, line.width, 0});
        line.width += next.advance;
    }
}

std::vector<Typeface::Room> Typeface::rooms(const QString& text) const
{
    std::vector<Room> rooms;
    if (std::any_of(text.begin(), text.end(), [](QChar c) { return needsShaping(c.unicode()); })) {
        shape(text, nullptr, &rooms);
        return rooms;
    }
    double x = 0;
    for (const QChar c : text) {
        const double left = x;
        x += letter(c.unicode()).advance;
        rooms.push_back({left, x});
    }
    return rooms;
}

const Typeface* Font::typeface() const
{
    if (!m_typeface)
        m_typeface = Typeface::of(request.face, request.weight >= 600, request.italic);
    return m_typeface;
}

double Font::rise() const
{
    const Typeface* face = typeface();
    return face ? std::abs(double(request.height)) / face->cell() : 0;
}

double Font::stretch() const
{
    const Typeface* face = typeface();
    return face && request.width && request.height ? std::abs(double(request.width)) / face->average()
                                                   : rise();
}

SIZE Font::extent(std::string_view text) const
{
    if (!typeface() || !request.height)
        return {};
    static thread_local Typeface::Line line;
    typeface()->layOut(Decode(text, request.charset), line);
    return {ToInt(std::floor(line.width * stretch() + 0.5)), std::abs(request.height)};
}

TextPlace::TextPlace(const Font& font, double width, POINT at, int align, const Scale& scale)
{
    const int tenths = ((font.request.escapement % 3600) + 3600) % 3600;
    // Quarter turns are exact, so that upright text is as crisp as level text.
    const int quarter = tenths % 900 == 0 ? tenths / 900 : -1;
    constexpr int kCos[] = {1, 0, -1, 0}, kSin[] = {0, 1, 0, -1};
    const double c = quarter >= 0 ? kCos[quarter] : std::cos(tenths * std::numbers::pi / 1800);
    const double s = quarter >= 0 ? kSin[quarter] : std::sin(tenths * std::numbers::pi / 1800);
    const double along = font.stretch(), across = font.rise();
    m_matrix = {scale.x * c * along, scale.x * s * across, -scale.y * s * along, scale.y * c * across};
    m_start = {scale.toX(at.x), scale.toY(at.y)};
    const Typeface& face = *font.typeface();
    const double back = (align & TA_CENTER) == TA_CENTER ? width / 2 : align & TA_RIGHT ? width : 0;
    const double down = align & TA_BOTTOM ? face.ascent() - face.cell() : face.ascent();
    m_start = toDevice(-back, down);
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
        isOutline[name.toStdString()] |= QFontDatabase::isSmoothlyScalable(family);
    }
    for (const auto& [face, outline] : isOutline)
        if (!each(face, 0, outline))
            return;
}

} // namespace dvp
