/*
 * Looks up texts and mouse cursors by number in the library's built-in resources and checks their
 * form. Unknown numbers must give a null pointer, for texts as well as for cursors.
 */
#include "resources/LibraryResources.h"

#include <cstdlib>
#include <gtest/gtest.h>
#include <string>
#include <string_view>

namespace {

const LibraryResources& resources = LibraryResources::instance();

TEST(LibraryResources, FindTextsAtBothEndsAndNoneBetween)
{
    EXPECT_STREQ(resources.text(50002), "TALVORIN.DLL Error creating object.\n");
    EXPECT_STREQ(resources.text(62254), "Slanted");
    // Covers zero, a negative number, both sides of the known range and a gap within it.
    for (const int id : {0, -1, 50001, 56000, 70000})
        EXPECT_EQ(resources.text(id), nullptr) << id;
}

TEST(LibraryResources, MethodTextsEndInTheirCode)
{
    const struct {
        int id, code;
        char variant;
    } cases[] = {{61756, 0, ' '}, {61769, 11, 'a'}, {61770, 11, 'b'}, {62157, 28, ' '}};
    for (const auto& c : cases) {
        const std::string text = resources.text(c.id);
        ASSERT_LT(text.size(), 80u);
        // The last two characters are the code and the one before them is the variant: an ending
        // of "a11" gives 11 and 'a'.
        EXPECT_EQ(std::atoi(text.c_str() + text.size() - 2), c.code);
        EXPECT_EQ(text[text.size() - 3], c.variant);
    }
}

TEST(LibraryResources, CursorsAreWholeAndPointInside)
{
    for (const int id : {1580, 1581, 1582}) {
        const Resources::Cursor* cursor = resources.cursor(id);
        ASSERT_TRUE(cursor) << id;
        // The length is measured up to the terminator, so a row that is too short or too long is
        // noticed. The hot spot must lie within the same 32 by 32 cells.
        for (int row = 0; row < 32; ++row)
            EXPECT_EQ(std::string_view(cursor->rows[row]).size(), 32u) << id << " row " << row;
        EXPECT_LT(cursor->hotX, 32);
        EXPECT_LT(cursor->hotY, 32);
    }
    EXPECT_EQ(resources.cursor(1583), nullptr);
}

} // namespace
