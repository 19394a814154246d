#pragma once

#include "entity/RBaseEnt.h"

#include <algorithm>
#include <string>
#include <vector>

/// The labels of subsets or points as the lists of dialogs show them.
template <class LabelAt>
std::vector<std::string> labelTexts(const RBaseEnt& chart, int count, LabelAt labelAt)
{
    std::vector<std::string> texts;
    texts.reserve(static_cast<std::size_t>(std::max(count, 0)));
    for (int i = 0; i < count; ++i)
        texts.push_back(ToUtf8(labelAt(i), chart.nCharacterSet));
    return texts;
}
inline std::vector<std::string> labelTexts(const RBaseEnt& chart, const CLabelArray& labels, int count)
{
    return labelTexts(chart, count, [&](int i) { return labels.GetLabel(i); });
}
