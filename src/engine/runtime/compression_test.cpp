/*
 * Sends contents of several sizes through deflate and each way of inflating, then checks that
 * damaged, cut and too large streams give nothing.
 */
#include "engine/runtime/compression.h"

#include <gmock/gmock.h>

using testing::Eq;
using testing::Optional;

TEST(Compression, GivesBackWhatWentIn) {
    // The largest content needs a stream of only about 1000 bytes, so the first buffer of about
    // 4000 bytes must grow several times. It is also the only stream that the limit of 100 bytes
    // cuts.
    for (const std::size_t size : {0u, 1u, 3000u, 1'000'000u}) {
        const Bytes bytes(size, 'a'); // shrinks a thousandfold
        const Bytes stream = deflate(bytes);
        EXPECT_THAT(inflate(stream, std::max<std::size_t>(size, 1)), Optional(Eq(bytes)));
        Bytes room(size + 10);
        EXPECT_THAT(inflate(stream, room), Optional(size));
        EXPECT_THAT(inflateHead(std::span{stream}.first(std::min<std::size_t>(stream.size(), 100)), 2000),
                    Optional(Eq(Bytes(std::min<std::size_t>(size, 2000), 'a'))));
    }
}

TEST(Compression, RefusesWhatIsBrokenOrTooLarge) {
    const Bytes stream = deflate(Bytes(1000, 'a'));
    Bytes wrongSum = stream, small(999);
    // The last byte belongs to the checksum, so the content itself still inflates correctly.
    wrongSum.back() ^= 1;
    EXPECT_EQ(inflate(stream, 999), std::nullopt);
    EXPECT_EQ(inflate(stream, small), std::nullopt);
    EXPECT_EQ(inflate(std::span{stream}.first(stream.size() - 1), 1000), std::nullopt);
    EXPECT_EQ(inflate(wrongSum, 1000), std::nullopt);
    EXPECT_EQ(inflate(asBytes("plain text"), 1000), std::nullopt);
    EXPECT_EQ(inflate({}, 1000), std::nullopt);
}

TEST(Compression, SumsWithTheCommonPolynomial) { EXPECT_EQ(crc32(asBytes("123456789")), 0xCBF43926); }
