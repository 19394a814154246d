#pragma once

#include <span>
#include <string>
#include <string_view>

namespace dvp {

/// UTF-8 when it is that, else the code page of the character set. Letters and the marks on them become one.
std::u16string Decode(std::string_view text, int charset);
/// Whether it reads as UTF-8 there. A letter or two of a code page can look so, too.
bool ReadsAsUtf8(std::string_view text, int charset);
/// In the code page of the character set; empty when a letter is missing there.
std::string ToCodePage(std::u16string_view text, int charset);
/// The same, but empty also when the bytes would read as UTF-8, and so as other letters.
std::string Encode(std::u16string_view text, int charset);

/// Letters beyond the first 65536 come in two halves.
constexpr bool IsFirstHalf(char16_t c)
{
    return (c & 0xFC00) == 0xD800;
}
constexpr bool IsSecondHalf(char16_t c)
{
    return (c & 0xFC00) == 0xDC00;
}

std::string ToUtf8(std::u16string_view text);
/// The same letters, however the text is written: for comparing.
std::u16string InLowerCase(std::u16string_view text);
/// Whether its first letter that has a direction is Hebrew, Arabic or the like.
bool ReadsLeftward(std::u16string_view text);

/// The character sets that other programs know, in the order in which they serve letters from elsewhere.
std::span<const int> Charsets();
/// Whether the code page of the character set has the letter.
bool HasLetter(int charset, char16_t letter);
/// Whether its code page has letters of two bytes.
bool HasDoubleBytes(int charset);
/// Whether a letter of two bytes starts so there.
bool IsFirstOfTwo(char byte, int charset);

} // namespace dvp
