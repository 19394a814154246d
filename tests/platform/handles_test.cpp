/*
 * Checks through memory blocks that a handle names one object of one kind for as long as that
 * lives, and that a block keeps its handle, and the bytes that still fit, through each resize.
 */
#include "platform/handles.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {

TEST(Handles, NameOneLivingObjectOfTheirKindOnly)
{
    const HGLOBAL block = GlobalAlloc(4);
    EXPECT_GT(block, 0x01000000); // clear of coordinates, command numbers and windowless charts
    EXPECT_TRUE(IsHandle(block, HandleKind::Block));
    EXPECT_FALSE(IsHandle(block, HandleKind::Bitmap));
    EXPECT_FALSE(IsHandle(0, HandleKind::Block));
    EXPECT_FALSE(IsHandle(-1, HandleKind::Block));
    EXPECT_FALSE(IsHandle(block + 1, HandleKind::Block));

    GlobalFree(block);
    EXPECT_FALSE(IsHandle(block, HandleKind::Block));
    EXPECT_EQ(GlobalLock(block), nullptr);
    EXPECT_EQ(GlobalSize(block), 0u);
    EXPECT_EQ(GlobalReAlloc(block, 8), 0);
    GlobalFree(block); // a second time does nothing
    // A new block must not take the number just freed, or a handle kept too long would name a
    // stranger.
    EXPECT_NE(GlobalAlloc(1), block);
}

TEST(Blocks, KeepTheirBytesAndHandleWhenTheyGrow)
{
    const HGLOBAL block = GlobalAlloc(3);
    auto* bytes = static_cast<unsigned char*>(GlobalLock(block));
    EXPECT_TRUE(std::all_of(bytes, bytes + 3, [](int b) { return b == 0; }));
    std::fill_n(bytes, 3, 7);

    // Shrinking to 2 drops the third 7, so growing to 100000 has to bring zeros from byte 2 on.
    const std::size_t sizes[] = {5000, 2, 100000};
    for (const std::size_t size : sizes) {
        ASSERT_EQ(GlobalReAlloc(block, size), block);
        EXPECT_EQ(GlobalSize(block), size);
    }
    // Locked anew, since the bytes may have moved with a resize.
    bytes = static_cast<unsigned char*>(GlobalLock(block));
    EXPECT_EQ(bytes[1], 7);
    EXPECT_TRUE(std::all_of(bytes + 2, bytes + 100000, [](int b) { return b == 0; }));

    EXPECT_EQ(GlobalReAlloc(block, std::size_t{1} << 62), 0); // refused, and the block is as it was
    EXPECT_EQ(GlobalSize(block), 100000u);
    EXPECT_EQ(static_cast<unsigned char*>(GlobalLock(block))[1], 7);
    EXPECT_EQ(GlobalAlloc(std::size_t{1} << 62), 0);
    GlobalFree(block);
}

} // namespace
