#pragma once

#include "platform/api.h"

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

/// Texts are bytes that stay as they came: UTF-8 when they are that, else in the code page of a character
/// set. What takes them apart must keep their letters whole.
namespace dvp {

DVPLATFORM_API bool IsUtf8(std::string_view text);

/// Dialogs show UTF-8. At most so many characters.
DVPLATFORM_API std::string ToUtf8(
    const std::string& text, int charset, std::size_t longest = std::string::npos);
/// What a user has typed, as a chart with that character set keeps it: UTF-8 without one, and for letters
/// that its code page does not have.
DVPLATFORM_API std::string FromUtf8(const std::string& text, int charset);

/// The beginning of the text, `longest` bytes or less, without the half of a letter at its end.
DVPLATFORM_API std::string_view CutText(std::string_view text, std::size_t longest, int charset);

/// The bytes of a letter, counted from 0; none behind the last one.
DVPLATFORM_API std::string_view LetterAt(std::string_view text, std::size_t number, int charset);

/// A sign that parts a text. In the code pages of East Asia the second byte of a letter can look like it.
class DVPLATFORM_API TextSeparator {
public:
    TextSeparator(char sign, int charset = 0) : m_sign(sign), m_charset(charset) {}

    char sign() const { return m_sign; }
    bool begins(std::string_view text) const { return text.starts_with(m_sign); }
    /// Where the next one is from there on, where a letter must start; npos when there is none.
    std::size_t find(std::string_view text, std::size_t from = 0) const;
    std::size_t findLast(std::string_view text) const;
    /// What is before, between and after them: one part at least.
    std::vector<std::string_view> split(std::string_view text) const;

private:
    char m_sign;
    int m_charset;
};

} // namespace dvp

using namespace dvp;
