/*
 * Turns the lines of a translation file into a map from places to texts and looks texts up in it.
 * Load reads the bytes and passes them to Read, which splits them into lines, has readPlace parse
 * what stands before the tab and keeps the text only if isSound accepts it. The lines gather in a
 * map of their own that replaces m_texts at the very end, so a failed attempt leaves the earlier
 * texts in place.
 */
#include "resources/TextFile.h"

#include "platform/files.h"
#include "platform/texts.h"
#include "resources/Texts.h"

#include <algorithm>
#include <charconv>

namespace {

/// Names side by side: each takes the same number of characters.
constexpr struct {
    // Its value as an integer is compared with the number in front of the tab.
    Text text;
    std::size_t names;
} kNameRows[] = {{Text::MonthNames, 12}, {Text::WeekdayNames, 7}};

// Rejects texts that would show badly. A row of names is cut into equal pieces, so the characters
// of MonthNames must divide by 12: 36 pass as three for each month, 35 do not.
bool isSound(int id, const std::string& text)
{
    // Counted in bytes, so a text of two-byte letters may have 500 of them.
    constexpr std::size_t LONGEST = 1000;
    // The parameter is unsigned because bytes from 0x80 on would be negative in a signed char and
    // count as control characters. A tab is one too, so a second tab in a line rejects its text.
    const auto isControl = [](unsigned char c) { return (c < ' ' && c != '\n') || c == 0x7F; };
    const bool isBlank = text.find_first_not_of(" \n") == std::string::npos;
    // What is no UTF-8 would be taken for another encoding, and come back changed.
    if (isBlank || text.size() > LONGEST || std::ranges::any_of(text, isControl) || !IsUtf8(text))
        return false;
    // Continuation bytes of UTF-8 have the form 10xxxxxx; counting all others gives the
    // characters, not the bytes.
    const auto isFirstByte = [](char c) { return (c & 0xC0) != 0x80; };
    const auto characters = static_cast<std::size_t>(std::ranges::count_if(text, isFirstByte));
    return std::ranges::none_of(kNameRows,
        [&](const auto& row) { return static_cast<int>(row.text) == id && characters % row.names != 0; });
}

std::string withLineFeeds(std::string_view written)
{
    std::string text;
    for (std::size_t at = 0; at < written.size(); ++at) {
        const bool isLineFeed = written.substr(at, 2) == "\\n";
        text += isLineFeed ? '\n' : written[at];
        // Skips the "n" as well. At the last character substr gives a single one, which cannot
        // match.
        at += isLineFeed;
    }
    return text;
}

} // namespace

bool TextFile::Load(const char* path)
{
    constexpr std::uint64_t MOST = 1 << 20;
    CFile file;
    if (!file.OpenForReading(path) || file.GetLength() > MOST)
        return false;
    std::string contents(file.GetLength(), '\0');
    // Cuts the string to what was really read, so that a short read leaves no zeros at the end.
    contents.resize(file.Read(contents.data(), contents.size()));
    return Read(contents);
}

bool TextFile::Read(std::string_view contents)
{
    constexpr std::string_view BYTE_ORDER_MARK = "\xEF\xBB\xBF";
    // Left in place, the mark would keep the first line's number from being parsed, and that line
    // would be lost.
    if (contents.starts_with(BYTE_ORDER_MARK))
        contents.remove_prefix(BYTE_ORDER_MARK.size());
    std::map<Place, std::string> texts;
    while (!contents.empty()) {
        const std::size_t end = std::min(contents.find('\n'), contents.size());
        std::string_view line = contents.substr(0, end);
        // The last line may lack its line feed; then end is already the size, and end + 1 would
        // reach beyond the view.
        contents.remove_prefix(std::min(end + 1, contents.size()));
        if (line.ends_with('\r'))
            line.remove_suffix(1);

        const std::size_t tab = line.find('\t');
        Place place;
        if (tab == std::string_view::npos || !readPlace(line.substr(0, tab), place))
            continue;
        // The last sound line for a place wins; a damaged repetition leaves the earlier text.
        if (std::string text = withLineFeeds(line.substr(tab + 1)); isSound(place.first, text))
            texts.insert_or_assign(place, std::move(text));
    }
    if (texts.empty())
        return false;
    // Pointers that Find gave out before end here, with the old map.
    m_texts = std::move(texts);
    return true;
}

// "1200" gives {1200, NO_CONTROL} and "1200.15" gives {1200, 15}. "1200." fails because no digits
// follow, and "1200.-1" because a negative control could pass for NO_CONTROL.
bool TextFile::readPlace(std::string_view text, Place& place)
{
    const char* const end = text.data() + text.size();
    place.second = NO_CONTROL;
    const auto [afterId, wrongId] = std::from_chars(text.data(), end, place.first);
    if (wrongId != std::errc() || afterId == end)
        return wrongId == std::errc();
    const auto [afterControl, wrongControl] = std::from_chars(afterId + 1, end, place.second);
    return *afterId == '.' && wrongControl == std::errc() && afterControl == end && place.second >= 0;
}

// The pointer leads into the map's own string. It outlasts AddMissing, which leaves existing
// entries alone, but not a Read that succeeds.
const char* TextFile::find(Place place) const
{
    const auto found = m_texts.find(place);
    return found != m_texts.end() ? found->second.c_str() : nullptr;
}
