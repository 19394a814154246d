#pragma once

#include "talvordl.h"

#include <cstdint>
#include <cstring>
#include <fstream>
#include <gtest/gtest.h>
#include <iterator>
#include <string>
#include <vector>

/// A text of a chart, where it begins, and its length along the line.
struct WrittenText {
    std::string text;
    int x = 0;
    int y = 0;
    int length = 0;
};

/// All texts that a chart writes into a picture, in the order of drawing.
inline std::vector<WrittenText> writtenTexts(DVH chart, DVSIZE size)
{
    constexpr std::size_t fileHeader = 22 + 18;
    constexpr int textRecord = 0x0A32;
    const std::string name = testing::TempDir() + "texts.wmf";
    DVreinitialize(chart);
    EXPECT_EQ(DVcopymetatofile(chart, &size, name.c_str()), 1);
    std::ifstream file(name, std::ios::binary);
    const std::string bytes{std::istreambuf_iterator<char>(file), {}};

    const auto wordAt = [&](std::size_t at) {
        std::int16_t word = 0;
        std::memcpy(&word, bytes.data() + at, sizeof word);
        return word;
    };
    std::vector<WrittenText> texts;
    for (std::size_t at = fileHeader; at + 6 <= bytes.size() && wordAt(at) > 0;
         at += 2 * static_cast<std::size_t>(wordAt(at))) {
        if (wordAt(at + 4) != textRecord)
            continue;
        const auto count = static_cast<std::size_t>(wordAt(at + 10));
        WrittenText text{bytes.substr(at + 14, count), wordAt(at + 8), wordAt(at + 6)};
        for (std::size_t i = 0; i < count; ++i)
            text.length += wordAt(at + 14 + (count + 1) / 2 * 2 + 2 * i);
        texts.push_back(text);
    }
    return texts;
}

/// Their texts alone, parted by bars.
inline std::string joined(const std::vector<WrittenText>& texts)
{
    std::string all;
    for (const WrittenText& text : texts)
        all += (all.empty() ? "" : "|") + text.text;
    return all;
}
