/*
 * Checks fixed pairs in both directions, then how decoding treats missing padding and a stray
 * character.
 */
#include "engine/runtime/Base64.h"

#include <gtest/gtest.h>

TEST(Base64, GoesBothWaysAndRefusesOtherTexts) {
    for (const auto& [plain, coded] : {std::pair{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"中\xFB\xFF\xFE", "5Lit+//+"}}) {
        EXPECT_EQ(Base64::encode(plain), coded);
        EXPECT_EQ(Base64::decode(coded), plain);
    }
    // Decoding doesn't ask nettle whether the text was finished, so missing padding is accepted.
    EXPECT_EQ(Base64::decode("Zm8"), "fo");
    EXPECT_EQ(Base64::decode("Zm9v<b>"), "");
}
