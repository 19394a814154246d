/*
 * Checks how texts are cut, split and converted when their bytes may be UTF-8 or in the code page
 * of a charset. The functions under test get both sorts and must tell them apart, so that no
 * letter of several bytes is broken or misread.
 */
#include "platform/texts.h"

#include <gtest/gtest.h>

namespace {

constexpr int JAPANESE = 128, KOREAN = 129, CHINESE = 134;

} // namespace

TEST(Letters, StayWholeWhenATextIsCut)
{
    // The limit counts bytes: 売上高 has nine in UTF-8, so 8 leaves room for two letters of three. In
    // the Japanese code page a letter takes one or two, so B1 94 84 cut to 2 keeps B1 alone.
    const struct {
        std::string_view text;
        std::size_t longest;
        int charset;
        std::string_view kept;
    } cases[] = {
        {"plain", 3, 0, "pla"},
        {"plain", 5, 0, "plain"},
        {"売上高", 8, 0, "売上"},
        {"売上高", 6, JAPANESE, "売上"},
        {"aЖЖ", 4, 0, "aЖ"},
        {"🙂🙂", 7, 0, "🙂"},
        {"\xC4\xE9\xC4\xE9", 3, 0, "\xC4\xE9\xC4"},
        {"\x94\x84\x8F\xE3\x8D\x82", 3, JAPANESE, "\x94\x84"},
        {"\xB1\x94\x84", 2, JAPANESE, "\xB1"},
        {"a\xD4\xAA\xD4\xAA", 4, CHINESE, "a\xD4\xAA"},
    };
    for (const auto& c : cases)
        EXPECT_EQ(CutText(c.text, c.longest, c.charset), c.kept) << c.text << ' ' << c.longest;
}

TEST(Letters, HaveNoSeparatorsInThem)
{
    // The second byte of the third letter, and of the last one, looks like a bar.
    const std::string_view report = "\x94\x84\x8F\xE3\x83\x8C\x83\x7C|\x83\x7C";
    const TextSeparator bar('|', JAPANESE);
    EXPECT_EQ(bar.find(report), 8U);
    EXPECT_EQ(bar.findLast(report), 8U);
    EXPECT_EQ(bar.split(report), (std::vector<std::string_view>{report.substr(0, 8), report.substr(9)}));
    EXPECT_EQ(bar.find("売上|"), 6U);
    EXPECT_EQ(TextSeparator('|').find(report), 7U);
}

TEST(Letters, OfEastAsiaAreNotTakenForRareOnesOfTheWest)
{
    // D4 AA is a whole letter in UTF-8 too, so the charset decides: 元 for CHINESE, unchanged for
    // 0.
    const struct {
        const char* text;
        int charset;
        const char* read;
    } cases[] = {
        {"\xD4\xAA", CHINESE, "元"},
        {"\xD4\xAA/kg", CHINESE, "元/kg"},
        {"\xC5\xB0 (cm)", KOREAN, "키 (cm)"},
        {"µ", CHINESE, "µ"},
        {"Größe", CHINESE, "Größe"},
        {"Łódź", JAPANESE, "Łódź"},
        {"Київ", CHINESE, "Київ"},
        {"\xD4\xAA", 0, "\xD4\xAA"},
    };
    for (const auto& c : cases)
        EXPECT_EQ(ToUtf8(c.text, c.charset), c.read);
}

TEST(Letters, AreOneWithTheirMarks)
{
    constexpr int VIETNAMESE = 163;
    EXPECT_EQ(ToUtf8("Tie\u0302\u0301ng Vie\u0323\u0302t", 0), "Tiếng Việt");
    EXPECT_EQ(ToUtf8("\u1112\u1161\u11AB\u1100\u1173\u11AF", 0), "한글");
    // This code page has no single byte for ế: EA is ê, and EC adds the accent.
    EXPECT_EQ(FromUtf8("Tiếng Việt", VIETNAMESE), "Ti\xEA\xECng Vi\xEA\xF2t");
    EXPECT_EQ(ToUtf8("Ti\xEA\xECng Vi\xEA\xF2t", VIETNAMESE), "Tiếng Việt");
}
