/*
 * Reads the records of a Windows metafile and collects the texts in it with the rectangles that
 * they fill. The bytes come from an exported file or from a metafile handle; readAfter walks
 * through the records and read keeps the canvas size, the table of objects, the chosen font and
 * the alignment up to date. A text record says little by itself, so addText combines it with what
 * the records before it have set. That is why the records must be read in order from the first
 * one.
 */
#pragma once

#include "dvhost.h"
#include "talvordl.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <numbers>
#include <string>
#include <vector>

/// A text of a chart: where it is anchored, its length along the line, its height, and the rectangle that it
/// fills.
struct WrittenText {
    std::string text;
    int x = 0;
    int y = 0;
    int length = 0;
    int height = 0;
    /// As it is turned: above and below its start, above and below its end
    struct Corner {
        double x = 0, y = 0;
    };
    std::array<Corner, 4> corners = {};
    DVRECT box = {};
};

/// The texts of a picture as other programs get it, in the order of drawing.
class WrittenPicture {
public:
    WrittenPicture(DVH chart, DVSIZE hundredthsOfMillimeter)
    {
        const std::string file = std::filesystem::temp_directory_path() / "texts.wmf";
        // Without this, an export that fails would leave the texts of an earlier one to be read.
        std::filesystem::remove(file);
        DVreinitialize(chart);
        DVcopymetatofile(chart, &hundredthsOfMillimeter, file.c_str());
        std::ifstream in(file, std::ios::binary);
        m_bytes.assign(std::istreambuf_iterator<char>(in), {});
        constexpr std::size_t fileHeader = 22;
        readAfter(fileHeader);
    }
    /// What DVgetmeta answers: the picture on the screen
    explicit WrittenPicture(DVHMETA metafile) : m_bytes(dvhost_metafile_bits(metafile, nullptr, 0), 0)
    {
        // The call in the initializer asked for the size alone. These bytes have no file header,
        // hence the 0 below.
        dvhost_metafile_bits(metafile, m_bytes.data(), m_bytes.size());
        readAfter(0);
    }
    std::vector<WrittenText> texts;
    /// Of the canvas on which their places lie
    DVSIZE size = {};

private:
    struct Font {
        int height = 0;
        double turn = 0;
    };

    void readAfter(std::size_t fileHeader)
    {
        constexpr std::size_t header = 18;
        std::uint32_t words = 0;
        // Lengths of records count words of two bytes, so a record of 5 words moves the position
        // by 10.
        for (m_at = fileHeader + header; m_at + 6 <= m_bytes.size(); m_at += 2 * std::size_t{words}) {
            std::memcpy(&words, m_bytes.data() + m_at, sizeof words);
            // The length and the function alone take three words. A smaller length is no record,
            // and 0 would keep the loop in place for good.
            if (words < 3)
                break;
            read();
        }
    }
    /// Words of the record, which begins with its length (2) and function (1).
    int word(std::size_t index) const
    {
        // Signed, as places may be negative.
        std::int16_t value = 0;
        std::memcpy(&value, m_bytes.data() + m_at + 2 * index, sizeof value);
        return value;
    }
    void read()
    {
        // Fonts give their turn in tenths of a degree: 900 becomes a quarter of a circle.
        constexpr double tenths = std::numbers::pi / 1800;
        switch (word(2)) {
        case 0x020C:
            // The record holds the height before the width, as it holds y before x for texts.
            size = {word(4), word(3)};
            break;
        case 0x02FB:
            create({word(3), word(5) * tenths});
            break;
        case 0x02FA:
        case 0x02FC:
        case 0x0142:
            // Pens and brushes are of no interest but take numbers from the same table as fonts.
            // Without them later fonts would get wrong numbers.
            create({});
            break;
        case 0x01F0:
            m_objects.erase(word(3));
            break;
        case 0x012D:
            // Height 0 marks an object that is no font; choosing one leaves the font as it is.
            if (m_objects[word(3)].height)
                m_font = m_objects[word(3)];
            break;
        case 0x012E:
            m_align = word(3);
            break;
        case 0x0A32:
            addText();
            break;
        default:
            break;
        }
    }
    /// Objects take the first number that is free.
    void create(Font object)
    {
        // With 0, 1 and 2 in use and 1 deleted, the next object becomes 1 again.
        int number = 0;
        while (m_objects.contains(number))
            ++number;
        m_objects[number] = object;
    }
    void addText()
    {
        const auto count = static_cast<std::size_t>(word(5));
        WrittenText text{m_bytes.substr(m_at + 14, count), word(4), word(3), 0, m_font.height};
        // The widths of the characters follow the text, which is filled up to whole words: "Ash"
        // takes two, so its widths begin at word 9.
        for (std::size_t i = 0; i < count; ++i)
            text.length += word(7 + (count + 1) / 2 + i);
        constexpr int right = 2, center = 6, bottom = 8, baseline = 24;
        // Center includes the bit of right, and baseline that of bottom, so the wider mask is
        // applied and the outcome compared.
        const int across = m_align & center, down = m_align & baseline;
        const double start = across == center ? -text.length / 2.0 : across == right ? -text.length : 0;
        // The part above the baseline is taken as 0.8 of the height.
        const double top = down == baseline ? -0.8 * m_font.height : down == bottom ? -m_font.height : 0;
        const double cosine = std::cos(m_font.turn), sine = std::sin(m_font.turn);
        text.box = {INT32_MAX, INT32_MAX, INT32_MIN, INT32_MIN};
        auto corner = text.corners.begin();
        for (const double along : {start, start + text.length})
            for (const double below : {top, top + m_font.height}) {
                *corner = {text.x + along * cosine + below * sine, text.y + below * cosine - along * sine};
                const int x = static_cast<int>(std::lround(corner->x));
                const int y = static_cast<int>(std::lround(corner->y));
                ++corner;
                text.box = {std::min(text.box.left, x), std::min(text.box.top, y),
                    std::max(text.box.right, x), std::max(text.box.bottom, y)};
            }
        texts.push_back(text);
    }

    std::string m_bytes;
    std::size_t m_at = 0;
    std::map<int, Font> m_objects;
    Font m_font;
    int m_align = 0;
};

inline std::vector<WrittenText> writtenTexts(DVH chart, DVSIZE size)
{
    return WrittenPicture(chart, size).texts;
}

/// Their texts alone, parted by bars.
inline std::string joined(const std::vector<WrittenText>& texts)
{
    std::string all;
    for (const WrittenText& text : texts)
        all += (all.empty() ? "" : "|") + text.text;
    return all;
}
