/*
 * Checks that a JPEG decodes to the right size and colours, that an opaque bitmap survives a round
 * trip through PNG, and that half a PNG makes `decode` throw.
 */
#include "engine/display/Bitmap.h"

#include "engine/runtime/Files.h"

#include <gtest/gtest.h>

TEST(Bitmap, ReadsAJpegAndRefusesACutPng) {
    const Bitmap photo = Bitmap::decode(Folder{"tests/pictures"}.read("red_over_blue.jpg").value());
    ASSERT_EQ(std::pair(photo.width, photo.height), std::pair(16, 32));
    const u8 *top = photo.at(8, 4), *bottom = photo.at(8, 28);
    EXPECT_TRUE(top[0] > 240 && top[2] < 16 && top[3] == 255 && bottom[0] < 16 && bottom[2] > 240);

    const Bytes png = photo.png();
    EXPECT_EQ(Bitmap::decode(png).pixels, photo.pixels);
    EXPECT_THROW(Bitmap::decode(std::span{png}.first(png.size() / 2)), std::runtime_error);
}
