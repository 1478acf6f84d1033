/*
 * Checks `read` against short messages whose counts can be followed by hand, and `secondsLeft`
 * against fixed times, so that the result doesn't depend on the real clock.
 */
#include "game/guild/redPackets.h"

#include <gtest/gtest.h>

namespace guild {

TEST(RedPacketState, CountsAsTheScriptsExpect) {
    // In the last case, a=10 counts before the later list names it, and then b=5 counts. That
    // makes 2, which differs from the list's 3 elements, so the newest time is 5.
    const struct {
        std::string_view code;
        int open;
        i64 newest;
    } cases[]{
        {"1&&", 0, 0},
        {"1&&a=10+x|30+x:b=20", 3, 30}, // an entry without "+" is open
        {"1&&a=10+x|50+", 1, 50},       // an entry without a mark after its "+" isn't
        {"1&a=30&a=10+x|20+x|30+x", 2, 20},
        {"1&a=30&a=10+x|30+x", 1, 0},
        {"1&&a=10+x&&b=20+x", 3, 20},
        {"1&&a=10+x&a=10+c=1+d=1&b=5+x", 2, 5},
    };
    for (const auto& [code, open, newest] : cases) {
        const RedPacketState state = RedPacketState::read(Fields<'&'>{code});
        EXPECT_EQ(state.openCount, open) << code;
        EXPECT_EQ(state.mycangetHBtime, newest) << code;
    }
}

TEST(RedPacketState, APacketLastsADay) {
    const std::chrono::system_clock::time_point handedOut{1000s};
    const RedPacketState open{.openCount = 1, .mycangetHBtime = 1000};
    EXPECT_EQ(open.secondsLeft(handedOut + 24h - 30s), 30);
    EXPECT_EQ(open.secondsLeft(handedOut + 24h - 29'500ms), 29);
    EXPECT_EQ(open.secondsLeft(handedOut + 25h), 0);
    // `openCount` stays 0 here, which gives 0 whatever the time is.
    EXPECT_EQ((RedPacketState{.mycangetHBtime = 1000}.secondsLeft(handedOut)), 0);
}

}
