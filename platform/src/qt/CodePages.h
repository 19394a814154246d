#pragma once

#include <QString>

#include <span>
#include <string>
#include <string_view>

namespace dvp {

/// UTF-8 when it is that, else the code page of the character set. Letters and the marks on them become one.
QString Decode(std::string_view text, int charset);
/// Whether it reads as UTF-8 there. A letter or two of a code page can look so, too.
bool ReadsAsUtf8(std::string_view text, int charset);
/// In the code page of the character set; empty when a letter is missing there.
std::string ToCodePage(const QString& text, int charset);
/// The same, but empty also when the bytes would read as UTF-8, and so as other letters.
std::string Encode(const QString& text, int charset);

/// The character sets that other programs know, in the order in which they serve letters from elsewhere.
std::span<const int> Charsets();
/// Whether the code page of the character set has the letter.
bool HasLetter(int charset, char16_t letter);
/// Whether its code page has letters of two bytes.
bool HasDoubleBytes(int charset);
/// Whether a letter of two bytes starts so there.
bool IsFirstOfTwo(char byte, int charset);

} // namespace dvp
