/*
 * Cuts, counts and parts texts without splitting a letter, and converts them between UTF-8 and the
 * code page of a character set. In UTF-8 each byte shows whether it continues a letter; in a
 * double-byte code page only a walk from a letter's start tells first bytes from second ones. So
 * the functions find out how a text reads before they choose a way through it.
 */
#include "platform/texts.h"

#include "platform/src/CodePages.h"

#include <algorithm>
#include <cstdint>

namespace dvp {

namespace {

bool isContinuation(char byte)
{
    // Continuation bytes have the bits 10 on top: 0xA9 gives 0x80 here, while the first byte 0xC3
    // gives 0xC0.
    return (byte & 0xC0) == 0x80;
}

/// Bytes of the first letter.
std::size_t letterLength(std::string_view text, bool isUtf8, int charset)
{
    std::size_t length = 1;
    while (isUtf8 && length < text.size() && isContinuation(text[length]))
        ++length;
    if (!isUtf8 && !text.empty() && IsFirstOfTwo(text[0], charset))
        length = 2;
    // A first byte at the very end lacks its second, so 2 becomes 1; an empty text gives 0.
    return std::min(length, text.size());
}

/// Where letters end that start at `from` and do not pass `end`, up to the first one whose only byte is
/// `sign`.
std::size_t skipLetters(
    std::string_view text, std::size_t from, std::size_t end, int charset, const char* sign = nullptr)
{
    while (from < end) {
        const std::size_t next = from + (IsFirstOfTwo(text[from], charset) ? 2 : 1);
        // A sign counts only as a letter of one byte. As the second byte of a pair it is stepped
        // over, since the walk never stops there.
        if (next > end || (sign && next == from + 1 && text[from] == *sign))
            break;
        from = next;
    }
    return from;
}

} // namespace

bool IsUtf8(std::string_view text)
{
    return ReadsAsUtf8(text, 0);
}

std::string ToUtf8(const std::string& text, int charset, std::size_t longest)
{
    std::u16string decoded = Decode(text, charset);
    // The limit counts UTF-16 units. If the first unit to go is the second half of a pair, its
    // first half goes, too: with a limit of 5 and a pair at 4 and 5, 4 units stay.
    if (longest < decoded.size())
        decoded.resize(IsSecondHalf(decoded[longest]) ? longest - 1 : longest);
    return ToUtf8(decoded);
}

std::string FromUtf8(const std::string& text, int charset)
{
    const std::string encoded = charset ? Encode(Decode(text, 0), charset) : text;
    return encoded.empty() ? text : encoded;
}

std::string_view CutText(std::string_view text, std::size_t longest, int charset)
{
    if (text.size() <= longest)
        return text;
    // What follows is not asked: it may be cut itself.
    std::size_t end = longest;
    // A UTF-8 letter has at most 4 bytes, so 3 steps back reach its first one. For the bytes 61 C3
    // A9 and a limit of 2, end goes from 2 to 1, and only 61 is kept.
    while (end > 0 && longest - end < 3 && isContinuation(text[end]))
        --end;
    const bool startsLetter = end == longest || std::uint8_t(text[end]) >= 0xC0;
    if (startsLetter && ReadsAsUtf8(text.substr(0, end), charset))
        return text.substr(0, end);
    return text.substr(0, skipLetters(text, 0, longest, charset));
}

std::string_view LetterAt(std::string_view text, std::size_t number, int charset)
{
    // Decided once for the whole text, because what remains after some letters might read
    // differently.
    const bool isUtf8 = ReadsAsUtf8(text, charset);
    // Behind the last letter the length is 0, so a number that is too high ends with an empty
    // view.
    for (; number > 0; --number)
        text.remove_prefix(letterLength(text, isUtf8, charset));
    return text.substr(0, letterLength(text, isUtf8, charset));
}

std::size_t TextSeparator::find(std::string_view text, std::size_t from) const
{
    const std::size_t found = text.find(m_sign, from);
    if (found == std::string_view::npos || !HasDoubleBytes(m_charset) || ReadsAsUtf8(text, m_charset))
        return found;
    const std::size_t at = skipLetters(text, from, text.size(), m_charset, &m_sign);
    // The walk also stops before a first byte without its second, so the byte must be compared
    // again.
    return at < text.size() && text[at] == m_sign ? at : std::string_view::npos;
}

std::size_t TextSeparator::findLast(std::string_view text) const
{
    std::size_t last = std::string_view::npos;
    // Goes from the front, because from the back a second byte could not be told from the sign.
    for (std::size_t at = find(text); at != std::string_view::npos; at = find(text, at + 1))
        last = at;
    return last;
}

std::vector<std::string_view> TextSeparator::split(std::string_view text) const
{
    std::vector<std::string_view> parts;
    std::size_t start = 0;
    for (std::size_t end; (end = find(text, start)) != std::string_view::npos; start = end + 1)
        parts.push_back(text.substr(start, end - start));
    // After a sign at the very end, start equals the size and this adds an empty part.
    parts.push_back(text.substr(start));
    return parts;
}

} // namespace dvp
