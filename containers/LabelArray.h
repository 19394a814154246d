#pragma once

#include "platform/classes.h"
#include "platform/files.h"

#include <string>
#include <string_view>
#include <vector>

/// Texts of a chart. A label that is missing reads as its number, behind szDefaultSubsetPrefix. Hosts
/// exchange whole lists as one text with a TAB after each label.
class CLabelArray {
public:
    int GetSize() const { return static_cast<int>(m_labels.size()); }
    bool IsEmpty() const { return m_labels.empty(); }
    void SetSize(int size);
    void RemoveAll() { m_labels.clear(); }

    /// The label, or its default; empty below 0.
    std::string GetLabel(int index) const;
    /// The label that is stored; empty for any other index.
    const std::string& GetLabelCopy(int index) const;
    void SetLabel(int index, std::string_view text);
    void SetAtGrow(int index, std::string_view text);
    int Add(std::string_view text);
    /// Makes so many labels at least, which go on reading as they do: by their numbers.
    void StoreDefaults(int count);

    /// Labels 0 to nLabelCount - 1, or all that are stored while that is 0.
    std::string GetJoined() const { return GetJoinedRange(0, joinedCount()); }
    int GetJoinedLength() const;
    std::string GetJoinedRange(int first, int end) const;

    /// Replaces the labels by the TAB-separated ones of the text, `count` at most. Runs of TABs count as one.
    void SetFromText(std::string_view text, int count);
    /// Stores them from `start` on; when the text ends early the array ends there too.
    void SetRangeFromText(std::string_view text, int start, int count);
    /// Scrolls by `count` labels, new ones at the end or in front; null brings empty ones.
    void ShiftIn(const char* text, int count, bool atEnd);

    /// Lists that have a label for everything that the chart has may count more than they store.
    void Serialize(CArchive& ar, bool countsDefaults = false);

    int nLabelCount = 0;
    std::string szDefaultSubsetPrefix;

private:
    int joinedCount() const { return nLabelCount != 0 ? nLabelCount : GetSize(); }
    bool holds(int index) const { return index >= 0 && index < GetSize(); }
    std::string defaultLabel(int index) const;

    std::vector<std::string> m_labels;
};

/// Without the blanks and control characters at its end.
std::string TrimmedRight(std::string_view text);
