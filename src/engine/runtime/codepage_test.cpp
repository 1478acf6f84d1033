/*
 * Checks both directions with one table: `page` is what `utf8` becomes in GBK, and `back` is what
 * `page` becomes in UTF-8. `back` differs from `utf8` where a character was lost.
 */
#include "engine/runtime/codepage.h"

#include <gtest/gtest.h>

TEST(Codepage, ConvertsBothWaysAndMarksWhatIsMissing) {
    struct Case {
        std::string utf8, page, back;
    };
    for (const auto& [utf8, page, back] : std::initializer_list<Case>{
             {"", "", ""},
             {"level 7", "level 7", "level 7"},
             {"中文a",
              "\xD6\xD0\xCE\xC4"
              "a",
              "中文a"},
             {"朱镕基", "\xD6\xEC\xE9\x46\xBB\xF9", "朱镕基"}, // the second character is only in GBK
             {"·—～", "\xA1\xA4\xA1\xAA\xA1\xAB", "·—～"},
             {"a😀中", "a?\xD6\xD0", "a?中"},
             {"\xE4\xB8", "?", "?"},               // cut inside a character
             {"\xFF\xE4中", "??\xD6\xD0", "??中"}, // not UTF-8
         }) {
        EXPECT_EQ(toGB2312(utf8), page) << utf8;
        EXPECT_EQ(fromGB2312(page), back) << utf8;
    }
    EXPECT_EQ(fromGB2312("a\xD6"), "a\uFFFD");
    // Two invalid bytes count as one pair and give one mark, and the next pair is still read
    // correctly. In the next check, the byte after D6 is ASCII, so it is kept.
    EXPECT_EQ(fromGB2312("\xFF\xFF\xD6\xD0"), "\uFFFD中");
    EXPECT_EQ(fromGB2312("\xD6\x01z"), "\uFFFD\x01z");
}
