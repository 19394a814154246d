#pragma once

#include "dvhost.h"
#include "talvordl.h"

#include <algorithm>
#include <cstdint>
#include <cstdlib>
#include <gtest/gtest.h>
#include <string>
#include <vector>

/// Pixels of a picture as a host gets it. A box of pixels holds its right and bottom edge; that of none has
/// its left edge right of its right one.
class SeenPicture {
public:
    explicit SeenPicture(std::int32_t bitmap)
    {
        EXPECT_EQ(dvhost_bitmap_size(bitmap, &m_size.width, &m_size.height), 1);
        m_pixels.resize(static_cast<std::size_t>(m_size.width) * static_cast<std::size_t>(m_size.height));
        EXPECT_EQ(dvhost_pixels(bitmap, m_pixels.data(), m_pixels.size() * 4), m_pixels.size() * 4);
    }
    /// The chart as it is exported
    SeenPicture(DVH chart, DVSIZE size)
    {
        const std::string file = testing::TempDir() + "seen.bmp";
        DVreinitialize(chart);
        EXPECT_EQ(DVcopybitmaptofile(chart, &size, file.c_str()), 1);
        *this = ofFile(file);
    }
    static SeenPicture ofFile(const std::string& bmp)
    {
        const std::int32_t bitmap = dvhost_load_bitmap(bmp.c_str());
        SeenPicture picture(bitmap);
        dvhost_delete(bitmap);
        return picture;
    }
    /// A metafile, played
    static SeenPicture ofRecording(std::int32_t metafile, DVSIZE size)
    {
        const std::int32_t bitmap = dvhost_bitmap(size.width, size.height);
        const std::int32_t context = dvhost_memory_dc(bitmap);
        const dvhost_rect all = {0, 0, size.width, size.height};
        dvhost_map(context, nullptr, &all);
        EXPECT_EQ(dvhost_play(context, metafile), 1);
        SeenPicture picture(bitmap);
        dvhost_delete(context);
        dvhost_delete(bitmap);
        return picture;
    }
    bool operator==(const SeenPicture& other) const { return m_pixels == other.m_pixels; }

    /// As hosts write colors: blue, green, red.
    int colorAt(int x, int y) const
    {
        const std::uint32_t pixel = m_pixels[static_cast<std::size_t>(y * m_size.width + x)];
        return static_cast<int>((pixel & 0xFF) << 16 | (pixel & 0xFF00) | (pixel >> 16 & 0xFF));
    }
    /// All pixels for which that holds
    template <class Condition>
    DVRECT boxWhere(Condition&& condition) const
    {
        DVRECT box = {m_size.width, m_size.height, -1, -1};
        for (int y = 0; y < m_size.height; ++y)
            for (int x = 0; x < m_size.width; ++x)
                if (condition(x, y))
                    box = {std::min(box.left, x), std::min(box.top, y), std::max(box.right, x),
                        std::max(box.bottom, y)};
        return box;
    }
    DVRECT boxOf(int color) const
    {
        return boxWhere([&](int x, int y) { return colorAt(x, y) == color; });
    }
    DVRECT differencesTo(const SeenPicture& other) const
    {
        return boxWhere([&](int x, int y) { return colorAt(x, y) != other.colorAt(x, y); });
    }

private:
    DVSIZE m_size = {};
    std::vector<std::uint32_t> m_pixels;
};
