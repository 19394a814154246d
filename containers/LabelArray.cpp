/*
 * Keeps a list of texts that reads past its stored end as numbered defaults, and converts it to
 * and from TAB-separated text. Incoming text is taken apart by nextToken, while SetRangeFromText
 * sizes the array first and cuts it when the text runs out. Joined output covers joinedCount
 * labels, which may be more than are stored, so GetJoinedRange and GetJoinedLength both read
 * through GetLabel to include the defaults.
 */
#include "containers/LabelArray.h"

#include "containers/DataArray.h"

#include <algorithm>

namespace {

/// The next label of a TAB-separated text; false when there is none left.
bool nextToken(std::string_view& text, std::string_view& token)
{
    const std::size_t start = text.find_first_not_of('\t');
    if (start == std::string_view::npos)
        return false;
    text.remove_prefix(start);
    // Without another TAB find gives npos, which min turns into the length of the rest.
    const std::size_t end = std::min(text.find('\t'), text.size());
    token = text.substr(0, end);
    text.remove_prefix(end);
    return true;
}

} // namespace

void CLabelArray::SetSize(int size)
{
    const auto wanted = static_cast<std::size_t>(std::max(size, 0));
    if (wanted > MAX_ARRAY_BYTES / sizeof(std::string))
        throw CMemoryException();
    m_labels.resize(wanted);
}

std::string CLabelArray::GetLabel(int index) const
{
    if (index < 0)
        return {};
    if (index < GetSize())
        return m_labels[static_cast<std::size_t>(index)];
    return defaultLabel(index);
}

std::string CLabelArray::defaultLabel(int index) const
{
    // Widened before the addition, so that INT32_MAX does not overflow. Index 0 with the prefix
    // "S" reads as "S1".
    return szDefaultSubsetPrefix + std::to_string(static_cast<std::int64_t>(index) + 1);
}

const std::string& CLabelArray::GetLabelCopy(int index) const
{
    // Never destroyed, so the returned reference stays valid even while the program exits.
    static const auto& none = *new std::string;
    return holds(index) ? m_labels[static_cast<std::size_t>(index)] : none;
}

void CLabelArray::SetLabel(int index, std::string_view text)
{
    if (holds(index))
        m_labels[static_cast<std::size_t>(index)] = text;
}

void CLabelArray::SetAtGrow(int index, std::string_view text)
{
    if (index < 0)
        return;
    // At INT32_MAX, index + 1 would overflow.
    if (index >= GetSize())
        SetSize(index < INT32_MAX ? index + 1 : index);
    SetLabel(index, text);
}

int CLabelArray::Add(std::string_view text)
{
    m_labels.emplace_back(text);
    return GetSize() - 1;
}

void CLabelArray::StoreDefaults(int count)
{
    const int stored = GetSize();
    if (stored >= count)
        return;
    SetSize(count);
    // From here on these are stored texts, which a later change of the prefix no longer alters.
    for (int i = stored; i < count; ++i)
        SetLabel(i, defaultLabel(i));
}

int CLabelArray::GetJoinedLength() const
{
    std::int64_t length = 0;
    // The 1 is for the TAB: "A" and "BC" give 5. The 64-bit sum can be capped below instead of
    // wrapping.
    for (int i = 0; i < joinedCount(); ++i)
        length += static_cast<std::int64_t>(GetLabel(i).size()) + 1;
    return static_cast<int>(std::min<std::int64_t>(length, INT32_MAX));
}

std::string CLabelArray::GetJoinedRange(int first, int end) const
{
    std::string joined;
    for (int i = first; i < end; ++i) {
        joined += GetLabel(i);
        joined += '\t';
    }
    return joined;
}

void CLabelArray::SetFromText(std::string_view text, int count)
{
    if (count < 0)
        return;
    RemoveAll();
    SetRangeFromText(text, 0, count);
}

void CLabelArray::SetRangeFromText(std::string_view text, int start, int count)
{
    if (start < 0 || count < 1)
        return;
    const std::int64_t end = static_cast<std::int64_t>(start) + count;
    if (end > INT32_MAX)
        throw CMemoryException();
    SetSize(std::max(GetSize(), static_cast<int>(end)));
    std::string_view token;
    if (!nextToken(text, token))
        return;
    SetLabel(start, token);
    for (int i = start + 1; i < end; ++i) {
        // Drops everything from i on, older labels too: start 2, count 3 and a text of two labels
        // leave size 4.
        if (!nextToken(text, token))
            return SetSize(i);
        SetLabel(i, token);
    }
}

void CLabelArray::ShiftIn(const char* text, int count, bool atEnd)
{
    if (count < 1 || count >= GetSize())
        return;
    CLabelArray fresh;
    if (text)
        fresh.SetFromText(text, count);
    // Pads a short text with empty labels: A, B, C shifted by 2 at the end with "D" become C, D
    // and an empty one.
    fresh.SetSize(count);
    const auto incoming = fresh.m_labels;
    if (atEnd) {
        m_labels.erase(m_labels.begin(), m_labels.begin() + count);
        m_labels.insert(m_labels.end(), incoming.begin(), incoming.end());
    } else {
        m_labels.erase(m_labels.end() - count, m_labels.end());
        m_labels.insert(m_labels.begin(), incoming.begin(), incoming.end());
    }
}

void CLabelArray::Serialize(CArchive& ar, bool countsDefaults)
{
    if (ar.IsStoring()) {
        ar.WriteCount(m_labels.size());
        for (const std::string& label : m_labels)
            ar << label;
        ar << nLabelCount << szDefaultSubsetPrefix;
        return;
    }
    RemoveAll();
    const std::size_t count = ar.ReadCount(1);
    for (std::size_t i = 0; i < count; ++i) {
        std::string label;
        ar >> label;
        m_labels.push_back(std::move(label));
    }
    ar >> nLabelCount >> szDefaultSubsetPrefix;
    // Unless defaults count, a loaded number may not exceed the labels just read.
    nLabelCount = std::clamp(nLabelCount, 0, countsDefaults ? INT32_MAX : GetSize());
}

std::string TrimmedRight(std::string_view text)
{
    // The cast keeps bytes above 127, which are negative where char is signed, from passing as
    // blanks.
    while (!text.empty() && static_cast<unsigned char>(text.back()) <= ' ')
        text.remove_suffix(1);
    return std::string(text);
}
