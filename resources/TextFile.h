#pragma once

#include <map>
#include <string>
#include <string_view>
#include <utility>

/// Texts in another language, from a file with one of them in each line: its number, a tab, and the text in
/// UTF-8, in which "\n" stands for a line feed. Controls have the number of their dialog, a point and their
/// own; those of dialogs themselves are "dialog.0". Lines that are damaged count as missing.
class TextFile {
public:
    /// False when there is no such file, or no text in it; nothing changes then.
    bool Load(const char* path);
    bool Read(std::string_view contents);
    /// Takes over what this file lacks.
    void AddMissing(TextFile other) { m_texts.merge(other.m_texts); }

    /// Null when the file has none.
    const char* Find(int id) const { return find({id, NO_CONTROL}); }
    const char* Find(int dialog, int control) const { return find({dialog, control}); }

private:
    using Place = std::pair<int, int>;
    static constexpr int NO_CONTROL = -1;
    static bool readPlace(std::string_view text, Place& place);
    const char* find(Place place) const;

    std::map<Place, std::string> m_texts;
};
