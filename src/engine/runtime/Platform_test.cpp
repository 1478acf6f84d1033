/*
 * Reports events from another thread and checks that they are heard only when a frame runs, in
 * order, even if a handler throws.
 */
#include "engine/runtime/TestDevice.h"

#include <gmock/gmock.h>

TEST(Platform, NativeEventsArriveInOrderAtTheNextFrameAlsoAfterAFailure) {
    TestDevice game;
    Scope scope;
    std::vector<std::string> heard;
    scope.listen(game.native.device.status, [&](const std::string& code, const std::string& level) {
        if (code == "mutechange") throw std::runtime_error("on purpose");
        // Reported during delivery, so it must neither block on the lock nor arrive before the
        // second frame.
        if (heard.empty()) game.native.device.report("late");
        heard.push_back(code + level);
    });
    std::thread{[&] {
        game.native.device.report("networkstatus", "WIFI");
        game.native.device.report("mutechange");
        game.native.device.report("androidWindowFocusIn");
    }}.join();
    EXPECT_THAT(heard, testing::IsEmpty());
    game.frame();
    EXPECT_THAT(heard, testing::ElementsAre("networkstatusWIFI", "androidWindowFocusIn"));
    game.frame();
    EXPECT_EQ(heard.back(), "late");
}
