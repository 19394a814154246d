#include "platform/src/CodePages.h"

#include "platform/src/qt/Texts.h"

#include <QStringDecoder>
#include <QStringEncoder>

#include <algorithm>
#include <optional>
#include <unordered_map>

namespace dvp {

namespace {

constexpr struct CodePage {
    int charset;
    const char* name;
    bool hasDoubleBytes = false;
} kCodePages[] = {
    {0, "windows-1252"},
    {128, "windows-932", true},
    {129, "windows-949", true},
    {134, "GBK", true},
    {136, "Big5", true},
    {161, "windows-1253"},
    {162, "windows-1254"},
    {163, "windows-1258"},
    {177, "windows-1255"},
    {178, "windows-1256"},
    {186, "windows-1257"},
    {204, "windows-1251"},
    {222, "windows-874"},
    {238, "windows-1250"},
};
constexpr int kVietnamese = 163;

const CodePage& codePageOf(int charset)
{
    const auto* found = std::ranges::find(kCodePages, charset, &CodePage::charset);
    return found != std::end(kCodePages) ? *found : kCodePages[0];
}

bool isAscii(std::string_view text)
{
    return std::ranges::all_of(text, [](char c) { return (c & 0x80) == 0; });
}

/// Marks on letters, the parts of Korean syllables, and the voice marks of Japanese: names of files come so.
QString composed(const QString& text)
{
    const auto isPart = [](QChar letter) {
        const char16_t c = letter.unicode();
        return (c >= 0x300 && c < 0x370) || (c >= 0x1100 && c < 0x1200) || c == 0x3099 || c == 0x309A;
    };
    return std::any_of(text.begin(), text.end(), isPart) ? text.normalized(QString::NormalizationForm_C)
                                                         : text;
}

/// The code page has tones as letters of their own.
QString withTonesApart(const QString& text)
{
    constexpr std::u16string_view kTones = u"\u0300\u0301\u0303\u0309\u0323";
    QString apart;
    for (const QChar letter : text) {
        QString base = QString(letter).normalized(QString::NormalizationForm_D);
        QString tone;
        for (qsizetype i = base.size() - 1; i > 0; --i)
            if (kTones.find(base[i].unicode()) != std::u16string_view::npos) {
                tone = base[i];
                base.remove(i, 1);
            }
        apart += base.normalized(QString::NormalizationForm_C) + tone;
    }
    return apart;
}

/// Whether a text in a code page of East Asia is valid UTF-8 by chance. It is short then, and reads as
/// letters that are not at home there. Those of Western Europe are units and signs.
bool isUtf8ByChance(const QString& reading, int charset)
{
    constexpr std::ptrdiff_t kLongest = 2;
    const auto isAscii = [](QChar c) { return c.unicode() < 0x80; };
    const auto isInWord = [&](qsizetype at) {
        const auto isLatin = [&](qsizetype i) {
            return i >= 0 && i < reading.size() && isAscii(reading[i]) && reading[i].isLetter();
        };
        return isLatin(at - 1) || isLatin(at + 1);
    };
    std::ptrdiff_t letters = 0;
    bool hasStranger = false;
    for (qsizetype i = 0; i < reading.size(); ++i) {
        const QChar letter = reading[i];
        if (isAscii(letter))
            continue;
        if (letter.unicode() >= 0x800 || isInWord(i) || ++letters > kLongest)
            return false;
        hasStranger =
            hasStranger || !(HasLetter(charset, letter.unicode()) || HasLetter(0, letter.unicode()));
    }
    return hasStranger;
}

/// Nothing when it reads as the code page.
std::optional<QString> readingAsUtf8(std::string_view text, int charset)
{
    // With a state, a last letter that begins like one of UTF-8 would be taken for its first half.
    QStringDecoder utf8(QStringDecoder::Utf8, QStringDecoder::Flag::Stateless);
    QString decoded = utf8(QByteArrayView(text.data(), qsizetype(text.size())));
    if (utf8.hasError() || (HasDoubleBytes(charset) && isUtf8ByChance(decoded, charset)))
        return std::nullopt;
    return decoded;
}

QString decoded(std::string_view text, int charset)
{
    if (const std::optional<QString> reading = readingAsUtf8(text, charset))
        return composed(*reading);
    const QByteArrayView bytes(text.data(), qsizetype(text.size()));
    QStringDecoder codePage(codePageOf(charset).name);
    return codePage.isValid() ? composed(codePage(bytes)) : QString::fromLatin1(bytes);
}

} // namespace

std::u16string Decode(std::string_view text, int charset)
{
    return isAscii(text) ? std::u16string(text.begin(), text.end()) : decoded(text, charset).toStdU16String();
}

bool ReadsAsUtf8(std::string_view text, int charset)
{
    return isAscii(text) || readingAsUtf8(text, charset);
}

std::string ToCodePage(std::u16string_view text, int charset)
{
    if (std::ranges::all_of(text, [](char16_t letter) { return letter < 0x80; }))
        return {text.begin(), text.end()};
    QStringEncoder toBytes(codePageOf(charset).name);
    if (!toBytes.isValid())
        return {};
    const QString letters = charset == kVietnamese ? withTonesApart(Borrowed(text)) : Borrowed(text);
    const QByteArray bytes = toBytes(letters);
    // Some converters replace what they lack and call it no error.
    QStringDecoder toText(codePageOf(charset).name);
    return !toBytes.hasError() && QString(toText(bytes)) == letters ? bytes.toStdString() : std::string();
}

std::string Encode(std::u16string_view text, int charset)
{
    const std::string bytes = ToCodePage(text, charset);
    return isAscii(bytes) || Decode(bytes, charset) == text ? bytes : std::string();
}

std::string ToUtf8(std::u16string_view text)
{
    return Borrowed(text).toStdString();
}

std::u16string InLowerCase(std::u16string_view text)
{
    return Borrowed(text).toLower().toStdU16String();
}

bool ReadsLeftward(std::u16string_view text)
{
    return Borrowed(text).isRightToLeft();
}

std::span<const int> Charsets()
{
    // Those of Asia last: their fonts draw letters of other scripts as wide as their own.
    static constexpr int kAll[] = {0, 238, 204, 161, 162, 186, 163, 177, 178, 222, 134, 128, 136, 129};
    return kAll;
}

bool HasLetter(int charset, char16_t letter)
{
    if (letter < 0x80)
        return true;
    // Converters take long to make.
    static auto& known = *new std::unordered_map<std::uint32_t, bool>;
    const auto [entry, isNew] = known.try_emplace(std::uint32_t(charset & 0xFF) << 16 | letter);
    if (isNew)
        entry->second = !ToCodePage({&letter, 1}, charset).empty();
    return entry->second;
}

bool HasDoubleBytes(int charset)
{
    return codePageOf(charset).hasDoubleBytes;
}

bool IsFirstOfTwo(char byte, int charset)
{
    const auto value = std::uint8_t(byte);
    // The Japanese one has narrow letters of one byte in between.
    const bool isNarrow = codePageOf(charset).charset == 128 && value >= 0xA0 && value < 0xE0;
    return HasDoubleBytes(charset) && value > 0x80 && value < 0xFF && !isNarrow;
}

} // namespace dvp
