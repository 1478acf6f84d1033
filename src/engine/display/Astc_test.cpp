/*
 * Encodes a generated picture, decodes it again and compares every part of every pixel inside the
 * original size.
 */
#include "engine/display/Astc.h"

#include <gmock/gmock.h>

#include <cstdlib>

// Half of the picture has one colour and half is a gradient, so that both ways of decoding are used.
TEST(Astc, GivesBackWhatWasEncoded) {
    // The sizes aren't multiples of 4, so the decoder's output is wider and higher than the
    // picture, and rows must be found with `fullWidth`.
    constexpr int width = 518, height = 301, fullWidth = 520, fullHeight = 304;
    // The colours change at x = 260, a multiple of 4, so no block holds both halves. The gradient
    // reaches at most 204, which fits a byte.
    const auto colourAt = [](int x, int y, int part) { return u8(x < 260 ? 40 + 50 * part : (x + y) / 4 * (part + 1) / 4); };
    Bytes pixels;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            for (int part = 0; part < 4; ++part) pixels.push_back(colourAt(x, y, part));

    const Bytes file = encodeAstc(width, height, pixels);
    Bytes decoded(fullWidth * fullHeight * 4);
    AstcDecoder{}.decode(AstcTexture::read(file), decoded);

    int worst = 0, worstFlat = 0;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            for (int part = 0; part < 4; ++part) {
                int& most = x < 260 ? worstFlat : worst;
                most = std::max(most,
                                std::abs(decoded[std::size_t(y * fullWidth + x) * 4 + std::size_t(part)] - colourAt(x, y, part)));
            }
    EXPECT_EQ(worstFlat, 0);
    EXPECT_LE(worst, 3);
}
